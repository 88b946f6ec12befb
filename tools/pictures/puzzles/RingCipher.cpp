// A lock of four rings in a wall of gilded brass. The rings turn in the game, so they are lit
// evenly; the lamp's gloss is part of the border, which doesn't turn.
#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Boards.h"
#include "Puzzles.h"
#include "kvoCustomCode/Puzzles/RingDial.h"

using namespace scenery;

namespace {

const Material gold{
    .color = {0.33f, 0.20f, 0.050f}, .pattern = Pattern::metal, .shine = 0.7f, .isMetal = true};
const Material brass{
    .color = {0.25f, 0.155f, 0.048f}, .pattern = Pattern::metal, .shine = 0.55f, .isMetal = true};
const Material steel{
    .color = {0.15f, 0.15f, 0.15f}, .pattern = Pattern::metal, .shine = 0.6f, .isMetal = true};
const Material dark{.color = {0.012f, 0.009f, 0.007f}, .shine = 0.2f};
const Material red{.color = {0.30f, 0.018f, 0.012f}, .shine = 0.75f};

constexpr float stop = ringDial::stop;
// The radii run from the outside in. A ring also reads the next radius as its inner edge, so four
// rings need five entries.
float radius(int ring) { return static_cast<float>(ringDial::radii[static_cast<size_t>(ring)]); }

// The numerals cut into a ring. They count its twelve stops counterclockwise, so that the top shows
// the hour at which the mark stands.
Picture numerals(int size, float radius, double height) {
    // Eleven names for twelve stops: the stop at the top stays free for the mark.
    static const char* const names[] = {"I",   "II",   "III", "IIII", "V", "VI",
                                        "VII", "VIII", "IX",  "X",    "XI"};
    Canvas sheet(size, size);
    for (int i = 0; i < 11; ++i) {
        cairo_save(sheet.pen);
        cairo_translate(sheet.pen, size / 2.0, size / 2.0);
        // The negative angle goes counterclockwise. III stands three stops to the left of the top,
        // so turning the ring three stops clockwise brings it up while the mark moves to three
        // o'clock. Restoring the pen after each numeral keeps the turns from adding up.
        cairo_rotate(sheet.pen, -(i + 1) * stop * pi / 180);
        cairo_select_font_face(sheet.pen, "Liberation Serif", CAIRO_FONT_SLANT_NORMAL,
                               CAIRO_FONT_WEIGHT_BOLD);
        cairo_set_font_size(sheet.pen, height);
        cairo_text_extents_t extents;
        cairo_text_extents(sheet.pen, names[i], &extents);
        // Centers the ink itself, not the pen's advance. The baseline lies 0.36 of the height
        // inside the radius, 8.3 pixels for a height of 23, so that the letters' middle falls
        // about on the circle.
        cairo_move_to(sheet.pen, -extents.width / 2 - extents.x_bearing, 0.36 * height - radius);
        sheet.color({0, 0, 0});
        cairo_show_text(sheet.pen, names[i]);
        cairo_restore(sheet.pen);
    }
    return sheet.picture();
}

Picture ring(int which) {
    const float outer = radius(which), inner = radius(which + 1), middle = (outer + inner) / 2;
    // Leaves about two pixels free around the ring, so that its soft rim isn't cut off.
    const int size = 2 * roundDown(outer) + 4;
    const float c = static_cast<float>(size) / 2;
    // Each ring gives up a pixel on both sides, which leaves a dark gap of two pixels between
    // neighbors.
    const Outline band = without(circle(c, c, outer - 1), circle(c, c, inner + 1));
    std::vector<Plate> plates{
        {band, 14, brass, 5, 40.0f * static_cast<float>(which)},
        {without(circle(c, c, outer - 9), circle(c, c, outer - 11)), 11, brass, 1},
        {without(circle(c, c, inner + 10), circle(c, c, inner + 8)), 11, brass, 1}};
    for (int i = 0; i < 12; ++i) {  // notches
        const float turn = static_cast<float>(i) * stop;
        plates.push_back({turned(box(c, c - outer + 3, 6, 13, 2), c, c, turn), 4, dark, 2});
        // Small dots halfway between the stops, on the same circle as the numerals.
        plates.push_back({turned(circle(c, c - middle, 2), c, c, turn + stop / 2), 11, dark, 1});
    }
    const Picture cut = numerals(size, middle, 23);
    // The numerals come as a picture, so this outline looks up their opacity. It holds a reference
    // to cut, which therefore has to live until relief has run.
    plates.push_back({[&cut](float x, float y) {
                          const int column = std::clamp(roundDown(x), 0, cut.width - 1);
                          const int row = std::clamp(roundDown(y), 0, cut.height - 1);
                          // Turns opacity into the distances across which a plate's rim fades: 255
                          // gives -0.6, fully covered, and 0 gives 0.6, bare. The letters so keep
                          // their smooth edges.
                          return 1.2f * (0.5f - static_cast<float>(cut.at(column, row)[3]) / 255);
                      },
                      11, dark, 1});
    // The mark: a drop of enamel that points outward.
    const Outline drop = unionOf(
        circle(c, c - middle + 6, 11),
        polygon({{c - 9.5f, c - middle + 1}, {c, c - middle - 21}, {c + 9.5f, c - middle + 1}}));
    // Taking 3.5 off the distance grows the drop by that many pixels, which makes a gold setting.
    // The enamel goes on afterwards, two pixels higher.
    plates.push_back({[drop](float x, float y) { return drop(x, y) - 3.5f; }, 17, gold, 3});
    plates.push_back({drop, 19, red, 6});
    // Even light has no direction, so gloss and shadow don't give away that the picture was
    // turned.
    return relief(size, size, plates, {.isEven = true, .strength = 0.72f});
}

// Steel blades that close the middle.
Picture iris() {
    constexpr int size = 184, leaves = 9;
    constexpr float c = size / 2.0f, radius = 89;
    std::vector<Plate> plates{{circle(c, c, radius), 12, gold, 5},
                              {circle(c, c, radius - 10), 2, dark, 1}};
    const Outline opening = circle(c, c, radius - 11);
    for (int i = 0; i < leaves; ++i) {
        const float turn = 360.0f * static_cast<float>(i) / leaves;
        // A leaf is where all four limits hold: within the opening, at least 7 below the middle,
        // between 155 to the left and 35 to the right, and on the near side of a slanted line. The
        // line's factors have a length of about 1, so it still measures pixels.
        const Outline leaf = turned(
            [=](float x, float y) {
                return std::max({opening(x, y), c + 7 - y, std::abs(x - c + 60) - 95,
                                 (x - c) * 0.64f + (y - c) * -0.77f - 4});
            },
            c, c, turn);
        // Each leaf lies half a pixel higher than the one before, from 4 up to 8, which is enough
        // for a visible overlap. Its grain turns with it.
        plates.push_back({leaf, 4 + 0.5f * static_cast<float>(i), steel, 1.5f, turn});
    }
    // Covers the leaves' inner ends.
    plates.push_back({circle(c, c, 13), 13, gold, 6});
    plates.push_back({circle(c, c, 5), 8, dark, 1});
    // Unlike the rings, this is lit from the upper left, as it is laid without a turn.
    return relief(size, size, plates);
}

// The border of a lock that is centered at (x, y).
Picture border(int width, int height, float x, float y) {
    constexpr float radius = ringDial::radii[0];
    // The hole is two pixels smaller than the outer ring's rim, so the border overlaps it and no
    // gap shows.
    const Outline hole = circle(x, y, radius - 3);
    auto around = [=](float from, float to) {
        return without(circle(x, y, to), circle(x, y, from));
    };
    // The wall reaches beyond the picture on all sides, which keeps its rounded edge out of sight.
    std::vector<Plate> plates{{without(box(640, 360, 1400, 1000), hole), 20, brass, 3},
                              {around(radius - 3, radius + 17), 34, gold, 8},
                              {around(radius + 22, radius + 25), 14, dark, 1},
                              {around(radius + 52, radius + 55), 14, dark, 1},
                              {around(radius + 62, radius + 72), 28, gold, 5}};
    for (int i = 0; i < 60; ++i) {
        // Sixty marks, 6 degrees apart; every fifth is one of the twelve stops. Stops stand out of
        // the wall at 28, the small marks are cut into it at 15, below its face at 20.
        const bool isStop = i % 5 == 0;
        plates.push_back({turned(box(x, y - radius - 38, isStop ? 7 : 3, isStop ? 24 : 12, 1.5f), x,
                                 y, static_cast<float>(i) * 6),
                          isStop ? 28.0f : 15.0f, isStop ? gold : dark, isStop ? 3.0f : 1.0f});
    }
    // A sunburst on the wall around it.
    for (int i = 0; i < 48; ++i) {
        // The rays narrow toward the lock. The half step puts the top between two of them, 3.75
        // degrees from each.
        const Outline ray = turned(polygon({{x - 14, y - 900}, {x + 14, y - 900}, {x, y - 400}}), x,
                                   y, (static_cast<float>(i) + 0.5f) * 7.5f);
        plates.push_back({ray, 25, i % 2 ? gold : brass, 4});
    }
    // The pointer at the top, where the rings are read.
    plates.push_back(
        {polygon({{x - 17, y - radius - 20}, {x + 17, y - radius - 20}, {x, y - radius + 15}}), 42,
         gold, 6});
    plates.push_back({circle(x, y - radius - 10, 6), 46, red, 4});
    Picture picture = relief(width, height, plates, {.strength = 1.1f, .falloff = 0.6f});

    // Over the rings: the border's shadow, and the lamp, which shines in fans on brass turned on a
    // lathe.
    for (int row = 0; row < picture.height; ++row) {
        for (int column = 0; column < picture.width; ++column) {
            uint8_t* pixel = picture.at(column, row);
            const float dx = static_cast<float>(column) + 0.5f - x;
            const float dy = static_cast<float>(row) + 0.5f - y, r = length({dx, dy, 0});
            // The hole is still fully transparent after relief, which is how border pixels are
            // told apart and left alone. Whatever is painted here becomes a film over the rings.
            if (pixel[3] != 0 || r > radius) continue;
            // The cosine of the angle to the lamp: 1 at the upper left, -1 opposite. The limit of
            // 1 avoids dividing by zero in the middle.
            const float towards = (-0.6f * dx - 0.8f * dy) / std::max(1.0f, r);
            const float fans = power(std::abs(towards), 9) * (towards > 0 ? 0.34f : 0.17f);
            const float shade =
                0.55f * smooth(radius - 20, radius - 2, length({dx + 7, dy + 10, 0}));
            // One signed number holds both effects: above 0 it becomes warm light, below 0 black,
            // and its size the opacity. Toward the lamp, without shade, 0.34 + 0.14 - 0.10 = 0.38
            // gives light at opacity 96; at right angles to it, -0.10 gives black at 25.
            const float light = fans + 0.14f * towards - 0.10f - shade;
            pixel[0] = light > 0 ? 255 : 0;
            pixel[1] = light > 0 ? 232 : 0;
            pixel[2] = light > 0 ? 190 : 0;
            pixel[3] = static_cast<uint8_t>(255 * std::min(0.85f, std::abs(light)));
        }
    }
    return picture;
}

// The border gives the rings gloss and shadow only when it lies over them.
Picture found(int width, int height, int x, int y, int turned, bool isGlossy) {
    Picture lock(width, height);
    const Picture wall = border(width, height, static_cast<float>(x), static_cast<float>(y));
    // Laid first, the wall's film ends up beneath the rings and is hidden; laid last, it tints
    // them. The wall is as large as the lock, so its middle goes to the middle of the picture and
    // not to (x, y).
    if (!isGlossy) lay(lock, wall, width / 2, height / 2);
    // The first rings, as many as turned says, stand at their angle in ringDial::right, the others
    // at 0. With turned = 2 these are the two outermost.
    for (int i = 0; i < 4; ++i)
        lay(lock, ring(i), x, y, i < turned ? ringDial::right[static_cast<size_t>(i)] : 0);
    lay(lock, iris(), x, y);
    if (isGlossy) lay(lock, wall, width / 2, height / 2);
    return lock;
}

}  // namespace

