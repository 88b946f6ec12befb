// The sanctuary's hall, built as a whole: whoever comes home and turns around sees the same things
// from every side.
//
// x runs east, z north, as in the rooms beside it: the bathroom lies behind its northern wall, the
// kitchen behind its eastern one. Each wall has something of its own, so that one knows which way
// one looks: the fire in the north, books in the east, the elevator in the south, windows and the
// house door in the west.
#include "../interface/Canvas.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// The hall's inner edges, which the walls, the floor, the ceiling and the beams are all measured
// from. It is 4.5 wide from west to east and 8.85 long from south to north, and the origin lies on
// the floor inside it.
constexpr float west = -2.5f, east = 2.0f, south = -4.2f, north = 4.65f, high = 2.9f;
// Each gap runs from x1 to x2 along its wall and from y1 to y2 in height. In the western and
// eastern walls x1 and x2 are therefore values of z. What fills a gap has its size written out
// elsewhere and has to change with it: the house door is 1.35 wide because -1.35 less -2.7 is
// 1.35.
constexpr Gap bathroomDoor{-2.15f, 0, -1.2f, 2.1f}, kitchenDoor{-1.43f, 0, -0.46f, 2.1f},
    houseDoor{-2.7f, 0, -1.35f, 2.2f}, elevator{-0.4f, 0, 1.05f, 2.2f},
    wideWindow{1.7f, 1.05f, 3.15f, 2.25f}, smallWindow{-0.35f, 1.1f, 0.55f, 2.1f};
// The fireplace stands in a chimney that juts out from the wall.
constexpr Gap chimney{-0.02f, 0, 1.4f, high};
// The breast stands 0.15 in front of the northern wall. The mantel is both where the ornaments
// stand and the height of the fireplace that hearth() builds.
constexpr float chimneyFront = 4.5f, mantel = 1.35f;
// Whatever stands on the table or the cabinet takes its height from these, so that it moves along
// when the furniture changes.
constexpr float tableTop = 0.76f, cabinetTop = 0.95f;
// The hollow under the floor, and the board above it, which is as wide as the others.
constexpr float boardWide = 0.182f;
// Here y1 and y2 are values of z, as the hollow lies in the floor. Its sides fall on seams between
// boards, which lie at multiples of 0.182 less the shift of 0.06: this one reaches from 0.304 to
// 0.486, the width of exactly one board.
constexpr Gap hollow{2 * boardWide - 0.06f, 1.3f, 3 * boardWide - 0.06f, 2.1f};

// The scale stretches the pattern by 0.182 / 0.13 = 1.4, and the shift moves its seams. Both have
// to agree with the hollow, or its edges would cut through the middle of a board.
Material boards() {
    Material wood = oldBoards();
    wood.scale = boardWide / 0.13f;
    wood.shift = 0.06f;
    return wood;
}
Material panelled() { return {{0.10f, 0.125f, 0.08f}, Pattern::panelling, 1, 0.4f}; }

// For a gap in the western or eastern wall this is a z: the kitchen door's is (-1.43 - 0.46) / 2 =
// -0.945.
constexpr float middleOf(const Gap& gap) { return (gap.x1 + gap.x2) / 2; }

void cornice(const Side& side) {
    for (int i = 0; i < 3; ++i) {
        const float out = 0.05f + 0.04f * static_cast<float>(i);
        side.at.box((side.from + side.to) / 2, high - 0.18f + 0.06f * static_cast<float>(i), -out,
                    side.to - side.from, 0.06f, out, darkWood(1.2f));
    }
}

// A wall with boards along its foot and under the ceiling.
void wall(const Side& side) {
    build(side, high, panelled());
    skirt(side, 0.2f, darkWood(1.5f));
    cornice(side);
}

