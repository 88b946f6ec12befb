// Finds the overlays that a room needs beside those that are written, so that it looks as if
// photographed in one piece whatever has changed in it.
#pragma once

#include "ToldChanges.h"
#include "main/views/SeenChanges.h"

// In the order in which they are to be added.
std::vector<SeenChange> patchesFor(const RoomData& room, const std::vector<ToldChange>& told);
