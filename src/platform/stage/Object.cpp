/*
 * Carries out the calls made on an Object by looking up its node with Node::of() at the time of
 * the call, so a handle to something removed gets a neutral answer or does nothing. Simple values
 * pass through ask() and set(); set() and change() also mark the tree as changed, which gets the
 * screen drawn again. Text properties go through setSpec(), which lays the text out anew, and
 * moves within the tree are left to Tree. Details of a mask or filter, and the choice of a frame,
 * need the mask, filter or sheet to be there first.
 */
#include "platform/stage/Object.h"

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstdio>

#include "platform/stage/FilterKinds.h"
#include "platform/stage/Tree.h"

namespace stage {

namespace {

// The member is copied out. Where the caller names no default, a missing object answers with
// Value{}: 0, false, or white for a Color.
template <class Value>
Value ask(const Object& object, Value Node::*member, Value otherwise = {}) {
    const Node* node = Node::of(object);
    return node ? node->*member : otherwise;
}

// Returns the node for a visible change, and has the screen drawn again.
Node* change(const Object& object) {
    Node* node = Node::of(object);
    // This happens before the caller has checked anything else, so a call such as setFrame() with
    // a bad number still causes a redraw.
    if (node) Tree::markChanged();
    return node;
}

template <class Value>
void set(const Object& object, Value Node::*member, const Value& value) {
    Node* node = Node::of(object);
    if (!node) return;
    // Frame listeners often set a value that is already there.
    if constexpr (std::equality_comparable<Value>) {
        if (node->*member == value) return;
    }
    // The node was found just above, so change() can't return nullptr here.
    change(object)->*member = value;
}

double askMask(const Object& object, double Mask::*member, double otherwise) {
    const Node* node = Node::of(object);
    return node && node->mask ? *node->mask.*member : otherwise;
}

// Sets the amount of the scale but keeps its sign, so a mirrored object stays mirrored: size 50
// with ownSize 200 turns -1 into -0.25. Something without a size, such as an empty group, keeps
// its scale.
void scaleTo(double& scale, double size, double ownSize) {
    if (ownSize > 0) scale = std::copysign(size / ownSize, scale);
}

template <class Listener>
void addOnce(std::vector<Listener>& listeners, const Listener& listener) {
    if (std::ranges::find(listeners, listener) == listeners.end()) listeners.push_back(listener);
}

// Unlike set(), this ignores nodes that aren't texts, and lays the text out after the change,
// because the layout is derived from textSpec. An equal value returns early and spares that work.
template <class Value>
void setSpec(const Object& object, Value TextSpec::*member, const Value& value) {
    Node* node = Node::of(object);
    if (!node || node->kind != Kind::text || node->textSpec.*member == value) return;
    change(object)->textSpec.*member = value;
    layOutText(*node);
}

}  // namespace

bool Object::exists() const { return Node::of(*this) != nullptr; }

void Object::remove() {
    if (Node* node = Node::of(*this)) Tree::remove(*node);
}

// The object itself is still counted when insert() asks for childCount(): the lowest of three goes
// in at 3, not 2. Without a parent nothing happens, as parent() is then a handle to nothing.
void Object::toFront() { parent().insert(*this); }
void Object::toBack() { parent().insert(0, *this); }

Object Object::parent() const {
    const Node* node = Node::of(*this);
    return node && node->parent ? node->parent->self : Object();
}

int Object::childCount() const {
    const Node* node = Node::of(*this);
    return node ? static_cast<int>(node->children.size()) : 0;
}

Object Object::child(int index) const {
    const Node* node = Node::of(*this);
    if (!node || index < 0 || index >= childCount()) return {};
    return node->children[index]->self;
}

void Object::insert(const Object& object) { insert(childCount(), object); }

void Object::insert(int index, const Object& object) {
    Node* group = Node::of(*this);
    Node* node = Node::of(object);
    // A negative index has to become 0 before the cast, which would turn -1 into a huge number. An
    // index beyond the end is passed on as it is.
    if (group && node) Tree::insert(*group, static_cast<size_t>(std::max(index, 0)), *node);
}

double Object::x() const { return ask(*this, &Node::x); }
double Object::y() const { return ask(*this, &Node::y); }
void Object::setX(double x) { set(*this, &Node::x, x); }
void Object::setY(double y) { set(*this, &Node::y, y); }

void Object::setPosition(double x, double y) {
    setX(x);
    setY(y);
}

void Object::move(double dx, double dy) { setPosition(x() + dx, y() + dy); }

// Asks localBounds() rather than the node's width field, which has no meaning for groups.
double Object::width() const {
    const Node* node = Node::of(*this);
    return node ? localBounds(*node).width() : 0;
}

double Object::height() const {
    const Node* node = Node::of(*this);
    return node ? localBounds(*node).height() : 0;
}

void Object::setWidth(double width) {
    Node* node = change(*this);
    if (!node) return;
    if (node->kind == Kind::group || node->kind == Kind::line) {
        // width() is measured before scaling, so repeating the call doesn't shrink the object
        // further: a group 200 wide that is set to 100 gets an xScale of 0.5 each time.
        scaleTo(node->xScale, width, this->width());
    } else if (node->kind == Kind::text) {
        setSpec(*this, &TextSpec::width, width);
    } else {
        node->width = width;
    }
}

// A text ignores this, since its height follows from its lines.
void Object::setHeight(double height) {
    Node* node = change(*this);
    if (!node) return;
    if (node->kind == Kind::group || node->kind == Kind::line) {
        scaleTo(node->yScale, height, this->height());
    } else if (node->kind != Kind::text) {
        node->height = height;
    }
}

// A missing object answers 1, the scale that changes nothing, instead of 0.
double Object::xScale() const { return ask(*this, &Node::xScale, 1.0); }
double Object::yScale() const { return ask(*this, &Node::yScale, 1.0); }
void Object::setXScale(double scale) { set(*this, &Node::xScale, scale); }
void Object::setYScale(double scale) { set(*this, &Node::yScale, scale); }

void Object::setScale(double scale) {
    setXScale(scale);
    setYScale(scale);
}

double Object::rotation() const { return ask(*this, &Node::rotation); }
void Object::setRotation(double degrees) { set(*this, &Node::rotation, degrees); }

void Object::setAnchor(double x, double y) {
    set(*this, &Node::anchorX, x);
    set(*this, &Node::anchorY, y);
}

double Object::anchorX() const { return ask(*this, &Node::anchorX, 0.5); }
double Object::anchorY() const { return ask(*this, &Node::anchorY, 0.5); }
void Object::setAnchorsChildren(bool anchors) { set(*this, &Node::anchorsChildren, anchors); }

// For a turned object this is the upright rectangle around it: an unscaled square of side 100,
// turned by 45 degrees, is about 141 wide and high.
Bounds Object::bounds() const {
    const Node* node = Node::of(*this);
    return node ? boundsAfter(contentMatrix(*node), localBounds(*node)) : Bounds();
}

Point Object::toContent(double x, double y) const {
    const Node* node = Node::of(*this);
    return node ? contentMatrix(*node).apply({x, y}) : Point{x, y};
}

Point Object::toLocal(double x, double y) const {
    const Node* node = Node::of(*this);
    // contentMatrix() leads outwards, so its inverse leads back in. If there is none, the point is
    // returned unchanged, as it is for a missing object.
    auto inwards = node ? contentMatrix(*node).inverse() : std::nullopt;
    return inwards ? inwards->apply({x, y}) : Point{x, y};
}

double Object::opacity() const { return ask(*this, &Node::opacity); }
// Clamping comes before the comparison in set(), so a fade that overshoots from 1 to 1.2 changes
// nothing and causes no redraw.
void Object::setOpacity(double opacity) {
    set(*this, &Node::opacity, std::clamp(opacity, 0.0, 1.0));
}
bool Object::isVisible() const { return ask(*this, &Node::visible); }
void Object::setVisible(bool visible) { set(*this, &Node::visible, visible); }
Color Object::tint() const { return ask(*this, &Node::tint); }
void Object::setTint(const Color& color) { set(*this, &Node::tint, color); }

void Object::setStroke(double width, const Color& color) {
    set(*this, &Node::strokeWidth, width);
    set(*this, &Node::stroke, color);
}

// If the picture can't be opened, nullptr is stored and replaces an earlier stroke picture.
// setMask() keeps the earlier mask in that case.
void Object::setStrokePicture(const std::string& path, storage::Directory directory) {
    set(*this, &Node::strokePicture, openPicture(path, directory));
}

void Object::setFrame(int frame) {
    Node* node = change(*this);
    // A node with a sheet must have a current frame as well, because that is read below without a
    // check.
    if (!node || !node->sheet || frame < 0) return;
    if (frame >= static_cast<int>(node->sheet->frames.size())) return;
    // The object takes on the new frame's size, unless it was given a size of its own.
    const SheetFrame& old = *node->frame;
    const SheetFrame& next = node->sheet->frames[frame];
    // A 64 x 64 object showing a 64 x 64 frame becomes 80 x 40 with a frame of that size; one that
    // was set to 100 x 100 stays so.
    if (node->width == old.width && node->height == old.height) {
        node->width = next.width;
        node->height = next.height;
    }
    // This must come last, because old refers to the very frame that is overwritten here.
    node->frame = next;
}

void Object::setFilter(const Filter& filter) {
    std::optional<Filter> complete = filter;
    const FilterKind* kind = findFilterKind(filter.name);
    const Node* node = Node::of(*this);
    const bool fills = kind && kind->work == FilterKind::Work::generate;
    const bool isPicture = node && (node->kind == Kind::image || node->kind == Kind::snapshot);
    // Generating filters belong on rectangles, the others on images and snapshots. A mismatch only
    // prints a message; the filter is stored all the same.
    if (node && !(kind && (fills ? node->kind == Kind::rectangle : isPicture))) {
        std::fprintf(stderr, "filter %s: %s\n", filter.name.c_str(),
                     kind ? "not for this kind of object" : "there is none");
    }
    // An unknown filter has no list of fields and is stored as given. For a known one,
    // try_emplace() leaves the given values alone.
    if (kind) {
        // Adds the fields that weren't given, so that a transition knows where they start.
        for (const auto& [name, start] : kind->fields) complete->fields.try_emplace(name, start);
    }
    set(*this, &Node::filter, complete);
}

void Object::clearFilter() { set(*this, &Node::filter, std::optional<Filter>()); }

// Returns only the first number of a field. A 0 may also mean that the object, the filter, the
// field or its numbers are absent.
double Object::filterField(const std::string& name) const {
    const Node* node = Node::of(*this);
    if (!node || !node->filter) return 0;
    auto field = node->filter->fields.find(name);
    return field == node->filter->fields.end() || field->second.empty() ? 0 : field->second[0];
}

void Object::setFilterField(const std::string& name, double value) {
    Node* node = change(*this);
    // Replaces the whole field with one number, even if it held several, and adds the field if it
    // wasn't there.
    if (node && node->filter) node->filter->fields[name] = {value};
}

void Object::setMask(const std::string& path, storage::Directory directory) {
    Node* node = change(*this);
    PictureRef picture = node ? openPicture(path, directory) : nullptr;
    // The new Mask starts from its defaults, so position, scale and touch limit have to be set
    // after this call, not before.
    if (picture) node->mask = Mask{.picture = picture};
}

void Object::clearMask() { set(*this, &Node::mask, std::optional<Mask>()); }

// Without a mask the values are dropped, not kept for a later one.
void Object::setMaskPosition(double x, double y) {
    Node* node = change(*this);
    if (!node || !node->mask) return;
    node->mask->x = x;
    node->mask->y = y;
}

void Object::setMaskScale(double x, double y) {
    Node* node = change(*this);
    if (!node || !node->mask) return;
    node->mask->xScale = x;
    node->mask->yScale = y;
}

void Object::setMaskLimitsTouches(bool limits) {
    Node* node = Node::of(*this);
    // This affects touches but not the picture, so the tree isn't marked as changed.
    if (node && node->mask) node->mask->limitsTouches = limits;
}

double Object::maskX() const { return askMask(*this, &Mask::x, 0); }
double Object::maskY() const { return askMask(*this, &Mask::y, 0); }
double Object::maskXScale() const { return askMask(*this, &Mask::xScale, 1); }
double Object::maskYScale() const { return askMask(*this, &Mask::yScale, 1); }

void Object::setClip(const Bounds& area) {
    Node* node = change(*this);
    if (node && node->kind == Kind::group) node->clip = area;
}

std::string Object::text() const {
    const Node* node = Node::of(*this);
    return node ? node->textSpec.text : std::string();
}

void Object::setText(const std::string& text) { setSpec(*this, &TextSpec::text, text); }

// Nodes of other kinds carry a textSpec too; checking the kind keeps its size from being reported
// for them.
double Object::fontSize() const {
    const Node* node = Node::of(*this);
    return node && node->kind == Kind::text ? node->textSpec.size : 0;
}

void Object::setFontSize(double size) { setSpec(*this, &TextSpec::size, size); }

// While the flag is still true, set() returns early and further calls add nothing.
void Object::redraw() { set(*this, &Node::needsRedraw, true); }

void Object::addTouchListener(const TouchListener& listener) {
    if (Node* node = Node::of(*this)) addOnce(node->touchListeners, listener);
}

void Object::removeTouchListener(const TouchListener& listener) {
    if (Node* node = Node::of(*this)) std::erase(node->touchListeners, listener);
}

void Object::addTapListener(const TapListener& listener) {
    if (Node* node = Node::of(*this)) addOnce(node->tapListeners, listener);
}

void Object::setHitWhileInvisible(bool hit) { set(*this, &Node::hitWhileInvisible, hit); }

}  // namespace stage
