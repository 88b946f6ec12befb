// The sanctuary: a living room that she seems to know. The fire is what lights it.
// The zodiac doors and the fire place are in the same room.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

Area sanctuaryHall() {
    return {.places = {
                {"sanctuary hall",
                 {.wall = {{0.125f, 0.072f, 0.045f}, Pattern::panelling, 1, 0.38f},
                  .floor = oldBoards(),
                  .ceiling = {{0.13f, 0.085f, 0.055f}, Pattern::planks, 1.6f},
                  .width = 6.2f,
                  .lights = lightFire,
                  .dress = dressManor}},
            }};
}

}  // namespace scenery
