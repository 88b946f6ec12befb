// The credits, opened from the menu and by the end of the game, watched to their end and skipped.
#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Flags.h"
#include "main/flags/Morgue.h"
#include "main/game/Game.h"
#include "platform/widgets/Dialogs.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

class EndCreditsTest : public GameTest {
  protected:
    EndCreditsTest() : GameTest(Build{}) {}
    // Taps the middle of the label's bounds, for example (150, 220) when they run from 100 to 200
    // and from 210 to 230.
    void tapOn(const std::string& label) {
        const stage::Bounds area = written(label).bounds();
        tap((area.xMin + area.xMax) / 2, (area.yMin + area.yMax) / 2);
    }
};

TEST_F(EndCreditsTest, LeadBackToTheMenuThatOpenedThem) {
    tapOn("Credits");
    wait(54900);
    EXPECT_TRUE(written("Special Thanks"));
    wait(1200);
    EXPECT_FALSE(written("Special Thanks"));

    tapOn("Credits");
    const stage::Bounds skip = written("Skip").bounds();  // it can't be seen yet
    // The finger goes down on the button's corner but leaves it for the middle of the screen. That
    // must not skip, so "Design" still shows afterwards.
    slip(skip.xMin, skip.yMin, 640, 360);
    wait(1100);
    EXPECT_TRUE(written("Design"));
    // This time the finger slides along the button's edge and lifts on it, which counts as a tap.
    slip(skip.xMin, skip.yMin, skip.xMax, skip.yMin);
    wait(1100);
    EXPECT_FALSE(written("Design"));
    EXPECT_TRUE(tarnvel.pauseMenu->isOpen());
    resume();
    EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
}

TEST_F(EndCreditsTest, BeginTheNextGameAfterTheLast) {
    // The second round starts from the menu that the first one left open, so each round resumes
    // and sets the flag anew.
    for (const bool isSkipped : {false, true}) {
        resume();
        tarnvel.flags->set(flag::morgueComplete, true);
        game->credits(true);
        EXPECT_TRUE(written("Thanks for playing!"));
        if (isSkipped) {
            tapOn("Skip");
        } else {
            // Pins the end between 61.4 and 61.6 s: the flag must last until then and be cleared
            // right after.
            wait(61400);
            EXPECT_TRUE(tarnvel.flags->isTrue(flag::morgueComplete)) << "the last card still shows";
            wait(200);
        }
        EXPECT_FALSE(tarnvel.flags->isTrue(flag::morgueComplete));
        EXPECT_TRUE(tarnvel.pauseMenu->isOpen());
        EXPECT_FALSE(written("Skip"));
    }
}

TEST_F(EndCreditsTest, LeaveTestersWithAQuestion) {
    // The alert is expected of a beta build, so the program is started again with other settings
    // than the fixture's.
    restartProgram({.production = false, .beta = true});
    resume();
    game->credits(true);
    tapOn("Skip");
    EXPECT_EQ(dialogs::alertTitle(), "Hi Testers!!");
    EXPECT_TRUE(tarnvel.pauseMenu->isOpen());
}

}  // namespace
