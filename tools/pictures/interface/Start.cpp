// What players see when the game starts: the splash page, the studio's logo, the screens that ask
// for consent and age until they are answered, and the landing page that some editions have.
#include <algorithm>
#include <cmath>

#include "../scenery/View.h"
#include "Canvas.h"
#include "Interface.h"

namespace {

// Sets the letters one by one, because cairo's simple text calls have no letter spacing. x is the
// middle of the line and y its baseline. The text is taken byte by byte, so it must be plain
// ASCII; a letter of several bytes would be torn apart. An empty text draws nothing.
void letters(Canvas& sheet, const char* text, double x, double y, double size, double apart,
             const Ink& ink) {
    cairo_t* pen = sheet.pen;
    cairo_select_font_face(pen, "DejaVu Serif", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_NORMAL);
    cairo_set_font_size(pen, size);
    // Measures with the font and size set just above, so those have to be chosen first.
    auto advance = [&](const char* letter) {
        const char one[] = {*letter, 0};
        cairo_text_extents_t extents;
        cairo_text_extents(pen, one, &extents);
        return extents.x_advance + apart;
    };
    // Each advance includes a gap, and the last letter needs none: eight letters have seven gaps.
    // Starting at minus one gap keeps the line truly centered.
    double width = -apart;
    for (const char* letter = text; *letter; ++letter) width += advance(letter);
    x -= width / 2;
    sheet.color(ink);
    // The step measures the letter just drawn and only then moves on to the next.
    for (const char* letter = text; *letter; x += advance(letter++)) {
        const char one[] = {*letter, 0};
        cairo_move_to(pen, x, y);
        cairo_show_text(pen, one);
    }
    // Showing text leaves a current point behind, from which the next shape could otherwise draw a
    // stray line.
    cairo_new_path(pen);
}

// A photograph lit by a single bulb, and dark away from it.
void backdrop(Canvas& sheet, const scenery::View& view, double lightX, double lightY) {
    const Picture photo = photograph(view);
    // The photo is read pixel for pixel, without scaling, so it has to be at least as large as the
    // sheet.
    sheet.paint([&](double x, double y) {
        const uint8_t* pixel = photo.at(static_cast<int>(x), static_cast<int>(y));
        // The pool of light is wider than it is high. At its center the light is 1; 620 pixels to
        // the side it is about 0.26, and far away it stays at 0.05, so the room never goes quite
        // black.
        const double away = std::hypot((x - lightX) / 620, (y - lightY) / 430);
        const double light = 0.95 * std::exp(-1.5 * away * away) + 0.05;
        // The power deepens the middle tones: a pixel of 128 drops from 0.50 to 0.42 before the
        // light is applied. Taking a little from green and blue below makes the bulb warm.
        auto part = [&](int which) { return light * std::pow(pixel[which] / 255.0, 1.25); };
        return Ink{part(0), part(1) * 0.97, part(2) * 0.93};
    });
}

// The studio's logo, a house: a gable, a door, and one window with a light.
void mark(Canvas& sheet, double x, double y, double size, const Ink& ink) {
    // Everything is measured from the center in halves of the size, and the strokes grow with it,
    // so the same house works at 66 pixels in the logo and at 200 in the watermark.
    const double s = size / 2;
    sheet.polygon({{x - s, y - 0.1 * s}, {x, y - s}, {x + s, y - 0.1 * s}});
    sheet.stroke(ink, size * 0.07);
    sheet.polygon({{x - 0.75 * s, y - 0.3 * s},
                   {x - 0.75 * s, y + s},
                   {x + 0.75 * s, y + s},
                   {x + 0.75 * s, y - 0.3 * s}});
    sheet.stroke(ink, size * 0.06);
    sheet.roundedBox(x - 0.42 * s, y + 0.3 * s, 0.36 * s, 0.7 * s, 1);
    sheet.fill(ink);
    sheet.roundedBox(x + 0.12 * s, y + 0.05 * s, 0.34 * s, 0.34 * s, 1);
    sheet.fill({0.98, 0.85, 0.45});
}

// Only the house takes the ink; the name stays grey in each version. The house spans 13 to 79, and
// the name is centered at 245 to its right.
void logo(Canvas& sheet, const Ink& ink) {
    mark(sheet, 46, 48, 66, ink);
    letters(sheet, "KESTWOLD", 245, 61, 38, 6, grey(0.9));
}

// A folded map with a route on it.
void mapIcon(Canvas& sheet) {
    sheet.polygon({{12, 22}, {34, 12}, {58, 22}, {80, 12}, {80, 68}, {58, 78}, {34, 68}, {12, 78}});
    sheet.fillShaded({0.80, 0.76, 0.66}, {0.62, 0.57, 0.46});
    sheet.stroke(grey(0.1), 3);
    // The creases join corners of the outline, from 34,12 to 34,68 and from 58,22 to 58,78.
    // Whoever changes the outline has to change them too.
    for (double x : {34.0, 58.0}) {
        sheet.polygon({{x, x < 40 ? 12.0 : 22.0}, {x, x < 40 ? 68.0 : 78.0}});
        sheet.stroke(grey(0.2, 0.5), 2);
    }
    sheet.polygon({{22, 62}, {40, 46}, {52, 52}, {66, 30}});
    sheet.stroke(rust(), 4);
    sheet.circle(66, 30, 5);
    sheet.fill(rust());
}

// A frame for two handwritten words.
void penBox(Canvas& sheet) {
    sheet.roundedBox(6, 6, sheet.width - 12, sheet.height - 12, 22);
    sheet.stroke({0.04, 0.03, 0.30, 0.5}, 4);
    sheet.scratches(20, paper(0.5), 331);
}

// The outline starts at the tip of the finger and runs clockwise around the fist to the thumb.
// Fill and rim use one path, so the fill has to leave it in place for the stroke.
void pointingHand(Canvas& sheet) {
    sheet.polygon({{30, 4},
                   {40, 4},
                   {42, 40},
                   {54, 38},
                   {66, 42},
                   {76, 48},
                   {76, 74},
                   {66, 96},
                   {34, 96},
                   {10, 66},
                   {16, 58},
                   {28, 66}});
    sheet.fill(grey(0.95));
    sheet.stroke(grey(0.1), 3);
}

void cross(Canvas& sheet) {
    sheet.circle(45, 45, 41);
    sheet.fill(grey(0.1));
    sheet.stroke(grey(0.85), 4);
    // The sign flips the slope: -1 draws the line that rises to the right, 1 the one that falls.
    for (double side : {-1.0, 1.0}) {
        sheet.polygon({{45 - 16, 45 - side * 16}, {45 + 16, 45 + side * 16}});
        sheet.stroke(grey(0.95), 7);
    }
}

void headphones(Canvas& sheet) {
    // Angles grow clockwise here because y points down, so half a turn to a full turn is the upper
    // half. The band runs from 13,48 over 45,16 to 77,48, and its ends vanish in the two cups.
    cairo_arc(sheet.pen, 45, 48, 32, 3.1416, 6.2832);
    sheet.stroke(grey(0.9), 6);
    for (double x : {6.0, 66.0}) {
        sheet.roundedBox(x, 44, 18, 32, 7);
        sheet.fill(grey(0.9));
    }
}

// Serves files of several sizes, so the frame is derived from the sheet. The seeds are fixed, and
// each call asks for the same wear.
void panel(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fillShaded({0.115, 0.12, 0.13}, {0.055, 0.055, 0.065});
    sheet.stains(240, {0.20, 0.12, 0.08, 0.35}, 301);
    sheet.stains(90, {0, 0, 0, 0.4}, 302);
    sheet.scratches(240, {0.7, 0.7, 0.7, 0.08}, 303);
    sheet.grain(0.14, 304);
    sheet.vignette(0.45);
    // A strong line at 6 pixels and a faint, thinner one at 14 make a double frame.
    for (double inset : {6.0, 14.0}) {
        sheet.roundedBox(inset, inset, sheet.width - 2 * inset, sheet.height - 2 * inset, 8);
        sheet.stroke(grey(0.55, inset < 10 ? 0.7 : 0.25), inset < 10 ? 2.5 : 1.2);
    }
}

// The line is measured from the lower edge: on a sheet 917 high it lies at 805.
void wall(Canvas& sheet) {
    panel(sheet);
    // A line above the two answers.
    sheet.polygon({{60, sheet.height - 112}, {sheet.width - 60, sheet.height - 112}});
    sheet.stroke(grey(0.55, 0.4), 1.5);
}

// Where players choose their age: numbers on a drum of dark metal, seen through a pane that is
// bright in the middle.
void drum(Canvas& sheet) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 10);
    sheet.fillShaded({0.02, 0.02, 0.02}, {0.02, 0.02, 0.02});
    sheet.paint([&](double x, double y) {
        const double across = 2 * x / sheet.width - 1, down = 2 * y / sheet.height - 1;
        // Brightest in the center, at 0.28, and only 0.02 at the left and right ends. Above and
        // below the center it falls to about 0.12, which makes the drum look round.
        const double light = 0.26 * (1 - across * across) * (1 - 0.6 * down * down) + 0.02;
        const double edge = std::min({x, sheet.width - x, y, sheet.height - y}) < 2 ? 0.25 : 1;
        return Ink{light * edge, light * edge, light * 1.05 * edge};
    });
    sheet.scratches(90, {1, 1, 1, 0.08}, 311);
    sheet.grain(0.12, 312);
}
void pane(Canvas& sheet) {
    sheet.paint([&](double x, double) {
        const double across = std::abs(2 * x / sheet.width - 1);
        return Ink{0, 0, 0, 0.92 * std::pow(across, 1.6)};
    });
    const double middle = sheet.width / 2, half = 78;
    sheet.roundedBox(middle - half, 5, 2 * half, sheet.height - 10, 8);
    sheet.stroke(rust(0.95), 4);
    // One arrow at each end of the frame, both pointing inward. On a sheet 150 high their tips lie
    // at 19 and 131.
    for (double y : {5.0, sheet.height - 5}) {
        const double in = y < 10 ? 14 : -14;
        sheet.polygon({{middle - 9, y}, {middle + 9, y}, {middle, y + in}});
        sheet.fill(rust());
    }
}

