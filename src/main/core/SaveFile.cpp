#include "main/core/SaveFile.h"

#include <sys/stat.h>

#include <cstdlib>
#include <cstring>
#include <ctime>

#include "config/Version.h"
#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "platform/data/Utf8.h"
#include "platform/time/Timer.h"

using storage::documents;

namespace {

using Row = std::vector<storage::Value>;

void report(const std::string& text) { tarnvel.reports->displayEpicErrorToNoneClients(text); }

bool isDamage(const storage::Result& result) {
    return !result && result.kind == storage::Result::damage;
}

SavedValue savedValue(const Row& row) { return {row[1], row[2] ? std::atoi(row[2]->c_str()) : 0}; }

void move(const std::string& from, const std::string& to) {
    for (const char* part : {"", "-wal", "-shm"}) {
        if (!storage::exists(from + part, documents)) continue;
        storage::rename(from + part, to + part, documents);
    }
}

// Whoever can still read it may want it back.
std::string setAside() {
    std::string aside;
    for (int number = 1; aside.empty() || storage::exists(aside, documents); ++number) {
        aside = SaveFile::name + (".broken" + std::to_string(number));
    }
    move(SaveFile::name, aside);
    return aside;
}

// In the first frame: the player's language isn't known before the game is read. `spareTime` is
// empty when a new game begins, `aside` when the file was gone.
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

// "2031-05-24 18:05", which every language reads.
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
    areAllWanted_ = true;
    // Writes go to a log beside the file, which is forced to the disk at every commit: one wait
    // instead of several, and a power failure loses nothing that was saved. The log is folded into
    // the file after a few saves: it mustn't fill a small disk, nor hold much when it breaks.
    storage::Result result =
        openAs("PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL; PRAGMA wal_autocheckpoint=20;");
    // Sharing the log with other programs takes room. A full disk must not hide the saved game.
    if (!result && result.kind == storage::Result::trouble) {
        result = openAs(
            "PRAGMA locking_mode=EXCLUSIVE; PRAGMA journal_mode=WAL; "
            "PRAGMA synchronous=FULL; PRAGMA wal_autocheckpoint=20;");
    }
    return result;
}

storage::Result SaveFile::openAs(const char* settings) {
    storage::Result result = database_.open(name, documents);
    if (result) result = database_.execute(settings);
    if (result) {
        result = database_.execute(
            "CREATE TABLE IF NOT EXISTS flags (flagKey TEXT NOT NULL UNIQUE, flagValue TEXT, "
            "flagType INTEGER NOT NULL DEFAULT 1, flagGameVersion TEXT NOT NULL, "
            "flagGameShortcode TEXT NOT NULL)");
    }
    if (result) result = readOthersWrites(othersWrites_);
    if (!result) database_.close();
    return result;
}

// A number that changes whenever another program, such as a second copy of the game, has written.
storage::Result SaveFile::readOthersWrites(std::string& number) {
    return database_.prepare("PRAGMA data_version").run([&](const Row& row) {
        number = row[0].value_or("");
    });
}

// A copy holds if its digest is right, whatever has become of the row itself. Games that were saved
// by an older version have none.
storage::Result SaveFile::readRows(Rows& rows, bool& isMended) {
    rows.clear();
    Rows copies;
    const storage::Result copied =
        database_.prepare("SELECT flagKey, flagValue, flagType, digest FROM copies")
            .run([&](const Row& row) {
                const std::string key = row[0].value_or("");
                const SavedValue saved = savedValue(row);
                if (row[3] == std::to_string(saved.digest(key))) copies[key] = saved;
            });
    const storage::Result result =
        database_.prepare("SELECT flagKey, flagValue, flagType FROM flags")
            .run([&](const Row& row) { rows[row[0].value_or("")] = savedValue(row); });
    if (!result && !(isDamage(result) && copied && !copies.empty())) return result;
    isMended = !result;
    for (const auto& [key, copy] : copies) {
        SavedValue& saved = rows[key];
        if (saved == copy) continue;
        saved = copy;
        isMended = true;
    }
    return {};
}

bool SaveFile::readCopy(const char* file, Rows& rows) {
    bool isMended = false;
    const bool isRead = database_.openCopy(file, documents) && readRows(rows, isMended);
    database_.close();
    return isRead;
}

