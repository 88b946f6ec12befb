// A picture of the game: a place of the house with things in it, each where the picture is to show
// it.
//
//     View view{.area = "morgue", .seed = 3998};
//     view.things = {{"elevator", "open", {778, 140, 1010, 630}}, {"cubbies", "", {348, 148, 755,
//     538}}}; save(photograph(view), "3998.jpg");
//
// Where things stand in space, how large the room is and how high the eye follows from the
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

class Laid;

struct Placed {
    std::string thing;  // a name in Things.h
    std::string state;  // "open", "off", "seen from the side" ...
    Frame frame;
    std::string text = {};  // what is written on it
    // Where another view shows it; else it has its place by this one's frame.
    std::shared_ptr<const Laid> laid = {};
};

struct View {
    std::string area;  // a name in Places.cpp
    uint32_t seed = 1;
    std::vector<Placed> things;
    // Where nothing may lie that has no meaning: places that answer a tap, and those that change
    // later.
    std::vector<Frame> clear = {}, changing = {};
    bool isCensored = false;  // without blood and the dead
    // The room before anything changed in it. What follows is drawn in the same place and light.
    std::shared_ptr<const View> first = {};
};

// Written as "AREA: THING, STATE x1,y1,x2,y2; ..."; throws where a thing isn't known.
View viewIn(const std::string& words, uint32_t seed);

Picture photograph(const View& view, const Region& region = {});
Picture glimpse(const View& view, const Region& region, int apart);
// One that the player carries, alone on a clear ground.
Picture photographItem(const std::string& key);
// Everything that decides a view's picture, besides the program.
std::string inputsOf(const View& view);
// Of what will be seen: changes with the picture, and only then.
uint64_t fingerprintOf(const View& view);
uint64_t fingerprintOfItem(const std::string& key);

}  // namespace scenery
