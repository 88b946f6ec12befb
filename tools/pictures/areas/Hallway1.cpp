// The first hallway of the house: lamps and a carpet in one half, darkness in the other.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// Lamps hang along both walls, always in the same places, unless something else does.
void hangLamps(const Room& room, const char* state) {
    const float apart = std::max(2.4f, room.depth / 3);  // no more than can cast shadows
    for (float z = 1.2f; z < room.depth - 0.3f; z += apart) {
        for (float side : {-1.0f, 1.0f}) {
            const float x = side < 0 ? room.left : room.right;
            if (!room.isEmpty({x - 0.2f, 1.6f, z - 0.15f}, {x + 0.2f, 2.0f, z + 0.15f})) continue;
            buildInto(room.model.part(x, 1.62f, z, 0.2f, 0.32f, 0.14f, state, {side * 90, 0, 0}),
                      "wall lamp");
        }
    }
}

void light(const Room& room, Dice&) {
    if (room.depth < 2) {
        for (float x : {room.left + 0.16f, room.right - 0.16f})
            room.model.light(x, 1.95f, 1.2f, Vec{1.0f, 0.62f, 0.30f} * (0.9f * room.span()), 0.06f);
    }
    lamp(room, 0, 0.8f, 0.1f, Vec{1.1f, 0.76f, 0.42f}, 0.3f);
}

void dress(const Room& room, Dice&) {
    skirting(room, darkWood(1.5f), 0.22f);
    cornice(room, darkWood(1.2f), 0.2f);
    if (room.depth >= 2) hangLamps(room, "");
}

// Something shines at the far end, low down.
void lightDark(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.5f : 0.5f;
    lamp(room, side, 0.3f, 0.9f, {0.95f, 1.3f, 1.9f}, 0.15f);
    lamp(room, -side, 0.7f, 0.03f, {0.35f, 0.5f, 0.8f}, 0.4f);
}

void dressDark(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.5f), 0.22f);
    cornice(room, darkWood(1.2f), 0.2f);
    cobwebs(room);
    rubble(room, dice, 12, stone({0.2f, 0.18f, 0.15f}));
    if (room.depth >= 2) hangLamps(room, "off");
}

Place hallway(void (*lights)(const Room&, Dice&), void (*things)(const Room&, Dice&), float tone) {
    return {.wall = wallpaper({0.17f, 0.20f, 0.13f}, 0.8f, prints::damask(), 0.96f),
            .floor = {{0.17f, 0.045f, 0.035f}, Pattern::carpet},
            .ceiling = oldCeiling(),
            .width = 2.6f,
            .depth = 5.4f,
            .isHallway = true,
            .tone = tone,
            .lights = lights,
            .dress = things};
}

// On the wall with four screws.
void screwedPicture(const Model& m) {
    buildInto(m, "familyPicture");
    for (float x : {-0.46f, 0.46f}) {
        for (float y : {0.05f, 0.95f}) {
            const float size = 0.03f * m.width;
            m.ball(x * m.width, y * m.height, -0.03f * m.height, size, size, size * 0.5f, chrome());
            m.box(x * m.width, y * m.height - size * 0.08f, -0.03f * m.height - size * 0.3f,
                  size * 0.8f, size * 0.16f, size * 0.1f, nothing());
        }
    }
}

// What the picture's frame shows of itself beneath a door.
void pictureEdge(const Model& m) {
    m.box(0, 0, 0, m.width, m.height, 0.01f, darkWood(2.2f));
    m.box(0, m.height * 0.7f, -0.002f, m.width * 0.9f, m.height * 0.3f, 0.006f, paper(0.7f));
}

Material doorWood() { return {Vec{0.30f, 0.17f, 0.09f} * 0.85f, Pattern::wood, 1, 0.35f}; }

// The floor from above, and the door over it: as if the picture were folded where they meet.
void footOfDoor(const Model& m) {
    const float pixel = m.width / 3 / 900, middle = m.height / 2;
    auto y = [&](float row) { return middle + (360 - row) * pixel; };
    const float sill = y(402), wide = 860 * pixel, x = 25 * pixel;
    m.panel(0, 0, 0, m.width, sill, {{0.17f, 0.045f, 0.035f}, Pattern::carpet});
    m.box(0, sill - 12 * pixel, -0.004f, wide + 120 * pixel, 12 * pixel, 0.01f, darkWood(1.8f));
    m.panel(0, sill, 0.002f, m.width, m.height - sill,
            wallpaper({0.17f, 0.20f, 0.13f}, 0.8f, prints::damask(), 9));
    m.box(x, sill, -0.001f, wide, 16 * pixel, 0.002f, glowing({0.55f, 0.30f, 0.12f}, 0.5f));
    m.box(x, sill + 11 * pixel, -0.02f, wide, m.height, 0.02f, doorWood());
    for (float side : {-1.0f, 1.0f}) {
        m.box(x + side * (wide / 2 + 34 * pixel), sill - 12 * pixel, -0.04f, 68 * pixel, m.height,
              0.05f, darkWood(1.6f));
        m.box(x + side * wide * 0.24f, sill + 130 * pixel, -0.028f, wide * 0.34f, m.height, 0.01f,
              doorWood());
        m.box(x + side * wide * 0.24f, sill + 150 * pixel, -0.034f, wide * 0.29f, m.height, 0.01f,
              doorWood());
    }
}

