/*
 * Finds the objects that listen for a touch or a tap at a point. The search walks down from the
 * screen and turns the point into each node's own units, so that shapes, masks and clips are
 * tested without rotation or scale. Children are visited from last to first and before their
 * parent is added, so the result runs from the innermost listeners outwards. A child that is hit
 * also counts as a hit on the groups around it.
 */
#include <algorithm>
#include <cmath>

#include "platform/stage/Tree.h"

namespace stage {

namespace {

// `length` is squared, which saves a root. For a segment from (0, 0) to (10, 0) and the point (13,
// 4), t is 1.3, cut to 1, and the distance from the end is 5. A segment of no length counts as its
// first point.
double distanceToSegment(Point p, Point from, Point to) {
    double dx = to.x - from.x, dy = to.y - from.y;
    double length = dx * dx + dy * dy;
    double t = length > 0 ? ((p.x - from.x) * dx + (p.y - from.y) * dy) / length : 0;
    t = std::clamp(t, 0.0, 1.0);
    return std::hypot(p.x - from.x - t * dx, p.y - from.y - t * dy);
}

bool covers(const Node& node, Point p) {
    if (node.kind == Kind::group) return false;
    if (node.kind == Kind::line) {
        for (size_t i = 1; i < node.points.size(); ++i) {
            if (distanceToSegment(p, node.points[i - 1], node.points[i]) <= node.strokeWidth / 2) {
                return true;
            }
        }
        return false;
    }
    if (node.kind == Kind::circle) {
        // Measured in shares of the width and height, so an ellipse works as well. In one of 100
        // by 50, (50, 5) is 0.4 from the middle and inside, while (5, 5) is about 0.6 away and
        // outside.
        return std::hypot(p.x / node.width - 0.5, p.y / node.height - 0.5) <= 0.5;
    }
    return Bounds{0, 0, node.width, node.height}.contains(p);
}

bool isHiddenByMask(const Node& node, Point p) {
    if (!node.mask || !node.mask->limitsTouches) return false;
    auto intoMask = maskMatrix(node).inverse();
    // A mask squashed to nothing lets nothing through.
    if (!intoMask) return true;
    Point at = intoMask->apply(p);
    return at.x < 0 || at.y < 0 || at.x > 1 || at.y > 1 || !isLit(*node.mask->picture, at.x, at.y);
}

class Search {
  public:
    Search(Sense sense, std::vector<Object>& found) : sense_(sense), found_(found) {}

    // Whether any part of the node lies under the point, which is in its parent's units. A node
    // that doesn't listen matters only inside a group that does (`isWanted`), so hundreds of
    // letters without listeners cost next to nothing.
    bool visit(const Node& node, Point point, bool isWanted) {
        bool listens =
            sense_ == Sense::touch ? !node.touchListeners.empty() : !node.tapListeners.empty();
        isWanted = isWanted || listens;
        if (!isWanted && node.children.empty()) return false;
        if ((!node.visible || node.opacity <= 0) && !node.hitWhileInvisible) return false;
        auto inwards = localMatrix(node).inverse();
        if (!inwards) return false;
        Point inside = inwards->apply(point);
        if (isHiddenByMask(node, inside)) return false;
        if (node.clip && !node.clip->contains(inside)) return false;

        bool isUnder = covers(node, inside);
        // A snapshot's children can't be hit outside its rectangle, unlike those of a group.
        if (node.kind == Kind::snapshot && !isUnder) return false;
        for (auto child = node.children.rbegin(); child != node.children.rend(); ++child) {
            // Goes on after a hit, because children further back may listen too.
            if (visit(**child, inside, isWanted)) isUnder = true;
        }
        if (isUnder && listens) found_.push_back(node.self);
        return isUnder;
    }

  private:
    Sense sense_;
    std::vector<Object>& found_;
};

}  // namespace

std::vector<Object> listenersAt(Point point, Sense sense) {
    std::vector<Object> found;
    Search(sense, found).visit(Tree::screen(), point, false);
    return found;
}

}  // namespace stage
