// Level 6, as shipped and from each elevator to the next: the bomb below the hospital, then the
// hanged man's room and the white rooms behind him.
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Morgue.h"
#include "main/flags/Sanctuary.h"
#include "main/game/ChapterMap.h"
#include "main/game/Game.h"

using namespace flag;

namespace {

// Arrives where a scene or a puzzle would have led, without playing it.
void arriveAt(int view) { tarnvel.views->viewSet(twinIfCensored(view)); }

// Holds what the walks through both halves of the level share: the way each of them ends.
class Level6Test : public Walk {
  protected:
    // The elevator only counts as reached with isMandatoryCompleted set, so the flag is checked
    // before the tap. Both halves end in view 4072.
    void callTheElevator(double x, double y) {
        EXPECT_TRUE(isSet(isMandatoryCompleted));
        tap(x, y);
        expectView(4072);
    }
};

// Splits the long walk around the bomb into legs. Each leg starts in the view where the one before
// it ended, so their order can't change.
class BombRoomsTest : public Level6Test {
  protected:
    // Starts and ends in view 4283. The bomb puzzle and the overview fade are replaced by short
    // functions that leave behind only the state the walk needs.
    void connectTheBomb() {
        game->puzzleBomb = [] {
            game->allPegsCorrect = game->allWiresCorrect = true;
            // Clears the flag that the first tap below sets. This is why that flag is checked
            // between the two taps on the same spot.
            tarnvel.flags->set(bombPanelRemoved, false);
        };
        // Skips the fade and goes straight to its second argument, the view to return to.
        game->csOverviewFade = [](int, int back, const auto&, const auto&) { arriveAt(back); };

        go(560, 200, 4283);
        EXPECT_TRUE(isSet(bombPanelRemoved));
        go(560, 200, 4283);
        go(440, 320, 4660);
        // The same tap is made twice, before and after the one at (500, 500). Only the second time
        // does it complete the bomb and lead back to 4283.
        go(590, 500, 4660);
        EXPECT_FALSE(isSet(bombCompleted)) << "the other switch has to come first";
        go(500, 500, 4660);
        go(590, 500, 4283);
        EXPECT_TRUE(isSet(bombCompleted));
    }

    // Expects the suitcase to be found already. The gate at 4305, which was shut on the way in,
    // now lets the same tap through to 4297.
    void carryItToTheAmbulance() {
        go(arrows().backView, 4303);
        go(arrows().rightView, 4300);
        go(800, 400, 4305);
        go(800, 400, 4297);
        go(600, 300, 4295);
        go(600, 400, 4307);
        go(600, 400, 4307);  // a wall
        go(arrows().rightView, 4285);
        go(600, 400, 4274);
        // The same spot serves twice: the first tap opens the door, and the second, with the
        // suitcase in hand, puts it inside.
        tap(380, 300);
        EXPECT_TRUE(isSet(ambulanceDoor));
        use(item::bombSuitcase);
        tap(380, 300);
        EXPECT_TRUE(isSet(bombPlaced));
        go(arrows().backView, 4285);
    }

