// The operating rooms and the corridor that leads to them.
#include "../interface/Canvas.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// One throw puts the spotlight left or right of the middle, and the weak lamp goes to the other
// side, since it gets -side. The spotlight's offset and most of its height grow with the room's
// span, so its strength grows with the square of the span: light thins out with the square of the
// distance.
void lightSurgery(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.4f : 0.4f, span = room.span();
    room.model.spotlight({room.middle() + side * 2 * span, 1.5f + 1.35f * span, room.depth * 0.45f},
                         {room.middle(), 0.6f, room.depth * 0.85f}, Vec{9, 9.6f, 9} * (span * span),
                         62, 0.22f * span);
    lamp(room, -side * 2, 0.5f, 0.1f, {0.25f, 0.5f, 0.5f}, 0.4f);
}

// The hallway's x runs east, its z north, from the elevator's wall at z 0 to the door of operating
// room 1. The other two rooms are open and lie to the west.
constexpr float west = -1.7f, east = 1.7f, end = 25.5f, high = 3;
// The rooms' doors by their middles. roomAcross and room2 are z values along the west wall, but
// room1 is an x value, because that door is in the wall at the hallway's end.
constexpr float roomAcross = 6.5f, room2 = 17.6f, room1 = -0.8f;
constexpr Vec openDoor{0.96f, 2.08f, 0.05f}, lastDoor{0.68f, 2.1f, 0.05f};

// Not of steel: thin edges would glitter.
Material skirting() { return paint({0.12f, 0.127f, 0.13f}); }
Material hallwayWall() { return painted({0.42f, 0.46f, 0.42f}, 1.3f, {0.10f, 0.21f, 0.20f}); }
Material hallwayFloor() { return {{0.26f, 0.30f, 0.28f}, Pattern::tiles, 2.2f, 0.7f}; }
Material hallwayCeiling() { return {{0.30f, 0.30f, 0.27f}, Pattern::concrete}; }

// The opening that a door needs in a wall, given the door's middle along that wall. With
// roomAcross and openDoor it runs from 6.5 - 0.48 = 6.02 to 6.98, and from the floor up to 2.08.
Gap holeOf(float at, const Vec& door) { return {at - door.x / 2, 0, at + door.x / 2, door.y}; }

void hallwayWallOf(const Side& side) {
    build(side, high, hallwayWall());
    skirt(side, 0.1f, skirting());
}

// Hangs a print on a wall, with `at` as the middle of its lower edge. The part is turned to face
// away from the wall, and the panel stands 3 mm in front, since at the same depth the two surfaces
// would fight for the same pixels.
void stainOnWall(const Model& m, const Vec& at, float facing, float size,
                 const prints::Print& print) {
    m.part(at.x, at.y, at.z, 1, 1, 1, "", {facing, 0, 0})
        .panel(0, 0, -0.003f, size, size, stain(print, 0.5f));
}

// In censored pictures the sheet is clean.
void bodyOnGurney(const Model& m, const Vec& foot) {
    put(m, {{"dead body", "under a sheet", foot, {1.85f, 1.15f, 0.56f}, toSouth}});
}

// Pipes from one end of the ceiling to the other, past its lamps.
void hallwayPipes(const Model& m) {
    // Draws one pipe and its clamps, which are short rods 8 mm thicker in radius. The clamps are
    // stepped along z, so this suits pipes that run north. `tone` scales the colour, so that
    // neighbouring pipes can be told apart.
    const auto pipe = [&](const Vec& from, const Vec& to, float radius, float tone) {
        const Material metal = enamelled(Vec{0.24f, 0.25f, 0.23f} * tone);
        m.rod(from, to, radius, metal);
        // A pipe along the whole hallway gets ten clamps, from z 1.3 to 24.7. One that runs across
        // has the same z at both ends, so the loop ends at once and it has none.
        for (float z = from.z + 1.3f; z < to.z; z += 2.6f)
            m.rod({from.x, from.y, z}, {from.x, from.y, z + 0.05f}, radius + 0.008f, iron(1.3f));
    };
    pipe({-0.19f, high - 0.13f, 0}, {-0.19f, high - 0.13f, end}, 0.055f, 1);
    pipe({-0.03f, high - 0.09f, 0}, {-0.03f, high - 0.09f, end}, 0.025f, 0.6f);
    pipe({0.13f, high - 0.12f, 0}, {0.13f, high - 0.12f, end}, 0.04f, 1.2f);
    pipe({east - 0.08f, high - 0.1f, 0}, {east - 0.08f, high - 0.1f, end}, 0.045f, 0.8f);
    // The pipes across pass just below the long ones. The lowest long pipe reaches down to 0.13 +
    // 0.055 = 0.185 under the ceiling, and these begin at 0.225 - 0.035 = 0.19, which leaves 5 mm.
    // Whoever thickens either kind has to lower these.
    for (float z = 5.1f; z < end; z += 5.1f)
        pipe({west, high - 0.225f, z}, {east, high - 0.225f, z}, 0.035f, 0.9f);
}

