// The equipment of the morgue and the operating rooms.
#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Cloth.h"
#include "Limbs.h"
#include "Places.h"
#include "Prints.h"
#include "Sculpture.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;
using namespace sculpture;

namespace {

// The door of one cold compartment.
void cubbieDoor(const Model& m, int number) {
    // The slab sits at z = 0 and smaller z is nearer to the eye, so the parts that follow stand a
    // few thousandths in front of each other: the raised panel at -0.006, the label's plate at
    // -0.012, its print at -0.0125. Equal depths would leave two surfaces fighting for the same
    // place.
    const float w = m.width, h = m.height;
    m.box(0, 0, 0, w, h, 0.05f, steel(0.82f));
    m.box(0, h * 0.05f, -0.006f, w * 0.9f, h * 0.9f, 0.01f, steel(0.95f));
    // A label, the lever that closes it, two hinges.
    m.box(-w * 0.16f, h * 0.66f, -0.012f, w * 0.4f, h * 0.17f, 0.008f, steel(0.6f));
    m.panel(-w * 0.16f, h * 0.68f, -0.0125f, w * 0.36f, h * 0.13f,
            printed(prints::sign(std::to_string(number))));
    m.box(w * 0.3f, h * 0.4f, -0.03f, w * 0.12f, h * 0.2f, 0.03f, steel(0.7f));
    m.turned({w * 0.24f, h * 0.47f, -0.05f}, {w * 0.34f, h * 0.07f, 0.02f}, {0, 0, 12},
             satin(0.9f));
    // Both hinges are on the left, opposite the lever. The open morgueDrawer swings its door about
    // that same edge, so the two have to change together.
    for (float y : {0.18f, 0.74f})
        m.rod({-w * 0.47f, h * y, -0.012f}, {-w * 0.47f, h * (y + 0.1f), -0.012f}, 0.014f,
              satin(0.7f));
}

// It labels the door in morgueDrawer, and cubbies derives the numbers of its "in order" doors from
// it.
constexpr int ownDrawer = 41;  // the player's

// Lays a grid of equal cells over the wall, then puts a cubbieDoor into those that no gap covers.
// The grid is fitted to the first gap if there is one; otherwise it starts at the wall's lower
// left corner with the usual size of a morgue drawer.
void cubbies(const Model& m) {
    const float out = 0.07f;
    // The name must stay the same as that entry's in hospital(), because the result is
    // dereferenced right away.
    auto [w, h] = cellOf(*findThing("morgue drawer"), m.width, m.height);
    float left = -m.width / 2, low = 0;
    // The corner from which cells are counted for the random door numbers. It belongs to the first
    // gap rather than to the wall, so a wall of another width still gives the same number to the
    // same neighbor.
    const Flat known = m.gaps.empty() ? Flat{left, low} : Flat{m.gaps[0].x1, m.gaps[0].y1};
    if (!m.gaps.empty()) {
        // All are as large as the one that matters, and lined up with it.
        const Gap& gap = m.gaps[0];
        w = gap.x2 - gap.x1;
        h = gap.y2 - gap.y1;
        // Steps back from the gap in whole cells until the wall's left edge is reached. The 0.1
        // forgives a small remainder: a gap that starts 2.05 cells from the edge gives ceil(1.95)
        // = 2 columns and leaves a sliver of 0.05 cells bare. Without it there would be a third
        // column, almost wholly beyond the edge.
        left = gap.x1 - std::ceil((gap.x1 - left) / w - 0.1f) * w;
        low = gap.y1 - std::ceil((gap.y1 - low) / h - 0.1f) * h;
    }
    // Counted from the shifted corner and rounded to the nearest whole cell, so a remainder of
    // 4.05 cells gives 4 doors. At least one is kept, as a wall smaller than half a cell would
    // round to none.
    const int columns = std::max(1, static_cast<int>(std::lround((m.width / 2 - left) / w))),
              rows = std::max(1, static_cast<int>(std::lround((m.height - low) / h)));
    // The steel front stands 0.07 before the room's wall and has the same gaps. morgueDrawer uses
    // the same distance and the same steel for its own frame, so that the two join without a step.
    buildWall(m.part(0, 0, -out, 1, 1, 1), -m.width / 2, m.width / 2, m.height, m.gaps,
              steel(0.42f));
    // These strips close the space between the steel front and the wall behind it, at the sides
    // and then below and above. The horizontal ones are 0.06 longer than the wall, which covers
    // the ends of the two upright ones, each 0.03 wide.
    for (float side : {-1.0f, 1.0f})
        m.box(side * (m.width / 2 + 0.015f), -0.02f, -out - 0.01f, 0.03f, m.height + 0.04f,
              out + 0.01f, steel(0.5f));
    for (float y : {-0.03f, m.height})
        m.box(0, y, -out - 0.01f, m.width + 0.06f, 0.03f, out + 0.01f, steel(0.5f));
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // The middle of the cell in x but its lower edge in y, which is how boxes and parts
            // are placed here.
            const float x = left + (static_cast<float>(column) + 0.5f) * w,
                        y = low + static_cast<float>(row) * h;
            // The cell is shrunk by a tenth on each side before it is compared. A neighbor that
            // merely shares an edge with the gap thus keeps its door, even if rounding makes them
            // overlap by a hair.
            const bool isTaken = std::any_of(m.gaps.begin(), m.gaps.end(), [&](const Gap& g) {
                return x + w * 0.4f > g.x1 && x - w * 0.4f < g.x2 && y + h * 0.9f > g.y1 &&
                       y + h * 0.1f < g.y2;
            });
            const Model door = m.part(x, y + h * 0.03f, -out - 0.03f, w * 0.95f, h * 0.94f, 0.05f);
            // The one that matters has the same neighbors from afar and from close by.
            const float place = noiseAt(roundDown((x - w / 2 - known.x) / w + 50.5f),
                                        roundDown((y - known.y) / h + 50.5f));
            // Counts from left to right and from the top row down, though `row` itself grows
            // upwards. The top left door is 34, and the player's 41 falls on the eighth cell: with
            // 5 columns, that is the third one in the second row. Cells taken by a gap are counted
            // too, so their numbers are left out rather than passed on to the next door.
            const int inOrder = ownDrawer - 7 + (rows - 1 - row) * columns + column;
            if (!isTaken)
                cubbieDoor(door, m.is("in order") ? inOrder : 100 + roundDown(place * 88));
        }
    }
}