// Walls, floor and ceiling are built whichever way one looks, unlike the furniture. The northern
// wall comes in two pieces, which leave out the stretch behind the chimney; chimneyBreast() has to
// close it.
void shell(const Model& m) {
    wall(sideOf(m, toSouth, north, west, chimney.x1, {bathroomDoor}));
    wall(sideOf(m, toSouth, north, chimney.x2, east));
    wall(sideOf(m, toNorth, south, west, east, {elevator}));
    wall(sideOf(m, toEast, west, south, north, {houseDoor, smallWindow, wideWindow}));
    wall(sideOf(m, toWest, east, south, north, {kitchenDoor}));
    // The floor is a wall laid flat by a tilt of 90 degrees. Its height then runs north from the
    // southern wall, which is why south is subtracted from the hollow's z: 1.3 becomes 5.5 and 2.1
    // becomes 6.3.
    buildWall(m.part(0, 0, south, 1, 1, 1, "", {0, 90, 0}), west, east, north - south,
              {{hollow.x1, hollow.y1 - south, hollow.x2, hollow.y2 - south}}, boards());
    layCeiling(m, west, east, south, north, high, {{0.13f, 0.085f, 0.055f}, Pattern::planks, 1.6f});
    // Four beams, 1.7 apart. They end 0.01 above the ceiling's height, so that no slit shows
    // between them and it.
    for (float z : {-2.6f, -0.9f, 0.8f, 2.5f})
        m.box((west + east) / 2, high - 0.13f, z, east - west, 0.14f, 0.16f, darkWood(1.1f));
}

void chimneyBreast(const Model& m) {
    // With the chimney as it is, middle is 0.69, half is 0.71 and deep is 0.15.
    const float middle = middleOf(chimney), half = (chimney.x2 - chimney.x1) / 2,
                deep = north - chimneyFront;
    // The opening has to match the fireplace that hearth() puts in front of it, which is 1.14 wide
    // and 1.35 high: the opening takes 0.6 of that width, 0.684, and 0.72 of that height, 0.972.
    wall({m.part(middle, 0, chimneyFront, 1, 1, 1), -half, half, {{-0.342f, 0, 0.342f, 0.972f}}});
    // The two cheeks are turned in opposite directions, so x runs towards the northern wall on one
    // and away from it on the other. That is why one reaches from -deep to 0 and the other from 0
    // to deep.
    for (float side : {-1.0f, 1.0f})
        wall({m.part(middle + side * half, 0, chimneyFront, 1, 1, 1, "", {side * -90, 0, 0}),
              side < 0 ? -deep : 0,
              side < 0 ? 0 : deep,
              {}});
    if (!isAhead(m, middle, north)) return;
    // The ornaments stand on the mantel's middle line, 0.15 in front of the breast, and are given
    // as distances from there.
    const Model shelf = m.part(middle, mantel, chimneyFront - 0.15f, 1, 1, 1);
    buildInto(shelf.part(-0.42f, 0, 0, 0.16f, 0.26f, 0.16f), "vase");
    // The outer part stands on the shelf and is turned and tilted; the inner one only gives the
    // photograph its size.
    Model photograph =
        shelf.part(0.4f, 0, 0.02f, 1, 1, 1, "", {-12, 14, 0}).part(0, 0, 0, 0.22f, 0.18f, 0.02f);
    // The image has to be in the model before buildInto() gets it, here as with the painting, the
    // computer and the newspaper.
    photograph.image = prints::parentsAndChild();
    buildInto(photograph, "painting");
    buildInto(m.part(middle, 1.8f, chimneyFront, 0.6f, 0.6f, 0.06f), "zodiac clock");
}

// These are kept apart from the list of pieces because driveOfStation() works out the place of its
// drives from the same foot and size.
constexpr Vec diskStation{-2, tableTop, 3.1f}, diskStationSize{0.2f, 0.41f, 0.35f};