// Builds the shell first, then the lamps stretch by stretch, then the furniture and stains. The
// last step removes lights behind the eye from the whole scene, not just those added here. So it
// also thins out what a caller has lit before, while lights added after this call, as by the open
// rooms in hallwayAndRooms, aren't touched.
void hallway(const Model& m) {
    hallwayWallOf(sideOf(m, toSouth, end, west, east, {holeOf(room1, lastDoor)}));
    // The gap is as wide and as high as the elevator that elevatorOfHallway puts there, 1 by 2.3,
    // so the two have to change together.
    hallwayWallOf(sideOf(m, toNorth, 0, west, east, {{-0.5f, 0, 0.5f, 2.3f}}));
    hallwayWallOf(sideOf(m, toWest, east, 0, end));
    // Gaps are given along the wall they are cut from: in x for the two end walls, in z for these
    // long ones.
    hallwayWallOf(
        sideOf(m, toEast, west, 0, end, {holeOf(roomAcross, openDoor), holeOf(room2, openDoor)}));
    layFloor(m, west, east, 0, end, hallwayFloor());
    layCeiling(m, west, east, 0, end, high, hallwayCeiling());

    const auto yes = [](const Vec&, const Vec&) { return true; };
    Dice dice(8);
    // The hallway is passed as one long Room and handed back in stretches. Both predicates agree
    // to any place and the last callback does nothing, so nothing is kept free for other things
    // here. All stretches share the same dice, so an extra throw in one of them changes the lamps
    // and blood of those after it.
    eachStretch({m, west, east, high, end, {}, {}, false, yes, yes, [](const Vec&, const Vec&) {}},
                [&](const Room& stretch) {
                    // The visible tube and the light that it seems to give have to be on the same
                    // side, so the side is thrown once and used for both.
                    const float side = dice() < 0.5f ? -0.55f : 0.55f;
                    tubeLamp(stretch, side, {0.78f, 1.0f, 0.88f});
                    lamp(stretch, side, 0.86f, 0.64f, {4.4f, 5.5f, 4.8f}, 0.28f);
                    bloodTrail(stretch, dice);
                });
    hallwayPipes(m);

    put(m, {{"vent", "", {east, 1.9f, 3.4f}, {0.6f, 0.36f, 0.03f}, toWest},
            {"vent", "", {east, 1.9f, 13.2f}, {0.6f, 0.36f, 0.03f}, toWest},
            {"instrument tray", "", {1.18f, 0, 13.9f}, {0.75f, 0.9f, 0.45f}, toWest},
            {"pipes", "", {0.72f, 0, end}, {1.8f, high, 0.1f}, toSouth}});
    bodyOnGurney(m, {0.72f, 0, end - 0.66f});
    // The pool, the splatters and the hands are left out of censored pictures. The gurney above is
    // put in both kinds.
    if (!m.scene.isCensored) {
        pool(m, 0.5f, end - 1.0f, 0.5f, 3, blood());
        stainOnWall(m, {west, 0.9f, 11.6f}, toEast, 0.7f, prints::splatter(1));
        stainOnWall(m, {west, 1.1f, 20.6f}, toEast, 0.3f, prints::bloodyHand());
        stainOnWall(m, {east, 1.0f, 9.2f}, toWest, 0.3f, prints::bloodyHand());
        stainOnWall(m, {east, 0.8f, 21.8f}, toWest, 0.7f, prints::splatter(2));
    }
    // A picture can have only so many lights, so those far behind the eye go.
    std::erase_if(m.scene.lights, [](const Light& light) { return light.place.z < -5; });
}

// Tallies of counted nights, all over the wall.
void scratches(const Model& m) {
    // Cells are about 0.9 by 0.55, stretched to fill the panel exactly. A panel of 1.4 by 0.9 is a
    // single cell, while one of 2.9 by 1.2 has three columns and two rows. At least one of each is
    // kept, or a small panel would divide by zero below.
    const int columns = std::max(1, roundDown(m.width / 0.9f)),
              rows = std::max(1, roundDown(m.height / 0.55f));
    const float w = m.width / static_cast<float>(columns), h = m.height / static_cast<float>(rows);
    // One counter walks through the cells: the remainder is the column and the whole quotient is
    // the row, counted from the bottom. Each print is a bit smaller than its cell, so that
    // neighbours don't run into each other.
    for (int i = 0; i < columns * rows; ++i)
        m.panel((static_cast<float>(i % columns) + 0.5f) * w - m.width / 2,
                static_cast<float>(i / columns) * h, -0.002f, w * 0.94f, h * 0.9f,
                stain(prints::tallies()));
}

// Tallies of nights, too, but these can be counted: eight rows of five.
void fortyNights(const Model& m) {
    // Static, so the picture is drawn once, on the first call, and shared by later panels. It is
    // stretched to whatever size the panel has: 1600 by 520 suits the 2.9 by 0.88 in the room
    // across best, and on a narrower panel the strokes move closer together.
    static const prints::Print nights = [] {
        Canvas c(1600, 520);
        Dice dice(15);
        // A nail has gone over each of them more than once, and has slipped.
        const auto scratch = [&](double x1, double y1, double x2, double y2) {
            // Each pass slips by its own amount. The first is about twice as wide as the other
            // three, so it makes the groove, and the rest look like thin misses beside it.
            for (int i = 0; i < 4; ++i) {
                const double from = x1 + dice(-5, 5), to = x2 + dice(-5, 5), up = dice(-8, 8),
                             wide = i == 0 ? 13 : 6;
                // The pale gash goes first and 3 pixels to the side. The dark one then covers all
                // but a thin edge of it, which looks like the lit rim of the groove.
                c.gash(from + 3, y1 + up, to + 3, y2 + up, wide, {0.82, 0.80, 0.72, 0.5});
                c.gash(from, y1 + up, to, y2 + up, wide, {0.03, 0.025, 0.02, 0.9});
            }
        };
        // The eight groups stand four to a line in cells of 400 by 260. Row 5, for example, starts
        // in the second cell of the second line. With all offsets at their largest a stroke ends
        // at y 260 + 56 + 172 + 16 + 8 = 512, just inside the 520 of the canvas, so there is
        // little room for bigger throws.
        for (int row = 0; row < 8; ++row) {
            const double x = row % 4 * 400 + dice(44, 84), y = row / 4 * 260 + dice(32, 56);
            for (int i = 0; i < 4; ++i)
                scratch(x + i * 64 + dice(-8, 8), y + dice(-12, 12), x + i * 64 + dice(-16, 16),
                        y + 172 + dice(-16, 16));
            // The fifth stroke crosses the other four. They stand at x to x + 192, so from x - 36
            // to x + 236 it sticks out on both sides even when they are shifted.
            scratch(x - 36, y + 140 + dice(-16, 16), x + 236, y + 36 + dice(-16, 16));
        }
        return std::make_shared<const Picture>(c.picture());
    }();
    m.panel(0, 0, -0.002f, m.width, m.height, stain(nights));
}

