/*
 * Shapes clothes and shoes as functions that give a point's rough distance from a surface, below
 * zero inside the cloth or leather and above zero outside. Garments are reckoned in fractions of
 * the wearer's height and shoes in lengths of the shoe, and the results are scaled back for
 * m.body. Raising a distance dents the surface and lowering it swells it, which is how folds,
 * seams and creases arise. The robe is a gown with a hood, whose cape follows the same gown's
 * distance. Openings at the neck and face are cut after the blends, which would otherwise fill
 * them.
 */
#include "Gown.h"

#include "../camera/Noise.h"
#include "Sculpture.h"

namespace scenery {

using namespace sculpture;

namespace {

// All lengths are fractions of the wearer's height.
float toSleeve(const Sleeve& sleeve, const Vec& p) {
    const auto& [shoulder, elbow, wrist] = sleeve.joints;
    const Vec ahead = normalized(wrist - elbow), cuff = wrist + ahead * 0.012f;
    const float thick = sleeve.thick, end = sleeve.wide * thick;
    float all = smoothUnion(limb(p, shoulder, elbow, thick, thick),
                            limb(p, elbow, cuff, thick, end), 0.03f);
    // Farther out than this, creases and the open end are skipped, and the plain rounded arm
    // serves as the distance.
    if (all > 0.03f) return all;
    // The sleeve creases where the arm bends, and is open at its end.
    const float bend = std::max(smooth(0.16f, 0.02f, length(p - elbow)),
                                0.8f * smooth(0.13f, 0.01f, length(p - wrist)));
    if (bend > 0) {
        const float slant = p.y + 0.6f * p.z - 0.4f * std::abs(p.x - shoulder.x);
        all += 0.020f * bend *
               (std::abs(clouds(20 * slant, 7 * (p.x + p.z) + 31 * shoulder.x) - 0.5f) - 0.1f);
    }
    // A plane across the forearm at the cuff takes off the limb's rounded end, so that the sleeve
    // ends flat.
    all = std::max(all, dot(p - cuff, ahead));
    // The hollow starts halfway down the forearm and runs on past the cuff, widening as the sleeve
    // does. With thick 0.03 and wide 1.5, end is 0.045 and the hollow's radius goes from 0.023 to
    // 0.053.
    return hollowed(all,
                    limb(p, mix(elbow, cuff, 0.5f), cuff + (cuff - elbow), thick - 0.007f,
                         end + (end - thick) - 0.007f),
                    0.004f);
}

float toGown(const Gown& gown, const Vec& p) {
    const auto& rings = gown.rings;
    // Rings must run upwards from the hem, and there must be at least two. The search stops at the
    // last pair, so points above or below the gown use the nearest one.
    size_t i = 0;
    while (i + 2 < rings.size() && p.y > rings[i + 1].y) ++i;
    const float t = smooth(rings[i].y, rings[i + 1].y, p.y), top = rings.back().y,
                hem = rings.front().y, wide = mix(rings[i].wide, rings[i + 1].wide, t),
                deep = mix(rings[i].deep, rings[i + 1].deep, t),
                round = std::max(1e-4f, length({p.x / wide, 0, p.z / deep}));
    // The floor of 1e-4 under round keeps this from dividing by zero on the gown's axis.
    const Vec out{p.x / wide / round, 0, p.z / deep / round};
    // Round is 1 on the ellipse, and deep turns the ratio into a length. With wide 0.100 and deep
    // 0.072, a point at x = 0.2 has round 2 and gets 0.072, less than the true gap of 0.1.
    float all = (round - 1) * deep;
    if (std::abs(all) < 0.04f) {
        // It hangs in folds that run together on their way up.
        const float warp = clouds(2.1f * out.x + 4, 1.5f * p.y + 1.7f * out.z),
                    wave = 0.5f + 0.5f * sine(13 * out.x + 9 * out.z + 11 * warp);
        // Depth fades from gown.folds at height 0 to 0.002 near the top. The part taken off again
        // lets the cloth swell between the dents instead of only shrinking.
        all += power(wave, 0.7f) * mix(gown.folds, 0.002f, smooth(0, top - 0.08f, p.y)) -
               0.4f * gown.folds;
    }
    // It is hollow: one can look into it from below.
    const float lining = all + 0.004f + 0.4f * gown.folds;
    // The lining follows the folds, but the hollow ends 0.06 above the hem, and the gown is solid
    // from there up.
    all = std::max(hollowed(all, std::max(lining, p.y - hem - 0.06f), 0), p.y - top);
    for (const Sleeve& sleeve : gown.sleeves) {
        const Vec shoulder = sleeve.joints[0], nape{0.2f * shoulder.x, top, shoulder.z};
        all = smoothUnion(all, limb(p, nape, shoulder, 0.65f * sleeve.thick, 0.87f * sleeve.thick),
                          0.05f);
        all = smoothUnion(all, toSleeve(sleeve, p), 0.028f);
    }
    // Leaves room for the neck.
    const Ring& neck = rings.back();
    all = hollowed(all, egg(p, {0, top + 0.012f, -0.012f}, {neck.wide, 0.040f, neck.deep}), 0.004f);
    // Cutting at the hem last also trims whatever the sleeves' blends add below it.
    return std::max(all, hem - p.y);
}

void sew(const Model& m, const Vec& low, const Vec& high, float detail,
         const std::function<float(const Vec&)>& piece, const Material& cloth) {
    // Folds needn't be finer than two pixels. What stands behind the eye is seen only in a mirror,
    // and so from farther away.
    const Vec middle = m.toScene((low + high) * (m.height / 2));
    const float away = middle.z > 0 ? length(middle - Vec{0, 1.5f, 0}) : 2 - middle.z;
    // The piece takes and returns fractions of the height, so its result must be multiplied back
    // to remain a distance in the scene.
    m.body(
        low * m.height, high * m.height, std::max(detail * m.height, 2 * away / Eye::focus),
        [&](const Vec& place) { return m.height * piece(place / m.height); }, cloth);
}

}  // namespace

void buildGown(const Model& m, const Gown& gown, const Material& cloth) {
    // The box has to hold the sleeves too, since its sides are fixed and only its height follows
    // the rings.
    sew(
        m, {-0.20f, gown.rings.front().y - 0.01f, -0.17f},
        {0.20f, gown.rings.back().y + 0.03f, 0.17f}, 0.0034f,
        [&](const Vec& p) { return toGown(gown, p); }, cloth);
}

void buildRobe(const Model& m, const std::array<Sleeve, 2>& sleeves, const Material& cloth) {
    const Gown robe{{{0, 0.160f, 0.125f},
                     {0.25f, 0.132f, 0.100f},
                     {0.50f, 0.108f, 0.080f},
                     {0.62f, 0.100f, 0.072f},
                     {0.72f, 0.106f, 0.074f},
                     {0.79f, 0.098f, 0.062f},
                     {0.86f, 0.030f, 0.030f}},
                    sleeves};
    buildGown(m, robe, cloth);
    const auto hood = [&](const Vec& p) {
        // Here the unit is 0.125 of the height. The hood's tip reaches 0.915 + 0.125 * (0.74 +
        // 0.10) = 1.02, which is the top of the box below.
        const Vec q = (p - Vec{0, 0.915f, 0}) / 0.125f;
        float all = smoothUnion(egg(q, {0, 0.06f, 0.14f}, {0.56f, 0.68f, 0.58f}),
                                ball(q, {0, 0.74f, 0.36f}, 0.10f), 0.45f);
        all = 0.125f * smoothUnion(all, egg(q, {0, -0.62f, 0.16f}, {0.62f, 0.42f, 0.55f}), 0.35f);
        // The cape on the shoulders.
        const float drop = smooth(0.86f, 0.70f, p.y);
        if (drop > 0) {
            const float hem = 0.680f + 0.06f * std::abs(p.x) + 0.014f * clouds(p.x * 9, p.z * 9),
                        wave = sine(60 * p.x + 45 * p.z + 9 * clouds(p.x * 7 + 3, p.y * 5)),
                        cape = std::max(toGown(robe, p) - 0.006f - 0.005f * drop * wave, hem - p.y);
            // The cape is the robe's own surface moved outwards by 0.006 and rippled, so it lies
            // over the shoulders and sleeves. It joins after the hood is scaled back to heights.
            all = smoothUnion(all, cape, 0.03f);
        }
        return hollowed(all, 0.125f * egg(q, {0, -0.03f, -0.25f}, {0.41f, 0.60f, 0.80f}), 0.006f);
    };
    sew(m, {-0.20f, 0.67f, -0.13f}, {0.20f, 1.02f, 0.13f}, 0.0028f, hood, cloth);
}

void buildShoe(const Model& m, float side, const Material& leather) {
    struct Cut {
        float z, middle, wide, high;
    };
    // Cross-sections from the heel to the toes, in lengths of the shoe. The ankle is above z = 0.
    static const Cut cuts[] = {{0.245f, 0, 0.04f, 0.15f},         {0.225f, 0, 0.100f, 0.235f},
                               {0.12f, 0, 0.122f, 0.285f},        {0.00f, 0, 0.118f, 0.290f},
                               {-0.13f, 0.005f, 0.128f, 0.265f},  {-0.28f, 0.018f, 0.155f, 0.195f},
                               {-0.42f, 0.020f, 0.168f, 0.150f},  {-0.56f, 0.006f, 0.154f, 0.134f},
                               {-0.66f, -0.008f, 0.123f, 0.120f}, {-0.72f, -0.016f, 0.086f, 0.100f},
                               {-0.75f, -0.020f, 0.050f, 0.075f}, {-0.762f, -0.020f, 0.01f, 0.04f}};
    constexpr size_t last = std::size(cuts) - 1;
    constexpr float ankle = 0.34f;  // above the sole
    const auto at = [&](float z) {
        size_t i = 0;
        while (i + 1 < last && z < cuts[i + 1].z) ++i;
        // Both differences are negative, as z falls towards the toes. For z = -0.06, t is 0.06 /
        // 0.13 = 0.46 and high about 0.278. Beyond the ends, the clamp keeps the last cut.
        const float t = std::clamp((z - cuts[i].z) / (cuts[i + 1].z - cuts[i].z), 0.0f, 1.0f);
        return Cut{z, mix(cuts[i].middle, cuts[i + 1].middle, t),
                   mix(cuts[i].wide, cuts[i + 1].wide, t), mix(cuts[i].high, cuts[i + 1].high, t)};
    };
    const float length = m.depth;
    const auto inLengths = [=](const Vec& place) {
        return Vec{side * place.x / length, place.y / length + ankle, place.z / length};
    };
    const auto upper = [&](const Vec& place) {
        const Vec p = inLengths(place);
        const Cut cut = at(p.z);
        // The local length hides the function, hence the full name. Below the sole's level only
        // the width counts, and -p.y then cuts the shape flat.
        const float round =
            scenery::length({(p.x - cut.middle) / cut.wide, std::max(0.0f, p.y) / cut.high, 0});
        float all = std::max({(round - 1) * std::min(cut.wide, cut.high), -p.y, p.z - cuts[0].z,
                              cuts[last].z - p.z});
        // The toe cap and the flaps with the laces are sewn on.
        const float cap = std::abs(p.z + 0.50f - 1.6f * p.x * p.x),
                    flap = std::abs(std::abs(p.x - 0.01f) - 0.035f - 0.12f * (p.y - 0.18f));
        all += 0.006f * smooth(0.010f, 0, cap);
        if (p.z < 0.02f && p.z > -0.27f && p.y > 0.12f) all += 0.010f * smooth(0.012f, 0, flap);
        // The noise changes faster along z than along x, so creases run across the shoe. They fade
        // out before the toe cap.
        all +=
            0.006f * smooth(0.55f, 0.7f, clouds(p.x * 5, p.z * 22)) * smooth(-0.45f, -0.35f, p.z);
        return length * hollowed(all, egg(p, {0, 0.36f, 0.07f}, {0.085f, 0.16f, 0.13f}), 0.01f);
    };
    const auto sole = [&](const Vec& place) {
        const Vec p = inLengths(place);
        const Cut cut = at(p.z);
        const float over = std::max({0.0f, p.z - cuts[0].z, cuts[last].z - p.z}),
                    outline = std::max(std::abs(p.x - cut.middle) - cut.wide, over) - 0.012f,
                    low = p.z > 0 ? -0.105f : -0.035f;  // the heel
        // The sole's top overlaps the upper by 0.008, so no gap shows between them.
        return length * std::max({outline, p.y - 0.008f, low - p.y});
    };
    const Vec low = Vec{-0.2f, -ankle - 0.12f, -0.78f} * length,
              high = Vec{0.2f, 0, 0.27f} * length;
    m.body(low, high, 0.0022f, upper, leather);
    m.body(low, high, 0.0022f, sole, {leather.color * 0.35f, Pattern::leather, 1, 0.2f});
    for (int i = 0; i < 4; ++i) {
        // Subtracting the ankle's height turns a height above the sole into one from the ankle,
        // where the shoe has its origin. The first lace gets y = 0.278 - 0.34 + 0.004, about
        // -0.058.
        const float z = -0.06f - 0.055f * static_cast<float>(i), y = at(z).high - ankle + 0.004f;
        m.tube({Vec{side * -0.045f, y - 0.014f, z} * length,
                Vec{side * 0.01f, y + 0.008f, z + 0.01f} * length,
                Vec{side * 0.065f, y - 0.014f, z} * length},
               0.011f * length, {leather.color * 0.3f, Pattern::cloth, 4});
    }
}

}  // namespace scenery
