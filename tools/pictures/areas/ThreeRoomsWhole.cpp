// The three rooms and their corridor, built as a whole: whoever walks through them sees the same
// things from all sides.
//
// x runs east, z north; the corridor's middle is at x 0, and its elevator's wall at z 0. To the
// west lies room 2, and north of that one room 1. The third stays locked.
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

Material rosePaper() { return wallpaper({0.34f, 0.26f, 0.13f}, 0.9f, prints::roses(), 0.9f); }
Material catalogPaper() { return wallpaper({0.25f, 0.29f, 0.25f}, 0.8f, prints::damask(), 0.9f); }

// Doors, their holes and the elevator share doorHigh, so that no slit opens above them.
constexpr float high = 2.7f, doorHigh = 2.1f;
// The corridor, with the middles of its doors along z.
constexpr float halfCorridor = 1.1f, corridorEnd = 12.1f, room1Door = 11.25f, room2Door = 5.4f,
                room3Door = 1.7f;
// The planes of a room's four walls: west and east along x, south and north along z.
struct Walls {
    float west, east, south, north;
};
// Both rooms end at x -1.3 and the corridor begins at -1.1, so the wall between is 0.2 thick. The
// same 0.2 lies between room 2, up to 8.2, and room 1, from 8.4.
constexpr Walls room1{-5.25f, -1.3f, 8.4f, 14.0f}, room2{-5.6f, -1.3f, 2.7f, 8.2f};
// Along the wall and up from the floor: x for the niche and the window, z for the safe. The safe's
// hole has to fit the opening that handleSafe leaves: 0.29 wide around 6.29, less an edge of
// 0.0145 on each side, gives 6.16 to 6.42.
constexpr Gap nicheHole{-3.97f, 0.17f, -3.35f, 0.6f}, windowHole{-0.65f, 0.9f, 0.65f, 2.2f},
    safeHole{6.16f, 1.055f, 6.42f, 1.17f};  // behind its door

// Every hole is 1 wide, as are the doors put into them: 5.4 gives 4.9 to 5.9.
Gap doorHole(float middle) { return {middle - 0.5f, 0, middle + 0.5f, doorHigh}; }

// The state of parts that don't change with the whole. It isn't empty, since an empty one stands
// for that of the whole.
constexpr const char* ownState = " ";

void portrait(const Model& m, int which, const Vec& foot, float wide, float tall, float facing) {
    // Made anew for each portrait, since the image is set on it before "painting" takes it over.
    Model picture = m.part(foot.x, foot.y, foot.z, wide, tall, 0.04f, "", {facing, 0, 0});
    picture.image = prints::portrait(which);
    buildInto(picture, "painting");
}

// The handle that was found in the safe covers the hole in room 1's door.
Model handleOfRoom1(const Model& m, float x, float facing) {
    // Shared by the corridor's side and the room's, so that both handles sit at the same height
    // and the same z, 0.36 north of the door's middle.
    return m.part(x, 1.005f, 11.61f, 0.16f, 0.07f, 0.07f, "", {facing, 0, 0});
}

// Seen from inside the room, a door has its handle at the other side.
void doorFromInside(const Model& m, float z) {
    // Comparing floats exactly works because shell hands on the constant itself. A door's middle
    // that was calculated might miss it, and the new handle would be left out.
    const bool hasNewHandle = z == room1Door;
    Model door = m.part(room1.east, 0, z, 1, doorHigh, 0.05f, hasNewHandle ? "no handle" : "",
                        {toWest, 0, 0});
    // Turning its right around mirrors the door, which brings the handle to the side where it is
    // when seen from the corridor.
    door.right = -door.right;
    buildInto(door, "door");
    if (hasNewHandle) buildInto(handleOfRoom1(m, room1.east + 0.004f, toWest), "doorHandle");
}

// A wall with a baseboard.
void wall(const Side& side, const Material& paper) {
    build(side, high, paper);
    skirt(side, 0.16f, darkWood(1.5f));
}

