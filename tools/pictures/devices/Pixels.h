// Pictures of an old computer: few colours, large pixels.
#pragma once

#include "../interface/Canvas.h"

// Draws on a small canvas, mixes what colours there are from dots, and enlarges it.
Picture pixelPicture(int width, int height, int pixelSize,
                     const std::function<void(Canvas&)>& draw);
Job pixelDrawing(const std::string& path, int width, int height, int pixelSize,
                 std::function<void(Canvas&)> draw);

// Thick letters with an edge, centred.
void letters(Canvas& sheet, const std::string& line, double x, double y, double size,
             const Ink& ink, const Ink& edge);
