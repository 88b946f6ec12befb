// The opening room, and the drawer of the morgue in which she wakes.
#include "../interface/Canvas.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// x runs east, z north, from the wall with the door to the wall with the table. A part of the
// former can open.
constexpr float west = -2.75f, east = 3.05f, north = 5.55f, high = 3, thick = 0.24f;
// The door stands centred on x 0, so `room` cuts its gap from -0.43 to 0.43.
constexpr Vec door{0.86f, 2.1f, 0.05f};  // hides the end of a crack
// Both are holes that `room` cuts into the southern wall whether or not it is open. What fills
// them comes from `wallThatOpens`, which reads the same two constants.
constexpr Gap opening{1.1f, 0, 2.85f, 1.88f}, bare{-1.59f, 0.62f, -1.09f, 1.6f};

// The walls in `room` each pass a shift of their own. The southern one has 0, which is also the
// default, so the piece that closes `opening` and the rim around `bare` match it without naming a
// shift.
Material plaster(float shift = 0) {
    return {.color = {0.40f, 0.36f, 0.28f}, .pattern = Pattern::plaster, .shift = shift};
}
Material bricks() { return {{0.31f, 0.20f, 0.15f}, Pattern::bricks}; }

// A window behind the player throws its panes on the wall that she looks at, and her shadow if she
// is near.
void windowLight(const Model& m) {
    const auto no = [](const Vec&, const Vec&) { return false; };
    // Only two ways are told apart: if north in the room points into the scene, she faces the
    // northern wall. The lamp then hangs near the southern wall, at z 0.35, and aims at z 5.55;
    // otherwise it hangs at z 5.2 and aims at z 0.
    const bool isNorth = m.wayToScene({0, 0, 1}).z > 0;
    const Vec lamp = isNorth ? Vec{1.5f, 2.8f, 0.35f} : Vec{-0.5f, 2.4f, north - 0.35f},
              goal = isNorth ? Vec{-0.7f, 1.3f, north} : Vec{-0.2f, 1.2f, 0};
    windowPattern({{m.scene, {}, 1, 1, 1}, west, east, high, 4.6f, {}, {}, false, no, no, {}},
                  m.toScene(lamp), m.toScene(goal), {30, 26, 18});
    const Vec eye = eyeIn(m);
    // Her shadow is wanted only on the southern wall, and only from within 2 of it.
    if (isNorth || eye.z > 2) return;
    // The figure is a flat cutout, 0.4 north of her eye. With the eye at z 1.1 it stands at z 1.5:
    // behind her as she looks south, but still between the lamp and the wall.
    const Model her = m.part(eye.x, 0, eye.z + 0.4f, 1, 1, 1);
    her.ball(0, 1.6f, 0, 0.19f, 0.22f, 0.02f, nothing());
    her.ball(0, 1.555f, 0, 0.175f, 0.23f, 0.02f, nothing());
    her.rod({0, 1.3f, 0}, {0, 1.5f, 0}, 0.058f, nothing());
    her.tube({{-0.19f, 0.5f, 0},
              {-0.19f, 1.15f, 0},
              {-0.14f, 1.3f, 0},
              {0, 1.37f, 0},
              {0.14f, 1.3f, 0},
              {0.19f, 1.15f, 0},
              {0.19f, 0.5f, 0}},
             0.055f, nothing());
    her.box(0, 0, 0, 0.4f, 1.32f, 0.02f, nothing());
    Dice dice(7);
    for (int i = 0; i < 16; ++i) {  // her hair falls over her shoulders
        // Odd strands fall on one side and even ones on the other, eight each. All start at the
        // crown, and `out` decides how far they stand off the head.
        const float side = i % 2 ? 1 : -1, out = dice(0.05f, 0.095f);
        her.tube({{0, 1.7f, 0},
                  {side * 0.7f * out, 1.66f, 0},
                  {side * (0.015f + out), 1.53f, 0},
                  {side * (0.02f + out), 1.4f, 0},
                  {side * dice(0.08f, 0.19f), 1.22f, 0}},
                 0.014f, nothing(), 0.3f);
    }
}

