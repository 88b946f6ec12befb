// Ways through, and things to look through: doors, openings, windows, elevators, stairs.
#include "../camera/Noise.h"
#include "Cloth.h"
#include "OnPicture.h"
#include "Places.h"
#include "Prints.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

// Frames an opening that has its origin at the middle of the floor; negative z is towards the
// viewer. Each post starts a fifth of the border inside the opening and ends four fifths outside
// it, so a border of 0.1 covers the leaf's edge by up to 2 cm. Posts and lintel reach 4 cm behind
// z = 0, which leaves no slit along the wall.
void casing(const Model& m, float border, float out, const Material& material) {
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (m.width / 2 + border * 0.3f), 0, -out, border, m.height + border * 0.3f,
              out + 0.04f, material);
        m.box(side * (m.width / 2 + border * 0.65f), 0, -out * 1.5f, border * 0.35f,
              m.height + border * 0.7f, out, material);
    }
    m.box(0, m.height - border * 0.2f, -out, m.width + border * 1.6f, border, out + 0.04f,
          material);
    m.box(0, m.height + border * 0.6f, -out * 1.7f, m.width + border * 2.2f, border * 0.3f,
          out * 1.5f, material);
}

// A room or passage behind an opening, with a weak light far inside. A door's state may say where
// it leads: "open to tiles".
void beyond(const Model& m, float length, Vec light) {
    // These hold for a state that names no room; each branch below replaces what it needs. Green
    // and blue walls keep the caller's light, and blue walls keep the planks as well.
    Material wall{{0.20f, 0.185f, 0.16f}, Pattern::plaster},
        ground{{0.14f, 0.09f, 0.055f}, Pattern::planks, 1, 0.3f};
    if (m.is("to tiles")) {
        wall = {{0.24f, 0.37f, 0.33f}, Pattern::tiles, 0.8f, 0.66f};
        ground = {{0.33f, 0.33f, 0.30f}, Pattern::checker, 0.8f, 0.66f};
        light = {1.8f, 2.1f, 1.95f};  // the lamps are on
    } else if (m.is("to green walls")) {
        wall = painted({0.42f, 0.46f, 0.42f}, 1.3f, {0.10f, 0.21f, 0.20f});
        ground = {{0.26f, 0.30f, 0.28f}, Pattern::tiles, 2.2f, 0.7f};
    } else if (m.is("to blue walls")) {
        wall = painted({0.36f, 0.38f, 0.32f}, 1.2f, {0.11f, 0.17f, 0.24f});
    }
    // An operating room is wider and higher than its door, and furnished.
    const float more = m.is("to tiles") ? 1.3f : 0;
    // A door 0.92 m wide that leads to tiles opens on a room of 0.92 + 2 * 1.3 = 3.52 m. Other
    // rooms are exactly as wide and high as their door.
    m.recess(0, 0, m.width + 2 * more, m.height + more / 2, 0.16f + length, wall, wall);
    // The turned part lays the panel flat as a floor, and 2 mm of height keep it from coinciding
    // with the bottom of the recess.
    m.part(0, 0.002f, 0, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, m.width + 2 * more, length, ground);
    if (more > 0) {
        // Where it can be seen from the hallway.
        const float aside = !m.is("side") ? 0 : m.away.x > 0.5f ? -0.8f : 0.8f;
        buildInto(m.part(aside, 0, length * 0.5f, 1.9f, 0.95f, 0.65f), "operating table");
    }
    // A black light adds no lamp. The tiled room has replaced the caller's light by now, so it is
    // lit in any case.
    if (brightness(light) > 0)
        m.light(m.width * 0.3f, m.height * 0.8f, length * 0.75f, light, 0.1f);
}

