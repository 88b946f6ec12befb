// A corridor and two rooms off it, like rooms in a catalog. Somebody has papered over the other
// doors.
#include <array>
#include <cmath>

#include "../interface/Canvas.h"
#include "../scenery/Clothes.h"
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// A door that has been papered over: only its edges have come through, too fine to be seen from
// afar.
void paperedDoor(const Model& m) {
    // Smaller z is nearer to the viewer here: the cracks lie at -0.001, just before the wall, and
    // the lock's parts in front of them.
    const float w = m.width, h = m.height, fine = 0.003f;
    const Material gap = paint({0.03f, 0.02f, 0.012f}, 0);
    // A Dice of its own with a fixed number, so that the cracks don't depend on what other things
    // have drawn before.
    Dice dice(9);
    // Ten points climb from the floor to the top in steps of h / 9, about 0.23 for a door 2.1
    // high. Each strays up to 0.004 sideways, which makes the line look torn instead of ruled.
    for (float side : {-1.0f, 1.0f}) {
        std::vector<Vec> crack;
        for (int i = 0; i <= 9; ++i)
            crack.push_back(
                {side * w / 2 + dice(-0.004f, 0.004f), h * static_cast<float>(i) / 9, -0.001f});
        m.tube(crack, fine, gap);
    }
    // The top edge dips by 0.005 a little left of the middle, so that it doesn't look ruled
    // either. No line is drawn at the floor.
    m.tube({{-w / 2, h, -0.001f}, {-w * 0.1f, h - 0.005f, -0.001f}, {w / 2, h, -0.001f}}, fine,
           gap);
    // The paper has been cut out around its lock.
    const float x = w * 0.38f, y = h * 0.49f;
    m.box(x, y - 0.07f, -0.005f, 0.045f, 0.16f, 0.006f, brass(0.5f));
    // A round hole and a slot below it make the keyhole. The slot spans y - 0.01 to y + 0.02 and
    // so ends at the middle of the round part; both start 0.0005 before the brass, or the plate
    // would cover them.
    m.rod({x, y + 0.02f, -0.0055f}, {x, y + 0.02f, -0.004f}, 0.009f, nothing());
    m.box(x, y - 0.01f, -0.0055f, 0.007f, 0.03f, 0.002f, nothing());
}

