// What stands in a house: doors, cabinets, tables, chairs, pictures, plants, lamps.
#include "Noise.h"
#include "Things.h"

using namespace stuff;

namespace {

void frameAround(const Model& m, float border, float depth, const Material& material) {
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (m.width - border) / 2, 0, -depth, border, m.height, depth + 0.02f, material);
    }
    m.box(0, m.height - border, -depth - 0.01f, m.width, border, depth + 0.03f, material);
}

void door(const Model& m) {
    const float border = std::min(0.09f, m.width * 0.09f);
    frameAround(m, border, 0.05f, darkWood(1.2f));
    const float w = m.width - 2 * border, h = m.height - border;
    if (m.is("open")) {
        m.box(0, 0, -0.01f, w, h, 0.05f, black());
        m.turned({-w / 2 + 0.05f, h / 2, -w * 0.35f}, {w * 0.8f, h, 0.045f}, {78, 0, 0}, wood(1.1f));
        return;
    }
    m.box(0, 0, -0.015f, w, h, 0.05f, wood(1.15f));
    for (float x : {-0.25f, 0.25f}) {
        for (const auto& [y, part] : {std::pair{0.07f, 0.36f}, {0.49f, 0.44f}}) {
            m.box(x * w, y * h, -0.025f, w * 0.36f, h * part, 0.02f, wood(0.8f));
            m.box(x * w, (y + 0.03f) * h, -0.035f, w * 0.27f, h * (part - 0.06f), 0.02f, wood(1.25f));
        }
    }
    const float knob = std::min(0.032f, w * 0.05f);
    m.ball(w * 0.42f, h * 0.46f, -0.07f, knob * 2, knob * 2, knob * 2, brass());
    m.box(w * 0.42f, h * 0.40f, -0.032f, knob * 1.6f, h * 0.1f, 0.01f, brass());
}

void opening(const Model& m) {
    m.box(0, 0, -0.03f, m.width, m.height, 0.05f, black());
    // Broken edges, and rubble at the foot.
    Dice dice(5);
    const Material stone{{0.30f, 0.27f, 0.24f}, Pattern::concrete, 1, 0};
    for (int i = 0; i < 46; ++i) {
        const float along = dice(), size = dice(0.05f, 0.17f);
        const int side = static_cast<int>(dice(0, 4));
        const float x = side == 0 ? -0.5f : side == 1 ? 0.5f : along - 0.5f;
        const float y = side == 2 ? 0.0f : side == 3 ? 1.0f : along;
        m.turned({x * m.width, y * m.height, -0.03f}, {size, size * dice(0.4f, 1), 0.08f},
                 {dice(-30, 30), dice(-30, 30), dice(0, 90)}, stone);
    }
}

void crackedPanel(const Model& m) {
    const Material stone{{0.36f, 0.33f, 0.29f}, Pattern::bricks, 1, 0};
    m.box(0, 0, -0.015f, m.width, m.height, 0.03f, stone);
    Dice dice(9);
    for (int crack = 0; crack < 5; ++crack) {
        Vec at{dice(-0.4f, 0.4f) * m.width, m.height, -0.018f};
        for (int piece = 0; piece < 9; ++piece) {
            const Vec next = at + Vec{dice(-0.08f, 0.08f) * m.width, -m.height / 9, 0};
            m.rod(at, next, 0.006f, black());
            at = next;
        }
    }
}

// Nothing stands in it: the room itself is long then.
void corridor(const Model&) {}

void painting(const Model& m) {
    const float border = 0.1f * std::min(m.width, m.height);
    m.box(0, 0, -0.03f, m.width, m.height, 0.03f, darkWood());
    frameAround(m, border, 0.06f, {{0.42f, 0.30f, 0.13f}, Pattern::metal, 1, 0.45f});
    m.box(0, 0, -0.06f, m.width, border, 0.05f, {{0.42f, 0.30f, 0.13f}, Pattern::metal, 1, 0.45f});
    const float w = m.width - 2 * border, h = m.height - 2 * border;
    m.box(0, border, -0.035f, w, h, 0.01f, {{0.12f, 0.10f, 0.07f}, Pattern::wet, 1, 0.15f});
    if (m.is("flipped") || m.is("empty")) return;
    // A sitter without a face.
    const Material robe{{0.05f, 0.045f, 0.05f}, Pattern::wet, 1, 0.1f};
    m.ball(0, border + h * 0.1f, -0.034f, w * 0.75f, h * 0.62f, 0.012f, robe);
    m.ball(0, border + h * 0.62f, -0.037f, w * 0.25f, h * 0.30f, 0.012f, {{0.45f, 0.36f, 0.28f}, Pattern::wet, 1, 0});
    for (float x : {-0.06f, 0.06f}) {
        m.turned({x * w, border + h * 0.64f, -0.044f}, {w * 0.09f, h * 0.018f, 0.004f}, {0, 0, 25}, black());
        m.turned({x * w, border + h * 0.64f, -0.044f}, {w * 0.09f, h * 0.018f, 0.004f}, {0, 0, -25}, black());
    }
}

