/*
 * Draws with cairo on an image in memory and turns the result into a Picture. The shape functions
 * replace the pen's path, while fill, stroke and fillShaded keep it, so a shape is set once and
 * then painted as often as needed. The textures either draw through the pen or change the pixels
 * directly; direct access needs a flush before it and a mark as dirty after it, or cairo and the
 * memory could disagree. Colors in the surface are premultiplied by alpha until picture() divides
 * them out. drawing() ties it together as a job: new canvas, the caller's function, finished
 * picture.
 */
#include "Canvas.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <numbers>
#include <random>

namespace {

// Gives the same numbers on every machine, unlike the standard library's distributions.
class Dice {
  public:
    explicit Dice(unsigned seed) : random_(seed) {}
    double operator()(double from, double to) {
        // There are 100000 steps; from can come up and to can't. For example, 0 to 10 with a
        // remainder of 25000 gives 2.5.
        return from + (to - from) * (random_() % 100000) / 100000.0;
    }

  private:
    std::minstd_rand random_;
};

// 0 to 1; the same on every machine.
double noiseAt(int x, int y, unsigned seed) {
    // Unsigned arithmetic wraps by definition, so the overflow in these products is harmless and
    // part of the mixing.
    unsigned value = seed * 374761393u + static_cast<unsigned>(x) * 668265263u +
                     static_cast<unsigned>(y) * 2246822519u;
    value = (value ^ (value >> 13)) * 1274126177u;
    return (value ^ (value >> 16)) % 65536 / 65535.0;
}

// Blends the noise at the four whole-numbered corners around a point. The coordinates must not be
// negative, because the casts round towards zero and would choose the wrong cell.
double smoothNoise(double x, double y, unsigned seed) {
    const int left = static_cast<int>(x), top = static_cast<int>(y);
    // The slope is zero at 0 and 1, so neighboring cells meet without a visible crease. A quarter
    // of the way becomes 0.156.
    auto eased = [](double t) { return t * t * (3 - 2 * t); };
    const double u = eased(x - left), v = eased(y - top);
    const double above = std::lerp(noiseAt(left, top, seed), noiseAt(left + 1, top, seed), u);
    const double below =
        std::lerp(noiseAt(left, top + 1, seed), noiseAt(left + 1, top + 1, seed), u);
    return std::lerp(above, below, v);
}

}  // namespace

Canvas::Canvas(int w, int h) : width(w), height(h) {
    surface_ = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, w, h);
    pen = cairo_create(surface_);
}

Canvas::~Canvas() {
    // The pen holds its own reference to the surface, so both have to be released before the
    // memory is freed.
    cairo_destroy(pen);
    cairo_surface_destroy(surface_);
}

void Canvas::color(const Ink& ink) {
    cairo_set_source_rgba(pen, ink.red, ink.green, ink.blue, ink.alpha);
}

void Canvas::fill(const Ink& ink) {
    color(ink);
    cairo_fill_preserve(pen);
}

void Canvas::stroke(const Ink& ink, double lineWidth) {
    color(ink);
    cairo_set_line_width(pen, lineWidth);
    cairo_stroke_preserve(pen);
}

void Canvas::fillShaded(const Ink& top, const Ink& bottom) {
    double x1, y1, x2, y2;
    // The gradient spans the current path's own height, so a shape must be set first. The context
    // keeps a reference to the pattern, which lets it be destroyed below.
    cairo_path_extents(pen, &x1, &y1, &x2, &y2);
    cairo_pattern_t* pattern = cairo_pattern_create_linear(0, y1, 0, y2);
    cairo_pattern_add_color_stop_rgba(pattern, 0, top.red, top.green, top.blue, top.alpha);
    cairo_pattern_add_color_stop_rgba(pattern, 1, bottom.red, bottom.green, bottom.blue,
                                      bottom.alpha);
    cairo_set_source(pen, pattern);
    cairo_fill_preserve(pen);
    cairo_pattern_destroy(pattern);
}

void Canvas::roundedBox(double x, double y, double boxWidth, double boxHeight, double radius) {
    constexpr double quarter = std::numbers::pi / 2;
    cairo_new_path(pen);
    // Goes clockwise from the upper right corner; cairo_arc adds the straight edge from one corner
    // to the next. The radius should be at most half the shorter side.
    cairo_arc(pen, x + boxWidth - radius, y + radius, radius, -quarter, 0);
    cairo_arc(pen, x + boxWidth - radius, y + boxHeight - radius, radius, 0, quarter);
    cairo_arc(pen, x + radius, y + boxHeight - radius, radius, quarter, 2 * quarter);
    cairo_arc(pen, x + radius, y + radius, radius, 2 * quarter, 3 * quarter);
    cairo_close_path(pen);
}