// A landscape that can be turned to the wall. Its back is covered with paper, and what is written
// beneath can be read once that is cut.
void turningPainting(const Model& m) {
    // There are three looks: its front, its papered back when "turned", and the opened back when
    // "cut open". Any state other than those two shows the front.
    const bool isCut = m.is("cut open");
    if (!isCut && !m.is("turned")) {
        // A copy, since the model is const and the picture and height have to be changed before
        // "painting" gets it.
        Model picture = m;
        picture.image = prints::landscape();
        picture.height *= 0.96f;  // with the ornament on its frame it is as tall as its back
        return buildInto(picture, "painting");
    }
    // The frame's width follows the shorter side, so that it stays even: 0.6 by 0.5 gives 0.045.
    const float w = m.width, h = m.height, rim = 0.09f * std::min(w, h);
    const Material slat = paleWood(0.75f);
    for (float side : {-1.0f, 1.0f}) {
        // Each turn builds one upright and one crosswise slat: side -1 gives the left and the
        // bottom one, side 1 the right and the top one. The outer edges stay flush with the model,
        // as (w - rim) / 2 + rim / 2 is w / 2.
        const float x = side * (w - rim) / 2, y = side < 0 ? 0 : h - rim;
        m.box(x, 0, -0.04f, rim, h, 0.04f, slat);
        // These lie 0.002 nearer than the uprights. They overlap at the corners, where two faces
        // in one plane would flicker into each other.
        m.box(0, y, -0.042f, w, rim, 0.042f, slat);
        // Panels cover their worn edges, which would speckle from so near.
        m.panel(x, 0, -0.041f, rim, h, slat);
        // The panel is drawn upright, rim wide and w tall, and then turned by 90 degrees to lie
        // along the slat. It starts at -w / 2 because a panel grows upward from its y, and the
        // turn goes around the part's origin.
        m.part(0, y + rim / 2, -0.043f, 1, 1, 1, "", {0, 0, 90}).panel(0, -w / 2, 0, rim, w, slat);
    }
    const Material brown{{0.33f, 0.22f, 0.12f}, Pattern::paper, 1, 0.1f};
    if (isCut) {
        // The layers go from back to front: the board at -0.014, the writing at -0.016, the
        // hanging paper from -0.018 on. Without an image the board stays bare.
        m.panel(0, rim, -0.014f, w - 2 * rim, h - 2 * rim, darkWood(2.4f));
        if (m.image) m.panel(0, h * 0.2f, -0.016f, w * 0.66f, h * 0.6f, stain(m.image));
        // What is left of the paper hangs at the sides.
        for (float side : {-1.0f, 1.0f})
            m.sheet(
                10, 30,
                [=](float u, float v) {
                    // Here u runs from the frame, 0, to the torn edge, 1, and v upward. Adding the
                    // side to the noise gives the two strips different edges.
                    const float torn = w * (0.06f + 0.05f * clouds(v * 9 + side, 3));
                    // The curl grows with u squared, so that the paper stays flat where it is
                    // still glued to the frame and comes forward most at its loose edge. The sine
                    // along v makes it wavy.
                    return Vec{side * ((w / 2 - rim) - u * torn), rim + v * (h - 2 * rim),
                               -0.018f - 0.05f * w * u * u * (0.6f + 0.5f * sine(v * 21))};
                },
                brown);
        return;
    }
    // Something square lies beneath the paper, not quite straight, and its corners have creased it.
    struct Crease {
        // Both ends are given in the square's own measure, in which it reaches from about -1 to 1
        // either way.
        Flat from, to;
    };
    // The first seven start near a corner and run outward over the loose paper; the last two run
    // inward from the left and right sides, across the square itself.
    constexpr Crease creases[] = {
        {{-0.9f, 0.9f}, {-1.35f, 1.75f}},  {{-0.9f, 0.85f}, {-1.6f, 1.2f}},
        {{0.9f, 0.9f}, {1.9f, 1.5f}},      {{0.85f, 0.92f}, {1.1f, 1.7f}},
        {{0.92f, -0.85f}, {1.9f, -1.05f}}, {{0.9f, -0.9f}, {1.5f, -1.6f}},
        {{-0.9f, -0.9f}, {-1.5f, -1.7f}},  {{-0.95f, 0.3f}, {0.5f, -0.1f}},
        {{0.95f, 0.45f}, {-0.1f, 0.1f}}};
    // The grid is this fine because a crease is narrow: it fades out within 0.08 of the square's
    // half width, and a coarse sheet would lose it.
    m.sheet(
        220, 200,
        [=](float u, float v) {
            // The square's middle is at u 0.44, v 0.52, and its half sizes are 0.27 and 0.25. At u
            // 0.71, v 0.52 across is 1 and up is 0, so x is 1 and y is -0.13: that slant sets it
            // askew. The sixth powers make far a distance whose outline is a square with rounded
            // corners; at x 1, y 1 it is 1.12.
            const float across = (u - 0.44f) / 0.27f, up = (v - 0.52f) / 0.25f,
                        x = across + 0.11f * up, y = up - 0.13f * across,
                        far = power(power(std::abs(x), 6) + power(std::abs(y), 6), 1 / 6.0f);
            float fold = 0;
            for (const auto& [from, to] : creases) {
                // The nearest point of the crease: t is how far along it the point falls, held to
                // 0 to 1 so that the ends close, and off is the distance from there. No crease may
                // have equal ends, or this divides by zero.
                const float dx = to.x - from.x, dy = to.y - from.y,
                            t = std::clamp(
                                ((x - from.x) * dx + (y - from.y) * dy) / (dx * dx + dy * dy), 0.0f,
                                1.0f),
                            off = std::hypot(x - from.x - t * dx, y - from.y - t * dy);
                // A crease swells over its first fifth, then thins evenly to nothing at its far
                // end. Halfway along and 0.04 aside it gives 0.5 * 0.5 = 0.25. The greatest one
                // counts, not their sum, so crossings don't pile up; farther off than 0.08 the
                // value is negative and the 0 wins.
                fold = std::max(fold, smooth(0, 0.2f, t) * (1 - t) * (1 - off / 0.08f));
            }
            // The limits of far are given from outside to inside, so that the paper is raised
            // where far is small. With w 0.6 the square lifts it by 0.021 and a crease by less
            // than 0.007, which keeps it behind the frame's front at -0.042.
            return Vec{(u - 0.5f) * (w - 2 * rim), rim + v * (h - 2 * rim),
                       -0.014f - w * (0.035f * smooth(1.15f, 0.8f, far) + 0.011f * fold)};
        },
        brown);
}

