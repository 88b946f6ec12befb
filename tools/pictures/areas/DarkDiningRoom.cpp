// The dark half of the dining room: the same walls, and hardly any light. Behind it, where meals
// used to be prepared, somebody has been cooking.
#include "../interface/Canvas.h"
#include "../scenery/Cloth.h"
#include "../scenery/Dressing.h"
#include "../scenery/DrownedHead.h"
#include "../scenery/Limbs.h"
#include "../scenery/Sculpture.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;
using namespace sculpture;

namespace {

// Two cases by depth of the room: a shallow view gets two small lamps, unless the scene already
// holds lights, and anything deeper gets a window, a cold lamp and a red glow.
void light(const Room& room, Dice& dice) {
    if (room.depth < 0.95f) {  // whoever bends down is near the corner's lamp or the candle
        // This check needs the things in the view to have added their lights to the scene before
        // light() runs.
        if (!room.model.scene.lights.empty()) return;  // the pot has its own
        lamp(room, -0.3f, 0.72f, 0.1f, {7, 5, 2.7f}, 0.25f);
        lamp(room, 0.75f, 0.4f, 0.25f, {0.8f, 1.0f, 1.3f}, 0.4f);
        return;
    }
    // One throw decides the whole arrangement. With side = -1 the window and the cold lamp are on
    // the left, the lamp at -0.6, and the embers glow on the other side, at 0.9.
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {11, 16, 25});
    lamp(room, side * 0.6f, 0.75f, 0.02f, {0.9f, 1.25f, 1.9f}, 0.5f);
    lamp(room, -side * 0.9f, 0.12f, 0.6f, {0.8f, 0.2f, 0.06f}, 0.12f);  // embers
}

// The ink with which a picture shows the color of a material.
Ink asInk(const Vec& color) { return {std::sqrt(color.x), std::sqrt(color.y), std::sqrt(color.z)}; }

// A picture that slides along a rod. `behind` builds what it has hidden.
void slidingPicture(const Model& m, float tilt, const prints::Print& print,
                    const std::function<void()>& behind) {
    // For a model 1.2 by 1.2, top is 1.128 and w is 0.66, so h is cut to 0.825. Unmoved, the
    // picture hangs around x = -0.24 and spans -0.57 to 0.09. Moved, it spans -0.09 to 0.57, which
    // uncovers the left part of the wall.
    const bool isMoved = m.is("moved");
    // No taller than it can be without stretching the faces in the picture.
    const float top = m.height * 0.94f, w = m.width * 0.55f, h = std::min(top, w * 1.25f),
                x = (isMoved ? 0.2f : -0.2f) * m.width;
    m.rod({-m.width / 2, top * 0.93f, -0.012f}, {m.width / 2, top * 0.93f, -0.012f}, 0.008f,
          brass(0.7f));
    // What is hidden doesn't exist in the model until the picture has been moved, so it needs no
    // care about showing at the edges before that. The callback has to place its things on the
    // left, where the picture was.
    if (isMoved) behind();
    // The painting gets an empty state, so "moved" isn't passed on to it. Only the last angle is
    // used, which turns the picture in the plane of the wall, in degrees.
    Model picture = m.part(x, top - h, -0.016f, w, h, 0.04f, "", {0, 0, tilt});
    picture.image = print;
    buildInto(picture, "painting");
}

// Two children were measured at the wall behind it. One of them has no mark after the age of nine.
void crookedPicture(const Model& m) {
    // The picture's corners stay inside the model, however it hangs.
    const Model inner =
        m.part(0, m.height * 0.05f, 0, m.width * 0.96f, m.height * 0.9f, m.depth, m.state);
    // Where isInPicture() is false, wholeFamily() isn't called and slidingPicture gets a null
    // print.
    const prints::Print family = m.isInPicture() ? prints::wholeFamily() : nullptr;
    // The model `inner` was given the same state as `m`, so slidingPicture comes to the same
    // answer about "moved" as this line does. Once moved, the picture hangs straight.
    slidingPicture(inner, m.is("moved") ? 0.0f : -4.0f, family, [&] {
        // Measured in m.width, not in the narrower width of `inner`: the marks span -0.485 to
        // -0.085 of it. The moved picture begins at 0.192 - 0.264 = -0.072, so it just clears
        // them. A wider panel would end up beneath the picture.
        inner.panel(-0.285f * m.width, 0, -0.003f, m.width * 0.4f, m.height * 0.9f,
                    stain(prints::heights()));
    });
}

void buttonPicture(const Model& m) {
    slidingPicture(m, 0, prints::portrait(0), [&] {
        // The smaller side sets the size, so the button stays square in any frame. At 1.2 by 1.2
        // it is 0.156, and the plate around it is twice that.
        const float size = 0.13f * std::min(m.width, m.height);
        m.box(-0.285f * m.width, 0.49f * m.height - size, -0.004f, size * 2, size * 2, 0.004f,
              darkWood());
        // Plate and button share a middle at 0.49 of the height, because each starts half its own
        // size below that. The button gets the state of the whole model, unlike the painting in
        // front of it.
        buildInto(m.part(-0.285f * m.width, 0.49f * m.height - size / 2, -0.004f, size, size, 0.03f,
                         m.state),
                  "button");
    });
}

