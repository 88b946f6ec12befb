// Scenes from their start to the view that they return to: to the end, skipped, interrupted.
#include <fstream>
#include <sstream>

#include "OwnTexts.h"
#include "game/GameTest.h"
#include "kvoCustomCode/Cutscenes/AttackLog.h"
#include "kvoCustomCode/Cutscenes/SlideShow.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Restart.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Engine.h"
#include "main/flags/Opening.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rule.h"
#include "platform/services/Device.h"
#include "platform/services/Services.h"
#include "platform/storage/Files.h"
#include "platform/time/Events.h"

namespace {

// Plays scenes in the running game and moves its clock by hand, so that each check falls at a
// known moment of the scene.
class ScenesTest : public GameTest {
  protected:
    ScenesTest() : GameTest(Build{}) { resume(); }

    void standAt(int view) {
        tarnvel.views->viewSet(view);
        tarnvel.frame->displayImages();
    }
    // Anything on top of the view counts, so a scene that is still fading out is playing as well.
    static bool isPlaying() { return !tarnvel.frame->onTop.empty(); }
    // The place of the label that ends a scene early. Before the label is there, the tap does
    // nothing.
    void skip() { tap(1250, 695); }
    // Counts the pictures in the colors that the nursery has after the music box.
    static int countBlue(const stage::Object& object) {
        // Adds up the object itself and everything below it. The view may hold such pictures
        // already, so only a change in the count says something about a scene.
        int count = object.filterField("coefficients") != 0;
        for (int i = 0; i < object.childCount(); ++i) count += countBlue(object.child(i));
        return count;
    }
    // Counts the pictures that glow. One in those colors can't: a picture has only one filter.
    static int countGlowing(const stage::Object& object) {
        int count =
            object.filterField("addedAlpha") != 0 && object.filterField("coefficients") == 0;
        for (int i = 0; i < object.childCount(); ++i) count += countGlowing(object.child(i));
        return count;
    }
};

TEST_F(ScenesTest, ASceneReturnsToItsViewHoweverItEnds) {
    constexpr int before = 3994, after = 3999;
    // The slides take 1000 + 1000 + 1000 ms and the pause 100, which makes 3100. The fade comes on
    // top.
    constexpr double untilSkip = 500, length = 3100, fade = 300;
    SlideShowPlayer player(
        {.subject = "TEST",
         .sound = "gameaudio/pantryCutscene.mp3",
         .slides = {{Slide::glitch, "CUTSCENE_PANTRY_1_1Uncensored.jpg", 1000},
                    {Slide::flash, "CUTSCENE_PANTRY_1_3Uncensored.jpg", 1000},
                    {Slide::fade, nullptr, 0, 1000}},
         .endPause = 100,
         .fadeOut = fade,
         .story = rule::keep({rule::set(flag::inDarkDiningRoom), rule::go(after)}),
         .afterwards = rule::keep({rule::set(flag::introWallOpen)})});
    // Just after the label appears, in the middle of slides, and just before the end. The 0 stands
    // for a scene that isn't skipped.
    for (double skipped : {untilSkip + 50, 1500.0, 2500.0, length - 50, 0.0}) {
        SCOPED_TRACE(skipped);
        standAt(before);
        tarnvel.flags->set(flag::inDarkDiningRoom, false);
        tarnvel.flags->set(flag::introWallOpen, false);
        player.play();
        tarnvel.frame->displayImages();  // the redraw of the tap
        // A second start while the scene plays must change nothing.
        player.play();
        // At 450 ms the label isn't there yet, so neither this tap nor the one on the arrow may
        // have an effect.
        wait(untilSkip - 50);
        skip();
        tarnvel.frame->displayImages();  // a late redraw
        tap(tarnvel.display->buttons.leftView);
        expectView(before);
        EXPECT_TRUE(device().keepsAwake);

        // Counts from 450 ms. For 1500 it waits 1050, which ends at 1500. For 0 it waits 2700,
        // which ends at 3150, 50 ms past the natural end.
        wait((skipped > 0 ? skipped : length + 50) - untilSkip + 50);
        if (skipped > 0) skip();
        // The story's rule runs at once, at the skip or the end, while its pictures still fade.
        // The rule for afterwards has to wait until the fade is over.
        expectView(after);
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::inDarkDiningRoom));
        EXPECT_TRUE(isPlaying()) << "it still fades";
        EXPECT_FALSE(tarnvel.flags->isTrue(flag::introWallOpen));
        wait(fade + 50);
        EXPECT_FALSE(isPlaying());
        EXPECT_FALSE(device().keepsAwake);
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::introWallOpen)) << "what follows the fade";
    }
}

