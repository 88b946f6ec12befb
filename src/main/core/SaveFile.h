// The file of the saved game: a database with a row for each value that isn't as in a new game.
//
// Each write is one transaction, forced to the disk before it counts. A saved game is whole, or it
// isn't used: a digest of all rows is written with them. Two spare files hold it as it was some
// saves ago, or at the end of the program. The newest one that is whole replaces a broken game.
#pragma once

#include <functional>
#include <future>
#include <map>
#include <string>

#include "main/core/SavedValue.h"
#include "platform/storage/Database.h"

class SaveFile {
  public:
    using Rows = std::map<std::string, SavedValue>;  // by key

    // Gives all rows, or only those that have changed since the last write.
    using AskForRows = std::function<Rows(bool areAllWanted)>;

    static constexpr const char* name = "db.gameflags.v1.db3";
    static std::string folder();  // for the player to read: "~/.local/share/..."

    // Empty where there is no game yet, and where nothing whole is left of it. What may pass, as a
    // disk that fails once, isn't taken for a loss while the caller can try again.
    storage::Result read(Rows& rows, bool canTryAgain = false);
    static bool peek(Rows& rows);  // what read() would find; changes nothing
    // Wants all rows when the file holds another game than this program has last seen there.
    storage::Result write(const AskForRows& rows);
    void finish(const AskForRows& rows);  // at the end of the program

    // Once the player has left a game behind, it mustn't come back.
    storage::Result removeSpares();
    void remove();  // with them: takes no room on the disk

    bool isGone() const { return database_.isFileGone(); }  // deleted during play
    void makeRoom();                                        // on a full disk

  private:
    storage::Result open();
    storage::Result openAs(const char* settings,
                           storage::Database::Locks locks = storage::Database::Locks::used);
    storage::Result makeTable();
    storage::Result recover(Rows& rows, const storage::Result& reason);
    storage::Result readDigest(uint64_t& digest);
    storage::Result writeRows(const AskForRows& rows);
    storage::Result writeAnew(const AskForRows& rows, const storage::Result& reason);
    void renewSpare();

    storage::Database database_;
    uint64_t digest_ = 0;  // of the rows that this program has last seen in the file
    int newWrites_ = 0;    // since a spare file was written
    std::future<storage::Result> newSpare_;  // damage where the game itself is broken
};