void chair(const Model& m) {
    const float height = std::min(m.height, 1.35f), seat = height * 0.42f;
    const float w = std::min(m.width * 0.8f, height * 0.6f), d = m.depth * 0.9f;
    for (float x : {-0.46f, 0.46f}) {
        m.post(x * w, 0, 0.05f, 0.032f, seat * 1.5f, darkWood(1.3f));
        m.post(x * w, 0, d, 0.035f, height, darkWood(1.3f));
        m.box(x * w, seat * 1.5f, 0, 0.09f, 0.035f, d, darkWood(1.4f));
        // Straps hang from the arms.
        m.turned({x * w, seat * 1.42f, d * 0.25f}, {0.11f, 0.09f, 0.07f}, {0, 8, 0}, cloth({0.20f, 0.12f, 0.07f}));
        m.turned({x * w * 1.1f, seat * 1.1f, d * 0.2f}, {0.035f, seat * 0.7f, 0.01f}, {0, 0, x * 12}, cloth({0.20f, 0.12f, 0.07f}));
    }
    m.box(0, seat, 0, w, 0.06f, d, wood());
    for (int i = 0; i < 5; ++i) m.box((static_cast<float>(i) - 2) * w * 0.2f, seat, d - 0.02f, w * 0.13f, height * 0.5f, 0.03f, wood(0.9f));
    m.box(0, height * 0.9f, d - 0.035f, w * 1.06f, height * 0.1f, 0.05f, darkWood(1.5f));
}

void table(const Model& m) {
    const float height = std::min(m.height, 0.86f), top = height - 0.05f;
    m.box(0, top, 0, m.width, 0.05f, m.depth, wood());
    m.box(0, top - 0.11f, 0.04f, m.width * 0.94f, 0.11f, m.depth * 0.9f, wood(0.7f));
    for (float x : {-0.45f, 0.45f}) {
        for (float z : {0.08f, 0.9f}) m.post(x * m.width, 0, z * m.depth, 0.035f, top, darkWood(1.2f), 1.3f);
    }
    if (m.height < 1.2f) return;
    // Where it reaches higher, something stands on it.
    for (float x : {-0.3f, -0.24f, 0.33f}) {
        m.post(x * m.width, height, m.depth * 0.5f, 0.022f, 0.1f + 0.2f * std::abs(x), paint({0.6f, 0.55f, 0.42f}));
    }
    m.turned({m.width * 0.05f, height + 0.03f, m.depth * 0.35f}, {0.3f, 0.05f, 0.2f}, {15, 0, 0}, cloth({0.17f, 0.05f, 0.04f}));
    m.turned({m.width * 0.05f, height + 0.075f, m.depth * 0.35f}, {0.26f, 0.04f, 0.18f}, {-8, 0, 0}, cloth({0.06f, 0.08f, 0.05f}));
}

void lamp(const Model& m) {
    const float radius = std::min(m.width, m.height) * 0.28f;
    m.rod({0, m.height * 3, 0}, {0, m.height * 0.7f, 0}, 0.008f, black());
    m.post(0, m.height * 0.42f, 0, radius * 1.7f, m.height * 0.32f, iron(1.2f), 0.3f);
    m.ball(0, m.height * 0.36f, 0, radius * 1.5f, radius * 1.5f, radius * 1.5f, glowing({1.0f, 0.72f, 0.38f}, m.is("off") ? 0.05f : 4.0f));
    if (!m.is("off")) m.light(0, m.height * 0.25f, -0.05f, {1.6f, 1.05f, 0.5f}, 0.12f, true);
}

void window(const Model& m) {
    m.box(0, 0, -0.015f, m.width, m.height, 0.02f, {{0.035f, 0.05f, 0.075f}, Pattern::wet, 1, 0.9f, 0.35f});
    frameAround(m, 0.07f, 0.06f, wood(0.9f));
    m.box(0, 0, -0.08f, m.width * 1.05f, 0.06f, 0.09f, wood(0.9f));
    m.box(0, 0, -0.04f, 0.035f, m.height, 0.04f, wood(0.9f));
    for (float y : {0.35f, 0.68f}) m.box(0, y * m.height, -0.04f, m.width, 0.03f, 0.04f, wood(0.9f));
}

