// The whole story, played by somebody who finds the way alone: by taps on the rooms and nothing
// else. It runs in parallel parts, with detours, and the puzzles solve themselves.
// WholeStoryTest.cpp plays it in one go, and solves them.
#include <optional>
#include <ostream>

#include "config/Switches.h"
#include "game/Explorer.h"
#include "main/core/Store.h"
#include "main/flags/BombRooms.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/ChapterMap.h"

using namespace flag;

namespace {

struct Part {
    const char* name;
    int chapter;  // begins as if the chapters up to this one were played
    // Set as the player leaves the sanctuary for the next area; the last part ends with the
    // credits.
    std::optional<BoolFlag> goal = {};
};
void PrintTo(const Part& part, std::ostream* out) { *out << part.name; }

const Part parts[] = {
    {"Morgue", 0, sanctuary1Complete},
    {"Dormitories", 1, sanctuary2Complete},
    {"OperatingRooms", 2, sanctuary3Complete},
    {"DiningRoom", 3, sanctuary4Complete},
    {"ThreeRooms", 5, sanctuary5Complete},
    {"BombRooms", 7, sanctuary6Complete},
    {"PianoRoom", 10, sanctuary7Complete},
    {"Atrium", 11, sanctuary8Complete},
    {"Carousel", 14},
};

class StoryTest : public Explorer, public testing::WithParamInterface<std::tuple<Part, bool>> {
  protected:
    StoryTest() {
        const Part& part = std::get<0>(GetParam());
        startTheProgram();
        if (part.chapter > 0) {
            cheat::JumpTo(part.chapter);
        } else {
            for (int step = 2; step <= 19; ++step) {
                const std::string name = "tutorial" + std::to_string(step) + "done";
                tarnvel.flags->setValue(*Flags::find(name), true);
            }
            tarnvel.views->viewSet(3994);
        }
        tarnvel.frame->displayImages();
    }
    void startTheProgram() {
        restartProgram(Build{});
        resume();
        tarnvel.switches->censorVelmarch = std::get<1>(GetParam());
        solvePuzzlesAtOnce();
    }
    bool reachesItsGoal() {
        const std::optional<BoolFlag> goal = std::get<0>(GetParam()).goal;
        const auto isReached = [&] { return goal ? isSet(*goal) : hasEnded; };
        for (int taps = 0; taps < 2500 && !isReached(); ++taps) {
            if (!explore()) break;
        }
        return isReached();
    }
};

TEST_P(StoryTest, LeadsOn) { EXPECT_TRUE(reachesItsGoal()) << report(); }

// Whatever the player does first, and wherever the program is killed. --gtest_random_seed=7 takes
// other detours than usual.
TEST_P(StoryTest, LeadsOnAfterAnyDetour) {
    const auto seed = static_cast<unsigned>(GTEST_FLAG_GET(random_seed));
    for (unsigned detour = 0; detour < 3; ++detour) {
        wander(70, seed * 3 + detour + 1);
        tarnvel.db->keepAsItIs();  // as if killed: nothing more is saved
        startTheProgram();
        for (int i = 0; i < 40; ++i) explore();
    }
    EXPECT_TRUE(reachesItsGoal()) << report();
}

std::string nameOf(const testing::TestParamInfo<std::tuple<Part, bool>>& test) {
    return std::get<0>(test.param).name + std::string(std::get<1>(test.param) ? "AsShipped" : "");
}
INSTANTIATE_TEST_SUITE_P(From, StoryTest,
                         testing::Combine(testing::ValuesIn(parts), testing::Bool()), nameOf);

}  // namespace
