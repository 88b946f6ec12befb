// The three boards of blocks: the chalk drawings, and the blocks that fill them. The program that
// draws the pictures uses these numbers, too, so this header includes nothing of the game.
//
// Each drawing is the outline of the finished building; the chalk line leaves some room around it.
#pragma once

#include <cmath>
#include <numbers>
#include <string>
#include <vector>

namespace blocks {

struct Corner {
    double x, y;
};
using Corners = std::vector<Corner>;  // clockwise

struct Shape {
    Corners outline;             // counted from the middle of its picture
    std::vector<Corners> parts;  // convex, with up to 8 corners
    bool isBox = false;
};

inline Shape box(double width, double height) {
    const double x = width / 2, y = height / 2;
    const Corners corners{{-x, -y}, {x, -y}, {x, y}, {-x, y}};
    return {corners, {corners}, true};
}
inline Shape gable(double width, double height) {
    const double x = width / 2, y = height / 2;
    const Corners corners{{0, -y}, {x, y}, {-x, y}};
    return {corners, {corners}};
}
// Slopes down to the right, or to the left with a negative width.
inline Shape slope(double width, double height) {
    const double x = width / 2, y = height / 2;
    const Corners corners =
        width > 0 ? Corners{{-x, -y}, {x, y}, {-x, y}} : Corners{{-x, -y}, {-x, y}, {x, y}};
    return {corners, {corners}};
}
inline Corners arc(double width, double height, double base, int corners) {  // from left to right
    Corners points;
    for (int i = 0; i <= corners; ++i) {
        const double angle = std::numbers::pi * i / corners;
        points.push_back({-width / 2 * std::cos(angle), base - height * std::sin(angle)});
    }
    return points;
}
inline Shape crescent(double width, double height) {
    const double base = height / 2;
    const Corners round = arc(width, height, base, 12);
    Shape shape{round, {{{0, base}}, {{0, base}}}};
    shape.parts[0].insert(shape.parts[0].end(), round.begin(), round.begin() + 7);
    shape.parts[1].insert(shape.parts[1].end(), round.begin() + 6, round.end());
    return shape;
}
// A beam on two feet, with a half circle between them.
inline Shape bridge(double width, double height, double radius) {
    const double x = width / 2, y = height / 2;
    const Corners round = arc(2 * radius, radius, y, 8);
    Shape shape{{{-x, y}, {-x, -y}, {x, -y}, {x, y}},
                {{{-x, -y}, {x, -y}, {x, y - radius}, {-x, y - radius}}}};
    shape.outline.insert(shape.outline.end(), round.rbegin(), round.rend());
    for (size_t i = 0; i + 1 < round.size(); ++i) {
        const Corner &a = round[i], &b = round[i + 1];
        const double side = a.x + b.x < 0 ? -x : x;
        shape.parts.push_back({{side, a.y}, {side, b.y}, b, a});
    }
    return shape;
}

// Lays an upright shape on its side, with its top to the left.
inline Corners laid(Corners corners) {
    for (Corner& corner : corners) corner = {corner.y, -corner.x};
    return corners;
}
inline Shape laid(Shape shape) {
    shape.outline = laid(shape.outline);
    for (Corners& part : shape.parts) part = laid(part);
    return shape;
}
inline Corners moved(Corners corners, double x, double y) {
    for (Corner& corner : corners) corner = {corner.x + x, corner.y + y};
    return corners;
}

// The same outline, moved outward by `margin`.
inline Corners widened(const Corners& corners, double margin) {
    Corners result;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Corner before = corners[(i + corners.size() - 1) % corners.size()], at = corners[i],
                     after = corners[(i + 1) % corners.size()];
        const double length1 = std::hypot(at.x - before.x, at.y - before.y);
        const double length2 = std::hypot(after.x - at.x, after.y - at.y);
        // Both point outward, each from one of the two sides.
        const Corner one{(at.y - before.y) / length1, (before.x - at.x) / length1};
        const Corner other{(after.y - at.y) / length2, (at.x - after.x) / length2};
        const double reach = margin / (1 + one.x * other.x + one.y * other.y);
        result.push_back({at.x + reach * (one.x + other.x), at.y + reach * (one.y + other.y)});
    }
    return result;
}

struct Block {
    std::string picture;
    Corner start, home;  // home: where it belongs in the drawing
    Shape shape;
};
struct Board {
    std::string picture;
    double left, top, right, bottom;  // the edges at which blocks come to rest
    Corners drawing;                  // the chalk line; continues below the ground
    std::vector<Block> blocks;
};

constexpr double chalkMargin = 22;
// A block that crosses the chalk line by less than this still looks right, and counts as right.
constexpr double tolerance = 10;

