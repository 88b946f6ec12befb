/*
 * Turns a rectangle, with or without round corners, into a list of points, and shifts such a list
 * sideways. Both functions count on y pointing down, which makes rising angles run clockwise and
 * puts the inside of a clockwise path on its right.
 */
#include "platform/stage/Outlines.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace stage {

std::vector<Point> outline(double width, double height, double radius) {
    // A radius can't exceed half the shorter side: 100 x 40 with radius 30 gets 20, so its left
    // and right ends become half circles.
    radius = std::min({radius, width / 2, height / 2});
    if (radius <= 0) return {{0, 0}, {width, 0}, {width, height}, {0, height}};
    // Larger corners get more points. Radius 20 gives 10 steps, thus 11 points per corner and 44
    // in all.
    const int steps = std::clamp(static_cast<int>(radius / 2), 5, 24);
    const Point centres[] = {{radius, radius},
                             {width - radius, radius},
                             {width - radius, height - radius},
                             {radius, height - radius}};
    std::vector<Point> points;
    for (int corner = 0; corner < 4; ++corner) {
        for (int step = 0; step <= steps; ++step) {
            const double angle =
                (corner - 2 + static_cast<double>(step) / steps) * std::numbers::pi / 2;
            points.push_back({centres[corner].x + radius * std::cos(angle),
                              centres[corner].y + radius * std::sin(angle)});
        }
    }
    return points;
}

std::vector<Point> offsetPath(const std::vector<Point>& path, bool isClosed, double distance) {
    const size_t count = path.size();
    auto rightOf = [](const Point& from, const Point& to) {
        const double length = std::hypot(to.x - from.x, to.y - from.y);
        // Coinciding points, and the ends of an open path, have no direction here; the zero vector
        // leaves the decision to the other edge.
        if (length < 1e-9) return Point{};
        return Point{(from.y - to.y) / length, (to.x - from.x) / length};
    };
    std::vector<Point> moved;
    for (size_t i = 0; i < count; ++i) {
        const Point& here = path[i];
        const Point& before = i > 0 ? path[i - 1] : isClosed ? path[count - 1] : here;
        const Point& after = i + 1 < count ? path[i + 1] : isClosed ? path[0] : here;
        const Point a = rightOf(before, here), b = rightOf(here, after);
        Point way{a.x + b.x, a.y + b.y};
        const double length = std::max(1e-6, std::hypot(way.x, way.y));
        way = {way.x / length, way.y / length};
        // Corners move further than edges do, but a sharp one mustn't shoot off.
        const double cosine =
            std::max({0.35, way.x * a.x + way.y * a.y, way.x * b.x + way.y * b.y});
        // At a right angle the cosine is about 0.71, so a distance of 10 moves the corner about
        // 14.1, which is 10 along each axis.
        moved.push_back({here.x + way.x / cosine * distance, here.y + way.y / cosine * distance});
    }
    return moved;
}

}  // namespace stage
