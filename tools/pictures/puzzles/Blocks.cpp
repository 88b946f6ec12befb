// Painted toy blocks, and the wall with the chalk drawing that they fill.
#include <algorithm>
#include <map>
#include <mutex>

#include "../camera/Noise.h"
#include "Boards.h"
#include "Puzzles.h"
#include "kvoCustomCode/Puzzles/BlockBoards.h"

using namespace scenery;
using blocks::Corner;
using blocks::Corners;

namespace {

const Material slate{.color = {0.030f, 0.037f, 0.035f}, .shine = 0.15f};
const Material chalk{.color = {0.62f, 0.61f, 0.56f}, .shine = 0};
const Material oak{.color = {0.16f, 0.085f, 0.04f}, .pattern = Pattern::wood, .shine = 0.35f};
const Material beech{.color = {0.42f, 0.27f, 0.14f}, .pattern = Pattern::wood, .shine = 0.25f};
const Material grime{.color = {0.020f, 0.015f, 0.012f}};

Outline polygon(const Corners& corners, double x = 0, double y = 0) {
    std::vector<Vec> points;
    for (const Corner& corner : corners)
        points.push_back({static_cast<float>(corner.x + x), static_cast<float>(corner.y + y)});
    return scenery::polygon(points);
}

// A chalk line along the edge of an outline, drawn by an unsteady hand.
Plate chalked(const Outline& outline, float width, float strength = 0.85f) {
    // An outline is negative inside and positive outside, so its absolute value less half the
    // width leaves a band along the edge. The slow noise bends that band and the fine noise breaks
    // it into grains.
    const Outline line = [=](float x, float y) {
        const float sway = 5 * (clouds(x * 0.012f, y * 0.012f) - 0.5f);
        const float grains = 3.5f * (clouds(x * 0.35f, y * 0.35f) - 0.45f);
        return 3 * (std::abs(outline(x, y) + sway) - width / 2 + grains);
    };
    return {line, 0, chalk, 0, 0, strength};
}

Picture wall(const blocks::Board& board, const std::vector<Outline>& details,
             const std::vector<Plate>& more = {}) {
    std::vector<Plate> plates{{box(640, 360, 1400, 800), 0, slate, 0}};
    // Noise above 0.52 counts as inside, which leaves broad, faint smears. The streaks below work
    // alike, but their noise changes much faster along y, so they run nearly sideways.
    const Outline wiped = [](float x, float y) {
        return 40 * (0.52f - clouds(x * 0.0035f + 0.002f * y, y * 0.007f));
    };
    plates.push_back({wiped, 0, chalk, 0, 0, 0.10f});
    const Outline streaks = [](float x, float y) {
        return 50 * (0.58f - clouds(x * 0.004f + 0.016f * y, y * 0.05f - 0.01f * x));
    };
    plates.push_back({streaks, 0, chalk, 0, 0, 0.05f});
    plates.push_back(chalked(polygon(board.drawing), 9));
    for (const Outline& detail : details) plates.push_back(chalked(detail, 5, 0.4f));
    plates.insert(plates.end(), more.begin(), more.end());

    // The ledge that the blocks stand on.
    const float right = static_cast<float>(board.right), bottom = static_cast<float>(board.bottom);
    // A board that ends left of 1200 has its ledge on the right, which becomes the floor once
    // `upright` has turned the picture. The box is 200 wide and centered 100 further on, so it
    // starts exactly at `right`.
    if (right < 1200) {
        plates.push_back({box(right + 100, 360, 200, 800), 30, oak, 8});
        plates.push_back({box(right + 24, 360, 5, 800), 27, grime, 1});
    } else {
        plates.push_back({box(640, bottom + 100, 1400, 200), 30, oak, 8, 90});
        plates.push_back({box(640, bottom + 24, 1400, 5), 27, grime, 1});
    }
    return relief(1280, 720, plates, {.falloff = 0.7f});
}

// The block's name tells its color.
Material paint(const std::string& name) {
    // The first entry found anywhere in the name wins, so the order matters for a name with two
    // colors, and "red" inside a longer word counts too. Without a match the block is plain beech.
    const std::pair<const char*, Vec> colours[] = {
        {"blue", {0.035f, 0.085f, 0.24f}}, {"green", {0.045f, 0.16f, 0.055f}},
        {"grey", {0.15f, 0.15f, 0.145f}},  {"orange", {0.42f, 0.13f, 0.018f}},
        {"red", {0.30f, 0.022f, 0.016f}},  {"yellow", {0.46f, 0.30f, 0.028f}}};
    for (const auto& [colour, rgb] : colours) {
        if (name.find(colour) != std::string::npos)
            return {.color = rgb, .pattern = Pattern::wood, .shine = 0.4f};
    }
    return beech;
}

Picture block(const blocks::Block& block) {
    // Corners are given around the block's middle, so the largest x and y are half its width and
    // height. A largest x of 40 makes the picture 80 wide, and shifting the outline by 40 centers
    // it there.
    double x = 0, y = 0;
    for (const Corner& corner : block.shape.outline) {
        x = std::max(x, corner.x);
        y = std::max(y, corner.y);
    }
    const float grain = x > y ? 90 : 0;
    // Shifts the noise, so that blocks with different starting places show different wear.
    const float number = static_cast<float>(block.start.x);
    const Outline edge = polygon(block.shape.outline, x, y);
    // The paint stops 3 pixels inside the edge, and further in where the noise exceeds 0.55: at
    // 0.75 it adds 2.8, so almost 6 pixels of bare beech show.
    const Outline worn = [=](float px, float py) {
        const float off = clouds(px * 0.05f + number, py * 0.05f);
        return edge(px, py) + 3 + 14 * std::max(0.0f, off - 0.55f);
    };
    const Outline scuffed = [=](float px, float py) {
        return 60 * (0.36f - clouds(px * 0.02f + number, py * 0.09f));
    };
    return relief(static_cast<int>(2 * x), static_cast<int>(2 * y),
                  {{edge, 16, beech, 8, grain},
                   {worn, 0, paint(block.picture), 0, grain, 0.93f},
                   {scuffed, 0, grime, 0, 0, 0.25f}},
                  {.isEven = true});
}

struct Drawing {
    blocks::Board board;
    std::vector<Outline> details;
};

// The order is fixed, because callers use `which` - 1 as the index. Details are in pixels of the
// 1280 by 720 wall, and a box that is 1 pixel wide or high comes out as a single chalk stroke.
std::vector<Drawing> drawings() {
    const Outline sun = circle(1120, 130, 48);
    // Centered on the origin, so that starAt can move it by subtracting the place from each point.
    // Both lambdas capture by value, which keeps the outlines valid after this function returns.
    const Outline star = scenery::polygon({{0, -22},
                                           {6, -7},
                                           {21, -7},
                                           {9, 3},
                                           {13, 18},
                                           {0, 9},
                                           {-13, 18},
                                           {-9, 3},
                                           {-21, -7},
                                           {-6, -7}});
    auto starAt = [=](float x, float y) -> Outline {
        return [=](float px, float py) { return star(px - x, py - y); };
    };
    return {
        {blocks::building(),
         {box(640, 610, 70, 130), circle(662, 612, 5), box(500, 560, 80, 70), box(500, 560, 1, 70),
          box(780, 560, 80, 70), box(780, 560, 1, 70), box(455, 420, 44, 50), box(790, 420, 60, 50),
          sun}},
        {blocks::train(),
         {circle(360, 598, 42), circle(360, 598, 8), circle(600, 598, 42), circle(600, 598, 8),
          circle(840, 598, 42), circle(840, 598, 8), box(600, 598, 480, 1), box(350, 415, 70, 80),
          box(700, 470, 1, 70), circle(900, 240, 26), circle(850, 180, 36), circle(770, 125, 46)}},
        {blocks::rocket(),
         {circle(840, 225, 36), circle(840, 225, 25), box(762, 225, 1, 124), box(922, 225, 1, 124),
          box(1066, 163, 170, 1), box(1066, 287, 170, 1), starAt(330, 110), starAt(190, 240),
          starAt(480, 330), starAt(250, 470), starAt(560, 560), starAt(820, 480)}}};
}

Picture upright(const Picture& lying) {  // turned so that its right edge is at the bottom
    Picture result(lying.height, lying.width);
    for (int y = 0; y < result.height; ++y) {
        // A clockwise turn: with 1280 by 720 pixels, the one at (1279, 719) lands at (0, 1279).
        for (int x = 0; x < result.width; ++x)
            std::copy_n(lying.at(y, lying.height - 1 - x), 4, result.at(x, y));
    }
    return result;
}

// Each block in its place, drawn as a hatched outline.
Picture chalkedBlocks(int which) {
    const Drawing drawing = drawings()[static_cast<size_t>(which) - 1];
    std::vector<Plate> plates;
    for (const blocks::Block& each : drawing.board.blocks) {
        const Outline edge = polygon(each.shape.outline, each.home.x, each.home.y);
        const float lean = each.home.x + each.home.y;
        // The larger of two outlines is their intersection: chalk appears only where a point is at
        // least 7 pixels inside the block and also on a stroke. `lean` shifts the strokes from
        // block to block.
        const Outline hatched = [=](float x, float y) {
            const float stroke =
                sine((x + y * 0.8f + lean) * 0.42f) + 1.5f - 2.4f * clouds(x * 0.05f, y * 0.05f);
            return std::max(edge(x, y) + 7, -4 * stroke);
        };
        plates.push_back({hatched, 0, chalk, 0, 0, 0.7f});
        plates.push_back(chalked(edge, 6));
    }
    for (const Outline& detail : drawing.details) plates.push_back(chalked(detail, 6, 0.8f));
    // The details are already among the plates, stronger than `wall` would draw them, so the empty
    // list keeps them from appearing twice.
    return wall(drawing.board, {}, plates);
}

// Lays the blocks that aren't built yet on the ground, as many as fit side by side.
void layLoose(Picture& picture, const blocks::Board& board) {
    // The left and right ends of the blocks laid so far. A block whose span overlaps one of them
    // is left out, so earlier blocks win. Spans of 160 to 240 and 240 to 300 may touch, since the
    // comparisons are strict.
    std::vector<std::pair<double, double>> taken;
    for (const blocks::Block& each : board.blocks) {
        double x = 0, y = 0;
        for (const Corner& corner : each.shape.outline) {
            x = std::max(x, corner.x);
            y = std::max(y, corner.y);
        }
        const double left = each.start.x - x, right = each.start.x + x;
        if (std::ranges::any_of(taken, [&](const auto& other) {
                return left < other.second && right > other.first;
            }))
            continue;
        taken.push_back({left, right});
        lay(picture, block(each), each.start.x, board.bottom - y);
    }
}

}  // namespace

