// The way to the carousel, a fair that has been packed away; and the white hall behind it, where
// nothing is left but a screen.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

constexpr float pi = 3.14159265f;

// Turns, and nobody sits on it.
void carousel(const Model& m) {
    const float r = m.width / 2, h = m.height, z = m.depth / 2;
    const Material red = enamelled({0.33f, 0.03f, 0.025f}, 0.5f),
                   cream = enamelled({0.55f, 0.48f, 0.34f}, 0.5f);
    m.lathe({0, 0, z}, {{r * 0.97f, 0}, {r, 0.04f}, {r, 0.2f}, {r * 0.96f, 0.22f}, {0, 0.22f}},
            darkWood(2), 56);
    m.post(0, 0.2f, z, r * 0.2f, h * 0.72f, cream);
    for (int i = 0; i < 8; ++i) {
        const float turn = (static_cast<float>(i) + 0.5f) * pi / 4;
        const float across = sine(turn) * r * 0.21f, ahead = -cosine(turn) * r * 0.21f;
        m.part(across, h * 0.2f, z + ahead, r * 0.13f, h * 0.42f, 0.01f, "",
               {turn * 180 / pi, 0, 0})
            .panel(0, 0, 0, r * 0.13f, h * 0.42f, mirror());
    }
    // The roof in red and cream, with bulbs around its edge.
    constexpr int gores = 16;
    for (int i = 0; i < gores; ++i) {
        const float from = static_cast<float>(i) * 2 * pi / gores, width = 2 * pi / gores;
        m.sheet(
            2, 3,
            [=](float u, float v) {
                const float turn = from + u * width, reach = r * 1.06f * (1 - v);
                return Vec{sine(turn) * reach, h * (0.72f + 0.28f * v * v * 0.6f + 0.11f * v),
                           z - cosine(turn) * reach};
            },
            i % 2 == 0 ? red : cream);
        m.sheet(
            2, 2,
            [=](float u, float v) {
                const float turn = from + u * width, reach = r * 1.06f;
                const float sag = 0.035f * h * sine(u * pi);
                return Vec{sine(turn) * reach, h * 0.72f - v * (0.07f * h + sag),
                           z - cosine(turn) * reach};
            },
            i % 2 == 0 ? cream : red);
    }
    for (int i = 0; i < 40; ++i) {
        const float turn = static_cast<float>(i) * 2 * pi / 40;
        m.ball(sine(turn) * r * 1.08f, h * 0.73f, z - cosine(turn) * r * 1.08f, 0.06f, 0.06f, 0.06f,
               glowing({1.0f, 0.62f, 0.25f}, i % 7 == 3 ? 0.05f : 2.2f));
    }
    for (float side : {-1.0f, 1.0f})
        m.light(side * r * 0.5f, h * 0.68f, z - r * 0.7f, {7, 3.6f, 1.5f}, 0.5f);
    for (int i = 0; i < 9; ++i) {
        const float turn = static_cast<float>(i) * 2 * pi / 9 + 0.25f, reach = r * 0.72f;
        const float size = std::min(1.2f, h * 0.32f);
        buildInto(
            m.part(sine(turn) * reach, h * (i % 2 == 0 ? 0.15f : 0.2f),
                   z - cosine(turn) * reach - 0.15f, size, size, 0.3f, "", {turn * 180 / pi, 0, 0}),
            "carousel horse");
    }
}

// Along the ceiling, towards the music.
void bulbs(const Model& m) {
    std::vector<Vec> cable;
    for (int i = 0; i <= 24; ++i) {
        const float t = static_cast<float>(i) / 24, sag = sine(t * 3 * pi);
        cable.push_back({(t - 0.5f) * m.width, m.height * (1 - 0.6f * sag * sag), m.depth / 2});
        if (i % 2 == 1) {
            const Vec bulb = cable.back() - Vec{0, 0.05f, 0};
            m.ball(bulb.x, bulb.y, bulb.z, 0.05f, 0.07f, 0.05f,
                   glowing({1.0f, 0.55f, 0.2f}, i % 5 == 2 ? 0.03f : 1.8f));
        }
    }
    m.tube(cable, 0.008f, black());
    m.light(0, m.height * 0.3f, m.depth / 2 - 0.2f, {1.6f, 0.85f, 0.35f}, 0.3f);
}

