// Around the bright atrium: its galleries, the passages between them, and the roof.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void dress(const Room& room, Dice& dice) {
    skirting(room, stone({0.4f, 0.38f, 0.33f}), 0.14f);
    cornice(room, stone({0.4f, 0.38f, 0.33f}), 0.18f);
    rubble(room, dice, 24, leaf(0.8f));
    furnish(room, dice, {"plant", "column", "vase", "bench", "painting"}, 3);
}

void dressRoof(const Room& room, Dice& dice) {
    rubble(room, dice, 40, stone());
    puddle(room, dice, wet(), 0.8f);
    furnish(room, dice, {"pipes", "vent", "crate"}, 2);
}

}  // namespace

Area galleries() {
    return {.places = {
                {"galleries",
                 {.wall = painted({0.42f, 0.38f, 0.30f}, 1.0f, {0.22f, 0.17f, 0.12f}),
                  .floor = {{0.40f, 0.385f, 0.34f}, Pattern::checker, 0.9f, 0.6f},
                  .ceiling = {{0.30f, 0.28f, 0.24f}, Pattern::plaster},
                  .width = 4.6f,
                  .height = 3.6f,
                  .depth = 6.0f,
                  .haze = {0.035f, 0.033f, 0.028f},
                  .tone = 2.1f,
                  .lights = lightAtriumByDay,
                  .dress = dress}},
                {"passages",
                 {.wall = {{0.36f, 0.33f, 0.27f}, Pattern::bricks},
                  .floor = {{0.34f, 0.32f, 0.28f}, Pattern::tiles, 2.6f, 0.4f},
                  .ceiling = {{0.26f, 0.24f, 0.20f}, Pattern::plaster},
                  .width = 2.8f,
                  .height = 2.8f,
                  .depth = 6.0f,
                  .tone = 1.6f,
                  .lights = lightAtriumByDay,
                  .dress = dress}},
                {"roof",
                 {.wall = {{0.30f, 0.30f, 0.30f}, Pattern::concrete},
                  .floor = {{0.26f, 0.26f, 0.25f}, Pattern::concrete, 1, 0.3f},
                  .ceiling = {{0.20f, 0.24f, 0.30f}, Pattern::plain},
                  .width = 9,
                  .height = 6,
                  .depth = 7,
                  .haze = {0.05f, 0.05f, 0.045f},
                  .tone = 2.4f,
                  .lights = lightAtriumByDay,
                  .dress = dressRoof}},
            }};
}

}  // namespace scenery
