// What stands and hangs in the rooms around the sanctuary's hall.
#include <cmath>

#include "../interface/Canvas.h"
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// Light for the inside of the bathroom's safe.
void lightBath(const Room& room, Dice& dice) {
    // The warm bulb and the cold, weaker lamp are on opposite sides, and the dice only choose
    // which is where. The bulb's strength grows with the square of the room's span, since light
    // thins out with the square of the distance.
    const float side = dice() < 0.5f ? -0.6f : 0.6f;
    bulb(room, side * 0.5f, 0.55f, {1.0f, 0.80f, 0.55f}, 2.4f * room.span() * room.span());
    lamp(room, -side, 0.6f, 0.04f, {0.55f, 0.75f, 0.85f}, 0.4f);
}

// A mirror that is blind along its edges, and clear where one looks.
Material bathroomMirror() {
    // Static, so the tarnish is painted once and shared by every mirror afterwards.
    static const prints::Print tarnish = [] {
        Canvas c(200, 240);
        c.paint([](double x, double y) {
            // The distance to the nearest edge, which reaches 1 after 60 pixels. With spots at 0.5
            // the edge itself gives 0.05, raised to 0.12, so it is dim but not black; 60 pixels
            // further in it is 1.65, cut off at 1, which is clear.
            const double edge = std::min({x, y, 200 - x, 240 - y}) / 60;
            const double spots = clouds(static_cast<float>(x) / 14, static_cast<float>(y) / 14);
            const double clear = std::clamp(edge * 1.6 + 0.9 - 1.7 * spots, 0.12, 1.0);
            return Ink{0.66 * clear, 0.70 * clear, 0.70 * clear};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return {.shine = 0.97f, .isMetal = true, .image = tarnish};
}

// A mirror in a gold frame, as in the living room; the "plain" one of the dormitories has a simple
// rim. Whoever looks into it isn't alone.
void blindMirror(const Model& m) {
    const bool isPlain = m.is("plain");
    const Material frame = isPlain ? paint({0.42f, 0.44f, 0.44f}, 0.3f) : gold(1.2f);
    // The rim follows the mean of width and height: at 0.6 by 0.8 it is 0.035 wide, or about 0.015
    // if plain.
    const float w = m.width, h = m.height, rim = (isPlain ? 0.022f : 0.05f) * (w + h) / 2;
    m.panel(0, 0, -0.012f, w, h, bathroomMirror());
    // The glass at -0.012 lies within the depth of the frame, which reaches from -0.035 to -0.005,
    // so the frame stands out in front of it.
    for (float side : {-1.0f, 1.0f}) m.box(side * (w - rim) / 2, 0, -0.035f, rim, h, 0.03f, frame);
    for (float y : {0.0f, h - rim}) m.box(0, y, -0.035f, w, rim, 0.03f, frame);
    // Finds where the mirror shows what is behind whoever looks into it.
    const Vec middle = m.toScene({0, h / 2, 0}), way = middle - Vec{0, m.scene.eye.height, 0},
              back = way - m.away * (2 * dot(way, m.away));
    // The eye is at x = 0 and z = 0 in the scene. The line of sight to the mirror's middle is
    // reflected in its surface and followed back to z = -0.75, behind the eye, and x is where it
    // arrives. A mirror that squarely faces the eye from 2 ahead, with its middle 0.4 to the
    // right, gives far = 2.75 / -2 = -1.375 and x = 0.4 + 0.4 * 1.375 = 0.95.
    const float behind = 0.75f, far = (middle.z + behind) / back.z, x = middle.x - back.x * far;
    // He bends down with her, and it's dark down there.
    const float lower = std::max(0.0f, 1.6f - m.scene.eye.height);
    // Whoever looks down into it sees the floor, and would see no more of him than a hand.
    if (middle.y - back.y * far + lower < 1.2f) return;
    // He is placed in the scene and not in the mirror, so he stays upright and unscaled however it
    // hangs or leans. His axes are turned by half a circle, so he faces the same way as whoever
    // looks.
    const Model he{m.scene, {x, -lower, -behind}, 0.5f,      1.75f,     0.3f,
                   "",      {-1, 0, 0},           {0, 1, 0}, {0, 0, -1}};
    buildInto(he, "figure");
    // This light exists only when he is lowered; it hangs in front of him at the height of his
    // head.
    if (lower > 0) he.light(0.3f, 1.75f, -0.5f, {0.2f, 0.21f, 0.22f}, 0.05f);
}

void slidingMirror(const Model& m) {
    // The border scales with the mean of both sides, as in blindMirror().
    const float w = m.width, h = m.height, border = 0.035f * (w + h) / 2;
    const Material rim = chrome(0.7f);
    m.panel(0, 0, -0.062f, w, h, bathroomMirror());
    // The board closes the mirror's back, 0.004 behind the glass. Everything stays at least 0.048
    // in front of the wall.
    m.box(0, 0, -0.058f, w, h, 0.01f, darkWood());
    for (float side : {-1.0f, 1.0f})
        m.box(side * (w - border) / 2, 0, -0.075f, border, h, 0.02f, rim);
    for (float y : {0.0f, h - border}) m.box(0, y, -0.075f, w, border, 0.02f, rim);
}

// Beside the basin: a plate on springs.
void springPlate(const Model& m) {
    // The plate's underside is at y. Base and springs are fitted below it: the base takes 0.12 of
    // the height and the springs fill what lies between.
    const float w = m.width, h = m.height, y = h * 0.85f;
    m.box(0, 0, -0.2f, w, h * 0.12f, 0.2f, porcelain(0.7f));
    for (const auto& [x, z] : {std::pair{-0.26f, -0.15f}, {0.26f, -0.15f}, {0.0f, -0.05f}}) {
        std::vector<Vec> coil;
        // Thirty steps of 60 degrees make five turns, while the height runs evenly from the base
        // to the plate. The last point has to be exactly at y, so the count goes up to and
        // including 30.
        for (int i = 0; i <= 30; ++i) {
            const float turn = static_cast<float>(i) * pi / 3;
            coil.push_back({(x + 0.08f * cosine(turn)) * w,
                            mix(h * 0.12f, y, static_cast<float>(i) / 30),
                            z + 0.08f * w * sine(turn)});
        }
        m.tube(coil, 0.016f * w, steel(1.4f));
    }
    // The outline is given as radius and height, and turned around the plate's axis. It begins and
    // ends at radius 0, which closes the body. The lip is at 0.24 of the height and the middle at
    // 0.18, so the plate is a shallow dish.
    const float r = 0.47f * w;
    m.lathe({0, y, -0.11f},
            {{0, 0},
             {0.9f * r, 0},
             {r, 0.16f * h},
             {r, 0.24f * h},
             {0.96f * r, 0.24f * h},
             {0.88f * r, 0.18f * h},
             {0, 0.18f * h}},
            steel(0.8f));
}

void burningCandle(const Model& m) {
    // Only 0.62 of the height is used for the candle. The flame starts at 0.8 of h and is 0.2 of
    // it high, so its tip is at h, while the candle model below reaches 0.92.
    const float h = m.height * 0.62f, flame = h * 0.2f, x = 0.03f * h;
    buildInto(m.part(0, 0, 0, m.width * 0.62f, h * 0.92f, m.depth), "candle");
    m.lathe({x, h * 0.8f, 0},
            {{0, 0},
             {flame * 0.1f, flame * 0.06f},
             {flame * 0.16f, flame * 0.2f},
             {flame * 0.165f, flame * 0.32f},
             {flame * 0.13f, flame * 0.5f},
             {flame * 0.07f, flame * 0.72f},
             {flame * 0.025f, flame * 0.9f},
             {0, flame}},
            glowing({1.0f, 0.6f, 0.2f}, 1.5f));
    // The halo is a flat picture 1.9 flames wide. It starts half a flame lower than the flame
    // does, which puts its middle close to the flame's own.
    m.panel(x, h * 0.8f - flame * 0.5f, -0.01f * h, flame * 1.9f, flame * 1.9f,
            stain(prints::halo(1, 0.55f, 0.2f), 0, 0.5f));
    // The strength grows with the square of the size and the distances with the size, so a larger
    // candle lights itself in the same way as a small one.
    m.light(0, h * 1.05f, -h * 0.12f, Vec{1.6f, 0.85f, 0.3f} * (h * h * 0.025f), h * 0.08f);
}

// Each tile has the same crack.
void crackedTiles(const Model& m) {
    // Painted once and then used for every tile and every call.
    static const prints::Print crack = [] {
        Canvas c(200, 200);
        // The pale line comes first, shifted by 1.5 pixels, and the dark one is drawn over it.
        // What remains visible looks like the lit edge of a groove.
        for (const auto& [shift, ink] :
             {std::pair{1.5, Ink{0.85, 0.85, 0.78, 0.3}}, {0.0, Ink{0.03, 0.03, 0.025, 0.85}}}) {
            // After a new path cairo treats the first line_to as a move, so the loop needs no
            // start of its own. The crack runs from the upper edge to the lower one.
            cairo_new_path(c.pen);
            for (const auto& [x, y] : {std::pair{52, 0},
                                       {70, 38},
                                       {64, 70},
                                       {104, 112},
                                       {98, 150},
                                       {126, 172},
                                       {130, 200}})
                cairo_line_to(c.pen, x + shift, y + shift);
            c.stroke(ink, 4);
            // The branch leaves from the crack's bend at (104, 112) and reaches the right edge. It
            // needs its own path, or it would be joined to the crack's lower end by a line.
            cairo_new_path(c.pen);
            for (const auto& [x, y] : {std::pair{104, 112}, {146, 96}, {200, 104}})
                cairo_line_to(c.pen, x + shift, y + shift);
            c.stroke(ink, 2.5);
        }
        return std::make_shared<const Picture>(c.picture());
    }();
    // Asks for the size of one tile by the name under which sanctuaryRooms() lists this thing. The
    // result is dereferenced at once, so the two names have to stay the same.
    const auto [w, h] = cellOf(*findThing("cracked tiles"), m.width, m.height);
    // Each loop stops half a tile before the end, so that rounding can't add another row. With a
    // width of 0.405 and tiles of 0.135, x starts at -0.2025 and takes three steps; the next
    // value, 0.2025, is beyond the limit of 0.135.
    for (float x = -m.width / 2; x < m.width / 2 - w / 2; x += w) {
        for (float y = 0; y < m.height - h / 2; y += h)
            m.panel(x + w / 2, y, -0.002f, w, h, stain(crack));
    }
}

// A lamp for one of the digits that are typed.
void digitLamp(const Model& m) {
    // Measured by the shorter side, so the lamp stays round in an oblong space.
    const float r = std::min(m.width, m.height) * 0.36f, y = m.height / 2;
    const bool isLit = m.is("lit");
    m.ring({0, y, -0.01f}, {0, 0, 1}, r, r * 0.2f, chrome(0.8f));
    m.ball(0, y, 0, r * 1.9f, r * 1.9f, r * 0.8f,
           isLit ? glowing({0.12f, 1.0f, 0.2f}, 0.5f) : glass({0.02f, 0.05f, 0.02f}, 0.05f));
    // Only a lit lamp adds light to the scene. It sits in front of the ball, and its strength goes
    // with the square of the radius, as with the candle.
    if (isLit) m.light(0, y, -r * 2.4f, Vec{0.1f, 0.5f, 0.14f} * (r * r * 6), r * 0.5f);
}

void safeKeys(const Model& m) {
    // Twelve entries for three columns and four rows. The 0 comes first in the last row, and the
    // two null pointers keep the count right for the cells after it.
    static const char* const labels[] = {"1", "2", "3", "4", "5",     "6",
                                         "7", "8", "9", "0", nullptr, nullptr};
    // The plate is larger by 0.06 and starts 0.03 lower, so it shows equally on all sides of the
    // keys.
    m.box(0, -m.height * 0.03f, -0.006f, m.width * 1.06f, m.height * 1.06f, 0.01f, steel(0.5f));
    m.panel(0, 0, -0.008f, m.width, m.height, printed(prints::keys(labels, 3, 4), 0.35f));
}

void insideOfSafe(const Model& m) {
    // It is as high as it is wide, like its door.
    const float s = m.width / 3, y = m.height / 2, hole = s * 0.72f, sill = y - hole / 2;
    // The wall around the opening consists of four panels, each as large as the whole model and
    // each starting at one edge of the hole. They overlap and reach beyond the model, so no gap
    // can open between them.
    m.panel(0, sill + hole, 0, m.width, m.height, steel(0.5f));
    m.panel(0, sill - m.height, 0, m.width, m.height, steel(0.5f));
    for (float side : {-1.0f, 1.0f})
        m.panel(side * (hole + m.width) / 2, 0, 0, m.width, m.height, steel(0.5f));
    m.recess(0, sill, hole, hole, s * 0.42f, steel(0.38f), steel(0.3f));
    // The shelf starts at 0.2 of s and is 0.22 deep, so it ends at the back of the recess, which
    // is 0.42 deep.
    m.box(0, sill + s * 0.1f, s * 0.2f, hole, s * 0.012f, s * 0.22f, steel(0.7f));
    m.light(-s * 0.2f, y + s * 0.2f, -s * 0.1f, Vec{0.16f, 0.15f, 0.13f} * (s * s), s * 0.1f);
}

// Where the spoons point, and the stove's dials once they are set: in degrees, counterclockwise
// from the top.
constexpr float spoonWays[] = {90, -45, 90, 135, 180};

// Spoons, each nailed to the board by its middle. Their bowls point in different directions.
void spoons(const Model& m) {
    // Both sides limit the spoon's size: across, so that neighbors don't collide when they lie
    // flat, and in height, so that an upright one stays on the board.
    const float w = m.width, h = m.height, each = w / 5, r = std::min(each * 0.57f, h * 0.44f);
    m.box(0, 0, -0.012f, w * 1.08f, h, 0.014f, darkWood(1.2f));
    for (int i = 0; i < 5; ++i) {
        // Counting from -2 to 2 centers the row. The turn is around the axis that points into the
        // board: 0 leaves a bowl on top, 90 points it left, -45 to the upper right.
        const Model spoon = m.part((static_cast<float>(i) - 2) * each, h / 2, -0.02f, 1, 1, 1, "",
                                   {0, 0, spoonWays[i]});
        const float middle = -r * 0.28f;  // so that each takes as much room on both sides
        // The handle begins at -0.9 of r and the bowl ends at 0.95, so the spoon turns nearly
        // about its middle.
        spoon.rod({0, middle - r * 0.62f, 0}, {0, r * 0.3f, 0}, r * 0.06f, steel(1.5f));
        spoon.ball(0, r * 0.58f, 0, r * 0.5f, r * 0.74f, r * 0.14f, steel(1.6f));
        // The darker inner ball comes forward to -0.09 of r and the outer one only to -0.07, so it
        // shows through and looks like the bowl's hollow.
        spoon.ball(0, r * 0.6f, -r * 0.06f, r * 0.34f, r * 0.54f, r * 0.06f, steel(0.7f));
        spoon.ball(0, middle, -r * 0.08f, r * 0.12f, r * 0.12f, r * 0.08f, iron(2));
    }
}

// Black iron, with a panel of dials that has come off another stove.
void kitchenRange(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    const Material body = paint({0.035f, 0.036f, 0.038f}, 0.45f);
    // The body begins at 0.08, the height of the feet.
    m.box(0, 0.08f, 0.02f, w, h - 0.08f, d - 0.02f, body);
    for (float side : {-1.0f, 1.0f}) m.box(side * w * 0.45f, 0, 0.04f, 0.06f, 0.08f, 0.06f, body);
    m.box(0, h, -0.02f, w * 1.02f, 0.025f, d, iron(1.3f));
    m.rod({-w * 0.48f, h - 0.05f, -0.07f}, {w * 0.48f, h - 0.05f, -0.07f}, 0.014f, steel());
    const Model panel = m.part(-w * 0.255f, h * 0.56f, 0.008f, w * 0.46f, h * 0.28f, 0.02f);
    panel.box(0, 0, 0, panel.width, panel.height, 0.02f, enamelled({0.30f, 0.32f, 0.27f}, 0.4f));
    const float y = panel.height * 0.5f, r = panel.width * 0.062f;
    // Where the dials are, in parts of the panel's width from its middle. The wide space between
    // 0.045 and 0.4 is for the clock at 0.222.
    constexpr float dials[] = {-0.4f, -0.25f, -0.1f, 0.045f, 0.4f};
    for (int i = 0; i < 5; ++i) {
        // Set dials take their angles from the same list as the spoons, so the two can't disagree,
        // and there have to be five of each. Unset ones all point up.
        const Model dial = panel.part(dials[i] * panel.width, y, 0, 1, 1, 1, "",
                                      {0, 0, m.is("dials set") ? spoonWays[i] : 0});
        dial.ring({0, 0, -0.006f}, {0, 0, 1}, r, r * 0.22f, steel(1.2f));
        dial.rod({0, 0, -0.03f}, {0, 0, 0}, r * 0.75f, black());
        // The pointer reaches from 0.1 of r below the dial's middle to 0.7 above it, so it is
        // clear which end points.
        dial.box(0, -r * 0.1f, -0.036f, r * 0.28f, r * 0.8f, 0.01f, porcelain());
    }
    panel.ring({panel.width * 0.222f, y, -0.006f}, {0, 0, 1}, r * 1.5f, r * 0.25f, steel(1.2f));
    panel.panel(panel.width * 0.222f, y - r * 1.4f, -0.008f, r * 2.8f, r * 2.8f,
                printed(prints::clockFace(4, false), 0.3f));
    // Two oven doors, one of them with a window.
    for (const auto& [x, low, wide, high] :
         {std::array{-0.255f, 0.14f, 0.46f, 0.38f}, {0.245f, 0.14f, 0.46f, 0.70f}}) {
        // The four numbers are the middle, the foot, the width and the height as parts of the
        // range. The left door ends at 0.52, just below the panel of dials at 0.56; the right one
        // has nothing above it and goes up to 0.84.
        const Model leaf = m.part(x * w, low * h, 0.004f, wide * w, high * h, 0.02f);
        leaf.box(0, 0, 0, leaf.width, leaf.height, 0.02f, body);
        const float pane = leaf.height * 0.46f, wide1 = leaf.width * 0.74f;
        leaf.box(0, leaf.height * 0.2f, -0.006f, wide1, pane, 0.01f, iron(1.2f));
        // Only the right door has x above 0. The coals lie just in front of the dark pane and the
        // five bars in front of them, which divides the pane into six equal strips.
        if (x > 0) {  // what is left of a fire
            leaf.panel(0, leaf.height * 0.2f + 0.02f, -0.007f, wide1 - 0.04f, pane - 0.04f,
                       printed(prints::coals(), 0, 0.5f));
            for (int i = 1; i < 6; ++i)
                leaf.box((static_cast<float>(i) / 6 - 0.5f) * wide1, leaf.height * 0.2f, -0.012f,
                         0.012f, pane, 0.008f, iron(1.2f));
        }
        leaf.rod({-leaf.width * 0.4f, leaf.height * 0.86f, -0.035f},
                 {leaf.width * 0.4f, leaf.height * 0.86f, -0.035f}, 0.01f, steel());
    }
    // The rings lie at 0.028 above the height, on the plate that ends at 0.025.
    for (float x : {-0.33f, 0.0f, 0.33f})
        m.ring({x * w, h + 0.028f, d * 0.45f}, {0, 1, 0}, w * 0.1f, 0.01f, iron(1.6f));
}

void runningTap(const Model& m) {
    // The sink is built with the same model, and the water is placed by parts of its height and
    // depth. If the sink's shape changes, the lip and the end of the stream have to be adjusted
    // here.
    buildInto(m, "sink");
    const float top = m.height * 0.86f, d = m.depth;
    const Material clear = glass({0.82f, 0.9f, 0.92f}, 0.72f);
    // Strands of water wind around each other, thin out, and spatter below.
    const float lip = top + 0.12f, end = top * 0.77f, z = d * 0.585f;
    // Three strands, about a third of a circle apart.
    for (float turn : {0.0f, 2.1f, 4.2f}) {
        std::vector<Vec> strand;
        for (int i = 0; i <= 8; ++i) {
            // On the way down a strand winds by 5 radians, less than one turn, while its distance
            // from the middle shrinks from 0.0055 to half of that. So the stream is narrower at
            // its end than at the tap.
            const float along = static_cast<float>(i) / 8, wind = turn + along * 5,
                        out = 0.0055f * (1 - along * 0.5f);
            strand.push_back({cosine(wind) * out, lip + (end - lip) * along, z + sine(wind) * out});
        }
        m.tube(strand, 0.005f, clear, 0.5f);
    }
    for (float r : {0.022f, 0.042f}) m.ring({0, end + 0.002f, z}, {0, 1, 0}, r, 0.0025f, clear);
    // The seed is fixed, so the drops don't depend on any other dice and lie the same way in every
    // picture.
    Dice dice(7);
    for (int i = 0; i < 12; ++i) {
        const float turn = dice(0, 2 * pi), out = dice(0.012f, 0.05f), size = dice(0.004f, 0.008f);
        m.ball(cosine(turn) * out, end + dice(0.004f, 0.04f), z + sine(turn) * out, size, size,
               size, clear);
    }
}

// The two halos, a small bright one and a wide faint one, are built in the scene and not in the
// passage. A panel starts at its foot, so half its width is taken off the height to center it on
// the bulb, and it is moved a little towards the eye, out of the way of the bulb.
void bulbOnArch(const Model& m, const Vec& at, const Vec& color) {
    m.ball(at.x, at.y, at.z, 0.024f, 0.024f, 0.024f, glowing(mix(color, {1, 0.9f, 0.7f}, 0.6f), 1));
    // Its halo faces the eye, wherever that is.
    for (const auto& [wide, glow] : {std::pair{0.075f, 1.2f}, {0.2f, 0.5f}})
        Model{m.scene, m.toScene(at) - Vec{0, wide / 2, wide / 5}, wide, wide, 0}.panel(
            0, 0, 0, wide, wide, stain(prints::halo(color.x, color.y, color.z), 0, glow));
}

// A passage behind what looked like a wall.
void hiddenPassage(const Model& m) {
    const float w = m.width, h = m.height;
    // The passage is 5 deep, and its far end is given no surface that would catch light.
    m.recess(0, 0, w, h, 5, {{0.16f, 0.024f, 0.02f}, Pattern::planks, 0.8f, 0.4f}, nothing());
    for (int i = 0; i < 4; ++i) {
        const float z = 0.4f + static_cast<float>(i) * 1.15f;
        // The arch is one line: from the floor on the left, over the half circle of bulbs, and
        // down to the floor on the right. The arches are at z = 0.4, 1.55, 2.7 and 3.85.
        std::vector<Vec> arch{{-w * 0.46f, 0, z}};
        for (int lamp = 0; lamp <= 10; ++lamp) {
            // Eleven bulbs from pi to 0, which is from left to right. The top is at 0.62 + 0.35 =
            // 0.97 of the height.
            const float turn = pi - static_cast<float>(lamp) * pi / 10;
            arch.push_back({cosine(turn) * w * 0.46f, h * 0.62f + sine(turn) * h * 0.35f, z});
            // Each bulb sits 0.03 inside the brass and a little in front of it. Adding the arch's
            // number makes the colors alternate along an arch and also from one arch to the next.
            bulbOnArch(m, arch.back() + Vec{-0.03f * cosine(turn), -0.03f * sine(turn), -0.01f},
                       (lamp + i) % 2 ? Vec{1.0f, 0.5f, 0.12f} : Vec{1.0f, 0.13f, 0.05f});
        }
        arch.push_back({w * 0.46f, 0, z});
        m.tube(arch, 0.012f, brass(0.6f));
        // One light stands for all the bulbs of an arch, which only glow. The last arch has none,
        // so the end of the passage stays dark.
        if (i < 3) m.light(0, h * 0.7f, z, {0.2f, 0.10f, 0.045f}, 0.2f);
    }
    // Falls out through the opening onto the floor of the room in front.
    m.spotlight({0, h * 0.8f, 0.3f}, {0, 0, -1.5f}, {0.4f, 0.2f, 0.08f}, 50, 0.2f);
}

// A hollow for the emblem, as wide as a hand and with the crest's rim.
void emblemHollow(const Model& m) {
    const float r = std::min(m.width, m.height) / 2 * 0.9f, y = m.height / 2;
    m.rod({0, y, -0.06f * r}, {0, y, 0}, r, brass(0.45f));
    // Nothing is cut out here: a dark disk lies slightly in front of the brass one and leaves only
    // its rim visible.
    m.rod({0, y, -0.065f * r}, {0, y, 0}, r * 0.84f, nothing());
    for (float size : {0.97f, 0.85f})
        m.ring({0, y, -0.06f * r}, {0, 0, 1}, r * size, r * 0.035f, brass());
    for (int i = 0; i < 4; ++i) {
        // Starting at an eighth of a circle puts the four spokes on the diagonals.
        const float turn = static_cast<float>(i) * pi / 2 + pi / 4;
        m.rod({0, y, -0.07f * r}, {cosine(turn) * r * 0.8f, y + sine(turn) * r * 0.8f, -0.07f * r},
              r * 0.015f, brass(0.4f));
    }
    // The emblem is 1.68 of r wide, twice the dark disk's radius of 0.84, so it fills the hollow
    // up to the rim.
    if (m.is("filled"))
        buildInto(m.part(0, y - r * 0.84f, -0.1f * r, r * 1.68f, r * 1.68f, r * 0.1f),
                  "emblemFull");
}

// Of two pillows only one has been slept on.
void doubleBed(const Model& m) {
    // The foot of the bed is at z = 0, towards the viewer, and the headboard at the far end, d.
    const float w = m.width, h = m.height, d = m.depth, top = h * 0.5f;
    const Material frame = darkWood(1.1f), linen = cloth({0.50f, 0.47f, 0.42f}),
                   cover = cloth({0.10f, 0.085f, 0.16f}, 1.5f);
    m.box(0, 0, d - 0.06f, w, h, 0.06f, frame);
    m.box(0, h, d - 0.08f, w * 1.04f, 0.05f, 0.09f, frame);
    for (float x : {-0.25f, 0.25f})
        m.box(x * w, h * 0.6f, d - 0.075f, w * 0.42f, h * 0.32f, 0.02f, frame);
    m.box(0, 0.1f, 0, w, top * 0.36f, d - 0.06f, frame);
    // The cover hangs down over the foot and both sides.
    m.sheet(
        90, 70,
        [=](float u, float v) {
            constexpr float hangs = 0.24f, round = 0.05f;
            // How far out (x) and how far down (y) the cover reaches, with so much cloth beyond the
            // edge.
            const auto over = [](float cloth) {
                // Cloth beyond the edge first follows a quarter of a circle and then hangs
                // straight. With 0.24 of cloth the arc uses up 0.0785, so it ends 0.05 further out
                // and 0.05 + 0.1615 = 0.2115 down. Cloth that hasn't reached the edge gives 0 for
                // both.
                const float turn = std::clamp(cloth / round, 0.0f, pi / 2);
                return Flat{round * sine(turn),
                            round * (1 - cosine(turn)) + std::max(0.0f, cloth - round * pi / 2)};
            };
            // Here u runs across the bed and v from the hanging end at the foot up to 0.72 of the
            // depth. The cover reaches 0.012 beyond the bed before it hangs, so that the frame
            // doesn't poke through.
            const float across = (u - 0.5f) * (w + 2 * hangs), side = across < 0 ? -1.0f : 1.0f,
                        along = v * (d * 0.72f + hangs) - hangs, half = w / 2 - round + 0.012f;
            const Flat x = over(std::abs(across) - half), z = over(round - 0.012f - along);
            // At the corners both directions hang, and the longer drop counts, not their sum. The
            // folds grow with the drop, so the cover lies smooth at the edge and waves at its hem.
            const float lump =
                            0.022f * (clouds(u * 5, v * 5) - 0.3f) + 0.006f * sine(u * 26 + v * 9),
                        drop = std::max(x.y, z.y), fold = 0.05f * drop * (1 + sine((u + v) * 34));
            // The folds only push outwards, since 1 + sine isn't negative; inwards they would sink
            // into the bed. Where the cover hangs, its lumps are reduced to 0.3.
            return Vec{side * (std::min(std::abs(across), half) + x.x + (x.y > 0 ? fold : 0)),
                       top + 0.012f + lump * (drop > 0 ? 0.3f : 1) - drop,
                       std::max(along, round - 0.012f) - z.x - (z.y > 0 ? fold : 0)};
        },
        cover);
    m.box(0, top * 0.6f, 0.02f, w * 0.98f, top * 0.4f, d * 0.92f, linen);
    for (float side : {-1.0f, 1.0f}) {
        // Only the pillow on the right has the dent.
        const float dent = side > 0 ? 0.5f : 0;
        for (float face : {-1.0f, 1.0f})
            m.sheet(
                44, 30,
                [=](float u, float v) {
                    // Each pillow is two sheets, one arching down and one up. The puff is 0 along
                    // the rim and multiplies everything that differs between them, so they meet
                    // there in a seam. The small power makes them rise steeply from it. Only the
                    // upper sheet can be sunk.
                    const float px = 2 * u - 1, pz = 2 * v - 1,
                                puff =
                                    power((1 - px * px * px * px) * (1 - pz * pz * pz * pz), 0.45f),
                                sunk = face > 0 ? dent * decay(5 * (px * px + pz * pz)) : 0;
                    return Vec{side * w * 0.25f + px * w * 0.205f * (1 - 0.06f * pz * pz),
                               top + 0.075f + face * 0.075f * puff * (1 - sunk) +
                                   0.012f * (clouds(u * 3, v * 3) - 0.5f) * puff,
                               d * 0.82f + pz * 0.17f * (1 - 0.08f * px * px)};
                },
                linen);
    }
}

// A cupboard with a small door above and a fringe of lace on top.
void laceCupboard(const Model& m) {
    // The cupboard itself begins at half the height; below are only its legs.
    const float w = m.width, h = m.height, d = m.depth, plate = 0.02f, low = h * 0.5f;
    const Material body = darkWood(1.3f), inside = paleWood(0.4f);
    for (float x : {-1.0f, 1.0f}) {
        for (float z : {0.02f, d - 0.02f})
            m.rod({x * (w / 2 - 0.02f), 0, z}, {x * (w / 2 - 0.02f), low, z}, 0.018f, body);
        m.box(x * (w - plate) / 2, low, 0, plate, h - low, d, body);
    }
    m.box(0, low, 0, w, plate, d, body);
    m.box(0, low, d - 0.01f, w, h - low, 0.01f, inside);
    m.box(0, h - plate, -0.02f, w + 0.04f, plate, d + 0.02f, body);
    // One cloth lies on it, and another inside.
    const Material lace = cloth({0.52f, 0.50f, 0.45f});
    m.box(0, h + 0.001f, -0.022f, w * 0.8f, 0.003f, d, lace);
    m.box(0, low + plate, 0.01f, w * 0.76f, 0.002f, d * 0.82f, lace);
    const bool isOpen = m.is("open");
    const float wide = w - 2 * plate, tall = h - low - 2 * plate;
    // The outer part is the hinge at the right edge, and the inner one moves the door left by half
    // its width. So the turn of -108 degrees swings it around its edge and not around its middle.
    const Model leaf =
        m.part(w / 2 - plate, low + plate, 0, 1, 1, 1, "", {isOpen ? -108.0f : 0, 0, 0})
            .part(-wide / 2, 0, -0.016f, wide, tall, 0.02f);
    leaf.box(0, 0, 0, wide * 0.99f, tall, 0.018f, body);
    leaf.box(0, tall * 0.12f, -0.006f, wide * 0.76f, tall * 0.76f, 0.01f, darkWood(1.6f));
    leaf.rod({-wide * 0.42f, tall * 0.5f, -0.03f}, {-wide * 0.42f, tall * 0.5f, 0}, 0.006f,
             brass());
    leaf.ball(-wide * 0.42f, tall * 0.5f, -0.034f, 0.024f, 0.024f, 0.018f, brass());
    // No key opens it: a cable leads to its lock.
    const float lock = tall * 0.22f, size = tall * 0.18f;
    // Lock, screws and knob belong to the door and swing with it.
    leaf.box(-wide * 0.4f, lock, -0.012f, wide * 0.13f, size, 0.014f, steel(0.8f));
    for (float x : {-0.44f, -0.36f})
        for (float y : {0.2f, 0.8f})
            leaf.ball(x * wide, lock + y * size, -0.013f, 0.007f, 0.007f, 0.004f, iron(1.2f));
    // The cable belongs to the cupboard and not to the door, so it would end in the air once the
    // door has swung away. Its height is the lock's middle, with the door's own foot added.
    if (!isOpen)
        m.tube({{-w * 0.52f, low + plate + lock + size / 2, 0.03f},
                {-w * 0.51f, low + plate + lock + size / 2, -0.015f},
                {-w * 0.44f, low + plate + lock + size / 2, -0.024f}},
               0.006f, rubber());
}

// The electric switches of the whole floor behind one door.
void switchCabinet(const Model& m) {
    const float w = m.width, h = m.height;
    const Material tin = enamelled({0.17f, 0.19f, 0.20f});
    // The box is 0.12 deep and hangs on the wall; door, hinges and lock follow in front of it,
    // each a little closer to the viewer.
    m.box(0, 0, -0.12f, w, h, 0.12f, tin);
    m.box(0, h * 0.03f, -0.135f, w * 0.94f, h * 0.94f, 0.02f, tin);
    for (float y : {0.16f, 0.8f})
        m.rod({-w * 0.47f, h * y, -0.14f}, {-w * 0.47f, h * (y + 0.06f), -0.14f}, 0.012f,
              steel(0.8f));
    m.box(w * 0.38f, h * 0.44f, -0.15f, w * 0.06f, h * 0.14f, 0.02f, steel(0.8f));
    m.rod({w * 0.38f, h * 0.48f, -0.152f}, {w * 0.38f, h * 0.48f, -0.14f}, w * 0.01f, nothing());
    // Six slits for air, dark strips that lie just in front of the door.
    for (int i = 0; i < 6; ++i)
        m.box(-w * 0.1f, h * (0.1f + 0.018f * static_cast<float>(i)), -0.137f, w * 0.4f, h * 0.006f,
              0.01f, nothing());
    const float s = std::min(w, h) * 0.13f, y = h * 0.66f;
    m.plate({-w * 0.08f, y, -0.137f}, {{-s, -s * 0.85f}, {s, -s * 0.85f}, {0, s * 0.9f}}, 0.003f,
            paint({0.55f, 0.40f, 0.05f}));
    // The bolt lies 0.004 in front of the triangle, so that the two don't share a plane.
    m.plate({-w * 0.08f, y, -0.141f},
            {{s * 0.12f, s * 0.5f},
             {-s * 0.24f, -s * 0.2f},
             {-s * 0.02f, -s * 0.16f},
             {-s * 0.12f, -s * 0.7f},
             {s * 0.26f, 0},
             {s * 0.05f, -s * 0.04f}},
            0.003f, black());
}

}  // namespace

// The names are how other code finds these things: the hall builds "blind mirror" from here, and
// crackedTiles() looks itself up. The three numbers are width, height and depth, the proportions
// that the functions above are drawn for.
Area sanctuaryRooms() {
    return {.backdrops =
                {
                    {"bathroom", {.lights = lightBath}},
                },
            .things = {
                {"blind mirror", {Thing::hangs, {0.6f, 0.8f, 0.04f}, blindMirror, 2.5f}},
                {"sliding mirror", {Thing::hangs, {0.6f, 0.8f, 0.06f}, slidingMirror, 1.6f}},
                {"spring plate", {Thing::hangs, {0.3f, 0.1f, 0.2f}, springPlate, 2}},
                {"burning candle",
                 {Thing::held, {0.08f, 0.15f, 0.08f}, burningCandle, 1.4f, nullptr, 1, true}},
                {"cracked tiles", {Thing::hangs, {0.135f, 0.135f, 0.01f}, crackedTiles, 9}},
                {"digit lamp", {Thing::hangs, {0.04f, 0.04f, 0.02f}, digitLamp, 1.2f}},
                {"safe keys", {Thing::hangs, {0.2f, 0.23f, 0.02f}, safeKeys, 1.6f}},
                {"inside of the safe", {Thing::surface, {1, 1, 1}, insideOfSafe}},
                {"spoons", {Thing::hangs, {0.9f, 0.34f, 0.05f}, spoons, 1.6f}},
                {"kitchen range", {Thing::floor, {1.4f, 0.9f, 0.6f}, kitchenRange, 1.5f}},
                {"running tap",
                 {Thing::floor, {0.62f, 0.98f, 0.46f}, runningTap, 1.7f, nullptr, 0.87f}},
                {"hidden passage", {Thing::stands, {1.0f, 2.15f, 0.05f}, hiddenPassage, 1.5f, ""}},
                {"emblem hollow", {Thing::hangs, {0.22f, 0.22f, 0.03f}, emblemHollow, 1.3f}},
                {"double bed", {Thing::floor, {1.7f, 1.05f, 2.0f}, doubleBed, 1.4f}},
                {"lace cupboard", {Thing::floor, {0.5f, 0.62f, 0.36f}, laceCupboard, 1.4f}},
                {"switch cabinet", {Thing::hangs, {0.8f, 1.0f, 0.12f}, switchCabinet, 2}},
            }};
}

}  // namespace scenery
