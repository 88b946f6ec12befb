// The old computer as the player works it: started, typed at, read, and switched off.
#include <set>

#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Restart.h"
#include "main/flags/BombRooms.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "platform/sound/Sound.h"

namespace {

using namespace flag;

// The view behind the computer, where each test begins. Switching off must lead back to it.
constexpr int room = 3994;

// Drives the real game by its screen: keys are found by the text written on them, and answers are
// checked the same way. The helpers wait in between, because answers take time to be drawn.
class SancPCTest : public GameTest {
  protected:
    SancPCTest() : GameTest(Build{}) {
        resume();
        tarnvel.views->viewSet(room);
        tarnvel.frame->displayImages();
    }
    // The 13 seconds let the whole start run, up to the prompt. A failed ASSERT leaves only this
    // helper, so the test itself goes on after it.
    void switchOn() {
        game->DrawSanctuaryPC();
        tarnvel.frame->displayImages();  // the redraw of the tap
        wait(13000);
        ASSERT_TRUE(written("Number:"));
    }
    // Types on the keypad, presses ENTER, and waits for the answer to be drawn.
    void enter(const std::string& keys) {
        // Each character is the label of one key, so "12" presses 1, then 2. With an empty string
        // only ENTER is pressed.
        for (char key : keys) press(std::string(1, key));
        press("ENTER");
        wait(3000);
    }
    void press(const std::string& key) {
        // The label must be on the screen at this moment. The tap goes to its middle: edges at 100
        // and 140 give 120.
        const stage::Bounds label = written(key).bounds();
        tap((label.xMin + label.xMax) / 2, (label.yMin + label.yMax) / 2);
        wait(300);
    }
    void goOn() {
        ASSERT_TRUE(written("Continue"));
        tap(1100, 100);  // where the keypad was
        wait(3000);
    }
    // Opens a disk, and waits until its title gives way to its files.
    void openDisk(const std::string& number) {
        enter(number);
        // Looks once a second and gives up after 60, so a title that never ends fails at the
        // prompt below and doesn't hang the test.
        for (int second = 0; second < 60 && !written("HIDDEN FILES"); ++second) wait(1000);
        wait(1000);
        ASSERT_TRUE(written("Number:"));
    }
    static bool isOpen() { return !tarnvel.frame->onTop.empty(); }
    // Whether a sound goes on and on. Those of music and rooms don't count: they come and go.
    bool hums() {
        // Begins with every channel above the reserved ones and strikes off those found silent,
        // once a second for 30 seconds. A channel that was struck off doesn't come back, so what
        // remains was playing at all 30 looks. The call itself moves the game on by half a minute.
        std::set<int> playing;
        for (int c = sound::reserved() + 1; c <= sound::channelCount; ++c) playing.insert(c);
        for (int second = 0; second < 30; ++second) {
            wait(1000);
            std::erase_if(playing, [](int channel) { return !sound::isPlaying(channel); });
        }
        return !playing.empty();
    }
};

TEST_F(SancPCTest, TakesTheLastNumberAndSaysWhatIsWrongWithIt) {
    // One newspaper and the second terminal only, so that the lists have both found and missing
    // entries.
    for (BoolFlag found : {newspaperFound1, terminalFound2}) tarnvel.flags->set(found, true);
    switchOn();
    enter("");
    EXPECT_TRUE(written("There is no such number."));
    enter("4");
    EXPECT_TRUE(written("There is no such number."));
    // Only the last digit counts: 12 is taken as 2, which opens the terminals.
    enter("12");
    ASSERT_TRUE(written("TERMINALS"));
    EXPECT_TRUE(written("1. ********"));
    EXPECT_TRUE(written("2. Walk 1"));
    enter("1");
    EXPECT_TRUE(written("You haven't found that yet."));
    // A number outside the list gets another answer than the 1 above, which is listed but not
    // found yet.
    enter("8");
    EXPECT_TRUE(written("There is no such number."));
    enter("2");
    EXPECT_TRUE(written("WALK 1"));
    goOn();
    EXPECT_TRUE(written("TERMINALS")) << "back where it was chosen";

    enter("9");
    enter("1");
    EXPECT_TRUE(written("1. 30 October"));
    // Typed without ENTER, the 1 chooses nothing yet. The 9 typed after it takes its place, so the
    // first ENTER leaves the newspapers and the second switches the computer off.
    press("1");
    EXPECT_TRUE(isOpen());
    enter("9");
    enter("9");
    EXPECT_FALSE(isOpen());
    expectView(room);
    EXPECT_FALSE(hums());
    switchOn();
    EXPECT_TRUE(written("HOME COMPUTER"));
}

TEST_F(SancPCTest, RemembersWhichDisksWereRead) {
    constexpr BoolFlag isLoaded[] = {diskLoaded1, diskLoaded2, diskLoaded3,
                                     diskLoaded4, diskLoaded5, diskLoaded6};
    constexpr BoolFlag isRead[] = {disk1Read, disk2Read, disk3Read,
                                   disk4Read, disk5Read, disk6Read};
    // Starts at index 1, which is disk 2, so the first disk alone is missing.
    for (int disk = 1; disk < 6; ++disk) tarnvel.flags->set(isLoaded[disk], true);
    switchOn();
    enter("3");
    enter("1");
    EXPECT_TRUE(written("You haven't found that yet."));
    openDisk("3");
    enter("1");
    EXPECT_TRUE(tarnvel.flags->isTrue(disk3Read));
    // Goes up by one with each page turned. Three turns lead back to the files, hence 1 + 3.
    int pages = 1;
    for (; !written("HIDDEN FILES"); ++pages) {
        EXPECT_FALSE(written("**XX"));
        goOn();
    }
    EXPECT_EQ(pages, 1 + 3);
    // Out of the files, out of the disks, and off.
    enter("9");
    enter("9");
    enter("9");

    tarnvel.flags->set(diskLoaded1, true);
    switchOn();
    enter("3");
    for (int disk = 0; disk < 6; ++disk) {
        // Checked before each disk, so the achievement may come with the sixth and not sooner.
        EXPECT_FALSE(tarnvel.flags->isTrue(alreadyReportedHardcoreGamerAchievement));
        openDisk(std::to_string(disk + 1));
        enter("8");  // most disks lack this file, but count as read all the same
        EXPECT_TRUE(tarnvel.flags->isTrue(isRead[disk])) << disk + 1;
        if (written("Continue")) goOn();
        enter("9");
    }
    EXPECT_TRUE(tarnvel.flags->isTrue(alreadyReportedHardcoreGamerAchievement));
}

TEST_F(SancPCTest, AFingerThatHoldsAKeyTypesNothingOnceTheKeypadIsGone) {
    input::setMultitouch(true);  // as the toy blocks leave it
    switchOn();
    enter("2");
    press("9");
    // Noted while the 5 can still be found by its label. The second finger goes down on it before
    // ENTER and lifts at the same place after it.
    const stage::Bounds five = written("5").bounds();
    touch(TouchPhase::began, five.xMin, five.yMin, 2);
    press("ENTER");  // out of the terminals
    touch(TouchPhase::ended, five.xMin, five.yMin, 2);
    wait(3000);
    EXPECT_TRUE(written("HOME COMPUTER")) << "it was switched off";
}

TEST_F(SancPCTest, ATouchCutsTheStartShort) {
    game->DrawSanctuaryPC();
    // A second call while the computer is starting must not start it again.
    game->DrawSanctuaryPC();
    wait(700);
    tap(640, 600);
    wait(1000);
    EXPECT_FALSE(written("HOME COMPUTER")) << "too early";
    // This tap comes 1.7 seconds after the start, and 1.5 seconds later the menu must be there,
    // long before the 13 seconds that switchOn allows.
    tap(640, 600);
    wait(1500);
    EXPECT_TRUE(written("HOME COMPUTER"));
    // Listening takes 30 seconds, in which the rest of the start would have shown itself if the
    // tap had not ended it.
    EXPECT_TRUE(hums());
    EXPECT_TRUE(written("HOME COMPUTER")) << "the start is over";
}

TEST_F(SancPCTest, IsSilentWhenTheRestartCutsOffItsStart) {
    game->DrawSanctuaryPC();
    wait(3000);
    tarnvel.restart->gameRestart();
    // The half minute of listening also gives leftover steps of the start time to appear before
    // the text is looked for.
    EXPECT_FALSE(hums());
    EXPECT_FALSE(written("Press DEL"));
}

}  // namespace