void cabinet(const Model& m) {
    m.box(0, 0, 0, m.width, m.height, m.depth, darkWood(1.4f));
    m.box(0, m.height - 0.04f, -0.03f, m.width * 1.03f, 0.05f, m.depth, darkWood(1.1f));
    const float w = m.width / 2 - 0.03f, h = m.height - 0.14f;
    if (m.is("open")) {
        m.box(0, 0.07f, -0.004f, m.width - 0.06f, h, 0.01f, black());
        m.box(0, 0.07f + h * 0.5f, -0.01f, m.width - 0.06f, 0.025f, 0.02f, wood(0.7f));
        for (float side : {-1.0f, 1.0f}) {
            m.turned({side * (m.width / 2 + w * 0.1f), 0.07f + h / 2, -w * 0.45f}, {0.025f, h, w * 0.95f}, {side * 14, 0, 0}, wood());
        }
        return;
    }
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w / 2 + 0.01f), 0.07f, -0.02f, w, h, 0.022f, wood(0.95f));
        m.box(side * (w / 2 + 0.01f), 0.07f + h * 0.08f, -0.03f, w * 0.74f, h * 0.84f, 0.015f, wood(0.65f));
        m.ball(side * 0.06f, m.height * 0.5f, -0.045f, 0.035f, 0.035f, 0.035f, brass());
    }
}

void drawer(const Model& m) {
    const float out = m.is("open") ? m.depth * 0.8f : 0.02f;
    m.box(0, 0, 0.005f, m.width, m.height, m.depth, darkWood(1.2f));
    if (m.is("open")) m.box(0, m.height * 0.08f, 0, m.width * 0.95f, m.height * 0.86f, 0.01f, black());
    m.box(0, m.height * 0.06f, -out, m.width * 0.94f, m.height * 0.86f, 0.03f, wood());
    if (m.is("open")) {
        for (float side : {-1.0f, 1.0f}) m.box(side * m.width * 0.45f, m.height * 0.1f, -out, 0.02f, m.height * 0.6f, out, wood(0.7f));
        m.box(0, m.height * 0.1f, -out, m.width * 0.9f, 0.015f, out, wood(0.5f));
    }
    for (float x : {-0.2f, 0.2f}) m.ball(x * m.width, m.height * 0.5f, -out - 0.02f, 0.04f, 0.04f, 0.04f, brass());
}

void shelf(const Model& m) {
    m.box(0, 0, m.depth - 0.02f, m.width, m.height, 0.02f, darkWood(0.8f));
    for (float side : {-1.0f, 1.0f}) m.box(side * (m.width / 2 - 0.015f), 0, 0, 0.03f, m.height, m.depth, darkWood(1.3f));
    const int boards = std::max(2, static_cast<int>(m.height / 0.34f));
    Dice dice(31);
    for (int i = 0; i <= boards; ++i) {
        const float y = (m.height - 0.03f) * static_cast<float>(i) / static_cast<float>(boards);
        m.box(0, y, 0, m.width, 0.03f, m.depth, darkWood(1.4f));
        if (i == boards || m.is("empty")) continue;
        const float room = m.height / static_cast<float>(boards) - 0.06f;
        for (float x = -m.width / 2 + 0.05f; x < m.width / 2 - 0.08f;) {
            const float thick = dice(0.02f, 0.055f), tall = room * dice(0.6f, 0.95f);
            if (dice() > 0.12f) {
                const Vec color = mix({0.20f, 0.05f, 0.04f}, {0.10f, 0.11f, 0.07f}, dice()) * dice(0.6f, 1.6f);
                m.turned({x + thick / 2, y + 0.03f + tall / 2, m.depth * 0.45f}, {thick, tall, m.depth * 0.7f}, {0, 0, dice() > 0.9f ? 12.0f : 0}, paint(color));
            }
            x += thick + 0.004f;
        }
    }
}

