// The morgue: green tiles, steel, water on the floor.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

Area morgue() {
    return {.places = {
                {"morgue",
                 {.wall = {{0.46f, 0.50f, 0.45f}, Pattern::tiles, 1, 0.62f},
                  .floor = {{0.26f, 0.28f, 0.26f}, Pattern::tiles, 1.6f, 0.75f},
                  .ceiling = {{0.30f, 0.30f, 0.27f}, Pattern::concrete},
                  .haze = {0.024f, 0.028f, 0.027f},
                  .table = "steel table",
                  .lights = lightTubes,
                  .dress = dressHospital}},
            }};
}

}  // namespace scenery
