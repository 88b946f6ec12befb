// From the picture into space and back. The eye looks straight at the back wall, so that a rectangle
// of the picture is a rectangle on everything that faces it.
#pragma once

#include "Scene.h"

namespace camera {

constexpr float eyeHeight = 1.5f;
constexpr float width = 1280, height = 720;
constexpr float focus = 900;  // pixels

inline Ray rayThrough(float x, float y) {
    return {{0, eyeHeight, 0},
            normalized({(x - width / 2) / focus, (height / 2 - y) / focus, 1})};
}
inline float worldX(float x, float depth) { return (x - width / 2) / focus * depth; }
inline float worldY(float y, float depth) { return eyeHeight + (height / 2 - y) / focus * depth; }
// How far away the floor is where the picture shows it at this height.
inline float floorDepth(float y) { return focus * eyeHeight / std::max(1.0f, y - height / 2); }

}  // namespace camera
