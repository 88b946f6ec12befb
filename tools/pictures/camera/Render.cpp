/*
 * Turns a scene into pixels by tracing rays, computing the slow part, light, more sparsely than
 * the pattern. A Renderer for a region first lights a grid of points four pixels apart, smooths
 * them and sums up the haze. Then render() follows a ray through each pixel, lets meanIn() average
 * the pattern, and has take() shade the pixel with light blended from nearby points, sending more
 * rays at edges. Colors are developed like film before they are averaged and stored. For an
 * estimate of the exposure and for small previews, single places are lit directly, without the
 * grid.
 */
#include "Render.h"

#include <array>
#include <stdexcept>
#include <string>

#include "Noise.h"

namespace scenery {

namespace {

constexpr int step = 4;        // pixels between points whose light is computed
constexpr int sectorSize = 8;  // pixels; rays within such a square are traced together
// The size of each array with an entry per lamp. The constructor throws if the scene has more, so
// that loops up to lightCount_ stay inside those arrays.
constexpr size_t maxLights = 32;
constexpr int lightRays = 4;  // from a point to each light; its neighbors aim at other parts of it
constexpr int openRays = 6;   // from a point into the room
constexpr int mirrorLooks = 8;     // reflected rays per pixel
constexpr float polished = 0.75f;  // from this shine on, reflections are sharp
constexpr float reach = 0.7f;      // meters; how far away a wall still darkens a corner

// A sequence of points that fills a cube evenly, whichever stretch of it is used.
Vec spread(int index) {
    // The three factors are the first, second and third power of 0.8191725. Their multiples never
    // settle into a short cycle, so any run of indices is spread out well.
    const auto i = static_cast<float>(index);
    return {fraction(0.5f + 0.8191725f * i), fraction(0.5f + 0.6710436f * i),
            fraction(0.5f + 0.5497005f * i)};
}

// Neighboring points use different parts of the sequence; any four by four of them use all of it.
int phase(int column, int row) {
    static constexpr int order[] = {0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5};
    // The masks also work for negative places. Column 5 in row 2 reads entry 9, which is 11.
    // Callers add multiples of 16 for further rays, so that neighbors don't use each other's
    // points.
    return order[(row & 3) * 4 + (column & 3)];
}

// Each look into a mirror gets its own eighth of every side of the cube. Four by four neighboring
// pixels divide that eighth among themselves.
Vec eighth(int look, int neighbour) {
    // Each column of this table holds 0 to 7 once, so no two looks share an eighth on any side.
    // Look 1 with neighbour 8 gives 1.5/8, 4.5/8 and 3.5/8. The number of rows has to match
    // mirrorLooks.
    static constexpr int order[][3] = {{0, 0, 0}, {1, 4, 3}, {2, 2, 6}, {3, 6, 1},
                                       {4, 1, 4}, {5, 5, 7}, {6, 3, 2}, {7, 7, 5}};
    const float inside = static_cast<float>(neighbour) / 16;
    auto side = [&](int i) { return (static_cast<float>(order[look][i]) + inside) / mirrorLooks; };
    return {side(0), side(1), side(2)};
}

// What a ray from the eye or from a mirror meets. Without a triangle it met nothing solid, and
// then only `gloss` and `through` say something about the picture. follow() leaves the distance
// along the ray in it, and see() turns that into depth. `mean` stays empty until render() fills
// it.
struct Seen {
    const Triangle* triangle = nullptr;
    Vec place, way, normal, face;  // `face` is the flat triangle's normal, `normal` the rounded one
    float distance = 1e30f;
    Where where{};           // on the surface, for its pattern
    Spot spot, mean;         // at the pixel's middle, and averaged over the pixel
    Spot stain{.cover = 0};  // what lies on it and is lit the same way
    // From glass in front of it: the light that it adds, and how much it lets through.
    Vec gloss;
    float through = 1;
    bool isCrossed = false;  // by something thin that its middle may miss
};

// Lays a stain over a surface. The height stays that of the surface, so its relief still shows
// through the stain.
Spot beneath(const Spot& stain, Spot spot) {
    spot.color = mix(spot.color, stain.color, stain.cover);
    spot.shine = mix(spot.shine, stain.shine, stain.cover);
    return spot;
}

// How much the normal turns from one pixel to the next. In something small and round, a single
// pixel mirrors a large part of the room.
struct Bend {
    Vec across, down;
};

// The light that arrives at a point, kept apart from the surface's pattern so that it can be
// blended between points. `visible` is the share of each lamp that isn't hidden, from 0 to 1.
// `isThere` stays false where the grid's ray hit nothing, and the filters pass over such points.
struct Lit {
    bool isThere = false;
    Vec place, normal;
    std::array<float, maxLights> visible{};
    Vec indirect, mirrored;  // light from the room, and what a dull mirror would show
    float open = 1;
};

// Light falls off with the square of the distance. The lamp's size and 0.01 in the divisor keep it
// finite close by: with a size of 0.1, a surface facing the lamp from 2 meters gets 1/4.02.
// Shadows are not considered here. `toLight` comes back with length 1, for the caller's
// highlights.
float strengthAt(const Light& light, const Vec& place, const Vec& normal, Vec& toLight) {
    toLight = light.place - place;
    const float square = dot(toLight, toLight);
    toLight = toLight / std::sqrt(std::max(square, 1e-8f));
    float strength =
        std::max(0.0f, dot(normal, toLight)) / (square + light.size * light.size + 0.01f);
    // `spread` is the cosine at which the lamp's cone ends, and -1 means that it shines all
    // around. With 0.5, light begins 60 degrees off the axis and is full from a cosine of 0.725,
    // about 43 degrees.
    if (light.spread > -1) {
        strength *= smooth(light.spread, mix(light.spread, 1, 0.45f), -dot(toLight, light.way));
    }
    return strength;
}

constexpr std::array<int, maxLights> none = [] {
    std::array<int, maxLights> result{};
    result.fill(-1);
    return result;
}();

// Keeps a reference to the scene, which has to outlive it and must not gain or lose lamps
// meanwhile. Its const methods write to caches (blockers, sectors, the last lone point), so each
// thread needs a renderer of its own. color() needs the constructor with a region, because it
// reads the grid of points; glance() works with either.
class Renderer {
  public:
    explicit Renderer(const Scene& scene) : scene_(scene) {  // for looking at single places only
        if (lightCount_ > maxLights)
            throw std::length_error(std::to_string(lightCount_) + " lamps, but only " +
                                    std::to_string(maxLights) + " can shine");
    }
    Renderer(const Scene& scene, const Region& region) : Renderer(scene) {
        // The points' places don't depend on the region. They reach beyond it by the width of the
        // filter.
        left_ = region.x / step - 4;
        // With a region from 0 to 640, points run from -4 to 164. render() looks as far as two
        // pixels outside, at -1.5, which falls on column 3. The wider search in lightNear() then
        // reads column 2, the first one that soften() has smoothed.
        top_ = region.y / step - 4;
        columns_ = (region.x + region.width) / step + 5 - left_;
        rows_ = (region.y + region.height) / step + 5 - top_;
        sectorColumns_ = columns_ * step / sectorSize + 1;
        sectors_.resize(static_cast<size_t>(sectorColumns_ * (rows_ * step / sectorSize + 1)));
        std::vector<Lit> raw(static_cast<size_t>(columns_) * rows_);
        for (int row = 0; row < rows_; ++row) {
            for (int column = 0; column < columns_; ++column) {
                const auto x = static_cast<float>((column + left_) * step),
                           y = static_cast<float>((row + top_) * step);
                // A point sits in the middle of its square of four by four pixels; lightNear()
                // subtracts half a step to match.
                const Seen seen = see(x + 0.5f * step, y + 0.5f * step, false);
                if (seen.triangle)
                    raw[index(column, row)] = light(seen, phase(column + left_, row + top_));
            }
        }
        // `raw` has to be complete before this, as each point is averaged with neighbors on all
        // sides.
        points_ = soften(raw);
        fillHaze(region);
    }

