/*
 * Keeps the game's flags and items on disk as rows of key and value. All steps share one kind of
 * list, Values, in the order of the keys: defaults_, lastValues_ and beforeStep_ are such lists
 * from different moments. gameLoad must come before the first save, since it records the defaults
 * that fill gaps in the file. gameSave only marks a save as due, and the next drawn event carries
 * it out through saveNow. Failed reads and writes both lead to keepTrying, whose timer calls
 * tryAgain.
 */
#include "main/core/Store.h"

#include <chrono>
#include <ctime>
#include <optional>
#include <thread>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"
#include "platform/data/Utf8.h"
#include "platform/services/Services.h"
#include "platform/widgets/Dialogs.h"

namespace {

void report(const std::string& text) { tarnvel.reports->displayEpicErrorToNoneClients(text); }

// The key of each of the Values: first all flags, then two per item.
const std::vector<std::string>& keys() {
    // current() and restore() rely on this same order, so all three must change together. With 100
    // flags, for example, the item at index 3 has its two values at 106 and 107.
    static const std::vector<std::string> all = [] {
        std::vector<std::string> names;
        for (const FlagInfo& flag : Flags::all()) names.push_back(flag.name);
        for (const Item& item : Items()) {
            names.push_back(std::string("item.") + item.key + ".found");
            names.push_back(std::string("item.") + item.key + ".presentInInventory");
        }
        return names;
    }();
    return all;
}

}  // namespace

Store::Store()
    : drawn_(Events::listen(Events::drawn, [this](const Event&) {
          if (isDue_) saveNow();
      })) {}

Store::~Store() {
    drawn_.cancel();
    file_.finish([this](bool areAllWanted) { return rows(lastValues_, areAllWanted); });
}

Store::Values Store::current() {
    Values values;
    values.reserve(keys().size());
    for (const FlagInfo& flag : Flags::all()) values.emplace_back(tarnvel.flags->value(flag.id));
    for (const Item& item : *tarnvel.items) {
        values.emplace_back(item.found);
        values.emplace_back(item.presentInInventory);
    }
    return values;
}

// Items and flags that reset on restart go back to their state before the step, while the other
// flags keep their present value.
void Store::takeBackStep(Values& values) const {
    const std::vector<FlagInfo>& flags = Flags::all();
    for (size_t i = 0; i < values.size(); ++i) {
        if (i >= flags.size() || flags[i].resetsOnRestart) values[i] = beforeStep_[i];
    }
}

// The restored game also becomes the one that a save during a step falls back on. std::get<bool>
// throws on another type, so each value must have the type that current() gives it, as load()
// ensures.
void Store::restore(const Values& values) {
    beforeStep_ = values;
    auto value = values.begin();
    for (const FlagInfo& flag : Flags::all()) tarnvel.flags->setValue(flag.id, *value++);
    for (Item& item : *tarnvel.items) {
        item.found = std::get<bool>(*value++);
        item.presentInInventory = std::get<bool>(*value++);
    }
}

// Fills `values` with the saved game, or with a new one if there is none.
storage::Result Store::load(Values& values, bool canTryAgain) {
    values = defaults_;
    SaveFile::Rows rows;
    if (storage::Result result = file_.read(rows, canTryAgain); !result) return result;
    // The order of the list matters: with A to B and then B to C, a row saved as A ends up as C.
    for (const auto& [former, name] : formerNames) {
        if (auto row = rows.extract(former)) {
            row.key() = name;
            rows.insert(std::move(row));  // has no effect if the new name has been saved since
        }
    }
    for (size_t i = 0; i < values.size(); ++i) {
        const auto row = rows.find(keys()[i]);
        if (row == rows.end()) continue;
        const SavedValue& saved = row->second;
        const std::optional<FlagValue> value = saved.value();
        if (value && saved.type == SavedValue::of(values[i]).type) {
            values[i] = *value;
        } else {
            report(
                "ERROR: I got a key from DB that failed the type check (not cool) k:" + row->first +
                " v:" + saved.text.value_or("nil") + " t:" + std::to_string(saved.type));
        }
    }
    return {};
}

