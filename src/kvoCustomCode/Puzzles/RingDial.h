// The lock of four rings: how large they are, and how they must stand. Pictures of the lock, and of
// the marks that give the solution away, are drawn from this, too.
#pragma once

#include <array>

namespace ringDial {

// The outer edges of the rings, from the outside in, and that of the lid in the middle.
constexpr std::array<double, 5> radii = {300, 242, 184, 126, 68};
constexpr double stop = 30;  // degrees
// Clockwise from the top, of the outer ring first.
constexpr std::array<double, 4> right = {120, 180, 60, 90};

}  // namespace ringDial
