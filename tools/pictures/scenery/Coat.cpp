// Coats, robes and gowns that nobody wears, shaped directly. The cloth of the coat with somebody in
// it is simulated, in Clothes.cpp.
#include "../camera/Noise.h"
#include "Clothes.h"
#include "Stuff.h"

namespace scenery {

namespace {

// In meters, for a life-size coat. The sides of its neck are at height 0, and the wall is behind
// it.
constexpr float neck = 0.075f, shoulder = 0.225f, armhole = 0.23f, closed = 0.37f;
constexpr float waist = 0.47f;  // where the belt is
constexpr Vec collarEnd{0.14f, -0.095f, 0};

// A coat gets buttons and lapels with a notch, a robe gets a belt and lapels that run on into its
// collar, and a gown gets a closed front and shorter sleeves.
enum class Cut { coat, robe, gown };

// Shapes are worked out in life-size meters, with y upward from the neck and z negative towards
// the room, and are multiplied by scale_ only when they go to the model.
class Coat {
  public:
    // A model 0.9 wide and 2 high gives a scale_ of 2 and a tall_ of 1, which is a coat one meter
    // long, drawn twice as large.
    Coat(const Model& m, const Material& wool, int which, Cut cut)
        : m_(m),
          wool_(wool),
          scale_(m.width / (2 * shoulder)),
          tall_(m.height / scale_),
          which_(which),
          cut_(cut) {}

    void build() const {
        inside();
        for (float side : {-1.0f, 1.0f}) sleeve(side);
        if (cut_ == Cut::gown) return closedFront();
        for (float side : {-1.0f, 1.0f}) {
            half(side);
            lapel(side);
        }
        collar();
        if (cut_ == Cut::robe)
            belt();
        else
            buttons();
    }

  private:
    // Takes unscaled places. Whatever goes to m_ directly, such as the tube, the buttons and the
    // knot, has to be scaled on the spot instead.
    void sheet(int columns, int rows, const std::function<Vec(float, float)>& place,
               const Material& material) const {
        m_.sheet(
            columns, rows, [&](float u, float v) { return place(u, v) * scale_; }, material);
    }

    // The line of the shoulder, which slopes down from the neck.
    static float slope(float x) {
        // Level up to 0.06 from the middle, then ever steeper. At the shoulder, 0.225 out, the
        // line has sunk by 0.0495 + 0.0245 = 0.074.
        const float out = std::max(0.0f, std::abs(x) - 0.8f * neck);
        return -0.3f * out - 0.9f * out * out;
    }
    float halfWidth(float down) const { return shoulder + 0.06f * down / tall_; }
    // Long folds, round and with narrow valleys, grow deeper towards the hem.
    float fold(float x, float down) const {
        // The root further down turns this sine into cloth: a wave of 0 gives 0.17 - 0.75 = -0.58,
        // a narrow valley, while 1 and -1 both give 0.26, a broad ridge.
        const float wide = x / halfWidth(down), bent = clouds(2.2f * wide, 0.8f * down, which_),
                    wave = sine(6 * wide + 5 * bent + static_cast<float>(which_)),
                    deep = smooth(0.2f, 0.65f, down) * mix(0.5f, 1.0f, clouds(3 * wide, 7, which_));
        // The belt presses a robe's folds flat: right at the waist, 15% of their depth is left.
        const float gathered = cut_ == Cut::robe ? smooth(0.13f, 0, std::abs(down - waist)) : 0;
        return (1 - 0.85f * gathered) * deep * (cut_ == Cut::coat ? 0.12f : 0.075f) *
                   (std::sqrt(wave * wave + 0.03f) - 0.75f) +
               0.03f * (clouds(7 * x, 2 * down, which_ + 3) - 0.5f);
    }
    // How far the front hangs out from the coat's middle.
    float front(float x, float y) const {
        // Over the first 12 cm below the shoulder line the front rounds out from depth 0 like a
        // quarter circle. The cap on "out" keeps a negative number from the root below.
        const float down = std::max(0.0f, slope(x) - y), over = std::min(1.0f, down / 0.12f),
                    out = std::min(1.0f, std::abs(x) / (halfWidth(down) + 0.04f));
        return (0.075f * std::sqrt(over * (2 - over)) + 0.02f * down) *
                   std::sqrt(1 - out * out * out * out) +
               fold(x, down) * over;
    }
    Vec on(float x, float y, float above) const { return {x, y, -front(x, y) - above}; }
    // Moves a place forward, if need be, so that it isn't beneath the front.
    Vec laid(const Vec& p, float above) const {
        // Above the shoulder line the limit recedes by three times the height, 6 cm for 2 cm, so
        // that a collar can lean back over the shoulders.
        const float behind = 3 * std::max(0.0f, p.y - slope(p.x));
        return {p.x, p.y, std::min(p.z, behind - front(p.x, p.y) - above)};
    }

