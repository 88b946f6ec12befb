// Whether a player can see what there is to tap: every thing that a room's data speaks of shows in
// its picture, and every overlay changes it.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "main/core/Items.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"
#include "pictures/rooms/RoomPictures.h"
#include "pictures/rooms/Situation.h"
#include "pictures/scenery/Places.h"
#include "pictures/scenery/Things.h"
#include "workshop/SampleRooms.h"

namespace {

using scenery::Region;
using scenery::View;

// The share of the places looked at that are clearly not the same.
double difference(const View& a, const View& b, const Region& region) {
    const int apart = std::clamp(std::min(region.width, region.height) / 16, 1, 12);
    const Picture one = glimpse(a, region, apart), other = glimpse(b, region, apart);
    int changed = 0;
    for (size_t i = 0; i < one.pixels.size(); i += 4) {
        int most = 0;
        for (size_t part = i; part < i + 3; ++part)
            most = std::max(most, std::abs(one.pixels[part] - other.pixels[part]));
        changed += most >= 6;
    }
    return changed * 4.0 / static_cast<double>(one.pixels.size());
}

// Each thing, looked at in the middle of its place with and without it.
void expectThingsShow(const RoomData& room) {
    const View bare = viewOf(room);
    for (size_t i = 0; i < bare.things.size(); ++i) {
        // What always stands somewhere in the place may lie behind the eye.
        if (scenery::findThing(bare.things[i].thing)->placing == scenery::Thing::fixed) continue;
        const scenery::Frame& frame = bare.things[i].frame;
        if (frame.width() == 0) continue;  // so may what only another room lays there
        Region middle{static_cast<int>(frame.x1 + frame.width() / 4),
                      static_cast<int>(frame.y1 + frame.height() / 4),
                      static_cast<int>(frame.width() / 2), static_cast<int>(frame.height() / 2)};
        View without = bare;
        without.things.erase(without.things.begin() + static_cast<std::ptrdiff_t>(i));
        // Nothing else changes its place, unless all lay on this.
        const bool carriesAll =
            scenery::findThing(bare.things[i].thing)->placing == scenery::Thing::surface;
        if (carriesAll) middle = {0, 0, 1280, 720};
        without.first = std::make_shared<View>(carriesAll ? without : bare);
        EXPECT_GT(difference(bare, without, middle), 0.05)
            << room.id << ": no " << bare.things[i].thing << " to be seen";
    }
}

// The room as the overlay finds it, with the thing as it was at first: a drawer that several of
// them show open would else be open already.
View withoutChange(const RoomData& room, const RoomData::Overlay& overlay) {
    const std::string thing = scenery::thingIn(overlay.shows);
    return viewOf(room, [&, now = Situation(overlay.condition)](const RoomData::Overlay& other) {
        return now(other) && !areSame(other.condition, overlay.condition) &&
               (thing.empty() || scenery::thingIn(other.shows) != thing);
    });
}

// Several overlays may share one change; it has to show in one of them.
void expectOverlaysShow(const RoomData& room) {
    std::map<std::string, double> shown;
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (overlay.isSeenFromHere) continue;  // SeamsTest.cpp looks at these
        const View before = withoutChange(room, overlay), after = viewAfter(room, overlay);
        // What changes in a large one may be as small as a key.
        const double sizes = std::max(1.0, overlay.size.width * overlay.size.height / 1e5);
        double& most = shown[inputsOf(after)];
        most = std::max(most, sizes * difference(before, after, regionOf(overlay)));
        // A book that is shut again looks as it did at first: it hides what an earlier one shows.
        for (const RoomData::Overlay& other : room.overlays) {
            if (most > 0.01 || &other == &overlay) break;
            if (!other.isSeenFromHere)
                most = sizes * difference(viewAfter(room, other), after, regionOf(overlay));
        }
    }
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (overlay.isSeenFromHere) continue;
        EXPECT_GT(shown[inputsOf(viewAfter(room, overlay))], 0.01)
            << room.id << ": overlay " << overlay.picture << " looks like the room without it";
    }
}

