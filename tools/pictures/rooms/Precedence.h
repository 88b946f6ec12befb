// Reads from the rules what must have happened before something else can: whoever has lit the fire
// has laid the wood. So no picture is drawn for a situation that no player can reach.
#pragma once

#include <compare>
#include <set>

#include "main/views/RuleNode.h"

// A flag that is set, a number that has reached `atLeast`, or an item that was found.
struct Fact {
    enum { flag, item } kind;
    int id;
    int atLeast = 1;
    auto operator<=>(const Fact&) const = default;
};
using Facts = std::set<Fact>;

// Returns only what nothing can undo.
const Facts& factsBefore(const Fact& fact);
