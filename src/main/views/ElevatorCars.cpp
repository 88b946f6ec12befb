// What the player sees during a ride.
#include "main/views/Rooms.h"

using namespace rule;

// clang-format off
void addElevatorCars() {
    beginArea("elevator cars");

    Room(4657, "the red elevator in motion, by code").packaged().spot(everywhere, {});
    Room(4659, "the blue elevator in motion, by code").packaged().spot(everywhere, {});
    Room(4670, "the blue elevator in motion").packaged().spot(everywhere, {});
    Room(4671, "the red elevator in motion").packaged().spot(everywhere, {});

    // Nothing leads to these two.
    Room(4664, "a second way into the intro").spot(everywhere, {start(&Game::csIntro)});
    Room(5725, "an empty corner");
}
