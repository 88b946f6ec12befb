// What a redraw costs that brings a new room with many overlays, and what one frame costs. Drawing
// is included; where the machine has no graphics card, so is the drawing in software.
#include <GLES2/gl2.h>
#include <SDL_image.h>
#include <benchmark/benchmark.h>

#include <filesystem>
#include <vector>

#include "platform/Application.h"
#include "platform/stage/Stage.h"

namespace {

const std::filesystem::path resources = PROJECT_DIRECTORY "/build/resources";
constexpr size_t overlayCount = 17;

// The view with the most overlays would have them; these come from several.
const std::vector<std::string>& pictures() {
    static const std::vector<std::string> all = [] {
        std::vector<std::string> files = {"gameimages/3994.jpg"};
        for (const auto& entry : std::filesystem::directory_iterator(resources / "gameimages")) {
            const std::string name = entry.path().filename().string();
            if (name.starts_with("overview_") && files.size() <= overlayCount) {
                files.push_back("gameimages/" + name);
            }
        }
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
            objects_.back().setPosition(640, 360);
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
