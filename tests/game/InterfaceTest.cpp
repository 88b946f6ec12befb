// The player's interface, by touches, in the game as it is shipped.
#include <gtest/gtest.h>

#include "game/GameTest.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"
#include "main/interface/Checklist.h"
#include "main/interface/Inventory.h"
#include "tarnvel/ziridEVA/PauseMenu.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace {

class InterfaceTest : public GameTest {
  protected:
    InterfaceTest() : GameTest(Build{}) {}

    void startPlaying() {
        tap(640, 110);
        wait(600);
    }
    void standAt(int view) {
        tarnvel.views->viewSet(view);
        tarnvel.frame->displayImages();
    }
    void swipe(double x1, double x2, double y) {
        touch(TouchPhase::began, x1, y);
        touch(TouchPhase::moved, x2, y);
        touch(TouchPhase::ended, x2, y);
    }
    // The places of the boxes in the drawer, from 0.
    void tapInDrawer(int place) { tap(110, 100 + 122 * place); }
    bool isSet(FlagId flag) const { return tarnvel.flags->isSet(flag); }
    const Display::Buttons& arrows() const { return tarnvel.display->buttons; }
};

TEST_F(InterfaceTest, LeadsFromTheMenuThroughTheTutorial) {
    ASSERT_TRUE(tarnvel.pauseMenu->isOpen());
    tap(640, 360);  // the sound, off
    tap(640, 360);
    tap(640, 110);
    wait(600);
    EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
    expectView(5614);

    tarnvel.flags->set(flag::isNewGame, false);
    standAt(4654);
    tap(arrows().rightView);
    expectView(4655);
    tap(900, 400);  // the way to the sink opens later
    expectView(4655);
    tap(300, 500);
    expectView(4020);
    tap(arrows().backView);
    expectView(4655);

    tap(170, 670);  // the hint button
    wait(600);
    EXPECT_TRUE(tarnvel.checklist->isChecklistShowing);
    tap(640, 20);
    wait(300);
    EXPECT_FALSE(tarnvel.checklist->isChecklistShowing);
    tap(900, 400);
    expectView(4653);

    tap(550, 450);
    wait(500);
    tap(640, 360);
    wait(500);
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
    swipe(10, 200, 600);
    wait(400);
    tapInDrawer(1);
    wait(600);
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::plunger);

    tap(50, 670);
    ASSERT_TRUE(tarnvel.pauseMenu->isOpen());
    for (int step = 0; step < 3; ++step) {
        EXPECT_FALSE(isSet(flag::tutorial12done));
        tap(640, 110);  // the buttons rest
    }
    wait(600);
    EXPECT_TRUE(isSet(flag::tutorial12done));
    EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
    expectView(3953);
    tap(arrows().backView);
    expectView(3994);
}

}  // namespace
