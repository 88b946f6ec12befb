// Players tap and swipe at random all over the house, also twice and in the middle of things, are
// called away, and have the program killed under their fingers. Other players come with
// --gtest_random_seed=N. Some of those get stuck where few taps lead out: in the intro's gears, the
// word search, the old computer.
#include <random>

#include "game/GameTest.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"
#include "main/core/Store.h"
#include "main/views/Rooms.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

class RandomTapsTest : public GameTest, public testing::WithParamInterface<unsigned> {
  protected:
    RandomTapsTest() : GameTest(Build()) {}

    double between(double low, double high) {
        return std::uniform_real_distribution<>(low, high)(random_);
    }
    void tapAnywhere() {
        const double x = between(0, 1280), y = between(0, 720);
        touch(TouchPhase::began, x, y);
        if (between(0, 1) < 0.2) touch(TouchPhase::moved, between(0, 1280), y);
        if (between(0, 1) < 0.05) {
            application::suspend();
            application::resume();
        }
        touch(TouchPhase::ended, x, y);
        if (between(0, 1) < 0.6) wait(between(0, 1500));
    }
    int anyRoom() {
        auto room = allRooms().begin();
        std::advance(room, static_cast<int>(between(0, static_cast<double>(allRooms().size()))));
        return room->first;
    }
    Item& anyItem() {
        Items& all = *tarnvel.items;
        return all
            .begin()[static_cast<int>(between(0, static_cast<double>(all.end() - all.begin())))];
    }

  private:
    std::minstd_rand random_{GetParam() + 8u * static_cast<unsigned>(GTEST_FLAG_GET(random_seed))};
};

TEST_P(RandomTapsTest, NoTapStopsTheGame) {
    wait(2500);
    for (int view : {5614, 3981, 4654, anyRoom(), anyRoom(), anyRoom(), anyRoom(), anyRoom()}) {
        tarnvel.views->viewSet(view);
        anyItem().found = true;
        tarnvel.frame->displayImages();
        for (int i = 0; i < 120; ++i) tapAnywhere();
        if (between(0, 1) < 0.4) {
            tarnvel.db->keepAsItIs();  // as if killed: nothing more is saved
            restartProgram(Build());
            wait(2500);
        }
    }
    // Whatever is open by now, the menu must be within reach. It takes many tries, since random
    // taps rarely hit a puzzle's arrow.
    for (int i = 0; i < 1500 && !tarnvel.pauseMenu->isOpen(); ++i) {
        tap(50, 670);
        wait(1000);
        if (!tarnvel.pauseMenu->isOpen()) tapAnywhere();
    }
    EXPECT_TRUE(tarnvel.pauseMenu->isOpen()) << "in view " << tarnvel.views->viewGet();
}

INSTANTIATE_TEST_SUITE_P(Players, RandomTapsTest, testing::Range(1u, 9u));

}  // namespace
