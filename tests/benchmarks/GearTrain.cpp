// What the wall of gears costs while all of them turn: its physics, and whole frames. Where the
// machine has no graphics card, frames are drawn in software.
#include <GLES2/gl2.h>
#include <benchmark/benchmark.h>

#include <filesystem>
#include <memory>

#include "../game/GearWall.h"
#include "config/Switches.h"
#include "main/House.h"
#include "main/game/Game.h"

namespace {

// The frames between the first and the last one aren't drawn.
void stepping(benchmark::State& state) {
    constexpr int steps = 600;
    for (auto _ : state) application::advance(steps * 1000.0 / 60);
    state.counters["a step"] = benchmark::Counter(
        steps, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(stepping)->Unit(benchmark::kMillisecond);

void oneFrame(benchmark::State& state) {
    for (auto _ : state) {
        application::frame();
        glFinish();
    }
}
BENCHMARK(oneFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    if (!application::start(
            {.output = application::Output::offscreen,
             .audible = false,
             .resources = PROJECT_DIRECTORY "/build/resources",
             .home = std::filesystem::temp_directory_path() / "velmarch-benchmark"}))
        return EXIT_FAILURE;
    auto house = std::make_unique<House>(Build{});
    house->open();
    game->puzzleGears(true);  // nothing ends it
    application::advance(3000);
    for (const gearwall::Link& link : gearwall::chain) gearwall::hang(link.kind, link.axle);
    benchmark::RunSpecifiedBenchmarks();
    house.reset();
    application::stop();
}