// The tips of two shoes stick out beneath it.
void hidingCurtain(const Model& m) {
    // The curtain is raised by 0.09 and shortened by as much, so its upper edge stays at m.height.
    // Both numbers have to change together.
    buildInto(m.part(0, 0.09f, 0, m.width, m.height - 0.09f, m.depth), "curtain");
    buildInto(m.part(0, 0, -0.2f, 0.36f, 0.12f, 0.2f), "small shoes");
}

void greasyWall(const Model& m) {
    const float w = m.width, h = m.height;
    // The tiles and the grease on them are a thousandth apart in depth, with the grease in front,
    // so that the two surfaces don't coincide.
    m.panel(0, 0, -0.004f, w, h, {{0.30f, 0.27f, 0.19f}, Pattern::tiles, 1.6f, 0.75f});
    m.panel(0, 0, -0.005f, w, h, stain(prints::grease(), 0.5f));
    // The frame lies outside the model's size. Each post covers 0.005 of the tiles' edge and
    // reaches 0.045 beyond it, which is why the board on top is w + 0.09 wide. The ledge above it
    // juts out another 0.01 on both sides, and the whole is 0.07 taller than m.height.
    for (const float side : {-1.0f, 1.0f})
        m.box(side * (w / 2 + 0.02f), 0, -0.016f, 0.05f, h, 0.05f, darkWood(1.5f));
    m.box(0, h, -0.016f, w + 0.09f, 0.05f, 0.05f, darkWood(1.5f));
    m.box(0, h + 0.05f, -0.026f, w + 0.11f, 0.02f, 0.06f, darkWood(1.5f));
}

void coveredDishes(const Model& m) {
    // At least one dish, however narrow the table. A width of 1.2 gives two, each with 0.6 to
    // itself. The plate's rim is at 1.08 * 0.44 = 0.475 of that at most, short of half, so
    // neighbors don't touch.
    const int count = std::max(1, roundDown(m.width / 0.42f));
    const float each = m.width / static_cast<float>(count), r = std::min(each * 0.44f, m.height);
    for (int i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) + 0.5f) * each - m.width / 2, z = m.depth / 2;
        m.lathe({x, 0, z},
                {{0, 0}, {r * 0.8f, 0.004f}, {r * 1.08f, 0.016f}, {r * 1.06f, 0.02f}, {0, 0.012f}},
                steel(1.1f));
        // The cover's edge has a radius of 0.92 r and stands inside the plate's rim. The knob's
        // thickness is fixed, while its height grows with the dish.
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
        // Dishes 1, 4, 7 and so on have the hair, so a single dish has none. The seed below is
        // fixed, and the lock therefore looks the same at each of them.
        if (i % 3 != 1) continue;
        // A lock of hair has been caught under this one. It lies over the rim and along the table.
        Dice dice(5);
        for (int hair = 0; hair < 44; ++hair) {
            // Angles near -1.57 point to the front, where -z is. `apart` and `lift` are drawn once
            // per hair, so that a strand keeps its own course from beginning to end.
            const float from = -1.72f + dice(0, 0.24f), apart = dice(-1, 1), lift = dice(0, 0.003f);
            std::vector<Vec> strand;
            // Each entry is an angle from the start, a distance in dish radii and a height. The
            // strand begins at 0.88, under the cover, whose edge is at 0.92, passes above the rim
            // at about 1.1 and 0.021 high, and then drops to the table.
            for (const auto& [turn, out, y] : {std::array{0.0f, 0.88f, 0.019f},
                                               {0.02f, 1.0f, 0.024f},
                                               {0.06f, 1.1f, 0.021f},
                                               {0.13f, 1.17f, 0.003f},
                                               {0.3f, 1.22f, 0.002f},
                                               {0.48f, 1.17f, 0.002f},
                                               {0.64f, 1.26f, 0.002f},
                                               {0.76f, 1.38f, 0.002f}}) {
                // The spread grows with `turn`: the hairs leave the cover close together and fan
                // out. At the last point, with apart = 1, the angle is 0.76 * 1.15 = 0.87 and the
                // distance about 1.48 r.
                const float a = from + turn * (0.85f + 0.3f * apart),
                            away = r * (out + 0.13f * turn * apart + dice(-0.01f, 0.01f));
                strand.push_back({x + cosine(a) * away, y + lift, z + sine(a) * away});
            }
            m.tube(strand, 0.0008f, paint(Vec{0.03f, 0.018f, 0.012f} * dice(0.5f, 1.8f), 0.4f),
                   0.4f);
        }
    }
}

