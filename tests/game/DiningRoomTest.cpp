// The dining room and the hallway before and behind it, from elevator to elevator. Its dark half is
// played as shipped, in censored twins.
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/flags/Sanctuary.h"
#include "main/game/ChapterMap.h"
#include "main/game/Game.h"

using namespace flag;

namespace {

// The helpers are consecutive legs of one walk, and each starts in the view where the one before
// it ended: the hallway's door leads to 4083, the tableware ends at 4099, the table at 4103 and
// the pantry at 4122. A changed last step in one therefore breaks the first step of the next.
class DiningRoomTest : public Walk {
  protected:
    // The door's key is pushed out of the lock, onto a picture that lies beneath the door.
    void openTheHallwaysDoor() {
        go(1100, 300, 4180);
        take(780, 450, item::pen);
        go(arrows().backView, 4151);
        go(500, 400, 4153);
        go(600, 400, 4152);
        go(arrows().rightView, 4155);
        go(660, 300, 4187);
        use(item::combatKnife);
        tap(660, 350);
        // Lets the picture that the knife frees arrive before it is put away.
        wait(1100);
        putAwayPickUp();
        EXPECT_TRUE(found(item::familyPicture));
        go(arrows().backView, 4155);
        go(arrows().leftView, 4152);
        go(600, 400, 4194);
        go(500, 400, 4188);

        go(740, 350, 4169);
        // The first push comes too early, with no picture beneath the door. It waits as long as
        // the successful push below, so a key that fell late would be noticed.
        use(item::pen);
        tap(740, 300);
        wait(1300);
        EXPECT_FALSE(isSet(keyPushed)) << "it would lie out of reach";
        go(arrows().backView, 4188);
        go(650, 650, 4182);
        // The picture has to lie there before the second push. That order is the whole difference
        // between the two attempts.
        use(item::familyPicture);
        tap(780, 460);
        EXPECT_TRUE(isSet(paintingPlaced));
        go(arrows().upView, 4169);
        use(item::pen);
        tap(740, 300);
        wait(1300);
        EXPECT_TRUE(isSet(keyPushed));
        go(arrows().backView, 4188);
        go(650, 650, 4182);
        // A tap of its own comes first; the key is taken from the same spot afterwards.
        tap(780, 460);
        take(780, 460, item::hall1Key);
        go(arrows().upView, 4169);
        use(item::hall1Key);
        // The expected view is the one they already stand in: this tap only unlocks. The same tap
        // again goes through the door.
        go(740, 300, 4169);
        go(740, 300, 4083);
        EXPECT_TRUE(isSet(hallway1complete));
    }

    // Gathers eleven pieces: two each of knives, spoons, glasses, mugs and forks, and one plate.
    // layTheTable uses up all of them, so a piece missed here leaves the table unfinished.
    void collectTheTableware() {
        go(100, 400, 4079);
        go(400, 500, 4088);
        take(680, 430, item::diningKnife);
        go(arrows().backView, 4079);
        go(arrows().leftView, 4100);
        go(180, 600, 4094);
        take(670, 400, item::spoon);
        go(arrows().backView, 4081);
        go(arrows().rightView, 4100);
        go(400, 250, 4074);
        take(470, 280, item::glass);
        take(755, 280, item::glass2);
        go(arrows().upView, 4084);
        take(820, 490, item::mug);
        take(600, 470, item::mug2);
        go(arrows().backView, 4100);
        go(800, 250, 4091);
        take(680, 180, item::spoon2);
        take(450, 250, item::fork);
        take(800, 380, item::plate);
        go(arrows().backView, 4100);

        go(arrows().rightView, 4079);
        go(arrows().rightView, 4109);
        go(430, 400, 4085);
        go(arrows().leftView, 4078);
        // The first tap only uncovers the knife; the second, at the same spot, takes it.
        tap(1100, 500);
        take(1100, 500, item::diningKnife2);
        go(arrows().rightView, 4085);
        go(600, 500, 4075);
        go(arrows().leftView, 4099);
        go(940, 500, 5724);
        take(620, 430, item::fork2);
        go(arrows().backView, 4099);
    }

    // A piece that is accepted leaves the hand, so an empty hand afterwards proves that it was
    // laid. One that is refused stays equipped, as the spoon does in layTheTable.
    void lay(double x, double y, ItemId piece) {
        use(piece);
        tap(x, y);
        EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand) << Items::key(piece);
    }

