// Letters on a wall that has lost its paper, the list of the words hidden in them, and the blood
// with which words are wiped out.
#include <algorithm>

#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "../scenery/Prints.h"
#include "Puzzles.h"
#include "main/game/LetterWall.h"

using namespace scenery;

namespace {

const Material plaster{.color = {0.25f, 0.225f, 0.175f}, .pattern = Pattern::plaster};
const Material soot{.color = {0.014f, 0.011f, 0.010f}, .shine = 0.1f};
const Material damp{.color = {0.075f, 0.060f, 0.040f}};

// Centres the ink itself on the point, not the line of type: the bearing is the gap between the
// pen and the first ink. For ink 40 wide with a bearing of 3, the pen starts at x - 23 and the ink
// runs from x - 20 to x + 20. The caller has to choose the font before.
void write(Canvas& sheet, const std::string& words, double x, double y, double size) {
    cairo_set_font_size(sheet.pen, size);
    cairo_text_extents_t extents;
    cairo_text_extents(sheet.pen, words.c_str(), &extents);
    cairo_move_to(sheet.pen, x - extents.width / 2 - extents.x_bearing,
                  y - extents.height / 2 - extents.y_bearing);
    cairo_show_text(sheet.pen, words.c_str());
}

// Painted with a brush by somebody who was in no hurry; some of them have run.
Picture letters() {
    Canvas sheet(1280, 720);
    // The seed is fixed because letters() is called twice, for the wall and for the letters alone,
    // and both have to match exactly. Another throw anywhere in the loop shifts all the letters
    // that follow.
    Dice dice(24);
    cairo_select_font_face(sheet.pen, "Liberation Serif", CAIRO_FONT_SLANT_NORMAL,
                           CAIRO_FONT_WEIGHT_BOLD);
    for (size_t row = 0; row < letterWall::rows.size(); ++row) {
        for (int column = 0; column < letterWall::columns; ++column) {
            const double x = letterWall::columnX(column), y = letterWall::rowY[row];
            // Shift and rotation hold for one letter only. They are taken back before the paint
            // that runs is drawn, so that it goes straight down even from a tilted letter.
            cairo_save(sheet.pen);
            cairo_translate(sheet.pen, x + dice(-3, 3), y + dice(-3, 3));
            cairo_rotate(sheet.pen, dice(-0.07f, 0.07f));
            sheet.color({0, 0, 0});
            // Each string in rows has to hold at least as many characters as there are columns.
            write(sheet, std::string(1, letterWall::rows[row][static_cast<size_t>(column)]), 0, 0,
                  dice(60, 68));
            cairo_restore(sheet.pen);
            if (dice() > 0.3f) continue;
            // The run starts 14 below the middle of the letter, inside its height, so that it
            // seems to come out of the paint.
            const double from = x + dice(-16, 16), length = dice(14, 44);
            sheet.polygon({{from, y + 14}, {from + 0.5, y + 14 + length}});
            sheet.stroke({0, 0, 0}, dice(1.5f, 3.5f));
        }
    }
    return sheet.picture();
}

// Turns the opacity of a drawing into an outline; its colors are not used. Full cover gives 9 *
// (0.45 - 1) = -4.95, inside. Where the noise is below 0.18, wear adds 9 and lifts that to 4.05,
// outside, so the letter has flaked off there. The outline shares ownership of the picture, which
// therefore lives as long as any copy of the outline.
Outline brushed(const std::shared_ptr<const Picture>& ink) {
    return [=](float x, float y) {
        // Points beyond the drawing take the value of its nearest edge, so that nothing is read
        // outside the pixels.
        const int column = std::clamp(roundDown(x), 0, ink->width - 1);
        const int row = std::clamp(roundDown(y), 0, ink->height - 1);
        const float cover = static_cast<float>(ink->at(column, row)[3]) / 255;
        const float wear = smooth(0.30f, 0.18f, clouds(x * 0.045f, y * 0.05f));
        return 9 * (0.45f - cover) + 9 * wear;
    };
}

// The letters once more, to lie over the blood: words cross, so every letter is still needed.
Picture lettersAlone() {
    return relief(1280, 720, {{brushed(std::make_shared<const Picture>(letters())), 0, soot, 0}});
}

Picture wall() {
    // At the edges, the wallpaper still hangs in rags.
    const Outline bare = [](float x, float y) {
        // Rags push the edge of the bare part in and out. Where the broad noise is 0.6 and the
        // fine one 0.5, 7 is added, and the paper reaches that much further in.
        const float rags = 70 * (clouds(x * 0.011f, y * 0.011f) - 0.5f) +
                           16 * (clouds(x * 0.06f, y * 0.06f) - 0.5f);
        return box(524, 338, 1010, 664, 30)(x, y) + rags;
    };
    const Outline stains = [](float x, float y) {
        return 60 * (0.56f - clouds(x * 0.006f + 3, y * 0.004f));
    };
    // Paper is whatever the bare part leaves, so both share one ragged edge and no gap can open
    // between them.
    const Outline paper = without(box(640, 360, 1400, 800), bare);
    // From the plaster outward: damp, letters, then the paper over them. The same stains come once
    // more at the end, fainter, so that they go on across letters and paper.
    std::vector<Plate> plates{
        {box(640, 360, 1400, 800), 0, plaster, 0},
        {stains, 0, damp, 0, 0, 0.45f},
        {brushed(std::make_shared<const Picture>(letters())), 0, soot, 0, 0, 0.93f},
        {paper, 5, wallpaper({0.25f, 0.29f, 0.25f}, 0.62f, prints::damask()), 2},
        {unionOf(stains, box(1400, 0, 300, 300)), 0, damp, 0, 0, 0.3f}};
    return relief(1280, 720, plates, {.strength = 1.1f, .falloff = 0.65f});
}

// The list of words, pinned to the wall.
Picture list() {
    Canvas sheet(500, 710);
    sheet.polygon(
        {{9, 14}, {250, 9}, {489, 12}, {493, 380}, {488, 700}, {260, 703}, {12, 698}, {7, 330}});
    sheet.fillShaded({0.84, 0.79, 0.66}, {0.72, 0.65, 0.50});
    sheet.stains(190, {0.40, 0.27, 0.13, 0.4}, 24);
    for (double y : {236.0, 472.0}) {  // where it was folded
        sheet.polygon({{9, y}, {490, y + 3}});
        sheet.stroke({0.25, 0.18, 0.1, 0.3}, 3);
    }
    cairo_select_font_face(sheet.pen, "Liberation Serif", CAIRO_FONT_SLANT_ITALIC,
                           CAIRO_FONT_WEIGHT_BOLD);
    sheet.color({0.10, 0.07, 0.07, 0.92});
    Dice dice(7);
    for (size_t i = 0; i < letterWall::words.size(); ++i) {
        // Two columns of eight: word 9 stands in the right one at 96 + 76 = 172. There is room for
        // 16, as a seventeenth would fall on the place of word 8.
        const double column = i < 8 ? 130 : 366, row = 96 + 76 * static_cast<double>(i % 8);
        cairo_save(sheet.pen);
        cairo_translate(sheet.pen, column + dice(-6, 6), row + dice(-4, 4));
        cairo_rotate(sheet.pen, dice(-0.05f, 0.02f));
        write(sheet, std::string(letterWall::words[i].text), 0, 0, 38);
        cairo_restore(sheet.pen);
    }
    sheet.grain(0.08, 24);
    // The pin comes last, to lie on top of paper and grain. Its shadow is the darker, larger disc,
    // moved a little right and down.
    sheet.circle(250, 32, 11);
    sheet.fill({0.15, 0.14, 0.14});
    sheet.circle(248, 29, 8);
    sheet.fill({0.55, 0.53, 0.5});
    return sheet.picture();
}

// The smear of a bloody finger, drawn down from the top until it has run dry.
Picture smear(int which) {
    // Shifts all the noise, so that each number gives a smear of its own and the same one every
    // time.
    const float seed = 5.7f * static_cast<float>(which + 1);
    Picture picture(124, 640);
    for (int row = 0; row < picture.height; ++row) {
        for (int column = 0; column < picture.width; ++column) {
            const float x = static_cast<float>(column), y = static_cast<float>(row);
            // How far down the smear a row is: 0 up to row 12, 1 from row 628 on.
            const float down = std::clamp((y - 12) / 616, 0.0f, 1.0f);
            // Distance from a middle line that wanders a little as it goes down.
            const float aside = std::abs(x - 62 - 14 * (clouds(y * 0.006f, seed) - 0.5f));
            // Half the width. The root rounds the top and reaches its full value after a fifteenth
            // of the way, about 41 rows; from there the smear narrows from about 40 to 28. The
            // noise frays its edge.
            const float half = 40 * std::sqrt(std::min(1.0f, 15 * down)) * (1 - 0.3f * down) +
                               14 * (clouds(y * 0.02f, x * 0.02f + seed) - 0.5f);
            // Skin leaves lines, and more of them as the blood runs out.
            const float lines = clouds(x * 0.11f + seed, y * 0.0045f + seed);
            // The blood that is left falls from 0.75 to 0.15 and, over the last 6 percent, by a
            // further 0.6 to -0.45. With lines at 0.5, that is fully wet at the top and below the
            // limit of -0.16 at the end, so nothing is left there.
            const float left = 0.75f - 0.6f * down - 0.6f * smooth(0.94f, 1, down);
            const float wet =
                smooth(0, 7, half - aside) * smooth(-0.16f, 0.5f, lines - 0.5f + left);
            // This is 1 outside the smear too, which does no harm: wet is 0 there, and so is the
            // opacity.
            const float rim = smooth(11, 2, half - aside) * (1 - down);  // where it dried first
            const float gloss = power(clouds(x * 0.05f + seed, y * 0.012f), 5) * wet;
            const Vec color = mix({0.50f, 0.045f, 0.03f}, {0.21f, 0.012f, 0.01f},
                                  std::min(1.0f, wet * wet + 0.6f * rim)) +
                              Vec{0.9f, 0.45f, 0.4f} * gloss;
            uint8_t* pixel = picture.at(column, row);
            for (int part = 0; part < 3; ++part) {
                // Gloss can lift a part above 1, which would no longer fit into a byte.
                pixel[part] = static_cast<uint8_t>(255 * std::min(1.0f, color[part]));
            }
            // Even the wettest place stops at 183 of 255, so that what is under the blood shines
            // through.
            pixel[3] = static_cast<uint8_t>(255 * 0.72f * smooth(0, 0.55f, wet));
        }
    }
    return picture;
}

// White in the middle; both ends fade out in streaks, over less than a fifth of its length.
Picture mask() {
    Picture picture(256, 512);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const float end = static_cast<float>(std::min(y, picture.height - 1 - y));
            // Depends on the column alone, so a streak has the same length at both ends. It pushes
            // the start of the fade inward by up to 60 pixels, and white is reached 34 further on.
            const float streak = 60 * clouds(static_cast<float>(x) * 0.05f, 0.5f);
            const auto light = static_cast<uint8_t>(255 * smooth(streak, streak + 34, end));
            uint8_t* pixel = picture.at(x, y);
            pixel[0] = pixel[1] = pixel[2] = light;
            pixel[3] = 255;
        }
    }
    return picture;
}