// Builds a leaf in layers: a core, stiles and rails on both of its faces, and raised panels on the
// front. Every piece goes through the same helper, so a pane cuts through all layers at the same
// place.
void paneledLeaf(const Model& m, const Material& material) {
    const float w = m.width, h = m.height, thick = 0.045f;
    const float stile = w * 0.13f;
    // Leaves out the pane, if there is one.
    const auto board = [&](float x, float y, float z, float wide, float high, float deep) {
        // Only the first gap counts as the pane, and it is measured in the leaf's own coordinates.
        if (m.gaps.empty()) return m.box(x, y, z, wide, high, deep, material);
        const Gap& pane = m.gaps[0];
        const float x1 = x - wide / 2, x2 = x + wide / 2, y2 = y + high,
                    in1 = std::clamp(pane.x1, x1, x2), in2 = std::clamp(pane.x2, x1, x2);
        // What remains lies left, right, below and above the pane. Clamping makes this work
        // wherever the pane is: if it lies wholly above the board, the piece below fills the
        // middle up to the top; if it lies wholly to the right, the left piece is the entire
        // board.
        for (const Gap& rest : {Gap{x1, y, in1, y2}, Gap{in2, y, x2, y2},
                                Gap{in1, y, in2, std::clamp(pane.y1, y, y2)},
                                Gap{in1, std::clamp(pane.y2, y, y2), in2, y2}}) {
            // Drops the pieces that clamping has squeezed to nothing.
            if (rest.x2 > rest.x1 && rest.y2 > rest.y1)
                m.box((rest.x1 + rest.x2) / 2, rest.y1, z, rest.x2 - rest.x1, rest.y2 - rest.y1,
                      deep, material);
        }
    };
    // The core runs from 0.012 to 0.033, the stiles from 0 to 0.014 and from 0.031 to 0.045. They
    // overlap by 2 mm, so no gap opens between the layers; whoever changes one depth must keep
    // that.
    board(0, 0, 0.012f, w, h, thick - 0.024f);
    for (float z : {0.0f, thick - 0.014f}) {
        for (float side : {-1.0f, 1.0f}) board(side * (w - stile) / 2, 0, z, stile, h, 0.014f);
        board(0, 0, z, stile * 0.9f, h, 0.014f);
        // The rails lie 1 mm deeper than the stiles, because they cross the middle one and two
        // faces in the same plane would compete there.
        for (const auto& [y, tall] : {std::pair{0.0f, 0.11f}, {0.42f, 0.08f}, {0.94f, 0.06f}})
            board(0, y * h, z + 0.001f, w - stile * 2, tall * h, 0.012f);
    }
    // The panels stand 8 mm out of the core but stay 4 mm behind the stiles. Their heights leave a
    // groove of 0.025 of the leaf's height to each rail: the lower one ends at 0.135 + 0.26 =
    // 0.395, and the next rail starts at 0.42.
    for (float side : {-0.23f, 0.23f}) {
        for (const auto& [y, tall] : {std::pair{0.135f, 0.26f}, {0.525f, 0.39f}})
            board(side * w, y * h, 0.004f, w * 0.24f, tall * h, 0.012f);
    }
}

// Puts a plate, a knob and a keyhole on a face that lies at z = 0. The given point is a little
// below the knob: the plate reaches from 9 cm below it to 11 cm above it, and the knob sits 4 cm
// above it.
void handle(const Model& m, float x, float y) {
    m.box(x, y - 0.09f, -0.006f, 0.045f, 0.2f, 0.01f, brass(0.7f));
    // Its neck is worn dull, and so short that the shadow stays with the knob.
    Material neck = brass(0.7f);
    neck.shine = 0.35f;
    m.rod({x, y + 0.04f, -0.02f}, {x, y + 0.04f, 0}, 0.014f, neck);
    m.ball(x, y + 0.04f, -0.026f, 0.055f, 0.055f, 0.034f, brass());
    m.rod({x, y - 0.045f, -0.009f}, {x, y - 0.045f, 0}, 0.007f, nothing());
}

