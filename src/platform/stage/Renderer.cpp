/*
 * Turns a tree of nodes into OpenGL ES 2 draw calls. A frame has two phases: the tree is first
 * flattened into a list of leaves in painting order, each with the matrix, opacity, masks and clip
 * it inherits. Covered leaves are then dropped, textures loaded and blurred copies made. In the
 * second phase each leaf adds triangles to a shared batch, which goes to the graphics card when
 * the next leaf needs other state. Snapshots draw into pictures of their own during the first
 * phase, so the target's view is set only after it. The functions at the end share one renderer,
 * which startRenderer has to create before anything is drawn.
 */
#include "platform/stage/Renderer.h"

#include <GLES2/gl2.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <numbers>
#include <optional>
#include <utility>

#include "platform/Application.h"
#include "platform/Window.h"
#include "platform/stage/Blur.h"
#include "platform/stage/FilterKinds.h"
#include "platform/stage/Glyphs.h"
#include "platform/stage/Outlines.h"
#include "platform/stage/ShaderWarmup.h"
#include "platform/stage/Shaders.h"
#include "platform/stage/Textures.h"
#include "platform/stage/Tree.h"
#include "platform/time/Clock.h"

namespace stage {

namespace {

// Doesn't own its picture: the node's mask holds it.
struct MaskLayer {
    Picture* picture;
    Matrix fromContent;  // to fractions of the mask's picture
    // Compares exactly, without tolerance. Nodes beneath one masked group inherit copies of the
    // same matrix, so they still match and can share a batch.
    bool operator==(const MaskLayer& other) const {
        return picture == other.picture && fromContent.a == other.fromContent.a &&
               fromContent.b == other.fromContent.b && fromContent.c == other.fromContent.c &&
               fromContent.d == other.fromContent.d && fromContent.e == other.fromContent.e &&
               fromContent.f == other.fromContent.f;
    }
};

// What a node inherits from those above it.
struct Inherited {
    // Leads from the node's own units to content units, in which the view's area is given too.
    Matrix matrix;
    double opacity = 1;
    // From the outermost to the innermost, and at most maxMasks of them.
    std::vector<MaskLayer> masks;
    // Without a value nothing is cut off, whereas an empty rectangle cuts off everything.
    std::optional<Bounds> clip;  // content units
};

// A node that shows something, and how.
struct Leaf {
    Node* node;
    Inherited look;
    Bounds bounds;                 // content units
    // Has to live until the batch that reads its texture is flushed, which the list in drawNodes
    // ensures.
    PictureRef blurred = nullptr;  // for its filter
    bool isAllBlurred = false;
};

// Edges that coincide count as inside, so a picture exactly as large as the view covers it.
bool isInside(const Bounds& inner, const Bounds& outer) {
    return outer.xMin <= inner.xMin && outer.yMin <= inner.yMin && inner.xMax <= outer.xMax &&
           inner.yMax <= outer.yMax;
}
// A shared edge isn't enough: 0 to 10 and 10 to 20 don't touch, so a node right beside the view is
// left out.
bool touches(const Bounds& a, const Bounds& b) {
    return a.xMin < b.xMax && b.xMin < a.xMax && a.yMin < b.yMax && b.yMin < a.yMax;
}
// If the two lie apart, a maximum ends up below its minimum. flush turns that into a size of 0.
Bounds common(const Bounds& a, const Bounds& b) {
    return {std::max(a.xMin, b.xMin), std::max(a.yMin, b.yMin), std::min(a.xMax, b.xMax),
            std::min(a.yMax, b.yMax)};
}

// The area stays as it is, so a picture with fewer pixels still shows the same content, only less
// sharply.
View drawable(View view) {
    fitIntoTexture(view.pixelWidth, view.pixelHeight);
    return view;
}

// An unknown filter counts as none, just as flush looks up its program without a kind then.
bool keepsOpaque(const Filter& filter) {
    const FilterKind* kind = findFilterKind(filter.name);
    return !kind || kind->work != FilterKind::Work::generate;
}

// Whether nothing shows through anywhere inside its outline.
bool isOpaque(const Leaf& leaf) {
    // This also decides whether blending is switched off, so a wrong yes would show as solid
    // edges. The clip doesn't matter here, as it only cuts the outline; covers checks it
    // separately.
    const Node& node = *leaf.node;
    return node.kind == Kind::image && node.picture->isOpaque &&
           (!node.filter || keepsOpaque(*node.filter)) && node.tint.alpha >= 1 &&
           leaf.look.opacity >= 1 && leaf.look.masks.empty();
}

// Without a stroke or rounded corners the rectangle fills its bounds exactly, which covers relies
// on.
bool isPlainRectangle(const Leaf& leaf) {
    const Node& node = *leaf.node;
    return node.kind == Kind::rectangle && node.radius <= 0 && node.strokeWidth <= 0 &&
           !node.filter && node.tint.alpha >= 1 && leaf.look.opacity >= 1 &&
           leaf.look.masks.empty();
}

// ---- The renderer.

class Renderer {
  public:
    Renderer() {
        glDisable(GL_DEPTH_TEST);
        // This blending expects colours already multiplied by their alpha, as vertex makes them.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        // By default OpenGL expects each row to start at a multiple of 4 bytes, and would take a
        // row of 5 bytes for one of 8.
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    }

