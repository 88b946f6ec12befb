// The nursery in which nobody ever slept, and the hall outside it. Everything in it is new.
#include "../interface/Canvas.h"
#include "../puzzles/Boards.h"
#include "../scenery/Cloth.h"
#include "../scenery/Clothes.h"
#include "../scenery/Dressing.h"
#include "../scenery/Sculpture.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

Material babyHallPaper() { return wallpaper({0.28f, 0.30f, 0.24f}, 0.8f, prints::roses(), 0.95f); }
Material babyHallCarpet() { return {{0.10f, 0.075f, 0.05f}, Pattern::carpet}; }

namespace {

// The tone scales only the colour, so one call gives the lit edges (1.1), the plain faces (1) and
// the shaded feet and backs (0.6 to 0.8) of the same painted wood.
Material white(float tone = 1) { return paint(Vec{0.47f, 0.44f, 0.36f} * tone, 0.35f); }

// Negative z points towards the viewer throughout these models. The stem ends at z = 0, so the
// knob has to be built in a part whose front lies there; the ball is centred just beyond the other
// end of the stem. The size is the ball's width, and the stem scales with it.
void whiteKnob(const Model& m, float x, float y, float size = 0.03f) {
    m.rod({x, y, -0.02f}, {x, y, 0}, size * 0.3f, brass());
    m.ball(x, y, -0.024f, size, size, size * 0.7f, porcelain());
}

// A blackboard with a ledge. It stays empty until its turn comes.
void blockBoard(const Model& m) {
    // The rim follows the shorter side, so a stretched board keeps a frame of even thickness. At
    // 0.9 by 0.7 it is 0.035.
    const float w = m.width, h = m.height, rim = 0.05f * std::min(w, h);
    m.panel(0, 0, -0.012f, w, h, {{0.045f, 0.06f, 0.052f}, Pattern::plain, 1, 0.15f});
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w - rim) / 2, 0, -0.03f, rim, h, 0.03f, white());
        // The same two passes also make the horizontal bars: the negative side gives the lower
        // one, the positive side the upper one.
        m.box(0, side < 0 ? 0 : h - rim, -0.03f, w, rim, 0.03f, white());
    }
    m.box(0, 0, -0.12f, w, rim * 0.6f, 0.12f, white());
    // Zero stands for a board with no picture named in its state. If several names matched, the
    // first in this chain would win.
    const int which = m.is("house") ? 1 : m.is("train") ? 2 : m.is("rocket") ? 3 : 0;
    if (which == 0) return;
    // The picture begins at the top of the ledge and ends at the underside of the upper bar: 0.6
    // rims plus h - 1.6 rims is h - rim. It lies 0.004 in front of the board so that the two
    // surfaces don't coincide.
    m.panel(0, rim * 0.6f, -0.016f, w - 2 * rim, h - rim * 1.6f,
            printed(puzzles::toyBlocks(which, m.is("built"))));
}

