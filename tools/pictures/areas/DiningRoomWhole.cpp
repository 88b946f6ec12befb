// The dining room, built as a whole: whoever walks around its table sees the same things from all
// sides, and by night the same room, though somebody has moved the furniture.
//
// x runs east, z north; the table's middle is at 0, 0.
#include "../scenery/Cloth.h"
#include "../scenery/Dressing.h"
#include "../scenery/Sculpture.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// Builds one dining room twice from shared measures, by day and by night, and hands both out as
// one Area together with the pieces that can change in them. Each of the two builders puts up the
// same shell, table and fittings, adds its own furniture, then empties the scene's list of lights
// and fills it anew. Pieces that come and go have builders of their own, which also use the room's
// coordinates, so they fit only as long as the furniture under them keeps its place. Frames nest
// through part(), and a frame with turn 0 has its front to the south.
constexpr float west = -3.0f, east = 3.4f, south = -4.8f, north = 4.8f, high = 3.0f;
// The seats, the cloth and whatever stands on the table take their height from tableTop, and the
// seats' edges follow from the other two. The places of the dolls, the candles and the tureen are
// plain numbers and don't follow.
constexpr float tableTop = 0.76f, tableWide = 1.3f, tableLong = 3.4f;
constexpr Gap pantryDoor{0.35f, 0, 1.35f, 2.1f}, brokenHole{-1.5f, 1.2f, -0.6f, 2.2f},
    wayOut{-3.95f, 0, -2.95f, 2.1f};

Material linen() { return cloth({0.52f, 0.48f, 0.40f}); }
Material polished() { return {{0.155f, 0.078f, 0.042f}, Pattern::wood, 1, 0.5f}; }

// ---- The walls, which are the same by day and by night.

// A wall with boards along its foot and under the ceiling. Holes are measured as whoever faces the
// wall sees them. `ornaments` says how far its paper is moved.
void wall(const Model& at, float x1, float x2, const std::vector<Gap>& holes, int ornaments) {
    buildWall(at, x1, x2, high, holes,
              shiftedWallpaper(wallpaper({0.25f, 0.085f, 0.062f}, 1, prints::damask(), 1.02f),
                               ornaments));
    // The skirting gets the holes too, since a door's hole starts at the floor and crosses it. The
    // boards under the ceiling start at 2.8, above the highest hole, which ends at 2.2, so they
    // run through.
    skirt({at, x1, x2, holes}, 0.22f, darkWood(1.5f));
    // Three boards, each 0.04 deeper than the one below: 0.05, 0.09 and 0.13. They start at 2.8,
    // 2.867 and 2.934, and the last ends a hair above the ceiling, so no slit stays open. Toward
    // the viewer z is negative, hence -out.
    for (int i = 0; i < 3; ++i) {
        const float out = 0.05f + 0.04f * static_cast<float>(i);
        at.box((x1 + x2) / 2, high - 0.2f + 0.067f * static_cast<float>(i), -out, x2 - x1, 0.067f,
               out, darkWood(1.2f));
    }
}

void shell(const Model& m, const std::vector<Gap>& northern, const std::vector<Gap>& floor = {}) {
    // Tilted by 90, the wall builder makes a floor: what was height now runs north from the
    // southern wall. Holes in the floor therefore count their y from there and not from the room's
    // middle.
    buildWall(m.part(0, 0, south, 1, 1, 1, "", {0, 90, 0}), west, east, north - south, floor,
              oldBoards());
    // The ceiling is tilted the other way and so starts at the northern wall and runs south.
    m.part(0, high, north, 1, 1, 1, "", {0, -90, 0})
        .panel((east + west) / 2, 0, 0, east - west, north - south, oldCeiling());
    wall(m.part(0, 0, north, 1, 1, 1), west, east, northern, 0);  // torn beside the painted couple
    // Turned to face north, the wall has its x running west, so both ends change their sign and
    // their order: it goes from -3.4 to 3.0. Passing west and east as they are would shift it by
    // 0.4.
    wall(m.part(0, 0, south, 1, 1, 1, "", {toNorth, 0, 0}), -east, -west, {}, 12);
    wall(m.part(west, 0, 0, 1, 1, 1, "", {toEast, 0, 0}), south, north, {}, 19);
    // Whoever faces this wall has the south at the right, so its x is -z. The way out, from -3.95
    // to -2.95, becomes a hole from 2.95 to 3.95. Swapping x1 and x2 along with the sign keeps the
    // smaller one first.
    wall(m.part(east, 0, 0, 1, 1, 1, "", {toWest, 0, 0}), -north, -south,
         {{-wayOut.x2, 0, -wayOut.x1, wayOut.y2}}, 25);
    // Fills the hole of wayOut: its middle is at z -3.45, and it is 1 wide and 2.1 high, as the
    // hole is. A change of the hole's size has to be repeated here.
    buildInto(
        m.part(east, 0, (wayOut.x1 + wayOut.x2) / 2, 1, 2.1f, 0.05f, "no handle", {toWest, 0, 0}),
        "door");
    // A cobweb across each upper corner, 0.3 out from it. There the corner is only about 0.6 wide,
    // so a panel of 0.9 runs into both walls and leaves no gap at its sides. The first entry names
    // the tuple's type, from which the others get theirs.
    for (const auto& [x, z, turn] : {std::tuple{west, north, -42.0f},
                                     {east, north, 42.0f},
                                     {east, south, 138.0f},
                                     {west, south, -138.0f}})
        m.part(x, high, z, 1, 1, 1, "", {turn, 0, 0})
            .panel(0, -0.75f, -0.3f, 0.9f, 0.75f, stain(prints::cobweb()));
}

