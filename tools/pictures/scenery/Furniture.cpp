// Tables, chairs, cabinets, beds: what stands in a room of the house.
#include <algorithm>

#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Cloth.h"
#include "Prints.h"
#include "Sculpture.h"
#include "Stuff.h"
#include "Things.h"
#include "kvoCustomCode/Puzzles/PianoKeys.h"

namespace scenery {

using namespace stuff;

namespace {

// A turned leg that stands at x and z.
void leg(const Model& m, float x, float z, float high, float thick, const Material& material) {
    // Pairs of radius and height, as shares of `thick` and `high`, so that the leg keeps its
    // proportions. Under a table 0.76 high, the legs are 0.725 and their upper waist sits at 0.45.
    // The widest part is 1.1 times `thick`, which matters to whoever places a leg near an edge.
    m.lathe({x, 0, z},
            {{thick * 0.55f, 0},
             {thick * 0.8f, high * 0.06f},
             {thick * 0.5f, high * 0.14f},
             {thick, high * 0.45f},
             {thick * 0.6f, high * 0.62f},
             {thick * 1.1f, high * 0.7f},
             {thick * 1.1f, high}},
            material);
}

// z is the surface that the knob sits on. The stem comes out of it towards the eye, where z gets
// smaller.
void knob(const Model& m, float x, float y, float z, float size = 0.032f) {
    m.rod({x, y, z - 0.02f}, {x, y, z}, size * 0.25f, brass());
    m.ball(x, y, z - 0.026f, size, size, size * 0.7f, brass());
}

// The front of a drawer, with a raised rim.
void drawerFront(const Model& m, const Material& material) {
    m.box(0, 0, 0, m.width, m.height, 0.022f, material);
    // A share of the height, so that the two rims of a low drawer leave a panel between them: at
    // 0.1 high they take 1.6 cm each.
    const float rim = std::min(0.03f, m.height * 0.16f);
    for (float side : {-1.0f, 1.0f})
        m.box(side * (m.width - rim) / 2, 0, -0.008f, rim, m.height, 0.01f, material);
    for (float y : {0.0f, m.height - rim}) m.box(0, y, -0.008f, m.width, rim, 0.01f, material);
    // Drawers wider than half a meter get two knobs, narrower ones a single one in the middle.
    if (m.width > 0.5f) {
        for (float x : {-0.28f, 0.28f}) knob(m, x * m.width, m.height / 2, 0);
    } else {
        knob(m, 0, m.height / 2, 0);
    }
}

// A drawer that is pulled out by `out`.
void drawerBox(const Model& m, float out, const Material& material) {
    drawerFront(m.part(0, 0, -out, m.width, m.height, 0.02f), material);
    // Behind a closed front nothing can be seen, so the box is left out.
    if (out < 0.02f) return;
    // The floor of a high drawer is raised, so that it is seen over the front.
    const bool isHigh = m.height > 0.2f;
    // At 0.25 high, the floor lies at 0.185 and the sides end at 0.23, just below the edge of the
    // front. At 0.1 high, the floor lies at 0.006 and the sides reach 0.078.
    const float floor = isHigh ? m.height - 0.065f : m.height * 0.06f,
                rim = isHigh ? 0.045f : m.height * 0.72f;
    for (float side : {-1.0f, 1.0f})
        m.box(side * (m.width / 2 - 0.02f), floor + m.height * 0.02f, -out + 0.02f, 0.014f,
              rim - m.height * 0.02f, out, paleWood(0.7f));
    m.box(0, floor, -out + 0.02f, m.width - 0.03f, 0.01f, out, paleWood(0.6f));
}

// Legs and apron follow the size of the model, only the thickness of the parts is fixed.
// diningTable() and nightStand() build on this one, the latter by passing "steel" as the state.
void table(const Model& m) {
    const Material top = m.is("steel") ? steel() : darkWood(1.7f),
                   legs = m.is("steel") ? steel(0.7f) : darkWood(1.4f);
    const float high = m.height - 0.035f;
    // The top sticks out 3 cm towards the eye, over the apron and the front legs.
    m.box(0, high, -0.03f, m.width, 0.035f, m.depth + 0.03f, top);
    m.box(0, high - 0.1f, 0.04f, m.width - 0.14f, 0.1f, 0.02f, legs);
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (m.width / 2 - 0.08f), high - 0.1f, 0.04f, 0.02f, 0.1f, m.depth - 0.1f, legs);
        for (float z : {0.07f, m.depth - 0.07f})
            leg(m, side * (m.width / 2 - 0.08f), z, high, 0.036f, legs);
    }
}

void diningTable(const Model& m) {
    const float high = m.height;
    // The bare table comes first; all that follows is laid on top of it, from m.height upwards.
    table(m);
    // The cloth hangs over the edge in folds.
    const Material linen = cloth({0.50f, 0.46f, 0.38f});
    m.box(0, high, -0.035f, m.width + 0.01f, 0.005f, m.depth + 0.04f, linen);
    m.sheet(
        70, 5,
        [&](float u, float v) {
            // v runs down the cloth. The folds grow with it, so that the upper edge stays straight
            // and meets the cloth on the table top. Over the width, 60 radians make between nine
            // and ten folds, and the hem hangs 21 to 27 cm deep.
            const float drop = 0.24f + 0.03f * sine(u * 23);
            return Vec{(u - 0.5f) * (m.width + 0.02f), high + 0.003f - drop * v,
                       -0.036f - 0.014f * v * (1 + sine(u * 60))};
        },
        linen);
    // A fixed seed, so that the same places lack a glass each time.
    Dice dice(3);
    // Gives four seats, at -0.38, -0.13, 0.12 and 0.37 of the width. The limit lies well above the
    // last one, so that rounding in the sum can't lose it.
    for (float x = -0.38f; x < 0.45f; x += 0.25f) {
        const Model seat = m.part(x * m.width, high + 0.005f, m.depth * 0.25f, 0.3f, 0.3f, 0.3f);
        seat.lathe(
            {0, 0, 0},
            {{0, 0}, {0.07f, 0}, {0.125f, 0.018f}, {0.12f, 0.02f}, {0.07f, 0.006f}, {0, 0.006f}},
            porcelain());
        if (dice() < 0.7f)
            seat.lathe(
                {0.16f, 0, 0.1f},
                {{0.03f, 0}, {0.004f, 0.006f}, {0.004f, 0.08f}, {0.036f, 0.12f}, {0.03f, 0.18f}},
                glass());
    }
    // The candlesticks get the state of the table, so what it says about them reaches them.
    for (float x : {-0.14f, 0.14f})
        buildInto(m.part(x * m.width, high + 0.005f, m.depth * 0.5f, 0.12f, 0.4f, 0.12f, m.state),
                  "candlestick");
}