// An area's rooms in parts: large areas take minutes, and the parts are tested side by side.
using Part = std::pair<std::string, size_t>;  // area and number

const std::map<Part, std::vector<const RoomData*>>& parts() {
    static const auto rooms = [] {  // without those that tests add
        constexpr size_t mostRooms = 5;
        std::map<std::string, size_t> counts;
        std::map<Part, std::vector<const RoomData*>> all;
        for (const auto& [id, room] : allRooms()) {
            all[{room.area, counts[room.area]++ / mostRooms}].push_back(&room);
        }
        return all;
    }();
    return rooms;
}

std::vector<Part> partNames() {
    addSampleRooms();
    std::vector<Part> names;
    for (const auto& [name, rooms] : parts()) names.push_back(name);
    return names;
}

class RoomsTest : public testing::TestWithParam<Part> {};

TEST_P(RoomsTest, ShowWhatTheySpeakOf) {
    const std::vector<const RoomData*> rooms = parts().at(GetParam());
    for (const RoomData* each : rooms) {
        const RoomData& room = *each;
        const std::vector<std::string> mistakes = mistakesIn(room);
        for (const std::string& mistake : mistakes) ADD_FAILURE() << mistake;
        if (!mistakes.empty()) continue;
        expectThingsShow(room);
        expectOverlaysShow(room);
    }
}

INSTANTIATE_TEST_SUITE_P(In, RoomsTest, testing::ValuesIn(partNames()), [](const auto& test) {
    std::string name = test.param.first + '_' + std::to_string(test.param.second + 1);
    std::replace_if(
        name.begin(), name.end(), [](char c) { return !std::isalnum(c); }, '_');
    return name;
});

// The share of a thing's picture on which a tap meets this spot, and no earlier one.
double shareOn(const RoomData& room, const RoomData::Spot& spot, const scenery::Frame& thing) {
    constexpr int steps = 12;
    int hit = 0, seen = 0;
    for (int i = 0; i < steps * steps; ++i) {
        const double x = thing.x1 + thing.width() * (i % steps + 0.5) / steps,
                     y = thing.y1 + thing.height() * (i / steps + 0.5) / steps;
        if (!everywhere.contains(x, y)) continue;
        ++seen;
        const auto first =
            std::find_if(room.spots.begin(), room.spots.end(), [&](const RoomData::Spot& other) {
                return (&other == &spot || !other.guard) && other.place.contains(x, y);
            });
        hit += first != room.spots.end() && &*first == &spot;
    }
    return seen == 0 ? 0 : static_cast<double>(hit) / seen;
}

// What is tapped there: all that lies mostly on the spot.
std::set<std::string> thingsOn(const RoomData& room, const RoomData::Spot& spot) {
    std::set<std::string> names;
    for (const scenery::Placed& thing : viewOf(room).things) {
        if (shareOn(room, spot, thing.frame) > 0.6) names.insert(thing.thing);
    }
    return names;
}

// One goes through these, or looks into them from above: then they are no longer there.
bool isLeftBehind(const std::set<std::string>& tapped, const std::vector<scenery::Placed>& close) {
    const std::set<std::string> ways = {"door", "door pane", "padlock", "doorway", "elevator"};
    return std::any_of(tapped.begin(), tapped.end(),
                       [&](const std::string& thing) { return ways.contains(thing); }) ||
           std::any_of(close.begin(), close.end(), [](const scenery::Placed& thing) {
               return scenery::findThing(thing.thing)->placing == scenery::Thing::surface;
           });
}

// Close views that are right without the thing that was tapped, and why.
const std::map<int, const char*> shownOtherwise = {
    {4031, "the cupboard's front fills the picture"},
    {4033, "the mirror has been pushed aside"},
};