// Where a fist has struck: the paper is torn, the plaster broken down to the laths that held it.
prints::Print dent(int which) {
    // The picture is worked out point by point, with x and y from -1 to 1 and y growing downward.
    // The shift moves the noise, so that each number gives another dent.
    constexpr int size = 240;
    Canvas c(size, size);
    c.paint([=](double column, double row) {
        const float x = 2 * static_cast<float>(column) / size - 1,
                    y = 2 * static_cast<float>(row) / size - 1,
                    shift = 7.3f * static_cast<float>(which), grain = clouds(x * 8 + shift, y * 8);
        // Light comes from above, so that the broken plaster's lower side is bright.
        const auto inside = [&](float down, float large) {
            // Positive inside the shape, 0 on its edge and negative outside. Where the noise is at
            // its middle, 0.5, this is just large minus the distance, so 0.66 gives a circle of
            // that radius. Using large in the noise as well keeps the three outlines from being
            // copies of each other.
            const float at = y + down;
            return large + 1.1f * (clouds(x * 1.6f + shift + 3 * large, at * 1.6f) - 0.5f) +
                   0.25f * (clouds(x * 6 + shift, at * 6) - 0.5f) - std::hypot(x, at);
        };
        // Three layers, from wide to narrow. The colors below are set in this order, so that the
        // deepest layer present at a point wins.
        const float paper = inside(0, 0.66f), plaster = inside(0, 0.53f), hole = inside(0, 0.42f);
        if (paper < 0) return Ink{0, 0, 0, 0};
        Vec color = Vec{0.58f, 0.54f, 0.45f} * (0.7f + 0.4f * grain);  // the paper's torn core
        if (plaster > 0) color = Vec{0.46f, 0.42f, 0.36f} * (0.7f + 0.5f * grain + 0.5f * y);
        if (hole > 0) {
            // The laths repeat 3.5 times per unit of y, thus seven times over the picture, and run
            // slightly askew through the x term. The lower 0.72 of each stretch is wood, the rest
            // the black gap behind.
            const float lath = fraction(y * 3.5f + 0.2f * static_cast<float>(which) + 0.03f * x);
            color = lath < 0.72f ? Vec{0.30f, 0.21f, 0.13f} * (0.4f + 0.5f * lath + 0.4f * grain)
                                 : Vec{0.02f, 0.02f, 0.02f};
            // The same hole is asked for again, moved down by 0.2. Just below its upper rim a
            // point is outside the moved one and turns black; farther down the light returns.
            color =
                color * smooth(0, 0.3f, inside(-0.2f, 0.42f));  // what hangs over casts a shadow
        }
        // The edge fades in quickly: from 0.025 inside the outline on, the paper is opaque.
        // Negative values have already returned above.
        return Ink{color.x, color.y, color.z, std::min(1.0f, 40 * paper)};
    });
    return std::make_shared<Picture>(c.picture());
}

void dents(const Model& m) {
    // Painted at the first call and kept from then on, since working out 240 by 240 points with
    // this much noise for every build would be slow.
    static const std::array<prints::Print, 3> kinds{dent(0), dent(1), dent(2)};
    Dice dice(5);
    // The height counts 1.6 times, so that a low wide wall still gets large dents: for 1.3 by 0.7
    // the smaller value is 1.12 and size about 0.43.
    const float size = 0.38f * std::min(m.width, 1.6f * m.height);
    for (size_t i = 0; i < 6; ++i) {
        // The six go from left to right, from -0.4 to 0.4 of the width, so that chance can't heap
        // them all in one place; it only shifts them a little and picks height and size.
        const float x = m.width * (-0.4f + 0.16f * static_cast<float>(i)) + dice(-0.05f, 0.05f),
                    y = m.height * dice(0.25f, 0.75f), large = size * dice(0.6f, 1.15f);
        // Each lies 0.0004 nearer than the one before, so that overlapping dents have a clear
        // order. Half of large is taken off y because a panel stands on its y.
        m.panel(x, y - large / 2, -0.003f - 0.0004f * static_cast<float>(i), large, large,
                stain(kinds[i % 3]));
    }
}

// Letters, painted on by hand. Once the words in them are found, numbers show there instead.
void wallOfLetters(const Model& m) {
    m.panel(0, 0, -0.002f, m.width, m.height, {{0.50f, 0.46f, 0.36f}, Pattern::plaster});
    // An image given with the model replaces the letters; that is how the numbers get onto the
    // same plaster.
    m.panel(0, 0, -0.004f, m.width, m.height, stain(m.image ? m.image : prints::letters()));
}

// A safe with its keypad on the front, and a lamp for each number that has been typed.
struct SafeFront {
    // A Gap holds x1, y1, x2, y2. As parts of the whole they let safes of any size share
    // buildSafe.
    Gap door, keys;  // parts of its width, from the left, and of its height
    // In the order in which they light up, again as parts of width and height.
    Flat lamps[4];
};

