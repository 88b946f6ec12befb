// What belongs to hospitals, lifts, kitchens and machines.
#include "Noise.h"
#include "Things.h"

using namespace stuff;

namespace {

void screen(const Model& m, const Vec& color) {
    m.box(0, 0, -0.012f, m.width, m.height, 0.012f, glowing(color, 0.55f));
    for (float y = 0.1f; y < 0.9f; y += 0.13f) {
        const float length = 0.35f + 0.5f * noiseAt(static_cast<int>(y * 100), 3);
        m.box((length - 1) * 0.42f * m.width, y * m.height, -0.014f, m.width * 0.84f * length, m.height * 0.035f, 0.002f, glowing(color * 3.2f, 1.4f));
    }
    m.light(0, m.height / 2, -0.35f, color * 1.2f, 0.1f);
}

void elevator(const Model& m) {
    const float border = m.width * 0.09f, top = m.height * 0.1f;
    const float w = m.width - 2 * border, h = m.height - top;
    for (float side : {-1.0f, 1.0f}) m.box(side * (m.width - border) / 2, 0, -0.06f, border, m.height, 0.08f, steel(0.55f));
    m.box(0, h, -0.065f, m.width, top, 0.085f, steel(0.6f));
    m.box(0, h + top * 0.25f, -0.07f, w * 0.3f, top * 0.5f, 0.01f, black());
    for (int i = 0; i < 3; ++i) m.box((static_cast<float>(i) - 1) * w * 0.08f, h + top * 0.36f, -0.073f, w * 0.045f, top * 0.28f, 0.004f, glowing({0.9f, 0.12f, 0.05f}, i == 1 ? 3.0f : 0.2f));
    m.box(0, 0, -0.01f, w, h, 0.01f, black());
    if (m.is("open")) {
        // The car behind the doors.
        const Material wall = steel(0.28f);
        m.box(0, h * 0.03f, -0.013f, w * 0.8f, h * 0.9f, 0.004f, wall);
        m.box(0, 0, -0.016f, w * 0.94f, h * 0.05f, 0.006f, steel(0.7f));
        for (float x : {-0.2f, 0.0f, 0.2f}) m.box(x * w, h * 0.08f, -0.0165f, w * 0.006f, h * 0.82f, 0.004f, black());
        m.box(0, h * 0.9f, -0.017f, w * 0.42f, h * 0.035f, 0.004f, glowing({1, 0.92f, 0.7f}, 2.5f));
        for (float side : {-1.0f, 1.0f}) m.box(side * w * 0.465f, 0, -0.03f, w * 0.07f, h, 0.03f, steel());
        m.light(0, h * 0.7f, -0.4f, {1.5f, 1.35f, 1.0f}, 0.15f);
        return;
    }
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * w * 0.252f, 0, -0.03f, w * 0.49f, h, 0.03f, steel(0.9f));
        m.box(side * w * 0.252f, h * 0.42f, -0.036f, w * 0.49f, 0.012f, 0.01f, steel(0.4f));
    }
    m.box(0, 0, -0.033f, w * 0.012f, h, 0.01f, black());
}

void elevatorButton(const Model& m) {
    m.box(0, 0, -0.02f, m.width, m.height, 0.02f, steel(0.8f));
    const float radius = std::min(m.width, m.height) * 0.26f;
    for (float y : {0.28f, 0.72f}) {
        m.rod({0, y * m.height, -0.045f}, {0, y * m.height, -0.02f}, radius, black());
        m.rod({0, y * m.height, -0.052f}, {0, y * m.height, -0.04f}, radius * 0.7f, glowing({1, 0.35f, 0.08f}, 1.3f));
    }
}

void cubbies(const Model& m) {
    const int columns = std::max(1, static_cast<int>(m.width / 0.62f)), rows = std::max(1, static_cast<int>(m.height / 0.55f));
    m.box(0, 0, -0.01f, m.width, m.height, 0.03f, steel(0.45f));
    const float w = m.width / static_cast<float>(columns), h = m.height / static_cast<float>(rows);
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const float x = (static_cast<float>(column) + 0.5f) * w - m.width / 2, y = static_cast<float>(row) * h;
            m.box(x, y + h * 0.05f, -0.05f, w * 0.9f, h * 0.9f, 0.045f, steel(0.85f + 0.3f * noiseAt(column, row)));
            m.box(x, y + h * 0.68f, -0.056f, w * 0.34f, h * 0.15f, 0.01f, paper());
            m.box(x, y + h * 0.30f, -0.10f, w * 0.3f, h * 0.07f, 0.03f, steel(1.2f));
            for (float side : {-1.0f, 1.0f}) m.box(x + side * w * 0.14f, y + h * 0.30f, -0.08f, w * 0.03f, h * 0.07f, 0.04f, steel(1.1f));
        }
    }
}

