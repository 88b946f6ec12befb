// What the intro shows between the lines of the log: the names of the publisher and of the game,
// the hospital in that night, and hands.
#include <cmath>

#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Scenes.h"

namespace {

void letters(Canvas& sheet, const char* line, double y, double size, double spacing,
             const char* font, const Ink& ink) {
    cairo_select_font_face(sheet.pen, font, CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_NORMAL);
    cairo_set_font_size(sheet.pen, size);
    double width = -spacing;
    cairo_text_extents_t letter;
    for (const char* at = line; *at; ++at) {
        cairo_text_extents(sheet.pen, std::string(1, *at).c_str(), &letter);
        width += letter.x_advance + spacing;
    }
    sheet.color(ink);
    double x = (sheet.width - width) / 2;
    for (const char* at = line; *at; ++at) {
        const std::string one(1, *at);
        cairo_text_extents(sheet.pen, one.c_str(), &letter);
        cairo_move_to(sheet.pen, x, y);
        cairo_show_text(sheet.pen, one.c_str());
        x += letter.x_advance + spacing;
    }
    cairo_new_path(sheet.pen);
}

void publisher(Canvas& sheet) {
    // A lantern, lit.
    const double x = sheet.width / 2;
    sheet.polygon({{x - 34, 60}, {x + 34, 60}, {x + 46, 190}, {x - 46, 190}});
    sheet.stroke(grey(0.9), 5);
    sheet.polygon({{x - 22, 60}, {x, 28}, {x + 22, 60}});
    sheet.stroke(grey(0.9), 5);
    sheet.circle(x, 128, 20);
    sheet.fill({1, 0.86, 0.55});
    sheet.circle(x, 128, 34);
    sheet.stroke({1, 0.8, 0.45, 0.35}, 8);
    letters(sheet, "PALVANTI", 292, 76, 18, "PT Sans", grey(0.94));
}

void title(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fill({0, 0, 0});
    // The line of a heart that stops beneath the name.
    cairo_new_path(sheet.pen);
    const double foot = 452;
    for (const auto& [x, y] : {std::pair{140.0, 0.0},
                               {420, 0},
                               {440, -18},
                               {458, 0},
                               {480, 12},
                               {500, -96},
                               {524, 60},
                               {542, 0},
                               {580, -12},
                               {600, 0},
                               {1140, 0}}) {
        cairo_line_to(sheet.pen, x, foot + y);
    }
    sheet.stroke({0.62, 0.08, 0.06}, 4);
    letters(sheet, "VELMARCH", 362, 158, 20, "PT Serif", grey(0.93));
    sheet.scratches(900, {0, 0, 0, 0.9}, 61);
    sheet.stains(70, {0, 0, 0, 0.5}, 62);
    sheet.grain(0.3, 63);
}

// Pressed against the other side of a pane, and slipping.
void hand(Canvas& sheet, double x, double y, double side, double degrees) {
    const Ink blood{0.42, 0.02, 0.015, 0.9};
    cairo_save(sheet.pen);
    cairo_translate(sheet.pen, x, y);
    cairo_rotate(sheet.pen, degrees * M_PI / 180);
    cairo_scale(sheet.pen, side, 1);
    cairo_set_line_cap(sheet.pen, CAIRO_LINE_CAP_ROUND);
    auto stretch = [&](double x1, double y1, double x2, double y2, double width) {
        cairo_new_path(sheet.pen);
        cairo_move_to(sheet.pen, x1, y1);
        cairo_line_to(sheet.pen, x2, y2);
        sheet.stroke(blood, width);
    };
    // Each finger in its three parts, since a pane touches no joints.
    const double fingers[][4] = {{-62, -40, -98, -170},
                                 {-22, -58, -34, -214},
                                 {20, -58, 26, -206},
                                 {58, -42, 84, -156},
                                 {-84, 40, -158, -34}};
    for (const auto& f : fingers) {
        for (const auto& [from, to] : {std::pair{0.1, 0.34}, {0.46, 0.66}, {0.8, 0.97}}) {
            stretch(f[0] + (f[2] - f[0]) * from, f[1] + (f[3] - f[1]) * from,
                    f[0] + (f[2] - f[0]) * to, f[1] + (f[3] - f[1]) * to, 31);
        }
    }
    for (const auto& [px, py, r] : {std::tuple{-44.0, 8.0, 46.0},
                                    {0.0, -8.0, 44.0},
                                    {42.0, 6.0, 42.0},
                                    {-30.0, 66.0, 44.0},
                                    {30.0, 70.0, 44.0}}) {
        sheet.circle(px, py, r);
        sheet.fill(blood);
    }
    cairo_restore(sheet.pen);
    // It runs down.
    scenery::Dice dice(static_cast<uint32_t>(x));
    for (int i = 0; i < 26; ++i) {
        const double from = x + dice(-90, 90), top = y + dice(-120, 90);
        const double low = top + dice(60, 380);
        sheet.polygon({{from, top}, {from + dice(-5, 5), low}});
        sheet.stroke({0.36, 0.015, 0.01, 0.55}, dice(1.5f, 7));
    }
}

void bloodyHands(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fillShaded({0.30, 0.36, 0.35}, {0.10, 0.12, 0.12});
    sheet.stains(240, {0.01, 0.015, 0.015, 0.8}, 81);
    hand(sheet, 430, 330, 1, -9);
    hand(sheet, 850, 300, -1, 12);
    sheet.stains(26, {0.10, 0.12, 0.12, 0.55}, 83);
    sheet.grain(0.3, 84);
    sheet.vignette(0.85);
}

}  // namespace

void addIntroPictures(Jobs& jobs) {
    auto add = [&](const char* name, int width, int height, void (*draw)(Canvas&)) {
        jobs.push_back(
            pictureJob(scenesFolder + std::string("intro/") + name, "pictures/scenes", "", [=] {
                Canvas canvas(width, height);
                draw(canvas);
                return canvas.picture();
            }));
    };
    add("palvanti.png", 900, 340, publisher);
    add("Velmarch.jpg", 1280, 720, title);
    jobs.push_back(pictureJob(scenesFolder + std::string("intro/Intro_Hospital.jpg"),
                              "pictures/scenes pictures/camera pictures/scenery", "",
                              hospitalByNight));
    add("bloodyHands.jpg", 1280, 720, bloodyHands);
}