inline Board building() {
    return {"Chalk_Building.jpg",
            2.5,
            -60,
            1277.5,
            674,
            widened({{400, 800},
                     {400, 364},
                     {455, 269},
                     {510, 364},
                     {510, 474},
                     {700, 474},
                     {700, 364},
                     {790, 254},
                     {880, 364},
                     {880, 800}},
                    chalkMargin),
            {{"block_building_rect_blue.png", {693, 391}, {485, 619}, box(190, 110)},
             {"block_building_rect_grey.png", {1107, 486}, {512, 519}, box(240, 90)},
             {"block_building_rect_orange.png", {757, 183}, {800, 619}, box(180, 110)},
             {"block_building_rect_orange_2.png", {126, 485}, {768, 519}, box(240, 90)},
             {"block_building_rect_yellow.png", {1079, 150}, {790, 419}, box(180, 110)},
             {"block_building_square_green.png", {931, 464}, {645, 619}, box(110, 110)},
             {"block_building_square_red.png", {503, 207}, {455, 419}, box(110, 110)},
             {"block_building_triangle_blue.png", {445, 391}, {455, 316}, gable(110, 95)},
             {"block_building_triangle_orange.png", {181, 290}, {790, 309}, gable(180, 110)}}};
}

inline Board train() {
    return {"Chalk_Train.jpg",
            2.5,
            -60,
            1277.5,
            645,
            widened({{285, 800},
                     {285, 345},
                     {305, 310},
                     {350, 295},
                     {395, 310},
                     {415, 345},
                     {415, 445},
                     {490, 445},
                     {505, 405},
                     {555, 390},
                     {605, 405},
                     {620, 445},
                     {815, 445},
                     {875, 325},
                     {935, 445},
                     {935, 560},
                     {1035, 645},
                     {1035, 800}},
                    chalkMargin),
            {{"block_train_bridge_red.png", {593, 171}, {615, 602}, bridge(240, 85, 48)},
             {"block_train_crescent_red.png", {1127, 384}, {555, 412}, crescent(130, 55)},
             {"block_train_crescent_yellow.png", {135, 342}, {342, 322}, crescent(130, 55)},
             {"block_train_rect_blue.png", {469, 317}, {844, 602}, box(200, 85)},
             {"block_train_rect_green.png", {927, 391}, {335, 455}, box(130, 210)},
             {"block_train_rect_orange.png", {989, 186}, {547, 500}, box(280, 120)},
             {"block_train_rect_yellow.png", {380, 515}, {380, 602}, box(210, 85)},
             {"block_train_square_green.png", {798, 348}, {884, 500}, box(120, 120)},
             {"block_train_square_yellow.png", {747, 502}, {755, 500}, box(120, 120)},
             {"block_train_triangle_green.png", {203, 157}, {878, 380}, gable(120, 120)},
             {"block_train_triangle_red.png", {1101, 519}, {1003, 602}, slope(100, 85)}}};
}

// Built with the device held upright, so the rocket stands on the right wall. The blocks that are
// still to be placed wait beside it.
inline Board rocket() {
    constexpr double right = 1172.5, middle = 225;
    const Corners upright{{-180, 100}, {-180, 0},   {-124, -130}, {-124, -165}, {-112, -192},
                          {-93, -206}, {-62, -206}, {-62, -410},  {0, -550},    {62, -410},
                          {62, -206},  {93, -206},  {112, -192},  {124, -165},  {124, -130},
                          {180, 0},    {180, 100}};
    return {"Chalk_Rocket.jpg",
            7.5,
            7.5,
            right,
            715,
            widened(moved(laid(upright), right, middle), chalkMargin),
            {{"block_rocket_bridge_red.png", {826, 484}, {1122, 225}, laid(bridge(124, 100, 38))},
             {"block_rocket_crescent_yellow.png", {354, 239}, {989, 125}, laid(crescent(62, 46))},
             {"block_rocket_crescent_yellow_2.png", {261, 229}, {989, 325}, laid(crescent(62, 46))},
             {"block_rocket_rect_blue.png", {752, 192}, {1092, 325}, laid(box(62, 160))},
             {"block_rocket_rect_green.png", {523, 491}, {997, 225}, laid(box(124, 150))},
             {"block_rocket_rect_orange.png", {963, 269}, {842, 225}, laid(box(124, 160))},
             {"block_rocket_rect_yellow.png", {364, 398}, {1092, 125}, laid(box(62, 160))},
             {"block_rocket_triangle_blue.png", {626, 307}, {1107, 58}, laid(slope(56, 130))},
             {"block_rocket_triangle_blue_2.png", {453, 240}, {1107, 392}, laid(slope(-56, 130))},
             {"block_rocket_triangle_orange.png", {792, 292}, {692, 225}, laid(gable(124, 140))}}};
}

}  // namespace blocks