void buildSafe(const Model& m, const SafeFront& front) {
    const float w = m.width, h = m.height;
    const Material body = paint({0.10f, 0.125f, 0.115f}, 0.5f);
    // Turns a part from 0 to 1 into a place around the middle, where the model's x is 0: with w
    // 0.7, 0.115 becomes about -0.27.
    auto across = [&](float part) { return (part - 0.5f) * w; };
    const bool isUnlocked = m.is("unlocked");
    const float z = -0.02f * w;
    const Gap& d = front.door;
    const float wide = (d.x2 - d.x1) * w, high = (d.y2 - d.y1) * h, x = across((d.x1 + d.x2) / 2),
                y = d.y1 * h;
    // The body reaches 0.01 behind the wall's plane, so that no slit shows along its edges.
    m.box(0, 0, z, w, h, 0.02f * w + 0.01f, body);
    for (float side : {-0.475f, 0.475f}) {
        for (float up : {0.05f, 0.95f})
            m.ball(side * w, up * h, z, 0.02f * w, 0.02f * w, 0.01f * w, iron());
    }
    // The door with its wheel.
    m.box(x, y, z - 0.004f * w, wide * 1.06f, high * 1.06f, 0.01f * w, nothing());
    // The door stands ajar, the wheel is turned and the bolt is out in the "unlocked" state alone;
    // typing numbers changes nothing but the lamps.
    const float ajar = isUnlocked ? 14 : 0;  // enough to be seen from a step back
    // The first part sits on the door's left edge and turns there, the second goes back to its
    // middle. In the other order the door would spin about its middle instead of its hinges. What
    // follows is built in the door's own measures and swings with it.
    const Model door = m.part(x - wide / 2, y, z, 1, 1, 1, "", {ajar, 0, 0})
                           .part(wide / 2, 0, 0, wide, high, 0.03f * w);
    door.box(0, high * 0.03f, -0.025f * w, wide, high, 0.03f * w, body);
    door.box(0, high * 0.1f, -0.032f * w, wide * 0.84f, high * 0.86f, 0.01f * w, body);
    door.box(0, high * 0.1f, 0, wide * 0.9f, high * 0.86f, 0.01f * w, steel(0.4f));
    const Vec hub{0, high * 0.53f, -0.055f * w};
    // The wheel is sized by the door's shorter side, so that it fits both tall and wide doors.
    const float reach = 0.33f * std::min(wide, high), turn = isUnlocked ? 30.0f : 0;
    door.ring(hub, {0, 0, 1}, reach, reach * 0.1f, chrome(0.8f));
    // Flat spokes, so that what leans against them faces straight ahead.
    for (float spoke : {60.0f, 180.0f, 300.0f})
        door.part(hub.x, hub.y, hub.z - reach * 0.11f, 1, 1, 1, "", {0, 0, spoke + turn})
            .box(0, 0, 0, reach * 0.14f, reach, reach * 0.12f, steel(1.2f));
    door.rod(hub, hub + Vec{0, 0, 0.06f * w}, reach * 0.22f, chrome(0.7f));
    // A bolt that sticks out above the door once it is unlocked.
    if (isUnlocked)
        door.box(-wide * 0.06f, high, -0.015f * w, wide * 0.15f, high * 0.07f, 0.015f * w,
                 brass(1.2f));
    const char* const typed[] = {"1 lit", "2 lit", "3 lit", "unlocked"};
    for (int i = 0; i < 4; ++i) {
        bool isLit = isUnlocked;
        // A state lights its own lamp and those before it. With "2 lit", lamps 0 and 1 find it
        // among the entries from their own on; lamp 2 looks from "3 lit" on and stays dark.
        for (int more = i; more < 4; ++more) isLit = isLit || m.is(typed[more]);
        const Flat& lamp = front.lamps[i];
        const float size = 0.03f * w;
        m.rod({across(lamp.x), lamp.y * h, z - 0.006f * w}, {across(lamp.x), lamp.y * h, z},
              size * 0.62f, paint({0.17f, 0.18f, 0.17f}, 0.5f));
        m.ball(across(lamp.x), lamp.y * h, z - 0.01f * w, size, size, size * 0.6f,
               isLit ? glowing({0.04f, 0.9f, 0.12f}, 0.8f) : glass({0.03f, 0.09f, 0.04f}, 0.05f));
    }
    const Gap& k = front.keys;
    // Three to a row, as on a telephone; the empty labels keep the 0 in the middle of the last
    // row.
    const char* const labels[] = {"1", "2", "3", "4", "5", "6", "7", "8", "9", "", "0", ""};
    m.box(across((k.x1 + k.x2) / 2), k.y1 * h, z - 0.012f * w, (k.x2 - k.x1) * w * 1.08f,
          (k.y2 - k.y1) * h * 1.06f, 0.014f * w, steel(0.6f));
    // The plate behind is 6 percent taller than the keys, so they start 3 percent higher to leave
    // the same margin above and below. They lie 0.0015 * w before it.
    m.panel(across((k.x1 + k.x2) / 2), (k.y1 + 0.03f * (k.y2 - k.y1)) * h, z - 0.0135f * w,
            (k.x2 - k.x1) * w, (k.y2 - k.y1) * h, printed(prints::keys(labels, 3, 4), 0.3f));
}

