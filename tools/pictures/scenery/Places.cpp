#include "Places.h"

#include <map>
#include <stdexcept>

#include "Prints.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

// A lamp out of the picture or in it, placed by the room's size: 1 is the wall, the ceiling, the
// back.
void lamp(const Room& room, float across, float upward, float ahead, const Vec& color, float size) {
    const float span = room.span();
    const float x = room.middle() + across * room.width() / 2 * (span < 0.6f ? span / 0.6f : 1);
    const float y = span < 0.6f ? 1.5f + (upward - 0.5f) * 3 * span : upward * room.height;
    const float z = ahead * room.depth *
                    (span < 0.6f ? 0.35f : 1);  // not so near that it burns a hole in the picture
    room.model.light(x, y, z, color * (span * span), size * span);
}

bool hang(const Room& room, const Vec& low, const Vec& high) {
    return room.depth > 2 && room.isFree(low, high);
}

// A tube lamp under the ceiling, which flickers no more than a picture can.
void tubeLamp(const Room& room, float across, const Vec& color) {
    const float x = room.middle() + across * room.width() / 2, y = room.height - 0.16f,
                z = room.depth * 0.62f;
    if (!hang(room, {x - 0.65f, y - 0.1f, z}, {x + 0.65f, y + 0.1f, z + 0.2f})) return;
    room.model.box(x, y + 0.03f, z, 1.3f, 0.05f, 0.16f, enamelled({0.4f, 0.42f, 0.4f}));
    for (float side : {0.03f, 0.11f})
        room.model.rod({x - 0.6f, y, z + side}, {x + 0.6f, y, z + side}, 0.014f,
                       glowing(color, 3.5f));
    for (float side : {-0.5f, 0.5f})
        room.model.rod({x + side, y + 0.08f, z + 0.08f}, {x + side, room.height, z + 0.08f}, 0.006f,
                       black());
}

void bulb(const Room& room, float across, float ahead, const Vec& color, float strength) {
    const float x = room.middle() + across * room.width() / 2, z = ahead * room.depth,
                y = room.height - 0.62f;
    if (hang(room, {x - 0.15f, y - 0.1f, z - 0.1f}, {x + 0.15f, room.height, z + 0.1f})) {
        room.model.tube({{x + 0.02f, room.height, z}, {x - 0.01f, y + 0.4f, z}, {x, y + 0.1f, z}},
                        0.005f, black());
        room.model.lathe({x, y + 0.02f, z},
                         {{0.15f, 0}, {0.145f, 0.03f}, {0.05f, 0.09f}, {0.02f, 0.11f}, {0, 0.11f}},
                         enamelled({0.05f, 0.07f, 0.06f}));
        room.model.ball(x, y, z, 0.06f, 0.075f, 0.06f, glowing(color, 5));
    }
    room.model.light(x, y - 0.05f, z, color * strength, 0.05f);
}

void skirting(const Room& room, const Material& material, float height) {
    float from = room.left;
    auto board = [&](float to) {
        if (to > from)
            room.model.box((from + to) / 2, 0, room.depth - 0.022f, to - from, height, 0.03f,
                           material);
    };
    for (const Gap& foot : room.feet) {
        board(foot.x1 - 0.07f);
        from = std::max(from, foot.x2 + 0.07f);
    }
    board(room.right);
    for (float x : {room.left + 0.01f, room.right - 0.01f})
        room.model.box(x, 0, -1.5f, 0.03f, height, room.depth + 1.5f, material);
}

void cornice(const Room& room, const Material& material, float height) {
    for (int i = 0; i < 3; ++i) {
        const float out = 0.05f + 0.04f * static_cast<float>(i),
                    y = room.height - height * (1 - static_cast<float>(i) / 3);
        room.model.box(room.middle(), y, room.depth - out, room.width(), height / 3, out, material);
        for (float side : {-1.0f, 1.0f}) {
            const float x = side < 0 ? room.left + out / 2 : room.right - out / 2;
            room.model.box(x, y, -1.5f, out, height / 3, room.depth + 1.5f, material);
        }
    }
}

