// Her right hand, which the drawer shows while she holds nothing.
#include "Interface.h"
#include "Sculpture.h"

using namespace scenery;
using namespace sculpture;
namespace {

struct Finger {
    Finger(float x, float y, float lean, float length, float thickness)
        : thick(thickness), root{x, y, 0}, way(normalized({lean, 1, 0})) {
        middle = root + way * (length * 0.48f) + Vec{0, 0, 0.015f};
        third = root + way * (length * 0.76f) + Vec{0, 0, 0.05f};
        tip = root + way * length + Vec{0, 0, 0.10f};
    }
    float thick;
    Vec root, way, middle, third, tip;
};
const Finger fingers[] = {{-0.36f, 0.30f, -0.16f, 0.62f, 0.082f},
                          {-0.125f, 0.40f, -0.045f, 0.78f, 0.092f},
                          {0.115f, 0.42f, 0.035f, 0.84f, 0.095f},
                          {0.345f, 0.36f, 0.12f, 0.74f, 0.092f}};

Skin hand(const Vec& p) {
    // Most places are far away. There it is enough to know how far the box is that holds the hand.
    const float away = length({std::max(0.0f, std::abs(p.x - 0.1f) - 0.8f),
                               std::max(0.0f, std::abs(p.y + 0.15f) - 1.55f),
                               std::max(0.0f, std::abs(p.z) - 0.35f)});
    if (away > 0.3f) return {away, {}};

    float d = egg(p, {0, -0.02f, 0}, {0.44f, 0.52f, 0.15f});
    d = grown(d, egg(p, {0.25f, -0.22f, 0.09f}, {0.19f, 0.30f, 0.13f}), 0.14f);
    d = grown(d, egg(p, {-0.27f, -0.22f, 0.07f}, {0.14f, 0.30f, 0.11f}), 0.14f);
    d = grown(d, limb(p, {-0.30f, 0.30f, 0.07f}, {0.32f, 0.36f, 0.07f}, 0.09f, 0.09f), 0.12f);
    d = hollowed(d, egg(p, {-0.02f, 0.02f, 0.26f}, {0.16f, 0.24f, 0.12f}), 0.16f);
    float crease = 1;
    float all = 9;
    for (const Finger& f : fingers) {
        float one = limb(p, f.root, f.middle, f.thick * 1.08f, f.thick * 1.0f);
        one = grown(one, limb(p, f.middle, f.third, f.thick * 0.98f, f.thick * 0.90f), 0.05f);
        one = grown(one, limb(p, f.third, f.tip, f.thick * 0.90f, f.thick * 0.72f), 0.05f);
        for (const Vec& joint : {f.middle, f.third}) {
            const float c =
                std::abs(dot(p - joint, f.way) + 0.25f * (p.x - joint.x) * (p.x - joint.x));
            one += 0.006f * bump(c / 0.022f);
            if (one < 0.02f && p.z > 0) crease = std::min(crease, 0.35f + c / 0.020f);
        }
        all = std::min(all, one);
    }
    d = grown(d, all, 0.07f);
    const Vec ball{0.36f, -0.18f, 0.12f}, knuckle{0.60f, 0.05f, 0.17f}, tip{0.74f, 0.34f, 0.18f};
    float thumb =
        grown(limb(p, ball, knuckle, 0.14f, 0.105f), limb(p, knuckle, tip, 0.105f, 0.075f), 0.05f);
    thumb += 0.006f * bump(dot(p - knuckle, normalized(tip - knuckle)) / 0.022f);
    d = grown(d, thumb, 0.13f);
    d = grown(d, limb(p, {0, -0.45f, -0.01f}, {0, -1.4f, -0.06f}, 0.225f, 0.26f), 0.16f);

    // Lines of the palm.
    auto line = [&](float x0, float y0, float x1, float y1, float bend) {
        const float t = std::clamp((p.x - x0) / (x1 - x0), 0.0f, 1.0f);
        const float y = mix(y0, y1, t) + bend * 4 * t * (1 - t);
        return std::hypot(p.y - y,
                          std::max({0.0f, std::min(x0, x1) - p.x, p.x - std::max(x0, x1)})) /
               0.016f;
    };
    if (p.z > 0.02f) {
        for (float l :
             {line(-0.38f, 0.16f, 0.16f, 0.30f, -0.05f), line(-0.30f, -0.06f, 0.37f, 0.12f, 0.05f),
              line(0.02f, -0.42f, 0.34f, 0.10f, 0.12f)}) {
            crease = std::min(crease, l);
            d += 0.010f * bump(l);
        }
    }
    if (d > 0.001f) return {d, {}};  // away from the skin nobody asks for its colour

    Vec skin = {0.54f, 0.36f, 0.28f};
    skin =
        mix(skin, {0.55f, 0.25f, 0.19f}, 0.4f * bump(length(p - Vec{0.27f, -0.2f, 0.2f}) / 0.4f));
    for (const Finger& f : fingers) {
        skin = mix(skin, {0.55f, 0.23f, 0.18f}, 0.5f * bump(length(p - f.tip) / 0.24f));
    }
    skin = mix(skin * Vec{0.62f, 0.45f, 0.42f}, skin, std::clamp(crease, 0.0f, 1.0f));
    // Two cuts, dry, and the dirt of the drawer.
    for (float cut : {line(-0.26f, -0.20f, 0.06f, -0.05f, 0.02f),
                      line(-0.16f, -0.36f, 0.12f, -0.24f, -0.02f)}) {
        if (p.z > 0)
            skin = mix({0.13f, 0.012f, 0.010f}, skin, std::clamp(cut / 1.1f - 0.3f, 0.0f, 1.0f));
    }
    const float dirt = std::sin(p.x * 11 + 2) * std::sin(p.y * 8 + p.x * 5) +
                       0.5f * std::sin(p.x * 31) * std::sin(p.y * 27);
    skin = skin * (1 - 0.28f * std::clamp(dirt, 0.0f, 1.0f));
    return {d, skin, 0.14f, 0.35f};
}

}  // namespace

void addHand(Jobs& jobs) {
    // This game's own, and the one that shows where it is switched off.
    for (const char* name :
         {"tarnvelflexibles/tarnvel.inventory.hand.png", "tarnvel/items/hand.png"}) {
        jobs.push_back(pictureJob(name, "pictures/interface", "", [] {
            const Look look{.eye = {0, 0, 9},
                            .width = 4.3f,
                            .lights = {{{-0.75f, 0.65f, 0.65f}, Vec{1.0f, 0.88f, 0.74f} * 1.5f},
                                       {{0.9f, 0.1f, -0.2f}, Vec{0.35f, 0.5f, 0.7f} * 0.9f}},
                            .shade = {0.06f, 0.07f, 0.085f}};
            return photograph(1024, 576, look, [](const Vec& p) {
                return hand(p + Vec{0.12f, 0.2f, 0});
            });
        }));
    }
}
