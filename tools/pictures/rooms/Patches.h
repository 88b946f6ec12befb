// Finds the overlays that a room needs in addition to its written ones, so that it looks
// photographed in one piece, whatever has changed in it.
#pragma once

#include "BorrowedOverlays.h"
#include "main/views/SeenChanges.h"

// In the order in which they are to be added.
std::vector<SeenChange> patchesFor(const RoomData& room,
                                   const std::vector<BorrowedOverlay>& borrowed);
