// The codes that the player has to find, and where they can be read. Pictures and texts that show
// one take it from here.
#pragma once

#include <array>

namespace codes {

// The first safe's, by hand on the page of the open book in the sanctuary hall (view 4028). The
// other safes' codes stand with them in Safes.cpp.
constexpr std::array<int, 4> bathroomSafe = {7, 3, 1, 9};

// By elevator trip, from 1: the buttons in the order in which they are pressed. The six symbols are
// spread over the hint pages of each level's objective to leave, and drawn in the level's pictures.
// The tutorial sets the first one on the notepad. The ninth trip ends without the panel.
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
