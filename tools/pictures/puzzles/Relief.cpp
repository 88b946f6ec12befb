/*
 * Turns a stack of flat plates into a lit picture in two passes. First the plates are laid in
 * order into a sheet that holds color, shine, height and cover for each pixel; then light is
 * computed from the finished heights, because shadows and slopes depend on neighbors that a later
 * plate may still change. Shapes are functions that return a signed distance, and that one number
 * drives the soft rim, the rounded edge and the wear, so a new shape has to return pixels and not
 * just a sign. Finished pictures can then be laid on one another, turned and scaled.
 */
#include "Relief.h"

#include "../camera/Noise.h"

namespace scenery {

namespace {

struct Pixel {
    Vec color;
    float shine = 0, height = 0, cover = 0;
    bool isMetal = false;
};

class Sheet {
  public:
    Sheet(int width, int height, const ReliefLight& light)
        : width_(width),
          height_(height),
          light_(light),
          pixels_(static_cast<size_t>(width) * static_cast<size_t>(height)) {}

    void lay(const Plate& plate, int number) {
        const float angle = plate.grain * pi / 180;
        const float c = cosine(angle), s = sine(angle), scale = 1 / light_.pixelsPerMetre;
        for (int y = 0; y < height_; ++y) {
            for (int x = 0; x < width_; ++x) {
                const float px = static_cast<float>(x) + 0.5f, py = static_cast<float>(y) + 0.5f;
                const float outside = plate.outline(px, py);
                // The rim is softened over 1.2 pixels: cover is 0 from 0.6 outside, a half on the
                // outline and 1 from 0.6 inside.
                const float cover = smooth(0.6f, -0.6f, outside);
                if (cover <= 0) continue;
                const float inwards = std::max(0.0f, -outside);
                // The pattern is read in metres along the turned axes. Adding the plate's number
                // to u shifts it, so that two plates of one material don't show the same piece of
                // pattern. Wear is 1 at the rim and fades to 0 at 2.5 edges plus 3 pixels inwards,
                // which is 8 pixels for an edge of 2.
                const Where where{.u = (px * c + py * s) * scale + static_cast<float>(number),
                                  .v = (py * c - px * s) * scale,
                                  .wear = smooth(2.5f * plate.edge + 3, 0, inwards),
                                  .pixel = scale,
                                  .thing = number};
                const Spot spot = spotAt(plate.material, where);
                // The edge is a quarter circle. With height 12 and edge 2, the top is 10 at the
                // outline, about 11.7 one pixel inwards and 12 from two pixels on. The lower limit
                // of 0.01 keeps an edge of 0 from dividing by zero.
                const float off = std::max(0.0f, 1 - inwards / std::max(plate.edge, 0.01f));
                const float top = plate.height - plate.edge * (1 - std::sqrt(1 - off * off)) +
                                  spot.height * light_.pixelsPerMetre;
                Pixel& pixel = at(x, y);
                // A stain is weighted by the cover already there, so it leaves bare places bare.
                // It skips the lines below, so height, cover and metal stay those of the plate
                // beneath.
                if (plate.stain > 0) {
                    const float soaked = plate.stain * smooth(0, -6, outside) * pixel.cover;
                    pixel.color = mix(pixel.color, spot.color, soaked);
                    pixel.shine = mix(pixel.shine, spot.shine, soaked);
                    continue;
                }
                // The first plate on a pixel sets color and height in full even where it covers
                // only part of it. Otherwise its rim would mix with the black and the zero height
                // of an empty pixel; the partial cover goes into the transparency instead.
                pixel.color = mix(pixel.color, spot.color, pixel.cover > 0 ? cover : 1);
                pixel.shine = mix(pixel.shine, spot.shine, cover);
                pixel.height = mix(pixel.height, top, pixel.cover > 0 ? cover : 1);
                pixel.cover = std::max(pixel.cover, cover);
                // Metal can't be mixed, so the plate that covers more than half of the pixel
                // decides.
                if (cover > 0.5f) pixel.isMetal = plate.material.isMetal;
            }
        }
    }

