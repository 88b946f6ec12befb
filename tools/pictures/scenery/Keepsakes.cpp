// Small things that stand about on tables and floors: books, candles, toys, pots, machines.
#include "../camera/Noise.h"
#include "Limbs.h"
#include "Prints.h"
#include "Sculpture.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

// Hangs a print on a slightly bowed sheet that fills the model's width and height. A picture set
// on the model itself wins over the print the caller passes in.
void sheetOn(const Model& m, const prints::Print& print) {
    m.sheet(
        10, 10,
        [&](float u, float v) {
            // The middle bows towards the viewer, who is on the negative z side. At a width of
            // 0.30 the middle lies at z = -0.004 and the side edges at -0.0025. The edges would
            // reach a backing at z = 0.001 at a width of 1.
            return Vec{(u - 0.5f) * m.width, v * m.height,
                       -0.004f + 0.02f * m.width * (u - 0.5f) * (u - 0.5f)};
        },
        printed(m.image ? m.image : print));
}

// Folded across, so that as much of its front page shows as there is room for. One corner curls up.
void newspaper(const Model& m) {
    const prints::Print page = m.image ? m.image : prints::newspaper();
    // The visible part keeps the sheet's proportions, so the print is cropped and not squashed.
    // With the usual 0.30 by 0.40, a page 900 pixels wide would show 1200 rows. The cap at the
    // page's own height matters, because the copy below would otherwise read past the end of its
    // pixels.
    const int rows = std::min(page->height, roundDown(static_cast<float>(page->width) *
                                                      std::max(0.6f, m.height / m.width)));
    Picture shown(page->width, rows);
    std::copy_n(page->pixels.begin(), shown.pixels.size(), shown.pixels.begin());
    m.sheet(
        20, 20,
        [&](float u, float v) {
            // The curl is driven by (u + 1 - v) / 2, which is 1 at the lower right corner, 0.5
            // along the diagonal and 0 at the upper left. Squaring the result below makes the
            // paper lift gently at first.
            const float corner = smooth(0.55f, 1.1f, (u + 1 - v) / 2),
                        wave = clouds(u * 2, v * 2) - 0.5f;
            return Vec{(u - 0.5f) * m.width, v * m.height,
                       -0.0015f - m.width * (0.12f * corner * corner + 0.004f * wave)};
        },
        printed(std::make_shared<const Picture>(std::move(shown))));
    // The backing gives the paper some thickness. It is a little smaller than the sheet and starts
    // behind it, so that no rim of it shows.
    m.box(0, 0, 0.001f, m.width * 0.995f, m.height * 0.99f, 0.003f, paper(0.7f));
}
void note(const Model& m) {
    sheetOn(m, prints::letterToZev());
    m.box(0, 0, 0.001f, m.width, m.height * 0.99f, 0.004f, paper(0.8f));
}
void drawingSheet(const Model& m) { sheetOn(m, prints::drawing()); }
void mapSheet(const Model& m) { sheetOn(m, prints::map()); }
void closedBook(const Model& m) {
    const Vec color = m.is("blue")    ? Vec{0.035f, 0.06f, 0.14f}
                      : m.is("green") ? Vec{0.04f, 0.10f, 0.055f}
                                      : Vec{0.20f, 0.03f, 0.02f};
    // The thickness is limited to 0.18 of the shorter side, so that a small book does not become a
    // brick, but is at least 0.012. The usual 0.17 by 0.24 by 0.03 stays at 0.03, just under its
    // limit of 0.0306.
    const float w = m.width, h = m.height,
                d = std::max(0.012f, std::min({m.depth, w * 0.18f, h * 0.18f}));
    // The pages take the middle 0.76 of the thickness, between two covers of 0.12 each, and are
    // smaller than the covers, which therefore stand out around them.
    m.box(0, h * 0.012f, d * 0.12f, w * 0.97f, h * 0.976f, d * 0.76f, paper());
    for (float z : {0.0f, d * 0.88f}) m.box(0, 0, z, w, h, d * 0.12f, leather(color));
    m.box(-w * 0.49f, 0, 0, w * 0.03f, h, d, leather(color));
    for (float x : {-1.0f, 1.0f})
        m.box(x * w * 0.38f, h * 0.08f, -d * 0.03f, w * 0.012f, h * 0.84f, d * 0.05f, gold(1.3f));
    for (float y : {0.08f, 0.91f})
        m.box(0, h * y, -d * 0.03f, w * 0.77f, h * 0.01f, d * 0.05f, gold(1.3f));
    m.ring({0, h * 0.55f, -d * 0.01f}, {0, 0, 1}, w * 0.16f, w * 0.012f, gold(1.3f));
    // A five-pointed star in one stroke: 2.513 is two fifths of a turn, so each rod runs to the
    // next point but one, and the fifth ends where the first began, after two full turns. Its
    // points lie at 0.155 of the width, just inside the middle line of the ring.
    for (int i = 0; i < 5; ++i) {
        const float a = static_cast<float>(i) * 2.513f, b = a + 2.513f;
        m.rod({sine(a) * w * 0.155f, h * 0.55f + cosine(a) * w * 0.155f, -d * 0.01f},
              {sine(b) * w * 0.155f, h * 0.55f + cosine(b) * w * 0.155f, -d * 0.01f}, w * 0.006f,
              gold(1.3f));
    }
}

void openBook(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, -h * 0.01f, 0.004f * w, w * 1.03f, h * 1.02f, 0.014f * w,
          leather({0.17f, 0.03f, 0.02f}));
    // The model's picture replaces the right-hand page. The left one stays a printed page in
    // either case.
    const prints::Print pages[] = {prints::bookPage(), m.image ? m.image : prints::handwriting(16)};
    for (float side : {-1.0f, 1.0f}) {
        m.sheet(
            16, 2,
            [=](float u, float v) {
                // The distance from the spine, 0 there and 1 at the outer edge, on both sides. It
                // is reversed for the left page so that x still grows with u; otherwise that page
                // would read as in a mirror.
                const float out = side < 0 ? 1 - u : u;
                // The page swells quickly from the spine, is highest at about 0.4 of the way, some
                // 0.034 of the width, and sinks to 0.019 at the outer edge. The sine's argument
                // stays between 0.04 and 1.95, so the root is not taken of a negative number.
                return Vec{side * out * w / 2, v * h,
                           -0.05f * w *
                               power(sine(std::min(1.0f, out * 1.1f + 0.02f) * pi * 0.62f), 0.5f) *
                               (1 - 0.6f * out)};
            },
            printed(pages[side < 0 ? 0 : 1]));
    }
}

