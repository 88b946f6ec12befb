#include "platform/stage/Renderer.h"

#include <GLES2/gl2.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <future>
#include <map>
#include <memory>
#include <numbers>

#include "platform/data/Utf8.h"
#include "platform/stage/Effects.h"
#include "platform/stage/Fonts.h"
#include "platform/stage/Glyphs.h"

namespace stage {

namespace {

constexpr size_t mostMasks = 3;

// What was drawn into a texture of its own: captures and snapshots.
struct DrawnPicture : Picture {
    ~DrawnPicture() override { freeTexture(*this); }
    SDL_Surface* read() override;
};

struct Vertex {
    float x, y;  // content units
    float u, v;
    float red, green, blue, alpha;  // alpha multiplied in
};

struct MaskLayer {
    Picture* picture;
    Matrix fromContent;  // to fractions of the mask's picture
    bool operator==(const MaskLayer& other) const {
        return picture == other.picture && fromContent.a == other.fromContent.a &&
               fromContent.b == other.fromContent.b && fromContent.c == other.fromContent.c &&
               fromContent.d == other.fromContent.d && fromContent.e == other.fromContent.e &&
               fromContent.f == other.fromContent.f;
    }
};

// What a node inherits from those above it.
struct Inherited {
    Matrix matrix;
    double opacity = 1;
    std::vector<MaskLayer> masks;
    std::optional<Bounds> clip;  // content units
};

// A node that shows something, and how.
struct Leaf {
    Node* node;
    Inherited look;
    Bounds bounds;  // content units
};

bool isInside(const Bounds& inner, const Bounds& outer) {
    return outer.xMin <= inner.xMin && outer.yMin <= inner.yMin && inner.xMax <= outer.xMax &&
           inner.yMax <= outer.yMax;
}
bool touches(const Bounds& a, const Bounds& b) {
    return a.xMin < b.xMax && b.xMin < a.xMax && a.yMin < b.yMax && b.yMin < a.yMax;
}
Bounds common(const Bounds& a, const Bounds& b) {
    return {std::max(a.xMin, b.xMin), std::max(a.yMin, b.yMin), std::min(a.xMax, b.xMax),
            std::min(a.yMax, b.yMax)};
}

// ---- Shaders: one for each effect and number of masks, made when it is first needed.

struct Program {
    GLuint id = 0;
    GLint view = -1, texture = -1;
    GLint masks[mostMasks] = {}, maskMatrices[mostMasks] = {};
    std::map<std::string, GLint> fields;
};

GLuint compile(GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled) {
        char problem[500] = "";
        glGetShaderInfoLog(shader, sizeof problem, nullptr, problem);
        std::fprintf(stderr, "shader: %s\n", problem);
    }
    return shader;
}

Program makeProgram(const Effect* effect, size_t masks) {
    const char* vertexSource =
        "attribute vec2 place; attribute vec2 spot; attribute vec4 tint;"
        "uniform vec4 view;"  // scale and offset into the target
        "varying vec2 at; varying vec2 uv; varying vec4 shade;"
        "void main() { at = place; uv = spot; shade = tint;"
        "  gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0); }";
    std::string source =
        "precision highp float;"
        "varying vec2 at; varying vec2 uv; varying vec4 shade; uniform sampler2D picture;";
    std::string effectCall;
    if (effect) {
        for (const Effect::Field& field : effect->fields) {
            source += field.start.size() == 16 ? "uniform mat4 " : "uniform float ";
            source += field.name + ";";
        }
        source += "vec4 changed(vec4 color) { " + effect->body + " return color; }";
        effectCall =
            "if (color.a > 0.0) { color = clamp(changed(vec4(color.rgb / color.a, color.a)), 0.0, "
            "1.0); color.rgb *= color.a; }";
    }
    std::string maskCalls;
    for (size_t i = 0; i < masks; ++i) {
        const std::string number = std::to_string(i);
        source += "uniform sampler2D mask" + number + "; uniform mat3 maskMatrix" + number + ";";
        maskCalls += "{ vec2 m = (maskMatrix" + number +
                     " * vec3(at, 1.0)).xy;"
                     "vec4 light = texture2D(mask" +
                     number +
                     ", m);"
                     "float inside = step(0.0, m.x) * step(m.x, 1.0) * step(0.0, m.y) * step(m.y, "
                     "1.0); color *= light.r * inside; }";
    }
    source += "void main() { vec4 color = texture2D(picture, uv);" + effectCall +
              "color *= shade;" + maskCalls + "gl_FragColor = color; }";

    Program program;
    program.id = glCreateProgram();
    const GLuint vertex = compile(GL_VERTEX_SHADER, vertexSource);
    const GLuint fragment = compile(GL_FRAGMENT_SHADER, source);
    glAttachShader(program.id, vertex);
    glAttachShader(program.id, fragment);
    glBindAttribLocation(program.id, 0, "place");
    glBindAttribLocation(program.id, 1, "spot");
    glBindAttribLocation(program.id, 2, "tint");
    glLinkProgram(program.id);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    program.view = glGetUniformLocation(program.id, "view");
    program.texture = glGetUniformLocation(program.id, "picture");
    for (size_t i = 0; i < masks; ++i) {
        program.masks[i] = glGetUniformLocation(program.id, ("mask" + std::to_string(i)).c_str());
        program.maskMatrices[i] =
            glGetUniformLocation(program.id, ("maskMatrix" + std::to_string(i)).c_str());
    }
    if (effect) {
        for (const Effect::Field& field : effect->fields) {
            program.fields[field.name] = glGetUniformLocation(program.id, field.name.c_str());
        }
    }
    return program;
}

// ---- Textures.

GLuint newTexture(int width, int height, const void* pixels) {
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    return texture;
}

// Colours with their alpha multiplied in blend without dark or bright seams.
void multiplyAlpha(SDL_Surface& surface) {
    for (int y = 0; y < surface.h; ++y) {
        auto* pixel = static_cast<Uint8*>(surface.pixels) + y * surface.pitch;
        for (int x = 0; x < surface.w; ++x, pixel += 4) {
            const unsigned alpha = pixel[3];
            if (alpha == 255) continue;
            for (int part = 0; part < 3; ++part) {
                pixel[part] = static_cast<Uint8>((pixel[part] * alpha + 127) / 255);
            }
        }
    }
}

SDL_Surface* decode(Picture* picture) {
    SDL_Surface* decoded = picture->read();
    if (decoded && !picture->isOpaque) multiplyAlpha(*decoded);
    return decoded;
}

void upload(Picture& picture, SDL_Surface* decoded) {
    if (decoded) {
        picture.texture = newTexture(decoded->w, decoded->h, decoded->pixels);
        SDL_FreeSurface(decoded);
    } else {
        constexpr Uint8 nothing[4] = {};
        picture.texture = newTexture(1, 1, nothing);
    }
}

// ---- The renderer.

class Renderer {
  public:
    ~Renderer() {
        for (const auto& [key, program] : programs_) glDeleteProgram(program.id);
        glDeleteBuffers(1, &buffer_);
    }
    Renderer() {
        glGenBuffers(1, &buffer_);
        glDisable(GL_DEPTH_TEST);
        glEnable(GL_BLEND);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    }

