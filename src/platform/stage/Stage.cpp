/*
 * Creates the objects that a scene is made of. Most functions add a node of one kind to the Tree,
 * fill in its fields and return node.self as the handle. Input that can fail is checked before a
 * node is added, so an empty handle leaves nothing behind on the stage.
 */
#include "platform/stage/Stage.h"

#include "platform/stage/Renderer.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Textures.h"
#include "platform/stage/Tree.h"
#include "platform/storage/Pending.h"

namespace stage {

namespace {

Node& place(Node& node, double x, double y, double width, double height) {
    node.x = x;
    node.y = y;
    node.width = width;
    node.height = height;
    return node;
}

Node& addShape(Kind kind, double x, double y, double width, double height, const Color& fill) {
    Node& node = place(Tree::add(kind), x, y, width, height);
    node.tint = fill;
    return node;
}

}  // namespace

Object root() { return Tree::root().self; }
Object overlay() { return Tree::overlay().self; }
Object group() { return Tree::add(Kind::group).self; }

Object image(const std::string& path, storage::Directory directory) {
    return image(path, 0, 0, directory);
}

// Each side that isn't above 0 is taken from the picture by itself: one of 200 by 100 with width
// 50 and height 0 becomes 50 by 100, not 50 by 25.
Object image(const std::string& path, double width, double height, storage::Directory directory) {
    PictureRef picture = openPicture(path, directory);
    if (!picture) return {};
    Node& node = place(Tree::add(Kind::image), 0, 0, width > 0 ? width : picture->width,
                       height > 0 ? height : picture->height);
    node.picture = std::move(picture);
    return node.self;
}

void prepareImages(const std::vector<ImageFile>& files) {
    if (!hasRenderer()) return;
    std::vector<PictureRef> pictures;
    std::vector<std::string> missing;
    for (const ImageFile& file : files) {
        // A resource that isn't there yet is reported as expected instead of being opened. A file
        // from another directory that can't be opened is left out.
        if (file.directory == storage::resources && !storage::exists(file.path, file.directory))
            missing.push_back(file.path);
        else if (PictureRef picture = openPicture(file.path, file.directory))
            pictures.push_back(std::move(picture));
    }
    storage::pending::expect(missing);
    // Called even with an empty list, since that too drops what still waits from the last call.
    prepare(pictures);
}

Object sheetImage(const Sheet& sheet, int frame) {
    if (frame < 0 || frame >= static_cast<int>(sheet.frames.size())) return {};
    const SheetFrame& part = sheet.frames[frame];
    // The object gets the size of the frame, not that of the whole picture.
    Object object = image(sheet.path, part.width, part.height, sheet.directory);
    if (Node* node = Node::of(object)) {
        node->frame = part;
        // The node keeps its own copy, so the caller's sheet may go away.
        node->sheet = std::make_shared<const Sheet>(sheet);
    }
    return object;
}

Object rectangle(double x, double y, double width, double height, const Color& fill) {
    return addShape(Kind::rectangle, x, y, width, height, fill).self;
}

Object fullScreen(const Color& fill) {
    constexpr double width = screen::contentWidth, height = screen::contentHeight;
    // Shapes are placed by their center, here (640, 360).
    return rectangle(width / 2, height / 2, width, height, fill);
}

Object roundedRectangle(double x, double y, double width, double height, double radius,
                        const Color& fill) {
    Node& node = addShape(Kind::rectangle, x, y, width, height, fill);
    node.radius = radius;
    return node.self;
}

Object circle(double x, double y, double radius, const Color& fill) {
    // The node's size is the diameter: radius 30 gives 60 by 60.
    Node& node = addShape(Kind::circle, x, y, 2 * radius, 2 * radius, fill);
    node.radius = radius;
    return node.self;
}

Object line(const std::vector<Point>& points, double width, const Color& color) {
    if (points.empty()) return {};
    Node& node = place(Tree::add(Kind::line), points[0].x, points[0].y, 0, 0);
    // Points are kept relative to the first, so moving the node moves the line: (10, 20) and (30,
    // 50) become (0, 0) and (20, 30).
    for (Point point : points) node.points.push_back({point.x - node.x, point.y - node.y});
    node.strokeWidth = width;
    node.stroke = color;
    return node.self;
}

Object text(const TextSpec& spec) {
    Node& node = place(Tree::add(Kind::text), spec.x, spec.y, 0, 0);
    node.tint = spec.color;
    node.textSpec = spec;
    // Comes last, since the layout gets nothing but the node and so needs the spec in it.
    layOutText(node);
    return node.self;
}

void shrinkToFit(Object text, double width, double height) {
    constexpr double smallest = 8;
    // Each step takes off 5 percent, and the size is checked before the step, so the last one may
    // end just below 8: from 16, the 14th step gives about 7.8. A text that starts at 8 or less
    // isn't changed.
    while ((text.width() > width || text.height() > height) && text.fontSize() > smallest) {
        text.setFontSize(0.95 * text.fontSize());
    }
}

Object snapshot(double width, double height) {
    return place(Tree::add(Kind::snapshot), 0, 0, width, height).self;
}

}  // namespace stage
