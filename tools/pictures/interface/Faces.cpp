// The heroine's face beside her words: calm, and frightened. Half of it lies in the dark.
#include "Canvas.h"
#include "Interface.h"
#include "Sculpture.h"

using namespace scenery;
using namespace sculpture;

namespace {
Vec turned(const Vec& p, float y, float x) {  // about the upright axis, then nodding
    const float cy = std::cos(y), sy = std::sin(y), cx = std::cos(x), sx = std::sin(x);
    const Vec q{cy * p.x + sy * p.z, p.y, cy * p.z - sy * p.x};
    return {q.x, cx * q.y - sx * q.z, cx * q.z + sx * q.y};
}

struct Face {
    bool afraid;

    Skin operator()(const Vec& place) const {
        const Vec p = turned(place, -0.22f, afraid ? -0.03f : 0.05f);
        const Vec s{std::abs(p.x), p.y, p.z};   // both sides at once
        const float drop = afraid ? 0.07f : 0;  // of the jaw

        // ---- Flesh.
        float d = egg(p, {0, 0.32f, -0.14f}, {0.68f, 0.74f, 0.80f});
        d = grown(d, egg(p, {0, -0.18f, 0.14f}, {0.46f, 0.66f, 0.54f}), 0.20f);
        d = grown(d, limb(s, {0.36f, -0.25f, 0.05f}, {0, -0.68f - drop, 0.36f}, 0.13f, 0.14f),
                  0.22f);
        d = grown(d, ball(p, {0, -0.735f - drop, 0.46f}, 0.095f), 0.16f);
        d = grown(d, ball(s, {0.34f, -0.09f, 0.40f}, 0.12f), 0.22f);
        d = grown(d, limb(s, {0.05f, 0.225f, 0.625f}, {0.36f, 0.235f, 0.46f}, 0.045f, 0.045f),
                  0.16f);
        d = hollowed(d, egg(s, {0.25f, 0.07f, 0.80f}, {0.16f, 0.095f, 0.15f}), 0.14f);
        d = grown(d, limb(p, {0, 0.16f, 0.645f}, {0, -0.215f, 0.775f}, 0.038f, 0.048f), 0.13f);
        d = grown(d, ball(p, {0, -0.235f, 0.775f}, 0.048f), 0.07f);
        d = grown(d, ball(s, {0.058f, -0.250f, 0.705f}, 0.034f), 0.06f);
        d = hollowed(d, egg(s, {0.030f, -0.292f, 0.75f}, {0.018f, 0.014f, 0.04f}), 0.015f);
        d = hollowed(d, limb(p, {0, -0.32f, 0.735f}, {0, -0.39f, 0.73f}, 0.010f, 0.016f), 0.05f);
        d = grown(d, limb(p, {0, -0.9f, -0.12f}, {0, -1.8f, -0.2f}, 0.25f, 0.30f), 0.2f);

        // ---- Mouth.
        const float mouthY = -0.468f;
        const float bow = 0.020f * bump((s.x - 0.045f) / 0.07f);
        const float upper =
            egg(s, {0.045f, mouthY + 0.016f + bow * 0.3f, 0.600f}, {0.112f, 0.032f, 0.074f});
        const float lower = egg(p, {0, mouthY - 0.032f - drop, 0.604f}, {0.104f, 0.042f, 0.076f});
        const float lips = std::min(upper, lower);
        d = grown(d, upper, 0.045f);
        d = grown(d, lower, 0.045f);
        const float gap = egg(p, {0, mouthY - 0.004f - drop / 2 + 0.10f * s.x * s.x, 0.70f},
                              {0.135f, 0.0035f + drop * 0.40f, 0.12f});
        d = hollowed(d, gap, 0.014f);

        // ---- Eyes: balls, with lids that leave an almond open.
        const Vec eye{0.250f, 0.070f, 0.500f};
        const Vec e = s - eye;
        const float across = (e.x + 0.004f) / 0.135f;
        const float upTo = (afraid ? 0.082f : 0.060f) * bump(across * 0.86f) + 0.004f * across;
        const float downTo = (afraid ? -0.054f : -0.042f) * bump(across * 0.88f) + 0.006f * across;
        const float lid = length(e) - 0.160f;
        const float opening = std::max(e.y - upTo, downTo - e.y);
        d = grown(d, std::max(lid, -opening - 0.004f), 0.03f);
        d = hollowed(d, std::max({length(e) - 0.175f, opening, -e.z}), 0.006f);
        const float eyeball = length(e) - 0.146f;

        // ---- Hair: parted, hanging to the shoulders, over one side of the brow.
        const float angle = std::atan2(p.x, p.z + 0.2f);
        const float wave = 0.006f * std::sin(angle * 47 + 4 * std::sin(p.y * 2.1f)) +
                           0.006f * std::sin(angle * 101 + 7 * std::sin(p.y * 3.3f + 1));
        float hair = egg(p, {0, 0.35f, -0.17f}, {0.755f, 0.80f, 0.83f});
        hair = grown(hair, limb(s, {0.58f, 0.25f, -0.06f}, {0.60f, -1.25f, 0.04f}, 0.19f, 0.17f),
                     0.2f);
        hair = hollowed(hair, egg(p, {0.07f, -0.14f, 0.80f}, {0.47f, 0.93f, 0.66f}), 0.12f);
        hair += wave;

        const float gown =
            grown(egg(p, {0, -1.78f, -0.15f}, {1.05f, 0.44f, 0.42f}),
                  limb(p, {0, -1.3f, -0.14f}, {0, -1.5f, -0.16f}, 0.36f, 0.5f), 0.2f);

        if (hair < d && hair < eyeball && hair < gown) {
            const float light = 0.7f + 40 * wave;
            return {hair * 0.7f, Vec{0.022f, 0.012f, 0.008f} * light, 0.17f};
        }
        if (gown < d && gown < eyeball) return {gown, {0.20f, 0.24f, 0.25f}, 0.02f};
        if (eyeball < d) {
            const float r = std::hypot(e.x + (p.x < 0 ? 0.020f : -0.020f), e.y - 0.004f);
            Vec color = {0.62f, 0.55f, 0.50f};
            if (r < 0.066f)
                color = mix(Vec{0.10f, 0.17f, 0.15f}, Vec{0.03f, 0.05f, 0.05f},
                            std::clamp((r - 0.048f) / 0.014f, 0.0f, 1.0f));
            if (r < (afraid ? 0.020f : 0.030f)) color = {0.004f, 0.004f, 0.004f};
            return {eyeball, color, 0.85f};
        }
        Vec skin = {0.52f, 0.36f, 0.29f};
        skin = mix(skin, {0.50f, 0.22f, 0.18f},
                   0.45f * bump(length(s - Vec{0.36f, -0.14f, 0.5f}) / 0.24f));
        skin = mix(skin, {0.50f, 0.20f, 0.16f},
                   0.35f * bump(length(p - Vec{0, -0.19f, 0.86f}) / 0.14f));
        skin = mix(skin, {0.26f, 0.13f, 0.13f},
                   0.65f * bump(length(Vec{e.x, (e.y + 0.03f) * 1.5f, 0}) / 0.22f));
        if (lips < 0.012f)
            skin = mix({0.36f, 0.14f, 0.13f}, skin, std::clamp(lips / 0.012f, 0.0f, 1.0f));
        if (gap < 0.004f) skin = {0.03f, 0.008f, 0.008f};
        // Lashes and brows; these rise towards the middle when she is afraid.
        if (std::abs(opening) < 0.010f && e.y > 0 && std::abs(across) < 1.1f && e.z > 0)
            skin = {0.02f, 0.012f, 0.01f};
        const float along = (s.x - 0.09f) / 0.33f;
        const float height = 0.255f + (afraid ? 0.085f - 0.10f * along : 0.010f + 0.050f * along) -
                             0.10f * along * along;
        if (along > 0 && along < 1 && p.z > 0.3f) {
            const float thick = 0.046f * (1 - along * 0.7f) * std::min(1.0f, along * 8);
            const float hairs = 0.75f + 0.25f * std::sin(s.x * 190 + p.y * 120);
            skin = mix(Vec{0.045f, 0.027f, 0.020f}, skin,
                       std::clamp(std::abs(p.y - height) / thick / hairs - 0.5f, 0.0f, 1.0f));
        }
        // Dried blood from a cut at her temple, and dirt.
        const float cut = std::abs(p.x - 0.33f - 0.3f * (p.y - 0.4f) * (p.y - 0.4f) -
                                   0.015f * std::sin(p.y * 19));
        if (p.y > 0.02f && p.y < 0.50f && p.z > 0) {
            skin = mix({0.10f, 0.008f, 0.007f}, skin,
                       std::clamp(cut / (0.012f + 0.02f * p.y) - 0.4f, 0.0f, 1.0f));
        }
        const float dirt = std::sin(p.x * 9 + 2) * std::sin(p.y * 7 + p.x * 5) * std::sin(p.z * 8);
        skin = skin * (1 - 0.30f * std::clamp(dirt * 1.6f, 0.0f, 1.0f));
        return {d, skin, 0.13f, 0.30f};
    }
};

void portrait(Canvas& sheet, bool afraid) {
    const Look look{.eye = {0, 0, 6.5f},
                    .width = 1.86f,
                    .lights = {{{-0.95f, 0.55f, 0.45f}, Vec{1.0f, 0.88f, 0.74f} * 1.15f},
                               {{0.9f, 0.25f, -0.35f}, Vec{0.35f, 0.55f, 0.8f} * 0.7f}},
                    .shade = {0.035f, 0.045f, 0.06f}};
    const Face face{afraid};
    const Picture photo = photograph(static_cast<int>(sheet.width), static_cast<int>(sheet.height),
                                     look, [&](const Vec& p) {
                                         return face(p + Vec{0, 0.04f, 0});
                                     });
    sheet.paint([&](double x, double y) {
        const uint8_t* pixel = photo.at(static_cast<int>(x), static_cast<int>(y));
        auto over = [&](int part, double behind) {
            return (pixel[part] * pixel[3] / 255.0 + behind * (255 - pixel[3])) / 255;
        };
        const double behind = 0.10 - 0.07 * y / sheet.height;
        // The corners are round, as the frame is.
        const double middle = sheet.width / 2, straight = middle - 3 - 16;
        const double corner = std::hypot(std::max(0.0, std::abs(x - middle) - straight),
                                         std::max(0.0, std::abs(y - middle) - straight));
        return Ink{over(0, behind), over(1, behind), over(2, behind * 1.1),
                   std::clamp(16.5 - corner, 0.0, 1.0)};
    });
    sheet.roundedBox(3, 3, sheet.width - 6, sheet.height - 6, 16);
    sheet.stroke(grey(0.58, 0.8), 2);
}

}  // namespace

void addFaces(Jobs& jobs) {
    const std::string path = "tarnvelflexibles/message.board.expression.";
    jobs.push_back(drawing(path + "1.png", 150, 150, [](Canvas& c) { portrait(c, false); }));
    jobs.push_back(drawing(path + "2.png", 150, 150, [](Canvas& c) { portrait(c, true); }));
}

void addInterface(Jobs& jobs) {
    addButtons(jobs);
    addBoards(jobs);
    addPages(jobs);
    addFaces(jobs);
    addHand(jobs);
    addStart(jobs);
}