Picture stroke() {
    Picture picture(256, 32);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const float px = static_cast<float>(x), py = static_cast<float>(y);
            const float ends = smooth(0, 12, std::min(px, 255 - px));
            // Solid near the middle line and gone 16 from it; the noise makes it narrower. If it
            // adds 2.5, the stroke is solid up to 4.5 from the middle and ends at 13.5.
            const float across = smooth(16, 7, std::abs(py - 15.5f) + 5 * clouds(px * 0.04f, 2));
            uint8_t* pixel = picture.at(x, y);
            pixel[0] = 120;
            pixel[1] = 12;
            pixel[2] = 8;
            pixel[3] = static_cast<uint8_t>(255 * ends * across);
        }
    }
    return picture;
}

}  // namespace

void addWordSearch(Jobs& jobs) {
    auto add = [&](const std::string& name, std::function<Picture()> picture) {
        jobs.push_back(puzzlePicture("WordSearch/" + name, std::move(picture)));
    };
    add("bg.jpg", wall);
    add("letters.png", lettersAlone);
    add("wordList.png", list);
    add("smear_mask.jpg", mask);
    add("stroke_smooth.png", stroke);
    std::vector<std::string> smears;
    for (const letterWall::Word& word : letterWall::words) {
        // Several words can share a smear, which is then made once. Its number is its position
        // among the different names, taken before the name is added, so reordering the words
        // changes which shape a name gets.
        if (std::ranges::find(smears, word.smear) != smears.end()) continue;
        add(word.smear, [which = static_cast<int>(smears.size())] { return smear(which); });
        smears.push_back(word.smear);
    }
}
