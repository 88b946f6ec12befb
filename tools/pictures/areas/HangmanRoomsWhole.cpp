// The hanged man's workshop, and the sterile room behind its gate: one place, in the light and in
// the dark. What is shut in the light stands open in the dark, and nobody has opened it.
//
// x runs east, z north; the gate's middle is at 0, 0.
#include "../interface/Canvas.h"
#include "../puzzles/Boards.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// Both rooms reach up to this height. Rope, tubes and ceiling spotlights are placed by their
// distance below it, so they follow when it changes.
constexpr float high = 3.4f;
// The shop ends at z 0 and the sterile room begins at 0.3, which leaves 0.3 for the thickness of
// the wall that the gate goes through.
constexpr float shopWest = -3.45f, shopEast = 2.7f, shopSouth = -5;
constexpr float roomWest = -4.4f, roomEast = 3.6f, roomSouth = 0.3f, roomNorth = 8.4f;
// A gap holds x1, y1, x2, y2 as measured along its wall, so for walls facing east or west the
// first and third values are scene z. The hall door from -1.57 to -0.67 has its middle at -1.12,
// where workshop() puts the door. If a gap is moved, whatever fills it must be moved by hand
// unless it is computed from the gap, as the pane and the hatch are.
constexpr Gap gate{-1.5f, 0, 1.5f, 2.4f}, hallDoor{-1.57f, 0, -0.67f, 2.1f},
    gears{-4.75f, 0.35f, -2.35f, 2.25f}, window{2.05f, 1.55f, 2.75f, 2.55f},
    opening{4.3f, 1.2f, 5.2f, 2.1f};

Material white() { return paint({0.66f, 0.69f, 0.67f}, 0.45f); }

// The tone scales the colour alone. gearWall() passes 0.75, so its sliding planks come out darker
// than the wall around them.
Material planks(float tone = 1) {
    return {Vec{0.31f, 0.20f, 0.11f} * tone, Pattern::planks, 1.6f, 0.1f};
}

// ---- What he has built.

// A lamp that a crank turns like the hand of a clock. It lights the wall where it points.
void turningLamp(const Model& m) {
    // The radius comes from the smaller side, so the dial stays round in an oblong part. The axis
    // lies at half the height because a part is measured up from its foot.
    const float r = std::min(m.width, m.height) / 2, y = m.height / 2;
    m.rod({0, y, -0.03f}, {0, y, 0}, r * 0.3f, iron(1.5f));
    m.ring({0, y, -0.03f}, {0, 0, 1}, r * 0.3f, r * 0.03f, brass(0.8f));
    // The arm is modelled pointing up, so "up" means no turn, and so does a state that names no
    // direction. isSet tells the two apart: without a direction the dial and crank are drawn, but
    // no arm or lamp.
    const float turn = m.is("left") ? 90.0f : m.is("down") ? 180.0f : m.is("right") ? -90.0f : 0.0f;
    const bool isSet = turn != 0 || m.is("up");
    if (isSet) {
        // Everything built into this part is given as if the arm pointed up, and the part turns it
        // about the axis as a whole, light patch included.
        const Model arm = m.part(0, y, 0, 1, 1, 1, "", {0, 0, turn});
        arm.rod({0, 0, -0.06f}, {0, r * 0.5f, -0.06f}, r * 0.05f, brass());
        arm.lathe({0, r * 0.42f, -0.06f},
                  {{r * 0.05f, 0}, {r * 0.12f, r * 0.05f}, {r * 0.25f, r * 0.26f}},
                  enamelled({0.05f, 0.12f, 0.08f}, 0.6f));
        // "off" is a second word beside the direction, as in "left, off", so a lamp can be turned
        // and dark at once.
        const bool isOff = m.is("off");
        arm.ball(0, r * 0.7f, -0.06f, r * 0.3f, r * 0.24f, r * 0.3f,
                 isOff ? glass() : glowing({1, 0.7f, 0.3f}, 1.1f));
        if (!isOff)  // reaches as far as the glass eye that it is to find
            arm.panel(0, r * 0.4f, -0.012f, r * 1.1f, r * 1.7f,
                      stain(prints::halo(1, 0.7f, 0.35f), 0, 0.8f));
    }
    m.rod({0, y, -0.11f}, {0, y, 0}, r * 0.07f, chrome(0.7f));
    const Vec grip{r * 0.17f, y - r * 0.15f, -0.11f};
    m.rod({0, y, -0.11f}, grip, r * 0.045f, iron(2));
    m.rod(grip, grip - Vec{0, 0, 0.08f}, r * 0.06f, darkWood(2.2f));
}

// A glass eye that wants to be lit. The wood around it has darkened where a lamp used to stand.
void glassEye(const Model& m) {
    const float r = std::min(m.width, m.height) / 2, y = m.height / 2;
    m.rod({0, y, -0.004f}, {0, y, 0}, r, {{0.05f, 0.03f, 0.02f}, Pattern::wood});
    m.ring({0, y, -0.01f}, {0, 0, 1}, r * 0.66f, r * 0.15f, brass(1.2f));
    m.ball(
        0, y, -0.004f, r * 1.2f, r * 1.2f, r * 0.7f,
        {.color = {0.5f, 0.3f, 0.06f}, .pattern = Pattern::plain, .shine = 0.95f, .glow = 0.16f});
    // The pupil is pushed forward by 0.3 r, since at the eyeball's own centre the larger ball
    // would swallow it.
    m.ball(0, y, -0.004f - r * 0.3f, r * 0.4f, r * 0.4f, r * 0.16f, nothing());
}

// The first lamp hangs on the eastern wall, the second on the western one, and each has its eye.
Model wallAt(const Model& m, float x, float y, float z, float size) {
    // Callers give the middle of the thing, while a part stands on its foot, hence the half size
    // taken off y. The sign of x picks the facing: a thing on the western wall looks east and the
    // other way round.
    return m.part(x, y - size / 2, z, size, size, 0.05f, "", {x < 0 ? toEast : toWest, 0, 0});
}
void easternLamp(const Model& m) { turningLamp(wallAt(m, shopEast, 2.1f, -1.57f, 0.7f)); }
void westernLamp(const Model& m) { turningLamp(wallAt(m, shopWest, 1.52f, -1.85f, 0.7f)); }

