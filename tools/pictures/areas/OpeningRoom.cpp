// The opening room, and the drawer of the morgue in which she wakes.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void lightOld(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {30, 26, 18});
    lamp(room, side * 0.7f, 0.75f, 0.02f, {2.3f, 1.9f, 1.35f}, 0.5f);  // shows the fronts of things
    lamp(room, -side * 0.9f, 0.25f, 0.1f, {0.16f, 0.21f, 0.32f}, 0.4f);
}

void lightCubbie(const Room& room, Dice&) {
    room.model.light(room.middle(), room.height * 0.82f, room.depth * 0.5f, {0.035f, 0.045f, 0.05f},
                     0.05f);
    room.model.light(room.middle(), room.height * 0.6f, -0.3f, {0.05f, 0.05f, 0.045f}, 0.1f);
}
void dressCubbie(const Room& room, Dice& dice) {
    const Model& m = room.model;
    for (float side : {-1.0f, 1.0f}) {
        const float x = side < 0 ? room.left : room.right;
        m.box(x - side * 0.012f, room.height * 0.14f, -0.5f, 0.024f, 0.02f, room.depth + 0.5f,
              steel(0.8f));
        for (float z = 0.25f; z < room.depth; z += 0.2f) {
            for (float y : {0.08f, 0.94f})
                m.ball(x, y * room.height, z, 0.012f, 0.012f, 0.012f, steel(1.1f));
        }
    }
    // Somebody has tried to get out before.
    for (int i = 0; i < 9; ++i) {
        const float z = dice(0.5f, room.depth - 0.5f),
                    x = mix(room.left, room.right, dice(0.2f, 0.8f)), end = dice(0.12f, 0.3f);
        for (float finger : {-0.012f, 0.0f, 0.012f, 0.024f})
            m.rod({x + finger, room.height - 0.0005f, z},
                  {x + finger + 0.02f, room.height - 0.0005f, z - end}, 0.0016f,
                  i % 3 ? steel(1.8f) : blood());
    }
}

// Somebody has scratched out the eyes, and gone on long after they were gone.
void blindedPortrait(const Model& m) {
    Model picture = m;
    picture.image = prints::portrait(1);
    buildInto(picture, "painting");
    const float size = std::min(m.width, m.height);
    Dice dice(5);
    for (float side : {-1.0f, 1.0f}) {
        const Vec eye{side * 0.075f * size, m.height * 0.635f, -0.014f};
        for (int i = 0; i < 16; ++i) {
            const float turn = dice(-0.5f, 0.5f), reach = size * dice(0.035f, 0.075f);
            const Vec across{cosine(turn) * reach, sine(turn) * reach, 0},
                at = eye + Vec{0, dice(-0.022f, 0.022f) * size, 0};
            m.rod(at - across, at + across, size * 0.0028f,
                  i % 3 ? paint({0.62f, 0.56f, 0.44f}) : nothing(), 0.4f);
        }
    }
}

}  // namespace

Area openingRoom() {
    return {.places =
                {
                    {"opening room",
                     {.wall = {{0.40f, 0.36f, 0.28f}, Pattern::plaster},
                      .floor = oldBoards(),
                      .ceiling = oldCeiling(),
                      .lights = lightOld,
                      .dress = dressOld}},
                    {"cubbie",
                     {.wall = steel(0.7f),
                      .floor = steel(0.5f),
                      .ceiling = steel(0.6f),
                      .haze = {},
                      .isTunnel = true,
                      .lights = lightCubbie,
                      .dress = dressCubbie}},
                },
            .things = {
                {"blinded portrait", {Thing::hangs, {0.6f, 0.75f, 0.04f}, blindedPortrait, 1.5f}}}};
}

}  // namespace scenery
