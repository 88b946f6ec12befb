// Shows where a room with its overlays looks different from the room photographed in one piece:
//
//     show-seams FOLDER                        the whole house
//     show-seams FOLDER "dining room" 4151     areas as beginArea() names them, or views
//
// Each seam gets a picture, with what the player sees on the left and what should be there on the
// right. seams.txt lists them: strength, view, place, area, and which overlays show. The rooms'
// pictures must be up to date.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <mutex>

#include "AllCores.h"
#include "NamedRooms.h"
#include "pictures/rooms/BorrowedOverlays.h"
#include "pictures/rooms/Seams.h"
#include "pictures/rooms/Story.h"

namespace {

// The place and its surroundings, in the game's size; a small place is doubled, a large one halved.
Picture sideBySide(const Picture& seen, const Picture& whole, const scenery::Region& place) {
    constexpr int wide = 640, high = 360, gap = 8;
    const auto fits = [&](double share) {
        return place.width < wide * share && place.height < high * share;
    };
    const int halves = fits(0.4) ? 1 : fits(0.9) ? 2 : 4;  // half pixels between samples
    const int width = wide * halves / 2, height = high * halves / 2;
    const int left = std::clamp(place.x + (place.width - width) / 2, 0, 1280 - width),
              top = std::clamp(place.y + (place.height - height) / 2, 0, 720 - height);
    Picture both(2 * wide + gap, high);
    for (int y = 0; y < high; ++y) {
        for (int x = 0; x < wide; ++x) {
            const int fromX = left + x * halves / 2, fromY = top + y * halves / 2;
            std::copy_n(seen.at(fromX, fromY), 4, both.at(x, y));
            std::copy_n(whole.at(fromX, fromY), 4, both.at(wide + gap + x, y));
        }
    }
    return both;
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 2 || arguments[1][0] == '-') {
        std::cerr << "show-seams FOLDER [AREA | VIEW]...\n";
        return EXIT_FAILURE;
    }
    const std::string folder = arguments[1];
    std::vector<const RoomData*> rooms = roomsNamed({arguments + 2, arguments + count});
    std::erase_if(rooms, [](const RoomData* room) { return room->overlays.empty(); });
    std::filesystem::create_directories(folder);
    std::ofstream list(folder + "/seams.txt");
    std::mutex listMutex;

    onAllCores(rooms, [&](const RoomData* each) {
        const RoomData &room = *each, whole = withBorrowedOverlays(room);
        for (const State& state : statesOf(whole)) {
            const auto isShown = [&](const RoomData::Overlay& overlay) {
                return holdsIn(state, whole, overlay.condition);
            };
            const Picture seen = seenIn(room, isShown), right = photograph(viewOf(whole, isShown));
            for (const Seam& seam : seamsBetween(seen, right)) {
                const scenery::Region& at = seam.place;
                const std::string name = std::to_string(room.id) + "-" + std::to_string(at.x) +
                                         "-" + std::to_string(at.y) + ".jpg";
                save(sideBySide(seen, right, at), folder + "/" + name);
                const std::lock_guard lock(listMutex);
                list << seam.strength << "\t" << room.id << "\t" << at.x << "," << at.y << " "
                     << at.width << "x" << at.height << "\t" << room.area << "\t";
                for (const int picture : state) list << " " << picture;
                list << std::endl;
            }
        }
    });
}
