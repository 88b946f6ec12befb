// The morgue: a long hall of green tiles and steel, built as a whole. The drawers and the elevator
// are in its northern wall; in the east a dead man lies beside a basin in the floor.
//
// x runs east from the drawers, z north; the wall with the drawers is at z 0.
#include "../scenery/Clothes.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

constexpr float west = -2.6f, east = 7.24f, south = -5.6f, high = 3;

// The drawers, in four rows of three. She has come out of one; the one with the lock is still
// closed.
constexpr Flat cell{0.6f, 0.44f};
constexpr Gap drawers{-1.32f, 0.35f, 0.48f, 2.11f};
constexpr Gap cellAt(int column, int row) {
    const float x = drawers.x1 + cell.x * static_cast<float>(column),
                y = drawers.y1 + cell.y * static_cast<float>(row);
    return {x, y, x + cell.x, y + cell.y};
}
constexpr Gap lockedCell = cellAt(0, 0), herCell = cellAt(2, 1);
constexpr Gap elevatorHole{0.56f, 0, 1.52f, 2.22f};

Material tiles() { return {{0.46f, 0.50f, 0.45f}, Pattern::tiles, 1, 0.62f}; }
Material floorTiles() { return {{0.26f, 0.28f, 0.26f}, Pattern::tiles, 1.6f, 0.75f}; }
Material grey() { return {{0.30f, 0.30f, 0.27f}, Pattern::concrete}; }

void wall(const Side& side) {
    build(side, high, tiles());
    skirt(side, 0.1f, steel(0.45f));
}

void tube(const Model& m, float x, float z, float strength) {
    const Model at = m.part(x, high - 0.3f, z, 1, 1, 1);
    at.box(0, 0.03f, -0.08f, 1.3f, 0.05f, 0.16f, enamelled({0.4f, 0.42f, 0.4f}));
    for (float side : {-0.05f, 0.05f})
        at.rod({-0.6f, 0, side}, {0.6f, 0, side}, 0.014f,
               glowing({0.78f, 1.0f, 0.88f}, 3.5f * strength));
    for (float side : {-0.5f, 0.5f}) at.rod({side, 0.08f, 0}, {side, 0.3f, 0}, 0.006f, black());
    at.light(0, -0.12f, 0, Vec{4.2f, 5.3f, 4.6f} * strength, 0.28f);
}

// She has kicked out the hatch of her drawer, and the sheet that she lay under has come with her.
void openedCell(const Model& m) {
    const Gap& hole = herCell;
    const float w = hole.x2 - hole.x1, h = hole.y2 - hole.y1, tray = h * 0.24f;
    const Model at = m.part((hole.x1 + hole.x2) / 2, hole.y1, 0, w, h, 1.9f);
    at.part(0, h * 0.04f, -0.07f, 1, 1, 1)
        .recess(0, 0, w * 0.94f, h * 0.92f, 1.9f, steel(0.4f), steel(0.2f));
    at.box(0, tray, -0.07f, w * 0.8f, 0.012f, 1.7f, steel(0.85f));
    for (float y : {0.18f, 0.74f})  // what is left of its hinges
        at.rod({-w * 0.47f, h * y, -0.1f}, {-w * 0.47f, h * (y + 0.1f), -0.1f}, 0.014f,
               chrome(0.7f));
    at.sheet(
        60, 40,
        [=](float u, float v) {
            // Over the tray, then down in front of the drawers.
            const float along = v * 1.25f, hang = std::max(0.0f, along - 0.55f),
                        fold = sine(u * 26 + 2 * sine(u * 7) + v);
            return Vec{(u - 0.5f) * w * (0.72f - 0.3f * hang) + 0.06f * hang,
                       tray + 0.03f + 0.02f * clouds(u * 4, v * 6) - hang,
                       hang > 0 ? -0.21f - 0.02f * fold * std::min(1.0f, hang * 4) : 0.4f - along};
        },
        cloth({0.50f, 0.50f, 0.45f}));

    // The hatch lies where it fell, with the dents of her feet.
    const Model hatch = m.part(0.78f, 0.012f, -0.62f, 1, 1, 1, "", {24, 0, 0});
    const auto bend = [=](float u, float v) {
        const float a = u - 0.4f, b = v - 0.42f, c = u - 0.62f, d = v - 0.55f;
        return 0.02f + 0.05f * u + 0.045f * decay(40 * (a * a + b * b)) +
               0.055f * decay(40 * (c * c + d * d));
    };
    const float wide = w * 0.94f, deep = h * 0.94f;
    hatch.sheet(
        40, 30,
        [=](float u, float v) {
            return Vec{(u - 0.5f) * wide, bend(u, v), (v - 0.5f) * deep};
        },
        steel(0.8f));
    for (float side : {0.0f, 1.0f}) {
        std::vector<Vec> across, along;
        for (int i = 0; i <= 10; ++i) {
            const float t = static_cast<float>(i) / 10;
            across.push_back({(t - 0.5f) * wide, bend(t, side) - 0.015f, (side - 0.5f) * deep});
            along.push_back({(side - 0.5f) * wide, bend(side, t) - 0.015f, (t - 0.5f) * deep});
        }
        hatch.tube(across, 0.016f, steel(0.65f));
        hatch.tube(along, 0.016f, steel(0.65f));
    }
}

