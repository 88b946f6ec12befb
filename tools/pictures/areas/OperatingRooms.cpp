// The operating rooms and the corridor before them.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void lightSurgery(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.4f : 0.4f, span = room.span();
    room.model.spotlight({room.middle() + side * 2 * span, 1.5f + 1.35f * span, room.depth * 0.45f},
                         {room.middle(), 0.6f, room.depth * 0.85f}, Vec{9, 9.6f, 9} * (span * span),
                         62, 0.22f * span);
    lamp(room, -side * 2, 0.5f, 0.1f, {0.25f, 0.5f, 0.5f}, 0.4f);
}

// Counted nights, all over the wall.
void scratches(const Model& m) {
    const int columns = std::max(1, whole(m.width / 0.9f)),
              rows = std::max(1, whole(m.height / 0.55f));
    const float w = m.width / static_cast<float>(columns), h = m.height / static_cast<float>(rows);
    for (int i = 0; i < columns * rows; ++i)
        m.panel((static_cast<float>(i % columns) + 0.5f) * w - m.width / 2,
                static_cast<float>(i / columns) * h, -0.002f, w * 0.94f, h * 0.9f,
                stain(prints::tallies()));
}

// A button is hidden beneath it.
void stretcher(const Model& m) {
    buildInto(m, "gurney");
    const float x = m.width * 0.067f, y = m.height * 0.41f, size = m.height * 0.045f;
    m.rod({x, y, 0.05f}, {x, m.height * 0.68f, 0.05f}, 0.01f, steel(0.7f));
    m.box(x, y - size, 0.01f, size * 2, size * 2, 0.05f, steel(0.8f));
    m.rod({x, y, -0.012f}, {x, y, 0.02f}, size * 0.7f,
          m.is("pressed") ? glowing({0.9f, 0.1f, 0.04f}, 1.4f) : enamelled({0.34f, 0.03f, 0.02f}));
}

// Hangs on the wall; somebody has hidden a button in it.
void wallCabinet(const Model& m) {
    const Material white = enamelled({0.50f, 0.53f, 0.49f}),
                   inside = enamelled({0.20f, 0.23f, 0.21f});
    const float w = m.width, h = m.height, d = m.depth, plate = 0.02f;
    for (float side : {-1.0f, 1.0f}) m.box(side * (w - plate) / 2, 0, -d, plate, h, d, white);
    for (float y : {0.0f, h - plate}) m.box(0, y, -d, w, plate, d, white);
    m.box(0, 0, -0.015f, w, h, 0.01f, inside);
    m.box(0, h * 0.46f, -d * 0.8f, w - 2 * plate, 0.012f, d * 0.8f, inside);
    const bool isOpen = m.is("open");
    if (isOpen) {
        const bool isHigh = m.is("high");
        const float x = w * (isHigh ? -0.377f : -0.295f), y = h * (isHigh ? 0.906f : 0.688f),
                    size = std::min(w, h) * 0.035f;
        m.box(x, y - size * 1.5f, -0.03f, size * 2.6f, size * 3, 0.012f, steel(0.6f));
        m.rod({x, y, m.is("pressed") ? -0.034f : -0.048f}, {x, y, -0.02f}, size,
              m.is("pressed") ? glowing({0.9f, 0.1f, 0.04f}, 1.4f)
                              : enamelled({0.34f, 0.03f, 0.02f}));
        m.light(0, h * 0.9f, -d * 0.6f, {0.02f, 0.022f, 0.02f}, 0.05f);
    }
    const float wide = (w - 2 * plate) / 2 - 0.003f;
    for (float side : {-1.0f, 1.0f}) {
        const Model hinge = m.part(side * (w / 2 - plate), plate, -d - 0.002f, 1, 1, 1, "",
                                   {isOpen ? side * -105.0f : 0.0f, 0, 0});
        const Model leaf = hinge.part(-side * wide / 2, 0, -0.014f, wide, h - 2 * plate, 0.014f);
        leaf.box(0, 0, 0, wide, leaf.height, 0.014f, white);
        leaf.box(0, leaf.height * 0.12f, -0.003f, wide * 0.72f, leaf.height * 0.76f, 0.004f,
                 glass({0.16f, 0.2f, 0.19f}, 0.1f));
        leaf.box(-side * wide * 0.42f, leaf.height * 0.42f, -0.02f, 0.014f, leaf.height * 0.16f,
                 0.02f, chrome(0.7f));
    }
}

}  // namespace

Area operatingRooms() {
    return {.places =
                {
                    {"operating rooms",
                     {.wall = {{0.24f, 0.37f, 0.33f}, Pattern::tiles, 0.8f, 0.66f},
                      .floor = {{0.33f, 0.33f, 0.30f}, Pattern::checker, 0.8f, 0.66f},
                      .ceiling = {{0.30f, 0.30f, 0.27f}, Pattern::concrete},
                      .haze = {0.03f, 0.035f, 0.033f},
                      .table = "steel table",
                      .lights = lightSurgery,
                      .dress = dressHospital}},
                    {"operating hallway",
                     {.wall = painted({0.42f, 0.46f, 0.42f}, 1.3f, {0.10f, 0.21f, 0.20f}),
                      .floor = {{0.26f, 0.30f, 0.28f}, Pattern::tiles, 2.2f, 0.7f},
                      .ceiling = {{0.30f, 0.30f, 0.27f}, Pattern::concrete},
                      .width = 3.6f,
                      .depth = 5.6f,
                      .haze = {0.03f, 0.035f, 0.033f},
                      .isHallway = true,
                      .lights = lightTubes,
                      .dress = dressHospital}},
                    {"inside a cabinet",
                     {.wall = enamelled({0.30f, 0.34f, 0.31f}),
                      .floor = enamelled({0.30f, 0.34f, 0.31f}),
                      .ceiling = enamelled({0.24f, 0.27f, 0.25f}),
                      .width = 1.0f,
                      .height = 1.9f,
                      .depth = 0.8f,
                      .lights = lightSurgery}},
                },
            .things = {{"stretcher", {Thing::floor, {2.0f, 1.0f, 0.7f}, stretcher, 1.5f}},
                       {"scratches", {Thing::hangs, {1.4f, 0.9f, 0.01f}, scratches, 6}},
                       {"wall cabinet", {Thing::hangs, {0.8f, 0.6f, 0.26f}, wallCabinet, 2.5f}}}};
}

}  // namespace scenery
