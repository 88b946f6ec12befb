// Lists things that one room's picture shows and another's doesn't, though it looks at the same
// spot:
//
//     list-lone-things ["bright atrium"]...     areas as beginArea() names them; else all
//
// The last line says how many there are.
#include <iostream>
#include <set>

#include "main/views/Rooms.h"
#include "pictures/rooms/LoneThings.h"
#include "pictures/rooms/RoomPictures.h"

int main(int count, char** arguments) {
    std::set<std::string> areas(arguments + 1, arguments + count);
    if (areas.empty()) {
        for (const auto& [id, room] : allRooms()) {
            if (stanceOf(room)) areas.insert(room.area);
        }
    }
    size_t sum = 0;
    for (const std::string& area : areas) {
        const std::vector<LoneThing> found = loneThingsIn(area);
        sum += found.size();
        for (const LoneThing& lone : found)
            std::cout << area << ": " << lone.thing << ", shown in " << lone.shownIn
                      << ", is missing in " << lone.missingIn << " at " << lone.place.x << ", "
                      << lone.place.y << ", " << lone.place.width << " x " << lone.place.height
                      << "\n";
        std::cout << std::flush;
    }
    std::cout << sum << " lone things\n";
    return sum == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}
