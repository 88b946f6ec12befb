// Base of the game's tests: no window, an empty home folder, and clocks that are driven by hand.
#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <memory>
#include <random>
#include <string>
#include <thread>

#include "DriverLeaks.h"
#include "PassConsent.h"
#include "ProjectFolder.h"
#include "config/Switches.h"
#include "game/Finger.h"
#include "kvoCustomCode/General.h"
#include "main/House.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Views.h"
#include "main/flags/Engine.h"
#include "platform/Application.h"
#include "platform/TemporaryHome.h"

class GameTest : public testing::Test, protected Finger {
  protected:
    explicit GameTest(const Build& build = Build::developerBuild(),
                      application::Output output = application::Output::none)
        : output_(output) {
        forgiveDriverLeaks(output);
        application::logTo(log_);
        start(build);
    }
    ~GameTest() override {
        stop();
        showLogOfFailure();
    }

    // Ends the program and starts it again, on the same saved game.
    void restartProgram(const Build& build = Build::developerBuild()) {
        stop();
        start(build);
    }
    // A player's build opens with the splash page and the questions of consent and age. Most tests
    // begin after them.
    void start(const Build& build = Build::developerBuild(), bool isPastConsent = true) {
        ASSERT_TRUE(application::start({.output = output_,
                                        .width = windowWidth,
                                        .height = windowHeight,
                                        .audible = false,
                                        .resources = packaged,
                                        .home = home.path}));
        house_ = std::make_unique<House>(build);
        if (build.server.empty()) tarnvel.switches->callHomeServer.clear();  // tests stay offline
        house_->open();
        if (isPastConsent && !build.developer) passSplashAndConsent();
    }
    void stop() {
        house_.reset();
        application::stop();
    }

    // Leaves the menu that greets the player, and skips the scene that begins a new game.
    void resume() {
        passSplashAndConsent();
        tarnvel.flags->set(flag::isNewGame, false);
        tap(640, 110);
        wait(600);
    }

    // Starts a player's new game and leaves its menu. `chance` seeds the dice.
    void startNewGame(unsigned chance) {
        stop();
        std::filesystem::remove_all(home.path);
        start(Build{});
        resume();
        General::dice().seed(chance);
    }
    static bool hasDependedOn(unsigned chance) {
        return General::dice() != std::minstd_rand(chance);
    }

    // Waits for what other threads do. That takes real time, and on a busy machine much of it.
    static void waitUntil(const std::function<bool()>& isDone) {
        using namespace std::chrono_literals;
        const auto end = std::chrono::steady_clock::now() + 1min;
        while (!isDone() && std::chrono::steady_clock::now() < end) {
            std::this_thread::sleep_for(1ms);
            application::frame();
        }
        EXPECT_TRUE(isDone());
    }

    // Returns what has been logged since the test began.
    std::string plainLog() {
        std::string text(static_cast<size_t>(std::ftell(log_)), '\0');
        std::rewind(log_);
        text.resize(std::fread(text.data(), 1, text.size(), log_));
        std::fseek(log_, 0, SEEK_END);
        return text;
    }

    void expectView(int view) { EXPECT_EQ(tarnvel.views->viewGet(), view); }

    TemporaryHome home;
    // These take effect at the next start.
    std::string packaged = projectFolder + std::string("/build/resources");
    int windowWidth = 1280, windowHeight = 720;

  private:
    // Prints the log after the failures, which would be hard to find within it.
    void showLogOfFailure() {
        application::logTo(stdout);
        if (HasFailure()) std::fputs(plainLog().c_str(), stdout);
        std::fclose(log_);
    }

    std::FILE* log_ = std::tmpfile();
    application::Output output_;
    std::unique_ptr<House> house_;
};