void morgueDrawer(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, 0, -0.02f, w, h, 0.04f, steel(0.5f));
    if (!m.is("open")) {
        m.box(0, h * 0.04f, -0.09f, w * 0.94f, h * 0.92f, 0.08f, steel());
        m.box(0, h * 0.68f, -0.096f, w * 0.36f, h * 0.16f, 0.01f, paper());
        m.box(0, h * 0.32f, -0.15f, w * 0.34f, h * 0.07f, 0.03f, steel(1.25f));
        for (float side : {-1.0f, 1.0f}) m.box(side * w * 0.16f, h * 0.32f, -0.13f, w * 0.03f, h * 0.07f, 0.05f, steel(1.1f));
        m.rod({w * 0.3f, h * 0.5f, -0.1f}, {w * 0.3f, h * 0.5f, -0.08f}, 0.018f, brass());
        return;
    }
    // The hatch hangs open and the tray stands out of the dark.
    m.box(0, h * 0.04f, -0.025f, w * 0.92f, h * 0.92f, 0.01f, black());
    m.turned({-w * 0.58f, h * 0.5f, -w * 0.32f}, {w * 0.9f, h * 0.92f, 0.05f}, {70, 0, 0}, steel(0.9f));
    m.box(0, h * 0.2f, -0.75f, w * 0.78f, h * 0.06f, 0.75f, steel(0.8f));
    for (float side : {-1.0f, 1.0f}) m.box(side * w * 0.39f, h * 0.2f, -0.75f, w * 0.03f, h * 0.13f, 0.75f, steel(1.1f));
    m.box(0, h * 0.2f, -0.77f, w * 0.8f, h * 0.15f, 0.02f, steel(1.1f));
}

// Saws, knives, hooks and hammers in rows on a board.
void instruments(const Model& m) {
    m.box(0, 0, -0.02f, m.width, m.height, 0.02f, steel(0.45f));
    const int rows = std::max(1, static_cast<int>(std::lround(m.height / 0.55f)));
    const int columns = std::max(3, static_cast<int>(std::lround(m.width / 0.16f)));
    const float cell = m.height / static_cast<float>(rows), room = m.width / static_cast<float>(columns);
    const float size = std::min(cell * 0.8f, room * 3.4f);
    Dice dice(8);
    for (int row = 0; row < rows; ++row) {
        const float rail = m.height - (static_cast<float>(row) + 0.1f) * cell;
        m.rod({-m.width * 0.48f, rail, -0.035f}, {m.width * 0.48f, rail, -0.035f}, 0.008f, steel(1.3f));
        for (int column = 0; column < columns; ++column) {
            const float x = (static_cast<float>(column) + 0.5f) * room - m.width / 2, z = -0.05f;
            const float length = size * dice(0.7f, 1), handle = length * 0.4f, tip = rail - length;
            m.rod({x, rail - handle, z}, {x, rail, z}, size * 0.045f, column % 3 == 0 ? darkWood(1.8f) : steel(0.7f));
            switch ((column + row) % 4) {
                case 0:  // a knife
                    m.turned({x, (tip + rail - handle) / 2, z}, {size * 0.1f, length - handle, 0.006f}, {0, 0, 2}, steel(1.5f));
                    break;
                case 1:  // a saw
                    m.turned({x, (tip + rail - handle) / 2, z}, {size * 0.2f, length - handle, 0.006f}, {0, 0, -2}, steel(1.3f));
                    for (int tooth = 0; tooth < 9; ++tooth) m.turned({x + size * 0.1f, tip + (static_cast<float>(tooth) + 0.5f) * (length - handle) / 9, z}, {size * 0.045f, size * 0.045f, 0.006f}, {0, 0, 45}, steel(1.3f));
                    break;
                case 2:  // a hook
                    m.rod({x, tip, z}, {x, rail - handle, z}, size * 0.022f, steel(1.4f));
                    m.rod({x, tip, z}, {x + size * 0.1f, tip + size * 0.05f, z - 0.01f}, size * 0.022f, steel(1.4f), 0.2f);
                    break;
                default:  // pliers
                    for (float side : {-1.0f, 1.0f}) m.rod({x + side * size * 0.05f, tip, z}, {x, rail - handle, z}, size * 0.024f, steel(1.2f));
            }
            if (dice() < 0.25f) m.rod({x, tip - size * 0.01f, z - 0.008f}, {x, tip + length * 0.3f, z - 0.008f}, size * 0.05f, blood(), 0.5f);
        }
    }
}

