// The stolen ambulance. It is seen from behind, its cab farthest from the eye.
#include "../interface/Canvas.h"
#include "Places.h"
#include "Prints.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

// Mud that wheels and rain have thrown at it, thickest at the bottom.
prints::Print splashed() {
    // Painted at the first call, then shared by each later one, as are the other prints below.
    static const prints::Print print = [] {
        Canvas c(512, 256);
        c.paint([](double x, double y) {
            // Both are measured in canvas heights, u from 0 to 2 and v from 0 at the bottom to 1
            // at the top, so that the noise isn't stretched sideways.
            const auto u = static_cast<float>(x) / 256, v = 1 - static_cast<float>(y) / 256;
            // Streaks vary 17 times across but only 1.4 times down, which draws them out into long
            // vertical runs.
            const float drops = clouds(u * 9, v * 9), streaks = clouds(u * 17, v * 1.4f, 3),
                        thick = smooth(1, 0, v + 0.7f * (clouds(u * 2.3f, v * 3) - 0.45f));
            return Ink{0.17, 0.135, 0.095,
                       thick * (0.25 + 0.75 * drops) * std::min(1.0f, 0.35f + 0.9f * streaks)};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// Grime where hands have closed its doors for years.
prints::Print handled() {
    static const prints::Print print = [] {
        Canvas c(128, 128);
        c.paint([](double x, double y) {
            // Both run from -1 to 1 with 0 in the middle. The noise added to the distance frays
            // the edge of the spot.
            const auto u = static_cast<float>(x) / 64 - 1, v = static_cast<float>(y) / 64 - 1;
            const float soft =
                smooth(1, 0.1f, std::hypot(u, v) + 0.6f * (clouds(u * 3 + 4, v * 3) - 0.4f));
            return Ink{0.10, 0.08, 0.065, 0.42 * soft};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

prints::Print lettering() {
    static const prints::Print print = [] {
        Canvas c(900, 130);
        c.text("AMBULANCE", 450, 65, 118, {0.86, 0.84, 0.78});
        // From here on, drawing takes paint away instead of adding it. The text has to be drawn
        // before, and a scratch of strength 0.8 leaves a fifth of it.
        cairo_set_operator(c.pen, CAIRO_OPERATOR_DEST_OUT);
        c.scratches(60, {0, 0, 0, 0.8}, 5);
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// What a fire leaves of painted steel: soot and rust, and less paint the hotter it was.
Ink burnt(float x, float y, float hot, bool isRed) {
    // Paint survives where the patches exceed the heat. At a heat of 0.6, steel is bare up to 0.6,
    // covered from 0.65 and clean from 0.8, with a scorched rim between.
    const float patches = clouds(x * 2.2f, y * 2.2f) + 0.35f * (clouds(x * 13, y * 13) - 0.5f),
                paint = smooth(0, 0.05f, patches - hot), clean = smooth(0.02f, 0.2f, patches - hot),
                rusty = smooth(0.45f, 0.7f, clouds(x * 3.1f + 7, y * 2.3f)),
                sooty = smooth(0.62f, 0.3f, clouds(x * 1.6f + 3, y * 1.1f, 2)),
                grain = 0.75f + 0.5f * clouds(x * 25, y * 25);
    // Bare steel runs from grey to rust and is darkened by soot. The paint that is left runs from
    // scorched to fresh.
    const Vec bare = mix(Vec{0.25f, 0.235f, 0.22f}, Vec{0.31f, 0.215f, 0.15f}, rusty) *
                     (grain * (1 - 0.65f * sooty)),
              fresh = isRed ? Vec{0.44f, 0.07f, 0.06f} : Vec{0.50f, 0.48f, 0.44f},
              left = mix(fresh * Vec{0.42f, 0.33f, 0.26f}, fresh, clean) * (0.7f + 0.3f * grain),
              color = mix(bare, left, paint);
    return {color.x, color.y, color.z};
}

// Wrapped around the body: columns run from its right side over the roof and around, rows from the
// front to the back. The windows are black.
prints::Print burntSides() {
    static const prints::Print print = [] {
        Canvas c(1000, 500);
        c.paint([](double x, double y) -> Ink {
            // The columns make one full turn. 151 rows are one unit of length, from 3.3 in the top
            // row to about 0 in the last. Dividing the sine by the cosine turns the angle into a
            // height on a flat flank, from -1 at its lower edge to 1 at its upper one.
            const float a = static_cast<float>(x) / 500 * pi,
                        z = 3.3f - static_cast<float>(y) / 151, side = cosine(a),
                        up = sine(a) / std::max(0.7f, std::abs(side));
            const bool isFlank = std::abs(side) > 0.7f;
            // This is the window from flankOf(). The body reaches from 0.17 to 0.97 of the height,
            // so its middle is 0.57 and half of it 0.4. The frame from 0.6 to 0.84 thus becomes
            // 0.075 to 0.675.
            if (isFlank && z > 0.66f && z < 1.46f && up > 0.07f && up < 0.67f) return {0, 0, 0};
            // Adding 9 moves the left flank to another part of the noise, or both flanks would
            // burn alike. Heat grows upwards and towards the back. The last argument is the red
            // band: 0.4 to 0.485 of the height becomes -0.43 to -0.21.
            return burnt(isFlank && side < 0 ? z + 9 : z, isFlank ? up : 3 + side,
                         0.66f + 0.2f * up - 0.06f * z, isFlank && up > -0.43f && up < -0.21f);
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// The side of the square that burntSheet() is painted for and that burntPanel() lays it over. Both
// use it, so patches keep their size if it changes.
constexpr float sheetSize = 2.4f;

prints::Print burntSheet() {
    static const prints::Print print = [] {
        Canvas c(500, 500);
        c.paint([](double x, double y) {
            const float v = 1 - static_cast<float>(y) / 500;
            // The heat rises from 0.42 at the bottom to 0.82 at the top, so more paint is left
            // below.
            return burnt(static_cast<float>(x) / 500 * sheetSize, v * sheetSize, 0.42f + 0.4f * v,
                         false);
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// A flat panel with a hole: a door with its window, or the frame around the doors.
void burntPanel(const Model& m, const Gap& all, const Gap& hole) {
    // Four rectangles surround the hole: below it, left, right and above. They share one origin
    // for the print, so its patches run on across the seams. The hole must lie within the panel,
    // or the pieces overlap.
    for (const Gap& part : {Gap{all.x1, all.y1, all.x2, hole.y1},
                            {all.x1, hole.y1, hole.x1, hole.y2},
                            {hole.x2, hole.y1, all.x2, hole.y2},
                            {all.x1, hole.y2, all.x2, all.y2}})
        m.mapped({Vec{part.x1, part.y1, 0},
                  {part.x2, part.y1, 0},
                  {part.x2, part.y2, 0},
                  {part.x1, part.y2, 0}},
                 {-sheetSize / 2, 0, 0}, sheetSize, printed(burntSheet(), 0.2f));
}

// Soot that the blast has thrown over the floor.
prints::Print soot() {
    static const prints::Print print = [] {
        Canvas c(700, 700);
        c.paint([](double x, double y) {
            const auto u = static_cast<float>(x) / 350 - 1, v = static_cast<float>(y) / 350 - 1;
            // The direction from the centre, as cosine and sine. The lower limit avoids a division
            // by zero in the middle. The ray depends on direction alone, so the soot shoots
            // outwards in streaks.
            const float far = std::hypot(u, v), c1 = u / std::max(far, 0.01f),
                        s1 = v / std::max(far, 0.01f), ray = clouds(c1 * 7, s1 * 7, 3),
                        spots = clouds(u * 9, v * 9, 1);
            const float dark =
                smooth(0.55f + 0.8f * ray, 0.3f + 0.35f * ray, far) * (0.75f + 0.4f * spots);
            // The second factor reaches zero at a distance of 1, before the square ends, so that
            // its edges don't show on the floor.
            return Ink{0.012, 0.011, 0.010, std::min(0.95f, dark) * smooth(1, 0.85f, far)};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// A white H on blue.
void hospitalSign(const Model& m) {
    // Smaller z is nearer to the eye. The white parts start in front of the blue board, or they
    // would vanish in it.
    const float w = m.width, h = m.height, d = m.depth, out = -0.01f - 0.2f * d,
                glow = m.is("lit") ? 0.55f : 0;
    const auto enamel = [=](const Vec& color) {
        return Material{.color = color, .shine = 0.5f, .glow = glow};
    };
    const Material white = enamel({0.62f, 0.62f, 0.58f});
    m.box(0, 0, 0, w, h, d, enamel({0.012f, 0.05f, 0.20f}));
    for (const float side : {-1.0f, 1.0f})
        m.box(side * 0.22f * w, 0.16f * h, out, 0.15f * w, 0.68f * h, d, white);
    // The crossbar reaches 0.15 of the width to each side and the uprights begin at 0.145, so they
    // overlap and no blue shows between them.
    m.box(0, 0.43f * h, out, 0.3f * w, 0.14f * h, d, white);
}

// The materials that the intact ambulance and its wreck have in common. The defaults are the
// intact ones, and wreck() replaces them. isBurnt also changes shapes: no grille, holes for
// windows, wheels farther out.
struct Paint {
    Material body = paint({0.50f, 0.485f, 0.43f}, 0.52f),
             red = paint({0.34f, 0.022f, 0.018f}, 0.52f),
             pane = paint({0.018f, 0.024f, 0.027f}, 0.96f), tyre = rubber({0.024f, 0.024f, 0.025f}),
             rim = steel(0.75f);
    bool isBurnt = false;
};

// The patients' box, with rounded edges: one cross-section, extruded along the ambulance.
void coach(const Model& m, float low, float high, const Material& material) {
    struct Ring {
        float z, in;
    };
    // From the front end to the back. Towards the back each ring is drawn in further, which rounds
    // the edge, and the last two lie in one plane and form a flat rim around the doors.
    const Ring rings[] = {{m.depth, 0},   {0.13f, 0}, {0.07f, 0}, {0.035f, 0.008f},
                          {0.01f, 0.03f}, {0, 0.06f}, {0, 0.11f}};
    constexpr int last = static_cast<int>(std::size(rings)) - 1;
    m.sheet(
        120, last,
        [&](float u, float v) {
            // Picks the nearest ring, so that a rounding error in v can't select its neighbour.
            // With seven rings, 0.5 gives 3.5, and so ring 3.
            const Ring& ring = rings[std::clamp(roundDown(v * last + 0.5f), 0, last)];
            // An exponent of 14 makes the circle almost a rectangle. At 45 degrees the outline
            // reaches 0.95 of the half width and height, where a sharp corner would reach 1. The
            // absolute values are needed as the cosine and sine may be negative.
            const float a = u * 2 * pi, c = cosine(a), s = sine(a),
                        out = power(power(std::abs(c), 14) + power(std::abs(s), 14), -1 / 14.0f);
            return Vec{c * out * (m.width / 2 - ring.in),
                       (low + high) / 2 + s * out * ((high - low) / 2 - ring.in), ring.z};
        },
        material);
}

void wheel(const Model& m, float side, float z, const Paint& colors) {
    const float r = 0.35f, x = side * (m.width / 2 - (colors.isBurnt ? 0.06f : 0.1f));
    std::vector<Flat> arch;
    // Half a disc with a radius of 0.46 behind a wheel of 0.35, which leaves a gap of about 0.11
    // around the tire.
    for (int i = 0; i <= 20; ++i) {
        const float a = pi * static_cast<float>(i) / 20;
        arch.push_back({cosine(a) * 0.46f, 0.34f + sine(a) * 0.46f});
    }
    const Model out = m.part(side * m.width / 2, 0, z, 1, 1, 1, "", {side * 90, 0, 0});
    out.plate({0, 0, 0}, arch, 0.012f, nothing());
    m.rod({side * 0.3f, r, z}, {x, r, z}, 0.05f, iron());
    // A tire with flat sides, and the rim that holds it.
    const Model tyre = m.part(x, r, z, 1, 1, 1, "", {0, 0, side * -90});
    // The profile gives radius and position along the axle. It is 0.2 wide and starts at -0.1,
    // which centres the tire on x. The turn by side points its outer face away from the ambulance
    // on both sides.
    tyre.lathe(
        {0, -0.1f, 0},
        {{0.2f, 0}, {0.31f, 0.005f}, {r, 0.04f}, {r, 0.16f}, {0.31f, 0.195f}, {0.225f, 0.2f}},
        colors.tyre);
    // Forty blocks of tread, 9 degrees apart, each turned to follow the curve.
    for (int i = 0; i < 40; ++i) {
        const float a = static_cast<float>(i) * pi / 20;
        tyre.turned({cosine(a) * r, 0, sine(a) * r}, {0.012f, 0.11f, 0.03f}, {-a * 180 / pi, 0, 0},
                    rubber());
    }
    const Model rim = m.part(x, r, z, 1, 1, 1, "", {0, 0, side * -90});
    // Starting at 0.02, the rim's lip comes to 0.108 and so stands just beyond the tire's face at
    // 0.1.
    rim.lathe({0, 0.02f, 0},
              {{0.235f, 0},
               {0.235f, 0.085f},
               {0.215f, 0.088f},
               {0.19f, 0.05f},
               {0.1f, 0.035f},
               {0.085f, 0.07f},
               {0.06f, 0.085f},
               {0, 0.087f}},
              colors.rim);
    // Five wheel nuts. At their radius of 0.13 the rim's surface is at 0.06, so the flattened
    // balls sit half sunk in it.
    for (int i = 0; i < 5; ++i) {
        const float a = static_cast<float>(i) * 2 * pi / 5;
        rim.ball(cosine(a) * 0.13f, 0.058f, sine(a) * 0.13f, 0.028f, 0.02f, 0.028f, chrome(0.7f));
    }
}

// Places the bumper and, at 0.52 of it, the front wheels: 0.754 ahead of the box. The shell's own
// length is set by the last rib, 1.5, so the two have to be changed together.
constexpr float cab = 1.45f;

void grilleAndLamps(const Model& m, float from) {
    const float h = m.height;
    // The bars end at 1.53 and the black box behind them at 1.52, so they stand out from it a
    // little.
    for (int bar = 0; bar < 5; ++bar)
        m.box(0, (0.243f + 0.024f * static_cast<float>(bar)) * h, from + 1.5f, m.width * 0.6f,
              0.008f * h, 0.03f, chrome(0.8f));
    for (float side : {-1.0f, 1.0f}) {
        const Vec lamp{side * m.width * 0.37f, 0.345f * h, from + 1.44f};
        m.ring(lamp, {0, 0, 1}, 0.085f, 0.014f, chrome(0.8f));
        m.ball(lamp.x, lamp.y, lamp.z, 0.16f, 0.16f, 0.09f, glass({0.6f, 0.62f, 0.6f}, 0.3f));
        m.ball(side * m.width * 0.445f, 0.35f * h, from + 1.36f, 0.05f, 0.07f, 0.12f,
               paint({0.55f, 0.20f, 0.02f}, 0.9f));
    }
}

// A shell over ribs, with a grille and lamps in its nose.
void driversCab(const Model& m, const Paint& colors) {
    struct Rib {
        float ahead, top, in;  // `in`: by how much each side is narrower than the box
    };
    constexpr Rib ribs[] = {{0, 0.9f, 0},          {0.4f, 0.89f, 0},      {0.56f, 0.85f, 0},
                            {1.08f, 0.555f, 0},    {1.2f, 0.52f, 0.01f},  {1.36f, 0.475f, 0.04f},
                            {1.45f, 0.42f, 0.09f}, {1.49f, 0.36f, 0.16f}, {1.5f, 0.32f, 0.26f}};
    constexpr int last = static_cast<int>(std::size(ribs)) - 1;
    // The cab starts slightly inside the box, so no gap opens where they meet.
    const float h = m.height, from = m.depth - 0.06f;
    const auto skin = [&](float around, float ahead, float out) {
        // Finds the two ribs around this distance. For 0.48 these are the ones at 0.4 and 0.56, t
        // is 0.5, and the top is 0.87 of the height. The loop stops early enough that the next rib
        // exists.
        int rib = 0;
        while (rib + 1 < last && ribs[rib + 1].ahead < ahead) ++rib;
        const Rib a = ribs[rib], b = ribs[rib + 1];
        // The bottom is level while the top follows the ribs. With an exponent of 9 the corners
        // are softer than those of the box.
        const float t = (ahead - a.ahead) / (b.ahead - a.ahead), low = 0.15f * h,
                    top = mix(a.top, b.top, t) * h, c = cosine(around), s = sine(around),
                    far = power(power(std::abs(c), 9) + power(std::abs(s), 9), -1 / 9.0f);
        return Vec{c * far * (m.width / 2 - 0.05f - mix(a.in, b.in, t) + out),
                   (low + top) / 2 + s * far * ((top - low) / 2 + out), from + ahead};
    };
    // The squared term crowds the rows towards the nose, where the shape bends most. Half of them
    // lie beyond 1.125 of the 1.5.
    m.sheet(
        96, 60,
        [&](float u, float v) { return skin(u * 2 * pi, 1.5f * (1 - (1 - v) * (1 - v)), 0); },
        colors.body);
    // The windshield is a piece of the same skin, raised by 0.008 so that it doesn't coincide with
    // the body. It keeps to the slope between the ribs at 0.56 and 1.08.
    m.sheet(
        24, 12,
        [&](float u, float v) {
            return skin(pi * mix(0.29f, 0.71f, u), mix(0.6f, 1.06f, v), 0.008f);
        },
        colors.pane);
    m.box(0, 0.23f * h, from + 1.47f, m.width * 0.62f, 0.13f * h, 0.05f, black(2));
    if (!colors.isBurnt) grilleAndLamps(m, from);
    const Model along = m.part(0, 0, 0, 1, 1, 1, "", {-90, 0, 0});  // x runs forward
    for (float side : {-1.0f, 1.0f}) {
        const Model flank = along.part(0, 0, -side * (m.width / 2 - 0.052f), 1, 1, 1);
        // The front edge slants with the windshield. The corner at 0.56 is at 0.8 of the height,
        // below the roof's 0.85 there. If the ribs get lower, the window has to follow.
        flank.plate({},
                    {{from + 0.16f, 0.56f * h},
                     {from + 0.92f, 0.54f * h},
                     {from + 0.56f, 0.8f * h},
                     {from + 0.16f, 0.82f * h}},
                    0.016f, colors.pane);
        for (float x : {0.1f, 0.98f})
            flank.box(from + x, 0.2f * h, -0.006f, 0.008f, 0.35f * h, 0.012f, nothing());
        flank.box(from + 0.22f, 0.48f * h, -0.015f, 0.14f, 0.024f, 0.03f, chrome(0.7f));
        m.rod({side * (m.width / 2 - 0.06f), 0.62f * h, from + 1.0f},
              {side * (m.width / 2 + 0.12f), 0.64f * h, from + 1.0f}, 0.01f, black(2));
        m.box(side * (m.width / 2 + 0.14f), 0.58f * h, from + 0.97f, 0.05f, 0.26f, 0.06f, black(2));
    }
    m.box(0, 0.13f * h, from + cab, m.width - 0.06f, 0.09f * h, 0.1f, steel(0.5f));
}

void flankOf(const Model& m, float side, const Paint& colors) {
    const float h = m.height, d = m.depth;
    // After this turn x runs along the ambulance and smaller z is farther outside, on either side.
    const Model flank = m.part(side * m.width / 2, 0, d / 2, 1, 1, 1, "", {side * -90, 0, 0});
    flank.box(0, 0.4f * h, -0.005f, d - 0.3f, 0.085f * h, 0.01f, colors.red);
    // The x axis points the opposite way on the other flank, so the sign of side brings both
    // windows to the same distance from the back. The hospital sign takes the opposite offset.
    const float back = side * d * -0.18f;
    flank.box(back, 0.6f * h, -0.012f, 0.8f, 0.24f * h, 0.02f, black(2));
    flank.box(back, 0.615f * h, -0.016f, 0.74f, 0.21f * h, 0.02f, colors.pane);
    buildInto(flank.part(-back, 0.7f * h - 0.25f, -0.004f, 0.5f, 0.5f, 0.008f), "hospital sign");
    // Mud lies over the red band, which starts at -0.005, and ends at 0.595 of the height, just
    // below the window's frame.
    flank.panel(0, 0.175f * h, -0.0075f, d - 0.16f, 0.42f * h, stain(splashed()));
    flank.box(0, 0.155f * h, -0.01f, d - 0.1f, 0.03f * h, 0.03f, steel(0.4f));
}

void lampsBehind(const Model& m, float side) {
    const float w = m.width, h = m.height, x = side * w * 0.455f;
    m.box(x, 0.235f * h, -0.012f, w * 0.052f, 0.2f * h, 0.02f, black(2));
    // Each lamp has its bottom, its height, its color and its glow. Together they fill 0.24 to
    // 0.43 of the height, within the black housing from 0.235 to 0.435.
    for (const auto& [y, tall, color, glow] :
         {std::tuple{0.33f, 0.1f, Vec{0.62f, 0.025f, 0.015f}, 0.16f},
          {0.285f, 0.04f, Vec{0.62f, 0.26f, 0.03f}, 0.07f},
          {0.24f, 0.04f, Vec{0.5f, 0.5f, 0.46f}, 0.03f}})
        m.box(x, y * h, -0.03f, w * 0.042f, tall * h, 0.024f,
              {.color = color, .shine = 0.8f, .glow = glow});
}

void backDoor(const Model& leaf, float side, const Paint& colors) {
    const float w = leaf.width, h = leaf.height;
    if (colors.isBurnt) {
        // Instead of a dark pane there is a real hole, of the same size: 0.585 plus 0.32 gives the
        // upper edge at 0.905.
        burntPanel(leaf.part(0, 0, 0.008f, 1, 1, 1), {-w / 2, 0, w / 2, h},
                   {-0.34f * w, 0.585f * h, 0.34f * w, 0.905f * h});
        leaf.panel(-0.15f * w, 0.25f * h, -0.036f, 0.7f * w, 0.4f * h, stain(soot()));
    } else {
        leaf.box(0, 0, 0, w * 0.99f, h, 0.04f, colors.body);
        // The window sits in a rubber seal.
        leaf.box(0, h * 0.565f, -0.008f, w * 0.74f, h * 0.36f, 0.014f, rubber());
        leaf.box(0, h * 0.585f, -0.012f, w * 0.68f, h * 0.32f, 0.012f, colors.pane);
    }
    leaf.box(0, h * 0.1f, -0.004f, w * 0.98f, h * 0.09f, 0.01f, colors.red);
    const float sign = w * 0.3f;
    buildInto(leaf.part(0, h * 0.38f - sign / 2, -0.004f, sign, sign, 0.008f), "hospital sign");
    // Only the left door has a handle. It sits near the right edge, where the two doors meet.
    if (side < 0) {
        const float grip = w * 0.4f;
        leaf.panel(grip * 0.92f, h * 0.36f, -0.0045f, w * 0.34f, h * 0.24f, stain(handled()));
        leaf.box(grip, h * 0.41f, -0.012f, 0.045f, 0.17f, 0.014f, black(2));
        leaf.tube({{grip, h * 0.425f, -0.012f},
                   {grip, h * 0.435f, -0.045f},
                   {grip, h * 0.49f, -0.045f},
                   {grip, h * 0.5f, -0.012f}},
                  0.008f, chrome());
    } else {
        // Iron bars, screwed to the frame, hold the other door shut.
        for (float y : {0.225f, 0.51f}) {
            // The bars reach from -0.48 to 0.58 of the door's width. The hinged edge is at 0.5, so
            // the last screw, at 0.53, goes into the frame beside it.
            leaf.box(w * 0.05f, y * h, -0.022f, w * 1.06f, 0.06f, 0.014f, steel(0.35f));
            for (float x : {-0.42f, -0.16f, 0.26f, 0.53f})
                leaf.rod({x * w, y * h + 0.03f, -0.032f}, {x * w, y * h + 0.03f, -0.02f}, 0.014f,
                         steel(0.8f));
        }
    }
    // The hinges mark the edge around which the callers turn the door.
    for (float y : {0.08f, 0.5f, 0.9f})
        leaf.rod({side * w * 0.5f, y * h - 0.045f, -0.008f},
                 {side * w * 0.5f, y * h + 0.045f, -0.008f}, 0.014f, steel(0.7f));
    // The mud lies over paint and red band but behind the handle's plate at -0.012 and the iron
    // bars at -0.022.
    leaf.panel(0, 0, -0.0105f, w * 0.98f, h * 0.4f, stain(splashed()));
}

// The patients' compartment, with boxes over the wheels.
void patientCompartment(const Model& m, const Material& walls, const Material& boxes) {
    const float w = m.width, sill = m.height * 0.23f;
    // The opening must match the hole that the callers leave: two doors of 0.45 of the width, from
    // a sill at 0.23 of the height.
    m.recess(0, sill, w * 0.9f, m.height * 0.62f, 2.2f, walls, walls);
    // The boxes reach from 0.36 to 1.2, so their middle is at 0.78, where the callers put the back
    // wheels.
    for (float side : {-1.0f, 1.0f})
        m.box(side * w * 0.41f, sill - 0.01f, 0.36f, w * 0.1f, 0.25f, 0.84f, boxes);
}

// The inside of an open door: its window again, padding, a latch, and a bar to pull it shut.
void insideOfDoor(const Model& leaf, float side, const Paint& colors) {
    const float w = leaf.width, h = leaf.height, free = side * w;  // the edge without hinges
    // Turned around at the door's thickness of 0.04, so that here, too, smaller z is nearer to
    // whoever looks at it. The turn swaps left and right, which is why the free edge is on the
    // side that side names.
    const Model back = leaf.part(0, 0, 0.04f, 1, 1, 1, "", {180, 0, 0});
    back.box(0, h * 0.02f, -0.004f, w * 0.93f, h * 0.96f, 0.008f, rubber());
    back.box(0, h * 0.03f, -0.01f, w * 0.89f, h * 0.94f, 0.01f,
             {{0.34f, 0.355f, 0.33f}, Pattern::metal, 1, 0.3f});
    back.box(0, h * 0.565f, -0.016f, w * 0.74f, h * 0.36f, 0.01f, rubber());
    back.box(0, h * 0.585f, -0.02f, w * 0.68f, h * 0.32f, 0.01f, colors.pane);
    back.box(free * 0.06f, h * 0.07f, -0.022f, w * 0.68f, h * 0.38f, 0.016f,
             leather({0.10f, 0.115f, 0.12f}));
    back.box(free * 0.4f, h * 0.4f, -0.03f, 0.05f, 0.16f, 0.024f, black(2));
    for (float y : {0.05f, 0.56f})
        back.rod({free * 0.4f, h * y, -0.016f}, {free * 0.4f, h * (y + 0.36f), -0.016f}, 0.007f,
                 chrome(0.7f));
    back.tube({{free * 0.26f, h * 0.14f, -0.02f},
               {free * 0.26f, h * 0.16f, -0.07f},
               {free * 0.26f, h * 0.38f, -0.07f},
               {free * 0.26f, h * 0.4f, -0.02f}},
              0.013f, paint({0.52f, 0.33f, 0.03f}, 0.5f));
}

// The body, swollen and creased by the blast.
void burntCoach(const Model& m) {
    const float low = 0.17f * m.height, high = 0.97f * m.height;
    const auto skin = [&](float u, float z, float out) {
        // The swelling is greatest in the middle of each face and nearly gone at the corners.
        // `free` is 0 along the bottom and at the back end, so the body still meets the flat frame
        // around the doors. The noise takes the cosine and sine, not the angle, so the sheet
        // closes without a seam.
        const float a = u * 2 * pi, c = cosine(a), s = sine(a),
                    far = power(power(std::abs(c), 14) + power(std::abs(s), 14), -1 / 14.0f),
                    edge = std::min(std::abs(c), std::abs(s)) * far,
                    free = smooth(-0.55f, -0.2f, s * far) * smooth(0, 0.4f, z),
                    swollen = (1 - edge * edge) * 0.14f * smooth(2.6f, 0.3f, z),
                    creased = 0.3f * std::abs(clouds(z * 1.7f + 2 * c, s * 2.2f + c) - 0.5f),
                    all = out + (swollen - creased) * free;
        return Vec{c * far * (m.width / 2 + all),
                   (low + high) / 2 + s * far * ((high - low) / 2 + all), z};
    };
    m.sheet(
        160, 60, [&](float u, float v) { return skin(u, v * m.depth, 0); },
        printed(burntSides(), 0.2f));
    // Flames come out of its windows.
    for (const auto& [sill, top] : {std::pair{0.012f, 0.12f}, {0.488f, 0.38f}})
        m.sheet(
            8, 8,
            [&, sill, top](float u, float v) {
                // The angles start at the window's sill: 0.012 of a turn is a height of about
                // 0.075 in burntSides(). 0.488 is its mirror image on the other flank. The offset
                // of 0.02 keeps the flames in front of the skin.
                return skin(mix(sill, top, v), mix(0.62f, 1.5f, u), 0.02f);
            },
            stain(prints::flames(2), 0, 0.8f));
}

void wreck(const Model& ground) {
    const Material charred = paint({0.030f, 0.027f, 0.025f}, 0.1f);
    const Paint colors{.body = enamelled({0.08f, 0.075f, 0.07f}),
                       .red = enamelled({0.12f, 0.012f, 0.01f}, 0.2f),
                       .pane = nothing(),
                       .tyre = paint({0.07f, 0.066f, 0.062f}),
                       .rim = enamelled({0.20f, 0.15f, 0.12f}),
                       .isBurnt = true};
    const float w = ground.width, h = ground.height, d = ground.depth, sill = h * 0.23f,
                doorW = w * 0.45f, doorH = h * 0.62f;
    // It has sunk onto its rims, and leans.
    const Model m = ground.part(0, -0.1f, 0, w, h, d, "", {0, 0, -1.5f});
    burntCoach(m);
    burntPanel(m, {-w * 0.48f, h * 0.18f, w * 0.48f, h * 0.95f},
               {-w * 0.45f, sill, w * 0.45f, sill + doorH});
    patientCompartment(m, printed(burntSheet()), charred);
    driversCab(m, colors);
    for (float side : {-1.0f, 1.0f})
        for (float z : {0.78f, d + cab * 0.52f}) wheel(m, side, z, colors);
    m.box(0, h * 0.86f, -0.003f, w * 0.86f, h * 0.07f, 0.012f, colors.red);
    m.panel(0, h * 0.865f, -0.0045f, w * 0.4f, h * 0.06f, stain(lettering()));
    m.panel(-w * 0.2f, h * 0.85f, -0.006f, w * 0.55f, h * 0.1f, stain(soot()));
    for (float side : {-1.0f, 1.0f}) {
        // The first part is the hinge, and the second moves the door by half its width, so it
        // swings around its edge and not its middle. The left one stands wide open, the right one
        // is ajar, and both sag.
        const Model leaf =
            m.part(side * w * 0.45f, sill, -0.02f, 1, 1, 1, "", {side < 0 ? 105.0f : -7.0f, 0, -3})
                .part(-side * doorW / 2, 0, 0, doorW, doorH, 0.04f);
        backDoor(leaf, side, colors);
        // It hangs 0.05 outside the undamaged flank and askew, as the skin behind it has swollen.
        const Model sign = m.part(side * (w / 2 + 0.05f), 0.6f * h, 0.68f * d, 0.5f, 0.5f, 0.008f,
                                  "", {side * -90, 0, 11});
        buildInto(sign, "hospital sign");
        sign.panel(0.3f, -0.8f, -0.02f, 1.7f, 1.7f, stain(soot()));
    }
    // Laid flat just above the floor, as two surfaces at the same height would flicker through
    // each other.
    ground.part(0, 0.003f, -3.8f, 1, 1, 1, "", {0, 90, 0}).panel(0.5f, 0, 0, 11, 11, stain(soot()));
    m.light(0, 1.0f, 0.9f, {2.6f, 0.95f, 0.2f}, 0.25f);
}

void ambulance(const Model& m) {
    const bool isOpen = m.is("open"), isAlarm = m.is("alarm");
    // The wreck comes before all other states: "open", "alarm" and "loaded" change nothing in it.
    if (m.is("burnt")) return wreck(m);
    const Paint colors;
    const float w = m.width, h = m.height, base = h * 0.17f, doorW = w * 0.45f, doorH = h * 0.62f,
                sill = base + h * 0.06f;
    coach(m, base, h * 0.97f, colors.body);
    // The wall reaches behind the rim of coach(): at a width of 2.1 it ends at 0.987 from the
    // middle, and the rim's inner edge is at 0.94. Its first gap leaves the space under the body
    // open, and its second is the doorway.
    buildWall(m.part(0, 0, 0.006f, 1, 1, 1), -w * 0.47f, w * 0.47f, h * 0.94f,
              {{-w / 2, 0, w / 2, base + 0.05f}, {-w * 0.45f, sill, w * 0.45f, sill + doorH}},
              colors.body);
    driversCab(m, colors);
    for (float side : {-1.0f, 1.0f}) {
        for (float z : {0.78f, m.depth + cab * 0.52f}) wheel(m, side, z, colors);
        flankOf(m, side, colors);
        lampsBehind(m, side);
    }
    // A step with a tread, between the wheels.
    m.box(0, h * 0.1f, -0.12f, w * 0.62f, h * 0.055f, 0.16f, steel(0.5f));
    for (float x : {-0.2f, 0.2f}) m.box(x * w, h * 0.11f, 0.1f, 0.07f, 0.08f, 0.5f, iron());
    // Ten ridges lie on top of the step, whose upper side is at 0.1 plus 0.055 of the height.
    for (int i = 0; i < 10; ++i)
        m.box((static_cast<float>(i) - 4.5f) * w * 0.055f, h * 0.155f, -0.11f, 0.03f, 0.004f, 0.13f,
              steel(0.7f));
    m.box(0, h * 0.965f, 0.16f, w * 0.5f, 0.05f, 0.22f, black(2));
    for (float side : {-1.0f, 1.0f}) {
        m.lathe({side * w * 0.19f, h * 0.965f + 0.05f, 0.27f},
                {{0.075f, 0}, {0.075f, 0.06f}, {0.055f, 0.09f}, {0, 0.1f}},
                isAlarm ? glowing({0.08f, 0.22f, 1}, 1.2f) : glass({0.03f, 0.07f, 0.3f}, 0.25f));
    }
    const Material inside{{0.42f, 0.44f, 0.41f}, Pattern::metal, 1, 0.3f};
    patientCompartment(m, inside, inside);
    m.box(0, h * 0.86f, -0.003f, w * 0.86f, h * 0.07f, 0.012f, colors.red);
    m.panel(0, h * 0.865f, -0.0045f, w * 0.4f, h * 0.06f, stain(lettering()));
    for (float side : {-1.0f, 1.0f}) {
        // Only the left door opens, since the other is held by its bars.
        const float turn = isOpen && side < 0 ? 115.0f : 0;
        const Model leaf = m.part(side * w * 0.45f, sill, -0.02f, 1, 1, 1, "", {turn, 0, 0})
                               .part(-side * doorW / 2, 0, 0, doorW, doorH, 0.04f);
        backDoor(leaf, side, colors);
        if (turn > 0) insideOfDoor(leaf, side, colors);
    }
    // Behind closed doors nothing can be seen, so neither the load nor the light is built.
    if (!isOpen) return;
    buildInto(m.part(w * 0.1f, sill, 0.3f, w * 0.6f, 0.7f, 1.6f), "gurney");
    m.light(0, sill + doorH * 0.9f, 0.9f, {1.1f, 1.15f, 1.0f}, 0.2f);
    // The suitcase takes up 0.05 to 0.25 in depth and the gurney starts at 0.3, so it stands in
    // front without touching it.
    if (m.is("loaded"))
        buildInto(m.part(-w * 0.2f, sill, 0.05f, 0.36f * w, 0.3f * w, 0.2f), "bombSuitcase");
}

}  // namespace

Things vehicles() {
    // Each name comes with its place, size and builder. The doors and flanks ask buildInto() for
    // "hospital sign" by this name, so it has to be changed there as well.
    return {{"ambulance", {Thing::floor, {2.1f, 2.5f, 3.0f}, ambulance, 1.3f}},
            {"hospital sign", {Thing::hangs, {0.5f, 0.5f, 0.01f}, hospitalSign}}};
}

}  // namespace scenery