    // Computing the colors takes time. Points that are only lit don't need them.
    Seen see(float x, float y, bool isPainted = true) const {
        const Ray ray = scene_.eye.through(x, y);
        Seen seen = follow(ray, sectorAt(x, y), isPainted);
        // From length along the ray to depth along the view: with way.z at 0.8, a hit after 5
        // meters is 4 meters deep. The slices of haze are measured in depth too.
        seen.distance *= ray.way.z;
        return seen;
    }

    // Whether the picture shows a different thing at this place.
    bool isElsewhere(const Seen& seen, float x, float y) const {
        Hit hit;
        // Looks past glass as follow() does, so a pane in front doesn't count as a different
        // thing. Two triangles of one thing don't either.
        meetSolid(scene_.eye.through(x, y), hit, true, sectorAt(x, y));
        if (hit.triangle == seen.triangle) return false;
        return !hit.triangle || !seen.triangle || hit.triangle->thing != seen.triangle->thing;
    }

    // `normal` may be tilted by the relief of the surface.
    Vec color(const Seen& seen, const Vec& normal, const Bend& bend, float x, float y) const {
        return seen.triangle ? color(seen, normal, bend, lightNear(seen, x, y), x, y) : seen.gloss;
    }
    Vec glance(float x, float y) const {
        // Lights this very place instead of blending points, which makes it slow but independent
        // of the grid. Relief and the bend of the surface are left out.
        const Seen seen = see(x, y);
        return seen.triangle ? color(seen, seen.normal, {},
                                     light(seen, phase(roundDown(x), roundDown(y))), x, y)
                             : seen.gloss;
    }

    // Adds the light that dust in the air scatters, and takes away what it blocks.
    Vec throughHaze(const Vec& color, float distance, float x, float y) const {
        // Empty if the scene has no haze or if only single places are looked at.
        if (haze_.empty()) return color;
        // Stops just short of the last column, because the column to the right is read as well: of
        // 33 columns, 31.999 is the furthest place, and it blends columns 31 and 32.
        const float column = std::clamp(x / hazeStep - static_cast<float>(hazeLeft_), 0.0f,
                                        static_cast<float>(hazeColumns_) - 1.001f);
        const float row = std::clamp(y / hazeStep - static_cast<float>(hazeTop_), 0.0f,
                                     static_cast<float>(hazeRows_) - 1.001f);
        const float slice = std::clamp(distance / sliceDepth, 0.0f, slices - 0.01f);
        const int c = roundDown(column), r = roundDown(row), s = roundDown(slice);
        // Stored entry k - 1 holds the light gathered up to the end of slice k. At the eye itself,
        // k = 0, nothing has been gathered yet, so that plane isn't stored.
        auto at = [&](int i, int j, int k) {
            return k == 0 ? Vec{}
                          : haze_[(static_cast<size_t>(r + j) * hazeColumns_ +
                                   static_cast<size_t>(c + i)) *
                                      slices +
                                  static_cast<size_t>(k - 1)];
        };
        auto plane = [&](int k) {
            return mix(mix(at(0, 0, k), at(1, 0, k), fraction(column)),
                       mix(at(0, 1, k), at(1, 1, k), fraction(column)), fraction(row));
        };
        const Vec added = mix(plane(s), plane(s + 1), fraction(slice));
        // The added light stops growing after 14 slices, 7.7 meters deep, while the dimming goes
        // on to 40 meters.
        return color * decay(brightness(scene_.haze) * std::min(distance, 40.0f)) + added;
    }

  private:
    // Adds up what falls on the surface, the lamps' highlights, the reflected room and the
    // surface's own glow, then puts the glass in front over it. `lit` tells how much of each lamp
    // is visible, but the angle to the lamp is worked out again here for the pixel's own, tilted
    // normal. That is how relief shows although lit points are four pixels apart.
    Vec color(const Seen& seen, const Vec& normal, const Bend& bend, const Lit& lit, float x,
              float y) const {
        const Material& material = scene_.material(*seen.triangle);
        Vec surface = seen.spot.color;
        // Dirt gathers where no cloth gets to.
        const float corner = smooth(0.62f, 0.12f, lit.open) * (1 - 0.7f * material.clear);
        // In the tightest corners the surface moves four fifths of the way to brown: red falls to
        // 0.64 of its value and blue to about 0.5. From an openness of 0.62 on nothing changes.
        surface = mix(surface, surface * Vec{0.55f, 0.47f, 0.38f}, 0.8f * corner);
        const float shine = std::min(1.0f, seen.spot.shine) * (1 - 0.6f * corner);
        // Metal tints what it reflects with its own color; anything else reflects 4 percent
        // without a tint when seen head-on.
        const Vec mirror = material.isMetal ? surface : Vec{0.04f, 0.04f, 0.04f};
        // The exponent of the highlight, from about 6 on a dull surface to 2048 on a polished one.
        const float sharp = twoToThe(2.5f + 8.5f * shine);
        Vec falling = lit.indirect, gleam;
        for (size_t i = 0; i < lightCount_; ++i) {
            const Light& source = scene_.lights[i];
            if (lit.visible[i] <= 0) continue;
            Vec toLight;
            const float strength = strengthAt(source, seen.place, normal, toLight) * lit.visible[i];
            falling += source.color * strength;
            if (shine <= 0.02f) continue;
            // Compares the normal with the direction halfway between the lamp and the eye, where a
            // highlight is strongest.
            const float along = std::max(0.0f, dot(normal, normalized(toLight - seen.way)));
            if (along < 0.5f) continue;  // too far from the highlight to matter
            // The factor (sharp + 8) / 8 makes a highlight brighter as it gets smaller: about 1.7
            // for a dull surface and 257 for a polished one.
            gleam += source.color *
                     (source.gleam * strength * power(along, sharp) * (sharp + 8) * 0.125f);
        }
        // What glows outshines what falls on it.
        const float dull = material.glow > 0.2f ? 0 : material.isMetal ? 1 - 0.65f * shine : 1;
        // A mirror shows the lamp itself, so it needs no highlight. The material decides, not the
        // spot: otherwise chrome would be a mirror only in places.
        const bool isMirror = material.isMetal && (material.shine > 0.9f || material.isBlood);
        if (isMirror) gleam = {};
        Vec result = surface * falling * (isMirror ? 0.06f : dull) + mirror * gleam * shine;
        if (shine > 0.22f) {
            // Seen at a flat angle, a shiny surface reflects more and loses its tint. Head-on,
            // `share` is just `mirror` times the square of the shine: 0.04 * 0.81, or 0.032, for a
            // non-metal with shine 0.9.
            const float facing = std::clamp(-dot(seen.way, normal), 0.0f, 1.0f);
            const float grazing = power(1 - facing, 5);
            const Vec share = mix(mirror, Vec{1, 1, 1}, grazing * shine) * (shine * shine);
            // Asks for the material's shine, not the spot's, because light() chose by the same
            // value whether to fill `mirrored`. With a material shine of 0.2 or less `mirrored` is
            // black, and this adds nothing.
            if (material.shine < polished) {
                result += share * lit.mirrored;
            } else if (brightness(share) > 0.02f) {
                result += share * reflection(seen, normal, bend, shine, x, y);
            }
        }
        // Dividing by the exposure cancels the multiplication in developed(), so a glowing thing
        // looks equally bright in dark and bright scenes. The color is the one without dirt.
        result += seen.spot.color * (material.glow / scene_.exposure);
        return seen.gloss + result * seen.through;
    }

