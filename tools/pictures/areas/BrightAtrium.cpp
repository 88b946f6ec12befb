// The atrium, which both its halves share, and its brighter one: the sun has come up inside.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

void lightAtriumByDay(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.5f : 0.5f, span = room.span();
    room.model.spotlight({room.middle() + side * 4 * span, 1.5f + 4 * span, room.depth * 0.3f},
                         {room.middle() - side * span, 0.4f, room.depth * 0.9f},
                         Vec{46, 38, 26} * (span * span), 52, 0.2f * span);
    lamp(room, -side, 0.9f, 0.3f, {4.2f, 4.0f, 3.6f}, 0.8f);
    lamp(room, side, 0.5f, 0.02f, {1.6f, 1.7f, 1.9f}, 0.6f);
}

Place atrium(void (*lights)(const Room&, Dice&), float tone) {
    return {.wall = {{0.34f, 0.31f, 0.25f}, Pattern::plaster},
            .floor = {{0.40f, 0.385f, 0.34f}, Pattern::checker, 1.3f, 0.6f},
            .ceiling = {{0.10f, 0.11f, 0.12f}, Pattern::panelling},
            .width = 9,
            .height = 5.6f,
            .depth = 7.2f,
            .ambient = {0.014f, 0.018f, 0.025f},
            .haze = {0.022f, 0.027f, 0.033f},
            .tone = tone,
            .lights = lights};
}

Area brightAtrium() {
    return {.places =
                {
                    {"bright atrium", brightHall()},
                },
            .things = hallThings()};
}

}  // namespace scenery
