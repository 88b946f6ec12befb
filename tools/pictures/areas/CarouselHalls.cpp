// The way to the carousel, through a fair that has been packed away, and the white hall behind it,
// where things from other rooms stand around the player.
//
// Both are built as a whole. x runs east, z toward the carousel; in the white hall, z runs north.
#include "../interface/Canvas.h"
#include "../scenery/Dressing.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// Builds two places from boxes, rods, turned shapes and sheets, and lists them with their
// viewpoints, a backdrop and the things that can be added to them. For the halls, fair() works out
// where the eye is and whether it looks back, builds the parts in view, adds what was left lying
// about, and only then replaces the collected lights with its own. whiteHall() places things by
// direction and distance from the player and also sets its lights last. The carousel, the doors
// and the elevator are separate things, so they fit the places only through shared constants such
// as beginning, garden, carouselAt, backDoor and elevatorAt.
constexpr float pi = 3.14159265f;

Material redBoards() { return {{0.25f, 0.10f, 0.09f}, Pattern::planks, 1.4f}; }
Material lacquer(const Vec& color) { return {color, Pattern::wood, 1, 0.45f}; }
// A mirror of old glass, in which nothing is sharp anymore.
Material blindMirror() {
    return {
        .color = {0.36f, 0.37f, 0.35f}, .pattern = Pattern::metal, .shine = 0.7f, .isMetal = true};
}
constexpr Vec red{0.34f, 0.03f, 0.025f}, cream{0.52f, 0.45f, 0.32f}, bulb{1.0f, 0.58f, 0.24f};

// ---- The carousel.

// A place at this angle and distance from the carousel's axis, facing outward.
Model onRound(const Model& m, float turn, float reach, float y) {
    // The turn is in radians, but the part wants degrees. The axis lies half of the model's depth
    // behind its front, so turn 0 gives the spot nearest to the viewer, at z = depth / 2 - reach.
    return m.part(sine(turn) * reach, y, m.depth / 2 - cosine(turn) * reach, 1, 1, 1, "",
                  {-turn * 180 / pi, 0, 0});
}

void bulbAt(const Model& m, const Vec& place, float size, bool burns = true) {
    // A bulb that is out keeps a trace of glow, 0.05 against 2.2, so it still shows as a bulb in
    // its row.
    m.ball(place.x, place.y, place.z, size, size, size, glowing(bulb, burns ? 2.2f : 0.05f));
}

// The drum in the middle: mirrors and carved boards by turns, in gold frames.
void drum(const Model& m, float r, float low, float high) {
    constexpr int sides = 12;
    // This is twice r times the tangent of half a side's angle, so the boards touch the circle of
    // radius r with their middles and meet at their edges. With r = 1 and 12 sides, a board is
    // 0.54 wide.
    const float wide = 2 * r * sine(pi / sides) / cosine(pi / sides), tall = high - low;
    for (int i = 0; i < sides; ++i) {
        const Model side = onRound(m, static_cast<float>(i) * 2 * pi / sides, r, low);
        if (side.away.z < -0.1f) continue;  // it looks away from the eye
        // Odd sides are red with a mirror, even ones cream with a carved board. The number of
        // sides has to stay even, or two of a kind would meet where the round closes.
        side.box(0, 0, 0, wide, tall, 0.02f, lacquer(i % 2 ? red : cream));
        const float inner = wide * 0.66f;
        if (i % 2) {
            side.panel(0, tall * 0.24f, -0.004f, inner, tall * 0.56f, blindMirror());
        } else {
            side.panel(0, tall * 0.24f, -0.004f, inner, tall * 0.56f, lacquer(red * 0.6f));
            side.ball(0, tall * 0.52f, -0.01f, inner * 0.5f, tall * 0.2f, 0.03f, gold(1.4f));
        }
        // The bars are centered half their own width outside the panel, so their inner edges meet
        // its edges without covering it.
        for (float x : {-0.5f, 0.5f})
            side.box(x * (inner + 0.03f), tall * 0.22f, -0.02f, 0.03f, tall * 0.6f, 0.02f,
                     gold(1.4f));
        for (float y : {0.21f, 0.81f})
            side.box(0, tall * y, -0.02f, inner + 0.06f, 0.03f, 0.02f, gold(1.4f));
        // One post per side is enough, at the edge with positive x: the neighbor's post covers the
        // other seam.
        side.rod({wide / 2, 0, 0}, {wide / 2, tall, 0}, 0.025f, gold(1.2f));
    }
}

