#include "main/core/SaveFile.h"

#include <sys/stat.h>

#include <array>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <ctime>
#include <filesystem>
#include <utility>

#include "config/Version.h"
#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "platform/data/Utf8.h"
#include "platform/time/Timer.h"

namespace fs = std::filesystem;
using storage::documents;

namespace {

using Row = std::vector<storage::Value>;

constexpr const char *spare = "db.gameflags.v1.db3.spare",
                     *olderSpare = "db.gameflags.v1.db3.spare2";

// Endings of the file and of SQLite's files beside it, which must never meet another database.
constexpr std::array parts{"", "-journal", "-wal", "-shm"};

void report(const std::string& text) { tarnvel.reports->displayEpicErrorToNoneClients(text); }

bool isDamage(const storage::Result& result) {
    return !result && result.kind == storage::Result::damage;
}

bool isReady(const std::future<storage::Result>& result) {
    return result.valid() && result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

// Doesn't depend on the order of the rows.
uint64_t digestOf(const SaveFile::Rows& rows) {
    uint64_t sum = 0;
    for (const auto& [key, saved] : rows) sum += saved.digest(key);
    return sum;
}

SavedValue savedValue(const Row& row) { return {row[1], row[2] ? std::atoi(row[2]->c_str()) : 0}; }

storage::Result readRows(storage::Database& database, SaveFile::Rows& rows) {
    rows.clear();
    return database.prepare("SELECT flagKey, flagValue, flagType FROM flags")
        .run([&](const Row& row) { rows[row[0].value_or("")] = savedValue(row); });
}

// Reads everything that was saved, or returns `damage`. There is no digest to check if another
// program, or an older version of this one, has written last.
storage::Result readWhole(const std::string& content, SaveFile::Rows& rows) {
    rows.clear();
    storage::Database database;
    std::string fault = "ok";
    storage::Result result = database.openContent(content);
    if (result) {
        result = database.prepare("PRAGMA integrity_check(1)").run([&](const Row& row) {
            fault = row[0].value_or("");
        });
    }
    if (result) result = readRows(database, rows);
    if (result) {
        const auto digest = static_cast<int64_t>(digestOf(rows));
        database.prepare("SELECT digest FROM whole").run([&](const Row& row) {
            if (row[0] != std::to_string(digest)) fault = "not all is as it was saved";
        });
    }
    if (result && fault != "ok") result = {fault, storage::Result::damage};
    if (!result) rows.clear();
    return result;
}

// The newest intact spare file, or null if there is none.
const char* findSpare(SaveFile::Rows& rows) {
    for (const char* file : {spare, olderSpare}) {
        const std::optional<std::string> content = storage::read(file, documents);
        if (content && readWhole(*content, rows) && !rows.empty()) return file;
    }
    return nullptr;
}

// Renews the spare file, but only with an intact game. The one before becomes the older spare.
storage::Result writeSpare(const std::string& content) {
    SaveFile::Rows rows;
    const storage::Result whole = readWhole(content, rows);
    if (!whole || storage::read(spare, documents) == content) return whole;
    storage::FileWriter file(spare, documents);
    if (storage::Result written = file.write(content); !written) return written;
    storage::rename(spare, olderSpare, documents);
    return file.keep();
}

// Renames the damaged game, in case somebody can still read it. Returns the name that it has now.
std::string setAside() {
    std::string aside;
    for (int number = 1; aside.empty() || storage::exists(aside, documents); ++number) {
        aside = SaveFile::name + (".broken" + std::to_string(number));
    }
    for (const std::string part : parts) {
        storage::rename(SaveFile::name + part, aside + part, documents);
    }
    return storage::exists(aside, documents) ? aside : SaveFile::name;
}

void removeAllParts() {
    // If it is a link, the other parts lie beside the file that it points to.
    const std::string path = storage::pathOf(SaveFile::name, documents);
    std::error_code isMissing;
    const fs::path file = fs::canonical(path, isMissing);
    for (const char* part : parts) {
        std::remove(((isMissing ? path : file.string()) + part).c_str());
    }
    std::remove(path.c_str());
}

// Only renames the spare file, so the game is never half written and needs no free space.
void putInPlace(const char* file) {
    removeAllParts();
    storage::rename(file, SaveFile::name, documents);  // if this fails, the next save writes it
}

// Tells the player of the damage in the first frame, because the language isn't known before the
// game has been read. `spareTime` is empty if a new game begins, `aside` if the file was gone.
void tellLoss(const std::string& aside, const std::string& spareTime) {
    Timer::after(0, [path = SaveFile::folder() + "/\n" + aside, spareTime, aside] {
        Texts& texts = *tarnvel.texts;
        std::string text = texts.messageGet(23896);
        if (!spareTime.empty()) {
            text = utf8::replaceAll(texts.messageGet(23899), "YYYY", spareTime);
            if (!aside.empty()) text += "\n\n" + texts.messageGet(23900);
        }
        tarnvel.reports->showAlert(texts.messageGet(11), utf8::replaceAll(text, "XXXX", path),
                                   {texts.messageGet(10)});
    });
}

// Such as "2031-05-24 18:05", which can be read in every language.
std::string timeOf(const char* file) {
    struct stat known;
    if (stat(storage::pathOf(file, documents).c_str(), &known) != 0) return {};
    char text[32] = "";
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M", std::localtime(&known.st_mtime));
    return text;
}

}  // namespace

std::string SaveFile::folder() {
    std::string path = storage::pathOf("", documents);
    const char* home = std::getenv("HOME");
    if (!home || !path.starts_with(home + std::string("/"))) return path;
    return path.replace(0, std::strlen(home), "~");
}

storage::Result SaveFile::open() {
    if (database_.isOpen()) return {};
    // Writes go to a log beside the file, which is forced to the disk at every commit: one wait
    // instead of several, and a power failure loses nothing that was saved. The log is merged into
    // the file after a few saves, so it can't fill a small disk, and little is lost if it breaks.
    storage::Result result =
        openAs("PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL; PRAGMA wal_autocheckpoint=20;");
    // Sharing the log with other programs takes space, and a full disk must not hide the saved
    // game. So try again without sharing it.
    constexpr const char* alone =
        "PRAGMA locking_mode=EXCLUSIVE; PRAGMA journal_mode=WAL; "
        "PRAGMA synchronous=FULL; PRAGMA wal_autocheckpoint=20;";
    if (!result && result.kind == storage::Result::trouble) result = openAs(alone);
    // The disk may not support locks. We can do without: the game allows no second copy of itself.
    if (!result && !storage::Database::canLock(name, documents))
        result = openAs(alone, storage::Database::Locks::none);
    return result;
}

storage::Result SaveFile::openAs(const char* settings, storage::Database::Locks locks) {
    storage::Result result = database_.open(name, documents, locks);
    if (result) result = database_.execute(settings);
    if (result) result = makeTable();
    if (!result) database_.close();
    return result;
}

storage::Result SaveFile::makeTable() {
    return database_.execute(
        "CREATE TABLE IF NOT EXISTS flags (flagKey TEXT NOT NULL UNIQUE, flagValue TEXT, "
        "flagType INTEGER NOT NULL DEFAULT 1, flagGameVersion TEXT NOT NULL, "
        "flagGameShortcode TEXT NOT NULL)");
}

storage::Result SaveFile::read(Rows& rows, bool canTryAgain) {
    std::string content;
    storage::Result result = open();
    if (result) result = database_.content(content);
    if (!result && result.kind == storage::Result::busy) return result;
    // On a full disk or in a read-only folder there can be no log, so read the file directly.
    if (!result) {
        database_.close();
        content = storage::Database::contentOf(name, documents);
    }
    if (!content.empty()) result = readWhole(content, rows);
    if (!result && !isDamage(result) && canTryAgain) return result;
    if (!result || rows.empty()) return recover(rows, result);
    digest_ = digestOf(rows);
    renewSpare();
    return {};
}

bool SaveFile::peek(Rows& rows) {
    const std::string content = storage::Database::contentOf(name, documents);
    return (readWhole(content, rows) && !rows.empty()) || findSpare(rows);
}

// Continues with a spare file. Without one a new game begins, unless the old one may yet be read.
storage::Result SaveFile::recover(Rows& rows, const storage::Result& reason) {
    const char* found = findSpare(rows);
    if (!found && !isDamage(reason)) return reason;
    database_.close();
    std::string aside;
    const bool isEmpty = storage::read(name, documents, 0, 1) == "";
    if (!reason && !isEmpty && storage::exists(name, documents)) {
        aside = setAside();
        report("ERROR: the saved game can't be read and was put aside: " + reason.error);
    }
    tellLoss(aside, found ? timeOf(found) : "");
    if (!found) return {};
    putInPlace(found);
    digest_ = digestOf(rows);
    return {};
}

// Writes the spare file on another thread, since that takes a while.
void SaveFile::renewSpare() {
    std::string content;
    if (!database_.content(content)) return;
    newWrites_ = 0;
    newSpare_ = {};  // waits until the last one is written
    newSpare_ = std::async(std::launch::async, writeSpare, std::move(content));
}

storage::Result SaveFile::removeSpares() {
    newSpare_ = {};
    for (const char* file : {spare, olderSpare}) {
        if (!storage::exists(file, documents)) continue;
        if (storage::Result removed = storage::remove(file, documents); !removed) return removed;
    }
    return {};
}

void SaveFile::remove() {
    removeSpares();
    database_.close();
    removeAllParts();
    digest_ = 0;
}

storage::Result SaveFile::write(const AskForRows& rows) {
    constexpr int writesPerSpare = 10;
    // If the file was deleted, start a new one: what goes to the old one would vanish with it.
    if (isGone()) database_.close();
    storage::Result result = writeRows(rows);
    if (result) ++newWrites_;
    storage::Result whole = result;
    if (result && isReady(newSpare_)) whole = newSpare_.get();
    if (newWrites_ >= writesPerSpare && !newSpare_.valid()) renewSpare();
    return isDamage(whole) ? writeAnew(rows, whole) : result;
}

void SaveFile::finish(const AskForRows& rows) {
    if (newWrites_ > 0) renewSpare();
    if (!newSpare_.valid()) return;
    if (const storage::Result whole = newSpare_.get(); isDamage(whole)) writeAnew(rows, whole);
}

// Written as a spare file first, so that the old game stays until the new one is complete.
storage::Result SaveFile::writeAnew(const AskForRows& rows, const storage::Result& reason) {
    newSpare_ = {};
    std::string content;
    storage::Result result = database_.openInMemory();
    if (result) result = makeTable();
    if (result) result = writeRows(rows);
    if (result) result = database_.content(content);
    database_.close();
    if (result) result = writeSpare(content);
    if (!result) return result;
    setAside();
    putInPlace(spare);
    report("ERROR: the saved game got damaged; it was put aside and is written anew: " +
           reason.error);
    return {};
}

// The digest of the rows in the file. Triggers delete the stored one whenever a row changes, and
// only writeRows() puts a new one there. So it is computed anew if anything else has written to the
// file, such as an older version of the game.
storage::Result SaveFile::readDigest(uint64_t& digest) {
    bool isKnown = false;
    database_.prepare("SELECT digest FROM whole").run([&](const Row& row) {
        isKnown = row[0] == std::to_string(static_cast<int64_t>(digest_));
    });
    digest = digest_;
    if (isKnown) return {};
    Rows rows;
    if (storage::Result read = readRows(database_, rows); !read) return read;
    digest = digestOf(rows);
    // An older version kept a copy of each row.
    return database_.execute(
        "DROP TABLE IF EXISTS copies; DROP TRIGGER IF EXISTS inserted; "
        "DROP TRIGGER IF EXISTS updated; DROP TRIGGER IF EXISTS deleted; "
        "CREATE TABLE IF NOT EXISTS whole (id INTEGER PRIMARY KEY, digest INTEGER NOT NULL);"
        "CREATE TRIGGER inserted AFTER INSERT ON flags BEGIN DELETE FROM whole; END;"
        "CREATE TRIGGER updated AFTER UPDATE ON flags BEGIN DELETE FROM whole; END;"
        "CREATE TRIGGER deleted AFTER DELETE ON flags BEGIN DELETE FROM whole; END");
}

storage::Result SaveFile::writeRows(const AskForRows& rows) {
    if (storage::Result opened = open(); !opened) return opened;
    uint64_t digest = 0;
    const storage::Result result = database_.transaction([&]() -> storage::Result {
        if (storage::Result read = readDigest(digest); !read) return read;
        storage::Statement old = database_.prepare(
            "SELECT flagKey, flagValue, flagType FROM flags WHERE flagKey = :f_key");
        storage::Statement row = database_.prepare(
            "INSERT INTO flags VALUES (:f_key, :f_value, :f_type, :f_gameversion, "
            ":f_gameshortcode) ON CONFLICT (flagKey) DO UPDATE SET flagValue = :f_value, "
            "flagType = :f_type, flagGameVersion = :f_gameversion, "
            "flagGameShortcode = :f_gameshortcode");
        row.bind(":f_gameversion", version::text).bind(":f_gameshortcode", gameGetShortcode());
        const bool isAnotherGame = digest != digest_;  // then write all, so that no two games mix
        for (const auto& [key, saved] : rows(isAnotherGame)) {
            storage::Result written = old.bind(":f_key", key).run([&](const Row& before) {
                digest -= savedValue(before).digest(key);
            });
            digest += saved.digest(key);
            row.bind(":f_key", key).bind(":f_value", saved.text);
            if (written) written = row.bind(":f_type", int64_t{saved.type}).run();
            if (!written) return written;
        }
        return database_.prepare("REPLACE INTO whole VALUES (1, :digest)")
            .bind(":digest", static_cast<int64_t>(digest))
            .run();
    });
    if (result) digest_ = digest;
    return result;
}

void SaveFile::makeRoom() { database_.execute("PRAGMA wal_checkpoint(TRUNCATE)"); }
