// When a thing changes, it changes for all rooms that see it, though only some of them have an
// overlay that says how. From here the others learn of it, for their pictures.
#pragma once

#include <vector>

#include "main/views/Room.h"

struct ToldChange {
    int view;
    int picture;  // of another room's overlay
    int before;   // the room's own overlay that comes next; 0 for none
    bool operator==(const ToldChange&) const = default;
};
// Written by build/play/note-changes, as Lookout finds them.
const std::vector<ToldChange>& toldChanges();

// The room as it is written, with these changes added to its overlays, each as large as the whole
// picture. The patches in SeenChanges.h are left out.
RoomData withToldChanges(const RoomData& room, const std::vector<ToldChange>& told = toldChanges());