// The lamps are built in their state "off" by day too. What lights the room is the list that
// furnished() or plundered() sets at its end.
void wallLamp(const Model& m, float x, float z, float facing) {
    buildInto(m.part(x, 1.65f, z, 0.2f, 0.32f, 0.14f, "off", {facing, 0, 0}), "wall lamp");
}

// What is the same by day and by night, except for its light. By night one lamp is left.
void fittings(const Model& m, const std::string& state) {
    wallLamp(m, west, -0.45f, toEast);
    buildInto(m.part(east - 0.13f, 0, -0.55f, 1.55f, 1.1f, 0.3f, state, {toWest, 0, 0}),
              "fire place");
}

// The tablecloth lies, with its creases, at the model's height.
Falling overLongTable(const Vec& size) {
    constexpr float drop = 0.27f;
    // Both functions keep a copy of the size, so they still work after this call has returned. The
    // model begins at the table's edge, so z runs from 0 to size.z while x is centered.
    return {.columns = 70,
            .rows = 150,
            .spread =
                [=](float u, float v) {
                    // The flat sheet is larger than the table by the drop on every side. With a
                    // size of 1.3 by 3.4, u from 0 to 1 gives x from -0.92 to 0.92, and v gives z
                    // from -0.27 to 3.67. It starts 0.008 above the model's height and so outside
                    // the block it falls on.
                    return Vec{(u - 0.5f) * (size.x + 2 * drop), size.y + 0.008f,
                               size.z / 2 + (v - 0.5f) * (size.z + 2 * drop)};
                },
            .distance =
                [=](const Vec& p) {
                    // Distance to a block that stands in for the table. Its middle is at 0.604 and
                    // half its height is 0.15, so it reaches up to 0.754, slightly below the
                    // model's 0.76, which leaves room for the cloth.
                    return sculpture::block(p, {0, size.y - 0.156f, size.z / 2},
                                            {size.x / 2, 0.15f, size.z / 2}, 0.012f);
                },
            .worn = 0.03f};
}
void table(const Model& m) {
    const float w = tableWide, l = tableLong;
    // The board ends at 0.75 and is 0.03 smaller than the cloth's size each way, so that it stays
    // beneath the cloth. The legs below go up to 0.72, which is 0.01 into the board.
    m.box(0, tableTop - 0.05f, 0.015f - l / 2, w - 0.03f, 0.04f, l - 0.03f, polished());
    for (float x : {-0.55f, 0.55f})
        for (float z : {-1.55f, 1.55f})
            m.rod({x, 0, z}, {x, tableTop - 0.04f, z}, 0.045f, polished(), 1.2f);
    letFall(m.part(0, 0, -l / 2, w, tableTop, l), overLongTable, linen());
}

// ---- By day.

// A place at the table as its sitter sees it: x to the right, z away from the edge.
Model southernSeat(const Model& m) { return m.part(0, tableTop, -tableLong / 2, 1, 1, 1); }
// The half turn lets the same numbers serve both ends of the table. A knife at x 0.16, z 0.245 of
// this seat lies at x -0.16, z 1.455 in the room.
Model northernSeat(const Model& m) {
    return m.part(0, tableTop, tableLong / 2, 1, 1, 1, "", {toNorth, 0, 0});
}
// Here the sitter looks east and has the south at the right. The same knife would lie at x -0.405,
// z -0.06 in the room.
Model westernSeat(const Model& m) {
    return m.part(-tableWide / 2, tableTop, 0.1f, 1, 1, 1, "", {toWest, 0, 0});
}

// Lays a piece where it belongs at a seat. What doesn't stand lies flat, with its upper end away
// from the sitter.
void lay(const Model& seat, const std::string& thing) {
    struct Ware {
        const char* kind;
        Vec middle;
        float wide, high, turn;
        bool stands = false;
    };
    // Lengths are measured from the seat's edge. A fork 0.16 long at 0.225, turned by -90, reaches
    // from 0.145 to 0.305 away from the sitter. Pieces that may overlap lie at different heights,
    // such as the placemat at 0.0065 and the plate at 0.02, so that their faces don't coincide.
    static const Ware wares[] = {{"placemat", {0, 0.0065f, 0.29f}, 0.44f, 0.455f, 0},
                                 {"plate", {0, 0.02f, 0.25f}, 0.205f, 0.205f, 0},
                                 {"spoon", {0, 0.012f, 0.42f}, 0.155f, 0.03f, 0},
                                 {"fork", {-0.165f, 0.014f, 0.225f}, 0.16f, 0.024f, -90},
                                 {"diningKnife", {0.16f, 0.014f, 0.245f}, 0.16f, 0.02f, -90},
                                 {"glass", {-0.143f, 0.002f, 0.39f}, 0.06f, 0.16f, 0, true},
                                 {"mug", {0.175f, 0.002f, 0.435f}, 0.08f, 0.08f, 0, true}};
    for (const Ware& ware : wares) {
        // Comparing just the beginning lets "fork2" and "plate, clean" find their ware. No kind
        // may begin with another kind, or a piece would be laid twice. A name that fits no kind
        // lays nothing, without any message.
        if (!thing.starts_with(ware.kind)) continue;
        const Model at =
            seat.part(ware.middle.x, ware.middle.y, ware.middle.z, 1, 1, 1, "", {ware.turn, 0, 0});
        // A flat piece is tilted about its lower end, so it is first moved back by half its
        // height. The plate thus has its middle, not its edge, at 0.25, and covers 0.1475 to
        // 0.3525.
        buildInto(ware.stands ? at.part(0, 0, 0, ware.wide, ware.high, ware.wide, thing)
                              : at.part(0, 0, -ware.high / 2, ware.wide, ware.high, 0.012f, thing,
                                        {0, 90, 0}),
                  thingIn(thing));
    }
}