// What both rooms have in common. A wall faces into the room, so the northern one looks south, and
// its holes are given along it. The southern wall has none, the eastern one just the door.
void shell(const Model& m, const Walls& w, float door, const std::vector<Gap>& northern,
           const std::vector<Gap>& western) {
    const Material paper = catalogPaper();
    // The holes are cut whatever state the things in them have; whoever passes a hole has to fill
    // or cover it, as bedOfRoom1 does with the niche.
    wall(sideOf(m, toSouth, w.north, w.west, w.east, northern), paper);
    wall(sideOf(m, toNorth, w.south, w.west, w.east), paper);
    wall(sideOf(m, toEast, w.west, w.south, w.north, western), paper);
    wall(sideOf(m, toWest, w.east, w.south, w.north, {doorHole(door)}), paper);
    layFloor(m, w.west, w.east + 0.1f, w.south, w.north, oldBoards());  // as far as the door
    layCeiling(m, w.west, w.east, w.south, w.north, high, oldCeiling());
    doorFromInside(m, door);
    const float wide = w.east - w.west, middle = (w.east + w.west) / 2;
    // Beams under the ceiling along all four walls. They cover the line where wallpaper and
    // ceiling meet.
    for (float z : {w.south + 0.05f, w.north - 0.05f})
        m.box(middle, high - 0.14f, z - 0.05f, wide, 0.14f, 0.1f, darkWood(1.2f));
    for (float x : {w.west + 0.05f, w.east - 0.05f})
        m.box(x, high - 0.14f, w.south, 0.1f, 0.14f, w.north - w.south, darkWood(1.2f));
}

// Each pane above the room lights the wall across from it. Somebody stands in front of some.
void skylight(const Model& m, const Walls& w) {
    // Lights belong to the scene, not to the model, and earlier ones are dropped here. So a room's
    // own lights have to come after this call, as in northernRoom.
    m.scene.lights.clear();
    const auto no = [](const Vec&, const Vec&) { return false; };
    const float x = (w.west + w.east) / 2, z = (w.south + w.north) / 2, lamp = high - 0.15f;
    // Here ahead points at the wall that is lit. The pane, from, is 0.4 off the opposite wall and
    // just under the ceiling; to is where its light falls.
    const struct {
        Vec ahead, from, to;
        bool isWatched;
    } sides[] = {{{-1, 0, 0}, {w.east - 0.4f, lamp, z + 0.9f}, {w.west, 1.35f, z + 0.95f}, false},
                 {{-1, 0, 0}, {w.east - 0.4f, lamp, z - 1.4f}, {w.west, 1.25f, z - 1.45f}, false},
                 {{0, 0, 1}, {x + 0.3f, lamp, w.south + 0.4f}, {x + 0.1f, 1.2f, w.north}, true},
                 {{1, 0, 0}, {w.west + 0.4f, lamp, z}, {w.east, 1.25f, z + 0.2f}, true},
                 {{0, 0, -1}, {x - 0.3f, lamp, w.north - 0.4f}, {x, 1.3f, w.south}, false}};
    for (const auto& side : sides) {
        // Walls that the viewer doesn't face are skipped. Straight ahead z is 1 and for a wall at
        // a right angle 0; 0.2 leaves out what is more than about 78 degrees aside.
        if (m.wayToScene(side.ahead).z < 0.2f) continue;
        windowPattern({{m.scene, {}, 1, 1, 1},
                       w.west,
                       w.east,
                       high,
                       4.6f,
                       {},
                       {},
                       side.isWatched,
                       no,
                       no,
                       {}},
                      m.toScene(side.from), m.toScene(side.to), {22, 19, 14});
    }
    // A warm light from above and a faint bluish one from low down, so that what the panes don't
    // reach isn't black.
    m.light(x + 0.9f, high - 0.3f, z - 0.8f, {1.0f, 0.9f, 0.74f}, 0.5f);
    m.light(x - 0.9f, 0.9f, z + 0.8f, {0.13f, 0.16f, 0.22f}, 0.4f);
}

// ---- Room 2.

