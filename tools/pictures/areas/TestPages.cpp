// The developer's test pages: signs on a dark wall.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// The unnamed Dice is there because lights are handed a room and dice; nothing varies by chance
// here, so the wall keeps the same single warm lamp.
void light(const Room& room, Dice&) { lamp(room, 0.1f, 0.9f, 0.35f, {2.1f, 1.75f, 1.2f}, 0.45f); }

}  // namespace

// The place and its backdrop are both filed under "test pages", so the two names have to change
// together.
Area testPages() {
    return {.places =
                {
                    {"test pages", {}},
                },
            .backdrops = {
                {"test pages",
                 {.wall = {{0.05f, 0.055f, 0.06f}, Pattern::concrete},
                  .floor = rawConcrete(),
                  .ceiling = oldCeiling(),
                  .lights = light}},
            }};
}

}  // namespace scenery
