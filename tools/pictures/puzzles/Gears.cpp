// The wall of axles and its gears, in four sizes whose teeth mesh with each other.
//
// Gears turn in the game, so they are lit evenly. Their shadow and the lamp's gloss are pictures of
// their own, which don't turn.
#include <map>
#include <mutex>
#include <span>

#include "../camera/Noise.h"
#include "../scenery/Prints.h"
#include "Boards.h"
#include "Puzzles.h"
#include "kvoCustomCode/Puzzles/GearBoard.h"

using namespace scenery;

namespace {

const Material planks{.color = {0.085f, 0.055f, 0.035f}, .pattern = Pattern::planks, .shine = 0.2f};
const Material iron{
    .color = {0.085f, 0.085f, 0.09f}, .pattern = Pattern::rust, .shine = 0.35f, .isMetal = true};
const Material steel{
    .color = {0.15f, 0.15f, 0.15f}, .pattern = Pattern::metal, .shine = 0.6f, .isMetal = true};
const Material bronze{
    .color = {0.17f, 0.085f, 0.04f}, .pattern = Pattern::metal, .shine = 0.5f, .isMetal = true};
const Material brass{
    .color = {0.24f, 0.155f, 0.05f}, .pattern = Pattern::metal, .shine = 0.55f, .isMetal = true};
const Material copper{
    .color = {0.26f, 0.10f, 0.05f}, .pattern = Pattern::metal, .shine = 0.55f, .isMetal = true};
const Material dark{.color = {0.012f, 0.011f, 0.010f}, .shine = 0.1f};
const Material red{.color = {0.30f, 0.025f, 0.015f}, .shine = 0.3f};
const Material oldRust{.color = {0.10f, 0.036f, 0.014f}, .pattern = Pattern::rust};
const Material grease{.color = {0.010f, 0.008f, 0.006f}, .shine = 0.5f};

// How each of the four sizes is made.
struct Make {
    int spokes;
    const Material* material;
};
// These go by the same index as gearBoard::kinds, so a new size needs an entry here too. With 0
// spokes, draw makes a solid gear with five holes instead of windows. The driving gear takes entry
// 1 and the goal takes entry 2.
const Make makes[] = {{6, &steel}, {5, &brass}, {5, &bronze}, {0, &copper}};

constexpr float toothHeight = gearBoard::toothHeight;
// What lies between these two is lower than the rest and may have windows: with a radius of 100,
// from 30 to 70 pixels out.
constexpr float rim = 0.70f, hub = 0.30f;  // shares of the radius

float angleOf(float x, float y) {
    // An arc tangent that is the same on every machine.
    const float ax = std::abs(x), ay = std::abs(y);
    // The smaller side over the larger keeps t between 0 and 1, where the polynomial is accurate.
    // The lines below unfold the result again, with the sign of y last: (-1, -1) gives t = 1 and
    // about pi / 4, then 3 pi / 4 for the negative x, then -3 pi / 4. The tiny lower limit gives 0
    // at the very centre instead of 0 / 0.
    const float t = std::min(ax, ay) / std::max(std::max(ax, ay), 1e-6f), q = t * t;
    float angle =
        t * (0.9998660f - q * (0.3302995f - q * (0.1801410f - q * (0.0851330f - q * 0.0208351f))));
    if (ay > ax) angle = pi / 2 - angle;
    if (x < 0) angle = pi - angle;
    return y < 0 ? -angle : angle;
}

// Distance to the nearest of `count` points spread evenly around the circle, in pixels along it.
float fromNearest(float x, float y, int count) {
    // The angle counted in steps from one point to the next, so that the distance to the nearest
    // whole number is what's left over. With 4 points, 100 degrees is 1.11 steps, which is 0.11
    // steps or 10 degrees past the nearest point. A count of 0 would give no number at all, so
    // callers have to rule it out.
    const float turn = angleOf(x, y) / (2 * pi) * static_cast<float>(count);
    return std::abs(turn - std::floor(turn + 0.5f)) * 2 * pi / static_cast<float>(count) *
           length({x, y, 0});
}

// The first tooth points to the right.
Outline toothed(float centre, float radius, int teeth) {
    // An outline is negative inside its shape and positive outside, so std::min joins shapes and
    // std::max keeps what they share. It is called long after this function has returned, so it
    // holds copies.
    return [=](float px, float py) {
        const float x = px - centre, y = py - centre, r = length({x, y, 0});
        const float across = fromNearest(x, y, teeth);
        const float middle = radius - toothHeight / 2;
        // The length of arc for one tooth and one gap, measured halfway up the teeth.
        const float pitch = 2 * pi * middle / static_cast<float>(teeth);
        // A tooth's flanks lean toward each other.
        const float halfTooth = 0.235f * pitch - 0.32f * (r - middle);
        const float body = r - (radius - toothHeight);
        // A tooth is a wedge cut off at the outer radius. Because its flanks lean, the difference
        // across them grows a little faster than the true distance, and 0.93 makes up for that. At
        // half its height a tooth takes 47 hundredths of the pitch, which leaves some play in the
        // gap of the other gear.
        const float tooth = std::max(r - radius, 0.93f * (across - halfTooth));
        return std::min(body, tooth);
    };
}

Outline windows(float centre, float radius, int spokes) {
    return [=](float px, float py) {
        const float x = px - centre, y = py - centre, r = length({x, y, 0});
        // Both distances below are moved inward by the corner, which the last line takes off
        // again. That rounds the corners and leaves the sides where they were. With a radius of
        // 100, the spokes are 15 pixels wide all along, and the first one points to the right like
        // the first tooth.
        const float corner = 0.07f * radius, thickness = 0.075f * radius;
        const float across =
            std::abs(r - (rim + hub) / 2 * radius) - (rim - hub) / 2 * radius + corner;
        const float along = thickness - fromNearest(x, y, spokes) + corner;
        return length({std::max(across, 0.0f), std::max(along, 0.0f), 0}) +
               std::min(std::max(across, along), 0.0f) - corner;
    };
}

Picture draw(const gearBoard::Kind& gear, const Make& make, bool hasArrow) {
    const float c = static_cast<float>(gear.width) / 2, r = static_cast<float>(gear.radius);
    Outline whole = toothed(c, r, gear.teeth);
    // A solid gear must not get here, because windows divides by the number of spokes.
    if (make.spokes > 0) whole = without(whole, windows(c, r, make.spokes));
    std::vector<Plate> plates{{whole, 12, *make.material, 3}};
    const Outline face = without(circle(c, c, rim * r), circle(c, c, hub * r));
    // The face is lower than the rim and the hub, 8 against 12. It needs the same windows as the
    // gear beneath it, or it would close them again.
    plates.push_back({make.spokes > 0 ? without(face, windows(c, r, make.spokes)) : face, 8,
                      *make.material, 1.5f});
    if (make.spokes == 0) {
        for (int hole = 0; hole < 5; ++hole) {
            // Half a step further than the spokes would start, so at 36, 108, 180, 252 and 324
            // degrees. Half the radius is the middle of the face.
            const float angle = 2 * pi * (static_cast<float>(hole) + 0.5f) / 5;
            plates.push_back(
                {circle(c + 0.5f * r * cosine(angle), c + 0.5f * r * sine(angle), 5), 2, dark, 1});
        }
    }
    if (hasArrow) {  // arrows show which way it has to turn
        for (int arrow = 0; arrow < 3; ++arrow) {
            const float turn = static_cast<float>(arrow) * 120 + 60;
            // A triangle with its base 3 pixels left of the centre line and its tip where 0.62 *
            // dx reaches 9, about 14.5 pixels to the right. The factors 0.78 and 0.62 are nearly a
            // unit vector, so the values stay close to real distances.
            const Outline head = [=](float x, float y) {
                const float dx = x - c, dy = y - (c - 0.815f * r);  // at the top, to the right
                return std::max(std::abs(dy) * 0.78f + dx * 0.62f - 9, -dx - 3);
            };
            // A piece of a ring 6.8 pixels wide, in the upper half, which ends 1 pixel left of the
            // centre line. The head starts at 3 pixels, so the two overlap without a seam. Its
            // angle is about 50 degrees, which leaves room for three arrows 120 degrees apart.
            const Outline tail = [=](float x, float y) {
                const float band = std::abs(length({x - c, y - c, 0}) - 0.815f * r) - 3.4f;
                return std::max({band, x - c + 1, c - 0.62f * r - x, y - c});
            };
            plates.push_back({turned(unionOf(head, tail), c, c, turn), 12.6f, red, 0.6f});
        }
    }
    plates.push_back({circle(c, c, 0.20f * r + 3), 18, *make.material, 4});
    // Rust here and there, and grease that has collected at its teeth and around its axle.
    const auto patches = [=](float most, int other) -> Outline {
        return [=](float x, float y) {
            // Rust is where this is negative, so where the large clouds exceed `most`; a higher
            // `most` means less of it. The small clouds fray the edge. The number of teeth goes
            // into the large ones, so gears with different teeth don't rust alike.
            return 90 * (most - clouds(x / 45, y / 45, other + gear.teeth)) +
                   26 * (clouds(x / 9, y / 9, other) - 0.5f);
        };
    };
    plates.push_back({patches(0.60f, 1), 0, oldRust, 0, 0, 0.6f});
    plates.push_back({patches(0.66f, 2), 0, oldRust, 0, 0, 0.8f});
    const Outline collected = [=](float x, float y) {
        // Both rings get thinner and thicker with the clouds, and break off where 9 * clouds falls
        // below 1 at the teeth or below 2 at the axle. The inner ring lies just outside the raised
        // middle, whose radius is 0.20 * r + 3.
        const float out = length({x - c, y - c, 0}), thick = 9 * clouds(x / 14, y / 14, 7);
        return std::min(std::abs(out - r + toothHeight) - thick + 1,
                        std::abs(out - 0.22f * r - 4) - thick + 2);
    };
    plates.push_back({collected, 0, grease, 0, 0, 0.55f});
    // The bore comes last, so that neither rust nor grease covers it.
    plates.push_back({circle(c, c, 9), 12, dark, 1});
    return relief(gear.width, gear.width, plates, {.isEven = true, .strength = 0.62f});
}

// Fits gears of any size: white and black over the solid parts, inside the teeth.
Picture gloss() {
    constexpr int size = 256;
    Picture picture(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const float dx = (static_cast<float>(x) + 0.5f) / size * 2 - 1;
            const float dy = (static_cast<float>(y) + 0.5f) / size * 2 - 1;
            const float r = length({dx, dy, 0});
            // The rim and the hub don't overlap, so their sum stays within 0 to 1.
            const float onRim = smooth(0.77f, 0.82f, r) * smooth(0.99f, 0.96f, r);
            const float onHub = smooth(0.27f, 0.25f, r);
            // Metal turned on a lathe shines in two fans, toward the lamp and away from it.
            const float towards = (-0.6f * dx - 0.8f * dy) / std::max(0.02f, length({dx, dy, 0}));
            // `towards` is the cosine of the angle to the lamp, which is up on the left: 1 toward
            // it, -1 away from it. The ninth power narrows the fans.
            const float fans = power(std::abs(towards), 9) * (towards > 0 ? 0.42f : 0.22f);
            const float slope = 0.20f * towards;
            const float light = (onRim + onHub) * (fans + slope - 0.04f);
            uint8_t* pixel = picture.at(x, y);
            // The color says whether a pixel lightens or darkens, and alpha says how much. On the
            // rim straight toward the lamp, light is 0.42 + 0.20 - 0.04 = 0.58, so white with an
            // alpha of 147. At a right angle to it, it is -0.04, so black with an alpha of 10.
            pixel[0] = light > 0 ? 255 : 0;
            pixel[1] = light > 0 ? 240 : 0;
            pixel[2] = light > 0 ? 214 : 0;
            pixel[3] = static_cast<uint8_t>(255 * std::min(0.9f, std::abs(light)));
        }
    }
    return picture;
}

