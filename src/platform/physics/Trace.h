// The shape of what a picture shows, for a body whose outline nobody has written down.
//
//     world.add(stone, {.shapes = physics::trace(stone)});
#pragma once

#include <vector>

#include "platform/physics/Body.h"

namespace physics {

// Convex pieces that cover the opaque pixels of an image, with their holes left open; outlines
// are true to a pixel or two. None where there is nothing to see.
std::vector<Shape> trace(const stage::Object& image);

}  // namespace physics
