/*
 * Turns the compiled-in rows into extra overlays and inserts them into the rooms. Each row is
 * checked against a copy of the rooms taken at the start; the extra overlay is then built by add
 * from the overlays it names and goes into the row's room and its censored twin. Rows for the same
 * room are applied in table order, and each takes a higher slot than those before it.
 */
#include "main/views/SeenChanges.h"

#include <algorithm>
#include <initializer_list>
#include <ranges>

#include "main/views/Twins.h"

namespace {

// Like SeenChange, but without vectors: with so many rows, they would take the compiler half a
// minute.
struct Row {
    int view;
    std::initializer_list<int> pictures;
    int beneath, x, y, width, height;
};
constexpr Row rows[] = {
#include "main/views/SeenChanges.inc"
};

using Overlays = std::map<int, RoomData::Overlay>;  // by picture

// The first picture must be positive: it is looked up as it stands, and its overlay is the base
// whose fields carry over unless they are set below.
void add(const SeenChange& change, const RoomData& original, const Overlays& all, RoomData& room,
         int number) {
    RoomData::Overlay overlay = all.at(change.pictures.front());
    // Pictures {5, -7, 9} give: 5 shows, 7 does not, and 9 shows.
    for (const int picture : change.pictures | std::views::drop(1)) {
        const rule::Condition other = all.at(std::abs(picture)).condition;
        overlay.condition = overlay.condition && (picture > 0 ? other : !other);
    }
    overlay.shows = "";
    overlay.picture = number;
    overlay.isSeenFromHere = true;
    overlay.centre = {change.x + change.width / 2.0, change.y + change.height / 2.0};
    overlay.size = {static_cast<double>(change.width), static_cast<double>(change.height)};
    overlay.slot = 1;
    for (const RoomData::Overlay& other : room.overlays)
        overlay.slot = std::max(overlay.slot, other.slot + 1);
    // A twin has other pictures, but in the same slots, so the place is found by slot.
    const auto above =
        std::ranges::find(original.overlays, change.beneath, &RoomData::Overlay::picture);
    // When beneath is 0, or the target room has no such slot, place is the end and the overlay is
    // appended.
    const auto place =
        above == original.overlays.end()
            ? room.overlays.end()
            : std::ranges::find(room.overlays, above->slot, &RoomData::Overlay::slot);
    room.overlays.insert(place, overlay);
}

}  // namespace

const std::vector<SeenChange>& seenChanges() {
    static const std::vector<SeenChange> changes = [] {
        std::vector<SeenChange> all;
        for (const Row& r : rows)
            all.push_back({r.view, r.pictures, r.beneath, r.x, r.y, r.width, r.height});
        return all;
    }();
    return changes;
}

void addSeenChanges(std::map<int, RoomData>& rooms) {
    // Extras are numbered from 1 in each room, so beneath has to be looked up in this copy, where
    // they can't be mistaken for written overlays.
    const std::map<int, RoomData> written = rooms;
    Overlays all;
    // emplace keeps the first overlay of a picture, so if two rooms share one, the room with the
    // lower number counts.
    for (const auto& [id, room] : written) {
        for (const RoomData::Overlay& overlay : room.overlays)
            all.emplace(overlay.picture, overlay);
    }
    std::map<int, int> counts;
    for (const SeenChange& change : seenChanges()) {
        // Rows about rooms or overlays that are gone are skipped, until note-changes is run again.
        const bool isKnown =
            written.contains(change.view) && std::ranges::all_of(change.pictures, [&](int picture) {
                return all.contains(std::abs(picture));
            });
        if (!isKnown) continue;
        const int number = ++counts[change.view];
        for (const int view : {change.view, censoredTwin(change.view)}) {
            const auto room = rooms.find(view);
            if (view != 0 && room != rooms.end())
                add(change, written.at(change.view), all, room->second, number);
        }
    }
}
