// Where the elevators lead: from the sanctuary to the next unfinished area, and back from each area
// once its code has been entered on the panel. Panel and ride are devices of their own. What starts
// them, and what a ride completes, are functions of Game (Game.h).
#pragma once

#include <optional>
#include <vector>

struct ElevatorTrip {
    int cancelView;      // where leaving the panel without a ride leads
    int completionView;  // where the ride after the right code leads; 0: no destination
    const char* colour;  // of the car
};

// The trip that follows after `tripsMade` others; nothing after the last one.
std::optional<ElevatorTrip> elevatorTrip(int tripsMade, bool tutorialIsOver);

// False while the area still has something that the player needs and couldn't come back for.
bool mayElevatorLeave();

// The log's name for the area that the player is to leave.
const char* elevatorArea();

// All rooms that an elevator can bring the player to.
std::vector<int> elevatorStops();