    // Walks from 4285, where the suitcase was left behind, to 4294, where the button is pressed.
    void goBackToTheButton() {
        go(arrows().rightView, 4315);
        go(800, 400, 4308);
        go(700, 400, 4298);
        go(600, 600, 4275);
        go(600, 400, 4287);
        go(500, 400, 4304);
        go(600, 400, 4291);
        go(500, 400, 4314);
        go(500, 400, 4306);
        go(arrows().rightView, 4316);
        go(700, 400, 4286);
        go(800, 600, 4294);
    }
};

// Goes through the whole half in story order. Where the way back has nothing new to check, standAt
// skips it.
TEST_F(BombRoomsTest, TheBombOpensTheWayToTheToken) {
    cheat::JumpTo(7);
    tarnvel.frame->displayImages();
    expectView(4437);
    go(700, 400, 4425);
    go(600, 400, 4434);
    go(600, 400, 4421);
    go(700, 500, 4404);
    go(600, 400, 4404);  // it is locked
    // Stands in for the light box, which sets this flag when it is solved. The same tap then leads
    // on to 4301 instead of staying at 4404.
    tarnvel.flags->set(hall2DoorUnlocked, true);
    go(600, 400, 4301);

    go(500, 400, 4290);
    go(600, 400, 4310);
    go(600, 400, 4309);
    go(700, 400, 4281);
    go(600, 400, 4300);
    go(800, 400, 4305);
    go(800, 400, 4305);  // the gate is shut
    go(arrows().rightView, 4275);
    go(600, 400, 4287);
    go(arrows().leftView, 4300);
    go(300, 500, 4303);
    go(600, 400, 4278);
    go(700, 200, 4283);
    connectTheBomb();
    tap(760, 300);
    // The picked-up suitcase is shown first and has to be put away before the view can be checked.
    putAwayPickUp();
    expectView(4278);
    EXPECT_TRUE(found(item::bombSuitcase));
    carryItToTheAmbulance();

    goBackToTheButton();
    // The scene is replaced by its arrival alone, so bombDetonated has to be set by the game and
    // not by this function.
    game->csBomb = [] { arriveAt(4294); };
    go(720, 580, 4294);
    EXPECT_TRUE(isSet(bombDetonated));

    standAt(4285);
    go(600, 400, 4274);
    go(570, 600, 4312);
    take(630, 370, item::disk5);
    go(arrows().backView, 4274);
    go(arrows().backView, 4285);
    go(arrows().leftView, 4307);
    go(600, 400, 4299);
    go(600, 400, 4282);
    go(700, 400, 4311);
    go(600, 400, 4317);
    take(720, 470, item::zodiacCapricorn);

    standAt(4277);
    go(640, 360, 4424);
    go(600, 400, 4418);
    go(600, 400, 4411);
    go(600, 400, 4440);
    go(700, 400, 4423);
    callTheElevator(600, 400);
}

// Splits the way through the hangman's rooms into legs that run in order, since later ones use
// what earlier ones found: the clock, the goggles and their batteries.
class HangmanRoomsTest : public Level6Test {
  protected:
    // Each lamp must point at a glass eye: the first one to its left, the second one below it.
    void turnTheLamps() {
        go(600, 400, 4331);
        go(700, 400, 4326);
        take(512, 556, item::disk6);
        // The first lamp needs three turns. The second one below needs two, and the wall has to
        // stay shut after the first of them.
        for (int i = 0; i < 3; ++i) tap(324, 157);
        EXPECT_TRUE(isSet(hangmanLightLeft));
        go(arrows().backView, 4331);
        go(arrows().rightView, 4363);
        go(600, 100, 4368);
        take(650, 380, item::clock);
        go(arrows().backView, 4363);
        go(arrows().rightView, 4356);
        tap(589, 214);
        EXPECT_FALSE(isSet(hangmanWallOpen));
        tap(589, 214);
        EXPECT_TRUE(isSet(hangmanWallOpen));
    }

    // The gear puzzle is replaced by its outcome: both flags are set and the player arrives at
    // 4365, from where the walk goes on.
    void lowerHim() {
        game->puzzleGears = [](bool) {
            tarnvel.flags->set(hangmanGearPuzzleComplete, true);
            tarnvel.flags->set(dadLowered, true);
            arriveAt(4365);
        };
        go(250, 300, 4341);
        go(640, 360, 4365);
        go(800, 200, 4342);
        go(640, 360, 4335);
        go(900, 400, 4370);
    }

    void lookIntoTheCabinet() {
        go(600, 400, 4354);
        go(700, 300, 4369);
        // The first tap only opens the glass. The next two hit the same spot and take what lies
        // there from top to bottom.
        tap(610, 285);
        EXPECT_TRUE(isSet(sterileCabTopOpen)) << "behind glass nothing can be taken";
        take(610, 285, item::zodiacAquarius);  // the token lies on the goggles
        take(610, 285, item::gogOff);
        go(arrows().backView, 4354);
        go(arrows().backView, 4370);
    }

    // The clock has to hang before the knife can get the battery out of it. That battery and the
    // second one from 4355 turn gogOff into gogOn.
    void hangTheClockOverItsBattery() {
        go(arrows().leftView, 4329);
        go(400, 500, 4358);
        use(item::clock);
        tap(650, 350);
        EXPECT_TRUE(isSet(clockPlaced));
        // The same spot that took the clock now gives the battery, because the knife is in the
        // hand.
        hold(item::combatKnife);
        tap(650, 350);
        wait(1000);
        putAwayPickUp();
        EXPECT_TRUE(found(item::batteryAA));
        go(arrows().backView, 4329);
        go(arrows().leftView, 4325);
        go(350, 550, 4355);
        take(610, 455, item::batteryAA2);
        EXPECT_TRUE(found(item::gogOn));
        putAwayPickUp();  // the goggles are shown, too
        go(arrows().backView, 4325);
        go(arrows().leftView, 4323);
    }

