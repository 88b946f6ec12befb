// Where the elevators lead: from the sanctuary to the next unfinished area, and from each area back
// when its code is entered on the panel.
#pragma once

#include <optional>

struct ElevatorTrip {
    int cancelView;      // where leaving the panel without a ride leads
    int completionView;  // where the right code's ride leads; 0: there is none yet
    const char* colour;  // of the car
};

// By the number of trips made; nothing after the last one.
std::optional<ElevatorTrip> elevatorTrip(int tripsMade, bool tutorialIsOver, bool censored);