// The only one with a lock. It is the player's own.
void morgueDrawer(const Model& m) {
    // `out` and the proportions of the door below repeat those in cubbies. If they differ, this
    // drawer no longer lines up with the doors around it.
    const float w = m.width, h = m.height, out = 0.07f;
    // Its frame continues that of its neighbors.
    buildWall(m.part(0, 0, -out, 1, 1, 1), -w / 2, w / 2, h,
              {{-w * 0.47f, h * 0.04f, w * 0.47f, h * 0.96f}}, steel(0.42f));
    if (!m.is("open")) {
        cubbieDoor(m.part(0, h * 0.03f, -out - 0.03f, w * 0.95f, h * 0.94f, 0.05f), ownDrawer);
        // `front` is as far out as the label's plate on the door, 0.006 before the raised panel,
        // so the lock lies on the panel and not inside it. The keyhole is a round disc and a slot
        // that overlap, both 0.002 further out.
        const float x = w * 0.34f, y = h * 0.25f, front = -out - 0.042f, plate = w * 0.11f;
        m.box(x, y - plate * 0.75f, front, plate, plate * 1.5f, 0.02f, brass(1.3f));
        m.rod({x, y + plate * 0.15f, front - 0.002f}, {x, y + plate * 0.15f, front}, plate * 0.2f,
              nothing());
        m.box(x, y - plate * 0.4f, front - 0.002f, plate * 0.16f, plate * 0.5f, 0.004f, nothing());
        return;
    }
    // The recess fills exactly the hole in the frame, which runs from -0.47 to 0.47 of the width
    // and from 0.04 to 0.96 of the height. It begins at the frame, so its back is 1.9 - 0.07 =
    // 1.83 behind the wall.
    const Model inside = m.part(0, h * 0.04f, -out, w * 0.94f, h * 0.92f, 1.9f);
    inside.recess(0, 0, inside.width, inside.height, 1.9f, steel(0.4f), steel(0.2f));
    // A part of its own, turned by a right angle about the hole's left edge. The door is then
    // placed half its width aside, 0.47 of 0.94, so that its edge and not its middle is on the
    // axis.
    const Model hinge = m.part(-w * 0.47f, h * 0.03f, -out - 0.02f, 1, 1, 1, "", {90, 0, 0});
    cubbieDoor(hinge.part(w * 0.47f, 0, 0, w * 0.94f, h * 0.94f, 0.05f), ownDrawer);
    // The tray that a body lies on.
    const float high = h * 0.24f, reach = 0.62f;
    // The tray sticks out by 0.62 and reaches 1.7 inwards, which ends it 0.13 before the back of
    // the recess.
    m.box(0, high, -reach, w * 0.91f, 0.012f, reach + 1.7f, steel(0.85f));
    for (float side : {-1.0f, 1.0f})
        m.box(side * w * 0.455f, high, -reach, 0.014f, h * 0.09f, reach + 1.7f, steel(1.05f));
    m.box(0, high, -reach - 0.012f, w * 0.93f, h * 0.1f, 0.014f, steel(1.05f));
    m.rod({-w * 0.15f, high + h * 0.05f, -reach - 0.05f},
          {w * 0.15f, high + h * 0.05f, -reach - 0.05f}, 0.01f, chrome());
    // A faint light within the recess, since little of the room's own light gets in there.
    m.light(w * 0.1f, h * 0.8f, 0.25f, {0.05f, 0.06f, 0.06f}, 0.05f);
}

