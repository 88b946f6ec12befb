/*
 * Works out a surface's colour from its place and normal alone, without any state, so that the
 * same place looks the same each time. cleanColorAt picks the pattern, with spotOn giving flat
 * coordinates for grids and grain, while stains mostly use the place in space. colorAt then lays
 * damp over the patterns that walls have.
 */
#include "Material.h"

#include "Noise.h"

namespace {

// Across and along a surface, whichever way it faces.
struct Spot {
    float u, v;
};
// Drops the axis the surface faces most, y first and then x on a tie. On walls v is the height, so
// planks and stripes stand upright; a normal of {0.6, 0, 0.8} gives x and y.
Spot spotOn(const Vec& place, const Vec& normal) {
    const float x = std::abs(normal.x), y = std::abs(normal.y), z = std::abs(normal.z);
    if (y >= x && y >= z) return {place.x, place.z};
    if (x >= z) return {place.z, place.y};
    return {place.x, place.y};
}

// Rounds down, also below 0. A plain cast would put -0.5 and 0.5 into the same cell; here they
// fall into -1 and 0.
int whole(float value) { return static_cast<int>(std::floor(value)); }
float part(float value) { return value - std::floor(value); }

// How near a spot is to the lines of a grid, in metres.
float distanceToGrid(float u, float v, float width, float height) {
    // With a width of 0.2, u 0.23 is 0.03 past one line and 0.17 before the next, so x gives 0.03.
    const float x = part(u / width) * width, y = part(v / height) * height;
    return std::min(std::min(x, width - x), std::min(y, height - y));
}

Vec plaster(const Vec& color, const Vec& p) {
    const float worn = clouds(p * 1.3f, 5);
    // Moved away from the noise above, so peeling does not simply follow the wear.
    const float peeled = smooth(0.56f, 0.60f, clouds(p * 2.1f + Vec{7, 3, 1}, 5));
    // Changes slowly with height, which draws the dirt out into streaks. Below, it fades from the
    // floor up to 1.4 m.
    const float dirt = smooth(0.35f, 0.7f, clouds(Vec{p.x * 3, p.y * 0.5f, p.z * 3}, 4));
    Vec result = color * (0.72f + 0.5f * worn);
    result = mix(result, Vec{0.30f, 0.27f, 0.24f}, peeled * 0.75f);
    return result * (1 - 0.45f * dirt * smooth(1.4f, 0.0f, p.y));
}

Vec tiles(const Material& m, const Vec& p, const Spot& s) {
    const float side = 0.2f * m.scale;
    const float gap = distanceToGrid(s.u, s.v, side, side);
    // Noise of the tile's number, so a whole tile has one shade. The last number differs from the
    // next line's, or the dark tiles would all be the brightest ones.
    const float shade = 0.86f + 0.2f * noiseAt(whole(s.u / side), whole(s.v / side), 3);
    const float missing = noiseAt(whole(s.u / side), whole(s.v / side), 9) > 0.985f ? 0.35f : 1;
    const float dirt = clouds(p * 2.2f, 4);
    const Vec tile = m.color * shade * missing * (0.75f + 0.45f * dirt);
    // Pure joint up to 2 mm from a grid line and pure tile from 7 mm.
    return mix(Vec{0.12f, 0.11f, 0.10f}, tile, smooth(0.002f, 0.007f, gap));
}

Vec planks(const Material& m, const Vec& p, const Spot& s) {
    const float width = 0.14f * m.scale;
    const int plank = whole(s.u / width);
    // Boards are 1.9 m long, and each row is shifted by its own noise, so their ends do not line
    // up.
    const float end = part(s.v / 1.9f + noiseAt(plank, 5) * 7);
    const float gap = std::min(part(s.u / width), 1 - part(s.u / width)) * width;
    const float seam = std::min(end, 1 - end) * 1.9f;
    const float grain = clouds(Vec{s.u * 34, s.v * 2.3f, static_cast<float>(plank)}, 4);
    // Must repeat the shift used for `end`, or the shade would change away from the seam.
    const float shade = 0.7f + 0.5f * noiseAt(plank, whole(s.v / 1.9f + noiseAt(plank, 5) * 7), 2);
    const Vec wood = m.color * shade * (0.62f + 0.72f * grain) * (0.8f + 0.35f * clouds(p, 3));
    return wood * smooth(0, 0.005f, std::min(gap, seam));
}

Vec wallpaper(const Material& m, const Vec& p, const Spot& s) {
    const float u = s.u / (0.36f * m.scale), v = s.v / (0.5f * m.scale);
    // A flower between stripes, again and again.
    const float x = part(u) - 0.5f, y = part(v + 0.5f * static_cast<float>(whole(u) & 1)) - 0.5f;
    const float angle = std::atan2(y, x), radius = std::sqrt(x * x + y * y);
    // The edge swings between 0.11 and 0.29 of a cell six times around, which makes six petals.
    const float petal = smooth(0.03f, -0.02f, radius - 0.20f - 0.09f * std::cos(angle * 6));
    const float heart = smooth(0.02f, 0, radius - 0.06f);
    const float stripe = smooth(0.46f, 0.48f, std::abs(x));
    Vec result = m.color * (0.9f + 0.2f * clouds(p * 30, 2));
    result = mix(result, m.color * 0.55f, petal * 0.8f);
    result = mix(result, m.color * 1.35f, std::max(heart, stripe * 0.5f));
    const float torn = smooth(0.60f, 0.615f, clouds(p * 1.7f, 5));
    result = mix(result, Vec{0.34f, 0.30f, 0.25f}, torn);
    return result * (0.6f + 0.6f * clouds(Vec{p.x * 2, p.y * 0.4f, p.z * 2}, 4));
}

Vec metal(const Material& m, const Vec& p, const Spot& s) {
    // Much finer along v than along u, so the marks are long across and thin.
    const float brushed = clouds(Vec{s.u * 3, s.v * 160, 1}, 3);
    const float scratched = smooth(0.70f, 0.74f, clouds(Vec{s.u * 7 + s.v * 60, s.v * 5, 2}, 2));
    const float stained = clouds(p * 3.1f, 4);
    return m.color * (0.78f + 0.25f * brushed + 0.22f * scratched) * (0.72f + 0.5f * stained);
}

}  // namespace