// Three drawers high, whether it's seen from afar or from close by.
void nurseryDresser(const Model& m) {
    // The heights are shares of h that have to add up: a foot of 0.07 and three drawers of 0.285
    // end at 0.925, just below the top, which starts at 0.97. Whoever changes one share must check
    // the sum.
    const float w = m.width, h = m.height, d = m.depth, foot = 0.07f * h, each = 0.285f * h;
    m.box(0, foot, 0.02f, w, h - foot, d - 0.02f, white());
    m.box(0, h - 0.03f * h, -0.02f, w + 0.04f, 0.035f * h, d + 0.02f, white(1.1f));
    for (float x : {-1.0f, 1.0f})
        m.ball(x * (w / 2 - 0.05f), foot / 2, 0.05f, 0.08f * h, foot * 1.2f, 0.08f * h,
               white(0.8f));
    // The order matters: the index is also the drawer's place counted from the floor.
    const char* const names[] = {"bottom open", "middle open", "top open"};
    for (int i = 0; i < 3; ++i) {
        // Each drawer gives up 0.02 h of its share as a gap beneath it. The distance it slides out
        // is fixed and doesn't grow with the dresser.
        const float low = foot + each * static_cast<float>(i) + 0.02f * h, high = each - 0.02f * h,
                    wide = w * 0.92f, out = m.is(names[i]) ? 0.26f : 0;
        if (out > 0) {
            // The body is one solid box whose front is at 0.02. This dark sheet lies before it, at
            // 0.012, and makes the place behind an open drawer look hollow instead of white.
            m.box(0, low, 0.012f, wide, high, 0.01f, nothing());
            for (float x : {-1.0f, 1.0f})
                m.box(x * (wide / 2 - 0.015f), low + 0.01f, -out, 0.014f, high * 0.8f, out,
                      paleWood());
            // Folded linen, up to the rim.
            const Vec colors[] = {
                {0.46f, 0.42f, 0.32f}, {0.24f, 0.30f, 0.34f}, {0.44f, 0.30f, 0.28f}};
            // The piles are 0.31 apart and 0.29 wide, which leaves a narrow gap between them.
            // Adding the drawer's index to the pile's shifts both heights and colours, so no two
            // drawers show the same row.
            for (int pile = 0; pile < 3; ++pile)
                m.box((static_cast<float>(pile) - 1) * wide * 0.31f, low + 0.01f, 0.03f - out,
                      wide * 0.29f, high * (0.86f + 0.05f * static_cast<float>((pile + i) % 3)),
                      out - 0.03f, cloth(colors[(pile + i) % 3], 4));
        }
        // The front is a part of its own, moved forward by the sliding distance. Panel and knobs
        // are placed relative to it and therefore come along when the drawer opens.
        const Model front = m.part(0, low, -out, wide, high, 0.02f);
        front.box(0, 0, 0, wide, high, 0.022f, white(1.1f));
        front.box(0, high * 0.14f, -0.005f, wide * 0.94f, high * 0.72f, 0.01f, white());
        for (float x : {-0.28f, 0.28f}) whiteKnob(front, x * wide, high / 2, 0.045f * h);
    }
}

// A door on the left, a drawer on the right.
void nurseryCabinet(const Model& m) {
    // Here the inside is really hollow, made of boards with the thickness "plate". "low" and
    // "high" describe the free space between floor and top, and "middle" puts the partition
    // slightly right of the centre, so the door is wider than the drawer.
    const float w = m.width, h = m.height, d = m.depth, plate = 0.03f, foot = 0.08f * h,
                low = foot + plate, high = h - low - plate, middle = 0.03f * w;
    for (float x : {-(w - plate) / 2, middle, (w - plate) / 2})
        m.box(x, foot, 0, plate, h - foot, d, white());
    m.box(0, 0, 0.05f, w * 0.96f, foot, d - 0.05f, white(0.6f));
    m.box(0, foot, 0, w, plate, d, white());
    m.box(0, foot, d - 0.01f, w, h - foot, 0.01f, white(0.7f));
    m.box(0, h - plate, -0.03f, w + 0.06f, plate, d + 0.03f, white(1.1f));
    // Door, drawer and the fixed panel below the drawer share this front. It expects a part whose
    // origin is at the middle of the lower edge and reaches forward from there.
    auto front = [&](const Model& at, float wide, float tall) {
        at.box(0, 0, -0.018f, wide, tall, 0.018f, white(1.1f));
        at.box(0, tall * 0.08f, -0.024f, wide * 0.86f, tall * 0.84f, 0.01f, white());
    };
    // Both widths are measured between the faces of the boards, not between their centres. With w
    // = 1.6 the door's opening is 0.803 wide and the drawer's 0.707.
    const float left = -w / 2 + plate, wide = middle - plate / 2 - left,
                right = w / 2 - plate - (middle + plate / 2);
    const bool isOpen = m.is("door open");
    // Two nested parts make the hinge. The outer one sits on the left edge and turns; the inner
    // one moves half a door's width to the right. Turning a single centred part would spin the
    // door about its middle.
    const Model door = m.part(left, low, 0, 1, 1, 1, "", {isOpen ? 108.0f : 0, 0, 0})
                           .part(wide / 2, 0, 0, wide, high, 0.02f);
    front(door, wide - 0.006f, high);
    whiteKnob(door, wide * 0.42f, high * 0.6f, 0.04f);
    if (isOpen) {
        m.light(left + wide / 2, h * 0.8f, 0.1f, {0.05f, 0.045f, 0.035f}, 0.06f);
        // The box on which the dancer is kept. linedDrawer() shows it from above.
        const Model box = m.part(left + wide * 0.5f, low, 0.06f, 0.38f, 0.26f, 0.28f);
        box.box(0, 0, 0, box.width, box.height, box.depth, darkWood(2));
        box.box(0, box.height, 0.015f, box.width - 0.03f, 0.002f, box.depth - 0.03f,
                cloth({0.011f, 0.007f, 0.010f}));
        box.box(-0.1f, box.height + 0.002f, 0.13f, 0.11f, 0.004f, 0.11f, paper(0.9f));
    }
    // The drawer hangs from the top: it takes the upper 52 percent of the free height, and "from"
    // is its lower edge. For h = 0.8 the free height is 0.676, the drawer 0.352 high, and it
    // begins at 0.418.
    const float out = m.is("drawer open") ? d * 0.4f : 0, tall = high * 0.52f,
                from = low + high - tall, x = middle + plate / 2 + right / 2;
    // This lower panel doesn't move. It is 0.008 shorter than the space left over, which shows as
    // the joint beneath the drawer.
    front(m.part(x, low, 0, 1, 1, 1), right - 0.006f, high - tall - 0.008f);
    const Model drawer = m.part(x, from, -out, right, tall, d);
    front(drawer, right - 0.006f, tall);
    for (float side : {-0.26f, 0.26f}) whiteKnob(drawer, side * right, tall / 2, 0.04f);
    // The comparison is exact on purpose of the value above: a shut drawer gets a literal zero.
    // Everything below is inside the drawer and would have no depth.
    if (out == 0) return;
    m.box(x, from, 0.01f, right - 0.01f, tall, 0.01f, nothing());
    for (float side : {-1.0f, 1.0f})
        drawer.box(side * (right / 2 - 0.015f), 0.01f, 0, 0.014f, tall * 0.9f, out, white(0.8f));
    // The lining lies at 80 percent of the height rather than at the bottom, so that what rests on
    // it can be seen over the front.
    drawer.box(0, tall * 0.8f, 0.01f, right - 0.03f, 0.01f, out, cloth({0.46f, 0.40f, 0.34f}));
    drawer.turned({right * 0.1f, tall * 0.84f, out * 0.5f}, {0.15f, 0.02f, 0.1f}, {12, 0, 0},
                  enamelled({0.30f, 0.09f, 0.09f}, 0.3f));
}