// A cabinet that hangs on the wall. The kind with "hatches" has a small hatch instead of doors.
void wallCabinet(const Model& m) {
    // The back is at z 0 against the wall and the front at -d, so whatever stands out into the
    // room has a z below -d. The state decides the rest: "hatches" changes the front and the
    // height of the shelf, and "open" turns the doors and adds light inside.
    const Material white = chipped({0.50f, 0.53f, 0.49f}),
                   inside = enamelled({0.20f, 0.23f, 0.21f}),
                   pane = glass({0.014f, 0.017f, 0.016f}, 0);
    const float w = m.width, h = m.height, d = m.depth, plate = 0.02f;
    const bool isOpen = m.is("open"), hasHatches = m.is("hatches");
    // With a hatch, the shelf is also the hatch's sill, so the front panels further down are
    // measured from it as well.
    const float shelf = h * (hasHatches ? 0.68f : 0.46f);
    for (float side : {-1.0f, 1.0f}) m.box(side * (w - plate) / 2, 0, -d, plate, h, d, white);
    for (float y : {0.0f, h - plate}) m.box(0, y, -d, w - 2 * plate, plate, d, white);
    m.box(0, plate, -0.015f, w - 2 * plate, h - 2 * plate, 0.01f, inside);
    m.box(0, shelf, -d * 0.8f, w - 2 * plate, 0.012f, d * 0.8f, inside);
    const float wide = (w - 2 * plate) / 2 - 0.003f;
    // A door from `low` to `top`, hinged at the left (-1) or right (1) edge. The hinge is a part
    // of its own at that edge and the leaf is shifted back towards the middle by half its width,
    // so that the turn of 105 degrees swings the leaf around its edge and not around its centre.
    auto door = [&](float side, float low, float top, bool stands) {
        const Model hinge = m.part(side * (w / 2 - plate), low, -d - 0.002f, 1, 1, 1, "",
                                   {stands ? side * -105.0f : 0.0f, 0, 0});
        const Model leaf = hinge.part(-side * wide / 2, 0, -0.014f, wide, top - low, 0.014f);
        leaf.box(0, 0, 0, wide, leaf.height, 0.014f, white);
        // The height tells the kinds apart. A double door is nearly as high as the cabinet and
        // gets a pane; the hatch takes less than a third of the height and stays solid. The pane
        // is 0.02 deep in a leaf of 0.014, so it stands out 3 mm on either face.
        if (top - low > h / 2)  // a pane, seen from both sides
            leaf.box(0, leaf.height * 0.12f, -0.003f, wide * 0.72f, leaf.height * 0.76f, 0.02f,
                     pane);
        // The handle is on the side away from the hinge, so those of a double door meet near the
        // middle.
        leaf.box(-side * wide * 0.42f, leaf.height * 0.42f, -0.02f, 0.014f, leaf.height * 0.16f,
                 0.02f, steel(1.1f));
    };
    for (float side : {-1.0f, 1.0f}) {
        if (!hasHatches) door(side, plate, h - plate, isOpen);
    }
    if (hasHatches) {
        // Only the hatch opens; the rest of its front is one piece.
        door(-1, shelf + 0.006f, h - plate, isOpen);
        // The fixed front: first the half beside the hatch, then the full width below the shelf,
        // then a pane on the latter, 3 mm further out so that it isn't buried in the panel.
        m.box(wide / 2, shelf, -d - 0.016f, wide, h - shelf - plate, 0.014f, white);
        m.box(0, plate, -d - 0.016f, w - 2 * plate, shelf - plate, 0.014f, white);
        m.box(0, shelf * 0.16f, -d - 0.019f, w * 0.86f, shelf * 0.68f, 0.004f, pane);
    }
    if (!isOpen) return;
    // Faint lights, so that what is inside can be made out once it is open. A hatch is a small
    // opening, so it gets a second one right in front of its compartment.
    m.light(0, h * 0.9f, -d * 0.6f, {0.02f, 0.022f, 0.02f}, 0.05f);
    if (hasHatches) m.light(-w * 0.36f, h * 0.86f, -d, {0.045f, 0.048f, 0.045f}, 0.05f);
}

// The rooms lie where the hallway has their doors. Walls that the eye is behind aren't built.
constexpr float roomsEast = west - 0.16f, roomsWest = -5.86f;

Material tiles() { return {{0.24f, 0.37f, 0.33f}, Pattern::tiles, 0.8f, 0.66f}; }
Material checkers() { return {{0.33f, 0.33f, 0.30f}, Pattern::checker, 0.8f, 0.66f}; }

void tiledWall(const Side& side) {
    build(side, high, tiles());
    skirt(side, 0.1f, skirting());
}