    // Where one half of the front ends: at the fold of its lapel, and below that at its buttons.
    static float edge(float down) {
        // From "closed" down, each half passes the middle by 3 cm, so they overlap by 6 cm. At the
        // neck each stays 0.0675 away from the middle.
        return mix(0.9f * neck, -0.03f, std::min(1.0f, down / closed));
    }
    // Follows the same height as the edge in half(), where v is down / tall_. If one changes, so
    // must the other, or the lapel comes off its front.
    Vec crease(float down) const {
        const float x = edge(down);
        return {x, slope(x) * (1 - down / tall_) - down, 0};
    }

    void inside() const {
        const float high = cut_ == Cut::gown ? 0.02f : 0.05f;
        Material lining = wool_;
        lining.color = lining.color * 0.6f;
        sheet(
            10, 10,
            [&](float u, float v) {
                // Leans forward on its way down, from 0.045 behind the shoulder line to 0.005
                // before it, so that it closes the view through the neck.
                const float x = 2 * u - 1;
                return Vec{1.5f * neck * x, high - 0.08f * x * x - v * 0.5f, 0.045f - 0.05f * v};
            },
            lining);
        // A bar along the shoulders, 12 mm beneath their line and thus mostly covered by the
        // cloth.
        const auto arm = [&](float x) { return Vec{x, slope(x) - 0.012f, 0} * scale_; };
        m_.tube({arm(-0.2f), arm(-neck), Vec{0, 0.004f, 0} * scale_, arm(neck), arm(0.2f)},
                0.012f * scale_, stuff::darkWood(1.6f));
    }
    void buttons() const {
        // The lowest button is 0.79 down, so the coat has to be longer than that.
        for (float down : {closed + 0.015f, closed + 0.15f, closed + 0.285f, closed + 0.42f}) {
            const Vec at = on(0.005f, -down, 0.012f) * scale_;
            m_.ball(at.x, at.y, at.z, 0.027f * scale_, 0.027f * scale_, 0.01f * scale_,
                    stuff::darkWood(0.7f));
        }
    }
    void belt() const {
        sheet(
            60, 8,
            [&](float u, float v) {
                // Heights in fold() count from the sloping shoulder line. This level is 0.5
                // beneath it in the middle and 0.417 at the belt's ends, so the flattened folds
                // around 0.47 lie under it.
                return on(0.48f * (u - 0.5f), -waist - 0.03f + 0.045f * (v - 0.5f),
                          0.012f + 0.012f * sine(pi * v));
            },
            wool_);
        const Vec knot = on(0.015f, -waist - 0.035f, 0.02f);
        m_.ball(knot.x * scale_, knot.y * scale_, knot.z * scale_, 0.06f * scale_, 0.05f * scale_,
                0.03f * scale_, wool_);
        for (float side : {-1.0f, 1.0f})
            sheet(
                8, 30,
                [&](float u, float v) {
                    // The two ends widen below the knot and differ in length, 0.32 on the left and
                    // 0.40 on the right.
                    const float wide = mix(0.02f, 0.045f, smooth(0, 0.2f, v));
                    return knot + Vec{side * 0.05f * v + wide * (u - 0.5f),
                                      -(0.36f + 0.04f * side) * v,
                                      -0.03f * smooth(0, 0.3f, v) - 0.008f * sine(pi * u)};
                },
                wool_);
    }
    // Without an opening in front.
    void closedFront() const {
        const auto place = [&](float u, float v) {
            // The neckline is 13 cm deep in the middle and ends about 11 cm to either side. Like
            // the slope of the shoulders it fades with 1 - v, which keeps the hem level.
            const float down = v * tall_,
                        x = (2 * u - 1) * (down < armhole ? shoulder : halfWidth(down)),
                        open = std::max(0.0f, 1 - x * x / 0.012f),
                        hem = 0.02f * clouds(4 * x, 2, which_) * v;
            return on(x, (slope(x) - 0.13f * open) * (1 - v) - down - hem, 0);
        };
        sheet(160, 120, place, wool_);
    }
    void half(float side) const {
        sheet(
            120, 120,
            [&](float u, float v) {
                const float down = v * tall_,
                            x = mix(edge(down), down < armhole ? shoulder : halfWidth(down), u),
                            hem = 0.02f * clouds(4 * x, 2, which_) * v,
                            round = 1 - smooth(0, 0.03f, u);
                // The left half lies 8 mm above the right one. Its edge bends back by 1 cm, just
                // below the other's surface, so that no gap shows between them.
                return on(side * x, slope(x) * (1 - v) - down - hem,
                          (side < 0 ? 0.008f : 0) - 0.01f * round * round);
            },
            wool_);
    }
    void sleeve(float side) const {
        const float length = cut_ == Cut::gown ? 0.31f : 0.66f;
        // Depends only on which_ and the side, so a coat with the same number hangs the same way
        // each time.
        const float swing =
            0.07f * noiseAt(which_, roundDown(side), 2) - 0.02f;  // inward, across the coat
        sheet(
            60, 90,
            [&](float u, float v) {
                // u runs around it, from its upper edge (further down, its outer side) over its
                // front.
                const float turn = u * 2 * pi, inner = (1 - cosine(turn)) / 2, ahead = sine(turn),
                            start = shoulder - 0.05f * smooth(0, 0.7f, inner),
                            top = slope(start) - inner * armhole,
                            y = mix(top, -length + 0.02f * inner - 0.01f * ahead, v),
                            free = std::min(1.0f, (top - y) / 0.15f), swung = free * (2 - free),
                            elbow = smooth(-0.1f, -0.38f, y) * smooth(-0.66f, -0.38f, y),
                            hem = smooth(0.98f, 1, v),
                            creased = 0.035f * (0.3f + elbow) * smooth(0, 0.2f, v) *
                                      (clouds(1.5f * u, 8 * y + 3 * u, which_) - 0.5f),
                            x = shoulder - 0.022f + 0.02f * elbow - swing * v * v +
                                (mix(0.07f, 0.06f, v) - 0.012f * hem + 0.4f * creased) *
                                    cosine(turn);
                // While "swung" is 0 the sleeve keeps to its seam at the armhole. 15 cm below the
                // seam it has become a free tube.
                const Vec p{side * mix(start, x, swung), y,
                            -(0.05f + (0.05f + creased) * ahead - 0.012f * hem) * swung};
                // Only the front of the sleeve is kept off the coat. At the seam it starts 6 mm
                // beneath the cloth, which hides where they join.
                return ahead > 0
                           ? laid(p, (0.012f + 0.035f * ahead - 0.012f * hem) * std::sqrt(swung) -
                                         0.006f)
                           : p;
            },
            wool_);
    }
    // From the crease where it is turned over to its edge, which is slightly round.
    Vec turned(const Vec& from, const Vec& to, float v, float lift) const {
        // The edge is reached at a v of 0.92. The rest stays in place and only sinks by 11 mm,
        // which makes the cloth look thick.
        const float out = std::min(1.0f, v / 0.92f), round = smooth(0.9f, 1, v);
        const Vec p = mix(from, to, out);
        return laid(p,
                    lift * (0.009f + 0.014f * (1 - out) * smooth(0, 0.12f, out)) - 0.011f * round);
    }
    void lapel(float side) const {
        sheet(
            40, 30,
            [&](float u, float v) {
                const float down = mix(0.07f, closed, u);
                // At a u of 1 both sides meet in one point at the closing. A robe's lapel starts
                // from collarEnd and so joins the collar without a notch.
                const Vec from = crease(down), end = crease(closed),
                          to = mix(cut_ == Cut::robe ? collarEnd : Vec{0.15f, -0.15f, 0}, end, u) +
                               Vec{0.014f, -0.01f, 0} * sine(pi * u);
                const Vec p = turned({side * from.x, from.y, 0}, {side * to.x, to.y, 0}, v,
                                     smooth(1, 0.8f, u));
                // The right one goes beneath the other half.
                const float covered = smooth(0.012f, -0.005f, p.x + edge(-p.y));
                // The other half ends at x = -edge, so the sum above is negative where that half
                // covers this lapel.
                return p + Vec{0, 0, side < 0 ? -0.008f : 0.03f * covered};
            },
            wool_);
    }
    // Around the neck, from one lapel to the other.
    void collar() const {
        sheet(
            90, 24,
            [&](float u, float v) {
                // "behind" is 0 at both ends, in front, and 1 at the back of the neck, where x is
                // 0 and the two sides meet.
                const float turn = (2 * u - 1) * pi, behind = (1 + cosine(turn)) / 2,
                            side = u < 0.5f ? -1 : 1;
                const Vec start = crease(0.08f);
                // A curve through the front, the side and the back.
                const auto bend = [t = behind](const Vec& a, const Vec& b, const Vec& c) {
                    return a * ((1 - t) * (1 - t)) + b * (2 * t * (1 - t)) + c * (t * t);
                };
                const Vec in = bend(start, {1.12f * neck, 0.045f, 0.02f}, {0, 0.045f, 0.05f}),
                          out = bend(collarEnd, {0.17f, 0.01f, 0.02f}, {0, 0.01f, 0.08f});
                const Vec p =
                    mix(in, out, v) + Vec{0, 0.012f, -0.012f} * sine(pi * std::min(1.0f, v * 1.2f));
                // Tucks the inner edge into the neck at the back and sides.
                const float within = smooth(0.12f, 0, v) * smooth(0.2f, 0.6f, behind);
                return laid({side * p.x, p.y, p.z}, 0.013f +
                                                        0.018f * (1 - v) * smooth(0, 0.12f, v) -
                                                        0.015f * smooth(0.92f, 1, v)) +
                       Vec{0, -0.025f, 0.02f} * within;
            },
            wool_);
    }

    // Not a copy, so the model has to outlive the Coat. The functions below build and drop it in
    // one statement.
    const Model& m_;
    const Material wool_;
    // scale_ must be declared before tall_, which is computed from it: members are set up in this
    // order.
    const float scale_, tall_;
    const int which_;
    const Cut cut_;
};

}  // namespace

void hangCoat(const Model& m, const Material& wool, int which) {
    Coat(m, wool, which, Cut::coat).build();
}
// The fixed numbers give all robes the same folds, and all gowns theirs.
void hangRobe(const Model& m, const Material& wool) { Coat(m, wool, 3, Cut::robe).build(); }
void hangGown(const Model& m, const Material& linen) { Coat(m, linen, 5, Cut::gown).build(); }

}  // namespace scenery