    Picture lit() const {
        Picture picture(width_, height_);
        for (int y = 0; y < height_; ++y) {
            for (int x = 0; x < width_; ++x) {
                const Pixel& pixel = at(x, y);
                if (pixel.cover <= 0) continue;
                const Vec light = shade(x, y) * (0.55f * light_.strength * lampAt(x, y));
                uint8_t* to = picture.at(x, y);
                for (int part = 0; part < 3; ++part) {
                    // Bright places level off, as on film.
                    const float film = light[part] * 1.35f / (light[part] + 0.55f);
                    // The curve reaches 1 at a light of about 1.57, and the clamp cuts off what is
                    // brighter. A light of 0.55 gives 0.675 on film and 198 in the picture.
                    to[part] = static_cast<uint8_t>(
                        std::clamp(255 * power(film, 1 / 1.55f) + 0.5f, 0.0f, 255.0f));
                }
                to[3] = static_cast<uint8_t>(255 * std::min(1.0f, pixel.cover) + 0.5f);
            }
        }
        return picture;
    }

  private:
    Pixel& at(int x, int y) { return pixels_[index(x, y)]; }
    const Pixel& at(int x, int y) const { return pixels_[index(x, y)]; }
    // Coordinates are clamped, so a look past the border reads the nearest border pixel. The
    // shading relies on this, as it looks up to 60 pixels away.
    size_t index(int x, int y) const {
        return static_cast<size_t>(std::clamp(y, 0, height_ - 1)) * static_cast<size_t>(width_) +
               static_cast<size_t>(std::clamp(x, 0, width_ - 1));
    }
    // Outside the outline the height stays the same, so that rims have no false slope.
    float heightAt(int x, int y, float otherwise) const {
        const Pixel& pixel = at(x, y);
        return pixel.cover > 0 ? pixel.height : otherwise;
    }

    Vec shade(int x, int y) const {
        const Pixel& pixel = at(x, y);
        const float here = pixel.height;
        // Slopes come from the neighbors on both sides. If the height rises by 2 from the left
        // neighbor to the right one, the normal leans 45 degrees to the left, toward the lamp.
        const float dx = heightAt(x + 1, y, here) - heightAt(x - 1, y, here);
        const float dy = heightAt(x, y + 1, here) - heightAt(x, y - 1, here);
        const Vec normal = normalized({-0.5f * dx, -0.5f * dy, 1});

        const Vec toLight = normalized(light_.isEven ? Vec{0, 0, 1} : Vec{-0.46f, -0.62f, 0.64f});
        const float open = openness(x, y, here);
        const float lit = std::max(0.0f, dot(normal, toLight)) * sunlit(x, y, here, toLight);
        // Two lights add up: a warm lamp, which shadows block, and a cool room light, which
        // corners dim.
        Vec light = pixel.color * (Vec{1.0f, 0.96f, 0.88f} * (1.75f * lit) +
                                   Vec{0.30f, 0.34f, 0.40f} * (0.5f + 0.5f * normal.z) * open);

        // Reflections: a lamp at the upper left, and a dim room around it.
        const Vec mirrored = normal * (2 * normal.z) - Vec{0, 0, 1};
        const float towards = std::max(0.0f, dot(mirrored, toLight));
        // More shine makes the lamp's reflection both narrower and stronger: the exponent goes
        // from 6 to 60, the strength from 0.3 to 2.2.
        const float lamp = power(towards, mix(6, 60, pixel.shine)) * mix(0.3f, 2.2f, pixel.shine);
        const float room =
            0.25f + 0.55f * smooth(-0.7f, 0.9f, light_.isEven ? mirrored.z : -mirrored.y);
        // Metal reflects in its own color and also mirrors the room; other materials show just a
        // faint gray reflection of the lamp.
        const Vec tint = pixel.isMetal ? pixel.color * 1.9f : Vec{0.16f, 0.16f, 0.16f};
        light += tint * (lamp * (0.25f + 0.75f * lit) + (pixel.isMetal ? room * open : 0)) *
                 (0.15f + pixel.shine);
        return light;
    }