// What stands here from the beginning and isn't changed by the player: name, state, foot, size and
// the way it faces. The table's and the low cabinet's feet are the middle of their front edges:
// -1.75 less a depth of 0.75 is the western wall, and 1.55 plus 0.45 the eastern one. Rugs and
// doormat lie 0.001 above the floor, so that they don't share a plane with it.
constexpr Piece pieces[] = {
    {"zodiac door", "moon", {middleOf(bathroomDoor), 0, north}, {0.95f, 2.1f, 0.05f}, toSouth},
    {"zodiac door", "sun", {east, 0, middleOf(kitchenDoor)}, {0.97f, 2.1f, 0.05f}, toWest},
    {"door", "no handle", {west, 0, middleOf(houseDoor)}, {1.35f, 2.2f, 0.05f}, toEast},
    {"guest sheet", "", {west, 1.45f, -2.03f}, {0.22f, 0.3f, 0.01f}, toEast},
    {"black window", "", {west, 1.05f, middleOf(wideWindow)}, {1.45f, 1.2f, 0.1f}, toEast},
    {"black window", "", {west, 1.1f, middleOf(smallWindow)}, {0.9f, 1, 0.1f}, toEast},
    // This curtain ends just above the table.
    {"curtain", "open", {west + 0.1f, 0.8f, middleOf(wideWindow)}, {2.0f, 1.7f, 0.1f}, toEast},
    {"curtain", "open", {west + 0.1f, 0.06f, middleOf(smallWindow)}, {1.65f, 2.44f, 0.1f}, toEast},
    {"table", "", {-1.75f, 0, 2.375f}, {1.65f, tableTop, 0.75f}, toEast},
    {"spilt wax", "", {-2, tableTop, 2.02f}, {0.16f, 0.05f, 0.13f}, toEast},
    {"disk station", "", diskStation, diskStationSize, toEast},
    {"armchair", "", {-1.55f, 0, 0.825f}, {0.75f, 0.85f, 0.75f}, toEast},
    {"round table", "", {-1.43f, 0, 0}, {0.5f, 0.6f, 0.5f}, toEast},
    {"coat stand", "", {-2.12f, 0, -3.55f}, {0.45f, 1.85f, 0.45f}, toEast},
    {"chair", "", {-1.6f, 0, -3.6f}, {0.45f, 0.95f, 0.5f}, toNorth},
    {"grandfather clock", "", {1.75f, 0, -3.05f}, {0.44f, 2.1f, 0.25f}, toWest},
    {"low cabinet", "", {1.55f, 0, 1.05f}, {2.1f, cabinetTop, 0.45f}, toWest},
    {"book wall", "", {east, 1.55f, 0.93f}, {2.36f, 1.05f, 0.24f}, toWest},
    {"book wall", "", {east, 0, 3.38f}, {2.5f, 2.6f, 0.35f}, toWest},
    {"settee", "", {0.85f, 0, 2.1f}, {1.5f, 0.85f, 0.65f}, toWest},
    {"rug", "", {-0.4f, 0.001f, 2.6f}, {1.2f, 0.01f, 1.3f}, toSouth},
    {"rug", "", {0, 0.001f, -2.9f}, {1.6f, 0.01f, 1.9f}, toSouth},
    {"doormat", "", {-1.4f, 0.001f, -1.9f}, {1.4f, 0.02f, 0.9f}, toEast},
};

struct Lamp {
    // The strength multiplies the color of the light. The lamp nearest to the fire has the
    // weakest.
    float x, z, strength;
};
constexpr Lamp lamps[] = {{-0.15f, 3.9f, 0.7f}, {1, 0, 1}, {0.32f, -2.5f, 1}};

// A lamp that isn't ahead gives no light either, since both are skipped together. The margin of 3
// is wider than that of most furniture because a lamp just out of sight still lights what is in
// view. The light hangs 0.05 below the lamp's lower end.
void hang(const Model& m, const Lamp& lamp) {
    if (!isAhead(m, lamp.x, lamp.z, 3)) return;
    buildInto(m.part(lamp.x, 2.15f, lamp.z, 0.4f, 0.25f, 0.4f), "hanging lamp");
    m.light(lamp.x, 2.1f, lamp.z, Vec{1.0f, 0.62f, 0.29f} * lamp.strength, 0.15f);
}

