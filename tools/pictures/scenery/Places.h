// How the places in the house look, and what stands behind things that are shown alone. Each area
// has its own file in ../areas/.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "../camera/Noise.h"
#include "Model.h"

namespace scenery {

// A room as one view shows it. Its model's axes are those of the scene: the eye stands at x = 0, z
// = 0.
struct Room {
    const Model& model;
    float left, right;       // the side walls' x
    float height, depth;     // of the ceiling and the back wall
    std::vector<Gap> feet;   // what stands against the back wall
    std::vector<Gap> holes;  // in the back wall
    bool isWatched;          // now and then a shadow shows that the player isn't alone
    // Whether clutter may lie there: in the picture, it would cover neither anything that matters
    // nor other clutter.
    std::function<bool(const Vec& low, const Vec& high)> isFree;
    // The same, except that it may cover what answers a tap: for halls that one only walks through.
    std::function<bool(const Vec& low, const Vec& high)> isEmpty;
    std::function<void(const Vec& low, const Vec& high)> take;

    float width() const { return right - left; }
    float middle() const { return (left + right) / 2; }
    // Close views are lit from close by.
    float span() const { return std::clamp(depth / 4.6f, 0.16f, 1.5f); }
};

// The point from which a room looks at a place that is built as a whole.
struct Stance {
    float x, z;     // meters
    float turn;     // degrees: 0 looks along z, 90 along x
    float horizon;  // the picture's row at the height of the eye
    float height = 1.6f;

    // Converts from the eye's coordinates to those of the place, and back.
    Vec toPlace(const Vec& seen) const;
    Vec toEye(const Vec& place) const;
    // The whole place as a model, as it lies before this eye.
    Model wholePlace(Scene& scene, const std::string& state = "") const;
};

// Two signs of an elevator trip's code, painted on a wall of such a place.
struct Signs {
    int trip, first;  // of its six signs: 1, 3 or 5
    Vec middle;       // meters
    float wide;
    float facing;  // as in Whole.h
    const char* state = "";
};

// Found by the name that rooms pass to beginArea().
struct Place {
    Vec ambient{0.012f, 0.013f, 0.016f}, haze{0.02f, 0.02f, 0.022f};
    float tone = 1;  // how bright its pictures are, compared to others
    // How far the eye adapts to the light, 0 to 1. The less it does, the more a dark room stays
    // darker than a bright one, and a wall looks the same beside dark things and bright ones.
    float adapting = 0.75f;
    // Builds the whole place, with its lights. Rooms look at it from their stances, found by their
    // numbers. Whatever can change in it is a thing: see fromStart() and onceShown() in Things.h.
    void (*build)(const Model& whole) = nullptr;
    std::map<uint32_t, Stance> stances = {};
    std::vector<Signs> signs = {};
};
bool isPlace(const std::string& name);
const Place& placeOf(const std::string& name);  // throws if there is none

// The lights of a backdrop that sets none of its own.
void lightPlainly(const Room& room, Dice& dice);

// Four walls behind a thing that is shown alone: the insides of things, pages, scenes, photographs,
// and the few small places that aren't built as a whole. Rooms with a stance never show them.
struct Backdrop {
    Material wall, floor, ceiling;
    float width = 5.4f, height = 3.0f, depth = 4.6f;  // meters
    bool isHallway = false;                           // stays narrow, however long it is
    bool isTunnel = false;                            // its walls close around what is at its end
    const char* table = "table top";                  // what small things lie on in close views
    void (*lights)(const Room& room, Dice& dice) = lightPlainly;
    // Things without meaning, different from room to room.
    void (*dress)(const Room& room, Dice& dice) = nullptr;
};
// Both take the place's name.
bool hasBackdrop(const std::string& place);
const Backdrop& backdropOf(const std::string& place);  // throws if there is none

// A wall that faces the eye at the model's foot, with holes.
void buildWall(const Model& at, float x1, float x2, float height, const std::vector<Gap>& holes,
               const Material& material);

}  // namespace scenery