    // The lamp hangs above the middle, a little to the left.
    float lampAt(int x, int y) const {
        const float dx = static_cast<float>(x) / static_cast<float>(width_) - 0.45f;
        const float dy = static_cast<float>(y) / static_cast<float>(height_) - 0.4f;
        return 1 - light_.falloff * smooth(0.1f, 0.75f, std::sqrt(dx * dx + dy * dy));
    }

    // 1 in the light, 0.1 in the deepest shadow of something higher toward the lamp.
    float sunlit(int x, int y, float here, const Vec& toLight) const {
        // Must come before the division below: even light comes straight from the front, so across
        // would be 0.
        if (light_.isEven) return 1;
        const float across = std::sqrt(toLight.x * toLight.x + toLight.y * toLight.y);
        const float rise = toLight.z / across;
        float shadow = 0;
        // Walks toward the lamp in growing steps and compares heights with the ray, which rises
        // about 0.83 per pixel. Something 10 pixels higher therefore throws a shadow about 12
        // pixels long.
        for (float way = 1.5f; way < 60; way *= 1.18f) {
            const int atX = roundDown(static_cast<float>(x) + 0.5f + toLight.x / across * way);
            const int atY = roundDown(static_cast<float>(y) + 0.5f + toLight.y / across * way);
            const float above = heightAt(atX, atY, 0) - here - way * rise;
            // The divisor grows with the distance, so shadows get softer the farther they fall: 1
            // pixel above the ray darkens much at 2 pixels' distance and little at 40.
            shadow = std::max(shadow, above / (0.8f + 0.22f * way));
        }
        return 1 - 0.9f * std::min(1.0f, shadow);
    }

    // How much of the room's light gets here: less in corners and next to higher things.
    float openness(int x, int y, float here) const {
        constexpr int directions = 8;
        float closed = 0;
        for (int i = 0; i < directions; ++i) {
            const float angle = 2 * pi * static_cast<float>(i) / directions;
            // Takes 24 samples, each from 0 to 1 by how steeply the ground rises toward it. A sum
            // of 12.8 is already the darkest, which leaves 0.15 of the light.
            for (float way : {3.0f, 8.0f, 18.0f}) {
                const int atX = x + roundDown(cosine(angle) * way + 0.5f);
                const int atY = y + roundDown(sine(angle) * way + 0.5f);
                closed += std::clamp((heightAt(atX, atY, here) - here) / way, 0.0f, 1.0f);
            }
        }
        return 1 - 0.85f * std::min(1.0f, closed / (directions * 1.6f));
    }

