// Where the elevators lead: from the sanctuary to the next unfinished area, and from each area back
// when its code is entered on the panel. The panel and the ride are devices of their own; what
// starts them, and what a ride completes, are operations of the rules table (Game.h).
#pragma once

#include <optional>
#include <vector>

struct ElevatorTrip {
    int cancelView;      // where leaving the panel without a ride leads
    int completionView;  // where the right code's ride leads; 0: there is none yet
    const char* colour;  // of the car
};

// By the number of trips made; nothing after the last one.
std::optional<ElevatorTrip> elevatorTrip(int tripsMade, bool tutorialIsOver);

// Not while the area still has what the player needs and couldn't come back for.
bool mayElevatorLeave();

// That the player is to leave, as the log calls it.
const char* elevatorArea();

// All rooms that an elevator can bring the player to.
std::vector<int> elevatorStops();
