// The dormitories, from elevator to elevator.
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/game/Game.h"

using namespace flag;

namespace {

// Adds nothing to Walk but the suite's name; its tests stand in a view of the dormitories and
// start from there.
class DormitoriesTest : public Walk {};

TEST_F(DormitoriesTest, TheHallwayLeadsFromTheElevatorToItsEndAndBack) {
    standAt(3974);
    // Each triple is a tap and the view that it must lead to, so the walk stops being right at the
    // first wrong turn.
    walk({{660, 400, 3970}, {600, 400, 3933}, {640, 400, 4019}, {500, 400, 3961}});
    tap(arrows().leftView);
    walk({{700, 400, 3990}, {650, 100, 4012}, {650, 100, 4008}, {700, 400, 3997}});
}

TEST_F(DormitoriesTest, ACinderBlockOpensTheGlassDoor) {
    standAt(3958);
    tap(680, 300);
    EXPECT_FALSE(isSet(dormsGlassBroken));
    hold(item::cinderBlock);
    tap(500, 300);  // beside the glass
    EXPECT_FALSE(isSet(dormsGlassBroken));
    tap(680, 300);
    EXPECT_TRUE(isSet(dormsGlassBroken));
    // The block is used up by the glass and leaves the hand.
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
    tap(500, 300);  // the table still stands behind it
    EXPECT_FALSE(isSet(dormsRoom2Open));
    tap(680, 300);
    EXPECT_FALSE(isSet(dormsTablePushed)) << "only when it has moved";
    // The table needs time to slide. The flag is set at the end of the movement, and the door
    // can't be opened before that.
    wait(700);
    EXPECT_TRUE(isSet(dormsTablePushed));
    tap(500, 300);
    EXPECT_TRUE(isSet(dormsRoom2Open));
}

TEST_F(DormitoriesTest, TheKeyOpensThePadlockAndTheNextTapTheDoor) {
    standAt(4011);
    hold(item::dormKey);
    tap(400, 300);
    // Waits as long as the real unlocking takes, so a lock that opened late would be noticed.
    wait(1200);
    EXPECT_FALSE(isSet(dormsRoom3Unlocked)) << "the key is for the padlock";
    tap(830, 450);
    wait(1200);
    EXPECT_TRUE(isSet(dormsRoom3Unlocked));
    EXPECT_FALSE(isSet(dormsRoom3Open));
    tap(830, 450);
    EXPECT_TRUE(isSet(dormsRoom3Open));
}

TEST_F(DormitoriesTest, WhoArrivesCanLeaveAgain) {
    // Starts as on the second trip with the token still to be found, so the check at the end
    // proves that this walk completed the level.
    tarnvel.flags->set(elevatorCompletionCount, 1);
    tarnvel.flags->set(isMandatoryCompleted, false);
    standAt(3961);
    // Room 1: the cinder block and the disk.
    walk({{640, 400, 3986}, {100, 450, 4003}, {600, 450, 4003}});
    // The walk's last step stayed in 4003 and only opened the cabinet. The next tap at the same
    // point takes the block.
    EXPECT_TRUE(isSet(dormCab1CabOpen));
    tap(600, 450);
    EXPECT_TRUE(found(item::cinderBlock));
    putAwayPickUp();
    tap(arrows().backView);
    EXPECT_FALSE(isSet(dormCab1CabOpen)) << "it closes behind whoever leaves";
    walk({{1100, 400, 3993}, {690, 480, 3993}});
    EXPECT_TRUE(found(item::disk1));
    EXPECT_TRUE(isSet(isOptionalCompleted));
    putAwayPickUp();

    // Room 2: the key.
    standAt(3958);
    tarnvel.items->itemEquipedSet(item::cinderBlock);
    // Three taps break the glass, push the table and open the door; the walk's first tap then
    // enters. The pause is there for the table, which must have come to rest before the door
    // opens.
    for (int step = 0; step < 3; ++step) {
        tap(680, 300);
        wait(700);
    }
    walk({{680, 300, 3952}, {600, 350, 3937}, {660, 330, 3937}});
    EXPECT_TRUE(found(item::dormKey));
    putAwayPickUp();

    // Room 3: the token, in a drawer.
    standAt(4011);
    tarnvel.items->itemEquipedSet(item::dormKey);
    // One tap for the padlock and one for the door, each given time to finish.
    for (int step = 0; step < 2; ++step) {
        tap(830, 450);
        wait(1200);
    }
    walk({{830, 450, 3978}, {1080, 400, 3955}, {700, 450, 3955}});
    EXPECT_FALSE(found(item::zodiacGemini)) << "that was the door";
    // This tap has to come between the two at 700, 450: the first of those opened the door, the
    // second can then take the token.
    tap(700, 350);
    tap(700, 450);
    EXPECT_TRUE(found(item::zodiacGemini));
    EXPECT_TRUE(isSet(isMandatoryCompleted));
    putAwayPickUp();

    standAt(3997);
    tap(650, 400);
    expectView(4073);
}

}  // namespace