// A teddy bear, one of whose eyes has been sewn back on. It sits on a folded blanket on a chest,
// and can be pushed aside.
void bearOnChest(const Model& m) {
    // The chest takes 58 percent of the height and the bear gets what remains, so both change
    // together when the model is scaled.
    const float w = m.width, h = m.height, d = m.depth, top = 0.58f * h, bear = h - top;
    const bool isMoved = m.is("moved");
    for (float x : {-1.0f, 1.0f}) m.box(x * w * 0.47f, 0, 0, w * 0.06f, top, d, darkWood(1.5f));
    m.box(0, 0.04f * h, 0.015f, w * 0.96f, top - 0.08f * h, d - 0.03f, wood());
    m.box(0, top - 0.05f * h, -0.02f, w * 1.03f, 0.05f * h, d + 0.02f, darkWood(1.7f));
    m.box(0, top * 0.55f, -0.01f, w * 0.07f, top * 0.2f, 0.03f, brass(0.8f));
    m.sheet(
        30, 14,
        [=](float u, float v) {
            // The blanket reaches from -0.24 w to 0.18 w, wide enough to lie under the bear in
            // both of its places. It floats 0.006 above the lid, and the noise adds the folds.
            return Vec{(-0.03f + (u - 0.5f) * 0.42f) * w,
                       top + 0.006f + 0.01f * clouds(u * 6, v * 4), 0.01f + v * d * 0.8f};
        },
        cloth({0.30f, 0.14f, 0.13f}, 3));
    // Being moved shifts the bear by a fifth of the width to the right, and also turns and tips
    // it, so it looks pushed and not just placed elsewhere.
    buildInto(
        m.part((isMoved ? 0.085f : -0.115f) * w, top + 0.01f, d * 0.2f, bear * 0.75f, bear * 0.97f,
               d * 0.5f, "", {isMoved ? -24.0f : 8.0f, 0, isMoved ? -14.0f : 0}),
        "teddy bear");
    // High enough to keep the bear's shadow on the chest.
    m.light(0, top + bear * 3.6f, -0.3f, Vec{0.34f, 0.28f, 0.2f} * (w * w * 0.9f), 0.1f);
}