// A wall is built if the eye is on its inner side. Seen from the hallway at x 1.3, for example, a
// room that ends at x -1.86 has no east wall, so that one looks straight in. Floor and ceiling are
// there in any case. Gaps can be cut from the east and the south wall, where the doors are.
void tiledRoom(const Model& m, float x1, float x2, float z1, float z2,
               const std::vector<Gap>& toTheEast, const std::vector<Gap>& toTheSouth = {}) {
    const Vec eye = eyeIn(m);
    if (eye.z > z1) tiledWall(sideOf(m, toNorth, z1, x1, x2, toTheSouth));
    if (eye.z < z2) tiledWall(sideOf(m, toSouth, z2, x1, x2));
    if (eye.x > x1) tiledWall(sideOf(m, toEast, x1, z1, z2));
    if (eye.x < x2) tiledWall(sideOf(m, toWest, x2, z1, z2, toTheEast));
    layFloor(m, x1, x2, z1, z2, checkers());
    layCeiling(m, x1, x2, z1, z2, high, hallwayCeiling());

    const auto yes = [](const Vec&, const Vec&) { return true; };
    // The room's model is moved to z1, because what dresses a room counts its depth from 0. The x
    // values stay those of the hallway.
    const Room room{m.part(0, 0, z1, 1, 1, 1),    x1, x2, high, z2 - z1, {}, {}, false, yes, yes,
                    [](const Vec&, const Vec&) {}};
    // The three calls share one dice, so their order is part of the picture: swapping them, or
    // adding one in front, moves the pipes, the puddle and the blood.
    Dice dice(8);
    ceilingPipes(room, dice);
    puddle(room, dice, wet(), 0.7f);
    bloodTrail(room, dice);
}

// A door frame as deep as the wall is thick.
void doorframe(const Model& m, float door) {
    constexpr float middle = (roomsEast + west) / 2, thick = west - roomsEast;
    for (float z : {door - openDoor.x / 2 - 0.07f, door + openDoor.x / 2 - 0.01f})
        m.box(middle, 0, z, thick, openDoor.y + 0.07f, 0.08f, darkWood(1.6f));
    m.box(middle, openDoor.y - 0.01f, door - openDoor.x / 2, thick, 0.08f, openDoor.x,
          darkWood(1.6f));
    layFloor(m, roomsEast, west, door - 0.5f, door + 0.5f, hallwayFloor());
}

// A room with its way out to the hallway, whose other wall is seen through it.
void sideRoom(const Model& m, float south, float north, float door) {
    tiledRoom(m, roomsWest, roomsEast, south, north, {holeOf(door, openDoor)});
    doorframe(m, door);
    if (eyeIn(m).x > roomsEast) return;
    put(m, {{"doorway", "bare", {roomsEast, 0, door}, openDoor, toWest}});
    hallwayWallOf(sideOf(m, toWest, east, door - 14, door + 14));
    layFloor(m, west, east, door - 14, door + 14, hallwayFloor());
    layCeiling(m, west, east, door - 14, door + 14, high, hallwayCeiling());
    // A picture can have only so many lights, so the hallway gets one, where the eye looks.
    const Vec eye = eyeIn(m);
    // Follows the line from the eye through the middle of the door and on into the hallway, 1.4 *
    // 1.7 = 2.38 past its west wall. An eye at x -3.7, z 16.6 before the door at 17.6 moves 1
    // north in 2 east, so it looks at z 17.6 + 2.38 / 2 = 18.79. The division is safe from zero,
    // since eyes east of roomsEast have returned above.
    const float seen = door + (door - eye.z) * 1.4f * east / (west - eye.x);
    m.light(0, 2.6f, seen + 0.6f, {3.3f, 4.2f, 3.6f}, 0.28f);
}

void shineAt(const Model& m, const Vec& from, const Vec& at) {
    m.spotlight(from, at, {9, 9.6f, 9}, 62, 0.22f);
}

// A button is screwed to the stretcher's lower bar, in its shadow.
void stretcherInRoom(const Model& m) {
    // The button is a part of the gurney, so it follows when the gurney is moved or turned.
    // Pressing it just darkens the paint; its shape stays the same.
    const Model gurney = m.part(-5.0f, 0, 6.215f, 1.6f, 1.0f, 0.65f, "empty", {toEast, 0, 0});
    buildInto(gurney, "gurney");
    const Model box = gurney.part(0.166f, 0.335f, 0.3f, 1, 1, 1);
    constexpr float size = 0.055f;
    box.rod({0, -size, -0.24f}, {0, -size, 0.05f}, 0.01f, steel(0.7f));
    box.box(0, -size, 0.01f, size * 2, size * 2, 0.05f, steel(0.8f));
    box.rod({0, 0, -0.012f}, {0, 0, 0.02f}, size * 0.7f,
            paint(m.is("pressed") ? Vec{0.1f, 0.007f, 0.005f} : Vec{0.5f, 0.03f, 0.02f}, 0.6f));
}
// The kind is added to the thing's own state, so an open left cabinet gets "open hatches" and
// wallCabinet finds both words. That is why the kind starts with a space.
void cabinetOnWall(const Model& m, float z, float wide, float tall, const std::string& kind) {
    const Model at = m.part(roomsWest, 1.1f, z, wide, tall, 0.22f, m.state + kind, {toEast, 0, 0});
    wallCabinet(at);
    at.box(0, tall, -0.24f, wide + 0.02f, 0.06f, 0.24f, chipped({0.50f, 0.53f, 0.49f}));
}
void leftCabinet(const Model& m) { cabinetOnWall(m, 17.204f, 1.03f, 0.6f, " hatches"); }
void rightCabinet(const Model& m) { cabinetOnWall(m, 18.2f, 0.84f, 0.72f, ""); }

// Somebody has hidden a button in each cabinet.
void hiddenButton(const Model& m, float y, float z) {
    const Model at = m.part(roomsWest, y, z, 1, 1, 1, "", {toEast, 0, 0});
    const bool isPressed = m.is("pressed");
    at.box(0, -0.03f, -0.035f, 0.055f, 0.06f, 0.02f, steel(0.6f));
    at.rod({0, 0, isPressed ? -0.039f : -0.053f}, {0, 0, -0.035f}, 0.021f,
           paint(isPressed ? Vec{0.07f, 0.005f, 0.004f} : Vec{0.42f, 0.026f, 0.02f}, 0.6f));
}
void buttonInLeftCabinet(const Model& m) { hiddenButton(m, 1.616f, 16.88f); }
void buttonInRightCabinet(const Model& m) { hiddenButton(m, 1.521f, 17.889f); }

