// A thing that stands in a place changes for all rooms that see it, though only some of them have
// an overlay that says how. Here the others learn of it, for their pictures.
#pragma once

#include <vector>

#include "main/views/Room.h"

struct ToldChange {
    int view;
    int picture;  // of another room's overlay
    int before;   // the room's own overlay that shows what comes next; 0 for none
    bool operator==(const ToldChange&) const = default;
};
// Written by build/play/note-changes, as Lookout finds them.
const std::vector<ToldChange>& toldChanges();

// The room as it is written, with these changes among its overlays: they have the whole picture for
// their place. What note-changes has found beside (SeenChanges.h) is left out.
RoomData withToldChanges(const RoomData& room, const std::vector<ToldChange>& told = toldChanges());