// A bricked-up window. Somebody has painted its frame all the same.
void brickedWindow(const Model& m) {
    const float w = m.width, h = m.height;
    // The bricks are the back of a recess 0.12 deep. The glazing bars and the pane, at 0.05 and
    // 0.06, have to stay between the wall's surface and that depth to be seen in front of the
    // bricks.
    m.recess(0, 0, w, h, 0.12f, white(0.7f), {{0.27f, 0.13f, 0.095f}, Pattern::bricks});
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w / 2 + 0.03f), -0.04f, -0.02f, 0.07f, h + 0.1f, 0.04f, white());
        // The negative side makes the sill, the positive one the lintel. Both are wider than the
        // opening so that they cover the ends of the side posts.
        m.box(0, side < 0 ? -0.05f : h, -0.03f, w + 0.14f, 0.06f, 0.05f, white());
    }
    m.box(0, 0, 0.05f, 0.035f, h, 0.03f, white());
    for (float y : {0.33f, 0.66f}) m.box(0, y * h, 0.05f, w, 0.03f, 0.03f, white());
    m.panel(0, 0, 0.06f, w, h, glass({0.5f, 0.55f, 0.55f}, 0.9f));
}

// Rings that only fit in the right order, the smallest one last. Here the lower two are swapped.
void stackingRings(const Model& m) {
    const float r = std::min(m.width, m.depth) * 0.5f, h = m.height, z = m.depth / 2;
    m.rod({0, 0, z}, {0, h * 0.06f, z}, r * 0.9f, paleWood());
    m.rod({0, 0, z}, {0, h, z}, r * 0.12f, paleWood());
    const Vec colors[] = {
        {0.38f, 0.04f, 0.03f}, {0.44f, 0.30f, 0.05f}, {0.06f, 0.22f, 0.08f}, {0.05f, 0.11f, 0.30f}};
    // Listed from the bottom up. The first two are the ones swapped; in the right order the
    // numbers would only fall. Colours go by position as well, so swapping sizes alone would not
    // carry a ring's colour along.
    const float sizes[] = {0.62f, 0.78f, 0.48f, 0.36f};
    for (int i = 0; i < 4; ++i)
        m.ring({0, h * (0.16f + 0.19f * static_cast<float>(i)), z}, {0, 1, 0}, r * sizes[i],
               h * 0.085f, paint(colors[i], 0.5f));
}

void babyBottles(const Model& m) {
    // There are at least two bottles, however narrow the space. At 0.22 by 0.17 the division gives
    // 2.9 and so 2; on the shelf of toys it gives 1.8, and only the minimum keeps the second
    // bottle.
    const int count = std::max(2, roundDown(m.width / (0.45f * m.height)));
    for (int i = 0; i < count; ++i) {
        // Each bottle stands in the middle of its equal share of the width: two of them at a
        // quarter to either side of the centre. Every other one is a little smaller and further
        // back, which breaks up the row.
        const float x = ((static_cast<float>(i) + 0.5f) / static_cast<float>(count) - 0.5f) *
                        m.width,
                    h = m.height * (i % 2 ? 0.92f : 1), r = h * 0.17f,
                    z = m.depth * (i % 2 ? 0.6f : 0.3f);
        // The profile is a list of radius and height, from the bottom up. The collar starts at
        // 0.66 h, below the shoulder's end at 0.68 h, so no gap opens between them; the teat then
        // starts where the collar ends.
        m.lathe({x, 0, z}, {{0, 0}, {r, 0}, {r, h * 0.6f}, {r * 0.8f, h * 0.68f}}, porcelain(0.9f));
        m.rod({x, h * 0.66f, z}, {x, h * 0.75f, z}, r * 0.95f, enamelled({0.10f, 0.16f, 0.24f}));
        m.lathe({x, h * 0.75f, z},
                {{r * 0.8f, 0},
                 {r * 0.6f, h * 0.06f},
                 {r * 0.26f, h * 0.1f},
                 {r * 0.26f, h * 0.2f},
                 {0, h * 0.24f}},
                {{0.42f, 0.24f, 0.10f}, Pattern::plain, 1, 0.5f});
    }
}

