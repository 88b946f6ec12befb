// The sterile rooms: white, and then without light.
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// A joint on the back wall, which every hole interrupts.
void backJoint(const Room& room, const Gap& strip, const Material& material) {
    // The longer side of the strip decides how it is cut: a lying strip is split to the left and
    // right of a hole, a standing one below and above it.
    const float wide = strip.x2 - strip.x1, high = strip.y2 - strip.y1;
    for (const Gap& hole : room.holes) {
        // Strips that merely touch a hole don't count as crossing it. The recursion relies on
        // this: a piece cut off at the hole's edge no longer meets that hole, so each call has one
        // obstacle fewer.
        if (strip.x1 >= hole.x2 || strip.x2 <= hole.x1 || strip.y1 >= hole.y2 ||
            strip.y2 <= hole.y1)
            continue;
        // A strip from x 0 to 4 with a hole from 1 to 2 leaves 0 to 1 and 2 to 4.
        Gap before = strip, behind = strip;
        if (wide > high) {
            before.x2 = hole.x1;
            behind.x1 = hole.x2;
        } else {
            before.y2 = hole.y1;
            behind.y1 = hole.y2;
        }
        for (const Gap& rest : {before, behind}) {
            // A hole that reaches past the end of the strip leaves a piece of zero or negative
            // length, which is dropped here. The others start again with all holes, since a second
            // one may lie in their way.
            if (rest.x1 < rest.x2 && rest.y1 < rest.y2) backJoint(room, rest, material);
        }
        // The pieces have been drawn by now; going on would lay the uncut strip across the hole.
        return;
    }
    // Boxes are centred in x but start at their lower edge and front face, hence the half width
    // here and the bare y1. The joint stands out 0.003 from the back wall and sinks 0.001 into it.
    room.model.box(strip.x1 + wide / 2, strip.y1, room.depth - 0.003f, wide, high, 0.004f,
                   material);
}

// Spotless plates of white metal.
void plates(const Room& room) {
    const Model& m = room.model;
    const Material joint = paint({0.16f, 0.18f, 0.175f}, 0.2f);
    constexpr float wide = 0.9f, thin = 0.006f;
    for (float y = wide; y < room.height; y += wide) {
        backJoint(room, {room.left, y, room.right, y + thin}, joint);
        // Only the back wall needs the cutting; on the side walls a joint runs through the whole
        // depth, half of its 0.006 showing in the room.
        for (float x : {room.left, room.right}) m.box(x, y, 0, 0.006f, thin, room.depth, joint);
    }
    for (float x = room.left + wide; x < room.right; x += wide)
        backJoint(room, {x - thin / 2, 0, x + thin / 2, room.height}, joint);
    // Counted from the back wall forwards, so that the plates are whole in the far corners. At a
    // depth of 4 the joints lie at 3.1, 2.2, 1.3 and 0.4.
    for (float z = room.depth - wide; z > 0.3f; z -= wide) {
        for (float x : {room.left, room.right}) m.box(x, 0, z, 0.006f, room.height, thin, joint);
    }
}

void dress(const Room& room, Dice& dice) {
    plates(room);
    skirting(room, steel(0.8f), 0.12f);
    furnish(room, dice, {"drip", "vent", "gas bottle"}, 1);
}