// Boards around its roof, each with a scallop, an eye of glass and bulbs along both edges.
void roundingBoards(const Model& m, float r, float low, float tall) {
    constexpr int sides = 20;
    const float wide = 2 * r * sine(pi / sides);
    for (int i = 0; i < sides; ++i) {
        // The half step puts a board's middle where the middle of a roof gore is. Both rounds have
        // 20 pieces and color the odd ones red, so the two counts must change together.
        const float turn = (static_cast<float>(i) + 0.5f) * 2 * pi / sides;
        const Model side = onRound(m, turn, r, low);
        const bool isRed = i % 2;
        std::vector<Flat> edge;
        // The outline runs once around the board: along the lower edge from left to right, sagging
        // from -0.16 to -0.30 of the height, up the right side, then back along the upper arch,
        // where t falls from 1 to 0. If the second run went the same way as the first, the outline
        // would cross itself.
        for (int k = 0; k <= 14; ++k) {
            const float t = static_cast<float>(k) / 14;
            edge.push_back({(t - 0.5f) * wide, -0.16f * tall - 0.14f * tall * sine(t * pi)});
        }
        edge.push_back({wide / 2, tall * 0.72f});
        for (int k = 0; k <= 14; ++k) {
            const float t = 1 - static_cast<float>(k) / 14;
            edge.push_back({(t - 0.5f) * wide, tall * (0.72f + 0.28f * sine(t * pi))});
        }
        side.plate({}, edge, 0.02f, lacquer(isRed ? red : cream));
        side.ball(0, tall * 0.36f, -0.012f, tall * 0.46f, tall * 0.46f, 0.03f,
                  isRed ? blindMirror() : lacquer(red));
        side.ring({0, tall * 0.36f, -0.02f}, {0, 0, 1}, tall * 0.24f, 0.014f, gold(1.4f));
        for (float x : {-0.33f, 0.0f, 0.33f}) {
            // A fixed pattern instead of dice, so the same bulbs are out whenever it is built. The
            // middle bulb, for example, is dark on boards 5 and 16, since 15 % 11 and 48 % 11 are
            // both 4.
            const bool burns = (i * 3 + roundDown(x * 3)) % 11 != 4;
            bulbAt(side, {x * wide, -0.12f * tall, -0.03f}, 0.05f, burns);
        }
        // The bulbs at the upper seams are out on boards 3, 10 and 17.
        const bool burns = i % 7 != 3;
        bulbAt(side, {wide / 2, tall * 0.78f, -0.02f}, 0.06f, burns);
    }
}