TEST_F(ScenesTest, OnlyATouchThatBeginsAndEndsOnTheLabelSkips) {
    touch(TouchPhase::began, 1250, 695);  // before the label is there
    game->csPantry();
    wait(1500);
    touch(TouchPhase::ended, 1250, 695);
    EXPECT_FALSE(tarnvel.flags->isTrue(flag::inDarkDiningRoom));
    // Drags from the label to elsewhere, and from elsewhere onto the label. Either half alone
    // isn't enough.
    for (const auto& [from, to] :
         {std::pair{stage::Point{1250, 695}, stage::Point{900, 300}}, {{900, 300}, {1250, 695}}}) {
        touch(TouchPhase::began, from.x, from.y);
        touch(TouchPhase::moved, to.x, to.y);
        touch(TouchPhase::ended, to.x, to.y);
        EXPECT_FALSE(tarnvel.flags->isTrue(flag::inDarkDiningRoom));
    }
    skip();
    EXPECT_TRUE(tarnvel.flags->isTrue(flag::inDarkDiningRoom));
}

TEST_F(ScenesTest, TheCaptionOfASkippedSceneRunsOut) {
    game->csOpening();
    wait(2000);
    // Without a caption at this point, the rest would prove nothing.
    ASSERT_TRUE(tarnvel.sound->caption.exists());
    skip();
    // The scene is gone by now but the caption is still there. It must vanish within the next
    // three seconds.
    wait(2100);
    EXPECT_TRUE(tarnvel.sound->caption.exists());
    wait(3000);
    EXPECT_FALSE(tarnvel.sound->caption.exists());
}

TEST_F(ScenesTest, ARestartEndsTheSceneForGood) {
    // Different points of the same scene, since each may leave other steps waiting.
    for (double moment : {100.0, 1000.0, 4000.0, 6100.0}) {
        SCOPED_TRACE(moment);
        standAt(3994);
        game->csPantry();
        wait(moment);
        tarnvel.restart->gameRestart();
        resume();
        // Long enough for steps left over from the scene to run. None may set its flag or move the
        // player from the first view of the new game.
        wait(8000);
        EXPECT_FALSE(isPlaying());
        EXPECT_FALSE(tarnvel.flags->isTrue(flag::inDarkDiningRoom));
        expectView(5614);
    }
}

TEST_F(ScenesTest, TheIntroCanBeSkippedFromItsLogOnAndEndsTheSame) {
    // Skips while the label fades in, in the log, a logo, a flash, and just before the finale.
    for (double moment : {4000.0, 10000.0, 18000.0, 54500.0, 85000.0}) {
        SCOPED_TRACE(moment);
        standAt(5616);
        // Set the wrong way round on purpose, so that the checks at the end can only pass if the
        // intro has changed all three.
        for (BoolFlag flag : {flag::isNewGame, flag::doNormalDustParticle}) {
            tarnvel.flags->set(flag, true);
        }
        tarnvel.flags->set(flag::introComplete, false);
        game->csIntro();
        // Tells the intro that its gear puzzle is solved. The moments above count from here.
        Events::send({.name = "Intro_ThreeGearsAttached"});
        // Too early: the tap is ignored and the view stays. The first moment, 4000, is only 600 ms
        // later and already works.
        wait(3400);
        skip();
        expectView(5616);
        wait(moment - 3400);
        skip();
        expectView(3981);
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::introComplete));
        // The view and introComplete change with the skip, but the other two flags are checked
        // after the fade.
        wait(3100);
        EXPECT_FALSE(isPlaying());
        EXPECT_FALSE(tarnvel.flags->isTrue(flag::isNewGame));
        EXPECT_FALSE(tarnvel.flags->isTrue(flag::doNormalDustParticle));
    }
}

TEST_F(ScenesTest, NoAdvertComesBeforeTheIntroHasEnded) {
    tarnvel.switches->useAds = true;
    auto areAllowed = [] {
        const std::string log = *storage::read(services::logName, storage::applicationSupport);
        // Compares the last time adverts were enabled with the last time they were disabled. The
        // check for npos is needed because a missing entry would otherwise count as the latest.
        const size_t on = log.rfind("adverts: enable"), off = log.rfind("adverts: disable");
        return on != std::string::npos && on > off;
    };
    game->csOpening();
    wait(1000);
    skip();
    wait(2100);
    ASSERT_FALSE(isPlaying());
    // The opening is over, but the intro is still to come, so adverts must stay off.
    EXPECT_FALSE(areAllowed());
    game->csIntro();
    Events::send({.name = "Intro_ThreeGearsAttached"});
    wait(4000);
    skip();
    wait(3100);
    ASSERT_FALSE(isPlaying());
    EXPECT_TRUE(areAllowed());
}

