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

// Pictures are compared by samples, which is nearly as much as the eye needs: each is the mean of
// so many pixels each way.
constexpr int betweenSamples = 4;
Picture reducedToSamples(const Picture& picture);

// What is small drowns in samples, but catches the eye where nothing else is: the tip of a thing
// that was taken. By sample, how much of it is in one picture alone; neither grain nor the edges
// that files blur are that strong.
std::vector<float> smallOnes(const Picture& one, const Picture& other);

// Of the samples that are marked, those that lie together: each so near to another.
struct Group {
    std::vector<int> samples;
    scenery::Region place;  // in pixels
};
std::vector<Group> groupsOf(std::vector<bool> isMarked, int near);

// Of two such pictures, the strongest first. What a lamp or an open door adds softly all over the
// room is no seam.
std::vector<Seam> seamsBetween(const Picture& seen, const Picture& whole, double least = 1);