storage::Result SaveFile::read(Rows& rows) {
    const bool isEmpty = storage::read(name, documents, 0, 1).value_or("").empty();
    bool isMended = false;
    storage::Result result = open();
    if (result) result = readRows(rows, isMended);
    // On a full disk, or in a folder that can't be written, there is no log; and a file whose end
    // is missing isn't opened.
    if (!result && result.kind != storage::Result::busy && readCopy(name, rows)) {
        if (!isDamage(result)) return {};
        isMended = true;
        result = {};
    }
    if (isDamage(result)) {
        report("ERROR: the saved game is damaged and was put aside: " + result.error);
        database_.close();
        return goOnWithSpare(rows, setAside()) ? storage::Result{} : open();
    }
    if (!result) return result;
    // Where a game was once, and nothing is left of its file.
    if (isEmpty && rows.empty() && storage::exists(spare, documents)) {
        return goOnWithSpare(rows, "") ? storage::Result{} : open();
    }
    areAllWanted_ = false;
    if (isMended) {
        report("ERROR: the saved game was damaged. It is mended, and the old file was put aside.");
        writeAnew([&](bool) { return rows; });  // or else with the next save
    } else {
        keepSpare();
    }
    return {};
}

// False when a new game has to begin.
bool SaveFile::goOnWithSpare(Rows& rows, const std::string& aside) {
    if (!readCopy(spare, rows) || rows.empty()) {
        rows.clear();
        if (!aside.empty()) tellLoss(aside, "");
        return false;
    }
    tellLoss(aside, timeOf(spare));
    writeRows([&](bool) { return rows; });  // or else with the next save
    return true;
}

// With what is still in the log.
bool SaveFile::keepSpare() {
    bool isWhole = false;
    database_.prepare("PRAGMA integrity_check").run([&](const Row& row) {
        isWhole = row[0] == "ok";
    });
    const std::string content = isWhole ? database_.content() : "";
    return !content.empty() && storage::write(spare, documents, content);
}

void SaveFile::renewSpare() {
    if (!keepSpare()) storage::remove(spare, documents);
}

storage::Result SaveFile::write(const std::function<Rows(bool)>& rows) {
    // Where the file was, a new one is written. What went into the old one would go with it.
    if (isGone()) database_.close();
    const storage::Result result = writeRows(rows);
    if (!isDamage(result)) return result;
    report("ERROR: the saved game got damaged; it was put aside and is written anew: " +
           result.error);
    return writeAnew(rows);
}

storage::Result SaveFile::writeAnew(const std::function<Rows(bool)>& rows) {
    database_.close();
    const std::string aside = setAside();
    storage::Result result = writeRows(rows);
    if (!result) {
        database_.close();
        move(aside, name);
    }
    return result;
}

storage::Result SaveFile::writeRows(const std::function<Rows(bool)>& rows) {
    if (storage::Result opened = open(); !opened) return opened;
    const storage::Result result = database_.transaction([&]() -> storage::Result {
        const std::string seen = othersWrites_;
        if (storage::Result read = readOthersWrites(othersWrites_); !read) return read;
        if (othersWrites_ != seen) areAllWanted_ = true;  // no mix of two games
        // Who writes a row past this function, as older versions do, takes its copy away.
        storage::Result made = database_.execute(
            "CREATE TABLE IF NOT EXISTS copies (flagKey TEXT PRIMARY KEY, flagValue TEXT, "
            "flagType INTEGER, digest INTEGER) WITHOUT ROWID;"
            "CREATE TRIGGER IF NOT EXISTS inserted AFTER INSERT ON flags BEGIN "
            "DELETE FROM copies WHERE flagKey = NEW.flagKey; END;"
            "CREATE TRIGGER IF NOT EXISTS updated AFTER UPDATE ON flags BEGIN "
            "DELETE FROM copies WHERE flagKey = NEW.flagKey; END;"
            "CREATE TRIGGER IF NOT EXISTS deleted AFTER DELETE ON flags BEGIN "
            "DELETE FROM copies WHERE flagKey = OLD.flagKey; END");
        if (!made) return made;
        storage::Statement row = database_.prepare(
            "INSERT INTO flags VALUES (:f_key, :f_value, :f_type, :f_gameversion, "
            ":f_gameshortcode) ON CONFLICT (flagKey) DO UPDATE SET flagValue = :f_value, "
            "flagType = :f_type, flagGameVersion = :f_gameversion, "
            "flagGameShortcode = :f_gameshortcode");
        row.bind(":f_gameversion", version::text).bind(":f_gameshortcode", version::shortcode);
        storage::Statement copy =
            database_.prepare("REPLACE INTO copies VALUES (:f_key, :f_value, :f_type, :digest)");
        for (const auto& [key, saved] : rows(areAllWanted_)) {
            for (storage::Statement* each : {&row, &copy}) {
                each->bind(":f_key", key).bind(":f_value", saved.text);
                each->bind(":f_type", int64_t{saved.type});
            }
            if (storage::Result written = row.run(); !written) return written;
            if (storage::Result written = copy.bind(":digest", saved.digest(key)).run(); !written) {
                return written;
            }
        }
        return {};
    });
    if (result) areAllWanted_ = false;
    return result;
}

void SaveFile::makeRoom() { database_.execute("PRAGMA wal_checkpoint(TRUNCATE)"); }
