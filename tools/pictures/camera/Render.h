// Takes the picture of a scene.
//
// What is seen is worked out for every pixel. Light is gathered at every fourth one, where it costs
// rays, and spreads from there over the surface that it falls on. Edges, hair and what changes in a
// pattern are looked at in four places of a pixel. Nothing depends on a pixel far away, so a region
// looks the same whether it is drawn alone or with the rest.
#pragma once

#include "../Picture.h"
#include "Scene.h"

namespace scenery {

struct Region {
    int x = 0, y = 0, width = 1280, height = 720;
};

// How long the film has to be exposed, so that what is there can be made out but the dark stays
// dark.
float exposureFor(const Scene& scene);

enum class Film {
    room,  // with grain, and darker towards its corners
    item,  // clear where nothing is
};
Picture render(const Scene& scene, const Region& region, Film film = Film::room);
// Every so many pixels one, roughly lit: enough to tell whether something is there.
Picture glimpse(const Scene& scene, const Region& region, int apart);

}  // namespace scenery