void plant(const Model& m) {
    const float pot = std::min(m.height * 0.22f, m.width * 0.4f);
    m.post(0, 0, m.depth / 2, pot * 0.62f, pot, {{0.27f, 0.15f, 0.10f}, Pattern::concrete, 1, 0.1f}, 1.3f);
    Dice dice(77);
    for (int i = 0; i < 46; ++i) {
        const float turn = dice(0, 6.28f), rise = dice(0.35f, 1), spread = dice(0.25f, 0.5f) * m.width;
        const Vec root{0, pot, m.depth / 2};
        const Vec tip{std::cos(turn) * spread, pot + (m.height - pot) * rise, m.depth / 2 + std::sin(turn) * spread * 0.5f};
        const Vec bend = mix(root, tip, 0.6f) + Vec{0, m.height * 0.12f, 0};
        m.rod(root, bend, 0.007f, leaf(0.7f));
        m.turned(mix(bend, tip, 0.5f), {0.05f + 0.04f * dice(), length(tip - bend) * 1.25f, 0.006f}, {dice(0, 180), dice(-30, 30), std::atan2(bend.x - tip.x, tip.y - bend.y) * 57.3f}, leaf(dice(0.7f, 1.6f)));
    }
}

void bed(const Model& m) {
    m.box(0, 0.12f, 0, m.width, m.height * 0.3f, m.depth, iron());
    m.box(0, m.height * 0.38f, -0.02f, m.width * 0.97f, m.height * 0.24f, m.depth, cloth({0.42f, 0.39f, 0.33f}));
    m.ball(-m.width * 0.36f, m.height * 0.68f, m.depth * 0.5f, m.width * 0.24f, m.height * 0.2f, m.depth * 0.7f, cloth({0.55f, 0.52f, 0.45f}));
    for (float x : {-0.49f, 0.49f}) {
        for (float z : {0.02f, 0.98f}) m.post(x * m.width, 0, z * m.depth, 0.025f, m.height * (x < 0 ? 1.0f : 0.75f), iron(1.3f));
    }
}

void mirror(const Model& m) {
    m.box(0, 0, -0.02f, m.width, m.height, 0.02f, {{0.17f, 0.19f, 0.20f}, Pattern::wet, 1, 0.95f});
    frameAround(m, 0.05f, 0.05f, brass());
    m.box(0, 0, -0.05f, m.width, 0.05f, 0.04f, brass());
    Dice dice(3);
    for (int i = 0; i < 7; ++i) {
        const Vec at{m.width * 0.1f, m.height * 0.62f, -0.022f};
        m.rod(at, at + Vec{dice(-0.5f, 0.4f) * m.width, dice(-0.5f, 0.35f) * m.height, 0}, 0.0025f, black());
    }
}

void firePlace(const Model& m) {
    const Material stone{{0.33f, 0.29f, 0.26f}, Pattern::bricks, 1, 0.05f};
    const float side = m.width * 0.2f, top = m.height * 0.27f;
    for (float x : {-1.0f, 1.0f}) m.box(x * (m.width - side) / 2, 0, -0.12f, side, m.height, 0.14f, stone);
    m.box(0, m.height - top, -0.12f, m.width, top, 0.14f, stone);
    m.box(0, m.height * 0.96f, -0.2f, m.width * 1.08f, m.height * 0.05f, 0.22f, darkWood(1.5f));
    m.box(0, 0, -0.01f, m.width - 2 * side, m.height - top, 0.02f, black());
    for (float x : {-0.14f, 0.02f, 0.15f}) m.rod({(x - 0.1f) * m.width, 0.07f, -0.05f}, {(x + 0.12f) * m.width, 0.11f, -0.1f}, 0.035f, wood(0.4f));
    if (m.is("out") || m.is("unlit")) return;
    Dice dice(13);
    for (int i = 0; i < 26; ++i) {
        const float x = dice(-0.2f, 0.2f) * m.width, tall = m.height * dice(0.12f, 0.42f) * (1 - 2.6f * std::abs(x) / m.width);
        m.rod({x, 0.08f, -0.07f}, {x + dice(-0.04f, 0.04f), 0.08f + tall, -0.07f}, 0.03f, glowing(mix({1, 0.22f, 0.03f}, {1, 0.62f, 0.2f}, dice()), 2.6f), 0.05f);
    }
    m.light(0, m.height * 0.3f, -0.5f, {3.4f, 1.35f, 0.35f}, 0.2f, true);
}

void curtain(const Model& m) {
    for (int i = 0; i < 14; ++i) {
        const float x = (static_cast<float>(i) + 0.5f) / 14 - 0.5f;
        m.rod({x * m.width, 0, 0.04f}, {x * m.width, m.height, 0.04f}, m.width / 22, cloth({0.22f, 0.035f, 0.03f}));
    }
    m.rod({-m.width * 0.55f, m.height, 0}, {m.width * 0.55f, m.height, 0}, 0.02f, brass());
}

