// Whether overlays fit: in all states in which players see a room, what is put together from its
// pictures must look like the room drawn in one piece.
#include <gtest/gtest.h>

#include <algorithm>
#include <exception>
#include <fstream>
#include <map>
#include <set>
#include <sstream>
#include <vector>

#include "AllCores.h"
#include "ProjectFolder.h"
#include "main/views/Rooms.h"
#include "pictures/rooms/BorrowedOverlays.h"
#include "pictures/rooms/Seams.h"
#include "pictures/rooms/Story.h"

namespace {

// A seam can be seen from 1 on, but files can add half as much where colors change finely.
constexpr double noticed = 1.5;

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

void lookAt(const RoomData& room) try {
    const RoomData whole = withBorrowedOverlays(room);
    for (const State& state : statesOf(whole)) {
        if (state.empty()) continue;  // nothing has been laid over it
        const auto isShown = [&](const RoomData::Overlay& overlay) {
            return holdsIn(state, whole, overlay.condition);
        };
        const Picture seen = seenIn(room, isShown), right = photograph(viewOf(whole, isShown));
        for (const Seam& seam : seamsBetween(seen, right, noticed)) {
            ADD_FAILURE() << "a seam of strength " << seam.strength << " in " << room.id << " at "
                          << seam.place.x << ", " << seam.place.y << ", " << seam.place.width
                          << " x " << seam.place.height << ": draw the room (build/play/show-rooms "
                          << "FOLDER " << room.id << "); if it stays, say build/play/note-changes "
                          << room.id << ", or look at it with build/play/show-seams FOLDER "
                          << room.id;
        }
    }
} catch (const std::exception& error) {  // in a thread it would end the program
    ADD_FAILURE() << error.what() << ": say build/play/show-rooms FOLDER " << room.id;
}

TEST_P(SeamsTest, OverlaysThatSayDifferentThingsLookDifferent) {
    for (const auto& [id, room] : allRooms()) {
        if (room.area != GetParam()) continue;
        std::map<std::string, const RoomData::Overlay*> known;  // by their files
        for (const RoomData::Overlay& overlay : room.overlays) {
            if (overlay.isSeenFromHere) continue;  // from afar much looks alike
            std::ostringstream bytes;
            bytes << std::ifstream(projectFolder + std::string("/build/resources/") +
                                   pictureOf(room, overlay).path())
                         .rdbuf();
            if (bytes.str().empty()) continue;
            const RoomData::Overlay& first =
                *known.try_emplace(bytes.str(), &overlay).first->second;
            EXPECT_EQ(changesBy(first), changesBy(overlay))
                << "overlays " << first.picture << " and " << overlay.picture << " of " << id
                << " are the same picture: let the thing look as the words say";
        }
    }
}

TEST_P(SeamsTest, OverlaysLookLikeTheRoomInOnePiece) {
    std::vector<const RoomData*> rooms;
    for (const auto& [id, room] : allRooms()) {
        const bool isSample = id < 1000;  // which has no pictures
        if (room.area == GetParam() && !room.overlays.empty() && !isSample) rooms.push_back(&room);
    }
    // On one core, the largest area would take ten minutes.
    onAllCores(rooms, [](const RoomData* room) { lookAt(*room); });
}

}  // namespace
