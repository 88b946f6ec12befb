// What places share that are built as a whole. Their x runs east and their z north.
#pragma once

#include <vector>

#include "Model.h"

namespace scenery {

// Where a front looks, in degrees.
constexpr float toSouth = 0, toWest = 90, toNorth = 180, toEast = -90;

// Where the eye stands.
Vec eyeIn(const Model& m);
// Far behind the eye, or beside what it sees, nothing needs to be built.
bool isAhead(const Model& m, float x, float z, float size = 1);

// A wall, measured to the right of who looks at it.
struct Side {
    Model at;
    float from, to;
    std::vector<Gap> holes;
};
// It is given from west to east or from south to north, and its holes, too.
Side sideOf(const Model& m, float looks, float at, float from, float to,
            std::vector<Gap> holes = {});
void build(const Side& side, float height, const Material& material);
// A wallpaper that is moved by so many ornaments, so that it is torn elsewhere than on other walls.
Material moved(Material paper, int ornaments);
// A board along its foot, but for its doors.
void skirt(const Side& side, float height, const Material& material);

// What always stands or hangs there.
struct Piece {
    const char *thing, *state;
    Vec foot, size;  // of its front
    float looks;
};
void put(const Model& m, std::initializer_list<Piece> pieces);
// One that the player can read, 1 to 8, on a table. Its foot is there, its head away from whoever
// stands where the table looks.
void layNewspaper(const Model& m, int number, const Vec& foot, float looks, float wide = 0.3f);

void layFloor(const Model& m, float x1, float x2, float z1, float z2, const Material& material);
void layCeiling(const Model& m, float x1, float x2, float z1, float z2, float height,
                const Material& material);

}  // namespace scenery
