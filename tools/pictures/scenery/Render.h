// Takes the picture of a scene.
#pragma once

#include "../Picture.h"
#include "Scene.h"

struct Region {
    int x = 0, y = 0, width = 1280, height = 720;
};

// What no solid is behind stays clear. `grain` is the film's; rooms have it, items don't.
Picture render(const Scene& scene, const Region& region, bool grain = true);
