// The hallways where the house and the hospital have grown together. They are one and the same
// hallway, as if the elevator had gone nowhere; only its walls have changed, and what waits at its
// end.
//
// x runs east, z north, from the elevator's wall at z 0 to the door at the far end.
#include <cmath>

#include "../interface/Canvas.h"
#include "../puzzles/Boards.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// The side walls stand at equal distances from x 0, 3.6 m apart. The stretches, the doors and the
// furniture take their places from these numbers, but the paintings and the views further down
// have coordinates of their own, which must be changed along with them.
constexpr float west = -1.8f, east = 1.8f, end = 24, high = 3;
// Both hallways share these two. `boxAt` places the glass box in one and the vent in the other, as
// well as the views that look at them, so that all of them move together.
constexpr float lastDoor = -0.5f, boxAt = 20.3f;

// What one sees of a lamp through a slit in front of it.
prints::Print slitOfLight() {
    Canvas c(256, 16);
    c.paint([](double x, double) {
        // `aside` runs from -1 to 1 across the print. In the middle `near` is 1, and at either end
        // about 0.03, so red falls from 1 to about 0.19. Blue goes with the square of `near` and
        // fades first, which leaves the ends a dull red.
        const double aside = x / 128 - 1, near = std::exp(-3.5 * aside * aside);
        return Ink{0.16 + 0.84 * near, 0.06 + 0.60 * near, 0.015 + 0.25 * near * near};
    });
    return std::make_shared<Picture>(c.picture());
}

// A box with a lamp, and with glass and mirrors that send its light around corners. When it is
// closed, only its slits glow.
void glassBox(const Model& hallway) {
    // The hallway's state is handed on to the part, since `m.is("open")` below asks the part and
    // not the hallway.
    const Model m =
        hallway.part(west, 1.2f, boxAt, 0.82f, 0.53f, 0.1f, hallway.state, {toEast, 0, 0});
    // Depth and frame follow from the width, about 0.115 and 0.033 m here, so the box keeps its
    // proportions at another size. Toward the hallway, z is negative.
    const float w = m.width, h = m.height, deep = 0.14f * w, wall = 0.04f * w;
    const Material body = chipped({0.17f, 0.20f, 0.19f});
    const bool isOpen = m.is("open");
    m.box(0, 0, -0.01f, w, h, 0.02f, isOpen ? black(2) : body);
    // Each turn builds one post and one rail: -1 gives the left post and the bottom rail, 1 the
    // right post and the top rail.
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w - wall) / 2, 0, -deep, wall, h, deep, body);
        // This reaches into the posts, a hair behind their fronts.
        m.box(0, side < 0 ? 0 : h - wall, 0.002f - deep, w - wall, wall, deep, body);
    }
    const Vec warm{1.0f, 0.72f, 0.34f};
    // The first part lies on the box's front left edge and is turned there, which makes that edge
    // the hinge. The second goes back by half the width, so that everything on the door can be
    // measured from its middle, open or closed.
    const Model door = m.part(-w / 2, 0, -deep, 1, 1, 1, "", {isOpen ? 118.0f : 0, 0, 0})
                           .part(w / 2, 0, 0, w, h, 0.02f);
    door.box(0, 0, -0.02f * w, w, h, 0.02f * w, body);
    door.box(0, h * 0.08f, -0.028f * w, w * 0.86f, h * 0.84f, 0.01f * w, body);
    door.box(w * 0.4f, h * 0.42f, -0.05f * w, 0.03f * w, h * 0.16f, 0.03f * w, chrome(0.7f));
    if (!isOpen) {
        static const prints::Print slit = slitOfLight();
        for (int i = 0; i < 5; ++i) {
            const float y = h * (0.55f + 0.06f * static_cast<float>(i));
            // The slits lie a thousandth of the width in front of the raised plate, whose front is
            // at -0.028 of it. At the same depth the two would fight for the same pixels.
            door.panel(-0.08f * w, y, -0.029f * w, w * 0.46f, h * 0.022f, printed(slit, 0, 0.8f));
            // A lip above each slit, pressed out of the sheet metal.
            door.turned({-0.08f * w, y + h * 0.026f, -0.034f * w},
                        {w * 0.47f, h * 0.02f, 0.004f * w}, {0, 35, 0}, body);
        }
        // This light stands outside the closed door, level with the middle of the slits, and
        // stands in for what they let out. Its strength goes with the square of the width, as the
        // lit area does.
        m.light(-0.08f * w, h * 0.68f, -deep - 0.3f * w, warm * (0.3f * w * w), 0.1f * w);
        return;
    }
    // Only an open box gets this far. The print fills the space within the frame and lies just in
    // front of the black back.
    m.panel(0, wall, -0.022f, w - 2 * wall, h - 2 * wall,
            printed(puzzles::lightBox(), 0.2f, 0.15f));
    m.light(-0.1f * w, h * 0.5f, -deep * 1.6f, warm * (0.35f * w * w), 0.1f * w);
}