// The planks slide away from his gear wheels.
void gearWall(const Model& whole) {
    // These numbers repeat the gap "gears" in the western wall: it runs from z -4.75 to -2.35, so
    // its middle is -3.55 and its width 2.4, and from 0.35 to 2.25, so its height is 1.9. They
    // must change together, or the wall shows a hole beside the planks.
    const Model m = whole.part(shopWest, 0.35f, -3.55f, 2.4f, 1.9f, 0.1f, "", {toEast, 0, 0});
    const float w = m.width, h = m.height;
    // The two rails stay in both states; only what is between them changes.
    for (float y : {-0.04f, h}) m.box(0, y, -0.04f, w * 1.04f, 0.05f, 0.06f, iron(1.3f));
    if (!m.is("open")) {
        m.panel(0, 0, -0.015f, w, h, planks(0.75f));
        for (float side : {-1.0f, 1.0f})
            m.box(side * w * 0.5f, 0, -0.02f, 0.02f, h, 0.03f, nothing());
        return;
    }
    // Local z grows into the wall, so the recess goes 0.22 deep and the printed gears hang at 0.2,
    // just before its back.
    m.recess(0, 0, w, h, 0.22f, darkWood(1.4f), iron(0.9f));
    m.panel(0, 0, 0.2f, w, h, printed(puzzles::gearWall(), 0.3f));
    m.light(-w * 0.1f, h * 0.95f, 0.02f, Vec{0.5f, 0.34f, 0.16f} * h, 0.05f);
}

void underHisSheet(const Model& m) {
    // A censored scene gets no body at all. dropGate() leaves out the rope and the hanging figure
    // by the same flag.
    if (m.scene.isCensored) return;
    buildInto(m.part(0.33f, 0, -0.95f, 1, 1, 1, "lowered", {toWest, 0, 0}), "hanged man");
}

// The hanged man was the weight on the gate's rope.
void dropGate(const Model& m) {
    const bool isOpen = m.is("open");
    const float w = gate.x2 - gate.x1, h = gate.y2;
    // Inside this function the name hides planks(), the material, so the boards take paleWood()
    // instead.
    const int planks = 9;
    for (int i = 0; i < planks; ++i) {
        // Each plank is 2.4 / 9 = 0.267 tall. The raised gate starts at 2.4 * 0.86 = 2.064, so two
        // planks end at 2.33 and 2.60, and the third would end at 2.86, beyond the limit of 2.7,
        // where the loop stops. The closed gate ends at 2.4 and never meets that limit.
        const float tall = h / planks, y = (isOpen ? h * 0.86f : 0) + tall * static_cast<float>(i);
        if (y + tall > h + 0.3f) break;
        // The noise depends on the plank's number alone, so a plank keeps its shade from every
        // viewpoint and whether the gate is up or down.
        m.box(0, y, 0.08f, w, tall * 0.97f, 0.05f, paleWood(0.5f + 0.12f * noiseAt(i, 3)));
        // No light falls through the joints.
        m.box(0, y + tall * 0.94f, 0.084f, w, tall * 0.09f, 0.04f, darkWood(0.4f));
    }
    // The rope comes down at this x and z. The hanging figure is placed by the same two values,
    // 0.35 north of the rope's end.
    constexpr float x = -0.34f, z = -1.45f;
    if (!m.scene.isCensored) {  // without him it would be a rope to pull
        const Material hemp = cloth({0.30f, 0.22f, 0.12f}, 4);
        // With the gate up, the upright piece between gate and ceiling is gone. The run below the
        // ceiling and its two rings stay.
        if (!isOpen) {
            m.rod({x, 2.1f, 0.05f}, {x, high - 0.12f, 0.02f}, 0.014f, hemp);
            m.box(x, 2.05f, 0.05f, 0.11f, 0.07f, 0.04f, iron(1.5f));
        }
        m.rod({x, high - 0.12f, 0.02f}, {x, high - 0.12f, z}, 0.014f, hemp);
        for (float at : {0.02f, z})
            m.ring({x, high - 0.16f, at}, {1, 0, 0}, 0.05f, 0.02f, iron(1.5f));
    }
    // These lights last only when the gate is built on its own, after its place. byLight() and
    // inTheDark() also call this function, but they clear the scene's lights afterwards.
    if (isOpen) {
        // Light above the white floor, none of which falls on the planks.
        m.spotlight({0.3f, high - 0.1f, 3.3f}, {0.3f, 0, 5.4f}, Vec{9, 10.5f, 9.6f}, 56, 0.3f);
        m.light(0.5f, 2.9f, 6.5f, {2.2f, 2.6f, 2.3f}, 0.4f);
        m.spotlight({0.4f, high - 0.1f, 2.4f}, {3.6f, 1.1f, 2.3f}, Vec{9, 10.5f, 9.6f}, 33, 0.3f);
        m.light(1.4f, 1.2f, -0.35f, {0.3f, 0.37f, 0.34f}, 0.1f);  // on the planks beside the gate
    }
    if (isOpen)
        underHisSheet(m);
    else if (!m.scene.isCensored)
        buildInto(m.part(x, 1.4f, z + 0.35f, 0.55f, 1.3f, 0.4f, "hanging"), "hanged man");
}

// Place and height match the pale patch and its nail in workshop(). The clock stands 0.01 off the
// wall and the patch 0.002, so the clock covers the patch while it hangs.
void clockOfWorkshop(const Model& m) {
    buildInto(m.part(1.58f, 1.946f, shopSouth + 0.01f, 0.34f, 0.34f, 0.05f, "", {toNorth, 0, 0}),
              "clock");
}

// ---- The workshop.

// A round patch that the light hasn't darkened, within a rim of dust.
prints::Print paleRound() {
    // The picture is made on the first call and shared from then on. A function's static is
    // initialised once, so later calls only copy the pointer.
    static const prints::Print round = [] {
        // A copy of the halo, because its pixels are overwritten below and the halo itself is used
        // elsewhere, for instance by turningLamp(). Only its size matters here, as all four
        // channels are replaced.
        auto pale = std::make_shared<Picture>(*prints::halo(1, 1, 1));
        const float rx = static_cast<float>(pale->width) / 2,
                    ry = static_cast<float>(pale->height) / 2;
        for (int y = 0; y < pale->height; ++y) {
            for (int x = 0; x < pale->width; ++x) {
                // The distance from the middle in half widths, taken at the centre of the pixel: 0
                // in the middle, 1 where the circle touches the picture's edge.
                const float away = std::hypot((static_cast<float>(x) + 0.5f) / rx - 1,
                                              (static_cast<float>(y) + 0.5f) / ry - 1);
                // Within 0.84 there is no dust, beyond 0.93 nothing but dust. On the panel of 0.33
                // that is a radius of about 0.139 to 0.153.
                const float dust = smooth(0.84f, 0.93f, away);
                // Red, green, blue and opacity. The inside is pale and thin at 50, the rim dark
                // and denser at 90. The last factor takes the opacity down to 0 between 0.93 and
                // 1, so the corners of the square picture stay invisible.
                const uint8_t dye[] = {
                    static_cast<uint8_t>(mix(214, 20, dust)),
                    static_cast<uint8_t>(mix(176, 15, dust)),
                    static_cast<uint8_t>(mix(128, 10, dust)),
                    static_cast<uint8_t>(mix(50, 90, dust) * smooth(1, 0.93f, away))};
                std::copy_n(dye, 4, pale->at(x, y));
            }
        }
        return pale;
    }();
    return round;
}

