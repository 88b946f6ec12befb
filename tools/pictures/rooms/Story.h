// In which states players meet a room.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "main/views/Room.h"

// Which of a room's overlays show, by their pictures.
using State = std::set<int>;

// As the whole story is played: by Story.txt. The test that plays it writes build/Story.txt and
// fails when that is another. Where the story passes by, each change alone and all that can hold
// together.
std::vector<State> statesOf(const RoomData& room);
// In which states players come into an area's rooms, and into which ones.
std::map<State, std::set<int>> arrivalsIn(const std::string& area);
// As far as the room's overlays tell.
bool holdsIn(const State& state, const RoomData& room, rule::Condition condition);