// Its height of 0.36 is that of the crate in operatingRoom2, which it stands on. Once it is gone,
// nothing is built.
void oilCanOnCrate(const Model& m) {
    if (m.is("gone")) return;
    buildInto(m.part(-4.97f, 0.36f, 17.84f, 0.086f, 0.16f, 0.08f, "", {toEast, 0, 0}),
              "oilCanDirty");
}

// The token lies at the head of the operating table in the last room.
void tokenOnTable(const Model& m) {
    // Two nested parts keep the turns apart: the outer one turns the token 20 degrees away from
    // south where it lies, and the inner one then tips it by 66 degrees around its own, already
    // turned, axis.
    buildInto(m.part(-1.21f, 0.914f, 28.97f, 1, 1, 1, "", {toSouth - 20, 0, 0})
                  .part(0, 0, 0, 0.085f, 0.085f, 0.01f, "", {0, 66, 0}),
              "zodiacCancer");
}

// Shared by the room's south wall and the button on it, so that the button can't come off the wall
// when the room is resized.
constexpr float lockersWall = 4.1f;

void buttonByLockers(const Model& m) {
    buildInto(m.part(-5.345f, 0.41f, lockersWall, 0.18f, 0.18f, 0.03f, m.state, {toNorth, 0, 0}),
              "button");
}

void theRoomAcross(const Model& m) {
    const float south = lockersWall, north = 8.9f;
    m.light(-3.6f, 2.7f, 6.6f, {1.1f, 1.3f, 1.2f}, 0.3f);
    shineAt(m, {-4.4f, 2.8f, 7.0f}, {-3.6f, 0.9f, north});
    shineAt(m, {-3.6f, 2.8f, 6.0f}, {roomsWest, 0.9f, 6.6f});
    shineAt(m, {-3.2f, 2.8f, 6.4f}, {-3.9f, 0.9f, south});
    // The two lockers are 1.04 wide and stand 1.05 apart, which leaves a gap of 1 cm. Their west
    // end is at x -4.943, so the button at -5.345 stays uncovered.
    put(m, {{"cabinet", "metal", {-3.373f, 0, south + 0.45f}, {1.04f, 1.85f, 0.45f}, toNorth},
            {"cabinet", "metal", {-4.423f, 0, south + 0.45f}, {1.04f, 1.85f, 0.45f}, toNorth},
            {"rows of five", "", {roomsWest, 1.6f, 6.5f}, {2.9f, 0.88f, 0.01f}, toEast}});
    // The table, the tray and the newspaper on the table come and go together, depending on
    // whether their corner is ahead of the eye.
    if (isAhead(m, -3.8f, 8.3f)) {
        put(m, {{"operating table", "", {-3.8f, 0, 8.0f}, {1.9f, 0.95f, 0.65f}, toSouth},
                {"instrument tray", "", {-5.25f, 0, 8.1f}, {0.8f, 0.9f, 0.45f}, toSouth}});
        layNewspaper(m, 3, {-3.885f, 0.926f, 8.1f}, toSouth);
    }
    sideRoom(m, south, north, roomAcross);
}

