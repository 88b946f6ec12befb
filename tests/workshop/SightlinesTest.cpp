// Whether a place is the same from wherever one sees it: what is tapped shows up again close by,
// and every room that shows a thing also shows how it has changed. Whether that looks right is for
// SeamsTest.cpp.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "AllCores.h"
#include "ElevatorSigns.h"
#include "main/views/Rooms.h"
#include "main/views/Rule.h"
#include "main/views/RuleVisitor.h"
#include "pictures/rooms/HiddenThings.h"
#include "pictures/rooms/LoneThings.h"
#include "pictures/rooms/Sightlines.h"
#include "pictures/rooms/Story.h"
#include "pictures/scenery/Arrangement.h"

namespace {

// Goes through the rooms of one area at a time and holds what can be seen from them against what
// their spots, arrows and overlays say. An area gets tests if at least one of its rooms has a
// stance, from which lines of sight can be drawn. Some tests follow taps and ways from room to
// room, others leave the search to a helper and turn what it finds into failures. The last test
// isn't bound to an area and sends rays into arranged scenes. The tests only read the room tables,
// so none depends on another.
std::set<std::string> wholeAreas() {
    std::set<std::string> areas;
    for (const auto& [id, room] : allRooms()) {
        if (stanceOf(room)) areas.insert(room.area);
    }
    return areas;
}

class SightlinesTest : public testing::TestWithParam<std::string> {};
// GoogleTest takes only letters, digits and underscores in these names, so the spaces of area
// names are replaced.
INSTANTIATE_TEST_SUITE_P(In, SightlinesTest, testing::ValuesIn(wholeAreas()), [](const auto& test) {
    std::string name = test.param;
    std::ranges::replace(name, ' ', '_');
    return name;
});

// Taps that rightly lead to a view of something else: from, to, and why.
const std::map<std::pair<int, int>, const char*> leadElsewhere = {
    {{4254, 4244}, "one of the two places beside the board lies over the dresser"},
    {{4303, 4278}, "the whole way to the suitcase leads there"},
    {{4548, 4558}, "once the fire is lit, one sees the stone above it grow hot"},
    {{4571, 4578}, "the rings have risen, and one looks beneath them"},
};

TEST_P(SightlinesTest, WhatIsTappedIsThereAgainFromCloseBy) {
    // Keeps the sightlines of a room once they are made, as the same room can be met from several
    // sides. It must be a map whose entries stay in place: below, references to two entries are in
    // use at once, and making the second may insert.
    std::map<int, Sightlines> sightlines;
    const auto from = [&](const RoomData& room) -> const Sightlines& {
        return sightlines.try_emplace(room.id, room).first->second;
    };
    for (const auto& [id, room] : allRooms()) {
        if (room.area != GetParam() || room.twinOf != 0 || !stanceOf(room)) continue;
        for (const RoomData::Spot& spot : room.spots) {
            for (const int target : waysOut(spot.actions)) {
                const RoomData* close = findRoom(target);
                // A close look is a target whose back arrow leads here again, in the same area and
                // with a stance. Other ways, such as doors to rooms that don't lead straight back,
                // needn't show what was tapped. The target may be no room at all, so that is asked
                // first.
                const bool isCloseLook = close && close->arrows[RoomData::back].target == id &&
                                         close->area == GetParam() && stanceOf(*close);
                // The exceptions hold in one direction only, from the first room to the second.
                if (!isCloseLook || leadElsewhere.contains({id, target})) continue;
                const Sightlines::Again again = from(room).seenAgain(spot, from(*close));
                // A share of 0.15 is enough, since a close look may show only a piece of what the
                // spot covers.
                EXPECT_GT(again.share, 0.15)
                    << "a tap in " << id << " leads to " << target << ", which doesn't show "
                    << (again.tapped.empty() ? "what was tapped" : again.tapped);
            }
        }
    }
}

TEST_P(SightlinesTest, AllWhoSeeAThingKnowHowItHasChanged) {
    // The first list is what has been noted down, the second is worked out anew from the rooms.
    std::vector<BorrowedOverlay> noted, found;
    for (const auto& [id, room] : allRooms()) {
        if (room.area != GetParam()) continue;
        for (const BorrowedOverlay& change : borrowedOverlays()) {
            if (change.view == id) noted.push_back(change);
        }
        std::ranges::copy(overlaysToBorrow(room), std::back_inserter(found));
    }
    // The lists are compared entry by entry, so order and repeats count too. Noted changes must
    // stand in the order in which overlaysToBorrow() gives them for a room.
    EXPECT_TRUE(noted == found)
        << "Something stands or changes elsewhere now: say build/play/note-changes \"" << GetParam()
        << "\", and build again.";
}

// One node that sets the flag to this value is enough, even if another sets it otherwise. With
// false as the value, this asks whether the actions clear the flag.
bool sets(int actions, FlagId flag, bool value) {
    bool does = false;
    visit(actions, [&](const rule::Node& node) {
        does |=
            node.kind == rule::Kind::setFlag && node.flag == flag && node.value == FlagValue(value);
    });
    return does;
}

// Whether the actions start a scene or a puzzle, after which much may have changed.
bool startsAnything(int actions) {
    bool does = false;
    visit(actions, [&](const rule::Node& node) { does |= startedBy(node) != nullptr; });
    return does;
}

// The rooms that one can reach before anything clears the flag, also by way of other areas.
std::set<int> reachableWhileSet(FlagId flag, const RoomData& start) {
    // The start counts as reached from the beginning, so a way that leads back to it isn't
    // followed a second time.
    std::set<int> reached{start.id};
    for (std::vector<int> waiting{start.id}; !waiting.empty();) {
        const RoomData& here = *findRoom(waiting.back());
        waiting.pop_back();
        std::set<int> next;
        for (const RoomData::Way& way : here.arrows) {
            if (!sets(way.actions, flag, false)) next.insert(way.target);
        }
        for (const RoomData::Spot& spot : here.spots) {
            // What a scene or puzzle does to the flag can't be told from these actions, so such
            // spots lead nowhere here.
            if (!sets(spot.actions, flag, false) && !startsAnything(spot.actions))
                next.merge(waysOut(spot.actions));
        }
        for (const int view : next) {
            const RoomData* room = findRoom(view);
            // The order matters: a target may be no room, and a room that clears the flag when it
            // is drawn must not be marked as reached. The insertion succeeds once for a view,
            // which is why the search ends although rooms lead to each other in circles.
            if (room && !sets(room->atRedraw, flag, false) && reached.insert(view).second)
                waiting.push_back(view);
        }
    }
    // The start has the overlay itself, so it needn't be looked at again.
    reached.erase(start.id);
    return reached;
}

// Most of what is opened is shut again when the player leaves, so other rooms needn't show it.
TEST_P(SightlinesTest, WhatIsLeftOpenIsSeenOpen) {
    std::map<int, std::map<std::string, int>> left;  // by room, what may be open, and where from
    for (const auto& [id, room] : allRooms()) {
        if (room.area != GetParam() || room.twinOf != 0) continue;
        for (const RoomData::Overlay& overlay : room.overlays) {
            // Overlays borrowed from other rooms are left out, so a change is traced from the room
            // where it is made.
            if (overlay.isSeenFromHere) continue;
            visitCondition(overlay.condition.node, [&](const rule::Node& node) {
                // Three things must hold: the condition asks whether a flag is set,
                // endsOnLeaving() says yes to it, and a tap in this very room sets it.
                const bool isOpenedHere = node.kind == rule::Kind::isSet &&
                                          endsOnLeaving(room.area, rule::isSet(node.flag)) &&
                                          std::ranges::any_of(room.spots, [&](const auto& spot) {
                                              return sets(spot.actions, node.flag, true);
                                          });
                if (!isOpenedHere) return;
                for (const int view : reachableWhileSet(node.flag, room)) {
                    if (findRoom(view)->area != GetParam()) continue;
                    // If several rooms lead to the same view with the same change, the last one
                    // stays and is named in the message.
                    for (const std::string& change : changesBy(overlay)) left[view][change] = id;
                }
            });
        }
    }
    for (auto& [view, changes] : left) {
        const RoomData& room = *findRoom(view);
        for (const RoomData::Overlay& overlay : room.overlays) {
            // What the view shows with an overlay of its own is settled. Only the rest goes on to
            // the sightlines.
            for (const std::string& change : changesBy(overlay)) changes.erase(change);
        }
        if (changes.empty() || !stanceOf(room)) continue;
        const Sightlines sightlines(room);
        // A change that is left matters only if it alters something within sight of this view.
        for (const auto& [change, from] : changes)
            EXPECT_FALSE(sightlines.changedBy(change))
                << "one can come from " << from << " to " << view << " and leave \"" << change
                << "\": shut it on the way, or show it there";
    }
}

TEST_P(SightlinesTest, WhatStandsInAPlaceIsSeenByAllWhoLookThere) {
    // A lone thing fails in the area it is looked up for, with both views named, so one can tell
    // where to add or remove it.
    for (const LoneThing& lone : loneThingsIn(GetParam()))
        ADD_FAILURE() << lone.thing << " is seen in " << lone.shownIn << " and not in "
                      << lone.missingIn << ", at " << lone.place.x << ", " << lone.place.y << ", "
                      << lone.place.width << " x " << lone.place.height;
}

TEST_P(SightlinesTest, WhatIsTakenOrReadIsSeenThere) {
    std::vector<const RoomData*> rooms;
    for (const auto& [id, room] : allRooms()) {
        if (room.area == GetParam() && room.twinOf == 0) rooms.push_back(&room);
    }
    // The rooms are handed to threads as pointers, which works as long as allRooms() keeps them in
    // place. The lambda changes nothing that is shared and only reports failures.
    onAllCores(rooms, [](const RoomData* room) {
        for (const HiddenThing& hidden : hiddenThingsIn(*room))
            ADD_FAILURE() << hidden.thing << " in " << room->id << " at " << hidden.place.x << ", "
                          << hidden.place.y << ", " << hidden.place.width << " x "
                          << hidden.place.height << ": " << hidden.how;
    });
}

TEST(ElevatorSignsTest, AreSeenWhereThePlayerReadsThem) {
    for (const ElevatorSigns& signs : elevatorSigns) {
        scenery::Scene scene = arranged(viewOf(*findRoom(signs.view)));
        // The scene has to be complete before this, and no ray may be sent before it.
        scene.prepare();
        int hits = 0;
        for (int i = 0; i < 160 * 90; ++i) {
            scenery::Hit hit;
            // The remainder is taken before the multiplication, all in whole numbers: i = 161
            // gives 1 * 8 = 8 for x and 1 * 8 = 8 for y. The 160 x 90 rays thus cover 1280 x 720
            // pixels in steps of 8.
            const auto x = static_cast<float>(i % 160 * 8), y = static_cast<float>(i / 160 * 8);
            if (!scene.meet(scene.eye.through(x, y), hit)) continue;
            // Only what the ray meets counts, so signs behind something else aren't taken as
            // readable.
            hits += std::ranges::any_of(scene.named(), [&](const scenery::Named& thing) {
                return thing.name == "painted signs" && scene.isPartOf(*hit.triangle, thing);
            });
        }
        // A hit stands for 8 x 8 pixels, so the 41 hits needed are about 2600 pixels.
        EXPECT_GT(hits, 40) << signs.name() << " can't be read in " << signs.view;
    }
}

}  // namespace
