// The piano room: her father's evenings, in moonlight. Seven colored lamps hang opposite the piano
// and show its songs; above the photograph, slats keep the sky out.
//
// It is built as a whole. x runs east to the elevator, z north to the piano.
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

constexpr float east = 8.5f, north = 5.62f, top = 3.45f;
constexpr float elevatorAt = 1.77f;
// In the west the roof slopes down to the wall.
constexpr float slopeFoot = 2.82f, slope = 55;  // degrees from upright

Material paperOnWall() { return wallpaper({0.12f, 0.13f, 0.18f}, 1.2f, prints::damask(), 1.05f); }

struct SongLamp {
    const char* color;
    const char* group;  // lit together once all songs are played
    float x;            // of the width, from the middle
    Vec glass;
};
constexpr SongLamp songLamps[] = {
    {"orange", "left", -0.4625f, {1.0f, 0.40f, 0.0f}},
    {"yellow", "left", -0.392f, {1.0f, 0.82f, 0.08f}},
    {"blue", "left", -0.319f, {0.06f, 0.18f, 1.0f}},
    {"green", "middle", 0, {0.05f, 0.85f, 0.12f}},
    {"red", "right", 0.321f, {1.0f, 0.03f, 0.02f}},
    {"turquoise", "right", 0.39f, {0.03f, 0.75f, 0.75f}},
    {"purple", "right", 0.454f, {0.5f, 0.05f, 0.9f}},
};

// A column of glass between caps of brass, on a bracket. When it is lit, the wall around it shines.
void glassColumn(const Model& m, float x, float radius, float high, const Vec& color, bool isLit) {
    const float z = -0.14f, foot = (m.height - high) / 2;
    if (isLit) {
        // Placed so that the shine surrounds the glass when it is seen from in front of the desk.
        constexpr float eye = 3.21f;
        const auto inLine = [=](float at) { return x * (eye + at) / (eye + z); };
        m.panel(inLine(-0.01f), 0, -0.01f, radius * 6.2f, m.height,
                stain(prints::halo(color.x, color.y, color.z), 0, 1.1f));
        // Its middle is the brightest.
        const Vec hot = mix(color, Vec{1, 1, 1}, 0.6f);
        const float front = z - radius - 0.01f;
        m.panel(inLine(front), foot, front, radius * 1.9f, high,
                stain(prints::halo(hot.x, hot.y, hot.z), 0, 0.9f));
    }
    const Material glass =
        isLit ? glowing(color * 0.95f + Vec{0.02f, 0.02f, 0.02f}, 0.45f)
              : paint(color * (radius > 0.08f ? 0.05f : 0.22f) + Vec{0.01f, 0.01f, 0.01f}, 0.8f);
    m.post(x, foot, z, radius, high, glass);
    for (float y : {foot - 0.05f, foot + high - 0.01f})
        m.lathe({x, y, z}, {{radius * 0.5f, 0}, {radius * 1.25f, 0.02f}, {radius * 1.1f, 0.06f}},
                brass());
    for (float y : {foot - 0.03f, foot + high + 0.03f})
        m.rod({x, y, z}, {x, y, 0}, 0.012f, brass());
}

void lampsOfTheSongs(const Model& m) {
    const Model wall = m.part(2.28f, 1.22f, 0, 4.28f, 0.93f, 0.2f, m.state, {toNorth, 0, 0});
    for (const SongLamp& lamp : songLamps) {
        const bool isLarge = lamp.x == 0;
        // They stand in front of the wall, so the eye sees them further out.
        glassColumn(wall, lamp.x * wall.width * 0.965f, isLarge ? 0.10f : 0.05f,
                    wall.height * (isLarge ? 0.86f : 0.66f), lamp.glass,
                    m.is(lamp.color) || m.is(lamp.group) || m.is("all"));
    }
}