// At its end the carousel turns, one hall nearer each time.
void wayToCarousel(const Model& m) {
    const float w = m.width, h = m.height, deep = m.is("far") ? 11.0f : m.is("near") ? 3.5f : 7.0f;
    const Material planks{{0.25f, 0.10f, 0.09f}, Pattern::planks, 1.4f};
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w / 2 + 0.05f), 0, 0, 0.1f, h, deep, planks);
        m.box(side * (w / 2 + 0.02f), 0, -0.04f, 0.16f, h + 0.1f, 0.08f, darkWood(1.6f));
        for (float z = 0.5f; z < deep; z += 1.0f)
            m.ball(side * (w / 2 - 0.04f), h * 0.86f, z, 0.06f, 0.07f, 0.06f,
                   glowing({1.0f, 0.55f, 0.2f}, 2.0f));
    }
    m.box(0, h, -0.04f, w + 0.3f, 0.12f, 0.08f, darkWood(1.6f));
    m.box(0, h, 0, w, 0.1f, deep, planks);
    m.box(0, -0.1f, 0, w, 0.104f, deep, oldBoards());
    const Model hall = m.part(0, 0, deep, 8, 4, 7);
    hall.recess(0, 0, 8, 4, 7, planks, planks);
    buildInto(hall.part(0, 0, 1.2f, 3.4f, 2.9f, 3.4f), "carousel");
    m.light(0, h * 0.8f, deep * 0.5f, {2.2f, 1.2f, 0.5f}, 0.2f);
}

void light(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.7f : 0.7f;
    lamp(room, side, 0.7f, 0.6f, {4.0f, 1.9f, 0.9f}, 0.2f);
    lamp(room, -side, 0.45f, 0.5f, {0.4f, 0.6f, 1.0f}, 0.25f);
}

void packedAway(const Room& room, Dice& dice) {
    furnish(room, dice, {"covered furniture", "crate", "carousel horse", "bench", "chest"}, 2);
    papers(room, dice, 5);
    cobwebs(room);
}

// From everywhere, so that nothing has a shadow.
void whiteLight(const Room& room, Dice&) {
    for (float side : {-0.8f, 0.0f, 0.8f}) lamp(room, side, 0.97f, 0.4f, {6.0f, 6.2f, 6.4f}, 1.2f);
    lamp(room, 0, 0.5f, 0.02f, {2.6f, 2.7f, 2.8f}, 1.0f);
}

}  // namespace

Area carouselHalls() {
    return {
        .places =
            {
                {"carousel halls",
                 {.wall = {{0.25f, 0.10f, 0.09f}, Pattern::planks, 1.4f},
                  .floor = oldBoards(),
                  .ceiling = {{0.10f, 0.085f, 0.08f}, Pattern::planks},
                  .width = 7,
                  .height = 3.6f,
                  .depth = 5.4f,
                  .haze = {0.04f, 0.036f, 0.032f},
                  .lights = light,
                  .dress = packedAway}},
                {"white hall",
                 {.wall = {{0.72f, 0.73f, 0.74f}, Pattern::plain},
                  .floor = {{0.66f, 0.67f, 0.68f}, Pattern::planks, 1, 0.5f},
                  .ceiling = {{0.80f, 0.80f, 0.80f}, Pattern::plain},
                  .width = 8,
                  .height = 3.6f,
                  .depth = 6.5f,
                  .ambient = {0.25f, 0.255f, 0.26f},
                  .haze = {0.2f, 0.205f, 0.21f},
                  .tone = 1.8f,
                  .lights = whiteLight}},
            },
        .things =
            {
                {"carousel", {Thing::floor, {5.0f, 4.2f, 5.0f}, carousel, 1.3f}},
                {"way to the carousel", {Thing::stands, {2.0f, 2.5f, 0.05f}, wayToCarousel, 3, ""}},
                {"string of bulbs", {Thing::ceiling, {5.0f, 0.5f, 0.3f}, bulbs, 4}},
            },
    };
}

}  // namespace scenery
