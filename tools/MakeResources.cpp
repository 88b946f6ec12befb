// Makes the game's pictures and sounds: make-resources FOLDER [only paths with this in them]
#include <iostream>

#include "Workshop.h"
#include "main/views/Rooms.h"
#include "pictures/devices/Devices.h"
#include "pictures/interface/Interface.h"
#include "pictures/particles/Particles.h"
#include "pictures/puzzles/Puzzles.h"
#include "pictures/rooms/RoomPictures.h"
#include "pictures/scenes/Scenes.h"
#include "server/DefaultCarousel.h"
#include "sounds/Sounds.h"

int main(int argc, char** argv) {
    if (argc < 2) {
        std::cerr << "make-resources FOLDER [PART OF A PATH]\n";
        return 2;
    }
    // The tests fail on them; whoever writes another room can still play.
    for (const auto& [id, room] : allRooms()) {
        for (const std::string& mistake : mistakesIn(room)) std::cerr << mistake << "\n";
    }
    Jobs jobs;
    addSounds(jobs);
    addInterface(jobs);
    addDevices(jobs);
    addParticles(jobs);
    addPuzzles(jobs);
    addItemPictures(jobs);
    addRoomPictures(jobs);
    addHintPictures(jobs);
    addScenes(jobs);
    addDefaultCarousel(jobs);
    return makeAll(jobs, argv[1], argc > 2 ? argv[2] : "") ? 0 : 1;
}
