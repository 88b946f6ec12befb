// The dark half of the dining room: the same walls, and hardly any light. Behind it, where meals
// were got ready, somebody has been cooking.
#include "../interface/Canvas.h"
#include "../scenery/Anatomy.h"
#include "../scenery/Cloth.h"
#include "../scenery/Dressing.h"
#include "../scenery/Flesh.h"
#include "../scenery/Limbs.h"
#include "../scenery/Sculpture.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;
using namespace sculpture;

namespace {

void light(const Room& room, Dice& dice) {
    if (room.depth < 0.95f) {  // whoever bends down is near the corner's lamp or the candle
        lamp(room, -0.3f, 0.72f, 0.1f, {7, 5, 2.7f}, 0.25f);
        lamp(room, 0.75f, 0.4f, 0.25f, {0.8f, 1.0f, 1.3f}, 0.4f);
        return;
    }
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {11, 16, 25});
    lamp(room, side * 0.6f, 0.75f, 0.02f, {0.9f, 1.25f, 1.9f}, 0.5f);
    lamp(room, -side * 0.9f, 0.12f, 0.6f, {0.8f, 0.2f, 0.06f}, 0.12f);  // embers
}

// Not every butcher sells this. Censored pictures leave it out.
Material flesh(const Vec& color) {
    Material material{color, Pattern::skin, 1, 0.75f};
    material.isBlood = true;
    return material;
}

// A wooden bar to lean on the wall; a picture that slides along it.
void slidingPicture(const Model& m, float tilt, const prints::Print& print,
                    const std::function<void()>& behind) {
    const bool isMoved = m.is("moved");
    // No taller than faces can be without being drawn out.
    const float top = m.height * 0.94f, w = m.width * 0.55f, h = std::min(top, w * 1.25f),
                x = (isMoved ? 0.2f : -0.2f) * m.width;
    m.rod({-m.width / 2, top * 0.93f, -0.012f}, {m.width / 2, top * 0.93f, -0.012f}, 0.008f,
          brass(0.7f));
    if (isMoved) behind();
    Model picture = m.part(x, top - h, -0.016f, w, h, 0.04f, "", {0, 0, tilt});
    picture.image = print;
    buildInto(picture, "painting");
}

// Children were measured at the wall behind it. One of them grew no taller than the other at nine.
void crookedPicture(const Model& m) {
    // Its corners stay inside, however it hangs.
    const Model inner =
        m.part(0, m.height * 0.05f, 0, m.width * 0.96f, m.height * 0.9f, m.depth, m.state);
    const prints::Print family = m.isInPicture() ? prints::wholeFamily() : nullptr;
    slidingPicture(inner, m.is("moved") ? 0.0f : -4.0f, family, [&] {
        inner.panel(-0.285f * m.width, 0, -0.003f, m.width * 0.4f, m.height * 0.9f,
                    stain(prints::heights()));
    });
}

void buttonPicture(const Model& m) {
    slidingPicture(m, 0, prints::portrait(0), [&] {
        const float size = 0.13f * std::min(m.width, m.height);
        m.box(-0.285f * m.width, 0.49f * m.height - size, -0.004f, size * 2, size * 2, 0.004f,
              darkWood());
        buildInto(m.part(-0.285f * m.width, 0.49f * m.height - size / 2, -0.004f, size, size, 0.03f,
                         m.state),
                  "button");
    });
}

// The tips of two shoes look out beneath it.
void hidingCurtain(const Model& m) {
    buildInto(m.part(0, 0.09f, 0, m.width, m.height - 0.09f, m.depth), "curtain");
    buildInto(m.part(0, 0, -0.2f, 0.36f, 0.12f, 0.2f), "small shoes");
}

void greasyWall(const Model& m) {
    const float w = m.width, h = m.height;
    m.panel(0, 0, -0.004f, w, h, {{0.30f, 0.27f, 0.19f}, Pattern::tiles, 1.6f, 0.75f});
    m.panel(0, 0, -0.005f, w, h, stain(prints::grease(), 0.5f));
    for (const float side : {-1.0f, 1.0f})
        m.box(side * (w / 2 + 0.02f), 0, -0.016f, 0.05f, h, 0.05f, darkWood(1.5f));
    m.box(0, h, -0.016f, w + 0.09f, 0.05f, 0.05f, darkWood(1.5f));
    m.box(0, h + 0.05f, -0.026f, w + 0.11f, 0.02f, 0.06f, darkWood(1.5f));
}

