#include "main/views/SeenChanges.h"

#include <set>

#include "main/views/Twins.h"

const std::vector<SeenChange>& seenChanges() {
    static const std::vector<SeenChange> changes = {
#include "main/views/SeenChanges.inc"
    };
    return changes;
}

void addSeenChanges(std::map<int, RoomData>& rooms) {
    std::map<int, RoomData::Overlay> shown;
    for (const auto& [id, room] : rooms) {
        for (const RoomData::Overlay& overlay : room.overlays)
            shown.emplace(overlay.picture, overlay);
    }
    static std::set<std::string> words;
    for (const SeenChange& change : seenChanges()) {
        const auto found = shown.find(change.picture);
        if (found == shown.end()) continue;  // until the changes are noted again
        RoomData::Overlay overlay = found->second;
        overlay.centre = {change.x + change.width / 2.0, change.y + change.height / 2.0};
        overlay.size = {static_cast<double>(change.width), static_cast<double>(change.height)};
        overlay.isSeenFromHere = true;
        // What lies in the thing can't be made out from there.
        const std::string shows = overlay.shows;
        overlay.shows = words.insert(shows.substr(0, shows.find(" with "))).first->c_str();
        for (const int view : {change.view, censoredTwin(change.view)}) {
            const auto room = rooms.find(view);
            if (view == 0 || room == rooms.end()) continue;
            auto& overlays = room->second.overlays;
            overlay.slot = overlays.empty() ? 1 : overlays.back().slot + 1;
            overlays.push_back(overlay);
        }
    }
}