// What the player has to lay.
void laidPlaces(const Model& m) {
    // These twelve pieces are the same that the area's things lay one by one. For the north and
    // the west they have to be exactly what tableware() leaves out there, or a piece would be
    // there twice or not at all.
    for (const char* thing : {"placemat", "plate", "fork", "diningKnife", "spoon", "glass", "mug"})
        lay(southernSeat(m), thing);
    for (const char* thing : {"fork2", "diningKnife2", "mug2"}) lay(northernSeat(m), thing);
    for (const char* thing : {"spoon2", "glass2"}) lay(westernSeat(m), thing);
}

// At first "one" doll at the table's far end, then dolls on all sides. They look at whoever comes
// in.
void dollsOnTable(const Model& m) {
    // The order matters: in the state "one" the function returns after the first doll, so the one
    // at the far end has to stay first.
    for (const auto& [x, z] : {std::pair{0.0f, 1.45f}, {-0.5f, 0.55f}, {0.5f, 0.2f}}) {
        buildInto(m.part(x, tableTop, z, 0.34f, 0.6f, 0.3f), "doll");
        if (m.is("one")) return;
    }
}

// One of the three places is bare. At the two others, the gaps show what is missing.
void tableware(const Model& m) {
    // Fork, knife and mug stay away here, and spoon and glass at the western seat. laidPlaces()
    // adds precisely those.
    for (const char* thing : {"placemat", "plate, clean", "spoon", "glass, full"})
        lay(northernSeat(m), thing);
    for (const char* thing : {"placemat", "plate, clean", "fork", "diningKnife"})
        lay(westernSeat(m), thing);
    // This mug stands further in than elsewhere, with its handle to the left.
    buildInto(westernSeat(m).part(0.175f, 0.002f, 0.515f, 0.08f, 0.08f, 0.08f, "", {toNorth, 0, 0}),
              "mug");
    // A tureen, and candles that have burned for a while.
    m.lathe({0, tableTop, -0.15f},
            {{0.09f, 0},       {0.1f, 0.02f},    {0.06f, 0.05f},  {0.075f, 0.058f}, {0.11f, 0.08f},
             {0.14f, 0.113f},  {0.16f, 0.155f},  {0.17f, 0.2f},   {0.17f, 0.23f},   {0.165f, 0.25f},
             {0.172f, 0.255f}, {0.163f, 0.28f},  {0.14f, 0.306f}, {0.105f, 0.327f}, {0.06f, 0.343f},
             {0.015f, 0.355f}, {0.026f, 0.367f}, {0.03f, 0.38f},  {0.022f, 0.394f}, {0, 0.4f}},
            porcelain(0.5f));
    // The handles. At the height of 0.2 the bowl's radius is 0.17 and a ring's middle is 0.175
    // from the axis, so almost half of each ring is hidden in the bowl and the rest sticks out.
    for (float z : {-1.0f, 1.0f})
        m.ring({0, tableTop + 0.2f, -0.15f + 0.175f * z}, {1, 0, 0}, 0.035f, 0.01f,
               porcelain(0.5f));
    for (const auto& [x, z, tall] :
         {std::tuple{0.36f, -0.59f, 0.5f}, {0.18f, -0.6f, 0.36f}, {0.27f, -0.48f, 0.3f}})
        buildInto(m.part(x, tableTop, z, 0.12f, tall, 0.12f), "candlestick");
}

// The cutlery case, which leans against the back of the hutch's open shelf.
Model caseOfHutch(const Model& m) {
    // The turn comes first and the tilt in a second frame, so the case leans by 12 about its own
    // foot. furnished() builds the case in this frame, and the fork and the spoon are placed
    // within it, so all three move together if these numbers change.
    return m.part(0.644f, 1.127f, south + 0.07f, 1, 1, 1, "", {toNorth, 0, 0})
        .part(0, 0, 0, 0.434f, 0.18f, 0.004f, "", {0, 12, 0});
}

