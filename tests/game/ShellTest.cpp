// What stands before the game: the splash page, and the questions of consent and age.
#include "game/GameTest.h"
#include "game/Reading.h"
#include "game/Shown.h"
#include "main/core/Console.h"
#include "main/core/Frame.h"
#include "main/core/Restart.h"
#include "main/core/Startup.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/online/Online.h"
#include "main/shell/Privacy.h"
#include "main/shell/Shell.h"
#include "main/views/Shared.h"
#include "platform/data/Utf8.h"
#include "platform/services/Services.h"
#include "platform/storage/Files.h"
#include "platform/widgets/Dialogs.h"
#include "tarnvel/languageSelection/LanguageSelection.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

// Stands in for the analytics service as long as it lives and records the names of events in the
// order they come; their parameters are dropped. There is one slot for a replacement, so keep only
// one of these at a time. The destructor empties the slot, or the program would go on calling an
// object that is gone.
struct Sent : services::Analytics {
    Sent() { services::replacements().analytics = this; }
    ~Sent() override { services::replacements().analytics = nullptr; }
    void start() override { events.push_back("start"); }
    void log(const std::string& event, const std::map<std::string, std::string>&) override {
        events.push_back(event);
    }
    std::vector<std::string> events;
};

class ShellTest : public GameTest {
  protected:
    static constexpr double splash = 4100;
    // Looks for the message as it stands in the texts and again in capitals, since some labels are
    // drawn in upper case.
    static bool isWritten(int messageID) {
        const std::string text = tarnvel.texts->messageGet(messageID);
        return written(text).exists() || written(utf8::upper(text)).exists();
    }
    // Exactly one entry has to be left on top: with a question still open, or with nothing there
    // at all, this is false.
    static bool isPlaying() { return !isWritten(156) && tarnvel.frame->onTop.size() == 1; }
    // What was saved outlives the stop, so calling this twice in one test gives a first start and
    // a later one.
    void startAsAPlayerDoes() {
        stop();
        start(Build{}, false);
    }
    // The same spot confirms the question of consent and the question of age, so two calls in a
    // row answer both.
    void accept() { tap(850, 598); }
    // Drags the wheel of ages by this much, beginning at the age in its middle.
    void drag(double distance) {
        // The finger goes left by 20 every 20 ms. For a distance of 560 the loop ends at x = 100,
        // and the last move, after a pause, reaches 80. The pause keeps the release slow, so that
        // the wheel isn't flung as in the test further down.
        touch(TouchPhase::began, 640, 288);
        for (double moved = 0; moved < distance; moved += 20) {
            touch(TouchPhase::moved, 640 - moved, 288);
            wait(20);
        }
        wait(200);
        touch(TouchPhase::moved, 640 - distance, 288);
        touch(TouchPhase::ended, 640 - distance, 288);
        wait(1000);
    }
};

