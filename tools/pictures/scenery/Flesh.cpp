/*
 * Bends a mesh of four-cornered patches at its joints, makes it finer and hands it to the scene as
 * quads. Each place has a twin in atRest under the same number: turn() moves the place but asks
 * about the twin, and rounded() subdivides both alike, so that the numbers go on matching. skin()
 * works on a copy of the bent mesh, subdivides it until its patches are small enough, and finds
 * the paint for a corner by where its twin lies in the resting skin.
 */
#include "Flesh.h"

#include <unordered_map>

namespace scenery {

namespace {

// The lowest and the highest value along each axis.
std::pair<Vec, Vec> reach(const std::vector<Vec>& places) {
    // Starts from the first place, so there must be at least one.
    Vec low = places[0], high = low;
    for (const Vec& at : places) low = lowest(low, at), high = highest(high, at);
    return {low, high};
}

}  // namespace

Vec turned(const Vec& way, const Vec& from, const Vec& to) {
    const Vec start = normalized(from), end = normalized(to), axis = cross(start, end);
    const float c = dot(start, end);
    // The axis is as long as the sine of the angle and c is its cosine, so the angle itself isn't
    // needed. `from` and `to` must not be opposite: 1 + c would be zero.
    return way * c + cross(axis, way) + axis * (dot(axis, way) / (1 + c));
}

void Flesh::turn(const Vec& joint, const Vec& from, const Vec& to,
                 const std::function<float(const Vec&)>& share) {
    const Vec start = normalized(from), end = normalized(to);
    for (size_t i = 0; i < places.size(); ++i) {
        const float part = share(atRest[i]);
        // A partial share turns towards a direction in between: half of a right angle gives 45
        // degrees.
        if (part > 0) places[i] = joint + turned(places[i] - joint, start, mix(start, end, part));
    }
}

Flesh Flesh::rounded() const {
    Flesh fine = rounded(places);
    // Both runs walk the same patches in the same order, so a number means the same spot in both.
    fine.atRest = rounded(atRest).places;
    return fine;
}

// Catmull-Clark subdivision. Corners keep their numbers; points for edges and patch middles are
// appended as they turn up.
Flesh Flesh::rounded(const std::vector<Vec>& coarse) const {
    struct Edge {
        int ends[2], number, patches = 0;
        Vec middles = {};
    };
    struct Around {
        Vec middles, ends, rim;  // sums
        float patches = 0, edges = 0;
    };
    const auto count = static_cast<int>(coarse.size());
    Flesh fine;
    fine.places.resize(coarse.size());
    std::vector<Edge> edges;
    std::unordered_map<int64_t, size_t> numbers;
    std::vector<Around> around(coarse.size());
    const auto at = [&](int i) { return coarse[static_cast<size_t>(i)]; };
    const auto edge = [&](int a, int b) -> Edge& {
        // The smaller end comes first, so that both patches at an edge find the same entry.
        const int64_t key = static_cast<int64_t>(std::min(a, b)) * count + std::max(a, b);
        const auto [found, isNew] = numbers.try_emplace(key, edges.size());
        if (isNew) {
            edges.push_back({{a, b}, static_cast<int>(fine.places.size())});
            fine.places.push_back({});
        }
        return edges[found->second];
    };
    for (const auto& patch : patches) {
        const Vec middle = (at(patch[0]) + at(patch[1]) + at(patch[2]) + at(patch[3])) / 4;
        const int number = static_cast<int>(fine.places.size());
        fine.places.push_back(middle);
        for (size_t i = 0; i < 4; ++i) {
            const int corner = patch[i];
            // Copies the number, since the next call of edge() may grow `edges` and leave a
            // reference dangling.
            const int last = edge(patch[(i + 3) % 4], corner).number;
            Edge& next = edge(corner, patch[(i + 1) % 4]);
            // Counted for `next` only, so that a patch counts once for each of its edges.
            ++next.patches;
            next.middles += middle;
            around[static_cast<size_t>(corner)].middles += middle;
            ++around[static_cast<size_t>(corner)].patches;
            fine.patches.push_back({corner, next.number, number, last});
        }
    }
    for (const Edge& e : edges) {
        const bool isRim = e.patches == 1;
        const Vec middle = (at(e.ends[0]) + at(e.ends[1])) / 2;
        fine.places[static_cast<size_t>(e.number)] = isRim ? middle : middle / 2 + e.middles / 4;
        for (const int end : e.ends) {
            Around& there = around[static_cast<size_t>(end)];
            there.ends += middle;
            if (isRim) there.rim += middle;
            ++there.edges;
        }
    }
    for (size_t i = 0; i < coarse.size(); ++i) {
        const Around& a = around[i];
        const float n = a.patches;
        // A corner on the rim has one edge more than patches and follows the rim alone. One inside
        // has as many of both.
        fine.places[i] = a.edges == n + 1 ? (coarse[i] * 2 + a.rim) / 4
                         : a.edges == n && n > 0
                             ? ((a.middles + a.ends * 2) / n + coarse[i] * (n - 3)) / n
                             : coarse[i];  // where patches have been cut off
    }
    return fine;
}

std::vector<Vec> Flesh::outward() const {
    std::vector<Vec> ways(places.size());
    const auto at = [&](int i) { return places[static_cast<size_t>(i)]; };
    for (const auto& [a, b, c, d] : patches) {
        // The cross product of the diagonals grows with the patch, so large patches weigh more in
        // the normal.
        const Vec out = cross(at(c) - at(a), at(d) - at(b));
        for (const int i : {a, b, c, d}) ways[static_cast<size_t>(i)] += out;
    }
    for (Vec& way : ways) way = normalized(way);
    return ways;
}

std::shared_ptr<const Picture> Flesh::painted(
    float pixels, const std::function<Ink(float x, float y)>& inkAt) const {
    const auto [low, high] = reach(atRest);
    const Vec size = (high - low) * pixels;
    Canvas c(roundDown(size.x), roundDown(size.y));
    c.paint([&](double x, double y) {
        // Rows run downwards, so the first one shows the highest place.
        return inkAt(mix(low.x, high.x, static_cast<float>(x / c.width)),
                     mix(high.y, low.y, static_cast<float>(y / c.height)));
    });
    return std::make_shared<const Picture>(c.picture());
}

void Model::skin(const Flesh& flesh, const Material& material) const {
    Flesh fine = flesh;
    const auto isCoarse = [&] {  // so coarse that one can see its patches
        const auto [low, high] = reach(fine.places);
        float wide = 0;
        for (const auto& patch : fine.patches)
            wide += length(fine.places[static_cast<size_t>(patch[0])] -
                           fine.places[static_cast<size_t>(patch[2])]);
        return wide / static_cast<float>(fine.patches.size()) > 5 * pixelAt(low, high, 0);
    };
    while (isCoarse()) fine = fine.rounded();

    const int surface = scene.addMaterial(material),
              thing = scene.newThing(toScene(reach(fine.places).first));
    const std::vector<Vec> outward = fine.outward();
    // Subdividing has drawn the rim in, but what is painted on the skin stays where it is.
    const auto [low, high] = reach(flesh.atRest);
    const Vec size = high - low;
    const auto corner = [&](int i) {
        const auto number = static_cast<size_t>(i);
        const Vec &at = fine.places[number], rest = fine.atRest[number] - low;
        // Without an image the pattern follows the bent skin in meters. Adding z keeps it moving
        // on where the skin runs away from the eye.
        return material.image ? Corner{at, outward[number], rest.x / size.x, rest.y / size.y}
                              : Corner{at, outward[number], at.x + at.z, at.y};
    };
    for (const auto& [a, b, c, d] : fine.patches)
        quad(corner(a), corner(b), corner(c), corner(d), surface, thing);
}

}  // namespace scenery
