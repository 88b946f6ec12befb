// The stove's front: worn enamel, a chrome rail, and dials with pointers in front of their scales.
#include <cmath>

#include "Boards.h"
#include "Puzzles.h"
#include "kvoCustomCode/Puzzles/StoveBoard.h"

using namespace scenery;

namespace {

const Material enamel{.color = {0.24f, 0.235f, 0.19f}, .pattern = Pattern::rust, .shine = 0.55f};
const Material iron{.color = {0.05f, 0.05f, 0.055f}, .pattern = Pattern::metal, .shine = 0.3f};
const Material chrome{
    .color = {0.34f, 0.34f, 0.33f}, .pattern = Pattern::metal, .shine = 0.8f, .isMetal = true};
const Material bakelite{.color = {0.022f, 0.018f, 0.016f}, .shine = 0.75f};
const Material ivory{.color = {0.62f, 0.55f, 0.40f}, .shine = 0.3f};
const Material red{.color = {0.42f, 0.04f, 0.02f}, .shine = 0.4f};

Picture front() {
    // The bottom sheet is larger than the picture: 1400 by 800 around the middle of 1280 by 720
    // puts its edges 60 and 40 pixels outside, so no rim of it shows.
    std::vector<Plate> plates{{box(640, 360, 1400, 800), 0, iron},
                              {box(640, 330, 1268, 440, 26), 14, enamel, 7},
                              {box(640, 40, 1230, 34, 17), 30, chrome, 16},
                              {box(640, 640, 1180, 110, 14), 8, iron, 5}};
    for (float x : {90.0f, 1190.0f}) plates.push_back({box(x, 58, 30, 70, 8), 22, chrome, 8});
    // The oven's door below, with slots for the warm air.
    for (int i = 0; i < 26; ++i) {
        // Slots stand 43 apart and are 26 wide, which leaves bars of 17 between them. The last one
        // is centred on 102 + 25 * 43 = 1177, still inside the strip, which ends at 1230.
        plates.push_back({box(102 + static_cast<float>(i) * 43, 640, 26, 70, 12), -8, iron, 3});
    }
    // A stopped clock between the dials.
    plates.push_back({circle(922, 330, 92), 26, chrome, 10});
    plates.push_back({circle(922, 330, 76), 12, ivory, 2});
    for (int hour = 0; hour < 12; ++hour) {
        const float length = hour % 3 == 0 ? 16 : 9;
        // Half the length is added to the centre so that long and short strokes end on the same
        // circle, 66 from the clock's middle, and differ only inward: 264 to 280 for a quarter,
        // 264 to 273 for the others.
        plates.push_back({turned(box(922, 330 - 66 + length / 2, hour % 3 == 0 ? 5 : 3, length),
                                 922, 330, static_cast<float>(hour) * 30),
                          12.5f, iron, 0.5f});
    }
    // Hands are drawn upright and then turned around the clock's middle. This one runs from 287 to
    // 333, so it reaches 3 pixels past the pivot at 330, where the chrome cap covers its end.
    plates.push_back({turned(box(922, 330 - 20, 7, 46, 3), 922, 330, 132), 15, iron, 2});
    plates.push_back({turned(box(922, 330 - 28, 5, 66, 2), 922, 330, 12), 18, iron, 2});
    plates.push_back({circle(922, 330, 7), 20, chrome, 4});

    for (const stoveBoard::Place& place : stoveBoard::places) {
        const Vec dial{static_cast<float>(place.x), static_cast<float>(place.y)};
        plates.push_back({circle(dial.x, dial.y, 62), 20, chrome, 7});
        plates.push_back({circle(dial.x, dial.y, 50), 13, iron, 2});
        // Marks use the same step as the turns in stoveDials(), so that a pointer comes to rest
        // exactly at a mark. They begin 69.5 from the shaft, outside the rim of 62, and the nose
        // of the knob reaches 78.
        for (int mark = 0; mark < stoveBoard::stepsAround; ++mark) {
            const bool isTop = mark == 0;
            const Outline stroke =
                isTop ? circle(dial.x, dial.y - 77, 7) : box(dial.x, dial.y - 76, 5, 13, 2);
            plates.push_back(
                {turned(stroke, dial.x, dial.y, static_cast<float>(mark * stoveBoard::step)), 15,
                 isTop ? red : bakelite, 0.6f});
        }
    }
    for (float x : {32.0f, 1248.0f}) {
        for (float y : {136.0f, 524.0f}) {
            plates.push_back({circle(x, y, 9), 20, chrome, 6});
            // The sum of the coordinates serves as an angle, so each screw's slot points another
            // way: 168, 556, 1384 and 1772 degrees, which for a bar are 168, 16, 124 and 152.
            plates.push_back({turned(box(x, y, 14, 3), x, y, x + y), 16, iron, 0.5f});
        }
    }
    return relief(1280, 720, plates, {.falloff = 0.8f});
}

// Turns around a point below its middle, because its nose sticks out at the top.
Picture knob() {
    constexpr int width = 108, height = 136;
    // Everything below is placed relative to the shaft. The nose reaches 78 above it and the body
    // 46 below, so in a height of 136 the shaft has to lie between 78 and 90 from the top, or the
    // knob is cut off.
    constexpr float x = width / 2.0f, y = static_cast<float>(stoveBoard::shaft) * height;
    const Outline nose =
        unionOf(turned(box(x, y - 44, 30, 62, 13), x, y, 0), circle(x, y - 66, 12));
    return relief(width, height,
                  {{unionOf(circle(x, y, 46), nose), 16, bakelite, 12},
                   {circle(x, y, 34), 19, bakelite, 3},
                   {box(x, y, 30, 74, 14), 34, bakelite, 12},
                   {box(x, y - 58, 6, 34, 3), 20, ivory, 1}},
                  {.isEven = true, .strength = 1.5f});
}

}  // namespace

// Needs right to have an entry for each of the places, as both are read with the same index.
Picture scenery::puzzles::stoveDials() {
    Picture picture = front();
    const Picture dial = knob();
    const double fromShaft = (stoveBoard::shaft - 0.5) * dial.height;  // to the picture's middle
    for (size_t i = 0; i < stoveBoard::places.size(); ++i) {
        const double turn = stoveBoard::step * stoveBoard::right[i], angle = turn * pi / 180;
        // The picture is laid by its middle but has to turn around its shaft, so the middle moves
        // on a circle around the dial: straight above the shaft for a turn of 0, straight to its
        // right for 90 degrees.
        lay(picture, dial, stoveBoard::places[i].x + fromShaft * std::sin(angle),
            stoveBoard::places[i].y - fromShaft * std::cos(angle), turn);
    }
    return picture;
}

// The background is made without knobs, which have a picture of their own, so that they can be
// turned separately.
void addStove(Jobs& jobs) {
    jobs.push_back(puzzlePicture("Stove/bg.jpg", front));
    jobs.push_back(puzzlePicture("Stove/knob.png", knob));
}