Picture shadow() {
    constexpr int size = 256;
    Picture picture(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const float dx = (static_cast<float>(x) + 0.5f) / size * 2 - 1;
            const float dy = (static_cast<float>(y) + 0.5f) / size * 2 - 1;
            // Full strength up to 0.78 of the half width and nothing from 1 on, so the corners
            // stay empty. It has no teeth, so it suits a gear at any angle.
            const float strength = smooth(1.0f, 0.78f, length({dx, dy, 0}));
            picture.at(x, y)[3] = static_cast<uint8_t>(255 * 0.62f * strength);
        }
    }
    return picture;
}

Picture wall() {
    std::vector<Plate> plates{{box(640, 360, 1400, 800), 0, planks, 0}};
    for (float y : {54.0f, 666.0f}) {  // iron bands across the boards
        plates.push_back({box(640, y, 1320, 46), 7, iron, 3, 90});
        for (float x = 40; x < 1280; x += 80) plates.push_back({circle(x, y, 7), 13, iron, 6});
    }
    // The ledge is centred on the lower edge of the picture, so its upper half shows, from 713
    // down. The gears in found reach down to 715.
    plates.push_back({box(640, 720, 1320, 14), 30, iron, 5, 90});  // the ledge where gears lie
    Picture board = relief(1280, 720, plates, {.falloff = 0.7f, .pixelsPerMetre = 620});
    lay(board, *prints::bloodyHand(), 868, 372, 9, 0.42);  // somebody has held on to it
    return board;
}

