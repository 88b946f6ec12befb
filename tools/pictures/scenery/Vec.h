// Points, directions and colours.
#pragma once

#include <algorithm>
#include <cmath>

struct Vec {
    float x = 0, y = 0, z = 0;

    Vec operator+(const Vec& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec operator-(const Vec& o) const { return {x - o.x, y - o.y, z - o.z}; }
    // Component by component, as when one color tints another; dot and cross are the geometric
    // products.
    Vec operator*(const Vec& o) const { return {x * o.x, y * o.y, z * o.z}; }
    Vec operator*(float s) const { return {x * s, y * s, z * s}; }
    Vec operator/(float s) const { return *this * (1 / s); }
    Vec operator-() const { return {-x, -y, -z}; }
    // Every axis but 0 and 1 gives z; the range is not checked.
    float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : z; }
};

inline float dot(const Vec& a, const Vec& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// The order matters: x cross y gives z, y cross x gives -z.
inline Vec cross(const Vec& a, const Vec& b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float length(const Vec& v) { return std::sqrt(dot(v, v)); }
// The lower limit keeps a zero vector zero instead of dividing by zero.
inline Vec normalized(const Vec& v) { return v / std::max(1e-9f, length(v)); }
// `t` is not clamped, so values outside 0 to 1 go past the ends.
inline Vec mix(const Vec& a, const Vec& b, float t) { return a + (b - a) * t; }
// Taken per axis, so the result may be neither of the two points, but a corner of the box around
// both.
inline Vec lowest(const Vec& a, const Vec& b) {
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)};
}
inline Vec highest(const Vec& a, const Vec& b) {
    return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)};
}
// Eases from 0 to 1: smooth(0, 10, 2.5f) has t = 0.25 and gives about 0.156. With `from` above
// `to` it falls instead; the two must differ.
inline float smooth(float from, float to, float value) {
    const float t = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}