// It turns, and nobody sits on it.
void carousel(const Model& m) {
    // The step is a fixed 0.2 high, while the roof scales with the model: at a height of 4.9 it
    // begins at 3.33. The arms, poles and boards below take their heights from these two.
    const float r = m.width / 2, h = m.height, z = m.depth / 2, step = 0.2f, roof = h * 0.68f;
    m.lathe({0, 0, z}, {{r * 0.98f, 0}, {r * 0.98f, step * 0.9f}}, lacquer(red), 64);
    m.lathe({0, 0, z},
            {{r, step * 0.86f}, {r, step}, {r * 0.96f, step + 0.015f}, {0, step + 0.015f}},
            {{0.24f, 0.14f, 0.08f}, Pattern::wood, 1, 0.35f}, 64);
    m.ring({0, step * 0.45f, z}, {0, 1, 0}, r * 0.985f, 0.016f, gold(1.3f));
    drum(m, r * 0.2f, step, roof);
    // Its roof, in gores.
    constexpr int gores = 20;
    // A gore is a sheet whose u runs along the eaves and whose v climbs to the tip, where its
    // reach shrinks to 0. The height rises slowly at first and steeply at the end, like canvas on
    // a pole: halfway up it has gained 0.093 of h, not 0.12. The tip lies at 0.68 + 0.08 + 0.24 =
    // 1 times h.
    for (int i = 0; i < gores; ++i) {
        const float from = static_cast<float>(i) * 2 * pi / gores, width = 2 * pi / gores;
        m.sheet(
            3, 6,
            [=](float u, float v) {
                const float turn = from + u * width, reach = r * 1.03f * (1 - v);
                return Vec{sine(turn) * reach, roof + h * (0.08f + 0.24f * v * (0.55f + 0.45f * v)),
                           z - cosine(turn) * reach};
            },
            cloth(i % 2 ? red : cream * 0.9f));
    }
    // The finial starts 0.02 h below the tip of the roof, so that the gores close around its foot.
    // It is 0.3 high whatever the scale, and so stands out above the model's height.
    m.lathe({0, roof + h * 0.3f, z}, {{0.09f, 0}, {0.05f, 0.08f}, {0.1f, 0.16f}, {0, 0.3f}},
            gold(1.4f));
    // What one sees from below: arms with bulbs that reach out from the drum. A horse hangs from
    // each.
    constexpr int arms = 9;
    // The arms and the horses both take their angle from here, which keeps a horse below its arm.
    // The arms are 40 degrees apart, and the offset of 0.25, about 14 degrees, keeps them from
    // pointing straight at the viewer.
    const auto turnOf = [](int arm) { return static_cast<float>(arm) * 2 * pi / arms + 0.25f; };
    // A rod only 0.02 long but nearly as wide as the carousel is a disc. Pitched by 90 degrees it
    // lies flat and closes the roof from below.
    m.part(0, roof + 0.04f, z, 1, 1, 1, "", {0, -90, 0})
        .rod({0, 0, -0.01f}, {0, 0, 0.01f}, r * 0.98f, lacquer(red * 0.5f));
    for (int i = 0; i < arms; ++i) {
        const float turn = turnOf(i);
        const Vec way{sine(turn), 0, -cosine(turn)};
        const Vec hub{0, roof, z};
        m.rod(hub + way * (r * 0.2f), hub + way * (r * 0.98f), 0.03f, gold(1.1f));
        for (float out : {0.4f, 0.6f, 0.8f}) {
            const bool burns = (i + roundDown(out * 10)) % 6 != 1;
            bulbAt(m, hub + way * (r * out) - Vec{0, 0.05f, 0}, 0.045f, burns);
        }
    }
    roundingBoards(m, r * 1.03f, roof, h * 0.11f);
    for (int i = 0; i < arms; ++i) {
        // Horses grow with the carousel up to a size of 1.25, reached at a height of about 3.9.
        // Odd ones hang higher than even ones; as there are 9, the last and the first are
        // neighbors at the same height.
        const float size = std::min(1.25f, h * 0.32f), y = h * (i % 2 ? 0.19f : 0.13f);
        const Model at = onRound(m, turnOf(i), r * 0.74f, y);
        // Half of its depth of 0.3 lies in front of the place and half behind, so the pole at z =
        // 0 goes through its middle.
        buildInto(at.part(0, 0, -0.15f, size, size, 0.3f, std::to_string(i)), "carousel horse");
        // The place was already raised by y, so y is taken off again to reach from the platform to
        // the roof. At a height of 4.9, an odd horse hangs at 0.93 and its pole runs from -0.73 to
        // 2.40.
        at.rod({0, step - y, 0}, {0, roof - y, 0}, 0.022f, brass(1.2f));
        at.lathe({0, roof - y - 0.13f, 0},
                 {{0.024f, 0}, {0.036f, 0.03f}, {0.034f, 0.05f}, {0.06f, 0.1f}, {0.062f, 0.14f}},
                 brass(1.2f));
        at.lathe({0, step - y, 0}, {{0.08f, 0.015f}, {0.07f, 0.03f}, {0.024f, 0.05f}}, brass(1.2f));
    }
    // These two lights serve a carousel that is built by itself. carouselAhead() drops them again.
    for (float side : {-1.0f, 1.0f})
        m.light(side * r * 0.5f, h * 0.62f, z - r * 0.7f, {7, 3.6f, 1.5f}, 0.5f);
}

// ---- The halls before it, one behind the other.

constexpr float halfHall = 3.4f, high = 3.3f, deep = 5.6f, between = 0.5f;
// Where the halls begin: 0, 6.1 and 12.2. The garden follows at 18.3 with the same spacing, and
// the carousel's axis is at 28.9.
constexpr float beginning[] = {0, deep + between, 2 * (deep + between)};
constexpr float garden = 3 * (deep + between), gardenEnd = garden + 17.5f, halfGarden = 6.5f,
                gutter = 3.4f, ridge = 7.2f;
// The opening from one hall to the next, 2.2 wide and 2.5 high. passage() takes its sides from
// here, but the lengths of its lintel and the start of its upper row of bulbs are written out
// there and have to be changed along with it.
constexpr Gap way{-1.1f, 0, 1.1f, 2.5f};
constexpr float carouselAt = garden + 10.6f;

