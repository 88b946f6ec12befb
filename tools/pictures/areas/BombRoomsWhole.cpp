// The cellars, built as a whole: whoever walks through them sees the same things from all sides.
//
// A long hall runs north to a gate. Behind that the garage lies crosswise, and behind the garage's
// western wall is the vault below the children's ward. x runs east, z north; the gate's middle is
// at 0, 0.
#include "../interface/Canvas.h"
#include "../scenery/Cloth.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// The room builders, wires and changing things share one coordinate system and take their walls
// from these constants, but much furniture, the lamps and the stances repeat positions as plain
// numbers. Whoever moves a wall has to move those as well.
constexpr float low = 3.4f, high = 4.6f, vaulted = 3.6f;  // ceilings: hall, garage, vault
constexpr float hallEast = 3.6f, hallWest = -5.2f, narrow = -1.8f, hallSouth = -34.2f;
// Neighbouring rooms leave 0.3 m between them for the thickness of a wall: the hall ends at z = 0
// and the garage begins at garageSouth, the garage ends at garageWest = -17.2 and the vault begins
// at vaultEast = -17.5.
constexpr float crackWall = -3.1f, gateWest = -2.3f, garageSouth = 0.3f, north = 11;
constexpr float garageEast = 3.8f, garageWest = -17.2f;
constexpr float vaultEast = -17.5f, vaultWest = -32.5f, vaultSouth = 5.9f;
// A gap is given along its wall in world coordinates: as x for walls that face north or south,
// such as gate and window, and as z for walls that face east or west, such as arch and watchDoor.
// What stands in a gap must match it: sidePassage runs from z = -8 to -5.8, so its recess is
// centered on -6.9 and 2.2 wide.
constexpr Gap gate{-2, 0, 2, 2.8f}, arch{7.3f, 0, 9.7f, 2.8f}, window{-4.15f, 1, -2.25f, 2.2f},
    watchDoor{-27.4f, 0, -26.2f, 2.1f}, sidePassage{-8, 0, -5.8f, 2.5f},
    stairsUp{3.6f, 0, 5.6f, 2.8f}, vaultStairs{-25.4f, 0, -23.4f, 2.8f};

Material brick() { return {{0.30f, 0.17f, 0.12f}, Pattern::bricks}; }
Material greyConcrete() { return {{0.30f, 0.31f, 0.31f}, Pattern::concrete, 1, 0.3f}; }
Material redWire() { return paint({0.42f, 0.02f, 0.015f}, 0.55f); }
Material warning() { return paint({0.42f, 0.29f, 0.03f}, 0.3f); }

