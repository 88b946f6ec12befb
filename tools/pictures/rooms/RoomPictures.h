// The pictures that follow from the game's data: of rooms with what changes in them, of items, and
// of the pages of hints.
#pragma once

#include "../scenery/View.h"
#include "main/views/Room.h"

// The room as a new game finds it, or with one of its overlays and those beneath that one.
scenery::View viewOf(const RoomData& room, int overlaySlot = 0);
inline Picture pictureOf(const RoomData& room, const scenery::Region& region = {},
                         int overlaySlot = 0) {
    return scenery::photograph(viewOf(room, overlaySlot), region);
}

void addRoomPictures(Jobs& jobs);
void addItemPictures(Jobs& jobs);
void addHintPictures(Jobs& jobs);
