// The dormitories: a ward by night, with what the sleepers left.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {17, 21, 26});
    lamp(room, side * 0.7f, 0.75f, 0.02f, {1.8f, 2.05f, 2.2f}, 0.5f);
    lamp(room, -side * 0.9f, 0.3f, 0.2f, {0.45f, 0.26f, 0.12f}, 0.3f);
}

void dress(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.5f), 0.12f);
    looseCable(room, dice);
    rubble(room, dice, 30, stone({0.26f, 0.235f, 0.2f}));
    papers(room, dice, 4);
    mark(room, dice, prints::tallies(), 0.7f, 0.46f);
    cobwebs(room);
    furnish(room, dice, {"chair", "wheelchair", "night stand", "drip", "crate"}, 2);
}

}  // namespace

Area dormitoryRooms() {
    return {.places = {
                {"dormitory rooms",
                 {.wall = painted({0.36f, 0.38f, 0.32f}, 1.2f, {0.15f, 0.20f, 0.20f}),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .lights = light,
                  .dress = dress}},
            }};
}

}  // namespace scenery
