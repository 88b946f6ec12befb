/*
 * Builds a view's last thing once, by arranging the whole view and keeping that part in the
 * place's coordinates, then copies it into a scene through whichever stance is asked for.
 */
#include "Laid.h"

#include <algorithm>
#include <ranges>

#include "Arrangement.h"

namespace scenery {

void Laid::addTo(Scene& scene, const Stance& stance) const {
    const std::string& name = where_.things.back().thing;
    std::call_once(isBuilt_, [&] {
        const Scene whole = arranged(where_);
        const Stance& eye = placeOf(where_.area).stances.at(where_.seed);
        // Searched backwards, so that of several equal names the last one counts.
        const auto latest = whole.named() | std::views::reverse;
        const auto it = std::ranges::find(latest, name, &Named::name);
        if (it != latest.end())
            alone_.addFrom(whole, it->from, it->to, [&](const Vec& at) { return eye.toPlace(at); });
    });
    const size_t before = scene.size();
    scene.addFrom(alone_, 0, alone_.size(), [&](const Vec& at) { return stance.toEye(at); });
    scene.name(name, before);
}

}  // namespace scenery