// The first hallway has a function of this name too, with other colors. Each is local to its file,
// so a change here leaves that one alone.
Material paperOnWall() { return wallpaper({0.20f, 0.19f, 0.16f}, 0.9f, prints::damask(), 1.1f); }
Material checkers() { return {{0.30f, 0.30f, 0.27f}, Pattern::checker, 0.75f, 0.6f}; }
Material redWall() { return painted({0.36f, 0.31f, 0.25f}, 1.3f, {0.20f, 0.055f, 0.04f}); }
Material redCarpet() { return {{0.13f, 0.04f, 0.035f}, Pattern::carpet}; }
Material grey() { return {{0.27f, 0.27f, 0.24f}, Pattern::concrete}; }

void wall(const Side& side, const Material& material) {
    build(side, high, material);
    skirt(side, 0.14f, darkWood(1.4f));
}

// Doors that nobody opens, along both walls.
constexpr float westDoors[] = {2.2f, 7.4f, 11.1f, 14.0f}, eastDoors[] = {1.6f, 13.6f, 17.0f};
constexpr Vec doorSize{0.96f, 2.08f, 0.05f};
Gap doorHole(float at) { return {at - 0.48f, 0, at + 0.48f, 2.08f}; }

// Builds what both hallways have in common. The door at the far end and the elevator are left to
// others, since they differ by place or state; here there are only holes for them.
void hallway(const Model& m, const Material& walls, const Material& floor,
             void (*lights)(const Room&, Dice&)) {
    std::vector<Gap> toTheWest, toTheEast;
    // Hole and door come from the same number, so neither can be moved without the other. The
    // holes must be collected before the walls are built from them below.
    for (float z : westDoors) {
        toTheWest.push_back(doorHole(z));
        put(m, {{"door", "metal", {west, 0, z}, doorSize, toEast}});
    }
    for (float z : eastDoors) {
        toTheEast.push_back(doorHole(z));
        put(m, {{"door", "metal", {east, 0, z}, doorSize, toWest}});
    }
    wall(sideOf(m, toSouth, end, west, east, {doorHole(lastDoor)}), walls);
    // This hole is as large as the elevator that `elevatorAtTheEnd` puts into it, 1 by 2.3 m.
    wall(sideOf(m, toNorth, 0, west, east, {{-0.5f, 0, 0.5f, 2.3f}}), walls);
    wall(sideOf(m, toWest, east, 0, end, toTheEast), walls);
    wall(sideOf(m, toEast, west, 0, end, toTheWest), walls);
    layFloor(m, west, east, 0, end, floor);
    layCeiling(m, west, east, 0, end, high, grey());

    const auto yes = [](const Vec&, const Vec&) { return true; };
    // The seed is fixed, so that the hallway looks the same from wherever it is seen. Lamps and
    // pipes take turns with the same dice: one more throw in `lights` would also change the pipes
    // and every stretch after it.
    Dice dice(8);
    eachStretch({m, west, east, high, end, {}, {}, false, yes, yes, {}}, [&](const Room& stretch) {
        lights(stretch, dice);
        ceilingPipes(stretch, dice);
    });
    // A picture can have only so many lights, so those far behind the eye go.
    std::erase_if(m.scene.lights, [](const Light& light) { return light.place.z < -5; });
}

void greenHallway(const Model& m) {
    hallway(m, paperOnWall(), checkers(), lightTubes);
    // The paintings hang where no door is: the one at 5.6 lies between the western holes that end
    // at 2.68 and begin at 6.92. The woman leaves room for the call plate between her and the
    // elevator.
    put(m, {{"door", "metal", {lastDoor, 0, end}, doorSize, toSouth},
            {"painting", "couple", {west, 1.2f, 5.6f}, {0.7f, 0.9f, 0.04f}, toEast},
            {"painting", "man", {east, 1.2f, 10.6f}, {0.7f, 0.9f, 0.04f}, toWest},
            {"painting", "woman", {-1.17f, 1.25f, 0}, {0.42f, 0.6f, 0.04f}, toNorth},
            {"wheelchair", "", {1.15f, 0, 19}, {0.62f, 0.98f, 0.9f}, toSouth}});
}

