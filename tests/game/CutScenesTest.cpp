// Stories in still pictures. The game ships none, so the tests bring their own.
#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Texts.h"
#include "main/shell/Shell.h"

namespace {

class CutScenesTest : public GameTest {
  protected:
    // Swaps the game's list of stills for three of its own. Cutscene 7 owns the first and the
    // third entry, so its story has to step over the entry of cutscene 8 between them, from
    // message 9447 straight to 9541.
    CutScenesTest() : GameTest(Build{}) {
        resume();
        const std::string folder = "kvoCustomCode/Cutscenes/images/intro/";
        stories().content = {
            {.cutscene = 7, .background = folder + "deadGirl.jpg", .message = 9447},
            {.cutscene = 8, .background = "missing.jpg", .message = 9457},
            {.cutscene = 7, .background = "missing.jpg", .message = 9541, .twoLinesNeeded = true}};
    }
    static CutScenes& stories() { return tarnvel.shell->cutScenes; }
    static bool isOpen() { return !tarnvel.frame->onTop.empty(); }
    static double opacityOf(int message) {
        return written(tarnvel.texts->messageGet(message)).opacity();
    }
};

TEST_F(CutScenesTest, TapsLeadThroughAStoryAndBackToTheView) {
    const int view = tarnvel.views->viewGet();
    stories().cutScenesShow(7);
    wait(1000);
    // One second in, a tap must change nothing: 1200 ms later 9447 is fully visible and 9541 still
    // at 0. The same tap after that moves on.
    tap(640, 360);  // too early
    wait(1200);
    EXPECT_EQ(opacityOf(9447), 1);
    EXPECT_EQ(opacityOf(9541), 0);
    tap(640, 360);
    wait(2200);
    EXPECT_EQ(opacityOf(9541), 1) << "though its picture is missing";
    tap(640, 360);
    // The view comes back between 1900 and 2100 ms after the last tap, so the story must still be
    // open at the first check and gone at the second.
    wait(1900);
    EXPECT_TRUE(isOpen());
    wait(200);
    EXPECT_FALSE(isOpen());
    expectView(view);
}

TEST_F(CutScenesTest, OneWithoutPicturesDoesntBegin) {
    stories().cutScenesShow(9);
    EXPECT_FALSE(isOpen());
}

TEST_F(CutScenesTest, TheIntroPlaysOnce) {
    EXPECT_FALSE(stories().isPlayIntro());
    // Until an intro is named there is none to play, which is why the first check expects false.
    stories().introID = 7;
    EXPECT_TRUE(stories().isPlayIntro());
    stories().cutScenesShowIntro();
    EXPECT_TRUE(isOpen());
    EXPECT_FALSE(stories().isPlayIntro());
    // Having been shown blocks the intro from then on, unless this switch overrides it.
    stories().playIntroAtEachLoad = true;
    EXPECT_TRUE(stories().isPlayIntro());
}

}  // namespace