namespace {
Vec cleanColorAt(const Material& m, const Vec& place, const Vec& normal) {
    const Vec p = place;
    const Spot s = spotOn(place, normal);
    switch (m.pattern) {
        case Pattern::plain:
        case Pattern::image: return m.color * (0.85f + 0.3f * clouds(p * (9 / m.scale), 3));
        case Pattern::plaster: return plaster(m.color, p);
        case Pattern::tiles: return tiles(m, p, s);
        case Pattern::concrete: {
            const float pits = smooth(0.30f, 0.26f, clouds(p * 14, 2));
            // Cracks lie where the noise passes 0.5, which gives thin unbroken lines.
            const float cracks = smooth(0.012f, 0, std::abs(clouds(p * 1.1f, 5) - 0.5f));
            return m.color * (0.62f + 0.75f * clouds(p * 1.6f, 5)) * (1 - 0.35f * pits) *
                   (1 - 0.5f * cracks);
        }
        case Pattern::planks: return planks(m, p, s);
        case Pattern::panelling: {
            const float gap = distanceToGrid(s.u, s.v - 0.1f, 0.62f * m.scale, 1.02f * m.scale);
            // One ramp minus another leaves a band from about 7 to 10 cm inside each panel's edge.
            const float frame = smooth(0.07f, 0.075f, gap) - smooth(0.095f, 0.1f, gap);
            const float grain = clouds(Vec{s.u * 26, s.v * 2, p.z}, 4);
            return m.color * (0.6f + 0.75f * grain) * (1 - 0.55f * frame) *
                   smooth(0, 0.006f, gap);
        }
        case Pattern::wallpaper: return wallpaper(m, p, s);
        case Pattern::carpet: {
            const float weave = noiseAt(whole(s.u * 260), whole(s.v * 260));
            const float field = part(s.u * 1.7f) - 0.5f, other = part(s.v * 1.7f) - 0.5f;
            // Equal sums of both distances form a diamond, so this is 0 on its outline.
            const float diamond = std::abs(std::abs(field) + std::abs(other) - 0.33f);
            return m.color * (0.6f + 0.45f * weave) * (1 + 0.7f * smooth(0.05f, 0.03f, diamond)) *
                   (0.6f + 0.7f * clouds(p * 1.5f, 4));
        }
        case Pattern::metal: return metal(m, p, s);
        case Pattern::rust: {
            const float eaten = smooth(0.42f, 0.6f, clouds(p * 4.2f, 5));
            // Metal still shows wherever the rust has not eaten it.
            return mix(metal(m, p, s), Vec{0.30f, 0.13f, 0.06f} * (0.6f + clouds(p * 19, 3)), eaten);
        }
        case Pattern::cloth: {
            const float fold = 0.5f + 0.5f * std::sin(s.u * 31 / m.scale + 4 * clouds(p * 2, 2));
            return m.color * (0.55f + 0.5f * fold) * (0.8f + 0.3f * noiseAt(whole(s.u * 300), whole(s.v * 300)));
        }
        case Pattern::paper: {
            const float lines = part(s.v * 28);
            // Writing fills the part from 0.3 to 0.62 of each line. The line's number goes into
            // the noise, so each has its own words and gaps.
            const bool written = lines > 0.3f && lines < 0.62f && clouds(Vec{s.u * 90, std::floor(s.v * 28), 1}, 2) > 0.42f;
            return m.color * (0.75f + 0.35f * clouds(p * 7, 4)) * (written ? 0.45f : 1.0f);
        }
        case Pattern::wet: return m.color * (0.5f + 0.9f * clouds(p * 5, 4));
        case Pattern::leaves: return m.color * (0.35f + 1.2f * clouds(p * 17, 3));
        case Pattern::marble: {
            const float vein = std::abs(std::sin(p.x * 2.5f + p.z * 1.3f + 7 * clouds(p * 1.4f, 5)));
            return m.color * (0.62f + 0.4f * std::pow(vein, 0.35f));
        }
        case Pattern::bricks: {
            const int row = whole(s.v / 0.075f);
            // Every second row is shifted by half a brick. The shade below uses the same shift, so
            // it changes at the joints.
            const float shift = (row & 1) ? 0.11f : 0.0f;
            const float gap = distanceToGrid(s.u + shift, s.v, 0.22f, 0.075f);
            const float shade = 0.6f + 0.7f * noiseAt(whole((s.u + shift) / 0.22f), row, 4);
            return mix(Vec{0.2f, 0.19f, 0.17f}, m.color * shade * (0.7f + 0.5f * clouds(p * 12, 3)),
                       smooth(0.003f, 0.008f, gap));
        }
        case Pattern::checker: {
            const float side = 0.45f * m.scale;
            // Odd sums are dark, which makes neighbours across any edge differ.
            const bool isDark = (whole(s.u / side) + whole(s.v / side)) & 1;
            const float gap = distanceToGrid(s.u, s.v, side, side);
            return m.color * (isDark ? 0.22f : 1.0f) * (0.65f + 0.6f * clouds(p * 2.6f, 5)) *
                   smooth(0, 0.004f, gap);
        }
    }
    return m.color;
}
}  // namespace

