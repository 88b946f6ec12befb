// The rooms beside the sanctuary's hall, each built as a whole: bathroom, kitchen and bedroom. One
// sees the same things from every side, and from close by what one saw from afar.
//
// x runs east, z north, and both are those of the hall: the bathroom lies north of it, the kitchen
// east of it, and the bedroom north of the kitchen.
#include <array>

#include "../interface/Canvas.h"
#include "../scenery/Clothes.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// A room's inner faces in meters, in the hall's x and z; the floor lies at 0 and the ceiling at
// `high`. enclose() reads `moved` as north, east, south, west, so a room that gives its own four
// numbers must keep that order. The kitchen and the bedroom leave it out and take the numbers
// below.
struct Walls {
    float west, east, south, north, high;
    // By how many tiles the pattern is moved on each wall, clockwise from the northern one, so that
    // no two have the same cracks.
    std::array<int, 4> moved{0, 37, 74, -37};
};
// What is cut out of each wall, measured from west to east or from south to north.
struct Holes {
    // A wall left out here stays whole. Callers name the lists in designated initializers, which
    // C++ accepts only in the order of this declaration: north, east, south, west.
    std::vector<Gap> north, east, south, west;
};

// The material comes by value, so the caller's own stays unmoved. The move is added to any shift
// it already has, in whole tiles of 0.15 times the scale, so the joints keep their places and only
// the cracks change. At the bathroom's scale of 0.9 a tile is 0.135 wide, and 479 of them make
// 64.665.
Material shifted(Material wall, int tiles) {
    wall.shift += static_cast<float>(tiles) * 0.15f * wall.scale;
    return wall;
}

// Builds the shell alone: floor, ceiling, four walls and their skirting boards. What fills the
// holes is put there by the callers or by things of their own, and must be given the same
// measures.
void enclose(const Model& m, const Walls& in, const Holes& holes, const Material& wall,
             const Material& floor, float board, const Material& boards) {
    layFloor(m, in.west, in.east, in.south, in.north, floor);
    layCeiling(m, in.west, in.east, in.south, in.north, in.high, oldCeiling());
    const auto raise = [&](float facing, float at, float from, float to,
                           const std::vector<Gap>& cut, int moved) {
        // The one Side, with its cuts, serves both the wall and its skirting board, so the two
        // cannot disagree about where the wall is or where it is cut.
        const Side side = sideOf(m, facing, at, from, to, cut);
        build(side, in.high, shifted(wall, moved));
        skirt(side, board, boards);
    };
    // A wall faces into the room, so the northern one looks south. For the northern and southern
    // walls `at` is a z and the span runs along x; for the other two it is the other way round.
    raise(toSouth, in.north, in.west, in.east, holes.north, in.moved[0]);
    raise(toWest, in.east, in.south, in.north, holes.east, in.moved[1]);
    raise(toNorth, in.south, in.west, in.east, holes.south, in.moved[2]);
    raise(toEast, in.west, in.south, in.north, holes.west, in.moved[3]);
}

