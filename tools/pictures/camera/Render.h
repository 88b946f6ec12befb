// Takes the picture of a scene.
//
// Each pixel gets a ray of its own. Light costs many rays, so it is gathered at every fourth pixel
// and spreads from there over the surface. Edges, hair and fine patterns are sampled at four places
// in a pixel. Nothing depends on pixels far away, so a region looks the same whether it is drawn
// alone or with the rest.
#pragma once

#include "../Picture.h"
#include "Scene.h"

namespace scenery {

struct Region {
    int x = 0, y = 0, width = 1280, height = 720;
};

// The exposure at which things can be made out but the dark stays dark.
float exposureFor(const Scene& scene);

enum class Film {
    room,  // with grain, and darker toward its corners
    item,  // transparent where there is nothing
};
Picture render(const Scene& scene, const Region& region, Film film = Film::room);
// A small preview of one pixel in every `apart`, roughly lit: enough to tell whether something is
// there.
Picture glimpse(const Scene& scene, const Region& region, int apart);

}  // namespace scenery