// Two doors that open away from each other.
void pairOfDoors(const Model& m, float opened) {
    const Material body = darkWood(1.6f);
    // Each leaf is 0.004 narrower than half the width, which leaves a fine gap between them.
    const float wide = m.width / 2 - 0.004f, tall = m.height, rim = 0.06f;
    for (float side : {-1.0f, 1.0f}) {
        // Hinged at the outer edge: the first part turns there, the second goes back to the leaf's
        // middle. The angle's sign changes with the side, or both would swing the same way.
        const Model leaf =
            m.part(side * m.width / 2, 0, -0.002f, 1, 1, 1, "", {-side * opened, 0, 0})
                .part(-side * wide / 2, 0, -0.02f, 1, 1, 1);
        leaf.box(0, 0, 0.006f, wide, tall, 0.014f, body);
        for (float x : {-1.0f, 1.0f}) leaf.box(x * (wide - rim) / 2, 0, 0, rim, tall, 0.014f, body);
        for (float y : {0.0f, tall - rim}) leaf.box(0, y, 0, wide, rim, 0.014f, body);
        // The knob goes on the inner edge, away from the hinges.
        leaf.ball(-side * (wide - rim) / 2, tall * 0.52f, -0.02f, 0.032f, 0.032f, 0.024f, brass());
    }
}

// An open box with two doors in front, and what is kept in it.
void compartment(const Model& m, float opened, const char* kept, float board = 0) {
    const Material body = darkWood(1.6f);
    const float w = m.width, h = m.height, d = m.depth, plate = 0.025f;
    for (float x : {-1.0f, 1.0f}) m.box(x * (w - plate) / 2, 0, 0, plate, h, d, body);
    for (float y : {0.0f, h - plate}) m.box(0, y, 0, w, plate, d, body);
    m.box(0, 0, d - 0.01f, w, h, 0.01f, darkWood(0.8f));
    pairOfDoors(m.part(0, plate, 0, w - 2 * plate, h - 2 * plate, 0.02f), opened);
    // Closed doors hide what is inside, so it isn't built at all, and no light is spent on it.
    if (opened == 0) return;
    if (board > 0) m.box(0, board, 0.03f, w - 2 * plate, plate, d - 0.04f, body);
    // The board in belongings is 1.3 times its unit, so dividing by 1.35 keeps it within the
    // compartment: 1.12 gives 0.83, and the board is 1.08.
    const float size = w / 1.35f;
    // With no board the things stand on the bottom plate, 0.025 up; with one at 0.56 they stand on
    // top of it, at 0.585. Their back edge is just before the rear wall.
    buildInto(m.part(0, board + plate, d - 0.02f, size, size, size, kept), "belongings");
    m.light(0, h * 0.8f, -0.35f, {0.09f, 0.08f, 0.065f}, 0.1f);
}

void longCabinet(const Model& m) {
    // The compartments get a state of their own, and m itself is asked which side is open. So one
    // state opens just one pair of doors.
    const Model at = m.part(-3.37f, 0, 3.15f, 1, 1, 1, ownState, {toNorth, 0, 0});
    at.box(0, 0, 0.04f, 2.0f, 0.08f, 0.38f, darkWood());
    // The two boxes meet at x 0.09: this one reaches from -1.03 to there, the other on to 1.03.
    // Their tops, 0.08 + 0.93, carry the plate at 1.01.
    compartment(at.part(-0.47f, 0.08f, 0, 1.12f, 0.93f, 0.44f), m.is("left open") ? 75 : 0,
                "blankets");
    compartment(at.part(0.56f, 0.08f, 0, 0.94f, 0.93f, 0.44f), m.is("right open") ? 75 : 0,
                "coats");
    at.box(0, 1.01f, -0.03f, 2.1f, 0.04f, 0.48f, darkWood(1.7f));
}

// What helps one sleep is on top.
void tallCupboard(const Model& m) {
    // Stacked from the floor up, so the heights depend on each other: 0.06 and 1.1 make 1.16 for
    // the middle plate, 1.22 and 0.96 make 2.18 for the top one. Changing one means moving all
    // above it.
    const Model at = m.part(-4.16f, 0, 7.75f, 1, 1, 1, ownState);
    at.box(0, 0, 0.03f, 1.2f, 0.06f, 0.4f, darkWood());
    compartment(at.part(0, 0.06f, 0, 1.24f, 1.1f, 0.45f), m.is("bottom open") ? 70 : 0, "clockwork",
                0.56f);
    at.box(0, 1.16f, -0.03f, 1.28f, 0.06f, 0.48f, darkWood(1.7f));
    // This covers its worn edge, which would speckle where the shadow ends.
    at.part(0, 1.19f, -0.031f, 1, 1, 1, "", {0, 0, 90})
        .panel(0, -0.64f, 0, 0.06f, 1.28f, darkWood(1.7f));
    compartment(at.part(0, 1.22f, 0, 1.24f, 0.96f, 0.45f), m.is("top open") ? 90 : 0, "medicine");
    at.box(0, 2.18f, -0.04f, 1.32f, 0.06f, 0.49f, darkWood(1.7f));
}

