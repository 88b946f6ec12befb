// The heroine's face beside her words: calm, and frightened. A cold lamp stands at one side, and
// the other half lies in the dark.
#include <array>

#include "../camera/Noise.h"
#include "Interface.h"
#include "Lamplight.h"

using scenery::clouds;
using scenery::Dice;
using namespace lamplight;

namespace {

// All lengths are parts of her head's height: u to the right and v down from its middle.
class Heroine {
  public:
    explicit Heroine(bool afraid) : afraid_(afraid) {}

    Ink operator()(double u, double v) const {
        Ink ink{0.030, 0.034, 0.040};  // the room behind her
        const double glow = hill((u - 0.62) / 0.5, (v + 0.1) / 0.7);
        ink = mixed(ink, {0.10, 0.115, 0.13}, 0.7 * glow);
        lay(ink, {0.014, 0.012, 0.012}, 1, hairBehind(u, v) * 14);
        lay(ink, {0.20, 0.24, 0.25}, 0.1 + 0.75 * lampOn(shoulders, u, v),
            v > 0.70 + 0.12 * std::abs(u) ? shoulders(u, v) * 12 : 0);
        const double throat = 1 - std::pow((u - 0.01) / 0.155, 2);
        if (throat > 0 && v > 0.3 && v < 0.70 + 0.12 * std::abs(u) + 0.04)
            lay(ink, skin_,
                (0.08 + 0.62 * std::max(0.0, -u / 0.155 + 0.25) * std::sqrt(throat)) *
                    ease(0.42, 0.62, v),
                throat * 12);
        const double flesh = height(u, v);
        if (flesh > 0) lay(ink, face(u, v), 1, flesh * 26);
        return ink;
    }

  private:
    static void lay(Ink& under, const Ink& color, double light, double cover) {
        under = mixed(under, {color.red * light, color.green * light, color.blue * light},
                      std::clamp(cover, 0.0, 1.0));
    }
    static double hairBehind(double u, double v) {
        return 1 - std::pow(u / (0.47 + 0.03 * ease(0, 0.8, v)), 2) -
               std::pow((v + 0.03) / (v < 0 ? 0.60 : 1.5), 2);
    }
    static double shoulders(double u, double v) {
        const double wide = 0.20 + 0.75 * ease(0.55, 1.0, v), round = 1 - std::pow(u / wide, 2);
        return round <= 0 ? 0.3 * round : 0.3 * std::sqrt(round);
    }

    // Her head is turned a little, so all that is in her face lies further to one side.
    static double turned(double u, double round) { return u - 0.045 * std::max(0.0, round); }
    static double roundness(double u, double v) {
        const double jaw = 0.345 * (1 - 0.33 * ease(0.08, 0.52, v));
        return 1 - std::pow(u / jaw, 2) - std::pow(std::abs(v) / 0.5, v > 0 ? 3.1 : 2.0);
    }
    double height(double u, double v) const {
        const double round = roundness(u, v);
        if (round <= 0) return 0.3 * round;
        const double f = turned(u, round), half = std::abs(f), fall = afraid_ ? 0.022 : 0;
        const double down = std::clamp((v + 0.12) / 0.24, 0.0, 1.0);
        double more = 0.020 * hill((half - 0.12) / 0.11, (v + 0.125) / 0.045) -
                      0.062 * hill((half - 0.145) / 0.085, (v + 0.050) / 0.055) +
                      0.034 * hill((half - 0.152) / 0.055, (v + 0.040) / 0.036) +
                      0.026 * hill((half - 0.225) / 0.075, (v - 0.07) / 0.07) -
                      0.022 * hill((half - 0.20) / 0.07, (v - 0.25) / 0.09);
        more += 0.074 * down * std::exp(-std::pow(f / (0.030 + 0.020 * down), 2)) *
                    (1 - ease(0.095, 0.205, v)) +
                0.016 * hill((half - 0.048) / 0.024, (v - 0.125) / 0.026);
        more += 0.012 * hill(f / 0.065, (v - 0.240) / 0.022) +
                0.018 * hill(f / 0.060, (v - 0.288 - fall) / 0.026) -
                0.007 * hill(f / 0.08, (v - 0.261 - fall / 2) / 0.012) -
                0.010 * hill(f / 0.07, (v - 0.335 - fall) / 0.025) +
                0.020 * hill(f / 0.09, (v - 0.41) / 0.05) -
                0.004 * hill(f / 0.014, (v - 0.200) / 0.025);
        return 0.36 * std::sqrt(round) + more * std::min(1.0, round * 4);
    }

