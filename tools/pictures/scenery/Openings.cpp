// What leads on or lets one look through: doors, openings, windows, lifts, stairs.
#include "../camera/Noise.h"
#include "Places.h"
#include "Prints.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

void casing(const Model& m, float border, float out, const Material& material) {
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (m.width / 2 + border * 0.3f), 0, -out, border, m.height + border * 0.3f,
              out + 0.04f, material);
        m.box(side * (m.width / 2 + border * 0.65f), 0, -out * 1.5f, border * 0.35f,
              m.height + border * 0.7f, out, material);
    }
    m.box(0, m.height - border * 0.2f, -out, m.width + border * 1.6f, border, out + 0.04f,
          material);
    m.box(0, m.height + border * 0.6f, -out * 1.7f, m.width + border * 2.2f, border * 0.3f,
          out * 1.5f, material);
}

// A room or passage behind a hole, with a weak light far in. A door may tell where it leads: "open
// to tiles".
void beyond(const Model& m, float length, Vec light) {
    Material wall{{0.20f, 0.185f, 0.16f}, Pattern::plaster},
        ground{{0.14f, 0.09f, 0.055f}, Pattern::planks, 1, 0.3f};
    if (m.is("to tiles")) {
        wall = {{0.24f, 0.37f, 0.33f}, Pattern::tiles, 0.8f, 0.66f};
        ground = {{0.33f, 0.33f, 0.30f}, Pattern::checker, 0.8f, 0.66f};
        light = {1.8f, 2.1f, 1.95f};  // the lamps are on
    } else if (m.is("to green walls")) {
        wall = painted({0.42f, 0.46f, 0.42f}, 1.3f, {0.10f, 0.21f, 0.20f});
        ground = {{0.26f, 0.30f, 0.28f}, Pattern::tiles, 2.2f, 0.7f};
    } else if (m.is("to blue walls")) {
        wall = painted({0.36f, 0.38f, 0.32f}, 1.2f, {0.11f, 0.17f, 0.24f});
    }
    // An operating room is wider and higher than its door, and furnished.
    const float more = m.is("to tiles") ? 1.3f : 0;
    m.recess(0, 0, m.width + 2 * more, m.height + more / 2, 0.16f + length, wall, wall);
    m.part(0, 0.002f, 0, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, m.width + 2 * more, length, ground);
    if (more > 0) {
        // Where one sees it who looks in from the hallway.
        const float aside = !m.is("side") ? 0 : m.away.x > 0.5f ? -0.8f : 0.8f;
        buildInto(m.part(aside, 0, length * 0.5f, 1.9f, 0.95f, 0.65f), "operating table");
    }
    if (brightness(light) > 0)
        m.light(m.width * 0.3f, m.height * 0.8f, length * 0.75f, light, 0.1f);
}

void leaf4(const Model& m, const Material& material) {
    const float w = m.width, h = m.height, thick = 0.045f;
    const float stile = w * 0.13f;
    m.box(0, 0, 0.012f, w, h, thick - 0.024f, material);
    for (float z : {0.0f, thick - 0.014f}) {
        for (float side : {-1.0f, 1.0f})
            m.box(side * (w - stile) / 2, 0, z, stile, h, 0.014f, material);
        m.box(0, 0, z, stile * 0.9f, h, 0.014f, material);
        for (const auto& [y, tall] : {std::pair{0.0f, 0.11f}, {0.42f, 0.08f}, {0.94f, 0.06f}})
            m.box(0, y * h, z, w - stile * 2, tall * h, 0.014f, material);
    }
    for (float side : {-0.23f, 0.23f}) {
        for (const auto& [y, tall] : {std::pair{0.135f, 0.26f}, {0.525f, 0.39f}})
            m.box(side * w, y * h, 0.004f, w * 0.24f, tall * h, 0.012f, material);
    }
}

void handle(const Model& m, float x, float y) {
    m.box(x, y - 0.09f, -0.006f, 0.045f, 0.2f, 0.01f, brass(0.7f));
    m.rod({x, y + 0.04f, -0.05f}, {x, y + 0.04f, 0}, 0.008f, brass());
    m.ball(x, y + 0.04f, -0.06f, 0.055f, 0.055f, 0.045f, brass());
    m.rod({x, y - 0.045f, -0.009f}, {x, y - 0.045f, 0}, 0.007f, nothing());
}