    // Where there are two of a kind, either one may lie in either place.
    void layTheTable() {
        go(arrows().leftView, 4076);
        go(650, 600, 4082);
        lay(900, 200, item::mug);
        lay(900, 450, item::diningKnife2);
        lay(460, 450, item::fork);
        go(arrows().backView, 4076);
        go(780, 350, 4093);
        lay(650, 370, item::spoon2);
        lay(510, 350, item::glass);
        go(1100, 300, 4103);
        lay(450, 450, item::fork2);
        // Doesn't go through lay, because here the piece has to be refused. The plate then goes to
        // the very same spot.
        use(item::spoon);
        tap(680, 420);
        EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::spoon) << "no place for a spoon";
        lay(680, 420, item::plate);
        lay(440, 200, item::glass2);
        lay(660, 220, item::spoon);
        lay(870, 240, item::mug2);
        // Ten of the eleven pieces lie on the table and the cabinet is still locked. The knife
        // laid next is the last and unlocks it.
        EXPECT_FALSE(isSet(diningSmallCabUnlocked));
        lay(870, 450, item::diningKnife);
        EXPECT_TRUE(isSet(diningSmallCabUnlocked));
    }

    void openThePantry() {
        go(arrows().backView, 4109);
        go(430, 400, 4085);
        go(600, 500, 4075);
        go(1000, 400, 4097);
        go(700, 400, 4097);  // it is locked
        go(arrows().backView, 4075);
        go(arrows().leftView, 4099);
        go(600, 500, 4078);
        // The first tap opens the cabinet and stays in 4078, the second looks inside.
        go(450, 450, 4078);
        go(450, 450, 4077);
        take(640, 400, item::zodiacVirgo);
        EXPECT_TRUE(isSet(isMandatoryCompleted));
        // With the token gone, the same spot opens the pantry. The tap that left them in 4097
        // before now leads on to 4122.
        tap(640, 400);
        EXPECT_TRUE(isSet(pantryOpened));
        go(arrows().backView, 4078);
        go(arrows().rightView, 4085);
        go(600, 500, 4075);
        go(1000, 400, 4097);
        go(700, 400, 4122);
    }
};

TEST_F(DiningRoomTest, ALaidTableOpensTheWayToTheToken) {
    cheat::JumpTo(3);
    tarnvel.frame->displayImages();
    openTheHallwaysDoor();
    collectTheTableware();
    layTheTable();
    openThePantry();

    tap(640, 400);  // the light goes out
    wait(9000);
    expectView(twinIfCensored(4126));
}

TEST_F(DiningRoomTest, ThroughTheDarkToTheRedElevator) {
    // Starts from its own chapter jump, so it doesn't depend on the test before it.
    cheat::JumpTo(4);
    tarnvel.frame->displayImages();
    expectView(5778);

    go(900, 400, 4111);
    go(1000, 500, 4144);
    take(670, 410, item::disk2);
    go(arrows().backView, 4111);
    go(arrows().rightView, 4135);
    go(600, 300, 4124);
    go(400, 200, 4136);

    // One painting slides aside and uncovers the button that moves the other.
    go(1000, 500, 4139);
    go(arrows().rightView, 4142);
    go(900, 200, 4134);
    // This tap moves the painting and keeps the view. The same tap then reaches what was behind
    // it.
    go(590, 400, 4134);
    EXPECT_TRUE(isSet(darkDiningPainting2Moved));
    go(590, 400, 4149);
    tap(650, 360);
    EXPECT_TRUE(isSet(darkDiningPainting1Moved));
    go(arrows().backView, 4134);
    go(arrows().backView, 4142);
    go(arrows().leftView, 4139);
    go(100, 300, 4131);
    // Taking the disk alone doesn't count as the optional part. It is completed at the terminal,
    // and only then is the flag expected.
    EXPECT_FALSE(isSet(isOptionalCompleted));
    // With an empty function in its place no terminal opens, and the walk can go on from the view
    // behind it.
    game->ShowTerminal = [](int) {};  // it has tests of its own
    tap(650, 400);
    EXPECT_TRUE(isSet(terminalFound2));
    EXPECT_TRUE(isSet(isOptionalCompleted)) << "with the disk";
    go(arrows().backView, 4140);
    go(arrows().leftView, 4130);
    go(700, 400, 4183);

    // Does what the scene with the girl does.
    game->csGirl_Hall1 = [] {
        tarnvel.flags->set(darkCreepyVoice3, true);
        tarnvel.views->viewSet(twinIfCensored(5622));
        tarnvel.frame->displayImages();
    };
    // The tap first shows 5621. The scene runs during the wait and sets the twin of 5622, which is
    // 5901 in the censored form played here.
    go(640, 300, 5621);
    wait(800);
    expectView(5901);
    go(640, 300, 4164);
    go(700, 300, 4179);
    go(700, 300, 4160);
    go(640, 400, 4072);
}

}  // namespace
