// How far a game has come, for pictures that show a room then:
//
//     viewOf(room, Situation(dormsGlassBroken && found(cinderBlock)))
#pragma once

#include <map>
#include <optional>
#include <set>

#include "main/views/Room.h"

// A new game in which nothing has happened but these facts: flags, finds and numbers, joined by &&.
class Situation {
  public:
    explicit Situation(const std::optional<rule::Condition>& facts);
    bool operator()(const RoomData::Overlay& overlay) const {
        return holds(overlay.condition.node);
    }

  private:
    void add(int fact);
    bool holds(int condition) const;
    double number(FlagId flag) const;

    std::set<FlagId> flags_;
    std::set<ItemId> items_;
    std::map<FlagId, double> numbers_;
};
