#include "Hair.h"

#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Prints.h"
#include "Sculpture.h"
#include "Stuff.h"

namespace scenery {

using namespace stuff;

namespace {

// A lock that hangs from its upper edge: strands that run together, and end one after the other.
// They are as thin as real hair, however much less than a pixel that is.
prints::Print lock(int number, float pixels, bool isThin, bool isWet) {
    const int width = std::clamp(roundDown(pixels), 6, 200), steps = 16;
    Canvas c(width, std::clamp(4 * width, 32, 600));
    Dice dice(static_cast<uint32_t>(number));
    for (int i = 0; i < (isThin ? 30 : 110) * (isWet ? 2 : 1); ++i) {
        const float from = dice(0.04f, 0.96f),
                    bundle = isThin ? 0.3f + 0.4f * static_cast<float>(dice.below(2))
                                    : (static_cast<float>(dice.below(5)) + 0.5f) / 5,
                    to = mix(from, bundle, dice(0.7f, 1)), end = dice(0.55f, 1),
                    bend = isThin ? dice(-0.16f, 0.16f) : 0.05f * sine(9 * bundle),
                    tone = dice(0.03f, 0.15f),
                    wide = isWet ? mix(0.005f, 0.026f, power(dice(), 3)) : dice(0.014f, 0.030f);
        const auto at = [&](float t) {
            return mix(from, to, smooth(0, 0.7f, t)) + bend * sine(7 * t + 5 * bundle) * t;
        };
        for (int k = 0; k < steps; ++k) {
            const float t = static_cast<float>(k) / steps, next = t + 1.0f / steps;
            c.line(at(t) * c.width, t * end * c.height, at(next) * c.width, next * end * c.height,
                   {tone, 0.95 * tone, 0.94 * tone}, wide * (1.1f - t * t) * c.width);
        }
    }
    return std::make_shared<const Picture>(c.picture());
}

}  // namespace

void buildHair(const Model& m, float size, float veil, bool isWet) {
    constexpr int locks = 54, kinds = 4;
    constexpr float lockWidth = 0.20f;
    const float narrow = isWet ? 0.85f : 1;
    const Vec tone{0.013f, 0.011f, 0.010f}, down{-m.right.y, -m.up.y, -m.away.y};
    // However the head is held, hair hangs straight down from the cheeks on.
    const auto at = [&](const Vec& place) {
        constexpr float cheek = -0.05f;
        const float above = place.y - cheek;
        const Vec held{narrow * place.x, cheek + (above + std::hypot(above, 0.3f)) / 2, place.z};
        return (held + down * (held.y - place.y)) * size;
    };
    // A core, so that one can't see through the hair.
    m.ball(0, -0.15f * size, 0.28f * size, 0.84f * narrow * size, 1.2f * size, 0.60f * size,
           paint(tone * 0.6f, 0.2f));
    m.sheet(
        40, 8,
        [&](float u, float v) {
            const float turn = (u - 0.5f) * pi;
            return at({0.43f * sine(turn), 0.3f - 1.3f * v, 0.05f + 0.42f * cosine(turn)});
        },
        paint(tone * 0.6f, 0.2f));
    Material core = paint(tone * 0.6f, 0.2f);
    core.glow = 1e-6f;  // casts no shadow: on its neighbors that would be noise
    const float pixels = lockWidth * size * Eye::focus / std::max(0.3f, m.foot.z);
    std::array<Material, 2 * kinds> hair;
    for (int i = 0; i < 2 * kinds; ++i)
        hair[static_cast<size_t>(i)] = stain(lock(i, pixels, i >= kinds, isWet));
    // Beside the neck, too, it catches the light and ends in single strands.
    for (int i = 0; i < 4; ++i) {
        const bool isDense = i < 2;
        Material strands = hair[static_cast<size_t>(i)];
        if (isDense) strands = core, strands.image = hair[static_cast<size_t>(i)].image;
        m.sheet(
            2, 12,
            [&](float u, float v) {
                const float wide = isDense ? 0.2f * smooth(-0.1f, 0.5f, v) : 0.26f,
                            x = 0.44f - wide * u;
                return at({i % 2 ? x : -x, 1.2f * v - 1, isDense ? 0 : -0.02f});
            },
            strands);
    }
    const int rows = std::clamp(roundDown(pixels), 20, 60);
    for (int i = 0; i < locks; ++i) {
        const float turn = (static_cast<float>(i) + 0.8f * noiseAt(i, 1)) / locks * 2 * pi,
                    c = cosine(turn), s = sine(turn), wild = 0.16f * (noiseAt(i, 2) - 0.5f),
                    length = 1.45f + 0.95f * noiseAt(i, 3);
        // With the seed 2879, the locks that fall leave the middle of the face free.
        const bool isInFront = s < -0.55f, falls = isInFront && noiseAt(i, 2879) < veil;
        const float side = c < 0 ? -1.0f : 1.0f;
        // From the forehead it is swept to the sides, unless it has fallen over the face.
        const float x =
            isInFront && !falls ? side * std::max(std::abs(c), 0.84f - 0.20f * noiseAt(i, 8)) : c;
        const float ahead = (isWet && !falls ? 1.1f : 1.5f) *
                            (falls ? mix(-1, s, 0.4f)
                                   : std::min(s, 0.72f * s)),  // past forehead, nose and chin
            hang = 0.47f * (isInFront && !falls ? x * (0.5f + 0.65f * noiseAt(i, 12)) : x),
                    chest = s < 0.1f ? -0.66f : 0.5f;  // in front of the shoulders or behind them
        const Vec path[] = {{0, 0.65f - 0.015f * std::abs(s), 0.02f + 0.06f * s},
                            {c * 0.31f, 0.54f + 0.04f * std::min(s, 0.0f), 0.06f + 0.38f * ahead},
                            {x * (isInFront ? 0.45f : 0.47f), 0.14f, 0.03f + 0.48f * ahead},
                            {hang + wild, -0.55f, mix(0.50f * ahead, chest, 0.5f)},
                            {hang + 1.6f * wild, -length, chest}};
        const auto along = [&](float v) {
            const float place = v * 4;
            const int k = std::min(roundDown(place), 3);
            const float t = place - static_cast<float>(k);
            const Vec &p1 = path[k], &p2 = path[k + 1], &p3 = path[std::min(k + 2, 4)],
                      p0 = k > 0 ? path[k - 1]
                                 : Vec{-p2.x, p2.y, 2 * p1.z - p2.z};  // the crown is round
            const Vec wave{0.05f * v * sine(9 * v + 6 * noiseAt(i, 4)), 0, 0};
            return p1 + wave +
                   (p2 - p0 + (p0 * 2 - p1 * 5 + p2 * 4 - p3 + ((p1 - p2) * 3 + p3 - p0) * t) * t) *
                       (t / 2);
        };
        // Each lock lies around the head, but never so that one sees only its edge.
        const Vec aside = normalized({std::copysign(0.7f, -s) - s, 0, x});
        const auto place = [&](float across, float t, float inward) {
            const Vec middle = along(t),
                      out = normalized(middle - Vec{0, std::min(0.1f, middle.y), 0.05f});
            const float wide =
                lockWidth * std::min(smooth(-0.05f, 0.35f, t), smooth(1.3f, 0.45f, t));
            const Vec there = middle + aside * (across * wide) -
                              out * (0.4f * across * across * lockWidth + inward);
            // Wet hair clings to the head, but doesn't sink into it.
            const float above =
                isWet ? sculpture::egg(there, {0, 0.14f, 0}, {0.51f, 0.52f, 0.64f}) : 0;
            return at(there - out * std::min(0.0f, above));
        };
        // The lock's inner part is dense, and ends before its tips do.
        if (!falls)
            m.sheet(
                2, 12,
                [&](float u, float v) {
                    return place(0.9f * (1 - v * v) * (u - 0.5f), 0.6f * v, 0.03f);
                },
                core);
        m.sheet(
            4, rows,
            [&](float u, float v) { return place(u - 0.5f, 1 - v, 0.02f * noiseAt(i, 7)); },
            hair[static_cast<size_t>(i % kinds + (falls ? kinds : 0))]);
    }
}

}  // namespace scenery
