// Everything that is seen is an Object on the stage: a group, picture, shape, text or snapshot.
//
// An Object is a handle, cheap to copy. It may outlive what it stands for: once the display object
// is removed, calls do nothing and questions get a neutral answer. The functions that make objects
// are in Stage.h.
//
// Lengths are in content units (1280 x 720, origin top left, y down), angles in degrees clockwise,
// opacity and colors from 0 to 1.
#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/input/Touch.h"
#include "platform/storage/Files.h"

namespace stage {

struct Point {
    double x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Bounds {
    double xMin = 0, yMin = 0, xMax = 0, yMax = 0;
    double width() const { return xMax - xMin; }
    double height() const { return yMax - yMin; }
    // Its right and bottom edges don't count, so that neighbors don't overlap.
    bool contains(Point p) const { return p.x >= xMin && p.x < xMax && p.y >= yMin && p.y < yMax; }
    bool operator==(const Bounds&) const = default;
};

struct Color {
    double red = 1, green = 1, blue = 1, alpha = 1;
    bool operator==(const Color&) const = default;
};
constexpr Color white{1, 1, 1};
constexpr Color black{0, 0, 0};

// Changes how one picture, capture or snapshot looks, or fills a rectangle with a pattern. The
// names and their fields are listed in FilterKinds.cpp.
struct Filter {
    std::string name;
    std::map<std::string, std::vector<double>> fields;
};

class Object {
  public:
    Object() = default;  // a handle to nothing

    bool exists() const;  // is it still on the stage
    explicit operator bool() const { return exists(); }
    bool operator==(const Object&) const = default;

    // Takes the object and everything in it off the stage, with their listeners and transitions.
    void remove();

    // The tree. A new object lies on top of everything; these move it within its parent.
    void toFront();
    void toBack();
    Object parent() const;
    int childCount() const;
    Object child(int index) const;      // from 0, the lowest, up
    void insert(const Object& object);  // on top; it keeps position and listeners
    void insert(int index, const Object& object);

    // Place and size.
    double x() const;
    double y() const;
    void setX(double x);
    void setY(double y);
    void setPosition(double x, double y);
    void move(double dx, double dy);
    double width() const;  // before scaling; a group's is that of its children
    double height() const;
    // A group is scaled to fit. A text wraps at its width, and is as high as its lines.
    void setWidth(double width);
    void setHeight(double height);
    double xScale() const;
    double yScale() const;
    void setXScale(double scale);  // negative mirrors
    void setYScale(double scale);
    void setScale(double scale);
    double rotation() const;
    void setRotation(double degrees);
    // The point of the object that lies at (x, y), as fractions of its size; the center by default.
    void setAnchor(double x, double y);
    double anchorX() const;
    double anchorY() const;
    // Normally a group's own origin lies at its position. With this, the anchor of all its children
    // together lies there instead; by default that's their center.
    void setAnchorsChildren(bool anchors);
    Bounds bounds() const;  // on the screen, in content units
    Point toContent(double x, double y) const;
    Point toLocal(double x, double y) const;

    // Looks.
    double opacity() const;
    void setOpacity(double opacity);                  // multiplied down the tree
    static constexpr double touchOnlyOpacity = 0.01;  // takes touches, but isn't drawn
    bool isVisible() const;
    void setVisible(bool visible);
    Color tint() const;
    // Multiplied with a picture's colors; the fill of a shape or text.
    void setTint(const Color& color);
    void setStroke(double width, const Color& color);
    void setStrokePicture(const std::string& path, storage::Directory = storage::resources);
    void setFrame(int frame);  // of its image sheet, from 0

    void setFilter(const Filter& filter);
    void clearFilter();
    double filterField(const std::string& name) const;
    void setFilterField(const std::string& name, double value);

    // A gray picture laid over the object: white shows it, black hides it, and so does everything
    // outside the picture.
    void setMask(const std::string& path, storage::Directory = storage::resources);
    void clearMask();
    // Moves the mask's center away from the object's center, or from a group's position. In the
    // object's own units.
    void setMaskPosition(double x, double y);
    void setMaskScale(double x, double y);
    void setMaskLimitsTouches(bool limits);  // on by default
    double maskX() const;
    double maskY() const;
    double maskXScale() const;
    double maskYScale() const;

    // Limits what a group shows, and where it takes touches, to this rectangle in its own units.
    // That is then the group's size, whatever it holds.
    void setClip(const Bounds& area);

    // Texts.
    std::string text() const;
    void setText(const std::string& text);
    double fontSize() const;
    void setFontSize(double size);

    // Snapshots draw their children again only after this call.
    void redraw();

    // Touches and taps. A listener that returns true consumes the event. Adding the same one twice
    // makes no difference.
    void addTouchListener(const TouchListener& listener);
    void removeTouchListener(const TouchListener& listener);
    void addTapListener(const TapListener& listener);
    // Sends the object a made-up event; returns true when a listener consumed it.
    bool sendTouch(const TouchEvent& event) const;
    // Sends all further events of a finger to this object until releaseTouch().
    void captureTouch(FingerId finger) const;
    static void releaseTouch(FingerId finger);
    // Lets the object take touches while it's invisible.
    void setHitWhileInvisible(bool hit);

  private:
    friend struct Node;
    friend class Tree;
    Object(uint32_t slot, uint32_t generation) : slot_(slot), generation_(generation) {}
    uint32_t slot_ = 0;
    uint32_t generation_ = 0;
};

}  // namespace stage