void Canvas::circle(double x, double y, double radius) {
    cairo_new_path(pen);
    cairo_arc(pen, x, y, radius, 0, 2 * std::numbers::pi);
    cairo_close_path(pen);
}

void Canvas::polygon(std::initializer_list<std::pair<double, double>> points) {
    cairo_new_path(pen);
    for (const auto& [x, y] : points) cairo_line_to(pen, x, y);
    cairo_close_path(pen);
}

void Canvas::line(double x1, double y1, double x2, double y2, const Ink& ink, double wide) {
    cairo_new_path(pen);
    cairo_move_to(pen, x1, y1);
    cairo_line_to(pen, x2, y2);
    // The round cap stays set on the pen and applies to later strokes as well.
    cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
    stroke(ink, wide);
}

void Canvas::gash(double x1, double y1, double x2, double y2, double wide, const Ink& ink) {
    // The cut is widest at 0.6 of its length, and dx, dy point half the width sideways. From (0,
    // 0) to (100, 0) with a width of 4, the corners between are (60, -2) and (60, 2). The minimum
    // of 1 avoids a division by zero when both ends coincide.
    const double length = std::max(1.0, std::hypot(x2 - x1, y2 - y1)), x = x1 + (x2 - x1) * 0.6,
                 y = y1 + (y2 - y1) * 0.6, dx = (y2 - y1) / length * wide / 2,
                 dy = (x1 - x2) / length * wide / 2;
    polygon({{x1, y1}, {x + dx, y + dy}, {x2, y2}, {x - dx, y - dy}});
    fill(ink);
}