void candlestick(const Model& m) {
    // The radius follows the narrower limit, so that a wide, low model does not get a foot out of
    // proportion. The usual 0.13 by 0.34 gives 0.0546 from the width, against 0.0748 from the
    // height.
    const float h = m.height, r = std::min(m.width * 0.42f, h * 0.22f);
    m.lathe({},
            {{r, 0},
             {r, h * 0.012f},
             {r * 0.9f, h * 0.024f},
             {r * 0.5f, h * 0.035f},
             {r * 0.26f, h * 0.06f},
             {r * 0.17f, h * 0.11f},
             {r * 0.21f, h * 0.15f},
             {r * 0.31f, h * 0.175f},
             {r * 0.31f, h * 0.195f},
             {r * 0.20f, h * 0.22f},
             {r * 0.14f, h * 0.26f},
             {r * 0.22f, h * 0.3f},
             {r * 0.42f, h * 0.325f},
             {r * 0.5f, h * 0.345f},
             {r * 0.48f, h * 0.37f},
             {r * 0.2f, h * 0.37f}},
            brass());
    // The candle starts at 0.36 of the height, just below the holder's top at 0.37, so no gap
    // shows between them. Its top dips in the middle, where the wick comes out.
    m.lathe({0, h * 0.36f, 0},
            {{r * 0.24f, 0}, {r * 0.24f, h * 0.4f}, {r * 0.2f, h * 0.42f}, {0, h * 0.41f}},
            porcelain(0.95f));
    m.rod({0, h * 0.76f, 0}, {0, h * 0.8f, 0}, r * 0.03f, nothing());
    // An unlit candle keeps its wick but gets neither flame nor light. Whatever must show in both
    // states has to be built before this line.
    if (m.is("out") || m.is("unlit") || m.is("off")) return;
    // The flame begins below the wick's tip and ends at 0.79 + 0.21 = 1, exactly the model's
    // height.
    m.lathe({0, h * 0.79f, 0},
            {{0, 0},
             {r * 0.14f, h * 0.04f},
             {r * 0.13f, h * 0.09f},
             {r * 0.05f, h * 0.16f},
             {0, h * 0.21f}},
            glowing({1.0f, 0.62f, 0.22f}, 5));
    m.light(0, h * 0.9f, -r * 0.3f, {0.62f, 0.34f, 0.12f}, r * 0.3f);
}

void tableLamp(const Model& m) {
    const float h = m.height, r = std::min(m.width / 2, h * 0.42f);
    m.lathe({},
            {{r * 0.6f, 0},
             {r * 0.58f, h * 0.03f},
             {r * 0.16f, h * 0.07f},
             {r * 0.34f, h * 0.24f},
             {r * 0.3f, h * 0.36f},
             {r * 0.08f, h * 0.44f},
             {r * 0.07f, h * 0.6f}},
            enamelled({0.08f, 0.15f, 0.14f}, 0.6f));
    // Being off changes two things together: the shade becomes plain cloth instead of glowing, and
    // the light below is left out.
    const bool isOff = m.is("off");
    m.lathe({0, h * 0.52f, 0}, {{r, 0}, {r * 0.55f, h * 0.46f}},
            isOff ? cloth({0.34f, 0.26f, 0.15f}) : glowing({1.0f, 0.60f, 0.25f}, 1.15f));
    // The two rings trim the ends of the shade, so their heights and radii repeat its profile:
    // 0.52 and 0.52 + 0.46 = 0.98 of the height, with radii r and 0.55 r.
    for (const auto& [y, size] : {std::pair{0.52f, 1.0f}, {0.98f, 0.55f}})
        m.ring({0, h * y, 0}, {0, 1, 0}, r * size, r * 0.03f, gold());
    if (!isOff) m.light(0, h * 0.55f, -r * 0.4f, {1.7f, 1.0f, 0.42f}, r * 0.5f);
}

void telephone(const Model& m) {
    // The depth comes from the width; the model's own depth is not used here.
    const float w = m.width, h = m.height, d = w * 0.75f;
    const Material black1 = paint({0.014f, 0.013f, 0.015f}, 0.8f);
    // The front slopes back from a low foot, to hold the dial. All edges are round.
    m.sheet(
        64, 24,
        [=](float u, float v) {
            // One sheet makes both sides and top. Up to about v = 0.77 it climbs, and `in` stays
            // at 1. From there on the height hardly changes, while `in` falls to 0 and draws the
            // outline together into a point, which closes the top.
            const float t = u * 2 * pi, up = std::min(1.0f, v * 1.3f),
                        in = std::min(1.0f, (1 - v) * 4.3f), slope = smooth(0.1f, 1, up);
            // A power below 1 pushes sine and cosine towards 1 and so turns the circle into a
            // rounded rectangle. The sign is taken off first and put back, as a negative number
            // has no real power of 0.4.
            const auto squared = [](float s) {
                return (s < 0 ? -1.0f : 1.0f) * power(std::abs(s), 0.4f);
            };
            // While the body rises, its front edge moves back from 0 to 0.42 of the depth and its
            // back edge comes forward from 1 to 0.85. The difference is what makes the front
            // slope.
            const float near = d * 0.42f * slope, far = d * (1 - 0.15f * slope);
            return Vec{squared(cosine(t)) * w * (0.45f - 0.18f * slope) * in,
                       h * (0.62f * up + 0.02f * (1 - in)),
                       (near + far) / 2 + squared(sine(t)) * (far - near) / 2 * in};
        },
        black1);
    // The dial has its own tilted part, so its holes and discs can be laid out flat, around zero,
    // and still lean with the front of the body.
    const Model dial = m.part(0, h * 0.34f, d * 0.2f, 1, 1, 1, "", {0, 40, 0});
    const float r = w * 0.2f;
    dial.rod({0, 0, -0.01f}, {0, 0, 0.02f}, r, chrome(0.7f));
    // Ten finger holes, 0.55 radians apart. They run from -0.6 to 4.35 and so leave a gap in the
    // circle. They are dark discs standing 0.002 in front of the dial, not real openings.
    for (int i = 0; i < 10; ++i)
        dial.rod({cosine(static_cast<float>(i) * 0.55f - 0.6f) * r * 0.72f,
                  sine(static_cast<float>(i) * 0.55f - 0.6f) * r * 0.72f, -0.012f},
                 {cosine(static_cast<float>(i) * 0.55f - 0.6f) * r * 0.72f,
                  sine(static_cast<float>(i) * 0.55f - 0.6f) * r * 0.72f, 0},
                 r * 0.17f, nothing());
    dial.rod({0, 0, -0.013f}, {0, 0, 0}, r * 0.4f, paper());
    // The receiver lies so low that its shadow merges with that of the rest.
    m.tube({{-w * 0.39f, h * 0.72f, d * 0.6f},
            {-w * 0.22f, h * 0.82f, d * 0.6f},
            {w * 0.22f, h * 0.82f, d * 0.6f},
            {w * 0.39f, h * 0.72f, d * 0.6f}},
           w * 0.05f, black1);
    for (float side : {-1.0f, 1.0f}) {
        m.rod({side * w * 0.38f, h * 0.54f, d * 0.6f}, {side * w * 0.38f, h * 0.75f, d * 0.6f},
              w * 0.085f, black1, 0.8f);
        m.rod({side * w * 0.17f, h * 0.58f, d * 0.6f}, {side * w * 0.19f, h * 0.79f, d * 0.6f},
              w * 0.035f, black1);
    }
}

void radio(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, 0, 0, w, h, m.depth, darkWood(1.9f));
    // The front is layered by small steps in z: the cloth at -0.003, and the slats over it at
    // -0.01. Without these steps the surfaces would coincide with the front of the case.
    m.panel(-w * 0.17f, h * 0.14f, -0.003f, w * 0.54f, h * 0.7f, cloth({0.34f, 0.26f, 0.15f}, 3));
    for (int i = 0; i < 5; ++i)
        m.box(-w * (0.38f - 0.105f * static_cast<float>(i)), h * 0.14f, -0.01f, w * 0.018f,
              h * 0.7f, 0.012f, darkWood(1.9f));
    m.box(w * 0.3f, h * 0.56f, -0.005f, w * 0.28f, h * 0.27f, 0.01f,
          m.is("off") ? paper() : glowing({1, 0.62f, 0.25f}, 0.7f));
    for (float y : {0.2f, 0.4f})
        m.rod({w * 0.3f, h * y, -0.03f}, {w * 0.3f, h * y, 0}, h * 0.07f, brass(0.8f));
}

