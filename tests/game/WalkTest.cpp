// Walks through the first rooms by taps, as a player would.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>

#include "game/Reading.h"
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/core/Restart.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "platform/storage/Pending.h"
#include "platform/time/Events.h"
#include "tarnvel/ziridEVA/PauseMenu.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace {

// Plays the opening, the morgue and the tutorial by taps, and checks the view, the flags and the
// items on the way. Many steps depend on time: `wait` lets scenes, fades and sliding panels pass,
// and taps made too early are expected to do nothing. Some tests set up a saved game, restart the
// program and look at where the player stands and what lies there again. A second fixture runs the
// game on a folder that lacks the rooms' pictures and adds files while it runs, to see what the
// player is shown meanwhile.
class WalkTest : public Walk {};

// At 5612 the same tap at 300, 300 is tried twice: it stays there while `introWallOpen` is unset,
// and leads to 5616 once the wall was tapped in 5613.
TEST_F(WalkTest, TheWallOfTheOpeningRoomOpensTheWayOn) {
    expectView(5614);
    tap(100, 300);  // the left half
    expectView(5619);
    tap(arrows().leftView);
    expectView(5612);
    tap(300, 300);  // the wall is still closed
    expectView(5612);
    tap(1000, 250);
    expectView(5613);
    tap(550, 200);
    EXPECT_TRUE(isSet(flag::introWallOpen));
    tap(arrows().leftView);
    expectView(5618);
    tap(600, 670);  // a tap that leads nowhere
    tap(arrows().leftView);
    expectView(5614);
    tap(100, 300);
    tap(arrows().leftView);
    expectView(5612);
    tap(300, 300);
    expectView(5616);
    tap(arrows().backView);
    expectView(5612);
}

TEST_F(WalkTest, ThreeKicksOpenTheCubbie) {
    standAt(3981);
    // Taps beside the door are counted but aren't kicks, so three proper kicks are still needed
    // afterwards.
    for (int idleTap = 0; idleTap < 6; ++idleTap) tap(100, 600);
    EXPECT_EQ(game->initialTapCount, 6);
    for (int kick = 0; kick < 3; ++kick) tap(700, 300);
    EXPECT_TRUE(isSet(flag::thirdKick));
    expectView(3981);
    tap(100, 100);  // into the light
    wait(350);
    expectView(4654);
    tap(arrows().rightView);
    expectView(4655);
}

// From the menu's first row to the tutorial.
TEST_F(WalkTest, TheFirstMinutesLeadFromTheMenuOutOfTheCubbie) {
    for (bool isWatched : {true, false}) {
        SCOPED_TRACE(isWatched ? "watched" : "skipped");
        // Both ways through a scene end in the same check. Watched, the first scene takes 14250
        // and then 2100 for the fade; skipped, it gets a tap in the corner after 200 and the same
        // fade. Nothing may be left on top, as it would cover the room.
        auto see = [&](double length, double untilSkip, double fade) {
            wait(isWatched ? length : untilSkip);
            if (!isWatched) tap(1250, 695);
            wait(fade + 100);
            EXPECT_TRUE(tarnvel.frame->onTop.empty());
        };
        restartProgram(Build{});
        // The second round needs a new game again, since the first has played past the opening and
        // set its flags.
        tarnvel.restart->gameRestart();
        passSplashAndConsent();
        tap(640, 110);
        EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
        see(14250, 200, 2000);
        expectView(5614);
        EXPECT_FALSE(isSet(flag::isNewGame));
        tap(1000, 300);
        expectView(5615);
        // Goes straight to the wall. Setting the view doesn't draw it, so the room is drawn before
        // the tap.
        tarnvel.views->viewSet(5613);
        tarnvel.frame->displayImages();
        tap(550, 200);
        tap(arrows().rightView);
        tap(1000, 300);
        tap(arrows().rightView);
        tap(300, 300);
        expectView(5616);

        tap(640, 360);
        // The gears aren't turned by hand; the event that reports them in place starts the scene.
        Events::send({.name = "Intro_ThreeGearsAttached"});
        see(102000, 4500, 3000);
        expectView(3981);
        EXPECT_TRUE(isSet(flag::introComplete));
        for (int kick = 0; kick < 3; ++kick) tap(700, 300);
        EXPECT_FALSE(tarnvel.frame->onTop.empty()) << "the light";
        // The light of the third kick still lies on top, so the tap must neither open the menu nor
        // hold up the change to 4654.
        tap(50, 670);  // where the pause button is
        wait(350);
        EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
        expectView(4654);
        EXPECT_TRUE(isSet(flag::tutorialBegan));
        EXPECT_TRUE(isSet(flag::doNormalDustParticle));
        tap(arrows().rightView);
        expectView(4655);
    }
}

