/*
 * Turns whole-number coordinates into repeatable pseudo-random values by hashing, without tables
 * or shared state. Smooth noise blends the hashed corners of the cube around a point, and clouds
 * add up ever finer layers of that. The dice hash a state that moves on with each roll, so equal
 * seeds give equal rolls in the same order.
 */
#include "Noise.h"

namespace {

uint32_t scramble(uint32_t value) {
    value = (value ^ (value >> 16)) * 0x7feb352du;
    value = (value ^ (value >> 15)) * 0x846ca68bu;
    return value ^ (value >> 16);
}

}  // namespace

float noiseAt(int x, int y, int z) {
    const uint32_t value = static_cast<uint32_t>(x) * 73856093u ^
                           static_cast<uint32_t>(y) * 19349663u ^
                           static_cast<uint32_t>(z) * 83492791u;
    // Keeps the upper 24 bits, which a float holds exactly, so the result stays below 1.
    return static_cast<float>(scramble(value) >> 8) / 16777216.0f;
}

float smoothNoise(const Vec& place) {
    const int x = static_cast<int>(std::floor(place.x)), y = static_cast<int>(std::floor(place.y));
    const int z = static_cast<int>(std::floor(place.z));
    // Its slope is 0 at both ends, so neighbouring cells meet without a crease.
    auto eased = [](float t) { return t * t * (3 - 2 * t); };
    const float u = eased(place.x - static_cast<float>(x)), v = eased(place.y - static_cast<float>(y));
    const float w = eased(place.z - static_cast<float>(z));
    auto between = [](float a, float b, float t) { return a + (b - a) * t; };
    auto plane = [&](int at) {
        return between(between(noiseAt(x, y, at), noiseAt(x + 1, y, at), u),
                       between(noiseAt(x, y + 1, at), noiseAt(x + 1, y + 1, at), u), v);
    };
    return between(plane(z), plane(z + 1), w);
}

float clouds(const Vec& place, int layers) {
    float sum = 0, weight = 0.5f, total = 0;
    Vec at = place;
    for (int i = 0; i < layers; ++i) {
        sum += weight * smoothNoise(at);
        total += weight;
        weight /= 2;
        at = at * 2.03f + Vec{17.1f, 9.2f, 5.3f};
    }
    // Dividing by the weights used, 0.9375 for four layers, keeps the sum within 0 to 1.
    return sum / total;
}

float Dice::operator()(float from, float to) {
    state_ = state_ * 1664525u + 1013904223u;
    return from + (to - from) * static_cast<float>(scramble(state_) >> 8) / 16777216.0f;
}
