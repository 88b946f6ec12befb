// The piano room: her father's evenings, in moonlight. Seven coloured lamps hang opposite the piano
// and show its songs; above it slats keep the sky out.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

struct SongLamp {
    const char* color;
    const char* group;  // lit together once all songs are played
    float x;            // of the width, from the middle
    Vec glass;
};
constexpr SongLamp songLamps[] = {
    {"orange", "left", -0.4625f, {1.0f, 0.30f, 0.0f}},
    {"yellow", "left", -0.392f, {1.0f, 0.82f, 0.08f}},
    {"blue", "left", -0.319f, {0.06f, 0.18f, 1.0f}},
    {"green", "middle", 0, {0.05f, 0.85f, 0.12f}},
    {"red", "right", 0.321f, {1.0f, 0.03f, 0.02f}},
    {"turquoise", "right", 0.39f, {0.03f, 0.75f, 0.75f}},
    {"purple", "right", 0.454f, {0.5f, 0.05f, 0.9f}},
};

// A column of glass between caps of brass, on a bracket; around it the wall shines when it is lit.
void glassColumn(const Model& m, float x, float radius, float high, const Vec& color, bool isLit) {
    const float z = -0.14f, foot = (m.height - high) / 2;
    if (isLit) {
        m.panel(x, 0, z + radius, radius * 5.6f, m.height,
                stain(prints::halo(color.x, color.y, color.z), 0, 1.1f));
    }
    const Material glass = isLit ? glowing(color * 0.95f + Vec{0.02f, 0.02f, 0.02f}, 0.6f)
                                 : paint(color * 0.22f + Vec{0.01f, 0.01f, 0.01f}, 0.8f);
    m.post(x, foot, z, radius, high, glass);
    for (float y : {foot - 0.05f, foot + high - 0.01f})
        m.lathe({x, y, z}, {{radius * 0.5f, 0}, {radius * 1.25f, 0.02f}, {radius * 1.1f, 0.06f}},
                brass());
    for (float y : {foot - 0.03f, foot + high + 0.03f})
        m.rod({x, y, z}, {x, y, 0}, 0.012f, brass());
}

void lampsOfTheSongs(const Model& m) {
    for (const SongLamp& lamp : songLamps) {
        const bool isLarge = lamp.x == 0;
        // They stand before the wall, so the eye sees them further out.
        glassColumn(m, lamp.x * m.width * 0.965f, isLarge ? 0.10f : 0.05f,
                    m.height * (isLarge ? 0.86f : 0.66f), lamp.glass,
                    m.is(lamp.color) || m.is(lamp.group));
    }
}

// The same wall from afar, through the door.
void farLamps(const Model& m) {
    const bool isLit = m.is("lit");
    for (size_t i = 0; i < std::size(songLamps); ++i) {
        const float x = (static_cast<float>(i) - 3) / 7.4f;
        glassColumn(m, x * m.width, 0.026f, m.height * (i == 3 ? 0.8f : 0.6f), songLamps[i].glass,
                    isLit);
    }
}

// A board with a key for every song. In those that can be pressed a small lamp is lit.
void keysOfTheSongs(const Model& m) {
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
        const Vec lamp{at.x * 0.985f, at.y + m.height * 0.045f, at.z - 0.03f};
        m.rod(lamp, {lamp.x, lamp.y, at.z}, m.height * 0.075f,
              ready-- > 0 ? glowing({1.0f, 0.62f, 0.18f}, 1.6f) : nothing());
    }
}

// Boards that turn about their long axes, stage by stage, until the sky stands open behind them.
void roofSlats(const Model& m) {
    static constexpr const char* stages[] = {"one", "two", "three", "four", "five", "six"};
    int stage = 0;
    for (int i = 0; i < 6; ++i) {
        if (m.is(stages[i])) stage = i + 1;
    }
    const float w = m.width, h = m.height, rim = 0.05f * h;
    m.panel(0, 0, -0.004f, w, h, printed(prints::night(), 0, 0.55f));
    Dice dice(12);
    for (int i = 0; i < 90; ++i) {
        const float size = h * dice(0.002f, 0.007f);
        m.ball(w * dice(-0.48f, 0.48f), h * dice(0.03f, 0.97f), -0.008f, size, size, 0.002f,
               glowing({0.8f, 0.88f, 1.0f}, dice(0.5f, 2.5f)));
    }
    constexpr int count = 7;
    const float each = (h - 2 * rim) / count;
    // Closed, each lies over the next; from the first stage on a gap is seen between them.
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

// Five pages, each with a corner turned down, on a little rack.
void markedMusic(const Model& m) {
    const float w = m.width, h = m.height, page = w * 0.27f;
    m.box(0, 0, 0.02f, w, 0.018f, 0.08f, darkWood(1.8f));
    m.box(0, 0.018f, 0.015f, w, 0.014f, 0.012f, darkWood(1.8f));
    for (int i = 0; i < 5; ++i) {
        const float x = (static_cast<float>(i) - 2) * w * 0.182f;
        const Model sheet =
            m.part(x, 0.03f, 0.05f - 0.004f * static_cast<float>(i), page, h - 0.04f, 0.01f, "",
                   {0, -12, (static_cast<float>(i) - 2) * 1.6f});
        sheet.panel(0, 0, 0, page, sheet.height, printed(prints::music()));
        const float corner = page * 0.24f;
        sheet.plate(
            {page / 2 - corner / 2, sheet.height - corner / 2, -0.004f},
            {{-corner / 2, corner / 2}, {-corner / 2, -corner / 2}, {corner / 2, -corner / 2}},
            0.002f, paper(1.25f));
        sheet.plate(
            {page / 2 - corner / 2, sheet.height - corner / 2, -0.002f},
            {{-corner / 2, corner / 2}, {corner / 2, corner / 2}, {corner / 2, -corner / 2}},
            0.001f, darkWood());
    }
}

// Those who listened came in their beds.
void dress(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.2f), 0.16f);
    furnish(room, dice, {"wheelchair", "drip", "chair", "bed"}, 2);
    papers(room, dice, 4);
    cobwebs(room);
}

}  // namespace

Area pianoRoom() {
    return {
        .places =
            {
                {"piano room",
                 {.wall = wallpaper({0.12f, 0.13f, 0.18f}, 1.2f, prints::damask(), 1.05f),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .width = 6.0f,
                  .lights = lightNight,
                  .dress = dress}},
                {"roof of the piano room",
                 {.wall = {{0.10f, 0.085f, 0.08f}, Pattern::planks},
                  .floor = darkWood(),
                  .ceiling = darkWood(),
                  .width = 6.0f,
                  .lights = lightNight}},
            },
        .things =
            {
                {"song lamps", {Thing::hangs, {5.0f, 1.1f, 0.2f}, lampsOfTheSongs, 2}},
                {"far song lamps", {Thing::hangs, {1.3f, 1.7f, 0.2f}, farLamps, 2}},
                {"song keys", {Thing::hangs, {2.9f, 0.36f, 0.06f}, keysOfTheSongs, 6}},
                {"roof slats", {Thing::hangs, {4.4f, 1.8f, 0.4f}, roofSlats, 4}},
                {"photograph", {Thing::hangs, {1.3f, 0.85f, 0.03f}, photograph, 1.6f}},
                {"marked music", {Thing::top, {0.95f, 0.36f, 0.12f}, markedMusic, 1.7f}},
            },
    };
}

}  // namespace scenery
