#include "Patches.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <optional>
#include <set>

#include "RoomPictures.h"
#include "Seams.h"
#include "Situation.h"
#include "Story.h"
#include "main/views/RuleVisitor.h"

using scenery::Region;

namespace {

constexpr int across = 1280 / betweenSamples, down = 720 / betweenSamples;

using Photograph = std::shared_ptr<const Picture>;
using Mask = std::vector<bool>;  // by sample

// Marks each sample that the region touches.
void mark(Mask& mask, const Region& region) {
    for (int y = std::max(0, region.y) / betweenSamples;
         y < down && y * betweenSamples < region.y + region.height; ++y) {
        for (int x = std::max(0, region.x) / betweenSamples;
             x < across && x * betweenSamples < region.x + region.width; ++x)
            mask[static_cast<size_t>(y * across + x)] = true;
    }
}

bool meet(const Region& one, const Region& other) {
    return one.x < other.x + other.width && other.x < one.x + one.width &&
           one.y < other.y + other.height && other.y < one.y + one.height;
}
bool meet(const Mask& one, const Mask& other) {
    for (size_t i = 0; i < one.size(); ++i) {
        if (one[i] && other[i]) return true;
    }
    return false;
}

// Marks the samples that differ. A single one is a spark of light and no change, unless something
// small is seen there.
Mask differing(const Picture& one, const Picture& other, int least) {
    const Picture ones = reducedToSamples(one), others = reducedToSamples(other);
    const std::vector<float> small = smallDifferences(one, other);
    Mask mask(small.size());
    for (size_t i = 0; i < mask.size(); ++i) {
        for (size_t part = i * 4; part < i * 4 + 3; ++part)
            mask[i] = mask[i] || std::abs(ones.pixels[part] - others.pixels[part]) >= least;
    }
    Mask result = mask;
    for (int y = 0; y < down; ++y) {
        for (int x = 0; x < across; ++x) {
            int around = 0;
            for (int j = std::max(0, y - 1); j < std::min(down, y + 2); ++j) {
                for (int i = std::max(0, x - 1); i < std::min(across, x + 2); ++i)
                    around += mask[static_cast<size_t>(j) * across + static_cast<size_t>(i)];
            }
            const size_t sample = static_cast<size_t>(y) * across + static_cast<size_t>(x);
            result[sample] = small[sample] > 0 || (mask[sample] && around >= 3);
        }
    }
    return result;
}

// Everything around the seams that visibly differs, with a margin.
std::vector<Region> differingAround(const std::vector<Seam>& seams, const Picture& seen,
                                    const Picture& whole) {
    constexpr int rim = betweenSamples;
    std::vector<Region> regions;
    for (const Group& group : groupsOf(differing(seen, whole, 5), 2)) {
        const Region& place = group.place;
        if (std::ranges::none_of(seams, [&](const Seam& seam) { return meet(seam.place, place); }))
            continue;
        const int x = std::max(0, place.x - rim), y = std::max(0, place.y - rim);
        regions.push_back({x, y, std::min(1280, place.x + place.width + rim) - x,
                           std::min(720, place.y + place.height + rim) - y});
    }
    return regions;
}

// Joins regions until there are as few as possible, without covering much more.
std::vector<Region> joined(std::vector<Region> regions) {
    const auto around = [](const Region& a, const Region& b) {
        const int x = std::min(a.x, b.x), y = std::min(a.y, b.y);
        return Region{x, y, std::max(a.x + a.width, b.x + b.width) - x,
                      std::max(a.y + a.height, b.y + b.height) - y};
    };
    const auto size = [](const Region& region) { return region.width * region.height; };
    for (size_t i = 0; i < regions.size(); ++i) {
        for (size_t j = 0; j < i; ++j) {
            const Region both = around(regions[i], regions[j]);
            if (size(both) > 1.5 * (size(regions[i]) + size(regions[j])) + 10000) continue;
            regions[j] = both;
            regions.erase(regions.begin() + static_cast<std::ptrdiff_t>(i));
            i = 0;  // it may meet others now
            break;
        }
    }
    return regions;
}

class Patcher {
  public:
    explicit Patcher(const RoomData& room, const std::vector<BorrowedOverlay>& borrowed)
        : id_(room.id), room_(withBorrowedOverlays(room, borrowed)) {
        first_ = photographed(viewOf(room_));
        for (const RoomData::Overlay& overlay : room_.overlays) {
            if (std::ranges::none_of(changes_, [&](const Change& change) {
                    return areSame(change.condition, overlay.condition);
                }))
                changes_.push_back({overlay.condition, overlay.picture});
            if (!overlay.isSeenFromHere)
                layers_.push_back({{overlay.picture},
                                   regionOf(overlay),
                                   photographed(viewAfter(room_, overlay)),
                                   overlay.picture});
        }
        for (Change& change : changes_) change.mask = maskOf(change);
    }

