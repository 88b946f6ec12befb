// The title pictures of the games on the six disks, which are from a childhood long ago; how they
// load; and the badge that the old computer shows when it starts.
#include "../camera/Noise.h"
#include "Devices.h"
#include "Pixels.h"

using namespace scenery;

namespace {

// The loading mask uses black and white too, and there they decide what shows, so toning them down
// for the title pictures would change the mask as well.
constexpr Ink black{0, 0, 0}, white{1, 1, 1}, gold{1, 0.8, 0.2}, skin{0.95, 0.75, 0.55};

// x and y are the upper left corner. cairo_rectangle adds to the current path, so the path is
// emptied first; otherwise whatever an earlier shape left in it would be filled again.
void box(Canvas& sheet, double x, double y, double width, double height, const Ink& ink) {
    cairo_new_path(sheet.pen);
    cairo_rectangle(sheet.pen, x, y, width, height);
    sheet.fill(ink);
}
void ball(Canvas& sheet, double x, double y, double radius, const Ink& ink) {
    sheet.circle(x, y, radius);
    sheet.fill(ink);
}
void shape(Canvas& sheet, const Ink& ink, std::initializer_list<std::pair<double, double>> points) {
    sheet.polygon(points);
    sheet.fill(ink);
}
// On an empty path cairo_line_to just sets the starting point, so the first point needs no
// cairo_move_to. Without the emptying before the loop, the line would begin where the last path
// ended.
void line(Canvas& sheet, const Ink& ink, double width,
          std::initializer_list<std::pair<double, double>> points) {
    cairo_new_path(sheet.pen);
    for (const auto& [x, y] : points) cairo_line_to(sheet.pen, x, y);
    sheet.stroke(ink, width);
    cairo_new_path(sheet.pen);
}
// Covers the whole sheet, so a scene has to call it before it draws anything else. The corner
// radius of 0.1 is too small to show.
void sky(Canvas& sheet, const Ink& top, const Ink& bottom) {
    sheet.roundedBox(0, 0, sheet.width, sheet.height, 0.1);
    sheet.fillShaded(top, bottom);
}
// Position and brightness are rolled one after the other, not inside a single call, whose
// arguments C++ may evaluate in any order.
void stars(Canvas& sheet, int count, double lowest, uint32_t seed) {
    Dice dice(seed);
    for (int i = 0; i < count; ++i) {
        const double x = dice.below(320), y = dice(0, static_cast<float>(lowest));
        // Rounded down, a star fills one row of the coarse grid instead of straddling two.
        box(sheet, x, std::floor(y), 1, 1, grey(dice(0.5f, 1)));
    }
}
// The six titles call this last, so that nothing covers the prompt. The second ink has no opacity,
// which leaves just `ink` to see.
void pressSpace(Canvas& sheet, const Ink& ink) {
    letters(sheet, "PRESS SPACE", 160, 171, 12, ink, {0, 0, 0, 0});
}

// A monkey on the throne, with a banana for a scepter.
void bananaCourt(Canvas& sheet) {
    // Painted from back to front. The columns mirror each other about x 160: the one from 12 to 32
    // has its twin from 288 to 308.
    sky(sheet, {0.25, 0.05, 0.35}, {0.5, 0.15, 0.4});
    for (double x : {12.0, 62.0, 238.0, 288.0}) {
        sheet.roundedBox(x, 0, 20, 150, 1);
        sheet.fillShaded({0.75, 0.6, 0.75}, {0.45, 0.3, 0.5});
        box(sheet, x + 13, 0, 7, 150, {0.3, 0.15, 0.35});
        box(sheet, x - 4, 140, 28, 10, {0.6, 0.45, 0.6});
    }
    box(sheet, 0, 150, 320, 30, {0.25, 0.1, 0.2});
    // The carpet starts at y 140, above the edge of the floor at 150, and the throne, which
    // reaches down to 146, is painted over its upper end, so no gap opens between them.
    shape(sheet, {0.8, 0.1, 0.1}, {{120, 180}, {140, 140}, {180, 140}, {200, 180}});
    sheet.roundedBox(122, 62, 76, 84, 14);
    sheet.fillShaded(gold, {0.7, 0.4, 0.05});
    sheet.roundedBox(130, 70, 60, 76, 10);
    sheet.fill({0.7, 0.05, 0.15});
    const Ink fur{0.5, 0.28, 0.1}, dark{0.35, 0.18, 0.05};
    ball(sheet, 160, 130, 19, fur);
    ball(sheet, 160, 133, 12, skin);
    // `side` mirrors the offsets: the arms end at x 131 and 189, and the banana is later painted
    // over the right hand. The ears come before the head, which hides their inner edges.
    for (double side : {-1.0, 1.0}) {
        ball(sheet, 160 + 18 * side, 98, 7, fur);
        ball(sheet, 160 + 18 * side, 98, 4, skin);
        line(sheet, dark, 7, {{160 + 12 * side, 120}, {160 + 29 * side, 131}});
        line(sheet, dark, 8, {{160 + 9 * side, 143}, {160 + 15 * side, 156}});
    }
    ball(sheet, 160, 98, 16, fur);
    ball(sheet, 154, 97, 7, skin);
    ball(sheet, 166, 97, 7, skin);
    ball(sheet, 160, 105, 9, skin);
    box(sheet, 153, 95, 3, 4, black);
    box(sheet, 165, 95, 3, 4, black);
    line(sheet, black, 1, {{154, 107}, {160, 110}, {167, 106}});
    // The crown's lower edge at y 86 lies below the top of the head at 82, so it has to follow the
    // head.
    shape(sheet, gold,
          {{146, 86}, {144, 72}, {152, 79}, {160, 69}, {168, 79}, {176, 72}, {174, 86}});
    box(sheet, 158, 79, 4, 4, {0.9, 0.1, 0.1});
    shape(sheet, {1, 0.9, 0.2},
          {{186, 132}, {191, 118}, {189, 104}, {196, 103}, {199, 119}, {193, 135}});
    letters(sheet, "THE BANANA COURT", 160, 32, 26, {1, 0.9, 0.2}, {0.35, 0, 0.1});
    pressSpace(sheet, white);
}

// A ferry lies stranded on the sand, and eight people wait for it.
void lowTide(Canvas& sheet) {
    sky(sheet, {0.05, 0.1, 0.3}, {0.9, 0.5, 0.4});
    ball(sheet, 250, 92, 15, {1, 0.85, 0.6});
    box(sheet, 0, 112, 320, 68, {0.25, 0.2, 0.3});
    Dice dice(9);
    for (int i = 0; i < 46; ++i) {
        const double y = 114 + dice(0, 64), length = dice(6, 46);
        // Streaks may start as far left as -20, so some are cut off by the edge of the picture.
        box(sheet, dice(-20, 310), std::floor(y), length, 1, {0.75, 0.45, 0.45, 0.7});
    }
    // The ferry is drawn around its own origin and turned by -0.1 radians. As y grows downwards, a
    // negative angle lifts the right end, by about 9 at x 92, and lowers the left. The people
    // below are placed in picture coordinates, so the old state must be restored before them.
    cairo_save(sheet.pen);
    cairo_translate(sheet.pen, 100, 118);
    cairo_rotate(sheet.pen, -0.1);
    shape(sheet, {0.1, 0.1, 0.2}, {{-88, -16}, {92, -16}, {74, 12}, {-72, 12}});
    box(sheet, -82, -14, 168, 3, {0.8, 0.2, 0.15});
    box(sheet, -58, -36, 112, 20, {0.85, 0.85, 0.8});
    box(sheet, -34, -50, 52, 14, {0.65, 0.65, 0.65});
    box(sheet, -16, -70, 14, 20, {0.8, 0.2, 0.15});
    for (int window = 0; window < 8; ++window) {
        box(sheet, -52 + 13 * window, -31, 7, 8, {1, 0.9, 0.4});
    }
    cairo_restore(sheet.pen);
    for (int who = 0; who < 8; ++who) {
        // Heights repeat 20, 22, 24, except that the third figure is just 14 tall. Feet and
        // luggage end at y 162 whatever the height.
        const double x = 196 + 14 * who, height = who == 2 ? 14 : 20 + who % 3 * 2;
        shape(sheet, black, {{x - 2, 158}, {x, 162 - height}, {x + 5, 162 - height}, {x + 7, 158}});
        box(sheet, x, 158, 2, 4, black);
        box(sheet, x + 4, 158, 2, 4, black);
        ball(sheet, x + 2.5, 159 - height, 2.6, black);
        if (who % 3 == 0) box(sheet, x + 8, 157, 5, 5, {0.35, 0.15, 0.1});
    }
    letters(sheet, "FERRY AT LOW TIDE", 160, 28, 26, {1, 0.95, 0.85}, {0.05, 0.1, 0.3});
    pressSpace(sheet, white);
}

// A girl with a lantern climbs up to see what is wrong with the moon.
void moon(Canvas& sheet) {
    sky(sheet, {0.02, 0.02, 0.12}, {0.1, 0.12, 0.4});
    stars(sheet, 150, 140, 5);
    ball(sheet, 232, 84, 31, {0.45, 0.45, 0.55});
    // Slightly smaller and shifted down and to the left, the dark disc leaves a crescent of the
    // light one at the upper right, nearly 4 wide at its thickest.
    ball(sheet, 230, 86, 30, {0.04, 0.04, 0.1});
    // x, y and radius. One entry has to name std::array, because the loop can't deduce a type from
    // inner braces alone.
    for (const auto& [x, y, radius] :
         {std::array{220.0, 76.0, 6.0}, {240.0, 92.0, 8.0}, {222.0, 99.0, 4.0}}) {
        ball(sheet, x, y, radius, {0.1, 0.1, 0.2});
    }
    for (int house = 0; house < 7; ++house) {
        // The product comes before the remainder: 37, 74 and 111 leave 5, 10 and 15, so the roofs
        // look irregular without dice. The row runs from -12 to 333, past both edges.
        const double x = 50 * house - 12, top = 138 + house * 37 % 16;
        shape(sheet, {0.03, 0.03, 0.08},
              {{x, 180}, {x, top}, {x + 22, top - 14}, {x + 45, top}, {x + 45, 180}});
    }
    box(sheet, 76, 148, 9, 10, {1, 0.85, 0.3});
    box(sheet, 80, 148, 1, 10, {0.2, 0.1, 0});
    line(sheet, {0.6, 0.4, 0.2}, 2, {{128, 144}, {203, 72}});
    line(sheet, {0.6, 0.4, 0.2}, 2, {{136, 150}, {210, 79}});
    // The rungs climb 5.6 for every 5.8 to the right, almost the slope of the rails (72 for 75),
    // so the last one, at 199.6 and 74.8, still meets them. Change rails and steps together.
    for (int step = 0; step < 13; ++step) {
        const double x = 130 + 5.8 * step, y = 142 - 5.6 * step;
        line(sheet, {0.6, 0.4, 0.2}, 1, {{x, y}, {x + 7, y + 6}});
    }
    // Discs of radius 18, 14, 10 and 6 overlap. At a quarter opacity each, the rim is covered by
    // 25 percent and the middle by 1 - 0.75^4, about 68. They precede the girl, so the glow
    // doesn't tint her.
    for (double radius = 18; radius > 2; radius -= 4)
        ball(sheet, 187, 84, radius, {1, 0.8, 0.2, 0.25});
    shape(sheet, {0.9, 0.2, 0.2}, {{168, 96}, {176, 96}, {180, 111}, {163, 111}});
    ball(sheet, 172, 92, 5, skin);
    shape(sheet, {0.25, 0.12, 0.05},
          {{166, 97}, {166, 88}, {172, 85}, {178, 88}, {174, 90}, {169, 91}});
    line(sheet, skin, 2, {{176, 99}, {186, 90}});
    box(sheet, 184, 81, 6, 8, {1, 0.95, 0.5});
    line(sheet, {0.1, 0.1, 0.3}, 3, {{168, 111}, {166, 119}});
    line(sheet, {0.1, 0.1, 0.3}, 3, {{175, 111}, {177, 115}});
    letters(sheet, "WHO PUT OUT", 112, 26, 26, {0.8, 0.85, 1}, {0.1, 0.1, 0.45});
    letters(sheet, "THE MOON?", 96, 54, 26, {0.8, 0.85, 1}, {0.1, 0.1, 0.45});
    pressSpace(sheet, {1, 0.9, 0.5});
}

// Mr. Knott runs, and his bills fly after him. The clock says twenty to ten.
void knott(Canvas& sheet) {
    sky(sheet, {0.3, 0.7, 0.9}, {0.9, 0.95, 0.8});
    const Ink walls[] = {{0.8, 0.5, 0.4}, {0.85, 0.75, 0.5}, {0.6, 0.65, 0.75}, {0.75, 0.45, 0.5}};
    for (int house = 0; house < 6; ++house) {
        // The walls start at 84, 89, 94, 99, 104 and 85 and are 70 high, so they end at 154 or
        // lower. The street, painted later from 150 down, gives them one even foot.
        const double x = 54 * house, top = 84 + house * 29 % 24;
        box(sheet, x, top, 53, 70, walls[house % 4]);
        shape(sheet, {0.45, 0.15, 0.1}, {{x - 2, top}, {x + 26, top - 16}, {x + 55, top}});
        for (int window = 0; window < 6; ++window) {
            // One counter makes three columns and two rows, and this needs whole-number division:
            // window 4 is in column 1 and row 1, so 22 to the right of the house's corner and 32
            // below it.
            box(sheet, x + 7 + window % 3 * 15, top + 10 + window / 3 * 22, 8, 12,
                {0.2, 0.25, 0.35});
        }
    }
    box(sheet, 258, 50, 34, 100, {0.6, 0.55, 0.5});
    shape(sheet, {0.3, 0.3, 0.35}, {{254, 52}, {275, 38}, {296, 52}});
    ball(sheet, 275, 70, 13, black);
    ball(sheet, 275, 70, 11, white);
    // The short, thick hand shows the hour: it points 297 degrees clockwise from twelve, just
    // before the ten at 300. The long, thin one points at 238, close to the 240 of forty minutes.
    line(sheet, black, 2, {{275, 70}, {269, 67}});
    line(sheet, black, 1, {{275, 70}, {267, 75}});
    box(sheet, 0, 150, 320, 30, {0.4, 0.4, 0.42});
    box(sheet, 0, 150, 320, 3, {0.75, 0.75, 0.7});
    const Ink coat{0.1, 0.1, 0.2};
    line(sheet, coat, 6, {{140, 134}, {152, 146}, {146, 158}});
    line(sheet, coat, 6, {{136, 134}, {124, 146}, {112, 148}});
    shape(sheet, coat, {{130, 104}, {148, 102}, {152, 126}, {146, 138}, {130, 138}, {118, 144}});
    line(sheet, coat, 5, {{144, 108}, {158, 116}, {166, 108}});
    ball(sheet, 144, 93, 9, skin);
    ball(sheet, 154, 95, 2, {0.9, 0.5, 0.4});
    box(sheet, 149, 90, 2, 3, black);
    const Ink wool{0.2, 0.65, 0.3}, pink{0.95, 0.55, 0.65};
    sheet.roundedBox(133, 77, 22, 12, 6);
    sheet.fill(wool);
    box(sheet, 133, 84, 22, 4, {0.15, 0.45, 0.2});
    ball(sheet, 144, 75, 4, white);
    line(sheet, wool, 5, {{150, 103}, {132, 104}, {112, 96}, {98, 100}});
    sheet.roundedBox(112, 108, 30, 18, 8);
    sheet.fill(pink);
    shape(sheet, pink, {{134, 111}, {138, 102}, {142, 112}});
    box(sheet, 141, 114, 4, 6, {0.8, 0.35, 0.45});
    box(sheet, 137, 113, 2, 2, black);
    box(sheet, 122, 109, 8, 1, black);
    box(sheet, 117, 125, 4, 4, pink);
    box(sheet, 133, 125, 4, 4, pink);
    for (const auto& [x, y] : {std::pair{100.0, 140.0}, {84.0, 152.0}, {70.0, 146.0}})
        ball(sheet, x, y, 3, gold);
    // Each pair is a bill's left corner, and its print and wing are offsets from it, so another
    // pair adds a complete bill.
    for (const auto& [x, y] : {std::pair{72.0, 92.0}, {44.0, 116.0}, {28.0, 80.0}, {84.0, 118.0}}) {
        shape(sheet, white, {{x, y}, {x + 13, y - 4}, {x + 17, y + 11}, {x + 4, y + 15}});
        line(sheet, {0.8, 0.1, 0.1}, 1, {{x + 4, y + 4}, {x + 12, y + 1}});
        line(sheet, {0.4, 0.4, 0.4}, 1, {{x + 5, y + 8}, {x + 13, y + 5}});
        shape(sheet, {0.9, 0.9, 1}, {{x + 4, y}, {x - 5, y - 9}, {x + 1, y - 9}});
    }
    letters(sheet, "MR. KNOTT WON'T PAY", 160, 24, 24, {0.9, 0.15, 0.1}, white);
    pressSpace(sheet, white);
}

// x is the middle of the shell and y the ground; the snail faces right. The body comes first, so
// the shell hides its middle. The black disc is one larger than the colored one, which leaves an
// outline, and the white one backs the number.
void snail(Canvas& sheet, double x, double y, const Ink& shell, const std::string& number) {
    const Ink body{0.85, 0.75, 0.45};
    shape(sheet, body,
          {{x - 26, y},
           {x - 8, y - 9},
           {x + 14, y - 9},
           {x + 21, y - 24},
           {x + 29, y - 23},
           {x + 28, y - 4},
           {x + 20, y}});
    line(sheet, body, 1, {{x + 24, y - 22}, {x + 22, y - 34}});
    line(sheet, body, 1, {{x + 27, y - 22}, {x + 31, y - 33}});
    ball(sheet, x + 22, y - 35, 2, black);
    ball(sheet, x + 31, y - 34, 2, black);
    ball(sheet, x, y - 17, 16, black);
    ball(sheet, x, y - 17, 15, shell);
    ball(sheet, x, y - 17, 9, white);
    letters(sheet, number, x, y - 17, 13, black, {0, 0, 0, 0});
}

// A snail race, with number nine ahead.
void snails(Canvas& sheet) {
    sky(sheet, {0.35, 0.75, 1}, {0.85, 0.95, 1});
    ball(sheet, 282, 74, 14, {1, 0.9, 0.3});
    // With centres at y 150 and a radius of 52 the hills peak at 98. The meadow hides them from
    // 108 down, so 10 units of each remain.
    for (int hill = 0; hill < 5; ++hill) ball(sheet, 80 * hill, 150, 52, {0.35, 0.7, 0.3});
    box(sheet, 0, 108, 320, 72, {0.45, 0.8, 0.25});
    for (double y : {124.0, 146.0, 166.0}) box(sheet, 0, y, 320, 1, white);
    Dice dice(3);
    for (int i = 0; i < 130; ++i)
        box(sheet, dice.below(320), 110 + dice.below(54), 1, 2, {0.25, 0.55, 0.15});
    for (int y = 0; y < 14; ++y) {
        for (int x = 0; x < 3; ++x) {
            // x + y changes by one from a square to its neighbor in either direction, which makes
            // the colors alternate.
            box(sheet, 268 + 4 * x, 109 + 4 * y, 4, 4, (x + y) % 2 == 0 ? black : white);
        }
    }
    box(sheet, 294, 96, 3, 34, {0.5, 0.3, 0.1});
    shape(sheet, {0.85, 0.2, 0.15},
          {{282, 100}, {282, 84}, {288, 79}, {304, 79}, {309, 84}, {309, 100}});
    box(sheet, 287, 88, 17, 2, black);
    // The y values repeat those of the white lines above, so each snail crawls on a line; change
    // both together. The leader's eyes reach x 249, short of the checkers at 268.
    snail(sheet, 92, 124, {0.3, 0.5, 0.9}, "4");
    snail(sheet, 216, 146, {0.95, 0.5, 0.1}, "9");
    snail(sheet, 54, 166, {0.8, 0.3, 0.6}, "6");
    letters(sheet, "FIRST SNAIL HOME", 160, 32, 27, {1, 0.95, 0.3}, {0.1, 0.35, 0.1});
    pressSpace(sheet, black);
}

// Someone has found the warm stones and makes tea on them.
void warmStones(Canvas& sheet) {
    sheet.paint([](double x, double y) {
        // The distance from the stones. Weighting the vertical part by 1.4 makes the glow wider
        // than it is high: 100 is reached 100 units to the side but about 71 up or down.
        const float way =
            length(Vec{static_cast<float>(x) - 205, 1.4f * (static_cast<float>(y) - 135)});
        // The larger limit comes first, so the glow falls with distance: 1 up to 10, 0.5 at 100
        // and 0 from 190 on.
        const float glow = smooth(190, 10, way);
        const float rock =
            0.55f + 0.9f * clouds(static_cast<float>(x) / 40, static_cast<float>(y) / 26);
        return Ink{(0.06 + 0.25 * glow) * rock, (0.07 + 0.75 * glow) * rock,
                   (0.1 + 0.2 * glow) * rock};
    });
    shape(sheet, {0.05, 0.05, 0.08},
          {{0, 0},
           {320, 0},
           {320, 60},
           {290, 48},
           {272, 74},
           {250, 44},
           {200, 50},
           {170, 40},
           {120, 52},
           {96, 42},
           {70, 80},
           {52, 46},
           {0, 66}});
    shape(sheet, {0.07, 0.08, 0.1},
          {{0, 180}, {0, 150}, {60, 146}, {140, 156}, {230, 150}, {320, 158}, {320, 180}});
    const Ink stone{0.35, 1, 0.3}, bright{0.85, 1, 0.7}, shade{0.1, 0.6, 0.15};
    // y is the foot of a stone. The two upper stones come last, so that they lie in front of the
    // three below. The facets reuse corners of the outline and scale with it.
    for (const auto& [x, y, size] : {std::array{188.0, 154.0, 15.0},
                                     {214.0, 156.0, 19.0},
                                     {240.0, 156.0, 13.0},
                                     {203.0, 140.0, 12.0},
                                     {228.0, 139.0, 11.0}}) {
        shape(sheet, stone,
              {{x - size, y},
               {x - 0.7 * size, y - 0.8 * size},
               {x, y - size},
               {x + 0.8 * size, y - 0.6 * size},
               {x + size, y}});
        shape(sheet, bright,
              {{x - 0.7 * size, y - 0.8 * size}, {x, y - size}, {x - 0.1 * size, y - 0.4 * size}});
        shape(sheet, shade, {{x + 0.8 * size, y - 0.6 * size}, {x + size, y}, {x + 0.2 * size, y}});
    }
    // The kettle's foot reaches y 132, below the tops of the upper stones at 128, so it is painted
    // after them.
    ball(sheet, 214, 122, 9, {0.7, 0.7, 0.75});
    box(sheet, 207, 126, 15, 6, {0.5, 0.5, 0.55});
    line(sheet, {0.7, 0.7, 0.75}, 2, {{205, 122}, {197, 116}});
    sheet.circle(214, 113, 6);
    sheet.stroke({0.3, 0.3, 0.3}, 1);
    for (double y : {108.0, 100.0, 92.0})
        line(sheet, {0.8, 1, 0.8}, 1, {{195, y}, {198, y - 3}, {194, y - 6}});
    const Ink overall{0.2, 0.3, 0.6};
    shape(sheet, overall, {{92, 118}, {112, 116}, {118, 146}, {90, 146}});
    line(sheet, overall, 8, {{112, 142}, {138, 140}, {140, 158}});
    line(sheet, overall, 8, {{104, 144}, {126, 146}, {128, 160}});
    line(sheet, {0.75, 0.3, 0.2}, 6, {{108, 122}, {122, 134}, {134, 126}});
    box(sheet, 133, 119, 7, 8, white);
    ball(sheet, 104, 105, 10, skin);
    box(sheet, 108, 102, 3, 3, black);
    shape(sheet, {0.6, 0.6, 0.6}, {{98, 110}, {113, 108}, {108, 121}});
    shape(sheet, gold, {{92, 101}, {95, 91}, {108, 89}, {115, 98}, {119, 99}});
    ball(sheet, 114, 94, 3, white);
    box(sheet, 76, 146, 44, 12, {0.4, 0.25, 0.1});
    letters(sheet, "WARM STONES", 160, 26, 32, {0.5, 1, 0.35}, {0, 0.2, 0.05});
    pressSpace(sheet, {0.7, 1, 0.6});
}

// The loading mask, in which white shows: everything above the middle, and below it the lines that
// have already loaded.
void loading(Canvas& sheet) {
    // `middle` is copied into the function, which is then asked for each point by its y alone.
    sheet.paint([middle = sheet.height / 2](double, double y) {
        const double ahead = y - middle;
        const bool isThere = ahead < 0 ||
                             (ahead < 96 && roundDown(static_cast<float>(ahead) / 4) % 4 == 0) ||
                             (ahead < 208 && roundDown(static_cast<float>(ahead) / 4) % 8 == 0);
        return isThere ? white : black;
    });
}

// A candle above its name, centered on x 65 of a sheet 130 wide. No background is painted here,
// unlike in the titles.
void badge(Canvas& sheet) {
    const Ink wax{0.95, 0.9, 0.75};
    // Seven discs, of radius 26 down to 8, add up to a soft glow: at a tenth opacity each, the
    // middle is covered by 1 - 0.9^7, about 52 percent.
    for (double radius = 26; radius > 6; radius -= 3)
        ball(sheet, 65, 24, radius, {1, 0.6, 0.1, 0.1});
    ball(sheet, 65, 24, 7, {1, 0.55, 0.1});
    shape(sheet, {1, 0.55, 0.1}, {{58, 24}, {66, 4}, {72, 24}});
    ball(sheet, 65, 25, 4, {1, 0.95, 0.6});
    // The wick ends at y 35 and the wax starts at 34, so the wax, painted next, covers its lower
    // end.
    box(sheet, 64, 29, 2, 6, black);
    box(sheet, 55, 34, 20, 26, wax);
    box(sheet, 70, 34, 5, 26, {0.7, 0.6, 0.45});
    box(sheet, 57, 58, 4, 8, wax);
    letters(sheet, "TALLOWICK", 65, 75, 17, white, {0, 0, 0, 0});
}

}  // namespace