    // The goggles are put on first, then three boxes are opened one after another.
    void putOutTheLight() {
        // Runs once for each box and sets the flag it is given. The first two calls return early,
        // so the walk stays at 4343. Once sterileElectric3Off is set, the lights go out and the
        // player arrives at 4360.
        game->puzzleSliding = [](int, BoolFlag box) {
            tarnvel.flags->set(box, true);
            if (!tarnvel.flags->isSet(sterileElectric3Off)) return;
            tarnvel.flags->set(lightsTurnedOff, true);
            arriveAt(4360);
        };
        go(900, 300, 4343);
        use(item::gogOn);
        go(450, 100, 4343);
        go(450, 380, 4343);
        go(450, 600, 4360);
    }
};

TEST_F(HangmanRoomsTest, TwoLampsAGearAndThreeBoxesLeadThroughTheDark) {
    cheat::JumpTo(8);
    tarnvel.frame->displayImages();
    // The chapter may begin in a censored twin, so the view is compared by its original.
    EXPECT_EQ(originalOf(tarnvel.views->viewGet()), 4416);
    go(600, 400, 4438);
    go(500, 400, 4439);
    go(600, 400, 4429);
    go(700, 500, 4408);
    game->csHangman = [] { arriveAt(4364); };
    go(600, 400, 4364);

    turnTheLamps();
    lowerHim();
    lookIntoTheCabinet();
    hangTheClockOverItsBattery();
    putOutTheLight();

    go(arrows().leftView, 4327);
    go(700, 400, 4336);
    go(600, 400, 4427);
    EXPECT_TRUE(isSet(hangmanComplete));
    go(600, 400, 4409);
    go(600, 400, 4417);
    go(600, 400, 4441);
    go(600, 400, 4415);
    callTheElevator(600, 400);
}

// The player may have left by the arrows, and only look this way again once he is down.
TEST_F(HangmanRoomsTest, HeIsOnlyLookedAtWhereHeHangs) {
    // The same tap from 4364 leads to 4322 while he hangs and to 4363 once he is lowered, with
    // hangmanMessage at 2 in both cases.
    for (const auto& [isDown, view] : {std::pair(false, 4322), std::pair(true, 4363)}) {
        tarnvel.flags->set(hangmanMessage, 2);
        tarnvel.flags->set(dadLowered, isDown);
        standAt(4364);
        walk({{900, 500, view}});
    }
}

// In older saved games a change of music may have turned the lights out before the player did.
TEST_F(HangmanRoomsTest, LightsThatWentOutTooEarlyAreOnAgain) {
    // Makes a saved game of version 1 with the lights out, starts the program again from it and
    // returns the view it opens in.
    const auto startIn = [this](int view) {
        tarnvel.flags->set(lightsTurnedOff, true);
        tarnvel.flags->set(_savedGameVersion, 1);
        standAt(view);
        restartProgram();
        return tarnvel.views->viewGet();
    };
    cheat::JumpTo(8);
    // Each pair holds the saved view and the one expected after the start. 4340 and its twin are
    // left for 4408 and 5889, while 4409 and 4365 stay as they are.
    for (const auto& [view, next] : {std::pair(4340, 4408), std::pair(censoredTwin(4340), 5889),
                                     std::pair(4409, 4409), std::pair(4365, 4365)}) {
        EXPECT_EQ(startIn(view), next);
        EXPECT_FALSE(isSet(lightsTurnedOff)) << view;
    }
    // Marks the puzzles as done one by one. The check at the top of each round sees the lights
    // with none, one and two of them done, and they have to be on each time. With all three done
    // they stay out, which is checked after the loop.
    for (BoolFlag box :
         {sterileElectricPuzzle1Done, sterileElectricPuzzle2Done, sterileElectricPuzzle3Done}) {
        EXPECT_FALSE(isSet(lightsTurnedOff));
        tarnvel.flags->set(box, true);
        EXPECT_EQ(startIn(4409), 4409);
    }
    EXPECT_EQ(startIn(4340), 4340);
    EXPECT_TRUE(isSet(lightsTurnedOff)) << "the player has put them out";
}

}  // namespace
