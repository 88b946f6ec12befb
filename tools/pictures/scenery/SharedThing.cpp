/*
 * Takes one thing out of the arranged scene of a view and puts it into other scenes. It is built
 * at first use, just once even with several threads, and kept in the place's coordinates, from
 * which `addTo` turns it to the stance asked for.
 */
#include "SharedThing.h"

#include <algorithm>
#include <ranges>

#include "Arrangement.h"

namespace scenery {

const Scene& SharedThing::alone() const {
    std::call_once(isBuilt_, [&] {
        const Scene whole = arranged(where_);
        const Stance& eye = placeOf(where_.area).stances.at(where_.seed);
        // Searched from the end, because the thing wanted is the last of its name.
        const auto latest = whole.named() | std::views::reverse;
        const auto it = std::ranges::find(latest, where_.things.back().thing, &Named::name);
        if (it != latest.end())
            alone_.addFrom(whole, it->from, it->to, [&](const Vec& at) { return eye.toPlace(at); });
    });
    return alone_;
}

void SharedThing::addTo(Scene& scene, const Stance& stance) const {
    const size_t before = scene.size();
    scene.addFrom(alone(), 0, alone().size(), [&](const Vec& at) { return stance.toEye(at); });
    scene.name(where_.things.back().thing, before);
}

bool SharedThing::meets(const SharedThing& other) const {
    const auto middle = [](const Scene& scene) {
        Vec sum;
        const std::vector<Vec> corners = scene.corners(0, scene.size());
        for (const Vec& corner : corners) sum = sum + corner;
        return sum * (1 / std::max(1.0f, static_cast<float>(corners.size())));
    };
    const Vec own = middle(alone()), its = middle(other.alone());
    const std::vector<Vec> corners = alone().corners(0, alone().size());
    // With a farthest corner 0.4 from the own middle, another thing whose middle is 0.3 away meets
    // this one, but not at 0.5.
    return std::ranges::any_of(
        corners, [&](const Vec& corner) { return length(corner - own) > length(its - own); });
}

}  // namespace scenery
