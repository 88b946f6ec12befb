// Builds things that fill the picture (Thing::surface) in the picture's own pixels, so that each
// part lies where a tap or an overlay expects it.
#pragma once

#include "Model.h"

namespace scenery {

struct OnPicture {
    const Model& m;
    float pixel = m.width / 3 / Eye::focus;  // meters

    // `above` is how many pixels it rises from the ground towards the eye.
    Vec at(float x, float y, float above = 0) const {
        return {(x - Eye::middle) * pixel, m.height / 2 + (360 - y) * pixel, -above * pixel};
    }
    void slab(float x1, float y1, float x2, float y2, float above, float thick,
              const Material& material) const {
        const Vec foot = at((x1 + x2) / 2, y2, above + thick);
        m.box(foot.x, foot.y, foot.z, (x2 - x1) * pixel, (y2 - y1) * pixel, thick * pixel,
              material);
    }
    void print(float x1, float y1, float x2, float y2, float above,
               const Material& material) const {
        const Vec foot = at((x1 + x2) / 2, y2, above);
        m.panel(foot.x, foot.y, foot.z, (x2 - x1) * pixel, (y2 - y1) * pixel, material);
    }
    // A disc or a post that rises towards the eye.
    void disc(float x, float y, float radius, float above, float thick,
              const Material& material) const {
        m.rod(at(x, y, above + thick), at(x, y, above), radius * pixel, material);
    }
    void ring(float x, float y, float radius, float above, float thick,
              const Material& material) const {
        m.ring(at(x, y, above), {0, 0, 1}, radius * pixel, thick * pixel, material);
    }
};

}  // namespace scenery
