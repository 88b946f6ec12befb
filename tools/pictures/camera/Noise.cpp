/*
 * Makes smooth noise and dice throws that are repeatable because they depend on nothing but
 * integers and a seed. The first call of clouds() fills one table with five layers of blended
 * random lattices, and later calls only blend four of its neighboring entries. Dice keeps a state
 * of its own.
 */
#include "Noise.h"

#include <vector>

namespace scenery {

namespace {

constexpr int side = 512, unit = 32;  // size of the cloud table, which repeats after 16 units

// Kept out of clouds(), which is called constantly and has to stay small.
[[gnu::noinline]] std::vector<uint16_t> makeClouds() {
    std::vector<float> table(side * side);
    float weight = 0.5f, total = 0;
    for (int size = unit; size >= 2; size /= 2, weight *= 0.55f) {
        // Dividing by the sum of the weights at the end keeps the result between 0 and 1, however
        // many layers there are.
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
                    // Wrapping the lattice makes the table's right and bottom edges continue at
                    // its left and top.
                    return noiseAt((column + dx) % around, (row + dy) % around, size);
                };
                table[static_cast<size_t>(y * side + x)] +=
                    weight * mix(mix(at(0, 0), at(1, 0), u), mix(at(0, 1), at(1, 1), u), v);
            }
        }
    }
    // In 16 bits, so that the table stays in the processor's cache.
    std::vector<uint16_t> result;
    for (float value : table) result.push_back(static_cast<uint16_t>(value / total * 65535));
    return result;
}

}  // namespace

float clouds(float u, float v) {
    static const std::vector<uint16_t> table = makeClouds();
    const float x = u * unit, y = v * unit;
    const int left = roundDown(x), top = roundDown(y);
    const float a = x - static_cast<float>(left), b = y - static_cast<float>(top);
    auto at = [&](int column, int row) {
        // The mask wraps negative places too: column -1 reads column 511. It needs `side` to be a
        // power of two.
        return static_cast<float>(
            table[static_cast<size_t>((row & (side - 1)) * side + (column & (side - 1)))]);
    };
    return mix(mix(at(left, top), at(left + 1, top), a),
               mix(at(left, top + 1), at(left + 1, top + 1), a), b) /
           65535;
}

float Dice::operator()(float from, float to) {
    // The top 24 bits fit a float exactly.
    state_ = state_ * 1664525u + 1013904223u;
    return from + (to - from) * static_cast<float>(scramble(state_) >> 8) / 16777216.0f;
}

}  // namespace scenery
