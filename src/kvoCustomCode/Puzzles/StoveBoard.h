// The dials on the front of the kitchen's stove. Pictures that show them take it from here.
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
constexpr std::array<int, 5> right = {6, 1, 6, 5, 4};  // steps, as the spoons hang
constexpr double shaft = 0.62;  // of a dial's height; its nose stands out at the top

}  // namespace stoveBoard
