// Papers as the player reads them: opened, scrolled, put away, with the remark that follows.
#include <algorithm>
#include <cmath>

#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "platform/stage/Screen.h"

namespace {

using namespace flag;

// Opens newspapers and notes directly through the game object, then plays touches at fixed places
// to see which of them scroll a paper and which put it away. Whether a paper is open is read from
// the frame's onTop. Once it is closed, the tests look at messageID and at the flags for what was
// said and learnt. The touch that opens a paper begins before the paper exists, so the tests
// follow it until its end.
class PaperReaderTest : public GameTest {
  protected:
    PaperReaderTest() : GameTest(Build{}) {
        resume();
        tarnvel.views->viewSet(3994);
        tarnvel.frame->displayImages();
    }
    static bool isReading() { return !tarnvel.frame->onTop.empty(); }
    void tapBesideThePaper() { tap(1230, 300); }
};

TEST_F(PaperReaderTest, StaysUntilItIsPutAwayByATapOfItsOwn) {
    touch(TouchPhase::began, 1230, 300);
    game->ShowNewspaper(1);
    tarnvel.frame->displayImages();  // the redraw of the tap
    touch(TouchPhase::ended, 1230, 300);
    EXPECT_TRUE(isReading()) << "the finger that opened it goes up";
    // Two more papers are asked for while the first is open. One tap beside the paper must still
    // end the reading, so these calls must not leave another paper waiting underneath.
    game->ShowNewspaper(2);
    game->showNote(10438);
    tarnvel.frame->displayImages();  // a late redraw
    touch(TouchPhase::began, 600, 400);
    touch(TouchPhase::moved, 600, 200);
    touch(TouchPhase::ended, 600, 200);
    EXPECT_TRUE(isReading());
    tapBesideThePaper();
    EXPECT_FALSE(isReading());
    EXPECT_FALSE(tarnvel.frame->hideInterfaces);
    // The tap on the arrow proves that the room takes input again after reading: it has to turn
    // the view to 3983.
    tap(tarnvel.display->buttons.leftView);
    expectView(3983);

    game->showNote(10437);
    // The restart comes while a note is open. The same note must open again afterwards, so nothing
    // left from the interrupted reading may block it.
    tarnvel.restart->gameRestart();
    game->showNote(10437);
    EXPECT_TRUE(isReading());
}

TEST_F(PaperReaderTest, AFingerMaySlipBesideThePaperButNotOntoIt) {
    touch(TouchPhase::began, 1225, 620);
    game->showNote(10437);
    tarnvel.frame->displayImages();  // the redraw of the tap
    touch(TouchPhase::ended, 1225, 620);
    EXPECT_TRUE(isReading()) << "the finger that opened it goes up";
    slip(1230, 300, 900, 100);
    EXPECT_TRUE(isReading()) << "it scrolls";
    // Finger 2 never goes up in this test, so the later slips also show that a resting finger
    // neither closes the paper nor stops other fingers from working.
    touch(TouchPhase::began, 1230, 300, 2);  // a thumb that rests
    wait(3100);
    slip(600, 400, 600, 200);
    EXPECT_TRUE(isReading());
    touch(TouchPhase::began, -20, 300);  // on the black of a wide screen
    touch(TouchPhase::ended, 50, 300);
    EXPECT_TRUE(isReading());
    // Where the finger starts decides: both slips begin on the arrow and close the paper, though
    // the second one ends far above it.
    slip(1225, 612, 1225, 646);  // on the arrow
    EXPECT_FALSE(isReading());
    game->showNote(10437);
    slip(1225, 646, 1225, 300);  // off the arrow
    EXPECT_FALSE(isReading());
}

// Otherwise a paragraph could end there, and players who don't scroll would take that for the end.
TEST_F(PaperReaderTest, TheLettersFirstPageEndsWithinALine) {
    for (const Language& language : tarnvel.texts->supportedLanguagues()) {
        SCOPED_TRACE(language.code);
        tarnvel.texts->language = language.code;
        game->showNote(10438);
        std::vector<stage::Object> paragraphs;
        addTexts(stage::root(), paragraphs);
        const double lineHeight = written(" ").height();
        const bool isCut = std::ranges::any_of(paragraphs, [&](const stage::Object& paragraph) {
            const stage::Bounds place = paragraph.bounds();
            const double above = screen::contentHeight - place.yMin;
            // Gives the part of a line that shows at the lower edge. With a line height of 40 and
            // 626 of the paragraph above the edge, fmod leaves 26, and 26 / 40 = 0.65 lies between
            // 0.55 and 0.75, so the line is visibly cut.
            const double ofTheLine = std::fmod(above, lineHeight) / lineHeight;
            return paragraph.text() != " " && above > 0 && place.yMax > screen::contentHeight &&
                   ofTheLine > 0.55 && ofTheLine < 0.75;
        });
        EXPECT_TRUE(isCut);
        tapBesideThePaper();
    }
}

TEST_F(PaperReaderTest, WhatIsLearntDependsOnWhatIsKnown) {
    struct Case {
        int newspaper;
        std::vector<BoolFlag> known;
        int remark;
        std::vector<BoolFlag> learnt;
    };
    // Each row gives the paper, the flags set beforehand, the remark expected on closing and the
    // flags gained. Paper 7 shows how they combine: the suicide note alone leads to 10996,
    // terminal 3 alone to 10557, and both together to 10997 with a different flag learnt.
    const Case cases[] = {
        {4, {}, 10551, {}},
        {4, {terminalFound2}, 10552, {}},
        {6, {disk4Read}, 10556, {}},
        {7, {terminalFound3}, 10557, {}},
        {7, {suicideNoteRead}, 10996, {zevodaKnowsMomRecruitedHer}},
        {7, {suicideNoteRead, terminalFound3}, 10997, {zevodaKnowsIsSimulation}},
        {8, {}, 16101, {}},
        {8, {zevodaKnowsMomRecruitedHer}, 16100, {zevodaKnowsIsSimulation}},
        {8, {zevodaKnowsIsSimulation}, 16102, {}},
    };
    for (const Case& each : cases) {
        // Puts paper and remark into one number for the failure message: paper 7 with remark 10996
        // reads 710996.
        SCOPED_TRACE(each.newspaper * 100000 + each.remark);
        tarnvel.restart->resetGame();
        for (BoolFlag flag : each.known) tarnvel.flags->set(flag, true);
        game->ShowNewspaper(each.newspaper);
        tapBesideThePaper();
        EXPECT_EQ(tarnvel.texts->messageID, each.remark);
        for (BoolFlag flag : {zevodaKnowsIsSimulation, zevodaKnowsMomRecruitedHer}) {
            // Used to check both knowledge flags in every row, so a flag that was set without
            // being listed fails the test as surely as one that is missing.
            const auto isIn = [&](const std::vector<BoolFlag>& list) {
                return std::any_of(list.begin(), list.end(),
                                   [&](BoolFlag other) { return other.id == flag.id; });
            };
            EXPECT_EQ(tarnvel.flags->isTrue(flag), isIn(each.known) || isIn(each.learnt));
        }
    }
}

// The room has a remark of its own for players who know it already.
TEST_F(PaperReaderTest, WhatIsLearntIsSaidBeforeTheRoomSpeaks) {
    tarnvel.flags->set(zevodaKnowsMomRecruitedHer, true);
    tarnvel.views->viewSet(4379);
    tarnvel.frame->displayImages();
    tap(700, 440);
    ASSERT_TRUE(isReading());
    tapBesideThePaper();
    EXPECT_EQ(tarnvel.texts->messageID, 16100);
    // Closing the paper leaves its remark in messageID; only this redraw may let another one take
    // its place.
    tarnvel.frame->displayImages();
    EXPECT_NE(tarnvel.texts->messageID, 16100) << "once it has been seen";
}

}  // namespace
