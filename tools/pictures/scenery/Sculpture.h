// Smooth bodies such as masks and gowns, described by functions that return the distance from a
// place to the skin, negative inside.
#pragma once

#include <algorithm>
#include <cmath>

#include "../camera/Vec.h"

namespace sculpture {

using namespace scenery;

// Two bodies that merge into each other over this width, which may be 0.
inline float smoothUnion(float a, float b, float width) {
    const float h = std::max(width - std::abs(a - b), 0.0f) / std::max(width, 1e-6f);
    return std::min(a, b) - h * h * width / 4;
}
inline float hollowed(float body, float hole, float width) {
    return -smoothUnion(-body, hole, width);
}

// 1 in the middle, falling smoothly to 0 at a distance of 1.
inline float bump(float distance) {
    const float h = std::clamp(1 - distance * distance, 0.0f, 1.0f);
    return h * h;
}

inline float ball(const Vec& p, const Vec& centre, float radius) {
    return length(p - centre) - radius;
}
inline float egg(const Vec& p, const Vec& centre, const Vec& radii) {
    const Vec q = p - centre;
    const float k = length({q.x / radii.x, q.y / radii.y, q.z / radii.z});
    const float steep =
        length({q.x / (radii.x * radii.x), q.y / (radii.y * radii.y), q.z / (radii.z * radii.z)});
    return steep < 1e-6f ? -std::min({radii.x, radii.y, radii.z}) : k * (k - 1) / steep;
}
// A rod with round ends, each with its own radius.
inline float limb(const Vec& p, const Vec& from, const Vec& to, float r1, float r2) {
    const Vec way = to - from;
    const float t = std::clamp(dot(p - from, way) / dot(way, way), 0.0f, 1.0f);
    return length(p - from - way * t) - mix(r1, r2, t);
}

// A box, given by its middle and half the length of its sides. `round` is the radius of its edges.
inline float block(const Vec& p, const Vec& middle, const Vec& half, float round) {
    const Vec q = p - middle, out{std::abs(q.x) - half.x + round, std::abs(q.y) - half.y + round,
                                  std::abs(q.z) - half.z + round};
    return length(highest(out, {})) + std::min(0.0f, std::max({out.x, out.y, out.z})) - round;
}

}  // namespace sculpture
