// The items that the player finds and carries. Each fills the space that it is given and faces the
// eye, whether it lies in a room or is shown alone.
#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Gem.h"
#include "Limbs.h"
#include "Prints.h"
#include "Sculpture.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

// A coin-like token bears one of the twelve signs of the zodiac, drawn as strokes through points.
using Sign = std::vector<std::vector<Flat>>;

// Builds a token from a thick disc, two rims, 24 beads between the rims and one tube for each
// stroke of the sign. As with the other items here, x counts from the middle of the space, y from
// its foot, and a smaller z is nearer to the eye. The points of a sign lie roughly between -1 and
// 1 and are scaled by 0.55 r. The arrow's tip in sagittarius, at (0.85, 0.85), thus comes 0.66 r
// from the middle, short of the thin rim at 0.74 r.
void token(const Model& m, const Sign& sign) {
    const float r = std::min(m.width, m.height) * 0.49f, y = m.height / 2;
    // This close to the eye, the ground has to be darker for the sign to stand out.
    const Material old = gold(m.is("in hand") ? 0.28f : 0.55f), raised = brass(1.2f);
    // The radius in pixels: the token needs no more detail than can be seen.
    const float pixels = r * Eye::focus / std::max(0.3f, m.toScene({0, y, 0}).z);
    // The divisor of pixels is held at 0.3 or more, so that a token at the eye or behind it can't
    // give an infinite or negative radius. A small token gets 24 sides instead of 96, rims with 4
    // faces around their thickness instead of 10, and boxes for beads.
    const bool isSmall = pixels < 24;
    const int sides = isSmall ? 24 : 96;
    std::vector<Flat> edge;
    for (int i = 0; i < sides; ++i) {
        const float turn = static_cast<float>(i) * 2 * pi / static_cast<float>(sides);
        edge.push_back({cosine(turn) * r, sine(turn) * r});
    }
    m.plate({0, y, r * 0.16f}, edge, r * 0.14f, old);
    // All in one piece, and round however close the eye is.
    const auto rim = [&](float wide, float thick) {
        m.sheet(
            sides, isSmall ? 4 : 10,
            [=](float u, float v) {
                // u runs around the token and v around the thickness of the rim. wide is the
                // radius of the rim's middle line, so the outer rim ends at 0.93 r + 0.055 r =
                // 0.985 r, just within the disc.
                const float out = wide + thick * cosine(v * 2 * pi);
                return Vec{out * cosine(u * 2 * pi), y + out * sine(u * 2 * pi),
                           r * 0.02f + thick * sine(v * 2 * pi)};
            },
            raised);
    };
    rim(r * 0.93f, r * 0.055f);
    rim(r * 0.74f, r * 0.018f);
    // The beads stand 15 degrees apart at 0.835 r, in the channel between the inner rim, which
    // ends at 0.758 r, and the outer one, which begins at 0.875 r.
    for (int i = 0; i < 24; ++i) {
        const float turn = static_cast<float>(i) * pi / 12, x = cosine(turn) * r * 0.835f,
                    up = sine(turn) * r * 0.835f;
        // A box is placed by its foot but a ball by its middle. That is why half the box's height,
        // 0.025 r, is taken off here and not for the ball.
        if (isSmall)
            m.box(x, y + up - r * 0.025f, -r * 0.01f, r * 0.05f, r * 0.05f, r * 0.03f, raised);
        else
            m.ball(x, y + up, r * 0.01f, r * 0.06f, r * 0.06f, r * 0.05f, raised);
    }
    // The sign is struck from behind, not laid on.
    for (const std::vector<Flat>& stroke : sign) {
        // Each stroke becomes a tube of its own. Nothing else joins the strokes, so those that
        // should look connected have to share a point or touch.
        std::vector<Vec> points;
        for (const Flat& p : stroke)
            points.push_back({p.x * r * 0.55f, y + p.y * r * 0.55f, r * 0.08f});
        m.tube(points, r * 0.07f, raised);
    }
}

// The second stroke is the first with its x negated. Both start with the same two points, so the
// stem is built twice in the same place and the horns part at (0, 0.1).
void aries(const Model& m) {
    token(m, {{{0, -1}, {0, 0.1f}, {-0.25f, 0.75f}, {-0.7f, 0.8f}, {-0.85f, 0.35f}, {-0.6f, 0.15f}},
              {{0, -1}, {0, 0.1f}, {0.25f, 0.75f}, {0.7f, 0.8f}, {0.85f, 0.35f}, {0.6f, 0.15f}}});
}
// The first stroke ends on the point where it began, which closes the circle. The horns pass
// through that same point, (0, 0.2), so the three must be moved together.
void taurus(const Model& m) {
    token(m, {{{0, 0.2f},
               {0.5f, 0},
               {0.6f, -0.45f},
               {0.3f, -0.9f},
               {-0.3f, -0.9f},
               {-0.6f, -0.45f},
               {-0.5f, 0},
               {0, 0.2f}},
              {{-0.8f, 0.95f}, {-0.5f, 0.4f}, {0, 0.2f}, {0.5f, 0.4f}, {0.8f, 0.95f}}});
}
void gemini(const Model& m) {
    token(m, {{{-0.75f, 0.95f}, {0, 0.78f}, {0.75f, 0.95f}},
              {{-0.75f, -0.95f}, {0, -0.78f}, {0.75f, -0.95f}},
              {{-0.32f, 0.8f}, {-0.32f, -0.8f}},
              {{0.32f, 0.8f}, {0.32f, -0.8f}}});
}
// The second stroke is the first turned by half a circle: each (x, y) comes back as (-x, -y). A
// change to one has to be made to the other with both signs flipped.
void cancer(const Model& m) {
    token(m, {{{0.85f, 0.75f},
               {0, 0.85f},
               {-0.7f, 0.6f},
               {-0.8f, 0.2f},
               {-0.5f, 0.05f},
               {-0.28f, 0.3f},
               {-0.5f, 0.55f}},
              {{-0.85f, -0.75f},
               {0, -0.85f},
               {0.7f, -0.6f},
               {0.8f, -0.2f},
               {0.5f, -0.05f},
               {0.28f, -0.3f},
               {0.5f, -0.55f}}});
}
void leo(const Model& m) {
    token(m, {{{-0.3f, -0.1f},
               {-0.65f, -0.15f},
               {-0.7f, -0.55f},
               {-0.35f, -0.7f},
               {-0.15f, -0.4f},
               {-0.35f, 0.3f},
               {-0.3f, 0.85f},
               {0.15f, 0.95f},
               {0.4f, 0.55f},
               {0.2f, -0.2f},
               {0.25f, -0.75f},
               {0.55f, -0.9f},
               {0.8f, -0.6f}}});
}
// The later strokes begin on the upright of the one before: the second at x = -0.72, the third at
// x = -0.25 and the last at x = 0.2.
void virgo(const Model& m) {
    token(m, {{{-0.9f, 0.8f}, {-0.72f, 0.55f}, {-0.72f, -0.65f}},
              {{-0.72f, 0.45f}, {-0.45f, 0.8f}, {-0.25f, 0.5f}, {-0.25f, -0.65f}},
              {{-0.25f, 0.45f}, {0, 0.8f}, {0.2f, 0.5f}, {0.2f, -0.5f}, {0.6f, -0.95f}},
              {{0.2f, 0.2f}, {0.5f, 0.45f}, {0.7f, 0.1f}, {0.5f, -0.4f}, {-0.05f, -0.95f}}});
}
void libra(const Model& m) {
    token(m, {{{-0.85f, -0.75f}, {0.85f, -0.75f}},
              {{-0.85f, -0.3f},
               {-0.3f, -0.3f},
               {-0.5f, 0.2f},
               {-0.3f, 0.65f},
               {0, 0.75f},
               {0.3f, 0.65f},
               {0.5f, 0.2f},
               {0.3f, -0.3f},
               {0.85f, -0.3f}}});
}
// Its first two strokes are the same as those of virgo, and the third starts with the same four
// points. Only the tail and its barb tell the two signs apart.
void scorpio(const Model& m) {
    token(m, {{{-0.9f, 0.8f}, {-0.72f, 0.55f}, {-0.72f, -0.65f}},
              {{-0.72f, 0.45f}, {-0.45f, 0.8f}, {-0.25f, 0.5f}, {-0.25f, -0.65f}},
              {{-0.25f, 0.45f},
               {0, 0.8f},
               {0.2f, 0.5f},
               {0.2f, -0.5f},
               {0.45f, -0.85f},
               {0.85f, -0.55f}},
              {{0.55f, -0.5f}, {0.88f, -0.5f}, {0.88f, -0.85f}}});
}
void sagittarius(const Model& m) {
    token(m, {{{-0.8f, -0.8f}, {0.8f, 0.8f}},
              {{0.15f, 0.85f}, {0.85f, 0.85f}, {0.85f, 0.15f}},
              {{-0.65f, 0.05f}, {0.05f, -0.65f}}});
}
// The last stroke begins at (0.1, -0.15), which lies on the second one between (0.1, 0.5) and
// (0.1, -0.3), so the loop grows out of it without a gap.
void capricorn(const Model& m) {
    token(
        m,
        {{{-0.9f, 0.75f}, {-0.6f, 0.6f}, {-0.45f, -0.4f}},
         {{-0.5f, 0.3f}, {-0.15f, 0.8f}, {0.1f, 0.5f}, {0.1f, -0.3f}, {0, -0.8f}, {-0.35f, -0.95f}},
         {{0.1f, -0.15f}, {0.4f, 0.2f}, {0.75f, -0.05f}, {0.6f, -0.45f}, {0.2f, -0.4f}}});
}
// Each leg of the two zigzags is a stroke of its own and ends exactly where the next begins.
// Moving a corner therefore means changing two points. The lower row is the upper one, 0.7 lower.
void aquarius(const Model& m) {
    token(m, {{{-0.9f, 0.15f}, {-0.5f, 0.6f}},
              {{-0.5f, 0.6f}, {-0.2f, 0.15f}},
              {{-0.2f, 0.15f}, {0.2f, 0.6f}},
              {{0.2f, 0.6f}, {0.5f, 0.15f}},
              {{0.5f, 0.15f}, {0.9f, 0.6f}},
              {{-0.9f, -0.55f}, {-0.5f, -0.1f}},
              {{-0.5f, -0.1f}, {-0.2f, -0.55f}},
              {{-0.2f, -0.55f}, {0.2f, -0.1f}},
              {{0.2f, -0.1f}, {0.5f, -0.55f}},
              {{0.5f, -0.55f}, {0.9f, -0.1f}}});
}
void pisces(const Model& m) {
    token(m, {{{-0.8f, 0.9f}, {-0.35f, 0.4f}, {-0.3f, 0}, {-0.35f, -0.4f}, {-0.8f, -0.9f}},
              {{0.8f, 0.9f}, {0.35f, 0.4f}, {0.3f, 0}, {0.35f, -0.4f}, {0.8f, -0.9f}},
              {{-0.8f, 0}, {0.8f, 0}}});
}

// `tag` is the number on its tag: null if it has no tag, "" if the number can't be read any more.
void key(const Model& m, const Material& metal, const char* tag) {
    // r is the radius by which all parts of the key are measured, and head the x of the middle of
    // its bow. In the spaces given in items(), the width decides: for 0.20 by 0.16, r is the
    // smaller of 0.028 and 0.064. The bow reaches 0.86 r + 0.17 r = 1.03 r to the left of head, so
    // the 1.2 r keeps it inside the space.
    const float w = m.width, y = m.height / 2, r = std::min(w * 0.14f, m.height * 0.4f),
                head = -w * 0.5f + r * 1.2f;
    m.ring({head, y, 0}, {0, 0, 1}, r * 0.86f, r * 0.17f, metal);
    // One small ring in each quarter of the bow. They reach 0.42 r + 0.3 r + 0.07 r = 0.79 r from
    // its middle, past the inner edge of the big ring at 0.69 r, so that all five hold together.
    for (float turn : {0.9f, 2.24f, 4.04f, 5.38f})
        m.ring({head + cosine(turn) * r * 0.42f, y + sine(turn) * r * 0.42f, 0}, {0, 0, 1},
               r * 0.3f, r * 0.07f, metal);
    m.rod({head + r, y, 0}, {w * 0.49f, y, 0}, r * 0.17f, metal);
    // Collars around the shaft, 1.25 r, 1.55 r and 2.45 r from the middle of the bow. Their axis
    // is x, the way the shaft runs, whereas the rings of the bow face the eye.
    for (float x : {0.0f, 0.3f, 1.2f})
        m.ring({head + r * (1.25f + x), y, 0}, {1, 0, 0}, r * 0.17f, r * 0.09f, metal);
    // s is the unit of the bit. The bit hangs 3.4 s, about one r, below the shaft and ends 1.3 s
    // to the right of 0.4 w. With r = 0.14 w that is at 0.455 w, before the shaft's own end at
    // 0.49 w.
    const float s = r * 0.3f;
    // The bit, with the cuts that make it fit one lock.
    m.plate({w * 0.4f, y, 0},
            {{-s * 1.8f, 0},
             {-s * 1.8f, -s * 3.4f},
             {-s * 0.9f, -s * 3.4f},
             {-s * 0.9f, -s * 2},
             {-s * 0.3f, -s * 2},
             {-s * 0.3f, -s * 3.4f},
             {s * 0.6f, -s * 3.4f},
             {s * 0.6f, -s * 2.5f},
             {s * 1.3f, -s * 2.5f},
             {s * 1.3f, 0}},
            r * 0.2f, metal);
    if (!tag) return;
    m.tube({{head - r * 0.8f, y - r * 0.3f, 0},
            {head - r * 0.2f, y - r * 1.35f, -r * 0.2f},
            {head + r * 1.1f, y - r * 1.25f, -r * 0.2f}},
           r * 0.035f, cloth({0.36f, 0.28f, 0.17f}));
    // The card hangs well below the bow, so a key with a tag needs a taller space. At 0.10 by
    // 0.08, where r is 0.014, its foot is put at 0.04 - 0.029 = 0.011. In the 0.045 of a key
    // without a tag, it would be at -0.006, below the space.
    const Model card = m.part(head + r * 2.1f, y - r * 2.05f, -r * 0.2f, r * 2.5f, r * 1.5f, 0.01f,
                              "", {0, 0, -8});
    // The paper starts a little behind the print, at 0.0005. If both lay at the same depth, they
    // would compete for the same place in the picture.
    card.box(0, 0, 0.0005f, card.width, card.height, r * 0.05f, paper());
    card.panel(0, 0, 0, card.width, card.height,
               printed(*tag ? prints::label(tag) : prints::wornLabel()));
}
void morgueKey(const Model& m) { key(m, steel(1.15f), nullptr); }
void dormKey(const Model& m) { key(m, brass(0.4f), ""); }
void hallKey(const Model& m) { key(m, brass(1.25f), nullptr); }
void darkKey(const Model& m) {
    // Copper, made brighter this close to the eye.
    const Vec copper = m.is("in hand") ? Vec{0.46f, 0.16f, 0.06f} : Vec{0.27f, 0.085f, 0.035f};
    key(m, {.color = copper, .shine = 0.66f, .isMetal = true}, nullptr);
}
void key10(const Model& m) { key(m, steel(0.95f), "10"); }
void key11(const Model& m) { key(m, steel(1.1f), "11"); }
void key12(const Model& m) { key(m, steel(0.75f), "12"); }

