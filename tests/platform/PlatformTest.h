// The platform without window and sound card, with its clocks driven by hand.
#pragma once

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <cmath>
#include <functional>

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

    // A packaged PNG file, drawn pixel by pixel.
    void writePicture(const std::string& name, int width, int height,
                      const std::function<stage::Color(int x, int y)>& colorAt) {
        SDL_Surface* surface =
            SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
        auto byte = [](double value) { return static_cast<Uint8>(std::lround(value * 255)); };
        for (int y = 0; y < height; ++y) {
            auto* row = static_cast<Uint8*>(surface->pixels) + y * surface->pitch;
            for (int x = 0; x < width; ++x) {
                stage::Color c = colorAt(x, y);
                for (double part : {c.red, c.green, c.blue, c.alpha}) *row++ = byte(part);
            }
        }
        EXPECT_EQ(IMG_SavePNG(surface, (home.path / "packaged" / name).c_str()), 0);
        SDL_FreeSurface(surface);
    }

    TemporaryHome home;
};