// A mirror that leans against the eastern wall and shows the western one, and who else is there.
constexpr Vec mirrorFoot{1.9f, cabinetTop, 0.95f};
// The test in showsMirror() and the mirror itself share this height.
constexpr float mirrorTall = 0.45f;
// The mirror counts as seen if east points mostly away from the eye, if the mirror's place is
// ahead, and if its upper edge is above row 720 of the picture; rows count downwards.
bool showsMirror(const Model& m) {
    const Vec top = m.toScene(mirrorFoot + Vec{0, mirrorTall, 0});
    return m.right.z > 0.5f && isAhead(m, east, mirrorFoot.z) && m.scene.eye.row(top) < 720;
}
// The outer part stands on the cabinet and faces west. The inner one leans by 8 degrees, so that
// the lean follows the turn.
void mirrorOnCabinet(const Model& m) {
    buildInto(m.part(mirrorFoot.x, mirrorFoot.y, mirrorFoot.z, 1, 1, 1, "", {toWest, 0, 0})
                  .part(0, 0, 0, 0.4f, mirrorTall, 0.05f, "", {0, 8, 0}),
              "blind mirror");
}

// The painting has a lamp of its own, which also lights whoever sits below.
void paintingOfHouse(const Model& m) {
    // The lamp above the painting goes with it, so the margin is wider than the painting alone
    // would need.
    if (!isAhead(m, -1.5f, south, 2)) return;
    const float tall = 0.47f;
    Model painting = m.part(-1.76f, 1.42f, south, 0.62f, tall, 0.04f, "", {toNorth, 0, 0});
    painting.image = prints::landscape();
    buildInto(painting, "painting");
    // A part's width and height are its size and don't stretch what is placed in it, so the upper
    // edge of the painting is at tall and not at 1.
    const Model arm = painting.part(0, tall, 0, 1, 1, 1);
    arm.rod({-0.14f, 0.12f, -0.17f}, {0.14f, 0.12f, -0.17f}, 0.022f, brass());
    arm.tube({{0, 0, 0}, {0, 0.14f, -0.06f}, {0, 0.12f, -0.17f}}, 0.008f, brass());
    // The light sits just below and in front of the brass shade, whose rod is at 0.12 with a
    // radius of 0.022.
    arm.light(0, 0.075f, -0.18f, {0.5f, 0.3f, 0.135f}, 0.06f);
}

// A lamp under the lowest shelf, for whoever reads the great book.
void readingLamp(const Model& m) {
    if (!isAhead(m, east, 1.7f)) return;
    // The height of 1.55 is the foot of the upper book wall in the list of pieces, so everything
    // here hangs down from it with negative y.
    const Model at = m.part(east - 0.15f, 1.55f, 1.5f, 1, 1, 1, "", {toWest, 0, 0});
    at.rod({0, -0.022f, 0}, {0, 0, 0}, 0.009f, brass());
    at.rod({-0.13f, -0.03f, 0}, {0.13f, -0.03f, 0}, 0.02f, brass());
    at.box(0, -0.052f, -0.01f, 0.24f, 0.01f, 0.02f, glowing({1.0f, 0.72f, 0.38f}, 1));
    // It starts below the glowing strip and points down and slightly into the room, towards the
    // book that greatBook() places.
    at.spotlight({0, -0.07f, 0}, {0, -0.5f, -0.05f}, {0.34f, 0.23f, 0.12f}, 75, 0.05f);
}

void computerOnTable(const Model& m) {
    Model computer = m.part(-1.95f, tableTop, 2.775f, 0.35f, 0.39f, 0.45f, "", {toEast, 0, 0});
    computer.image = prints::sleepingComputer();
    buildInto(computer, "computer");
}

void cutsInSill(const Model& m) {
    // The cuts end at 0.976 + 0.052 = 1.028, just below the wide window's lower edge at 1.05.
    buildInto(m.part(-2.398f, 0.976f, 2.35f, 0.3f, 0.052f, 0.01f, "", {toEast, 0, 0}), "cuts");
}

void newspaperOnTable(const Model& m) {
    // This is the middle of the round table: its front edge is at -1.43 and it is 0.5 deep, which
    // gives -1.68. The paper lies 0.005 above the top and 12 degrees askew. The inner part lays it
    // flat, so its height of 0.37 runs from -0.18 to 0.19 and it is centered.
    Model paper = m.part(-1.68f, 0.605f, 0, 1, 1, 1, "", {toEast + 12, 0, 0})
                      .part(0, 0, -0.18f, 0.28f, 0.37f, 0.01f, "", {0, 90, 0});
    paper.image = prints::newspaper(prints::headline(1));
    buildInto(paper, "newspaper");
}