    Ink face(double u, double v) const {
        const double f = turned(u, roundness(u, v)), half = std::abs(f), fall = afraid_ ? 0.022 : 0;
        double lamp = 0;  // as wide as a window
        for (double x : {-0.018, 0.018})
            for (double y : {-0.018, 0.018})
                lamp +=
                    lampOn([this](double a, double b) { return height(a, b); }, u + x, v + y) / 4;
        Ink skin = skin_;
        const auto tint = [&](const Ink& color, double part) {
            skin = mixed(skin, color, std::clamp(part, 0.0, 1.0));
        };
        const float grain = clouds(static_cast<float>(u * 22), static_cast<float>(v * 22));
        skin = {skin.red * (0.90 + 0.2 * grain), skin.green * (0.88 + 0.24 * grain),
                skin.blue * (0.88 + 0.24 * grain)};
        tint({0.62, 0.36, 0.32}, 0.30 * hill((half - 0.20) / 0.09, (v - 0.10) / 0.08) +
                                     0.30 * hill(f / 0.05, (v - 0.12) / 0.04));
        // She hasn't slept.
        tint({0.34, 0.23, 0.27}, 0.75 * hill((half - 0.145) / 0.062, (v + 0.006) / 0.020) +
                                     0.45 * hill((half - 0.10) / 0.035, (v + 0.035) / 0.04) +
                                     0.40 * hill((half - 0.15) / 0.08, (v + 0.085) / 0.020));
        // The lips, which part when she is afraid.
        const double corner = half / (0.102 - 0.7 * fall),
                     full = std::max(0.0, 1 - corner * corner),
                     line = 0.262 + 0.007 * corner * corner,
                     above = line - 0.024 * std::pow(full, 0.8) + 0.005 * hill(half / 0.013, 0),
                     gap = 0.0022 + fall * std::pow(full, 0.6),
                     below = line + gap + 0.031 * std::pow(full, 0.7);
        const auto between = [&](double from, double to, double soft) {
            return ease(-soft, soft, std::min(v - from, to - v)) * ease(1.06, 0.9, corner);
        };
        tint({0.47, 0.265, 0.25}, 0.85 * between(above, line, 0.005));
        tint({0.60, 0.36, 0.34}, 0.85 * between(line, below, 0.006));
        tint({0.06, 0.025, 0.025}, between(line, line + gap, 0.0035));
        tint({0.10, 0.05, 0.05}, 0.8 * hill((half - 0.027) / 0.015, (v - 0.155) / 0.009));
        const double along = (half - 0.065) / 0.17,
                     arch = afraid_ ? -0.165 + 0.045 * along : -0.128 - 0.030 * along,
                     brow = v - arch - 0.055 * along * along;
        if (along > -0.1 && along < 1.1)
            tint({0.07, 0.048, 0.042},
                 0.85 * std::exp(-std::pow(brow / (0.014 - 0.008 * along), 2)) *
                     ease(-0.1, 0.12, along) * (1 - ease(0.75, 1.1, along)) *
                     (0.7 + 0.6 * clouds(static_cast<float>(f * 90), static_cast<float>(v * 30))));
        // Blood has dried on her cheekbone.
        const double cut = (f + 0.215) + 0.5 * (v - 0.08);
        tint({0.20, 0.03, 0.03}, 0.9 * hill(cut / 0.006, (v - 0.075) / 0.035) +
                                     0.35 * hill(cut / 0.02, (v - 0.10) / 0.05));
        // Where light fades flesh is red.
        const double light = 0.13 + 1.32 * lamp * (1 - 0.5 * ease(-0.04, 0.26, u));
        const double dusk = std::exp(-std::pow((lamp - 0.22) / 0.16, 2));
        const double cold = 0.012 * (1 - lamp);
        Ink lit{skin.red * light * (0.97 + 0.12 * dusk) - cold, skin.green * light * 0.99,
                skin.blue * light * 1.05 + cold};
        return eye(lit, f, v, light);
    }

