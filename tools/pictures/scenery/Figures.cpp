// Those who are in the house, too. They are seen from afar, in shadow or under cloth, and never
// well.
#include "../camera/Noise.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

void head(const Model& m, const Vec& middle, float size, const Material& pale) {
    m.ball(middle.x, middle.y, middle.z, size * 0.74f, size, size * 0.86f, pale);
    for (float side : {-1.0f, 1.0f}) {
        m.ball(middle.x + side * size * 0.15f, middle.y + size * 0.06f, middle.z - size * 0.38f,
               size * 0.19f, size * 0.17f, size * 0.1f, nothing());
    }
}

// Near enough to see that there are no eyes in it. The mouth is open by a part of its size.
void face(const Model& m, const Vec& middle, float size, float mouth, const Material& pale) {
    const Material dark = nothing(), teeth = paint({0.30f, 0.27f, 0.19f}, 0.4f);
    auto ball = [&](float x, float y, float z, float w, float h, float d, const Material& as) {
        m.ball(middle.x + x * size, middle.y + y * size, middle.z + z * size, w * size, h * size,
               d * size, as);
    };
    // How near a point is to a feature of the face: 1 in its middle, 0 outside.
    auto near = [](float x, float y, float atX, float atY, float w, float h) {
        const float across = (x - atX) / w, up = (y - atY) / h, far = across * across + up * up;
        return 1 / (1 + far * far * far);
    };
    const float jaw = mix(0.55f, 0.70f, mouth), lips = mix(0.028f, 0.205f, mouth),
                mouthY = mix(-0.27f, -0.36f, mouth);
    m.sheet(
        120, 90,
        [=](float u, float v) {
            const float turn = (u + 0.5f) * 2 * pi, tip = (v - 0.5f) * pi, flat = cosine(tip),
                        narrow = 1 - 0.22f * smooth(0.1f, -0.9f, sine(tip));
            const float x = 0.36f * sine(turn) * flat * narrow,
                        y = sine(tip) * (v > 0.5f ? 0.45f : jaw);
            float z = -0.41f * cosine(turn) * flat;
            if (cosine(turn) > 0) {
                const float side = std::abs(x);
                z += 0.17f * near(side, y, 0.15f, 0.08f, 0.085f, 0.075f) +
                     mix(0.075f, 0.30f, mouth) * near(x, y, 0, mouthY, 0.105f, lips) +
                     0.05f * near(side, y, 0.24f, -0.2f, 0.08f, 0.16f) -
                     0.05f * near(x, y, 0, -0.05f, 0.035f, 0.08f) -
                     0.025f * near(side, y, 0.14f, 0.2f, 0.12f, 0.045f);
            }
            return middle + Vec{x, y, z} * size;
        },
        pale);
    for (float side : {-1.0f, 1.0f})
        ball(side * 0.15f, 0.075f, -0.245f, 0.155f, 0.14f, 0.10f, dark);
    if (mouth == 0) return;
    ball(0, -0.37f, -0.12f, 0.22f, 0.40f, 0.16f, dark);
    for (int i = -3; i <= 3; ++i) {
        const float x = 0.025f * static_cast<float>(i);
        ball(x, -0.20f - 3 * x * x, -0.27f, 0.024f, 0.05f, 0.03f, teeth);
    }
}

// The face of one who stands near, in a hood that lies in folds on the shoulders.
void cowl(const Model& m, const Vec& middle, float size, const Material& robe) {
    face(m, middle, size, 0, skin(1.1f));
    m.ball(middle.x, middle.y - 0.95f * size, middle.z, 1.9f * size, 0.9f * size, size, robe);
    m.sheet(
        90, 40,
        [=](float u, float v) {
            const float turn = (u - 0.5f) * 1.62f * pi, fold = 0.03f * sine(turn * 7 + v * 4) * v;
            const float wide = mix(0, 0.58f, power(sine(v * 0.5f * pi), 0.45f)) + 0.55f * v * v * v;
            return middle + Vec{sine(turn) * (wide + fold), 0.66f - 1.5f * v,
                                cosine(turn) * (wide + fold) * (1 - 0.3f * v) + 0.03f} *
                                size;
        },
        robe);
}