// Close by: the key sits in it from behind, and only its tip shows.
void lockOfDoor(const Model& m) {
    const float pixel = m.width / 3 / 900, middle = m.height / 2;
    auto x = [&](float column) { return (column - 640) * pixel; };
    auto y = [&](float row) { return middle + (360 - row) * pixel; };
    m.panel(0, 0, 0.01f, m.width, m.height,
            wallpaper({0.17f, 0.20f, 0.13f}, 0.8f, prints::damask(), 9));
    m.box(x(400), 0, -0.01f, 1000 * pixel, m.height, 0.02f, doorWood());
    m.box(x(330), 0, -0.014f, 560 * pixel, y(480), 0.01f, doorWood());
    m.box(x(330), y(420), -0.014f, 560 * pixel, m.height, 0.01f, doorWood());
    m.box(x(940), 0, -0.035f, 80 * pixel, m.height, 0.05f, darkWood(1.6f));
    // Plate, knob and keyhole.
    m.box(x(750), y(400), -0.018f, 120 * pixel, 330 * pixel, 0.01f, brass(0.7f));
    for (float row : {90.0f, 380.0f})
        m.ball(x(750), y(row), -0.02f, 12 * pixel, 12 * pixel, 0.004f, brass(0.4f));
    m.rod({x(750), y(160), -0.09f}, {x(750), y(160), -0.01f}, 16 * pixel, brass());
    m.ball(x(750), y(160), -0.1f, 104 * pixel, 104 * pixel, 74 * pixel, brass());
    m.rod({x(750), y(290), -0.021f}, {x(750), y(290), -0.016f}, 19 * pixel, nothing());
    m.box(x(750), y(345), -0.021f, 20 * pixel, 52 * pixel, 0.005f, nothing());
    m.rod({x(750), y(291), -0.024f}, {x(750), y(291), -0.01f}, 10 * pixel, iron(2.4f));
}

// Bare, small and wet, and they lead on.
void footprints(const Model& m) {
    const int count = std::max(3, whole(m.depth / 0.3f));
    for (int i = 0; i < count; ++i) {
        const float side = i % 2 ? 0.09f : -0.09f,
                    z = (static_cast<float>(i) + 0.5f) / static_cast<float>(count) * m.depth;
        const Material wet = water({0.02f, 0.01f, 0.01f});
        m.ball(side, 0.004f, z, 0.055f, 0.006f, 0.07f, wet);
        m.ball(side * 0.95f, 0.004f, z + 0.09f, 0.07f, 0.006f, 0.075f, wet);
        for (int toe = 0; toe < 5; ++toe)
            m.ball(side * 0.95f + (static_cast<float>(toe) - 2) * 0.015f, 0.004f,
                   z + 0.145f - 0.004f * std::abs(static_cast<float>(toe) - 1.5f), 0.013f, 0.006f,
                   0.016f, wet);
    }
}

void darkDoorway(const Model& m) {
    for (float side : {-1.0f, 1.0f})
        m.box(side * m.width * 0.52f, 0, -0.03f, 0.1f, m.height, 0.07f, darkWood(1.6f));
    m.box(0, m.height, -0.03f, m.width * 1.14f, 0.1f, 0.07f, darkWood(1.6f));
    m.recess(0, 0, m.width, m.height, 2.4f, {{0.08f, 0.09f, 0.07f}, Pattern::plaster}, nothing());
}

}  // namespace

Area hallway1() {
    return {.places =
                {
                    {"hallway 1", hallway(light, dress, 1)},
                    {"dark hallway 1", hallway(lightDark, dressDark, 0.7f)},
                },
            .things = {
                {"screwed picture", {Thing::hangs, {0.5f, 0.41f, 0.03f}, screwedPicture, 1.5f}},
                {"edge of a picture", {Thing::held, {0.24f, 0.05f, 0.01f}, pictureEdge, 1.5f}},
                {"foot of a door", {Thing::surface, {1, 1, 1}, footOfDoor}},
                {"lock of a door", {Thing::surface, {1, 1, 1}, lockOfDoor}},
                {"wet footprints", {Thing::lies, {0.4f, 0.01f, 1.4f}, footprints, 5}},
                {"dark doorway", {Thing::stands, {1.0f, 2.15f, 0.05f}, darkDoorway, 1.7f, ""}},
            }};
}

}  // namespace scenery