// Soot from smoke: thick at its foot, thinning out to nothing as it rises.
Material smoked() {
    // Painted at the first call and kept, so the furnace and the torn gate share one picture.
    static const prints::Print print = [] {
        Canvas c(256, 256);
        c.paint([](double x, double y) {
            const auto u = static_cast<float>(x) / 256, v = static_cast<float>(y) / 256;
            // side is 0 at the left and right edges and 1 in the middle, so that the soot fades
            // towards both sides; at u = 0.25 it is 0.5. torn makes its upper border ragged.
            const float side = 1 - std::abs(2 * u - 1), torn = clouds(u * 5, v * 3);
            const float thick = smooth(0, 0.7f, side) * smooth(0, 1, v + torn - 0.5f);
            // v grows downwards. The last factor fades out the lowest 8 percent, about 20 of 256
            // rows, so that the foot doesn't end in a hard line.
            return Ink{0.012, 0.01, 0.009, 0.9 * thick * smooth(0, 0.08f, 1 - v)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return stain(print);
}

// Dust on the bomb's table, except where the suitcase stands. North is up.
Material dustAroundSuitcase() {
    static const prints::Print print = [] {
        // 400 pixels per meter, for the panel of 0.6 by 1.5 m that hall() lays on the table.
        // Another size there would stretch the clean patch.
        Canvas c(240, 600);
        c.paint([](double x, double y) {
            const auto u = static_cast<float>(x) / 240, v = static_cast<float>(y) / 600;
            // The patch is 0.2 of the width and 0.32 of the length, which is 0.12 by 0.48 m on the
            // table. It lies at the western edge.
            const bool isClean = u > 0.02f && u < 0.22f && v > 0.335f && v < 0.655f;
            return Ink{0.34, 0.31, 0.26, isClean ? 0 : 0.45 + 0.4 * clouds(u * 4, v * 10)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return stain(print);
}

// The light of lamps, at one meter.
constexpr Vec warm{9.5f, 6.8f, 3.9f}, white{11, 10.8f, 9.8f}, dim{5.2f, 4.0f, 2.7f},
    cold{5.4f, 7.2f, 11}, pale{6.4f, 6.8f, 6.6f};

// Nobody sees it from the hall, in front of the gate.
bool seesVault(const Model& m) { return eyeIn(m).z > 0; }

// ---- Walls.

void wall(const Model& m, float facing, float at, float from, float to, float height,
          const std::vector<Gap>& holes, const Material& material) {
    build(sideOf(m, facing, at, from, to, holes), height, material);
}

// Of the material only the color is used, darker for the ceiling than for the floor. Both are
// concrete even if the walls are not.
void floorAndCeiling(const Model& m, float x1, float x2, float z1, float z2, float height,
                     const Material& material) {
    layFloor(m, x1, x2, z1, z2, {material.color * 0.9f, Pattern::concrete, 1, 0.42f});
    layCeiling(m, x1, x2, z1, z2, height, {material.color * 0.6f, Pattern::concrete});
}

void hallWalls(const Model& m) {
    const Material wet = rawConcrete();
    // The floor runs on to garageSouth, though the hall's wall stands at z = 0. That gives the
    // gateway a floor and a ceiling within the thickness of the wall, up to where the garage's own
    // begin.
    floorAndCeiling(m, hallWest, hallEast, hallSouth, garageSouth, low, wet);
    wall(m, toNorth, hallSouth, narrow, hallEast, low, {}, wet);
    wall(m, toWest, hallEast, hallSouth, 0, low, {}, wet);
    // South of z = -25.85 the hall is only as wide as from narrow to hallEast; north of it, it
    // widens to hallWest. The watch room fills the corner that this leaves. Each wall here has to
    // end where the next one starts, or one would see through the corner.
    wall(m, toEast, narrow, hallSouth, -25.85f, low, {watchDoor}, wet);
    wall(m, toNorth, -25.85f, hallWest, narrow, low, {window}, wet);
    wall(m, toEast, hallWest, -25.85f, crackWall, low, {sidePassage}, wet);
    wall(m, toSouth, crackWall, hallWest, gateWest, low, {}, wet);
    wall(m, toEast, gateWest, crackWall, 0, low, {}, wet);
    wall(m, toSouth, 0, gateWest, hallEast, low, {gate}, wet);
    // The passage to the bomb.
    m.part(hallWest, 0, -6.9f, 1, 1, 1, "", {toEast, 0, 0}).recess(0, 0, 2.2f, 2.5f, 3, wet, wet);
    // Ribs carry the hospital above.
    for (float z = -32.2f; z < -5; z += 3.9f)
        m.box((hallWest + hallEast) / 2, low - 0.2f, z, hallEast - hallWest, 0.22f, 0.35f,
              {{0.24f, 0.23f, 0.21f}, Pattern::concrete});
}

void garageWalls(const Model& m) {
    const Material bricks = brick(), floor = rawConcrete();
    floorAndCeiling(m, garageWest, garageEast, garageSouth, north, high, floor);
    // The gate is cut into this wall and into the hall's at z = 0, with the same Gap. The arch
    // likewise is cut here and in vaultWalls. A gap that is changed in only one of the two walls
    // would end at the back of the other.
    wall(m, toNorth, garageSouth, garageWest, garageEast, high, {gate}, bricks);
    wall(m, toSouth, north, garageWest, garageEast, high, {}, bricks);
    wall(m, toWest, garageEast, garageSouth, north, high, {stairsUp}, bricks);
    wall(m, toEast, garageWest, garageSouth, north, high, {arch}, bricks);
    // The gate's jambs and lintel, as thick as the wall.
    for (float x : {gate.x1, gate.x2})
        m.box(x + (x < 0 ? -0.05f : 0.05f), 0, -0.01f, 0.11f, gate.y2, garageSouth + 0.02f, floor);
    // A box is centered in x, stands on y and reaches from z northwards. This one goes from -0.01
    // to 0.31 and so stands out by 1 cm on both sides of the wall, instead of lying in the same
    // plane as its faces.
    m.box(0, gate.y2, -0.01f, 4.2f, 0.1f, garageSouth + 0.02f, floor);
    // Brick piers, and beams of iron.
    for (float x : {-13.4f, -10.9f, -6.9f, -3.9f}) {
        m.box(x, 0, north - 0.16f, 0.3f, high, 0.18f, {{0.25f, 0.14f, 0.10f}, Pattern::bricks});
        m.box(x, high - 0.3f, garageSouth, 0.16f, 0.26f, north - garageSouth, iron(1.1f));
    }
}

void vaultWalls(const Model& m) {
    const Material grey = greyConcrete();
    floorAndCeiling(m, vaultWest, garageWest, vaultSouth, north, vaulted, grey);
    wall(m, toNorth, vaultSouth, vaultWest, vaultEast, vaulted, {}, grey);
    wall(m, toSouth, north, vaultWest, vaultEast, vaulted, {vaultStairs}, grey);
    wall(m, toEast, vaultWest, vaultSouth, north, vaulted, {}, grey);
    wall(m, toWest, vaultEast, vaultSouth, north, vaulted, {arch}, grey);
}

// ---- The hall.

// Stairs that end at a wall.
void blindStairs(const Model& m, const Material& material) {
    constexpr int count = 11;
    const float w = m.width, h = m.height, d = m.depth;
    // The recess is 1.2 m higher than the stairs, which leaves some room above the top step before
    // the stairs meet the bricks.
    m.recess(0, 0, w, h + 1.2f, d, material, {{0.24f, 0.225f, 0.205f}, Pattern::bricks});
    for (int i = 0; i < count; ++i) {
        const float share = static_cast<float>(i) / count;
        // Each step starts further back than the one below it, but all of them reach to the back
        // at d, so no gap opens behind a step. With the height of 2.1 that both callers give, a
        // step rises by 0.19 m.
        m.box(0, share * h, 0.15f + share * (d - 0.5f), w, h / count,
              d - 0.15f - share * (d - 0.5f), greyConcrete());
    }
    m.rod({-w * 0.46f, 0.95f, 0.1f}, {-w * 0.46f, 0.95f + h, d}, 0.025f, iron(1.5f));
}

void cratesAndPipes(const Model& m) {
    // A fixed seed: the same crates come out whenever the hall is built.
    Dice dice(41);
    const Material old = enamelled({0.22f, 0.19f, 0.15f});
    // Twenty-five crates, from z = -33.4 to -1.72. The step of 1.32 leaves a gap even between two
    // of the widest, 1.2 m, that are turned by the full 5 degrees and then take up about 1.25 m.
    for (float z = -33.4f; z < -1; z += 1.32f) {
        const float deep = dice(0.52f, 0.62f), wide = dice(0.95f, 1.2f), tall = dice(0.95f, 1.2f),
                    turn = dice(-5, 5), second = dice();
        // This must come after the dice. Every crate draws its five numbers whether it is built or
        // not; if a skipped one drew none, all crates behind it would change as the eye moves.
        if (!isAhead(m, 3.3f, z)) continue;
        const auto crate = [&](float y, float w, float h, float d) {
            // The model's depth runs from its front back to the wall, so subtracting d puts the
            // back of an unturned crate 2 cm from the wall, however deep it is.
            buildInto(m.part(hallEast - d - 0.02f, y, z, w, h, d, "", {toWest + turn, 0, 0}),
                      "crate");
        };
        crate(0, wide, tall, deep);
        // The smaller crate stands at y = tall, on top of the first one. It reuses the first one's
        // turn, so both stay aligned.
        if (second < 0.28f) crate(tall, wide * 0.55f, 0.4f, deep * 0.8f);
    }
    buildInto(m.part(2.6f, 0, -0.72f, 0.72f, 1.12f, 0.6f), "crate");
    // Only the first entry names its type; the others are bare braces that take it over. It has to
    // stay if the entries are reordered. The pairs are height and radius.
    for (const auto& [y, radius] : {std::pair{1.92f, 0.055f}, {2.12f, 0.035f}, {2.62f, 0.08f}}) {
        m.rod({hallEast - 0.12f, y, hallSouth}, {hallEast - 0.12f, y, -0.1f}, radius, old);
        for (float z = -32.8f; z < -0.5f; z += 2.6f)
            if (isAhead(m, hallEast, z))
                m.ring({hallEast - 0.12f, y, z}, {0, 0, 1}, radius, 0.018f, iron(1.4f));
    }
    // Some pipes leave the others and go up.
    for (float z : {-29.9f, -24.4f, -22.6f, -16.8f, -11.2f, -8.6f, -3.4f})
        if (isAhead(m, hallEast, z))
            m.rod({hallEast - 0.13f, 1.92f, z}, {hallEast - 0.13f, low, z}, 0.05f, old);
}

void piers(const Model& m) {
    struct Pier {
        // The western and eastern edge, and the middle of the pier's depth of 0.32 m.
        float x1, x2, z;
    };
    // The last pier hides the signs on the wall from whoever is still too far away to read them.
    for (const Pier& pier :
         {Pier{-4.1f, -2.75f, -21.8f}, {-4.6f, -3.0f, -15.6f}, {hallWest, -4.28f, -5.17f}}) {
        const float x = (pier.x1 + pier.x2) / 2, wide = pier.x2 - pier.x1;
        if (!isAhead(m, x, pier.z)) continue;
        m.box(x, 0, pier.z - 0.16f, wide, low, 0.32f,
              {{0.30f, 0.29f, 0.26f}, Pattern::concrete, 1, 0.3f});
        // Pipes run up on both faces, 0.16 m to either side of the middle, which is half the
        // pier's depth.
        for (float facing : {toSouth, toNorth})
            buildInto(m.part(x, 0, pier.z + (facing == toSouth ? -0.16f : 0.16f), wide * 0.7f, low,
                             0.1f, "", {facing, 0, 0}),
                      "pipes");
    }
}

// Pipes that run up a wall into the hospital.
void pipesUp(const Model& m, float x, float z, float facing, float wide, float height) {
    if (isAhead(m, x, z))
        buildInto(m.part(x, 0, z, wide, height, 0.1f, "", {facing, 0, 0}), "pipes");
}

// A furnace that nobody has lit for years.
void furnace(const Model& m) {
    constexpr float x1 = hallWest, x2 = -3.6f, z1 = -13.2f, z2 = -9.8f, top = 2.6f;
    if (!isAhead(m, -4.4f, -11.5f, 3)) return;
    const Material casing{{0.27f, 0.25f, 0.225f}, Pattern::concrete, 1, 0.2f};
    m.box((x1 + x2) / 2, 0, z1, x2 - x1, top, z2 - z1, casing);
    // The top slab overhangs by 6 cm on all sides: it starts 0.06 earlier and is 0.12 longer in
    // both directions.
    m.box((x1 + x2) / 2, top - 0.14f, z1 - 0.06f, x2 - x1 + 0.12f, 0.14f, z2 - z1 + 0.12f, casing);
    // Draws one front in its own coordinates, in which negative z points away from the casing.
    // That way the same doors serve the south side, unturned, and the east side, turned.
    const auto doors = [&](const Model& front) {
        front.box(0, 0.62f, -0.05f, 1.02f, 0.92f, 0.06f, iron(1.5f));
        // From the frame to the handle, each layer begins further out: -0.05, -0.09, -0.11, -0.14.
        // Were two of them at the same depth, the further one would be hidden or the two would
        // fight for the same pixels.
        front.box(0, 0.68f, -0.09f, 0.88f, 0.8f, 0.05f, iron(0.9f));
        for (float y : {0.84f, 1.3f}) front.box(0.06f, y, -0.11f, 0.86f, 0.06f, 0.03f, iron(1.7f));
        front.rod({-0.32f, 0.98f, -0.14f}, {-0.32f, 1.2f, -0.14f}, 0.016f, iron(2));
        for (float y : {0.98f, 1.2f})
            front.rod({-0.32f, y, -0.14f}, {-0.32f, y, -0.08f}, 0.014f, iron(2));
        front.box(0, 0.12f, -0.06f, 0.76f, 0.34f, 0.06f, iron(1.2f));
        // The slots of the ash door, from -0.27 to 0.27, evenly spaced across its plate, which is
        // 0.76 wide. They lie 1 cm in front of it.
        for (int i = 0; i < 7; ++i)
            front.box(-0.27f + 0.09f * static_cast<float>(i), 0.17f, -0.07f, 0.035f, 0.24f, 0.012f,
                      nothing());
        // Soot has licked up from the doors.
        front.panel(0, 1.5f, -0.004f, 1.2f, 1.0f, smoked());
    };
    doors(m.part((x1 + x2) / 2, 0, z1, 1, 1, 1));
    doors(m.part(x2, 0, (z1 + z2) / 2, 1, 1, 1, "", {toEast, 0, 0}));
    for (const auto& [x, z, r] : {std::tuple{-4.5f, -12.6f, 0.2f},
                                  {-4.1f, -11.7f, 0.12f},
                                  {-4.5f, -10.6f, 0.2f},
                                  {-4.0f, -10.2f, 0.08f}}) {
        // The flues bridge the gap between the casing's top at 2.6 and the hall's ceiling at 3.4,
        // each with a collar halfway up.
        m.rod({x, top, z}, {x, low, z}, r, enamelled({0.20f, 0.17f, 0.14f}));
        m.ring({x, top + 0.4f, z}, {0, 1, 0}, r, 0.025f, iron(1.3f));
    }
}

// What is left of the ward's picture on the watch's screen after the blast.
prints::Print lostPicture() {
    Canvas c(480, 360);
    // The seed is fixed, so the grain looks the same in every run.
    Dice dice(21);
    c.paint([&](double, double y) {
        const auto row = static_cast<float>(y);
        // The noise depends on the row alone, so the disturbance forms bands across the whole
        // width. The narrow range from 0.52 to 0.66 makes a band either dark or bright, with
        // little in between; only dice() varies from pixel to pixel.
        const float torn = smooth(0.52f, 0.66f, clouds(row * 0.021f, 0.5f, 3));
        return grey((0.03 + 0.34 * torn) * (0.25 + dice()));
    });
    // Both captions have the same words, place, size and color as in lastPicture, so that they
    // stand still when the screen switches from one picture to the other.
    c.text("EAST WING", 84, 24, 22, {0.6, 0.74, 0.7});
    c.text("21:40", 440, 24, 22, {0.6, 0.74, 0.7});
    c.vignette(0.6);
    return std::make_shared<Picture>(c.picture());
}

// A bed with somebody in it, seen from its foot. Its head is at the origin.
void takenBed(Canvas& c, double light) {
    // part is a shade relative to the bed's light, so one number dims a whole bed that is further
    // away. It may exceed 1, as for the pillow.
    const auto tone = [=](double part) {
        return Ink{0.8 * light * part, light * part, 0.96 * light * part};
    };
    const auto bar = [&](double x1, double y1, double x2, double y2) {
        c.line(x1, y1, x2, y2, tone(0.7), 4);
    };
    const auto cover = [&](double top, double bottom, double part) {
        // Half the width at a given height: 36 at the head and 36 + 0.19 * 76, about 50, at the
        // foot. Covers therefore widen towards the viewer, and their lower edge meets the foot's
        // posts at -50 and 50.
        const double half1 = 36 + 0.19 * top, half2 = 36 + 0.19 * bottom;
        c.polygon({{-half1, top}, {half1, top}, {half2, bottom}, {-half2, bottom}});
        c.fill(tone(part));
    };
    const auto soft = [&](double top, double wide, double tall, double part) {
        c.roundedBox(-wide / 2, top, wide, tall, 0.4 * std::min(wide, tall));
        c.fill(tone(part));
    };
    // Drawn from the back to the front, as later shapes cover earlier ones: the headboard, the
    // mattress, the head on its pillow, the blanket, the body beneath it, the sheet, and at last
    // the rails of the foot.
    for (double side : {-36.0, 36.0}) bar(side, -24, side, 4);
    bar(-36, -24, 36, -24);
    cover(0, 76, 1.1);
    soft(2, 56, 20, 1.7);  // a pillow
    soft(5, 17, 20, 0.2);  // hair, and a face in it
    soft(11, 13, 17, 1.2);
    cover(26, 76, 0.5);
    // Six boxes on top of each other make the blanket bulge. They shrink from 46 by 48 to 16 by 38
    // and grow lighter. As the top moves down by as much as the height shrinks, they all end at
    // 76, the blanket's lower edge.
    for (double in = 0; in < 12; in += 2) soft(28 + in, 46 - 3 * in, 48 - in, 0.53 + 0.03 * in);
    cover(26, 34, 1.5);  // the sheet, turned down over the blanket
    for (double side : {-50.0, 50.0}) bar(side, 56, side, 92);
    for (double rail : {56.0, 76.0}) bar(-50, rail, 50, rail);
}

// What the watch saw of the ward while the picture still moved.
prints::Print lastPicture() {
    Canvas c(480, 360);
    c.roundedBox(0, 0, 480, 360, 0);
    c.fillShaded({0.02, 0.035, 0.035}, {0.10, 0.14, 0.14});
    // Nine beds, nine taken.
    for (int i = 0; i < 9; ++i) {
        // i / 3 is a whole number, the row. near is 0.42, 0.78 and 1.14 for the three rows, so y
        // becomes about 106, 151 and 223: the rows spread out as they come closer. The furthest
        // row is drawn first, and nearer beds cover it.
        const double near = 0.42 + 0.36 * (i / 3), x = 240 + (i % 3 - 1) * 170 * near,
                     y = 88 + 104 * near * near, light = 0.2 + 0.26 * near;
        // Without save and restore, the shift and scale of one bed would add up with those of the
        // next. The shift comes before the scale, so that x and y stay in pixels of the whole
        // picture.
        cairo_save(c.pen);
        cairo_translate(c.pen, x, y);
        cairo_scale(c.pen, near, near);
        takenBed(c, light);
        cairo_restore(c.pen);
    }
    c.text("EAST WING", 84, 24, 22, {0.6, 0.74, 0.7});
    c.text("21:40", 440, 24, 22, {0.6, 0.74, 0.7});
    // Dark lines across the picture, one for every four rows, drawn after the captions so that
    // they cross these too.
    for (double y = 1; y < 360; y += 4) {
        c.polygon({{0, y}, {480, y}});
        c.stroke({0, 0, 0, 0.4}, 1.6);
    }
    c.vignette(0.6);
    return std::make_shared<Picture>(c.picture());
}

// A knob, a wire that leads away from it, and a screen that shows what it does.
void firingBox(const Model& m) {
    // Both pictures are painted when the box is first built, not when it is pressed.
    static const prints::Print ward = lastPicture(), lost = lostPicture();
    const bool isPressed = m.is("pressed");
    // The same place and direction as `west` in watchRoom, where the table is built. The two have
    // to be moved together.
    const Model west = m.part(hallWest + 0.03f, 0, -26.99f, 1, 1, 1, "", {toEast, 0, 0});
    west.box(0, 0.9f, -0.12f, 0.66f, 0.52f, 0.12f, black(3));
    // 2 mm in front of the case, whose front is at -0.12, so that the picture isn't lost in it.
    west.panel(0, 0.94f, -0.122f, 0.6f, 0.44f, printed(isPressed ? lost : ward, 0, 0.9f));
    // 0.76 is the height of the table in watchRoom. Placed in the world's coordinates rather than
    // the table's, the box doesn't follow if the table is moved.
    buildInto(m.part(-4.8f, 0.76f, -26.838f, 0.22f, 0.18f, 0.16f, isPressed ? "pressed" : "ready",
                     {toEast, 0, 0}),
              "firing box");
}

void watchRoom(const Model& m) {
    const Material wet = rawConcrete();
    // The room's inner walls stand apart from the hall's: 0.10 m behind the one with the window
    // and 0.12 m behind the one with the door. Both openings are cut into the inner and the outer
    // wall with the same Gap.
    constexpr float top = 2.6f, back = -30, front = -25.95f, east = -1.92f;
    wall(m, toEast, hallWest + 0.02f, back, front, top, {}, wet);
    wall(m, toNorth, back, hallWest, east, top, {}, wet);
    wall(m, toWest, east, back, front, top, {watchDoor}, wet);
    wall(m, toSouth, front, hallWest, east, top, {window}, wet);
    // A tilt of -90 turns a panel into a ceiling: it faces down, and its height runs southwards,
    // here from front to back. A tilt of 90, as for dust and floor markings, makes it face up and
    // run northwards.
    m.part(0, top, front, 1, 1, 1, "", {0, -90, 0})
        .panel((hallWest + east) / 2, 0, 0, east - hallWest, front - back, wet);
    for (float x : {window.x1, (window.x1 + window.x2) / 2, window.x2})
        m.box(x, window.y1, -25.9f, 0.05f, window.y2 - window.y1, 0.08f, iron(1.3f));
    for (float y : {window.y1, window.y2})
        m.box((window.x1 + window.x2) / 2, y - 0.03f, -25.92f, window.x2 - window.x1 + 0.1f, 0.06f,
              0.14f, iron(1.3f));
    for (float z : {watchDoor.x1, watchDoor.x2})
        m.box(-1.86f, 0, z - 0.05f, 0.18f, 2.15f, 0.1f, iron(1.2f));
    m.box(-1.86f, 2.08f, -27.45f, 0.18f, 0.1f, 1.3f, iron(1.2f));
    // Walls, window and door frame are built in any case; only the furniture is left out.
    if (!isAhead(m, -4, -27, 2)) return;
    m.rod({hallWest + 0.05f, 0, front - 0.03f}, {hallWest + 0.05f, top, front - 0.03f}, 0.025f,
          enamelled({0.22f, 0.19f, 0.15f}));
    const Model west = m.part(hallWest + 0.03f, 0, -26.99f, 1, 1, 1, "", {toEast, 0, 0});
    const Model desk = west.part(0.29f, 0, -0.57f, 1.4f, 0.76f, 0.55f);
    buildInto(desk, "table");
    // Placed relative to the first table, as is the telephone, so both move along with it. The
    // telephone's y is the table's height.
    buildInto(desk.part(-1.75f, 0, 0, 1.3f, 0.76f, 0.55f), "table");
    buildInto(desk.part(-1.7f, 0.76f, 0.15f, 0.26f, 0.2f, 0.2f), "telephone");
    buildInto(west.part(-1.3f, 1.1f, 0, 1.05f, 0.68f, 0.02f), "notice board");
    buildInto(m.part(-4.2f, 0, -27.75f, 0.48f, 1.02f, 0.5f, "", {toEast + 14, 0, 0}), "chair");
}

void board(const Model& m) {
    if (!isAhead(m, -5, -18.5f, 2)) return;
    buildInto(m.part(hallWest + 0.05f, 1.0f, -18.5f, 3.6f, 1.1f, 0.05f, "", {toEast, 0, 0}),
              "plan board");
}

void wires(const Model& m) {
    // Wires run from the watch room past the bomb and through the gate to the ambulance.
    const auto line = [&](float y, float out, float radius, const Material& material) {
        // out is the distance from the wall. It is kept around every corner below, so that the
        // wires follow the walls without cutting into them.
        const float x = hallWest + out;
        // Ten points along the wall follow, each lowered by up to a few centimeters. The noise
        // depends on the place and on `out`, not on dice: the sag is the same each time, and two
        // wires with the same `out` hang alike.
        std::vector<Vec> points{{-4.7f, y, -25.8f}, {x, y, -25.5f}};
        for (float z = -23.5f; z < -4; z += 2)
            points.push_back({x, y - 0.05f * noiseAt(roundDown(-z), roundDown(out * 100)), z});
        // The order is the wire's path: around the two corners west of the gate, under its lintel
        // at the western end, through the wall, and up across the garage. Points are joined in
        // sequence, so a new one has to be inserted where the wire passes it.
        points.insert(points.end(), {{x, y, crackWall - out},
                                     {gateWest - 0.1f, y, crackWall - out},
                                     {gateWest + out, y, crackWall + 0.3f},
                                     {gateWest + out, y - 0.1f, -0.4f},
                                     {gate.x1 + 0.06f + out, gate.y2 - out, -0.02f},
                                     {gate.x1 + 0.06f + out, gate.y2 - out, 0.4f},
                                     {-2.6f, 3.4f, 2.5f},
                                     {-3.2f, 3.0f, 5.5f},
                                     {-3.3f, 2.2f, 8.1f}});
        for (size_t i = 0; i + 1 < points.size(); ++i)
            m.rod(points[i], points[i + 1], radius, material);
    };
    line(3.12f, 0.05f, 0.014f, redWire());
    line(3.0f, 0.06f, 0.026f, rubber());
    line(2.93f, 0.05f, 0.02f, rubber({0.05f, 0.05f, 0.045f}));
    // On the floor, the firing box's black wire runs past the bomb to the ambulance,
    constexpr float black = 0.017f, red = 0.012f;
    // On the floor, y equals the tube's own radius, so the wire rests on the ground rather than
    // being half sunk into it. The red one below does the same.
    m.tube({{hallWest + 0.06f, 2.95f, -16.2f},
            {hallWest + 0.06f, 0.1f, -16.2f},
            {-5.1f, black, -16.1f},
            {-4.95f, black, -15.7f},
            {-4.6f, black, -14.4f},
            {-3.0f, black, -13.9f},
            {-1.6f, black, -12.6f},
            {-1.3f, black, -10.6f},
            {-0.8f, black, -7.8f},
            {0.0f, black, -4.9f},
            {-0.5f, black, -3.0f},
            {-1.7f, black, -1.4f},
            {gate.x1 + 0.1f, black, 0.2f},
            {-1.6f, black, 2.4f},
            {-2.9f, black, 4.6f},
            {-4.5f, black, 6.0f},
            {-4.7f, black, 7.6f},
            {-3.8f, black, 8.7f},
            {-2.2f, black, 9.1f}},
           black, rubber());
    // and a red one from the bomb to the gate.
    m.tube({{-6.8f, red, -6.4f},
            {-4.6f, red, -6.38f},
            {-1.8f, red, -5.92f},
            {0.08f, red, -4.9f},
            {-0.42f, red, -3.0f},
            {-1.7f, red, -1.32f},
            {gate.x1 + 0.18f, red, 0.2f}},
           red, redWire());
}

void hall(const Model& m) {
    hallWalls(m);
    watchRoom(m);
    cratesAndPipes(m);
    piers(m);
    furnace(m);
    board(m);
    wires(m);
    pipesUp(m, gateWest - 0.35f, crackWall, toSouth, 0.6f, low);
    pipesUp(m, hallWest, -9.0f, toEast, 0.9f, low);
    pipesUp(m, narrow, -28.1f, toEast, 1.0f, low);
    pipesUp(m, narrow, -29.6f, toEast, 0.5f, low);
    for (const auto& [x, z, size] : {std::tuple{2.4f, -28.4f, 0.7f},
                                     {-3.4f, -23.9f, 1.1f},
                                     {2.2f, -15.4f, 0.8f},
                                     {-3.1f, -12.4f, 0.9f},
                                     {2.3f, -9.4f, 0.7f}})
        if (isAhead(m, x, z, 2)) pool(m, x, z, size, z, wet());
    if (isAhead(m, -0.3f, hallSouth)) {
        buildInto(m.part(-0.3f, 0, hallSouth + 0.05f, 1.1f, 2.1f, 0.05f, "metal, knob left",
                         {toNorth, 0, 0}),
                  "door");
    }
    if (isAhead(m, -6.9f, -6.9f, 2)) {
        buildInto(m.part(-6.6f, 0, -6.85f, 1.5f, 1.05f, 0.6f, "", {toEast, 0, 0}), "trestle table");
        // The dust lies 1 mm above the table's top at 1.05, and the newspaper 4 mm above the dust.
        // The panel starts at its southern end, z = -7.6, and runs 1.5 m north, which centers it
        // on the table at -6.85.
        m.part(-6.9f, 1.051f, -7.6f, 1, 1, 1, "", {0, 90, 0})
            .panel(0, 0, 0, 0.6f, 1.5f, dustAroundSuitcase());
        layNewspaper(m, 6, {-6.76f, 1.055f, -7.25f}, toEast + 4, 0.23f);
    }
    // A lamp that nobody has switched on.
    m.box(hallWest + 0.06f, 2.36f, -3.62f, 0.12f, 0.16f, 0.2f, iron(1.3f));
    m.ball(hallWest + 0.15f, 2.44f, -3.52f, 0.1f, 0.13f, 0.13f, glass({0.2f, 0.03f, 0.02f}, 0.3f));
}

// ---- The garage.

prints::Print numeral(const char* digit) {
    Canvas c(300, 360);
    c.text(digit, 150, 180, 400, {0.9, 0.87, 0.74, 0.95});
    // Cuts out the stencil's bridge, and where paint has flaked off.
    cairo_set_operator(c.pen, CAIRO_OPERATOR_DEST_OUT);
    // With the operator set above, a shape erases what lies under it in proportion to its own
    // opacity; its color doesn't matter. The bridge is cut out fully, while the flecks take away
    // 0.8 and leave a trace of paint. All paint that should stay has to be drawn before.
    c.polygon({{0, 176}, {300, 176}, {300, 188}, {0, 188}});
    c.fill({0, 0, 0, 1});
    Dice dice(3);
    for (int i = 0; i < 160; ++i) {
        c.circle(dice(0, 300), dice(0, 360), dice(1, 7));
        c.fill({0, 0, 0, 0.8});
    }
    return std::make_shared<Picture>(c.picture());
}

// The ambulance's back faces west, so one sees its side through the gate. What stands beside it
// burns with it.
void stolenAmbulance(const Model& m, const std::string& state) {
    const bool isBurnt = state == "burnt";
    buildInto(m.part(-4.1f, 0, 9, 2, 2.3f, 3.3f, state, {toWest, 0, 0}), "ambulance");
    if (isBurnt) leaveTraces(m);
    // From the floor one would see nothing but this stand.
    if (!isAhead(m, -6, 7.2f) || eyeIn(m).y < 0.5f) return;
    // After the fire, the stand keeps a quarter of its brightness. The terminal and the lower
    // crate get a burnt state of their own instead.
    const float tone = isBurnt ? 0.25f : 1;
    const Model stand = m.part(-6.2f, 0, 7.2f, 0.5f, 1.05f, 0.45f, "", {toWest, 0, 0});
    contactShadow(stand);
    stand.box(0, 0, 0, 0.5f, 1.05f, 0.45f, enamelled(Vec{0.16f, 0.19f, 0.17f} * tone));
    // The drawers are 0.33 apart and 0.29 high, which leaves a joint of 4 cm between them and 4 cm
    // above the uppermost.
    for (float y : {0.06f, 0.39f, 0.72f}) {
        stand.box(0, y, -0.014f, 0.44f, 0.29f, 0.02f, enamelled(Vec{0.19f, 0.22f, 0.20f} * tone));
        stand.box(0, y + 0.2f, -0.03f, 0.12f, 0.03f, 0.02f, chrome(0.6f * tone));
    }
    // Not const, as its picture has to be set before buildInto draws it.
    Model terminal = stand.part(0, 1.05f, 0.02f, 0.42f, 0.42f, 0.4f, isBurnt ? "sooty" : "");
    terminal.image = prints::terminal(isBurnt);
    buildInto(terminal, "terminal");
    // Crates hide the terminal from whoever comes in and would only walk past it.
    const Model crate =
        m.part(-5.75f, 0, 6.43f, 0.78f, 0.95f, 0.7f, isBurnt ? "burnt" : "", {toWest, 0, 0});
    contactShadow(crate);
    buildInto(crate, "crate");
    buildInto(crate.part(0.02f, 0.95f, 0.04f, 0.74f, 0.62f, 0.62f), "crate");
}

// Flames in the wreck and on the floor beside it. They are flat, and turn to face the eye.
void fire(const Model& m) {
    m.light(-3.4f, 3.7f, 5.4f, {14, 5, 1}, 0.2f);
    // The angle from the eye to each flame turns its panel. An eye straight south of a flame gives
    // atan2(0, positive) = 0, and an unturned panel faces south, towards the eye.
    const Vec eye = eyeIn(m);
    // The last two numbers are width and height. z also picks one of four flame pictures: 9.5
    // becomes 95, and 95 % 4 is 3. Moving a flame can therefore change its shape too.
    for (const auto& [x, y, z, wide, tall] : {std::tuple{-3.5f, 0.42f, 9.5f, 0.6f, 0.4f},
                                              {-3.0f, 0.42f, 9.2f, 0.9f, 0.7f},
                                              {-2.5f, 0.42f, 9.5f, 0.9f, 1.0f},
                                              {-2.6f, 0.42f, 8.7f, 1.1f, 1.3f},
                                              {-0.35f, 1.15f, 7.95f, 0.55f, 0.6f},
                                              {-3.55f, 0.0f, 7.85f, 0.7f, 0.75f}})
        m.part(x, y, z, 1, 1, 1, "", {std::atan2(x - eye.x, z - eye.z) * 180 / pi, 0, 0})
            .panel(0, 0, 0, wide, tall, stain(prints::flames(roundDown(z * 10) % 4), 0, 0.9f));
}

void garage(const Model& m) {
    garageWalls(m);
    static const prints::Print one = numeral("1"), two = numeral("2");
    m.panel(-9.5f, 2.4f, north - 0.004f, 1.6f, 1.8f, stain(one));
    m.panel(-2.0f, 2.4f, north - 0.004f, 1.6f, 1.8f, stain(two));
    // The roller shutter that was pulled down behind the ambulance.
    if (isAhead(m, 2.3f, north, 2)) {
        // Twenty slats, 0.14 apart, fill the height of 2.8 up to the box above. Each is 6 mm lower
        // than its step, which shows as a joint, and noise gives each its own brightness.
        for (int i = 0; i < 20; ++i)
            m.box(2.3f, 0.14f * static_cast<float>(i), north - 0.06f, 2.8f, 0.134f, 0.04f,
                  enamelled(Vec{0.23f, 0.27f, 0.26f} * (0.85f + 0.3f * noiseAt(i, 6))));
        m.box(2.3f, 2.8f, north - 0.25f, 3.0f, 0.35f, 0.25f, iron(1.3f));
        for (float x : {0.86f, 3.74f}) m.box(x, 0, north - 0.1f, 0.08f, 2.8f, 0.1f, warning());
    }
    if (isAhead(m, garageEast, 4.6f, 2))
        blindStairs(m.part(garageEast, 0, 4.6f, 2, 2.1f, 2.9f, "", {toWest, 0, 0}), brick());
    // Shelves beside the gate.
    if (isAhead(m, -2.75f, 0.6f)) {
        const Model shelf = m.part(-2.75f, 0, 0.9f, 1.3f, 1.9f, 0.5f, "", {toNorth, 0, 0});
        for (float y : {0.96f, 1.5f}) shelf.box(0, y, 0, 1.3f, 0.04f, 0.5f, steel(0.5f));
        for (float x : {-0.63f, 0.63f}) shelf.box(x, 0, 0, 0.04f, 1.9f, 0.5f, iron(1.4f));
        buildInto(shelf.part(-0.3f, 1.0f, 0.05f, 0.55f, 0.42f, 0.4f), "crate");
        buildInto(shelf.part(0.33f, 1.0f, 0.05f, 0.5f, 0.36f, 0.4f), "crate");
        buildInto(shelf.part(0, 0, 0.4f, 1.1f, 0.95f, 0.1f), "pipes");
    }
    // From the gate's eastern jamb to the garage's east wall. The uppermost pipe is the thinner
    // one.
    for (float y : {0.2f, 0.42f, 0.6f})
        m.rod({gate.x2 + 0.15f, y, garageSouth + 0.12f}, {garageEast, y, garageSouth + 0.12f},
              y > 0.5f ? 0.04f : 0.07f, enamelled({0.22f, 0.19f, 0.15f}));
    for (const auto& [x, z] : {std::pair{-15.9f, 1.3f}, {-15.2f, 1.0f}, {-16.45f, 9.85f}})
        if (isAhead(m, x, z)) {
            const Model barrel = m.part(x, 0, z, 0.58f, 0.88f, 0.58f);
            contactShadow(barrel);
            buildInto(barrel, "barrel");
        }
    // The lines on both sides of bay 1.
    for (float x : {-11.6f, -6.4f})
        m.part(x, 0.002f, 7.4f, 1, 1, 1, "", {0, 90, 0})
            .panel(0, 0, 0, 0.13f, 3.6f, {{0.30f, 0.23f, 0.07f}, Pattern::plaster, 1, 0.2f});
    for (const auto& [x, z, size] :
         {std::tuple{-10.6f, 1.9f, 1.1f}, {-14.6f, 5.2f, 0.8f}, {1.9f, 3.0f, 1.0f}}) {
        // Both the pool and its reflection are skipped together. The reflection lies 3 mm above
        // the floor, and starts 0.35 * size south of the middle so that its 0.7 * size are
        // centered on the pool.
        if (!isAhead(m, x, z, 2)) continue;
        pool(m, x, z, size, x, wet());
        // A lamp is reflected in it.
        m.part(x, 0.003f, z - 0.35f * size, 1, 1, 1, "", {0, 90, 0})
            .panel(0, 0, 0, 1.1f * size, 0.7f * size, stain(prints::halo(0.6f, 0.63f, 0.67f)));
    }
    // A stack of tires. Each sits 0.22 higher than the last, twice the thickness of 0.11, so that
    // they touch without sinking into one another.
    for (int i = 0; i < 3; ++i)
        if (isAhead(m, -16.2f, 4.6f))
            m.ring({-16.3f, 0.12f + 0.22f * static_cast<float>(i), 4.6f}, {0, 1, 0}, 0.27f, 0.11f,
                   rubber());
}

// ---- The vault.

// A bed that has fallen through the ceiling from the ward above. Nobody has come down with it.
constexpr float bedX = -22.3f;
// The hole is a dark panel just below the ceiling, not an opening in it. Chunks of concrete and
// bent iron around it, the tilted bed and the rubble below make it look broken through.
void fallenBed(const Model& m) {
    constexpr float x = bedX, z = 8.5f;
    if (!isAhead(m, x, z, 2)) return;
    m.part(x, vaulted - 0.01f, z + 0.95f, 1, 1, 1, "", {0, -90, 0})
        .panel(0, 0, 0, 2.3f, 1.9f, nothing());
    const Material broken{greyConcrete().color, Pattern::plaster};  // without its joints
    // All the loops below draw from these dice one after another. To add, remove or reorder a draw
    // changes every piece that comes after it.
    Dice dice(9);
    // The chunks follow an ellipse around the hole, 1.2 m from its middle to the east and west and
    // 0.85 to 1 m to the north and south, close to the panel's edges at 1.15 and 0.95.
    for (int i = 0; i < 34; ++i) {
        const float turn = static_cast<float>(i) / 34 * 2 * pi;
        m.turned({x + cosine(turn) * 1.2f, vaulted - 0.03f, z + sine(turn) * dice(0.85f, 1)},
                 {dice(0.2f, 0.5f), dice(0.06f, 0.2f), dice(0.15f, 0.4f)},
                 {dice(0, 360), dice(-25, 25), dice(-25, 25)}, broken);
    }
    // Iron bars: they start in the ceiling outside the hole, bend inwards, and end 0.3 to 0.6 m
    // lower. A step of 0.71 takes nine of them not quite once around, so their spacing is uneven.
    for (int i = 0; i < 9; ++i) {
        const float turn = static_cast<float>(i) * 0.71f, cx = cosine(turn), cz = sine(turn);
        m.tube({{x + cx * 1.25f, vaulted, z + cz},
                {x + cx * 0.95f, vaulted - 0.12f, z + cz * 0.8f},
                {x + cx * 0.8f, vaulted - dice(0.3f, 0.6f), z + cz * 0.75f}},
               0.009f, iron(1.1f));
    }
    // Its head is still caught in the hole. Its foot hangs down to the east, where one comes in.
    const Model bed = m.part(x, 2.25f, z - 0.42f, 1, 1, 1, "", {0, 0, -47})
                          .part(0, 0, 0, 1.6f, 0.95f, 0.84f, "bare");
    // The tilt of -47 belongs to the outer part, so mattress, slats and number, all placed
    // relative to `bed`, tilt along with it.
    buildInto(bed, "bed");
    // From below one sees the mattress between the slats, of which one is gone and one hangs down.
    cushion(bed.part(0, 0.245f, 0.03f, 1.5f, 0.08f, 0.78f), cloth({0.36f, 0.32f, 0.25f}), true);
    // Slat 3, at x = -0.15, is the missing one. Slat 5, at 0.19, hangs 7 cm lower and askew.
    for (int i = 0; i < 9; ++i)
        if (i != 3)
            bed.turned({-0.66f + 0.17f * static_cast<float>(i), i == 5 ? 0.18f : 0.25f, 0.42f},
                       {0.08f, 0.02f, 0.78f}, {i == 5 ? 9.0f : 0, i == 5 ? 12.0f : 0, 0}, wood());
    static const prints::Print nine = prints::label("9", 200, 200);
    bed.part(0.8f, 0.3f, 0.42f, 1, 1, 1, "", {toEast, 0, 0})
        .panel(0, 0, -0.03f, 0.3f, 0.3f, printed(nine));
    for (int i = 0; i < 46; ++i) {
        const Vec at{x + dice(-1.1f, 1.1f), 0, z + dice(-0.9f, 0.9f)},
            size{dice(0.05f, 0.3f), dice(0.04f, 0.12f), dice(0.05f, 0.25f)};
        // Pieces are placed by their middle. Half their height would set them on the floor; 0.4 of
        // it sinks them in a little, so that turned pieces don't seem to float.
        m.turned(at + Vec{0, 0.4f * size.y, 0}, size, {dice(0, 360), dice(-20, 20), dice(-20, 20)},
                 broken);
    }
}

// Returns the place only; the caller builds into it. The inner part is shifted by about half the
// depth, so that `facing` turns the stretcher about its middle rather than about its front edge.
Model childStretcher(const Model& m, float x, float z, float facing,
                     const std::string& state = "") {
    return m.part(x, 0, z, 1, 1, 1, "", {facing, 0, 0})
        .part(0, 0, -0.32f, 1.8f, 1.0f, 0.65f, state);
}

constexpr float crateTop = 0.9f;
void vault(const Model& m) {
    vaultWalls(m);
    pipesUp(m, vaultEast, 6.5f, toWest, 0.9f, vaulted);
    if (isAhead(m, -26.6f, 8.2f, 2)) pool(m, -26.6f, 8.2f, 1.1f, 3, wet());
    fallenBed(m);
    for (float x : {-20.2f, -24.7f})
        if (isAhead(m, x, 6.7f, 1.2f))
            buildInto(childStretcher(m, x, 6.7f, toNorth, "whole"), "small stretcher");
    if (isAhead(m, -28, 6.6f))
        buildInto(m.part(-27.6f, 0, 6.6f, 0.62f, 0.98f, 0.9f, "", {toEast + 20, 0, 0}),
                  "wheelchair");
    // Centered on the vaultStairs gap, from x = -25.4 to -23.4, and as wide as it.
    if (isAhead(m, -24.4f, north, 2))
        blindStairs(m.part(-24.4f, 0, north, 2, 2.1f, 2.9f), greyConcrete());
    if (isAhead(m, -31.2f, 8.55f)) {
        // crateTop is both the crate's height and the foot of the teddy bear on it.
        const Model crate = m.part(-30.9f, 0, 8.55f, 0.7f, crateTop, 0.6f, "", {toEast, 0, 0});
        buildInto(crate, "crate");
        buildInto(crate.part(0.2f, crateTop, 0.14f, 0.26f, 0.36f, 0.28f, "", {-14, 0, 0}),
                  "teddy bear");
    }
}

// ---- Light.

struct Lamp {
    float x, y, z;
    Vec color;
    // The order matters: light() builds a lamp's body for kinds up to hangsBare. hangs and
    // shinesDown throw a cone onto the floor, the other two shine in all directions. So hangsBare
    // has a body but no cone, and glows has neither.
    enum { hangs, hangsBare, glows, shinesDown } kind = hangs;
};
const Lamp lamps[] = {
    {-0.3f, 2.75f, -30.5f, warm},
    {-0.3f, 2.75f, -26.8f, warm * 0.7f},
    {-3.6f, 2.28f, -27.4f, {8.6f, 6.2f, 3.8f}, Lamp::hangsBare},
    {narrow + 0.15f, 2.45f, -28.3f, {1.7f, 0.10f, 0.05f}, Lamp::glows},
    {-3.5f, 2.75f, -18.4f, white},
    {0.4f, 2.75f, -20.4f, white * 0.6f},
    {0.1f, 2.75f, -13.0f, dim},
    {-6.8f, 2.05f, -6.9f, warm * 0.6f},
    {-3.5f, 2.6f, -4.2f, warm * 0.6f},
    {1.8f, 2.75f, -6.2f, dim * 0.8f},
    {1.3f, 2.75f, -2.2f, dim * 0.7f, Lamp::hangsBare},
    {0.3f, 3.7f, 4.2f, cold},
    {-7.0f, 3.7f, 4.8f, cold * 1.1f},
    {-5.0f, 3.7f, 8.9f, cold * 1.4f},
    {-12.8f, 3.7f, 8.3f, {8, 7.2f, 6.2f}},
    {-19.5f, 2.95f, 8.5f, pale * 0.7f},
    {bedX + 2.2f, vaulted - 0.1f, 8.5f, pale * 1.2f, Lamp::shinesDown},
    {-24.7f, 2.95f, 9.9f, pale * 0.5f},
    {-28.5f, 2.95f, 8.5f, pale * 0.45f},
};

// Lamps shine even where they aren't built, so that a wall is as bright from afar as from close by.
// Only those in the vault are off while the eye is in the hall.
void light(const Model& m) {
    // Bodies are built only where isAhead says so; the loop below then adds the light of lamps
    // regardless of that.
    for (const Lamp& lamp : lamps)
        if (lamp.kind <= Lamp::hangsBare && isAhead(m, lamp.x, lamp.z))
            buildInto(m.part(lamp.x, lamp.y, lamp.z, 0.42f, 0.42f, 0.42f), "lamp");
    // Drops whatever lights the scene has by now, including any that the rooms have added. Hence
    // cellars() calls this last.
    m.scene.lights.clear();
    for (const Lamp& lamp : lamps) {
        // A lamp belongs to the vault if it is west of garageWest. A new one there needs no other
        // mark.
        if (lamp.x < garageWest && !seesVault(m)) continue;
        const Vec at{lamp.x, lamp.y + 0.05f, lamp.z};
        if (lamp.kind == Lamp::hangs || lamp.kind == Lamp::shinesDown)
            m.spotlight(at, {at.x, 0, at.z}, lamp.color, lamp.kind == Lamp::shinesDown ? 50 : 78,
                        0.12f);
        else
            m.light(at.x, at.y, at.z, lamp.color, 0.05f);
    }
    if (seesVault(m))
        m.spotlight({bedX + 3.2f, 2.2f, 8.5f}, {bedX, 2.7f, 8.5f}, pale * 0.9f, 35, 0.3f);
}

// ---- What changes, each at its place.

// A broken brick, centered on the model's foot, of clay that is as rough inside as outside. Its
// right end has broken off, and mortar sticks to its top.
void brokenBrick(const Model& m, float tone) {
    const float w = m.width, h = m.height, d = m.depth, end = 0.05f;
    // The tone doubles as a seed: 0.8 gives 8000. A brick breaks the same way each time without
    // drawing from the caller's dice, and two bricks of the same tone break alike. The index i
    // tells its draws apart.
    const auto chance = [=](int i) { return noiseAt(roundDown(tone * 1e4f), i) - 0.5f; };
    const Material clay{brick().color * Vec{0.9f, 0.77f, 0.73f} * tone, Pattern::earth};
    // The whole part ends 0.05 short of the right end, and a turned lump covers the break. For a
    // width of 0.24, the box spans -0.12 to 0.07 and the lump, before it is turned, reaches to
    // 0.1125.
    m.box(-end / 2, -h / 2, -d / 2, w - end, h, d, clay);
    m.turned({w / 2 - end, 0, 0}, {1.7f * end, 0.84f * h, 0.84f * d},
             {40 * chance(1), 10 * chance(2), 40 * chance(3)}, clay);
    std::vector<Flat> mortar;
    // The lump of mortar has seven corners at uneven distances. i + 4 keeps these draws apart from
    // numbers 1 to 3, which turned the broken end.
    for (int i = 0; i < 7; ++i) {
        const float a = 2 * pi * static_cast<float>(i) / 7, out = 0.42f + 0.3f * chance(i + 4);
        mortar.push_back({cosine(a) * out * w - end / 2, sine(a) * out * d});
    }
    m.part(0, h / 2, 0, w, d, h, "", {0, -90, 0})
        .plate({}, mortar, 0.018f, {{0.22f, 0.20f, 0.175f}, Pattern::earth});
}

// The walls around the hole that the blast has left in them: the garage's, the vault's behind it,
// and the bricks between the two.
void tornWalls(const Model& m) {
    // The hole has upright sides up to the shoulder and an arch above it. For the walled arch, 2.8
    // high, the shoulder is at about 1.18.
    const float w = m.width, h = m.height, shoulder = 0.42f * h;
    // u runs up one side of the hole, over its top, and down the other side. `out` is 0 at the hole
    // and 1 where the wall is whole.
    const auto place = [=](float u, float out) {
        // The first and the last fifth of u are the upright sides; leg is 0 at the floor and 1 at
        // the shoulder. At u = 0.1 it is 0.5, halfway up the side with positive x. ragged varies
        // the hole's edge, in broad waves and in small steps.
        const float leg = std::min(u, 1 - u) / 0.2f, side = u < 0.5f ? 1.0f : -1.0f,
                    ragged =
                        0.84f + 0.2f * clouds(u * 9, 0.5f) + 0.04f * noiseAt(roundDown(u * 90), 4);
        if (leg < 1) return Vec{side * w * mix(0.46f * ragged, 0.54f, out), leg * shoulder, 0};
        // The middle three fifths of u sweep the angle from 0 to pi; u = 0.5 points straight up.
        // far is the distance along that ray to a rectangle, 0.54 of the width to each side and
        // 1.05 of the height. The limits of 0.01 prevent a division by zero where the ray is
        // upright or level.
        const float a = pi * (u - 0.2f) / 0.6f, c = cosine(a), d = sine(a),
                    far = std::min(0.54f * w / std::max(0.01f, std::abs(c)),
                                   (h * 1.05f - shoulder) / std::max(0.01f, d));
        return Vec{c * mix(0.46f * w * ragged, far, out),
                   shoulder + d * mix((h - shoulder) * ragged, far, out), 0};
    };
    // One face of the wall, whose broken rim bends into the hole.
    const auto side = [&](float z, float inwards, const Material& material) {
        // The face runs from 0.4 of the way between hole and whole wall outwards. Its outer border
        // lies beyond the arch's opening, at 0.54 instead of 0.5 of the width, so that it overlaps
        // the wall around it.
        m.sheet(
            180, 3,
            [=](float u, float v) {
                return place(u, mix(0.4f, 1, v)) + Vec{0, 0, z};
            },
            material);
        // The rim takes over at 0.4, exactly where the face ends, and goes on to 0.3 while it
        // bends inwards. Both numbers have to change together, or a slit opens between face and
        // rim.
        m.sheet(180, 2,
                [=](float u, float v) {
                    return place(u, 0.4f - 0.1f * v) + Vec{0, 0, z + inwards * v};
                },
                {material.color * 0.7f, Pattern::concrete, 1});
    };
    // The garage's face stands 2 cm before the wall and the vault's 2 cm behind it. Their rims
    // bend in opposite directions, towards each other.
    side(-0.02f, 0.06f, {{0.10f, 0.08f, 0.07f}, Pattern::bricks, 1, 0.1f});
    side(m.depth + 0.02f, -0.06f, greyConcrete());
    // Some bricks reach further into the hole than others.
    constexpr float course = 0.075f;
    Dice dice(6);
    for (int row = 0; static_cast<float>(row) * course < h; ++row) {
        // Below the shoulder `up` is 0 and the hole has its full half width; above it, the width
        // follows an ellipse. Halfway between shoulder and top, `up` is 0.5 and reach shrinks to
        // 0.87 of that. y stays below h, so the root never gets a negative number.
        const float y = static_cast<float>(row) * course,
                    up = std::max(0.0f, (y - shoulder) / (h - shoulder)),
                    reach = 0.46f * w * std::sqrt(1 - up * up);
        for (float end : {-1.0f, 1.0f}) {
            const float from = reach - dice(0.02f, 0.17f), to = 0.6f * w;
            // A brick's broken end is its right one. On the left side of the hole that already
            // points into the opening; on the right side the brick is turned by 180 degrees to
            // point there too.
            brokenBrick(m.part(end * (from + to) / 2, y + course / 2, m.depth / 2, to - from,
                               course - 0.01f, m.depth - 0.06f, "", {end > 0 ? 180.0f : 0, 0, 0}),
                        dice(0.6f, 1.3f));
        }
    }
}

void walledArch(const Model& m) {
    const bool isInVault = eyeIn(m).x < garageWest;  // whoever is there came through the hole
    // Fills the arch gap in the garage's and the vault's walls: the same middle at z = 8.5, the
    // same size, and as deep as the space between the two walls. Negative z points into the
    // garage, positive z towards the vault.
    const Model at =
        m.part(garageWest, 0, 8.5f, 2.4f, 2.8f, garageWest - vaultEast, "", {toEast, 0, 0});
    const Material dark{{0.13f, 0.085f, 0.065f}, Pattern::bricks};
    // Fifteen bricks on half an ellipse that starts at a height of 2.2, each turned along with its
    // angle. The middle one, i = 7, is at 90 degrees and sits at 2.92.
    for (int i = 0; i <= 14; ++i) {
        const float a = pi * static_cast<float>(i) / 14;
        at.turned({cosine(a) * 1.3f, 2.2f + sine(a) * 0.72f, -0.02f}, {0.24f, 0.2f, 0.08f},
                  {0, 0, a * 180 / pi}, dark);
    }
    for (float x : {-1.3f, 1.3f}) at.box(x, 0, -0.06f, 0.24f, 2.2f, 0.08f, dark);
    if (!isInVault && !m.is("open")) {
        // The wall that closes the arch is set back by 3 cm, and 2 cm larger than the gap both
        // ways, so no light line shows at its edges. Nothing of the hole or the rubble is built
        // behind it.
        at.panel(0, 0, 0.03f, 2.42f, 2.82f, {{0.24f, 0.225f, 0.205f}, Pattern::bricks});
        return;
    }
    tornWalls(at);
    Dice dice(5);
    for (int i = 0; i < 90; ++i) {
        const float tone = dice(0.6f, 1.3f);
        // Most of the rubble lies on the garage's side, up to 1.6 m from the wall; some reaches
        // through the hole, to 0.5 m behind it.
        const Vec turn{dice(0, 360), dice(-30, 30), dice(-30, 30)},
            place{dice(-1.5f, 1.5f), 0.04f + 0.1f * dice(), dice(-1.6f, 0.8f)};
        brokenBrick(at.part(place.x, place.y, place.z, 0.24f, 0.07f, 0.11f, "", turn), tone);
    }
}

void cellarGate(const Model& m) {
    const bool isOpen = m.is("open"), isTorn = m.is("torn");
    const float w = gate.x2 - gate.x1;
    for (float side : {-1.0f, 1.0f}) {
        // rise carries the sign of the side, so the stripes slant in opposite directions on the
        // two posts.
        const float x = side * (w / 2 + 0.09f), half = 0.096f, rise = 0.055f * side;
        m.box(x, 0, -0.1f, 0.2f, gate.y2 + 0.1f, 0.12f, iron(isTorn ? 0.8f : 1.4f));
        for (int i = 0; i < 9; ++i)
            m.plate({x, 0.2f + 0.31f * static_cast<float>(i), -0.106f},
                    {{-half, -0.06f - rise},
                     {half, -0.06f + rise},
                     {half, 0.06f + rise},
                     {-half, 0.06f - rise}},
                    0.006f, isTorn ? paint(warning().color * 0.4f) : warning());
    }
    m.box(0, gate.y2, -0.14f, w + 0.4f, 0.3f, 0.16f, iron(1.2f));
    // Any lights that building the ambulance appends are cut off again: the list is put back to
    // its former length. What is lit on purpose has to be added after that, as the fire and the
    // spotlight are.
    const size_t lights = m.scene.lights.size();
    stolenAmbulance(m, isTorn ? "burnt" : "whole");
    m.scene.lights.resize(lights);
    // After the blast only the posts, the lintel and soot are left. The return skips the gate
    // itself along with its lights.
    if (isTorn) {
        fire(m);
        m.light(-0.4f, 1.2f, 5.0f, {9, 3.2f, 0.6f}, 0.3f);
        m.panel(0, 2.0f, -0.16f, w + 1.2f, 1.4f, smoked());
        return;
    }
    // A lamp casts the shadows of the bars on the hall's floor, so close to the gate that only
    // whoever faces it sees them. Through an open gate its full light would glare.
    m.spotlight({0.6f, 4.3f, 2.5f}, {0.2f, 0, -1.8f}, cold * (isOpen ? 2.5f : 6), 50, 0.03f);
    m.light(-1.5f, 3.7f, 5.6f, cold * 3, 0.1f);
    // The gate: iron plates on rails, with a slit to look through. It opens upward.
    const float y = isOpen ? 2.62f : 0;
    const Material slab = enamelled({0.15f, 0.18f, 0.165f}, 0.3f);
    // Raised to 2.62, the lower plate still shows 18 cm below the lintel at 2.8, with its striped
    // edge, 16 cm high.
    m.box(0, y, 0.06f, w, 1.2f, 0.18f, slab);
    for (float rail : {0.62f, 1.1f}) m.box(0, y + rail, 0.03f, w, 0.09f, 0.04f, iron(1.6f));
    for (float x : {-1.62f, -0.81f, 0.0f, 0.81f, 1.62f})
        m.box(x, y + 0.16f, 0.04f, 0.08f, 1.0f, 0.03f, iron(1.4f));
    m.box(0, y, 0.05f, w, 0.16f, 0.2f, warning());
    // An open gate needs only its lower edge. Bolt, upper plate, sides and bars are built for a
    // closed one, and have fixed heights that ignore y.
    if (isOpen) return;
    // Its bolt obeys a wire, and no key.
    m.box(1.6f, 0.74f, -0.03f, 0.34f, 0.24f, 0.09f, enamelled({0.22f, 0.2f, 0.16f}));
    m.box(1.9f, 0.82f, -0.01f, 0.3f, 0.07f, 0.05f, steel(0.8f));
    m.tube({{1.66f, 0.97f, 0.01f}, {1.68f, 1.1f, 0}, {1.86f, 1.3f, 0.02f}, {1.87f, 2.8f, 0.03f}},
           0.012f, redWire());
    // Together with the lower plate, up to 1.2, and the two sides, this leaves the slit: from 1.2
    // to 2.4 high and from -1.76 to 1.76 wide. The seventeen bars below stand in it from -1.68 to
    // 1.68.
    m.box(0, 2.4f, 0.06f, w, 0.4f, 0.18f, slab);
    for (float side : {-1.0f, 1.0f})
        m.box(side * (w / 2 - 0.12f), 1.2f, 0.06f, 0.24f, 1.2f, 0.18f, slab);
    for (int i = 0; i < 17; ++i) {
        const float x = -1.68f + 0.21f * static_cast<float>(i);
        m.rod({x, 1.2f, 0.15f}, {x, 2.4f, 0.15f}, 0.016f, iron(1.7f));
    }
}

// The hall's own wall has split, and there is fire behind it.
struct Fissure {
    // The three lists have the same length. above and below aren't points but offsets from the
    // point of the same index in middle, which is what lets fill() widen or narrow the crack.
    std::vector<Flat> middle, above, below;

    Fissure(Flat from, Flat to, float wide, uint32_t seed) {
        Dice dice(seed);
        // About one point per 34 pixels. The longest crack, from 20, 330 to 940, 170, is some 934
        // long and gets 27 + 2 steps, which makes 30 points. The 2 keeps even a very short one
        // from having no steps, by which t is divided.
        const int steps = roundDown(std::hypot(to.x - from.x, to.y - from.y) / 34) + 2;
        for (int i = 0; i <= steps; ++i) {
            // 4 * t * (1 - t) is 0 at both ends and 1 in the middle, so the crack closes towards
            // its ends; the power of 0.6 keeps it wide for longer. max protects the power from a
            // rounding error below zero.
            const float t = static_cast<float>(i) / static_cast<float>(steps),
                        open = wide * power(std::max(0.0f, 4 * t * (1 - t)), 0.6f);
            const float bend = 170 * (clouds(t * 3, 0.5f, static_cast<int>(seed)) - 0.5f);
            middle.push_back({mix(from.x, to.x, t) + dice(-12, 12),
                              mix(from.y, to.y, t) + bend + dice(-16, 16)});
            above.push_back({dice(-9, 9), -open * dice(0.1f, 1)});
            below.push_back({dice(-9, 9), open * dice(0.1f, 1)});
        }
    }
    // Goes along the upper edge and back along the lower one, so that the outline closes without
    // crossing from side to side. share scales the offsets: 1 is the crack itself, more reaches
    // into the wall around it, less stays inside.
    void fill(Canvas& c, float share, const Ink& ink) const {
        const auto lineTo = [&](size_t i, const Flat& out) {
            cairo_line_to(c.pen, middle[i].x + out.x * share, middle[i].y + out.y * share);
        };
        cairo_new_path(c.pen);
        for (size_t i = 0; i < middle.size(); ++i) lineTo(i, above[i]);
        // Counts down with an unsigned index: it is compared before it is lowered, so the body
        // sees the last index down to 0.
        for (size_t i = middle.size(); i-- > 0;) lineTo(i, below[i]);
        cairo_close_path(c.pen);
        c.fill(ink);
    }
};

// The hole itself, or the glow in it.
prints::Print split(bool isGlow) {
    // Kept between calls, and made from fixed seeds, so that the hole and the glow have the same
    // shape and fit on top of each other. The numbers are start, end, width and seed.
    static const Fissure fissures[] = {{{20, 330}, {940, 170}, 46, 4},
                                       {{330, 270}, {250, 70}, 12, 7},
                                       {{560, 230}, {720, 470}, 18, 12},
                                       {{400, 265}, {380, 430}, 9, 5},
                                       {{690, 200}, {780, 60}, 9, 3}};
    Canvas c(1000, 500);
    for (const Fissure& fissure : fissures) {
        if (!isGlow) {
            // Four faint layers, each narrower than the last, add up to a scorched border that
            // darkens towards the crack. The opaque one after them is the hole.
            for (float share : {4.2f, 3.3f, 2.6f, 2.0f})
                fissure.fill(c, share, {0.02, 0.015, 0.012, 0.45});
            fissure.fill(c, 1.5f, {0.004, 0.003, 0.003});
            continue;
        }
        // From 1 down to 0.28 of the width, each layer is hotter and covers the middle of the
        // last: dark red at the edge, bright yellow inside. As the hole is filled at 1.5, a dark
        // rim remains around the glow.
        for (int i = 0; i < 9; ++i) {
            const double heat = i / 8.0;
            fissure.fill(
                c, 1 - 0.09f * static_cast<float>(i),
                {0.24 + 0.76 * heat, 0.05 + 0.68 * heat * heat, 0.16 * heat * heat * heat});
        }
    }
    return std::make_shared<Picture>(c.picture());
}

void glowingCrack(const Model& m) {
    static const prints::Print hole = split(false), glow = split(true);
    const Model at = m.part(-4.1f, 1.9f, crackWall, 1, 1, 1);
    at.panel(0, 0, -0.004f, 2.1f, 0.8f, stain(hole));
    // The glow is 2 mm in front of the hole, which is 4 mm in front of the wall. Both panels must
    // keep the same size, or the two shapes no longer match.
    at.panel(0, 0, -0.006f, 2.1f, 0.8f, stain(glow, 0, 0.9f));
}

void bayAmbulance(const Model& m) {
    std::string state = m.is("burnt") ? "burnt" : "whole";
    // open replaces burnt or whole, whereas loaded and alarm are appended: an open, loaded
    // ambulance with its alarm on becomes "open loaded alarm".
    if (m.is("open")) state = "open";
    if (m.is("loaded")) state += " loaded";
    const bool isAlarm = m.is("alarm");
    if (m.is("burnt")) fire(m);
    stolenAmbulance(m, state + (isAlarm ? " alarm" : ""));
    if (isAlarm) m.light(-4.2f, 2.7f, 9, {1.5f, 4, 16}, 0.1f);
}

void stretcherOfGarage(const Model& m) {
    buildInto(childStretcher(m, -5.1f, 1.2f, 27 - 90, m.is("bare") ? "bare" : "whole"),
              "small stretcher");
}

void cellars(const Model& m) {
    // The order matters for the last step only: light() clears the scene's lights and has to come
    // after the rooms. The vault is left out while the eye is south of the gate, by the same test
    // that turns its lamps off.
    hall(m);
    garage(m);
    if (seesVault(m)) vault(m);
    light(m);
}

}  // namespace

// Both places are the same building, seen from the same stances; they differ in nothing but their
// haze.
static Place wholeCellars(const Vec& haze) {
    Place place{.haze = haze, .tone = 0.8f};
    place.build = cellars;
    // These hang on or just before the hall's west wall at -5.2: by the plan board, in the watch
    // room, and north of the last pier, which hides the third.
    place.signs = {{6, 1, {-5.149f, 1.73f, -17.27f}, 0.83f, toEast},
                   {6, 3, {-5.18f, 1.555f, -26.28f}, 0.59f, toEast},
                   {6, 5, {-5.2f, 1.65f, -3.96f}, 1.3f, toEast}};
    // A stance begins with x and z in the cellars' own coordinates, then a direction in degrees: 0
    // is north, 90 east. At 0.3, -18.35 the direction 268 looks west, almost straight at the plan
    // board on the wall at z = -18.5. Stances don't follow the constants above if a wall is moved.
    place.stances = {
        {4301, {1.2f, -30.5f, 355.4f, 256}},
        {4276, {-0.3f, -30.5f, 180, 230}},
        {4277, {-0.3f, -32.1f, 180, 225}},
        {4290, {-0.3f, -26.8f, 357.2f, 225}},
        {4306, {0.2f, -24.6f, 196, 228}},
        {4316, {-0.3f, -26.8f, 262, 300}},
        {4310, {0.35f, -21.1f, 10.9f, 170}},
        {4314, {0.35f, -21.1f, 187.5f, 314}},
        {4309, {0.3f, -18.35f, 359.9f, 134}},
        {4291, {0.3f, -18.35f, 187.5f, 243}},
        {4292, {0.3f, -18.35f, 268, 250}},
        {4288, {-2.1f, -18.35f, 270, 333}},
        {4280, {-3.53f, -19.7f, 270, 347}},
        {4313, {-4.03f, -18.5f, 270, 206}},
        {4279, {-3.5f, -17.17f, 270, 347}},
        {4278, {-5.59f, -6.99f, 270, 87}},
        {4286, {-1.65f, -26.87f, 270, 290}},
        {4289, {-2.9f, -28.5f, 270, 235}},
        {4294, {-3.4f, -26.99f, 270, 158}},
        {4293, {-7.25f, 7.2f, 90, 357, 1.3f}},
        {4317, {-30.2f, 8.45f, 270, -148}},
        {4281, {0, -13.2f, 2, 210}},
        {4304, {0, -13.2f, 180, 230}},
        {4300, {1.8f, -6.4f, 342, 173}},
        {4287, {1.8f, -6.4f, 196, 230}},
        {4303, {1.8f, -6.4f, 264.7f, 124}},
        {4305, {1.6f, -2.2f, 352, 110}},
        {4275, {1.6f, -2.2f, 180, 231}},
        {4297, {1.2f, 2.2f, 288, 272}},
        {4298, {-1.6f, 3.2f, 160, 250}},
        {4295, {-0.9f, 3.2f, 294.5f, 248}},
        {4308, {-7, 4.6f, 108, 250}},
        {4307, {-12.8f, 8.3f, 272, 248}},
        {4285, {-12.8f, 8.3f, 82, 153}},
        {4315, {-12.8f, 8.3f, 123, 240}},
        {4274, {-7.9f, 8.3f, 90, 271}},
        {4299, {-19.5f, 8.5f, 270, 250}},
        {4296, {-19.5f, 8.5f, 97, 250}},
        {4282, {-24, 8.5f, 270, 250}},
        {4284, {-24, 8.5f, 85, 250}},
        {4311, {-28.5f, 8.5f, 270, 170}},
        {4302, {-28.5f, 8.5f, 85, 250}},
        {afterBlast, {-4.32f, 3.38f, 60, 402, 0.2f}},
    };
    return place;
}

Area bombRoomsWhole() {
    // Gate and firing box are tied to one place, ambulance, stretcher and arch to the other. Both
    // cellarGate and bayAmbulance build the stolen ambulance, each deriving its state from its own
    // thing, so a change to stolenAmbulance shows in both.
    return {.places =
                {
                    {"bomb rooms", wholeCellars({0.014f, 0.013f, 0.012f})},
                    {"ambulance bay", wholeCellars({0.012f, 0.012f, 0.014f})},
                },
            .things = {
                {"cellar gate", fromStart({"bomb rooms"}, cellarGate)},
                {"firing box on its table", fromStart({"bomb rooms"}, firingBox)},
                {"stolen ambulance", fromStart({"ambulance bay"}, bayAmbulance)},
                {"stretcher of the garage", fromStart({"ambulance bay"}, stretcherOfGarage)},
                {"walled arch", fromStart({"ambulance bay"}, walledArch)},
                {"glowing crack", onceShown(glowingCrack)},
            }};
}

}  // namespace scenery