scenery::puzzles::Board scenery::puzzles::ringLock() {
    // The room has strong lamps of its own, which would bleach the numerals: so no gloss, and a
    // darker picture.
    static const Board board = [] {
        // Drawn on the first call and kept for later ones.
        Picture lock = found(760, 760, 380, 380, 0, false);
        for (int y = 0; y < lock.height; ++y) {
            // Darkens the colors to three quarters, 200 to 150, and leaves the opacity as it is.
            for (int x = 0; x < lock.width; ++x)
                for (int i = 0; i < 3; ++i)
                    lock.at(x, y)[i] = static_cast<uint8_t>(lock.at(x, y)[i] * 3 / 4);
        }
        return std::make_shared<const Picture>(lock);
    }();
    return board;
}
Picture scenery::puzzles::ringLock(int turned) { return found(800, 450, 400, 345, turned, true); }

void addRingCipher(Jobs& jobs) {
    auto add = [&](const std::string& name, std::function<Picture()> picture) {
        jobs.push_back(puzzlePicture("RingCipher/" + name, std::move(picture)));
    };
    add("bg.jpg", [] { return relief(1280, 720, {{box(640, 360, 1400, 800), 0, dark}}); });
    add("goldBorder.png", [] { return border(1280, 720, 640, 453); });
    add("iris.png", iris);
    // In the order of the ring numbers, from the outermost inwards; another order would save rings
    // under the wrong names.
    const char* names[] = {"outer_ring", "outer_middle_ring", "inner_middle_ring", "inner_ring"};
    for (int i = 0; i < 4; ++i) {
        // Takes i by value, because the job may draw after the loop has ended.
        add(std::string(names[i]) + ".png", [i] { return ring(i); });
    }
}
