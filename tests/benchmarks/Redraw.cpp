// What a redraw costs that brings a new room with many overlays, and what one frame costs. Drawing
// is included; where the machine has no graphics card, so is the drawing in software.
#include <GLES2/gl2.h>
#include <SDL_image.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "ProjectFolder.h"
#include "platform/Application.h"
#include "platform/stage/Stage.h"

namespace {

const std::filesystem::path resources = projectFolder + std::string("/build/resources");
constexpr size_t overlayCount = 17;

// The view with the most overlays would have them; these come from several. The largest lies
// lowest, so that none is covered and left out.
const std::vector<std::string>& pictures() {
    static const std::vector<std::string> all = [] {
        std::set<std::string> overlays;
        for (const auto& entry : std::filesystem::directory_iterator(resources / "gameimages")) {
            const std::string name = entry.path().filename().string();
            if (name.starts_with("overview_")) overlays.insert("gameimages/" + name);
        }
        std::vector<std::string> files(overlays.begin(), overlays.end());
        files.resize(std::min(files.size(), overlayCount));
        std::ranges::sort(files, std::greater(), [](const std::string& file) {
            return std::filesystem::file_size(resources / file);
        });
        files.insert(files.begin(), "gameimages/3994.jpg");
        return files;
    }();
    return all;
}

class Room {
  public:
    void show() {
        for (stage::Object& shown : objects_) shown.remove();
        objects_.clear();
        for (const std::string& file : pictures()) {
            objects_.push_back(stage::image(file));
            const double way =
                objects_.size() > 1 ? 10.0 * static_cast<double>(objects_.size()) : 0;
            objects_.back().setPosition(640 + way, 360 - way);
        }
    }

  private:
    std::vector<stage::Object> objects_;
};

void drawFrame() {
    application::frame();
    glFinish();
}

void warmRedraw(benchmark::State& state) {
    Room room;
    room.show();
    drawFrame();
    for (auto _ : state) {
        room.show();
        drawFrame();
    }
}
BENCHMARK(warmRedraw)->Unit(benchmark::kMillisecond);

void coldRedraw(benchmark::State& state) {
    Room room;
    for (auto _ : state) {
        stage::forgetPictures(storage::resources);
        room.show();
        drawFrame();
    }
}
BENCHMARK(coldRedraw)->Unit(benchmark::kMillisecond)->UseRealTime();

// The least that a cold redraw could cost on one core.
void bareDecoding(benchmark::State& state) {
    for (auto _ : state) {
        for (const std::string& file : pictures()) {
            SDL_FreeSurface(IMG_Load((resources / file).c_str()));
        }
    }
}
BENCHMARK(bareDecoding)->Unit(benchmark::kMillisecond)->UseRealTime();

void oneFrame(benchmark::State& state) {
    Room room;
    room.show();
    stage::Object moving = stage::rectangle(100, 100, 50, 50);
    for (auto _ : state) {
        moving.move(1, 0);
        drawFrame();
    }
    moving.remove();
}
BENCHMARK(oneFrame)->Unit(benchmark::kMillisecond);

// The game writes many a text letter by letter.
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

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    const auto home = std::filesystem::temp_directory_path() / "velmarch-benchmark";
    if (!application::start({.output = application::Output::offscreen,
                             .audible = false,
                             .resources = resources,
                             .home = home})) {
        return EXIT_FAILURE;
    }
    benchmark::RunSpecifiedBenchmarks();
    application::stop();
}