void piano(const Model& m) {
    const Material black1{{0.022f, 0.02f, 0.022f}, Pattern::plain, 1, 0.8f};
    m.box(0, 0, 0.25f, m.width, m.height, m.depth - 0.25f, black1);
    const float keys = m.height * 0.52f;
    m.box(0, keys - 0.1f, 0, m.width, 0.1f, 0.3f, black1);
    m.box(0, keys, 0.02f, m.width * 0.9f, 0.018f, 0.2f, enamel(1.2f));
    const int count = 36;
    for (int i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) / count - 0.5f) * m.width * 0.9f;
        m.box(x, keys + 0.0181f, 0.02f, 0.002f, 0.001f, 0.2f, black());
        const int note = i % 7;
        if (note != 2 && note != 6) m.box(x + m.width * 0.9f / count, keys + 0.018f, 0.1f, m.width * 0.55f / count, 0.014f, 0.12f, black());
    }
    for (float x : {-0.45f, 0.45f}) m.post(x * m.width, 0, 0.06f, 0.04f, keys - 0.1f, black1);
    m.turned({0, m.height * 0.75f, 0.235f}, {m.width * 0.26f, m.height * 0.2f, 0.006f}, {0, -9, 0}, paper());
}

void horse(const Model& m) {
    const Material coat{{0.62f, 0.56f, 0.48f}, Pattern::wet, 1, 0.4f};
    const float h = m.height, w = m.width;
    m.rod({0, 0, 0.2f}, {0, h * 1.4f, 0.2f}, 0.022f, brass());
    m.ball(0, h * 0.52f, 0.2f, w * 0.62f, h * 0.28f, 0.3f, coat);
    m.rod({-w * 0.24f, h * 0.58f, 0.2f}, {-w * 0.38f, h * 0.88f, 0.2f}, w * 0.1f, coat, 0.7f);
    m.turned({-w * 0.45f, h * 0.88f, 0.2f}, {w * 0.26f, h * 0.12f, 0.12f}, {0, 0, 25}, coat);
    m.ball(-w * 0.43f, h * 0.91f, 0.12f, 0.03f, 0.03f, 0.03f, black());
    for (float x : {-0.2f, -0.12f, 0.14f, 0.22f}) {
        const float knee = x < 0 ? -0.1f : 0.08f;
        m.rod({x * w, h * 0.46f, 0.2f}, {(x + knee) * w, h * 0.25f, 0.2f}, w * 0.035f, coat);
        m.rod({(x + knee) * w, h * 0.25f, 0.2f}, {(x + knee * 0.3f) * w, h * 0.06f, 0.2f}, w * 0.025f, coat);
    }
    m.rod({w * 0.3f, h * 0.56f, 0.2f}, {w * 0.46f, h * 0.3f, 0.2f}, w * 0.045f, darkWood(2), 0.3f);
    m.box(0, h * 0.62f, 0.1f, w * 0.24f, h * 0.06f, 0.22f, paint({0.35f, 0.03f, 0.03f}, 0.4f));
}

void clockFace(const Model& m) {
    const float radius = std::min(m.width, m.height) / 2, y = m.height / 2;
    m.rod({0, y, -0.05f}, {0, y, 0}, radius, darkWood(1.6f));
    m.rod({0, y, -0.056f}, {0, y, -0.04f}, radius * 0.86f, enamel());
    for (int hour = 0; hour < 12; ++hour) {
        const float turn = static_cast<float>(hour) * 0.5236f;
        m.turned({std::sin(turn) * radius * 0.72f, y + std::cos(turn) * radius * 0.72f, -0.058f}, {radius * 0.04f, radius * 0.15f, 0.004f}, {0, 0, -static_cast<float>(hour) * 30}, black());
    }
    m.turned({radius * 0.16f, y + radius * 0.16f, -0.061f}, {radius * 0.06f, radius * 0.48f, 0.004f}, {0, 0, -45}, black());
    m.turned({-radius * 0.05f, y + radius * 0.26f, -0.063f}, {radius * 0.04f, radius * 0.6f, 0.004f}, {0, 0, 10}, black());
}

