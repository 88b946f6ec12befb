// The elevator's notepad: a worn metal frame around six strips of signs, and the small screen that
// counts the buttons pressed. Also the light that sweeps over the car during a ride.
#include <cmath>
#include <numbers>

#include "../scenery/View.h"
#include "Devices.h"
#include "Symbols.h"

namespace {

constexpr double pi = std::numbers::pi;
constexpr int frameWidth = 800, frameHeight = 250;
constexpr int screenWidth = 600, windowHeight = 150;
// Of the opening, within the frame.
constexpr double openingX = (frameWidth - screenWidth) / 2.0, openingY = 125 - 36 - 75.0;

void polygonOf(Canvas& sheet, double x, double y, double radius, int corners, double turn) {
    cairo_new_path(sheet.pen);
    for (int i = 0; i < corners; ++i) {
        const double angle = turn + 2 * pi * i / corners;
        cairo_line_to(sheet.pen, x + radius * std::cos(angle), y + radius * std::sin(angle));
    }
    cairo_close_path(sheet.pen);
}

}  // namespace

void drawSymbol(Canvas& sheet, const std::string& label, double x, double y, double radius) {
    Ink ink{0.78, 0.12, 0.10};
    if (label == "3") {
        polygonOf(sheet, x, y + 0.15 * radius, 1.1 * radius, 3, -pi / 2);
    } else if (label == "2") {
        ink = {0.90, 0.45, 0.08};
        sheet.roundedBox(x - 0.85 * radius, y - 0.85 * radius, 1.7 * radius, 1.7 * radius,
                         0.08 * radius);
    } else if (label == "1") {
        ink = {0.92, 0.78, 0.14};
        sheet.circle(x, y, 0.95 * radius);
    } else if (label == "0") {
        ink = {0.16, 0.58, 0.24};
        sheet.roundedBox(x - 1.05 * radius, y - 0.6 * radius, 2.1 * radius, 1.2 * radius,
                         0.08 * radius);
    } else if (label == "B1") {
        ink = {0.15, 0.33, 0.78};
        polygonOf(sheet, x, y + 0.05 * radius, 1.02 * radius, 5, -pi / 2);
    } else {
        ink = {0.50, 0.20, 0.62};
        polygonOf(sheet, x, y, 1.08 * radius, 4, -pi / 2);
    }
    sheet.fillShaded({ink.red, ink.green, ink.blue},
                     {0.72 * ink.red, 0.72 * ink.green, 0.72 * ink.blue});
    sheet.stroke({0.04, 0.04, 0.04, 0.85}, 0.09 * radius);
}

namespace {

Job symbol(const std::string& label, const std::string& name) {
    return drawing("kvoCustomCode/images/" + name + ".png", 84, 84, [=](Canvas& sheet) {
        drawSymbol(sheet, label, 42, 42, 36);
        sheet.scratches(10, {1, 1, 1, 0.18}, 401);
    });
}

// Yellowed plastic tape, a little different in each column.
void strip(Canvas& sheet, int column) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    const double tone = 0.70 + 0.02 * (column % 3);
    sheet.fillShaded({tone, tone * 0.97, tone * 0.86}, {tone * 0.9, tone * 0.86, tone * 0.74});
    sheet.stains(60, {0.3, 0.22, 0.12, 0.25}, static_cast<unsigned>(410 + column));
    sheet.grain(0.10, static_cast<unsigned>(420 + column));
    for (double x : {2.0, sheet.width - 2}) {
        sheet.polygon({{x, 0}, {x, sheet.height}});
        sheet.stroke({0, 0, 0, 0.5}, 4);
    }
}

void opening(Canvas& sheet) { sheet.roundedBox(openingX, openingY, screenWidth, windowHeight, 8); }

