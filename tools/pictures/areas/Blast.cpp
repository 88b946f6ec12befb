// What the bomb leaves: bricks, the girl's shadow on the wall, and her band. Its scene shows them
// for a moment, and who comes there afterwards finds them.
#include "../interface/Canvas.h"
#include "../interface/Sculpture.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

constexpr float toWest = 90, eastWall = 3.8f;
constexpr Vec diskAt{-4.3f, 0, 8.48f};

// The light has bleached the wall, but for where she stood.
prints::Print shadow() {
    static const prints::Print print = [] {
        Canvas c(900, 660);
        c.paint([](double x, double y) {
            using namespace sculpture;
            const float u = static_cast<float>(x) / 660, v = 1 - static_cast<float>(y) / 660;
            // It leans, as the light came from the left. She has raised an arm before her eyes.
            const Vec p{(u - 0.60f - 0.10f * v) * 1.12f, v * 1.10f, 0}, half{std::abs(p.x), p.y, 0};
            float body =
                grown(egg(p, {0, 0.865f, 0}, {0.088f, 0.105f, 1}),
                      limb(half, {0.052f, 0.84f, 0}, {0.070f, 0.60f, 0}, 0.042f, 0.022f), 0.04f);
            body = grown(body, limb(p, {0, 0.72f, 0}, {0, 0.60f, 0}, 0.078f, 0.080f), 0.05f);
            body = grown(body, limb(p, {0, 0.60f, 0}, {0, 0.36f, 0}, 0.076f, 0.140f), 0.02f);
            body = std::max(body, 0.315f + 0.012f * sine(p.x * 60) - p.y);  // the gown's hem
            body = std::min(body, limb(p, {-0.09f, 0.70f, 0}, {-0.165f, 0.56f, 0}, 0.024f, 0.018f));
            body =
                std::min(body, limb(p, {-0.165f, 0.56f, 0}, {-0.180f, 0.42f, 0}, 0.018f, 0.015f));
            body = std::min(body, limb(p, {0.09f, 0.71f, 0}, {0.215f, 0.76f, 0}, 0.024f, 0.019f));
            body = std::min(body, limb(p, {0.215f, 0.76f, 0}, {0.105f, 0.90f, 0}, 0.018f, 0.016f));
            body =
                std::min(body, limb(half, {0.055f, 0.34f, 0}, {0.050f, 0.0f, 0}, 0.033f, 0.022f));
            const float torn = 0.020f * (clouds(u * 22, v * 22) - 0.5f),
                        dark = smooth(0.008f + 0.012f * v, -0.004f, body + torn);
            const float far = std::hypot((u - 0.68f) / 0.66f, (v - 0.42f) / 0.62f) +
                              0.34f * (clouds(u * 3, v * 3, 5) - 0.5f);
            const float pale =
                smooth(1.0f, 0.35f, far) * (0.80f + 0.3f * clouds(u * 14, v * 14, 2));
            const float tone = mix(0.78f, 0.004f, dark);
            return Ink{
                tone, tone * 0.96, tone * 0.90,
                std::max(0.96f * dark * smooth(1.15f, 0.9f, far), 0.92f * std::min(1.0f, pale))};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return print;
}

// Of a hospital, for a child's wrist; one end is charred.
prints::Print band() {
    static const prints::Print print = [] {
        Canvas c(900, 130);
        c.roundedBox(0, 0, 900, 130, 0.1);
        c.fill({0.88, 0.87, 0.82});
        c.roundedBox(0, 8, 900, 5, 0.1);
        c.fill({0.30, 0.42, 0.55});
        c.roundedBox(0, 117, 900, 5, 0.1);
        c.fill({0.30, 0.42, 0.55});
        cairo_select_font_face(c.pen, "PT Sans", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
        c.color({0.03, 0.03, 0.05});
        cairo_set_font_size(c.pen, 118);
        cairo_move_to(c.pen, 420, 107);
        cairo_show_text(c.pen, "9");
        cairo_set_font_size(c.pen, 40);
        cairo_move_to(c.pen, 190, 80);
        cairo_show_text(c.pen, "EAST WING");
        c.stains(60, {0.10, 0.06, 0.03, 0.5}, 17);
        return std::make_shared<Picture>(c.picture());
    }();
    return print;
}

// Burnt into the floor, and thinner the further out.
prints::Print soot() {
    static const prints::Print print = [] {
        Canvas c(400, 400);
        c.paint([](double px, double py) {
            const auto x = static_cast<float>(px) / 200 - 1, y = static_cast<float>(py) / 200 - 1;
            const float far = std::hypot(x, y) + 0.5f * (clouds(x * 2.5f, y * 2.5f, 3) - 0.5f) +
                              0.2f * (clouds(x * 9, y * 9) - 0.5f);
            return Ink{0.16, 0.145, 0.135, 0.88 * smooth(0.85f, 0.15f, far)};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

void rubbleAt(const Model& m, float x, float z, float size, Dice& dice) {
    const float tone = dice(0.5f, 1.4f);
    m.turned({x, size * 0.3f, z}, {size, size * dice(0.35f, 0.6f), size * dice(0.4f, 0.8f)},
             {dice(0, 360), dice(-25, 25), dice(-25, 25)},
             {Vec{0.20f, 0.14f, 0.11f} * tone, Pattern::plaster, 3});
}

}  // namespace

void leaveTraces(const Model& m) {
    const Model wall = m.part(eastWall, 0, 7.2f, 1, 1, 1, "", {toWest, 0, 0});
    wall.panel(0, 0, -0.012f, 6.0f, 4.4f, stain(shadow()));
    Dice dice(9);
    for (int i = 0; i < 420; ++i) {
        const float x = dice(-6.3f, 3.6f), z = dice(1, 10.6f),
                    size = dice(0.02f, 0.14f) * (i % 9 == 0 ? 2.0f : 1.0f);
        // Nothing lies around the disk that could be taken for it.
        if (std::hypot(x - diskAt.x, z - diskAt.z) > 1) rubbleAt(m, x, z, size, dice);
    }
    // It leans on a stone, in the light of the fire.
    m.part(diskAt.x, 0, diskAt.z, 1, 1, 1, "", {toWest, 0, 0})
        .box(0, 0, 0, 0.27f, 0.15f, 0.12f, {{0.016f, 0.013f, 0.012f}, Pattern::earth});
    m.spotlight(diskAt + Vec{-1.4f, 1.3f, -0.5f}, diskAt, {11, 8.4f, 5.6f}, 12, 0.1f);
    const Model at = m.part(-3.74f, 0.004f, 3.63f, 1, 1, 1, "", {toWest - 14, 0, 0});
    at.part(0, -0.002f, -0.7f, 1, 1, 1, "", {0, 90, 0}).panel(0, 0, 0, 1.7f, 1.4f, stain(soot()));
    at.sheet(
        60, 4,
        [](float u, float v) {
            const float turn = (u - 0.5f) * 2.3f, r = 0.075f;
            return Vec{sine(turn) * r * 1.25f, 0.030f * v + 0.006f * u,
                       -cosine(turn) * r + 0.02f * turn};
        },
        printed(band(), 0.35f));
}

namespace {

void afterTheBlast(const Model& m) {
    buildInto(m.part(-4.1f, 0, 9, 2, 2.3f, 3.3f, "burnt", {toWest, 0, 0}), "ambulance");
    leaveTraces(m);
    m.scene.lights.clear();
    m.light(-1.5f, 0.9f, 7.2f, {9, 4.2f, 1.5f}, 0.2f);            // what still burns
    m.light(-4.5f, 3.9f, 5.5f, Vec{7, 7.6f, 8.4f} * 1.6f, 0.5f);  // a hole in the ceiling
    m.light(1.6f, 2.6f, 5.8f, Vec{7, 7, 7} * 1.2f, 0.5f);
    m.light(-3.9f, 0.5f, 3.2f, {0.30f, 0.28f, 0.26f}, 0.05f);  // for what lies before the eye
}

}  // namespace

Area blast() { return {.things = {{"what the blast has left", onceShown(afterTheBlast)}}}; }

}  // namespace scenery