// A poster for the day after the hospital's last one.
prints::Print announcement() {
    // Drawn on the first call and kept, so the three posters on the walls share one picture.
    static const prints::Print drawn = [] {
        Canvas c(300, 420);
        const Ink paper{0.80, 0.71, 0.52}, ink{0.46, 0.05, 0.04};
        cairo_set_source_rgb(c.pen, paper.red, paper.green, paper.blue);
        cairo_paint(c.pen);
        c.roundedBox(12, 12, 276, 396, 10), c.stroke(ink, 5);
        c.text("THE CAROUSEL", 150, 48, 28, ink);
        c.text("TURNS AGAIN", 150, 82, 28, ink);
        c.polygon({{150, 104}, {262, 168}, {38, 168}}), c.fill(ink);
        // Seven discs of radius 16 at steps of 32 just touch. They reach from 38 to 262, which is
        // exactly the lower edge of the tent above them.
        for (int i = 0; i < 7; ++i) {
            c.circle(54 + i * 32, 168, 16), c.fill(i % 2 ? paper : ink);
            c.circle(54 + i * 32, 168, 16), c.stroke(ink, 2);
        }
        for (int i = 0; i < 3; ++i) {
            // The middle horse is 14 pixels higher than the other two, as if it were in mid-leap.
            // The points of its outline are all relative to x and y.
            const double x = 82 + i * 68, y = i % 2 ? 232 : 246;
            c.polygon({{x - 2, 184}, {x + 2, 184}, {x + 2, 292}, {x - 2, 292}}), c.fill(ink);
            c.polygon({{x - 24, y - 12},
                       {x - 34, y - 30},
                       {x - 26, y - 40},
                       {x - 12, y - 14},
                       {x + 20, y - 14},
                       {x + 30, y - 4},
                       {x + 26, y + 26},
                       {x + 20, y + 26},
                       {x + 16, y + 6},
                       {x - 10, y + 6},
                       {x - 22, y + 24},
                       {x - 28, y + 22}});
            c.fill(ink);
        }
        c.polygon({{42, 292}, {258, 292}, {250, 308}, {50, 308}}), c.fill(ink);
        c.text("FRIDAY", 150, 342, 36, ink);
        c.text("15 NOVEMBER", 150, 378, 27, ink);
        // Stains and scratches come last, so that they lie over the printing as well as the paper.
        c.stains(90, {0.25, 0.15, 0.08, 0.6}, 8);
        c.scratches(30, {0.9, 0.85, 0.7, 0.4}, 3);
        return std::make_shared<Picture>(c.picture());
    }();
    return drawn;
}

// A cable with fairground lamps that sags from hook to hook.
void garland(const Model& m, const Vec& from, const Vec& to, int spans) {
    // The place counts in spans: its whole part says which span, its fraction how far along. The
    // sag is 0 at both hooks and 0.225 halfway, so neighboring spans join. With 4 spans, place 1.5
    // is 0.375 of the way and hangs 0.225 below the line.
    const auto at = [&](float place) {
        const float t = fraction(place);
        return mix(from, to, place / static_cast<float>(spans)) - Vec{0, 0.9f * t * (1 - t), 0};
    };
    for (int i = 0; i < spans; ++i) {
        const auto span = static_cast<float>(i);
        std::vector<Vec> cable;
        for (float t : {0.0f, 0.2f, 0.4f, 0.6f, 0.8f, 1.0f}) cable.push_back(at(span + t));
        m.tube(cable, 0.008f, black());
        for (float t : {0.17f, 0.5f, 0.83f}) {
            const Vec place = at(span + t);
            // Leaves out lamps that are behind the eye or so close that they would fill the
            // picture.
            if (m.toScene(place).z < 0.2f) continue;
            m.rod(place - Vec{0, 0.045f, 0}, place, 0.014f, black());
            bulbAt(m, place - Vec{0, 0.065f, 0}, 0.055f, (3 * i + roundDown(3 * t)) % 9 != 5);
        }
    }
    // There is one hook more than there are spans. The rods go up to the height of the halls, so a
    // garland fits only under a ceiling at that height.
    for (int i = 0; i <= spans; ++i) {
        const Vec hook = mix(from, to, static_cast<float>(i) / static_cast<float>(spans));
        m.rod(hook - Vec{0, 0.012f, 0}, {hook.x, high, hook.z}, 0.009f, iron());
    }
}

constexpr Vec backDoor{1.0f, 2.15f, 0.05f};
void backWall(const Model& m, float at, float half, float tall) {
    // The hole has the size of the door that doorsBehindHer() puts there, since both take it from
    // backDoor.
    const Gap hole{-backDoor.x / 2, 0, backDoor.x / 2, backDoor.y};
    build(sideOf(m, toNorth, at, -half, half, {hole}), tall, redBoards());
}

void passage(const Model& m, float from) {
    // Lines the gap between two halls and frames it on the side from which the player comes. The
    // linings begin just outside the opening, at 1.1, so they don't narrow it.
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (way.x2 + 0.05f), 0, from, 0.1f, way.y2, between, redBoards());
        m.box(side * (way.x2 + 0.08f), 0, from - 0.05f, 0.2f, way.y2 + 0.1f, 0.08f,
              lacquer(cream * 0.7f));
        for (float y = 0.35f; y < way.y2; y += 0.36f)
            bulbAt(m, {side * (way.x2 + 0.08f), y, from - 0.07f}, 0.06f,
                   roundDown(y * 10 + from) % 7 != 2);
    }
    m.box(0, way.y2, from, 2.4f, 0.1f, between, redBoards());
    m.box(0, way.y2 + 0.02f, from - 0.05f, 2.56f, 0.2f, 0.08f, lacquer(red));
    // Adding 20 keeps the number positive, since the remainder of a negative one would be negative
    // too: the first bulb, at -1.1, gives 9.
    for (float x = -1.1f; x < 1.2f; x += 0.36f)
        bulbAt(m, {x, way.y2 + 0.12f, from - 0.07f}, 0.06f, roundDown(x * 10 + 20) % 7 != 3);
}

