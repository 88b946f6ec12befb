#include "Face.h"

#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Anatomy.h"
#include "Prints.h"
#include "Sculpture.h"
#include "Stuff.h"

namespace scenery {

using namespace sculpture;

namespace {

constexpr float socket = 0.0272f;  // distance of its darkest spot from the middle of the face

// The skin of the long dead: blotched, with dark sockets, burst veins around them, and lips so dry
// that they crack.
Vec withered(Vec color, float x, float y) {
    const float side = std::abs(x), patch = clouds(x * 64 + 9, y * 61),
                vein = smooth(0.022f, 0, std::abs(clouds(x * 75, y * 71, 5) - 0.5f)) *
                       smooth(0.4f, 0.6f, clouds(x * 64, y * 61, 7)),
                eye = length({(side - socket) / 0.0244f, (y - 0.0022f) / 0.0197f, 0}),
                lips = length({x / 0.0244f, (y + 0.058f) / 0.0104f, 0}),
                crack = smooth(0.10f, 0, std::abs(clouds(x * 352, y * 61, 9) - 0.5f)),
                flake = smooth(0.56f, 0.66f, clouds(x * 352, y * 152, 11));
    color = color * (0.75f + 0.3f * patch);
    color = mix(color, Vec{0.36f, 0.20f, 0.22f}, 0.6f * vein * smooth(2.1f, 1.0f, eye));
    color = mix(color, Vec{0.11f, 0.055f, 0.07f},
                0.8f * smooth(1.25f, 0.30f, eye + 0.9f * (patch - 0.5f)));
    const Vec dry = mix(Vec{0.36f, 0.29f, 0.29f}, Vec{0.56f, 0.52f, 0.48f}, 0.8f * flake);
    return mix(color, mix(dry, {0.10f, 0.03f, 0.03f}, 0.7f * crack),
               0.8f * smooth(1.05f, 0.85f, lips));
}

// Pale skin, with shadows that no lamp casts.
prints::Print pallor(bool isWasted) {
    return head(0).painted(2000, [=](float x, float y) {
        const float side = std::abs(x), patch = clouds(x * 64 + 9, y * 61),
                    fine = clouds(x * 427, y * 406, 1),
                    vein = smooth(0.025f, 0, std::abs(clouds(x * 48, y * 45.7f, 3) - 0.5f)) *
                           smooth(0.35f, 0.6f, clouds(x * 26.7f, y * 25.4f, 4)),
                    eye = length({(side - socket) / 0.0225f, (y - 0.0032f) / 0.0178f, 0}),
                    lips = length({x / 0.0253f, (y + 0.057f) / 0.0123f, 0}),
                    nostril = length({(side - 0.0094f) / 0.0047f, (y + 0.0313f) / 0.002f, 0});
        Vec color = Vec{0.67f, 0.63f, 0.60f} * (0.86f + 0.20f * patch + 0.12f * fine);
        color = mix(color, Vec{0.44f, 0.46f, 0.53f}, 0.30f * vein * smooth(0.009f, 0.028f, side));
        color = mix(color, Vec{0.25f, 0.14f, 0.17f},
                    0.7f * smooth(1.1f, 0.35f, eye + 1.1f * (patch - 0.5f)));
        color = mix(color, Vec{0.36f, 0.25f, 0.27f}, 0.6f * smooth(1.15f, 0.75f, lips));
        if (isWasted) color = withered(color, x, y);
        color = mix(color, Vec{0.06f, 0.03f, 0.03f}, smooth(1.2f, 0.7f, nostril));
        const float slit = length(
            {std::max(0.0f, side - 0.0197f), y - betweenLips - 0.001f - 3.4f * side * side, 0});
        color = mix(color, Vec{0.06f, 0.012f, 0.014f},
                    smooth(0.0022f, 0.0006f, slit) * smooth(0.0225f, 0.016f, side));
        // Beneath the jaw it is always dark.
        const float jaw = length({x / 0.058f, std::min(0.0f, y + 0.0294f) / 0.073f, 0});
        color = color * mix(1, 0.45f,
                            smooth(0.70f, 1.08f, jaw) * smooth(0, -0.0343f, y) *
                                smooth(-0.148f, -0.1034f, y));
        // The hairline is uneven, and fine strands lie in front of it.
        const float way = std::atan2(1.054f * x, 0.1335f - y),
                    strand = clouds(way * 110, y * 25.3f, 6),
                    line = y + 6.75f * x * x + 0.008f * (patch - 0.5f);
        color = color * mix(1, 0.3f, smooth(0.020f, 0.0693f, line));
        color = mix(color, Vec{0.011f, 0.009f, 0.008f} * (0.5f + strand),
                    smooth(0.0595f, 0.0812f, line + 0.040f * (strand - 0.5f)));
        return Ink{color.x, color.y, color.z};
    });
}

// Below the eyes, a child's face is an adult's, scaled down towards the point between the eyes.
constexpr Vec root{0, 0.008f, -0.045f};
constexpr Vec small{0.88f, 0.80f, 0.80f};
constexpr float narrow = 0.76f;     // the mouth's width, on top of that
constexpr float stretched = 1.38f;  // its width in a scream, relative to when it is closed

// Moves a place on an adult's face to where a child has it. Brow and cheeks are round, the nose is
// short, and the eyes are larger than they should be.
Vec young(const Vec& place, const Vec& rest, float mouth) {
    const float side = rest.x < 0 ? -1.0f : 1.0f;
    const Vec eye = rest - Vec{side * eyeAtRest.x, eyeAtRest.y, eyeAtRest.z},
              cheek = rest - Vec{side * 0.043f, -0.036f, -0.072f},
              brow = rest - Vec{0, 0.055f, -0.090f}, nose = rest - Vec{0, -0.022f, -0.105f},
              lip = rest - Vec{0, -0.050f, -0.110f};
    const float isNose = smooth(0.030f, 0.006f, length(nose)),
                isEye = smooth(0.060f, 0.005f, length(eye)),
                beside = smooth(0, 0.015f, std::abs(rest.x));  // 0 on the ridge of the nose
    Vec at = root + (place - root) * mix(Vec{1, 1, 1}, small, smooth(0.010f, -0.028f, rest.y));
    at += Vec{(0.32f * eye.x + 0.002f * side) * beside, 0.75f * eye.y + 0.001f, 0} * isEye;
    at += Vec{-0.28f * nose.x, 0.003f, 0.007f} * isNose;
    at += Vec{0.006f * side, 0, -0.004f} * smooth(0.040f, 0.005f, length(cheek));
    at += Vec{0, 0, -0.006f} * smooth(0.060f, 0.010f, length(brow));
    at += Vec{0, 0.004f * mouth, 0.002f * (1 - mouth)} *
          (rest.y > betweenLips ? smooth(0.024f, 0.008f, length(lip)) : 0);
    const float isMouth = smooth(0.045f, 0.020f, length(rest - Vec{0, betweenLips, -0.100f}));
    at.x *= mix(1, narrow, isMouth);
    at.x *= mix(1, stretched, mouth * isMouth * smooth(-0.036f, -0.050f, rest.y));
    at.x *= mix(1, 0.88f, smooth(-0.095f, -0.125f, rest.y));
    // Its ears lie close to the head, beneath the hair.
    const float wide = mix(0.068f, 0.058f, smooth(-0.045f, -0.005f, rest.z));
    if (rest.y > -0.060f) at.x -= 0.9f * side * std::max(0.0f, std::abs(at.x) - wide);
    // Room for a gown on the shoulders.
    at.y -= 0.11f * smooth(0.045f, 0.135f, std::abs(rest.x)) * smooth(-0.11f, -0.15f, rest.y);
    return at;
}

// A long-dead child has hollow cheeks and sunken eyes, less open than a living one's unless it
// screams.
constexpr float sunken = 0.006f;
Vec wasted(const Vec& place, const Vec& rest, float mouth) {
    const Vec half{std::abs(rest.x), rest.y, rest.z}, eye = half - eyeAtRest;
    const float side = rest.x < 0 ? -1.0f : 1.0f,
                cheek = smooth(0.036f, 0.004f, length(half - Vec{0.046f, -0.050f, -0.062f})),
                lids = smooth(0.045f, 0.005f, length(eye)) * (1 - mouth);
    // A scream draws the skin beside the mouth into folds.
    const float around = length({half.x, half.y + 0.062f, 0}) - 0.036f,
                fold = mouth * smooth(0.006f, 0, std::abs(around)) *
                       smooth(0.018f, 0.030f, half.x) * smooth(0, -0.04f, half.z);
    return place + Vec{-0.010f * side, 0, 0.005f} * (cheek * (1 + 0.5f * mouth)) +
           Vec{-0.002f * side, 0, 0.004f} * fold -
           Vec{0.2f * side * eye.x, 0.3f * eye.y, 0} * lids +
           Vec{0, 0, sunken} * smooth(0.036f, 0.015f, length(eye));
}

// A clouded eyeball, wide open, with next to no pupil.
prints::Print eyeball(bool isWasted) {
    Canvas c(512, 256);
    c.paint([=](double px, double py) {
        const float x = static_cast<float>(px) / 512 - 0.75f,
                    y = static_cast<float>(py) / 512 - 0.25f, far = std::hypot(x, y) * 2 * pi;
        const float vein = smooth(0.05f, 0, std::abs(clouds(x * 40, y * 40, 3) - 0.5f)) *
                           smooth(0.35f, 0.9f, far),
                    ray = clouds(12 * x / std::max(far, 0.01f), 12 * y / std::max(far, 0.01f));
        Vec color = mix(Vec{0.60f, 0.54f, 0.50f}, Vec{0.40f, 0.08f, 0.07f}, 0.8f * vein);
        // A small iris makes it stare.
        const float wide = isWasted ? 0.38f : 0.47f;
        const Vec iris = Vec{0.50f, 0.53f, 0.53f} * (0.7f + 0.5f * ray);
        color = mix(color, mix(iris, {0.05f, 0.06f, 0.07f}, smooth(wide - 0.11f, wide, far)),
                    smooth(wide + 0.05f, wide, far));
        color = mix(color, {0.004f, 0.004f, 0.005f}, smooth(0.13f, 0.10f, far));
        color = color * smooth(-0.085f, 0.02f, y);  // in the shade of the upper lid
        return Ink{color.x, color.y, color.z};
    });
    return std::make_shared<const Picture>(c.picture());
}

struct Look {
    prints::Print skin, eye;
};
const Look& look(bool isWasted) {
    static const Look pale{pallor(false), eyeball(false)}, wasted{pallor(true), eyeball(true)};
    return isWasted ? wasted : pale;
}

// The eye turns towards the viewer, as far as it can.
void buildEye(const Model& m, float side, bool isWasted) {
    Model eye = isWasted ? m.part(side * 0.0305f, 0.0080f, sunken - 0.0735f, 1, 1, 1)
                         : m.part(side * 0.0315f, 0.0080f, -0.0745f, 1, 1, 1);
    const Vec ahead = -normalized(m.away),
              there = normalized(Vec{0, m.scene.eye.height, 0} - eye.foot);
    if (dot(ahead, there) > 0.8f)
        for (Vec* axis : {&eye.right, &eye.up, &eye.away})
            *axis = turned(*axis, ahead, mix(ahead, there, 0.45f));
    // Only eyes that no longer see drift apart.
    const Vec adrift = isWasted ? Vec{5 * side, 3 * side, 0} : Vec{};
    const float size = isWasted ? 0.035f : 0.036f;
    eye.part(0, 0, 0, 1, 1, 1, "", adrift)
        .ball(0, 0, 0, size, size, size, {.shine = 0.8f, .image = look(isWasted).eye});
}

// One row of teeth with its gum, in a horseshoe whose ends come towards the other row. `up` is 1 if
// the teeth point up from the gum, and -1 if they point down.
void buildTeeth(const Model& m, float up) {
    constexpr int count = 14;
    constexpr float wide = 0.0225f, deep = 0.031f, back = -0.061f;
    const auto edge = [=](float turn) {
        return betweenLips - up * (0.0012f - 0.0050f * turn * turn);
    };
    struct Tooth {
        Vec middle, across, half;
    };
    std::array<Tooth, count> teeth;
    for (int i = 0; i < count; ++i) {
        const float turn = 0.205f * (static_cast<float>(i) - (count - 1) / 2.0f),
                    worn = 0.0020f * noiseAt(i, 3);
        const Vec along{wide * cosine(turn), 0.004f * (noiseAt(i, 4) - 0.5f), deep * sine(turn)};
        teeth[static_cast<size_t>(i)] = {
            {wide * sine(turn), edge(turn) - up * worn, back - deep * cosine(turn)},
            normalized(along),
            {(0.095f + 0.010f * noiseAt(i, 5)) * length(along), 0.0045f, 0.0022f}};
    }
    m.body(
        {-0.028f, betweenLips - 0.016f, -0.104f}, {0.028f, betweenLips + 0.016f, -0.055f}, 0.0005f,
        [&](const Vec& p) {
            constexpr float round = 0.0013f;
            float nearest = 9;
            for (const Tooth& tooth : teeth) {
                const Vec way = p - tooth.middle, out{-tooth.across.z, 0, tooth.across.x},
                          q{std::abs(dot(way, tooth.across)) - tooth.half.x + round,
                            std::abs(way.y) - tooth.half.y + round,
                            std::abs(dot(way, out)) - tooth.half.z + round};
                nearest = std::min(nearest, length(highest(q, {})) - round);
            }
            return nearest;
        },
        // If the lower teeth were as light as the upper ones, they would grin.
        Material{Vec{0.30f, 0.235f, 0.14f} * (up > 0 ? 0.6f : 1), Pattern::rust, 0.05f, 0.2f});
    m.body(
        {-0.032f, betweenLips - 0.018f, -0.106f}, {0.032f, betweenLips + 0.018f, -0.050f}, 0.0012f,
        [&](const Vec& p) {
            const Vec at{p.x / wide, 0, (p.z - back) / deep};
            return length({(length(at) - 1) * 0.029f,
                           p.y - edge(std::atan2(at.x, -at.z)) + 0.0055f * up, 0}) -
                   0.0042f;
        },
        stuff::paint({0.10f, 0.022f, 0.022f}, 0.6f));
}

Model scaled(Model m, float size) {
    for (Vec* axis : {&m.right, &m.up, &m.away}) *axis = *axis * size;
    return m;
}

}  // namespace

void buildAdultHead(const Model& m, float size) {
    const Model own = scaled(m, size / 0.215f);
    own.skin(head(0), {.shine = 0.32f, .image = look(false).skin});
    own.ball(0, 0.01f, 0, 0.10f, 0.09f, 0.13f, stuff::nothing());
}

void buildHead(const Model& m, float size, float mouth, Child child) {
    const bool isWasted = child == Child::wasted;
    Flesh skin = head(mouth);
    for (size_t i = 0; i < skin.places.size(); ++i) {
        Vec& rest = skin.atRest[i];
        skin.places[i] = young(skin.places[i], rest, mouth);
        if (isWasted) skin.places[i] = wasted(skin.places[i], rest, mouth);
        // Stretched lips are thin, and dark where they turn in.
        const float far = rest.y - betweenLips,
                    isLip = smooth(0.024f, 0.010f, length({rest.x / 2, far, 0}));
        rest.x *= 1 - 0.2f * mouth * isLip;
        rest.y += mouth * isLip * far * (std::min(1.3f, std::abs(far) / 0.0065f) - 1);
    }
    const Model own = scaled(m, size / 0.195f);
    own.skin(skin, {.shine = 0.32f, .image = look(isWasted).skin});
    own.ball(0, 0.01f, 0.01f, 0.10f, 0.09f, 0.11f,
             stuff::nothing());  // so that no light comes out of the eyes
    for (const float side : {-1.0f, 1.0f}) {
        if (child == Child::hollowEyed)  // over the lids, too, so that it shows from afar
            own.ball(side * 0.0315f, 0.0060f, -0.0745f, 0.042f, 0.041f, 0.045f, stuff::nothing());
        else
            buildEye(own, side, isWasted);
    }
    if (mouth == 0) return;
    Model face = own;
    face.foot = own.toScene(root - root * small);
    face.right = face.right * (small.x * narrow * mix(1, stretched, mouth));
    face.up = face.up * small.y;
    face.away = face.away * small.z;
    buildTeeth(face, -1);
    Model jaw = face;
    const Vec foot = onJaw({}, mouth);
    jaw.foot = face.toScene(foot);
    jaw.up = face.wayToScene(onJaw({0, 1, 0}, mouth) - foot);
    jaw.away = face.wayToScene(onJaw({0, 0, 1}, mouth) - foot);
    buildTeeth(jaw, 1);
    // A faint light, so that the teeth gleam even in the dark.
    jaw.light(0, betweenLips + 0.030f, -0.110f, Vec{0.5f, 0.85f, 1} * 0.0014f, 0.01f);
    jaw.body(
        {-0.025f, -0.090f, -0.10f}, {0.025f, -0.05f, -0.02f}, 0.0015f,
        [](const Vec& p) {
            return egg(p, {0, -0.070f, -0.060f}, {0.018f, 0.009f, 0.034f});
        },
        stuff::paint({0.035f, 0.009f, 0.009f}, 0.5f));
}

}  // namespace scenery
