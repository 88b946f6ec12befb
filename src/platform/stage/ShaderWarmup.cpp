/*
 * Builds a fixed list of small test drawings once, then draws one of them per call, with prepared_
 * as the position in that list. Each goes through the same draw or drawToPicture as real nodes do,
 * so that the driver meets the same programs and states. The nodes are locals that are linked only
 * to each other.
 */
#include "platform/stage/ShaderWarmup.h"

#include <GLES2/gl2.h>

#include <vector>

#include "platform/Memory.h"
#include "platform/Window.h"
#include "platform/stage/FilterKinds.h"
#include "platform/stage/Renderer.h"
#include "platform/stage/Textures.h"
#include "platform/stage/Tree.h"

namespace stage {

namespace {

// Not a power of two, as decoded pictures avoid such sides as well.
constexpr int pictureSize = 48;

struct Look {
    const FilterKind* filter;
    bool isOpaque, isCaptured;
    double x;  // smoothed if it lies between two pixels
    bool isMasked = false;
    int width = pictureSize;  // if much smaller, drawn from a smaller copy
};

// Without a filter there are 13 looks: for both values of x four rooms and a masked one, then
// three small ones. A filter for colors adds four; another kind adds one, or two if it blurs. The
// looks keep pointers into filterKinds(), so that list must last.
std::vector<Look> allLooks() {
    std::vector<Look> all;
    const auto addForRooms = [&](const FilterKind* kind, double x) {
        for (const bool isOpaque : {true, false}) {
            for (const bool isCaptured : {false, true})
                all.push_back({kind, isOpaque, isCaptured, x});
        }
    };
    for (const double x : {0.0, 0.5}) {
        addForRooms(nullptr, x);
        all.push_back({nullptr, false, false, x, true});
    }
    constexpr int small = pictureSize / 3;
    all.push_back({nullptr, false, false, 0, false, small});
    all.push_back({nullptr, false, true, 0, false, small});
    all.push_back({nullptr, false, false, 0, true, small});
    for (const FilterKind& kind : filterKinds()) {
        if (kind.work == FilterKind::Work::colors) {
            addForRooms(&kind, 0);
        } else {
            all.push_back({&kind, false, false, 0});
            if (kind.blur) all.push_back({&kind, true, false, 0});
        }
    }
    return all;
}

}  // namespace

void ShaderWarmup::warmUpNext() {
    static const std::vector<Look> all = allLooks();
    if (prepared_ == all.size()) return;
    if (prepared_ == 0) memory::makeReady(192 << 20);  // for the first rooms
    // The position moves on before anything is drawn, so each look gets one turn.
    const Look& look = all[prepared_++];
    const auto newPicture = [] {
        return newDrawnPicture(pictureSize, pictureSize,
                               [](GLuint) { glClear(GL_COLOR_BUFFER_BIT); });
    };
    Node node;
    node.kind = Kind::image;
    node.x = look.x;
    node.width = node.height = look.width;
    node.picture = newPicture();
    node.picture->isOpaque = look.isOpaque;
    if (look.filter) {
        node.filter = {look.filter->name, {}};
        for (const FilterKind::Field& field : look.filter->fields)
            node.filter->fields[field.name] = field.start;
        if (look.filter->blur) node.filter->fields["size"] = {3};  // the sharp picture shows, too
    }
    // A picture of its own, since a mask is smoothed even if the picture isn't.
    if (look.isMasked) node.mask = Mask{newPicture()};
    Node shape;  // drawn as letters are
    shape.kind = Kind::rectangle;
    shape.width = shape.height = 8;
    // The shape shares the picture's mask, so both are drawn with equally many masks.
    shape.mask = node.mask;
    Node both;
    both.children = {&node, &shape};
    if (look.isCaptured) {
        drawToPicture(both, {localBounds(node), look.width, look.width});
    } else {
        draw(both, window::view());  // the next frame draws over it
        // Asks for that next frame even if nothing else on the stage has changed.
        Tree::markChanged();
    }
}

}  // namespace stage