void dresserOfRoom2(const Model& m) {
    // The empty state lets the dresser take on that of the whole, so that "open" reaches it.
    put(m, {{"dresser", "", {-3.1f, 0, 7.75f}, {0.82f, 1.19f, 0.45f}, toSouth}});
    if (m.is("open")) m.light(-2.95f, 1.18f, 7.6f, {0.09f, 0.075f, 0.055f}, 0.05f);
}
void bottleOfRoom2(const Model& m) {
    // Its foot is at 1.19, the height of the dresser it stands on; the two have to change
    // together.
    put(m, {{"ship in a bottle", "", {-3.22f, 1.19f, 7.9f}, {0.3f, 0.09f, 0.1f}, toSouth}});
}
void paintingOfRoom2(const Model& m) {
    put(m, {{"turning painting", "", {-5.6f, 1.47f, 7.12f}, {0.31f, 0.27f, 0.05f}, toEast}});
}
void safeOfRoom2(const Model& m) {
    // Place and size fit safeHole in the wall behind. Moved alone, the open safe's inside would
    // end up behind wallpaper.
    put(m, {{"handle safe", "", {-5.6f, 1.04f, 6.29f}, {0.29f, 0.145f, 0.1f}, toEast}});
}
// The plant hides something on the wall, and it can be pushed along.
void plantOfRoom2(const Model& m) {
    // Pushed 0.4 to the west, it uncovers the scratches that southernRoom puts on the wall around
    // x -4.74. Both places are above the sham cabinet.
    const Model middle = m.part(m.is("moved") ? -5.06f : -4.66f, 1.12f, 2.91f, 1, 1, 1, ownState);
    // A second, smaller plant turned by 140 degrees fills out the first, as this one is seen from
    // several sides. The shift by -0.15, half the depth, makes both turn about the same middle.
    for (const auto& [size, turn] : {std::pair{1.0f, 0.0f}, {0.85f, 140.0f}})
        buildInto(middle.part(0, 0, 0, 1, 1, 1, "", {turn, 0, 0})
                      .part(0, 0, -0.15f, 0.44f * size, 0.62f * size, 0.3f),
                  "plant");
}

// A cable that shows in which room a switch moves something.
void cable(const Model& m, const std::vector<Vec>& corners) {
    // Starts at the second corner, as each rod joins a corner to the one before. Fewer than two
    // corners draw nothing.
    for (size_t i = 1; i < corners.size(); ++i)
        m.rod(corners[i - 1], corners[i], 0.011f, {{0.42f, 0.38f, 0.29f}, Pattern::plain, 1, 0.3f});
}

void switchBeside(const Model& m, float y, float z) {
    // The state is handed on by name, and the switch is set on the eastern wall, looking into the
    // room. Both rooms end at the same x, so room1.east serves for either.
    put(m, {{"switch", m.state.c_str(), {room1.east, y, z}, {0.075f, 0.115f, 0.02f}, toWest}});
}
void switchOfRoom1(const Model& m) { switchBeside(m, 1.38f, 11.9f); }
void switchOfRoom2(const Model& m) { switchBeside(m, 1.17f, 4.7f); }

// A table with a small door of its own under its top.
void newspaperTable(const Model& m) {
    // Turned to the east, so its x runs along the western wall.
    const Model at = m.part(-5.1f, 0, 6.45f, 1.3f, 0.9f, 0.48f, ownState, {toEast, 0, 0});
    buildInto(at, "table");
    at.box(0, 0.765f, -0.02f, 1.16f, 0.1f, 0.06f, darkWood(1.4f));  // it has no drawer
    const Model box = at.part(-0.32f, 0.46f, 0.03f, 0.56f, 0.34f, 0.4f);
    box.box(0, 0, 0.02f, 0.56f, 0.34f, 0.38f, darkWood(1.5f));
    box.box(0, 0.02f, 0, 0.5f, 0.28f, 0.03f, darkWood(1.8f));
    box.box(0, 0.06f, -0.008f, 0.4f, 0.2f, 0.02f, darkWood(1.8f));
    box.ball(0.19f, 0.16f, -0.03f, 0.035f, 0.035f, 0.025f, brass());
    // Turned by 7 degrees on the table first and then laid flat by 90, in two parts so that the
    // one turn doesn't tilt the other. It lies 0.004 above the top at 0.9, or the two would
    // flicker.
    Model paper = at.part(-0.45f, 0.904f, 0.06f, 1, 1, 1, "", {7, 0, 0})
                      .part(0, 0, 0, 0.3f, 0.38f, 0.01f, "", {0, 90, 0});
    paper.image = prints::newspaper(prints::headline(5));
    buildInto(paper, "newspaper");
}

