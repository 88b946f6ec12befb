// Whether a player can see what there is to tap: every thing that a room's data names shows in its
// picture, and every overlay changes it.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "main/core/Items.h"
#include "main/flags/Morgue.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/SeenChanges.h"
#include "main/views/Twins.h"
#include "pictures/rooms/BorrowedOverlays.h"
#include "pictures/rooms/RoomPictures.h"
#include "pictures/rooms/Situation.h"
#include "pictures/rooms/Story.h"
#include "pictures/scenery/Places.h"
#include "pictures/scenery/Things.h"
#include "workshop/SampleRooms.h"

namespace {

using scenery::Region;
using scenery::View;

// Returns the share of the sampled pixels that clearly differ.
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

// Compares the middle of each thing's place with and without the thing.
void expectThingsShow(const RoomData& room) {
    const View bare = viewOf(room);
    for (size_t i = 0; i < bare.things.size(); ++i) {
        // What always stands somewhere in the place may be behind the viewer.
        if (scenery::findThing(bare.things[i].thing)->placing == scenery::Thing::fixed) continue;
        const scenery::Frame& frame = bare.things[i].frame;
        if (frame.width() == 0) continue;  // so may a thing that only another room lays there
        Region middle{static_cast<int>(frame.x1 + frame.width() / 4),
                      static_cast<int>(frame.y1 + frame.height() / 4),
                      static_cast<int>(frame.width() / 2), static_cast<int>(frame.height() / 2)};
        View without = bare;
        without.things.erase(without.things.begin() + static_cast<std::ptrdiff_t>(i));
        // The other things stay where they are, unless all of them lie on this one.
        const bool carriesAll =
            scenery::findThing(bare.things[i].thing)->placing == scenery::Thing::surface;
        if (carriesAll) middle = {0, 0, 1280, 720};
        without.first = std::make_shared<View>(carriesAll ? without : bare);
        EXPECT_GT(difference(bare, without, middle), 0.05)
            << room.id << ": no " << bare.things[i].thing << " to be seen";
    }
}

// What one or more overlays of a room show together: "left palm, moved".
struct Change {
    std::string name;
    std::set<std::string> things;  // that change
    std::vector<const RoomData::Overlay*> overlays;
};

bool isPartOf(const Change& change, const RoomData::Overlay& overlay) {
    const RoomData::Overlay& first = *change.overlays.front();
    return change.things.empty()
               ? areSame(first.condition, overlay.condition) &&
                     first.shows == std::string(overlay.shows)
               : !changesBy(overlay).empty() && changesBy(overlay).front() == change.name;
}

std::vector<Change> changesIn(const RoomData& room) {
    std::vector<Change> changes;
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (overlay.isSeenFromHere) continue;  // SeamsTest.cpp looks at these
        const auto known = std::ranges::find_if(
            changes, [&](const Change& change) { return isPartOf(change, overlay); });
        if (known != changes.end()) {
            known->overlays.push_back(&overlay);
            continue;
        }
        const std::vector<std::string> words = changesBy(overlay);
        changes.push_back({words.empty() ? overlay.shows : words.front(), {}, {&overlay}});
        for (const std::string& each : words) changes.back().things.insert(scenery::thingIn(each));
    }
    return changes;
}

bool alters(const Change& change, RoomData::Overlay overlay) {
    overlay.isSeenFromHere = false;  // what other rooms report counts, too
    return std::ranges::any_of(changesBy(overlay),
                               [&](const std::string& words) {
                                   return change.things.contains(scenery::thingIn(words));
                               }) ||
           std::ranges::any_of(change.overlays, [&](const RoomData::Overlay* own) {
               return areSame(own->condition, overlay.condition);
           });
}

// Where the change is laid over the picture: by its overlays, and by what note-changes adds to
// them.
std::vector<Region> placesOf(const Change& change, const RoomData& room) {
    std::vector<Region> places;
    for (const RoomData::Overlay* overlay : change.overlays) {
        places.push_back(regionOf(*overlay));
        for (const SeenChange& seen : seenChanges()) {
            if (seen.view == room.id && seen.pictures == std::vector{overlay->picture})
                places.push_back({seen.x, seen.y, seen.width, seen.height});
        }
    }
    return places;
}

