// The dials on the front of the kitchen stove. Pictures of them are drawn from this, too.
#pragma once

#include <array>

namespace stoveBoard {

struct Place {
    double x, y;
};
constexpr std::array<Place, 5> places = {
    {{125, 327}, {318, 329}, {508, 330}, {696, 330}, {1150, 331}}};
constexpr int stepsAround = 8;
constexpr double step = 360.0 / stepsAround;
constexpr std::array<int, 5> right = {6, 1, 6, 5, 4};  // in steps; the spoons on the wall show it
// Where a dial's shaft is, as a share of the picture's height: its nose sticks out at the top.
constexpr double shaft = 0.62;

}  // namespace stoveBoard
