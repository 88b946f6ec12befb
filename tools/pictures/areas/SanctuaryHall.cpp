// The sanctuary: her parents' living room, as she remembers it. It is the one place in the house
// where nothing is broken and no dust lies, and that is just what is wrong with it. The fire lights
// it; when that is out, there is still the lamp between fireplace and bookcase.
#include <cmath>

#include "../interface/Canvas.h"
#include "../scenery/Clothes.h"
#include "../scenery/Dressing.h"
#include "../scenery/Gown.h"
#include "../scenery/Limbs.h"
#include "../scenery/Sculpture.h"
#include "Areas.h"
#include "main/game/Codes.h"

namespace scenery {

using namespace stuff;

namespace {

// The first lamp is warm, its red about three times its blue. The second, on the other side of the
// middle, is far weaker and bluish, so the two sides of the room differ in color as well as in
// brightness. No dice are used, so the light is the same each time.
void light(const Room& room, Dice&) {
    lamp(room, 0.35f, 0.9f, 0.25f, {2.3f, 1.5f, 0.75f}, 0.3f);
    lamp(room, -0.7f, 0.75f, 0.05f, {0.34f, 0.42f, 0.55f}, 0.5f);
}

void dress(const Room& room, Dice&) {
    skirting(room, darkWood(1.5f), 0.2f);
    cornice(room, darkWood(1.2f), 0.18f);
    // The rug covers the depth from 0.45 to 0.85 of the room, just the strip that is tested: in a
    // room 4 deep, from 1.8 to 3.4. Across, 1.8 is tested but the rug is 2.6 wide, so furniture
    // may stand on its outer 0.4 on either side.
    if (room.depth > 2.5f &&
        room.isFree({-0.9f, 0, room.depth * 0.45f}, {0.9f, 0.02f, room.depth * 0.85f}))
        buildInto(room.model.part(0, 0, room.depth * 0.45f, 2.6f, 0.02f, room.depth * 0.4f), "rug");
}

void hangingLamp(const Model& m) {
    // The lamp is measured in r, half the width. The height goes into the rod alone, so a taller
    // model hangs on a longer rod and its shade stays the same size.
    const float r = m.width / 2, h = m.height;
    m.rod({0, r * 0.9f, 0}, {0, h + 1, 0}, r * 0.04f, brass(0.8f));
    // The profile is a list of pairs of radius and height: it starts narrow at the bottom, is
    // widest at 0.3 r and closes on the axis at a height of r. The ring below sits near the widest
    // part and is slightly larger than it, so that it shows outside the glass.
    m.lathe({0, 0, 0},
            {{r * 0.2f, 0}, {r * 0.85f, r * 0.12f}, {r, r * 0.3f}, {r * 0.5f, r * 0.75f}, {0, r}},
            glowing({1.0f, 0.62f, 0.26f}, 0.9f));
    m.ring({0, r * 0.28f, 0}, {0, 1, 0}, r * 1.01f, r * 0.045f, brass());
    m.ball(0, -r * 0.06f, 0, r * 0.14f, r * 0.14f, r * 0.14f, brass());
}

// With a disk in it, its lamp is lit.
void diskDrive(const Model& m) {
    const float w = m.width, h = m.height, slot = h * 0.56f;
    const bool isFull = m.is("full");
    m.box(0, 0, 0, w, h, m.depth, black(4));
    // The slot isn't cut into the case. It is a thin dark box that stands 2 mm out of the front,
    // since a box flush with the front would share its plane.
    m.box(0, slot, -0.002f, w * 0.82f, h * 0.16f, 0.004f, nothing());
    // The button stands out 6 mm further when a disk is in the drive.
    m.box(w * 0.3f, h * 0.16f, isFull ? -0.01f : -0.004f, w * 0.16f, h * 0.2f, 0.012f, black(9));
    m.box(-w * 0.34f, h * 0.2f, -0.003f, w * 0.09f, h * 0.12f, 0.006f,
          isFull ? glowing({0.03f, 0.6f, 0.06f}, 1.2f) : paint({0.06f, 0.02f, 0.012f}, 0.5f));
    if (!isFull) return;
    // The disk's edge, with the end of its label.
    m.box(0, slot + h * 0.03f, -0.016f, w * 0.72f, h * 0.1f, 0.02f, paint({0.05f, 0.06f, 0.10f}));
    // The label starts half a millimeter in front of the disk's edge and is slightly taller, so it
    // covers that edge instead of sharing a plane with it.
    m.box(0, slot + h * 0.025f, -0.0165f, w * 0.5f, h * 0.11f, 0.012f, paper(1.1f));
}

// The case around the drives.
void diskStation(const Model& m) {
    const Material body = paint({0.34f, 0.31f, 0.23f}, 0.25f);
    const float w = m.width, h = m.height;
    // No drives are drawn here, as "disk drive" is a thing of its own. The slits end at 0.293 of
    // the height, and the front above them is left plain.
    m.box(0, 0, 0, w, h, m.depth, body);
    m.box(0, h * 0.03f, -0.02f * w, w * 0.94f, h * 0.1f, 0.03f * w, black(3));
    for (int i = 0; i < 7; ++i)
        m.box(0, h * (0.165f + 0.02f * static_cast<float>(i)), -0.004f, w * 0.8f, h * 0.008f, 0.01f,
              nothing());
}

// A knife that somebody has driven into the table.
void stuckKnife(const Model& m) {
    const float h = m.height;
    // The dark cut in the table is drawn before the state is looked at, so it remains when the
    // knife has been pulled out.
    m.turned({0.112f * h, 0, 0}, {0.11f * h, 0.002f, 0.011f * h}, {}, nothing());
    if (m.is("pulled out")) return;
    // Two parts are nested so that the knife turns about its own middle line. The outer one sets
    // the point and the turn of 76 degrees; the inner one moves the knife down by 0.11 h, half of
    // its height of 0.22 h. With a single part it would turn about its lower edge and miss the
    // cut.
    buildInto(m.part(0, h * 0.45f, 0, 1, 1, 1, "", {0, 0, -76})
                  .part(0, -h * 0.11f, 0, h * 1.14f, h * 0.22f, h * 0.2f),
              "combatKnife");
}

// What is left of a candle that has burned down: its stub, and what has run from it.
void spiltWax(const Model& m) {
    const float w = m.width;
    const Vec stub{-0.08f * w, 0, 0.3f * w};
    // The wax is one distance function: a stub, six flat puddles melted into it, and last a hollow
    // in its top. The hollow has to come after the unions, or a puddle joined later could fill it
    // again.
    const auto distance = [=](const Vec& p) {
        float wax = sculpture::limb(p, stub, stub + Vec{0, 0.07f * w, 0}, 0.12f * w, 0.09f * w);
        // Each entry is x, z and size as shares of the width. One of them has to name its type,
        // here the first, because bare braces alone give the loop no type to deduce. The puddles
        // are centered on the table's surface, so just their upper halves show.
        for (const auto& [x, z, size] : {std::array{-0.1f, 0.27f, 0.24f},
                                         {0.07f, 0.36f, 0.19f},
                                         {-0.19f, 0.42f, 0.15f},
                                         {0.2f, 0.45f, 0.1f},
                                         {-0.3f, 0.2f, 0.09f},
                                         {0.12f, 0.16f, 0.11f}})
            wax = sculpture::smoothUnion(
                wax, sculpture::egg(p, {x * w, 0, z * w}, {size * w, 0.045f * w, size * w}),
                0.035f * w);
        // The egg's center is 0.1 w above the upper end of the stub's limb, which has a radius of
        // 0.09 w there. So just the egg's lower part bites into the wax, and a shallow dip is left
        // around the wick.
        const float sunk =
            sculpture::egg(p, stub + Vec{0, 0.17f * w, 0}, {0.075f * w, 0.05f * w, 0.075f * w});
        return sculpture::hollowed(wax, sunk, 0.02f * w);
    };
    // The first two points span the box in which the shape is looked for, and 0.012 w is how
    // finely. A puddle that is moved or added must fit into it: the one furthest to the left
    // reaches about -0.39 w, and the box begins at -0.5 w.
    m.body({-0.5f * w, -0.05f * w, -0.05f * w}, {0.4f * w, 0.2f * w, 0.65f * w}, 0.012f * w,
           distance, {.color = {0.60f, 0.43f, 0.19f}, .pattern = Pattern::skin, .shine = 0.45f});
    // The wick begins at 0.1 w, below the surface of the wax, so that no gap shows at its foot.
    m.tube({stub + Vec{0, 0.1f * w, 0}, stub + Vec{0.003f * w, 0.16f * w, 0},
            stub + Vec{0.03f * w, 0.19f * w, 0}},
           0.01f * w, nothing());
}

void cuts(const Model& m) {
    // The seed is fixed, so the same cuts come out each time. One more draw anywhere in the loop
    // changes all the cuts after it.
    Dice dice(6);
    for (int i = 0; i < 7; ++i) {
        // The reach is half a cut's length. At most 0.48 of the height goes up and down from the
        // middle, so the cuts stay within the height. Across, they are spaced evenly and then
        // shifted by up to a twentieth of the width, so the outer ones may pass the model's sides
        // a little.
        const float reach = m.height * dice(0.3f, 0.48f), lean = reach * dice(-0.2f, 0.6f),
                    x = (static_cast<float>(i) / 6 - 0.5f + dice(-0.05f, 0.05f)) * m.width;
        const Vec across{lean, reach, 0}, at{x, m.height / 2, 0};
        m.rod(at - across, at + across, m.height * 0.045f, nothing(), 0.3f);
    }
}

// Breath on the glass, in front of his mouth and around his hand, which has slid down it.
prints::Print breath() {
    // The print is painted once, on first use, and then shared, since the clouds are computed anew
    // for each of the 360,000 pixels.
    static const prints::Print print = [] {
        Canvas c(600, 600);
        c.paint([](double px, double py) {
            const float x = static_cast<float>(px) / 600, y = static_cast<float>(py) / 600,
                        fine = clouds(x * 60, y * 60), torn = 0.35f * (clouds(x * 7, y * 7) - 0.5f);
            // A patch is an ellipse: full within a quarter of its radius, gone at the whole
            // radius. The noise is added to the distance and not to the result, so it frays the
            // outline and leaves the middle whole.
            const auto patch = [&](float atX, float atY, float wide, float high) {
                return smooth(1, 0.25f, std::hypot((x - atX) / wide, (y - atY) / high) + torn);
            };
            // The larger of the two is taken, not the sum, so the mist doesn't thicken where the
            // patches overlap.
            float mist =
                std::max(patch(0.39f, 0.47f, 0.2f, 0.14f), patch(0.64f, 0.5f, 0.25f, 0.4f));
            // Four fingers have wiped streaks, each given by its place across and its upper end. A
            // streak is clear within 0.006 of its line and fades out at 0.013. A tenth of the mist
            // stays even there.
            for (const auto& [at, top] :
                 {std::pair{0.595f, 0.30f}, {0.643f, 0.22f}, {0.683f, 0.27f}, {0.706f, 0.37f}}) {
                // The streaks bend to the right as they go up: at y = 0.5 the shift is 0, at y =
                // 0.3 it is 0.6 * 0.04 = 0.024. On the canvas y grows downward.
                const float aside = x - at - 0.6f * (0.5f - y) * (0.5f - y);
                mist *= 1 - 0.9f * smooth(0.013f, 0.006f, std::abs(aside)) *
                                smooth(top, top + 0.08f, y) * smooth(0.6f, 0.5f, y);
            }
            return Ink{0.62, 0.68, 0.74, 0.48 * mist * (0.75f + 0.5f * fine)};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// A robe, a hood with a mask in it, and a hand on the glass.
void somebodyAtThePane(const Model& m) {
    constexpr float tall = 1.8f;
    // The foot is set so that the mask, at 0.915 of the body's height, is at 0.47 of the window's
    // height, whatever that is. In a window 1.25 high the feet are about 1.06 below the sill.
    const Model body = m.part(0, 0.47f * m.height - 0.915f * tall, 0.26f, 0.6f, tall, 0.4f);
    // These joints are shares of the body's height. The robe takes them as they are, but the arm
    // and the hand need them multiplied by tall.
    const Vec shoulder{0.098f, 0.782f, 0.005f}, elbow{0.170f, 0.650f, -0.045f},
        wrist{0.122f, 0.765f, -0.138f};
    // The raised sleeve stops at 0.8 of the way from elbow to wrist, so that the forearm shows
    // below the hand. The other arm hangs down.
    buildRobe(
        body,
        {Sleeve{{Vec{-0.098f, 0.782f, 0.005f}, {-0.140f, 0.630f, 0.02f}, {-0.146f, 0.475f, 0}}},
         Sleeve{{shoulder, elbow, mix(elbow, wrist, 0.8f)}}},
        cloth({0.022f, 0.024f, 0.03f}));
    buildWornMask(body, {0, 0.915f * tall, 0}, 0.125f * tall);
    const Vec at = wrist * tall;
    buildArm(body, shoulder * tall, elbow * tall,
             body.part(at.x, at.y, at.z, 0.205f, 0.205f, 0.205f, "", {0, 0, 176}), 1, 0,
             skin(0.8f));
    // Place and size must match the patches in breath(). Its 0.39 across lands at 0.1 + (0.39 -
    // 0.5) * 0.9 = 0.001, in line with the mask, and its 0.64 at 0.226, next to the wrist at 0.122
    // * 1.8 = 0.22.
    m.panel(0.1f, 0.47f * m.height - 0.55f, 0.03f, 0.9f, 0.9f, stain(breath(), 0, 0.2f));
}

// A window behind which there is neither garden nor street. Far out burns one small light.
void blackWindow(const Model& m) {
    static const prints::Print outside = [] {
        Canvas c(480, 420);
        c.paint([](double x, double y) {
            const double mist = 0.012 + 0.018 * y / 420;
            // Distances from the light are counted in units of 26 pixels, and far is already
            // squared. The first term is a core about 3 pixels wide to each side, the second a
            // halo of about 20.
            const double dx = (x - 318) / 26, dy = (y - 214) / 26, far = dx * dx + dy * dy,
                         glow = std::exp(-far * 60) * 1.2 + 0.34 * std::exp(-far * 1.6);
            // In the center the glow is 1.54, so red and green have to be cut off at 1. Blue
            // reaches just 0.65 there, which keeps the light yellow.
            return Ink{std::min(1.0, mist * 0.7 + glow), std::min(1.0, mist * 0.9 + glow * 0.74),
                       std::min(1.0, mist * 1.3 + glow * 0.42)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    const float w = m.width, h = m.height, bar = 0.022f * w;
    const bool isWatched = m.is("somebody there");
    // Somebody standing behind the pane needs room, so the recess becomes 1.3 deep. Its sides are
    // then drawn with nothing(), because at that depth wooden ones would look like a lit box
    // around him.
    const float deep = isWatched ? 1.3f : 0.12f;
    m.recess(0, 0, w, h, deep, isWatched ? nothing() : darkWood(1.2f), nothing());
    // The view hangs just in front of the recess's back, so it moves away along with it.
    m.panel(0, 0, deep - 0.01f, w, h, printed(outside, 0.15f, 0.75f));
    if (isWatched) {
        // He gets the window's full width and height, since he places his mask by that height.
        somebodyAtThePane(m.part(-0.22f * w, 0, 0.1f, w, h, 0.5f));
        m.light(-0.05f * w, 0.95f * h, 0.08f, {0.1f, 0.12f, 0.15f}, 0.05f);
    }
    const Material frame = darkWood(2.1f);
    for (float side : {-1.0f, 1.0f}) {
        // The casing overlaps the edge of the opening and hides the joint between wall and recess.
        // With w = 1.5 the opening ends at 0.75, and the casing runs from 0.740 to 0.852.
        m.box(side * (w / 2 + bar * 1.4f), -bar * 3, -0.04f, bar * 3.4f, h + bar * 6, 0.06f, frame);
        m.box(side * w / 2 * 0.97f, 0, 0.03f, bar * 1.6f, h, 0.05f, frame);
    }
    // A box grows upward from its y, so the upper rail starts its own height below h to stay
    // inside the opening.
    for (float y : {0.0f, h - bar * 1.6f}) m.box(0, y, 0.03f, w, bar * 1.6f, 0.05f, frame);
    m.box(0, h, -0.045f, w + bar * 7, bar * 3.2f, 0.06f, frame);
    m.box(0, -bar * 3, -0.1f, w + bar * 9, bar * 2.4f, 0.14f, frame);
    m.box(0, 0, 0.035f, bar * 1.5f, h, 0.04f, frame);
    m.box(0, h * 0.64f, 0.035f, w, bar * 1.2f, 0.04f, frame);
    // On the bar between the window's wings: a plate, and the handle that turns on it.
    m.box(0, h * 0.3f, 0.028f, bar * 0.8f, h * 0.1f, 0.01f, brass(0.8f));
    m.rod({0, h * 0.37f, 0.03f}, {0, h * 0.37f, 0}, bar * 0.2f, brass());
    m.rod({0, h * 0.375f, 0}, {0, h * 0.29f, 0}, bar * 0.25f, brass());
}

// A settee, with the hollow left by whoever has just gotten up.
void settee(const Model& m) {
    const Material cover = cloth({0.125f, 0.024f, 0.022f}, 1.6f), legs = darkWood(1.3f);
    const float w = m.width, h = m.height, d = m.depth;
    // A cushion is a ball blown up toward a box. Here x is its middle, y its bottom and z its
    // front, as for m.box. The dent must stay smaller than ch, or the top would sink through the
    // bottom.
    auto cushion = [&](float x, float y, float z, float cw, float ch, float cd, float dent) {
        m.sheet(
            60, 24,
            [=](float u, float v) {
                const float turn = u * 2 * pi, fall = (v - 0.5f) * pi;
                // A power of 0.3 pushes values toward 1: 0.5 becomes 0.81. It is taken of the
                // absolute value and the sign is put back, because a broken power of a negative
                // number is undefined.
                auto blocky = [](float c) { return std::copysign(power(std::abs(c), 0.3f), c); };
                const float wide = blocky(cosine(fall)), px = wide * blocky(cosine(turn)),
                            pz = wide * blocky(sine(turn)), up = blocky(sine(fall));
                // The dent is deepest in the middle and applies to the upper half alone. Where the
                // halves meet, px and pz are out at the rim, so at most e^-6, a four-hundredth of
                // the dent, is left there and no step shows.
                const float sunk = up > 0 ? dent * std::exp(-6 * (px * px + pz * pz)) : 0;
                return Vec{x + cw / 2 * px, y + ch / 2 + ch / 2 * up - sunk, z + cd / 2 * (1 + pz)};
            },
            cover);
    };
    for (float side : {-1.0f, 1.0f}) {
        for (float z : {0.08f, 0.92f})
            m.rod({side * w * 0.44f, 0, z * d}, {side * w * 0.44f, h * 0.2f, z * d}, 0.025f, legs);
        cushion(side * w * 0.46f, h * 0.14f, 0, w * 0.1f, h * 0.6f, d, 0);
        // The hollow is in the right cushion: at a height of 0.85 it is about 0.10 deep, in a
        // cushion 0.255 thick. The left one has a dent of 1 cm.
        cushion(side * w * 0.21f, h * 0.32f, 0.02f, w * 0.42f, h * 0.3f, d * 0.8f,
                side > 0 ? h * 0.12f : 0.01f);
    }
    // The frame reaches up to 0.36 h and the seats begin at 0.32 h, so they sink into it without a
    // gap. The legs end inside it too.
    m.box(0, h * 0.16f, 0.02f, w * 0.92f, h * 0.2f, d * 0.9f, legs);
    cushion(0, h * 0.24f, d * 0.76f, w * 0.94f, h * 0.78f, d * 0.24f, 0);
}

// A stroke of a pen that isn't lifted, through points whose coordinates go from 0 to 1.
void penStroke(Canvas& c, const std::vector<std::pair<double, double>>& points, double x, double y,
               double size) {
    // An index past the end gives the last point, which lets the loop ask for i + 2 on its last
    // step. There must be at least one point. The 0.12 slants the writing: at size 88, a vertical
    // line's lower end lies 6.5 pixels further left than its upper end.
    auto at = [&](size_t i) {
        const auto& [across, down] = points[std::min(i, points.size() - 1)];
        return std::pair{x + (across - 0.12 * down) * size * 0.62, y + down * size};
    };
    cairo_new_path(c.pen);
    cairo_move_to(c.pen, at(0).first, at(0).second);
    // Each piece is a Bézier curve whose handles are a sixth of the way between the neighbors on
    // both sides (a Catmull-Rom spline), so the line passes smoothly through all points. At both
    // ends the missing neighbor is replaced by the end point itself.
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        const auto [x0, y0] = at(i == 0 ? 0 : i - 1);
        const auto [x1, y1] = at(i);
        const auto [x2, y2] = at(i + 1);
        const auto [x3, y3] = at(i + 2);
        cairo_curve_to(c.pen, x1 + (x2 - x0) / 6, y1 + (y2 - y0) / 6, x2 - (x3 - x1) / 6,
                       y2 - (y3 - y1) / 6, x2, y2);
    }
    c.stroke({0.30, 0.03, 0.03}, size * 0.075);
}

// The code of the bathroom's safe, written down a page's margin.
prints::Print annotatedPage() {
    using Stroke = std::vector<std::pair<double, double>>;
    // The digit is the index, so the order from 0 to 9 must stay. As penStroke rounds what it
    // draws, a sharp corner is made by ending one stroke and starting the next at the same point,
    // as at the top of the 1.
    static const std::vector<Stroke> figures[] = {
        {{{0.5, 0}, {0.15, 0.4}, {0.3, 0.95}, {0.7, 0.9}, {0.85, 0.4}, {0.5, 0}}},
        {{{0.25, 0.3}, {0.55, 0.02}}, {{0.55, 0.02}, {0.55, 1}}},
        {{{0.15, 0.25}, {0.45, 0}, {0.8, 0.25}, {0.5, 0.65}, {0.1, 1}, {0.9, 0.95}}},
        {{{0.15, 0.12}, {0.5, 0}, {0.8, 0.2}, {0.42, 0.45}, {0.85, 0.7}, {0.5, 1}, {0.1, 0.88}}},
        {{{0.55, 0}, {0.1, 0.62}}, {{0.1, 0.62}, {0.95, 0.6}}, {{0.65, 0.35}, {0.62, 1}}},
        {{{0.85, 0}, {0.3, 0.03}},
         {{0.3, 0.03}, {0.22, 0.42}},
         {{0.22, 0.42}, {0.7, 0.38}, {0.8, 0.75}, {0.45, 1}, {0.1, 0.88}}},
        {{{0.75, 0}, {0.3, 0.4}, {0.18, 0.8}, {0.5, 1}, {0.8, 0.75}, {0.5, 0.55}, {0.2, 0.72}}},
        {{{0.1, 0.05}, {0.85, 0.03}}, {{0.85, 0.03}, {0.4, 1}}, {{0.3, 0.52}, {0.85, 0.48}}},
        {{{0.5, 0.46},
          {0.2, 0.22},
          {0.5, 0},
          {0.8, 0.2},
          {0.5, 0.46},
          {0.15, 0.75},
          {0.5, 1},
          {0.85, 0.75},
          {0.5, 0.46}}},
        {{{0.8, 0.25}, {0.5, 0.5}, {0.2, 0.25}, {0.5, 0}, {0.8, 0.25}}, {{0.8, 0.25}, {0.6, 1}}},
    };
    Canvas c(440, 600);
    c.roundedBox(0, 0, 440, 600, 0);
    c.fillShaded({0.80, 0.73, 0.55}, {0.68, 0.57, 0.38});
    prints::bookLines(c, 40, 50, 250, 490, 2);
    c.stains(120, {0.36, 0.22, 0.10, 0.5}, 6);
    double y = 128;
    // The digits come from the game's own code, so the page can't disagree with it. Four of them
    // start at 128, 238, 348 and 458, and the last ends at 546 of 600; a fifth would run off the
    // page. The sine shifts each by up to 5 pixels, the same way each time.
    for (int digit : codes::bathroomSafe) {
        for (const Stroke& stroke : figures[digit])
            penStroke(c, stroke, 336 + 5 * std::sin(y), y, 88);
        y += 110;
    }
    return std::make_shared<Picture>(c.picture());
}

// A book that is too heavy to be read anywhere else. Four digits are written in the margin of its
// open page.
void greatBook(const Model& space) {
    const float across = space.width, upward = space.height;
    space.box(0, 0, 0, across, upward, 0.02f * across, darkWood(1.9f));
    space.box(0, 0, -0.09f * across, across, upward * 0.035f, 0.1f * across, darkWood(2.2f));
    const Model m =
        space.part(0, upward * 0.05f, -0.02f * across, across * 0.93f, upward * 0.9f, 0.05f);
    const float w = m.width, h = m.height;
    // Whoever is reading it has left the pen between its pages. It lies below them while it's open.
    const bool isOpen = m.is("open");
    // Open, the pen lies on the ledge: 0.035 of the height is the ledge's top, and 0.006 is
    // roughly the pen's own radius. Closed, it sticks out at the book's outer edge, between the
    // covers. Its measures are absolute, so it doesn't grow with the book.
    const Model pen = isOpen ? space.part(-0.14f * across, upward * 0.035f + 0.006f,
                                          -0.065f * across, 1, 1, 1, "", {0, 0, -90})
                             : m.part(w / 2, h * 0.48f, -0.03f * w, 1, 1, 1, "", {0, 0, -40});
    const Material brassy = paint({0.72f, 0.50f, 0.16f}, 0.6f);
    pen.rod({0, -0.05f, 0}, {0, 0.03f, 0}, 0.0054f, black(2));
    pen.rod({0, 0.03f, 0}, {0, 0.092f, 0}, 0.0062f, brassy);
    pen.rod({0, 0.092f, 0}, {0, 0.099f, 0}, 0.0045f, black(2));
    pen.box(0, 0.042f, -0.0095f, 0.0035f, 0.046f, 0.003f, gold(2));
    if (isOpen) {
        static const prints::Print annotated = annotatedPage();
        // The model is copied because the page is handed over in its image, and m is const.
        Model pages = m;
        pages.image = annotated;
        buildInto(pages, "open book");
        return;
    }
    const Material leather1 = leather({0.17f, 0.03f, 0.02f});
    // Closed, the book takes up the right half of the space alone, with its spine in the middle.
    // What follows is measured from x, the middle of that half.
    const float x = w / 4, half = w / 2, thick = 0.07f * w;
    m.box(x, -h * 0.01f, 0.004f * w, half * 1.03f, h * 1.02f, 0.014f * w, leather1);
    m.box(x, h * 0.02f, -thick, half * 0.97f, h * 0.96f, thick, paper(0.8f));
    m.box(x, -h * 0.01f, -thick - 0.014f * w, half * 1.03f, h * 1.02f, 0.014f * w, leather1);
    // The gold starts 0.002 w in front of the cover and is 0.004 w deep, so half of it is sunk
    // into the leather and it can't float.
    const float front = -thick - 0.016f * w;
    // Two frames, one inside the other. An inset of 0.05 puts the upright lines at 0.45 of the
    // cover's width from its middle and makes them 0.9 of its height.
    for (const auto& [inset, size] : {std::pair{0.05f, 0.008f}, {0.09f, 0.005f}}) {
        for (float side : {-1.0f, 1.0f}) {
            m.box(x + side * half * (0.5f - inset), h * inset, front, w * size, h * (1 - 2 * inset),
                  0.004f * w, gold(1.2f));
            m.box(x, h * (0.5f + side * (0.5f - inset)), front, half * (1 - 2 * inset), w * size,
                  0.004f * w, gold(1.2f));
        }
    }
    const float r = half * 0.26f, y = h * 0.52f;
    m.ring({x, y, front}, {0, 0, 1}, r, r * 0.06f, gold(1.3f));
    // Twelve rays, 30 degrees apart. They run from 0.35 to 0.85 of the radius and touch neither
    // each other nor the ring.
    for (int i = 0; i < 12; ++i) {
        const float turn = static_cast<float>(i) * pi / 6;
        m.rod({x + cosine(turn) * r * 0.35f, y + sine(turn) * r * 0.35f, front},
              {x + cosine(turn) * r * 0.85f, y + sine(turn) * r * 0.85f, front}, r * 0.035f,
              gold(1.3f), 0.3f);
    }
}

// A leaflet for those who will sit in the chair.
void guestSheet(const Model& m) {
    static const prints::Print print = [] {
        Canvas c(300, 420);
        c.roundedBox(0, 0, 300, 420, 0);
        c.fillShaded({0.80, 0.76, 0.66}, {0.70, 0.65, 0.54});
        c.text("BEFORE YOU SIT DOWN", 150, 44, 21, grey(0.06));
        c.text("A sheet for our guests", 150, 68, 14, grey(0.2));
        // The same headings as in the text that the player reads.
        const char* const headings[] = {"What is the chair?",
                                        "How often?",
                                        "Does it hurt?",
                                        "Who else is there?",
                                        "When may I go home?",
                                        "I met a man in there.",
                                        "Others have met him too.",
                                        "He knew my name.",
                                        "Can I stop?",
                                        "How do I know that I'm out again?"};
        // Ten headings, 32 pixels apart, fill the sheet: the last is at 384 and its line at 397 of
        // 420. An eleventh would have its line below the edge.
        double y = 96;
        for (const char* heading : headings) {
            c.text(heading, 150, y, 13, grey(0.08));
            // The lines of text vary in length without dice: at y = 96, 672 modulo 55 is 12, so
            // half a line is 72. It stays below 115 and thus within the sheet's 150.
            const double half = 60 + std::fmod(y * 7, 55);
            cairo_new_path(c.pen);
            cairo_move_to(c.pen, 150 - half, y + 13);
            cairo_line_to(c.pen, 150 + half, y + 13);
            c.stroke(grey(0.25, 0.7), 2.2);
            y += 32;
        }
        c.stains(80, {0.33, 0.22, 0.10, 0.35}, 4);
        return std::make_shared<Picture>(c.picture());
    }();
    const float w = m.width, h = m.height;
    m.sheet(
        8, 12,
        [=](float u, float v) {
            // The lowest three tenths of the sheet curl away from the wall, by the square of how
            // far down they are. Multiplied by u, this lifts the right corner, by 0.05 h at most,
            // while the left edge stays flat.
            const float curl = power(std::max(0.0f, 0.3f - v) / 0.3f, 2) * 0.05f * h;
            return Vec{(u - 0.5f) * w, v * h, -0.004f - curl * u};
        },
        printed(print));
    m.ball(0, h * 0.97f, -0.012f, w * 0.06f, w * 0.06f, 0.015f, brass());
}

// A coat and a hat on a stand. Whoever turns around too fast sees somebody.
void coatStand(const Model& m) {
    const float w = m.width, h = m.height, z = m.depth / 2;
    const Material felt = cloth({0.035f, 0.033f, 0.036f}, 1.2f);
    m.rod({0, 0, z}, {0, h * 0.95f, z}, 0.022f, darkWood(1.6f));
    for (float turn : {0.4f, 2.5f, 4.6f})
        m.rod({cosine(turn) * w * 0.36f, 0.02f, z + sine(turn) * w * 0.3f}, {0, 0.16f, z}, 0.018f,
              darkWood(1.6f));
    hangCoat(m.part(0, h * 0.83f, z - 0.03f, 0.44f, h * 0.65f, 1), wool(felt.color), 4);
    // The hat's crown reaches 0.955 h before it closes, so it hides the top of the pole at 0.95 h.
    // At a height of 1.85 the brim is 1.63 above the floor, where a person would wear it.
    m.lathe({0, h * 0.88f, z},
            {{w * 0.36f, 0},
             {w * 0.35f, 0.012f},
             {w * 0.2f, 0.02f},
             {w * 0.18f, h * 0.075f},
             {0, h * 0.085f}},
            felt);
}

// Coir, trodden down in the middle, with a band dyed into it. Every bristle is drawn, at 1000
// pixels per meter.
prints::Print coir(float wide, float deep) {
    Canvas sheet(static_cast<int>(1000 * wide), static_cast<int>(1000 * deep));
    sheet.paint([](double, double) { return Ink{0.21, 0.19, 0.13}; });
    Dice dice(21);
    // The number grows with the area, so the mat is equally dense at any size: 1.4 by 0.9 gets
    // about 75,600 bristles.
    const int bristles = roundDown(60000 * wide * deep);
    for (int i = 0; i < bristles; ++i) {
        // Aside and off go from 0 in the middle to 1 at the edges, whatever the format; rim is the
        // distance to the nearest edge in pixels, which are millimeters here. Trodden bristles are
        // shorter, greyer and drawn thicker.
        const float x = dice(0, 1000 * wide), y = dice(0, 1000 * deep),
                    aside = std::abs(x / wide - 500) / 500, off = std::abs(y / deep - 500) / 500,
                    rim = std::min({x, y, 1000 * wide - x, 1000 * deep - y}),
                    trodden =
                        smooth(0.85f, 0.25f,
                               std::hypot(aside, off) + 1.6f * (clouds(x / 260, y / 260) - 0.5f)),
                    turn = dice(0, pi), length = mix(dice(7, 13), dice(6, 9), trodden);
        // A bristle is dyed by where it starts, so those that cross the border give the band a
        // ragged edge.
        const bool isDyed = rim > 62 && rim < 104;
        const float tone =
            dice(0.4f, 1.0f) * (1 - 0.1f * trodden) * (0.75f + 0.5f * clouds(x / 120, y / 120, 3));
        const Vec color =
            (isDyed ? Vec{0.16f, 0.19f, 0.15f}
                    : mix(Vec{0.74f, 0.66f, 0.44f}, Vec{0.58f, 0.55f, 0.42f}, trodden)) *
            tone;
        sheet.line(x, y, x + length * cosine(turn), y + length * sine(turn),
                   {color.x, color.y, color.z}, mix(1.6f, 2.6f, trodden));
    }
    return std::make_shared<const Picture>(sheet.picture());
}

// The doormat on which somebody who knocks leaves what he brings. It looks as unlike a floorboard
// as possible.
void doormat(const Model& m) {
    static const prints::Print top = coir(1.4f, 0.9f);
    constexpr float high = 0.016f;
    const Material side = cloth({0.16f, 0.14f, 0.08f}, 2);
    m.box(0, 0, 0, m.width, high, m.depth, side);
    // Tilted by 90 degrees, the upright panel lies flat. It is half a millimeter above the box, as
    // the two would otherwise share a plane.
    m.part(0, high + 0.0005f, 0, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, m.width, m.depth, printed(top, 0));
    // It frays.
    const Material fibres[] = {paint({0.15f, 0.13f, 0.07f}, 0), paint({0.26f, 0.23f, 0.12f}, 0),
                               paint({0.40f, 0.36f, 0.19f}, 0)};
    Dice dice(22);
    // The walk around the edge has two halves: first the front and the left side, then, with the
    // sign reversed, the back and the right. On a mat of 0.8 by 0.4, at = 0.9 is on the left side,
    // 0.1 from the front, and at = 1.3 is on the back.
    const float halfWay = m.width + m.depth;  // around it: a long side and a short one
    for (float at = 0; at < 2 * halfWay; at += dice(0.002f, 0.007f)) {
        const float along = std::fmod(at, halfWay), sign = at < halfWay ? -1.0f : 1.0f;
        const bool isLong = along < m.width;
        const Vec edge = isLong ? Vec{along - m.width / 2, 0, (1 + sign) * m.depth / 2}
                                : Vec{sign * m.width / 2, 0, along - m.width},
                  out = isLong ? Vec{0, 0, sign} : Vec{sign, 0, 0}, across{out.z, 0, out.x};
        // The square makes long fibres rare: lengths go from 5 to 30 mm, but half of the draws
        // stay below about 11.
        const float length = 0.005f + 0.025f * power(dice(), 2), lean = dice(-1, 1);
        // A fibre starts 2 mm inside the mat, so its root is hidden, and ends 2 mm above the
        // floor, so it droops.
        const Vec from = edge + Vec{0, dice(0.004f, high), 0} - out * 0.002f,
                  to = edge + (out + across * lean) * length + Vec{0, 0.002f, 0};
        m.sheet(
            1, 1,
            [&](float u, float v) { return mix(from, to, v) + across * (0.0016f * (u - 0.5f)); },
            fibres[dice.below(3)]);
    }
}

// A small round table, to put a newspaper on.
void roundTable(const Model& m) {
    // The radius comes from the width, and the depth just places the middle, so the two should be
    // equal. The top is 3 cm thick at any height.
    const float r = m.width / 2, h = m.height, z = m.depth / 2;
    m.lathe({0, 0, z},
            {{0.02f, 0},
             {0.03f, h * 0.2f},
             {0.02f, h * 0.5f},
             {0.035f, h * 0.7f},
             {0.025f, h - 0.03f},
             {r * 0.96f, h - 0.03f},
             {r, h - 0.015f},
             {r * 0.97f, h},
             {0, h}},
            darkWood(1.9f), 48);
    for (float turn : {0.5f, 2.6f, 4.7f})
        m.tube({{0, h * 0.3f, z},
                {cosine(turn) * r * 0.5f, h * 0.22f, z + sine(turn) * r * 0.5f},
                {cosine(turn) * r * 0.85f, 0.02f, z + sine(turn) * r * 0.85f}},
               0.02f, darkWood(1.9f));
}

// Shelves that reach above one's head, full of what both of them read.
void bookWall(const Model& m) {
    // The width is divided into shelves of about 0.9, but at least one: 2.4 / 0.9 + 0.5 is 3.17,
    // which gives 3 shelves.
    const int parts = std::max(1, roundDown(m.width / 0.9f + 0.5f));
    const float each = m.width / static_cast<float>(parts);
    float from = -m.width / 2;
    for (int i = 0; i < parts; ++i) {
        // Widths alternate, and the last shelf takes what is left so that the row ends exactly at
        // the edge. For 2.4 they are 0.752, 0.84 and 0.808.
        const float wide = i == parts - 1 ? m.width / 2 - from : each * (i % 2 ? 1.05f : 0.94f);
        Model shelf = m.part(from + wide / 2, 0, -m.depth, wide, m.height, m.depth,
                             i % 2 ? "other books" : "");
        // Two sets of books, each also mirrored, give four different shelves before the row
        // repeats.
        if (i % 4 > 1) shelf.right = -shelf.right;  // so that no row looks like one near it
        buildInto(shelf, "shelf");
        from += wide;
    }
}

}  // namespace

// The functions above are in an unnamed namespace, so this table is how they are reached from
// outside. The states they ask for, such as "full", "open" or "somebody there", are plain strings:
// a misspelled one simply draws the default. Several builders also use fixed lengths in meters, so
// a size changed here doesn't scale all of their parts.
Area sanctuaryHall() {
    return {
        .backdrops =
            {
                {"sanctuary hall",
                 {.wall = {{0.10f, 0.125f, 0.08f}, Pattern::panelling, 1, 0.4f},
                  .floor = oldBoards(),
                  .ceiling = {{0.13f, 0.085f, 0.055f}, Pattern::planks, 1.6f},
                  .width = 6.2f,
                  .lights = light,
                  .dress = dress}},
            },
        .things = {
            {"hanging lamp", {Thing::ceiling, {0.42f, 0.5f, 0.42f}, hangingLamp, 3}},
            {"disk station", {Thing::top, {0.26f, 0.36f, 0.34f}, diskStation, 1.4f}},
            {"disk drive", {Thing::hangs, {0.18f, 0.04f, 0.01f}, diskDrive, 2}},
            {"stuck knife", {Thing::held, {0.1f, 0.3f, 0.06f}, stuckKnife, 1.4f, nullptr, 1, true}},
            {"spilt wax", {Thing::held, {0.3f, 0.06f, 0.2f}, spiltWax, 3, nullptr, 1, true}},
            {"cuts", {Thing::held, {0.3f, 0.05f, 0.01f}, cuts, 3}},
            {"black window", {Thing::hangs, {1.5f, 1.25f, 0.1f}, blackWindow, 1.8f, ""}},
            {"settee", {Thing::floor, {1.7f, 0.85f, 0.8f}, settee, 2}},
            {"great book", {Thing::held, {0.6f, 0.42f, 0.05f}, greatBook, 1.4f}},
            {"guest sheet", {Thing::hangs, {0.21f, 0.297f, 0.01f}, guestSheet, 1.2f}},
            {"coat stand", {Thing::floor, {0.55f, 1.85f, 0.5f}, coatStand, 1.4f}},
            {"doormat", {Thing::lies, {0.8f, 0.02f, 0.4f}, doormat, 2}},
            {"round table", {Thing::floor, {0.55f, 0.6f, 0.55f}, roundTable, 1.5f}},
            {"book wall", {Thing::hangs, {2.4f, 1.0f, 0.24f}, bookWall, 4}},
        }};
}

}  // namespace scenery
