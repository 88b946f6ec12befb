// Whether overlays fit: what is put together looks like the room photographed in one piece, in the
// states in which players meet it.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "main/views/Rooms.h"
#include "pictures/rooms/Seams.h"
#include "pictures/rooms/Story.h"
#include "pictures/rooms/ToldChanges.h"

namespace {

// Weaker ones are a shade on a plank or a line of one pixel: nobody finds them who isn't told.
constexpr double noticed = 4;

std::set<std::string> changingAreas() {
    std::set<std::string> areas;
    for (const auto& [id, room] : allRooms()) {
        if (!room.overlays.empty()) areas.insert(room.area);
    }
    return areas;
}

class SeamsTest : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(In, SeamsTest, testing::ValuesIn(changingAreas()), [](const auto& test) {
    std::string name = test.param;
    std::ranges::replace(name, ' ', '_');
    return name;
});

TEST_P(SeamsTest, OverlaysLookLikeTheRoomInOnePiece) {
    for (const auto& [id, room] : allRooms()) {
        if (room.area != GetParam() || room.overlays.empty() || id < 1000) continue;  // a sample
        const RoomData whole = withToldChanges(room);
        for (const State& state : statesOf(whole)) {
            const auto isShown = [&](const RoomData::Overlay& overlay) {
                return holdsIn(state, whole, overlay.condition);
            };
            const Picture seen = reducedToSamples(seenIn(room, isShown)),
                          right = reducedToSamples(photograph(viewOf(whole, isShown)));
            for (const Seam& seam : seamsBetween(seen, right, noticed)) {
                ADD_FAILURE() << "a seam of strength " << seam.strength << " in " << id << " at "
                              << seam.place.x << ", " << seam.place.y << ", " << seam.place.width
                              << " x " << seam.place.height << ": say build/play/note-changes "
                              << id << ", or look at it with build/play/show-seams FOLDER " << id;
            }
        }
    }
}

}  // namespace
