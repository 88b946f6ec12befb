// Backgrounds for texts and items: the message board, notes, frames, the drawer, the checklist.
#include "Canvas.h"
#include "Interface.h"

namespace {

// A dark, slightly transparent box with a worn edge.
void darkBox(Canvas& sheet, double x, double y, double width, double height, double radius,
             double alpha = 0.86) {
    // The alpha reaches only the filling; the edge looks the same on every box.
    sheet.roundedBox(x, y, width, height, radius);
    sheet.fillShaded({0.09, 0.09, 0.10, alpha}, {0.02, 0.02, 0.025, alpha});
    sheet.stroke(grey(0.58, 0.7), 2);
}

// The board is put together from a left end, a middle that is stretched, and a right end. Its
// bottom fifth is empty, to leave room for the up arrow.
constexpr int boxHeight = 150, boardHeight = boxHeight * 5 / 4;

// The box runs from one x to the other and may go beyond the picture, which cuts it off. The left
// end keeps only its left corners, since its box ends at 80 on a picture 40 wide. The middle's box
// runs from -40 to 72, so its corners, 18 wide, stay outside and only straight edges remain to be
// stretched.
Job boardPart(const std::string& name, int width, double from, double to) {
    return drawing("tarnvelflexibles/message.board." + name + ".png", width, boardHeight,
                   [=](Canvas& sheet) { darkBox(sheet, from, 3, to - from, boxHeight - 8, 18); });
}

// The drawer is at the left edge of the screen, where the game mirrors these pictures. While it is
// closed only its tab is visible, next to the message board and the arrows.
constexpr int drawerWidth = 262, drawerHeight = 720;
// The tab takes the strip left of the drawer's body, so the body is 262 - 28 = 234 wide. The frame
// and the glass both rely on this strip.
constexpr double tabWidth = 28, tabTop = 244, tabHeight = 160;

void drawerFrame(Canvas& sheet) {
    constexpr double border = 13, radius = 14;
    const double bodyWidth = sheet.width - tabWidth;
    // The tab is twice as wide as its strip, and the body drawn next covers its right part. That
    // hides the right corners and makes the two look like one piece.
    sheet.roundedBox(2, tabTop, 2 * tabWidth, tabHeight, 12);
    sheet.fillShaded(grey(0.34), grey(0.16));
    sheet.stroke(grey(0.62, 0.8), 2);
    sheet.roundedBox(tabWidth, 1, bodyWidth - 1, sheet.height - 2, radius);
    sheet.fillShaded(grey(0.36), grey(0.14));
    sheet.stroke(grey(0.03), 2);
    // The same outline is needed twice, first to cut the opening and then to draw its rim.
    auto inside = [&] {
        sheet.roundedBox(tabWidth + border, border, bodyWidth - 2 * border,
                         sheet.height - 2 * border, 0.6 * radius);
    };
    cairo_save(sheet.pen);
    // With this operator a fill erases what it covers, whatever its color, and so leaves a
    // transparent opening. The restore below brings back normal drawing; without it the rim would
    // be erased too.
    cairo_set_operator(sheet.pen, CAIRO_OPERATOR_CLEAR);
    inside();
    sheet.fill(grey(0));
    cairo_restore(sheet.pen);
    inside();
    sheet.stroke(grey(0.02, 0.9), 3);
    sheet.scratches(40, grey(0.75, 0.35), 3);
    sheet.scratches(14, rust(0.8), 4);
    sheet.grain(0.18, 5);
    // The two lines are at 10 and 18, left of the body's edge at 28, and run from 294 to 354 on
    // the tab.
    for (double x : {10.0, 18.0}) {  // a grip
        sheet.polygon({{x, tabTop + 50}, {x, tabTop + tabHeight - 50}});
        sheet.stroke(grey(0.9), 3);
    }
}

void objectiveFrame(Canvas& sheet) {
    // The box starts 14 above the picture, so its upper corners are nearly all cut off and it
    // seems to hang from the top edge. Its bottom, at 70 of 76, stays visible.
    sheet.roundedBox(3, -14, sheet.width - 6, sheet.height + 8, 16);
    sheet.fillShaded(grey(0.27), grey(0.1));
    sheet.stroke(grey(0.62, 0.8), 2);
    const double middle = sheet.height / 2 - 2, centre = sheet.width / 2;
    // Beside the first lamp, a sign for an elevator that can be taken; beside the second, one for
    // something that can be read.
    for (double side : {-1.0, 1.0}) {
        // The side's sign flips the triangle. With the middle at 36, the first has its tip at 21
        // and its foot at 32 and points up; the second has 51 and 40 and points down.
        const double tip = middle + side * 15, foot = middle + side * 4;
        sheet.polygon({{centre - 77, foot}, {centre - 66, tip}, {centre - 55, foot}});
        sheet.fill({0.93, 0.82, 0.5});
    }
    sheet.roundedBox(centre + 10, middle - 15, 24, 30, 3);
    sheet.stroke(grey(0.85), 3);
    for (double y : {-7.0, 0.0, 7.0}) {
        sheet.polygon({{centre + 15, middle + y}, {centre + 29, middle + y}});
        sheet.stroke(grey(0.85), 2);
    }
    sheet.scratches(18, grey(0.8, 0.2), 8);
}

// Both states draw the bulb at the same place and size, so it does not jump when one picture
// replaces the other. The center comes from the width alone, so the picture has to be square.
void lamp(Canvas& sheet, bool isOn) {
    const double centre = sheet.width / 2;
    if (isOn) {
        cairo_pattern_t* glow =
            cairo_pattern_create_radial(centre, centre, 2, centre, centre, centre);
        cairo_pattern_add_color_stop_rgba(glow, 0, 0.75, 1, 0.6, 0.95);
        cairo_pattern_add_color_stop_rgba(glow, 0.45, 0.2, 0.85, 0.2, 0.8);
        // The glow reaches alpha 0 at the radius that touches the picture's edges, so no square
        // border shows.
        cairo_pattern_add_color_stop_rgba(glow, 1, 0.1, 0.6, 0.1, 0);
        cairo_set_source(sheet.pen, glow);
        cairo_paint(sheet.pen);
        // The pen holds its own reference to the pattern while it is the source, so only ours is
        // given up here.
        cairo_pattern_destroy(glow);
    }
    sheet.circle(centre, centre, 13);
    sheet.fillShaded(isOn ? Ink{0.75, 1, 0.65} : grey(0.22),
                     isOn ? Ink{0.16, 0.7, 0.15} : grey(0.07));
    sheet.stroke(grey(0.03), 3);
}

// The dark field comes last, over stains and grain, and leaves a rim of paper about 5 pixels wide.
void note(Canvas& sheet) {
    sheet.roundedBox(3, 3, sheet.width - 6, sheet.height - 6, 10);
    sheet.fillShaded(paper(), {0.66, 0.60, 0.49});
    sheet.stroke(grey(0.05, 0.9), 3);
    sheet.stains(60, {0.35, 0.24, 0.13, 0.4}, 12);
    sheet.grain(0.1, 13);
    // A dark field, because the texts on it are white.
    sheet.roundedBox(8, 8, sheet.width - 16, sheet.height - 16, 6);
    sheet.fill({0.06, 0.05, 0.05, 0.82});
}

// A chalk arrow, long enough to reach from a card's edge to what the card is about. It leans so
// that, when it points to the pause button, it passes above the button next to that. The chalk's
// grain leaves gaps, and a hint of shadow keeps it visible in front of a pale wall.
void noteArrow(Canvas& sheet) {
    constexpr double length = 230, lean = 0.155;
    cairo_save(sheet.pen);
    // From here the tail is the origin and the arrow runs up, toward negative y. The lean turns it
    // clockwise: on the picture of 130 by 240 the tail is at (65, 232) and the tip at about (100,
    // 5), just inside the upper edge. A greater length or lean needs a larger picture.
    cairo_translate(sheet.pen, sheet.width / 2, sheet.height - 8);
    cairo_rotate(sheet.pen, lean);
    cairo_set_line_cap(sheet.pen, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(sheet.pen, CAIRO_LINE_JOIN_ROUND);
    // Traces the shaft and then the head as one path, shifted sideways by the first argument. It
    // starts a new path each time, because otherwise every stroke would repeat the ones before.
    const auto draw = [&](double aside, const Ink& ink, double wide) {
        cairo_new_path(sheet.pen);
        cairo_move_to(sheet.pen, aside, 0);
        cairo_curve_to(sheet.pen, aside - 7, -length / 3, aside + 6, -length * 0.7, aside,
                       2 - length);
        cairo_move_to(sheet.pen, aside - 24, 40 - length);
        cairo_curve_to(sheet.pen, aside - 14, 26 - length, aside - 6, 14 - length, aside, -length);
        cairo_curve_to(sheet.pen, aside + 6, 15 - length, aside + 13, 24 - length, aside + 22,
                       36 - length);
        sheet.stroke(ink, wide);
    };
    // Nine faint strokes, from 3 to 27 wide, lie on top of each other. In the middle all of them
    // add up to about 57 percent black, and at the rim only the widest is left with 9, which gives
    // a soft shadow.
    for (int i = 1; i < 10; ++i) draw(0, {0, 0, 0, 0.09}, 3 * i);
    draw(0, {0.97, 0.94, 0.84, 0.6}, 4.5);
    // Twelve thin lines lie side by side, from about 2.5 left of the shaft to 2.5 right of it.
    // Each has its own dashes and its own start, so the gaps do not line up. For i = 3 the dashes
    // are 4 and 6 long, with gaps of 1.5 and 1, beginning 33 into the pattern.
    for (int i = 0; i < 12; ++i) {
        const double gaps[] = {3.0 + i * 5 % 7, 0.5 + i * 3 % 4, 9.0 - i % 5, 1.0 + i % 3};
        cairo_set_dash(sheet.pen, gaps, 4, i * 11);
        draw(0.45 * (i - 5.5), {1, 0.98, 0.9, 0.6}, 1.2);
    }
    cairo_restore(sheet.pen);
    cairo_set_dash(sheet.pen, nullptr, 0, 0);
}

// Reaches 7 pixels farther on each side than the opening in the drawer's frame: from 34 to 256
// across, where the opening goes from 41 to 249. Laid under the frame it leaves no gap at the rim.
// Change the two together.
void drawerGlass(Canvas& sheet) {
    sheet.roundedBox(tabWidth + 6, 6, sheet.width - tabWidth - 12, sheet.height - 12, 12);
    sheet.fillShaded({0.05, 0.06, 0.07, 0.94}, {0.01, 0.01, 0.015, 0.96});
}

// Has the same outline as the item box's frame, so that the two match when laid over each other.
void itemBox(Canvas& sheet) {
    sheet.roundedBox(2, 2, sheet.width - 4, sheet.height - 4, 8);
    sheet.fillShaded({0.23, 0.23, 0.24, 0.75}, {0.1, 0.1, 0.11, 0.75});
}

void itemBoxFrame(Canvas& sheet) {
    sheet.roundedBox(2, 2, sheet.width - 4, sheet.height - 4, 8);
    sheet.stroke(grey(0.03), 4);
    // Runs along the middle of the wider dark line, of which 1.2 pixels stay visible on either
    // side.
    sheet.stroke(grey(0.55, 0.8), 1.6);
}

void checklist(Canvas& sheet) {
    darkBox(sheet, 4, 4, sheet.width - 8, sheet.height - 8, 16, 0.95);
    sheet.roundedBox(12, 12, sheet.width - 24, sheet.height - 24, 10);
    sheet.stroke(grey(0.5, 0.25), 1);
    sheet.stains(160, {0.35, 0.28, 0.2, 0.22}, 21);
    sheet.scratches(60, grey(0.7, 0.12), 22);
    sheet.grain(0.15, 23);
}

// A light bulb, for hints.
void hintSign(Canvas& sheet) {
    const double x = sheet.width / 2, y = sheet.height * 0.4;
    sheet.circle(x, y, 14);
    sheet.fill({0.96, 0.83, 0.42});
    sheet.stroke(grey(0.1), 2);
    // The socket starts one pixel above the bulb's lower end, so no gap opens between them.
    sheet.roundedBox(x - 6, y + 13, 12, 9, 2);
    sheet.fill(grey(0.7));
    sheet.stroke(grey(0.1), 2);
}

void stateSign(Canvas& sheet, const std::string& state) {
    sheet.roundedBox(17, 17, 41, 41, 6);
    // Only "unavailable" dims the box, and only "completed" goes on to the tick; any other state
    // gets a bright, empty box.
    sheet.stroke(grey(state == "unavailable" ? 0.4 : 0.85), 4);
    if (state != "completed") return;
    cairo_set_line_cap(sheet.pen, CAIRO_LINE_CAP_ROUND);
    cairo_new_path(sheet.pen);
    cairo_move_to(sheet.pen, 25, 38);
    cairo_line_to(sheet.pen, 35, 48);
    cairo_line_to(sheet.pen, 57, 18);
    sheet.stroke({0.4, 0.85, 0.35}, 6);
}

}  // namespace

void addBoards(Jobs& jobs) {
    // The three parts have the same height and the same upper and lower edge, so their lines meet
    // when they are put side by side.
    jobs.push_back(boardPart("left", 40, 3, 80));
    jobs.push_back(boardPart("repeat", 32, -40, 72));
    jobs.push_back(boardPart("right", 40, -40, 37));

    jobs.push_back(drawing("tarnvelflexibles/ziridEVA.button.ItemBG.png", 512, 288,
                           [](Canvas& sheet) { darkBox(sheet, 6, 6, 500, 276, 34, 0.6); }));
    jobs.push_back(
        drawing("tarnvelflexibles/ziridEVA.objectiveFrame.png", 220, 76, objectiveFrame));
    jobs.push_back(drawing("tarnvelflexibles/ziridEVA.LED_Off.png", 60, 60,
                           [](Canvas& sheet) { lamp(sheet, false); }));
    jobs.push_back(drawing("tarnvelflexibles/ziridEVA.LED_On.png", 60, 60,
                           [](Canvas& sheet) { lamp(sheet, true); }));
    jobs.push_back(drawing("tarnvelflexibles/notes.background.png", 330, 150, note));
    jobs.push_back(drawing("tarnvelflexibles/notes.arrow.png", 130, 240, noteArrow));

    jobs.push_back(drawing("tarnvelflexibles/swinventory.inventoryframeglass.png", drawerWidth,
                           drawerHeight, drawerGlass));
    jobs.push_back(drawing("tarnvelflexibles/swinventory.inventoryframe.png", drawerWidth,
                           drawerHeight, drawerFrame));
    jobs.push_back(
        drawing("tarnvelflexibles/swinventory.itemboxbackground.png", 200, 118, itemBox));
    jobs.push_back(
        drawing("tarnvelflexibles/swinventory.itemboxframe.png", 200, 118, itemBoxFrame));

    jobs.push_back(
        drawing("tarnvelflexibles/tarnvel.checklist.background.png", 900, 560, checklist));
    jobs.push_back(
        drawing("tarnvelflexibles/languageSelection.dialog.png", 560, 460, [](Canvas& sheet) {
            darkBox(sheet, 3, 3, 554, 454, 16, 0.97);
            // The chosen language stops here.
            sheet.roundedBox(30, 192, 500, 68, 8);
            sheet.fill(grey(0.6, 0.14));
            sheet.stroke(grey(0.7, 0.5), 1.5);
        }));
    jobs.push_back(drawing("tarnvel/checklist.hint.png", 75, 50, hintSign));
    // The job keeps a copy of the pointer, not of the text. That works because these are literals,
    // which exist as long as the program runs.
    for (const char* state : {"unavailable", "available", "completed"}) {
        jobs.push_back(drawing("tarnvel/checklist." + std::string(state) + ".png", 75, 75,
                               [=](Canvas& sheet) { stateSign(sheet, state); }));
    }
    jobs.push_back(drawing("tarnvelflexibles/objective.popup.png", 900, 190,
                           [](Canvas& sheet) { darkBox(sheet, 3, 3, 894, 184, 12, 0.95); }));
    jobs.push_back(drawing("tarnvel/gamecenter.banner.google.png", 520, 110, [](Canvas& sheet) {
        darkBox(sheet, 3, 3, 514, 104, 12, 0.9);
        sheet.circle(58, 55, 30);
        sheet.fill({0.3, 0.6, 0.35});
        sheet.text("+", 58, 55, 44, grey(0.95));
    }));
    // The box extends 10 pixels beyond both sides, so only its upper and lower edges show.
    jobs.push_back(drawing("tarnvel/tarnvel.tutorial.background.png", 1280, 254,
                           [](Canvas& sheet) { darkBox(sheet, -10, 2, 1300, 250, 1, 0.9); }));
    jobs.push_back(drawing("tarnvel/tarnvel.tutorial.arrow.png", 200, 200, [](Canvas& sheet) {
        // Turns the chalk arrow around to point down. The half turn about the corner maps (x, y)
        // to (200 - x, 200 - y); the shift and the scale then fit the arrow, which is longer than
        // this picture is high. Its tail ends up near (114, 6) and its tip near (86, 188).
        cairo_translate(sheet.pen, 200, 200);
        cairo_rotate(sheet.pen, 3.14159265);
        cairo_translate(sheet.pen, 6, 40);
        cairo_scale(sheet.pen, 0.8, 0.8);
        noteArrow(sheet);
    }));
}
