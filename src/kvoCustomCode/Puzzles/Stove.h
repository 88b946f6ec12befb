// The front of the kitchen stove: five dials that have to be turned to the right positions.
#pragma once

#include <array>

#include "kvoCustomCode/Puzzles/Puzzle.h"

// Eighths of a turn, clockwise from the top. The dials stay as they were left (Game::stoveDials).
using StoveDials = std::array<int, 5>;
void turnDial(StoveDials& dials, size_t dial);
bool areRight(const StoveDials& dials);

class Stove {
  public:
    Stove();  // fills in Game::puzzleStove

  private:
    void play();
    void turn(size_t dial, stage::Object picture);

    Puzzle puzzle_{"STOVE PUZZLE", "Stove"};
    int solved_;  // a list of rules
};
