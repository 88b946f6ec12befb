// Builds a thing from boxes, balls and posts, in metres: x from its middle to the right, y from its
// foot up, z from its front away from the eye.
#pragma once

#include <string>

#include "Scene.h"

struct Model {
    Scene& scene;
    Vec foot;                     // where its front's foot stands in the scene
    float width, height, depth;   // the room that it is to fill
    std::string state = {};       // "open", "empty", "off" ...; several words may stand here

    bool is(const std::string& word) const { return state.find(word) != std::string::npos; }

    // By the middle of its foot.
    void box(float x, float y, float z, float w, float h, float d, const Material& material) const;
    // Turned about its middle, in degrees: about the upright axis, then tipped, then rolled.
    void turned(Vec middle, Vec size, Vec degrees, const Material& material) const;
    void ball(float x, float y, float z, float w, float h, float d, const Material& material) const;
    void post(float x, float y, float z, float radius, float h, const Material& material,
              float taper = 1) const;
    void rod(const Vec& from, const Vec& to, float radius, const Material& material,
             float taper = 1) const;
    void light(float x, float y, float z, const Vec& color, float size = 0.1f,
               bool castsShadows = false) const;

    // A part of it as a model of its own.
    Model part(float x, float y, float z, float w, float h, float d, const std::string& as = "") const;
};

// Materials that many things share.
namespace stuff {

inline Material wood(float tone = 1) {
    return {Vec{0.34f, 0.20f, 0.11f} * tone, Pattern::planks, 0.7f, 0.12f};
}
inline Material darkWood(float tone = 1) {
    return {Vec{0.16f, 0.09f, 0.055f} * tone, Pattern::planks, 1.3f, 0.25f};
}
inline Material steel(float tone = 1) {
    return {Vec{0.50f, 0.52f, 0.53f} * tone, Pattern::metal, 1, 0.5f};
}
inline Material iron(float tone = 1) {
    return {Vec{0.20f, 0.20f, 0.21f} * tone, Pattern::rust, 1, 0.25f};
}
inline Material brass() { return {{0.62f, 0.44f, 0.17f}, Pattern::metal, 1, 0.7f}; }
inline Material enamel(float tone = 1) {
    return {Vec{0.72f, 0.71f, 0.67f} * tone, Pattern::wet, 1, 0.45f};
}
inline Material cloth(const Vec& color) { return {color, Pattern::cloth, 1, 0}; }
inline Material paint(const Vec& color, float shine = 0.1f) {
    return {color, Pattern::plain, 1, shine};
}
inline Material paper() { return {{0.72f, 0.66f, 0.52f}, Pattern::paper, 1, 0}; }
inline Material blood() { return {{0.085f, 0.004f, 0.004f}, Pattern::wet, 1, 0.8f}; }
inline Material black() { return {{0.008f, 0.008f, 0.01f}, Pattern::plain, 1, 0}; }
inline Material glass() { return {{0.05f, 0.08f, 0.085f}, Pattern::plain, 1, 0.95f}; }
inline Material leaf(float tone = 1) { return {Vec{0.06f, 0.17f, 0.045f} * tone, Pattern::leaves, 1, 0.15f}; }
inline Material skin() { return {{0.42f, 0.33f, 0.28f}, Pattern::plain, 1, 0.05f}; }
inline Material glowing(const Vec& color, float strength) {
    return {color, Pattern::plain, 1, 0, strength};
}

}  // namespace stuff
