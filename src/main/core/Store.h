// Saves and loads the game: the flags and items that differ from a new game.
//
// Even after a crash or a power failure, the file holds the last save or the one before, intact.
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

    // If the saved game can't be read now, it isn't lost: reading is retried while the game runs,
    // and until then nothing overwrites it.
    void gameLoad();
    // Saves as soon as the frame is drawn. So the player sees the effect of a tap first, and no
    // saved game holds only half of it.
    void gameSave();
    // Writes what has changed since the last save. A save that fails is reported once and retried
    // until it works; it never stops play.
    void saveNow();

    // Held by scenes and effects while a story step is only half done. Meanwhile the story is saved
    // as it was before the step, so players who quit find the whole step still ahead of them.
    SharedSwitch isMidStep{[this](bool isOn) { isDue_ = !isOn; }};

    // From now on nothing overwrites the saved game, until a new game begins.
    void keepAsItIs() { isKept_ = true; }
    void beginAnew();
    // Deletes the saved game, even if the disk is full.
    void forget();
    // Whether this game is on the disk, with no older one left that could come back.
    bool isSaved() const { return isLoaded_ && !isDue_ && !toldFailure_; }
    // The time since which nothing could be saved, such as "18:05".
    const std::string& unsavedSince() const { return unsavedSince_; }

    static constexpr const char* fileName = SaveFile::name;

    // Names that saved games may still use, in the order in which they were replaced.
    struct FormerName {
        std::string former, name;
    };
    static std::vector<FormerName> formerNames;  // main/game/OldSaves.cpp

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
    Values lastValues_;  // as they are in the file, or the default where it has no row
    Values beforeStep_;  // at the last save while `isMidStep` was off, even if that save failed
    bool isDue_ = false;
    bool isKept_ = false;
    bool isSpareOld_ = false;  // the spare files still hold a game that the player has left
    bool isLoaded_ = false;    // false: a save would mix a new game into one that can't be read now
    bool toldFailure_ = false;
    std::string unsavedSince_;
    int failedTries_ = 0;
    Scope tries_;
    Subscription drawn_;
};
