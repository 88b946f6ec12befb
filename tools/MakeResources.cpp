// Makes the game's pictures and sounds:
//
//     make-resources FOLDER [PART OF A PATH]   all, or those with this in their path
//     make-resources FOLDER --beginning        what a new game needs until its first elevator ride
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
        std::cerr << "make-resources FOLDER [PART OF A PATH | --beginning]\n";
        return 2;
    }
    // The tests fail on them; whoever writes another room can still play.
    for (const auto& [id, room] : allRooms()) {
        for (const std::string& mistake : mistakesIn(room)) std::cerr << mistake << "\n";
    }
    const std::string choice = argc > 2 ? argv[2] : "";
    const bool onlyBeginning = choice == "--beginning";
    Jobs jobs;
    addInterface(jobs);
    addRoomPictures(jobs, true);
    addSounds(jobs);
    addLicences(jobs);
    addDevices(jobs);
    addParticles(jobs);
    addPuzzles(jobs);
    addItemPictures(jobs);
    addHintPictures(jobs, true);
    addScenes(jobs);
    addDefaultCarousel(jobs);
    if (!onlyBeginning) {
        addRoomPictures(jobs, false);
        addHintPictures(jobs, false);
    }
    return makeAll(jobs, argv[1], onlyBeginning ? "" : choice) ? 0 : 1;
}
