// The operating rooms as shipped, in their censored twins, from elevator to elevator.
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/core/Texts.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"
#include "main/game/ChapterMap.h"
#include "main/game/Game.h"

using namespace flag;

namespace {

// Plays one long route as a single test, in which each step needs the state the earlier ones left:
// buttons are pushed in several views, a dirty oil can is found, and the last push sets
// allButtonsPushed. Then the can opens the door at view 3948 and the token behind it is collected.
// The flags checked on the way show where the chain broke.
class OperatingRoomsTest : public Walk {};

TEST_F(OperatingRoomsTest, FourButtonsAndAnOilCanOpenTheWayToTheToken) {
    cheat::JumpTo(2);
    tarnvel.frame->displayImages();
    expectView(5742);

    go(400, 400, 3966);
    go(640, 400, 3965);
    go(arrows().leftView, 4009);
    go(800, 600, 3987);
    tap(720, 400);
    EXPECT_TRUE(isSet(stretchButtonPushed));
    go(arrows().backView, 4009);
    go(arrows().leftView, 4001);
    go(1000, 480, 3975);
    tap(700, 400);
    EXPECT_TRUE(isSet(cabinetButtonPushed));
    go(arrows().backView, 4001);

    go(arrows().leftView, 3991);
    go(600, 400, 3973);
    go(600, 400, 3989);
    go(350, 300, 3941);
    go(600, 400, 4013);
    go(700, 600, 3971);
    tap(700, 300);
    putAwayPickUp();
    EXPECT_TRUE(found(item::oilCanDirty));
    go(arrows().backView, 4013);
    go(800, 200, 4016);
    // The first tap only opens the cabinet, so the view stays 4016; the second tap at the same
    // place goes inside, to 3972. The cabinet at 4022 works the same way.
    go(450, 200, 4016);
    EXPECT_TRUE(isSet(operatingRoom2CabRightOpen));
    go(450, 200, 3972);
    tap(600, 400);
    go(arrows().backView, 4016);
    go(arrows().leftShiftView, 4022);
    EXPECT_FALSE(isSet(operatingRoom2CabRightOpen)) << "one cabinet shuts the other";
    go(500, 480, 4022);
    go(500, 480, 3957);
    EXPECT_FALSE(isSet(allButtonsPushed));
    tap(600, 350);
    EXPECT_TRUE(isSet(allButtonsPushed));

    standAt(twinIfCensored(3948));
    // Tapped with nothing equipped, the door must leave oilCanUsed unset; having found the can is
    // not enough.
    tap(400, 300);
    EXPECT_FALSE(isSet(oilCanUsed)) << "it is rusted";
    tarnvel.items->itemEquipedSet(item::oilCanDirty);
    tap(400, 300);
    tap(400, 300);
    EXPECT_TRUE(isSet(operatingRoom1Open));
    // Does what the scene behind the door does at its end.
    game->csOperating = [] { tarnvel.views->viewSet(twinIfCensored(3977)); };
    go(400, 300, 3977);
    go(300, 300, 3960);
    go(900, 500, 4015);
    expectView(5759);
    tap(750, 250);
    wait(10000);
    EXPECT_TRUE(found(item::zodiacCancer));
    EXPECT_TRUE(isSet(isMandatoryCompleted));
    putAwayPickUp();

    standAt(twinIfCensored(4005));
    tap(640, 360);
    expectView(4073);
}

}  // namespace