void southernRoom(const Model& m) {
    shell(m, room2, room2Door, {}, {safeHole});
    portrait(m, 1, {room2.west, 1.74f, 7.45f}, 0.42f, 0.38f, toEast);
    portrait(m, 0, {room2.west, 1.39f, 7.84f}, 0.4f, 0.33f, toEast);
    portrait(m, 2, {room2.west, 1.45f, 5.3f}, 0.4f, 0.4f, toEast);
    // One portrait has been taken down.
    portrait(m.part(-2.07f, 0, room2.north - 0.1f, 1, 1, 1, "", {0, 5, 0}), 0, {}, 0.56f, 0.9f,
             toSouth);
    newspaperTable(m);
    put(m, {{"curtain", "green", {-5.55f, 0.1f, 4.0f}, {1.65f, 2.2f, 0.1f}, toEast},
            {"cabinet", "sham", {-4.91f, 0, 3.15f}, {0.9f, 1.09f, 0.44f}, toNorth},
            {"scratches", "", {-4.74f, 1.13f, 2.705f}, {0.3f, 0.22f, 0.01f}, toNorth},
            {"table", "", {-1.8f, 0, 6.45f}, {0.9f, 0.78f, 0.46f}, toWest},
            {"terminal", "", {-1.8f, 0.78f, 6.45f}, {0.6f, 0.55f, 0.4f}, toWest}});
    // From the upper edge of the switch, 1.17 + 0.115, up the wall and north to the end of the
    // room, beyond which room 1 begins.
    cable(m, {{room2.east - 0.012f, 1.28f, 4.7f},
              {room2.east - 0.012f, 2.35f, 4.7f},
              {room2.east - 0.012f, 2.35f, room2.north}});
    skylight(m, room2);
}

// ---- Room 1.

// The bed rolls along its rails. In the wall behind it somebody has made a niche.
void bedOfRoom1(const Model& m) {
    const bool isMoved = m.is("moved");
    // The bed is 1.88 wide. At -3.02 it begins at -3.96 and stands before the niche; at -2.25 it
    // reaches from -3.19 to -1.31, clear of the niche and just short of the eastern wall.
    const float x = isMoved ? -2.25f : -3.02f, wide = nicheHole.x2 - nicheHole.x1,
                tall = nicheHole.y2 - nicheHole.y1, middle = (nicheHole.x1 + nicheHole.x2) / 2;
    m.box(x, 0.09f, 13.18f, 1.78f, 0.09f, 0.78f, iron(1.3f));
    // Four wheels, as short thick rods along z. Their z values are those of the rails in
    // northernRoom and have to stay the same.
    for (float side : {-0.74f, 0.74f})
        for (float z : {13.24f, 13.86f})
            m.rod({x + side, 0.07f, z - 0.03f}, {x + side, 0.07f, z + 0.03f}, 0.065f, steel(0.6f));
    buildInto(m.part(x, 0.16f, 13.15f, 1.88f, 0.54f, 0.84f, ownState), "bed");
    // The hole is in the wall either way, so until the bed is moved a piece of the same wallpaper
    // covers it. Without that one would see through the wall above the mattress.
    if (!isMoved) {
        m.part(0, 0, room1.north, 1, 1, 1)
            .panel(middle, nicheHole.y1, 0, wide, tall, catalogPaper());
        return;
    }
    // From here on measures are the niche's own: 0 is its middle at the bottom, in the plane of
    // the wall, and z goes into it. It is 0.62 wide, 0.43 high and 0.28 deep, which limits what
    // fits.
    const Model back = m.part(middle, nicheHole.y1, room1.north, wide, tall, 0.28f);
    back.recess(0, 0, wide, tall, 0.28f, {{0.16f, 0.14f, 0.12f}, Pattern::bricks},
                {{0.13f, 0.115f, 0.10f}, Pattern::bricks});
    for (float side : {-1.0f, 1.0f}) {
        back.box(side * wide / 2, -0.02f, -0.02f, 0.03f, tall + 0.05f, 0.03f, darkWood(1.5f));
        back.box(0, side < 0 ? -0.025f : tall, -0.02f, wide + 0.03f, 0.03f, 0.03f, darkWood(1.5f));
    }
    // The empty state passes on that of the bed, which buildSafe reads for its lamps and door,
    // whereas the bed itself was given ownState.
    buildInto(back.part(0.1f, 0.09f, 0.2f, 0.4f, 0.24f, 0.08f), "trap safe");
    // A sill below its door, on which something can lean against it.
    back.box(0.004f, 0.138f, 0.168f, 0.14f, 0.004f, 0.03f, steel(0.6f));
    back.light(0.1f, tall * 0.8f, -0.05f, {0.05f, 0.045f, 0.035f}, 0.05f);
}