// `name` is both what gameTitle() looks up and the file name that addGameTitles() builds, so
// renaming an entry changes both.
struct Title {
    const char* name;
    void (*draw)(Canvas&);
};
static constexpr Title titles[] = {{"monkeyKing3d", bananaCourt}, {"edgeWater", lowTide},
                                   {"unendingNight", moon},       {"citizenBad", knott},
                                   {"firstOfThem", snails},       {"radiation", warmStones}};

// Draws the title anew with the size and scale that addGameTitles() uses; keep the two calls
// alike. An unknown name gives an empty, default Picture, not an error, so the caller has to
// expect one.
Picture gameTitle(const std::string& name) {
    for (const Title& title : titles) {
        // Compares the text, not the pointers, because `name` is a std::string.
        if (title.name == name) return pixelPicture(320, 180, 4, title.draw);
    }
    return {};
}

void addGameTitles(Jobs& jobs) {
    const std::string folder = "kvoCustomCode/images/";
    for (const Title& title : titles) {
        jobs.push_back(pixelDrawing(folder + title.name + ".png", 320, 180, 4, title.draw));
    }
    // As wide as a title at its scale of 4 (320 * 4), but twice as high (2 * 180 * 4), so the
    // solid white half alone has the size of a whole title.
    jobs.push_back(drawing(folder + "GameTitle_Mask.png", 1280, 1440, loading));
    jobs.push_back(pixelDrawing(folder + "bootLogo.png", 130, 86, 2, badge));
}
