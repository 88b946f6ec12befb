// The elevator's notepad: a pad of paper with six strips of symbols, and the small screen that
// counts the buttons pressed. Also the light that sweeps over the car during a ride.
#include <cmath>
#include <numbers>

#include "Devices.h"
#include "Symbols.h"

namespace {

constexpr double pi = std::numbers::pi;
constexpr int frameWidth = 800, frameHeight = 250;
constexpr int screenWidth = 600, windowHeight = 150;
// The opening's corner within the frame.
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

Ink traceSymbol(Canvas& sheet, const std::string& label, double x, double y, double radius) {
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
        // Long enough that nobody mistakes it for the square, even on a wall seen at an angle.
        sheet.roundedBox(x - 1.1 * radius, y - 0.37 * radius, 2.2 * radius, 0.74 * radius,
                         0.08 * radius);
    } else if (label == "B1") {
        ink = {0.15, 0.33, 0.78};
        polygonOf(sheet, x, y + 0.05 * radius, 1.02 * radius, 5, -pi / 2);
    } else {
        ink = {0.50, 0.20, 0.62};
        polygonOf(sheet, x, y, 1.08 * radius, 4, -pi / 2);
    }
    return ink;
}

void drawSymbol(Canvas& sheet, const std::string& label, double x, double y, double radius) {
    const Ink ink = traceSymbol(sheet, label, x, y, radius);
    sheet.fillShaded({ink.red, ink.green, ink.blue},
                     {0.72 * ink.red, 0.72 * ink.green, 0.72 * ink.blue});
    sheet.stroke({0.04, 0.04, 0.04, 0.85}, 0.09 * radius);
}

void drawPencil(Canvas& sheet, double x, double y, double degrees, double length, double width) {
    const double half = width / 2, wood = 2.1 * width, end = length - 1.2 * width;
    cairo_save(sheet.pen);
    cairo_translate(sheet.pen, x, y);
    cairo_rotate(sheet.pen, degrees * pi / 180);
    sheet.polygon({{wood, -half}, {end, -half}, {end, half}, {wood, half}});
    sheet.fillShaded({0.88, 0.56, 0.12}, {0.52, 0.28, 0.04});
    sheet.polygon({{wood, -0.15 * width}, {end, -0.15 * width}});
    sheet.stroke({0.98, 0.76, 0.32, 0.7}, 0.12 * width);
    sheet.polygon({{wood, -half}, {0, 0}, {wood, half}});
    sheet.fillShaded({0.86, 0.68, 0.44}, {0.60, 0.43, 0.24});
    sheet.polygon({{0.7 * width, -0.17 * width}, {0, 0}, {0.7 * width, 0.17 * width}});
    sheet.fill({0.08, 0.08, 0.09});
    sheet.polygon({{end, -half}, {length, -half}, {length, half}, {end, half}});
    sheet.fillShaded(grey(0.72), grey(0.34));
    cairo_restore(sheet.pen);
}

namespace {

constexpr Ink card{0.46, 0.34, 0.21}, sheetTop{0.87, 0.83, 0.71}, sheetEnd{0.78, 0.73, 0.59};
constexpr Ink pencil{0.16, 0.16, 0.19, 0.9};

Job symbol(const std::string& label, const std::string& name) {
    return drawing("kvoCustomCode/images/" + name + ".png", 84, 84, [=](Canvas& sheet) {
        drawSymbol(sheet, label, 42, 42, 36);
        // Colored in with a crayon, which leaves paper between its strokes.
        cairo_set_operator(sheet.pen, CAIRO_OPERATOR_ATOP);
        for (double x = -70; x < 84; x += 6.5) {
            sheet.polygon({{x, 84}, {x + 62, 0}});
            sheet.stroke({sheetTop.red, sheetTop.green, sheetTop.blue, 0.42}, 2.2);
        }
    });
}

// A strip of paper, a little different in each column.
void strip(Canvas& sheet, int column) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fillShaded(sheetTop, sheetTop);
    sheet.stains(80, {0.45, 0.32, 0.16, 0.16}, static_cast<unsigned>(410 + column));
    sheet.grain(0.07, static_cast<unsigned>(420 + column));
    for (double x : {1.0, sheet.width - 1}) {
        sheet.polygon({{x, 0}, {x, sheet.height}});
        sheet.stroke({0.30, 0.34, 0.50, 0.5}, 2);
    }
}

void opening(Canvas& sheet) { sheet.roundedBox(openingX, openingY, screenWidth, windowHeight, 8); }

