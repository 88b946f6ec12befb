#include "main/core/Store.h"

#include <charconv>
#include <chrono>
#include <cstdlib>
#include <map>
#include <optional>
#include <string_view>
#include <thread>

#include "config/Version.h"
#include "main/Tarnvel.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"
#include "platform/widgets/Dialogs.h"

using storage::documents, storage::temporary;

namespace {

enum TypeCode { textCode = 1, numberCode = 2, booleanCode = 3 };

void report(const std::string& text) { tarnvel.reports->displayEpicErrorToNoneClients(text); }

int typeCode(const FlagValue& value) {
    if (std::holds_alternative<bool>(value)) return booleanCode;
    if (std::holds_alternative<double>(value)) return numberCode;
    return textCode;
}

storage::Value toText(const FlagValue& value) {
    if (const bool* boolean = std::get_if<bool>(&value)) return tostringsafe(*boolean);
    if (const double* number = std::get_if<double>(&value)) return tostringsafe(*number);
    if (const std::string* text = std::get_if<std::string>(&value)) return *text;
    return std::nullopt;
}

// Nothing when the stored text is no value of that type.
std::optional<FlagValue> fromText(const storage::Value& text, int code) {
    if (code == textCode) return text ? FlagValue(*text) : FlagValue();
    if (!text) return std::nullopt;
    if (code == booleanCode) return FlagValue(*text == "true");
    double number = 0;
    const char* end = text->data() + text->size();
    const auto read = std::from_chars(text->data(), end, number);
    if (code != numberCode || read.ec != std::errc() || read.ptr != end) return std::nullopt;
    return FlagValue(number);
}

// By place in the list of values: first all flags, then two for each item.
const std::vector<std::string>& keys() {
    static const std::vector<std::string> all = [] {
        std::vector<std::string> names;
        for (int id = 0; id < static_cast<int>(FlagId::count); ++id) {
            names.push_back(Flags::info(static_cast<FlagId>(id)).name);
        }
        for (int id = 0; id < static_cast<int>(ItemId::count); ++id) {
            const std::string item = std::string("item.") + Items::key(static_cast<ItemId>(id));
            names.push_back(item + ".found");
            names.push_back(item + ".presentInInventory");
        }
        return names;
    }();
    return all;
}

}  // namespace

Store::Values Store::current() {
    Values values;
    values.reserve(keys().size());
    for (int id = 0; id < static_cast<int>(FlagId::count); ++id) {
        values.emplace_back(tarnvel.flags->value(static_cast<FlagId>(id)));
    }
    for (int id = 0; id < static_cast<int>(ItemId::count); ++id) {
        const Item& item = (*tarnvel.items)[static_cast<ItemId>(id)];
        values.emplace_back(item.found);
        values.emplace_back(item.presentInInventory);
    }
    return values;
}

void Store::restore(const Values& values) {
    auto value = values.begin();
    for (int id = 0; id < static_cast<int>(FlagId::count); ++id) {
        tarnvel.flags->setValue(static_cast<FlagId>(id), *value++);
    }
    for (int id = 0; id < static_cast<int>(ItemId::count); ++id) {
        Item& item = (*tarnvel.items)[static_cast<ItemId>(id)];
        item.found = std::get<bool>(*value++);
        item.presentInInventory = std::get<bool>(*value++);
    }
}