// A safe whose whole front swings aside, with its wheel and its keys. Behind it there's room for
// something small, on red cloth.
void handleSafe(const Model& m) {
    // All that is fixed to the wall is built here and only when open: a frame of four strips, and
    // behind it the box with its cloth. Closed, buildSafe's front would hide them.
    const float w = m.width, h = m.height, edge = 0.05f * w, wide = w - 2 * edge,
                high = h - 2 * edge, deep = 0.3f * w, rim = 0.004f;
    const bool isOpen = m.is("open");
    if (isOpen) {
        for (float side : {-0.5f, 0.5f})
            m.box(side * (w - edge), 0, -rim, edge, h, 2 * rim, steel(0.4f));
        for (float y : {0.0f, h - edge}) m.box(0, y, -rim, wide, edge, 2 * rim, steel(0.4f));
        m.recess(0, edge, wide, high, deep, steel(0.35f), steel(0.25f));
        m.box(0, edge, 0, wide, 0.012f * w, deep, cloth({0.20f, 0.02f, 0.025f}, 4));
        // The strength goes with the square of the width. In a smaller safe the light is nearer to
        // everything, and without this it would be far too bright.
        m.light(0, 0.8f * h, -0.2f * w, Vec{0.5f, 0.45f, 0.36f} * (w * w), 0.05f * w);
    }
    // Hinged at the left edge like the door in buildSafe: out to the edge, turned by 100 degrees
    // there, then back to the middle.
    const Model front =
        m.part(-w / 2, 0, 0, 1, 1, 1, "", {100, 0, 0}).part(w / 2, 0, 0, w, h, 0.1f);
    // Closed, the front is the model itself; open, it is the swung part. The lamps are in a column
    // between door and keys, from the top down.
    buildSafe(isOpen ? front : m,
              {{0.115f, 0.21f, 0.414f, 0.81f},
               {0.68f, 0.21f, 0.945f, 0.865f},
               {{0.606f, 0.78f}, {0.606f, 0.596f}, {0.606f, 0.424f}, {0.606f, 0.26f}}});
}

// The same front as the other safe, but with the lamps in a row under the door, from left to
// right.
void trapSafe(const Model& m) {
    buildSafe(m, {{0.1f, 0.25f, 0.42f, 0.77f},
                  {0.633f, 0.15f, 0.963f, 0.876f},
                  {{0.087f, 0.105f}, {0.195f, 0.105f}, {0.311f, 0.105f}, {0.417f, 0.105f}}});
}

// A small ship under full sail, lying on its stand. It can't get out, either.
void shipInBottle(const Model& m) {
    // Everything is arranged around z, the middle of the depth, and measured by r, the radius of
    // the bottle's belly.
    const float w = m.width, h = m.height, z = m.depth / 2, r = h * 0.42f;
    for (float x : {-0.28f, 0.18f}) {
        m.box(x * w, 0, z - r * 0.8f, 0.05f * w, h * 0.1f, r * 1.6f, darkWood(1.7f));
        for (float side : {-1.0f, 1.0f})
            m.turned({x * w, h * 0.12f, z + side * r * 0.7f}, {0.05f * w, h * 0.2f, 0.2f * r},
                     {0, side * 30, 0}, darkWood(1.7f));
    }
    const bool isBroken = m.is("broken");
    // A lathe turns its outline around an upright axis, so the part is tipped by 90 degrees to lay
    // the bottle down. Its middle is r above whatever it rests on: the stand, or the ground once
    // it's broken.
    const Model lying = m.part(0, isBroken ? r : h * 0.09f + r, z, 1, 1, 1, "", {0, 0, -90});
    const Material green = glass({0.30f, 0.44f, 0.36f}, 0.93f);
    const float low = -w / 2;
    if (!isBroken) {
        // Pairs of radius and height, from the bottom up. The belly keeps its full radius up to
        // 0.62 of the width, then narrows to the neck; the outline starts and ends at radius 0,
        // which closes the glass.
        lying.lathe({0, low, 0},
                    {{0, 0},
                     {r * 0.9f, 0},
                     {r, w * 0.04f},
                     {r, w * 0.62f},
                     {r * 0.75f, w * 0.7f},
                     {r * 0.3f, w * 0.77f},
                     {r * 0.27f, w * 0.94f},
                     {r * 0.34f, w * 0.95f},
                     {r * 0.34f, w * 0.98f},
                     {0, w * 0.98f}},
                    green);
        // The cork reaches 0.02 * w beyond the glass, which ends at 0.98 * w.
        lying.rod({0, low + w * 0.93f, 0}, {0, low + w, 0}, r * 0.22f, paleWood(0.8f));
    } else {
        // What is left when broken is the bottom, up to 0.13 of the width, and the neck from 0.74
        // on. Between them lie the shards.
        lying.lathe({0, low, 0}, {{0, 0}, {r * 0.9f, 0}, {r, w * 0.04f}, {r, w * 0.13f}}, green);
        // The neck's piece is at most 0.45 * r wide from its axis, so it lies that much above the
        // ground instead of r.
        const Model neck = m.part(0, r * 0.45f, z, 1, 1, 1, "", {0, 0, -90});
        neck.lathe({0, low, 0},
                   {{r * 0.45f, w * 0.74f},
                    {r * 0.3f, w * 0.77f},
                    {r * 0.27f, w * 0.94f},
                    {r * 0.34f, w * 0.95f},
                    {r * 0.34f, w * 0.98f},
                    {0, w * 0.98f}},
                   green);
        Dice dice(11);
        for (int i = 0; i < 26; ++i) {
            const float size = r * dice(0.12f, 0.45f);
            // A shard is lifted by a tenth of its size, because it may be tipped by up to 14
            // degrees and would otherwise sink into the ground at one edge.
            m.turned({dice(-0.46f, 0.46f) * w, 0.004f + size * 0.1f, z + dice(-1.2f, 0.4f) * r},
                     {size, 0.004f, size * dice(0.5f, 1)}, {dice(0, 90), dice(-14, 14), 0},
                     glass({0.5f, 0.72f, 0.58f}, 0.5f));
        }
    }
    // Its mast has broken in the fall.
    const float lean = isBroken ? 38 : 0;
    // The hull leans by 0.4 of what the masts do. Broken, that is about 15 degrees, and as the
    // masts are a part of the ship their 38 come on top.
    const Model ship = m.part(-w * 0.12f, isBroken ? 0 : h * 0.09f + r * 0.5f, z, w * 0.4f,
                              r * 1.3f, r * 0.3f, "", {0, 0, lean * 0.4f});
    const float l = ship.width, tall = ship.height;
    ship.ball(0, tall * 0.14f, 0, l * 0.95f, tall * 0.26f, r * 0.42f, darkWood(2.2f));
    ship.box(0, tall * 0.16f, -r * 0.18f, l * 0.8f, tall * 0.05f, r * 0.36f, paleWood());
    const Material sail = cloth({0.62f, 0.56f, 0.44f});
    const Model masts = ship.part(0, tall * 0.2f, 0, 1, 1, 1, "", {0, 0, lean});
    for (float x : {-0.27f, 0.02f, 0.3f}) {
        masts.rod({x * l, 0, 0}, {x * l, tall * 0.78f, 0}, l * 0.012f, darkWood(2));
        for (float y : {0.08f, 0.42f})
            masts.sheet(
                6, 4,
                [=](float u, float v) {
                    // Two sails to a mast, from 0.08 to 0.38 and from 0.42 to 0.72 of the ship's
                    // height, the upper one narrower. The sine is 0 at both edges and greatest
                    // halfway, so that they belly forward.
                    return Vec{x * l + (u - 0.5f) * l * (0.27f - 0.16f * y), tall * (y + 0.3f * v),
                               -r * (0.06f + 0.12f * sine(v * pi))};
                },
                sail);
    }
}

