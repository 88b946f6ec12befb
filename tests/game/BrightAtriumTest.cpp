// The atrium by day, from its arrival to the elevator.
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/core/Texts.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/game/ChapterMap.h"
#include "main/game/Game.h"

using namespace flag;

namespace {

// Walks the whole chapter in one go. The helper methods are stages that must run in the order the
// test calls them: each starts at the view where the one before it stopped and uses items found
// earlier, such as key11 from the plank's stage for the back door, or the axe from behind that
// door for the fire. Along the way the rings come free in the order 1, 4, 2, 3, and flags are
// checked just before and after the deciding step.
class BrightAtriumTest : public Walk {
  protected:
    // Stands in for the scene that shows a change from above.
    void SetUp() override {
        Walk::SetUp();
        game->csOverviewFade = [](int, int back, const std::vector<BoolFlag>& changed,
                                  const std::string&) {
            for (BoolFlag flag : changed) tarnvel.flags->set(flag, true);
            // View 4616 is the one where the player stands on the switch, so coming back to it has
            // to set this flag as well; letTheLightIn() checks it.
            if (back == 4616) tarnvel.flags->set(standingOnAtriumSwitch, true);
            tarnvel.views->viewSet(back);
            tarnvel.frame->displayImages();
        };
    }

    // Picks the item, taps the spot and then lets the given time pass, so that a movement started
    // by the tap is over before the next step looks at its result.
    void useAt(ItemId item, double x, double y, int milliseconds = 0) {
        use(item);
        tap(x, y);
        wait(milliseconds);
    }

    // The plank can push whatever is out of reach.
    void pushWithThePlank() {
        go(1080, 480, 4545);
        go(arrows().leftView, 4561);
        take(360, 560, item::woodPlank);
        go(arrows().rightView, 4545);
        go(640, 360, 4576);
        go(640, 360, 4588);
        go(arrows().rightView, 4585);
        go(1100, 360, 4570);
        go(1160, 360, 4560);
        useAt(item::woodPlank, 590, 400, 1100);
        EXPECT_TRUE(isSet(atriumBackCabMoved));
        go(arrows().rightView, 4559);
        go(670, 440, 4597);
        go(arrows().leftView, 4595);
        go(470, 360, 4589);
        go(1040, 360, 4567);
        useAt(item::woodPlank, 800, 500, 1100);
        EXPECT_TRUE(isSet(atriumLeftPlantMoved));
        EXPECT_EQ(tarnvel.texts->message, "") << "a plant that moves isn't too heavy";
        // The tap that pushed the plant now leads on from the same spot, to the view where key11
        // lies.
        go(800, 500, 4566);
        take(640, 510, item::key11);
        go(arrows().backView, 4567);
        // The cab and the first plant have been moved by now, and that must not be enough.
        EXPECT_FALSE(isSet(ring1Unlocked));
        go(arrows().backView, 4592);
        go(arrows().leftView, 4585);
        go(540, 360, 4593);
        go(940, 320, 4620);
        go(210, 360, 4608);
        useAt(item::woodPlank, 500, 400, 1100);
        EXPECT_TRUE(isSet(ring1Unlocked)) << "by the second of the plants";
        // The plank has done its last work and leaves the inventory; after the two earlier pushes
        // it had to stay there.
        EXPECT_FALSE((*tarnvel.items)[item::woodPlank].presentInInventory);
    }

    // Collects key12 and key10, then uses them with key11 from the plank's stage. The fourth ring
    // comes free, and the way to the axe is open.
    void unlockTheBackDoor() {
        go(arrows().backView, 4603);
        go(arrows().rightView, 4610);
        go(1130, 360, 4551);
        go(600, 450, 4541);
        take(450, 440, item::key12);
        go(arrows().backView, 4551);
        go(arrows().leftView, 4549);
        go(arrows().leftView, 4559);
        go(1140, 430, 4606);
        go(arrows().rightView, 4603);
        go(640, 360, 4609);
        go(640, 360, 4605);
        go(640, 360, 4599);
        take(950, 580, item::key10);
        go(arrows().leftView, 4612);
        go(640, 360, 4607);
        go(640, 360, 4601);
        go(80, 360, 4595);
        go(180, 360, 4560);
        go(590, 300, 4544);
        useAt(item::key12, 560, 310);
        useAt(item::key10, 560, 310);
        // Two of the three keys have been used, both at the left spot; the ring must wait for
        // key11 at the right one.
        EXPECT_FALSE(isSet(ring4Unlocked));
        useAt(item::key11, 780, 310);
        EXPECT_TRUE(isSet(ring4Unlocked));
        go(arrows().backView, 4560);
        go(arrows().leftView, 4551);
        go(arrows().leftView, 4549);
        go(660, 280, 4563);
        tap(820, 500);
        take(820, 500, item::axe);
    }

