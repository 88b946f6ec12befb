// No scene may flash more than three times a second over a quarter of what somebody sees at once,
// since that can cause seizures. A flash is a pair of opposing changes by a tenth of the screen's
// full light, whose darker end lies below 0.8 of it. From far away somebody sees the whole picture
// at once; from close up, a field of a third of its width and height, wherever that lies.
//
// Flashes are counted over 1.2 s: when the game stalls, a frame comes up to 0.2 s late, and is that
// much closer to what follows.
#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>
#include <map>
#include <regex>
#include <set>

#include "game/GameTest.h"
#include "game/Scenes.h"
#include "main/game/Game.h"
#include "platform/Window.h"
#include "platform/stage/Renderer.h"
#include "platform/stage/Tree.h"
#include "platform/time/Clock.h"

namespace {

constexpr int columns = 48, rows = 27;
using Lights = std::array<double, columns * rows>;  // light of each part of the picture; white is 1

constexpr double counted = 1200;  // milliseconds: a second, and a late frame
constexpr double never = -counted;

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
using Parts = std::array<Part, columns * rows>;

// What somebody sees at once. It has changed when a quarter of it has become brighter, or darker,
// within a tenth of a second and since its last change. A moving edge makes both at once, which
// counts as one change.
class Field {
  public:
    Field(int x, int y, int width, int height) : x_(x), y_(y), width_(width), height_(height) {}

    void see(const Parts& parts, double moment) {
        for (const int way : {1, -1}) {
            const double since = std::max(lastChange_, moment - 100);
            if (way == way_ || 4 * changes(parts, way, since) < width_ * height_) continue;
            way_ = way;
            lastChange_ = moment;
            changes_.push_back(moment);
        }
        while (!changes_.empty() && changes_.front() <= moment - counted) changes_.pop_front();
    }
    int flashes() const { return static_cast<int>(changes_.size()) / 2; }

  private:
    int changes(const Parts& parts, int way, double since) const {
        int count = 0;
        for (int y = y_; y < y_ + height_; ++y) {
            const Part* part = &parts[static_cast<size_t>(y * columns + x_)];
            for (const Part* end = part + width_; part != end; ++part)
                count += part->way == way && part->changedAt > since;
        }
        return count;
    }

    int x_, y_, width_, height_;
    int way_ = 0;
    double lastChange_ = never;
    std::deque<double> changes_;  // when it changed, within the time that counts
};

// The most flashes at a time, and when that was.
struct Most {
    int flashes = 0;
    double at = 0;
    void see(const Field& field, double moment) {
        if (field.flashes() <= flashes) return;
        flashes = field.flashes();
        at = moment;
    }
};

constexpr int detail = 8;  // window pixels along each side of a part

// Sees each frame of a scene.
class Watch {
  public:
    Watch() {
        for (int y = 0; y <= rows - rows / 3; ++y) {
            for (int x = 0; x <= columns - columns / 3; ++x)
                near_.emplace_back(x, y, columns / 3, rows / 3);
        }
    }

    void see() {
        const double moment = Clock::game() - begin_;
        const Lights lights = look();
        for (size_t i = 0; i < lights.size(); ++i) parts_[i].see(lights[i], moment);
        whole_.see(parts_, moment);
        fromAfar.see(whole_, moment);
        for (Field& field : near_) {
            field.see(parts_, moment);
            fromNear.see(field, moment);
        }
        const auto whites =
            std::count_if(lights.begin(), lights.end(), [](double light) { return light > 0.8; });
        if (whites <= 0.75 * columns * rows) whiteSince_ = moment;
        longestWhite = std::max(longestWhite, moment - whiteSince_);
    }

    Most fromAfar, fromNear;
    double longestWhite = 0;

  private:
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
                lights[static_cast<size_t>(y / detail * columns + x / detail)] +=
                    (0.2126 * linear[pixel[0]] + 0.7152 * linear[pixel[1]] +
                     0.0722 * linear[pixel[2]]) /
                    (detail * detail);
            }
        }
        return lights;
    }

    const double begin_ = Clock::game();
    Parts parts_;
    Field whole_{0, 0, columns, rows};
    std::vector<Field> near_;
    double whiteSince_ = 0;
};