void ceilingPipes(const Room& room, Dice& dice) {
    for (int i = 0; i < 3; ++i) {
        const float x = room.left + room.width() * dice(0.08f, 0.92f),
                    y = room.height - dice(0.07f, 0.22f), radius = dice(0.02f, 0.06f);
        room.model.rod({x, y, -1}, {x, y, room.depth}, radius,
                       enamelled(Vec{0.24f, 0.25f, 0.23f} * dice(0.5f, 1.2f)));
        for (float z = 0.8f; z < room.depth; z += 1.3f)
            room.model.ring({x, y, z}, {0, 0, 1}, radius, 0.008f, iron(1.3f));
    }
    const float y = room.height - 0.27f;
    room.model.rod({room.left, y, room.depth - 0.08f}, {room.right, y, room.depth - 0.08f}, 0.04f,
                   enamelled({0.22f, 0.2f, 0.17f}));
}

void looseCable(const Room& room, Dice& dice) {
    const float x = room.left + room.width() * dice(0.1f, 0.9f), z = room.depth - 0.03f,
                end = room.height * dice(0.35f, 0.7f);
    if (!room.isFree({x - 0.15f, end, z}, {x + 0.15f, room.height, z})) return;
    std::vector<Vec> points;
    for (int i = 0; i < 7; ++i)
        points.push_back({x + dice(-0.05f, 0.05f), mix(room.height, end, static_cast<float>(i) / 6),
                          z - (i == 6 ? 0.08f : 0)});
    room.model.tube(points, 0.007f, rubber());
}

void rubble(const Room& room, Dice& dice, int count, const Material& material) {
    for (int i = 0; i < count; ++i) {
        const float size = dice(0.012f, 0.05f) * dice(0.5f, 1.4f);
        // Most of it has come off the walls.
        const float edge = dice(0, 1), x = edge < 0.35f  ? room.left + dice(0.03f, 0.4f)
                                           : edge < 0.7f ? room.right - dice(0.03f, 0.4f)
                                                         : dice(room.left, room.right);
        const float z = edge < 0.7f ? dice(1.2f, room.depth) : room.depth - dice(0.05f, 0.5f);
        if (!room.isFree({x - size, 0, z - size}, {x + size, size, z + size})) continue;
        room.model.turned({x, size * 0.3f, z}, {size * 1.6f, size * 0.6f, size},
                          {dice(0, 180), dice(-20, 20), dice(-20, 20)}, material);
    }
}

void papers(const Room& room, Dice& dice, int count) {
    for (int i = 0; i < count; ++i) {
        const float x = dice(room.left + 0.2f, room.right - 0.2f),
                    z = dice(1.5f, room.depth - 0.2f), bend = dice(0.01f, 0.05f);
        if (!room.isFree({x - 0.2f, 0, z - 0.2f}, {x + 0.2f, 0.05f, z + 0.2f})) continue;
        const float turn = dice(0, 2 * pi), c = cosine(turn), s = sine(turn);
        room.model.sheet(
            6, 6,
            [=](float u, float v) {
                const float a = (u - 0.5f) * 0.21f, b = (v - 0.5f) * 0.297f;
                return Vec{x + a * c - b * s,
                           0.004f + bend * (u - 0.3f) * (u - 0.3f) * 2 + bend * v * v,
                           z + a * s + b * c};
            },
            paper(0.8f));
    }
}

void puddle(const Room& room, Dice& dice, const Material& liquid, float size) {
    const float x = dice(room.left + 0.5f, room.right - 0.5f),
                z = dice(2.0f, std::max(2.1f, room.depth - 0.4f)), shift = dice(0, 50);
    if (!room.isFree({x - size, 0, z - size * 0.7f}, {x + size, 0.01f, z + size * 0.7f})) return;
    room.model.sheet(
        36, 2,
        [=](float u, float v) {
            const float turn = u * 2 * pi, c = cosine(turn), s = sine(turn),
                        wide = size * v * (0.5f + 0.9f * clouds(c * 0.7f + shift, s * 0.7f));
            return Vec{x + c * wide, 0.003f + 0.0015f * (1 - v * v), z + s * wide * 0.75f};
        },
        liquid);
}

