// The hall of the carousel: a fair that has been packed away, and one lamp left on.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.7f : 0.7f;
    lamp(room, side, 0.7f, 0.6f, {5.2f, 2.6f, 1.3f}, 0.2f);
    lamp(room, -side, 0.45f, 0.5f, {0.5f, 0.75f, 1.3f}, 0.25f);
}

}  // namespace

Area carouselHalls() {
    return {.places = {
                {"carousel halls",
                 {.wall = {{0.25f, 0.10f, 0.09f}, Pattern::planks, 1.4f},
                  .floor = oldBoards(),
                  .ceiling = {{0.10f, 0.085f, 0.08f}, Pattern::planks},
                  .width = 7,
                  .height = 3.6f,
                  .depth = 5.4f,
                  .haze = {0.04f, 0.036f, 0.032f},
                  .lights = light,
                  .dress = dressOld}},
            }};
}

}  // namespace scenery
