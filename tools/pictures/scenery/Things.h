// Everything that can stand, hang or lie in a room, by its name in the rooms' data.
//
// A thing is a function, usually of ten to thirty lines, that builds a model into the space it is
// given. The table in its file also holds its natural size and how it is placed.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "Model.h"

namespace scenery {

struct Thing {
    enum Placing {
        hangs,    // on the back wall
        stands,   // against or in the back wall, on the floor
        floor,    // anywhere on the floor
        top,      // on a table or whatever stands there
        ceiling,  // hangs from the ceiling
        lies,     // flat on the floor
        held,     // small: on whatever is there already
        surface,  // fills the picture: what small things lie on, seen from above
        fixed,    // always in the same spot, in a place that is built as a whole
    } placing;
    Vec size;  // meters; decides how close the eye is
    void (*build)(const Model&);
    float stretch = 1.3f;  // how far its proportions may follow the picture's rectangle
    // Whether it needs a hole in the wall: null never, "" always, otherwise in states with this
    // word.
    const char* hole = nullptr;
    float restingHeight = 1;  // how high up small things lie on it, as a fraction of its height
    bool isUpright = false;   // small, but can't hang on a wall: gets a board to stand on
    bool isCoin = false;      // lies flat where its rectangle is flat
    bool addsUp = false;      // a new state adds to earlier ones instead of replacing them: lamps
    // For a `fixed` thing: the places where it is there from the start, and its state there, if not
    // the usual one.
    std::vector<const char*> startsIn = {};
    const char* startsAs = "";

    bool opensWall(const std::string& state) const {
        return hole && state.find(hole) != std::string::npos;
    }
};

// Whatever can change in a place that is built as a whole is a `fixed` thing. Either it is there
// from the start, in these places and in this state (", empty"), or it appears once an overlay
// shows it.
Thing fromStart(std::vector<const char*> places, void (*build)(const Model&),
                const char* state = "");
Thing onceShown(void (*build)(const Model&));

// Ordered, because a place builds those that are there from the start in this order.
using Things = std::vector<std::pair<std::string, Thing>>;
using ThingsByName = std::map<std::string, Thing>;

const ThingsByName& allThings();
const Thing* findThing(const std::string& name);
// The first thing named in `words`, or "".
std::string thingIn(const std::string& words);
// The part of `words` that gives the thing's state: ", open with key11" in "left palm, open with
// key11". Nothing else may take them apart.
std::string stateIn(const std::string& words);
bool isFixed(const std::string& name);  // whether it is placed as `fixed`
// Whether the thing looks different, or may, in this state: "open", "full of blood".
bool knowsState(const std::string& name, const std::string& state);
// What is there from the start in a place that is built as a whole, written as in the rooms' data.
const std::vector<std::string>& startingIn(const std::string& place);
// The size of each one where many of a thing fill a wall.
inline Flat cellOf(const Thing& thing, float width, float height) {
    return {width / std::max(1.0f, std::round(width / thing.size.x)),
            height / std::max(1.0f, std::round(height / thing.size.y))};
}
// Builds the named thing into this space, as part of another one.
void buildInto(const Model& space, const std::string& name);

// One function per file. Things that stand in only one area are in that area's file in ../areas/.
Things openings();   // doors, windows, elevators, stairs
Things doorParts();  // what hangs on doors or is set into them
Things furniture();  // tables, cabinets, beds, shelves
Things fittings();   // fixtures of walls, kitchens and baths; machines
Things hospital();   // morgue, operating rooms
Things vehicles();   // the ambulance
Things figures();    // those who live there
Things keepsakes();  // small things that stand about
Things elevatorParts();
const ThingsByName& items();  // what the player carries, by item key

}  // namespace scenery