// Builds what doesn't change: first the shell, then things that need more than a name and a place,
// then the list of pieces and the lamps. What the player can change is in the functions after this
// one, which sanctuaryHallWhole() lists by name.
void hall(const Model& m) {
    shell(m);
    // There is light under the house door, and it doesn't move.
    m.part(west, 0, middleOf(houseDoor), 1, 1, 1, "", {toEast, 0, 0})
        .box(0, 0, 0, houseDoor.x2 - houseDoor.x1 - 0.02f, 0.006f, 0.026f,
             glowing({0.9f, 0.7f, 0.42f}, 0.05f));
    chimneyBreast(m);
    // Asked once, as the answer decides two things: whether the mirror is built, and whether the
    // furniture in the west is built although it's behind the eye.
    const bool isMirrorSeen = showsMirror(m);
    if (isMirrorSeen) mirrorOnCabinet(m);
    paintingOfHouse(m);
    readingLamp(m);
    newspaperOnTable(m);
    computerOnTable(m);
    cutsInSill(m);
    // With the mirror in view, a foot west of -1.5 is enough: the armchair at -1.55 is built even
    // behind one's back, the round table at -1.43 only if it's ahead. Otherwise the margin is the
    // piece's width, but at least 0.8, so that something wide isn't dropped while its end is still
    // in view.
    for (const Piece& piece : pieces) {
        const Vec& foot = piece.foot;
        // The mirror shows what is behind whoever looks into it.
        if ((isMirrorSeen && foot.x < -1.5f) ||
            isAhead(m, foot.x, foot.z, std::max(0.8f, piece.size.x)))
            put(m, {piece});
    }
    for (const Lamp& lamp : lamps) hang(m, lamp);
}

// ---- What the player changes.

void hearth(const Model& m) {
    // Whoever has turned away from the fire, or stands at the other end of the hall, only sees its
    // light on what is nearest.
    if (m.away.z < -0.7f || (m.away.z < 0.1f && eyeIn(m).z < 1)) {
        // From here the embers can't be seen, so a fire that is out adds nothing at all.
        if (m.is("out")) return;
        // From the house door the light falls on the wall halfway between that door and the small
        // window, at z = -0.85; from elsewhere it falls on the armchair. At the door the beam is
        // half as wide.
        const bool isAtDoor = eyeIn(m).x < -0.5f && eyeIn(m).z < -1;
        const Vec nearest = isAtDoor ? Vec{west, 1.3f, -0.85f} : Vec{-1.85f, 0.4f, 0.65f};
        m.spotlight({0.69f, 1.9f, 4.2f}, nearest, {15, 5.8f, 1.6f}, isAtDoor ? 3.5f : 7.0f, 0.3f);
        return;
    }
    // The same middle and front as the chimney breast, so that the fireplace sits around the
    // opening left there.
    const Model at = m.part(middleOf(chimney), 0, chimneyFront, 1.14f, mantel, 0.25f);
    buildInto(at, "fire place");
    // What is still warm in it goes on glowing.
    if (m.is("out")) return at.light(0, 0.5f, -0.4f, {0.05f, 0.024f, 0.01f}, 0.2f);
    // The burning fire shines level into the room from a point 0.35 in front of the breast.
    at.spotlight({0, 1, -0.35f}, {0, 1, -3}, {4.4f, 1.65f, 0.44f}, 89, 0.5f);
}

// The token lies at the end of the upper log, black with soot at first.
void tokenInHearth(const Model& m) {
    // The state decides between three looks: nothing once taken, the emblem when shining, and in
    // any other state a plain black disk.
    if (m.is("taken")) return;
    constexpr float size = 0.085f;
    // The opening reaches from 0.348 to 1.032 in x, so 0.91 is near its right side, and z is 0.15
    // behind the breast's front.
    const Model at = m.part(0.91f, 0.29f, 4.65f, size, size, 0.01f, "", {0, 8, 0});
    if (m.is("shining"))
        buildInto(at, "zodiacSagittarius");
    else
        at.rod({0, size / 2, 0}, {0, size / 2, 0.006f}, size * 0.45f, black());
}

