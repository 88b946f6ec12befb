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
    mark(room, dice, prints::tallies(), 0.7f, 0.46f);
    cobwebs(room);
}

// Beside each bed: a drawer above, a door below.
void locker(const Model& m) {
    const Material body = enamelled({0.34f, 0.38f, 0.33f}),
                   inside = enamelled({0.16f, 0.18f, 0.16f});
    const float w = m.width, h = m.height, d = m.depth, foot = h * 0.09f, plate = 0.02f,
                drawer = h * 0.33f, door = h - foot - drawer - 2 * plate;
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w - plate) / 2, foot, 0, plate, h - foot - plate, d, body);
        for (float z : {0.03f, d - 0.03f})
            m.rod({side * (w / 2 - 0.03f), 0, z}, {side * (w / 2 - 0.03f), foot, z}, 0.014f,
                  chrome(0.6f));
    }
    m.box(0, foot, 0.01f, w - plate, plate, d, inside);
    m.box(0, foot + door, 0.01f, w - plate, plate, d, inside);
    m.box(0, foot, d - 0.01f, w - plate, h - foot, 0.01f, inside);
    m.box(0, h - plate, -0.015f, w + 0.03f, plate, d + 0.015f, body);

    // It is as deep as ever where the wall leaves no room for more than a front.
    const float front = drawer - plate * 1.4f,
                out = m.is("drawer open") ? std::max(d, 0.4f) * (m.is("wide") ? 0.95f : 0.5f) : 0;
    const Model box = m.part(0, foot + door + plate * 1.1f, -out, w - plate * 2.2f, front, d);
    box.box(0, 0, 0, box.width, front, 0.016f, body);
    box.box(0, front * 0.62f, -0.018f, box.width * 0.3f, 0.012f, 0.02f, chrome(0.7f));
    if (out > 0) m.light(0, h + 0.2f, -out, {0.10f, 0.095f, 0.08f}, 0.08f);
    if (m.is("door open"))
        m.light(0, foot + door * 0.8f, d * 0.35f, {0.016f, 0.015f, 0.013f}, 0.04f);
    // The door's hinge is on the left.
    const float wide = w - plate * 2.2f;
    const Model hinge =
        m.part(-wide / 2, foot + plate, 0, 1, 1, 1, "", {m.is("door open") ? 94.0f : 0.0f, 0, 0});
    const Model leaf = hinge.part(wide / 2, 0, -0.004f, wide, door - plate * 1.2f, 0.016f);
    leaf.box(0, 0, 0, wide, leaf.height, 0.014f, body);
    leaf.box(wide * 0.38f, leaf.height * 0.6f, -0.018f, 0.014f, leaf.height * 0.2f, 0.02f,
             chrome(0.7f));
    for (int i = 0; i < 3; ++i)
        leaf.box(0, leaf.height * (0.8f + 0.05f * static_cast<float>(i)), -0.002f, wide * 0.45f,
                 0.006f, 0.004f, nothing());
    // Last, so that the rust on the other parts stays where it is.
    if (out > 0) {
        for (float side : {-1.0f, 1.0f})
            box.box(side * (box.width / 2 - 0.008f), 0, 0.01f, 0.01f, front * 0.8f, out, inside);
        box.box(0, 0, 0.01f, box.width - 0.01f, 0.008f, out, inside);
    }
}

}  // namespace

Area dormitoryRooms() {
    return {.places =
                {
                    {"dormitory rooms",
                     {.wall = painted({0.36f, 0.38f, 0.32f}, 1.2f, {0.15f, 0.20f, 0.20f}),
                      .floor = oldBoards(),
                      .ceiling = oldCeiling(),
                      .lights = light,
                      .dress = dress}},
                },
            .things = {{"locker", {Thing::floor, {0.6f, 0.52f, 0.4f}, locker, 2.2f}}}};
}

}  // namespace scenery
