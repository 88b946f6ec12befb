// What the wall of gears costs while all of them turn: its physics, and whole frames. Where the
// machine has no graphics card, frames are drawn in software.
#include "../game/GearWall.h"
#include "WholeGame.h"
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
    return runInGame(count, arguments, [] {
        goOnPlaying();
        tarnvel.switches->gearNeededToEndGame = 13;  // an unused axle, so it never ends
        game->puzzleGears(false);
        application::advance(3000);
        gearwall::solve();
    });
}
