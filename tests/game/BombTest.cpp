// The bomb's wires, hung by finger, and the panel that tells whether they hang right.
#include "game/PuzzlesTest.h"
#include "game/Solutions.h"
#include "kvoCustomCode/Puzzles/BombWiring.h"
#include "main/core/Flags.h"
#include "main/core/Texts.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"

namespace {

using namespace flag;

// A wiring is judged on two counts. In the third case pegs 3 and 5 have swapped white and green:
// the same eight pegs are still filled, so allPegsCorrect holds while allWiresCorrect fails. In
// the last case the eighth peg's red hangs on the ninth, and both fail.
TEST(BombWiringTest, EachPegWantsItsWireAndTheLastTwoNone) {
    using enum WireColour;
    struct Case {
        const char* what;
        std::array<WireColour, bombPegs> onPegs;
        bool allPegs, allWires;
    };
    // The first index stands for peg 1. Lists shorter than bombPegs leave the remaining pegs
    // zero-initialised, which is how the right case leaves the last two bare.
    for (const Case& each :
         {Case{"nothing", {}, false, false},
          Case{"right", {blue, blue, white, green, green, red, white, red}, true, true},
          Case{"two changed", {blue, blue, green, green, white, red, white, red}, true, false},
          Case{"one on the ninth",
               {blue, blue, white, green, green, red, white, none, red},
               false,
               false}}) {
        const Wiring wiring = assess(each.onPegs);
        EXPECT_EQ(wiring.allPegsCorrect, each.allPegs) << each.what;
        EXPECT_EQ(wiring.allWiresCorrect, each.allWires) << each.what;
    }
}

// Plays the puzzle by touch from view 4660. Each test opens the board, moves plugs by peg number
// or by the coordinates in pegs, and closes it again; pegs counts from zero, so pegs[6] is peg 7.
struct BombTest : PuzzlesTest, BombWires {
    BombTest() {
        tarnvel.views->viewSet(4660);
        tarnvel.frame->displayImages();
    }
    // Takes the panel's cover off, and opens the board.
    void open() {
        tap(700, 600);
        EXPECT_TRUE(tarnvel.flags->isTrue(bombPanelRemoved));
        tap(700, 600);
        ASSERT_TRUE(isOpen());
        // The plugs are looked up anew after each opening, before a test reaches for one.
        findPlugs();
    }
    void leave() {
        tap(165, 605);
        wait(1200);
        EXPECT_FALSE(isOpen());
        // Leaving also puts the cover back, which is why open() needs its two taps every time.
        EXPECT_FALSE(tarnvel.flags->isTrue(bombPanelRemoved));
    }
};

// Goes through three states: peg 5 empty, all eight pegs filled but 3 and 5 swapped, and all
// right. The first switch asks only whether the pegs are filled, the second whether the colours
// are right too.
TEST_F(BombTest, TheRightWiresCompleteIt) {
    open();
    hang(blue1, 1);
    hang(blue2, 2);
    hang(white2, 7);
    hang(red1, 6);
    hang(red2, 8);
    hang(green2, 4);
    hang(green1, 3);
    leave();
    tap(500, 490);
    EXPECT_EQ(tarnvel.texts->messageID, 10687) << "one is missing";
    EXPECT_FALSE(game->bombLight1On);

    // The wires hang as they were left.
    const std::vector<stage::Object> before = plugs;
    open();
    for (const auto& [end, peg] : {std::pair{blue1, 1}, {blue2, 2}, {white2, 7}, {green1, 3}}) {
        EXPECT_TRUE(hangs(end, peg));
    }
    hang(white1, 5);
    // The message number is noted before closing, so that a message caused by closing the board
    // would show up as a change.
    const int said = tarnvel.texts->messageID;
    leave();
    EXPECT_EQ(tarnvel.texts->messageID, said) << "only the switches tell";
    tap(500, 490);
    EXPECT_TRUE(game->bombLight1On);
    tap(590, 490);
    EXPECT_FALSE(tarnvel.flags->isTrue(bombCompleted)) << "two are on each other's pegs";

    open();
    // White1 is parked on open ground first, because peg 5 must be free before green1 can take it,
    // and green1 must leave peg 3 before white1 can go there.
    drag(white1, {300, 400});
    hang(green1, 5);
    hurry(plugs[white1].toContent(60, 32), pegs[2]);
    leave();  // while the plug is on its way
    tap(500, 490);
    tap(590, 490);
    EXPECT_TRUE(tarnvel.flags->isTrue(bombCompleted));
}

TEST_F(BombTest, APlugOnItsWayHangsWhenTheBoardComesBack) {
    open();
    hurry(plugs[white2].toContent(60, 32), pegs[6]);
    tap(165, 605);
    wait(450);
    EXPECT_FALSE(isOpen());
    open();
    EXPECT_TRUE(hangs(white2, 7));
}

TEST_F(BombTest, ASecondFingerThatLetsGoOfAPlugLeavesItToTheFirst) {
    constexpr stage::Point middle{640, 400};
    open();
    // Without multitouch the second finger, number 2, wouldn't arrive as a touch of its own.
    input::setMultitouch(true);  // as the toy blocks leave it
    const stage::Point plug = plugs[white2].toContent(60, 32);
    touch(TouchPhase::began, plug.x, plug.y);
    touch(TouchPhase::moved, middle.x, middle.y);
    wait(1500);
    touch(TouchPhase::began, middle.x, middle.y, 2);
    touch(TouchPhase::ended, middle.x, middle.y, 2);
    touch(TouchPhase::moved, pegs[6].x, pegs[6].y);
    wait(1500);
    touch(TouchPhase::ended, pegs[6].x, pegs[6].y);
    wait(1000);
    EXPECT_TRUE(hangs(white2, 7));
}

TEST_F(BombTest, APlugThatCantReachItsPegIsLetGo) {
    open();
    hang(blue1, 1);
    drag(blue2, {1090, 600});
    wait(1500);
    EXPECT_FALSE(hangs(blue2, 10));
    hang(white1, 9);
    // White1 already hangs on peg 9, which is pegs[8], so the plug dropped there must not stay.
    drag(white2, pegs[8]);
    wait(1000);
    EXPECT_FALSE(hangs(white2, 9)) << "it is taken";
}

TEST_F(BombTest, WiresThatHaveComeToRestSwayWhenTheBoardComesBack) {
    open();
    hang(white2, 7);
    wait(6000);
    leave();
    tap(700, 600);
    tap(700, 600);
    ASSERT_TRUE(isOpen());
    const std::vector<stage::Object> links = piecesOfSize(40, 14);
    // Only the numbers are copied: links refers to the live pieces, whose x() has changed when it
    // is read again below.
    std::vector<double> before;
    for (const stage::Object& each : links) before.push_back(each.x());
    wait(300);
    double most = 0;
    for (size_t i = 0; i < links.size(); ++i)
        most = std::max(most, std::abs(links[i].x() - before[i]));
    // The lower bound also fails if no links were found, since most then stays 0. The upper bound
    // allows a sway but not wires that are flung about.
    EXPECT_GT(most, 1);
    EXPECT_LT(most, 30);
}

TEST_F(BombTest, ANewGameHasNewWires) {
    open();
    drag(blue1, pegs[0]);
    tap(165, 605);  // while the plug is on its way
    wait(1200);
    EXPECT_FALSE(isOpen());
    open();
    EXPECT_TRUE(hangs(blue1, 1));
    leave();
    tarnvel.restart->gameRestart();
    resume();
    tarnvel.views->viewSet(4660);
    tarnvel.frame->displayImages();
    open();
    // A restart must forget the hung plugs, though they outlast any closing of the board within
    // one game.
    EXPECT_FALSE(hangs(blue1, 1));
}

}  // namespace