// A pad of paper on its cardboard back, with a window for what is noted.
void frame(Canvas& sheet) {
    constexpr double low = 243;  // above the stars of the key screen
    sheet.roundedBox(2, 2, sheet.width - 4, low - 2, 9);
    sheet.fillShaded(card, {0.30, 0.21, 0.12});
    sheet.stroke({0.10, 0.07, 0.04}, 3);
    sheet.roundedBox(14, 5, sheet.width - 28, low - 14, 3);
    sheet.fillShaded(sheetTop, sheetEnd);
    sheet.stroke({0.25, 0.19, 0.11, 0.8}, 1.5);
    for (double y = 190; y < low - 14; y += 21) {  // ruled
        sheet.polygon({{18, y}, {sheet.width - 18, y}});
        sheet.stroke({0.30, 0.40, 0.62, 0.45}, 1.3);
    }
    sheet.polygon({{88, 6}, {88, low - 10}});
    sheet.stroke({0.72, 0.20, 0.18, 0.5}, 1.5);
    sheet.stains(110, {0.42, 0.28, 0.13, 0.22}, 433);
    sheet.grain(0.09, 434);
    cairo_save(sheet.pen);
    cairo_set_operator(sheet.pen, CAIRO_OPERATOR_CLEAR);
    opening(sheet);
    sheet.fill(grey(0));
    cairo_restore(sheet.pen);
    opening(sheet);
    sheet.stroke({0.28, 0.21, 0.12, 0.9}, 2.5);
    // Arrowheads on both sides point at what is noted.
    for (double side : {-1.0, 1.0}) {
        const double x = sheet.width / 2 + side * (screenWidth / 2 + 12), row = openingY + 71;
        cairo_new_path(sheet.pen);
        cairo_move_to(sheet.pen, x + side * 15, row - 9);
        cairo_line_to(sheet.pen, x, row);
        cairo_line_to(sheet.pen, x + side * 15, row + 9);
        sheet.stroke(pencil, 3);
    }
}

// Where the mask is white the frame takes touches: everywhere except in the opening.
void frameMask(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fill({1, 1, 1});
    opening(sheet);
    sheet.fill({0, 0, 0});
}

// Fades what is above and below the noted line, as if it lay under another sheet.
void shading(Canvas& sheet) {
    const double half = sheet.height / 2;
    for (double y = 0; y < sheet.height; ++y) {
        const double away = std::abs(y - half) / half;
        sheet.polygon({{0, y}, {sheet.width, y}, {sheet.width, y + 1}, {0, y + 1}});
        sheet.fill({0.80, 0.75, 0.62, 0.86 * std::clamp((away - 0.55) / 0.2, 0.0, 1.0)});
    }
}

// A scrap of paper on which the pencil has just ticked what is noted.
void checkMark(Canvas& sheet) {
    sheet.polygon({{4, 7}, {59, 3}, {61, 57}, {7, 61}});
    sheet.fillShaded({0.95, 0.92, 0.83}, {0.86, 0.81, 0.68});
    sheet.stroke({0.25, 0.19, 0.11, 0.8}, 2);
    cairo_set_line_cap(sheet.pen, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(sheet.pen, CAIRO_LINE_JOIN_ROUND);
    cairo_new_path(sheet.pen);
    for (const auto& [x, y] : {std::pair{11.0, 38.0}, {20.0, 50.0}, {33.0, 31.0}})
        cairo_line_to(sheet.pen, x, y);
    sheet.stroke(pencil, 6);
    drawPencil(sheet, 33, 31, -45, 41, 8);
}

// A socket for each star that the panel can show.
void keyScreen(Canvas& sheet) {
    sheet.roundedBox(2, 2, sheet.width - 4, sheet.height - 4, 10);
    sheet.fillShaded(grey(0.30), grey(0.13));
    sheet.stroke(grey(0.02), 3);
    constexpr double row = 66;  // where the stars are, however high the picture is
    sheet.roundedBox(6, row - 18, sheet.width - 12, 36, 5);
    sheet.fillShaded({0.02, 0.05, 0.03}, {0.04, 0.10, 0.06});
    sheet.stroke(grey(0.02), 3);
    for (int i = 0; i < 6; ++i) {
        sheet.circle(i == 0 ? 25 : 20 + 70 * i, row, 9);
        sheet.stroke({0.12, 0.30, 0.17}, 2);
    }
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

// A mask for the light that falls through a gap in the shaft; white shows. It is one wide beam with
// soft edges because it sweeps through the car twice a second, and several in a row would flash.
void beam(Canvas& sheet) {
    constexpr double width = 0.12;  // of the picture's height
    for (double y = 0; y < sheet.height; ++y) {
        const double away = (y / sheet.height - 0.5) / width;
        const double light = std::exp(-away * away / 2);
        sheet.polygon({{0, y}, {sheet.width, y}, {sheet.width, y + 1}, {0, y + 1}});
        sheet.fill({light, light, light});
    }
}

}  // namespace

void addElevator(Jobs& jobs) {
    const std::string folder = "kvoCustomCode/images/";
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
            sheet.fill(sheetTop);
        }));
    jobs.push_back(drawing(folder + "helperCheckmark.png", 64, 64, checkMark));
    jobs.push_back(drawing(folder + "elevatorKeyScreen.png", 420, 92, keyScreen));
    jobs.push_back(drawing(folder + "elevatorKeyScreenStar.png", 26, 26, star));
    jobs.push_back(drawing(folder + "Elevator_Light_beams_mask.jpg", 1280, 1440, beam));
}
