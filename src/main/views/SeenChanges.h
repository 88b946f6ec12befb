// What a deed changes is seen from other places, too. A room's overlay tells of it once; the other
// rooms that see the thing get an overlay of their own from here, so that nobody has to remember
// it.
#pragma once

#include <map>

#include "main/views/Room.h"

// Where a room sees the change that another room's overlay shows, by that overlay's picture.
struct SeenChange {
    int view, picture;
    int x, y, width, height;
    bool operator==(const SeenChange&) const = default;
};
// Written by build/play/note-changes, which looks at the house as it is built for the pictures.
const std::vector<SeenChange>& seenChanges();

void addSeenChanges(std::map<int, RoomData>& rooms);