// Pieces that lie around until the player takes them.
void forkInCase(const Model& m) {
    // Side by side in a case 0.434 wide: the fork takes -0.174 to -0.014 and the spoon 0.0195 to
    // 0.1745. The negative z puts them in front of the case.
    buildInto(caseOfHutch(m).part(-0.094f, 0.042f, -0.008f, 0.16f, 0.024f, 0.01f), "fork");
}
void spoonInCase(const Model& m) {
    buildInto(caseOfHutch(m).part(0.097f, 0.09f, -0.008f, 0.155f, 0.032f, 0.01f), "spoon2");
}
void plateInHutch(const Model& m) {
    // Lies flat on the shelf. As in lay(), moving it back by half its 0.2 brings its middle to the
    // given place.
    buildInto(m.part(0.47f, 1.14f, south + 0.205f, 1, 1, 1, "", {toNorth, 0, 0})
                  .part(0, 0, -0.1f, 0.2f, 0.2f, 0.012f, "", {0, 90, 0}),
              "plate");
}
// Ware behind the hutch's doors, centered on its foot.
void wareInHutch(const Model& m, const char* ware, const Vec& foot, const Vec& size) {
    // Feet are given in the room's coordinates, not the hutch's. If hutchInRoom() changes its
    // place, the glasses, the mugs, the plate and the case have to be moved by hand.
    buildInto(m.part(foot.x, foot.y, foot.z, size.x, size.y, size.z, "", {toNorth, 0, 0}), ware);
}
constexpr Vec glassSize{0.08f, 0.19f, 0.08f}, mugSize{0.12f, 0.1f, 0.12f};
void glassInHutch(const Model& m) { wareInHutch(m, "glass", {1.44f, 1.128f, -4.621f}, glassSize); }
void secondGlassInHutch(const Model& m) {
    wareInHutch(m, "glass2", {1.156f, 1.128f, -4.748f}, glassSize);
}
void mugInHutch(const Model& m) { wareInHutch(m, "mug", {1.081f, 1.432f, -4.614f}, mugSize); }
void secondMugInHutch(const Model& m) {
    wareInHutch(m, "mug2", {1.323f, 1.432f, -4.676f}, mugSize);
}
// Propped up by the tray's rim, so that it is seen from afar.
void spoonOnHighChair(const Model& m) {
    // Depends on the high chair in furnished(), whose middle is at x 1.85. The chair is 0.34 wide
    // and so covers 1.68 to 2.02, and the spoon lies within that, from 1.6925 to 1.8975.
    buildInto(m.part(1.795f, 0.568f, -4.24f, 1, 1, 1, "", {toNorth, 0, 0})
                  .part(0, 0, 0, 0.205f, 0.065f, 0.015f, "", {0, 25, 0}),
              "spoon");
}
void knifeOnTrolley(const Model& m) {
    // Depends on the trolley, which is 0.8 high at z -3.6. The tilt of 90 lays the knife flat, a
    // little below that height.
    buildInto(m.part(-2.638f, 0.785f, -3.6f, 0.193f, 0.02f, 0.012f, "", {toEast, 90, 0}),
              "diningKnife");
}
void forkOnChair(const Model& m) {
    buildInto(m.part(west + 0.41f, 0.518f, 2.41f, 0.17f, 0.024f, 0.012f, "", {toEast + 60, 90, 0}),
              "fork2");
}

void furnished(const Model& m) {
    shell(m, {pantryDoor});
    // Closes the hole that shell() has just cut for pantryDoor: the middle of 0.35 and 1.35 is
    // 0.85.
    buildInto(m.part(0.85f, 0, north, 1, 2.1f, 0.05f), "door");
    wallLamp(m, 2.3f, north, toSouth);
    wallLamp(m, east, 2.2f, toWest);
    wallLamp(m, -1.2f, south, toNorth);
    fittings(m, "");
    buildInto(m.part(0, 0.001f, -2.5f, 3, 0.02f, 5), "rug");
    table(m);
    tableware(m);
    // The hutch and the buffet aren't here, as they are things with states of their own. The
    // cupboard and the wooden panel stand at 0.95, which is the buffet's height, and within its
    // length from z 0.05 to 2.15.
    put(m, {{"high chair", "", {1.85f, 0, -4.26f}, {0.34f, 0.72f, 0.42f}, toNorth},
            {"trolley", "", {west + 0.6f, 0, -3.6f}, {0.8f, 0.8f, 0.45f}, toEast},
            {"chair", "", {west + 0.55f, 0, 2.43f}, {0.45f, 1, 0.45f}, toEast},
            {"chair", "", {0.44f, 0, 0.2f}, {0.48f, 1, 0.46f}, toWest + 12},
            {"painting",
             "man, child painted out",
             {west + 0.02f, 1.25f, -1.68f},
             {0.7f, 0.85f, 0.04f},
             toEast},
            {"painting",
             "woman, child painted out",
             {east - 0.02f, 1.2f, -0.55f},
             {0.9f, 0.95f, 0.04f},
             toWest},
            {"painting",
             "couple, child painted out",
             {-1.05f, 1.2f, north - 0.02f},
             {0.9f, 1, 0.04f},
             toSouth},
            {"good cupboard", "", {west + 0.02f, 0.95f, 0.5f}, {0.64f, 0.75f, 0.24f}, toEast},
            {"wooden panel", "", {west + 0.05f, 0.95f, 1.3f}, {0.8f, 0.57f, 0.02f}, toEast}});
    buildInto(m.part(0, 2.15f, 0.3f, 1.0f, 0.6f, 1.0f), "chandelier");
    buildInto(caseOfHutch(m), "cutlery case");
    // Has to come after all that is built above, since a piece such as a candlestick can bring
    // lights of its own. Those are dropped, and the five below light the room instead.
    m.scene.lights.clear();  // a picture can have only so many
    m.light(0, 2.35f, 0.3f, {3.0f, 1.8f, 0.9f}, 0.15f);
    m.light(0.27f, tableTop + 0.7f, -0.7f, {1.5f, 0.85f, 0.36f}, 0.05f);
    // Aimed low, or it would catch the lower rim of the mantelpiece.
    m.spotlight({east - 0.25f, 0.45f, -0.55f}, {0, -0.75f, -0.55f}, {9, 3.6f, 1.0f}, 88, 0.2f);
    m.light(0.6f, 2.5f, -2.2f, {0.75f, 0.48f, 0.28f}, 0.2f);
    m.light(-0.8f, 2.4f, 3.4f, {0.34f, 0.36f, 0.46f}, 0.3f);
}