void plunger(const Model& m) {
    const float h = m.height, r = std::min(m.width * 0.48f, h * 0.2f);
    const Material old = rubber({0.036f, 0.033f, 0.032f});
    // An outline for lathe is a list of radius and height, turned around the upright axis. This
    // one starts at 0.2 h and is 0.8 h tall, so it ends exactly at the top. Its last point has
    // radius 0, which closes the end.
    m.lathe({0, h * 0.2f, 0},
            {{r * 0.15f, 0},
             {r * 0.13f, h * 0.5f},
             {r * 0.16f, h * 0.74f},
             {r * 0.19f, h * 0.77f},
             {r * 0.15f, h * 0.8f},
             {0, h * 0.8f}},
            paleWood());
    // The cup goes on up to 0.275 h, past the foot of the stick at 0.2 h, and narrows there to
    // 0.16 r, slightly more than the stick's own radius. So it grips the stick and hides where it
    // starts.
    m.lathe({},
            {{r * 0.9f, 0},
             {r, h * 0.012f},
             {r * 0.95f, h * 0.035f},
             {r * 0.88f, h * 0.05f},
             {r * 0.9f, h * 0.1f},
             {r * 0.75f, h * 0.155f},
             {r * 0.42f, h * 0.19f},
             {r * 0.26f, h * 0.2f},
             {r * 0.25f, h * 0.27f},
             {r * 0.16f, h * 0.275f}},
            old);
}

// A curved bar, with a flattened piece and a bright plate put on each end by bite. foot and hook
// are the first and last points of the tube, and bite needs the very same points, or its pieces
// would come off the bar.
void crowbar(const Model& m) {
    const Material metal = enamelled({0.30f, 0.035f, 0.025f});
    const float w = m.width, h = m.height, r = std::min(w * 0.024f, h * 0.09f);
    const Vec foot{-w * 0.41f, h * 0.14f, 0}, hook{w * 0.29f, h * 0.87f, 0};
    m.tube({foot,
            {-w * 0.3f, h * 0.2f, 0},
            {w * 0.1f, h * 0.46f, 0},
            {w * 0.34f, h * 0.62f, 0},
            {w * 0.44f, h * 0.76f, 0},
            {w * 0.42f, h * 0.91f, 0},
            {w * 0.35f, h * 0.95f, 0},
            hook},
           r, metal);
    // Both ends are beaten flat, and worn bright where they bite. `edge` outlines the bright part
    // in front of the bar's end, in radii of the bar: x along it, y across.
    const auto bite = [&](const Vec& end, const Vec& way, const std::vector<Flat>& edge) {
        // ahead is where the bar would go on beyond its end, and across is ahead turned by a
        // quarter circle in the picture plane. The bar has no z of its own here, so these two are
        // enough to place the outline.
        const Vec ahead = normalized(way), across{-ahead.y, ahead.x, 0};
        m.sheet(
            24, 8,
            [=](float u, float v) {
                // u runs around the bar and v along it, from 0.4 r inside its end to 2 r beyond.
                // On the way its round section becomes 1.5 times as wide and 0.45 times as deep.
                // At v = 0 both factors are 1, so that it fits the bar.
                const float t = u * 2 * pi, flat = smooth(0, 1, v);
                return end + ahead * (r * (2.4f * v - 0.4f)) +
                       across * (r * cosine(t) * mix(1, 1.5f, flat)) +
                       Vec{0, 0, r * sine(t) * mix(1, 0.45f, flat)};
            },
            metal);
        std::vector<Flat> outline;
        for (const Flat& p : edge) {
            // Turns a point from the bar's own directions into x and y. Both outlines start at 1.7
            // radii, before the flattened piece ends at 2, so that the steel overlaps the enamel.
            const Vec at = ahead * (p.x * r) + across * (p.y * r);
            outline.push_back({at.x, at.y});
        }
        m.plate(end, outline, r * 0.75f, steel(0.8f));
    };
    // The second argument is the end minus the tube's point next to it, so the tip follows the
    // bar's last stretch. If those points are changed in the tube, they have to be changed here
    // too.
    bite(foot, foot - Vec{-w * 0.3f, h * 0.2f, 0},
         {{1.7f, -1.4f}, {4, -1.6f}, {4, 1.6f}, {1.7f, 1.4f}});
    // The outline steps back from 4.6 to 2.6 radii in its middle. This notch makes a claw of two
    // prongs, while the other end is a plain chisel.
    bite(hook, hook - Vec{w * 0.35f, h * 0.95f, 0},
         {{1.7f, -1.4f},
          {4.4f, -1.7f},
          {4.6f, -0.9f},
          {2.6f, 0},
          {4.6f, 0.9f},
          {4.4f, 1.7f},
          {1.7f, 1.4f}});
}

// Two different knives that share only their scale and the chrome of the blade. The weapon is
// built in the first branch, which returns; what comes after it is the table knife. Both point to
// the right, with the grip on the left.
void knife(const Model& m, const Material& grip, bool isWeapon) {
    // s is the unit across the knife. combatKnife, at 0.32 by 0.07, gets the smaller of 0.021 and
    // 0.024; tableKnife, at 0.22 by 0.03, the smaller of 0.009 and 0.0099. In a higher space the
    // width decides, so that the knife doesn't become too stout.
    const float w = m.width, y = m.height / 2,
                s = std::min(m.height * 0.3f, w * (isWeapon ? 0.075f : 0.045f));
    const Material blade = chrome(1.1f);
    if (isWeapon) {
        m.plate({0, y, 0},
                {{-w * 0.13f, -s * 0.8f},
                 {w * 0.3f, -s * 0.85f},
                 {w * 0.42f, -s * 0.5f},
                 {w * 0.5f, s * 0.25f},
                 {w * 0.36f, s * 0.1f},
                 {w * 0.26f, s * 0.6f},
                 {-w * 0.13f, s * 0.6f}},
                s * 0.16f, blade);
        m.box(w * 0.05f, y - s * 0.1f, -s * 0.09f, w * 0.28f, s * 0.16f, s * 0.02f, steel(0.4f));
        m.plate({-w * 0.135f, y, 0},
                {{-w * 0.012f, -s * 1.3f},
                 {w * 0.012f, -s * 1.3f},
                 {w * 0.012f, s * 1.2f},
                 {-w * 0.012f, s * 1.2f}},
                s * 0.7f, steel(0.5f));
        // Seven grip rings, each 0.044 w long and 0.0485 w from the next, which leaves a groove of
        // 0.0045 w between them. The last one ends at 0.481 w, inside the pommel around 0.485 w.
        for (int i = 0; i < 7; ++i)  // the first one touches the guard
            m.rod({-w * (0.146f + 0.0485f * static_cast<float>(i)), y, 0},
                  {-w * (0.19f + 0.0485f * static_cast<float>(i)), y, 0}, s * 0.62f, grip);
        m.ball(-w * 0.485f, y, 0, w * 0.03f, s * 1.3f, s * 1.1f, steel(0.5f));
        // Blood has run along the edge, to the point.
        m.sheet(
            40, 3,
            [=](float u, float v) {
                // x is a share of the width, from 0.16 to 0.48. edge and back retrace the lower
                // and upper outline of the blade above, piece by piece with the same corners at
                // 0.3, 0.42, 0.26 and 0.36. If the plate's outline changes, they must change with
                // it, or the blood leaves the steel.
                const float x = 0.16f + 0.32f * u,
                            edge = x < 0.3f    ? mix(-0.83f, -0.85f, (x + 0.12f) / 0.42f)
                                   : x < 0.42f ? mix(-0.85f, -0.5f, (x - 0.3f) / 0.12f)
                                               : mix(-0.5f, 0.25f, (x - 0.42f) / 0.08f),
                            back = x < 0.36f ? mix(0.6f, 0.1f, std::max(0.0f, (x - 0.26f) * 10))
                                             : mix(0.1f, 0.25f, (x - 0.36f) / 0.14f),
                            high = smooth(0, 0.3f, u) * smooth(1, 0.7f, u) *
                                   (0.25f + 0.9f * clouds(u * 7, 1));
                // The stain's height is capped by the room between edge and back, less 0.1, so
                // that it can't run over the back where the blade narrows to its point. high
                // itself fades to nothing at both ends of the stain.
                return Vec{w * x, y + s * (edge + 0.03f + std::min(high, back - edge - 0.1f) * v),
                           -s * 0.085f};
            },
            blood());
        return;
    }
    m.plate({0, y, 0},
            {{-w * 0.02f, -s * 0.6f},
             {w * 0.38f, -s * 0.75f},
             {w * 0.44f, -s * 0.72f},
             {w * 0.475f, -s * 0.55f},
             {w * 0.495f, -s * 0.25f},
             {w * 0.5f, s * 0.05f},
             {w * 0.495f, s * 0.3f},
             {w * 0.475f, s * 0.5f},
             {w * 0.44f, s * 0.6f},
             {-w * 0.02f, s * 0.5f}},
            s * 0.12f, blade);
    m.tube({{w * 0.004f, y, 0}, {-w * 0.12f, y, 0}, {-w * 0.3f, y, 0}, {-w * 0.49f, y, 0}},
           s * 0.4f, grip, 1.25f);
    // Covers the joint: the blade begins at -0.02 w and the grip at 0.004 w, so they overlap right
    // where this collar sits.
    m.ball(-w * 0.008f, y, 0, w * 0.03f, s * 1.25f, s, steel());
}
void combatKnife(const Model& m) { knife(m, rubber({0.035f, 0.045f, 0.03f}), true); }
void tableKnife(const Model& m) { knife(m, chrome(0.9f), false); }

// Handle, palm and four tines are separate shapes, all bent by the same curve, rise. x is given in
// shares of the width; s is the unit across.
void fork(const Model& m) {
    const float w = m.width, y = m.height / 2, s = std::min(m.height * 0.25f, w * 0.05f);
    const Material silver = satin(0.8f);
    // Its neck and the tips of its tines rise from what it lies on. If it were flat, all of it
    // would catch a lamp at once and be nothing but white.
    const auto rise = [=](float x) { return -1.1f * s * power(std::abs(x - 0.31f) / 0.19f, 2); };
    // rise is 0 at x = 0.31 and -1.1 s, towards the eye, at 0.12 and 0.50. The handle ends at
    // 0.17, where rise gives about -0.6 s; with the 0.3 s added it passes just behind the palm,
    // which begins at 0.15.
    m.tube({{-w * 0.49f, y, 0},
            {-w * 0.3f, y, 0},
            {0, y, -s * 0.6f},
            {w * 0.17f, y, rise(0.17f) + 0.3f * s}},
           s * 0.42f, silver, 0.6f);
    m.sheet(
        12, 16,
        [=](float u, float v) {
            const float x = mix(0.15f, 0.315f, v), across = 2 * u - 1,
                        wide = s * mix(0.24f, 1, smooth(0, 0.6f, v));
            // The palm's sides curl towards the eye by up to 0.3 s. The curl grows with v, so
            // there is none at the neck and all of it where the tines begin.
            return Vec{w * x, y + across * wide, rise(x) - 0.3f * s * across * across * v};
        },
        silver);
    for (float i : {-1.0f, -0.333f, 0.333f, 1.0f}) {
        std::vector<Vec> tine;
        // The tines start at 0.30, before the palm ends at 0.315. That first point is pushed back
        // by 0.2 s, which hides the start of each tine behind the palm. The term with i * i lifts
        // the outer tines like the palm's curled sides.
        for (float x : {0.30f, 0.35f, 0.40f, 0.45f, 0.49f})
            tine.push_back({w * x, y + i * s * 0.84f,
                            rise(x) - 0.25f * s * i * i + (x < 0.33f ? 0.2f * s : 0)});
        m.tube(tine, s * 0.17f, silver, 0.5f);
    }
}

void spoon(const Model& m) {
    const float w = m.width, y = m.height / 2, s = std::min(m.height * 0.3f, w * 0.06f);
    const Material silver = chrome();
    m.tube({{-w * 0.49f, y, 0}, {-w * 0.3f, y, 0}, {0, y, 0}, {w * 0.23f, y, 0.35f * s}}, s * 0.36f,
           silver, 0.6f);
    m.sheet(
        90, 8,
        [=](float u, float v) {
            // egg makes the bowl wider towards its tip than towards the handle: at 60 degrees from
            // the tip the factor is 1.06, at 120 degrees it is 0.94.
            const float t = u * 2 * pi, egg = 1 + 0.12f * cosine(t);
            // v runs from the middle of the bowl to its rim. The middle lies 0.25 s back and the
            // rim 0.2 s forward, so the bowl is hollow on the side of the eye.
            return Vec{w * 0.35f + cosine(t) * w * 0.145f * v, y + sine(t) * s * 1.2f * v * egg,
                       s * 0.45f * (1 - v * v) - s * 0.2f};
        },
        satin());
    // A narrow band from 0.95 to 1.03 of the bowl's size covers its bare edge. It repeats the egg
    // shape of the bowl, and the two must stay alike. It reaches 0.35 w + 0.149 w, just short of
    // 0.5 w.
    m.sheet(
        90, 2,
        [=](float u, float v) {
            const float t = u * 2 * pi, egg = 1 + 0.12f * cosine(t), out = 0.95f + 0.08f * v;
            return Vec{w * 0.35f + cosine(t) * w * 0.145f * out, y + sine(t) * s * 1.2f * out * egg,
                       -s * 0.22f + 0.1f * s * v};
        },
        silver);
}

