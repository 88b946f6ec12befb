// Points, directions and colors, and arithmetic that gives the same result on every machine, which
// the system's own sine and power don't.
#pragma once

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdint>

namespace scenery {

struct Vec {
    float x = 0, y = 0, z = 0;

    Vec operator+(const Vec& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec operator-(const Vec& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec operator*(const Vec& o) const { return {x * o.x, y * o.y, z * o.z}; }
    Vec operator*(float s) const { return {x * s, y * s, z * s}; }
    Vec operator/(float s) const { return *this * (1 / s); }
    Vec operator-() const { return {-x, -y, -z}; }
    Vec& operator+=(const Vec& o) { return *this = *this + o; }
    float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : z; }
};

inline float dot(const Vec& a, const Vec& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec cross(const Vec& a, const Vec& b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float length(const Vec& v) { return std::sqrt(dot(v, v)); }
// The length of a 2D vector, as exact as the system's hypot() but without a function call.
inline float distance(float x, float y) {
    const double wide = x, high = y;
    return static_cast<float>(std::sqrt(wide * wide + high * high));
}
inline Vec normalized(const Vec& v) { return v / std::max(1e-12f, length(v)); }
inline float mix(float a, float b, float t) { return a + (b - a) * t; }
inline Vec mix(const Vec& a, const Vec& b, float t) { return a + (b - a) * t; }
inline Vec lowest(const Vec& a, const Vec& b) {
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)};
}
inline Vec highest(const Vec& a, const Vec& b) {
    return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)};
}
inline float brightness(const Vec& c) { return 0.3f * c.x + 0.59f * c.y + 0.11f * c.z; }
// Rises smoothly from 0 at `from` to 1 at `to`, which may also be the smaller of the two.
inline float smooth(float from, float to, float value) {
    const float t = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}
// Rounds down; fraction() is the remainder. Works only for values that fit into an int, but is
// faster than the system's own where the processor can't round.
inline int roundDown(float value) {
    const int cut = static_cast<int>(value);
    return cut - (value < static_cast<float>(cut));
}
inline float fraction(float value) { return value - static_cast<float>(roundDown(value)); }

constexpr float pi = 3.14159265f;

inline float sine(float radians) {
    float turns = radians / (2 * pi);
    turns -= static_cast<float>(roundDown(turns + 0.5f));
    const float x = turns * 2 * pi, folded = x > pi / 2 ? pi - x : x < -pi / 2 ? -pi - x : x;
    const float q = folded * folded;
    return folded * (1 - q * (1 / 6.0f - q * (1 / 120.0f - q * (1 / 5040.0f - q / 362880.0f))));
}
inline float cosine(float radians) { return sine(radians + pi / 2); }

inline float twoToThe(float exponent) {
    exponent = std::clamp(exponent, -120.0f, 120.0f);
    const int doublings = roundDown(exponent);
    const float rest = exponent - static_cast<float>(doublings);
    const float fine =
        1 + rest * (0.6931472f +
                    rest * (0.2402265f +
                            rest * (0.0555041f + rest * (0.0096181f + rest * 0.0013333f))));
    return std::bit_cast<float>((doublings + 127) << 23) * fine;
}
inline float logarithm2(float value) {
    const int32_t bits = std::bit_cast<int32_t>(std::max(value, 1e-30f));
    const float m = std::bit_cast<float>((bits & 0x007fffff) | 0x3f800000);
    const float s = (m - 1.4142135f) / (m + 1.4142135f), q = s * s;
    return static_cast<float>((bits >> 23) - 127) + 0.5f +
           s * (2.8853901f + q * (0.9617967f + q * (0.5770780f + q * 0.4121986f)));
}
inline float power(float base, float exponent) {
    return base <= 0 ? 0 : twoToThe(exponent * logarithm2(base));
}
inline float decay(float x) { return twoToThe(-1.442695f * x); }  // e to the -x

}  // namespace scenery
