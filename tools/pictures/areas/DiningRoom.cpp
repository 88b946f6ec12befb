// The dining room, with the fire lit and the table not yet laid.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

Area diningRoom() {
    return {.places = {
                {"dining room",
                 {.wall = wallpaper({0.25f, 0.085f, 0.062f}, 1, prints::damask(), 1.02f),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .width = 6.0f,
                  .lights = lightFire,
                  .dress = dressManor}},
            }};
}

}  // namespace scenery