// Built lying down and then turned, so within flat the y axis points to the eye. Everything that
// lies on the plate has to be slightly higher in y than the porcelain beneath it.
void plate(const Model& m) {
    const float r = std::min(m.width, m.height) * 0.49f;
    const Model flat = m.part(0, m.height / 2, 0, 1, 1, 1, "", {0, -90, 0});  // its face to the eye
    flat.lathe({},
               {{r * 0.98f, 0},
                {r, r * 0.01f},
                {r * 0.98f, r * 0.015f},
                {r * 0.7f, -r * 0.07f},
                {r * 0.58f, -r * 0.12f},
                {0, -r * 0.12f}},
               porcelain());
    // Two painted lines. Their heights are read off the slope from (0.98 r, 0.015 r) to (0.7 r,
    // -0.07 r): at 0.75 r it is at -0.055 r, and at 0.93 r just about at 0. A change to the
    // outline moves the surface away from them.
    for (float out : {0.93f, 0.75f})
        flat.ring({0, out > 0.9f ? -r * 0.001f : -r * 0.055f, 0}, {0, 1, 0}, r * out, r * 0.009f,
                  paint({0.05f, 0.09f, 0.22f}, 0.6f));
    if (m.is("clean")) return;
    // What has dried on it: some sauce, and the track of a fork through it.
    const Material sauce{{0.13f, 0.012f, 0.008f}, Pattern::liquid, 1, 0.55f};
    const auto smear = [&](float from, float to, float out, float wide) {
        flat.sheet(
            50, 6,
            [=](float u, float v) {
                // end is 0 at both ends of the smear and 1 in its middle, so the smear tapers off.
                // The low power keeps it broad for most of its length: a tenth of the way in, it
                // already has two thirds of its width.
                const float turn = mix(from, to, u), end = power(4 * u * (1 - u), 0.4f),
                            far = r * (out + wide * end * (v - 0.5f) *
                                                 (0.2f + 1.6f * clouds(u * 6, out * 40)));
                // This is 0.003 r above the flat bottom at -0.12 r. That bottom reaches out to
                // 0.58 r; farther out the plate rises, and a smear at this height would sink into
                // it.
                return Vec{cosine(turn) * far, -0.117f * r, sine(turn) * far};
            },
            sauce);
    };
    smear(1.9f, 2.9f, 0.42f, 0.09f);
    // One track for each of four tines, 0.042 r apart and each 0.022 r wide, so that the plate
    // shows between them. Each begins 0.11 further round than the last, as if the fork had been
    // set down aslant.
    for (int i = 0; i < 4; ++i) {
        const float aside = static_cast<float>(i);
        smear(0.35f + 0.11f * aside, 2.2f, 0.36f + 0.042f * aside, 0.022f);
    }
    Dice dice(8);
    for (int i = 0; i < 14; ++i) {
        // Each crumb draws its direction, its distance and its size, in this order. The draws come
        // from one row of numbers, so one more or one less changes every crumb after it.
        const float turn = dice(2.6f, 5.6f), far = r * dice(0.1f, 0.6f),
                    size = r * dice(0.015f, 0.04f);
        flat.ball(cosine(turn) * far, -0.117f * r, sine(turn) * far, size, size * 0.6f, size,
                  {{0.34f, 0.20f, 0.09f}, Pattern::plain});
    }
}

// What one sees of a wineglass is mostly its rims, where one looks along the glass. On a pale
// cloth, its stem must be darker than what lies behind it.
void wineGlass(const Model& m) {
    // The space's width or height limits the bowl, whichever is tighter. Foot, stem and bowl are
    // three outlines in two kinds of glass; each begins with the point on which the one before
    // ended, and those pairs must stay equal.
    const float h = m.height, r = std::min(m.width * 0.48f, h * 0.2f), lip = r * 0.85f;
    const Material clear = glass({0.5f, 0.55f, 0.55f}, 0.72f),
                   thick = glass({0.33f, 0.37f, 0.37f}, 0.4f);
    m.lathe({}, {{0, 0}, {r * 0.85f, 0}, {r * 0.86f, h * 0.008f}, {r * 0.12f, h * 0.035f}}, clear);
    m.lathe({},
            {{r * 0.12f, h * 0.035f},
             {r * 0.1f, h * 0.1f},
             {r * 0.1f, h * 0.42f},
             {r * 0.16f, h * 0.455f}},
            thick);
    m.lathe({},
            {{r * 0.16f, h * 0.455f},
             {r * 0.46f, h * 0.487f},
             {r * 0.72f, h * 0.53f},
             {r * 0.9f, h * 0.59f},
             {r * 0.99f, h * 0.66f},
             {r, h * 0.72f},
             {r * 0.97f, h * 0.83f},
             {r * 0.91f, h * 0.92f},
             {lip, h}},
            clear);
    m.ring({0, h, 0}, {0, 1, 0}, lip, r * 0.03f, thick);
    m.ring({0, h * 0.006f, 0}, {0, 1, 0}, r * 0.85f, r * 0.03f, thick);
    if (!m.is("full")) return;
    // The wine has an outline of its own, a little inside the bowl's: at 0.532 h its radius is
    // 0.69 r, where the bowl has about 0.72 r. It ends with a flat surface at 0.647 h.
    m.lathe({0, h * 0.475f, 0},
            {{0, 0},
             {r * 0.42f, h * 0.014f},
             {r * 0.69f, h * 0.057f},
             {r * 0.87f, h * 0.117f},
             {r * 0.94f, h * 0.17f},
             {0, h * 0.172f}},
            {{0.075f, 0.006f, 0.010f}, Pattern::liquid, 1, 0.85f});
}

void mug(const Model& m) {
    // The mug is centred in height and moved left by 0.2 r to make room for the handle, which
    // reaches 1.6 r from its axis. At 0.12 by 0.10, r is 0.042, so the handle ends at 1.4 r =
    // 0.059, just within the half width of 0.06.
    const float r = std::min(m.width * 0.4f, m.height * 0.42f),
                h = std::min(m.height * 0.98f, r * 2.3f), y = (m.height - h) / 2, x = -r * 0.2f;
    const Material clay = porcelain(0.95f);
    // Shown alone, it is tilted so that one sees into it.
    const bool isAlone = m.scene.size() == 0;
    // The mug counts as alone if nothing has been put into the scene yet, as when ItemPictures.cpp
    // builds it into a new Scene. So the size has to be read before the first shape of the mug is
    // added.
    const Model cup = m.part(x, y, 0, 1, 1, 1, "", {0, isAlone ? -28.0f : -7.0f, 0});
    // One outline goes up the outside, over the rim at h and down the inside to a floor at 0.2 h.
    // That gives the wall its thickness, and one can look into it.
    cup.lathe({},
              {{r * 0.85f, 0},
               {r * 0.95f, h * 0.03f},
               {r * 0.95f, h * 0.97f},
               {r * 0.92f, h},
               {r * 0.87f, h * 0.97f},
               {r * 0.86f, h * 0.2f},
               {0, h * 0.2f}},
              clay, 48);
    cup.tube({{r * 0.9f, h * 0.8f, 0},
              {r * 1.42f, h * 0.78f, 0},
              {r * 1.5f, h * 0.45f, 0},
              {r * 1.2f, h * 0.22f, 0},
              {r * 0.9f, h * 0.2f, 0}},
             r * 0.1f, clay);
    // The blue band wraps around the rim on both sides. It is 0.01 r wider than the clay outside
    // and slightly narrower than it inside, so that it covers the clay in both places.
    cup.lathe({},
              {{r * 0.95f, h * 0.925f},
               {r * 0.96f, h * 0.93f},
               {r * 0.96f, h * 0.97f},
               {r * 0.92f, h * 1.01f},
               {r * 0.86f, h * 0.99f},
               {r * 0.85f, h * 0.94f}},
              paint({0.05f, 0.13f, 0.30f}, 0.75f), 48);
    // From here on, only what the stronger tilt lets one see. The stain has a radius of 0.858 r
    // because the inner wall runs from 0.86 r to 0.87 r: it has to be a little nearer to the axis
    // to show.
    if (!isAlone) return;
    // What was in it has dried, and left a ring.
    cup.lathe({}, {{r * 0.858f, h * 0.4f}, {r * 0.858f, h * 0.8f}}, paint({0.30f, 0.19f, 0.10f}),
              48);
    cup.lathe({}, {{r * 0.858f, h * 0.8f}, {r * 0.858f, h * 0.815f}}, paint({0.12f, 0.06f, 0.03f}),
              48);
}

