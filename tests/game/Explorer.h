// A player who finds the way alone: works out from the rooms' rules what each tap would do, walks
// to the nearest one that brings something new, and taps there. Closes whatever then covers the
// view. Types only codes that were read on the way.
#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <tuple>
#include <vector>

#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/views/Rooms.h"

class Explorer : public Walk {
  protected:
    // Makes one tap, and closes whatever it has opened. Returns false when nothing new is left.
    bool explore();
    // Taps at random, with anything in hand.
    void wander(int taps, unsigned seed);
    // Puzzles solve themselves from now on.
    void solvePuzzlesAtOnce();

    // Called with what a tap has just started: the name of its entry in Game.h and a puzzle's
    // number, like "puzzleBlocks2". Whatever still covers the view afterwards is closed.
    virtual void solve(const std::string&) {}
    // Called just before the finger goes down there, for tests that take notes.
    virtual void beforeTap(stage::Point) {}

    bool hasRead(const std::string& clue) const { return read_.contains(clue); }

    // For a failed test's message: where the player is, the last taps, the items and the flags.
    std::string report() const;

    bool hasEnded = false;  // the credits have come
    std::vector<std::string> diary;

  private:
    // What a tap would do, as far as the rules tell.
    struct Outcome {
        int view = 0;  // 0: the player stays
        std::set<std::string> changes, starts;
        std::set<std::string> counts;      // numbers that would grow
        std::optional<bool> isRight = {};  // set for a step of a code or a puzzle
    };
    struct Choice {
        int view = 0;
        int place = 0;  // an arrow, or a spot's index plus arrowCount
        ItemId item = item::hand;
        std::string what = {};  // what it would do just now
        auto operator<=>(const Choice&) const = default;
    };

    // Whether a step is right where the rules don't tell: codes, books, paintings.
    bool isRight(const rule::Node& step) const;
    void foresee(int list, Outcome& outcome) const;
    Outcome foresee(const RoomData& room, int place) const;
    std::set<ItemId> itemsFor(const RoomData& room) const;
    std::vector<ItemId> itemsToTry(const RoomData& room) const;
    void takeInHand(ItemId item, const RoomData& room);
    int worth(const Choice& choice, const Outcome& outcome) const;
    std::optional<stage::Point> pointIn(const RoomData& room, int place) const;
    std::vector<Choice> wayToSomethingNew();
    void perform(const Choice& choice);
    void settle();
    void ride();
    void remember();
    void read();

    std::set<std::string> known_;  // each value that a flag has had, each item found
    std::set<int> seen_;
    std::set<std::string> read_;  // the clues and codes that were in sight on the way
    size_t progress_ = 0;  // grows with everything new, except numbers that may count forever
    std::map<Choice, std::pair<int, size_t>> tried_;  // how often, and progress_ at that time
    std::vector<Choice> plan_;
    bool isRestless_ = false;
    int tapsSinceNews_ = 0;
};
