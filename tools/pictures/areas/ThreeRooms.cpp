// A corridor and two rooms that somebody has moved out of.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {22, 19, 14});
    lamp(room, side * 0.7f, 0.75f, 0.02f, {1.5f, 1.35f, 1.1f}, 0.5f);
    lamp(room, -side * 0.9f, 0.3f, 0.15f, {0.22f, 0.30f, 0.46f}, 0.4f);
}

void dress(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.5f), 0.16f);
    cobwebs(room);
    rubble(room, dice, 22, stone({0.26f, 0.235f, 0.2f}));
    papers(room, dice, 5);
    furnish(room, dice, {"crate", "chair", "painting", "wardrobe", "chest"}, 3);
}

}  // namespace

Area threeRooms() {
    return {.places = {
                {"three rooms",
                 {.wall = wallpaper({0.34f, 0.26f, 0.13f}, 0.9f, prints::roses(), 0.9f),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .width = 4.8f,
                  .lights = light,
                  .dress = dress}},
            }};
}

}  // namespace scenery
