#include "Sitter.h"

#include "../camera/Noise.h"
#include "../interface/Lamplight.h"

namespace scenery::prints {

using namespace lamplight;

namespace {

// How far a face comes out of the canvas, in heads; below 0 beside it. x and y from its middle.
double faceAt(double x, double y) {
    const double half = std::abs(x), jaw = 0.365 * (1 - 0.30 * ease(0.05, 0.5, y)),
                 round = 1 - std::pow(x / jaw, 2) - std::pow(y / 0.5, 2);
    if (round <= 0) return 0.3 * round;
    const double down = std::clamp((y + 0.12) / 0.24, 0.0, 1.0);
    double detail = 0.030 * hill((half - 0.12) / 0.12, (y + 0.135) / 0.045) -
                    0.085 * hill((half - 0.155) / 0.085, (y + 0.05) / 0.06) +
                    0.030 * hill((half - 0.23) / 0.08, (y - 0.07) / 0.07);
    detail += 0.10 * down * std::exp(-std::pow(x / (0.03 + 0.022 * down), 2)) *
                  (1 - ease(0.12, 0.165, y)) +
              0.024 * hill((half - 0.055) / 0.028, (y - 0.12) / 0.028);
    detail +=
        0.028 * hill(x / 0.10, (y - 0.235) / 0.022) + 0.034 * hill(x / 0.085, (y - 0.288) / 0.026) -
        0.034 * hill(x / 0.12, (y - 0.260) / 0.009) + 0.040 * hill(x / 0.1, (y - 0.42) / 0.06);
    return 0.38 * std::sqrt(round) + detail * std::min(1.0, round * 4);
}

// The same for a child's hand that reaches around an arm from the right: its back, and four fingers
// that bend at their knuckles and grow thin towards their tips.
double handAt(double x, double y) {
    const auto limb = [&](double x1, double y1, double x2, double y2, double r1, double r2) {
        const double dx = x2 - x1, dy = y2 - y1,
                     t = std::clamp(((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy), 0.0,
                                    1.0),
                     far = std::hypot(x - x1 - t * dx, y - y1 - t * dy) / std::lerp(r1, r2, t),
                     round = 1 - far * far;
        return std::lerp(r1, r2, t) * (round <= 0 ? round : std::sqrt(round));
    };
    double out = limb(-0.62, 1.06, -0.76, 1.04, 0.125, 0.115);
    struct Finger {
        double knuckle, bend, tip, reach;
    };
    constexpr Finger fingers[] = {{0.955, 0.930, 0.960, 0.93},
                                  {1.015, 0.998, 1.030, 1},
                                  {1.075, 1.068, 1.098, 0.96},
                                  {1.130, 1.135, 1.158, 0.8}};
    for (const Finger& f : fingers) {
        const double bend = -0.80 - 0.13 * f.reach, tip = bend - 0.10 * f.reach;
        out = std::max({out, limb(-0.79, f.knuckle, bend, f.bend, 0.042, 0.036),
                        limb(bend, f.bend, tip, f.tip, 0.036, 0.025)});
    }
    return out;
}

}  // namespace

void sitter(Canvas& c, double x, double y, double size, const Ink& robe, const Ink& face,
            bool isWoman) {
    const auto sleeves = [](double u, double v) {
        const double wide = 0.17 + 0.72 * ease(0.48, 1.0, v), round = 1 - std::pow(u / wide, 2);
        return round <= 0 ? 0.3 * round
                          : 0.34 * std::sqrt(round) +
                                0.008 * std::sin(std::abs(u) * 19 + v * 7 + 2 * std::sin(v * 5)) *
                                    ease(0.7, 1.1, v);
    };
    const double left = -1, top = -0.75, right = 1, bottom = (c.height - y) / size;
    Canvas layer(static_cast<int>((right - left) * size), static_cast<int>((bottom - top) * size));
    layer.paint([&](double px, double py) {
        // Uneven, as a brush leaves it.
        const float column = static_cast<float>(px / size), row = static_cast<float>(py / size);
        const double u = px / size + left + 0.016 * (clouds(column * 14, row * 14) - 0.5),
                     v = py / size + top + 0.016 * (clouds(column * 14 + 9, row * 14) - 0.5),
                     half = std::abs(u);
        Ink ink{0, 0, 0, 0};
        const auto lay = [&](const Ink& color, double light, double cover) {
            const Ink lit{color.red * light, color.green * light, color.blue * light};
            cover = std::clamp(cover, 0.0, 1.0);
            const double alpha = std::lerp(ink.alpha, 1.0, cover);
            ink = mixed(ink, lit, alpha > 0 ? cover / alpha : 0);
            ink.alpha = alpha;
        };
        // Hair that hangs behind, the neck, and what is worn.
        const Ink hair{0.115, 0.072, 0.045};
        const double strands = 0.55 + 0.9 * clouds(column * 34, row * 5) + 0.35 * (-u - 0.2);
        if (isWoman) {
            const double behind = 1 - std::pow(u / (0.47 - 0.06 * ease(0, 0.6, v)), 2) -
                                  std::pow((v + 0.02) / (v < 0 ? 0.64 : 0.78), 2);
            lay(hair, strands * 0.8, behind * 9);
        }
        const double throat = std::max(0.0, 1 - std::pow(u / 0.165, 2));
        lay(face, 0.16 + 0.5 * std::sqrt(throat) * (0.5 - u) * ease(0.46, 0.75, v),
            v > 0.3 && v < 0.9 ? throat * 14 : 0);
        const double open = isWoman ? 0.72 - 0.9 * half : 0.57 + 0.3 * half;
        if (v > open) {
            const double shoulder = sleeves(u, v);
            lay(robe, 0.35 + 1.5 * lampOn(sleeves, u, v), shoulder * 9);
            if (!isWoman && half < 0.12 - 0.13 * (v - 0.57)) {
                lay({0.62, 0.57, 0.47}, 0.9 - 0.9 * u, 1);
                lay({0.04, 0.035, 0.035}, 1, half < 0.03 + 0.02 * (v - 0.7) && v > 0.68 ? 1 : 0);
            }
            if (isWoman && shoulder > 0 && v < open + 0.07)  // lace
                lay({0.60, 0.55, 0.45}, 0.75 + 0.4 * std::sin(half * 90), 0.9);
        }
        const double flesh = faceAt(u, v);
        if (flesh > 0) {
            Ink skin = mixed(face, {face.red, face.green * 0.62, face.blue * 0.52},
                             0.55 * hill((half - 0.22) / 0.1, (v - 0.1) / 0.1) +
                                 0.85 * hill(u / 0.1, (v - 0.262) / 0.035));
            const double gone = 2.2 * hill((half - 0.155) / 0.078, (v + 0.045) / 0.058);
            skin = mixed(skin, {0.015, 0.008, 0.006}, std::min(1.0, gone));
            lay(skin, 0.10 + 1.25 * lampOn(faceAt, u, v), flesh * 22);
            const double brow = hill((half - 0.15) / 0.075, (v + 0.13 + 0.05 * half) / 0.016);
            lay({0.07, 0.04, 0.03}, 1, 0.75 * brow);
            if (!isWoman)  // a moustache
                lay(hair, strands,
                    1.5 * hill((half - 0.05) / 0.075, (v - 0.205 - 0.25 * half * half) / 0.02));
        }
        const double crown = 1 - std::pow(u / 0.43, 2) - std::pow((v + 0.05) / 0.55, 2),
                     line = isWoman ? -0.40 + 1.35 * half * half + 0.1 * half
                                    : -0.33 + 1.1 * half * half - 0.25 * std::max(0.0, half - 0.28);
        const double beside = isWoman ? (half - 0.345) * 60 : (half - 0.335 - 0.4 * (v + 0.1)) * 40;
        lay(hair, strands, std::min(crown * 12, std::max((line - v) * 24, beside)));
        return ink;
    });
    cairo_set_source_surface(c.pen, cairo_get_target(layer.pen), x + left * size, y + top * size);
    cairo_paint(c.pen);
    // Paint has run from the eyes.
    for (double side : {-0.155, 0.155})
        for (double more : {-0.03, 0.025})
            c.line(x + (side + more) * size, y, x + (side * 1.05 + more) * size,
                   y + size * (0.22 + 2.6 * std::abs(more + side * 0.06)), {0.02, 0.01, 0.01, 0.7},
                   size * 0.016);
}

void paintOut(Canvas& c, double x, double y, double size) {
    Dice dice(4);
    constexpr int strokes = 30, bristles = 18;
    for (int i = 0; i < strokes; ++i) {
        const double v = -0.50 + 2.4 * (i * 7 % strokes) / strokes,  // not in a row
            reach = (v < 0.5 ? 0.30 + 0.16 * std::cos(v * 3) : 0.44 + 0.42 * ease(0.5, 0.95, v)) *
                    dice(0.85f, 1.1f),
                     aside = dice(-0.08f, 0.08f),
                     slope = v < 0.5 ? dice(-0.5f, 0.1f) : dice(-0.75f, -0.3f),
                     tone = dice(0.78f, 1.15f);
        for (int hair = 0; hair < bristles; ++hair) {
            const double at = 0.24 * (hair - bristles / 2) / bristles, light = dice(0.8f, 1.2f),
                         from = aside - reach * dice(0.84f, 1), to = aside + reach * dice(0.7f, 1);
            const auto place = [&](double u, double bend) {
                return std::pair{x + size * (u - at * slope * 0.7),
                                 y + size * (v + at + u * slope + bend)};
            };
            const auto [x1, y1] = place(from, 0);
            const auto [x2, y2] = place(from * 0.3, -0.03);
            const auto [x3, y3] = place(to * 0.4, -0.04);
            const auto [x4, y4] = place(to, 0);
            cairo_new_path(c.pen);
            cairo_move_to(c.pen, x1, y1);
            cairo_curve_to(c.pen, x2, y2, x3, y3, x4, y4);
            cairo_set_line_cap(c.pen, CAIRO_LINE_CAP_ROUND);
            c.stroke({0.27 * tone * light, 0.25 * tone * light, 0.18 * tone * light, 0.9},
                     0.018 * size);
        }
    }
    // A hand still holds on to a sleeve.
    const double left = -1.16, top = 0.78, wide = 0.62, high = 0.56;
    Canvas layer(static_cast<int>(wide * size), static_cast<int>(high * size));
    layer.paint([&](double px, double py) {
        const double u = px / size + left, v = py / size + top, out = handAt(u, v),
                     light = 0.22 + 0.85 * lampOn(handAt, u, v),
                     hidden = ease(-0.70, -0.62, u + 0.03 * std::sin(v * 60));
        return Ink{0.66 * light, 0.47 * light, 0.35 * light,
                   std::clamp(out * 40, 0.0, 1.0) * (1 - hidden)};
    });
    cairo_set_source_surface(c.pen, cairo_get_target(layer.pen), x + left * size, y + top * size);
    cairo_paint(c.pen);
}

}  // namespace scenery::prints
