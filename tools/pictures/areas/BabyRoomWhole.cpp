// The nursery and the hall outside it, built as a whole: whoever turns around there sees the same
// things again.
//
// x runs east, z north. The doorway between them is at 0, 0; the hall leads north to its elevator.
#include "../scenery/Cloth.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// Builds the nursery and the hall into one scene with shared coordinates, so that each can be seen
// from the other through the doorway. both() lays out the fixed rooms, then throws away the lights
// gathered so far and sets its own, with moonlight chosen by where the eye is and which way it
// looks. What the player can change is built by small functions of its own, which babyRoomWhole()
// lists by name; some of these stand exactly where the rooms already have the same thing, so their
// numbers have to agree.
Material nurseryPaper() { return wallpaper({0.36f, 0.34f, 0.23f}, 0.75f, prints::nursery(), 0.8f); }

constexpr float high = 2.8f, west = -2.96f, east = 2.67f, south = -6, wallThick = 0.14f;
constexpr float halfHall = 1.7f, hallEnd = 9.8f;
// A gap's x runs along its wall, so for the window in the west wall it is z: from -2.64 to -0.24,
// 2.4 wide around -1.44. The elevator's gap fits the door in elevatorOfHall(), which is 1.08 wide
// around 0.1: from -0.44 to 0.64.
constexpr Gap doorway{-0.5f, 0, 0.5f, 2.1f}, window{-2.64f, 1.3f, -0.24f, 2.4f},
    elevator{-0.44f, 0, 0.64f, 2.1f};

// The stances from which the dresser's drawers and the cabinet's door and drawer are opened.
constexpr Stance atDresser{-1.264f, -2.306f, 0, 85, 1.1f}, atCabinet{1.612f, -1.976f, 2.6f, 26};

// `size` is width, height and depth before the turn to `facing`. The state of `m` is not handed
// on: a caller that has states must name one here, as elevatorOfHall() does.
void put(const Model& m, const char* thing, const Vec& foot, const Vec& size, float facing,
         const char* state = "") {
    buildInto(m.part(foot.x, foot.y, foot.z, size.x, size.y, size.z, state, {facing, 0, 0}), thing);
}

// A wall with a baseboard.
void wall(const Side& side, const Material& paper, const Material& board) {
    build(side, high, paper);
    skirt(side, 0.15f, board);
}

// ---- What the player changes.

void dresserOfToys(const Model& m) {
    // nursery() builds the closed dresser with this same function, so new numbers move both alike.
    put(m, "nursery dresser", {-1.23f, 0, -0.506f}, {1.2f, 0.5f, 0.45f}, toSouth);
}
void cabinetOfToys(const Model& m) {
    put(m, "nursery cabinet", {1.791f, 0, -0.46f}, {1.7f, 0.85f, 0.45f}, toSouth);
}

struct Board {
    float x, y, wide, tall;  // x and y of its middle
};
constexpr Board first{-1.42f, 1.1f, 0.764f, 0.509f}, second{2.414f, 1.101f, 0.431f, 0.308f},
    third{1.513f, 1.236f, 0.263f, 0.447f};

// A board is given by its middle but built from its foot: the first one's is at 1.1 - 0.509 / 2 =
// 0.8455. The room lies at negative z, so `before` is subtracted to bring the board toward the
// viewer.
void hang(const Model& m, const Board& b, const char* state, float before = 0) {
    put(m, "block board", {b.x, b.y - b.tall / 2, -before}, {b.wide, b.tall, 0.12f}, toSouth,
        state);
}
// Boards that are shown later hang this much farther out, to hide the one that hangs there from the
// start.
constexpr float overlayOffset = 0.006f;
// nursery() hangs the first board as "house". This one has no state and covers it from 6 mm in
// front.
void firstBoard(const Model& m) { hang(m, first, "", overlayOffset); }
void secondBoard(const Model& m) { hang(m, second, "", overlayOffset); }
void thirdBoard(const Model& m) { hang(m, third, "", overlayOffset); }

void chestWithBear(const Model& m) {
    put(m, "bear on a chest", {west + 0.5f, 0, -2.422f}, {1.1f, 0.6f, 0.46f}, toEast);
}
// 0.68 is the height of the table that nursery() puts under it; change both together.
void boxOnTable(const Model& m) {
    put(m, "music box", {east - 0.5f, 0.68f, -3.54f}, {0.36f, 0.34f, 0.26f}, toWest);
}