// The way behind the wall: cold, wet, and longer than the light reaches.
void wayBehind(const Model& m) {
    // The passage runs from x 1.0 to 2.95, which is 0.1 wider than the opening on either side and
    // higher than its 1.88, so its edges stay hidden behind the wall of the room.
    constexpr float from = opening.x1 - 0.1f, to = opening.x2 + 0.1f, tall = 2.2f, end = -9;
    const Material stones{{0.15f, 0.15f, 0.145f}, Pattern::bricks, 1.6f, 0.35f};
    // At its end it turns aside, to where something red glows.
    constexpr float corner = end + 1.5f, aside = from - 3;
    // This side stops at z -7.5 while the opposite one goes on to -9. The 1.5 between them is the
    // mouth of the side arm, which runs west to x -2 and is closed there with `nothing()`.
    build(sideOf(m, toEast, from, corner, -thick), tall, stones);
    build(sideOf(m, toWest, to, end, -thick), tall, stones);
    build(sideOf(m, toNorth, end, aside, to), tall, stones);
    build(sideOf(m, toSouth, corner, aside, from), tall, stones);
    build(sideOf(m, toEast, aside, end, corner), tall, nothing());
    const Material ground{{0.13f, 0.13f, 0.125f}, Pattern::concrete, 1, 0.5f};
    // The floor starts at z 0, but the walls and the ceiling only at -`thick`: it also has to
    // cover the ground where the wall stood.
    layFloor(m, from, to, end, 0, ground);
    layFloor(m, aside, from, end, corner, ground);
    layCeiling(m, from, to, end, -thick, tall, rawConcrete());
    layCeiling(m, aside, from, end, corner, tall, rawConcrete());
    // Behind the last beam the pipes leave through the ceiling.
    for (float x : {from + 0.16f, to - 0.2f, to - 0.36f})
        m.tube({{x, tall - 0.14f, -thick},
                {x, tall - 0.14f, -7.1f},
                {x, tall - 0.1f, -7.25f},
                {x, tall + 0.1f, -7.3f}},
               0.05f, enamelled({0.2f, 0.2f, 0.18f}));
    // The pipes above bend upwards from z -7.1, just past the last of these beams. If that beam
    // moves, their bend has to move with it.
    for (float z : {-1.3f, -3.2f, -5.1f, -7.0f}) {
        for (float x : {from + 0.05f, to - 0.05f})
            m.box(x, 0, z, 0.12f, tall, 0.14f, darkWood(1.2f));
        m.box((from + to) / 2, tall - 0.13f, z, to - from, 0.13f, 0.14f, darkWood(1.2f));
    }
    Dice dice(4);
    // The puddles follow each other from z -0.9 to -6.6, so their middles all lie before the turn.
    for (int i = 0; i < 7; ++i)
        pool(m, dice(from + 0.4f, to - 0.4f), -0.9f - 0.95f * static_cast<float>(i),
             dice(0.35f, 0.7f), dice(0, 9), wet());
    m.light(to - 0.3f, 1.7f, -4.3f, {0.9f, 1.15f, 1.3f}, 0.08f);
    // The red light is at x 0.1, well inside the side arm, so that only its glow comes round the
    // corner.
    m.light(from - 0.9f, 1.3f, -8.3f, {0.55f, 0.085f, 0.055f}, 0.1f);
}

