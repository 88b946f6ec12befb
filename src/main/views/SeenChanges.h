// What the player changes is also seen from other rooms, and often reaches beyond the overlay
// written for it: a shadow falls further, a lamp lights up the room, two changes overlap. Rooms get
// extra overlays for all that from here, so that nobody has to write them by hand.
#pragma once

#include <map>
#include <vector>

#include "main/views/Room.h"

// An extra overlay. `pictures` names overlays of this room or of others: it shows when all of these
// show, except those with a minus sign, which must not.
struct SeenChange {
    int view;
    std::vector<int> pictures;
    int beneath;  // the room's own overlay that covers it; 0: none, it lies on top
    int x, y, width, height;
    bool operator==(const SeenChange&) const = default;
};
// The list is written by build/play/note-changes, which compares how the rooms look before and
// after each change.
const std::vector<SeenChange>& seenChanges();

void addSeenChanges(std::map<int, RoomData>& rooms);
