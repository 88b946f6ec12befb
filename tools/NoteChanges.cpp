// Notes in src/main/views/SeenChanges.inc which rooms see something change that another room's
// overlay tells of: note-changes. To be called whenever a place, a stance or such an overlay has
// changed.
//
// For the overlay itself, `note-changes 4100 "hutch of the room, left open"` prints where the
// room's picture changes, with the next free number.
#include <fstream>
#include <iostream>
#include <set>
#include <thread>

#include "ProjectFolder.h"
#include "main/views/Rooms.h"
#include "pictures/rooms/Lookout.h"

static int printOverlay(int view, const std::string& words) {
    const RoomData* room = findRoom(view);
    const auto region = room && Lookout::isWhole(*room) ? Lookout(*room).changedBy(words)
                                                        : std::optional<scenery::Region>();
    if (!region) {
        std::cerr << "Nothing of that is seen there.\n";
        return EXIT_FAILURE;
    }
    int last = 0;
    for (const auto& [id, each] : allRooms()) {
        for (const RoomData::Overlay& overlay : each.overlays)
            last = std::max(last, overlay.picture);
    }
    std::cout << ".overlay(" << last + 1 << ", Corner{" << region->x << ", " << region->y << "}, {"
              << region->width << ", " << region->height << "}, ...).shows(\"" << words << "\")\n";
    return EXIT_SUCCESS;
}

int main(int count, char** arguments) {
    if (count == 3) return printOverlay(std::atoi(arguments[1]), arguments[2]);
    if (count != 1) {
        std::cerr << "note-changes [VIEW \"THING, STATE\"]\n";
        return EXIT_FAILURE;
    }
    std::map<std::string, std::vector<SeenChange>> changes;
    for (const auto& [id, room] : allRooms()) {
        if (Lookout::isWhole(room)) changes[room.area];
    }
    std::vector<std::thread> threads;
    for (auto& [area, seen] : changes)
        threads.emplace_back([&area = area, &seen = seen] { seen = changesSeenIn(area); });
    for (std::thread& thread : threads) thread.join();

    std::ofstream file(projectFolder + std::string("/src/main/views/SeenChanges.inc"));
    for (const auto& [area, seen] : changes) {
        if (!seen.empty()) file << "// " << area << "\n";
        for (const SeenChange& change : seen)
            file << "{" << change.view << ", " << change.picture << ", " << change.x << ", "
                 << change.y << ", " << change.width << ", " << change.height << "},\n";
    }
}