// Glass doors above, steel doors below.
void whiteCabinet(const Model& m) {
    const Material body = paint({0.74f, 0.76f, 0.73f}, 0.6f),
                   inside = paint({0.42f, 0.44f, 0.42f}, 0.4f);
    const float w = m.width, h = m.height, d = m.depth, plate = 0.02f, split = h * 0.45f;
    // Moved in by half a plate, so that the outer faces end exactly at the width: at 1.4 the
    // centres lie at 0.69 on both sides.
    for (float side : {-1.0f, 1.0f}) m.box(side * (w - plate) / 2, 0, 0, plate, h, d, body);
    for (float y : {0.0f, split, h - plate}) m.box(0, y, 0, w, plate, d, body);
    m.box(0, 0, d - 0.01f, w, h, 0.01f, inside);
    // Fractions of the height of each compartment. Bottles and lights below repeat or closely
    // follow these numbers, so change them together.
    for (float y : {0.3f, 0.64f}) {
        // Starts 0.04 behind the front, which leaves room for the doors, and ends at d - 0.01,
        // where the back panel begins.
        m.box(0, split + (h - split) * y, 0.04f, w - 2 * plate, 0.012f, d - 0.05f, steel());
        m.box(0, split * y, 0.04f, w - 2 * plate, 0.012f, d - 0.05f, steel(0.8f));
    }
    // Little is left on the boards.
    Dice dice(9);
    // Five is the upper limit, as those that fall near the middle are left out. Position and size
    // are both drawn before that test, so a skipped bottle doesn't shift the numbers for the next.
    for (int i = 0; i < 5; ++i) {
        const float x = w * dice(-0.42f, 0.42f), r = 0.02f + 0.02f * dice();
        if (std::abs(x) < w * 0.16f) continue;
        // Odd bottles go to the upper board and even ones to the lower; the added 0.012 is the
        // thickness of the board they stand on. The profile begins and ends at radius 0, which
        // closes the bottle at both ends.
        m.lathe({x, split + (h - split) * (i % 2 ? 0.64f : 0.3f) + 0.012f, d * 0.5f},
                {{0, 0},
                 {r, 0.003f},
                 {r, r * 3},
                 {r * 0.5f, r * 3.6f},
                 {r * 0.5f, r * 4.2f},
                 {0, r * 4.2f}},
                {{0.16f, 0.08f, 0.02f}, Pattern::liquid, 1, 0.9f});
    }
    auto doors = [&](float low, float high, bool isOpen, bool isGlass) {
        for (float side : {-1.0f, 1.0f}) {
            // Two nested parts: the outer one sits on the hinge at the cabinet's edge and is
            // turned, the inner one moves back by a quarter of the width to the middle of the
            // leaf. In a single part the door would turn about its own centre.
            const Model leaf = m.part(side * (w / 2 - 0.005f), low, -0.004f, 1, 1, 1, "",
                                      {isOpen ? -side * (isGlass ? 118.0f : 95.0f) : 0, 0, 0})
                                   .part(-side * w / 4, 0, 0, w / 2 - 0.008f, high - low, 0.016f);
            const float lw = leaf.width, lh = leaf.height, rim = 0.045f * w;
            if (isGlass) {
                // The frames are narrow where the doors meet, so that one sees what lies in the
                // middle of a board.
                const float thin = 0.3f * rim;
                leaf.box(side * (lw - rim) / 2, 0, 0, rim, lh, 0.016f, body);
                leaf.box(-side * (lw - thin) / 2, 0, 0, thin, lh, 0.016f, body);
                for (float y : {0.0f, lh - rim}) leaf.box(0, y, 0, lw, rim, 0.016f, body);
                // The pane fills the opening between unequal frames, so its centre moves towards
                // the narrow one, by (rim - thin) / 2. At width 1.4 that is about 0.022.
                leaf.panel(side * (thin - rim) / 2, rim, 0.006f, lw - rim - thin, lh - 2 * rim,
                           glass({0.5f, 0.58f, 0.56f}, 0.72f));
            } else {
                leaf.box(0, 0, 0, lw, lh, 0.016f, body);
            }
            leaf.box(-side * lw * 0.4f, lh * 0.45f, -0.02f, 0.016f, lh * 0.12f, 0.024f, satin());
        }
    };
    doors(split + plate, h - plate, m.is("upper open"), true);
    doors(plate, split, m.is("lower open"), false);
    // A light under each board, for the one beneath it.
    auto lightInside = [&](float low, float high) {
        // Slightly lower than the boards at 0.3 and 0.64 and the top plate, so that no light is
        // inside a board.
        for (float y : {0.28f, 0.62f, 0.97f})
            m.light(0, mix(low, high, y), d * 0.4f, Vec{0.05f, 0.054f, 0.05f} * (w * w), 0.04f);
    };
    // Darkness wins over open doors; a closed compartment gets no lights in either case.
    if (m.is("dark")) return;
    if (m.is("upper open")) lightInside(split, h);
    if (m.is("lower open")) lightInside(0, split);
}