// In a robe to the floor, with the arms at the sides.
void figure(const Model& m) {
    const float h = m.height, z = m.depth / 2;
    const Material robe = cloth({0.022f, 0.022f, 0.026f});
    m.sheet(
        56, 14,
        [=](float u, float v) {
            const float turn = u * 2 * pi,
                        sizes[] = {0.145f, 0.125f, 0.115f, 0.11f, 0.115f, 0.13f, 0.125f, 0.035f};
            const int i = std::min(6, whole(v * 7));
            const float r = h * mix(sizes[i], sizes[i + 1], v * 7 - static_cast<float>(i)) *
                            (1 + 0.05f * sine(turn * 9) * (1 - v));
            return Vec{cosine(turn) * r * 1.1f, h * 0.87f * v, z + sine(turn) * r * 0.75f};
        },
        robe);
    if (m.is("near")) {
        cowl(m, {0, h * 0.93f, z}, h * 0.135f, robe);
    } else {
        head(m, {0, h * 0.93f, z}, h * 0.135f, skin(1.2f));
    }
    for (float side : {-1.0f, 1.0f})
        m.tube({{side * h * 0.12f, h * 0.8f, z},
                {side * h * 0.155f, h * 0.6f, z},
                {side * h * 0.15f, h * 0.42f, z - 0.02f}},
               h * 0.027f, robe, 0.8f);
}

// What her hair hides.
void parted(const Model& m, const Vec& middle, float size, float mouth, const Material& hair) {
    constexpr int strands = 170;
    face(m, middle, size, mouth, skin(1.3f));
    m.ball(middle.x, middle.y + 0.13f * size, middle.z + 0.10f * size, 0.86f * size, size,
           0.90f * size, hair);
    auto at = [&](float x, float y, float z) { return middle + Vec{x, y, z} * size; };
    for (int i = 0; i < strands; ++i) {
        const float turn = (static_cast<float>(i) + 0.8f * noiseAt(i, 1)) / strands * 2 * pi,
                    c = cosine(turn), s = sine(turn);
        const float wild = 0.3f * (noiseAt(i, 2) - 0.5f), length = 1.5f + 1.1f * noiseAt(i, 3);
        if (s < -0.66f && noiseAt(i, 5) < 0.8f) continue;  // some hang over it
        m.tube(
            {at(c * 0.1f, 0.61f, 0.10f + s * 0.1f), at(c * 0.43f, 0.25f, 0.06f + s * 0.47f),
             at(c * 0.46f + wild, -0.5f, s * 0.50f), at(c * 0.42f + 2 * wild, -length, s * 0.48f)},
            size * (0.012f + 0.014f * noiseAt(i, 4)), hair, 0.25f);
    }
}

