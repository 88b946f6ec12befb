// The nursery in which nobody ever slept, and the hall before it.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void dress(const Room& room, Dice& dice) {
    skirting(room, paint({0.42f, 0.40f, 0.33f}), 0.14f);
    cobwebs(room);
    papers(room, dice, 2);
    mark(room, dice, prints::drawing(), 0.3f, 0.22f);
    furnish(room, dice, {"toy", "teddy bear", "chair", "crate", "doll", "drawing"}, 3);
}

}  // namespace

Area babyRoom() {
    return {.places = {
                {"baby room",
                 {.wall = wallpaper({0.36f, 0.34f, 0.23f}, 0.75f, prints::nursery(), 0.8f),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .lights = lightNight,
                  .dress = dress}},
                {"baby hall",
                 {.wall = wallpaper({0.28f, 0.30f, 0.24f}, 0.8f, prints::roses(), 0.95f),
                  .floor = {{0.10f, 0.075f, 0.05f}, Pattern::carpet},
                  .ceiling = oldCeiling(),
                  .width = 3.4f,
                  .depth = 5.0f,
                  .lights = lightNight,
                  .dress = dress}},
            }};
}

}  // namespace scenery