void coveredDishes(const Model& m) {
    const int count = std::max(1, whole(m.width / 0.42f));
    const float each = m.width / static_cast<float>(count), r = std::min(each * 0.44f, m.height);
    for (int i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) + 0.5f) * each - m.width / 2, z = m.depth / 2;
        m.lathe({x, 0, z},
                {{0, 0}, {r * 0.8f, 0.004f}, {r * 1.08f, 0.016f}, {r * 1.06f, 0.02f}, {0, 0.012f}},
                steel(1.1f));
        m.lathe({x, 0.016f, z},
                {{r * 0.92f, 0},
                 {r * 0.9f, r * 0.3f},
                 {r * 0.68f, r * 0.66f},
                 {r * 0.3f, r * 0.84f},
                 {0.012f, r * 0.88f},
                 {0.012f, r * 0.96f},
                 {0.024f, r},
                 {0, r * 1.06f}},
                chrome(0.8f));
        if (i % 3 != 1) continue;
        // A lock of hair has been caught under this one. It lies over the rim and along the table.
        Dice dice(5);
        for (int hair = 0; hair < 44; ++hair) {
            const float from = -1.72f + dice(0, 0.24f), apart = dice(-1, 1), lift = dice(0, 0.003f);
            std::vector<Vec> strand;
            for (const auto& [turn, out, y] : {std::array{0.0f, 0.88f, 0.019f},
                                               {0.02f, 1.0f, 0.024f},
                                               {0.06f, 1.1f, 0.021f},
                                               {0.13f, 1.17f, 0.003f},
                                               {0.3f, 1.22f, 0.002f},
                                               {0.48f, 1.17f, 0.002f},
                                               {0.64f, 1.26f, 0.002f},
                                               {0.76f, 1.38f, 0.002f}}) {
                const float a = from + turn * (0.85f + 0.3f * apart),
                            away = r * (out + 0.13f * turn * apart + dice(-0.01f, 0.01f));
                strand.push_back({x + cosine(a) * away, y + lift, z + sine(a) * away});
            }
            m.tube(strand, 0.0008f, paint(Vec{0.03f, 0.018f, 0.012f} * dice(0.5f, 1.8f), 0.4f),
                   0.4f);
        }
    }
}

// What has come through the paper from below: it has no edge, and is darkest at the bottom.
Material soaked(int which) {
    Canvas c(160, 120);
    const float other = 3.1f * static_cast<float>(which);
    c.paint([=](double px, double py) {
        const auto u = static_cast<float>(px) / 80 - 1, up = 1 - static_cast<float>(py) / 120;
        const float reach = 0.62f * (1 - 1.2f * u * u) + 0.5f * (clouds(u * 2 + other, 1) - 0.5f) +
                            0.12f * (clouds(u * 9 + other, up * 9) - 0.5f);
        return Ink{0.23, 0.015, 0.012,
                   0.45 * smooth(0.0f, 0.06f, reach - up) + 0.45 * smooth(0.02f, 0.5f, reach - up)};
    });
    Material material = stain(std::make_shared<const Picture>(c.picture()), 0.4f);
    material.isBlood = true;
    return material;
}

// Wrapped in brown paper, tied with string, and not quite dry.
void parcels(const Model& m) {
    Dice dice(4);
    const Material wrap{{0.34f, 0.22f, 0.12f}, Pattern::paper, 1, 0.1f},
        string = cloth({0.5f, 0.44f, 0.3f});
    for (int i = 0; i < 4; ++i) {
        const float w = m.width * dice(0.2f, 0.26f), h = m.height * dice(0.4f, 0.75f),
                    x = m.width * (static_cast<float>(i) - 1.5f) * 0.25f;
        const Model one = m.part(x, 0, m.depth * dice(0.1f, 0.3f), w, h, m.depth * 0.6f, "",
                                 {dice(-14, 14), 0, 0});
        one.box(0, 0, 0, w, h, one.depth, wrap);
        one.box(0, -0.001f, -0.002f, 0.006f, h + 0.004f, one.depth + 0.004f, string);
        one.box(0, h * 0.5f, -0.002f, w + 0.004f, 0.006f, one.depth + 0.004f, string);
        one.panel(0, 0.002f, -0.004f, w * 0.98f, h * 0.7f, soaked(i));
    }
}