void Canvas::text(const std::string& line, double x, double y, double size, const Ink& ink) {
    cairo_select_font_face(pen, "DejaVu Sans", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(pen, size);
    cairo_text_extents_t extents;
    cairo_text_extents(pen, line.c_str(), &extents);
    cairo_new_path(pen);
    // Centres the visible ink, not the pen's advance. With a width of 20, a bearing of 2 and x at
    // 36, the text starts at 24 and its ink covers 26 to 46.
    cairo_move_to(pen, x - extents.width / 2 - extents.x_bearing,
                  y - extents.height / 2 - extents.y_bearing);
    color(ink);
    cairo_show_text(pen, line.c_str());
}

void Canvas::grain(double strength, unsigned seed) {
    cairo_surface_flush(surface_);
    Dice dice(seed);
    const int stride = cairo_image_surface_get_stride(surface_);
    unsigned char* data = cairo_image_surface_get_data(surface_);
    for (int y = 0; y < static_cast<int>(height); ++y) {
        for (int x = 0; x < static_cast<int>(width); ++x) {
            unsigned char* pixel = data + y * stride + x * 4;
            // The sum of two throws makes small changes more frequent than large ones. One factor
            // serves all three colors, which keeps the hue; a strength of 0.1 stays within 0.9 and
            // 1.1.
            const double change = 1 + strength * (dice(-1, 1) + dice(-1, 1)) / 2;
            for (int part = 0; part < 3; ++part) {
                // Colors are premultiplied, so they must not exceed alpha.
                pixel[part] = static_cast<unsigned char>(
                    std::clamp(pixel[part] * change, 0.0, static_cast<double>(pixel[3])));
            }
        }
    }
    cairo_surface_mark_dirty(surface_);
}

void Canvas::scratches(int count, const Ink& ink, unsigned seed) {
    Dice dice(seed);
    cairo_save(pen);
    // This operator paints only where something has been drawn, so transparent parts stay
    // transparent.
    cairo_set_operator(pen, CAIRO_OPERATOR_ATOP);
    for (int i = 0; i < count; ++i) {
        const double x = dice(0, width), y = dice(0, height), length = dice(0.02, 0.25) * width;
        const double angle = dice(-0.5, 0.5);
        cairo_new_path(pen);
        cairo_move_to(pen, x, y);
        cairo_line_to(pen, x + length * std::cos(angle), y + length * std::sin(angle));
        stroke({ink.red, ink.green, ink.blue, ink.alpha * dice(0.2, 1)}, dice(0.4, 1.3));
    }
    cairo_restore(pen);
    cairo_new_path(pen);
}

void Canvas::stains(double size, const Ink& ink, unsigned seed) {
    cairo_surface_flush(surface_);
    const int stride = cairo_image_surface_get_stride(surface_);
    unsigned char* data = cairo_image_surface_get_data(surface_);
    const double parts[] = {ink.blue, ink.green, ink.red};
    for (int y = 0; y < static_cast<int>(height); ++y) {
        for (int x = 0; x < static_cast<int>(width); ++x) {
            double cloud = 0, weight = 0.5;
            // Each round adds finer noise at half the weight. A size of 100 gives scales of 100,
            // 47.6, 22.7, 10.8 and 5.1, and the ratio makes it five rounds for other sizes too.
            for (double scale = size; scale > size / 20; scale /= 2.1, weight /= 2) {
                cloud +=
                    weight * smoothNoise(x / scale, y / scale, seed + static_cast<unsigned>(scale));
            }
            // Clouds up to 0.42 leave no stain, and from 0.67 on the ink has its full alpha; 0.545
            // gives half of it.
            const double strength = ink.alpha * std::clamp((cloud - 0.42) * 4, 0.0, 1.0);
            unsigned char* pixel = data + y * stride + x * 4;
            for (int part = 0; part < 3; ++part) {
                // The ink is multiplied by the pixel's alpha to match the premultiplied surface,
                // so an empty pixel stays empty.
                const double stained = parts[part] * pixel[3];
                pixel[part] =
                    static_cast<unsigned char>(pixel[part] + (stained - pixel[part]) * strength);
            }
        }
    }
    cairo_surface_mark_dirty(surface_);
}

void Canvas::vignette(double strength) {
    // On a sheet of 100 by 100 the darkness begins 25 from the middle and is complete at 62, so
    // the corners, at about 71, get the full strength.
    cairo_pattern_t* dark = cairo_pattern_create_radial(width / 2, height / 2, height * 0.25,
                                                        width / 2, height / 2, width * 0.62);
    cairo_pattern_add_color_stop_rgba(dark, 0, 0, 0, 0, 0);
    cairo_pattern_add_color_stop_rgba(dark, 1, 0, 0, 0, strength);
    cairo_save(pen);
    cairo_set_operator(pen, CAIRO_OPERATOR_ATOP);
    cairo_set_source(pen, dark);
    cairo_paint(pen);
    cairo_restore(pen);
    cairo_pattern_destroy(dark);
}

void Canvas::paint(const std::function<Ink(double x, double y)>& inkAt) {
    cairo_surface_flush(surface_);
    const int stride = cairo_image_surface_get_stride(surface_);
    unsigned char* data = cairo_image_surface_get_data(surface_);
    for (int y = 0; y < static_cast<int>(height); ++y) {
        for (int x = 0; x < static_cast<int>(width); ++x) {
            // The function is asked about the middle of each pixel. What it returns replaces the
            // pixel, alpha included, and the pen's transformation and clip play no part.
            const Ink ink = inkAt(x + 0.5, y + 0.5);
            unsigned char* pixel = data + y * stride + x * 4;
            // The fourth part is 1, so that the multiplication below leaves the alpha itself
            // there.
            const double parts[] = {ink.blue, ink.green, ink.red, 1};
            for (int part = 0; part < 4; ++part) {
                pixel[part] = static_cast<unsigned char>(
                    255 * std::clamp(parts[part], 0.0, 1.0) * ink.alpha + 0.5);
            }
        }
    }
    cairo_surface_mark_dirty(surface_);
}

Picture Canvas::picture() {
    cairo_surface_flush(surface_);
    Picture result(static_cast<int>(width), static_cast<int>(height));
    const int stride = cairo_image_surface_get_stride(surface_);
    const unsigned char* data = cairo_image_surface_get_data(surface_);
    for (int y = 0; y < result.height; ++y) {
        for (int x = 0; x < result.width; ++x) {
            const unsigned char* from = data + y * stride + x * 4;  // blue, green, red, alpha
            uint8_t* to = result.at(x, y);
            for (int part = 0; part < 3; ++part) {
                // Reverses blue, green, red into red, green, blue. Dividing by alpha then undoes
                // the premultiplication: 64 at an alpha of 128 becomes 127.
                const int value = from[2 - part];
                to[part] =
                    static_cast<uint8_t>(from[3] == 0 ? 0 : std::min(255, value * 255 / from[3]));
            }
            to[3] = from[3];
        }
    }
    return result;
}

Job drawing(const std::string& path, int width, int height, std::function<void(Canvas&)> draw,
            const std::source_location& caller) {
    // The default argument is evaluated where drawing is called, so this is the folder of the
    // calling file: a path ending in interface/Buttons.cpp gives "interface".
    const std::string folder = std::filesystem::path(caller.file_name()).parent_path().filename();
    return pictureJob(path, "pictures/" + folder, "", [=] {
        Canvas canvas(width, height);
        draw(canvas);
        return canvas.picture();
    });
}
