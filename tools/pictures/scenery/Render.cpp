/*
 * Turns a scene into pixels by sending rays from the camera. The Renderer first works out the
 * costly light, with its soft shadows and dark corners, on a coarse grid of points, and look()
 * then borrows it from nearby points on the same surface. render() takes one sample per pixel and
 * keeps the whole set, so that a second pass can compare neighbors and sample edges more finely.
 * That pass also applies shade, tone curve and grain. The scene must have been prepared
 * beforehand, and must outlive the Renderer, which holds a reference to it.
 */
#include "Render.h"

#include "Camera.h"
#include "Noise.h"

namespace {

// A full picture of 1280 by 720 gets 322 by 182 points, 58604 instead of 921600 places to light.
constexpr int step = 4;  // pixels between two points that are lit; in between light changes softly

// Place and normal are kept beside the light so that lightNear() can tell whether a point belongs
// to the surface it is asked about.
struct LitPoint {
    bool isThere = false;
    Vec place, normal, light;
};

class Renderer {
  public:
    Renderer(const Scene& scene, const Region& region)
        : scene_(scene), region_(region), columns_(region.width / step + 2),
          points_(static_cast<size_t>(columns_) * (region.height / step + 2)) {
        for (size_t i = 0; i < points_.size(); ++i) {
            // Row by row: with 322 columns, point 325 is column 3 of row 1, which is pixel (12, 4)
            // of the region.
            const int column = static_cast<int>(i) % columns_, row = static_cast<int>(i) / columns_;
            points_[i] = lightPoint(static_cast<float>(region.x + column * step),
                                    static_cast<float>(region.y + row * step));
        }
    }

    // The solid and the normal are there for render(), which finds edges by them.
    struct Sample {
        Vec color;
        float alpha = 0;
        const Solid* solid = nullptr;
        Vec normal;
    };

    Sample look(float x, float y) const {
        const Ray ray = camera::rayThrough(x, y);
        Hit hit;
        if (!scene_.meet(ray, hit)) return {scene_.fog, 0, nullptr, {}};
        const Vec place = ray.from + ray.way * hit.distance;
        const Vec normal = normalized(hit.normal);
        const Material& material = scene_.material(*hit.solid);
        Vec surface = surfaceColor(material, hit, place, normal);
        const Vec light = lightNear(x, y, place, normal);
        Vec color = surface * light + surface * material.glow;
        if (material.shine > 0) color = color + gleam(material, ray, place, normal, light);
        // Fog goes by depth, not by the length of the ray, so a wall facing the camera is fogged
        // evenly. At a depth of fogDepth, about 37% of the color is left.
        const float far = std::exp(-place.z / scene_.fogDepth);
        color = mix(scene_.fog, color, far);
        return {color, 1, hit.solid, normal};
    }

  private:
    static Vec surfaceColor(const Material& material, const Hit& hit, const Vec& place,
                            const Vec& normal) {
        // The image lies on the front face alone; other faces go on to the plain color below.
        if (material.image && hit.local.z < -0.99f) {
            const Picture& image = *material.image;
            const int x = std::clamp(static_cast<int>((hit.local.x + 1) / 2 * static_cast<float>(image.width)), 0, image.width - 1);
            // Local coordinates run from -1 to 1 with y upward, while rows count downward, hence
            // the 1 - y. The clamp is for the very edge, where the result would be one past the
            // last row.
            const int y = std::clamp(static_cast<int>((1 - hit.local.y) / 2 * static_cast<float>(image.height)), 0, image.height - 1);
            const uint8_t* pixel = image.at(x, y);
            auto linear = [](uint8_t value) { return std::pow(static_cast<float>(value) / 255.0f, 2.2f); };
            const Vec painted{linear(pixel[0]), linear(pixel[1]), linear(pixel[2])};
            // Where the image is transparent, the material's own color shows through.
            return mix(colorAt(material, place, normal), painted, static_cast<float>(pixel[3]) / 255.0f);
        }
        Vec color = colorAt(material, place, normal);
        if (hit.solid->shape == Solid::box && material.glow == 0) {
            // Edges are worn bright, which lets a box be seen against another.
            float nearest = 1;
            for (int axis = 0; axis < 3; ++axis) {
                const float reach = length(hit.solid->axes[axis]);
                const float toEdge = (1 - std::abs(hit.local[axis])) * reach;
                // On the axis of the face that was hit, the distance is about zero. Without this
                // test, the whole face would count as an edge.
                if (toEdge > 1e-5f) nearest = std::min(nearest, toEdge);
            }
            const float worn = smooth(0.012f, 0.002f, nearest) * (0.4f + 0.8f * clouds(place * 11, 2));
            color = color * (1 + 0.75f * worn);
        }
        return color;
    }