void frame(Canvas& sheet) {
    sheet.roundedBox(3, 3, sheet.width - 6, sheet.height - 6, 26);
    sheet.fillShaded(grey(0.42), grey(0.16));
    sheet.stroke(grey(0.03), 4);
    sheet.roundedBox(9, 9, sheet.width - 18, sheet.height - 18, 21);
    sheet.stroke(grey(0.75, 0.35), 2);
    sheet.scratches(90, grey(0.85, 0.28), 431);
    sheet.scratches(30, rust(0.6), 432);
    sheet.stains(70, {0.05, 0.04, 0.03, 0.5}, 433);
    sheet.grain(0.14, 434);
    for (double x : {26.0, sheet.width - 26}) {
        for (double y : {26.0, sheet.height - 26}) {
            sheet.circle(x, y, 8);
            sheet.fillShaded(grey(0.6), grey(0.25));
            sheet.stroke(grey(0.05), 2);
            sheet.polygon({{x - 5, y - 3}, {x + 5, y + 3}});
            sheet.stroke(grey(0.05), 2.5);
        }
    }
    // A groove that marks the row which counts.
    sheet.polygon({{openingX - 26, openingY + 71 - 9},
                   {openingX - 8, openingY + 71},
                   {openingX - 26, openingY + 71 + 9}});
    sheet.fill({0.72, 0.12, 0.08});
    sheet.polygon({{openingX + screenWidth + 26, openingY + 71 - 9},
                   {openingX + screenWidth + 8, openingY + 71},
                   {openingX + screenWidth + 26, openingY + 71 + 9}});
    sheet.fill({0.72, 0.12, 0.08});
    cairo_save(sheet.pen);
    cairo_set_operator(sheet.pen, CAIRO_OPERATOR_CLEAR);
    opening(sheet);
    sheet.fill(grey(0));
    cairo_restore(sheet.pen);
    opening(sheet);
    sheet.stroke(grey(0.02), 5);
}

// White takes touches: all but the opening.
void frameMask(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fill({1, 1, 1});
    opening(sheet);
    sheet.fill({0, 0, 0});
}

// The strips bend away from the eye above and below.
void shading(Canvas& sheet) {
    const double half = sheet.height / 2;
    for (double y = 0; y < sheet.height; ++y) {
        const double away = std::abs(y - half) / half;
        sheet.polygon({{0, y}, {sheet.width, y}, {sheet.width, y + 1}, {0, y + 1}});
        sheet.fill({0, 0, 0, 0.85 * std::pow(away, 2.6)});
    }
}

void roundButton(Canvas& sheet, const Ink& ink) {
    const double centre = sheet.width / 2;
    sheet.circle(centre, centre, centre - 3);
    sheet.fillShaded(grey(0.30), grey(0.10));
    sheet.stroke(grey(0.02), 4);
    sheet.circle(centre, centre, centre - 9);
    sheet.fillShaded({ink.red, ink.green, ink.blue},
                     {0.5 * ink.red, 0.5 * ink.green, 0.5 * ink.blue});
    sheet.stroke(grey(0.9, 0.25), 1.5);
}