TEST_F(ShellTest, TheFirstStartAsksBeforeAnythingIsSentAndTheSecondDoesNot) {
    // Has to be in place before the start, or events sent during it would be missed and the check
    // for an empty list would prove nothing.
    Sent sent;
    startAsAPlayerDoes();
    EXPECT_EQ(written("v70.1").text(), "v70.1 G");
    wait(2000);
    // The menu is already open under the splash. A tap that went through would hit its button and
    // close it.
    tap(640, 110);  // "resume" lies beneath
    EXPECT_TRUE(tarnvel.pauseMenu->isOpen());
    wait(splash - 2000);
    EXPECT_TRUE(isWritten(218));
    tap(640, 110);
    accept();
    EXPECT_TRUE(isWritten(17772));
    // Consent alone isn't enough: nothing may have been sent while the age is still unknown.
    EXPECT_EQ(sent.events, std::vector<std::string>{});

    accept();  // the wheel begins at 1
    EXPECT_EQ(dialogs::alertTitle(), tarnvel.texts->messageGet(17775));
    tap(dialogs::alertButton(1));
    drag(560);
    accept();
    EXPECT_TRUE(isWritten(17772)) << "too young still";
    tap(dialogs::alertButton(1));
    for (int i = 0; i < 5; ++i) drag(560);
    // A finger still holds the wheel, so its age isn't settled and accepting must change nothing.
    // Only after the release, and a second to come to rest, does the same tap count.
    touch(TouchPhase::began, 640, 288);
    touch(TouchPhase::moved, 600, 288);
    accept();
    EXPECT_TRUE(isWritten(17772)) << "while the wheel turns";
    touch(TouchPhase::ended, 600, 288);
    wait(1000);
    accept();
    EXPECT_EQ(tarnvel.flags->text(flag::_maturityLevel), "adults");
    EXPECT_EQ(tarnvel.online->maturityLevel, "adults");
    EXPECT_TRUE(isPlaying());
    EXPECT_FALSE(sent.events.empty());

    startAsAPlayerDoes();
    EXPECT_EQ(tarnvel.online->maturityLevel, "children") << "nobody has told his age in this run";
    EXPECT_FALSE(isPlaying());
    wait(splash);
    EXPECT_TRUE(isPlaying());
    // The same spot as during the splash. Now nothing covers the button, so the menu closes.
    tap(640, 110);
    EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
}

TEST_F(ShellTest, AFlungWheelOfAgesRunsOn) {
    startAsAPlayerDoes();
    wait(splash);
    accept();
    // Each fling moves the finger by 480 in twelve steps, one per frame at 60 frames a second. The
    // second's wait afterwards gives the wheel time to run on by itself.
    for (int fling = 0; fling < 2; ++fling) {
        touch(TouchPhase::began, 880, 288);
        for (double x = 840; x >= 400; x -= 40) {
            touch(TouchPhase::moved, x, 288);
            wait(1000.0 / 60);
        }
        wait(30);  // as fingers do before they are lifted
        touch(TouchPhase::ended, 400, 288);
        wait(1000);
    }
    accept();
    EXPECT_TRUE(isPlaying()) << "younger than 18";
}

TEST_F(ShellTest, OnlyAdultsPlay) {
    startAsAPlayerDoes();
    // Set after the start but before the splash ends, so that the question of age comes up with a
    // field to type in instead of the wheel.
    tarnvel.switches->useScrollingAgeSelector = false;
    wait(splash);
    accept();
    for (const char* age : {"12", "17", "18"}) {
        EXPECT_FALSE(isPlaying()) << age;
        tap(640, 290);
        // The ages tried have two digits, so two backspaces clear what the pass before has typed.
        for (int digit = 0; digit < 2; ++digit) input::edit(input::Edit::backspace);
        input::typed(age);
        accept();
        // A refusal has to be closed before the next age can be typed. The age of 18 goes through
        // without one.
        if (dialogs::isAlertOpen()) tap(dialogs::alertButton(1));
        wait(300);
    }
    EXPECT_TRUE(isPlaying());
}

TEST_F(ShellTest, ARestartGreetsAgainAndForgettingAsksAgain) {
    restartProgram(Build{});
    tarnvel.restart->gameRestart();
    wait(1000);
    tarnvel.restart->gameRestart();  // in the middle of the greeting
    // Counted from the second restart: the greeting that was cut short must neither shorten the
    // new one nor leave anything behind.
    wait(splash);
    EXPECT_TRUE(isPlaying());
    tarnvel.restart->forgetMe();
    wait(splash);
    tap(dialogs::alertButton(1));
    EXPECT_TRUE(isWritten(218));
}

TEST_F(ShellTest, EachStartHasItsOwnLine) {
    // Three lines take turns, so the fourth start shows the first one again.
    for (int message : {15544, 17786, 17824, 15544}) {
        startAsAPlayerDoes();
        EXPECT_TRUE(isWritten(message)) << message;
    }
}

