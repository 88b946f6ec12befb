// Blurred copies of pictures, for the filters that mix them in. They are worked out on a smaller
// picture, so that they cost little also without a graphics card.
#pragma once

#include <GLES2/gl2.h>

#include <functional>

#include "platform/stage/Object.h"
#include "platform/stage/Picture.h"

namespace stage {

class VertexBuffer;

// How far each pixel spreads.
struct BlurSpec {
    double x = 0, y = 0;        // pixels of the picture, to each side
    double zoom = 0;            // along the way to the centre, as a share of it
    Point centre = {0.5, 0.5};  // in fractions of the picture
    double gamma = 1;           // the colours are raised to its inverse; none are left at 0
    bool isAll = false;         // nothing of the sharp picture is seen
};

class Blur {
  public:
    explicit Blur(const VertexBuffer& vertices);
    ~Blur();
    Blur(const Blur&) = delete;
    Blur& operator=(const Blur&) = delete;

    // The picture has its texture. Framebuffer, viewport and all else that drawing sets is left
    // changed.
    PictureRef copy(const Picture& picture, const BlurSpec& spec);

  private:
    PictureRef draw(const Picture& from, int width, int height, GLuint program,
                    const std::function<void()>& setFields);

    const VertexBuffer& vertices_;
    GLuint copying_, spreading_;  // programs
};

}  // namespace stage