    std::vector<SeenChange> find() {
        for (const Change& change : changes_) mendAlone(change);
        // Few players see exactly these states, so only disturbing seams are mended.
        std::set<State> rare = {stateOf(Situation())};
        for (const Change& one : changes_) {
            rare.insert(stateOf(Situation(one.condition)));
            for (const Change& other : changes_) {
                if (&other == &one) break;
                const rule::Condition both = one.condition && other.condition;
                if (meet(one.mask, other.mask) && isPlayed(both))
                    rare.insert(stateOf(Situation(both)));
            }
        }
        for (const State& state : rare) mend(state, disturbing);
        // Patches for the story's states lie on top. A patch for one state may show in another,
        // too, so all are checked again.
        for (int i = 0; i < 3; ++i) {
            for (const State& state : statesOf(room_)) mend(state, visible);
        }
        return found_;
    }

  private:
    static constexpr double visible = 0.6, disturbing = 2.5;  // strengths of a seam
    struct Change {
        rule::Condition condition;
        int picture;  // of the first overlay that shows it
        Mask mask = {};
    };
    struct Layer {
        std::vector<int> pictures;  // as in a SeenChange
        Region region;
        Photograph picture;
        int written;       // the written overlay's picture; 0 for a patch
        State state = {};  // in which it was found missing
        bool holds(const State& shown) const {
            return std::ranges::all_of(
                pictures, [&](int each) { return shown.contains(std::abs(each)) == (each > 0); });
        }
    };

    static bool isPlayed(const rule::Condition& condition) {
        const Situation situation(condition);
        return situation.canBePlayed() && situation.holds(condition);
    }

    State stateOf(const Situation& situation) const {
        State state;
        for (const RoomData::Overlay& overlay : room_.overlays) {
            if (situation(overlay)) state.insert(overlay.picture);
        }
        return state;
    }
    Photograph photographed(const State& state) {
        return photographed(viewOf(room_, [&](const RoomData::Overlay& overlay) {
            return state.contains(overlay.picture);
        }));
    }
    Photograph photographed(const scenery::View& view) {
        Photograph& known = photographs_[inputsOf(view)];
        if (!known) known = std::make_shared<Picture>(photograph(view));
        return known;
    }

    // The samples where the change is visible, or where a written overlay shows it.
    Mask maskOf(const Change& change) {
        State with = stateOf(Situation(change.condition)), without = with;
        for (const RoomData::Overlay& overlay : room_.overlays) {
            if (!areSame(overlay.condition, change.condition)) continue;
            with.insert(overlay.picture);
            without.erase(overlay.picture);
        }
        Mask mask = differing(*photographed(without), *photographed(with), 8);
        for (const Layer& layer : layers_) {
            if (with.contains(layer.written) && !without.contains(layer.written))
                mark(mask, layer.region);
        }
        return mask;
    }

    Picture putTogether(const State& state) const {
        Picture picture = *first_;
        for (const Layer& layer : layers_) {
            if (!layer.holds(state)) continue;
            const Region& region = layer.region;
            const int x1 = std::max(0, region.x), x2 = std::min(1280, region.x + region.width),
                      y2 = std::min(720, region.y + region.height);
            for (int y = std::max(0, region.y); y < y2 && x1 < x2; ++y)
                std::copy_n(layer.picture->at(x1, y), (x2 - x1) * 4, picture.at(x1, y));
        }
        return picture;
    }

    std::vector<Region> missing(const State& state, const Picture& whole, double least) const {
        const Picture seen = putTogether(state);
        return joined(differingAround(seamsBetween(seen, whole, least), seen, whole));
    }