// Draws anew on each call and leaves the picture lying, 1280 by 720. `which` must be 1 to 3, as it
// is used directly as an index.
Picture scenery::puzzles::toyBlocksOnScreen(int which, bool areBuilt) {
    const Drawing drawing = drawings()[static_cast<size_t>(which) - 1];
    Picture picture = wall(drawing.board, drawing.details);
    if (areBuilt) {
        for (const blocks::Block& each : drawing.board.blocks)
            lay(picture, block(each), each.home.x, each.home.y);
    } else if (which != 3) {  // the rocket's blocks hang in the air until the device is upright
        layLoose(picture, drawing.board);
    }
    return picture;
}

scenery::puzzles::Board scenery::puzzles::toyBlocks(int which, bool areBuilt) {
    static std::map<std::pair<int, bool>, Board> all;
    static std::mutex mutex;
    // Held while drawing, so a second thread that wants the same board waits and gets the finished
    // one. A new key starts with an empty pointer; if drawing throws, it stays empty and the next
    // call tries again.
    const std::lock_guard lock(mutex);
    Board& board = all[{which, areBuilt}];
    if (!board) {
        const Picture picture =
            areBuilt ? chalkedBlocks(which) : toyBlocksOnScreen(which, areBuilt);
        board = std::make_shared<const Picture>(which == 3 ? upright(picture) : picture);
    }
    return board;
}

void addBlocks(Jobs& jobs) {
    // Each job captures copies of the drawing or block, because the list from drawings() is gone
    // when the loop ends.
    for (const Drawing& drawing : drawings()) {
        jobs.push_back(puzzlePicture("Blocks/" + drawing.board.picture,
                                     [=] { return wall(drawing.board, drawing.details); }));
        for (const blocks::Block& each : drawing.board.blocks)
            jobs.push_back(puzzlePicture("Blocks/" + each.picture, [=] { return block(each); }));
    }
}
