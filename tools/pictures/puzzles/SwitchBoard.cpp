// The inside of the cabinet: a brass plate on old wood with eight toggle switches.
#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Boards.h"
#include "Puzzles.h"
#include "kvoCustomCode/Puzzles/SwitchPlaces.h"

using namespace scenery;

namespace {

const Material oak{.color = {0.16f, 0.085f, 0.04f}, .pattern = Pattern::wood, .shine = 0.35f};
const Material brass{
    .color = {0.20f, 0.125f, 0.045f}, .pattern = Pattern::metal, .shine = 0.5f, .isMetal = true};
const Material steel{
    .color = {0.20f, 0.20f, 0.20f}, .pattern = Pattern::metal, .shine = 0.85f, .isMetal = true};
const Material dark{.color = {0.012f, 0.011f, 0.010f}, .shine = 0.2f};
const Material porcelain{.color = {0.26f, 0.24f, 0.20f}, .shine = 0.7f};

Picture board() {
    std::vector<Plate> plates{
        {box(640, 360, 1400, 800), 0, oak, 0, 90}, {box(640, 16, 1300, 32), 46, oak, 8, 90},
        {box(640, 704, 1300, 32), 46, oak, 8, 90}, {box(16, 360, 32, 760), 46, oak, 8},
        {box(1264, 360, 32, 760), 46, oak, 8},     {box(628, 326, 1096, 560, 18), 9, brass, 5, 90}};
    // Tarnish from years of fingers and damp.
    const Outline tarnish = [](float x, float y) {
        // An outline is negative inside, so tarnish lies where the two noises add up to less than
        // 0.7. With 0.5 for both, the result is 60 * (0.5 + 0.15 - 0.7) = -3, just inside; with
        // 0.6 for the broad one it is +3, just outside.
        return 60 * (clouds(x * 0.004f, y * 0.006f) + 0.3f * clouds(x * 0.03f, y * 0.03f) - 0.7f);
    };
    plates.push_back({tarnish, 0, dark, 0, 0, 0.55f});
    for (float x : {100.0f, 628.0f, 1156.0f}) {
        for (float y : {66.0f, 586.0f}) {
            plates.push_back({circle(x, y, 10), 15, brass, 6});
            // The angle comes from the place, so that no two of the six slots are parallel: 3 *
            // 100 + 66 = 366 degrees looks like 6, and the screw below it, with 886, like 166.
            plates.push_back({turned(box(x, y, 17, 3), x, y, 3 * x + y), 11, dark, 0.5f});
        }
    }
    for (double row : switchPlaces::rows) {
        for (double column : switchPlaces::columns) {
            // The switches' places come from the shared header, and switches() lays its levers by
            // the same rows and columns, so both stay in line when these change.
            const auto x = static_cast<float>(column), y = static_cast<float>(row);
            plates.push_back({circle(x, y, 84), 16, porcelain, 9});
            plates.push_back({circle(x, y, 58), 10, brass, 3});
        }
    }
    return relief(1280, 720, plates, {.falloff = 0.75f});
}

// The lever leans up or down out of its slot.
Picture lever(bool isDown) {
    constexpr int width = 96, height = 176;
    constexpr float x = width / 2.0f, y = height / 2.0f;
    // y grows downward, so 1 leans the lever down and -1 up.
    const float way = isDown ? 1 : -1;
    std::vector<Plate> plates{{circle(x, y, 40), 12, steel, 7}, {box(x, y, 26, 62, 13), -6, dark}};
    for (int i = 0; i < 9; ++i) {  // it comes toward the viewer
        const float far = static_cast<float>(i) / 8;
        // Discs in a row make the lever: the first is 8 from the middle with a radius of 8, the
        // last 54 away with 15. Its tip thus ends 69 from the middle, within the 88 that the
        // picture has on either side.
        plates.push_back(
            {circle(x, y + way * (8 + 46 * far), 8 + 7 * far), 8 + 34 * far, steel, 8 + 7 * far});
    }
    return relief(width, height, plates);
}

// A ring painted around a switch, with its number in the order in which they are to be touched.
Picture mark(int number) {
    constexpr int size = 340;
    constexpr double middle = size / 2.0;
    Canvas sheet(size, size);
    const Ink paint{0.85, 0.10, 0.06};
    sheet.circle(middle, middle, 90);
    sheet.stroke(paint, 12);
    sheet.text(std::to_string(number), middle, middle + 132, 84, paint);
    return sheet.picture();
}

}  // namespace

// Levers are laid first and marks afterwards, so that the paint comes out on top. All switches are
// shown up, whether marked or not.
Picture scenery::puzzles::switches(bool areMarked) {
    Picture picture = board();
    for (double row : switchPlaces::rows) {
        for (double column : switchPlaces::columns) lay(picture, lever(false), column, row);
    }
    int number = 0;
    // A touch is the index of a switch, counted row by row with four in each: 6 is column 2 in row
    // 1. The numbers painted start at 1 and follow the order of the list, not that of the board.
    for (int touch : switchPlaces::touches) {
        if (areMarked)
            lay(picture, mark(++number), switchPlaces::columns[touch % 4],
                switchPlaces::rows[touch / 4]);
    }
    return picture;
}

// The board is made without levers; the two positions of the lever are pictures of their own,
// equal in size and with the same middle, so one can take the place of the other.
void addSwitchBoard(Jobs& jobs) {
    jobs.push_back(puzzlePicture("Switches/bg.jpg", board));
    jobs.push_back(puzzlePicture("Switches/switch_up.png", [] { return lever(false); }));
    jobs.push_back(puzzlePicture("Switches/switch_down.png", [] { return lever(true); }));
}
