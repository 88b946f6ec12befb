// The six symbols on the elevators' buttons, which also make up their codes, and the pencil of the
// notepad that records them.
#pragma once

#include "../interface/Canvas.h"

// Draws the symbol of the button with this label: "3", "2", "1", "0", "B1" or "B2". It is centered
// and about 2 * radius high.
void drawSymbol(Canvas& sheet, const std::string& label, double x, double y, double radius);
// Only adds its outline as a path, and returns its color.
Ink traceSymbol(Canvas& sheet, const std::string& label, double x, double y, double radius);

// The tip is at (x, y), and the pencil extends from there at this angle, clockwise from the right.
void drawPencil(Canvas& sheet, double x, double y, double degrees, double length, double width);
