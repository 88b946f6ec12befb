// Visits all conditions and actions of a room, including those that run at the end of the scenes,
// puzzles and devices that it starts.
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

// The rooms that a list of actions, or a whole room, can lead to, including by way of the scenes,
// puzzles and devices that start there.
std::set<int> waysOut(int list);
std::set<int> waysOut(const RoomData& room);
