// The ways to draw for which the driver compiles something of its own when it first meets them,
// which takes longer than a frame. So each is drawn once before the player needs it.
#pragma once

#include <cstddef>

namespace stage {

class Looks {
  public:
    void prepareNext();  // draws into the window; once all are ready, it does nothing

  private:
    size_t prepared_ = 0;
};

}  // namespace stage
