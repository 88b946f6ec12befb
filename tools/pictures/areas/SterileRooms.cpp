// The sterile rooms: white, and then without light.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// What is left is the lamp over a door.
void lightOut(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.7f : 0.7f;
    lamp(room, side, 0.85f, 0.8f, {0.45f, 1.15f, 0.75f}, 0.12f);
    lamp(room, -side, 0.5f, 0.04f, {0.35f, 0.45f, 0.6f}, 0.4f);
}

void dress(const Room& room, Dice& dice) {
    skirting(room, steel(0.8f), 0.12f);
    mark(room, dice, prints::bloodyHand(), 0.16f, 0.28f, 0.5f);
    puddle(room, dice, wet(), 0.5f);
    furnish(room, dice, {"gurney", "drip", "cabinet, metal", "vent", "gas bottle", "light box"}, 3);
}

}  // namespace

Area sterileRooms() {
    return {.places = {
                {"sterile rooms",
                 {.wall = {{0.58f, 0.60f, 0.58f}, Pattern::tiles, 1.4f, 0.7f},
                  .floor = {{0.45f, 0.46f, 0.44f}, Pattern::tiles, 2.6f, 0.7f},
                  .ceiling = {{0.42f, 0.42f, 0.40f}, Pattern::concrete},
                  .table = "steel table",
                  .tone = 1.35f,
                  .lights = lightTubes,
                  .dress = dress}},
                {"dark sterile rooms",
                 {.wall = {{0.58f, 0.60f, 0.58f}, Pattern::tiles, 1.4f, 0.7f},
                  .floor = {{0.45f, 0.46f, 0.44f}, Pattern::tiles, 2.6f, 0.7f},
                  .ceiling = {{0.42f, 0.42f, 0.40f}, Pattern::concrete},
                  .haze = {0.012f, 0.02f, 0.018f},
                  .table = "steel table",
                  .tone = 0.6f,
                  .lights = lightOut,
                  .dress = dress}},
            }};
}

}  // namespace scenery