// Drops in a row, as of something that was carried.
void bloodTrail(const Room& room, Dice& dice) {
    Vec at{dice(room.left * 0.6f, room.right * 0.6f), 0, dice(1.8f, 2.4f)};
    const Vec way{dice(-0.22f, 0.22f), 0, dice(0.12f, 0.2f)};
    for (int i = 0; i < 16 && at.z < room.depth - 0.1f; ++i, at += way) {
        const float x = at.x + dice(-0.05f, 0.05f), z = at.z + dice(-0.05f, 0.05f),
                    size = dice(0.006f, 0.035f) * dice(0.5f, 1.3f);
        if (!room.isFree({x - size, 0, z - size}, {x + size, 0.01f, z + size})) continue;
        room.model.rod({x, 0.0005f, z}, {x, 0.003f, z}, size, blood());
    }
}

// What has been left on the back wall.
void mark(const Room& room, Dice& dice, const prints::Print& print, float wide, float high,
          float shine = 0) {
    if (dice() < 0.45f || room.depth < 2) return;
    const float x = dice(room.left + wide, room.right - wide), y = dice(0.7f, 1.5f);
    if (!room.isFree({x - wide / 2, y, room.depth}, {x + wide / 2, y + high, room.depth})) return;
    room.model.panel(x, y, room.depth - 0.002f, wide, high, stain(print, shine));
}

void cobwebs(const Room& room) {
    for (float side : {-1.0f, 1.0f}) {
        const float size = 0.7f, x = side < 0 ? room.left : room.right;
        // In the corner, across it.
        const Model corner =
            room.model.part(x, room.height, room.depth - 0.4f, 1, 1, 1, "", {side * 42, 0, 0});
        corner.part(0, 0, 0, 1, 1, 1, "", {side < 0 ? 0.0f : 180.0f, 0, 0})
            .panel(size / 2, -size, 0, size, size, stain(prints::cobweb()));
    }
}

// A window out of sight throws its panes on the wall.
void windowLight(const Room& room, float side, const Vec& color) {
    const float span = room.span(), wall = side < 0 ? -room.left : room.right;
    const Vec lamp{side * std::min(wall - 0.15f, 3.2f * span),
                   std::min(room.height - 0.15f, 1.5f + 1.1f * span), -0.9f * span};
    const Vec goal{-side * 0.35f * span, 1.5f - 0.12f * span, room.depth};
    const Vec ahead = normalized(goal - lamp), across = normalized(cross(Vec{0, 1, 0}, ahead)),
              upward = cross(ahead, across);
    const float away = length(goal - lamp);
    room.model.spotlight(lamp, goal, color * (away * away / 25), 34, 0.009f * span);
    const Vec middle = lamp + ahead * (0.5f * span);
    Model board{room.model.scene, middle, 1, 1, 1};
    board.right = across;
    board.up = upward;
    board.away = ahead;
    auto bar = [&](float x, float y, float w, float h) {
        board.box(x * span, (y - h / 2) * span, 0, w * span, h * span, 0.004f, nothing());
    };
    const float wide = 0.115f, high = 0.15f;
    for (float sign : {-1.0f, 1.0f}) {
        bar(sign * (wide + 0.3f), 0, 0.6f, 1.6f);
        bar(0, sign * (high + 0.3f), 2 * wide, 0.6f);
    }
    if (room.isWatched) {
        // Somebody stands there.
        const float s = span;
        board.plate({0.035f * s, -0.06f * s, 0.004f},
                    {{-0.07f * s, -0.1f * s},
                     {0.07f * s, -0.1f * s},
                     {0.066f * s, 0.005f * s},
                     {0.05f * s, 0.03f * s},
                     {0.018f * s, 0.042f * s},
                     {0.017f * s, 0.055f * s},
                     {0.028f * s, 0.075f * s},
                     {0.025f * s, 0.105f * s},
                     {0, 0.122f * s},
                     {-0.025f * s, 0.105f * s},
                     {-0.028f * s, 0.075f * s},
                     {-0.017f * s, 0.055f * s},
                     {-0.018f * s, 0.042f * s},
                     {-0.05f * s, 0.03f * s},
                     {-0.066f * s, 0.005f * s}},
                    0.002f, nothing());
    }
    bar(0, 0, 0.013f, 2 * high);
    for (float y : {-0.05f, 0.05f}) bar(0, y, 2 * wide, 0.011f);
}

