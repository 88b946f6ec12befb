// What the intro shows between the lines of the log: the names of the publisher and the game, the
// hospital on that night, and hands.
#include <cmath>

#include "../camera/Noise.h"
#include "../camera/Render.h"
#include "../interface/Canvas.h"
#include "../scenery/Gown.h"
#include "../scenery/Limbs.h"
#include "../scenery/Stuff.h"
#include "Scenes.h"

namespace {

// Writes a line centered on the sheet, with `y` as its baseline. Letters are placed one by one to
// set them wider than the font does. Each byte counts as a letter, so the line must be plain
// ASCII.
void letters(Canvas& sheet, const char* line, double y, double size, double spacing,
             const char* font, const Ink& ink) {
    cairo_select_font_face(sheet.pen, font, CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_NORMAL);
    cairo_set_font_size(sheet.pen, size);
    // There is one gap fewer than there are letters, so the width starts with one taken off. Three
    // letters of 50 with a spacing of 18 give -18 + 3 * 68 = 186.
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
    // Showing text leaves a current point behind, from which the next shape would draw a line.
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
    // Beneath the name, the line of a heart that stops.
    cairo_new_path(sheet.pen);
    // The height of the resting line; negative offsets go up. The highest peak, at 452 - 96 = 356,
    // reaches into the letters, whose baseline is at 362.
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
        // The path was cleared above, so the first call only sets the starting point.
        cairo_line_to(sheet.pen, x, foot + y);
    }
    sheet.stroke({0.62, 0.08, 0.06}, 4);
    letters(sheet, "VELMARCH", 362, 158, 20, "PT Serif", grey(0.93));
    // The wear comes last so that it damages the line and the letters alike.
    sheet.scratches(900, {0, 0, 0, 0.9}, 61);
    sheet.stains(70, {0, 0, 0, 0.5}, 62);
    sheet.grain(0.3, 63);
}

// Blurs the background, as an eye sees it that looks at something near. The alpha of `near` says
// where that is.
void blurBehind(Picture& picture, const Picture& near) {
    // Each pixel becomes the weighted mean of the background up to 9 pixels away, leaving out what
    // is near. Otherwise the colors of the hands would smear into a halo around them.
    constexpr int reach = 9;
    using Row = std::vector<std::array<float, 4>>;  // three colors, and how much of them was seen
    const int width = picture.width, height = picture.height;
    Row seen(static_cast<size_t>(width) * height), across = seen;
    const auto index = [=](int x, int y) { return static_cast<size_t>(y) * width + x; };
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Even a faint trace of the near thing rules a pixel out, since its color is already
            // mixed.
            const float share = near.at(x, y)[3] > 0 ? 0.0f : 1.0f;
            for (size_t i = 0; i < 3; ++i) seen[index(x, y)][i] = share * picture.at(x, y)[i];
            seen[index(x, y)][3] = share;
        }
    }
    // Blurs along one direction. Doing it across and then down takes 19 + 19 samples for a pixel
    // instead of 361. The sums needn't be divided by the weights here, because the fourth part
    // collects the same weights for the final division.
    const auto spread = [&](const Row& from, Row& to, int dx, int dy) {
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) {
                std::array<float, 4> sum{};
                for (int i = -reach; i <= reach; ++i) {
                    const int px = std::clamp(x + i * dx, 0, width - 1),
                              py = std::clamp(y + i * dy, 0, height - 1);
                    const float weight = scenery::decay(4.0f * i * i / (reach * reach));
                    for (size_t part = 0; part < 4; ++part)
                        sum[part] += weight * from[index(px, py)][part];
                }
                to[index(x, y)] = sum;
            }
        }
    };
    spread(seen, across, 1, 0);
    // The second pass must read what the first one wrote; its result replaces the unblurred colors
    // in `seen`.
    spread(across, seen, 0, 1);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const auto& behind = seen[index(x, y)];
            // Pixels wholly covered by the near thing stay sharp. Deep inside it there may be no
            // background within reach, and then nothing to divide by.
            if (near.at(x, y)[3] == 255 || behind[3] <= 0) continue;
            // Blurring wipes out the grain of the film, so up to 4.5 levels of noise are put back.
            // At the edges the picture's own value keeps a share equal to the alpha: about half at
            // 128.
            const float grain = 9 * (scenery::noiseAt(x, y, 1) - 0.5f),
                        own = near.at(x, y)[3] / 255.0f;
            for (size_t i = 0; i < 3; ++i) {
                uint8_t& value = picture.at(x, y)[i];
                value = static_cast<uint8_t>(std::clamp(
                    scenery::mix(behind[i] / behind[3] + grain, value, own), 0.0f, 255.0f));
            }
        }
    }
}

