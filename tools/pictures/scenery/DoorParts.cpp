// What is let into doors or hangs on them. It goes with the door when that opens.
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

void padlock(const Model& m) {
    // In front of the door's knob; flat where it would hide its own place.
    const float out = m.is("side") ? 0.024f : 0.085f, w = m.width * 0.62f, body = m.height * 0.5f,
                bow = w * 0.32f;
    m.box(0, m.height * 0.72f, -out * 0.3f, m.width, m.height * 0.2f, 0.006f, iron(1.6f));  // hasp
    for (float side : {-0.4f, 0.4f})
        m.ball(side * m.width, m.height * 0.82f, -out * 0.3f, 0.012f, 0.012f, 0.006f, iron(2));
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

// A high, narrow pane. A table stands behind it until it is "free"; when it is "broken", splinters
// are left in its frame.
void doorPane(const Model& m) {
    const float w = m.width, h = m.height, border = w * 0.1f;
    m.panel(0, 0, -0.004f, w, h, nothing());
    if (m.is("free")) {
        // The moon shines on the wall far behind.
        m.panel(0, h * 0.24f, -0.005f, w, h * 0.16f, glowing({0.03f, 0.05f, 0.065f}, 0.22f));
        m.panel(0, h * 0.40f, -0.005f, w, h * 0.60f, glowing({0.13f, 0.18f, 0.23f}, 0.22f));
        m.box(w * 0.16f, h * 0.40f, -0.006f, w * 0.07f, h * 0.60f, 0.001f, nothing());
        for (float y : {0.56f, 0.8f}) m.box(0, h * y, -0.006f, w, h * 0.016f, 0.001f, nothing());
    } else {
        for (int i = 0; i < 3; ++i)
            m.box((static_cast<float>(i) - 1) * w * 0.3f, 0, -0.012f, w * 0.29f, h * 0.8f, 0.006f,
                  wood(0.5f + 0.08f * static_cast<float>(i)));
        m.box(0, h * 0.8f, -0.016f, w, h * 0.03f, 0.012f, darkWood(1.4f));
    }
    for (float side : {-1.0f, 1.0f})
        m.box(side * (w - border) / 2, 0, -0.03f, border, h, 0.03f, iron(1.5f));
    for (float y : {0.0f, h - border * 0.8f})
        m.box(0, y, -0.03f, w, border * 0.8f, 0.03f, iron(1.5f));

    // By their places from the left and from the top.
    auto splinter = [&](std::initializer_list<Flat> corners, const Material& material) {
        std::vector<Flat> outline;
        for (const Flat& corner : corners)
            outline.push_back({(corner.x - 0.5f) * w, (0.5f - corner.y) * h});
        m.plate({0, h / 2, -0.022f}, outline, 0.003f, material);
    };
    if (!m.is("broken")) {
        const Material gleam = glass({0.75f, 0.85f, 0.85f}, 0.72f);
        splinter({{0.30f, 0.20f}, {0.80f, 0.05f}, {0.88f, 0.05f}, {0.30f, 0.235f}}, gleam);
        splinter({{0.30f, 0.26f}, {0.88f, 0.09f}, {0.88f, 0.13f}, {0.30f, 0.27f}}, gleam);
        splinter({{0.20f, 0.42f}, {0.70f, 0.32f}, {0.70f, 0.35f}, {0.25f, 0.425f}}, gleam);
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