// Furniture that nobody asks about, where there is room.
void furnish(const Room& room, Dice& dice, std::initializer_list<const char*> names, int most) {
    if (room.depth < 2.6f) return;
    for (int i = 0; i < most; ++i) {
        const char* words = names.begin()[dice.below(static_cast<int>(names.size()))];
        const Thing& thing = *findThing(thingIn(words));
        const Vec size = thing.size * dice(0.94f, 1.06f);
        const float x = dice(room.left + size.x / 2 + 0.1f, room.right - size.x / 2 - 0.1f);
        const bool hangs = thing.placing == Thing::hangs;
        const float z = hangs ? room.depth : room.depth - size.z - dice(0.02f, 0.25f),
                    y = hangs ? dice(1.3f, 1.6f) : 0;
        if (!room.isFree({x - size.x / 2, y, z}, {x + size.x / 2, y + size.y, room.depth}))
            continue;
        thing.build(room.model.part(x, y, z, size.x, size.y, size.z, words,
                                    {hangs ? 0 : dice(-14, 14), 0, 0}));
    }
}

// ---- one function for the lights and one for the rest of each kind of area

void lightOld(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {30, 26, 18});
    lamp(room, side * 0.7f, 0.75f, 0.02f, {2.3f, 1.9f, 1.35f}, 0.5f);  // shows the fronts of things
    lamp(room, -side * 0.9f, 0.25f, 0.1f, {0.16f, 0.21f, 0.32f}, 0.4f);
}
void dressOld(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.5f), 0.15f);
    looseCable(room, dice);
    rubble(room, dice, 46, stone({0.26f, 0.235f, 0.2f}));
    papers(room, dice, 4);
    furnish(room, dice, {"chair", "crate", "wheelchair", "bench"}, 2);
    mark(room, dice, prints::tallies(), 0.7f, 0.46f);
    mark(room, dice, prints::eyes(), 0.8f, 0.5f);
    cobwebs(room);
}

void lightMorgue(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.55f : 0.55f;
    tubeLamp(room, side, {0.78f, 1.0f, 0.88f});
    lamp(room, side, 0.86f, 0.64f, {4.2f, 5.3f, 4.6f}, 0.28f);
    lamp(room, -side * 1.5f, 0.3f, 0.05f, {0.30f, 0.42f, 0.5f}, 0.4f);
}
void dressMorgue(const Room& room, Dice& dice) {
    skirting(room, steel(0.45f), 0.1f);
    ceilingPipes(room, dice);
    puddle(room, dice, water(), 0.7f);
    puddle(room, dice, blood(), 0.28f);
    bloodTrail(room, dice);
    mark(room, dice, prints::bloodyHand(), 0.16f, 0.28f, 0.5f);
    mark(room, dice, prints::splatter(dice.below(3)), 0.6f, 0.6f, 0.6f);
    furnish(room, dice,
            {"gurney", "drip", "gas bottle", "wheelchair", "cabinet, metal", "dead body", "vent"},
            4);
}

