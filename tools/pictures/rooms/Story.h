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
// In which states players meet an area's rooms, but for what ends on leaving one, and which rooms.
std::map<State, std::set<int>> statesIn(const std::string& area);
// Where the story takes items, in its order: in which room, what is tapped, and the overlays of the
// whole house before and after.
struct Taking {
    int view;
    std::string item;  // the first, where one tap takes several
    double x, y;
    State before, after;
};
const std::vector<Taking>& takings();
// Whether it is over as soon as one leaves: a drawer that one shuts, digits that one typed.
bool endsOnLeaving(const std::string& area, rule::Condition condition);
// As far as the room's overlays tell.
bool holdsIn(const State& state, const RoomData& room, rule::Condition condition);
