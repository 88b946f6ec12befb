// The face of somebody who has been dead for long.
#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "../interface/Sculpture.h"
#include "Flesh.h"
#include "Limbs.h"
#include "Prints.h"
#include "Stuff.h"

namespace scenery {

using namespace sculpture;

namespace {

constexpr Vec eyeAtRest{0.029f, 0.009f, -0.083f};

// As it lies on the head from the front; shadows that no lamp makes.
prints::Print pallor() {
    static const prints::Print print = [] {
        Canvas c(540, 650);
        c.paint([](double px, double py) {
            const auto x = static_cast<float>(px) / 2000 - 0.135f,
                       y = 0.115f - static_cast<float>(py) / 2000, side = std::abs(x);
            const float patch = clouds(x * 60 + 9, y * 60), fine = clouds(x * 400, y * 400, 1),
                        vein = smooth(0.025f, 0, std::abs(clouds(x * 45, y * 45, 3) - 0.5f)) *
                               smooth(0.35f, 0.6f, clouds(x * 25, y * 25, 4));
            const float eye = length({(side - eyeAtRest.x) / 0.024f, (y - 0.006f) / 0.020f, 0}),
                        lips = length({x / 0.027f, (y + 0.058f) / 0.0125f, 0}),
                        nostril = length({(side - 0.0100f) / 0.005f, (y + 0.0320f) / 0.002f, 0});
            Vec color = Vec{0.67f, 0.63f, 0.60f} * (0.86f + 0.20f * patch + 0.12f * fine);
            color = mix(color, Vec{0.44f, 0.46f, 0.53f}, 0.30f * vein);
            color = mix(color, Vec{0.20f, 0.14f, 0.15f},
                        0.75f * smooth(1.45f, 0.60f, eye + 0.5f * (patch - 0.5f)));
            color = mix(color, Vec{0.25f, 0.17f, 0.18f}, 0.7f * smooth(1.15f, 0.75f, lips));
            color = mix(color, Vec{0.06f, 0.03f, 0.03f}, smooth(1.2f, 0.7f, nostril));
            const float slit = length({std::max(0.0f, side - 0.021f), y - betweenLips, 0});
            color = mix(color, Vec{0.06f, 0.012f, 0.014f}, smooth(0.0035f, 0.0010f, slit));
            return Ink{color.x, color.y, color.z};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// One row with its gum, in a horseshoe. `up` is the way from the gum to the teeth's edges.
void buildTeeth(const Model& m, float up) {
    constexpr int count = 14;
    constexpr float wide = 0.0235f, deep = 0.036f, back = -0.063f;
    struct Tooth {
        Vec middle, across, half;
    };
    std::array<Tooth, count> teeth;
    for (int i = 0; i < count; ++i) {
        const float turn = 0.215f * (static_cast<float>(i) - (count - 1) / 2.0f),
                    tall = 0.0050f - 0.0010f * std::abs(turn) + 0.0014f * (noiseAt(i, 3) - 0.5f);
        teeth[static_cast<size_t>(i)] = {
            {wide * sine(turn), betweenLips - 0.001f * up, back - deep * cosine(turn)},
            normalized(
                Vec{wide * cosine(turn), 0.004f * (noiseAt(i, 4) - 0.5f), deep * sine(turn)}),
            {0.0036f - 0.0005f * std::abs(turn), tall, 0.0026f}};
    }
    m.body(
        {-0.028f, betweenLips - 0.010f, -0.104f}, {0.028f, betweenLips + 0.010f, -0.055f}, 0.0006f,
        [&](const Vec& p) {
            constexpr float round = 0.0016f;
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
        stuff::paint({0.46f, 0.40f, 0.28f}, 0.5f));
    m.body(
        {-0.032f, betweenLips - 0.014f, -0.106f}, {0.032f, betweenLips + 0.014f, -0.050f}, 0.0012f,
        [&](const Vec& p) {
            const float around = length({p.x / wide, 0, (p.z - back) / deep});
            return length({(around - 1) * 0.029f, p.y - betweenLips + 0.0065f * up, 0}) - 0.0048f;
        },
        stuff::paint({0.10f, 0.022f, 0.022f}, 0.6f));
}

}  // namespace

void buildHead(const Model& m, const Vec& middle, float size, float mouth) {
    Flesh skin = head(mouth);
    // Its shoulders belong to somebody larger.
    std::erase_if(skin.patches, [&](const auto& patch) {
        const Vec at = skin.atRest[static_cast<size_t>(patch[0])];
        return at.y < -0.150f && std::abs(at.x) > 0.070f;
    });
    // Eyes that are torn open, hollow cheeks, and a lip that bares the teeth.
    for (size_t i = 0; i < skin.places.size(); ++i) {
        const Vec rest = skin.atRest[i];
        const float side = rest.x < 0 ? -1.0f : 1.0f;
        const Vec eye{side * eyeAtRest.x, eyeAtRest.y, eyeAtRest.z},
            way = rest - eye, cheek = rest - Vec{side * 0.052f, -0.040f, -0.055f},
            lip = rest - Vec{0, -0.050f, -0.110f};
        skin.places[i] +=
            Vec{0.15f * way.x, 0.55f * way.y, 0.002f} * smooth(0.034f, 0.012f, length(way)) +
            Vec{-0.007f * side, 0, 0.002f} * smooth(0.030f, 0.005f, length(cheek)) +
            Vec{0, 0.005f * mouth, 0} *
                (rest.y > betweenLips ? smooth(0.024f, 0.008f, length(lip)) : 0);
    }
    Model own = m.part(middle.x, middle.y, middle.z, 1, 1, 1);
    for (Vec* axis : {&own.right, &own.up, &own.away}) *axis = *axis * (size / 0.215f);
    own.skin(skin, {.shine = 0.32f, .image = pallor()});
    own.ball(0, 0.01f, 0, 0.10f, 0.09f, 0.13f, stuff::nothing());  // no light comes out of the eyes
    if (mouth == 0) return;
    buildTeeth(own, -1);
    Model jaw = own;
    const Vec foot = onJaw({}, mouth);
    jaw.foot = own.toScene(foot);
    jaw.up = own.wayToScene(onJaw({0, 1, 0}, mouth) - foot);
    jaw.away = own.wayToScene(onJaw({0, 0, 1}, mouth) - foot);
    buildTeeth(jaw, 1);
    jaw.body(
        {-0.025f, -0.090f, -0.10f}, {0.025f, -0.05f, -0.02f}, 0.0015f,
        [](const Vec& p) {
            return egg(p, {0, -0.070f, -0.060f}, {0.018f, 0.009f, 0.034f});
        },
        stuff::paint({0.09f, 0.018f, 0.018f}, 0.7f));
}

}  // namespace scenery