    // Gathers firewood, gas can and zippo, and tries the fireplace in the wrong order before the
    // right one. The failed tries must change nothing that the later ones need: the axe and the
    // zippo are both used again.
    void lightTheFire() {
        go(arrows().backView, 4549);
        go(arrows().leftView, 4559);
        go(670, 440, 4597);
        go(1150, 480, 4618);
        go(120, 290, 4572);
        go(450, 600, 4565);
        // The firewood is taken from the very spot the axe has struck, so the blow has to be over
        // first.
        useAt(item::axe, 700, 450, 1200);
        take(700, 450, item::firewood);
        go(930, 140, 4582);
        go(280, 420, 4590);
        go(640, 360, 4575);
        go(640, 360, 4579);
        go(640, 360, 4625);
        go(arrows().rightView, 4639);
        go(640, 360, 4628);
        go(420, 360, 4629);
        go(arrows().rightView, 4634);
        go(640, 360, 4616);
        go(arrows().rightView, 4611);
        go(520, 360, 4636);
        take(200, 600, item::gasCanDirty);
        take(900, 215, item::zippo);
        // The walk has just passed through view 4616, where the switch is. Without the gem and the
        // chess paper in place, that must not open the roof.
        EXPECT_FALSE(isSet(isRoofOpen));
        go(arrows().rightView, 4633);
        go(700, 360, 4614);
        go(150, 360, 4642);
        go(640, 360, 4622);
        go(arrows().rightView, 4635);
        go(640, 360, 4612);
        go(640, 360, 4607);
        go(640, 360, 4601);
        go(arrows().leftView, 4620);
        go(660, 360, 4610);
        go(1130, 360, 4551);
        go(1050, 360, 4548);
        // The same blow is tried before and after the fire. Now it must not yield the gem; once
        // the fire burns it must.
        useAt(item::axe, 600, 210, 1600);
        EXPECT_FALSE(found(item::greenGem)) << "the stone is cold";
        useAt(item::firewood, 640, 540);
        useAt(item::zippo, 640, 540, 1700);
        EXPECT_FALSE(isSet(atriumFireLit)) << "the wood is damp";
        // The gas makes the difference: the zippo failed on the damp wood a moment ago and lights
        // it now.
        useAt(item::gasCanDirty, 640, 540, 2700);
        useAt(item::zippo, 640, 540, 1500);
        EXPECT_TRUE(isSet(atriumFireLit));
        expectView(4548);
        useAt(item::axe, 600, 210, 1600);
        EXPECT_TRUE(found(item::greenGem));
        // The gem is still being shown as a pick-up, which has to be put away before the walk can
        // go on.
        putAwayPickUp();
        go(arrows().upView, 4558);
        tap(370, 500);
        take(370, 500, item::chessNumbers);
    }

    // Places the chess paper, then the green gem, and goes back to the switch by the way
    // lightTheFire() took. With both in place the four beams come on.
    void letTheLightIn() {
        go(arrows().backView, 4548);
        go(arrows().backView, 4551);
        go(arrows().leftView, 4549);
        go(arrows().leftView, 4559);
        go(670, 440, 4597);
        go(130, 360, 4580);
        go(410, 450, 4581);
        useAt(item::chessNumbers, 700, 390);
        EXPECT_TRUE(isSet(chessPaperPlaced));
        go(arrows().backView, 4580);
        go(arrows().rightView, 4596);
        go(1160, 360, 4593);
        go(arrows().leftView, 4597);
        useAt(item::greenGem, 1150, 130);
        go(arrows().leftView, 4595);
        go(940, 360, 4582);
        go(280, 420, 4590);
        go(640, 360, 4575);
        go(640, 360, 4579);
        go(640, 360, 4625);
        go(arrows().rightView, 4639);
        go(640, 360, 4628);
        go(420, 360, 4629);
        go(arrows().rightView, 4634);
        // In lightTheFire() this tap from view 4634 was a plain step. Here it is followed by
        // checks of what the scene from above, replaced in SetUp(), has left behind.
        tap(640, 360);
        expectView(4616);
        for (BoolFlag beam : {greenBeamOn, redBeamOn, whiteBeamOn, purpleBeamOn})
            EXPECT_TRUE(isSet(beam));
        EXPECT_TRUE(isSet(standingOnAtriumSwitch));
    }