// ---- By night.

// The stove stands at the corner's western wall, beside the counter.
constexpr float cornerWest = -1.55f, stoveAt = 8.45f;

void servingCorner(const Model& m) {
    constexpr float far = 9.4f, left = cornerWest, right = 2.6f;
    m.part(0, 0, north, 1, 1, 1, "", {0, 90, 0})
        .panel((left + right) / 2, 0, 0, right - left, far - north, oldBoards());
    m.part(0, high, far, 1, 1, 1, "", {0, -90, 0})
        .panel((left + right) / 2, 0, 0, right - left, far - north, oldCeiling());
    // The back of the dining room's northern wall, 0.12 behind its front. It needs the same two
    // holes, mirrored: the pantry door's 0.35 to 1.35 becomes -1.35 to -0.35. If they didn't
    // match, one would look through a hole at the back of a wall.
    wall(m.part(0, 0, north + 0.12f, 1, 1, 1, "", {toNorth, 0, 0}), -right, -left,
         {{-pantryDoor.x2, 0, -pantryDoor.x1, pantryDoor.y2},
          {-brokenHole.x2, brokenHole.y1, -brokenHole.x1, brokenHole.y2}},
         18);
    wall(m.part(0, 0, far, 1, 1, 1), left, right, {}, 5);
    wall(m.part(left, 0, 0, 1, 1, 1, "", {toEast, 0, 0}), north, far, {}, 11);
    wall(m.part(right, 0, 0, 1, 1, 1, "", {toWest, 0, 0}), -far, -north, {}, 8);
    put(m, {{"low cabinet", "", {0.65f, 0, far - 0.5f}, {2.3f, 0.9f, 0.48f}, toSouth},
            {"covered dishes", "", {0.05f, 0.9f, far - 0.42f}, {0.88f, 0.26f, 0.34f}, toSouth},
            {"parcels", "", {1.37f, 0.9f, far - 0.44f}, {0.8f, 0.24f, 0.34f}, toSouth},
            {"chopping block", "", {2.1f, 0, far - 0.9f}, {0.6f, 0.7f, 0.6f}, toSouth},
            {"stove", "", {left + 0.65f, 0, stoveAt}, {0.62f, 0.95f, 0.6f}, toEast},
            {"jar", "", {left + 0.36f, 0.95f, stoveAt - 0.15f}, {0.11f, 0.19f, 0.11f}, toEast},
            {"greasy wall", "", {left + 0.035f, 0, 6.9f}, {1.9f, 2.4f, 0.02f}, toEast},
            {"bucket", "", {left + 1.1f, 0, 7.68f}, {0.34f, 0.36f, 0.34f}, toEast},
            {"small shoes", "", {left + 1.0f, 0, stoveAt - 0.1f}, {0.24f, 0.12f, 0.2f}, toEast}});
    if (!m.scene.isCensored)  // what hangs from them isn't ham
        put(m, {{"hooks", "", {1.75f, 1.4f, far - 0.6f}, {0.9f, 0.95f, 0.2f}, toSouth}});
    // The chopping block is 0.7 high, so 0.711 keeps the pool just above it. The pool and the
    // piece share this frame and its slight turn.
    const Model block = m.part(2.05f, 0.711f, far - 0.62f, 1, 1, 1, "", {-20, 0, 0});
    pool(block, 0, 0, 0.13f, 9, blood());
    buildInto(block.part(0, 0, -0.11f, 0.2f, 0.24f, 0.06f, "", {0, 90, 0}),
              m.scene.isCensored ? "opened parcel" : "lung");
    // The door stands open. Whoever comes out of the corner sees the signs on it.
    m.part(pantryDoor.x1, 0, north + 0.1f, 1, 1, 1, "", {-76, 0, 0})
        .box(0.49f, 0.01f, 0, 0.98f, 2.06f, 0.04f, wood(0.7f));
    // The posts are 0.18 deep and start 0.03 before the wall. As the two walls are 0.12 apart, the
    // frame stands out by 0.03 on both sides and covers the edges of the holes.
    for (float x : {pantryDoor.x1, pantryDoor.x2})
        m.box(x, 0, north - 0.03f, 0.1f, 2.15f, 0.18f, darkWood(1.5f));
    m.box(0.85f, 2.1f, north - 0.03f, 1.1f, 0.1f, 0.18f, darkWood(1.5f));
    const float holeWide = brokenHole.x2 - brokenHole.x1, holeTall = brokenHole.y2 - brokenHole.y1;
    buildInto(m.part((brokenHole.x1 + brokenHole.x2) / 2, brokenHole.y1, north, holeWide, holeTall,
                     0.12f),
              "broken bricks");
}

