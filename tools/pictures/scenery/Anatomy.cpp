/*
 * Reads one body mesh from a zipped COLLADA file and cuts an arm, a head and a shin from it by the
 * coordinates of the patches' corners. All cuts share one body that is read at the first need, and
 * each renumbers its corners and measures them along the part's own axes. The head also gets a
 * share of the jaw's movement for each place, worked out once, after which each call moves a fresh
 * copy of the resting head.
 */
#include "Anatomy.h"

#include <zip.h>

#include <algorithm>
#include <map>
#include <memory>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <stdexcept>
#include <string>
#include <utility>

namespace scenery {

Flesh readBody(const std::string& name) {
    const std::unique_ptr<zip_t, decltype(&zip_discard)> archive(
        zip_open(name.c_str(), ZIP_RDONLY, nullptr), zip_discard);
    // If the archive didn't open, this stays null too, so both failures end in the one throw
    // below. The file is declared after the archive, and so is closed before it.
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(
        archive ? zip_fopen(archive.get(), "human.dae", 0) : nullptr, zip_fclose);
    if (!file)
        throw std::runtime_error("can't read " + name + ", of the package assimp-testmodels");
    std::string text;
    std::array<char, 1 << 16> part;
    for (zip_int64_t size; (size = zip_fread(file.get(), part.data(), part.size())) > 0;)
        text.append(part.data(), static_cast<size_t>(size));
    pugi::xml_document document;
    document.load_string(text.c_str());
    const pugi::xml_node mesh =
        document.first_element_by_path("COLLADA/library_geometries/geometry/mesh");

    Flesh body;
    // `child` gives the first match, so of several sources only the first is read, as triples of
    // x, y and z.
    std::istringstream places(mesh.child("source").child_value("float_array")),
        corners(mesh.child("polylist").child_value("p"));
    for (Vec at; places >> at.x >> at.y >> at.z;) body.places.push_back(at);
    // Each corner is a triple of indices, of which only the first is kept. Four corners make a
    // patch: i = 0 to 3 fill the first, i = 4 starts the second.
    for (int place, normal, print, i = 0; corners >> place >> normal >> print; ++i) {
        if (i % 4 == 0) body.patches.emplace_back();
        body.patches.back()[static_cast<size_t>(i % 4)] = place;
    }
    const auto sizes = [](size_t placeCount, size_t patchCount) {
        return std::to_string(placeCount) + " places and " + std::to_string(patchCount) +
               " patches";
    };
    const std::string wanted = sizes(13380, 13378),
                      found = sizes(body.places.size(), body.patches.size());
    if (found != wanted)
        throw std::runtime_error(name + ", of the package assimp-testmodels, holds another body: " +
                                 found + " instead of " + wanted);
    return body;
}

namespace {

// The patches whose corners are all where `isThere` says, as seen from `middle`.
Flesh cut(bool (*isThere)(const Vec&), const Vec& middle, const Vec& right = {1, 0, 0},
          const Vec& up = {0, 1, 0}) {
    // Read once. If reading throws, the next call tries again.
    static const Flesh body = readBody("/usr/share/assimp/models/Collada/human.zae");
    const auto at = [](int corner) { return body.places[static_cast<size_t>(corner)]; };
    Flesh part;
    std::map<int, int> numbers;
    for (std::array<int, 4> patch : body.patches) {
        if (!std::ranges::all_of(patch, isThere, at)) continue;
        for (int& corner : patch) {
            const Vec way = at(corner) - middle;
            // The size is taken before the insertion, so a new corner gets the index its place is
            // about to have in `part.places`. Corners 7, 9, 4, 2 become 0 to 3, and a later patch
            // with corner 9 finds 1 again.
            const auto [known, isNew] =
                numbers.try_emplace(corner, static_cast<int>(numbers.size()));
            // With the default axes the third one is (0, 0, -1), so the front of the body gets
            // negative depths.
            if (isNew)
                part.places.push_back({dot(way, right), dot(way, up), dot(way, cross(up, right))});
            corner = known->second;
        }
        part.patches.push_back(patch);
    }
    part.atRest = part.places;
    return part;
}

// A head, and how far each of its places moves with the jaw.
std::pair<Flesh, std::vector<float>> readHead() {
    Flesh head = cut([](const Vec& at) { return std::abs(at.x) < 0.135f && at.y > 1.335f; },
                     {0, 1.545f, 0.04f});
    const std::vector<Vec>& places = head.places;
    // Neighbours along the edges of patches. Sets, because two patches share an edge.
    std::vector<std::set<size_t>> near(places.size());
    for (const auto& patch : head.patches) {
        for (size_t i = 0; i < 4; ++i) {
            const auto a = static_cast<size_t>(patch[i]),
                       b = static_cast<size_t>(patch[(i + 1) % 4]);
            near[a].insert(b);
            near[b].insert(a);
        }
    }

    constexpr float unknown = -1;
    std::vector<float> shares;
    std::vector<int> sides;  // 1 above the corners of the mouth, -1 below
    std::vector<size_t> ring;
    for (const Vec& at : places) {
        const float x = std::abs(at.x);
        const bool isSkull = at.y > -0.026f || at.y < -0.150f || at.z > 0.030f,
                   isChin = x < 0.030f && at.y > -0.1005f && at.y < -0.080f && at.z < -0.060f,
                   isThroat = length(Vec{x, at.y, at.z} - Vec{0.005f, -0.041f, 0.010f}) < 0.028f;
        // The size is this place's index only until its share is pushed below.
        if (isThroat) ring.push_back(shares.size());
        sides.push_back(!isThroat ? 0 : at.y > -0.047f ? 1 : -1);
        shares.push_back(isSkull ? 0 : isChin ? 1 : unknown);
    }
    // Around the end of the throat the mesh lies in rings: ten in the mouth, then nine on the lips.
    for (int number = 0; number < 19; ++number) {
        // The ring's half width, so that x below runs from 0 in the middle to 1 at a corner of the
        // mouth.
        float wide = 0;
        for (const size_t i : ring) wide = std::max(wide, places[i].x);
        std::vector<size_t> next;
        for (const size_t i : ring) {
            // `down` is 0 in the middle, about 0.1 halfway and 1 at the corner. So the upper lip's
            // share goes from 0 to 0.7 and the lower one's from 1 to 0.7, and they meet at the
            // corners.
            const float x = places[i].x / wide, side = static_cast<float>(sides[i]),
                        far = std::abs(x * x * x),
                        down = (1 - std::sqrt(std::max(0.0f, 1 - far)) + far) / 2;
            if (number < 10)
                head.atRest[i].y = betweenLips;
            else  // the corners of the mouth are drawn down
                shares[i] = side > 0 ? 0.7f * down : 1 - 0.3f * down;
            for (const size_t other : near[i]) {
                // A side other than 0 also marks a place as visited, so each ring grows outwards
                // only.
                if (sides[other] != 0) continue;
                sides[other] = sides[i];
                next.push_back(other);
            }
        }
        ring = next;
    }
    // Everything in between stretches.
    std::vector<size_t> soft;
    for (size_t i = 0; i < shares.size(); ++i)
        if (shares[i] == unknown) soft.push_back(i);
    for (int times = 0; times < 500; ++times) {
        // Each soft place takes the mean of its neighbours, weighted by nearness: a share of 1 at
        // 1 cm and of 0 at 2 cm give 0.67. Known shares stay fixed, and repeating wears off the
        // initial -1.
        for (const size_t i : soft) {
            float sum = 0, weight = 0;
            for (const size_t other : near[i]) {
                const float pull = 1 / length(places[other] - places[i]);
                sum += pull * shares[other];
                weight += pull;
            }
            shares[i] = sum / weight;
        }
    }
    return {head, shares};
}

}  // namespace

Flesh arm() {
    const Vec wrist{0.4545f, 1.0130f, 0.1850f}, knuckle{0.4984f, 0.9392f, 0.2772f},
        up = normalized(wrist - knuckle), across{-0.0200f, 0.0135f, 0.0440f};
    // `across` loses its part along `up`, since the axes must be perpendicular. The last condition
    // cuts the arm off at a slanted plane through the shoulder.
    return cut(
        [](const Vec& at) {
            return at.x > 0.2f && at.y > 0.7f &&
                   dot(at - Vec{0.225f, 1.260f, 0.017f}, {0.1286f, -0.153f, 0.020f}) > 0;
        },
        wrist, normalized(across - up * dot(across, up)), up);
}

Vec onJaw(const Vec& place, float mouth, float share) {
    const Vec hinge{0, -0.012f, 0.002f}, closed{0, 0, -1};
    // At mouth 0 this equals `closed`, and the shift below vanishes as well.
    const Vec open{0, -sine(0.62f * mouth), -cosine(0.62f * mouth)};
    return hinge + turned(place - hinge, closed, mix(closed, open, share)) +
           Vec{0, -0.016f, -0.004f} * (share * mouth);
}

Flesh head(float mouth) {
    static const auto [atRest, jawShares] = readHead();
    // Places are moved from rest in a copy, so openings don't add up over calls.
    Flesh head = atRest;
    for (size_t i = 0; i < head.places.size(); ++i)
        head.places[i] = onJaw(head.places[i], mouth, jawShares[i]);
    return head;
}

Flesh shin() {
    return cut([](const Vec& at) { return at.x > 0 && at.y < 0.5f; }, {0.1849f, 0, 0.0188f});
}

}  // namespace scenery
