// What the player finds and carries. Each fills about the space that it is given, in the same way
// whether it lies in a room or is shown alone.
#include <numbers>

#include "Noise.h"
#include "Things.h"

using namespace stuff;

namespace {

// A coin-like token with one of the twelve signs cut into it, as strokes from point to point.
struct Stroke {
    float x1, y1, x2, y2;
};

void token(const Model& m, std::initializer_list<Stroke> sign) {
    const float radius = std::min(m.width, m.height) * 0.48f, y = m.height / 2;
    m.rod({0, y, 0.02f * radius}, {0, y, 0.2f * radius}, radius, brass());
    m.rod({0, y, 0}, {0, y, 0.1f * radius}, radius * 0.86f, {{0.30f, 0.21f, 0.09f}, Pattern::metal, 1, 0.4f});
    for (int i = 0; i < 12; ++i) {
        const float turn = static_cast<float>(i) * std::numbers::pi_v<float> / 6;
        m.ball(std::cos(turn) * radius * 0.92f, y + std::sin(turn) * radius * 0.92f, 0.01f * radius, radius * 0.08f, radius * 0.08f, radius * 0.08f, brass());
    }
    const Material raised{{0.85f, 0.66f, 0.30f}, Pattern::metal, 1, 0.8f};
    for (const Stroke& s : sign) {
        const float scale = radius * 0.56f;
        m.rod({s.x1 * scale, y + s.y1 * scale, -0.02f * radius}, {s.x2 * scale, y + s.y2 * scale, -0.02f * radius}, radius * 0.055f, raised);
        m.ball(s.x1 * scale, y + s.y1 * scale, -0.02f * radius, radius * 0.11f, radius * 0.11f, radius * 0.11f, raised);
        m.ball(s.x2 * scale, y + s.y2 * scale, -0.02f * radius, radius * 0.11f, radius * 0.11f, radius * 0.11f, raised);
    }
}

void aries(const Model& m) { token(m, {{0, -1, 0, 0.4f}, {0, 0.4f, -0.35f, 0.9f}, {-0.35f, 0.9f, -0.75f, 0.6f}, {0, 0.4f, 0.35f, 0.9f}, {0.35f, 0.9f, 0.75f, 0.6f}}); }
void taurus(const Model& m) { token(m, {{-0.5f, -0.4f, 0, -0.9f}, {0, -0.9f, 0.5f, -0.4f}, {0.5f, -0.4f, 0, 0.15f}, {0, 0.15f, -0.5f, -0.4f}, {0, 0.15f, -0.6f, 0.85f}, {0, 0.15f, 0.6f, 0.85f}}); }
void gemini(const Model& m) { token(m, {{-0.35f, -0.8f, -0.35f, 0.8f}, {0.35f, -0.8f, 0.35f, 0.8f}, {-0.7f, 0.9f, 0.7f, 0.9f}, {-0.7f, -0.9f, 0.7f, -0.9f}}); }
void cancer(const Model& m) { token(m, {{-0.8f, 0.35f, 0.7f, 0.65f}, {-0.8f, 0.35f, -0.35f, 0.2f}, {0.8f, -0.35f, -0.7f, -0.65f}, {0.8f, -0.35f, 0.35f, -0.2f}}); }
void leo(const Model& m) { token(m, {{-0.6f, -0.4f, -0.3f, 0.1f}, {-0.3f, 0.1f, -0.2f, 0.8f}, {-0.2f, 0.8f, 0.45f, 0.8f}, {0.45f, 0.8f, 0.3f, -0.6f}, {0.3f, -0.6f, 0.75f, -0.8f}}); }
void virgo(const Model& m) { token(m, {{-0.75f, 0.7f, -0.75f, -0.7f}, {-0.75f, 0.7f, -0.3f, 0.5f}, {-0.3f, 0.5f, -0.3f, -0.7f}, {-0.3f, 0.5f, 0.15f, 0.6f}, {0.15f, 0.6f, 0.15f, -0.7f}, {0.15f, 0.2f, 0.7f, 0.1f}, {0.7f, 0.1f, -0.1f, -0.95f}}); }
void libra(const Model& m) { token(m, {{-0.8f, -0.7f, 0.8f, -0.7f}, {-0.8f, -0.25f, -0.3f, -0.25f}, {0.3f, -0.25f, 0.8f, -0.25f}, {-0.3f, -0.25f, -0.35f, 0.45f}, {-0.35f, 0.45f, 0.35f, 0.45f}, {0.35f, 0.45f, 0.3f, -0.25f}}); }
void scorpio(const Model& m) { token(m, {{-0.75f, 0.7f, -0.75f, -0.6f}, {-0.75f, 0.7f, -0.3f, 0.5f}, {-0.3f, 0.5f, -0.3f, -0.6f}, {-0.3f, 0.5f, 0.15f, 0.6f}, {0.15f, 0.6f, 0.2f, -0.7f}, {0.2f, -0.7f, 0.85f, -0.4f}, {0.85f, -0.4f, 0.6f, -0.25f}}); }
void sagittarius(const Model& m) { token(m, {{-0.7f, -0.8f, 0.7f, 0.8f}, {0.7f, 0.8f, 0.05f, 0.8f}, {0.7f, 0.8f, 0.7f, 0.15f}, {-0.6f, 0, 0, -0.6f}}); }
void capricorn(const Model& m) { token(m, {{-0.75f, 0.7f, -0.4f, -0.3f}, {-0.4f, -0.3f, 0, 0.7f}, {0, 0.7f, 0.15f, -0.4f}, {0.15f, -0.4f, 0.65f, -0.1f}, {0.65f, -0.1f, 0.6f, -0.65f}, {0.6f, -0.65f, 0.1f, -0.9f}}); }
void aquarius(const Model& m) { token(m, {{-0.8f, 0.2f, -0.4f, 0.6f}, {-0.4f, 0.6f, 0, 0.2f}, {0, 0.2f, 0.4f, 0.6f}, {0.4f, 0.6f, 0.8f, 0.2f}, {-0.8f, -0.5f, -0.4f, -0.1f}, {-0.4f, -0.1f, 0, -0.5f}, {0, -0.5f, 0.4f, -0.1f}, {0.4f, -0.1f, 0.8f, -0.5f}}); }
void pisces(const Model& m) { token(m, {{-0.7f, 0.85f, -0.35f, 0}, {-0.35f, 0, -0.7f, -0.85f}, {0.7f, 0.85f, 0.35f, 0}, {0.35f, 0, 0.7f, -0.85f}, {-0.6f, 0, 0.6f, 0}}); }

void key(const Model& m, const Material& metal, int teeth) {
    const float w = m.width, y = m.height / 2, r = std::min(w * 0.13f, m.height * 0.3f);
    for (int i = 0; i < 12; ++i) {
        const float a = static_cast<float>(i) * 0.5236f, b = a + 0.56f;
        m.rod({-w * 0.34f + std::cos(a) * r, y + std::sin(a) * r, 0}, {-w * 0.34f + std::cos(b) * r, y + std::sin(b) * r, 0}, r * 0.28f, metal);
    }
    m.rod({-w * 0.34f + r, y, 0}, {w * 0.44f, y, 0}, r * 0.22f, metal);
    m.rod({-w * 0.18f, y, 0}, {-w * 0.15f, y, 0}, r * 0.36f, metal);
    for (int i = 0; i < teeth; ++i) m.box(w * (0.41f - 0.07f * static_cast<float>(i)), y - r * (0.9f + 0.3f * static_cast<float>(i % 2)), -r * 0.1f, w * 0.04f, r * (0.9f + 0.3f * static_cast<float>(i % 2)), r * 0.24f, metal);
}
void steelKey(const Model& m) { key(m, steel(1.1f), 2); }
void brassKey(const Model& m) { key(m, brass(), 3); }
void ironKey(const Model& m) { key(m, iron(1.8f), 3); }

void plunger(const Model& m) {
    const float r = std::min(m.width * 0.45f, m.height * 0.2f);
    m.rod({0, m.height * 0.24f, 0}, {0, m.height, 0}, r * 0.15f, wood(1.7f));
    m.post(0, m.height * 0.04f, 0, r, m.height * 0.17f, paint({0.36f, 0.05f, 0.035f}, 0.35f), 0.55f);
    m.ball(0, m.height * 0.21f, 0, r * 1.1f, m.height * 0.13f, r * 1.1f, paint({0.36f, 0.05f, 0.035f}, 0.35f));
    m.post(0, 0, 0, r * 1.07f, m.height * 0.05f, paint({0.30f, 0.04f, 0.03f}, 0.35f));
}

void crowbar(const Model& m) {
    const Material metal{{0.36f, 0.06f, 0.045f}, Pattern::rust, 1, 0.4f};
    const float w = m.width, h = m.height, r = std::min(w, h) * 0.05f;
    m.rod({-w * 0.4f, h * 0.2f, 0}, {w * 0.32f, h * 0.62f, 0}, r, metal);
    m.rod({w * 0.32f, h * 0.62f, 0}, {w * 0.43f, h * 0.8f, 0}, r, metal);
    m.rod({w * 0.43f, h * 0.8f, 0}, {w * 0.36f, h * 0.93f, 0}, r, metal, 0.8f);
    m.turned({w * 0.31f, h * 0.91f, 0}, {r * 4.5f, r * 1.2f, r * 2.6f}, {0, 0, 25}, metal);
    m.turned({-w * 0.44f, h * 0.18f, 0}, {r * 4.5f, r * 1.1f, r * 2.6f}, {0, 0, 30}, metal);
}

void knife(const Model& m, const Material& grip, float blade, bool hasPoint) {
    const float w = m.width, y = m.height / 2, tall = std::min(m.height * 0.3f, w * 0.07f);
    m.turned({-w * (0.5f - (1 - blade) / 2), y, 0}, {w * (1 - blade), tall * 0.95f, tall * 0.6f}, {0, 0, 0}, grip);
    if (hasPoint) m.turned({-w * (0.5f - (1 - blade)), y, 0}, {tall * 0.3f, tall * 2.1f, tall * 0.9f}, {}, steel(0.8f));
    m.box(w * (0.5f - blade / 2) - w * 0.03f, y - tall * 0.5f, -tall * 0.08f, w * blade * 0.9f, tall, tall * 0.16f, steel(1.5f));
    if (hasPoint) m.turned({w * 0.43f, y - tall * 0.09f, 0}, {w * 0.12f, tall * 0.62f, tall * 0.15f}, {0, 0, -14}, steel(1.5f));
}
void combatKnife(const Model& m) { knife(m, paint({0.035f, 0.04f, 0.03f}), 0.62f, true); }
void tableKnife(const Model& m) { knife(m, steel(1.2f), 0.55f, false); }

void fork(const Model& m) {
    const float w = m.width, y = m.height / 2, r = std::min(w * 0.018f, m.height * 0.1f);
    m.rod({-w * 0.48f, y, 0}, {w * 0.16f, y, 0}, r * 1.5f, steel(1.3f), 0.6f);
    m.ball(w * 0.2f, y, 0, w * 0.12f, r * 9, r * 2, steel(1.3f));
    for (int i = 0; i < 4; ++i) m.rod({w * 0.2f, y + (static_cast<float>(i) - 1.5f) * r * 2.4f, 0}, {w * 0.48f, y + (static_cast<float>(i) - 1.5f) * r * 2.4f, 0}, r * 0.75f, steel(1.4f), 0.5f);
}
void spoon(const Model& m) {
    const float w = m.width, y = m.height / 2, r = std::min(w * 0.018f, m.height * 0.1f);
    m.rod({-w * 0.48f, y, 0}, {w * 0.2f, y, 0}, r * 1.5f, steel(1.3f), 0.6f);
    m.ball(w * 0.32f, y, 0, w * 0.28f, r * 10, r * 3, steel(1.4f));
    m.ball(w * 0.32f, y, -r * 0.8f, w * 0.22f, r * 7.5f, r * 2, steel(0.7f));
}
void plate(const Model& m) {
    const float r = std::min(m.width, m.height) * 0.48f, y = m.height / 2;
    m.rod({0, y, 0}, {0, y, r * 0.08f}, r, enamel(1.1f));
    m.rod({0, y, -r * 0.015f}, {0, y, 0}, r * 0.92f, {{0.16f, 0.22f, 0.34f}, Pattern::plain, 1, 0.5f});
    m.rod({0, y, -r * 0.03f}, {0, y, 0}, r * 0.86f, enamel(1.1f));
    m.rod({0, y, -r * 0.04f}, {0, y, 0}, r * 0.6f, enamel(0.9f));
}
void wineGlass(const Model& m) {
    const Material clear{{0.30f, 0.34f, 0.35f}, Pattern::plain, 1, 1};
    const float r = std::min(m.width * 0.34f, m.height * 0.22f);
    m.post(0, 0, 0, r * 0.8f, m.height * 0.02f, clear);
    m.post(0, 0, 0, r * 0.1f, m.height * 0.45f, clear);
    m.ball(0, m.height * 0.6f, 0, r * 2, m.height * 0.34f, r * 2, clear);
    m.post(0, m.height * 0.62f, 0, r * 0.98f, m.height * 0.36f, clear, 0.82f);
    m.post(0, m.height * 0.98f, 0, r * 0.76f, m.height * 0.012f, {{0.18f, 0.02f, 0.02f}, Pattern::wet, 1, 0.7f});
}
void mug(const Model& m) {
    const float r = std::min(m.width * 0.32f, m.height * 0.42f), h = r * 2.1f, y = (m.height - h) / 2;
    const Material clay{{0.30f, 0.33f, 0.36f}, Pattern::wet, 1, 0.45f};
    m.post(0, y, 0, r, h, clay);
    m.post(0, y + h, 0, r * 0.86f, 0.004f, black());
    for (int i = 0; i < 7; ++i) {
        const float a = -1.5f + static_cast<float>(i) * 0.43f, b = a + 0.46f;
        m.rod({r * 0.9f + std::cos(a) * r * 0.55f, y + h / 2 + std::sin(a) * r * 0.62f, 0}, {r * 0.9f + std::cos(b) * r * 0.55f, y + h / 2 + std::sin(b) * r * 0.62f, 0}, r * 0.12f, clay);
    }
}
void placemat(const Model& m) {
    m.turned({0, m.height / 2, 0}, {m.width * 0.9f, m.height * 0.6f, 0.02f}, {0, 0, -6}, {{0.32f, 0.10f, 0.08f}, Pattern::carpet, 0.3f, 0});
    m.turned({0, m.height / 2, -0.012f}, {m.width * 0.8f, m.height * 0.5f, 0.01f}, {0, 0, -6}, cloth({0.40f, 0.15f, 0.11f}));
}

void disk(const Model& m) {
    const float side = std::min(m.width, m.height) * 0.92f, y = (m.height - side) / 2;
    m.box(0, y, 0, side, side, side * 0.05f, paint({0.03f, 0.035f, 0.05f}, 0.35f));
    m.box(0, y + side * 0.68f, -side * 0.012f, side * 0.5f, side * 0.3f, side * 0.02f, steel(1.2f));
    m.box(side * 0.1f, y + side * 0.72f, -side * 0.016f, side * 0.12f, side * 0.22f, side * 0.01f, black());
    m.box(0, y + side * 0.06f, -side * 0.012f, side * 0.78f, side * 0.48f, side * 0.02f, paper());
    // As many strokes as its number.
    const int number = m.state.empty() ? 1 : m.state.back() - '0';
    for (int i = 0; i < number; ++i) m.turned({(static_cast<float>(i) - static_cast<float>(number - 1) / 2) * side * 0.1f, y + side * 0.3f, -side * 0.018f}, {side * 0.03f, side * 0.3f, side * 0.006f}, {0, 0, 7}, blood());
}

void photograph(const Model& m, int pieces) {
    // Of four pieces: upper left 1, lower left 2, lower right 4, upper right 8.
    const float w = m.width * 0.62f, h = std::min(m.height * 0.92f, w * 1.1f), y = (m.height - h) / 2;
    for (int piece = 0; piece < 4; ++piece) {
        if (!(pieces & (1 << piece))) continue;
        const float x = (piece == 0 || piece == 1 ? -0.25f : 0.25f) * w, up = piece == 0 || piece == 3 ? 0.5f : 0;
        m.turned({x, y + (up + 0.25f) * h, 0}, {w * 0.498f, h * 0.498f, 0.01f}, {0, 0, 0}, {{0.62f, 0.55f, 0.42f}, Pattern::wet, 1, 0.2f});
        m.ball(x * 0.85f, y + (up + 0.22f) * h, -0.006f, w * 0.3f, h * 0.36f, 0.01f, paint({0.07f, 0.055f, 0.05f}));
        m.ball(x * 0.85f, y + (up + 0.38f) * h, -0.01f, w * 0.13f, h * 0.15f, 0.01f, paint({0.45f, 0.36f, 0.28f}));
    }
}
void familyPicture(const Model& m) {
    photograph(m, 15);
    m.box(0, m.height * 0.02f, 0.006f, m.width * 0.72f, m.height * 0.96f, 0.02f, darkWood(2));
}
void picFull(const Model& m) { photograph(m, 15); }
void picTopLeft(const Model& m) { photograph(m, 1); }
void picBottLeft(const Model& m) { photograph(m, 2); }
void picBottRight(const Model& m) { photograph(m, 4); }

void shard(const Model& m) {
    const Material stone{{0.16f, 0.30f, 0.26f}, Pattern::marble, 1, 0.6f};
    const float s = std::min(m.width, m.height);
    Dice dice(m.state.empty() ? 1u : static_cast<uint32_t>(m.state.back()));
    for (int i = 0; i < 5; ++i) m.turned({dice(-0.12f, 0.12f) * s, m.height / 2 + dice(-0.12f, 0.12f) * s, 0}, {s * dice(0.3f, 0.7f), s * dice(0.22f, 0.5f), s * 0.1f}, {0, 0, dice(0, 180)}, stone);
    m.rod({-s * 0.2f, m.height / 2 - s * 0.16f, -s * 0.06f}, {s * 0.22f, m.height / 2 + s * 0.2f, -s * 0.06f}, s * 0.03f, brass());
}
void emblem(const Model& m) {
    const float r = std::min(m.width, m.height) * 0.48f, y = m.height / 2;
    m.rod({0, y, 0}, {0, y, r * 0.16f}, r, {{0.16f, 0.30f, 0.26f}, Pattern::marble, 1, 0.6f});
    for (int i = 0; i < 12; ++i) {
        const float a = static_cast<float>(i) * 0.5236f, b = a + 0.55f;
        m.rod({std::cos(a) * r * 0.9f, y + std::sin(a) * r * 0.9f, 0}, {std::cos(b) * r * 0.9f, y + std::sin(b) * r * 0.9f, 0}, r * 0.05f, brass());
        if (i % 3 == 0) m.rod({0, y, 0}, {std::cos(a) * r * 0.86f, y + std::sin(a) * r * 0.86f, 0}, r * 0.04f, brass());
    }
    m.ball(0, y, 0, r * 0.4f, r * 0.4f, r * 0.2f, brass());
}

void can(const Model& m, const Vec& color, bool hasSpout) {
    const float r = std::min(m.width * 0.3f, m.height * 0.32f);
    const Material tin{color, Pattern::rust, 1, 0.3f};
    if (hasSpout) {
        m.post(0, 0, 0, r, m.height * 0.5f, tin);
        m.post(0, m.height * 0.5f, 0, r, m.height * 0.16f, tin, 0.3f);
        m.rod({0, m.height * 0.62f, 0}, {m.width * 0.4f, m.height, 0}, r * 0.14f, tin, 0.4f);
        return;
    }
    m.box(0, 0, 0, m.width * 0.55f, m.height * 0.78f, m.width * 0.25f, tin);
    for (float turn : {-38.0f, 38.0f}) m.turned({0, m.height * 0.39f, -0.01f}, {m.width * 0.62f, m.height * 0.05f, 0.012f}, {0, 0, turn}, {color * 1.4f, Pattern::rust, 1, 0.3f});
    m.post(m.width * 0.18f, m.height * 0.78f, m.width * 0.12f, m.width * 0.05f, m.height * 0.1f, iron(1.4f));
    m.rod({-m.width * 0.2f, m.height * 0.9f, m.width * 0.12f}, {m.width * 0.06f, m.height * 0.9f, m.width * 0.12f}, m.width * 0.02f, tin);
}
void oilCan(const Model& m) { can(m, {0.14f, 0.19f, 0.15f}, true); }
void gasCan(const Model& m) { can(m, {0.38f, 0.05f, 0.03f}, false); }

void cameraItem(const Model& m) {
    const float w = m.width * 0.7f, h = std::min(m.height * 0.7f, w * 0.72f), y = (m.height - h) / 2;
    m.box(0, y, 0, w, h, w * 0.35f, paint({0.045f, 0.045f, 0.05f}, 0.3f));
    m.box(0, y + h * 0.72f, -0.01f, w, h * 0.28f, w * 0.1f, enamel(0.9f));
    m.rod({0, y + h * 0.38f, -w * 0.16f}, {0, y + h * 0.38f, 0}, h * 0.28f, black());
    m.rod({0, y + h * 0.38f, -w * 0.17f}, {0, y + h * 0.38f, -w * 0.1f}, h * 0.19f, glass());
    m.ball(-h * 0.06f, y + h * 0.45f, -w * 0.175f, h * 0.08f, h * 0.06f, 0.01f, enamel(1.3f));
    m.box(-w * 0.32f, y + h * 0.78f, -0.02f, w * 0.2f, h * 0.16f, 0.02f, glowing({0.9f, 0.9f, 0.8f}, 0.4f));
    m.box(0, y + h * 0.03f, -0.012f, w * 0.8f, h * 0.05f, 0.02f, black());
}

void smallClock(const Model& m) {
    const Thing* clock = findThing("wall clock");
    clock->build(m);
    const float r = std::min(m.width, m.height) * 0.5f;
    for (float side : {-1.0f, 1.0f}) m.ball(side * r * 0.55f, m.height / 2 + r * 1.02f, 0, r * 0.5f, r * 0.34f, r * 0.4f, brass());
}

void lighter(const Model& m) {
    const float w = std::min(m.width * 0.4f, m.height * 0.42f), h = w * 1.6f, y = (m.height - h) / 2;
    m.box(0, y, 0, w, h * 0.62f, w * 0.34f, steel(1.2f));
    m.turned({-w * 0.62f, y + h * 0.86f, w * 0.17f}, {w * 0.96f, h * 0.36f, w * 0.34f}, {0, 0, 62}, steel(1.2f));
    m.box(0, y + h * 0.62f, w * 0.05f, w * 0.5f, h * 0.16f, w * 0.22f, steel(0.7f));
    m.ball(0, y + h * 0.93f, w * 0.15f, w * 0.22f, h * 0.34f, w * 0.18f, glowing({1, 0.55f, 0.15f}, 3.5f));
}

void brokenGlass(const Model& m) {
    const Material clear{{0.22f, 0.30f, 0.31f}, Pattern::plain, 1, 1};
    m.turned({0, m.height * 0.5f, 0}, {m.width * 0.2f, m.height * 0.8f, 0.015f}, {0, 0, -22}, clear);
    m.turned({m.width * 0.09f, m.height * 0.68f, 0.004f}, {m.width * 0.08f, m.height * 0.62f, 0.015f}, {0, 0, -35}, clear);
    m.turned({-m.width * 0.1f, m.height * 0.24f, -0.01f}, {m.width * 0.1f, m.height * 0.2f, 0.006f}, {0, 0, -22}, blood());
}
void pen(const Model& m) {
    const float r = std::min(m.width, m.height) * 0.045f;
    m.rod({-m.width * 0.4f, m.height * 0.25f, 0}, {m.width * 0.28f, m.height * 0.66f, 0}, r, paint({0.03f, 0.05f, 0.14f}, 0.6f));
    m.rod({m.width * 0.28f, m.height * 0.66f, 0}, {m.width * 0.4f, m.height * 0.735f, 0}, r, steel(1.3f), 0.15f);
    m.rod({-m.width * 0.3f, m.height * 0.35f, -r}, {-m.width * 0.1f, m.height * 0.47f, -r}, r * 0.25f, brass());
}
void block(const Model& m) {
    const float w = m.width * 0.8f, h = m.height * 0.6f, y = m.height * 0.2f;
    const Material stone{{0.38f, 0.37f, 0.35f}, Pattern::concrete, 1, 0};
    m.turned({0, y + h / 2, w * 0.2f}, {w, h, w * 0.45f}, {18, 0, 0}, stone);
    for (float x : {-0.24f, 0.24f}) m.turned({x * w, y + h / 2, -0.03f + x * 0.1f}, {w * 0.3f, h * 0.6f, w * 0.06f}, {18, 0, 0}, black());
}
void doorHandle(const Model& m) {
    const float r = std::min(m.width, m.height) * 0.2f, y = m.height / 2;
    m.rod({-r, y, 0.02f}, {-r, y, 0.05f}, r, brass());
    m.rod({-r, y, -0.04f}, {-r, y, 0.02f}, r * 0.3f, brass());
    m.rod({-r, y, -0.04f}, {m.width * 0.4f, y - r * 0.1f, -0.04f}, r * 0.24f, brass(), 0.75f);
}
void dancer(const Model& m) {
    const float h = m.height;
    m.post(0, 0, 0, h * 0.12f, h * 0.05f, brass());
    m.rod({0, h * 0.05f, 0}, {0, h * 0.42f, 0}, h * 0.015f, skin());
    m.post(0, h * 0.38f, 0, h * 0.2f, h * 0.12f, cloth({0.6f, 0.34f, 0.36f}), 0.25f);
    m.rod({0, h * 0.48f, 0}, {0, h * 0.68f, 0}, h * 0.045f, cloth({0.6f, 0.34f, 0.36f}), 0.7f);
    m.ball(0, h * 0.77f, 0, h * 0.1f, h * 0.13f, h * 0.1f, skin());
    m.ball(0, h * 0.85f, 0.01f, h * 0.07f, h * 0.07f, h * 0.07f, black());
    for (float side : {-1.0f, 1.0f}) {
        m.rod({side * h * 0.04f, h * 0.67f, 0}, {side * h * 0.14f, h * 0.82f, 0}, h * 0.013f, skin());
        m.rod({side * h * 0.14f, h * 0.82f, 0}, {side * h * 0.02f, h * 0.97f, 0}, h * 0.012f, skin());
    }
}
void suitcase(const Model& m) {
    const float w = m.width * 0.8f, h = m.height * 0.66f, y = m.height * 0.08f;
    m.box(0, y, 0, w, h, w * 0.25f, {{0.14f, 0.08f, 0.05f}, Pattern::wet, 1, 0.3f});
    for (float x : {-0.3f, 0.3f}) m.box(x * w, y + h * 0.8f, -0.02f, w * 0.09f, h * 0.14f, 0.03f, brass());
    for (float side : {-1.0f, 1.0f}) m.post(side * w * 0.12f, y + h, w * 0.12f, w * 0.015f, h * 0.12f, black());
    m.rod({-w * 0.12f, y + h * 1.12f, w * 0.12f}, {w * 0.12f, y + h * 1.12f, w * 0.12f}, w * 0.022f, black());
    m.ball(w * 0.38f, y + h * 0.24f, -0.01f, w * 0.05f, w * 0.05f, 0.02f, glowing({1, 0.06f, 0.03f}, 3.5f));
    for (int i = 0; i < 3; ++i) m.rod({w * 0.38f, y + h * 0.24f, -0.005f}, {w * (0.1f - 0.14f * static_cast<float>(i)), y + h * 0.5f, -0.012f}, w * 0.008f, paint(i == 0 ? Vec{0.4f, 0.04f, 0.03f} : i == 1 ? Vec{0.05f, 0.1f, 0.35f} : Vec{0.35f, 0.3f, 0.04f}));
}
void sheet(const Model& m) {
    m.turned({0, m.height / 2, 0}, {m.width * 0.55f, m.height * 0.92f, 0.01f}, {0, 0, -5}, paper());
    Dice dice(17);
    for (float y = 0.16f; y < 0.86f; y += 0.1f) {
        const float long1 = dice(0.2f, 0.42f) * m.width;
        m.turned({(long1 - m.width * 0.44f) / 2, m.height * y, -0.006f}, {long1, m.height * 0.022f, 0.002f}, {0, 0, -5}, paint({0.05f, 0.045f, 0.05f}));
    }
}
void goggles(const Model& m) {
    const float r = std::min(m.width * 0.17f, m.height * 0.34f), y = m.height / 2;
    const bool isOn = m.is("gogOn");
    for (float side : {-1.0f, 1.0f}) {
        m.rod({side * r * 1.15f, y, -r * 1.2f}, {side * r * 1.15f, y, 0}, r, black());
        m.rod({side * r * 1.15f, y, -r * 1.26f}, {side * r * 1.15f, y, -r}, r * 0.8f, isOn ? glowing({0.1f, 0.85f, 0.2f}, 1.6f) : glass());
        m.turned({side * m.width * 0.36f, y, r * 0.2f}, {m.width * 0.3f, r * 0.7f, 0.02f}, {side * -20, 0, 0}, cloth({0.07f, 0.08f, 0.06f}));
    }
    m.box(0, y - r * 0.3f, -r * 0.6f, r * 0.8f, r * 0.6f, r * 0.5f, paint({0.06f, 0.07f, 0.055f}));
}
void battery(const Model& m) {
    const float r = std::min(m.width * 0.12f, m.height * 0.28f), y = m.height / 2;
    m.rod({-r * 2.8f, y, 0}, {r * 0.8f, y, 0}, r, paint({0.03f, 0.03f, 0.035f}, 0.5f));
    m.rod({r * 0.8f, y, 0}, {r * 2.6f, y, 0}, r, brass());
    m.rod({r * 2.6f, y, 0}, {r * 2.95f, y, 0}, r * 0.34f, steel(1.3f));
}
void pitcher(const Model& m) {
    const float r = std::min(m.width * 0.27f, m.height * 0.32f), h = m.height * 0.9f;
    const Material clay = enamel(1.05f);
    m.post(0, 0, 0, r * 0.75f, h * 0.42f, clay, 1.33f);
    m.post(0, h * 0.42f, 0, r, h * 0.36f, clay, 0.6f);
    m.post(0, h * 0.78f, 0, r * 0.6f, h * 0.2f, clay, 1.3f);
    m.rod({-r * 0.5f, h * 0.9f, 0}, {-r * 1.15f, h, 0}, r * 0.22f, clay, 0.7f);
    for (int i = 0; i < 6; ++i) {
        const float a = -1.5f + static_cast<float>(i) * 0.5f, b = a + 0.53f;
        m.rod({r * 0.72f + std::cos(a) * r * 0.6f, h * 0.62f + std::sin(a) * h * 0.26f, 0}, {r * 0.72f + std::cos(b) * r * 0.6f, h * 0.62f + std::sin(b) * h * 0.26f, 0}, r * 0.1f, clay);
    }
    if (m.is("Full")) m.post(0, h * 0.965f, 0, r * 0.7f, h * 0.02f, {{0.10f, 0.20f, 0.25f}, Pattern::wet, 1, 1});
}
void axe(const Model& m) {
    const float w = m.width, h = m.height, r = std::min(w, h) * 0.045f;
    m.rod({-w * 0.42f, h * 0.16f, 0}, {w * 0.34f, h * 0.8f, 0}, r, wood(1.6f));
    m.turned({w * 0.34f, h * 0.66f, 0}, {r * 5, r * 8, r * 1.6f}, {0, 0, 40}, paint({0.40f, 0.04f, 0.03f}, 0.3f));
    m.turned({w * 0.42f, h * 0.52f, 0}, {r * 9, r * 2.4f, r * 0.8f}, {0, 0, 40}, steel(1.5f));
}
void sledge(const Model& m) {
    const float w = m.width, h = m.height, r = std::min(w, h) * 0.05f;
    m.rod({-w * 0.4f, h * 0.15f, 0}, {w * 0.26f, h * 0.72f, 0}, r, wood(1.5f));
    m.turned({w * 0.29f, h * 0.75f, 0}, {r * 11, r * 5, r * 5}, {0, 0, -48}, iron(1.8f));
}
void plank(const Model& m) {
    m.turned({0, m.height / 2, 0}, {m.width * 0.95f, m.height * 0.24f, 0.05f}, {0, 0, 14}, wood(1.5f));
    for (float x : {-0.36f, -0.3f, 0.34f}) m.rod({x * m.width, m.height * (0.5f + x * 0.42f), -0.06f}, {x * m.width, m.height * (0.5f + x * 0.42f), 0}, m.width * 0.007f, iron(2));
}
void firewood(const Model& m) {
    const float r = std::min(m.width * 0.12f, m.height * 0.2f);
    for (const auto& [x, y] : {std::pair{-1.1f, 0.0f}, {1.1f, 0.0f}, {0.0f, 1.75f}}) {
        m.rod({x * r - m.width * 0.24f, r + y * r, 0}, {x * r + m.width * 0.24f, r + y * r + r * 0.3f, m.width * 0.1f}, r, darkWood(2.6f));
        m.rod({x * r - m.width * 0.245f, r + y * r, 0}, {x * r - m.width * 0.23f, r + y * r, 0}, r * 0.9f, wood(2.2f));
    }
}
void gem(const Model& m) {
    const float r = std::min(m.width, m.height) * 0.4f, y = m.height / 2;
    const Material green{{0.02f, 0.36f, 0.13f}, Pattern::plain, 1, 1, 0.35f};
    m.rod({0, y - r, 0}, {0, y + r * 0.15f, 0}, r * 0.04f, green, 24);
    m.rod({0, y + r * 0.15f, 0}, {0, y + r * 0.6f, 0}, r * 0.96f, green, 0.62f);
    for (int i = 0; i < 8; ++i) {
        const float a = static_cast<float>(i) * 0.785f;
        m.turned({std::cos(a) * r * 0.5f, y - r * 0.2f, -std::abs(std::sin(a)) * r * 0.5f}, {r * 0.34f, r * 0.5f, r * 0.1f}, {a * 57.3f, 20, 0}, green);
    }
}
void hand(const Model& m) {
    const float s = std::min(m.width, m.height), y = m.height * 0.08f;
    m.rod({0, y, 0}, {0, y + s * 0.26f, 0}, s * 0.1f, skin(), 1.2f);
    m.turned({0, y + s * 0.38f, 0}, {s * 0.27f, s * 0.28f, s * 0.09f}, {}, skin());
    const float lengths[] = {0.26f, 0.33f, 0.31f, 0.24f};
    for (int i = 0; i < 4; ++i) {
        const float x = (static_cast<float>(i) - 1.5f) * s * 0.07f, lean = (static_cast<float>(i) - 1.5f) * s * 0.025f;
        m.rod({x, y + s * 0.5f, 0}, {x + lean, y + s * (0.5f + lengths[i]), -s * 0.03f}, s * 0.031f, skin(), 0.85f);
        m.ball(x + lean, y + s * (0.5f + lengths[i]), -s * 0.03f, s * 0.054f, s * 0.06f, s * 0.054f, skin());
    }
    m.rod({-s * 0.12f, y + s * 0.32f, 0}, {-s * 0.26f, y + s * 0.54f, -s * 0.05f}, s * 0.038f, skin(), 0.8f);
    m.turned({s * 0.03f, y + s * 0.36f, -s * 0.05f}, {s * 0.012f, s * 0.2f, 0.004f}, {0, 0, 35}, blood());
}
void candleItem(const Model& m) { findThing("candle")->build(m.part(0, 0, 0, m.width, m.height, m.depth, "out")); }

}  // namespace