// Little shoes with clean soles, and what somebody has knitted.
void shelfOfClothes(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    // What hangs has the wall at z = 0, so the board reaches from -d back to it. The brackets go
    // below y = 0 and thus below the height given for the model.
    m.box(0, 0, -d, w, h * 0.07f, d, white());
    for (float x : {-0.38f, 0.38f})
        m.box(x * w, -h * 0.25f, -d * 0.7f, 0.02f, h * 0.25f, d * 0.7f, white(0.8f));
    const float top = h * 0.07f;
    // The height of a pile follows from the number of pieces, 0.15 h for each: four pieces reach
    // 0.6 h, three 0.45 h. Position and width are shares of the board.
    const auto pile = [&](float x, const std::vector<Vec>& folded) {
        pileUp(m.part(x * w, top, -0.82f * d, 0.27f * w,
                      0.15f * h * static_cast<float>(folded.size()), 0.72f * d),
               folded);
    };
    const Vec wool{0.46f, 0.42f, 0.32f}, blue{0.24f, 0.30f, 0.34f}, rose{0.44f, 0.30f, 0.28f};
    pile(-0.32f, {wool, blue, rose, wool});
    pile(0.33f, {blue, rose, wool});
    // Limited by both width and height, so the shoes neither crowd the piles nor outgrow a low
    // shelf. At 0.9 by 0.4 the width decides, with 0.162.
    const float size = std::min(0.18f * w, 0.5f * h);
    for (float side : {-1.0f, 1.0f})
        buildInto(m.part(side * size * 0.3f + 0.01f * w, top, -d * 0.85f, 1, 1, size,
                         side < 0 ? "white left" : "white", {side * 12, 0, 0}),
                  "shoe");
}

// One day is ringed. Since then nobody has turned the page.
void ringedCalendar(const Model& m) {
    // The page is drawn on the first call only and kept in a static; later calendars share the
    // same picture. Nothing in here may therefore depend on the model.
    static const prints::Print drawn = [] {
        Canvas c(360, 460);
        c.roundedBox(0, 0, 360, 460, 0);
        c.fillShaded({0.84, 0.80, 0.70}, {0.70, 0.64, 0.52});
        c.roundedBox(0, 0, 360, 90, 0);
        c.fill({0.17, 0.23, 0.26});
        c.text("NOVEMBER", 180, 46, 50, {0.85, 0.82, 0.74});
        for (int day = 1; day <= 30; ++day) {
            // Adding 3 puts the first day in the fifth of seven columns. The remainder gives the
            // column and the whole division the row: day 14 becomes 17, hence column 3 and row 2,
            // at x = 180 and y = 250. Day 30 still fits, in row 4.
            const double x = 42 + (day + 3) % 7 * 46, y = 130 + (day + 3) / 7 * 60;
            c.text(std::to_string(day), x, y, 28, {0.08, 0.07, 0.07});
            if (day != 14) continue;
            c.circle(x, y, 27);
            c.stroke({0.6, 0.03, 0.02}, 6);
        }
        // The stains come last so that they lie over the print and the red ring alike.
        c.stains(120, {0.33, 0.22, 0.10, 0.35}, 3);
        return std::make_shared<Picture>(c.picture());
    }();
    m.box(0, 0, -0.012f, m.width, m.height, 0.012f, paper());
    m.panel(0, 0, -0.014f, m.width, m.height, printed(drawn));
    m.ball(0, m.height * 0.985f, -0.016f, 0.016f, 0.016f, 0.01f, brass());
}

// A blanket in three layers, the way it lay in the shop.
void foldedBlanket(const Model& m) {
    const Material wool = cloth({0.20f, 0.25f, 0.28f}, 4);
    // Each entry holds the layer, its shift to the side and its turn in degrees; the first one
    // names the type for the other two. Layers are 0.4 of the height thick but only 0.31 apart, so
    // they press into each other and leave no gaps.
    for (const auto& [layer, aside, turn] :
         {std::tuple{0, 0.004f, 0.8f}, {1, -0.005f, -0.5f}, {2, 0.0f, 0.4f}})
        cushion(m.part(aside * m.width, 0.31f * static_cast<float>(layer) * m.height, 0,
                       0.98f * m.width, 0.4f * m.height, (1 - 2 * std::abs(aside)) * m.depth, "",
                       {turn, 0, 0}),
                wool, true);
}