TEST_F(ShellTest, TestersReadWhichBuildTheyHave) {
    stop();
    start({.production = false, .beta = true}, false);
    EXPECT_EQ(written("v70.1").text(), "v70.1 G BETA BX");
    tarnvel.switches->scale = "fill";
    // The label is written anew by a restart, so the scale has to be set before it. Searching for
    // the version alone finds the label whatever follows it.
    tarnvel.restart->gameRestart();
    EXPECT_EQ(written("v70.1").text(), "v70.1 G BETA ZE");
}

TEST_F(ShellTest, ALandingPageWaitsForATap) {
    // With both off, the start stops at the landing page, and consent is asked only after its
    // button is tapped.
    tarnvel.switches->bypassLandingPage = tarnvel.switches->forceToMenuOnLoad = false;
    tarnvel.restart->gameRestart();
    wait(splash + 3000);
    EXPECT_TRUE(isWritten(2369));
    EXPECT_FALSE(isWritten(218));
    tap(275, 610);  // the button
    EXPECT_TRUE(isWritten(218));
    accept();
    EXPECT_TRUE(isWritten(17772));

    // Players who have already answered both questions get from the landing page to the view.
    tarnvel.restart->gameRestart();
    passSplashAndConsent();
    wait(3000);
    tap(275, 610);
    EXPECT_TRUE(isScreenUpToDate());
}

TEST_F(ShellTest, TheClassicMenuStandsInForTheHeadsUpDisplay) {
    tarnvel.switches->useZiridEVA = false;
    tarnvel.flags->set(flag::tutorial2done, true);
    tarnvel.views->viewSet(3998);
    // Setting the view and flags directly doesn't redraw the screen, and the taps below need the
    // view to be shown.
    tarnvel.frame->displayImages();
    tap(tarnvel.display->buttons.menuIcon);
    EXPECT_TRUE(isWritten(16));
    tap(640, 500);  // on the panel, between its rows
    EXPECT_TRUE(isWritten(16));
    tap(900, 600);  // the sound
    EXPECT_TRUE(tarnvel.flags->isSet(flag::_gameMuted));
    tap(900, 600);
    EXPECT_FALSE(tarnvel.flags->isSet(flag::_gameMuted));
    tap(640, 330);  // "restart"
    EXPECT_EQ(dialogs::alertTitle(), tarnvel.texts->messageGet(11));
    tap(dialogs::alertButton(1));
    wait(300);
    tap(50, 300);  // beside it
    EXPECT_FALSE(isWritten(16));
    // All but the last press of the sequence that opens the console.
    for (const char press : std::string("LLRLRRL")) {
        press == 'L' ? tarnvel.shell->LeftOrUp(true) : tarnvel.shell->RightOrDown(true);
    }
    tap(tarnvel.display->buttons.menuIcon);
    // This press would complete the sequence LLRLRRLR, had the menu not been opened after the
    // seventh.
    tarnvel.shell->RightOrDown(true);
    EXPECT_FALSE(tarnvel.console->consoleGroup.isVisible()) << "the menu begins it anew";
    // Kept for comparison: a different object afterwards shows that the view was drawn again when
    // the language changed.
    const stage::Object view = tarnvel.display->viewBackImage;
    tarnvel.languageSelection->Show();
    wait(300);
    tap(written(tarnvel.texts->messageGet(17770)));
    EXPECT_NE(tarnvel.display->viewBackImage, view) << "its remark is in the old language";
    EXPECT_FALSE(isWritten(16));
    EXPECT_FALSE(tarnvel.pauseMenu->isOpen());
    tap(tarnvel.display->buttons.leftView);
    expectView(3934);
}

