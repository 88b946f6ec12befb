// Everything that can stand, hang or lie in a room, by its name in the rooms' data.
//
// A thing is a function that builds a model into the space it is given; it goes into the table of
// its file with its natural size and how it is placed. Ten to thirty lines make one.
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
        ceiling,  // hangs down
        lies,     // flat on the floor
        held,     // small: on whatever is there already
        surface,  // fills the picture: what small things lie on, seen from above
        fixed,    // where it always is, in a place that is built as a whole
    } placing;
    Vec size;  // metres; decides how near the eye is
    void (*build)(const Model&);
    float stretch = 1.3f;  // how far its proportions may follow the picture's rectangle
    // Needs a hole in the wall: never, always, or in a state with this word.
    const char* hole = nullptr;
    float rim = 1;           // how high up, of its height, small things lie on it
    bool isUpright = false;  // small, but can't hang on a wall: gets a board to stand on
    bool isCoin = false;     // lies flat where its rectangle is flat
    bool addsUp = false;     // what has changed in it stays beside what changes later: lamps
    // Of a `fixed` one: the places where it is there from the start, and how, if not as usual.
    std::vector<const char*> startsIn = {};
    const char* startsAs = "";

    bool opensWall(const std::string& state) const {
        return hole && state.find(hole) != std::string::npos;
    }
};

// What can change in a place that is built as a whole is a `fixed` thing. It is there from the
// start, in these places and as `state` says (", empty"), or it comes when an overlay shows it.
Thing fromStart(std::vector<const char*> places, void (*build)(const Model&),
                const char* state = "");
Thing onceShown(void (*build)(const Model&));

// In this order a place builds those of them that are there from the start.
using Things = std::vector<std::pair<std::string, Thing>>;
using ThingsByName = std::map<std::string, Thing>;

const ThingsByName& allThings();
const Thing* findThing(const std::string& name);
// The first thing that the words name; "" for none.
std::string thingIn(const std::string& words);
// What they say of its state: ", open with key11" of "left palm, open with key11". Nothing else may
// take them apart.
std::string stateIn(const std::string& words);
bool isFixed(const std::string& name);  // whether it is a `fixed` thing
// Whether the thing looks different, or may, in this state: "open", "full of blood".
bool knowsState(const std::string& name, const std::string& state);
// What is there from the start in a place that is built as a whole, in the words of rooms.
const std::vector<std::string>& startingIn(const std::string& place);
// How large each one is where many of a thing fill a wall.
inline Flat cellOf(const Thing& thing, float width, float height) {
    return {width / std::max(1.0f, std::round(width / thing.size.x)),
            height / std::max(1.0f, std::round(height / thing.size.y))};
}
// Builds another thing as a part of this one.
void buildInto(const Model& space, const std::string& name);

// One function a file. What stands in one area only is in that area's file, in ../areas/.
Things openings();   // doors, windows, lifts, stairs
Things doorParts();  // what hangs on doors or is let into them
Things furniture();  // tables, cabinets, beds, shelves
Things fittings();   // what belongs to walls, kitchens, baths and machines
Things hospital();   // morgue, operating rooms
Things vehicles();   // the ambulance
Things figures();    // those who live there
Things keepsakes();  // small things that stand about
Things elevatorParts();
const ThingsByName& items();  // what the player carries, by item key

}  // namespace scenery
