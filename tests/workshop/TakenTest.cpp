// Whether players see what they take, whenever the story has them take something: it must vanish
// from the room's picture, and all of it must have lain where a tap takes it.
#include <gtest/gtest.h>

#include <algorithm>
#include <exception>
#include <map>
#include <set>
#include <sstream>
#include <utility>
#include <vector>

#include "AllCores.h"
#include "main/core/Items.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "pictures/rooms/BorrowedOverlays.h"
#include "pictures/rooms/Seams.h"
#include "pictures/rooms/Story.h"
#include "pictures/scenery/Arrangement.h"

namespace {

// Items that don't lie there before, and why.
const std::map<std::string, const char*> unseen = {
    {"pitcherFull", "the pitcher is filled in the player's hand"},
    {"bombSuitcase", "one looks into it when one takes it"},
};

// The larger this is, the faster the test and the coarser the edges it finds. The sum of changed
// pixels allows for it, so the limit below needn't change along with it.
constexpr int apart = 2;      // pixels from one compared pixel to the next
constexpr int noticed = 12;   // of 255; files differ by less
constexpr double least = 90;  // pixels that go from black to white, or more that change less
constexpr int finger = 24;    // pixels; what sticks out less is hit all the same

std::set<std::string> takingAreas() {
    std::set<std::string> areas;
    for (const Taking& taking : takings()) areas.insert(findRoom(taking.view)->area);
    return areas;
}

class TakenTest : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(In, TakenTest, testing::ValuesIn(takingAreas()), [](const auto& test) {
    std::string name = test.param;
    std::ranges::replace(name, ' ', '_');
    return name;
});

// Where taps go in a state of the room, and which of them take the item.
class Taps {
  public:
    // Keeps the spots that answer in this state, in the room's order. A spot that takes the item
    // stays even if its guard doesn't hold in this state.
    Taps(const RoomData& room, const State& state, const std::string& item) {
        for (const RoomData::Spot& spot : room.spots) {
            bool takes = false;
            visit(spot.actions, [&](const rule::Node& node) {
                takes |= node.kind == rule::Kind::pickUp &&
                         std::ranges::count(node.items, item, &Items::key) > 0;
            });
            if (takes || !spot.guard || holdsIn(state, room, *spot.guard))
                spots_.push_back({spot.place, takes});
        }
    }
    bool takesItemAt(double x, double y) const {
        const auto spot = spotAt(x, y);
        return spot != spots_.end() && spot->second;
    }
    // There must be a spot at this point, as the result isn't checked. The caller asks only for
    // the point where the item is taken.
    Rectangle placeAt(double x, double y) const { return spotAt(x, y)->first; }
    bool takesItemNear(int x, int y) const {
        // Tries 7 x 7 points, from -24 to 24 in steps of 8, and stops at the first that takes the
        // item.
        for (int j = -finger; j <= finger; j += finger / 3) {
            for (int i = -finger; i <= finger; i += finger / 3) {
                if (takesItemAt(x + i, y + j)) return true;
            }
        }
        return false;
    }