// Three of these boxes feed the lamps. Each hums, and shows a light over its fuses until it has
// burned out.
void electricBox(const Model& m) {
    const float w = m.width, h = m.height;
    // Depth follows from the width. Everything is built towards negative z, out from the wall at z
    // 0.
    const float deep = w * 0.28f;
    const bool isOff = m.is("burnt");
    m.box(0, 0, -deep, w, h, deep, paint({0.22f, 0.26f, 0.25f}, 0.45f));
    m.box(0, h * 0.04f, -deep - 0.012f, w * 0.93f, h * 0.92f, 0.014f,
          paint({0.27f, 0.31f, 0.30f}, 0.45f));
    const float z = -deep - 0.014f, y = h * 0.65f;  // of the lamp
    m.box(0, y - h * 0.09f, z - 0.004f, w * 0.27f, h * 0.18f, 0.006f, black(2));
    if (isOff) {
        m.panel(0, y - h * 0.085f, z - 0.009f, w * 0.26f, h * 0.17f, stain(prints::splatter(2)));
        m.ball(0, y, z - 0.006f, w * 0.13f, w * 0.13f, w * 0.05f,
               paint({0.02f, 0.012f, 0.01f}, 0.4f));
    } else {
        m.ball(0, y, z - 0.006f, w * 0.15f, w * 0.15f, w * 0.08f, glowing({1, 0.22f, 0.02f}, 0.8f));
    }
    // Fuses behind a slit.
    m.box(0, h * 0.26f, z - 0.003f, w * 0.6f, h * 0.2f, 0.005f, nothing());
    // Centred on the third fuse: they run from -0.23 to 0.23 of the width, within the slit, which
    // reaches 0.3 to either side.
    for (int i = 0; i < 5; ++i) {
        const float x = w * (static_cast<float>(i) - 2) * 0.115f;
        m.rod({x, h * 0.28f, z - 0.012f}, {x, h * 0.44f, z - 0.012f}, w * 0.032f, porcelain(0.9f));
        // The brass caps are a little thicker than the porcelain; otherwise they would vanish
        // inside it.
        for (float end : {0.29f, 0.42f})
            m.rod({x, h * end, z - 0.012f}, {x, h * (end + 0.015f), z - 0.012f}, w * 0.036f,
                  brass());
    }
    m.plate({w * 0.33f, y, z - 0.003f},
            {{0.01f * w, 0.1f * w},
             {-0.06f * w, -0.01f * w},
             {0, 0},
             {-0.02f * w, -0.1f * w},
             {0.06f * w, 0.02f * w},
             {0, 0.01f * w}},
            0.004f, paint({0.6f, 0.45f, 0.03f}));
    // The pipes leave the box by 0.12 of its height above and below, beyond the size given for it.
    m.rod({0, h, -deep / 2}, {0, h * 1.12f, -deep / 2}, w * 0.06f, steel(0.6f));
    m.rod({0, -h * 0.12f, -deep / 2}, {0, 0, -deep / 2}, w * 0.06f, steel(0.6f));
}

// A chest-high wall. Where a clock used to hang, the tiles have stayed pale.
void lowWall(const Model& m) {
    // The radius and height of the clock's place, shared by the clock and by the mark it leaves.
    // At 2.2 by 1.1 they are about 0.2 and 0.87.
    const float w = m.width, h = m.height, r = 0.0909f * w, y = h - 1.14f * r;
    // The pattern of its tiles starts further to the side, so that none is missing beside the
    // clock.
    constexpr float aside = 5.04f;
    // The two shifts cancel out, so the wall stays where it is and only the origin of the tile
    // pattern moves.
    m.part(-aside, 0, 0, 1, 1, 1)
        .box(aside, 0, 0, w, h, 0.14f, {{0.5f, 0.54f, 0.51f}, Pattern::tiles, 0.8f, 0.6f});
    m.light(0, h * 1.3f, -0.16f * w - 0.4f, {0.7f, 0.74f, 0.72f}, 0.2f);
    m.box(0, h - 0.002f, -0.012f, w + 0.02f, 0.024f, 0.17f, steel());
    if (m.is("clock")) {
        buildInto(m.part(0, y - r * 0.87f, -r * 0.18f, r * 1.84f, r * 1.84f, 0.06f), "clock");
        // The pale disc, its rim and the iron pin are only for a wall without its clock.
        return;
    }
    m.rod({0, y, -0.002f}, {0, y, 0}, r * 0.9f, paint({0.78f, 0.79f, 0.74f}, 0.3f));
    m.ring({0, y, -0.002f}, {0, 0, 1}, r * 0.9f, r * 0.02f, paint({0.3f, 0.29f, 0.24f}));
    m.rod({0, y + r * 0.6f, -0.03f}, {0, y + r * 0.6f, 0}, r * 0.035f, iron(2));
}

// A folding screen of cloth, with or without the "girl" in front of it.
void foldingScreen(const Model& m) {
    const float w = m.width, h = m.height;
    for (int i = 0; i < 3; ++i) {
        // The sections turn by -14, 14 and -14 degrees, which gives the zigzag.
        const float x = (static_cast<float>(i) - 1) * w * 0.32f, turn = i % 2 ? 14.0f : -14.0f;
        const Model part = m.part(x, 0, m.depth * 0.3f, w * 0.32f, h, 0.02f, "", {turn, 0, 0});
        for (float side : {-1.0f, 1.0f})
            part.rod({side * part.width / 2, 0, 0}, {side * part.width / 2, h, 0}, 0.012f,
                     chrome(0.8f));
        // The cloth is gathered on one wire along its upper edge and one along its lower.
        for (float y : {0.098f, 0.982f})
            part.rod({-part.width / 2, y * h, 0}, {part.width / 2, y * h, 0}, 0.005f, chrome(0.6f));
        part.sheet(
            90, 16,
            [=](float u, float v) {
                // Looseness is 0 at both wires and 1 halfway between them, so the folds wander
                // most in the middle. Adding x gives each section folds of its own.
                const float loose = 4 * v * (1 - v), at = u * 9 + x * 7,
                            fold = clouds(at + 0.7f * loose * clouds(at * 0.4f, v * 2), 0.25f * v);
                // The cloth spans 0.1 to 0.98 of the height, just between the wires; change both
                // together.
                return Vec{(u - 0.5f) * part.width, h * (0.1f + 0.88f * v),
                           (0.05f + 0.03f * loose) * (fold - 0.5f)};
            },
            cloth({0.56f, 0.57f, 0.52f}, 2));
    }
    const float x = -0.21f * w, tall = h * 0.78f;
    if (m.is("girl")) buildInto(m.part(x, 0, -0.3f, tall * 0.33f, tall, 0.3f), "girl");
}