    size_t index(int column, int row) const {
        return static_cast<size_t>(row) * columns_ + static_cast<size_t>(column);
    }

    // What may be visible in the pixels around a place. Null if only single places are looked at.
    const Scene::Sector* sectorAt(float x, float y) const {
        if (sectors_.empty()) return nullptr;
        // There is no check of the range: the place has to lie within the grid of points, margin
        // included.
        const int column = roundDown((x - static_cast<float>(left_ * step)) / sectorSize),
                  row = roundDown((y - static_cast<float>(top_ * step)) / sectorSize);
        auto& sector = sectors_[static_cast<size_t>(row * sectorColumns_ + column)];
        // Sectors are gathered when a ray first needs them and then serve all rays in their
        // square.
        if (!sector) {
            // Widens the square by a hundredth of a pixel, so that rays on its very edge don't
            // miss a triangle through rounding.
            constexpr float rim = 0.01f;
            const auto x1 = static_cast<float>(left_ * step + column * sectorSize) - rim,
                       y1 = static_cast<float>(top_ * step + row * sectorSize) - rim,
                       x2 = x1 + sectorSize + 2 * rim, y2 = y1 + sectorSize + 2 * rim;
            const auto way = [&](float px, float py) {
                const Vec through = scene_.eye.through(px, py).way;
                // Scaled to a depth of 1, so that the four corners lie in one plane.
                return through / through.z;
            };
            sector =
                scene_.sector(scene_.eye.through(x, y).from,
                              {way(x1, y1), way(x2, y1), way(x1, y2), way(x2, y2)}, sectorRoom_);
        }
        return sector;
    }

    // Walks along the ray from surface to surface until one stops it. Stains, flames and glass on
    // the way are collected in `seen` and `stain`, and handed to the solid surface behind them. At
    // most six layers are passed; the seventh counts as solid, whatever it is made of, which
    // bounds the work.
    Seen follow(Ray ray, const Scene::Sector* sector, bool isPainted) const {
        Seen seen;
        Spot stain{.cover = 0};
        float before = 0;
        for (int layer = 0; layer < 7; ++layer) {
            Hit hit;
            // The sector was gathered for rays from the eye, so only the first stretch uses it.
            // Later ones start further in.
            if (!scene_.meet(ray, hit, layer == 0 ? sector : nullptr)) break;
            Seen next = at(ray, hit, before, isPainted);
            const Material& material = scene_.material(*hit.triangle);
            if (material.isSheer && layer < 6) {
                const Spot& spot = next.spot;
                // A sheer thing that glows, such as a flame, adds its light and hides at most 60
                // percent of what is behind it. One that doesn't glow becomes part of the stain,
                // and is lit with the surface behind it.
                if (material.glow > 0) {
                    seen.gloss +=
                        spot.color * (spot.cover * seen.through * material.glow / scene_.exposure);
                    seen.through *= 1 - 0.6f * spot.cover;
                } else {
                    // The nearer stain comes first, so a further one only fills what is still
                    // uncovered. Two that cover half each make 0.5 + 0.25 = 0.75, and the second
                    // one's color has a share of 0.25 / 0.75, a third.
                    const float added = spot.cover * (1 - stain.cover);
                    stain.cover += added;
                    stain.color =
                        mix(stain.color, spot.color, added / std::max(stain.cover, 1e-4f));
                    stain.shine = std::max(stain.shine, spot.shine * spot.cover);
                }
                // Goes on a tenth of a millimeter further, or the ray would meet the same surface
                // again. `before` grows by the same amount to keep the total distance right.
                before += hit.distance + 1e-4f;
                ray.from = next.place + ray.way * 1e-4f;
                continue;
            }
            if (material.clear > 0 && layer < 6) {
                // Glass is brightest at its edges, where the eye looks along it.
                const float grazing = power(1 - std::abs(dot(ray.way, next.normal)), 3);
                // With `clear` at 0.9, a pane seen head-on lets 0.9 through, and one seen along
                // its surface a quarter of that, 0.225.
                const float kept = material.clear * (1 - 0.75f * grazing);
                Vec shimmer = next.spot.color * (scene_.ambient * 3 + Vec{0.01f, 0.01f, 0.01f}) *
                              (1 + 6 * grazing);
                // Lamps glint on a pane from either side, so both directions of its normal are
                // tried. No shadow rays are sent for this.
                for (const Light& source : scene_.lights) {
                    Vec toLight;
                    const float strength =
                        std::max(strengthAt(source, next.place, next.normal, toLight),
                                 strengthAt(source, next.place, -next.normal, toLight));
                    const float along = std::abs(dot(next.normal, normalized(toLight - ray.way)));
                    shimmer += source.color *
                               (strength * (power(along, 420) * 1.2f + 0.015f + 0.25f * grazing));
                }
                seen.gloss += shimmer * (seen.through * (1 - kept * 0.6f));
                seen.through *= kept;
                before += hit.distance + 1e-4f;
                ray.from = next.place + ray.way * 1e-4f;
                if (!seen.triangle) seen.distance = before;
                continue;
            }
            next.stain = stain;
            // Blended here for whoever uses `spot` directly. The stain is also kept by itself,
            // because meanIn() samples the bare pattern again and has to cover it anew.
            next.spot = beneath(stain, next.spot);
            next.gloss = seen.gloss;
            next.through = seen.through;
            next.distance = before + hit.distance;
            return next;
        }
        // Nothing solid was met: the triangle is null, and `gloss` and `through` describe the
        // glass and flames alone. Stains without anything behind them are dropped.
        return seen;
    }

