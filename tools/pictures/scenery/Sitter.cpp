/*
 * Paints a portrait by rendering a modelled head and gown and laying the result on a canvas.
 * `sitter` works out which part of the render is needed, has `photographed` build and light the
 * model, tints the pixels, scales them into place and adds dark runs below the eyes. `paintOut`
 * works on its own and covers a figure of the same proportions with brush strokes. Positions and
 * sizes on the canvas are multiples of the head's height, `size`.
 */
#include "Sitter.h"

#include "../camera/Noise.h"
#include "../camera/Render.h"
#include "Face.h"
#include "Gown.h"
#include "Hair.h"
#include "Sculpture.h"
#include "Stuff.h"

namespace scenery::prints {

namespace {

// A photograph of somebody in lamplight, on a transparent background. The head is `pixels` high.
Picture photographed(Sitter who, const Ink& robe, const Region& region, float pixels) {
    constexpr float head = 0.215f;
    const bool isChild = who == Sitter::child;
    const float tall = isChild ? 1.15f : 1.75f, collar = 0.855f * tall;
    Scene scene;
    // The distance at which a head of 0.215 fills `pixels`: twice the pixels halve it. The body is
    // stretched by `tall`, and taking off `collar` brings its height of 0.855 to just below the
    // head, 0.14 under the face's origin for adults.
    const Model face{scene, {0, scene.eye.height, head * Eye::focus / pixels}, 1, 1, 1},
        body = face.part(0, (isChild ? -0.125f : -0.14f) - collar, 0.01f, 1, tall, 1);
    isChild ? buildHead(face, head, 0) : buildAdultHead(face, head);
    if (who == Sitter::man) {
        face.body(
            {-0.09f, -0.06f, -0.12f}, {0.09f, 0.14f, 0.11f}, 0.002f,
            [](const Vec& p) {
                const float line = 0.033f + 0.016f * clouds(p.x * 45, p.z * 30),
                            lock = 0.014f * clouds((p.x + 0.5f * p.y) * 70, 9 * (p.y + p.z));
                // The larger of two distances keeps what lies in both bodies: the egg, roughened
                // by the locks, and the space above and behind a slanting hairline. Where the
                // noise is 0, hair starts 0.037 up at z = -0.045 and reaches lower further back.
                return std::max(
                    sculpture::egg(p, {0, 0.026f, -0.004f}, {0.073f, 0.088f, 0.097f}) - lock,
                    line - 0.9f * p.y - 0.75f * (p.z + 0.045f));
            },
            stuff::paint({0.010f, 0.008f, 0.007f}, 0.05f));
    } else {
        buildHair(face, head, 0);
    }
    // Heights are fractions of the stature and have to rise from ring to ring, since the trimming
    // below drops them from the front. The last one, 0.855, has to match `collar`.
    Gown worn{{{0.25f, 0.116f, 0.080f},
               {0.45f, 0.104f, 0.074f},
               {0.62f, 0.100f, 0.068f},
               {0.72f, 0.108f, 0.074f},
               {0.79f, 0.100f, 0.062f},
               {0.855f, 0.040f, 0.040f}},
              {},
              0.008f};
    for (const int i : {0, 1}) {
        const float side = i == 0 ? -1.0f : 1.0f;
        worn.sleeves[static_cast<size_t>(i)] = {{Vec{side * 0.100f, 0.785f, 0},
                                                 {side * 0.138f, 0.625f, 0.012f},
                                                 {side * 0.120f, 0.48f, -0.08f}},
                                                0.036f};
    }
    const auto light = [](double value) { return static_cast<float>(value * value); };
    // What hangs below the picture isn't built.
    const float lowest =
        (collar + 0.13f - head * static_cast<float>(region.y + region.height - 360) / pixels) /
            tall -
        0.02f;
    while (worn.rings[1].y < lowest) worn.rings.erase(worn.rings.begin());
    // One ring below the picture's edge is kept, so that the gown runs out of the picture. If a
    // man is shown to 2 heads below eye level, `lowest` is about 0.66 and the rings start at 0.62.
    buildGown(body, worn, stuff::cloth({light(robe.red), light(robe.green), light(robe.blue)}));
    face.light(-0.7f, 0.6f, -0.9f, {3, 3, 3}, 0.2f);
    scene.prepare();
    return render(scene, region, Film::item);
}

// A drop that has run down a cheek, wavering and growing thin.
void run(Canvas& c, double x, double y, double length, double wide, Dice& dice) {
    constexpr int steps = 12;
    for (int i = 0; i < steps; ++i) {
        const double next = x + wide * dice(-0.7f, 0.7f), down = length / steps;
        // The width shrinks from 1.1 to about 0.18 of `wide`, before the random part.
        c.line(x, y, next, y + down, {0.02, 0.01, 0.01, 0.75},
               wide * (1.1 - static_cast<double>(i) / steps) * dice(0.7f, 1.3f));
        x = next, y += down;
    }
}

}  // namespace

void sitter(Canvas& c, double x, double y, double size, const Ink& robe, const Ink& face,
            Sitter who) {
    // Paint is softer than a photograph.
    const double pixels = 0.7 * size,
                 canvasEnd = cairo_image_surface_get_height(cairo_get_target(c.pen));
    const auto part = [&](double heads) { return static_cast<int>(heads * pixels); };
    // A size of 100 gives 70 pixels a head, so the region starts 87 rows above row 360. If the
    // canvas ends 200 below y, it gets 229 rows, where the 2 spare ones make up for rounding down.
    const Region region{640 - part(2.3), 360 - part(1.25), part(4.6),
                        part(1.25 + std::min(4.6, (canvasEnd - y) / size)) + 2};
    const Picture picture = photographed(who, robe, region, static_cast<float>(pixels));
    Canvas layer(picture.width, picture.height);
    layer.paint([&](double px, double py) {
        const uint8_t* pixel = picture.at(static_cast<int>(px), static_cast<int>(py));
        // A channel value of 180 gives exactly the tone of `face`, 90 gives half of it, and
        // brighter ones rise until they are cut off at 1.
        const auto toned = [&](int channel, double tone) {
            return std::min(1.0, pixel[channel] / 180.0 * tone);
        };
        return Ink{toned(0, face.red), toned(1, face.green), toned(2, face.blue), pixel[3] / 255.0};
    });
    // Moving before scaling leaves x and y in canvas units, while the source's offset counts in
    // rendered pixels and brings row 360, the eye level, to y. Restoring keeps the scale away from
    // the runs drawn next.
    cairo_save(c.pen);
    cairo_translate(c.pen, x, y);
    cairo_scale(c.pen, size / pixels, size / pixels);
    cairo_set_source_surface(c.pen, cairo_get_target(layer.pen), region.x - Eye::middle,
                             region.y - 360);
    cairo_paint(c.pen);
    cairo_restore(c.pen);
    // Paint has run from the eyes.
    Dice dice(static_cast<uint32_t>(x + y));
    for (const double eye : {-0.155, 0.155})
        for (const double corner : {-0.035, 0.0, 0.03})
            run(c, x + (eye + corner) * size, y, size * dice(0.10f, 0.46f), size * 0.011, dice);
}

void paintOut(Canvas& c, double x, double y, double size) {
    Dice dice(4);
    constexpr int strokes = 30, bristles = 18;
    for (int i = 0; i < strokes; ++i) {
        // As 7 and 30 share no factor, i * 7 % 30 visits each of the 30 rows once: 0, 7, 14, 21,
        // 28, 5 and so on. Row 5 lies at v = -0.1. Strokes are head-wide above 0.5 and widen
        // towards the shoulders below it.
        const double v = -0.50 + 2.4 * (i * 7 % strokes) / strokes,  // in mixed order
            reach = (v < 0.5 ? 0.30 + 0.16 * std::cos(v * 3)
                             : 0.44 + 0.56 * smooth(0.5f, 0.95f, static_cast<float>(v))) *
                    dice(0.85f, 1.1f),
                     aside = dice(-0.08f, 0.08f),
                     slope = v < 0.5 ? dice(-0.5f, 0.1f) : dice(-0.75f, -0.3f),
                     tone = dice(0.78f, 1.15f);
        for (int hair = 0; hair < bristles; ++hair) {
            const double at = 0.24 * (hair - bristles / 2) / bristles, light = dice(0.8f, 1.2f),
                         from = aside - reach * dice(0.84f, 1), to = aside + reach * dice(0.7f, 1);
            // Here u runs along the stroke and `at` across it. The slope tilts both, so that the
            // bristles stay side by side, and a negative bend lifts the middle of the curve.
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
            c.stroke({0.13 * tone * light, 0.105 * tone * light, 0.08 * tone * light, 0.55},
                     size * dice(0.004f, 0.014f));
        }
    }
}

}  // namespace scenery::prints