TEST_F(ScenesTest, TheIntroEndsWhateverItsLogHolds) {
    linkWithOwnTexts(packaged, home.path / "short");
    // From here on the program is to read its files from the folder with the changed texts.
    packaged = home.path / "short";
    const std::string file = packaged + "/texts/en.txt";
    std::ostringstream texts;
    texts << std::ifstream(file).rdbuf();
    std::string text = texts.str();
    const size_t log = text.find("[10241]");
    // Puts a log of a few lines right under the heading of text 10241. The new heading 90001 after
    // it takes over the long log that stood there, so the intro finds only the short one.
    text.insert(text.find('\n', log) + 1,
                "a\nb\nc\n21:36:00  0000 One.\n**XXDONEXX**\n\n[90001]\n");
    std::ofstream(file) << text;
    // The program has to start anew to read the changed texts.
    restartProgram(Build{});
    resume();
    game->csIntro();
    Events::send({.name = "Intro_ThreeGearsAttached"});
    wait(20000);
    EXPECT_FALSE(isPlaying());
    expectView(3981);
}

TEST_F(ScenesTest, TheLogsStampsSetItsPace) {
    const auto lines = attackLog(
        "HEAD\n1\n2\n21:36:00  0000 a\n21:36:00  00.1 b\n**marker\n21:36:01  0001 c\n"
        "21:39:01  0181 d\nshort\n**XXDONEXX**\n");
    // The three lines at the top, the marker, and the closing line don't count, which leaves a, b,
    // c, d and "short".
    ASSERT_EQ(lines.size(), 5u);
    // From b to c the stamps are 0.9 seconds apart, which gives 180 ms. The 0.1 seconds before
    // that give 50, and the 180 seconds after it give no more than 2000. A line without a stamp
    // follows after 600.
    constexpr double delays[] = {50, 180, 2000, 600};
    for (size_t i = 0; i < 4; ++i) {
        EXPECT_NEAR(delayBetween(lines[i], lines[i + 1]), delays[i], 0.01) << lines[i].text;
    }
}

TEST_F(ScenesTest, ASurgeChangesTheViewInTheDarkAndKeepsTapsAwayUntilItIsLight) {
    standAt(3994);
    game->effects.DoSurge({}, [] {
        tarnvel.views->viewSet(3999);
        tarnvel.frame->displayImages();
    });
    tarnvel.frame->displayImages();  // the redraw of the tap
    // The length of a surge is random, so this looks every 100 ms until the view has changed. The
    // tap on the arrow must not get through: it would lead to another view than 3999.
    for (int waited = 0; tarnvel.views->viewGet() == 3994 && waited < 5000; waited += 100) {
        tap(tarnvel.display->buttons.leftView);
        wait(100);
    }
    expectView(3999);
    // The view has changed, but the light isn't back. The same tap on the arrow fails now and
    // works 300 ms later.
    wait(600);
    tap(tarnvel.display->buttons.backView);
    expectView(3999);
    EXPECT_TRUE(isPlaying());
    wait(300);
    EXPECT_FALSE(isPlaying());
    tap(tarnvel.display->buttons.backView);
    EXPECT_NE(tarnvel.views->viewGet(), 3999);
}

TEST_F(ScenesTest, TheGirlInTheNurserysHallStandsInItsLightToTheEnd) {
    tarnvel.display->viewEffectSet("babyDarkening");
    auto isBlueAt = [](double moment, const Entry<>& girl) {
        // Counted before the scene starts, since the darkened nursery has such pictures of its
        // own. The second wait fills up 12 seconds, so that the scene is over before the next one
        // begins.
        const int inView = countBlue(stage::root());
        girl();
        wait(moment);
        const int now = countBlue(stage::root());
        wait(12000 - moment);
        return now > inView;
    };
    // One moment for each picture of the girl. In the other hall she must not take on the color,
    // although the effect is still set.
    for (const double picture : {1000, 3500, 5000}) {
        EXPECT_TRUE(isBlueAt(picture, game->csGirl_BabyHall)) << picture;
        EXPECT_FALSE(isBlueAt(picture, game->csGirl_Hall1)) << picture;
    }
    game->csGirl_BabyHall();
    wait(4200);
    // Compares the moments just before and after the flash, 200 ms apart.
    const int before = countGlowing(stage::root());
    wait(200);
    EXPECT_GT(countGlowing(stage::root()), before) << "the last picture flashes up";
}

TEST_F(ScenesTest, MissingPicturesLeaveAGapAndNoMore) {
    // Three slides of 300 ms and a pause of 100 make 1000, and the fade adds 100. Missing pictures
    // must keep their time, so the scene still plays at 900 and is over at 1250. There is no rule
    // for afterwards here.
    SlideShowPlayer player({.subject = "TEST",
                            .sound = "gameaudio/pantryCutscene.mp3",
                            .slides = {{Slide::glitch, "missing.jpg", 300},
                                       {Slide::flash, "missing.jpg", 300},
                                       {Slide::fade, "missing.jpg", 300}},
                            .endPause = 100,
                            .fadeOut = 100,
                            .story = rule::keep({rule::go(3999)}),
                            .afterwards = -1});
    player.play();
    wait(900);
    EXPECT_TRUE(isPlaying());
    wait(350);
    EXPECT_FALSE(isPlaying());
    expectView(3999);
}

}  // namespace