// Where somebody has to look at the dead and say a name.
void viewingWindow(const Model& m) {
    const Model at = m.part(5.45f, 1.12f, 0, 1.3f, 0.85f, 0.1f);
    at.panel(0, 0, -0.006f, at.width, at.height, paint({0.012f, 0.016f, 0.017f}, 0.72f));
    for (float side : {-1.0f, 1.0f})
        at.box(side * at.width / 2, -0.03f, -0.04f, 0.06f, at.height + 0.06f, 0.05f, steel(0.6f));
    for (float y : {-0.03f, at.height - 0.03f})
        at.box(0, y, -0.04f, at.width, 0.06f, 0.05f, steel(0.6f));
    put(m, {{"curtain", "open halfway", {5.45f, 0.62f, 0}, {1.6f, 1.72f, 0.1f}, toSouth}});
}

// A sink on a low wall of its own, beside what is worn at work.
void washPlace(const Model& m) {
    constexpr float front = 4.43f;
    // Wide enough to hide the basin from whoever bends over the sink.
    m.box(front, 0, -4.15f, 0.15f, 1.16f, 1.6f, tiles());
    m.box(front, 1.16f, -4.17f, 0.2f, 0.04f, 1.64f, steel(0.6f));
    put(m, {{"sink", "", {3.9f, 0, -3.38f}, {0.72f, 0.93f, 0.46f}, toWest}});
    const Model wall = m.part(front - 0.075f, 0, -3.38f, 1, 1, 1, "", {toWest, 0, 0});
    wall.panel(-0.42f, 0.62f, -0.004f, 0.2f, 0.3f, stain(prints::bloodyHand(), 0.5f));
    // An apron of rubber, on its strap.
    hangApron(wall.part(0.52f, 1.0f, 0, 0.3f, 0.72f, 1), rubber({0.30f, 0.28f, 0.21f}));
    wall.tube({{0.46f, 0.99f, -0.035f},
               {0.5f, 1.09f, -0.04f},
               {0.54f, 1.09f, -0.04f},
               {0.58f, 0.99f, -0.035f}},
              0.006f, leather({0.16f, 0.09f, 0.05f}));
    wall.rod({0.52f, 1.085f, -0.05f}, {0.52f, 1.085f, 0}, 0.008f, chrome());
    wall.panel(0.52f, 0.34f, -0.078f, 0.3f, 0.42f, stain(prints::splatter(1), 0.4f));
}

void lockedDrawer(const Model& m) {
    put(m, {{"morgue drawer",
             m.is("open") ? "open" : "",
             {(lockedCell.x1 + lockedCell.x2) / 2, lockedCell.y1, 0},
             {cell.x, cell.y, 0.1f},
             toSouth}});
}
// The crowbar that has forced the elevator open still holds it, jammed between its doors.
void jammedCrowbar(const Model& m) {
    buildInto(m.part(0.015f, 0.95f, 0.02f, 0.748f, 0.36f, 0.03f), "crowbar");
}
void elevator(const Model& m) {
    constexpr float middle = (elevatorHole.x1 + elevatorHole.x2) / 2;
    put(m, {{"elevator",
             m.is("open") ? "open" : "",
             {middle, 0, 0},
             {elevatorHole.x2 - elevatorHole.x1, elevatorHole.y2, 0.08f},
             toSouth}});
    if (m.is("open")) jammedCrowbar(m.part(middle, 0, 0, 1, 1, 1));
}
// The plunger is so deep in the sink that from afar one hardly sees more than its handle.
void plungerInSink(const Model& m) {
    const Model sink = m.part(3.9f, 0, -3.38f, 1, 1, 1, "", {toWest, 0, 0});
    buildInto(sink.part(0.0f, 0.665f, 0.29f, 0.115f, 0.34f, 0.115f, "", {-35, -62, 0}), "plunger");
}
// What ran off has left a key behind, in the last of the blood.
void basin(const Model& m) {
    put(m, {{"drain",
             m.is("empty") ? "empty" : "",
             {4.89f, 0, -1.55f},
             {1.5f, 0.05f, 1.65f},
             toWest}});
    if (!m.is("empty")) return;
    pool(m.part(0, 0.011f, 0, 1, 1, 1), 5.7f, -2.09f, 0.17f, 7, blood());
    if (!m.is("key in the drain")) return;
    const Model flat = m.part(5.6f, 0.03f, -2.13f, 1, 1, 1, "", {toWest, 0, 0})
                           .part(0, 0, 0, 1, 1, 1, "", {0, 75, 0});
    buildInto(flat.part(0, 0, 0, 0.3f, 0.135f, 0.03f, "", {0, 0, 46}), "morgueKey");
}