// Diamonds, woven so finely that only every few threads can be told apart.
prints::Print wovenDiamonds() {
    // The picture is painted at the first call and kept; later calls return the same print. The
    // language makes sure that this happens once, even if several threads ask for it together.
    static const prints::Print print = [] {
        Canvas c(800, 600);
        c.paint([](double px, double py) {
            const auto x = static_cast<float>(px), y = static_cast<float>(py);
            const auto toMiddle = [](float at) { return std::abs(at - std::floor(at) - 0.5f) * 2; };
            // toMiddle is 0 in the middle of a cell of 200 pixels and 1 at its border, so diamond
            // runs from 0 in the middle to 2 at the corners. figure is light for a small diamond
            // in the middle, a line around 0.72 and small diamonds at the corners. Pixel (100,
            // 100) gives 0 and is light, (0, 0) gives 2 and is light, and (100, 0) gives 1 and is
            // ground.
            const float diamond = toMiddle(x / 200) + toMiddle(y / 200),
                        figure = std::max({smooth(0.07f, 0.04f, std::abs(diamond - 0.72f)),
                                           smooth(0.34f, 0.30f, diamond),
                                           smooth(0.22f, 0.18f, 2 - diamond)}),
                        tone = (0.97f + 0.05f * sine(x * pi / 3) * sine(y * pi / 3)) *
                               (0.86f + 0.26f * clouds(x / 130, y / 130));
            // figure chooses between the colour of the ground and that of the pattern, and tone
            // darkens both alike. In tone, the sines repeat every 6 pixels for the threads, and
            // the clouds make larger worn patches.
            return Ink{tone * mix(0.50f, 0.62f, figure), tone * mix(0.21f, 0.42f, figure),
                       tone * mix(0.18f, 0.32f, figure)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return print;
}

// Spread out on a table; in the hand it is folded.
void placemat(const Model& m) {
    const float w = m.width, h = m.height;
    const Material pattern = printed(wovenDiamonds(), 0);
    // Adds 34 threads along one side. The sign of x decides which way they point, so x must be the
    // side's place counted from the middle. Dividing by 33 puts the first and last thread exactly
    // on from and to.
    const auto fringe = [&](const Model& at, float x, float from, float to, float z) {
        for (int i = 0; i < 34; ++i) {
            const float y = mix(from, to, static_cast<float>(i) / 33),
                        out = (x < 0 ? -1.0f : 1.0f) * w * 0.035f;
            at.rod({x, y, z}, {x + out, y - 0.004f * h, z}, h * 0.006f,
                   cloth({0.40f, 0.32f, 0.2f}));
        }
    };
    if (m.is("in hand")) {
        // Folded along its middle, and once more, as if just taken from a shelf.
        const Model held = m.part(0, h * 0.2f, 0, w, h, 0.01f, "", {-10, 38, -5});
        const float wide = w * 0.8f, high = h * 0.62f, thick = h * 0.045f;
        // Four layers, one behind the other. Each has its own small shift in height, less, and its
        // own phase in the sine below, so that their edges don't coincide.
        for (int i = 0; i < 4; ++i) {
            const float z = thick * static_cast<float>(i), less = 0.012f * h * noiseAt(i, 3);
            const auto layer = [=](float u, float v) {
                // Looser towards its corners, and round where it folds over.
                const float loose = power(std::abs(2 * u - 1), 4) * v;
                // loose counts only near the two upper corners, which sag by up to 0.03 h. The
                // squared term bends the lowest ninth of a layer back by half a thickness at the
                // fold, and is 0 from v = 1/9 upwards.
                return Vec{(u - 0.5f) * wide, less + high * v - 0.03f * h * loose,
                           z + thick * (0.5f * power(1 - std::min(1.0f, 9 * v), 2) +
                                        0.35f * sine(u * 5 + static_cast<float>(i)) * v)};
            };
            held.sheet(30, 24, layer, pattern);
            // Layers 0 and 1, and 2 and 3, are joined by a fold. At its foot a layer lies at z +
            // 0.5 thick and the next at z + 1.5 thick; adding half a thickness puts the tube
            // midway between them.
            if (i % 2 == 0)
                held.tube(
                    {layer(0, 0) + Vec{0, 0, thick / 2}, layer(0.5f, 0) + Vec{0, 0, thick / 2},
                     layer(1, 0) + Vec{0, 0, thick / 2}},
                    thick * 0.8f, {{0.27f, 0.06f, 0.045f}, Pattern::cloth});
            for (const float x : {-0.5f, 0.5f})
                fringe(held, x * wide, less + 0.03f * high, less + 0.93f * high, z);
        }
        // What follows is the mat lying open. Nothing of the folded one may be built along with
        // it.
        return;
    }
    const Model lying = m.part(0, 0, 0, w, h, 0.01f, "", {0, 0, -4});
    lying.sheet(
        24, 16,
        [=](float u, float v) {
            return Vec{(u - 0.5f) * w * 0.94f, h * (0.08f + 0.84f * v),
                       0.003f * w * sine(u * 7) * sine(v * 5)};
        },
        pattern);
    // The cloth ends at 0.47 w, so threads that start at 0.465 w are rooted in it. With their
    // length of 0.035 w they end at 0.5 w, the border of the space, before the slight turn.
    for (float side : {-1.0f, 1.0f}) fringe(lying, side * w * 0.465f, 0.09f * h, 0.91f * h, 0);
}

void disk(const Model& m) {
    const float s = std::min(m.width, m.height) * 0.98f, y = (m.height - s) / 2;
    // All six disks share this builder, so the number is taken from the state. "disk3" gives the
    // digit at position 4, hence "3". A state without a digit from 1 to 6 gets the label "1".
    const size_t digit = m.state.find_first_of("123456");
    const std::string number = digit == std::string::npos ? "1" : m.state.substr(digit, 1);
    // The outline is a square with one corner cut off: at the upper right it goes from (s / 2,
    // 0.44 s) to (0.44 s, s / 2) instead of through the corner.
    m.plate({0, y + s / 2, 0.02f * s},
            {{-s / 2, -s / 2},
             {s / 2, -s / 2},
             {s / 2, s * 0.44f},
             {s * 0.44f, s / 2},
             {-s / 2, s / 2}},
            s * 0.045f, paint({0.025f, 0.03f, 0.05f}, 0.35f));
    m.box(s * 0.02f, y + s * 0.66f, -0.008f * s, s * 0.52f, s * 0.33f, s * 0.012f, steel(1.1f));
    // The dark slot in the shutter is only a box in front of it, at -0.011 s against -0.008 s.
    // Nothing is really cut out.
    m.box(s * 0.12f, y + s * 0.70f, -0.011f * s, s * 0.12f, s * 0.24f, s * 0.008f, nothing());
    m.panel(0, y + s * 0.04f, -0.005f * s, s * 0.8f, s * 0.54f, printed(prints::label(number)));
}

// A photograph, whole or one of its four pieces.
void photograph(const Model& m, int piece) {
    // piece is -1 for the whole picture. Otherwise an even number is a left piece and an odd one a
    // right piece, and piece / 2 is 0 for the upper row and 1 for the lower one. So 0 is top left,
    // 2 bottom left and 3 bottom right.
    const float w = m.width * 0.97f, h = m.height * 0.97f;
    // Each piece lies at another angle: -5 degrees for piece 0, 5 for piece 2 and 10 for piece 3.
    // The whole picture is turned by 2.
    const Model lying = m.part(0, m.height * 0.015f, 0, w, h, 0.01f, "",
                               {0, 0, piece < 0 ? 2.0f : 5.0f * static_cast<float>(piece - 1)});
    const Material front = printed(prints::family(piece), 0.45f);
    lying.sheet(
        12, 12,
        [=](float u, float v) {
            // Torn where the other pieces were.
            const float ragged = 0.05f * (clouds(u * 4, v * 4) - 0.5f),
                        inX = piece < 0        ? 0
                              : piece % 2 == 0 ? u * u * ragged
                                               : (1 - u) * ragged,
                        inY = piece < 0        ? 0
                              : piece / 2 == 0 ? (1 - v) * ragged
                                               : v * ragged;
            // inX and inY move only the sides that were torn. For a left piece the shift grows
            // with u * u towards its right side, for an upper one with 1 - v towards its foot,
            // while the outer borders stay straight. The rest bends the paper slightly.
            return Vec{(u - 0.5f + inX) * w, (v + inY) * h,
                       0.03f * w * (u - 0.5f) * (u - 0.5f) + 0.01f * w * sine(v * 4)};
        },
        front);
}
void picFull(const Model& m) { photograph(m, -1); }
void picTopLeft(const Model& m) { photograph(m, 0); }
void picBottLeft(const Model& m) { photograph(m, 2); }
void picBottRight(const Model& m) { photograph(m, 3); }
void familyPicture(const Model& m) {
    const float w = m.width, h = m.height, border = std::min(w, h) * 0.1f;
    m.panel(0, border, 0, w - 2 * border, h - 2 * border,
            printed(prints::parentsAndChild(), 0.35f));
    for (float side : {-1.0f, 1.0f})
        m.box(side * (w - border) / 2, 0, -border * 0.35f, border, h, border * 0.5f,
              darkWood(2.2f));
    for (float y : {0.0f, h - border})
        m.box(0, y, -border * 0.35f, w, border, border * 0.5f, darkWood(2.2f));
    // Its glass has broken.
    Dice dice(8);
    // The point where the glass was hit, from which all cracks start. Its z puts the cracks a
    // little in front of the picture, which lies at 0.
    const Vec hit{w * 0.16f, h * 0.6f, -border * 0.06f};
    for (int i = 0; i < 7; ++i) {
        // Values in braces are worked out from left to right, so x is drawn before y each time.
        // With round brackets the order would be open, and the cracks could differ between
        // compilers.
        const Vec end{dice(-0.4f, 0.4f) * w, h * dice(0.1f, 0.9f), hit.z},
            bend{dice(-0.02f, 0.02f) * w, dice(-0.02f, 0.02f) * w, 0};
        // bend is added at 0.4 of the way and taken off at 0.7, which gives each crack a slight S
        // instead of a straight line.
        m.tube({hit, mix(hit, end, 0.4f) + bend, mix(hit, end, 0.7f) - bend, end}, w * 0.0014f,
               paint({0.5f, 0.52f, 0.5f}, 0.9f), 0.2f);
    }
}

// The emblem, or one of the four shards that it broke into.
void emblemPart(const Model& m, float from, float to) {
    // Builds the sector from one angle to another, in radians and counted against the clock from
    // the right. The front, the outer edge, the broken sides and the rim all take their points
    // from at, so they meet even where the break is ragged.
    const float turnSize = to - from, middle = (from + to) / 2;
    const bool isWhole = turnSize > 6;
    // A shard is a quarter of the circle, and by itself would lie off to one side. It is moved
    // back by 0.7 r along its middle direction: for shard1 that is 0.495 r in x and in y, so its
    // extent from 0 to r becomes -0.495 r to 0.505 r. This is why r can be nearly the full side
    // here, but only half of it for the whole emblem.
    const float r = std::min(m.width, m.height) * (isWhole ? 0.49f : 0.94f);
    const Vec shift{isWhole ? 0 : -cosine(middle) * r * 0.7f,
                    m.height / 2 - (isWhole ? 0 : sine(middle) * r * 0.7f), 0};
    const auto image = prints::crest();
    const int columns = isWhole ? 64 : 24;
    auto at = [=](float u, float v, float z) {
        // The break is ragged.
        const float ragged = isWhole ? 0 : 0.10f * (clouds(v * 3, from + u) - 0.5f);
        // The last factor is 1 at u = 0 and u = 1 and 0 in between, so the raggedness moves the
        // two broken sides and leaves the middle of the crest undistorted.
        const float turn = mix(from, to, u) + ragged * (u < 0.5f ? 1 - 2 * u : 2 * u - 1);
        return shift + Vec{cosine(turn) * r * v, sine(turn) * r * v, z};
    };
    // Made of small squares of the crest, so that each shard shows its own part.
    const int rows = 10;
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const float u1 = static_cast<float>(column) / static_cast<float>(columns),
                        u2 = static_cast<float>(column + 1) / static_cast<float>(columns),
                        v1 = static_cast<float>(row) / rows,
                        v2 = static_cast<float>(row + 1) / rows;
            // The picture is always laid over the square of the full circle, 2 r wide and starting
            // at shift - (r, r), even if only a quarter is built. In the innermost row v1 is 0, so
            // two of the four corners fall together in the middle.
            m.mapped({at(u1, v1, 0), at(u2, v1, 0), at(u2, v2, 0), at(u1, v2, 0)},
                     shift - Vec{r, r, 0}, 2 * r, printed(image, 0.5f));
        }
    }
    m.sheet(
        columns, 1, [=](float u, float v) { return at(u, 1, v * r * 0.14f); }, brass(0.8f));
    // The two broken sides get a stone surface as deep as the brass edge. A whole emblem has no
    // such sides, as its u = 0 and u = 1 are the same place.
    for (float u : {0.0f, 1.0f}) {
        if (!isWhole)
            m.sheet(
                10, 1, [=](float a, float v) { return at(u, a, v * r * 0.14f); },
                stone({0.2f, 0.26f, 0.22f}));
    }
    m.tube(
        [&] {
            // isWhole counts as 1 in the loop's limit. With 24 columns a shard runs to i = 12,
            // which is u = 1 exactly. With 64 columns the whole one runs to i = 33, which is u =
            // 1.03 and so a little past its start.
            std::vector<Vec> points;
            // The ends of a whole one's rim overlap, or one would see a gap.
            for (int i = 0; i <= columns / 2 + isWhole; ++i)
                points.push_back(
                    at(2 * static_cast<float>(i) / static_cast<float>(columns), 0.985f, 0));
            return points;
        }(),
        r * 0.035f, brass());
}
void emblem(const Model& m) { emblemPart(m, 0, 2 * pi); }
void shard1(const Model& m) { emblemPart(m, 0, pi / 2); }
void shard2(const Model& m) { emblemPart(m, pi / 2, pi); }
void shard3(const Model& m) { emblemPart(m, pi, pi * 1.5f); }
void shard4(const Model& m) { emblemPart(m, pi * 1.5f, 2 * pi); }

void oilCan(const Model& m) {
    const float h = m.height, r = std::min(m.width * 0.4f, h * 0.3f), x = -m.width * 0.06f;
    const Material tin = enamelled({0.46f, 0.26f, 0.04f});
    m.lathe({x, 0, 0},
            {{r * 0.97f, 0},
             {r, h * 0.015f},
             {r * 0.95f, h * 0.03f},
             {r * 0.95f, h * 0.36f},
             {r, h * 0.38f},
             {r * 0.9f, h * 0.42f},
             {r * 0.34f, h * 0.58f},
             {r * 0.26f, h * 0.62f},
             {r * 0.26f, h * 0.67f},
             {0, h * 0.68f}},
            tin);
    // The spout starts at 0.66 h, inside the collar that closes at 0.68 h, so its open end can't
    // be seen. The last ball is a drop at its mouth and has to move along with the spout's last
    // point.
    m.tube({{x, h * 0.66f, 0},
            {x + r * 0.25f, h * 0.8f, 0},
            {x + r * 0.75f, h * 0.9f, 0},
            {x + r * 1.25f, h * 0.985f, 0}},
           r * 0.1f, brass(0.8f), 0.45f);
    m.tube({{x - r * 0.3f, h * 0.56f, 0},
            {x - r * 1.2f, h * 0.6f, 0},
            {x - r * 1.25f, h * 0.3f, 0},
            {x - r * 0.9f, h * 0.16f, 0}},
           r * 0.065f, tin);
    m.ball(x + r * 1.27f, h * 0.96f, 0, r * 0.09f, r * 0.18f, r * 0.09f,
           paint({0.02f, 0.014f, 0.008f}, 0.95f));
}

void gasCan(const Model& m) {
    const Material red = enamelled({0.34f, 0.028f, 0.02f}, 0.45f);
    // The can is at most 0.78 times as wide as the space is high, so that a wide space doesn't
    // stretch it. The body takes 0.82 h; the rest is for the three handles and the cap on top.
    const float w = std::min(m.width * 0.95f, m.height * 0.78f), h = m.height, body = h * 0.82f,
                d = w * 0.36f;
    const Model turned = m.part(0, 0, 0, w, h, d, "", {16, 0, 0});
    turned.box(0, 0, 0, w * 0.92f, body, d, red);
    // Two bars through the middle of the front, turned by 41 degrees either way, make the cross.
    // They start at the surface of the body, so they stand out from it only slightly.
    for (float sign : {-1.0f, 1.0f})
        turned.turned({0, body / 2, 0}, {w * 0.95f, h * 0.045f, d * 0.06f}, {0, 0, sign * 41}, red);
    turned.box(0, body * 0.05f, -d * 0.02f, w * 0.82f, h * 0.03f, d * 0.05f, red);
    turned.box(0, body * 0.9f, -d * 0.02f, w * 0.82f, h * 0.03f, d * 0.05f, red);
    turned.rod({w * 0.33f, body * 0.98f, d / 2}, {w * 0.38f, h * 0.98f, d / 2}, w * 0.055f,
               iron(1.8f));
    for (float z : {0.25f, 0.5f, 0.75f})
        turned.tube({{-w * 0.36f, body, z * d},
                     {-w * 0.32f, body + h * 0.1f, z * d},
                     {w * 0.02f, body + h * 0.1f, z * d},
                     {w * 0.08f, body, z * d}},
                    w * 0.022f, red);
}

void cameraItem(const Model& m) {
    // The camera's height follows from its width. With w at most 1.25 times the space's height, h
    // is at most 0.78 * 1.25 = 0.975 of it. In 0.16 by 0.13 the width decides: w is 0.154 and h
    // 0.12.
    const float w = std::min(m.width * 0.96f, m.height * 1.25f), h = w * 0.78f,
                y = (m.height - h) / 2;
    const Model body = m.part(0, y, w * 0.2f, w, h, w * 0.4f, "", {-14, -6, 0});
    const Material dark = leather({0.035f, 0.034f, 0.036f}),
                   pale = paint({0.50f, 0.47f, 0.38f}, 0.4f);
    body.box(0, 0, -w * 0.08f, w, h * 0.34f, w * 0.42f, dark);
    body.box(0, h * 0.3f, 0, w * 0.97f, h * 0.6f, w * 0.3f, pale);
    body.box(0, h * 0.02f, -w * 0.085f, w * 0.8f, h * 0.06f, w * 0.02f, nothing());
    body.rod({0, h * 0.58f, -w * 0.12f}, {0, h * 0.58f, 0}, h * 0.24f, dark);
    body.ring({0, h * 0.58f, -w * 0.12f}, {0, 0, 1}, h * 0.2f, h * 0.03f, chrome(0.8f));
    body.rod({0, h * 0.58f, -w * 0.125f}, {0, h * 0.58f, -w * 0.1f}, h * 0.16f,
             paint({0.02f, 0.025f, 0.04f}, 1));
    body.box(-w * 0.34f, h * 0.7f, -w * 0.02f, w * 0.2f, h * 0.16f, w * 0.03f,
             paint({0.7f, 0.7f, 0.62f}, 0.9f));
    body.box(w * 0.34f, h * 0.72f, -w * 0.02f, w * 0.14f, h * 0.13f, w * 0.03f,
             paint({0.02f, 0.025f, 0.03f}, 1));
    body.rod({w * 0.34f, h * 0.45f, -w * 0.03f}, {w * 0.34f, h * 0.45f, 0}, h * 0.055f,
             paint({0.42f, 0.025f, 0.02f}, 0.6f));
    // The flash is ribbed, the viewfinder has a frame, and screws hold it all together.
    for (int i = 0; i < 9; ++i) {
        // The nine ribs run from -0.43 w to -0.25 w. The flash reaches from -0.44 w to -0.24 w, so
        // they stay on it; i counts from left to right.
        const float x = -w * (0.43f - 0.0225f * static_cast<float>(i));
        body.rod({x, h * 0.715f, -w * 0.02f}, {x, h * 0.845f, -w * 0.02f}, w * 0.004f,
                 paint({0.4f, 0.4f, 0.36f}, 0.9f));
    }
    // The frame is larger than the viewfinder but lies behind it, at -0.012 w against -0.02 w, so
    // that only its border shows around the window.
    body.box(w * 0.34f, h * 0.705f, -w * 0.012f, w * 0.17f, h * 0.16f, w * 0.02f, black(2));
    for (const float x : {-0.45f, 0.45f})
        for (const float up : {0.42f, 0.87f})
            body.ball(x * w, up * h, 0, w * 0.018f, w * 0.018f, w * 0.01f, steel(0.7f));
    // The stripes are slightly wider than the body, 0.98 w against 0.97 w, so that they also show
    // at its sides.
    for (int i = 0; i < 4; ++i)
        body.box(0, h * (0.31f + 0.018f * static_cast<float>(i)), -w * 0.002f, w * 0.98f,
                 h * 0.012f, w * 0.01f,
                 paint(i == 0   ? Vec{0.4f, 0.04f, 0.03f}
                       : i == 1 ? Vec{0.45f, 0.2f, 0.03f}
                       : i == 2 ? Vec{0.4f, 0.35f, 0.05f}
                                : Vec{0.05f, 0.15f, 0.3f}));
}

// Shut, as in a pocket, or "open", which shows its chimney and its wheel.
void lighter(const Model& m) {
    // h is only 0.8 of the space's height, which leaves room above. The case is split at seam, and
    // the narrow gap above it parts the lid from the body.
    const float h = m.height * 0.8f, w = h * 0.62f, d = w * 0.34f, seam = h * 0.64f,
                gap = h * 0.012f;
    const Material metal = satin(1.02f);
    const bool isOpen = m.is("open");
    m.box(0, 0, 0, w, seam, d, metal);
    // The lid's part has its origin at the upper left corner of the body, where the hinge is, and
    // so turns about that point. The box is then set w / 2 to the right, which puts it over the
    // body again when the angle is 0.
    const Model lid = m.part(-w / 2, seam + gap, 0, 1, 1, 1, "", {0, 0, isOpen ? 148.0f : 0});
    lid.box(w / 2, 0, 0, w, h - seam - gap, d, metal);
    m.box(0, seam * 0.98f, d * 0.1f, w * 0.97f, h * 0.05f, d * 0.8f, nothing());
    if (isOpen) {
        // A chimney with holes, and the wheel beside it.
        const float x = 0.1f * w, high = h * 0.2f;
        m.box(x, seam, d * 0.12f, w * 0.5f, high, d * 0.76f, satin(0.75f));
        for (int i = 0; i < 8; ++i) {
            // Two rows of four holes. i % 4 - 1.5 gives -1.5, -0.5, 0.5 and 1.5, so that each row
            // is centred on the chimney.
            const float row = i < 4 ? 0.68f : 0.34f,
                        at = x + (static_cast<float>(i % 4) - 1.5f) * w * 0.11f;
            m.rod({at, seam + row * high, d * 0.1f}, {at, seam + row * high, d * 0.2f}, h * 0.015f,
                  nothing());
        }
        m.rod({-0.29f * w, seam + 0.75f * high, d * 0.25f},
              {-0.29f * w, seam + 0.75f * high, d * 0.75f}, h * 0.07f, steel(0.45f));
    }
    // Engraved with what it is for: a flame.
    const auto flame = [&](float size, float nearer, const Material& ink) {
        constexpr Flat points[] = {{0, -0.13f},       {0.050f, -0.12f},   {0.082f, -0.085f},
                                   {0.088f, -0.04f},  {0.070f, 0.01f},    {0.038f, 0.055f},
                                   {0.022f, 0.10f},   {0.020f, 0.15f},    {-0.010f, 0.12f},
                                   {-0.028f, 0.08f},  {-0.032f, 0.045f},  {-0.045f, 0.025f},
                                   {-0.056f, 0.04f},  {-0.058f, 0.06f},   {-0.080f, 0.02f},
                                   {-0.092f, -0.03f}, {-0.084f, -0.085f}, {-0.050f, -0.12f}};
        std::vector<Flat> outline;
        // Adding 0.13 puts the lowest point of the flame at y = 0 before it is scaled, so a flame
        // of any size stands on the same foot. The smaller one, half as large and slightly nearer,
        // therefore sits in the lower part of the larger one.
        for (const Flat& p : points) outline.push_back({p.x * h * size, (p.y + 0.13f) * h * size});
        m.plate({0, seam * 0.5f - h * 0.13f, -d * nearer}, outline, d * 0.01f, ink);
    };
    flame(1, 0.01f, steel(0.3f));
    flame(0.5f, 0.014f, satin(1.1f));
    m.rod({-w * 0.42f, h * 0.05f, 0}, {w * 0.42f, h * 0.05f, 0}, h * 0.004f, steel(0.4f));
    m.rod({-w * 0.42f, seam - h * 0.05f, 0}, {w * 0.42f, seam - h * 0.05f, 0}, h * 0.004f,
          steel(0.4f));
    // Three knuckles 0.035 h apart, each 0.9 of that long, so that a thin line shows between them.
    // The counter is a float, but -1, 0 and 1 are held exactly.
    for (float i = -1; i <= 1; ++i)  // the hinge
        m.rod({-w * 0.52f, seam + gap / 2 + i * h * 0.035f, d / 2},
              {-w * 0.52f, seam + gap / 2 + (i + 0.9f) * h * 0.035f, d / 2}, w * 0.035f,
              steel(0.6f));
}

// A shard from the side of a green bottle. The break around it is as wide as the glass was thick,
// and each chip in it throws the light another way.
void brokenGlass(const Model& m) {
    // The shard's body, its chipped edges and the reflection are separate surfaces. at gives the
    // point for u across the shard and v from its lower to its upper end, and the body and the
    // chips both use it, so that they fit.
    const float w = m.width, h = m.height;
    // Its two edges from the lower point to the upper one.
    constexpr int steps = 8;
    // Both lists have steps + 1 = 9 points, and their first and last ones are the same. This is
    // what makes the shard run to a point at either end.
    static constexpr Flat left[] = {{-0.42f, 0.02f}, {-0.42f, 0.14f}, {-0.38f, 0.25f},
                                    {-0.25f, 0.40f}, {-0.15f, 0.52f}, {-0.02f, 0.65f},
                                    {0.09f, 0.75f},  {0.24f, 0.87f},  {0.44f, 0.99f}},
                          right[] = {{-0.42f, 0.02f}, {-0.20f, 0.06f}, {0.00f, 0.16f},
                                     {0.08f, 0.30f},  {0.14f, 0.43f},  {0.22f, 0.56f},
                                     {0.27f, 0.68f},  {0.36f, 0.84f},  {0.44f, 0.99f}};
    const auto at = [=](float u, float v) {
        // At v = 1 the product is 8, which would make left[i + 1] the tenth of nine points. The
        // limit keeps i at 7, and t then becomes 1, which gives the last point.
        const int i = std::min(steps - 1, roundDown(v * steps));
        const float t = v * steps - static_cast<float>(i);
        const Flat a{mix(left[i].x, left[i + 1].x, t), mix(left[i].y, left[i + 1].y, t)},
            b{mix(right[i].x, right[i + 1].x, t), mix(right[i].y, right[i + 1].y, t)};
        // The glass bulges towards the eye: u * (1 - u) is at most 0.25, so by up to 0.1 w in its
        // middle. The two smooth factors flatten the bulge towards both points, where the shard
        // has no width.
        return Vec{mix(a.x, b.x, u) * w, mix(a.y, b.y, u) * h,
                   -w * 0.4f * u * (1 - u) * smooth(0, 0.3f, v) * smooth(1, 0.6f, v)};
    };
    m.sheet(8, steps * 2, at, glass({0.06f, 0.40f, 0.16f}, 0.4f));
    for (int i = 0; i < steps; ++i) {
        for (const bool isRight : {false, true}) {
            const float tone = 0.15f + 1.5f * power(noiseAt(i, isRight ? 5 : 9), 1.6f),
                        wide = isRight ? 0.24f : 0.12f;
            m.sheet(1, 1,
                    [=](float u, float v) {
                        // Where the chips meet, the break is narrower.
                        const float along = (static_cast<float>(i) + v) / steps,
                                    in = u * wide * (i % 2 == (v > 0.5f) ? 1 : 0.55f);
                        // The width of a chip is full at one end and 0.55 at the other, and the
                        // ends alternate with i. Chip 0 goes from 1 to 0.55, chip 1 from 0.55 to 1
                        // and chip 2 from 1 to 0.55 again, so that neighbours agree where they
                        // meet. For the right side u is counted back from 1.
                        return at(isRight ? 1 - in : in, along) - Vec{0, 0, w * 0.012f};
                    },
                    {.color = Vec{0.16f, 0.62f, 0.30f} * tone, .shine = 0.8f, .glow = 0.12f});
        }
    }
    // A window is mirrored in it.
    for (const auto& [aside, wide] : {std::pair{0.0f, 0.075f}, {0.1f, 0.03f}})
        m.sheet(
            1, 12,
            [=](float u, float v) {
                const float end = smooth(0, 0.2f, v) * smooth(1, 0.6f, v);
                // A slanted strip that tapers at both ends. At -0.115 w it is nearer than the
                // bulge, which comes forward to -0.1 w at most, so the shard can't hide it.
                return Vec{w * (-0.27f + aside + 0.42f * v + wide * end * (u - 0.5f)),
                           h * (0.22f + 0.52f * v), -w * 0.115f};
            },
            glass({0.75f, 1, 0.85f}, 0.4f));
}

// A fountain pen, its cap on the other end. It is blue because black would be lost in the dark box
// that shows the item in hand.
void pen(const Model& m) {
    // The pen lies along the diagonal of w and h, so its length is the square root of w * w + h *
    // h. It is built upright from its lower left end and then tipped by the angle between the
    // diagonal and the vertical. For 0.14 by 0.06 that gives a length of 0.139 and about 72
    // degrees.
    const float w = m.width * 0.94f, h = m.height * 0.72f, tall = std::sqrt(w * w + h * h),
                r = tall * 0.046f;
    const Model upright =
        m.part(-w / 2, m.height * 0.14f, 0, 1, 1, 1, "", {0, 0, -std::atan2(w, h) * 180 / pi});
    const Material blue = paint({0.022f, 0.088f, 0.37f}, 0.65f), trim = brass(1.2f);
    const auto turned = [&](std::vector<Flat> outline, const Material& material) {
        // outline was passed by value, so it can be scaled in place. Its x counts in radii of the
        // pen and its y in pen lengths.
        for (Flat& point : outline) point = {point.x * r, point.y * tall};
        upright.lathe({}, outline, material);
    };
    // The barrel is five outlines from the capped end up to the grip. Neighbours meet or overlap
    // in height: 0.385 is shared by the cap and its band, and the next part starts at 0.41, inside
    // the band.
    turned({{0, 0}, {0.5f, 0.004f}, {0.8f, 0.018f}, {0.95f, 0.05f}, {1, 0.1f}, {1, 0.385f}}, blue);
    turned({{1, 0.385f}, {1.06f, 0.387f}, {1.06f, 0.41f}, {1, 0.412f}, {0.8f, 0.412f}}, trim);
    turned({{0.86f, 0.41f}, {0.84f, 0.55f}, {0.76f, 0.7f}}, blue);
    turned({{0.76f, 0.7f}, {0.78f, 0.702f}, {0.78f, 0.714f}, {0.7f, 0.716f}}, trim);
    turned({{0.68f, 0.715f}, {0.54f, 0.8f}, {0.6f, 0.825f}, {0.5f, 0.83f}, {0, 0.83f}}, blue);
    upright.tube({{-0.3f * r, 0.05f * tall, -r * 0.9f},
                  {-0.4f * r, 0.08f * tall, -r * 1.25f},
                  {-0.4f * r, 0.3f * tall, -r * 1.1f}},
                 r * 0.17f, trim);
    // The nib curves around the ink, and is slit from a hole to its point.
    const auto nib = [=](float across, float along) {
        // Half the width of the nib, which grows from 0.5 r to 0.78 r and then narrows to 0 at the
        // point. Both formulas give 0.78 r at along = 0.3, so there is no step between them.
        const float wide = r * (along < 0.3f ? mix(0.5f, 0.78f, smooth(0, 0.3f, along))
                                             : 0.78f * power((1 - along) / 0.7f, 0.85f)),
                    turn = across * 1.3f;
        return Vec{wide * sine(turn), tall * mix(0.82f, 1, along), -wide * cosine(turn)};
    };
    upright.sheet(
        24, 40, [=](float u, float v) { return nib(2 * u - 1, v); }, trim);
    if (!m.is("in hand")) return;  // finer than a room can show
    // The slit uses nib with across = 0, so it follows the ridge of the curved metal. It starts at
    // 0.38, at the hole around 0.36, and stops just before the tip.
    upright.tube({nib(0, 0.38f), nib(0, 0.6f), nib(0, 0.97f)}, r * 0.035f, nothing());
    const Vec hole = nib(0, 0.36f);
    upright.ball(hole.x, hole.y, hole.z, r * 0.22f, r * 0.22f, r * 0.08f, nothing());
}

void block(const Model& m) {
    // Built large and then scaled down, so that its grain is as fine as that of cinders.
    constexpr float finer = 9;
    const float wide = m.width * 0.82f, tall = std::min(m.height * 0.95f, wide * 0.56f),
                w = wide * finer, h = tall * finer, d = w * 0.46f, wall = w * 0.1f;
    Model turned =
        m.part(-wide * 0.02f, (m.height - tall) / 2, wide * 0.138f, w, h, d, "", {24, -16, 0});
    // w, h and d are nine times too large, and shortening the three axes by the same factor brings
    // the block back to its size. This must be done before anything is built with turned. Its
    // position isn't affected, as it was given in the units of m.
    for (Vec* side : {&turned.right, &turned.up, &turned.away}) *side = *side / finer;
    const Material raw{{0.22f, 0.22f, 0.205f}, Pattern::earth};
    // Two hollows run through it from top to bottom, which here means from front to back. Panels
    // cover the joints of its front.
    constexpr float front = -0.004f;
    // Three uprights as thick as the wall: one at each side and one in the middle. Their panels
    // leave out the top and bottom wall, which get panels of their own below, so that no two
    // panels lie in the same place.
    for (float x : {-0.5f, 0.0f, 0.5f}) {
        turned.box(x * (w - wall), 0, 0, wall, h, d, raw);
        turned.panel(x * (w - wall), wall, front, wall, h - 2 * wall, raw);
    }
    for (float y : {0.0f, h - wall}) {
        // Fills the top and bottom between the uprights. With w = 10 walls, each piece is 4.5 - 1
        // = 3.5 walls wide and has its middle at 2.25, so it runs from 0.5 to 4: from the middle
        // upright to the one at the side.
        for (float x : {-0.25f, 0.25f})
            turned.box(x * (w - wall), y, 0, (w - wall) / 2 - wall, wall, d, raw);
        turned.panel(0, y, front, w, wall, raw);
    }
}

void doorHandle(const Model& m) {
    // The round plate touches the left border of the space, as its middle is one r away from it.
    // The lever starts there, comes forward and then runs right to x + 0.78 w, which stays inside
    // the space if r is 0.16 w.
    const float w = m.width, y = m.height / 2, r = std::min(w * 0.16f, m.height * 0.44f),
                x = -w * 0.5f + r;
    m.rod({x, y, r * 0.25f}, {x, y, r * 0.45f}, r, brass(0.8f));
    m.ring({x, y, r * 0.25f}, {0, 0, 1}, r * 0.86f, r * 0.09f, brass());
    m.tube({{x, y, r * 0.3f},
            {x, y, -r * 0.4f},
            {x + r * 0.5f, y, -r * 0.75f},
            {x + w * 0.35f, y + r * 0.12f, -r * 0.75f},
            {x + w * 0.62f, y - r * 0.12f, -r * 0.7f},
            {x + w * 0.78f, y + r * 0.16f, -r * 0.6f}},
           r * 0.27f, brass(), 0.75f);
}

// A porcelain dancer on one foot, with the other at her knee.
void dancer(const Model& m) {
    using namespace sculpture;
    // h is more than the space's height because the figure doesn't fill it: her hands end below
    // 0.94 h, and 0.94 * 1.06 is just under 1.
    const float h = 1.06f * m.height, head = h * 0.125f;
    const Material dress = paint({0.40f, 0.20f, 0.21f}, 0.1f), pale = porcelain(0.9f);
    const Vec face{0, h * 0.715f, 0};
    m.lathe(
        {},
        {{h * 0.13f, 0}, {h * 0.135f, h * 0.015f}, {h * 0.1f, h * 0.03f}, {h * 0.02f, h * 0.04f}},
        brass());
    // A limb that curves through its points and grows thinner.
    const auto bent = [](const Vec& p, const std::vector<Vec>& points, float thick, float thin) {
        // limb gives a distance to a surface, and the smallest one over all pieces is that of the
        // whole limb. Starting from 1 is far enough, since p is measured in heights of the figure.
        float all = 1;
        const auto count = static_cast<float>(points.size() - 1);
        for (size_t i = 1; i < points.size(); ++i) {
            // t is the share of the limb that ends with this piece. Each piece begins with the
            // thickness that the one before ended with, so there are no steps. With seven points
            // the thickness changes by a sixth of the difference each time.
            const float t = static_cast<float>(i) / count;
            all = std::min(all, limb(p, points[i - 1], points[i], mix(thick, thin, t - 1 / count),
                                     mix(thick, thin, t)));
        }
        return all;
    };
    const auto limbs = [=](const Vec& place) {
        // Dividing by h lets all points below be written as shares of her height. half folds the
        // left side onto the right, so one arm and one hand serve for both; the legs use p, as
        // they differ.
        const Vec p = place / h, half{std::abs(p.x), p.y, p.z};
        const float neck = smoothUnion(
                        limb(p, {0, 0.66f, 0}, {0, 0.59f, 0}, 0.017f, 0.022f),
                        limb(half, {0, 0.59f, 0}, {0.04f, 0.588f, 0}, 0.022f, 0.019f), 0.02f),
                    arms = bent(half,
                                {{0.043f, 0.588f, 0},
                                 {0.09f, 0.63f, 0},
                                 {0.13f, 0.69f, -0.01f},
                                 {0.143f, 0.745f, -0.015f},
                                 {0.136f, 0.80f, -0.02f},
                                 {0.112f, 0.855f, -0.02f},
                                 {0.08f, 0.895f, -0.02f}},
                                0.0185f, 0.0085f),
                    hands = bent(half,
                                 {{0.08f, 0.895f, -0.02f},
                                  {0.06f, 0.912f, -0.02f},
                                  {0.035f, 0.921f, -0.02f},
                                  {0.012f, 0.92f, -0.02f}},
                                 0.011f, 0.004f),
                    standing = bent(p,
                                    {{0, 0.43f, 0},
                                     {0, 0.32f, 0},
                                     {0, 0.24f, -0.002f},
                                     {0, 0.17f, 0.004f},
                                     {0, 0.09f, 0},
                                     {0, 0.035f, -0.004f}},
                                    0.032f, 0.009f),
                    bentLeg = bent(p,
                                   {{0.015f, 0.42f, 0},
                                    {0.065f, 0.37f, -0.02f},
                                    {0.11f, 0.325f, -0.03f},
                                    {0.075f, 0.285f, -0.028f},
                                    {0.04f, 0.25f, -0.026f}},
                                   0.032f, 0.012f),
                    foot = limb(p, {0.04f, 0.25f, -0.026f}, {0, 0.215f, -0.026f}, 0.014f, 0.006f);
        // Multiplying by h turns the result back into a distance in the units of the place. Neck,
        // arms and hands flow into each other, as do the bent leg and its foot. The legs are
        // merely placed beside each other, since the skirt and bodice hide where they begin.
        return h * std::min(smoothUnion(neck, smoothUnion(arms, hands, 0.008f), 0.012f),
                            std::min(standing, smoothUnion(bentLeg, foot, 0.008f)));
    };
    // The two corners have to enclose all of limbs. The widest place is an elbow at about 0.157 h
    // and the highest a hand at 0.93 h, so a larger pose needs a larger box.
    m.body({-h * 0.16f, h * 0.02f, -h * 0.06f}, {h * 0.16f, h * 0.94f, h * 0.04f}, h * 0.005f,
           limbs, pale);
    m.sheet(
        60, 8,
        [=](float u, float v) {
            const float t = u * 2 * pi, out = h * (0.035f + 0.165f * v);
            // The 14 folds are multiplied by v, so the skirt is smooth at the waist and wavy at
            // its hem. 60 columns leave about four for each fold; with many more folds they would
            // become jagged.
            return Vec{cosine(t) * out, h * (0.455f - 0.05f * v * v) + 0.01f * h * sine(t * 14) * v,
                       sine(t) * out};
        },
        dress);
    m.lathe({0, h * 0.43f, 0},
            {{h * 0.045f, 0},
             {h * 0.033f, h * 0.05f},
             {h * 0.045f, h * 0.115f},
             {h * 0.043f, h * 0.14f},
             {h * 0.03f, h * 0.15f}},
            dress);
    buildMask(m, face, head, pale);
    // The eyes are placed from the same face and head that buildMask was given, so they move and
    // grow with the mask. The mouth and the hair below are measured in the same way.
    for (const float side : {-1.0f, 1.0f}) {
        const Vec eye = face + Vec{side * maskEye.x, maskEye.y, maskEye.z} * head;
        m.ball(eye.x, eye.y, eye.z, 0.15f * head, 0.09f * head, 0.08f * head, nothing());
    }
    m.ball(0, face.y - 0.238f * head, -0.40f * head, 0.14f * head, 0.05f * head, 0.04f * head,
           paint({0.25f, 0.03f, 0.03f}));
    m.ball(0, face.y + 0.17f * head, 0.08f * head, 0.78f * head, 0.82f * head, 0.8f * head,
           black(2));
    m.ball(0, face.y + 0.68f * head, 0.1f * head, 0.36f * head, 0.34f * head, 0.36f * head,
           black(2));
}

void suitcase(const Model& m) {
    const float w = m.width * 0.94f, h = std::min(m.height * 0.84f, w * 0.66f), d = w * 0.24f;
    const Model body = m.part(0, 0, d * 0.2f, w, h, d, "", {12, 0, 0});
    body.box(0, 0, 0, w * 0.97f, h, d, leather({0.16f, 0.08f, 0.04f}));
    for (float x : {-0.5f, 0.5f}) {
        // y is 0 or 1, so the corner pieces start at 0 or at 0.87 h and, being 0.13 h high, end
        // exactly at the top. Sideways they reach 0.45 w + 0.05 w, a little beyond the leather.
        for (float y : {0.0f, 1.0f})
            body.box(x * w * 0.9f, y * h * 0.87f, -d * 0.02f, w * 0.1f, h * 0.13f, d * 1.04f,
                     leather({0.07f, 0.035f, 0.02f}));
        body.box(x * w * 0.56f, h * 0.78f, -d * 0.07f, w * 0.07f, h * 0.13f, d * 0.08f, brass());
        body.box(x * w * 0.2f, h, d * 0.4f, w * 0.03f, h * 0.05f, d * 0.2f, brass());
        // The lock's bolt and its keyhole.
        body.box(x * w * 0.56f, h * 0.855f, -d * 0.1f, w * 0.04f, h * 0.035f, d * 0.05f, brass());
        body.rod({x * w * 0.56f, h * 0.815f, -d * 0.075f}, {x * w * 0.56f, h * 0.815f, -d * 0.06f},
                 w * 0.007f, nothing());
    }
    body.tube({{-w * 0.1f, h * 1.03f, d / 2},
               {-w * 0.09f, h * 1.13f, d / 2},
               {w * 0.09f, h * 1.13f, d / 2},
               {w * 0.1f, h * 1.03f, d / 2}},
              w * 0.02f, leather({0.07f, 0.035f, 0.02f}));
    // Nothing gives away what it holds, except for one wire that was too long.
    body.tube({{w * 0.3f, h * 0.985f, d * 0.1f},
               {w * 0.33f, h * 1.05f, -d * 0.06f},
               {w * 0.36f, h * 0.9f, -d * 0.1f},
               {w * 0.35f, h * 0.8f, -d * 0.02f}},
              w * 0.007f, paint({0.45f, 0.03f, 0.02f}, 0.5f));
}

void sheetOf(const Model& m, const prints::Print& print) {
    // Keeps the proportions of the paper: its width is at most 0.74 of its height, whatever space
    // it is given.
    const float h = m.height * 0.97f, w = std::min(m.width * 0.95f, h * 0.74f);
    const Model lying = m.part(0, m.height * 0.015f, 0, w, h, 0.01f, "", {0, 0, -4});
    lying.sheet(
        10, 14,
        [=](float u, float v) {
            // The sheet has been folded across its middle: z is smallest at v = 0.5 and grows in a
            // straight line to both ends, which leaves a crease. The last term bends one side back
            // a little.
            return Vec{(u - 0.5f) * w, v * h,
                       0.05f * w * (v > 0.5f ? v - 0.5f : 0.5f - v) + 0.03f * w * u * u};
        },
        printed(print));
}
void wordList(const Model& m) { sheetOf(m, prints::wordList()); }
void chessNumbers(const Model& m) { sheetOf(m, prints::chessMoves()); }

// What one sees in an eyepiece: dark glass that mirrors a window, or a green screen with its lines.
prints::Print eyepiece(bool isOn) {
    // Painted anew at each call, as the result depends on isOn. x and y run from -1 to 1, and edge
    // fades from 1 at 0.55 of the radius to 0 at the rim.
    Canvas c(200, 200);
    c.paint([=](double column, double row) -> Ink {
        const float x = static_cast<float>(column) / 100 - 1, y = static_cast<float>(row) / 100 - 1,
                    out = std::hypot(x, y), edge = smooth(1, 0.55f, out);
        if (isOn) {
            // Each line of the screen is 5 rows high, with its first half darker, which makes 40
            // lines on 200 rows.
            const float line = row / 5 - std::floor(row / 5) < 0.5 ? 0.78f : 1.0f,
                        seen = 0.55f + 0.8f * clouds(x * 1.6f, y * 1.6f, 5),
                        light = edge * line * seen;
            return {0.30f * light * light, 0.98f * light, 0.36f * light};
        }
        // The reflection is a thin band around 0.62 of the radius. The second factor leaves it
        // only on one side, so that it becomes a curved streak.
        const float window = smooth(0.09f, 0.05f, std::abs(out - 0.62f)) *
                             smooth(0.5f, 0.75f, -x * 0.6f - y * 0.8f),
                    coat = smooth(0.95f, 0.4f, std::hypot(x - 0.3f, y - 0.35f));
        return {0.03f + 0.7f * window + 0.06f * coat, 0.045f + 0.8f * window + 0.03f * coat,
                0.055f + 0.8f * window + 0.12f * coat};
    });
    return std::make_shared<const Picture>(c.picture());
}

void goggles(const Model& m) {
    // One builder serves both states: "gogOn" makes the lenses print a lit screen and the lamp
    // glow. r is the radius of one tube, and the tubes stand 1.12 r to either side, which leaves
    // 0.24 r between them for the bridge.
    const float w = m.width, y = m.height / 2, r = std::min(w * 0.17f, m.height * 0.4f);
    const bool isOn = m.is("gogOn");
    const Material body = rubber({0.05f, 0.06f, 0.045f}), strap = cloth({0.22f, 0.23f, 0.13f}, 3);
    const Material lens = printed(eyepiece(isOn), isOn ? 0.2f : 0.9f, isOn ? 1.0f : 0);
    for (float side : {-1.0f, 1.0f}) {
        const Model tube = m.part(side * r * 1.12f, y, r * 0.3f, 1, 1, 1, "", {0, -90, 0});
        tube.lathe({0, -r * 0.7f, 0},
                   {{r * 0.74f, r * 1.5f},
                    {r * 0.9f, r * 1.9f},
                    {r * 0.98f, r * 1.95f},
                    {r, r * 2.1f},
                    {r * 0.86f, r * 2.1f},
                    {r * 0.84f, r * 1.95f}},
                   body);
        m.rod({side * r * 1.12f, y, -r * 0.98f}, {side * r * 1.12f, y, -r * 0.6f}, r * 0.85f, body);
        m.dial({side * r * 1.12f, y, -r * 1.0f}, r * 0.84f, lens);
        m.ring({side * r * 1.12f, y, -r * 1.05f}, {0, 0, 1}, r * 0.9f, r * 0.07f, steel(0.5f));
        // In the hand, the straps at the sides are left out, since a single hanging one is built
        // after this loop. The continue skips nothing else.
        if (m.is("in hand")) continue;
        m.sheet(
            10, 4,
            [=](float u, float v) {
                return Vec{side * (r * 1.9f + u * (w / 2 - r * 1.9f)), y + (v - 0.5f) * r * 0.8f,
                           r * (0.1f + 1.6f * u * u)};
            },
            strap);
    }
    if (m.is("in hand")) {
        // The strap hangs down from one side to the other.
        const auto along = [=](float u, float v) {
            // The strap is part of an ellipse, from 0.7 pi to 2.3 pi. Halfway, at 1.5 pi, the sine
            // is -1 and the strap is at its lowest, 2.85 r below the middle; both ends are a
            // little above it, beside the tubes.
            const float turn = (0.70f + 1.60f * u) * pi, wide = (v - 0.5f) * r * 0.8f;
            return Vec{cosine(turn) * w * 0.56f, y - r * 1.1f + sine(turn) * r * 1.75f + wide,
                       r * (0.2f + 0.5f * sine(u * pi))};
        };
        m.sheet(60, 4, along, strap);
        // The seams take their points from along, at 8 and 92 percent of the strap's width, so
        // they follow every bend of it. They are moved forward by 0.02 r, and the buckle by 0.08
        // r, so that the cloth doesn't swallow them.
        for (const float v : {0.08f, 0.92f}) {
            std::vector<Vec> seam;
            for (int i = 0; i <= 30; ++i)
                seam.push_back(along(static_cast<float>(i) / 30, v) - Vec{0, 0, r * 0.02f});
            m.tube(seam, r * 0.025f, cloth({0.12f, 0.125f, 0.07f}));
        }
        const Vec buckle = along(0.66f, 0.5f) - Vec{0, 0, r * 0.08f};
        const Model frame = m.part(buckle.x, buckle.y, buckle.z, 1, 1, 1, "", {0, 0, 16});
        for (const float up : {-0.55f, 0.55f})
            frame.rod({-r * 0.3f, up * r, 0}, {r * 0.3f, up * r, 0}, r * 0.06f, steel(0.8f));
        for (const float aside : {-0.3f, 0.0f, 0.3f})
            frame.rod({aside * r, -r * 0.55f, 0}, {aside * r, r * 0.55f, 0}, r * 0.06f,
                      steel(0.8f));
    }
    m.box(0, y - r * 0.3f, -r * 0.5f, r * 0.9f, r * 0.6f, r * 0.8f, body);
    m.rod({0, y + r * 0.3f, -r * 0.1f}, {0, y + r * 0.62f, -r * 0.1f}, r * 0.17f, steel(0.5f));
    m.ball(0, y, -r * 0.52f, r * 0.12f, r * 0.12f, r * 0.06f,
           isOn ? glowing({0.2f, 1, 0.3f}, 2) : paint({0.10f, 0.02f, 0.02f}, 0.8f));
}

prints::Print batteryLabel() {
    // Made once and then shared, like wovenDiamonds. The copper part is the right third of the
    // label, from 400 to 600 pixels, with the plus sign in its middle.
    static const prints::Print print = [] {
        Canvas c(600, 240);
        c.roundedBox(0, 0, 600, 240, 0.1);
        c.fill({0.12, 0.12, 0.13});
        c.roundedBox(400, 0, 200, 240, 0.1);
        c.fill({0.72, 0.46, 0.20});
        for (const double y : {14.0, 222.0}) c.line(0, y, 600, y, {0.75, 0.70, 0.58}, 4);
        c.text("1.5 V", 190, 108, 96, {0.86, 0.82, 0.70});
        c.text("AA   DO NOT CHARGE", 190, 178, 26, {0.86, 0.82, 0.70});
        c.text("+", 500, 112, 110, {0.12, 0.10, 0.09});
        c.scratches(60, {0.5, 0.47, 0.4, 0.35}, 5);
        c.stains(70, {0.2, 0.14, 0.07, 0.35}, 6);
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

void battery(const Model& m) {
    const float w = m.width * 0.97f, y = m.height / 2, r = std::min(w * 0.145f, m.height * 0.4f);
    // The steel body is a little thinner than the label around it, 0.95 r against r, and shows at
    // both ends where the label stops. The narrow contact fills the rest, up to 0.5 w.
    m.rod({-w * 0.5f, y, 0}, {w * 0.45f, y, 0}, r * 0.95f, steel(0.8f));
    m.rod({w * 0.45f, y, 0}, {w * 0.5f, y, 0}, r * 0.36f, chrome());
    m.sheet(
        4, 24,
        [=](float u, float v) {
            // The label covers only the half of the battery that faces the eye: t runs from -90 to
            // 90 degrees, from the lower side over the front to the upper one. With u it goes from
            // -0.48 w to 0.43 w, which puts its plus sign beside the contact.
            const float t = (v - 0.5f) * pi;
            return Vec{w * (0.91f * u - 0.48f), y + sine(t) * r, -cosine(t) * r};
        },
        printed(batteryLabel(), 0.55f));
}

void cogwheel(const Model& m, const Vec& middle, float radius, int teeth) {
    std::vector<Flat> outline;
    // Four points make a tooth: two on the outer radius and two in the gap at 0.88 of it. With 30
    // teeth that is 120 points, 3 degrees apart.
    for (int i = 0; i < 4 * teeth; ++i) {
        const float turn = static_cast<float>(i) * pi / (2 * static_cast<float>(teeth)),
                    out = radius * (i % 4 < 2 ? 1 : 0.88f);
        outline.push_back({cosine(turn) * out, sine(turn) * out});
    }
    m.plate(middle, outline, radius * 0.12f, brass(0.75f));
    m.ring(middle - Vec{0, 0, radius * 0.05f}, {0, 0, 1}, radius * 0.7f, radius * 0.05f, brass());
    for (int i = 0; i < 5; ++i) {
        // The openings of the wheel are flat dark balls in front of it, a fifth of a turn apart,
        // and not holes in the plate.
        const float turn = static_cast<float>(i) * 0.4f * pi;
        m.ball(middle.x + cosine(turn) * radius * 0.42f, middle.y + sine(turn) * radius * 0.42f,
               middle.z - radius * 0.05f, radius * 0.3f, radius * 0.3f, radius * 0.06f, nothing());
    }
}

// A wall clock that has stopped. Its dial is open in the middle and shows the wheels, and the
// battery in its clip.
void smallClock(const Model& given) {
    const float r = std::min(given.width, given.height) * 0.48f, y = given.height / 2,
                open = r * 0.57f, deep = r * 0.11f;
    // Moved forward, so that all of it lies in front of the wall on which it hangs.
    const Model m = given.part(0, 0, -deep - r * 0.02f, 1, 1, 1, given.state);
    // The case is one outline, turned so that its axis points to the eye. It goes around the back,
    // up the side and over the front to open, then down by deep, which makes the round hollow for
    // the wheels.
    m.part(0, y, 0, 1, 1, 1, "", {0, -90, 0})
        .lathe({},
               {{0, -r * 0.5f},
                {r * 0.94f, -r * 0.5f},
                {r * 0.94f, 0},
                {open, 0},
                {open, -deep},
                {0, -deep}},
               enamelled({0.13f, 0.12f, 0.10f}, 0.5f), 64);
    // The face and the hands are set separately and have to agree. 9.667 hours are 290 degrees for
    // the short hand, at 30 an hour, and forty minutes are 240 for the long one, at 6 a minute.
    const Material face = printed(prints::clockFace(9.667f), 0.35f);
    constexpr int pieces = 48;
    for (int i = 0; i < pieces; ++i) {
        // One of 48 sectors of a flat ring from open to 0.9 r. The face is built from them because
        // a single panel would cover the hollow in the middle. All are mapped from the same
        // square, so together they show one dial.
        const auto at = [&](int step, float out) {
            const float turn = static_cast<float>(step) * 2 * pi / pieces;
            return Vec{cosine(turn) * out, y + sine(turn) * out, -r * 0.01f};
        };
        m.mapped({at(i, open), at(i, r * 0.9f), at(i + 1, r * 0.9f), at(i + 1, open)},
                 {-r * 0.99f, y - r * 0.99f, 0}, r * 1.98f, face);
    }
    m.ring({0, y, 0}, {0, 0, 1}, r * 0.92f, r * 0.08f, brass());
    m.ring({0, y, -r * 0.01f}, {0, 0, 1}, open, r * 0.025f, brass());
    // All four wheels stay inside the opening of 0.57 r. The farthest is the last one: its middle
    // is 0.438 r away, and with its radius of 0.12 r it ends at 0.558 r. Their depths are smaller
    // than deep, so they stand in front of the hollow's floor.
    cogwheel(m, {-r * 0.02f, y - r * 0.22f, r * 0.08f}, r * 0.3f, 30);
    cogwheel(m, {r * 0.36f, y - r * 0.08f, r * 0.055f}, r * 0.17f, 18);
    cogwheel(m, {-r * 0.37f, y - r * 0.15f, r * 0.055f}, r * 0.14f, 16);
    cogwheel(m, {r * 0.36f, y + r * 0.25f, r * 0.07f}, r * 0.12f, 14);
    const float x = -r * 0.125f, up = y + r * 0.26f, wide = r * 0.657f, high = r * 0.272f;
    m.box(x, up - high / 2, r * 0.085f, wide, high, r * 0.05f, black());
    if (m.is("without a battery")) {
        // The clip's spring and contact, and the scratches that the knife has left between them.
        m.box(x, up - high * 0.38f, r * 0.081f, wide * 0.92f, high * 0.76f, r * 0.01f, steel(0.4f));
        // The spring's turns get smaller and closer to the middle of the clip, which makes a cone.
        // All of them stand around the x axis, the way the battery would lie.
        for (int i = 0; i < 5; ++i)
            m.ring({x - wide * (0.41f - 0.035f * static_cast<float>(i)), up, r * 0.04f}, {1, 0, 0},
                   high * (0.3f - 0.03f * static_cast<float>(i)), r * 0.008f, chrome());
        m.turned({x + wide * 0.42f, up, r * 0.05f}, {r * 0.012f, high * 0.5f, r * 0.05f},
                 {24, 0, 0}, brass());
        for (const auto& [from, to, low] :
             {std::tuple{0.1f, 0.36f, -0.3f}, {-0.12f, 0.2f, -0.1f}, {0.0f, 0.3f, 0.28f}})
            m.rod({x + wide * from, up + high * low, r * 0.081f},
                  {x + wide * to, up + high * low * 0.4f, r * 0.081f}, r * 0.003f, steel(1.3f));
    } else {
        // The battery fills 0.9 of the clip's width and 0.8 of its height. A part is placed by its
        // foot, hence the 0.4 of the height that is taken off to centre it.
        battery(m.part(x, up - high * 0.4f, r * 0.045f, wide * 0.9f, high * 0.8f, 0.02f));
    }
    // Twenty to ten.
    for (const auto& [turn, reach, half] :
         {std::tuple{290.0f, 0.42f, 0.045f}, {240.0f, 0.64f, 0.03f}})
        m.part(0, y, -r * 0.06f, 1, 1, 1, "", {0, 0, -turn})
            .plate({},
                   {{-half * r * 0.7f, -r * 0.12f},
                    {half * r * 0.7f, -r * 0.12f},
                    {half * r, r * reach * 0.6f},
                    {0, r * reach},
                    {-half * r, r * reach * 0.6f}},
                   r * 0.012f, brass(1.6f));
    // The axle begins at -0.075 r, in front of the hands at -0.06 r, and ends at 0.12 r, just
    // behind the floor of the hollow, so that neither end looks cut off.
    m.rod({0, y, -r * 0.075f}, {0, y, r * 0.12f}, r * 0.05f, brass());
}

void pitcher(const Model& m) {
    const float h = m.height, r = std::min(m.width * 0.4f, h * 0.34f), x = m.width * 0.04f;
    const Material clay = porcelain(0.85f);
    const bool isFull = m.is("pitcherFull");
    // In the hand it is tilted so that one sees whether it is full.
    const Model jug = m.part(x, 0, 0, 1, 1, 1, "", {0, m.is("in hand") ? -34.0f : -9.0f, 0});
    // The body is a sheet and not a turned outline, as the lip makes it uneven: u goes around it
    // and v up the wall. The points in sizes and highs belong together in pairs and are shares of
    // r and h.
    jug.sheet(
        56, 20,
        [=](float u, float v) {
            const float t = u * 2 * pi;
            const float sizes[] = {0.0f, 0.66f, 0.9f,  1.0f,  0.96f, 0.78f,
                                   0.6f, 0.56f, 0.66f, 0.74f, 0.68f};
            const float highs[] = {0.0f, 0.0f, 0.12f, 0.28f, 0.44f, 0.58f,
                                   0.7f, 0.8f, 0.9f,  0.97f, 0.95f};
            // The eleven points make ten stretches. At v = 1 the product is 10, and the limit of 9
            // keeps i + 1 within the arrays; f is then 1 and gives the last pair. That pair is
            // lower and narrower than the one before, so the rim turns inwards.
            const int i = std::min(9, roundDown(v * 10));
            const float f = smooth(0, 1, v * 10 - static_cast<float>(i)),
                        size = mix(sizes[i], sizes[i + 1], f), y = mix(highs[i], highs[i + 1], f);
            // The lip is drawn out for pouring.
            const float lip = smooth(0.78f, 1.0f, y) * power(std::max(0.0f, -cosine(t)), 5);
            // lip is above 0 only near the top and on the side of negative x, opposite the handle.
            // The fifth power makes it narrow: 45 degrees away from its tip it has less than a
            // fifth of its strength. It pushes the wall out, lifts it and pinches it.
            return Vec{cosine(t) * r * (size + 0.42f * lip), h * (y + 0.03f * lip),
                       sine(t) * r * size * (1 - 0.2f * lip)};
        },
        clay);
    jug.tube({{r * 0.62f, h * 0.88f, 0},
              {r * 1.2f, h * 0.86f, 0},
              {r * 1.34f, h * 0.6f, 0},
              {r * 1.06f, h * 0.42f, 0},
              {r * 0.88f, h * 0.38f, 0}},
             r * 0.085f, clay);
    if (isFull)
        jug.rod({0, h * 0.9f, 0}, {0, h * 0.925f, 0}, r * 0.68f, water({0.10f, 0.20f, 0.24f}));
    for (float y : {0.2f, 0.235f})
        jug.ring({0, h * y, 0}, {0, 1, 0}, r * 0.965f, r * 0.012f,
                 paint({0.05f, 0.10f, 0.25f}, 0.6f));
}

void axe(const Model& m) {
    const float w = m.width, h = m.height, s = std::min(w, h * 1.6f) * 0.13f;
    m.tube({{-w * 0.46f, h * 0.08f, 0},
            {-w * 0.3f, h * 0.2f, 0},
            {0, h * 0.42f, 0},
            {w * 0.22f, h * 0.65f, 0},
            {w * 0.38f, h * 0.88f, 0}},
           s * 0.2f, wood(1.5f));
    // Its eye is on the handle; the blade is on one side of it, a spike on the other.
    const Model head = m.part(w * 0.31f, h * 0.775f, 0, 1, 1, 1, "", {0, 0, -50});
    const Material red = paint({0.36f, 0.022f, 0.016f}, 0.5f);
    head.plate({0, 0, 0},
               {{-s * 0.3f, -s * 0.42f},
                {s * 0.34f, -s * 0.42f},
                {s * 0.34f, s * 0.42f},
                {-s * 0.3f, s * 0.42f}},
               s * 0.5f, red);
    head.plate({0, 0, 0},
               {{s * 0.3f, -s * 0.36f},
                {s * 0.8f, -s * 0.5f},
                {s * 1.4f, -s * 0.95f},
                {s * 1.4f, s * 0.62f},
                {s * 0.8f, s * 0.42f},
                {s * 0.3f, s * 0.36f}},
               s * 0.3f, red);
    // The bright edge begins at 1.3 s, before the red blade ends at 1.4 s, so there is no gap
    // between them. It is about half as thick as the blade, and the spike overlaps the eye in the
    // same way.
    head.plate({0, 0, 0},
               {{s * 1.3f, -s * 0.93f},
                {s * 1.5f, -s * 1.08f},
                {s * 1.66f, -s * 0.6f},
                {s * 1.71f, -s * 0.1f},
                {s * 1.66f, s * 0.35f},
                {s * 1.54f, s * 0.72f},
                {s * 1.3f, s * 0.62f}},
               s * 0.16f, satin());
    head.plate({0, 0, 0},
               {{-s * 0.28f, -s * 0.3f},
                {-s * 0.28f, s * 0.3f},
                {-s * 0.8f, s * 0.1f},
                {-s * 1.3f, -s * 0.2f}},
               s * 0.3f, red);
}

void sledge(const Model& m) {
    const float w = m.width, h = m.height, s = std::min(w, h * 1.5f) * 0.145f;
    m.tube({{-w * 0.46f, h * 0.08f, 0},
            {-w * 0.2f, h * 0.24f, 0},
            {w * 0.1f, h * 0.46f, 0},
            {w * 0.3f, h * 0.62f, 0}},
           s * 0.26f, wood(1.5f));
    const Model head = m.part(w * 0.27f, h * 0.60f, 0, 1, 1, 1, "", {0, 0, 40});
    const Material forged = paint({0.085f, 0.088f, 0.095f}, 0.35f);  // as dark from afar as near
    // The block reaches 1.1 s to either side of the handle. The round faces begin inside it, at 1
    // s, and end at 1.75 s.
    head.box(0, -s * 1.1f, -s * 0.6f, s * 1.2f, s * 2.2f, s * 1.2f, forged);
    for (float y : {-1.0f, 1.0f})
        head.rod({0, y * s * 1.0f, 0}, {0, y * s * 1.75f, 0}, s * 0.74f, forged);
}

// Torn off something: its ends have splintered along the grain, and the nails came with it.
void plank(const Model& m) {
    const float w = m.width, tall = std::min(m.height * 0.42f, w * 0.15f), thick = tall * 0.24f;
    // The wood's grain runs up, so it is built upright and then laid down. In the hand one also
    // sees its upper edge.
    const Model board =
        m.part(0, m.height / 2, 0, 1, 1, 1, "", {0, m.is("in hand") ? -16.0f : 0, 0})
            .part(0, 0, 0, 1, 1, 1, "", {0, 0, -80});
    // The board is two thin layers, one behind the other. Each has its own seed, so their ends are
    // splintered differently, as if the wood had torn through its thickness.
    const auto layer = [&](float z, float deep, uint32_t seed) {
        Dice dice(seed);
        std::vector<Flat> outline;
        for (const float end : {1.0f, -1.0f}) {
            constexpr int splinters = 9;
            const float longest = end > 0 ? 0.10f : 0.05f;
            for (int i = 0; i <= 2 * splinters; ++i) {
                // There are 19 points for each end. The odd ones are tips, whose squared draw
                // makes most of them short and a few long; the even ones are notches slightly
                // below the end.
                const float across = 0.5f - static_cast<float>(i) / (2 * splinters),
                            out = i % 2 ? power(dice(), 2) * longest : -0.01f - 0.02f * dice();
                // end multiplies both x and y. The second end is thus walked the other way, from
                // left to right, and the outline goes once around the board without crossing
                // itself.
                outline.push_back(
                    {end * tall * across * (i % 2 ? 0.97f : 1), end * w * (0.38f + out)});
            }
        }
        board.plate({0, 0, z}, outline, deep, paleWood(0.8f));
    };
    layer(-thick / 4, thick / 2, 4);
    layer(thick / 4, thick / 2, 9);
    // It has split from one end.
    board.sheet(
        12, 1,
        [=](float u, float v) {
            // The crack is a dark strip just off the front, at 0.505 of the thickness. The factor
            // 1 - u narrows it to nothing as it runs into the board, and the clouds make it waver.
            return Vec{tall * (0.13f + 0.05f * u + 0.03f * (clouds(u * 3, 1) - 0.5f) +
                               (v - 0.5f) * 0.045f * (1 - u)),
                       w * (0.41f - 0.3f * u), -thick * 0.505f};
        },
        nothing());
    const Material rusty = iron(1.4f);
    for (const auto& [x, y, lean] : {std::tuple{0.24f, -0.33f, 0.5f},
                                     {-0.26f, -0.30f, -0.9f},
                                     {0.27f, 0.30f, -0.6f},
                                     {-0.2f, 0.34f, 0.8f}}) {
        const Vec foot{x * tall, y * w, -thick / 2};
        // Rust has run into the wood around it.
        board.sheet(
            16, 1,
            [=](float u, float v) {
                // The stain is stretched 1.9 times along y, the way the grain runs here before the
                // board is laid down. x in the clouds gives each nail a stain of another shape.
                const float turn = u * 2 * pi, out = tall * (0.055f + 0.03f * clouds(u * 4, x)) * v;
                return foot + Vec{cosine(turn) * out, 1.9f * sine(turn) * out, -0.0004f * w};
            },
            paint({0.10f, 0.045f, 0.025f}));
        // lean bends the nail to one side: its sign chooses which and its size how far. The nail
        // goes forward from the wood to bend and then on to tip, which leans six times as far
        // again.
        const Vec bend = foot + Vec{tall * 0.04f * lean, 0, -tall * 0.3f},
                  tip = bend + Vec{tall * 0.24f * lean, tall * 0.1f, -tall * 0.22f};
        board.tube({foot, bend, tip}, tall * 0.026f, rusty, 0.55f);
    }
}

// Logs, split as they were cut from the trunk.
void firewood(const Model& m) {
    const float w = m.width, r = std::min(w * 0.13f, m.height * 0.22f);
    const Model pile = m.part(0, 0, w * 0.3f, w, m.height, 1, "", {-34, 0, 0});
    // Three logs lie 2 r apart and two more above the gaps between them. x is a place in depth, as
    // the logs run from side to side; turn rolls each one about its length, so that their split
    // faces look different ways.
    for (const auto& [x, y, turn] : {std::tuple{-2.0f, 0.0f, -60.0f},
                                     {0.0f, 0.0f, 0.0f},
                                     {2.0f, 0.0f, -70.0f},
                                     {-1.0f, 1.5f, 180.0f},
                                     {1.0f, 1.5f, 75.0f}})
        buildInto(pile.part(0, r + y * r, x * r, w * 0.72f, r * 1.3f, 1, "", {0, turn, 0}),
                  "split log");
}

void candleStump(const Model& given) {
    using namespace sculpture;
    // Shown alone, it is tilted so that one sees the pool around its wick.
    const Model m = given.part(0, 0, 0, given.width, given.height, given.depth, given.state,
                               {0, given.is("in hand") ? -20.0f : 0, 0});
    // The radius is limited by the height too, so that a wide space doesn't give a flat candle.
    // top is the height of the rim before its unevenness is added.
    const float r = std::min(m.width * 0.42f, m.height * 0.27f), h = m.height, top = h * 0.84f;
    const Material wax = {.color = {0.60f, 0.46f, 0.27f}, .pattern = Pattern::skin, .shine = 0.4f};
    // The wax that has run over its rim has set on the way down, and around its foot.
    struct Run {
        Vec from, to;
        float thick;
    };
    std::vector<Run> runs;
    Dice dice(12);
    for (int i = 0; i < 15; ++i) {
        // 15 steps of 0.419 make a full circle. The added draw is at most 0.25, less than a step,
        // so the runs keep their order and no two start at the same place. Every fourth one
        // reaches the foot; the others draw where they stop.
        const float turn = static_cast<float>(i) * 0.419f + dice(0, 0.25f),
                    low = h * (i % 4 == 0 ? 0.02f : 0.1f + 0.55f * dice());
        const Vec out{cosine(turn) * r, 0, sine(turn) * r};
        // A run starts slightly inside the rim and ends almost at the side's surface, so that it
        // is half sunk into the candle. It grows thicker on its way down, from 0.8 to 1.25 of
        // thick.
        runs.push_back({out * 0.9f + Vec{0, top - r * 0.07f, 0}, out * 0.99f + Vec{0, low, 0},
                        r * dice(0.06f, 0.12f)});
    }
    // The function gives a distance that is below 0 inside the wax. The two corners have to
    // enclose the widest part, the foot, with its radius of 1.3 r.
    m.body(
        {-r * 1.45f, 0, -r * 1.45f}, {r * 1.45f, h * 0.9f, r * 1.45f}, r * 0.05f,
        [=](const Vec& p) {
            const float out = std::hypot(p.x, p.z),
                        rim = top + r * 0.13f * (clouds(p.x / r + 3, p.z / r) - 0.5f);
            // A cylinder with soft edges, hollowed by the pool around its wick.
            const float wide = out - r * (0.96f + 0.03f * clouds(p.x / r, p.y / r)),
                        high = p.y - rim;
            // The larger of two distances keeps only what is inside both shapes, here the side and
            // the top, which makes a cylinder. The pool is then taken out of it, and only after
            // that are the runs added, so that it doesn't cut into them.
            float all = hollowed(std::max(wide, high),
                                 egg(p, {0, rim, 0}, {r * 0.8f, r * 0.3f, r * 0.8f}), r * 0.2f);
            for (const Run& run : runs) {
                all = smoothUnion(
                    all, limb(p, run.from, run.to, run.thick * 0.8f, run.thick * 1.25f), r * 0.12f);
            }
            all = smoothUnion(all, egg(p, {0, 0, 0}, {r * 1.3f, r * 0.14f, r * 1.3f}), r * 0.25f);
            // Cuts off everything below y = 0. Without it, the lower half of the flat egg at the
            // foot would hang under the candle.
            return std::max(all, -p.y);
        },
        wax);
    m.tube({{0, h * 0.72f, 0}, {r * 0.02f, h * 0.85f, 0}, {r * 0.12f, h * 0.93f, 0}}, r * 0.05f,
           nothing());
    if (!m.is("in hand")) return;
    // The flame, from its dull edge to the white in its middle.
    for (int i = 0; i < 6; ++i) {
        // in goes from 0 for the outermost layer to 1 for the innermost. Each layer is smaller,
        // brighter and nearer to the eye than the one before, so that it isn't hidden inside it.
        const float in = static_cast<float>(i) / 5, wide = r * mix(0.27f, 0.09f, in),
                    high = h * mix(0.44f, 0.2f, in);
        // The outline is 0 wide at t = 0 and t = 1 and widest at t = 0.25, where the root is 0.5;
        // that gives a flame with a low belly. The limit of 1.01 allows for rounding in the sum of
        // the steps, so that the tip isn't lost.
        std::vector<Flat> outline;
        for (float t = 0; t < 1.01f; t += 0.05f)
            outline.push_back({wide * sine(pi * std::pow(t, 0.5f)), high * t});
        m.lathe({r * 0.12f, h * (0.88f + 0.05f * in), -r * 0.3f * in}, outline,
                glowing(mix(Vec{1, 0.36f, 0.05f}, Vec{1, 0.86f, 0.55f}, in), 0.45f + 1.3f * in));
    }
    // The strength grows with the square of the height, so a candle built twice as large gives
    // four times the light.
    m.light(0, h * 1.08f, -r * 0.2f, Vec{1, 0.55f, 0.2f} * (5 * h * h), r * 0.3f);
}

}  // namespace

// The table of all items, by name. It is filled at the first call and shared afterwards.
// ItemPictures.cpp passes the name on as the state of the Model, so builders that serve several
// names, such as disk, goggles and pitcher, can tell from it which one is meant.
const ThingsByName& items() {
    using enum Thing::Placing;
    // Given by width and height; all are as deep as they need to be.
    auto upright = [](float w, float h, void (*build)(const Model&)) {
        return Thing{held, {w, h, 0.02f}, build, 1.5f, nullptr, 1, true};
    };
    auto item = [](float w, float h, void (*build)(const Model&)) {
        return Thing{held, {w, h, 0.02f}, build, 1.5f};
    };
    // Starts from item and only adds the mark of a coin, so that the tokens all share one size and
    // follow any change made to item.
    auto coin = [&](void (*build)(const Model&)) {
        Thing thing = item(0.08f, 0.08f, build);
        thing.isCoin = true;
        return thing;
    };
    static const ThingsByName all = {
        {"cameraItem", upright(0.16f, 0.13f, cameraItem)},
        {"familyPicture", item(0.24f, 0.20f, familyPicture)},
        {"disk1", item(0.09f, 0.09f, disk)},
        {"disk2", item(0.09f, 0.09f, disk)},
        {"disk3", item(0.09f, 0.09f, disk)},
        {"disk4", item(0.09f, 0.09f, disk)},
        {"disk5", item(0.09f, 0.09f, disk)},
        {"disk6", item(0.09f, 0.09f, disk)},
        {"clock", item(0.24f, 0.24f, smallClock)},
        {"zippo", upright(0.06f, 0.09f, lighter)},
        {"shard1", item(0.14f, 0.14f, shard1)},
        {"shard2", item(0.14f, 0.14f, shard2)},
        {"shard3", item(0.14f, 0.14f, shard3)},
        {"shard4", item(0.14f, 0.14f, shard4)},
        {"emblemFull", item(0.28f, 0.28f, emblem)},
        {"picFull", item(0.34f, 0.28f, picFull)},
        {"picTopLeft", item(0.17f, 0.14f, picTopLeft)},
        {"picBottLeft", item(0.17f, 0.14f, picBottLeft)},
        {"picBottRight", item(0.17f, 0.14f, picBottRight)},
        {"crowbar", item(0.62f, 0.30f, crowbar)},
        {"plunger", item(0.16f, 0.50f, plunger)},
        {"combatKnife", item(0.32f, 0.07f, combatKnife)},
        {"morgueKey", item(0.10f, 0.045f, morgueKey)},
        {"dormKey", item(0.10f, 0.08f, dormKey)},
        {"hall1Key", item(0.10f, 0.045f, hallKey)},
        {"atriumDarkKey", item(0.10f, 0.045f, darkKey)},
        {"key10", item(0.20f, 0.16f, key10)},
        {"key11", item(0.20f, 0.16f, key11)},
        {"key12", item(0.20f, 0.16f, key12)},
        {"zodiacAries", coin(aries)},
        {"zodiacTaurus", coin(taurus)},
        {"zodiacGemini", coin(gemini)},
        {"zodiacCancer", coin(cancer)},
        {"zodiacLeo", coin(leo)},
        {"zodiacVirgo", coin(virgo)},
        {"zodiacLibra", coin(libra)},
        {"zodiacScorpio", coin(scorpio)},
        {"zodiacSagittarius", coin(sagittarius)},
        {"zodiacCapricorn", coin(capricorn)},
        {"zodiacAquarius", coin(aquarius)},
        {"zodiacPisces", coin(pisces)},
        {"brokenGlass", item(0.12f, 0.18f, brokenGlass)},
        {"pen", item(0.14f, 0.06f, pen)},
        {"oilCanDirty", item(0.15f, 0.28f, oilCan)},
        {"gasCanDirty", upright(0.224f, 0.28f, gasCan)},
        {"cinderBlock", upright(0.40f, 0.22f, block)},
        {"candle", upright(0.08f, 0.13f, candleStump)},
        {"placemat", item(0.42f, 0.30f, placemat)},
        {"plate", item(0.25f, 0.25f, plate)},
        // Identical in pairs: whichever one the player holds is laid where there's room for one.
        {"fork", item(0.20f, 0.03f, fork)},
        {"fork2", item(0.20f, 0.03f, fork)},
        {"diningKnife", item(0.22f, 0.03f, tableKnife)},
        {"diningKnife2", item(0.22f, 0.03f, tableKnife)},
        {"spoon", item(0.20f, 0.045f, spoon)},
        {"spoon2", item(0.20f, 0.045f, spoon)},
        {"glass", upright(0.08f, 0.19f, wineGlass)},
        {"glass2", upright(0.08f, 0.19f, wineGlass)},
        {"mug", upright(0.12f, 0.10f, mug)},
        {"mug2", upright(0.12f, 0.10f, mug)},
        {"doorHandle", upright(0.085f, 0.038f, doorHandle)},
        {"musicboxFigure", upright(0.07f, 0.14f, dancer)},
        {"bombSuitcase", upright(0.52f, 0.40f, suitcase)},
        {"wordList", item(0.165f, 0.22f, wordList)},
        {"chessNumbers", item(0.21f, 0.28f, chessNumbers)},
        {"gogOff", upright(0.20f, 0.09f, goggles)},
        {"gogOn", item(0.20f, 0.09f, goggles)},
        {"batteryAA", upright(0.075f, 0.026f, battery)},
        {"batteryAA2", upright(0.075f, 0.026f, battery)},
        {"pitcher", upright(0.22f, 0.26f, pitcher)},
        {"pitcherFull", upright(0.22f, 0.26f, pitcher)},
        {"axe", item(0.75f, 0.45f, axe)},
        {"hammerSledge", item(0.56f, 0.34f, sledge)},
        {"woodPlank", item(1.0f, 0.30f, plank)},
        {"firewood", upright(0.42f, 0.34f, firewood)},
        {"greenGem", upright(0.06f, 0.05f, buildGem)},
    };
    return all;
}

}  // namespace scenery
