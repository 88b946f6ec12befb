// Who is seen on paintings and old photographs. Their eyes are gone.
#pragma once

#include "../interface/Canvas.h"

namespace scenery::prints {

// The upper half of a man with a white shirt, or of a woman. `size` is the head's height, x and y
// are its middle.
void sitter(Canvas& c, double x, double y, double size, const Ink& robe, const Ink& face,
            bool isWoman);
// Covers one with broad strokes, thick and matt.
void paintOut(Canvas& c, double x, double y, double size);

}  // namespace scenery::prints