    int width_, height_;
    ReliefLight light_;
    std::vector<Pixel> pixels_;
};

}  // namespace

Outline circle(float x, float y, float radius) {
    return [=](float px, float py) { return length({px - x, py - y, 0}) - radius; };
}

// Measures from an inner box that is smaller by the corner radius, then takes the radius off
// again. For a box of 100 by 40 with corner 5, a point 60 to the right of the middle gives 15 - 5
// = 10 outside; the middle itself gives -15 - 5 = -20.
Outline box(float x, float y, float width, float height, float corner) {
    return [=](float px, float py) {
        const float dx = std::abs(px - x) - width / 2 + corner;
        const float dy = std::abs(py - y) - height / 2 + corner;
        return length({std::max(dx, 0.0f), std::max(dy, 0.0f), 0}) +
               std::min(std::max(dx, dy), 0.0f) - corner;
    };
}

// Finds the distance to the nearest side, and the sign by counting how many sides a ray to the
// right crosses: an odd number means inside. Two corners in a row must differ, since the distance
// divides by the squared length of the side.
Outline polygon(const std::vector<Vec>& corners) {
    return [=](float px, float py) {
        const Vec point{px, py, 0};
        float nearest = 1e9f;
        bool isInside = false;
        for (size_t i = 0; i < corners.size(); ++i) {
            const Vec a = corners[i], b = corners[(i + 1) % corners.size()];
            const Vec side = b - a, way = point - a;
            const float along = std::clamp(dot(way, side) / dot(side, side), 0.0f, 1.0f);
            nearest = std::min(nearest, length(way - side * along));
            // The first test skips level sides, so b.y - a.y is never 0 in the division.
            if ((a.y > py) != (b.y > py) && px < a.x + (py - a.y) / (b.y - a.y) * (b.x - a.x)) {
                isInside = !isInside;
            }
        }
        return isInside ? -nearest : nearest;
    };
}

// Turns the point back instead of the shape forward. At 90 degrees, what was above (x, y) appears
// to its right, which is clockwise as y points down.
Outline turned(const Outline& outline, float x, float y, float degrees) {
    const float c = cosine(degrees * pi / 180), s = sine(degrees * pi / 180);
    return [=](float px, float py) {
        const float dx = px - x, dy = py - y;
        return outline(x + dx * c + dy * s, y + dy * c - dx * s);
    };
}

Outline unionOf(const Outline& one, const Outline& other) {
    return [=](float x, float y) { return std::min(one(x, y), other(x, y)); };
}

// Inside the hole its negated distance is positive and wins, so the point counts as outside. Near
// the hole it is also the distance inwards, so the hole gets a rounded edge too.
Outline without(const Outline& outline, const Outline& hole) {
    return [=](float x, float y) { return std::max(outline(x, y), -hole(x, y)); };
}

// Order matters: a later plate replaces what lies beneath, even if it is lower, which is how
// recesses are made. Lighting waits until the last plate is down.
Picture relief(int width, int height, const std::vector<Plate>& plates, const ReliefLight& light) {
    Sheet sheet(width, height, light);
    int number = 0;
    for (const Plate& plate : plates) sheet.lay(plate, ++number);
    return sheet.lit();
}

void lay(Picture& board, const Picture& piece, double x, double y, double degrees, double scale) {
    const float turn = static_cast<float>(degrees) * pi / 180, size = static_cast<float>(scale);
    // These map board pixels back to the piece, so the turned piece has no gaps. The scale divides
    // here and must not be 0.
    const float right = cosine(turn) / size, down = sine(turn) / size;
    const float halfWidth = static_cast<float>(piece.width) / 2,
                halfHeight = static_cast<float>(piece.height) / 2;
    // Half the diagonal is enough for any turn; the loops visit just that square, cut to the
    // board.
    const float reach = length({halfWidth, halfHeight, 0}) * size;
    const auto middleX = static_cast<float>(x), middleY = static_cast<float>(y);
    for (int row = std::max(0, roundDown(middleY - reach));
         row < std::min(board.height, roundDown(middleY + reach) + 1); ++row) {
        for (int column = std::max(0, roundDown(middleX - reach));
             column < std::min(board.width, roundDown(middleX + reach) + 1); ++column) {
            const float dx = static_cast<float>(column) + 0.5f - middleX,
                        dy = static_cast<float>(row) + 0.5f - middleY;
            const int fromX = roundDown(dx * right + dy * down + halfWidth),
                      fromY = roundDown(dy * right - dx * down + halfHeight);
            if (fromX < 0 || fromX >= piece.width || fromY < 0 || fromY >= piece.height) continue;
            const uint8_t* from = piece.at(fromX, fromY);
            uint8_t* to = board.at(column, row);
            // Whole-number mixing by the piece's opacity: 200 at opacity 128 over 100 gives (25600
            // + 12700) / 255 = 150.
            for (int part = 0; part < 3; ++part)
                to[part] =
                    static_cast<uint8_t>((from[part] * from[3] + to[part] * (255 - from[3])) / 255);
            to[3] = std::max(to[3], from[3]);
        }
    }
}

}  // namespace scenery
