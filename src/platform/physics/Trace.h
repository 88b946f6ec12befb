// Finds the shape of what a picture shows, for a body whose outline nobody has written down.
//
//     world.add(stone, {.shapes = physics::trace(stone)});
#pragma once

#include <vector>

#include "platform/physics/Body.h"

namespace physics {

// Returns convex pieces that cover the image's opaque pixels and leave its holes open. They are
// accurate to a pixel or two. There are none if the image shows nothing.
std::vector<Shape> trace(const stage::Object& image);

}  // namespace physics
