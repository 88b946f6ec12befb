/*
 * Adds overlays written for other rooms to a copy of a room. The list of loans is compiled in from
 * generated text; each loan is looked up by its picture in an index of all written overlays, then
 * inserted before one of the room's own.
 */
#include "BorrowedOverlays.h"

#include <algorithm>
#include <map>
#include <mutex>
#include <set>
#include <string>

#include "RoomPictures.h"
#include "main/views/Rooms.h"
#include "main/views/Twins.h"

const std::vector<BorrowedOverlay>& borrowedOverlays() {
    static const std::vector<BorrowedOverlay> changes = {
#include "BorrowedOverlays.inc"
    };
    return changes;
}

namespace {

const RoomData::Overlay* writtenOverlay(int picture) {
    // Built once, with pointers into the data of allRooms(). If several rooms use a picture, the
    // first one counts.
    static const std::map<int, const RoomData::Overlay*> all = [] {
        std::map<int, const RoomData::Overlay*> overlays;
        for (const auto& [id, room] : allRooms()) {
            for (const RoomData::Overlay& overlay : room.overlays) {
                if (!overlay.isSeenFromHere) overlays.emplace(overlay.picture, &overlay);
            }
        }
        return overlays;
    }();
    const auto found = all.find(picture);
    return found == all.end() ? nullptr : found->second;
}

// Puts into words what an overlay leaves to its condition: that an item is gone.
const char* wordsOf(const RoomData::Overlay& overlay) {
    const std::vector<std::string> changes = changesBy(overlay);
    if (*overlay.shows || changes.empty()) return overlay.shows;
    // Overlays hold a bare pointer to their words, so these are kept until the program ends. A set
    // doesn't move its strings when it grows.
    static std::set<std::string> words;
    static std::mutex mutex;
    const std::lock_guard lock(mutex);
    return words.insert(changes.front()).first->c_str();
}

}  // namespace

RoomData withBorrowedOverlays(const RoomData& room, const std::vector<BorrowedOverlay>& borrowed) {
    RoomData all = room;
    std::erase_if(all.overlays, [](const auto& overlay) { return overlay.isSeenFromHere; });
    // Loans are noted for the original, and its twins get them too.
    const RoomData* original = findRoom(originalOf(room.id));
    for (const BorrowedOverlay& change : borrowed) {
        const RoomData::Overlay* other = writtenOverlay(change.picture);
        if (change.view != original->id || !other) continue;  // another room's, or out of date
        RoomData::Overlay overlay = *other;
        overlay.centre = {640, 360};
        overlay.size = {1280, 720};
        overlay.shows = wordsOf(*other);
        overlay.isSeenFromHere = true;
        // A twin has other pictures in the same slots.
        const auto next =
            std::ranges::find(original->overlays, change.before, &RoomData::Overlay::picture);
        // Borrowed overlays are passed over, as their slots belong to other rooms. Loans before
        // the same overlay keep their order; without a next one, they go to the end.
        const auto place = std::ranges::find_if(all.overlays, [&](const auto& each) {
            return next != original->overlays.end() && !each.isSeenFromHere &&
                   each.slot == next->slot;
        });
        all.overlays.insert(place, overlay);
    }
    return all;
}
