// What a room gives to take or to read is seen there. Here is found what isn't.
#pragma once

#include <string>
#include <vector>

#include "RoomPictures.h"

struct HiddenThing {
    std::string thing;
    scenery::Region place;  // where it should be seen
    std::string how;        // "only 35% of it stands out"
};

// In the states in which players take or read it there.
std::vector<HiddenThing> hiddenThingsIn(const RoomData& room);
