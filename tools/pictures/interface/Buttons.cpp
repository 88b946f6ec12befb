// Everything that is tapped: navigation arrows, the displays' buttons, and the sheet for the stock
// button.
#include <cmath>
#include <numbers>

#include "../devices/Symbols.h"
#include "Canvas.h"
#include "Interface.h"

namespace {

// Makes the jobs that draw the interface's buttons. addButtons puts them on the caller's list, and
// each one holds a lambda that gets a fresh Canvas when its picture is made. arrow, displayButton
// and logo wrap a sign in a shared background and finish with scratches, so a sign only has to
// draw itself. Signs use fixed coordinates that suit one canvas size, for instance 100 by 100 for
// the displays' buttons and 72 by 72 for the logos. Shapes stay on the pen as its path after a
// fill or stroke, which is why one shape is often painted several times in a row.
constexpr double pi = std::numbers::pi;

// A disc of dark glass in a worn ring, the background of a sign.
void disc(Canvas& sheet, double alpha = 0.55) {
    // The centre comes from the width alone, so the canvas must be square. The margin of 4 leaves
    // room for the ring: at a width of 90 the radius is 41, and the 5 wide stroke reaches 43.5 of
    // 45.
    const double centre = sheet.width / 2, radius = centre - 4;
    sheet.circle(centre, centre, radius);
    // The lower edge is denser by 0.2, so an alpha of 0.8 already makes it opaque.
    sheet.fillShaded({0.10, 0.10, 0.11, alpha}, {0.02, 0.02, 0.02, alpha + 0.2});
    // The dark stroke goes first and the narrower light one on top of it, which leaves a dark rim
    // of 1.4 on both sides of the ring.
    sheet.stroke(grey(0.05, 0.8), 5);
    sheet.stroke(grey(0.72, 0.75), 2.2);
    sheet.circle(centre, centre, radius - 5);
    sheet.stroke(grey(0.5, 0.25), 1);
}

// Points up; the angle turns it clockwise. A second one behind it means a turn of the head.
void chevron(Canvas& sheet, double degrees, bool doubled) {
    // The shape is laid out for a sheet 90 wide. Because the scale also applies to the strokes,
    // their widths grow with the sheet.
    const double size = sheet.width / 90;
    cairo_save(sheet.pen);
    cairo_translate(sheet.pen, sheet.width / 2, sheet.height / 2);
    cairo_rotate(sheet.pen, degrees * pi / 180);
    cairo_scale(sheet.pen, size, size);
    cairo_set_line_cap(sheet.pen, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(sheet.pen, CAIRO_LINE_JOIN_ROUND);
    for (int sign = 0; sign < (doubled ? 2 : 1); ++sign) {
        // A pair sits at -9 and 7, which puts the tips at -19 and -3 and keeps the two roughly
        // centred.
        const double y = doubled ? 16 * sign - 9 : 0;
        cairo_new_path(sheet.pen);
        cairo_move_to(sheet.pen, -19, y + 9);
        cairo_line_to(sheet.pen, 0, y - 10);
        cairo_line_to(sheet.pen, 19, y + 9);
        sheet.stroke(grey(0, 0.7), 10);
        sheet.stroke(grey(0.93), 6);
    }
    cairo_restore(sheet.pen);
    // cairo_restore doesn't bring back or clear the path, so the last chevron would otherwise stay
    // on the pen.
    cairo_new_path(sheet.pen);
}

Job arrow(const std::string& path, double degrees, bool doubled = false) {
    return drawing(path, 90, 90, [=](Canvas& sheet) {
        disc(sheet);
        chevron(sheet, degrees, doubled);
        sheet.scratches(14, grey(0.8, 0.15), 7);
    });
}

// The sign must fit a sheet of 100 by 100. The scratches come after it, so they wear the sign and
// the glass alike.
Job displayButton(const std::string& path, std::function<void(Canvas&)> sign) {
    return drawing(path, 100, 100, [=](Canvas& sheet) {
        disc(sheet, 0.7);
        sign(sheet);
        sheet.scratches(14, grey(0.8, 0.12), 11);
    });
}

void pauseSign(Canvas& sheet) {
    // The bars cover 35 to 46 and 54 to 65, which is symmetrical about the middle at 50.
    for (double x : {35.0, 54.0}) {
        sheet.roundedBox(x, 31, 11, 38, 3);
        sheet.fill(grey(0.93));
    }
}

// A sheet of paper with a list.
void listSign(Canvas& sheet) {
    sheet.roundedBox(31, 26, 38, 48, 4);
    sheet.stroke(grey(0.93), 4);
    for (double y : {38.0, 50.0, 62.0}) {
        sheet.polygon({{46, y - 2}, {62, y - 2}, {62, y + 2}, {46, y + 2}});
        sheet.fill(grey(0.93));
        sheet.circle(40, y, 2.8);
        sheet.fill(grey(0.93));
    }
}

// An exclamation mark on the notepad that the button opens.
void exclamationSign(Canvas& sheet) {
    // The notepad is drawn about its own middle and tilted by some 4 degrees counterclockwise. The
    // pencil follows the restore, so its coordinates are those of the untilted sheet.
    cairo_save(sheet.pen);
    cairo_translate(sheet.pen, 46, 50);
    cairo_rotate(sheet.pen, -0.07);
    sheet.roundedBox(-21, -27, 42, 54, 3);
    sheet.fillShaded({0.93, 0.89, 0.78}, {0.80, 0.74, 0.60});
    sheet.stroke({0.25, 0.19, 0.11, 0.9}, 2);
    sheet.roundedBox(-21, -27, 42, 9, 3);
    sheet.fill({0.46, 0.34, 0.21});
    const Ink red{0.62, 0.08, 0.06};
    sheet.polygon({{-6, -14}, {6, -14}, {3.2, 9}, {-3.2, 9}});
    sheet.fill(red);
    sheet.circle(0, 17, 4.8);
    sheet.fill(red);
    cairo_restore(sheet.pen);
    drawPencil(sheet, 56, 74, -62, 44, 8);
}

// An open elevator, and an arrow that leads out of it.
void wayOut(Canvas& sheet) {
    for (double x : {30.0, 47.0}) {
        sheet.roundedBox(x, 16, 3, 32, 1);
        sheet.fill(grey(1));
    }
    sheet.roundedBox(30, 14, 20, 3, 1);
    sheet.fill(grey(1));
    cairo_set_line_cap(sheet.pen, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(sheet.pen, CAIRO_LINE_JOIN_ROUND);
    // Going out and back along one line makes a shaft from a polygon. The path is closed, so its
    // ends are joins, and the round join is what rounds them.
    sheet.polygon({{41, 33}, {14, 33}, {41, 33}});
    sheet.stroke(grey(1), 5);
    cairo_new_path(sheet.pen);
    // The head is built by hand because polygon would close it into a triangle. With no current
    // point, the first cairo_line_to only sets the start.
    for (const auto& [x, y] : {std::pair{22.0, 24.0}, {13.0, 33.0}, {22.0, 42.0}})
        cairo_line_to(sheet.pen, x, y);
    sheet.stroke(grey(1), 5);
}

void loudspeaker(Canvas& sheet, bool isMuted) {
    sheet.polygon({{25, 41}, {36, 41}, {50, 29}, {50, 71}, {36, 59}, {25, 59}});
    sheet.fill(grey(0.93));
    cairo_set_line_cap(sheet.pen, CAIRO_LINE_CAP_ROUND);
    cairo_new_path(sheet.pen);
    if (isMuted) {
        cairo_move_to(sheet.pen, 58, 42);
        cairo_line_to(sheet.pen, 74, 58);
        cairo_move_to(sheet.pen, 74, 42);
        cairo_line_to(sheet.pen, 58, 58);
        sheet.stroke({0.85, 0.25, 0.16}, 5);
    } else {
        for (double radius : {10.0, 19.0}) {
            // Without a new sub-path, cairo would draw a line from the end of the first arc to the
            // start of the second.
            cairo_new_sub_path(sheet.pen);
            cairo_arc(sheet.pen, 53, 50, radius, -0.8, 0.8);
        }
        sheet.stroke(grey(0.93), 4);
    }
    cairo_new_path(sheet.pen);
}

// The normal and the pressed look, side by side; the game cuts each into nine pieces.
void stockSheet(Canvas& sheet) {
    for (bool isPressed : {false, true}) {
        const double x = isPressed ? 240 : 0;
        const double light = isPressed ? 0.11 : 0.2;
        // With its 4 wide stroke the box fills exactly 0 to 240 of its half, so neither look
        // spills into the other.
        sheet.roundedBox(x + 2, 2, 236, 116, 12);
        sheet.fillShaded(grey(light, 0.95), grey(light * 0.45, 0.95));
        sheet.stroke(grey(0, 0.9), 4);
        sheet.roundedBox(x + 4, 4, 232, 112, 10);
        sheet.stroke(isPressed ? rust(0.95) : grey(0.62, 0.85), 2);
        sheet.roundedBox(x + 9, 9, 222, 102, 7);
        sheet.stroke(grey(0.6, 0.18), 1);
    }
}

void star(Canvas& sheet, double middle, const Ink& ink) {
    cairo_new_path(sheet.pen);
    for (int point = 0; point < 10; ++point) {
        // Ten corners, 36 degrees apart, alternate between the tips at 22 and the notches at 9.
        // Starting at -pi / 2 puts the first tip on top.
        const double radius = point % 2 == 0 ? 22 : 9, angle = point * pi / 5 - pi / 2;
        cairo_line_to(sheet.pen, middle + radius * std::cos(angle),
                      middle + 1 + radius * std::sin(angle));
    }
    cairo_close_path(sheet.pen);
    sheet.fill(ink);
}

// There is no disc here, so the inside of the frame stays transparent and the scratches show only
// on the lines.
Job logo(const std::string& name, std::function<void(Canvas&)> sign) {
    return drawing("tarnvelflexibles/ziridEVA." + name + ".png", 72, 72, [=](Canvas& sheet) {
        sheet.roundedBox(4, 4, 64, 64, 14);
        sheet.stroke({0.04, 0.03, 0.30, 0.65}, 4);
        sign(sheet);
        sheet.scratches(8, paper(0.5), 5);
    });
}

// The frame in logo repeats these numbers, so a change of color has to be made in both places.
constexpr Ink pencil{0.04, 0.03, 0.30, 0.65};

}  // namespace

void addButtons(Jobs& jobs) {
    const std::string folder = "tarnvelflexibles/button.";
    jobs.push_back(arrow(folder + "up.png", 0));
    jobs.push_back(arrow(folder + "right.png", 90));
    jobs.push_back(arrow(folder + "back.png", 180));
    jobs.push_back(arrow(folder + "left.png", 270));
    jobs.push_back(arrow(folder + "right.shift.png", 90, true));
    jobs.push_back(arrow(folder + "left.shift.png", 270, true));
    // The way out of puzzles and devices, and the list of objectives there.
    jobs.push_back(arrow("kvoCustomCode/images/back_arrow.png", 270));
    jobs.push_back(drawing("kvoCustomCode/images/helperX.png", 64, 64, [](Canvas& sheet) {
        disc(sheet, 0.8);
        wayOut(sheet);
    }));
    jobs.push_back(drawing("kvoCustomCode/images/hint_button.png", 90, 90, [](Canvas& sheet) {
        disc(sheet);
        // Moves the list's middle from 50 to 45, the middle of this smaller sheet. The shift stays
        // on the pen, so anything drawn later would move too.
        cairo_translate(sheet.pen, -5, -5);
        listSign(sheet);
    }));
    jobs.push_back(drawing("tarnvelflexibles/button.stocksheet.png", 480, 120, stockSheet));

    jobs.push_back(displayButton("tarnvelflexibles/ziridEVA.buttonPause.png", pauseSign));
    jobs.push_back(displayButton("tarnvelflexibles/ziridEVA.buttonHint.png", listSign));
    jobs.push_back(displayButton("tarnvelflexibles/ziridEVA.buttonExclaim.png", exclamationSign));
    jobs.push_back(displayButton("tarnvelflexibles/button.menu.png", listSign));
    jobs.push_back(displayButton("tarnvelflexibles/tarnvel.menu.sound.muted.png",
                                 [](Canvas& sheet) { loudspeaker(sheet, true); }));
    jobs.push_back(displayButton("tarnvelflexibles/tarnvel.menu.sound.unmuted.png",
                                 [](Canvas& sheet) { loudspeaker(sheet, false); }));

    jobs.push_back(logo("fbLogo", [](Canvas& sheet) { sheet.text("f", 36, 36, 46, pencil); }));
    jobs.push_back(logo("twitterLogo", [](Canvas& sheet) {
        sheet.roundedBox(16, 20, 40, 25, 8);
        sheet.stroke(pencil, 4);
        sheet.polygon({{24, 45}, {36, 45}, {24, 56}});
        sheet.fill(pencil);
    }));
    jobs.push_back(logo("wwwLogo", [](Canvas& sheet) {
        sheet.circle(36, 36, 20);
        sheet.stroke(pencil, 3.5);
        cairo_save(sheet.pen);
        cairo_translate(sheet.pen, 36, 36);
        // Squeezes the circle into a meridian 9 to each side. The restore comes before the stroke,
        // so the line keeps an even width.
        cairo_scale(sheet.pen, 0.45, 1);
        sheet.circle(0, 0, 20);
        cairo_restore(sheet.pen);
        sheet.stroke(pencil, 3);
        sheet.polygon({{16, 36}, {56, 36}});
        sheet.stroke(pencil, 3);
    }));
    for (const char* name : {"gameCentreLogo", "googleGameServices"}) {
        jobs.push_back(logo(name, [](Canvas& sheet) { star(sheet, 36, pencil); }));
    }
    for (const char* store : {"apple", "google"}) {
        jobs.push_back(displayButton("tarnvel/gamecenter.btn." + std::string(store) + ".png",
                                     [](Canvas& sheet) { star(sheet, 50, grey(0.92)); }));
    }
}
