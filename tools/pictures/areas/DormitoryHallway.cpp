// The corridor of the dormitories: oil paint up to the shoulder, fluorescent tubes that still burn,
// and what was left when everybody went. It is built as a whole, so that whoever walks down it
// passes the same things and finds them behind her.
//
// x runs east, z north, from the elevator's wall at z 0 to the open doorway of room 1.
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// The hall is centred on x 0 and 2.86 wide. The entrances in DormitoryRooms.cpp repeat these
// numbers as literals (21.3 for `end`, -1.43 for `west`, 6.05 and 13.11 for the doors), so a
// change here must be made there too, or the rooms no longer meet their doorways.
constexpr float west = -1.43f, east = 1.43f, end = 21.3f, high = 2.9f;
constexpr float elevatorAt = -0.34f, door3 = 6.05f, door2 = 13.11f;
constexpr Vec doorSize{0.96f, 2.08f, 0.05f};

Material oilPaint() { return painted({0.40f, 0.41f, 0.33f}, 1.35f, {0.10f, 0.17f, 0.13f}); }
Material checkers() { return {{0.30f, 0.28f, 0.22f}, Pattern::checker, 0.75f, 0.5f}; }
Material grey() { return {{0.27f, 0.27f, 0.24f}, Pattern::concrete}; }

// A hole as wide and high as doorSize, in the wall's own coordinate: for door 3 it runs from z
// 5.57 to 6.53. The rooms leave the same hole in their own walls.
Gap doorHole(float at) { return {at - 0.48f, 0, at + 0.48f, 2.08f}; }

void wall(const Side& side) {
    build(side, high, oilPaint());
    skirt(side, 0.1f, black(1.5f));
}

// Strength scales both the glow of the tube and the light it casts, so at 0.25 the lamp's green
// falls from 4.3 to 1.075.
void tube(const Room& room, float side, float strength) {
    tubeLamp(room, side, Vec{0.85f, 1.0f, 0.82f} * strength);
    lamp(room, side, 0.86f, 0.66f, Vec{3.6f, 4.3f, 3.3f} * strength, 0.3f);
}

// What somebody has drawn on a wall, or scratched into it.
void mark(const Model& m, const prints::Print& print, const Vec& foot, float wide, float tall,
          float facing) {
    // The panel stands 2 mm in front of the wall, since in the same plane the two surfaces would
    // compete.
    m.part(foot.x, foot.y, foot.z, 1, 1, 1, "", {facing, 0, 0})
        .panel(0, 0, -0.002f, wide, tall, stain(print));
}

// Boards cover the wall's thickness where it shows in a doorway.
void lineDoorway(const Model& m) {
    // The boards run from 0.04 to 0.18 behind the wall's face, just past the 0.16 at which the
    // rooms begin, so no slit stays open between hall and room.
    const Material board = darkWood(0.5f);
    constexpr float from = 0.04f, deep = 0.14f;  // `from`: where the casing ends
    for (float side : {-1.0f, 1.0f})
        m.box(side * (doorSize.x / 2 - 0.01f), 0, from, 0.02f, doorSize.y, deep, board);
    m.box(0, doorSize.y - 0.02f, from, doorSize.x, 0.02f, deep, board);
}

