// What the intro shows between the lines of the log: the names of the publisher and of the game,
// the hospital in that night, and hands.
#include <cmath>

#include "../camera/Render.h"
#include "../interface/Canvas.h"
#include "../scenery/Limbs.h"
#include "../scenery/Stuff.h"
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

// Her own, as she holds them up before her eyes.
Picture bloodyHands() {
    using namespace scenery;
    Scene scene;
    scene.eye = {1.5f, 300};
    scene.ambient = {0.010f, 0.011f, 0.014f};
    const Model m{scene, {}, 1, 1, 1};
    m.part(0, 0, 3.0f, 1, 1, 1)
        .panel(0, -1, 0, 9, 7, {{0.10f, 0.115f, 0.115f}, Pattern::tiles, 1, 0.5f});
    for (const float side : {-1.0f, 1.0f}) {
        const float other = side > 0 ? 1.0f : 0.0f;  // no hand is held like the other
        const Vec wrist{side * 0.105f, 1.375f - 0.014f * other, 0.36f};
        const Material skin = stuff::skin(1.05f);
        buildArm(m, {side * 0.28f, 0.98f, 0.28f}, {side * 0.20f, 1.13f, 0.33f},
                 m.part(wrist.x, wrist.y, wrist.z, 0.18f, 0.18f, 0.18f, "",
                        {side * -14 + 12 * other, 12, 180 + side * 9 + 5 * other}),
                 -side, 0.24f + 0.12f * other, skin, true);
    }
    m.light(0.5f, 2.3f, 0.1f, {0.9f, 0.86f, 0.78f}, 0.15f);
    scene.prepare();
    scene.exposure = 0.6f * exposureFor(scene);
    return render(scene, {});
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
    jobs.push_back(pictureJob(scenesFolder + std::string("intro/bloodyHands.jpg"),
                              "pictures/scenes pictures/camera pictures/scenery", "", bloodyHands));
}
