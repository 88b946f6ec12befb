// What the frames of each scene cost: the dearest, and all of them on average. Where the machine
// has no graphics card, they are drawn in software.
#include <algorithm>
#include <chrono>

#include "WholeGame.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/Views.h"
#include "main/game/Game.h"

namespace {

void play(benchmark::State& state, const Entry<>& scene) {
    using Milliseconds = std::chrono::duration<double, std::milli>;
    constexpr double step = 1000.0 / 30, longest = 25000;
    double dearest = 0, dearestAt = 0, all = 0, count = 0;
    for (auto _ : state) {
        tarnvel.views->viewSet(3994);
        tarnvel.frame->displayImages();
        scene();
        for (double time = 0; time < longest && !tarnvel.frame->onTop.empty(); time += step) {
            const auto begin = std::chrono::steady_clock::now();
            application::advance(step);
            glFinish();
            const double taken = Milliseconds(std::chrono::steady_clock::now() - begin).count();
            if (taken > dearest) dearestAt = time;
            dearest = std::max(dearest, taken);
            all += taken;
            ++count;
        }
    }
    state.counters["dearest, ms"] = dearest;
    state.counters["at, ms"] = dearestAt;
    state.counters["average, ms"] = all / count;
}

}  // namespace

int main(int count, char** arguments) {
    return runInGame(count, arguments, [] {
        application::advance(6000);
        const Game& g = *game;
        for (const Entry<>* scene :
             {&g.csOperating, &g.csPantry, &g.csGirl_Hall1, &g.csBaby, &g.csGirl_BabyHall,
              &g.csBomb, &g.csHangman, &g.csHangmanLowering, &g.csGirl_Sterile, &g.csSterile,
              &g.csAtriumDarkDoor, &g.csAtrium, &g.csCarousel, &g.csCarouselEnding}) {
            // The first time its pictures are read.
            benchmark::RegisterBenchmark(scene->name(), [=](benchmark::State& state) {
                play(state, *scene);
            })->Iterations(1);
        }
    });
}
