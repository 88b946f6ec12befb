// The two elevator cars, told apart by their light, and the pictures of a moving one.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice&) { lamp(room, 0.1f, 0.9f, 0.35f, {2.1f, 1.75f, 1.2f}, 0.45f); }
void lightRed(const Room& room, Dice&) {
    lamp(room, 0.1f, 0.9f, 0.35f, {2.5f, 1.35f, 0.9f}, 0.45f);
    lamp(room, -0.8f, 0.2f, 0.6f, {0.5f, 0.07f, 0.04f}, 0.2f);
}
void lightBlue(const Room& room, Dice&) {
    lamp(room, 0.1f, 0.9f, 0.35f, {1.3f, 1.7f, 2.2f}, 0.45f);
    lamp(room, -0.8f, 0.2f, 0.6f, {0.07f, 0.15f, 0.42f}, 0.2f);
}
void dress(const Room& room, Dice& dice) {
    const Model& m = room.model;
    if (room.depth < 1.6f) return;
    // Panels of veneer below a rail, a lit ceiling, and what others have left.
    const float low = 0.92f, width = room.width() / 3;
    for (int i = 0; i < 3; ++i) {
        const float x = room.left + (static_cast<float>(i) + 0.5f) * width;
        if (room.isFree({x - width / 2, 0.1f, room.depth}, {x + width / 2, low, room.depth}))
            m.box(x, 0.1f, room.depth - 0.025f, width * 0.94f, low - 0.14f, 0.025f, darkWood(2.2f));
        m.box(room.left + static_cast<float>(i) * width, 0, room.depth - 0.004f, 0.006f,
              room.height, 0.01f, nothing());
    }
    for (float side : {-1.0f, 1.0f}) {
        const float x = side < 0 ? room.left + 0.012f : room.right - 0.012f;
        for (float z : {0.5f, 1.3f, 2.1f})
            m.box(x, 0.1f, z, 0.025f, low - 0.14f, 0.74f, darkWood(2.2f));
        m.rod({x - side * 0.06f, low, 0}, {x - side * 0.06f, low, room.depth - 0.1f}, 0.019f,
              chrome());
    }
    if (room.isFree({room.left, low - 0.03f, room.depth - 0.1f},
                    {room.right, low + 0.03f, room.depth})) {
        m.rod({room.left + 0.1f, low, room.depth - 0.09f},
              {room.right - 0.1f, low, room.depth - 0.09f}, 0.019f, chrome());
        for (float x : {-0.35f, 0.35f})
            m.rod({room.middle() + x * room.width(), low, room.depth - 0.09f},
                  {room.middle() + x * room.width(), low, room.depth}, 0.01f, chrome(0.8f));
    }
    for (float x : {-0.27f, 0.27f}) {
        for (float z : {0.25f, 0.66f})
            m.box(room.middle() + x * room.width(), room.height - 0.015f, z * room.depth,
                  room.width() * 0.38f, 0.01f, room.depth * 0.3f,
                  glowing({1.0f, 0.84f, 0.58f}, x < 0 && z > 0.5f ? 0.25f : 1.3f));
    }
    mark(room, dice, prints::bloodyHand(), 0.16f, 0.28f, 0.5f);
}

Place car(void (*lights)(const Room&, Dice&)) {
    return {.wall = steel(0.6f),
            .floor = {{0.15f, 0.14f, 0.12f}, Pattern::checker, 0.5f, 0.5f},
            .ceiling = steel(0.45f),
            .width = 2.5f,
            .height = 2.5f,
            .depth = 2.6f,
            .haze = {},
            .lights = lights,
            .dress = dress};
}

}  // namespace

Area elevatorCars() {
    return {.places = {
                {"elevator cars", car(light)},
                {"red elevator car", car(lightRed)},
                {"blue elevator car", car(lightBlue)},
            }};
}

}  // namespace scenery