void hallway(const Model& m) {
    m.scene.isCensored = true;  // the sheet stays clean: these rooms have no censored twins
    wall(sideOf(m, toSouth, end, west, east, {doorHole(0)}));
    // The elevator's hole, x -0.94 to 0.26, has exactly the size of the doors that elevator() puts
    // into it.
    wall(sideOf(m, toNorth, 0, west, east, {{elevatorAt - 0.6f, 0, elevatorAt + 0.6f, 2.25f}}));
    wall(sideOf(m, toWest, east, 0, end));
    wall(sideOf(m, toEast, west, 0, end, {doorHole(door3), doorHole(door2)}));
    layFloor(m, west, east, 0, end, checkers());
    layCeiling(m, west, east, 0, end, high, grey());

    const auto yes = [](const Vec&, const Vec&) { return true; };
    // The seed is fixed, so pipes and rubble lie the same way from every stance.
    Dice dice(8);
    const Room room{m, west, east, high, end, {}, {}, false, yes, yes, {}};
    ceilingPipes(room, dice);
    rubble(room, dice, 90, stone());
    bool isDying = true;  // the one halfway down the hall
    eachStretch(room, [&](const Room& stretch) {
        // Flipped before it is used: the first stretch burns fully, the second at a quarter, the
        // third fully again.
        isDying = !isDying;
        tube(stretch, -0.35f, isDying ? 0.25f : 1);
        stretch.model.rod({west, high - 0.27f, 0.4f}, {east, high - 0.27f, 0.4f}, 0.04f,
                          enamelled({0.22f, 0.2f, 0.17f}));
    });
    // A picture can have only so many lights, so those far behind the eye go.
    std::erase_if(m.scene.lights, [](const Light& light) { return light.place.z < -5; });

    // Room 1 has no door that could hide it, so it is built whenever its doorway lies ahead. This
    // comes after the lights were thinned out, so the room's own lights are not among those
    // removed.
    if (isAhead(m, 0, end)) {
        dormitoryRoom(m, 1);
        lineDoorway(m.part(0, 0, end, 1, 1, 1));
    }
    // A place is the foot of the thing's front, and its depth runs on behind. The gurney faces
    // west from x 0.74 and is 0.66 deep, so it ends at 1.40, just short of the east wall.
    put(m, {{"doorway", "bare", {0, 0, end}, doorSize, toSouth},
            {"gurney", "", {0.74f, 0, 4.05f}, {1.9f, 1.0f, 0.66f}, toWest},
            {"drip", "", {0.58f, 0, 4.15f}, {0.5f, 1.8f, 0.5f}, toNorth},
            {"wheelchair", "", {0.84f, 0, 10.46f}, {0.62f, 0.98f, 0.9f}, toNorth},
            {"chair", "", {0.98f, 0, 15.1f}, {0.48f, 1.02f, 0.5f}, toSouth},
            {"dead body", "", {0.7f, 0, 16.9f}, {1.9f, 1.15f, 0.7f}, toWest},
            {"notice board", "", {west, 1.2f, 9.9f}, {1.1f, 0.8f, 0.02f}, toEast},
            {"vent", "", {west, 2.3f, 17}, {0.5f, 0.35f, 0.03f}, toEast}});
    // Covers z 7.25 to 7.95, between the hole of door 3 and the notice board, which begins at
    // 9.35.
    mark(m, prints::tallies(), {west, 1.5f, 7.6f}, 0.7f, 0.46f, toEast);
    mark(m, prints::eyes(), {east, 1.3f, 3.4f}, 0.8f, 0.5f, toWest);
}

void elevator(const Model& m) {
    // The light hangs behind the wall, inside the elevator, and so exists only while the doors are
    // open.
    if (m.is("open")) m.light(elevatorAt, 2.05f, -0.7f, {1.7f, 1.4f, 0.95f}, 0.2f);
    put(m, {{"elevator",
             m.is("open") ? "open" : "",
             {elevatorAt, 0, 0},
             {1.2f, 2.25f, 0.08f},
             toNorth}});
}
void callPlate(const Model& m) {
    put(m, {{"elevator button",
             m.is("on") ? "on" : "off",
             {elevatorAt - 0.85f, 0.95f, 0},
             {0.12f, 0.24f, 0.03f},
             toNorth}});
}
// The doors open into the rooms.
void doorAt(const Model& m, float at, const char* state, std::vector<Gap> panes = {}) {
    Model door = m.part(west, 0, at, doorSize.x, doorSize.y, doorSize.z, state, {toEast, 0, 0});
    // The gaps must be set before buildInto, which makes the door from this model.
    door.gaps = std::move(panes);
    buildInto(door, "door");
    // A shut door covers the wall's thickness, so only an open one needs the boards.
    if (door.is("open")) lineDoorway(m.part(west, 0, at, 1, 1, 1, "", {toEast, 0, 0}));
}
// The room is built only when it can be seen. "open" is asked first, so the padlock hangs only on
// a door that is neither open nor unlocked.
void doorOfRoom3(const Model& m) {
    const bool isOpen = m.is("open");
    doorAt(m, door3, isOpen ? "open, bare" : "shut");
    if (isOpen) {
        dormitoryRoom(m, 3);
    } else if (!m.is("unlocked")) {
        put(m, {{"padlock", "", {west, 1, door3 + 0.475f}, {0.1f, 0.1f, 0.05f}, toEast}});
    }
}
void doorOfRoom2(const Model& m) {
    // Open outranks the other states: the pane, whole or broken, is then left out along with the
    // shut door.
    if (m.is("open")) {
        doorAt(m, door2, "open, bare");
        dormitoryRoom(m, 2);
        return;
    }
    // `aside` is the pane's distance from the door's middle. It places both the hole in the door
    // and the pane itself, which must stay together.
    constexpr float wide = 0.183f, foot = 0.757f, tall = 0.683f, aside = -0.028f;
    // Being close is not enough: the stance at z 12.9 is only 0.21 from the door's middle but
    // looks down the hall, so the door must also lie ahead.
    const bool isFree = m.is("free"),
               isBefore = isAhead(m, west, door2, 0.3f) && std::abs(eyeIn(m).z - door2) < 0.5f;
    std::string state = m.is("broken") ? "broken" : "whole";
    if (isBefore) {
        // The hole is a little smaller than the pane, 0.168 against 0.183 wide and 5 mm less at
        // top and bottom, so the pane's rim overlaps the door and no slit shows.
        const float half = wide * 0.46f;
        doorAt(m, door2, "pane",
               {{aside - half, foot + 0.005f, aside + half, foot + tall - 0.005f}});
        // Until the state says "free", the table stands on end behind the door.
        dormitoryRoom(m, 2, !isFree);
        state += ", clear";
    } else {
        // From elsewhere the door gets no hole and the room is not built; the pane's state has to
        // stand in for the view.
        doorAt(m, door2, "shut");
        state += ", from afar";
    }
    // Set 21 mm behind the door's face, so that it sits within the door's thickness.
    buildInto(m.part(west - 0.021f, foot, door2 + aside, wide, tall, 0.03f, state, {toEast, 0, 0}),
              "door pane");
}