    void drawTree(Node& root, const Inherited& start, const View& view, GLuint framebuffer);
    PictureRef drawPicture(Node& node, const Inherited& start, const View& view);

  private:
    void collect(Node& node, const Inherited& above, std::vector<Leaf>& leaves);
    void leaveOutCovered(std::vector<Leaf>& leaves) const;
    void loadPictures(const std::vector<Leaf>& leaves);
    void drawLeaf(const Leaf& leaf);
    void drawPictureNode(const Leaf& leaf);
    void drawText(const Leaf& leaf);
    void drawShape(const Leaf& leaf);
    void drawLine(const Leaf& leaf);
    void fillConvex(const Leaf& leaf, const std::vector<Point>& points, const Color& color);
    void strokePath(const Leaf& leaf, const std::vector<Point>& points, bool closed, double width,
                    const Color& color);

    void use(GLuint texture, const Leaf& leaf, const Filter* filter = nullptr);
    void quad(const Leaf& leaf, const Point (&corners)[4], double u1, double v1, double u2,
              double v2, const Color& color);
    void triangle(const Vertex& a, const Vertex& b, const Vertex& c);
    void flush();

    std::map<std::pair<const Effect*, size_t>, Program> programs_;
    Glyphs glyphs_;
    GLuint buffer_ = 0;
    View view_{};
    bool isScreen_ = true;

