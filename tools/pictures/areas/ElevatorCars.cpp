// The two elevator cars, told apart by their light, and the pictures of a moving one.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

// The Dice goes unused; it is in the signature because car() takes its lights as a pointer to a
// function of just this shape.
void light(const Room& room, Dice&) { lamp(room, 0.1f, 0.9f, 0.35f, {2.1f, 1.75f, 1.2f}, 0.45f); }
// Two lamps: a strong one that keeps things visible, and a weaker one that carries the colour,
// with seven times as much red as green (0.5 to 0.07).
void lightRed(const Room& room, Dice&) {
    lamp(room, -0.1f, 0.9f, 0.3f, {2.5f, 1.35f, 0.9f}, 0.45f);
    lamp(room, -0.8f, 0.2f, 0.6f, {0.5f, 0.07f, 0.04f}, 0.2f);
}
// The lamps have the same places and last values as in lightRed(), and differ in colour alone.
// Move them in both functions if the two cars are to stay alike.
void lightBlue(const Room& room, Dice&) {
    lamp(room, -0.1f, 0.9f, 0.3f, {1.3f, 1.7f, 2.2f}, 0.45f);
    lamp(room, -0.8f, 0.2f, 0.6f, {0.07f, 0.15f, 0.42f}, 0.2f);
}
void dress(const Room& room, Dice& dice) {
    const Model& m = room.model;
    // A room this shallow gets nothing from here, not even the mark at the end. car() asks for a
    // depth of 2.6.
    if (room.depth < 1.6f) return;
    // Panels of veneer below a rail, a lit ceiling, and what others have left.
    const float low = 0.92f, third = room.width() / 3;
    // Without feet the back wall is cut into equal thirds.
    std::vector<std::pair<float, float>> parts{{room.left, room.left + third},
                                               {room.left + third, room.right - third},
                                               {room.right - third, room.right}};
    // The first foot's left edge and the last one's right edge bound the gap, so this relies on
    // the feet being ordered from left to right. Whatever lies between them stays without panels.
    if (!room.feet.empty())  // beside the doors
        parts = {{room.left, room.feet.front().x1 - 0.07f},
                 {room.feet.back().x2 + 0.07f, room.right}};
    for (const auto& [x1, x2] : parts) {
        // Narrower than high, so that their grain runs upward.
        const int count = roundDown((x2 - x1) / (low - 0.14f)) + 1;
        // A third of a 2.5 wide wall is 0.833; divided by the panel height of 0.78 and rounded
        // down that is 1, plus 1 makes 2 panels of 0.417. The added 1 also keeps this division
        // from being by zero on a very narrow part.
        const float wide = (x2 - x1) / static_cast<float>(count);
        for (int i = 0; i < count; ++i)
            m.box(x1 + (static_cast<float>(i) + 0.5f) * wide, 0.1f, room.depth - 0.025f,
                  wide * 0.94f, low - 0.14f, 0.025f, darkWood(2.2f));
        // Marks the left edge of each part over the full height. It stands out 0.004 from the
        // wall, and the rest of its thickness is sunk behind it.
        m.box(x1, 0, room.depth - 0.004f, 0.006f, room.height, 0.01f, nothing());
    }
    // Subtracting side * 0.06 moves the rail inward on both walls: to the right on the left one,
    // to the left on the right one.
    for (float side : {-1.0f, 1.0f}) {
        const float x = side < 0 ? room.left + 0.012f : room.right - 0.012f;
        // Steps of 0.8 with panels 0.74 long leave 0.06 between them. The places are fixed and
        // don't follow room.depth.
        for (float z : {0.5f, 1.3f, 2.1f})
            m.box(x, 0.1f, z, 0.025f, low - 0.14f, 0.74f, darkWood(2.2f));
        m.rod({x - side * 0.06f, low, 0}, {x - side * 0.06f, low, room.depth - 0.1f}, 0.019f,
              chrome());
    }
    // The strip tested reaches 0.03 above and below the rail. If it isn't free, the rail is left
    // out together with its two holders.
    if (room.isFree({room.left, low - 0.03f, room.depth - 0.1f},
                    {room.right, low + 0.03f, room.depth})) {
        m.rod({room.left + 0.1f, low, room.depth - 0.09f},
              {room.right - 0.1f, low, room.depth - 0.09f}, 0.019f, chrome());
        for (float x : {-0.35f, 0.35f})
            m.rod({room.middle() + x * room.width(), low, room.depth - 0.09f},
                  {room.middle() + x * room.width(), low, room.depth}, 0.01f, chrome(0.8f));
    }
    // Four lit fields, placed by shares of the room so that they follow its size. The one at the
    // left in the back glows at 0.25 instead of 1.3, as if its lamp were failing.
    for (float x : {-0.27f, 0.27f}) {
        for (float z : {0.25f, 0.66f})
            m.box(room.middle() + x * room.width(), room.height - 0.015f, z * room.depth,
                  room.width() * 0.38f, 0.01f, room.depth * 0.3f,
                  glowing({1.0f, 0.84f, 0.58f}, x < 0 && z > 0.5f ? 0.25f : 1.3f));
    }
    mark(room, dice, prints::bloodyHand(), 0.16f, 0.28f, 0.5f);
}

