// When a thing changes, it changes for all rooms that see it, though only some of them have an
// overlay that says how. The others borrow that overlay from here, for their pictures.
#pragma once

#include <vector>

#include "main/views/Room.h"

struct BorrowedOverlay {
    int view;
    int picture;  // of another room's overlay
    int before;   // the room's own overlay that comes next; 0 for none
    bool operator==(const BorrowedOverlay&) const = default;
};
// Written by build/play/note-changes, as Sightlines finds them.
const std::vector<BorrowedOverlay>& borrowedOverlays();

// The room as it is written, with the borrowed overlays added to its own, each as large as the
// whole picture. The patches in SeenChanges.h are left out.
RoomData withBorrowedOverlays(const RoomData& room,
                              const std::vector<BorrowedOverlay>& borrowed = borrowedOverlays());
