/*
 * Shapes limbs in one way and faces in another. Hands, arms and legs start as ready flesh, whose
 * points are bent, mirrored and scaled before a painted skin goes on; the mask and the person are
 * distance functions put together from rounded shapes. Both buildHand and buildArm go through
 * build, which bends the fingers first, then elbow and shoulder, and scales last. The table of
 * finger joints serves bending and painting alike, so flesh, creases, nails and blood agree as
 * long as all of them use the arm's coordinates at rest.
 */
#include "Limbs.h"

#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Anatomy.h"
#include "Prints.h"
#include "Sculpture.h"
#include "Stuff.h"

namespace scenery {

using namespace sculpture;

namespace {

// A model's height is divided by this to get the scale: a model 0.09 high halves the arm.
constexpr float handLength = 0.18f;
// Measured from the wrist, which is the origin. The arm goes up from there and the fingers go
// down, to negative y.
constexpr Vec elbowAtRest{0.029f, 0.2244f, -0.0352f}, shoulderAtRest{0.1639f, 0.3736f, -0.0379f};

// Joints from the knuckle to the tip, the thumb first.
constexpr Vec fingers[5][4] = {
    {{0.029f, -0.025f, -0.002f},
     {0.047f, -0.052f, -0.018f},
     {0.063f, -0.075f, -0.029f},
     {0.075f, -0.095f, -0.041f}},
    {{0.023f, -0.085f, 0.004f},
     {0.032f, -0.124f, 0.000f},
     {0.035f, -0.146f, -0.007f},
     {0.038f, -0.166f, -0.014f}},
    {{0.000f, -0.087f, 0.003f},
     {0.000f, -0.126f, 0.000f},
     {-0.002f, -0.151f, -0.008f},
     {-0.003f, -0.173f, -0.014f}},
    {{-0.014f, -0.086f, 0.002f},
     {-0.025f, -0.120f, -0.001f},
     {-0.031f, -0.144f, -0.009f},
     {-0.037f, -0.164f, -0.014f}},
    {{-0.024f, -0.067f, 0.004f},
     {-0.041f, -0.097f, -0.004f},
     {-0.047f, -0.111f, -0.010f},
     {-0.053f, -0.127f, -0.018f}},
};

// Gives the finger whose bones pass nearest, 0 for the thumb. The radii are 0, so the thickness of
// a finger plays no part, and on a tie the lower number stays.
int fingerAt(const Vec& place) {
    int nearest = 0;
    float least = 9;
    for (int i = 0; i < 5; ++i) {
        for (int joint = 0; joint < 3; ++joint) {
            const float far = limb(place, fingers[i][joint], fingers[i][joint + 1], 0, 0);
            if (far < least) least = far, nearest = i;
        }
    }
    return nearest;
}

// Turns every joint toward the palm, with `most` as the angle at a full bend. The four fingers are
// already a little curved at rest, so that much is taken off: at bent 0 the middle joint turns by
// -0.20 and the finger straightens. At bent 1 the middle finger has 1.04 as its own share, and
// that joint turns by 1.04 * 1.25 - 0.20 = 1.10.
void bendFingers(Flesh& hand, float bent) {
    constexpr float atRest[] = {0.07f, 0.20f, 0.05f}, most[] = {0.75f, 1.25f, 0.8f};
    for (int finger = 0; finger < 5; ++finger) {
        // The little finger bends most.
        const float own =
            finger == 0 ? 0.5f * bent : bent * (0.8f + 0.12f * static_cast<float>(finger));
        // From the tip back to the knuckle. Each turn takes its pivot and direction from the table
        // at rest, which holds only while the joints nearer the palm have not moved yet.
        for (int joint = 2; joint >= 0; --joint) {
            // `inward` is what remains of the palm's direction once the part along the bone is
            // taken away. It is square to `way`, so cosine and sine of the angle give the turned
            // direction. The thumb folds sideways across the palm as well.
            const Vec at = fingers[finger][joint],
                      way = normalized(fingers[finger][joint + 1] - at),
                      palm = normalized(finger == 0 ? Vec{-0.7f, 0, -0.7f} : Vec{0, 0, -1}),
                      inward = normalized(palm - way * dot(palm, way));
            const float angle = own * most[joint] - (finger == 0 ? 0 : atRest[joint]),
                        soft = joint == 0 ? 0.014f : 0.006f;
            // The weight rises from 0 to 1 across the joint, over 28 mm at the knuckle and 12 mm
            // further out, so the skin bends instead of breaking. Points nearer to another finger
            // stay where they are.
            hand.turn(at, way, way * cosine(angle) + inward * sine(angle), [&](const Vec& p) {
                const float beyond = smooth(-soft, soft, dot(p - at, way));
                return beyond > 0 && fingerAt(p) == finger ? beyond : 0;
            });
        }
    }
}

// How much the hand's own blood shows through the skin, above all at the joints and tips.
float flushAt(const Vec& p) {
    // The skin is painted as a flat picture of x and y, so the joints drop their z too. Each one
    // flushes fully within 2 mm and no longer at 16 mm; the larger value wins, so neighbours do
    // not add up.
    float flush = 0.6f * clouds(p.x * 45, p.y * 45);
    for (const auto& finger : fingers)
        for (const Vec& joint : finger)
            flush = std::max(flush, smooth(0.016f, 0.002f, length(p - Vec{joint.x, joint.y, 0})));
    return flush;
}
// The flush sets how strongly the red is laid on, a quarter where it is full, so the material's
// own colour still carries the skin.
prints::Print cleanSkin() {
    return arm().painted(2700, [](float x, float y) {
        return Ink{0.55, 0.18, 0.16, 0.25 * flushAt({x, y, 0})};
    });
}

// How deep the palm is furrowed there, 0 to 1: by the lines that palmists read, at the wrist, and
// where the fingers bend.
float furrowsAt(const Vec& p) {
    // Nothing is furrowed further up the arm than 3 cm from the wrist, which also spares the loops
    // below.
    if (p.y > 0.03f) return 0;
    float deepest = 0;
    // Draws one bowed line into `deepest`. `t` runs from 0 to 1 along the straight way between the
    // ends, and `bow` is 0 at both ends and 1 halfway. The line leaves the straight way by `sag`
    // times that and tapers toward its ends: the first one below is 14 mm off in the middle, but
    // 10.5 mm at a quarter, where bow is 0.75.
    const auto furrow = [&](const Vec& from, const Vec& to, float sag, float wide, float deep) {
        const Vec way = to - from, at = p - from;
        const float far = length(way), t = dot(at, way) / (far * far);
        // Leaves out the ends themselves, where bow and with it the width would be 0.
        if (t <= 0 || t >= 1) return;
        const float bow = 4 * t * (1 - t),
                    across = (at.y * way.x - at.x * way.y) / far - sag * bow -
                             0.0015f * (clouds(p.x * 70, p.y * 70, 3) - 0.5f);
        // The deepest line wins, so crossing lines do not dig deeper together.
        deepest = std::max(deepest, deep * smooth(wide * std::sqrt(bow), 0, std::abs(across)));
    };
    furrow({0.036f, -0.060f, 0}, {0.004f, -0.004f, 0}, -0.014f, 0.0013f, 1);      // life line
    furrow({0.036f, -0.061f, 0}, {-0.034f, -0.040f, 0}, 0.004f, 0.0012f, 0.95f);  // head line
    furrow({-0.041f, -0.060f, 0}, {0.014f, -0.082f, 0}, 0.007f, 0.0012f, 1);      // heart line
    furrow({-0.004f, -0.012f, 0}, {-0.003f, -0.072f, 0}, 0.003f, 0.0008f, 0.5f);
    furrow({0.020f, -0.030f, 0}, {-0.006f, -0.046f, 0}, 0.002f, 0.0007f, 0.4f);
    furrow({-0.022f, 0.002f, 0}, {0.020f, 0.003f, 0}, -0.002f, 0.0014f, 0.5f);
    furrow({-0.018f, 0.011f, 0}, {0.021f, 0.010f, 0}, -0.002f, 0.0012f, 0.3f);
    for (const auto& finger : fingers) {
        const bool isThumb = &finger == &fingers[0];
        // The thumb gets no crease at its first joint.
        for (int joint = isThumb ? 1 : 0; joint < 3; ++joint) {
            // At its first joint, a finger bends where it leaves the palm.
            const Vec next = finger[joint + 1] - finger[joint],
                      way = normalized(Vec{next.x, next.y, 0}), side{way.y, -way.x, 0},
                      at = Vec{finger[joint].x, finger[joint].y, 0} +
                           way * (joint == 0 ? 0.016f : 0);
            // Each bend is a pair of creases 2 cm long, the second one 2.2 mm nearer the tip and
            // shallower.
            for (const float beside : {0.0f, 0.0022f})
                furrow(at + way * beside - side * 0.010f, at + way * beside + side * 0.010f,
                       0.0012f, 0.0010f, beside > 0 ? 0.6f : 1);
        }
    }
    return deepest;
}

// Somebody else's blood, which has run down from the fingers. `hand` is 1 or -1: the two hands are
// stained differently.
struct Stained {
    // Each from 0 to 1. Blood is dry at its thin rim and wet further in, so `dry` falls where
    // `inside` grows.
    float cover, thick, dry;
    float film;  // wiped thin, around it
};
// Everything comes from one signed value, `inside`, which is positive in the blood and negative
// outside it. The smears and the runs each propose one and the larger is kept, so they flow
// together without a seam.
Stained bloodAt(const Vec& p, float hand, float furrow) {
    // Soaked at the fingers, smeared over the palm, and thick in the hollows.
    const float fine = clouds(p.x * 300, p.y * 300, 1),
                smear =
                    clouds(p.x * 26 + 7 * hand + 1.5f * clouds(p.y * 16, p.x * 16, 2), p.y * 17) +
                    0.22f * (fine - 0.5f) + 0.12f * (clouds(p.x * 120, p.y * 25, 4) - 0.5f),
                soaked = 0.61f - 0.30f * smooth(0.05f, -0.12f, p.y);
    // The threshold falls from 0.61 above the wrist to 0.31 toward the fingertips. A smear of 0.5
    // without a furrow is therefore clean up there, at -0.11, and well inside the blood at the
    // tips, at 0.19.
    float inside = smear - soaked + 0.09f * furrow;  // 0 at its edge, which follows the lines
    // It runs down the wrist, differently on each hand, and gathers in drops.
    const float far = hand > 0 ? 0.17f : 0.06f, near = 0.23f - far;
    // Each run has its x at the wrist, its lean, the height where it ends and its width. On hand 1
    // they end at 17, 6 and 3.6 cm; on hand -1 at 6, 17 and 10.2 cm.
    for (const auto& [x, lean, end, wide] : {std::array{-0.014f, 0.10f, far, 0.0017f},
                                             {0.013f, -0.13f, near, 0.0022f},
                                             {0.003f, 0.02f, 0.6f * near, 0.0012f}}) {
        // Past its end a run must be skipped, or the square root below would get a negative
        // number.
        if (p.y < -0.06f || p.y > end) continue;
        // The run wanders a little about its leaning line. Near the end it swells into a drop,
        // whose last 2 mm the square root rounds off.
        const float way = x + lean * p.y + 0.012f * (clouds(p.y * 30, 90 * x + hand) - 0.5f),
                    drop = wide *
                           (0.8f + 0.5f * clouds(p.y * 60, x * 50) +
                            1.3f * smooth(end - 0.012f, end - 0.003f, p.y)) *
                           std::sqrt(std::min(1.0f, (end - p.y) / 0.002f));
        // Gives 0.12 in the middle of the run and 0 at its rim, so the middle just passes the 0.11
        // from which blood is no longer dry.
        inside = std::max(inside, 0.12f * (1 - std::abs(p.x - way) / drop));
    }
    // The film begins at -0.16, long before the cover at -0.015, so a stained margin surrounds the
    // blood.
    return {smooth(-0.015f, 0.02f, inside), std::max(smooth(0.02f, 0.28f, inside), 0.6f * furrow),
            smooth(0.11f, 0.03f, inside), smooth(-0.16f, 0, inside) * smooth(0.3f, 0.6f, fine)};
}

// Left empty where nothing is drawn on the skin; build goes by `color` alone to tell.
struct Skin {
    prints::Print color, relief;
};
constexpr float pixels = 3700;  // per meter of skin
// Paints colour and relief from the same furrows and the same blood, so that what looks thick also
// stands out. It depends on the hand and is painted anew at each call.
Skin bloodySkin(float hand) {
    const Flesh flesh = arm();
    return {flesh.painted(
                pixels,
                [&](float x, float y) {
                    const Vec p{x, y, 0};
                    const float furrow = furrowsAt(p), flush = flushAt(p),
                                mottled = clouds(x * 160, y * 160, 5);
                    const auto [cover, thick, dry, film] = bloodAt(p, hand, furrow);
                    // Laid from below: skin, redder where it is flushed and darker in the furrows,
                    // then the film at up to 0.6, then the blood as far as it covers.
                    const Vec skin = mix(Vec{0.66f, 0.52f, 0.46f}, Vec{0.60f, 0.36f, 0.32f},
                                         0.7f * flush) *
                                     (0.9f + 0.2f * mottled) * (1 - 0.35f * furrow),
                              wet = mix(Vec{0.38f, 0.03f, 0.025f}, Vec{0.17f, 0.01f, 0.01f}, thick),
                              stained = mix(skin, Vec{0.46f, 0.13f, 0.10f}, 0.6f * film),
                              all = mix(stained, mix(wet, Vec{0.16f, 0.035f, 0.025f}, dry), cover);
                    return Ink{all.x, all.y, all.z};
                }),
            flesh.painted(pixels, [&](float x, float y) {
                const Vec p{x, y, 0};
                const float furrow = furrowsAt(p);
                const auto [cover, thick, dry, film] = bloodAt(p, hand, furrow);
                // The first number is the height: furrows sink it by up to 0.4 and thick blood
                // raises it by up to 0.2. The second goes up from 0.2 only where blood covers and
                // is still wet.
                return Ink{
                    0.45 - 0.4 * furrow + 0.2 * clouds(x * 260, y * 260, 6) + 0.2 * cover * thick,
                    mix(0.2f, mix(0.35f, 0.66f, thick), cover * (1 - dry)), 0};
            })};
}

// The back of a hand that has worked: the skin has sunk in between tendons and knuckles, and there
// is dirt under the nails.
struct Worked {
    float height, dark;  // 0 to 1
};
Worked workedAt(const Vec& p) {
    // The same height at which build cuts off a hand that has no arm.
    if (p.y > 0.06f) return {};  // in the sleeve
    // Veins run where slow noise passes 0.5, which makes thin winding lines. They fade out at the
    // knuckles.
    const float fine = clouds(p.x * 600, p.y * 600, 6), patch = clouds(p.x * 90, p.y * 70, 5),
                vein = smooth(0.035f, 0, std::abs(clouds(p.x * 38, p.y * 12, 8) - 0.5f)) *
                       smooth(-0.085f, -0.070f, p.y);
    float bone = 0, crease = 0, nails = 0;
    for (const auto& finger : fingers) {
        const auto flat = [&](int joint) { return Vec{finger[joint].x, finger[joint].y, 0}; };
        if (&finger != &fingers[0]) {
            // The tendons draw together toward the wrist, where each has 0.3 of its knuckle's x,
            // and they sink into the hand before they get there. The thumb has none.
            const float tendon = limb(p, {0.3f * finger[0].x, 0.005f, 0}, flat(0), 0, 0);
            bone = std::max({bone,
                             0.8f * smooth(0.0042f, 0.0008f, tendon) * smooth(0.005f, -0.03f, p.y),
                             smooth(0.012f, 0.003f, length(p - flat(0)))});
        }
        for (int joint = 1; joint < 4; ++joint) {
            // Along the finger at this joint, from the joint before to the one after. The tip has
            // none after it, so the index stops at 3 and the last bone gives the direction.
            const Vec way = normalized(flat(std::min(joint + 1, 3)) - flat(joint - 1)),
                      at = p - flat(joint);
            const float along = dot(at, way), across = at.x * way.y - at.y * way.x;
            if (joint < 3) {
                // Wrinkles about 2.2 mm apart, as 2900 radians go to a metre. The square bends
                // them into arcs: 5 mm off the middle they are shifted by 0.6 mm. They end 6.5 mm
                // from the joint.
                const float wave = cosine((along + 25 * across * across + 0.004f * patch) * 2900);
                crease = std::max(crease, smooth(0.2f, 1, wave) *
                                              smooth(0.010f, 0.004f, std::abs(across)) *
                                              smooth(0.0065f, 0.0015f, std::abs(along)));
            } else {
                // An ellipse with the value 1 at the nail's rim. Dirt follows that rim, but only
                // on the half toward the tip.
                const float nail = length({across / 0.0055f, (along + 0.002f) / 0.0065f, 0}),
                            dirt = smooth(0.35f, 0, std::abs(nail - 1)) * smooth(0, 0.003f, along);
                nails = std::max({nails, 0.35f * smooth(1.1f, 0.9f, nail), 0.8f * dirt});
            }
        }
    }
    // Starts at 0.35, so that bones can add up to 0.6 and creases take away 0.16 without leaving 0
    // to 1. Blotches darken just the hollows, since bone cancels them.
    return {0.35f + 0.05f * fine + 0.6f * std::max(bone, 0.25f * vein) - 0.16f * crease,
            std::max({0.55f * (1 - bone) * patch, 0.3f * vein, 0.45f * crease, nails})};
}
// Painted at the first call and kept, as it is the same for both hands.
const Skin& workedSkin() {
    static const Skin drawn{
        arm().painted(pixels,
                      [](float x, float y) {
                          return Ink{0.15, 0.09, 0.10, workedAt({x, y, 0}).dark};
                      }),
        arm().painted(pixels, [](float x, float y) {
            return Ink{workedAt({x, y, 0}).height, 0.25, 0};
        })};
    return drawn;
}

// Builds a hand that hangs from its wrist, and the whole arm if elbow and shoulder are given, as
// seen from the wrist.
void build(const Model& m, float side, float bent, const Material& skin, const Skin& own,
           const Vec* elbow, const Vec* shoulder) {
    Flesh flesh = arm();
    // Before the arm is turned and the hand mirrored, since the finger table knows just the one
    // hand at rest.
    bendFingers(flesh, bent);
    if (elbow) {
        // Where the first turn takes the elbow and which way the upper arm then points. The second
        // turn must start from these and not from the pose at rest.
        const Vec bend = turned(elbowAtRest, elbowAtRest, *elbow),
                  upper = turned(shoulderAtRest - elbowAtRest, elbowAtRest, *elbow);
        // Turns about the wrist. The weight is 0 from 2 cm below it, so the hand keeps its pose
        // while the forearm swings.
        flesh.turn({}, elbowAtRest, *elbow,
                   [](const Vec& p) { return smooth(-0.02f, 0.03f, p.y); });
        flesh.turn(bend, upper, *shoulder - *elbow, [](const Vec& p) {
            return smooth(-0.04f, 0.04f, dot(p - elbowAtRest, normalized(shoulderAtRest)));
        });
    } else {
        // Without an arm, all patches that begin more than 6 cm above the wrist go. The points
        // stay, so the indices in the other patches remain right.
        std::erase_if(flesh.patches, [&](const auto& patch) {
            return flesh.atRest[static_cast<size_t>(patch[0])].y > 0.06f;
        });
    }
    // Mirrors with side -1 and scales last, so all the lengths above are those of the arm at rest.
    for (Vec& at : flesh.places) at = Vec{at.x * side, at.y, at.z} * (m.height / handLength);
    Material marked = skin;
    if (skin.pattern == Pattern::skin) {
        static const prints::Print clean = cleanSkin();
        marked.image = clean;
    }
    // After the clean skin, so that a drawn one replaces it.
    if (own.color) {
        marked.image = own.color;
        marked.relief = own.relief;
    }
    m.skin(flesh, marked);
}

}  // namespace

void buildHand(const Model& m, float side, float bent, const Material& skin, bool hasWorked) {
    build(m, side, bent, skin, hasWorked ? workedSkin() : Skin{}, nullptr, nullptr);
}

void buildArm(const Model& m, const Vec& shoulder, const Vec& elbow, const Model& hand, float side,
              float bent, const Material& skin, bool isBloody) {
    // Brings a place of `m` into the hand's own axes. x is multiplied by `side` here because build
    // does so again at the end, and the two cancel out.
    const auto fromHand = [&](const Vec& place) {
        const Vec way = m.toScene(place) - hand.foot;
        return Vec{side * dot(way, hand.right), dot(way, hand.up), dot(way, hand.away)};
    };
    const Vec bend = fromHand(elbow), end = fromHand(shoulder);
    build(hand, side, bent, skin, isBloody ? bloodySkin(side) : Skin{}, &bend, &end);
}

void buildLeg(const Model& m, float side, const Material& skin) {
    constexpr float footLength = 0.234f;
    Flesh leg = shin();
    // Narrows the leg to 0.72 between 5 and 16 cm above the origin, in width and depth but not in
    // height. The foot below keeps its shape.
    for (Vec& at : leg.places) {
        const float thin = mix(1, 0.72f, smooth(0.05f, 0.16f, at.y));  // it is a child's
        at = Vec{-side * thin * at.x, at.y, thin * at.z} * (m.depth / footLength);
    }
    m.skin(leg, skin);
}

// Models the face in units of `size`, looking toward negative z. Order matters: a hollow cuts what
// stands before it and leaves what is added later. Parts given in `half` appear on both sides.
// `round` mirrors as well, but is flat at the middle, so brow and lips cross it without a ridge: x
// 0.03 becomes 0.012.
void buildMask(const Model& m, const Vec& middle, float size, const Material& china) {
    const auto distance = [&](const Vec& place) {
        const Vec p = (place - middle) / size, half{std::abs(p.x), p.y, p.z},
                  round{std::hypot(p.x, 0.03f) - 0.03f, p.y, p.z};  // no edge down its middle
        float all = smoothUnion(egg(p, {0, 0.06f, 0.02f}, {0.345f, 0.46f, 0.395f}),
                                egg(p, {0, -0.29f, -0.08f}, {0.215f, 0.25f, 0.275f}), 0.16f);
        all =
            smoothUnion(all, egg(half, {0.205f, -0.055f, -0.225f}, {0.095f, 0.075f, 0.09f}), 0.10f);
        all = smoothUnion(
            all, limb(round, {0, 0.165f, -0.366f}, {0.20f, 0.165f, -0.285f}, 0.030f, 0.018f),
            0.08f);
        // The hollow for an eye. maskEye in the header lies in it and has to move along with it.
        all = hollowed(all, egg(half, {0.148f, 0.070f, -0.395f}, {0.088f, 0.058f, 0.085f}), 0.05f);
        all = smoothUnion(all, limb(p, {0, 0.17f, -0.355f}, {0, -0.085f, -0.455f}, 0.020f, 0.031f),
                          0.07f);
        all = smoothUnion(all, ball(half, {0.036f, -0.095f, -0.420f}, 0.026f), 0.025f);
        all = hollowed(all, egg(half, {0.020f, -0.122f, -0.438f}, {0.011f, 0.012f, 0.02f}), 0.01f);
        all = smoothUnion(all, ball(p, {0, -0.245f, -0.335f}, 0.075f), 0.08f);
        all = smoothUnion(
            all, limb(round, {0, -0.212f, -0.405f}, {0.090f, -0.232f, -0.355f}, 0.017f, 0.005f),
            0.018f);
        all = smoothUnion(
            all, limb(round, {0, -0.262f, -0.402f}, {0.070f, -0.250f, -0.358f}, 0.021f, 0.007f),
            0.02f);
        all = hollowed(
            all, limb(round, {0, -0.236f, -0.432f}, {0.098f, -0.240f, -0.365f}, 0.006f, 0.003f),
            0.008f);
        all = smoothUnion(all, ball(p, {0, -0.40f, -0.290f}, 0.065f), 0.10f);
        // It has been broken once.
        const float crack = std::abs(p.x - 0.10f - 0.16f * (clouds(p.y * 5, 0.3f, 2) - 0.5f) -
                                     0.05f * (clouds(p.y * 19, 0.7f) - 0.5f));
        // Added to the distance, this sinks the surface along the crack, by up to 2.4 mm on a mask
        // of 0.2. It stays on the front, from the eyes upward.
        const float groove = p.z < 0 && p.y > 0.10f ? 0.012f * smooth(0.0065f, 0.001f, crack) : 0;
        return size * (all + groove);
    };
    // The box holds the whole face, but ends at 0.10 behind, while the skull would reach 0.415.
    m.body(middle + Vec{-0.40f, -0.58f, -0.52f} * size, middle + Vec{0.40f, 0.56f, 0.10f} * size,
           0.006f * size, distance, china);
}

void buildWornMask(const Model& m, const Vec& middle, float size) {
    buildMask(m, middle, size, stuff::paint({0.50f, 0.475f, 0.42f}, 0.34f));
    for (const float side : {-1.0f, 1.0f}) {
        // Slightly behind maskEye, as the face looks toward negative z.
        const Vec eye = middle + Vec{side * maskEye.x, maskEye.y, maskEye.z + 0.015f} * size;
        m.ball(eye.x, eye.y, eye.z, 0.155f * size, 0.115f * size, 0.06f * size, stuff::nothing());
    }
}

float personAt(const Vec& place, float tall, bool lies) {
    // Mirrored, and in units of the person's height, so one arm and one leg are enough; the result
    // is multiplied by `tall` again.
    const Vec p{std::abs(place.x) / tall, place.y / tall, place.z / tall};
    const float neck = limb(p, {0, 0.9f, 0}, {0, 0.8f, 0}, 0.03f, 0.036f),
                shoulder = limb(p, {0, 0.785f, 0}, {0.1f, 0.77f, 0}, 0.036f, 0.036f);
    // A face that must be recognized through cloth: brow, nose and a wide-open mouth.
    constexpr float head = 0.135f;
    const Vec in = (p - Vec{0, 0.925f, lies ? -0.005f : -0.035f}) / head;
    // Turns the head by about 14 degrees, as 0.97 and 0.25 are nearly its cosine and sine, so
    // distances hold. A place straight ahead at -0.4 meets the face 0.1 higher up, which makes it
    // look down.
    const Vec h{in.x, 0.97f * in.y - 0.25f * in.z, 0.97f * in.z + 0.25f * in.y};
    float face = smoothUnion(egg(h, {0, 0.10f, 0.02f}, {0.32f, 0.40f, 0.38f}),
                             egg(h, {0, -0.25f, -0.10f}, {0.20f, 0.26f, 0.25f}), 0.14f);
    face = smoothUnion(face, egg(h, {0.18f, -0.06f, -0.20f}, {0.11f, 0.09f, 0.13f}), 0.08f);
    face = smoothUnion(face, limb(h, {0.03f, 0.16f, -0.37f}, {0.20f, 0.16f, -0.29f}, 0.04f, 0.03f),
                       0.06f);
    face = hollowed(face, egg(h, {0.14f, 0.06f, -0.40f}, {0.085f, 0.065f, 0.12f}), 0.05f);
    face =
        smoothUnion(face, limb(h, {0, 0.13f, -0.37f}, {0, -0.06f, -0.47f}, 0.025f, 0.045f), 0.05f);
    face = hollowed(face, egg(h, {0, -0.28f, -0.36f}, {0.115f, 0.16f, 0.26f}), 0.04f);
    // The face was measured in heads and has to be scaled back before it can join the neck.
    float all = smoothUnion(head * face, neck, 0.02f);
    all = smoothUnion(all, shoulder, 0.03f);
    all = smoothUnion(all, egg(p, {0, 0.65f, 0}, {0.1f, 0.16f, 0.078f}), 0.03f);
    // Arms and legs are joined without rounding. Standing, the forearms meet in front and the feet
    // point forward; lying, the hands rest lower and the feet fall outward.
    all =
        std::min({all, limb(p, {0.105f, 0.79f, 0}, {0.135f, 0.62f, 0.02f}, 0.034f, 0.027f),
                  limb(p, {0.135f, 0.62f, 0.02f},
                       lies ? Vec{0.07f, 0.54f, -0.03f} : Vec{0.03f, 0.6f, -0.07f}, 0.027f, 0.022f),
                  limb(p, {0.05f, 0.52f, 0}, {0.055f, 0.04f, 0.01f}, 0.065f, 0.035f),
                  lies ? limb(p, {0.055f, 0.03f, 0}, {0.13f, 0, -0.045f}, 0.03f, 0.026f)
                       : limb(p, {0.055f, 0.03f, 0}, {0.075f, 0.02f, -0.1f}, 0.028f, 0.02f)});
    return all * tall;
}

}  // namespace scenery