void hall(const Model& m, int number, bool looksBack) {
    const float from = beginning[number], to = from + deep;
    // Only the end wall that is in view gets built. Looking back, that is the one with the door;
    // looking ahead, the one with the way on, together with its passage.
    if (looksBack) {
        backWall(m, from, halfHall, high);
    } else {
        build(sideOf(m, toSouth, to, -halfHall, halfHall, {way}), high, redBoards());
        passage(m, to);
    }
    build(sideOf(m, toWest, halfHall, from, to), high, redBoards());
    build(sideOf(m, toEast, -halfHall, from, to), high, redBoards());
    // The floor runs on under the passage, which has no floor of its own. The ceiling stops at the
    // wall, as the passage brings its own top.
    layFloor(m, -halfHall, halfHall, from, to + between, oldBoards());
    layCeiling(m, -halfHall, halfHall, from, to, high, {{0.10f, 0.085f, 0.08f}, Pattern::planks});
    // The garlands along the hall end at hooks of the one across it.
    const float across = looksBack ? from + 0.5f : to - 0.5f, hooks = high - 0.04f;
    garland(m, {-halfHall, hooks, across}, {halfHall, hooks, across}, 4);
    for (float side : {-1.0f, 1.0f})
        garland(m, {side * 3.1f, hooks, looksBack ? to - 0.1f : from + 0.1f},
                {side * halfHall / 2, hooks, across}, 3);
}

// The winter garden in which the carousel stands: glass above, and palms that nobody has watered.
void winterGarden(const Model& m, bool looksBack) {
    if (looksBack)
        backWall(m, garden, halfGarden, gutter);
    else
        build(sideOf(m, toSouth, gardenEnd, -halfGarden, halfGarden), gutter, redBoards());
    build(sideOf(m, toWest, halfGarden, garden, gardenEnd), gutter, redBoards());
    build(sideOf(m, toEast, -halfGarden, garden, gardenEnd), gutter, redBoards());
    layFloor(m, -halfGarden, halfGarden, garden, gardenEnd, oldBoards());
    // Panes of glass, and the bars below them.
    const auto roof = [&](float v1, float v2, float z1, float z2, float below,
                          const Material& material) {
        for (float side : {-1.0f, 1.0f})
            m.sheet(
                1, 1,
                [=](float u, float v) {
                    // Here 0 is the gutter and 1 the ridge, where both slopes meet at x = 0.
                    // Halfway up, a point is at x = 3.25 or -3.25 and 5.3 high.
                    const float up = mix(v1, v2, v);
                    return Vec{side * halfGarden * (1 - up), mix(gutter, ridge, up) - below,
                               mix(z1, z2, u)};
                },
                material);
    };
    // Panes and bars lie at different depths, 0, 0.03 and 0.04 below the slope. In one plane they
    // would fight over which is seen; this way the bars are in front for somebody who looks up
    // from inside.
    roof(0, 1, garden, gardenEnd, 0, glowing({0.10f, 0.16f, 0.30f}, 0.16f));
    for (float z = garden; z < gardenEnd; z += 1.25f) roof(0, 1, z, z + 0.07f, 0.03f, iron(0.8f));
    for (float v : {0.0f, 0.33f, 0.66f, 0.99f})
        roof(v, v + 0.01f, garden, gardenEnd, 0.04f, iron(0.8f));
    // The gable at the end that is in view.
    const float end = looksBack ? garden : gardenEnd;
    const Model gable = m.part(0, gutter, end, 1, 1, 1, "", {looksBack ? toNorth : toSouth, 0, 0});
    gable.plate({}, {{-halfGarden, 0}, {halfGarden, 0}, {0, ridge - gutter}}, 0.02f, redBoards());
    gable.box(0, -0.06f, -0.05f, 2 * halfGarden, 0.12f, 0.05f, darkWood());
}

