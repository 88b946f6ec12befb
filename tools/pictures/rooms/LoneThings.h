// What stands in a place is seen by everybody who looks there. Here is found what isn't.
#pragma once

#include <string>
#include <vector>

#include "../camera/Render.h"

struct LoneThing {
    std::string thing;
    int shownIn, missingIn;  // views
    scenery::Region place;   // where the second one would show it
};

// As players meet the area's rooms: whoever has left a drawer has shut it. Takes all cores.
std::vector<LoneThing> loneThingsIn(const std::string& area);
