// Finds where a room that is put together from its pictures looks different from the room
// photographed in one piece.
#pragma once

#include "RoomPictures.h"

struct Seam {
    scenery::Region place;
    double strength;  // visible from 1 on
};

// What the player sees when these overlays show. The pictures must have been made.
Picture seenIn(const RoomData& room, const Choice& isShown);

// Pictures are compared by samples, which show nearly as much as the eye needs. Each is the average
// of a square that is this many pixels wide.
constexpr int betweenSamples = 4;
Picture reducedToSamples(const Picture& picture);

// Small things get lost in samples, but catch the eye where nothing else is: the tip of something
// that was taken. Returns for each sample how much of them is in only one of the pictures. Grain,
// and edges that compression blurs, are too weak to count.
std::vector<float> smallDifferences(const Picture& one, const Picture& other);

// Marked samples that lie together: each is within `near` samples of another.
struct Group {
    std::vector<int> samples;
    scenery::Region place;  // in pixels
};
std::vector<Group> groupsOf(std::vector<bool> isMarked, int near);

// The seams between two such pictures, strongest first. Soft light that a lamp or an open door adds
// all over the room is no seam.
std::vector<Seam> seamsBetween(const Picture& seen, const Picture& whole, double least = 1);
