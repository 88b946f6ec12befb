// The stolen ambulance: one sees it from behind, its cab away from the eye.
#include "../interface/Canvas.h"
#include "Places.h"
#include "Prints.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

// What wheels and rain have thrown at it, thick at the foot.
prints::Print splashed() {
    static const prints::Print print = [] {
        Canvas c(512, 256);
        c.paint([](double x, double y) {
            const auto u = static_cast<float>(x) / 256, v = 1 - static_cast<float>(y) / 256;
            const float drops = clouds(u * 9, v * 9), streaks = clouds(u * 17, v * 1.4f, 3),
                        thick = smooth(1, 0, v + 0.7f * (clouds(u * 2.3f, v * 3) - 0.45f));
            return Ink{0.17, 0.135, 0.095,
                       thick * (0.25 + 0.75 * drops) * std::min(1.0f, 0.35f + 0.9f * streaks)};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// Where hands have closed its doors for years.
prints::Print handled() {
    static const prints::Print print = [] {
        Canvas c(128, 128);
        c.paint([](double x, double y) {
            const auto u = static_cast<float>(x) / 64 - 1, v = static_cast<float>(y) / 64 - 1;
            const float soft =
                smooth(1, 0.1f, std::hypot(u, v) + 0.6f * (clouds(u * 3 + 4, v * 3) - 0.4f));
            return Ink{0.10, 0.08, 0.065, 0.42 * soft};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

prints::Print lettering() {
    static const prints::Print print = [] {
        Canvas c(900, 130);
        c.text("AMBULANCE", 450, 65, 118, {0.86, 0.84, 0.78});
        cairo_set_operator(c.pen, CAIRO_OPERATOR_DEST_OUT);
        c.scratches(60, {0, 0, 0, 0.8}, 5);
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

struct Paint {
    Material body, red, pane;

    explicit Paint(bool isBurnt)
        : body(isBurnt ? Material{{0.040f, 0.034f, 0.030f}, Pattern::concrete, 1.5f, 0.12f}
                       : paint({0.50f, 0.485f, 0.43f}, 0.52f)),
          red(isBurnt ? body : paint({0.34f, 0.022f, 0.018f}, 0.52f)),
          pane(isBurnt ? nothing() : paint({0.018f, 0.024f, 0.027f}, 0.96f)) {}
};

// The box with the sick, rounded where its sides meet: a cross-section, drawn along.
void coach(const Model& m, float low, float high, const Material& material) {
    struct Ring {
        float z, in;
    };
    const Ring rings[] = {{m.depth, 0},   {0.13f, 0}, {0.07f, 0}, {0.035f, 0.008f},
                          {0.01f, 0.03f}, {0, 0.06f}, {0, 0.11f}};
    constexpr int last = static_cast<int>(std::size(rings)) - 1;
    m.sheet(
        120, last,
        [&](float u, float v) {
            const Ring& ring = rings[std::clamp(whole(v * last + 0.5f), 0, last)];
            const float a = u * 2 * pi, c = cosine(a), s = sine(a),
                        out = power(power(std::abs(c), 14) + power(std::abs(s), 14), -1 / 14.0f);
            return Vec{c * out * (m.width / 2 - ring.in),
                       (low + high) / 2 + s * out * ((high - low) / 2 - ring.in), ring.z};
        },
        material);
}

void wheel(const Model& m, float side, float z, bool isBurnt) {
    const float r = 0.35f, x = side * (m.width / 2 - 0.1f);
    std::vector<Flat> arch;
    for (int i = 0; i <= 20; ++i) {
        const float a = pi * static_cast<float>(i) / 20;
        arch.push_back({cosine(a) * 0.46f, 0.34f + sine(a) * 0.46f});
    }
    const Model out = m.part(side * m.width / 2, 0, z, 1, 1, 1, "", {side * 90, 0, 0});
    out.plate({0, 0, 0}, arch, 0.012f, nothing());
    m.rod({side * 0.3f, r, z}, {x, r, z}, 0.05f, iron());
    if (!isBurnt) {
        // A tyre with a flat flank and a rim that holds it.
        const Model tyre = m.part(x, r, z, 1, 1, 1, "", {0, 0, side * -90});
        tyre.lathe(
            {0, -0.1f, 0},
            {{0.2f, 0}, {0.31f, 0.005f}, {r, 0.04f}, {r, 0.16f}, {0.31f, 0.195f}, {0.225f, 0.2f}},
            rubber({0.024f, 0.024f, 0.025f}));
        for (int i = 0; i < 40; ++i) {
            const float a = static_cast<float>(i) * pi / 20;
            tyre.turned({cosine(a) * r, 0, sine(a) * r}, {0.012f, 0.11f, 0.03f},
                        {-a * 180 / pi, 0, 0}, rubber());
        }
    }
    const Model rim = m.part(x, r, z, 1, 1, 1, "", {0, 0, side * -90});
    rim.lathe({0, 0.02f, 0},
              {{0.235f, 0},
               {0.235f, 0.085f},
               {0.215f, 0.088f},
               {0.19f, 0.05f},
               {0.1f, 0.035f},
               {0.085f, 0.07f},
               {0.06f, 0.085f},
               {0, 0.087f}},
              isBurnt ? iron(0.9f) : steel(0.75f));
    for (int i = 0; i < 5; ++i) {
        const float a = static_cast<float>(i) * 2 * pi / 5;
        rim.ball(cosine(a) * 0.13f, 0.058f, sine(a) * 0.13f, 0.028f, 0.02f, 0.028f, chrome(0.7f));
    }
}

constexpr float cab = 1.45f;

// Its outline from the side, as wide as the box.
void driversCab(const Model& m, const Paint& colors) {
    const float h = m.height, from = m.depth - 0.06f;
    const Model along = m.part(0, 0, 0, 1, 1, 1, "", {-90, 0, 0});  // x runs ahead
    along.plate({},
                {{from, 0.15f * h},
                 {from + cab, 0.15f * h},
                 {from + cab + 0.04f, 0.28f * h},
                 {from + cab - 0.04f, 0.42f * h},
                 {from + cab - 0.35f, 0.52f * h},
                 {from + 0.52f, 0.87f * h},
                 {from, 0.9f * h}},
                m.width - 0.1f, colors.body);
    for (float side : {-1.0f, 1.0f}) {
        const Model flank = along.part(0, 0, -side * (m.width / 2 - 0.052f), 1, 1, 1);
        flank.plate({},
                    {{from + 0.16f, 0.56f * h},
                     {from + 0.92f, 0.54f * h},
                     {from + 0.56f, 0.8f * h},
                     {from + 0.16f, 0.82f * h}},
                    0.016f, colors.pane);
        for (float x : {0.1f, 0.98f})
            flank.box(from + x, 0.2f * h, -0.006f, 0.008f, 0.35f * h, 0.012f, nothing());
        flank.box(from + 0.22f, 0.48f * h, -0.015f, 0.14f, 0.024f, 0.03f, chrome(0.7f));
        m.rod({side * (m.width / 2 - 0.06f), 0.62f * h, from + 1.0f},
              {side * (m.width / 2 + 0.12f), 0.64f * h, from + 1.0f}, 0.01f, black(2));
        m.box(side * (m.width / 2 + 0.14f), 0.58f * h, from + 0.97f, 0.05f, 0.26f, 0.06f, black(2));
    }
    m.box(0, 0.13f * h, from + cab, m.width - 0.06f, 0.09f * h, 0.1f, steel(0.5f));
}

void flankOf(const Model& m, float side, const Paint& colors) {
    const float h = m.height, d = m.depth;
    const Model flank = m.part(side * m.width / 2, 0, d / 2, 1, 1, 1, "", {side * 90, 0, 0});
    flank.box(0, 0.4f * h, -0.005f, d - 0.3f, 0.085f * h, 0.01f, colors.red);
    const float back = side * d * 0.18f;
    flank.box(back, 0.6f * h, -0.012f, 0.8f, 0.24f * h, 0.02f, black(2));
    flank.box(back, 0.615f * h, -0.016f, 0.74f, 0.21f * h, 0.02f, colors.pane);
    for (const auto& [cw, ch] : {std::pair{0.54f, 0.17f}, {0.17f, 0.54f}})
        flank.box(-back, 0.7f * h - ch / 2, -0.004f, cw, ch, 0.008f, colors.red);
    flank.panel(0, 0.175f * h, -0.0075f, d - 0.16f, 0.42f * h, stain(splashed()));
    flank.box(0, 0.155f * h, -0.01f, d - 0.1f, 0.03f * h, 0.03f, steel(0.4f));
}

void lampsBehind(const Model& m, float side) {
    const float w = m.width, h = m.height, x = side * w * 0.455f;
    m.box(x, 0.235f * h, -0.012f, w * 0.052f, 0.2f * h, 0.02f, black(2));
    for (const auto& [y, tall, color, glow] :
         {std::tuple{0.33f, 0.1f, Vec{0.62f, 0.025f, 0.015f}, 0.16f},
          {0.285f, 0.04f, Vec{0.62f, 0.26f, 0.03f}, 0.07f},
          {0.24f, 0.04f, Vec{0.5f, 0.5f, 0.46f}, 0.03f}})
        m.box(x, y * h, -0.03f, w * 0.042f, tall * h, 0.024f,
              {.color = color, .shine = 0.8f, .glow = glow});
}

void backDoor(const Model& leaf, float side, const Paint& colors) {
    const float w = leaf.width, h = leaf.height;
    leaf.box(0, 0, 0, w * 0.99f, h, 0.04f, colors.body);
    // The window lies in rubber.
    leaf.box(0, h * 0.565f, -0.008f, w * 0.74f, h * 0.36f, 0.014f, rubber());
    leaf.box(0, h * 0.585f, -0.012f, w * 0.68f, h * 0.32f, 0.012f, colors.pane);
    leaf.box(0, h * 0.1f, -0.004f, w * 0.98f, h * 0.09f, 0.01f, colors.red);
    const float s = w * 0.1f;
    for (const auto& [cw, ch] : {std::pair{3 * s, s}, {s, 3 * s}})
        leaf.box(0, h * 0.38f - ch / 2, -0.004f, cw, ch, 0.008f, colors.red);
    if (side < 0) {
        const float grip = w * 0.4f;
        leaf.panel(grip * 0.92f, h * 0.36f, -0.0045f, w * 0.34f, h * 0.24f, stain(handled()));
        leaf.box(grip, h * 0.41f, -0.012f, 0.045f, 0.17f, 0.014f, black(2));
        leaf.tube({{grip, h * 0.425f, -0.012f},
                   {grip, h * 0.435f, -0.045f},
                   {grip, h * 0.49f, -0.045f},
                   {grip, h * 0.5f, -0.012f}},
                  0.008f, chrome());
    } else {
        // Bars of iron hold the other one shut, screwed to the frame.
        for (float y : {0.225f, 0.51f}) {
            leaf.box(w * 0.05f, y * h, -0.022f, w * 1.06f, 0.06f, 0.014f, steel(0.35f));
            for (float x : {-0.42f, -0.16f, 0.26f, 0.53f})
                leaf.rod({x * w, y * h + 0.03f, -0.032f}, {x * w, y * h + 0.03f, -0.02f}, 0.014f,
                         steel(0.8f));
        }
    }
    for (float y : {0.08f, 0.5f, 0.9f})
        leaf.rod({side * w * 0.5f, y * h - 0.045f, -0.008f},
                 {side * w * 0.5f, y * h + 0.045f, -0.008f}, 0.014f, steel(0.7f));
    leaf.panel(0, 0, -0.0105f, w * 0.98f, h * 0.4f, stain(splashed()));
}

void ambulance(const Model& m) {
    const bool isOpen = m.is("open"), isBurnt = m.is("burnt"), isAlarm = m.is("alarm");
    const Paint colors(isBurnt);
    const float w = m.width, h = m.height, base = h * 0.17f, doorW = w * 0.45f, doorH = h * 0.62f,
                sill = base + h * 0.06f;
    coach(m, base, h * 0.97f, colors.body);
    buildWall(m.part(0, 0, 0.006f, 1, 1, 1), -w * 0.47f, w * 0.47f, h * 0.94f,
              {{-w / 2, 0, w / 2, base + 0.05f}, {-w * 0.45f, sill, w * 0.45f, sill + doorH}},
              colors.body);
    driversCab(m, colors);
    for (float side : {-1.0f, 1.0f}) {
        for (float z : {0.78f, m.depth + cab * 0.52f}) wheel(m, side, z, isBurnt);
        if (isBurnt) continue;
        flankOf(m, side, colors);
        lampsBehind(m, side);
    }
    // A step with a tread, and what makes way for it.
    m.box(0, h * 0.1f, -0.12f, w * 0.94f, h * 0.055f, 0.16f, steel(isBurnt ? 0.22f : 0.5f));
    for (int i = 0; i < 16 && !isBurnt; ++i)
        m.box((static_cast<float>(i) - 7.5f) * w * 0.055f, h * 0.155f, -0.11f, 0.03f, 0.004f, 0.13f,
              steel(0.7f));
    m.box(0, h * 0.965f, 0.16f, w * 0.5f, 0.05f, 0.22f, black(2));
    for (float side : {-1.0f, 1.0f}) {
        if (isBurnt) continue;
        m.lathe({side * w * 0.19f, h * 0.965f + 0.05f, 0.27f},
                {{0.075f, 0}, {0.075f, 0.06f}, {0.055f, 0.09f}, {0, 0.1f}},
                isAlarm ? glowing({0.08f, 0.22f, 1}, 1.2f) : glass({0.03f, 0.07f, 0.3f}, 0.25f));
    }
    const Material inside =
        isBurnt ? colors.body : Material{{0.42f, 0.44f, 0.41f}, Pattern::metal, 1, 0.3f};
    m.recess(0, sill, w * 0.9f, doorH, 2.2f, inside, inside);
    if (isBurnt) {
        // Its doors are gone, its ribs stand, and something within still glows.
        for (int i = 0; i < 5; ++i) {
            const float x = w * (static_cast<float>(i) - 2) * 0.19f;
            m.tube({{x, sill, 0.5f},
                    {x * 1.08f, sill + doorH * 0.5f, 0.46f},
                    {x * 0.8f, sill + doorH * (0.8f + 0.2f * noiseAt(i, 3)), 0.2f}},
                   0.018f, iron(0.8f));
        }
        for (float side : {-1.0f, 1.0f})
            m.panel(side * w * 0.2f, sill, 0.9f, w * 0.42f, doorH * 0.6f,
                    stain(prints::flames(side < 0 ? 2 : 1), 0, 1.1f));
        m.light(0, sill + doorH * 0.3f, 0.4f, {2.6f, 0.95f, 0.2f}, 0.25f);
        return;
    }
    m.box(0, h * 0.86f, -0.003f, w * 0.86f, h * 0.07f, 0.012f, colors.red);
    m.panel(0, h * 0.865f, -0.0045f, w * 0.4f, h * 0.06f, stain(lettering()));
    for (float side : {-1.0f, 1.0f}) {
        const float turn = isOpen && side < 0 ? 115.0f : 0;
        backDoor(m.part(side * w * 0.45f, sill, -0.02f, 1, 1, 1, "", {turn, 0, 0})
                     .part(-side * doorW / 2, 0, 0, doorW, doorH, 0.04f),
                 side, colors);
    }
    if (!isOpen) return;
    buildInto(m.part(w * 0.1f, sill, 0.3f, w * 0.6f, 0.7f, 1.6f), "gurney");
    m.light(0, sill + doorH * 0.9f, 0.9f, {1.1f, 1.15f, 1.0f}, 0.2f);
    if (m.is("loaded"))
        buildInto(m.part(-w * 0.2f, sill, 0.05f, 0.36f * w, 0.3f * w, 0.2f), "bombSuitcase");
}

}  // namespace

Things vehicles() { return {{"ambulance", {Thing::floor, {2.1f, 2.5f, 3.0f}, ambulance, 1.3f}}}; }

}  // namespace scenery
