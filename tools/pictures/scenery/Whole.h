// What places that are built as a whole have in common. In them, x runs east and z north.
#pragma once

#include <vector>

#include "Model.h"

namespace scenery {

// The way a front faces, in degrees.
constexpr float toSouth = 0, toWest = 90, toNorth = 180, toEast = -90;

// Where the eye stands, in the model's coordinates.
Vec eyeIn(const Model& m);
// Whether anything there needs to be built. What lies far behind the eye, or beside its view,
// doesn't.
bool isAhead(const Model& m, float x, float z, float size = 1);

// A wall. `from`, `to` and the holes are measured to the right, as seen by someone facing it.
struct Side {
    Model at;
    float from, to;
    std::vector<Gap> holes;
};
// The wall and its holes are given from west to east, or from south to north.
Side sideOf(const Model& m, float facing, float at, float from, float to,
            std::vector<Gap> holes = {});
void build(const Side& side, float height, const Material& material);
// The wallpaper, shifted by this many ornaments, so that its tears aren't where other walls have
// theirs.
Material shiftedWallpaper(Material paper, int ornaments);
// A baseboard that leaves out the doors.
void skirt(const Side& side, float height, const Material& material);

// A thing that always stands or hangs there.
struct Piece {
    const char *thing, *state;
    Vec foot, size;  // of its front
    float facing;
};
void put(const Model& m, std::initializer_list<Piece> pieces);
// Lays one of the newspapers that the player can read, 1 to 8, on a table. `foot` is its lower
// edge; `facing` is the side on which the reader stands.
void layNewspaper(const Model& m, int number, const Vec& foot, float facing, float wide = 0.3f);

void layFloor(const Model& m, float x1, float x2, float z1, float z2, const Material& material);
void layCeiling(const Model& m, float x1, float x2, float z1, float z2, float height,
                const Material& material);

}  // namespace scenery
