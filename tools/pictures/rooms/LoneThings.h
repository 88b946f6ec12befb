// Whatever stands in a place must show in every room that looks there. This finds what doesn't.
#pragma once

#include <string>
#include <vector>

#include "../camera/Render.h"

struct LoneThing {
    std::string thing;
    int shownIn, missingIn;  // views
    scenery::Region place;   // where the second view should show it
};

// Looks at the rooms as players see them: whoever has left a drawer has shut it. Uses all cores.
std::vector<LoneThing> loneThingsIn(const std::string& area);
