// The pictures of rooms, drawn from the rooms' own data.
#pragma once

#include "Render.h"
#include "main/views/Room.h"

// As a new game finds the room, or with one of its overlays and those beneath that one.
Picture pictureOf(const RoomData& room, const Region& region = {}, int overlaySlot = 0);