void northernRoom(const Model& m) {
    shell(m, room1, room1Door, {nicheHole}, {});
    // Rails, and what the floor remembers of where the bed was.
    for (float z : {13.24f, 13.86f}) {
        // A narrow rail on a wider, flatter plate. Both run from -4.1 to -1.3, far enough for
        // either place of the bed.
        m.box(-2.7f, 0, z - 0.015f, 2.8f, 0.014f, 0.03f, steel(0.8f));
        m.box(-2.7f, 0, z - 0.045f, 2.8f, 0.006f, 0.09f, iron(1.2f));
    }
    // It begins at the rail nearer the wall, follows the floor south and climbs to the switch at z
    // 11.9.
    cable(m, {{room1.east - 0.04f, 0.012f, 13.86f},
              {room1.east - 0.04f, 0.012f, 11.9f},
              {room1.east - 0.012f, 1.38f, 11.9f}});
    // Laid flat 0.002 above the boards, so that it wins over them. It lies where the bed stands
    // before it's moved, and shows once that has happened.
    m.part(-3.02f, 0.002f, 13.15f, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, 1.86f, 0.84f, {{0.34f, 0.23f, 0.15f}, Pattern::planks, 1, 0.3f});
    put(m, {{"night stand", "", {-4.98f, 0, 13.57f}, {0.42f, 0.53f, 0.4f}, toSouth},
            {"crate of letters", "", {-1.65f, 0, 8.95f}, {0.6f, 0.42f, 0.42f}, toNorth},
            {"dents", "", {-3.6f, 1.12f, room1.north}, {2.4f, 0.6f, 0.01f}, toSouth},
            {"dents", "", {room1.west, 1.2f, 13.4f}, {1.0f, 0.6f, 0.01f}, toEast}});
    // Its y is the height of the night stand.
    m.box(-4.87f, 0.53f, 13.62f, 0.15f, 0.045f, 0.21f, leather({0.34f, 0.03f, 0.02f}));
    skylight(m, room1);
    m.light(-4.5f, 1.5f, 13.0f, {0.55f, 0.5f, 0.4f}, 0.3f);  // or nobody finds what lies there
}

void rooms(const Model& m) {
    // The wall between the rooms hides one from the other, so just the one around the eye is
    // built. That also matters for the light, as skylight drops whatever lights were there before.
    if (eyeIn(m).z > room2.north)
        northernRoom(m);
    else
        southernRoom(m);
}

// ---- The corridor.

// Its sill lies in the wall, deep enough for what somebody has left there.
void corridorWindow(const Model& m) {
    const float wide = windowHole.x2 - windowHole.x1, tall = windowHole.y2 - windowHole.y1;
    const Model at = m.part(0, windowHole.y1, corridorEnd, wide, tall, 0.1f);
    // The recess is 0.5 deep and has no back to speak of; the window stands 0.34 inside it, which
    // leaves the sill free in front.
    at.recess(0, 0, wide, tall, 0.5f, darkWood(1.4f), nothing());
    buildInto(at.part(0, 0.03f, 0.34f, wide - 0.1f, tall - 0.05f, 0.1f), "window");
    at.box(0, -0.03f, -0.05f, wide + 0.16f, 0.034f, 0.4f, darkWood(1.5f));
    for (float side : {-1.0f, 1.0f})
        at.box(side * (wide / 2 + 0.04f), 0, -0.025f, 0.1f, tall, 0.03f, darkWood(1.6f));
    at.box(0, tall, -0.03f, wide + 0.22f, 0.1f, 0.035f, darkWood(1.6f));
}

