// What things are made of: a colour, a pattern that lies in space, and how it answers light.
#pragma once

#include <memory>

#include "../Picture.h"
#include "Vec.h"

enum class Pattern {
    plain, plaster, tiles, concrete, planks, panelling, wallpaper, carpet, metal, rust, cloth, paper,
    wet, leaves, marble, bricks, checker,
    image,  // a picture on the front of a box
};

struct Material {
    Vec color{0.5f, 0.5f, 0.5f};
    Pattern pattern = Pattern::plain;
    float scale = 1;  // of the pattern
    float shine = 0;  // 0 dull to 1 polished
    float glow = 0;   // light of its own
    std::shared_ptr<const Picture> image = {};
};

// At a place in metres on a surface that faces `normal`.
Vec colorAt(const Material& material, const Vec& place, const Vec& normal);
