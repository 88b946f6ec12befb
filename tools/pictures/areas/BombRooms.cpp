// The cellars of the hospital: where the ambulance stands, and what it was to carry.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void lightAlarm(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.85f : 0.85f;
    lamp(room, side, 0.82f, 0.55f, {4.6f, 3.1f, 1.7f}, 0.14f);
    lamp(room, -side, 0.6f, 0.7f, {1.7f, 0.14f, 0.06f}, 0.12f);
}
void lightBay(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.6f : 0.6f;
    lamp(room, side, 0.9f, 0.5f, {5.2f, 4.0f, 2.5f}, 0.25f);
    lamp(room, -side, 0.55f, 0.55f, {0.25f, 0.5f, 2.1f}, 0.15f);
}

}  // namespace

Area bombRooms() {
    return {.places = {
                {"bomb rooms",
                 {.wall = rawConcrete(),
                  .floor = rawConcrete(),
                  .ceiling = {{0.20f, 0.19f, 0.18f}, Pattern::concrete},
                  .haze = {0.035f, 0.033f, 0.03f},
                  .table = "steel table",
                  .lights = lightAlarm,
                  .dress = dressCellar}},
                {"ambulance bay",
                 {.wall = {{0.30f, 0.17f, 0.12f}, Pattern::bricks},
                  .floor = rawConcrete(),
                  .ceiling = {{0.20f, 0.19f, 0.18f}, Pattern::concrete},
                  .width = 7.0f,
                  .height = 3.8f,
                  .depth = 6.4f,
                  .haze = {0.045f, 0.045f, 0.045f},
                  .lights = lightBay,
                  .dress = dressCellar}},
            }};
}

}  // namespace scenery
