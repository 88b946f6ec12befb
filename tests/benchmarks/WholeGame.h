// The whole game without a window, for benchmarks that draw it.
#pragma once

#include <GLES2/gl2.h>
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>
#include <functional>
#include <memory>

#include "PassConsent.h"
#include "ProjectFolder.h"
#include "config/Switches.h"
#include "main/House.h"
#include "main/flags/Engine.h"
#include "platform/Application.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

// Starts the game in an empty home folder; returns null if it can't. Call application::stop() after
// destroying it. Listeners that must hear events before the game does are added in `before`.
inline std::unique_ptr<House> openWholeGame(
    const Build& build = {}, const std::function<void()>& before = [] {}) {
    const auto home = std::filesystem::temp_directory_path() / "velmarch-benchmark";
    std::filesystem::remove_all(home);
    if (!application::start({.output = application::Output::offscreen,
                             .audible = false,
                             .resources = projectFolder + std::string("/build/resources"),
                             .home = home}))
        return nullptr;
    before();
    auto house = std::make_unique<House>(build);
    house->open();
    return house;
}

// Leaves the menu that greets the player, and returns to the room.
inline void goOnPlaying() {
    passSplashAndConsent();
    tarnvel.flags->set(flag::isNewGame, false);  // else the opening scene begins
    tarnvel.pauseMenu->GoResume();
    application::advance(600);
}

// Runs all benchmarks, after `prepare` has brought the game to where they need it.
inline int runInGame(int count, char** arguments, const std::function<void()>& prepare,
                     const Build& build = {}) {
    benchmark::Initialize(&count, arguments);
    auto house = openWholeGame(build);
    if (!house) return EXIT_FAILURE;
    prepare();
    benchmark::RunSpecifiedBenchmarks();
    house.reset();
    application::stop();
    return EXIT_SUCCESS;
}
