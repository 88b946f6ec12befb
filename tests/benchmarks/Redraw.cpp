// What it costs to redraw the room with the most overlays, as the story leaves it, and what one
// frame costs. Drawing is included, in software where the machine has no graphics card. Needs the
// steps that `game-tests --gtest_filter='*WholeStory*AsShipped'` writes down.
#include <SDL_image.h>

#include <string>
#include <vector>

#include "StorySteps.h"
#include "WholeGame.h"
#include "main/core/Frame.h"
#include "main/core/Views.h"
#include "main/views/Rooms.h"
#include "main/views/Rule.h"
#include "platform/stage/Stage.h"

namespace {

constexpr int brightHall = 4616;

void standInBrightHall() {
    goOnPlaying();
    story::Json last;
    for (story::StepReader step; step.next();) {
        if (step.before["_view"] == brightHall) last = step.before;
    }
    if (last.is_null()) std::exit(EXIT_FAILURE);
    story::restore(last);
    tarnvel.frame->redrawSilently();
}

void drawFrame() {
    application::frame();
    glFinish();
}

void warmRedraw(benchmark::State& state) {
    for (auto _ : state) {
        tarnvel.frame->redrawSilently();
        drawFrame();
    }
}
BENCHMARK(warmRedraw)->Unit(benchmark::kMillisecond);

void coldRedraw(benchmark::State& state) {
    for (auto _ : state) {
        stage::forgetPictures(storage::resources);
        tarnvel.frame->redrawSilently();
        drawFrame();
    }
}
BENCHMARK(coldRedraw)->Unit(benchmark::kMillisecond)->UseRealTime();

// The least that a cold redraw could cost on one core.
void bareDecoding(benchmark::State& state) {
    const RoomData& room = *findRoom(brightHall);
    std::vector<std::string> files = {pictureOf(room).path()};
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (rule::holds(overlay.condition)) files.push_back(pictureOf(room, overlay).path());
    }
    for (auto _ : state) {
        for (const std::string& file : files) {
            const std::string path = storage::pathOf(file, storage::resources);
            SDL_FreeSurface(IMG_Load(path.c_str()));
        }
    }
}
BENCHMARK(bareDecoding)->Unit(benchmark::kMillisecond)->UseRealTime();

void oneFrame(benchmark::State& state) {
    stage::Object moving = stage::rectangle(100, 100, 50, 50);
    for (auto _ : state) {
        moving.move(1, 0);
        drawFrame();
    }
    moving.remove();
}
BENCHMARK(oneFrame)->Unit(benchmark::kMillisecond);

// The game writes many of its texts letter by letter.
void fiveHundredLetters(benchmark::State& state) {
    for (auto _ : state) {
        stage::Object page = stage::group();
        for (int i = 0; i < 500; ++i) {
            page.insert(stage::text({.text = std::string(1, static_cast<char>('a' + i % 26)),
                                     .x = 20.0 + i % 50 * 24,
                                     .y = 40.0 + i / 50 * 40,
                                     .size = 30}));
        }
        drawFrame();
        page.remove();
    }
}
BENCHMARK(fiveHundredLetters)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** arguments) { return runInGame(count, arguments, standInBrightHall); }