// Makes a job for a full-screen picture based on a photographed room. The view is put together
// now, but the drawing waits until the job runs; by then the locals here are gone, so both
// functions hold their own copies.
Job photographed(const std::string& file, const std::string& words, uint32_t seed,
                 std::function<void(Canvas&, const scenery::View&)> draw) {
    scenery::View view = scenery::viewIn(words, seed);
    // Has to come before the inputs are taken and the view is copied, or the job would not know
    // about it. It applies to both photographed pictures, although only the splash page writes a
    // title there.
    view.clear = {{160, 140, 1120, 290}};  // where the title stands
    return pictureJob(
        "tarnvelflexibles/" + file, "pictures/interface pictures/camera", inputsOf(view),
        [=] {
            Canvas sheet(1280, 720);
            draw(sheet, view);
            return sheet.picture();
        },
        [view] { return fingerprintOf(view); });
}

}  // namespace

void addStart(Jobs& jobs) {
    const std::string folder = "tarnvelflexibles/";
    jobs.push_back(
        photographed("splash.background.jpg", "dormitory hallway: girl 590,330,690,600", 1,
                     [](Canvas& sheet, const scenery::View& view) {
                         backdrop(sheet, view, 640, 430);
                         // The dark copy, 3 pixels to the right and 4 down, is the shadow and has
                         // to come first. The grain goes over both, so the title looks like part
                         // of the photograph.
                         letters(sheet, "VELMARCH", 643, 284, 92, 26, {0, 0, 0, 0.7});
                         letters(sheet, "VELMARCH", 640, 280, 92, 26, {0.86, 0.83, 0.77});
                         sheet.grain(0.16, 321);
                     }));
    jobs.push_back(photographed("landing.background.jpg",
                                "operating hallway: gurney 640,420,1120,690", 2,
                                [](Canvas& sheet, const scenery::View& view) {
                                    backdrop(sheet, view, 860, 420);
                                    sheet.grain(0.12, 322);
                                }));
    jobs.push_back(drawing(folder + "watermark.icon.png", 250, 250,
                           [](Canvas& sheet) { mark(sheet, 125, 125, 200, grey(0.85, 0.8)); }));
    jobs.push_back(drawing(folder + "kestwold.logo.red.png", 400, 96, [](Canvas& sheet) {
        logo(sheet, {0.66, 0.12, 0.09});
    }));
    jobs.push_back(drawing(folder + "kestwold.logo.blue.png", 400, 96, [](Canvas& sheet) {
        logo(sheet, {0.20, 0.38, 0.62});
    }));
    // Empty at the bottom, because the game puts its lower edge on the middle of the text beneath.
    jobs.push_back(drawing(folder + "extraSplashMessage.logo.png", 90, 108, headphones));
    jobs.push_back(drawing(folder + "tarnvel.optinwall.bg.jpg", 990, 917, wall));
    // These files differ in size and name only; a change to panel shows in all of them, and in the
    // wall above.
    jobs.push_back(drawing(folder + "tarnvel.menu.bg.jpg", 990, 917, panel));
    jobs.push_back(drawing("tarnvel/carousel.back.jpg", 712, 520, panel));
    jobs.push_back(drawing("tarnvel/carousel.showcase.png", 958, 524, panel));
    jobs.push_back(drawing("tarnvel/carousel.gameover.png", 958, 484, panel));
    jobs.push_back(drawing("tarnvel/carousel.hand.png", 90, 100, pointingHand));
    jobs.push_back(drawing("tarnvel/news.close.button.png", 90, 90, cross));
    jobs.push_back(drawing(folder + "ziridEVA.moreGamesBox.png", 300, 106, penBox));
    jobs.push_back(drawing(folder + "rad.dialog.png", 800, 540, panel));
    jobs.push_back(drawing(folder + "map.icon.png", 90, 90, mapIcon));
    jobs.push_back(drawing(folder + "tarnvel.optinwall.modal.jpg", 320, 180, [](Canvas& sheet) {
        sheet.roundedBox(0, 0, 320, 180, 0.1);
        sheet.fill(grey(0.02));
    }));
    jobs.push_back(drawing(folder + "age.scroller.background.png", 716, 150, drum));
    jobs.push_back(drawing(folder + "age.scroller.foreground.png", 716, 150, pane));
}
