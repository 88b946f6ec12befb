// The platform without window and sound card, with its clocks driven by hand.
#pragma once

#include <gtest/gtest.h>

#include "TemporaryHome.h"
#include "platform/Application.h"
#include "platform/input/Dispatch.h"
#include "platform/stage/Stage.h"

class PlatformTest : public testing::Test {
  protected:
    explicit PlatformTest(application::Output output = application::Output::none) {
        EXPECT_TRUE(application::start({.output = output,
                                        .audible = false,
                                        .resources = home.path / "packaged",
                                        .home = home.path / "player"}));
    }
    ~PlatformTest() override { application::stop(); }

    void wait(double milliseconds) { application::advance(milliseconds); }

    void touch(TouchPhase phase, double x, double y, FingerId finger = 1) {
        input::finger(phase, finger, x, y);
    }
    void tap(double x, double y) {
        touch(TouchPhase::began, x, y);
        touch(TouchPhase::ended, x, y);
    }

    TemporaryHome home;
};