void sink(const Model& m) {
    const float top = m.height * 0.78f;
    m.box(0, 0, 0.06f, m.width * 0.8f, top * 0.75f, m.depth * 0.8f, steel(0.5f));
    m.box(0, top * 0.75f, 0, m.width, top * 0.25f, m.depth, steel(0.85f));
    m.box(0, top - 0.005f, 0.05f, m.width * 0.84f, 0.012f, m.depth * 0.78f, {{0.10f, 0.10f, 0.10f}, Pattern::wet, 1, 0.6f});
    m.post(0, top, m.depth * 0.88f, 0.02f, m.height * 0.2f, steel(1.3f));
    m.rod({0, m.height * 0.97f, m.depth * 0.88f}, {0, m.height * 0.93f, m.depth * 0.42f}, 0.018f, steel(1.3f));
    for (float side : {-1.0f, 1.0f}) m.ball(side * m.width * 0.13f, top + 0.05f, m.depth * 0.88f, 0.06f, 0.045f, 0.06f, steel(1.2f));
    Dice dice(5);
    for (int i = 0; i < 7; ++i) {
        const float x = m.width * (0.2f + dice(-0.14f, 0.14f)), run = top * dice(0.05f, 0.5f);
        m.rod({x, top - run, 0}, {x, top, 0}, dice(0.003f, 0.011f), blood(), 1.6f);
    }
}

// A basin with a grate; where it stands high, on a base.
void drain(const Model& m) {
    const float w = m.width, d = m.depth;
    if (m.height > 0.2f) {
        m.box(0, -m.height, d * 0.12f, w * 0.9f, m.height, d * 0.76f, steel(0.5f));
        m.box(0, -0.07f, 0, w, 0.07f, d, steel(0.7f));
    }
    m.box(0, 0, 0, w, 0.05f, d, {{0.42f, 0.42f, 0.40f}, Pattern::tiles, 0.35f, 0.3f});
    const bool isEmpty = m.is("empty");
    const Material basin = isEmpty ? Material{{0.30f, 0.24f, 0.22f}, Pattern::tiles, 0.35f, 0.3f} : blood();
    m.box(0, 0.05f, d * 0.1f, w * 0.88f, 0.006f, d * 0.8f, basin);
    for (float side : {-1.0f, 1.0f}) m.box(side * w * 0.47f, 0.05f, 0, w * 0.06f, 0.05f, d, steel(0.7f));
    m.box(0, 0.05f, d * 0.93f, w, 0.05f, d * 0.07f, steel(0.7f));
    m.box(0, 0.05f, 0, w, 0.05f, d * 0.06f, steel(0.8f));
    const float x = w * 0.31f, z = d * 0.52f, radius = std::min(w * 0.075f, d * 0.2f);
    auto disc = [&](float atX, float atZ, float level, float size, const Material& material) {
        m.rod({atX, 0.05f, atZ}, {atX, 0.05f + level, atZ}, size, material);
    };
    disc(x, z, 0.012f, radius, isEmpty ? steel(0.9f) : blood());
    if (!isEmpty) {
        // Where it would run off, if it could.
        disc(x, z, 0.015f, radius * 0.74f, black());
        disc(x, z, 0.017f, radius * 0.68f, blood());
        return;
    }
    for (int i = 0; i < 5; ++i) m.box(x + (static_cast<float>(i) - 2) * radius * 0.34f, 0.0625f, z - radius * 0.65f, radius * 0.15f, 0.002f, radius * 1.3f, black());
    Dice dice(4);
    for (int i = 0; i < 90; ++i) {
        // Smears that thin out away from the grate.
        const float away = dice(0.05f, 1), angle = dice(0, 6.28f), reach = std::min(w * 0.6f, d * 1.2f);
        const float atX = x - std::abs(std::cos(angle)) * away * reach, atZ = z + std::sin(angle) * away * d * 0.36f;
        disc(atX, atZ, 0.0065f + 0.0001f * static_cast<float>(i), dice(0.01f, 0.09f) * (1.1f - away) * std::min(w, 2 * d), blood());
    }
}

