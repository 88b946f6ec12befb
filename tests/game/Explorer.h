// A player who finds the way alone: reads from the rooms' rules what each tap would do, walks to
// the nearest one that brings something new, and taps there. What covers the view is put away
// again. Codes are typed only when they were read on the way.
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
    // One tap, or the opening and closing of whatever it brought. False: nothing new is left.
    bool explore();
    // Taps anywhere, with anything in hand.
    void wander(int taps, unsigned seed);
    // Puzzles solve themselves from now on.
    void solvePuzzlesAtOnce();

    // What a tap has just started, by the name of its entry in Game.h and a puzzle's number:
    // "puzzleBlocks2". What still covers the view then is put away.
    virtual void solve(const std::string&) {}
    // For notes; the finger is about to go down there.
    virtual void beforeTap(stage::Point) {}

    bool hasRead(const std::string& clue) const { return read_.contains(clue); }

    // Where the player has been, what was done and what is still out of reach, for a test that
    // failed.
    std::string report() const;

    bool hasEnded = false;  // the credits have come
    std::vector<std::string> diary;

  private:
    // What a tap would do, as far as the rules tell.
    struct Outcome {
        int view = 0;  // 0: the player stays
        std::set<std::string> changes, starts;
        std::set<std::string> counts;      // what is added to numbers
        std::optional<bool> isRight = {};  // as a step of something that has one solution
    };
    struct Choice {
        int view = 0;
        int place = 0;  // an arrow, or a spot counted from the last arrow on
        ItemId item = item::hand;
        std::string what = {};  // what it would do just now
        auto operator<=>(const Choice&) const = default;
    };

    // What only a hint, a picture or a second look tells: codes, books, paintings.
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
    std::set<std::string> read_;  // the codes that stood written where the player has been
    size_t progress_ = 0;         // grows with everything new but numbers, which may count for ever
    std::map<Choice, std::pair<int, size_t>> tried_;  // how often, and the progress then
    std::vector<Choice> plan_;
    bool isRestless_ = false;
    int tapsSinceNews_ = 0;
};