void chair(const Model& m) {
    const Material frame = darkWood(1.5f);
    // All measures are shares of the model's size. At the usual height of 1.02 the seat is at
    // 0.45.
    const float seat = m.height * 0.44f, w = m.width * 0.94f, d = m.depth * 0.9f,
                thick = 0.02f * m.height;
    for (float side : {-1.0f, 1.0f}) {
        const float x = side * (w / 2 - thick);
        m.rod({x, 0, 0.03f}, {x, seat, 0.05f}, thick, frame, 1.1f);
        // The rear leg and the post of the back are one piece. It leans back above the seat, and x
        // shrinks on the way up, so that the back gets narrower.
        m.tube({{x, 0, d},
                {x, seat, d * 0.93f},
                {x * 0.97f, m.height * 0.75f, d * 0.96f},
                {x * 0.94f, m.height * 0.96f, d * 1.03f}},
               thick, frame);
        m.rod({x, seat * 0.35f, 0.04f}, {x, seat * 0.35f, d}, thick * 0.6f, frame);
        // Either word brings both the arm rests and the straps on them: two rings around the rest
        // and a loose end that hangs down outside.
        if (m.is("straps") || m.is("arms")) {
            m.box(x, m.height * 0.62f, 0.02f, thick * 3, thick * 1.1f, d * 0.9f, frame);
            m.rod({x, seat, 0.06f}, {x, m.height * 0.62f, 0.06f}, thick * 0.9f, frame);
            for (float z : {0.22f, 0.55f})
                m.ring({x, m.height * 0.635f, z * d}, {0, 0, 1}, thick * 2.2f, thick * 0.45f,
                       leather({0.16f, 0.085f, 0.045f}));
            m.tube({{x, m.height * 0.6f, 0.22f * d},
                    {x + side * 0.03f, m.height * 0.5f, 0.2f * d},
                    {x + side * 0.02f, m.height * 0.4f, 0.19f * d}},
                   thick * 0.5f, leather({0.16f, 0.085f, 0.045f}));
        }
    }
    m.box(0, seat - 0.02f, 0.02f, w, 0.04f, d, frame);
    m.sheet(
        14, 14,
        [=](float u, float v) {
            // The fourth power keeps the cushion flat in the middle and lets it drop near its
            // edges: halfway to an edge it still has 94 percent of its height, at the edge none.
            // There it lies 2 mm inside the seat board, so that no gap shows.
            const float rise =
                0.045f * (1 - power(std::abs(2 * u - 1), 4)) * (1 - power(std::abs(2 * v - 1), 4));
            return Vec{(u - 0.5f) * w * 0.92f, seat + 0.018f + rise, 0.04f + v * d * 0.88f};
        },
        leather({0.15f, 0.03f, 0.025f}));
    // The bars lean and draw together like the posts, so that they end inside the top rail.
    for (float x : {-0.26f, -0.09f, 0.09f, 0.26f})
        m.rod({x * w, seat, d * 0.93f}, {x * w * 0.97f, m.height * 0.93f, d * 1.03f}, thick * 0.5f,
              frame);
    m.turned({0, m.height * 0.95f, d * 1.03f}, {w * 0.98f, m.height * 0.09f, thick * 2.3f},
             {0, -5, 0}, frame);
}

void armchair(const Model& m) {
    const Material hide = leather({0.16f, 0.055f, 0.035f});
    const float w = m.width, h = m.height, d = m.depth;
    // x is the middle of the cushion, y its bottom and z its front. Within this function it hides
    // the cushion() that bed() and cradle() call.
    auto cushion = [&](float x, float y, float z, float cw, float ch, float cd) {
        m.sheet(
            28, 18,
            [=](float u, float v) {
                const float turn = u * 2 * pi, fall = (v - 0.5f) * pi;
                // Turns a ball into a rounded box by pushing sines and cosines towards 1 and -1:
                // the 0.71 of 45 degrees becomes 0.89. The power is taken of the absolute value,
                // and the sign is put back afterwards.
                auto blocky = [](float c) { return std::copysign(power(std::abs(c), 0.35f), c); };
                const float wide = blocky(cosine(fall));
                return Vec{x + cw / 2 * wide * blocky(cosine(turn)),
                           y + ch / 2 + ch / 2 * blocky(sine(fall)),
                           z + cd / 2 + cd / 2 * wide * blocky(sine(turn))};
            },
            hide);
    };
    cushion(0, h * 0.1f, d * 0.06f, w * 0.72f, h * 0.34f, d * 0.86f);
    cushion(0, h * 0.2f, d * 0.68f, w * 0.8f, h * 0.8f, d * 0.3f);
    for (float side : {-1.0f, 1.0f}) {
        cushion(side * w * 0.41f, h * 0.08f, 0.02f, w * 0.19f, h * 0.55f, d * 0.95f);
        // The feet reach a little way into the arms, which start at 0.08 of the height.
        for (float z : {0.1f, 0.9f})
            m.rod({side * w * 0.42f, 0, z * d}, {side * w * 0.42f, h * 0.1f, z * d}, 0.022f,
                  darkWood());
    }
}

