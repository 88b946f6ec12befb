// The saved game's file: a database with a row for each value that differs from a new game.
//
// Each write is one transaction, which counts only once it is safely on the disk. A digest of all
// rows is written with them, so a damaged game is noticed and not used. Two spare files hold the
// game as it was some saves ago, or at the program's end. The newest intact one replaces a damaged
// game.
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
    static std::string folder();  // as shown to the player: "~/.local/share/..."

    // Leaves `rows` empty if there is no saved game, or nothing intact is left of it. If the caller
    // can try again, a problem that may pass, such as a disk that fails once, is returned instead
    // of being taken for a loss.
    storage::Result read(Rows& rows, bool canTryAgain = false);
    static bool peek(Rows& rows);  // what read() would find; changes nothing
    // Asks for all rows if the file no longer holds the game that this program last saw there.
    storage::Result write(const AskForRows& rows);
    void finish(const AskForRows& rows);  // call it at the end of the program

    // For a new game: the one that the player has left must not come back.
    storage::Result removeSpares();
    void remove();  // deletes the spares, too; needs no free space

    bool isGone() const { return database_.isFileGone(); }  // the file was deleted during play
    void makeRoom();                                        // shrinks the log to free disk space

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
    uint64_t digest_ = 0;  // of the rows as this program last saw them in the file
    int newWrites_ = 0;    // since a spare file was written
    std::future<storage::Result> newSpare_;  // `damage` if the saved game itself is broken
};