Picture axle() {
    constexpr float c = 20;
    return relief(40, 40,
                  {{circle(c, c, 18), 5, iron, 3},
                   {circle(c, c, 9), 16, steel, 4},
                   {box(c, c, 10, 2.4f), 12, dark, 0.5f}});
}

// The bearing of a gear at the edge of the wall; half of it is visible.
Picture panel() {
    constexpr int width = 64, height = 248;
    std::vector<Plate> plates{
        {box(width / 2.0f, height / 2.0f, width, height - 4, 9), 26, iron, 6}};
    // The bolts are right of the middle, at x = 49 of 64. On the left edge of the wall the right
    // half is visible, and found turns the panel by 180 degrees for the right edge, so the bolts
    // show on both sides.
    for (float y : {22.0f, 124.0f, 226.0f}) {
        plates.push_back({circle(width - 15.0f, y, 7), 32, steel, 5});
    }
    return relief(width, height, plates);
}

// The first `hung` gears of the chain are in place; the others lie on the ledge.
Picture found(int hung) {
    Picture board = wall();
    const Picture round = shadow(), pin = axle(), bearing = panel();
    auto hang = [&](const Picture& gear, double radius, double x, double y) {
        // The shadow goes first and to the lower right, away from the lamp, and is scaled from its
        // 256 pixels to the width of the gear.
        lay(board, round, x + radius / 9, y + radius / 9, 0, gear.width / 256.0);
        // The angle depends on x alone, so the same board comes out each time: x = 300 gives 6000
        // degrees, which is the same as 240.
        lay(board, gear, x, y, 20 * x);
    };
    hang(draw(gearBoard::driving, makes[1], false), gearBoard::driving.radius, 0, 360);
    hang(draw(gearBoard::goal, makes[2], true), gearBoard::goal.radius, 1280, 360);
    for (const auto& [x, y] : gearBoard::axles) lay(board, pin, x, y, 0, 1.2);
    lay(board, bearing, 0, 360);
    lay(board, bearing, 1280, 360, 180);
    // One row for each kind, in the order of gearBoard::kinds, with the x of its gears on the
    // ledge.
    constexpr double places[][3] = {
        {300, 690, 1020}, {150, 560, 1150}, {440, 830, 930}, {90, 395, 760}};
    for (size_t kind = 0; kind < gearBoard::kinds.size(); ++kind) {
        const Picture gear = draw(gearBoard::kinds[kind], makes[kind], false);
        const double radius = gearBoard::kinds[kind].radius;
        size_t hanging = 0;
        // `hung` has to be from 0 to the length of the chain, since first() doesn't check it.
        for (const gearBoard::Link& link : std::span(gearBoard::chain).first(hung)) {
            // Kinds in the chain count from 1.
            if (link.kind != static_cast<int>(kind) + 1) continue;
            hang(gear, radius, link.axle.x, link.axle.y);
            ++hanging;
        }
        // Goes on from the number that hang, so that each kind has three gears in all. With one of
        // the first kind in place, the spot at 300 is empty and the other two lie at 690 and 1020.
        for (; hanging < std::size(places[kind]); ++hanging)
            hang(gear, radius, places[kind][hanging], 715 - radius);
    }
    return board;
}

}  // namespace