    // Returns whether the target is completely covered.
    bool drawNodes(const std::vector<Node*>& nodes, const Inherited& start, const View& view,
                   GLuint framebuffer);
    // Replaces view_ and isScreen_, so it may only run before the surrounding drawNodes sets its
    // own.
    PictureRef drawPicture(const std::vector<Node*>& nodes, const Inherited& start,
                           const View& view);
    ShaderWarmup warmup;

  private:
    // Appends the node and what is beneath it in painting order, and redraws stale snapshots on
    // the way.
    void collect(Node& node, const Inherited& above, const View& view, std::vector<Leaf>& leaves);
    void postponeFaint(std::vector<Leaf>& leaves);
    void loadPictures(const std::vector<Leaf>& leaves);
    void blur(Leaf& leaf);
    void drawLeaf(const Leaf& leaf);
    void drawPictureNode(const Leaf& leaf);
    void drawText(const Leaf& leaf);
    void drawShape(const Leaf& leaf);
    void drawLine(const Leaf& leaf);
    void drawStroke(const Leaf& leaf, const std::vector<Point>& path, bool isClosed);
    void drawSwarm(const Leaf& leaf);
    void fillBetween(const Leaf& leaf, const std::vector<Point>& a, double aOpacity,
                     const std::vector<Point>& b, double bOpacity, bool isClosed,
                     const Color& color);
    double unitsPerPixel(const Leaf& leaf) const;

    bool isPixelForPixel(const Leaf& leaf, const SheetFrame& part) const;
    void use(GLuint texture, const Leaf& leaf, const Filter* filter = nullptr,
             bool isSharp = false);
    void use(const Picture& picture, const Leaf& leaf, const Filter* filter = nullptr,
             bool isSharp = false);
    void quad(const Leaf& leaf, const Point (&corners)[4], double u1, double v1, double u2,
              double v2, const Color& color);
    void triangle(const Vertex& a, const Vertex& b, const Vertex& c);
    void flush();

    Shaders shaders_;
    VertexBuffer buffer_;
    // Has to come after buffer_, since members are built in the order of their declaration.
    Blur blur_{buffer_};
    Glyphs glyphs_;
    // Set by drawNodes. Everything that converts between units and pixels while leaves are drawn
    // depends on it.
    View view_{};
    bool isScreen_ = true;
    double uEnd_ = 1, vEnd_ = 1;  // where the current picture ends in its texture