void cabinet(const Model& m) {
    const Material body = m.is("metal") ? chipped({0.24f, 0.27f, 0.25f}) : darkWood(1.6f);
    // The plinth is at most 8 cm high and shrinks with low cabinets, so that it doesn't eat up the
    // doors.
    const float w = m.width, h = m.height, d = m.depth, wall = 0.025f,
                base = std::min(0.08f, h * 0.08f);
    m.box(0, 0, 0.02f, w * 0.97f, base, d - 0.02f, body);
    for (float side : {-1.0f, 1.0f}) m.box(side * (w - wall) / 2, base, 0, wall, h - base, d, body);
    m.box(0, base, 0, w, wall, d, body);
    m.box(0, h - wall, 0, w, wall, d, body);
    m.box(0, base, d - 0.01f, w, h - base, 0.01f, body);
    if (!m.is("metal")) m.box(0, h, -0.025f, w + 0.05f, 0.03f, d + 0.025f, body);
    // Decides between one door and two. The usual cabinet, 0.9 wide and 1.3 high, passes with 0.9
    // over 0.715 and gets two doors, each (0.9 - 0.05) / 2 - 0.004 = 0.421 wide.
    const bool isWide = w > h * 0.55f && w > 0.45f;
    const float doorWidth = (w - 2 * wall) / (isWide ? 2 : 1) - 0.004f,
                doorHeight = h - base - 2 * wall;
    const bool isOpen = m.is("open");
    if (isOpen) {
        // One shelf at least, and more the higher the cabinet is: 1.3 m give one, 2 m give three.
        // They divide the height of the doors evenly.
        const int shelves = std::max(1, roundDown(h / 0.45f) - 1);
        for (int i = 1; i <= shelves; ++i)
            m.box(0, base + static_cast<float>(i) * doorHeight / static_cast<float>(shelves + 1),
                  0.04f, w - 2 * wall, 0.016f, d - 0.06f, body);
        // A faint light in front, so that the open inside isn't lost in the dark.
        m.light(0, h * 0.8f, -0.35f, {0.05f, 0.045f, 0.04f}, 0.1f);
    }
    for (float side : {-1.0f, 1.0f}) {
        // A single door hangs on the left, so the second round has nothing to do.
        if (!isWide && side > 0) break;
        const float hinge = isWide ? side * (w / 2 - wall) : -(w / 2 - wall);
        // The direction from the hinge to the free edge of the door. It decides which way the door
        // swings, where its middle lies and on which end the handle sits.
        const float inward = hinge > 0 ? -1.0f : 1.0f;
        // The part has its origin at the hinge, so that the turn swings the door around it. The
        // leaf is then moved by half its width, because boxes are centered on x.
        const Model turned =
            m.part(hinge, base + wall, -0.002f, 1, 1, 1, "", {isOpen ? inward * 112 : 0.0f, 0, 0});
        const Model leaf =
            turned.part(inward * doorWidth / 2, 0, -0.018f, doorWidth, doorHeight, 0.02f);
        leaf.box(0, 0, 0.004f, doorWidth, doorHeight, 0.014f, body);
        if (m.is("metal")) {
            // Slits for air are drawn as thin strips of nothing() rather than cut out of the door.
            for (int i = 0; i < 4; ++i)
                leaf.box(0, doorHeight * (0.82f + 0.03f * static_cast<float>(i)), 0,
                         doorWidth * 0.5f, 0.008f, 0.006f, nothing());
            leaf.box(inward * doorWidth * 0.4f, doorHeight * 0.48f, -0.02f, 0.02f, 0.1f, 0.02f,
                     steel(1.1f));
        } else {
            // The frame and the inner panel lie on the leaf in different depths, which gives the
            // door its relief. On narrow doors the rim is a fifth of the width.
            const float rim = std::min(0.065f, doorWidth * 0.2f);
            for (float x : {-1.0f, 1.0f})
                leaf.box(x * (doorWidth - rim) / 2, 0, -0.008f, rim, doorHeight, 0.014f, body);
            for (float y : {0.0f, doorHeight - rim})
                leaf.box(0, y, -0.008f, doorWidth, rim, 0.014f, body);
            leaf.box(0, rim * 1.4f, -0.004f, doorWidth - rim * 2.8f, doorHeight - rim * 2.8f, 0.01f,
                     body);
            if (!m.is("sham"))
                knob(leaf, inward * (doorWidth / 2 - rim / 2), doorHeight * 0.52f, -0.008f);
        }
    }
}

void dresser(const Model& m) {
    const Material body = m.is("painted") ? chipped({0.42f, 0.38f, 0.28f}) : darkWood(1.7f);
    // A row for every 24 cm, but two to five of them. At 0.85 high there are three, each (0.85 -
    // 0.07 - 0.03) / 3 = 0.25 high.
    const int rows = std::max(2, std::min(5, roundDown(m.height / 0.24f)));
    const float base = 0.07f, high = (m.height - base - 0.03f) / static_cast<float>(rows);
    m.box(0, base, 0.02f, m.width, m.height - base - 0.02f, m.depth - 0.02f, body);
    m.box(0, m.height - 0.03f, -0.02f, m.width + 0.04f, 0.03f, m.depth + 0.02f, body);
    for (float side : {-1.0f, 1.0f}) {
        for (float z : {0.05f, m.depth - 0.05f})
            m.ball(side * (m.width / 2 - 0.05f), base / 2, z, 0.07f, base * 1.1f, 0.07f, body);
    }
    const char* names[] = {"bottom", "middle", "top"};
    for (int row = 0; row < rows; ++row) {
        // Only the first and the last row have a name of their own. All between them answer to
        // "middle", so with five rows that word opens three drawers.
        const int third = row == 0 ? 0 : row == rows - 1 ? 2 : 1;
        const float out = m.is("open") && m.is(names[third]) ? 0.26f : 0;
        const Model part = m.part(0, base + static_cast<float>(row) * high + 0.008f, 0.018f,
                                  m.width * 0.94f, high - 0.016f, m.depth);
        // The body is a solid box, so the hole that a drawer leaves is a dark plate in front of
        // it. It has to lie before the body's front at 0.02 to be seen.
        if (out > 0)
            m.box(0, base + static_cast<float>(row) * high + 0.014f, 0.012f, m.width * 0.92f,
                  high - 0.03f, 0.01f, nothing());
        drawerBox(part, out, body);
    }
}