    // What is drawn at once: all that shares these.
    std::vector<Vertex> vertices_;
    GLuint texture_ = 0;
    std::vector<MaskLayer> masks_;
    std::optional<Bounds> clip_;
    std::optional<Filter> filter_;
};

std::unique_ptr<Renderer>& renderer() {
    static auto& renderer = *new std::unique_ptr<Renderer>;
    return renderer;
}

Vertex vertex(const Point& place, double u, double v, const Color& color, double opacity) {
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
    const double u[] = {u1, u2, u2, u1}, v[] = {v1, v1, v2, v2};
    Vertex made[4];
    for (int i = 0; i < 4; ++i) {
        made[i] = vertex(leaf.look.matrix.apply(corners[i]), u[i], v[i], color, leaf.look.opacity);
    }
    triangle(made[0], made[1], made[2]);
    triangle(made[0], made[2], made[3]);
}

void Renderer::use(GLuint texture, const Leaf& leaf, const Filter* filter) {
    const bool isSame = texture == texture_ && leaf.look.masks == masks_ &&
                        leaf.look.clip == clip_ && !filter && !filter_;
    if (isSame) return;
    flush();
    texture_ = texture;
    masks_ = leaf.look.masks;
    clip_ = leaf.look.clip;
    filter_ = filter ? std::optional(*filter) : std::nullopt;
}

void Renderer::flush() {
    if (vertices_.empty()) return;
    const Effect* effect = filter_ ? findEffect(filter_->name) : nullptr;
    auto [found, isNew] = programs_.try_emplace({effect, masks_.size()});
    if (isNew) found->second = makeProgram(effect, masks_.size());
    const Program& program = found->second;
    glUseProgram(program.id);

    // A picture's first row is its top; the screen's is its bottom.
    const double up = isScreen_ ? -1 : 1;
    const double xScale = 2 / view_.area.width(), yScale = up * 2 / view_.area.height();
    glUniform4f(program.view, static_cast<float>(xScale), static_cast<float>(yScale),
                static_cast<float>(-1 - view_.area.xMin * xScale),
                static_cast<float>(-up - view_.area.yMin * yScale));
    if (effect) {
        for (const Effect::Field& field : effect->fields) {
            const auto given = filter_->fields.find(field.name);
            const std::vector<double>& value =
                given != filter_->fields.end() && given->second.size() == field.start.size()
                    ? given->second
                    : field.start;
            const std::vector<float> floats(value.begin(), value.end());
            const GLint place = program.fields.at(field.name);
            if (floats.size() == 16) {
                glUniformMatrix4fv(place, 1, GL_FALSE, floats.data());
            } else {
                glUniform1f(place, floats[0]);
            }
        }
    }
    for (size_t i = 0; i < masks_.size(); ++i) {
        const Matrix& m = masks_[i].fromContent;
        const GLfloat columns[] = {GLfloat(m.a), GLfloat(m.b), 0, GLfloat(m.c), GLfloat(m.d), 0,
                                   GLfloat(m.e), GLfloat(m.f), 1};
        glUniformMatrix3fv(program.maskMatrices[i], 1, GL_FALSE, columns);
        glActiveTexture(static_cast<GLenum>(GL_TEXTURE1 + i));
        glBindTexture(GL_TEXTURE_2D, masks_[i].picture->texture);
        glUniform1i(program.masks[i], static_cast<GLint>(i) + 1);
    }
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture_);
    glUniform1i(program.texture, 0);

    if (clip_) {
        const double xPixels = view_.pixelWidth / view_.area.width();
        const double yPixels = view_.pixelHeight / view_.area.height();
        const auto left = std::lround((clip_->xMin - view_.area.xMin) * xPixels);
        const auto right = std::lround((clip_->xMax - view_.area.xMin) * xPixels);
        const auto top = std::lround((clip_->yMin - view_.area.yMin) * yPixels);
        const auto bottom = std::lround((clip_->yMax - view_.area.yMin) * yPixels);
        glEnable(GL_SCISSOR_TEST);
        glScissor(static_cast<GLint>(left),
                  static_cast<GLint>(isScreen_ ? view_.pixelHeight - bottom : top),
                  static_cast<GLsizei>(std::max(0l, right - left)),
                  static_cast<GLsizei>(std::max(0l, bottom - top)));
    }
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices_.size() * sizeof(Vertex)),
                 vertices_.data(), GL_STREAM_DRAW);
    auto attribute = [](GLuint index, GLint count, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, count, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, offsetof(Vertex, x));
    attribute(1, 2, offsetof(Vertex, u));
    attribute(2, 4, offsetof(Vertex, red));
    glDrawArrays(GL_TRIANGLES, 0, static_cast<GLsizei>(vertices_.size()));
    if (clip_) glDisable(GL_SCISSOR_TEST);
    vertices_.clear();
}