    // One batch: the triangles that share all of these are drawn together.
    std::vector<Vertex> vertices_;
    GLuint texture_ = 0;
    bool isSharp_ = false;
    bool blends_ = true;  // blending takes far longer without a graphics card
    std::vector<MaskLayer> masks_;
    std::optional<Bounds> clip_;
    // A copy, since the filter that drawShape passes is gone by the time the batch is flushed.
    std::optional<Filter> filter_;
    // Read only by filters that blur. Without a blurred copy it is the unblurred texture itself.
    GLuint blurred_ = 0;
};

std::unique_ptr<Renderer>& renderer() {
    // The pointer is never destroyed, so nothing calls OpenGL during exit, when the context may be
    // gone. stopRenderer does the cleaning up.
    static auto& renderer = *new std::unique_ptr<Renderer>;
    return renderer;
}

Vertex vertex(const Point& place, double u, double v, const Color& color, double opacity) {
    // Red 1 with an alpha of 0.5 and an opacity of 0.5 becomes red 0.25 with alpha 0.25.
    const double alpha = color.alpha * opacity;
    return {static_cast<float>(place.x),
            static_cast<float>(place.y),
            static_cast<float>(u),
            static_cast<float>(v),
            static_cast<float>(color.red * alpha),
            static_cast<float>(color.green * alpha),
            static_cast<float>(color.blue * alpha),
            static_cast<float>(alpha)};
}

void Renderer::triangle(const Vertex& a, const Vertex& b, const Vertex& c) {
    vertices_.insert(vertices_.end(), {a, b, c});
}

void Renderer::quad(const Leaf& leaf, const Point (&corners)[4], double u1, double v1, double u2,
                    double v2, const Color& color) {
    // The corners go round from the top left: top right, bottom right, bottom left. Places in the
    // picture run from 0 to 1, and uEnd_ and vEnd_ scale them to its part of the texture: with a
    // uEnd_ of 0.75, a u of 1 becomes 0.75.
    const double u[] = {u1, u2, u2, u1}, v[] = {v1, v1, v2, v2};
    Vertex made[4];
    for (int i = 0; i < 4; ++i) {
        made[i] = vertex(leaf.look.matrix.apply(corners[i]), u[i] * uEnd_, v[i] * vEnd_, color,
                         leaf.look.opacity);
    }
    // Two triangles along one diagonal make six vertices. drawSwarm counts on that number.
    triangle(made[0], made[1], made[2]);
    triangle(made[0], made[2], made[3]);
}

void Renderer::use(GLuint texture, const Leaf& leaf, const Filter* filter, bool isSharp) {
    // Reset even if the batch goes on. Vertices already made have their places worked out, so they
    // aren't affected.
    uEnd_ = vEnd_ = 1;
    const bool blends = !isOpaque(leaf);
    // Anything with a filter gets a batch of its own, as the fields of filters aren't compared.
    // That is also why blurred_ needn't be compared.
    const bool isSame = texture == texture_ && isSharp == isSharp_ && blends == blends_ &&
                        leaf.look.masks == masks_ && leaf.look.clip == clip_ && !filter && !filter_;
    if (isSame) return;
    // Has to come before the assignments: the waiting triangles belong to the old state.
    flush();
    texture_ = texture;
    isSharp_ = isSharp;
    blends_ = blends;
    masks_ = leaf.look.masks;
    clip_ = leaf.look.clip;
    filter_ = filter ? std::optional(*filter) : std::nullopt;
    blurred_ = leaf.blurred ? leaf.blurred->texture : texture;
}

void Renderer::use(const Picture& picture, const Leaf& leaf, const Filter* filter, bool isSharp) {
    // Must come first, since it sets both ends back to 1.
    use(picture.texture, leaf, filter, isSharp);
    uEnd_ = picture.uEnd;
    vEnd_ = picture.vEnd;
}

void Renderer::flush() {
    // State changes without triangles between them cost no draw call.
    if (vertices_.empty()) return;
    const FilterKind* kind = filter_ ? findFilterKind(filter_->name) : nullptr;
    const Program& program = shaders_.find(kind, masks_.size());
    glUseProgram(program.id);

    // A picture's first row is its top, but the screen's is its bottom.
    const double up = isScreen_ ? -1 : 1;
    // Scale and offset lead from content units to OpenGL's range of -1 to 1. For an area 720 high
    // that starts at 0, yScale on the screen is -2/720 and the offset 1, so 0 lands at 1, the top,
    // and 720 at -1. In a picture 0 lands at -1, its first row.
    const double xScale = 2 / view_.area.width(), yScale = up * 2 / view_.area.height();
    glUniform4f(program.view, static_cast<float>(xScale), static_cast<float>(yScale),
                static_cast<float>(-1 - view_.area.xMin * xScale),
                static_cast<float>(-up - view_.area.yMin * yScale));
    if (kind) program.setFields(*filter_);
    if (kind && kind->blur) {
        glActiveTexture(GL_TEXTURE0 + blurredUnit);
        glBindTexture(GL_TEXTURE_2D, blurred_);
    }
    for (size_t i = 0; i < masks_.size(); ++i) {
        const Matrix& m = masks_[i].fromContent;
        // Column by column, as OpenGL ES 2 can't transpose: x becomes a * x + c * y + e.
        const GLfloat columns[] = {GLfloat(m.a), GLfloat(m.b), 0, GLfloat(m.c), GLfloat(m.d), 0,
                                   GLfloat(m.e), GLfloat(m.f), 1};
        glUniformMatrix3fv(program.maskMatrices[i], 1, GL_FALSE, columns);
        glUniform2f(program.maskEnds[i], static_cast<GLfloat>(masks_[i].picture->uEnd),
                    static_cast<GLfloat>(masks_[i].picture->vEnd));
        glActiveTexture(static_cast<GLenum>(GL_TEXTURE1 + i));
        glBindTexture(GL_TEXTURE_2D, masks_[i].picture->texture);
    }
    // Unit 0 comes last, so that it stays active and setSmoothing acts on this texture and not on
    // a mask's.
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture_);
    if (isSharp_) setSmoothing(false);