void body(const Model& m) {
    const float top = m.height * 0.55f;
    const Material sheet = cloth({0.52f, 0.52f, 0.48f});
    m.box(0, top, 0, m.width, 0.05f, m.depth, steel(0.7f));
    for (float x : {-0.42f, 0.42f}) m.post(x * m.width, 0, m.depth / 2, 0.03f, top, steel(0.6f));
    m.ball(0, top + 0.1f, m.depth / 2, m.width * 0.74f, m.height * 0.38f, m.depth * 0.7f, sheet);
    m.ball(-m.width * 0.37f, top + 0.12f, m.depth / 2, m.width * 0.15f, m.height * 0.34f, m.depth * 0.4f, sheet);
    m.ball(m.width * 0.4f, top + 0.14f, m.depth / 2, m.width * 0.1f, m.height * 0.42f, m.depth * 0.35f, sheet);
    m.box(0, top - m.height * 0.2f, -0.01f, m.width * 0.86f, m.height * 0.24f, 0.012f, sheet);
    m.rod({-m.width * 0.13f, top - m.height * 0.27f, -0.06f}, {-m.width * 0.16f, top + 0.05f, -0.02f}, m.height * 0.035f, skin(), 1.35f);
    for (int i = 0; i < 4; ++i) m.rod({-m.width * 0.13f + (static_cast<float>(i) - 1.5f) * m.height * 0.022f, top - m.height * 0.26f, -0.06f}, {-m.width * 0.125f + (static_cast<float>(i) - 1.5f) * m.height * 0.028f, top - m.height * 0.36f, -0.06f}, m.height * 0.011f, skin());
    m.ball(-m.width * 0.36f, top + m.height * 0.14f, m.depth * 0.2f, m.width * 0.1f, m.height * 0.13f, m.depth * 0.12f, blood());
}

// The inside of a morgue drawer, with its hatch.
void hatch(const Model& m) {
    m.box(0, 0, -0.02f, m.width, m.height, 0.02f, steel(0.6f));
    if (m.is("open")) {
        m.box(0, 0, -0.03f, m.width, m.height, 0.015f, glowing({0.34f, 0.42f, 0.45f}, 1.2f));
        m.light(0, m.height / 2, -0.4f, {0.55f, 0.65f, 0.7f}, 0.2f);
        return;
    }
    const float gap = m.is("ajar") ? 0.06f : m.is("dented") ? 0.018f : 0.006f;
    const Material rim = m.is("ajar") || m.is("dented") ? glowing({0.5f, 0.62f, 0.66f}, 1.6f) : black();
    m.box(0, 0, -0.03f, m.width, m.height, 0.012f, rim);
    m.turned({gap * 0.4f, m.height / 2, -0.05f}, {m.width - 2 * gap, m.height - 2 * gap, 0.03f}, {m.is("ajar") ? 6.0f : 0, 0, 0}, steel(0.85f));
    if (m.is("ajar") || m.is("dented")) {
        for (float x : {-0.12f, 0.1f}) m.ball(x * m.width, m.height * 0.5f, -0.062f, m.width * 0.24f, m.height * 0.3f, 0.012f, steel(0.45f));
        m.light(0, m.height / 2, -0.3f, Vec{0.7f, 0.85f, 0.9f} * (m.is("ajar") ? 0.16f : 0.05f), 0.1f);
    }
    m.box(0, m.height * 0.12f, -0.07f, m.width * 0.4f, m.height * 0.05f, 0.02f, steel(1.2f));
}

