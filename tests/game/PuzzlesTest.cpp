// The puzzles, opened as rooms open them and solved by fingers alone.
#include <algorithm>
#include <set>

#include "game/GameTest.h"
#include "kvoCustomCode/Puzzles/Puzzle.h"
#include "kvoCustomCode/Puzzles/SwitchBoard.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"
#include "main/game/Game.h"
#include "main/interface/Checklist.h"

namespace {

using namespace flag;

class PuzzlesTest : public GameTest {
  protected:
    PuzzlesTest() : GameTest(Build{}) {
        tap(640, 110);  // out of the menu
        wait(600);
        tarnvel.views->viewSet(3994);
        tarnvel.frame->displayImages();
    }
    static bool isOpen() { return !tarnvel.frame->onTop.empty(); }

    // A tap of a room: the finger goes up when the puzzle is there already, where its arrow lies.
    void openBy(const std::function<void()>& entry, double x, double y) {
        touch(TouchPhase::began, x, y);
        entry();
        tarnvel.frame->displayImages();
        EXPECT_TRUE(isOpen());
        wait(1100);
        touch(TouchPhase::ended, x, y);
        EXPECT_TRUE(isOpen());
    }

    // What all of them do: with the hint button and the arrow at these places.
    void leavesAndComesBack(const std::function<void()>& entry, stage::Point arrow) {
        openBy(entry, arrow.x, arrow.y);
        const int view = tarnvel.views->viewGet();  // where the finger on the room has led
        entry();                                    // once more
        EXPECT_EQ(tarnvel.frame->onTop.size(), 1u);
        tap(arrow.x + 100, arrow.y);
        EXPECT_TRUE(tarnvel.checklist->isChecklistShowing);
        wait(1000);
        tap(640, 20);
        wait(1000);
        EXPECT_FALSE(tarnvel.checklist->isChecklistShowing);
        EXPECT_TRUE(isOpen());

        tap(arrow.x, arrow.y);
        wait(100);
        tap(arrow.x, arrow.y);
        wait(500);
        EXPECT_FALSE(isOpen());
        EXPECT_FALSE(tarnvel.frame->disableNextDisplayImages);
        expectView(view);

        openBy(entry, arrow.x, arrow.y);
        tarnvel.restart->gameRestart();
        wait(1000);
        const size_t before = tarnvel.frame->onTop.size();  // the menu
        entry();
        EXPECT_EQ(tarnvel.frame->onTop.size(), before + 1) << "it has ended with the old game";
    }
};

struct StoveTest : PuzzlesTest {
    void turn(int dial, int times) {
        constexpr double places[] = {125, 318, 508, 696, 1150};
        for (int i = 0; i < times; ++i) tap(places[dial], 310);
    }
};

TEST_F(StoveTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleStove(); }, {1100, 585});
}

TEST_F(StoveTest, RemembersItsDialsUntilAllAreRight) {
    openBy([] { game->puzzleStove(); }, 600, 500);
    turn(0, 6 + 8);
    turn(1, 1);
    turn(2, 6);
    tap(1100, 585);
    turn(3, 5);  // while it fades
    wait(500);
    turn(3, 5);  // closed
    openBy([] { game->puzzleStove(); }, 600, 500);
    turn(3, 5);
    turn(4, 3);
    EXPECT_FALSE(tarnvel.flags->isTrue(stovePuzzleSolved));
    turn(4, 1);
    EXPECT_TRUE(tarnvel.flags->isTrue(stovePuzzleSolved));
    EXPECT_TRUE(tarnvel.flags->isTrue(kitchenPuzzleComplete));
    turn(4, 4);
    wait(500);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(tarnvel.texts->messageID, 10084);

    tarnvel.restart->gameRestart();
    EXPECT_EQ(game->stoveDials, (std::array<int, 5>{}));
}

struct SwitchBoardTest : PuzzlesTest {
    void flip(int number) {
        constexpr double columns[] = {233, 495, 758, 1024};
        tap(columns[(number - 1) % 4], number > 4 ? 480 : 172);
    }
};

TEST_F(SwitchBoardTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleSwitches(); }, {1050, 585});
}

TEST_F(SwitchBoardTest, HasTwoSolutions) {
    // The order doesn't matter, and a second touch undoes the first.
    std::set<std::set<int>> solutions;
    for (int touched = 0; touched < 256; ++touched) {
        SwitchesDown switches{};
        std::set<int> numbers;
        for (int i = 0; i < 8; ++i) {
            if (!(touched >> i & 1)) continue;
            ::flip(switches, i);
            numbers.insert(i + 1);
        }
        if (areAllDown(switches)) solutions.insert(numbers);
    }
    EXPECT_EQ(solutions, (std::set<std::set<int>>{{1, 7, 8}, {1, 2, 4, 5, 6, 8}}));
}

TEST_F(SwitchBoardTest, UnlocksTheNightStandFromAFreshStart) {
    openBy([] { game->puzzleSwitches(); }, 600, 330);
    flip(1);
    tap(1050, 585);
    wait(500);
    openBy([] { game->puzzleSwitches(); }, 600, 330);
    flip(7);
    flip(8);
    EXPECT_FALSE(tarnvel.flags->isTrue(switchPuzzleComplete)) << "the first one is up again";
    flip(1);
    EXPECT_TRUE(tarnvel.flags->isTrue(switchPuzzleComplete));
    EXPECT_TRUE(tarnvel.flags->isTrue(nightStandUnlocked));
    wait(500);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(tarnvel.texts->messageID, 10097);
}

}  // namespace
