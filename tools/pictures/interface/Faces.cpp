// The heroine's face next to her words: calm, and frightened. A lamp lights one half of it, and the
// other lies in the dark.
#include <array>

#include "../camera/Noise.h"
#include "../camera/Render.h"
#include "../scenery/Anatomy.h"
#include "../scenery/Prints.h"
#include "../scenery/Sculpture.h"
#include "../scenery/Stuff.h"
#include "Canvas.h"
#include "Interface.h"

using namespace scenery;
using sculpture::bump;

namespace {

// Makes the two portraits in three stages. face() renders a modelled head with painted skin and
// eyes, portrait() lays that over a dark room and strokes the hair on top, and the result is
// shrunk into a rounded frame. The flag afraid travels from addFaces through all of this and
// changes the brows, lids, lips and pupils. The render, the background and the hair share one
// origin, so the crop in face() and the centre in portrait() have to change together. The last
// function collects the jobs of the whole interface.
constexpr Vec eyeAt{eyeAtRest.x, eyeAtRest.y, -0.070f};
constexpr float eyeSize = 0.0125f;

prints::Print complexion(bool afraid) {
    return head(0).painted(2000, [=](float x, float y) -> Ink {
        // Both halves of the face are painted from the distance to the middle, so they mirror each
        // other. Only what uses x itself, such as the cut and the grain, differs from left to
        // right.
        const float side = std::abs(x);
        const auto spot = [&](float atX, float atY, float wide, float high) {
            // Scaling each axis by its own size makes the spot an ellipse.
            return bump(length({(side - atX) / wide, (y - atY) / high, 0}));
        };
        const float grain = clouds(x * 320, y * 304), patch = clouds(x * 64, y * 61);
        Vec skin = Vec{0.80f, 0.66f, 0.59f} * (0.86f + 0.16f * grain + 0.12f * patch);
        // Tints are laid over each other in order, so later ones cover earlier ones. The clamp
        // lets overlapping spots add up to more than 1 without overshooting the color.
        const auto tint = [&](const Vec& color, float part) {
            skin = mix(skin, color, std::clamp(part, 0.0f, 1.0f));
        };
        tint({0.74f, 0.44f, 0.38f}, 0.55f * spot(0.0422f, -0.0215f, 0.0282f, 0.0257f) +
                                        0.35f * spot(0, -0.0234f, 0.015f, 0.0138f));
        // She hasn't slept.
        tint({0.42f, 0.29f, 0.33f}, 0.85f * spot(0.0263f, -0.0037f, 0.0206f, 0.0118f) +
                                        0.6f * spot(0.0291f, 0.017f, 0.0225f, 0.0089f));
        tint({0.60f, 0.30f, 0.29f}, 1.2f * spot(0, -0.057f, 0.0263f, 0.0123f));
        // Lashes, and the line where her lips meet.
        const float lid = length({(side - 0.0298f) / 0.01145f, (y - 0.0082f) / 0.0049f, 0}),
                    lips = length({std::max(0.0f, side - 0.0197f), y - betweenLips - 0.001f, 0});
        tint({0.05f, 0.035f, 0.035f},
             bump((lid - 1) / 0.24f) * mix(0.45f, 1.1f, smooth(0.0042f, 0.0101f, y)));
        tint({0.16f, 0.06f, 0.06f}, bump(lips / 0.0022f));
        // Brows, hair by hair.
        const float along = (side - 0.0122f) / 0.0357f,
                    brow = y - 0.0264f - 0.0089f * along * (1.5f - along) -
                           (afraid ? 0.0069f * (1 - 1.6f * along) : 0);
        if (along > 0 && along < 1)
            tint({0.10f, 0.07f, 0.06f}, 1.1f * bump(brow / (0.0051f - 0.0032f * along)) *
                                            smooth(0, 0.12f, along) *
                                            (0.5f + clouds(side * 959 + y * 507, y * 91)));
        // Blood has dried on her cheekbone.
        const float cut = x + 0.0441f - 0.428f * (y + 0.0175f);
        tint({0.17f, 0.02f, 0.02f},
             bump(cut / 0.0015f) * bump((y + 0.0175f) / 0.0128f) +
                 0.45f * bump(cut / 0.0047f) * bump((y + 0.0214f) / 0.0178f));
        return {skin.x, skin.y, skin.z};
    });
}

// The eyeball's front, unrolled: columns run around it, rows from its rim to the pupil.
prints::Print iris(bool afraid) {
    Canvas c(128, 256);
    c.paint([=](double column, double row) -> Ink {
        // out falls from 1 at the rim to 0 at the pupil's middle. The noise changes much faster
        // around the eye than outwards, which stretches it into radial fibres.
        const float out = 1 - static_cast<float>(row) / 256,
                    fibres = clouds(static_cast<float>(column) / 9, out * 2);
        Vec color = Vec{0.27f, 0.36f, 0.38f} * (0.6f + 0.9f * fibres);
        color = color * smooth(0.37f, 0.31f, out);
        color = mix(color, Vec{0.72f, 0.68f, 0.66f}, smooth(0.35f, 0.39f, out));
        // When she is frightened, the pupil's edge lies between 0.09 and 0.12 instead of 0.13 and
        // 0.16, so the pupil is smaller.
        color = color * smooth(afraid ? 0.09f : 0.13f, afraid ? 0.12f : 0.16f, out);
        return {color.x, color.y, color.z};
    });
    return std::make_shared<const Picture>(c.picture());
}

Picture face(int size, bool afraid) {
    Scene scene;
    scene.ambient = {0.010f, 0.012f, 0.016f};
    // Solved from the projection: at this distance a length of 0.215 spans 0.90 of the picture,
    // 270 pixels at a size of 300. A larger picture therefore brings the head nearer.
    const float distance = Eye::focus * 0.215f / (0.90f * static_cast<float>(size));
    const Model m = Model{scene, {0, scene.eye.height, distance}, 1, 1, 1}.part(0, 0, 0, 1, 1, 1,
                                                                                "", {-5, 0, -2});
    Flesh skin = head(afraid ? 0.05f : 0);
    // The places are moved, but the weights come from the same index in atRest, so a shift never
    // influences how far a point is moved.
    for (size_t i = 0; i < skin.places.size(); ++i) {
        const Vec rest = skin.atRest[i];
        const float side = rest.x < 0 ? -1.0f : 1.0f,
                    toBrow = length(rest - Vec{side * 0.016f, 0.028f, -0.09f}),
                    toLips = length(rest - Vec{0, betweenLips, -0.1f});
        // For fear, the height above or below the eye is stretched by up to 0.28 of itself, so the
        // upper lid rises and the lower one sinks. For calm, the lips approach each other by up to
        // 0.0038 in all.
        const Vec toEye = rest - Vec{side * eyeAt.x, eyeAt.y, -0.083f};
        // When she is calm, her lips are closed.
        if (!afraid)
            skin.places[i].y +=
                (rest.y < betweenLips ? 0.0021f : -0.0017f) * smooth(0.026f, 0.008f, toLips);
        else
            skin.places[i] += Vec{0, 0.0045f * smooth(0.022f, 0.004f, toBrow), 0} +
                              Vec{0, 0.28f * toEye.y, 0} * smooth(0.024f, 0.010f, length(toEye));
    }
    m.skin(skin, {.shine = 0.3f, .image = complexion(afraid)});
    m.ball(0, betweenLips, -0.055f, 0.05f, 0.03f, 0.06f, stuff::nothing());
    for (const float side : {-1.0f, 1.0f}) {
        const Vec middle{side * eyeAt.x, eyeAt.y, eyeAt.z};
        m.sheet(32, 24,
                [=](float u, float v) {
                    // Half a sphere that faces -z: v is 0 at its foremost point and 1 at the rim,
                    // where out reaches a quarter turn.
                    const float turn = -u * 2 * pi, out = v * 0.5f * pi;
                    return middle +
                           Vec{cosine(turn) * sine(out), sine(turn) * sine(out), -cosine(out)} *
                               eyeSize;
                },
                {.shine = 0.9f, .glow = 0.10f, .image = iris(afraid)});
    }
    // The warm lamp on one side is almost five times as strong as the bluish light on the other,
    // 0.24 to 0.05, which leaves half the face dark.
    m.light(-0.42f, 0.34f, -0.42f, Vec{1, 0.90f, 0.80f} * 0.24f, 0.08f);
    m.light(0.5f, 0.10f, 0.05f, Vec{0.35f, 0.55f, 0.85f} * 0.05f, 0.1f);
    scene.prepare();
    // Cuts out a square in which the point (640, 360) lies at half the width and 0.435 of the
    // height. For 300 the corner is (490, 230). portrait() uses the same fractions for its origin.
    return render(scene, {640 - size / 2, 360 - size * 435 / 1000, size, size}, Film::item);
}

// Strand by strand, from the part to the shoulders. They shine where the lamp reaches them.
void paintHair(Canvas& c) {
    using Bend = std::array<double, 14>;  // two curves, end to end
    // Each curve holds seven points as x, y pairs: a start, two controls, the shared middle, two
    // more controls and the end. Units are portrait()'s head, with the origin at its x, y and y
    // pointing down.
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
            // 0 is the curve beside the face and 1 the outline. Every fourteenth strand goes below
            // 0, which carries it past the near curve and over the face.
            const double out = i % 14 == 0 ? dice(-0.38f, 0) : dice();  // some hang into the face
            Bend at;
            // Only even entries, the x coordinates, are changed. aside moves the whole strand,
            // while wave shifts its points unequally and bends it.
            const double aside = dice(-0.02f, 0.02f), wave = dice(-0.02f, 0.02f);
            for (size_t k = 0; k < at.size(); ++k)
                at[k] = side.near[k] + (side.far[k] - side.near[k]) * out +
                        (k % 2 == 0 ? aside + wave * std::sin(static_cast<double>(k)) : 0);
            // Neighboring strands shine alike, which makes locks of them.
            const double lock = clouds(static_cast<float>(out * 9), static_cast<float>(side.light));
            // A lock value below about 0.23 gives no shine at all. The last factor is greatest at
            // 0.35 between the curves and falls to a quarter at the outline.
            const double shine = side.light * std::max(0.0, lock * 2.2 - 0.5) *
                                 (0.6 + 0.6 * dice()) *
                                 (1 - 0.75 * std::pow(std::abs(out - 0.35) / 0.65, 1.5));
            cairo_new_path(c.pen);
            cairo_move_to(c.pen, at[0], at[1]);
            cairo_curve_to(c.pen, at[2], at[3], at[4], at[5], at[6], at[7]);
            cairo_curve_to(c.pen, at[8], at[9], at[10], at[11], at[12], at[13]);
            // The gradient runs from the crown to the strand's end, so highlights fall at similar
            // heights and form a band. The brightest stop, at 0.20, lies near y = -0.33.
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
            // Widths are in head units too. With a head of 291 pixels they come to about 0.9 to
            // 2.3 pixels.
            cairo_set_line_width(c.pen, dice(0.003f, 0.008f));
            cairo_stroke(c.pen);
            cairo_pattern_destroy(fade);
        }
    }
}

