// Computes the outlines of shapes as points, and paths that run beside others.
#pragma once

#include <vector>

#include "platform/stage/Object.h"

namespace stage {

// The outline of a rectangle whose corners may be round, clockwise from the top left.
std::vector<Point> outline(double width, double height, double radius);

// The path at this distance to the right of the given one. A closed, clockwise path shrinks.
std::vector<Point> offsetPath(const std::vector<Point>& path, bool isClosed, double distance);

}  // namespace stage