// Blood that has come through the paper. It has no sharp edge, and is darkest where it comes from.
Material soaked(int which) {
    struct Spot {
        float x, up, wide;
    };
    // Seeded by the parcel's number, so each parcel has its own stains and keeps them whenever it
    // is built again.
    Dice dice(static_cast<uint32_t>(which) + 5);
    std::array<Spot, 3> spots;
    for (Spot& spot : spots) spot = {dice(-0.9f, 0.9f), dice(0, 0.4f), dice(0.18f, 0.5f)};
    // At least one stain starts at the lower edge, whatever the dice say.
    spots[0].up = 0;
    Canvas c(160, 120);
    c.paint([=](double px, double py) {
        // The canvas counts its rows from the top. Here u runs from -1 to 1 across, and `up` from
        // 0 at the bottom to 1 at the top.
        const auto u = static_cast<float>(px) / 80 - 1, up = 1 - static_cast<float>(py) / 120;
        // `inside` is how deep a point lies within the spot that reaches furthest around it: 0.1
        // from the middle of a spot 0.3 wide it is 0.2. Outside of all spots it is negative.
        float inside = -1;
        for (const Spot& spot : spots)
            inside = std::max(inside, spot.wide - std::hypot(u - spot.x, up - spot.up));
        const float other = 3.1f * static_cast<float>(which);
        // The noise shifts this depth rather than the color, and so frays the outline: broad bays
        // from the first term, small ones from the second. `other` moves each parcel to another
        // place in the noise.
        inside += 0.35f * (clouds(u * 2 + other, up * 2) - 0.5f) +
                  0.12f * (clouds(u * 9 + other, up * 9) - 0.5f);
        // Opacity comes in two steps. The first 0.45 is reached just inside the edge, at 0.05, the
        // second only at a depth of 0.4. Even the darkest place stays at 0.9, so some paper shows
        // through.
        return Ink{0.23, 0.015, 0.012,
                   0.45 * smooth(0.0f, 0.05f, inside) + 0.45 * smooth(0.02f, 0.4f, inside)};
    });
    Material material = stain(std::make_shared<const Picture>(c.picture()), 0.4f);
    material.isBlood = true;
    return material;
}

const Material brownPaper{{0.34f, 0.22f, 0.12f}, Pattern::paper, 1, 0.1f};

// Something wrapped in brown paper, tied so tightly with string that it bulges, and not quite dry.
void parcel(const Model& m, int which) {
    const Vec half{m.width / 2, m.height / 2, m.depth / 2};
    // Where the paper is in direction `way` from the parcel's middle, raised by `above`.
    const auto paper = [=](const Vec& way, float above) {
        // Dividing by this seventh-power length puts any direction on a box with rounded edges,
        // however long `way` is, as long as it isn't zero. For (1, 1, 0) it is 1.104, so an edge
        // lies at 0.906 of the half size, not at 1.
        const float far =
            power(power(std::abs(way.x), 7) + power(std::abs(way.y), 7) + power(std::abs(way.z), 7),
                  1 / 7.0f);
        const Vec at{way.x / far * half.x, way.y / far * half.y, way.z / far * half.z};
        // `tied` is 1 along the planes x = 0 and y = 0, where the string runs, and falls to about
        // a third 0.016 away from them. It is capped below, so that the paper isn't drawn in twice
        // where the strings cross.
        const float tied = std::exp(-4000 * at.x * at.x) + std::exp(-4000 * at.y * at.y),
                    other = static_cast<float>(which),
                    fold = std::abs(clouds(at.x * 14 + at.z * 9 + other, at.y * 14 - at.z * 9) -
                                    0.5f) +
                           0.6f * std::abs(
                                      clouds(at.x * 26 - at.y * 17 + other, at.y * 22 + at.z * 26) -
                                      0.5f);
        // The parcel's middle is moved up and back by half its size, so it stands on y = 0.
        // `above` is divided by half.y because the factor scales the whole distance from the
        // middle: at the top, 0.001 then comes out as about 0.001.
        return Vec{0, half.y, half.z} +
               at * (1 - 0.07f * std::min(1.0f, tied) - 0.09f * fold + above / half.y);
    };
    // Directions all around, from the bottom at v = 0 to the top at v = 1. u starts at +z, so the
    // sheet's seam is at the back.
    const auto around = [](float u, float v) {
        const float turn = u * 2 * pi, up = (v - 0.5f) * pi;
        return Vec{-sine(turn) * cosine(up), sine(up), cosine(turn) * cosine(up)};
    };
    m.sheet(
        130, 90, [=](float u, float v) { return paper(around(u, v), 0); }, brownPaper);
    // The stained sheet goes through the same paper() as the parcel, only 0.001 higher, and so
    // follows each crease and groove. The directions all have z = -1, which keeps it on the front.
    m.sheet(
        40, 30,
        [=](float u, float v) {
            return paper({1.9f * u - 0.95f, 1.85f * v - 0.95f, -1}, 0.001f);
        },
        soaked(which));
    const Material string = cloth({0.5f, 0.44f, 0.3f});
    for (const bool isUpright : {true, false}) {
        std::vector<Vec> loop;
        // Point 28 repeats point 0, which closes the loop. Both loops start at the front, so their
        // ends meet under the knot, and they lie in the two planes where `tied` pulls the paper
        // in.
        for (int i = 0; i <= 28; ++i) {
            const float turn = static_cast<float>(i) / 14 * pi, c = cosine(turn), s = sine(turn);
            loop.push_back(paper(isUpright ? Vec{0, s, -c} : Vec{s, 0, -c}, 0.001f));
        }
        m.tube(loop, 0.0022f, string);
    }
    const Vec knot = paper({0, 0, -1}, 0.002f);
    m.ball(knot.x, knot.y - 0.005f, knot.z, 0.011f, 0.009f, 0.009f, string);
    for (const float side : {-1.0f, 1.0f})
        m.tube({knot, knot + Vec{side * 0.014f, 0.004f, -0.006f},
                knot + Vec{side * 0.022f, -0.012f, -0.004f}, knot + Vec{side * 0.026f, -0.03f, 0}},
               0.0018f, string);
}