// Moonlight through a window that is never in view. Somebody stands in it.
void moon(const Model& m) {
    // A plain model of size 1 without the room's own placing. The two points of the moonlight are
    // therefore turned into the scene's coordinates before they are passed on.
    const Model seen{m.scene, {}, 1, 1, 1};
    const auto no = [](const Vec&, const Vec&) { return false; };
    windowPattern({seen, west, east, high, 1.4f, {}, {}, true, no, no, {}},
                  m.toScene({3.25f, 2.8f, 1.9f}), m.toScene({west, 1.25f, -0.5f}), {15, 21, 32});
}

void newspaperOnCabinet(const Model& m) {
    // Just above the low cabinet, whose top is at 0.92. cabinetInRoom() builds that separately, so
    // the two heights have to be kept in step.
    Model news = m.part(1.18f, 0.925f, south + 0.25f, 1, 1, 1, "", {toNorth, 0, 0})
                     .part(0, 0, -0.15f, 0.22f, 0.3f, 0.01f, "", {0, 90, 0});
    // The image has to be set before the newspaper is built from this model.
    news.image = prints::newspaper(prints::headline(4));
    buildInto(news, "newspaper");
}

// The hole in the floor, five boards wide.
constexpr Gap floorHole{1.04f, -1.1f - south, 1.69f, -0.05f - south};

void plundered(const Model& m) {
    shell(m, {brokenHole, pantryDoor}, {floorHole});
    servingCorner(m);
    fittings(m, "out");
    buildInto(m.part(0, 0.001f, -2.15f, 2.1f, 0.02f, 4.3f), "rug");
    table(m);
    buildInto(m.part(west + 0.3f, 0.95f, 1.25f, 0.23f, 0.37f, 0.23f, "off", {toEast, 0, 0}),
              "table lamp");
    m.box(1.95f, 0, -4.78f, 0.42f, 1.0f, 0.6f, darkWood(1.3f));
    buildInto(m.part(1.95f, 1.0f, -4.36f, 0.34f, 0.42f, 0.3f, "", {toNorth, 0, 0}), "terminal");
    buildInto(m.part(west + 0.15f, 0, -3.6f, 1.0f, 2.3f, 0.1f, "", {toEast, 0, 0}),
              "hiding curtain");
    // The child's high chair has been moved to the table, and her rocking horse stands on it.
    buildInto(m.part(-0.6f, 0, 0.1f, 0.38f, 1.08f, 0.42f, "", {toEast, 0, 0}), "high chair");
    buildInto(m.part(0, tableTop, 0.95f, 0.6f, 0.5f, 0.22f, "", {toNorth, 0, 0}), "rocking horse");
    // Adding south again turns the hole's y back into the room's z, here -1.1. The piece thus
    // always fits the hole cut by shell().
    buildInto(m.part((floorHole.x1 + floorHole.x2) / 2, 0, floorHole.y1 + south,
                     floorHole.x2 - floorHole.x1, 0.02f, floorHole.y2 - floorHole.y1),
              "gap in the floor");
    pool(m, -1.5f, -2.4f, 0.45f, 3, blood());
    pool(m, -1.9f, 2.9f, 0.3f, 17, blood());
    // Nine drops lead north from the first pool toward the second, with z from -1.9 to 2.1. The
    // remainder of i * i by 4 is 0 for even and 1 for odd numbers, so their sizes alternate
    // between 0.05 and 0.062, while x repeats after three.
    for (int i = 0; i < 9; ++i)
        pool(m, -1.4f + 0.06f * static_cast<float>(i % 3), -1.9f + 0.5f * static_cast<float>(i),
             0.05f + 0.012f * static_cast<float>(i * i % 4), static_cast<float>(i), blood());
    newspaperOnCabinet(m);
    // The moon comes after this, not before, or any light it adds would be lost with those of the
    // furniture.
    m.scene.lights.clear();
    moon(m);  // then embers, what the screen and the corner give, and the candle
    m.light(-0.4f, 2.6f, 0.4f, {0.9f, 1.25f, 1.9f}, 0.5f);
    m.spotlight({east - 0.25f, 0.3f, -0.55f}, {0, 0.2f, -0.55f}, {1.5f, 0.72f, 0.36f}, 88, 0.2f);
    m.light(1.87f, 1.3f, -3.85f, {0.17f, 0.3f, 0.24f}, 0.1f);
    m.light(-0.9f, 2.2f, 7.3f, {1.7f, 1.25f, 0.6f}, 0.2f);
    m.light(0.6f, 1.35f, -3.8f, {0.2f, 0.12f, 0.06f}, 0.05f);
}

// ---- What changes, each at its place.

