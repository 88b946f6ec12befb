// What the most expensive frame of each scene costs, and when it comes, in milliseconds. Where the
// machine has no graphics card, frames are drawn in software.
#include <algorithm>
#include <chrono>
#include <string_view>
#include <thread>
#include <vector>

#include "WholeGame.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/Views.h"
#include "main/game/Game.h"

namespace {

// Plays the scene several times, and takes the lowest cost of each frame, since the machine has
// other work, too. The first play is also reported alone. It is the one that players see: it reads
// the pictures, and therefore runs in real time.
void play(benchmark::State& state, const Entry<>& scene) {
    using Milliseconds = std::chrono::duration<double, std::milli>;
    constexpr double step = 1000.0 / 30, longest = 25000;
    std::vector<double> costs;
    double slowestOfFirst = 0;
    for (auto _ : state) {
        const bool isFirst = costs.empty();
        tarnvel.views->viewSet(3994);
        tarnvel.frame->displayImages();
        scene();
        for (size_t i = 0; i * step < longest && !tarnvel.frame->onTop.empty(); ++i) {
            const auto begin = std::chrono::steady_clock::now();
            application::advance(step);
            glFinish();
            const double taken = Milliseconds(std::chrono::steady_clock::now() - begin).count();
            if (i == costs.size()) costs.push_back(taken);
            costs[i] = std::min(costs[i], taken);
            if (!isFirst) continue;
            slowestOfFirst = std::max(slowestOfFirst, taken);
            std::this_thread::sleep_for(Milliseconds(step - taken));
        }
        tarnvel.frame->endWhatIsOnTop();  // for a scene that waits for the player
    }
    const auto slowest = std::max_element(costs.begin(), costs.end());
    state.counters["slowest"] = *slowest;
    state.counters["first"] = slowestOfFirst;
    state.counters["at"] = step * static_cast<double>(slowest - costs.begin());
}

}  // namespace

int main(int count, char** arguments) {
    return runInGame(count, arguments, [] {
        application::advance(6000);
        for (const EntryBase* entry : EntryBase::all()) {
            const auto* scene = dynamic_cast<const Entry<>*>(entry);
            if (scene == nullptr || !std::string_view(scene->name()).starts_with("cs")) continue;
            benchmark::RegisterBenchmark(scene->name(), [=](benchmark::State& state) {
                play(state, *scene);
            })->Iterations(4);
        }
    });
}