void terminal(const Model& m) {
    m.box(0, 0, 0, m.width, m.height * 0.24f, m.depth, paint({0.22f, 0.21f, 0.18f}));
    m.box(0, m.height * 0.26f, 0.05f, m.width * 0.94f, m.height * 0.72f, m.depth * 0.9f, paint({0.30f, 0.29f, 0.25f}));
    const Model face = m.part(0, m.height * 0.36f, 0.045f, m.width * 0.74f, m.height * 0.5f, 0.01f);
    face.box(0, -0.02f, -0.004f, face.width + 0.05f, face.height + 0.04f, 0.01f, black());
    if (m.is("off")) {
        face.box(0, 0, -0.014f, face.width, face.height, 0.01f, glass());
    } else {
        screen(face, {0.03f, 0.22f, 0.06f});
    }
    m.turned({0, m.height * 0.13f, -0.09f}, {m.width * 0.9f, 0.025f, 0.17f}, {0, -8, 0}, paint({0.26f, 0.25f, 0.22f}));
    for (int row = 0; row < 4; ++row) {
        for (int key = 0; key < 13; ++key) m.box((static_cast<float>(key) / 12 - 0.5f) * m.width * 0.8f, m.height * 0.13f + 0.02f - static_cast<float>(row) * 0.004f, -0.15f + static_cast<float>(3 - row) * 0.035f, m.width * 0.05f, 0.014f, 0.026f, paint({0.42f, 0.40f, 0.34f}));
    }
}

void safe(const Model& m) {
    m.box(0, 0, -0.05f, m.width, m.height, 0.08f, iron(1.3f));
    if (m.is("open")) {
        m.box(0, m.height * 0.07f, -0.055f, m.width * 0.86f, m.height * 0.86f, 0.01f, black());
        m.turned({-m.width * 0.6f, m.height / 2, -m.width * 0.35f}, {m.width * 0.86f, m.height * 0.86f, 0.06f}, {72, 0, 0}, iron(1.6f));
        return;
    }
    m.box(0, m.height * 0.06f, -0.08f, m.width * 0.88f, m.height * 0.88f, 0.04f, iron(1.7f));
    const float pad = std::min(m.width, m.height) * 0.36f;
    m.box(-m.width * 0.12f, m.height * 0.36f, -0.095f, pad, pad * 1.25f, 0.02f, black());
    for (int i = 0; i < 12; ++i) m.box(-m.width * 0.12f + (static_cast<float>(i % 3) - 1) * pad * 0.3f, m.height * 0.36f + pad * (0.08f + 0.29f * static_cast<float>(i / 3)), -0.11f, pad * 0.23f, pad * 0.22f, 0.02f, enamel(0.8f));
    m.rod({m.width * 0.26f, m.height * 0.56f, -0.11f}, {m.width * 0.26f, m.height * 0.56f, -0.08f}, pad * 0.1f, steel());
    m.turned({m.width * 0.26f, m.height * 0.5f, -0.12f}, {pad * 0.1f, pad * 0.55f, 0.02f}, {0, 0, 18}, steel(1.2f));
}

void buttonPanel(const Model& m) {
    m.box(0, 0, -0.025f, m.width, m.height, 0.03f, steel(0.7f));
    const float radius = std::min(m.width / 5, m.height / 7);
    for (int i = 0; i < 6; ++i) {
        const float x = (i % 2 == 0 ? -0.22f : 0.22f) * m.width, y = (0.2f + 0.3f * static_cast<float>(i / 2)) * m.height;
        m.rod({x, y, -0.045f}, {x, y, -0.02f}, radius, black());
        m.rod({x, y, -0.055f}, {x, y, -0.03f}, radius * 0.75f, enamel());
    }
}

void lightSwitch(const Model& m) {
    m.box(0, 0, -0.015f, m.width, m.height, 0.02f, enamel(0.9f));
    m.turned({0, m.height / 2, -0.03f}, {m.width * 0.28f, m.height * 0.42f, 0.03f}, {0, m.is("on") ? -16.0f : 16.0f, 0}, paint({0.12f, 0.11f, 0.1f}, 0.4f));
}

