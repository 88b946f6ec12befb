// Pictures that fill the screen: the pause menu's page, the camera's frame, backgrounds.
#include "Canvas.h"
#include "Interface.h"

namespace {

// Uses seed, seed + 1 and seed + 2, so the caller should continue with other numbers, as menuPage
// does, or its stains repeat a pattern of the table.
void table(Canvas& sheet, unsigned seed) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fillShaded({0.16, 0.12, 0.09}, {0.07, 0.05, 0.04});
    // The gaps between planks.
    for (double y = 0; y < sheet.height; y += 118) {
        // Each gap is a dark line with a faint bright one four pixels below it, like light on the
        // edge of the next plank. Both drop 3 pixels across the sheet, so the planks look less
        // exact.
        sheet.polygon({{0, y}, {sheet.width, y + 3}});
        sheet.stroke({0, 0, 0, 0.75}, 4);
        sheet.polygon({{0, y + 4}, {sheet.width, y + 7}});
        sheet.stroke({0.5, 0.4, 0.3, 0.12}, 2);
    }
    sheet.scratches(420, {0.32, 0.24, 0.17, 0.25}, seed);
    sheet.scratches(260, {0, 0, 0, 0.4}, seed + 1);
    sheet.stains(200, {0, 0, 0, 0.5}, seed + 2);
}

// A torn page on a table. The menu is written on it by hand; links stand beside it.
void menuPage(Canvas& sheet) {
    table(sheet, 31);
    cairo_save(sheet.pen);
    // Turns the page by about 0.7 degrees around the middle of the screen. Moving back afterwards
    // lets the page be drawn in ordinary screen coordinates.
    cairo_translate(sheet.pen, 640, 360);
    cairo_rotate(sheet.pen, -0.012);
    cairo_translate(sheet.pen, -640, -360);
    // The page runs past the top and bottom of the screen. The tilt moves its corners by about 4
    // pixels, and the margins of 20 and 22 keep the cut edges out of sight.
    const auto outline = [&](double shift) {
        cairo_new_path(sheet.pen);
        cairo_move_to(sheet.pen, 322 + shift, -20);
        cairo_line_to(sheet.pen, 962 + shift, -20);
        cairo_line_to(sheet.pen, 972 + shift, 350);
        cairo_line_to(sheet.pen, 955 + shift, 742);
        cairo_line_to(sheet.pen, 330 + shift, 742);
        cairo_line_to(sheet.pen, 312 + shift, 330);
        cairo_close_path(sheet.pen);
    };
    // Eight copies, shifted 16 down to 2 pixels to the right, add up to a soft shadow: one layer
    // darkens the far edge by 0.09, and all eight together darken by about 0.53 beside the page.
    // The page itself then covers the rest.
    for (double shadow = 16; shadow > 0; shadow -= 2) {
        outline(shadow);
        sheet.fill({0, 0, 0, 0.09});
    }
    outline(0);
    sheet.fillShaded({0.82, 0.78, 0.68}, {0.69, 0.63, 0.52});
    for (double y = 60; y < 720; y += 46) {
        sheet.polygon({{322, y}, {962, y}});
        sheet.stroke({0.25, 0.35, 0.5, 0.16}, 1.2);
    }
    sheet.polygon({{402, -20}, {404, 742}});
    sheet.stroke({0.7, 0.2, 0.2, 0.25}, 1.5);
    cairo_restore(sheet.pen);
    // The tilt has ended, so wear and shade fall on table and paper alike and tie them together.
    sheet.stains(240, {0.25, 0.15, 0.08, 0.28}, 35);
    sheet.stains(37, {0.30, 0.2, 0.1, 0.10}, 44);
    sheet.grain(0.13, 36);
    sheet.vignette(0.75);
}

// A mask for handwriting, which shows where it is white. Here and there the ink has rubbed off.
void inkMask(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fill({1, 1, 1});
    sheet.scratches(500, {0.35, 0.35, 0.35, 0.8}, 51);
    sheet.stains(90, {0.45, 0.45, 0.45, 0.6}, 52);
    sheet.grain(0.35, 53);
}

// Takes four seeds, from seed to seed + 3. The rooms below start ten apart, so no two share one.
void darkRoom(Canvas& sheet, const Ink& tone, unsigned seed) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fillShaded({tone.red * 0.8, tone.green * 0.8, tone.blue * 0.8}, tone);
    sheet.stains(260, {0, 0, 0, 0.7}, seed);
    sheet.stains(120, {0.42, 0.33, 0.27, 0.35}, seed + 1);
    sheet.scratches(260, {0.6, 0.55, 0.5, 0.07}, seed + 2);
    sheet.grain(0.22, seed + 3);
    sheet.vignette(0.7);
}

// The frame of an instant photo, through which the view shows.
void cameraFrame(Canvas& sheet) {
    sheet.roundedBox(0, 0, 1280, 720, 0.1);
    sheet.fillShaded({0.87, 0.85, 0.79}, {0.78, 0.75, 0.68});
    sheet.stains(180, {0.4, 0.3, 0.2, 0.25}, 61);
    sheet.grain(0.07, 62);
    cairo_save(sheet.pen);
    // This operator removes color and opacity whatever the fill color is, which leaves a
    // transparent window; the file must therefore be a PNG. Without the restore, the rim and the
    // caption field would erase as well.
    cairo_set_operator(sheet.pen, CAIRO_OPERATOR_CLEAR);
    sheet.roundedBox(42, 42, 1196, 514, 4);
    sheet.fill({0, 0, 0});
    cairo_restore(sheet.pen);
    sheet.roundedBox(42, 42, 1196, 514, 4);
    sheet.stroke({0.1, 0.08, 0.06, 0.8}, 4);
    // A dark field, because the captions are white.
    sheet.roundedBox(42, 566, 1196, 112, 4);
    sheet.fill({0.08, 0.07, 0.07, 0.92});
}

}  // namespace

void addPages(Jobs& jobs) {
    const std::string folder = "tarnvelflexibles/";
    jobs.push_back(drawing(folder + "ziridEVA.menuBg.jpg", 1280, 720, menuPage));
    jobs.push_back(drawing(folder + "ziridEVA.noteMask.jpg", 1280, 720, inkMask));
    jobs.push_back(drawing(folder + "camera.template.png", 1280, 720, cameraFrame));
    jobs.push_back(drawing(folder + "inventory.background.jpg", 1280, 720, [](Canvas& sheet) {
        darkRoom(sheet, {0.17, 0.16, 0.15}, 71);
    }));
    jobs.push_back(drawing(folder + "hints.background.jpg", 1280, 720, [](Canvas& sheet) {
        darkRoom(sheet, {0.12, 0.14, 0.16}, 81);
    }));
    jobs.push_back(drawing(folder + "tarnvel.menu.modal.jpg", 320, 180, [](Canvas& sheet) {
        darkRoom(sheet, {0.06, 0.06, 0.07}, 91);
    }));
}