void portrait(Canvas& sheet, bool afraid) {
    constexpr int fine = 2;
    // Everything is drawn at twice the size and shrunk at the end, which smooths the render and
    // the fine strands.
    Canvas large(static_cast<int>(sheet.width) * fine, static_cast<int>(sheet.height) * fine);
    const double head = large.height * 0.97, x = large.width * 0.50, y = large.height * 0.435;
    const Picture lit = face(static_cast<int>(large.width), afraid);
    large.paint([&](double column, double row) -> Ink {
        // hair is positive inside an oval 0.48 to each side that reaches up to -0.63. There the
        // background is nearly black, so that gaps between strands don't show the lighter room.
        const double u = (column - x) / head, v = (row - y) / head,
                     hair =
                         1 - std::pow(u / 0.48, 2) - std::pow((v + 0.03) / (v < 0 ? 0.6 : 1.5), 2),
                     room = 0.04 +
                            0.08 * bump(static_cast<float>(std::hypot(u - 0.62, v + 0.1) / 0.8));
        const uint8_t* pixel = lit.at(static_cast<int>(column), static_cast<int>(row));
        const double cover = pixel[3] / 255.0;
        const auto part = [&](int i, double behind) {
            return std::lerp(behind, pixel[i] / 255.0, cover);
        };
        const double behind = hair > 0 ? 0.014 : room;
        return {part(0, 0.9 * behind), part(1, behind), part(2, 1.1 * behind)};
    });
    cairo_save(large.pen);
    cairo_translate(large.pen, x, y);
    cairo_scale(large.pen, head, head);
    paintHair(large);
    cairo_restore(large.pen);
    large.vignette(0.2);

    cairo_save(sheet.pen);
    sheet.roundedBox(3, 3, sheet.width - 6, sheet.height - 6, 16);
    // Clipping uses up the path, so the box is set again for the frame. By then the restore has
    // lifted the clip, which would have cut off the outer half of the stroke.
    cairo_clip(sheet.pen);
    cairo_scale(sheet.pen, 1.0 / fine, 1.0 / fine);
    // The source is placed by the scale in force at this moment, so the scaling must come first.
    // The filter belongs to the source and can only be set after it.
    cairo_set_source_surface(sheet.pen, cairo_get_target(large.pen), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(sheet.pen), CAIRO_FILTER_BEST);
    cairo_paint(sheet.pen);
    cairo_restore(sheet.pen);
    sheet.roundedBox(3, 3, sheet.width - 6, sheet.height - 6, 16);
    sheet.stroke(grey(0.58, 0.8), 2);
}

}  // namespace

// Uses pictureJob directly because these pictures also depend on the camera and scenery folders,
// which drawing() wouldn't name. Each job copies its own afraid, since the loop's variable doesn't
// outlive its round.
void addFaces(Jobs& jobs) {
    for (const bool afraid : {false, true})
        jobs.push_back(pictureJob(std::string("tarnvelflexibles/message.board.expression.") +
                                      (afraid ? "2" : "1") + ".png",
                                  "pictures/interface pictures/camera pictures/scenery", "", [=] {
                                      Canvas canvas(150, 150);
                                      portrait(canvas, afraid);
                                      return canvas.picture();
                                  }));
}

void addInterface(Jobs& jobs) {
    addButtons(jobs);
    addBoards(jobs);
    addPages(jobs);
    addFaces(jobs);
    addHand(jobs);
    addStart(jobs);
}