void looseBoard(const Model& m) {
    const Model at = m.part(middleOf(hollow), 0, hollow.y1, 1, 1, 1);
    // The board is 0.006 smaller than the hollow each way, or its sides would share a plane with
    // the floor's edges.
    const float wide = hollow.x2 - hollow.x1 - 0.006f, tall = hollow.y2 - hollow.y1 - 0.006f;
    const Material loose{{0.42f, 0.26f, 0.155f}, Pattern::wood, 1, 0.35f};
    // The cloth on the bottom is there in every state. It is 0.3 wider than the board, so that
    // whoever looks in at a slant doesn't see past its edge.
    m.part(middleOf(hollow), -0.22f, hollow.y1, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, wide + 0.3f, tall + 0.02f, cloth({0.10f, 0.024f, 0.022f}));
    // Once moved, the board lies askew beside the hollow. Otherwise it is tilted by 2.9 degrees,
    // which over its length of 0.794 makes about 0.04: as much as its near end is raised, so the
    // far end is level with the floor.
    if (m.is("moved")) {
        at.turned({0.36f, 0.02f, 0.5f}, {wide, 0.024f, tall}, {28, 0, 0}, loose);
        return;
    }
    // Its near end sticks up, but not so far that fingers would get beneath it.
    at.part(0, 0.04f, 0, 1, 1, 1, "", {0, 2.9f, 0}).box(0, -0.024f, 0, wide, 0.024f, tall, loose);
}

