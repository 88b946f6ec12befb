// The atrium, which both its halves share, and its brighter one: the sun has come up inside.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void dress(const Room& room, Dice& dice) {
    const Material marble{{0.42f, 0.40f, 0.36f}, Pattern::marble, 1, 0.35f};
    if (room.depth < 3) return;
    const float level = room.height * 0.56f, out = 0.8f;
    const Vec low{room.left, level - 0.1f, room.depth - out};
    if (room.isFree(low, {room.right, level + 1, room.depth})) {
        // A gallery with its railing.
        room.model.box(room.middle(), level, room.depth - out, room.width(), 0.16f, out, marble);
        for (float x = room.left; x < room.right; x += 0.17f) {
            room.model.lathe(
                {x, level + 0.16f, room.depth - out + 0.08f},
                {{0.03f, 0}, {0.012f, 0.06f}, {0.034f, 0.22f}, {0.012f, 0.5f}, {0.03f, 0.72f}},
                marble, 8);
        }
        room.model.box(room.middle(), level + 0.87f, room.depth - out + 0.02f, room.width(), 0.07f,
                       0.12f, marble);
    }
    for (float x : {room.left + 0.7f, room.right - 0.7f}) {
        if (!room.isFree({x - 0.25f, 0, room.depth - out - 0.3f},
                         {x + 0.25f, level, room.depth - out}))
            continue;
        room.model.box(x, 0, room.depth - out - 0.35f, 0.5f, 0.14f, 0.5f, marble);
        room.model.lathe({x, 0.14f, room.depth - out - 0.1f},
                         {{0.21f, 0},
                          {0.22f, 0.05f},
                          {0.17f, 0.1f},
                          {0.165f, 0.8f},
                          {0.14f, level - 0.35f},
                          {0.2f, level - 0.22f},
                          {0.21f, level - 0.14f}},
                         marble);
    }
    for (float x : {room.left + 1.5f, room.right - 1.5f, room.middle()}) {
        const float tall = dice(0.9f, 1.7f);
        if (!room.isFree({x - 0.5f, 0, room.depth - 1.4f}, {x + 0.5f, tall, room.depth - 0.9f}))
            continue;
        buildInto(room.model.part(x, 0, room.depth - 1.4f, 1.0f, tall, 0.5f), "plant");
    }
    rubble(room, dice, 20, leaf(0.8f));
}

}  // namespace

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
            .lights = lights,
            .dress = dress};
}

Area brightAtrium() {
    return {.places =
                {
                    {"bright atrium", brightHall()},
                },
            .things = hallThings()};
}

}  // namespace scenery
