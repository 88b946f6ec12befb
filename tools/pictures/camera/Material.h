// What things are made of: a colour, a pattern that lies on the surface, and how it answers light.
#pragma once

#include <memory>

#include "../Picture.h"
#include "Vec.h"

namespace scenery {

enum class Pattern {
    plain,
    plaster,
    tiles,
    concrete,
    wood,  // one piece, its grain along v
    planks,
    panelling,
    wallpaper,
    carpet,
    metal,
    rust,
    chipped,  // painted metal that rusts only where its paint has come off
    cloth,
    leather,
    paper,
    liquid,
    leaf,
    marble,
    bricks,
    checker,
    earth,
    ground,  // trodden earth, with small stones in it
    skin,
    silk,  // wallpaper that is still as on its first day
};

struct Material {
    Vec color{0.5f, 0.5f, 0.5f};
    Pattern pattern = Pattern::plain;
    float scale = 1;  // of the pattern
    float shine = 0;  // 0 dull to 1 polished
    float glow = 0;   // light of its own
    float clear = 0;  // how much light goes through
    bool isMetal = false;
    // Metres that the pattern is moved aside, so that no two walls have the same cracks.
    float shift = 0;
    // Up to this height a wall has another colour: a plastered one is painted, a papered one
    // panelled.
    Vec lower{};
    float border = 0;                           // metres
    std::shared_ptr<const Picture> image = {};  // over the whole surface, with u and v from 0 to 1
    std::shared_ptr<const Picture> ornament = {};  // of a wallpaper: grey, one repeat
    // Where the image lies: red how high it is, up to a millimetre; green how it shines.
    std::shared_ptr<const Picture> relief = {};
    // The picture's clear parts let through what is behind: stains, flames, cobwebs.
    bool isSheer = false;
    bool isBlood = false;    // censored pictures leave it out
    bool isHandled = false;  // scratched, stained and tarnished

    bool stopsLight() const { return glow == 0 && clear == 0 && !isSheer; }
};

// What a small spot of a surface is like.
struct Spot {
    Vec color;
    float shine = 0;
    float height = 0;  // metres; what rises catches the light
    float cover = 1;   // of what is behind
};

struct Where {
    float u, v;
    float wear;   // 1 at edges
    float pixel;  // how wide the spot is, so that finer lines fade instead of flickering
    int thing;
    bool isUpright = true;  // a wall, down which water runs
};
Spot spotAt(const Material& material, const Where& where);

}  // namespace scenery