// The cradle from above: a pillow without a dent, a folded blanket, a rattle with its price tag.
void cradleFromAbove(const Model& m) {
    // The view from above is built as an upright picture: y runs up the picture, and height above
    // the floor becomes negative z. All sizes are in thirds of the width, measured from the
    // middle, so the cradle keeps its proportions.
    const float s = m.width / 3, y = m.height / 2;
    m.panel(0, 0, 0.06f, m.width, m.height, oldBoards());
    // Tips a part that was made to stand, so that its height points at the viewer and its depth
    // runs up the picture. "low" is its lower edge there, "high" its extent upwards, and "under"
    // how far it is raised towards the viewer.
    const auto lies = [&](float low, float under, float wide, float thick, float high) {
        return m.part(0, y + low * s, -under * s, wide * s, thick * s, high * s, "", {0, -90, 0});
    };
    cushion(lies(-0.45f, -0.1f, 1.24f, 0.12f, 0.9f), cloth({0.50f, 0.47f, 0.40f}, 2), true);
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * s * 0.66f, 0, -0.12f * s, s * 0.07f, m.height, 0.2f * s, white());
        m.rod({-s, y + side * s * 0.41f, -0.1f * s}, {s, y + side * s * 0.41f, -0.1f * s},
              s * 0.022f, white());
    }
    cushion(lies(-0.04f, 0.01f, 0.72f, 0.14f, 0.35f), cloth({0.60f, 0.57f, 0.49f}));
    foldedBlanket(lies(-0.38f, 0.02f, 0.98f, 0.045f, 0.25f));
    // The rattle lies between the two.
    const Vec at{-0.055f * s, y - 0.055f * s, -0.1f * s};
    m.ball(at.x, at.y, at.z, 0.08f * s, 0.08f * s, 0.08f * s,
           enamelled({0.42f, 0.05f, 0.04f}, 0.6f));
    // Stick, ring and price tag are all placed relative to the ball and move with it. The ring's
    // centre lies on the stick's line, about one radius beyond its end, so that the two just
    // touch.
    m.rod(at, at + Vec{0.08f, -0.056f, 0.01f} * s, 0.01f * s, paleWood());
    m.ring(at + Vec{0.1f, -0.07f, 0.01f} * s, {0, 0, 1}, 0.022f * s, 0.007f * s,
           enamelled({0.44f, 0.30f, 0.05f}, 0.6f));
    m.panel(at.x + 0.005f * s, at.y - 0.105f * s, at.z + 0.02f * s, 0.07f * s, 0.045f * s,
            printed(prints::label("3.95", 300, 200)));
}

// A drawer lined with cloth. It may hold the box with "velvet" or a "pacifier" in its wrapping.
void linedDrawer(const Model& m) {
    // The same units and directions as in cradleFromAbove(): thirds of the width, and the sides
    // rise towards the viewer.
    const float s = m.width / 3, y = m.height / 2;
    m.panel(0, 0, 0, m.width, m.height, cloth({0.40f, 0.36f, 0.30f}, 2));
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * s * 0.68f, 0, -0.25f * s, 0.05f * s, m.height, 0.25f * s, paleWood());
        m.box(0, y + side * s * 0.39f - 0.02f * s, -0.25f * s, m.width, 0.04f * s, 0.25f * s,
              paleWood());
    }
    if (m.is("velvet")) {
        m.box(-0.135f * s, y - 0.17f * s, -0.012f * s, 0.47f * s, 0.35f * s, 0.014f * s,
              darkWood(2));
        // The cloth is 0.03 smaller than the wood both ways and moved up by half of that, which
        // leaves an even border. It is only slightly nearer to the viewer than the wood, but
        // without that the two would coincide. Its colour matches the lid in nurseryCabinet().
        m.box(-0.135f * s, y - 0.155f * s, -0.014f * s, 0.44f * s, 0.32f * s, 0.014f * s,
              cloth({0.011f, 0.007f, 0.010f}));
    }
    if (!m.is("pacifier")) return;
    const float x = 0.12f * s, high = y + 0.11f * s;
    m.turned({x, high, -0.006f * s}, {0.3f * s, 0.21f * s, 0.012f * s}, {0, 0, -7},
             enamelled({0.30f, 0.09f, 0.09f}, 0.3f));
    // The pacifier from the side: its ring, its shield, and what goes into the mouth.
    const Material teat{{0.62f, 0.43f, 0.25f}, Pattern::plain, 1, 0.6f};
    m.ring({x, high + 0.038f * s, -0.03f * s}, {0, 0, 1}, 0.022f * s, 0.005f * s, porcelain());
    m.ball(x, high + 0.012f * s, -0.03f * s, 0.12f * s, 0.022f * s, 0.06f * s, porcelain());
    m.rod({x, high, -0.03f * s}, {x, high - 0.04f * s, -0.03f * s}, 0.011f * s, teat);
    m.ball(x, high - 0.042f * s, -0.03f * s, 0.034f * s, 0.042f * s, 0.034f * s, teat);
    // The wrapping encloses the pieces above: they reach about 0.065 up and 0.063 down from the
    // middle, and its half height is 0.085. Enlarging the pacifier means enlarging this too.
    m.ball(x, high, -0.03f * s, 0.25f * s, 0.17f * s, 0.1f * s,
           glass({0.75f, 0.75f, 0.72f}, 0.86f));
}

