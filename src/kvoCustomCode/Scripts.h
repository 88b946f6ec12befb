// All scenes, puzzles and devices of the game. They live as long as the house; their constructors
// fill the entries of Game, by which rooms start them.
#pragma once

#include <memory>

class Scripts {
  public:
    Scripts();
    ~Scripts();

  private:
    struct All;
    std::unique_ptr<All> all_;
};