void hall(const Model& m) {
    wall(sideOf(m, toSouth, 0, west, east, {lockedCell, herCell, elevatorHole}));
    wall(sideOf(m, toNorth, south, west, east));
    wall(sideOf(m, toEast, west, south, 0));
    wall(sideOf(m, toWest, east, south, 0));
    layFloor(m, west, east, south, 0, floorTiles());
    layCeiling(m, west, east, south, 0, high, grey());

    const float middle = (drawers.x1 + drawers.x2) / 2;
    Model front =
        m.part(middle, drawers.y1, 0, drawers.x2 - drawers.x1, drawers.y2 - drawers.y1, 0.1f);
    for (const Gap& hole : {lockedCell, herCell})
        front.gaps.push_back(
            {hole.x1 - middle, hole.y1 - drawers.y1, hole.x2 - middle, hole.y2 - drawers.y1});
    buildInto(front, "cubbies");
    openedCell(m);
    viewingWindow(m);
    washPlace(m);
    put(m, {{"elevator button", "on", {1.6f, 0.92f, 0}, {0.12f, 0.24f, 0.03f}, toSouth},
            {"dead body", "under a sheet", {4.95f, 0, -0.72f}, {1.9f, 1.15f, 0.66f}, toSouth},
            {"drip", "", {3.7f, 0, -0.5f}, {0.5f, 1.8f, 0.5f}, toSouth},
            {"vent", "", {east, 1.25f, -1.2f}, {0.6f, 0.36f, 0.03f}, toWest},
            {"vent", "", {east, 1.25f, -2.3f}, {0.6f, 0.36f, 0.03f}, toWest},
            {"instruments", "", {3.58f, 0.9f, south}, {1.35f, 0.56f, 0.08f}, toNorth},
            {"light box", "", {1.62f, 0.92f, south}, {1.4f, 0.82f, 0.08f}, toNorth},
            {"gurney", "", {1.5f, 0, south + 1.0f}, {1.9f, 1.0f, 0.66f}, toNorth}});
    Model clock = m.part(2.95f, 1.95f, 0, 0.4f, 0.4f, 0.06f);
    clock.image = prints::clockFace(9.67f);  // when it happened
    buildInto(clock, "wall clock");
    // A trail of blood from the table past the basin, to where hands are washed.
    Dice dice(4);
    for (int i = 0; i < 34; ++i) {
        const float t = static_cast<float>(i) / 33;
        pool(m, mix(4.75f, 3.8f, t) + dice(-0.09f, 0.09f),
             mix(-0.9f, -3.05f, t) + dice(-0.1f, 0.1f), dice(0.008f, 0.03f) * dice(0.5f, 1.5f),
             dice(0, 50), blood());
    }
    m.rod({west, high - 0.27f, -0.08f}, {east, high - 0.27f, -0.08f}, 0.04f,
          enamelled({0.22f, 0.2f, 0.17f}));
    // One tube burns at the drawers, another hardly. Over the dead man the lamp has been left on,
    // and most of its light falls on what has run off him.
    tube(m, -0.6f, -2.2f, 0.85f);
    tube(m, 2.9f, -3.6f, 0.12f);
    put(m, {{"operating lamp", "", {5.5f, 1.95f, -1.55f}, {0.8f, 0.6f, 0.8f}, toNorth}});
    m.spotlight({5.5f, 2.05f, -1.6f}, {5.5f, 0, -1.6f}, {5, 4.8f, 4.1f}, 42, 0.3f);
}

}  // namespace

Area morgue() {
    constexpr Stance atBasin{1.89f, -2.75f, 90, 59}, atSink{3.06f, -3.49f, 90, -175, 1.49f};
    return {.places =
                {
                    {"morgue",
                     {.haze = {0.024f, 0.028f, 0.027f},
                      .build = hall,
                      .stances = {{3998, {0, -4.1f, 0, 261}},
                                  {3932, {-0.495f, -2.08f, 0, 158, 1.4f}},
                                  {4004, {-0.958f, -0.952f, 0, 177, 0.9f}},
                                  {3999, {1.136f, -1.59f, 0, 360, 1.4f}},
                                  {5602, {1.136f, -1.59f, 0, 360, 1.4f}},
                                  {3983, {3.09f, -4.07f, 0, 218}},
                                  {3985, {2.3f, -1.5f, 70, -52}},
                                  {3994, atBasin},
                                  {4655, atBasin},
                                  {4020, {3.11f, -1.425f, 90, -43, 1.4f}},
                                  {3953, atSink},
                                  {4653, atSink},
                                  {3934, {2.2f, -2.0f, 180, 185}},
                                  {3939, {3.58f, -4.75f, 180, 400, 1.2f}},
                                  {4654, {-0.2f, -2.1f, 79, 270, 1.1f}}}}},
                },
            .things = {{"drawer 41", fromStart({"morgue"}, lockedDrawer)},
                       {"elevator of the morgue", fromStart({"morgue"}, elevator)},
                       {"basin in the floor", fromStart({"morgue"}, basin)},
                       {"plunger in the sink", fromStart({"morgue"}, plungerInSink)}}};
}

}  // namespace scenery
