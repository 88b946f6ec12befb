// Faces as a painter sees them: a relief in lamplight, and soft colours.
#pragma once

#include <algorithm>
#include <cmath>
#include <functional>

#include "Canvas.h"

namespace lamplight {

// 1 in the middle, and soon nothing.
inline double hill(double across, double along) {
    return std::exp(-(across * across + along * along));
}
// From 0 to 1 between two places.
inline double ease(double from, double to, double at) {
    const double t = std::clamp((at - from) / (to - from), 0.0, 1.0);
    return t * t * (3 - 2 * t);
}
inline Ink mixed(const Ink& one, const Ink& other, double part) {
    return {std::lerp(one.red, other.red, part), std::lerp(one.green, other.green, part),
            std::lerp(one.blue, other.blue, part), std::lerp(one.alpha, other.alpha, part)};
}

// By a lamp at the upper left: 0 in the dark, 1 where it falls straight.
inline double lampOn(const std::function<double(double, double)>& height, double x, double y) {
    constexpr double step = 0.008, left = -0.50, above = -0.52, near = 0.69;
    const double here = height(x, y), right = height(x + step, y), below = height(x, y + step);
    const double dx = (right - here) / step, dy = (below - here) / step;
    double falls = (-dx * left - dy * above + near) / std::sqrt(dx * dx + dy * dy + 1);
    for (int i = 1; i <= 8; ++i) {
        const double away = 0.035 * i,
                     higher = height(x + left * away, y + above * away) - here - near * away;
        falls *= 1 - std::clamp(higher * 18, 0.0, 0.8);
    }
    return std::max(0.0, falls);
}

}  // namespace lamplight