void drawingOnTable(const Model& m) {
    // Turned on the table first and then laid flat in the turned frame. It lies 0.004 above the
    // table's height.
    buildInto(m.part(-0.52f, tableTop + 0.004f, 1.4f, 0.2f, 0.14f, 0.004f, "", {-80, 0, 0})
                  .part(0, 0, 0, 0.2f, 0.14f, 0.004f, "", {0, 90, 0}),
              "drawing");
}
// Hands on its own state, so the same place can show the hutch in each of its states. The place is
// the room's, since the model that comes in isn't scaled to the hutch.
void hutchInRoom(const Model& m) {
    buildInto(m.part(0.9f, 0, south + 0.45f, 1.52f, 1.96f, 0.45f, m.state, {toNorth, 0, 0}),
              "hutch");
}
void buffetInRoom(const Model& m) {
    buildInto(m.part(west + 0.5f, 0, 1.1f, 2.1f, 0.95f, 0.5f, m.state, {toEast, 0, 0}), "buffet");
}
void potInCorner(const Model& m) {
    buildInto(m.part(cornerWest + 0.4f, 0.95f, stoveAt + 0.06f, 0.3f, 0.22f, 0.3f, m.state,
                     {toEast, 0, 0}),
              "pot");
}
// Takes the place, width and depth of the day's hutch, so only the height differs.
void cabinetInRoom(const Model& m) {
    buildInto(m.part(0.9f, 0, south + 0.45f, 1.52f, 0.92f, 0.45f, m.state, {toNorth, 0, 0}),
              "low cabinet");
    // The room's own lights include the candle's; more light would bleach the signs behind it.
    const size_t lights = m.scene.lights.size();
    buildInto(m.part(0.75f, 0.92f, south + 0.3f, 0.12f, 0.3f, 0.12f), "candlestick");
    // Cuts the list back to its earlier length. The candlestick stays, and just the lights added
    // while building it go.
    m.scene.lights.resize(lights);
}
void crookedInRoom(const Model& m) {
    buildInto(m.part(east - 0.03f, 1.15f, -1.25f, 2.3f, 1.0f, 0.05f, m.state, {toWest, 0, 0}),
              "crooked picture");
}
// Hangs almost exactly where the painted man hangs by day, and is wide enough to cover that spot.
void slidingInRoom(const Model& m) {
    buildInto(m.part(west + 0.03f, 1.25f, -1.675f, 0.95f, 0.85f, 0.05f, m.state, {toEast, 0, 0}),
              "sliding picture");
}

}  // namespace

static Place byDay() {
    Place place;
    place.build = furnished;
    // A stance begins with its place, x and z, and the direction of the look in degrees: 0 is
    // north, 90 east. Stance 4089 stands at z -3.42 and looks at 90, toward the way out with its
    // middle at -3.45. These directions aren't the turns that part() takes. Moved furniture can
    // block a view, so check the stances after moving any.
    place.stances = {
        {4083, {2.50f, -3.30f, 320, 250}},
        {4109, {-0.06f, -3.82f, 0.4f, 179, 1.75f}},
        {4081, {-0.03f, -3.63f, 97.5f, 94}},
        {4100, {0.88f, -2.78f, 180, 26}},
        {4079, {0, -3.65f, 284, 180}},
        {4078, {-1.00f, 1.06f, 270, -55}},
        {4085, {-1.75f, -1.5f, 2, 200}},
        {4093, {-1.55f, 0.15f, 92.3f, -184}},
        {4101, {-1.55f, 0.15f, 181, 200}},
        {4075, {-0.05f, 2.45f, 2, 220}},
        {4076, {0, 3.10f, 177.4f, 150, 1.53f}},
        {4099, {-0.05f, 2.96f, 238.8f, 79}},
        {4095, {1.85f, 0.50f, 120, 391}},
        {4080, {1.84f, 1.5f, 181.3f, 299}},
        {4087, {1.94f, 0.44f, 265.2f, -206, 1.76f}},
        {4090, {1.85f, -1.2f, 350, 246}},
        {4097, {0.76f, 3.25f, 0, 100}},
        {4098, {-1.05f, 3.36f, 0, 403}},
        {4096, {-1.78f, -1.8f, 270, 416}},
        {4089, {2.06f, -3.42f, 90, 40}},
        {4094, {1.765f, -3.4f, 180, -142, 1.1f}},
        {4088, {-1.62f, -3.65f, 270, -37, 1.3f}},
        {4091, {0.57f, -3.94f, 178.8f, -3, 1.41f}},
        {4074, {1.28f, -3.78f, 180, -143}},
        {4084, {1.28f, -3.65f, 180, 0, 2}},
        {4077, {-1.6f, 0.76f, 270, 10, 1.2f}},
    };
    return place;
}

