// The toy blocks, stacked by one finger.
#include "game/PuzzlesTest.h"
#include "game/Solutions.h"
#include "main/core/Flags.h"
#include "main/core/Texts.h"
#include "main/flags/Puzzles.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "platform/time/Events.h"
#include "platform/widgets/Dialogs.h"

namespace {

using namespace flag;
using stage::Point;

// Checks the geometry of the blocks by itself, then plays the three boards through touches,
// gravity and simulated time. For a whole board, open sets the story's flags and taps in the room,
// and build stacks the blocks that findBlocks has found. What counts afterwards is which flags are
// set, which message is written and which view is shown.
TEST(BlockBoardsTest, ABlockLiesWithinWhenNoneOfItSticksOut) {
    using blocks::Corners;
    // A square with a notch whose tip is at (50, 40). The piece over the notch has all its corners
    // inside the drawing, so a test of corners alone would wrongly accept it.
    const Corners drawing{{0, 0}, {100, 0}, {100, 100}, {60, 100}, {50, 40}, {40, 100}, {0, 100}};
    struct Case {
        const char* what;
        Corners piece;
        bool isWithin;
    };
    for (const Case& each : {Case{"inside", {{10, 10}, {90, 10}, {90, 30}, {10, 30}}, true},
                             Case{"a corner out", {{50, 10}, {101, 10}, {60, 30}}, false},
                             Case{"over a notch", {{10, 10}, {90, 10}, {90, 90}, {10, 90}}, false},
                             Case{"elsewhere", {{110, 0}, {120, 0}, {120, 10}}, false}}) {
        EXPECT_EQ(blocks::isWithin(each.piece, drawing), each.isWithin) << each.what;
    }
}

struct BlocksTest : PuzzlesTest, BlockBuilder {
    // Opens a board by a tap in its room, with the boards before it done.
    void open(int view, int board) {
        // View 4244 leaves both flags unset, 4262 sets the big board's, and 4249 sets both.
        tarnvel.flags->set(babyBoardBigDone, view != 4244);
        tarnvel.flags->set(babyBoardSmallDone, view == 4249);
        tarnvel.views->viewSet(view);
        tarnvel.frame->displayImages();
        tap(640, 360);
        findBlocks(board);
    }
};

TEST_F(BlocksTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleBlocks(1); }, {95, 95});
}

TEST_F(BlocksTest, ABlockFallsAsSoonAsAQuickFingerLetsItGo) {
    game->puzzleBlocks(1);
    findBlocks(1);
    // The topmost block, as y grows downwards.
    const stage::Object block = std::ranges::min(pictures, {}, &stage::Object::y);
    touch(TouchPhase::began, block.x(), block.y());
    touch(TouchPhase::moved, 300, 150);
    // The finger rests for two seconds and then jumps 400 to the right just before it lets go. The
    // block must not lag behind with that movement but have fallen by more than 8 after 150 ms.
    wait(2000);
    touch(TouchPhase::moved, 700, 150);
    wait(100);
    touch(TouchPhase::ended, 700, 150);
    const double before = block.y();
    wait(150);
    EXPECT_GT(block.y(), before + 8);
}

TEST_F(BlocksTest, TheHouse) {
    open(4244, 1);
    bool staysBuilt = false;  // on the wall behind the board, from the moment it fades
    // Looks at the first frame on which the board counts as done, then cancels itself, so later
    // frames can't change the answer.
    Subscription watching = Events::listen(Events::frame, [&](const Event&) {
        if (!tarnvel.flags->isTrue(babyBoardBigDone)) return;
        staysBuilt = !tarnvel.display->overview.empty();
        watching.cancel();
    });
    build();
    EXPECT_TRUE(staysBuilt);
    EXPECT_TRUE(tarnvel.flags->isTrue(babyBoardBigDone));
    wait(10000);  // the overview shows the house
    EXPECT_FALSE(isOpen());
    expectView(4254);
    EXPECT_EQ(tarnvel.texts->messageID, 10908);
}