// A chest of drawers; "open" means the uppermost one.
void drawer(const Model& m) {
    // Works on a copy, since the state has to change: dresser() opens a row only if it finds its
    // name there as well as "open".
    Model chest = m;
    if (m.is("open")) chest.state += " top";
    dresser(chest);
}

void shelf(const Model& m) {
    const Material body = darkWood(1.5f);
    m.box(0, 0, m.depth - 0.012f, m.width, m.height, 0.012f, darkWood(0.8f));
    for (float side : {-1.0f, 1.0f})
        m.box(side * (m.width / 2 - 0.014f), 0, 0, 0.028f, m.height, m.depth, body);
    // The number of compartments, to the nearest 34 cm. At 1.9 high there are six, and the loop
    // draws seven boards, since the top needs one as well. The last one carries no books.
    const int boards = std::max(1, static_cast<int>(std::lround(m.height / 0.34f)));
    // Two fixed seeds give two sets of books, and each looks the same every time. One more roll
    // anywhere in the loop would change all books after it.
    Dice dice(m.is("other books") ? 2112 : 31);
    for (int i = 0; i <= boards; ++i) {
        const float y = (m.height - 0.025f) * static_cast<float>(i) / static_cast<float>(boards),
                    room = m.height / static_cast<float>(boards) - 0.05f;
        m.box(0, y, 0.005f, m.width - 0.04f, 0.025f, m.depth - 0.01f, body);
        if (i == boards || m.is("empty")) continue;
        bool leans = false;
        // Has no step of its own: each round moves x on, either by a gap or by a book. The limit
        // leaves room for the thickest book.
        for (float x = -m.width / 2 + 0.035f; x < m.width / 2 - 0.08f;) {
            const float thick = dice(0.018f, 0.05f), tall = room * dice(0.62f, 0.94f),
                        deep = m.depth * dice(0.6f, 0.8f);
            const float choice = dice();
            // One time in ten there is a gap instead of a book. The next book leans into it, and
            // takes 3 cm of extra room instead of 2 mm.
            if (choice < 0.1f) {
                x += dice(0.03f, 0.12f);
                leans = true;
                continue;
            }
            const Vec colors[] = {{0.20f, 0.035f, 0.025f},
                                  {0.05f, 0.08f, 0.055f},
                                  {0.17f, 0.105f, 0.045f},
                                  {0.045f, 0.05f, 0.085f},
                                  {0.09f, 0.055f, 0.035f}};
            const Vec color = colors[dice.below(5)] * dice(0.6f, 1.3f);
            const Model book = m.part(x + thick / 2, y + 0.025f, m.depth * 0.12f + dice(0, 0.03f),
                                      thick, tall, deep, "", {0, 0, leans ? dice(6, 14) : 0});
            book.box(0, 0, 0, thick, tall, deep, leather(color));
            // The bands stand out by 2 mm in front of the spine and a little at its sides, or the
            // leather would cover them.
            for (float band : {0.14f, 0.2f, 0.8f})
                book.box(0, band * tall, -0.002f, thick * 1.02f, 0.005f, 0.01f, gold());
            x += thick + (leans ? 0.03f : 0.002f);
            leans = false;
        }
    }
}

// How high the mattress reaches. bed() and overBed() must agree on it, or the blanket would float
// above the bed or sink into it; so both ask here.
float topOfBed(float high) { return std::min(0.55f, high * 0.55f); }

// A blanket over the lower half of the bed, tucked in behind. What hangs down starts out wavy, and
// so falls in folds.
Falling overBed(const Vec& size) {
    const float w = size.x, d = size.z, top = topOfBed(size.y) + 0.004f;
    // u runs along the bed and v from the hem in front to the far side. Only the last row, where v
    // is exactly 1, is held; the rest is free to fall.
    return {.columns = 60,
            .rows = 80,
            .spread =
                [=](float u, float v) {
                    // `along` is the way over the bed, negative in front of it. On a bed with its
                    // top at 0.554 it starts at -0.39. `lying` stops 2.5 cm past the edge, and the
                    // remaining 0.36 hang straight down.
                    const float along = mix(-0.7f * top, d, v), lying = std::max(along, -0.025f),
                                hanging = lying - along, wave = sine(30 * u + 5 * clouds(4 * u, 0));
                    // The wave is multiplied by `hanging`, so the part on the mattress starts flat
                    // and the folds get deeper towards the hem.
                    return Vec{w * (0.03f + 0.43f * u) + 0.05f * along, top + 0.012f - hanging,
                               lying - 0.12f * hanging * wave};
                },
            .distance =
                [=](const Vec& p) {
                    // The shape that the blanket falls on: a block with rounded edges in place of
                    // the mattress. It is slightly deeper than the bed, so that the cloth clears
                    // the frame.
                    return sculpture::block(p, {0, top - 0.15f, d / 2},
                                            {0.485f * w, 0.15f, d / 2 + 0.008f}, 0.03f);
                },
            .isHeld = [](float, float v) { return v == 1; },
            .stiff = 0.6f,
            .worn = 0.12f};
}