scenery::puzzles::Board scenery::puzzles::gearWall(int hung) {
    static std::map<int, Board> boards;
    static std::mutex mutex;
    // Held while a board is drawn as well, so two threads never draw the same one twice, but a
    // request for another board waits too. If drawing throws, the entry stays empty and the next
    // call tries again.
    const std::lock_guard lock(mutex);
    Board& board = boards[hung];
    if (!board) board = std::make_shared<const Picture>(found(hung));
    return board;
}

void addGears(Jobs& jobs) {
    auto add = [&](const std::string& name, std::function<Picture()> picture) {
        jobs.push_back(puzzlePicture("Gears/" + name, std::move(picture)));
    };
    for (size_t i = 0; i < gearBoard::kinds.size(); ++i) {
        const gearBoard::Kind& kind = gearBoard::kinds[i];
        // Jobs run after this loop has ended, so the lambda holds its own copies of the kind and
        // the index.
        add(kind.picture, [=] { return draw(kind, makes[i], false); });
    }
    add(gearBoard::goal.picture, [] { return draw(gearBoard::goal, makes[2], true); });
    add("Gear_Gloss.png", gloss);
    add("Gear_Shadow.png", shadow);
    add("ScreenshotCam_Gears_Background.jpg", wall);
    add("ScreenshotCam_Gears_Axle.png", axle);
    add("ScreenshotCam_Gears_WallPanel.png", panel);
}