void knife(const Model& m) {
    buildInto(m.part(-2.04f, tableTop, 2.157f, 0.1f, 0.24f, 0.06f, "", {toEast, 0, 0}),
              "stuck knife");
}
// One drive for each disk, the first on top.
template <int number>
void driveOfStation(const Model& m) {
    // The number is a template argument so that each drive is a function taking nothing but a
    // model, like the others in the list. Drive 1 starts at 0.87 of the station's height and drive
    // 6 at 0.295; each step of 0.115 leaves 0.01 between drives of 0.105. The state is passed on,
    // so the drive itself decides how it looks.
    const auto& [w, h, d] = diskStationSize;
    buildInto(m.part(diskStation.x, diskStation.y, diskStation.z, 1, 1, 1, "", {toEast, 0, 0})
                  .part(0, h * (0.985f - 0.115f * number), -0.006f, w * 0.88f, h * 0.105f, 0.01f,
                        m.state),
              "disk drive");
}
// The light in the night, once it has come closer: a lamp, and below it a chair.
prints::Print lampOverChair(bool isTaken) {
    Canvas c(210, 300);
    // The light adds up from the lamp, its halo, a beam that widens downwards, and a pool on the
    // ground around y = 232. In the lamp's middle that makes 1.36, which is cut off at 1 for red
    // and green but gives about 0.6 for blue, so it looks warm. Over the last 30 pixels rim takes
    // it down to nothing, so that the picture has no visible border.
    c.paint([](double x, double y) {
        const double dx = x - 105, dy = y - 58, far = dx * dx + dy * dy,
                     wide = 12 + std::max(0.0, dy) * 0.34,
                     beam = dy > 0 && y < 236 ? std::exp(-dx * dx / (wide * wide) - dy / 150) : 0,
                     pool = std::exp(-dx * dx / 3000 - (y - 232) * (y - 232) / 170),
                     rim = std::min({x, 210 - x, y, 300 - y}) / 30,
                     light = (std::exp(-far / 70) * 1.2 + 0.16 * std::exp(-far / 900) +
                              0.26 * beam + 0.26 * pool) *
                             std::clamp(rim, 0.0, 1.0);
        return Ink{std::min(1.0, 0.015 + light), std::min(1.0, 0.019 + light * 0.74),
                   std::min(1.0, 0.028 + light * 0.42)};
    });
    const Ink lit{0.5, 0.36, 0.2}, dark{0.012, 0.011, 0.012};
    // Starts a new path each time, so that a stroke doesn't draw an earlier line again.
    auto bar = [&](double x1, double y1, double x2, double y2, double wide, const Ink& ink) {
        cairo_new_path(c.pen);
        cairo_move_to(c.pen, x1, y1);
        cairo_line_to(c.pen, x2, y2);
        c.stroke(ink, wide);
    };
    // The lamp's shade covers the upper part of the glow, so the light seems to fall downwards
    // only.
    c.polygon({{84, 57}, {98, 42}, {112, 42}, {126, 57}});
    c.fill(dark);
    // The chair: its back, its arms, its seat.
    c.polygon({{86, 190}, {84, 126}, {126, 126}, {124, 190}});
    c.fill(dark);
    for (double side : {-1.0, 1.0}) {
        bar(105 + side * 20, 186, 105 + side * 23, 236, 5, dark);
        bar(105 + side * 24, 166, 105 + side * 24, 190, 4, dark);
        bar(105 + side * 19, 165, 105 + side * 27, 165, 4, lit);
    }
    bar(84, 126, 126, 126, 3, lit);
    bar(81, 191, 129, 191, 7, dark);
    // Whoever sits there is drawn after the chair and hides its back. The lit edge of the seat is
    // then replaced by lit shoulders, knees and the top of the head, all on the side of the lamp.
    if (!isTaken) {
        bar(84, 188, 126, 188, 3, lit);
    } else {  // her head hangs
        c.circle(105, 119, 13);
        c.fill(dark);
        c.polygon({{83, 192}, {80, 146}, {94, 134}, {116, 134}, {130, 146}, {127, 192}});
        c.fill(dark);
        for (double side : {-1.0, 1.0}) {
            bar(105 + side * 11, 190, 105 + side * 12, 238, 11, dark);
            bar(105 + side * 13, 135, 105 + side * 23, 144, 3, lit);
            bar(105 + side * 6, 187, 105 + side * 16, 187, 4, lit);
        }
        cairo_new_path(c.pen);
        // In cairo y runs downwards, so negative angles are the upper side of the circle.
        cairo_arc(c.pen, 105, 119, 12, -2.6, -0.55);
        c.stroke(lit, 3);
    }
    return std::make_shared<Picture>(c.picture());
}
void lightOutside(const Model& m) {
    const bool isTaken = m.is("somebody below");
    // In any state but these two nothing is added to the windows.
    if (!isTaken && !m.is("chair below")) return;
    // In both windows, in front of the small light that is there from the start.
    for (const auto& [y, z] : {std::pair{1.32f, middleOf(wideWindow) + 0.236f},
                               {1.27f, middleOf(smallWindow) + 0.146f}}) {
        // The panel hangs 0.1 outside the western wall and faces into the hall, so it is seen
        // through the panes.
        m.part(west - 0.1f, y, z, 1, 1, 1, "", {toEast, 0, 0})
            .panel(0, 0, 0, 0.28f, 0.4f, printed(lampOverChair(isTaken), 0.15f, 0.9f));
    }
}
void candle(const Model& m) {
    if (m.is("taken")) return;
    buildInto(m.part(-1.88f, tableTop, 2.516f, 0.08f, 0.23f, 0.06f, "candle", {toEast, 0, 0}),
              "candle");
}
void pitcher(const Model& m) {
    if (m.is("taken")) return;
    buildInto(m.part(1.8f, cabinetTop, 0.19f, 0.2f, 0.27f, 0.16f, "pitcher", {toWest, 0, 0}),
              "pitcher");
}
// The book's rest leans against the wall.
void greatBook(const Model& m) {
    // Turned first and then leaned back by 34 degrees, as with the mirror. It stands 0.02 above
    // the cabinet's top.
    buildInto(m.part(1.75f, 0.97f, 1.7f, 1, 1, 1, "", {toWest, 0, 0})
                  .part(0, 0, 0, 0.6f, 0.42f, 0.05f, "", {0, 34, 0}),
              "great book");
}
// The width of 1.45 and the height of 2.2 are those of the elevator's gap in the southern wall,
// which would otherwise stand open.
void elevatorDoor(const Model& m) {
    buildInto(m.part(middleOf(elevator), 0, south, 1.45f, 2.2f, 0.05f, "", {toNorth, 0, 0}),
              "elevator");
}
void elevatorCall(const Model& m) {
    buildInto(m.part(-1.08f, 0.77f, south, 0.07f, 0.12f, 0.03f, "", {toNorth, 0, 0}),
              "elevator button");
}

}  // namespace

