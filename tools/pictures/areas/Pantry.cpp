// The pantry: whitewashed bricks, full shelves, one bulb. When the bulb is out, the shelves are
// empty.
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// The bulb gets stronger with the square of the room's span, to make up for light thinning out
// with distance; the cool lamp beside it keeps its strength.
void light(const Room& room, Dice&) {
    bulb(room, -0.12f, 0.3f, {1.0f, 0.68f, 0.36f}, 2.4f * room.span() * room.span());
    lamp(room, -0.9f, 0.5f, 0.05f, {0.3f, 0.34f, 0.42f}, 0.4f);
}

void lightDark(const Room& room, Dice&) {
    lamp(room, 0.2f, 0.5f, 0.85f, {0.5f, 0.68f, 1.0f}, 0.15f);
    lamp(room, -0.5f, 0.8f, 0.04f, {0.4f, 0.55f, 0.85f}, 0.4f);
}

void dress(const Room& room, Dice& dice) { rubble(room, dice, 8, stone({0.3f, 0.28f, 0.23f})); }

void dressDark(const Room& room, Dice& dice) {
    cobwebs(room);
    rubble(room, dice, 40, stone({0.3f, 0.28f, 0.23f}));
    papers(room, dice, 3);
}

// One can't see what any of the jars holds.
void jars(const Model& m) {
    const Material board = paleWood(0.8f);
    const float w = m.width, h = m.height, d = m.depth;
    // At least two boards, however low the shelf is. A height of 2.0 gives 2.0 / 0.36, rounded
    // down to 5, so the boards are 0.4 apart and the lowest is at 0.048.
    const int rows = std::max(2, roundDown(h / 0.36f));
    const float high = h / static_cast<float>(rows);
    for (float x : {-1.0f, 1.0f}) {
        for (float z : {0.02f, d - 0.02f}) m.box(x * (w - 0.04f) / 2, 0, z, 0.04f, h, 0.04f, board);
    }
    // The seed of `hand` depends on the side of the room, so that shelves left and right of the
    // middle aren't twins. `dice` is the same for both and throws the shades and the shards.
    Dice dice(21), hand(m.foot.x < 0 ? 3 : 8);  // `hand` shifts and turns the jars
    for (int row = 0; row < rows; ++row) {
        const float y = high * (static_cast<float>(row) + 0.12f);
        m.box(0, y, 0, w, 0.022f, d, board);
        // A shelf 1.1 wide has seven places on each board. Shifts of up to 0.013 either way leave
        // the jars' middles at least 0.109 apart, more than their width of 0.104, so they can't
        // cut into each other.
        for (float x = -w / 2 + 0.11f; x < w / 2 - 0.07f; x += 0.135f) {
            if (m.is("empty")) {
                // Here and there is a shard of what has been dropped.
                if (dice() < 0.14f)
                    m.turned({x, y + 0.024f, d * 0.4f}, {0.07f, 0.004f, 0.05f}, {dice(0, 90), 0, 0},
                             glass());
                continue;
            }
            const float r = 0.052f, tall = std::min(0.2f, high * 0.62f), z = d * 0.42f,
                        aside = hand(-0.013f, 0.013f), back = hand(-0.02f, 0.04f),
                        turn = hand(-50, 50);
            const Vec colors[] = {
                {0.16f, 0.035f, 0.02f}, {0.20f, 0.10f, 0.025f}, {0.07f, 0.075f, 0.03f}};
            const Vec color = colors[row % 3] * dice(0.7f, 1.2f);
            // A gap in the row. It is thrown after the shifts and the colour, so a missing jar
            // uses up as many throws as one that is there; an earlier check would rearrange all
            // jars after it.
            if (hand() < 0.13f) continue;
            const Model jar = m.part(x + aside, y + 0.022f, z + back, 1, 1, 1, "", {turn, 0, 0});
            jar.lathe({},
                      {{0, 0},
                       {r, 0.004f},
                       {r, tall * 0.82f},
                       {r * 0.8f, tall * 0.88f},
                       {r * 0.8f, tall * 0.9f}},
                      {color, Pattern::liquid, 1, 0.85f});
            // The lid is wider than the neck and starts just below the neck's rim, so no gap shows
            // between them.
            jar.lathe({0, tall * 0.88f, 0},
                      {{r * 0.86f, 0}, {r * 0.86f, tall * 0.12f}, {0, tall * 0.12f}}, steel(0.8f));
            jar.sheet(
                12, 2,
                [=](float u, float v) {
                    // The label bends around the front of the jar for 1.25 radians, about 72
                    // degrees. Its radius is 2 percent larger than the jar's, or the paper would
                    // vanish in the glass.
                    const float around = (u - 0.5f) * 1.25f;
                    return Vec{sine(around) * 1.02f * r, tall * (0.28f + 0.3f * v),
                               -cosine(around) * 1.02f * r};
                },
                paper(0.9f));
        }
    }
}

