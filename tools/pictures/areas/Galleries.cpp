// Above the bright atrium: its galleries, and the stairs that lead there.
#include "../scenery/Dressing.h"
#include "Areas.h"
#include "kvoCustomCode/Puzzles/RingDial.h"

namespace scenery {

using namespace stuff;

namespace {

Material marble(float tone = 1) {
    return {Vec{0.42f, 0.40f, 0.36f} * tone, Pattern::marble, 1, 0.35f};
}

void dress(const Room& room, Dice& dice) {
    skirting(room, marble(), 0.14f);
    cornice(room, marble(), 0.18f);
    furnish(room, dice, {"column"}, 2);
}

void dressPassage(const Room& room, Dice&) {
    skirting(room, marble(0.8f), 0.12f);
    cornice(room, marble(0.8f), 0.1f);
}

// As wide as a landscape: the moon above the trees.
prints::Print wideNight() {
    static const prints::Print wide = [] {
        const prints::Print night = prints::night();
        constexpr int top = 50;
        const auto part = std::make_shared<Picture>(night->width, night->width * 2 / 3);
        std::copy_n(night->at(0, top), part->pixels.size(), part->at(0, 0));
        return part;
    }();
    return wide;
}

// Each has the hall by day on one side and by night on the other. Where one has often been turned,
// its frame has worn the wall.
void hingedPainting(const Model& m) {
    const float w = m.width, h = m.height, rim = 0.07f * std::min(w, h) + 0.006f;
    const bool isTurned = m.is("turned");
    if (m.is("worn")) {
        Dice dice(5);
        std::vector<Flat> edge;
        for (int i = 0; i < 40; ++i) {
            const float turn = static_cast<float>(i) / 40 * 2 * pi, out = dice(0.60f, 0.70f);
            auto square = [](float x) { return std::clamp(x * 1.35f, -1.0f, 1.0f); };
            edge.push_back({square(cosine(turn)) * w * out, square(sine(turn)) * h * out});
        }
        m.plate({0, h / 2, -0.001f}, edge, 0.002f, {{0.62f, 0.58f, 0.48f}, Pattern::plaster});
        // What its corners have scratched.
        for (int i = 0; i < 9; ++i) {
            const float out = 0.53f + 0.015f * static_cast<float>(i), from = dice(-0.5f, 0),
                        to = dice(0.1f, 0.5f);
            for (float side : {-1.0f, 1.0f})
                m.rod({side * w * out, h * (0.5f + from), -0.003f},
                      {side * w * (out + 0.01f), h * (0.5f + to), -0.003f}, 0.0018f * (w + h),
                      paint({0.16f, 0.12f, 0.08f}));
        }
    }
    const Material frame = isTurned ? darkWood(0.8f) : gold(1.3f);
    for (float x : {-1.0f, 1.0f}) m.box(x * (w - rim) / 2, 0, -0.035f, rim, h, 0.035f, frame);
    for (float y : {0.0f, h - rim}) m.box(0, y, -0.035f, w, rim, 0.035f, frame);
    const bool isPortrait = m.is("portrait");
    m.panel(0, rim, -0.012f, w - 2 * rim, h - 2 * rim,
            printed(isPortrait ? isTurned ? prints::night() : prints::portrait(1)
                    : isTurned ? wideNight()
                               : prints::landscape(),
                    0.3f));
    for (float y : {0.2f, 0.8f})
        m.rod({w / 2, h * y - 0.05f * h, -0.03f}, {w / 2, h * y + 0.05f * h, -0.03f},
              0.012f * (w + h), brass());
}

// What stands where a way ends, so that it is met again by who has gone there.
void endOfWay(const Model& m) {
    if (m.is("gears")) {
        buildInto(m.part(0, 0.95f, 0, 1.1f, 0.78f, 0.06f), "gears");
    } else if (m.is("chest")) {
        buildInto(m.part(0, 0, -0.6f, 0.85f, 0.62f, 0.5f), "chest");
        buildInto(m.part(0, 0.95f, 0, 0.36f, 0.46f, 0.04f), "painting");
    } else if (m.is("globe")) {
        buildInto(m.part(0, 0, -0.45f, 1.0f, 0.72f, 0.4f), "covered furniture");
        buildInto(m.part(0, 0.74f, -0.3f, 0.3f, 0.45f, 0.3f), "globe");
    } else if (m.is("hall")) {
        buildInto(m.part(-0.3f, 0, -0.3f, 0.5f, 1.9f, 0.3f), "grandfather clock");
        m.box(0, 0, -1.4f, 1.2f, 0.6f, 0.7f, marble());
        m.box(0, 0.6f, -1.45f, 1.34f, 0.06f, 0.8f, darkWood(1.6f));
        m.rod({0, 0.66f, -1.05f}, {0, 0.68f, -1.05f}, 0.34f, brass());
    } else {
        buildInto(m.part(0, 0, -0.7f, 0.6f, 1.1f, 0.5f), "plant");
        if (m.is("bench")) buildInto(m.part(-0.54f, 0, -0.4f, 0.5f, 0.49f, 0.38f), "bench");
    }
}

// Everywhere up here the day has come in, so that each way leads into light.
void brightWay(const Model& m) {
    const float w = m.width, h = m.height, deep = m.is("long") ? 8.0f : 3.5f;
    m.recess(0, 0, w, h, deep, brightWall(), brightWall());
    m.part(0, 0.004f, 0, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, w, deep, {{0.40f, 0.385f, 0.34f}, Pattern::checker, 0.9f, 0.6f});
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w / 2 + 0.07f), 0, -0.05f, 0.15f, h, 0.1f, marble(1.1f));
        for (float z = 2; z < deep - 1; z += 2)
            m.box(side * (w / 2 - 0.05f), 0, z, 0.1f, h, 0.16f, marble(1.1f));
    }
    m.box(0, h, -0.07f, w + 0.36f, 0.16f, 0.12f, marble(1.2f));
    endOfWay(m.part(0, 0, deep, w, h, 1, m.state));
    m.light(0, h * 0.85f, 0.9f, {1.5f, 1.4f, 1.2f}, 0.3f);
    m.light(0, h * 0.85f, deep - 1.2f, {2.2f, 2.0f, 1.7f}, 0.3f);
}