// Bare shelves of steel. Little has been left on them.
void steelShelves(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    for (float side : {-1.0f, 1.0f})
        for (float z : {0.015f, d - 0.015f})
            m.box(side * (w - 0.03f) / 2, 0, z, 0.03f, h, 0.03f, steel(0.8f));
    m.box(0, 0, d - 0.01f, w, h, 0.01f, steel(0.6f));
    if (!m.is("dark")) m.light(0, h * 0.6f, -0.9f, {0.5f, 0.52f, 0.5f}, 0.15f);
    // The number of gaps, at least two; the loop includes the last index and so lays one board
    // more. A height of 1.5 gives 3 gaps and 4 boards.
    const int boards = std::max(2, roundDown(h / 0.4f));
    for (int i = 0; i <= boards; ++i) {
        // The thickness is taken off first, so that the top board ends at the full height.
        const float y = (h - 0.02f) * static_cast<float>(i) / static_cast<float>(boards);
        m.box(0, y, 0, w, 0.02f, d, steel());
        // Bottles stand on every second board from the bottom, never on the top one. With 4 boards
        // these are 0 and 2, at 0.3 and 0.06 of the width.
        if (i == boards || i % 2) continue;
        m.lathe(
            {w * (0.3f - 0.12f * static_cast<float>(i)), y + 0.02f, d * 0.4f},
            {{0, 0}, {0.03f, 0.004f}, {0.03f, 0.1f}, {0.014f, 0.12f}, {0.014f, 0.14f}, {0, 0.14f}},
            {{0.16f, 0.08f, 0.02f}, Pattern::liquid, 1, 0.9f});
    }
}

// Footprints of small, bare feet that ran.
void runningFootprints(const Model& m) {
    const Material wet = water({0.012f, 0.006f, 0.006f});
    // A depth of 1.4 gives 5 prints, 0.28 apart. The offset of 0.3 below keeps the last toes, at
    // about 1.36, within the length.
    const int count = std::max(3, roundDown(m.depth / 0.24f));
    for (int i = 0; i < count; ++i) {
        const float side = i % 2 ? 1.0f : -1.0f, x = side * 0.04f,
                    z = (static_cast<float>(i) + 0.3f) / static_cast<float>(count) * m.depth;
        // Heel, sole, ball and toes follow each other along z, so the feet point away from the
        // front.
        m.ball(x, 0.003f, z, 0.05f, 0.006f, 0.06f, wet);
        m.ball(x + side * 0.004f, 0.003f, z + 0.06f, 0.04f, 0.005f, 0.09f, wet);
        m.ball(x, 0.003f, z + 0.11f, 0.066f, 0.006f, 0.06f, wet);
        for (int toe = 0; toe < 5; ++toe)
            m.ball(x + (static_cast<float>(toe) - 2) * 0.014f, 0.003f, z + 0.155f, 0.013f, 0.005f,
                   0.015f, wet);
    }
}

}  // namespace

// The builders above are local to this file and are reached through this table, so a new one needs
// an entry here. The three numbers are width, height and depth.
Area sterileRooms() {
    return {.backdrops =
                {
                    {"sterile rooms",
                     {.wall = paint({0.66f, 0.69f, 0.67f}, 0.45f),
                      .floor = paint({0.42f, 0.45f, 0.44f}, 0.7f),
                      .ceiling = {{0.42f, 0.42f, 0.40f}, Pattern::concrete},
                      .table = "steel table",
                      .lights = lightTubes,
                      .dress = dress}},
                },
            .things = {
                {"white cabinet", {Thing::floor, {1.4f, 1.3f, 0.42f}, whiteCabinet, 2}},
                {"electric box", {Thing::hangs, {0.3f, 0.33f, 0.08f}, electricBox, 1.3f}},
                {"low wall", {Thing::floor, {2.2f, 1.1f, 0.14f}, lowWall, 2}},
                {"folding screen", {Thing::floor, {1.6f, 1.65f, 0.3f}, foldingScreen, 1.4f}},
                {"steel shelves", {Thing::floor, {1.2f, 1.5f, 0.4f}, steelShelves, 2}},
                {"running footprints", {Thing::lies, {0.3f, 0.01f, 1.4f}, runningFootprints, 5}},
            }};
}

}  // namespace scenery
