#include "platform/stage/Blur.h"

#include <algorithm>

#include "platform/stage/Shaders.h"
#include "platform/stage/Textures.h"

namespace stage {

namespace {

constexpr const char* cornerSource = R"(
    attribute vec2 place;
    varying vec2 uv;
    void main() {
        uv = place;
        gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
    })";

// Raising colors to a power mustn't light up empty places, nor bring out the faint hues in dark
// ones. So the more it brightens, the less color it keeps.
constexpr const char* copyingSource = R"(
    precision highp float;
    varying vec2 uv;
    uniform sampler2D picture;
    uniform float power;
    void main() {
        vec4 color = texture2D(picture, uv);
        if (power != 1.0) {
            float light = dot(color.rgb, vec3(0.3, 0.59, 0.11));
            color.rgb = mix(vec3(light), color.rgb, min(power, 1.0));
            color = pow(color, vec4(power)) * step(0.002, color);
        }
        gl_FragColor = color;
    })";

// Averages nine points on a line through each pixel; the outer ones count less.
constexpr const char* spreadingSource = R"(
    precision highp float;
    varying vec2 uv;
    uniform sampler2D picture;
    uniform vec2 reach;
    uniform float zoom;
    uniform vec2 centre;
    void main() {
        vec2 stride = (reach + zoom * (uv - centre)) / 4.0;
        vec4 sum = texture2D(picture, uv);
        float weights = 1.0;
        for (int i = 1; i <= 4; ++i) {
            float weight = exp(-float(i * i) / 8.0);
            sum += weight * (texture2D(picture, uv + float(i) * stride) +
                             texture2D(picture, uv - float(i) * stride));
            weights += 2.0 * weight;
        }
        gl_FragColor = sum / weights;
    })";

// Halves the size until those nine points lie side by side, and at least once: with a smaller blur
// the sharp picture shows through anyway.
int shrunk(int size, double reach) {
    constexpr double widest = 1.25 * 4;
    int parts = 2;
    while (reach / parts > widest) parts *= 2;
    return std::max(1, size / parts);
}

}  // namespace

Blur::Blur(const VertexBuffer& vertices)
    : vertices_(vertices),
      copying_(newProgram(cornerSource, copyingSource)),
      spreading_(newProgram(cornerSource, spreadingSource)) {}

Blur::~Blur() {
    glDeleteProgram(copying_);
    glDeleteProgram(spreading_);
}

PictureRef Blur::copy(const Picture& picture, const BlurSpec& spec) {
    // A zoom spreads little near its center, where coarse pixels would show.
    const double zoomed = spec.zoom * picture.width / 16;
    const bool zooms = spec.zoom > 0;
    const int width = spec.x > 0 || zooms ? shrunk(picture.width, spec.x + zoomed) : picture.width;
    const int height =
        spec.y > 0 || zooms ? shrunk(picture.height, spec.y + zoomed) : picture.height;
    // Shrinks it by halves, so that every pixel counts.
    PictureRef made;
    double power = 1 / spec.gamma;
    for (int w = picture.width, h = picture.height; !made || w != width || h != height; power = 1) {
        w = std::max(width, w / 2);
        h = std::max(height, h / 2);
        made = draw(made ? *made : picture, w, h, copying_, [&] {
            glUniform1f(glGetUniformLocation(copying_, "power"), static_cast<GLfloat>(power));
        });
    }
    auto spread = [&](double x, double y, double zoom) {
        constexpr double alreadyDone = 2;  // by the halving
        if (x < alreadyDone && y < alreadyDone && zoom <= 0) return;
        made = draw(*made, width, height, spreading_, [&] {
            auto set = [&](const char* name, double first, double second) {
                glUniform2f(glGetUniformLocation(spreading_, name), static_cast<GLfloat>(first),
                            static_cast<GLfloat>(second));
            };
            set("reach", x / picture.width, y / picture.height);
            set("centre", spec.centre.x, spec.centre.y);
            glUniform1f(glGetUniformLocation(spreading_, "zoom"), static_cast<GLfloat>(zoom));
        });
    };
    spread(spec.x, 0, 0);
    spread(0, spec.y, 0);
    spread(0, 0, spec.zoom);
    spread(0, 0, spec.zoom / 4);  // fills the gaps that the first one leaves between its points
    return made;
}

PictureRef Blur::draw(const Picture& from, int width, int height, GLuint program,
                      const std::function<void()>& setFields) {
    return newDrawnPicture(width, height, [&](GLuint) {
        glViewport(0, 0, width, height);
        glDisable(GL_BLEND);
        glUseProgram(program);
        setFields();
        glActiveTexture(GL_TEXTURE0);
        glBindTexture(GL_TEXTURE_2D, from.texture);
        constexpr Vertex corners[] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
        vertices_.draw(GL_TRIANGLE_STRIP, corners);
    });
}

}  // namespace stage
