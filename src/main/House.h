// Creates and destroys all components of the game. The platform must already be running.
#pragma once

#include <memory>

#include "config/Switches.h"

class House {
  public:
    explicit House(const Build& build);
    ~House();
    House(const House&) = delete;

    // Runs the start-up sequence: loads the saved game and shows the first screen.
    void open();

  private:
    struct Components;
    std::unique_ptr<Components> components_;
};