    if (clip_) {
        // An area 1280 wide on 1920 pixels has 1.5 pixels to a unit, so a clip from 100 to 200
        // goes from pixel 150 to 300. Edges are rounded, not sizes, so that clips sharing an edge
        // leave no gap.
        const double xPixels = view_.pixelWidth / view_.area.width();
        const double yPixels = view_.pixelHeight / view_.area.height();
        const auto left = std::lround((clip_->xMin - view_.area.xMin) * xPixels);
        const auto right = std::lround((clip_->xMax - view_.area.xMin) * xPixels);
        const auto top = std::lround((clip_->yMin - view_.area.yMin) * yPixels);
        const auto bottom = std::lround((clip_->yMax - view_.area.yMin) * yPixels);
        glEnable(GL_SCISSOR_TEST);
        // OpenGL counts rows from the bottom. On a screen 1080 pixels high, a clip that ends at
        // row 300 from the top starts at 780. Pictures have their top in row 0, so nothing is
        // turned round there. A negative size would be an error and leave the previous rectangle
        // in force.
        glScissor(static_cast<GLint>(left),
                  static_cast<GLint>(isScreen_ ? view_.pixelHeight - bottom : top),
                  static_cast<GLsizei>(std::max(0l, right - left)),
                  static_cast<GLsizei>(std::max(0l, bottom - top)));
    }
    blends_ ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
    buffer_.draw(GL_TRIANGLES, vertices_);
    // The scissor would also limit the glClear of the next target.
    if (clip_) glDisable(GL_SCISSOR_TEST);
    // Smoothing belongs to the texture and not to the batch, so it would stay off for later uses.
    if (isSharp_) setSmoothing(true);
    vertices_.clear();
}

// ---- From the tree to what shows.

void Renderer::collect(Node& node, const Inherited& above, const View& view,
                       std::vector<Leaf>& leaves) {
    // Opacities multiply on the way down, so the whole branch is skipped. A stale snapshot in it
    // keeps needsRedraw until it shows.
    if (!node.visible || above.opacity * node.opacity <= Object::touchOnlyOpacity) return;
    Inherited look = above;
    look.opacity *= node.opacity;
    // The node's own matrix applies first, then those above it.
    look.matrix = above.matrix * localMatrix(node);
    // Masks beyond the limit aren't applied, nor are those whose matrix can't be inverted, such as
    // one squeezed to no width. The product leads from fractions of the mask's picture to content
    // units; its inverse leads back.
    if (node.mask && node.mask->picture && look.masks.size() < maxMasks) {
        if (const auto inverse = (look.matrix * maskMatrix(node)).inverse()) {
            look.masks.push_back({node.mask->picture.get(), *inverse});
        }
    }
    if (node.clip) {
        // The scissor only knows upright rectangles, so a turned clip becomes the bounds around
        // it.
        const Bounds clip = boundsAfter(look.matrix, *node.clip);
        look.clip = look.clip ? common(*look.clip, clip) : clip;
    }
    if (node.kind == Kind::group) {
        for (Node* child : node.children) collect(*child, look, view, leaves);
        return;
    }
    if (node.kind == Kind::snapshot && (node.needsRedraw || !node.picture)) {
        // Cleared before drawing, so that a request made meanwhile isn't lost.
        node.needsRedraw = false;
        // As sharp as what it is drawn into.
        const double sharpness = std::max(view.pixelWidth / view.area.width(), 1.0);
        // With 1.5 pixels to a unit, a node 300 wide gets 450 pixels. Parts of pixels are rounded
        // up, and there is never less than one pixel to a unit.
        const View inner{{0, 0, node.width, node.height},
                         static_cast<int>(std::ceil(node.width * sharpness)),
                         static_cast<int>(std::ceil(node.height * sharpness))};
        if (inner.pixelWidth > 0 && inner.pixelHeight > 0) {
            // The children start without anything inherited. What the snapshot itself inherits is
            // applied when its picture is drawn, and would otherwise count twice.
            node.picture = drawPicture(node.children, {}, drawable(inner));
        }
    }
    Bounds local = localBounds(node);
    // A stroke reaches half its width beyond the outline, plus half a pixel for its soft edge. The
    // margin takes the whole width on each side.
    const double margin = node.strokeWidth;
    local = {local.xMin - margin, local.yMin - margin, local.xMax + margin, local.yMax + margin};
    // A swarm's sprites may be anywhere.
    const Bounds bounds = node.kind == Kind::swarm ? view.area : boundsAfter(look.matrix, local);
    const bool shows = touches(bounds, view.area) && (!look.clip || touches(bounds, *look.clip));
    if (shows) leaves.push_back({&node, std::move(look), bounds});
}

// Whether it hides everything beneath its bounds.
bool covers(const Leaf& leaf) {
    // The bounds of a turned picture include corners that it doesn't fill, and a clip may leave
    // part of the bounds bare.
    const Matrix& m = leaf.look.matrix;
    const bool isUpright = m.b == 0 && m.c == 0;
    return (isOpaque(leaf) || isPlainRectangle(leaf)) && isUpright && !leaf.look.clip;
}

// Drops what can't be seen: a room's picture covers the whole interface that the game has left
// beneath it.
void leaveOutCovered(std::vector<Leaf>& leaves, const Bounds& area) {
    std::vector<Bounds> covering;
    std::vector<Leaf> seen;
    // Goes from front to back, so that each leaf is compared only with what is drawn over it. A
    // single cover has to hide all of its visible part: two halves side by side don't count.
    for (auto leaf = leaves.rbegin(); leaf != leaves.rend(); ++leaf) {
        const Bounds visible = common(leaf->bounds, area);
        const bool isCovered =
            std::any_of(covering.begin(), covering.end(),
                        [&](const Bounds& cover) { return isInside(visible, cover); });
        if (isCovered) continue;
        // Only wide leaves are worth remembering, which keeps the list that every other leaf is
        // checked against short.
        if (leaf->bounds.width() >= area.width() / 2 && covers(*leaf)) {
            covering.push_back(leaf->bounds);
        }
        seen.push_back(std::move(*leaf));
    }
    // Back to painting order.
    std::reverse(seen.begin(), seen.end());
    leaves = std::move(seen);
}

// Leaves out pictures that aren't decoded yet and have only just begun to fade in. They needn't
// hold up the frame: another thread decodes them meanwhile.
void Renderer::postponeFaint(std::vector<Leaf>& leaves) {
    constexpr double faint = 0.25;
    std::erase_if(leaves, [](const Leaf& leaf) {
        const PictureRef& picture = leaf.node->picture;
        // At an opacity of 0.2 the leaf waits. From 0.25 on it stays, and loadPictures loads its
        // picture within the frame if it still isn't there.
        if (!picture || picture->texture || leaf.look.opacity >= faint) return false;
        // Asks for another frame, or the picture might not appear until something else changes.
        Tree::markChanged();
        // exchange returns the old value, so only the first frame that meets the picture starts
        // loading it.
        if (!std::exchange(picture->isLoading, true))
            loadInBackground(picture, [] { return true; });
        return true;
    });
}

void Renderer::loadPictures(const std::vector<Leaf>& leaves) {
    std::vector<Picture*> wanted;
    // Lists each picture once, however many leaves or sprites show it.
    auto want = [&](Picture* picture) {
        if (picture && !picture->texture &&
            std::find(wanted.begin(), wanted.end(), picture) == wanted.end()) {
            wanted.push_back(picture);
        }
    };
    for (const Leaf& leaf : leaves) {
        want(leaf.node->picture.get());
        want(leaf.node->strokePicture.get());
        if (leaf.node->swarm) {
            for (const Sprite& sprite : leaf.node->swarm->sprites) want(sprite.picture.get());
        }
        for (const MaskLayer& mask : leaf.look.masks) want(mask.picture);
    }
    load(wanted);
}

bool Renderer::drawNodes(const std::vector<Node*>& nodes, const Inherited& start, const View& view,
                         GLuint framebuffer) {
    std::vector<Leaf> leaves;
    for (Node* node : nodes) collect(*node, start, view, leaves);
    leaveOutCovered(leaves, view.area);
    // Only for the screen, which is soon drawn again. A picture may be drawn just once and would
    // keep the gap.
    if (framebuffer == 0) postponeFaint(leaves);
    loadPictures(leaves);
    // Needs the textures just loaded.
    for (Leaf& leaf : leaves) blur(leaf);
    // Set only now, since the steps above may have drawn other pictures.
    view_ = view;
    isScreen_ = framebuffer == 0;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, view.pixelWidth, view.pixelHeight);
    // Pictures start transparent, so that what the nodes leave bare shows through later.
    glClearColor(0, 0, 0, isScreen_ ? 1 : 0);
    glClear(GL_COLOR_BUFFER_BIT);
    // No texture is called 0, so the first leaf can't match state left over from another target.
    texture_ = 0;
    for (const Leaf& leaf : leaves) drawLeaf(leaf);
    // Draws the last batch while the leaves still hold their blurred copies and view_ is still
    // right.
    flush();
    // One leaf has to cover the whole area alone. Several that do so together don't count, which
    // costs some speed but never shows wrongly.
    return std::ranges::any_of(
        leaves, [&](const Leaf& leaf) { return covers(leaf) && isInside(view.area, leaf.bounds); });
}