Things items() {
    using enum Thing::Placing;
    auto item = [](void (*build)(const Model&)) { return Thing{held, 0.05f, build}; };
    return {
        {"hand", item(hand)}, {"cameraItem", item(cameraItem)}, {"familyPicture", item(familyPicture)},
        {"disk1", item(disk)}, {"disk2", item(disk)}, {"disk3", item(disk)}, {"disk4", item(disk)},
        {"disk5", item(disk)}, {"disk6", item(disk)}, {"clock", item(smallClock)}, {"zippo", item(lighter)},
        {"shard1", item(shard)}, {"shard2", item(shard)}, {"shard3", item(shard)}, {"shard4", item(shard)},
        {"picFull", item(picFull)}, {"picTopLeft", item(picTopLeft)}, {"picBottLeft", item(picBottLeft)},
        {"picBottRight", item(picBottRight)}, {"emblemFull", item(emblem)},
        {"crowbar", item(crowbar)}, {"plunger", item(plunger)}, {"combatKnife", item(combatKnife)},
        {"morgueKey", item(steelKey)}, {"dormKey", item(brassKey)}, {"hall1Key", item(ironKey)},
        {"atriumDarkKey", item(ironKey)}, {"key10", item(brassKey)}, {"key11", item(steelKey)}, {"key12", item(ironKey)},
        {"zodiacAries", item(aries)}, {"zodiacTaurus", item(taurus)}, {"zodiacGemini", item(gemini)},
        {"zodiacCancer", item(cancer)}, {"zodiacLeo", item(leo)}, {"zodiacVirgo", item(virgo)},
        {"zodiacLibra", item(libra)}, {"zodiacScorpio", item(scorpio)}, {"zodiacSagittarius", item(sagittarius)},
        {"zodiacCapricorn", item(capricorn)}, {"zodiacAquarius", item(aquarius)}, {"zodiacPisces", item(pisces)},
        {"brokenGlass", item(brokenGlass)}, {"pen", item(pen)}, {"oilCanDirty", item(oilCan)},
        {"gasCanDirty", item(gasCan)}, {"cinderBlock", item(block)}, {"candle", item(candleItem)},
        {"placemat", item(placemat)}, {"plate", item(plate)}, {"fork", item(fork)}, {"fork2", item(fork)},
        {"diningKnife", item(tableKnife)}, {"diningKnife2", item(tableKnife)}, {"spoon", item(spoon)},
        {"spoon2", item(spoon)}, {"glass", item(wineGlass)}, {"glass2", item(wineGlass)}, {"mug", item(mug)},
        {"mug2", item(mug)}, {"doorHandle", item(doorHandle)}, {"musicboxFigure", item(dancer)},
        {"bombSuitcase", item(suitcase)}, {"wordList", item(sheet)}, {"chessNumbers", item(sheet)},
        {"gogOff", item(goggles)}, {"gogOn", item(goggles)}, {"batteryAA", item(battery)}, {"batteryAA2", item(battery)},
        {"pitcher", item(pitcher)}, {"pitcherFull", item(pitcher)}, {"axe", item(axe)}, {"hammerSledge", item(sledge)},
        {"woodPlank", item(plank)}, {"firewood", item(firewood)}, {"greenGem", item(gem)},
    };
}
