// The elevators, from the tutorial in the first car to the ride that halts on its way.
#include "game/Shown.h"
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/core/Reports.h"
#include "main/core/Restart.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"

namespace {

using namespace flag;

constexpr int blueCar = 4073;
// In milliseconds: how long the tests wait after entering a car, and how long a ride takes.
constexpr double slideTime = 1500, rideTime = 8200;

class ElevatorTest : public Walk {
  protected:
    // Marks the lessons as done, so that the panel obeys from the first press. A reset of the game
    // undoes this, which is why tests call it again after resetGame.
    static void finishTutorial() {
        for (BoolFlag step : {tutorial13done, tutorial14done, tutorial15done, tutorial16done,
                              tutorial17done, tutorial18done, tutorial19done}) {
            tarnvel.flags->set(step, true);
        }
    }
    // Sets the view directly, whatever the way there, and returns only when the panel has had time
    // to slide in.
    void enterCar(int view) {
        tarnvel.views->viewSet(view);
        tarnvel.frame->displayImages();
        wait(slideTime);
    }
};

TEST_F(ElevatorTest, TheTutorialGivesThePanelIntoThePlayersHandStepByStep) {
    enterCar(blueCar);
    EXPECT_TRUE(isSet(tutorial13done));
    press("3");  // doesn't count yet: it only brings the next step
    EXPECT_FALSE(isSet(tutorial14done));
    press("3");
    EXPECT_TRUE(isSet(tutorial15done));
    press("3");
    setTheNotepadOfTheTutorial();
    EXPECT_TRUE(isSet(tutorial16done));
    wait(100);
    tap(756, 257);  // the check mark
    EXPECT_TRUE(isSet(tutorial17done));
    expectView(5602);
}

TEST_F(ElevatorTest, TheTutorialGoesOnWhereTheProgramEnded) {
    // Ends the program after each step of the lesson, so every stage has to be picked up again
    // from what was saved.
    auto endAndStart = [this] {
        restartProgram();
        wait(slideTime);
    };
    enterCar(blueCar);
    endAndStart();
    press("3");
    EXPECT_TRUE(isSet(tutorial15done));
    endAndStart();
    setTheNotepadOfTheTutorial();
    endAndStart();
    tap(756, 257);  // the check mark
    expectView(5602);
    endAndStart();
    tap(290, 670);  // the notepad
    endAndStart();
    // The same tap again, because the program ended after the first one. Only then can the cross
    // close the notepad.
    tap(290, 670);
    wait(500);
    tap(311, 437);  // its cross
    expectView(3934);
    EXPECT_TRUE(isSet(tutorial19done));
}

// A game that was started over could be left with six wrong signs.
TEST_F(ElevatorTest, TheLessonOfAnEarlierGameHasOneWrongSignToo) {
    for (NumberFlag column :
         {elevatorHelperSelection1, elevatorHelperSelection2, elevatorHelperSelection3,
          elevatorHelperSelection4, elevatorHelperSelection5, elevatorHelperSelection6})
        tarnvel.flags->set(column, 4);
    for (BoolFlag step : {tutorial13done, tutorial14done, tutorial15done})
        tarnvel.flags->set(step, true);
    // Stamps the save as an earlier one before the program restarts. The helper for the lesson
    // then has to succeed although all six columns began at 4.
    tarnvel.flags->set(_savedGameVersion, 2);
    standAt(3999);
    restartProgram();
    enterCar(blueCar);
    setTheNotepadOfTheTutorial();
    EXPECT_TRUE(isSet(tutorial16done));
}

TEST_F(ElevatorTest, TheNotepadsArrowsTurnItsWheelsByOneSign) {
    tarnvel.flags->set(morgueComplete, true);
    for (NumberFlag column :
         {elevatorHelperSelection1, elevatorHelperSelection2, elevatorHelperSelection3}) {
        tarnvel.flags->set(column, 4);
    }
    tarnvel.views->viewSet(4106);
    game->elevatorHelperNotepad();
    wait(slideTime);
    constexpr double above = 287, below = 384;
    // One tap below the first column turns it from 4 to 5, two above the second turn it from 4 to
    // 2, and the third stays at 4. The pause lets a wheel come to rest before the next tap.
    for (const auto& [x, y] :
         {std::pair(415, below), std::pair(505, above), std::pair(505, above)}) {
        tap(x, y);
        wait(400);
    }
    // A finger that leaves the check mark before it lifts must not confirm, or the notepad would
    // act on the signs set so far.
    slip(963, 439, 963, 500);  // off the check mark
    EXPECT_EQ(tarnvel.flags->number(elevatorHelperSelection1), 5);
    EXPECT_EQ(tarnvel.flags->number(elevatorHelperSelection2), 2);
    EXPECT_EQ(tarnvel.flags->number(elevatorHelperSelection3), 4);
}

TEST_F(ElevatorTest, TheNotepadsPaperIsAPartOfTheCarAndNoLampIsLeftOn) {
    finishTutorial();
    enterCar(blueCar);
    tap(300, 295);
    EXPECT_EQ(tarnvel.flags->number(numElevatorDoorTaps), 1);
    // The finger goes down and never lifts, so the program ends with the lamp lit. After the
    // restart it has to be dark, and the screen has to agree.
    touch(TouchPhase::began, 850, 102);
    wait(100);
    restartProgram();
    wait(slideTime);
    EXPECT_FALSE(isSet(blue3lit));
    EXPECT_TRUE(isScreenUpToDate());
}

TEST_F(ElevatorTest, OnlyTheRightCodeRidesAndTheTripIsCounted) {
    finishTutorial();
    enterCar(blueCar);
    // The code of the fourth trip is wrong on the first. The press after it must not become the
    // start of the next code.
    enterCode(codes::elevators[3]);
    press("3");  // ignored while the stars are red
    wait(600);
    expectView(blueCar);

    touch(TouchPhase::began, 850, 102);
    EXPECT_TRUE(isSet(blue3lit));
    EXPECT_TRUE(isScreenUpToDate());
    touch(TouchPhase::moved, 850, 630);
    touch(TouchPhase::ended, 850, 630);  // counts as a tap where it began
    EXPECT_FALSE(isSet(blue3lit));
    tarnvel.flags->set(isMandatoryCompleted, true);
    // Begins with the second sign, because the touch that began on a button and ended elsewhere
    // has already entered the first.
    for (size_t i = 1; i < 6; ++i) press(codes::elevators[0][i]);
    // Stops the program early in the ride. The level's flag may be cleared only on arrival;
    // otherwise the player would be back in the car without the right to leave.
    wait(1000);
    EXPECT_TRUE(isSet(isMandatoryCompleted)) << "a kill now must leave a way on";
    restartProgram();
    expectView(blueCar);
    wait(slideTime);
    enterCode(codes::elevators[0]);
    wait(rideTime);
    expectView(4106);
    EXPECT_EQ(tarnvel.flags->number(elevatorCompletionCount), 1);
    EXPECT_NE(tarnvel.reports->debugMessagesLong.find("FOR ELEVATOR #(Morgue)"), std::string::npos);
    EXPECT_TRUE(isSet(morgueComplete));
    EXPECT_FALSE(isSet(isMandatoryCompleted));
    EXPECT_TRUE(tarnvel.frame->onTop.empty());
}

TEST_F(ElevatorTest, ARideTakesNoLongerWhereFewPicturesAreDrawn) {
    constexpr double picture = 100;
    standAt(4106);
    game->ExecuteMoveSequence(4151, false, "blue");
    // Draws 82 pictures of 100 ms each, 8200 ms in all. The ride has to be over by then, so its
    // length must follow the time that passes and not the number of pictures.
    for (double time = 0; time < rideTime; time += picture) application::frame(picture);
    expectView(4151);
    EXPECT_TRUE(tarnvel.frame->onTop.empty());
}

TEST_F(ElevatorTest, EachLevelsCodeLeadsOnInBothForms) {
    // A halted trip adds 3500 + 1800 + 8200 = 13500 ms to the usual ride.
    constexpr int redCar = 4072, haltTime = 3500 + 1800 + rideTime;
    // The number of trips made so far also picks the code, and must be one higher on arrival. The
    // two arrivals are for the uncensored and the censored form.
    struct Trip {
        int made, car, arrival, censoredArrival;
        BoolFlag completes;
    };
    const Trip trips[] = {
        {1, blueCar, 4106, 4106, dormComplete},
        {2, blueCar, 4106, 4106, operatingRoomComplete},
        {3, redCar, 4106, 4106, manorDiningComplete},
        {4, redCar, 4106, 4106, babyRoomComplete},
        {5, redCar, 4416, 5892, bombRoomComplete},
        {6, redCar, 4106, 4106, sterileRoomComplete},
        {7, redCar, 4106, 4106, manorPianoComplete},
        {9, blueCar, 4106, 4106, manorAtriumComplete},
    };
    for (bool isCensored : {true, false}) {
        for (const Trip& trip : trips) {
            SCOPED_TRACE(testing::Message() << "trip " << trip.made + 1 << ", " << isCensored);
            // Everything is set up after the reset, because that would wipe it again. The map
            // counts as complete so that the last trip isn't held back.
            tarnvel.restart->resetGame();
            tarnvel.switches->censorVelmarch = isCensored;
            finishTutorial();
            tarnvel.flags->set(elevatorCompletionCount, trip.made);
            tarnvel.flags->set(mapComplete, true);
            enterCar(trip.car);
            enterCode(codes::elevators[trip.made]);
            // The trip with five behind it gets 1000 + 8200 + 13500 = 22700 ms, the others 9200.
            wait(1000 + rideTime + (trip.made == 5 ? haltTime : 0));
            expectView(isCensored ? trip.censoredArrival : trip.arrival);
            EXPECT_TRUE(isSet(trip.completes));
            EXPECT_EQ(tarnvel.flags->number(elevatorCompletionCount), trip.made + 1);
            EXPECT_TRUE(tarnvel.frame->onTop.empty());
        }
    }
}

// Afterwards the player couldn't return for the emblem that opens the last door.
TEST_F(ElevatorTest, TheLastTripWaitsForTheWholeMap) {
    finishTutorial();
    tarnvel.flags->set(elevatorCompletionCount, 9);
    standAt(4557);
    tap(700, 360);
    wait(slideTime);
    expectView(blueCar);
    enterCode(codes::elevators[9]);
    EXPECT_EQ(tarnvel.texts->messageID, 10140);
    // Waits for as long as a whole ride would take, so that a car which left in spite of the
    // message would be noticed.
    wait(1000 + rideTime);
    expectView(blueCar);
    tarnvel.flags->set(mapComplete, true);
    enterCode(codes::elevators[9]);
    wait(1000 + rideTime);
    expectView(4106);
    EXPECT_TRUE(isSet(manorAtriumComplete));
}

TEST_F(ElevatorTest, TestersAreAskedAboutEachStageThatTheyLeave) {
    restartProgram({.production = false, .beta = true});
    finishTutorial();
    // The question needs both an arrival by code and the right target: 4416 by code and 3974
    // without one must bring none.
    for (const auto& [target, isByCode] :
         {std::pair(4106, true), std::pair(4416, true), std::pair(3974, false)}) {
        game->ExecuteMoveSequence(target, isByCode, "blue");
        // Long enough even for a ride that halts, so that a missing question can't be one that is
        // merely late.
        wait(2 * rideTime + 3500 + 1800);
        EXPECT_EQ(dialogs::isAlertOpen(), target == 4106) << target;
        // Clears the alert of this round, or the next would find it still open.
        dialogs::forgetAlerts();
    }
}

TEST_F(ElevatorTest, TheSixthTripHaltsOnceAndArrivesInTheFormThatIsPlayed) {
    finishTutorial();
    // The second round resets the game and yet expects no halt, so the memory of the first halt
    // has to outlive resetGame.
    for (bool halts : {true, false}) {
        tarnvel.restart->resetGame();
        finishTutorial();
        tarnvel.flags->set(elevatorCompletionCount, 5);
        tarnvel.views->viewSet(4437);
        game->ExecuteMoveSequence(4416, true, "red");
        wait(rideTime);
        // After the time of a usual ride, the first round is still in the car that it left from,
        // while the second has already arrived.
        EXPECT_EQ(tarnvel.views->viewGet() == 4437, halts);
        if (halts) wait(3500 + 1800 + rideTime);
        expectView(5892);
        EXPECT_EQ(tarnvel.flags->number(elevatorCompletionCount), 6);
        EXPECT_TRUE(isSet(bombRoomComplete));
        EXPECT_TRUE(tarnvel.frame->onTop.empty());
    }
}

TEST_F(ElevatorTest, WhoHasPutOutTheSanctuarysFireComesBackIntoTheDark) {
    // Rides to the view and returns the light effect in force on arrival, as text that can be
    // compared.
    const auto lightAfterRideTo = [](int view) {
        game->ExecuteMoveSequence(view, false, "blue");
        wait(rideTime);
        return tarnvel.flags->text(_currentFilterEffect);
    };
    const std::string bright = lightAfterRideTo(4106);
    standAt(4035);
    hold(item::pitcherFull);
    // The full pitcher is in hand and the kitchen's puzzle counts as solved before the fire is
    // tapped; the wait afterwards lets the light change.
    tarnvel.flags->set(kitchenPuzzleComplete, true);
    tap(750, 480);
    wait(4000);
    const std::string dark = tarnvel.flags->text(_currentFilterEffect);
    EXPECT_NE(dark, bright);
    // The darkness belongs to the place, not to the whole game: a ride elsewhere shows another
    // light, and the ride back to 4106 brings the dark again.
    EXPECT_NE(lightAfterRideTo(4437), dark);
    EXPECT_EQ(lightAfterRideTo(4106), dark);
}

TEST_F(ElevatorTest, ARestartClosesThePanelAndTheNotepadClosesWhereThePlayerStands) {
    finishTutorial();
    tarnvel.flags->set(morgueComplete, true);
    enterCar(blueCar);
    // Restarts with the panel still open. Nothing may stay on top of the view in which the new
    // game begins.
    tarnvel.restart->gameRestart();
    resume();
    expectView(5614);
    EXPECT_TRUE(tarnvel.frame->onTop.empty());
    tarnvel.flags->set(tutorial18done, true);
    game->elevatorHelperNotepad();
    EXPECT_TRUE(isScreenUpToDate());
    // Lands beside the notepad, which has to keep the tap from the view beneath it.
    tap(1100, 600);  // swallowed
    // A finger that starts on a column of signs doesn't move the notepad.
    touch(TouchPhase::began, 590, 330);
    touch(TouchPhase::moved, 590, 430);
    touch(TouchPhase::ended, 590, 430);
    expectView(5614);
    EXPECT_TRUE(tarnvel.frame->hideInterfaces);
    // The notepad is drawn at 0.9 of its size around the middle of the screen, 640, 360. This
    // comes to about 963, 439, the spot that the test of the arrows slips off. The interfaces
    // hidden behind the notepad have to return.
    tap(640 + 359 * 0.9, 360 + 88 * 0.9);
    expectView(5614);
    EXPECT_FALSE(tarnvel.frame->hideInterfaces);
}

}  // namespace