TEST_F(BlocksTest, TheTrain) {
    open(4262, 2);
    build();
    EXPECT_TRUE(tarnvel.flags->isTrue(babyBoardSmallDone));
    EXPECT_TRUE(tarnvel.flags->isTrue(secondBuilt));
    // The rocket is still to be built, so the cab stays locked.
    EXPECT_FALSE(tarnvel.flags->isTrue(babyCabUnlocked));
    EXPECT_EQ(tarnvel.texts->messageID, 10909);
    expectView(4268);
}

TEST_F(BlocksTest, TheTrainOfBodiesTracedFromPictures) {
    tarnvel.switches->computeAllOutlines = true;
    open(4262, 2);
    build();
    EXPECT_TRUE(tarnvel.flags->isTrue(babyBoardSmallDone));
}

TEST_F(BlocksTest, TheTrainIsTheLastWhereNoRocketCanBeBuilt) {
    // Set before open, which leaves this flag alone. With the tall board done, the train completes
    // the row and unlocks the cab.
    tarnvel.flags->set(babyBoardTallDone, true);
    open(4262, 2);
    build();
    for (BoolFlag each : {babyBoardSmallDone, secondBuilt, thirdBuilt, babyCabUnlocked}) {
        EXPECT_TRUE(tarnvel.flags->isTrue(each)) << Flags::info(each).name;
    }
    EXPECT_EQ(tarnvel.texts->messageID, 10910);
    expectView(4262);
}

TEST_F(BlocksTest, TheRocketIsBuiltWithTheDeviceHeldUpright) {
    open(4249, 3);
    // Adverts are held back while this board is open and allowed again once it has closed.
    EXPECT_TRUE(tarnvel.online->withoutAdverts);
    // With the device held sideways, all blocks fall out of the drawing; held upright, they slide
    // to its foot.
    input::motion({.xGravity = -1, .deltaTime = 1});
    wait(3000);
    holdUpright();
    build();
    for (BoolFlag each : {babyBoardTallDone, thirdBuilt, babyCabUnlocked}) {
        EXPECT_TRUE(tarnvel.flags->isTrue(each)) << Flags::info(each).name;
    }
    EXPECT_EQ(tarnvel.texts->messageID, 10910);
    EXPECT_FALSE(isOpen());
    EXPECT_FALSE(tarnvel.online->withoutAdverts);
}

TEST_F(BlocksTest, TheRocketMayBeSkippedAfterThreeMinutes) {
    constexpr Point skip{60, 600};
    open(4249, 3);
    // 170 seconds are still too few, so the tap does nothing. Ten more make the three minutes.
    wait(170000);
    tap(skip.x, skip.y);
    EXPECT_FALSE(dialogs::isAlertOpen());
    wait(10000);
    EXPECT_TRUE(tarnvel.flags->isTrue(hasBlockPuzzle3SkipButtonDisplayed));

    // While the question is open, the blocks stay where they are however the device is held.
    input::motion({.yGravity = -1, .deltaTime = 1});
    wait(2000);
    const Point before = at(0);
    tap(skip.x, skip.y);
    EXPECT_TRUE(dialogs::isAlertOpen());
    input::motion({.xGravity = -1, .deltaTime = 1});
    wait(1000);
    // A second of sideways gravity has moved the block by no more than 1, so the open question
    // really holds the blocks still.
    EXPECT_NEAR(at(0).y, before.y, 1);
    tap(dialogs::alertButton(2));
    wait(500);
    EXPECT_TRUE(isOpen());
    tap(95, 95);
    wait(500);

    // Opened anew, the board offers the skip at once, without another three minutes.
    open(4249, 3);
    tap(skip.x, skip.y);
    tap(dialogs::alertButton(1));
    wait(1000);
    EXPECT_TRUE(tarnvel.flags->isTrue(babyCabUnlocked));
    EXPECT_FALSE(isOpen());
}

}  // namespace
