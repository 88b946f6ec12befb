// Fixtures of walls, kitchens and baths; machines.
#include "../camera/Noise.h"
#include "../puzzles/Boards.h"
#include "Dressing.h"
#include "Prints.h"
#include "Sculpture.h"
#include "Stuff.h"
#include "Things.h"
#include "Whole.h"

namespace scenery {

using namespace stuff;

namespace {

// Turns the place of the foot in the scene into a whole number, so that a thing at one spot gets
// the same pick whenever it is built. Adding 20 keeps the number positive for x above -20, which
// matters because the caller takes a remainder and a negative one would be no valid sitter. With x
// = 1, (1 + 20) * 7.3 = 153.3 gives 153, and 153 % 3 picks portrait 0.
int seedOf(const Model& m) { return roundDown((m.toScene({}).x + 20) * 7.3f); }

// Four moldings, mitered at the corners. Each has a raised rim outside, and slopes from there
// towards the picture.
void frameOf(const Model& m, float border, float out, const Material& material) {
    // A cross-section of the molding, from its outer edge to its inner one. The first number is a
    // share of `border`, the second a share of `out`. Both ends are at height 0, so the molding
    // closes against the wall, and two points with the same first number make an upright edge.
    constexpr Flat profile[] = {{0, 0},         {0, 1.3f},     {0.06f, 1.5f}, {0.3f, 1.5f},
                                {0.4f, 1.35f},  {0.46f, 1.1f}, {0.6f, 1.0f},  {0.86f, 0.95f},
                                {0.95f, 0.85f}, {1, 0.6f},     {1, 0}};
    constexpr int steps = std::size(profile) - 1;
    // Corners run from lower left (0) to lower right (1), upper right (2) and upper left (3), each
    // moved inwards by `in` along both axes. Since neighboring sides ask for the same corner with
    // the same `in`, their ends meet exactly, and that is what makes the miter.
    const auto corner = [&](int i, float in) {
        return Vec{(i == 1 || i == 2 ? 1.0f : -1.0f) * (m.width / 2 - in),
                   i >= 2 ? m.height - in : in, 0};
    };
    for (int side = 0; side < 4; ++side) {
        // One sheet makes one side: u runs across the profile and v along the side, from its
        // corner to the next. There are four columns for each of the ten pieces of the profile,
        // but a single row, because the side is straight.
        m.sheet(
            steps * 4, 1,
            [&](float u, float v) {
                const float at = u * steps;
                // At u = 1, `at` is 10, and without the limit `i + 1` would read past the last of
                // the eleven points. An example from the middle: u = 0.35 gives at = 3.5, i = 3
                // and part = 0.5, so the point lies at 0.35 of the border and stands out by 1.425
                // times `out`.
                const int i = std::min(steps - 1, roundDown(at));
                const float part = at - static_cast<float>(i),
                            in = border * mix(profile[i].x, profile[i + 1].x, part),
                            high = out * mix(profile[i].y, profile[i + 1].y, part);
                // Negative z points out of the wall into the room, so the height is subtracted.
                // The other things that hang on walls follow the same rule.
                return mix(corner(side, in), corner((side + 1) % 4, in), v) - Vec{0, 0, high};
            },
            material);
    }
}

void painting(const Model& m) {
    const float border = 0.1f * std::min(m.width, m.height) + 0.01f, w = m.width - 2 * border,
                h = m.height - 2 * border;
    // Seen from behind, there is a board, bare cloth, a crossbar and a plain frame. This has to
    // come first and return, or the golden frame and the canvas would be built over it.
    if (m.is("flipped") || m.is("back")) {
        m.box(0, 0, -0.02f, m.width, m.height, 0.02f, paleWood(0.7f));
        m.panel(0, border, -0.021f, w, h, cloth({0.36f, 0.30f, 0.21f}));
        m.box(0, m.height / 2 - border / 3, -0.034f, w, border * 0.7f, 0.014f, paleWood(0.8f));
        frameOf(m, border, 0.03f, paleWood(0.8f));
        // On the back, a given image is a smaller sheet stuck on, not the painting itself. Its z
        // of -0.036 brings it just before the crossbar, whose front is at -0.034.
        if (m.image) m.panel(0, border + h * 0.2f, -0.036f, w * 0.7f, h * 0.6f, printed(m.image));
        return;
    }
    frameOf(m, border, 0.035f, gold());
    m.ball(0, m.height - border * 0.3f, -0.05f, border * 2.2f, border, 0.03f, gold(1.2f));
    // A dark panel stands in for the canvas when nobody would see it. A given image is used in any
    // case, since it costs no painting here.
    if (!m.image && !m.isInPicture())  // portraits take long to paint
        return m.panel(0, border, -0.012f, w, h, paint({0.03f, 0.022f, 0.014f}, 0.3f));
    const int sitter = m.is("man") ? 0 : m.is("woman") ? 1 : m.is("couple") ? 2 : -1;
    // The order of the choices counts: a given image wins over a sitter named in the state, and
    // that over the shape. A canvas clearly wider than high gets a landscape, and others get one
    // of three portraits by their place. A frame of 1.2 by 0.8 leaves 1.02 by 0.62, which is a
    // landscape; the usual 0.54 by 0.69 is a portrait.
    const Material canvas =
        printed(m.image         ? m.image
                : sitter >= 0   ? prints::portrait(sitter, m.is("child painted out"))
                : w > h * 1.15f ? prints::landscape()
                                : prints::portrait(seedOf(m) % 3),
                0.3f);
    m.panel(0, border, -0.012f, w, h, canvas);
}

// Seen only in a mirror: somebody at the other end of the room.
void figureBehind(const Model& m) {
    // Works in the coordinates of the scene, with the viewer at x = 0 and z = 0, because the
    // figure belongs to the room and not to the mirror.
    const Vec middle = m.toScene({0, m.height / 2, 0});
    constexpr float behind = 1.5f;
    // The figure stands `behind` the viewer, so its mirror image lies at a depth of 2 * z +
    // behind. The line from the eye through the middle of the mirror is extended to that depth. A
    // mirror at x = 0.4 and z = 2 puts the figure at 0.4 * 5.5 / 2 = 1.1. The lower bound of 0.5
    // keeps the division from blowing up before the next line can turn such a mirror down.
    const float x = middle.x * (2 * middle.z + behind) / std::max(middle.z, 0.5f);
    // There is no figure if it would have to stand more than 1.8 to the side, or if the mirror is
    // nearer than 1.2.
    if (std::abs(x) > 1.8f || middle.z < 1.2f) return;
    // The model is made by hand instead of with `part`, so that it doesn't inherit the mirror's
    // own axes. Its x and z axes both point backwards, which is half a turn: its front faces the
    // mirror, and the viewer sees its face there.
    buildInto({m.scene, {x, 0, -behind}, 0.5f, 1.75f, 0.3f, "", {-1, 0, 0}, {0, 1, 0}, {0, 0, -1}},
              "figure");
}

// The glass fills the whole size and the frame covers its edge, so no gap can show between them.
// The figure is added before the check for "broken", so a cracked mirror has it too. The cracks
// lie at -0.0135, just before the glass at -0.012.
void mirrorOnWall(const Model& m) {
    m.panel(0, 0, -0.012f, m.width, m.height, mirror());
    frameOf(m, 0.06f * (m.width + m.height) / 2 + 0.01f, 0.025f, gold());
    figureBehind(m);
    if (!m.is("broken")) return;
    crackGlass(m, {m.width * 0.1f, m.height * 0.62f, -0.0135f}, {m.width, m.height}, 0.11f);
}

void clockOnWall(const Model& m) {
    // The clock is round whatever its given size, so the shorter side sets the radius and the
    // clock is centered in the height. The other round fixtures here do the same.
    const float r = std::min(m.width, m.height) / 2, y = m.height / 2;
    m.ring({0, y, -0.02f}, {0, 0, 1}, r * 0.94f, r * 0.09f, darkWood(1.8f));
    m.rod({0, y, -0.02f}, {0, y, 0}, r * 0.95f, darkWood());
    m.dial({0, y, -0.021f}, r * 0.9f, printed(m.image ? m.image : prints::clockFace(4.4f), 0.3f));
}

void grandfatherClock(const Model& m) {
    const Material body = darkWood(1.8f), moulding = darkWood(2.3f);
    // The case is stacked from shares of the height: a base up to 0.2, a narrower waist up to
    // `head` at 0.68, and a head up to `brow` at 0.92. What is above that is left for the arch and
    // the balls.
    const float w = m.width, h = m.height, d = m.depth, head = h * 0.68f, brow = h * 0.92f;
    m.box(0, 0, 0, w * 0.94f, h * 0.2f, d, body);
    m.box(0, h * 0.2f, 0.04f, w * 0.7f, head - h * 0.2f, d * 0.8f, body);
    m.box(0, head, 0, w * 0.92f, brow - head, d, body);
    // These strips hide the seams between the boxes. The one from 0.19 to 0.206 covers the seam at
    // 0.2, the next, from 0.67 to 0.688, the one at 0.68, and the last, from 0.91 to 0.93, the one
    // at 0.92. If a box changes its height, its strip has to move along.
    for (const auto& [y, high] :
         {std::pair{0.0f, 0.03f}, {0.19f, 0.016f}, {0.67f, 0.018f}, {0.91f, 0.02f}})
        m.box(0, h * y, -0.025f, w, h * high, d + 0.025f, moulding);
    // An arch on top, with a ball on it and one at each corner.
    std::vector<Flat> arch;
    // Seventeen points over half a turn make a flat half ellipse, 0.68 of the width across and
    // 0.045 of the height high.
    for (int i = 0; i <= 16; ++i) {
        const float turn = static_cast<float>(i) * pi / 16;
        arch.push_back({cosine(turn) * w * 0.34f, sine(turn) * h * 0.045f});
    }
    m.plate({0, brow + h * 0.01f, 0.01f}, arch, 0.06f, moulding);
    for (const auto& [x, y] : {std::pair{-0.43f, 0.943f}, {0.0f, 0.985f}, {0.43f, 0.943f}})
        m.ball(x * w, h * y, 0.04f, w * 0.07f, w * 0.09f, w * 0.07f, brass(0.8f));
    // The dial has to fit both the width and the height of the head. At 0.5 by 2.0 the width
    // decides: 0.19 against 0.48 * 0.43 = 0.206.
    const float r = std::min(w * 0.38f, (brow - head) * 0.43f), y = (head + brow) / 2 + h * 0.002f;
    m.dial({0, y, -0.004f}, r, printed(m.image ? m.image : prints::clockFace(9.667f), 0.3f));
    m.ring({0, y, -0.006f}, {0, 0, 1}, r, r * 0.07f, brass(0.9f));
    // The pendulum behind its door.
    const float low = h * 0.25f, high = h * 0.39f, wide = w * 0.46f;
    // The door is not cut into the waist, whose front is at z = 0.04. Frame, dark opening, rod and
    // bob each come a little further forward, at 0.03, 0.026, 0.018 and 0.008, so the pendulum is
    // really before the dark panel and only looks as if it were inside.
    m.box(0, low - 0.012f, 0.03f, wide + 0.05f, high + 0.024f, 0.01f, moulding);
    m.box(0, low, 0.026f, wide, high, 0.01f, nothing());
    // The lower end is moved aside by 0.02, as if caught in its swing, and the bob has to share
    // that offset.
    m.rod({0.02f, h * 0.3f, 0.018f}, {0, h * 0.63f, 0.018f}, 0.006f, brass());
    m.rod({0.02f, h * 0.31f, 0.008f}, {0.02f, h * 0.31f, 0.022f}, w * 0.14f, brass());
}

// The inside of a fireplace: logs across two andirons, on what is left of others.
void fireBed(const Model& m, float inner, float high, bool burns) {
    // `inner` and `high` are the size of the opening, and the bed is scaled with them sideways
    // only: its depths are fixed, and so have to stay within the recess that `firePlace` makes.
    // Unlit, the same heap is ash.
    const Material bark{{0.055f, 0.036f, 0.027f}, Pattern::earth, 1, 0.1f},
        embers = burns ? printed(prints::embers(), 0, 0.6f)
                       : Material{{0.11f, 0.10f, 0.095f}, Pattern::earth};
    m.sheet(
        40, 12,
        [=](float u, float v) {
            // Both factors fall to 0 at the edges, so the heap sinks to 0.04 all around and is
            // highest in the middle, where the noise makes it uneven. The lower bounds keep a
            // rounding error from putting a negative number under the root.
            const float x = (u - 0.5f) * 2, z = v * 2 - 1,
                        round = std::max(0.0f, 1 - x * x) * std::max(0.0f, 1 - z * z);
            return Vec{x * inner * 0.4f,
                       0.04f + 0.1f * std::sqrt(round) * (0.7f + 0.6f * clouds(u * 9, v * 4)),
                       0.17f + z * 0.18f};
        },
        embers);
    // `x` is a share of the opening's width, while `y`, `z` and `radius` are lengths. `turn` and
    // `roll` are angles in degrees.
    struct Log {
        float x, y, z, turn, roll, radius;
    };
    // Two logs lie below, one behind the other, and the third crosses them higher up. The lower
    // ones have their undersides at 0.15 - 0.062 = 0.088 and 0.14 - 0.055 = 0.085, which is where
    // the andirons end, so heights and radii have to change together.
    for (const Log& l : {Log{0.01f, 0.15f, 0.27f, 5, -2, 0.062f},
                         {-0.02f, 0.14f, 0.09f, -6, 3, 0.055f},
                         {0.03f, 0.245f, 0.17f, 14, 7, 0.05f}}) {
        // The log gets a frame of its own that is already turned, so its bends and its cut ends
        // can be given along a plain x axis.
        const Model log = m.part(l.x * inner, l.y, l.z, 1, 1, 1, "", {l.turn, 0, l.roll});
        log.tube({{-inner * 0.36f, 0, 0},
                  {-inner * 0.1f, 0.014f, 0},
                  {inner * 0.14f, -0.01f, 0},
                  {inner * 0.35f, 0.008f, 0}},
                 l.radius, bark, 0.85f);
        // Flat pale disks show the sawn wood. At 1.7 radii across they are narrower than the log,
        // so that a rim of bark stays visible.
        for (float end : {-0.36f, 0.35f})
            log.ball(end * inner, 0, 0, 0.012f, l.radius * 1.7f, l.radius * 1.7f, paleWood(0.35f));
    }
    for (float s : {-1.0f, 1.0f}) {
        // The bar's top is at 0.05 + 0.035 = 0.085, and the lower logs rest on it.
        m.box(s * inner * 0.3f, 0.05f, -0.04f, 0.026f, 0.035f, 0.36f, iron());
        m.lathe({s * inner * 0.3f, 0.04f, -0.06f},
                {{0.035f, 0},
                 {0.016f, 0.03f},
                 {0.014f, 0.14f},
                 {0.024f, 0.17f},
                 {0.012f, 0.2f},
                 {0.028f, 0.235f},
                 {0.02f, 0.26f},
                 {0, 0.27f}},
                iron(1.4f));
    }
    // Whatever is above this line is built for a cold fireplace as well.
    if (!burns) return;
    // Flames rise between the logs.
    for (const auto& [z, wide, tall] :
         {std::tuple{0.36f, 0.86f, 0.92f}, {0.22f, 0.74f, 0.78f}, {0.13f, 0.6f, 0.5f}})
        m.panel((z - 0.2f) * 0.3f * inner, 0.07f, z, inner * wide, high * tall,
                stain(prints::flames(roundDown(z * 10) % 3), 0, 0.75f));
}

void firePlace(const Model& m) {
    const Material stone1{{0.33f, 0.30f, 0.26f}, Pattern::marble, 1, 0.2f},
        slate{{0.07f, 0.068f, 0.066f}, Pattern::marble, 1, 0.45f},
        soot{{0.035f, 0.027f, 0.022f}, Pattern::earth},
        brick{{0.20f, 0.10f, 0.07f}, Pattern::bricks};
    // All parts follow from these shares. The pillars take 0.2 of the width each and the opening
    // 0.6; the opening is 0.72 of the height. At 1.7 by 1.35 it is 1.02 wide and 0.972 high.
    const float w = m.width, h = m.height, side = w * 0.2f, top = h * 0.28f, out = 0.22f,
                inner = w - 2 * side, high = h - top;
    for (float s : {-1.0f, 1.0f}) {
        m.box(s * (w - side) / 2, 0, -out, side, high, out, stone1);
        // Base and capital are wider than the pillar, but only on the outside. Half the width,
        // 0.53 * side, taken from the center at w / 2 - 0.47 * side gives w / 2 - side, the edge
        // of the opening. A change to one factor needs the other changed as well, or the stone
        // would reach into the opening.
        m.box(s * (w - side * 0.94f) / 2, high - 0.07f, -out - 0.014f, side * 1.06f, 0.07f, 0.04f,
              stone1);
        // Slate hides the lower edge of the rim, which the fire would light as a broken line.
        m.box(s * (w - side * 0.94f) / 2, high - 0.08f, -out - 0.016f, side * 1.06f, 0.012f, 0.04f,
              slate);
        m.box(s * (w - side * 0.92f) / 2, 0, -out - 0.024f, side * 1.08f, 0.12f, 0.05f, stone1);
        // Inside, smoke has blackened it.
        m.box(s * (inner / 2 - 0.012f), 0, -out - 0.028f, 0.03f, high, out, soot);
    }
    // The lintel ends at h - 0.08, a little above the lower side of the mantelpiece at h - 0.09.
    // They overlap, so no slit is left between them.
    m.box(0, high, -out, w, top - 0.08f, out, stone1);
    m.box(0, high - 0.022f, -out - 0.004f, inner, 0.03f, out, soot);
    // A frame is carved into it.
    const float wide = w * 0.5f, tall = top * 0.4f, low = high + top * 0.2f, line = 0.007f;
    // Thin dark strips 0.001 before the stone pass for grooves. The level ones are longer by one
    // line's width, so that the corners are filled.
    for (float y : {low, low + tall}) m.panel(0, y, -out - 0.001f, wide + line, line, slate);
    for (float s : {-1.0f, 1.0f}) m.panel(s * wide / 2, low, -out - 0.001f, line, tall, slate);
    m.box(0, h - 0.09f, -out - 0.08f, w * 1.1f, 0.09f, out + 0.08f, stone1);
    m.box(0, h - 0.1f, -out - 0.081f, w * 1.1f, 0.012f, out + 0.08f, slate);
    // The opening goes 0.45 into the wall, behind z = 0, while the stonework stands before it. The
    // bed of the fire is deep in this recess.
    m.recess(0, 0, inner, high, 0.45f, brick, brick);
    // The hearth reaches out into the room, and its top at 0.04 is also the height at which the
    // heap of embers begins.
    m.box(0, -0.01f, -0.62f, w * 1.05f, 0.05f, 0.62f, slate);
    // A fireplace burns unless its state says otherwise, so an empty or unknown state gives a
    // fire.
    const bool burns = !m.is("unlit") && !m.is("out") && !m.is("cold");
    fireBed(m, inner, high, burns);
    if (!burns) return;
    // It lights the room more than its own bricks, or the flames would not stand out.
    m.spotlight({0, high * 0.5f, -0.06f}, {0, high * 0.45f, -3}, {6.5f, 2.8f, 0.8f}, 88, 0.4f);
    m.light(0, high * 0.25f, 0.12f, {0.10f, 0.03f, 0.008f}, 0.15f);
}

void vent(const Model& m) {
    m.box(0, 0, -0.005f, m.width, m.height, 0.006f, nothing());
    // A bar for every 0.045 of height, but at least four. A height of 0.3 gives 6.67, so six bars,
    // which are then spread evenly, 0.05 apart.
    const int bars = std::max(4, roundDown(m.height / 0.045f));
    for (int i = 0; i < bars; ++i)
        m.turned({0, (static_cast<float>(i) + 0.5f) * m.height / static_cast<float>(bars), -0.018f},
                 {m.width * 0.95f, 0.034f, 0.004f}, {0, 38, 0}, enamelled({0.34f, 0.35f, 0.32f}));
    frameOf(m, 0.03f, 0.016f, enamelled({0.34f, 0.35f, 0.32f}));
}

void pipes(const Model& m) {
    // One pipe for about every 0.16 of width, and at least two. A width of 1.0 gives 6.25, so six
    // pipes, each in the middle of its own strip.
    const int count = std::max(2, roundDown(m.width / 0.16f));
    for (int i = 0; i < count; ++i) {
        // The noise depends on the pipe's number alone, and the second argument gives each
        // property its own series. So thickness, color and joint vary independently, yet are the
        // same whenever the pipes are built.
        const float x = ((static_cast<float>(i) + 0.5f) / static_cast<float>(count) - 0.5f) *
                        m.width,
                    radius = 0.02f + 0.035f * noiseAt(i, 4);
        const Material metal =
            i % 3 == 1 ? brass(0.6f) : enamelled(Vec{0.24f, 0.2f, 0.16f} * (0.7f + noiseAt(i, 5)));
        const float bend = m.height * (0.3f + 0.5f * noiseAt(i, 6));
        m.rod({x, 0, -0.07f}, {x, m.height, -0.07f}, radius, metal);
        m.ring({x, bend, -0.07f}, {0, 1, 0}, radius, 0.014f, iron(1.4f));
        // Pipes with an even number send out a thinner branch at the height of their joint. It is
        // as long as one strip is wide, and so ends on the axis of the next pipe.
        if (i % 2 == 0)
            m.rod({x, bend, -0.07f}, {x + m.width / static_cast<float>(count), bend, -0.07f},
                  radius * 0.7f, metal);
    }
}

// Only "on" changes it: the lever tilts the other way and the small lamp glows. Any other state
// means off.
void lightSwitch(const Model& m) {
    m.box(0, 0, -0.01f, m.width, m.height, 0.012f, porcelain(0.85f));
    for (float y : {0.1f, 0.9f})
        m.ball(0, y * m.height, -0.011f, m.width * 0.08f, m.width * 0.08f, 0.004f, chrome(0.6f));
    m.turned({0, m.height / 2, -0.02f}, {m.width * 0.3f, m.height * 0.36f, m.width * 0.2f},
             {0, m.is("on") ? 20.0f : -20.0f, 0}, paint({0.10f, 0.085f, 0.07f}, 0.5f));
    // From across the room one sees its lamp, not which way it is flipped.
    m.ball(0, 0.8f * m.height, -0.016f, m.width * 0.24f, m.width * 0.24f, 0.012f,
           m.is("on") ? glowing({1, 0.42f, 0.06f}, 1) : glass({0.05f, 0.03f, 0.02f}, 0.1f));
}

void keypad(const Model& m) {
    // Row by row, three to a row. The count has to match the 3 and 4 given to `prints::keys`.
    static const char* const labels[] = {"1", "2", "3", "4", "5", "6",
                                         "7", "8", "9", "*", "0", "#"};
    m.box(0, 0, -0.03f, m.width, m.height, 0.03f, steel(0.6f));
    // The lamp is red unless the state is "green". It begins at 0.78 of the height, just above the
    // keys, which end at 0.74.
    m.box(0, m.height * 0.78f, -0.034f, m.width * 0.8f, m.height * 0.15f, 0.008f,
          glowing(m.is("green") ? Vec{0.04f, 0.4f, 0.1f} : Vec{0.42f, 0.04f, 0.02f}, 0.8f));
    m.panel(0, m.height * 0.06f, -0.032f, m.width * 0.84f, m.height * 0.68f,
            printed(prints::keys(labels, 3, 4), 0.3f));
}

void safe(const Model& m) {
    const Material body = enamelled({0.10f, 0.125f, 0.115f}, 0.5f);
    const float w = m.width, h = m.height, rim = 0.06f * w;
    // The body is only a rim of four boxes and not a block, so that an open safe has a real hole
    // into which the recess can go.
    for (float side : {-1.0f, 1.0f}) m.box(side * (w - rim) / 2, 0, -0.05f, rim, h, 0.1f, body);
    for (float y : {0.0f, h - rim}) m.box(0, y, -0.05f, w, rim, 0.1f, body);
    const float dw = w - 2 * rim, dh = h - 2 * rim;
    const bool isOpen = m.is("open");
    // The inside is built only when it can be seen. It has a faint lamp of its own, since the
    // recess would otherwise be nearly black.
    if (isOpen) {
        m.recess(0, rim, dw, dh, 0.32f, steel(0.35f), steel(0.3f));
        m.box(0, rim + dh * 0.48f, 0.04f, dw, 0.012f, 0.26f, steel(0.6f));
        m.light(dw * 0.2f, h * 0.85f, -0.1f, {0.05f, 0.05f, 0.045f}, 0.06f);
    }
    // Two parts in a row make a hinge. The first stands on the left edge of the opening and does
    // the turning; the second goes back by half the door's width, so that the rest can be built as
    // if the door were centered and closed. At a width of 0.46 the hinge is at -0.2024 and the
    // door's middle 0.2024 from it.
    const Model leaf = m.part(-dw / 2, rim, -0.04f, 1, 1, 1, "", {isOpen ? 100.0f : 0, 0, 0})
                           .part(dw / 2, 0, 0, dw, dh, 0.07f);
    leaf.box(0, 0, 0, dw * 0.99f, dh * 0.99f, 0.06f, body);
    leaf.box(0, dh * 0.07f, -0.008f, dw * 0.86f, dh * 0.86f, 0.012f, body);
    // The keypad has to fit beside the handle and within the height, so the smaller limit counts.
    // A door of 0.4048 squared gives 0.146, from the height. The keypad is 1.25 times as high, and
    // starting 0.62 pads below the middle nearly centers it.
    const float pad = std::min(dw * 0.42f, dh * 0.36f);
    keypad(leaf.part(-dw * 0.14f, dh * 0.5f - pad * 0.62f, -0.006f, pad, pad * 1.25f, 0.03f));
    const Vec hub{dw * 0.25f, dh * 0.5f, -0.05f};
    // Three spokes, a third of a turn apart (about 2.09 radians). They are left out when the door
    // is open, while the hub stays. The conditional yields `void()` because both of its branches
    // need the same type.
    for (float turn : {0.3f, 2.39f, 4.49f})
        isOpen ? void()
               : leaf.rod(hub, hub + Vec{cosine(turn), sine(turn), 0} * (pad * 0.42f), pad * 0.05f,
                          chrome());
    leaf.rod(hub, hub + Vec{0, 0, 0.05f}, pad * 0.1f, chrome(0.8f));
    // The hinges belong to `m` and not to `leaf`, so they stay in place when the door swings.
    for (float y : {0.2f, 0.8f})
        m.rod({-dw / 2, rim + dh * y - 0.03f, -0.055f}, {-dw / 2, rim + dh * y + 0.03f, -0.055f},
              0.013f, chrome(0.6f));
}

void buttonPanel(const Model& m) {
    m.box(0, 0, -0.03f, m.width, m.height, 0.035f, steel(0.65f));
    // The shorter side gets two buttons and the longer one as many more as its length allows: a
    // square panel has 2 by 2, one of 0.6 by 0.3 has 4 by 2. The cells then fill the panel
    // exactly, and the radius follows the cell's shorter side.
    const int columns = std::max(1, roundDown(m.width / std::min(m.width, m.height) * 2)),
              rows = std::max(1, roundDown(m.height / std::min(m.width, m.height) * 2));
    const float w = m.width / static_cast<float>(columns), h = m.height / static_cast<float>(rows),
                r = std::min(w, h) * 0.26f;
    for (int i = 0; i < columns * rows; ++i) {
        const float x = (static_cast<float>(i % columns) + 0.5f) * w - m.width / 2,
                    y = (static_cast<float>(i / columns) + 0.5f) * h;
        m.ring({x, y, -0.032f}, {0, 0, 1}, r * 1.1f, r * 0.13f, chrome(0.7f));
        // Buttons are counted from the lower left, row by row upwards, so "one lit" means the one
        // at the lower left.
        const bool isLit = m.is("lit") || (m.is("one lit") && i == 0);
        m.rod({x, y, -0.045f}, {x, y, -0.02f}, r * 0.92f,
              isLit ? glowing({0.9f, 0.35f, 0.08f}, 1.6f) : paint({0.33f, 0.03f, 0.02f}, 0.6f));
    }
}

void singleButton(const Model& m) {
    const float r = std::min(m.width, m.height) / 2, y = m.height / 2;
    m.box(0, y - r, -0.02f, 2 * r, 2 * r, 0.025f, steel(0.65f));
    m.ring({0, y, -0.024f}, {0, 0, 1}, r * 0.7f, r * 0.09f, chrome(0.8f));
    // A pressed button is a flat cap, barely before its plate, with a dark gap around it: radius
    // 0.54 within 0.66. As this is checked first, a button that is both pressed and lit does not
    // glow.
    if (m.is("pressed")) {
        m.rod({0, y, -0.0205f}, {0, y, -0.019f}, r * 0.66f, nothing());
        m.rod({0, y, -0.022f}, {0, y, -0.019f}, r * 0.54f, paint({0.2f, 0.012f, 0.01f}, 0.7f));
    } else
        m.ball(
            0, y, -0.02f, r * 1.25f, r * 1.25f, r * 0.6f,
            m.is("lit") ? glowing({0.9f, 0.1f, 0.04f}, 1.6f) : paint({0.42f, 0.025f, 0.02f}, 0.7f));
}

void valve(const Model& m) {
    // With a rim that is 0.1 * r thick, the wheel reaches 1.1 * 0.43 = 0.473 of the shorter side,
    // and so stays within its given size. The pipe behind it may stick out.
    const float r = std::min(m.width, m.height) * 0.43f, y = m.height / 2;
    const Material red = enamelled({0.38f, 0.035f, 0.025f});
    m.rod({0, y, -0.16f}, {0, y, 0.02f}, r * 0.13f, iron(1.6f));
    m.ring({0, y, -0.14f}, {0, 0, 1}, r, r * 0.1f, red);
    // Four spokes, a quarter turn (1.57 radians) apart, and begun at 0.4 so that they don't stand
    // exactly upright. They end in the middle of the rim.
    for (float turn : {0.4f, 1.97f, 3.54f, 5.11f})
        m.rod({0, y, -0.14f}, {cosine(turn) * r, y + sine(turn) * r, -0.14f}, r * 0.07f, red);
    m.ball(0, y, -0.15f, r * 0.36f, r * 0.36f, r * 0.2f, iron(1.8f));
    m.rod({-r * 1.4f, y, 0.0f}, {r * 1.4f, y, 0.0f}, r * 0.2f, iron(1.3f));
}

void gaugeOnWall(const Model& m) {
    const float r = std::min(m.width, m.height) / 2, y = m.height / 2;
    m.rod({0, y, -0.05f}, {0, y, 0}, r * 0.97f, brass(0.8f));
    m.ring({0, y, -0.052f}, {0, 0, 1}, r * 0.92f, r * 0.08f, brass());
    m.panel(0, y - r * 0.85f, -0.054f, r * 1.7f, r * 1.7f, printed(prints::gauge(), 0.2f));
}

void sink(const Model& m) {
    const Material white = m.is("steel") ? steel(0.9f) : porcelain(0.95f);
    // The bowl's depth is limited twice: to 0.24, and for a low sink to a third of the height or
    // so, lest it come near the floor. A sink 0.98 high has its rim at 0.843, and a third of that
    // would be 0.27, so 0.24 holds.
    const float w = std::min(m.width, m.height * 3.2f), top = m.height * 0.86f, d = m.depth,
                thick = std::min(0.24f, top * 0.32f);
    m.sheet(
        48, 10,
        [=](float u, float v) {
            // A basin, from the drain up to the rim, then down its outside.
            const float turn = (u < 0.999f ? u : 0) * 2 * pi;  // so that it closes without a crease
            // Takes the root of the size and puts the sign back, as the root of a negative number
            // isn't defined. This swells the circle into a rounded rectangle: at 45 degrees both
            // coordinates become 0.84 instead of 0.71, while the points on the axes stay where
            // they are.
            auto blocky = [](float c) { return std::copysign(power(std::abs(c), 0.5f), c); };
            const float x = blocky(cosine(turn)) * w / 2, z = d / 2 + blocky(sine(turn)) * d / 2;
            // `sizes` and `lows` belong together, entry by entry: how wide the basin is, and how
            // far below the rim in units of `thick`. Entry 0 is the middle of the drain, 4 and 5
            // are the two edges of the flat rim, and from 6 on it goes down the outside.
            const float sizes[] = {0.0f,  0.5f,  0.74f, 0.82f, 0.86f, 1.0f,
                                   1.01f, 0.98f, 0.9f,  0.62f, 0.3f};
            const float lows[] = {-0.72f, -0.70f, -0.5f, -0.12f, 0,     0,
                                  -0.05f, -0.25f, -0.7f, -1.0f,  -1.02f};
            // Eleven entries make ten steps, and the limit of 9 keeps `j` within the tables at v =
            // 1. An example: v = 0.25 gives i = 2 and f = 0.5, so a size of 0.78 and a height of
            // 0.31 * thick below the rim.
            const int i = std::min(9, roundDown(v * 10)), j = i + 1;
            const float f = v * 10 - static_cast<float>(i), size = mix(sizes[i], sizes[j], f),
                        low = mix(lows[i], lows[j], f);
            // Behind the bowl, the rim is wide enough for the faucets.
            const float back = z > d / 2 ? mix(0.66f, 1, std::clamp(v * 10 - 4, 0.0f, 1.0f)) : 1;
            // `back` shrinks only the rear half, and only inside the rim. At entry 4 the bowl
            // reaches 0.86 * 0.66 = 0.57 of half the depth; at entry 5 the rim reaches all of it.
            // The faucets at 0.88 * d are at 0.76 of half the depth, and so stand on that flat
            // strip.
            return Vec{x * size, top + low * thick, d / 2 + (z - d / 2) * size * back};
        },
        m.is("steel") ? white : printed(prints::glaze(), white.shine));
    // Porcelain stands on a pedestal that ends just where the bowl's underside is, at top - thick.
    // Steel has two thin legs instead.
    if (!m.is("steel"))
        m.lathe({0, 0, d * 0.6f},
                {{0.12f, 0}, {0.085f, 0.06f}, {0.075f, top * 0.5f}, {0.13f, top - thick}}, white);
    else
        for (float side : {-0.4f, 0.4f})
            m.rod({side * w, 0, d * 0.5f}, {side * w, top - thick * 0.7f, d * 0.5f}, 0.02f,
                  steel(0.8f));
    m.box(0, top, d - 0.02f, w * 0.9f, m.height * 0.14f, 0.02f, white);
    m.tube({{0, top - 0.03f, d * 0.88f},
            {0, top + 0.16f, d * 0.88f},
            {0, top + 0.18f, d * 0.66f},
            {0, top + 0.12f, d * 0.6f}},
           0.014f, satin());
    for (float side : {-1.0f, 1.0f}) {
        m.rod({side * 0.12f, top, d * 0.88f}, {side * 0.12f, top + 0.05f, d * 0.88f}, 0.012f,
              satin());
        // Two short bars, crossed at right angles and turned by 20 degrees, make the handle of a
        // tap.
        for (float turn : {0.0f, 90.0f})
            m.turned({side * 0.12f, top + 0.055f, d * 0.88f}, {0.07f, 0.012f, 0.014f},
                     {turn + 20, 0, 0}, satin());
    }
    if (m.is("blood") || m.is("bloody")) {
        // A flat disk made from a sheet: u goes around, v from the middle to the edge. All points
        // with v = 0 fall together in the middle, so the surface has no hole. The bath is filled
        // in the same way.
        m.sheet(
            20, 2,
            [=](float u, float v) {
                const float t = u * 2 * pi;
                return Vec{cosine(t) * w * 0.36f * v, top - thick * 0.25f,
                           d / 2 + sine(t) * d * 0.36f * v};
            },
            blood());
    }
}

void toilet(const Model& m) {
    const Material white = porcelain(0.9f);
    const float w = m.width, h = m.height, d = m.depth;
    m.box(0, h * 0.5f, d * 0.74f, w * 1.0f, h * 0.46f, d * 0.26f, white);
    m.box(0, h * 0.96f, d * 0.72f, w * 1.06f, h * 0.04f, d * 0.28f, white);
    m.rod({w * 0.3f, h * 0.88f, d * 0.7f}, {w * 0.3f, h * 0.88f, d * 0.74f}, 0.012f, chrome());
    // The bowl gets a frame whose origin is its own axis, at 0.4 of the depth, as a lathe turns
    // its outline about the point it is given.
    const Model bowl = m.part(0, 0, d * 0.4f, w, h, d);
    // The outline goes up the outside, over the rim at 0.48 to 0.49 of the height, and down the
    // inside to the middle, so that one surface makes both faces of the bowl.
    bowl.lathe({0, 0, 0},
               {{w * 0.3f, 0},
                {w * 0.24f, h * 0.1f},
                {w * 0.24f, h * 0.2f},
                {w * 0.44f, h * 0.44f},
                {w * 0.47f, h * 0.48f},
                {w * 0.40f, h * 0.49f},
                {w * 0.3f, h * 0.36f},
                {0, h * 0.32f}},
               white);
    m.ring({0, h * 0.505f, d * 0.4f}, {0, 1, 0}, w * 0.4f, w * 0.055f, darkWood(1.8f));
    m.turned({0, h * 0.72f, d * 0.72f}, {w * 0.84f, h * 0.42f, 0.02f}, {0, 6, 0}, darkWood(1.8f));
    // The water's radius of 0.36 * w ends within the bowl's wall. At this height the inside is at
    // about 0.34 * w and the outside at about 0.41 * w, so neither a gap nor an edge shows. Keep
    // it between them when the outline changes.
    m.rod({0, h * 0.40f, d * 0.4f}, {0, h * 0.41f, d * 0.4f}, w * 0.36f,
          m.is("blood") ? blood() : water({0.05f, 0.045f, 0.02f}));
}

void bath(const Model& m) {
    const Material white = porcelain(0.92f);
    const float w = m.width, h = m.height, d = m.depth;
    m.sheet(
        64, 12,
        [=](float u, float v) {
            const float turn = u * 2 * pi;
            // The same swelling as for the sink, but with a smaller exponent and therefore squarer
            // corners: at 45 degrees about 0.86.
            auto blocky = [](float c) { return std::copysign(power(std::abs(c), 0.45f), c); };
            const float sizes[] = {0.4f,  0.72f, 0.86f, 0.92f, 0.95f, 1.02f, 1.03f,
                                   0.99f, 0.95f, 0.88f, 0.74f, 0.5f,  0.3f};
            // Thirteen entries that pair with `sizes`: up the inside, across the flat rim at 1.0,
            // and down the outside.
            const float highs[] = {0.3f,  0.32f, 0.5f,  0.94f, 1.0f,  1.0f, 0.96f,
                                   0.93f, 0.6f,  0.35f, 0.2f,  0.15f, 0.15f};
            // Twelve steps for thirteen entries, so 11 is the last start. At v = 0.5, i = 6 and f
            // = 0, which is the widest point, 1.03 times the size at 0.96 of the height.
            const int i = std::min(11, roundDown(v * 12));
            const float f = v * 12 - static_cast<float>(i), size = mix(sizes[i], sizes[i + 1], f);
            return Vec{blocky(cosine(turn)) * w / 2 * size, h * mix(highs[i], highs[i + 1], f),
                       d / 2 + blocky(sine(turn)) * d / 2 * size};
        },
        white);
    for (float x : {-0.36f, 0.36f})
        m.tube({{x * w * 0.92f, h * 0.28f, d * 0.22f},
                {x * w, h * 0.16f, d * 0.14f},
                {x * w * 1.02f, 0.01f, d * 0.1f}},
               0.03f, iron(2));
    // A bath holds water unless it is "empty", and "empty" also wins over "blood".
    if (!m.is("empty"))
        m.sheet(
            40, 2,
            [=](float u, float v) {
                const float t = u * 2 * pi;
                return Vec{cosine(t) * w * 0.44f * v, h * 0.8f, d / 2 + sine(t) * d * 0.42f * v};
            },
            m.is("blood") ? blood() : water());
    m.tube({{w * 0.4f, h, d * 0.9f},
            {w * 0.4f, h + 0.2f, d * 0.9f},
            {w * 0.36f, h + 0.2f, d * 0.6f},
            {w * 0.36f, h + 0.14f, d * 0.55f}},
           0.014f, brass());
}

void stove(const Model& m) {
    const Material body = enamelled({0.42f, 0.40f, 0.34f}, 0.5f);
    const float w = m.width, h = m.height, d = m.depth;
    m.box(0, 0.06f, 0.01f, w, h - 0.06f, d - 0.01f, body);
    m.box(0, h, -0.01f, w, 0.02f, d, iron(1.3f));
    m.box(0, h, d - 0.03f, w, 0.18f, 0.03f, body);
    m.box(0, h * 0.14f, -0.014f, w * 0.86f, h * 0.56f, 0.03f, body);
    m.box(0, h * 0.26f, -0.02f, w * 0.58f, h * 0.28f, 0.012f,
          m.is("on") ? glowing({0.8f, 0.25f, 0.04f}, 0.9f) : glass({0.01f, 0.01f, 0.012f}, 0.02f));
    m.rod({-w * 0.38f, h * 0.66f, -0.05f}, {w * 0.38f, h * 0.66f, -0.05f}, 0.011f, chrome());
    // Five knobs: i / 4 - 0.5 runs from -0.5 to 0.5, so they are spread evenly over 0.76 of the
    // width.
    for (int i = 0; i < 5; ++i)
        m.rod({(static_cast<float>(i) / 4 - 0.5f) * w * 0.76f, h * 0.85f, -0.035f},
              {(static_cast<float>(i) / 4 - 0.5f) * w * 0.76f, h * 0.85f, 0.01f}, 0.026f, black(2));
    for (float x : {-0.24f, 0.24f}) {
        for (float z : {0.27f, 0.72f}) {
            // A burner in its bowl, beneath a grate of cast iron.
            const Material cast = paint({0.026f, 0.024f, 0.022f}, 0.3f);
            // Burners are 0.48 * w apart sideways and 0.45 * d in depth, which for the usual 0.75
            // by 0.62 is 0.36 and 0.28. Their width of 2 * r = 0.21 fits between, but in a much
            // shallower stove the grates would run into each other.
            const float r = w * 0.14f;
            const Vec hob{x * w, h + 0.02f, z * d};
            m.lathe(hob, {{r * 0.94f, 0}, {r * 0.9f, 0.006f}, {r * 0.66f, 0.001f}, {0, 0.001f}},
                    steel(0.5f));
            m.lathe(hob,
                    {{r * 0.42f, 0},
                     {r * 0.42f, 0.007f},
                     {r * 0.34f, 0.011f},
                     {r * 0.32f, 0.014f},
                     {0, 0.014f}},
                    cast);
            m.ring(hob + Vec{0, 0.008f, 0}, {0, 1, 0}, r, 0.0045f, cast);
            // Each bar is built in a frame turned to 45, 135, 225 or 315 degrees, where it simply
            // runs away from the middle, from 0.22 * r to 1.12 * r. So it crosses the ring and
            // leaves the center free.
            for (int bar = 0; bar < 4; ++bar)
                m.part(hob.x, hob.y, hob.z, 1, 1, 1, "", {static_cast<float>(bar) * 90 + 45, 0, 0})
                    .box(0, 0.006f, r * 0.22f, 0.008f, 0.01f, r * 0.9f, cast);
        }
    }
    for (const float x : {-0.42f, 0.42f})
        for (const float z : {0.05f, d - 0.05f})
            m.lathe({x * w, 0, z},
                    {{0.024f, 0}, {0.024f, 0.008f}, {0.013f, 0.016f}, {0.02f, 0.06f}}, iron(1.6f));
}

void fridge(const Model& m) {
    const Material body = enamelled({0.46f, 0.46f, 0.41f}, 0.55f);
    m.box(0, 0.05f, 0.05f, m.width, m.height - 0.05f, m.depth - 0.05f, body);
    const bool isOpen = m.is("open");
    if (isOpen) {
        // The body is a solid box, so the inside is only a glowing panel right before its front,
        // with shelves that reach forward from it. They take up the room of the closed door and
        // must be built only when it is open.
        m.box(0, 0.1f, 0.045f, m.width * 0.9f, m.height * 0.9f, 0.01f,
              glowing({0.65f, 0.72f, 0.62f}, 0.6f));
        for (float y : {0.3f, 0.5f, 0.7f})
            m.box(0, y * m.height, 0.02f, m.width * 0.88f, 0.012f, 0.03f, steel(1.2f));
        m.light(0, m.height * 0.8f, -0.1f, {0.5f, 0.55f, 0.45f}, 0.1f);
    }
    // The same hinge as on the safe: turn about the left edge, then go back to the door's middle.
    // The second part also moves the door forward by its own thickness, so that its back touches
    // the front of the body when it is shut.
    const Model leaf = m.part(-m.width / 2, 0.07f, 0.045f, 1, 1, 1, "", {isOpen ? 105.0f : 0, 0, 0})
                           .part(m.width / 2, 0, -0.05f, m.width, m.height - 0.09f, 0.05f);
    leaf.box(0, 0, 0, m.width * 0.99f, m.height * 0.93f, 0.05f, body);
    leaf.rod({m.width * 0.4f, m.height * 0.45f, -0.05f}, {m.width * 0.4f, m.height * 0.62f, -0.05f},
             0.013f, steel(1.2f));
    leaf.box(0, m.height * 0.84f, -0.006f, m.width * 0.3f, 0.03f, 0.01f, steel(1.2f));
}

void terminal(const Model& m) {
    const Material body =
        m.is("sooty") ? paint({0.075f, 0.066f, 0.055f}, 0.1f) : paint({0.34f, 0.31f, 0.23f}, 0.25f);
    // `z` is where the front of the case begins. The third of the depth before it is for the
    // keyboard.
    const float w = m.width, h = m.height, d = m.depth, z = d * 0.34f;
    m.box(0, 0, z, w * 0.92f, h * 0.12f, d - z, body);
    const float y = h * 0.14f, tall = h * 0.86f;
    m.box(0, y, z, w, tall, d * 0.22f, body);
    m.box(0, y + tall * 0.06f, z + d * 0.2f, w * 0.8f, tall * 0.8f, d * 0.44f, body);
    const float sw = w * 0.78f, sh = tall * 0.68f, sy = y + tall * 0.22f;
    // The dark bezel sticks out by 0.04 * tall on all four sides of the screen, which is why its
    // size grows by twice that.
    m.box(0, sy - tall * 0.04f, z - 0.006f, sw + tall * 0.08f, sh + tall * 0.08f, 0.012f, black(3));
    const bool isOff = m.is("off");
    const Material screen = isOff ? paint({0.012f, 0.016f, 0.014f}, 0.9f)
                                  : printed(m.image ? m.image : prints::terminal(), 0, 1.5f);
    m.sheet(
        12, 10,
        [=](float u, float v) {
            // Both factors are 1 in the middle and 0 at the edges, so the glass bulges by 0.02 at
            // its center while its rim stays flat, 0.002 before the bezel. Halfway to a side, at u
            // = 0.75 and v = 0.5, it is 0.02 * 0.75 = 0.015.
            const float bulge =
                0.02f * (1 - power(std::abs(2 * u - 1), 2)) * (1 - power(std::abs(2 * v - 1), 2));
            return Vec{(u - 0.5f) * sw, sy + v * sh, z - 0.008f - bulge};
        },
        screen);
    m.box(w * 0.36f, y + tall * 0.07f, z - 0.006f, w * 0.05f, tall * 0.03f, 0.01f,
          isOff ? black() : glowing({0.1f, 0.9f, 0.2f}, 2));
    for (int i = 0; i < 5; ++i)
        m.box(-w * 0.3f + static_cast<float>(i) * w * 0.04f, y + tall * 0.05f, z - 0.002f,
              w * 0.02f, tall * 0.08f, 0.006f, black(2));
    const Model board = m.part(0, 0.012f, 0, w * 0.92f, 0.05f, z * 0.86f, "", {0, -7, 0});
    board.box(0, 0, 0, board.width, 0.028f, board.depth, body);
    for (int row = 0; row < 4; ++row) {
        // The row nearest the viewer has 7 keys and the others 13. As all rows fill the same 0.93
        // of the board, the keys in front come out nearly twice as wide.
        const int keys = row == 0 ? 7 : 13;
        for (int i = 0; i < keys; ++i) {
            const float each = board.width * 0.93f / static_cast<float>(keys);
            board.box((static_cast<float>(i) + 0.5f - static_cast<float>(keys) / 2) * each, 0.028f,
                      board.depth * (0.1f + 0.22f * static_cast<float>(row)), each * 0.82f, 0.012f,
                      board.depth * 0.17f, paint({0.46f, 0.43f, 0.34f}, 0.3f));
        }
    }
    // The glow falls forward and down, onto the keys and what is before them. It is scaled with
    // the width, so that a larger screen lights more.
    if (!isOff)
        m.spotlight({0, h * 0.5f, -0.05f}, {0, -h, -2}, Vec{0.10f, 0.36f, 0.15f} * w, 75, w * 0.3f);
    // The eye is taken into the terminal's own coordinates, so this works however it is turned.
    // Unless the eye is behind it, the rest is skipped; anything that shows from the front must
    // therefore be built above this line.
    if (eyeIn(m).z < d) return;
    // Its back: slits for the heat, a plate, and the cable.
    const float back = z + d * 0.64f, middle = y + tall * 0.46f;
    for (int i = 0; i < 9; ++i)
        m.box(static_cast<float>(i - 4) * w * 0.07f, middle, back - 0.004f, w * 0.03f, tall * 0.28f,
              0.006f, nothing());
    m.box(w * 0.2f, y + tall * 0.14f, back - 0.004f, w * 0.22f, tall * 0.14f, 0.007f, steel(0.6f));
    m.tube({{-w * 0.24f, y + tall * 0.2f, back},
            {-w * 0.26f, y + tall * 0.12f, back + 0.06f},
            {-w * 0.3f, 0.01f, d + 0.03f},
            {-w * 0.42f, 0.006f, d * 0.8f}},
           0.008f, black(2));
}

void monitorOnWall(const Model& m) {
    m.box(0, 0, -0.09f, m.width, m.height, 0.09f, black(3));
    const Material screen = m.is("off") ? paint({0.012f, 0.016f, 0.02f}, 0.9f)
                                        : printed(m.image ? m.image : prints::terminal(), 0, 1.4f);
    m.panel(0, m.height * 0.08f, -0.092f, m.width * 0.9f, m.height * 0.84f, screen);
    if (!m.is("off")) m.light(0, m.height / 2, -0.3f, {0.12f, 0.3f, 0.18f}, 0.2f);
}

void ceilingLamp(const Model& m) {
    // `y` is the height of the shade's lower edge, and what hangs from the ceiling is measured
    // upwards from its foot.
    const float r = std::min(m.width, m.height) * 0.5f, y = r * 0.4f;
    const Vec green{0.06f, 0.09f, 0.075f};
    // The cord goes 3 beyond the lamp's own height, so that it runs into the ceiling however low
    // the lamp hangs.
    m.tube({{0.01f, m.height + 3, 0}, {0, m.height * 1.3f, 0}, {0, y + r, 0}}, 0.006f, rubber());
    m.lathe({0, y, 0},
            {{r, 0},
             {r * 0.96f, r * 0.16f},
             {r * 0.5f, r * 0.55f},
             {r * 0.18f, r * 0.66f},
             {r * 0.14f, r * 0.9f},
             {0, r}},
            m.is("clean") ? paint(green, 0.4f) : enamelled(green));
    // A pale lining lies just inside the shade, at 0.97 of its radius. Were it as large as the
    // shade, the two surfaces would fight for the same place.
    m.lathe({0, y, 0}, {{r * 0.97f, 0.002f}, {r * 0.47f, r * 0.52f}, {0, r * 0.56f}},
            paint({0.55f, 0.50f, 0.40f}));
    const bool isOff = m.is("off");
    m.ball(0, y + r * 0.06f, 0, r * 0.46f, r * 0.58f, r * 0.46f,
           isOff ? glass() : glowing({1.0f, 0.74f, 0.42f}, 5));
    // The light comes from 0.35 * r below the shade's edge and not from the bulb, so the shade
    // doesn't stand between it and the room.
    if (!isOff) m.light(0, y - r * 0.35f, 0, {2.3f, 1.55f, 0.78f}, r * 0.3f);
}

void wallLamp(const Model& m) {
    const float r = m.width * 0.4f;
    // An arm reaches out from a plate on the wall. On its end, a stem carries the shade.
    const float arm = m.height * 0.26f;
    m.rod({0, arm, -0.02f}, {0, arm, 0}, r * 0.42f, brass(0.7f));
    m.rod({0, arm, -m.depth}, {0, arm, 0}, r * 0.11f, brass());
    m.rod({0, arm - r * 0.3f, -m.depth}, {0, m.height * 0.42f, -m.depth}, r * 0.16f, brass());
    // The outline goes up the outside to 0.85 of the height and back down just within it, which
    // leaves the shade thin and open at the top. The lamp's light sits above that opening, at 0.9,
    // and a little further from the wall.
    m.lathe(
        {0, m.height * 0.4f, -m.depth},
        {{r * 0.55f, 0}, {r, m.height * 0.45f}, {r * 0.97f, m.height * 0.45f}, {r * 0.5f, 0.004f}},
        m.is("off") ? glass({0.4f, 0.32f, 0.2f}, 0.3f) : glowing({1.0f, 0.62f, 0.26f}, 1.5f));
    if (!m.is("off")) m.light(0, m.height * 0.9f, -m.depth * 1.2f, {1.3f, 0.78f, 0.34f}, 0.08f);
}

void chandelier(const Model& m) {
    const float r = m.width / 2, y = m.height * 0.3f;
    m.rod({0, y, 0}, {0, m.height + 3, 0}, 0.01f, brass(0.6f));
    m.lathe({0, y * 0.5f, 0},
            {{0, 0}, {0.05f, 0.03f}, {0.02f, 0.09f}, {0.06f, 0.16f}, {0.02f, 0.3f}}, brass());
    for (int i = 0; i < 8; ++i) {
        // Eight arms, an eighth of a turn apart. The extra 0.2 keeps them from lining up with the
        // viewer.
        const float turn = static_cast<float>(i) * pi / 4 + 0.2f, c = cosine(turn) * r,
                    s = sine(turn) * r;
        m.tube({{0, y, 0}, {c * 0.5f, y * 0.45f, s * 0.5f}, {c, y * 0.8f, s}}, 0.011f, brass());
        m.lathe({c, y * 0.8f, s},
                {{0.014f, 0}, {0.045f, 0.02f}, {0.012f, 0.025f}, {0.011f, 0.13f}, {0, 0.13f}},
                porcelain());
        // Candles 1, 4 and 7 are out even when the chandelier is lit, so five flames burn. They
        // only glow; the room is lit by the one light in the middle.
        if (!m.is("off") && i % 3 != 1)
            m.ball(c, y * 0.8f + 0.155f, s, 0.018f, 0.05f, 0.018f, glowing({1, 0.66f, 0.26f}, 5));
    }
    if (!m.is("off")) m.light(0, y, 0, {2.3f, 1.4f, 0.6f}, r * 0.8f);
}

void poster(const Model& m) {
    m.panel(0, 0, -0.004f, m.width, m.height, printed(m.image ? m.image : prints::drawing()));
}

void noticeBoard(const Model& m) {
    m.panel(0, 0, -0.012f, m.width, m.height, {{0.34f, 0.20f, 0.10f}, Pattern::earth});
    frameOf(m, 0.04f, 0.02f, wood());
    // A fixed seed, so the sheets hang equally crooked in every picture. The rolls come in the
    // order x, y, angle for each sheet, and one more or less in between would shift all that
    // follow.
    Dice dice(6);
    const prints::Print sheets[] = {prints::handwriting(), prints::drawing(), prints::family(),
                                    prints::newspaper(),   prints::map(),     prints::calendar()};
    // Six sheets in two rows of three: the first three from 0.1 to 0.46 of the height, the others
    // from 0.52 to 0.88. The rolls move them by at most 0.02, so on a board 0.8 high, where the
    // rows are 0.048 apart, they hardly touch.
    for (int i = 0; i < 6; ++i) {
        const float x = (static_cast<float>(i % 3) - 1) * m.width * 0.3f + dice(-0.02f, 0.02f),
                    y = m.height * (i < 3 ? 0.1f : 0.52f) + dice(-0.02f, 0.02f);
        const Model pinned = m.part(x, y, -0.016f, m.width * 0.24f, m.height * 0.36f, 0.01f, "",
                                    {0, 0, dice(-6, 6)});
        pinned.panel(0, 0, 0, pinned.width, pinned.height, printed(sheets[i]));
        pinned.ball(0, pinned.height * 0.94f, -0.006f, 0.014f, 0.014f, 0.014f,
                    paint({0.5f, 0.03f, 0.02f}, 0.7f));
    }
}

void chalkBoard(const Model& m) {
    m.panel(0, 0, -0.014f, m.width, m.height, printed(m.image ? m.image : prints::chalk()));
    frameOf(m, 0.05f, 0.022f, wood());
    m.box(0, -0.02f, -0.09f, m.width, 0.02f, 0.09f, wood());
    for (float x : {-0.3f, -0.24f, 0.1f})
        m.rod({x * m.width, 0.008f, -0.06f}, {x * m.width + 0.06f, 0.008f, -0.05f}, 0.007f,
              porcelain());
}

void noose(const Model& m) {
    m.ball(0, m.height, 0, 0.07f, 0.07f, 0.03f, iron(1.4f));
    m.tube({{0, m.height, 0}, {0, m.height * 0.98f, -0.08f}, {0, m.height * 0.9f, -0.08f}}, 0.01f,
           iron(1.5f));
    // Eleven points from 0.92 down to 0.30 of the height. The sine moves them aside by up to
    // 0.015, so that the rope isn't a ruled line.
    std::vector<Vec> points;
    for (int i = 0; i <= 10; ++i)
        points.push_back({0.015f * sine(static_cast<float>(i) * 1.3f),
                          m.height * (0.92f - 0.062f * static_cast<float>(i)), -0.08f});
    const Material hemp = cloth({0.34f, 0.25f, 0.14f}, 4);
    m.tube(points, 0.016f, hemp);
    m.ring({0, m.height * 0.17f, -0.08f}, {0.2f, 0, 1}, std::min(m.width * 0.4f, m.height * 0.13f),
           0.016f, hemp);
}

void chain(const Model& m) {
    const float size = 0.035f;
    int i = 0;
    // Links follow each other at 1.5 * 0.035 = 0.0525, slightly less than they measure from edge
    // to edge, so they hook into each other. Those of a chain 1.4 long number 27. None has its
    // middle at or below the foot.
    for (float y = m.height; y > 0; y -= size * 1.5f, ++i) {
        // Neighbors are turned almost a quarter against each other, as in a real chain. The small
        // tilt of 0.1 keeps a link from being seen exactly edge on.
        const Vec axis = i % 2 ? Vec{1, 0, 0.1f} : Vec{0.1f, 0, 1};
        m.ring({0, y, -0.05f}, axis, size * 0.6f, size * 0.18f, iron(1.7f));
    }
}

void boiler(const Model& m) {
    const Material iron1 = enamelled({0.13f, 0.15f, 0.14f});
    const float r = std::min(m.width, m.depth) / 2, h = m.height, z = m.depth / 2;
    m.lathe({0, 0.1f, z},
            {{r * 0.9f, 0},
             {r, 0.03f},
             {r, h * 0.74f},
             {r * 0.7f, h * 0.84f},
             {r * 0.2f, h * 0.87f},
             {r * 0.2f, h}},
            iron1);
    for (float y : {0.14f, 0.45f, 0.76f}) m.ring({0, y * h, z}, {0, 1, 0}, r, 0.015f, iron(1.4f));
    m.box(0, h * 0.18f, z - r - 0.03f, r * 0.8f, h * 0.2f, 0.08f, iron(1.5f));
    // "off" leaves a faint glow in the slot, but takes away the light on the floor.
    m.box(0, h * 0.22f, z - r - 0.035f, r * 0.5f, h * 0.05f, 0.01f,
          glowing({1, 0.32f, 0.05f}, m.is("off") ? 0.05f : 2));
    // Gauge and valve take their size from the model they are given, so a small part on the
    // boiler's front is enough to use them again here.
    gaugeOnWall(m.part(0, h * 0.54f, z - r - 0.01f, r * 0.5f, r * 0.5f, 0.05f));
    valve(m.part(r * 0.5f, h * 0.44f, z - r * 0.86f, r * 0.4f, r * 0.4f, 0.05f));
    if (!m.is("off")) m.light(0, h * 0.24f, z - r - 0.2f, {0.6f, 0.22f, 0.05f}, 0.08f);
}

void engine(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    m.box(0, 0, 0, w, h * 0.14f, d, iron());
    m.box(-w * 0.16f, h * 0.14f, d * 0.15f, w * 0.55f, h * 0.55f, d * 0.7f,
          enamelled({0.16f, 0.21f, 0.17f}));
    m.rod({w * 0.13f, h * 0.42f, d * 0.5f}, {w * 0.42f, h * 0.42f, d * 0.5f}, h * 0.26f,
          enamelled({0.30f, 0.19f, 0.05f}));
    // Nine rings along the drum, from 0.15 to 0.374 of the width, all within its length of 0.13 to
    // 0.42. They have its radius, so half of their thickness stands out as ribs.
    for (int i = 0; i < 9; ++i)
        m.ring({w * (0.15f + 0.028f * static_cast<float>(i)), h * 0.42f, d * 0.5f}, {1, 0, 0},
               h * 0.26f, 0.008f, iron());
    for (float x : {-0.34f, -0.2f, -0.06f})
        m.rod({x * w, h * 0.66f, d * 0.5f}, {x * w, h * 0.84f, d * 0.5f}, w * 0.05f, iron(1.6f));
    m.tube({{-w * 0.34f, h * 0.8f, d * 0.6f},
            {-w * 0.36f, h * 0.98f, d * 0.7f},
            {-w * 0.48f, h, d * 0.9f}},
           w * 0.03f, iron(1.4f));
    valve(m.part(-w * 0.18f, h * 0.25f, d * 0.13f, h * 0.28f, h * 0.28f, 0.05f));
    m.box(w * 0.02f, h * 0.5f, d * 0.14f, w * 0.05f, h * 0.05f, 0.01f,
          glowing({0.9f, 0.1f, 0.04f}, 2));
}

// A gear, centered on the model's foot. Gears whose teeth are equally wide mesh with each other.
// The first tooth points at `turn`.
void toothed(const Model& m, int teeth, float tooth, float turn) {
    // The circumference has to hold a whole number of teeth of equal width, so the radius follows
    // from them: 14 teeth of 0.1 give 1.4 / 6.283 = 0.223. `step` is the angle from one tooth to
    // the next.
    const float r = tooth * static_cast<float>(teeth) / 2 / pi,
                step = 2 * pi / static_cast<float>(teeth);
    std::vector<Flat> outline;
    for (int i = 0; i < teeth; ++i) {
        // Four points for each tooth: foot, two at the tip, foot. The first number is a share of
        // `step`, the second a share of `tooth`. Tips rise by 0.28 and gaps sink by 0.34, so a tip
        // of the other gear doesn't touch the bottom. Halfway up, a tooth takes about 0.4 of the
        // step, which leaves play on both sides.
        for (const auto& [aside, out] :
             {std::pair{-0.29f, -0.34f}, {-0.13f, 0.28f}, {0.13f, 0.28f}, {0.29f, -0.34f}}) {
            const float at = turn + (static_cast<float>(i) + aside) * step, far = r + out * tooth;
            outline.push_back({cosine(at) * far, sine(at) * far});
        }
    }
    const float thick = 0.5f * tooth;
    m.plate({0, 0, -thick}, outline, thick, brass(0.75f));
    // `out` counts in radii and `z` in thicknesses, so the details keep their proportions on small
    // and large gears.
    const auto at = [&](float angle, float out, float z) {
        return Vec{cosine(angle) * out * r, sine(angle) * out * r, z * thick};
    };
    m.ring({0, 0, -1.52f * thick}, {0, 0, 1}, r * 0.78f, r * 0.035f, brass(0.9f));
    // The five holes are dark disks on the face and not cut out. They begin at `turn`, so they
    // move along with the teeth.
    for (int i = 0; i < 5; ++i) {
        const float angle = turn + static_cast<float>(i) * 0.4f * pi;
        m.rod(at(angle, 0.48f, -1.5f), at(angle, 0.48f, -1.51f), r * 0.17f,
              paint({0.012f, 0.008f, 0.006f}, 0));
        m.ring(at(angle, 0.48f, -1.5f), {0, 0, 1}, r * 0.17f, r * 0.015f, brass(0.9f));
    }
    m.rod({0, 0, -2.1f * thick}, {}, r * 0.2f, brass(0.8f));
    m.rod({0, 0, -2.6f * thick}, {}, r * 0.08f, iron(1.6f));
}
void gear(const Model& m) {
    constexpr int teeth = 14;
    const float r = std::min(m.width, m.height) * 0.44f;
    // The width of a tooth is chosen so that `toothed` arrives at `r` again. With 14 teeth the
    // tips reach r * (1 + 0.28 * 2 * pi / 14) = 1.126 * r, or 0.495 of the shorter side, and just
    // fit. With 12 they would reach 0.504 and stick out.
    toothed(m.part(0, m.height / 2, 0, 1, 1, 1), teeth, r * 2 * pi / teeth, 0);
}

// Three gears that drive each other, on a plate unless they are "loose".
void gears(const Model& m) {
    if (!m.is("loose")) m.box(0, 0, -0.01f, m.width, m.height, 0.02f, iron(0.9f));
    const float tooth = std::min(m.width * 0.081f, m.height * 0.117f);
    Flat at{-0.27f * m.width, 0.38f * m.height};
    float turn = 0;
    int last = 0;
    // `way` is the direction from the previous gear's middle to the next one's. The loop carries
    // the last gear's place, angle and number of teeth along, and the first gear, with `last`
    // still 0, stays where `at` and `turn` begin.
    for (const auto& [teeth, way] : {std::pair{14, 0.0f}, {16, 0.44f}, {10, -0.79f}}) {
        // Where two gears meet, a tooth of one stands between two of the other.
        const float apart = last ? tooth * static_cast<float>(last + teeth) / 2 / pi : 0,
                    step = 2 * pi / static_cast<float>(teeth);
        if (last) {
            // `phase` tells how many teeth lie between the previous gear's first tooth and the
            // point of contact. The new gear touches at way + pi, and half a step more puts a gap
            // there. For the second gear: 0.44 * 14 / 6.283 = 0.98, and 0.44 + 3.142 + 1.48 *
            // 0.393 = 4.163. It needs the old `turn` and `last`, so it must come before either is
            // replaced.
            const float phase = (way - turn) * static_cast<float>(last) / 2 / pi;
            turn = way + pi + (phase + 0.5f) * step;
        }
        // The middles are as far apart as both radii together, so the pitch circles touch. For 14
        // and 16 teeth of 0.1053 that is 0.503.
        at = {at.x + cosine(way) * apart, at.y + sine(way) * apart};
        toothed(m.part(at.x, at.y, -0.01f, 1, 1, 1), teeth, tooth, turn);
        last = teeth;
    }
}

void crank(const Model& m) {
    const float r = std::min(m.width, m.height) * 0.4f, y = m.height / 2;
    m.rod({0, y, -0.04f}, {0, y, 0}, r * 0.8f, iron(1.5f));
    m.rod({0, y, -0.14f}, {0, y, 0}, r * 0.16f, chrome(0.7f));
    // The arm and the grip share this point, so the grip stays on the arm's end when it is moved.
    const Vec end{r * 0.85f, y - r * 0.7f, -0.14f};
    m.rod({0, y, -0.14f}, end, r * 0.11f, iron(2));
    m.rod(end, end - Vec{0, 0, 0.13f}, r * 0.15f, darkWood(2.2f));
}

// Four rings around a common middle, each of which turns.
void ringCipher(const Model& m) {
    const float r = std::min(m.width, m.height) * 0.48f, y = m.height / 2;
    m.rod({0, y, -0.02f}, {0, y, 0}, r, brass(0.7f));
    m.dial({0, y, -0.024f}, r * 0.985f, printed(puzzles::ringLock(), 0.2f));
}

void detonator(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    m.box(0, 0, 0, w * 0.8f, h * 0.55f, d, wood(0.8f));
    for (float y : {0.04f, 0.47f})
        m.box(0, h * y, -0.006f, w * 0.82f, h * 0.05f, d + 0.012f, iron(1.6f));
    m.panel(0, h * 0.14f, -0.004f, w * 0.6f, h * 0.26f, printed(prints::sign("DANGER", true)));
    // The rod and its handle both hang on `top`, so they go down together. Even pressed, at 0.7,
    // the handle stays above the box, which ends at 0.55, and the rod starts inside the box, so no
    // gap appears.
    const float top = h * (m.is("pressed") ? 0.7f : 0.97f);
    m.rod({0, h * 0.5f, d / 2}, {0, top, d / 2}, w * 0.035f, chrome(0.8f));
    m.rod({-w * 0.42f, top, d / 2}, {w * 0.42f, top, d / 2}, w * 0.05f, darkWood(2));
    m.tube({{w * 0.36f, h * 0.1f, d * 0.5f},
            {w * 0.6f, 0.01f, d * 0.3f},
            {w * 0.9f, 0.01f, d * 0.6f},
            {w * 1.3f, 0.01f, d}},
           0.006f, paint({0.3f, 0.03f, 0.02f}, 0.4f));
}

void choppingBlock(const Model& m) {
    const float r = m.width / 2, z = m.depth / 2;
    m.lathe({0, 0, z}, {{r * 1.02f, 0}, {r * 0.94f, m.height * 0.3f}, {r, m.height}},
            {{0.14f, 0.09f, 0.055f}, Pattern::earth});
    m.rod({0, m.height - 0.01f, z}, {0, m.height + 0.004f, z}, r * 0.94f, paleWood(0.9f));
    for (float ring : {0.25f, 0.5f, 0.75f})
        m.ring({0, m.height + 0.004f, z}, {0, 1, 0}, r * ring, 0.003f, wood());
    for (float x : {-0.3f, 0.1f, 0.35f})
        m.turned({x * r, m.height + 0.004f, z - 0.05f}, {0.005f, 0.004f, r * 0.7f}, {x * 60, 0, 0},
                 nothing());
}

void wallShelf(const Model& m) {
    m.box(0, m.height * 0.8f, -m.depth, m.width, m.height * 0.2f, m.depth, wood(0.8f));
    for (float side : {-0.38f, 0.38f})
        m.plate({side * m.width, m.height * 0.4f, -m.depth * 0.3f},
                {{-0.012f, -m.height * 0.4f},
                 {0.012f, -m.height * 0.4f},
                 {0.012f, m.height * 0.4f},
                 {-0.012f, m.height * 0.4f}},
                m.depth * 0.5f, iron(1.4f));
}

// Carved and painted, at a gallop, on its pole. The carousel tells its horses apart by a number,
// with which the state begins.
void carouselHorse(const Model& m) {
    using namespace sculpture;
    const float w = m.width, h = m.height, z = m.depth / 2;
    const Material coat = enamelled({0.58f, 0.53f, 0.44f}, 0.5f),
                   hair = enamelled({0.33f, 0.24f, 0.10f}),
                   red = enamelled({0.36f, 0.03f, 0.025f}, 0.5f),
                   strap = leather({0.12f, 0.06f, 0.03f});
    // Places on the horse are shares: x of the width, with the head at the negative end, and y of
    // the height. `aside` is measured from the plane through its middle, and is a share of the
    // height too, so that a longer horse doesn't get thicker.
    const auto at = [=](float x, float y, float aside) { return Vec{x * w, y * h, z + aside * h}; };
    m.rod({0, -0.2f, z}, {0, h * 1.5f, z}, 0.02f, brass());
    const auto chain = [=](const Vec& p, std::initializer_list<std::pair<Vec, float>> joints) {
        // Starts with a distance far beyond the horse's size, so that the first limb replaces it.
        // The loop joins neighboring joints, so a list needs at least two to give a shape, and an
        // empty one must not be passed, since the loop looks one joint ahead.
        float all = 9;
        for (auto joint = joints.begin(); joint + 1 != joints.end(); ++joint)
            all = smoothUnion(
                all, limb(p, joint->first, joint[1].first, joint->second * h, joint[1].second * h),
                0.008f * h);
        return all;
    };
    struct Hoof {
        Vec place, way;
    };
    // The order matters: two forelegs, then two hind legs, and in each pair the side with negative
    // `aside` first. `distance` knows the legs by their number alone. It also copies this list, so
    // the list has to be complete before `distance` is made.
    std::vector<Hoof> hooves;
    // The legs on its two sides aren't in step.
    for (const float side : {-1.0f, 1.0f})
        hooves.push_back(
            {at(-0.315f - 0.055f * side, 0.245f + 0.035f * side, 0.062f * side), {-0.25f, -1, 0}});
    for (const float side : {-1.0f, 1.0f})
        hooves.push_back(
            {at(0.40f + 0.045f * side, 0.145f - 0.02f * side, 0.062f * side), {0.75f, -1, 0}});
    // How far a point is from the horse's surface, negative inside. The parts are joined with a
    // soft union whose last number is the width of the blend, wide between chest and belly and
    // narrow on the head. All further carving and the harness rely on this one function.
    const auto distance = [=](const Vec& p) {
        float all = smoothUnion(egg(p, at(0.03f, 0.565f, 0), {0.26f * w, 0.118f * h, 0.105f * h}),
                                egg(p, at(-0.17f, 0.58f, 0), {0.12f * w, 0.125f * h, 0.100f * h}),
                                0.08f * h);
        all = smoothUnion(all, egg(p, at(0.23f, 0.59f, 0), {0.13f * w, 0.125f * h, 0.108f * h}),
                          0.07f * h);
        all = smoothUnion(all,
                          chain(p, {{at(-0.20f, 0.62f, 0), 0.095f},
                                    {at(-0.285f, 0.75f, 0), 0.068f},
                                    {at(-0.325f, 0.88f, 0), 0.050f}}),
                          0.08f * h);
        // The head: its brow, its cheeks, and a narrow nose that flares.
        float head = chain(p, {{at(-0.330f, 0.900f, 0), 0.050f},
                               {at(-0.385f, 0.855f, 0), 0.040f},
                               {at(-0.440f, 0.790f, 0), 0.030f}});
        head = smoothUnion(
            head, egg(p, at(-0.350f, 0.858f, 0), {0.050f * w, 0.052f * h, 0.040f * h}), 0.03f * h);
        head = smoothUnion(head, ball(p, at(-0.447f, 0.782f, 0), 0.034f * h), 0.02f * h);
        // Folds the point onto one side of the middle plane, so whatever is measured with `half`
        // appears on both sides: the ridges over the eyes and the ears.
        const Vec half{p.x, p.y, z + std::abs(p.z - z)};
        head = hollowed(
            head, limb(p, at(-0.480f, 0.764f, 0), at(-0.425f, 0.775f, 0), 0.005f * h, 0.004f * h),
            0.006f * h);
        head = smoothUnion(head, ball(half, at(-0.365f, 0.882f, 0.034f), 0.017f * h), 0.014f * h);
        // A plain minimum instead of a soft union, so the ears keep a sharp edge where they leave
        // the head.
        head = std::min(head, limb(half, at(-0.312f, 0.935f, 0.022f), at(-0.318f, 0.995f, 0.030f),
                                   0.017f * h, 0.005f * h));
        all = smoothUnion(all, head, 0.04f * h);
        float legs = 9;
        int number = 0;
        for (const Hoof& hoof : hooves) {
            // `shift` repeats the 0.055 by which the forehooves differ, with the same sign, so the
            // knees go along with their hooves. If the hooves are placed anew, this has to follow.
            const float aside = number % 2 == 0 ? -0.062f : 0.062f,
                        shift = number % 2 == 0 ? 0.055f : -0.055f;
            // The leg ends 0.02 * h before the hoof's middle. The hoof built later reaches 0.022 *
            // h to either side, so it just covers the end.
            const Vec end = hoof.place - normalized(hoof.way) * (0.02f * h);
            legs = std::min(
                legs,
                number < 2
                    ? chain(p, {{at(-0.185f, 0.53f, aside), 0.062f},
                                {at(-0.335f + 0.6f * shift, 0.425f - 0.4f * shift, aside), 0.031f},
                                {end + Vec{0.012f * w, 0.045f * h, 0}, 0.019f},
                                {end, 0.024f}})
                    : chain(p, {{at(0.245f, 0.55f, aside), 0.078f},
                                {at(0.215f, 0.43f, aside), 0.048f},
                                {at(0.345f - 0.5f * shift, 0.315f, aside), 0.029f},
                                {end + Vec{-0.02f * w, 0.04f * h, 0}, 0.020f},
                                {end, 0.024f}}));
            ++number;
        }
        // The legs were joined with a plain minimum, so they don't melt into each other where they
        // pass close by. Only here are they blended into the body.
        return smoothUnion(all, legs, 0.05f * h);
    };
    // Its paint is worn in the same places wherever the carousel has stopped.
    const int count = m.scene.countFrom(7 + 5 * std::atoi(m.state.c_str()));
    // The two corners must enclose the whole shape, or it would be cut off. The ears end at about
    // 1.0 below the limit of 1.02, and the lowest hind leg at about 0.117 above 0.08. The hooves
    // reach lower, but are separate rods. The step of 0.004 * h sets how fine the carving is.
    m.body(at(-0.53f, 0.08f, -0.16f), at(0.53f, 1.02f, 0.16f), 0.004f * h, distance, coat);
    // Puts the scene's count back, so that the number forced for this horse doesn't affect what is
    // built after it. A state of "3" gives 7 + 15 = 22; one without a leading number gives 7, as
    // `atoi` returns 0.
    m.scene.countFrom(count);
    for (const Hoof& hoof : hooves)
        m.rod(hoof.place - normalized(hoof.way) * (0.022f * h),
              hoof.place + normalized(hoof.way) * (0.022f * h), 0.025f * h, black(2), 1.25f);
    // Walks from the middle plane outwards in steps of 0.001 * h until it leaves the body, and so
    // finds the skin at that height. The place has to lie within the horse's outline seen from the
    // side; elsewhere the walk stops at once and returns a point on the middle plane.
    const auto onSkin = [=](float x, float y, float side) {
        float aside = 0;
        while (distance(at(x, y, side * aside)) < 0) aside += 0.001f;
        return at(x, y, side * aside);
    };
    for (const float side : {-1.0f, 1.0f}) {
        const Vec eye = onSkin(-0.368f, 0.880f, side), nostril = onSkin(-0.462f, 0.792f, side);
        m.ball(eye.x, eye.y, eye.z, 0.034f * h, 0.028f * h, 0.014f * h,
               paint({0.012f, 0.008f, 0.006f}, 0.9f));
        m.ball(nostril.x, nostril.y, nostril.z, 0.009f * h, 0.015f * h, 0.004f * h,
               paint({0.03f, 0.012f, 0.01f}, 0));
    }
    // Mane and tail are carved in locks that fly back.
    for (int i = 0; i < 34; ++i) {
        // `t` is the lock's place along the neck, from the poll to the withers. The noise depends
        // on the lock's number, so the mane is the same on all horses.
        const float t = noiseAt(i, 1), aside = 0.030f * (noiseAt(i, 2) - 0.5f),
                    lift = 0.035f * noiseAt(i, 3);
        const Vec root = at(mix(-0.305f, -0.165f, t), mix(0.955f, 0.70f, t), aside);
        // The lock runs backwards, rises by its own `lift` and then falls. Its share of `aside`
        // grows from 0.6 to 1.8, so the locks fan out towards their tips.
        m.tube({root, root + Vec{0.045f * w, (0.018f + lift) * h, aside * h * 0.6f},
                root + Vec{0.085f * w, (lift - 0.010f) * h, aside * h * 1.4f},
                root + Vec{0.115f * w, (lift - 0.055f) * h, aside * h * 1.8f}},
               0.016f * h, hair, 0.15f);
    }
    for (int i = 0; i < 22; ++i) {
        const float up = noiseAt(i, 5), aside = 0.05f * (noiseAt(i, 6) - 0.5f), end = noiseAt(i, 7);
        m.tube({at(0.335f, 0.635f, 0.2f * aside), at(0.415f, 0.665f - 0.04f * up, 0.6f * aside),
                at(0.485f, 0.56f - 0.05f * up, aside),
                at(0.505f + 0.03f * end, 0.42f - 0.1f * end, 1.2f * aside)},
               0.015f * h, hair, 0.15f);
    }
    const auto around = [=](float x, float turn, float out) {
        // A place around the trunk: `turn` is 0 on the back and grows down the sides, and `out` is
        // the distance from an ellipse slightly larger than the belly. The harness is layered by
        // `out`: cloth 0.006, its trim 0.008, girth 0.010 and saddle 0.012. Equal values would
        // make two layers flicker.
        return at(x, 0.565f + (0.122f + out) * cosine(turn), (0.110f + out) * sine(turn));
    };
    // The cloth hangs 1.45 radians, about 83 degrees, down either side. Its ends are at -0.113 and
    // 0.157, where the brass trim is laid, so both have to move together.
    m.sheet(
        16, 24,
        [=](float u, float v) { return around((u - 0.42f) * 0.27f, (v - 0.5f) * 2.9f, 0.006f); },
        red);
    m.sheet(
        16, 24,
        [=](float u, float v) {
            // The cubic term lifts the ends of the saddle and leaves its seat flat. It is lowest
            // at u = 0.45 with 0.012, and rises to 0.038 in front and 0.059 at the back.
            return around((u - 0.40f) * 0.17f, (v - 0.5f) * 1.9f,
                          0.012f + 0.035f * power(std::abs(2 * u - 0.9f), 3));
        },
        leather({0.10f, 0.045f, 0.025f}));
    for (const float x : {-0.114f, 0.157f})
        m.sheet(
            2, 24,
            [=](float u, float v) {
                return around(x + 0.012f * (u - 0.5f), (v - 0.5f) * 2.9f, 0.008f);
            },
            brass(0.8f));
    m.sheet(
        2, 40, [=](float u, float v) { return around(-0.02f + 0.014f * u, v * 2 * pi, 0.010f); },
        strap);
    // The reins hang freely, so their points are given directly. The straps of the bridle must lie
    // on the head, and get their points from `onSkin`.
    for (const float side : {-1.0f, 1.0f}) {
        m.tube({at(-0.435f, 0.790f, side * 0.034f), at(-0.345f, 0.79f, side * 0.055f),
                at(-0.22f, 0.745f, side * 0.075f), at(-0.06f, 0.70f, side * 0.03f)},
               0.005f * h, strap);
        m.tube({onSkin(-0.433f, 0.795f, side), onSkin(-0.395f, 0.820f, side),
                onSkin(-0.350f, 0.845f, side), onSkin(-0.325f, 0.885f, side),
                onSkin(-0.312f, 0.925f, side)},
               0.005f * h, strap);
    }
}

void barrel(const Model& m) {
    const float r = m.width / 2, h = m.height;
    // The outline begins and ends on the axis, which closes the bottom and the lid. The lid lies
    // at 0.97 of the height, below the rim, and the two bulges at 0.35 and 0.66 are the hoops.
    m.lathe({0, 0, m.depth / 2},
            {{0, 0},
             {r * 0.97f, 0},
             {r, h * 0.03f},
             {r, h * 0.33f},
             {r * 1.03f, h * 0.35f},
             {r, h * 0.37f},
             {r, h * 0.64f},
             {r * 1.03f, h * 0.66f},
             {r, h * 0.68f},
             {r, h * 0.97f},
             {r * 0.97f, h},
             {r * 0.93f, h * 0.97f},
             {0, h * 0.97f}},
            enamelled(m.is("red") ? Vec{0.33f, 0.035f, 0.025f} : Vec{0.10f, 0.16f, 0.17f}));
}

void display(const Model& m) {
    m.box(0, 0, -0.03f, m.width, m.height, 0.03f, black(3));
    // A given image wins over the state, and "blank" matters only without one.
    const Material digits =
        m.image ? printed(m.image, 0, 1.5f)
                : printed(prints::sign(m.is("blank") ? "- - - -" : "0 4 : 1 3", true), 0, 1.1f);
    m.panel(0, m.height * 0.1f, -0.032f, m.width * 0.92f, m.height * 0.8f, digits);
}

void sign(const Model& m) {
    m.box(0, 0, -0.01f, m.width, m.height, 0.01f, iron());
    m.panel(
        0, 0, -0.012f, m.width, m.height,
        printed(m.image ? m.image : prints::sign(m.is("exit") ? "EXIT" : "DANGER", true), 0.3f));
}

// A bright patch where light falls through something that has opened.
void lightPatch(const Model& m) {
    // Its rim is invisible and touches the surface. The rest is so far in front that a wall seen at
    // a slant doesn't cut it.
    const float w = 0.75f * m.width, h = 0.75f * m.height;
    m.sheet(
        16, 16,
        [=](float u, float v) {
            // With 16 steps the points next to the edge are at 1 / 16 = 0.0625, so the limit of
            // 0.01 catches the outermost ones alone.
            const bool isRim = std::min({u, v, 1 - u, 1 - v}) < 0.01f;
            // The patch covers three quarters of the size. As h is 0.75 of the height, h / 6 is an
            // eighth of it, which centers the patch. Its strength is 0.1 divided by the width,
            // within 0.22 and 0.7: the usual 0.3 gives 0.33.
            return Vec{(u - 0.5f) * w, h / 6 + v * h, isRim ? 0 : -0.35f * w};
        },
        // A narrow patch is brighter: a glint.
        stain(prints::glimmer(), 0, std::clamp(0.1f / m.width, 0.22f, 0.7f)));
}

}  // namespace

Things fittings() {
    using enum Thing::Placing;
    // Ties the names to their builders and usual sizes. A builder reads its size from the model,
    // so its shapes should follow width, height and depth and not the numbers here. What hangs is
    // built from the wall at z = 0 mostly towards negative z, while what stands on the floor fills
    // its depth from z = 0 on. Two names may share one builder, as "terminal" and "computer" do.
    return {
        {"painting", {hangs, {0.7f, 0.85f, 0.04f}, painting, 2.6f}},
        {"mirror", {hangs, {0.6f, 0.8f, 0.04f}, mirrorOnWall, 2.5f}},
        {"wall clock", {hangs, {0.36f, 0.36f, 0.05f}, clockOnWall, 1.2f}},
        {"grandfather clock", {floor, {0.5f, 2.0f, 0.3f}, grandfatherClock, 1.3f}},
        {"fire place", {stands, {1.7f, 1.35f, 0.1f}, firePlace, 1.6f, ""}},
        {"vent", {hangs, {0.5f, 0.3f, 0.03f}, vent, 3}},
        {"pipes", {hangs, {0.8f, 2.2f, 0.1f}, pipes, 5}},
        {"switch", {hangs, {0.085f, 0.125f, 0.02f}, lightSwitch, 1.4f}},
        {"keypad", {hangs, {0.14f, 0.21f, 0.03f}, keypad, 1.3f}},
        {"safe", {hangs, {0.46f, 0.46f, 0.1f}, safe, 1.6f, "open"}},
        {"button panel", {hangs, {0.3f, 0.3f, 0.04f}, buttonPanel, 4}},
        {"button", {hangs, {0.1f, 0.1f, 0.03f}, singleButton, 1.2f}},
        {"valve", {hangs, {0.36f, 0.36f, 0.16f}, valve, 1.2f}},
        {"gauge", {hangs, {0.2f, 0.2f, 0.06f}, gaugeOnWall, 1.2f}},
        {"sink", {floor, {0.62f, 0.98f, 0.46f}, sink, 1.7f, nullptr, 0.87f}},
        {"toilet", {floor, {0.4f, 0.82f, 0.66f}, toilet, 1.25f}},
        {"bath", {floor, {1.65f, 0.6f, 0.75f}, bath, 1.4f}},
        {"stove", {floor, {0.75f, 0.9f, 0.62f}, stove, 1.5f}},
        {"fridge", {floor, {0.68f, 1.65f, 0.65f}, fridge, 1.4f}},
        {"terminal", {top, {0.42f, 0.40f, 0.5f}, terminal, 1.3f}},
        {"computer", {top, {0.42f, 0.40f, 0.5f}, terminal, 1.3f}},
        {"monitor", {hangs, {0.5f, 0.38f, 0.1f}, monitorOnWall, 1.8f}},
        {"lamp", {ceiling, {0.42f, 0.42f, 0.42f}, ceilingLamp, 1.3f}},
        {"wall lamp", {hangs, {0.2f, 0.32f, 0.14f}, wallLamp, 1.5f}},
        {"chandelier", {ceiling, {0.9f, 0.6f, 0.9f}, chandelier, 1.5f}},
        {"poster", {hangs, {0.45f, 0.34f, 0.01f}, poster, 3}},
        {"notice board", {hangs, {1.1f, 0.8f, 0.02f}, noticeBoard, 1.8f}},
        {"chalk board", {hangs, {1.8f, 1.0f, 0.05f}, chalkBoard, 2}},
        {"rope", {hangs, {0.4f, 1.6f, 0.1f}, noose, 3}},
        {"chain", {hangs, {0.1f, 1.4f, 0.06f}, chain, 9}},
        {"boiler", {floor, {0.8f, 1.8f, 0.8f}, boiler, 1.5f}},
        {"engine", {floor, {1.5f, 1.0f, 0.8f}, engine, 1.6f}},
        {"gear", {hangs, {0.4f, 0.4f, 0.08f}, gear, 1.1f}},
        {"gears", {hangs, {1.3f, 1.0f, 0.08f}, gears, 2}},
        {"crank", {hangs, {0.3f, 0.3f, 0.2f}, crank, 1.3f}},
        {"ring cipher", {hangs, {0.9f, 0.9f, 0.06f}, ringCipher, 1.1f}},
        {"detonator", {top, {0.4f, 0.42f, 0.3f}, detonator, 1.3f}},
        {"chopping block", {floor, {0.55f, 0.5f, 0.55f}, choppingBlock, 1.3f}},
        {"blackboard", {hangs, {1.8f, 1.0f, 0.05f}, chalkBoard, 2}},
        {"wall shelf", {hangs, {0.9f, 0.14f, 0.22f}, wallShelf, 4}},
        {"carousel horse", {floor, {1.5f, 1.5f, 0.4f}, carouselHorse, 1.25f}},
        {"barrel", {floor, {0.58f, 0.88f, 0.58f}, barrel, 1.3f}},
        {"display", {hangs, {0.4f, 0.17f, 0.03f}, display, 3}},
        {"sign", {hangs, {0.42f, 0.18f, 0.01f}, sign, 2.5f}},
        {"light", {hangs, {0.3f, 0.3f, 0.01f}, lightPatch, 9}},
    };
}

}  // namespace scenery
