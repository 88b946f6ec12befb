/*
 * Compares what the rooms of an area show of each other's things. looksAt goes through the area's
 * states and gathers the different looks of each room. Then each look's parts are worked out, and
 * each look is checked against those of other rooms that occur in the same state. A part is
 * reported if the look misses it and nothing in the other room's picture explains that.
 */
#include "LoneThings.h"

#include <algorithm>
#include <map>
#include <mutex>
#include <set>

#include "AllCores.h"
#include "Sightlines.h"
#include "Story.h"
#include "main/views/Rooms.h"

namespace {

// One look of a room, which it has in some of its area's states.
struct Look {
    // Points into the vector given to looksAt, which must neither grow nor go while the looks are
    // used.
    const RoomData* room;
    std::set<std::string> foundChanged;
    scenery::View view;
    std::vector<size_t> states = {};  // in which it looks like this
    std::vector<Sightlines::Part> parts = {};
};

std::vector<Look> looksAt(const std::vector<RoomData>& rooms, const std::string& area) {
    const std::map<State, std::set<int>> states = statesIn(area);
    std::vector<Look> looks;
    for (const RoomData& room : rooms) {
        const std::set<std::string> foundChanged = foundChangedIn(room);
        std::map<std::string, size_t> known;  // by what it shows
        size_t number = 0;
        for (const auto& [state, visited] : states) {
            // Counted before any state is skipped, so that a number means the same state in each
            // room and meet() can compare them.
            ++number;
            // A room that finds a cupboard open looks like that only while the player is in it.
            if (!foundChanged.empty() && !visited.contains(room.id)) continue;
            const scenery::View view = viewOf(room, [&](const RoomData::Overlay& overlay) {
                return state.contains(overlay.picture);
            });
            // Only the things decide whether two views are one look. A new look gets the index
            // looks.size(), which is where the next line puts it.
            const auto [look, isNew] =
                known.try_emplace(scenery::inputsOf({.things = view.things}), looks.size());
            if (isNew) looks.push_back({&room, foundChanged, view});
            looks[look->second].states.push_back(number);
        }
    }
    return looks;
}

bool meet(const Look& one, const Look& other) {
    return std::ranges::any_of(
        one.states, [&](size_t state) { return std::ranges::count(other.states, state) > 0; });
}

}  // namespace

std::vector<LoneThing> loneThingsIn(const std::string& area) {
    std::vector<RoomData> rooms;
    for (const auto& [id, room] : allRooms()) {
        const bool isSample = id < 1000;
        if (room.area == area && room.twinOf == 0 && stanceOf(room) && !isSample)
            rooms.push_back(withBorrowedOverlays(room));
    }
    std::vector<Look> looks = looksAt(rooms, area);
    // This pass has to be over before the next, in which each look reads the parts of the others.
    onAllCores(looks, [](Look& look) { look.parts = Sightlines(*look.room, look.view).parts(); });

    std::vector<LoneThing> found;
    std::set<std::tuple<std::string, int, int>> known;
    std::mutex mutex;
    onAllCores(looks, [&](Look& look) {
        const Sightlines sightlines(*look.room, look.view);
        for (const Look& other : looks) {
            if (other.room == look.room || !meet(look, other)) continue;
            // Made at most once for each pair of looks, and only when a part is missed.
            std::optional<Sightlines> shown;
            for (const Sightlines::Part& part : other.parts) {
                // Such a thing is shut again before anybody sees it from elsewhere.
                if (std::ranges::any_of(part.names, [&](const std::string& name) {
                        return look.foundChanged.contains(name) ||
                               other.foundChanged.contains(name);
                    }))
                    continue;
                const auto place = sightlines.misses(part);
                if (!place) continue;
                // Some views look through a wall that isn't built for them.
                if (!shown) shown.emplace(*other.room, other.view);
                if (shown->hides(part, sightlines)) continue;
                const std::string& thing = part.names.front();
                const std::lock_guard lock(mutex);
                // Several looks of a room can miss the same thing, but only the first to get here
                // reports it and gives the place. The lock covers both containers.
                if (known.insert({thing, part.view, look.room->id}).second)
                    found.push_back({thing, part.view, look.room->id, *place});
            }
        }
    });
    // Threads add in any order. No two entries agree in all three values, so sorting by them gives
    // a fixed order.
    std::ranges::sort(found, {}, [](const LoneThing& lone) {
        return std::tuple(lone.thing, lone.missingIn, lone.shownIn);
    });
    return found;
}