void parcels(const Model& m) {
    Dice dice(4);
    // The middles are at -0.375, -0.125, 0.125 and 0.375 of the width. A parcel is at most 0.26
    // wide with 0.25 between middles, so they stand close together and hardly overlap. The index
    // also picks the stains and folds.
    for (int i = 0; i < 4; ++i) {
        const float w = m.width * dice(0.2f, 0.26f), h = m.height * dice(0.4f, 0.75f),
                    x = m.width * (static_cast<float>(i) - 1.5f) * 0.25f;
        parcel(m.part(x, 0, m.depth * dice(0.1f, 0.3f), w, h, m.depth * 0.6f, "",
                      {dice(-14, 14), 0, 0}),
               i);
    }
}

// An arm, cut off above the elbow, where the hook goes through it. Its hand hangs open.
void hungArm(const Model& m, const Vec& at, float side, float turn) {
    // `at` is where the hook passes through. The arm goes from 0.11 above it to the wrist 0.32
    // below, and `side`, 1 or -1, mirrors the bend of the elbow.
    const Vec cut = at + Vec{0, 0.11f, 0}, elbow = at + Vec{0.014f * side, -0.1f, 0.012f},
              wrist = at + Vec{0.012f, -0.32f, -0.012f};
    buildArm(m, cut, elbow,
             m.part(wrist.x, wrist.y, wrist.z, 0.18f, 0.18f, 0.18f, "", {turn, 0, 0}), side, 0.5f,
             {{0.30f, 0.285f, 0.265f}, Pattern::skin, 1, 0.22f});
    m.ball(cut.x, cut.y - 0.02f, cut.z, 0.078f, 0.034f, 0.078f, blood());
    m.rod(cut - Vec{0, 0.01f, 0}, cut + Vec{0, 0.018f, 0}, 0.011f,
          paint({0.42f, 0.36f, 0.27f}, 0.3f));

    // A strip of cloth, wound upward from the middle of the forearm: each turn's lower edge lies
    // on the one before.
    constexpr float turns = 8.3f, from = 0.30f, to = 0.98f, wide = 0.115f;
    // Position on the arm for a point of the strip: t is 0 at the wrist and 1 at the cut, `around`
    // is the angle. A turn climbs 0.68 / 8.3 = 0.082 and the strip is 0.115 wide, so turns overlap
    // by about 0.03. Both the painting and the sheet below use this function. If they differed,
    // the stains would no longer fit the arm.
    const auto wound = [=](float u, float v) {
        const float around = v * turns * 2 * pi,
                    slip = 0.020f * sine(around * 0.37f) + 0.016f * sine(around * 0.93f + 2 * side),
                    t = mix(from, to, v) + slip + (u - 0.5f) * wide;
        return std::pair{t, around};
    };
    Canvas c(16, 800);
    c.paint([&](double px, double py) {
        const float u = static_cast<float>(px) / 16, v = 1 - static_cast<float>(py) / 800;
        const auto [t, around] = wound(u, v);
        // `patch` is taken from the place on the arm, so overlapping turns are stained alike, as
        // if soaked through. `fine` follows the strip itself, like its threads.
        const float x = cosine(around), z = sine(around), patch = clouds(x + 7 * side, t * 9 + z),
                    fine = clouds(v * 400, u * 9), edge = std::min(u, 1 - u);
        Vec color = Vec{0.50f, 0.45f, 0.35f} * (0.62f + 0.3f * patch + 0.25f * fine) *
                    mix(0.55f, 1, smooth(0, 0.12f, edge));
        // The front is where z is near -1. At the front by the cut, 0.55 + 0.3 * 0.8 = 0.79 is
        // added to `patch`, more than the 0.78 at which the cloth is fully soaked. At the back and
        // further down nothing is added, and only patches above 0.62 begin to show.
        const float front = smooth(0.3f, -0.9f, z), run = 0.8f * front * smooth(0.35f, 0.8f, t),
                    soaked = smooth(0.62f, 0.78f, patch + 0.55f * smooth(0.72f, 1, t) + 0.3f * run);
        color = mix(color, Vec{0.075f, 0.012f, 0.008f} * (0.4f + 1.1f * fine), 0.94f * soaked);
        // Colors are mixed first and turned into ink last. asInk takes square roots, so 0.25
        // becomes 0.5, and mixing after that would give other shades.
        return asInk(color);
    });
    const Material strip{.image = std::make_shared<const Picture>(c.picture())};
    m.sheet(
        4, 220,
        [=](float u, float v) {
            const auto [t, around] = wound(u, v);
            // A curve from wrist to cut that is drawn toward the elbow without touching it, so the
            // cloth bends smoothly there.
            const Vec bone = mix(mix(wrist, elbow, t), mix(elbow, cut, t), t);
            // The lower edge, u = 0, stands out 0.004 further than the upper one. That is what
            // lays it over the turn below instead of into it.
            const float r = mix(0.021f, 0.042f, smooth(0, 0.62f, t)) + 0.004f * (1 - u) +
                            0.005f * clouds(around * 1.1f, u * 2 + around * 0.4f),
                        armpit = 0.009f * smooth(0.55f, 0.85f, t);
            return bone +
                   Vec{(r + armpit) * cosine(around) - armpit / 2 * side, 0, r * sine(around)};
        },
        strip);
    // The strip's end has come loose.
    const Vec end = mix(wrist, elbow, 0.8f) + Vec{0.017f * side, 0, -0.026f};
    m.sheet(
        8, 30,
        [=](float u, float v) {
            // v = 1 is where the strip is still attached, and `fall` grows to 1 at the free end.
            // The twist grows with its square, so the strip leaves the arm nearly flat and has
            // turned by about 150 degrees at the bottom.
            const float fall = 1 - v, turned = 2.6f * fall * fall * side,
                        across = (u - 0.5f) * mix(0.030f, 0.020f, fall);
            return end +
                   Vec{across * cosine(turned) + side * (0.030f * fall + 0.006f * sine(8 * fall)),
                       -0.21f * fall - 0.02f * clouds(u * 5 + side, 1) * fall,
                       across * sine(turned) - 0.010f * sine(3 * fall)};
        },
        cloth({0.30f, 0.26f, 0.19f}));
}