// Blood that has stood for so long that it thickens along its rim.
prints::Print stillBlood() {
    // Painted at the first call and shared from then on.
    static const prints::Print print = [] {
        Canvas c(256, 256);
        c.paint([](double x, double y) {
            const auto u = static_cast<float>(x) / 256, v = static_cast<float>(y) / 256;
            // `in` is the distance from the nearest edge, made uneven by noise. `thick` is 1.35
            // right at the rim, falls to 0.35 between 0.05 and 0.08, and to 0 beyond 0.09, which
            // gives a dark crust with a paler band inside it.
            const float in = std::min({u, 1 - u, v, 1 - v}) + 0.22f * (clouds(u * 5, v * 5) - 0.5f),
                        thick = smooth(0.05f, 0.02f, in) + 0.35f * smooth(0.09f, 0.08f, in);
            return Ink{mix(0.62f, 0.30f, thick), mix(0.17f, 0.07f, thick),
                       mix(0.15f, 0.06f, thick)};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// A basin let into the floor, seen from above.
void drain(const Model& m) {
    // Three forms come out of this: a basin with a tiled rim, full or empty, and a flush one
    // without rim or floor of its own. With `rim` at 0 the same formulas serve for the flush one.
    const bool isFlush = m.is("flush");  // a lid in the room's own floor
    // The rim is 7 percent of the width, but 0.09 at most: a width of 1 gives 0.07, while 1.4
    // would give 0.098 and is cut to 0.09.
    const float w = m.width, d = m.depth, rim = isFlush ? 0 : std::min(0.09f, w * 0.07f);
    const Material tiles{{0.40f, 0.42f, 0.38f}, Pattern::tiles, 0.5f, 0.6f};
    if (!isFlush) {
        for (float side : {-1.0f, 1.0f}) m.box(side * (w - rim) / 2, 0, 0, rim, 0.07f, d, tiles);
        for (float z : {0.0f, d - rim}) m.box(0, 0, z, w, 0.07f, rim, tiles);
        // A strip along the tiles' inner edge.
        const Material strip = paint({0.27f, 0.29f, 0.27f}, 0.3f);
        // 0.071 high against the tiles' 0.07, so that the strip shows on top of the rim instead of
        // flickering within it.
        for (float side : {-1.0f, 1.0f})
            m.box(side * (w / 2 - rim), 0, rim, 0.008f, 0.071f, d - 2 * rim, strip);
    }
    const float x = w * 0.37f, z = d * 0.7f, r = std::min(0.14f, w * 0.065f);
    if (!m.is("empty")) {
        // The body of the blood, up to 0.045. The rippled surface below starts at that height and
        // hides its flat top.
        m.box(0, 0.012f, rim, w - 2.1f * rim, 0.033f, d - 2 * rim, blood());
        // It mirrors the room, upside down and red, but too dully to show the joints between the
        // tiles. It ripples where something rises.
        Material still = printed(stillBlood(), 0.76f);
        still.isMetal = still.isBlood = true;
        m.sheet(
            64, 64,
            [=](float u, float v) {
                // In depth the surface goes a tenth of the rim's width into the tiles at both
                // ends, so that no crack opens there. The ripples are circles around the drain at
                // x and z, about 0.18 apart (2 pi / 34), and they weaken with the distance from
                // it.
                const Vec at{(u - 0.5f) * (w - 2 * rim), 0, mix(0.9f * rim, d - 0.9f * rim, v)};
                const float out = std::hypot(at.x - x, at.z - z);
                return at + Vec{0,
                                0.045f + 0.007f * clouds(at.x * 1.3f, at.z * 1.3f) +
                                    0.0016f * decay(2.2f * out) * sine(34 * out),
                                0};
            },
            still);
        // Rings and bubbles over the drain, where it would run off if it could.
        for (float out : {0.8f, 1.25f, 1.8f})
            m.ring({x, 0.0455f, z}, {0, 1, 0}, r * out, 0.005f, blood());
        // A fixed seed, so that the bubbles are in the same places whenever the scene is built.
        Dice dice(3);
        for (int i = 0; i < 22; ++i) {
            const float turn = dice(0, 2 * pi), out = r * dice(0, 1.1f), size = dice(0.01f, 0.04f);
            m.ball(x + cosine(turn) * out, 0.047f, z + sine(turn) * out, size, size * 0.7f, size,
                   blood());
        }
        // A full basin hides its floor, the lid and the dried traces, so these are built just for
        // the empty one.
        return;
    }
    if (!isFlush)
        m.part(0, 0.012f, rim, 1, 1, 1, "", {0, 90, 0})
            .panel(0, 0, 0, w - 2 * rim, d - 2 * rim,
                   {{0.33f, 0.27f, 0.23f}, Pattern::tiles, 0.5f, 0.6f});
    // A flat lid with slots, so that nobody takes it for a wheel.
    m.rod({x, 0.013f, z}, {x, 0.0175f, z}, r * 1.08f, paint({0.13f, 0.14f, 0.14f}, 0.4f));
    // Each slot is a chord of a circle with the radius sqrt(0.72) = 0.85 r, inside the lid's 1.08
    // r. The outermost ones are 0.78 r aside and get half a length of sqrt(0.72 - 0.61) = 0.33 r.
    // A fourth slot on either side would be 1.04 r aside and put a negative number under the root.
    for (int i = -3; i <= 3; ++i) {
        const float aside = static_cast<float>(i) * r * 0.26f,
                    half = std::sqrt(0.72f * r * r - aside * aside);
        m.box(x, 0.0172f, z + aside - r * 0.06f, 2 * half, 0.0012f, r * 0.12f, nothing());
    }
    // The traces lie 0.0005 above the basin's tiles, turned flat in the same way as these.
    Material left = stain(prints::drained(), 0.6f);
    left.isBlood = true;
    m.part(0, 0.0125f, rim, 1, 1, 1, "", {0, 90, 0}).panel(0, 0, 0, w - 2 * rim, d - 2 * rim, left);
}

// The height of the padding's upper side. It has to agree with gurney(), where the padding starts
// at top - 0.01 and is 0.05 thick. For a height of 1.15 the first term is cut to 0.82, and the
// result is 0.86.
float paddingOf(const Vec& gurney) { return std::min(0.82f, gurney.y * 0.72f) + 0.04f; }

// The sheet over somebody who lies on the gurney, on his back, with one arm beside it.
Falling overDead(const Vec& size) {
    // Describes the body as a distance function and lets a flat sheet sink onto it. The lambdas
    // capture by value because they outlive this call inside the result.
    const float w = size.x, d = size.z, top = paddingOf(size), tall = 0.92f * w;
    // Turns a point on the gurney into the frame of an upright figure. Its height runs along x
    // with the head at -tall / 2 and the feet at tall / 2, its breadth along z, and its back is
    // down. The limbs are given in fractions of the body's height, so their distances are
    // multiplied by `tall` before they are compared. The least distance joins body, bridges and
    // padding into one shape.
    const auto distance = [=](const Vec& p) {
        const Vec lying{p.z - d / 2, tall / 2 - p.x, top + 0.06f * tall - p.y};
        // The sheet is taut from leg to leg, and from arm to chest, where a hollow would cut the
        // blood on it in two.
        const float toChest = limb(lying / tall, {-0.077f, 0.72f, 0}, {-0.085f, 0.62f, 0}, 0.047f,
                                   0.044f),
                    toLeg = limb(lying / tall, {0, 0.5f, 0}, {0, 0.06f, 0.01f}, 0.06f, 0.03f);
        return std::min({personAt(lying, tall, true), tall * toChest, tall * toLeg,
                         block(p, {0, top - 0.2f, d / 2}, {w / 2 + 0.02f, 0.2f, d / 2}, 0.012f)});
    };
    const auto flat = [=](float u, float v) {
        // The sheet is larger than the gurney, by 0.17 at either end and 0.3 along either side,
        // which is the part that hangs down. The small terms with the other coordinate set it
        // slightly askew, as if laid by hand.
        const float x = (u - 0.5f) * (w + 0.34f), z = (v - 0.5f) * (d + 0.6f);
        return Vec{x - 0.03f * z, top + 0.01f, d / 2 + z + 0.04f * x};
    };
    // Below the hips there is some cloth to spare, for a few long folds down from the legs.
    const auto folded = [laid = laidOver(flat, distance)](float u, float v) {
        // The spare cloth is limited to the legs: it sets in at u = 0.5, is fullest from 0.6 to
        // 0.8 and is gone at 0.92. It grows from the middle towards the long sides.
        const float more = 0.035f * smooth(0.5f, 0.6f, u) * smooth(0.92f, 0.8f, u) *
                           smooth(-0.1f, 0.3f, std::abs(v - 0.5f));
        // One plus a sine is never below 0, so the folds can lift the cloth, by up to 0.07, but
        // not push it into the body.
        return laid(u, v) + Vec{0, more * (1 + sine(42 * u + 6 * v + 4 * clouds(u * 2, v * 2))), 0};
    };
    // gurney() divides by the same 140 and 100 to place the blood on this grid, so change them in
    // both places.
    return {.columns = 140, .rows = 100, .spread = folded, .distance = distance};
}

// Blood that has come through a sheet and run down it. It is dry at its edges.
prints::Print soaked() {
    static const prints::Print print = [] {
        Canvas c(256, 256);
        // The stain is a ragged spot around (0.5, 0.26). Below that point the vertical distance is
        // multiplied by `tongue`, which stretches the spot: a factor of 0.5 lets the edge at 0.235
        // reach 0.47 further down, to v = 0.73, ahead of the noise.
        c.paint([](double x, double y) {
            const auto u = static_cast<float>(x) / 256, v = static_cast<float>(y) / 256;
            const float torn =
                0.3f * (clouds(u * 3, v * 4) - 0.5f) + 0.07f * (clouds(u * 17, v * 17) - 0.5f);
            // It has run on down the cloth, in tongues.
            const float tongue = v < 0.26f ? 0.9f : mix(0.75f, 0.16f, clouds(u * 9, 7)),
                        spot = std::hypot(u - 0.5f, tongue * (v - 0.26f)) + torn,
                        deep = smooth(0.23f, 0.11f, spot), wet = smooth(0.235f, 0.215f, spot);
            // The last value is how much of the cloth is covered. It is 0 outside the spot, about
            // 0.6 at its dry edge and 0.96 where it is deepest, so that the weave still shows
            // through a little.
            return Ink{mix(0.34f, 0.2f, deep), mix(0.09f, 0.006f, deep), mix(0.05f, 0.006f, deep),
                       wet * (0.6 + 0.36 * deep)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return print;
}

// Serves both the bare gurney and the one with a body, depending on the state "empty". The frame
// comes first, then either the straps or the sheet, and finally the blood and the arm.
void gurney(const Model& m) {
    // The same formula as in paddingOf, without the 0.04 of padding above it. The sheet would
    // float or sink if one of them changed alone.
    const float w = m.width, d = m.depth, top = std::min(0.82f, m.height * 0.72f);
    m.box(0, top - 0.04f, 0, w, 0.03f, d, steel(0.75f));
    m.box(0, top - 0.01f, 0.02f, w * 0.97f, 0.05f, d - 0.04f, leather({0.07f, 0.09f, 0.085f}));
    for (float side : {-1.0f, 1.0f}) {
        for (float z : {0.05f, d - 0.05f}) {
            m.rod({side * w * 0.42f, 0.12f, z}, {side * w * 0.34f, top - 0.04f, z}, 0.014f,
                  steel(0.8f));
            // The axle is 0.06 high and the tire reaches 0.045 + 0.016 from it, so the wheels just
            // touch the floor.
            m.ring({side * w * 0.42f, 0.06f, z}, {0, 0, 1}, 0.045f, 0.016f, rubber());
        }
        m.rod({side * w * 0.5f, top + 0.02f, 0.04f}, {side * w * 0.5f, top + 0.02f, d - 0.04f},
              0.013f, chrome());
    }
    m.rod({-w * 0.4f, 0.28f, 0.06f}, {w * 0.4f, 0.28f, 0.06f}, 0.01f, steel(0.7f));
    if (m.is("empty")) {
        // The straps rise to top + 0.045, just above the padding at top + 0.04, and overhang it by
        // 0.01 in front and behind, so that they seem to go around it.
        for (float x : {-0.2f, 0.2f})
            m.box(x * w, top - 0.03f, -0.01f, 0.05f, 0.075f, d + 0.02f,
                  leather({0.16f, 0.09f, 0.05f}));
        return;
    }
    // simulatedCloth below is asked for with the same model and the same function, so the stain
    // follows the cloth that was let fall here.
    letFall(m, overDead, cloth({0.44f, 0.44f, 0.395f}));
    // The covered body stays in a censored scene; the blood and the bare arm are left out.
    if (m.scene.isCensored) return;
    // Built on the cloth's own grid, so that the stain lies on it everywhere.
    const Cloth& sheet = simulatedCloth(m, overDead);
    // 56 by 100 steps over 28 columns and 50 rows of the cloth, two for each cell. Every second
    // point therefore falls on one of the cloth's own, and the stain bends where the cloth bends.
    // It is lifted by 0.002 upwards and to the front.
    m.sheet(
        56, 100,
        [&](float u, float v) {
            return sheet((36 + 28 * u) / 140, (10 + 50 * v) / 100) + Vec{0, 0.002f, -0.002f};
        },
        stain(soaked()));
    // One arm has slipped out from under it.
    const Material dead = skin(0.95f);
    // Elbow and wrist are offsets from the shoulder, so the arm can be moved as a whole. The
    // hand's part is placed at the wrist, where the forearm ends.
    const Vec shoulder{-w * 0.15f, top + 0.02f, 0.12f},
        elbow = shoulder + Vec{0.02f, -0.14f, -0.065f},
        wrist = shoulder + Vec{0.045f, -0.355f, -0.08f};
    buildArm(m, shoulder, elbow,
             m.part(wrist.x, wrist.y, wrist.z, 0.18f, 0.18f, 0.18f, "", {152, 0, 4}), 1, 0.35f,
             dead);
}

// Blood that has run over the edge of the padding, down to the steel below, and dripped from there.
void bloodOnTable(const Model& m, float top) {
    // The front edges of padding and steel in operatingTable, where they are 0.8 and 0.82 of the
    // depth and centered: they begin at 0.1 and 0.09 of it. The 0.002 brings the blood just in
    // front of them.
    const float pad = m.depth * 0.1f - 0.002f, plate = m.depth * 0.09f - 0.002f;
    constexpr float middle = 0.3f;
    Material drying = blood();
    drying.shine = 0.5f;
    m.sheet(
        120, 2,
        [=](float u, float v) {
            // A puddle in polar coordinates: u goes around it, v from the middle outwards. The
            // noise is read along a circle, so that the outline at u = 1 meets the one at u = 0
            // without a jump.
            const float turn = u * 2 * pi, c = cosine(turn), s = sine(turn),
                        out = v * (0.05f + 0.07f * clouds(c + 3, s) + 0.02f * clouds(c * 3, s * 3));
            // The middle of the puddle is 0.05 behind the edge of the padding. What would reach
            // past that edge is pressed flat against it, and there the runs below begin. The limit
            // of 0.415 keeps the puddle on the middle pad, which ends at 0.424 for a table 1.9
            // wide.
            return Vec{std::min(0.415f, middle + 1.1f * c * out),
                       top + 0.0165f + 0.001f * (1 - v * v), std::max(pad, pad + 0.05f + s * out)};
        },
        drying);
    for (const auto& [x, z, size] : {std::tuple{-0.1f, 0.12f, 0.006f},
                                     {-0.075f, 0.15f, 0.004f},
                                     {0.03f, 0.17f, 0.005f},
                                     {0.09f, 0.13f, 0.008f},
                                     {0.1f, 0.16f, 0.003f}})
        m.rod({middle + x, top + 0.015f, pad + z}, {middle + x, top + 0.0165f, pad + z}, size,
              drying);
    // Offset, width and length of each run. The padding's front ends at top - 0.045 and the
    // steel's at top - 0.075. A run of 0.055 stops at top - 0.0385, still on the padding, while
    // one of 0.094 gets to top - 0.0775, just past the steel.
    for (const auto& [x, wide, run] : {std::tuple{-0.062f, 0.006f, 0.04f},
                                       {-0.036f, 0.011f, 0.094f},
                                       {-0.012f, 0.005f, 0.055f},
                                       {0.008f, 0.008f, 0.094f},
                                       {0.05f, 0.013f, 0.094f},
                                       {0.067f, 0.005f, 0.03f}}) {
        m.sheet(
            2, 60,
            [&](float u, float v) {
                // Wide where it leaves the edge; it ends in a drop.
                const float shape = 0.7f + 1.6f * decay(v * run * 120) +
                                    0.5f * decay(power((v - 0.92f) / 0.06f, 2)),
                            end = std::sqrt(std::max(0.0f, 1 - power(v, 30))),
                            y = top + 0.0165f - v * run;
                // The steel sticks out further than the padding, so a run jumps forward to its
                // front where the padding ends. `end` stays near 1 almost to the tip and closes
                // the run there.
                return Vec{
                    middle + x + 0.003f * sine(v * 7 + x * 90) + (u - 0.5f) * wide * shape * end, y,
                    y > top - 0.044f ? pad : plate};
            },
            drying);
        // Just the runs that get past the steel drip on the floor: a large spot under each and a
        // small one beside it.
        if (run < 0.09f) continue;
        for (float off : {0.0f, 0.02f})
            m.rod({middle + x + off, 0.0005f, plate - off}, {middle + x + off, 0.003f, plate - off},
                  wide * (off > 0 ? 0.6f : 1.6f), blood());
    }
}

// The pads are centered in depth, with the steel slightly deeper than the leather. bloodOnTable
// relies on these sizes and heights.
void operatingTable(const Model& m) {
    const float w = m.width, d = m.depth, top = std::min(0.88f, m.height);
    m.lathe({0, 0, d / 2},
            {{0.34f, 0},
             {0.32f, 0.05f},
             {0.12f, 0.09f},
             {0.1f, top * 0.5f},
             {0.14f, top * 0.52f},
             {0.14f, top - 0.1f}},
            steel(0.7f));
    const Material pad = leather({0.045f, 0.06f, 0.055f});
    // Position and width as fractions of the table's width, and the tilt in degrees. The two outer
    // sections are tilted in opposite directions and the middle one is level.
    for (const auto& [x, wide, turn] :
         {std::tuple{-0.36f, 0.24f, -7.0f}, {0.0f, 0.46f, 0.0f}, {0.37f, 0.25f, 6.0f}}) {
        m.turned({x * w, top - 0.06f, d / 2}, {wide * w, 0.03f, d * 0.82f}, {0, 0, turn}, steel());
        m.turned({x * w, top - 0.015f, d / 2}, {wide * w * 0.97f, 0.06f, d * 0.8f}, {0, 0, turn},
                 pad);
    }
    // The straps reach top + 0.025, which is 0.01 above the leather. Each has a loose end that
    // hangs down in front and a buckle on top.
    for (float x : {-0.17f, 0.08f, 0.34f}) {
        m.box(x * w, top - 0.05f, d * 0.07f, 0.05f, 0.075f, d * 0.86f,
              leather({0.18f, 0.10f, 0.055f}));
        m.turned({x * w, top - 0.13f, d * 0.06f}, {0.05f, 0.2f, 0.008f}, {0, 7, 4},
                 leather({0.18f, 0.10f, 0.055f}));
        m.box(x * w, top + 0.015f, d * 0.3f, 0.065f, 0.015f, 0.05f, chrome());
    }
    m.rod({-w * 0.5f, top - 0.1f, d * 0.08f}, {w * 0.5f, top - 0.1f, d * 0.08f}, 0.012f, chrome());
    bloodOnTable(m, top);
}

void operatingLamp(const Model& m) {
    const float r = std::min(m.width / 2, m.height * 0.9f);
    m.tube({{0.1f, m.height + 2, 0.4f},
            {0.1f, m.height * 1.35f, 0.4f},
            {0.3f * m.width, m.height * 1.1f, 0.2f},
            {0.05f, m.height * 0.66f, 0.05f}},
           0.022f, steel(0.8f));
    // Shade, bulbs, handle and spotlight are all built in this tilted part, so the light keeps
    // pointing where the lamp does.
    const Model head = m.part(0, m.height * 0.42f, 0, m.width, m.height, m.depth, "", {0, 24, 0});
    head.lathe(
        {0, 0, 0},
        {{r, 0}, {r, r * 0.08f}, {r * 0.8f, r * 0.26f}, {r * 0.25f, r * 0.34f}, {0, r * 0.36f}},
        paint(Vec{0.42f, 0.44f, 0.41f} * (m.is("dark") ? 0.4f : 1), 0.5f));
    head.lathe({0, 0, 0}, {{0, 0.002f}, {r * 0.97f, 0.002f}}, paint({0.2f, 0.2f, 0.19f}, 0.5f));
    // "off" puts out the bulbs and the light; "dark" above merely darkens the shade's paint.
    const bool isOff = m.is("off");
    for (int i = 0; i < 7; ++i) {
        // The first six bulbs form a ring, 60 degrees apart, and the seventh is in the middle. The
        // fourth glows at 0.25 instead of 3.2, as if it were about to fail.
        const float turn = static_cast<float>(i) * pi / 3, out = i == 6 ? 0 : r * 0.62f;
        head.rod({cosine(turn) * out, -0.012f, sine(turn) * out},
                 {cosine(turn) * out, 0.01f, sine(turn) * out}, r * 0.23f,
                 isOff ? glass({0.2f, 0.2f, 0.2f}, 0.2f)
                       : glowing({1.0f, 0.96f, 0.82f}, i == 3 ? 0.25f : 3.2f));
        head.ring({cosine(turn) * out, -0.01f, sine(turn) * out}, {0, 1, 0}, r * 0.24f, r * 0.025f,
                  chrome(0.8f));
    }
    head.rod({0, -0.16f, 0}, {0, -0.01f, 0}, 0.016f, chrome());
    // One wide spotlight stands for all the bulbs. It starts below their glass, which ends at
    // -0.012, so that they aren't in its way.
    if (!isOff) head.spotlight({0, -0.05f, 0}, {0, -1, -0.15f}, {5.2f, 5.0f, 4.3f}, 62, r * 0.7f);
}

void instruments(const Model& m) {
    const float top = m.height * 0.94f, w = m.width, d = m.depth;
    m.box(0, top, 0, w, 0.01f, d, steel(1.0f));
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w / 2 - 0.005f), top, 0, 0.01f, 0.035f, d, steel());
        for (float z : {0.03f, d - 0.03f}) {
            m.rod({side * w * 0.46f, 0.06f, z}, {side * w * 0.46f, top, z}, 0.012f, steel(0.8f));
            m.ball(side * w * 0.46f, 0.03f, z, 0.06f, 0.06f, 0.03f, rubber());
        }
    }
    m.box(0, top, d - 0.01f, w, 0.035f, 0.01f, steel());
    m.box(0, top, 0, w, 0.018f, 0.008f, steel());
    m.box(0, top * 0.35f, 0.02f, w * 0.9f, 0.012f, d - 0.04f, steel(0.7f));
    // Turned to lie flat, 0.001 above the tray, whose upper side is at top + 0.01.
    m.part(0, top + 0.011f, d * 0.06f, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, w * 0.9f, d * 0.86f, cloth({0.17f, 0.27f, 0.24f}));
    // Polished once; it no longer mirrors.
    const Material metal{.color = {0.62f, 0.63f, 0.64f}, .shine = 0.7f, .isMetal = true};
    Dice dice(8);
    // One tool for each 0.07 of width, so 10 on a tray 0.75 wide. The minimum of 7 ensures that
    // each of the five kinds appears.
    const int count = std::max(7, roundDown(w / 0.07f));
    for (int i = 0; i < count; ++i) {
        // The tools are spread evenly over 84 percent of the width, each in the middle of its
        // share. With 10 of them on 0.75, the first is at (0.05 - 0.5) * 0.75 * 0.84 = -0.28.
        const float x = ((static_cast<float>(i) + 0.5f) / static_cast<float>(count) - 0.5f) * w *
                        0.84f,
                    y = top + 0.018f, long1 = dice(0.5f, 0.72f) * d, z = d * 0.12f + dice(0, 0.06f);
        const int kind = i % 5;
        // The shaft that the kinds have in common; what follows adds the part that tells them
        // apart.
        m.rod({x, y, z}, {x + dice(-0.01f, 0.01f), y, z + long1 * 0.7f}, 0.0055f, metal, 0.8f);
        if (kind == 0)  // a scalpel
            m.turned({x, y, z + long1 * 0.82f}, {0.016f, 0.003f, long1 * 0.3f}, {4, 0, 0}, metal);
        if (kind == 1) {  // scissors
            m.rod({x + 0.016f, y, z}, {x - 0.01f, y, z + long1}, 0.0045f, metal);
            for (float side : {0.0f, 0.024f})
                m.ring({x + side - 0.002f, y, z - 0.012f}, {0, 1, 0}, 0.012f, 0.0035f, metal);
        }
        if (kind == 2) {  // a saw
            m.turned({x, y, z + long1 * 0.5f}, {0.05f, 0.003f, long1 * 0.94f}, {0, 0, 0}, metal);
            m.turned({x, y, z}, {0.035f, 0.022f, 0.09f}, {0, 0, 0}, darkWood(2));
        }
        if (kind == 3)
            m.tube({{x, y, z + long1 * 0.7f},
                    {x, y, z + long1 * 0.85f},
                    {x + 0.02f, y, z + long1},
                    {x + 0.035f, y, z + long1 * 0.9f}},
                   0.0045f, metal);  // hook
        if (kind == 4)
            m.rod({x, y + 0.004f, z + long1 * 0.3f}, {x, y + 0.004f, z + long1 * 0.75f}, 0.011f,
                  glass({0.4f, 0.1f, 0.08f}, 0.5f));  // syringe
    }
    // The profile goes up the outside and back down the inside, which gives the bowl a wall and a
    // floor instead of a bare shell.
    m.lathe({w * 0.4f, top + 0.01f, d * 0.7f},
            {{0.05f, 0}, {0.075f, 0.045f}, {0.072f, 0.046f}, {0.045f, 0.006f}, {0, 0.006f}}, metal);
}

// The cutting edge of a knife, from where it begins to bend (0) to its tip (1).
float bladeEdge(float t) { return mix(0.019f, -0.014f, t * t * t); }

// Blood that has run down a blade and dried there.
void stainBlade(const Model& tool, float tip) {
    Material dried = stain(prints::bloodOnBlade(), 0.15f);
    dried.isBlood = true;
    tool.sheet(
        8, 16,
        [=](float u, float v) {
            // v runs from the tip upwards. The factor 0.99 stops just short of the tip, where the
            // edge has come over to the blade's back and no width is left.
            const float t = 0.99f * (1 - v);
            // The same curve as the blade's outline in knife(), so the blood ends at the cutting
            // edge. At -0.0029 it is also in front of the groove, which starts at -0.0026.
            return Vec{mix(-0.0145f, bladeEdge(t), u), mix(tip * 0.6f, tip, t), -0.0029f};
        },
        dried);
}

// Tools hang by their handles, which start at y = 0 and are `grip` long. `tip` is their lowest
// point, below 0.
void knife(const Model& tool, float grip, float tip) {
    const Material haft = darkWood(1.8f);
    tool.box(0, -grip, -0.009f, 0.026f, grip, 0.018f, haft);
    for (float y : {0.25f, 0.75f}) tool.ball(0, -grip * y, -0.01f, 0.008f, 0.008f, 0.005f, brass());
    tool.box(0, -grip - 0.008f, -0.01f, 0.03f, 0.012f, 0.02f, steel(0.8f));
    // The outline begins with the two corners at the handle and follows the cutting edge to the
    // tip; the straight back closes it. The edge bends with the cube of t: half way it has moved
    // from 0.019 to just 0.015, at the tip to -0.014.
    std::vector<Flat> blade{{-0.016f, -grip}, {0.017f, -grip}};
    for (int i = 0; i <= 8; ++i) {
        const float t = static_cast<float>(i) / 8;
        blade.push_back({bladeEdge(t), mix(tip * 0.6f, tip, t)});
    }
    tool.plate({}, blade, 0.004f, chrome(0.9f));
    // The groove. `tip` is negative, so its height is positive: with grip 0.12 and tip -0.36 it is
    // 0.295 - 0.12 = 0.175, which ends it right at the handle.
    tool.box(-0.006f, tip * 0.82f, -0.0026f, 0.004f, -tip * 0.82f - grip, 0.001f, steel(0.7f));
}

void saw(const Model& tool, float grip, float tip) {
    const Material haft = darkWood(2.1f);
    // A closed handle, wide enough for a hand.
    tool.tube({{-0.03f, -grip, 0},
               {-0.035f, -grip * 0.4f, 0},
               {0, -0.005f, 0},
               {0.035f, -grip * 0.4f, 0},
               {0.04f, -grip, 0}},
              0.012f, haft);
    tool.box(0.004f, -grip - 0.012f, -0.011f, 0.1f, 0.022f, 0.022f, haft);
    std::vector<Flat> outline{{-0.042f, tip}, {-0.046f, -grip}, {0.044f, -grip}};
    constexpr int teeth = 26;
    // Two points for each tooth: its point, 0.006 out, and half a step later the notch behind it.
    // The last notch comes at t = 1, level with the tip, where the outline closes. The edge comes
    // in from 0.044 to 0.02, so the blade gets narrower.
    for (int i = 0; i < teeth; ++i) {
        const float t = (static_cast<float>(i) + 0.5f) / teeth, edge = mix(0.044f, 0.02f, t);
        outline.push_back({edge + 0.006f, mix(-grip, tip, t)});
        outline.push_back({edge, mix(-grip, tip, t + 0.5f / teeth)});
    }
    tool.plate({}, outline, 0.003f, steel(1.05f));
}

void boneHook(const Model& tool, float tip) {
    tool.rod({-0.045f, -0.012f, 0}, {0.045f, -0.012f, 0}, 0.013f, darkWood(2));
    // The lowest point is at `tip`; from there the hook bends up again to 0.76 of that depth.
    tool.tube({{0, -0.012f, 0},
               {0, tip * 0.72f, 0},
               {0.012f, tip * 0.93f, 0},
               {0.045f, tip, 0},
               {0.075f, tip * 0.9f, 0},
               {0.07f, tip * 0.76f, 0}},
              0.006f, chrome(), 0.35f);
}

void shears(const Model& tool, float grip, float tip) {
    // Both halves come from one mirrored description. Below the pivot the signs are reversed, so
    // each blade lies across from its handle, and the offset in z lets one pass before the other.
    for (float side : {-1.0f, 1.0f}) {
        // The shears hang from a loop that is tied to both handles.
        tool.tube({{side * 0.021f, -0.042f, 0}, {side * 0.016f, -0.02f, 0}, {0, 0.004f, 0}},
                  0.0022f, leather({0.16f, 0.085f, 0.045f}));
        tool.tube({{side * 0.02f, -0.03f, 0},
                   {side * 0.038f, -grip * 0.8f, 0},
                   {side * 0.012f, -grip * 1.5f, 0},
                   {0, -grip * 1.7f, 0}},
                  0.008f, rubber({0.16f, 0.03f, 0.025f}));
        tool.plate({0, 0, side * 0.003f},
                   {{side * 0.006f, -grip * 1.55f},
                    {-side * 0.02f, -grip * 1.75f},
                    {-side * 0.026f, tip * 0.8f},
                    {-side * 0.002f, tip},
                    {0, -grip * 1.8f}},
                   0.005f, steel(1.05f));
    }
    tool.ball(0, -grip * 1.68f, -0.008f, 0.018f, 0.018f, 0.01f, chrome());
}

void mallet(const Model& tool, float tip) {
    tool.rod({0, 0, 0}, {0, tip, 0}, 0.011f, darkWood(2.2f));
    // The head's middle is 0.03 above the tip, which is the radius of its end faces, so that they
    // reach down exactly to `tip`.
    tool.rod({-0.05f, tip + 0.03f, 0}, {0.05f, tip + 0.03f, 0}, 0.027f, steel(0.85f));
    for (float side : {-1.0f, 1.0f})
        tool.rod({side * 0.05f, tip + 0.03f, 0}, {side * 0.058f, tip + 0.03f, 0}, 0.03f,
                 steel(1.05f));
}

// Tools in rows on the wall, ready to be used.
void toolBoard(const Model& m) {
    m.box(0, 0, -0.02f, m.width, m.height, 0.02f, steel(0.5f));
    // One row for each 0.5 of height, rounded, and never none.
    const int rows = std::max(1, static_cast<int>(std::lround(m.height / 0.5f)));
    const float cell = m.height / static_cast<float>(rows), size = std::min(cell * 0.8f, 0.4f);
    const int columns = std::max(3, roundDown(m.width / (size * 0.34f)));
    Dice dice(8);
    for (int i = 0; i < rows * columns; ++i) {
        const float x =
            (static_cast<float>(i % columns) + 0.5f) * m.width / static_cast<float>(columns) -
            m.width / 2;
        // The rail is a tenth of a cell below the row's upper end, and a tool is at most 0.8 of a
        // cell long. Even the longest one thus ends within its own row. `tip` is negative because
        // the tools are built downwards from the rail.
        const float rail = m.height - (static_cast<float>(i / columns) + 0.1f) * cell,
                    grip = size * 0.3f, tip = -size * dice(0.8f, 1);
        if (i % columns == 0)
            m.rod({-m.width * 0.48f, rail, -0.035f}, {m.width * 0.48f, rail, -0.035f}, 0.006f,
                  chrome(0.8f));
        m.tube({{x, rail, -0.04f}, {x, rail - 0.012f, -0.06f}, {x, rail + 0.006f, -0.072f}}, 0.003f,
               chrome());
        // A tilt of up to two degrees, so that the tools don't hang like printed ones. Length and
        // tilt come from the same dice in turn; another draw in between would change the tools
        // after it.
        const Model tool = m.part(x, rail, -0.06f, 1, 1, 1, "", {0, 0, dice(-2, 2)});
        switch (i % 5) {
            case 0:
                knife(tool, grip, tip);
                // Knives have the numbers 0, 5, 10 and so on, so the odd ones are every other
                // knife.
                if (i % 2 == 1) stainBlade(tool, tip);
                break;
            case 1:
                saw(tool, grip, tip);
                break;
            case 2:
                boneHook(tool, tip);
                break;
            case 3:
                shears(tool, grip * 0.9f, tip);
                break;
            default:
                mallet(tool, tip * 0.85f);
        }
    }
}

void lightBox(const Model& m) {
    m.box(0, 0, -0.07f, m.width, m.height, 0.07f, enamelled({0.40f, 0.41f, 0.38f}));
    const bool isOff = m.is("off");
    // Films are about 0.8 times as wide as they are high. A box of 0.8 by 0.5 gives 1.6 / 0.8 = 2
    // of them, and a narrow one still gets one.
    const int sheets = std::max(1, static_cast<int>(std::lround(m.width / m.height / 0.8f)));
    const float w = m.width * 0.92f / static_cast<float>(sheets);
    for (int i = 0; i < sheets; ++i) {
        const float x = (static_cast<float>(i) + 0.5f - static_cast<float>(sheets) / 2) * w;
        // The model's own image replaces the usual x-rays on every film. Otherwise the second film
        // differs from the rest.
        m.panel(x, m.height * 0.07f, -0.072f, w * 0.97f, m.height * 0.86f,
                printed(m.image ? m.image : prints::xray(i == 1), 0.3f, isOff ? 0 : 1.5f));
    }
    if (!isOff) m.light(0, m.height / 2, -0.3f, {0.45f, 0.65f, 0.75f}, 0.25f);
}

void drip(const Model& m) {
    const float h = m.height, z = m.depth / 2;
    // Five feet, 1.257 = 2 pi / 5 apart.
    for (int i = 0; i < 5; ++i)
        m.rod({0, 0.05f, z},
              {cosine(static_cast<float>(i) * 1.257f) * m.width * 0.5f, 0.03f,
               z + sine(static_cast<float>(i) * 1.257f) * m.width * 0.4f},
              0.012f, steel(0.7f));
    m.rod({0, 0.05f, z}, {0, h, z}, 0.011f, satin());
    m.tube(
        {{-0.12f, h - 0.06f, z}, {-0.11f, h, z}, {0, h, z}, {0.11f, h, z}, {0.12f, h - 0.06f, z}},
        0.007f, satin());
    // The bag hangs on the hook by a loop, and narrows to the hose.
    m.ring({-0.12f, h - 0.066f, z}, {0, 0, 1}, 0.014f, 0.004f, rubber({0.3f, 0.3f, 0.28f}));
    m.sheet(
        16, 12,
        [=](float u, float v) {
            // The bag's outline: half as wide at the top, full from a quarter of the way down, and
            // narrowed to a tenth at the bottom. There, at h - 0.28, it closes around the hose,
            // which starts slightly higher, at h - 0.27.
            const float t = u * 2 * pi, wide = std::min({1.0f, 0.5f + 2 * v, 0.1f + 5 * (1 - v)});
            return Vec{-0.12f + 0.055f * cosine(t) * wide, h - 0.08f - 0.2f * v,
                       z + 0.022f * sine(t) * std::min(1.0f, 0.2f + 5 * (1 - v))};
        },
        m.is("blood") ? blood() : glass({0.35f, 0.38f, 0.34f}, 0.6f));
    m.tube({{-0.12f, h - 0.27f, z},
            {-0.14f, h * 0.6f, z},
            {-0.05f, h * 0.4f, z - 0.05f},
            {-0.2f, h * 0.3f, z - 0.1f}},
           0.005f, rubber({0.3f, 0.26f, 0.2f}));
}

void wheelchair(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth, seat = h * 0.5f, r = h * 0.3f;
    for (float side : {-1.0f, 1.0f}) {
        const float x = side * w * 0.46f;
        // The tire reaches 0.95 r + 0.016 from the axle at height r. For the usual height of 0.98,
        // r is 0.294 and the tire 0.295, so it stands on the floor.
        m.ring({x, r, d * 0.62f}, {1, 0, 0}, r * 0.95f, 0.016f, rubber());
        m.ring({x + side * 0.03f, r, d * 0.62f}, {1, 0, 0}, r * 0.82f, 0.007f, chrome());
        // Ten spokes, 0.628 = 2 pi / 10 apart.
        for (int i = 0; i < 10; ++i)
            m.rod({x, r, d * 0.62f},
                  {x, r + cosine(static_cast<float>(i) * 0.628f) * r * 0.92f,
                   d * 0.62f + sine(static_cast<float>(i) * 0.628f) * r * 0.92f},
                  0.003f, chrome(0.8f));
        m.ring({x * 0.9f, 0.07f, d * 0.1f}, {1, 0, 0}, 0.06f, 0.014f, rubber());
        // One bent pipe from the front wheel up to the armrest, back along it, and up behind the
        // backrest to the handle.
        m.tube({{x * 0.86f, 0.12f, d * 0.1f},
                {x * 0.86f, seat + 0.15f, d * 0.11f},
                {x * 0.86f, seat + 0.2f, d * 0.17f},
                {x * 0.86f, seat + 0.2f, d * 0.62f},
                {x * 0.86f, seat + 0.25f, d * 0.71f},
                {x * 0.86f, h, d * 0.82f},
                {x * 0.86f, h + 0.01f, d}},
               0.012f, chrome());
        m.box(x * 0.86f, seat + 0.2f, d * 0.14f, 0.05f, 0.03f, d * 0.5f, black(3));
        m.turned({x * 0.5f, 0.1f, 0}, {w * 0.3f, 0.015f, 0.15f}, {0, -15, 0}, steel(0.7f));
        m.rod({x * 0.8f, 0.1f, 0.02f}, {x * 0.84f, seat, d * 0.2f}, 0.01f, chrome());
    }
    const Material hide = leather({0.13f, 0.045f, 0.035f});
    m.sheet(
        10, 8,
        [=](float u, float v) {
            // The seat sags by 0.035 in the middle and is fixed at the sides, where the sine is 0.
            // The backrest bulges to the rear in the same way.
            return Vec{(u - 0.5f) * w * 0.78f, seat - 0.035f * sine(u * pi),
                       d * (0.14f + 0.56f * v)};
        },
        hide);
    m.sheet(
        10, 8,
        [=](float u, float v) {
            return Vec{(u - 0.5f) * w * 0.78f, seat + 0.06f + (h - seat - 0.08f) * v,
                       d * (0.72f + 0.09f * v) + 0.04f * sine(u * pi)};
        },
        hide);
}

void gasBottle(const Model& m) {
    const float r = m.width / 2, h = m.height, z = m.depth / 2;
    m.lathe({0, 0, z},
            {{r * 0.95f, 0},
             {r, 0.02f},
             {r, h * 0.74f},
             {r * 0.75f, h * 0.84f},
             {r * 0.26f, h * 0.89f},
             {r * 0.24f, h * 0.93f}},
            enamelled(m.is("green") ? Vec{0.07f, 0.19f, 0.10f} : Vec{0.15f, 0.18f, 0.17f}));
    m.rod({0, h * 0.92f, z}, {0, h, z}, r * 0.2f, brass());
    m.ring({0, h, z}, {0, 1, 0}, r * 0.35f, r * 0.06f, iron(1.6f));
}

}  // namespace

// The table of what this equipment is called, how it is placed, its usual size and the function
// that builds it. cubbies looks up "morgue drawer" here for the size of its cells.
Things hospital() {
    using enum Thing::Placing;
    return {
        {"cubbies", {hangs, {2.0f, 1.7f, 0.1f}, cubbies, 20}},
        {"morgue drawer", {hangs, {0.68f, 0.56f, 0.1f}, morgueDrawer, 1.6f, "open"}},
        {"drain", {lies, {1.4f, 0.05f, 0.9f}, drain, 9}},
        {"dead body", {floor, {2.0f, 1.15f, 0.75f}, gurney, 1.5f}},
        {"gurney",
         {floor,
          {2.0f, 1.0f, 0.7f},
          [](const Model& m) {
              // Works on a copy, as the model passed in is const. The space keeps "empty" a word
              // of its own after whatever the state already says; gurney() then leaves out the
              // body that it builds for "dead body".
              Model empty = m;
              empty.state += " empty";
              gurney(empty);
          },
          1.5f}},
        {"operating table", {floor, {1.9f, 0.95f, 0.65f}, operatingTable, 1.5f}},
        {"operating lamp", {ceiling, {0.8f, 0.6f, 0.8f}, operatingLamp, 1.5f}},
        {"instrument tray", {floor, {0.75f, 0.9f, 0.45f}, instruments, 5}},
        {"instruments", {hangs, {1.2f, 0.5f, 0.08f}, toolBoard, 9}},
        {"light box", {hangs, {0.8f, 0.5f, 0.08f}, lightBox, 2.2f}},
        {"drip", {floor, {0.5f, 1.8f, 0.5f}, drip, 1.6f}},
        {"wheelchair", {floor, {0.62f, 0.98f, 0.9f}, wheelchair, 1.25f}},
        {"gas bottle", {floor, {0.26f, 1.3f, 0.26f}, gasBottle, 1.5f}},
    };
}

}  // namespace scenery