void lightWard(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {17, 21, 26});
    lamp(room, side * 0.7f, 0.75f, 0.02f, {1.8f, 2.05f, 2.2f}, 0.5f);
    lamp(room, -side * 0.9f, 0.3f, 0.2f, {0.45f, 0.26f, 0.12f}, 0.3f);
}

void lightSurgery(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.4f : 0.4f, span = room.span();
    room.model.spotlight({room.middle() + side * 2 * span, 1.5f + 1.35f * span, room.depth * 0.45f},
                         {room.middle(), 0.6f, room.depth * 0.85f}, Vec{9, 9.6f, 9} * (span * span),
                         62, 0.22f * span);
    lamp(room, -side * 2, 0.5f, 0.1f, {0.25f, 0.5f, 0.5f}, 0.4f);
}

void lightFire(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.92f : 0.92f;
    lamp(room, side, 0.3f, 0.42f, {6.0f, 2.9f, 1.05f}, 0.22f);
    lamp(room, -side * 0.6f, 0.85f, 0.3f, {0.42f, 0.46f, 0.62f}, 0.4f);
}
void dressManor(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.5f), 0.22f);
    cornice(room, darkWood(1.2f), 0.2f);
    cobwebs(room);
    mark(room, dice, prints::bloodyHand(), 0.16f, 0.28f, 0.5f);
    rubble(room, dice, 10, stone({0.2f, 0.18f, 0.15f}));
    furnish(room, dice,
            {"armchair", "chair", "vase", "plant, dead", "grandfather clock", "wall lamp, off"}, 3);
    if (room.depth > 2.5f &&
        room.isFree({-0.9f, 0, room.depth * 0.45f}, {0.9f, 0.02f, room.depth * 0.9f})) {
        buildInto(room.model.part(room.middle() * 0.5f, 0, room.depth * 0.45f, 2.4f, 0.02f,
                                  room.depth * 0.42f),
                  "rug");
    }
}

void lightHallway(const Room& room, Dice& dice) {
    bulb(room, dice(-0.25f, 0.25f), 0.6f, {1.0f, 0.70f, 0.38f}, 2.6f * room.span() * room.span());
    lamp(room, dice() < 0.5f ? -0.9f : 0.9f, 0.55f, 0.12f, {0.30f, 0.36f, 0.46f}, 0.4f);
}

void lightNight(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {13, 18, 26});
    lamp(room, -side * 0.85f, 0.22f, 0.55f, {1.3f, 0.56f, 0.24f}, 0.12f);
    lamp(room, side * 0.6f, 0.75f, 0.02f, {1.3f, 1.6f, 2.1f}, 0.5f);
}

void lightAlarm(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.85f : 0.85f;
    lamp(room, side, 0.82f, 0.55f, {4.6f, 3.1f, 1.7f}, 0.14f);
    lamp(room, -side, 0.6f, 0.7f, {1.7f, 0.14f, 0.06f}, 0.12f);
}
void dressCellar(const Room& room, Dice& dice) {
    ceilingPipes(room, dice);
    looseCable(room, dice);
    looseCable(room, dice);
    rubble(room, dice, 30, stone());
    puddle(room, dice, water(), 0.55f);
    mark(room, dice, prints::eyes(), 0.9f, 0.56f);
    furnish(room, dice, {"barrel", "crate", "gas bottle", "pipes", "sign"}, 4);
}