// The words of the state choose the material, the leaf and what is fastened to it. An open door is
// finished early, so locks, boards and missing handles show only on closed ones.
void door(const Model& m) {
    const Material material = m.is("metal") ? enamelled({0.20f, 0.25f, 0.25f}) : wood(0.85f);
    casing(m, 0.1f, 0.03f, m.is("metal") ? iron(1.2f) : darkWood(1.6f));
    // A little smaller than the opening: in a door of 0.92 by 2.08 m this leaves about 7 mm at
    // each side and 1 cm at the top.
    const float w = m.width * 0.985f, h = m.height * 0.995f;
    const bool isOpen = m.is("open");
    if (isOpen) {
        const bool isBare = m.is("bare");  // what lies behind is built elsewhere
        if (!isBare) beyond(m, 3.2f, {0.5f, 0.42f, 0.3f});
        // On the right wall it is hinged at the other side, so that one sees past it.
        const float side = m.is("side") && m.away.x > 0.5f ? 1.0f : -1.0f;
        // The part's origin is the hinge, so the turn swings the leaf around its edge and not
        // around its middle. The angle changes its sign with the side, which makes the leaf swing
        // to the same side of the wall either way.
        const Model hinge = m.part(side * w / 2, 0, isBare ? 0.16f : 0.03f, w, h, 0.05f, "",
                                   {side * (isBare ? 96.0f : 72.0f), 0, 0});
        // Moves the leaf back by half its width, so that its edge lies on the hinge.
        paneledLeaf(hinge.part(-side * w / 2, 0, 0, w, h, 0.05f), material);
        return;
    }
    // Deep in its frame, a door hides its lock from whoever stands beside it; a "flush" one
    // doesn't.
    Model face = m.part(0, 0, m.is("flush") ? -0.02f : 0.025f, w, h, 0.05f);
    // Through a "pane" one sees what is built behind the door.
    if (m.is("pane"))
        face.gaps = m.gaps;
    else
        m.panel(0, 0, 0.09f, m.width, m.height, nothing());
    // The first word that fits wins: metal goes before glass, and anything else becomes a paneled
    // leaf. Only that last kind cuts out the pane piece by piece.
    if (m.is("metal")) {
        face.box(0, 0, 0, w, h, 0.05f, material);
        face.box(0, h * 0.62f, -0.008f, w * 0.32f, h * 0.13f, 0.01f, iron(1.4f));
        face.box(0, h * 0.635f, -0.012f, w * 0.27f, h * 0.1f, 0.008f,
                 glass({0.02f, 0.03f, 0.035f}, 0.05f));
        for (float y : {0.06f, 0.36f, 0.9f})
            face.box(0, y * h, -0.01f, w * 0.92f, 0.05f, 0.012f, material);
    } else if (m.is("glass")) {
        face.box(0, 0, 0, w, h * 0.42f, 0.045f, material);
        for (float side : {-1.0f, 1.0f})
            face.box(side * w * 0.44f, 0, 0, w * 0.12f, h, 0.045f, material);
        face.box(0, h * 0.94f, 0, w, h * 0.06f, 0.045f, material);
        // This darkness lies 1 cm behind the glass, so it is what shows when the glass is broken.
        // Both are 0.78 of the width, while the stiles leave 0.76 open, so their edges are hidden.
        face.panel(0, h * 0.42f, 0.03f, w * 0.78f, h * 0.52f, nothing());
        if (!m.is("broken"))
            face.panel(0, h * 0.42f, 0.02f, w * 0.78f, h * 0.52f,
                       glass({0.22f, 0.27f, 0.27f}, 0.6f));
    } else {
        paneledLeaf(face, material);
    }
    // From behind, a door has its knob on the other side.
    const float high = std::min(1.0f, h * 0.5f), lock = m.is("knob left") ? -w * 0.42f : w * 0.42f;
    // The lock is 1 m above the floor, or at half the height of a leaf lower than 2 m. The empty
    // plate covers the same heights as the one that comes with a handle.
    if (m.is("no handle")) {
        // All that is left of it is a square hole in a plate.
        face.box(lock, high - 0.09f, -0.006f, 0.055f, 0.2f, 0.01f, brass(0.7f));
        face.box(lock, high + 0.03f, -0.008f, 0.02f, 0.02f, 0.004f, nothing());
    } else {
        handle(face, lock, high);
    }
    // Both words give the same chain with its lock. The chain starts 14 cm beyond 0.4 of the
    // leaf's width, which is 0.50 m from the middle of a door 0.92 m wide. There it lies on the
    // casing, so it ties the leaf to the frame.
    if (m.is("padlock") || m.is("chain")) {
        const float x = w * 0.4f, y = h * 0.5f + 0.12f;
        m.tube({{x + 0.14f, y + 0.02f, -0.02f},
                {x, y - 0.03f, -0.05f},
                {x - 0.12f, y + 0.03f, -0.03f}},
               0.014f, iron(1.4f));
        // The ring's lowest centimeter sinks into the lock, whose top is at y - 0.1, so the two
        // look joined.
        m.ring({x, y - 0.08f, -0.06f}, {0, 0, 1}, 0.03f, 0.007f, chrome(0.8f));
        m.box(x, y - 0.19f, -0.085f, 0.09f, 0.09f, 0.035f, brass());
    }
    if (m.is("boarded")) {
        // At 1.25 times the leaf's width, a board for a door 0.92 m wide is 1.13 m long and ends
        // on the casing at both sides.
        for (const auto& [y, turn] : {std::pair{0.3f, 8.0f}, {0.55f, -11.0f}, {0.78f, 5.0f}}) {
            m.turned({0, y * h, -0.05f}, {w * 1.25f, 0.15f, 0.03f}, {0, 0, turn}, paleWood(0.7f));
            // A shadow beneath it, whatever the light.
            m.part(0, y * h, -0.034f, 1, 1, 1, "", {0, 0, turn})
                .panel(0, -0.17f, 0, w * 1.4f, 0.3f, stain(prints::footShadow()));
        }
    }
}

void doorway(const Model& m) {
    casing(m, 0.1f, 0.03f, darkWood(1.6f));
    if (m.is("bare")) return;  // what lies behind is built elsewhere
    // Longer and brighter than behind an open door, since no leaf covers part of it. A state that
    // leads to tiles still replaces this light.
    beyond(m, 5, {1.5f, 1.1f, 0.6f});
}

