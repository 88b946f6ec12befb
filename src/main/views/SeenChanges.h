// What a deed changes is seen from other places, too, and often reaches further than the pictures
// that tell of it: a shadow falls beyond them, a lamp lights up the room, two changes meet. For all
// that, rooms get overlays of their own from here, so that nobody has to remember it.
#pragma once

#include <map>
#include <vector>

#include "main/views/Room.h"

// A part of a room's picture as it looks when these overlays show, of this room or of others, and
// those with a minus don't.
struct SeenChange {
    int view;
    std::vector<int> pictures;
    int beneath;  // the room's own overlay that lies above it; 0: it lies on top
    int x, y, width, height;
    bool operator==(const SeenChange&) const = default;
};
// Written by build/play/note-changes, which looks at the house as it is built for the pictures.
const std::vector<SeenChange>& seenChanges();

void addSeenChanges(std::map<int, RoomData>& rooms);