    Ink eye(const Ink& lit, double f, double v, double light) const {
        const double side = f < 0 ? -1 : 1, across = (std::abs(f) - 0.150) / 0.070;
        if (std::abs(across) > 1.35) return lit;
        const double inside = std::max(0.0, 1 - across * across), line = -0.040 - 0.004 * across;
        const double upper = line - (afraid_ ? 0.036 : 0.023) * std::pow(inside, 0.75),
                     lower = line + (afraid_ ? 0.021 : 0.018) * inside;
        Ink ink = lit;
        const double open = std::min(v - upper, lower - v);
        // The ball, in the lid's shadow.
        const double from = std::hypot(f - side * 0.150 - 0.006, v + 0.043) / 0.0315;
        Ink ball{0.60, 0.57, 0.56};
        ball = mixed(ball, {0.13, 0.17, 0.17}, ease(1.06, 0.90, from));
        ball = mixed(ball, {0.03, 0.035, 0.04}, 0.8 * std::exp(-std::pow((from - 1) / 0.14, 2)));
        ball = mixed(ball, {0.008, 0.008, 0.01}, ease(afraid_ ? 0.36 : 0.48, 0.28, from));
        const double shade = (0.25 + 0.75 * ease(0.001, 0.017, v - upper)) *
                             (0.65 + 0.35 * inside) * (0.25 + 0.75 * std::min(1.0, light * 1.5));
        ball = {ball.red * shade, ball.green * shade, ball.blue * shade};
        const double spark = hill((f - side * 0.150 + 0.006) / 0.0065, (v + 0.053) / 0.0065);
        ball = mixed(ball, {0.85, 0.92, 0.98}, spark * (side < 0 ? 1 : 0.55));
        ink = mixed(ink, ball, ease(-0.002, 0.002, open));
        // Lashes, and the fold above them.
        const double lash = std::exp(-std::pow((v - upper + 0.001) / 0.0055, 2));
        ink = mixed(ink, {0.02, 0.015, 0.015}, 0.92 * lash * ease(1.25, 0.95, std::abs(across)));
        const double below = std::exp(-std::pow((v - lower) / 0.003, 2));
        ink = mixed(ink, {0.10, 0.05, 0.05}, 0.5 * below * ease(1.1, 0.8, std::abs(across)));
        const double fold = std::exp(-std::pow((v - upper + 0.017) / 0.005, 2));
        return mixed(ink, {ink.red * 0.45, ink.green * 0.4, ink.blue * 0.4},
                     0.8 * fold * ease(1.3, 0.7, std::abs(across)));
    }