// The paper in which the dancer was wrapped. It is "creased" at her side once a hand has reached
// past it.
void wrappingPaper(const Model& m) {
    const float w = m.width, h = m.height, creased = m.is("creased") ? 1.0f : 0.0f;
    m.sheet(
        30, 30,
        [=](float u, float v) {
            // The factor u lets the creases grow from nothing at the left edge to their full depth
            // at the right. Without the state the factor is zero and only the broad waves remain.
            const float crease = creased * u * clouds(u * 21, v * 7);
            return Vec{(u - 0.5f) * 0.86f * w, (0.93f - 0.86f * v) * h,
                       -0.08f * w * (clouds(u * 7, v * 7) + crease)};
        },
        paper(0.9f));
}

void lyingDancer(const Model& m) { buildInto(m, "musicboxFigure"); }

// Above the music box: a bottle that nobody has emptied, and a toy.
void shelfOfToys(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth, top = h * 0.1f;
    m.box(0, 0, -d, w, top, d, white());
    for (float x : {-0.4f, 0.4f})
        m.box(x * w, -h * 0.3f, -d * 0.7f, 0.02f, h * 0.3f, d * 0.7f, white(0.8f));
    // Both toys are built by name, and these names must match the entries in babyRoom().
    buildInto(m.part(-w * 0.28f, top, -d * 0.8f, h * 0.7f, h * 0.75f, d * 0.7f), "stacking rings");
    buildInto(m.part(w * 0.15f, top, -d * 0.8f, w * 0.24f, h * 0.85f, d * 0.6f), "baby bottles");
}

// A moon that smiles at whoever lies in the cradle. Its eyes have been painted open.
void paintedMoon(const Model& m) {
    const float s = std::min(m.width, m.height) / 2, y = m.height / 2;
    const Material yellow = paint({0.33f, 0.29f, 0.17f}, 0.2f);
    m.ball(0, y, 0, 2 * s, 2 * s, 0.14f * s, yellow);
    m.ball(0, y - s * 0.06f, -0.07f * s, 0.2f * s, 0.4f * s, 0.12f * s, yellow);
    for (float side : {-1.0f, 1.0f}) {
        const float x = side * s * 0.36f, high = y + s * 0.24f;
        m.ball(x, high, -0.06f * s, 0.34f * s, 0.24f * s, 0.04f * s, porcelain());
        // Both pupils are shifted to the same side instead of mirrored, so the eyes look in one
        // direction. They lie nearer to the viewer than the whites, which would otherwise hide
        // them.
        m.ball(x + 0.03f * s, high - 0.01f * s, -0.08f * s, 0.14f * s, 0.17f * s, 0.03f * s,
               black());
    }
    m.tube({{-s * 0.5f, y - s * 0.3f, -0.06f * s},
            {0, y - s * 0.56f, -0.085f * s},
            {s * 0.5f, y - s * 0.3f, -0.06f * s}},
           s * 0.03f, black());
}