    // Steps off the switch and taps four spots in two views. The second ring must stay locked
    // after three of them and come free with the fourth.
    void turnThePaintings() {
        go(arrows().rightView, 4611);
        go(1160, 360, 4623);
        go(arrows().leftView, 4628);
        go(1050, 360, 4627);
        EXPECT_FALSE(isSet(isRoofOpen));
        // The walk leaves 4616 by its right arrow here, and stepping off has to clear the flag on
        // this way too.
        EXPECT_FALSE(isSet(standingOnAtriumSwitch)) << "whichever way one steps off it";
        tap(300, 450);
        tap(1100, 450);
        go(arrows().backView, 4628);
        go(420, 360, 4629);
        go(510, 360, 4642);
        go(arrows().leftView, 4632);
        go(290, 360, 4626);
        tap(670, 260);
        EXPECT_FALSE(isSet(ring2Unlocked));
        tap(1070, 460);
        EXPECT_TRUE(isSet(ring2Unlocked));
    }

    // Presses four buttons in three views, 4571, 4584 and 4598. The third ring is checked after
    // the last, so this stage shows that the presses are remembered while the player walks between
    // them.
    void pressTheButtons() {
        go(arrows().backView, 4632);
        go(arrows().leftView, 4642);
        go(640, 360, 4622);
        go(arrows().rightView, 4635);
        go(640, 360, 4612);
        go(640, 360, 4607);
        go(640, 360, 4601);
        go(80, 360, 4595);
        go(arrows().rightView, 4597);
        go(640, 470, 4571);
        tap(1060, 470);
        tap(210, 470);
        go(140, 140, 4580);
        go(arrows().rightView, 4596);
        go(620, 480, 4584);
        tap(640, 430);
        go(arrows().backView, 4596);
        go(1160, 360, 4593);
        go(940, 320, 4620);
        go(arrows().rightView, 4601);
        go(650, 530, 4598);
        tap(605, 335);
        EXPECT_TRUE(isSet(ring3Unlocked));
    }
};

TEST_F(BrightAtriumTest, FourRingsOpenTheWayToTheElevator) {
    // Jumps to the start of the chapter instead of playing up to it; the redraw then shows the
    // view the jump has chosen.
    cheat::JumpTo(12);
    tarnvel.frame->displayImages();
    expectView(4547);

    pushWithThePlank();
    unlockTheBackDoor();
    lightTheFire();
    letTheLightIn();
    turnThePaintings();
    pressTheButtons();

    go(arrows().backView, 4601);
    go(80, 360, 4595);
    go(arrows().rightView, 4597);
    go(640, 470, 4571);
    // Does what the lock does once its rings stand right; it has tests of its own.
    game->puzzleRingCipher = [] { tarnvel.flags->set(ringsAligned, true); };
    tap(640, 160);
    go(640, 160, 4578);
    tap(650, 260);
    // One tap yields two finds, the picture and the emblem, and each is shown by itself, so two
    // have to be put away.
    putAwayPickUp();
    putAwayPickUp();
    EXPECT_TRUE(found(item::picFull));
    EXPECT_TRUE(found(item::emblemFull));
    go(arrows().backView, 4571);
    go(arrows().backView, 4597);
    go(arrows().leftView, 4595);
    go(470, 360, 4589);
    go(1040, 360, 4567);
    go(210, 360, 4583);
    go(640, 360, 4553);
    go(260, 360, 4543);
    go(770, 270, 4562);
    tap(640, 360);
    // The map has to be in place before the last steps, which end in view 4073, beyond the atrium.
    EXPECT_TRUE(isSet(map1Placed));
    go(arrows().backView, 4543);
    go(arrows().leftView, 4555);
    go(980, 360, 4561);
    go(640, 360, 4557);
    go(700, 360, 4073);
}

}  // namespace