void musicBox(const Model& m) {
    // Here `h` is the height of the case alone, 0.55 of the model's. The rest is left for the
    // raised lid and the figure.
    const float w = m.width, h = m.height * 0.55f, d = std::min(m.depth, w * 0.7f);
    m.box(0, 0, 0, w, h, d, darkWood(2.2f));
    for (float x : {-1.0f, 1.0f}) m.box(x * w * 0.46f, 0, -0.004f, w * 0.06f, h, 0.01f, brass());
    m.panel(0, h * 0.2f, -0.004f, w * 0.6f, h * 0.6f, gold());
    // The part's origin is the hinge, at the upper back edge, and the lid is built from there
    // towards the viewer. So the turn swings it open around that edge, and at 0 degrees it lies
    // flat on the case.
    const Model lid = m.part(0, h, d, 1, 1, 1, "", {0, m.is("closed") ? 0.0f : -78.0f, 0});
    lid.box(0, 0, -d, w, h * 0.22f, d, darkWood(2.2f));
    lid.part(0, -0.002f, 0, 1, 1, 1, "", {0, 90, 0})
        .panel(0, -d * 0.94f, 0, w * 0.9f, d * 0.88f, cloth({0.26f, 0.03f, 0.04f}));
    const bool isClosed = m.is("closed");
    // The lid is 0.22 h thick, so its upper face is at 1.22 h when it is shut. When it is open,
    // the lining lies on top of the case.
    const float lining = isClosed ? 1.22f * h : h;  // closed, its lid shows the same cloth
    m.part(0, lining + 0.001f, 0.01f, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, w * 0.9f, d * 0.88f, cloth({0.26f, 0.03f, 0.04f}));
    // Shut, the box shows no mirror, figure or crank. "empty" leaves out the figure alone.
    if (isClosed) return;
    m.rod({0, h, d * 0.45f}, {0, h + 0.008f, d * 0.45f}, w * 0.2f, mirror());
    if (!m.is("empty")) {
        // The usual height of 0.26 gives 0.161, which is cut to 0.16. Here the whole model's
        // height counts, not that of the case.
        const float tall = std::min(0.16f, m.height * 0.62f);  // no taller than in the hand
        buildInto(m.part(0, h + 0.008f, d * 0.45f, w * 0.5f, tall, 0.05f), "musicboxFigure");
    }
    m.tube({{w * 0.5f, h * 0.5f, d * 0.5f},
            {w * 0.6f, h * 0.5f, d * 0.5f},
            {w * 0.6f, h * 0.85f, d * 0.5f}},
           w * 0.016f, brass());
}

void blocks(const Model& m) {
    const Vec colors[] = {{0.38f, 0.04f, 0.03f},
                          {0.05f, 0.11f, 0.30f},
                          {0.44f, 0.30f, 0.05f},
                          {0.06f, 0.22f, 0.08f},
                          {0.40f, 0.34f, 0.24f}};
    const char* letters[] = {"D", "I", "E", "A", "M"};
    // The size makes room for three blocks side by side with gaps, 3.2 sizes wide, and for two
    // layers. The usual 0.3 by 0.19 gives about 0.0905, set by the height.
    const float s = std::min(m.width / 3.3f, m.height / 2.1f);
    for (int i = 0; i < 5; ++i) {
        // The first three stand in the lower row at -1.1, 0 and 1.1 sizes. The last two lie on top
        // at -0.605 and 0.605, over the gaps between the lower ones.
        const float x = (i < 3 ? static_cast<float>(i) - 1
                               : (static_cast<float>(i) - 3.5f) * 1.1f) *
                        s * 1.1f,
                    y = i < 3 ? 0 : s;
        // The remainder gives each block a different turn without any dice: -15, -9, -3, 3 and 9
        // degrees.
        const Model cube =
            m.part(x, y, s * 0.7f, s, s, s, "", {static_cast<float>(i * 37 % 31) - 15, 0, 0});
        cube.box(0, 0, 0, s, s, s, enamelled(colors[i], 0.4f));
        cube.panel(0, s * 0.12f, -0.001f, s * 0.76f, s * 0.76f,
                   printed(prints::label(letters[i], 200, 200)));
    }
}

void teddy(const Model& m) {
    const float h = m.height, z = m.depth * 0.4f;
    const Material fur{{0.26f, 0.158f, 0.076f}, Pattern::earth},
        sole{{0.38f, 0.28f, 0.17f}, Pattern::cloth};
    const auto distance = [=](const Vec& place) {
        using namespace sculpture;
        // Everything is measured in heights of the bear, with its middle plane at z = 0. Taking
        // the absolute value of x folds one side onto the other, so an ear, an arm or a leg
        // described once through `half` appears on both sides.
        const Vec p = Vec{place.x, place.y, place.z - z} / h, half{std::abs(p.x), p.y, p.z};
        float all = egg(p, {0, 0.31f, 0}, {0.21f, 0.25f, 0.19f});
        all = smoothUnion(all, egg(p, {0, 0.71f, 0}, {0.20f, 0.18f, 0.18f}), 0.05f);
        all = smoothUnion(all, egg(half, {0.155f, 0.865f, 0.01f}, {0.075f, 0.075f, 0.035f}), 0.03f);
        // Arms and legs, sewn on at the shoulders and hips.
        all = smoothUnion(
            all, limb(half, {0.13f, 0.46f, 0}, {0.265f, 0.33f, -0.06f}, 0.07f, 0.068f), 0.03f);
        all = smoothUnion(
            all, limb(half, {0.265f, 0.33f, -0.06f}, {0.275f, 0.20f, -0.14f}, 0.068f, 0.06f),
            0.03f);
        all = smoothUnion(all, limb(half, {0.11f, 0.12f, 0}, {0.20f, 0.09f, -0.28f}, 0.09f, 0.08f),
                          0.03f);
        // Curly plush.
        const Vec curl = p * 240 + Vec{sine(p.y * 41), sine(p.z * 37), sine(p.x * 43)} * 2;
        // The product of three sines raises small tufts, 0.0045 of the height at most. Multiplying
        // by `h` turns the result back into the scene's lengths, in which the body is traced.
        return h * (all + 0.0045f * sine(curl.x) * sine(curl.y) * sine(curl.z));
    };
    // The two corners must enclose the whole shape with its fur. The feet reach -0.36 in front and
    // the ears 0.94 at the top, against limits of -0.40 and 0.96, so longer limbs need a larger
    // box.
    m.body(Vec{-0.36f, -0.01f, -0.40f} * h + Vec{0, 0, z},
           Vec{0.36f, 0.96f, 0.22f} * h + Vec{0, 0, z}, 0.010f * h, distance, fur);
    m.ball(0, h * 0.65f, z - h * 0.15f, h * 0.18f, h * 0.14f, h * 0.13f, sole);
    m.ball(0, h * 0.68f, z - h * 0.21f, h * 0.05f, h * 0.035f, h * 0.03f, black());
    for (float side : {-1.0f, 1.0f})
        m.ball(side * h * 0.21f, h * 0.095f, z - h * 0.345f, h * 0.15f, h * 0.17f, h * 0.06f, sole);
    // One button eye is left. Where the other was, its threads still cross, and one hangs down.
    const auto onEgg = [=](const Vec& middle, const Vec& radii, float x, float y) {
        // Solves the egg's equation for its front surface, so that eyes and seams lie on the bear
        // at a chosen x and y. For the eye at (-0.08, 0.745) this leaves about 0.80, and so a
        // place 0.163 of the height in front of the middle. Points beyond the outline count as 0
        // and land in the egg's middle plane.
        const float out =
            1 - power(std::abs(x) / radii.x, 2) - power(std::abs(y - middle.y) / radii.y, 2);
        return Vec{x * h, y * h, z - h * radii.z * std::sqrt(std::max(0.0f, out))};
    };
    const auto face = [=](float x, float y) {
        // The depth of 0.182 is slightly more than the head's own 0.18, which brings the features
        // out to the tips of the fur.
        return onEgg({0, 0.71f, 0}, {0.20f, 0.18f, 0.182f}, x, y);
    };
    const auto belly = [=](float x, float y) {
        return onEgg({0, 0.31f, 0}, {0.21f, 0.25f, 0.19f}, x, y);
    };
    const Vec eye = face(-0.08f, 0.745f);
    m.ball(eye.x, eye.y, eye.z, h * 0.05f, h * 0.05f, h * 0.03f, paint({0.01f, 0.01f, 0.012f}, 1));
    for (const float way : {-1.0f, 1.0f})
        m.tube({face(0.058f, 0.745f - 0.022f * way), face(0.08f, 0.745f),
                face(0.102f, 0.745f + 0.022f * way)},
               h * 0.005f, black());
    m.tube({face(0.08f, 0.745f), face(0.094f, 0.715f), face(0.09f, 0.68f), face(0.101f, 0.645f)},
           h * 0.0035f, black());
    // The points follow the surface of the belly, so the line bends with it. The lower end is the
    // one at 0.16.
    m.tube({belly(-0.06f, 0.47f), belly(-0.02f, 0.38f), belly(0, 0.28f), belly(0.03f, 0.16f)},
           h * 0.009f, blood(), 0.6f);
}

