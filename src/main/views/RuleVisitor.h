// Goes through all conditions and actions of a room, also those with which the scenes, puzzles and
// devices end that it starts.
#pragma once

#include <functional>
#include <set>

#include "main/views/Room.h"

using NodeVisitor = std::function<void(const rule::Node&)>;

void visit(int list, const NodeVisitor& visitor);
void visitCondition(int index, const NodeVisitor& visitor);
void visitRoom(const RoomData& room, const NodeVisitor& visitor);

// The scene, puzzle or device that an action starts, if any.
const EntryBase* startedBy(const rule::Node& node);

bool areSame(rule::Condition one, rule::Condition other);

// The rooms that a list of actions leads to, and those that a whole room's arrows and taps do; the
// scenes, puzzles and devices that start there included.
std::set<int> waysOut(int list);
std::set<int> waysOut(const RoomData& room);