// Translates the state's name: "open" becomes "red and open" for the elevator's model, and all
// else the empty state.
void elevatorOfHall(const Model& m) {
    put(m, "elevator", {0.1f, 0, hallEnd}, {1.08f, 2.1f, 0.08f}, toSouth,
        m.is("open") ? "red and open" : "");
}
void callPlateOfHall(const Model& m) {
    put(m, "elevator button", {0.83f, 0.8f, hallEnd}, {0.16f, 0.3f, 0.03f}, toSouth,
        m.is("on") ? "on" : "off");
}

// ---- The rooms.

// The cradle with the things in it that cradleFromAbove() shows.
void madeCradle(const Model& m) {
    buildInto(m, "cradle");
    constexpr float top = 0.45f;  // of its mattress
    cushion(m.part(0, top, 0.31f, 0.56f, 0.13f, 0.24f), cloth({0.60f, 0.57f, 0.49f}));
    buildInto(m.part(0, top, 0.06f, 0.8f, 0.08f, 0.22f), "folded blanket");
    m.ball(-0.05f, top + 0.11f, 0.27f, 0.06f, 0.06f, 0.06f, enamelled({0.42f, 0.05f, 0.04f}, 0.6f));
}

// Moonlight through panes that are never in view. If `isWatched`, it casts the shadow of somebody
// else on the wall.
struct Moon {
    // `ahead` is the way one has to look for this moon to shine, of length 1; `from` and `to` are
    // points in the rooms' coordinates.
    Vec ahead, from, to;
    bool isWatched;
};
void moonlight(const Model& m, std::initializer_list<Moon> moons) {
    const auto no = [](const Vec&, const Vec&) { return false; };
    for (const Moon& moon : moons) {
        // With a level gaze, z is the cosine of the angle between the gaze and `ahead`, so a moon
        // counts up to about 66 degrees to either side. Someone who looks into a corner, at 45
        // degrees, gets the moons of both walls (0.71 each); straight at one wall, only that
        // wall's.
        if (m.wayToScene(moon.ahead).z < 0.4f) continue;
        // Makes up for the light lost on a longer way: at 5.5 the strength is as written, at 11 it
        // is four times that.
        const float far = length(moon.to - moon.from) / 5.5f;
        windowPattern(
            {{m.scene, {}, 1, 1, 1}, west, east, high, 4.6f, {}, {}, moon.isWatched, no, no, {}},
            m.toScene(moon.from), m.toScene(moon.to), Vec{11, 14, 19} * (far * far));
    }
}

void nursery(const Model& m) {
    const Material paper = nurseryPaper(), white = paint({0.42f, 0.40f, 0.33f});
    wall(sideOf(m, toSouth, 0, west, east, {doorway}), paper, white);
    wall(sideOf(m, toNorth, south, west, east), shiftedWallpaper(paper, 25), white);
    wall(sideOf(m, toEast, west, south, 0, {window}), shiftedWallpaper(paper, 24), white);
    wall(sideOf(m, toWest, east, south, 0), shiftedWallpaper(paper, 27), white);
    // The floor runs on through the doorway to `wallThick`, where the hall's floor begins, so that
    // there is neither a hole nor an overlap on the threshold. The ceiling can end at 0, since the
    // wall closes above the doorway.
    layFloor(m, west, east, south, wallThick, oldBoards());
    layCeiling(m, west, east, south, 0, high, oldCeiling());

    const auto isAt = [&](const Stance& stance) {
        return std::hypot(eyeIn(m).x - stance.x, eyeIn(m).z - stance.z) < 0.01f;
    };
    // Left out where they get opened, or the closed ones would stand in the same place.
    if (!isAt(atDresser)) dresserOfToys(m);
    if (!isAt(atCabinet)) cabinetOfToys(m);
    hang(m, first, "house");
    hang(m, second, "");
    hang(m, third, "");
    put(m, "painted moon", {-1.5f, 1.75f, 0}, {0.42f, 0.42f, 0.05f}, toSouth);
    put(m, "painted sun", {west, 1.75f, -4.43f}, {0.46f, 0.46f, 0.05f}, toEast);
    put(m, "bricked window", {west, window.y1, (window.x1 + window.x2) / 2},
        {window.x2 - window.x1, window.y2 - window.y1, 0.12f}, toEast);

    // The music box has its place between toys that nobody has touched.
    put(m, "table", {east - 0.65f, 0, -3.49f}, {1.46f, 0.68f, 0.6f}, toWest);
    put(m, "stacking rings", {east - 0.4f, 0.68f, -3.16f}, {0.16f, 0.2f, 0.16f}, toWest);
    put(m, "table", {1.72f, 0, -4.05f}, {0.42f, 0.46f, 0.26f}, toWest);
    put(m, "toy", {1.78f, 0.46f, -4.05f}, {0.3f, 0.2f, 0.1f}, toWest);
    put(m, "shelf of toys", {east, 1.17f, -3.23f}, {0.9f, 0.32f, 0.22f}, toWest);

    put(m, "shelf of clothes", {1.239f, 1.173f, south}, {0.9f, 0.36f, 0.24f}, toNorth);
    madeCradle(m.part(0.982f, 0, -5.08f, 1, 0.9f, 0.6f, "", {toNorth, 0, 0}));
    put(m, "nursery dresser", {-1.233f, 0, south + 0.46f}, {1, 0.8f, 0.45f}, toNorth);
    put(m, "baby bottles", {-0.85f, 0.805f, south + 0.32f}, {0.16f, 0.18f, 0.14f}, toNorth);
    put(m, "table", {west + 0.56f, 0, -4.19f}, {1, 0.8f, 0.55f}, toEast);
    put(m, "terminal", {west + 0.47f, 0.8f, -4.19f}, {0.5f, 0.45f, 0.42f}, toEast);
    put(m, "ringed calendar", {-2.3f, 1.4f, south}, {0.34f, 0.44f, 0.02f}, toNorth);
}

