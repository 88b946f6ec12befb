// What places share that are built as a whole. Their x runs east and their z north.
#pragma once

#include "Model.h"

namespace scenery {

// Where a front looks, in degrees.
constexpr float toSouth = 0, toWest = 90, toNorth = 180, toEast = -90;

// Far behind the eye, or beside what it sees, nothing needs to be built.
inline bool isAhead(const Model& m, float x, float z, float size = 1) {
    const Vec at = m.toScene({x, 0, z});
    return at.z > -size && std::abs(at.x) < 0.75f * std::max(at.z, 0.0f) + 1.25f * size;
}

}  // namespace scenery
