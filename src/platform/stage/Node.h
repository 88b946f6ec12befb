// What an Object refers to: the tree keeps it, the renderer draws it. For the platform's own files.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/stage/Picture.h"
#include "platform/stage/Stage.h"
#include "platform/stage/TextLayout.h"

namespace stage {

enum class Kind { group, image, rectangle, circle, line, text, snapshot, swarm };

struct Mask {
    PictureRef picture;
    double x = 0, y = 0;
    double xScale = 1, yScale = 1;
    bool limitsTouches = true;
};

// One of many small pictures that share a node.
struct Sprite {
    PictureRef picture;
    double x, y;  // the point about which it turns
    double width, height;
    double xReference, yReference;  // that point's place in the picture, from its center
    double rotation;
    Color color;
    double cover;  // how much it hides of what lies beneath; 0: it only adds light
};

// Whoever fills a node with sprites derives from this, and keeps them up to date.
struct Swarm {
    virtual ~Swarm() = default;
    std::vector<Sprite> sprites;
    bool wasDrawn = false;  // since this was last cleared
};

struct Node {
    Kind kind = Kind::group;
    Object self;
    Node* parent = nullptr;
    std::vector<Node*> children;  // from the lowest up; only groups and snapshots have any

    double x = 0, y = 0;
    double width = 0, height = 0;  // not of groups: theirs follows from the children
    double xScale = 1, yScale = 1;
    double rotation = 0;
    double anchorX = 0.5, anchorY = 0.5;
    bool anchorsChildren = false;
    double opacity = 1;
    bool visible = true;
    bool hitWhileInvisible = false;
    Color tint;

    PictureRef picture;                  // images
    std::optional<SheetFrame> frame;     // the part of the picture that is shown
    std::shared_ptr<const Sheet> sheet;  // where the frames come from
    double radius = 0;                   // circles and rounded rectangles
    double strokeWidth = 0;
    Color stroke;
    PictureRef strokePicture;
    std::vector<Point> points;  // lines, relative to x and y
    TextSpec textSpec;
    TextLayout layout;

    std::optional<Mask> mask;
    std::optional<Bounds> clip;  // of groups, in their own units
    std::optional<Filter> filter;
    bool needsRedraw = true;  // snapshots
    std::shared_ptr<Swarm> swarm;

    std::vector<TouchListener> touchListeners;
    std::vector<TapListener> tapListeners;

    static Node* of(const Object& object);  // nullptr when it is gone
};

// From a node's own units into those of its parent: x' = a x + c y + e, y' = b x + d y + f.
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, e = 0, f = 0;
    Point apply(Point p) const { return {a * p.x + c * p.y + e, b * p.x + d * p.y + f}; }
    Matrix operator*(const Matrix& inner) const;
    std::optional<Matrix> inverse() const;
};
// A node's own units begin at its top left corner, before scaling; those of a group or line at its
// position.
Matrix localMatrix(const Node& node);
Matrix contentMatrix(const Node& node);  // from its own units into those of the content
// From fractions of the mask's picture into the node's own units. Without an offset the mask's
// center lies on the node's center, or on a group's position.
Matrix maskMatrix(const Node& node);

void layOutText(Node& node);  // after its textSpec has changed

Bounds localBounds(const Node& node);                            // in its own units
Bounds boundsAfter(const Matrix& matrix, const Bounds& bounds);  // around the turned rectangle

}  // namespace stage