// What the buttons sit in: brass, rubbed bare by all the fingers that looked for the right one.
void buttonPlate(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, 0, -0.004f, w, h, 0.004f, brass(0.42f));
    // Half of (w - 0.008) puts the strip's outer side flush with the plate's edge, since a box is
    // placed by its middle in x.
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w - 0.008f) / 2, 0, -0.009f, 0.008f, h, 0.008f, brass(0.8f));
        for (float y : {0.012f, 0.5f, 0.988f})
            m.ball(side * w * 0.43f, y * h, -0.006f, 0.009f, 0.009f, 0.005f, brass(1.2f));
    }
    // A box is placed by its foot in y, so the upper strip starts its own height below h.
    for (float y : {0.0f, h - 0.008f}) m.box(0, y, -0.009f, w, 0.008f, 0.008f, brass(0.8f));
}

// The doors from inside. They meet in the middle, and somebody has tried to part them.
void carDoors(const Model& m) {
    const float w = m.width, h = m.height;
    // Lies behind the wings and shows through the slit between them. Each wing runs from 0.004 to
    // 0.498 of the width, which leaves a slit of 0.008 of it, about 9 mm for a width of 1.1.
    m.panel(0, 0, 0.03f, w, h, nothing());
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * w * 0.251f, 0, -0.004f, w * 0.494f, h, 0.025f, steel(0.75f));
        // The posts stand outside the given width, 0.06 on each side.
        m.box(side * (w / 2 + 0.03f), 0, -0.04f, 0.06f, h, 0.06f, steel(0.5f));
    }
    // A fixed seed, so that the scratches don't change from one picture to the next.
    Dice dice(8);
    for (int i = 0; i < 9; ++i) {
        const float x = dice(-0.09f, 0.09f), y = dice(1.0f, 1.5f);
        // The upper end has 0.3 of the lower end's distance from the middle, so the scratches lean
        // toward the slit: one that starts at 0.09 ends at 0.027.
        m.rod({x, y, -0.005f}, {x * 0.3f, y + dice(0.03f, 0.12f), -0.005f}, 0.0012f, steel(1.8f));
    }
}

// What the cars share: size, floor, ceiling and dress(). Only the lights and the wall's tint are
// left to the caller, and the plain car takes the default grey.
Backdrop car(void (*lights)(const Room&, Dice&), const Vec& tint = {0.30f, 0.31f, 0.32f}) {
    return {.wall = {.color = tint, .pattern = Pattern::metal, .shine = 0.45f, .isMetal = true},
            .floor = {{0.15f, 0.14f, 0.12f}, Pattern::checker, 0.5f, 0.5f},
            .ceiling = steel(0.45f),
            .width = 2.5f,
            .height = 2.5f,
            .depth = 2.6f,
            .lights = lights,
            .dress = dress};
}

}  // namespace

// Each place has a backdrop under the same name, so a car that is added or renamed needs both
// entries.
Area elevatorCars() {
    return {.places =
                {
                    {"elevator cars", {.haze = {}}},
                    {"red elevator car", {.haze = {}}},
                    {"blue elevator car", {.haze = {}}},
                },
            .backdrops =
                {
                    {"elevator cars", car(light)},
                    {"red elevator car", car(lightRed, {0.42f, 0.10f, 0.075f})},
                    {"blue elevator car", car(lightBlue, {0.10f, 0.16f, 0.34f})},
                },
            .things = {
                {"button plate", {Thing::hangs, {0.2f, 0.95f, 0.02f}, buttonPlate, 2}},
                {"car doors", {Thing::stands, {1.1f, 2.1f, 0.05f}, carDoors, 2}},
            }};
}

}  // namespace scenery