    // `before` is how far the ray has already come through glass or stains.
    Seen at(const Ray& ray, const Hit& hit, float before = 0, bool isPainted = true) const {
        // Blends the corners' values by the hit's weights, which add up to 1.
        Seen seen;
        const Corner* c = hit.triangle->corners;
        const float b1 = hit.b, b2 = hit.c, b0 = 1 - b1 - b2;
        seen.triangle = hit.triangle;
        seen.way = ray.way;
        seen.distance = hit.distance;
        seen.place = ray.from + ray.way * hit.distance;
        seen.face = normalized(cross(c[1].place - c[0].place, c[2].place - c[0].place));
        // A triangle can be seen from both sides. The flat normal is turned toward the ray's
        // origin first, then the rounded one to the same side. Rays that leave the surface later
        // rely on this, as they start a little way along these normals.
        if (dot(seen.face, ray.way) > 0) seen.face = -seen.face;
        seen.normal = normalized(c[0].normal * b0 + c[1].normal * b1 + c[2].normal * b2);
        if (dot(seen.normal, seen.face) < 0) seen.normal = -seen.normal;
        // A pixel covers more of a surface seen at an angle. The lower limit keeps its width from
        // growing to more than about eight times that of a head-on view.
        const float slant = std::max(0.12f, -dot(seen.face, ray.way));
        seen.where = {c[0].u * b0 + c[1].u * b1 + c[2].u * b2,
                      c[0].v * b0 + c[1].v * b1 + c[2].v * b2,
                      c[0].wear * b0 + c[1].wear * b1 + c[2].wear * b2,
                      (before + hit.distance) / Eye::focus / slant,
                      hit.triangle->thing,
                      std::abs(seen.face.y) < 0.7f};
        if (isPainted) seen.spot = spotAt(scene_.material(*hit.triangle), seen.where);
        return seen;
    }

    // Light at a place that isn't seen directly: one lamp, chosen at random, stands for all.
    Vec roughLight(const Vec& place, const Vec& normal, float choice, const Vec& jitter) const {
        // Chooses a lamp with a probability proportional to the light it would give without
        // shadows, and sends a single ray to it. With weights 3 and 1, a choice of 0.8 becomes
        // 3.2, which passes the first lamp and takes the second.
        std::array<float, maxLights> weights{};
        float total = 0;
        Vec toLight;
        for (size_t i = 0; i < lightCount_; ++i) {
            weights[i] = strengthAt(scene_.lights[i], place, normal, toLight) *
                         brightness(scene_.lights[i].color);
            total += weights[i];
        }
        if (total <= 0) return scene_.ambient;
        choice *= total;
        size_t chosen = 0;
        while (chosen + 1 < lightCount_ && choice >= weights[chosen]) choice -= weights[chosen++];
        const Light& light = scene_.lights[chosen];
        // Rounding can carry the choice to the last lamp even if that one gives nothing. Its
        // brightness could be zero, and it is divided by below.
        if (weights[chosen] <= 0) return scene_.ambient;
        const Vec goal = light.place + (jitter - Vec{0.5f, 0.5f, 0.5f}) * (2 * light.size);
        if (scene_.isBlocked(place + normal * 0.002f, goal, roughBlockers_[chosen]))
            return scene_.ambient;
        // The lamp's strength divided by the probability of choosing it leaves the total over the
        // lamp's brightness, so on average the result is that of all lamps together.
        return light.color * (total / brightness(light.color)) + scene_.ambient;
    }

    // The same from all lamps: in a clear mirror a random choice would show.
    Vec wholeLight(const Vec& place, const Vec& normal, const Vec& jitter) const {
        Vec sum = scene_.ambient;
        for (size_t i = 0; i < lightCount_; ++i) {
            const Light& light = scene_.lights[i];
            Vec toLight;
            const float strength = strengthAt(light, place, normal, toLight);
            // Saves the shadow ray for lamps too weak to be noticed at this exposure.
            if (strength * brightness(light.color) * scene_.exposure < 0.002f) continue;
            const Vec goal = light.place + (jitter - Vec{0.5f, 0.5f, 0.5f}) * (2 * light.size);
            if (!scene_.isBlocked(place + normal * 0.002f, goal, roughBlockers_[i]))
                sum += light.color * strength;
        }
        return sum;
    }

    // Sends rays to the lamps for `visible`, into the room for `indirect` and `open`, and, for
    // moderately shiny materials, along the reflection for `mirrored`. `first` selects the points
    // of the sequence that are used, and neighbors pass different ones so that soften() can
    // average their errors away.
    Lit light(const Seen& seen, int first) const {
        Lit lit{true, seen.place, seen.normal};
        // Starts about 2 millimeters off the surface, so that rays don't hit the triangle they
        // come from.
        const Vec start = seen.place + seen.face * 0.0015f + seen.normal * 0.0005f;
        for (size_t i = 0; i < lightCount_; ++i) {
            const Light& source = scene_.lights[i];
            Vec toLight;
            // Bumps may still see a light that the surface itself turns away from.
            const Vec leaning =
                normalized(seen.normal + normalized(source.place - seen.place) * 0.25f);
            if (strengthAt(source, seen.place, leaning, toLight) * brightness(source.color) <
                0.0004f)
                continue;
            std::array<Vec, lightRays> goals;
            for (int ray = 0; ray < lightRays; ++ray) {
                // Steps of 16 skip the numbers that phase() gives to neighbors, and 7 per lamp
                // keeps the lamps from sharing the same pattern of shadows.
                const Vec random = spread(first + 16 * ray + 7 * static_cast<int>(i));
                goals[static_cast<size_t>(ray)] =
                    source.place + (random * 2 - Vec{1, 1, 1}) * source.size;
            }
            // With four rays, a raw point knows only quarters: three free ones give 0.75. Half
            // shadows become smooth through soften().
            lit.visible[i] = static_cast<float>(scene_.countOpen(start, goals, blockers_[i])) /
                             static_cast<float>(lightRays);
        }
        // Two directions along the surface, for aiming rays around the normal. For floors and
        // ceilings the upright axis would be nearly parallel to the normal and the product close
        // to zero, so another axis is used.
        const Vec side = normalized(
            cross(seen.normal, std::abs(seen.normal.y) > 0.8f ? Vec{1, 0, 0} : Vec{0, 1, 0}));
        const Vec other = cross(side, seen.normal);
        float open = 0;
        for (int ray = 0; ray < openRays; ++ray) {
            const Vec random = spread(first + 16 * ray);
            const float turn = random.x * 2 * pi, out = std::sqrt(random.y);
            // The root in `out` spreads points evenly over a disc, and lifting them onto the half
            // sphere favors directions near the normal by their cosine. The rays can therefore
            // simply be averaged, without weights.
            const Vec way = normalized(side * (out * cosine(turn)) + other * (out * sine(turn)) +
                                       seen.normal * std::sqrt(std::max(0.0f, 1 - random.y)));
            Hit hit;
            if (!meetSolid({start, way}, hit)) {
                lit.indirect += scene_.ambient;
                open += 1;
                continue;
            }
            // A wall at 0.35 meters counts as half open, and one beyond 0.7 meters doesn't darken
            // the corner at all.
            open += std::min(1.0f, hit.distance / reach);
            const Material& material = scene_.material(*hit.triangle);
            if (material.glow > 0) continue;  // has a lamp of its own
            const Corner* c = hit.triangle->corners;
            Vec face = normalized(cross(c[1].place - c[0].place, c[2].place - c[0].place));
            if (dot(face, way) > 0) face = -face;
            const Vec place = start + way * hit.distance;
            // The first two numbers of `random` have set the direction, so the third is free to
            // choose the lamp.
            const Vec received = roughLight(place, face, random.z, spread(first * 5 + ray * 3 + 1));
            // Caps the brightness at 4 without changing the hue: light of brightness 8 is halved.
            // A single ray that lands next to a lamp would otherwise leave a bright blotch.
            const float limit = 4 / std::max(4.0f, brightness(received));
            lit.indirect += material.color * received * (0.9f * limit);
        }
        lit.indirect = lit.indirect / static_cast<float>(openRays);
        lit.open = open / static_cast<float>(openRays);
        // Light that has bounced more than once; corners get less of it.
        lit.indirect += scene_.ambient * lit.open;
        const Material& material = scene_.material(*seen.triangle);
        // Only for shine between dull and polished. Polished surfaces are left to reflection(),
        // which traces rays for each pixel, and color() draws the line at the same value.
        if (material.shine > 0.2f && material.shine < polished) {
            const int count = material.isMetal ? 4 : 2;  // other materials mirror little
            for (int look = 0; look < count; ++look)
                lit.mirrored +=
                    mirrored(seen, seen.normal, material.shine, spread(first + 16 * look));
            lit.mirrored = lit.mirrored / static_cast<float>(count);
        }
        return lit;
    }

