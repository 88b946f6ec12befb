// Where a picture that is put together from a room's pictures doesn't look like the room
// photographed in one piece.
#pragma once

#include "RoomPictures.h"

struct Seam {
    scenery::Region place;
    double strength;  // from 1 on it can be seen
};

// What the player sees when these overlays show. The pictures must have been made.
Picture seenIn(const RoomData& room, const Choice& isShown);

// Pictures are compared by one sample for so many pixels each way, which is as much as the eye
// needs: one of them, or their mean where the picture has gone through a file.
constexpr int betweenSamples = 4;
Picture reducedToSamples(const Picture& picture);

// Of two such pictures, the strongest first. What a lamp or an open door adds softly all over the
// room is no seam.
std::vector<Seam> seamsBetween(const Picture& seen, const Picture& whole, double least = 1);
