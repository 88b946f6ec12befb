// The operating rooms and the corridor before them.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void lightSurgery(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.4f : 0.4f, span = room.span();
    room.model.spotlight({room.middle() + side * 2 * span, 1.5f + 1.35f * span, room.depth * 0.45f},
                         {room.middle(), 0.6f, room.depth * 0.85f}, Vec{9, 9.6f, 9} * (span * span),
                         62, 0.22f * span);
    lamp(room, -side * 2, 0.5f, 0.1f, {0.25f, 0.5f, 0.5f}, 0.4f);
}

}  // namespace

Area operatingRooms() {
    return {.places = {
                {"operating rooms",
                 {.wall = {{0.24f, 0.37f, 0.33f}, Pattern::tiles, 0.8f, 0.66f},
                  .floor = {{0.33f, 0.33f, 0.30f}, Pattern::checker, 0.8f, 0.66f},
                  .ceiling = {{0.30f, 0.30f, 0.27f}, Pattern::concrete},
                  .haze = {0.03f, 0.035f, 0.033f},
                  .table = "steel table",
                  .lights = lightSurgery,
                  .dress = dressHospital}},
                {"operating hallway",
                 {.wall = painted({0.42f, 0.46f, 0.42f}, 1.3f, {0.10f, 0.21f, 0.20f}),
                  .floor = {{0.26f, 0.30f, 0.28f}, Pattern::tiles, 2.2f, 0.7f},
                  .ceiling = {{0.30f, 0.30f, 0.27f}, Pattern::concrete},
                  .width = 3.6f,
                  .depth = 5.6f,
                  .haze = {0.03f, 0.035f, 0.033f},
                  .lights = lightTubes,
                  .dress = dressHospital}},
            }};
}

}  // namespace scenery
