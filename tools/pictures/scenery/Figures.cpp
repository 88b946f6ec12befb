// Those who are in the house, too. They are seen from afar, in shadow or under cloth, and never
// well.
#include "../camera/Noise.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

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

// A body below its neck: from the lowest ring up, how wide and how deep it is, at which height.
struct Ring {
    float y, wide, deep;
};

// Cloth that hangs from the shoulders, in folds that grow towards its hem.
void drape(const Model& m, const std::vector<Ring>& rings, float folds, int seed,
           const Material& material) {
    const int last = static_cast<int>(rings.size()) - 1;
    m.sheet(
        160, 60,
        [=](float u, float v) {
            const float at = v * static_cast<float>(last), turn = u * 2 * pi;
            const int i = std::min(last - 1, whole(at));
            const Ring &low = rings[i], &high = rings[i + 1];
            const float part = smooth(0, 1, at - static_cast<float>(i)), drop = 1 - v;
            const float fold = 1 + folds * drop *
                                       (sine(turn * 9 + 2.2f * clouds(u * 5, v * 2 + seed)) +
                                        0.8f * sine(turn * 5 + seed + 1.5f * v));
            const float hem = v == 0 ? 0.012f * sine(turn * 4 + seed) : 0.0f;
            return Vec{cosine(turn) * mix(low.wide, high.wide, part) * fold,
                       mix(low.y, high.y, at - static_cast<float>(i)) + hem * m.height,
                       m.depth / 2 + sine(turn) * mix(low.deep, high.deep, part) * fold};
        },
        material);
}

// Hanging, its fingers a little bent. `out` is where the thumb isn't.
void hand(const Model& m, const Vec& wrist, float size, float out, const Material& pale) {
    m.ball(wrist.x, wrist.y - 0.42f * size, wrist.z, 0.3f * size, 0.95f * size, 0.5f * size, pale);
    for (int i = 0; i < 4; ++i) {
        const float z = wrist.z + (static_cast<float>(i) - 1.5f) * 0.13f * size,
                    length = i == 0 || i == 3 ? 0.75f : 0.95f;
        m.tube({{wrist.x, wrist.y - 0.7f * size, z},
                {wrist.x + out * 0.05f * size, wrist.y - (0.7f + 0.5f * length) * size, z},
                {wrist.x - out * 0.08f * size, wrist.y - (0.7f + length) * size, z}},
               0.065f * size, pale, 0.6f);
    }
    m.tube({{wrist.x, wrist.y - 0.3f * size, wrist.z - 0.2f * size},
            {wrist.x - out * 0.05f * size, wrist.y - 0.8f * size, wrist.z - 0.42f * size}},
           0.07f * size, pale, 0.7f);
}

// A white face in a hood that lies in folds on the shoulders.
void cowl(const Model& m, const Vec& middle, float size, const Material& robe) {
    face(m, middle, size, 0, skin(1.1f));
    m.sheet(
        110, 50,
        [=](float u, float v) {
            const float turn = (u - 0.5f) * 1.66f * pi,
                        fold = 0.05f * v * v * sine(turn * 7 + v * 4 + 2 * clouds(u * 4, v * 3));
            const float wide =
                mix(0, 0.56f, power(sine(v * 0.5f * pi), 0.45f)) + 0.27f * smooth(0.60f, 1.0f, v);
            const float peak = 0.08f * smooth(0.3f, 0, v);  // it stands up a little
            return middle + Vec{sine(turn) * (wide * (1 + 0.22f * smooth(0.65f, 1, v)) + fold),
                                0.62f + peak - 1.42f * v, cosine(turn) * (wide + fold) + 0.05f} *
                                size;
        },
        robe);
}

// In a hooded robe to the floor, with the arms at the sides and hands that are too long.
void figure(const Model& m) {
    const float h = m.height, z = m.depth / 2;
    const Material robe = cloth({0.022f, 0.022f, 0.026f}), pale = skin(1.1f);
    drape(m,
          {{0, 0.150f * h, 0.115f * h},
           {0.22f * h, 0.128f * h, 0.098f * h},
           {0.45f * h, 0.112f * h, 0.082f * h},
           {0.60f * h, 0.108f * h, 0.078f * h},
           {0.72f * h, 0.122f * h, 0.082f * h},
           {0.79f * h, 0.130f * h, 0.074f * h},
           {0.835f * h, 0.095f * h, 0.062f * h},
           {0.87f * h, 0.030f * h, 0.030f * h}},
          0.07f, 3, robe);
    cowl(m, {0, h * 0.915f, z}, h * 0.125f, robe);
    for (float side : {-1.0f, 1.0f}) {
        m.ball(side * 0.118f * h, 0.785f * h, z, 0.066f * h, 0.075f * h, 0.085f * h, robe);
        m.tube({{side * h * 0.122f, h * 0.785f, z},
                {side * h * 0.152f, h * 0.63f, z + 0.01f * h},
                {side * h * 0.150f, h * 0.455f, z - 0.03f * h}},
               h * 0.030f, robe, 1.25f);
        hand(m, {side * h * 0.150f, h * 0.462f, z - 0.03f * h}, 0.062f * h, side, pale);
    }
}