static Place byNight() {
    Place place{.haze = {0.016f, 0.02f, 0.027f}, .tone = 0.7f};
    place.build = plundered;
    // The first sign is on the open pantry door. The door is turned by -76, and 104 is the same
    // plus 180, so the sign faces the other way. It floats about 0.008 before the door's surface,
    // and has to be moved along with the door. The second is on the southern wall, above the low
    // cabinet.
    place.signs = {{4, 1, {0.43f, 1.32f, 5.42f}, 0.45f, 104},
                   {4, 3, {0.79f, 1.35f, -4.8f}, 0.53f, toNorth}};
    // Stances with z above 4.8 stand in the serving corner behind the northern wall, such as 4135
    // at z 8.33.
    place.stances = {
        {4128, {2.52f, -3.30f, 335.7f, 200}},    {4130, {2.10f, -3.45f, 90, 300}},
        {4140, {2.50f, -3.30f, 212, 170}},       {4121, {-0.03f, -3.67f, 9.9f, 124}},
        {4146, {-0.06f, -3.56f, 94.9f, 203}},    {4139, {0.88f, -2.83f, 180, 95}},
        {4142, {0, -3.65f, 286.2f, 199}},        {4123, {-0.05f, 2.45f, 3, 190}},
        {4124, {-0.05f, 2.95f, 169.3f, 162}},    {4148, {-0.05f, 2.95f, 235, 90}},
        {4141, {1.85f, 0.50f, 344.8f, 73}},      {4116, {1.67f, 0.57f, 123.6f, 393}},
        {4136, {1.85f, 0.50f, 174.8f, 320}},     {4129, {1.90f, 0.51f, 266.7f, 34}},
        {4135, {-0.26f, 8.33f, 157.9f, 178}},    {4115, {0.77f, 2.43f, 0, 210}},
        {4134, {-1.34f, -1.88f, 270, 414}},      {4149, {-1.45f, -1.96f, 270, 398}},
        {4112, {1.8f, -3.56f, 90, 120}},         {4120, {-0.7f, -0.95f, 0, -70, 1.3f}},
        {4131, {1.97f, -3.62f, 180, 110, 1.4f}}, {4143, {-1.42f, -3.71f, 270, -180, 1.2f}},
        {4125, {-0.975f, 1.1f, 270, 9, 1.35f}},  {4127, {1.5f, 8.27f, 270, -90}},
        {4118, {-0.35f, 8.356f, 270, 20, 1.4f}}, {4110, {0.39f, 6.86f, 270, 500}},
        {4111, {1.7f, 5.9f, 346, 130}},          {4133, {0, 8.35f, 270, -190, 0.5f}},
        {5906, {0.85f, 7.73f, 270, -80, 0.95f}}, {5905, {0.05f, 8.15f, 0, 166, 1.25f}},
        {5904, {1.35f, 8.15f, 0, 166, 1.25f}},   {5907, {1.8f, 7.7f, 0, 580}},
    };
    return place;
}

// The things name the places they start in, so those names have to be spelled as in the list of
// places. The buffet is written out in full: it starts in both places and also sets addsUp. Its
// size of 1 each way leaves the room's measures unscaled, which buffetInRoom() relies on. The laid
// pieces have an entry each, and "laid places" shows them all at once.
Area diningRoomWhole() {
    return {
        .places =
            {
                {"dining room", byDay()},
                {"dark dining room", byNight()},
            },
        .things = {
            // In the dark, its drawer can be opened while its cupboard is open.
            {"buffet of the room",
             {.placing = Thing::fixed,
              .size = {1, 1, 1},
              .build = buffetInRoom,
              .addsUp = true,
              .startsIn = {"dining room", "dark dining room"}}},
            {"hutch of the room", fromStart({"dining room"}, hutchInRoom)},
            {"fork of the hutch", fromStart({"dining room"}, forkInCase)},
            {"spoon of the hutch", fromStart({"dining room"}, spoonInCase)},
            {"plate of the hutch", fromStart({"dining room"}, plateInHutch)},
            {"glass of the hutch", fromStart({"dining room"}, glassInHutch)},
            {"second glass of the hutch", fromStart({"dining room"}, secondGlassInHutch)},
            {"mug of the hutch", fromStart({"dining room"}, mugInHutch)},
            {"second mug of the hutch", fromStart({"dining room"}, secondMugInHutch)},
            {"spoon of the high chair", fromStart({"dining room"}, spoonOnHighChair)},
            {"knife of the trolley", fromStart({"dining room"}, knifeOnTrolley)},
            {"fork of the chair", fromStart({"dining room"}, forkOnChair)},
            {"crooked picture of the room", fromStart({"dark dining room"}, crookedInRoom)},
            {"low cabinet of the room", fromStart({"dark dining room"}, cabinetInRoom)},
            {"pot of the corner", fromStart({"dark dining room"}, potInCorner)},
            {"sliding picture of the room", fromStart({"dark dining room"}, slidingInRoom)},
            {"southern placemat",
             onceShown([](const Model& m) { lay(southernSeat(m), "placemat"); })},
            {"southern plate", onceShown([](const Model& m) { lay(southernSeat(m), "plate"); })},
            {"southern fork", onceShown([](const Model& m) { lay(southernSeat(m), "fork"); })},
            {"southern knife",
             onceShown([](const Model& m) { lay(southernSeat(m), "diningKnife"); })},
            {"southern spoon", onceShown([](const Model& m) { lay(southernSeat(m), "spoon"); })},
            {"southern glass", onceShown([](const Model& m) { lay(southernSeat(m), "glass"); })},
            {"southern mug", onceShown([](const Model& m) { lay(southernSeat(m), "mug"); })},
            {"northern fork", onceShown([](const Model& m) { lay(northernSeat(m), "fork2"); })},
            {"northern knife",
             onceShown([](const Model& m) { lay(northernSeat(m), "diningKnife2"); })},
            {"northern mug", onceShown([](const Model& m) { lay(northernSeat(m), "mug2"); })},
            {"western spoon", onceShown([](const Model& m) { lay(westernSeat(m), "spoon2"); })},
            {"western glass", onceShown([](const Model& m) { lay(westernSeat(m), "glass2"); })},
            {"laid places", onceShown(laidPlaces)},
            {"dolls on the table", onceShown(dollsOnTable)},
            {"drawing on the table", onceShown(drawingOnTable)},
        }};
}

}  // namespace scenery