void door(const Model& m) {
    const Material material = m.is("metal") ? enamelled({0.20f, 0.25f, 0.25f}) : wood(0.85f);
    casing(m, 0.1f, 0.03f, m.is("metal") ? iron(1.2f) : darkWood(1.6f));
    const float w = m.width * 0.985f, h = m.height * 0.995f;
    const bool isOpen = m.is("open");
    if (isOpen) {
        beyond(m, 3.2f, {0.5f, 0.42f, 0.3f});
        // On the right wall it is hinged at the other side, so that one sees past it.
        const float side = m.is("side") && m.away.x > 0.5f ? 1.0f : -1.0f;
        const Model hinge = m.part(side * w / 2, 0, 0.03f, w, h, 0.05f, "", {side * 72, 0, 0});
        leaf4(hinge.part(-side * w / 2, 0, 0, w, h, 0.05f), material);
        return;
    }
    m.panel(0, 0, 0.09f, m.width, m.height, nothing());
    const Model face = m.part(0, 0, 0.025f, w, h, 0.05f);
    if (m.is("metal")) {
        face.box(0, 0, 0, w, h, 0.05f, material);
        face.box(0, h * 0.62f, -0.008f, w * 0.32f, h * 0.13f, 0.01f, iron(1.4f));
        face.box(0, h * 0.635f, -0.012f, w * 0.27f, h * 0.1f, 0.008f,
                 glass({0.02f, 0.03f, 0.035f}, 0.05f));
        for (float y : {0.06f, 0.45f, 0.9f})
            face.box(0, y * h, -0.01f, w * 0.92f, 0.05f, 0.012f, material);
    } else if (m.is("glass")) {
        face.box(0, 0, 0, w, h * 0.42f, 0.045f, material);
        for (float side : {-1.0f, 1.0f})
            face.box(side * w * 0.44f, 0, 0, w * 0.12f, h, 0.045f, material);
        face.box(0, h * 0.94f, 0, w, h * 0.06f, 0.045f, material);
        face.panel(0, h * 0.42f, 0.03f, w * 0.78f, h * 0.52f, nothing());
        if (!m.is("broken"))
            face.panel(0, h * 0.42f, 0.02f, w * 0.78f, h * 0.52f,
                       glass({0.22f, 0.27f, 0.27f}, 0.6f));
    } else {
        leaf4(face, material);
        if (m.is("glazed"))
            buildInto(face.part(0, h * 0.35f, -0.004f, w * 0.19f, h * 0.33f, 0.03f), "door pane");
    }
    const float high = std::min(1.0f, h * 0.5f);
    if (m.is("no handle")) {
        // A square hole in a plate is what is left of it.
        face.box(w * 0.42f, high - 0.09f, -0.006f, 0.055f, 0.2f, 0.01f, brass(0.7f));
        face.box(w * 0.42f, high + 0.03f, -0.008f, 0.02f, 0.02f, 0.004f, nothing());
    } else {
        handle(face, w * 0.42f, high);
    }
    if (m.is("padlock") || m.is("chain")) {
        const float x = w * 0.4f, y = h * 0.5f + 0.12f;
        m.tube({{x + 0.14f, y + 0.02f, -0.02f},
                {x, y - 0.03f, -0.05f},
                {x - 0.12f, y + 0.03f, -0.03f}},
               0.014f, iron(1.4f));
        m.ring({x, y - 0.08f, -0.06f}, {0, 0, 1}, 0.03f, 0.007f, chrome(0.8f));
        m.box(x, y - 0.19f, -0.085f, 0.09f, 0.09f, 0.035f, brass());
    }
    if (m.is("boarded")) {
        for (const auto& [y, turn] : {std::pair{0.3f, 8.0f}, {0.55f, -11.0f}, {0.78f, 5.0f}})
            m.turned({0, y * h, -0.05f}, {w * 1.25f, 0.15f, 0.03f}, {0, 0, turn}, paleWood(0.7f));
    }
}

void doorway(const Model& m) {
    casing(m, 0.1f, 0.03f, darkWood(1.6f));
    if (m.is("bare")) return;  // what lies behind it is built by whoever wants it
    beyond(m, 5, {1.5f, 1.1f, 0.6f});
}