void signStroke(Canvas& sheet) {
    cairo_set_line_cap(sheet.pen, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(sheet.pen, CAIRO_LINE_JOIN_ROUND);
    sheet.stroke(grey(0.95), 6);
}

void cross(Canvas& sheet) {
    roundButton(sheet, {0.62, 0.10, 0.08});
    cairo_new_path(sheet.pen);
    cairo_move_to(sheet.pen, 22, 22);
    cairo_line_to(sheet.pen, 42, 42);
    cairo_move_to(sheet.pen, 42, 22);
    cairo_line_to(sheet.pen, 22, 42);
    signStroke(sheet);
}

void checkMark(Canvas& sheet) {
    roundButton(sheet, {0.12, 0.48, 0.18});
    cairo_new_path(sheet.pen);
    cairo_move_to(sheet.pen, 20, 33);
    cairo_line_to(sheet.pen, 29, 42);
    cairo_line_to(sheet.pen, 45, 22);
    signStroke(sheet);
}

void keyScreen(Canvas& sheet) {
    sheet.roundedBox(2, 2, sheet.width - 4, sheet.height - 4, 10);
    sheet.fillShaded(grey(0.30), grey(0.13));
    sheet.stroke(grey(0.02), 3);
    sheet.roundedBox(14, sheet.height - 44, sheet.width - 28, 34, 5);
    sheet.fillShaded({0.02, 0.05, 0.03}, {0.04, 0.10, 0.06});
    sheet.stroke(grey(0.02), 3);
    sheet.scratches(24, grey(0.8, 0.2), 441);
}

void star(Canvas& sheet) {
    const double centre = sheet.width / 2;
    cairo_new_path(sheet.pen);
    for (int point = 0; point < 10; ++point) {
        const double radius = (point % 2 == 0 ? 0.46 : 0.2) * sheet.width;
        const double angle = point * pi / 5 - pi / 2;
        cairo_line_to(sheet.pen, centre + radius * std::cos(angle),
                      centre + radius * std::sin(angle));
    }
    cairo_close_path(sheet.pen);
    sheet.fill({0.55, 1, 0.65});
}

// Light that falls through the gaps of the shaft: white shows.
void beams(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fill({0, 0, 0});
    const double middle = sheet.height / 2;
    for (double y = 0; y < sheet.height; ++y) {
        double light = 0;
        for (const auto& [at, wide] : {std::pair{0.0, 0.17}, {-0.33, 0.05}, {0.36, 0.07}}) {
            const double away = (y - middle) / sheet.height - at;
            light += std::exp(-away * away / (2 * wide * wide * 0.25));
        }
        light = std::min(1.0, light);
        sheet.polygon({{0, y}, {sheet.width, y}, {sheet.width, y + 1}, {0, y + 1}});
        sheet.fill({light, light, light});
    }
}

}  // namespace

// What stands in the car where the ride halts.
Job visitor(const std::string& name, const scenery::Frame& place) {
    scenery::View view{.area = "elevator cars", .seed = 4657, .things = {{"girl", "", place}}};
    return pictureJob(
        "kvoCustomCode/Cutscenes/images/CUTSCENE_ELEVATOR_" + name + ".jpg", "pictures/camera",
        inputsOf(view), [view] { return photograph(view); },
        [view] { return fingerprintOf(view); });
}

void addElevator(Jobs& jobs) {
    const std::string folder = "kvoCustomCode/images/";
    jobs.push_back(visitor("GIRL_MISSING", {560, 220, 720, 640}));
    jobs.push_back(visitor("GIRL_AT_PLAYER", {290, 40, 990, 1900}));
    jobs.push_back(symbol("3", "3_red_triangle"));
    jobs.push_back(symbol("2", "2_orange_square"));
    jobs.push_back(symbol("1", "1_yellow_circle"));
    jobs.push_back(symbol("0", "0_green_rectangle"));
    jobs.push_back(symbol("B1", "B1_blue_pentagon"));
    jobs.push_back(symbol("B2", "B2_purple_diamond"));
    for (int column = 1; column <= 6; ++column) {
        jobs.push_back(drawing(folder + "strip" + std::to_string(column) + ".jpg", 100, 700,
                               [=](Canvas& sheet) { strip(sheet, column); }));
    }
    jobs.push_back(drawing(folder + "helperFrame.png", frameWidth, frameHeight, frame));
    jobs.push_back(drawing(folder + "helperFrame_Mask.png", frameWidth, frameHeight, frameMask));
    jobs.push_back(drawing(folder + "helperShading.png", screenWidth, windowHeight, shading));
    jobs.push_back(
        drawing(folder + "helperScreen.png", screenWidth, windowHeight, [](Canvas& sheet) {
            sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
            sheet.fill(grey(0.03));
        }));
    jobs.push_back(drawing(folder + "helperX.png", 64, 64, cross));
    jobs.push_back(drawing(folder + "helperCheckmark.png", 64, 64, checkMark));
    jobs.push_back(drawing(folder + "elevatorKeyScreen.png", 420, 80, keyScreen));
    jobs.push_back(drawing(folder + "elevatorKeyScreenStar.png", 30, 30, star));
    jobs.push_back(drawing(folder + "Elevator_Light_beams_mask.jpg", 1280, 1440, beams));
}