// A desk with a key for every song. In those that can be pressed a small lamp is lit.
void keysOfTheSongs(const Model& whole) {
    const Model m =
        whole.part(2.18f, 1.014f, 0.85f, 1.836f, 0.228f, 0.06f, whole.state, {toNorth, 0, 0});
    m.box(0, -1.014f, 0, m.width - 0.1f, 1.014f, 0.3f, darkWood());
    m.box(0, m.height, -0.07f, m.width + 0.05f, 0.025f, 0.4f, darkWood(1.8f));
    static constexpr const char* counts[] = {"two", "three", "four", "five"};
    int ready = 1;
    for (int i = 0; i < 4; ++i) {
        if (m.is(counts[i])) ready = i + 2;
    }
    m.box(0, 0, -0.05f, m.width, m.height, 0.05f, darkWood(1.6f));
    m.box(0, -0.02f, -0.07f, m.width + 0.05f, 0.02f, 0.07f, darkWood(2));
    for (float x : {-0.413f, -0.2086f, -0.0036f, 0.2157f, 0.4364f}) {
        const Vec at{x * m.width, m.height * 0.38f, -0.05f};
        m.ring(at, {0, 0, 1}, m.height * 0.27f, 0.012f, brass());
        m.ball(at.x, at.y, at.z, m.height * 0.46f, m.height * 0.46f, 0.05f, darkWood(0.8f));
        m.ball(at.x, at.y + m.height * 0.02f, at.z - 0.03f, 0.046f, 0.046f, 0.05f,
               ready-- > 0 ? glowing({1.0f, 0.62f, 0.18f}, 1.6f) : black());
    }
}

// Boards that turn about their long axes, stage by stage, until they show the sky behind them.
void roofSlats(const Model& m) {
    static constexpr const char* stages[] = {"one", "two", "three", "four", "five", "six"};
    int stage = 0;
    for (int i = 0; i < 6; ++i) {
        if (m.is(stages[i])) stage = i + 1;
    }
    const float w = m.width, h = m.height, rim = 0.05f * h;
    m.panel(0, 0, -0.004f, w, h, glowing({0.03f, 0.04f, 0.065f}, 0.3f));
    // The moon, small enough for one gap.
    m.ball(0.22f * w, 0.695f * h, -0.01f, 0.075f * h, 0.075f * h, 0.004f,
           glowing({0.62f, 0.66f, 0.66f}, 0.9f));
    Dice dice(12);
    for (int i = 0; i < 90; ++i) {
        const float size = h * dice(0.002f, 0.007f);
        m.ball(w * dice(-0.48f, 0.48f), h * dice(0.03f, 0.97f), -0.008f, size, size, 0.002f,
               glowing({0.8f, 0.88f, 1.0f}, dice(0.5f, 2.5f)));
    }
    constexpr int count = 7;
    const float each = (h - 2 * rim) / count;
    // Closed, each board overlaps the next; from the first stage on, a gap is seen between them.
    const float tip = stage == 0 ? 16 : 30 + 54 * static_cast<float>(stage) / 6;
    for (int i = 0; i < count; ++i) {
        const Vec middle{0, rim + (static_cast<float>(i) + 0.5f) * each, -0.04f - each / 2};
        m.turned(middle, {w - 2 * rim, each * 1.06f, 0.03f * h}, {0, tip, 0}, darkWood(1.7f));
        m.rod(middle - Vec{w / 2 - rim, 0, 0}, middle + Vec{w / 2 - rim, 0, 0}, 0.01f * h, brass());
    }
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w - rim) / 2, 0, -0.06f - each, rim, h, 0.06f + each, darkWood(1.3f));
        m.box(0, side < 0 ? 0 : h - rim, -0.06f - each, w, rim, 0.06f + each, darkWood(1.3f));
    }
}

void photograph(const Model& m) {
    const float rim = 0.07f * m.height;
    m.panel(0, rim, -0.012f, m.width - 2 * rim, m.height - 2 * rim,
            printed(prints::evening(), 0.25f, 0.12f));
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (m.width - rim) / 2, 0, -0.03f, rim, m.height, 0.03f, darkWood(2));
        m.box(0, side < 0 ? 0 : m.height - rim, -0.03f, m.width, rim, 0.03f, darkWood(2));
    }
}

// The slats where they hang in the room, opposite the elevator. From the fourth stage on they look
// closed again.
void slatsOfTheRoom(const Model& m) {
    roofSlats(
        m.part(0.6f, slopeFoot + 0.42f, 1.58f, 2.0f, 0.56f, 0.1f, m.state, {toEast, -slope, 180}));
}

void elevatorOfTheRoom(const Model& m) {
    buildInto(m.part(east, 0, elevatorAt, 1.25f, 2.3f, 0.08f, m.state + " red", {toWest, 0, 0}),
              "elevator");
}

