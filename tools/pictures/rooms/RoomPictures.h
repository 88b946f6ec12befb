// The pictures that follow from the game's data: of rooms with what changes in them, of items, and
// of the pages of hints.
#pragma once

#include <set>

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
// Where a thing lies in a place that is built as a whole, if rooms lay it there by rectangles.
std::vector<scenery::Placed> lyingIn(const std::string& area, const std::string& thing);
// What changes in the place when the overlay shows: "left palm, moved", "key11", "key11, gone".
std::vector<std::string> changesBy(const RoomData::Overlay& overlay);
// What the room finds changed whenever it is entered: a cupboard is open.
std::set<std::string> foundChangedIn(const RoomData& room);
scenery::Region regionOf(const RoomData::Overlay& overlay);

// What the room's data says that no picture can show, each with the room and the word.
std::vector<std::string> mistakesIn(const RoomData& room);

// Those that stand in the game itself, or those that some editions download later.
void addRoomPictures(Jobs& jobs, bool arePackaged);
void addHintPictures(Jobs& jobs, bool arePackaged);
void addRoomPictures(Jobs& jobs, const RoomData& room);

void addItemPictures(Jobs& jobs);