// Letters cut from newspapers, a crate full and more on the floor. One of them is an eye.
void crateOfLetters(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w * 0.36f), 0, 0, 0.02f, h * 0.9f, d, paleWood(0.8f));
        m.box(0, 0, side < 0 ? 0 : d - 0.02f, w * 0.72f, h * 0.9f, 0.02f, paleWood(0.7f));
    }
    // The heap is highest in the middle, and below the rim at the sides.
    const auto heap = [=](float x, float z) {
        const float across = x / (0.36f * w), along = 2 * z / d - 1;
        return h * (0.86f + 0.22f * (1 - across * across) * (1 - along * along));
    };
    m.sheet(
        20, 16,
        [=](float u, float v) {
            const float x = (u - 0.5f) * 0.7f * w, z = mix(0.01f, d - 0.01f, v);
            // A sheet of paper slightly beneath the heap's surface, so that one doesn't look into
            // an empty crate between the scraps.
            return Vec{x, heap(x, z) - 0.025f * h, z};
        },
        paper(0.45f));
    Dice dice(17);
    const float size = 0.1f * std::min(w, 1.6f * h);
    // The panel starts half its size below the part's origin, so that a scrap turns around its own
    // middle.
    auto scrap = [&](const Vec& place, const Vec& turn, const prints::Print& print) {
        m.part(place.x, place.y, place.z, 1, 1, 1, "", turn)
            .panel(0, -size / 2, 0, size, size, printed(print));
    };
    for (int i = 0; i < 190; ++i) {
        // The first 150 go on the heap; the other 40 lie on the floor in front, flat at 90
        // degrees, which is why their z is 0 or less.
        const bool isInside = i < 150;
        // Drawn for those on the floor as well, though unused there. Leaving them out would change
        // the numbers that the later draws get.
        const float x = dice(-0.31f, 0.31f) * w, z = dice(0.1f, 0.9f) * d;
        const Vec place = isInside ? Vec{x, heap(x, z) + dice(0, 0.02f) * h, z}
                                   : Vec{dice(-0.62f, 0.62f) * w, 0.004f, dice(-0.7f, 0) * d};
        const std::string letter(1, static_cast<char>('A' + dice.below(26)));
        scrap(place, {dice(-60, 60), isInside ? dice(50, 90) : 90, 0},
              prints::label(letter, 200, 200));
    }
    // Placed by the same heap, 0.03 * h above it, and toward the front so that no scrap covers it.
    // The white and the pupil are flat balls, each nearer to the viewer than what lies under it.
    const Model eye =
        m.part(w * 0.08f, heap(w * 0.08f, d * 0.3f) + 0.03f * h, d * 0.3f, 1, 1, 1, "", {0, 55, 0});
    eye.panel(0, -size * 0.5f, 0, size * 1.6f, size, paper());
    eye.ball(0, 0, -0.002f, size * 1.2f, size * 0.6f, 0.004f, porcelain());
    eye.ball(0, 0, -0.005f, size * 0.5f, size * 0.5f, 0.004f, black());
}

