// Base of the platform's tests: no window and no sound card, and clocks that are driven by hand.
#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <thread>

#include "DriverLeaks.h"
#include "PictureFile.h"
#include "TemporaryHome.h"
#include "platform/Application.h"
#include "platform/input/Dispatch.h"
#include "platform/stage/Stage.h"

class PlatformTest : public testing::Test {
  protected:
    explicit PlatformTest(application::Output output = application::Output::none) {
        forgiveDriverLeaks(output);
        EXPECT_TRUE(application::start({.output = output,
                                        .audible = false,
                                        .resources = home.path / "packaged",
                                        .home = home.path / "player"}));
    }
    ~PlatformTest() override { application::stop(); }

    void wait(double milliseconds) { application::advance(milliseconds); }

    // Waits for what other threads do, which takes real time.
    void waitUntil(const std::function<bool()>& isDone) {
        for (int i = 0; i < 5000 && !isDone(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            application::frame();
        }
        EXPECT_TRUE(isDone());
    }

    void touch(TouchPhase phase, double x, double y, FingerId finger = 1) {
        input::finger(phase, finger, x, y);
    }
    void tap(double x, double y) {
        touch(TouchPhase::began, x, y);
        touch(TouchPhase::ended, x, y);
    }

    // Packages a PNG file, drawn pixel by pixel.
    void writePicture(const std::string& name, int width, int height,
                      const std::function<stage::Color(int x, int y)>& colorAt) {
        EXPECT_TRUE(::writePicture(home.path / "packaged" / name, width, height, colorAt));
    }

    TemporaryHome home;
};