storage::Result Store::open() {
    if (database_.isOpen()) return {};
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

storage::Result Store::openAs(const char* settings) {
    storage::Result result = database_.open(fileName, documents);
    if (result) result = database_.execute(settings);
    if (result) {
        result = database_.execute(
            "CREATE TABLE IF NOT EXISTS flags (flagKey TEXT NOT NULL UNIQUE, flagValue TEXT, "
            "flagType INTEGER NOT NULL DEFAULT 1, flagGameVersion TEXT NOT NULL, "
            "flagGameShortcode TEXT NOT NULL)");
    }
    if (result) result = readOthersSaves(othersSaves_);
    if (!result) database_.close();
    return result;
}

// A number that changes whenever another program, such as a second copy of the game, has written.
storage::Result Store::readOthersSaves(std::string& number) {
    return database_.prepare("PRAGMA data_version")
        .run([&](const std::vector<storage::Value>& row) { number = row[0].value_or(""); });
}

storage::Result Store::readAll(Values& values) {
    std::map<std::string_view, size_t> places;
    for (size_t i = 0; i < keys().size(); ++i) places[keys()[i]] = i;
    return database_.prepare("SELECT flagKey, flagValue, flagType FROM flags")
        .run([&](const std::vector<storage::Value>& row) {
            const std::string key = row[0].value_or("");
            const auto place = places.find(key);
            if (place == places.end()) return;  // of another version of the game
            FlagValue& value = values[place->second];
            const int code = row[2] ? std::atoi(row[2]->c_str()) : 0;
            const std::optional<FlagValue> saved = fromText(row[1], code);
            if (saved && typeCode(*saved) == typeCode(value)) {
                value = *saved;
            } else {
                report("ERROR: I got a key from DB that failed the type check (not cool) k:" + key +
                       " v:" + row[1].value_or("nil") + " t:" + std::to_string(code));
            }
        });
}

// Whoever can still read it may want it back. Its log keeps the name that belongs to it.
void Store::setAside() {
    database_.close();
    const std::string name = fileName;
    std::string aside;
    for (int number = 1; aside.empty() || storage::exists(aside, documents); ++number) {
        aside = name + ".broken" + std::to_string(number);
    }
    for (const char* part : {"", "-wal", "-shm"}) {
        if (!storage::exists(name + part, documents)) continue;
        storage::rename(name + part, aside + part, documents);
    }
}

// A folder that can't be written takes no log, and so the file in it can't be opened.
storage::Result Store::readCopy(Values& values) {
    const std::string name = fileName;
    storage::Result result;
    for (const char* part : {"", "-wal"}) {
        const std::optional<std::string> content = storage::read(name + part, documents);
        if (content && result) result = storage::write(name + part, temporary, *content);
    }
    if (result) result = database_.open(fileName, temporary);
    if (result) result = readAll(values);
    database_.close();
    for (const char* part : {"", "-wal", "-shm"}) storage::remove(name + part, temporary);
    return result;
}

// A new game where there is none, or where it is damaged.
storage::Result Store::load(Values& values) {
    values = defaults_;
    storage::Result result = open();
    if (result) result = readAll(values);
    if (!result && result.kind == storage::Result::damage) {
        report("ERROR: the saved game is damaged and was put aside: " + result.error);
        setAside();
        values = defaults_;
        result = open();
    } else if (!result && result.kind == storage::Result::trouble &&
               storage::exists(fileName, documents)) {
        if (readCopy(values)) return {};
    }
    if (!result) values = defaults_;
    return result;
}

void Store::gameLoad() {
    using namespace std::chrono_literals;
    using std::chrono::steady_clock;
    printToConsole("\nGAME.LOAD!");
    defaults_ = current();
    Values values;
    storage::Result result = load(values);
    // A copy of the game that starts at the same time, say, holds the file for a moment only.
    const auto end = steady_clock::now() + 1s;
    while (!result && result.kind == storage::Result::busy && steady_clock::now() < end) {
        std::this_thread::sleep_for(20ms);
        result = load(values);
    }
    isLoaded_ = static_cast<bool>(result);
    if (!isLoaded_) {
        report("ERROR: the saved game can't be read: " + result.error);
        keepTrying();
    }
    restore(values);
    lastValues_ = values;
}

void Store::gameSave() {
    dialogs::dropKeyboardFocus();
    if (held_ > 0) {
        isDue_ = true;
    } else if (isLoaded_ && !isKept_) {
        save();
    }
}

void Store::save() {
    if (database_.isFileGone()) {
        // Where it was, a new one is written. What went into the old one would go with it.
        database_.close();
        lastValues_.clear();
    }
    const Values values = current();
    if (values == lastValues_) return;
    storage::Result result = write(values);
    if (!result && result.kind == storage::Result::damage) {
        report("ERROR: the saved game got damaged; it was put aside and is written anew: " +
               result.error);
        setAside();
        lastValues_.clear();
        result = write(values);
    }
    if (result) {
        lastValues_ = values;
        if (toldFailure_) tries_.close();
    } else if (!toldFailure_) {
        report("ERROR: the game could not be saved: " + result.error);
        keepTrying();
    }
    toldFailure_ = !result;
}

void Store::keepTrying() {
    constexpr double pause = 1000;
    failedTries_ = 0;
    tries_.close();
    tries_.every(pause, [this] { tryAgain(); });
}

void Store::tryAgain() {
    constexpr int triesInSilence = 3;
    Values values;
    if (isLoaded_) {
        // Makes room in the log.
        database_.execute("PRAGMA wal_checkpoint(TRUNCATE)");
        if (held_ == 0 && !isKept_) save();
        if (!toldFailure_) return;
    } else if (load(values)) {
        tries_.close();
        isLoaded_ = true;
        lastValues_ = values;
        // There was no game, so this one takes its place.
        if (values == defaults_) return gameSave();
        return tarnvel.restart->goTo([&] { restore(values); });
    }
    if (++failedTries_ != triesInSilence) return;
    Texts& texts = *tarnvel.texts;
    tarnvel.reports->showAlert(texts.messageGet(11), texts.messageGet(23885),
                               {texts.messageGet(10)});
}

storage::Result Store::write(const Values& values) {
    if (!database_.isOpen()) {
        // Whatever the file holds by now: no mix of two games.
        lastValues_.clear();
        if (storage::Result opened = open(); !opened) return opened;
    }
    return database_.transaction([&]() -> storage::Result {
        const std::string seen = othersSaves_;
        if (storage::Result read = readOthersSaves(othersSaves_); !read) return read;
        if (othersSaves_ != seen) lastValues_.clear();  // no mix of two games
        storage::Statement statement = database_.prepare(
            "INSERT INTO flags VALUES (:f_key, :f_value, :f_type, :f_gameversion, "
            ":f_gameshortcode) ON CONFLICT (flagKey) DO UPDATE SET flagValue = :f_value, "
            "flagType = :f_type, flagGameVersion = :f_gameversion, "
            "flagGameShortcode = :f_gameshortcode");
        statement.bind(":f_gameversion", version::text)
            .bind(":f_gameshortcode", version::shortcode);
        for (size_t i = 0; i < values.size(); ++i) {
            if (!lastValues_.empty() && values[i] == lastValues_[i]) continue;
            statement.bind(":f_key", keys()[i]).bind(":f_value", toText(values[i]));
            statement.bind(":f_type", static_cast<int64_t>(typeCode(values[i])));
            if (storage::Result written = statement.run(); !written) return written;
        }
        return {};
    });
}
