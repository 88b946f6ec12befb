// Pictures as an old computer shows them: few colors, large pixels.
#pragma once

#include "../interface/Canvas.h"

// Draws on a small canvas, dithers it to the few colors there are, and enlarges it.
Picture pixelPicture(int width, int height, int pixelSize,
                     const std::function<void(Canvas&)>& draw);
Job pixelDrawing(const std::string& path, int width, int height, int pixelSize,
                 std::function<void(Canvas&)> draw);

// Thick letters with an outline, centered at (x, y).
void letters(Canvas& sheet, const std::string& line, double x, double y, double size,
             const Ink& ink, const Ink& edge);