void hooks(const Model& m) {
    const float w = m.width, h = m.height, z = m.depth / 2;
    m.rod({-w / 2, h * 0.94f, z}, {w / 2, h * 0.94f, z}, 0.016f, steel(0.7f));
    for (float x : {-0.48f, 0.48f}) m.rod({x * w, h * 0.94f, z}, {x * w, h + 2, z}, 0.01f, iron());
    const int count = std::max(3, whole(w / 0.22f));
    for (int i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) + 0.5f) * w / static_cast<float>(count) - w / 2,
                    low = h * (0.62f + 0.05f * static_cast<float>(i % 3));
        m.tube({{x, h * 0.96f, z},
                {x, low + 0.05f, z},
                {x + 0.02f, low, z},
                {x + 0.05f, low + 0.02f, z},
                {x + 0.05f, low + 0.06f, z}},
               0.006f, chrome(0.7f));
        if (i % 2 == 0) continue;
        // An arm in bandages that leave its hand out, bent where an arm bends.
        const float top = low + 0.05f, tall = h * 0.42f;
        auto bone = [=](float v) {  // from the wrist
            return Vec{x + 0.01f + 0.09f * std::hypot(v - 0.45f, 0.1f), top - tall * (1 - v), z};
        };
        auto wrapping = [&](float to, float loose, const Material& material) {
            m.sheet(
                28, 100,
                [=](float u, float v) {
                    const float c = cosine(u * 2 * pi), s = sine(u * 2 * pi),
                                at = v * (to + (1 - to) * 0.4f * clouds(c * 2, s * 2, i)),
                                end = std::sqrt(std::clamp((1 - at) * 9, 0.0f, 1.0f)),
                                r = end * loose * mix(0.025f, 0.047f, smooth(0, 0.6f, at)) *
                                    (1 + 0.05f * part(at * 8 + u) + 0.2f * clouds(c, s + at * 9));
                    return bone(at) + Vec{c * r, 0, s * r};
                },
                material);
        };
        wrapping(1, 1, cloth({0.25f, 0.21f, 0.15f}));
        wrapping(0.05f, 1.14f, cloth({0.075f, 0.012f, 0.009f}));
        const Vec wrist = bone(0);
        buildHand(m.part(wrist.x, wrist.y + 0.01f, z, 0.18f, 0.18f, 0.18f, "",
                         {i == 1 ? 35.0f : -50.0f, 0, 4}),
                  i == 1 ? 1.0f : -1.0f, 0.3f, skin(0.48f));
    }
}

void bucket(const Model& m) {
    const float r = std::min(m.width * 0.42f, m.height * 0.5f), h = m.height * 0.82f,
                z = m.depth / 2;
    m.lathe({0, 0, z},
            {{0, 0},
             {r * 0.74f, 0},
             {r, h},
             {r * 1.03f, h},
             {r * 0.96f, h * 0.98f},
             {r * 0.9f, h * 0.7f},
             {0, h * 0.7f}},
            steel(0.7f));
    m.rod({0, h * 0.71f, z}, {0, h * 0.73f, z}, r * 0.9f, water({0.03f, 0.02f, 0.01f}));
    m.tube({{-r, h * 0.97f, z},
            {-r * 0.7f, h * 1.2f, z - r * 0.5f},
            {r * 0.7f, h * 1.2f, z - r * 0.5f},
            {r, h * 0.97f, z}},
           0.006f, iron(1.4f));
    // A rag hangs over its rim.
    m.sheet(
        30, 14,
        [=](float u, float v) {
            const float turn = 0.1f + 0.75f * u, y = h * (1.02f - 0.5f * v - 0.04f * u),
                        out = r * std::min(1.03f, 0.74f + 0.26f * y / h) + 0.008f +
                              0.012f * v * (1 + sine(u * 17));
            return Vec{sine(turn) * out, y, z - cosine(turn) * out};
        },
        cloth({0.42f, 0.39f, 0.32f}));
}