class FlashingTest : public GameTest, public testing::WithParamInterface<PlayedScene> {
  protected:
    FlashingTest() : GameTest(Build{}, application::Output::offscreen) {
        windowWidth = columns * detail;
        windowHeight = rows * detail;
    }
};

TEST_P(FlashingTest, NoSceneFlashesMoreThanThreeTimesASecondOrStaysWhite) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "drawing takes too long here";
#endif
    constexpr int most = 3;
    constexpr double usual = 600;
    // How long it may be white at a time, in milliseconds.
    static const std::map<std::string, double> whites = {{"csIntro", 4500},
                                                         {"csGirl_Hall1", 450},
                                                         {"csGirl_BabyHall", 450},
                                                         {"csGirl_Sterile", 450},
                                                         {"csSterile", 900},
                                                         {"csCarousel", 900},
                                                         {"DoSurge_inTheOperatingRoom", 1800},
                                                         {"DoSurge_inTheNursery", 1800}};
    const auto white = whites.find(GetParam().name);
    for (unsigned chance = 1; chance <= 16; ++chance) {
        SCOPED_TRACE("chance " + std::to_string(chance));
        startNewGame(chance);
        tarnvel.switches->censorVelmarch = chance % 2 == 1;  // some pictures have twins
        Watch seen;
        GetParam().playToItsEnd([&] { seen.see(); });
        EXPECT_LE(seen.fromAfar.flashes, most) << "at " << seen.fromAfar.at << " ms";
        EXPECT_LE(seen.fromNear.flashes, most) << "from near, at " << seen.fromNear.at << " ms";
        EXPECT_LE(seen.longestWhite, white == whites.end() ? usual : white->second);
        // Chance moves a flash only a little, so it adds at most one to any second.
        const bool isNearTheLimit = std::max(seen.fromAfar.flashes, seen.fromNear.flashes) >= most;
        if (!isNearTheLimit || !hasDependedOn(chance)) break;
    }
}

std::string nameOf(const testing::TestParamInfo<PlayedScene>& test) { return test.param.name; }
INSTANTIATE_TEST_SUITE_P(Of, FlashingTest, testing::ValuesIn(PlayedScene::scenes()), nameOf);
INSTANTIATE_TEST_SUITE_P(OfPuzzle, FlashingTest, testing::ValuesIn(PlayedScene::puzzles()), nameOf);

using PlayedScenesTest = GameTest;

TEST_F(PlayedScenesTest, AreAllThatTheGameCanStart) {
    const std::set<std::string> standStill = {"ShowNewspaper", "showNote", "credits",
                                              "elevatorHelperNotepad", "showElevatorPanel"};
    const std::set<std::string> onlyChangeAnother = {
        "closeGearsInIntro",      "closeElevatorPanel", "AddElevatorHandlers",
        "RemoveElevatorHandlers", "UnLockScrollers",    "AddHelperHandlers"};
    std::vector<PlayedScene> all = PlayedScene::scenes();
    all.insert(all.end(), PlayedScene::puzzles().begin(), PlayedScene::puzzles().end());
    const auto* start = reinterpret_cast<const char*>(game);
    for (const EntryBase* entry : EntryBase::all()) {
        const auto* place = reinterpret_cast<const char*>(entry);
        const bool isOfGame = place >= start && place < start + sizeof(Game);
        const std::string name = entry->name();
        if (!isOfGame || standStill.contains(name) || onlyChangeAnother.contains(name)) continue;
        const std::regex itsRows(name + "(_.*|[0-9])?");
        EXPECT_TRUE(std::ranges::any_of(
            all, [&](const PlayedScene& scene) { return std::regex_match(scene.name, itsRows); }))
            << name << " is missing in Scenes.cpp";
    }
}

}  // namespace
