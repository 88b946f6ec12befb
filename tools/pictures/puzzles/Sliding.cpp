// A fuse box, whose fuses slide in a tray of six by six cells, and the contacts on the right that
// the red fuse has to reach.
#include <algorithm>

#include "../camera/Noise.h"
#include "Boards.h"
#include "Puzzles.h"
#include "kvoCustomCode/Puzzles/SlidingBoard.h"

using namespace scenery;

namespace {

const Material paint{
    .color = {0.075f, 0.095f, 0.085f}, .pattern = Pattern::rust, .shine = 0.3f, .isMetal = false};
const Material steel{
    .color = {0.13f, 0.135f, 0.14f}, .pattern = Pattern::metal, .shine = 0.55f, .isMetal = true};
const Material tray{.color = {0.030f, 0.030f, 0.032f}, .pattern = Pattern::metal, .shine = 0.2f};
const Material brass{
    .color = {0.26f, 0.165f, 0.055f}, .pattern = Pattern::metal, .shine = 0.6f, .isMetal = true};
const Material copper{
    .color = {0.30f, 0.115f, 0.055f}, .pattern = Pattern::metal, .shine = 0.6f, .isMetal = true};
const Material bakelite{.color = {0.050f, 0.026f, 0.017f}, .shine = 0.6f};
const Material porcelain{.color = {0.30f, 0.285f, 0.24f}, .shine = 0.75f};
const Material lacquer{.color = {0.30f, 0.018f, 0.012f}, .shine = 0.7f};
const Material dark{.color = {0.008f, 0.008f, 0.009f}, .shine = 0.2f};
const Material rubber{.color = {0.020f, 0.020f, 0.022f}, .shine = 0.35f};
const Material chalk{.color = {0.95f, 0.75f, 0.10f}};
const Material yellow{.color = {0.42f, 0.27f, 0.02f}, .shine = 0.25f};

// The right and bottom edges mirror the left and top ones, so the tray is centered in a picture of
// 1280 by 720.
constexpr float left = slidingBoard::left, right = 1280 - left;
constexpr float top = slidingBoard::top, bottom = 720 - top;
constexpr float cellWidth = slidingBoard::cellWidth, cellHeight = slidingBoard::cellHeight;
// The way out is at the third row from the top; the contacts, the cables' ends and the gap in the
// frame all follow from it.
constexpr float exitTop = top + 2 * cellHeight, exitMiddle = exitTop + cellHeight / 2;

// The size is half the bolt's height: 30 gives one that is 60 pixels tall.
Outline bolt(float x, float y, float size) {
    std::vector<Vec> corners;
    for (const Vec& corner : {Vec{0.25f, -1},
                              {-0.55f, 0.12f},
                              {-0.05f, 0.12f},
                              {-0.3f, 1},
                              {0.55f, -0.22f},
                              {0.05f, -0.22f}}) {
        corners.push_back(Vec{x, y} + corner * size);
    }
    return polygon(corners);
}

// The factor 0.577 is 1 / √3, which makes the sides equal. A size of 96 is the height and gives a
// base of about 111, with y at half the height.
Outline triangle(float x, float y, float size) {
    return polygon({{x, y - 0.5f * size},
                    {x + 0.577f * size, y + 0.5f * size},
                    {x - 0.577f * size, y + 0.5f * size}});
}

// Draws upright and lying fuses with the same code: positions are given along the fuse and across
// it, and the two helpers below swap the axes.
Picture fuse(int length, bool isUpright, bool isRed) {
    constexpr float gap = 2;  // between neighbors
    const float cells = static_cast<float>(length);
    // The picture is two pixels smaller than its cells, so a fuse in the middle of them leaves one
    // pixel free on each side.
    const float width = (isUpright ? 1 : cells) * cellWidth - gap;
    const float height = (isUpright ? cells : 1) * cellHeight - gap;
    const float along = isUpright ? height : width, across = isUpright ? width : height;
    // Measured from the upper or left end.
    auto bar = [&](float from, float to, float thickness, float corner) {
        const float middle = (from + to) / 2;
        return isUpright ? box(width / 2, middle, thickness, to - from, corner)
                         : box(middle, height / 2, to - from, thickness, corner);
    };
    auto dot = [&](float at, float aside, float radius) {
        return isUpright ? circle(width / 2 + aside, at, radius)
                         : circle(at, height / 2 + aside, radius);
    };
    const float grain = isUpright ? 0 : 90;
    std::vector<Plate> plates{{box(width / 2, height / 2, width - 2, height - 2, 9), 16,
                               isRed ? lacquer : bakelite, 7, grain}};
    const float cap = 40, inner = across * 0.62f;
    // The caps start 9 pixels from either end, so the second one is measured back from the far
    // end.
    for (float end : {9.0f, along - 9 - cap}) {  // caps that hold the tube
        plates.push_back(
            {bar(end, end + cap, inner + 12, 5), 24, isRed ? copper : brass, 6, grain});
        plates.push_back({dot(end + cap / 2, 0, 9), 29, steel, 5});
        // The screw's slot. Its angle depends on the position, 47 degrees for the first cap, so
        // that the two screws don't look alike.
        plates.push_back({turned(box(isUpright ? width / 2 : end + cap / 2,
                                     isUpright ? end + cap / 2 : height / 2, 15, 3),
                                 isUpright ? width / 2 : end + cap / 2,
                                 isUpright ? end + cap / 2 : height / 2, 20 + 3 * end),
                          25, dark, 0.5f});
    }
    // Starts 3 pixels behind the first cap and ends 3 before the second, at 52 from each end.
    const float from = 9 + cap + 3, to = along - from;
    // The rounded edge takes up nearly half the thickness, so the flat bar looks like a tube.
    plates.push_back({bar(from, to, inner, inner / 2), 34, porcelain, inner / 2.2f});
    if (isRed) {
        // One pixel lower than the tube's face at 34, so the bolt looks engraved.
        plates.push_back({bolt(width / 2, height / 2, 30), 33, lacquer, 1.5f});
    } else {
        // Bands around the tube, one for each cell that it takes.
        for (int band = 0; band < length; ++band) {
            // The bands are 14 pixels apart around the middle: at -14, 0 and 14 for three cells,
            // at -7 and 7 for two.
            const float at = along / 2 + 14 * (static_cast<float>(band) - (cells - 1) / 2);
            // A stain, so the tube keeps its round shape beneath the color, and the height of 0
            // isn't used.
            plates.push_back({bar(at - 3, at + 3, inner - 5, 1), 0, lacquer, 0, 0, 0.85f});
        }
    }
    // Positive where the noise is above 0.62; the sign is flipped below to make an outline. The
    // factor 40 turns noise into rough pixels, so the stain's fade of six pixels spans 0.15 of
    // noise. The offsets give each length and direction its own spots.
    const Outline soot = [=](float x, float y) {
        return 40 * (clouds(x * 0.02f + cells, y * 0.02f + (isUpright ? 7 : 0)) - 0.62f);
    };
    plates.push_back({[soot](float x, float y) { return -soot(x, y); }, 0, dark, 0, 0, 0.35f});
    return relief(static_cast<int>(width), static_cast<int>(height), plates, {.strength = 0.9f});
}

Picture base() {
    std::vector<Plate> plates{{box(640, 360, 1400, 800), 30, paint, 0}};
    // Lies lower than the paint laid before it and so sinks the tray 30 pixels into the box. Drawn
    // the other way round, the paint would cover it.
    plates.push_back({box(640, 360, right - left + 24, 760), 0, tray, 0});
    // Rails in which the fuses slide.
    for (int i = 1; i < 6; ++i) {
        const float number = static_cast<float>(i);
        plates.push_back({box(left + number * cellWidth, 360, 5, 700), 4, tray, 2});
        plates.push_back({box(640, top + number * cellHeight, right - left, 5), 4, tray, 2});
    }
    // The way out, and the contacts in it.
    plates.push_back({box(right + 50, exitMiddle, 130, cellHeight - 4, 6), 0, dark, 2});
    for (float side : {-1.0f, 1.0f}) {
        plates.push_back({box(right + 50, exitMiddle + side * 27, 64, 22, 4), 22, copper, 7, 90});
        plates.push_back({circle(right + 68, exitMiddle + side * 27, 6), 27, steel, 4});
    }
    // Cables from there to the top, and down at the left.
    auto cable = [&](float x, float y1, float y2, const Material& material) {
        const Outline course = [=](float px, float py) {
            const float sway = 9 * (clouds(py * 0.008f, x * 0.1f) - 0.5f) * 2;
            return std::max({std::abs(px - x - sway) - 9, y1 - py, py - y2});
        };
        plates.push_back({course, 48, material, 9});
    };
    // Starts above the picture, so the cut end can't be seen; the lower end is hidden by the block
    // that follows.
    cable(1140, -20, exitMiddle - 30, rubber);
    cable(1172, -20, exitMiddle + 30, lacquer);
    // Reaches 52 pixels above and below the middle of the exit and so covers both cable ends,
    // which stop at 30. It has to be laid after them.
    plates.push_back({box(1156, exitMiddle, 76, 104, 8), 52, bakelite, 7});
    for (float side : {-1.0f, 1.0f}) {
        plates.push_back({circle(1156, exitMiddle + side * 27, 15), 57, brass, 6});
        plates.push_back({box(1156, exitMiddle + side * 27, 22, 4), 52, dark, 0.5f});
    }
    for (int i = 0; i < 4; ++i) {
        // Runs past the picture at the top and bottom. The cables stand at 44, 78, 112 and 146,
        // and the third is red.
        cable(44 + 34 * static_cast<float>(i), -20, 740, i == 2 ? lacquer : rubber);
    }
    for (float y : {150.0f, 570.0f}) {  // clamps
        // Centered on the four cables and higher than their 48, so the clamps seem to hold them
        // down.
        plates.push_back({box(95, y, 164, 30, 5), 64, steel, 6, 90});
        for (float x : {24.0f, 166.0f}) plates.push_back({circle(x, y, 7), 70, steel, 5});
    }
    // A warning sign.
    plates.push_back({triangle(1158, 450, 96), 33, dark, 1});
    plates.push_back({triangle(1158, 453, 76), 34, yellow, 1});
    plates.push_back({bolt(1158, 463, 24), 35, dark, 0.5f});
    for (float y : {24.0f, 696.0f}) plates.push_back({circle(1256, y, 9), 37, steel, 6});
    return relief(1280, 720, plates, {.falloff = 0.7f});
}

Outline frame() {
    // The frame leaves a rim of 14 pixels to the left and right of this opening. Its outer box is
    // taller than the picture, so its upper and lower edges don't show.
    const Outline opening = box(640, 360, right - left, bottom - top, 3);
    // Cuts through the right rim at the exit's row, so that the frame doesn't close the way out.
    const Outline way = box(right + 20, exitMiddle, 80, cellHeight, 0);
    return without(without(box(640, 360, right - left + 28, 760), opening), way);
}

Picture edge() {
    std::vector<Plate> plates{{frame(), 30, steel, 6}};
    for (float y : {70.0f, 190.0f, 430.0f, 550.0f, 670.0f}) {
        // Seven pixels is the middle of the 14 pixel rim.
        for (float x : {left - 7, right + 7}) plates.push_back({circle(x, y, 4), 34, brass, 3});
    }
    return relief(1280, 720, plates, {.falloff = 0.4f});
}

// The shadow of the frame on whatever lies in it.
Picture shadow() {
    const Outline rim = frame();
    Picture picture(1280, 720);
    for (int y = 0; y < 720; ++y) {
        for (int x = 0; x < 1280; ++x) {
            const float px = static_cast<float>(x), py = static_cast<float>(y);
            // Takes the nearer of two shapes: the frame moved 7 to the right and 9 down, away from
            // the lamp, and the frame in place but counted 6 pixels farther off. The second leaves
            // a thin shade along the sides that face away from the first.
            const float near = std::min(rim(px - 7, py - 9), rim(px, py) + 6);
            // Writes nothing but opacity: 0 from 16 pixels away, up to 165 from 4 pixels inside
            // the shape.
            picture.at(x, y)[3] = static_cast<uint8_t>(165 * smooth(16, -4, near));
        }
    }
    return picture;
}

}  // namespace