// Linen stained by somebody's hair, night after night. It has soaked in and has no edge.
prints::Print stainedLinen() {
    // Painted at the first call and kept, so that all later beds share one picture.
    static const prints::Print drawn = [] {
        Canvas c(300, 200);
        c.paint([](double px, double py) {
            const auto x = static_cast<float>(px), y = static_cast<float>(py);
            Vec tone = Vec{0.74f, 0.71f, 0.64f} * (0.92f + 0.16f * clouds(x / 40, y / 40));
            for (const auto& [atX, atY, size] :
                 {std::tuple{185.0f, 100.0f, 85.0f}, {130.0f, 85.0f, 60.0f}}) {
                // Distance from the middle of the stain in units of its size, with y stretched to
                // make it wider than high. The clouds push the outline in and out by up to 0.4, so
                // that no ellipse shows.
                const float out = std::hypot(x - atX, 1.3f * (y - atY)) / size +
                                  0.8f * (clouds(x / 45, y / 45) - 0.5f);
                // Full strength up to 0.2 and nothing from 1.05 on. The color multiplies the linen
                // and takes most from its blue, which yellows it. Where both stains meet, the
                // second one works on the result of the first.
                tone = mix(tone, tone * Vec{0.74f, 0.60f, 0.38f}, 0.8f * smooth(1.05f, 0.2f, out));
            }
            return Ink{tone.x, tone.y, tone.z};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return drawn;
}

void bed(const Model& m) {
    const Material frame = iron(1.5f);
    const float w = m.width, d = m.depth, top = topOfBed(m.height);
    // Its long side faces the eye.
    for (const auto& [x, high] : {std::pair{-0.49f, m.height}, {0.49f, m.height * 0.78f}}) {
        // The first round is the high end on the left, where the pillow lies, the second the lower
        // foot end on the right. Posts, rails and bars all scale with `high`.
        for (float z : {0.03f, d - 0.03f}) m.rod({x * w, 0, z}, {x * w, high, z}, 0.022f, frame);
        for (float y : {0.97f, 0.62f})
            m.rod({x * w, high * y, 0.03f}, {x * w, high * y, d - 0.03f}, 0.015f, frame);
        for (float z = 0.18f; z < d - 0.1f; z += 0.14f)
            m.rod({x * w, high * 0.62f, z}, {x * w, high * 0.97f, z}, 0.008f, frame);
    }
    m.box(0, top * 0.55f, 0.02f, w * 0.97f, 0.05f, d - 0.04f, frame);
    // The mattress fills the room between the upper side of the frame and topOfBed(). The 3 mm on
    // top belong to its own height, and overBed() starts the blanket above them.
    const float low = top * 0.55f + 0.05f;
    cushion(m.part(0, low, 0.01f, w * 0.96f, top + 0.003f - low, d - 0.02f),
            cloth({0.42f, 0.38f, 0.31f}), true);
    // The outer part puts the origin at the middle of the pillow and turns it. The inner one then
    // steps back by half of its depth of 0.4, so that the pillow turns around its middle. At 86
    // instead of 90 degrees it lies slightly askew.
    cushion(m.part(0.2f - w * 0.46f, top, d * 0.5f, 1, 1, 1, "", {86, 0, 0})
                .part(0, 0, -0.2f, d * 0.74f, 0.13f, 0.4f),
            m.is("stained") ? printed(stainedLinen()) : cloth({0.52f, 0.48f, 0.40f}));
    // The blanket comes last and falls over a shape that knows only the mattress, not the pillow
    // or the frame.
    if (!m.is("bare")) letFall(m, overBed, cloth({0.14f, 0.155f, 0.16f}, 3));
}

void cradle(const Model& m) {
    const Material white = enamelled({0.52f, 0.49f, 0.42f});
    const float w = m.width, h = m.height, d = m.depth;
    for (float side : {-1.0f, 1.0f}) {
        const float x = side * w * 0.48f;
        // The rockers touch the floor in the middle only. Their ends are 2 cm higher and stick out
        // 4 cm in front and behind.
        m.tube({{x, 0.02f, -0.04f}, {x, 0, d * 0.5f}, {x, 0.02f, d + 0.04f}}, 0.02f, white);
        m.plate(
            {x, h * 0.5f, d / 2},
            {{-0.012f, -h * 0.48f}, {0.012f, -h * 0.48f}, {0.012f, h * 0.5f}, {-0.012f, h * 0.5f}},
            d * 0.96f, white);
        for (float z : {0.03f, d - 0.03f})
            m.rod({x, 0, z}, {x, h, z}, 0.02f, white), m.ball(x, h, z, 0.06f, 0.06f, 0.06f, white);
    }
    for (float z : {0.02f, d - 0.02f}) {
        for (float y : {h * 0.3f, h * 0.9f})
            m.box(0, y, z - 0.012f, w * 0.96f, 0.035f, 0.024f, white);
        for (int i = 0; i <= 10; ++i) {
            // Only the front row, near z = 0, lacks a bar; the one behind it is still there.
            if (z < 0.1f && i == 6) continue;  // one is broken out
            const float x = (static_cast<float>(i) / 10 - 0.5f) * w * 0.9f;
            m.rod({x, h * 0.3f, z}, {x, h * 0.9f, z}, 0.009f, white);
        }
    }
    cushion(m.part(0, 0.34f * h, 0.03f, 0.93f * w, 0.16f * h, d - 0.06f),
            cloth({0.46f, 0.42f, 0.35f}), true);
}

void piano(const Model& m) {
    const Material lacquer = paint({0.014f, 0.012f, 0.014f}, 0.7f);
    // `keys` is the height of the keyboard and `out` how far it juts out from the body. Nearly
    // everything below is placed relative to these two. The usual height of 1.25 would give 0.725
    // and is capped at 0.72.
    const float w = m.width, h = m.height, d = m.depth, keys = std::min(0.72f, h * 0.58f),
                out = 0.32f;
    m.box(0, 0, out, w, h - 0.03f, d - out, paint({0.014f, 0.012f, 0.014f}, 0.3f));
    m.box(0, h - 0.03f, out - 0.03f, w + 0.03f, 0.03f, d - out + 0.04f, lacquer);
    m.box(0, keys - 0.11f, 0, w, 0.1f, out, lacquer);
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w / 2 - 0.035f), keys - 0.01f, 0, 0.07f, 0.09f, out, lacquer);
        // The legs end where the key bed begins, at keys - 0.11. Both numbers have to change
        // together.
        leg(m, side * (w / 2 - 0.05f), 0.06f, keys - 0.11f, 0.045f, lacquer);
        m.lathe({side * w * 0.36f, h * 0.82f, out - 0.05f},
                {{0.02f, 0}, {0.012f, 0.03f}, {0.022f, 0.05f}}, brass());
        // The candle holder's arm comes out of a plate.
        const Vec plate{side * w * 0.36f, h * 0.82f - 0.045f, out};
        m.rod(plate - Vec{0, 0, 0.006f}, plate, 0.021f, brass());
        m.tube({plate, plate + Vec{0, -0.008f, -0.03f}, plate + Vec{0, 0.008f, -0.05f},
                plate + Vec{0, 0.047f, -0.05f}},
               0.005f, brass());
        m.rod({side * w * 0.36f, h * 0.82f + 0.05f, out - 0.05f},
              {side * w * 0.36f, h * 0.82f + 0.14f, out - 0.05f}, 0.011f,
              paint({0.6f, 0.55f, 0.42f}));
    }
    const bool hasSongs = m.is("songs");
    // White keys of about their natural width. At 1.5 wide there are 54 - 5 = 49, and each takes
    // 1.34 / 49 = 2.7 cm between the two end blocks. Even a tiny piano gets two octaves.
    const int count = std::max(14, roundDown(w / 0.0275f) - 5);
    const float each = (w - 0.16f) / static_cast<float>(count);
    for (int i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) + 0.5f - static_cast<float>(count) / 2) * each;
        // A few keys are stuck 9 mm deeper: numbers 9, 26 and 43 of 49. With songs, all are level,
        // since glass lies on them.
        const bool isPressed = i % 17 == 9 && !hasSongs;
        m.box(x, keys - 0.012f - (isPressed ? 0.009f : 0), 0.015f, each * 0.93f, 0.022f, 0.15f,
              paint(hasSongs ? Vec{0.15f, 0.108f, 0.05f} : Vec{0.55f, 0.51f, 0.40f}, 0.5f));
        const int note = i % 7;
        // Counted from C, there is no black key after the third and the seventh white one, E and
        // B. The last white key has none either, as it would stick out over the end block.
        if (note != 2 && note != 6 && i + 1 < count)
            m.box(x + each / 2, keys + 0.008f, 0.07f, each * 0.5f, 0.014f, 0.095f, lacquer);
    }
    if (hasSongs) {
        // The same colored glass in the same keys as from close by, in the middle of the keyboard.
        const auto glass = [&](char note, float x, float y, float z) {
            // A note that isn't in the list gets no glass. Within this block the name hides the
            // material glass().
            const auto found = std::ranges::find(piano::notes, note, &piano::Note::name);
            if (found == piano::notes.end()) return;
            const auto light = [](int part) {
                // Turns a color part from 0 to 255 into linear light and dims it: 255 becomes
                // 0.163, 128 about 0.038. The 0.003 keep black from being completely dark.
                return 0.003f + 0.16f * power(static_cast<float>(part) / 255, 2.2f);
            };
            m.post(x, y, z, each * 0.3f, 0.003f,
                   paint({light(found->red), light(found->green), light(found->blue)}, 0.3f));
        };
        for (size_t i = 0; i < piano::keys.size(); ++i) {
            // Puts key number 5 of the puzzle in the middle. With 49 white keys, number 24 lies
            // there, and the others follow at the same spacing.
            const float x = (static_cast<float>(i) - 5) * each;
            glass(piano::keys[i].note, x, keys + 0.01f, 0.04f);
            // The glass for the flat note lies half a key to the right, further back and higher,
            // on top of the black key.
            glass(piano::keys[i].flatNote, x + each / 2, keys + 0.022f, 0.085f);
        }
    }
    // Felt and a lid behind the keys, and above them three panels, the middle one for the music.
    const Material dull = paint({0.020f, 0.016f, 0.017f}, 0.4f);
    m.box(0, keys + 0.006f, 0.168f, w - 0.14f, 0.012f, 0.01f, cloth({0.20f, 0.018f, 0.02f}));
    m.box(0, keys - 0.01f, 0.174f, w - 0.14f, 0.075f, out - 0.174f, dull);
    // What is left between the lid over the keys and the top of the body. At the usual size that
    // is 1.25 - 0.07 - 0.82 = 0.36. Low pianos have no room for panels or the music ledge.
    const float low = keys + 0.1f, tall = h - 0.07f - low;
    if (tall > 0.1f) {
        for (const auto& [x, wide] : {std::pair{-0.36f, 0.2f}, {0.0f, 0.46f}, {0.36f, 0.2f}}) {
            for (float side : {-0.5f, 0.5f}) {
                m.box((x + side * wide) * w, low, out - 0.012f, 0.014f, tall, 0.014f, dull);
                // Each round draws one upright and one crosspiece of the frame: the left and the
                // lower one first, then the right and the upper one.
                m.box(x * w, side < 0 ? low : low + tall - 0.014f, out - 0.012f, wide * w, 0.014f,
                      0.014f, dull);
                m.box((x + side * (wide - 0.035f)) * w, low + 0.03f, out - 0.002f, 0.003f,
                      tall - 0.06f, 0.004f, brass(0.8f));
            }
        }
        m.box(0, low - 0.004f, out - 0.05f, w * 0.5f, 0.014f, 0.05f, dull);
    }
    // The pedals come out of the body towards the eye and slope down a little.
    for (float x : {-0.05f, 0.05f})
        m.rod({x, 0.05f, out - 0.07f}, {x, 0.06f, out}, 0.016f, brass());
}

