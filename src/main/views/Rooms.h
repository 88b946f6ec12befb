// All rooms of the game.
#pragma once

#include <map>

#include "main/views/Room.h"

// One function per file; each builds the rooms of that file.
void addOpeningRooms();
void addMorgueRooms();
void addDormitoryHallway();
void addDormitoryRooms();
void addOperatingRooms();
void addSanctuaryHall();
void addZodiacDoors();
void addSanctuaryRooms();
void addElevatorCars();
void addDiningRoom();
void addDarkDiningRoom();
void addHallway1();
void addPantry();
void addThreeRooms();
void addBabyRoom();
void addBombRooms();
void addSterileRooms();
void addHangmanRooms();
void addHallways2And3();
void addPianoRoom();
void addCarouselHalls();
void addDarkAtrium();
void addBrightAtrium();
void addGalleries();
void addTestPages();
void finishTwin(RoomData& twin, const RoomData& original);  // when both are built

// By id. The first call builds them all, once per run of the program.
const std::map<int, RoomData>& allRooms();
const RoomData* findRoom(int id);

// Rooms built after this call belong to this area.
void beginArea(const char* name);
RoomData& addRoom(int id);  // for Room's constructor