    // A highlight of the lights, where they shine at all.
    Vec gleam(const Material& material, const Ray& ray, const Vec& place, const Vec& normal,
              const Vec& light) const {
        Vec sum;
        const Vec mirrored = ray.way - normal * (2 * dot(ray.way, normal));
        const float sharpness = 8 + 90 * material.shine;
        // The highlight is scaled by the light that already reached this place, so it fades in
        // shadow without sending rays of its own.
        for (const Light& each : scene_.lights) {
            const Vec toLight = normalized(each.place - place);
            const float along = std::max(0.0f, dot(mirrored, toLight));
            sum = sum + light * (std::pow(along, sharpness) * 1.3f * material.shine);
        }
        // And a little of what stands opposite.
        const float grazing = std::pow(1 - std::max(0.0f, -dot(ray.way, normal)), 3.0f);
        return sum + light * (0.12f * material.shine * grazing);
    }

    // Adds up the lamps, each weakened by the share of shadow rays that are blocked, then dims the
    // sum by how closed in the place is. With half of the openness rays blocked, 0.775 of the
    // lamps' light and 0.65 of the ambient light remain.
    Vec lightAt(const Vec& place, const Vec& normal, uint32_t seed) const {
        constexpr int shadowRays = 10, openRays = 12;
        constexpr float reach = 0.9f;  // of the dark that gathers in corners
        Dice dice(seed);
        // Lifted off the surface, or the rays would hit the very solid they start from.
        const Vec start = place + normal * 0.002f;
        Vec sum;
        for (const Light& light : scene_.lights) {
            const Vec toLight = light.place - place;
            const float distance = length(toLight);
            const float facing = dot(normal, toLight) / std::max(distance, 1e-4f);
            if (facing <= 0) continue;
            float visible = 1;
            if (light.castsShadows) {
                int open = 0;
                for (int i = 0; i < shadowRays; ++i) {
                    // Aiming at random spots within the lamp's size softens the shadow: with 4 of
                    // 10 rays blocked, 0.6 of the light arrives.
                    const Vec spot = light.place + Vec{dice(-1, 1), dice(-1, 1), dice(-1, 1)} * light.size;
                    const Vec way = spot - start;
                    if (!scene_.isBlocked({start, normalized(way)}, length(way))) ++open;
                }
                visible = static_cast<float>(open) / shadowRays;
            }
            // The 0.35 keeps the light finite right beside a lamp.
            sum = sum + light.color * (visible * facing / (0.35f + distance * distance));
        }
        int open = 0;
        for (int i = 0; i < openRays; ++i) {
            Vec way{dice(-1, 1), dice(-1, 1), dice(-1, 1)};
            // The normal is a little longer than the random unit vector, so the sum can't vanish
            // and points away from the surface.
            way = normalized(normalized(way) + normal * 1.01f);
            if (!scene_.isBlocked({start, way}, reach)) ++open;
        }
        const float openness = static_cast<float>(open) / openRays;
        return sum * (0.55f + 0.45f * openness) + scene_.ambient * (0.15f + openness);
    }

    LitPoint lightPoint(float x, float y) const {
        const Ray ray = camera::rayThrough(x, y);
        Hit hit;
        if (!scene_.meet(ray, hit)) return {};
        const Vec place = ray.from + ray.way * hit.distance;
        const Vec normal = normalized(hit.normal);
        // Seeded by the place in the whole picture, not in the region, so that the same pixel gets
        // the same dice in a patch.
        const auto seed = static_cast<uint32_t>(y) * 4099 + static_cast<uint32_t>(x);
        return {true, place, normal, lightAt(place, normal, seed)};
    }

    // From the lit points around that lie on the same surface.
    Vec lightNear(float x, float y, const Vec& place, const Vec& normal) const {
        // In units of the grid: with the region at 0, x = 10.5 gives column 2.625, so columns 1 to
        // 4 are tried, and column 3 in the same row would weigh 1.625.
        const float column = (x - static_cast<float>(region_.x)) / step;
        const float row = (y - static_cast<float>(region_.y)) / step;
        const int left = std::max(0, static_cast<int>(column)), top = std::max(0, static_cast<int>(row));
        Vec sum;
        float total = 0;
        for (int dy = -1; dy <= 2; ++dy) {
            for (int dx = -1; dx <= 2; ++dx) {
                const int pointColumn = left + dx, pointRow = top + dy;
                // A column out of range would slip into a neighboring row. Rows below the last are
                // caught by the index check.
                if (pointColumn < 0 || pointRow < 0 || pointColumn >= columns_) continue;
                const size_t index = static_cast<size_t>(pointRow) * columns_ + pointColumn;
                if (index >= points_.size() || !points_[index].isThere) continue;
                const LitPoint& point = points_[index];
                const float alike = dot(point.normal, normal);
                // Measured along the normal: points far apart on one wall still match, but those
                // on a board 5 cm before it don't.
                const float apart = std::abs(dot(point.place - place, normal));
                if (alike < 0.8f || apart > 0.04f) continue;
                const float distance = std::hypot(column - static_cast<float>(pointColumn), row - static_cast<float>(pointRow));
                const float weight = std::max(0.0f, 2 - distance) * alike;
                sum = sum + point.light * weight;
                total += weight;
            }
        }
        // Small things may fall between the grid's points. Then the light is worked out for this
        // pixel alone, which also avoids dividing by almost nothing.
        if (total > 0.2f) return sum / total;
        return lightAt(place, normal, static_cast<uint32_t>(y * 977 + x));
    }

