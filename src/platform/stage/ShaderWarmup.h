// The driver compiles something of its own for every new way of drawing, which takes longer than a
// frame. So this tries each one out before the player needs it.
#pragma once

#include <cstddef>

namespace stage {

class ShaderWarmup {
  public:
    void warmUpNext();  // draws into the window; once all are ready, it does nothing

  private:
    size_t prepared_ = 0;
};

}  // namespace stage