// Broken through the wall.
void opening(const Model& m) {
    beyond(m, 2.6f, m.is("dark") ? Vec{0.10f, 0.12f, 0.16f} : Vec{0.7f, 0.6f, 0.4f});
    Dice dice(5);
    const Material brick{{0.30f, 0.14f, 0.10f}, Pattern::bricks};
    const float brick1 = std::clamp(0.13f * std::min(m.width, m.height), 0.03f, 0.13f);
    const int count = whole(2.2f * (m.width + m.height) / brick1);
    for (int i = 0; i < count; ++i) {
        const float along = dice(), size = brick1 * dice(0.5f, 1);
        const int side = dice.below(4);
        const float x = side == 0 ? -0.5f : side == 1 ? 0.5f : along - 0.5f;
        const float y = side == 2 ? 0.0f : side == 3 ? 1.0f : along;
        m.turned({x * m.width, y * m.height, dice(-0.02f, 0.12f)},
                 {size * 1.9f, size * 0.7f, 0.12f}, {dice(-12, 12), dice(-12, 12), dice(-12, 12)},
                 brick);
    }
}

void passage(const Model& m) {
    // A corridor that fills the view.
    const Material wall{{0.24f, 0.21f, 0.17f}, Pattern::plaster},
        boards{{0.16f, 0.10f, 0.06f}, Pattern::planks, 1, 0.3f};
    m.recess(0, 0, m.width, m.height, 9, wall, nothing());
    m.part(0, 0.004f, 0, 1, 1, 1, "", {0, 90, 0}).panel(0, 0, 0, m.width, 9, boards);
    for (float z : {0.2f, 2.4f, 4.6f, 6.8f}) {
        for (float side : {-1.0f, 1.0f})
            m.box(side * (m.width / 2 - 0.06f), 0, z, 0.12f, m.height, 0.14f, darkWood(1.5f));
        m.box(0, m.height - 0.14f, z, m.width, 0.14f, 0.14f, darkWood(1.5f));
    }
    m.light(0.2f, m.height * 0.8f, 3.6f, {1.6f, 1.1f, 0.55f}, 0.08f);
    m.light(0, m.height * 0.5f, 8.3f, {0.9f, 0.15f, 0.1f}, 0.1f);
}

void crackedPanel(const Model& m) {
    constexpr float out = 0.015f;
    const Material bricks{{0.31f, 0.20f, 0.15f}, Pattern::bricks};
    // One brick is loose, and rubbed clean by hands.
    const float x = m.width * 0.06f, y = m.height * 0.665f, wide = m.width * 0.24f,
                high = m.height * 0.07f;
    std::vector<Gap> gaps = m.gaps;
    gaps.push_back({x - wide / 2, y, x + wide / 2, y + high});
    buildWall(m.part(0, 0, -out, 1, 1, 1), -m.width / 2, m.width / 2, m.height, gaps, bricks);
    const bool isPressed = m.is("pressed in");
    if (isPressed) m.part(0, 0, -out, 1, 1, 1).recess(x, y, wide, high, 0.12f, bricks, nothing());
    m.box(x, y, isPressed ? 0.045f : -out - 0.012f, wide * 0.95f, high * 0.94f, 0.05f,
          {{0.40f, 0.27f, 0.20f}, Pattern::plaster});
    auto isGone = [&](const Vec& at) {
        return std::any_of(gaps.begin(), gaps.end(), [&](const Gap& gap) {
            return at.x > gap.x1 && at.x < gap.x2 && at.y > gap.y1 && at.y < gap.y2;
        });
    };
    Dice dice(9);
    for (int crack = 0; crack < 4; ++crack) {
        Vec at{dice(-0.4f, 0.4f) * m.width, m.height, -out - 0.002f};
        std::vector<Vec> points{at};
        for (int piece = 0; piece < 7; ++piece)
            points.push_back(at = at + Vec{dice(-0.09f, 0.09f) * m.width, -m.height / 7, 0});
        if (std::none_of(points.begin(), points.end(), isGone))
            m.tube(points, 0.005f, nothing(), 0.4f);
    }
    if (m.is("barred")) {
        m.turned({0, m.height * 0.54f, -out - 0.03f}, {m.width * 1.08f, m.height * 0.085f, 0.05f},
                 {0, 0, 0.5f}, darkWood(2.4f));
        for (float side : {-1.0f, 1.0f})
            m.ball(side * m.width * 0.49f, m.height * 0.54f, -out - 0.058f, 0.03f, 0.03f, 0.02f,
                   iron(2));
    }
    // Its outline is a gap, as of something that can move.
    for (float side : {-1.0f, 1.0f})
        m.box(side * m.width / 2, 0, -out - 0.002f, 0.01f, m.height, 0.02f, nothing());
    m.box(0, m.height - 0.01f, -out - 0.002f, m.width, 0.01f, 0.02f, nothing());
}

