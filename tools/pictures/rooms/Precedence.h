// What must have happened before something else can, as the rules say: whoever has lit the fire has
// laid the wood. So a picture needn't be drawn for a game that nobody can play.
#pragma once

#include <compare>
#include <set>

#include "main/views/RuleNode.h"

// A flag that is set, a number that has come so far, or an item that was found.
struct Fact {
    enum { flag, item } kind;
    int id;
    int atLeast = 1;
    auto operator<=>(const Fact&) const = default;
};
using Facts = std::set<Fact>;

// Only what nothing takes back is told.
const Facts& factsBefore(const Fact& fact);
