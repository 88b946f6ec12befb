// The front of the kitchen's stove: five dials, to be turned until all of them point right.
#pragma once

#include <array>

#include "kvoCustomCode/Puzzles/Puzzle.h"

// Eighths of a turn, clockwise from the top. They stay as they were left (Game::stoveDials).
using StoveDials = std::array<int, 5>;
void turnDial(StoveDials& dials, size_t dial);
bool areRight(const StoveDials& dials);

class Stove {
  public:
    Stove();  // fills puzzleStove of Game

  private:
    void play();
    void turn(size_t dial, stage::Object picture);

    Puzzle puzzle_{"STOVE PUZZLE", "Stove"};
    int solved_;  // rules
};