// Seen from above, and it fills the picture.
void broth(const Model& m) {
    const float s = m.width / 3, y = m.height / 2;
    m.panel(0, 0, 0.02f, m.width, m.height, nothing());
    const Model middle = m.part(0, y, 0, 1, 1, 1);
    middle.ring({0, 0, -0.02f}, {0, 0, 1}, s * 0.4f, s * 0.025f,
                enamelled({0.09f, 0.10f, 0.105f}, 0.55f));
    middle.rod({0, 0, 0.004f}, {0, 0, 0.02f}, s * 0.39f, water({0.055f, 0.028f, 0.012f}));
    // A forehead, eyes that are almost shut, a nose, and all that hair. The chin lies deeper.
    const auto head = [=](const Vec& place) {
        Vec p = place / s - Vec{0, 0, 0.022f};
        p.z += 0.42f * std::min(0.0f, p.y + 0.03f);
        const Vec half{std::abs(p.x), p.y, p.z};
        float all = grown(egg(p, {0, 0.03f, 0.07f}, {0.185f, 0.235f, 0.185f}),
                          egg(p, {0, -0.12f, 0.05f}, {0.135f, 0.15f, 0.15f}), 0.06f);
        all = grown(all,
                    limb(half, {0.02f, 0.048f, -0.098f}, {0.115f, 0.05f, -0.065f}, 0.018f, 0.012f),
                    0.05f);
        all = hollowed(all, egg(half, {0.072f, 0.0f, -0.125f}, {0.048f, 0.032f, 0.040f}), 0.04f);
        all = grown(all, egg(half, {0.072f, -0.002f, -0.052f}, {0.040f, 0.027f, 0.034f}), 0.012f);
        all = grown(all, egg(half, {0.085f, -0.085f, -0.045f}, {0.05f, 0.04f, 0.035f}), 0.06f);
        all =
            grown(all, limb(p, {0, 0.02f, -0.108f}, {0, -0.088f, -0.148f}, 0.014f, 0.021f), 0.035f);
        all = grown(all, ball(half, {0.021f, -0.092f, -0.118f}, 0.016f), 0.014f);
        all = hollowed(all, ball(half, {0.012f, -0.108f, -0.128f}, 0.007f), 0.006f);
        all = grown(all,
                    limb(half, {0, -0.148f, -0.108f}, {0.042f, -0.158f, -0.085f}, 0.013f, 0.006f),
                    0.015f);
        all = grown(all,
                    limb(half, {0, -0.176f, -0.108f}, {0.036f, -0.172f, -0.085f}, 0.015f, 0.006f),
                    0.015f);
        return s * all;
    };
    Material pale = flesh({0.20f, 0.165f, 0.135f});
    pale.shine = 0.42f;
    middle.body(Vec{-0.22f, -0.3f, -0.18f} * s, Vec{0.22f, 0.3f, 0.05f} * s, 0.002f * s, head,
                pale);
    for (float side : {-1.0f, 1.0f}) {
        const auto lid = [=](float t, float low, float out) {
            return Vec{side * (0.072f + 0.036f * t), -0.012f - low - 0.010f * (1 - t * t),
                       -0.068f + 0.026f * t * t - out} *
                   s;
        };
        middle.tube({lid(-1, 0, 0), lid(-0.4f, 0, 0.004f), lid(0.4f, 0, 0.004f), lid(1, 0, 0)},
                    s * 0.0032f, paint({0.02f, 0.008f, 0.007f}, 0.5f));
        for (int i = -5; i <= 5; ++i) {
            const float t = static_cast<float>(i) / 5.5f;
            middle.tube(
                {lid(t, 0, 0.004f), lid(t * 1.1f, 0.008f, 0.010f), lid(t * 1.2f, 0.012f, 0.010f)},
                s * 0.0010f, black(), 0.4f);
        }
        for (int i = 0; i < 46; ++i) {  // the brow
            const float t = static_cast<float>(i) / 45, up = 0.012f * noiseAt(i, 3);
            const Vec from = Vec{side * mix(0.025f, 0.118f, t), 0.048f + up + 0.014f * sine(t * pi),
                                 -0.098f + 0.050f * t * t} *
                             s;
            middle.tube({from, from + Vec{side * 0.010f, 0.003f, -0.002f} * s,
                         from + Vec{side * 0.020f, 0.002f, 0.002f} * s},
                        s * 0.0011f, black(), 0.4f);
        }
    }
    // It drifts the way that the broth was stirred, in strands that stick together.
    Dice dice(3);
    for (int lock = 0; lock < 96; ++lock) {
        const float begin = dice(-0.25f, 3.4f), from = dice(0.78f, 1.0f), to = dice(0.25f, 0.385f),
                    drift = dice(0.7f, 1.6f), tone = dice(0.6f, 1.5f);
        for (int i = 0; i < 12; ++i) {
            const float a = begin + dice(-0.07f, 0.07f), far = to + dice(-0.012f, 0.012f),
                        end = drift + dice(-0.12f, 0.12f);
            const auto at = [&](float angle, float wide, float high, float z) {
                return Vec{s * cosine(angle) * wide, s * (0.02f + sine(angle) * high), s * z};
            };
            middle.tube(
                {at(a, 0.150f * from, 0.20f * from, -0.03f), at(a + 0.10f, 0.178f, 0.228f, -0.034f),
                 at(a + end * 0.5f, std::max(0.2f, far * 0.85f), std::max(0.24f, far * 0.9f),
                    -0.003f),
                 at(a + end, far, far, -0.001f)},
                s * 0.0011f, {Vec{0.016f, 0.011f, 0.008f} * tone, Pattern::plain, 1, 0.2f}, 0.3f);
        }
    }
    for (int i = 0; i < 26; ++i) {
        const float a = dice(0, 2 * pi), r = s * dice(0.1f, 0.37f), size = s * dice(0.004f, 0.016f);
        middle.ball(cosine(a) * r, sine(a) * r, 0.003f, size, size, 0.003f,
                    {{0.3f, 0.2f, 0.06f}, Pattern::liquid, 1, 0.9f});
    }
}