// A pane, wet and blue with night. Somewhere behind it are branches.
prints::Print frostedPane() {
    // Painted on the first call only; each later window gets the same picture, since painting it
    // means working out 180 by 220 pixels of noise.
    static const prints::Print print = [] {
        Canvas c(180, 220);
        c.paint([](double px, double py) {
            const auto x = static_cast<float>(px) / 180, y = static_cast<float>(py) / 220;
            // Both coordinates run from 0 to 1 over the pane. The glow is centered on 0.7 and
            // 0.25. The noise for the runs is stretched, 22 across against 1.5 along y, and so
            // turns into long streaks of water.
            const float moon = decay(9 * ((x - 0.7f) * (x - 0.7f) + (y - 0.25f) * (y - 0.25f))),
                        branches = smooth(0.46f, 0.6f, clouds(x * 3 + 2 * y, y * 2.2f + 4)),
                        runs = clouds(x * 22, y * 1.5f);
            // Where the branches are full, 0.6 of the light is left. The streaks change it from
            // 0.8, where their noise is 0, to 1.2, where it is 1. The three colors share this one
            // factor, so the pane keeps its blue tint in light and dark.
            const double light =
                (0.5f + 0.9f * moon) * (1 - 0.4f * branches) * (0.8f + 0.4f * runs);
            return Ink{0.21 * light, 0.27 * light, 0.35 * light};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return print;
}

// Moonlight through a real window, so that its bars cast their shadows where they must. The moon is
// placed so that the middle of its light falls on `to`.
struct Moonlight {
    // Measured along the wall as in Holes: x1 and x2 are x values in a northern or southern wall,
    // but z values in an eastern or western one.
    Gap window;        // in its wall
    float facing, at;  // that wall, as for sideOf()
    Vec to;
    Vec color;
};
// Builds the window's frame, bars and pane, then adds the moon as a spotlight beyond them. Call it
// after the scene's lights have been cleared, or its light is lost. `to` must not be the window's
// own middle, as the direction to the moon is taken from the difference.
void shine(const Model& m, const Moonlight& l) {
    // Tells along which axis the wall runs, and so whether the window's middle is an x and `at` a
    // z, or the reverse. For the bathroom's window the middle is x 0.475, with w 0.55 and h 0.8.
    const bool isAcross = l.facing == toSouth || l.facing == toNorth;
    const float middle = (l.window.x1 + l.window.x2) / 2, w = l.window.x2 - l.window.x1,
                h = l.window.y2 - l.window.y1;
    // The frame starts at the middle of the window's lower edge and is turned with the wall. From
    // here on x runs along the wall and negative z comes into the room, so the same numbers serve
    // all four directions.
    const Model frame = m.part(isAcross ? middle : l.at, l.window.y1, isAcross ? l.at : middle, w,
                               h, 0.1f, "", {l.facing, 0, 0});
    const Material paint = wood(0.62f);
    for (float side : {-1.0f, 1.0f}) {
        frame.box(side * w / 2, -0.04f, -0.03f, 0.07f, h + 0.08f, 0.12f, paint);
        frame.box(0, side < 0 ? -0.04f : h - 0.03f, -0.03f, w, 0.07f, 0.12f, paint);
    }
    // One column for each half meter, but at least two, so that even a narrow window has an
    // upright bar. The bathroom's, 0.55 wide, would get one and is raised to two, with a bar in
    // the middle; the kitchen's southern one, 1.6 wide, gets three columns and two bars.
    const int columns = std::max(2, roundDown(w / 0.5f));
    for (int i = 1; i < columns; ++i)
        frame.box((static_cast<float>(i) / static_cast<float>(columns) - 0.5f) * w, 0, 0.02f,
                  0.045f, h, 0.03f, paint);
    for (float y : {0.33f, 0.67f}) frame.box(0, h * y, 0.02f, w, 0.035f, 0.03f, paint);
    frame.box(0, -0.07f, -0.12f, w + 0.16f, 0.035f, 0.16f, paint);
    // Set at the back of the bars, which reach from 0.02 to 0.05, so that they stand out in front
    // of the pane when seen from the room.
    frame.panel(0, 0, 0.045f, w, h, printed(frostedPane(), 0, 0.7f));

    // The window's middle in the room's own coordinates, no longer in those of the frame, because
    // the moon and its target are given in the room's.
    const Vec at{isAcross ? middle : l.at, (l.window.y1 + l.window.y2) / 2,
                 isAcross ? l.at : middle};
    constexpr float away = 9;
    // The moon lies on the line from `to` through the window's middle, 9 meters beyond the window.
    // Moving `to` therefore moves the moon as well, and the beam still passes through the middle.
    const Vec moon = at + normalized(at - l.to) * away;
    // Multiplying by the squared distance makes up for the light's falloff, so `color` is the
    // brightness wanted at `to`, however far that is. For the bathroom the distance is about 4 + 9
    // = 13, which gives a factor of about 169.
    const float far = length(l.to - moon), size = std::sqrt(w * w + h * h) / 2;
    // The cone is just wide enough for the window: half its diagonal over the distance, taken as
    // an angle, with 15 percent to spare. The bathroom's window has a half diagonal of 0.485,
    // which makes about 3.6 degrees.
    m.spotlight(moon, l.to, l.color * (far * far), 1.15f * size / away * 180 / pi, 0.09f);
}

// Cloth over a rail or an edge: some of it hangs down in front, the rest behind.
void drape(const Model& m, float wide, float before, float behind, float thick,
           const Material& material) {
    m.sheet(
        48, 30,
        [=](float u, float v) {
            // `along` is the way over the rail, from -before at the front hem to +behind at the
            // other. Within `thick` of the middle the cloth lies flat, and beyond that it drops.
            // The towel on the tub has 0.36 in front and a thickness of 0.034, so its front hem
            // hangs 0.326 down. 1 + sine is never negative, so folds swing only outward and don't
            // cut into what the cloth hangs on.
            const float along = v * (before + behind) - before,  // 0 on top
                drop = std::max(0.0f, std::abs(along) - thick), out = along < 0 ? -1.0f : 1.0f,
                        fold = std::min(0.02f, 0.08f * drop) * (1 + sine(u * 19 + out + 2 * v));
            // The cloth narrows by 8 percent for each meter it hangs. Negative z is the front, as
            // everywhere here.
            return Vec{(u - 0.5f) * wide * (1 - 0.08f * drop), -drop - 0.004f * sine(u * 11),
                       out * (std::min(std::abs(along), thick) + fold)};
        },
        material);
}

// ---- The bathroom.

// The tiles are moved so that hardly a crack runs where one looks closely: from near, cracks look
// like cables.
constexpr Walls bath{-3.0f, 0.95f, 4.85f, 8.45f, 2.7f, {479, 1552, 472, 430}};
// The side of a bathroom tile in meters. The wall's pattern is scaled by it, and the cracked tiles
// in buildBathroom() are placed in multiples of it: they reach from -17 to -12 tiles along x and
// from 1 to 5 in height. A change here moves both together.
constexpr float tile = 0.135f;
// A Gap is left, bottom, right, top. The door's gap has its middle at -1.675 and is 0.95 wide, and
// the door that buildBathroom() puts there repeats these numbers; change them together.
constexpr Gap bathDoor{-2.15f, 0, -1.2f, 2.1f}, bathWindow{0.2f, 1.3f, 0.75f, 2.1f};

// Somebody's washing.
void washingBasket(const Model& m) {
    // `r` is the radius at the rim; at the bottom the basket has 0.88 of it.
    const float r = 0.21f, h = 0.52f;
    // Eighteen rings stacked from the floor to the rim. Odd ones stand out 4 millimeters and are
    // of another shade, which looks like weaving, and each leans a little by its number. The last
    // one is thicker and makes the rim.
    for (int i = 0; i <= 17; ++i) {
        const float y = h * static_cast<float>(i) / 17;
        m.ring({0, y + 0.01f, 0}, {0.01f * sine(static_cast<float>(i) * 3), 1, 0},
               r * (0.88f + 0.12f * y / h) + (i % 2 ? 0.004f : 0), i == 17 ? 0.016f : 0.013f,
               paleWood(i % 2 ? 0.62f : 0.8f));
    }
    // A flattened ball just below the rim, so that only a heap of cloth shows above it and the
    // basket needs no inside.
    m.ball(0, h * 0.96f, 0, r * 1.8f, 0.2f, r * 1.8f, cloth({0.33f, 0.32f, 0.29f}, 2));
    drape(m.part(0.07f, h + 0.05f, -r * 0.9f, 1, 1, 1, "", {14, 0, 0}), 0.2f, 0.3f, 0.14f, 0.03f,
          cloth({0.20f, 0.045f, 0.04f}, 2));
}

// A child's gown, as hospitals have them, hung over a chair to dry. One sees the chair's back. No
// number stands on it: beside a safe it would be taken for a code.
void gownOnChair(const Model& m) {
    // The chair reaches from z -0.22 to 0.24, with its back at the far end. The gown hangs behind
    // that at 0.27, and its wire goes up over the top edge, which is 0.95 high.
    buildInto(m.part(0, 0, -0.22f, 0.42f, 0.95f, 0.46f), "chair");
    const Material linen = cloth({0.42f, 0.50f, 0.49f}, 1.5f);
    // The gown hangs low enough for the chair to be seen above it.
    m.tube({{0, 0.86f, 0.27f}, {0, 0.96f, 0.26f}, {0, 0.975f, 0.21f}, {0, 0.95f, 0.17f}}, 0.005f,
           steel(1.2f));
    // Turned half round, so that the gown's front looks away from the chair.
    hangGown(m.part(0, 0.86f, 0.27f, 0.36f, 0.7f, 1, "", {180, 0, 0}), linen);
}

// The model's foot is on the floor at the wall, so heights are true ones and negative z comes out
// of the wall. The robe hangs at 1.67, and its loop goes up from there and over the hook.
void robeOnHook(const Model& m) {
    m.tube({{0, 1.72f, 0}, {0, 1.7f, -0.06f}, {0, 1.75f, -0.08f}}, 0.009f, brass(0.7f));
    hangRobe(m.part(0, 1.67f, -0.09f, 0.42f, 1.1f, 1), wool({0.105f, 0.05f, 0.055f}));
    m.tube({{0, 1.67f, -0.09f}, {0, 1.72f, -0.09f}, {0.015f, 1.74f, -0.07f}, {0, 1.755f, -0.06f}},
           0.004f, steel());
}

// Three toothbrushes; one is for a child.
void toothGlass(const Model& m) {
    // The shelf's top lies 2 millimeters below 0, so that glass and bottle can stand at height 0
    // without sharing a face with it.
    m.box(0, -0.012f, -0.11f, 0.3f, 0.01f, 0.11f, glass({0.4f, 0.5f, 0.48f}, 0.5f));
    for (float side : {-1.0f, 1.0f})
        m.rod({side * 0.12f, -0.02f, -0.08f}, {side * 0.12f, -0.02f, 0}, 0.006f, chrome(0.8f));
    m.lathe({0.06f, 0, -0.055f},
            {{0.026f, 0}, {0.034f, 0.1f}, {0.032f, 0.1f}, {0.024f, 0.006f}, {0, 0.006f}},
            glass({0.5f, 0.58f, 0.56f}, 0.72f));
    // Direction of the lean, height and color. Only the first entry names std::tuple, since the
    // type of the whole list is deduced from it.
    for (const auto& [turn, tall, color] : {std::tuple{0.4f, 0.17f, Vec{0.32f, 0.04f, 0.03f}},
                                            {2.6f, 0.165f, Vec{0.45f, 0.42f, 0.33f}},
                                            {4.6f, 0.115f, Vec{0.06f, 0.17f, 0.27f}}}) {
        // Foot and tip lie on opposite sides of the glass's axis, so that each brush leans across
        // it. The first one is about 0.019 from the axis at the height of the rim, inside the
        // inner radius of 0.032.
        const Vec foot{0.06f - cosine(turn) * 0.012f, 0.01f, -0.055f - sine(turn) * 0.012f},
            tip{0.06f + cosine(turn) * 0.045f, tall, -0.055f + sine(turn) * 0.03f};
        m.rod(foot, tip, 0.0042f, paint(color, 0.5f));
        m.turned(tip, {0.012f, 0.026f, 0.011f}, {turn * 50, 0, -10}, paint({0.5f, 0.48f, 0.4f}));
    }
    m.lathe(
        {-0.07f, 0, -0.055f},
        {{0.03f, 0}, {0.033f, 0.03f}, {0.02f, 0.06f}, {0.011f, 0.07f}, {0.011f, 0.1f}, {0, 0.1f}},
        glass({0.20f, 0.10f, 0.03f}, 0.35f));
}

// What came off the hands of whoever has washed there.
void dirtInSteelSink(const Model& m) {
    // The drain is measured from a foot that buildBathroom() gives the same x, z and turn as the
    // steel sink. Should that sink be moved, the dirt has to move with it.
    const Model drain = m.part(-0.04f, -0.167f, 0.286f, 1, 1, 1);
    Model wide = drain;
    // Only this copy is stretched, so the dirt spreads to 2.2 times its width while the drain
    // itself, built from the unstretched model, stays round.
    wide.right = wide.right * 2.2f;
    pool(wide, 0, 0, 0.036f, 3, wet({0.06f, 0.026f, 0.012f}));
    drain.rod({0, 0, 0}, {0, 0.004f, 0}, 0.019f, steel(0.8f));
    // A thin disc that reflects nothing, a millimeter above the steel one and narrower, makes a
    // ring of steel around a dark hole.
    drain.rod({0, 0.004f, 0}, {0, 0.005f, 0}, 0.014f, nothing());
}

// The pipes that bring the water and take it away.
void plumbing(const Model& m) {
    // This works in the room's coordinates, not in those of a part, so the pipes' ends are tied to
    // where tub, toilet and steel basin stand and don't follow when one of these is moved.
    const Material lead = enamelled({0.27f, 0.27f, 0.24f}), copper = brass(0.42f);
    const float wall = bath.west + 0.05f;
    // Along the corner and on to the tub's tap.
    m.tube({{wall, bath.high, 7.0f},
            {wall, 1.2f, 7.0f},
            {wall, 0.72f, 6.98f},
            {wall + 0.02f, 0.68f, 6.74f}},
           0.017f, copper);
    m.rod({wall, 0, 7.12f}, {wall, bath.high, 7.12f}, 0.032f, lead);
    for (float y : {0.5f, 1.5f, 2.4f})
        m.ring({wall, y, 7.12f}, {0, 1, 0}, 0.033f, 0.012f, iron(1.4f));
    // To the cistern.
    m.tube({{0.1f, 0, bath.south + 0.08f},
            {0.1f, 0.42f, bath.south + 0.08f},
            {0.07f, 0.47f, bath.south + 0.08f},
            {-0.04f, 0.47f, bath.south + 0.08f}},
           0.012f, copper);
    m.rod({-0.004f, 0.47f, bath.south + 0.08f}, {0.016f, 0.47f, bath.south + 0.08f}, 0.022f,
          copper);
    // Beneath the steel basin.
    m.tube({{0.7f, 0.62f, 6.4f}, {0.7f, 0.38f, 6.4f}, {0.78f, 0.3f, 6.4f}, {0.93f, 0.36f, 6.4f}},
           0.028f, chrome(0.5f));
    for (float z : {6.3f, 6.5f})
        m.rod({bath.east - 0.03f, 0.12f, z}, {bath.east - 0.03f, 0.8f, z}, 0.011f, copper);
}

// Meters per pixel in the close-up of the safe, which shows everything that the mirror hides.
constexpr float safePixel = 0.46f / 935;
// Turns a pixel of the close-up into a point on the northern wall. Pixel 607.5, 348.5 is the
// middle and falls on x -0.82, height 1.55, which is also the middle of the mirror at rest. y is
// subtracted because pixels count downward.
Vec behindMirror(float x, float y) {
    return {-0.82f + (x - 607.5f) * safePixel, 1.55f - (y - 348.5f) * safePixel, bath.north};
}
// Used for the hole in the wall as well as for the safe set into it, so the two fit. Its 365 by
// 365 pixels are about 0.18 meters square, from x -1.05 to -0.87, which the mirror at rest covers,
// as it reaches from -1.07 to -0.57.
Gap safeHole() {
    const Vec low = behindMirror(140, 531), high = behindMirror(505, 166);
    return {low.x, low.y, high.x, high.y};
}

// A safe as wide as a hand. It is opened with the keys beside it; nobody needs its dial anymore.
void safeBehindMirror(const Model& m) {
    const Material body = paint({0.10f, 0.125f, 0.115f}, 0.5f);
    // Everything is derived from the size of the part. `dw` and `dh` are the opening that is left
    // inside the rim.
    const float w = m.width, h = m.height, rim = 0.06f * w, dw = w - 2 * rim, dh = h - 2 * rim;
    for (float side : {-1.0f, 1.0f}) m.box(side * (w - rim) / 2, 0, -0.004f, rim, h, 0.1f, body);
    for (float y : {0.0f, h - rim}) m.box(0, y, -0.004f, w, rim, 0.1f, body);
    // The inside is built only when the safe is open; shut, the leaf hides it.
    if (m.is("open")) m.recess(0, rim, dw, dh, 0.3f, steel(0.35f), steel(0.3f));
    for (float y : {0.2f, 0.8f})
        m.rod({-dw / 2, rim + dh * y - 0.012f, -0.007f}, {-dw / 2, rim + dh * y + 0.012f, -0.007f},
              0.004f, steel(0.6f));

    // The leaf's foot is at the hinges on the left, so the turn of 28 degrees swings it about that
    // edge. On the leaf x therefore counts from the hinges, from 0 to dw, and not from the middle.
    const Model leaf = m.part(-dw / 2, rim, -0.004f, 1, 1, 1, "", {m.is("open") ? 28.0f : 0, 0, 0});
    leaf.box(dw / 2, 0, 0, dw * 0.98f, dh * 0.99f, 0.016f, body);
    leaf.box(dw / 2, dh * 0.08f, -0.003f, dw * 0.84f, dh * 0.84f, 0.004f, body);
    const Vec dial{dw * 0.36f, dh * 0.52f, -0.009f};
    const float r = dw * 0.19f;
    leaf.rod(dial, dial + Vec{0, 0, 0.007f}, r, black());
    leaf.ring(dial + Vec{0, 0, 0.004f}, {0, 0, 1}, r, 0.0025f, steel(0.8f));
    // Twenty marks, 18 degrees apart, each a part turned about the dial's middle. Every fifth is
    // longer, but both kinds end at 0.9 of the radius: 0.76 + 0.14 and 0.64 + 0.26.
    for (int i = 0; i < 20; ++i)
        leaf.part(dial.x, dial.y, dial.z, 1, 1, 1, "", {0, 0, 18 * static_cast<float>(i)})
            .box(0, r * (i % 5 ? 0.76f : 0.64f), -0.0004f, 0.0011f, r * (i % 5 ? 0.14f : 0.26f),
                 0.001f, porcelain());
    leaf.rod(dial - Vec{0, 0, 0.011f}, dial, r * 0.36f, steel(0.8f));
    const Vec hub{dw * 0.76f, dh * 0.52f, -0.016f};
    leaf.rod(hub, hub + Vec{0, 0, 0.016f}, 0.006f, steel(0.7f));
    leaf.rod(hub + Vec{0, 0.006f, 0}, hub - Vec{0, dh * 0.24f, 0}, 0.0042f, steel(0.9f));
}

// The mirror slides along the wall to the right once something heavy stands beside it. Behind it is
// a safe.
void mirrorOfBathroom(const Model& m) {
    // This is built apart from the room, which leaves only the hole in the wall. Safe, keys and
    // lamps are built in every state; only the mirror in front of them is in one place or the
    // other.
    const bool isMoved = m.is("moved"), isOpen = m.is("safe open");
    const Gap hole = safeHole();
    const float w = hole.x2 - hole.x1;
    safeBehindMirror(
        m.part((hole.x1 + hole.x2) / 2, hole.y1, bath.north, w, w, 0.1f, isOpen ? "open" : ""));
    const Vec keys = behindMirror(926.5f, 508);
    buildInto(m.part(keys.x, keys.y, keys.z, 297 * safePixel, 350 * safePixel, 0.02f), "safe keys");
    // How many lamps are lit, tested from the last step back to the first, so that the furthest
    // one reached decides. An open safe counts as all four.
    const int lit = isOpen                 ? 4
                    : m.is("three digits") ? 3
                    : m.is("two digits")   ? 2
                    : m.is("one digit")    ? 1
                                           : 0;
    for (int i = 0; i < 4; ++i) {
        // Pixel y grows downward, so lamp 0 is the uppermost and they light from top to bottom, 96
        // pixels or about 4.7 centimeters apart.
        const Vec lamp = behindMirror(715, 236 + 96 * static_cast<float>(i));
        buildInto(m.part(lamp.x, lamp.y, lamp.z, 54 * safePixel, 54 * safePixel, 0.02f,
                         i < lit ? "lit" : ""),
                  "digit lamp");
    }
    // The rails run from x -1.1 to 0 and so carry the mirror in both places, -1.07 to -0.57 and
    // -0.5 to 0. They lie just below and above its height of 1.2 to 1.9.
    for (float y : {1.17f, 1.905f})
        m.box(-0.55f, y, bath.north - 0.05f, 1.1f, 0.02f, 0.05f, steel(0.55f));
    const float middle = isMoved ? -0.25f : -0.82f;
    buildInto(m.part(middle, 1.2f, bath.north, 0.5f, 0.7f, 0.04f), "sliding mirror");
    // Whoever looks into it sees herself, wherever she stands.
    const Vec eye = eyeIn(m);
    // A ray from the eye that is thrown back at the mirror's middle comes to 2 * middle - eye.x at
    // the eye's own distance, so the figure is put there. From x -1.0 that is -0.64. Once the
    // mirror has moved, no figure is built.
    if (m.away.z > 0.9f && !isMoved)
        buildInto(
            m.part(2 * middle - eye.x, 0, eye.z - 0.35f, 0.5f, 1.72f, 0.3f, "", {toNorth, 0, 0}),
            "figure");
}

// Under the water that was left in the tub are two footprints.
void tubWithWater(const Model& m) {
    static const prints::Print soles = prints::bareSoles({0.2f, 0.17f, 0.1f}, 0.9f, 0.7f);
    // Turned to the east, the tub's width of 1.65 runs along z, and its depth of 0.75 reaches from
    // x -2.25 to the western wall at -3. It is asked for empty, as the water is laid in below.
    const Model tub = m.part(-2.25f, 0, 6.075f, 1.65f, 0.6f, 0.75f, "empty", {toEast, 0, 0});
    buildInto(tub, "bath");
    // Lays a flat sheet into the tub at a given height: u goes around, v from the middle to the
    // edge. 0.825 and 0.375 are half the tub's width and depth, and `size` keeps the sheet within
    // its sides, which are further apart higher up.
    const auto fill = [&](float level, float size, const Material& material) {
        tub.sheet(
            64, 6,
            [=](float u, float v) {
                // Bends the ellipse into a rounded rectangle, the shape of the tub. At 45 degrees
                // the cosine of 0.707 becomes 0.856, which pushes the corners outward. The power
                // is taken of the absolute value and the sign put back, because a negative number
                // has no real power of 0.45.
                const auto blocky = [](float c) {
                    return std::copysign(power(std::abs(c), 0.45f), c);
                };
                const float turn = u * 2 * pi;
                return Vec{blocky(cosine(turn)) * 0.825f * size * v, level,
                           0.375f + blocky(sine(turn)) * 0.375f * size * v};
            },
            material);
    };
    constexpr float bottom = 0.32f;  // water makes it seem less deep
    fill(bottom, 0.87f, porcelain(0.92f));
    // The print lies 2 millimeters above the false bottom; at the same height the two surfaces
    // would fight for the same pixels.
    tub.part(-0.05f, bottom + 0.002f, 0.47f, 1, 1, 1, "", {70, 90, 0})
        .panel(0, 0, 0, 0.3f, 0.3f, stain(soles, 0.95f));
    // The surface is 0.15 above the false bottom and lets only part of what lies beneath through,
    // so the footprints are seen dimly.
    Material murky = water({0.06f, 0.076f, 0.064f});
    murky.clear = 0.35f;
    fill(0.47f, 0.905f, murky);
}

// A thing of its own, apart from the other wall cabinets of buildBathroom(), because its state can
// change; the state is handed on as it is.
void cabinetAboveBath(const Model& m) {
    buildInto(m.part(bath.west, 1.55f, 6.05f, 0.8f, 0.6f, 0.25f, m.state, {toEast, 0, 0}),
              "wall cabinet");
}

// It stands at the height of the first spilt wax and at the x of the spring plate, both from
// buildBathroom(). The three must be moved together.
void candleOnPlate(const Model& m) {
    buildInto(m.part(-1.51f, 0.953f, 8.2f, 0.13f, 0.37f, 0.13f), "burning candle");
}

// Builds what is in the bathroom at all times. The mirror with its safe, the cabinet above the tub
// and the candle are things of the area and are not built here.
void buildBathroom(const Model& m) {
    const Material tiles{.color = {0.44f, 0.45f, 0.40f},
                         .pattern = Pattern::tiles,
                         .scale = tile / 0.15f,
                         .shine = 0.66f};
    // The hole for the safe is cut whatever the state of the mirror; mirrorOfBathroom() fills it.
    enclose(m, bath, {.north = {bathWindow, safeHole()}, .south = {bathDoor}}, tiles,
            {{0.40f, 0.40f, 0.36f}, Pattern::checker, 0.5f, 0.66f}, 0.12f, porcelain(0.5f));
    // Each entry is name, state, place, size and facing. For what stands on the floor the place is
    // the middle of its front, and the depth goes back to the wall: the sink at z 7.95 with a
    // depth of 0.5 ends at 8.45, the northern wall.
    put(m, {{"door", "", {-1.675f, 0, bath.south}, {0.95f, 2.1f, 0.05f}, toNorth},
            {"toilet", "", {-0.225f, 0, 5.5f}, {0.45f, 0.8f, 0.65f}, toNorth},
            {"wall cabinet", "", {bath.west, 1.45f, 7.825f}, {0.75f, 0.5f, 0.25f}, toEast},
            {"sink", "", {-1.07f, 0, 7.95f}, {0.62f, 0.98f, 0.5f}, toSouth},
            {"cracked tiles",
             "",
             {-17 * tile + 2.5f * tile, tile, bath.north},
             {5 * tile, 4 * tile, 0.01f},
             toSouth},
            {"spring plate", "", {-1.51f, 0.85f, bath.north - 0.1f}, {0.22f, 0.1f, 0.3f}, toSouth},
            {"sink", "steel", {0.45f, 0, 6.4f}, {1.3f, 0.98f, 0.5f}, toWest},
            {"wall cabinet", "", {bath.east, 1.5f, 6.45f}, {0.9f, 0.5f, 0.25f}, toWest}});
    tubWithWater(m);
    plumbing(m);
    washingBasket(m.part(-2.66f, 0, 7.78f, 1, 1, 1, "", {toEast, 0, 0}));
    gownOnChair(m.part(0.4f, 0, 7.6f, 1, 1, 1, "", {-140, 0, 0}));
    dirtInSteelSink(m.part(0.45f, 0.843f, 6.4f, 1, 1, 1, "", {toWest, 0, 0}));
    // Others have put a candle there before.
    buildInto(m.part(-1.5f, 0.953f, 8.15f, 0.13f, 0.03f, 0.1f), "spilt wax");
    buildInto(m.part(-1.362f, 0.845f, 8.06f, 0.075f, 0.03f, 0.1f, "", {70, 0, 0}), "spilt wax");
    robeOnHook(m.part(-0.85f, 0, bath.south, 1, 1, 1, "", {toNorth, 0, 0}));
    toothGlass(m.part(-1.42f, 1.28f, bath.north, 1, 1, 1));
    // The tub is 0.6 high with its front at x -2.25, so this foot lies just on its edge. The
    // longer end, 0.36, hangs into the room.
    drape(m.part(-2.254f, 0.614f, 5.75f, 1, 1, 1, "", {toEast, 0, 0}), 0.4f, 0.36f, 0.2f, 0.034f,
          cloth({0.42f, 0.37f, 0.28f}, 3));
    pool(m, -1.75f, 6.5f, 0.34f, 3, wet());
    pool(m, -0.9f, 7.6f, 0.2f, 8, wet());

    // Drops whatever lights the scene had, so that only those below count. It has to come before
    // shine() and light().
    m.scene.lights.clear();
    shine(m, {bathWindow, toSouth, bath.north, {-1.2f, 1.15f, bath.south}, {0.5f, 0.7f, 0.95f}});
    // A globe beside the mirror.
    const Model lamp = m.part(-1.95f, 2.14f, bath.north, 1, 1, 1);
    lamp.rod({0, 0, 0}, {0, 0, -0.09f}, 0.04f, porcelain(0.6f));
    lamp.ball(0, 0, -0.15f, 0.14f, 0.14f, 0.14f, glowing({1.0f, 0.66f, 0.34f}, 0.95f));
    // The light is not in the globe but almost half a meter in front of it. From the globe's own
    // place, 0.15 from the wall, it would burn a bright spot into the tiles there.
    lamp.light(0, -0.05f, -0.62f, {0.86f, 0.62f, 0.38f}, 0.09f);
    m.light(0.05f, 2.4f, 6.15f, {0.62f, 0.52f, 0.37f}, 0.07f);
}

// ---- The kitchen.

constexpr Walls kitchen{2.2f, 6.1f, -2.55f, 2.25f, 2.7f};
// No picture shows the kitchen's windows, but the moon shines in through them.
constexpr Gap bedroomDoor{3.92f, 0, 4.87f, 2.1f}, hallDoor{-1.43f, 0, -0.46f, 2.1f},
    kitchenSouth{3.75f, 0.95f, 5.35f, 2.4f}, kitchenEast{-2.48f, 0.95f, -1.45f, 2.4f};

// Somebody's, and still warm.
void supper(const Model& m) {
    // The model's foot is at the wall, and the table is moved out by its own depth so that its
    // back touches it. What is on the table is measured from `top`, at the height of the board.
    const float w = 0.66f, d = 0.5f, h = 0.74f;
    buildInto(m.part(0, 0, -d, w, h, d), "table");
    const Model top = m.part(0.02f, h, -d * 0.55f, 1, 1, 1);
    top.lathe({0, 0, 0},
              {{0.04f, 0},
               {0.045f, 0.008f},
               {0.085f, 0.045f},
               {0.088f, 0.052f},
               {0.08f, 0.05f},
               {0.05f, 0.02f},
               {0, 0.02f}},
              porcelain(0.9f));
    // The soup's edge meets the inside of the plate: at height 0.036 the plate's inner profile is
    // 0.05 + 0.016 = 0.066 wide.
    top.rod({0, 0.03f, 0}, {0, 0.036f, 0}, 0.066f, water({0.16f, 0.07f, 0.02f}));
    top.tube({{0.03f, 0.045f, 0.01f}, {0.08f, 0.062f, -0.02f}, {0.14f, 0.085f, -0.05f}}, 0.0045f,
             steel(1.2f));
    top.lathe({-0.19f, 0, 0.05f},
              {{0.028f, 0},
               {0.036f, 0.012f},
               {0.038f, 0.08f},
               {0.034f, 0.08f},
               {0.032f, 0.014f},
               {0, 0.014f}},
              porcelain(0.75f));
    top.ball(0.2f, 0.03f, 0.08f, 0.15f, 0.075f, 0.1f, {{0.36f, 0.20f, 0.09f}, Pattern::earth});
    top.turned({0.2f, 0.006f, 0.04f}, {0.24f, 0.012f, 0.17f}, {12, 0, 0}, paleWood(0.6f));
}

// 5.45 plus the depth of 0.65 is 6.1, the eastern wall. onRange() repeats this place, so change
// both.
void stoveOfKitchen(const Model& m) {
    buildInto(m.part(5.45f, 0, 0.3f, 1.1f, 0.92f, 0.65f, m.state, {toWest, 0, 0}), "kitchen range");
}

// A table with one drawer, on which nothing stands.
void kitchenTable(const Model& whole) {
    // The part gives the table its size, from which all below is derived. Its depth of 0.5 reaches
    // from z 1.75 to the northern wall at 2.25.
    const Model m = whole.part(5.6f, 0, 1.75f, 1.0f, 0.85f, 0.5f, whole.state);
    const Material body = darkWood(1.7f), inside = paleWood(0.7f);
    // `low` is the lower edge of the row with the drawer: 0.85 - 0.035 - 0.2 = 0.615. `wide` is
    // the opening for the drawer.
    const float w = m.width, d = m.depth, thick = 0.035f, tall = 0.2f, wide = 0.42f,
                low = m.height - thick - tall;
    m.box(0, m.height - thick, -0.03f, w + 0.04f, thick, d + 0.03f, body);
    m.box(0, low, d - 0.04f, w - 0.06f, tall, 0.02f, body);
    m.box(0, low, 0.03f, w - 0.06f, 0.008f, d - 0.06f, darkWood());
    for (float side : {-1.0f, 1.0f}) {
        for (float z : {0.0f, d - 0.06f})
            m.box(side * (w / 2 - 0.03f), 0, z, 0.06f, low + tall, 0.06f, body);
        m.box(side * (w / 2 - 0.02f), low, 0.02f, 0.02f, tall, d - 0.04f, body);
        // Closes the front on both sides of the drawer. With w 1 and an opening of 0.42 each piece
        // is 0.29 wide with its middle at 0.355, and so reaches from 0.21 to 0.5.
        m.box(side * (w + wide) / 4, low, 0.01f, (w - wide) / 2, tall, 0.02f, body);
    }
    const bool isOpen = m.is("open");
    // The drawer is 8 millimeters narrower than its opening, which leaves a crack of 4 on each
    // side. Open, it comes 0.24 into the room, and all its pieces follow because they are measured
    // from it.
    const Model drawer =
        m.part(0, low + 0.01f, isOpen ? -0.24f : 0, wide - 0.008f, tall - 0.014f, 0.42f);
    drawer.box(0, 0, 0, drawer.width, drawer.height, 0.02f, body);
    drawer.rod({0, drawer.height / 2, -0.03f}, {0, drawer.height / 2, 0}, 0.008f, brass());
    drawer.ball(0, drawer.height / 2, -0.035f, 0.035f, 0.035f, 0.02f, brass());
    // Of a shut drawer only front and knob can be seen, so bottom and sides are left out.
    if (!isOpen) return;
    drawer.box(0, 0, 0.02f, drawer.width - 0.01f, 0.01f, drawer.depth, inside);
    for (float side : {-1.0f, 1.0f})
        drawer.box(side * (drawer.width / 2 - 0.012f), 0, 0.02f, 0.014f, drawer.height * 0.85f,
                   drawer.depth, inside);
}

// Pot, kettle and a towel.
void onRange(const Model& m) {
    // The same place and turn as in stoveOfKitchen(), raised to just above the top at 0.92. Pot
    // and kettle belong to the room and not to the stove, and so stay the same whatever its state.
    const Model range = m.part(5.45f, 0.945f, 0.3f, 1.1f, 0.92f, 0.65f, "", {toWest, 0, 0});
    buildInto(range.part(0.32f, 0, 0.14f, 0.32f, 0.26f, 0.3f), "pot");
    range.lathe({-0.34f, 0, 0.3f},
                {{0, 0},
                 {0.1f, 0},
                 {0.115f, 0.03f},
                 {0.105f, 0.09f},
                 {0.05f, 0.135f},
                 {0.012f, 0.14f},
                 {0.016f, 0.16f},
                 {0, 0.165f}},
                enamelled({0.16f, 0.045f, 0.035f}, 0.6f));
    range.tube({{-0.43f, 0.05f, 0.3f}, {-0.49f, 0.09f, 0.3f}, {-0.52f, 0.13f, 0.3f}}, 0.014f,
               enamelled({0.16f, 0.045f, 0.035f}, 0.6f), 0.6f);
    range.tube(
        {{-0.43f, 0.1f, 0.3f}, {-0.4f, 0.2f, 0.3f}, {-0.28f, 0.2f, 0.3f}, {-0.25f, 0.1f, 0.3f}},
        0.007f, black(2));
    drape(range.part(0.3f, -0.07f, -0.09f, 1, 1, 1), 0.2f, 0.34f, 0.3f, 0.018f,
          cloth({0.42f, 0.38f, 0.30f}, 3));
}

// Its shade leaves the walls dark above.
void pendant(const Model& m) {
    // Heights count from the shade's lower rim. The flex starts at the ceiling, which is
    // kitchen.high less the foot's height: 2.7 - 2.02 = 0.68.
    const float r = 0.22f;
    m.tube({{0, kitchen.high - m.foot.y, 0}, {0.004f, 0.5f, 0}, {0, 0.2f, 0}}, 0.006f, rubber());
    const std::vector<Flat> shade{{r, 0},
                                  {r * 0.95f, r * 0.14f},
                                  {r * 0.5f, r * 0.55f},
                                  {r * 0.18f, r * 0.68f},
                                  {r * 0.15f, r * 0.95f},
                                  {0, r}};
    m.lathe({}, shade, enamelled({0.05f, 0.085f, 0.07f}));
    // A second skin just inside the first gives the shade a lining of another color, seen from
    // below.
    m.lathe({0, -0.002f, 0},
            {{r * 0.98f, 0.002f}, {r * 0.92f, r * 0.13f}, {r * 0.48f, r * 0.53f}, {0, r * 0.6f}},
            paint({0.10f, 0.09f, 0.07f}));
    // Only the look of a bulb. The light itself is added in buildKitchen() at height 2.09, inside
    // the shade, which is why the shade can keep it from the upper walls. When the lamp is moved,
    // that light must be moved too.
    m.ball(0, 0.03f, 0, 0.06f, 0.075f, 0.06f, glowing({1.0f, 0.74f, 0.42f}, 3));
}

// Pans, hung by their handles, the smallest first.
void pans(const Model& m) {
    m.rod({-0.32f, 0, -0.03f}, {0.32f, 0, -0.03f}, 0.008f, iron(1.6f));
    for (int i = 0; i < 3; ++i) {
        // The middle of each pan lies one radius below the handle's end at -0.2, so the handles
        // are equally long and the pans hang lower the larger they are. The radii are 0.06, 0.078
        // and 0.096.
        const float x = -0.22f + 0.2f * static_cast<float>(i),
                    r = 0.06f + 0.018f * static_cast<float>(i), low = -0.2f - r;
        m.tube({{x, 0.005f, -0.04f}, {x, -0.03f, -0.045f}, {x, -0.2f, -0.04f}}, 0.007f, iron(1.3f));
        m.rod({x, low, -0.05f}, {x, low, -0.012f}, r, i == 1 ? brass(0.6f) : iron(1.1f));
        m.ring({x, low, -0.05f}, {0, 0, 1}, r, 0.004f, i == 1 ? brass(0.8f) : iron(1.7f));
    }
}

// One apron for each of them; the third is for a child.
void aprons(const Model& m) {
    m.box(0, -0.05f, -0.02f, 0.76f, 0.08f, 0.02f, darkWood(1.3f));
    // Place along the board, size and color.
    for (const auto& [x, tall, color] : {std::tuple{-0.25f, 0.8f, Vec{0.24f, 0.30f, 0.34f}},
                                         {0.0f, 0.76f, Vec{0.46f, 0.41f, 0.31f}},
                                         {0.22f, 0.46f, Vec{0.50f, 0.12f, 0.09f}}}) {
        const Material linen = cloth(color, 2);
        // The part's size doesn't scale what is built in it, so the lengths below are multiplied
        // by `tall` by hand. The strings of the smallest apron, for example, end at -0.94 * 0.46 =
        // -0.43.
        const Model at = m.part(x, 0, -0.05f, tall, tall, tall);
        at.tube({{0, -0.02f, 0.03f}, {0, -0.03f, -0.01f}, {0, 0.01f, -0.02f}}, 0.006f, brass(0.7f));
        for (float side : {-1.0f, 1.0f}) {
            at.rod({0, -0.01f, -0.01f}, {side * 0.08f * tall, -0.16f * tall, 0}, 0.005f, linen);
            at.tube({Vec{side * 0.15f, -0.5f, 0} * tall, Vec{side * 0.17f, -0.55f, -0.06f} * tall,
                     Vec{side * 0.14f, -0.75f, -0.07f} * tall,
                     Vec{side * 0.16f, -0.94f, -0.06f} * tall},
                    0.005f, linen);
        }
        hangApron(at.part(0, -0.16f * tall, 0.03f, tall, 0.8f * tall, tall), linen);
    }
}

// Builds what is in the kitchen at all times; the stove and the table with the drawer are things
// of the area, as their states change.
void buildKitchen(const Model& m) {
    Material wall{{0.50f, 0.45f, 0.33f}, Pattern::tiles, 1.1f, 0.6f};
    // Moved so that no tile is missing where one looks: a single gray one would seem to hide
    // something.
    wall.shift = 382 * 0.15f * wall.scale;
    enclose(m, kitchen,
            {.north = {bedroomDoor},
             .east = {kitchenEast},
             .south = {kitchenSouth},
             .west = {hallDoor}},
            wall, {{0.34f, 0.12f, 0.075f}, Pattern::tiles, 1.5f, 0.45f}, 0.1f, darkWood(1.3f));
    // Both doors repeat the measures of their gaps: 3.92 to 4.87 has its middle at 4.395 and is
    // 0.95 wide, -1.43 to -0.46 has it at -0.945 and is 0.97 wide.
    put(m, {{"zodiac door", "planet", {4.395f, 0, kitchen.north}, {0.95f, 2.1f, 0.05f}, toSouth},
            {"zodiac door", "", {kitchen.west, 0, -0.945f}, {0.97f, 2.1f, 0.05f}, toEast},
            {"fridge", "", {2.6f, 0, 1.55f}, {0.7f, 1.8f, 0.7f}, toSouth},
            {"running tap", "", {2.7f, 0, -1.9f}, {0.6f, 0.98f, 0.5f}, toEast},
            {"good cupboard", "", {kitchen.west, 1.3f, -1.9f}, {0.7f, 0.65f, 0.3f}, toEast},
            {"spoons", "", {kitchen.east, 1.41f, 0.3f}, {0.88f, 0.33f, 0.04f}, toWest}});
    aprons(m.part(5.42f, 2.02f, kitchen.north, 1, 1, 1));
    pendant(m.part(4.55f, 2.02f, 0.15f, 1, 1, 1));
    pans(m.part(kitchen.east, 1.75f, -0.62f, 1, 1, 1, "", {toWest, 0, 0}));
    supper(m.part(3.1f, 0, kitchen.south, 1, 1, 1, "", {toNorth, 0, 0}));
    onRange(m);
    // Somebody has drawn who lives here.
    m.turned({2.52f, 1.28f, 1.543f}, {0.25f, 0.19f, 0.002f}, {0, 0, 4}, paper());
    // The drawing lies in front of the paper, which is itself just before the fridge's front at z
    // 1.55. The paper is placed by its middle and this panel by its lower edge: 1.19 + 0.09 is
    // 1.28 again, with a margin of 5 millimeters all round.
    m.part(2.52f, 1.19f, 1.541f, 1, 1, 1, "", {0, 0, 4})
        .panel(0, 0, 0, 0.24f, 0.18f, printed(prints::drawing()));
    pool(m, 3.2f, -1.2f, 0.3f, 5, wet());

    // Both windows and the lamps below add to this emptied list, so nothing may be lit before it.
    m.scene.lights.clear();
    shine(
        m,
        {kitchenSouth, toNorth, kitchen.south, {4.5f, 1.25f, kitchen.north}, {0.55f, 0.72f, 1.0f}});
    shine(m,
          {kitchenEast, toWest, kitchen.east, {kitchen.west, 1.25f, -1.3f}, {0.55f, 0.72f, 1.0f}});
    // The lamp's shade leaves the walls dark above.
    m.light(4.55f, 2.09f, 0.15f, {2.1f, 1.35f, 0.68f}, 0.05f);
    // A weak red glow low in front of the range, 0.3 out from its front.
    m.light(5.15f, 0.4f, 0.03f, {0.22f, 0.06f, 0.012f}, 0.1f);
    m.light(4.2f, 2.4f, -1.4f, {0.16f, 0.17f, 0.2f}, 0.3f);
}

// ---- The bedroom.

constexpr Walls bedroom{2.2f, 6.2f, 2.45f, 7.3f, 2.8f};
// All three are in the western and eastern walls, so their first and third numbers are z values.
constexpr Gap southWindow{2.55f, 0.9f, 3.5f, 2.5f}, northWindow{4.65f, 0.9f, 5.75f, 2.5f},
    wayOut{5.9f, 0, 6.85f, 2.1f};
// Shared by the room's skirting and by the piece that passage() sets before the hidden way, so
// that the two are equally high.
constexpr float bedroomBoard = 0.18f;

// One source for the paper of the walls and of the part that hides the passage; a difference
// between them would give the passage away.
Material roses() { return wallpaper({0.25f, 0.22f, 0.27f}, 0.7f, prints::roses()); }

// The switches lock the night stand: their cable leads to it.
void cable(const Model& m) {
    // The way begins at the right edge of the switch cabinet, follows the wall and ends at the
    // left side of the night stand, 4.35. It is written out point by point, so it must be redrawn
    // if either is moved.
    const float wall = bedroom.north - 0.02f;
    m.tube({{3.4f, 1.2f, wall - 0.06f},
            {3.52f, 1.18f, wall},
            {3.75f, 1.12f, wall},
            {4.0f, 1.15f, wall},
            {4.24f, 1.1f, wall},
            {4.27f, 0.85f, wall},
            {4.3f, 0.6f, wall - 0.08f},
            {4.34f, 0.505f, 7.0f},
            {4.34f, 0.5f, 6.88f}},
           0.006f, rubber());
    for (const auto& [x, y] : {std::pair{3.58f, 1.162f}, {3.98f, 1.15f}, {4.262f, 0.95f}})
        m.box(x, y - 0.012f, wall - 0.012f, 0.03f, 0.024f, 0.03f, steel(0.9f));
}

// 6.85 plus the depth of 0.45 is 7.3, the northern wall. onNightStand() rests on its height of
// 0.75.
void nightStand(const Model& m) {
    buildInto(m.part(4.6f, 0, 6.85f, 0.5f, 0.75f, 0.45f, m.state), "lace cupboard");
}

// Dried lavender, and a photograph whose face has been turned away.
void onNightStand(const Model& m) {
    const Model top = m.part(4.6f, 0.754f, 7.08f, 1, 1, 1);
    top.lathe({0.1f, 0, 0.02f},
              {{0, 0},
               {0.03f, 0},
               {0.042f, 0.05f},
               {0.02f, 0.1f},
               {0.026f, 0.125f},
               {0.022f, 0.125f},
               {0, 0.1f}},
              porcelain(0.8f));
    // A fixed seed, so that the bunch looks the same each time the room is built.
    Dice dice(17);
    for (int i = 0; i < 22; ++i) {
        // The three draws stand in declarations of their own, which fixes their order; as
        // arguments of one call they could be drawn in any order, and the bunch would change with
        // the compiler.
        const float turn = dice(0, 2 * pi), out = dice(0.01f, 0.075f), tall = dice(0.22f, 0.3f);
        const Vec root{0.1f, 0.1f, 0.02f},
            tip{0.1f + cosine(turn) * out, tall, 0.02f + sine(turn) * out};
        top.rod(root, tip, 0.0016f, leaf(1.1f));
        // The last 26 percent of each stem, made thicker, is the blossom. It gets a brightness of
        // its own.
        top.rod(mix(root, tip, 0.74f), tip, 0.0052f,
                cloth(Vec{0.20f, 0.14f, 0.30f} * dice(0.7f, 1.2f)), 0.5f);
    }
    top.turned({-0.1f, 0.075f, 0.03f}, {0.11f, 0.15f, 0.012f}, {24, -12, 0}, darkWood(1.6f));
    top.turned({-0.1f, 0.05f, 0.06f}, {0.02f, 0.1f, 0.006f}, {24, 26, 0}, darkWood(1.4f));
}

// The part of the wall that hides the passage.
void passage(const Model& m) {
    // The room's eastern wall again, for its coordinates. Seen from inside, that wall's x runs to
    // the south, against z, hence the minus: the passage's middle at z 6.375 becomes -6.375.
    const Side wall = sideOf(m, toWest, bedroom.east, bedroom.south, bedroom.north);
    const float middle = -(wayOut.x1 + wayOut.x2) / 2, wide = wayOut.x2 - wayOut.x1;
    // buildBedroom() has cut the gap in any case. Open, it is filled by the passage; shut, by a
    // piece of wall that must not be told from the rest.
    if (m.is("open")) {
        buildInto(wall.at.part(middle, 0, 0, wide, wayOut.y2, 0.05f), "hidden passage");
        return;
    }
    // Moved by the same number as the eastern wall in enclose(), so that the roses run on across
    // the edges of the gap.
    wall.at.panel(middle, 0, 0, wide, wayOut.y2, shifted(roses(), bedroom.moved[1]));
    // Reaches 0.1 beyond the gap on each side and covers the joints with the room's own skirting.
    wall.at.box(middle, 0, -0.02f, wide + 0.2f, bedroomBoard, 0.03f, darkWood(1.5f));
}

// Its place on the eastern wall ends at z 5.82, just short of the passage, which begins at 5.9.
void hollowOfEmblem(const Model& m) {
    buildInto(m.part(bedroom.east, 1.35f, 5.735f, 0.17f, 0.17f, 0.04f, m.state, {toWest, 0, 0}),
              "emblem hollow");
}

// Night stand, passage and hollow are things of the area. What lies on the night stand, and the
// cable to it, belongs to the room and is built here.
void buildBedroom(const Model& m) {
    enclose(m, bedroom, {.east = {wayOut}, .west = {southWindow, northWindow}}, roses(),
            oldBoards(), bedroomBoard, darkWood(1.5f));
    put(m, {{"double bed", "", {3.25f, 0, 5.3f}, {1.8f, 0.95f, 2.0f}, toSouth},
            {"switch cabinet", "", {3.0f, 1.01f, bedroom.north}, {0.85f, 0.84f, 0.2f}, toSouth},
            {"painting", "", {bedroom.east, 1.45f, 5.25f}, {0.42f, 0.52f, 0.04f}, toWest},
            {"rug", "", {4.95f, 0.001f, 4.2f}, {1.1f, 0.02f, 1.9f}, toSouth}});
    cable(m);
    onNightStand(m);
    // As in the other rooms, the old lights go before the moon is let in.
    m.scene.lights.clear();
    shine(m,
          {northWindow, toEast, bedroom.west, {4.5f, 1.15f, bedroom.north}, {0.62f, 0.80f, 1.1f}});
    shine(m,
          {southWindow, toEast, bedroom.west, {bedroom.east, 1.25f, 6.35f}, {0.62f, 0.80f, 1.1f}});
    m.light(4.4f, 0.9f, 2.7f, {1.0f, 0.45f, 0.19f}, 0.12f);
    m.light(4.0f, 2.3f, 4.0f, {0.14f, 0.17f, 0.25f}, 0.4f);
}

}  // namespace

static Place wholeBathroom() {
    Place place{.haze = {0.045f, 0.045f, 0.042f}, .tone = 0.72f};
    place.build = buildBathroom;
    // Each number is paired with where one stands: x, z and the turn, 0 for north and 90 for east.
    // 4042 stands at x -0.82 with 1.55 as its last number, the point that behindMirror() takes as
    // its middle, so the two must agree.
    place.stances = {
        {4060, {-0.42f, 5.26f, -12.3f, 242}},        {4057, {-1.62f, 6.52f, 94, 239}},
        {4068, {-1.4f, 7.2f, 176.5f, 70}},           {4066, {0.2f, 6.88f, 260.3f, 193}},
        {4070, {-1.11f, 7.265f, 0, 7, 1.35f}},       {4042, {-0.82f, 7.48f, 0, 360, 1.55f}},
        {4033, {-0.804f, 8.007f, 0, 348.5f, 1.55f}}, {4039, {-1.65f, 6.05f, -90, 480, 1.72f}},
        {4062, {-1.05f, 6.075f, -90, -210, 1.7f}},   {4059, {-0.54f, 6.48f, 90, -20}},
        {4047, {-0.4f, 7.1f, 182, -60, 1.5f}}};
    return place;
}

static Place wholeKitchen() {
    Place place{.haze = {0.035f, 0.032f, 0.026f}, .tone = 0.8f};
    place.build = buildKitchen;
    place.stances = {
        {4064, {3.79f, -0.95f, 4.5f, 269}},       {4053, {3.634f, 0.122f, 84, 81}},
        {4071, {4.11f, -0.54f, 239.7f, 210}},     {4049, {2.98f, -1.29f, 40.3f, 343, 1.59f}},
        {4046, {3.632f, 1.18f, 0, 228.5f, 1.5f}}, {4026, {5.535f, 0.8f, 0, -450}},
        {4030, {3.7f, -1.9f, -90, -150, 1.5f}}};
    return place;
}

// Unlike the other two rooms, this one sets no haze or tone and keeps what a Place has by default.
static Place wholeBedroom() {
    Place place;
    place.build = buildBedroom;
    place.stances = {{4061, {3.84f, 2.53f, 15.2f, 194, 1.58f}},
                     {4052, {3.05f, 5.2f, 0, 225, 1.45f}},
                     {4031, {4.58f, 5.75f, 0, 40, 1.0f}},
                     {4069, {4.3f, 6.43f, 90, 336}},
                     {4034, {5.7f, 5.785f, 90, 347.5f, 1.435f}}};
    return place;
}

// Rooms and things come together here. The names given to fromStart() must be those of the places
// above. Things are kept apart from the rooms so that each can be built in its own state, and the
// candle comes by another way, onceShown(), which is given no room.
Area sanctuaryRoomsWhole() {
    return {.places =
                {
                    {"bathroom", wholeBathroom()},
                    {"kitchen", wholeKitchen()},
                    {"bedroom", wholeBedroom()},
                },
            .things = {
                {"mirror of the bathroom", fromStart({"bathroom"}, mirrorOfBathroom)},
                {"cabinet above the bath", fromStart({"bathroom"}, cabinetAboveBath)},
                {"table in the kitchen", fromStart({"kitchen"}, kitchenTable)},
                {"stove of the kitchen", fromStart({"kitchen"}, stoveOfKitchen)},
                {"night stand by the bed", fromStart({"bedroom"}, nightStand)},
                {"wall before the passage", fromStart({"bedroom"}, passage)},
                {"hollow for the emblem", fromStart({"bedroom"}, hollowOfEmblem)},
                {"candle on the plate", onceShown(candleOnPlate)},
            }};
}

}  // namespace scenery