void redLamps(const Room& room, Dice& dice) {
    // One throw decides for both lamps. The weak bulb goes to the same side as the red lamp, but
    // nearer the middle, at 0.24 instead of 0.8.
    const float side = dice() < 0.5f ? -0.8f : 0.8f;
    bulb(room, side * 0.3f, 0.6f, {1.0f, 0.66f, 0.36f}, 2.2f * room.span() * room.span());
    lamp(room, side, 0.85f, 0.85f, {1.2f, 0.16f, 0.08f}, 0.12f);
}
void redHallway(const Model& m) {
    // The light comes from beyond the open door. It has to be added before `hallway`, which
    // removes lights far behind the eye at its end. Added later, it would remain even for somebody
    // at z 10.3 who looks south, with the light 14.5 m behind her.
    m.light(lastDoor + 0.2f, 2.0f, end + 0.8f, {2.8f, 2.5f, 1.9f}, 0.2f);
    hallway(m, redWall(), redCarpet(), redLamps);
    put(m, {{"door", "metal open", {lastDoor, 0, end}, doorSize, toSouth},
            {"vent", "", {west, 1.1f, boxAt}, {0.82f, 0.56f, 0.03f}, toEast},
            {"painting", "couple", {west, 1.2f, 5.6f}, {0.7f, 0.9f, 0.04f}, toEast},
            {"gurney", "", {1.42f, 0, 18.5f}, {0.7f, 0.9f, 1.9f}, toSouth}});
}

void elevatorAtTheEnd(const Model& m) {
    // The light hangs within the elevator, behind the wall at z 0, and so exists only while the
    // doors are open.
    if (m.is("open")) m.light(0, 2.05f, -0.7f, {1.7f, 1.4f, 0.95f}, 0.2f);
    put(m, {{"elevator", m.is("open") ? "red, open" : "", {0, 0, 0}, {1, 2.3f, 0.08f}, toNorth}});
}
void callPlateAtTheEnd(const Model& m) {
    // Any state other than "on" counts as off. The operating hallway uses these coordinates too,
    // so the plate moves there as well when it is moved here.
    put(m, {{"elevator button",
             m.is("on") ? "on" : "off",
             {-0.7f, 1.05f, 0},
             {0.12f, 0.24f, 0.03f},
             toNorth}});
}

}  // namespace

Area hallways2And3() {
    // In both hallways the views along the way stand at the same z, 2.1, 6.2, 10.3, 14.6 and 22.6,
    // so that one hallway seems to have turned into the other. Whoever moves a view in one should
    // look at its counterpart.
    return {.places =
                {
                    {"hallway 2",
                     {.haze = {0.03f, 0.032f, 0.032f},
                      .build = greenHallway,
                      .stances = {{4437, {0, 2.1f, 0, 250}},
                                  {4423, {0.03f, 2.1f, 180, 230}},
                                  {4425, {0, 6.2f, 0, 250}},
                                  {4440, {-0.1f, 6.2f, 180, 204}},
                                  {4434, {0, 10.3f, 0, 250}},
                                  {4411, {0.4f, 10.3f, 175.7f, 203}},
                                  {4421, {1.3f, 14.6f, -23.5f, 258}},
                                  {4418, {0.3f, 14.6f, 181.2f, 250}},
                                  {4413, {-0.25f, boxAt + 0.05f, -90, 259}},
                                  {4430, {-0.84f, boxAt, -90, 207}},
                                  {4424, {-0.5f, 22.6f, 180, 258}},
                                  {4404, {lastDoor, 22.35f, 0, 250}}}}},
                    {"hallway 3",
                     {.haze = {0.035f, 0.028f, 0.026f},
                      .build = redHallway,
                      .stances = {{4416, {0, 2.1f, 0, 250}},
                                  {4415, {0.03f, 2.1f, 180, 230}},
                                  {4438, {0, 6.2f, 0, 250}},
                                  {4441, {0, 6.2f, 180, 204}},
                                  {4439, {0, 10.3f, 0, 250}},
                                  {4417, {0.4f, 10.3f, 174.8f, 203}},
                                  {4429, {0.85f, 14.6f, -21, 258}},
                                  {4409, {0.3f, 14.6f, 181.2f, 250}},
                                  {4407, {-0.6f, boxAt + 0.02f, -90, 235}},
                                  {4426, {-0.94f, boxAt, -90, 92}},
                                  {4427, {-0.5f, 22.6f, 180, 258}},
                                  {4408, {lastDoor, 22.35f, 0, 250}}}}},
                },
            .things = {
                {"call plate at the end",
                 fromStart({"hallway 2", "hallway 3", "operating hallway"}, callPlateAtTheEnd)},
                {"elevator at the end", fromStart({"hallway 2", "hallway 3"}, elevatorAtTheEnd)},
                {"glass box", fromStart({"hallway 2"}, glassBox)},
            }};
}

}  // namespace scenery