void lightMoon(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.5f : 0.5f, span = room.span();
    room.model.spotlight({room.middle() + side * 4 * span, 1.5f + 4 * span, room.depth * 0.3f},
                         {room.middle() - side * span, 0.4f, room.depth * 0.9f},
                         Vec{21, 26, 33} * (span * span), 52, 0.25f * span);
    lamp(room, -side * 1.7f, 0.25f, 0.4f, {1.9f, 0.95f, 0.38f}, 0.2f);
}
void dressAtrium(const Room& room, Dice& dice) {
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

void lightCar(const Room& room, Dice&) {
    lamp(room, 0.1f, 0.9f, 0.35f, {2.1f, 1.75f, 1.2f}, 0.45f);
}
void dressCar(const Room& room, Dice& dice) {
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

void lightTent(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.7f : 0.7f;
    lamp(room, side, 0.7f, 0.6f, {5.2f, 2.6f, 1.3f}, 0.2f);
    lamp(room, -side, 0.45f, 0.5f, {0.5f, 0.75f, 1.3f}, 0.25f);
}

const std::map<std::string, Place>& all() {
    const Material boards{{0.22f, 0.13f, 0.075f}, Pattern::planks, 1, 0.35f};
    const Material oldPlaster{{0.40f, 0.36f, 0.28f}, Pattern::plaster},
        dark{{0.20f, 0.185f, 0.165f}, Pattern::plaster};
    const Material raw{{0.34f, 0.33f, 0.30f}, Pattern::concrete, 1, 0.3f};
    static const std::map<std::string, Place> places = {
        {"opening room",
         {.wall = oldPlaster,
          .floor = boards,
          .ceiling = dark,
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
        {"morgue",
         {.wall = {{0.46f, 0.50f, 0.45f}, Pattern::tiles, 1, 0.62f},
          .floor = {{0.26f, 0.28f, 0.26f}, Pattern::tiles, 1.6f, 0.75f},
          .ceiling = {{0.30f, 0.30f, 0.27f}, Pattern::concrete},
          .haze = {0.024f, 0.028f, 0.027f},
          .table = "steel table",
          .lights = lightMorgue,
          .dress = dressMorgue}},
        {"dormitories",
         {.wall = {{0.28f, 0.32f, 0.26f}, Pattern::plaster},
          .floor = boards,
          .ceiling = dark,
          .lights = lightWard,
          .dress = dressOld}},
        {"dormitory hallway",
         {.wall = {{0.28f, 0.32f, 0.26f}, Pattern::plaster},
          .floor = boards,
          .ceiling = dark,
          .width = 2.9f,
          .depth = 6.5f,
          .isHallway = true,
          .lights = lightWard,
          .dress = dressOld}},
        {"operating rooms",
         {.wall = {{0.24f, 0.37f, 0.33f}, Pattern::tiles, 0.8f, 0.66f},
          .floor = {{0.33f, 0.33f, 0.30f}, Pattern::checker, 0.8f, 0.66f},
          .ceiling = {{0.30f, 0.30f, 0.27f}, Pattern::concrete},
          .haze = {0.03f, 0.035f, 0.033f},
          .table = "steel table",
          .lights = lightSurgery,
          .dress = dressMorgue}},
        {"sanctuary",
         {.wall = {{0.125f, 0.072f, 0.045f}, Pattern::panelling, 1, 0.38f},
          .floor = boards,
          .ceiling = {{0.13f, 0.085f, 0.055f}, Pattern::planks, 1.6f},
          .width = 6.2f,
          .lights = lightFire,
          .dress = dressManor}},
        {"dining room",
         {.wall = wallpaper({0.23f, 0.085f, 0.065f}),
          .floor = boards,
          .ceiling = dark,
          .width = 6.0f,
          .lights = lightFire,
          .dress = dressManor}},
        {"hallway",
         {.wall = wallpaper({0.17f, 0.20f, 0.14f}, 0.8f),
          .floor = {{0.17f, 0.045f, 0.035f}, Pattern::carpet},
          .ceiling = dark,
          .width = 3.6f,
          .lights = lightHallway,
          .dress = dressManor}},
        {"baby room",
         {.wall = wallpaper({0.36f, 0.33f, 0.21f}, 0.6f),
          .floor = boards,
          .ceiling = dark,
          .lights = lightNight,
          .dress = dressOld}},
        {"bomb rooms",
         {.wall = raw,
          .floor = raw,
          .ceiling = {{0.20f, 0.19f, 0.18f}, Pattern::concrete},
          .haze = {0.035f, 0.033f, 0.03f},
          .table = "steel table",
          .lights = lightAlarm,
          .dress = dressCellar}},
        {"sterile room",
         {.wall = {{0.55f, 0.57f, 0.55f}, Pattern::tiles, 1.4f, 0.7f},
          .floor = {{0.45f, 0.46f, 0.44f}, Pattern::tiles, 2.6f, 0.7f},
          .ceiling = {{0.40f, 0.40f, 0.38f}, Pattern::concrete},
          .table = "steel table",
          .lights = lightMorgue,
          .dress = dressMorgue}},
        {"piano room",
         {.wall = wallpaper({0.12f, 0.125f, 0.165f}, 1.2f),
          .floor = boards,
          .ceiling = dark,
          .width = 6.0f,
          .lights = lightNight,
          .dress = dressManor}},
        {"carousel halls",
         {.wall = {{0.25f, 0.10f, 0.09f}, Pattern::planks, 1.4f},
          .floor = boards,
          .ceiling = {{0.10f, 0.085f, 0.08f}, Pattern::planks},
          .width = 7,
          .height = 3.6f,
          .depth = 5.4f,
          .haze = {0.04f, 0.036f, 0.032f},
          .lights = lightTent,
          .dress = dressOld}},
        {"atrium",
         {.wall = {{0.34f, 0.31f, 0.25f}, Pattern::plaster},
          .floor = {{0.40f, 0.385f, 0.34f}, Pattern::checker, 1.3f, 0.6f},
          .ceiling = {{0.10f, 0.11f, 0.12f}, Pattern::panelling},
          .width = 9,
          .height = 5.6f,
          .depth = 7.2f,
          .ambient = {0.014f, 0.018f, 0.025f},
          .haze = {0.022f, 0.027f, 0.033f},
          .lights = lightMoon,
          .dress = dressAtrium}},
        {"elevator cars",
         {.wall = steel(0.6f),
          .floor = {{0.15f, 0.14f, 0.12f}, Pattern::checker, 0.5f, 0.5f},
          .ceiling = steel(0.45f),
          .width = 2.5f,
          .height = 2.5f,
          .depth = 2.6f,
          .haze = {},
          .lights = lightCar,
          .dress = dressCar}},
        {"test pages",
         {.wall = {{0.05f, 0.055f, 0.06f}, Pattern::concrete},
          .floor = raw,
          .ceiling = dark,
          .lights = lightCar}},
    };
    return places;
}

}  // namespace

bool isPlace(const std::string& area) { return all().count(area) > 0; }

const Place& placeOf(const std::string& area) {
    const auto found = all().find(area);
    if (found == all().end()) throw std::invalid_argument("no area is called \"" + area + '"');
    return found->second;
}

void buildWall(const Model& at, float x1, float x2, float height, const std::vector<Gap>& holes,
               const Material& material) {
    std::vector<float> borders{x1, x2};
    for (const Gap& hole : holes) {
        borders.push_back(std::clamp(hole.x1, x1, x2));
        borders.push_back(std::clamp(hole.x2, x1, x2));
    }
    std::sort(borders.begin(), borders.end());
    for (size_t i = 0; i + 1 < borders.size(); ++i) {
        const float from = borders[i], to = borders[i + 1], middle = (from + to) / 2;
        if (to - from < 1e-4f) continue;
        // Upwards from the floor, past the holes of this strip.
        std::vector<Gap> inside;
        for (const Gap& hole : holes) {
            if (hole.x1 < middle && middle < hole.x2) inside.push_back(hole);
        }
        std::sort(inside.begin(), inside.end(),
                  [](const Gap& a, const Gap& b) { return a.y1 < b.y1; });
        float y = 0;
        for (const Gap& hole : inside) {
            if (hole.y1 > y) at.panel(middle, y, 0, to - from, hole.y1 - y, material);
            y = std::max(y, hole.y2);
        }
        if (y < height) at.panel(middle, y, 0, to - from, height - y, material);
    }
}

}  // namespace scenery
