// The codes that the player has to find, and where they can be read. Pictures and texts that show
// one take it from here.
#pragma once

#include <array>

namespace codes {

// Safe 1. The player finds it handwritten in the open book in the sanctuary hall (view 4028). The
// other safes' codes are in Safes.cpp.
constexpr std::array<int, 4> bathroomSafe = {7, 3, 1, 9};

// The buttons to press, in order, for each elevator trip, from trip 1. The first code is on the
// notepad already, except for one wrong symbol, which the player corrects in the tutorial. The
// others are painted on the walls of their level. The last hint for leaving a level tells its whole
// code. The ninth trip ends without the panel.
using ElevatorCode = std::array<const char*, 6>;
constexpr std::array<ElevatorCode, 10> elevators = {{
    {"3", "2", "1", "0", "B1", "B2"},
    {"2", "B1", "3", "3", "0", "1"},
    {"0", "3", "B2", "1", "2", "B2"},
    {"B1", "1", "0", "2", "B1", "3"},
    {"1", "0", "2", "B2", "3", "0"},
    {"3", "B2", "B1", "0", "1", "1"},
    {"B2", "2", "2", "3", "B1", "0"},
    {"0", "1", "3", "B1", "B2", "2"},
    {"x", "x", "x", "x", "x", "x"},
    {"B1", "3", "0", "B2", "2", "1"},
}};

}  // namespace codes