void window(const Model& m) {
    const float w = m.width, h = m.height;
    m.recess(0, 0, w, h, 0.14f, wood(0.5f), nothing());
    // The night hangs 1 cm before the end of the recess, which would hide it otherwise.
    m.panel(0, 0, 0.13f, w, h, printed(prints::night(), 0, 0.32f));
    casing(m, 0.08f, 0.025f, wood(0.75f));
    // Two uprights at a sixth of the width from the middle divide it into thirds, as the crossbars
    // do with the height. The casing finishes the top, which has no bar of its own.
    for (float x : {-1 / 6.0f, 1 / 6.0f}) m.box(x * w, 0, 0.03f, 0.03f, h, 0.04f, wood(0.7f));
    for (float y : {0.0f, 1 / 3.0f, 2 / 3.0f}) m.box(0, y * h, 0.03f, w, 0.03f, 0.04f, wood(0.7f));
    m.box(0, -0.05f, -0.09f, w + 0.2f, 0.05f, 0.14f, wood(0.75f));
    // Shines down through the window into the room, mostly blue. It starts at 0.12, just in front
    // of the night at 0.13, which would otherwise stand in its way.
    m.spotlight({w * 0.3f, h * 1.3f, 0.12f}, {-w * 0.3f, -h * 0.9f, -2.5f}, {1.5f, 2.1f, 3.0f}, 65,
                0.1f);
}

// Seen by somebody who lies beneath the hole that she came through: broken boards, and the lit room
// above. Something looks over the edge.
void tornCeiling(const Model& m) {
    // From here on, positions are pixels of the picture, with y running down. A negative height
    // lies behind the ceiling: laths at -16, joists at -130, the floor's boards at -250, then the
    // room.
    const OnPicture on{m};
    const float px = on.pixel;
    constexpr float x = 620, y = 330;
    // `rim` is the edge of the hole in each direction; `reach` is how far it goes to one side, at a
    // given height.
    const auto rim = [](float a) {
        // Both noises are read along a circle, so the edge closes after a full turn without a
        // jump.
        const float torn = clouds(2 + 1.3f * cosine(a), 3 + 1.3f * sine(a)),
                    fine = clouds(5 + 6 * cosine(a), 8 + 6 * sine(a));
        return Flat{(215 + 170 * torn + 60 * fine) * cosine(a),
                    (140 + 120 * torn + 50 * fine) * sine(a)};
    };
    const auto reach = [&](float at, float side) {
        float found = 0;
        for (float a = 0; a < pi; a += 0.02f) {
            const Flat edge = rim(side * (pi / 2 - a));
            // Takes the farthest edge point within 9 pixels of the row. A row that the hole
            // doesn't touch gives 0, and the laths leave out such rows.
            if (std::abs(edge.y - (at - y)) < 9) found = std::max(found, std::abs(edge.x));
        }
        return found;
    };
    // The fixed seed gives the same splinters each time. All broken boards share these dice, so an
    // added or moved roll changes every board after it.
    Dice dice(23);
    // Plaster, thin where it has broken off. The seam of its sheet runs straight down.
    m.sheet(360, 8,
            [&](float u, float v) {
                // Here v runs from the edge of the hole outwards. Its square crowds the rows where
                // the shape is torn: the first of 8 ends 1400 / 64, or about 22 pixels out, the
                // last 1400.
                const float a = (u + 0.25f) * 2 * pi, far = 1400 * v * v;
                const Flat edge = rim(a);
                return on.at(x + edge.x + cosine(a) * far, y + edge.y + sine(a) * far,
                             12 * smooth(0.16f, 0, v));
            },
            {{0.13f, 0.122f, 0.106f}, Pattern::paper, 0.2f});
    // A broken board. Its tip points up before it is turned, and has splintered along the grain.
    const auto snapped = [&](const Vec& tip, float turn, const Vec& size, const Material& as) {
        // The outline starts with the far end and goes up the right side to the break at y = 0.
        // The loop then adds a tip and a notch for each splinter, from right to left.
        std::vector<Flat> outline{{-size.x / 2, -size.y}, {size.x / 2, -size.y}, {size.x / 2, 0}};
        // Splinters vary in width and length, and each is steep on one side.
        for (float from = 0.5f, to; from > -0.5f; from = to) {
            // The limit makes the last splinter end exactly on the left side, which closes the
            // outline.
            to = std::max(-0.5f, from - dice(0.06f, 0.34f));
            // The power makes long splinters rare. A roll of 0.5 gives about 0, a roll of 1 gives
            // 2.6 times the board's width.
            const float end = 3.2f * power(dice(), 2.5f) - 0.6f;
            outline.push_back({size.x * mix(from, to, dice() < 0.5f ? 0.12f : 0.8f), size.x * end});
            outline.push_back({size.x * to, size.x * (end - dice(0.3f, 1.5f))});
        }
        // The part's origin is the break, so turning the board leaves its broken end where the
        // caller put it.
        m.part(tip.x, tip.y, tip.z, 1, 1, 1, "", {0, 0, turn}).plate({}, outline, size.z, as);
    };
    // Laths behind the plaster, which snapped at random.
    for (float row = y - 250; row < y + 250; row += 25) {
        for (float side : {-1.0f, 1.0f}) {
            const float edge = reach(row, side);
            if (edge < 40) continue;
            // The product of two rolls lets most laths end near the plaster, while a few stick out
            // by up to 120 pixels.
            const float end = x + side * (edge - dice(0, 1) * dice(10, 120));
            snapped(on.at(end, row, -16), side * 90 + dice(-1.2f, 1.2f), Vec{15, 700, 6} * px,
                    paleWood(dice(0.3f, 0.5f)));
        }
    }
    // Joists, and above them the floor's boards.
    for (float at : {250.0f, 970.0f})
        m.turned(on.at(at, y, -130), Vec{62, 1600, 190} * px, {}, darkWood(1.5f));
    for (int i = -9; i < 10; ++i) {
        const float row = y + static_cast<float>(i) * 62;
        // Boards lie 62 pixels apart and are 58 wide. Those up to 3 * 62 = 186 pixels from the
        // hole's middle are broken into two stubs, and the others run through.
        if (std::abs(i) > 3) {
            m.turned(on.at(x, row, -250), Vec{2800, 58, 34} * px, {}, darkWood(2.1f));
            continue;
        }
        for (float side : {-1.0f, 1.0f})
            snapped(on.at(x + side * (reach(row, side) - dice(0, 80)), row, -250), side * 90,
                    Vec{58, 1400, 34} * px, darkWood(2.1f));
    }
    // Lengths follow the picture's width, with 3 m as the measure. Light must grow with its
    // square, as it fades with the square of the distance: at 6 m it is 36 / 9 = 4 times as
    // strong.
    const float up = 1.5f * m.width / 3, light = m.width * m.width / 9;
    const Model above = m.part(0, m.height / 2, 280 * px, 1, 1, 1);
    // Seen from beneath, the sides of the recess are the walls of the room above, and its back is
    // the ceiling.
    above.recess(0, -700 * px, 1700 * px, 1400 * px, up,
                 wallpaper({0.30f, 0.22f, 0.13f}, 0.35f, prints::damask()), oldBoards());
    above.light(-90 * px, 70 * px, up * 0.62f - 170 * px, Vec{1.7f, 1.2f, 0.7f} * light, 0.04f);
    // The foot is at 330 + 640 = 970 and the top about 806 pixels higher, near 164. So the hole
    // around 330 shows the upper part, and the ceiling hides the rest.
    const Vec seat = on.at(x + 80, y + 640, -330);
    buildInto(m.part(seat.x, seat.y, seat.z, 650 * px, 806 * px, 494 * px, "", {0, -10, 12}),
              "teddy bear");
    m.light(-0.4f, m.height * 0.2f, -m.width * 0.26f, Vec{0.32f, 0.36f, 0.5f} * light, 0.3f);
}

