/*
 * Sinks a head into a pot of broth: poses it, paints it, adds eyes, lays hair over it and scatters
 * fat on the open surface. Making a Sunk lowers the lids, moves the flesh into the pot, drops what
 * is too deep and records two maps of depth. The paint reads one map, while hair and fat ask the
 * other what lies beneath them, so both must be complete before anything is built on the head.
 * Smaller z is nearer to the eye.
 */
#include "DrownedHead.h"

#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Anatomy.h"
#include "Prints.h"
#include "Sculpture.h"
#include "Stuff.h"

namespace scenery {

using namespace sculpture;

namespace {

// What is nearest to the eye, for every square millimeter.
class Nearest {
  public:
    // A cell may be noted many times, in any order, as the smallest z wins. Untouched cells keep
    // 1, far behind everything, which tells callers that no head is there.
    void note(float x, float y, float z) {
        float& here = at(roundDown(x * 1000), roundDown(y * 1000));
        here = std::min(here, z);
    }
    // Blends four cells, whose values count for their middles: x = 0.0105 gives column 10 and
    // reads that cell alone, x = 0.011 gives 10.5 and averages cells 10 and 11.
    float operator()(float x, float y) {
        const float column = x * 1000 - 0.5f, row = y * 1000 - 0.5f;
        const int c = roundDown(column), r = roundDown(row);
        return mix(mix(at(c, r), at(c + 1, r), fraction(column)),
                   mix(at(c, r + 1), at(c + 1, r + 1), fraction(column)), fraction(row));
    }

  private:
    // Cells of one millimeter, with 0 in the middle: -240 to 239. Places beyond are clamped into
    // the border cells.
    static constexpr int side = 480;
    float& at(int column, int row) {
        const auto within = [](int i) {
            return static_cast<size_t>(std::clamp(i + side / 2, 0, side - 1));
        };
        return places_[within(row) * side + within(column)];
    }
    std::vector<float> places_ = std::vector<float>(size_t{side} * side, 1);
};

constexpr float murky = 0.007f;  // meters that one can see into the broth
constexpr float slit = 0.0318f;  // where her lids part, from the middle line of her face
constexpr Vec brown{0.026f, 0.014f, 0.007f}, hairColor{0.006f, 0.0042f, 0.0033f};

// A head that has sunk into the broth on its side, up to the mouth. The surface of the broth is at
// z = 0. What is deeper is flattened, until it can't be told from the broth.
struct Sunk {
    // Only referred to, so the pot has to outlive this. It must stay declared before `pose`, whose
    // initializer reads it.
    const Model& pot;
    const Model pose = pot.part(-0.006f, 0, 0.083f, 1, 1, 1, "", {-22, -14, 18});
    Flesh skin = head(0.063f), fine;
    Nearest surface, depth;  // by place in the pot; by place on the head, seen from its front