// Of china, in her best dress. Something has run from her eyes.
void doll(const Model& m) {
    using namespace sculpture;
    const float h = m.height, z = m.depth * 0.35f, head = 0.32f * h, neck = 0.62f * h;
    const Material china = porcelain(0.95f), dress = cloth({0.33f, 0.27f, 0.24f}, 2),
                   lace = cloth({0.55f, 0.50f, 0.42f}, 3);
    const Vec middle{0, h * 0.775f, z - h * 0.01f};
    // Her head is tilted, as if she had heard something.
    const Model listening = m.part(0, neck, 0, 1, 1, 1, "", {0, 0, 15}).part(0, -neck, 0, 1, 1, 1);
    // `listening` moves to the neck, tilts and moves back again. So the head turns about the neck,
    // while places on it are still given in the doll's own coordinates. Whatever belongs to the
    // head must be built into `listening`, or it would stay upright.
    buildMask(listening, middle, head, china);
    for (const float side : {-1.0f, 1.0f}) {
        // `maskEye` is given for one side in units of the head, and `side` mirrors it.
        const Vec eye = middle + Vec{side * maskEye.x, maskEye.y, maskEye.z} * head;
        listening.ball(eye.x, eye.y, eye.z, 0.15f * head, 0.125f * head, 0.10f * head,
                       paint({0.010f, 0.009f, 0.010f}, 0.95f));
        listening.tube({eye + Vec{0, -0.060f, -0.045f} * head,
                        eye + Vec{side * 0.015f, -0.17f, -0.035f} * head,
                        eye + Vec{side * 0.01f, -0.36f, 0.015f} * head},
                       0.011f * head, blood(), 0.5f);
    }
    // Painted lips, and curls of real hair.
    listening.ball(middle.x, middle.y - 0.238f * head, middle.z - 0.402f * head, 0.13f * head,
                   0.05f * head, 0.04f * head, paint({0.30f, 0.025f, 0.025f}, 0.6f));
    const Vec tone{0.055f, 0.030f, 0.018f};
    listening.ball(0, middle.y + 0.11f * head, z + 0.06f * head, 0.80f * head, 0.94f * head,
                   0.72f * head, paint(tone * 0.5f, 0.2f));
    for (int i = 0; i < 210; ++i) {
        // Each strand asks for noise under its own index, with 1 to 4 for its place, length, curl
        // and tone. A negative sine means the front of the head.
        const float turn = (static_cast<float>(i) / 210 + 0.002f * noiseAt(i, 1)) * 2 * pi,
                    c = cosine(turn), s = sine(turn), side = c < 0 ? -1.0f : 1.0f,
                    end = 0.42f + 0.16f * noiseAt(i, 2), curl = noiseAt(i, 3) * 6;
        // Parted in the middle, and tied back from the face.
        const float x = s < -0.5f ? side * std::max(0.84f, std::abs(c)) : c,
                    deep = std::max(s, -0.45f);
        // The first points, in units of the head, lead from the parting over the crown to the
        // side. A strand right in front, with a cosine of 0.1 and a sine of -0.995, gets x = 0.84
        // and a depth of -0.45, and so passes beside the face instead of across it.
        std::vector<Vec> path{Vec{side * 0.012f, 0.585f, 0.10f + 0.16f * s},
                              Vec{c * 0.30f, 0.49f, 0.05f + 0.30f * s},
                              Vec{x * 0.43f, 0.14f, 0.04f + 0.38f * deep}};
        // The hanging part winds in a spiral whose width grows with `t` from nothing, so that it
        // joins the smooth upper part without a jump.
        for (int k = 1; k <= 5; ++k) {
            const float t = static_cast<float>(k) / 5;
            path.push_back({x * (0.43f + 0.05f * t) + 0.035f * t * sine(curl + 9 * t),
                            0.14f - end * 1.25f * t,
                            0.05f + 0.40f * deep + 0.035f * t * cosine(curl + 9 * t)});
        }
        // The path was laid out around the head's middle in units of its size. This brings it to
        // its place in the doll, and must come before the tube is made.
        for (Vec& place : path) place = Vec{0, middle.y, z} + place * head;
        listening.tube(path, 0.013f * head, paint(tone * (0.6f + noiseAt(i, 4)), 0.3f), 0.5f);
    }
    const auto skirt = [&](float low, float high, float wide, float narrow, const Material& as,
                           int seed) {
        m.sheet(
            90, 14,
            [=](float u, float v) {
                // The folds are deepest at the hem and vanish at the upper edge, where 1 - v is 0.
                // The factors 13 and 7 are whole numbers, so the wave meets itself after one turn
                // and leaves no step in the cloth.
                const float t = u * 2 * pi,
                            r = h * mix(wide, narrow, v) *
                                (1 + 0.075f * (1 - v) * (sine(t * 13 + seed) + 0.5f * sine(t * 7)));
                return Vec{cosine(t) * r, h * mix(low, high, v), z + sine(t) * r * 0.82f};
            },
            as);
    };
    // From the ground up: lace under the hem, the skirt, the bodice and the collar. Each begins
    // below the upper edge of the one before it, so that no gap opens between them.
    skirt(0.015f, 0.10f, 0.285f, 0.25f, lace, 3);
    skirt(0.045f, 0.44f, 0.275f, 0.085f, dress, 1);
    skirt(0.42f, 0.585f, 0.085f, 0.10f, dress, 2);
    skirt(0.555f, 0.60f, 0.135f, 0.055f, lace, 5);
    for (const float side : {-1.0f, 1.0f}) {
        const Vec shoulder{side * h * 0.092f, h * 0.565f, z},
            elbow{side * h * 0.155f, h * 0.435f, z - h * 0.02f},
            wrist{side * h * 0.205f, h * 0.315f, z - h * 0.04f};
        m.ball(shoulder.x + side * 0.012f * h, shoulder.y, z, h * 0.10f, h * 0.10f, h * 0.10f,
               dress);
        buildArm(
            m, shoulder, elbow,
            m.part(wrist.x, wrist.y, wrist.z, 0.1f * h, 0.1f * h, 0.1f * h, "", {side * 78, 0, 0}),
            side, 0.3f, china);
        // Unlike the bear's, this shape is given in the scene's lengths from the start, so its
        // result needs no scaling.
        const auto shoe = [=](const Vec& p) {
            return smoothUnion(
                limb(p, {side * h * 0.07f, h * 0.055f, z - h * 0.16f},
                     {side * h * 0.08f, h * 0.05f, z - h * 0.30f}, 0.030f * h, 0.028f * h),
                egg(p, {side * h * 0.085f, h * 0.07f, z - h * 0.315f},
                    {0.032f * h, 0.055f * h, 0.028f * h}),
                0.02f * h);
        };
        // The box follows the shoe to its own side. The shape ends about 0.343 of the height in
        // front of the middle, within the limit of 0.38.
        m.body({side * h * 0.075f - 0.06f * h, 0, z - 0.38f * h},
               {side * h * 0.075f + 0.06f * h, 0.14f * h, z - 0.1f * h}, 0.006f * h, shoe,
               black(2));
    }
}