Vec colorAt(const Material& material, const Vec& place, const Vec& normal) {
    const Vec color = cleanColorAt(material, place, normal);
    switch (material.pattern) {
        case Pattern::plaster:
        case Pattern::tiles:
        case Pattern::concrete:
        case Pattern::panelling:
        case Pattern::wallpaper:
        case Pattern::bricks: break;
        default: return color;
    }
    // Floors and ceilings stay as they are.
    if (std::abs(normal.y) > 0.5f) return color;
    // Walls have stood in the damp: it ran down them, and it rose from the floor.
    const float across = std::abs(normal.x) > 0.5f ? place.z : place.x;
    // Runs are narrow across and long in height, as y counts for a tenth of what the width does.
    const float run = smooth(0.5f, 0.75f, clouds(Vec{across * 5, place.y * 0.5f, 3}, 4));
    // The noise raises and lowers the tide line, but from 0.9 m up there is none.
    const float risen = smooth(0.9f, 0, place.y + 0.9f * clouds(Vec{across * 2, 1, 7}, 3));
    const Vec dirt{0.42f, 0.36f, 0.27f};
    // Together both could reach 1.65, so they stop at 1, where the wall's colour is multiplied by
    // the full dirt.
    return color * mix(Vec{1, 1, 1}, dirt, std::min(1.0f, 0.75f * run + 0.9f * risen));
}
