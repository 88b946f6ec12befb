// What the game sounds like: the samples that are mixed while a recording exists.
//
// Only without a sound card, as tests run; the samples then keep step with the game clock.
#pragma once

#include <vector>

namespace sound {

class Recording {
  public:
    static constexpr int rate = 44100;  // frames a second

    Recording();
    ~Recording();
    Recording(const Recording&) = delete;
    Recording& operator=(const Recording&) = delete;

    // Left and right in turn, from -1 to 1; what came since the last call.
    std::vector<float> take();
};

}  // namespace sound
