// The saved game: a database with the flags and items that differ from a new game.
//
// Each save is one transaction, forced to the disk before it counts: whatever ends the program or
// the machine, the file holds the last save or the one before, whole.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "main/core/Flags.h"
#include "platform/storage/Database.h"

class Store {
  public:
    void gameLoad();
    // Writes what changed since the last time. A save that fails is told once and tried again with
    // the next one; it never stops play.
    void gameSave();

    // While one of these stands, saves wait; then what came together is saved together. So no
    // saved game holds half of what a tap does.
    class Whole {
      public:
        explicit Whole(Store& store) : store_(store) { ++store_.held_; }
        ~Whole() {
            if (--store_.held_ == 0 && std::exchange(store_.isDue_, false)) store_.gameSave();
        }
        Whole(const Whole&) = delete;

      private:
        Store& store_;
    };

    // The saved game stays as it is, whatever this run of the program does, until a new game
    // begins.
    void keepAsItIs() { isKept_ = true; }
    void beginAnew() { isKept_ = false; }

    static constexpr const char* fileName = "db.gameflags.v1.db3";

  private:
    using Values = std::vector<FlagValue>;  // of the whole game, in the order of the keys

    storage::Result open();
    storage::Result openAs(const char* settings);
    storage::Result readOthersSaves(std::string& number);
    storage::Result readAll(Values& values);
    storage::Result write(const Values& values);
    void setAside();
    static Values current();
    static void restore(const Values& values);

    storage::Database database_;
    Values lastValues_;  // as the file has them, or would by default; empty: write them all
    std::string othersSaves_;
    int held_ = 0;
    bool isDue_ = false;
    bool isKept_ = false;
    bool isLoaded_ = false;  // else a save would mix a new game into one that can't be read now
    bool toldFailure_ = false;
};