void packedAway(const Model& m, bool looksBack) {
    struct Left {
        const char *thing, *state;
        float x, z, facing;
        Vec size;
    };
    constexpr float first = beginning[0], second = beginning[1], third = beginning[2];
    const Vec horse{1.35f, 1.35f, 0.36f}, chest{0.95f, 0.62f, 0.55f};
    // The places count from the beginning of a hall or of the garden. Things near a hall's far end
    // are turned by about 0 degrees, toward somebody walking ahead; those near its beginning by
    // about 180, toward somebody who looks back.
    for (const Left& at : std::initializer_list<Left>{
             {"crate", "", -2.25f, first + 4.5f, 12, {0.95f, 0.8f, 0.7f}},
             {"crate", "", -2.85f, first + 3.6f, -6, {0.7f, 0.55f, 0.6f}},
             {"bench", "", 2.45f, first + 5.1f, 0, {1.5f, 0.45f, 0.38f}},
             {"chest", "", 2.2f, first + 0.9f, 190, chest},
             {"crate", "", -2.4f, first + 0.8f, 172, {0.9f, 0.75f, 0.7f}},
             {"carousel horse", "", 2.25f, second + 4.3f, 14, horse},
             {"chest", "", -2.3f, second + 4.7f, 12, chest},
             {"carousel horse", "", 2.3f, second + 1.1f, 168, horse},
             {"crate", "", -2.2f, second + 0.7f, 185, {0.9f, 0.8f, 0.7f}},
             {"covered furniture", "", -2.2f, third + 4.5f, 15, {1.1f, 1.1f, 0.8f}},
             {"covered statue", "", 2.3f, third + 4.6f, -20, {0.9f, 1.85f, 0.8f}},
             {"carousel horse", "", -2.3f, third + 1.2f, 196, horse},
             {"palm", "dead", -4.2f, garden + 11.6f, 0, {1.7f, 2.8f, 1.3f}},
             {"palm", "dead", 4.2f, garden + 11.3f, 0, {1.7f, 2.6f, 1.3f}}}) {
        if (isAhead(m, at.x, at.z))
            buildInto(
                m.part(at.x, 0, at.z, at.size.x, at.size.y, at.size.z, at.state, {at.facing, 0, 0}),
                at.thing);
    }
    // The posters hang on the far walls of the halls, which hall() doesn't build for a look back,
    // so they would float in the open.
    if (looksBack) return;
    for (const auto& [x, z, tip] :
         {std::tuple{-1.85f, first, 3.0f}, {1.9f, second, -2.0f}, {-1.9f, third, -4.0f}}) {
        const Model wall = m.part(x, 1.25f, z + deep, 1, 1, 1, "", {0, 0, tip});
        // The size has the proportions of the 300 by 420 canvas, so the print isn't stretched.
        wall.panel(0, 0, -0.006f, 0.6f, 0.84f, printed(announcement()));
    }
}

void fair(const Model& m) {
    const float z = eyeIn(m).z;
    // The eye looks back if the way toward the carousel points toward the viewer in the scene.
    const bool looksBack = m.wayToScene({0, 0, 1}).z<0, isInGarden = z> garden;
    for (int i = 0; i < 3; ++i) {
        const bool isHere = z > beginning[i] && z < beginning[i] + deep + between;
        // Looking ahead, one sees the hall one is in and those still to come through the open
        // ways. Looking back, the wall with the door ends the view, so that hall is enough.
        // Standing in a passage counts as being in the hall before it.
        if (isHere || (!looksBack && beginning[i] > z)) hall(m, i, looksBack);
    }
    if (!looksBack || isInGarden) winterGarden(m, looksBack);
    packedAway(m, looksBack);
    // This has to come after everything above is built, since it discards whatever lights those
    // things brought along, and before the lights below, which would otherwise be lost too.
    m.scene.lights.clear();
    // The horses are 4.6 from the light and the wall is 12 from it, so their shadows are about 2.6
    // times as large as they are. The light is tiny to keep the outlines sharp. The early return
    // leaves out the lamps and the moon, which would wash the shadows out.
    if (looksBack && isInGarden) {
        // From behind her, the carousel's horses cast their shadows on the wall.
        for (const auto& [x, y] : {std::pair{-1.15f, 1.0f}, {0.95f, 1.25f}})
            buildInto(m.part(x, y, garden + 7.4f, 1.3f, 1.3f, 0.3f), "carousel horse");
        m.light(0, 1.7f, garden + 12, Vec{1, 0.5f, 0.2f} * 110, 0.05f);
        m.light(0, 5.8f, garden + 3, {0.8f, 1.2f, 2.2f}, 0.6f);
        return;
    }
    if (!looksBack) {
        for (float side : {-1.0f, 1.0f})
            m.light(side * 1.7f, 2.9f, carouselAt - 2.2f, Vec{8, 4.2f, 1.8f}, 0.5f);
        m.light(0, 6.2f, carouselAt + 3, {2.5f, 3.6f, 6}, 0.6f);
        if (isInGarden) m.light(0, 3.4f, carouselAt - 5, Vec{5, 2.7f, 1.2f}, 0.5f);
    }
    for (float from : beginning) {
        const float at = from + (looksBack ? 1.9f : 3.6f);
        // Lamps that are behind the eye or 11 or more away are left out. From z = 0.5 looking
        // ahead, those at 3.6 and 9.7 are lit, but the one at 15.8 isn't.
        if (isAhead(m, 0, at, 2) && std::abs(at - z) < 11)
            m.light(looksBack ? 1.2f : -1.2f, 2.7f, at, Vec{2.6f, 1.35f, 0.55f}, 0.3f);
    }
    // The moon is somewhere behind the boards.
    const float ahead = looksBack ? -1.0f : 1.0f;
    // This light goes along with the eye, a little ahead of it, so whatever is close to the viewer
    // gets some light wherever she stands.
    m.light(2.4f * ahead, 2.2f, z + 0.4f * ahead, {0.35f, 0.55f, 0.95f}, 0.3f);
}

