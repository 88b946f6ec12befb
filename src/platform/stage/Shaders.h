// The programs that colour what is drawn: one for each kind of filter and number of masks, made when
// it is first needed.
#pragma once

#include <GLES2/gl2.h>

#include <cstddef>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "platform/stage/FilterKinds.h"
#include "platform/stage/Object.h"

namespace stage {

// OpenGL ES 2 promises eight pictures at once: the one that is shown, its masks and its blurred copy.
constexpr size_t mostMasks = 6;
constexpr GLint blurredUnit = 7;

struct Program {
    GLuint id = 0;
    GLint view = -1;  // scale and offset from content units into the target
    GLint maskMatrices[mostMasks] = {};
    GLint maskEnds[mostMasks] = {};  // in their textures
    std::vector<std::pair<const FilterKind::Field*, GLint>> fields;

    void setFields(const Filter& filter) const;
};

// A vertex has these.
enum Attribute : GLuint { placeAttribute, spotAttribute, tintAttribute };

GLuint newProgram(const std::string& vertexSource, const std::string& fragmentSource);

class Shaders {
  public:
    Shaders() = default;
    Shaders(const Shaders&) = delete;
    ~Shaders();

    // The picture is texture 0, its masks follow. Without a filter the kind is nullptr.
    const Program& find(const FilterKind* kind, size_t masks);

  private:
    std::map<std::pair<const FilterKind*, size_t>, Program> programs_;
};

}  // namespace stage
