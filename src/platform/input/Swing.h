// How fast a finger still moves when it is lifted, which tells a throw from a rest.
#pragma once

#include <deque>

#include "platform/stage/Object.h"

namespace input {

class Swing {
  public:
    void follow(stage::Point finger);
    // Units a millisecond, on both axes. Many fingers are still for a moment before they go up,
    // which takes nothing from it.
    stage::Point speed() const;

  private:
    struct Place {
        stage::Point finger;
        double moment;
    };
    std::deque<Place> last_;
};

}  // namespace input
