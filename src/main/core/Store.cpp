#include "main/core/Store.h"

#include <charconv>
#include <cstdlib>
#include <map>
#include <optional>
#include <string_view>

#include "config/Version.h"
#include "main/Tarnvel.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "platform/widgets/Dialogs.h"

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

bool isDamaged(const storage::Result& result) {
    return result.error.find("not a database") != std::string::npos ||
           result.error.find("malformed") != std::string::npos;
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
    // instead of several, and a power failure loses nothing that was saved.
    storage::Result result = openAs("PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL;");
    // Sharing the log with other programs takes room. A full disk must not hide the saved game.
    if (!result) {
        result = openAs(
            "PRAGMA locking_mode=EXCLUSIVE; PRAGMA journal_mode=WAL; "
            "PRAGMA synchronous=FULL;");
    }
    return result;
}

storage::Result Store::openAs(const char* settings) {
    storage::Result result = database_.open(fileName, storage::documents);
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
    for (int number = 1; aside.empty() || storage::exists(aside, storage::documents); ++number) {
        aside = name + ".broken" + std::to_string(number);
    }
    for (const char* part : {"", "-wal", "-shm"}) {
        if (!storage::exists(name + part, storage::documents)) continue;
        storage::rename(name + part, aside + part, storage::documents);
    }
}

void Store::gameLoad() {
    printToConsole("\nGAME.LOAD!");
    const Values defaults = current();
    Values values = defaults;
    storage::Result result = open();
    if (result) result = readAll(values);
    if (isDamaged(result)) {
        report("ERROR: the saved game is damaged and was put aside: " + result.error);
        setAside();
        result = open();
        values = defaults;
    }
    isLoaded_ = static_cast<bool>(result);
    if (!isLoaded_) {
        report("ERROR: the saved game can't be read: " + result.error);
        values = defaults;
    }
    restore(values);
    lastValues_ = values;
}

void Store::gameSave() {
    dialogs::dropKeyboardFocus();
    if (held_ > 0) {
        isDue_ = true;
        return;
    }
    if (!isLoaded_ || isKept_) return;
    const Values values = current();
    if (values == lastValues_) return;
    storage::Result result = write(values);
    if (isDamaged(result)) {
        report("ERROR: the saved game got damaged; it was put aside and is written anew: " +
               result.error);
        setAside();
        lastValues_.clear();
        result = write(values);
    }
    if (result) {
        lastValues_ = values;
    } else if (!toldFailure_) {
        report("ERROR: the game could not be saved: " + result.error);
    }
    toldFailure_ = !result;
}

storage::Result Store::write(const Values& values) {
    storage::Result result = open();
    if (!result) return result;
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
