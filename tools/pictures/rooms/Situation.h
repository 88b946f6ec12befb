// How far a game has come, for pictures of a room at that point:
//
//     viewOf(room, Situation(dormsGlassBroken && found(cinderBlock)))
#pragma once

#include <map>
#include <optional>
#include <set>

#include "main/views/Room.h"

// A new game in which nothing has happened but what the condition requires, and what must have
// happened before that.
class Situation {
  public:
    explicit Situation(const std::optional<rule::Condition>& facts = {});
    // False if what must have happened before contradicts the condition. Then only the condition
    // is taken into account.
    bool canBePlayed() const { return canBePlayed_; }
    bool holds(rule::Condition condition) const { return holds(condition.node); }
    bool operator()(const RoomData::Overlay& overlay) const { return holds(overlay.condition); }

  private:
    void make(int condition, bool isTrue);
    bool holds(int condition) const;
    double number(FlagId flag) const;
    void addWhatCameBefore();

    std::map<FlagId, double> flags_;  // those that have changed since the start; 1 means set
    std::set<ItemId> items_;
    std::vector<bool UnsavedResults::*> results_;
    bool canBePlayed_ = true, takesSecond_ = false;
    int digits_ = 0;  // typed on a safe
};