// One half of a curtain, which hangs in pleats from its rail. `tied` is how much narrower it is in
// its middle, where it is tied back.
Falling pleated(const Vec& size, float tied) {
    // Wider halves get more pleats, and rounding keeps their number whole: 0.8 m gives 3 + 6.4, so
    // 9.
    const float pleats = std::round(3 + 8 * size.x);
    // The functions copy size, tied and pleats, because they are called after this one has
    // returned. The top row is held, and in a tied curtain also a band around v = 0.58. That band
    // is 0.024 high, more than the step between 70 rows, so at least one row falls into it.
    return {.columns = 160,
            .rows = 70,
            .spread =
                [=](float u, float v) {
                    // Here v runs down from the rail. The cloth is narrowest at 0.58, and the
                    // noise shifts and deepens the pleats unevenly.
                    const float narrow = 1 - tied * decay(60 * (v - 0.58f) * (v - 0.58f)),
                                turn = pleats * 2 * pi * (u + 0.12f * clouds(u * 5, 0.3f * v)),
                                deep = 0.016f + 0.036f * clouds(u * 7, 4);
                    return Vec{(u - 0.5f) * size.x * narrow, size.y * (1 - v),
                               -0.06f - 0.04f * smooth(0, 0.08f, v) + deep * sine(turn)};
                },
            // The window's frame stands out behind it.
            .distance = [](const Vec& p) { return -0.055f - p.z; },
            .isHeld = [=](float,
                          float v) { return v == 0 || (tied > 0 && std::abs(v - 0.58f) < 0.012f); },
            .stiff = 0.4f,
            .worn = 0};
}
// letFall is handed a function of the size alone, so these two settle how far the curtain is tied.
Falling drawn(const Vec& size) { return pleated(size, 0); }
Falling tiedBack(const Vec& size) { return pleated(size, 0.42f); }

