/*
 * Looks up places and backdrops by name, converts between a place's coordinates and those of the
 * eye, and builds walls with holes. The lookups read two maps that are gathered from all areas on
 * first use and then kept, so the references they return stay valid. A stance turns and shifts
 * points either way, and its whole-place model applies the same change to everything built in it.
 */
#include "Places.h"

#include <stdexcept>

#include "../areas/Areas.h"

namespace scenery {

namespace {

// Gathered from all areas, by name.
template <class Look>
std::map<std::string, Look> joined(std::map<std::string, Look> Area::*looks) {
    std::map<std::string, Look> all;
    for (const Area& area : areas()) {
        for (const auto& [name, look] : area.*looks) {
            // Names must be unique across all areas, or one would silently hide the other.
            if (!all.try_emplace(name, look).second)
                throw std::logic_error("there is \"" + name + "\" twice");
        }
    }
    return all;
}

const std::map<std::string, Place>& places() {
    static const auto all = joined(&Area::places);
    return all;
}
const std::map<std::string, Backdrop>& backdrops() {
    static const auto all = joined(&Area::backdrops);
    return all;
}

}  // namespace

bool isPlace(const std::string& name) { return places().contains(name); }

const Place& placeOf(const std::string& name) {
    const auto found = places().find(name);
    if (found == places().end()) throw std::invalid_argument("no place is called \"" + name + '"');
    return found->second;
}

bool hasBackdrop(const std::string& place) { return backdrops().contains(place); }

const Backdrop& backdropOf(const std::string& place) {
    const auto found = backdrops().find(place);
    if (found == backdrops().end())
        throw std::invalid_argument('"' + place +
                                    "\" has no backdrop: what it shows needs a stance");
    return found->second;
}

// With a turn of 90 degrees, a point 1 m ahead lands 1 m along the place's x. Heights stay as they
// are.
Vec Stance::toPlace(const Vec& seen) const {
    const float c = cosine(turn * pi / 180), s = sine(turn * pi / 180);
    return {x + c * seen.x + s * seen.z, seen.y, z - s * seen.x + c * seen.z};
}

// Undoes toPlace(): first the shift, then the opposite turn.
Vec Stance::toEye(const Vec& place) const {
    const float c = cosine(turn * pi / 180), s = sine(turn * pi / 180), dx = place.x - x,
                dz = place.z - z;
    return {c * dx - s * dz, place.y, s * dx + c * dz};
}

Model Stance::wholePlace(Scene& scene, const std::string& state) const {
    const float c = cosine(turn * pi / 180), s = sine(turn * pi / 180);
    const Vec right{c, 0, s}, away{-s, 0, c};
    // Copies the stance, so the scene may outlive it.
    scene.toPlace = [at = *this](const Vec& seen) { return at.toPlace(seen); };
    return {scene, right * -x - away * z, 1, 1, 1, state, right, {0, 1, 0}, away};
}

// Cuts the wall into upright strips at the sides of all holes. With a wall from 0 to 4, 2.5 high,
// and a door from 1 to 2, 2.1 high, the middle strip gets only a panel from 2.1 to 2.5.
void buildWall(const Model& at, float x1, float x2, float height, const std::vector<Gap>& holes,
               const Material& material) {
    std::vector<float> borders{x1, x2};
    for (const Gap& hole : holes) {
        borders.push_back(std::clamp(hole.x1, x1, x2));
        borders.push_back(std::clamp(hole.x2, x1, x2));
    }
    std::sort(borders.begin(), borders.end());
    for (size_t i = 0; i + 1 < borders.size(); ++i) {
        const float from = borders[i], to = borders[i + 1], middle = (from + to) / 2;
        if (to - from < 1e-4f) continue;
        // Builds this strip from the floor up, past its holes.
        std::vector<Gap> inside;
        for (const Gap& hole : holes) {
            // No hole begins or ends within a strip, so its middle decides for all of it.
            if (hole.x1 < middle && middle < hole.x2) inside.push_back(hole);
        }
        std::sort(inside.begin(), inside.end(),
                  [](const Gap& a, const Gap& b) { return a.y1 < b.y1; });
        float y = 0;
        for (const Gap& hole : inside) {
            const float top = std::min(hole.y1, height);
            if (top > y) at.panel(middle, y, 0, to - from, top - y, material);
            // The maximum keeps a low hole from undoing a higher one that it overlaps.
            y = std::max(y, hole.y2);
        }
        if (y < height) at.panel(middle, y, 0, to - from, height - y, material);
    }
}

}  // namespace scenery
