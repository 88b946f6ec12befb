// The saved game: the flags and items that differ from a new game.
//
// Whatever ends the program or the machine, the file holds the last save or the one before, whole.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "main/core/Flags.h"
#include "main/core/SaveFile.h"
#include "platform/time/Scope.h"

class Store {
  public:
    Store() = default;
    ~Store();
    Store(const Store&) = delete;

    // What can't be read now isn't lost: it is tried again while the game runs, and until then
    // nothing is written over it.
    void gameLoad();
    // Writes what changed since the last time. A save that fails is told once and tried again until
    // it works; it never stops play.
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
    void beginAnew() {
        isKept_ = false;
        isSpareOld_ = true;
    }
    // Takes the saved game from the disk, even from a full one.
    void forget();
    // Whether the disk has this game, and no older one that could come back.
    bool isSaved() const { return isLoaded_ && !toldFailure_; }

    static constexpr const char* fileName = SaveFile::name;

  private:
    using Values = std::vector<FlagValue>;  // of the whole game, in the order of the keys

    storage::Result load(Values& values);
    void save();
    SaveFile::Rows rows(const Values& values, bool areAllWanted) const;
    void keepTrying();
    void tryAgain();
    static Values current();
    static void restore(const Values& values);

    SaveFile file_;
    Values defaults_;
    Values lastValues_;  // as the file has them, or would by default
    int held_ = 0;
    bool isDue_ = false;
    bool isKept_ = false;
    bool isSpareOld_ = false;  // it holds a game that the player has left behind
    bool isLoaded_ = false;    // else a save would mix a new game into one that can't be read now
    bool toldFailure_ = false;
    int failedTries_ = 0;
    Scope tries_;
};