void choppedWood(const Model& m) {
    m.panel(0, 0, 0, m.width, m.height, {{0.27f, 0.19f, 0.115f}, Pattern::wood, 1, 0.2f});
    Dice dice(6);
    const float s = m.width / 3, y = m.height / 2;
    // Its years, seen from above; none of them is quite round.
    for (int year = 1; year < 15; ++year) {
        const float r = s * 0.09f * (static_cast<float>(year) + 0.4f * noiseAt(year, 2));
        std::vector<Vec> points;
        for (int i = 0; i <= 48; ++i) {
            const float a = static_cast<float>(i) * pi / 24, c = cosine(a), d = sine(a),
                        out = r * (0.94f + 0.12f * clouds(c * 1.5f + 5, d * 1.5f + 5));
            points.push_back({c * out, y + d * out, 0.0006f});
        }
        m.tube(points, 0.0012f * s, wood(0.55f));
    }
    for (int i = 0; i < 90; ++i) {
        const float x = dice(-0.6f, 0.6f) * s, up = dice(-0.36f, 0.36f) * s, a = dice(0.1f, 0.5f),
                    r = dice(0.02f, 0.07f) * s;
        if (std::hypot(x / 0.46f, up / 0.33f) < s) continue;  // the blood has filled them
        m.rod({x - cosine(a) * r, y + up - sine(a) * r, 0.0002f},
              {x + cosine(a) * r, y + up + sine(a) * r, 0.0002f}, 0.0012f, darkWood(0.7f), 0.2f);
    }
    Material dried = blood();  // wet, it would only show the lamps
    dried.shine = 0;
    pool(m.part(0, y, -0.001f, 1, 1, 1, "", {0, -90, 0}), 0, 0, s * 0.42f, 4, dried);
}

// Brown paper that a parcel came in. Its edges stand up, so that only who bends over it sees what
// lies there.
void openedParcel(const Model& m) {
    const float w = m.width * 1.3f, h = m.height * 1.2f;
    m.sheet(60, 60,
            [=](float u, float v) {
                const float rim = std::max(std::abs(2 * u - 1), std::abs(2 * v - 1)),
                            fold = 0.1f + clouds(u * 5 + 3, v * 5);
                return Vec{(u - 0.5f) * w, (v - 0.5f) * h + m.height / 2,
                           -0.001f - w * (0.008f * fold + 0.22f * fold * power(rim, 6))};
            },
            {{0.34f, 0.22f, 0.12f}, Pattern::paper, 1, 0.1f});
}

