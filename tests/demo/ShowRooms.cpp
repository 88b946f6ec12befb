// Draws the sample rooms into a folder, to be looked at: show-rooms FOLDER
#include <iostream>
#include <string>

#include "main/views/Rooms.h"
#include "pictures/rooms/RoomPictures.h"
#include "workshop/SampleRooms.h"

int main(int count, char** arguments) {
    if (count < 2) {
        std::cerr << "show-rooms FOLDER\n";
        return EXIT_FAILURE;
    }
    addSampleRooms();
    for (const auto& [id, room] : allRooms()) {
        if (id < 1000)
            save(photograph(viewOf(room)),
                 std::string(arguments[1]) + "/" + std::to_string(id) + ".jpg");
    }
}
