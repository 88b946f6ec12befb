// The piano room: her father's evenings, in moonlight.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

Area pianoRoom() {
    return {.places = {
                {"piano room",
                 {.wall = wallpaper({0.12f, 0.13f, 0.18f}, 1.2f, prints::damask(), 1.05f),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .width = 6.0f,
                  .lights = lightNight,
                  .dress = dressManor}},
            }};
}

}  // namespace scenery
