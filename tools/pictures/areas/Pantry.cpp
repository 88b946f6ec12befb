// The pantry: whitewashed bricks, shelves, one bulb.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    bulb(room, dice(-0.3f, 0.3f), 0.5f, {1.0f, 0.68f, 0.36f}, 1.9f * room.span() * room.span());
    lamp(room, dice() < 0.5f ? -0.9f : 0.9f, 0.5f, 0.05f, {0.3f, 0.34f, 0.42f}, 0.4f);
}

void dress(const Room& room, Dice& dice) {
    cobwebs(room);
    rubble(room, dice, 26, stone({0.3f, 0.28f, 0.23f}));
    puddle(room, dice, wet({0.05f, 0.03f, 0.015f}), 0.3f);
    furnish(room, dice, {"shelf", "barrel", "crate", "wall shelf", "jar"}, 4);
}

}  // namespace

Area pantry() {
    return {.places = {
                {"pantry",
                 {.wall = {{0.44f, 0.41f, 0.34f}, Pattern::bricks},
                  .floor = {{0.24f, 0.22f, 0.19f}, Pattern::tiles, 2.4f, 0.3f},
                  .ceiling = {{0.16f, 0.11f, 0.07f}, Pattern::planks, 1.4f},
                  .width = 3.0f,
                  .height = 2.6f,
                  .depth = 3.4f,
                  .lights = light,
                  .dress = dress}},
            }};
}

}  // namespace scenery
