// Whatever a room puts over itself, started by the room's own tap: a late redraw doesn't bury it, a
// new start of the program finds the room as it was, and a new game ends it for good.
#include <ostream>
#include <vector>

#include "game/Walk.h"
#include "main/core/Restart.h"

namespace {

using namespace flag;

struct Opened {
    const char* name;
    int view;
    double x, y;
    std::vector<BoolFlag> needs = {};
    std::vector<ItemId> holds = {};
};
void PrintTo(const Opened& one, std::ostream* out) { *out << one.name; }

const Opened all[] = {
    {"Intro", 5616, 640, 360},
    {"Pantry", 4122, 640, 360},
    {"Operating", 3948, 400, 360, {allButtonsPushed, operatingRoom1Open}},
    {"Baby", 4204, 780, 420, {trapSafeUnlock}},
    {"Carousel", 4378, 640, 360},
    {"CarouselEnding", 4382, 600, 360, {terminalFound9, lastTalkHeard}},
    {"Stove", 4053, 500, 540},
    {"Gears", 4341, 640, 360},
    {"Blocks", 4244, 640, 360},
    {"Bomb", 4660, 700, 600, {bombPanelRemoved}},
    {"SwitchBoard", 4052, 640, 360},
    {"Computer", 4027, 600, 300},
    {"Newspaper", 4058, 640, 400},
    {"Questions", 4037, 640, 360},
    {"Terminal", 3996, 640, 360},
    {"LastTalk", 4400, 640, 360},
    {"RingCipher", 4571, 640, 200},
    {"Piano", 4372, 640, 600},
    {"Lamps", 4387, 385, 590},
    {"Lightbox", 4430, 640, 360, {lightboxOpen}},
    {"WordSearch", 4661, 700, 200, {}, {item::wordList}},
};

class InterruptionsTest : public Walk, public testing::WithParamInterface<Opened> {
  protected:
    static bool isOpen() { return !tarnvel.frame->onTop.empty(); }
    void openIt() {
        tap(GetParam().x, GetParam().y);
        EXPECT_TRUE(isOpen());
        expectView(GetParam().view);
    }
};

TEST_P(InterruptionsTest, LeaveTheRoomAsItWas) {
    startAgain(Build{});
    resume();
    tarnvel.flags->set(tutorial2done, true);
    for (BoolFlag flag : GetParam().needs) tarnvel.flags->set(flag, true);
    for (ItemId item : GetParam().holds) hold(item);
    standAt(GetParam().view);
    openIt();
    wait(700);
    tarnvel.frame->displayImages();  // late
    EXPECT_TRUE(isOpen());

    startAgain(Build{});
    resume();
    EXPECT_FALSE(isOpen());
    openIt();
    wait(400);

    tarnvel.restart->gameRestart();
    resume();
    wait(10000);
    EXPECT_FALSE(isOpen());
    expectView(5614);
}

INSTANTIATE_TEST_SUITE_P(By, InterruptionsTest, testing::ValuesIn(all),
                         [](const auto& test) { return test.param.name; });

}  // namespace
