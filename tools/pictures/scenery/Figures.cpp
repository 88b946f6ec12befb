// Those who are in the house, too. They are seen from afar, in shadow or under cloth, and never
// well.
#include "../camera/Noise.h"
#include "../interface/Sculpture.h"
#include "Limbs.h"
#include "Prints.h"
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

// A white face in a hood that lies in folds on the shoulders.
void cowl(const Model& m, const Vec& middle, float size, const Material& robe) {
    buildMask(m, middle, size, paint({0.50f, 0.475f, 0.42f}, 0.34f));
    for (const float side : {-1.0f, 1.0f}) {
        const Vec eye = middle + Vec{side * maskEye.x, maskEye.y, maskEye.z + 0.015f} * size;
        m.ball(eye.x, eye.y, eye.z, 0.155f * size, 0.115f * size, 0.06f * size, nothing());
    }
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
        const float long_ = 0.125f * h;
        buildHand(m.part(side * h * 0.150f, h * 0.47f, z - 0.03f * h, long_, long_, long_, "",
                         {side * 78, 0, 0}),
                  side, 0.3f, pale);
    }
}

// Hair that hangs past the shoulders from a parting, in locks, as if it had been wet. The veil is
// the share of it that falls over the face.
void parted(const Model& m, const Vec& middle, float size, float mouth, float veil) {
    constexpr int locks = 150;
    face(m, middle, size, mouth, skin(1.3f));
    const Vec tone{0.013f, 0.011f, 0.010f};
    const auto at = [&](const Vec& place) { return middle + place * size; };
    // What lies beneath, so that nothing is seen through it.
    m.ball(middle.x, middle.y + 0.11f * size, middle.z + 0.18f * size, 0.82f * size, size,
           0.80f * size, paint(tone * 0.6f, 0.2f));
    m.sheet(
        40, 8,
        [&](float u, float v) {
            const float turn = (u - 0.5f) * 1.25f * pi;
            return at({0.43f * sine(turn), 0.3f - 1.3f * v, 0.05f + 0.42f * cosine(turn)});
        },
        paint(tone * 0.6f, 0.2f));
    // No finer than one can see.
    const float pixel = std::max(0.3f, m.toScene(middle).z) / Eye::focus,
                thick = std::max(0.0075f, 0.9f * pixel / size);
    const int strands = std::clamp(whole(0.13f / thick), 3, 17);
    for (int i = 0; i < locks; ++i) {
        const float turn = (static_cast<float>(i) + 0.8f * noiseAt(i, 1)) / locks * 2 * pi,
                    c = cosine(turn), s = sine(turn), wild = 0.13f * (noiseAt(i, 2) - 0.5f),
                    length = 1.45f + 0.95f * noiseAt(i, 3);
        const bool isInFront = s < -0.55f, falls = isInFront && noiseAt(i, 5) < veil;
        const float side = c < 0 ? -1.0f : 1.0f;
        // From the forehead it is swept to the sides, unless it has fallen over it.
        const float x = isInFront && !falls ? side * std::max(std::abs(c), 0.80f) : c;
        const Vec path[] = {{side * 0.015f, 0.655f, 0.16f + 0.20f * s},
                            {c * 0.31f, 0.54f, 0.08f + s * 0.38f},
                            {x * 0.45f, 0.14f, 0.05f + s * 0.48f},
                            {x * 0.47f + wild, -0.55f, s * 0.47f},
                            {x * 0.46f + 1.6f * wild, -length, s * 0.50f}};
        const auto along = [&](float v) {
            const float place = v * 4;
            const int k = std::min(whole(place), 3);
            const float t = place - static_cast<float>(k);
            const Vec &p0 = path[std::max(k - 1, 0)], &p1 = path[k], &p2 = path[k + 1],
                      &p3 = path[std::min(k + 2, 4)];
            return p1 +
                   (p2 - p0 + (p0 * 2 - p1 * 5 + p2 * 4 - p3 + ((p1 - p2) * 3 + p3 - p0) * t) * t) *
                       (t / 2);
        };
        for (int j = 0; j < strands; ++j) {
            const int id = i * 32 + j;
            const float across = noiseAt(id, 6) - 0.5f, deep = noiseAt(id, 7) - 0.5f,
                        curl = noiseAt(id, 8) * 2 * pi, end = 0.78f + 0.22f * noiseAt(id, 9),
                        stray = noiseAt(id, 10) > 0.94f ? 0.09f : 0.012f;
            const Vec out = normalized({x, 0, s}), aside{-out.z, 0, out.x};
            Material hair = paint(tone * (0.5f + 1.3f * noiseAt(id, 11)), 0.42f);
            hair.glow = 1e-6f;  // it casts no shadow: on its neighbours that would be noise
            m.sheet(
                1, 14,
                [&](float u, float v) {
                    const float t = v * end, gather = mix(0.17f, 0.035f, smooth(0.25f, 1, t));
                    const Vec own = aside * (across * gather + stray * t * sine(curl + 5 * t)) +
                                    out * (deep * 0.05f + stray * t * cosine(curl + 4 * t));
                    const float wide = thick * mix(1, 0.25f, smooth(0.7f, 1, v));
                    return at(along(t) + own + aside * ((u - 0.5f) * wide));
                },
                hair);
        }
    }
}

// Nine years old, in a hospital gown, barefoot, with a band at her wrist.
void girl(const Model& m) {
    const float h = m.height, z = m.depth / 2;
    const Material gown = cloth({0.40f, 0.37f, 0.31f}), pale = skin(0.95f);
    for (float side : {-1.0f, 1.0f}) {
        const float foot = 0.150f * h;
        buildLeg(m.part(side * h * 0.052f, 0, z - 0.13f * foot, 0.1f, h * 0.27f, foot, "",
                        {side * 7, 0, 0}),
                 -side, pale);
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
        const float length = 0.112f * h;
        buildHand(m.part(wrist.x, wrist.y + 0.01f * h, wrist.z, length, length, length, "",
                         {side * 78, 0, 0}),
                  side, 0.35f, pale);
        if (side > 0)
            m.ring(wrist + Vec{0, h * 0.012f, 0}, {0, 1, 0}, h * 0.0165f, h * 0.006f, paper(1.3f));
    }
    const bool screams = m.is("screaming"), isNear = screams || m.is("staring");
    parted(m, {0, h * 0.87f, z}, h * 0.165f, screams ? 1 : 0, isNear ? 0.10f : 0.75f);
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

// All that she has left: a hand of soot, smaller than one's own.
void smallHand(const Model& m) {
    m.panel(0, 0, -0.004f, m.width, m.height,
            stain(prints::handprint({0.012f, 0.011f, 0.010f}, false)));
}

}  // namespace

Things figures() {
    using enum Thing::Placing;
    return {
        {"figure", {floor, {0.5f, 1.78f, 0.4f}, figure, 1.3f}},
        {"girl", {floor, {0.42f, 1.3f, 0.35f}, girl, 1.3f}},
        {"small hand", {hangs, {0.11f, 0.19f, 0.01f}, smallHand}},
        {"hanging body", {ceiling, {0.5f, 1.75f, 0.4f}, hanging, 1.3f}},
    };
}

}  // namespace scenery
