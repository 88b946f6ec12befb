// Randomness that is the same on every machine and at every run.
#pragma once

#include "Vec.h"

namespace scenery {

// 0 to 1, from whole numbers.
float noiseAt(int x, int y, int z = 0);
// Clouds with finer clouds in them, 0 to 1, mostly around the middle. The large ones are about one
// unit wide, the finest a sixteenth.
float clouds(float u, float v);
inline float clouds(float u, float v, int other) {
    return clouds(u + static_cast<float>(other) * 3.71f, v + static_cast<float>(other) * 5.13f);
}

class Dice {
  public:
    explicit Dice(uint32_t seed) : state_(seed * 2654435761u + 1) {}
    float operator()(float from = 0, float to = 1);
    int below(int count) {
        return std::min(count - 1, whole((*this)(0, static_cast<float>(count))));
    }

  private:
    uint32_t state_;
};

}  // namespace scenery