void valve(const Model& m) {
    const float radius = std::min(m.width, m.height) * 0.42f, y = m.height / 2;
    m.rod({0, y, -0.14f}, {0, y, 0}, radius * 0.16f, iron(1.2f));
    for (int i = 0; i < 12; ++i) {
        const float from = static_cast<float>(i) * 0.5236f, to = from + 0.56f;
        m.rod({std::cos(from) * radius, y + std::sin(from) * radius, -0.13f}, {std::cos(to) * radius, y + std::sin(to) * radius, -0.13f}, radius * 0.1f, paint({0.38f, 0.05f, 0.03f}, 0.3f));
        if (i % 4 == 0) m.rod({0, y, -0.13f}, {std::cos(from) * radius, y + std::sin(from) * radius, -0.13f}, radius * 0.07f, paint({0.38f, 0.05f, 0.03f}, 0.3f));
    }
}

void pipes(const Model& m) {
    const int count = std::max(2, static_cast<int>(m.width / 0.16f));
    for (int i = 0; i < count; ++i) {
        const float x = ((static_cast<float>(i) + 0.5f) / static_cast<float>(count) - 0.5f) * m.width, radius = 0.025f + 0.03f * noiseAt(i, 4);
        m.rod({x, 0, -0.05f}, {x, m.height, -0.05f}, radius, iron(0.8f + 0.6f * noiseAt(i, 5)));
        for (float y = 0.2f; y < m.height; y += 0.7f) m.rod({x, y, -0.05f}, {x, y + 0.05f, -0.05f}, radius * 1.35f, iron(1.3f));
    }
}

void vent(const Model& m) {
    m.box(0, 0, -0.01f, m.width, m.height, 0.02f, black());
    const int bars = std::max(4, static_cast<int>(m.height / 0.05f));
    for (int i = 0; i < bars; ++i) m.turned({0, (static_cast<float>(i) + 0.5f) * m.height / static_cast<float>(bars), -0.02f}, {m.width * 0.94f, 0.03f, 0.006f}, {0, 35, 0}, steel(0.6f));
    for (float side : {-1.0f, 1.0f}) m.box(side * m.width * 0.48f, 0, -0.03f, m.width * 0.05f, m.height, 0.03f, steel(0.7f));
}

void stove(const Model& m) {
    m.box(0, 0, 0, m.width, m.height, m.depth, enamel(0.75f));
    m.box(0, m.height * 0.16f, -0.02f, m.width * 0.84f, m.height * 0.5f, 0.03f, black());
    m.box(0, m.height * 0.69f, -0.05f, m.width * 0.74f, 0.025f, 0.03f, steel());
    for (int i = 0; i < 5; ++i) m.rod({(static_cast<float>(i) / 4 - 0.5f) * m.width * 0.8f, m.height * 0.84f, -0.05f}, {(static_cast<float>(i) / 4 - 0.5f) * m.width * 0.8f, m.height * 0.84f, 0}, 0.032f, black());
    for (float x : {-0.24f, 0.24f}) m.rod({x * m.width, m.height, m.depth * 0.4f}, {x * m.width, m.height + 0.02f, m.depth * 0.4f}, m.width * 0.15f, iron());
}

void toilet(const Model& m) {
    m.box(0, m.height * 0.45f, m.depth * 0.7f, m.width * 0.9f, m.height * 0.55f, m.depth * 0.3f, enamel());
    m.post(0, 0, m.depth * 0.4f, m.width * 0.26f, m.height * 0.34f, enamel(0.9f), 1.3f);
    m.ball(0, m.height * 0.4f, m.depth * 0.36f, m.width * 0.86f, m.height * 0.26f, m.depth * 0.8f, enamel());
    m.ball(0, m.height * 0.47f, m.depth * 0.34f, m.width * 0.6f, m.height * 0.16f, m.depth * 0.56f, {{0.07f, 0.06f, 0.04f}, Pattern::wet, 1, 0.7f});
}

void bath(const Model& m) {
    m.box(0, m.height * 0.12f, 0, m.width, m.height * 0.88f, m.depth, enamel(0.95f));
    m.box(0, m.height * 0.965f, m.depth * 0.1f, m.width * 0.9f, m.height * 0.05f, m.depth * 0.8f, m.is("blood") ? blood() : Material{{0.09f, 0.10f, 0.09f}, Pattern::wet, 1, 0.85f});
    for (float x : {-0.44f, 0.44f}) m.ball(x * m.width, m.height * 0.07f, 0.06f, 0.09f, 0.14f, 0.09f, brass());
    m.post(m.width * 0.4f, m.height, m.depth * 0.5f, 0.018f, m.height * 0.3f, brass());
}

