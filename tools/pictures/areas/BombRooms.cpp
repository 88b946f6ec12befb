// The cellars of the hospital: where the ambulance stands, and what it was to carry.
#include "../interface/Canvas.h"
#include "../puzzles/Boards.h"
#include "../scenery/Dressing.h"
#include "../scenery/OnPicture.h"
#include "../scenery/Things.h"
#include "../scenery/View.h"
#include "Areas.h"
#include "kvoCustomCode/Puzzles/BombBoard.h"

namespace scenery {

using namespace stuff;

namespace {

// Provides the backdrops and props of the cellars and, as the largest part, the bomb in its
// suitcase. Props are measured by the width, height and depth of the model they get, while the
// bomb and its ashes are laid out in pixels of a 1280 by 720 picture, which OnPicture turns into
// places. bomb() stacks its layers from the case upward, and the state of its model decides
// whether the lid is there, where the wires are, which switches and lamps are on and whether the
// clock runs. bombRooms() ties all builders to the names and sizes by which they are asked for.
void lightAlarm(const Room& room, Dice& dice) {
    // One throw picks the side for all three lamps: the bright one and the weak one by the wall
    // stand on it, the red one opposite, so that the shadows have a red edge to them.
    const float side = dice() < 0.5f ? -0.85f : 0.85f;
    lamp(room, side * 0.8f, 0.86f, 0.8f, {4.4f, 3.6f, 2.3f}, 0.1f);
    lamp(room, -side, 0.5f, 0.3f, {0.75f, 0.07f, 0.03f}, 0.1f);
    lamp(room, side * 0.3f, 0.7f, 0.03f, {1.3f, 1.15f, 0.95f}, 0.3f);
}
void lightBay(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.6f : 0.6f;
    lamp(room, side, 0.9f, 0.5f, {5.2f, 4.0f, 2.5f}, 0.25f);
    lamp(room, -side, 0.55f, 0.55f, {0.25f, 0.5f, 2.1f}, 0.15f);
}

// Both backdrops use this. The steps throw the same dice one after the other, so a step added or
// moved changes what the later ones get.
void dress(const Room& room, Dice& dice) {
    ceilingPipes(room, dice);
    looseCable(room, dice);
    puddle(room, dice, wet(), 0.9f);
    rubble(room, dice, 24, stone({0.2f, 0.19f, 0.17f}));
}

// A stretcher. Unless it is "bare", a blanket lies on it, folded once and as long as a child.
void smallStretcher(const Model& m) {
    buildInto(m, "gurney");
    if (m.is("bare")) return;
    // The height of the blanket is worked out here, not asked of the gurney, so it must follow
    // that model: with the usual height of 1 it is 0.72 + 0.04 = 0.76. The limit of 0.82 takes
    // effect above a height of about 1.14.
    const float w = m.width, top = std::min(0.82f, m.height * 0.72f) + 0.04f;
    m.sheet(
        60, 50,
        [=](float u, float v) {
            // The blanket hangs down on both sides.
            const float across = (v - 0.42f) * 1.2f, edge = m.depth / 2 + 0.01f,
                        side = across < 0 ? -1.0f : 1.0f,
                        over = std::max(0.0f, std::abs(across) - edge),
                        fold = 1 + sine(u * 22 + 3 * sine(u * 5 + side));
            // Up to `edge` the cloth lies flat; beyond it the clamp holds z at the edge, and what
            // is left over becomes depth of fall. With a depth of 0.65, 0.17 hangs over on the
            // near side and 0.36 on the far one. The last factor lets the folds start from nothing
            // at the edge and reach their full size 0.11 further down, so there is no step where
            // the cloth bends.
            return Vec{(u - 0.5f) * w * 0.42f - w * 0.1f + 0.08f * across,
                       top + 0.05f * sine(pi * u) + 0.03f * clouds(u * 5, v * 6) -
                           over * (0.85f + 0.3f * clouds(u * 3, side)),
                       m.depth / 2 + std::clamp(across, -edge, edge) +
                           side * (0.012f + 0.1f * over) * fold * std::min(1.0f, over * 9)};
        },
        cloth({0.42f, 0.16f, 0.15f}, 2));
}

// ---- Where somebody has waited.

void trestleTable(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    m.box(0, h - 0.04f, 0, w, 0.04f, d, steel(0.7f));
    m.box(0, h * 0.6f, 0, w * 0.8f, 0.13f, 0.02f, darkWood());
    for (float side : {-1.0f, 1.0f}) {
        // Two legs at each end start apart on the floor and meet in the middle under the top.
        for (float z : {0.04f, d - 0.04f})
            m.rod({side * w * 0.46f, 0, z}, {side * w * 0.38f, h - 0.04f, d / 2}, 0.02f,
                  iron(1.8f));
        // The brace sits at a quarter of the height, where the legs have come in from 0.46 to 0.44
        // of the width; it would miss them with another height and the same x.
        m.rod({side * w * 0.44f, h * 0.25f, 0.1f}, {side * w * 0.44f, h * 0.25f, d - 0.1f}, 0.014f,
              iron(1.8f));
    }
}

// A knob to press, in a box from which a wire leads away.
void firingBox(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth, box = h * 0.42f;
    m.box(0, 0, 0, w, box, d, enamelled({0.13f, 0.15f, 0.11f}));
    m.panel(0, box * 0.12f, -0.003f, w * 0.8f, box * 0.6f,
            printed(prints::sign("FIRE", true), 0.2f));
    // The knob's upper end. With a height of 0.18 it goes down from 0.176 to 0.112, which brings
    // the ball's underside onto the box, whose top is at 0.076.
    const float top = m.is("pressed") ? h * 0.62f : h * 0.98f, r = w * 0.1f;
    m.rod({0, box, d * 0.5f}, {0, top - r, d * 0.5f}, r * 0.5f, chrome());
    m.ball(0, top - r * 0.9f, d * 0.5f, r * 2, r * 1.8f, r * 2,
           m.is("pressed")
               ? paint({0.10f, 0.012f, 0.01f}, 0.6f)
               : Material{.color = {0.62f, 0.03f, 0.02f}, .shine = 0.7f, .glow = 0.12f});
    m.ring({0, box, d * 0.5f}, {0, 1, 0}, r * 1.5f, r * 0.3f, iron(1.8f));
    // The wire ends 2.6 widths to the left, far outside the size that the box is listed with, and
    // nearly touches the ground all the way. It needs that much free tabletop.
    m.tube({{-w * 0.5f, box * 0.4f, d * 0.5f},
            {-w * 0.8f, 0.01f, d * 0.4f},
            {-w * 1.5f, 0.008f, d * 0.8f},
            {-w * 2.6f, 0.008f, d * 0.5f}},
           w * 0.025f, rubber());
}

// ---- The blackboard.

void chalkLine(Canvas& c, double x1, double y1, double x2, double y2, double wide = 4) {
    c.line(x1, y1, x2, y2, {0.92, 0.92, 0.86, 0.95}, wide * 1.4);
}
// The ends miss the corners by 2 pixels, which makes the box look drawn by hand.
void chalkBox(Canvas& c, double x, double y, double w, double h) {
    chalkLine(c, x, y, x + w, y + 2);
    chalkLine(c, x + w, y, x + w - 2, y + h);
    chalkLine(c, x + w, y + h, x, y + h - 2);
    chalkLine(c, x, y + h, x + 2, y);
}
void chalkArrow(Canvas& c, double x1, double y1, double x2, double y2) {
    chalkLine(c, x1, y1, x2, y2);
    // The barbs are turned by 2.6 radians, about 149 degrees, from the arrow's direction, so they
    // point back: for an arrow to the right, they end 15 pixels behind the tip and 9 above and
    // below it.
    const double a = std::atan2(y2 - y1, x2 - x1);
    for (double turn : {2.6, -2.6})
        chalkLine(c, x2, y2, x2 + 18 * std::cos(a + turn), y2 + 18 * std::sin(a + turn));
}

// Hand-drawn capitals of a few strokes each, in a field 4 units wide and 6 high.
void chalkWords(Canvas& c, const std::string& words, double x, double y, double size, double wide) {
    using Strokes = std::vector<std::vector<std::array<double, 2>>>;
    // Points are right and down from the upper left corner. at() below throws for a character that
    // has no entry, so a new word may need new letters here. The space has no strokes, but still
    // takes up its width.
    static const std::map<char, Strokes> letters = {
        {'A', {{{0, 6}, {2, 0}, {4, 6}}, {{0.7, 4}, {3.5, 3.8}}}},
        {'D', {{{0.2, 0}, {0, 6}, {2.6, 5.2}, {3.8, 3}, {2.6, 0.7}, {-0.2, 0.1}}}},
        {'E', {{{3.4, 0}, {0, 0.2}, {0.1, 6}, {3.6, 5.8}}, {{0, 3}, {2.8, 2.8}}}},
        {'G', {{{3.7, 1}, {2, 0}, {0.2, 2}, {0.3, 4.6}, {2, 6}, {3.8, 4.8}, {3.8, 3.3}, {2, 3.4}}}},
        {'H', {{{0, 0}, {0.1, 6}}, {{3.8, -0.2}, {3.7, 6}}, {{0, 3.2}, {3.8, 2.9}}}},
        {'I', {{{2, 0}, {1.9, 6}}}},
        {'M', {{{0, 6}, {0.4, 0}, {2.1, 3.8}, {4, 0}, {4.3, 6}}}},
        {'N', {{{0, 6}, {0.2, 0}, {3.6, 6}, {3.8, -0.3}}}},
        {'O',
         {{{2.2, 0}, {0.4, 1.4}, {0, 3.8}, {1.6, 6}, {3.6, 4.8}, {4, 2}, {2.6, 0}, {1.7, 0.2}}}},
        {'S', {{{3.6, 0.8}, {1.8, 0}, {0.4, 1.4}, {2, 2.9}, {3.6, 4.4}, {2, 6}, {0, 5}}}},
        {'T', {{{-0.1, 0.2}, {4.1, 0}}, {{2, 0.1}, {2.1, 6}}}},
        {'U', {{{0, 0}, {0.2, 4.4}, {1.8, 6}, {3.6, 4.6}, {3.8, -0.2}}}},
        {'W', {{{-0.2, 0}, {1, 6}, {2.1, 2}, {3.2, 6}, {4.5, -0.2}}}},
        {'0', {{{2.1, 0}, {0.5, 1.6}, {0.4, 4.4}, {1.9, 6}, {3.4, 4.4}, {3.4, 1.4}, {1.8, 0.1}}}},
        {'1', {{{0.8, 1.4}, {2.2, 0}, {2.1, 6}}}},
        {'2', {{{0.3, 1.4}, {1.8, 0}, {3.4, 1.3}, {2.6, 3.4}, {0, 6}, {3.8, 5.8}}}},
        {'4', {{{2.6, 6}, {2.8, 0}, {0, 4.2}, {4, 4}}}},
        {':', {{{2, 1.8}, {2.05, 2}}, {{2, 4.6}, {2.05, 4.8}}}},
        {' ', {}}};
    // The same seed for each call: a word comes out the same every time it is drawn.
    Dice dice(7);
    // Moves x from the middle of the words to their left end. A letter is 4 wide with a gap of
    // 1.4, and the last gap doesn't count: "MON" at size 44 is 44 * 14.8 / 6 = 109 wide and starts
    // 54 to the left.
    x -= size * (static_cast<double>(words.size()) * 5.4 - 1.4) / 12;
    for (char letter : words) {
        const double up = dice(-0.3f, 0.3f), lean = dice(-0.05f, 0.08f);
        for (const auto& stroke : letters.at(letter)) {
            const auto at = [&](size_t i) {
                const auto& [right, down] = stroke[i];
                // Leaning shifts a point sideways the more the lower it is. The 3 is half a
                // letter's height, so that y is the middle of the line.
                return std::pair{x + size / 6 * (right - lean * down),
                                 y + size / 6 * (down + up - 3)};
            };
            // Starts at the second point, as each line needs the one before it.
            for (size_t i = 1; i < stroke.size(); ++i)
                chalkLine(c, at(i - 1).first, at(i - 1).second, at(i).first, at(i).second, wide);
        }
        x += size * 5.4 / 6;
    }
}

// One of the board's three parts: the watch schedule, the plan of the cellars, or a part that is
// nearly bare.
prints::Print chalked(int part) {
    Canvas c(900, 640);
    c.roundedBox(0, 0, 900, 640, 0);
    c.fillShaded({0.16, 0.21, 0.19}, {0.11, 0.15, 0.135});
    if (part == 0) {
        const char* const days[] = {"MON", "TUE", "WED", "THU"};
        for (int i = 0; i < 4; ++i) {
            const double y = 110 + i * 120;
            chalkWords(c, days[i], 135, y, 44, 4);
            chalkBox(c, 250, y - 40, 130, 78);
            // Thursday's arrow rises by 90 pixels and leads to no box; the boxes of the other days
            // get wider from row to row: 130, 170, 210.
            chalkArrow(c, 392, y, 500, i == 3 ? y - 90 : y);
            if (i < 3) chalkBox(c, 512, y - 40, 130 + 40 * i, 78);
        }
        // The two long lines cross at about 402, 474, on Thursday's row, whose middle is at 470,
        // and so strike it out.
        chalkLine(c, 60, 526, 830, 410, 6);
        chalkLine(c, 60, 430, 830, 530, 6);
    } else if (part == 1) {
        // The hall, the watch room in it, the gate, and the bay behind; north is on the right.
        chalkBox(c, 90, 300, 470, 104);
        chalkBox(c, 150, 300, 66, 44);
        chalkBox(c, 560, 168, 200, 240);
        chalkArrow(c, 120, 374, 450, 374);
        chalkArrow(c, 490, 368, 620, 330);
        // The cross is very tidy.
        for (double side : {-1.0, 1.0})
            chalkLine(c, 680 - 34 * side, 274, 680 + 34 * side, 342, 11);
        chalkWords(c, "EAST WING", 330, 472, 58, 6);
        chalkWords(c, "21:40", 330, 566, 70, 7);
    } else {
        chalkArrow(c, 60, 520, 300, 560);
        chalkBox(c, 320, 500, 420, 90);
    }
    // Comes last, so that the grain lies on the chalk as well as on the board.
    c.grain(0.12, 5);
    return std::make_shared<Picture>(c.picture());
}

void planBoard(const Model& m) {
    // Drawn at the first call and kept, since the three pictures are the same for every board.
    static const prints::Print prints[] = {chalked(0), chalked(1), chalked(2)};
    const float w = m.width / 3;
    for (int part = 0; part < 3; ++part)
        m.panel(static_cast<float>(part - 1) * w, 0, -0.001f, w, m.height, printed(prints[part]));
    // The posts stand at both ends and on the two seams between the panels: with a width of 3.6,
    // at -1.8, -0.6, 0.6 and 1.8.
    for (float x : {-1.5f, -0.5f, 0.5f, 1.5f})
        m.box(x * w, 0, -0.03f, 0.03f, m.height, 0.03f, wood());
    for (float y : {-0.03f, m.height}) m.box(0, y, -0.03f, m.width + 0.05f, 0.03f, 0.03f, wood());
    m.box(0, -0.05f, -0.1f, m.width, 0.02f, 0.1f, wood());
    for (float x : {-0.3f, 0.08f, 0.2f})
        m.rod({x * m.width, -0.022f, -0.06f}, {x * m.width + 0.06f, -0.022f, -0.05f}, 0.007f,
              porcelain());
}

// ---- The bomb. The player looks down on it, so it is built upright, facing the eye. Its measures
// are pixels in the picture of the whole suitcase.

// The board has the proportions of its close-up, and lies under the lid.
constexpr Frame panel{338, 176, 612, 392}, lid{338, 262, 612, 392}, board{359, 262, 590, 392},
    display{424, 220, 552, 258};
// A lamp belongs to the switch with the same index and sits above it.
constexpr Flat switches[] = {{428, 328}, {468, 328}}, lamps[] = {{430, 290}, {470, 290}};
// The order matters: wiring() gives color i to the pegs whose `wanted` is i + 1.
constexpr Vec wireColors[] = {
    {0.03f, 0.10f, 0.42f}, {0.62f, 0.62f, 0.58f}, {0.03f, 0.26f, 0.06f}, {0.46f, 0.025f, 0.02f}};
constexpr float unit = 4.5f;  // how thick sheet metal is

// Pegs for four wires. These lie loose at the board's foot until they are "wired" to where they
// belong, and their loops stick out from under the lid.
void wiring(const OnPicture& p) {
    p.slab(lid.x1, lid.y1, lid.x2, lid.y2, 0, unit, steel(0.3f));
    // A little above the steel, which ends at one unit; at the same height the two surfaces would
    // coincide.
    p.print(board.x1, board.y1, board.x2, board.y2, unit * 1.1f,
            printed(puzzles::bombWiring(), 0.3f));
    const auto wire = [&](int color, const std::vector<Vec>& points) {
        // at() converts points by itself, but a thickness in pixels has to be multiplied by
        // `pixel`.
        p.m.tube(points, unit * 0.6f * p.pixel, paint(wireColors[color], 0.55f));
    };
    const auto plug = [&](float x, float y) { p.ring(x, y, 3.2f, unit * 2, 1.2f, brass()); };
    for (int i = 0; i < 4; ++i) {
        if (!p.m.is("wired")) {
            // The four loops start 50 pixels apart, at 388, 438, 488 and 538. Their ends are 9
            // pixels inside the lid's edge, and they reach 22 or 26 pixels below it by turns.
            const float x = lid.x1 + 50 + 50 * static_cast<float>(i), end = lid.y2 - 9,
                        low = lid.y2 + (i % 2 ? 26.0f : 22.0f);
            wire(i, {p.at(x - 4, end + 3, unit * 2), p.at(x + 2, low - 8, unit),
                     p.at(x + 14, low, unit), p.at(x + 28, low - 10, unit),
                     p.at(x + 32, end + 3, unit * 2)});
            plug(x - 5, end);
            plug(x + 33, end);
            continue;
        }
        if (!p.m.is("panel off")) break;  // beneath the lid
        std::vector<Flat> ends;
        // Finds the two ends of a wire and takes them from the puzzle's 1280 by 720 to the small
        // board here: a peg at 640, 360 lands at 474.5, 327. The code below reads ends[0] and
        // ends[1] unchecked, so each of the four wires needs at least two pegs.
        for (const bombBoard::Peg& peg : bombBoard::pegs)
            if (static_cast<int>(peg.wanted) == i + 1)
                ends.push_back({mix(board.x1, board.x2, static_cast<float>(peg.x) / 1280),
                                mix(board.y1, board.y2, static_cast<float>(peg.y) / 720)});
        // A point at `share` of the way between the pegs, raised above the plugs and moved by
        // `aside` pixels down the picture. The wire bends 3 up and then 3 down, or it would be as
        // straight as a rod.
        const auto between = [&](float share, float aside) {
            return p.at(mix(ends[0].x, ends[1].x, share), mix(ends[0].y, ends[1].y, share) + aside,
                        unit * 4);
        };
        wire(i, {p.at(ends[0].x, ends[0].y, unit * 3), between(0.3f, -3), between(0.65f, 3),
                 p.at(ends[1].x, ends[1].y, unit * 3)});
        for (const Flat& end : ends) plug(end.x, end.y);
    }
}

Material plate() { return {{0.25f, 0.26f, 0.24f}, Pattern::metal, 2, 0.4f}; }

// Screwed down; the lid hangs below it.
void upperPlate(const OnPicture& p) {
    const Frame &f = panel, &d = display;
    // Ends one pixel above the lid, which leaves a visible seam between them.
    p.slab(f.x1, f.y1, f.x2, lid.y1 - 1, 0, unit * 2, plate());
    for (float x : {f.x1 + unit * 3, f.x2 - unit * 3})
        p.disc(x, f.y1 + unit * 3, unit * 1.1f, unit * 2, unit * 0.6f, chrome(0.8f));
    // The black frame around the digits: 8 percent of the display's 38 pixels, about 3 on each
    // side.
    const float rim = d.height() * 0.08f;
    p.slab(d.x1, d.y1, d.x2, d.y2, unit * 2, unit * 0.5f, black(2));
    static const prints::Print word = prints::sign("21:40", true);
    p.print(d.x1 + rim, d.y1 + rim, d.x2 - rim, d.y2 - rim, unit * 2.6f,
            p.m.is("running") ? printed(word, 0.2f, 1.2f) : paint({0.012f, 0.010f, 0.012f}, 0.6f));
}

// The lid's lower edge is bent away from the board.
void lidWithSwitches(const OnPicture& p) {
    const Model& m = p.m;
    constexpr float bend = 360, high = 34, tilt = 18;
    p.slab(lid.x1, lid.y1, lid.x2, bend, 0, unit * 2, plate());
    // The bent strip is placed by its middle, which must rise by half of 34 * sin 18 = 10.5
    // pixels. Its upper edge then stays at the middle of the flat sheet's thickness, 4.5, and its
    // lower edge comes up to 15.
    m.turned(p.at((lid.x1 + lid.x2) / 2, bend + high / 2, unit + high / 2 * sine(tilt * pi / 180)),
             Vec{lid.width(), high, unit * 2} * p.pixel, {0, tilt, 0}, plate());
    // The states are stages, and each includes those before it: first switch, first lamp, second
    // switch, both lamps. In "second switch", both switches are down but only the first lamp is
    // lit.
    const bool areBothLit = m.is("both lamps"), isSecond = areBothLit || m.is("second switch"),
               isFirstLit = isSecond || m.is("first lamp"),
               isFirst = isFirstLit || m.is("first switch");
    const bool isDown[] = {isFirst, isSecond}, isLit[] = {isFirstLit, areBothLit};
    for (int i = 0; i < 2; ++i) {
        const Flat at = switches[i], lamp = lamps[i];
        // y grows downward in the picture, so 1 tips the lever down: its tip ends 8.7 pixels below
        // the pivot and 14.5 above the base it stands on.
        const float s = 29, way = isDown[i] ? 1.0f : -1.0f;
        p.slab(at.x - s * 0.36f, at.y - s * 0.5f, at.x + s * 0.36f, at.y + s * 0.5f, unit * 2,
               s * 0.06f, black(2));
        p.disc(at.x, at.y, s * 0.2f, unit * 2, s * 0.12f, chrome(0.7f));
        m.rod(p.at(at.x, at.y, unit * 2), p.at(at.x, at.y + way * s * 0.3f, unit * 2 + s * 0.5f),
              s * 0.1f * p.pixel, chrome());
        p.disc(lamp.x, lamp.y, s * 0.3f, unit * 2, s * 0.08f, chrome(0.6f));
        p.disc(
            lamp.x, lamp.y, s * 0.24f, unit * 2 + s * 0.08f, s * 0.1f,
            isLit[i] ? glowing({0.03f, 0.8f, 0.06f}, 0.45f) : paint({0.015f, 0.05f, 0.02f}, 0.85f));
    }
}

// Too dull to reflect the red lamp.
Material agedBrass(float tone) {
    return {Vec{0.50f, 0.36f, 0.15f} * tone, Pattern::metal, 2, 0.3f};
}

// Made by a clockmaker, who believed that it was for a theater.
void clockwork(const OnPicture& p) {
    p.slab(624, 210, 916, 418, 0, 6, agedBrass(0.45f));
    const auto wheel = [&](Flat at, float size, float above) {
        std::vector<Flat> outline;
        // The number of teeth follows the size, so that teeth are about equally wide on all
        // wheels: 28 for the wheel of 62, 15 for 34 and 13 for 30. Each tooth takes two points of
        // the outline, one out and one in.
        const int teeth = roundDown(size / 2.2f);
        for (int i = 0; i < teeth * 2; ++i) {
            const float turn = static_cast<float>(i) * pi / static_cast<float>(teeth),
                        out = size + (i % 2 ? -2.5f : 2.0f);
            outline.push_back({cosine(turn) * out * p.pixel, sine(turn) * out * p.pixel});
        }
        p.m.plate(p.at(at.x, at.y, above), outline, 4 * p.pixel, agedBrass(1));
        p.disc(at.x, at.y, 6, above, 6, chrome());
    };
    wheel({806, 334}, 62, 11);
    // A wheel is 4 thick, so the small ones at 15 lie just on top of the large one, which begins
    // at 11.
    wheel({874, 258}, 34, 15);
    wheel({706, 374}, 30, 15);
    constexpr Flat dial{687, 292};
    constexpr float radius = 44;
    p.disc(dial.x, dial.y, radius * 1.05f, 6, 12, brass());
    // Hours with a fraction: 9.667 is 9:40, the hour on the display, and 9.5 is 9:30. The running
    // clock shows the earlier one.
    static const prints::Print still = prints::clockFace(9.667f), ticking = prints::clockFace(9.5f);
    const bool isRunning = p.m.is("running");
    p.m.dial(p.at(dial.x, dial.y, 19), radius * p.pixel,
             printed(isRunning ? ticking : still, 0.3f, isRunning ? 0.08f : 0));
}

void explosive(const OnPicture& p, float x1, float y1, float x2, float y2) {
    p.slab(x1, y1, x2, y2, 0, 34, {{0.36f, 0.25f, 0.13f}, Pattern::paper, 1, 0.1f});
    for (float share : {0.22f, 0.78f}) {
        const float x = mix(x1, x2, share);
        // The straps stick out by one pixel at the sides and on top, so that no face of theirs
        // falls together with one of the packet.
        p.slab(x - 9, y1 - 1, x + 9, y2 + 1, 0, 35, black(2));
    }
}

// A wire from a plate that is `high` pixels above the ground, down into a packet.
void fuse(const OnPicture& p, Flat from, float high, Flat to) {
    // The vector from start to end. at() goes `share` along it and `aside` across it, both as
    // parts of its length, so a longer fuse swings out further. From 350, 236 to 266, 300, the
    // point at 0.25 and 0.1 is 322.6, 243.6.
    const float x = to.x - from.x, y = to.y - from.y;
    const auto at = [&](float share, float aside, float above) {
        return p.at(from.x + x * share - y * aside, from.y + y * share + x * aside, above);
    };
    p.m.tube({at(0, 0, high), at(0.02f, 0, high + 16), at(0.25f, 0.1f, 50), at(0.7f, -0.12f, 52),
              at(0.93f, -0.02f, 44), at(1, 0, 28)},
             3 * p.pixel, paint({0.42f, 0.03f, 0.02f}, 0.5f));
    // 34 is the thickness of a packet in explosive(). The wire itself goes down to 28, inside the
    // packet, so that its end can't be seen.
    for (const auto& [end, above] : {std::pair{from, high}, {to, 34.0f}})
        p.disc(end.x, end.y, 5.5f, above, 1.5f, black(3));
}

void openedCase(const OnPicture& p) {
    const Material hide = leather({0.16f, 0.08f, 0.04f});
    // The tabletop reaches far beyond the 1280 by 720 of the picture, so that no edge of it comes
    // into view, and lies just below the lining.
    p.print(-400, -300, 1680, 1020, -2, steel(0.55f));
    p.slab(160, 60, 1040, 690, 0, 4, cloth({0.07f, 0.012f, 0.014f}, 2));
    p.slab(148, 50, 166, 700, 0, 70, hide);
    p.slab(1034, 50, 1050, 700, 0, 70, hide);
    p.slab(148, 44, 1050, 62, 0, 70, hide);
    p.slab(148, 688, 1050, 706, 0, 70, hide);
    p.slab(140, -220, 1058, 40, 20, 26, hide);
}

void bomb(const Model& place) {
    // Built at twice its size, so that paper and brass have room for all their stains.
    const Model m = place.part(0, -1.6f, 0, 5.4f, 6.4f, 1);
    const OnPicture p{m};
    openedCase(p);
    clockwork(p);
    // Three rows, 66 high with 10 between them, from 452 to 670, which just fits in front of the
    // case's wall at 688.
    for (int i = 0; i < 3; ++i) {
        const float y = 452 + 76 * static_cast<float>(i);
        explosive(p, 186, y, 590, y + 66);
        explosive(p, 606, y, 1014, y + 66);
    }
    explosive(p, 180, 80, 326, 420);
    explosive(p, 346, 78, 1014, 146);
    // The height passed to each fuse is that of the plate it starts on: two units for the upper
    // plate, 6 for the brass of the clockwork. The ends have to lie within packets.
    fuse(p, {350, 236}, unit * 2, {266, 300});
    fuse(p, {562, 188}, unit * 2, {590, 112});
    fuse(p, {640, 402}, 6, {556, 486});
    fuse(p, {766, 404}, 6, {730, 486});
    upperPlate(p);
    // The lid comes this late because stains depend on how much has been built before them: taking
    // it off moves none on the parts built so far.
    if (!m.is("panel off")) lidWithSwitches(p);
    wiring(p);
}

// All that the place "opened suitcase" builds itself are these lights; the bomb is a separate
// thing that starts in it.
void lightBomb(const Model& m) {
    m.light(-0.6f, 2.24f, -0.9f, {1.4f, 1.2f, 0.8f}, 0.12f);
    m.light(1, 1.2f, -1.6f, {0.2f, 0.03f, 0.012f}, 0.2f);
    m.light(0.4f, 2.2f, -2.2f, {0.2f, 0.18f, 0.14f}, 0.6f);
}

// What the bomb has left on the floor.
void ashes(const Model& m) {
    const OnPicture p{m};
    p.print(-400, -300, 1680, 1020, 0, {{0.042f, 0.042f, 0.044f}, Pattern::ground});
    // Light from the side, so that everything that lies there casts a shadow.
    m.light(-0.9f, m.height / 2 + 0.5f, -0.32f, {0.75f, 0.74f, 0.74f}, 0.05f);
    // A fixed seed, so the ashes lie the same way each time. Another throw in the loop would move
    // all flakes after it.
    Dice dice(17);
    for (int i = 0; i < 260; ++i) {
        // The fourth power makes most flakes tiny: a throw of 0.5 gives 4.75 pixels, and only one
        // near 1 comes close to 46.
        const float size = (2 + 44 * power(dice(), 4)) * p.pixel;
        const Vec at = p.at(dice(0, 1280), dice(0, 720), 4);
        std::vector<Flat> outline;
        for (int corner = 0; corner < 7; ++corner) {
            // Seven corners at uneven distances give a ragged flake, flattened to 0.6 of its
            // height.
            const float turn = static_cast<float>(corner) * 2 * pi / 7, out = size * dice(0.4f, 1);
            outline.push_back({cosine(turn) * out, sine(turn) * out * 0.6f});
        }
        // Of the 260 flakes, 20 are steel, 8 cloth and the rest charred. 117 fits both tests and
        // becomes steel, because that one is asked first.
        m.part(at.x, at.y, at.z, 1, 1, 1, "", {dice(-25, 25), dice(-25, 25), dice(0, 180)})
            .plate({}, outline, size * 0.25f,
                   i % 13 == 0   ? steel(0.3f)
                   : i % 29 == 1 ? cloth({0.14f, 0.05f, 0.045f})
                                 : paint(Vec{0.02f, 0.018f, 0.016f} * dice(0.5f, 2.5f), 0.1f));
    }
}

}  // namespace

// The sizes listed here reach the builders as width, height and depth. The opened bomb is listed
// with 1 for each, since bomb() sets its own measures, while the ashes take theirs from the model
// they are given.
Area bombRooms() {
    return {.places =
                {
                    {"opened suitcase",
                     {.haze = {0.014f, 0.013f, 0.012f},
                      .tone = 0.58f,
                      .build = lightBomb,
                      .stances = {{4283, {0, -1.8f, 0, 360}},
                                  {4660, {-0.304f, -0.81f, 0, 360, 1.776f}}}}},
                },
            .backdrops =
                {
                    {"bomb rooms",
                     {.wall = rawConcrete(),
                      .floor = rawConcrete(),
                      .ceiling = {{0.20f, 0.19f, 0.18f}, Pattern::concrete},
                      .table = "steel table",
                      .lights = lightAlarm,
                      .dress = dress}},
                    {"ambulance bay",
                     {.wall = {{0.30f, 0.17f, 0.12f}, Pattern::bricks},
                      .floor = rawConcrete(),
                      .ceiling = {{0.20f, 0.19f, 0.18f}, Pattern::concrete},
                      .width = 7.0f,
                      .height = 3.8f,
                      .depth = 6.4f,
                      .lights = lightBay,
                      .dress = dress}},
                },
            .things = {
                {"small stretcher", {Thing::floor, {1.8f, 1.0f, 0.65f}, smallStretcher, 1.5f}},
                {"trestle table", {Thing::floor, {1.6f, 1.05f, 0.75f}, trestleTable, 2}},
                {"firing box", {Thing::top, {0.22f, 0.18f, 0.16f}, firingBox, 1.4f}},
                {"plan board", {Thing::hangs, {3.6f, 1.1f, 0.05f}, planBoard, 4}},
                {"opened bomb",
                 {.placing = Thing::fixed,
                  .size = {1, 1, 1},
                  .build = bomb,
                  .addsUp = true,
                  .startsIn = {"opened suitcase"}}},
                {"ashes", {Thing::surface, {1, 1, 1}, ashes}},
            }};
}

}  // namespace scenery