// ---- From the tree to what shows.

void Renderer::collect(Node& node, const Inherited& above, std::vector<Leaf>& leaves) {
    constexpr double invisible = 0.002;  // less than a step of a colour
    if (!node.visible || above.opacity * node.opacity < invisible) return;
    Inherited look = above;
    look.opacity *= node.opacity;
    look.matrix = above.matrix * localMatrix(node);
    if (node.mask && node.mask->picture && look.masks.size() < mostMasks) {
        if (const auto inverse = (look.matrix * maskMatrix(node)).inverse()) {
            look.masks.push_back({node.mask->picture.get(), *inverse});
        }
    }
    if (node.clip) {
        const Bounds clip = boundsAfter(look.matrix, *node.clip);
        look.clip = look.clip ? common(*look.clip, clip) : clip;
    }
    if (node.kind == Kind::group) {
        for (Node* child : node.children) collect(*child, look, leaves);
        return;
    }
    if (node.kind == Kind::snapshot && (node.needsRedraw || !node.picture)) {
        node.needsRedraw = false;
        const int width = static_cast<int>(std::ceil(node.width));
        const int height = static_cast<int>(std::ceil(node.height));
        const View view{{0, 0, node.width, node.height}, width, height};
        if (width > 0 && height > 0) node.picture = drawPicture(node, {}, view);
    }
    Bounds local = localBounds(node);
    const double margin = node.strokeWidth;
    local = {local.xMin - margin, local.yMin - margin, local.xMax + margin, local.yMax + margin};
    const Bounds bounds = boundsAfter(look.matrix, local);
    const bool shows = touches(bounds, view_.area) && (!look.clip || touches(bounds, *look.clip));
    if (shows) leaves.push_back({&node, std::move(look), bounds});
}

// A room's picture covers the whole interface that the game left buried beneath it.
void Renderer::leaveOutCovered(std::vector<Leaf>& leaves) const {
    std::vector<Bounds> covers;
    std::vector<Leaf> seen;
    for (auto leaf = leaves.rbegin(); leaf != leaves.rend(); ++leaf) {
        const Bounds visible = common(leaf->bounds, view_.area);
        const bool isCovered = std::any_of(covers.begin(), covers.end(), [&](const Bounds& cover) {
            return isInside(visible, cover);
        });
        if (isCovered) continue;
        const Node& node = *leaf->node;
        const Matrix& m = leaf->look.matrix;
        const bool covers1 = node.kind == Kind::image && node.picture && node.picture->isOpaque &&
                             leaf->look.opacity >= 1 && node.tint.alpha >= 1 && !node.filter &&
                             leaf->look.masks.empty() && !leaf->look.clip && m.b == 0 && m.c == 0;
        if (covers1 && leaf->bounds.width() >= view_.area.width() / 2) {
            covers.push_back(leaf->bounds);
        }
        seen.push_back(std::move(*leaf));
    }
    std::reverse(seen.begin(), seen.end());
    leaves = std::move(seen);
}

// Several new pictures at once are decoded side by side.
void Renderer::loadPictures(const std::vector<Leaf>& leaves) {
    std::vector<Picture*> wanted;
    auto want = [&](Picture* picture) {
        if (picture && !picture->texture &&
            std::find(wanted.begin(), wanted.end(), picture) == wanted.end()) {
            wanted.push_back(picture);
        }
    };
    for (const Leaf& leaf : leaves) {
        want(leaf.node->picture.get());
        want(leaf.node->strokePicture.get());
        for (const MaskLayer& mask : leaf.look.masks) want(mask.picture);
    }
    if (wanted.size() == 1) return upload(*wanted[0], decode(wanted[0]));
    std::vector<std::future<SDL_Surface*>> decoded;
    for (Picture* picture : wanted) {
        decoded.push_back(std::async(std::launch::async, decode, picture));
    }
    for (size_t i = 0; i < wanted.size(); ++i) upload(*wanted[i], decoded[i].get());
}