// Carved from one piece.
void rockingHorse(const Model& m) {
    using namespace sculpture;
    const float w = m.width, h = m.height, z = m.depth / 2;
    const Material coat = paint({0.40f, 0.32f, 0.22f}, 0.35f),
                   red = enamelled({0.34f, 0.03f, 0.025f}),
                   hair{{0.06f, 0.04f, 0.03f}, Pattern::earth};
    for (float side : {-1.0f, 1.0f}) {
        const float out = z + side * m.depth * 0.36f;
        // The runners lie 0.36 of the depth to either side of the middle. The legs aim at the same
        // distance, so the two must change together.
        m.tube({{-w * 0.5f, h * 0.12f, out},
                {-w * 0.25f, h * 0.03f, out},
                {w * 0.25f, h * 0.03f, out},
                {w * 0.5f, h * 0.12f, out}},
               h * 0.022f, red);
    }
    const auto carved = [=](const Vec& place) {
        // Lengths along x count in widths, the others in heights, so a wider model stretches the
        // horse without making it taller. The absolute value of z mirrors ears and legs to the
        // other side.
        const Vec p{place.x / w, place.y / h, std::abs(place.z - z) / h};
        // The runner's distance from the middle, in the units of `p`. The usual depth of 0.3 and
        // height of 0.8 give 0.135.
        const float foot = m.depth * 0.36f / h;
        float all = smoothUnion(egg(p, {-0.17f, 0.56f, 0}, {0.12f, 0.135f, 0.10f}),
                                egg(p, {0.19f, 0.57f, 0}, {0.13f, 0.135f, 0.11f}), 0.02f);
        all =
            smoothUnion(all, limb(p, {-0.15f, 0.56f, 0}, {0.17f, 0.56f, 0}, 0.105f, 0.105f), 0.05f);
        all = smoothUnion(all, limb(p, {-0.20f, 0.60f, 0}, {-0.29f, 0.88f, 0}, 0.095f, 0.052f),
                          0.06f);
        all = smoothUnion(all, limb(p, {-0.30f, 0.885f, 0}, {-0.41f, 0.77f, 0}, 0.058f, 0.036f),
                          0.03f);
        all = smoothUnion(
            all, limb(p, {-0.285f, 0.92f, 0.03f}, {-0.29f, 1.01f, 0.045f}, 0.024f, 0.007f), 0.012f);
        for (const float end : {-1.0f, 1.0f}) {
            // Thigh and shank share this place and a thickness of 0.027, so the leg has no step at
            // the knee. Sideways, the knee is halfway between 0.06 and the runner.
            const float knee = end * 0.215f;
            all = smoothUnion(all,
                              limb(p, {end * 0.18f, 0.52f, 0.05f},
                                   {knee, 0.3f, mix(0.06f, foot, 0.5f)}, 0.055f, 0.027f),
                              0.03f);
            all = smoothUnion(all,
                              limb(p, {knee, 0.3f, mix(0.06f, foot, 0.5f)},
                                   {end * 0.26f, 0.06f, foot}, 0.027f, 0.024f),
                              0.01f);
        }
        return all * h;
    };
    // With the usual sizes a hoof reaches 0.108 + 0.019 = 0.127 from the middle, and the box
    // 0.135. Thickness goes with the height but the box with the depth, so a much shallower horse
    // would need more room here.
    m.body({-w * 0.48f, h * 0.03f, z - m.depth * 0.45f},
           {w * 0.34f, h * 1.04f, z + m.depth * 0.45f}, 0.014f * h, carved, coat);
    for (const float side : {-1.0f, 1.0f})
        m.ball(-w * 0.325f, h * 0.885f, z + side * h * 0.05f, h * 0.034f, h * 0.036f, h * 0.024f,
               nothing());
    m.plate({0, 0, z},
            {{-w * 0.30f, h * 0.93f},
             {-w * 0.295f, h * 0.985f},
             {-w * 0.25f, h * 0.96f},
             {-w * 0.215f, h * 0.885f},
             {-w * 0.19f, h * 0.82f},
             {-w * 0.15f, h * 0.73f},
             {-w * 0.11f, h * 0.66f},
             {-w * 0.17f, h * 0.64f},
             {-w * 0.24f, h * 0.8f}},
            h * 0.03f, hair);
    m.tube({{w * 0.29f, h * 0.62f, z}, {w * 0.38f, h * 0.56f, z}, {w * 0.38f, h * 0.3f, z}},
           h * 0.035f, hair, 0.4f);
    // A saddle over its back, and a bar to hold on to.
    m.sheet(
        10, 16,
        [=](float u, float v) {
            // The saddle bends around the line through the barrel of the body, 1.9 radians down
            // each side. Its radius of 0.113 heights clears the body's 0.105, and grows to 0.143
            // at front and back, which turns the edges up.
            const float along = 2 * u - 1, turn = mix(-1.9f, 1.9f, v),
                        out = h * (0.113f + 0.03f * along * along);
            return Vec{w * (0.01f + 0.1f * along), h * 0.56f + out * cosine(turn),
                       z + out * sine(turn)};
        },
        red);
    m.rod({-w * 0.275f, h * 0.82f, z - m.depth * 0.3f},
          {-w * 0.275f, h * 0.82f, z + m.depth * 0.3f}, h * 0.016f, wood());
}

// Its lid lies in front of it, on the left, when it is "open".
void pot(const Model& m) {
    const float r = m.width * 0.42f, h = m.height, z = m.depth / 2, body = h * 0.74f;
    const Material metal = enamelled({0.09f, 0.10f, 0.105f}, 0.55f);
    // The outline goes up the outside, over the rim and a little way down the inside. It then
    // closes with a flat floor at 0.8 of the body's height, which is what an open pot shows.
    m.lathe({0, 0, z},
            {{0, 0},
             {r * 0.93f, 0},
             {r, body * 0.07f},
             {r, body * 0.95f},
             {r * 1.05f, body * 0.97f},
             {r * 1.03f, body},
             {r * 0.95f, body * 0.98f},
             {r * 0.94f, body * 0.8f},
             {0, body * 0.8f}},
            metal);
    for (float side : {-1.0f, 1.0f})
        m.tube({{side * r, body * 0.85f, z - r * 0.25f},
                {side * r * 1.22f, body * 0.86f, z - r * 0.2f},
                {side * r * 1.22f, body * 0.86f, z + r * 0.2f},
                {side * r, body * 0.85f, z + r * 0.25f}},
               r * 0.06f, metal);
    // Shut, the lid rests on the body and ends at 0.74 + 0.26 = 1, the full height. Open, it
    // reaches about three radii to the left, outside the model's own width, so that room has to be
    // free.
    const Vec lid = m.is("open") ? Vec{-r * 2, 0.028f, z - r * 2.3f} : Vec{0, body, z};
    m.lathe(lid,
            {{r * 1.02f, 0},
             {r * 0.95f, h * 0.04f},
             {r * 0.5f, h * 0.12f},
             {r * 0.1f, h * 0.14f},
             {r * 0.1f, h * 0.18f},
             {r * 0.2f, h * 0.22f},
             {0, h * 0.26f}},
            metal);
}

