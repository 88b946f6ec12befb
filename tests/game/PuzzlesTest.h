// What the tests of all puzzles share: they start in a room, and open the puzzle as rooms do.
#pragma once

#include <functional>

#include "game/GameTest.h"
#include "main/core/Frame.h"
#include "main/core/Restart.h"
#include "main/game/Game.h"
#include "main/interface/Checklist.h"

class PuzzlesTest : public GameTest {
  protected:
    PuzzlesTest() : GameTest(Build{}) {
        resume();
        tarnvel.views->viewSet(3994);
        tarnvel.frame->displayImages();
    }
    ~PuzzlesTest() override { haste.reset(); }
    static bool isOpen() { return !tarnvel.frame->onTop.empty(); }

    // Opens a puzzle by a tap. The finger lifts once the puzzle is there, perhaps on its arrow.
    void openBy(const std::function<void()>& entry, double x, double y) {
        touch(TouchPhase::began, x, y);
        entry();
        tarnvel.frame->displayImages();
        EXPECT_TRUE(isOpen());
        wait(1100);
        touch(TouchPhase::ended, x, y);
        EXPECT_TRUE(isOpen());
    }

    // Checks what all puzzles must do. The hint button lies 100 to the right of the arrow.
    void leavesAndComesBack(const std::function<void()>& entry, stage::Point arrow) {
        openBy(entry, arrow.x, arrow.y);
        const int view = tarnvel.views->viewGet();  // the finger on the room may have led elsewhere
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
