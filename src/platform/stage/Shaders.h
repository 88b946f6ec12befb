// The shader programs: one for each kind of filter and number of masks, made when first needed.
#pragma once

#include <GLES2/gl2.h>

#include <cstddef>
#include <map>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "platform/stage/FilterKinds.h"
#include "platform/stage/Object.h"

namespace stage {

// OpenGL ES 2 promises eight textures at once: the picture, its masks and its blurred copy.
constexpr size_t maxMasks = 6;
constexpr GLint blurredUnit = 7;

struct Program {
    GLuint id = 0;
    GLint view = -1;  // scale and offset from content units into the target
    GLint maskMatrices[maxMasks] = {};
    GLint maskEnds[maxMasks] = {};  // where the masks end in their textures
    std::vector<std::pair<const FilterKind::Field*, GLint>> fields;

    void setFields(const Filter& filter) const;
};

struct Vertex {
    float x, y;  // content units
    float u, v;
    float red, green, blue, alpha;  // premultiplied by alpha
};

// The one buffer from which everything is drawn. If its layout kept changing, the driver would take
// it for a new one each time, and compile every program again in the middle of the game.
class VertexBuffer {
  public:
    VertexBuffer();
    ~VertexBuffer() { glDeleteBuffers(1, &id_); }
    VertexBuffer(const VertexBuffer&) = delete;

    void draw(GLenum shapes, std::span<const Vertex> vertices) const;

  private:
    GLuint id_ = 0;
};

GLuint newProgram(const std::string& vertexSource, const std::string& fragmentSource);

class Shaders {
  public:
    Shaders() = default;
    Shaders(const Shaders&) = delete;
    ~Shaders();

    // The picture is texture 0, and its masks follow. `kind` is nullptr without a filter.
    const Program& find(const FilterKind* kind, size_t masks);

  private:
    std::map<std::pair<const FilterKind*, size_t>, Program> programs_;
};

}  // namespace stage
