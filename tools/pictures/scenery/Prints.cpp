/*
 * Draws the flat pictures that the program puts on its surfaces: paintings, newspapers, screens,
 * signs, stains and flames. Apart from bareSoles(), the functions that return a Print go through
 * once(), which runs a drawing function on a new Canvas for the first call and returns the kept
 * picture afterwards. The name given to once() is the key, so whatever changes a picture has to
 * change its name too. A drawing lays down its ground, then the motif, then dirt and wear, so the
 * order of calls decides what lies on top. Chance comes from Dice whose seeds are fixed or follow
 * from the arguments: one more throw shifts all later ones. The three functions at the end wrap a
 * print in a Material.
 */
#include "Prints.h"

#include <array>
#include <cmath>
#include <functional>
#include <iterator>
#include <map>
#include <mutex>
#include <numbers>
#include <set>
#include <sstream>
#include <string_view>

#include "../camera/Noise.h"
#include "../devices/Symbols.h"
#include "../interface/Canvas.h"
#include "Sculpture.h"
#include "Sitter.h"
#include "View.h"
#include "main/game/Codes.h"
#include "main/game/LetterWall.h"

namespace scenery {

namespace prints {
namespace {

// Half a turn in radians. Rows are counted downward, so positive angles given to cairo_arc() run
// clockwise on the picture, and whatever should point upward needs a minus before its sine or
// cosine.
constexpr double turnHalf = std::numbers::pi;

// Draws each print only once in a run of the program. `draw` may use other prints.
Print once(const std::string& name, int width, int height,
           const std::function<void(Canvas&)>& draw) {
    // The flag can be neither copied nor moved, so the map has to build this in place, as
    // operator[] does. The print is null until the drawing is finished.
    struct Kept {
        std::once_flag isDrawn;
        Print print;
    };
    // A std::map never moves its elements when others are added. That is why the pointer taken
    // below stays valid after the lock is gone, even while other threads add prints. Nothing is
    // ever removed, so a picture lives until the program ends.
    static std::map<std::string, Kept> all;
    static std::mutex guard;
    Kept* kept = nullptr;
    {
        // Held just for the lookup. If it were held during the drawing, a print that uses another
        // one would lock the same mutex twice, and slow drawings would keep all other threads
        // waiting.
        const std::lock_guard lock(guard);
        kept = &all[name];
    }
    // Threads that ask for the same name wait here until the first has finished. If `draw` throws,
    // the flag stays unset and the next caller tries again. A drawing must not ask for its own
    // name, since it would wait for itself. The size counts for the first call only: a later one
    // with the same name and another size gets the first picture.
    std::call_once(kept->isDrawn, [&] {
        Canvas canvas(width, height);
        draw(canvas);
        kept->print = std::make_shared<Picture>(canvas.picture());
    });
    // Needs no lock: call_once() returns when the print is complete, and nothing writes to it
    // afterwards.
    return kept->print;
}

// Light falls a little left of and above the middle, and fades to `edge` at 0.75 of the height
// around the middle. Beyond that cairo repeats the last color: in a picture of 480 by 360 the
// radius is 270 and a corner is 300 away, so it has the pure edge color. Both colors are painted
// opaque, whatever their alpha, so this has to come before everything else.
void ground(Canvas& c, const Ink& middle, const Ink& edge) {
    cairo_pattern_t* light = cairo_pattern_create_radial(
        c.width * 0.45, c.height * 0.4, 0, c.width / 2, c.height / 2, c.height * 0.75);
    cairo_pattern_add_color_stop_rgb(light, 0, middle.red, middle.green, middle.blue);
    cairo_pattern_add_color_stop_rgb(light, 1, edge.red, edge.green, edge.blue);
    cairo_set_source(c.pen, light);
    cairo_paint(c.pen);
    // The pen holds its own reference to the pattern, so ours can go.
    cairo_pattern_destroy(light);
}

// `x` and `y` are the middle, `wide` and `high` the full extent. The circle is traced while the
// pen is scaled, and cairo converts points as they are added, so the path stays an ellipse after
// the scale is undone. Neither extent may be zero: cairo rejects such a scale, and the pen then
// stays in its error state.
void oval(Canvas& c, double x, double y, double wide, double high, const Ink& ink) {
    cairo_save(c.pen);
    cairo_new_path(c.pen);
    cairo_translate(c.pen, x, y);
    cairo_scale(c.pen, wide / 2, high / 2);
    cairo_arc(c.pen, 0, 0, 1, 0, 2 * turnHalf);
    cairo_restore(c.pen);
    c.fill(ink);
}

// A soft shape, made of many that are almost transparent.
void blur(Canvas& c, double x, double y, double wide, double high, const Ink& ink) {
    // The sizes run from 1.35 down to 0.57 of what is asked for, so the shape reaches about a
    // third further than `wide` and `high`. In the middle all 14 lie on each other: with an alpha
    // of 1 each covers 1/7, which leaves (6/7)^14 = 0.12 of the ground visible. It is therefore
    // never quite opaque.
    for (int i = 0; i < 14; ++i) {
        const double size = 1.35 - i * 0.06;
        oval(c, x, y, wide * size, high * size, {ink.red, ink.green, ink.blue, ink.alpha / 7});
    }
}

// `x` is where the first letter begins and `y` is the baseline, not the top. Canvas::text() is
// used elsewhere for words that are given by their middle.
void write(Canvas& c, const char* font, const std::string& words, double x, double y, double size,
           const Ink& ink, bool isBold = false) {
    cairo_select_font_face(c.pen, font, CAIRO_FONT_SLANT_NORMAL,
                           isBold ? CAIRO_FONT_WEIGHT_BOLD : CAIRO_FONT_WEIGHT_NORMAL);
    cairo_set_font_size(c.pen, size);
    cairo_new_path(c.pen);
    cairo_move_to(c.pen, x, y);
    c.color(ink);
    cairo_show_text(c.pen, words.c_str());
}

// With whole numbers the edges fall between pixels and nothing is blended. The copies of
// photographs below rely on that when they set single pixels with blocks of 1 by 1.
void block(Canvas& c, double x, double y, double w, double h, const Ink& ink) {
    cairo_new_path(c.pen);
    cairo_rectangle(c.pen, x, y, w, h);
    c.fill(ink);
}

// Words too small to be read.
void greeking(Canvas& c, double x, double y, double w, double h, double size, const Ink& ink,
              unsigned seed) {
    Dice dice(seed);
    // Rows stand 1.7 sizes apart, and one is begun only if its full size still fits above the
    // lower edge.
    for (double row = y; row + size < y + h; row += size * 1.7) {
        // About one row in eight ends early, like the last line of a paragraph. The others are
        // filled to the edge, as the last word is cut to what is left.
        const double end = dice() < 0.12f ? x + w * dice(0.3f, 0.8f) : x + w;
        for (double at = x; at < end;) {
            const double word = std::min(end - at, size * dice(1.2f, 5));
            block(c, at, row, word, size * 0.72, ink);
            at += word + size * 0.6;
        }
    }
}

// article() may start at any of these words and goes on from the last to the first, so the text
// has to make sense across that seam.
constexpr const char* news =
    "The town has heard nothing new since then. Those who live beside the wall saw lamps "
    "being carried from door to door, and a car that stood there all night. Whoever asks "
    "at the gate is told to come back, and whoever comes back is told to write. The "
    "council will meet again on Monday. A spokesman had no comment. The school asks all "
    "parents to fetch their children before dark. Rain is expected until the end of the "
    "week. The baths stay shut. Lost: a child's glove, brown, on the path behind the "
    "chapel. Nobody has claimed the bicycle that was found at the lake. The choir is "
    "looking for a second bass. Letters are answered in the order in which they arrive.";

// Fills a printed column. The default text is news that fit below any headline.
void article(Canvas& c, double x, double y, double w, double h, double size, const Ink& ink,
             unsigned seed, const char* text = news) {
    std::istringstream passage(text);
    // All words are kept for the whole function because the lines below hold plain pointers into
    // them.
    const std::vector<std::string> words{std::istream_iterator<std::string>(passage), {}};
    cairo_select_font_face(c.pen, "Liberation Serif", CAIRO_FONT_SLANT_NORMAL,
                           CAIRO_FONT_WEIGHT_NORMAL);
    cairo_set_font_size(c.pen, size);
    c.color(ink);
    // Lets columns with different seeds start at different words. The news has 124 of them, so
    // seed 10 starts at 130 % 124 = 6, and seed 0 at the beginning. The text must hold at least
    // one word, or this divides by zero.
    size_t next = seed * 13 % words.size();
    // The rows are baselines, so the first lies one size below the top. The last may lie just
    // above y + h, with its descenders below.
    for (double row = y + size; row < y + h; row += 1.15 * size) {
        // As many words as fit, spread over the column unless a paragraph ends there.
        std::vector<std::pair<const char*, double>> line;
        double used = 0;
        bool isLast = false;
        while (!isLast) {
            const std::string& word = words[next];
            cairo_text_extents_t extents;
            cairo_text_extents(c.pen, word.c_str(), &extents);
            // A gap of at least 0.2 sizes is reserved before each further word. The word that
            // doesn't fit isn't used up: it opens the next row. One that is wider than the whole
            // column would never fit, and all the rows after it would stay blank.
            if (used + extents.x_advance + 0.2 * size * static_cast<double>(line.size()) > w) break;
            line.emplace_back(word.c_str(), extents.x_advance);
            used += extents.x_advance;
            next = (next + 1) % words.size();
            // Ends a paragraph at some full stops only, by the place of the following word. In the
            // news, the word after "then." has number 8, so the line runs on. The one after
            // "night." has number 30, which 3 divides, so the line ends there.
            isLast = word.back() == '.' && next % 3 == 0;
        }
        // Shares out what is left. In a column 98 wide, five words that take up 80 get gaps of 18
        // / 4 = 4.5. A single word has no gaps to stretch, and the last line of a paragraph keeps
        // its natural width.
        const double gap = isLast || line.size() < 2
                               ? 0.25 * size
                               : (w - used) / static_cast<double>(line.size() - 1);
        double at = x;
        for (const auto& [word, wide] : line) {
            cairo_move_to(c.pen, at, row);
            cairo_show_text(c.pen, word);
            at += wide + gap;
        }
    }
}

// Green letters on glass.
Print screen(const std::string& name, const std::vector<const char*>& lines) {
    // The lines aren't part of the key, so each text needs a name of its own. The drawing function
    // gets its own copy of them.
    return once(name, 480, 360, [=](Canvas& c) {
        ground(c, {0.02, 0.075, 0.035}, {0.005, 0.02, 0.01});
        // Raised before each line is written: the baselines are 96, 134 and so on. A seventh line
        // stands at 324, the last that fits well into the 360 rows.
        double y = 58;
        for (const char* words : lines)
            write(c, "IBM 3270", words, 36, y += 38, 34, {0.35, 1.0, 0.48});
        // Dark lines across the letters, one in three rows, like those of a picture tube. They
        // come last so that they cut through the writing too.
        for (int row = 0; row < 360; row += 3) block(c, 0, row, 480, 1.1, {0, 0, 0, 0.45});
    });
}

// Brown stains, fine scratches, grain and darkened corners: the age of an oil painting. Called
// after the motif, since it has to lie over the paint. The seed makes each painting age in its own
// way.
void varnish(Canvas& c, unsigned seed) {
    c.stains(c.width * 0.2, {0.07, 0.045, 0.02, 0.55}, seed);
    c.scratches(26, {0.75, 0.65, 0.45, 0.16}, seed);
    c.grain(0.12, seed);
    c.vignette(0.6);
}

}  // namespace

// There are three paintings, and higher numbers start over: 5 shows the same as 2. The name is
// built after that, so both share one picture. 0 is a man, 1 a woman, 2 a couple.
Print portrait(int who, bool hadChild) {
    who %= 3;
    return once("portrait" + std::to_string(who) + (hadChild ? " and child" : ""), 420, 540,
                [=](Canvas& c) {
                    ground(c, {0.27, 0.20, 0.12}, {0.05, 0.035, 0.02});
                    const Ink face{0.68, 0.52, 0.38};
                    // Used twice: to paint the child, and to paint over it. Both have to get the
                    // same numbers, or the patch would miss the child. The couple moves the child
                    // between them and makes it smaller.
                    double x = 255, y = 395, size = 112;  // of the child
                    if (who == 2) {
                        sitter(c, 135, 225, 112, {0.20, 0.04, 0.04}, face, Sitter::woman);
                        sitter(c, 290, 245, 104, {0.06, 0.07, 0.10}, face, Sitter::man);
                        x = 214, y = 385, size = 96;
                    } else {
                        const Ink robe = who == 0 ? Ink{0.05, 0.045, 0.05} : Ink{0.21, 0.05, 0.05};
                        sitter(c, 210, 195, 170, robe, face,
                               who == 1 ? Sitter::woman : Sitter::man);
                    }
                    if (hadChild) sitter(c, x, y, size, {0.50, 0.46, 0.38}, face, Sitter::child);
                    varnish(c, static_cast<unsigned>(who) + 7);
                    // After the varnish, so that the patch lies on the aged surface instead of
                    // beneath it.
                    if (hadChild) paintOut(c, x, y, size);
                });
}

// Twice as wide as portrait(). The parents and the child that is painted over wear the same colors
// as in portrait(2) and in the child's portraits, so a change to one belongs in the other as well.
Print wholeFamily() {
    return once("whole family", 840, 540, [](Canvas& c) {
        ground(c, {0.27, 0.20, 0.12}, {0.05, 0.035, 0.02});
        const Ink face{0.68, 0.52, 0.38};
        sitter(c, 225, 205, 138, {0.20, 0.04, 0.04}, face, Sitter::woman);
        sitter(c, 600, 190, 142, {0.06, 0.07, 0.10}, face, Sitter::man);
        sitter(c, 345, 335, 100, {0.42, 0.39, 0.31}, face, Sitter::child);
        sitter(c, 500, 380, 88, {0.50, 0.46, 0.38}, face, Sitter::child);
        varnish(c, 6);
        // The same place and size as the second child above.
        paintOut(c, 500, 380, 88);
    });
}

Print landscape() {
    return once("landscape", 640, 420, [](Canvas& c) {
        ground(c, {0.50, 0.42, 0.28}, {0.10, 0.10, 0.10});
        // Four hills from left to right, each a little flatter and darker than the one before.
        // Their middles lie near the lower edge, so only their upper halves show: the first
        // reaches up to 420 - 115 = 305.
        for (int i = 0; i < 4; ++i)
            oval(c, 120 + i * 170, 420 - i * 6, 520, 230 - i * 25,
                 {0.10 - i * 0.015, 0.105 - i * 0.015, 0.06 - i * 0.01});
        block(c, 330, 205, 120, 125, {0.045, 0.04, 0.035});
        c.polygon({{320, 208}, {390, 150}, {460, 208}});
        c.fill({0.035, 0.03, 0.03});
        block(c, 432, 150, 12, 50, {0.035, 0.03, 0.03});
        for (double x : {350.0, 405.0}) block(c, x, 230, 16, 22, {0.85, 0.60, 0.22});
        // A dead tree, and somebody beneath it.
        for (double turn : {-0.9, -0.5, -0.1, 0.35, 0.8})
            c.line(150, 230, 150 + std::sin(turn) * 110, 230 - std::cos(turn) * 110,
                   {0.03, 0.025, 0.02}, 4);
        c.line(150, 310, 150, 225, {0.03, 0.025, 0.02}, 11);
        oval(c, 192, 272, 10, 12, {0.02, 0.02, 0.02});
        c.line(192, 280, 192, 308, {0.02, 0.02, 0.02}, 8);
        varnish(c, 9);
    });
}

Print hospital() {
    return once("hospital", 640, 420, [](Canvas& c) {
        ground(c, {0.44, 0.38, 0.27}, {0.10, 0.10, 0.10});
        const Ink dark{0.045, 0.04, 0.035};
        oval(c, 320, 430, 620, 150, {0.08, 0.08, 0.045});
        block(c, 110, 170, 420, 190, dark);
        block(c, 270, 120, 100, 60, dark);
        c.polygon({{255, 124}, {320, 84}, {385, 124}});
        c.fill(dark);
        // Three rows of nine windows. Only number 16 is lit: column 7 of row 1, both counted from
        // 0, at x = 435 and y = 247.
        for (int i = 0; i < 27; ++i)
            block(c, 134 + i % 9 * 43, 195 + i / 9 * 52, 20, 28,
                  i == 16 ? Ink{0.85, 0.60, 0.22} : Ink{0.13, 0.12, 0.10});
        varnish(c, 12);
    });
}

// A bare branch that forks until its twigs are too thin to be seen.
static void branch(Canvas& c, Dice& dice, double x, double y, double way, double size) {
    // `way` is counted from the right towards the top, in radians, hence the minus before the
    // sine. A quarter turn points straight up.
    const double toX = x + size * std::cos(way), toY = y - size * std::sin(way);
    c.line(x, y, toX, toY, {0.008, 0.009, 0.012}, 0.11 * size);
    // Ends the recursion. Each fork has at most 0.84 of its parent's size, so even a trunk of 112
    // gets below 6 after 17 forks at most. The thin piece itself has already been drawn.
    if (size < 6) return;
    for (const double side : {-1.0, 1.0}) {
        const double bend = dice(0.12f, 0.6f), rest = dice(0.62f, 0.84f);
        // Thick branches fork to both sides each time. Below a size of 30 a side may be missing,
        // which keeps the crown from being even. No dice are thrown for the thick ones, as the
        // first half of the condition decides.
        if (size > 30 || dice() < 0.85f) branch(c, dice, toX, toY, way + side * bend, size * rest);
    }
}

Print night() {
    return once("night", 480, 640, [](Canvas& c) {
        c.paint([](double px, double py) -> Ink {
            // Both coordinates are divided by the width, so that the moon is round; y therefore
            // runs up to 1.33. The moon's middle is at column 331 and row 149, with a radius of
            // about 31 pixels. Its edges are given in reverse order, as they are wherever
            // something should be strong inside and fade outward. Clouds take up to three quarters
            // of the moon's own light, but strengthen the glow around it.
            const float x = static_cast<float>(px) / 480, y = static_cast<float>(py) / 480,
                        far = std::hypot(x - 0.69f, y - 0.31f),
                        cloud = smooth(0.42f, 0.7f, clouds(x * 2.2f + 3, y * 6)),
                        moon = smooth(0.066f, 0.062f, far) * (0.8f + 0.3f * clouds(x * 26, y * 26)),
                        glow = 0.36f * decay(far * 4.5f) * (0.6f + 0.8f * cloud),
                        light = 0.05f + 0.16f * y * y + glow + 0.85f * moon * (1 - 0.75f * cloud);
            return {0.86 * light, 0.97 * light, 1.1 * light + 0.012};
        });
        // Trees, and what stands between them.
        const Ink black{0.008, 0.009, 0.012};
        Dice dice(3);
        for (int i = 0; i < 8; ++i) {
            // Eight trunks, spread over the whole width, each moved by up to 16 pixels and hardly
            // leaning. Their feet all stand at 560, and the ground drawn afterwards rises to meet
            // them.
            const double x = i * 68 + dice(-16, 16), lean = dice(-0.08f, 0.08f);
            branch(c, dice, x, 560, turnHalf / 2 + lean, dice(70, 112));
        }
        // The ground is uneven and overgrown.
        for (int column = 0; column < 480; ++column) {
            // At most 34 pixels above the feet of the trees. Everything from there down is filled,
            // which hides where the trunks begin. Each column is 1.5 wide, so that no light shows
            // between neighbors.
            const double ground = 560 - 34 * clouds(static_cast<float>(column) / 37, 0.5f);
            block(c, column, ground, 1.5, 640 - ground, black);
            if (column % 5 == 0)
                branch(c, dice, column, ground + 3, turnHalf / 2 + dice(-0.5f, 0.5f), dice(6, 17));
        }
        // In his hood and his robe, with the moon on his mask.
        constexpr double x = 229, y = 430;
        // The figure is made of two mirrored halves. `side` turns the x of each point around, and
        // the lambda adds the figure's place, so the numbers below describe only the right half.
        for (const int side : {-1, 1}) {
            const auto bend = [&](double x1, double y1, double x2, double y2, double x3,
                                  double y3) {
                cairo_curve_to(c.pen, x + side * x1, y + y1, x + side * x2, y + y2, x + side * x3,
                               y + y3);
            };
            cairo_new_path(c.pen);
            // Begins and ends one pixel beyond the middle, so the halves overlap. If both stopped
            // at the middle, their softened edges would leave a faint line down the robe.
            cairo_move_to(c.pen, x - side, y);
            bend(9, 1, 13, 16, 11, 28);
            bend(13, 33, 21, 34, 22, 50);
            bend(24, 75, 17, 100, 22, 125);
            cairo_line_to(c.pen, x - side, y + 125);
            c.fill(black);
        }
        oval(c, x, y + 17, 10, 18, {0.46, 0.50, 0.56});
        for (const double eye : {-2.6, 2.6}) oval(c, x + eye, y + 15, 3.4, 3.4, black);
    });
}

// A piece from 0 to 3 is a quarter: left to right, then top to bottom. Anything negative gives the
// whole photograph. Higher numbers must not be passed, as they would read below its last row.
Print family(int piece) {
    const Print all = once("family", 480, 400, [](Canvas& c) {
        ground(c, {0.70, 0.62, 0.47}, {0.40, 0.32, 0.22});
        const Ink cloth{0.17, 0.13, 0.10}, face{0.78, 0.70, 0.56};
        sitter(c, 150, 120, 78, cloth, face, Sitter::man);
        sitter(c, 320, 130, 74, {0.42, 0.35, 0.27}, face, Sitter::woman);
        sitter(c, 205, 235, 56, {0.30, 0.24, 0.18}, face, Sitter::child);
        sitter(c, 290, 245, 50, {0.55, 0.47, 0.36}, face, Sitter::child);
        // One of them was not to be remembered.
        for (int i = 0; i < 9; ++i)
            c.line(285 + i * 3, 85 + (i % 3) * 8, 355 - i * 4, 160 - (i % 2) * 20,
                   {0.86, 0.80, 0.68, 0.85}, 2.2);
        c.scratches(30, {0.9, 0.85, 0.7, 0.3}, 5);
        c.stains(90, {0.25, 0.16, 0.08, 0.5}, 3);
        c.grain(0.16, 2);
        cairo_new_path(c.pen);
        cairo_rectangle(c.pen, 0, 0, c.width, c.height);
        // The line runs along the picture's edge, so half of its width falls outside and a border
        // of 15 pixels remains.
        c.stroke({0.88, 0.84, 0.74}, 30);
    });
    if (piece < 0) return all;
    return once("family" + std::to_string(piece), 240, 200, [&](Canvas& c) {
        // Piece 3 starts at column 240 and row 200. The drawing may refer to these local values,
        // because once() runs it before it returns or not at all.
        const int left = piece % 2 * 240, top = piece / 2 * 200;
        for (int y = 0; y < 200; ++y) {
            for (int x = 0; x < 240; ++x) {
                const uint8_t* p = all->at(left + x, top + y);
                // Bytes from 0 to 255 become the shares from 0 to 1 that cairo expects. The
                // quarter is copied pixel by pixel, so scratches and stains run on across the
                // tears.
                block(c, x, y, 1, 1, {p[0] / 255.0, p[1] / 255.0, p[2] / 255.0});
            }
        }
    });
}

Print parentsAndChild() {
    return once("parents and child", 480, 400, [](Canvas& c) {
        ground(c, {0.70, 0.62, 0.47}, {0.40, 0.32, 0.22});
        const Ink cloth{0.17, 0.13, 0.10}, face{0.78, 0.70, 0.56};
        sitter(c, 150, 130, 84, cloth, face, Sitter::man);
        sitter(c, 330, 140, 80, {0.42, 0.35, 0.27}, face, Sitter::woman);
        sitter(c, 240, 250, 62, {0.30, 0.24, 0.18}, face, Sitter::child);
        // Scratched with a nail, face by face and eye by eye.
        Dice dice(6);
        // The places and sizes of the three sitters above, repeated. If one of them moves, its
        // scratches have to move along.
        for (const auto& [x, y, size] :
             {std::array{150, 130, 84}, {330, 140, 80}, {240, 250, 62}}) {
            for (int i = 0; i < 44; ++i) {
                // Odd and even scratches go to one eye each, 0.14 of the size to the left and
                // right of the middle. For a face of size 84 that is about 12 pixels, with a
                // spread of up to 5 more.
                const double turn = dice(-1.0f, 0.5f), reach = size * dice(0.06f, 0.2f),
                             atX = x + size * ((i % 2 ? 0.14 : -0.14) + dice(-0.06f, 0.06f)),
                             atY = y + size * dice(-0.13f, 0.17f), dx = std::cos(turn) * reach,
                             dy = std::sin(turn) * reach;
                // A dark copy, moved a little down and to the right, comes first. The bright
                // scratch on top of it then looks like a groove with a shadow.
                c.gash(atX - dx + 0.7, atY - dy + 0.9, atX + dx + 0.7, atY + dy + 0.9, 2.2,
                       {0.13, 0.09, 0.06, 0.8});
                c.gash(atX - dx, atY - dy, atX + dx, atY + dy, dice(1, 2.6f),
                       {0.88, 0.82, 0.70, 0.9});
            }
        }
        c.stains(90, {0.25, 0.16, 0.08, 0.5}, 3);
        c.grain(0.16, 2);
    });
}

// A closed outline that bends gently through all its points.
static void shape(Canvas& c, const std::vector<double>& xy, const Ink& ink) {
    // The points are given as x, y, x, y in one list, so its length has to be even and must not be
    // zero. at() wraps around at the end, which is what closes the outline.
    const size_t size = xy.size();
    const auto at = [&](size_t i, size_t part) { return xy[(i + part) % size]; };
    cairo_new_path(c.pen);
    cairo_move_to(c.pen, xy[0], xy[1]);
    for (size_t i = 0; i < size; i += 2) {
        // The two control points between a pair of points. Each lies a sixth of the way that its
        // neighbors span, so the curve passes every point without a corner. For a square from 0,0
        // over 60,0 and 60,60 to 0,60, the first side gets 10,-10 and 50,-10: it bulges outward by
        // 7.5. Outlines therefore reach a little beyond their points.
        const auto before = [&](size_t part) {
            return at(i, part) + (at(i, part + 2) - at(i + size - 2, part)) / 6;
        };
        const auto after = [&](size_t part) {
            return at(i, part + 2) - (at(i, part + 4) - at(i, part)) / 6;
        };
        cairo_curve_to(c.pen, before(0), before(1), after(0), after(1), at(i, 2), at(i, 3));
    }
    c.fill(ink);
}

// Somebody who lies in bed and has turned to the piano. The blanket shows the knees.
static void listener(Canvas& c, double x, double y, double size, const Ink& hair) {
    const Ink iron{0.12, 0.09, 0.07}, linen{0.66, 0.58, 0.45}, shade{0.33, 0.26, 0.18};
    const auto rod = [&](double x1, double y1, double x2, double y2, double wide) {
        c.line(x1, y1, x2, y2, iron, wide);
    };
    cairo_save(c.pen);
    cairo_translate(c.pen, x, y);
    // From here on the numbers are in the figure's own units, with the bed about 140 wide, and
    // `size` says how many pixels one of them takes.
    cairo_scale(c.pen, size, size);
    // Drawn from back to front: the shadow on the floor, the head of the bed, the pillow, the body
    // with its shaded side, the face, the hair, and last the foot of the bed, which stands before
    // the blanket.
    blur(c, 62, 62, 150, 16, {0.08, 0.06, 0.04, 0.8});
    for (double post : {106.0, 132.0}) rod(post, -38, post, 60, 3.5);
    rod(106, -38, 132, -38, 3.5);
    for (double bar : {113.0, 119.0, 125.0}) rod(bar, -38, bar, 4, 1.6);
    shape(c, {84, -4, 92, -24, 116, -27, 128, -12, 126, 6, 92, 8}, {0.80, 0.73, 0.59});
    shape(c, {-4, 36, 0, 8, 22, 2, 38, -17, 54, -9, 74, -12, 96, -3, 128, 6, 130, 36, 60, 40},
          linen);
    shape(c, {-4, 38, 0, 20, 34, 17, 80, 19, 130, 18, 130, 38, 60, 42}, shade);
    shape(c, {40, -14, 48, -6, 56, 14, 46, 18}, {0.44, 0.36, 0.26, 0.7});
    shape(c, {88, -22, 91, -33, 101, -35, 108, -27, 105, -15, 94, -12}, {0.70, 0.59, 0.45});
    shape(c, {92, -33, 101, -39, 112, -31, 110, -16, 103, -17, 102, -28}, hair);
    for (double post : {-6.0, 12.0}) rod(post, -10, post, 62, 3.5);
    rod(-6, -10, 12, -10, 3.5);
    cairo_restore(c.pen);
}

// Blurs the picture, as an old lens in a shaky hand would.
static void soften(Canvas& c) {
    // Each pixel becomes the mean of the square of 5 by 5 around it. Doing that twice gives a
    // softer falloff than one pass with a larger square.
    constexpr int far = 2;
    for (int pass = 0; pass < 2; ++pass) {
        // The pixels are read from a picture taken before the pass. Reading from the canvas itself
        // would mix in those that are already blurred.
        const Picture sharp = c.picture();
        c.paint([&](double px, double py) {
            double sum[3] = {};
            const int column = static_cast<int>(px), row = static_cast<int>(py);
            for (int y = row - far; y <= row + far; ++y) {
                for (int x = column - far; x <= column + far; ++x) {
                    // At the borders the outermost pixels are counted again, so the edges don't
                    // darken.
                    const uint8_t* at = sharp.at(std::clamp(x, 0, sharp.width - 1),
                                                 std::clamp(y, 0, sharp.height - 1));
                    for (int part = 0; part < 3; ++part) sum[part] += at[part];
                }
            }
            // 25 pixels of up to 255 each: the sum is divided by 6375, which brings it back to
            // between 0 and 1.
            constexpr double all = 255.0 * (2 * far + 1) * (2 * far + 1);
            return Ink{sum[0] / all, sum[1] / all, sum[2] / all};
        });
    }
}

// Cracks, from where something has hit the glass.
static void crackedGlass(Canvas& c, double x, double y) {
    // A seed of its own, so the cracks stay the same whatever else changes in the picture.
    Dice dice(5);
    constexpr int count = 8;
    for (int i = 0; i < count; ++i) {
        // Eight directions, 45 degrees apart, each off by up to 0.3 of that. Two neighbors can
        // come no closer than 18 degrees before the small bends are added.
        const double ahead = (i + dice(-0.3f, 0.3f)) * 2 * std::numbers::pi / count;
        double fromX = x, fromY = y;
        // Long enough to leave the picture: from where evening() lets it begin, the farthest
        // corner is 648 pixels away.
        for (double far = 0; far < 700;) {
            far += dice(20, 90);
            // Each bend is measured from the point of impact and not from the last one. So a crack
            // wavers around a straight line and can't wander off or turn back.
            const double turn = ahead + dice(-0.07f, 0.07f), toX = x + std::cos(turn) * far,
                         toY = y + std::sin(turn) * far;
            // The dark line, one pixel lower and further right, gives the bright one the depth of
            // a break in glass.
            c.line(fromX + 1, fromY + 1, toX + 1, toY + 1, {0.02, 0.02, 0.02, 0.6}, 1.2);
            c.line(fromX, fromY, toX, toY, {0.85, 0.86, 0.82, 0.4}, 0.8);
            fromX = toX, fromY = toY;
        }
    }
}

// Painted from back to front: wall, floor, window, curtains, light on the floor, listeners, piano,
// lamp, stool and player. Then follows what happened to the photograph: blur, scratches, stains,
// and last the cracks in the glass that covers it all.
Print evening() {
    return once("evening", 640, 420, [](Canvas& c) {
        ground(c, {0.78, 0.69, 0.52}, {0.12, 0.09, 0.065});
        const Ink dark{0.055, 0.042, 0.032}, coat{0.085, 0.065, 0.05}, rim{0.70, 0.62, 0.48, 0.6},
            skin{0.30, 0.235, 0.17}, white{0.80, 0.75, 0.66};
        // Evening light in the window, and on the floor.
        block(c, 0, 296, 640, 124, {0.17, 0.13, 0.09, 0.85});
        // Two columns and three rows of panes. The gaps of 4 pixels between them show the wall and
        // serve as the window's bars.
        for (int pane = 0; pane < 6; ++pane)
            block(c, 262 + pane % 2 * 50, 62 + pane / 2 * 52, 46, 48, {0.93, 0.87, 0.72});
        c.line(226, 46, 394, 46, {0.14, 0.10, 0.07}, 4);
        // Folds of both curtains, from the window outward, in two alternating tones. The further
        // out a fold hangs, the more it spreads towards the floor.
        for (double side : {-1.0, 1.0}) {
            for (int fold = 0; fold < 5; ++fold) {
                const double x = 310 + side * (54 + fold * 5.5), low = side * fold * 1.5;
                c.line(x, 48, x + low, 234, {0.22 + fold % 2 * 0.07, 0.16 + fold % 2 * 0.06, 0.11},
                       6);
            }
        }
        c.polygon({{258, 318}, {360, 318}, {420, 408}, {262, 408}});
        c.fill({0.80, 0.70, 0.52, 0.30});
        blur(c, 320, 364, 130, 60, {0.80, 0.70, 0.52, 0.25});
        // The one at the back comes first and is the smallest. Each nearer one is larger, stands
        // lower and covers part of those behind.
        listener(c, 496, 236, 0.82, {0.16, 0.12, 0.09});
        listener(c, 424, 258, 1.02, {0.62, 0.57, 0.49});
        listener(c, 336, 292, 1.28, {0.13, 0.10, 0.07});
        // The piano from its side, a lamp on it, and the old man, who knows it by heart.
        block(c, 34, 118, 97, 238, dark);
        block(c, 128, 220, 58, 28, dark);
        c.line(36, 117, 130, 117, {0.50, 0.42, 0.30}, 3);
        c.line(129, 122, 129, 214, {0.40, 0.33, 0.24, 0.8}, 2);
        c.line(140, 220, 184, 224, white, 3);
        c.line(178, 248, 176, 352, dark, 8);
        blur(c, 104, 92, 60, 50, {0.95, 0.84, 0.60, 0.55});
        c.polygon({{92, 78}, {116, 78}, {126, 100}, {82, 100}});
        c.fill({0.93, 0.84, 0.64});
        c.line(104, 100, 104, 117, dark, 4);
        blur(c, 214, 360, 130, 18, {0.05, 0.04, 0.03, 0.9});
        for (double leg : {218.0, 258.0}) c.line(leg, 302, leg + (leg - 238) * 0.2, 358, dark, 6);
        block(c, 206, 292, 66, 11, dark);
        shape(c, {262, 296, 206, 300, 192, 310, 196, 350, 172, 356,
                  170, 350, 180, 344, 174, 290, 196, 276, 236, 270},
              coat);
        shape(c,
              {226, 184, 246, 190, 266, 216, 271, 256, 266, 296, 214, 296, 212, 262, 206, 232, 210,
               200},
              coat);
        // Two arms with one outline. The far one is dark and comes first; the near one, in the
        // color of the coat, is raised by 4 to 6 pixels, so that a dark edge stays visible beneath
        // it.
        for (double lift : {0.0, 1.0})
            shape(
                c,
                {226, 204, 240, 216, 226, 250 - lift * 4, 200, 244 - lift * 6, 170, 226 - lift * 4,
                 168, 219 - lift * 4, 184, 220 - lift * 4, 208, 226 - lift * 4, 216, 208},
                lift == 0 ? dark : coat);
        shape(c, {174, 216, 163, 214, 156, 220, 164, 224, 176, 224}, skin);
        shape(c, {222, 144, 206, 140, 194, 149, 192, 160, 186, 168, 191, 172,
                  191, 181, 200, 187, 210, 184, 214, 194, 230, 192, 232, 164},
              skin);
        shape(c, {202, 141, 216, 133, 232, 139, 239, 156, 235, 174, 226, 178, 222, 166, 220, 150},
              white);
        shape(c, {195, 176, 190, 174, 188, 178, 198, 181}, white);
        shape(c, {212, 186, 228, 182, 240, 190, 222, 200, 210, 198}, coat);
        // The window's light along his back.
        cairo_new_path(c.pen);
        cairo_move_to(c.pen, 240, 188);
        cairo_curve_to(c.pen, 262, 200, 271, 232, 269, 290);
        c.stroke(rim, 1.6);
        // Only what the camera saw is blurred. Scratches, grain and cracks belong to the paper and
        // the glass, so they come later and stay sharp.
        soften(c);
        c.scratches(16, {0.9, 0.85, 0.7, 0.16}, 7);
        c.stains(100, {0.16, 0.10, 0.05, 0.6}, 5);
        c.vignette(0.75);
        c.grain(0.14, 4);
        crackedGlass(c, 548, 74);
    });
}

namespace {

// The newspapers that the player can read: the headline, and what the photograph shows.
struct FrontPage {
    // newspaper() starts a new line where the headline has " / ", and each headline needs exactly
    // such a place. The photograph is the description of a view, in the form that viewIn() reads:
    // a room, then things with the corners of their boxes. If it is null, unnamed() is drawn
    // instead.
    const char *headline, *photograph;
};
// headline() counts these from 1, so their order matters to whoever asks by number. newspaper()
// finds them by their text.
constexpr FrontPage frontPages[] = {
    {"ARMY MOVES INTO / HOSPITAL CELLARS",
     "bomb rooms: crate 240,400,520,690; crate 540,300,840,690; crate 600,140,800,300; lamp "
     "860,0,1000,160"},
    {"DOCTOR TEACHES / SOLDIERS TO FORGET",
     "operating rooms: chair, straps 480,240,800,700; operating lamp 420,0,860,210"},
    {"AMBULANCE STOLEN, / DRIVER MISSING", "ambulance bay: ambulance 380,90,900,640"},
    {"VOLUNTEER DIES / IN DOCTOR'S CHAIR",
     "operating rooms: dead body under a sheet 230,300,1050,690; operating lamp 540,20,800,180"},
    {"THE MAN WHO COMES / ON THURSDAYS",
     "piano room: grandfather clock 480,60,690,690; armchair 760,400,1050,700"},
    {"FORTY-ONE DEAD / THE NIGHT OF VELMARCH", "bomb rooms: ambulance, burnt 380,90,900,640"},
    {"DOCTOR RECRUITED / HER OWN CHILD", nullptr},
    {"HER SENTENCE: / FORTY-ONE NIGHTS", "dormitory rooms: door, metal 470,60,790,690"}};

constexpr Region photograph{145, 0, 990, 720};  // of a room's picture
// One pixel of the printed photograph stands for this many of the view. The photograph's size
// follows from this and from the region above, while the columns of newspaper() begin at fixed
// places: 380 to its right and 557 below it. A larger photograph would run under the text.
constexpr int apart = 3;

// Two people whom the paper may not show.
void unnamed(Canvas& c, double x, double y) {
    // The clip keeps the soft light and the shoulders inside the photograph. It is undone by the
    // restore at the end; without that, the rest of the page would be cut off too.
    cairo_save(c.pen);
    cairo_rectangle(c.pen, x, y, photograph.width / apart, photograph.height / apart);
    cairo_clip(c.pen);
    c.color({0.30, 0.28, 0.25});
    cairo_paint(c.pen);
    blur(c, x + 165, y + 110, 190, 170, {0.52, 0.49, 0.43, 1});
    sitter(c, x + 105, y + 95, 92, {0.16, 0.15, 0.14}, {0.78, 0.74, 0.66}, Sitter::woman);
    sitter(c, x + 225, y + 115, 84, {0.50, 0.47, 0.42}, {0.78, 0.74, 0.66}, Sitter::woman);
    // Black bars across both faces, placed by hand to fit the two sitters above. If one of them
    // moves, the bar has to follow.
    block(c, x + 72, y + 82, 66, 17, grey(0.05));
    block(c, x + 195, y + 103, 60, 16, grey(0.05));
    cairo_restore(c.pen);
}

}  // namespace

// Counts from 1 and checks nothing: only 1 to 8 are valid.
const char* headline(int newspaper) { return frontPages[newspaper - 1].headline; }

Print newspaper(const std::string& headline) {
    return once("newspaper " + headline, 620, 820, [&](Canvas& c) {
        ground(c, {0.82, 0.77, 0.64}, {0.66, 0.58, 0.43});
        const Ink ink{0.10, 0.09, 0.08};
        write(c, "Liberation Serif", "The Velmarch Herald", 34, 88, 58, ink, true);
        for (double y : {112.0, 136.0}) c.line(30, y, 590, y, ink, 3);
        write(c, "Liberation Serif", "FOR TOWN AND COUNTY", 40, 129, 14, ink);
        write(c, "Liberation Serif", "EVERY MORNING BUT MONDAY", 372, 129, 14, ink);
        // Each line is as large as fits.
        const size_t end = headline.find(" / ");
        double y = 138;
        for (const std::string& row : {headline.substr(0, end), headline.substr(end + 3)}) {
            // Estimated from the number of letters instead of measured: "ARMY MOVES INTO" has 15,
            // which gives 790 / 15 = 52.7. Rows of up to 8 letters get the full 96.
            const double size = std::min(96.0, 790.0 / static_cast<double>(row.size()));
            y += size + 2;
            write(c, "Liberation Serif", row, 34, y, size, ink, true);
        }
        // One side of the comparison is a std::string, so the letters are compared and not the
        // pointers. A headline that isn't in the list is no error: it gets the photograph of the
        // two unnamed people.
        const auto page = std::ranges::find(frontPages, headline, &FrontPage::headline);
        if (page == std::end(frontPages) || !page->photograph) {
            unnamed(c, 34, 306);
        } else {
            // The view is drawn while this print is being drawn, which once() allows. It must not
            // contain this same newspaper, though, because that print would then wait for itself.
            const Picture photo = glimpse(viewIn(page->photograph, 1), photograph, apart);
            for (int row = 0; row < photo.height; ++row) {
                for (int column = 0; column < photo.width; ++column) {
                    const uint8_t* p = photo.at(column, row);
                    // Weighs the colors as the eye does: green counts most, blue least. Dividing
                    // by 190 instead of 255 brightens the photograph; a value of 190 already
                    // reaches the light brown of 0.76, 0.71, 0.61, so black and white turn into
                    // the tones of ink on old paper.
                    const double light = (0.3 * p[0] + 0.59 * p[1] + 0.11 * p[2]) / 190;
                    block(c, 34 + column, 306 + row, 1, 1,
                          {0.10 + 0.66 * light, 0.09 + 0.62 * light, 0.08 + 0.53 * light});
                }
            }
        }
        // Two columns to the right of the photograph. Together with the three below it they end at
        // the same height: 303 + 490 and 557 + 236 are both 793. The seeds differ so that no two
        // start with the same word.
        for (int i = 0; i < 2; ++i)
            article(c, 380 + i * 108, 303, 98, 490, 11, ink, 5 + static_cast<unsigned>(i));
        for (int i = 0; i < 3; ++i)
            article(c, 34 + i * 113, 557, 102, 236, 11, ink, 9 + static_cast<unsigned>(i));
        c.stains(130, {0.38, 0.25, 0.11, 0.55}, 4);
        c.line(0, 412, 620, 408, {0.3, 0.24, 0.16, 0.4}, 3);
        c.grain(0.10, 3);
    });
}

// The number of lines decides the size of the writing too, as the same height is shared out among
// them. It has to be above zero. With 20 lines, they stand 26 pixels apart and the last is at 60 +
// 19 * 26 = 554.
Print handwriting(int lines) {
    return once("handwriting" + std::to_string(lines), 440, 600, [=](Canvas& c) {
        ground(c, {0.84, 0.78, 0.63}, {0.68, 0.58, 0.41});
        Dice dice(static_cast<uint32_t>(lines) + 4);
        const double gap = 520.0 / lines;
        for (int row = 0; row < lines; ++row) {
            // The last line breaks off at 200, like the end of a letter. `end` limits where a word
            // may begin; the last one of a line can run past it by its own length.
            const double y = 60 + row * gap, end = row == lines - 1 ? 200 : 400 - dice(0, 60);
            for (double x = 40; x < end;) {
                const double word = dice(18, 70);
                cairo_new_path(c.pen);
                cairo_move_to(c.pen, x, y);
                // One arch per letter, without lifting the pen, so a word is a single stroke. A
                // quarter of the letters are tall, and about one in eight goes down below the
                // line.
                for (double at = 0; at < word; at += gap * 0.26) {
                    const double high = dice() < 0.25f ? gap * 0.62 : gap * 0.3;
                    cairo_curve_to(c.pen, x + at, y - high, x + at + gap * 0.2, y - high,
                                   x + at + gap * 0.14, y + (dice() < 0.12f ? gap * 0.3 : 0));
                }
                c.stroke({0.12, 0.09, 0.11, 0.9}, std::max(1.4, gap * 0.055));
                x += word + gap * 0.42;
            }
        }
        c.stains(110, {0.40, 0.26, 0.12, 0.5}, 8);
        oval(c, 330, 520, 70, 66, {0.33, 0.02, 0.02, 0.75});
        oval(c, 372, 478, 16, 18, {0.33, 0.02, 0.02, 0.75});
        c.grain(0.08, 7);
    });
}

// Words in quick handwriting, from the few letters that they need. `size` is a capital's height.
static void scrawl(Canvas& c, const std::string& word, double x, double y, double size,
                   const Ink& ink, double wide) {
    // Points are counted in heights of a capital: 0 is the baseline, -1 the top of a capital.
    // `advance` is the distance to the start of the next letter.
    struct Letter {
        double advance;
        std::vector<std::array<double, 2>> stroke;
    };
    // Holds only the letters of the two names that this file writes. Any other makes at() throw
    // below, so a new word may need new letters here.
    static const std::map<char, Letter> letters = {
        {'Z',
         {1.02,
          {{0, -0.94},
           {0.25, -1.01},
           {0.65, -0.99},
           {0.89, -1.06},
           {0.65, -0.74},
           {0.42, -0.48},
           {0.22, -0.15},
           {0.04, 0.08},
           {0.31, 0.01},
           {0.56, 0.05},
           {0.91, -0.05}}}},
        {'N',
         {0.88,
          {{0, 0.05},
           {0.08, -0.5},
           {0.12, -1.0},
           {0.3, -0.6},
           {0.55, 0},
           {0.62, -0.5},
           {0.70, -1.04}}}},
        {'a',
         {0.68,
          {{0.45, -0.55},
           {0.25, -0.62},
           {0.08, -0.4},
           {0.08, -0.1},
           {0.25, 0},
           {0.42, -0.25},
           {0.46, -0.56},
           {0.44, -0.15},
           {0.52, -0.01},
           {0.66, -0.12}}}},
        {'e',
         {0.61,
          {{0.05, -0.28},
           {0.29, -0.32},
           {0.45, -0.45},
           {0.42, -0.61},
           {0.27, -0.65},
           {0.11, -0.48},
           {0.05, -0.25},
           {0.15, -0.05},
           {0.35, 0},
           {0.58, -0.15}}}},
        {'l',
         {0.32,
          {{0.02, -0.2},
           {0.2, -0.6},
           {0.26, -0.95},
           {0.18, -1.05},
           {0.1, -0.9},
           {0.1, -0.4},
           {0.16, -0.02},
           {0.3, -0.12}}}},
        {'v',
         {0.8,
          {{0.04, -0.63},
           {0.13, -0.41},
           {0.16, -0.19},
           {0.25, -0.01},
           {0.40, -0.25},
           {0.49, -0.52},
           {0.64, -0.70},
           {0.80, -0.68}}}},
    };
    for (const char each : word) {
        // Each letter starts where the last one's advance ends. For "Zev" in a size of 110 from x
        // = 88, the e starts at 200 and the v at 267, and the v ends at 355.
        const Letter& letter = letters.at(each);
        cairo_new_path(c.pen);
        // After a new path, the first cairo_line_to() works like cairo_move_to(), so no case is
        // needed for the first point.
        for (const auto& [right, down] : letter.stroke)
            cairo_line_to(c.pen, x + right * size, y + down * size);
        cairo_set_line_join(c.pen, CAIRO_LINE_JOIN_ROUND);
        cairo_set_line_cap(c.pen, CAIRO_LINE_CAP_ROUND);
        c.stroke(ink, wide);
        x += letter.advance * size;
    }
}

// The outside of a letter, folded twice. The hand was shaking.
Print letterToZev() {
    return once("letter to Zev", 440, 400, [](Canvas& c) {
        ground(c, {0.84, 0.78, 0.63}, {0.68, 0.58, 0.41});
        c.stains(120, {0.40, 0.26, 0.12, 0.4}, 8);
        // A crease in the paper: a dark line, and four pixels below it a bright one where the edge
        // catches the light.
        c.line(0, 134, 440, 130, {0.25, 0.18, 0.10, 0.5}, 3);
        c.line(0, 138, 440, 134, {0.95, 0.91, 0.80, 0.6}, 3);
        scrawl(c, "Zev", 88, 289, 110, {0.12, 0.09, 0.11, 0.9}, 8);
        // Underlines the name, which runs from 88 to about 355. A change to its place or size has
        // to be made here as well.
        c.line(100, 330, 352, 318, {0.12, 0.09, 0.11, 0.8}, 6);
        c.grain(0.08, 7);
    });
}

// In two columns, clear of the lowest fifth: there the inventory writes the item's name.
Print wordList() {
    return once("word list", 880, 1200, [](Canvas& c) {
        ground(c, {0.84, 0.78, 0.63}, {0.68, 0.58, 0.41});
        c.stains(220, {0.40, 0.26, 0.12, 0.4}, 8);
        // Eight words go in each column, and the last of them stands at 130 + 7 * 108 = 886, above
        // the 960 where the lowest fifth begins. There is room for 16: with more, the next ones
        // would be written over the second column.
        for (size_t i = 0; i < letterWall::words.size(); ++i) {
            write(c, "Liberation Serif", std::string(letterWall::words[i].text), i < 8 ? 60 : 470,
                  130 + 108 * static_cast<double>(i % 8), 60, {0.10, 0.07, 0.08}, true);
        }
        c.grain(0.08, 7);
    });
}

// `part` is 0, 1 or 2 and isn't checked. The font size is fixed at 15, so the size of the box
// decides how much of the tale is shown.
void bookLines(Canvas& page, double x, double y, double wide, double high, int part) {
    // Each fills its column to the end. It is only a tale: nothing in it can be taken for a hint.
    constexpr const char* parts[] = {
        "The mill stood where the river leaves the wood, and nobody knew who had built it. In "
        "dry summers its wheel hung still, and children climbed about in it. In wet ones it was "
        "heard as far as the church. The miller slept well as long as it turned. When it stopped "
        "he woke, as others wake from a noise, and went down with a lamp to see what it had "
        "caught: a branch, a drowned hen, once a coat with all its buttons done up. He hung it "
        "over the fence for whoever had lost it. In the morning it was gone, and the dew lay on "
        "the grass as before.",
        "His wife wrote down who had brought grain and who had fetched flour. At the end of each "
        "year there was more flour than grain. She never spoke of it to him, and she never let "
        "the children eat of the bread that she baked for the others.",
        "In the winter when the river froze to its bed, a stranger came over the ice and asked "
        "for work. He was thin, he had no luggage, and he never sat down with the others. But he "
        "did not mind the dark below the floor, and so they let him stay. The dog did not get "
        "used to him. It lay with its back to the wall, and in the mornings the snow around the "
        "house was as smooth as a sheet. In spring the ice broke in a single night. The wheel "
        "began to turn before anybody had opened the gate. The miller heard it and slept on, and "
        "so did his wife beside him. Only their youngest sat up in bed, for somebody was walking "
        "about below, to and fro, as one walks with a child that will not sleep. When it grew "
        "light she went to look. The sacks stood there, filled and tied. The stranger's bed was "
        "made, and nobody had ever lain in it. His coat hung over the fence, with all its "
        "buttons done up. She told nobody. But from then on she, too, woke whenever the wheel "
        "stood still, and lay there, and listened for the one who would go down with the lamp."};
    // Seed 0 makes each part start with its first word. If the column is longer than the text,
    // article() begins the text again.
    article(page, x, y, wide, high, 15, {0.18, 0.15, 0.12}, 0, parts[part]);
}

Print bookPage() {
    return once("printed", 420, 580, [](Canvas& c) {
        ground(c, {0.80, 0.74, 0.60}, {0.60, 0.50, 0.35});
        bookLines(c, 50, 56, 320, 200, 0);
        // Three discs on each other, 130, 96 and 62 wide, dark, light and dark, which leaves a
        // wheel's rim and its hub.
        for (int i = 0; i < 3; ++i)
            oval(c, 210, 340, 130 - i * 34, 130 - i * 34,
                 i % 2 ? Ink{0.78, 0.71, 0.56} : Ink{0.24, 0.17, 0.13});
        // Twelve spokes, 30 degrees apart. They are 78 long and the rim's radius is 65, so they
        // stick out as the wheel's paddles.
        for (int i = 0; i < 12; ++i)
            c.line(210, 340, 210 + 78 * std::cos(i * 0.5236), 340 + 78 * std::sin(i * 0.5236),
                   {0.24, 0.17, 0.13}, 2);
        bookLines(c, 50, 426, 320, 100, 1);
        c.stains(120, {0.36, 0.22, 0.10, 0.5}, 6);
    });
}

// Folds the upper right corner over to the front.
static void turnDownCorner(Canvas& c, double wide, double high) {
    // The crease runs from a point on the upper edge to one on the right edge, and the tip is
    // where the corner lands when it is mirrored there. With `wide` = 120 and `high` = 90, it
    // lands 86.4 left of the right edge and 115.2 below the top, which is again 120 from the
    // crease's left end. At least one of the two must be above zero.
    const double left = c.width - wide, all = wide * wide + high * high,
                 tipX = c.width - 2 * wide * high * high / all, tipY = 2 * wide * wide * high / all;
    const auto flap = [&] { c.polygon({{left, 0}, {c.width, high}, {tipX, tipY}}); };
    // The shadow around the flap: strokes that get narrower, each adding a little darkness, so it
    // is deepest at the edge. All of them come before the flap, which covers their inner halves.
    for (double shadow : {26, 18, 11, 5}) flap(), c.stroke({0.10, 0.06, 0.03, 0.16}, shadow);
    flap(), c.fillShaded({0.80, 0.74, 0.60}, {0.62, 0.55, 0.41});
    // Makes the corner beyond the crease transparent, along with the shadow that fell on it. With
    // this operator the color given to fill() has no effect. It has to be set back, or whatever is
    // drawn next would erase as well.
    cairo_set_operator(c.pen, CAIRO_OPERATOR_CLEAR);
    c.polygon({{left, 0}, {c.width, high}, {c.width, 0}}), c.fill({0, 0, 0});
    cairo_set_operator(c.pen, CAIRO_OPERATOR_OVER);
}

// The page number picks the seed, so each page has its own notes and its own fold.
Print music(int page) {
    return once("music" + std::to_string(page), 440, 560, [=](Canvas& c) {
        ground(c, {0.84, 0.79, 0.66}, {0.68, 0.60, 0.44});
        Dice dice(static_cast<uint32_t>(12 + page));
        const Ink ink{0.08, 0.07, 0.07};
        for (int staff = 0; staff < 7; ++staff) {
            const double top = 60 + staff * 70;
            for (int i = 0; i < 5; ++i) c.line(34, top + i * 8, 406, top + i * 8, ink, 1.1);
            // A note hangs at any height between the first line and just below the fifth, with a
            // stem of 26 pixels upward from its right side.
            for (double x = 60; x < 395; x += dice(16, 34)) {
                const double y = top + dice(0, 34);
                oval(c, x, y, 11, 8, ink);
                c.line(x + 5, y, x + 5, y - 26, ink, 1.6);
            }
        }
        c.stains(120, {0.36, 0.22, 0.10, 0.5}, static_cast<unsigned>(2 + page));
        // Comes last, since the fold takes the paper away with everything that has been drawn on
        // it.
        const double high = dice(90, 150), wide = dice(90, 150);
        turnDownCorner(c, wide, high);
    });
}

// Traces a digit as a hand writes it, over a grid of three by five points, counted from the top
// left.
static void digit(Canvas& c, char which, double left, double top, double right, double down,
                  float shake, Dice& dice) {
    // The points are numbered row by row from 0 to 14, and the letters a to e stand for 10 to 14.
    // "31d" for the digit 1 goes from the left of the second row to the middle of the top, then
    // down to the middle of the bottom. `which` has to be a digit, as it is used as an index.
    const char* const strokes[] = {"02ec0",    "31d",    "028ce", "02ec 78",  "068 2e",
                                   "206 68ec", "20ce86", "02d",   "02ec0 68", "86028e"};
    cairo_new_path(c.pen);
    bool isDown = false;
    for (const char* at = strokes[which - '0']; *at; ++at) {
        if (*at == ' ') {
            isDown = false;
            continue;
        }
        // The remainder by 3 is the column and the quotient is the row. `right` and `down` are the
        // distances between them, so a digit is 2 * right wide and 4 * down high.
        const int corner = *at >= 'a' ? *at - 'a' + 10 : *at - '0';
        const double x = left + corner % 3 * right + dice(-shake, shake),
                     y = top + corner / 3 * down + dice(-shake, shake);
        isDown ? cairo_line_to(c.pen, x, y) : cairo_move_to(c.pen, x, y);
        // Only the path is left behind. The caller has to stroke it, and before the next call,
        // which begins a new path.
        isDown = true;
    }
}

Print heights() {
    return once("heights", 600, 800, [](Canvas& c) {
        Dice dice(3);
        // `x` is the middle of the mark and `y` its height. The name stands above the left half of
        // the line and the age above the right one, digit by digit, 22 pixels apart.
        const auto mark = [&](double x, double y, const char* name, int age, const Ink& ink) {
            c.line(x - 95, y + dice(-4, 4), x + 95, y + dice(-4, 4), ink, 7);
            scrawl(c, name, x - 88, y - 15, 36, ink, 5);
            const std::string years = std::to_string(age);
            for (size_t i = 0; i < years.size(); ++i) {
                digit(c, years[i], x + 52 + 22 * static_cast<double>(i), y - 46, 7, 7.5, 1.2f,
                      dice);
                c.stroke(ink, 5);
            }
        };
        // One mark for each year, from 709 for age 3 up to 101 for age 11. Nela's are 72 apart
        // instead of 76 and end with age 9, so she is the smaller one at each age.
        for (int age = 3; age <= 11; ++age)
            mark(160, 785 - (age - 2) * 76, "Zev", age, {0.80, 0.76, 0.66, 0.95});
        for (int age = 3; age <= 9; ++age)
            mark(430, 785 - (age - 2) * 72, "Nela", age, {0.90, 0.42, 0.33, 0.95});
    });
}

// Where a word is spelled on the wall of letters: row and column of its first letter, and the step
// to the next one.
static std::array<int, 4> placeOf(std::string_view word) {
    constexpr int rows = static_cast<int>(letterWall::rows.size()), columns = letterWall::columns;
    // One number stands for a cell and a direction: i / 9 is the cell, i % 9 the direction. A rest
    // of 5, for example, means 0 down and 1 to the right, plain reading order. The rest 4 stands
    // still, so there only a word made of one repeated letter can match.
    for (int i = 0; i < rows * columns * 9; ++i) {
        const int row = i / 9 / columns, column = i / 9 % columns, down = i % 9 / 3 - 1,
                  right = i % 3 - 1;
        size_t same = 0;
        // Walks from the cell in that direction as long as the letters agree, and stops at the
        // borders before it reads beyond them.
        for (int y = row, x = column; same < word.size(); ++same, y += down, x += right) {
            if (y < 0 || y >= rows || x < 0 || x >= columns ||
                letterWall::rows[static_cast<size_t>(y)][static_cast<size_t>(x)] != word[same])
                break;
        }
        // The first match wins, from the top left cell on. So a word should stand on the wall just
        // once, or the wrong copy might be wiped out.
        if (same == word.size()) return {row, column, down, right};
    }
    // Four zeros, for a word that isn't there. letters() can't tell that from the top left cell,
    // so the words and the wall have to agree.
    return {};
}

// Without numbers the wall is untouched. With them, the words are smeared over and digits are
// added. They have to be digits, and no more of them than there are letters outside the words.
Print letters(const std::string& numbers) {
    return once("wall of letters" + numbers, 1050, 680, [=](Canvas& c) {
        auto place = [](int row, int column) {
            return std::pair{letterWall::columnX(column),
                             letterWall::rowY[static_cast<size_t>(row)]};
        };
        // Both versions use the same seed and draw the letters first, so each letter sits at
        // exactly the same place before and after the smearing.
        Dice dice(4);
        for (int row = 0; row < static_cast<int>(letterWall::rows.size()); ++row) {
            for (int column = 0; column < letterWall::columns; ++column) {
                const auto [x, y] = place(row, column);
                const char letter =
                    letterWall::rows[static_cast<size_t>(row)][static_cast<size_t>(column)];
                const double half = letter == 'I' ? 13 : 23;  // of its width
                write(c, "Liberation Serif", {letter}, x - half + dice(-4, 4), y + 22 + dice(-4, 4),
                      dice(62, 70), {0.035, 0.03, 0.03, 0.95}, true);
            }
        }
        if (numbers.empty()) return;
        // The words are wiped out, but the letters that belong to none stay clean.
        std::set<std::pair<int, int>> wiped;
        // The smears go to a layer of their own. There they can be taken off the clean letters
        // again without erasing the letters themselves, which are on the canvas below.
        cairo_push_group(c.pen);
        for (const letterWall::Word& word : letterWall::words) {
            const auto [row, column, down, right] = placeOf(word.text);
            // Steps from the first to the last letter. A word of one letter has none, and both
            // ends are then the same cell.
            const int far = static_cast<int>(word.text.size()) - 1;
            for (int i = 0; i <= far; ++i) wiped.insert({row + down * i, column + right * i});
            const auto [x1, y1] = place(row, column);
            const auto [x2, y2] = place(row + down * far, column + right * far);
            for (int stroke = 0; stroke < 7; ++stroke)
                c.line(x1 + dice(-16, 16), y1 + dice(-16, 16), x2 + dice(-16, 16),
                       y2 + dice(-16, 16), {0.30, 0.012, 0.01, 0.45}, dice(12, 34));
        }
        // Cells that belong to no word, in reading order. The digits below depend on that order.
        std::vector<std::pair<double, double>> left;
        // From here on, drawing removes paint from the layer, by as much as the alpha of what is
        // drawn. blur() leaves about 0.12 of it in the middle and more towards its edge, so the
        // letters come clean softly.
        cairo_set_operator(c.pen, CAIRO_OPERATOR_DEST_OUT);
        for (int row = 0; row < static_cast<int>(letterWall::rows.size()); ++row) {
            for (int column = 0; column < letterWall::columns; ++column) {
                if (wiped.contains({row, column})) continue;
                const auto [x, y] = left.emplace_back(place(row, column));
                blur(c, x, y, 52, 52, {0, 0, 0, 1});
            }
        }
        // This also brings back the pen's state from before the layer was begun, with its normal
        // operator. So the layer is painted over the wall and doesn't erase it.
        cairo_pop_group_to_source(c.pen);
        cairo_paint(c.pen);
        // Beside the last of those, somebody has noted their places in the alphabet.
        for (size_t i = 0; i < numbers.size(); ++i) {
            // The last letters that were left clean get one digit each. With 40 of them and 4
            // digits, these are numbers 36 to 39. at() throws if there are more digits than
            // letters.
            const auto [x, y] = left.at(left.size() - numbers.size() + i);
            digit(c, numbers[i], x + 30, y, 12, 11, 1.5f, dice);
            c.stroke({0.36, 0.012, 0.01, 0.95}, 7);
        }
    });
}

Print terminal(bool isCutOff) {
    // screen() knows a text only by its name, so the two versions need different ones.
    return isCutOff
               ? screen("terminal cut off", {"21:40  LINE LOST", "", "> NO ANSWER", "> NO ANSWER",
                                             "> 1 RECORD LEFT", "", "CONTINUE? _"})
               : screen("terminal", {"RECORD 0117", "", "> SUBJECT IS AWAKE", "> SUBJECT IS AWAKE",
                                     "> DO NOT ANSWER", "", "CONTINUE? _"});
}

Print testWalk() {
    return screen("test walk", {"TEST WALK.", "NOBODY IN THE CHAIR", "", "21:14  THERE'S A",
                                "LIVING ROOM. NOBODY", "GAVE IT A LIVING _"});
}

Print fortiethWalk() {
    return screen("fortieth walk", {"WALK 40", "", "HEART 72", "SHE HUMS", "", "", "CONTINUE? _"});
}

Print calledByName() {
    return screen("called by name", {"Zevoda.", "", "You have found", "the carousel.", "", "> _"});
}

Print sleepingComputer() {
    return screen("sleeping computer",
                  {"HOME COMPUTER", "+++++++++++++++++", "", "ASLEEP", "", "PRESS ANY KEY _"});
}

// `hour` may have a fraction, from which the minute hand gets its place. Both the hour and whether
// there are numbers go into the name.
Print clockFace(float hour, bool hasNumbers) {
    return once("clock" + std::to_string(hour) + (hasNumbers ? "n" : ""), 360, 360, [=](Canvas& c) {
        ground(c, {0.83, 0.79, 0.67}, {0.62, 0.55, 0.40});
        const Ink ink{0.05, 0.045, 0.05};
        const char* numbers[] = {"XII", "I",   "II",   "III", "IV", "V",
                                 "VI",  "VII", "VIII", "IX",  "X",  "XI"};
        for (int i = 0; i < 60; ++i) {
            // 60 marks, 6 degrees apart, clockwise from the top, hence the minus before the
            // cosine. Each fifth is longer and thicker, and its numeral is found at i / 5.
            const double s = std::sin(i * turnHalf / 30), k = -std::cos(i * turnHalf / 30);
            c.line(180 + s * 170, 180 + k * 170, 180 + s * (i % 5 ? 163 : 156),
                   180 + k * (i % 5 ? 163 : 156), ink, i % 5 ? 2 : 5);
            if (i % 5 == 0 && hasNumbers)
                c.text(numbers[i / 5], 180 + s * 130, 180 + k * 130, 30, ink);
        }
        // Share of a full turn, length and width, first for the hour hand, then for the minute
        // hand. At 9.5 they are 0.79 and 0.5: the first stands between IX and X, the second points
        // straight down. Hours from 12 on simply begin another turn.
        for (const auto& [share, long1, wide] :
             {std::tuple{hour / 12, 78.0, 11.0},
              {static_cast<float>(hour - std::floor(hour)), 124.0, 7.0}}) {
            const double s = std::sin(share * 2 * turnHalf), k = -std::cos(share * 2 * turnHalf);
            // Starts 20 pixels behind the middle, so both hands stick out beyond the axle that is
            // painted over them.
            c.line(180 - s * 20, 180 - k * 20, 180 + s * long1, 180 + k * long1, ink, wide);
        }
        oval(c, 180, 180, 22, 22, ink);
        c.stains(90, {0.33, 0.22, 0.10, 0.5}, 3);
        c.scratches(12, {0.2, 0.15, 0.1, 0.4}, 3);
    });
}

Print drawing() {
    return once("drawing", 440, 330, [](Canvas& c) {
        ground(c, {0.84, 0.80, 0.70}, {0.70, 0.62, 0.48});
        // `x` and `y` are where the feet stand and `size` is roughly the height: the head's top is
        // at 0.97 of it. So figures of different sizes stand on the same ground.
        auto person = [&](double x, double y, double size, const Ink& ink) {
            c.circle(x, y - size * 0.8, size * 0.17);
            c.stroke(ink, 4);
            c.line(x, y - size * 0.63, x, y - size * 0.28, ink, 4);
            for (double side : {-1.0, 1.0}) {
                c.line(x, y - size * 0.28, x + side * size * 0.14, y, ink, 4);
                c.line(x, y - size * 0.52, x + side * size * 0.22, y - size * 0.4, ink, 4);
            }
        };
        c.line(10, 300, 430, 292, {0.14, 0.36, 0.12}, 9);
        c.polygon({{40, 180}, {95, 125}, {150, 180}, {150, 290}, {40, 290}});
        c.stroke({0.55, 0.14, 0.10}, 5);
        c.circle(385, 48, 26);
        c.stroke({0.80, 0.60, 0.10}, 6);
        person(200, 292, 90, {0.12, 0.22, 0.55});
        person(245, 292, 70, {0.62, 0.14, 0.16});
        // Nobody asked who that is.
        for (int i = 0; i < 26; ++i)
            c.line(318 + i % 7 * 5, 92 + i * 6, 345 - i % 5 * 6, 120 + i * 6.5, {0.04, 0.035, 0.05},
                   5);
        // The scribbled figure's head comes after its body and the eyes after the head, or they
        // would be covered.
        oval(c, 332, 84, 44, 50, {0.04, 0.035, 0.05});
        for (double x : {323.0, 341.0}) oval(c, x, 80, 8, 10, {0.85, 0.8, 0.7});
        c.stains(100, {0.36, 0.22, 0.10, 0.4}, 2);
    });
}

Print chalk() {
    return once("chalk", 720, 400, [](Canvas& c) {
        ground(c, {0.075, 0.11, 0.09}, {0.03, 0.05, 0.042});
        Dice dice(3);
        const Ink white{0.82, 0.82, 0.76, 0.85};
        for (int i = 0; i < 60; ++i)
            blur(c, dice(0, 720), dice(0, 400), dice(60, 200), dice(20, 60),
                 {0.5, 0.52, 0.48, 0.035});
        // Nine groups of four strokes, each crossed by a fifth: five groups in the first row and
        // four in the second.
        for (int group = 0; group < 9; ++group) {
            const double x = 50 + group % 5 * 76, y = 50 + group / 5 * 90;
            for (int i = 0; i < 4; ++i)
                c.line(x + i * 11, y + dice(-3, 3), x + i * 11 + dice(-3, 3), y + 50, white, 3.5);
            c.line(x - 8, y + 44, x + 42, y + 8, white, 3.5);
        }
        c.circle(560, 130, 74);
        c.stroke(white, 3.5);
        // Each line spans 2.513 radians, two fifths of a turn. So it joins every second one of
        // five points, and after five lines the star is closed.
        for (int i = 0; i < 5; ++i)
            c.line(560 + 74 * std::sin(i * 2.513), 130 - 74 * std::cos(i * 2.513),
                   560 + 74 * std::sin((i + 1) * 2.513), 130 - 74 * std::cos((i + 1) * 2.513),
                   white, 3);
        greeking(c, 60, 250, 400, 120, 19, {0.8, 0.8, 0.74, 0.6}, 8);
        c.grain(0.25, 4);
    });
}

// A point in a picture, in pixels, unlike the Place in Places.h.
struct Place {
    double x, y;
};

// Bone in an X-ray: a soft line, brightest along its rims.
static void bone(Canvas& c, std::initializer_list<Place> bend, double wide, double strength) {
    const auto stroke = [&](const Ink& ink, double width) {
        const Place* p = bend.begin();
        // `bend` holds either two points for a straight bone or four for a curve with two control
        // points. With any other number, the curve would read points that aren't there.
        cairo_new_path(c.pen);
        cairo_move_to(c.pen, p[0].x, p[0].y);
        if (bend.size() == 2)
            cairo_line_to(c.pen, p[1].x, p[1].y);
        else
            cairo_curve_to(c.pen, p[1].x, p[1].y, p[2].x, p[2].y, p[3].x, p[3].y);
        cairo_set_line_cap(c.pen, CAIRO_LINE_CAP_ROUND);
        c.stroke(ink, width);
    };
    // Three pale strokes on each other, the widest first, make edges that fade. The thin dark
    // stroke along the middle then leaves the rims as the brightest part.
    for (double more : {1.5, 1.25, 1.0}) stroke({0.66, 0.80, 0.86, strength * 0.4}, wide * more);
    stroke({0.05, 0.09, 0.11, strength * 0.45}, wide * 0.45);
}

static void xrayOfChest(Canvas& c) {
    const Ink flesh{0.42, 0.55, 0.60, 0.5}, air{0.01, 0.018, 0.024, 0.75};
    // The flesh comes first, then the dark lungs in it, then whatever is denser and so brighter.
    // The bones lie over all of that.
    blur(c, 170, 70, 300, 120, flesh);
    blur(c, 170, 250, 290, 330, flesh);
    for (double side : {-1.0, 1.0}) {
        blur(c, 170 + side * 72, 215, 82, 210, air);
        blur(c, 170 + side * 66, 130, 56, 90, air);
    }
    blur(c, 188, 268, 96, 120, {0.58, 0.70, 0.75, 0.6});   // the heart
    blur(c, 170, 395, 290, 110, {0.62, 0.74, 0.78, 0.8});  // what lies below the lungs
    for (int i = 0; i < 15; ++i) {
        const double y = 70 + i * 23;
        blur(c, 170, y, 26, 13, {0.72, 0.84, 0.88, 0.5});
    }
    for (double side : {-1.0, 1.0}) {
        bone(c,
             {{170 + side * 14, 98},
              {170 + side * 50, 70},
              {170 + side * 90, 92},
              {170 + side * 134, 66}},
             11, 0.55);
        bone(c, {{170 + side * 138, 80}, {170 + side * 150, 260}}, 24, 0.4);
        for (int rib = 0; rib < 9; ++rib) {
            // The upper ribs are narrower: they reach out by 88 at the first and by 114 at the
            // ninth, growing fast at first and then hardly.
            const double y = 104 + rib * 29, out = 88 + 26 * std::sqrt(rib / 8.0);
            bone(c,
                 {{170 + side * 14, y},
                  {170 + side * out * 0.7, y - 22},
                  {170 + side * out * 1.25, y + 8},
                  {170 + side * out, y + 46}},
                 9, 0.36);
            // The front half of a rib goes on from exactly where the back half ended and turns
            // inward. It is fainter, and the lowest two have none.
            if (rib < 7)
                bone(c,
                     {{170 + side * out, y + 46},
                      {170 + side * out * 0.86, y + 78},
                      {170 + side * 60, y + 84},
                      {170 + side * 34, y + 62}},
                     7, 0.16);
        }
    }
    // Somebody has sewn him up again with a clamp left inside.
    const Ink steel{0.97, 0.99, 1.0};
    c.line(206, 352, 228, 262, steel, 5);
    c.line(226, 352, 214, 262, steel, 5);
    for (double x : {203.0, 230.0}) {
        c.circle(x, 364, 11);
        c.stroke(steel, 4.5);
    }
}

static void xrayOfHand(Canvas& c) {
    const Ink flesh{0.36, 0.49, 0.54, 0.5};
    // The knuckle, the fingertip and the width of the bone.
    struct Finger {
        double x, y, toX, toY, wide;
    };
    const Finger fingers[] = {{112, 272, 40, 166, 15},
                              {134, 236, 104, 62, 14},
                              {166, 230, 162, 34, 15},
                              {198, 236, 220, 54, 14},
                              {226, 250, 272, 102, 12}};
    blur(c, 170, 290, 150, 130, flesh);
    blur(c, 170, 390, 96, 130, flesh);
    for (const Finger& f : fingers) {
        // Nine soft spots, from the knuckle to the tip, overlap to make the flesh around a finger.
        for (int i = 0; i < 9; ++i) {
            const double t = i / 8.0;
            blur(c, f.x + (f.toX - f.x) * t, f.y + (f.toY - f.y) * t, f.wide * 2.3, f.wide * 2.6,
                 {0.30, 0.42, 0.47, 0.3});
        }
    }
    for (const Finger& f : fingers) {
        // From the wrist to the tip, with gaps at the joints.
        const double joints[] = {0, 0.46, 0.76, 1};
        // The bone in the palm. The wrist's end keeps 0.45 of the knuckle's distance from the
        // middle, so these bones fan out.
        bone(c, {{170 + (f.x - 170) * 0.45f, 338}, {f.x, f.y}}, f.wide, 0.6);
        for (int i = 0; i < 3; ++i) {
            // Cuts a little off both ends, so dark gaps stay at the joints. The three bones cover
            // 0.06 to 0.43, 0.52 to 0.73 and 0.82 to 0.97 of the finger, and each is thinner than
            // the last.
            const double from = joints[i] + 0.06, to = joints[i + 1] - 0.03;
            bone(c,
                 {{std::lerp(f.x, f.toX, from), std::lerp(f.y, f.toY, from)},
                  {std::lerp(f.x, f.toX, to), std::lerp(f.y, f.toY, to)}},
                 f.wide * (0.9 - 0.16 * i), 0.62);
        }
    }
    for (int i = 0; i < 8; ++i)
        blur(c, 142 + i % 4 * 19, 352 + i / 4 * 15, 21, 16, {0.70, 0.82, 0.86, 0.7});
    bone(c, {{150, 384}, {146, 440}}, 26, 0.55);
    bone(c, {{194, 384}, {198, 440}}, 20, 0.55);
    c.line(190, 176, 216, 180, {0.97, 0.99, 1.0}, 8);  // a ring
}

Print xray(bool isHand) {
    return once(isHand ? "xray hand" : "xray", 340, 420, [=](Canvas& c) {
        ground(c, {0.035, 0.06, 0.075}, {0.01, 0.02, 0.03});
        isHand ? xrayOfHand(c) : xrayOfChest(c);
        c.grain(0.16, 5);
        c.vignette(0.4);
    });
}

Print map() {
    return once("map", 640, 440, [](Canvas& c) {
        ground(c, {0.78, 0.72, 0.56}, {0.55, 0.46, 0.31});
        const Ink ink{0.16, 0.12, 0.09};
        Dice dice(31);
        // Five columns and three rows of rooms at regular places, but with sizes thrown by dice,
        // so some nearly touch or overlap and others leave corridors.
        for (int i = 0; i < 15; ++i) {
            cairo_new_path(c.pen);
            cairo_rectangle(c.pen, 60 + i % 5 * 106, 60 + i / 5 * 112, dice(70, 106),
                            dice(70, 112));
            c.stroke(ink, 4);
        }
        // Each piece ends where the next begins: the first goes from 90,110 to 170,190 and the
        // second starts there. The route zigzags through the rows without a break and ends at
        // 570,110.
        for (int i = 0; i < 6; ++i)
            c.line(90 + i * 80, 110 + (i % 3) * 80, 170 + i * 80, 110 + ((i + 1) % 3) * 80,
                   {0.55, 0.07, 0.05}, 4);
        c.circle(500, 300, 22);
        c.stroke({0.55, 0.07, 0.05}, 5);
        c.stains(130, {0.36, 0.22, 0.10, 0.5}, 2);
    });
}

Print globe() {
    return once("globe", 720, 360, [](Canvas& c) {
        const Ink ink{0.20, 0.14, 0.08}, faint{0.25, 0.2, 0.13, 0.45};
        block(c, 0, 0, 720, 360, {0.50, 0.55, 0.47});
        // Longitude and latitude, in degrees.
        const std::vector<std::vector<std::pair<int, int>>> coasts = {
            {{-165, 65},
             {-95, 72},
             {-60, 53},
             {-81, 26},
             {-97, 27},
             {-83, 9},
             {-106, 21},
             {-124, 42}},
            {{-78, 8}, {-50, 0}, {-35, -7}, {-56, -36}, {-70, -54}, {-71, -20}, {-81, -5}},
            {{-6, 36},
             {10, 37},
             {32, 31},
             {51, 12},
             {35, -22},
             {18, -34},
             {9, 4},
             {-8, 5},
             {-17, 18}},
            {{-9, 37},  {-9, 43},  {9, 57},   {5, 61},   {28, 71}, {105, 77}, {178, 67},
             {157, 52}, {140, 57}, {122, 30}, {106, 10}, {90, 22}, {77, 8},   {57, 26},
             {45, 13},  {35, 33},  {24, 38},  {13, 45},  {16, 39}, {3, 43}},
            {{114, -22}, {140, -11}, {153, -27}, {138, -35}, {115, -34}}};
        for (const auto& coast : coasts) {
            cairo_new_path(c.pen);
            // Two pixels are one degree, so 720 by 360 hold the whole earth. The point at -81, 26
            // lands at column 198 and row 128. Latitude is subtracted because rows count downward.
            for (const auto& [length, breadth] : coast)
                cairo_line_to(c.pen, 360 + 2 * length, 180 - 2 * breadth);
            cairo_close_path(c.pen);
            cairo_set_line_join(c.pen, CAIRO_LINE_JOIN_ROUND);
            cairo_set_source_rgb(c.pen, 0.66, 0.52, 0.30);
            // Keeps the path, so that the same outline can be stroked right after it.
            cairo_fill_preserve(c.pen);
            c.stroke(ink, 3);
        }
        // A line each 30 degrees. The equator, at row 180, is thicker.
        for (int x = 0; x <= 720; x += 60) c.line(x, 0, x, 360, faint, 1.5);
        for (int y = 60; y < 360; y += 60) c.line(0, y, 720, y, faint, y == 180 ? 3 : 1.5);
        c.stains(60, {0.36, 0.22, 0.10, 0.4}, 5);
    });
}

// White gives away the queen, and it is mate.
Print chessMoves() {
    return once("chess moves", 880, 1200, [](Canvas& c) {
        ground(c, {0.84, 0.78, 0.63}, {0.68, 0.58, 0.41});
        c.stains(220, {0.40, 0.26, 0.12, 0.4}, 8);
        const Ink ink{0.10, 0.07, 0.08};
        for (int i = 0; i < 64; ++i) {
            // Adding the row shifts the pattern by one square each time. Square 0, at the top
            // left, stays light, and so does the one at the bottom right, as on a real board with
            // White below.
            if ((i + i / 8) % 2) block(c, 270 + i % 8 * 42, 70 + i / 8 * 42, 42, 42, ink);
        }
        c.line(270, 70, 606, 70, ink, 5);
        c.line(270, 406, 606, 406, ink, 5);
        c.line(270, 70, 270, 406, ink, 5);
        c.line(606, 70, 606, 406, ink, 5);
        // White's move, then Black's. The last row has no answer, so its second text is empty.
        static constexpr const char* moves[][2] = {
            {"e4", "e5"},     {"Nf3", "d6"},    {"Bc4", "Bg4"},  {"Nc3", "g6"},
            {"Nxe5", "Bxd1"}, {"Bxf7+", "Ke7"}, {"Nd5 mate", ""}};
        double y = 500;
        int number = 0;
        for (const auto& [white, black] : moves) {
            write(c, "Liberation Serif", std::to_string(++number) + '.', 120, y, 62, ink, true);
            write(c, "Liberation Serif", white, 240, y, 62, ink, true);
            write(c, "Liberation Serif", black, 540, y, 62, ink, true);
            // Seven rows from 500 on: the last stands at 944, above the lowest fifth of the sheet.
            y += 74;
        }
        c.grain(0.08, 7);
    });
}

// A label that is null means that the key to its left extends over this cell. In the name it
// becomes "<", so that wide keys count as a difference.
Print keys(const char* const* labels, int columns, int rows) {
    std::string name = "keys";
    for (int i = 0; i < columns * rows; ++i) name += labels[i] ? labels[i] : "<";
    return once(name, columns * 90, rows * 90, [=](Canvas& c) {
        block(c, 0, 0, c.width, c.height, {0.05, 0.05, 0.05});
        for (int i = 0; i < columns * rows; ++i) {
            // Already covered by a wider key. At the start of a row there is no such key, and the
            // cell stays an empty gap.
            if (!labels[i]) continue;
            // Looks for how many cells the key takes, but never beyond its row, which also keeps
            // it within the labels. For "0", null, "OK" in three columns, the first key gets 2
            // cells: it is 164 pixels wide and its label stands in the middle of both.
            int wide = 1;
            while ((i + wide) % columns != 0 && !labels[i + wide]) ++wide;
            const double x = i % columns * 90, y = i / columns * 90;
            c.roundedBox(x + 8, y + 8, wide * 90 - 16, 74, 10);
            c.fillShaded(grey(0.66), grey(0.42));
            c.text(labels[i], x + wide * 45, y + 45, 46, grey(0.05));
        }
        // Evenly dirty: dirt on single keys would be taken for their code.
        c.stains(22, {0.12, 0.08, 0.05, 0.35}, 4);
    });
}

Print sign(const std::string& words, bool isWarning) {
    return once("sign" + words + (isWarning ? "!" : ""), 420, 180, [=](Canvas& c) {
        const Ink ink = isWarning ? Ink{0.90, 0.85, 0.75} : Ink{0.08, 0.07, 0.06};
        if (isWarning)
            ground(c, {0.52, 0.06, 0.04}, {0.36, 0.04, 0.03});
        else
            ground(c, {0.80, 0.76, 0.66}, {0.62, 0.56, 0.44});
        cairo_new_path(c.pen);
        cairo_rectangle(c.pen, 10, 10, 400, 160);
        c.stroke(ink, 6);
        // Up to 5 letters get the full size of 90, and 10 letters get 50. Taking at least 1 avoids
        // a division by zero for an empty sign.
        const double size = std::min(90.0, 500.0 / std::max<size_t>(1, words.size()));
        c.text(words, 210, 90, size, ink);
        c.stains(110, {0.16, 0.10, 0.05, 0.6}, 4);
        c.scratches(16, {0.2, 0.15, 0.1, 0.6}, 4);
    });
}

// Makes a color darker or lighter. The alpha is replaced and not scaled, so what the ink had
// before is lost.
static Ink shaded(const Ink& ink, double light, double alpha = 1) {
    return {ink.red * light, ink.green * light, ink.blue * light, alpha};
}

// One stroke of a brush: its bristles leave streaks of different lengths, on paint that has
// gathered along the sides.
static void sweep(Canvas& c, double x1, double y1, double x2, double y2, double wide,
                  const Ink& ink, Dice& dice) {
    // dx and dy point along the stroke with a length of 1, and -dy and dx point across it. Both
    // ends must differ, since their distance is divided by.
    const double far = std::hypot(x2 - x1, y2 - y1), dx = (x2 - x1) / far, dy = (y2 - y1) / far,
                 end = wide / 2;  // its round ends stay beneath the streaks
    c.line(x1 + end * dx, y1 + end * dy, x2 - end * dx, y2 - end * dy, shaded(ink, 0.62), wide + 5);
    // One streak for each pixel of the width, 15 for a stroke of 14. Each has its own brightness
    // between 0.70 and 0.95, mostly bright, since two throws are multiplied. Each also starts and
    // ends a few pixels early or late.
    for (double aside = -wide / 2; aside <= wide / 2; ++aside) {
        const double light = 0.95 - 0.25 * dice() * dice(), early = dice(-2, 3), late = dice(-5, 4);
        c.line(x1 - aside * dy + early * dx, y1 + aside * dx + early * dy,
               x2 - aside * dy + late * dx, y2 + aside * dx + late * dy,
               shaded(ink, light, dice(0.5f, 1)), dice(1.5f, 3.5f));
    }
}

// A sign that somebody has painted on the wall in a hurry: its outline, then to and fro inside, and
// below it the strokes that count it.
static void brush(Canvas& c, const std::string& label, double x, double y, int strokes,
                  Dice& dice) {
    // `lean` is how far a sweep rises on its way: 32 for each 100 to the right. `apart` is the
    // distance between sweeps, which are 12 to 16 wide, so neighbors mostly overlap. painted()
    // repeats this lean for the marks of the bristles.
    constexpr double radius = 73, lean = -0.32, apart = 13;
    const Ink ink = traceSymbol(c, label, x, y, radius), thick = shaded(ink, 0.8);
    c.fill(thick);  // no gap shows between the sweeps
    // Filling has used up the path, so it is traced again for the measurements that follow.
    traceSymbol(c, label, x, y, radius);
    double left, above, right, bottom;
    cairo_fill_extents(c.pen, &left, &above, &right, &bottom);
    // With `y` = 100, the drips end at 162 plus at most 12, while the counting strokes begin at
    // 197 or lower. A short sign gets shorter drips, as they depend on its own lower edge.
    const double runsTo = std::min(y + 62, bottom + 20);  // drips end well short of the strokes
    // Collected first and painted later: the tests below need the path of the symbol, and stroking
    // or drawing any line would replace it.
    std::vector<std::array<double, 4>> sweeps;
    for (double down = -2 * radius; down < 2 * radius; down += apart) {
        std::vector<double> inside;
        // Feels its way along a slanted row in steps of 3 and notes which points are inside. Only
        // the first and last are used, so a sweep also crosses any hollow that lies between them.
        for (double along = -2 * radius; along < 2 * radius; along += 3)
            if (cairo_in_fill(c.pen, x + along, y + down + lean * along)) inside.push_back(along);
        // Above and below the sign the rows miss it altogether.
        if (inside.empty()) continue;
        const double from = inside.front() + dice(-4, 7), to = inside.back() + dice(-7, 4);
        sweeps.push_back({x + from, y + down + lean * from, x + to, y + down + lean * to});
    }
    // Paints the outline and ends the path. From here on nothing can be tested against it.
    c.stroke(thick, 12);
    for (const auto& [x1, y1, x2, y2] : sweeps)
        c.line(x1, y1, x2, y2 + dice(-3, 3), ink, dice(12, 16));
    for (int run = 0; run < 3; ++run) {
        const double at = x + dice(-40, 40);
        c.line(at, y + 20, at + dice(-1, 1), runsTo + dice(0, 12), ink, dice(2.5f, 5));
    }
    for (int i = 0; i < strokes; ++i) {
        // The strokes stand 30 apart, with the sign above their middle: three are at -30, 0 and
        // 30. Six of them reach 75 to each side and still fit the 200 that a sign has.
        const double at = x + (i - (strokes - 1) / 2.0) * 30, tilt = dice(2, 4),
                     top = 200 + dice(-3, 3), low = 251 + dice(-3, 3);
        sweep(c, at + tilt, top, at - tilt, low, 14, ink, dice);
    }
}

static Print painted(const std::string& signs) {
    constexpr int fine = 2;  // enough for bristles
    // Each sign gets 200 by 260 units, and `fine` pixels for each of them. One space between two
    // signs is expected, since the spaces are counted.
    const int wide = fine * 200 * (static_cast<int>(std::ranges::count(signs, ' ')) + 1);
    return once("painted" + signs, wide, fine * 260, [=](Canvas& c) {
        // The signs are first painted here without faults, and then copied to the real canvas with
        // them.
        Canvas wet(wide, fine * 260);
        cairo_scale(wet.pen, fine, fine);
        Dice dice(static_cast<uint32_t>(signs[0]));
        std::istringstream words(signs);
        double x = 100;
        for (std::string word; words >> word; x += 200) {
            // A word is a symbol's label, a colon and the number of strokes below it, such as
            // "x:3". std::stoi() throws if no number follows.
            const size_t colon = word.find(':');
            brush(wet, word.substr(0, colon), x, 100, std::stoi(word.substr(colon + 1)), dice);
        }
        const Picture color = wet.picture();
        // The brush never went quite where it should, and inside the shapes it was too dry in
        // places.
        c.paint([&](double px, double py) -> Ink {
            const auto u = static_cast<float>(px) / fine, v = static_cast<float>(py) / fine;
            // The symbols are above this row, the counting strokes below it. The strokes must stay
            // easy to count, so they get no fine distortion and no dry spots.
            const bool isShape = v < 190;
            // How far from a pixel its paint is fetched: up to 4.5 units in broad waves and, in
            // the symbols, up to 3 more in short ones. Different seeds for x and y keep the shift
            // from running along one diagonal.
            const auto astray = [&](float seed) {
                return fine * (9 * (clouds(u / 26 + seed, v / 26) - 0.5) +
                               (isShape ? 6 * (clouds(u / 5 + seed, v / 5) - 0.5) : 0));
            };
            // The shifted place can lie outside the picture, so it is held to the nearest edge.
            const uint8_t* paint =
                color.at(std::clamp(static_cast<int>(px + astray(0)), 0, color.width - 1),
                         std::clamp(static_cast<int>(py + astray(5)), 0, color.height - 1));
            // Noise that is stretched along the direction of the sweeps, about ten times as long
            // as it is wide. The 0.32 has to match the lean in brush().
            const double bristles =
                isShape ? clouds((u - 0.32f * v) / 34, (v + 0.32f * u) / 3.2f) : 0.7;
            // Where the noise is low, the paint is dark and thin. At 0.5 it covers 0.94, at 0.2
            // only 0.6, and never less than 0.4. The constant 0.7 of the strokes gives a light of
            // 0.97 and full cover.
            const double light = 0.57 + 0.57 * bristles,
                         cover = std::clamp(5 * bristles - 0.4, 0.4, 0.94);
            return {paint[0] / 255.0 * light, paint[1] / 255.0 * light, paint[2] / 255.0 * light,
                    paint[3] / 255.0 * cover};
        });
    });
}

Print symbols(const std::string& signs) {
    // Signs with a colon carry a number and look painted by hand. Those without are drawn cleanly,
    // 200 pixels for each.
    if (signs.find(':') != std::string::npos) return painted(signs);
    const int count = static_cast<int>(std::ranges::count(signs, ' ')) + 1;
    return once("symbols" + signs, 200 * count, 200, [=](Canvas& c) {
        std::istringstream words(signs);
        double x = 100;
        for (std::string word; words >> word; x += 200) drawSymbol(c, word, x, 100, 78);
    });
}

// Trips and places count from 1, and at() throws for those that don't exist. The text is what
// painted() reads: each sign's place in the code becomes its number of strokes. For `first` = 3
// these are the third sign with three strokes and the fourth with four.
std::string signsOfTrip(int trip, int first) {
    const auto& code = codes::elevators.at(static_cast<size_t>(trip - 1));
    const auto sign = [&](int place) {
        return std::string(code.at(static_cast<size_t>(place - 1))) + ':' + std::to_string(place);
    };
    return sign(first) + ' ' + sign(first + 1);
}

static Print chalked(const std::string& words) {
    return once("chalked" + words, 720, 400, [=](Canvas& c) {
        ground(c, {0.075, 0.11, 0.09}, {0.03, 0.05, 0.042});
        // Up to 6 letters get the full size of 150; 9 letters get 100.
        c.text(words, 360, 200,
               std::min(150.0, 900.0 / static_cast<double>(std::max<size_t>(1, words.size()))),
               {0.82, 0.82, 0.76, 0.9});
        c.grain(0.25, 4);
    });
}

// Digits on the drums that turn behind a clock's windows.
static Print drums(const std::string& numbers) {
    // One square of 200 for each digit, so the picture grows with the text, which must not be
    // empty.
    const int count = static_cast<int>(numbers.size());
    return once("drums" + numbers, 200 * count, 200, [=](Canvas& c) {
        ground(c, {0.86, 0.81, 0.68}, {0.60, 0.52, 0.38});
        for (int i = 0; i < count; ++i)
            c.text(numbers.substr(static_cast<size_t>(i), 1), 100 + 200 * i, 104, 170,
                   {0.06, 0.05, 0.05});
        c.stains(70, {0.33, 0.22, 0.10, 0.5}, 3);
    });
}

// Digits scratched with a fingernail, over and over: no two scratches run quite the same way.
static Print scratched(const std::string& digits) {
    // How a hand writes each digit: points on a grid seven wide and ten high, from the top left. A
    // space lifts the hand.
    const char* const ways[] = {
        "401205183958655230",    "1240 4049",      "0220515326 2609 0969",
        "0130524424 2455674908", "4006 0666 4349", "6010 1004 0444665829 2908",
        "502206183958563506",    "0060 6029",      "51301113345658390816345351",
        "523012144452 525549"};
    return once("scratched" + digits, 600, 400, [=](Canvas& c) {
        Dice dice(7);
        // Each digit has an equal share of the width. The grid's 7 columns span 6 steps, 0.69 of
        // that share, and the rest separates the digits. For four digits a share is 145 and a step
        // 16.7.
        const double step = 580.0 / static_cast<double>(digits.size()), wide = step * 0.115;
        for (size_t i = 0; i < digits.size(); ++i) {
            const double left = 24 + step * static_cast<double>(i), top = 50 + dice(-14, 14);
            // Twelve times over the same digit, each time with new trembling and another
            // thickness.
            for (int again = 0; again < 12; ++again) {
                constexpr float shake = 8;
                std::istringstream strokes(ways[digits[i] - '0']);
                cairo_new_path(c.pen);
                for (std::string stroke; strokes >> stroke;) {
                    // Two characters make one point, column first. "1240 4049" is the digit 1:
                    // from column 1, row 2 to column 4, row 0, then down to row 9.
                    std::vector<std::pair<double, double>> at;
                    for (size_t point = 0; point < stroke.size(); point += 2)
                        at.emplace_back(left + wide * (stroke[point] - '0') + dice(-shake, shake),
                                        top + 31 * (stroke[point + 1] - '0') + dice(-shake, shake));
                    cairo_move_to(c.pen, at[0].first, at[0].second);
                    for (size_t next = 1; next < at.size(); ++next) {  // curved through all points
                        // The same curve as in shape(), but open: at both ends the point itself
                        // stands in for the neighbor that is missing.
                        const auto &before = at[next < 2 ? 0 : next - 2], &from = at[next - 1],
                                   &to = at[next], &after = at[std::min(next + 1, at.size() - 1)];
                        cairo_curve_to(c.pen, from.first + (to.first - before.first) / 6,
                                       from.second + (to.second - before.second) / 6,
                                       to.first - (after.first - from.first) / 6,
                                       to.second - (after.second - from.second) / 6, to.first,
                                       to.second);
                    }
                }
                c.stroke({0.95, 0.84, 0.66, 0.55}, dice(1.5f, 6));
            }
        }
    });
}

Print written(const std::string& thing, const std::string& words) {
    // Exact names come first, then parts of names, so a thing with both "great clock" and "board"
    // in its name would get drums. The words have to suit the print: only digits for the painting
    // and the wall, and a headline with its separator for the newspaper. Everything else becomes a
    // label.
    if (thing == "painting of room 2") return scratched(words);
    if (thing == "wall of letters") return letters(words);
    if (thing == "sign") return sign(words);
    if (thing == "painted signs") return symbols(words);
    if (thing == "newspaper") return newspaper(words);
    if (thing.find("great clock") != std::string::npos) return drums(words);
    if (thing.find("board") != std::string::npos) return chalked(words);
    return label(words, 300, 400);
}

Print calendar() {
    return once("calendar", 300, 380, [](Canvas& c) {
        ground(c, {0.82, 0.78, 0.68}, {0.66, 0.59, 0.46});
        block(c, 0, 0, 300, 80, {0.45, 0.06, 0.05});
        c.text("NOVEMBER", 150, 40, 38, {0.82, 0.78, 0.68});
        for (int day = 1; day <= 30; ++day) {  // its first is a Friday
            // Weeks start on Monday. The first has (1 + 3) % 7 = 4, the fifth column, and the 30th
            // lands in the fifth row with 33 / 7 = 4.
            const double x = 38 + (day + 3) % 7 * 38, y = 115 + (day + 3) / 7 * 48;
            c.text(std::to_string(day), x, y, 20, grey(0.1));
            // The 13 days before the 14th are crossed out.
            if (day < 14) c.line(x - 14, y - 14, x + 14, y + 14, {0.5, 0.04, 0.04}, 3);
        }
        c.stains(90, {0.33, 0.22, 0.10, 0.5}, 3);
    });
}

Print flames(int which) {
    return once("flames" + std::to_string(which), 512, 512, [=](Canvas& c) {
        struct Tongue {
            float foot, tall, wide, lean;
        };
        Dice dice(static_cast<uint32_t>(which) + 21);
        std::vector<Tongue> tongues;
        for (int i = 0; i < 34; ++i) {
            // Flames may be up to 1.05 high in the middle but only 0.51 at the sides, which gives
            // the fire its outline.
            const float foot = dice(-0.85f, 0.85f), most = 1.05f - 0.75f * foot * foot;
            // Squaring the throw makes most tongues short and a few tall. Tall ones are wider as
            // well.
            const float tall = most * (0.25f + 0.75f * power(dice(), 2));
            tongues.push_back({foot, tall, 0.05f + 0.22f * tall, dice(-0.14f, 0.14f)});
        }
        // Moves the noise to another region, so that each picture of a series sways differently.
        const float other = 3.1f + 2.7f * static_cast<float>(which);
        c.paint([&](double x, double y) -> Ink {
            // u runs from -1 at the left to 1 at the right, and v from 0 at the foot to 1 at the
            // top.
            const float u = static_cast<float>(x) / 256 - 1, v = 1 - static_cast<float>(y) / 512;
            // All of them sway together, more so the higher they rise, and each thins out towards
            // its tip.
            const float at = u + 0.7f * v * (clouds(v * 1.3f + other, other) - 0.5f) +
                             0.35f * v * (clouds(u * 1.5f + other, v * 2.4f) - 0.5f);
            float heat = 0;
            for (const Tongue& each : tongues) {
                // How far up this tongue the pixel lies: 0 at its foot, 1 at its tip. Above that
                // it adds nothing, and the width below would turn negative.
                const float up = v / each.tall;
                if (up >= 1) continue;
                // A tongue is narrow at its foot, widest at about a sixth of its height, and a
                // point at its tip. Its place follows its own lean and a small curl.
                const float curl = 0.10f * up * (clouds(v * 5, each.foot * 9) - 0.5f),
                            half = each.wide * std::sqrt(std::min(1.0f, 0.2f + 5 * up)) * (1 - up),
                            aside = std::abs(at - each.foot - each.lean * up - curl);
                // Added up, so the fire is hotter where tongues overlap. The color and alpha below
                // come from this sum alone.
                heat += smooth(half, 0.35f * half, aside) * (1 - 0.55f * up);
            }
            // The second factor fades the lowest seventh out, or the picture's lower edge would
            // show as a straight line.
            heat *= (0.65f + 0.7f * clouds(at * 9, v * 2.2f - other)) * smooth(0.01f, 0.14f, v);
            return {mix(0.55f, 0.88f, smooth(0, 1.2f, heat)),
                    mix(0.22f, 0.70f, smooth(0.1f, 2.4f, heat)), 0.22f * smooth(1.6f, 3.8f, heat),
                    0.9f * smooth(0, 0.8f, heat)};
        });
        // Sparks.
        for (int i = 0; i < 40; ++i)
            oval(c, dice(60, 450), dice(10, 420), dice(1, 2.4f), dice(2, 6),
                 {1, 0.55, 0.12, dice(0.3f, 0.9f)});
    });
}

Print candleFlame() {
    return once("candle flame", 400, 500, [](Canvas& c) {
        c.paint([](double x, double y) -> Ink {
            // v is 0 at the flame's foot and 1 at its tip.
            const float across = std::abs(static_cast<float>(x) - 200),
                        v = (300 - static_cast<float>(y)) / 90, round = std::clamp(v, 0.0f, 1.0f),
                        wide = 34 * std::sqrt(round) * (1 - round) * (1.5f - 0.5f * round),
                        inside = wide > 0 ? smooth(0, 0.5f, 1 - across / wide) : 0,
                        far = length(Vec{across, static_cast<float>(y) - 265, 0}) / 200,
                        halo = 0.5f * power(std::max(0.0f, 1 - far), 3),
                        heat = inside * smooth(0, 0.3f, v);
            // The color goes from orange to pale yellow with the heat. The glow around the flame
            // shares its orange and shows wherever it is stronger than the flame itself.
            return {1, mix(0.42f, 0.80f, heat), mix(0.08f, 0.42f, heat), std::max(halo, inside)};
        });
    });
}

Print lightBeneathADoor() {
    return once("light beneath a door", 600, 16, [](Canvas& c) {
        c.paint([](double x, double y) -> Ink {
            const float u = static_cast<float>(x) / 600, v = static_cast<float>(y) / 16;
            float light = smooth(0, 0.12f, std::min(u, 1 - u)) * mix(0.35f, 1, v);
            // Two feet in front of the door: within 0.04 of the width around each there is no
            // light, and from 0.11 on it is undisturbed. The picture is opaque, so the shadows are
            // black.
            for (float foot : {0.36f, 0.60f}) light *= smooth(0.04f, 0.11f, std::abs(u - foot));
            return {light, 0.52f * light * mix(0.7f, 1, light), 0.16f * light * light};
        });
    });
}

Print embers() {
    return once("embers", 480, 160, [](Canvas& c) {
        // Black crust, and heat in its cracks.
        c.paint([](double x, double y) {
            const auto u = static_cast<float>(x) / 42, v = static_cast<float>(y) / 34;
            // Cracks run where the noise passes 0.5, and are no wider than a twenty-second part of
            // its range to each side. A second, coarser noise decides which regions still glow:
            // below 0.27 even the cracks are dark.
            const double crack = std::max(
                             0.0, 1 - 22 * std::abs(static_cast<double>(clouds(u, v)) - 0.5)),
                         warm = clouds(u * 0.35f, v * 0.35f, 2),
                         heat = std::min(1.0, (0.12 + crack) * std::max(0.0, 2.6 * warm - 0.7));
            return Ink{0.02 + 0.98 * heat, 0.01 + 0.4 * heat * heat, 0.01};
        });
    });
}

Print coals() {
    return once("coals", 400, 300, [](Canvas& c) {
        block(c, 0, 0, 400, 300, {0.07, 0.012, 0.006});
        // Heaped from back to front, each with fire inside and ash outside.
        Dice dice(5);
        for (int row = 0; row < 7; ++row) {
            for (int i = -1; i < 8; ++i) {
                // Each second row is shifted by half a coal, so they lie in the gaps of the row
                // behind. The square of `aside` lowers the rows towards the sides, which makes a
                // heap.
                const double x = i * 56 + row % 2 * 28 + dice(-10, 10), aside = (x - 200) / 200,
                             y = 80 + row * 36 + 30 * aside * aside + dice(-9, 9),
                             heat = dice(0.1f, 1), size = dice(32, 42);
                // The distance of each of eight corners from the middle. They are thrown once for
                // each coal, so that all its layers have the same shape.
                std::array<double, 8> reach;
                for (double& each : reach) each = size * dice(0.75f, 1.1f);
                // 13 layers, each smaller than the last, from the rim inward.
                for (double out = 1; out > 0.1; out -= 0.07) {
                    cairo_new_path(c.pen);
                    for (size_t corner = 0; corner < reach.size(); ++corner) {
                        const double turn = turnHalf / 4 * static_cast<double>(corner);
                        cairo_line_to(c.pen, x + out * reach[corner] * std::cos(turn),
                                      y + 0.8 * out * reach[corner] * std::sin(turn));
                    }
                    // 0 at the rim and nearly `heat` in the middle. Green grows with the square,
                    // so a coal turns from black to red first and gets orange only where it is
                    // hottest.
                    const double fire = heat * (1 - out * out);
                    c.fill({0.035 + 0.95 * fire, 0.02 + 0.55 * fire * fire, 0.01});
                }
            }
        }
    });
}

// How strong the print of a left hand on a wall is at this place. The wrist is at y = 0, the
// fingertips at 0.95.
static float handprint(float x, float y) {
    using namespace sculpture;
    // Built from the distances to simple bodies, which are negative inside. Everything lies in the
    // plane z = 0, so the bodies are cut into flat outlines.
    const Vec p{x, y, 0};
    struct Finger {
        float x, y, lean, length, thick;
    };
    const Finger fingers[] = {{-0.150f, 0.46f, -0.17f, 0.40f, 0.040f},
                              {-0.052f, 0.49f, -0.04f, 0.46f, 0.042f},
                              {0.048f, 0.48f, 0.06f, 0.43f, 0.040f},
                              {0.140f, 0.43f, 0.20f, 0.33f, 0.034f}};
    // `hand` is the distance to the whole hand, `light` that to where it hardly touches the wall:
    // at the joints, and in the hollow of the palm.
    float hand = smoothUnion(egg(p, {0.09f, 0.18f, 0}, {0.105f, 0.20f, 1}),
                             egg(p, {-0.10f, 0.20f, 0}, {0.105f, 0.18f, 1}), 0.08f);
    hand =
        smoothUnion(hand, limb(p, {-0.135f, 0.42f, 0}, {0.13f, 0.39f, 0}, 0.075f, 0.070f), 0.10f);
    // Starts with the hollow of the palm. The joints are added with std::min(), which keeps the
    // distance to the nearest of them.
    float light = egg(p, {-0.005f, 0.27f, 0}, {0.055f, 0.115f, 1});
    for (const Finger& f : fingers) {
        // A point on the finger: 0 is its root and 1 its tip. The lean grows with the length, so
        // the fingers spread.
        const auto along = [&](float t) {
            return Vec{f.x + f.lean * f.length * t, f.y + f.length * t, 0};
        };
        // The last number says how softly the parts flow together. It is small for the fingers,
        // which have to stay apart, and much larger in the palm.
        hand = smoothUnion(hand, limb(p, along(0), along(0.94f), f.thick, 0.86f * f.thick), 0.012f);
        for (const float joint : {0.08f, 0.42f, 0.72f})
            light = std::min(light, ball(p, along(joint), 0.7f * f.thick));
    }
    hand =
        smoothUnion(hand, limb(p, {-0.18f, 0.22f, 0}, {-0.275f, 0.36f, 0}, 0.060f, 0.046f), 0.04f);
    hand = smoothUnion(hand, limb(p, {-0.275f, 0.36f, 0}, {-0.335f, 0.47f, 0}, 0.044f, 0.036f),
                       0.015f);
    light = std::min(light, ball(p, {-0.282f, 0.37f, 0}, 0.030f));
    // Coarse noise moves the borders of the lightly touched places, fine noise gives the skin's
    // grain.
    const float thin = clouds(x * 12, y * 12, 4), fine = clouds(x * 42, y * 42, 2),
                pressed = smooth(-0.035f, 0.03f, light + 0.05f * (thin - 0.5f));
    // Three factors: the outline, with its edge roughened by noise; the strength, which is weak
    // where the hand hardly touched; and gaps where the paint didn't take at all. The result can
    // exceed 1, so the caller has to limit it.
    return smooth(0.006f, -0.016f, hand + 0.020f * (fine - 0.5f)) *
           mix(0.18f * fine + 0.3f * thin, 0.62f + 0.65f * thin, pressed) *
           smooth(0.16f, 0.34f, fine + 0.45f * thin);
}

Print handprint(const Vec& color, bool runs) {
    // Only the red part of the color is in the name. Colors that are to be kept apart have to
    // differ in it.
    const std::string key = "hand" + std::to_string(color.x) + (runs ? " runs" : "");
    return once(key, 480, 840, [=](Canvas& c) {
        c.paint([=](double px, double py) {
            // The picture is one hand's unit wide. The wrist lies at row 470, and the 370 rows
            // below it are there for the paint that runs down.
            const float x = (static_cast<float>(px) - 240) / 480,
                        y = 0.98f - static_cast<float>(py) / 480;
            float cover = handprint(x, y);
            // Some of it has run down, in thin streaks that end somewhere.
            if (runs) {
                for (int i = 0; i < 15; ++i) {
                    // All values come from noise at the streak's own number and not from dice.
                    // This code runs for each pixel anew, and each time it has to find the same 15
                    // streaks.
                    const float at = 0.36f * (noiseAt(i, 1) - 0.5f),
                                top = 0.05f + 0.42f * noiseAt(i, 2),
                                low = top - 0.15f - 0.75f * noiseAt(i, 3) * noiseAt(i, 4),
                                wide = 0.004f + 0.007f * noiseAt(i, 5),
                                way = x - at - 0.012f * (clouds(0.5f, y * 4, i) - 0.5f);
                    // Spares the noise below for most pixels. The small margin leaves room for the
                    // rounded end.
                    if (y > top || y < low - 0.02f) continue;
                    // Near its end a streak swells to up to 1.9 times its width, as a drop does.
                    const float drop = 1 + 0.9f * smooth(low + 0.05f, low, y);
                    cover = std::max(
                        cover, 0.92f * smooth(wide * drop, wide * drop * 0.5f, std::abs(way)) *
                                   smooth(low - 0.012f, low, y));
                }
            }
            return Ink{color.x, color.y, color.z, std::min(0.95f, 1.15f * cover)};
        });
    });
}

Print bareSoles(const Vec& color, float cover, float soft) {
    struct Blot {  // from the middle between both feet
        float x, y, wide, tall;
    };
    // Under the arch of a foot, only its outer edge touches the ground.
    constexpr Blot foot[] = {{53, 206, 22, 27}, {67, 158, 15, 46}, {68, 112, 23, 32},
                             {45, 97, 23, 24},  {33, 51, 14, 18},  {56, 47, 9, 12},
                             {73, 55, 8, 11},   {87, 66, 8, 10},   {98, 80, 7, 9}};
    // Not kept by once(): each call draws a new picture, so a caller that needs it often should
    // keep it. In return, any color, cover and softness can be used without a name.
    Canvas c(260, 260);
    c.paint([&](double x, double y) {
        // Distance in radii of the nearest blot, joined softly: 1 is a blot's edge. It starts at a
        // value that is far outside all of them. Taking the distance from the middle column as
        // positive makes both feet from one.
        float far = 9;
        for (const Blot& b : foot)
            far = sculpture::smoothUnion(
                far,
                std::hypot((std::abs(static_cast<float>(x) - 130) - b.x) / b.wide,
                           (static_cast<float>(y) - b.y) / b.tall),
                0.7f);
        // `soft` is the width of the edge. At 0.2, the print is full up to 0.85 and gone at 1.05.
        return Ink{color.x, color.y, color.z,
                   cover * smooth(0.95f + soft / 2, 0.95f - soft / 2, far)};
    });
    return std::make_shared<const Picture>(c.picture());
}

Print bloodyHand() { return handprint({0.26f, 0.010f, 0.008f}, true); }

Print splatter(int which) {
    return once("splatter" + std::to_string(which), 400, 400, [=](Canvas& c) {
        Dice dice(static_cast<uint32_t>(which) + 5);
        const Ink ink{0.27, 0.008, 0.008, 0.9};
        for (int i = 0; i < 130; ++i) {
            // The root spreads the drops evenly over the disc, and the second throw draws them
            // towards the middle again. Drops get smaller the further out they fly.
            const double turn = dice(0, 6.283f), out = 175 * std::sqrt(dice()) * dice(0.2f, 1),
                         size = (200 - out) * dice(0.01f, 0.13f);
            oval(c, 200 + std::cos(turn) * out, 180 + std::sin(turn) * out * 0.8, size,
                 size * dice(0.7f, 1.3f), ink);
        }
        for (int i = 0; i < 9; ++i) {
            const double x = 200 + dice(-90, 90), y = 180 + dice(-30, 50);
            c.line(x, y, x + dice(-3, 3), y + dice(30, 170), ink, dice(2.5f, 6));
        }
    });
}

Print glaze() {
    return once("glaze", 512, 256, [](Canvas& c) {
        c.paint([](double x, double y) -> Ink {
            // Sampled in a circle, so that there is no seam where it closes.
            const float turn = static_cast<float>(x) / 512 * 2 * pi,
                        out = 0.4f + 2 * (1 - static_cast<float>(y) / 256),
                        dust = clouds(5 + out * cosine(turn), 5 + out * sine(turn)),
                        tone = std::sqrt(0.78f + 0.44f * dust);
            return {0.80 * tone, 0.795 * tone, 0.765 * tone};
        });
    });
}

Print grease() {
    return once("grease", 760, 960, [](Canvas& c) {
        struct Run {
            float x, top, low, wide;
        };
        std::vector<Run> runs;
        Dice dice(8);
        for (int i = 0; i < 70; ++i) {
            const float top = dice(0, 0.75f);
            // Two throws multiplied make most runs short. All four values are shares of the
            // picture's width or height.
            runs.push_back({dice(0.02f, 0.98f), top, top + dice(0.03f, 0.5f) * dice(0.3f, 1),
                            dice(0.0012f, 0.0055f)});
        }
        c.paint([=](double px, double py) -> Ink {
            // Both coordinates are divided by the width, so that the drops are round. The runs'
            // ends are shares of the height, which is why they are multiplied by 960 / 760 below.
            const float x = static_cast<float>(px) / 760, y = static_cast<float>(py) / 760,
                        film = smooth(0.4f, 0.8f, clouds(x * 5, y * 3)) * 0.35f,
                        sway = 0.012f * (clouds(x * 3, y * 5) - 0.5f);
            float cover = 0;
            for (const Run& run : runs) {
                const float low = run.low * 960 / 760, top = run.top * 960 / 760,
                            off = std::abs(x + sway - run.x);
                // Runs that are too far away are skipped early, as there are 70 of them for each
                // pixel.
                if (off > 3 * run.wide || y < top || y > low) continue;
                // Each run swells to a drop, and has dried at its edges and where it ended.
                const float drop = smooth(low - 9 * run.wide, low - 2 * run.wide, y),
                            round = std::sqrt(std::max(0.0f, (low - y) / (2 * run.wide))),
                            half = run.wide * (0.75f + 0.45f * drop) * std::min(1.0f, round),
                            rim = smooth(0.3f, 0.9f, off / std::max(half, 1e-5f));
                // The strongest run counts, not the sum, so crossing runs don't get darker than
                // one alone.
                cover = std::max(cover, smooth(half * 1.15f, half * 0.85f, off) *
                                            smooth(top, top + 0.1f, y) *
                                            (0.45f + 0.3f * rim + 0.25f * drop));
            }
            return {0.17, 0.115, 0.045, std::min(0.92f, film + cover)};
        });
    });
}

Print bloodOnBlade() {
    return once("blood on blade", 120, 400, [](Canvas& c) {
        c.paint([](double x, double y) -> Ink {
            const float u = static_cast<float>(x) / 120, v = static_cast<float>(y) / 400;
            // It has run down in streaks, and is thickest where it gathered.
            const float begin = 0.75f * clouds(u * 5 + 2, 3) - 0.1f,
                        run = smooth(begin, begin + 0.07f, v),
                        streak = smooth(0.3f, 0.65f, clouds(u * 7 + 4, v * 1.3f)),
                        grain = clouds(u * 12, v * 40),
                        thick = std::min(1.0f, 0.45f + 0.4f * streak + 0.4f * v * v);
            return {mix(0.46f, 0.27f, thick), 0.02, 0.015,
                    run * std::min(0.97f, 0.35f + thick * (0.45f + 0.4f * grain))};
        });
    });
}

Print drained() {
    return once("drained", 600, 600, [](Canvas& c) {
        c.paint([](double x, double y) -> Ink {
            const float u = static_cast<float>(x) / 600, v = static_cast<float>(y) / 600;
            // The drain lies near the right edge, in the upper third.
            const Vec way{u - 0.89f, v - 0.29f, 0};  // from the drain
            const float far = length(way), sway = 0.5f * far * (clouds(u * 4, v * 4) - 0.5f);
            // The direction from the drain, bent sideways by noise, the more the further away. It
            // keeps a length of 1.
            const Vec from = normalized(way + Vec{-way.y, way.x, 0} * sway);
            // Runnels that meet at the drain, over a film that hasn't dried evenly.
            const float wet = clouds(9 + 4.5f * from.x, 9 + 4.5f * from.y + 0.8f * far),
                        runnel = smooth(0.47f + 0.16f * far, 0.6f + 0.16f * far, wet),
                        film = smooth(0.42f, 0.7f, clouds(u * 3 + 7, v * 3)),
                        grain = clouds(u * 24, v * 24),
                        rim = smooth(0, 0.08f, std::min({u, 1 - u, v, 1 - v}));
            return {0.2, 0.008, 0.007,
                    rim * std::min(0.92f,
                                   runnel * (0.56f + 0.4f * grain) + film * (0.2f + 0.5f * grain))};
        });
    });
}

Print shaft(float red, float green, float blue) {
    // The name holds red and blue but not green, so two colors have to differ in one of those.
    return once("shaft" + std::to_string(red) + std::to_string(blue), 100, 64, [=](Canvas& c) {
        // 20 strips inside each other, each 2.4 pixels narrower on both sides. In the middle they
        // add up to an alpha of 1 - 0.95^20 = 0.64, and towards the sides they fade in steps.
        for (int i = 0; i < 20; ++i)
            block(c, i * 2.4, 0, 100 - i * 4.8, 64, {red, green, blue, 0.05});
        // Keeps what has been drawn only as far as the next shape is opaque. So the shading below
        // gives no color: it makes the light fade from one end to the other.
        cairo_set_operator(c.pen, CAIRO_OPERATOR_DEST_IN);
        c.roundedBox(0, 0, 100, 64, 0.1);
        c.fillShaded({0, 0, 0, 0}, {0, 0, 0, 3});
    });
}

Print halo(float red, float green, float blue) {
    // As with shaft(), green isn't part of the name.
    return once("halo" + std::to_string(red) + std::to_string(blue), 96, 192, [=](Canvas& c) {
        c.paint([=](double x, double y) {
            // 1 in the middle and 0 along an ellipse that touches all four edges, so nothing is
            // cut off.
            const double near = std::max(0.0, 1 - std::hypot(x / 48 - 1, y / 96 - 1));
            return Ink{red, green, blue, 0.8 * near * near};
        });
    });
}

Print footShadow() {
    return once("foot shadow", 128, 128, [](Canvas& c) {
        c.paint([](double x, double y) {
            // Full darkness up to half the radius, then down to 0 at the edge. In the corners this
            // is negative, and its square would darken them again, hence the test below.
            const double near = std::min(1.0, 2 - 2 * std::hypot(x / 64 - 1, y / 64 - 1));
            return Ink{0, 0, 0, near > 0 ? 0.8 * near * near : 0};
        });
    });
}

Print glimmer() {
    return once("glimmer", 200, 160, [](Canvas& c) {
        // A slanted square that fades towards its edges.
        const auto fade = [](double in) {
            const double t = std::clamp(in / 60, 0.0, 1.0);
            return t * t * (3 - 2 * t);
        };
        c.paint([&](double x, double y) {
            // Distances from the four slanted sides. In the middle of the picture they are about
            // 92, 90, 66 and 68, all above 60, so the light has its full 0.75 there.
            const double left = x - 14 + y * 0.07, right = 196 - x - y * 0.07,
                         top = y - 4 - x * 0.1, bottom = 138 - y + x * 0.1;
            return Ink{0.98, 0.86, 0.62,
                       0.75 * fade(left) * fade(right) * fade(top) * fade(bottom)};
        });
    });
}

Print cobweb() {
    return once("cobweb", 400, 400, [](Canvas& c) {
        Dice dice(8);
        const Ink ink{0.75, 0.75, 0.70, 0.34};
        // Nine threads from the upper left corner, 0.196 radians apart, so that eight gaps make a
        // quarter turn.
        for (int i = 0; i <= 8; ++i)
            c.line(0, 0, 390 * std::cos(i * 0.196), 390 * std::sin(i * 0.196), ink, 1.3);
        // 13 rings of short threads between the long ones. One in five is torn, and the others sag
        // towards the corner, as their control points lie at 0.93 of the radius.
        for (int ring = 1; ring < 14; ++ring) {
            for (int i = 0; i < 8; ++i) {
                if (dice() < 0.2f) continue;
                const double r = ring * 27 + dice(-4, 4), a = i * 0.196, b = a + 0.196;
                cairo_new_path(c.pen);
                cairo_move_to(c.pen, r * std::cos(a), r * std::sin(a));
                cairo_curve_to(c.pen, r * 0.93 * std::cos(a + 0.07), r * 0.93 * std::sin(a + 0.07),
                               r * 0.93 * std::cos(b - 0.07), r * 0.93 * std::sin(b - 0.07),
                               r * std::cos(b), r * std::sin(b));
                c.stroke(ink, 1);
            }
        }
    });
}

Print tallies() {
    return once("tallies", 480, 320, [](Canvas& c) {
        Dice dice(15);
        for (int group = 0; group < 18; ++group) {
            const double x = 18 + group % 6 * 78 + dice(-6, 6),
                         y = 16 + group / 6 * 100 + dice(-6, 6);
            for (int i = 0; i < 5; ++i) {
                const bool isLast = i == 4;
                // The last group lacks its cross stroke: 17 * 5 + 4 = 89 marks in all. One stroke
                // more or less changes what can be counted here.
                if (isLast && group == 17) continue;
                const double x1 = isLast ? x - 8 : x + i * 12 + dice(-2, 2),
                             x2 = isLast ? x + 48 : x1 + dice(-4, 4),
                             y1 = isLast ? y + 58 : y + dice(-3, 3),
                             y2 = isLast ? y + 10 : y + 66 + dice(-4, 4);
                // A bright edge, two pixels lower and further right, makes the strokes look cut
                // into the wall.
                c.line(x1 + 2, y1 + 2, x2 + 2, y2 + 2, {0.8, 0.76, 0.66, 0.35}, 3);
                c.line(x1, y1, x2, y2, {0.05, 0.04, 0.035, 0.85}, 3.4);
            }
        }
    });
}

Print eyes() {
    return once("eyes", 480, 300, [](Canvas& c) {
        Dice dice(4);
        for (int i = 0; i < 7; ++i) {
            // Four eyes in the upper row and three in the lower, which is shifted to the right by
            // about half a gap.
            const double x = 60 + i % 4 * 118 + (i / 4) * 56, y = 74 + i / 4 * 128 + dice(-14, 14),
                         size = dice(34, 54);
            // Smeared with a finger, again and again.
            const auto smear = [&](double x1, double y1, double bend, double x2, double y2) {
                // Nine faint strokes that start and end at slightly different places. They are
                // dense where most of them overlap and frayed at the sides.
                for (int stroke = 0; stroke < 9; ++stroke) {
                    const double dx = dice(-3.5f, 3.5f), dy = dice(-3.5f, 3.5f);
                    cairo_new_path(c.pen);
                    cairo_move_to(c.pen, x1 + dx, y1 + dy);
                    cairo_curve_to(c.pen, mix(x1, x2, 0.3), y1 + bend + dy, mix(x1, x2, 0.7),
                                   y2 + bend + dx, x2 + dy, y2 + dx);
                    cairo_set_line_cap(c.pen, CAIRO_LINE_CAP_ROUND);
                    c.stroke({0.03, 0.027, 0.024, dice(0.06f, 0.3f)}, dice(1.5f, 7));
                }
            };
            // The upper lid runs from left to right with a bend upward, the lower one back with a
            // bend downward. Two soft spots, one inside the other, make the pupil.
            smear(x - size, y, -size * 0.8, x + size, y - dice(-5, 5));
            smear(x + size * 0.95, y, size * 0.75, x - size * 0.9, y);
            for (double part : {0.75, 0.5})
                blur(c, x, y, size * part, size * part, {0.025, 0.022, 0.02, 0.75});
        }
    });
}

Print damask() {
    return once("damask", 256, 384, [](Canvas& c) {
        // The ornament is light grey on a black ground, without any color of its own.
        block(c, 0, 0, 256, 384, grey(0));
        // Leaves that curl out from a stem, the same on both sides.
        auto leaf = [&](double x, double y, double turn, double size, double bend) {
            // The pen is moved to the stem at x = 128 first and mirrored there, so both halves
            // match. `x` counts from the stem outward. The path survives the restore, and the leaf
            // is filled without the mirroring.
            for (double side : {-1.0, 1.0}) {
                cairo_save(c.pen);
                cairo_translate(c.pen, 128, 0);
                cairo_scale(c.pen, side, 1);
                cairo_translate(c.pen, x, y);
                cairo_rotate(c.pen, turn);
                cairo_new_path(c.pen);
                cairo_move_to(c.pen, 0, 0);
                cairo_curve_to(c.pen, size * 0.3, -size * (0.35 + bend), size * 0.8,
                               -size * (0.3 + bend), size, -size * bend);
                cairo_curve_to(c.pen, size * 0.8, size * (0.05 - bend), size * 0.35, size * 0.25, 0,
                               0);
                cairo_restore(c.pen);
                c.fill(grey(1));
            }
        };
        for (int i = 0; i < 6; ++i) leaf(0, 214 - i * 4, -1.45 + i * 0.42, 74 - i * 5, 0.1);
        for (int i = 0; i < 4; ++i)
            leaf(14 + i * 15, 292 - i * 23, -0.2 - i * 0.25, 50 - i * 4, 0.35);
        for (int i = 0; i < 3; ++i) leaf(2, 352 - i * 18, 0.25 - i * 0.35, 46, -0.15);
        leaf(4, 116, -1.2, 46, 0.25);
        leaf(4, 100, -0.6, 34, 0.3);
        for (const auto& [y, wide, high] : {std::tuple{176.0, 26.0, 46.0},
                                            {70.0, 16.0, 30.0},
                                            {268.0, 20.0, 40.0},
                                            {330.0, 14.0, 26.0}})
            oval(c, 128, y, wide, high, grey(1));
        // Cuts a hole into the largest oval by painting it in the color of the ground.
        oval(c, 128, 178, 12, 26, grey(0));
        for (double side : {-1.0, 1.0}) {
            cairo_new_path(c.pen);
            cairo_move_to(c.pen, 128, 378);
            cairo_curve_to(c.pen, 128 + side * 130, 330, 128 + side * 130, 190, 128 + side * 66,
                           110);
            cairo_curve_to(c.pen, 128 + side * 40, 70, 128 + side * 18, 50, 128, 8);
            c.stroke(grey(1), 5);
        }
    });
}

Print roses() {
    return once("roses", 256, 384, [](Canvas& c) {
        block(c, 0, 0, 256, 384, grey(0));
        auto rose = [&](double x, double y, double size) {
            for (int i = 0; i < 5; ++i) {
                // Five petals, 72 degrees apart, in two tones, so that their borders show.
                const double turn = i * 1.2566;
                oval(c, x + size * 0.42 * std::cos(turn), y + size * 0.42 * std::sin(turn), size,
                     size * 0.9, grey(i % 2 ? 0.75 : 0.95));
            }
            c.circle(x, y, size * 0.34), c.stroke(grey(0.2), 3);
            c.circle(x + 2, y + 2, size * 0.16), c.stroke(grey(0.2), 3);
        };
        auto stem = [&](double x1, double y1, double x2, double y2, double bend) {
            cairo_new_path(c.pen);
            cairo_move_to(c.pen, x1, y1);
            cairo_curve_to(c.pen, x1 + bend, y1 + (y2 - y1) * 0.3, x2 + bend, y1 + (y2 - y1) * 0.7,
                           x2, y2);
            c.stroke(grey(0.6), 5);
            for (double t : {0.3, 0.5, 0.72}) {
                const double x = x1 + (x2 - x1) * t + bend * 0.7, y = y1 + (y2 - y1) * t;
                oval(c, x + 15, y - 5, 26, 11, grey(0.55));
                oval(c, x - 15, y + 7, 26, 11, grey(0.55));
            }
        };
        // The stems come first, because the blossoms have to cover their ends. Each stem leads
        // from the large rose to the place of one that follows below; the first runs down to the
        // lower edge.
        stem(128, 120, 150, 374, 34);
        stem(128, 120, 60, 300, -26);
        stem(128, 120, 206, 250, 20);
        rose(126, 104, 58);
        rose(58, 304, 34);
        rose(208, 252, 30);
    });
}

Print nursery() {
    return once("nursery", 256, 384, [](Canvas& c) {
        block(c, 0, 0, 256, 384, grey(0));
        auto star = [&](double x, double y, double size) {
            std::vector<std::pair<double, double>> corners;
            for (int i = 0; i < 10; ++i) {
                // Ten corners, 36 degrees apart, far out and close in by turns. Subtracting a
                // quarter turn makes the first point upward.
                const double turn = i * 0.62832 - 1.5708, out = i % 2 ? size * 0.42 : size;
                corners.push_back({x + out * std::cos(turn), y + out * std::sin(turn)});
            }
            cairo_new_path(c.pen);
            for (const auto& [cx, cy] : corners) cairo_line_to(c.pen, cx, cy);
            cairo_close_path(c.pen);
            c.fill(grey(0.9));
        };
        // A rocking horse.
        oval(c, 122, 118, 92, 44, grey(1));
        c.polygon({{150, 112}, {172, 66}, {190, 62}, {204, 82}, {196, 90}, {184, 84}, {172, 126}});
        c.fill(grey(1));
        for (double x : {92.0, 108.0, 142.0, 156.0})
            c.line(x, 126, x + (x < 120 ? -8 : 8), 168, grey(1), 9);
        c.line(80, 112, 60, 142, grey(1), 8);
        cairo_new_path(c.pen);
        // The rocker: an arc around a point above the horse. Its two angles lie evenly around a
        // quarter turn, which points straight down here, so it is level.
        cairo_arc(c.pen, 124, 60, 126, 0.9, 2.24);
        c.stroke(grey(1), 8);
        // The moon.
        c.circle(128, 296, 36), c.fill(grey(0.9));
        // A second disc in the color of the ground bites the crescent out of the first. The stars
        // follow later, so that it can't erase them.
        c.circle(144, 286, 32), c.fill(grey(0));
        star(48, 250, 18);
        star(212, 330, 15);
        star(36, 34, 12);
        star(222, 200, 11);
    });
}

Print gauge() {
    return once("gauge", 200, 200, [](Canvas& c) {
        ground(c, {0.82, 0.80, 0.72}, {0.62, 0.57, 0.46});
        for (int i = 0; i <= 20; ++i) {
            // 21 marks from -2.4 to 2.4 radians, counted from the top. That leaves a gap at the
            // bottom. Each fifth mark is longer, and the last five are red.
            const double turn = -2.4 + i * 0.24, s = std::sin(turn), k = -std::cos(turn);
            c.line(100 + s * 86, 100 + k * 86, 100 + s * (i % 5 ? 74 : 64),
                   100 + k * (i % 5 ? 74 : 64), i > 15 ? Ink{0.7, 0.05, 0.04} : grey(0.08), 4);
        }
        // The needle passes over the middle and points to between marks 13 and 14, just short of
        // the red ones.
        c.line(88, 112, 152, 44, {0.05, 0.05, 0.05}, 5);
        c.stains(70, {0.2, 0.13, 0.06, 0.6}, 5);
    });
}

Print label(const std::string& words, int width, int height) {
    // The name holds the words and the width but not the height. Labels with the same words need
    // the same height for each width.
    return once("label" + words + std::to_string(width), width, height, [=](Canvas& c) {
        ground(c, {0.84, 0.79, 0.66}, {0.68, 0.60, 0.46});
        for (double y = height * 0.25; y < height; y += height * 0.25)
            c.line(0, y, width, y, {0.45, 0.12, 0.10, 0.4}, 2);
        // Limited by the height and by the number of letters. On 300 by 400, four letters get 300
        // * 1.2 / 4 = 90.
        const double size = std::min(
            height * 0.85, width * 1.2 / static_cast<double>(std::max<size_t>(1, words.size())));
        c.text(words, width / 2.0, height / 2.0, size, {0.10, 0.07, 0.08});
        c.stains(width * 0.25, {0.33, 0.22, 0.10, 0.5}, 4);
    });
}

Print frost() {
    return once("frost", 480, 640, [](Canvas& c) {
        c.paint([](double px, double py) -> Ink {
            const float x = static_cast<float>(px), y = static_cast<float>(py),
                        u = fraction(x / 240), v = fraction(y / 213.4f),
                        rim = std::min({u, 1 - u, v, 1 - v}), dust = clouds(x / 60, y / 60),
                        runs = clouds(x / 14, y / 160, 3),
                        thick = smooth(0.34f, 0, rim + 0.5f * (dust - 0.4f));
            return {0.30, 0.33, 0.35,
                    std::min(0.9f, 0.85f * thick + 0.55f * smooth(0.5f, 0.8f, runs))};
        });
    });
}

Print dirtyPane() {
    return once("dirty pane", 110, 410, [](Canvas& c) {
        // 14 slanted strokes on the same line, from 12 to 90 wide. They are almost transparent,
        // but add up to 0.31 in the middle and fade to the sides: light that is reflected in the
        // glass.
        for (int i = 0; i < 14; ++i)
            c.line(-30, 215, 140, 75, {0.62, 0.66, 0.62, 0.026}, 12 + i * 6);
        for (double y : {4.0, 400.0}) blur(c, 55, y, 80, 34, {0.36, 0.35, 0.32, 0.45});
    });
}

Print wornLabel() {
    return once("worn label", 300, 200, [](Canvas& c) {
        ground(c, {0.80, 0.73, 0.58}, {0.62, 0.53, 0.39});
        for (double y = 50; y < 200; y += 50) c.line(0, y, 300, y, {0.45, 0.12, 0.10, 0.3}, 2);
        // Faint from the start, and then nine soft spots in nearly the color of the paper cover it
        // further. They have to come after the digit.
        c.text("3", 150, 100, 150, {0.10, 0.07, 0.08, 0.3});
        for (double x : {120.0, 150.0, 180.0})
            for (double y : {60.0, 95.0, 130.0}) blur(c, x, y, 44, 34, {0.69, 0.61, 0.47, 0.7});
        c.stains(90, {0.33, 0.22, 0.10, 0.6}, 4);
        c.scratches(30, {0.35, 0.27, 0.18, 0.4}, 5);
    });
}

// A round emblem: a stag between stars.
Print crest() {
    return once("crest", 400, 400, [](Canvas& c) {
        ground(c, {0.12, 0.30, 0.24}, {0.05, 0.14, 0.12});
        const Ink gold{0.80, 0.60, 0.25};
        for (double r : {184.0, 168.0}) c.circle(200, 200, r), c.stroke(gold, 5);
        // Twelve studs, 30 degrees apart, at a radius of 176: halfway between the two rings.
        for (int i = 0; i < 12; ++i)
            oval(c, 200 + 176 * std::cos(i * 0.5236), 200 + 176 * std::sin(i * 0.5236), 9, 9, gold);
        c.polygon({{200, 295},
                   {168, 225},
                   {158, 178},
                   {176, 160},
                   {200, 170},
                   {224, 160},
                   {242, 178},
                   {232, 225}});
        c.fill(gold);
        // Everything here is mirrored at x = 200: the antlers with their points, the eyes, and the
        // stars.
        for (double side : {-1.0, 1.0}) {
            c.line(200 + side * 16, 165, 200 + side * 62, 82, gold, 8);
            // Three places along the antler. The start of each point is computed from the antler's
            // own ends, 16,165 and 62,82 from the middle, so both have to be changed together.
            for (double t : {0.25, 0.55, 0.85})
                c.line(200 + side * (16 + 46 * t), 165 - 83 * t, 200 + side * (52 + 62 * t),
                       140 - 62 * t, gold, 6);
            oval(c, 200 + side * 18, 200, 11, 14, {0.04, 0.08, 0.07});
            // The comma makes tracing and filling one statement. Without it the loop would only
            // trace, and just the last star would be filled.
            for (double y : {250.0, 190.0})
                c.polygon({{200 + side * 108, y - 14},
                           {200 + side * 113, y - 3},
                           {200 + side * 124, y},
                           {200 + side * 113, y + 4},
                           {200 + side * 108, y + 15},
                           {200 + side * 103, y + 4},
                           {200 + side * 92, y},
                           {200 + side * 103, y - 3}}),
                    c.fill(gold);
        }
        c.scratches(40, {0.7, 0.7, 0.6, 0.2}, 4);
        c.grain(0.12, 4);
    });
}

}  // namespace prints

// Unlike printed(), this marks the material as sheer and gives it no color of its own: for prints
// that are partly transparent, such as blood or light.
Material stain(const prints::Print& print, float shine, float glow) {
    return {.shine = shine, .glow = glow, .image = print, .isSheer = true};
}

// `color` is that of the paper and `panels` becomes the material's border. The lower part has a
// fixed dark brown, the same for all wallpapers.
Material wallpaper(const Vec& color, float scale, const prints::Print& ornament, float panels) {
    return {.color = color,
            .pattern = Pattern::wallpaper,
            .scale = scale,
            .lower = {0.11f, 0.062f, 0.038f},
            .border = panels,
            .ornament = ornament};
}

// For prints that cover their surface completely. The image is shared with once(), so many things
// can show the same print without drawing it again.
Material printed(const prints::Print& print, float shine, float glow) {
    return {.color = {0.3f, 0.28f, 0.24f}, .shine = shine, .glow = glow, .image = print};
}

}  // namespace scenery
