// The hallways where the house and the hospital have grown together.
#include "../puzzles/Boards.h"
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// A lamp, and glass and mirrors that send its light round corners. Closed, only a slit glows.
void glassBox(const Model& m) {
    const float w = m.width, h = m.height, deep = 0.14f * w, wall = 0.04f * w;
    const Material body = enamelled({0.17f, 0.20f, 0.19f}, 0.4f);
    const bool isOpen = m.is("open");
    m.box(0, 0, -0.01f, w, h, 0.02f, isOpen ? black(2) : body);
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w - wall) / 2, 0, -deep, wall, h, deep, body);
        m.box(0, side < 0 ? 0 : h - wall, -deep, w, wall, deep, body);
    }
    const Vec warm{1.0f, 0.72f, 0.34f};
    const Model door = m.part(-w / 2, 0, -deep, 1, 1, 1, "", {isOpen ? 118.0f : 0, 0, 0})
                           .part(w / 2, 0, 0, w, h, 0.02f);
    door.box(0, 0, -0.02f * w, w, h, 0.02f * w, body);
    door.box(0, h * 0.08f, -0.028f * w, w * 0.86f, h * 0.84f, 0.01f * w, body);
    door.box(w * 0.4f, h * 0.42f, -0.05f * w, 0.03f * w, h * 0.16f, 0.03f * w, chrome(0.7f));
    if (!isOpen) {
        for (int i = 0; i < 5; ++i)
            door.box(-0.08f * w, h * (0.55f + 0.06f * static_cast<float>(i)), -0.031f * w,
                     w * 0.46f, h * 0.018f, 0.006f * w, glowing(warm, 1.4f));
        m.light(-0.08f * w, h * 0.68f, -deep - 0.3f * w, warm * (0.16f * w * w), 0.1f * w);
        return;
    }
    m.panel(0, wall, -0.022f, w - 2 * wall, h - 2 * wall,
            printed(puzzles::lightBox(), 0.2f, 0.15f));
    m.light(-0.1f * w, h * 0.5f, -deep * 1.6f, warm * (0.35f * w * w), 0.1f * w);
}

// The air that comes out of it is warm, and dust hangs on its bars like hair.
void warmVent(const Model& m) {
    buildInto(m, "vent");
    Dice dice(8);
    const float size = std::min(m.width, m.height);
    for (int i = 0; i < 46; ++i) {
        const float x = dice(-0.42f, 0.42f) * m.width, y = dice(0.2f, 0.9f) * m.height,
                    far = size * dice(0.05f, 0.22f);
        m.tube({{x, y, -0.03f},
                {x + far * 0.2f, y - far * 0.5f, -0.035f - far * 0.5f},
                {x + far * dice(-0.3f, 0.5f), y - far, -0.035f - far * 0.6f}},
               0.0035f * size, {{0.06f, 0.055f, 0.05f}, Pattern::plain});
    }
}

void lightRed(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.8f : 0.8f;
    bulb(room, side * 0.3f, 0.6f, {1.0f, 0.66f, 0.36f}, 2.2f * room.span() * room.span());
    lamp(room, side, 0.85f, 0.85f, {1.2f, 0.16f, 0.08f}, 0.12f);
    lamp(room, -side, 0.5f, 0.04f, {0.5f, 0.54f, 0.6f}, 0.4f);
}

void dress(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.4f), 0.14f);
    ceilingPipes(room, dice);
    looseCable(room, dice);
    rubble(room, dice, 16, stone());
}

}  // namespace

Area hallways2And3() {
    return {.places =
                {
                    {"hallway 2",
                     {.wall = wallpaper({0.20f, 0.19f, 0.16f}, 0.9f, prints::damask(), 1.1f),
                      .floor = {{0.30f, 0.30f, 0.27f}, Pattern::checker, 0.75f, 0.6f},
                      .ceiling = {{0.27f, 0.27f, 0.24f}, Pattern::concrete},
                      .width = 3.6f,
                      .depth = 7.0f,
                      .haze = {0.03f, 0.032f, 0.032f},
                      .isHallway = true,
                      .lights = lightTubes,
                      .dress = dress}},
                    {"hallway 3",
                     {.wall = painted({0.36f, 0.31f, 0.25f}, 1.3f, {0.20f, 0.055f, 0.04f}),
                      .floor = {{0.13f, 0.04f, 0.035f}, Pattern::carpet},
                      .ceiling = {{0.27f, 0.27f, 0.24f}, Pattern::concrete},
                      .width = 3.6f,
                      .depth = 7.0f,
                      .haze = {0.035f, 0.028f, 0.026f},
                      .isHallway = true,
                      .lights = lightRed,
                      .dress = dress}},
                },
            .things = {
                {"glass box", {Thing::hangs, {0.7f, 0.6f, 0.1f}, glassBox, 1.5f}},
                {"warm vent", {Thing::hangs, {0.6f, 0.45f, 0.03f}, warmVent, 1.8f}},
            }};
}

}  // namespace scenery