void plant(const Model& m) {
    // The pot is limited by height, width and a fixed size, whichever is smallest. At 0.9 by 1.3
    // the height decides, with 0.364. Its profile ends on the axis at 0.9 of its height, which
    // closes it with earth.
    const float pot = std::min({m.height * 0.28f, m.width * 0.5f, 0.42f}), z = m.depth / 2;
    m.lathe({0, 0, z},
            {{pot * 0.36f, 0},
             {pot * 0.5f, pot * 0.8f},
             {pot * 0.58f, pot * 0.82f},
             {pot * 0.58f, pot},
             {pot * 0.5f, pot},
             {pot * 0.48f, pot * 0.9f},
             {0, pot * 0.9f}},
            enamelled({0.25f, 0.12f, 0.075f}));
    Dice dice(77);
    // Only living leaves roll for their shade further down, so a dead plant isn't simply the first
    // twelve leaves of a living one.
    const int count = m.is("dead") ? 12 : 30;
    for (int i = 0; i < count; ++i) {
        const float turn = dice(0, 2 * pi), spread = dice(0.18f, 0.62f) * m.width * 0.8f,
                    rise = dice(0.45f, 1.0f);
        const Vec root{cosine(turn) * pot * 0.2f, pot * 0.85f, z + sine(turn) * pot * 0.2f};
        // The further out a leaf reaches, the lower its tip. Depth is squeezed to 0.8, so that the
        // plant stays flatter towards the wall.
        const Vec tip{cosine(turn) * spread,
                      pot + (m.height - pot) * (rise - 0.25f * spread / m.width),
                      z + sine(turn) * spread * 0.8f};
        const Vec bend = mix(root, tip, 0.55f) + Vec{0, (m.height - pot) * 0.22f, 0};
        const float wide = dice(0.025f, 0.05f) * std::min(1.3f, m.width + 0.3f),
                    twist = dice(-0.6f, 0.6f);
        // The direction across the leaf. For an upright leaf the cross product vanishes, and the
        // small z keeps the sum from becoming zero when the twist is small, too.
        const Vec side = normalized(cross(tip - root, Vec{0, 1, 0}) + Vec{0, twist, 0.001f});
        // A leaf like a sword, bending over under its own weight.
        m.sheet(
            2, 12,
            [=](float u, float v) {
                // A quadratic Bézier curve from root to tip that is drawn towards `bend`. Halfway
                // it is a quarter root, half bend and a quarter tip.
                const Vec at = mix(mix(root, bend, v), mix(bend, tip, v), v);
                // The leaf starts at about 0.3 of its width, is widest a little before the middle
                // and ends in a point. The minimum keeps the angle from running past pi.
                const float half = wide * power(sine(std::min(1.0f, 0.06f + v * 0.97f) * pi), 0.7f);
                // The edges lie lower than the middle. With two columns in the sheet, this makes a
                // single crease along the leaf.
                return at + side * ((u - 0.5f) * 2 * half) +
                       Vec{0, -std::abs(u - 0.5f) * half * 0.7f, 0};
            },
            m.is("dead") ? Material{{0.16f, 0.10f, 0.045f}, Pattern::leaf}
                         : leaf(dice(0.8f, 1.6f)));
    }
}

