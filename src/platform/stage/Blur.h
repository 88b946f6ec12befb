// Makes blurred copies of pictures for the filters that mix them in. It works on smaller pictures,
// so that a blur costs little even without a graphics card.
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
    double zoom = 0;            // along the line to the center, as a share of its length
    Point centre = {0.5, 0.5};  // in fractions of the picture
    double gamma = 1;           // the colors are raised to the power 1 / gamma; 0 leaves none
    bool isAllBlurred = false;  // the sharp picture doesn't show through
};

class Blur {
  public:
    explicit Blur(const VertexBuffer& vertices);
    ~Blur();
    Blur(const Blur&) = delete;
    Blur& operator=(const Blur&) = delete;

    // The picture must have its texture already. Changes the viewport, the program and other
    // drawing state without restoring it.
    PictureRef copy(const Picture& picture, const BlurSpec& spec);

  private:
    PictureRef draw(const Picture& from, int width, int height, GLuint program,
                    const std::function<void()>& setFields);

    const VertexBuffer& vertices_;
    GLuint copying_, spreading_;  // programs
};

}  // namespace stage
