// All rooms of the game, and their reader: draws the current one and answers taps on it.
#pragma once

#include <map>

#include "main/views/Room.h"
#include "platform/input/Touch.h"
#include "platform/time/Scope.h"

// One function a file; each builds the rooms of its area.
void addOpeningRooms();
void addMorgueRooms();
void addTestPages();

// By id. Filled at the first call, once in a run of the program.
const std::map<int, RoomData>& allRooms();
const RoomData* findRoom(int id);

// The rooms that are built next belong to this area.
void beginArea(const char* name);

// Draws the current view. Without a room for it the first view is shown instead, once.
void displayViewAndOverviews(bool noFallback = false);
void handleNormalTapEvent(const TouchEvent& event, double x, double y);

// What the rules have started to happen later ends here; a restart of the game calls it.
void forgetPendingActions();