    // Finds what the ray hits behind stains and cobwebs, which block no light.
    bool meetSolid(const Ray& ray, Hit& hit, bool isPastGlass = false,
                   const Scene::Sector* sector = nullptr) const {
        float gone = 0;
        while (
            scene_.meet({ray.from + ray.way * gone, ray.way}, hit, gone == 0 ? sector : nullptr)) {
            // Each stretch starts further along the ray, so what was already covered is added to
            // give the distance from its true origin.
            hit.distance += gone;
            const Material& material = scene_.material(*hit.triangle);
            if (!material.isSheer && !(isPastGlass && material.clear > 0)) return true;
            gone = hit.distance + 1e-4f;
            // Without this, a miss behind a stain would leave the stain's triangle in `hit`, and
            // isElsewhere() reads that without checking whether anything was met.
            hit = {};
        }
        return false;
    }

    // Normals may differ by about 30 degrees, and the point must lie close to the plane through
    // `place`. The tolerance grows with z, as points get further apart there: at 5 it is 0.012 +
    // 0.02, or 32 millimeters.
    static bool isSameSurface(const Lit& point, const Vec& place, const Vec& normal) {
        return point.isThere && dot(point.normal, normal) > 0.85f &&
               std::abs(dot(point.place - place, normal)) < 0.012f + 0.004f * place.z;
    }

    // Averages four by four points of the same surface, so that every ray counts once.
    std::vector<Lit> soften(const std::vector<Lit>& raw) const {
        // phase() repeats after four points, so the first and last of five have the same phase and
        // count half each. That way all sixteen phases weigh the same on an unbroken surface.
        static constexpr float weights[] = {0.5f, 1, 1, 1, 0.5f};
        std::vector<Lit> result = raw;
        // The outer two rows and columns lack neighbors and stay as they were. The margin of the
        // grid is wide enough for that.
        for (int row = 2; row < rows_ - 2; ++row) {
            for (int column = 2; column < columns_ - 2; ++column) {
                Lit& point = result[index(column, row)];
                if (!point.isThere) continue;
                std::array<float, maxLights> visible{};
                Vec indirect, mirrored;
                float open = 0, total = 0;
                for (int dy = -2; dy <= 2; ++dy) {
                    for (int dx = -2; dx <= 2; ++dx) {
                        const Lit& other = raw[index(column + dx, row + dy)];
                        if (!isSameSurface(other, point.place, point.normal)) continue;
                        const float weight = weights[dx + 2] * weights[dy + 2];
                        total += weight;
                        for (size_t i = 0; i < lightCount_; ++i)
                            visible[i] += other.visible[i] * weight;
                        indirect += other.indirect * weight;
                        mirrored += other.mirrored * weight;
                        open += other.open * weight;
                    }
                }
                // `total` can't be zero, because a point is always on the same surface as itself
                // and has a weight of 1.
                for (size_t i = 0; i < lightCount_; ++i) point.visible[i] = visible[i] / total;
                point.indirect = indirect / total;
                point.mirrored = mirrored / total;
                point.open = open / total;
            }
        }
        return result;
    }

    // Blends the four points around the pixel, leaving out those on other surfaces so that light
    // doesn't leak over edges. At x = 10.5 with left_ = -4 the column is 6.125: point 6 lies at
    // 10, and the next one gets an eighth of the weight.
    Lit lightNear(const Seen& seen, float x, float y) const {
        const float column = x / step - 0.5f - static_cast<float>(left_),
                    row = y / step - 0.5f - static_cast<float>(top_);
        const int c = roundDown(column), r = roundDown(row);
        const float a = fraction(column), b = fraction(row);
        Lit sum{true, seen.place, seen.normal};
        sum.open = 0;
        float total = 0;
        auto take = [&](int dx, int dy, float weight) {
            const Lit& point = points_[index(c + dx, r + dy)];
            if (!isSameSurface(point, seen.place, seen.normal)) return;
            for (size_t i = 0; i < lightCount_; ++i) sum.visible[i] += point.visible[i] * weight;
            sum.indirect += point.indirect * weight;
            sum.mirrored += point.mirrored * weight;
            sum.open += point.open * weight;
            total += weight;
        };
        take(0, 0, (1 - a) * (1 - b));
        take(1, 0, a * (1 - b));
        take(0, 1, (1 - a) * b);
        take(1, 1, a * b);
        // Hardly any of the four fits, as happens near edges. The sixteen points around are then
        // tried with equal weight before rays are spent on this place.
        if (total < 0.05f) {
            for (int dy = -1; dy <= 2; ++dy) {
                for (int dx = -1; dx <= 2; ++dx) take(dx, dy, 0.1f);
            }
        }
        if (total <= 0) return lightAlone(seen, x, y);
        // Points that were left out would make the pixel too dark, so the sum is divided by the
        // weight that was really used.
        for (size_t i = 0; i < lightCount_; ++i) sum.visible[i] /= total;
        sum.indirect = sum.indirect / total;
        sum.mirrored = sum.mirrored / total;
        sum.open /= total;
        return sum;
    }

    // Surfaces too narrow for the grid of points get rays of their own, once per pixel. All pixels
    // send them the same way; otherwise an edge would look dotted.
    const Lit& lightAlone(const Seen& seen, float x, float y) const {
        // The looks within one pixel share a result as long as they meet the same surface. The
        // returned reference is to the cache itself, which the next call may overwrite;
        // lightNear() copies it.
        const bool isKnown = roundDown(x) == aloneX_ && roundDown(y) == aloneY_ &&
                             isSameSurface(alone_, seen.place, seen.normal);
        if (!isKnown) alone_ = light(seen, 0);
        aloneX_ = roundDown(x);
        aloneY_ = roundDown(y);
        return alone_;
    }