    const Scene& scene_;
    const Region region_;
    const int columns_;
    std::vector<LitPoint> points_;
};

// Film: bright things don't burn out, dark ones keep a little.
float developed(float light) {
    // The last power undoes the 2.2 with which images were made linear. A light of 1 comes out at
    // about 0.96.
    const float exposed = light * 1.9f;
    const float curved = exposed * (2.51f * exposed + 0.03f) / (exposed * (2.43f * exposed + 0.59f) + 0.14f);
    return std::pow(std::clamp(curved, 0.0f, 1.0f), 1 / 2.2f);
}

}  // namespace

Picture render(const Scene& scene, const Region& region, bool grain) {
    const Renderer renderer(scene, region);
    using Sample = Renderer::Sample;
    std::vector<Sample> samples(static_cast<size_t>(region.width) * region.height);
    auto at = [&](int x, int y) -> Sample& {
        // Beyond the border, a pixel is compared with itself or its neighbor along the edge, so no
        // index leaves the samples.
        return samples[static_cast<size_t>(std::clamp(y, 0, region.height - 1)) * region.width +
                       std::clamp(x, 0, region.width - 1)];
    };
    for (int y = 0; y < region.height; ++y) {
        for (int x = 0; x < region.width; ++x) {
            at(x, y) = renderer.look(static_cast<float>(region.x + x) + 0.5f, static_cast<float>(region.y + y) + 0.5f);
        }
    }
    Picture picture(region.width, region.height);
    for (int y = 0; y < region.height; ++y) {
        for (int x = 0; x < region.width; ++x) {
            const Sample& here = at(x, y);
            Vec color = here.color;
            float alpha = here.alpha;
            auto differs = [&](const Sample& other) {
                return other.solid != here.solid || dot(other.normal, here.normal) < 0.9f;
            };
            if (differs(at(x + 1, y)) || differs(at(x, y + 1)) || differs(at(x - 1, y)) || differs(at(x, y - 1))) {
                color = {};
                alpha = 0;
                for (const auto& [dx, dy] : {std::pair{0.2f, 0.3f}, {0.7f, 0.2f}, {0.3f, 0.8f}, {0.8f, 0.7f}}) {
                    const Sample sample = renderer.look(static_cast<float>(region.x + x) + dx, static_cast<float>(region.y + y) + dy);
                    // Weighted by alpha, so that the fog color of rays that miss doesn't tint an
                    // item's rim. If two of four hit, alpha is 0.5 and the division below restores
                    // the mean color of those two.
                    color = color + sample.color * (sample.alpha / 4);
                    alpha += sample.alpha / 4;
                }
                if (alpha > 0) color = color / alpha;
            }
            float shade = 1;
            if (grain) {
                // Measured from the middle of the whole picture, so a patch is shaded like the
                // room around it. The corners keep about half of their light.
                const float dx = (static_cast<float>(region.x + x) - 640) / 760, dy = (static_cast<float>(region.y + y) - 360) / 520;
                shade = 1 - 0.55f * smooth(0.35f, 1.35f, dx * dx + dy * dy);
            }
            uint8_t* pixel = picture.at(x, y);
            const float film = grain ? 0.055f * (noiseAt(region.x + x, region.y + y, 77) + noiseAt(region.x + x, region.y + y, 78) - 1) : 0;
            for (int part = 0; part < 3; ++part) {
                // Grain is added after the curve, so it is as strong in the dark as in the light.
                const float value = developed(color[part] * shade) + film;
                pixel[part] = static_cast<uint8_t>(std::clamp(value * 255 + 0.5f, 0.0f, 255.0f));
            }
            // Rooms come out opaque; items keep their soft, clear edges.
            pixel[3] = static_cast<uint8_t>(std::lround((grain ? 1 : alpha) * 255));
        }
    }
    return picture;
}