// Whether the places differ by more than a speck.
bool differ(const View& a, const View& b, const std::vector<Region>& places) {
    double sum = 0;  // in pixels that go from black to white
    for (const Region& place : places) {
        const int apart = std::clamp(std::min(place.width, place.height) / 16, 1, 12);
        const Picture one = glimpse(a, place, apart), other = glimpse(b, place, apart);
        for (size_t i = 0; i < one.pixels.size(); i += 4) {
            int most = 0;
            for (size_t part = i; part < i + 3; ++part)
                most = std::max(most, std::abs(one.pixels[part] - other.pixels[part]));
            if (most >= 10) sum += apart * apart * most / 255.0;
        }
    }
    return sum >= 0.5;
}

// Whether the change shows in this state, and no later state of the same thing has replaced it.
// What other rooms report doesn't count here.
bool isLatest(const Change& change, RoomData room, const State& state) {
    const auto isShown = [&](const RoomData::Overlay& overlay) {
        return state.contains(overlay.picture);
    };
    if (std::ranges::none_of(change.overlays, [&](const auto* each) { return isShown(*each); }))
        return false;
    std::erase_if(room.overlays, [](const auto& overlay) { return overlay.isSeenFromHere; });
    const std::string name = scenery::thingIn(change.name);
    std::vector<scenery::Placed> things = viewOf(room, isShown).things;
    std::erase_if(things, [&](const auto& thing) { return thing.thing != name; });
    return things.empty() || scenery::findThing(name)->addsUp ||
           std::ranges::any_of(things, [&](const scenery::Placed& thing) {
               return thing.state.empty() || thing.state == change.name;
           });
}

// Whether the change can be seen in any of the states in which players see the room.
bool isSeen(const Change& change, const RoomData& room) {
    const auto view = [&](const State& state) {
        return viewOf(room, [&](const RoomData::Overlay& overlay) {
            return state.contains(overlay.picture);
        });
    };
    std::vector<State> states = statesOf(room);
    std::erase_if(states, [&](const State& state) { return !isLatest(change, room, state); });
    if (states.empty()) {  // the story never shows it
        const Situation now(change.overlays.front()->condition);
        states.emplace_back();
        for (const RoomData::Overlay& overlay : room.overlays) {
            if (now(overlay) || &overlay == change.overlays.front())
                states.back().insert(overlay.picture);
        }
    }
    const std::vector<Region> places = placesOf(change, room);
    return std::ranges::any_of(states, [&](const State& state) {
        State before = state;
        for (const RoomData::Overlay& overlay : room.overlays) {
            if (alters(change, overlay)) before.erase(overlay.picture);
        }
        const View now = view(state);
        if (differ(view(before), now, places)) return true;
        // A book that is shut again looks as it did at first: it only hides an earlier overlay.
        for (const RoomData::Overlay& overlay : room.overlays) {
            if (&overlay == change.overlays.front()) break;
            if (!alters(change, overlay)) continue;
            State other = before;
            other.insert(overlay.picture);
            if (differ(view(other), now, places)) return true;
        }
        return false;
    });
}

// Overlays whose change is too small to be made out from there.
const std::map<int, const char*> tooFar = {
    {22684, "the music box has its figure again, as one sees from the hall"},
};

void expectChangesShow(const RoomData& room) {
    if (room.twinOf != 0) return;  // shows the same as its original
    const RoomData all = withBorrowedOverlays(room);
    for (const Change& change : changesIn(all)) {
        const int picture = change.overlays.front()->picture;
        EXPECT_TRUE(tooFar.contains(picture) || isSeen(change, all))
            << room.id << " looks the same without \"" << change.name << "\", overlay " << picture;
    }
}

// Large areas take minutes, so their rooms are split into parts that are tested in parallel.
using Part = std::pair<std::string, size_t>;  // area and number