void Renderer::drawTree(Node& root, const Inherited& start, const View& view, GLuint framebuffer) {
    view_ = view;
    isScreen_ = framebuffer == 0;
    std::vector<Leaf> leaves;
    if (root.kind == Kind::snapshot) {
        for (Node* child : root.children) collect(*child, start, leaves);
    } else {
        collect(root, start, leaves);
    }
    leaveOutCovered(leaves);
    loadPictures(leaves);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, view.pixelWidth, view.pixelHeight);
    glClearColor(0, 0, 0, isScreen_ ? 1 : 0);
    glClear(GL_COLOR_BUFFER_BIT);
    texture_ = 0;
    for (const Leaf& leaf : leaves) drawLeaf(leaf);
    flush();
}

PictureRef Renderer::drawPicture(Node& node, const Inherited& start, const View& view) {
    auto picture = std::make_shared<DrawnPicture>();
    picture->width = view.pixelWidth;
    picture->height = view.pixelHeight;
    picture->texture = newTexture(view.pixelWidth, view.pixelHeight, nullptr);
    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    GLuint framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture->texture,
                           0);
    // A snapshot may be drawn while the tree around it is being collected.
    const View outerView = view_;
    const bool wasScreen = isScreen_;
    drawTree(node, start, view, framebuffer);
    view_ = outerView;
    isScreen_ = wasScreen;
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    glDeleteFramebuffers(1, &framebuffer);
    return picture;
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
        default:
            return drawShape(leaf);
    }
}

void Renderer::drawPictureNode(const Leaf& leaf) {
    const Node& node = *leaf.node;
    if (!node.picture) return;
    double u1 = 0, v1 = 0, u2 = 1, v2 = 1;
    if (node.frame) {
        u1 = node.frame->x / node.picture->width;
        v1 = node.frame->y / node.picture->height;
        u2 = u1 + node.frame->width / node.picture->width;
        v2 = v1 + node.frame->height / node.picture->height;
    }
    use(node.picture->texture, leaf, node.filter ? &*node.filter : nullptr);
    quad(leaf, {{0, 0}, {node.width, 0}, {node.width, node.height}, {0, node.height}}, u1, v1, u2,
         v2, node.tint);
}

void Renderer::drawText(const Leaf& leaf) {
    const Node& node = *leaf.node;
    const TextSpec& spec = node.textSpec;
    const Matrix& m = leaf.look.matrix;
    // Letters are made at the size at which they are seen.
    const double zoom = std::hypot(m.c, m.d) * view_.pixelHeight / view_.area.height();
    const int pixelSize = std::clamp(static_cast<int>(std::lround(spec.size * zoom)), 4, 400);
    const double scale = spec.size / pixelSize;
    TTF_Font* measured = openFont(spec.font, measuredSize);
    if (!measured) return;
    use(glyphs_.texture(), leaf);
    double y = 0;
    for (const TextLine& line : node.layout.lines) {
        double x = 0;
        if (spec.align == Align::centre) x = (node.width - line.width) / 2;
        if (spec.align == Align::right) x = node.width - line.width;
        for (char32_t letter : utf8::codes(line.text)) {
            const Glyph* glyph = &glyphs_.find(spec.font, pixelSize, letter);
            if (glyphs_.isFull()) {
                flush();
                glyphs_.clear();
                glyph = &glyphs_.find(spec.font, pixelSize, letter);
            }
            if (glyph->width > 0) {
                const double left = x + glyph->x * scale, right = left + glyph->width * scale;
                const double bottom = y + glyph->height * scale;
                quad(leaf, {{left, y}, {right, y}, {right, bottom}, {left, bottom}}, glyph->u1,
                     glyph->v1, glyph->u2, glyph->v2, node.tint);
            }
            int advance = 0;
            TTF_GlyphMetrics32(measured, letter, nullptr, nullptr, nullptr, nullptr, &advance);
            x += advance * spec.size / measuredSize;
        }
        y += node.layout.lineHeight;
    }
}

