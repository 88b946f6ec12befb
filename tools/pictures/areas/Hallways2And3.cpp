// The hallways where the house and the hospital have grown together.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void lightRed(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.8f : 0.8f;
    bulb(room, side * 0.3f, 0.6f, {1.0f, 0.66f, 0.36f}, 2.2f * room.span() * room.span());
    lamp(room, side, 0.85f, 0.85f, {1.2f, 0.16f, 0.08f}, 0.12f);
    lamp(room, -side, 0.5f, 0.04f, {0.5f, 0.54f, 0.6f}, 0.4f);
}

void dress(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.4f), 0.14f);
    ceilingPipes(room, dice);
    looseCable(room, dice);
    rubble(room, dice, 24, stone());
    papers(room, dice, 3);
    mark(room, dice, prints::eyes(), 0.8f, 0.5f);
    furnish(room, dice, {"wheelchair", "armchair", "wall lamp, off", "painting", "gurney", "vent"},
            3);
}

}  // namespace

Area hallways2And3() {
    return {.places = {
                {"hallway 2",
                 {.wall = wallpaper({0.20f, 0.19f, 0.16f}, 0.9f, prints::damask(), 1.1f),
                  .floor = {{0.30f, 0.30f, 0.27f}, Pattern::checker, 0.75f, 0.6f},
                  .ceiling = {{0.27f, 0.27f, 0.24f}, Pattern::concrete},
                  .width = 3.6f,
                  .depth = 7.0f,
                  .haze = {0.03f, 0.032f, 0.032f},
                  .lights = lightTubes,
                  .dress = dress}},
                {"hallway 3",
                 {.wall = painted({0.36f, 0.31f, 0.25f}, 1.3f, {0.20f, 0.055f, 0.04f}),
                  .floor = {{0.13f, 0.04f, 0.035f}, Pattern::carpet},
                  .ceiling = {{0.27f, 0.27f, 0.24f}, Pattern::concrete},
                  .width = 3.6f,
                  .depth = 7.0f,
                  .haze = {0.035f, 0.028f, 0.026f},
                  .lights = lightRed,
                  .dress = dress}},
            }};
}

}  // namespace scenery