// A sun with the moon's face.
void paintedSun(const Model& m) {
    const float s = std::min(m.width, m.height) / 2, y = m.height / 2;
    // Twelve turns of 30 degrees close the circle. Each part has its origin in the sun's centre,
    // so the same triangle, drawn above it, is simply carried round. The rays reach from 0.7 s to
    // s.
    for (int i = 0; i < 12; ++i)
        m.part(0, y, 0, 1, 1, 1, "", {0, 0, static_cast<float>(i) * 30})
            .plate({0, s * 0.84f, -0.004f},
                   {{-s * 0.14f, -s * 0.14f}, {s * 0.14f, -s * 0.14f}, {0, s * 0.16f}}, 0.01f,
                   paint({0.42f, 0.22f, 0.06f}, 0.2f));
    // The face has a radius of 0.7 s, so its rim meets the foot of the rays. Starting at 0.3 s
    // puts its centre at s, which is the middle of the sun at its square default size.
    paintedMoon(m.part(0, s * 0.3f, 0, s * 1.4f, s * 1.4f, 0.05f));
}

void poolOfBlood(const Model& m) { pool(m, 0, m.depth / 2, m.width / 2, 9, blood()); }

void light(const Room& room, Dice& dice) {
    // One throw decides the whole arrangement: the window's side and, mirrored from it, the night
    // light opposite. The colours don't vary.
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {13, 17, 23});
    lamp(room, -side * 0.7f, 0.3f, 0.5f, {1.5f, 0.8f, 0.4f}, 0.12f);  // a night light
    lamp(room, side * 0.6f, 0.75f, 0.02f, {1.3f, 1.5f, 1.8f}, 0.5f);
}

void dressHall(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.4f), 0.16f);
    cobwebs(room);
    papers(room, dice, 2);
}

}  // namespace

// Ties the pieces above together: the backdrops say how a room is papered, lit and dressed, and
// the things link a name to its placing, its width, height and depth, and the function that builds
// it. The functions take their size from the model they are given, so a thing can be resized here
// without touching its code. The nursery sets nothing but its lights; the hall brings its own
// surfaces and measurements.
Area babyRoom() {
    return {.backdrops =
                {
                    {"baby room", {.lights = light}},
                    {"baby hall",
                     {.wall = babyHallPaper(),
                      .floor = babyHallCarpet(),
                      .ceiling = oldCeiling(),
                      .width = 3.4f,
                      .depth = 5.0f,
                      .isHallway = true,
                      .lights = lightNight,
                      .dress = dressHall}},
                },
            .things = {
                {"block board", {Thing::hangs, {0.9f, 0.7f, 0.12f}, blockBoard, 2.4f}},
                {"nursery dresser", {Thing::floor, {1.0f, 0.85f, 0.45f}, nurseryDresser, 1.6f}},
                {"nursery cabinet", {Thing::floor, {1.6f, 0.8f, 0.45f}, nurseryCabinet, 1.7f}},
                {"bear on a chest", {Thing::floor, {1.8f, 1.0f, 0.5f}, bearOnChest, 1.5f}},
                {"bricked window", {Thing::hangs, {1.3f, 1.0f, 0.12f}, brickedWindow, 1.8f, ""}},
                {"stacking rings", {Thing::top, {0.16f, 0.2f, 0.16f}, stackingRings, 1.4f}},
                {"baby bottles", {Thing::top, {0.22f, 0.17f, 0.16f}, babyBottles, 1.6f}},
                {"shelf of clothes", {Thing::hangs, {0.9f, 0.4f, 0.24f}, shelfOfClothes, 1.6f}},
                {"ringed calendar", {Thing::hangs, {0.34f, 0.44f, 0.02f}, ringedCalendar, 1.4f}},
                {"wrapping paper", {Thing::held, {0.07f, 0.073f, 0.02f}, wrappingPaper, 1.3f}},
                {"lying dancer", {Thing::held, {0.07f, 0.14f, 0.04f}, lyingDancer, 1.3f}},
                {"shelf of toys", {Thing::hangs, {0.9f, 0.32f, 0.22f}, shelfOfToys, 1.6f}},
                {"painted sun", {Thing::hangs, {0.46f, 0.46f, 0.05f}, paintedSun, 1.2f}},
                {"painted moon", {Thing::hangs, {0.4f, 0.4f, 0.05f}, paintedMoon, 1.2f}},
                {"folded blanket", {Thing::top, {0.8f, 0.12f, 0.24f}, foldedBlanket}},
                {"cradle from above", {Thing::surface, {1, 1, 1}, cradleFromAbove}},
                {"lined drawer", {Thing::surface, {1, 1, 1}, linedDrawer}},
                {"pool of blood", {Thing::lies, {1.2f, 0.01f, 0.9f}, poolOfBlood, 3}},
            }};
}

}  // namespace scenery