    // Each look goes through a different part of the pixel, and to a different part of each lamp.
    Vec reflection(const Seen& seen, const Vec& normal, const Bend& bend, float shine, float x,
                   float y) const {
        Vec sum;
        Seen there = seen;
        const Vec toPlace = seen.place - scene_.eye.through(x, y).from;
        for (int look = 0; look < mirrorLooks; ++look) {
            const Vec random = eighth(look, phase(roundDown(x), roundDown(y)));
            const float across = random.x - 0.5f, down = random.y - 0.5f;
            there.way = scene_.eye.through(x + across, y + down).way;
            // Moves the place to where this look meets the surface: the look is as long as the way
            // to the pixel's middle, and the part of the shift that leaves the flat triangle is
            // removed. The normal turns along with it through `bend`.
            const Vec aside = there.way * length(toPlace) - toPlace;
            there.place = seen.place + aside - seen.face * dot(aside, seen.face);
            sum += mirrored(there, normalized(normal + bend.across * across + bend.down * down),
                            shine, random);
        }
        return sum / mirrorLooks;
    }

    Vec mirrored(const Seen& seen, const Vec& normal, float shine, const Vec& random) const {
        // How far the ray may stray from the exact reflection: not at all with a shine of 1, and
        // by about 0.11 times the random offset with 0.5.
        const float rough = (1 - shine) * (1 - shine) * 0.45f;
        Vec way = normalized(seen.way - normal * (2 * dot(seen.way, normal)) +
                             (random - Vec{0.5f, 0.5f, 0.5f}) * rough);
        // Scattering or a tilted normal can send the ray into the surface, so it is lifted until
        // it leaves at a flat angle.
        if (dot(way, seen.face) < 0.01f)
            way = normalized(way + seen.face * (0.02f - dot(way, seen.face)));
        const Ray ray{seen.place + seen.face * 0.002f, way};
        Hit hit;
        if (!meetSolid(ray, hit)) return beyond(way, scene_.material(*seen.triangle).isMetal);
        // The other surface is shown with its pattern and the lamps' light, but what it would
        // mirror itself isn't followed. So two mirrors facing each other can't go on without end.
        const Seen other = at(ray, hit);
        const Vec color = other.spot.color *
                          (wholeLight(other.place, other.face, random) + scene_.ambient +
                           Vec{1, 1, 1} * (scene_.material(*hit.triangle).glow / scene_.exposure));
        // On a rough surface, a single bright spark would only be noise.
        const float limit = (0.3f + 4 * shine * shine * shine) / scene_.exposure;
        return color * std::min(1.0f, limit / std::max(1e-3f, brightness(color)));
    }

    // What a mirror shows where the reflected ray hits nothing.
    Vec beyond(const Vec& way, bool onMetal) const {
        // Starts from 1, plain ambient light, and each gleam adds a band around its direction. The
        // band fades to nothing at `half` to either side.
        Vec sum{1, 1, 1};
        for (const Gleam& gleam : scene_.gleams) {
            const float aside = std::abs(dot(way, gleam.across));
            sum += gleam.color *
                   (smooth(gleam.from, gleam.to, dot(way, gleam.way)) *
                    smooth(gleam.half, 0.3f * gleam.half, aside) * (onMetal ? 1 : gleam.onOthers));
        }
        return scene_.ambient * sum;
    }

    // Light scattered by dust, summed up slice by slice away from the eye.
    void fillHaze(const Region& region) {
        // Leaves haze_ empty, by which throughHaze() knows that there is nothing to do.
        if (brightness(scene_.haze) <= 0) return;
        hazeLeft_ = region.x / hazeStep;
        hazeTop_ = region.y / hazeStep;
        // One column more than the region touches, for blending with the right-hand neighbor:
        // pixels 0 to 639 need columns 0 to 32.
        hazeColumns_ = (region.x + region.width - 1) / hazeStep + 2 - hazeLeft_;
        hazeRows_ = (region.y + region.height - 1) / hazeStep + 2 - hazeTop_;
        haze_.resize(static_cast<size_t>(hazeColumns_) * hazeRows_ * slices);
        for (int row = 0; row < hazeRows_; ++row) {
            for (int column = 0; column < hazeColumns_; ++column) {
                const int x = (column + hazeLeft_) * hazeStep, y = (row + hazeTop_) * hazeStep;
                const Ray ray = scene_.eye.through(static_cast<float>(x), static_cast<float>(y));
                Hit wall;
                scene_.meet(ray, wall);
                // Not reset between slices, so every entry holds all the light from the eye up to
                // its slice. A lookup then needs no summing.
                Vec sum;
                for (int slice = 0; slice < slices; ++slice) {
                    constexpr int looks = 2;
                    for (int look = 0; look < looks; ++look) {
                        const Vec random = spread(phase(column + hazeLeft_, row + hazeTop_) +
                                                  16 * (look + slice * looks));
                        // Each look has its own half of the slice and a random place in it. Slice
                        // 2, look 1 and 0.5 give 2.75 slices, about 1.51 meters deep.
                        const float distance = (static_cast<float>(slice) +
                                                (static_cast<float>(look) + random.x) / looks) *
                                               sliceDepth;
                        // Depth divided by way.z is the length along the ray. Dust behind the
                        // first surface isn't seen, so nothing is added there.
                        if (distance / ray.way.z > wall.distance) continue;
                        sum += dustAt(ray.from + ray.way * (distance / ray.way.z), random) *
                               (sliceDepth / looks);
                    }
                    haze_[(static_cast<size_t>(row) * hazeColumns_ + static_cast<size_t>(column)) *
                              slices +
                          static_cast<size_t>(slice)] = sum;
                }
            }
        }
    }

    Vec dustAt(const Vec& place, const Vec& random) const {
        Vec sum = scene_.ambient;
        for (size_t i = 0; i < lightCount_; ++i) {
            const Light& source = scene_.lights[i];
            Vec toLight;
            // Dust has no side that faces the lamp, so the direction to the lamp serves as normal.
            // It scatters evenly in all directions, hence the division by about 4 pi.
            const float strength =
                strengthAt(source, place, normalized(source.place - place), toLight) / 12.6f;
            if (strength * brightness(source.color) < 0.002f) continue;
            const Vec goal = source.place + (random * 2 - Vec{1, 1, 1}) * source.size;
            if (!scene_.isBlocked(place, goal, blockers_[i]))
                sum += source.color * std::min(strength, 0.5f);
        }
        return sum * scene_.haze;
    }