  private:
    using Spots = std::vector<std::pair<Rectangle, bool>>;
    // Where spots overlap, the first one gets the tap, so their order must stay that of the room.
    Spots::const_iterator spotAt(double x, double y) const {
        return std::ranges::find_if(spots_,
                                    [&](const auto& spot) { return spot.first.contains(x, y); });
    }
    Spots spots_;
};

// Whether a thing that stood there is gone, and not only its shadow.
bool hasGone(const scenery::Scene& before, const scenery::Scene& after, scenery::Ray ray) {
    constexpr float same = 0.001f;
    for (;;) {
        scenery::Hit one, other;
        // Where nothing was met before, nothing can have gone.
        if (!before.meet(ray, one)) return false;
        after.meet(ray, other);
        // Something has gone if the old scene was met nearer: 3 before and 4.2 after is true. If
        // the new scene is nearer, something has been added, which is false.
        if (std::abs(one.distance - other.distance) > same) return one.distance < other.distance;
        const scenery::Material& material = before.material(*one.triangle);
        // Both scenes show the same surface here. If one can't see through it, only its light or
        // color has changed.
        if (material.clear == 0 && !material.isSheer) return false;
        // Goes on behind glass or sheer cloth, a little further than the surface, or the ray would
        // meet it again and the loop wouldn't end.
        ray.from += ray.way * (one.distance + same);
    }
}

// Turned inside out, so the first point sets all four sides: widening it by 100, 50 gives x 100 to
// 102 and y 50 to 52. An x2 of 0 means that no point was added, as widen() makes it at least 2.
constexpr Rectangle nowhere{1280, 0, 720, 0};

void widen(Rectangle& place, int x, int y) {
    place = {std::min(place.x1, x), std::max(place.x2, x + apart), std::min(place.y1, y),
             std::max(place.y2, y + apart)};
}

std::string inWords(const Rectangle& place) {
    std::ostringstream words;
    words << "x " << place.x1 << " to " << place.x2 << ", y " << place.y1 << " to " << place.y2;
    return words.str();
}

void lookAt(const Taking& taking) try {
    const std::string& item = taking.item;
    if (unseen.contains(item)) return;
    const RoomData& room = *findRoom(taking.view);
    const RoomData whole = withBorrowedOverlays(room);
    // Makes the question "is this overlay shown?" for a state. It keeps only a reference to the
    // state, so the taking must outlive it.
    const auto showing = [&](const State& state) {
        return [&](const RoomData::Overlay& overlay) {
            return holdsIn(state, whole, overlay.condition);
        };
    };
    // The pictures are put together from the room as players get it, while the scenes below are
    // arranged with the borrowed overlays. The pictures tell whether a change can be seen, the
    // scenes whether a thing is behind it.
    const Picture one = seenIn(room, showing(taking.before)),
                  other = seenIn(room, showing(taking.after));
    scenery::Scene before = arranged(viewOf(whole, showing(taking.before))),
                   after = arranged(viewOf(whole, showing(taking.after)));
    before.prepare();
    after.prepare();
    const Taps taps(whole, taking.before, item);
    double changed = 0;
    Rectangle gone = nowhere, beside = nowhere;
    for (int y = 0; y < 720; y += apart) {
        for (int x = 0; x < 1280; x += apart) {
            int most = 0;
            for (int part = 0; part < 3; ++part)
                most = std::max(most, std::abs(one.at(x, y)[part] - other.at(x, y)[part]));
            // Half a pixel is added so that the ray goes through the pixel's middle.
            const auto ray =
                before.eye.through(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
            // Both are needed: a shadow that vanishes changes the picture though nothing has gone,
            // and a thing can go without being noticed. The colors are compared first, as rays
            // take longer.
            if (most < noticed || !hasGone(before, after, ray)) continue;
            widen(gone, x, y);
            if (taps.takesItemAt(x, y))
                changed += apart * apart * most / 255.0;
            else if (!taps.takesItemNear(x, y))
                widen(beside, x, y);
        }
    }
    std::ostringstream what;
    what << item << " in " << room.id << ", taken at " << inWords(taps.placeAt(taking.x, taking.y));
    if (gone.x2 == 0)
        ADD_FAILURE() << what.str() << ", isn't seen there: the picture looks the same without it. "
                      << "See what the overlays before and after it show.";
    else if (changed < least)
        ADD_FAILURE() << what.str() << ", can hardly be seen at " << inWords(gone)
                      << ": it makes out " << std::lround(changed) << " pixels, and needs " << least
                      << ". Let it be larger there or stand out more.";
    // Not an else: an item that lies wholly outside its place is both hard to see there and beside
    // it, and both messages help.
    if (beside.x2 != 0)
        ADD_FAILURE() << what.str() << ", vanishes from " << inWords(gone)
                      << ". Draw it into the place that takes it: at " << inWords(beside)
                      << " taps do something else.";
} catch (const std::exception& error) {  // in a thread it would end the program
    ADD_FAILURE() << error.what() << ": say build/play/show-rooms FOLDER " << taking.view;
}

TEST_P(TakenTest, WhatIsTakenVanishesWhereATapTakesIt) {
    std::vector<Taking> here = takings();
    // Each area runs through all takings and keeps its own, so a taking is looked at in one test
    // only.
    std::erase_if(here,
                  [](const Taking& taking) { return findRoom(taking.view)->area != GetParam(); });
    onAllCores(here, [](const Taking& taking) { lookAt(taking); });
}

}  // namespace