void wardrobe(const Model& m) { cabinet(m); }

void nightStand(const Model& m) {
    const Material body = darkWood(1.7f);
    // Borrows the steel table as a frame. It gets a state of its own, so "open" stays here and
    // matters to the drawer alone.
    table(m.part(0, 0, 0, m.width, m.height, m.depth, "steel"));
    m.box(0, m.height * 0.5f, 0.02f, m.width - 0.08f, m.height * 0.46f, m.depth - 0.06f, body);
    // The drawer starts 8 mm in front of the body, so that its front is seen even when it is
    // closed.
    drawerBox(m.part(0, m.height * 0.56f, 0.012f, m.width - 0.12f, m.height * 0.32f, m.depth),
              m.is("open") ? 0.18f : 0, body);
}

void rug(const Model& m) {
    m.box(0, 0, 0, m.width, 0.01f, m.depth, {{0.21f, 0.045f, 0.035f}, Pattern::carpet});
    // The borders lie 0.8 mm higher than the carpet. In the same plane, the two surfaces would
    // compete for the same pixels.
    for (float side : {-1.0f, 1.0f})
        m.box(side * (m.width / 2 - 0.04f), 0.0008f, 0.01f, 0.08f, 0.01f, m.depth - 0.02f,
              cloth({0.30f, 0.22f, 0.11f}));
}

void bench(const Model& m) {
    // Three planks, each 0.3 of the depth. Starting 0.34 apart, they leave gaps of 0.04 and end at
    // 0.98.
    for (float z : {0.0f, 0.34f, 0.68f})
        m.box(0, m.height * 0.9f, z * m.depth, m.width, m.height * 0.08f, m.depth * 0.3f,
              wood(0.8f));
    for (float side : {-1.0f, 1.0f})
        m.box(side * m.width * 0.42f, 0, m.depth * 0.08f, 0.06f, m.height * 0.9f, m.depth * 0.84f,
              iron());
}

void crate(const Model& m) {
    const float h = m.height, tone = m.is("burnt") ? 0.16f : 1;
    // The core is 12 mm smaller on each side than the crate. It closes the gaps between the
    // boards, which are nailed around it.
    m.box(0, 0, 0.012f, m.width - 0.024f, h, m.depth - 0.024f, paleWood(0.45f * tone));
    const int boards = std::max(3, roundDown(h / 0.13f));
    for (int side = 0; side < 4; ++side) {
        // On every second side width and depth swap roles: `w` is how wide the face is, `out` how
        // far the crate reaches from one face to the opposite one.
        const float w = side % 2 ? m.depth : m.width, out = side % 2 ? m.width : m.depth,
                    turn = static_cast<float>(side) * 90;
        // Turns around the middle of the crate first, then steps out by half of `out` to the face.
        // In the other order all four faces would coincide.
        const Model face =
            m.part(0, 0, m.depth / 2, 1, 1, 1, "", {turn, 0, 0}).part(0, 0, -out / 2, 1, 1, 1);
        // Each board fills 0.92 of its share, which leaves a gap. Its shade depends on its number
        // and side only, so a crate looks the same each time.
        for (int i = 0; i < boards; ++i)
            face.box(0, (static_cast<float>(i) + 0.04f) * h / static_cast<float>(boards), 0.002f, w,
                     h / static_cast<float>(boards) * 0.92f, 0.016f,
                     paleWood((0.7f + 0.3f * noiseAt(i, 3 + side)) * tone));
        for (float end : {-1.0f, 1.0f})
            face.box(end * (w - 0.08f) / 2, 0, -0.014f, 0.08f, h, 0.018f, paleWood(0.9f * tone));
        // A diagonal board, its ends let into the posts.
        const float across = w - 0.08f, up = h - 0.08f;
        // Length and angle follow from the room between the posts. A face 0.7 wide and 0.6 high
        // leaves 0.62 by 0.52, so the board is 0.81 long and rises at 40 degrees.
        face.turned({0, h / 2, -0.002f}, {std::hypot(across, up), 0.08f, 0.016f},
                    {0, 0, std::atan2(up, across) * 180 / pi}, paleWood(0.85f * tone));
    }
}

