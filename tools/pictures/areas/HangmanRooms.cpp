// The hanged man's workshop: bare planks that still smell of the saw.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    bulb(room, dice(-0.4f, 0.4f), 0.7f, {1.0f, 0.62f, 0.28f}, 2.6f * room.span() * room.span());
    lamp(room, dice() < 0.5f ? -0.9f : 0.9f, 0.6f, 0.05f, {0.34f, 0.42f, 0.6f}, 0.4f);
}

void dress(const Room& room, Dice& dice) {
    cobwebs(room);
    rubble(room, dice, 60, paleWood(0.8f));  // shavings
    mark(room, dice, prints::tallies(), 0.7f, 0.46f);
    furnish(room, dice, {"crate", "barrel", "ladder", "rope", "chair", "gears"}, 4);
}

}  // namespace

Area hangmanRooms() {
    return {.places = {
                {"hangman rooms",
                 {.wall = {{0.31f, 0.20f, 0.11f}, Pattern::planks, 1.6f, 0.1f},
                  .floor = {{0.16f, 0.12f, 0.08f}, Pattern::earth},
                  .ceiling = {{0.15f, 0.10f, 0.06f}, Pattern::planks, 1.6f},
                  .height = 3.4f,
                  .haze = {0.04f, 0.034f, 0.026f},
                  .lights = light,
                  .dress = dress}},
            }};
}

}  // namespace scenery
