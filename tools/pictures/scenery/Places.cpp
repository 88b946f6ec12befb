#include "Places.h"

#include <stdexcept>

#include "../areas/Areas.h"

namespace scenery {

static const std::map<std::string, Place>& all() {
    static const std::map<std::string, Place> places = [] {
        std::map<std::string, Place> joined;
        for (const Area& area : areas()) {
            for (const auto& [name, place] : area.places) {
                if (!joined.try_emplace(name, place).second)
                    throw std::logic_error("two places are called \"" + name + '"');
            }
        }
        return joined;
    }();
    return places;
}

bool isPlace(const std::string& name) { return all().count(name) > 0; }

const Place& placeOf(const std::string& name) {
    const auto found = all().find(name);
    if (found == all().end()) throw std::invalid_argument("no place is called \"" + name + '"');
    return found->second;
}

Vec Stance::toPlace(const Vec& seen) const {
    const float c = cosine(turn * pi / 180), s = sine(turn * pi / 180);
    return {x + c * seen.x + s * seen.z, seen.y, z - s * seen.x + c * seen.z};
}

Vec Stance::toEye(const Vec& place) const {
    const float c = cosine(turn * pi / 180), s = sine(turn * pi / 180), dx = place.x - x,
                dz = place.z - z;
    return {c * dx - s * dz, place.y, s * dx + c * dz};
}

Model Stance::before(Scene& scene, const std::string& state) const {
    const float c = cosine(turn * pi / 180), s = sine(turn * pi / 180);
    const Vec right{c, 0, s}, away{-s, 0, c};
    scene.toPlace = [at = *this](const Vec& seen) { return at.toPlace(seen); };
    return {scene, right * -x - away * z, 1, 1, 1, state, right, {0, 1, 0}, away};
}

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
        // Upwards from the floor, past the holes of this strip.
        std::vector<Gap> inside;
        for (const Gap& hole : holes) {
            if (hole.x1 < middle && middle < hole.x2) inside.push_back(hole);
        }
        std::sort(inside.begin(), inside.end(),
                  [](const Gap& a, const Gap& b) { return a.y1 < b.y1; });
        float y = 0;
        for (const Gap& hole : inside) {
            if (hole.y1 > y) at.panel(middle, y, 0, to - from, hole.y1 - y, material);
            y = std::max(y, hole.y2);
        }
        if (y < height) at.panel(middle, y, 0, to - from, height - y, material);
    }
}

}  // namespace scenery
