// A picture of the game: a place in the house with things in it, each given by where the picture
// should show it.
//
//     View view{.area = "morgue", .seed = 3998};
//     view.things = {{"elevator", "open", {778, 140, 1010, 630}},
//                    {"cubbies", "", {348, 148, 755, 538}}};
//     save(photograph(view), "3998.jpg");
//
// Where things stand in space, how large the room is and how high the eye is all follow from these
// rectangles and the things' natural sizes.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "../camera/Render.h"

namespace scenery {

struct Frame {
    float x1, y1, x2, y2;  // pixels
    float width() const { return x2 - x1; }
    float height() const { return y2 - y1; }
    bool meets(const Frame& o) const { return x1 < o.x2 && o.x1 < x2 && y1 < o.y2 && o.y1 < y2; }
};

class SharedThing;

struct Placed {
    std::string thing;  // its name: see Things.h
    std::string state;  // "open", "off", "seen from the side" ...
    Frame frame;
    std::string text = {};  // what is written on it
    // If set, it lies where another view's picture shows it. Otherwise it is placed by `frame`.
    std::shared_ptr<const SharedThing> shared = {};
};

struct View {
    std::string area;  // the name of a place: see Places.h
    uint32_t seed = 1;
    std::vector<Placed> things;
    // Where no clutter may lie: places that answer a tap (`clear`), and those that change later.
    std::vector<Frame> clear = {}, changing = {};
    bool isCensored = false;  // without blood and the dead
    // The room before anything in it changed. Later states are drawn in the same space and light.
    std::shared_ptr<const View> first = {};
};

// Parses "AREA: THING, STATE x1,y1,x2,y2; ...". Throws if a thing isn't known.
View viewIn(const std::string& words, uint32_t seed);

Picture photograph(const View& view, const Region& region = {});
Picture glimpse(const View& view, const Region& region, int apart);
// An item that the player carries, alone on a transparent background.
Picture photographItem(const std::string& key);
// Everything that determines a view's picture, except the program itself.
std::string inputsOf(const View& view);
// A hash of what the picture will show: it changes when the picture does, and only then.
uint64_t fingerprintOf(const View& view);
uint64_t fingerprintOfItem(const std::string& key);

}  // namespace scenery
