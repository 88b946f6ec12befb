// The outlines of shapes and lines as points, and paths beside them.
#pragma once

#include <vector>

#include "platform/stage/Object.h"

namespace stage {

// Clockwise from the top left, of a rectangle whose corners may be round.
std::vector<Point> outline(double width, double height, double radius);

// The path at a distance to the right of the way; a closed one that runs clockwise shrinks.
std::vector<Point> beside(const std::vector<Point>& path, bool isClosed, double distance);

}  // namespace stage
