// All rooms of the game, and their reader: draws the current one and answers taps on it.
#pragma once

#include <functional>
#include <map>

#include "main/views/Room.h"
#include "platform/stage/Object.h"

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
void addTwins(const std::vector<const RoomData*>& originals);

// By id. Filled at the first call, once in a run of the program.
const std::map<int, RoomData>& allRooms();
const RoomData* findRoom(int id);

// The rooms that are built next belong to this area.
void beginArea(const char* name);
RoomData& addRoom(int id);  // for Room

// Draws the current view. Without a room for it the first view is shown instead, once.
void displayViewAndOverviews(bool noFallback = false);
void handleNormalTapEvent(double x, double y);
stage::Point lastTap();

// For rules that let something happen later. A restart of the game forgets what is pending.
void runLater(double milliseconds, std::function<void()> callback);
void forgetPendingActions();