    static constexpr Ink skin_{0.77, 0.62, 0.55};
    bool afraid_;
};

// Strand by strand, from the parting to the shoulders; where the lamp reaches them, they shine.
void paintHair(Canvas& c) {
    using Bend = std::array<double, 14>;  // two curves, end to end
    struct Side {
        Bend near, far;  // beside the face, and at the outline
        double light;
    };
    constexpr Side sides[] = {
        {{0.11, -0.41, -0.06, -0.38, -0.27, -0.25, -0.325, -0.02, -0.355, 0.12, -0.30, 0.40, -0.27,
          0.85},
         {0.09, -0.60, -0.25, -0.66, -0.46, -0.42, -0.48, -0.05, -0.50, 0.20, -0.52, 0.50, -0.50,
          0.85},
         1},
        {{0.11, -0.41, 0.19, -0.38, 0.30, -0.26, 0.335, -0.02, 0.36, 0.12, 0.30, 0.40, 0.27, 0.85},
         {0.11, -0.60, 0.32, -0.66, 0.47, -0.42, 0.48, -0.05, 0.50, 0.20, 0.52, 0.50, 0.50, 0.85},
         0.32},
    };
    Dice dice(11);
    for (const Side& side : sides) {
        for (int i = 0; i < 900; ++i) {
            const double out = i % 14 == 0 ? dice(-0.38f, 0) : dice();  // some hang into the face
            Bend at;
            const double aside = dice(-0.02f, 0.02f), wave = dice(-0.02f, 0.02f);
            for (size_t k = 0; k < at.size(); ++k)
                at[k] = side.near[k] + (side.far[k] - side.near[k]) * out +
                        (k % 2 == 0 ? aside + wave * std::sin(static_cast<double>(k)) : 0);
            // Locks: neighbours shine alike.
            const double lock = clouds(static_cast<float>(out * 9), static_cast<float>(side.light));
            const double shine = side.light * std::max(0.0, lock * 2.2 - 0.5) *
                                 (0.6 + 0.6 * dice()) *
                                 (1 - 0.75 * std::pow(std::abs(out - 0.35) / 0.65, 1.5));
            cairo_new_path(c.pen);
            cairo_move_to(c.pen, at[0], at[1]);
            cairo_curve_to(c.pen, at[2], at[3], at[4], at[5], at[6], at[7]);
            cairo_curve_to(c.pen, at[8], at[9], at[10], at[11], at[12], at[13]);
            cairo_pattern_t* fade = cairo_pattern_create_linear(at[0], -0.62, at[12], 0.85);
            const auto stop = [&](double where, double bright) {
                cairo_pattern_add_color_stop_rgba(fade, where, 0.040 + 0.70 * bright,
                                                  0.031 + 0.59 * bright, 0.027 + 0.52 * bright,
                                                  0.62);
            };
            stop(0.05, 0.15 * std::min(shine, 0.3));
            stop(0.20, 0.9 * shine);
            stop(0.36, 0.25 * shine);
            stop(0.60, 0.45 * shine);
            stop(1, 0.05 * shine);
            cairo_set_source(c.pen, fade);
            cairo_set_line_width(c.pen, dice(0.003f, 0.008f));
            cairo_stroke(c.pen);
            cairo_pattern_destroy(fade);
        }
    }
}

void portrait(Canvas& sheet, bool afraid) {
    constexpr int fine = 3;
    Canvas large(static_cast<int>(sheet.width) * fine, static_cast<int>(sheet.height) * fine);
    const double head = large.height * 0.97, x = large.width * 0.50, y = large.height * 0.435;
    const Heroine heroine(afraid);
    large.paint([&](double px, double py) { return heroine((px - x) / head, (py - y) / head); });
    cairo_save(large.pen);
    cairo_translate(large.pen, x, y);
    cairo_scale(large.pen, head, head);
    paintHair(large);
    cairo_restore(large.pen);
    large.vignette(0.2);

    cairo_save(sheet.pen);
    sheet.roundedBox(3, 3, sheet.width - 6, sheet.height - 6, 16);
    cairo_clip(sheet.pen);
    cairo_scale(sheet.pen, 1.0 / fine, 1.0 / fine);
    cairo_set_source_surface(sheet.pen, cairo_get_target(large.pen), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(sheet.pen), CAIRO_FILTER_BEST);
    cairo_paint(sheet.pen);
    cairo_restore(sheet.pen);
    sheet.roundedBox(3, 3, sheet.width - 6, sheet.height - 6, 16);
    sheet.stroke(grey(0.58, 0.8), 2);
}

}  // namespace

void addFaces(Jobs& jobs) {
    const std::string path = "tarnvelflexibles/message.board.expression.";
    jobs.push_back(drawing(path + "1.png", 150, 150, [](Canvas& c) { portrait(c, false); }));
    jobs.push_back(drawing(path + "2.png", 150, 150, [](Canvas& c) { portrait(c, true); }));
}

void addInterface(Jobs& jobs) {
    addButtons(jobs);
    addBoards(jobs);
    addPages(jobs);
    addFaces(jobs);
    addHand(jobs);
    addStart(jobs);
}