TEST_F(ShellTest, WhereTheyAreOnAdvertsAndTheCrashReporterHearWhatTheyNeed) {
    tarnvel.switches->useAds = tarnvel.switches->useFirebaseCrashlytics = true;
    tarnvel.flags->set(flag::_maturityLevel, "teens");
    tarnvel.startup->startPrivacySensativePlugins();
    tarnvel.pauseMenu->handleMenuIconTouchEvent();
    tarnvel.flags->set(flag::introComplete, true);
    tarnvel.pauseMenu->handleMenuIconTouchEvent();
    tarnvel.online->submitError("It broke", " here");
    tarnvel.console->run("crash crashlytics");
    tarnvel.console->run("ads tryauto");
    // Called as if an advert had ended, though none was begun, so the log must hold both the
    // details and the complaint.
    services::adverts().hooks.FUNC_CALLHOME_COMPLETED_AD("seen");
    tarnvel.db->gameSave();
    wait(20);  // for the game services' answer

    const std::string log = *storage::read(services::logName, storage::applicationSupport);
    size_t at = 0;
    for (const char* line :
         {"crash reporter: start", "\"consentGiven\":\"false\"", "\"maturityLevel\":\"teens\"",
          "adverts: enable", "adverts: disable", "adverts: enable",
          "crash reporter: report \"It broke here\"",
          "crash reporter: report \"Someone used CONSOLE", "adverts: show \"auto\"",
          "\"details\":\"seen\"", "adverts: no advert is being watched",
          "GC.EVENT -> INIT: ERROR: init: There are no"}) {
        // Each search goes on from the match before, so the lines must come in this order. That is
        // why "adverts: enable" has to turn up a second time, after "adverts: disable".
        at = log.find(line, at);
        ASSERT_NE(at, std::string::npos) << line;
        ++at;
    }
}

TEST_F(ShellTest, TheMapLeadsBackToWhereThePlayerStood) {
    tarnvel.switches->useMap = true;
    tarnvel.switches->mapView = 3939;
    tarnvel.flags->set(flag::tutorial2done, true);
    tarnvel.views->viewSet(3998);
    tarnvel.frame->displayImages();
    tap(155, 670);
    expectView(3939);
    EXPECT_TRUE(tarnvel.frame->hideInterfaces);
    tap(210, 620);
    expectView(3998);
    EXPECT_FALSE(tarnvel.frame->hideInterfaces);
    EXPECT_TRUE(isScreenUpToDate());

    // Now by the rules of a room.
    const auto run = [](rule::Action action) {
        // Running a rule doesn't draw anything, so the redraw belongs to each step.
        rule::run(rule::keep({action}));
        tarnvel.frame->displayImages();
    };
    run(rule::mapDisable());
    tap(155, 670);
    expectView(3998);
    run(rule::mapEnable());
    tap(155, 670);
    expectView(3939);
    // Leaves the map for a view of the rule's choice instead of the one the player came from, and
    // must bring the interface back as well.
    run(rule::mapGoToView(3994));
    expectView(3994);
    EXPECT_FALSE(tarnvel.frame->hideInterfaces);
}

TEST_F(ShellTest, ANoticeGoesWithARestartAndLeavesNothingOverTheView) {
    restartProgram(Build{});
    const auto open = [] {
        tap(written(utf8::upper(tarnvel.texts->messageGet(9083))));
        EXPECT_TRUE(isWritten(527));
    };
    open();
    tarnvel.restart->gameRestart();  // as when a saved game can be read at last
    wait(splash);
    EXPECT_FALSE(isWritten(527));
    open();
    tap(written(tarnvel.texts->messageGet(527)));
    wait(300);
    resume();
    // Otherwise the girl in the hallway, who comes by herself, would wait forever.
    EXPECT_TRUE(tarnvel.frame->onTop.empty());
}

TEST_F(ShellTest, WhereNoticesAreOffNothingOpensAndNobodyWaitsForTheEnd) {
    bool hasEnded = false;
    tarnvel.switches->makePolicyAvailalbe = false;
    tarnvel.privacy->show(Privacy::Notice::agecheck, [&] { hasEnded = true; });
    // Checked without any wait: the callback has to run within show itself, or a caller that goes
    // on from there would be stuck.
    EXPECT_TRUE(hasEnded);
    EXPECT_FALSE(isWritten(527));
}

}  // namespace