TEST_F(WalkTest, TheMorgueIsSolvedFromThePlungerToTheElevator) {
    tarnvel.flags->set(flag::tutorial2done, true);
    tarnvel.flags->set(flag::tutorial12done, true);
    standAt(3994);

    tap(900, 300);
    expectView(3953);
    tap(550, 450);
    EXPECT_TRUE(found(item::plunger));
    putAwayPickUp();
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
    tap(arrows().backView);

    tap(400, 400);
    expectView(4020);
    // One spot in the drain gives three results: nothing by hand, the drained blood with the
    // plunger, and then the key. The hand is back by the third tap because the plunger stays
    // behind.
    tap(900, 420);  // with empty hands
    EXPECT_FALSE(isSet(flag::bloodDrained));
    tarnvel.items->itemEquipedSet(item::plunger);
    tap(900, 420);
    EXPECT_TRUE(isSet(flag::bloodDrained));
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand) << "the plunger stays in the drain";
    tap(900, 420);
    EXPECT_TRUE(found(item::morgueKey));
    putAwayPickUp();
    tap(arrows().backView);
    expectView(3994);

    standAt(4004);
    tap(500, 500);
    EXPECT_FALSE(isSet(flag::cubbieUnlocked));
    tarnvel.items->itemEquipedSet(item::morgueKey);
    // The key only unlocks. A second tap opens the door, and once it has had time to open, the
    // next two taps at the same point take first the token and then the crowbar.
    tap(500, 500);
    EXPECT_TRUE(isSet(flag::cubbieUnlocked));
    tap(500, 500);
    EXPECT_TRUE(isSet(flag::cubbieOpen));
    wait(3000);
    tap(500, 500);
    EXPECT_TRUE(found(item::zodiacAries));
    putAwayPickUp();
    tap(500, 500);
    EXPECT_TRUE(found(item::crowbar));
    putAwayPickUp();
    EXPECT_TRUE(isSet(flag::isMandatoryCompleted));

    standAt(3999);
    tap(500, 300);
    EXPECT_FALSE(isSet(flag::morgueElevatorOpened));
    tarnvel.items->itemEquipedSet(item::crowbar);
    tap(500, 300);
    wait(500);
    // 500 after the first tap the door is still giving way, and this tap must not hurry it. The
    // flag is set by 1100 after the first tap.
    tap(500, 300);  // taps are blocked while the door gives way
    EXPECT_FALSE(isSet(flag::morgueElevatorOpened));
    wait(600);
    EXPECT_TRUE(isSet(flag::morgueElevatorOpened));
}

TEST_F(WalkTest, TheTutorialGoesOnInABuildWithoutTheDrawer) {
    tarnvel.switches->useSwipeInventory = false;
    standAt(4653);
    tap(550, 450);
    putAwayPickUp();
    tap(640, 600);
    tap(50, 670);  // the pause button
    wait(2000);
    // Each note goes with a tap of its own and needs time to change; after the last the player is
    // back in the plunger's room.
    for (int note = 0; note < 3; ++note) {
        tap(640, 600);
        wait(1500);
    }
    expectView(3953);
}

TEST_F(WalkTest, TheTutorialLeadsToTheSanctuaryInABuildWithTheClassicMenu) {
    tarnvel.ziridEVA->Destroy();
    tarnvel.switches->useZiridEVA = false;
    standAt(4655);
    go(300, 500, 4020);
    go(arrows().backView, 4655);
    go(900, 400, 4653);
    take(550, 450, item::plunger);
    tap(20, 324);  // the drawer
    wait(400);
    tap(110, 100);
    wait(600);
    tap(arrows().menuIcon);
    tap(written("RESUME"));
    expectView(3953);

    standAt(4073);
    // The panel slides in first, and its buttons can't be pressed before.
    wait(1500);
    // Three times the same label, then one turn of the notepad and the check mark end the lesson
    // and lead out to 3934. The real code is entered on the second visit.
    for (int i = 0; i < 3; ++i) press("3");
    setTheNotepadOfTheTutorial();
    wait(100);
    tap(756, 257);  // the check mark
    expectView(3934);
    EXPECT_TRUE(isSet(flag::tutorial19done));
    standAt(4073);
    wait(1500);
    enterCode(codes::elevators[0]);
    // Covers the whole ride; the view is checked only at its end.
    wait(8200);
    expectView(4106);
}

