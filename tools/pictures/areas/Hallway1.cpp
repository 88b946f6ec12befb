// The first hallway of the house: lamps and a carpet in one half, darkness in the other.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    bulb(room, dice(-0.25f, 0.25f), 0.6f, {1.0f, 0.70f, 0.38f}, 2.6f * room.span() * room.span());
    lamp(room, dice() < 0.5f ? -0.9f : 0.9f, 0.55f, 0.12f, {0.30f, 0.36f, 0.46f}, 0.4f);
}
// Something shines at the far end, low down.
void lightDark(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.5f : 0.5f;
    lamp(room, side, 0.3f, 0.9f, {0.95f, 1.3f, 1.9f}, 0.15f);
    lamp(room, -side, 0.7f, 0.03f, {0.35f, 0.5f, 0.8f}, 0.4f);
}

Place hallway(void (*lights)(const Room&, Dice&), float tone) {
    return {.wall = wallpaper({0.17f, 0.20f, 0.13f}, 0.8f, prints::damask(), 0.96f),
            .floor = {{0.17f, 0.045f, 0.035f}, Pattern::carpet},
            .ceiling = oldCeiling(),
            .width = 3.6f,
            .depth = 5.4f,
            .tone = tone,
            .lights = lights,
            .dress = dressManor};
}

}  // namespace

Area hallway1() {
    return {.places = {
                {"hallway 1", hallway(light, 1)},
                {"dark hallway 1", hallway(lightDark, 0.7f)},
            }};
}

}  // namespace scenery
