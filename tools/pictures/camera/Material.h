// What things are made of: a color, a pattern on the surface, and how it reacts to light.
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
    silk,  // wallpaper as good as new
};

struct Material {
    Vec color{0.5f, 0.5f, 0.5f};
    Pattern pattern = Pattern::plain;
    float scale = 1;  // of the pattern
    float shine = 0;  // 0 dull to 1 polished
    float glow = 0;   // light of its own
    float clear = 0;  // how much light goes through
    bool isMetal = false;
    // Shifts the pattern sideways, in meters, so that no two walls have the same cracks.
    float shift = 0;
    // The color of a wall below `border`: there a plastered wall is painted, and a papered one is
    // paneled.
    Vec lower{};
    float border = 0;                           // meters
    std::shared_ptr<const Picture> image = {};  // over the whole surface, with u and v from 0 to 1
    std::shared_ptr<const Picture> ornament = {};  // one repeat of a wallpaper's pattern, in gray
    // Relief of `image`: red is the height, up to a millimeter, and green the shine.
    std::shared_ptr<const Picture> relief = {};
    // The image's transparent parts show what is behind them: for stains, flames and cobwebs.
    bool isSheer = false;
    bool isBlood = false;  // censored pictures leave it out
    bool isWorn = false;   // scratched, stained and tarnished

    bool stopsLight() const { return glow == 0 && clear == 0 && !isSheer; }
};

// What a small spot of a surface is like.
struct Spot {
    Vec color;
    float shine = 0;
    float height = 0;  // meters; bumps catch the light
    float cover = 1;   // how much it hides of what is behind it
};

struct Where {
    float u, v;
    float wear;   // 1 at edges
    float pixel;  // width of the spot in meters, so that finer lines fade instead of flickering
    int thing;
    bool isUpright = true;  // a wall, down which water runs
};
Spot spotAt(const Material& material, const Where& where);

}  // namespace scenery