PictureRef Renderer::drawPicture(const std::vector<Node*>& nodes, const Inherited& start,
                                 const View& view) {
    bool isOpaque = false;
    PictureRef picture = newDrawnPicture(
        view.pixelWidth, view.pixelHeight,
        [&](GLuint framebuffer) { isOpaque = drawNodes(nodes, start, view, framebuffer); });
    // Images that show this picture can then be drawn without blending and hide what is beneath
    // them.
    picture->isOpaque = isOpaque;
    return picture;
}

void Renderer::blur(Leaf& leaf) {
    const Node& node = *leaf.node;
    const FilterKind* kind = node.filter ? findFilterKind(node.filter->name) : nullptr;
    if (!kind || !kind->blur || !node.picture) return;
    BlurSpec spec = kind->blur(*node.filter);
    // Captures have more pixels than units if the window does.
    spec.x *= node.picture->width / node.width;
    spec.y *= node.picture->height / node.height;
    // Leaves blurred empty, so that use falls back on the picture itself.
    if (spec.gamma <= 0) return;
    leaf.blurred = blur_.copy(*node.picture, spec);
    // With the same ends, one pair of texture coordinates finds the same spot in the picture and
    // its blurred copy.
    leaf.blurred->uEnd = node.picture->uEnd;
    leaf.blurred->vEnd = node.picture->vEnd;
    leaf.isAllBlurred = spec.isAllBlurred;
}

