// The corridor of the dormitories: oil paint to the shoulder, one tube that still burns.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.35f : 0.35f;
    eachStretch(room, [&](const Room& stretch) {
        tubeLamp(stretch, side, {0.85f, 1.0f, 0.82f});
        lamp(stretch, side, 0.86f, 0.66f, {3.6f, 4.3f, 3.3f}, 0.3f);
    });
    lamp(room, -side * 2, 0.35f, 0.05f, {0.5f, 0.58f, 0.75f}, 0.4f);
}

void dress(const Room& room, Dice& dice) {
    skirting(room, black(1.5f), 0.1f);
    ceilingPipes(room, dice);
    looseCable(room, dice);
    rubble(room, dice, 24, stone());
    mark(room, dice, prints::bloodyHand(), 0.16f, 0.28f, 0.5f);
    mark(room, dice, prints::eyes(), 0.8f, 0.5f);
    furnish(room, dice, {"wheelchair", "gurney", "bench", "drip", "vent", "notice board"}, 3);
}

}  // namespace

Area dormitoryHallway() {
    return {.places = {
                {"dormitory hallway",
                 {.wall = painted({0.40f, 0.41f, 0.33f}, 1.35f, {0.10f, 0.17f, 0.13f}),
                  .floor = {{0.30f, 0.28f, 0.22f}, Pattern::checker, 0.75f, 0.5f},
                  .ceiling = {{0.27f, 0.27f, 0.24f}, Pattern::concrete},
                  .width = 3.3f,
                  .height = 2.9f,
                  .depth = 6.2f,
                  .haze = {0.028f, 0.032f, 0.03f},
                  .isHallway = true,
                  .longest = 20,
                  .lights = light,
                  .dress = dress}},
            }};
}

}  // namespace scenery