// The doors that she came through, seen when she looks back. Once they are "nailed up", the first
// has no handle, and the others are boarded up.
void doorsBehindHer(const Model& m) {
    if (!m.is("nailed up")) return;
    for (float at : {beginning[0], beginning[1], beginning[2], garden})
        buildInto(m.part(0, 0, at, backDoor.x, backDoor.y, backDoor.z,
                         at > 0 ? "boarded" : "no handle", {toNorth, 0, 0}),
                  "door");
}

// With each step toward the carousel it has turned a little further.
void carouselAhead(const Model& m) {
    if (m.wayToScene({0, 0, 1}).z < 0) return;
    // Building the carousel adds its own lights to the scene, but fair() has already lit the place
    // around it. Cutting the list back to its old length drops just the new ones, as they are at
    // its end.
    const size_t lights = m.scene.lights.size();
    buildInto(
        m.part(0, 0, carouselAt, 5.8f, 4.9f, 0, "", {m.is("turned on") ? 8 * eyeIn(m).z : 0, 0, 0}),
        "carousel");
    m.scene.lights.resize(lights);
}

// Scenes are shown in front of four walls of their own.
void dress(const Room& room, Dice& dice) {
    furnish(room, dice, {"covered furniture", "crate", "carousel horse", "bench", "chest"}, 2);
    papers(room, dice, 5);
    cobwebs(room);
}
void light(const Room& room, Dice& dice) {
    // Dice choose the side of the warm lamp; the cold, weaker one goes to the other side, so the
    // two never add up in one place.
    const float side = dice() < 0.5f ? -0.7f : 0.7f;
    lamp(room, side, 0.7f, 0.6f, {4.0f, 1.9f, 0.9f}, 0.2f);
    lamp(room, -side, 0.45f, 0.5f, {0.4f, 0.6f, 1.0f}, 0.25f);
}

// ---- The white hall: no corner, and around her what has been in other rooms.

// A place at this distance in this direction (in degrees), facing her.
Model around(const Model& m, float turn, float away) {
    // Direction 0 is north and 90 is east. Unlike in onRound(), the part is turned by the same
    // angle, not its negative, which makes it face the middle.
    const float at = turn * pi / 180;
    return m.part(sine(at) * away, 0, cosine(at) * away, 1, 1, 1, "", {turn, 0, 0});
}

void stand(const Model& at, const char* thing) {
    // The shadow lies at the foot of the thing, so this is for things that stand on the floor.
    // Those that are raised, like the cubbies and the horse, get their shadow separately at floor
    // level.
    contactShadow(at);
    buildInto(at, thing);
}

// The viewpoint that looks at the elevator takes its direction from here as well, so both move
// together.
constexpr float elevatorAt = 135;
void elevatorOfWhiteHall(const Model& m) {
    const Model cabin = around(m, elevatorAt, 3.3f);
    const Material white = paint({0.70f, 0.71f, 0.72f}, 0.4f);
    // The inner faces of the side walls are 1.3 apart, just the width of the elevator's front, and
    // the top spans both walls with 1.58.
    for (float x : {-0.72f, 0.72f}) cabin.box(x, 0, 0, 0.14f, 2.42f, 1.9f, white);
    cabin.box(0, 2.35f, 0, 1.58f, 0.12f, 1.9f, white);
    cabin.box(0, 0, 1.84f, 1.4f, 2.4f, 0.06f, white);
    buildInto(cabin.part(0, 0, 0, 1.3f, 2.35f, 0.08f, m.is("open") ? "open" : ""), "elevator");
}