void bottle(const Model& m) {
    // The shoulder and neck are drawn for a slim bottle, so a low model is kept slim as well. The
    // usual 0.09 by 0.3 gives 0.045 from the width, just below the limit of 0.048.
    const float h = m.height, r = std::min(m.width / 2, h * 0.16f);
    m.lathe({},
            {{0, 0},
             {r * 0.95f, 0},
             {r, h * 0.02f},
             {r, h * 0.56f},
             {r * 0.96f, h * 0.61f},
             {r * 0.85f, h * 0.655f},
             {r * 0.67f, h * 0.7f},
             {r * 0.48f, h * 0.735f},
             {r * 0.35f, h * 0.77f},
             {r * 0.3f, h * 0.81f},
             {r * 0.3f, h * 0.95f},
             {r * 0.38f, h * 0.96f},
             {r * 0.38f, h},
             {0, h}},
            glass({0.05f, 0.14f, 0.07f}, 0.35f));
}

void jar(const Model& m) {
    const float h = m.height, r = std::min(m.width / 2, h * 0.42f);
    m.lathe({},
            {{0, 0},
             {r * 0.96f, 0},
             {r, h * 0.03f},
             {r, h * 0.76f},
             {r * 0.8f, h * 0.84f},
             {r * 0.8f, h * 0.88f}},
            glass({0.4f, 0.44f, 0.34f}, 0.7f));
    // The lid is wider than the neck, 0.87 against 0.8, and starts just below its edge, so it
    // hides the open end of the glass.
    m.lathe({0, h * 0.87f, 0}, {{0, 0}, {r * 0.87f, 0}, {r * 0.87f, h * 0.11f}, {0, h * 0.12f}},
            m.is("medicine") ? paint({0.50f, 0.48f, 0.43f}, 0.3f) : iron(1.8f));
    if (m.is("medicine")) {  // tablets
        // The dice start from the height, so jars of equal height get the same tablets. One more
        // draw anywhere in the loop would change the tablets after it.
        Dice dice(roundDown(h * 900));
        const float size = 0.16f * r, top = h * dice(0.4f, 0.66f);
        const Material pressed = paint({0.50f, 0.33f, 0.30f}, 0.3f);
        for (int i = 0; i < 200; ++i) {
            // Keeps a tablet's rim inside the glass: its middle is at most r - 1.1 sizes out. The
            // root spreads the tablets evenly over the area, and starting at 0.4 leaves the inner
            // 63 percent of that distance free.
            const float turn = dice(0, 2 * pi), far = (r - size * 1.1f) * std::sqrt(dice(0.4f, 1));
            m.part(cosine(turn) * far, size + top * dice(), sine(turn) * far, 1, 1, 1, "",
                   {dice(0, 180), dice(-90, 90), 0})
                .ball(0, 0, 0, 2 * size, 2 * size, 0.9f * size, pressed);
        }
        return;
    }
    // Where the scene is censored, a plain lump takes the place of the hand.
    if (m.scene.isCensored) {
        m.ball(r * 0.08f, h * 0.34f, 0, r * 1.1f, h * 0.42f, r, skin(0.75f));
        return;
    }
    // A child's hand, its fingers up.
    const float hand = 0.6f * h;
    Material pale = skin(1.5f);
    pale.glow = 0.12f;  // since the glass keeps the light off
    buildHand(m.part(0, h * 0.08f, 0, hand, hand, hand, "", {0, 0, 174}), 1, 0.15f, pale);
}

void mask(const Model& m) {
    const float w = m.width, h = m.height;
    m.sheet(
        30, 26,
        [=](float u, float v) {
            const float a = (u - 0.5f) * 2, b = (v - 0.5f) * 2,
                        nose = 0.16f * w * decay(a * a * 40 + (b + 0.05f) * (b + 0.05f) * 14);
            // Narrows the face towards both ends, and the lower half a little more. The width is
            // 0.37 of the full one at the top and 0.29 at the chin.
            const float wide =
                std::sqrt(std::max(0.0f, 1 - b * b * 0.86f)) * (1 - 0.22f * (b < 0 ? b * b : 0));
            return Vec{a * w / 2 * wide, v * h,
                       -0.3f * w * (1 - a * a) * (1 - 0.5f * b * b) - nose};
        },
        porcelain(0.95f));
    // The eyes are dark shapes laid on the china, not holes. The surface is at about -0.25 widths
    // there and these start a little in front of it, so a stronger bulge in the sheet would
    // swallow them.
    for (float side : {-1.0f, 1.0f})
        m.ball(side * w * 0.19f, h * 0.6f, -w * 0.275f, w * 0.2f, h * 0.075f, w * 0.04f, nothing());
    m.tube({{-w * 0.15f, h * 0.26f, -w * 0.27f},
            {0, h * 0.235f, -w * 0.3f},
            {w * 0.15f, h * 0.26f, -w * 0.27f}},
           w * 0.016f, paint({0.3f, 0.02f, 0.02f}, 0.5f));
}

void smallBox(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    m.box(0, 0, 0, w, h * 0.72f, d, darkWood(2));
    // The origin is the hinge at the upper back edge, as with the music box, and the turn of -100
    // degrees leans the lid backwards.
    const Model lid = m.part(0, h * 0.72f, d, 1, 1, 1, "", {0, m.is("open") ? -100.0f : 0, 0});
    lid.box(0, 0, -d, w * 1.02f, h * 0.26f, d * 1.01f, darkWood(2));
    // The case is solid, so a dark plate just above its top makes it look hollow. It ends at 0.715
    // h + 0.003, which is above the top at 0.72 h as long as `h` is below 0.6.
    if (m.is("open")) m.box(0, h * 0.715f, d * 0.06f, w * 0.9f, 0.003f, d * 0.88f, nothing());
    m.box(0, h * 0.6f, -0.006f, w * 0.12f, h * 0.22f, 0.01f, brass());
    for (float x : {-0.47f, 0.47f})
        m.box(x * w, 0, -0.003f, w * 0.06f, h * 0.72f, 0.006f, brass(0.8f));
}

void vase(const Model& m) {
    const float h = m.height, r = std::min(m.width / 2, h * 0.34f);
    m.lathe({},
            {{r * 0.5f, 0},
             {r * 0.55f, h * 0.02f},
             {r * 0.48f, h * 0.06f},
             {r * 0.95f, h * 0.3f},
             {r, h * 0.42f},
             {r * 0.7f, h * 0.6f},
             {r * 0.32f, h * 0.68f},
             {r * 0.34f, h * 0.72f},
             {r * 0.5f, h * 0.75f}},
            enamelled({0.06f, 0.11f, 0.20f}, 0.7f));
    // A fixed start for the dice gives each vase the same bunch, merely scaled in width and
    // height.
    Dice dice(5);
    for (int i = 0; i < 6; ++i) {
        const float x = dice(-0.5f, 0.5f) * m.width, y = h * dice(0.85f, 1.0f),
                    z = dice(-0.06f, 0.06f);
        // The stem starts at 0.7 of the height, inside the neck, whose edge is at 0.75. It first
        // rises steeply and then leans out to its flower.
        m.tube({{0, h * 0.7f, 0}, {x * 0.3f, h * 0.82f, z}, {x, y, z}}, h * 0.006f, leaf(0.5f));
        for (int petal = 0; petal < 5; ++petal)
            m.ball(x + cosine(static_cast<float>(petal) * 1.257f) * h * 0.03f, y,
                   z + sine(static_cast<float>(petal) * 1.257f) * h * 0.03f, h * 0.05f, h * 0.025f,
                   h * 0.05f, cloth({0.16f, 0.07f, 0.05f}));
    }
}

