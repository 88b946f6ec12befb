#include "platform/physics/Trace.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <memory>
#include <optional>

#include "platform/stage/Node.h"

namespace physics {

namespace {

// Outlines run between the pixels, so their corners are whole numbers. They run clockwise, and
// around holes counterclockwise.

constexpr size_t mostCorners = 8;

// Twice the area of the triangle; positive where the path turns right.
double turn(Point a, Point b, Point c) {
    return (b.x - a.x) * (c.y - b.y) - (b.y - a.y) * (c.x - b.x);
}

Point at(const Polygon& corners, size_t i) { return corners[i % corners.size()]; }

// ---- Around the pixels.

// The picture's columns from `from` up to, but not including, `to`. All others count as empty.
struct Part {
    const SDL_Surface& picture;
    int from, to;

    bool isSolid(int x, int y) const {
        if (x < from || x >= to || y < 0 || y >= picture.h) return false;
        const auto* row = static_cast<const Uint8*>(picture.pixels) + y * picture.pitch;
        return row[4 * x + 3] > 127;
    }
    // Whether an outline leaves the corner in this direction: 0 is right, then clockwise. Solid
    // pixels lie on the outline's right.
    bool leads(int x, int y, int way) const {
        constexpr std::array<std::array<int, 2>, 4> right{{{0, 0}, {-1, 0}, {-1, -1}, {0, -1}}};
        const auto& [rightX, rightY] = right[static_cast<size_t>(way)];
        const auto& [leftX, leftY] = right[static_cast<size_t>(way + 3) % 4];
        return isSolid(x + rightX, y + rightY) && !isSolid(x + leftX, y + leftY);
    }
};

std::vector<Polygon> outlinesOf(const Part& part) {
    std::vector<Polygon> outlines;
    const int width = part.to - part.from + 1;
    std::vector<bool> isWalked(static_cast<size_t>(width) * (part.picture.h + 1));
    const auto place = [&](int x, int y) { return static_cast<size_t>(y) * width + x - part.from; };
    for (int startY = 0; startY < part.picture.h; ++startY) {
        for (int startX = part.from; startX < part.to; ++startX) {
            if (isWalked[place(startX, startY)] || !part.leads(startX, startY, 0)) continue;
            Polygon outline;
            int x = startX, y = startY, way = 0;
            do {
                if (way == 0) isWalked[place(x, y)] = true;
                x += way == 0 ? 1 : way == 2 ? -1 : 0;
                y += way == 1 ? 1 : way == 3 ? -1 : 0;
                // Where two pixels touch only at a corner, the outline stays with the one it's
                // following.
                const int before = way;
                for (int turned : {1, 0, 3}) {
                    way = (before + turned) % 4;
                    if (part.leads(x, y, way)) break;
                }
                if (way != before) outline.push_back({double(x), double(y)});
            } while (x != startX || y != startY || way != 0);
            outlines.push_back(std::move(outline));
        }
    }
    return outlines;
}

// ---- With fewer corners.

bool isHole(const Polygon& outline) {
    double area = 0;
    for (size_t i = 0; i < outline.size(); ++i) area += turn({}, outline[i], at(outline, i + 1));
    return area < 0;
}

double distanceToLine(Point point, Point from, Point to) {
    const double length = std::hypot(to.x - from.x, to.y - from.y);
    if (length == 0) return std::hypot(point.x - from.x, point.y - from.y);
    return std::abs(turn(from, to, point)) / length;
}

// Adds the corners between two others that lie further than `distance` from the straight line.
void addCorners(const Polygon& outline, size_t from, size_t to, double distance, Polygon& result) {
    size_t furthest = from;
    double most = distance;
    for (size_t i = from + 1; i < to; ++i) {
        const double off = distanceToLine(outline[i], outline[from], at(outline, to));
        if (off > most) {
            most = off;
            furthest = i;
        }
    }
    if (furthest == from) return;
    addCorners(outline, from, furthest, distance, result);
    result.push_back(outline[furthest]);
    addCorners(outline, furthest, to, distance, result);
}

bool crossesItself(const Polygon& outline) {
    for (size_t i = 0; i < outline.size(); ++i) {
        const Point a = outline[i], b = at(outline, i + 1);
        for (size_t j = i + 2; j < outline.size(); ++j) {
            const Point c = outline[j], d = at(outline, j + 1);
            if (turn(a, b, c) * turn(a, b, d) < 0 && turn(c, d, a) * turn(c, d, b) < 0) return true;
        }
    }
    return false;
}

// Thin shapes have to be followed more closely, or nothing would remain of them.
Polygon simplified(const Polygon& outline) {
    constexpr double steps = 1.5;  // pixels; the steps of a slanting edge stray by up to 1.41
    for (double distance = steps;; distance /= 2) {
        Polygon result{outline[0]};
        addCorners(outline, 0, outline.size(), distance, result);
        if (result.size() >= 3 && !crossesItself(result)) return result;
    }
}

// ---- Cut into convex pieces.

bool isConvex(const Polygon& corners) {
    for (size_t i = 0; i < corners.size(); ++i) {
        if (turn(corners[i], at(corners, i + 1), at(corners, i + 2)) <= 0) return false;
    }
    return true;
}

// Whether the triangle at this corner can be cut off.
bool isEar(const Polygon& outline, size_t corner) {
    const Point a = at(outline, corner + outline.size() - 1), b = outline[corner],
                c = at(outline, corner + 1);
    return turn(a, b, c) > 0 && std::ranges::none_of(outline, [&](Point each) {
               return each != a && each != b && each != c && turn(a, b, each) >= 0 &&
                      turn(b, c, each) >= 0 && turn(c, a, each) >= 0;
           });
}

std::vector<Polygon> trianglesOf(Polygon outline) {
    std::vector<Polygon> triangles;
    while (outline.size() >= 3) {
        size_t corner = 0;
        while (corner < outline.size() && !isEar(outline, corner)) ++corner;
        if (corner == outline.size()) break;  // what remains has no width
        triangles.push_back(
            {at(outline, corner + outline.size() - 1), outline[corner], at(outline, corner + 1)});
        outline.erase(outline.begin() + static_cast<std::ptrdiff_t>(corner));
    }
    return triangles;
}

// The two pieces joined into one, if they share a side and the result is still a valid piece.
std::optional<Polygon> joined(const Polygon& one, const Polygon& other) {
    for (size_t i = 0; i < one.size(); ++i) {
        for (size_t j = 0; j < other.size(); ++j) {
            if (one[i] != at(other, j + 1) || at(one, i + 1) != other[j]) continue;
            Polygon both;
            for (size_t k = 1; k <= one.size(); ++k) both.push_back(at(one, i + k));
            for (size_t k = 2; k < other.size(); ++k) both.push_back(at(other, j + k));
            if (both.size() <= mostCorners && isConvex(both)) return both;
        }
    }
    return {};
}

void join(std::vector<Polygon>& pieces) {
    for (size_t i = 0; i < pieces.size(); ++i) {
        for (size_t j = i + 1; j < pieces.size(); ++j) {
            const auto both = joined(pieces[i], pieces[j]);
            if (!both) continue;
            pieces[i] = *both;
            pieces.erase(pieces.begin() + static_cast<std::ptrdiff_t>(j));
            j = i;  // look again: it has other sides now
        }
    }
}

void addPieces(const Part& part, std::vector<Polygon>& pieces) {
    const std::vector<Polygon> outlines = outlinesOf(part);
    const auto hole = std::ranges::find_if(outlines, isHole);
    if (hole != outlines.end()) {
        // A cut through its middle opens it on both sides.
        const auto [left, right] = std::ranges::minmax(*hole, {}, &Point::x);
        const int middle = static_cast<int>((left.x + right.x) / 2);
        addPieces({part.picture, part.from, middle}, pieces);
        addPieces({part.picture, middle, part.to}, pieces);
        return;
    }
    for (const Polygon& outline : outlines) {
        std::vector<Polygon> cut = trianglesOf(simplified(outline));
        join(cut);
        pieces.insert(pieces.end(), cut.begin(), cut.end());
    }
}

}  // namespace

std::vector<Shape> trace(const stage::Object& image) {
    const stage::Node* node = stage::Node::of(image);
    if (!node || !node->picture) return {};
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> picture(node->picture->read(),
                                                                       SDL_FreeSurface);
    if (!picture) return {};
    std::vector<Polygon> pieces;
    addPieces({*picture, 0, picture->w}, pieces);
    std::vector<Shape> shapes;
    for (Polygon& piece : pieces) {
        for (Point& corner : piece) {
            corner = {(corner.x / picture->w - node->anchorX) * node->width * node->xScale,
                      (corner.y / picture->h - node->anchorY) * node->height * node->yScale};
        }
        shapes.emplace_back(std::move(piece));
    }
    return shapes;
}

}  // namespace physics
