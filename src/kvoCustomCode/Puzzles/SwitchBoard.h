// Eight switches in a cabinet. Each flips some others along with it; all of them must be down.
#pragma once

#include <array>

#include "kvoCustomCode/Puzzles/Puzzle.h"

using SwitchesDown = std::array<bool, 8>;
void flip(SwitchesDown& switches, size_t touched);
bool areAllDown(const SwitchesDown& switches);

class SwitchBoard {
  public:
    SwitchBoard();  // fills in Game::puzzleSwitches

  private:
    void play();
    void touch(size_t number);
    void show(size_t number);
    void close(int story = -1);

    Puzzle puzzle_{"SWITCH PUZZLE", "Switches"};
    SwitchesDown isDown_{};
    std::array<stage::Object, 8> pictures_;
    int solved_;  // a list of rules
};