// The tap's redraw waits until the item is put away; its save must not.
TEST_F(WalkTest, AKillWhileAPickedUpItemIsShownLosesNothing) {
    standAt(3953);
    tap(550, 450);
    // About one frame: long enough for the save to be written, far too short for the item to be
    // put away.
    wait(17);
    ASSERT_TRUE(found(item::plunger));
    tarnvel.db->keepAsItIs();  // nothing that comes later counts
    restartProgram();
    // The item and its flag are saved separately, and one without the other would leave the room
    // and the inventory at odds.
    EXPECT_TRUE(found(item::plunger));
    EXPECT_TRUE(isSet(flag::plungerFound));
}

// An old saved game has the elevator's door open while the player stands in the opening room.
// Loading it puts the player in front of that door, in 3999.
TEST_F(WalkTest, WhoWasCaughtBehindTheMorguesElevatorGetsOut) {
    tarnvel.flags->set(flag::morgueElevatorOpened, true);
    tarnvel.flags->set(flag::_savedGameVersion, 1);
    standAt(5614);
    restartProgram();
    expectView(3999);
}

TEST_F(WalkTest, WhatWasOnceTakenBeforeTheTokenBesideItLiesThereAgain) {
    tarnvel.flags->set(flag::cubbieOpen, true);
    // The crowbar is taken but the token that lies before it isn't. Loading puts the crowbar back
    // and empties the hand, so both can be taken in their order and the level can be completed.
    tarnvel.flags->set(flag::crowbarTaken, true);
    hold(item::crowbar);
    tarnvel.flags->set(flag::_savedGameVersion, 3);
    standAt(4004);
    restartProgram();
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
    take(500, 500, item::zodiacAries);
    take(500, 500, item::crowbar);
    EXPECT_TRUE(isSet(flag::isMandatoryCompleted));

    // The goggles in hand were made from these three parts, which are therefore found but no
    // longer carried.
    for (ItemId part : {item::batteryAA, item::batteryAA2, item::gogOff}) {
        find(part);
        tarnvel.items->itemDrop(part);
    }
    hold(item::gogOn);
    tarnvel.flags->set(flag::sterileCabTopOpen, true);
    tarnvel.flags->set(flag::_savedGameVersion, 3);
    standAt(censoredTwin(4369));
    restartProgram();
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
    take(610, 285, item::zodiacAquarius);
    EXPECT_FALSE(found(item::gogOn));
    // The batteries needn't be found again: taking the switched-off goggles alone brings back the
    // working ones.
    take(610, 285, item::gogOff);
    EXPECT_TRUE(found(item::gogOn));
}

// The game without its rooms' pictures. Tests may add some while it runs.
class UnfinishedHouse : public Walk {
  protected:
    // Links everything but the pictures' folder, which is a real and empty one. Pictures added
    // later thus stay in the test's home and never reach the packaged files.
    UnfinishedHouse() {
        std::filesystem::create_directories(some / "RAD_VIEW");
        for (const auto& entry : std::filesystem::directory_iterator(made)) {
            if (entry.path().filename() != "RAD_VIEW")
                std::filesystem::create_symlink(entry.path(), some / entry.path().filename());
        }
        packaged = some;
        restartProgram(Build{});
        resume();
    }
    // Copying throws if the picture is already there, so each may be made only once.
    void make(const char* picture) const {
        std::filesystem::copy(made / "RAD_VIEW" / picture, some / "RAD_VIEW" / picture);
    }

    // Keeps the original path, since the constructor points `packaged` elsewhere. It is
    // initialised before the constructor's body runs, so it still sees the old value.
    const std::filesystem::path made = packaged, some = home.path / "some";
};