void hall(const Model& m) {
    const Material paper = babyHallPaper(), board = darkWood(1.4f);
    wall(sideOf(m, toNorth, wallThick, -halfHall, halfHall, {doorway}), shiftedWallpaper(paper, 6),
         board);
    wall(sideOf(m, toSouth, hallEnd, -halfHall, halfHall, {elevator}), shiftedWallpaper(paper, 17),
         board);
    wall(sideOf(m, toEast, -halfHall, wallThick, hallEnd), shiftedWallpaper(paper, 23), board);
    wall(sideOf(m, toWest, halfHall, wallThick, hallEnd), shiftedWallpaper(paper, 8), board);
    layFloor(m, -halfHall, halfHall, wallThick, hallEnd, babyHallCarpet());
    layCeiling(m, -halfHall, halfHall, wallThick, hallEnd, high, oldCeiling());
    // Each post is 0.04 wide around 0.52, so its inner side is flush with the doorway's edge at
    // 0.5 and its outer side at 0.54 meets the end of the lintel, which is 1.08 wide.
    for (float side : {-1.0f, 1.0f})
        m.box(side * 0.52f, 0, 0, 0.04f, doorway.y2, wallThick, darkWood(1.4f));
    m.box(0, doorway.y2, 0, 1.08f, 0.04f, wallThick, darkWood(1.4f));
    put(m, "doorway", {0, 0, 0}, {1, doorway.y2, 0.05f}, toSouth, "bare");
    put(m, "doorway", {0, 0, wallThick}, {1, doorway.y2, 0.05f}, toNorth, "bare");
    put(m, "pool of blood", {0.3f, 0, 4.8f}, {1.4f, 0.01f, 1.0f}, toSouth);
}

