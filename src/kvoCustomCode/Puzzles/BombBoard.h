// The board behind the bomb's panel: its pegs, and which wire belongs on each. Pictures of the
// board are drawn from this, too.
#pragma once

#include <array>

enum class WireColour { none, blue, white, green, red };

namespace bombBoard {

constexpr const char* nameOf(WireColour colour) {
    constexpr const char* names[] = {"", "blue", "white", "green", "red"};
    return names[static_cast<int>(colour)];
}

struct Peg {
    double x, y;
    WireColour wanted;
};
constexpr std::array<Peg, 10> pegs = {{{475, 110, WireColour::blue},
                                       {470, 600, WireColour::blue},
                                       {635, 110, WireColour::white},
                                       {635, 600, WireColour::green},
                                       {800, 110, WireColour::green},
                                       {800, 600, WireColour::red},
                                       {965, 110, WireColour::white},
                                       {960, 600, WireColour::red},
                                       {1145, 110, WireColour::none},
                                       {1150, 600, WireColour::none}}};

}  // namespace bombBoard
