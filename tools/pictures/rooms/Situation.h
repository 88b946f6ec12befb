// How far a game has come, for pictures that show a room then:
//
//     viewOf(room, Situation(dormsGlassBroken && found(cinderBlock)))
#pragma once

#include <map>
#include <optional>
#include <set>

#include "main/views/Room.h"

// A new game in which only that has happened which the condition asks for, and what must have
// happened before.
class Situation {
  public:
    explicit Situation(const std::optional<rule::Condition>& facts = {});
    // False if what must have happened before rules out the condition; then it isn't there.
    bool canBePlayed() const { return canBePlayed_; }
    bool holds(rule::Condition condition) const { return holds(condition.node); }
    bool operator()(const RoomData::Overlay& overlay) const { return holds(overlay.condition); }

  private:
    void make(int condition, bool isTrue);
    bool holds(int condition) const;
    double number(FlagId flag) const;
    void addWhatCameBefore();

    std::map<FlagId, double> flags_;  // that aren't as at the start; 1 is set
    std::set<ItemId> items_;
    std::vector<bool UnsavedResults::*> results_;
    bool canBePlayed_ = true, takesSecond_ = false;
    int digits_ = 0;  // typed on a safe
};
