// What a frame costs while a puzzle is open, and what one costs in which a lamp of the piano room
// goes on or off. Where the machine has no graphics card, frames are drawn in software.
#include <string_view>

#include "WholeGame.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/Views.h"
#include "main/game/Game.h"
#include "platform/stage/Stage.h"

namespace {

void frames(benchmark::State& state, const std::function<void()>& puzzle) {
    tarnvel.frame->endWhatIsOnTop();
    puzzle();
    application::advance(3000);
    stage::Object dot = stage::rectangle(0, 0, 1, 1);  // a still picture isn't drawn again
    for (auto _ : state) {
        dot.setX(1 - dot.x());
        application::frame();
        glFinish();
    }
    dot.remove();
}

void lamps(benchmark::State& state) {
    auto switchOne = [] {
        game->pianoRedLight = !game->pianoRedLight;
        tarnvel.frame->redrawSilently();
        application::frame();
        glFinish();
    };
    tarnvel.frame->endWhatIsOnTop();
    tarnvel.views->viewSet(4387);
    for (int i = 0; i < 2; ++i) switchOne();  // the first time pictures are read
    for (auto _ : state) switchOne();
}
BENCHMARK(lamps)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

int main(int count, char** arguments) {
    const auto addPuzzles = [] {
        const auto add = [](const std::string& name, const std::function<void()>& puzzle) {
            benchmark::RegisterBenchmark(name.c_str(),
                                         [=](benchmark::State& state) { frames(state, puzzle); })
                ->Unit(benchmark::kMillisecond)
                ->UseRealTime();
        };
        for (const EntryBase* entry : EntryBase::all()) {
            const auto* puzzle = dynamic_cast<const Entry<>*>(entry);
            if (puzzle == nullptr || !std::string_view(puzzle->name()).starts_with("puzzle"))
                continue;
            add(puzzle->name(), [=] { (*puzzle)(); });
        }
        for (int board : {1, 2, 3}) {
            add("puzzleBlocks " + std::to_string(board), [=] { game->puzzleBlocks(board); });
        }
    };
    return runInGame(count, arguments, addPuzzles, Build::developerBuild());
}