// What somebody has left in a cabinet, on a board whose back edge is at z 0 and which is 1.3 times
// as wide as the model.
void belongings(const Model& board) {
    // All measures are in parts of s. In put, z is counted from the back edge toward the viewer,
    // hence the minus.
    const float s = board.width;
    auto put = [&](float x, float z, float w, float h, const char* thing, float turn = 0) {
        buildInto(board.part(x * s, 0, -z * s, w * s, h * s, 0.12f * s, board.state, {turn, 0, 0}),
                  thing);
    };
    if (board.is("medicine")) {
        Dice dice(21);
        // The back row is made 1.2 times as tall and the front one 0.75 times, so that both can be
        // seen: 0.24 to 0.41 behind, 0.15 to 0.26 before. With this step x gives six places to a
        // row.
        for (int row = 0; row < 2; ++row) {
            for (float x = -0.24f; x < 0.38f; x += 0.105f) {
                const float z = row == 0 ? 0.12f : 0.3f,
                            tall = dice(0.2f, 0.34f) * (row ? 0.75f : 1.2f);
                put(x + dice(-0.01f, 0.01f), z, 0.09f, tall, dice() < 0.6f ? "bottle" : "jar");
            }
        }
        // The label has been torn off one bottle, except for what stuck too well.
        const Model large = board.part(0.15f * s, 0, -0.2f * s, 1, 1, 1);
        const float r = 0.076f * s;
        large.lathe({},
                    {{0, 0},
                     {r, 0.005f * s},
                     {r, 0.44f * s},
                     {0.9f * r, 0.47f * s},
                     {0.45f * r, 0.505f * s},
                     {0.34f * r, 0.53f * s},
                     {0.34f * r, 0.56f * s},
                     {0.42f * r, 0.565f * s},
                     {0.42f * r, 0.58f * s},
                     {0, 0.58f * s}},
                    glass({0.05f, 0.14f, 0.07f}, 0.35f));
        large.sheet(
            40, 12,
            [=](float u, float v) {
                // The angle goes from -0.95 to 0.95 around the front, at 1.02 times the bottle's
                // radius so that the glass doesn't swallow the paper. Noise decides how high the
                // remnant reaches at each place.
                const float a = (u - 0.5f) * 1.9f, torn = 0.04f + 0.11f * clouds(u * 7, 2);
                return Vec{sine(a) * 1.02f * r, (0.32f + v * torn) * s, -cosine(a) * 1.02f * r};
            },
            paper(0.5f));
    }
    if (board.is("coats")) {
        const float rail = 0.62f * s;
        board.rod({-0.66f * s, rail, -0.2f * s}, {0.66f * s, rail, -0.2f * s}, 0.012f * s,
                  brass(0.7f));
        const Vec colors[] = {{0.14f, 0.05f, 0.05f}, {0.09f, 0.10f, 0.07f}, {0.16f, 0.10f, 0.06f}};
        const float turns[] = {6, -3, 10};
        for (int i = 0; i < 3; ++i) {
            // From right to left the coats also come forward, by 0.05 * s each, so that they
            // overlap like coats on a rail.
            const float x = (0.3f - 0.27f * static_cast<float>(i)) * s,
                        z = (-0.2f - 0.05f * static_cast<float>(i)) * s;
            board.ring({x, rail, -0.2f * s}, {0.3f, 0, 1}, 0.02f * s, 0.004f * s, steel());
            board.rod({x, rail - 0.02f * s, -0.2f * s}, {x, 0.555f * s, z}, 0.004f * s, steel());
            hangCoat(board.part(x, 0.55f * s, z, 0.28f * s, 0.53f * s, 1, "", {turns[i], 0, 0}),
                     wool(colors[i]), i);
        }
    }
    if (board.is("blankets")) {
        const Vec grey{0.30f, 0.26f, 0.20f}, blue{0.13f, 0.16f, 0.18f}, red{0.25f, 0.10f, 0.08f},
            white{0.34f, 0.31f, 0.25f}, green{0.16f, 0.17f, 0.12f};
        pileUp(board.part(-0.06f * s, 0, -0.39f * s, 0.8f * s, 0.47f * s, 0.31f * s),
               {grey, blue, red, white, blue, green});
        for (int i = 0; i < 5; ++i)
            board.ball((0.44f + 0.035f * static_cast<float>(i % 3)) * s, 0.016f * s,
                       (-0.42f + 0.05f * static_cast<float>(i)) * s, 0.032f * s, 0.032f * s,
                       0.032f * s, porcelain());
    }
    // The clockmaker never finished it: wheels, a drum, a hand that points at nothing.
    if (board.is("clockwork")) {
        board.box(0, 0, -0.36f * s, 0.6f * s, 0.02f * s, 0.24f * s, brass(0.7f));
        for (float x : {-0.27f, 0.27f})
            board.box(x * s, 0, -0.34f * s, 0.02f * s, 0.5f * s, 0.2f * s, brass(0.6f));
        buildInto(board.part(0, 0.03f * s, -0.22f * s, 0.56f * s, 0.5f * s, 0.04f * s, "loose"),
                  "gears");
        // The part is the hand's pivot, turned by -35 degrees. The outline goes from its tail at
        // -0.05 to its tip at 0.22, in front of the gears.
        board.part(0.045f * s, 0.312f * s, -0.285f * s, 1, 1, 1, "", {0, 0, -35})
            .plate({},
                   {{-0.008f * s, -0.05f * s},
                    {0.008f * s, -0.05f * s},
                    {0.005f * s, 0.13f * s},
                    {0.018f * s, 0.15f * s},
                    {0, 0.22f * s},
                    {-0.018f * s, 0.15f * s},
                    {-0.005f * s, 0.13f * s}},
                   0.005f * s, black(2));
    }
}

