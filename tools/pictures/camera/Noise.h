// Random numbers that are the same on every machine and in every run.
#pragma once

#include "Vec.h"

namespace scenery {

inline uint32_t scramble(uint32_t value) {
    value = (value ^ (value >> 16)) * 0x7feb352du;
    value = (value ^ (value >> 15)) * 0x846ca68bu;
    return value ^ (value >> 16);
}

// A random number from 0 to 1 that belongs to these integers.
inline float noiseAt(int x, int y, int z = 0) {
    const uint32_t value = static_cast<uint32_t>(x) * 73856093u ^
                           static_cast<uint32_t>(y) * 19349663u ^
                           static_cast<uint32_t>(z) * 83492791u;
    return static_cast<float>(scramble(value) >> 8) / 16777216.0f;
}
// Smooth noise: clouds with finer clouds in them, from 0 to 1, mostly near the middle. The largest
// are about one unit wide, the finest a sixteenth of that.
float clouds(float u, float v);
inline float clouds(float u, float v, int other) {
    return clouds(u + static_cast<float>(other) * 3.71f, v + static_cast<float>(other) * 5.13f);
}

class Dice {
  public:
    explicit Dice(uint32_t seed) : state_(seed * 2654435761u + 1) {}
    float operator()(float from = 0, float to = 1);
    int below(int count) {
        return std::min(count - 1, roundDown((*this)(0, static_cast<float>(count))));
    }

  private:
    uint32_t state_;
};

}  // namespace scenery