// What is left of the plaster reaches into the bare patch, and has broken off down to the bricks.
void brokenPlaster(const Model& wall) {
    // The model is turned to the north about the origin of the room, which mirrors x: the middle
    // of the patch, at -1.34 in the room, is at 1.34 here. `deep` has to equal the 0.012 by which
    // `looseBricks` sets its bricks back.
    constexpr float half = (bare.x2 - bare.x1) / 2, tall = (bare.y2 - bare.y1) / 2,
                    x = -(bare.x1 + bare.x2) / 2, y = (bare.y1 + bare.y2) / 2, deep = 0.012f;
    constexpr int steps = 160;
    // A point of the outline, which runs once around the patch as t goes from 0 to 1: on its edge
    // if `rough` is 0, or further in.
    const auto at = [](float t, float rough) {
        // `out` stretches the circle to a square, which `half` and `tall` then scale to the patch:
        // an eighth of a turn gives c = s = 0.707 and out = 1.414, just the corner. The noise is
        // read at points on the circle and not at t, so the outline meets itself again at t = 1.
        const float turn = t * 2 * pi, c = cosine(turn), s = sine(turn),
                    out = 1 / std::max(std::abs(c), std::abs(s)),
                    in = rough * (0.22f * clouds(c * 2.2f + 4, s * 2.2f) +
                                  0.06f * clouds(c * 9, s * 9 + 2) - 0.07f);
        return Vec{x + c * out * (half - in), y + s * out * (tall - in), 0};
    };
    // Each piece spans the straight edge of the hole and the ragged line. Its end is the start of
    // the next, so no slits appear.
    for (int i = 0; i < steps; ++i) {
        const float from = static_cast<float>(i) / steps, to = static_cast<float>(i + 1) / steps;
        wall.mapped({at(from, 0), at(to, 0), at(to, 1), at(from, 1)}, {}, 1, plaster());
    }
    wall.sheet(2 * steps, 4,
               [&](float u, float v) {
                   // At v 0 this is exactly the ragged line; towards v 1 it moves sideways and
                   // sinks by `deep`, down to the bricks. That makes the broken edge of the
                   // plaster.
                   return at(u, 1 + 0.3f * v * clouds(u * 90, v * 3)) + Vec{0, 0, deep * v};
               },
               {{0.42f, 0.39f, 0.33f}, Pattern::concrete, 1});
}

// A patch without plaster. One brick in it has been rubbed clean by hands; another answers it.
void looseBricks(const Model& m, bool arePressed) {
    const Model at =
        m.part((bare.x1 + bare.x2) / 2, bare.y1, -0.012f, 1, 1, 1, "", {toNorth, 0, 0});
    const float w = bare.x2 - bare.x1, h = bare.y2 - bare.y1;
    // Heights above the lower edge of the patch. The order matters: the first is the brick rubbed
    // clean, which the loop below knows by its place in `gaps`.
    const std::pair<float, float> loose[] = {{0, 0.677f}, {0, 0.227f}};
    std::vector<Gap> gaps;
    for (const auto& [x, y] : loose) gaps.push_back({x - 0.115f, y, x + 0.115f, y + 0.071f});
    // The bricks go on for 0.04 behind the plaster at the sides and the top, so that no gap shows
    // along its edge.
    buildWall(at, -w / 2 - 0.04f, w / 2 + 0.04f, h + 0.04f, gaps, bricks());
    // This has to be a reference: the address of `gap` is compared with that of the first element,
    // and a copy would never match.
    for (const Gap& gap : gaps) {
        const float x = (gap.x1 + gap.x2) / 2, wide = gap.x2 - gap.x1, tall = gap.y2 - gap.y1;
        at.recess(x, gap.y1, wide, tall, 0.12f, bricks(), nothing());
        // At rest the first brick stands out by 0.012, level with the plaster, and the other by
        // 0.002. Pressed, both sit 0.07 deep; with their own 0.05 they just reach the back of the
        // recess at 0.12.
        at.box(x, gap.y1 + 0.003f,
               arePressed         ? 0.07f
               : &gap == &gaps[0] ? -0.012f
                                  : -0.002f,
               wide - 0.008f, tall - 0.006f, 0.05f,
               {&gap == &gaps[0] ? Vec{0.40f, 0.24f, 0.17f} : Vec{0.27f, 0.16f, 0.12f},
                Pattern::bricks});
    }
    brokenPlaster(m.part(0, 0, 0, 1, 1, 1, "", {toNorth, 0, 0}));
}

