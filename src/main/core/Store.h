// The saved game: the flags and items that differ from a new game.
//
// Whatever ends the program or the machine, the file holds the last save or the one before, whole.
#pragma once

#include <string>
#include <vector>

#include "main/core/Flags.h"
#include "main/core/SaveFile.h"
#include "main/core/SharedSwitch.h"
#include "platform/time/Events.h"
#include "platform/time/Scope.h"

class Store {
  public:
    Store();
    ~Store();
    Store(const Store&) = delete;

    // What can't be read now isn't lost: it is tried again while the game runs, and until then
    // nothing is written over it.
    void gameLoad();
    // Saves as soon as the frame is drawn: the player sees first what a tap has done, and no saved
    // game holds half of it.
    void gameSave();
    // Writes what changed since the last time. A save that fails is told once and tried again until
    // it works; it never stops play.
    void saveNow();

    // Held by scenes and effects that bring the second half of a step. Meanwhile the story is saved
    // as it was before: whoever ends the program stands before the whole step again.
    SharedSwitch waits{[this](bool isOn) { isDue_ = !isOn; }};

    // The saved game stays as it is, whatever this run of the program does, until a new game
    // begins.
    void keepAsItIs() { isKept_ = true; }
    void beginAnew();
    // Takes the saved game from the disk, even from a full one.
    void forget();
    // Whether the disk has this game, and no older one that could come back.
    bool isSaved() const { return isLoaded_ && !isDue_ && !toldFailure_; }
    // The time from which on nothing could be saved: "18:05".
    const std::string& unsavedSince() const { return unsavedSince_; }

    static constexpr const char* fileName = SaveFile::name;

    // Names that saved games may still use, in the order in which they were replaced.
    struct FormerName {
        std::string former, name;
    };
    static std::vector<FormerName> formerNames;  // main/game/EarlierGames.cpp

  private:
    using Values = std::vector<FlagValue>;  // of the whole game, in the order of the keys

    storage::Result load(Values& values, bool canTryAgain = false);
    SaveFile::Rows rows(const Values& values, bool areAllWanted) const;
    void keepTrying();
    void tryAgain();
    static Values current();
    void takeBackStep(Values& values) const;
    void restore(const Values& values);

    SaveFile file_;
    Values defaults_;
    Values lastValues_;  // as the file has them, or would by default
    Values beforeStep_;  // the story at the last save that didn't wait, even if it failed
    bool isDue_ = false;
    bool isKept_ = false;
    bool isSpareOld_ = false;  // it holds a game that the player has left behind
    bool isLoaded_ = false;    // else a save would mix a new game into one that can't be read now
    bool toldFailure_ = false;
    std::string unsavedSince_;
    int failedTries_ = 0;
    Scope tries_;
    Subscription drawn_;
};
