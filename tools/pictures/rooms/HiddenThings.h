// Whatever players can take or read in a room must be visible there. This finds what isn't.
#pragma once

#include <string>
#include <vector>

#include "RoomPictures.h"

struct HiddenThing {
    std::string thing;
    scenery::Region place;  // where it should be seen
    std::string how;        // "only 35% of it stands out"
};

// Looks at the states in which players take or read things there.
std::vector<HiddenThing> hiddenThingsIn(const RoomData& room);