// A hole broken through to where meals used to be prepared. Each thing there shows on the side to
// which one walks to reach it.
void brokenWall(const Model& m) {
    const float w = m.width, h = m.height, deep = 2.6f;
    const Material paper = wallpaper({0.25f, 0.085f, 0.062f}, 1, prints::damask(), 1.02f);
    // The space behind is 2.4 wider and 0.3 higher than the hole, so its edges stay out of sight
    // from most angles and it seems to be a whole room.
    m.recess(0, 0, w + 2.4f, h + 0.3f, deep, paper, paper);
    // A panel stands upright, so it is tipped by 90 degrees to become the floor, and raised 4 mm
    // to lie clear of what is at height 0.
    m.part(0, 0.004f, 0, 1, 1, 1, "", {0, 90, 0}).panel(0, 0, 0, w + 2.4f, deep, oldBoards());
    m.box(0, h + 0.28f, 0, w + 2.4f, 0.01f, deep, oldCeiling());
    buildInto(m.part(-w * 0.46f, 0, deep - 0.7f, 0.62f, 0.95f, 0.6f), "stove");
    buildInto(m.part(w * 0.58f, 0, deep - 0.5f, 1.1f, 0.9f, 0.48f), "low cabinet");
    // The dishes stand on the low cabinet, whose height of 0.9 is repeated here.
    buildInto(m.part(w * 0.38f, 0.9f, deep - 0.42f, 0.44f, 0.26f, 0.34f), "covered dishes");
    m.light(0.1f, h * 0.9f, deep * 0.45f, {0.8f, 0.58f, 0.28f}, 0.2f);
    buildInto(m.part(0, 0, 0, w, h, 0.12f, "white"), "broken bricks");
}

// Both pantries have the same walls, floor and size, and differ in the two functions passed in:
// one for the lights, one for what lies about.
Backdrop walls(void (*lights)(const Room&, Dice&), void (*things)(const Room&, Dice&)) {
    return {.wall = {{0.44f, 0.41f, 0.34f}, Pattern::bricks},
            .floor = {{0.24f, 0.22f, 0.19f}, Pattern::tiles, 2.4f, 0.3f},
            .ceiling = {{0.16f, 0.11f, 0.07f}, Pattern::planks, 1.4f},
            .width = 3.0f,
            .height = 2.6f,
            .depth = 3.4f,
            .lights = lights,
            .dress = things};
}

}  // namespace

Area pantry() {
    return {.places =
                {
                    {"pantry", {}},
                    {"dark pantry", {.tone = 0.7f}},
                },
            .backdrops =
                {
                    {"pantry", walls(light, dress)},
                    {"dark pantry", walls(lightDark, dressDark)},
                },
            .things = {{"shelf of jars", {Thing::floor, {1.1f, 2.0f, 0.3f}, jars, 2}},
                       {"broken wall", {Thing::stands, {1.3f, 2.1f, 0.1f}, brokenWall, 1.5f, ""}}}};
}

}  // namespace scenery