std::vector<Point> roundedOutline(double width, double height, double radius) {
    if (radius <= 0) return {{0, 0}, {width, 0}, {width, height}, {0, height}};
    radius = std::min({radius, width / 2, height / 2});
    const int steps = std::clamp(static_cast<int>(radius / 2), 5, 24);
    const Point centres[] = {{width - radius, radius},
                             {width - radius, height - radius},
                             {radius, height - radius},
                             {radius, radius}};
    std::vector<Point> points;
    for (int corner = 0; corner < 4; ++corner) {
        for (int step = 0; step <= steps; ++step) {
            const double angle =
                (corner - 1 + static_cast<double>(step) / steps) * std::numbers::pi / 2;
            points.push_back({centres[corner].x + radius * std::cos(angle),
                              centres[corner].y + radius * std::sin(angle)});
        }
    }
    return points;
}

void Renderer::drawShape(const Leaf& leaf) {
    const Node& node = *leaf.node;
    const double radius = node.kind == Kind::circle ? node.width / 2 : node.radius;
    const std::vector<Point> outline = roundedOutline(node.width, node.height, radius);
    use(glyphs_.texture(), leaf);
    if (node.tint.alpha > 0) fillConvex(leaf, outline, node.tint);
    if (node.strokeWidth > 0) strokePath(leaf, outline, true, node.strokeWidth, node.stroke);
}

// Round outlines end in a soft edge of one pixel.
void Renderer::fillConvex(const Leaf& leaf, const std::vector<Point>& points, const Color& color) {
    auto corner = [&](const Point& point, double opacity) {
        return vertex(leaf.look.matrix.apply(point), Glyphs::whiteU, Glyphs::whiteV, color,
                      leaf.look.opacity * opacity);
    };
    for (size_t i = 2; i < points.size(); ++i) {
        triangle(corner(points[0], 1), corner(points[i - 1], 1), corner(points[i], 1));
    }
    const Matrix& m = leaf.look.matrix;
    if (points.size() <= 4 && m.b == 0 && m.c == 0) return;
    const double pixel =
        view_.area.width() / view_.pixelWidth / std::max(1e-6, std::hypot(m.a, m.b));
    double x = 0, y = 0;
    for (const Point& point : points) {
        x += point.x / static_cast<double>(points.size());
        y += point.y / static_cast<double>(points.size());
    }
    auto outer = [&](const Point& point) {
        const double length = std::max(1e-6, std::hypot(point.x - x, point.y - y));
        return Point{point.x + (point.x - x) / length * pixel,
                     point.y + (point.y - y) / length * pixel};
    };
    for (size_t i = 0; i < points.size(); ++i) {
        const Point& a = points[i];
        const Point& b = points[(i + 1) % points.size()];
        const Vertex inA = corner(a, 1), inB = corner(b, 1);
        const Vertex outA = corner(outer(a), 0), outB = corner(outer(b), 0);
        triangle(inA, inB, outB);
        triangle(inA, outB, outA);
    }
}

void Renderer::strokePath(const Leaf& leaf, const std::vector<Point>& points, bool closed,
                          double width, const Color& color) {
    const Matrix& m = leaf.look.matrix;
    const double pixel =
        view_.area.width() / view_.pixelWidth / std::max(1e-6, std::hypot(m.a, m.b));
    const size_t count = points.size();
    // The way across the line at a point, between its two neighbours.
    auto across = [&](size_t i) {
        const Point& before = points[i > 0 ? i - 1 : (closed ? count - 1 : 0)];
        const Point& after = points[i + 1 < count ? i + 1 : (closed ? 0 : count - 1)];
        const Point& here = points[i];
        auto normal = [](const Point& from, const Point& to) {
            const double length = std::hypot(to.x - from.x, to.y - from.y);
            return length < 1e-9 ? Point{}
                                 : Point{(from.y - to.y) / length, (to.x - from.x) / length};
        };
        const Point a = normal(before, here), b = normal(here, after);
        Point sum{a.x + b.x, a.y + b.y};
        const double length = std::max(1e-6, std::hypot(sum.x, sum.y));
        sum = {sum.x / length, sum.y / length};
        // Sharp corners don't run off.
        const double cosine =
            std::max({0.35, sum.x * a.x + sum.y * a.y, sum.x * b.x + sum.y * b.y});
        return Point{sum.x / cosine, sum.y / cosine};
    };
    auto corner = [&](size_t i, double distance, double opacity) {
        const Point way = across(i);
        const Point place{points[i].x + way.x * distance, points[i].y + way.y * distance};
        return vertex(m.apply(place), Glyphs::whiteU, Glyphs::whiteV, color,
                      leaf.look.opacity * opacity);
    };
    const double half = width / 2, core = std::max(0.0, half - pixel / 2);
    const double soft = half + pixel / 2;
    const double strips[][4] = {{-soft, 0, -core, 1}, {-core, 1, core, 1}, {core, 1, soft, 0}};
    for (size_t i = 0; i + (closed ? 0 : 1) < count; ++i) {
        const size_t next = (i + 1) % count;
        for (const auto& [from, fromOpacity, to, toOpacity] : strips) {
            const Vertex a = corner(i, from, fromOpacity), b = corner(next, from, fromOpacity);
            const Vertex c = corner(next, to, toOpacity), d = corner(i, to, toOpacity);
            triangle(a, b, c);
            triangle(a, c, d);
        }
    }
}

