// Records changes that rooms should show but their handwritten overlays don't, for
// BorrowedOverlays.h and SeenChanges.h. Run it whenever a place, a stance or an overlay has
// changed, then build again:
//
//     note-changes                     for the whole house, which takes minutes
//     note-changes "dining room" 4151  for areas as beginArea() names them, and views
//
// For a new overlay, `note-changes 4100 "hutch of the room, left open"` prints where the room's
// picture changes, with the next free number.
#include <algorithm>
#include <fstream>
#include <iostream>
#include <mutex>
#include <set>

#include "AllCores.h"
#include "ProjectFolder.h"
#include "main/views/Rooms.h"
#include "pictures/rooms/Patches.h"
#include "pictures/rooms/Sightlines.h"
#include "pictures/scenery/Things.h"

namespace {

int printOverlay(int view, const std::string& words) {
    const RoomData* room = findRoom(view);
    const auto region = room && stanceOf(*room) ? Sightlines(*room).changedBy(words)
                                                : std::optional<scenery::Region>();
    if (!region) {
        std::cerr << "Nothing of that is seen there.";
        if (words.find(", ") == std::string::npos)
            std::cerr << " Has it a state, as \"" << words << ", gone\"?";
        std::cerr << "\n";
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

struct Noted {
    std::vector<BorrowedOverlay> borrowed;
    std::vector<SeenChange> seen;
};

void write(const std::map<int, Noted>& rooms) {
    std::ofstream borrowed(projectFolder +
                           std::string("/tools/pictures/rooms/BorrowedOverlays.inc")),
        seen(projectFolder + std::string("/src/main/views/SeenChanges.inc"));
    for (const auto& [view, noted] : rooms) {
        for (const BorrowedOverlay& change : noted.borrowed)
            borrowed << "{" << view << ", " << change.picture << ", " << change.before << "},\n";
        for (const SeenChange& change : noted.seen) {
            seen << "{" << view << ", {";
            for (size_t i = 0; i < change.pictures.size(); ++i)
                seen << (i > 0 ? ", " : "") << change.pictures[i];
            seen << "}, " << change.beneath << ", " << change.x << ", " << change.y << ", "
                 << change.width << ", " << change.height << "},\n";
        }
    }
}

}  // namespace

int main(int count, char** arguments) {
    const std::set<std::string> names(arguments + 1, arguments + count);
    if (count == 3 && !scenery::thingIn(arguments[2]).empty() && std::atoi(arguments[1]) != 0)
        return printOverlay(std::atoi(arguments[1]), arguments[2]);
    for (const std::string& name : names) {
        const auto isCalledSo = [&](const auto& room) {
            return name == room.second.area || name == std::to_string(room.first);
        };
        if (std::ranges::any_of(allRooms(), isCalledSo)) continue;
        std::cerr << "No thing, area or view is called \"" << name << "\".\n";
        return EXIT_FAILURE;
    }
    std::vector<const RoomData*> rooms;
    std::map<int, Noted> noted;
    for (const auto& [id, room] : allRooms()) {
        if (room.twinOf != 0) continue;  // shows the same as its original
        const bool isWanted =
            names.empty() || names.contains(room.area) || names.contains(std::to_string(id));
        if (isWanted) rooms.push_back(&room);
        if (isWanted) continue;
        const auto isOfIt = [&, view = id](const auto& change) { return change.view == view; };
        std::ranges::copy_if(borrowedOverlays(), std::back_inserter(noted[id].borrowed), isOfIt);
        std::ranges::copy_if(seenChanges(), std::back_inserter(noted[id].seen), isOfIt);
    }
    if (rooms.empty()) {
        std::cerr << "note-changes [AREA | VIEW]... or VIEW \"THING, STATE\"\n";
        return EXIT_FAILURE;
    }
    // Start with the rooms that take longest.
    std::ranges::stable_sort(rooms, std::greater(),
                             [](const RoomData* room) { return room->overlays.size(); });
    size_t done = 0;
    std::mutex mutex;
    onAllCores(rooms, [&](const RoomData* room) {
        Noted found{overlaysToBorrow(*room), {}};
        found.seen = patchesFor(*room, found.borrowed);
        const std::lock_guard lock(mutex);
        noted[room->id] = std::move(found);
        std::cout << "\r" << ++done << " of " << rooms.size() << " rooms" << std::flush;
    });
    std::cout << "\n";
    write(noted);
}
