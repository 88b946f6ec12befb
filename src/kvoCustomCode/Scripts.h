// All scenes, puzzles and devices of the game. They live as long as the house. Their constructors
// fill in the entries of Game through which rooms start them.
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