void hooks(const Model& m) {
    const float w = m.width, h = m.height, z = m.depth / 2;
    m.rod({-w / 2, h * 0.94f, z}, {w / 2, h * 0.94f, z}, 0.016f, steel(0.7f));
    // The hangers run on for 2 beyond the model's top, so they don't end in view beneath it.
    for (float x : {-0.48f, 0.48f}) m.rod({x * w, h * 0.94f, z}, {x * w, h + 2, z}, 0.01f, iron());
    // There are at least three hooks, so the middle one of them always has something to carry. A
    // width of 1.2 gives five, of which numbers 1 and 3 are loaded.
    const int count = std::max(3, roundDown(w / 0.22f));
    for (int i = 0; i < count; ++i) {
        const float x = (static_cast<float>(i) + 0.5f) * w / static_cast<float>(count) - w / 2,
                    low = h * (0.62f + 0.05f * static_cast<float>(i % 3));
        const bool isEmpty = i % 2 == 0;
        // A hook that carries something has turned, and its point comes out in front.
        const Vec aside = isEmpty ? Vec{1, 0, 0} : Vec{0, 0, -2.4f},
                  foot = isEmpty ? Vec{x, low, z} : Vec{x, low - 0.045f, z + 0.056f};
        // A loaded hook's shank comes down 0.056 behind the arm, and its point ends 0.12 further
        // forward, 0.064 in front. It crosses the arm's middle at the height that hungArm gets as
        // `at`. If either position changes, the hook misses the arm.
        m.tube({{x, h * 0.96f, z},
                foot + Vec{0, 0.05f, 0},
                foot + aside * 0.02f,
                foot + aside * 0.05f + Vec{0, 0.02f, 0},
                foot + aside * 0.05f + Vec{0, 0.055f, 0}},
               0.006f, chrome(0.7f));
        if (!isEmpty)
            hungArm(m, {x, low - 0.045f, z}, i == 1 ? 1.0f : -1.0f, i == 1 ? 35.0f : -50.0f);
    }
}

// A rag, askew over the rim.
Falling overBucket(const Vec& size) {
    // The same three measures as in bucket(). They have to agree, or the rag lies on a rim that
    // isn't there.
    const float r = std::min(size.x * 0.42f, size.y * 0.5f), h = size.y * 0.82f, z = size.z / 2;
    return {.columns = 44,
            .rows = 60,
            .spread =
                [=](float u, float v) {
                    // The rag is 0.21 by 0.30, and at v = 0.36 it crosses the rim: the shorter
                    // part starts over the inside, the longer one outside.
                    const float x = (u - 0.5f) * 0.21f, y = (v - 0.36f) * 0.30f;
                    // Two directions at right angles: `out` leads to the front left, `across` runs
                    // along the rim. The factors 0.88 and 0.47 below turn the rag by about 28
                    // degrees within that plane.
                    const Vec across{0.77f, 0, -0.64f}, out{-0.64f, 0, -0.77f};
                    return Vec{0, h + 0.016f, z} + out * (r + 0.88f * y - 0.47f * x) +
                           across * (0.88f * x + 0.47f * y);
                },
            .distance =
                [=](const Vec& p) {
                    // The bucket is round, so a point is reduced to its distance from the axis and
                    // its height. The rag is stopped by the slanted wall or by the water,
                    // whichever is nearer; 0.9 r and 0.73 h are the water's measures in bucket().
                    const float far = std::hypot(p.x, p.z - z);
                    return std::min(
                        limb({far, p.y, 0}, {r * 0.74f, 0, 0}, {r, h, 0}, 0.003f, 0.003f),
                        std::max(far - 0.9f * r, p.y - 0.73f * h));
                },
            .stiff = 0.12f,
            .worn = 0.06f};
}