// The inside of a cabinet, from the front: a board, walls, and the dark above. The state says what
// lies in it.
void insideOfCabinet(const Model& m) {
    // A third of the width is what belongings takes as its unit. Its board is 1.3 times that, so
    // the walls at 0.66 to either side just enclose it.
    const float s = m.width / 3, low = m.height / 2 - s * 0.33f;
    const bool isWhite = m.is("white");
    const Material body = isWhite ? enamelled({0.46f, 0.43f, 0.36f}) : darkWood(1.5f);
    m.panel(0, 0, 0, m.width, m.height,
            isWhite ? enamelled({0.34f, 0.32f, 0.27f}) : darkWood(0.8f));
    for (float side : {-1.0f, 1.0f})
        m.box(side * s * 0.66f, 0, -s * 0.5f, s * 0.06f, m.height, s * 0.5f, body);
    m.box(0, low - s * 0.04f, -s * 0.5f, m.width, s * 0.04f, s * 0.5f, body);
    m.box(0, low + s * 0.86f, -s * 0.5f, m.width, s * 0.04f, s * 0.5f, body);
    // The state goes on unchanged: insideOfCabinet reads nothing but "white" from it, and
    // belongings looks for what to lay out.
    buildInto(m.part(0, low, -0.02f, s, s, s, m.state), "belongings");
}

// A warm lamp on one side and a weaker, bluish one on the other, so that the shadows keep some
// shape.
void lightInside(const Room& room, Dice&) {
    lamp(room, -0.7f, 0.95f, 0.05f, {2.3f, 1.75f, 1.15f}, 0.2f);
    lamp(room, 0.6f, 0.35f, 0.05f, {0.4f, 0.5f, 0.65f}, 0.4f);
}

}  // namespace

// The backdrop's table is found by name among the things below: "board in a cabinet" builds the
// inside, which in turn asks for "belongings". Renaming one of them means changing it where it is
// asked for, here, in insideOfCabinet and in the whole rooms.
Area threeRooms() {
    return {.places =
                {
                    {"inside of a cabinet", {}},
                },
            .backdrops =
                {
                    {"inside of a cabinet", {.table = "board in a cabinet", .lights = lightInside}},
                },
            .things = {
                {"turning painting", {Thing::hangs, {0.6f, 0.5f, 0.05f}, turningPainting, 1.5f}},
                {"dents", {Thing::hangs, {1.3f, 0.7f, 0.01f}, dents, 2.5f}},
                {"wall of letters", {Thing::hangs, {1.6f, 1.1f, 0.01f}, wallOfLetters, 1.5f}},
                {"papered door", {Thing::hangs, {0.95f, 2.1f, 0.05f}, paperedDoor, 1.4f}},
                {"handle safe", {Thing::hangs, {0.7f, 0.35f, 0.1f}, handleSafe, 1.4f}},
                {"trap safe", {Thing::hangs, {0.6f, 0.364f, 0.1f}, trapSafe, 1.4f}},
                {"ship in a bottle", {Thing::top, {0.42f, 0.22f, 0.2f}, shipInBottle, 1.3f}},
                {"crate of letters", {Thing::floor, {0.62f, 0.42f, 0.42f}, crateOfLetters, 1.5f}},
                {"belongings", {Thing::top, {1, 1, 1}, belongings}},
                {"board in a cabinet", {Thing::surface, {1, 1, 1}, insideOfCabinet}},
            }};
}

}  // namespace scenery