// The splash page has four walls of its own, with the girl between them.
void light(const Room& room, Dice& dice) {
    // The weaker, bluish lamp goes to the other side, twice as far out: with the tube at -0.35 it
    // is at 0.7.
    const float side = dice() < 0.5f ? -0.35f : 0.35f;
    tube(room, side, 1);
    lamp(room, -side * 2, 0.35f, 0.05f, {0.5f, 0.58f, 0.75f}, 0.4f);
}
void dress(const Room& room, Dice&) { skirting(room, black(1.5f), 0.1f); }

}  // namespace

// What changes during the game is kept out of hallway() and listed under things, each drawn from
// its own state into the holes that the walls leave. The backdrop takes the same materials and
// measures, so the splash page matches the corridor.
Area dormitoryHallway() {
    return {
        .places =
            {
                {"dormitory hallway",
                 {.haze = {0.028f, 0.032f, 0.03f},
                  .build = hallway,
                  .stances = {{3974, {-0.11f, 1.65f, 0, 273, 1.9f}},
                              {3997, {-0.375f, 1.98f, 180, 323}},
                              {3970, {0, 5.04f, -4.35f, 310}},
                              {4008, {0, 5.39f, 180, 260}},
                              {3933, {-0.08f, 7.26f, 1.1f, 260, 1.67f}},
                              {4012, {0.07f, 9.23f, 180, 245, 1.71f}},
                              {4019, {0, 12.9f, 0, 200}},
                              {3990, {0.15f, 13.83f, 181.9f, 288, 1.67f}},
                              {4011, {-0.01f, 6.264f, -90, 316, 1.25f}},
                              {3958, {0.07f, 13.01f, -90, 250, 1.3f}},
                              {3961, {0, 18.37f, 0, 260}},
                              {3946, {0, 18.92f, 177.8f, 323, 1.7f}}},
                  .signs = signsInDormitories()}},
            },
        .backdrops =
            {
                {"dormitory hallway",
                 {.wall = oilPaint(),
                  .floor = checkers(),
                  .ceiling = grey(),
                  .width = east - west,
                  .height = high,
                  .depth = 6.2f,
                  .isHallway = true,
                  .lights = light,
                  .dress = dress}},
            },
        .things = {{"call plate of the dormitories", fromStart({"dormitory hallway"}, callPlate)},
                   {"door of dormitory 2", fromStart({"dormitory hallway"}, doorOfRoom2)},
                   {"door of dormitory 3", fromStart({"dormitory hallway"}, doorOfRoom3)},
                   {"elevator of the dormitories", fromStart({"dormitory hallway"}, elevator)}}};
}

}  // namespace scenery