// Broad below, with a hollow where the heart was, and a cleft across. There are drops around it.
void lung(const Model& m) {
    const bool isAside = m.is("aside");
    const Model at =
        m.part((isAside ? -0.47f : 0.06f) * m.width, (isAside ? 0.745f : 0.06f) * m.height, -0.004f,
               m.width * 0.72f, m.height * 0.78f, m.depth, "", {0, 0, isAside ? -86.0f : 0});
    // From corner to corner, so that it takes as much room wherever it lies.
    for (int i = 0; i < 5; ++i) {
        const float size = m.width * (0.05f - 0.006f * static_cast<float>(i));
        m.ball(m.width * (0.47f - 0.235f * static_cast<float>(i)),
               m.height * (i == 0 ? 0.97f : 0.03f + 0.05f * static_cast<float>(i * i % 3)), 0, size,
               size, size * 0.3f, blood());
    }
    const float w = at.width, h = at.height, thick = 0.16f * std::min(w, h);
    Material raw = flesh({0.12f, 0.016f, 0.014f});
    raw.pattern = Pattern::liquid;
    // Of its rim: -1 on the left, 1 on the right.
    auto reach = [=](float side, float v) {
        const float hollow = side > 0 ? 0.42f * std::exp(-power((v - 0.42f) / 0.2f, 2)) : 0;
        return w * (0.5f - 0.2f * v) * power(sine(pi * v), 0.42f) * (1 - hollow) *
               (0.8f + 0.35f * clouds(side * 3 + 4, v * 8));
    };
    at.sheet(
        90, 60,
        [=](float u, float v) {
            const float a = u * 2 * pi, c = cosine(a), d = sine(a),
                        lump = 0.6f + 0.9f * clouds(c * 2.5f + 5, v * 6),
                        cleft = 1 - 0.4f * std::exp(-power((v - 0.5f - 0.2f * c) / 0.022f, 2));
            return Vec{c * reach(c, v), h * v,
                       d * thick * power(sine(pi * v), 0.5f) * lump * cleft};
        },
        raw);
}

// Pushed up from below: each board has broken elsewhere. Between the joists one sees earth. The
// floor has to leave it out.
void gapInFloor(const Model& m) {
    const float w = m.width, d = m.depth, deep = 0.5f, thick = 0.022f;
    const Material board = wood(0.75f), earth{{0.09f, 0.065f, 0.045f}, Pattern::earth, 1, 0};
    m.part(0, 0, 0, 1, 1, 1, "", {0, 90, 0}).recess(0, 0, w, d, deep, earth, earth);
    m.sheet(
        30, 30,
        [=](float u, float v) {
            return Vec{(u - 0.5f) * w, 0.2f * clouds(u * 3, v * 3) - deep, v * d};
        },
        earth);
    for (float z : {0.24f, 0.72f}) m.box(0, -0.17f, z * d, w, 0.17f - thick, 0.06f, darkWood(1.2f));
    constexpr int boards = 5, teeth = 9;
    const float each = w / boards;
    Dice dice(14);
    for (int i = 0; i < boards; ++i) {
        const float x = (static_cast<float>(i) + 0.5f) * each - w / 2,
                    edge = i == 0 || i == boards - 1 ? 0.13f : 0.04f;
        for (float side : {-1.0f, 1.0f}) {
            const float tall = (edge + dice(0, 0.24f)) * d, steep = dice(-4, 16);
            std::vector<Flat> outline{{each * 0.49f, 0}, {-each * 0.49f, 0}};
            // It has split along its grain, here more, there less.
            const float slant = dice(-0.06f, 0.06f);
            for (int tooth = 0; tooth < teeth; ++tooth) {
                const float across =
                                (static_cast<float>(tooth) + dice(-0.35f, 0.35f)) / (teeth - 1),
                            split = dice();
                outline.push_back({(std::clamp(across, 0.0f, 1.0f) - 0.5f) * each * 0.98f,
                                   tall + slant * across + 0.13f * split * split * split});
            }
            m.part(x, 0, side < 0 ? 0 : d, 1, 1, 1, "", {side < 0 ? 0 : 180.0f, 90 - steep, 0})
                .plate({0, 0, thick / 2}, outline, thick, board);
        }
    }
    // What came off lies below.
    m.turned({-0.1f * w, -0.3f, 0.5f * d}, {each, thick, 0.45f * d}, {25, 14, 6}, board);
    m.turned({0.2f * w, -0.28f, 0.4f * d}, {each, thick, 0.3f * d}, {-50, -20, 10}, board);
}