void curtain(const Model& m) {
    const bool isOpen = m.is("open");
    const Material heavy =
        cloth(m.is("green") ? Vec{0.05f, 0.075f, 0.05f} : Vec{0.23f, 0.028f, 0.025f}, 1.5f);
    for (float side : {-1.0f, 1.0f}) {
        // Closed halves are 2% too wide, so they overlap in the middle and leave no slit. The word
        // for half open counts only together with the one for open.
        const float w = m.width / 2 * (!isOpen ? 1.02f : m.is("halfway") ? 0.68f : 0.36f);
        // Keeps the outer edge at the end of the opening, whatever the width of the half.
        const Model half = m.part(side * (m.width - w) / 2, 0, 0, w, m.height, m.depth);
        letFall(half, isOpen ? tiedBack : drawn, heavy);
        if (!isOpen) continue;
        // Must match pleated(), which holds the cloth at 0.58 from the top, that is 0.42 from the
        // bottom.
        const float tie = 0.42f * m.height;
        half.tube({{-0.34f * w, tie + 0.02f, -0.03f},
                   {-0.2f * w, tie, -0.15f},
                   {0.2f * w, tie, -0.15f},
                   {0.34f * w, tie + 0.02f, -0.03f}},
                  0.011f, cloth({0.30f, 0.21f, 0.09f}, 4));
    }
    m.rod({-m.width * 0.56f, m.height, -0.06f}, {m.width * 0.56f, m.height, -0.06f}, 0.018f,
          brass());
    for (float side : {-1.0f, 1.0f})
        m.ball(side * m.width * 0.57f, m.height, -0.06f, 0.07f, 0.07f, 0.07f, brass());
}

void callButton(const Model& m) {
    m.box(0, 0, -0.014f, m.width, m.height, 0.02f, brass(0.6f));
    // The smaller limit wins, so two buttons fit above each other on a narrow plate as well as on
    // a low one.
    const float radius = std::min(m.width * 0.3f, m.height * 0.17f);
    for (float y : {0.29f, 0.71f}) {
        m.ring({0, y * m.height, -0.016f}, {0, 0, 1}, radius, radius * 0.16f, chrome(0.8f));
        m.rod({0, y * m.height, -0.024f}, {0, y * m.height, 0}, radius * 0.82f,
              glowing({1.0f, 0.42f, 0.10f}, m.is("off") ? 0.1f : 1.3f));
    }
    for (float side : {-1.0f, 1.0f}) {
        // The sign turns the arrow: the lower button points down, the upper one up. The arrows lie
        // 2 mm in front of the buttons' faces.
        const float y = side < 0 ? 0.29f : 0.71f, s = radius * 0.42f;
        m.plate({0, y * m.height, -0.026f},
                {{-s, -s * 0.6f * side}, {s, -s * 0.6f * side}, {0, s * 0.8f * side}}, 0.002f,
                nothing());
    }
}