static Place wholeHall() {
    Place place{.tone = 0.78f};
    place.build = hall;
    // Each number leads to a place to stand: x, z and the direction in degrees, clockwise from
    // north. Stance 4037 stands at z = -2.03 and looks to 270, west, straight at the guest sheet,
    // which hangs at the same z. Moving a piece that has a close-up means moving its stance as
    // well.
    place.stances = {
        {4106, {-0.17f, -1.84f, -10.6f, 213, 1.59f}},
        {4063, {-1.20f, -0.87f, 91.8f, 332, 1.59f}},
        {4055, {-0.21f, -0.60f, 172.45f, 329}},
        {4056, {1.54f, -1.22f, 262.8f, 205, 1.63f}},
        {4065, {0.45f, 1.52f, 286.1f, 80, 1.61f}},
        {4048, {-0.40f, 1.11f, -9.2f, 282}},
        {4067, {-0.46f, 1.54f, 98.7f, 206}},
        {4036, {-0.30f, 2.61f, 175.9f, 232, 1.69f}},
        {4058, {0.29f, 0.42f, 252.3f, -91}},
        // Close-ups.
        {4023, {0.37f, 1.325f, 90, 551, 1.7f}},
        {4024, {-1.12f, 3.23f, 0, 336, 1.5f}},
        {4025, {0.55f, -3, 90, 437}},
        {4027, {-1.2f, 2.82f, 270, 178, 1.1f}},
        {4028, {0.86f, 1.69f, 90, 2, 1.61f}},
        {4029, {-1.468f, 1.787f, 300, 142, 1}},
        {4035, {0.563f, 1.93f, 0, 254, 1}},
        {4037, {-2.09f, -2.03f, 270, 682, 1.45f}},
        {4038, {0.877f, 0.172f, 84, 191, 1.3f}},
        {4041, {-1.33f, 2.425f, 270, 457, 1.4f}},
        {4043, {-1.284f, -2.904f, 165, -163}},
        {4044, {0.72f, -1.365f, 90, 176, 1.5f}},
        {4050, {-0.83f, -1.76f, 270, 229, 1.45f}},
        {4051, {0.396f, 0.403f, -10, -201, 0.75f}},
        {5601, {0.007f, -1.594f, 262, -333, 1.51f}},
    };
    return place;
}

// The name of the place is repeated for every thing and has to be spelled like the one in the list
// of places, as it ties the thing to the hall.
Area sanctuaryHallWhole() {
    return {.places =
                {
                    {"sanctuary hall", wholeHall()},
                },
            .things = {
                {"board by the settee", fromStart({"sanctuary hall"}, looseBoard)},
                {"knife in the table", fromStart({"sanctuary hall"}, knife)},
                {"candle on the table", fromStart({"sanctuary hall"}, candle)},
                {"pitcher on the cabinet", fromStart({"sanctuary hall"}, pitcher)},
                {"book on its rest", fromStart({"sanctuary hall"}, greatBook)},
                {"elevator of the hall", fromStart({"sanctuary hall"}, elevatorDoor, ", shut")},
                {"call button of the hall", fromStart({"sanctuary hall"}, elevatorCall, ", off")},
                {"light outside", fromStart({"sanctuary hall"}, lightOutside)},
                {"drive 1 of the station", fromStart({"sanctuary hall"}, driveOfStation<1>)},
                {"drive 2 of the station", fromStart({"sanctuary hall"}, driveOfStation<2>)},
                {"drive 3 of the station", fromStart({"sanctuary hall"}, driveOfStation<3>)},
                {"drive 4 of the station", fromStart({"sanctuary hall"}, driveOfStation<4>)},
                {"drive 5 of the station", fromStart({"sanctuary hall"}, driveOfStation<5>)},
                {"drive 6 of the station", fromStart({"sanctuary hall"}, driveOfStation<6>)},
                {"sanctuary hearth", fromStart({"sanctuary hall"}, hearth)},
                {"token in the hearth", fromStart({"sanctuary hall"}, tokenInHearth)},
            }};
}

}  // namespace scenery
