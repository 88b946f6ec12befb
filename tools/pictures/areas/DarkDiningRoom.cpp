// The dark half of the dining room: the same walls, and hardly any light.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {11, 16, 25});
    lamp(room, side * 0.6f, 0.75f, 0.02f, {0.9f, 1.25f, 1.9f}, 0.5f);
    lamp(room, -side * 0.9f, 0.12f, 0.6f, {0.8f, 0.2f, 0.06f}, 0.12f);  // embers
}

void dress(const Room& room, Dice& dice) {
    dressManor(room, dice);
    puddle(room, dice, blood(), 0.4f);
    bloodTrail(room, dice);
}

}  // namespace

Area darkDiningRoom() {
    return {.places = {
                {"dark dining room",
                 {.wall = wallpaper({0.25f, 0.085f, 0.062f}, 1, prints::damask(), 1.02f),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .width = 6.0f,
                  .haze = {0.016f, 0.02f, 0.027f},
                  .tone = 0.7f,
                  .lights = light,
                  .dress = dress}},
            }};
}

}  // namespace scenery
