// All rooms of the game.
#pragma once

#include <map>

#include "main/views/Room.h"

// One function a file; each builds the rooms of its area.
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
void finishTwin(RoomData& twin, const RoomData& original);  // once both are written

// By id. Filled at the first call, once in a run of the program.
const std::map<int, RoomData>& allRooms();
const RoomData* findRoom(int id);

// The rooms that are built next belong to this area.
void beginArea(const char* name);
RoomData& addRoom(int id);  // for Room