// Darkness changes two things here: the terminal is off and the newspaper is gone. Lamps, gate,
// clock and gear wheels are left out, because they change during play and are built by functions
// of their own.
void workshop(const Model& m, bool isDark) {
    const Material wood = planks(), earth{{0.16f, 0.12f, 0.08f}, Pattern::ground},
                   ceiling{{0.15f, 0.10f, 0.06f}, Pattern::planks, 1.6f};
    layFloor(m, shopWest, shopEast, shopSouth, 0, earth);
    layCeiling(m, shopWest, shopEast, shopSouth, 0, high, ceiling);
    build(sideOf(m, toSouth, 0, shopWest, shopEast, {gate}), high, wood);
    build(sideOf(m, toNorth, shopSouth, shopWest, shopEast), high, wood);
    // The two holes are filled elsewhere: the door comes a few lines below, and gearWall() covers
    // or furnishes the other.
    build(sideOf(m, toEast, shopWest, shopSouth, 0, {hallDoor, gears}), high, wood);
    build(sideOf(m, toWest, shopEast, shopSouth, 0), high, wood);
    // The gate's frame stands out of both walls.
    for (float x : {gate.x1, gate.x2}) m.box(x, 0, -0.06f, 0.14f, gate.y2, 0.39f, darkWood(1.6f));
    m.box(0, gate.y2, -0.08f, 3.14f, 0.14f, 0.42f, darkWood(1.6f));
    buildInto(m.part(shopWest, 0, -1.12f, 0.9f, 2.1f, 0.05f, "metal open", {toEast, 0, 0}), "door");
    // The terminal is placed within the table's own part, at the table's height of 0.76, so the
    // two move together.
    const Model stand = m.part(-2.12f, 0, -0.5f, 0.62f, 0.76f, 0.46f);
    buildInto(stand, "table");
    buildInto(stand.part(0, 0.76f, 0.02f, 0.44f, 0.42f, 0.4f, isDark ? "off" : "on"), "terminal");
    // Builds a thing only if its place lies ahead of the eye, which saves the work for what is
    // behind. The thing stands on the floor at x, z and is turned by facing.
    const auto ahead = [&](const char* thing, float x, float z, float facing, const Vec& size) {
        if (isAhead(m, x, z))
            buildInto(m.part(x, 0, z, size.x, size.y, size.z, "", {facing, 0, 0}), thing);
    };
    ahead("table", 2.15f, -0.55f, toWest, {0.9f, 0.95f, 0.5f});
    ahead("table", 1.55f, -3.05f, toWest, {1.8f, 0.76f, 0.75f});
    if (!isDark) layNewspaper(m, 7, {1.66f, 0.765f, -3.48f}, toWest - 5);
    ahead("wardrobe", 2.17f, -4.5f, toNorth, {0.85f, 1.75f, 0.48f});
    ahead("dresser", 0.92f, -4.55f, toNorth, {0.85f, 0.9f, 0.43f});
    // Instruments and shelf share a part that is turned to the west wall's side, so their x runs
    // along the wall and a negative z comes out into the shop. The bottles stand at 0.95, the
    // height of the table below them.
    if (isAhead(m, shopEast, -0.55f)) {
        const Model wall = m.part(shopEast, 0, -0.55f, 1, 1, 1, "", {toWest, 0, 0});
        buildInto(wall.part(0, 1.3f, 0, 0.9f, 0.55f, 0.08f), "instruments");
        buildInto(wall.part(0, 0.95f, -0.4f, 0.7f, 0.2f, 0.25f), "oil and oranges");
    }
    // The eyes belong to the room and the lamps do not, so an eye is there whatever its lamp does.
    // Each shares a line with its lamp: this one has the same height, the western one the same z.
    glassEye(wallAt(m, shopEast, 2.1f, -1.05f, 0.12f));
    glassEye(wallAt(m, shopWest, 1.03f, -1.85f, 0.12f));
    // Where the clock has hung, the planks are pale.
    const Model hung = m.part(1.58f, 1.946f, shopSouth + 0.002f, 1, 1, 1, "", {toNorth, 0, 0});
    // A little smaller than the clock, 0.33 against 0.34, and raised by 0.005.
    hung.panel(0, 0.005f, 0, 0.33f, 0.33f, stain(paleRound()));
    hung.rod({0, 0.24f, 0}, {0, 0.25f, 0.045f}, 0.007f, steel(0.4f));
    // Shavings that the plane has left around the small table.
    Dice dice(13);
    for (int i = 0; i < 60; ++i) {
        const float x = dice(0.9f, 2.6f), z = dice(-1.2f, -0.1f), size = dice(0.01f, 0.035f);
        m.turned({x, size * 0.3f, z}, {size * 1.8f, size * 0.4f, size},
                 {dice(0, 180), dice(-20, 20), dice(-20, 20)}, paleWood(0.9f));
    }
}

// ---- The sterile room.

// Spotless plates of white metal. No two have come out of the same bath.
void plates(const Side& side) {
    static constexpr float wide = 0.9f, thin = 0.006f;
    for (float x = side.from; x < side.to; x += wide) {
        // The last column is cut where the wall ends, and the last row where the ceiling is: the
        // rows start at 0, 0.9, 1.8 and 2.7, and the fourth is only 0.7 tall.
        const float to = std::min(x + wide, side.to);
        for (float y = 0; y < high; y += wide) {
            std::vector<Gap> holes = side.holes;
            // buildWall() is given a height but no lower edge, so a single plate is made by
            // declaring everything beneath it a hole. For the lowest row that hole has no height.
            holes.push_back({x, 0, to, y});
            Material plate = white();
            // The noise is taken from the plate's corner in tenths, so the shade belongs to the
            // place on the wall and does not flicker as the eye moves.
            plate.color =
                plate.color * (0.9f + 0.2f * noiseAt(roundDown(x * 10), roundDown(y * 10)));
            buildWall(side.at, x, to, std::min(y + wide, high), holes, plate);
        }
    }
    // From afar a joint is thinner than a pixel and would break up into dashes. There it is drawn a
    // pixel wide, and paler to make up for it.
    const auto seenWith = [](float pixel) { return std::clamp(1.2f * pixel, thin, 5 * thin); };
    // The dark share shrinks as the width grows, so the joint keeps its overall weight: at 0.006
    // it has the full dark colour, at 0.03 only a fifth of it.
    const auto joint = [](float across) {
        return paint(mix(white().color, {0.16f, 0.18f, 0.175f}, thin / across), 0.2f);
    };
    // The joints float 0.002 before the plates. In the same plane the two would compete for the
    // same pixels.
    const Model front = side.at.part(0, 0, -0.002f, 1, 1, 1);
    for (float x = side.from + wide; x < side.to; x += wide) {
        const Vec at = front.toScene({x, 0, 0});
        // A point is seen at focus * x / z. Moving along the wall changes that by focus * turned /
        // z², so one pixel covers z² / (focus * turned) of wall. Seen nearly edge-on, turned
        // approaches 0 and the quotient explodes, but seenWith() holds the width at 0.03.
        const float turned = std::abs(front.right.x * at.z - front.right.z * at.x),
                    across = seenWith(at.z * at.z / (Eye::focus * turned));
        buildWall(front, x, x + across, high, side.holes, joint(across));
    }
    for (float y = wide; y < high; y += wide) {
        // As with the plates, everything below the joint is declared a hole, so a wall of height y
        // + across leaves just the strip.
        std::vector<Gap> holes{{side.from, 0, side.to, y}};
        // Only holes that the joint crosses are cut out. The gate, open from 0 to 2.4, interrupts
        // the joints at 0.9 and 1.8 but not the one at 2.7.
        for (const Gap& hole : side.holes)
            if (hole.y1 < y && hole.y2 > y) holes.push_back(hole);
        // Piece by piece, as the wall runs away from the eye.
        for (float x = side.from; x < side.to; x += wide) {
            const float to = std::min(x + wide, side.to),
                        away = std::max(front.toScene({x, y, 0}).z, front.toScene({to, y, 0}).z),
                        across = seenWith(away / Eye::focus);
            buildWall(front, x, to, y + across, holes, joint(across));
        }
    }
}

