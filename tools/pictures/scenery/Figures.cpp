// The others in the house. They are seen from afar, in shadow or under cloth, and never well.
#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Face.h"
#include "Gown.h"
#include "Hair.h"
#include "Limbs.h"
#include "Prints.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

// Dims all lamps, so that nearly all light comes from one side.
void leaveHalfInShadow(const Model& m) {
    for (Light& light : m.scene.lights) light.color = light.color * 0.14f;
    m.scene.ambient = m.scene.ambient * 0.4f;
    m.light(-0.8f, 0.95f * m.height, -0.4f, {0.30f, 0.27f, 0.23f}, 0.15f);
}

// A hooded robe down to the floor, arms at its sides, and hands that are too long.
void figure(const Model& m) {
    const float h = m.height, z = m.depth / 2;
    if (m.is("half in shadow")) leaveHalfInShadow(m);
    const Material robe = cloth({0.022f, 0.022f, 0.026f}), pale = skin(1.1f);
    std::array<Sleeve, 2> sleeves;
    for (const int i : {0, 1}) {
        const float side = i == 0 ? -1.0f : 1.0f;
        const Vec end{side * 0.142f, 0.475f, -0.035f};
        sleeves[static_cast<size_t>(i)].joints = {Vec{side * 0.098f, 0.782f, 0.005f},
                                                  Vec{side * 0.140f, 0.630f, 0.02f}, end};
        const float length = 0.125f * h;
        const Vec wrist = end * h;
        buildHand(
            m.part(wrist.x, wrist.y, z + wrist.z, length, length, length, "", {side * 78, 0, 0}),
            side, 0.25f, pale);
    }
    buildRobe(m.part(0, 0, z, m.width, h, m.depth), sleeves, robe);
    buildWornMask(m, {0, 0.915f * h, z}, 0.125f * h);
}

// All lamps grow pale and weak where she comes, except one behind her that shows her outline.
void dim(const Model& m) {
    for (Light& light : m.scene.lights) {
        const float pale = (light.color.x + light.color.y + light.color.z) / 3;
        light.color = Vec{pale, pale, pale} * (light.spread > -1 ? 0.15f : 0.7f);
    }
    m.light(0.5f, 1.45f, 0.4f, {2.8f, 1.6f, 0.7f}, 0.2f);
}

// The light comes through a door behind her, so that her shadow reaches for the viewer.
void standAgainstTheLight(const Model& m) {
    m.spotlight({-0.25f, 2.08f, 2.2f}, {0, 0, -0.6f}, {11.7f, 13.5f, 16.2f}, 85, 0.02f);
}

// Her legs are so thin that the light hides their shadows, and she would seem to float. So these
// are painted, from beneath her soles into the shadow of her gown.
void shadeBeforeFoot(const Model& m, float x, float z) {
    static const prints::Print drawn = [] {
        Canvas c(48, 160);
        c.paint([](double across, double down) {
            const auto aside = static_cast<float>(std::abs(across / 24 - 1)),
                       along = static_cast<float>(down / 160);
            return Ink{
                0, 0, 0,
                0.68 * smooth(1, 0.5f, aside) * smooth(0, 0.2f, along) * smooth(1, 0.55f, along)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    constexpr float wide = 0.125f, deep = 0.38f;
    m.part(x, 0.002f, z, 1, 1, 1, "", {-5, 90, 0})
        .panel(0, 0.02f - deep, 0, wide, deep, stain(drawn));
}

// Nine years old, in a hospital gown, barefoot, with a band at her wrist.
void girl(const Model& m) {
    const float h = m.height, z = m.depth / 2;
    if (m.is("in the dark")) dim(m);
    if (m.is("half in shadow")) leaveHalfInShadow(m);
    if (m.is("against the light")) standAgainstTheLight(m);
    const Material gown = cloth({0.40f, 0.37f, 0.31f}, 0.6f), pale = skin(0.95f);
    Gown cut{{{0.29f, 0.142f, 0.104f},
              {0.38f, 0.128f, 0.094f},
              {0.50f, 0.104f, 0.078f},
              {0.60f, 0.094f, 0.068f},
              {0.68f, 0.088f, 0.062f},
              {0.71f, 0.078f, 0.054f},
              {0.745f, 0.048f, 0.044f}},
             {},
             0.020f};
    for (const int i : {0, 1}) {
        const float side = i == 0 ? -1.0f : 1.0f, foot = 0.150f * h;
        buildLeg(m.part(side * h * 0.052f, 0, z, 0.1f, h * 0.27f, foot, "", {side * 7, 0, 0}),
                 -side, pale);
        const float bent = side < 0 ? 0.012f : 0;  // her arms don't hang alike
        if (m.is("against the light")) shadeBeforeFoot(m, side * h * 0.052f, z);
        const Vec shoulder{side * 0.080f, 0.698f, 0}, elbow{side * 0.112f + bent, 0.565f, 0.012f},
            wrist{side * 0.120f - bent, 0.430f, -0.022f};
        cut.sleeves[static_cast<size_t>(i)] = {
            {shoulder, mix(shoulder, elbow, 0.4f), mix(shoulder, elbow, 0.75f)}, 0.027f};
        const float length = 0.112f * h;
        const Model own = m.part(0, 0, z, 1, 1, 1);
        buildArm(own, shoulder * h, elbow * h,
                 own.part(wrist.x * h, wrist.y * h, wrist.z * h, length, length, length, "",
                          {side * 78, 0, 0}),
                 side, 0.3f, pale);
        if (side > 0)
            own.lathe((wrist + Vec{0, 0.006f, 0}) * h,
                      {{0.0195f * h, 0}, {0.0185f * h, 0.013f * h}}, paper(1.3f));
    }
    buildGown(m.part(0, 0, z, 1, h, 1), cut, gown);
    // A binding around the neckline.
    Model binding = m.part(0, 0.752f * h, z - 0.010f * h, 1, 1, 1, "", {0, -19, 0});
    binding.away = binding.away * -0.92f;  // so that its seam is at the back
    binding.ring({}, {0, 1, 0}, 0.0505f * h, 0.0045f * h, gown);
    const bool screams = m.is("screaming"), isNear = screams || m.is("staring");
    const Vec held = m.is("head tilted") ? Vec{0, -4, 12}
                     : m.is("head bent") ? Vec{0, -13, -4}
                                         : Vec{};
    const Model head = m.part(0, 0.758f * h, z, 1, 1, 1, "", held).part(0, 0.082f * h, 0, 1, 1, 1);
    const bool isHollowEyed = m.is("hollow-eyed");
    // Her eyes must show from afar: no hair hides them, and there is light on the face.
    if (isHollowEyed) m.light(0.15f, 0.95f * h, -0.6f, {0.18f, 0.18f, 0.18f}, 0.1f);
    buildHead(head, h * 0.165f, screams ? 1 : 0, isHollowEyed ? Child::hollowEyed : Child::wasted);
    buildHair(head, h * 0.165f, isHollowEyed ? 0 : isNear ? 0.39f : 0.6f, !isHollowEyed);
}

// The hanged man again, but on a chandelier and not in his workshop.
void hanging(const Model& m) { buildInto(m.part(0, 0, 0.5f, 0.55f, 1.3f, 0.4f), "hanged man"); }

// All that she has left behind: a handprint of soot, smaller than one's own hand.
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
