#include "Limbs.h"

#include "../camera/Noise.h"
#include "../interface/Sculpture.h"
#include "Stuff.h"

namespace scenery {

using namespace sculpture;

void buildHand(const Model& m, float side, float bent, const Material& skin, bool isBloody) {
    struct Finger {
        float x, y, length, thick;
        Vec joints[4] = {};
    };
    // In lengths of the hand.
    Finger fingers[] = {{0.130f, -0.500f, 0.400f, 0.047f},
                        {0.045f, -0.520f, 0.450f, 0.049f},
                        {-0.042f, -0.505f, 0.420f, 0.046f},
                        {-0.122f, -0.460f, 0.330f, 0.040f}};
    int number = 0;
    for (Finger& finger : fingers) {
        // The little finger bends most.
        const float each = bent * (0.5f + 0.16f * static_cast<float>(number++));
        const float spread = finger.x * (0.5f - 0.4f * bent);
        Vec at{finger.x, finger.y, 0};
        finger.joints[0] = at;
        float turn = 0;
        int joint = 0;
        for (const float share : {0.46f, 0.30f, 0.24f}) {
            turn += each * (joint == 0 ? 0.8f : 1.1f);
            at += Vec{spread, -cosine(turn), -sine(turn)} * (finger.length * share);
            finger.joints[++joint] = at;
        }
    }
    const Vec thumb[] = {{0.07f, -0.12f, -0.03f},
                         {0.18f, -0.27f, -0.08f - 0.04f * bent},
                         {0.235f, -0.42f, -0.11f - 0.10f * bent},
                         {0.235f - 0.05f * bent, -0.54f, -0.13f - 0.16f * bent}};
    const auto distance = [&](const Vec& place) {
        const Vec p{place.x * side / m.height, place.y / m.height, place.z / m.height};
        float all = egg(p, {0, -0.01f, 0}, {0.105f, 0.20f, 0.085f});
        for (const Finger& f : fingers)
            all = grown(all, limb(p, {f.x * 0.55f, -0.10f, 0.01f}, f.joints[0], 0.060f, 0.056f),
                        0.07f);
        all = grown(all, egg(p, {0.085f, -0.24f, -0.045f}, {0.075f, 0.16f, 0.065f}), 0.06f);
        all = grown(all, egg(p, {-0.085f, -0.28f, -0.035f}, {0.055f, 0.17f, 0.05f}), 0.06f);
        float free = 9;
        for (const Finger& f : fingers) {
            float one = 9;
            for (int i = 0; i < 3; ++i) {
                const float thick = f.thick * (1 - 0.09f * static_cast<float>(i));
                one =
                    grown(one, limb(p, f.joints[i], f.joints[i + 1], thick, thick * 0.88f), 0.012f);
                if (i > 0)
                    one = grown(one, ball(p, f.joints[i] + Vec{0, 0, 0.004f}, thick * 1.0f), 0.01f);
            }
            free = std::min(free, one);
        }
        all = grown(all, free, 0.03f);
        float last = limb(p, thumb[0], thumb[1], 0.075f, 0.058f);
        last = grown(last, limb(p, thumb[1], thumb[2], 0.056f, 0.048f), 0.02f);
        last = grown(last, limb(p, thumb[2], thumb[3], 0.050f, 0.040f), 0.012f);
        return m.height * grown(all, last, 0.06f);
    };
    const float l = m.height;
    const Vec low = Vec{-0.36f, -1.08f, -0.62f} * l, high = Vec{0.36f, 0.22f, 0.14f} * l;
    m.body(low, high, 0.012f * l, distance, skin);
    const auto nail = [&](const Vec& joint, const Vec& tip, float thick) {
        const Vec way = normalized(tip - joint), across{1, 0, 0},
                  out = normalized(cross(way, across));
        m.sheet(
            8, 6,
            [&](float u, float v) {
                const float aside = 2 * u - 1, round = std::sqrt(1 - 0.55f * aside * aside);
                const Vec at = tip + way * (thick * (1.25f * (v * round - 0.72f))) +
                               across * (0.68f * thick * aside) +
                               out * (thick * (1.05f - 0.10f * v - 0.30f * aside * aside));
                return Vec{at.x * side, at.y, at.z} * l;
            },
            stuff::paint(skin.color * Vec{0.80f, 0.62f, 0.60f}, 0.6f));
    };
    for (const Finger& f : fingers) nail(f.joints[2], f.joints[3], 0.80f * f.thick);
    nail(thumb[2], thumb[3], 0.042f);
    if (!isBloody) return;
    // A film that lies over the skin here and there.
    const auto film = [&](const Vec& p) {
        const Vec at = p / l;
        const float much = clouds(at.x * 5 + at.z * 4, at.y * 5, 2) +
                           0.35f * clouds(at.x * 19, at.y * 19 + at.z * 9, 3);
        return distance(p) - l * mix(-0.010f, 0.0035f, smooth(0.60f, 0.70f, much));
    };
    m.body(low, high, 0.006f * l, film, stuff::blood());
}

void buildArm(const Model& m, const std::array<Vec, 3>& joints, float thick, const Material& skin) {
    const auto& [shoulder, elbow, wrist] = joints;
    const Vec muscle = mix(elbow, wrist, 0.28f);
    const auto distance = [&](const Vec& p) {
        float all = grown(limb(p, shoulder, elbow, thick, 0.82f * thick),
                          limb(p, elbow, muscle, 0.86f * thick, 0.90f * thick), 0.15f * thick);
        return grown(all, limb(p, muscle, wrist, 0.90f * thick, 0.52f * thick), 0.1f * thick);
    };
    const Vec rim{thick, thick, thick};
    m.body(lowest(lowest(shoulder, elbow), wrist) - rim,
           highest(highest(shoulder, elbow), wrist) + rim, 0.1f * thick, distance, skin);
}

void buildLeg(const Model& m, float side, const Material& skin) {
    const float l = m.depth, knee = m.height / l;  // all else in lengths of the foot
    const auto distance = [&](const Vec& place) {
        const Vec p{place.x * side / l, place.y / l, place.z / l};
        float all =
            grown(egg(p, {0, 0.13f, 0.20f}, {0.115f, 0.135f, 0.14f}),
                  limb(p, {0.01f, 0.25f, 0.05f}, {0.02f, 0.10f, -0.32f}, 0.135f, 0.085f), 0.12f);
        all = grown(all, limb(p, {-0.07f, 0.08f, 0.06f}, {-0.10f, 0.06f, -0.34f}, 0.075f, 0.058f),
                    0.1f);
        all = grown(all, limb(p, {0.09f, 0.075f, -0.30f}, {-0.12f, 0.06f, -0.28f}, 0.07f, 0.055f),
                    0.08f);
        float toes = 9;
        for (int i = 0; i < 5; ++i) {
            const auto n = static_cast<float>(i);
            const float x = 0.125f - 0.062f * n - (i == 0 ? 0.01f : 0),
                        thick = i == 0 ? 0.055f : 0.040f - 0.003f * n,
                        z = -0.36f + 0.022f * n * n * 0.55f;
            toes = std::min(toes, grown(limb(p, {x, 0.07f, z + 0.08f}, {x, 0.052f, z - 0.06f},
                                             thick, thick * 0.95f),
                                        ball(p, {x, 0.045f, z - 0.09f}, thick * 1.02f), 0.03f));
        }
        all = grown(all, toes, 0.03f);
        // Ankle, shin, calf and knee.
        for (const float x : {-0.07f, 0.075f})
            all = grown(all, ball(p, {x, 0.27f, 0.13f}, 0.05f), 0.06f);
        float shin = limb(p, {0, 0.15f, 0.13f}, {0, knee * 0.35f, 0.13f}, 0.078f, 0.098f);
        shin =
            grown(shin, limb(p, {0, knee * 0.35f, 0.13f}, {0, knee * 0.62f, 0.15f}, 0.098f, 0.135f),
                  0.01f);
        shin =
            grown(shin, limb(p, {0, knee * 0.62f, 0.15f}, {0, knee * 0.9f, 0.11f}, 0.135f, 0.115f),
                  0.01f);
        shin = grown(
            shin, limb(p, {0, knee * 0.9f, 0.11f}, {0, knee * 1.3f, 0.12f}, 0.115f, 0.165f), 0.01f);
        shin = grown(shin, egg(p, {0, knee * 0.96f, 0.03f}, {0.075f, 0.10f, 0.06f}), 0.09f);
        all = grown(all, shin, 0.09f);
        return l * std::max(all, -p.y);
    };
    m.body(Vec{-0.26f, -0.01f, -0.55f} * l, Vec{0.26f, knee * 1.2f, 0.42f} * l, 0.012f * l,
           distance, skin);
}

void buildMask(const Model& m, const Vec& middle, float size, const Material& china) {
    const auto distance = [&](const Vec& place) {
        const Vec p = (place - middle) / size, half{std::abs(p.x), p.y, p.z};
        float all = grown(egg(p, {0, 0.06f, 0.02f}, {0.345f, 0.46f, 0.395f}),
                          egg(p, {0, -0.29f, -0.08f}, {0.215f, 0.25f, 0.275f}), 0.16f);
        all = grown(all, egg(half, {0.205f, -0.055f, -0.225f}, {0.095f, 0.075f, 0.09f}), 0.10f);
        all = grown(all,
                    limb(half, {0.035f, 0.165f, -0.362f}, {0.20f, 0.165f, -0.285f}, 0.030f, 0.018f),
                    0.08f);
        all = hollowed(all, egg(half, {0.148f, 0.070f, -0.395f}, {0.088f, 0.058f, 0.085f}), 0.05f);
        all =
            grown(all, limb(p, {0, 0.13f, -0.365f}, {0, -0.085f, -0.455f}, 0.020f, 0.031f), 0.07f);
        all = grown(all, ball(half, {0.036f, -0.095f, -0.420f}, 0.026f), 0.025f);
        all = hollowed(all, egg(half, {0.020f, -0.122f, -0.438f}, {0.011f, 0.012f, 0.02f}), 0.01f);
        all = grown(all, ball(p, {0, -0.245f, -0.335f}, 0.075f), 0.08f);
        all = grown(
            all, limb(half, {0.012f, -0.212f, -0.405f}, {0.090f, -0.232f, -0.355f}, 0.017f, 0.005f),
            0.018f);
        all = grown(all,
                    limb(half, {0, -0.262f, -0.402f}, {0.070f, -0.250f, -0.358f}, 0.021f, 0.007f),
                    0.02f);
        all = hollowed(
            all, limb(half, {0, -0.236f, -0.432f}, {0.098f, -0.240f, -0.365f}, 0.006f, 0.003f),
            0.008f);
        all = grown(all, ball(p, {0, -0.40f, -0.290f}, 0.065f), 0.10f);
        // It has been broken once.
        const float crack = std::abs(p.x - 0.10f - 0.16f * (clouds(p.y * 5, 0.3f, 2) - 0.5f) -
                                     0.05f * (clouds(p.y * 19, 0.7f) - 0.5f));
        const float groove = p.z < 0 && p.y > 0.10f ? 0.012f * smooth(0.0065f, 0.001f, crack) : 0;
        return size * (all + groove);
    };
    // No finer than one can see. What stands behind the eye is only seen in a mirror.
    const float z = m.toScene(middle).z, away = z > 0 ? std::max(0.3f, z) : 2 - z;
    m.body(middle + Vec{-0.40f, -0.58f, -0.52f} * size, middle + Vec{0.40f, 0.56f, 0.10f} * size,
           std::max(0.006f * size, 0.7f * away / Eye::focus), distance, china);
}

}  // namespace scenery