    explicit Sunk(const Model& in) : pot(in) {
        for (size_t i = 0; i < skin.places.size(); ++i) {
            // Lids are lowered before at() moves them, since the distances are measured on the
            // resting face. Close to the slit, skin 5 mm above it comes down by 0.4 * 5 = 2 mm;
            // from 22 mm away nothing moves.
            const Vec rest = skin.atRest[i],
                      toEye = rest - Vec{std::copysign(slit, rest.x), 0.006f, -0.083f};
            if (toEye.y > 0)  // her lids have half closed
                skin.places[i].y -= 0.4f * toEye.y * smooth(0.022f, 0.009f, length(toEye));
            skin.places[i] = at(skin.places[i]);
        }
        // Skin this deep would all but coincide with the opaque broth that starts at `murky`. Only
        // patches go: the places stay, so that the indices in the other patches remain valid.
        std::erase_if(skin.patches, [&](const auto& patch) {
            return skin.places[static_cast<size_t>(patch[0])].z > 0.99f * murky;
        });
        fine = skin.rounded().rounded();
        for (const auto& patch : fine.patches) {
            // Samples lie at 0, 1/3, 2/3 and 1 along each side. Patches much wider than 3 mm would
            // leave empty cells between them.
            constexpr int steps = 4;
            for (int i = 0; i < steps * steps; ++i) {
                const float u = static_cast<float>(i % steps) / (steps - 1),
                            v = static_cast<float>(i / steps) / (steps - 1);
                const auto between = [&](const std::vector<Vec>& places) {
                    const auto corner = [&](size_t k) {
                        return places[static_cast<size_t>(patch[k])];
                    };
                    return mix(mix(corner(0), corner(1), u), mix(corner(3), corner(2), u), v);
                };
                const Vec seen = between(fine.places), rest = between(fine.atRest);
                surface.note(seen.x, seen.y, seen.z);
                // The same z, filed by resting place, because the painter knows only where a spot
                // is on the face and has to ask how deep it ended up.
                depth.note(rest.x, rest.y, seen.z);
            }
        }
    }
    // The result is relative to the pot's foot, along the scene's axes. It fits the pot's own
    // coordinates as long as the pot is neither turned nor scaled.
    Vec at(const Vec& place) const {
        Vec seen = pose.toScene(place) - pot.foot;
        if (seen.z > 0) seen.z = murky * (1 - decay(seen.z / murky));
        return seen;
    }
};

// Meters beyond her hairline, as seen from the front; negative on her face.
float inHair(float x, float y) {
    // In the middle the hairline is at y = 58 mm. At x = 50 mm it is 6 * 0.0025 = 15 mm lower, and
    // beyond 58 mm to the side it drops steeply.
    return y + 6 * x * x + 5 * std::max(0.0f, std::abs(x) - 0.058f) - 0.058f;
}

prints::Print drowned(Sunk& head) {
    return head.skin.painted(3000, [&](float x, float y) {
        const float side = std::abs(x);
        const auto spot = [&](float atX, float atY, float wide, float high) {
            return bump(length({(side - atX) / wide, (y - atY) / high, 0}));
        };
        const float patch = clouds(x * 55 + 9, y * 55), fine = clouds(x * 420, y * 420, 1),
                    vein = smooth(0.03f, 0, std::abs(clouds(x * 38, y * 38, 3) - 0.5f)) *
                           smooth(0.4f, 0.65f, clouds(x * 25, y * 25, 4));
        Vec skin = Vec{0.165f, 0.168f, 0.150f} * (0.58f + 0.62f * patch + 0.16f * fine);
        // Later tints cover earlier ones, so broth comes last. The clamp matters where no skin was
        // recorded: `deep` is 1 there, and deep / murky about 143.
        const auto tint = [&](const Vec& color, float part) {
            skin = mix(skin, color, std::clamp(part, 0.0f, 1.0f));
        };
        tint({0.085f, 0.075f, 0.085f}, 0.6f * smooth(0.5f, 0.72f, clouds(x * 24, y * 24, 7)));
        tint({0.09f, 0.09f, 0.11f}, 0.55f * vein * smooth(0.010f, 0.030f, side));
        tint({0.085f, 0.055f, 0.06f}, 0.75f * spot(eyeAtRest.x, 0.006f, 0.030f, 0.024f) +
                                          1.1f * spot(0, -0.058f, 0.029f, 0.013f));
        const float lid = length({(side - slit) / 0.0122f, (y - 0.0070f) / 0.0036f, 0}),
                    lips = length({std::max(0.0f, side - 0.021f), y - betweenLips, 0});
        tint({0.15f, 0.075f, 0.065f}, smooth(1, 0.85f, lid));
        tint({0.02f, 0.011f, 0.010f}, 0.8f * bump((lid - 1.05f) / 0.2f));
        tint({0.006f, 0.003f, 0.003f}, bump(lips / 0.0022f));
        tint(hairColor, smooth(-0.006f, 0.008f, inHair(x, y) + 0.012f * (patch - 0.5f)));
        // Scum has stuck to her at the surface of the broth.
        const float deep = head.depth(x, y);
        tint({0.03f, 0.02f, 0.011f}, (0.2f + 0.6f * patch) * bump((deep + 0.001f) / 0.002f));
        // The broth in front of her face is nothing but this paint. At 3.5 mm, halfway to `murky`,
        // it hides 0.81 of the skin's color.
        tint(brown, smooth(-0.0003f, 0.0005f, deep) * mix(0.62f, 1, deep / murky));
        return Ink{std::sqrt(skin.x), std::sqrt(skin.y), std::sqrt(skin.z)};
    });
}

// A clouded eye: rows run from its rim to the pupil, columns around it. `deep` is how much broth
// covers it, 0 to 1.
prints::Print deadEye(float deep) {
    Canvas c(128, 256);
    c.paint([=](double column, double row) -> Ink {
        // `out` is near 0 in the last row, the pupil. buildFace() spreads it over 135 degrees, so
        // an iris that ends at 0.20 reaches 27 degrees from the line of sight.
        const float out = 1 - static_cast<float>(row) / 256,
                    fibres = clouds(static_cast<float>(column) / 9, out * 2);
        Vec color =
            mix(Vec{0.30f, 0.32f, 0.32f} * (0.75f + 0.4f * fibres),
                Vec{0.62f, 0.57f, 0.48f} * (0.8f + 0.3f * fibres), smooth(0.17f, 0.20f, out)) *
            mix(0.36f, 0.8f, smooth(0.06f, 0.085f, out));
        color = mix(color, {0.16f, 0.12f, 0.085f}, std::clamp(deep, 0.0f, 1.0f));
        return {color.x, color.y, color.z};
    });
    return std::make_shared<const Picture>(c.picture());
}

void buildFace(Sunk& head) {
    head.pot.skin(head.skin, {.shine = 0.28f, .image = drowned(head)});
    Flesh cap = head.fine;  // beneath her hair nothing shines
    std::erase_if(cap.patches, [&](const auto& patch) {
        return std::ranges::any_of(patch, [&](int i) {
            const Vec& rest = cap.atRest[static_cast<size_t>(i)];
            return inHair(rest.x, rest.y) < 0.006f;
        });
    });
    // Lifts the cap off the skin, yet keeps it below the strands, which lay() puts about 1.6 mm or
    // more above the skin.
    for (Vec& at : cap.places) at.z -= 0.0008f;
    head.pot.skin(cap, stuff::paint(hairColor, 0));
    const Vec ahead{0, 0, -1},
        gaze{-0.4f * head.pose.right.z, -0.25f, -1};  // almost at whoever looks in
    for (const float side : {-1.0f, 1.0f}) {
        const Vec middle{side * eyeAtRest.x, eyeAtRest.y, -0.068f};
        // A ball left open at the back, with the pupil at v = 0. Each eye gets its own picture, as
        // one may lie deeper than the other.
        head.pot.sheet(
            32, 24,
            [&](float u, float v) {
                const float turn = -u * 2 * pi, out = v * 0.75f * pi;
                const Vec way{cosine(turn) * sine(out), sine(turn) * sine(out), -cosine(out)};
                return head.at(middle + turned(way, ahead, gaze) * 0.0142f);
            },
            {.shine = 0.8f,
             .glow = 0.2f,
             .image = deadEye(0.2f + head.at(middle + ahead * 0.0125f).z / murky)});
    }
}

// buildWetHair() also fills these by position, so their order matters. `tilt` is the change of z
// per meter across the strand.
struct Strand {
    float aside = 0, wide = 0.0003f, tilt = 0, tone = 1;
};

// Lays a strand on whatever is there.
void lay(Sunk& head, const std::vector<Vec>& path, const Strand& strand) {
    // Needs two points or more. The 1.01 keeps path[k + 1] in range at v = 1: 18 points give
    // 16.99, so k is at most 16.
    const float steps = static_cast<float>(path.size()) - 1.01f;
    head.pot.sheet(1, 2 * static_cast<int>(path.size()),
                   [&](float u, float v) {
                       const auto k = static_cast<size_t>(roundDown(v * steps));
                       // Offsets shrink to 30 percent at the tip, so that a lock converges: 3.5 mm
                       // becomes 1.05 mm. The width grows from 0 at the root and tapers again.
                       const float aside = (u - 0.5f) * strand.wide,
                                   across = strand.aside * (1 - 0.7f * v) +
                                            aside * smooth(0, 0.25f, v) * (1.2f - v);
                       const Vec ahead = normalized(path[k + 1] - path[k]);
                       Vec at = mix(path[k], path[k + 1], fraction(v * steps));
                       at.x -= ahead.y * across, at.y += ahead.x * across;
                       // Looked up after the shift, so each edge rests on what is beneath it.
                       // Without a head, or over sunken skin, this is 0 and the hair floats.
                       // Halfway along, over skin 10 mm above the broth, z is -10 - 1.6 - 2.5 =
                       // -14.1 mm.
                       const float ground = std::min(0.0f, head.surface(at.x, at.y));
                       at.z = ground - 0.0016f -
                              0.0025f * smooth(0, 0.2f, v) * smooth(0, -0.004f, ground) +
                              strand.tilt * aside;
                       return at;
                   },
                   {hairColor * strand.tone, Pattern::plain, 1, 0.1f});
}

// Her hair drifts the way the broth was stirred, in locks that stick together. Some lie across her
// face.
void buildWetHair(Sunk& head, float potRadius) {
    Dice dice(3);
    std::vector<Vec> roots;
    for (size_t i = 0; i < head.fine.places.size(); ++i) {
        const Vec rest = head.fine.atRest[i], at = head.fine.places[i];
        if (rest.z > 0.03f || at.z > 0.006f) continue;
        const float in = inHair(rest.x, rest.y);
        // Places near the hairline go in five times, which makes them five times as likely to be
        // drawn as roots.
        if (in > -0.002f) roots.insert(roots.end(), in < 0.010f ? 5 : 1, at);
        // `along` runs from 0 at 13 mm from the middle to 1 at 51 mm. `brow` is the height above a
        // curve, around which the brow thins out from 2.8 to 1 mm either way.
        const float side = std::copysign(1.0f, rest.x), along = (side * rest.x - 0.013f) / 0.038f,
                    brow = rest.y - 0.0255f - 0.009f * along * (1.5f - along);
        if (along < 0 || along > 1 || std::abs(brow) > 0.0028f - 0.0018f * along) continue;
        if (dice() < 0.35f) continue;
        const Vec way = head.pose.wayToScene({side * 0.008f, 0.0035f - 0.006f * along, 0});
        lay(head, {at, at + way * 0.4f, at + way * 0.75f, at + way}, {.tilt = dice(-1, 1)});
    }
    const Vec crown = head.pose.foot - head.pot.foot;
    for (int lock = 0; lock < 260; ++lock) {
        const bool isAcross = lock < 7;
        Vec root = roots[static_cast<size_t>(dice.below(static_cast<int>(roots.size())))];
        if (isAcross) {
            // Locks across the face start at the roots nearest to evenly spaced points, from x =
            // -50 mm to 22 mm.
            const Vec from{-0.05f + 0.012f * static_cast<float>(lock), 0.04f, -0.03f};
            root = *std::ranges::min_element(roots, {},
                                             [&](const Vec& at) { return length(at - from); });
        }
        const float swirl = dice(0.5f, 1.1f), wave = dice(0, 6), tone = dice(0.5f, 1.6f),
                    step = dice(0.007f, 0.011f), tilt = dice(-0.4f, 0.4f);
        std::vector<Vec> path{root};
        Vec way = normalized(Vec{root.x - crown.x, root.y - crown.y, 0});
        for (int i = 1; i <= 17; ++i) {
            const Vec last = path.back();
            const float far = std::hypot(last.x, last.y), share = far / potRadius,
                        t = static_cast<float>(i);
            // Locks circle the pot. Up to half its radius they also drift outward; past 0.8 they
            // are turned back from the wall. The max() prevents a division by zero in the middle.
            const Vec out = Vec{last.x, last.y, 0} / std::max(far, 0.01f), around{out.y, -out.x, 0},
                      drift = isAcross ? Vec{0.4f, -1, 0}
                                       : around * swirl + out * (0.3f * smooth(0.8f, 0.5f, share) -
                                                                 2 * smooth(0.8f, 1, share));
            way = normalized(way + drift * 0.35f +
                             Vec{sine(wave + 0.7f * t), cosine(1.7f * wave + 0.5f * t), 0} * 0.12f);
            const Vec next = last + way * step;
            path.push_back(next * std::min(1.0f, 0.95f * potRadius / std::hypot(next.x, next.y)));
        }
        // A broad strip fills the gaps between the strands, starting at the fifth point. Locks
        // across the face go without, so that skin shows through.
        if (!isAcross) lay(head, {path.begin() + 4, path.end()}, {.wide = 0.005f, .tone = 0.8f});
        for (int i = 0; i < 14; ++i)
            lay(head, path,
                {dice(-0.0035f, 0.0035f), dice(0.0003f, 0.0006f), tilt + dice(-0.3f, 0.3f), tone});
    }
}

}  // namespace

void buildDrownedHead(const Model& pot, float radius) {
    pot.rod({0, 0, murky}, {0, 0, 0.03f}, radius * 1.01f, {brown, Pattern::liquid, 1, 0.42f});
    Sunk head(pot);
    buildFace(head);
    buildWetHair(head, radius);
    Dice dice(8);
    for (int i = 0; i < 40; ++i) {  // drops of fat
        // The square root spreads drops evenly over the area instead of crowding them in the
        // middle.
        const float turn = dice(0, 2 * pi), far = radius * std::sqrt(dice(0, 0.9f)),
                    size = dice(0.0015f, 0.006f), x = cosine(turn) * far, y = sine(turn) * far;
        // Empty cells hold 1, so fat floats only where there is no head.
        if (head.surface(x, y) > 0.5f)
            pot.ball(x, y - size / 2, murky, size, size, 0.0006f,
                     {{0.07f, 0.045f, 0.018f}, Pattern::liquid, 1, 0.9f});
    }
}

}  // namespace scenery