// Her hair hides the face.
void girl(const Model& m) {
    const float h = m.height, z = m.depth / 2;
    const Material dress = cloth({0.40f, 0.37f, 0.31f}),
                   hair{{0.012f, 0.010f, 0.010f}, Pattern::wood, 0.3f, 0.4f};
    for (float side : {-1.0f, 1.0f}) {
        m.tube({{side * h * 0.05f, h * 0.36f, z},
                {side * h * 0.052f, h * 0.16f, z},
                {side * h * 0.05f, h * 0.03f, z}},
               h * 0.024f, skin(0.95f), 0.8f);
        m.ball(side * h * 0.05f, h * 0.018f, z - h * 0.03f, h * 0.05f, h * 0.036f, h * 0.11f,
               skin(0.95f));
        m.tube({{side * h * 0.095f, h * 0.73f, z},
                {side * h * 0.125f, h * 0.55f, z},
                {side * h * 0.118f, h * 0.4f, z - h * 0.02f}},
               h * 0.02f, skin(0.95f), 0.75f);
    }
    m.sheet(
        64, 12,
        [=](float u, float v) {
            const float turn = u * 2 * pi, r = h * mix(0.155f, 0.075f, power(v, 0.8f)) *
                                               (1 + 0.07f * sine(turn * 8) * (1 - v));
            return Vec{cosine(turn) * r, h * (0.26f + 0.5f * v + 0.012f * sine(turn * 5) * (1 - v)),
                       z + sine(turn) * r * 0.72f};
        },
        dress);
    const bool screams = m.is("screaming");
    if (screams || m.is("staring")) {
        m.ball(0, h * 0.745f, z, h * 0.17f, h * 0.08f, h * 0.11f, dress);
        parted(m, {0, h * 0.87f, z}, h * 0.165f, screams ? 1 : 0, hair);
        return;
    }
    head(m, {0, h * 0.87f, z}, h * 0.165f, skin(1.1f));
    m.ball(0, h * 0.885f, z + h * 0.014f, h * 0.155f, h * 0.175f, h * 0.16f, hair);
    for (int i = 0; i < 34; ++i) {
        const float turn = static_cast<float>(i) / 33 * 2 * pi, c = cosine(turn), s = sine(turn);
        if (i == 25) continue;  // through this gap she looks
        m.tube({{c * h * 0.02f, h * 0.97f, z + s * h * 0.02f},
                {c * h * 0.082f, h * 0.88f, z + s * h * 0.083f},
                {c * h * 0.078f, h * 0.74f, z + s * h * 0.08f},
                {c * h * 0.07f, h * (0.6f + 0.07f * noiseAt(i, 4)), z + s * h * 0.068f}},
               h * 0.013f, hair, 0.3f);
    }
    m.sheet(
        40, 20,
        [=](float u, float v) {
            const float high = 0.05f * power(sine(u * pi), 0.5f) *
                               (0.2f + 1.3f * clouds(u * 9, v * 3)),
                        y = 0.33f + (v - 0.5f) * 2 * high;
            return Vec{(u - 0.3f) * h * 0.09f, h * y, z - h * (0.124f - 0.14f * (y - 0.27f))};
        },
        blood());
}

// Wrapped in a sheet and tied, it hangs from above and turns a little.
void hanging(const Model& m) {
    const float h = m.height, z = m.depth / 2;
    const Material linen = cloth({0.36f, 0.33f, 0.27f}), hemp = cloth({0.30f, 0.22f, 0.12f}, 4);
    const bool isLow = m.is("lowered");
    m.tube({{0, h + 3, z}, {0.01f, h * 1.2f, z}, {0, h * 0.98f, z}}, 0.014f, hemp);
    const Model body =
        m.part(0, isLow ? -h * 0.12f : 0, z, m.width, h, 0.1f, "", {14, 0, isLow ? -4.0f : 2.0f});
    body.sheet(
        56, 24,
        [=](float u, float v) {
            // From the feet up: narrow, hips, waist, shoulders, neck, head.
            const float sizes[] = {0.03f,  0.062f, 0.07f,  0.085f, 0.1f, 0.09f,
                                   0.105f, 0.12f,  0.045f, 0.062f, 0.02f};
            const float turn = u * 2 * pi;
            const int i = std::min(9, whole(v * 10));
            const float r =
                h * mix(sizes[i], sizes[i + 1], smooth(0, 1, v * 10 - static_cast<float>(i))) *
                (0.94f + 0.14f * clouds(u * 5, v * 6));
            return Vec{cosine(turn) * r * 1.1f, h * v, sine(turn) * r * 0.8f};
        },
        linen);
    for (const auto& [y, r] :
         {std::pair{0.2f, 0.072f}, {0.42f, 0.1f}, {0.62f, 0.107f}, {0.81f, 0.05f}})
        body.ring({0, h * y, 0}, {0.1f, 1, 0}, h * r, 0.012f, hemp);
}

}  // namespace

Things figures() {
    using enum Thing::Placing;
    return {
        {"figure", {floor, {0.5f, 1.78f, 0.4f}, figure, 1.3f}},
        {"girl", {floor, {0.42f, 1.3f, 0.35f}, girl, 1.3f}},
        {"hanging body", {ceiling, {0.5f, 1.75f, 0.4f}, hanging, 1.3f}},
    };
}

}  // namespace scenery
