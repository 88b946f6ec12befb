// The six signs of the elevators' buttons, which also make up their codes.
#pragma once

#include "../interface/Canvas.h"

// By the button's label: "3", "2", "1", "0", "B1" or "B2". Centred, about 2 * radius high.
void drawSymbol(Canvas& sheet, const std::string& label, double x, double y, double radius);
