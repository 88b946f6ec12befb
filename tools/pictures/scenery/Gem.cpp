#include "Gem.h"

#include <array>

#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Prints.h"

namespace scenery {

namespace {

// A triangle of a stone that reaches from -1 to 1.
struct Facet {
    Vec a, b, c;
    int number;  // the table's triangles share one
    Vec out;     // away from the stone's middle
    float away;  // from the stone's middle
};
using Facets = std::vector<Facet>;

// `tipped` is its tilt towards the eye, in radians.
Facets cutStone(float tipped) {
    // Rings of corners from the tip up to the table, each turned by half a facet from the last.
    static constexpr Flat rings[] = {{0, -0.95f},    {0.56f, -0.45f}, {0.98f, -0.04f},
                                     {0.98f, 0.04f}, {0.8f, 0.22f},   {0.54f, 0.34f},
                                     {0, 0.34f}};
    constexpr int sides = 8, last = std::size(rings) - 1;
    const auto at = [&](int ring, int i) {
        const float turn =
            0.4f * tipped +
            (static_cast<float>(i) + 0.5f * static_cast<float>(ring)) * 2 * pi / sides;
        const Flat& size = rings[ring];
        const float z = sine(turn) * size.x;
        return Vec{cosine(turn) * size.x, size.y * cosine(tipped) + z * sine(tipped),
                   z * cosine(tipped) - size.y * sine(tipped)};
    };
    Facets facets;
    const auto add = [&](const Vec& a, const Vec& b, const Vec& c, int number) {
        const Vec across = normalized(cross(b - a, c - a));
        const float away = dot(across, a);
        facets.push_back({a, b, c, number, away < 0 ? -across : across, std::abs(away)});
    };
    for (int ring = 0; ring < last; ++ring) {
        for (int i = 0; i < sides; ++i) {
            const int number = ring == last - 1 ? 0 : 40 * ring + i;
            if (rings[ring].x > 0) add(at(ring, i), at(ring, i + 1), at(ring + 1, i), number);
            if (rings[ring + 1].x > 0)
                add(at(ring + 1, i), at(ring + 1, i + 1), at(ring, i + 1), number + 20);
        }
    }
    return facets;
}

// How bright the room around it is in this direction: a few lamps.
float room(const Vec& way) {
    const auto lamp = [&](const Vec& at, float edge) {
        return smooth(edge, edge + 0.02f, dot(way, normalized(at)));
    };
    return 0.03f + 0.3f * smooth(-0.3f, 1, way.y) + 6 * lamp({-0.5f, 0.8f, -0.7f}, 0.94f) +
           14 * lamp({0.5f, 0.4f, -0.9f}, 0.985f) + 3 * lamp({0.9f, 0.1f, 0.2f}, 0.93f) +
           8 * lamp({-0.2f, 0.1f, -1}, 0.99f);
}

Vec mirrored(const Vec& way, const Vec& out) { return way - out * (2 * dot(way, out)); }
// The share of light that a facet reflects. `straight` is 1 for light that meets it head-on, and 0
// for light that only grazes it, which is nearly all reflected.
float mirroredShare(float straight) { return 0.053f + 0.947f * power(1 - straight, 5); }

// What an eye sees that looks along z from this place. Its ray is followed into the stone, where
// facets reflect it back and forth, and each lets a part of it out into the room.
Vec lightFrom(const Facets& facets, Vec at) {
    constexpr float slower = 1.6f;  // how much slower light is in it than in air
    const Facet* face = &facets.front();
    float far = 0;
    for (const Facet& facet : facets) {
        if (facet.out.z >= -1e-5f) continue;
        const float away = (facet.away - dot(at, facet.out)) / facet.out.z;
        if (away > far) far = away, face = &facet;
    }
    at.z += far;
    const float straight = -face->out.z, gloss = mirroredShare(straight);
    Vec way{0, 0, 1}, left = Vec{1, 1, 1} * (1 - gloss),
                      sum = Vec{1, 1, 1} * (gloss * room(mirrored(way, face->out)));
    way = normalized(way / slower +
                     face->out * (straight / slower -
                                  std::sqrt(1 - (1 - straight * straight) / (slower * slower))));
    for (int i = 0; i < 9; ++i) {
        far = 9;
        for (const Facet& facet : facets) {
            const float speed = dot(way, facet.out);
            if (speed <= 1e-5f) continue;
            const float away = std::max(0.0f, facet.away - dot(at, facet.out)) / speed;
            if (away < far) far = away, face = &facet;
        }
        at += way * far;
        left = left * Vec{decay(3 * far), decay(0.22f * far), decay(1.4f * far)};  // it is green
        const float out = dot(way, face->out), bent = slower * slower * (1 - out * out);
        if (bent < 1) {
            const float leaves = std::sqrt(1 - bent), kept = mirroredShare(leaves);
            sum += left * ((1 - kept) * room(way * slower - face->out * (slower * out - leaves)));
            left = left * kept;
        }
        way = mirrored(way, face->out);
    }
    return sum;
}

prints::Print photographed(const Facets& facets) {
    constexpr int size = 640;
    Canvas sheet(size, size);
    sheet.paint([&](double x, double y) {
        Vec sum;
        for (const auto& [dx, dy] :
             {std::pair{0.25f, 0.0f}, {0.75f, 0.25f}, {0.0f, 0.5f}, {0.5f, 0.75f}})
            sum += lightFrom(facets, {(static_cast<float>(x) + dx) * 2 / size - 1,
                                      1 - (static_cast<float>(y) + dy) * 2 / size, -2});
        // As bright as film would show it.
        const auto ink = [](float light) { return std::sqrt(1 - decay(0.25f * light)); };
        return Ink{ink(sum.x), ink(sum.y), ink(sum.z)};
    });
    return std::make_shared<const Picture>(sheet.picture());
}

}  // namespace

void buildGem(const Model& m) {
    const float r = std::min(m.width * 0.48f, m.height * 0.6f);
    const Vec middle{0, m.height * 0.62f, 0};
    if (m.is("in hand")) {
        static const Facets held = cutStone(0.38f);
        static const prints::Print seen = photographed(held);
        for (const auto& [a, b, c, number, out, away] : held)
            m.mapped({middle + a * r, middle + b * r, middle + (b + c) * (r / 2), middle + c * r},
                     middle - Vec{r, r, 0}, 2 * r, printed(seen, 0, 1));
        return;
    }
    const bool isLit = m.is("lit");
    for (const Facet& facet : cutStone(0)) {
        // Without light behind it, the stone is dark, except for the few facets that mirror a lamp.
        const float tone = (isLit ? 12 : 1) + 35 * power(noiseAt(facet.number, 10), 5);
        m.sheet(1, 1,
                [&](float u, float v) {
                    return middle + mix(mix(facet.a, facet.b, u), facet.c, v) * r;
                },
                {.color = Vec{0.0006f, 0.011f, 0.004f} * tone,
                 .shine = 0.95f,
                 .glow = isLit ? 1.5f : 0.12f});
    }
}

}  // namespace scenery