void both(const Model& m) {
    hall(m);
    nursery(m);
    // Has to come after both rooms and before the lights below: it drops whatever lights the scene
    // holds by now.
    m.scene.lights.clear();
    m.light(1.15f, 0.8f, 5.9f, {1.7f, 0.95f, 0.45f}, 0.1f);
    m.light(-0.6f, 2.3f, 7.4f, {1.3f, 1.6f, 2.1f}, 0.2f);
    m.light(-0.4f, 2.3f, 2.4f, {0.8f, 0.95f, 1.2f}, 0.2f);
    const float x = (west + east) / 2, z = south / 2, lamp = high - 0.15f;
    // In the nursery the moons have fixed places, one for each wall. In the hall, which includes
    // the threshold, they move with the eye and start half a meter behind it, so the pattern falls
    // on the end wall ahead; a look straight east or west gets none there. In both rooms the
    // watcher's shadow belongs to the look south.
    if (eyeIn(m).z < 0)
        moonlight(m, {{{0, 0, 1}, {x - 0.4f, lamp, south + 0.4f}, {x + 0.3f, 1.35f, 0}, false},
                      {{1, 0, 0}, {west + 0.4f, lamp, z - 0.3f}, {east, 1.4f, z - 0.6f}, false},
                      {{0, 0, -1}, {x + 0.5f, lamp, -0.4f}, {x + 0.9f, 1.3f, south}, true},
                      {{-1, 0, 0}, {east - 0.4f, lamp, z}, {west, 1.3f, z - 1}, false}});
    else
        moonlight(m, {{{0, 0, 1}, {-0.7f, lamp, eyeIn(m).z - 0.5f}, {0.3f, 1.3f, hallEnd}, false},
                      {{0, 0, -1}, {0.7f, lamp, eyeIn(m).z + 0.5f}, {0, 1.3f, wallThick}, true}});
    m.light(2.2f, 0.5f, -5.6f, {0.75f, 0.4f, 0.2f}, 0.12f);  // a night light
    m.light(0, high - 0.3f, south / 2, {1.5f, 1.6f, 1.8f}, 0.5f);
    m.light(-2, 2.2f, south + 1.2f, {0.22f, 0.24f, 0.28f}, 0.2f);
}

}  // namespace

static Place nursery() {
    Place place;
    place.build = both;
    place.signs = {{5, 1, {1.89f, 1.78f, 0}, 0.79f, toSouth},
                   {5, 3, {2.67f, 1.755f, -4.53f}, 0.95f, toWest},
                   {5, 5, {halfHall, 1.55f, 5.0f}, 1.15f, toWest}};
    // After its number, a stance has x and z in the rooms' coordinates and the direction of the
    // gaze: 0 is north, 90 east, 180 south, 270 west. So 4253, at -1.91, -4.18 with 270, looks at
    // the terminal by the west wall. The last four, with z above 0, stand in the hall.
    place.stances = {
        {4260, {0.039f, -4.612f, 4.1f, 164}},
        {4259, {0.4f, -3.738f, 0.3f, 129}},
        {4265, {-1.833f, -5.266f, 70.35f, 176}},
        {4246, {1.104f, -2.751f, 181.9f, 86}},
        {4255, {-1.013f, -2.081f, 204, 219}},
        {4273, {1.929f, -4.126f, 288.2f, 257}},
        {4254, atDresser},
        {4268, atCabinet},
        {4269, {-0.881f, -2.935f, 285.3f, -110}},
        {4252, {0.68f, -3.072f, 110, -72}},
        {4250, {-0.294f, -1.063f, 12.3f, 150}},
        {4244, {-1.451f, -0.678f, 0, -304}},
        {4262, {2.41f, -0.518f, 0, -530}},
        {4249, {1.504f, -0.716f, 0, -105}},
        {4271, {1.265f, -4.981f, 180, 3}},
        {4270, {1.597f, -3.263f, 90, 144}},
        {4257, {-2.328f, -5.150f, 180, 283}},
        {4253, {-1.91f, -4.18f, 270, -75, 1.3f}},
        {4258, {-0.817f, -5.104f, 180, -82, 1.2f}},
        {4248, {-1.24f, 2.788f, 149.75f, 167}},
        {4256, {-0.14f, 1.75f, 0, 183}},
        {4247, {-0.02f, 7.0f, 0, 162}},
        {4266, {-0.13f, 8.2f, 180, 185}},
    };
    return place;
}

Area babyRoomWhole() {
    return {
        .places =
            {
                {"baby room", nursery()},
                {"baby hall", nursery()},
            },
        .things = {
            {"box on the table", fromStart({"baby room", "baby hall"}, boxOnTable, ", empty")},
            {"cabinet of toys", fromStart({"baby room", "baby hall"}, cabinetOfToys)},
            {"call plate of the baby hall", fromStart({"baby room", "baby hall"}, callPlateOfHall)},
            {"chest of the bear", fromStart({"baby room", "baby hall"}, chestWithBear)},
            {"dresser of toys", fromStart({"baby room", "baby hall"}, dresserOfToys)},
            {"elevator of the baby hall", fromStart({"baby room", "baby hall"}, elevatorOfHall)},
            {"first board", onceShown(firstBoard)},
            {"second board", onceShown(secondBoard)},
            {"third board", onceShown(thirdBoard)},
        }};
}

}  // namespace scenery