// What has been wiped up doesn't wash out.
Material wipedWith(bool isClean) {
    Canvas c(100, 140);
    c.paint([=](double px, double py) {
        const auto x = static_cast<float>(px) / 100, y = static_cast<float>(py) / 140;
        // The soaking is stronger toward the top of the picture: 0.21 is added at y = 0 and 0.29
        // taken away at y = 1.
        const float patch = clouds(x * 3, y * 4), fine = clouds(x * 60, y * 80),
                    soaked = smooth(0.47f, 0.66f, patch + 0.5f * (0.42f - y) + 0.1f * fine);
        // The stains have the same shape either way; only their color changes from red to a dull
        // brown when `isClean` is set.
        const Vec color =
            mix(Vec{0.62f, 0.56f, 0.45f},
                isClean ? Vec{0.13f, 0.11f, 0.08f} : Vec{0.15f, 0.03f, 0.02f}, 0.9f * soaked) *
            (0.75f + 0.4f * fine);
        return asInk(color);
    });
    return {.shine = 0.12f, .image = std::make_shared<const Picture>(c.picture())};
}

void bucket(const Model& m) {
    const float r = std::min(m.width * 0.42f, m.height * 0.5f), h = m.height * 0.82f,
                z = m.depth / 2;
    // The profile comes back over the rim and closes at 0.7 h, so the inside is only as deep as
    // one can see. The water lies just above that, from 0.71 to 0.73 h, and hides the false
    // bottom.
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
    // The handle's highest points are at 1.2 * 0.82 = 0.984 of m.height, just within the model.
    m.tube({{-r, h * 0.97f, z},
            {-r * 0.7f, h * 1.2f, z - r * 0.5f},
            {r * 0.7f, h * 1.2f, z - r * 0.5f},
            {r, h * 0.97f, z}},
           0.006f, iron(1.4f));
    letFall(m, overBucket, wipedWith(m.scene.isCensored));
}

// The pot from above, as close as one bends over it. It fills the picture.
void broth(const Model& m) {
    constexpr float near = 0.37f, r = 0.137f;
    m.panel(0, 0, 0, m.width, m.height, nothing());
    // Subtracting m.foot.z cancels the model's own place in depth, so the pot keeps the distance
    // `near`.
    const Model pot = m.part(0, m.height / 2, near - m.foot.z, 1, 1, 1);
    // Turned by 90 degrees, the pot's axis points at the viewer: heights in the profile become
    // nearness, and its side, at -0.12, goes away from the eye.
    pot.part(0, 0, 0, 1, 1, 1, "", {0, -90, 0})
        .lathe({},
               {{r * 1.06f, -0.12f},
                {r * 1.06f, 0.026f},
                {r * 1.11f, 0.029f},
                {r * 1.09f, 0.034f},
                {r * 1.01f, 0.031f},
                {r, 0.02f},
                {r, -0.02f}},
               paint({0.016f, 0.017f, 0.018f}, 0.5f));
    buildDrownedHead(pot, r);
    // This light is so low that the rim leaves half of her face in the dark.
    pot.light(-0.34f, 0.02f, -0.12f, Vec{1, 0.74f, 0.46f} * 0.42f, 0.03f);
    pot.light(0.2f, 0.4f, -0.2f, Vec{0.5f, 0.6f, 0.8f} * 0.1f, 0.1f);
    // The tone belongs to the scene, so this changes the whole picture and not only the pot.
    m.scene.tone = 0.17f;
}

void choppedWood(const Model& m) {
    m.panel(0, 0, 0, m.width, m.height, {{0.27f, 0.19f, 0.115f}, Pattern::wood, 1, 0.2f});
    Dice dice(6);
    const float s = m.width / 3, y = m.height / 2;
    // Its growth rings, none of which is quite round.
    for (int year = 1; year < 15; ++year) {
        // The noise moves a ring by less than the step to the next one. The bulge below depends
        // only on the angle, so all rings bulge in the same places and don't cross.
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
        // Leaves out the cuts whose middle is in an oval of 0.46 s by 0.33 s. One at (0.3 s, 0.1
        // s) gives 0.72 s and is dropped, one at (0.5 s, 0) gives 1.09 s and stays. The dice have
        // been thrown by then, so another oval wouldn't move the remaining cuts.
        if (std::hypot(x / 0.46f, up / 0.33f) < s) continue;  // the blood has filled them
        m.rod({x - cosine(a) * r, y + up - sine(a) * r, 0.0002f},
              {x + cosine(a) * r, y + up + sine(a) * r, 0.0002f}, 0.0012f, darkWood(0.7f), 0.2f);
    }
    Material dried = blood();  // wet, it would only show the lamps
    dried.shine = 0;
    // A pool lies flat on a floor. Turned by 90 degrees, it lies on this upright surface instead.
    pool(m.part(0, y, -0.001f, 1, 1, 1, "", {0, -90, 0}), 0, 0, s * 0.42f, 4, dried);
}

