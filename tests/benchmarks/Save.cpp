// What the save at the end of every tap costs, and what SQLite's ways of writing would make of it.
// Run it on the kind of disk that counts: waiting for the disk is nearly all of the time.
#include <benchmark/benchmark.h>

#include <filesystem>
#include <string>

#include "ProjectFolder.h"
#include "main/House.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Store.h"
#include "platform/Application.h"
#include "platform/storage/Database.h"

namespace {

void saveOfNothing(benchmark::State& state) {
    tarnvel.db->gameSave();
    for (auto _ : state) tarnvel.db->gameSave();
}
BENCHMARK(saveOfNothing)->Unit(benchmark::kMicrosecond);

void saveOfFiveValues(benchmark::State& state) {
    bool value = false;
    for (auto _ : state) {
        value = !value;
        for (BoolFlag changed : {flag::introWallOpen, flag::thirdKick, flag::cubbieOpen}) {
            tarnvel.flags->set(changed, value);
        }
        tarnvel.flags->set(flag::_view, value ? 3999 : 4004);
        tarnvel.flags->set(flag::_lastView, value ? 4004 : 3999);
        tarnvel.db->gameSave();
    }
}
BENCHMARK(saveOfFiveValues)->Unit(benchmark::kMicrosecond)->UseRealTime();

// Five rows in one transaction, as a save writes them.
void fiveRows(benchmark::State& state, const char* settings) {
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
            storage::Statement row = database.prepare("REPLACE INTO flags VALUES (:key, :value)");
            row.bind(":value", ++value);
            for (const char* key : {"a", "b", "c", "d", "e"}) {
                if (storage::Result done = row.bind(":key", key).run(); !done) return done;
            }
            return {};
        });
        if (!written) state.SkipWithError(written.error.c_str());
    }
    database.close();
    storage::remove(name, storage::documents);
}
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
    std::filesystem::remove_all(home);
    if (!application::start({.output = application::Output::none,
                             .audible = false,
                             .resources = projectFolder + std::string("/build/resources"),
                             .home = home})) {
        return EXIT_FAILURE;
    }
    {
        House house(Build::developerBuild());
        house.open();
        benchmark::RunSpecifiedBenchmarks();
    }
    application::stop();
    std::filesystem::remove_all(home);
}