const std::map<Part, std::vector<const RoomData*>>& parts() {
    static const auto rooms = [] {  // without those that tests add later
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
        expectChangesShow(room);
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

// Returns the things that are tapped there: all that lie mostly on the spot.
std::set<std::string> thingsOn(const RoomData& room, const RoomData::Spot& spot) {
    std::set<std::string> names;
    for (const scenery::Placed& thing : viewOf(room).things) {
        if (shareOn(room, spot, thing.frame) > 0.6) names.insert(thing.thing);
    }
    return names;
}

// Whether what was tapped is rightly gone: one has gone through it, or looks into it from above.
bool isLeftBehind(const std::set<std::string>& tapped, const std::vector<scenery::Placed>& close) {
    const std::set<std::string> ways = {"door", "door pane", "padlock", "doorway", "elevator"};
    return std::any_of(tapped.begin(), tapped.end(),
                       [&](const std::string& thing) { return ways.contains(thing); }) ||
           std::any_of(close.begin(), close.end(), [](const scenery::Placed& thing) {
               return scenery::findThing(thing.thing)->placing == scenery::Thing::surface;
           });
}

// Close views that rightly don't show the thing that was tapped, and why.
const std::map<int, const char*> shownOtherwise = {
    {4031, "the cupboard's front fills the picture"},
    {4033, "the mirror has been pushed aside"},
};

TEST(RoomsData, WhatIsTappedIsThereAgainCloseBy) {
    for (const auto& [id, room] : allRooms()) {
        // A place that is built as a whole shows more than its rooms' data tells.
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

// If a tap opens a thing's drawer and leaves its door open, the picture must show both open.
TEST(RoomsData, WhatStandsOpenTogetherIsSeenTogether) {
    const auto noting = [](std::set<FlagId>& flags, bool value) {
        return [&flags, value](const rule::Node& node) {
            if (node.kind == rule::Kind::setFlag && node.value == FlagValue(value))
                flags.insert(node.flag);
        };
    };
    for (const auto& [id, room] : allRooms()) {
        if (room.twinOf != 0) continue;  // shows the same as its original
        std::set<FlagId> shutHere;
        visitRoom(room, noting(shutHere, false));
        std::map<std::string, FlagId> flags;  // by what overlays show as long as they are set
        for (const RoomData::Overlay& overlay : room.overlays) {
            const rule::Node& condition = rule::node(overlay.condition);
            if (!overlay.isSeenFromHere && condition.kind == rule::Kind::isSet &&
                shutHere.contains(condition.flag))
                flags.emplace(overlay.shows, condition.flag);
        }
        const auto seen = [&room = room](const std::set<std::string>& open) {
            return inputsOf(viewOf(room, [&](const RoomData::Overlay& overlay) {
                return open.contains(overlay.shows);
            }));
        };
        for (const RoomData::Spot& spot : room.spots) {
            std::set<FlagId> opened, shut;
            visit(spot.actions, noting(opened, true));
            visit(spot.actions, noting(shut, false));
            for (const auto& [drawer, flag] : flags) {
                if (!opened.contains(flag)) continue;
                for (const auto& [door, other] : flags) {
                    if (other == flag || shut.contains(other) ||
                        scenery::thingIn(drawer) != scenery::thingIn(door))
                        continue;
                    EXPECT_TRUE(seen({door, drawer}) != seen({door}))
                        << id << ": \"" << drawer << "\" isn't seen beside \"" << door
                        << "\". Does the thing add up?";
                }
            }
        }
    }
}

// Nothing but this test reports notes about overlays that no longer exist.
TEST(RoomsData, KnowAllOverlaysThatNotedChangesName) {
    std::set<int> written = {0};  // which names none
    for (const auto& [id, room] : allRooms()) {
        for (const RoomData::Overlay& overlay : room.overlays)
            if (!overlay.isSeenFromHere) written.insert(overlay.picture);
    }
    std::map<std::string, std::set<int>> unknown;  // by area
    auto look = [&](int view, int picture) {
        const RoomData* room = findRoom(view);
        if (!room || !written.contains(std::abs(picture)))
            unknown[room ? room->area : "no room"].insert(picture);
    };
    for (const BorrowedOverlay& change : borrowedOverlays()) {
        look(change.view, change.picture);
        look(change.view, change.before);
    }
    for (const SeenChange& change : seenChanges()) {
        for (const int picture : change.pictures) look(change.view, picture);
        look(change.view, change.beneath);
    }
    for (const auto& [area, pictures] : unknown)
        ADD_FAILURE()
            << "What rooms see of the overlays " << testing::PrintToString(pictures)
            << " was noted, but they have other numbers now. Say: build/play/note-changes \""
            << area << "\", and build again.";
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