void elevator(const Model& m) {
    const float w = m.width, h = m.height;
    const Material frame = steel(0.55f);
    const float border = w * 0.085f, head = h * 0.1f, high = h - head;
    for (float side : {-1.0f, 1.0f})
        m.box(side * (w - border) / 2, 0, -0.05f, border, h, 0.12f, frame);
    m.box(0, high, -0.055f, w, head, 0.12f, frame);
    m.box(0, high + head * 0.22f, -0.062f, w * 0.3f, head * 0.56f, 0.01f, black());
    for (int i = 0; i < 3; ++i) {
        const bool isHere = i == 0;
        m.box((static_cast<float>(i) - 1) * w * 0.085f, high + head * 0.34f, -0.066f, w * 0.05f,
              head * 0.32f, 0.006f,
              glowing(isHere ? Vec{1, 0.10f, 0.04f} : Vec{0.25f, 0.03f, 0.015f},
                      isHere ? 2.5f : 0.4f));
    }
    const float inner = w - 2 * border;
    // Serves both states. Closed, the wings leave a slit of 0.8% of the inner width with darkness
    // behind it; open, only narrow edges show beside the frame.
    auto wing = [&](float x, float wide) { m.box(x, 0, 0, wide, high, 0.04f, steel(0.9f)); };
    if (!m.is("open")) {
        for (float side : {-1.0f, 1.0f}) wing(side * inner * 0.251f, inner * 0.494f);
        m.box(0, 0, 0.03f, inner, high, 0.02f, nothing());
        return;
    }
    // Starts behind the wings, which are 4 cm deep. All that follows is measured from the car's
    // own front.
    const Model car = m.part(0, 0, 0.06f, inner, high, 1.5f);
    const Material wall{.color = m.is("red") ? Vec{0.32f, 0.045f, 0.03f} : Vec{0.05f, 0.10f, 0.28f},
                        .pattern = Pattern::metal,
                        .shine = 0.45f,
                        .isMetal = true};
    car.recess(0, 0, inner, high, 1.5f, wall, wall);
    // Veneer panels below a rail, as one sees them from inside the car.
    const float low = high * 0.42f, half = inner / 2;
    car.box(0, 0.1f, 1.475f, inner * 0.94f, low - 0.14f, 0.025f, darkWood(2.2f));
    // Half a panel's thickness inwards, so the veneer touches the wall. Two panels of 0.66 m leave
    // a seam of 6 cm between them.
    for (float x : {-half + 0.0125f, half - 0.0125f}) {
        for (float z : {0.06f, 0.78f})
            car.box(x, 0.1f, z, 0.025f, low - 0.14f, 0.66f, darkWood(2.2f));
        car.rod({x * 0.92f, low, 0.03f}, {x * 0.92f, low, 1.44f}, 0.019f, chrome());
    }
    car.part(0, 0.002f, 0, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, inner, 1.5f, {{0.14f, 0.13f, 0.11f}, Pattern::checker, 0.5f, 0.4f});
    car.rod({-half * 0.92f, low, 1.44f}, {half * 0.92f, low, 1.44f}, 0.019f, chrome());
    car.box(0, high - 0.03f, 0.45f, inner * 0.6f, 0.02f, 0.6f, glowing({1.0f, 0.86f, 0.62f}, 2.2f));
    // The panel with the buttons, on the wall beside the doors.
    car.box(half - 0.004f, 1, 0.2f, 0.008f, 0.9f, 0.2f, brass(0.5f));
    constexpr Vec colours[] = {{0.20f, 0.05f, 0.17f}, {0.04f, 0.08f, 0.35f}, {0.05f, 0.20f, 0.07f},
                               {0.50f, 0.36f, 0.09f}, {0.50f, 0.17f, 0.06f}, {0.40f, 0.04f, 0.03f}};
    // Six buttons at steps of 0.145 end at 1.815 m, within the panel that reaches from 1 to 1.9 m.
    // A seventh, at 1.96 m, would need a higher panel.
    float button = 1.09f;
    for (const Vec& colour : colours) {
        car.rod({half - 0.016f, button, 0.3f}, {half, button, 0.3f}, 0.052f, black());
        car.rod({half - 0.02f, button, 0.3f}, {half, button, 0.3f}, 0.032f, glowing(colour, 0.6f));
        button += 0.145f;
    }
    car.light(0, high - 0.15f, 0.75f, {1.7f, 1.4f, 0.95f}, 0.2f);
    for (float side : {-1.0f, 1.0f}) wing(side * inner * 0.485f, inner * 0.06f);
}

void stairs(const Model& m) {
    constexpr int count = 12;
    // Each step reaches to the back of the stairs, so nothing can be seen through them. At 2.2 m
    // height and 2.4 m depth, a step is about 18 cm high and 20 cm deep.
    for (int i = 0; i < count; ++i) {
        const float share = static_cast<float>(i) / count, high = m.height / count,
                    deep = m.depth / count;
        m.box(0, share * m.height, share * m.depth, m.width, high - 0.025f, m.depth * (1 - share),
              wood(0.55f));
        m.box(0, (share + 1.0f / count) * m.height - 0.03f, share * m.depth - 0.02f, m.width, 0.03f,
              deep + 0.03f, wood(1.1f));
        // Worn dark, so that one can count the steps from above.
        m.box(0, (share + 1.0f / count) * m.height - 0.03f, share * m.depth - 0.022f, m.width,
              0.032f, 0.035f, wood(0.45f));
        // The last height in the profile follows the handrail, which rises 5 cm less than the
        // stairs do. For 2.2 m the first post is 0.84 m high and ends about 1 cm below the rail's
        // axis, hidden in its radius of 3 cm. Change the rail and this must follow.
        for (float side : {-1.0f, 1.0f})
            m.lathe({side * m.width * 0.47f, (share + 1.0f / count) * m.height,
                     (share + 0.04f) * m.depth},
                    {{0.02f, 0},
                     {0.012f, 0.1f},
                     {0.022f, 0.35f},
                     {0.012f, 0.6f},
                     {0.018f, 0.95f - 0.05f * share - 0.05f * m.height}},
                    darkWood(1.4f), 8);
    }
    for (float side : {-1.0f, 1.0f}) {
        m.rod({side * m.width * 0.47f, 0.95f, 0},
              {side * m.width * 0.47f, m.height + 0.9f, m.depth}, 0.03f, darkWood(1.5f));
        m.box(side * m.width * 0.47f, 0, -0.05f, 0.1f, 1.1f, 0.1f, darkWood(1.6f));
        m.ball(side * m.width * 0.47f, 1.16f, 0, 0.13f, 0.13f, 0.13f, darkWood(1.6f));
    }
}

void ladder(const Model& m) {
    for (float side : {-1.0f, 1.0f})
        m.rod({side * m.width * 0.45f, 0, 0}, {side * m.width * 0.45f, m.height, 0.1f}, 0.022f,
              iron(1.4f));
    // The rungs lean back in proportion to their height, as the rails do, so they meet them. At
    // 2.4 m there are 8, the highest at 2.16 m.
    for (float y = 0.2f; y < m.height; y += 0.28f)
        m.rod({-m.width * 0.45f, y, 0.1f * y / m.height}, {m.width * 0.45f, y, 0.1f * y / m.height},
              0.014f, iron(1.2f));
}