// A door that is papered and panelled like its wall: only its gap gives it away.
void hiddenDoor(const Model& m) {
    const float w = m.width, h = m.height, gap = 0.006f;
    for (float side : {-0.5f, 0.5f}) m.box(side * w, 0, -0.002f, gap, h, 0.004f, nothing());
    m.box(0, h - gap, -0.002f, w, gap, 0.004f, nothing());
    // Where it has been pushed open it is paler.
    buildInto(m.part(0.05f * w, 0.3f * h, 0, 0.8f * w, 0.5f * h, 0.01f), "light");
}

// On its back edge stands a narrow board, where somebody has left a lighter.
void shelvedTable(const Model& m) {
    const float w = m.width, d = m.depth, high = 0.745f * m.height, board = 0.02f * w,
                x = 0.315f * w, wide = 0.24f * w, top = m.height;
    buildInto(m.part(0, 0, 0, w, high, d), "table");
    m.box(x, top - board, d - 0.2f, wide, board, 0.2f, darkWood(1.9f));
    for (float side : {-0.42f, 0.42f})
        m.box(x + side * wide, high, d - 0.16f, board, top - board - high, 0.14f, darkWood(1.6f));
    if (m.is("taken") || !m.is("lighter")) return;
    const float size = 0.06f * w, thin = 0.15f * size;
    m.box(x - 0.2f * size, top, d - 0.18f, 0.6f * size, thin, 0.4f * size, steel(0.35f));
    m.box(x + 0.33f * size, top, d - 0.18f, 0.36f * size, thin, 0.4f * size, steel(0.5f));
}

// A plate in the floor that gives way a little.
void floorSwitch(const Model& m) {
    const float r = std::min(m.width, m.depth) * 0.5f, z = m.depth / 2;
    const float down = m.is("pressed") ? 0.002f : 0.03f;
    m.rod({0, 0, z}, {0, 0.008f, z}, r, nothing());
    m.rod({0, 0, z}, {0, down + 0.006f, z}, r * 0.93f, brass(0.9f));
    m.ring({0, 0.012f, z}, {0, 1, 0}, r * 1.02f, r * 0.05f, brass(0.6f));
    // Many feet have stood on it, and looked into the hall.
    for (float side : {-0.2f, 0.2f}) {
        const Model sole = m.part(0, down + 0.007f, z + side * r, 1, 1, 1, "", {0, 90, 0});
        for (const auto& [x, size, wide] :
             {std::tuple{-0.24f, 0.42f, 0.135f}, {0.42f, 0.2f, 0.11f}}) {
            std::vector<Flat> edge;
            for (int i = 0; i < 16; ++i) {
                const float turn = static_cast<float>(i) * pi / 8;
                edge.push_back({cosine(turn) * size * r, sine(turn) * wide * r});
            }
            sole.plate({x * r, 0, 0}, edge, 0.002f, brass(0.3f));
        }
    }
}

