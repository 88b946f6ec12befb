// No scene may flash more than three times a second over a quarter of the picture, since that can
// give people fits. A flash is a pair of opposing changes by a tenth of the screen's light, the
// darker end of which lies below 0.8 of it.
#include <SDL.h>

#include <array>
#include <cmath>
#include <deque>
#include <ostream>

#include "game/GameTest.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/game/Game.h"
#include "main/views/Twins.h"
#include "platform/Window.h"
#include "platform/stage/Renderer.h"
#include "platform/stage/Tree.h"
#include "platform/time/Events.h"

namespace {

using namespace flag;

struct Scene {
    const char* name;
    int view;
    void (*start)();
    double white = 800;  // how long it may be white at a time, in milliseconds
};
void PrintTo(const Scene& scene, std::ostream* out) { *out << scene.name; }

void intro() {
    game->csIntro();
    Events::send({.name = "Intro_ThreeGearsAttached"});
}

const Scene all[] = {
    {"Opening", 5614, [] { game->csOpening(); }},
    {"Intro", 5616, intro, 4500},
    {"Cubbie", 3981, [] { game->csCubbie(); }},
    {"Operating", 3948, [] { game->csOperating(); }},
    {"Pantry", 4109, [] { game->csPantry(); }},
    {"GirlOfTheHallway", 5621, [] { game->csGirl_Hall1(); }},
    {"Baby", 4204, [] { game->csBaby(); }},
    {"GirlOfTheBabyHall", 4250, [] { game->csGirl_BabyHall(); }},
    {"Bomb", 4294, [] { game->csBomb(); }},
    {"Hangman", 4408, [] { game->csHangman(); }},
    {"HangmanLowering", 4365, [] { game->csHangmanLowering(); }},
    {"LightsOut", 4343, [] { game->csSterile(); }, 900},
    {"GirlOfTheSterileRoom", 4329, [] { game->csGirl_Sterile(); }},
    {"FakeDoor", 4465, [] { game->csAtriumDarkDoor(); }},
    {"Atrium", 4446, [] { game->csAtrium(); }},
    {"Carousel", 4378, [] { game->csCarousel(); }, 900},
    {"CarouselEnding", 4382, [] { game->csCarouselEnding(); }},
    {"DisksAtTheDoor", 4024, [] { game->sancDiskDrop(4024, {showSancDisk1}); }},
    {"ElevatorHalt", 4000, [] { game->ExecuteMoveSequence(4416, true, "red"); }},
    {"Surge", 3994, [] { game->effects.DoSurge({}, [] {}); }, 1800},
};

constexpr int columns = 32, rows = 18;
using Lights = std::array<double, columns * rows>;  // of each part of the picture, 1 for white

class Flashes {
  public:
    void see(const Lights& lights, double moment) {
        for (size_t i = 0; i < lights.size(); ++i) parts_[i].see(lights[i], moment);
        for (const int way : {1, -1}) {
            auto hasJustChanged = [=](const Part& part) {
                return part.way == way && moment - part.changedAt < 100;
            };
            const auto count = std::count_if(parts_.begin(), parts_.end(), hasJustChanged);
            if (way == way_ || count < columns * rows / 4) continue;
            for (Part& part : parts_) {
                if (hasJustChanged(part)) part.changedAt = never;
            }
            way_ = way;
            changes_.push_back(moment);
        }
        while (!changes_.empty() && changes_.front() <= moment - 1000) changes_.pop_front();
    }
    int inTheLastSecond() const { return static_cast<int>(changes_.size()) / 2; }

  private:
    static constexpr double never = -1000;
    struct Part {
        double highest = 0, lowest = 1;  // since its last change
        int way = 0;                     // of that change: 1 brighter, -1 darker
        double changedAt = never;

        void see(double light, double moment) {
            constexpr double least = 0.1, bright = 0.8;
            highest = std::max(highest, light);
            lowest = std::min(lowest, light);
            const bool falls = way != -1 && highest - light >= least && light < bright,
                       rises = way != 1 && light - lowest >= least && lowest < bright;
            if (!falls && !rises) return;
            way = rises ? 1 : -1;
            highest = lowest = light;
            changedAt = moment;
        }
    };
    std::array<Part, columns * rows> parts_;
    int way_ = 0;
    std::deque<double> changes_;
};

class FlashingTest : public GameTest, public testing::WithParamInterface<Scene> {
  protected:
    static constexpr int detail = 10;  // pixels of the window in each part

    FlashingTest() : GameTest(Build{}, application::Output::offscreen) {
        windowWidth = columns * detail;
        windowHeight = rows * detail;
        startAgain(Build{});
        resume();
    }

    static Lights look() {
        Lights lights{};
        const stage::PictureRef picture =
            stage::drawToPicture(stage::Tree::screen(), window::view());
        const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> pixels(picture->read(),
                                                                          SDL_FreeSurface);
        static const std::array<double, 256> linear = [] {
            std::array<double, 256> table;
            for (size_t i = 0; i < table.size(); ++i) {
                const double part = static_cast<double>(i) / 255;
                table[i] = part <= 0.04045 ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
            }
            return table;
        }();
        for (int y = 0; y < rows * detail; ++y) {
            const auto* pixel = static_cast<const Uint8*>(pixels->pixels) + y * pixels->pitch;
            for (int x = 0; x < columns * detail; ++x, pixel += 4) {
                lights[y / detail * columns + x / detail] +=
                    (0.2126 * linear[pixel[0]] + 0.7152 * linear[pixel[1]] +
                     0.0722 * linear[pixel[2]]) /
                    (detail * detail);
            }
        }
        return lights;
    }
};

TEST_P(FlashingTest, NoSceneFlashesMoreThanThreeTimesASecondOrStaysWhite) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "drawing takes too long here";
#endif
    constexpr double frame = 1000.0 / 60, longest = 120000, untilTouch = 3000;
    tarnvel.views->viewSet(asShipped(GetParam().view));
    tarnvel.frame->displayImages();
    GetParam().start();
    Flashes flashes;
    int most = 0;
    double at = 0, white = 0, longestWhite = 0;
    for (double moment = 0; moment < longest && !tarnvel.frame->onTop.empty(); moment += frame) {
        application::frame(frame);
        if (std::abs(moment - untilTouch) < frame / 2) tap(640, 360);  // the cubbie's waits for it
        const Lights lights = look();
        flashes.see(lights, moment);
        if (flashes.inTheLastSecond() > most) {
            most = flashes.inTheLastSecond();
            at = moment;
        }
        const auto whites =
            std::count_if(lights.begin(), lights.end(), [](double light) { return light > 0.8; });
        white = whites > 0.75 * columns * rows ? white + frame : 0;
        longestWhite = std::max(longestWhite, white);
    }
    EXPECT_LE(most, 3) << "at " << at << " ms";
    EXPECT_LE(longestWhite, GetParam().white);
}

INSTANTIATE_TEST_SUITE_P(Of, FlashingTest, testing::ValuesIn(all),
                         [](const auto& test) { return test.param.name; });

}  // namespace