void window(const Model& m) {
    const float w = m.width, h = m.height;
    m.recess(0, 0, w, h, 0.14f, wood(0.5f), nothing());
    m.panel(0, 0, 0.13f, w, h, printed(prints::night(), 0, 0.42f));
    m.panel(0, 0, 0.06f, w, h, glass({0.25f, 0.30f, 0.34f}, 0.75f));
    casing(m, 0.08f, 0.025f, wood(0.75f));
    for (float x : {-1 / 6.0f, 1 / 6.0f}) m.box(x * w, 0, 0.03f, 0.03f, h, 0.04f, wood(0.7f));
    for (float y : {0.0f, 1 / 3.0f, 2 / 3.0f}) m.box(0, y * h, 0.03f, w, 0.03f, 0.04f, wood(0.7f));
    m.box(0, -0.05f, -0.09f, w + 0.2f, 0.05f, 0.14f, wood(0.75f));
    m.spotlight({w * 0.3f, h * 1.3f, 0.12f}, {-w * 0.3f, -h * 0.9f, -2.5f}, {1.5f, 2.1f, 3.0f}, 65,
                0.1f);
}

void curtain(const Model& m) {
    const bool isOpen = m.is("open");
    const Material heavy =
        cloth(m.is("green") ? Vec{0.05f, 0.075f, 0.05f} : Vec{0.23f, 0.028f, 0.025f}, 1.5f);
    for (float side : {-1.0f, 1.0f}) {
        const float w = m.width / 2 *
                        (!isOpen           ? 1.02f
                         : m.is("halfway") ? 0.68f
                                           : 0.36f),
                    middle = side * (m.width - w) / 2;
        m.sheet(
            80, 12,
            [=](float u, float v) {
                const float fold =
                    sine(u * 44 + 1.5f * sine(v * 2 + u * 7)) * 0.035f * (1 - 0.35f * v);
                return Vec{middle + (u - 0.5f) * w * (1 - (isOpen ? 0.45f * sine(v * pi) : 0)),
                           m.height * v, -0.06f + fold};
            },
            heavy);
    }
    m.rod({-m.width * 0.56f, m.height, -0.06f}, {m.width * 0.56f, m.height, -0.06f}, 0.018f,
          brass());
    for (float side : {-1.0f, 1.0f})
        m.ball(side * m.width * 0.57f, m.height, -0.06f, 0.07f, 0.07f, 0.07f, brass());
}

void callButton(const Model& m) {
    m.box(0, 0, -0.014f, m.width, m.height, 0.02f, brass(0.6f));
    const float radius = std::min(m.width * 0.3f, m.height * 0.17f);
    for (float y : {0.29f, 0.71f}) {
        m.ring({0, y * m.height, -0.016f}, {0, 0, 1}, radius, radius * 0.16f, chrome(0.8f));
        m.rod({0, y * m.height, -0.024f}, {0, y * m.height, 0}, radius * 0.82f,
              glowing({1.0f, 0.42f, 0.10f}, m.is("off") ? 0.1f : 1.3f));
    }
    for (float side : {-1.0f, 1.0f}) {
        const float y = side < 0 ? 0.29f : 0.71f, s = radius * 0.42f;
        m.plate({0, y * m.height, -0.026f},
                {{-s, -s * 0.6f * side}, {s, -s * 0.6f * side}, {0, s * 0.8f * side}}, 0.002f,
                nothing());
    }
}