// ---- The kinds of things.

void Renderer::drawLeaf(const Leaf& leaf) {
    switch (leaf.node->kind) {
        case Kind::image:
        case Kind::snapshot:
            return drawPictureNode(leaf);
        case Kind::text:
            return drawText(leaf);
        case Kind::line:
            return drawLine(leaf);
        case Kind::swarm:
            return drawSwarm(leaf);
        default:
            return drawShape(leaf);
    }
}

// Whether each pixel of the picture falls exactly on one of the target. Smoothing would change
// nothing then, and costs time without a graphics card.
bool Renderer::isPixelForPixel(const Leaf& leaf, const SheetFrame& part) const {
    constexpr double tolerance = 0.01;
    const Matrix& m = leaf.look.matrix;
    const double xPixels = view_.pixelWidth / view_.area.width();
    const double yPixels = view_.pixelHeight / view_.area.height();
    // The node's own corner at 0, 0 lands at e, f. With 1.5 pixels to a unit, a corner at 100
    // falls on pixel 150 and fits, while one at 100.1 falls on 150.15 and doesn't. A mirrored
    // picture fails too, because its size comes out negative.
    const double left = (m.e - view_.area.xMin) * xPixels;
    const double top = (m.f - view_.area.yMin) * yPixels;
    const auto isSame = [](double a, double b) { return std::abs(a - b) < tolerance; };
    return m.b == 0 && m.c == 0 && isSame(left, std::round(left)) && isSame(top, std::round(top)) &&
           isSame(m.a * leaf.node->width * xPixels, part.width) &&
           isSame(m.d * leaf.node->height * yPixels, part.height);
}

void Renderer::drawPictureNode(const Leaf& leaf) {
    const Node& node = *leaf.node;
    // Also keeps the division below from being by zero.
    if (!node.picture || node.width <= 0) return;
    Picture& picture = *node.picture;
    const SheetFrame part =
        node.frame.value_or(SheetFrame{0, 0, double(picture.width), double(picture.height)});
    // Picture pixels for each target pixel: 1500 pixels across 400 units, at 1.5 pixels to a unit,
    // give 2.5. Smoothing mixes only neighbouring pixels, so above 2 it would skip some and the
    // picture would flicker.
    const double shrinkage = part.width / node.width * unitsPerPixel(leaf);
    if (shrinkage > 2) makeSmallerCopies(picture);
    const bool isSharp = isPixelForPixel(leaf, part);
    // When smoothed, a frame's edge would show something of the next frame.
    const double inset = node.frame && !isSharp ? 0.5 : 0;
    if (leaf.isAllBlurred) {
        // Without the filter, as the blurred copy already is the finished result.
        use(*leaf.blurred, leaf);
    } else {
        use(picture, leaf, node.filter ? &*node.filter : nullptr,
            isSharp && !node.filter && !picture.hasSmallerCopies);
    }
    // A frame that starts at 64 and is 64 wide, in a sheet 256 wide, goes from 64.5/256 to
    // 127.5/256 when smoothed.
    quad(leaf, {{0, 0}, {node.width, 0}, {node.width, node.height}, {0, node.height}},
         (part.x + inset) / picture.width, (part.y + inset) / picture.height,
         (part.x + part.width - inset) / picture.width,
         (part.y + part.height - inset) / picture.height, node.tint);
}

void Renderer::drawText(const Leaf& leaf) {
    const Node& node = *leaf.node;
    const TextSpec& spec = node.textSpec;
    const Matrix& m = leaf.look.matrix;
    // Letters are rendered at the size at which they are seen, to a quarter of a pixel.
    const double zoom = std::hypot(m.c, m.d) * view_.pixelHeight / view_.area.height();
    // A size of 20.1 at a zoom of 1.5 is 30.15 pixels, rounded to 30.25. The steps let a slow zoom
    // reuse letters instead of rendering new ones each frame. Beyond 400 pixels scale stretches
    // them.
    const double pixelSize = std::clamp(std::round(spec.size * zoom * 4) / 4, 1.0, 400.0);
    const double scale = spec.size / pixelSize;
    Font& font = Font::find(spec.font);
    // Plain shapes use this texture too, so text and shapes that follow each other can share a
    // batch.
    use(glyphs_.texture(), leaf);
    double lineTop = 0;
    for (const TextLine& line : node.layout.lines) {
        double lineLeft = 0;
        if (spec.align == Align::centre) lineLeft = (node.width - line.width) / 2;
        if (spec.align == Align::right) lineLeft = node.width - line.width;
        for (const auto& [letter, x] : line.letters) {
            const Glyph* glyph = &glyphs_.find(font, pixelSize, letter);
            if (glyphs_.isFull()) {
                // Waiting triangles still point at the old places in the texture, so they are
                // drawn before it is cleared. The letter found above is gone then and has to be
                // looked up again.
                flush();
                glyphs_.clear();
                glyph = &glyphs_.find(font, pixelSize, letter);
            }
            if (glyph->width > 0) {
                const double left = lineLeft + x + glyph->x * scale;
                const double right = left + glyph->width * scale;
                const double top = lineTop + glyph->y * scale, bottom = top + glyph->height * scale;
                quad(leaf, {{left, top}, {right, top}, {right, bottom}, {left, bottom}}, glyph->u1,
                     glyph->v1, glyph->u2, glyph->v2, node.tint);
            }
        }
        lineTop += node.layout.lineHeight;
    }
}

