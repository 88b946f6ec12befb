// The dormitories, from the elevator to the elevator.
#include "game/Walk.h"
#include "main/game/Game.h"

using namespace flag;

namespace {

class DormitoriesTest : public Walk {};

TEST_F(DormitoriesTest, TheHallwayLeadsFromTheElevatorToItsEndAndBack) {
    standAt(3974);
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
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
    tap(500, 300);  // the table still stands behind it
    EXPECT_FALSE(isSet(dormsRoom2Open));
    tap(680, 300);
    EXPECT_FALSE(isSet(dormsTablePushed)) << "only when it has moved";
    wait(700);
    EXPECT_TRUE(isSet(dormsTablePushed));
    tap(500, 300);
    EXPECT_TRUE(isSet(dormsRoom2Open));
}

TEST_F(DormitoriesTest, TheKeyOpensThePadlockAndTheNextTapTheDoor) {
    standAt(4011);
    hold(item::dormKey);
    tap(400, 300);
    wait(1200);
    EXPECT_FALSE(isSet(dormsRoom3Unlocked)) << "the key is for the padlock";
    tap(830, 450);
    wait(1200);
    EXPECT_TRUE(isSet(dormsRoom3Unlocked));
    EXPECT_FALSE(isSet(dormsRoom3Open));
    tap(830, 450);
    EXPECT_TRUE(isSet(dormsRoom3Open));
}

}  // namespace