void elevator(const Model& m) {
    const float w = m.width, h = m.height;
    const bool isLinedRed = m.is("lined red");
    const Material frame = m.is("red") && !isLinedRed ? enamelled({0.30f, 0.035f, 0.03f})
                           : m.is("blue")             ? enamelled({0.05f, 0.09f, 0.24f})
                                                      : steel(0.55f);
    const float border = w * 0.085f, head = h * 0.1f, high = h - head;
    for (float side : {-1.0f, 1.0f})
        m.box(side * (w - border) / 2, 0, -0.05f, border, h, 0.12f, frame);
    m.box(0, high, -0.055f, w, head, 0.12f, frame);
    m.box(0, high + head * 0.22f, -0.062f, w * 0.3f, head * 0.56f, 0.01f, black());
    for (int i = 0; i < 3; ++i) {
        const bool isHere = i == 0;
        m.box((static_cast<float>(i) - 1) * w * 0.085f, high + head * 0.34f, -0.066f, w * 0.05f,
              head * 0.32f, 0.006f,
              glowing(isHere ? Vec{1, 0.10f, 0.04f} : Vec{0.25f, 0.03f, 0.015f},
                      isHere ? 2.5f : 0.4f));
    }
    const float inner = w - 2 * border;
    const Material panel = steel(0.9f);
    auto wing = [&](float x, float wide) {
        m.box(x, 0, 0, wide, high, 0.04f, panel);
        m.box(x, high * 0.07f, -0.006f, wide * 0.8f, high * 0.38f, 0.01f, steel(0.8f));
        m.box(x, high * 0.53f, -0.006f, wide * 0.8f, high * 0.38f, 0.01f, steel(0.8f));
    };
    if (!m.is("open")) {
        for (float side : {-1.0f, 1.0f}) wing(side * inner * 0.251f, inner * 0.494f);
        m.box(0, 0, 0.03f, inner, high, 0.02f, nothing());
        return;
    }
    const Model car = m.part(0, 0, 0.06f, inner, high, 1.5f);
    const Material lining =
        paint(isLinedRed ? Vec{0.20f, 0.028f, 0.026f} : Vec{0.05f, 0.09f, 0.26f}, 0.4f);
    car.recess(0, 0, inner, high, 1.5f, lining, lining);
    car.box(0, 0.05f, 1.47f, inner * 0.94f, high * 0.36f, 0.025f, darkWood(2.2f));
    car.part(0, 0.002f, 0, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, inner, 1.5f, {{0.14f, 0.13f, 0.11f}, Pattern::checker, 0.5f, 0.4f});
    car.rod({-inner * 0.46f, high * 0.42f, 1.44f}, {inner * 0.46f, high * 0.42f, 1.44f}, 0.02f,
            chrome());
    car.box(0, high - 0.03f, 0.45f, inner * 0.6f, 0.02f, 0.6f, glowing({1.0f, 0.86f, 0.62f}, 2.2f));
    car.light(0, high - 0.15f, 0.75f, {1.7f, 1.4f, 0.95f}, 0.2f);
    for (float side : {-1.0f, 1.0f}) wing(side * inner * 0.485f, inner * 0.06f);
}

void stairs(const Model& m) {
    constexpr int count = 12;
    for (int i = 0; i < count; ++i) {
        const float share = static_cast<float>(i) / count, high = m.height / count,
                    deep = m.depth / count;
        m.box(0, share * m.height, share * m.depth, m.width, high - 0.025f, m.depth * (1 - share),
              wood(0.55f));
        m.box(0, (share + 1.0f / count) * m.height - 0.03f, share * m.depth - 0.02f, m.width, 0.03f,
              deep + 0.03f, wood(1.1f));
        for (float side : {-1.0f, 1.0f})
            m.lathe({side * m.width * 0.47f, (share + 1.0f / count) * m.height,
                     (share + 0.04f) * m.depth},
                    {{0.02f, 0},
                     {0.012f, 0.1f},
                     {0.022f, 0.35f},
                     {0.012f, 0.6f},
                     {0.018f, 0.95f - 0.05f * share - 0.05f * m.height}},
                    darkWood(1.4f), 8);
    }
    for (float side : {-1.0f, 1.0f}) {
        m.rod({side * m.width * 0.47f, 0.95f, 0},
              {side * m.width * 0.47f, m.height + 0.9f, m.depth}, 0.03f, darkWood(1.5f));
        m.box(side * m.width * 0.47f, 0, -0.05f, 0.1f, 1.1f, 0.1f, darkWood(1.6f));
        m.ball(side * m.width * 0.47f, 1.16f, 0, 0.13f, 0.13f, 0.13f, darkWood(1.6f));
    }
}

void ladder(const Model& m) {
    for (float side : {-1.0f, 1.0f})
        m.rod({side * m.width * 0.45f, 0, 0}, {side * m.width * 0.45f, m.height, 0.1f}, 0.022f,
              iron(1.4f));
    for (float y = 0.2f; y < m.height; y += 0.28f)
        m.rod({-m.width * 0.45f, y, 0.1f * y / m.height}, {m.width * 0.45f, y, 0.1f * y / m.height},
              0.014f, iron(1.2f));
}

