#include "Clothes.h"

#include "../camera/Noise.h"
#include "Cloth.h"
#include "Sculpture.h"
#include "Stuff.h"

namespace scenery {

using namespace sculpture;

namespace {

constexpr float out = 0.1f;     // from the wall to their middle
constexpr float slope = 0.36f;  // of the shoulders

// The body of a coat, without its sleeves. `turn` starts in front; `down` runs from the neck over
// the shoulders to the hem, which is wider.
Vec aroundBody(const Vec& size, float turn, float down) {
    constexpr float neck = 0.075f, flare = 0.08f;
    const float shoulder = size.x / 2 - neck, along = down * size.y,
                over = std::min(1.0f, along / shoulder), below = std::max(0.0f, along - shoulder),
                across = neck + shoulder * over + flare * down * below,
                deep = mix(0.8f * neck, 0.085f, over) + 0.02f * below, x = sine(turn) * across,
                front = std::max(0.0f, cosine(turn)),
                dip = 1.2f * neck * front * front * (1 - over);
    return {x, -slope * std::min(std::abs(x), size.x / 2) - below - dip,
            -out - cosine(turn) * deep};
}
float hanger(const Vec& p, const Vec& size) {
    const float wide = 0.46f * size.x;
    return std::min(-p.z, limb({std::abs(p.x), p.y, p.z}, {0, -0.03f, -out},
                               {wide, -0.03f - slope * wide, -out}, 0.02f, 0.02f));
}

constexpr float buttons[] = {0.26f, 0.4f, 0.54f, 0.68f};
Falling coat(const Vec& size) {
    return {.columns = 140,
            .rows = 90,
            .spread =
                [=](float u, float v) {  // its edges overlap
                    const Vec at = aroundBody(size, (1.08f * u - 0.04f) * 2 * pi, v);
                    return at - Vec{0, 0, 0.014f * smooth(0.85f, 0.97f, u)};
                },
            .distance =
                [=](const Vec& p) {  // somebody's thighs fill it
                    return std::min(hanger(p, size),
                                    limb({std::abs(p.x), p.y, p.z}, {0.08f, -0.55f, -out},
                                         {0.08f, -1, -out - 0.05f}, 0.1f, 0.092f));
                },
            .isHeld =
                [](float u, float v) {
                    const bool isEdge = std::abs(std::min(u, 1 - u) - 0.037f) < 0.012f;
                    return v == 0 || (isEdge && std::ranges::any_of(buttons, [=](float at) {
                                          return std::abs(v - at) < 0.012f;
                                      }));
                }};
}
// The right one, from where it joins the side of the coat.
Falling sleeve(const Vec& size) {
    constexpr float aside = 0.04f;
    const float side = size.x / 2, top = -slope * side - 0.09f;
    return {.columns = 44,
            .rows = 50,
            .spread =
                [=](float u, float v) {
                    // It twists: its upper edge at the shoulder becomes its outer side further
                    // down.
                    const float turn = u * 2 * pi, free = smooth(0, 0.14f / size.z, v),
                                tilt = free * 1.35f, wide = mix(0.09f, 0.07f, free);
                    return Vec{
                        side - 0.02f + 0.05f * free + aside * v + sine(tilt) * wide * cosine(turn),
                        top - v * size.z + cosine(tilt) * wide * cosine(turn),
                        -out - 0.02f * free + sine(turn) * mix(0.015f, 0.05f, free)};
                },
            .distance =
                [=](const Vec& p) {
                    const float arm =
                        limb(p, {side + 0.05f, top - 0.05f, -out - 0.02f},
                             {side + 0.05f + aside, top - size.z, -out - 0.02f}, 0.02f, 0.035f);
                    return std::min(
                        {-p.z, arm, block(p, {0, top - 0.6f, -out}, {side, 0.5f, 0.03f}, 0.025f)});
                },
            .isHeld = [](float, float v) { return v == 0; },
            .isTube = true};
}

// A bib, then a stiff band, and below it the skirt.
Falling apron(const Vec& size) {
    constexpr float band = 0.355f;
    const float tall = size.y;
    return {.columns = 70,
            .rows = 90,
            .spread =
                [=](float u, float v) {
                    const float wide = 0.24f + 0.2f * smooth(0.16f, band, v) + 0.12f * v,
                                fold = sine(u * 4 * pi + 2 * v);
                    return Vec{(u - 0.5f) * wide * tall, -v * tall - 0.02f * tall * sine(pi * u),
                               -0.015f - 0.01f * v * (1 + fold)};
                },
            .distance = [](const Vec& p) { return -p.z; },
            .isHeld = [](float, float v) { return v == 0 || std::abs(v - band) < 0.01f; }};
}

void sleeves(const Model& m, const Material& material) {
    const Cloth& right = simulatedCloth(m, sleeve);
    for (float side : {-1.0f, 1.0f})
        m.sheet(
            right.columns, right.rows,
            [&](float u, float v) {
                const Vec at = right(side < 0 ? 1 - u : u, v);
                return Vec{side * at.x, at.y, at.z};
            },
            material);
}

}  // namespace

void hangWornCoat(const Model& m, const Material& wool) {
    letFall(m, coat, wool);
    sleeves(m, wool);
    const Cloth& cloth = simulatedCloth(m, coat);
    for (float v : buttons) {
        const Vec at = cloth(0.95f, v);
        m.ball(at.x, at.y, at.z - 0.004f, 0.026f, 0.026f, 0.012f, stuff::brass(0.6f));
    }
    const auto above = [&](float u, float v, float high) {
        const Vec at = cloth(u, v);
        return at + normalized(Vec{at.x, 0.05f, at.z + out}) * high;
    };
    // The collar lies on it, with a lapel on each side.
    m.sheet(
        80, 8,
        [&](float u, float v) {
            const float front = std::abs(2 * u - 1),
                        wide = 0.07f + 0.13f * smooth(0.75f, 0.97f, front);
            return above(mix(0.01f, 0.99f, u), v * wide, 0.008f + 0.012f * sine(v * pi));
        },
        wool);
}

void hangApron(const Model& m, const Material& linen) { letFall(m, apron, linen); }

void pileUp(const Model& m, const std::vector<Vec>& colors) {
    constexpr int folds = 3;
    const int count = static_cast<int>(colors.size()) * folds;
    const float thick = m.height / static_cast<float>(count);
    // How thick a fold is: 1 inside, less towards its edges at -1 and 1, which are round.
    const auto full = [=](float at, float size) {
        const float in = std::clamp((1 - std::abs(at)) * size / thick, 0.0f, 1.0f);
        return std::sqrt(in * (2 - in));
    };
    for (int i = 0; i < count; ++i) {
        const float which = static_cast<float>(i), piece = static_cast<float>(i / folds),
                    wide = m.width *
                           (0.93f + 0.06f * clouds(5 * piece, 3) + 0.07f * clouds(3 * which, 5));
        m.sheet(
            60, 40,
            [=](float u, float v) {
                // v runs from the front over the top to the back, and returns underneath. Points
                // are denser at the edges.
                const float a = sine((u - 0.5f) * pi),
                            b = sine(sine((std::abs(4 * v - 2) - 1) * pi / 2) * pi / 2),
                            deep = m.depth * (1 - 0.24f * clouds(a + 5 * piece, 3 * which)),
                            front = full(b, deep), half = 0.5f * full(a, wide) * front,
                            y = which + 0.5f + (v < 0.5f ? half : -half);
                // They sag over one another.
                const float sunk = 0.8f * clouds(1.3f * a, 0.21f * y + 3) * std::min(1.0f, y / 2);
                // Their corners are round, too.
                return Vec{a * (wide - 1.5f * thick * (1 - front)) / 2, thick * (y - sunk),
                           (m.depth - deep * b) / 2};
            },
            stuff::cloth(colors[static_cast<size_t>(i / folds)]));
    }
}

}  // namespace scenery