void balustrade(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, 0, 0, w, h * 0.08f, 0.16f, marble());
    m.box(0, h * 0.92f, -0.02f, w, h * 0.08f, 0.2f, marble(1.2f));
    for (float x = -w / 2 + 0.08f; x < w / 2; x += 0.17f)
        m.lathe({x, h * 0.08f, 0.08f},
                {{0.05f, 0},
                 {0.02f, h * 0.08f},
                 {0.055f, h * 0.28f},
                 {0.02f, h * 0.6f},
                 {0.045f, h * 0.84f}},
                marble(1.1f), 10);
}

// How one of the lock's four rings must stand, counted from outside: shown as a dial with a hand.
void ringMark(const Model& m) {
    const int ring = m.is("1") ? 0 : m.is("2") ? 1 : m.is("3") ? 2 : 3;
    const float r = std::min(m.width, m.height) * 0.43f,
                turn = static_cast<float>(ringDial::right[static_cast<size_t>(ring)]) * pi / 180;
    const Vec middle{0, m.height / 2, -0.004f};
    const Material faint = paint({0.10f, 0.075f, 0.05f}), strong = paint({0.32f, 0.02f, 0.012f});
    for (int i = 0; i < 4; ++i)
        m.ring(middle, {0, 0, 1}, r * (1 - 0.23f * static_cast<float>(i)),
               r * (i == ring ? 0.065f : 0.018f), i == ring ? strong : faint);
    for (int hour = 0; hour < 12; ++hour) {
        const Vec way{sine(static_cast<float>(hour) * pi / 6),
                      cosine(static_cast<float>(hour) * pi / 6), 0};
        m.rod(middle + way * (r * 1.07f), middle + way * (r * (hour % 3 ? 1.13f : 1.19f)),
              r * 0.024f, faint);
    }
    // The mark of the ring, and the hand that it lies on.
    const Vec way{sine(turn), cosine(turn), 0},
        at = middle + way * (r * (1 - 0.23f * static_cast<float>(ring)));
    m.rod(middle, middle + way * (r * 1.15f), r * 0.024f, strong);
    m.ball(at.x, at.y, middle.z, r * 0.26f, r * 0.26f, r * 0.15f, strong);
}

}  // namespace

Area galleries() {
    using enum Thing::Placing;
    return {.places =
                {
                    {"galleries",
                     {.wall = brightWall(),
                      .floor = {{0.40f, 0.385f, 0.34f}, Pattern::checker, 0.9f, 0.6f},
                      .ceiling = {{0.30f, 0.28f, 0.24f}, Pattern::plaster},
                      .width = 4.6f,
                      .height = 3.6f,
                      .depth = 6.0f,
                      .haze = {0.035f, 0.033f, 0.028f},
                      .tone = 2.1f,
                      .lights = lightAtriumByDay,
                      .dress = dress}},
                    {"passages",
                     {.wall = brightWall(),
                      .floor = {{0.34f, 0.32f, 0.28f}, Pattern::tiles, 2.6f, 0.4f},
                      .ceiling = {{0.26f, 0.24f, 0.20f}, Pattern::plaster},
                      .width = 2.8f,
                      .height = 2.8f,
                      .depth = 6.0f,
                      .tone = 1.6f,
                      .lights = lightAtriumByDay,
                      .dress = dressPassage}},
                },
            .things = {
                {"hinged painting", {hangs, {0.9f, 0.7f, 0.04f}, hingedPainting, 4}},
                {"bright way", {stands, {1.6f, 2.4f, 0.05f}, brightWay, 2, ""}},
                {"shelved table", {floor, {1.3f, 1.0f, 0.7f}, shelvedTable, 3}},
                {"floor switch", {lies, {0.9f, 0.03f, 0.9f}, floorSwitch}},
                {"hidden door", {hangs, {0.6f, 1.27f, 0.01f}, hiddenDoor, 3}},
                {"balustrade", {floor, {2.4f, 0.95f, 0.2f}, balustrade, 4}},
                {"ring mark", {hangs, {0.3f, 0.3f, 0.01f}, ringMark, 1.2f}},
            }};
}

}  // namespace scenery