// Somebody has closed it for good: two bars are welded across the gap between its doors.
void weldedCabinet(const Model& m) {
    buildInto(m, "cabinet");
    static const prints::Print scorched = [] {
        Canvas c(200, 160);
        // The soot is densest in the middle and fades out in an ellipse. Its opacity is full up to
        // a third of the way out and reaches zero at the edge, so the panel's rectangle doesn't
        // show. The clouds make it patchy.
        c.paint([](double x, double y) {
            const double far = std::hypot((x - 100) / 100, (y - 80) / 80),
                         smoke = clouds(static_cast<float>(x) / 24, static_cast<float>(y) / 24);
            return Ink{0.05, 0.035, 0.025, std::clamp(1.5 - 1.5 * far, 0.0, 1.0) * (0.3 + smoke)};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    Dice dice(6);
    // Height and tilt of each bar. They lean opposite ways, by 3 and 4 degrees, as if fixed in
    // haste. Scorch marks and beads are placed in the bar's own part, so they tilt with it.
    for (const auto& [y, turn] : {std::pair{0.79f, -3.0f}, {1.335f, 4.0f}}) {
        constexpr float reach = 0.15f, half = 0.021f;
        const Model bar = m.part(0, y, -0.023f, 1, 1, 1, "", {0, 0, turn});
        for (float side : {-1.0f, 1.0f})
            bar.panel(side * reach, -0.1f, 0.0005f, 0.26f, 0.2f, stain(scorched));
        bar.box(0, -half, -0.008f, 2 * reach, 2 * half, 0.01f, iron(1.5f));
        // Beads of weld run around both of its ends.
        const auto bead = [&](float x, float at) {
            bar.ball(x, at, -0.002f, dice(0.011f, 0.015f), dice(0.011f, 0.015f), 0.011f,
                     steel(dice(0.6f, 0.9f)));
        };
        for (float side : {-1.0f, 1.0f}) {
            // The beads are 6 mm apart but 11 to 15 mm wide, so they merge into a seam. One row
            // closes the end of the bar, and the next loop follows its upper and lower edge for
            // 7.5 cm inwards.
            for (float at = -half; at <= half; at += 0.006f) bead(side * (reach + 0.002f), at);
            for (float in = 0; in < 0.075f; in += 0.006f)
                for (float edge : {-1.0f, 1.0f}) bead(side * (reach - in), edge * (half + 0.002f));
        }
    }
}

void operatingRoom2(const Model& m) {
    const float south = 15.2f, north = 19.8f;
    m.light(-3.6f, 2.7f, 17.9f, {1.1f, 1.3f, 1.2f}, 0.3f);
    shineAt(m, {-3.8f, 2.8f, 17.2f}, {roomsWest, 0.9f, 17.7f});
    shineAt(m, {-4.0f, 2.8f, 17.8f}, {-3.7f, 0.9f, north});
    // An eye further south would be in or behind the table, which would fill the picture, so table
    // and lamp are left out for it.
    if (eyeIn(m).z > 16.5f)
        put(m, {{"operating table", "", {-3.95f, 0, 16.2f}, {1.9f, 0.95f, 0.65f}, toNorth},
                {"operating lamp", "", {-3.8f, 1.7f, 16.1f}, {0.8f, 0.6f, 0.8f}, toNorth}});
    put(m, {{"cabinet", "metal", {roomsWest + 0.3f, 0, 18.25f}, {0.85f, 1.0f, 0.3f}, toEast},
            {"crate", "", {-4.89f, 0, 17.82f}, {0.42f, 0.36f, 0.36f}, toEast},
            {"gas bottle", "", {-5.32f, 0, 19.55f}, {0.26f, 1.3f, 0.26f}, toEast},
            {"drain", "empty flush", {-4.8f, -0.01f, 19.51f}, {1.3f, 0.05f, 0.9f}, toNorth}});
    // For an eye beyond the north wall, tiledRoom leaves that wall out. What stands against it has
    // to go as well, or its back would block the view.
    if (eyeIn(m).z < north) {
        weldedCabinet(m.part(-3.3f, 0, north - 0.45f, 1.1f, 1.85f, 0.45f, "metal"));
        put(m, {{"instrument tray", "", {-4.3f, 0, north - 0.5f}, {0.75f, 0.9f, 0.45f}, toSouth}});
    }
    sideRoom(m, south, north, room2);
}

// The room begins 0.16 behind the hallway's end, the thickness of the wall, and its gap is cut
// from the same door as the hallway's so that both line up. It builds no door: the callers do that
// with lastDoorOfHallway.
void operatingRoom1(const Model& m) {
    const float south = end + 0.16f, north = 30.3f;
    m.light(-0.6f, 2.7f, 27.6f, {1.1f, 1.3f, 1.2f}, 0.3f);
    shineAt(m, {-0.9f, 2.8f, 27.8f}, {-0.6f, 0.9f, north});
    put(m, {{"cabinet", "", {-2.14f, 0, 28.85f}, {0.78f, 1.0f, 0.55f}, toSouth},
            {"operating table", "", {-0.37f, 0, 28.9f}, {1.9f, 0.95f, 0.65f}, toSouth},
            {"chair", "", {-0.28f, 0, 29.75f}, {0.48f, 1.02f, 0.5f}, toSouth},
            {"operating lamp", "", {0.7f, 1.65f, 28.4f}, {0.9f, 0.6f, 0.9f}, toSouth}});
    if (isAhead(m, -2.14f, 28.9f)) {
        Model terminal = m.part(-2.14f, 1.0f, 28.9f, 0.55f, 0.48f, 0.45f);
        // The image has to be set before the terminal is built. `terminal` is a Model of its own,
        // so the image isn't set on the room's model.
        terminal.image = prints::testWalk();
        buildInto(terminal, "terminal");
    }
    bodyOnGurney(m, {0.95f, 0, 27.9f});
    tiledRoom(m, -2.7f, 2.3f, south, north, {}, {holeOf(room1, lastDoor)});
}

// A rusty door with a small window. It opens into the room.
void lastDoorOfHallway(const Model& m, bool isOpen) {
    const float w = lastDoor.x, h = lastDoor.y;
    const Model at = m.part(room1, 0, end, 1, 1, 1);
    for (float side : {-1.0f, 1.0f})
        at.box(side * (w / 2 + 0.05f), 0, -0.03f, 0.1f, h + 0.1f, 0.22f, iron(1.2f));
    at.box(0, h, -0.035f, w + 0.2f, 0.1f, 0.23f, iron(1.2f));
    at.box(0, 0, -0.01f, w, 0.012f, 0.18f, steel(0.5f));

    const Material metal = enamelled({0.20f, 0.25f, 0.25f});
    // Moves to the hinge, turns there, and moves back. So all that belongs to the leaf can be
    // placed from its middle, whether the door is open or closed.
    const Model leaf = at.part(-w / 2, 0, 0.1f, 1, 1, 1, "", {isOpen ? -98.0f : 0, 0, 0})
                           .part(w / 2, 0, 0, 1, 1, 1);
    leaf.box(0, 0.012f, 0, w * 0.985f, h - 0.016f, 0.05f, metal);
    leaf.box(0, h * 0.62f, -0.008f, w * 0.32f, h * 0.13f, 0.066f, iron(1.4f));
    // Window frame and glass go right through the leaf, each a bit deeper than the one before:
    // 0.05, 0.066 and 0.074. That way both show on either face of the door.
    leaf.box(0, h * 0.635f, -0.012f, w * 0.27f, h * 0.1f, 0.074f,
             glass({0.02f, 0.03f, 0.035f}, 0.05f));
    for (float y : {0.06f, 0.45f, 0.9f}) leaf.box(0, y * h, -0.01f, w * 0.92f, 0.05f, 0.07f, metal);
    // The knobs have short necks, since one sees the far one beside the edge of an open door.
    leaf.rod({w * 0.41f, 1, -0.03f}, {w * 0.41f, 1, 0.08f}, 0.017f, brass());
    for (float z : {-0.037f, 0.087f}) leaf.ball(w * 0.41f, 1, z, 0.055f, 0.055f, 0.045f, brass());
}
// The room behind is built just for an open door, as a closed one hides it along with its lights.
void doorOfRoom1(const Model& m) {
    const bool isOpen = m.is("open");
    lastDoorOfHallway(m, isOpen);
    if (isOpen) operatingRoom1(m);
}

// Over that door hang four lamps, one for each hidden button.
constexpr Vec lampPlate{room1, 2.24f, end};
void plateOfLamps(const Model& m) {
    const Model at = m.part(lampPlate.x, lampPlate.y, lampPlate.z, 0.64f, 0.18f, 0.03f);
    at.box(0, 0, -0.03f, at.width, at.height, 0.03f, enamelled({0.16f, 0.19f, 0.19f}));
    // A cable pipe from the plate's top up to the ceiling, which is 3 - 2.24 = 0.76 above the
    // plate's foot.
    at.tube({{0.2f, at.height, -0.02f}, {0.2f, 0.3f, -0.02f}, {0.2f, high - lampPlate.y, -0.02f}},
            0.011f, iron(1.5f));
    for (float x : {-0.295f, 0.295f})
        for (float y : {0.025f, 0.155f}) at.ball(x, y, -0.03f, 0.016f, 0.016f, 0.01f, steel(0.8f));
    // Rings at x -0.21, -0.07, 0.07 and 0.21. lampOverDoor reaches the same places with 0.14 *
    // (number - 2.5), counting from 1 instead of 0.
    for (int i = 0; i < 4; ++i)
        at.ring({0.14f * (static_cast<float>(i) - 1.5f), 0.09f, -0.036f}, {0, 0, 1}, 0.05f, 0.009f,
                steel(0.8f));
}
// The number is a template argument so that each lamp is a function of its own with the same
// parameters as any other thing's, which can go straight into the table below.
template <int number>
void lampOverDoor(const Model& m) {
    const Model at = m.part(lampPlate.x + 0.14f * (number - 2.5f), lampPlate.y + 0.09f,
                            lampPlate.z - 0.03f, 1, 1, 1);
    const bool isOn = m.is("lit");
    at.ball(0, 0, 0, 0.09f, 0.09f, 0.05f,
            isOn ? glowing({0.03f, 0.6f, 0.1f}, 1.1f) : paint({0.012f, 0.035f, 0.018f}, 0.8f));
    if (isOn)
        at.panel(0, -0.07f, -0.04f, 0.14f, 0.14f, stain(prints::halo(0.05f, 0.8f, 0.15f), 0, 0.5f));
}

// The hallway with its two open rooms. Each is only furnished when it is seen from nearby.
void hallwayAndRooms(const Model& m) {
    // A room counts as seen within 5 of its door, and if the door is ahead. The doors are 11.1
    // apart, so at most one room is furnished at a time, which also limits the number of lights.
    const auto isSeen = [&](float door) {
        return std::abs(eyeIn(m).z - door) < 5 && isAhead(m, west, door);
    };
    const bool isAtFirst = isSeen(roomAcross), isAtSecond = isSeen(room2);
    for (const auto& [door, isNear] : {std::pair{roomAcross, isAtFirst}, {room2, isAtSecond}})
        put(m, {{"doorway", isNear ? "bare" : "to tiles", {west, 0, door}, openDoor, toEast}});
    hallway(m);
    plateOfLamps(m);
    if (isAtFirst) {
        theRoomAcross(m);
        // This thing and the two cabinets below place themselves in the hallway's coordinates, so
        // they are put at the origin, at size 1 and without a turn.
        put(m, {{"stretcher at the wall", "", {}, {1, 1, 1}, toSouth}});
    }
    if (isAtSecond) {
        operatingRoom2(m);
        const Vec any{1, 1, 1};
        put(m, {{"left wall cabinet", "", {}, any, toSouth},
                {"right wall cabinet", "", {}, any, toSouth}});
    }
}

void rooms(const Model& m) {
    // One place serves for three rooms, and the eye's z picks the one to build: 5.5 is in the room
    // across, 17.6 in room 2, 26.7 in room 1.
    const float z = eyeIn(m).z;
    (z > 24 ? operatingRoom1 : z > 12 ? operatingRoom2 : theRoomAcross)(m);
    if (z < 28) return;
    // From there one can look back into the hallway.
    lastDoorOfHallway(m, true);
    // Comes after room 1, so the hallway's last step also sees that room's lights. With the eye at
    // z 28 or more, both doors are over 5 away, so neither side room is furnished.
    hallwayAndRooms(m);
}

// The elevator's light falls into the hallway.
void elevatorOfHallway(const Model& m) {
    // From a side room the elevator can't be seen, so neither it nor its light is added. The light
    // is at z -0.7, behind the hallway's wall, and comes in through the elevator's opening.
    if (!isAhead(m, 0, 0) || eyeIn(m).x < roomsEast) return;
    if (m.is("open")) m.light(0, 2.05f, -0.7f, {1.7f, 1.4f, 0.95f}, 0.2f);
    put(m, {{"elevator", m.is("open") ? "open" : "", {}, {1, 2.3f, 0.08f}, toNorth}});
}

// The figure stands where the room has a chair once one is inside.
void figureInRoom1(const Model& m) {
    put(m, {{"figure", "near", {-0.28f, 0, 29.6f}, {0.62f, 1.9f, 0.4f}, toSouth}});
}

}  // namespace

// Ties the builders to the names that other code uses. Places and backdrops share their two names,
// and the names of things are those that put() is given above, such as "rows of five", so renaming
// one here means changing it there. A stance begins with the eye's x and z in the hallway's
// coordinates, which is what `rooms` picks by.
Area operatingRooms() {
    // These are seen from the hallway, too, through the doors.
    const std::vector<Signs> signsInRooms = {{3, 1, {-5.86f, 2.03f, 17.0f}, 0.7f, toEast},
                                             {3, 3, {-2.27f, 0.95f, 4.1f}, 0.72f, toNorth},
                                             {3, 5, {-2.24f, 1.46f, 25.66f}, 0.7f, toNorth}};
    return {
        .places =
            {
                {"operating rooms",
                 {.haze = {0.03f, 0.035f, 0.033f},
                  .build = rooms,
                  .stances = {{4013, {-2.44f, 17.6f, -90, 182}},
                              {3935, {-3.36f, 20.9f, 180, 170}},
                              {4018, {-3.89f, 15.85f, 0, 175}},
                              {3950, {-4.86f, room2, 90, 200}},
                              {4016, {-4.59f, 18.233f, -90, 120}},
                              {4022, {-3.64f, 17.186f, -90, 462}},
                              {3971, {-3.85f, 17.75f, -90, -65, 0.9f}},
                              {3972, {-4.92f, 17.907f, -90, 261}},
                              {3957, {-4.92f, 16.87f, -90, 235, 1.75f}},
                              {3965, {-3.9f, 5.5f, 0, 190, 1.75f}},
                              {4021, {-3.885f, 7.42f, 0, -488, 1.745f}},
                              {3962, {-3.33f, 6.2f, 180, 170}},
                              {3980, {-4.41f, 6.2f, 180, 170}},
                              {4017, {-3.64f, 17.74f, 0, 153}},
                              {4009, {-1.8f, 5.7f, -90, 214}},
                              {4001, {-3.9f, 7.55f, 180, 190}},
                              {3991, {-4.86f, roomAcross, 90, 200}},
                              {3936, {-3.9f, 7.3f, -108, 500}},
                              {3975, {-5.25f, 5.35f, 180, 215, 0.75f}},
                              {3987, {-4.4f, 6.295f, -90, 238, 0.5f}},
                              {3977, {-0.3f, 25.3f, 0, 240}},
                              {3945, {room1, 28.46f, 180, 180}},
                              {3960, {-1.5f, 26.74f, 0, 209, 1.4f}},
                              {3996, {-2.12f, 28.1f, 0, 200, 1.35f}},
                              {4015, {-2.3f, 27.9f, 68, 238, 1.15f}},
                              {5759, {-1.95f, 27.75f, 22.7f, 87, 1.2f}},
                              {3938, {1.15f, 25.85f, 1, 286}}},
                  .signs = signsInRooms}},
                {"operating hallway",
                 {.haze = {0.03f, 0.035f, 0.033f},
                  .build = hallwayAndRooms,
                  .stances = {{3967, {0, 0.3f, -0.4f, 334}},
                              {4005, {0, 1.6f, 180, 220}},
                              {3966, {0.7f, 4.45f, -50.5f, 200}},
                              {3979, {0.36f, 6.5f, 180, 268}},
                              {3973, {0, 7, -3.1f, 306}},
                              {3989, {-0.2f, 10.4f, 2.9f, 289}},
                              {3959, {0.46f, 10.4f, 180, 262}},
                              {3940, {-0.1f, 17.6f, 177.65f, 258}},
                              {3941, {1.3f, room2, -90, 200}},
                              {3969, {-0.23f, 18.6f, 0, 293}},
                              {3948, {-0.2f, 21.83f, 0, 225}},
                              {3954, {-0.35f, 23.6f, 173.4f, 260}}},
                  .signs = signsInRooms}},
            },
        .backdrops =
            {
                {"operating rooms",
                 {.wall = tiles(),
                  .floor = checkers(),
                  .ceiling = hallwayCeiling(),
                  .table = "steel table",
                  .lights = lightSurgery,
                  .dress = dressHospital}},
                {"operating hallway",
                 {.wall = hallwayWall(),
                  .floor = hallwayFloor(),
                  .ceiling = hallwayCeiling(),
                  .width = east - west,
                  .depth = 5.6f,
                  .isHallway = true,
                  .lights = lightTubes,
                  .dress = dressHospital}},
            },
        .things = {{"left wall cabinet", fromStart({"operating rooms"}, leftCabinet)},
                   {"right wall cabinet", fromStart({"operating rooms"}, rightCabinet)},
                   {"button in the left cabinet",
                    fromStart({"operating rooms"}, buttonInLeftCabinet)},
                   {"button in the right cabinet",
                    fromStart({"operating rooms"}, buttonInRightCabinet)},
                   {"stretcher at the wall", fromStart({"operating rooms"}, stretcherInRoom)},
                   {"button by the lockers", fromStart({"operating rooms"}, buttonByLockers)},
                   {"door of operating room 1", fromStart({"operating hallway"}, doorOfRoom1)},
                   {"elevator of the operating rooms",
                    fromStart({"operating rooms", "operating hallway"}, elevatorOfHallway)},
                   {"oil can on the crate",
                    fromStart({"operating rooms", "operating hallway"}, oilCanOnCrate)},
                   {"token on the table",
                    fromStart({"operating rooms", "operating hallway"}, tokenOnTable)},
                   {"first lamp over the door", fromStart({"operating hallway"}, lampOverDoor<1>)},
                   {"second lamp over the door", fromStart({"operating hallway"}, lampOverDoor<2>)},
                   {"third lamp over the door", fromStart({"operating hallway"}, lampOverDoor<3>)},
                   {"fourth lamp over the door", fromStart({"operating hallway"}, lampOverDoor<4>)},
                   {"figure behind the table", onceShown(figureInRoom1)},
                   {"rows of five", {Thing::hangs, {1.4f, 0.9f, 0.01f}, fortyNights, 6}},
                   {"scratches", {Thing::hangs, {1.4f, 0.9f, 0.01f}, scratches, 6}},
                   // It hangs in the sanctuary, too.
                   {"wall cabinet", {Thing::hangs, {0.8f, 0.6f, 0.26f}, wallCabinet, 2.5f}}},
    };
}

}  // namespace scenery