void chalkBoard(const Model& m) {
    m.box(0, 0, -0.03f, m.width, m.height, 0.03f, wood(0.9f));
    m.box(0, m.height * 0.05f, -0.035f, m.width * 0.95f, m.height * 0.9f, 0.01f, paint({0.03f, 0.055f, 0.045f}));
    Dice dice(21);
    for (float y = 0.2f; y < 0.9f; y += 0.14f) {
        for (float x = -0.42f; x < 0.36f;) {
            const float long1 = dice(0.03f, 0.1f);
            m.turned({(x + long1 / 2) * m.width, (y + dice(-0.01f, 0.01f)) * m.height, -0.037f}, {long1 * m.width, 0.012f, 0.003f}, {0, 0, dice(-9, 9)}, enamel(0.75f));
            x += long1 + dice(0.015f, 0.04f);
        }
    }
}

void crate(const Model& m) {
    m.box(0, 0, 0, m.width, m.height, m.depth, wood(0.9f));
    for (float x : {-0.47f, 0.47f}) m.box(x * m.width, 0, -0.015f, m.width * 0.08f, m.height, 0.02f, wood(1.3f));
    for (float y : {0.0f, 0.92f}) m.box(0, y * m.height, -0.02f, m.width, m.height * 0.08f, 0.02f, wood(1.3f));
    m.turned({0, m.height / 2, -0.01f}, {m.width * 1.15f, m.height * 0.08f, 0.015f}, {0, 0, 40}, wood(1.2f));
}

void operatingLamp(const Model& m) {
    m.rod({0, m.height * 2.5f, 0}, {0, m.height * 0.8f, 0}, 0.03f, steel());
    m.rod({0, m.height * 0.35f, -0.05f}, {0, m.height * 0.8f, 0.03f}, m.width * 0.48f, steel(0.9f), 0.35f);
    for (int i = 0; i < 6; ++i) {
        const float turn = static_cast<float>(i) * 1.0472f;
        m.ball(std::cos(turn) * m.width * 0.28f, m.height * 0.34f + std::sin(turn) * m.height * 0.12f, -0.08f, m.width * 0.15f, m.width * 0.12f, 0.05f, glowing({1, 0.97f, 0.86f}, m.is("off") ? 0.05f : 4.0f));
    }
    if (!m.is("off")) m.light(0, m.height * 0.1f, -0.1f, {2.4f, 2.3f, 2.0f}, 0.25f, true);
}

// Bright patches where light falls through something that has opened.
void lightPatch(const Model& m) {
    const float near = std::min(m.width, m.height) * 0.45f;
    m.light(0, m.height / 2, -near, Vec{0.9f, 0.95f, 1.0f} * (2.2f * near * near), near * 0.3f);
}

}  // namespace

Things fittings() {
    using enum Thing::Placing;
    return {
        {"elevator", {wall, 0.08f, elevator}},
        {"elevator button", {wall, 0.04f, elevatorButton}},
        {"cubbies", {wall, 0.06f, cubbies}},
        {"morgue drawer", {wall, 0.1f, morgueDrawer}},
        {"instruments", {wall, 0.06f, instruments}},
        {"sink", {floor, 0.5f, sink}},
        {"drain", {lies, 1.0f, drain}},
        {"dead body", {floor, 0.7f, body}},
        {"hatch", {wall, 0.05f, hatch}},
        {"terminal", {floor, 0.4f, terminal}},
        {"safe", {wall, 0.1f, safe}},
        {"button panel", {wall, 0.05f, buttonPanel}},
        {"switch", {wall, 0.04f, lightSwitch}},
        {"valve", {wall, 0.14f, valve}},
        {"pipes", {wall, 0.08f, pipes}},
        {"vent", {wall, 0.03f, vent}},
        {"stove", {floor, 0.6f, stove}},
        {"toilet", {floor, 0.6f, toilet}},
        {"bath", {floor, 0.8f, bath}},
        {"chalk board", {wall, 0.04f, chalkBoard}},
        {"crate", {floor, 0.5f, crate}},
        {"operating lamp", {ceiling, 0.3f, operatingLamp}},
        {"light", {wall, 0.01f, lightPatch}},
    };
}
