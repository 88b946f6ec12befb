/*
 * Finds things that a player has to take or read but can hardly make out in a room's picture. For
 * each state of the room, the rules tell what can be taken there, and the scene is arranged as
 * that state shows it. Rays then measure how much of each such thing is visible; for things to be
 * taken, a second rendering without them also tells how much they stand out. Items placed by
 * rectangles are checked apart from this, by size.
 */
#include "HiddenThings.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <set>

#include "../scenery/Arrangement.h"
#include "../scenery/Places.h"
#include "../scenery/SharedThing.h"
#include "../scenery/Things.h"
#include "BorrowedOverlays.h"
#include "Story.h"
#include "main/views/RuleVisitor.h"

using scenery::Frame;
using scenery::Hit;
using scenery::Named;
using scenery::Region;
using scenery::Scene;
using scenery::Vec;

namespace {

// Whether the condition can have this value in this state. What no overlay shows can have either.
bool canBe(const State& state, const RoomData& room, int condition, bool isTrue) {
    for (const RoomData::Overlay& overlay : room.overlays) {
        // An overlay with the same condition settles the question: the state holds the pictures
        // that are showing.
        if (areSame(overlay.condition, rule::Condition(condition)))
            return state.contains(overlay.picture) == isTrue;
    }
    const rule::Node& it = rule::node(condition);
    const auto can = [&](int side) { return canBe(state, room, side, isTrue); };
    switch (it.kind) {
        case rule::Kind::both:
        case rule::Kind::either:
            // For "both" to be true or "either" to be false, the two sides have to agree; in the
            // other two cases one side is enough. Asked whether "both" can be false, the
            // comparison gives false, and a single side that can be false will do.
            return (it.kind == rule::Kind::both) == isTrue ? can(it.left) && can(it.right)
                                                           : can(it.left) || can(it.right);
        case rule::Kind::negation:
            return canBe(state, room, it.left, !isTrue);
            ALL_QUESTIONS(RULE_CASE)  // no overlay shows these
            ALL_ACTIONS(RULE_CASE)
            break;
    }
    return true;
}

using Names = std::set<std::string>;

// Gathers the items that a list of actions can pick up, following nested lists. Where a condition
// is open in this state, both branches count; actions without a condition have both their sides
// followed.
void collectTaken(const State& state, const RoomData& room, int list, Names& items) {
    for (const rule::Action action : rule::list(list)) {
        const rule::Node& it = rule::node(action);
        if (it.kind == rule::Kind::pickUp) {
            for (const ItemId item : it.items) items.insert(Items::key(item));
        }
        const auto isOpen = [&](bool isTrue) {
            return it.kind != rule::Kind::when || canBe(state, room, it.condition, isTrue);
        };
        if (isOpen(true)) collectTaken(state, room, it.left, items);
        if (isOpen(false)) collectTaken(state, room, it.right, items);
    }
}
Names takenIn(const State& state, const RoomData& room) {
    Names items;
    for (const RoomData::Spot& spot : room.spots) {
        // A spot counts unless its guard is certain to fail in this state.
        if (!spot.guard || canBe(state, room, spot.guard->node, true))
            collectTaken(state, room, spot.actions, items);
    }
    return items;
}

// Things that have something written on them, according to the room's own data.
Names readIn(const RoomData& room) {
    Names things;
    const auto note = [&](const std::string& words) {
        if (words.starts_with("newspaper ") || words.find(": ") != std::string::npos)
            things.insert(scenery::thingIn(words));
    };
    for (const RoomData::Sight& sight : room.sights) note(sight.shows);
    for (const RoomData::Overlay& overlay : room.overlays) note(overlay.shows);
    return things;
}

Vec asItIs(const Vec& place) { return place; }

// Eye, light and exposure are copied, so that a picture of the rest differs from the full one only
// by what the thing does to it. The thing's triangles run from thing.from up to, but not
// including, thing.to. prepare() has to come after the last of them is added.
Scene sceneWithout(const Scene& scene, const Named& thing) {
    Scene rest;
    rest.eye = scene.eye;
    rest.lights = scene.lights;
    rest.ambient = scene.ambient;
    rest.haze = scene.haze;
    rest.exposure = scene.exposure;
    rest.toPlace = scene.toPlace;
    rest.addFrom(scene, 0, thing.from, asItIs);
    rest.addFrom(scene, thing.to, scene.size(), asItIs);
    rest.prepare();
    return rest;
}

// A thing of a scene, or what is printed on it, and where the picture would show it.
class Looked {
  public:
    Looked(const Scene& scene, const Named& thing, bool isPrint)
        : scene_(scene), thing_(thing), isPrint_(isPrint) {
        alone_.eye = scene.eye;
        alone_.addFrom(scene, thing.from, thing.to, asItIs);
        const std::vector<Vec> corners = alone_.corners(0, alone_.size());
        // With no corners, or one too close to the eye or behind it, the place stays empty and
        // isInPicture() is false.
        if (corners.empty() || std::ranges::min(corners, {}, &Vec::z).z < 0.1f) return;
        const Frame frame = covered(alone_, 0);
        const auto within = [](float at, int most) {
            return static_cast<int>(std::clamp(at, 0.0f, static_cast<float>(most)));
        };
        // Cut to the picture, with 1 added to include the last pixel: a frame from 1270.4 to
        // 1300.2 gives x = 1270 and a width of 10.
        place.x = within(frame.x1, 1280);
        place.y = within(frame.y1, 720);
        place.width = within(frame.x2 + 1, 1280) - place.x;
        place.height = within(frame.y2 + 1, 720) - place.y;
        alone_.prepare();
    }
    Region place{0, 0, 0, 0};
    bool isInPicture() const { return place.width > 0 && place.height > 0; }