// The end of a morgue drawer, from inside, with the hatch that closes it.
void hatch(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, h, -0.02f, w + 0.08f, 0.04f, 0.04f, steel(0.6f));
    m.box(0, -0.04f, -0.02f, w + 0.08f, 0.04f, 0.04f, steel(0.6f));
    for (float side : {-1.0f, 1.0f})
        m.box(side * (w / 2 + 0.02f), 0, -0.02f, 0.04f, h, 0.04f, steel(0.6f));
    const Vec outside{0.55f, 0.72f, 0.72f};
    if (m.is("open")) {
        // Far wider and higher than the opening, so that its edges stay out of view from most
        // places inside.
        m.panel(0, 0, 0.3f, w * 2.4f, h * 1.6f,
                {{0.46f, 0.50f, 0.45f}, Pattern::tiles, 0.5f, 0.5f});
        m.light(w * 0.2f, h * 0.9f, 0.14f, {0.10f, 0.13f, 0.125f}, 0.05f);
        m.light(0, h * 0.5f, -0.1f, {0.12f, 0.155f, 0.15f}, 0.08f);
        return;
    }
    const bool isDented = m.is("dented"), isAjar = m.is("ajar");
    // When the hatch no longer fits, a glowing panel behind it shines through the gap; otherwise
    // there is only darkness.
    m.panel(0, 0, 0.12f, w, h, isDented || isAjar ? glowing(outside, 1.1f) : nothing());
    // A hatch that is both ajar and dented counts as ajar here.
    const float gap = isAjar     ? 0.035f
                      : isDented ? 0.012f
                                 : 0.003f,
                bulge = isAjar     ? 0.05f
                        : isDented ? 0.03f
                                   : 0;
    // Shifted by 0.4 of the gap, so the slit is uneven: for 3.5 cm it is 4.9 cm at the left and
    // 2.1 cm at the right before the turn.
    const Model plate = m.part(gap * 0.4f, gap, 0, w - 2 * gap, h - 2 * gap, 0.02f, "",
                               {isAjar ? 7.0f : 0, 0, isAjar ? -2.0f : 0});
    plate.sheet(
        24, 16,
        [=](float u, float v) {
            // Two dents add up, the second 0.6 as deep as the first. They push away from the
            // viewer, so the plate was struck from inside; a bulge of 0 leaves it flat.
            const float a = (u - 0.42f) * 3.4f, b = (v - 0.55f) * 3,
                        dent =
                            decay(a * a + b * b) +
                            0.6f * decay(9 * ((u - 0.7f) * (u - 0.7f) + (v - 0.35f) * (v - 0.35f)));
            return Vec{(u - 0.5f) * plate.width, v * plate.height, bulge * dent};
        },
        steel(0.85f));
    plate.box(0, plate.height * 0.1f, -0.012f, plate.width * 0.5f, plate.height * 0.06f, 0.012f,
              steel(1.1f));
    for (float x : {-0.44f, 0.44f}) {
        for (float y : {0.1f, 0.88f})
            plate.ball(x * plate.width, y * plate.height, 0, 0.012f, 0.012f, 0.01f, steel(1.2f));
    }
    if (isDented || isAjar) m.light(0, h * 0.5f, 0.02f, outside * (isAjar ? 0.05f : 0.02f), 0.05f);
}

}  // namespace

// The builders above are hidden in the unnamed namespace, so other files reach them only through
// this table. Each entry joins a name to its placing, its width, height and depth, and its
// builder.
Things openings() {
    using enum Thing::Placing;
    return {
        {"door", {stands, {0.92f, 2.08f, 0.05f}, door, 1.35f, ""}},
        {"torn ceiling", {surface, {1, 1, 1}, tornCeiling}},
        {"doorway", {stands, {1.0f, 2.15f, 0.05f}, doorway, 1.7f, ""}},
        {"window", {hangs, {1.1f, 1.5f, 0.1f}, window, 2, ""}},
        {"curtain", {hangs, {1.6f, 2.2f, 0.1f}, curtain, 3}},
        {"elevator", {stands, {1.25f, 2.3f, 0.08f}, elevator, 1.5f, ""}},
        {"elevator button", {hangs, {0.11f, 0.2f, 0.03f}, callButton, 1.3f}},
        {"stairs", {floor, {1.3f, 2.2f, 2.4f}, stairs, 1.5f}},
        {"ladder", {stands, {0.5f, 2.4f, 0.1f}, ladder, 2}},
        {"hatch", {hangs, {0.60f, 0.42f, 0.03f}, hatch, 2, ""}},
    };
}

}  // namespace scenery