// The mark that a hard wheel leaves on tiles.
prints::Print wheelMark() {
    static const prints::Print print = [] {
        Canvas c(16, 512);
        // Across the strip x runs from -1 to 1, along it y from 0 to 1.
        c.paint([](double px, double py) {
            const auto x = static_cast<float>(px) / 8 - 1, y = static_cast<float>(py) / 512;
            const float worn = clouds(y * 9, 0.4f * x) + 0.4f * (clouds(y * 60, x) - 0.5f);
            // The opacity is a product, so any factor at 0 clears the spot: outside the worn
            // patches, towards the sides, and within the first and last 4 percent, where the track
            // fades instead of ending in a hard edge.
            return Ink{0.16, 0.15, 0.14,
                       0.75 * smooth(1, 0.3f, std::abs(x)) * smooth(0.25f, 0.55f, worn) *
                           smooth(0, 0.04f, std::min(y, 1 - y))};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}
// Somebody has wheeled something along this bend.
void wheelTracks(const Model& m, const Vec& from, const Vec& bend, const Vec& to) {
    // Two wheels 0.54 apart, each a sheet of 24 pieces along the bend.
    for (float side : {-0.27f, 0.27f})
        m.sheet(
            1, 24,
            [=](float u, float v) {
                // Two rounds of mixing give a quadratic curve that starts at from, ends at to and
                // is drawn towards bend without touching it. Halfway it weighs them 1/4, 1/2, 1/4:
                // the first track, from x 0.3 by 0.1 to 1.1, is then at x 0.4 and z 3.56. The
                // second value is the curve's direction there. It must not be zero, so the three
                // points may not coincide.
                const Vec at = mix(mix(from, bend, v), mix(bend, to, v), v),
                          ahead = normalized(mix(bend - from, to - bend, v));
                // The direction turned by a right angle on the floor. It sets the wheel aside by
                // 0.27 and spreads the mark 0.032 wide, so both tracks stay the same distance
                // apart through the bend.
                return at + Vec{ahead.z, 0, -ahead.x} * (side + 0.032f * (u - 0.5f));
            },
            stain(wheelMark(), 0.3f));
}

// Everything that was washed off here has gone down the drain, except for what the joints have
// kept.
prints::Print aroundTheDrain() {
    static const prints::Print print = [] {
        Canvas c(512, 512);
        c.paint([](double px, double py) {
            const auto x = static_cast<float>(px) / 256 - 1, y = static_cast<float>(py) / 256 - 1;
            // Multiplying x and y by way leaves the direction alone, at length 3, so runs hardly
            // varies outwards and makes streaks towards the drain, while arcs follows the distance
            // and makes rings. The added 0.001 keeps the division from failing in the very middle.
            const float far = std::hypot(x, y) + 0.001f, way = 3 / far,
                        runs = clouds(x * way + 8, y * way + 0.8f * far),
                        arcs = clouds(far * 13 + 3 * clouds(x * 2, y * 2), 1.2f * x + 5),
                        dirt = smooth(1, 0.1f, far + 0.4f * (runs - 0.5f)) *
                               (0.25f + 0.5f * smooth(0.45f, 0.7f, runs) +
                                0.35f * smooth(0.5f, 0.75f, arcs));
            // The last factor reaches 0 at distance 1, so the square panel shows no edge or
            // corners.
            return Ink{0.36, 0.24, 0.18, 0.85 * dirt * smooth(1, 0.85f, far)};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// A hose on its hook, screwed to a tap.
void hose(const Model& m) {
    const Material red = rubber({0.09f, 0.035f, 0.03f});
    m.rod({0.34f, 0, -0.09f}, {0.34f, 0, 0}, 0.02f, brass(0.7f));
    m.ring({0.34f, 0.03f, -0.1f}, {0, 0, 1}, 0.035f, 0.007f, paint({0.3f, 0.03f, 0.025f}, 0.4f));
    m.box(0, 0.1f, -0.15f, 0.12f, 0.03f, 0.15f, steel(0.7f));
    // The hose begins at the tap and swings under it before the coils start.
    std::vector<Vec> coil{{0.34f, 0, -0.09f}, {0.33f, -0.14f, -0.1f}, {0.26f, -0.25f, -0.1f}};
    for (int step = 0; step <= 50; ++step) {
        // Twelve steps make a turn, so 50 steps give a little more than four. Clouds instead of
        // dice make width and sag drift slowly, so neighbouring loops resemble each other.
        const float i = static_cast<float>(step), turn = i * pi / 6,
                    wide = 0.15f + 0.1f * clouds(i * 0.11f, 2), sag = 0.04f * clouds(i * 0.09f, 5);
        // The height is 0.1 less the loop's radius plus its cosine share, so the top of each loop
        // comes to 0.1, the height of the hook, whatever its size. The differences show at the
        // bottom. The z moves from -0.115 to -0.025, which lays the loops side by side.
        coil.push_back({wide * sine(turn + 2.4f),
                        0.1f - wide - sag + (wide + sag) * cosine(turn + 2.4f),
                        -0.115f + 0.0018f * i});
    }
    m.tube(coil, 0.013f, red);
}

// The stain, the grate, the operating lamp and the spotlight in byLight() are all placed from this
// point.
constexpr Vec drain{0.2f, 0, 5.3f};
void whatWasWashed(const Model& m, bool isDark) {
    if (isAhead(m, drain.x, drain.z, 1.5f)) {
        // The panel is tipped by 90 degrees to lie on the floor. It is 2.2 long and measured from
        // its foot, so it starts 1.1 south of the drain to have its middle there.
        m.part(drain.x, 0.002f, drain.z - 1.1f, 1, 1, 1, "", {0, 90, 0})
            .panel(0, 0, 0, 2.2f, 2.2f, stain(aroundTheDrain(), 0.3f));
        constexpr float wide = 0.34f;
        // A box grows northwards from its z, hence half the width is taken off to centre the
        // grate.
        m.box(drain.x, 0, drain.z - wide / 2, wide, 0.006f, wide, steel(0.8f));
        for (int i = 0; i < 7; ++i)
            m.box(drain.x, 0.005f, drain.z + (static_cast<float>(i) - 3.4f) * 0.041f, 0.27f, 0.002f,
                  0.02f, nothing());
        buildInto(m.part(drain.x, 2.2f, drain.z - 0.4f, 0.84f, 0.6f, 0.84f, isDark ? "off" : "on"),
                  "operating lamp");
    }
    if (isAhead(m, -0.62f, roomNorth)) hose(m.part(-0.65f, 1.15f, roomNorth, 1, 1, 1));
    // Both tracks start just inside the gate, at z 0.45. One ends near the sink, the other by the
    // western wall. The height of 0.003 lifts them above the floor and the stain at 0.002.
    wheelTracks(m, {0.3f, 0.003f, 0.45f}, {0.1f, 0.003f, 3.4f}, {1.1f, 0.003f, 7.0f});
    wheelTracks(m, {-0.5f, 0.003f, 0.45f}, {-0.4f, 0.003f, 3.6f}, {-3.3f, 0.003f, 3.3f});
}

// A pale handprint, as if it had been breathed onto the glass.
prints::Print handOnGlass() {
    static const prints::Print hand = [] {
        // Works on a copy, so that the bloody print keeps its colour wherever else it is used.
        auto pale = std::make_shared<Picture>(*prints::bloodyHand());
        constexpr uint8_t asSeenByGoggles[] = {122, 196, 160};
        // Three bytes of each pixel are replaced and the fourth, the opacity, is left, so the
        // shape of the hand survives.
        for (int y = 0; y < pale->height; ++y)
            for (int x = 0; x < pale->width; ++x) std::copy_n(asSeenByGoggles, 3, pale->at(x, y));
        return pale;
    }();
    return hand;
}

// Milk that has run down the wall from behind a cupboard.
prints::Print spiltMilk() {
    static const prints::Print print = [] {
        // The canvas has 1000 pixels to a unit, as cupboard() puts it on a panel of 0.7 by 1.1.
        Canvas c(700, 1100);
        Dice dice(4);
        for (int i = 0; i < 12; ++i) {
            // The runs are 56 pixels apart and shifted by up to 18. Multiplying two rolls makes
            // short runs common and long ones rare, and even the longest, 960, ends within the
            // canvas.
            const float x = 40 + 56 * static_cast<float>(i) + dice(-18, 18),
                        down = 60 + 900 * dice() * dice(), wide = dice(3, 7);
            for (float y = -20; y < down; ++y) {  // swells to a drop
                const float sway = 30 * (clouds(x, 0.006f * y) - 0.5f),
                            drop = smooth(down - 50, down, y);
                // The run is a chain of circles one pixel apart. Over the last 50 pixels the
                // factor rises by 0.6, which forms the drop.
                c.circle(x + sway, y, wide * (0.3f + clouds(0.02f * y, x) + 0.6f * drop));
                c.fill({0.97, 0.96, 0.88});
            }
        }
        return std::make_shared<const Picture>(c.picture());
    }();
    return print;
}

// In the light its white doors are shut. In the dark bottles stand in it, and milk runs down the
// wall.
void cupboard(const Model& m, bool isDark) {
    // The origin is the middle of the front's lower edge and the body goes back by 0.2.
    // sterileRoom() therefore places it 0.2 before the wall.
    const Material body = paint({0.74f, 0.76f, 0.73f}, 0.6f);
    constexpr float w = 0.7f, h = 0.8f;
    if (!isDark) {
        m.box(0, 0, 0, w, h, 0.2f, body);
        for (float side : {-1.0f, 1.0f}) {
            m.box(side * w * 0.25f, 0.02f, -0.014f, w * 0.48f, h - 0.04f, 0.016f, body);
            m.box(side * 0.04f, h * 0.4f, -0.03f, 0.014f, 0.12f, 0.02f, satin());
        }
        return;
    }
    m.recess(0, 0, w, h, 0.19f, body, paint({0.3f, 0.32f, 0.3f}, 0.4f));
    m.box(0, h * 0.48f, 0.01f, w, 0.015f, 0.18f, steel());
    // Each door hangs in a part whose origin is the cupboard's side edge, so the turn of 112
    // degrees swings it around its hinge. The signs mirror one door into the other.
    for (float side : {-1.0f, 1.0f})
        m.part(side * w / 2, 0, 0, 1, 1, 1, "", {side * -112, 0, 0})
            .box(-side * w * 0.24f, 0, 0, w * 0.48f, h, 0.016f, body);
    const Material milk = paint({0.78f, 0.77f, 0.7f}, 0.5f);
    for (int i = 0; i < 9; ++i) {
        // Five bottles stand on the bottom, four on the shelf, whose top is at 0.8 * 0.48 + 0.015
        // = 0.399. The remainder starts the upper row at the left again.
        const float x = -0.27f + 0.135f * static_cast<float>(i % 5), y = i < 5 ? 0.015f : 0.4f;
        const bool hasFallen = i == 3 || i == 7;
        // A fallen bottle turns about its foot's middle, so it is lifted by its radius of 0.033 to
        // lie on the board instead of sinking into it.
        const Model bottle = m.part(x, y + (hasFallen ? 0.033f : 0), hasFallen ? 0.045f : 0.125f, 1,
                                    1, 1, "", {0, 0, hasFallen ? 90.0f : 0});
        bottle.lathe({0, 0, 0},
                     {{0, 0}, {0.033f, 0.004f}, {0.033f, 0.15f}, {0.022f, 0.18f}, {0.022f, 0.2f}},
                     milk);
        bottle.lathe({0, 0.2f, 0},
                     {{0.026f, 0}, {0.024f, 0.02f}, {0.01f, 0.03f}, {0.009f, 0.05f}, {0, 0.055f}},
                     rubber({0.25f, 0.12f, 0.06f}));
    }
    // Hangs below the cupboard, 0.003 before the wall, as the wall is at 0.2 in these measures.
    m.panel(0, -1.1f, 0.197f, w, 1.1f, stain(spiltMilk(), 0.5f));
}

// The room behind the window, with a drip and no bed.
void bay(const Model& m) {
    // The model passed in starts at the window's lower edge, so taking off window.y1 leads down to
    // the floor of the room behind.
    m.recess(0, -window.y1, 2.6f, 3, 2.2f, white(), white());
    buildInto(m.part(0.1f, -window.y1, 0.7f, 0.5f, 2.45f, 0.5f), "drip");
}

void whiteCabinet(const Model& m, float x, float z, float facing, float wide) {
    buildInto(m.part(x, 0, z, wide, 1.9f, 0.4f, "", {facing, 0, 0}), "white cabinet");
}
void sinkCabinet(const Model& m) { whiteCabinet(m, 1.65f, 8, toSouth, 1.4f); }
void boxCabinet(const Model& m) { whiteCabinet(m, 3.2f, 3.47f, toWest, 1.25f); }

// They lie on the board behind the cabinet's glass doors.
void gogglesInCabinet(const Model& m) {
    buildInto(m.part(1.53f, 0.876f, 8.25f, 0.2f, 0.09f, 0.03f), "gogOff");
}
// The token leans on the goggles, over one eye, like the coin on a dead man's.
void tokenInCabinet(const Model& m) {
    // Stands 0.07 nearer to the eye than the goggles, and tilted.
    buildInto(m.part(1.57f, 0.882f, 8.18f, 0.075f, 0.075f, 0.026f, "", {0, 16, 0}),
              "zodiacAquarius");
}

// Three electric boxes, one below the other. In the dark they have burned out.
template <int number>
void boxOnWall(const Model& m) {
    constexpr float feet[] = {1.907f, 1.36f, 0.82f};
    buildInto(m.part(roomEast, feet[number - 1], 1.62f, 0.46f, 0.48f, 0.13f, "", {toWest, 0, 0}),
              "electric box");
}

// The one place that knows where the low wall stands. The room and placedClock() both use it, so
// the wall with the clock falls exactly on the bare one.
Model lowWall(const Model& m, const std::string& state) {
    return m.part(-2.4f, 0, 5.13f, 2.7f, 0.95f, 0.14f, state, {toEast, 0, 0});
}

void sterileRoom(const Model& m, bool isDark) {
    // The hole in the western wall exists only in the dark. In the light the plates run on behind
    // the vent.
    const std::vector<Gap> dark = isDark ? std::vector{opening} : std::vector<Gap>{};
    // Floor and ceiling start at 0 and not at roomSouth, so they also cover the 0.3 under and over
    // the gate's passage.
    layFloor(m, roomWest, roomEast, 0, roomNorth,
             {{0.52f, 0.55f, 0.53f}, Pattern::tiles, 0.8f, 0.7f});
    whatWasWashed(m, isDark);
    layCeiling(m, roomWest, roomEast, 0, roomNorth, high,
               {{0.42f, 0.42f, 0.40f}, Pattern::concrete});
    plates(sideOf(m, toNorth, roomSouth, roomWest, roomEast, {gate}));
    plates(sideOf(m, toSouth, roomNorth, roomWest, roomEast));
    plates(sideOf(m, toEast, roomWest, roomSouth, roomNorth, dark));
    plates(sideOf(m, toWest, roomEast, roomSouth, roomNorth, {window}));
    // Pane and hatch are derived from the gaps, with the origin in the middle of the lower edge.
    // Whatever is built into them follows when a gap moves.
    const Model pane = m.part(roomEast, window.y1, (window.x1 + window.x2) / 2, 0.7f, 1, 0.1f, "",
                              {toWest, 0, 0}),
                hatch = m.part(roomWest, opening.y1, (opening.x1 + opening.x2) / 2, 0.9f, 0.9f,
                               0.1f, "", {toEast, 0, 0});
    for (float x : {-0.37f, 0.37f}) pane.box(x, -0.03f, -0.03f, 0.05f, 1.06f, 0.06f, steel(0.8f));
    for (float y : {-0.04f, 1.0f}) pane.box(0, y, -0.03f, 0.79f, 0.05f, 0.06f, steel(0.8f));
    if (isDark) {
        bay(pane);
        hatch.recess(0, 0, 0.9f, 0.9f, 2.5f, steel(0.3f), nothing());
    } else {
        // Slats of 0.064 at every 0.072 leave narrow slits. The last one starts at 0.936 and ends
        // at 1.0, the full height of the window.
        for (int i = 0; i < 14; ++i)
            pane.box(0, 0.072f * static_cast<float>(i), 0.01f, 0.7f, 0.064f, 0.012f,
                     paint({0.6f, 0.62f, 0.58f}, 0.3f));
        buildInto(hatch, "vent");
    }
    cupboard(m.part(3.05f, 1.3f, roomNorth - 0.2f, 1, 1, 1), isDark);
    cupboard(m.part(-2.15f, 1.3f, roomSouth + 0.2f, 1, 1, 1, "", {toNorth, 0, 0}), isDark);
    const auto ahead = [&](const char* thing, float x, float z, float facing, const Vec& size,
                           const char* state = "plain") {
        if (isAhead(m, x, z))
            buildInto(m.part(x, 0, z, size.x, size.y, size.z, state, {facing, 0, 0}), thing);
    };
    // No cabinets are built here: whoever stands right in front of one may have opened it, so the
    // rooms say how it looks.
    ahead("sink", 0.35f, 7.9f, toSouth, {0.8f, 1.0f, 0.48f}, "steel");
    ahead("steel shelves", 1.55f, 1.35f, toNorth, {0.8f, 0.6f, 0.4f}, isDark ? "dark" : "plain");
    if (isAhead(m, 0.35f, roomNorth)) {
        m.box(0.35f, 1.18f, roomNorth - 0.03f, 0.84f, 0.84f, 0.03f, steel(0.8f));
        m.panel(0.35f, 1.2f, roomNorth - 0.034f, 0.8f, 0.8f, mirror());
        if (isDark) {
            // The handprint is no higher than a child reaches.
            m.panel(0.5f, 1.24f, roomNorth - 0.036f, 0.09f, 0.15f, stain(handOnGlass(), 0, 0.15f));
        }
    }
    for (float z : {2.6f, 6.2f}) {
        m.box(0, high - 0.1f, z - 0.1f, 1.5f, 0.06f, 0.2f, enamelled({0.4f, 0.42f, 0.4f}));
        // The tubes are only drawn here. The light that they give is set in byLight(), at the same
        // two values of z.
        for (float at : {-0.05f, 0.05f})
            m.rod({-0.7f, high - 0.13f, z + at}, {0.7f, high - 0.13f, z + at}, 0.016f,
                  isDark ? porcelain(0.4f) : glowing({0.78f, 1.0f, 0.88f}, 3.5f));
    }
    if (isAhead(m, -2.4f, 5.13f, 2))
        buildInto(lowWall(m, isDark ? "clock without a battery" : "bare"), "low wall");
    // The screen stands only in the light. All that follows belongs to the dark.
    if (!isDark) {
        ahead("folding screen", -1.8f, 7.3f, toSouth, {1.4f, 1.65f, 0.3f});
        return;
    }
    if (isAhead(m, -1.45f, 7.8f)) {
        const Model chair = m.part(-1.45f, 0, 7.4f, 0.62f, 1.0f, 0.85f, "", {-12, 0, 0});
        buildInto(chair, "wheelchair");
        chair.sheet(
            50, 40,
            [](float u, float v) {
                // A blanket, from its hem over the seat's edge to the back.
                const float along = v * 0.78f - 0.32f - 0.05f * sine(u * 4 + 1),
                            hang = std::max(0.0f, -along), lies = std::max(0.0f, along),
                            fold = sine(u * 23 + 3 * sine(u * 6) + 2 * v);
                // Where along is negative the cloth hangs down in front, where positive it lies on
                // the seat. The factors with std::min are 0 at the edge itself, so bumps and folds
                // grow from nothing on both sides and the cloth doesn't tear there.
                return Vec{
                    (u - 0.5f) * 0.42f,
                    0.53f - hang + 0.03f * clouds(u * 4, v * 5) * std::min(1.0f, lies * 9),
                    0.1f + lies - (0.02f + 0.09f * hang) * (1 + fold) * std::min(1.0f, hang * 7)};
            },
            cloth({0.42f, 0.16f, 0.15f}, 2));
    }
    // Footprints out of the hole, around the low wall, and away through the gate.
    struct Run {
        float x, z, way, length;
    };
    // Each run starts near the end of the one before. The first goes 1.5 at 158 degrees from -3.9,
    // 4.5 and so ends near -3.3, 3.1, and the second begins at -3.0, 2.9. Changing one means
    // adjusting the next.
    for (const Run& run : {Run{-3.9f, 4.5f, 158, 1.5f},
                           {-3.0f, 2.9f, 118, 2.2f},
                           {-0.7f, 1.7f, 160, 1.9f},
                           {-0.1f, -0.4f, 225, 2.6f}})
        if (isAhead(m, run.x, run.z, 2))
            buildInto(m.part(run.x, 0.002f, run.z, 0.3f, 0.01f, run.length, "", {-run.way, 0, 0}),
                      "running footprints");
}

void placedClock(const Model& m) {
    // The number of lights is noted before the wall is built, and the list is cut back to it
    // afterwards. So the wall adds no light of its own, while those already in the scene remain.
    const size_t lights = m.scene.lights.size();
    buildInto(lowWall(m, m.is("without a battery") ? "clock without a battery" : "clock"),
              "low wall");
    m.scene.lights.resize(lights);
}

void girlByTheScreen(const Model& m) {
    buildInto(m.part(-1.8f, 0, 6.9f, 0.42f, 1.3f, 0.3f, "staring"), "girl");
}

// ---- Both.

// Somebody in the gate may look either way.
bool isInShop(const Model& m) {
    // Beyond z -1 it is the shop in any case. Between -1 and 0 the view decides: the point 6 north
    // of the gate must be less than 3 ahead. From z -0.55 looking north it is about 6.5 ahead,
    // which counts as the sterile room; looking south it is behind.
    return eyeIn(m).z < -1 || (eyeIn(m).z < 0 && m.toScene({0, 0, 6}).z < 3);
}
// The model is taken by value, so the caller's state stays as it was. The scene is shared, so what
// is built with the copy still lands in the same picture.
Model as(const char* state, Model m) {
    m.state = state;
    return m;
}

void byLight(const Model& m) {
    workshop(m, false);
    sterileRoom(m, false);
    buildInto(m.part(0.9f, 2.55f, -2.9f, 0.36f, 0.36f, 0.36f), "lamp");
    // The gate is added here, and open, for an eye that is in the sterile room or looks into it.
    // From the shop it is left to the table of things, which knows its state.
    if (!isInShop(m)) dropGate(as("open", m));
    // This must come after all building and before the lights below. It drops whatever the things
    // above have brought along, so the place is lit by this list alone.
    m.scene.lights.clear();
    m.spotlight({0.9f, 2.6f, -2.9f}, {0.9f, 0, -2.9f}, {15, 9, 4}, 74, 0.07f);
    m.light(0.9f, 2.45f, -2.9f, {2.2f, 1.35f, 0.62f}, 0.07f);
    // The bulb above counts on both sides of the gate. The rest is split, so neither room spends
    // lights on what the other shows.
    if (isInShop(m)) {
        // He hangs between the lamp and the door, but whoever comes in must see his coat all the
        // same.
        m.spotlight({-3.2f, 1.9f, -0.2f}, {-0.34f, 1.9f, -1.12f}, {9, 6.6f, 4.5f}, 15, 0.2f);
        // This one casts his shadow on the planks behind him.
        m.spotlight({0.45f, 2.3f, -4.4f}, {-0.55f, 1.45f, 0}, {11, 7.2f, 3.7f}, 17, 0.05f);
        m.light(-2.1f, 1.15f, -0.95f, {0.08f, 0.3f, 0.14f}, 0.15f);
        m.light(-3.2f, 2.4f, -4.2f, {0.4f, 0.5f, 0.75f}, 0.4f);
        return;
    }
    // One soft light under each pair of tubes, which are drawn at the same z.
    for (float z : {2.6f, 6.2f}) m.light(0, high - 0.3f, z, {4.2f, 5.3f, 4.6f}, 0.35f);
    m.spotlight({drain.x, 2.35f, drain.z}, drain, {16, 17, 15}, 50, 0.12f);
}

void inTheDark(const Model& m) {
    workshop(m, true);
    sterileRoom(m, true);
    // Everything is as the player has left it: the lamps are turned, the gate is open, the clock
    // hangs on the low wall and the boxes have burned out.
    buildInto(m.part(0.9f, 2.55f, -2.9f, 0.36f, 0.36f, 0.36f, "off"), "lamp");
    // These are built with fixed states because the table of things doesn't list them for the dark
    // place.
    easternLamp(as("left, off", m)), westernLamp(as("down, off", m));
    if (!isInShop(m)) dropGate(as("open", m));
    boxOnWall<1>(as("burnt", m)), boxOnWall<2>(as("burnt", m)), boxOnWall<3>(as("burnt", m));
    underHisSheet(m);
    m.scene.lights.clear();
    // What the goggles' own lamp reaches, and hardly more.
    const Vec eye{-0.3f, m.scene.eye.height + 0.3f, 0.05f};
    const Model ahead{m.scene, {}, 1, 1, 1};
    // The second value tilts the beam with the view. A horizon of 390 sends it straight ahead,
    // while 275 gives -115 / 900, a slope of about -0.13.
    ahead.spotlight(eye, eye + Vec{0.3f, (m.scene.eye.horizon - 390) / 900, 1},
                    Vec{2.6f, 7.5f, 4.6f}, 42, 0.06f);
    ahead.light(eye.x, eye.y, eye.z, {0.3f, 0.8f, 0.55f}, 0.1f);
}

}  // namespace

// Makes a place from what sets the three apart: the builder, the haze and the tone. The stances
// are the same for all of them.
static Place workshop(bool isDark, const Vec& haze, float tone) {
    Place place{.haze = haze, .tone = tone};
    place.build = isDark ? inTheDark : byLight;
    if (isDark) {
        // The signs sit on walls by plain numbers: 2.7 is shopEast, -5 is shopSouth and 3.6 is
        // roomEast. They don't follow if those constants change.
        place.signs = {{7, 1, {2.7f, 1.55f, -2.34f}, 0.7f, toWest, "glowing"},
                       {7, 3, {-0.45f, 1.65f, -5}, 0.8f, toNorth, "glowing"},
                       {7, 5, {3.6f, 1.7f, 0.84f}, 0.75f, toWest, "glowing"}};
    }
    place.stances = {
        {4364, {-3.37f, -0.7f, 106.8f, 275}},
        {4365, {-1.56f, -4.57f, 8.6f, 193}},
        {4331, {-1.85f, -3.3f, 79, 226}},
        {4363, {1.21f, -2.45f, 173.5f, 269}},
        {4356, {1.16f, -3.07f, 288.1f, 199}},
        {4342, {-0.52f, -3.4f, 3.2f, 200}},
        {4322, {-1.74f, -2.22f, 57.1f, 543}},
        {4326, {-0.71f, -3.06f, 85.7f, 286}},
        {4361, {0.9f, -0.55f, 88, 180}},
        {4362, {-1.6f, -1.1f, 272, 280}},
        {4368, {1.6f, -4, 180, 859}},
        {4341, {-1.59f, -3.55f, 270, 334}},
        {4324, {-0.85f, -3.04f, 0, -411}},
        {4347, {0.95f, -4.38f, 180, -72, 1.3f}},
        {4359, {1.06f, -3.47f, 90, -329, 1.31f}},
        {4352, {-2.12f, -1.3f, 0, 207, 1.1f}},
        {4335, {0.37f, -0.55f, 351, 186}},
        {4370, {0.92f, 1.99f, 359.5f, 222}},
        {4323, {-0.02f, 2.6f, 90.9f, 363}},
        {4325, {-2.01f, 4.88f, 154, 216}},
        {4329, {3.11f, 2.85f, 294.8f, 303}},
        {4354, {1.2f, 5.09f, 1, 250}},
        {4328, {-1.8f, 5, 3, 50}},
        {4369, {1.55f, 6.48f, 0, -68}},
        {4337, {0.295f, 6.9f, 0, -290}},
        {4366, {1.7f, 3.54f, 90, -95}},
        {4343, {1.475f, 1.2f, 90, 376}},
        {4355, {1.5f, 2.57f, 180, -115, 1.1f}},
        {4358, {-1.325f, 5.085f, 270, -40, 1.15f}},
        {4340, {-3.37f, -0.7f, 106.8f, 275}},
        {4336, {-1.6f, -1.1f, 272, 280}},
        {4360, {0.37f, -0.55f, 351, 186}},
        {4327, {0.37f, -0.55f, 262, 300}},
        {4371, {0.37f, -0.55f, 103, 250}},
        {4367, {0.37f, -0.55f, 182, 250}},
        {4345, {0.92f, 1.99f, 359.5f, 222}},
        {4353, {-0.02f, 2.6f, 90.9f, 363}},
        {4346, {-2.01f, 4.88f, 154, 216}},
        {4330, {3.11f, 2.85f, 294.8f, 303}},
        {4320, {1.2f, 5.09f, 1, 250}},
        {4321, {-1.9f, 4.9f, 357, -60}},
        {4349, {1.55f, 5.96f, 0, 72}},
        {4339, {0.3f, 7.26f, 0, 404}},
        {4334, {2, 2.5f, 90, 564}},
        {4333, {-2.08f, 1.9f, 180, 300}},
        {4351, {2.9f, 6.5f, 0, 325}},
        {4357, {-2.75f, 4.77f, 270, 316}},
        {4348, {-1.6f, 6.1f, 0, -140, 1.2f}},
        {4338, {0.295f, 6.9f, 0, -290}},
        {4332, {1.7f, 3.54f, 90, -95}},
        {4344, {1.95f, 1.12f, 90, 395}},
        {4350, {-0.2f, 1.9f, 322, 90}},
    };
    return place;
}

Area hangmanRoomsWhole() {
    // The two lit places share a builder and differ in haze, tone and things. Lamps, gate and
    // boxes are not listed for the dark place, as inTheDark() builds them itself and they would be
    // drawn twice. The gear wall and the cabinets are listed there because no builder draws them.
    return {.places =
                {
                    {"hangman rooms", workshop(false, {0.016f, 0.013f, 0.010f}, 0.85f)},
                    {"sterile rooms", workshop(false, {0.02f, 0.02f, 0.022f}, 1.2f)},
                    {"dark sterile rooms", workshop(true, {0.012f, 0.02f, 0.018f}, 0.6f)},
                },
            .things = {
                {"drop gate", fromStart({"hangman rooms"}, dropGate)},
                {"eastern lamp", fromStart({"hangman rooms"}, easternLamp)},
                {"gear wall", fromStart({"hangman rooms", "dark sterile rooms"}, gearWall)},
                {"western lamp", fromStart({"hangman rooms"}, westernLamp)},
                {"clock of the workshop",
                 fromStart({"hangman rooms", "sterile rooms"}, clockOfWorkshop)},
                {"cabinet by the sink",
                 fromStart({"hangman rooms", "sterile rooms", "dark sterile rooms"}, sinkCabinet)},
                {"goggles by the sink",
                 fromStart({"hangman rooms", "sterile rooms"}, gogglesInCabinet)},
                {"token by the sink", onceShown(tokenInCabinet)},
                {"cabinet by the boxes",
                 fromStart({"hangman rooms", "sterile rooms", "dark sterile rooms"}, boxCabinet)},
                {"first electric box", fromStart({"sterile rooms"}, boxOnWall<1>)},
                {"second electric box", fromStart({"sterile rooms"}, boxOnWall<2>)},
                {"third electric box", fromStart({"sterile rooms"}, boxOnWall<3>)},
                {"placed clock", onceShown(placedClock)},
                {"girl by the screen", onceShown(girlByTheScreen)},
            }};
}

}  // namespace scenery
