/*
 * Turns a solid that is known only by a distance function into a picture with a transparent
 * background. Several rays go through each pixel; reach walks along a ray to the surface, and seen
 * colors the point it finds. For that, seen asks for the direction the surface faces, for how
 * enclosed the place is, and for the shadow toward each light. Nothing is kept between rays, and
 * the body is asked anew at every step, so its function decides how long a picture takes.
 */
#include "Sculpture.h"

namespace sculpture {

namespace {

using Body = std::function<Skin(const Vec&)>;

// farAway is both the end of the walk and the answer for a miss, which photograph compares
// against; a ray that runs out of steps gives it too.
constexpr float farAway = 12, touching = 0.0008f;

float reach(const Body& body, const Vec& eye, const Vec& way) {
    float t = 0;
    for (int step = 0; step < 160 && t < farAway; ++step) {
        const float d = body(eye + way * t).distance;
        if (d < touching) return t;
        // Less than the full distance, because a bent or blended body may report more than is
        // true, and a full step could then jump through a thin part.
        t += d * 0.8f;
    }
    return farAway;
}

// Four samples at the corners of a tetrahedron give the slope, where pairs along the axes would
// need six. The corners add up to zero, so the distance they have in common cancels out.
Vec outward(const Body& body, const Vec& p) {
    constexpr float e = 0.002f;
    const Vec corners[] = {{1, -1, -1}, {-1, -1, 1}, {-1, 1, -1}, {1, 1, 1}};
    Vec sum;
    for (const Vec& corner : corners) sum += corner * body(p + corner * e).distance;
    return normalized(sum);
}

// How much of a light comes past what stands in its way; its edge is soft.
float lit(const Body& body, const Vec& from, const Vec& way) {
    float seen = 1;
    for (float t = 0.03f; t < 3;) {
        const float d = body(from + way * t).distance;
        // What the ray nearly touches dims it too: a body 0.05 beside it at a distance of 1 lets
        // half the light through. The walk starts at 0.03 so that the surface does not shadow
        // itself.
        seen = std::min(seen, 10 * d / t);
        if (seen < 0.01f) return 0;
        t += std::clamp(d, 0.015f, 0.2f);
    }
    return seen;
}

float openness(const Body& body, const Vec& p, const Vec& out) {
    float closed = 0, weight = 1;
    for (float away : {0.03f, 0.08f, 0.16f, 0.3f}) {
        // Over a flat open surface the distance equals away, and nothing is added. Where all four
        // samples touch something, closed is 2.176 and the result is 0.
        closed += weight * std::max(0.0f, away - body(p + out * away).distance) / away;
        weight *= 0.6f;
    }
    return std::clamp(1 - closed * 0.55f, 0.0f, 1.0f);
}

Vec seen(const Body& body, const Look& look, const Vec& p, const Vec& way) {
    const Skin skin = body(p);
    const Vec out = outward(body, p);
    const float open = openness(body, p, out);
    Vec sum = skin.color * look.shade * open;
    for (const Light& light : look.lights) {
        const Vec to = normalized(light.from);
        const float straight = dot(out, to);
        const float shown = lit(body, p + out * 0.01f, to);
        // In flesh the red goes further round than the rest.
        auto part = [&](float wander) {
            // Without wander this is plain falloff. With 0.5 the light reaches faces turned away
            // up to a cosine of -0.5, while a face straight toward it still gets 1.
            return std::max(0.0f, (straight + wander) / (1 + wander)) *
                   mix(shown, std::sqrt(shown), std::min(1.0f, wander * 2));
        };
        const Vec falls{part(skin.depth), part(skin.depth * 0.35f), part(skin.depth * 0.2f)};
        sum += skin.color * falls * light.color * mix(0.5f, 1, open);
        const Vec half = normalized(to - way);
        const float shine = std::pow(std::max(0.0f, dot(out, half)), 8 + 90 * skin.gloss);
        sum +=
            light.color * (shine * skin.gloss * skin.gloss * 3 * shown * std::max(0.0f, straight));
    }
    return sum;
}

}  // namespace

Picture photograph(int width, int height, const Look& look, const Body& body) {
    constexpr int fine = 3;
    Picture picture(width, height);
    const float unit = look.width / static_cast<float>(width);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            Vec sum;
            int hits = 0;
            for (int i = 0; i < fine * fine; ++i) {
                const float right = (static_cast<float>(x - width / 2) +
                                     (static_cast<float>(i % fine) + 0.5f) / fine) *
                                    unit;
                const float up = (static_cast<float>(height / 2 - y) -
                                  (static_cast<float>(i / fine) + 0.5f) / fine) *
                                 unit;
                const Vec way = normalized(Vec{right, up, 0} - look.eye);
                const float t = reach(body, look.eye, way);
                if (t >= farAway) continue;
                ++hits;
                const Vec light = seen(body, look, look.eye + way * t, way);
                // Bright places keep their colour.
                sum += {light.x / (1 + light.x), light.y / (1 + light.y), light.z / (1 + light.z)};
            }
            // The color is averaged over the hits alone, and their share becomes the alpha, so the
            // rim has no dark fringe: 3 hits of 9 give an alpha of 85.
            if (hits == 0) continue;
            uint8_t* pixel = picture.at(x, y);
            const float n = static_cast<float>(hits);
            for (int c = 0; c < 3; ++c) {
                // A light of 1 was squeezed to 0.5 above; here it becomes 0.675 and, after the
                // gamma curve, 213.
                pixel[c] = static_cast<uint8_t>(
                    std::pow(std::clamp(sum[c] / n * 1.35f, 0.0f, 1.0f), 1 / 2.2f) * 255);
            }
            pixel[3] = static_cast<uint8_t>(hits * 255 / (fine * fine));
        }
    }
    return picture;
}

}  // namespace sculpture
