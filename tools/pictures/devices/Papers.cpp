// Newsprint and letter paper, which the game stretches to the length of its text, and the
// newspaper's masthead.
#include "../interface/Canvas.h"
#include "Devices.h"

namespace {

// Each crease is a dark line with a light one 3 pixels below it, like a shadow beside a lit edge.
// Both sink 4 pixels from left to right, so that the crease is not perfectly level.
void folds(Canvas& sheet, std::initializer_list<double> heights) {
    for (double y : heights) {
        sheet.polygon({{0, y}, {sheet.width, y + 4}});
        sheet.stroke({0.2, 0.15, 0.1, 0.22}, 3);
        sheet.polygon({{0, y + 3}, {sheet.width, y + 7}});
        sheet.stroke({1, 1, 1, 0.25}, 2);
    }
}

// The order matters: the creases are drawn over the stains, and grain and vignette come last so
// that they affect everything before them.
void newsprint(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fillShaded({0.79, 0.76, 0.68}, {0.72, 0.68, 0.58});
    sheet.stains(420, {0.42, 0.32, 0.2, 0.3}, 301);
    sheet.stains(60, {0.35, 0.27, 0.17, 0.12}, 302);
    folds(sheet, {0.5 * sheet.height});
    sheet.polygon({{sheet.width / 2, 0}, {sheet.width / 2 + 3, sheet.height}});
    sheet.stroke({0.2, 0.15, 0.1, 0.12}, 3);
    sheet.grain(0.12, 303);
    sheet.vignette(0.25);
}

// Unlike on the newsprint, the stains come after the creases and lie over them. The folds divide
// the sheet in thirds, at about 367 and 733 for a height of 1100.
void letterPaper(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fillShaded({0.86, 0.83, 0.74}, {0.76, 0.71, 0.6});
    sheet.polygon({{88, 0}, {90, sheet.height}});
    sheet.stroke({0.7, 0.2, 0.2, 0.25}, 2);
    folds(sheet, {sheet.height / 3, 2 * sheet.height / 3});
    sheet.stains(300, {0.36, 0.24, 0.13, 0.28}, 311);
    sheet.stains(45, {0.3, 0.2, 0.1, 0.12}, 312);
    sheet.grain(0.1, 313);
    sheet.vignette(0.35);
}

void mastheadOf(Canvas& sheet, const std::string& name) {
    const Ink black{0.07, 0.06, 0.06, 0.88};
    // At a height of 130 the lines are at 4, 10, 120 and 126. The test below makes the outer two,
    // 4 and 126, thick.
    for (double y : {4.0, 10.0, sheet.height - 10, sheet.height - 4}) {
        sheet.polygon({{0, y}, {sheet.width, y}});
        sheet.stroke(black, y < 5 || y > sheet.height - 5 ? 4 : 1.5);
    }
    cairo_select_font_face(sheet.pen, "Liberation Serif", CAIRO_FONT_SLANT_NORMAL,
                           CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(sheet.pen, 84);
    cairo_text_extents_t size;
    cairo_text_extents(sheet.pen, name.c_str(), &size);
    // Only shrinks, never widens. On a sheet 900 wide the limit is 864, so a name measuring 960 is
    // scaled by 0.9, in width alone.
    const double fit = std::min(1.0, 0.96 * sheet.width / size.width);
    cairo_save(sheet.pen);
    cairo_translate(sheet.pen, sheet.width / 2, sheet.height / 2);
    cairo_scale(sheet.pen, fit, 1);
    // Subtracting the bearings centers the visible letters on the origin, not their baseline and
    // starting point.
    cairo_move_to(sheet.pen, -size.width / 2 - size.x_bearing, -size.height / 2 - size.y_bearing);
    cairo_text_path(sheet.pen, name.c_str());
    // Cairo's path is not part of the saved state, so the letters stay in place while the scale is
    // undone before they are filled.
    cairo_restore(sheet.pen);
    sheet.fill(black);
    sheet.scratches(60, {0.79, 0.76, 0.68, 0.35}, 321);  // worn print
}

}  // namespace

void addPapers(Jobs& jobs) {
    const std::string folder = "kvoCustomCode/images/";
    jobs.push_back(drawing(folder + "NewspaperTexture.png", 1088, 1100, newsprint));
    jobs.push_back(drawing(folder + "noteBg.png", 1088, 1100, letterPaper));
    jobs.push_back(drawing(folder + "newspaperTitle.png", 900, 130,
                           [](Canvas& sheet) { mastheadOf(sheet, "The Velmarch Herald"); }));
}