// Five pages, each with a corner turned down, on a little rack.
void markedMusic(const Model& m) {
    const float w = m.width, h = m.height, page = w * 0.27f;
    m.box(0, 0, 0.02f, w, 0.018f, 0.08f, darkWood(1.8f));
    m.box(0, 0.018f, 0.015f, w, 0.014f, 0.012f, darkWood(1.8f));
    const Model rest = m.part(0, 0.03f, 0.045f, 1, 1, 1, "", {0, -12, 0});
    rest.box(0, 0, 0.01f, w, h - 0.025f, 0.01f, darkWood(1.8f));
    for (int i = 0; i < 5; ++i) {
        const float aside = static_cast<float>(i) - 2;
        // Each lies with its right edge on the next one.
        rest.part(aside * w * 0.17f, 0, 0, 1, 1, 1, "", {4, 0, aside * 1.6f})
            .panel(0, 0, 0, page, h - 0.04f, stain(prints::music(i), 0.1f));
    }
}

// The moon throws a window's panes on each wall, from higher up than any picture shows.
void light(const Model& m) {
    const auto no = [](const Vec&, const Vec&) { return false; };
    const struct {
        Vec from, to;
        bool isWatched;
    } windows[] = {{{3.2f, 3.35f, 2.9f}, {0, 1.3f, 2.2f}, false},
                   {{2.9f, 3.35f, 2.4f}, {0.9f, 1.25f, north}, false},
                   {{5.2f, 3.35f, 2.9f}, {east, 1.3f, 2.2f}, true},
                   {{2.9f, 3.35f, 3.2f}, {2.3f, 1.3f, 0}, false}};
    for (const auto& window : windows)
        windowPattern(
            {{m.scene, {}, 1, 1, 1}, 0, 0, top, 0.92f, {}, {}, window.isWatched, no, no, {}},
            m.toScene(window.from), m.toScene(window.to), {13, 18, 26});
    m.light(2.3f, 0.5f, 5.3f, {1.3f, 0.56f, 0.24f}, 0.12f);
    m.light(4.4f, 2.4f, 2.6f, {1.3f, 1.6f, 2.1f}, 0.5f);
}

void shell(const Model& m) {
    const Material paper = paperOnWall();
    const Side walls[] = {
        sideOf(m, toSouth, north, 0, east), sideOf(m, toNorth, 0, 0, east),
        sideOf(m, toEast, 0, 0, north),
        sideOf(m, toWest, east, 0, north, {{elevatorAt - 0.53f, 0, elevatorAt + 0.53f, 2.07f}})};
    for (const Side& wall : walls) {
        build(wall, top, paper);
        skirt(wall, 0.16f, darkWood(1.2f));
    }
    layFloor(m, 0, east, 0, north, oldBoards());
    layCeiling(m, 0, east, 0, north, top, oldCeiling());
    m.part(0, slopeFoot, north / 2, 1, 1, 1, "", {toEast, -slope, 0})
        .panel(0, 0, 0, north, 1.2f, {{0.10f, 0.085f, 0.08f}, Pattern::planks});
}

void musicStand(const Model& m) {
    markedMusic(m.part(0, 0.74f, 0, m.width, 0.28f, 0.1f));
    m.rod({0, 0.06f, 0.08f}, {0, 0.76f, 0.08f}, 0.018f, darkWood(1.6f));
    for (float turn : {0.0f, 2.1f, 4.2f})
        m.rod({0, 0.12f, 0.08f}, {0.26f * sine(turn), 0, 0.08f + 0.26f * cosine(turn)}, 0.013f,
              darkWood(1.6f));
}

void pianoStool(const Model& m) {
    m.box(0, 0.40f, -0.15f, 0.46f, 0.04f, 0.3f, darkWood(1.5f));
    m.box(0, 0.44f, -0.14f, 0.43f, 0.05f, 0.28f, leather({0.15f, 0.03f, 0.025f}));
    for (float x : {-0.2f, 0.2f}) {
        for (float z : {-0.12f, 0.12f}) m.rod({x, 0, z}, {x, 0.4f, z}, 0.018f, darkWood(1.5f));
    }
}