// Hair that hangs past the shoulders from a parting. The veil is the share of it that falls over
// the face.
void parted(const Model& m, const Vec& middle, float size, float mouth, float veil,
            const Material& hair) {
    constexpr int strands = 420;
    face(m, middle, size, mouth, skin(1.3f));
    m.ball(middle.x, middle.y + 0.12f * size, middle.z + 0.15f * size, 0.84f * size, size,
           0.84f * size, hair);
    auto at = [&](float x, float y, float z) { return middle + Vec{x, y, z} * size; };
    for (int i = 0; i < strands; ++i) {
        const float turn = (static_cast<float>(i) + 0.8f * noiseAt(i, 1)) / strands * 2 * pi,
                    c = cosine(turn), s = sine(turn), wild = 0.16f * (noiseAt(i, 2) - 0.5f),
                    length = 1.35f + 0.9f * noiseAt(i, 3), thick = 0.010f + 0.010f * noiseAt(i, 4);
        const bool isInFront = s < -0.55f, falls = isInFront && noiseAt(i, 5) < veil;
        const float side = c < 0 ? -1.0f : 1.0f;
        // From the forehead it is swept to the sides, unless it has fallen over it.
        const float x = isInFront && !falls ? side * std::max(std::abs(c), 0.80f) : c;
        m.tube(
            {at(side * 0.02f, 0.615f, 0.16f + 0.22f * s), at(x * 0.30f, 0.50f, 0.07f + s * 0.38f),
             at(x * 0.45f, 0.14f, 0.05f + s * 0.48f), at(x * 0.47f + wild, -0.55f, s * 0.47f),
             at(x * 0.46f + 1.6f * wild, -length, s * 0.50f)},
            size * thick, hair, 0.25f);
    }
}

// Nine years old, in a hospital gown, barefoot, with a band at her wrist.
void girl(const Model& m) {
    const float h = m.height, z = m.depth / 2;
    const Material gown = cloth({0.40f, 0.37f, 0.31f}), pale = skin(0.95f),
                   hair{{0.012f, 0.010f, 0.010f}, Pattern::wood, 0.3f, 0.4f};
    for (float side : {-1.0f, 1.0f}) {
        m.tube({{side * h * 0.050f, h * 0.42f, z},
                {side * h * 0.047f, h * 0.26f, z - h * 0.008f},
                {side * h * 0.050f, h * 0.13f, z + h * 0.006f},
                {side * h * 0.050f, h * 0.03f, z}},
               h * 0.029f, pale, 0.62f);
        m.ball(side * h * 0.047f, h * 0.262f, z - h * 0.012f, h * 0.050f, h * 0.05f, h * 0.046f,
               pale);
        m.ball(side * h * 0.054f, h * 0.016f, z - h * 0.03f, h * 0.046f, h * 0.032f, h * 0.115f,
               skin(0.5f));
    }
    drape(m,
          {{0.29f * h, 0.142f * h, 0.104f * h},
           {0.38f * h, 0.128f * h, 0.094f * h},
           {0.50f * h, 0.104f * h, 0.078f * h},
           {0.60f * h, 0.098f * h, 0.070f * h},
           {0.68f * h, 0.106f * h, 0.068f * h},
           {0.725f * h, 0.098f * h, 0.060f * h},
           {0.755f * h, 0.058f * h, 0.046f * h},
           {0.77f * h, 0.034f * h, 0.034f * h}},
          0.075f, 7, gown);
    m.post(0, 0.74f * h, z, 0.027f * h, 0.09f * h, pale);
    for (float side : {-1.0f, 1.0f}) {
        const float bent = side < 0 ? 0.012f * h : 0;  // no arm hangs like the other
        const Vec shoulder{side * h * 0.092f, h * 0.710f, z},
            elbow{side * h * 0.122f + bent, h * 0.565f, z + h * 0.012f},
            wrist{side * h * 0.120f - bent, h * 0.430f, z - h * 0.022f};
        m.ball(shoulder.x, shoulder.y, z, h * 0.058f, h * 0.062f, h * 0.064f, gown);
        m.tube({shoulder, mix(shoulder, elbow, 0.55f)}, h * 0.031f, gown, 1.15f);
        m.tube({shoulder, elbow, wrist}, h * 0.0215f, pale, 0.62f);
        hand(m, wrist, h * 0.052f, side, pale);
        if (side > 0)
            m.ring(wrist + Vec{0, h * 0.012f, 0}, {0, 1, 0}, h * 0.0165f, h * 0.006f, paper(1.3f));
    }
    const bool screams = m.is("screaming"), isNear = screams || m.is("staring");
    parted(m, {0, h * 0.87f, z}, h * 0.165f, screams ? 1 : 0, isNear ? 0.10f : 0.75f, hair);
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
