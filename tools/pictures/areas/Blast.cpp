// What the bomb leaves, as its scene shows it for a moment: the ambulance's shell, the girl's
// shadow on the wall, and her band.
#include "../interface/Canvas.h"
#include "../interface/Sculpture.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

constexpr float toWest = 90, eastWall = 3.8f;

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

// Thrown from the ambulance over the floor.
prints::Print soot() {
    static const prints::Print print = [] {
        Canvas c(700, 700);
        c.paint([](double x, double y) {
            const auto u = static_cast<float>(x) / 350 - 1, v = static_cast<float>(y) / 350 - 1;
            const float far = std::hypot(u, v), c1 = u / std::max(far, 0.01f),
                        s1 = v / std::max(far, 0.01f), ray = clouds(c1 * 7, s1 * 7, 3),
                        spots = clouds(u * 9, v * 9, 1);
            const float dark =
                smooth(0.35f + 0.85f * ray, 0.1f + 0.3f * ray, far) * (0.75f + 0.4f * spots);
            return Ink{0.012, 0.011, 0.010, std::min(0.95f, dark) * smooth(1, 0.85f, far)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return print;
}

void rubbleAt(const Model& m, float x, float z, float size, Dice& dice) {
    const float tone = dice(0.5f, 1.4f);
    m.turned({x, size * 0.3f, z}, {size, size * dice(0.35f, 0.6f), size * dice(0.4f, 0.8f)},
             {dice(0, 360), dice(-25, 25), dice(-25, 25)},
             {Vec{0.20f, 0.14f, 0.11f} * tone, Pattern::plaster, 3});
}

// Its ribs stand, and what is left of its skin curls off them.
void shell(const Model& m) {
    constexpr float back = -4.1f, south = 8, north = 10, high = 2.25f, floor = 0.5f, box = 3.3f;
    const Material charred{{0.020f, 0.017f, 0.015f}, Pattern::rust, 1, 0.25f}, iron_ = iron(0.35f);
    m.box(back + 2.3f, floor - 0.12f, south + 0.06f, 4.7f, 0.12f, 1.88f, charred);
    for (int i = 0; i <= 6; ++i) {
        const float x = back + 0.55f * static_cast<float>(i), lean = 0.22f * (noiseAt(i, 1) - 0.4f),
                    out = 0.16f * noiseAt(i, 2);
        const std::vector<Vec> near{{x, floor, south + 0.04f},
                                    {x + lean, 1.35f, south - 0.3f * out},
                                    {x + 2 * lean, high - 0.22f, south + 0.02f - out}},
            over{near.back(),
                 {x + 1.6f * lean, high - 0.2f * noiseAt(i, 4), south + 0.8f},
                 {x, high - 0.05f, north - 0.25f},
                 {x, 1.3f, north - 0.02f},
                 {x, floor, north}};
        m.tube(near, 0.032f, iron_);
        if (i != 1 && i != 4) m.tube(over, 0.030f, iron_);
    }
    const auto skin = [&](float x1, float x2, float z, float top, float curl, int seed) {
        m.sheet(
            40, 30,
            [=](float u, float v) {
                const float ragged = top * (0.45f + 0.75f * clouds(u * 7, 0.3f, seed)),
                            y = floor + v * ragged,
                            bend = curl * v * v * (0.4f + clouds(u * 4, v * 2, seed));
                return Vec{mix(x1, x2, u), y - 0.3f * bend, z - bend};
            },
            charred);
    };
    skin(back, back + box, south + 0.02f, 0.95f, 0.55f, 3);
    skin(back, back + box, north, 1.9f, -0.1f, 4);
    // The cab, pushed in.
    const float nose = back + box;
    m.turned({nose + 0.55f, 0.95f, 9}, {1.2f, 0.9f, 1.8f}, {4, 0, -5}, charred);
    for (float z : {south + 0.12f, north - 0.12f})
        m.rod({nose + 0.25f, 1.3f, z}, {nose + 0.1f, 2.0f, z + 0.1f}, 0.035f, iron_);
    for (float x : {0.75f, 3.95f}) {
        m.ring({back + x, 0.30f, south + 0.04f}, {0, 0, 1}, 0.20f, 0.05f, iron_);
        for (int spoke = 0; spoke < 5; ++spoke) {
            const float a = static_cast<float>(spoke) * 1.257f;
            m.rod({back + x, 0.30f, south + 0.04f},
                  {back + x + 0.2f * cosine(a), 0.30f + 0.2f * sine(a), south + 0.04f}, 0.022f,
                  iron_);
        }
    }
    Dice dice(4);
    for (int i = 0; i < 90; ++i) {
        const float size = dice(0.015f, 0.07f);
        m.ball(back + dice(0.1f, 3.2f), floor + 0.02f, dice(south + 0.2f, north - 0.2f), size,
               size * 0.7f, size, glowing({1, dice(0.25f, 0.5f), 0.06f}, dice(0.6f, 3)));
    }
}

void afterTheBlast(const Model& m) {
    shell(m);
    const Model wall = m.part(eastWall, 0, 7.2f, 1, 1, 1, "", {toWest, 0, 0});
    wall.panel(0, 0, -0.012f, 6.0f, 4.4f, stain(shadow()));
    m.part(0, 0.003f, 3, 1, 1, 1, "", {0, 90, 0}).panel(-2.4f, 0, 0, 11, 11, stain(soot()));
    Dice dice(9);
    for (int i = 0; i < 420; ++i) {
        const float x = dice(-6.3f, 3.6f), z = dice(1, 10.6f);
        rubbleAt(m, x, z, dice(0.02f, 0.14f) * (i % 9 == 0 ? 2.0f : 1.0f), dice);
    }
    m.scene.lights.clear();
    m.light(-1.5f, 0.9f, 7.2f, {9, 4.2f, 1.5f}, 0.2f);            // what still burns
    m.light(-4.5f, 3.9f, 5.5f, Vec{7, 7.6f, 8.4f} * 1.6f, 0.5f);  // a hole in the ceiling
    m.light(1.6f, 2.6f, 5.8f, Vec{7, 7, 7} * 1.2f, 0.5f);
    // Close before the eye.
    m.light(-6.9f, 0.5f, 5.5f, {0.30f, 0.28f, 0.26f}, 0.05f);
    const Model at = m.part(-6.69f, 0.004f, 5.83f, 1, 1, 1, "", {toWest - 16, 0, 0});
    at.sheet(
        60, 4,
        [](float u, float v) {
            const float turn = (u - 0.5f) * 2.3f, r = 0.062f;
            return Vec{sine(turn) * r * 1.25f, 0.030f * v + 0.006f * u,
                       -cosine(turn) * r + 0.02f * turn};
        },
        printed(band(), 0.35f));
}

}  // namespace

Area blast() { return {.things = {{"what the blast has left", onceShown(afterTheBlast)}}}; }

}  // namespace scenery
