#include "Noise.h"

#include <vector>

namespace scenery {

namespace {

uint32_t scramble(uint32_t value) {
    value = (value ^ (value >> 16)) * 0x7feb352du;
    value = (value ^ (value >> 15)) * 0x846ca68bu;
    return value ^ (value >> 16);
}

// Faster than whole(), but only for what an int can hold.
int roundedDown(float value) {
    const int cut = static_cast<int>(value);
    return cut - (value < static_cast<float>(cut));
}

constexpr int side = 512, unit = 32;  // of the table of clouds; it repeats after 16 units

// Apart from clouds(), which is called all the time and mustn't make room for this.
[[gnu::noinline]] std::vector<uint16_t> makeClouds() {
    std::vector<float> table(side * side);
    float weight = 0.5f, total = 0;
    for (int size = unit; size >= 2; size /= 2, weight *= 0.55f) {
        total += weight;
        const int around = side / size;
        for (int y = 0; y < side; ++y) {
            const int row = y / size;
            const float v = smooth(0, 1, static_cast<float>(y % size) / static_cast<float>(size));
            for (int x = 0; x < side; ++x) {
                const int column = x / size;
                const float u =
                    smooth(0, 1, static_cast<float>(x % size) / static_cast<float>(size));
                auto at = [&](int dx, int dy) {
                    return noiseAt((column + dx) % around, (row + dy) % around, size);
                };
                table[static_cast<size_t>(y * side + x)] +=
                    weight * mix(mix(at(0, 0), at(1, 0), u), mix(at(0, 1), at(1, 1), u), v);
            }
        }
    }
    // Small, so that it stays near the processor.
    std::vector<uint16_t> result;
    for (float value : table) result.push_back(static_cast<uint16_t>(value / total * 65535));
    return result;
}

}  // namespace

float noiseAt(int x, int y, int z) {
    const uint32_t value = static_cast<uint32_t>(x) * 73856093u ^
                           static_cast<uint32_t>(y) * 19349663u ^
                           static_cast<uint32_t>(z) * 83492791u;
    return static_cast<float>(scramble(value) >> 8) / 16777216.0f;
}

float clouds(float u, float v) {
    static const std::vector<uint16_t> table = makeClouds();
    const float x = u * unit, y = v * unit;
    const int left = roundedDown(x), top = roundedDown(y);
    const float a = x - static_cast<float>(left), b = y - static_cast<float>(top);
    auto at = [&](int column, int row) {
        return static_cast<float>(
            table[static_cast<size_t>((row & (side - 1)) * side + (column & (side - 1)))]);
    };
    return mix(mix(at(left, top), at(left + 1, top), a),
               mix(at(left, top + 1), at(left + 1, top + 1), a), b) /
           65535;
}

float Dice::operator()(float from, float to) {
    state_ = state_ * 1664525u + 1013904223u;
    return from + (to - from) * static_cast<float>(scramble(state_) >> 8) / 16777216.0f;
}

}  // namespace scenery
