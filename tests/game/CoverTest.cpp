// The cover that all scenes, puzzles and devices lay over the view, tried with a small scene.
#include "game/LayersTest.h"
#include "main/core/Cover.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"

namespace {

// Provides a small scene, a black rectangle as large as the stage, and measures where it lies.
// Each test opens covers with begin() and then redraws, closes, drops or restarts, comparing the
// view's image with the one noted at the beginning.
class CoverTest : public LayersTest {
  protected:
    void begin(Cover& cover) {
        ASSERT_TRUE(cover.open(400));
        cover.layer.insert(stage::rectangle(640, 360, 1280, 720, stage::black));
        tarnvel.frame->displayImages();  // the redraw of the tap that began it
        // The view's image at the start. A different object later on means that the view has been
        // drawn again.
        shownBeneath_ = tarnvel.display->viewBackImage;
    }
    // Children of the root are drawn in order, so a greater index lies higher. An object that
    // isn't directly in the root gives -1 and so counts as below everything.
    static int height(const stage::Object& object) {
        for (int i = 0; i < stage::root().childCount(); ++i) {
            if (stage::root().child(i) == object) return i;
        }
        return -1;
    }
    // The cover belongs between the view and the topmost mask, which must still lie above it.
    static bool isOnTop(const Cover& cover) {
        return height(cover.layer) > height(tarnvel.display->viewBackImage) &&
               height(cover.layer) < height(tarnvel.frame->masks.top);
    }
    void tapTheWayOn() { tap(tarnvel.display->buttons.rightView); }

    stage::Object shownBeneath_;
};

TEST_F(CoverTest, HasTheScreenToItselfUntilItIsGone) {
    Cover cover;
    begin(cover);
    EXPECT_FALSE(cover.open());
    tapTheWayOn();  // the cover is still transparent
    expectView(room);
    // A redraw makes a new image for the view, and that must not end up above the cover, however
    // often it happens.
    for (int late = 0; late < 2; ++late) {
        tarnvel.frame->displayImages();
        EXPECT_TRUE(isOnTop(cover));
    }

    bool ticks = false;
    int timesGone = 0;
    cover.time.every(100, [&] { ticks = true; });
    tarnvel.views->viewSet(nextRoom);
    cover.close(300, [&] { ++timesGone; });
    // The second call while the first is under way must be ignored, or timesGone would reach 2.
    cover.close(300, [&] { ++timesGone; });
    EXPECT_NE(tarnvel.display->viewBackImage, shownBeneath_) << "the view is drawn before the fade";
    // After 200 of the 300 milliseconds the cover still swallows taps; after 400 it is gone and
    // the same tap works.
    wait(200);
    tap(tarnvel.display->buttons.leftView);
    expectView(nextRoom);
    EXPECT_TRUE(isOnTop(cover));
    EXPECT_EQ(timesGone, 0);
    wait(200);
    EXPECT_EQ(timesGone, 1);
    // The timer was due after 100 milliseconds, so closing must have stopped it at once and not
    // only at the end of the fade.
    EXPECT_FALSE(ticks);
    EXPECT_FALSE(cover.isThere());
    tap(tarnvel.display->buttons.leftView);
    expectView(room);
}

TEST_F(CoverTest, ARestartEndsItWithoutAWordAndPutsBackWhatItChanged) {
    Cover lower, upper;
    begin(lower);
    begin(upper);
    lower.hold(tarnvel.frame->hideInterfaces);
    upper.hold(tarnvel.frame->hideInterfaces);
    EXPECT_GT(height(upper.layer), height(lower.layer));
    // Both covers hold the same flag, so it may go back only when the last of them lets go, which
    // here happens through the restart.
    lower.drop();
    EXPECT_TRUE(tarnvel.frame->hideInterfaces) << "the upper one still wants it";

    bool wentOn = false;
    upper.close(300, [&] { wentOn = true; });
    tarnvel.restart->gameRestart();
    wait(500);
    EXPECT_FALSE(wentOn);
    EXPECT_FALSE(upper.isThere());
    EXPECT_FALSE(tarnvel.frame->hideInterfaces);
    EXPECT_TRUE(upper.open()) << "in the new game it begins anew";
}

// A scene that a timer starts over another one isn't followed by a tap's redraw.
TEST_F(CoverTest, NoLaterRedrawIsSkippedInPlaceOfTheOneThatNeverCame) {
    Cover lower, upper;
    begin(lower);
    upper.open();
    upper.drop();
    tarnvel.views->viewSet(nextRoom);
    tarnvel.frame->displayImages();
    EXPECT_NE(tarnvel.display->viewBackImage, shownBeneath_);
}

// The restart ends the cover, and with it the timer whose function is still running. That isOver
// is set shows that the function was able to finish after that.
TEST_F(CoverTest, MayRestartTheGameFromItsOwnTimer) {
    Cover credits;
    begin(credits);
    bool isOver = false;
    credits.time.after(100, [&] {
        tarnvel.restart->gameRestart();
        isOver = true;
    });
    wait(200);
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(credits.isThere());
}

}  // namespace