Picture puzzles::fuseBox(const std::vector<FusePlace>& fuses) {
    // The empty box is drawn once and copied for each call, because the fuses are painted into the
    // copy.
    static const Picture empty = base();
    Picture board = empty;
    for (const FusePlace& each : fuses) {
        const float columns = each.isUpright ? 1 : static_cast<float>(each.length),
                    rows = each.isUpright ? static_cast<float>(each.length) : 1;
        // The middle of the cells that the fuse takes. A lying fuse of length 2 in column 1 is
        // centered at left + 2 * cellWidth.
        const float x = left + cellWidth * (static_cast<float>(each.column) + columns / 2),
                    y = top + cellHeight * (static_cast<float>(each.row) + rows / 2);
        // The first fuse in the list is the red one. It is told by its address, so the loop has to
        // go by reference; with a copy no fuse would be red.
        lay(board, fuse(each.length, each.isUpright, &each == &fuses.front()), x, y);
        if (!each.isFramed) continue;
        const float width = columns * cellWidth, height = rows * cellHeight;
        // A band 14 pixels wide along the edge of the fuse's cells, laid over the fuse. It is lit
        // evenly, so it stays a plain mark without a shadow side.
        const Outline edge = without(box(width / 2, height / 2, width, height, 9),
                                     box(width / 2, height / 2, width - 28, height - 28, 5));
        lay(board,
            relief(roundDown(width), roundDown(height), {{edge, 0, chalk}}, {.isEven = true}), x,
            y);
    }
    // Cuts out the tray's cells row by row, with four bytes for each pixel. The cables, the sign
    // and the contacts on the right are left behind.
    Picture cells(static_cast<int>(right - left), static_cast<int>(bottom - top));
    for (int y = 0; y < cells.height; ++y)
        std::copy_n(board.at(static_cast<int>(left), y + static_cast<int>(top)), cells.width * 4,
                    cells.at(0, y));
    return cells;
}

void addSliding(Jobs& jobs) {
    auto add = [&](const std::string& name, std::function<Picture()> picture) {
        jobs.push_back(puzzlePicture("Sliding/" + name, std::move(picture)));
    };
    add("base.jpg", base);
    add("edge.png", edge);
    add("edge_shadow.png", shadow);
    add("piece_special.png", [] { return fuse(2, false, true); });
    // Plain fuses come in lengths 2 and 3, both lying and upright; the red one above is drawn just
    // lying, with length 2.
    for (int length : {2, 3}) {
        const std::string name = "piece_size_" + std::to_string(length);
        add(name + ".png", [length] { return fuse(length, false, false); });
        add(name + "_vert.png", [length] { return fuse(length, true, false); });
    }
}
