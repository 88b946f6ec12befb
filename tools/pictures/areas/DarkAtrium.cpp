// The atrium by night.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.5f : 0.5f, span = room.span();
    room.model.spotlight({room.middle() + side * 4 * span, 1.5f + 4 * span, room.depth * 0.3f},
                         {room.middle() - side * span, 0.4f, room.depth * 0.9f},
                         Vec{21, 26, 33} * (span * span), 52, 0.25f * span);
    lamp(room, -side * 1.7f, 0.25f, 0.4f, {1.9f, 0.95f, 0.38f}, 0.2f);
}

}  // namespace

Area darkAtrium() {
    return {.places = {
                {"dark atrium", atrium(light, 0.8f)},
            }};
}

}  // namespace scenery
