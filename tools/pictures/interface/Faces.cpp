// The heroine's face beside her words: calm, and frightened. Half of it lies in the dark.
#include "Canvas.h"
#include "Interface.h"

namespace {

void curve(Canvas& sheet, double x1, double y1, double cx, double cy, double x2, double y2) {
    cairo_new_path(sheet.pen);
    cairo_move_to(sheet.pen, x1, y1);
    cairo_curve_to(sheet.pen, cx, cy, cx, cy, x2, y2);
}

void ellipse(Canvas& sheet, double x, double y, double width, double height) {
    cairo_save(sheet.pen);
    cairo_translate(sheet.pen, x, y);
    cairo_scale(sheet.pen, width / 2, height / 2);
    sheet.circle(0, 0, 1);
    cairo_restore(sheet.pen);
}

void face(Canvas& sheet, bool isFrightened) {
    cairo_t* pen = sheet.pen;
    cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
    sheet.roundedBox(3, 3, 144, 142, 16);
    sheet.fillShaded({0.13, 0.14, 0.16}, {0.03, 0.03, 0.04});
    cairo_clip_preserve(pen);

    // Hair behind, neck, shoulders.
    ellipse(sheet, 75, 74, 104, 122);
    sheet.fill({0.07, 0.05, 0.045});
    sheet.polygon({{60, 104}, {90, 104}, {94, 150}, {56, 150}});
    sheet.fillShaded({0.50, 0.41, 0.37}, {0.35, 0.28, 0.26});
    ellipse(sheet, 75, 162, 140, 52);
    sheet.fill({0.16, 0.17, 0.18});

    // The face, a little pointed at the chin.
    cairo_new_path(pen);
    cairo_move_to(pen, 75, 126);
    cairo_curve_to(pen, 52, 122, 41, 96, 41, 68);
    cairo_curve_to(pen, 41, 34, 58, 22, 75, 22);
    cairo_curve_to(pen, 92, 22, 109, 34, 109, 68);
    cairo_curve_to(pen, 109, 96, 98, 122, 75, 126);
    sheet.fillShaded({0.78, 0.67, 0.60}, {0.62, 0.50, 0.45});

    const double open = isFrightened ? 1.5 : 1;
    for (double side : {-1.0, 1.0}) {
        const double x = 75 + side * 17;
        ellipse(sheet, x, 70, 25, 17 * open);
        sheet.fill({0.30, 0.20, 0.20, 0.35});
        ellipse(sheet, x, 70, 17, 8.5 * open);
        sheet.fill({0.90, 0.88, 0.84});
        sheet.circle(x - 0.5, 70, isFrightened ? 3.6 : 4.2);
        sheet.fill({0.22, 0.27, 0.25});
        sheet.circle(x - 0.5, 70, isFrightened ? 1.5 : 2.2);
        sheet.fill({0.02, 0.02, 0.02});
        curve(sheet, x - 10, 70 - 2 * open, x, 70 - 7.5 * open, x + 10, 70 - 1.5 * open);
        sheet.stroke({0.10, 0.06, 0.05}, 2.4);
        // Brows rise towards the middle when she is afraid.
        const double inner = isFrightened ? -10 : -2, outer = isFrightened ? 1 : -1;
        curve(sheet, x - side * 10, 57 + inner, x, 51 + inner / 3, x + side * 12, 56 + outer);
        sheet.stroke({0.14, 0.09, 0.07}, 3.2);
    }
    curve(sheet, 77, 74, 82, 88, 75, 90);
    sheet.stroke({0.36, 0.25, 0.22, 0.7}, 2);
    if (isFrightened) {
        ellipse(sheet, 75, 107, 17, 13);
        sheet.fill({0.20, 0.06, 0.06});
        sheet.stroke({0.52, 0.28, 0.26}, 2.5);
    } else {
        curve(sheet, 64, 106, 75, 103, 86, 106);
        sheet.stroke({0.42, 0.20, 0.19}, 3.4);
        curve(sheet, 68, 111, 75, 113, 82, 111);
        sheet.stroke({0.45, 0.30, 0.27, 0.6}, 2);
    }

    // A cut over the brow, hair across the face, and the dark half.
    curve(sheet, 93, 40, 97, 45, 98, 52);
    sheet.stroke({0.45, 0.06, 0.05, 0.9}, 2);
    for (double strand = 0; strand < 9; ++strand) {
        curve(sheet, 74 + strand * 1.5, 20, 40 + strand * 2.5, 34, 37 + strand * 1.2,
              86 + strand * 4);
        sheet.stroke({0.06 + strand * 0.008, 0.045, 0.04}, 4.2);
        curve(sheet, 76 + strand, 20, 108 - strand, 30, 112 - strand * 0.8, 74 + strand * 5);
        sheet.stroke({0.06 + strand * 0.008, 0.045, 0.04}, 3.6);
    }
    cairo_pattern_t* shade = cairo_pattern_create_linear(58, 0, 128, 20);
    cairo_pattern_add_color_stop_rgba(shade, 0, 0, 0, 0.02, 0);
    cairo_pattern_add_color_stop_rgba(shade, 1, 0, 0, 0.02, 0.86);
    cairo_set_source(pen, shade);
    cairo_paint(pen);
    cairo_pattern_destroy(shade);
    cairo_reset_clip(pen);
    sheet.grain(0.2, 17);
    sheet.roundedBox(3, 3, 144, 142, 16);
    sheet.stroke(grey(0.58, 0.8), 2);
}

}  // namespace

void addFaces(Jobs& jobs) {
    const std::string path = "tarnvelflexibles/message.board.expression.";
    jobs.push_back(drawing(path + "1.png", 150, 150, [](Canvas& sheet) { face(sheet, false); }));
    jobs.push_back(drawing(path + "2.png", 150, 150, [](Canvas& sheet) { face(sheet, true); }));
}

void addInterface(Jobs& jobs) {
    addButtons(jobs);
    addBoards(jobs);
    addPages(jobs);
    addFaces(jobs);
}
