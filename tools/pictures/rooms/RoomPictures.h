// The pictures that follow from the game's data: of rooms with what changes in them, of items, and
// of the pages of hints.
#pragma once

#include "../scenery/View.h"
#include "main/views/Room.h"

namespace scenery {
struct Stance;
}
// From where the room looks at a place that is built as a whole; nullptr where it has four walls of
// its own. A censored twin looks from where its original does, unless it has a stance of its own.
const scenery::Stance* stanceOf(const RoomData& room);

// The room as a new game finds it, and with some of its overlays.
scenery::View viewOf(const RoomData& room);
using Choice = std::function<bool(const RoomData::Overlay&)>;
scenery::View viewOf(const RoomData& room, const Choice& isShown);
// The room as the overlay leaves it when nothing has happened but what it asks for, and without it.
scenery::View viewAfter(const RoomData& room, const RoomData::Overlay& overlay);
scenery::View viewBefore(const RoomData& room, const RoomData::Overlay& overlay);
// What rooms lay in the place by their rectangles: from the start, and when the overlay shows. Each
// is laid by the one that sees it largest.
std::vector<scenery::Placed> laidIn(const std::string& place);
std::vector<scenery::Placed> laidBy(const RoomData& room, const RoomData::Overlay& overlay);
// The item that the overlay takes away, and does no more; "" for none.
std::string takenBy(const RoomData::Overlay& overlay);
// Whether the room says itself where the thing lies.
bool lays(const RoomData& room, const std::string& thing);
scenery::Region regionOf(const RoomData::Overlay& overlay);

// What the room's data says that no picture can show, each with the room and the word.
std::vector<std::string> mistakesIn(const RoomData& room);

// Those that stand in the game itself, or those that some editions download later.
void addRoomPictures(Jobs& jobs, bool arePackaged);
void addHintPictures(Jobs& jobs, bool arePackaged);
void addRoomPictures(Jobs& jobs, const RoomData& room);

void addItemPictures(Jobs& jobs);