// The brown paper of a parcel. Its edges stand up, so that only somebody who bends over it sees
// what lies there.
void openedParcel(const Model& m) {
    const float w = m.width * 1.3f, h = m.height * 1.2f;
    m.sheet(
        60, 60,
        [=](float u, float v) {
            // `rim` is 0 in the middle and 1 along all four edges. Its sixth power keeps the paper
            // nearly flat for a long way: halfway out it is only 0.016, and the steep rise toward
            // the viewer comes at the very edge.
            const float rim = std::max(std::abs(2 * u - 1), std::abs(2 * v - 1)),
                        fold = 0.1f + clouds(u * 5 + 3, v * 5);
            return Vec{(u - 0.5f) * w, (v - 0.5f) * h + m.height / 2,
                       -0.001f - w * (0.008f * fold + 0.22f * fold * power(rim, 6))};
        },
        brownPaper);
}

// A lung: broad below, with a hollow where the heart was, and a cleft across. There are drops
// around it.
void lung(const Model& m) {
    const bool isAside = m.is("aside");
    // Aside, it is tipped by 86 degrees from a point near the left edge, so that its length runs
    // to the right across the upper part and the lower part of the paper is free.
    const Model at =
        m.part((isAside ? -0.47f : 0.06f) * m.width, (isAside ? 0.745f : 0.06f) * m.height, -0.004f,
               m.width * 0.72f, m.height * 0.78f, m.depth, "", {0, 0, isAside ? -86.0f : 0});
    // The drops lie from corner to corner, so that the lung takes up the same area wherever it
    // lies.
    for (int i = 0; i < 5; ++i) {
        const float size = m.width * (0.05f - 0.006f * static_cast<float>(i));
        m.ball(m.width * (0.47f - 0.235f * static_cast<float>(i)),
               m.height * (i == 0 ? 0.97f : 0.03f + 0.05f * static_cast<float>(i * i % 3)), 0, size,
               size, size * 0.3f, blood());
    }
    const float w = at.width, h = at.height, thick = 0.16f * std::min(w, h);
    const Material raw{.color = {0.12f, 0.016f, 0.014f},
                       .pattern = Pattern::liquid,
                       .shine = 0.75f,
                       .isBlood = true};
    // How far out its rim is. `side` is -1 on the left, 1 on the right.
    auto reach = [=](float side, float v) {
        // Only the right side has the hollow, deepest at v = 0.42. The sheet below passes the
        // cosine as `side`, not just -1 or 1. The jump at 0 does no harm, since the result is
        // multiplied by that same cosine.
        const float hollow = side > 0 ? 0.42f * std::exp(-power((v - 0.42f) / 0.2f, 2)) : 0;
        return w * (0.5f - 0.2f * v) * power(sine(pi * v), 0.42f) * (1 - hollow) *
               (0.8f + 0.35f * clouds(side * 3 + 4, v * 8));
    };
    at.sheet(
        90, 60,
        [=](float u, float v) {
            // The cleft is a narrow groove that slants from v = 0.3 on one side to 0.7 on the
            // other. It only takes away thickness, up to 40 percent, and leaves the outline alone.
            const float a = u * 2 * pi, c = cosine(a), d = sine(a),
                        lump = 0.6f + 0.9f * clouds(c * 2.5f + 5, v * 6),
                        cleft = 1 - 0.4f * std::exp(-power((v - 0.5f - 0.2f * c) / 0.022f, 2));
            return Vec{c * reach(c, v), h * v,
                       d * thick * power(sine(pi * v), 0.5f) * lump * cleft};
        },
        raw);
}

// Boards that were broken from below, each in a different place. Between the joists one sees earth.
// The caller has to leave a hole in the floor for it.
void gapInFloor(const Model& m) {
    const float w = m.width, d = m.depth, deep = 0.5f, thick = 0.022f;
    const Material board = wood(0.75f), earth{{0.09f, 0.065f, 0.045f}, Pattern::earth, 1, 0};
    // A recess for a wall, turned by 90 degrees, so that its height becomes the gap's depth in the
    // room and it goes down into the floor.
    m.part(0, 0, 0, 1, 1, 1, "", {0, 90, 0}).recess(0, 0, w, d, deep, earth, earth);
    m.sheet(
        30, 30,
        [=](float u, float v) {
            return Vec{(u - 0.5f) * w, 0.2f * clouds(u * 3, v * 3) - deep, v * d};
        },
        earth);
    // The joists reach up to -thick, the underside of the boards, and down to -0.17, well above
    // the uneven earth.
    for (float z : {0.24f, 0.72f}) m.box(0, -0.17f, z * d, w, 0.17f - thick, 0.06f, darkWood(1.2f));
    constexpr int boards = 5, teeth = 9;
    const float each = w / boards;
    Dice dice(14);
    for (int i = 0; i < boards; ++i) {
        // The outermost boards keep longer stumps, so the hole narrows toward its sides.
        const float x = (static_cast<float>(i) + 0.5f) * each - w / 2,
                    edge = i == 0 || i == boards - 1 ? 0.13f : 0.04f;
        for (float side : {-1.0f, 1.0f}) {
            const float tall = (edge + dice(0, 0.24f)) * d, steep = dice(-4, 16);
            // The outline starts with the two corners at the unbroken end, right then left. The
            // teeth have to follow from left to right, or it would cross itself.
            std::vector<Flat> outline{{each * 0.49f, 0}, {-each * 0.49f, 0}};
            // It has split along its grain, here more, there less.
            const float slant = dice(-0.06f, 0.06f);
            for (int tooth = 0; tooth < teeth; ++tooth) {
                // Teeth are one step apart and shift by at most 0.35 each, so two neighbors can't
                // change places. The clamp keeps the first and the last within the board.
                const float across =
                                (static_cast<float>(tooth) + dice(-0.35f, 0.35f)) / (teeth - 1),
                            split = dice();
                // The cube makes long splinters rare: a throw of 0.5 adds only 0.016, a throw of 1
                // the full 0.13.
                outline.push_back({(std::clamp(across, 0.0f, 1.0f) - 0.5f) * each * 0.98f,
                                   tall + slant * across + 0.13f * split * split * split});
            }
            // 90 degrees would lay the stump flat. With steep = 16 its broken end rises by about a
            // quarter of its length. The far stumps are the same, turned around by 180 degrees.
            m.part(x, 0, side < 0 ? 0 : d, 1, 1, 1, "", {side < 0 ? 0 : 180.0f, 90 - steep, 0})
                .plate({0, 0, thick / 2}, outline, thick, board);
        }
    }
    // What came off lies below.
    m.turned({-0.1f * w, -0.3f, 0.5f * d}, {each, thick, 0.45f * d}, {25, 14, 6}, board);
    m.turned({0.2f * w, -0.28f, 0.4f * d}, {each, thick, 0.3f * d}, {-50, -20, 10}, board);
}