TEST(RoomsData, WhatIsTappedIsThereAgainCloseBy) {
    for (const auto& [id, room] : allRooms()) {
        // A place that is built as a whole shows more than its rooms' data says.
        if (!scenery::isPlace(room.area) || stanceOf(room)) continue;
        for (const RoomData::Spot& spot : room.spots) {
            const std::set<std::string> tapped = thingsOn(room, spot);
            if (tapped.empty()) continue;
            for (int target : waysOut(spot.actions)) {
                const RoomData* close = findRoom(target);
                if (!close || close->arrows[RoomData::back].target != id || stanceOf(*close) ||
                    shownOtherwise.contains(originalOf(target)))
                    continue;
                const std::vector<scenery::Placed> things = viewOf(*close).things;
                const bool isThere = std::any_of(
                    things.begin(), things.end(),
                    [&](const scenery::Placed& thing) { return tapped.contains(thing.thing); });
                EXPECT_TRUE(isThere || isLeftBehind(tapped, things))
                    << testing::PrintToString(tapped) << " of " << id << " isn't in " << target;
            }
        }
    }
}

TEST(RoomsData, WhatIsTakenLiesWhereItIsTaken) {
    for (const auto& [id, room] : allRooms()) {
        std::map<std::string, double> shares;  // by item, on the spot that meets most of it
        auto look = [&](const View& view, const RoomData::Spot& spot, const std::string& item) {
            for (const scenery::Placed& thing : view.things) {
                if (thing.thing == item)
                    shares[item] = std::max(shares[item], shareOn(room, spot, thing.frame));
            }
        };
        for (const RoomData::Spot& spot : room.spots) {
            visit(spot.actions, [&](const rule::Node& node) {
                if (node.kind != rule::Kind::pickUp) return;
                const std::string item = Items::key(node.items[0]);
                look(viewOf(room), spot, item);
                for (const RoomData::Overlay& overlay : room.overlays)
                    look(viewAfter(room, overlay), spot, item);
            });
        }
        for (const auto& [item, share] : shares)
            EXPECT_GT(share, 0.4) << id << ": " << item << " lies beside the place that gives it";
    }
}

TEST(MistakesTest, NameTheRoomAndTheWord) {
    using namespace rule;
    beginArea("pantri");
    Room(201)
        .spot(everywhere, {})
        .shows("lampp")
        .spot({0, 100, 0, 100}, {})
        .shows("door, lokced")
        .spot({200, 300, 0, 100}, {})
        .shows("door, opened")
        .overlay(2011, Corner{500, 100}, {200, 400}, flag::cubbieOpen)
        .shows("cabinet, open with fork and spooon")
        .overlay(2012, Corner{800, 100}, {200, 400}, flag::cubbieOpen);
    const std::vector<std::string> mistakes = mistakesIn(*findRoom(201));
    const char* const words[] = {"pantri", "lampp", "lokced", "opened", "spooon", "2012"};
    ASSERT_EQ(mistakes.size(), std::size(words)) << testing::PrintToString(mistakes);
    for (size_t i = 0; i < mistakes.size(); ++i) {
        EXPECT_NE(mistakes[i].find("room 201"), std::string::npos) << mistakes[i];
        EXPECT_NE(mistakes[i].find(words[i]), std::string::npos) << mistakes[i];
    }
}

TEST(MistakesTest, NameTheRoomWithoutAStance) {
    beginArea("kitchen");
    Room(202);
    EXPECT_EQ(mistakesIn(*findRoom(202)),
              std::vector<std::string>{"room 202 has no stance in \"kitchen\""});
    beginArea("dormitory rooms");  // its four walls are for things shown alone
    Room(203).spot(everywhere, {});
    EXPECT_EQ(mistakesIn(*findRoom(203)),
              std::vector<std::string>{"room 203 has no stance in \"dormitory rooms\""});
    Room(204).sight(everywhere, "newspaper");
    EXPECT_EQ(mistakesIn(*findRoom(204)), std::vector<std::string>{});
}

}  // namespace