// The inside of a morgue drawer's end, with the hatch that closes it.
void hatch(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, h, -0.02f, w + 0.08f, 0.04f, 0.04f, steel(0.6f));
    m.box(0, -0.04f, -0.02f, w + 0.08f, 0.04f, 0.04f, steel(0.6f));
    for (float side : {-1.0f, 1.0f})
        m.box(side * (w / 2 + 0.02f), 0, -0.02f, 0.04f, h, 0.04f, steel(0.6f));
    const Vec outside{0.55f, 0.72f, 0.72f};
    if (m.is("open")) {
        m.panel(0, 0, 0.3f, w * 2.4f, h * 1.6f,
                {{0.46f, 0.50f, 0.45f}, Pattern::tiles, 0.5f, 0.5f});
        m.light(w * 0.2f, h * 0.9f, 0.14f, {0.10f, 0.13f, 0.125f}, 0.05f);
        m.light(0, h * 0.5f, -0.1f, {0.12f, 0.155f, 0.15f}, 0.08f);
        return;
    }
    const bool isDented = m.is("dented"), isAjar = m.is("ajar");
    m.panel(0, 0, 0.12f, w, h, isDented || isAjar ? glowing(outside, 1.1f) : nothing());
    const float gap = isAjar     ? 0.035f
                      : isDented ? 0.012f
                                 : 0.003f,
                bulge = isAjar     ? 0.05f
                        : isDented ? 0.03f
                                   : 0;
    const Model plate = m.part(gap * 0.4f, gap, 0, w - 2 * gap, h - 2 * gap, 0.02f, "",
                               {isAjar ? 7.0f : 0, 0, isAjar ? -2.0f : 0});
    plate.sheet(
        24, 16,
        [=](float u, float v) {
            const float a = (u - 0.42f) * 3.4f, b = (v - 0.55f) * 3,
                        dent =
                            decay(a * a + b * b) +
                            0.6f * decay(9 * ((u - 0.7f) * (u - 0.7f) + (v - 0.35f) * (v - 0.35f)));
            return Vec{(u - 0.5f) * plate.width, v * plate.height, bulge * dent};
        },
        steel(0.85f));
    plate.box(0, plate.height * 0.1f, -0.012f, plate.width * 0.5f, plate.height * 0.06f, 0.012f,
              steel(1.1f));
    for (float x : {-0.44f, 0.44f}) {
        for (float y : {0.1f, 0.88f})
            plate.ball(x * plate.width, y * plate.height, 0, 0.012f, 0.012f, 0.01f, steel(1.2f));
    }
    if (isDented || isAjar) m.light(0, h * 0.5f, 0.02f, outside * (isAjar ? 0.05f : 0.02f), 0.05f);
}

}  // namespace

Things openings() {
    using enum Thing::Placing;
    return {
        {"door", {stands, {0.92f, 2.08f, 0.05f}, door, 1.35f, ""}},
        {"doorway", {stands, {1.0f, 2.15f, 0.05f}, doorway, 1.7f, ""}},
        {"corridor", {stands, {2.0f, 2.5f, 0.05f}, passage, 3, ""}},
        {"opening in the wall", {hangs, {1.1f, 1.1f, 0.05f}, opening, 4, ""}},
        {"cracked panel", {hangs, {0.9f, 1.1f, 0.03f}, crackedPanel, 4, "pressed in"}},
        {"window", {hangs, {1.1f, 1.5f, 0.1f}, window, 2, ""}},
        {"curtain", {hangs, {1.6f, 2.2f, 0.1f}, curtain, 3}},
        {"elevator", {stands, {1.25f, 2.3f, 0.08f}, elevator, 1.5f, ""}},
        {"elevator button", {hangs, {0.11f, 0.2f, 0.03f}, callButton, 1.3f}},
        {"stairs", {floor, {1.3f, 2.2f, 2.4f}, stairs, 1.5f}},
        {"ladder", {stands, {0.5f, 2.4f, 0.1f}, ladder, 2}},
        {"hatch", {hangs, {0.60f, 0.42f, 0.03f}, hatch, 2, ""}},
    };
}

}  // namespace scenery
