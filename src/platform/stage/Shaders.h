// The programs that colour what is drawn: one for each effect and number of masks, made when it is
// first needed.
#pragma once

#include <GLES2/gl2.h>

#include <cstddef>
#include <map>
#include <utility>
#include <vector>

#include "platform/stage/Effects.h"
#include "platform/stage/Object.h"

namespace stage {

// OpenGL ES 2 promises eight pictures at once.
constexpr size_t mostMasks = 7;

struct Program {
    GLuint id = 0;
    GLint view = -1;  // scale and offset from content units into the target
    GLint maskMatrices[mostMasks] = {};
    std::vector<std::pair<const Effect::Field*, GLint>> fields;

    void setFields(const Filter& filter) const;
};

// A vertex has these.
enum Attribute : GLuint { placeAttribute, spotAttribute, tintAttribute };

class Shaders {
  public:
    Shaders() = default;
    Shaders(const Shaders&) = delete;
    ~Shaders();

    // The picture is texture 0, its masks follow. Without an effect it is nullptr.
    const Program& find(const Effect* effect, size_t masks);

  private:
    std::map<std::pair<const Effect*, size_t>, Program> programs_;
};

}  // namespace stage
