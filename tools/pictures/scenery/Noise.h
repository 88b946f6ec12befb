// Randomness that is the same on every machine and at every run.
#pragma once

#include <cstdint>

#include "Vec.h"

// 0 to 1, from whole numbers.
float noiseAt(int x, int y, int z = 0);
// 0 to 1, without steps.
float smoothNoise(const Vec& place);
// Clouds with finer clouds in them, 0 to 1, mostly around the middle.
float clouds(const Vec& place, int layers = 4);

class Dice {
  public:
    explicit Dice(uint32_t seed) : state_(seed * 2654435761u + 1) {}
    float operator()(float from = 0, float to = 1);

  private:
    uint32_t state_;
};
