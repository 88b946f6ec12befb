// The file of the saved game: a database with a row for each value that isn't as in a new game.
//
// Each write is one transaction, forced to the disk before it counts. Each value stands in the file
// twice, so that a changed byte or a missing last page costs nothing. For when more is broken, a
// spare file beside it holds the game as it was at the last start that found it whole.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "main/core/SavedValue.h"
#include "platform/storage/Database.h"

class SaveFile {
  public:
    using Rows = std::map<std::string, SavedValue>;  // by key

    static constexpr const char* name = "db.gameflags.v1.db3";
    static std::string folder();  // for the player to read: "~/.local/share/..."

    // Empty where there is no game yet. One that is damaged beyond mending is put aside, and the
    // spare one takes its place.
    storage::Result read(Rows& rows);
    // What read() would find; changes nothing.
    bool peek(Rows& rows) { return readCopy(name, rows) || readCopy(spare, rows); }
    // Asks for all rows, not only those that have changed, when it can't know what the file holds.
    storage::Result write(const std::function<Rows(bool areAllWanted)>& rows);

    // Once the player has left a game behind, it mustn't come back.
    void renewSpare();

    bool isGone() const { return database_.isFileGone(); }  // deleted during play
    void makeRoom();                                        // on a full disk

  private:
    static constexpr const char* spare = "db.gameflags.v1.db3.spare";

    storage::Result open();
    storage::Result openAs(const char* settings);
    storage::Result readRows(Rows& rows, bool& isMended);
    storage::Result readOthersWrites(std::string& number);
    storage::Result writeRows(const std::function<Rows(bool)>& rows);
    storage::Result writeAnew(const std::function<Rows(bool)>& rows);
    bool readCopy(const char* file, Rows& rows);
    bool goOnWithSpare(Rows& rows, const std::string& aside);
    bool keepSpare();

    storage::Database database_;
    std::string othersWrites_;
    bool areAllWanted_ = false;
};
