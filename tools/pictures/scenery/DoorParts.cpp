// What is set into doors or hangs on them, and moves with them.
#include "Prints.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

void padlock(const Model& m) {
    const float out = 0.085f, w = m.width * 0.62f, body = m.height * 0.5f, bow = w * 0.32f;
    // A hasp reaches from the door across the gap, and over a staple in the frame.
    m.box(0, m.height * 0.72f, -out * 0.46f, m.width, m.height * 0.2f, 0.005f, iron(1.6f));
    m.box(-m.width * 0.37f, m.height * 0.68f, -out * 0.44f, m.width * 0.3f, m.height * 0.28f,
          out * 0.7f, iron(1.1f));
    m.box(m.width * 0.34f, m.height * 0.66f, -out * 0.42f, m.width * 0.34f, m.height * 0.32f,
          0.005f, iron(1.3f));
    for (float y : {0.73f, 0.9f}) {
        for (float x : {-0.44f, -0.3f, 0.44f})
            m.ball(x * m.width, m.height * y, -out * 0.47f, 0.008f, 0.008f, 0.006f, iron(2.4f));
    }
    m.tube({{-bow, body * 0.9f, -out * 0.7f},
            {-bow, m.height * 0.74f, -out * 0.7f},
            {0, m.height * 0.92f, -out * 0.74f},
            {bow, m.height * 0.74f, -out * 0.7f},
            {bow, body * 0.9f, -out * 0.7f}},
           w * 0.075f, chrome(0.8f));
    m.box(0, 0, -out, w, body, out * 0.4f, brass(1.1f));
    m.box(0, body * 0.84f, -out - 0.002f, w * 1.03f, body * 0.1f, out * 0.4f + 0.004f, brass(0.7f));
    m.rod({0, body * 0.4f, -out - 0.001f}, {0, body * 0.4f, -out * 0.9f}, w * 0.09f, nothing());
    m.box(0, body * 0.17f, -out - 0.001f, w * 0.07f, body * 0.22f, 0.004f, nothing());
}

// A high, narrow pane. "broken" leaves splinters in its frame; "clear" lets one see what is behind
// it. "from afar" is for whoever comes along the wall: its frame is too shallow to hide it, and it
// shows as a strip of moonlight.
void doorPane(const Model& m) {
    const float w = m.width, h = m.height, border = w * 0.1f;
    const bool isFar = m.is("from afar");
    if (!m.is("clear")) m.panel(0, 0, -0.004f, w, h, nothing());
    // Molded, and raised from the door.
    const auto mould = [&](float out, float wide, float over, const Material& material) {
        for (float side : {-1.0f, 1.0f})
            m.box(side * ((w - wide) / 2 + over), -over, -out, wide, h + 2 * over, out, material);
        for (float y : {-over, h - wide + over})
            m.box(0, y, -out, w + 2 * over, wide, out, material);
    };
    mould(isFar ? 0.01f : 0.034f, border * 0.7f, 0, darkWood(2.1f));
    mould(isFar ? 0.006f : 0.02f, border * 0.8f, border * 0.6f, darkWood(1.6f));
    if (isFar) return m.panel(0, 0, -0.006f, w, h, glowing({0.16f, 0.22f, 0.30f}, 0.8f));

    // Corners are fractions of the pane, from the left and from the top.
    auto splinter = [&](std::initializer_list<Flat> corners, const Material& material) {
        std::vector<Flat> outline;
        for (const Flat& corner : corners)
            outline.push_back({(corner.x - 0.5f) * w, (0.5f - corner.y) * h});
        m.plate({0, h / 2, -0.022f}, outline, 0.003f, material);
    };
    if (!m.is("broken")) {
        m.panel(0, 0, -0.006f, w, h, glass({0.20f, 0.23f, 0.21f}, 0.75f));
        m.panel(0, 0, -0.008f, w, h, stain(prints::dirtyPane(), 0, 0.3f));
        return;
    }
    const Material shard = glass({0.55f, 0.66f, 0.64f}, 0.45f);
    splinter({{0.25f, 0.03f}, {0.44f, 0.03f}, {0.36f, 0.17f}}, shard);
    splinter({{0.44f, 0.03f}, {0.72f, 0.03f}, {0.62f, 0.10f}, {0.55f, 0.24f}}, shard);
    splinter({{0.70f, 0.03f}, {0.92f, 0.03f}, {0.92f, 0.27f}, {0.84f, 0.12f}}, shard);
    splinter({{0.92f, 0.30f}, {0.92f, 0.50f}, {0.78f, 0.36f}}, shard);
    splinter({{0.92f, 0.52f}, {0.92f, 0.71f}, {0.82f, 0.60f}}, shard);
    splinter({{0.10f, 0.975f}, {0.30f, 0.95f}, {0.45f, 0.975f}}, shard);
    splinter({{0.50f, 0.975f}, {0.72f, 0.95f}, {0.90f, 0.975f}}, shard);
}

}  // namespace

Things doorParts() {
    return {
        {"padlock", {Thing::hangs, {0.1f, 0.13f, 0.05f}, padlock, 2}},
        {"door pane", {Thing::hangs, {0.17f, 0.62f, 0.03f}, doorPane, 2.5f}},
    };
}

}  // namespace scenery