void build(const Model& m) {
    light(m);
    shell(m);
    buildInto(m.part(1.0f, 0, 4.92f, 1.5f, 1.25f, 0.65f, "songs", {toSouth, 0, 0}), "piano");
    pianoStool(m.part(1.0f, 0, 4.52f, 1, 1, 1));
    musicStand(m.part(0.5f, 0, 3.32f, 0.61f, 1.1f, 0.1f, "", {toEast + 19, 0, 0}));
    photograph(m.part(0, 0.92f, 2.56f, 1.48f, 0.97f, 0.03f, "", {toEast, 0, 0}));

    const struct {
        const char* thing;
        Vec foot, size;
        float facing;
    } pieces[] = {{"table", {2.15f, 0, 3.73f}, {1.1f, 0.76f, 0.6f}, toWest},
                  {"table", {3.3f, 0, 2.94f}, {0.85f, 0.78f, 0.6f}, toWest},
                  // Those who listened came in their beds.
                  {"bed", {7.5f, 0, 3.12f}, {2.0f, 1.0f, 0.9f}, toSouth},
                  {"bed", {7.5f, 0, 4.09f}, {2.0f, 1.0f, 0.9f}, toSouth},
                  {"drip", {8.2f, 0, 3.6f}, {0.5f, 1.8f, 0.5f}, toSouth}};
    for (const auto& piece : pieces)
        buildInto(m.part(piece.foot.x, piece.foot.y, piece.foot.z, piece.size.x, piece.size.y,
                         piece.size.z, "", {piece.facing, 0, 0}),
                  piece.thing);
    Model terminal = m.part(3.34f, 0.78f, 2.94f, 0.52f, 0.5f, 0.5f, "", {toWest, 0, 0});
    terminal.image = prints::fortiethWalk();
    buildInto(terminal, "terminal");
    Model news = m.part(2.41f, 0.765f, 3.73f, 1, 1, 1, "", {toWest + 6, 0, 0})
                     .part(0, 0, -0.2f, 0.3f, 0.4f, 0.01f, "", {0, 90, 0});
    news.image = prints::newspaper(prints::headline(8));
    buildInto(news, "newspaper");
    const auto yes = [](const Vec&, const Vec&) { return true; };
    cobwebs({m, 0, east, top, north, {}, {}, false, yes, yes, {}});
}

}  // namespace

Area pianoRoom() {
    return {
        .places =
            {
                {"piano room",
                 {.build = build,
                  .stances =
                      {
                          {4397, {7.98f, 1.46f, 271.5f, 251, 1.56f}},
                          {4386, {6.5f, 1.85f, 90, 385, 1.5f}},
                          {4391, {2.99f, 2.39f, 270, 304, 1.54f}},
                          {4376, {1.16f, 1.71f, 0, 93, 1.77f}},
                          {4389, {0.66f, 2.74f, 90, 231, 1.51f}},
                          {4387, {2.28f, 3.21f, 180, 402, 1.63f}},
                          {4380, {1.28f, 3.73f, 79.7f, -73, 1.43f}},
                          {4375, {2.82f, 2.77f, 81.3f, 257, 1.11f}},
                          {4381, {2.05f, 1.8f, 270, 430, 1.4f}},
                          {4401, {1.44f, 2.69f, 282, 134, 1.15f}},
                          {4372, {1.0f, 3.96f, 0, -34, 1.35f}},
                      },
                  .signs = {{8, 1, {0, 1.65f, 0.96f}, 0.68f, toEast},
                            {8, 3, {3.007f, 1.277f, 5.62f}, 0.83f, toSouth},
                            {8, 5, {8.5f, 1.92f, 5.08f}, 1.3f, toWest, "glowing"}}}},
                {"roof of the piano room", {}},
            },
        .backdrops =
            {
                {"piano room",
                 {.wall = paperOnWall(),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .width = 6.0f,
                  .lights = lightNight}},
                {"roof of the piano room",
                 {.wall = {{0.10f, 0.085f, 0.08f}, Pattern::planks},
                  .floor = darkWood(),
                  .ceiling = darkWood(),
                  .width = 6.0f,
                  .lights = lightNight}},
            },
        .things =
            {
                {"elevator of the room", fromStart({"piano room"}, elevatorOfTheRoom)},
                {"slats of the room", fromStart({"piano room"}, slatsOfTheRoom)},
                {"song keys", fromStart({"piano room"}, keysOfTheSongs)},
                {"song lamps",
                 {.placing = Thing::fixed,
                  .size = {1, 1, 1},
                  .build = lampsOfTheSongs,
                  .addsUp = true,
                  .startsIn = {"piano room"}}},
                {"roof slats", {Thing::hangs, {4.4f, 1.8f, 0.4f}, roofSlats, 4}},
            },
    };
}

}  // namespace scenery
