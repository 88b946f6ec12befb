// The states in which players see a room.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "main/views/Room.h"

// The overlays that show, by their pictures' numbers.
using State = std::set<int>;

// The room's states as the whole story is played, from Story.txt. The test that plays it writes
// build/Story.txt, and fails if the two differ. For a room that the story never enters: each change
// alone, and as many as possible together.
std::vector<State> statesOf(const RoomData& room);
// The states in which players see an area's rooms, each with the rooms that they enter then. Leaves
// out whatever ends when the player leaves a room.
std::map<State, std::set<int>> statesIn(const std::string& area);
// An item that is taken in the story: in which room, where it is tapped, and the overlays of the
// whole house before and after. takings() lists them in the story's order.
struct Taking {
    int view;
    std::string item;  // the first one if a tap takes several
    double x, y;
    State before, after;
};
const std::vector<Taking>& takings();
// Whether the condition ends as soon as the player leaves: a drawer is shut, typed digits are
// forgotten.
bool endsOnLeaving(const std::string& area, rule::Condition condition);
// Whether the condition holds, as far as the room's overlays tell.
bool holdsIn(const State& state, const RoomData& room, rule::Condition condition);