    // The visible share of what would be seen if nothing stood in front of it. Empty if even then
    // nothing would be seen.
    std::optional<double> seen() const {
        return shareOf([](int, int) { return 1.0; });
    }
    // The same, but parts that barely differ in light or color from what is behind them count less.
    std::optional<double> standingOut() const {
        // Both are rendered for the thing's rectangle only, so their pixels count from its corner,
        // as x and y do in shareOf().
        const Picture with = render(scene_, place),
                      without = render(sceneWithout(scene_, thing_), place);
        return shareOf([&](int x, int y) {
            constexpr double enough = 48;  // of 255
            int most = 0;
            for (int part = 0; part < 3; ++part)
                most = std::max(most, std::abs(with.at(x, y)[part] - without.at(x, y)[part]));
            // The color part that differs most decides. A difference of 24 counts half, and from
            // 48 on a pixel counts in full.
            return std::min(1.0, most / enough);
        });
    }

  private:
    template <typename Worth>
    std::optional<double> shareOf(const Worth& worth) const {
        // Larger things are sampled more thinly to keep the number of rays down: in a place of 400
        // by 200, every fifth pixel in both directions.
        const int apart = std::max(1, std::max(place.width, place.height) / 80);
        double whole = 0, sum = 0;
        for (int y = 0; y < place.height; y += apart) {
            for (int x = 0; x < place.width; x += apart) {
                const auto ray = scene_.eye.through(static_cast<float>(place.x + x) + 0.5f,
                                                    static_cast<float>(place.y + y) + 0.5f);
                Hit own, hit;
                // The thing by itself tells which pixels it would fill; for print, only surfaces
                // with an image count. The full scene then tells whether the ray still meets this
                // thing first.
                if (!alone_.meet(ray, own) || (isPrint_ && !alone_.material(*own.triangle).image))
                    continue;
                ++whole;
                if (scene_.meet(ray, hit) && scene_.isPartOf(*hit.triangle, thing_))
                    sum += worth(x, y);
            }
        }
        return whole == 0 ? std::nullopt : std::optional(sum / whole);
    }