void corridor(const Model& m) {
    const Material paper = rosePaper();
    constexpr float west = -halfCorridor, east = halfCorridor;
    wall(sideOf(m, toSouth, corridorEnd, west, east, {windowHole}), paper);
    // The hole goes from -0.4 to 0.6 and so has its middle at 0.1, where the elevator is put
    // below.
    wall(sideOf(m, toNorth, 0, west, east, {{-0.4f, 0, 0.6f, doorHigh}}), paper);
    wall(sideOf(m, toWest, east, 0, corridorEnd), paper);
    wall(sideOf(m, toEast, west, 0, corridorEnd,
                {doorHole(room3Door), doorHole(room2Door), doorHole(room1Door)}),
         shiftedWallpaper(paper, 13));  // torn beside room 3
    // The carpet goes 0.1 beyond the western wall, into the openings of the three doors, as the
    // floor in shell does from the other side.
    layFloor(m, west - 0.1f, east, 0, corridorEnd, {{0.13f, 0.05f, 0.04f}, Pattern::carpet});
    layCeiling(m, west, east, 0, corridorEnd, high, oldCeiling());
    corridorWindow(m);
    portrait(m, 2, {east, 1.5f, 3.6f}, 0.5f, 0.65f, toWest);
    put(m, {{"elevator", "", {0.1f, 0, 0}, {1.0f, doorHigh, 0.08f}, toNorth},
            {"elevator button", "off", {-0.64f, 1.0f, 0}, {0.12f, 0.24f, 0.03f}, toNorth},
            {"door", "", {west, 0, room3Door}, {1, doorHigh, 0.05f}, toEast},
            {"door", "", {west, 0, room2Door}, {1, doorHigh, 0.05f}, toEast},
            {"door", "no handle", {west, 0, room1Door}, {1, doorHigh, 0.05f}, toEast},
            {"wall lamp", "off", {west, 1.7f, 2.9f}, {0.2f, 0.32f, 0.16f}, toEast},
            {"papered door", "", {east, 0, 5.98f}, {0.7f, 2.05f, 0.05f}, toWest},
            {"papered door", "", {east, 0, 4.52f}, {0.7f, 2.05f, 0.05f}, toWest}});
    const auto yes = [](const Vec&, const Vec&) { return true; };
    const Room floor{m, west, east, high, corridorEnd, {}, {}, false, yes, yes, {}};
    Dice dice(7);
    cobwebs(floor);
    rubble(floor, dice, 40, stone({0.26f, 0.235f, 0.2f}));
    // Cleared after the things are built, so that the corridor is lit by nothing but what follows.
    m.scene.lights.clear();
    for (float z : {1.9f, 6.2f, 10.3f}) {
        // A lamp behind the viewer isn't built, but its light is still added, since it falls on
        // what is ahead.
        if (isAhead(m, 0.3f, z)) buildInto(m.part(0.3f, 2.3f, z, 0.36f, 0.4f, 0.36f), "lamp");
        m.light(0.3f, 2.2f, z, Vec{1.0f, 0.78f, 0.5f} * 2.2f, 0.05f);
    }
    // Light from outside. On its way from z 13.4 down to 9.5 it crosses the wall at 12.1 a third
    // of the way, at height 2.2 and x 0.17, right at the window's upper edge.
    m.spotlight({0.4f, 3.2f, 13.4f}, {-0.3f, 0.2f, 9.5f}, {3.0f, 4.2f, 6.0f}, 60, 0.1f);
}

void placedHandle(const Model& m) {
    Model handle = handleOfRoom1(m, -halfCorridor - 0.004f, toEast);
    handle.right = -handle.right;  // it points to the hinges
    buildInto(handle, "doorHandle");
}

}  // namespace