// The width of a target pixel in the node's own units.
double Renderer::unitsPerPixel(const Leaf& leaf) const {
    const Matrix& m = leaf.look.matrix;
    // With 1280 units on 1920 pixels and a node enlarged twice, a pixel is a third of a unit wide.
    // The lower limit avoids dividing by zero when a node is squeezed to no width.
    return view_.area.width() / view_.pixelWidth / std::max(1e-6, std::hypot(m.a, m.b));
}

// Fills the space between two paths. The opacity goes from that of one to that of the other.
void Renderer::fillBetween(const Leaf& leaf, const std::vector<Point>& a, double aOpacity,
                           const std::vector<Point>& b, double bOpacity, bool isClosed,
                           const Color& color) {
    auto corner = [&](const Point& point, double opacity) {
        // Takes its colour from a white spot in the glyph texture, which leaves the given colour
        // unchanged.
        return vertex(leaf.look.matrix.apply(point), Glyphs::whiteU, Glyphs::whiteV, color,
                      leaf.look.opacity * opacity);
    };
    // Both paths need the same number of points. Four points make four pieces if closed and three
    // if open. Adding 1 on the left, rather than subtracting it on the right, keeps an empty path
    // from wrapping round.
    for (size_t i = 0; i + (isClosed ? 0 : 1) < a.size(); ++i) {
        const size_t next = (i + 1) % a.size();
        const Vertex a1 = corner(a[i], aOpacity), b2 = corner(b[next], bOpacity);
        triangle(a1, corner(a[next], aOpacity), b2);
        triangle(a1, b2, corner(b[i], bOpacity));
    }
}

void Renderer::drawShape(const Leaf& leaf) {
    const Node& node = *leaf.node;
    const FilterKind* kind = node.filter ? findFilterKind(node.filter->name) : nullptr;
    if (kind && kind->work == FilterKind::Work::generate) {
        // A copy, so that the node's own filter keeps its fields.
        Filter filter = *node.filter;
        if (kind->changesByItself) {
            // Starts again from 0 before it reaches 61: in a long game, a growing number would
            // lose precision as a float in the shader.
            filter.fields["moment"] = {std::fmod(Clock::game() / 16, 61)};
            Tree::markChanged();
        }
        use(glyphs_.texture(), leaf, &filter);
        return quad(leaf, {{0, 0}, {node.width, 0}, {node.width, node.height}, {0, node.height}}, 0,
                    0, 1, 1, node.tint);
    }
    const double radius = node.kind == Kind::circle ? node.width / 2 : node.radius;
    const std::vector<Point> edge = outline(node.width, node.height, radius);
    use(glyphs_.texture(), leaf);
    if (node.tint.alpha > 0) {
        // One centre for each point of the edge, since fillBetween pairs them. The result is a
        // fan, in which every second triangle has no area.
        const std::vector<Point> centre(edge.size(), {node.width / 2, node.height / 2});
        const Matrix& m = leaf.look.matrix;
        if (radius <= 0 && m.b == 0 && m.c == 0) {
            fillBetween(leaf, edge, 1, centre, 1, true, node.tint);
        } else {
            // Slanting edges fade out over a pixel.
            const double half = std::min({unitsPerPixel(leaf), node.width, node.height}) / 2;
            const std::vector<Point> inner = offsetPath(edge, true, half);
            fillBetween(leaf, inner, 1, centre, 1, true, node.tint);
            fillBetween(leaf, inner, 1, offsetPath(edge, true, -half), 0, true, node.tint);
        }
    }
    if (node.strokeWidth > 0) drawStroke(leaf, edge, true);
}

