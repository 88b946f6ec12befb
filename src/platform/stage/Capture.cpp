// Takes pictures of the tree as it is right now.
#include <algorithm>
#include <cmath>

#include "platform/Window.h"
#include "platform/stage/Jpeg.h"
#include "platform/stage/Renderer.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Tree.h"

namespace stage {

namespace {

// Rounds up, so that a part of a pixel at the edge still gets a whole one: 100.2 units at 2 pixels
// per unit are 200.4, which makes 201.
View viewOf(const Bounds& area, double pixelsPerUnit = 1) {
    return {area, static_cast<int>(std::ceil(area.width() * pixelsPerUnit)),
            static_cast<int>(std::ceil(area.height() * pixelsPerUnit))};
}

// Pixels per unit. A capture is as sharp as the window, so that nobody notices when it replaces
// what it shows.
double sharpness() {
    if (!hasRenderer()) return 1;
    const View window = window::view();
    // 1920 pixels over 1280 units give 1.5. A window of 640 pixels would give 0.5, but the result
    // stays at 1.
    return std::max(window.pixelWidth / window.area.width(), 1.0);
}

constexpr Bounds wholeContent{0, 0, screen::contentWidth, screen::contentHeight};

// The bounds of what is visible of the node, in content units. Invisible parts may lie far outside.
std::optional<Bounds> seenBounds(const Node& node, const Matrix& above) {
    if (!node.visible || node.opacity <= 0) return {};
    const Matrix matrix = above * localMatrix(node);
    // A clip already bounds whatever the children draw, so they needn't be visited. Only a group
    // without one is measured child by child.
    if (node.kind != Kind::group || node.clip) return boundsAfter(matrix, localBounds(node));
    std::optional<Bounds> all;
    for (const Node* child : node.children) {
        const std::optional<Bounds> more = seenBounds(*child, matrix);
        if (!more) continue;
        all = all ? Bounds{std::min(all->xMin, more->xMin), std::min(all->yMin, more->yMin),
                           std::max(all->xMax, more->xMax), std::max(all->yMax, more->yMax)}
                  : more;
    }
    return all;
}

// The walk starts at the node itself, so a hidden ancestor doesn't matter here: ancestors only
// supply the matrix into content units. If nothing of the node is seen, the object's own bounds
// are used.
Bounds areaOf(const Node& node) {
    const Matrix above = node.parent ? contentMatrix(*node.parent) : Matrix();
    return seenBounds(node, above).value_or(node.self.bounds());
}

// Draws before it adds the new node, which therefore can't appear in its own picture. If drawing
// fails, no node is added and the result is empty.
Object show(Node& drawn, const Bounds& area) {
    PictureRef picture = drawToPicture(drawn, viewOf(area, sharpness()));
    if (!picture) return {};
    Node& node = Tree::add(Kind::image);
    node.x = (area.xMin + area.xMax) / 2;
    node.y = (area.yMin + area.yMax) / 2;
    node.width = area.width();
    node.height = area.height();
    node.picture = std::move(picture);
    return node.self;
}

}  // namespace

Object captureScreen() { return show(Tree::root(), wholeContent); }

Object capture(const Object& object) {
    Node* node = Node::of(object);
    const Bounds area = node ? areaOf(*node) : Bounds();
    // An object without a node has empty bounds and leaves here, before `*node` is used.
    if (area.width() <= 0 || area.height() <= 0) return {};
    return show(*node, area);
}

bool saveScreen(const std::string& path, storage::Directory directory) {
    return save(root(), path, directory);
}

bool save(const Object& object, const std::string& path, storage::Directory directory) {
    Node* node = Node::of(object);
    if (!node) return false;
    // The root is saved as the whole content area, however little of it is filled.
    const Bounds area = node == &Tree::root() ? wholeContent : areaOf(*node);
    PictureRef picture = drawToPicture(*node, viewOf(area, sharpness()));
    return picture && writeJpeg(*picture, path, directory);
}

}  // namespace stage