static Place wholeRooms() {
    Place place;
    place.build = rooms;
    // The first two numbers are x and z in the rooms' own measures. Through rooms the z decides
    // what is built: 11.75 is north of 8.2 and shows room 1, 4.15 shows room 2.
    place.stances = {
        {4196, {-4.35f, 11.75f, 354, 8}},        {4197, {-1.6f, 10.4f, 180, -184, 1.2f}},
        {4198, {-4.75f, 4.15f, 184.9f, 104}},    {4200, {-2.06f, 11.89f, 90.1f, 209}},
        {4204, {-3.55f, 13.76f, 0, 301, 0.42f}}, {4206, {-2.65f, 6.51f, 89.8f, 190, 1.2f}},
        {4208, {-3.31f, 6.79f, 359.8f, -72}},    {4209, {-2.32f, 4.73f, 89.9f, 125}},
        {4210, {-3.73f, 5.95f, 93.4f, 93}},      {4211, {-3.15f, 10.91f, 4.3f, 147}},
        {4213, {-2.48f, 10.2f, 335.5f, 101}},    {4214, {-3.66f, 13.21f, 0, 14, 0.7f}},
        {4216, {-4.79f, 3.2f, 180, -91, 1.5f}},  {4218, {-5.14f, 7.11f, 270, 358}},
        {4219, {-1.98f, 12.7f, 174.5f, 244}},    {4221, {-5.14f, 7.11f, 270, 358}},
        {4223, {-2.66f, 11.18f, 82.3f, 358}},    {4224, {-4.17f, 7.46f, 271.9f, 433}},
        {4228, {-4.29f, 6.21f, 0.6f, 215}},      {4229, {-3.83f, 4, 270, 300}},
        {4230, {-1.95f, 5.46f, 279.7f, 302}},    {4231, {-3.4f, 6.17f, 183, 275}},
        {4232, {-2.5f, 12, 355, 150, 1}},        {4234, {-3.85f, 5.75f, 277.7f, 87}},
        {4237, {-5.32f, 6.3f, 270, 405, 1.1f}},  {4238, {-3.39f, 5.21f, 351.3f, 253}},
        {4241, {-3.33f, 6.14f, 269.7f, 227, 1}}, {4243, {-3.39f, 5.12f, 180, 153}},
        {4645, {-2.24f, 5.4f, 90, 60}},          {4661, {-2.62f, 11.08f, 176.6f, 100}},
        {4662, {-2.65f, 10.35f, 180, 118}},
    };
    return place;
}

static Place wholeCorridor() {
    Place place;
    place.build = corridor;
    place.stances = {
        {4201, {0, 0.51f, 348.1f, 250}},      {4203, {0.49f, 11.55f, 270.3f, 77}},
        {4207, {-0.08f, 8.0f, 184, 250}},     {4215, {-1.03f, 5.49f, 91.8f, 3}},
        {4217, {-0.06f, 4.16f, 348.2f, 250}}, {4220, {0, 3, 187, 250}},
        {4222, {0.34f, 5.38f, 269.9f, 250}},  {4226, {0.11f, 9.68f, 349.4f, 150}},
        {4227, {0.4f, 1.62f, 269.5f, 250}},   {4233, {0, 9.6f, 180, 250}},
        {4235, {0, 10.42f, 359.9f, 197}},     {4646, {-0.5f, 1.65f, 180, 335}},
    };
    return place;
}

// The things are built in the coordinates of the rooms, so a place or size isn't given here but in
// their own functions. The name "three rooms" has to match the place above.
Area threeRoomsWhole() {
    return {.places =
                {
                    {"three rooms", wholeRooms()},
                    {"corridor of the three rooms", wholeCorridor()},
                },
            .things = {
                {"bed of room 1", fromStart({"three rooms"}, bedOfRoom1)},
                {"bottle of room 2", fromStart({"three rooms"}, bottleOfRoom2)},
                {"dresser of room 2", fromStart({"three rooms"}, dresserOfRoom2)},
                {"long cabinet", fromStart({"three rooms"}, longCabinet)},
                {"painting of room 2", fromStart({"three rooms"}, paintingOfRoom2)},
                {"plant of room 2", fromStart({"three rooms"}, plantOfRoom2)},
                {"safe of room 2", fromStart({"three rooms"}, safeOfRoom2)},
                {"switch of room 1", fromStart({"three rooms"}, switchOfRoom1)},
                {"switch of room 2", fromStart({"three rooms"}, switchOfRoom2)},
                {"tall cupboard", fromStart({"three rooms"}, tallCupboard)},
                {"handle of room 1", onceShown(placedHandle)},
            }};
}

}  // namespace scenery