// Her own hands. She holds them up before her eyes and looks down at them, and at the floor.
Picture bloodyHands() {
    using namespace scenery;
    // Builds the same hands with or without the floor. The version without it, on a transparent
    // background, tells blurBehind() where the hands are, so both must match exactly.
    const auto build = [](bool hasFloor) {
        Scene scene;
        scene.eye = {1.5f, 300};
        scene.ambient = {0.010f, 0.011f, 0.014f};
        const Model m{scene, {}, 1, 1, 1};
        if (hasFloor) {
            // Looking down is done by standing the floor upright, 1.5 meters before the eye: what
            // is higher in the picture lies farther from her feet.
            const Model floor = m.part(0, 0, 1.5f, 1, 1, 1);
            floor.panel(0, -1, 0, 9, 7, {{0.15f, 0.10f, 0.07f}, Pattern::planks, 1, 0.3f});
            Dice dice(4);
            for (int i = 0; i < 130; ++i) {
                // Multiplying two throws crowds the drops around two spots, one on each side,
                // taken in turn. The fourth power keeps large drops rare.
                const float out = 0.3f * dice() * dice(), turn = dice(0, 2 * pi),
                            size = mix(0.004f, 0.05f, power(dice(), 4));
                floor.ball((i % 2 ? 0.17f : -0.16f) + out * cosine(turn), 1.3f + out * sine(turn),
                           0, size, size * dice(0.8f, 1.2f), 0.003f, stuff::blood());
            }
            for (const float side : {-1.0f, 1.0f})
                buildShoe(floor.part(side * 0.085f, 0.83f, -0.092f, 1, 1, 0.27f, "",
                                     {0, 90, 180 + side * 7}),
                          side, stuff::leather({0.05f, 0.04f, 0.035f}));
        }
        for (const float side : {-1.0f, 1.0f}) {
            const float other = side > 0 ? 1.0f : 0.0f;  // the two hands are held differently
            // One hand is held 1.4 centimeters lower and turned a little more, so that they don't
            // look mirrored.
            const Vec wrist{side * 0.115f, 1.395f - 0.014f * other, 0.42f};
            buildArm(m, {side * 0.24f, 0.95f, 0.2f}, {side * 0.20f, 1.15f, 0.33f},
                     m.part(wrist.x, wrist.y, wrist.z, 0.18f, 0.18f, 0.18f, "",
                            {side * -14 + 12 * other, 12, 180 + side * 9 + 5 * other}),
                     -side, 0.24f + 0.12f * other, stuff::skin(1.05f), true);
        }
        m.light(0.3f, 2.05f, -0.1f, {0.9f, 0.86f, 0.78f}, 0.1f);
        scene.prepare();
        return scene;
    };
    Scene scene = build(true);
    // Measured from the scene, then darkened to 0.6 of that. The second scene needs no exposure,
    // as only the alpha of its picture is read.
    scene.exposure = 0.6f * exposureFor(scene);
    Picture picture = render(scene, {});
    blurBehind(picture, render(build(false), {}, Film::item));
    return picture;
}

}  // namespace

// Adds the jobs without drawing anything yet. The two drawn sheets share `add`, which gives them a
// canvas; the two photographs bring their own functions.
void addIntroPictures(Jobs& jobs) {
    auto add = [&](const char* name, int width, int height, void (*draw)(Canvas&)) {
        jobs.push_back(
            pictureJob(scenesFolder + std::string("intro/") + name, "pictures/scenes", "", [=] {
                // Runs when the job does, after `add` has returned, so the size and the function
                // are captured by value.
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
