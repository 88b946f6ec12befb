// Records what the game sounds like: the samples that are mixed while a Recording exists.
//
// Works only while sounds are mixed into memory, as in tests. The samples then keep step with the
// game clock.
#pragma once

#include <vector>

namespace sound {

class Recording {
  public:
    static constexpr int rate = 44100;  // sample frames per second

    Recording();
    ~Recording();
    Recording(const Recording&) = delete;
    Recording& operator=(const Recording&) = delete;

    // The samples since the last call: left and right by turns, from -1 to 1.
    std::vector<float> take();
};

}  // namespace sound
