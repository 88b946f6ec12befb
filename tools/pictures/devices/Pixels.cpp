/*
 * Draws a picture at low resolution, then enlarges it so that each of its pixels becomes a square
 * block. The color reduction happens during the enlargement but uses the small picture's
 * coordinates, so a block has a single color. The same steps can be wrapped in a job that carries
 * copies of its arguments. The lettering works on any canvas and takes its smoothing from it.
 */
#include "Pixels.h"

#include <algorithm>
#include <cmath>

namespace {

// Reduces a value to one of six shades, as old computers had them, and dithers in between.
uint8_t reduce(int value, int x, int y) {
    // The pattern decides whether a value between two shades goes up or down. For 128 the scaled
    // value is 2.51: at (0, 0) the dot adds 0.03, which gives shade 2, or 102; at (1, 0) it adds
    // 0.53, which gives shade 3, or 153.
    constexpr int steps = 5;
    constexpr int pattern[4][4] = {{0, 8, 2, 10}, {12, 4, 14, 6}, {3, 11, 1, 9}, {15, 7, 13, 5}};
    const double dot = (pattern[y % 4][x % 4] + 0.5) / 16;
    return static_cast<uint8_t>(std::min(steps, static_cast<int>(value * steps / 255.0 + dot)) *
                                255 / steps);
}

Picture enlarged(const Picture& small, int size) {
    Picture large(small.width * size, small.height * size);
    for (int y = 0; y < large.height; ++y) {
        for (int x = 0; x < large.width; ++x) {
            const int fromX = x / size, fromY = y / size;
            const uint8_t* from = small.at(fromX, fromY);
            uint8_t* to = large.at(x, y);
            for (int part = 0; part < 3; ++part) to[part] = reduce(from[part], fromX, fromY);
            // Transparency is not dithered: 127 becomes clear and 128 opaque.
            to[3] = from[3] < 128 ? 0 : 255;
        }
    }
    return large;
}

}  // namespace

Picture pixelPicture(int width, int height, int pixelSize,
                     const std::function<void(Canvas&)>& draw) {
    Canvas canvas(width, height);
    // Smoothed edges would bring in mixed colors, which the dithering would turn into speckles
    // along every outline.
    cairo_set_antialias(canvas.pen, CAIRO_ANTIALIAS_NONE);
    draw(canvas);
    return enlarged(canvas.picture(), pixelSize);
}
Job pixelDrawing(const std::string& path, int width, int height, int pixelSize,
                 std::function<void(Canvas&)> draw) {
    return pictureJob(path, "pictures/devices", "",
                      [=] { return pixelPicture(width, height, pixelSize, draw); });
}

void letters(Canvas& sheet, const std::string& line, double x, double y, double size,
             const Ink& ink, const Ink& edge) {
    cairo_select_font_face(sheet.pen, "DejaVu Sans", CAIRO_FONT_SLANT_NORMAL,
                           CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(sheet.pen, size);
    cairo_text_extents_t extents;
    cairo_text_extents(sheet.pen, line.c_str(), &extents);
    cairo_new_path(sheet.pen);
    // Whole pixels keep the position steady on a small canvas, where a fraction would change the
    // letters' shapes.
    cairo_move_to(sheet.pen, std::round(x - extents.width / 2 - extents.x_bearing),
                  std::round(y - extents.height / 2 - extents.y_bearing));
    cairo_text_path(sheet.pen, line.c_str());
    cairo_set_line_join(sheet.pen, CAIRO_LINE_JOIN_ROUND);
    // The outline goes first, so that the fill covers its inner half. At size 35 it is 7 wide, of
    // which 3.5 remain visible. An edge with alpha 0 leaves it out.
    if (edge.alpha > 0) sheet.stroke(edge, size / 7 + 2);
    sheet.fill(ink);
    cairo_new_path(sheet.pen);
}
