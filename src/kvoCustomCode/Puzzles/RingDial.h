// The lock of four rings: how large they are, and how they must stand. Pictures that show it, and
// the marks that give it away, take it from here.
#pragma once

#include <array>

namespace ringDial {

// Where the rings end, from the outside, and the lid in the middle begins.
constexpr std::array<double, 5> radii = {300, 242, 184, 126, 68};
constexpr double stop = 30;  // degrees
// Clockwise from the top, of the outer ring first.
constexpr std::array<double, 4> right = {120, 180, 60, 90};

}  // namespace ringDial
