// The pictures that are derived from the game's data: of rooms and what changes in them, of items,
// and for hints.
#pragma once

#include <set>

#include "../scenery/View.h"
#include "main/views/Room.h"

namespace scenery {
struct Stance;
}
// The room's camera in a place that is built as a whole; nullptr if the room has four walls of its
// own. A censored twin uses its original's stance unless it has one of its own.
const scenery::Stance* stanceOf(const RoomData& room);

// The room as a new game finds it, and with some of its overlays.
scenery::View viewOf(const RoomData& room);
using Choice = std::function<bool(const RoomData::Overlay&)>;
scenery::View viewOf(const RoomData& room, const Choice& isShown);
// The room with what the overlay shows, when nothing has happened but what its condition requires;
// and the same room without it.
scenery::View viewAfter(const RoomData& room, const RoomData::Overlay& overlay);
scenery::View viewBefore(const RoomData& room, const RoomData::Overlay& overlay);
// Where a thing lies in a place that is built as a whole, if rooms place it there by rectangles.
std::vector<scenery::Placed> lyingIn(const std::string& area, const std::string& thing);
// What changes in the place when the overlay shows: "left palm, moved", "key11", "key11, gone".
std::vector<std::string> changesBy(const RoomData::Overlay& overlay);
// Things that are changed whenever the player enters the room, such as a cupboard that is open.
std::set<std::string> foundChangedIn(const RoomData& room);
scenery::Region regionOf(const RoomData::Overlay& overlay);

// What the room's data asks for that no picture can show. Each message names the room and the
// words.
std::vector<std::string> mistakesIn(const RoomData& room);

// The pictures that come with the game or, if not `arePackaged`, those that some editions download
// later.
void addRoomPictures(Jobs& jobs, bool arePackaged);
void addHintPictures(Jobs& jobs, bool arePackaged);
void addRoomPictures(Jobs& jobs, const RoomData& room);

void addItemPictures(Jobs& jobs);