// The wall beside the door slides away when the brick is pressed.
void wallThatOpens(const Model& m) {
    const bool isOpen = m.is("open");
    const float x = (opening.x1 + opening.x2) / 2, wide = opening.x2 - opening.x1;
    // The patch is there in both states; only the depth of its two bricks changes.
    looseBricks(m, isOpen);
    if (!isOpen) {
        // Only a crack tells where it will part.
        const Model piece = m.part(x, 0, 0, wide, opening.y2, thick, "", {toNorth, 0, 0});
        piece.panel(0, 0, 0, wide, opening.y2, plaster());
        // The board is 0.08 longer than the piece on either side. When the wall is open, two stubs
        // of that length take the place of these ends.
        piece.box(0, 0, -0.02f, wide + 0.16f, 0.15f, 0.03f, darkWood(1.4f));
        for (float side : {-0.5f, 0.5f})
            piece.box(side * wide, 0, -0.001f, 0.003f, opening.y2, 0.01f, nothing());
        piece.box(0, opening.y2, -0.001f, wide, 0.003f, 0.01f, nothing());
        return;
    }
    wayBehind(m);
    Dice dice(5);
    const Model edge = m.part(x, 0, 0, 1, 1, 1, "", {toNorth, 0, 0});
    for (float side : {-0.5f, 0.5f}) {
        edge.box(side * (wide + 0.08f), 0, -0.02f, 0.08f, 0.15f, 0.03f, darkWood(1.4f));
        // Courses of 0.075 with bricks of 0.068 leave joints of 0.007. The roll moves each brick,
        // so that it juts into the opening by 0.025 to 0.065 and the edge looks torn.
        for (float y = 0; y < opening.y2; y += 0.075f)
            edge.box(side * (wide + dice(-0.01f, 0.07f)), y, 0.004f, 0.12f, 0.068f, thick,
                     bricks());
    }
    edge.box(0, opening.y2 - 0.03f, 0.004f, wide + 0.1f, 0.05f, thick, iron(1.4f));
    edge.box(0, 0, 0.02f, wide, 0.012f, 0.05f, iron(1.8f));  // the rail on which it runs
    // Mortar has come down with it.
    for (int i = 0; i < 44; ++i) {
        // The distance from the wall is a product of two rolls, which gathers the crumbs near it.
        const float size = dice(0.012f, 0.045f);
        m.turned({dice(opening.x1 - 0.35f, opening.x2), size * 0.3f, dice(0.05f, 0.95f) * dice()},
                 {size * 1.5f, size * 0.7f, size}, {dice(0, 180), dice(-20, 20), 0}, plaster());
    }
    // The angle is made from x, so the two bricks lie differently: at about 139 and 80 degrees.
    for (const auto& [px, pz] : {std::pair{1.54f, 0.87f}, {0.89f, 0.68f}})
        m.turned({px, 0.02f, pz}, {0.1f, 0.04f, 0.06f}, {px * 90, 8, 0}, bricks());
}

// A table whose drawer stands open, with nothing in it.
void tableWithDrawer(const Model& m) {
    buildInto(m, "table");
    const float w = 0.46f, tall = 0.085f, out = 0.24f;
    // The drawer starts 0.24 before its closed place and is 0.34 long, so 0.1 of it stays under
    // the table top.
    const Model drawer = m.part(0.22f, m.height - 0.135f, 0.04f - out, w, tall, out + 0.1f);
    const Material wood = darkWood(1.4f);
    drawer.box(0, 0, 0, w, 0.008f, drawer.depth, paleWood(0.6f));
    for (float side : {-0.5f, 0.5f})
        drawer.box(side * (w - 0.012f), 0, 0, 0.012f, tall * 0.85f, drawer.depth, paleWood(0.6f));
    drawer.box(0, 0, -0.018f, w + 0.02f, tall, 0.018f, wood);
    drawer.ball(0, tall / 2, -0.032f, 0.03f, 0.03f, 0.03f, brass());
}

