// The six signs of the elevators' buttons, which also make up their codes, and the pencil of the
// notepad that keeps them.
#pragma once

#include "../interface/Canvas.h"

// By the button's label: "3", "2", "1", "0", "B1" or "B2". Centred, about 2 * radius high.
void drawSymbol(Canvas& sheet, const std::string& label, double x, double y, double radius);
// Only its outline, as a path; tells its colour.
Ink traceSymbol(Canvas& sheet, const std::string& label, double x, double y, double radius);

// Its tip is at (x, y); the rest leads away from there, at an angle clockwise from the right.
void drawPencil(Canvas& sheet, double x, double y, double degrees, double length, double width);