void Renderer::drawLine(const Leaf& leaf) {
    const Node& node = *leaf.node;
    if (!node.strokePicture) {
        use(glyphs_.texture(), leaf);
        strokePath(leaf, node.points, false, node.strokeWidth, node.stroke);
        return;
    }
    // The picture lies along each piece of the line.
    use(node.strokePicture->texture, leaf);
    for (size_t i = 1; i < node.points.size(); ++i) {
        const Point& a = node.points[i - 1];
        const Point& b = node.points[i];
        const double length = std::hypot(b.x - a.x, b.y - a.y);
        if (length < 1e-9) continue;
        const double x = (a.y - b.y) / length * node.strokeWidth / 2;
        const double y = (b.x - a.x) / length * node.strokeWidth / 2;
        quad(leaf, {{a.x - x, a.y - y}, {b.x - x, b.y - y}, {b.x + x, b.y + y}, {a.x + x, a.y + y}},
             0, 0, 1, 1, node.stroke);
    }
}

SDL_Surface* DrawnPicture::read() {
    if (!texture || !hasRenderer()) return nullptr;
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    GLuint framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, surface->pixels);
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    glDeleteFramebuffers(1, &framebuffer);
    return surface;
}

}  // namespace

bool startRenderer(std::string& error) {
    if (glGetString(GL_VERSION) == nullptr) {
        error = "OpenGL ES 2 doesn't answer";
        return false;
    }
    renderer() = std::make_unique<Renderer>();
    return true;
}

void stopRenderer() { renderer().reset(); }
bool hasRenderer() { return renderer() != nullptr; }

void freeTexture(Picture& picture) {
    if (picture.texture && hasRenderer()) glDeleteTextures(1, &picture.texture);
    picture.texture = 0;
}

void draw(Node& root, const View& view) { renderer()->drawTree(root, {}, view, 0); }

PictureRef drawToPicture(Node& node, const View& view) {
    if (hasRenderer()) {
        const Matrix above = node.parent ? contentMatrix(*node.parent) : Matrix();
        return renderer()->drawPicture(node, {.matrix = above, .masks = {}, .clip = {}}, view);
    }
    auto picture = std::make_shared<DrawnPicture>();
    picture->width = view.pixelWidth;
    picture->height = view.pixelHeight;
    return picture;
}

storage::Result writeJpeg(Picture& picture, const std::string& path, storage::Directory directory) {
    constexpr int quality = 95;
    SDL_Surface* pixels = picture.read();
    if (!pixels) return {"there is nothing to write"};
    SDL_Surface* opaque = SDL_ConvertSurfaceFormat(pixels, SDL_PIXELFORMAT_RGB24, 0);
    SDL_FreeSurface(pixels);
    std::string jpeg;
    // Through memory, so that the file is written whole or not at all.
    std::vector<char> buffer(static_cast<size_t>(opaque->w) * opaque->h * 4 + 65536);
    SDL_RWops* target = SDL_RWFromMem(buffer.data(), static_cast<int>(buffer.size()));
    const bool isDone = IMG_SaveJPG_RW(opaque, target, 0, quality) == 0;
    jpeg.assign(buffer.data(), static_cast<size_t>(SDL_RWtell(target)));
    SDL_RWclose(target);
    SDL_FreeSurface(opaque);
    if (!isDone) return {IMG_GetError()};
    return storage::write(path, directory, jpeg);
}

}  // namespace stage