void room(const Model& m) {
    const auto wall = [&](const Side& side, float shift) {
        build(side, high, plaster(shift));
        skirt(side, 0.15f, darkWood(1.4f));
    };
    const Vec eye = eyeIn(m);
    // From behind the southern wall it would stand between her and the room, so it is left out
    // there.
    if (eye.z > 0)
        wall(sideOf(m, toNorth, 0, west, east,
                    {opening, bare, {-door.x / 2, 0, door.x / 2, door.y}}),
             0);
    wall(sideOf(m, toSouth, north, west, east), 3.7f);
    wall(sideOf(m, toEast, west, 0, north), 8.1f);
    wall(sideOf(m, toWest, east, 0, north), 14.3f);
    layFloor(m, west, east, 0, north, oldBoards());
    // The floor of the room ends at z 0; this strip carries it on under the door.
    layFloor(m, -door.x / 2, door.x / 2, -0.1f, 0, oldBoards());
    layCeiling(m, west, east, 0, north, high, oldCeiling());
    windowLight(m);
    m.light(0.4f, 2.3f, 2.7f, {1.1f, 0.95f, 0.75f}, 0.5f);

    put(m, {{"door", "flush", {0, 0, 0}, door, toNorth},
            {"blinded portrait", "", {-2.29f, 0.83f, north}, {0.52f, 0.66f, 0.04f}, toSouth},
            {"chair", "straps", {1.17f, 0, 4.28f}, {0.48f, 1.0f, 0.5f}, toSouth},
            {"lamp", "clean", {1.17f, 1.4f, 4.35f}, {0.4f, 0.42f, 0.4f}, toSouth}});
    tableWithDrawer(m.part(-0.92f, 0, north - 0.56f, 1.5f, 0.8f, 0.5f));
    // Somebody had only soot to draw with.
    m.part(-0.78f, 1.12f, 0, 1, 1, 1, "", {toNorth, 0, 0})
        .panel(0, 0, -0.002f, 0.5f, 0.31f, stain(prints::eyes()));
    Dice dice(11);
    for (int i = 0; i < 70; ++i) {
        // Crumbs of plaster lie along the southern and the northern wall in turn, crowded towards
        // them by the product of two rolls.
        const float size = dice(0.008f, 0.03f), x = dice(west + 0.05f, east - 0.05f),
                    off = 0.05f + 0.5f * dice() * dice();
        m.turned({x, size * 0.3f, i % 2 ? off : north - off}, {size * 1.6f, size * 0.6f, size},
                 {dice(0, 180), dice(-20, 20), 0}, plaster());
    }
}

void lightCubbie(const Room& room, Dice&) {
    room.model.light(room.middle(), room.height * 0.82f, room.depth * 0.5f, {0.035f, 0.045f, 0.05f},
                     0.05f);
    room.model.light(room.middle(), room.height * 0.6f, -0.3f, {0.05f, 0.05f, 0.045f}, 0.1f);
}
void dressCubbie(const Room& room, Dice& dice) {
    const Model& m = room.model;
    for (float side : {-1.0f, 1.0f}) {
        const float x = side < 0 ? room.left : room.right;
        // Moved inwards by half its width, the rail touches the wall with its outer side. It
        // begins 0.5 before the drawer does.
        m.box(x - side * 0.012f, room.height * 0.14f, -0.5f, 0.024f, 0.02f, room.depth + 0.5f,
              steel(0.8f));
        for (float z = 0.25f; z < room.depth; z += 0.2f) {
            for (float y : {0.08f, 0.94f})
                m.ball(x, y * room.height, z, 0.012f, 0.012f, 0.012f, steel(1.1f));
        }
    }
    // Somebody has tried to get out before.
    for (int i = 0; i < 9; ++i) {
        // The drawer has to be deeper than 1 for this range to hold. A scratch runs at most 0.3
        // back from z, so it ends no nearer than 0.2.
        const float z = dice(0.5f, room.depth - 0.5f),
                    x = mix(room.left, room.right, dice(0.2f, 0.8f)), end = dice(0.12f, 0.3f);
        // Four fingers, a hair below the ceiling so that the marks are not lost in it. Every third
        // set is bloody.
        for (float finger : {-0.012f, 0.0f, 0.012f, 0.024f})
            m.rod({x + finger, room.height - 0.0005f, z},
                  {x + finger + 0.02f, room.height - 0.0005f, z - end}, 0.0016f,
                  i % 3 ? steel(1.8f) : blood());
    }
}