void chest(const Model& m) {
    const Material body = darkWood(1.7f);
    const float w = m.width, h = m.height, d = m.depth, box = h * 0.6f;
    m.box(0, 0, 0, w, box, d, body);
    const bool isOpen = m.is("open");
    // The origin is the hinge at the upper edge of the back, so the lid extends to negative z and
    // swings up around it.
    const Model lid = m.part(0, box, d, w, h - box, d, "", {0, isOpen ? -75.0f : 0, 0});
    lid.sheet(
        2, 16,
        [=](float u, float v) {
            // Half an ellipse from the front edge, at v = 0, over the top to the hinge, at v = 1.
            return Vec{(u - 0.5f) * w, (h - box) * sine(v * pi),
                       -d * (0.5f + 0.5f * cosine(v * pi))};
        },
        body);
    for (float side : {-1.0f, 1.0f}) {
        // Closes the end of the lid: u follows the same arch as above, and v fills it from the
        // straight edge upwards.
        lid.sheet(
            8, 8,
            [=](float u, float v) {
                return Vec{side * w / 2, (h - box) * sine(u * pi) * v,
                           -d * (0.5f + 0.5f * cosine(u * pi))};
            },
            body);
        for (float x : {0.5f, 0.2f})
            m.box(side * w * x * 0.97f, 0, -0.008f, 0.045f, box, 0.012f, iron(1.6f));
    }
    // The box is solid, so a dark plate that rises 4 mm over its upper side stands for the hollow
    // inside. A closed chest has a lock there instead, half on the box and half on the lid.
    if (isOpen)
        m.box(0, box - 0.004f, 0.03f, w * 0.94f, 0.008f, d * 0.88f, nothing());
    else
        m.box(0, box - 0.06f, -0.02f, 0.1f, 0.12f, 0.03f, brass(0.8f));
}

void column(const Model& m) {
    const Material marble{{0.42f, 0.40f, 0.36f}, Pattern::marble, 1, 0.35f};
    // The shaft is round, so the width alone decides its radius; the depth only says where its
    // middle is.
    const float r = m.width / 2, h = m.height;
    m.box(0, 0, m.depth / 2 - r, 2 * r, 0.1f, 2 * r, marble);
    // Foot and head have fixed heights, and only the shaft stretches with h. The profile starts on
    // the 0.1 high base, so its last point, h - 0.1, ends exactly at h. Below a height of 0.64 the
    // points would no longer rise in order.
    m.lathe({0, 0.1f, m.depth / 2},
            {{r * 0.95f, 0},
             {r, 0.04f},
             {r * 0.76f, 0.1f},
             {r * 0.72f, h * 0.5f},
             {r * 0.62f, h - 0.32f},
             {r * 0.9f, h - 0.2f},
             {r * 0.95f, h - 0.1f}},
            marble);
}

}  // namespace

Things furniture() {
    using enum Thing::Placing;
    // Each name leads to where the thing belongs, its natural width, height and depth in meters,
    // and the function that builds it. The sizes do more than scale the model: the search for the
    // four walls measures distances by them, so changing one can move the walls of a room. The two
    // entries for surfaces are a single panel each, as a close-up shows nothing else of the table.
    return {
        {"table", {floor, {1.3f, 0.76f, 0.7f}, table, 3}},
        {"steel table",
         {surface,
          {1, 1, 1},
          [](const Model& m) { m.panel(0, 0, 0, m.width, m.height, steel(0.8f)); }}},
        {"table top",
         {surface,
          {1, 1, 1},
          [](const Model& m) {
              m.panel(0, 0, 0, m.width, m.height,
                      {{0.16f, 0.088f, 0.05f}, Pattern::planks, 1.2f, 0.45f});
          }}},
        {"dining table", {floor, {2.6f, 0.78f, 1.1f}, diningTable, 3}},
        {"chair", {floor, {0.48f, 1.02f, 0.5f}, chair, 1.35f}},
        {"armchair", {floor, {0.85f, 1.0f, 0.85f}, armchair, 1.4f}},
        {"cabinet", {floor, {0.9f, 1.3f, 0.42f}, cabinet, 2.6f}},
        {"wardrobe", {floor, {1.1f, 2.0f, 0.55f}, wardrobe, 1.8f}},
        {"drawer", {floor, {0.8f, 0.7f, 0.42f}, drawer, 2.5f}},
        {"dresser", {floor, {1.0f, 0.85f, 0.45f}, dresser, 1.8f}},
        {"night stand", {floor, {0.45f, 0.6f, 0.38f}, nightStand, 1.5f}},
        {"shelf", {floor, {1.0f, 1.9f, 0.3f}, shelf, 3}},
        {"bed", {floor, {2.0f, 1.0f, 0.9f}, bed, 1.4f}},
        {"cradle", {floor, {1.1f, 0.9f, 0.6f}, cradle, 1.3f}},
        {"piano", {floor, {1.5f, 1.25f, 0.65f}, piano, 1.3f}},
        {"plant", {floor, {0.9f, 1.3f, 0.6f}, plant, 2}},
        {"rug", {lies, {2.2f, 0.02f, 1.6f}, rug, 5}},
        {"bench", {floor, {1.4f, 0.45f, 0.4f}, bench, 2.5f}},
        {"crate", {floor, {0.7f, 0.6f, 0.6f}, crate, 1.8f}},
        {"chest", {floor, {0.9f, 0.6f, 0.5f}, chest, 1.5f}},
        {"column", {floor, {0.5f, 3.0f, 0.5f}, column, 2}},
    };
}

}  // namespace scenery
