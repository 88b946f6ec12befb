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

#include "main/views/Rooms.h"
#include "pictures/rooms/RoomPictures.h"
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
        const scenery::Frame& frame = bare.things[i].frame;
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

// Several overlays may share one change; it has to show in one of them.
void expectOverlaysShow(const RoomData& room) {
    std::map<int, std::string> changes;  // by slot
    std::map<std::string, double> shown;
    for (const RoomData::Overlay& overlay : room.overlays) {
        std::string& change = changes[overlay.slot];
        change = inputsOf(viewOf(room, [&](const auto& other) { return &other == &overlay; }));
        auto isBeneath = [&](const RoomData::Overlay& other) {
            return other.slot < overlay.slot && changes[other.slot] != change;
        };
        auto isThere = [&](const auto& other) { return &other == &overlay || isBeneath(other); };
        shown[change] =
            std::max(shown[change],
                     difference(viewOf(room, isBeneath), viewOf(room, isThere), regionOf(overlay)));
    }
    for (const RoomData::Overlay& overlay : room.overlays) {
        EXPECT_GT(shown[changes[overlay.slot]], 0.01)
            << room.id << ": overlay " << overlay.picture << " looks like the room without it";
    }
}

// An area's rooms in parts: large areas take minutes, and the parts are tested side by side.
using Part = std::pair<std::string, size_t>;  // area and number

std::map<Part, std::vector<const RoomData*>> parts() {
    constexpr size_t mostRooms = 10;
    std::map<std::string, size_t> counts;
    std::map<Part, std::vector<const RoomData*>> all;
    for (const auto& [id, room] : allRooms()) {
        all[{room.area, counts[room.area]++ / mostRooms}].push_back(&room);
    }
    return all;
}

std::vector<Part> partNames() {
    addSampleRooms();
    std::vector<Part> names;
    for (const auto& [name, rooms] : parts()) names.push_back(name);
    return names;
}

class RoomsTest : public testing::TestWithParam<Part> {};

TEST_P(RoomsTest, ShowWhatTheySpeakOf) {
    const std::vector<const RoomData*> rooms = parts()[GetParam()];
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

TEST(MistakesTest, NameTheRoomAndTheWord) {
    using namespace rule;
    beginArea("pantri");
    Room(201)
        .spot(everywhere, {})
        .shows("lampp")
        .spot({0, 100, 0, 100}, {})
        .shows("door, lokced")
        .overlay(2011, Corner{500, 100}, {200, 400}, flag::cubbieOpen)
        .shows("cabinet, open with fork and spooon")
        .overlay(2012, Corner{800, 100}, {200, 400}, flag::cubbieOpen);
    const std::vector<std::string> mistakes = mistakesIn(*findRoom(201));
    const char* const words[] = {"pantri", "lampp", "lokced", "spooon", "2012"};
    ASSERT_EQ(mistakes.size(), std::size(words)) << testing::PrintToString(mistakes);
    for (size_t i = 0; i < mistakes.size(); ++i) {
        EXPECT_NE(mistakes[i].find("room 201"), std::string::npos) << mistakes[i];
        EXPECT_NE(mistakes[i].find(words[i]), std::string::npos) << mistakes[i];
    }
}

}  // namespace