// Somebody has scratched out the eyes, and gone on long after they were gone.
void blindedPortrait(const Model& m) {
    // Drawn once, at the first call, and then shared by all portraits.
    static const prints::Print scratches = [] {
        Canvas c(360, 184);
        Dice dice(5);
        for (const double eye : {132.0, 228.0}) {
            for (int i = 0; i < 44; ++i) {
                // The cube keeps most strokes short and lets a few run far: a roll of 0.5 gives a
                // reach of 31.5, one of 0.9 about 68. The stroke goes that far to both sides of
                // its middle.
                const double turn = dice(-0.9f, 0.2f), reach = 24 + 60 * std::pow(dice(), 3),
                             x = eye + dice(-12, 12), y = 92 + dice(-18, 18),
                             dx = std::cos(turn) * reach, dy = std::sin(turn) * reach;
                // The dark line goes first and slightly aside, so that the pale one drawn over it
                // leaves it showing as the shadowed rim of a groove.
                c.gash(x - dx + 0.6, y - dy + 0.8, x + dx + 0.6, y + dy + 0.8, 2,
                       {0.02, 0.015, 0.01, 0.8});
                // Canvas shows where the paint is gone.
                c.gash(x - dx, y - dy, x + dx, y + dy, dice(1.4f, 3),
                       i % 4 ? Ink{0.74, 0.66, 0.50, 0.9} : Ink{0.90, 0.84, 0.70, 0.95});
            }
        }
        return std::make_shared<const Picture>(c.picture());
    }();
    Model picture = m;
    picture.image = prints::portrait(1);
    buildInto(picture, "painting");
    // `tall` keeps the proportions of the canvas, 360 to 184, so the scratches are not distorted
    // at other sizes. A portrait 0.6 wide gets a panel of 0.24 by about 0.123.
    const float wide = 0.4f * m.width, tall = wide * 184 / 360;
    m.panel(0, 0.634f * m.height - tall / 2, -0.0135f, wide, tall, stain(scratches, 0.1f));
}

}  // namespace

// The names tie the parts together: `room` puts up the "blinded portrait" listed here, and "wall
// that opens" fills the holes that `room` leaves. The "cubbie" has no `build`; its walls, lights
// and dressing are given under the same name among the backdrops.
Area openingRoom() {
    return {.places =
                {
                    {"opening room",
                     {.build = room,
                      .stances = {{5612, {0.41f, 4.48f, 180, 173}},
                                  {5613, {-2.25f, 1.52f, 154.5f, 190, 1.35f}},
                                  {5614, {0, 1.1f, 0, 170}},
                                  {5615, {1.17f, 2.4f, 0, 140, 1.35f}},
                                  {5616, {1.97f, 0.5f, 180, 330}},
                                  {5617, {-2.27f, 4.76f, 0, 200, 1.25f}},
                                  {5618, {0.035f, 1.1f, 180, 250, 1.35f}},
                                  {5619, {-0.98f, 2.9f, 0, 192, 1.2f}}}}},
                    {"cubbie", {.haze = {}}},
                },
            .backdrops =
                {
                    // The program `look` shows single things in front of these walls.
                    {"opening room",
                     {.wall = plaster(), .floor = oldBoards(), .ceiling = oldCeiling()}},
                    {"cubbie",
                     {.wall = steel(0.7f),
                      .floor = steel(0.5f),
                      .ceiling = steel(0.6f),
                      .isTunnel = true,
                      .lights = lightCubbie,
                      .dress = dressCubbie}},
                },
            .things = {
                {"wall that opens", fromStart({"opening room"}, wallThatOpens)},
                {"blinded portrait", {Thing::hangs, {0.6f, 0.75f, 0.04f}, blindedPortrait, 1.5f}}}};
}

}  // namespace scenery
