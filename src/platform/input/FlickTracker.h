// Measures how fast a finger still moves when it's lifted, which tells a flick from a stop.
#pragma once

#include <deque>

#include "platform/stage/Object.h"

namespace input {

class FlickTracker {
  public:
    void follow(stage::Point finger);
    // Units per millisecond, on each axis. Many fingers pause for a moment before they lift; that
    // doesn't lower the speed.
    stage::Point speed() const;

  private:
    struct Place {
        stage::Point finger;
        double moment;
    };
    std::deque<Place> last_;
};

}  // namespace input
