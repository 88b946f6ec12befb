// A new game from within the old one, and the wish to be forgotten.
#include <gtest/gtest.h>

#include "game/GameTest.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/flags/Puzzles.h"
#include "platform/time/Events.h"
#include "platform/widgets/Dialogs.h"

namespace {

class RestartTest : public GameTest {
  protected:
    RestartTest() : GameTest(Build{}) {
        Flags& flags = *tarnvel.flags;
        flags.set(flag::_view, 4004);
        flags.set(flag::isNewGame, false);
        flags.set(flag::elevatorHelperSelection3, 6);
        flags.set(flag::_gameMuted, true);
        flags.set(flag::_maturityLevel, "adults");
        flags.set(flag::_hasUserAlreadyOpttedIn, true);
        flags.set(flag::_hasUserAlreadyAgeChecked, true);
        (*tarnvel.items)[item::crowbar].found = true;
        (*tarnvel.items)[item::crowbar].presentInInventory = false;
        tarnvel.texts->messageSet(9433);
    }

    void answer(int button) {
        tap(dialogs::alertButton(button));
        wait(17);
    }
    static void expectNewGame() {
        EXPECT_EQ(tarnvel.views->viewGet(), 5614);
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::isNewGame));
        EXPECT_EQ(tarnvel.flags->number(flag::elevatorHelperSelection3), 2);
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::_gameMuted)) << "a choice for every game";
        const Item& crowbar = (*tarnvel.items)[item::crowbar];
        EXPECT_TRUE(!crowbar.found && crowbar.presentInInventory);
        EXPECT_EQ(tarnvel.texts->message, "");
    }
};

TEST_F(RestartTest, BeginsANewGameOnlyWhenThePlayerConfirms) {
    tarnvel.restart->gameRestartIfConfirmed();
    answer(1);
    expectView(4004);
    tarnvel.restart->gameRestartIfConfirmed();
    input::key({"back", true});
    input::key({"back", false});
    wait(17);
    EXPECT_FALSE(dialogs::isAlertOpen());
    expectView(4004);
    tarnvel.restart->gameRestartIfConfirmed();
    answer(2);
    expectNewGame();
    EXPECT_TRUE(tarnvel.flags->isTrue(flag::_hasUserAlreadyOpttedIn));
    restartProgram(Build{});
    expectNewGame();
}

TEST_F(RestartTest, ForgetsThePlayerAndEndsTheProgram) {
    bool hasEnded = false;
    Events::listen(Events::system,
                   [&](const Event& event) { hasEnded = hasEnded || event.phase == "exit"; });
    tarnvel.restart->gameForgetMeIfConfirmed();
    answer(2);
    expectNewGame();
    for (BoolFlag consent : {flag::_hasUserAlreadyOpttedIn, flag::_hasUserAlreadyAgeChecked}) {
        EXPECT_TRUE(tarnvel.flags->isFalse(consent));
    }
    EXPECT_EQ(tarnvel.flags->text(flag::_maturityLevel), "children");
    wait(900);
    EXPECT_FALSE(dialogs::isAlertOpen());
    wait(200);
    ASSERT_TRUE(dialogs::isAlertOpen());
    EXPECT_FALSE(tarnvel.switches->useBackbone) << "nothing is sent any more";
    EXPECT_FALSE(hasEnded);
    answer(1);
    wait(17);
    EXPECT_TRUE(hasEnded);
}

}  // namespace