    // These are references, so the scene and the named thing have to outlive this object.
    const Scene& scene_;
    const Named& thing_;
    const bool isPrint_;
    Scene alone_;
};

std::string percent(double share) {
    return std::to_string(static_cast<int>(std::lround(100 * share))) + '%';
}

// Items that the room places by rectangles lie there in their natural size, which the rectangles
// have to match.
void addSmall(const RoomData& room, std::vector<HiddenThing>& hidden) {
    constexpr double least = 0.6;
    const scenery::Stance* stance = stanceOf(room);
    for (const RoomData::Sight& sight : room.sights) {
        if (!stance || !scenery::items().contains(sight.shows)) continue;
        const std::vector<scenery::Placed> lying = lyingIn(room.area, sight.shows);
        if (lying.empty()) continue;
        Scene alone;
        alone.eye = {stance->height, stance->horizon};
        lying.front().shared->addTo(alone, *stance);
        const Frame shown = covered(alone, 0);
        const Rectangle& given = sight.place;
        // The better of the two ratios counts, since an item rarely has the shape of its
        // rectangle. One of 50 by 20 in a rectangle of 100 by 80 gives 0.5 and 0.25, so 0.5, and
        // is reported as filling 50%.
        const double size =
            std::max(shown.width() / (given.x2 - given.x1), shown.height() / (given.y2 - given.y1));
        if (size < least)
            hidden.push_back({sight.shows,
                              {given.x1, given.y1, given.x2 - given.x1, given.y2 - given.y1},
                              "it fills " + percent(size) +
                                  " of this rectangle: make that smaller, or the item larger"});
    }
}

}  // namespace

std::vector<HiddenThing> hiddenThingsIn(const RoomData& room) {
    std::vector<HiddenThing> hidden;
    const RoomData whole = withBorrowedOverlays(room);
    const Names read = readIn(room);
    std::set<std::string> known;
    for (const State& state : statesOf(whole)) {
        const Names taken = takenIn(state, whole);
        const scenery::View view = viewOf(whole, [&](const RoomData::Overlay& overlay) {
            return holdsIn(state, whole, overlay.condition);
        });
        // Different states can show the same things, and rendering is slow, so each arrangement is
        // looked at once. One with nothing to take or read is skipped before it is noted as known.
        if ((taken.empty() && read.empty()) ||
            !known.insert(scenery::inputsOf({.things = view.things})).second)
            continue;
        Scene scene = arranged(view);
        // The exposure is worked out from the prepared scene and has to be set before anything is
        // rendered for comparison.
        scene.prepare();
        scene.exposure = exposureFor(scene);
        // Of several things with the same name, the clearest one counts.
        std::map<std::string, std::pair<double, Region>> clearest;
        for (const Named& thing : scene.named()) {
            const bool isRead = read.contains(thing.name);
            if (!isRead && !taken.contains(thing.name)) continue;
            const Looked looked(scene, thing, isRead);
            if (!looked.isInPicture()) continue;
            // Print has only to be uncovered, while a thing to be taken also has to differ from
            // what is behind it.
            const auto share = isRead ? looked.seen() : looked.standingOut();
            if (!share) continue;
            auto& [most, place] = clearest[thing.name];
            // A new entry starts at 0, and the comparison lets an equal share through, so even a
            // thing that is fully covered gets its place noted.
            if (*share >= most) most = *share, place = looked.place;
        }
        for (const auto& [thing, best] : clearest) {
            const auto& [share, place] = best;
            const bool isKnown = std::ranges::count(hidden, thing, &HiddenThing::thing) > 0;
            // Something read needs 90 percent, something taken 45. Each name is reported once, for
            // the first state in which it falls short.
            if (!isKnown && share < (read.contains(thing) ? 0.9 : 0.45))
                hidden.push_back(
                    {thing, place, "only " + percent(share) + " of it can be made out"});
        }
    }
    addSmall(room, hidden);
    return hidden;
}