    const Scene& scene_;
    // Initialized from scene_, so it has to be declared after it.
    const size_t lightCount_ = scene_.lights.size();
    // What last blocked each light: often it still does.
    mutable std::array<int, maxLights> blockers_ = none, roughBlockers_ = none;
    int left_ = 0, top_ = 0, columns_ = 0, rows_ = 0;
    std::vector<Lit> points_;
    // Holds the sectors. There are many small ones, and all threads would compete for the heap.
    mutable std::pmr::monotonic_buffer_resource sectorRoom_;
    mutable std::vector<const Scene::Sector*> sectors_;
    int sectorColumns_ = 0;
    mutable Lit alone_;
    mutable int aloneX_ = -1, aloneY_ = -1;
    static constexpr int hazeStep = 20, slices = 14;
    static constexpr float sliceDepth = 0.55f;
    int hazeLeft_ = 0, hazeTop_ = 0, hazeColumns_ = 0, hazeRows_ = 0;
    std::vector<Vec> haze_;
};

// A pixel's place in the picture, with what is seen there and in the four pixels around it.
struct Looks {
    // The references point into the four rows that render() reuses, so they hold only until those
    // rows are overwritten.
    int x, y;
    const Seen &here, &right, &below, &left, &above;
};

// Whether the surface continues there, and its pattern with it.
bool goesOn(const Seen& here, const Seen& other) {
    if (other.triangle == here.triangle) return true;
    // The same thing, but bent by no more than about 11 degrees between the two pixels.
    if (!other.triangle || other.triangle->thing != here.triangle->thing ||
        dot(other.face, here.face) <= 0.98f)
        return false;
    // Around a ring, the end of the pattern meets its beginning, and the coordinates jump.
    const float jump =
        std::max(std::abs(other.where.u - here.where.u), std::abs(other.where.v - here.where.v));
    // Allows u or v to change by 100 per meter: pixels 1 millimeter apart may differ by 0.1. A
    // seam, where u leaps from its end back to its start, exceeds that.
    return jump <= 100 * length(other.place - here.place);
}

// Tilts the normal by how the surface rises from one neighboring pixel to the other.
Vec tilted(const Looks& looks) {
    const Seen& here = looks.here;
    if (!goesOn(here, looks.right) || !goesOn(here, looks.below)) return here.normal;
    // If the pattern breaks off to the left or above, the slope is taken from the middle to the
    // other neighbor instead of across two pixels.
    const Seen &left = goesOn(here, looks.left) ? looks.left : here,
               &above = goesOn(here, looks.above) ? looks.above : here;
    const Vec px = looks.right.place - left.place, py = looks.below.place - above.place;
    const Vec r1 = cross(py, here.normal), r2 = cross(here.normal, px);
    // Scaling the normal by this, instead of dividing the slope by it, gives the same direction
    // and avoids dividing by something tiny. Its sign depends on how the surface is turned toward
    // the picture, so the slope's sign is corrected with it.
    const float size = dot(px, r1);
    const float hx = looks.right.mean.height - left.mean.height,
                hy = looks.below.mean.height - above.mean.height;
    const Vec slope = (r1 * hx + r2 * hy) * (size < 0 ? -1.0f : 1.0f);
    const Vec result = normalized(here.normal * std::abs(size) - slope);
    // But not so far that it points away from the eye.
    return dot(result, here.way) < -0.02f ? result : here.normal;
}

// Film's response to light: bright things don't burn out, dark ones keep some detail.
float developed(float light) {
    constexpr int steps = 4096;
    constexpr float brightest = 8;
    static const std::vector<float> curve = [] {
        std::vector<float> result;
        for (int i = 0; i <= steps; ++i) {
            // Finer steps in the dark.
            const float share = static_cast<float>(i) / steps, x = share * share * brightest * 1.5f;
            const float curved = x * (2.51f * x + 0.03f) / (x * (2.43f * x + 0.59f) + 0.14f);
            result.push_back(power(std::clamp(curved, 0.0f, 1.0f), 1 / 2.2f));
        }
        return result;
    }();
    // Undoes the squaring in the table, so a light of 2 is looked up at half of 4095, 2047.5.
    // Multiplying by one step less than there are leaves an entry to the right even for the
    // brightest light.
    const float place = std::sqrt(std::clamp(light / brightest, 0.0f, 1.0f)) * (steps - 1);
    const int step1 = roundDown(place);
    return mix(curve[static_cast<size_t>(step1)], curve[static_cast<size_t>(step1) + 1],
               place - static_cast<float>(step1));
}

// The three channels are mixed with gray before the curve, while they are still proportional to
// light.
Vec developed(Vec color, float exposure) {
    color = color * exposure;
    const float light = brightness(color);
    color = mix(Vec{light, light, light}, color, 0.66f);  // paler
    return {developed(color.x), developed(color.y), developed(color.z)};
}

void print(const Vec& color, float grain, uint8_t* pixel) {
    for (int channel = 0; channel < 3; ++channel) {
        const float value = color[channel];
        // Grain is weaker in black, 0.35 of its strength, than in middle tones, about 0.99 at a
        // value of 0.5. The fourth byte of the pixel isn't touched; take() writes it.
        const float film = grain * (0.35f + 1.3f * std::sqrt(value) * (1 - 0.6f * value));
        pixel[channel] =
            static_cast<uint8_t>(std::clamp((value + film) * 255 + 0.5f, 0.0f, 255.0f));
    }
}

// Looks at the middle of each square of `apart` pixels and passes on the square's column and row
// with its color, before exposure.
template <typename Take>
void glanceOver(const Scene& scene, const Region& region, int apart, Take take) {
    const Renderer renderer(scene);
    for (int y = apart / 2; y < region.height; y += apart) {
        for (int x = apart / 2; x < region.width; x += apart) {
            take(x / apart, y / apart,
                 renderer.glance(static_cast<float>(region.x + x),
                                 static_cast<float>(region.y + y)));
        }
    }
}

// Each of the four has a quarter of the width and of the height to itself, so nearly level and
// nearly upright edges get four steps as well.
constexpr std::pair<float, float> looksInPixel[] = {
    {0.375f, 0.125f}, {0.875f, 0.375f}, {0.125f, 0.625f}, {0.625f, 0.875f}};

// Where the pattern changes from pixel to pixel, it is sampled as finely as an edge.
Spot meanIn(const Scene& scene, const Looks& looks) {
    const Seen &here = looks.here, &right = looks.right, &below = looks.below;
    // Needs the neighbors to the right and below to know how u and v change within the pixel.
    // Without them, the spot in the middle has to do.
    if (!here.triangle || !goesOn(here, right) || !goesOn(here, below)) return here.spot;
    auto changes = [&](const Seen& other) {
        // Compares brightness relative to its sum: 0.5 beside 0.4 counts as a change, as 0.1
        // exceeds 0.092. The small constant keeps nearly black patterns from being sampled for
        // nothing.
        const float a = brightness(here.spot.color), b = brightness(other.spot.color);
        return std::abs(a - b) > 0.1f * (a + b) + 0.002f ||
               std::abs(here.spot.height - other.spot.height) > 0.1f * here.where.pixel;
    };
    if (!changes(right) && !changes(below) && !changes(looks.left) && !changes(looks.above))
        return here.spot;
    Spot mean;
    for (const auto& [x, y] : looksInPixel) {
        const float dx = x - 0.5f, dy = y - 0.5f;
        Where where = here.where;
        where.u += (right.where.u - here.where.u) * dx + (below.where.u - here.where.u) * dy;
        where.v += (right.where.v - here.where.v) * dx + (below.where.v - here.where.v) * dy;
        // Only the pattern is sampled four times; no ray is traced and no light computed for this.
        const Spot spot = spotAt(scene.material(*here.triangle), where);
        mean.color += spot.color * 0.25f;
        mean.shine += spot.shine * 0.25f;
        mean.height += spot.height * 0.25f;
    }
    return beneath(here.stain, mean);
}

// Finishes one pixel. At an edge it sends four new rays and shades each; elsewhere it shades the
// middle once, with the averaged pattern and the relief. The neighbors' `mean` has to be filled
// already, since tilted() reads their heights.
void take(const Renderer& renderer, const Scene& scene, const Looks& looks, Film film,
          uint8_t* pixel) {
    const Seen& here = looks.here;
    const auto x = static_cast<float>(looks.x), y = static_cast<float>(looks.y);
    auto differs = [&](const Seen& other) {
        if (other.triangle == here.triangle && other.through == here.through) return false;
        if (!other.triangle || !here.triangle) return true;
        return other.triangle->thing != here.triangle->thing ||
               dot(other.normal, here.normal) < 0.93f ||
               std::abs(other.distance - here.distance) > 0.08f * here.distance ||
               std::abs(other.through - here.through) > 0.02f;
    };
    auto finished = [&](const Seen& seen, const Vec& normal, const Bend& bend, float px, float py) {
        return renderer.throughHaze(renderer.color(seen, normal, bend, px, py),
                                    seen.triangle ? seen.distance : 0, px, py);
    };
    const bool isItem = film == Film::item;
    // Measured from pixel 640, 360 of the whole picture rather than from the region, so the
    // darkening toward the corners fits together across regions.
    const float fromX = (x - 640) / 760, fromY = (y - 360) / 520;
    const float shade = isItem ? 1 : 1 - 0.62f * smooth(0.25f, 1.3f, fromX * fromX + fromY * fromY);
    // Samples are averaged after the film has developed them. Otherwise bright things would fill
    // every pixel that they touch, and their edges would be jagged.
    Vec color;
    float covered = 0, looked = 0;
    auto expose = [&](const Seen& seen, const Vec& light) {
        // For an item, an empty background counts only as far as glass in front of it blocks the
        // view. The light is divided by that share before developing and multiplied afterwards,
        // and a share of zero is skipped, which also avoids dividing by it.
        const float share = isItem && !seen.triangle ? 1 - seen.through : 1;
        if (share > 0) color += developed(light * (shade / share), scene.exposure) * share;
        covered += share;
        looked += 1;
    };
    if (here.isCrossed || differs(looks.right) || differs(looks.below) || differs(looks.left) ||
        differs(looks.above)) {
        for (const auto& [dx, dy] : looksInPixel) {
            const Seen seen = renderer.see(x + dx, y + dy);
            expose(seen, finished(seen, seen.normal, {}, x + dx, y + dy));
        }
    } else if (here.triangle) {
        // A copy, because the neighbors' turns in take() and meanIn() still need the spot at the
        // pixel's middle.
        Seen seen = here;
        seen.spot = here.mean;
        expose(here, finished(seen, tilted(looks),
                              {looks.right.normal - here.normal, looks.below.normal - here.normal},
                              x + 0.5f, y + 0.5f));
    } else {
        expose(here, here.gloss);
    }
    // Three random numbers less their mean of 1.5, so grain neither brightens nor darkens the
    // picture. The third is shared by two by two pixels, which makes some grains coarser.
    const float grain = 0.017f * (noiseAt(looks.x, looks.y, 77) + noiseAt(looks.x, looks.y, 78) +
                                  noiseAt(looks.x / 2, looks.y / 2, 79) - 1.5f);
    // Divided by what was covered, not by the number of looks: if two of four looks miss an item,
    // its color stays pure and only the opacity falls, to 128.
    print(covered > 0 ? color / covered : color, isItem ? 0 : grain, pixel);
    pixel[3] = static_cast<uint8_t>(std::clamp(covered / looked, 0.0f, 1.0f) * 255 + 0.5f);
}

}  // namespace

// Takes the average of the logarithms, so that a few bright lamps hardly count, and adds a little
// to keep black finite. Glow and the limits on reflections divide by the scene's present exposure,
// so that must not be zero when this is called, and it influences the result.
float exposureFor(const Scene& scene) {
    float sum = 0, total = 0;
    glanceOver(scene, {}, 40, [&](int, int, const Vec& color) {
        sum += logarithm2(brightness(color) + 0.0015f);
        total += 1;
    });
    constexpr float wanted = 0.046f;
    // `adapting` sets how far the eye adjusts: for a room half as bright as wanted, 1 doubles the
    // exposure, 0.5 raises it by 1.41 and 0 leaves it alone.
    return scene.tone *
           std::clamp(power(wanted / twoToThe(sum / total), scene.adapting), 0.25f, 6.0f);
}

Picture glimpse(const Scene& scene, const Region& region, int apart) {
    // Has to match the number of steps in glanceOver(): with a size of 100 and 40 apart, places 20
    // and 60 are looked at, and 119 / 40 gives 2.
    auto count = [&](int size) { return (size - apart / 2 + apart - 1) / apart; };
    Picture picture(count(region.width), count(region.height));
    glanceOver(scene, region, apart, [&](int column, int row, const Vec& color) {
        print(developed(color, scene.exposure), 0, picture.at(column, row));
    });
    return picture;
}

// Works in a wave: rays for one row, then the averaged pattern of the row before, then the
// finished pixels of the row before that. Two extra pixels on every side supply the neighbors at
// the region's edge.
Picture render(const Scene& scene, const Region& region, Film film) {
    const Renderer renderer(scene, region);
    Picture picture(region.width, region.height);
    // Keeps four rows at a time: each pixel needs its neighbors, and those need theirs.
    std::array<std::vector<Seen>, 4> rows;
    rows.fill(std::vector<Seen>(static_cast<size_t>(region.width + 4)));
    auto at = [&](int column, int row) -> Seen& {
        // The mask maps row -2 to 2, so the rows above the region need no special case. The fourth
        // row back is replaced by the new one.
        return rows[static_cast<size_t>(row & 3)][static_cast<size_t>(column + 2)];
    };
    auto looks = [&](int column, int row) -> Looks {
        return {region.x + column,   region.y + row,      at(column, row),    at(column + 1, row),
                at(column, row + 1), at(column - 1, row), at(column, row - 1)};
    };
    for (int row = -2; row < region.height + 2; ++row) {
        for (int column = -2; column < region.width + 2; ++column) {
            const auto x = static_cast<float>(region.x + column),
                       y = static_cast<float>(region.y + row);
            // Replaces the whole entry, which also clears the crossing mark of the old row.
            at(column, row) = renderer.see(x + 0.5f, y + 0.5f);
            // Hair and wires may pass between the pixels' middles. Checking every other corner is
            // enough to find them.
            if (column < 0 || row < 0 || (region.x + column + region.y + row) % 2 != 0) continue;
            if (!renderer.isElsewhere(at(column, row), x, y)) continue;
            // The corner belongs to four pixels, and all of them get the mark. They have been seen
            // already, so no later ray in this row erases it.
            for (const int dx : {0, -1}) {
                for (const int dy : {0, -1}) at(column + dx, row + dy).isCrossed = true;
            }
        }
        if (row < 0) continue;
        for (int column = -1; column <= region.width; ++column)
            at(column, row - 1).mean = meanIn(scene, looks(column, row - 1));
        // Row 0 can be finished once row 2 is traced, because only then does row 1 have its
        // average.
        if (row < 2) continue;
        for (int column = 0; column < region.width; ++column)
            take(renderer, scene, looks(column, row - 2), film, picture.at(column, row - 2));
    }
    return picture;
}

}  // namespace scenery