TEST_F(UnfinishedHouse, ARoomThatNobodyDrawsSaysSoAndIsShownAsSoonAsItIsThere) {
    // The overlay's picture exists and the room's doesn't. The overlay must stay hidden all the
    // same, as there is nothing behind it.
    make("overview_20167.jpg");
    tarnvel.flags->set(flag::dormsRoom3Open, true);
    standAt(3974);
    EXPECT_FALSE(tarnvel.display->viewBackImage);
    EXPECT_TRUE(written("This room's picture is missing"));
    EXPECT_TRUE(tarnvel.display->overview.empty()) << "a door hangs in the dark";
    // Counts the place among the root's children, where a later child is drawn over an earlier
    // one. The sign's parent must therefore come after the arrow to cover it.
    const auto height = [](const stage::Object& object) {
        int place = 0;
        while (place < stage::root().childCount() && stage::root().child(place) != object) ++place;
        return place;
    };
    EXPECT_GT(height(written("This room's picture is missing").parent()), height(arrows().leftView))
        << "an arrow that does nothing";
    wait(3000);
    // Nobody tells the game of the new file; it has to find it by itself within the next 1100.
    make("3974.jpg");
    wait(1100);
    EXPECT_TRUE(tarnvel.display->viewBackImage);
    EXPECT_FALSE(written("This room's picture is missing"));
}

TEST_F(UnfinishedHouse, ARoomThatIsStillBeingDrawnSaysThatItComes) {
    const int lock = open(some.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // The lock on the folder shows that somebody is at work there, and the announcement below
    // names the file to expect. Without blocking, a lock held elsewhere fails the test instead of
    // hanging it.
    ASSERT_EQ(flock(lock, LOCK_EX | LOCK_NB), 0);  // somebody draws
    storage::pending::announce(some, {"RAD_VIEW/3974.jpg"});
    std::vector<stage::Object> signs;
    // `standAt` doesn't return until the picture is there, so the test acts from the game's own
    // waiting. The first call notes the sign on the overlay, a later one makes the picture. The
    // check for the file keeps it from being copied twice.
    const Subscription waiting = Events::listen(Events::wait, [&](const Event&) {
        if (signs.empty())
            addTexts(stage::overlay(), signs);
        else if (!storage::exists("RAD_VIEW/3974.jpg", storage::resources))
            make("3974.jpg");
    });
    standAt(3974);
    EXPECT_TRUE(tarnvel.display->viewBackImage);
    ASSERT_EQ(signs.size(), 1u);
    wait(20);
    EXPECT_FALSE(signs.front().exists());
    // Closing the folder also gives up the lock.
    close(lock);
}

// The line is spoken only once, so a player who can't hear it then must be able to read it.
TEST_F(UnfinishedHouse, ALineWhoseSoundIsStillBeingMadeCanBeRead) {
    namespace fs = std::filesystem;
    // Removes only the link, not the sounds that it leads to. A real folder takes its place, with
    // links to everything but the voices.
    fs::remove(some / "gameaudio");
    fs::create_directory(some / "gameaudio");
    for (const auto& entry : fs::directory_iterator(made / "gameaudio")) {
        if (entry.path().filename() != "voices")
            fs::create_symlink(entry.path(), some / "gameaudio" / entry.path().filename());
    }
    const int lock = open(some.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    ASSERT_EQ(flock(lock, LOCK_EX | LOCK_NB), 0);  // somebody makes it
    storage::pending::announce(some, {"gameaudio/voices/i_am_here.mp3"});
    make("4124.jpg");
    standAt(4124);
    // A reference, so the checks below follow the caption as it is shown and taken away.
    const stage::Object& caption = tarnvel.sound->caption;
    ASSERT_TRUE(caption.exists());
    EXPECT_EQ(caption.child(0).text(), tarnvel.texts->messageGet(15420));
    // The line stays fully visible for at least 2000, so that it can be read, and is gone by 4000.
    wait(2000);
    EXPECT_EQ(caption.opacity(), 1);
    wait(2000);
    EXPECT_FALSE(caption.exists());
    close(lock);
}

// The saved game names a room that doesn't exist.
TEST_F(WalkTest, WhoStoodInARoomThatIsGoneStaysNearIt) {
    constexpr int gone = 5999;
    standAt(3994);
    // Only the present room is missing, so loading falls back to the last one, 3994. Below, the
    // last one is missing too, and the player starts in 5614.
    tarnvel.views->viewSet(gone);
    tarnvel.db->gameSave();
    restartProgram();
    expectView(3994);

    tarnvel.views->viewSet(gone);
    tarnvel.views->viewSetLast(gone);
    tarnvel.db->gameSave();
    restartProgram();
    expectView(5614);
    standAt(5619);
    restartProgram();
    EXPECT_EQ(tarnvel.views->viewGetLast(), gone) << "the saved game is as it was";
}

}  // namespace
