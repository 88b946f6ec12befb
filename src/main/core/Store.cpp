#include "main/core/Store.h"

#include <charconv>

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

std::string foundKey(const Item& item) { return std::string("item.") + item.key + ".found"; }
std::string presentKey(const Item& item) {
    return std::string("item.") + item.key + ".presentInInventory";
}

template <class Visitor>
void forEachItem(Visitor visitor) {
    for (int id = 0; id < static_cast<int>(ItemId::count); ++id) {
        visitor((*tarnvel.items)[static_cast<ItemId>(id)]);
    }
}

}  // namespace

Store::Values Store::current() {
    Values values;
    for (int id = 0; id < static_cast<int>(FlagId::count); ++id) {
        const auto flag = static_cast<FlagId>(id);
        values[Flags::info(flag).name] = tarnvel.flags->value(flag);
    }
    forEachItem([&](const Item& item) {
        values[foundKey(item)] = item.found;
        values[presentKey(item)] = item.presentInInventory;
    });
    return values;
}

void Store::restore(const Values& saved) {
    for (const auto& [key, value] : saved) {
        if (const auto flag = Flags::find(key)) tarnvel.flags->setValue(*flag, value);
    }
    forEachItem([&](Item& item) {
        const auto found = saved.find(foundKey(item));
        const auto present = saved.find(presentKey(item));
        if (found != saved.end()) item.found = std::get<bool>(found->second);
        if (present != saved.end()) item.presentInInventory = std::get<bool>(present->second);
    });
}

storage::Result Store::open() {
    if (database_.isOpen()) return {};
    storage::Result result = database_.open(fileName, storage::documents);
    // Writes go to a log beside the file, which is forced to the disk at every commit: one wait
    // instead of several, and a power failure loses nothing that was saved.
    if (result) result = database_.execute("PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL;");
    if (result) {
        result = database_.execute(
            "CREATE TABLE IF NOT EXISTS flags (flagKey TEXT NOT NULL UNIQUE, flagValue TEXT, "
            "flagType INTEGER NOT NULL DEFAULT 1, flagGameVersion TEXT NOT NULL, "
            "flagGameShortcode TEXT NOT NULL)");
    }
    if (!result) database_.close();
    return result;
}

storage::Result Store::readAll(Values& saved) {
    const Values defaults = current();
    return database_.prepare("SELECT flagKey, flagValue, flagType FROM flags")
        .run([&](const std::vector<storage::Value>& row) {
            const std::string key = row[0].value_or("");
            const auto declared = defaults.find(key);
            if (declared == defaults.end()) return;  // of another version of the game
            const int code = row[2] ? std::atoi(row[2]->c_str()) : 0;
            const std::optional<FlagValue> value = fromText(row[1], code);
            if (value && typeCode(*value) == typeCode(declared->second)) {
                saved[key] = *value;
            } else {
                report("ERROR: I got a key from DB that failed the type check (not cool) k:" + key +
                       " v:" + row[1].value_or("nil") + " t:" + std::to_string(code));
            }
        });
}

// Whoever can still read it may want it back.
void Store::setAside() {
    database_.close();
    for (const char* part : {"", "-wal", "-shm"}) {
        const std::string name = std::string(fileName) + part;
        if (!storage::exists(name, storage::documents)) continue;
        int number = 1;
        while (storage::exists(name + ".broken" + std::to_string(number), storage::documents)) {
            ++number;
        }
        storage::rename(name, name + ".broken" + std::to_string(number), storage::documents);
    }
}

void Store::gameLoad() {
    printToConsole("\nGAME.LOAD!");
    Values saved;
    storage::Result result = open();
    if (result) result = readAll(saved);
    if (isDamaged(result)) {
        report("ERROR: the saved game is damaged and was put aside: " + result.error);
        setAside();
        saved.clear();
        result = open();
    }
    isLoaded_ = static_cast<bool>(result);
    if (!isLoaded_) report("ERROR: the saved game can't be read: " + result.error);
    restore(saved);
    lastValues_ = current();
}

void Store::gameSave() {
    dialogs::dropKeyboardFocus();
    if (!isLoaded_) return;
    Values changed;
    for (auto& [key, value] : current()) {
        if (lastValues_[key] != value) changed[key] = value;
    }
    if (changed.empty()) return;
    const storage::Result result = write(changed);
    if (result) {
        for (auto& [key, value] : changed) lastValues_[key] = value;
    } else if (!toldFailure_) {
        report("ERROR: the game could not be saved: " + result.error);
    }
    toldFailure_ = !result;
}

storage::Result Store::write(const Values& changed) {
    storage::Result result = open();
    if (!result) return result;
    return database_.transaction([&]() -> storage::Result {
        storage::Statement statement = database_.prepare(
            "INSERT INTO flags VALUES (:f_key, :f_value, :f_type, :f_gameversion, "
            ":f_gameshortcode) ON CONFLICT (flagKey) DO UPDATE SET flagValue = :f_value, "
            "flagType = :f_type, flagGameVersion = :f_gameversion, "
            "flagGameShortcode = :f_gameshortcode");
        statement.bind(":f_gameversion", version::text).bind(":f_gameshortcode", version::shortcode);
        for (const auto& [key, value] : changed) {
            statement.bind(":f_key", key).bind(":f_value", toText(value));
            statement.bind(":f_type", static_cast<int64_t>(typeCode(value)));
            if (storage::Result written = statement.run(); !written) return written;
        }
        return {};
    });
}
