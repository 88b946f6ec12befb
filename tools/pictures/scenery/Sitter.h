// The people in paintings and old photographs. Their eyes are gone.
#pragma once

#include "../interface/Canvas.h"

namespace scenery::prints {

enum class Sitter { man, woman, child };
// Draws a person's upper half. `size` is the height of the head, x and y are its middle.
void sitter(Canvas& c, double x, double y, double size, const Ink& robe, const Ink& face,
            Sitter who);
// Covers one with broad dry strokes, through which a trace of the face still shows.
void paintOut(Canvas& c, double x, double y, double size);

}  // namespace scenery::prints