void globe(const Model& m) {
    // The middle is 1.1 radii below the top, which leaves room for the ring: its radius of 1.07
    // and its thickness of 0.03 come to exactly 1.1.
    const float h = m.height, r = std::min(m.width * 0.46f, h * 0.36f), y = h - r * 1.1f;
    m.lathe(
        {},
        {{r * 0.8f, 0}, {r * 0.76f, h * 0.03f}, {r * 0.14f, h * 0.07f}, {r * 0.1f, y - r * 1.08f}},
        darkWood(1.8f));
    m.sheet(
        40, 20,
        [=](float u, float v) {
            // The middle of the map, u = 0.5, faces the viewer, and its two side edges meet at the
            // back, where the seam is out of sight.
            const float turn = (u - 0.5f) * 2 * pi, rise = (v - 0.5f) * pi;
            return Vec{sine(turn) * cosine(rise) * r, y + sine(rise) * r,
                       -cosine(turn) * cosine(rise) * r};
        },
        printed(prints::globe(), 0.4f));
    m.ring({0, y, 0}, {0.35f, 0.1f, 0.9f}, r * 1.07f, r * 0.03f, brass());
}

void gramophone(const Model& m) {
    // A shallow model is deepened to 0.8 of its width, so that the record keeps its room. The
    // usual 0.5 by 0.4 is just at that limit.
    const float w = m.width, h = m.height, d = std::max(m.depth, w * 0.8f);
    m.box(0, 0, 0, w * 0.8f, h * 0.24f, d * 0.8f, darkWood(1.8f));
    m.rod({0, h * 0.24f, d * 0.4f}, {0, h * 0.26f, d * 0.4f}, w * 0.33f,
          paint({0.012f, 0.012f, 0.014f}, 0.9f));
    // The arm reaches over the record from a post behind it, and the horn grows out of the post.
    m.rod({0, h * 0.24f, d * 0.72f}, {0, h * 0.32f, d * 0.72f}, w * 0.04f, brass());
    m.tube({{0, h * 0.3f, d * 0.72f},
            {w * 0.16f, h * 0.31f, d * 0.56f},
            {w * 0.17f, h * 0.28f, d * 0.36f}},
           w * 0.018f, brass());
    const Model horn = m.part(0, h * 0.3f, d * 0.72f, 1, 1, 1, "", {-32, 0, 0});
    // The line through the middle of the horn. It rises and first swings backwards, 0.145 of the
    // depth at v = 0.5, and then comes forward to -0.62 at the mouth.
    const auto middle = [=](float v) {
        return Vec{0, h * 0.46f * sine(v * pi / 2), d * (0.3f * sine(v * pi) - 0.62f * v * v)};
    };
    horn.sheet(
        48, 30,
        [=](float u, float v) {
            // The fourth power keeps the horn thin for long and then opens it suddenly: 0.03
            // widths at the start, about 0.05 halfway and 0.36 at the mouth. The petals also grow
            // towards the mouth.
            const float t = u * 2 * pi, r = w * (0.03f + 0.33f * power(v, 4)) *
                                            (1 + 0.05f * std::abs(sine(t * 4)) * v);
            // The direction of the line, from two points close to each other. The line has no x
            // part, so the x axis and this direction turned by a right angle span a ring that
            // stands square to it, and the horn does not get pinched in the bend.
            const Vec ahead = normalized(middle(v + 0.01f) - middle(v - 0.01f));
            return middle(v) + Vec{cosine(t) * r, 0, 0} + Vec{0, ahead.z, -ahead.y} * (sine(t) * r);
        },
        brass(0.9f));
}

// A board with places for blocks or letters.
void board(const Model& m) {
    m.box(0, 0, -0.03f, m.width, m.height, 0.03f, wood(0.9f));
    const float size = std::min(m.width, m.height) / 4.4f;
    // The usual 0.7 by 0.5 gives a size of about 0.114, and so 5 columns and 4 rows. There are at
    // least two of each, and the places are then spread evenly over the board.
    const int columns = std::max(2, roundDown(m.width / size / 1.06f)),
              rows = std::max(2, roundDown(m.height / size / 1.06f));
    const Vec colors[] = {
        {0.38f, 0.04f, 0.03f}, {0.05f, 0.11f, 0.30f}, {0.44f, 0.30f, 0.05f}, {0.06f, 0.22f, 0.08f}};
    for (int i = 0; i < columns * rows; ++i) {
        const float x = (static_cast<float>(i % columns) + 0.5f) * m.width /
                            static_cast<float>(columns) -
                        m.width / 2,
                    y = (static_cast<float>(i / columns) + 0.5f) * m.height /
                        static_cast<float>(rows);
        // A finished board has a block in each place. Otherwise the noise chooses by the place's
        // index, apart from the state.
        const bool isFull = m.is("done") || m.is("solved") || noiseAt(i, 3) < 0.4f;
        // The dark plate marks the place, 0.003 in front of the board. A block starts further out,
        // at -0.06, and covers it.
        m.box(x, y - size * 0.42f, -0.033f, size * 0.84f, size * 0.84f, 0.004f, nothing());
        if (isFull)
            m.box(x, y - size * 0.4f, -0.06f, size * 0.8f, size * 0.8f, 0.04f,
                  enamelled(colors[i * 7 % 4], 0.4f));
    }
}

