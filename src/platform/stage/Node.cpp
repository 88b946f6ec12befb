/*
 * Works out where nodes lie: matrices from a node's units to its parent's or to the content's, and
 * the bounds of what it contains. Both depend on each other, since a group that anchors its
 * children needs their bounds before its own matrix is known. Bounds are therefore built from the
 * leaves up, and matrices are chained from the node up through its parents. Nothing is cached, so
 * results always follow the nodes' current fields.
 */
#include "platform/stage/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace stage {

// The right matrix is applied first. Doubling times a shift by 3 has a shift of 6, since the point
// is moved and then doubled.
Matrix Matrix::operator*(const Matrix& m) const {
    return {a * m.a + c * m.b, b * m.a + d * m.b,     a * m.c + c * m.d,
            b * m.c + d * m.d, a * m.e + c * m.f + e, b * m.e + d * m.f + f};
}

std::optional<Matrix> Matrix::inverse() const {
    double determinant = a * d - b * c;
    // A node scaled to nothing in one direction can't be undone, so callers must handle an empty
    // result.
    if (std::abs(determinant) < 1e-12) return std::nullopt;
    double s = 1 / determinant;
    return Matrix{d * s, -b * s, -c * s, a * s, (c * f - d * e) * s, (b * e - a * f) * s};
}

namespace {

// `bounds` are the node's local bounds; they matter only if it anchors its children.
Matrix matrixWith(const Node& node, const Bounds& bounds) {
    Point origin;  // the point, in the node's own units, that lies at x and y
    if (node.kind == Kind::group) {
        if (node.anchorsChildren) {
            origin = {bounds.xMin + node.anchorX * bounds.width(),
                      bounds.yMin + node.anchorY * bounds.height()};
        }
    } else if (node.kind != Kind::line) {
        origin = {node.anchorX * node.width, node.anchorY * node.height};
    }
    double sine = 0, cosine = 1;
    if (node.rotation != 0) {
        double angle = node.rotation * std::numbers::pi / 180;
        sine = std::sin(angle);
        cosine = std::cos(angle);
    }
    // Scales first, then rotates. The shift is still zero here, so `apply` below shows where the
    // origin would land by itself. Example: 100 by 50, anchors 0.5, scale 2, placed at (200, 100):
    // the origin (50, 25) goes to (100, 50), so e is 100 and f is 50.
    Matrix matrix{
        cosine * node.xScale, sine * node.xScale, -sine * node.yScale, cosine * node.yScale, 0, 0};
    Point shift = matrix.apply(origin);
    matrix.e = node.x - shift.x;
    matrix.f = node.y - shift.y;
    return matrix;
}

}  // namespace

Matrix localMatrix(const Node& node) {
    // Measuring walks through all descendants, so it's done only where the anchor needs it.
    return matrixWith(node, node.anchorsChildren ? localBounds(node) : Bounds());
}

Matrix contentMatrix(const Node& node) {
    Matrix matrix = localMatrix(node);
    for (const Node* above = node.parent; above; above = above->parent) {
        matrix = localMatrix(*above) * matrix;
    }
    return matrix;
}

// Takes the unit square of the mask's picture to the node's units; the node must have a mask. On a
// node 100 wide, a picture of 64 at scale 2 with x 0 is centered at 50 and reaches from -14 to
// 114. Groups and lines have no rectangle to center in, so there it is centered on their origin.
Matrix maskMatrix(const Node& node) {
    const Mask& mask = *node.mask;
    double width = mask.picture->width * mask.xScale;
    double height = mask.picture->height * mask.yScale;
    Point centre{mask.x, mask.y};
    if (node.kind != Kind::group && node.kind != Kind::line) {
        centre.x += node.width / 2;
        centre.y += node.height / 2;
    }
    return {width, 0, 0, height, centre.x - width / 2, centre.y - height / 2};
}

// Must run again after the text's settings change, because bounds and anchors rely on the width
// and height set here.
void layOutText(Node& node) {
    const TextSpec& spec = node.textSpec;
    node.layout = layOut(spec.text, spec.font, spec.size, spec.width);
    node.width = spec.width > 0 ? spec.width : node.layout.width;
    node.height = node.layout.height;
}

Bounds boundsAfter(const Matrix& matrix, const Bounds& bounds) {
    Point first = matrix.apply({bounds.xMin, bounds.yMin});
    Bounds result{first.x, first.y, first.x, first.y};
    // Any corner can become the outermost one. A quarter turn takes 2 by 1 at the origin to x from
    // -1 to 0 and y from 0 to 2.
    for (Point corner : {Point{bounds.xMax, bounds.yMin}, Point{bounds.xMin, bounds.yMax},
                         Point{bounds.xMax, bounds.yMax}}) {
        Point p = matrix.apply(corner);
        result = {std::min(result.xMin, p.x), std::min(result.yMin, p.y),
                  std::max(result.xMax, p.x), std::max(result.yMax, p.y)};
    }
    return result;
}

// Counts hidden children too, so a group's anchor doesn't move when one is hidden. An empty group
// gets empty bounds.
Bounds localBounds(const Node& node) {
    if (node.kind != Kind::group && node.kind != Kind::line) {
        return {0, 0, node.width, node.height};
    }
    if (node.clip) return *node.clip;
    std::optional<Bounds> all;
    auto include = [&all](const Bounds& more) {
        all = all ? Bounds{std::min(all->xMin, more.xMin), std::min(all->yMin, more.yMin),
                           std::max(all->xMax, more.xMax), std::max(all->yMax, more.yMax)}
                  : more;
    };
    for (Node* child : node.children) {
        const Bounds bounds = localBounds(*child);  // once: groups may be nested deeply
        include(boundsAfter(matrixWith(*child, bounds), bounds));
    }
    // A line's stroke reaches half its width to each side of its points.
    double half = node.strokeWidth / 2;
    for (Point p : node.points) include({p.x - half, p.y - half, p.x + half, p.y + half});
    return all.value_or(Bounds{});
}

}  // namespace stage