// The rim of a hole that somebody has broken through a wall: some courses have held on further than
// others. A papered wall has red ones, and around them its plaster has come off. In a "white" one
// the hole reaches the floor, and the bricks go on as far as the shelves beside it.
void brokenBricks(const Model& m) {
    const bool isWhite = m.is("white");
    const Material brick{isWhite ? Vec{0.44f, 0.41f, 0.34f} : Vec{0.30f, 0.15f, 0.105f},
                         Pattern::bricks},
        mortar{{0.17f, 0.155f, 0.135f}, Pattern::earth};
    constexpr float course = 0.075f;  // as in the pattern
    constexpr float bare = 0.1f;
    const float w = m.width, h = m.height;
    const int first = isWhite ? 0 : -1, last = whole(h / course) + (isWhite ? 8 : 1);
    for (int row = first; row <= last; ++row) {
        const float y = static_cast<float>(row) * course, middle = (y + course / 2) / h,
                    up = isWhite ? middle : 2 * middle - 1,
                    open = w / 2 * std::sqrt(std::max(0.0f, 1 - power(std::abs(up), 6))),
                    round = power(1 - power(std::abs(up) * h / (h + 2 * bare), 4), 0.25f);
        for (const float side : {-1.0f, 1.0f}) {
            const float from = std::max(0.0f, open - 0.11f * w * noiseAt(row, side < 0 ? 1 : 2)),
                        to = isWhite ? w * (side < 0 ? 0.606f : 0.722f) : (w / 2 + bare) * round;
            m.box(side * (from + to) / 2, y, -0.003f, to - from, course, m.depth + 0.006f, brick);
            m.box(side * (from + to + 0.012f) / 2, y - 0.01f, 0.003f, to - from - 0.012f,
                  course + 0.02f, m.depth - 0.006f, mortar);
        }
    }
    if (isWhite) return;
    for (const float side : {-1.0f, 1.0f}) {
        const float z = side < 0 ? 0 : m.depth;
        m.sheet(
            300, 6,
            [=](float u, float v) {
                const float c = cosine(u * 2 * pi), s = sine(u * 2 * pi),
                            inner = bare * (1.5f * clouds(c * 7, s * 7) - 0.2f),
                            outer = bare * (0.8f + 0.7f * clouds(c * 5 + 7, s * 5) +
                                            0.5f * clouds(c * 19, s * 19)),
                            out = mix(inner, outer, v);
                const auto corner = [](float along) {
                    return (along < 0 ? -1 : 1) * std::sqrt(std::abs(along));
                };
                const float x = (w / 2 + out) * corner(c), y = h / 2 + (h / 2 + out) * corner(s);
                return Vec{x, y, z + side * (0.004f + 0.012f * (1 - v) * clouds(x * 16, y * 16))};
            },
            paint({0.20f, 0.17f, 0.13f}, 0));
    }
    for (const float x : {-0.2f, 0.17f})
        m.turned({x * w, 0.48f * course, m.depth / 2}, {0.21f, 0.07f, 0.1f}, {150 * x, 0, 10 * x},
                 {{0.27f, 0.12f, 0.085f}, Pattern::earth, 1, 0.1f});
}

}  // namespace

Area darkDiningRoom() {
    return {.backdrops =
                {
                    {"dark dining room", {.lights = light}},
                },
            .things = {
                {"crooked picture", {Thing::hangs, {1.5f, 1.0f, 0.05f}, crookedPicture, 3}},
                {"sliding picture", {Thing::hangs, {1.2f, 1.2f, 0.05f}, buttonPicture, 3}},
                {"hiding curtain", {Thing::stands, {1.3f, 2.3f, 0.1f}, hidingCurtain, 2}},
                {"greasy wall", {Thing::hangs, {1.3f, 1.0f, 0.02f}, greasyWall, 3}},
                {"covered dishes", {Thing::top, {1.2f, 0.26f, 0.36f}, coveredDishes, 1.6f}},
                {"parcels", {Thing::top, {0.9f, 0.26f, 0.34f}, parcels, 1.6f}},
                {"hooks", {Thing::ceiling, {1.2f, 0.95f, 0.2f}, hooks, 1.8f}},
                {"bucket", {Thing::floor, {0.34f, 0.36f, 0.34f}, bucket, 1.4f}},
                {"broth", {Thing::surface, {1, 1, 1}, broth}},
                {"chopped wood", {Thing::surface, {1, 1, 1}, choppedWood}},
                {"opened parcel", {Thing::held, {0.2f, 0.22f, 0.08f}, openedParcel, 1.4f}},
                {"lung", {Thing::held, {0.2f, 0.22f, 0.08f}, lung, 1.4f}},
                {"gap in the floor", {Thing::lies, {0.8f, 0.02f, 0.6f}, gapInFloor, 3}},
                {"broken bricks", {Thing::stands, {1, 1, 0.1f}, brokenBricks, 3, ""}},
            }};
}

}  // namespace scenery