// A child's shoe with a strap, as long as the model is deep, its toe at z = 0. The left one is
// buckled on the left.
void shoe(const Model& m) {
    const float l = m.depth, rim = 0.045f * l, side = m.is("left") ? -1.0f : 1.0f;
    const Material hide =
        leather(m.is("white") ? Vec{0.40f, 0.36f, 0.29f} : Vec{0.20f, 0.022f, 0.02f});
    // The outline around the foot, which is broad in front and narrow in the middle. `turn` starts
    // at the heel. `from` and `to` say which part of the foot's length it encloses.
    const auto around = [=](float turn, float from, float to, float wide) {
        // `t` is the place along the foot, `to` at the heel and `from` at the toe. The waist
        // leaves 1 of the width at the toe, 0.768 at t = 0.6 and 0.78 at the heel. The last term
        // below bends the front sideways, away from the buckle.
        const float t = mix(from, to, 0.5f + 0.5f * cosine(turn)), s = -sine(turn),
                    away = (t - 0.6f) / 0.16f,
                    waist = 1 - 0.22f * t - 0.1f * std::exp(-away * away);
        return Vec{s * (1.35f - 0.35f * s * s) * 0.215f * l * wide * waist -
                       side * 0.04f * l * power(1 - t, 2),
                   0, t * l};
    };
    const auto outline = [&](float from, float to, float wide) {
        std::vector<Flat> all;
        for (int i = 0; i < 40; ++i) {
            const Vec at = around(static_cast<float>(i) / 40 * 2 * pi, from, to, wide);
            all.push_back({at.x, at.z});
        }
        return all;
    };
    const auto lay = [&](float y, float thick, const std::vector<Flat>& all, const Material& what) {
        // A plate is built upright, so it is turned by 90 degrees to lie flat. It is centred on
        // its own plane, hence half the thickness is added to put its underside at `y`.
        m.part(0, y + thick / 2, 0, 1, 1, 1, "", {0, 90, 0}).plate({}, all, thick, what);
    };
    lay(0, rim, outline(-0.015f, 1.01f, 1.06f), leather({0.055f, 0.034f, 0.022f}));
    lay(-0.001f, rim * 0.9f, outline(0.74f, 1.01f, 1.05f), leather({0.04f, 0.025f, 0.017f}));
    // The edge of the opening, low over the toes and high at the heel. Inside, the lining shows.
    const auto edge = [=](float turn, float wide) {
        Vec at = around(turn, 0.43f, 0.975f, wide);
        // The opening is about 0.20 of the length high in front, at t = 0.43, and 0.32 at the
        // heel. The third power keeps it low for most of the way.
        at.y = l * (0.19f + 0.14f * power(at.z / l, 3));
        return at;
    };
    m.sheet(
        48, 16,
        [=](float u, float v) {
            const Vec low = around(u * 2 * pi, 0, 1, 1), high = edge(u * 2 * pi, 0.74f);
            // The leather follows a quarter circle: it leaves the sole upright, as the sine grows
            // first, and bends inwards towards the opening at the end.
            const float rise = v * pi / 2, in = 1 - cosine(rise);
            return Vec{mix(low.x, high.x, in), mix(rim, high.y, sine(rise)),
                       mix(low.z, high.z, in)};
        },
        hide);
    m.sheet(
        48, 6,
        [=](float u, float v) {
            // The lining starts at 0.73 of the width, a little inside the leather's 0.74, so that
            // the two surfaces do not coincide, and narrows on its way down.
            const Vec high = edge(u * 2 * pi, 0.73f - 0.06f * v);
            return Vec{high.x, mix(high.y, rim, v), high.z};
        },
        leather({0.10f, 0.062f, 0.036f}));
    lay(rim, 0.002f, outline(0.3f, 0.97f, 0.9f), leather({0.12f, 0.075f, 0.045f}));
    std::vector<Vec> seam;
    // There are 25 points, and the last repeats the first, which closes the seam. It uses the same
    // 0.74 as the leather and so covers its edge.
    for (int i = 0; i <= 24; ++i) seam.push_back(edge(static_cast<float>(i) / 24 * 2 * pi, 0.74f));
    m.tube(seam, 0.011f * l, hide);
    // The strap goes over the instep, from side to side.
    const auto strap = [=](float across, float z) {
        // The arch is 0 at both ends, where the strap meets the shoe at 0.17 of the length. In the
        // middle it rises to 0.31 along its front edge and 0.37 along its back edge, following the
        // slope of the instep.
        const float arch = 1 - across * across;
        return Vec{0.178f * l * across, l * (0.17f + arch * (0.11f + 0.6f * (z - 0.5f))), z * l};
    };
    m.sheet(
        24, 3,
        [=](float u, float v) {
            return strap(2 * u - 1, 0.55f + 0.1f * v) + Vec{0, 0.01f * l * sine(v * pi), 0};
        },
        hide);
    m.ball(side * 0.166f * l, 0.205f * l, 0.59f * l, 0.04f * l, 0.05f * l, 0.05f * l, brass());
}

// Side by side, with their toes towards the viewer.
void smallShoes(const Model& m) {
    // The length is held to 0.8 of the width so that the two fit side by side. The usual 0.24 by
    // 0.2 gives 0.192.
    const float size = std::min(m.depth, m.width * 0.8f);
    for (float side : {-1.0f, 1.0f})
        buildInto(m.part(side * m.width * 0.22f, 0, side < 0 ? 0 : size * 0.04f, 1, 1, size,
                         side < 0 ? "left" : "", {side * -6, 0, 0}),
                  "shoe");
}

// A place where something is missing.
void slot(const Model& m) {
    const float r = std::min(m.width, m.height) * 0.48f, y = m.height / 2;
    // The discs come forward in steps, -0.006, -0.008 and -0.009, so the dark one lies in front of
    // the brass and looks like a hole.
    m.rod({0, y, -0.006f}, {0, y, 0}, r, brass(0.5f));
    m.ring({0, y, -0.008f}, {0, 0, 1}, r * 0.92f, r * 0.08f, brass());
    m.rod({0, y, -0.009f}, {0, y, 0}, r * 0.7f, nothing());
}

}  // namespace

Things keepsakes() {
    using enum Thing::Placing;
    // Each name leads to its placing, its usual width, height and depth, and the function that
    // builds it. Several names may share a function, as "bear" and "teddy bear" do. The name
    // "shoe" is also used by smallShoes and has to match there.
    return {
        {"newspaper", {held, {0.30f, 0.40f, 0.02f}, newspaper, 1.4f}},
        {"note", {held, {0.15f, 0.14f, 0.01f}, note, 1.4f}},
        {"drawing", {held, {0.30f, 0.22f, 0.01f}, drawingSheet, 1.4f}},
        {"map", {held, {0.5f, 0.34f, 0.01f}, mapSheet, 1.4f}},
        {"book", {held, {0.17f, 0.24f, 0.03f}, closedBook, 1.5f}},
        {"open book", {held, {0.36f, 0.25f, 0.04f}, openBook, 1.5f}},
        {"candlestick", {top, {0.13f, 0.34f, 0.13f}, candlestick, 1.5f}},
        {"table lamp", {top, {0.3f, 0.45f, 0.3f}, tableLamp, 1.4f}},
        {"telephone", {top, {0.26f, 0.2f, 0.2f}, telephone, 1.3f}},
        {"radio", {top, {0.42f, 0.28f, 0.2f}, radio, 1.4f}},
        {"music box", {top, {0.24f, 0.26f, 0.17f}, musicBox, 1.4f}},
        {"toy", {top, {0.3f, 0.19f, 0.1f}, blocks, 1.3f}},
        {"teddy bear", {top, {0.28f, 0.38f, 0.3f}, teddy, 1.3f}},
        {"bear", {top, {0.28f, 0.38f, 0.3f}, teddy, 1.3f}},
        {"doll", {top, {0.24f, 0.42f, 0.25f}, doll, 1.3f}},
        {"horse", {floor, {0.95f, 0.8f, 0.3f}, rockingHorse, 1.3f}},
        {"rocking horse", {floor, {0.95f, 0.8f, 0.3f}, rockingHorse, 1.3f}},
        {"pot", {top, {0.34f, 0.26f, 0.3f}, pot, 1.3f}},
        {"bottle", {top, {0.09f, 0.3f, 0.09f}, bottle, 1.3f}},
        {"jar", {top, {0.14f, 0.22f, 0.14f}, jar, 1.3f}},
        {"mask", {hangs, {0.18f, 0.26f, 0.06f}, mask, 1.3f}},
        {"box", {top, {0.3f, 0.18f, 0.2f}, smallBox, 1.8f}},
        {"vase", {top, {0.26f, 0.42f, 0.2f}, vase, 1.4f}},
        {"globe", {top, {0.34f, 0.5f, 0.3f}, globe, 1.3f}},
        {"gramophone", {top, {0.5f, 0.65f, 0.4f}, gramophone, 1.3f}},
        {"board", {hangs, {0.7f, 0.5f, 0.05f}, board, 3}},
        {"shoe", {top, {0.08f, 0.07f, 0.18f}, shoe, 1.3f}},
        {"small shoes", {floor, {0.24f, 0.12f, 0.2f}, smallShoes, 1.5f}},
        {"slot", {hangs, {0.1f, 0.1f, 0.01f}, slot, 1.3f}},
    };
}

}  // namespace scenery
