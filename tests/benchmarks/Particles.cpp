// What particles cost per frame. Where the machine has no graphics card, that includes drawing them
// in software, which is by far the most of it.
#include <GLES2/gl2.h>
#include <benchmark/benchmark.h>

#include <filesystem>

#include "ProjectFolder.h"
#include "main/House.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Views.h"
#include "main/flags/Sanctuary.h"
#include "platform/Application.h"
#include "platform/particles/Emitter.h"
#include "platform/stage/Stage.h"

namespace {

// Returns an emitter that keeps this many particles in the air, as large as sparks or drops.
particles::Emitter swarm(int count) {
    const particles::Kind speck{
        .pictures = {stage::openPicture("tarnvel/gfx_particles/spark/spark.png",
                                        storage::resources)},
        .width = 8,
        .height = 32,
        .velocityStart = 100,
        .directionVariation = 360,
        .emissionShape = particles::Shape::disc,
        .emissionRadius = 300,
        .lifeTime = 2000,
    };
    particles::Emitter emitter({{speck, count / 2.0}});
    emitter.object().setPosition(640, 360);
    emitter.start();
    application::advance(2500);
    return emitter;
}

void moving(benchmark::State& state) {
    particles::Emitter emitter = swarm(static_cast<int>(state.range(0)));
    emitter.object().setVisible(false);
    for (auto _ : state) application::frame();
    state.counters["particles"] = emitter.particleCount();
    emitter.object().remove();
}
BENCHMARK(moving)->Arg(0)->Arg(1000)->Unit(benchmark::kMillisecond);

void movingAndDrawing(benchmark::State& state) {
    particles::Emitter emitter = swarm(static_cast<int>(state.range(0)));
    stage::Object always = stage::rectangle(0, 0, 1, 1);  // so that every frame is drawn
    for (auto _ : state) {
        always.move(0.01, 0);
        application::frame();
        glFinish();
    }
    state.counters["particles"] = emitter.particleCount();
    always.remove();
    emitter.object().remove();
}
BENCHMARK(movingAndDrawing)->Arg(0)->Arg(1000)->Unit(benchmark::kMillisecond);

// A room of the game, with nothing in the air and with dust.
void room(benchmark::State& state, int view, std::initializer_list<BoolFlag> flags) {
    House house(Build::developerBuild());
    house.open();
    for (BoolFlag flag : flags) tarnvel.flags->set(flag, true);
    tarnvel.views->viewSet(view);
    tarnvel.frame->displayImages();
    application::advance(10000);
    for (auto _ : state) {
        application::frame();
        glFinish();
    }
}
BENCHMARK_CAPTURE(room, still, 3994, {})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(room, dust, 3994, {flag::doNormalDustParticle})->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    const auto home = std::filesystem::temp_directory_path() / "velmarch-benchmark";
    std::filesystem::remove_all(home);
    if (!application::start({.output = application::Output::offscreen,
                             .audible = false,
                             .resources = projectFolder + std::string("/build/resources"),
                             .home = home})) {
        return EXIT_FAILURE;
    }
    benchmark::RunSpecifiedBenchmarks();
    application::stop();
}
