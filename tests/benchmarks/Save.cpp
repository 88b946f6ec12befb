// What the save at the end of every tap costs, and what it would cost with SQLite's other ways of
// writing. Run it on the kind of disk that matters: nearly all of the time is spent waiting for it.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <string>
#include <thread>
#include <vector>

#include "ProjectFolder.h"
#include "main/House.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Store.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "platform/Application.h"
#include "platform/storage/Database.h"

namespace {

// The save before the loop takes care of whatever opening the game has changed, so that the timed
// ones find no new values.
void saveOfNothing(benchmark::State& state) {
    tarnvel.db->saveNow();
    for (auto _ : state) tarnvel.db->saveNow();
}
BENCHMARK(saveOfNothing)->Unit(benchmark::kMicrosecond);

// In a game that is nearly over. The slowest saves renew a spare file or fold the log in.
void saveOfFiveValues(benchmark::State& state) {
    // Turns on each flag that starts as false, to have many values stored. They are saved before
    // the loop, so the first timed save doesn't have to carry them.
    for (const FlagInfo& flag : Flags::all()) {
        if (flag.start == FlagValue(false)) tarnvel.flags->setValue(flag.id, true);
    }
    tarnvel.db->saveNow();
    std::vector<double> times;  // in microseconds
    bool value = false;
    for (auto _ : state) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));  // nobody taps faster
        // Flips in each round, so that all five values differ from those of the round before: the
        // two views, for instance, swap 3999 and 4004.
        value = !value;
        for (BoolFlag changed : {flag::introWallOpen, flag::thirdKick, flag::cubbieOpen}) {
            tarnvel.flags->set(changed, value);
        }
        tarnvel.flags->set(flag::_view, value ? 3999 : 4004);
        tarnvel.flags->set(flag::_lastView, value ? 4004 : 3999);
        // Only the save lies between the two clock readings. The pause and the setting of flags
        // don't count, since the benchmark uses the time given to it by hand, in seconds.
        const auto start = std::chrono::steady_clock::now();
        tarnvel.db->saveNow();
        const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
        state.SetIterationTime(time.count());
        times.push_back(time.count() * 1e6);
    }
    std::ranges::sort(times);
    for (const int percent : {50, 90, 99}) {
        // Needs the sorted times, and at least one of them. Of 1000, these are the ones at 500,
        // 900 and 990; multiplying before dividing keeps the whole-number division from giving 0.
        state.counters[std::to_string(percent) + " %"] = times[times.size() * percent / 100];
    }
    state.counters["slowest"] = times.back();
}
// The fixed number of rounds leaves ten times at or above the 99 % mark. With the pauses, they
// take at least ten seconds.
BENCHMARK(saveOfFiveValues)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(1000);

// Five rows in one transaction, as a save writes them.
void fiveRows(benchmark::State& state, const char* settings) {
    // Each call makes its own database and removes it at the end, so that no way of writing
    // inherits the file of another.
    storage::Database database;
    const char* name = "trial.db3";
    if (!database.open(name, storage::documents) || !database.execute(settings) ||
        !database.execute("CREATE TABLE flags (flagKey TEXT NOT NULL UNIQUE, flagValue TEXT)")) {
        state.SkipWithError("no database");
        return;
    }
    int64_t value = 0;
    for (auto _ : state) {
        const storage::Result written = database.transaction([&]() -> storage::Result {
            // The key is unique, so REPLACE overwrites: the table stays at five rows however many
            // rounds are run.
            storage::Statement row = database.prepare("REPLACE INTO flags VALUES (:key, :value)");
            // Bound once for all five rows, while the key is bound anew for each. It grows with
            // each round, so the rows never get the same content twice.
            row.bind(":value", ++value);
            for (const char* key : {"a", "b", "c", "d", "e"}) {
                // The first row that fails ends the work with its error.
                if (storage::Result done = row.bind(":key", key).run(); !done) return done;
            }
            return {};
        });
        if (!written) state.SkipWithError(written.error.c_str());
    }
    database.close();
    storage::remove(name, storage::documents);
}
// Has to be called before the benchmarks are run. Only the pointer to the settings is kept until
// then, so they should be literals. Real time is measured because waiting for the disk takes
// hardly any processor time.
void compare(const char* name, const char* settings) {
    benchmark::RegisterBenchmark(name, fiveRows, settings)
        ->Unit(benchmark::kMicrosecond)
        ->UseRealTime();
}

}  // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    compare("log, forced to the disk", "PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL");
    compare("log, folded in after 20 pages",
            "PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL; PRAGMA wal_autocheckpoint=20");
    compare("log, written when the system likes",
            "PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL");
    compare("journal, deleted", "PRAGMA journal_mode=DELETE; PRAGMA synchronous=FULL");
    compare("journal, cut", "PRAGMA journal_mode=TRUNCATE; PRAGMA synchronous=FULL");
    compare("journal, kept", "PRAGMA journal_mode=PERSIST; PRAGMA synchronous=FULL");
    compare("without any waiting", "PRAGMA journal_mode=TRUNCATE; PRAGMA synchronous=OFF");
    const auto home = std::filesystem::temp_directory_path() / "velmarch-save-benchmark";
    // Saved games of an earlier run that broke off would change what is measured.
    std::filesystem::remove_all(home);
    if (!application::start({.output = application::Output::none,
                             .audible = false,
                             .resources = projectFolder + std::string("/build/resources"),
                             .home = home})) {
        return EXIT_FAILURE;
    }
    {
        // The block ends the game before the platform stops, and its folder is deleted only after
        // both.
        House house(Build::developerBuild());
        house.open();
        benchmark::RunSpecifiedBenchmarks();
    }
    application::stop();
    std::filesystem::remove_all(home);
}
