// What stands in the atrium, by night and by day: carved wood, marble, clocks, and what nobody has
// uncovered for years.
#include "../interface/Canvas.h"
#include "../scenery/Cloth.h"
#include "../scenery/Dressing.h"
#include "../scenery/Limbs.h"
#include "../scenery/Sculpture.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;
using namespace sculpture;

namespace {

Material carved(float tone = 1) {
    return {Vec{0.135f, 0.07f, 0.038f} * tone, Pattern::wood, 1, 0.45f};
}
Material marble(float tone = 1) {
    return {Vec{0.42f, 0.40f, 0.36f} * tone, Pattern::marble, 1, 0.35f};
}
Material linen() { return cloth({0.46f, 0.44f, 0.39f}); }

void knob(const Model& m, float x, float y, float size = 0.03f) {
    m.rod({x, y, -0.004f}, {x, y, 0}, size * 0.62f, brass(0.5f));
    m.rod({x, y, -0.016f}, {x, y, 0}, size * 0.25f, brass(0.4f));
    m.ball(x, y, -0.02f, size, size, size * 0.6f, brass(0.5f));
}

// Half a face's width at the height y above its middle. The jaw is narrow.
float cheek(float y) { return 0.41f - 0.085f * smooth(0, -0.45f, y); }

// How far a carved face stands out of its ground at x to the right of its middle and y above it, in
// units of its own size. It screams: its brows are drawn up in the middle, its jaw has dropped. Its
// eyes lie in flowers.
float screaming(float x, float y) {
    const float side = std::abs(x);
    const auto ridge = [&](float x1, float y1, float x2, float y2, float wide) {
        return bump(limb({side, y, 0}, {x1, y1, 0}, {x2, y2, 0}, 0, 0) / wide);
    };
    float out =
        0.05f * std::sqrt(std::max(0.0f, 1 - power(std::hypot(x / cheek(y), y / 0.49f), 4)));
    // Cheekbones with hollow cheeks beneath them, and a chin.
    out += 0.03f * ridge(0.22f, -0.04f, 0.35f, 0.05f, 0.1f) +
           0.02f * ridge(0, -0.45f, 0.03f, -0.45f, 0.09f);
    out -= 0.028f * ridge(0.29f, -0.13f, 0.25f, -0.33f, 0.12f);
    const Vec eye{side - 0.2f, y - 0.12f, 0};
    const float far = length(eye), turn = std::atan2(eye.y, eye.x);
    const float petals = 0.1f + 0.055f * std::sqrt(std::abs(cosine(4 * turn)));
    out += 0.022f * smooth(petals + 0.01f, petals - 0.012f, far) - 0.022f * bump(far / 0.16f);
    // Brows, and furrows above them.
    out += 0.06f * ridge(0.07f, 0.3f, 0.33f, 0.2f, 0.06f);
    for (float fold : {0.0f, 0.06f})
        out -= 0.012f * ridge(0, 0.37f + fold, 0.2f, 0.34f + fold, 0.02f);
    out += 0.06f * ridge(0, 0.16f, 0, 0.04f, 0.05f) +
           0.03f * ridge(0.04f, 0.02f, 0.045f, 0.02f, 0.04f);
    out += 0.03f * ridge(0.1f, 0.0f, 0.22f, -0.25f, 0.04f);
    const float mouth = std::hypot(x / 0.12f, (y + 0.235f) / 0.18f),
                slit =
                    std::hypot((eye.x - 0.35f * eye.y) / 0.09f, (eye.y + 0.35f * eye.x) / 0.065f);
    out += 0.035f * bump((mouth - 1.15f) / 0.3f);
    return out - 0.16f * smooth(1.25f, 0.9f, std::min(mouth, slit));
}

void face(const Model& m, const Material& material) {
    const float s = std::min(m.width, m.height * 0.8f), y = m.height / 2;
    m.sheet(
        96, 112,
        [=](float u, float v) {
            const float a = 2 * u - 1, b = 2 * v - 1, up = 0.5f * b * std::sqrt(1 - a * a / 2),
                        x = 1.02f * cheek(up) * a * std::sqrt(1 - b * b / 2);
            return Vec{x, up, 0.003f - screaming(x, up)} * s + Vec{0, y, 0};
        },
        material);
    for (float x : {-0.2f, 0.2f})
        m.panel(x * s, y + 0.03f * s, -0.003f * s, 0.2f * s, 0.18f * s, nothing());
    m.panel(0, y - 0.435f * s, -0.003f * s, 0.27f * s, 0.4f * s, nothing());
}

// A field with a raised rim. Where there is room, a face is carved into it.
void panelled(const Model& m, const Material& wood, bool isCarved = true) {
    const float rim = std::min({0.055f, m.width * 0.16f, m.height * 0.16f});
    m.box(0, 0, 0.008f, m.width, m.height, 0.014f, wood);
    for (float x : {-1.0f, 1.0f}) m.box(x * (m.width - rim) / 2, 0, 0, rim, m.height, 0.012f, wood);
    for (float y : {0.0f, m.height - rim}) m.box(0, y, 0, m.width, rim, 0.012f, wood);
    if (isCarved && m.height > 0.2f)
        face(m.part(0, rim, 0.006f, m.width - 2 * rim, m.height - 2 * rim, 0.01f), wood);
}

// A door with its hinge at x = 0. It reaches to the right, or to the left if `reach` is negative.
// `opened` is in degrees.
void leaf(const Model& m, float reach, float high, float opened) {
    const float side = reach < 0 ? -1.0f : 1.0f;
    const Model door = m.part(0, 0, 0, 1, 1, 1, "", {side * opened, 0, 0})
                           .part(reach / 2, 0, -0.02f, std::abs(reach) - 0.006f, high, 0.02f);
    panelled(door, carved(1.15f));
    knob(door, reach * 0.42f, high * 0.5f);
}

// The body of a cupboard, open in front. What is kept in it lies on its floor.
void hollowBody(const Model& m, float rim) {
    const float w = m.width, h = m.height, d = m.depth;
    for (float x : {-1.0f, 1.0f}) m.box(x * (w - rim) / 2, 0, 0, rim, h, d, carved());
    for (float y : {0.0f, h - rim}) m.box(0, y, 0, w, rim, d, carved());
    m.box(0, 0, d - 0.01f, w, h, 0.01f, carved(0.7f));
}

// A cupboard with two doors: "open", "left open" or "right open". It may stand "on legs".
void cupboard(const Model& m) {
    const bool hasLegs = m.is("on legs");
    const float w = m.width, h = m.height, d = m.depth, rim = 0.035f,
                foot = hasLegs ? 0.3f * h : std::min(0.09f, h / 8);
    if (hasLegs) {
        for (float x : {-1.0f, 1.0f})
            for (float z : {0.06f, d - 0.06f})
                m.lathe({x * (w / 2 - 0.06f), 0, z},
                        {{0.03f, 0},
                         {0.045f, 0.05f},
                         {0.02f, 0.08f},
                         {0.035f, foot * 0.6f},
                         {0.025f, foot * 0.8f},
                         {0.05f, foot}},
                        carved(1.1f), 16);
        m.box(0, foot - 0.05f, -0.012f, w + 0.02f, 0.05f, d + 0.02f, carved(1.2f));
    } else {
        m.box(0, 0, 0.04f, w * 0.97f, foot, d - 0.04f, carved(0.7f));
    }
    hollowBody(m.part(0, foot, 0, w, h - foot, d), rim);
    m.box(0, h - 0.03f, -0.035f, w + 0.07f, 0.035f, d + 0.035f, carved(1.3f));
    const bool isWide = m.is("open") && !m.is("left open") && !m.is("right open");
    for (const auto& [side, state] : {std::pair{-1.0f, "left open"}, {1.0f, "right open"}})
        leaf(m.part(side * (w / 2 - rim), foot + rim, 0, 1, 1, 1), -side * (w / 2 - rim),
             h - foot - 2 * rim, isWide || m.is(state) ? 108.0f : 0);
    if (m.is("open")) m.light(0, h * 0.95f, -0.2f, {0.07f, 0.064f, 0.053f}, 0.06f);
}

// One drawer, by the middle of its lower edge. An open one is pulled out far enough to be looked
// into from above.
void drawerAt(const Model& m, float x, float y, float wide, float high, bool isOpen) {
    const float out = isOpen ? std::max(0.85f * high, 0.17f) : 0;
    const Model front = m.part(x, y, -out, wide - 0.012f, high - 0.012f, 0.3f);
    panelled(front, carved(1.15f), false);
    for (float side : {-0.22f, 0.22f}) knob(front, side * wide, high / 2, 0.028f);
    if (!isOpen) return;
    const Material velvet = cloth({0.16f, 0.02f, 0.025f});
    m.box(x, y, -0.001f, wide - 0.012f, high - 0.012f, 0.004f, carved(0.35f));
    for (float side : {-1.0f, 1.0f})
        front.box(side * (wide / 2 - 0.016f), 0, 0.02f, 0.014f, high * 0.97f, out, paleWood(0.6f));
    front.box(0, high * 0.94f - 0.01f, 0.02f, wide - 0.04f, 0.01f, out, velvet);
    m.light(x, y + high * 1.6f, -out, Vec{0.27f, 0.24f, 0.2f} * high, 0.1f);
}

// A chest with two drawers in each row. Only the upper right one opens.
void drawers(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth, foot = std::min(0.1f, h / 7);
    const int rows = std::max(1, roundDown(h / 0.36f));
    const float wide = (w - 0.04f) / 2, high = (h - foot - 0.05f) / static_cast<float>(rows);
    m.box(0, 0, 0.04f, w * 0.97f, foot, d - 0.04f, carved(0.7f));
    m.box(0, foot, 0.014f, w, h - foot - 0.03f, d - 0.014f, carved(0.8f));
    m.box(0, h - 0.03f, -0.035f, w + 0.07f, 0.035f, d + 0.035f, carved(1.3f));
    for (int row = 0; row < rows; ++row) {
        for (float side : {-0.5f, 0.5f})
            drawerAt(m, side * wide, foot + 0.015f + static_cast<float>(row) * high, wide, high,
                     m.is("open") && row == rows - 1 && side > 0);
    }
}

// A flat cloth around `middle`, above what it is to cover, turned by `degrees`. Its corners are
// rounded, or they would lie around on the floor.
std::function<Vec(float, float)> spreadOver(const Vec& middle, float wide, float deep,
                                            float degrees) {
    const float c = cosine(degrees * pi / 180), s = sine(degrees * pi / 180);
    return [=](float u, float v) {
        const float a = 2 * u - 1, b = 2 * v - 1, x = a * wide / 2 * std::sqrt(1 - 0.3f * b * b),
                    z = b * deep / 2 * std::sqrt(1 - 0.3f * a * a);
        return middle + Vec{x * c - z * s, 0, x * s + z * c};
    };
}
// A round cloth over a head and what is below it, down to the ground.
std::function<Vec(float, float)> hoodOver(const Vec& crown, float head, float hem) {
    return [=](float u, float v) {
        const float turn = u * 2 * pi, drop = 1.06f * v * v / (v + 0.06f) * crown.y,
                    round = std::min(1.0f, drop / head),
                    out = mix(head * std::sqrt(round * (2 - round)), mix(0.6f, 1.0f, v) * hem,
                              smooth(1.6f * head, 2.8f * head, drop));
        return Vec{crown.x + cosine(turn) * out, 1.003f * crown.y - drop,
                   crown.z + sine(turn) * out};
    };
}

// Somebody stands under a sheet, which is tied around his neck.
constexpr float cordAt = 0.5f;  // share of the sheet's rows that are above the cord
Vec neckOf(const Vec& size) { return {0, 0.835f * size.y, 0.5f * size.z - 0.012f * size.y}; }
// How high the folds are at this angle around the neck, from -1 to 1. They run from the cord over
// his shoulders and up over his head.
float gathered(float turn) { return 1 - 2 * std::abs(sine(turn * 7 + 0.7f * sine(turn * 3 + 1))); }
Vec aroundNeck(const Vec& size, float turn) {
    const float out = (0.039f + 0.002f * gathered(turn)) * size.y;
    return neckOf(size) + Vec{cosine(turn) * out, 0, sine(turn) * out};
}
Falling overStatue(const Vec& size) {
    const float tall = size.y, z = size.z / 2;
    const auto body = [=](const Vec& p) { return personAt(p - Vec{0, 0, z}, tall); };
    // An egg fills out his face, so that the sheet isn't spread into his eyes and his mouth.
    const auto head = [=](const Vec& p) {
        return std::min(body(p), egg(p, Vec{0, 0.905f * tall, z - 0.037f * tall},
                                     Vec{0.042f, 0.064f, 0.043f} * tall));
    };
    return {.columns = 180,
            .rows = 130,
            .spread =
                [=](float u, float v) {
                    const float turn = u * 2 * pi, c = cosine(turn), s = sine(turn);
                    if (v < cordAt) {
                        // From the hair over the face, then straight to the neck.
                        const float row = v / cordAt,
                                    leaves = mix(0.62f, 0.78f, smooth(-0.5f, -1, s)),
                                    fall = std::min(row, leaves) * 0.8f * pi;
                        const Vec middle{0, 0.895f * tall, z - 0.02f * tall}, up{0, 0.96f, -0.28f},
                            back{0, 0.28f, 0.96f},
                            way = up * cosine(fall) + (Vec{c, 0, 0} + back * s) * sine(fall);
                        float out = 0.13f * tall;
                        for (int i = 0; i < 30; ++i)
                            out -= 0.9f * (head(middle + way * out) - 0.008f);
                        const float isFace = smooth(
                                        1.3f, 0.7f,
                                        std::hypot((u - 0.75f) / 0.1f, (row - 0.53f) / 0.26f)),
                                    fold = 0.008f * smooth(0, 0.5f, row) * smooth(1, 0.85f, row) *
                                           (1 - 0.9f * isFace) * gathered(turn);
                        return mix(middle + way * out, aroundNeck(size, turn),
                                   std::max(0.0f, row - leaves) / (1 - leaves)) +
                               Vec{c, 0, s} * (fold * tall);
                    }
                    // Out over the shoulders, then down.
                    const float along = (0.9f + 0.03f * sine(turn * 4 + 1)) * (v - cordAt) /
                                        (1 - cordAt),
                                reach = mix(0.06f, 0.1f, c * c),
                                over = reach * (1 - decay(along / reach)), below = along - over,
                                fold = 0.006f * smooth(0.015f, 0.06f, along) * gathered(turn),
                                out = over + 0.15f * below + fold;
                    return aroundNeck(size, turn) + Vec{c * out, fold - below, s * out} * tall;
                },
            .distance = [=](const Vec& p) { return std::min(body(p), p.y); },
            .isHeld =
                [](float, float v) {
                    return v < 0.12f * cordAt || (v > 0.94f * cordAt && v < cordAt + 0.008f);
                },
            .isTube = true,
            .stiff = 0.7f,
            .worn = 0};
}
// He screams: the fallen sheet is drawn into his mouth, and a little into his eyes.
Vec breathedIn(const Vec& p, const Vec& size) {
    if (p.z > neckOf(size).z) return p;
    const float x = std::abs(p.x) / size.y, y = p.y / size.y,
                eye = bump(std::hypot((x - 0.019f) / 0.015f, (y - 0.919f) / 0.012f)),
                mouth = bump(std::hypot(x / 0.016f, (y - 0.868f) / 0.015f));
    return p + Vec{0, 0, 0.005f * eye + 0.019f * mouth} * size.y;
}
// A few turns of cord and a short knot.
void tie(const Model& m, const Vec& neck, float tall) {
    const Material cord = cloth({0.16f, 0.10f, 0.05f}, 3);
    const float thick = 0.0032f * tall;
    std::vector<Vec> turns;
    for (int i = -48; i <= 48; ++i) {
        const float round = static_cast<float>(i) / 32, turn = (round - 0.25f) * 2 * pi;
        turns.push_back(neck + Vec{cosine(turn) * 0.0455f * tall,
                                   (1.7f * round + 0.5f * sine(turn * 2.3f)) * thick,
                                   sine(turn) * 0.0455f * tall});
    }
    m.tube(turns, thick, cord);
    const Vec knot = neck + Vec{0, 0, -0.05f * tall};
    m.tube({knot + Vec{-1.5f, 2.5f, 1} * thick, knot + Vec{-0.5f, 0, -0.7f} * thick,
            knot + Vec{1, -2.5f, 1} * thick},
           1.3f * thick, cord);
    for (float side : {-1.0f, 1.0f})
        m.tube({knot, knot + Vec{2 * side, -2, -2} * thick,
                knot + Vec{(3 + side) * side, -7 - side, -4} * thick},
               thick, cord);
}
void drape(const Model& m) {
    const Vec size{m.width, m.height, m.depth};
    const Cloth& sheet = simulatedCloth(m, overStatue);
    m.sheet(
        2 * sheet.columns, 2 * sheet.rows,
        [&](float u, float v) { return breathedIn(sheet(u, v), size); }, linen());
    tie(m, neckOf(size), size.y);
}

// Furniture under sheets, waiting for its owners.
Falling overChair(const Vec& size) {
    const auto [w, h, d] = size;
    const auto flat = spreadOver({0, 0, 0.5f * d + 0.235f * h}, w + 1.17f * h, d + 1.4f * h, 5);
    return {
        .columns = 120,
        .rows = 130,
        // Enough cloth to reach down to the seat.
        .spread =
            [=](float u, float v) {
                const Vec at = flat(u, v);
                const float arms = 0.44f + 0.2f * smooth(0.22f * w, 0.38f * w, std::abs(at.x)),
                            back = smooth(0.5f * d, 0.76f * d, at.z);
                return at + Vec{0, h * mix(arms, 1.02f, back), 0};
            },
        .distance =
            [=](const Vec& p) {
                const Vec side{std::abs(p.x), p.y, p.z};
                return std::min(
                    {p.y, block(p, {0, 0.2f * h, 0.5f * d}, {0.4f * w, 0.2f * h, 0.4f * d}, 0.05f),
                     block(p, {0, 0.45f * h, 0.86f * d}, {0.37f * w, 0.45f * h, 0.06f}, 0.055f),
                     // The knobs on its posts show that it's a chair.
                     limb(side, {0.36f * w, 0.5f * h, 0.86f * d}, {0.36f * w, 0.97f * h, 0.88f * d},
                          0.03f, 0.035f),
                     limb(side, {0.4f * w, 0.56f * h, 0.14f * d}, {0.4f * w, 0.58f * h, 0.85f * d},
                          0.05f, 0.05f)});
            },
        .stiff = 0.5f};
}
Falling overTable(const Vec& size) {
    const auto [w, h, d] = size;
    return {.columns = 130,
            .rows = 110,
            .spread = spreadOver({0, h + 0.01f, 0.5f * d}, w + 1.9f * h, d + 1.9f * h, 2),
            .distance =
                [=](const Vec& p) {
                    return std::min(p.y, block(p, {0, h - 0.02f, 0.5f * d},
                                               {0.46f * w, 0.02f, 0.46f * d}, 0.015f));
                },
            .worn = 0};
}
void covered(const Model& m) {
    const bool isChair = m.height > m.width * 0.7f;
    letFall(m, isChair ? overChair : overTable, linen());
    // Here and there one can see beneath the sheet.
    if (isChair)
        m.box(0, 0, 0.12f * m.depth, 0.76f * m.width, 0.38f * m.height, 0.76f * m.depth,
              darkWood());
}

// Two doors that are let into larger furniture.
void carvedDoor(const Model& m) {
    const float w = m.width, h = m.height;
    const bool isOpen = m.is("open");
    if (isOpen) {
        m.recess(0, 0, w, h, 0.3f, carved(0.8f), carved(0.6f));
        m.box(0, h * 0.18f, 0.06f, w - 0.01f, 0.014f, 0.24f, carved(1.2f));
        m.light(0, h * 0.8f, -0.04f, {0.045f, 0.042f, 0.036f}, 0.05f);
    }
    for (float side : {-1.0f, 1.0f})
        leaf(m.part(side * w / 2, 0.004f, 0, 1, 1, 1), -side * w / 2, h - 0.008f,
             isOpen ? 112.0f : 0);
}
void carvedDrawer(const Model& m) {
    drawerAt(m.part(0, 0, -0.02f, 1, 1, 1), 0, 0, m.width, m.height, m.is("open"));
}

// A cloth over something small, as round as a head.
Falling overHead(const Vec& size) {
    const Vec foot{0, 0, size.z / 2};
    return {.columns = 90,
            .rows = 60,
            .spread = hoodOver({0, 1.015f * size.y, foot.z}, 0.34f * size.y, 0.6f * size.x),
            .distance =
                [=](const Vec& p) {
                    const Vec q = (p - foot) / size.y;
                    return size.y * std::min({q.y, egg(q, {0, 0.68f, 0}, {0.25f, 0.32f, 0.29f}),
                                              limb(q, {0, 0.5f, 0}, {0, 0, 0}, 0.15f, 0.28f)});
                },
            .isHeld = [](float, float v) { return v == 0; },
            .isTube = true};
}
void coveredThing(const Model& m) { letFall(m, overHead, linen()); }

// Keys of bone, yellowed by fingers.
prints::Print clockKeys() {
    static const prints::Print drawn = [] {
        Canvas c(300, 400);
        for (int key = 0; key < 11; ++key) {
            if (key == 9) continue;
            const double x = 50 + 100 * (key % 3), y = 50 + 100 * (key / 3);
            c.circle(x, y, 38);
            c.fill({0.74, 0.67, 0.52});
            c.circle(x, y, 27);
            c.fill({0.79, 0.73, 0.59});
            c.text(std::to_string((key + 1) % 11), x, y + 3, 44, {0.10, 0.07, 0.05});
        }
        c.stains(60, {0.16, 0.09, 0.04, 0.4}, 3);
        return std::make_shared<const Picture>(c.picture());
    }();
    return drawn;
}

// A keypad that wants to know what time it is. For each digit entered a lamp lights: "one lit" to
// "four lit".
void clockKeypad(const Model& m) {
    const float w = m.width, h = m.height, row = 0.1655f * h;
    m.box(0, -0.04f * h, -0.01f, w * 1.14f, h * 1.08f, 0.06f, carved(1.1f));
    m.box(0, 0, -0.02f, w, h, 0.02f, brass(0.42f));
    m.panel(0, 0, -0.022f, w * 0.96f, 4 * row, stain(clockKeys(), 0.45f));
    for (int key = 0; key < 11; ++key)
        if (key != 9)
            m.ring({static_cast<float>(key % 3 - 1) * 0.32f * w,
                    (3.5f - static_cast<float>(key / 3)) * row, -0.023f},
                   {0, 0, 1}, 0.126f * w, 0.012f * w, brass(0.6f));
    const int lit = m.is("four lit")    ? 4
                    : m.is("three lit") ? 3
                    : m.is("two lit")   ? 2
                    : m.is("one lit")   ? 1
                                        : 0;
    for (int i = 0; i < 4; ++i) {
        const float x = (static_cast<float>(i) - 1.5f) * w * 0.23f;
        m.ball(x, h * 0.84f, -0.02f, w * 0.13f, w * 0.13f, w * 0.08f,
               i < lit ? glowing({1.0f, 0.42f, 0.08f}, 0.6f) : glass({0.12f, 0.06f, 0.03f}, 0.1f));
        m.ring({x, h * 0.84f, -0.022f}, {0, 0, 1}, w * 0.07f, w * 0.01f, brass(0.6f));
    }
}

// A button of brass, let into carved wood.
void brassButton(const Model& m) {
    const float r = std::min(m.width, m.height) / 2, y = m.height / 2;
    const bool isPressed = m.is("pressed");
    m.rod({0, y, -r * 0.1f}, {0, y, 0}, r * 0.98f, brass(0.55f));
    m.ring({0, y, -r * 0.12f}, {0, 0, 1}, r * 0.84f, r * 0.11f, brass(0.6f));
    const float out = isPressed ? 0.08f : 0.4f;
    m.rod({0, y, -r * out}, {0, y, 0}, r * 0.68f, paint({0.34f, 0.022f, 0.018f}, 0.6f));
    m.ball(0, y, -r * out, r * 1.3f, r * 1.3f, r * 0.3f,
           isPressed ? glowing({1.0f, 0.30f, 0.05f}, 0.55f) : paint({0.40f, 0.026f, 0.02f}, 0.7f));
}

// Strokes inlaid beside a button: their number tells when its turn is.
void strokes(const Model& m) {
    const int count = m.is("four") ? 4 : m.is("three") ? 3 : m.is("two") ? 2 : m.is("one") ? 1 : 0;
    const float w = m.width, h = m.height;
    m.box(0, 0, -0.02f * h, w, h, 0.03f * h, carved(0.45f));
    for (int i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * w * 0.21f;
        m.box(x, h * 0.16f, -0.08f * h, w * 0.085f, h * 0.68f, 0.08f * h, brass(1.5f));
    }
}

// Fills the corners between a circle and the square around it: all four, or the upper two.
void corners(const Model& m, float y, float r, float z, float thick, const Material& material,
             bool isHalf = false) {
    for (int corner = isHalf ? 2 : 0; corner < 4; ++corner) {
        const float x1 = corner % 2 ? 1.0f : -1.0f, y1 = corner / 2 ? 1.0f : -1.0f;
        std::vector<Flat> edge{{x1 * r * 1.01f, y1 * r * 1.01f}};
        for (int i = 0; i <= 8; ++i) {
            const float turn = static_cast<float>(i) / 16 * pi;
            edge.push_back({x1 * cosine(turn) * r * 0.99f, y1 * sine(turn) * r * 0.99f});
        }
        m.plate({0, y, z}, edge, thick, material);
    }
}

// A round clock face on a carved ground.
void dial(const Model& m, float y, float r, float hour) {
    m.panel(0, y - r, -0.006f, 2 * r, 2 * r, printed(prints::clockFace(hour), 0.3f));
    corners(m, y, r, -0.008f, 0.003f, carved(1.1f));
    m.ring({0, y, -0.012f}, {0, 0, 1}, r, r * 0.08f, brass());
}

void clockHead(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    m.box(0, 0, 0, w, h, d, carved());
    for (float y : {-0.02f, h - 0.03f})
        m.box(0, y, -0.03f, w + 0.05f, 0.05f, d + 0.03f, carved(1.3f));
    dial(m, w * 0.52f, w * 0.43f, 9.667f);
}

// A clock as tall as the wall, with a cupboard in its foot that may be "open". A "blind" one has no
// knob. However tall the clock is, cupboard, pendulum and face are close enough to be seen
// together.
void tallClock(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth, head = h - w * 1.04f,
                low = std::max(w * 0.82f, head - w * 0.75f), base = low - w * 0.82f;
    if (base > 0) {
        panelled(m.part(0, 0, 0.02f, w, base, d), carved(), false);
        m.box(0, 0, -0.04f, w + 0.08f, 0.1f, d + 0.04f, carved(1.2f));
        m.box(0, 0, 0.04f, w, base, d - 0.04f, carved());
    }
    // The cupboard's front is a flap.
    constexpr float rim = 0.035f;
    const Model body = m.part(0, base, 0, w, low - base, d);
    hollowBody(body, rim);
    const Model flap = body.part(0, rim, 0, 1, 1, 1, "", {0, m.is("open") ? -96.0f : 0, 0})
                           .part(0, 0, -0.02f, w - 2 * rim, low - base - 2 * rim, 0.02f);
    panelled(flap, carved(1.15f));
    if (!m.is("blind")) knob(flap, 0, flap.height - 0.04f);
    m.box(0, low - 0.03f, -0.035f, w + 0.07f, 0.035f, d + 0.035f, carved(1.3f));
    if (m.is("open")) m.light(0, low, -0.25f, {0.07f, 0.064f, 0.053f}, 0.06f);
    m.box(0, low, 0.05f, w * 0.84f, head - low, d - 0.05f, carved());
    panelled(m.part(0, low + 0.03f, 0.03f, w * 0.78f, head - low - 0.06f, 0.02f), carved(1.1f),
             false);
    // The pendulum, behind a pane.
    const float glassLow = low + (head - low) * 0.14f, glassHigh = head - (head - low) * 0.1f;
    m.box(0, glassLow, 0.025f, w * 0.42f, glassHigh - glassLow, 0.006f, nothing());
    m.rod({w * 0.06f, glassLow + w * 0.2f, 0.016f}, {0, glassHigh, 0.016f}, 0.007f, brass());
    m.rod({w * 0.06f, glassLow + w * 0.2f, 0.006f}, {w * 0.06f, glassLow + w * 0.2f, 0.02f},
          w * 0.12f, brass());
    clockHead(m.part(0, head, 0, w, h - head, d));
}

// The clock on the upper floor. It has hands, but the right time is in the numbers below them.
void greatClock(const Model& m) {
    const float w = m.width, h = m.height, r = w * 0.46f, y = h - w / 2;
    m.box(0, 0, -0.08f, w * 0.98f, h - w * 0.4f, 0.08f, carved());
    m.rod({0, y, -0.09f}, {0, y, 0}, w / 2, carved(1.2f));
    dial(m.part(0, 0, -0.09f, 1, 1, 1), y, r, 9.24f);
    const float low = (h - w) * 0.1f, high = (h - w) * 0.8f, wide = w * 0.9f;
    if (m.image) m.panel(0, low, -0.085f, wide, high, printed(m.image, 0.2f));
    for (float x : {-0.5f, -0.25f, 0.0f, 0.25f, 0.5f})
        m.box(x * wide, low, -0.1f, w * 0.03f, high, 0.02f, brass(0.7f));
    for (float edge : {low, low + high})
        m.box(0, edge - w * 0.015f, -0.1f, wide + w * 0.03f, w * 0.03f, 0.02f, brass(0.7f));
}

// Petrol that has run down a log and soaked into its grain. The picture's x runs from the log's
// lower edge to its upper one, y along it.
prints::Print soaked() {
    static const prints::Print drawn = [] {
        Canvas c(120, 600);
        c.paint([&](double x, double y) {
            const float down = 1 - static_cast<float>(x / c.width),
                        along = static_cast<float>(2 * y / c.height) - 1,
                        reach = 1.2f - 3.4f * along * along +
                                1.8f * (clouds(along * 2.5f + 7, 1) - 0.5f) +
                                1.5f * (clouds(along * 1.5f, down * 7) - 0.5f),
                        film = smooth(0, 0.3f, reach - down);
            // Where it still runs, it shines.
            const float run = clouds(along * 17, down * 0.9f),
                        gleam =
                            0.55f * smooth(0.54f, 0.74f, run) * smooth(0.05f, 0.45f, reach - down);
            return Ink{mix(0.22f, 0.93f, gleam), mix(0.11f, 0.86f, gleam),
                       mix(0.045f, 0.74f, gleam), 0.8f * film};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return drawn;
}

// The sawn end of so many quarters of a trunk: its growth rings, from the heart up to the bark, and
// cracks across them.
template <int quarters>
prints::Print growthRings() {
    static const prints::Print drawn = [] {
        Canvas c(160 * quarters, 256);
        c.paint([&](double x, double y) {
            const auto turn = static_cast<float>(x / 160);
            const float out = 1 - static_cast<float>(y / c.height),
                        px = out * cosine(turn * pi / 2), py = out * sine(turn * pi / 2),
                        year = fraction((quarters > 1 ? 21 : 11) * out +
                                        1.3f * clouds(px * 1.5f + 2, py * 1.5f)),
                        split = std::abs(fraction(turn) - 0.3f -
                                         0.5f * clouds(out, 1, roundDown(turn))),
                        crack = smooth(0.03f, 0.01f, split) * smooth(0.96f, 0.5f, out),
                        sawn = clouds(px * 14, py * 2 + 3),
                        tone = (quarters > 1 ? 0.74f : 1.0f) * (0.82f + 0.3f * sawn) *
                               (1 - 0.4f * year * year) * (1 - 0.7f * crack) *
                               (1 - 0.6f * smooth(0.90f, 0.95f, out));
            return Ink{0.80f * tone, 0.64f * tone, 0.45f * tone};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return drawn;
}

// A quarter of a trunk, centered on the model's foot; "charred" or "wet". Two wet ones look
// different if one of them is "other".
void splitLog(const Model& m) {
    const float w = m.width / 2, r = m.height;
    const bool isCharred = m.is("charred");
    const Material bark{isCharred ? Vec{0.035f, 0.025f, 0.02f} : Vec{0.17f, 0.105f, 0.06f},
                        Pattern::earth, 0.5f},
        split = paleWood(isCharred ? 0.16f : 0.9f);
    m.sheet(
        24, 32,
        [=](float u, float v) {
            const float turn = (0.25f + v / 2) * pi,
                        furrow = std::min(0.3f, std::abs(2 * clouds(u * 1.3f, v * 5, 4) - 1)),
                        inside = smooth(0, 0.05f, std::min({u, 1 - u, v, 1 - v})),
                        out = r * (1 + 0.4f * (furrow - 0.1f) * inside);
            return Vec{(2 * u - 1) * w, sine(turn) * out - r / 2, cosine(turn) * out};
        },
        bark);
    const Vec edge{0, -r / 2, 0};
    for (float side : {-1.0f, 1.0f}) {
        const Vec rim{0, 0.707f * r - r / 2, side * 0.707f * r};
        // It has split along its fibers.
        m.sheet(
            8, 6,
            [=](float u, float v) {
                const float fibres = clouds(u * 5 + side, v * 0.8f, 6) - 0.5f;
                return mix(edge, rim, u) + Vec{(2 * v - 1) * w, 0, 0} +
                       Vec{0, 1, -side} * (0.35f * r * fibres * u * (1 - u));
            },
            split);
        if (m.is("wet")) {
            const Vec out = Vec{0, -1, side} * 0.0007f;
            const float way = m.is("other") ? -1.0f : 1.0f;
            m.sheet(
                1, 1,
                [=](float u, float v) {
                    return mix(edge, rim, u) + out + Vec{(2 * v - 1) * way * w, 0, 0};
                },
                stain(soaked(), 1));
        }
        m.sheet(
            8, 1,
            [=](float u, float v) {
                const float turn = (0.25f + u / 2) * pi;
                return mix(edge, Vec{0, sine(turn) * r - r / 2, cosine(turn) * r}, v) +
                       Vec{side * w, 0, 0};
            },
            isCharred ? split : printed(growthRings<1>(), 0));
    }
}

// A piece of a trunk, sawn off by hand, that stands on one of its ends. "old" ones are wider at the
// foot.
void roundOfWood(const Model& m) {
    const float r = m.width / 2, h = m.height, root = m.is("old") ? 0.22f : 0.06f;
    const int other = m.is("old") ? 1 : 5;
    const auto outline = [=](float turn, float y) {
        const float x = cosine(turn), z = sine(turn),
                    bulge = clouds(1.1f * x + 7, 1.1f * z + 0.5f * y, other) - 0.5f;
        return r * (0.93f + 0.35f * bulge + root * power(1 - y, 3) * (1 + 3 * bulge));
    };
    m.sheet(150, 40,
            [=](float u, float v) {
                const float turn = u * 2 * pi, c = cosine(turn), s = sine(turn),
                            ridge = std::abs(2 * clouds(9 * c + 0.8f * v, 9 * s + 20, other) - 1),
                            torn = std::abs(2 * clouds(4 * c + 3 * v, 4 * s + 7 * v, other) - 1),
                            bark = std::min(0.3f, 0.7f * ridge + 0.4f * torn),
                            out = outline(turn, v) * (0.98f + 0.3f * bark * smooth(1, 0.93f, v));
                return Vec{c * out, v * h, s * out};
            },
            {{0.085f, 0.058f, 0.04f}, Pattern::earth, 0.5f});
    m.sheet(
        64, 8,
        [=](float u, float v) {
            const float turn = u * 2 * pi, out = v * outline(turn, 1);
            return Vec{cosine(turn) * out, h + 0.002f, sine(turn) * out};
        },
        printed(growthRings<4>(), 0));
}

// The hollow within a rim that is left when something has been knocked out of a stone.
void chippedHollow(const Model& m, const std::vector<Flat>& rim, Dice& dice) {
    constexpr float deep = 0.027f;
    std::vector<Flat> bottom;
    for (const Flat& at : rim) bottom.push_back({at.x * 0.55f + 0.003f, at.y * 0.55f + 0.002f});
    for (size_t i = 0; i < rim.size(); ++i) {
        const size_t next = (i + 1) % rim.size();
        m.sheet(
            1, 1,
            [&](float u, float v) {
                return mix(
                    mix(Vec{rim[i].x, rim[i].y, 0.001f}, {rim[next].x, rim[next].y, 0.001f}, u),
                    mix(Vec{bottom[i].x, bottom[i].y, deep}, {bottom[next].x, bottom[next].y, deep},
                        u),
                    v);
            },
            paint(Vec{0.085f, 0.095f, 0.09f} * dice(0.6f, 1.5f), 0.1f));
    }
    m.plate({0, 0, deep + 0.001f}, bottom, 0.002f, paint({0.012f, 0.014f, 0.013f}));
}

// The hearth's keystone, of a different stone, with a green gem in it, or "broken".
void keystone(const Model& m) {
    const float w = m.width / 2, low = -0.55f * m.height, high = 0.45f * m.height;
    const bool isBroken = m.is("broken");
    const Model front = m.part(0, -low, -0.035f, 1, 1, 1);
    const Material stone{{0.05f, 0.055f, 0.055f}, Pattern::marble, 1, 0.35f};
    Dice dice(4);
    // Whoever knocked out the gem took splinters of the stone along.
    std::vector<Flat> rim;
    for (int i = 0; i < 19; ++i) {
        const float turn = (0.3f - static_cast<float>(i) / 19) * 2 * pi,
                    out = isBroken ? dice(0.043f, i % 5 < 2 ? 0.060f : 0.048f) : 0.039f;
        rim.push_back({cosine(turn) * out, sine(turn) * out});
    }
    // A plate can't have a hole, so its outline follows a crack from the upper edge to the hole,
    // and around that.
    constexpr float thick = 0.004f;
    const float crack = high * rim.front().x / rim.front().y;
    std::vector<Flat> outline{
        {-w, high}, {-0.8f * w, low}, {0.8f * w, low}, {w, high}, {crack, high}};
    outline.insert(outline.end(), rim.begin(), rim.end());
    outline.push_back({rim.front().x - 0.0006f, rim.front().y});
    outline.push_back({crack - 0.0004f, high});
    front.plate({0, 0, thick / 2}, outline, thick, stone);
    // The mantel's marble clasps the keystone.
    const float rest = 0.8f * w, clasp = 0.03f;
    front.plate({0, 0, 0.08f},
                {{-w - clasp, high},
                 {-w, high},
                 {-rest, low},
                 {rest, low},
                 {w, high},
                 {w + clasp, high},
                 {rest + clasp, low - clasp},
                 {-rest - clasp, low - clasp}},
                0.174f, marble(0.95f));
    front.panel(crack, rim.front().y, thick, 0.015f, high - rim.front().y - 0.002f, nothing());
    for (size_t side = 0; side < 4; ++side) {
        const Flat &a = outline[side], &b = outline[(side + 1) % 4];
        front.sheet(
            1, 1,
            [&](float u, float v) {
                return Vec{mix(a.x, b.x, u), mix(a.y, b.y, u), mix(0.03f, 0.001f, v)};
            },
            stone);
    }
    // Other cracks fork, and end in the same places whether the stone is broken or not.
    for (const auto& [i, far] : {std::pair{4, 0.076f}, {7, 0.082f}, {9, 0.084f}, {12, 0.07f}}) {
        const Vec from{rim[i].x, rim[i].y, -0.0002f}, way = normalized({from.x, from.y, 0}),
                                                      across{-way.y, way.x, 0},
                                                      fork = way * 0.062f + across * 0.003f;
        front.rod(from * 0.97f, fork, 0.0007f, nothing(), 0.8f);
        front.rod(fork, way * far - across * 0.004f, 0.0006f, nothing(), 0.3f);
        front.rod(fork, way * (far - 0.006f) + across * 0.012f, 0.0005f, nothing(), 0.3f);
    }
    if (!isBroken) {
        // Only the gem's crown looks out; the rest is in the stone.
        buildInto(front.part(0, 0, 0.045f, 0.08f, 0.08f, 0.08f, "", {0, -90, 0}), "greenGem");
        return;
    }
    chippedHollow(front, rim, dice);
    // The marble beside it has cracked, too.
    Vec from{-0.95f * w, -low, -0.002f};
    for (int i = 0; i < 9; ++i) {
        const Vec to = from + Vec{-w * dice(0.2f, 0.45f), dice(-0.013f, 0.012f), 0};
        m.rod(from, to, 0.0016f - 0.00014f * static_cast<float>(i), nothing());
        if (i % 3 == 1)
            m.rod(to, to + Vec{-0.5f * w, dice(0.008f, 0.02f), 0}, 0.0009f, nothing(), 0.2f);
        from = to;
    }
}

// A column around the middle of its foot: plinth, base, shaft, capital.
void hearthColumn(const Model& m) {
    const float wide = m.width, r = 0.36f * wide, slab = 0.03f, high = m.height - 2 * slab;
    for (float y : {0.0f, m.height - slab}) m.box(0, y, -wide / 2, wide, slab, wide, marble());
    m.lathe({0, slab, 0},
            {{1.25f * r, 0},
             {1.36f * r, 0.01f},
             {1.25f * r, 0.022f},
             {1.08f * r, 0.03f},
             {1.18f * r, 0.04f},
             {r, 0.055f},
             {r, 0.35f * high},
             {0.86f * r, high - 0.07f},
             {r, high - 0.062f},
             {0.87f * r, high - 0.054f},
             {0.88f * r, high - 0.03f},
             {1.3f * r, high}},
            marble());
}

// A hearth as wide as a bed. "wood" lies in it, with "petrol" on it, or it is "burning". The stone
// in its middle may be "broken".
void hearth(const Model& m) {
    const float w = m.width, h = m.height, side = w * 0.15f, top = h * 0.34f, out = 0.3f,
                inner = w - 2 * side, high = h - top;
    const Material brick{{0.20f, 0.115f, 0.08f}, Pattern::bricks};
    for (float s : {-1.0f, 1.0f}) {
        const float x = s * (w - side) / 2;
        m.box(x, 0, -out, side, high, out, marble(0.8f));
        hearthColumn(m.part(x, 0.04f, -out - 0.065f, 0.13f, high - 0.04f, 0.13f));
        // The block on top of the column carries the mantelpiece.
        m.box(x, high, -out - 0.13f, side * 0.9f, top - 0.08f, 0.14f, marble(0.85f));
        face(m.part(x, high, -out - 0.13f, side * 0.9f, top - 0.1f, 0.1f), marble(0.9f));
    }
    m.box(0, high, -out, w, top - 0.08f, out, marble(0.8f));
    m.box(0, h - 0.09f, -out - 0.14f, w * 1.08f, 0.09f, out + 0.14f, marble(1.1f));
    m.recess(0, 0, inner, high, 0.6f, brick, brick);
    m.box(0, -0.01f, -0.9f, w * 1.05f, 0.05f, 0.9f, marble(0.7f));
    m.box(0, 0, 0, inner, 0.035f, 0.6f, marble(0.25f));
    // A "cold" hearth is built without the keystone, which soot has made as black as the rest.
    const size_t before = m.scene.size();
    if (!m.is("cold"))
        keystone(m.part(-0.03f, 0.83f * h, -out - 0.14f, 0.24f, 0.17f * h, 0.1f, m.state));
    if (m.scene.size() > before) m.scene.name("keystone", before);
    for (float x : {-0.3f, 0.3f}) {
        m.box(x * inner, 0.04f, -0.02f, 0.03f, 0.05f, 0.45f, iron(0.8f));
        m.box(x * inner, 0.04f, -0.05f, 0.07f, 0.02f, 0.03f, iron());
        m.box(x * inner, 0.06f, -0.045f, 0.02f, 0.15f, 0.02f, iron());
        m.lathe({x * inner, 0.21f, -0.035f}, {{0.024f, 0}, {0.024f, 0.01f}, {0.012f, 0.01f}},
                brass(0.5f));
        m.ball(x * inner, 0.247f, -0.035f, 0.056f, 0.056f, 0.056f, brass(0.4f));
    }
    const bool burns = m.is("burning");
    if (burns || m.is("wood")) {
        // Each log rests on one split side and turns the other one toward the room. Two lie side
        // by side, the others across their edges.
        constexpr float thick = 0.13f, resting = 0.354f * thick;
        for (const auto& [x, under, z, turn] : {std::tuple{-0.02f, 0.0f, 0.12f, 0.0f},
                                                {0.02f, 0.0f, 0.27f, 0.0f},
                                                {0.02f, thick, 0.2f, 7.0f},
                                                {-0.03f, 2 * thick, 0.21f, -9.0f}})
            splitLog(m.part(x * inner, 0.09f + under + resting, z, inner * 0.66f, thick, thick,
                            burns             ? "charred"
                            : !m.is("petrol") ? ""
                            : turn == 0       ? "wet"
                                              : "wet, other",
                            {turn, 45, 0}));
    }
    if (!burns) return;
    // Flames behind the logs and in front of them. Between them, the edges of the logs would cut
    // the flames off.
    m.panel(0, 0.05f, 0.52f, inner * 0.6f, high * 0.95f, stain(prints::flames(0), 0, 1.0f));
    m.panel(0.02f * inner, 0.05f, -0.1f, inner * 0.52f, high * 0.5f,
            stain(prints::flames(1), 0, 1.0f));
    Dice dice(13);
    for (int ember = 0; ember < 220; ++ember) {
        const float size = dice(0.015f, 0.045f), heat = dice(0, 1);
        m.turned({dice(-0.27f, 0.27f) * inner, 0.04f, dice(0.02f, 0.42f)},
                 {size * 1.4f, size, size}, {dice(0, 360), dice(0, 40), 0},
                 heat < 0.6f ? paint({0.03f, 0.025f, 0.022f})
                             : glowing({0.9f, 0.15f * heat, 0.015f}, 0.4f * heat));
    }
    m.spotlight({0, high * 0.5f, -0.06f}, {0, high * 0.2f, -3}, {9, 3.9f, 1.1f}, 64, 0.5f);
    m.light(0, high * 0.6f, 0.1f, {0.5f, 0.17f, 0.045f}, 0.15f);
}

void emblem(const Model& m) {
    const float w = m.width, h = m.height, rim = 0.1f * w;
    m.panel(0, rim, -0.02f, w - 2 * rim, h - 2 * rim, printed(prints::crest(), 0.3f));
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w - rim) / 2, 0, -0.05f, rim, h, 0.05f, carved(1.2f));
        m.box(0, side < 0 ? 0 : h - rim, -0.05f, w, rim, 0.05f, carved(1.2f));
        for (float y : {rim / 2, h - rim / 2})
            m.ball(side * (w - rim) / 2, y, -0.05f, rim, rim, rim * 0.6f, gold());
    }
}

// A pale face, larger than any head. Things have been hung on it.
void carvedMask(const Model& m) {
    face(m.part(0, -0.14f * m.height, 0, 1.3f * m.width, 1.28f * m.height, 1), paleWood(0.55f));
}

// A palm in a tub of stone, one and a half times as tall as a man; "dead" by night.
void palm(const Model& m) {
    const float tub = std::min(m.width * 0.3f, 0.42f), z = m.depth / 2, h = m.height;
    m.lathe({0, 0, z},
            {{tub * 0.7f, 0},
             {tub * 0.72f, 0.06f},
             {tub * 0.6f, 0.1f},
             {tub, tub * 1.3f},
             {tub * 1.1f, tub * 1.34f},
             {tub * 1.1f, tub * 1.5f},
             {tub * 0.9f, tub * 1.5f},
             {tub * 0.88f, tub * 1.4f}},
            marble(0.75f));
    m.rod({0, tub * 1.36f, z}, {0, tub * 1.43f, z}, tub * 0.89f,
          {{0.055f, 0.036f, 0.022f}, Pattern::earth});
    const bool isDead = m.is("dead");
    m.part(0, 0.004f, z - 1.45f * tub, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, 2.9f * tub, 2.9f * tub, stain(prints::footShadow()));
    const Vec crown{0.04f * h, h * 0.62f, z};
    m.tube({{0, tub * 1.4f, z}, {-0.03f, h * 0.4f, z}, crown}, 0.055f,
           {{0.10f, 0.07f, 0.045f}, Pattern::earth}, 0.7f);
    // What is left of older leaves clasps the top of the trunk.
    const Material sheath{{0.12f, 0.095f, 0.05f}, Pattern::earth};
    m.rod(crown - Vec{0.01f * h, 0.07f * h, 0}, crown + Vec{0, 0.02f * h, 0}, 0.024f * h, sheath,
          1.3f);
    Dice dice(21);
    const Material green = isDead ? Material{{0.13f, 0.085f, 0.04f}, Pattern::leaf} : stuff::leaf();
    // The youngest stand up in the middle, the oldest hang.
    const int leaves = isDead ? 22 : 14;
    for (int i = 0; i < leaves; ++i) {
        const float age = static_cast<float>(i) / static_cast<float>(leaves),
                    turn = static_cast<float>(i) * 2.4f + dice(-0.2f, 0.2f),
                    steep = isDead ? mix(1.2f, -0.9f, age) : mix(1.45f, 0.45f, age),
                    tall = std::min(0.4f * h, 0.62f * m.width) * dice(0.8f, 1.05f) *
                           (isDead ? 1 : 1.3f),
                    sag = tall * (isDead ? mix(1.0f, 0.35f, age) : mix(0.2f, 0.6f, age));
        const Vec out{cosine(turn), 0, sine(turn)}, across{-out.z, 0, out.x};
        const auto along = [=](float t) {
            return crown + out * (tall * cosine(steep) * t * (1 - 0.25f * t)) +
                   Vec{0, tall * sine(steep) * t - sag * t * t, 0};
        };
        m.tube({along(0), along(0.3f), along(0.65f), along(1)}, 0.008f, isDead ? sheath : green,
               0.3f);
        constexpr int fingers = 26;
        for (int finger = 3; finger <= fingers; ++finger) {
            const float t = static_cast<float>(finger) / fingers,
                        size = 0.36f * tall * power(sine(pi * (0.1f + 0.82f * t)), 0.7f);
            const Vec root = along(t), ahead = normalized(along(t + 0.02f) - along(t - 0.02f));
            for (const float wing : {-1.0f, 1.0f}) {
                if (isDead && dice() < 0.3f) continue;
                const float hang = isDead ? dice(0.9f, 1.8f) : dice(0.25f, 0.5f);
                const Vec way =
                    normalized(across * wing + ahead * dice(0.6f, 0.9f) - Vec{0, 0.6f * hang, 0}) *
                    size;
                m.sheet(
                    1, 3,
                    [=](float u, float v) {
                        return root + way * v - Vec{0, 0.35f * hang * size * v * v, 0} +
                               ahead * ((u - 0.5f) * 0.026f * (1.05f - v));
                    },
                    green);
            }
        }
    }
}

// The key that has unlocked it stays in it.
void doorLock(const Model& m, bool hasKey) {
    m.box(0, -0.045f, -0.012f, 0.045f, 0.09f, 0.012f, brass(0.8f));
    m.rod({0, 0.01f, -0.014f}, {0, 0.01f, -0.01f}, 0.009f, nothing());
    m.box(0, -0.02f, -0.014f, 0.008f, 0.03f, 0.01f, nothing());
    if (!hasKey) return;
    // Of copper, but so pale that in this light it looks as it does in the player's hand.
    const Material copper{
        .color = {0.62f, 0.24f, 0.12f}, .pattern = Pattern::metal, .shine = 0.52f, .isMetal = true};
    m.rod({0, 0.01f, -0.05f}, {0, 0.01f, 0}, 0.008f, copper);
    m.ring({0, 0.01f, -0.08f}, {0.5f, 0.87f, 0}, 0.034f, 0.008f, copper);
}

// A door with light beneath it, and in that light the shadow of somebody's feet. A "dark" one has
// neither.
void shiningDoor(const Model& m) {
    const float w = m.width, h = m.height, rim = 0.1f, gap = 0.025f;
    for (float side : {-1.0f, 1.0f})
        m.box(side * (w - rim) / 2, 0, -0.05f, rim, h, 0.08f, carved(1.2f));
    m.box(0, h - rim, -0.06f, w + 0.06f, rim, 0.09f, carved(1.3f));
    const float wide = w - 2 * rim, high = h - rim - gap;
    const bool isOpen = m.is("open");
    const Model door = m.part(-wide / 2, gap, -0.035f, 1, 1, 1, "", {isOpen ? 98.0f : 0, 0, 0})
                           .part(wide / 2, 0, 0, wide - 0.006f, high, 0.04f);
    door.box(0, 0, 0.02f, door.width, door.height, 0.03f, carved(1.1f));
    for (const auto& [low, tall] : {std::pair{0.0f, 0.42f}, {0.42f, 0.58f}})
        panelled(door.part(0, low * high, 0, door.width, tall * high, 0.03f), carved(1.1f));
    knob(door, wide * 0.42f, high * 0.46f, 0.05f);
    doorLock(door.part(wide * 0.42f, high * 0.46f - 0.12f, 0, 1, 1, 1), m.is("unlocked"));
    if (isOpen) {
        // Behind it is endless darkness, with a pair of eyes.
        m.recess(0, 0, wide, h - rim, 1.4f, nothing(), nothing());
        for (float eye : {-0.032f, 0.032f})
            m.ball(wide * 0.1f + eye, h * 0.36f, 0.6f, 0.012f, 0.014f, 0.01f,
                   glowing({0.9f, 0.8f, 0.6f}, 0.5f));
        return;
    }
    if (m.is("dark")) return;
    m.panel(0, 0.002f, -0.03f, wide, gap, printed(prints::lightBeneathADoor(), 0, 0.6f));
    m.light(-wide * 0.3f, 0.06f, -0.12f, {0.10f, 0.055f, 0.018f}, 0.05f);
    m.light(wide * 0.3f, 0.06f, -0.12f, {0.10f, 0.055f, 0.018f}, 0.05f);
}

}  // namespace

Area atriumThings() {
    return {.things = {
                {"carved cupboard", {Thing::floor, {1.1f, 0.95f, 0.42f}, cupboard, 2.2f}},
                {"carved drawers", {Thing::floor, {1.4f, 0.8f, 0.45f}, drawers, 2.5f}},
                {"covered statue", {Thing::floor, {0.8f, 1.9f, 0.7f}, drape, 1.4f}},
                {"covered furniture", {Thing::floor, {1.1f, 1.0f, 0.8f}, covered, 2.2f}},
                {"covered thing", {Thing::top, {0.26f, 0.3f, 0.26f}, coveredThing, 1.4f}},
                {"carved door", {Thing::hangs, {0.7f, 0.55f, 0.02f}, carvedDoor, 3, "open"}},
                {"carved drawer", {Thing::hangs, {0.6f, 0.2f, 0.02f}, carvedDrawer, 3}},
                {"brass button", {Thing::held, {0.1f, 0.1f, 0.03f}, brassButton}},
                {"strokes", {Thing::held, {0.12f, 0.07f, 0.01f}, strokes}},
                {"tall clock", {Thing::floor, {0.85f, 2.15f, 0.42f}, tallClock, 1.4f}},
                {"great clock", {Thing::hangs, {1.1f, 1.4f, 0.12f}, greatClock, 1.2f}},
                {"clock keypad", {Thing::hangs, {0.2f, 0.34f, 0.03f}, clockKeypad, 1.4f}},
                {"marble hearth", {Thing::stands, {2.3f, 1.7f, 0.4f}, hearth, 1.5f, ""}},
                {"round of wood", {Thing::floor, {0.5f, 0.66f, 0.5f}, roundOfWood}},
                {"split log", {Thing::held, {0.66f, 0.13f, 0.13f}, splitLog}},
                {"carved emblem", {Thing::hangs, {0.9f, 0.9f, 0.05f}, emblem}},
                {"pale mask", {Thing::hangs, {0.7f, 0.7f, 0.12f}, carvedMask, 1.5f}},
                {"palm", {Thing::floor, {1.5f, 2.6f, 1.2f}, palm, 1.7f}},
                {"shining door", {Thing::stands, {1.1f, 2.3f, 0.05f}, shiningDoor, 1.35f, "open"}},
            }};
}

}  // namespace scenery