    // What a change does outside its written overlays is patched beneath them.
    void mendAlone(const Change& change) {
        const int beneath = firstAbove(change);
        const State state = stateOf(Situation(change.condition));
        const Photograph whole = photographed(state);
        for (const Region& region : missing(state, *whole, visible)) {
            found_.push_back(
                {id_, {change.picture}, beneath, region.x, region.y, region.width, region.height});
            layers_.insert(
                beneath == 0 ? layers_.end() : std::ranges::find(layers_, beneath, &Layer::written),
                {{change.picture}, region, whole, 0});
        }
    }
    // The first written overlay of the change. If only other rooms tell of it, the next written one
    // or else the very first, so that the patch hides nothing.
    int firstAbove(const Change& change) const {
        bool isReached = false;
        int first = 0;
        for (const RoomData::Overlay& overlay : room_.overlays) {
            isReached |= areSame(overlay.condition, change.condition);
            if (overlay.isSeenFromHere) continue;
            if (isReached) return overlay.picture;
            if (first == 0) first = overlay.picture;
        }
        return first;
    }

    // Patches what is still missing where changes meet. These patches lie on top, and show only
    // while exactly those changes have happened there. If that isn't enough, many changes each add
    // a little light: then the patch names them all.
    void mend(const State& state, double least) {
        const Photograph whole = photographed(state);
        for (const bool namesAll : {false, true}) {
            for (const Region& region : missing(state, *whole, least)) {
                learnFrom(region, state);
                const std::vector<int> pictures = changesIn(region, state, namesAll);
                if (pictures.empty() || pictures.front() < 0) continue;
                const rule::Condition condition = conditionOf(pictures);
                if (!isPlayed(condition)) continue;
                found_.push_back(
                    {id_, pictures, 0, region.x, region.y, region.width, region.height});
                layers_.push_back(
                    {pictures, region, photographed(stateOf(Situation(condition))), 0, state});
            }
        }
    }
    rule::Condition conditionOf(const std::vector<int>& pictures) const {
        std::optional<rule::Condition> all;
        for (const int picture : pictures) {
            const rule::Condition own =
                std::ranges::find(changes_, std::abs(picture), &Change::picture)->condition;
            const rule::Condition next = picture > 0 ? own : !own;
            all = all ? *all && next : next;
        }
        return *all;
    }

    // Some changes are visible there only after others, such as a shadow on something that has been
    // moved. They distinguish this state from one that was thought to look the same.
    void learnFrom(const Region& region, const State& state) {
        for (const Layer& layer : layers_) {
            if (layer.state.empty() || !layer.holds(state) || !meet(layer.region, region)) continue;
            for (Change& change : changes_) {
                if (layer.state.contains(change.picture) == state.contains(change.picture))
                    continue;
                mark(change.mask, region);
            }
        }
    }

    std::vector<int> changesIn(const Region& region, const State& state, bool namesAll) const {
        Mask place(static_cast<size_t>(across) * down);
        mark(place, region);
        std::vector<const Change*> there, gone;
        for (const Change& change : changes_) {
            const bool isThere = state.contains(change.picture);
            if ((namesAll && isThere) || meet(place, change.mask))
                (isThere ? there : gone).push_back(&change);
        }
        const auto all = [](const std::vector<const Change*>& changes, const Change* but) {
            std::optional<rule::Condition> condition;
            for (const Change* change : changes) {
                if (change == but) continue;
                condition = condition ? *condition && change->condition : change->condition;
            }
            return condition;
        };
        // A change that follows from the others needn't be named.
        for (size_t i = 0; i < there.size();) {
            const auto others = all(there, there[i]);
            if (others && Situation(others).holds(there[i]->condition)) {
                there.erase(there.begin() + static_cast<std::ptrdiff_t>(i));
            } else {
                ++i;
            }
        }
        std::vector<int> pictures;
        for (const Change* change : there) pictures.push_back(change->picture);
        const auto known = all(there, nullptr);
        for (const Change* change : gone) {
            if (!known || isPlayed(*known && change->condition))
                pictures.push_back(-change->picture);
        }
        return pictures;
    }

    const int id_;
    const RoomData room_;
    Photograph first_;
    std::map<std::string, Photograph> photographs_;  // by what they show
    std::vector<Change> changes_;
    std::vector<Layer> layers_;  // the lowest first
    std::vector<SeenChange> found_;
};

}  // namespace

std::vector<SeenChange> patchesFor(const RoomData& room,
                                   const std::vector<BorrowedOverlay>& borrowed) {
    return Patcher(room, borrowed).find();
}
