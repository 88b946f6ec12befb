// Pictures of the tree as it stands.
#include <algorithm>
#include <cmath>

#include "platform/Window.h"
#include "platform/stage/Renderer.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Tree.h"

namespace stage {

namespace {

View viewOf(const Bounds& area, double pixelsPerUnit = 1) {
    return {area, static_cast<int>(std::ceil(area.width() * pixelsPerUnit)),
            static_cast<int>(std::ceil(area.height() * pixelsPerUnit))};
}

// As sharp as the window, so that nobody sees a capture take the place of what it shows.
double sharpness() {
    if (!hasRenderer()) return 1;
    const View window = window::view();
    return std::max(window.pixelWidth / window.area.width(), 1.0);
}

constexpr Bounds wholeContent{0, 0, screen::contentWidth, screen::contentHeight};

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
    Bounds area = object.bounds();
    if (!node || area.width() <= 0 || area.height() <= 0) return {};
    return show(*node, area);
}

bool saveScreen(const std::string& path, storage::Directory directory) {
    return save(root(), path, directory);
}

bool save(const Object& object, const std::string& path, storage::Directory directory) {
    Node* node = Node::of(object);
    if (!node) return false;
    const Bounds area = node == &Tree::root() ? wholeContent : object.bounds();
    PictureRef picture = drawToPicture(*node, viewOf(area, sharpness()));
    return picture && writeJpeg(*picture, path, directory);
}

}  // namespace stage