void Store::gameLoad() {
    using namespace std::chrono_literals;
    using std::chrono::steady_clock;
    printToConsole("\nGAME.LOAD!");
    defaults_ = current();
    Values values;
    // Keep trying for a second: another copy of the game that is just starting, say, holds the file
    // only for a moment, and a disk may fail once.
    const auto end = steady_clock::now() + 1s;
    bool canTryAgain = true;
    storage::Result result = load(values, canTryAgain);
    while (!result && canTryAgain) {
        std::this_thread::sleep_for(20ms);
        canTryAgain = steady_clock::now() < end;
        result = load(values, canTryAgain);
    }
    isLoaded_ = static_cast<bool>(result);
    if (!isLoaded_) {
        report("ERROR: the saved game can't be read: " + result.error);
        keepTrying();
    }
    // After a failed read, values holds the defaults, so play starts as a new game while isLoaded_
    // keeps saveNow from writing.
    restore(values);
    lastValues_ = values;
}

void Store::beginAnew() {
    isKept_ = false;
    // Makes the next save write and then remove the spares, even if no value differs from the last
    // save.
    isSpareOld_ = true;
    beforeStep_ = current();
}

void Store::forget() {
    file_.remove();
    // Without a file every value loads as its default, so the next save has to compare with the
    // defaults.
    lastValues_ = defaults_;
    isLoaded_ = true;
}

void Store::gameSave() {
    const Switches& switches = *tarnvel.switches;
    if (switches.useAds && switches.useAdMediation) services::adverts().notWatchingAd();
    dialogs::dropKeyboardFocus();
    isDue_ = true;
}

SaveFile::Rows Store::rows(const Values& values, bool areAllWanted) const {
    SaveFile::Rows rows;
    for (size_t i = 0; i < values.size(); ++i) {
        // Compares with the last save, not with the default: a number that went from 0 to 5 and
        // back to 0 needs its row overwritten, or 5 would return on loading.
        if (!areAllWanted && values[i] == lastValues_[i]) continue;
        rows[keys()[i]] = SavedValue::of(values[i]);
    }
    return rows;
}

void Store::saveNow() {
    isDue_ = false;
    Values values = current();
    if (isMidStep) {
        takeBackStep(values);
    } else {
        beforeStep_ = values;
    }
    if (!isLoaded_ || isKept_) return;
    const bool isOnDisk = values == lastValues_ && !file_.isGone() && !isSpareOld_;
    // After a failure this goes on even if the disk already matches, say because a change was
    // undone. The untouched result then counts as success and ends the retries.
    if (isOnDisk && !toldFailure_) return;
    storage::Result result;
    if (!isOnDisk)
        result = file_.write([&](bool areAllWanted) { return rows(values, areAllWanted); });
    // The write has worked even if removing the spares fails next. In that case isSpareOld_ stays
    // true, and the next try writes again.
    if (result) lastValues_ = values;
    if (result && isSpareOld_) result = file_.removeSpares();
    if (result) {
        isSpareOld_ = false;
        if (toldFailure_) tries_.close();
    } else if (!toldFailure_) {
        report("ERROR: the game could not be saved: " + result.error);
        keepTrying();
    }
    toldFailure_ = !result;
}

void Store::keepTrying() {
    constexpr double pause = 1000;
    char now[sizeof "18:05"] = "";
    const std::time_t time = std::time(nullptr);
    std::strftime(now, sizeof now, "%H:%M", std::localtime(&time));
    unsavedSince_ = now;
    failedTries_ = 0;
    tries_.close();
    tries_.every(pause, [this] { tryAgain(); });
}

void Store::tryAgain() {
    constexpr int triesInSilence = 3;
    Values values;
    if (isLoaded_) {
        file_.makeRoom();
        saveNow();
        if (!toldFailure_) return;
    } else if (load(values)) {
        tries_.close();
        isLoaded_ = true;
        lastValues_ = values;
        // There was no saved game, so this one takes its place.
        if (values == defaults_) return gameSave();
        return tarnvel.restart->goTo([&] { restore(values); });
    }
    // Shows the alert at the third counted failure only, as the fourth no longer equals
    // triesInSilence. Failures during a step aren't counted, because || stops before the
    // increment.
    if (isMidStep || ++failedTries_ != triesInSilence)
        return;  // nobody would read it during a scene
    Texts& texts = *tarnvel.texts;
    const int reason = storage::isReadOnly(fileName, storage::documents) ? 23898 : 23885;
    tarnvel.reports->showAlert(
        texts.messageGet(11),
        utf8::replaceAll(texts.messageGet(reason), "XXXX", SaveFile::folder()),
        {texts.messageGet(10)});
}