void whiteHall(const Model& m) {
    constexpr float r = 8.5f, tall = 5;
    // Light comes through the wall.
    const Material white{.color = {0.72f, 0.73f, 0.74f}, .glow = 0.7f};
    // A closed cylinder of 64 strips, so no corner shows. The floor and ceiling are squares around
    // it, whose corners end up outside the wall.
    m.sheet(
        64, 1,
        [=](float u, float v) {
            return Vec{sine(u * 2 * pi) * r, v * tall, cosine(u * 2 * pi) * r};
        },
        white);
    layFloor(m, -r, r, -r, r, {{0.66f, 0.67f, 0.68f}, Pattern::planks, 1, 0.6f});
    layCeiling(m, -r, r, -r, r, tall, white);

    // Some viewpoints of the white hall look in these same directions, such as 0, 50 and 225
    // degrees, but have the numbers written out. Whoever moves a thing has to turn its viewpoint
    // as well.
    const Model chair = around(m, 0, 4.0f), cubbies = around(m, 50, 5.2f),
                cradle = around(m, 92, 5.2f), piano = around(m, 178, 6.0f),
                horse = around(m, 225, 3.2f), table = around(m, 292, 2.2f);
    stand(chair.part(0, 0, 0, 0.5f, 1.02f, 0.5f, "straps"), "chair");
    // The lamp is dark, since a pale one couldn't be told from the wall.
    buildInto(chair.part(0, 1.55f, 0.2f, 0.8f, 0.6f, 0.8f, "dark"), "operating lamp");
    contactShadow(cubbies.part(0, 0, 0, 2.7f, 1, 0.75f));
    cubbies.box(0, 0.3f, 0.03f, 2.7f, 1.75f, 0.7f, steel(0.8f));
    for (float x : {-1.25f, 1.25f}) cubbies.box(x, 0, 0.1f, 0.08f, 0.3f, 0.5f, steel(0.8f));
    buildInto(cubbies.part(0, 0.34f, 0, 2.6f, 1.66f, 0.03f, "in order"), "cubbies");
    stand(cradle.part(0, 0, 0, 1.0f, 0.9f, 0.6f), "cradle");
    stand(piano.part(0.3f, 0, 0, 1.5f, 1.25f, 0.6f), "piano");
    contactShadow(horse.part(0, 0, 0, 1.1f, 1, 0.4f));
    buildInto(horse.part(0, 0.15f, 0, 1.5f, 1.5f, 0.4f), "carousel horse");
    stand(table.part(0, 0, 0, 1.25f, 0.75f, 0.7f), "table");
    // It stands at 0.75, the height of the table. Its image has to be set before it is built.
    Model terminal = table.part(0, 0.75f, 0.12f, 0.56f, 0.52f, 0.42f);
    terminal.image = prints::calledByName();
    buildInto(terminal, "terminal");

    m.scene.lights.clear();
    // Light from far outside, so that everything casts the same soft shadow.
    const Vec sun = around(m, 325, 11).foot + Vec{0, 22, 0};
    m.scene.lights.push_back({.place = sun, .color = {900, 930, 960}, .size = 2.5f});
    m.light(0, 2.2f, 0, {3.6f, 3.7f, 3.8f}, 1.0f);
}

}  // namespace

// The viewpoints in the halls take their z from beginning and garden, so they move along when a
// hall changes its length. Those with direction 0 look toward the carousel and those with 180 look
// back, which is what fair() tells apart. A carousel by itself has a depth of 5, so its axis is
// 2.5 behind its front, unlike in carouselAhead().
Area carouselHalls() {
    return {
        .places =
            {
                {"carousel halls",
                 {.haze = {0.04f, 0.036f, 0.032f},
                  .build = fair,
                  .stances = {{4394, {0, 0.5f, 0, 350}},
                              {4403, {0, 4.6f, 180, 340}},
                              {4399, {0, beginning[1] + 0.4f, 0, 350}},
                              {4393, {0, beginning[1] + 4.9f, 180, 340}},
                              {4373, {0, beginning[2] + 0.4f, 0, 350}},
                              {4388, {0, beginning[2] + 4.9f, 180, 340}},
                              {4377, {0, garden + 0.6f, 0, 400}},
                              {4385, {0, garden + 5.6f, 180, 400}},
                              {4378, {0, garden + 3.3f, 0, 410}}}}},
                {"white hall",
                 {.ambient = {0.25f, 0.255f, 0.26f},
                  .haze = {0.05f, 0.0515f, 0.053f},
                  .tone = 2.2f,
                  .build = whiteHall,
                  .stances = {{4374, {0, 0, 0, 305}},
                              {4402, {0, 0, 50, 270}},
                              {4395, {0, 0, 100, 300}},
                              {4382, {0, 0, elevatorAt, 300}},
                              {4383, {0, 0, 170, 300}},
                              {4392, {0, 0, 225, 250}},
                              {4390, {0, 0, 276.4f, 140}},
                              {4398, {0, 0, 309.8f, 140}},
                              {4400, {-1.595f, 0.644f, 292, 90, 1.2f}}}}},
            },
        .backdrops =
            {
                {"carousel halls",
                 {.wall = redBoards(),
                  .floor = oldBoards(),
                  .ceiling = {{0.10f, 0.085f, 0.08f}, Pattern::planks},
                  .width = 7,
                  .height = 3.6f,
                  .depth = 5.4f,
                  .lights = light,
                  .dress = dress}},
            },
        .things = {{"carousel", {Thing::floor, {5.0f, 4.2f, 5.0f}, carousel, 1.3f}},
                   {"carousel ahead", fromStart({"carousel halls"}, carouselAhead)},
                   {"doors behind her", fromStart({"carousel halls"}, doorsBehindHer)},
                   {"elevator of the white hall", fromStart({"white hall"}, elevatorOfWhiteHall)}},
    };
}

}  // namespace scenery