void candle(const Model& m) {
    const float radius = std::min(m.width * 0.3f, m.height * 0.16f);
    m.post(0, 0, 0, radius * 1.5f, m.height * 0.06f, brass());
    m.post(0, m.height * 0.05f, 0, radius, m.height * 0.62f, enamel(1.1f));
    if (m.is("out")) return;
    m.ball(0, m.height * 0.8f, 0, radius * 0.8f, m.height * 0.26f, radius * 0.8f, glowing({1, 0.6f, 0.2f}, 4));
    m.light(0, m.height, -0.1f, {1.1f, 0.62f, 0.22f}, 0.05f);
}

void stairs(const Model& m) {
    constexpr int count = 9;
    for (int i = 0; i < count; ++i) {
        const float share = static_cast<float>(i) / count;
        m.box(0, share * m.height, share * m.depth, m.width, m.height / count, m.depth * (1 - share), wood(0.9f));
    }
    for (float x : {-0.5f, 0.5f}) {
        m.rod({x * m.width, m.height * 0.32f, 0}, {x * m.width, m.height * 1.3f, m.depth}, 0.03f, darkWood(1.6f));
        for (int i = 0; i < count; i += 2) {
            const float share = static_cast<float>(i) / count;
            m.post(x * m.width, share * m.height, share * m.depth, 0.013f, m.height * 0.33f, darkWood(1.5f));
        }
    }
}

void cradle(const Model& m) {
    m.box(0, m.height * 0.3f, 0, m.width, m.height * 0.06f, m.depth, wood());
    for (int i = 0; i <= 9; ++i) {
        const float x = (static_cast<float>(i) / 9 - 0.5f) * m.width;
        for (float z : {0.0f, 1.0f}) m.post(x, m.height * 0.3f, z * m.depth, 0.012f, m.height * 0.6f, enamel(0.9f));
    }
    for (float z : {0.0f, 1.0f}) m.box(0, m.height * 0.9f, z * m.depth - 0.015f, m.width, 0.035f, 0.03f, enamel(0.9f));
    m.ball(0, m.height * 0.4f, m.depth / 2, m.width * 0.85f, m.height * 0.24f, m.depth * 0.8f, cloth({0.5f, 0.43f, 0.42f}));
    for (float x : {-0.45f, 0.45f}) m.post(x * m.width, 0, m.depth / 2, 0.03f, m.height * 0.3f, wood());
}

void toy(const Model& m) {
    const Vec colors[] = {{0.45f, 0.05f, 0.04f}, {0.06f, 0.12f, 0.36f}, {0.5f, 0.36f, 0.05f}, {0.07f, 0.28f, 0.08f}};
    const float side = std::min(m.width / 2.4f, m.height / 2.2f);
    for (int i = 0; i < 4; ++i) {
        const float x = (i % 2 == 0 ? -0.55f : 0.6f) * side, y = i < 2 ? 0 : side;
        m.turned({x * (i < 2 ? 1 : 0.4f), y + side / 2, side}, {side, side, side}, {17.0f * static_cast<float>(i) - 20, 0, 0}, paint(colors[i], 0.3f));
    }
}

void rug(const Model& m) {
    m.box(0, 0, 0, m.width, 0.012f, m.depth, {{0.24f, 0.06f, 0.05f}, Pattern::carpet, 1, 0});
}

}  // namespace

Things furniture() {
    using enum Thing::Placing;
    return {
        {"door", {wall, 0.05f, door}},
        {"opening in the wall", {wall, 0.05f, opening}},
        {"cracked panel", {wall, 0.03f, crackedPanel}},
        {"corridor", {ceiling, 0.1f, corridor}},
        {"painting", {wall, 0.04f, painting}},
        {"window", {wall, 0.04f, window}},
        {"mirror", {wall, 0.04f, mirror}},
        {"wall clock", {wall, 0.05f, clockFace}},
        {"fire place", {wall, 0.1f, firePlace}},
        {"curtain", {wall, 0.1f, curtain}},
        {"shelf", {floor, 0.3f, shelf}},
        {"cabinet", {floor, 0.45f, cabinet}},
        {"drawer", {floor, 0.4f, drawer}},
        {"chair", {floor, 0.55f, chair}},
        {"table", {floor, 0.8f, table}},
        {"bed", {floor, 0.9f, bed}},
        {"cradle", {floor, 0.6f, cradle}},
        {"plant", {floor, 0.5f, plant}},
        {"piano", {floor, 0.7f, piano}},
        {"horse", {floor, 0.4f, horse}},
        {"stairs", {floor, 1.6f, stairs}},
        {"toy", {floor, 0.3f, toy}},
        {"rug", {lies, 1.2f, rug}},
        {"lamp", {ceiling, 0.2f, lamp}},
        {"candle", {held, 0.1f, candle}},
    };
}
