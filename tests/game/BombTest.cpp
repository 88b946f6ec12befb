// The bomb's wiring, hung by fingers, and the panel that says whether it is right.
#include <cmath>

#include "game/PuzzlesTest.h"
#include "kvoCustomCode/Puzzles/BombWiring.h"
#include "main/core/Flags.h"
#include "main/core/Texts.h"
#include "platform/stage/Stage.h"

namespace {

using namespace flag;
using stage::Point;

TEST(BombWiringTest, EachPegWantsItsWireAndTheLastTwoNone) {
    using enum WireColour;
    struct Case {
        const char* what;
        std::array<WireColour, bombPegs> onPegs;
        bool allPegs, allWires;
    };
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

constexpr Point pegs[] = {{475, 110}, {470, 600}, {635, 110}, {635, 600},  {800, 110},
                          {800, 600}, {965, 110}, {960, 600}, {1145, 110}, {1150, 600}};
// Both ends of each wire.
enum End { blue1, blue2, white1, white2, green1, green2, red1, red2 };

struct BombTest : PuzzlesTest {
    std::vector<stage::Object> plugs;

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
        plugs.clear();
        const std::function<void(const stage::Object&)> search = [&](const stage::Object& object) {
            if (object.childCount() == 0 && object.width() == 120 && object.height() == 64)
                plugs.push_back(object);
            for (int i = 0; i < object.childCount(); ++i) search(object.child(i));
        };
        search(stage::root());
        ASSERT_EQ(plugs.size(), 8u);
        wait(2500);
    }
    void leave() {
        tap(165, 605);
        wait(1200);
        EXPECT_FALSE(isOpen());
        EXPECT_FALSE(tarnvel.flags->isTrue(bombPanelRemoved));
    }
    Point eye(End end) const { return plugs[end].toContent(23, 32); }
    void drag(End end, Point to) {
        const Point from = plugs[end].toContent(60, 32);
        touch(TouchPhase::began, from.x, from.y);
        constexpr int steps = 20;
        for (int i = 1; i <= steps; ++i) {
            touch(TouchPhase::moved, from.x + (to.x - from.x) * i / steps,
                  from.y + (to.y - from.y) * i / steps);
            wait(50);
        }
        wait(300);
        touch(TouchPhase::ended, to.x, to.y);
    }
    bool hangs(End end, int peg) const {
        return std::hypot(eye(end).x - pegs[peg - 1].x, eye(end).y - pegs[peg - 1].y) < 3;
    }
    void hang(End end, int peg) {
        drag(end, pegs[peg - 1]);
        wait(400);
        EXPECT_TRUE(hangs(end, peg))
            << end << " on " << peg << ": " << eye(end).x << ", " << eye(end).y;
    }
};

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

    // They hang as they were left.
    const std::vector<stage::Object> before = plugs;
    open();
    for (const auto& [end, peg] : {std::pair{blue1, 1}, {blue2, 2}, {white2, 7}, {green1, 3}}) {
        EXPECT_TRUE(hangs(end, peg));
    }
    hang(white1, 5);
    leave();
    tap(500, 490);
    EXPECT_TRUE(game->bombLight1On);
    tap(590, 490);
    EXPECT_FALSE(tarnvel.flags->isTrue(bombCompleted)) << "two are on each other's pegs";

    open();
    drag(white1, {300, 400});
    hang(green1, 5);
    hang(white1, 3);
    leave();
    tap(500, 490);
    tap(590, 490);
    EXPECT_TRUE(tarnvel.flags->isTrue(bombCompleted));
}

TEST_F(BombTest, APlugThatCantReachItsPegIsLetGo) {
    open();
    hang(blue1, 1);
    drag(blue2, {1090, 600});
    wait(1500);
    EXPECT_FALSE(hangs(blue2, 10));
    hang(white1, 9);
    drag(white2, pegs[8]);
    wait(1000);
    EXPECT_FALSE(hangs(white2, 9)) << "it is taken";
}

TEST_F(BombTest, ANewGameHasNewWires) {
    open();
    drag(blue1, pegs[0]);
    tap(165, 605);  // while it is still on its way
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
    EXPECT_FALSE(hangs(blue1, 1));
}

}  // namespace