// The rim of a hole that somebody has broken through a wall: some courses reach further into it
// than others. In a papered wall the bricks are red, and the plaster around them has come off. In a
// "white" one the hole reaches the floor, and the bricks go on as far as the shelves beside it.
void brokenBricks(const Model& m) {
    const bool isWhite = m.is("white");
    const Material brick{isWhite ? Vec{0.44f, 0.41f, 0.34f} : Vec{0.30f, 0.15f, 0.105f},
                         Pattern::bricks},
        mortar{{0.17f, 0.155f, 0.135f}, Pattern::earth};
    constexpr float course = 0.075f;  // as in the pattern
    constexpr float bare = 0.1f;
    const float w = m.width, h = m.height;
    // Papered, the rows start one course below the hole and end above it: for a height of 1, from
    // -1 to 14. White, they start at the floor and go on for 8 courses beyond the top.
    const int first = isWhite ? 0 : -1, last = roundDown(h / course) + (isWhite ? 8 : 1);
    for (int row = first; row <= last; ++row) {
        // `up` runs from -1 to 1 over a papered hole, but from 0 at the floor in a white one,
        // which so becomes the upper half of the same shape. `open` is half the hole's width: 0.99
        // of the full at up = 0.5, 0.68 at 0.9. Beyond 1 it is 0, and the course closes the wall.
        const float y = static_cast<float>(row) * course, middle = (y + course / 2) / h,
                    up = isWhite ? middle : 2 * middle - 1,
                    open = w / 2 * std::sqrt(std::max(0.0f, 1 - power(std::abs(up), 6))),
                    round = power(1 - power(std::abs(up) * h / (h + 2 * bare), 4), 0.25f);
        for (const float side : {-1.0f, 1.0f}) {
            // Bricks reach into the hole by up to about 0.11 of its width, by a different amount
            // on each side. The limit at 0 stops them from crossing the middle.
            const float from = std::max(0.0f, open - 0.11f * w * noiseAt(row, side < 0 ? 1 : 2)),
                        to = isWhite ? w * (side < 0 ? 0.606f : 0.722f) : (w / 2 + bare) * round;
            m.box(side * (from + to) / 2, y, -0.003f, to - from, course, m.depth + 0.006f, brick);
            // The mortar stays 0.012 behind the bricks' ends and 0.006 behind their faces, but is
            // 0.01 taller above and below, so it fills the joints and shows where courses step
            // back.
            m.box(side * (from + to + 0.012f) / 2, y - 0.01f, 0.003f, to - from - 0.012f,
                  course + 0.02f, m.depth - 0.006f, mortar);
        }
    }
    if (isWhite) return;
    // Once for each face of the wall. `side` pushes the plaster outward by at least 0.004, just
    // clear of the bricks, which stand out by 0.003.
    for (const float side : {-1.0f, 1.0f}) {
        const float z = side < 0 ? 0 : m.depth;
        m.sheet(
            300, 6,
            [=](float u, float v) {
                // The noise is read along a circle, so the ragged edge meets itself where u wraps
                // around.
                const float c = cosine(u * 2 * pi), s = sine(u * 2 * pi),
                            inner = bare * (1.5f * clouds(c * 7, s * 7) - 0.2f),
                            outer = bare * (0.8f + 0.7f * clouds(c * 5 + 7, s * 5) +
                                            0.5f * clouds(c * 19, s * 19)),
                            out = mix(inner, outer, v);
                const auto corner = [](float along) {
                    return (along < 0 ? -1 : 1) * std::sqrt(std::abs(along));
                };
                // The root in `corner` squares the circle: at 45 degrees 0.71 becomes 0.84. This
                // is the same fourth-power curve as `round` above, so the plaster follows the ends
                // of the courses.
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

// The builders above are local to this place, so a thing can only be had by the name it is listed
// under here. "opened parcel" and "lung" have the same size, and the paper is made wider than
// that, so the one fits within the other.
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
