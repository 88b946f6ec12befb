// What the bomb leaves: bricks, the girl's shadow on the wall, and her wristband. The scene of the
// blast shows them for a moment, and whoever comes there afterward finds them.
#include "../camera/Render.h"
#include "../interface/Canvas.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

constexpr float toWest = 90, eastWall = 3.8f;
constexpr Vec diskAt{-4.3f, 0, 8.48f};

// The girl as the blast saw her, from the floor: opaque where she is, clear where she isn't.
Picture outline() {
    Scene scene;
    scene.eye.height = 0.7f;
    buildInto(Model{scene, {0, 0, 2.6f}, 0.42f, 1.3f, 0.35f}, "girl");
    scene.prepare();
    return render(scene, {420, 140, 440, 480}, Film::item);
}

// The flash has bleached the wall, except where she stood.
prints::Print shadow() {
    static const prints::Print print = [] {
        const Picture girl = outline();
        // How opaque she is, at x and y pixels from the middle between her feet.
        const auto coverAt = [&](float x, float y) {
            const int column = roundDown(220 + x), row = roundDown(462 - y);
            return column < 0 || row < 0 || column >= girl.width || row >= girl.height
                       ? 0.0f
                       : static_cast<float>(girl.at(column, row)[3]) / 255;
        };
        Canvas c(900, 660);
        c.paint([&](double x, double y) {
            const float u = static_cast<float>(x) / 660, v = 1 - static_cast<float>(y) / 660,
                        torn = 7 * (clouds(u * 22, v * 22) - 0.5f);
            // The shadow leans, since the light came from the left, and gets broader and softer
            // further up.
            const float soft = 0.4f + 6 * v * v, wide = 0.82f + 0.35f * v, high = 1 + 0.12f * v;
            float dark = 0;
            for (int i = 0; i < 49; ++i)
                dark += coverAt(530 * (u - 0.60f - 0.10f * v) / wide + torn +
                                    soft * static_cast<float>(i % 7 - 3),
                                523 * v / high + soft * static_cast<float>(i / 7 - 3)) /
                        49;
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

// A hospital wristband for a child, charred at one end.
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

// Soot burnt into the floor, thinner the further out it is.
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
        // Keep rubble away from the disk, or one could be taken for the other.
        if (std::hypot(x - diskAt.x, z - diskAt.z) > 1) rubbleAt(m, x, z, size, dice);
    }
    // The disk leans on a stone, in the light of the fire.
    m.part(diskAt.x, 0, diskAt.z, 1, 1, 1, "", {toWest, 0, 0})
        .box(0, 0, 0, 0.27f, 0.15f, 0.12f, {{0.016f, 0.013f, 0.012f}, Pattern::earth});
    m.spotlight(diskAt + Vec{-1.4f, 1.3f, -0.5f}, diskAt, {11, 8.4f, 5.6f}, 12, 0.1f);
    const Model at = m.part(-3.74f, 0.004f, 3.63f, 1, 1, 1, "", {toWest - 14, 0, 0});
    at.part(0, -0.002f, -0.7f, 1, 1, 1, "", {0, 90, 0}).panel(0, 0, 0, 1.7f, 1.4f, stain(soot()));
    // The wristband has been cut open, but keeps the shape of a wrist.
    at.sheet(
        60, 6,
        [](float u, float v) {
            const float turn = (u - 0.5f) * 5.2f, r = 0.027f + 0.004f * sine(3 * turn + 1),
                        lean = 0.006f * sine(2 * turn) * v;
            return Vec{1.2f * sine(turn) * (r + lean), 0.019f * v, -cosine(turn) * (r + lean)};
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
    m.light(-3.9f, 0.5f, 3.2f, {0.30f, 0.28f, 0.26f}, 0.05f);  // for what lies close to the eye
}

}  // namespace

Area blast() { return {.things = {{"what the blast has left", onceShown(afterTheBlast)}}}; }

}  // namespace scenery