void Renderer::drawStroke(const Leaf& leaf, const std::vector<Point>& path, bool isClosed) {
    const Node& node = *leaf.node;
    const double half = node.strokeWidth / 2, soft = unitsPerPixel(leaf) / 2;
    // With a stroke 3 wide and pixels 1 wide, the core reaches 1 to each side and the fade ends at
    // 2, so the opacity is half at 1.5, the true edge. A stroke thinner than a pixel has no core,
    // just the two fades.
    const double core = std::max(0.0, half - soft);
    const std::vector<Point> left = offsetPath(path, isClosed, -core);
    const std::vector<Point> right = offsetPath(path, isClosed, core);
    fillBetween(leaf, left, 1, right, 1, isClosed, node.stroke);
    fillBetween(leaf, left, 1, offsetPath(path, isClosed, -half - soft), 0, isClosed, node.stroke);
    fillBetween(leaf, right, 1, offsetPath(path, isClosed, half + soft), 0, isClosed, node.stroke);
}

void Renderer::drawLine(const Leaf& leaf) {
    const Node& node = *leaf.node;
    if (!node.strokePicture) {
        use(glyphs_.texture(), leaf);
        drawStroke(leaf, node.points, false);
        return;
    }
    // The picture is stretched along each piece of the line.
    use(*node.strokePicture, leaf);
    for (size_t i = 1; i < node.points.size(); ++i) {
        const Point& a = node.points[i - 1];
        const Point& b = node.points[i];
        const double length = std::hypot(b.x - a.x, b.y - a.y);
        // A piece without length has no direction, and would divide by zero.
        if (length < 1e-9) continue;
        // A step of half the stroke's width at right angles to the piece. From 0, 0 to 10, 0 with
        // a width of 4 it is 0, 2, so the picture's top lies along y = -2.
        const double x = (a.y - b.y) / length * node.strokeWidth / 2;
        const double y = (b.x - a.x) / length * node.strokeWidth / 2;
        quad(leaf, {{a.x - x, a.y - y}, {b.x - x, b.y - y}, {b.x + x, b.y + y}, {a.x + x, a.y + y}},
             0, 0, 1, 1, node.stroke);
    }
}

void Renderer::drawSwarm(const Leaf& leaf) {
    Swarm& swarm = *leaf.node->swarm;
    swarm.wasDrawn = true;
    for (const Sprite& sprite : swarm.sprites) {
        const double angle = sprite.rotation * std::numbers::pi / 180;
        const double sine = std::sin(angle), cosine = std::cos(angle);
        // The reference is measured from the sprite's centre. It lands on the sprite's position,
        // and the sprite turns about it: with a width of 10 and a reference of 5, the sprite
        // reaches from -10 to 0.
        const double left = -sprite.width / 2 - sprite.xReference, right = left + sprite.width;
        const double top = -sprite.height / 2 - sprite.yReference, bottom = top + sprite.height;
        auto turned = [&](double x, double y) {
            return Point{sprite.x + x * cosine - y * sine, sprite.y + x * sine + y * cosine};
        };
        use(*sprite.picture, leaf);
        quad(leaf,
             {turned(left, top), turned(right, top), turned(right, bottom), turned(left, bottom)},
             0, 0, 1, 1, sprite.color);
        // With a cover of 0 the sprite only adds light, and hides nothing beneath it.
        for (size_t corner = vertices_.size() - 6; corner < vertices_.size(); ++corner) {
            // The colours keep the full alpha they were multiplied by. An alpha of 0.8 with a
            // cover of 0.5 becomes 0.4, so 0.6 of what is beneath remains.
            vertices_[corner].alpha *= static_cast<float>(sprite.cover);
        }
    }
}

}  // namespace

bool startRenderer(std::string& error) {
    // Without a current context there is no version to get, and the renderer's constructor already
    // calls OpenGL.
    if (glGetString(GL_VERSION) == nullptr) {
        error = "OpenGL ES 2 doesn't answer";
        return false;
    }
    IMG_Init(IMG_INIT_JPG | IMG_INIT_PNG);  // before several threads need it
    renderer() = std::make_unique<Renderer>();
    return true;
}

void stopRenderer() {
    forgetPictures();
    renderer().reset();
}

bool hasRenderer() { return renderer() != nullptr; }

// Framebuffer 0 is the screen. Needs a renderer, so startRenderer must have succeeded.
void draw(Node& root, const View& view) { renderer()->drawNodes({&root}, {}, view, 0); }

PictureRef drawToPicture(Node& node, const View& view) {
    // Callers get a picture of the wanted size even without a renderer, but nothing is drawn into
    // it.
    if (!hasRenderer()) return newDrawnPicture(view.pixelWidth, view.pixelHeight, nullptr);
    // The node appears where its parents put it, but their opacity, masks and clips don't count.
    const Matrix above = node.parent ? contentMatrix(*node.parent) : Matrix();
    return renderer()->drawPicture({&node}, {.matrix = above, .masks = {}, .clip = {}},
                                   drawable(view));
}

void warmUpNextShader() {
    if (hasRenderer()) renderer()->warmup.warmUpNext();
}

}  // namespace stage
