// Everything that can stand, hang or lie in a room, by its name in the rooms' data.
//
// A thing is a function that builds a model into the space it is given; it goes into the table of its
// file with how it is placed. Ten to thirty lines make one.
#pragma once

#include <map>
#include <string>

#include "Model.h"

struct Thing {
    enum Placing {
        wall,      // hangs on or is part of the back wall
        floor,     // stands on the floor
        ceiling,   // hangs down
        lies,      // lies flat on the floor or on a table
        held,      // small: in front of whatever is there
    } placing;
    float depth;  // metres
    void (*build)(const Model&);
};
using Things = std::map<std::string, Thing>;

const Thing* findThing(const std::string& name);
// The longest name of a thing that stands in the words; "" for none.
std::string thingIn(const std::string& words);

Things furniture();  // doors, cabinets, tables, paintings ...
Things fittings();   // what belongs to hospitals, lifts, kitchens, machines
Things items();      // what the player carries, by item key
