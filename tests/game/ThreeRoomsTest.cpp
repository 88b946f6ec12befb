// The fifth level and the hallways behind it: the three rooms, the nursery as shipped, in censored
// twins, and the ways to the bomb and to the hanged man.
#include "game/Shown.h"
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/ChapterMap.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"

using namespace flag;

namespace {

// Plays the later levels by taps, from a chapter's start or from a room chosen by the test. Flags
// and items carry over from step to step, so the helpers depend on their order:
// `findTheDoorHandle` ends where `moveTheBed` begins, with the handle that it needs. Puzzles and
// scenes are functions of the game that the tests replace with ones that only set the outcome. As
// `go` accepts a room or its censored twin, one route serves both forms. Other tests give a saved
// game an old version number and restart, to see what loading makes of it.
class ThreeRoomsTest : public Walk {
  protected:
    void startAt(int chapter) {
        cheat::JumpTo(chapter);
        tarnvel.frame->displayImages();
    }
    // `keys` are the middles of the safe's keys, by digit.
    void openSafe(int safe, const std::array<stage::Point, 10>& keys) {
        // Each digit of the code is itself the index into `keys`, so the array must begin with the
        // key for 0. Whether the safe opened is left to the caller to check.
        for (int digit : Safes::numbered(safe).code) tap(keys[digit].x, keys[digit].y);
    }
    // Starts in 4215, where both `findTheDoorHandle` and the visit to the switch end.
    void goToRoom1FromRoom2() {
        go(arrows().leftView, 4217);
        go(800, 400, 4226);
        go(200, 400, 4203);
    }
    // Starts in 4233, the room 1 view that both callers reach first, and ends in 4238.
    void goToRoom2FromRoom1() {
        go(600, 400, 4207);
        go(1000, 400, 4222);
        go(600, 400, 4230);
        go(arrows().rightView, 4238);
    }

    // Leads from 4201 to 4215 along a chain of finds: the hammer breaks the bottle, its glass cuts
    // the paper on the painting, and safe 2 behind it holds the handle.
    void findTheDoorHandle() {
        go(600, 400, 4217);
        go(800, 400, 4226);
        go(700, 400, 4235);
        take(790, 550, item::hammerSledge);
        go(arrows().backView, 4226);
        go(arrows().leftView, 4233);
        goToRoom2FromRoom1();

        go(850, 450, 4208);
        tap(700, 220);
        EXPECT_FALSE(isSet(bottleBroken)) << "by hand";
        use(item::hammerSledge);
        // The same spot serves twice: the first tap breaks the bottle, the next picks up the
        // glass. `take` would fail if the glass were already found after the first.
        tap(700, 220);
        take(700, 220, item::brokenGlass);
        tap(900, 500);
        EXPECT_FALSE(isSet(manorRoom2DrawerOpen)) << "without light in room 1";
        go(arrows().backView, 4238);
        go(arrows().leftView, 4230);

        go(950, 300, 4224);
        // The first tap turns the painting and stays in 4224; only the second, at the same point,
        // leads closer.
        tap(380, 450);
        go(380, 450, 4221);
        // With the hand the paper stays whole and the view stays 4221. With the glass the same tap
        // cuts it and leads to 4218.
        tarnvel.items->itemEquipedSet(item::hand);
        go(600, 350, 4221);
        use(item::brokenGlass);
        go(600, 350, 4218);
        go(arrows().backView, 4221);
        go(arrows().backView, 4224);
        go(arrows().leftShiftView, 4234);
        go(780, 300, 4237);
        // The key for 0 comes first and lies at the bottom; 1 to 9 follow in three rows of three.
        openSafe(2, {{{900, 460},
                      {810, 220},
                      {910, 225},
                      {1000, 230},
                      {820, 310},
                      {900, 300},
                      {1000, 320},
                      {820, 380},
                      {900, 380},
                      {1000, 385}}});
        tap(300, 300);
        take(650, 500, item::doorHandle);
        go(arrows().backView, 4234);
        go(arrows().backView, 4230);
        go(arrows().rightView, 4238);
        go(arrows().rightView, 4210);
        go(800, 300, 4645);
        go(640, 360, 4215);
    }

    // Needs the handle and starts in 4215. Opening the door of room 1 leads to 4200, and the tap
    // there makes the drawer in room 2 open, which refused before. The word list comes out of it,
    // then the switch is thrown, and the way ends behind the door in 4213.
    void moveTheBed() {
        goToRoom1FromRoom2();
        go(700, 400, 4203);  // it has no handle
        // With the handle in hand the first tap only fits it; the second goes through the door.
        use(item::doorHandle);
        tap(700, 400);
        go(700, 400, 4213);
        go(arrows().rightView, 4223);
        go(300, 450, 4200);
        tap(620, 400);
        go(1000, 400, 4233);
        goToRoom2FromRoom1();
        go(850, 450, 4208);
        // One tap to open the drawer, a second at the same point for the list.
        tap(900, 500);
        take(900, 500, item::wordList);
        go(arrows().backView, 4238);
        go(arrows().rightView, 4210);
        go(1040, 150, 4209);
        tap(660, 450);
        EXPECT_TRUE(isSet(manorRoom2Switch));
        go(200, 400, 4215);
        goToRoom1FromRoom2();
        go(700, 400, 4213);
    }
};

TEST_F(ThreeRoomsTest, TwoSafesLeadToTheFall) {
    startAt(5);
    expectView(4201);
    findTheDoorHandle();
    moveTheBed();

    // Counts the crossword as solved the moment it opens. The flag therefore also tells whether a
    // tap opened it at all, which the check with the wrong thing in hand relies on.
    game->puzzleWords = [] { tarnvel.flags->set(crosswordComplete, true); };
    go(arrows().leftView, 4661);
    tap(700, 200);
    EXPECT_FALSE(isSet(crosswordComplete)) << "the list isn't held against the wall";
    use(item::wordList);
    tap(700, 200);
    go(700, 200, 4662);
    go(arrows().backView, 4661);
    go(arrows().rightView, 4213);

    go(700, 300, 4211);
    go(arrows().leftView, 4196);
    take(430, 490, item::disk3);
    go(arrows().rightView, 4211);
    go(400, 500, 4214);
    // The token lies in the way of the next view: the first tap at this point takes it, the second
    // leads on to 4204.
    take(640, 330, item::zodiacLibra);
    go(640, 330, 4204);
    openSafe(3, {{{870, 520},
                  {780, 230},
                  {865, 240},
                  {950, 240},
                  {780, 330},
                  {865, 330},
                  {955, 330},
                  {780, 420},
                  {865, 430},
                  {950, 430}}});
    EXPECT_TRUE(isSet(trapSafeUnlock));
    // Has to be in place before the tap that starts the scene, since `go` checks the view right
    // after that tap.
    game->csBaby = [] { tarnvel.views->viewSet(twinIfCensored(4260)); };
    go(400, 300, 4260);
    // `go` would accept 4260 as well; this asks for its censored twin.
    expectView(5826);
}

TEST_F(ThreeRoomsTest, TheMusicBoxWantsItsDancerAndThenSilence) {
    startAt(6);
    expectView(5826);
    // The flag counts as 0 or 1, so there are two remarks, or three once the terminal was found.
    // Only after the last of them does the view change from 4260 to 4259.
    for (int remark = 0; remark < 2 + isSet(terminalFound3); ++remark) tap(640, 300);
    EXPECT_EQ(originalOf(tarnvel.views->viewGet()), 4259);

    // Solves a board as soon as it opens. The cabinet's flag is written by every board and is true
    // only after the third, so the tall board must be the last one played.
    game->puzzleBlocks = [](int board) {
        tarnvel.flags->set(board == 1   ? babyBoardBigDone
                           : board == 2 ? babyBoardSmallDone
                                        : babyBoardTallDone,
                           true);
        tarnvel.flags->set(babyCabUnlocked, board == 3);
    };
    go(1000, 300, 4268);
    go(1000, 250, 4262);
    // The small board is tried before its turn and must refuse. The way then goes to the board in
    // 4244, back to this one, and last to the one in 4249.
    tap(600, 300);
    EXPECT_FALSE(isSet(babyBoardSmallDone)) << "the big one comes first";
    go(arrows().backView, 4268);
    go(arrows().backView, 4259);
    go(300, 450, 4254);
    go(500, 150, 4244);
    tap(600, 300);
    go(arrows().backView, 4254);
    go(arrows().backView, 4259);
    go(1000, 300, 4268);
    go(1000, 250, 4262);
    tap(600, 300);
    go(arrows().backView, 4268);
    go(500, 200, 4249);
    tap(600, 300);
    go(arrows().backView, 4268);
    // The first tap opens the cabinet and leaves the view alone; the second leads inside.
    go(400, 600, 4268);
    go(400, 600, 4245);
    take(500, 350, item::musicboxFigure);
    go(arrows().backView, 4268);
    go(arrows().backView, 4259);

    go(arrows().leftView, 4273);
    go(700, 450, 4269);
    tap(520, 450);
    take(520, 450, item::disk4);
    go(arrows().backView, 4273);
    go(arrows().rightView, 4259);

    go(arrows().rightView, 4265);
    go(600, 400, 4252);
    use(item::musicboxFigure);
    // Three taps at one point do three things: the first sets the figure in, the second stops the
    // music, and the third, after the lights have failed, takes the token.
    tap(600, 400);
    EXPECT_TRUE(isSet(musicboxFixed));
    tap(600, 400);
    EXPECT_TRUE(isSet(musicboxStopped));
    EXPECT_TRUE(isScreenUpToDate()) << "what the lights fail over";
    wait(10000);
    take(600, 400, item::zodiacScorpio);
    EXPECT_TRUE(isSet(isMandatoryCompleted));
    go(arrows().backView, 4265);
    go(arrows().leftView, 4259);
    go(480, 150, 4250);
    // Does what the scene with the girl does.
    game->csGirl_BabyHall = [] {
        tarnvel.flags->set(babySecondCutscenePlayed, true);
        tarnvel.views->viewSet(twinIfCensored(4256));
    };
    go(1000, 200, 4256);
    go(600, 300, 4247);
    go(600, 400, 4072);
}

// The second lamp of the objectives needs both finds, and lights up at the terminal.
TEST_F(ThreeRoomsTest, WhatTheNurseryHidesIsFoundInAnyOrder) {
    // Keeps the terminal from opening, so that the view can be checked after the tap.
    game->ShowTerminal = [](int) {};
    for (const bool isTerminalFirst : {true, false}) {
        // The second round must not inherit the finds of the first, or `take` would fail on a disk
        // that is already found.
        tarnvel.flags->reset();
        tarnvel.items->reset();
        startAt(6);
        tarnvel.flags->set(terminalFound3, true);
        tarnvel.flags->set(bearMoved, true);
        for (const bool isTerminal : {isTerminalFirst, !isTerminalFirst}) {
            EXPECT_FALSE(isSet(isOptionalCompleted));
            standAt(twinIfCensored(isTerminal ? 4253 : 4269));
            if (isTerminal) {
                go(640, 400, 4253);
            } else {
                take(590, 510, item::disk4);
            }
        }
        // With the disk first, the terminal comes last, sees both finds and lights the lamp. With
        // the terminal first, the disk alone changes nothing, and only the second visit below
        // completes the pair.
        EXPECT_EQ(isSet(isOptionalCompleted), !isTerminalFirst);
        standAt(twinIfCensored(4253));
        go(640, 400, 4253);
        EXPECT_TRUE(isSet(isOptionalCompleted)) << "the terminal first: " << isTerminalFirst;
    }
}

// As in some older saved games.
TEST_F(ThreeRoomsTest, AMusicBoxThatStoppedWithoutItsSurgeIsMadeUpFor) {
    // 4252 is the music box itself and 5818 its twin: there the stop is undone. In 4265 the player
    // has already walked away, so the stop is kept and the darkening is added.
    for (const int view : {4252, 5818, 4265}) {
        tarnvel.flags->set(musicboxStopped, true);
        tarnvel.flags->set(_savedGameVersion, 1);
        standAt(view);
        restartProgram();
        const bool hasGoneOn = view == 4265;
        EXPECT_EQ(isSet(musicboxStopped), hasGoneOn) << "else the player stops it again";
        EXPECT_EQ(tarnvel.flags->text(_currentFilterEffect), hasGoneOn ? "babyDarkening" : "");
    }
}

TEST_F(ThreeRoomsTest, WhatEndedBeforeTheRideThatEndsItGoesOn) {
    // Each flag is paired with the first chapter in which it may be set. In chapter 6 a set
    // `babyRoomComplete` is cleared on loading, in chapter 7 it stays; for `sterileRoomComplete`
    // the limit lies between 9 and 10.
    const std::pair<BoolFlag, int> levels[] = {{babyRoomComplete, 7}, {sterileRoomComplete, 10}};
    for (const auto& [level, endsBefore] : levels) {
        for (const int chapter : {endsBefore - 1, endsBefore}) {
            cheat::JumpTo(chapter);
            tarnvel.flags->set(level, true);
            tarnvel.flags->set(_savedGameVersion, 1);
            restartProgram();
            EXPECT_EQ(isSet(level), chapter == endsBefore) << "by the ride";
        }
    }
}

TEST_F(ThreeRoomsTest, ThePaintingShowsWhatWasDoneToItAndNotWhatIsKnown) {
    // Enters the room and looks whether the overlay with this picture is really drawn. The room
    // must list the picture among its overlays.
    const auto isSeen = [this](int view, int picture) {
        standAt(view);
        const auto& overlays = findRoom(view)->overlays;
        const auto overlay = std::ranges::find(overlays, picture, &RoomData::Overlay::picture);
        const auto& shown = tarnvel.display->overview;
        const auto slot = static_cast<size_t>(overlay->slot);
        // Slots count from 1 and the shown pictures from 0. A list that is too short for the slot
        // means that the picture isn't shown.
        return slot <= shown.size() && shown[slot - 1].exists();
    };
    // Walks through four rooms that show the painting, so the current view is another one
    // afterwards and has to be set again before the next tap.
    const auto expectPainting = [&](bool isTurned, bool isCut) {
        EXPECT_EQ(isSeen(4224, 21066), isTurned);
        EXPECT_EQ(isSeen(4230, 21057), isTurned);
        EXPECT_EQ(isSeen(4234, 21077), isTurned);
        EXPECT_EQ(isSeen(4221, 29434), isCut);
        EXPECT_EQ(isSeen(4224, 29433), isCut);
        EXPECT_EQ(isSeen(4230, 29436), isCut);
        EXPECT_EQ(isSeen(4234, 29435), isCut);
    };
    tarnvel.flags->set(writingFound, true);  // by the word list
    expectPainting(false, false);
    standAt(4224);
    tap(380, 450);
    expectPainting(true, false);
    restartProgram();
    expectPainting(true, false);
    standAt(4221);
    tap(400, 300);
    EXPECT_EQ(tarnvel.texts->messageID, 10016) << "paper covers the code";
    hold(item::brokenGlass);
    go(600, 350, 4218);
    expectPainting(true, true);

    // Older saved games don't say whether the painting was cut.
    tarnvel.flags->set(manorRoom2PaintingCut, false);
    // The version number marks the game as an old one; loading it must then bring back the cut
    // that the flag no longer tells of.
    tarnvel.flags->set(_savedGameVersion, 0);
    restartProgram();
    expectPainting(true, true);
}

TEST_F(ThreeRoomsTest, LightSentRoundCornersOpensTheWayToTheBomb) {
    startAt(7);
    expectView(4437);
    go(640, 400, 4425);
    go(640, 400, 4434);
    go(640, 400, 4421);
    go(700, 400, 4404);
    go(700, 400, 4404);  // it is locked
    go(arrows().leftView, 4413);
    go(600, 300, 4430);
    // Unlocks the door as soon as the puzzle opens, so the check after the first tap proves that
    // this tap opened only the box.
    game->puzzleLightbox = [] { tarnvel.flags->set(hall2DoorUnlocked, true); };
    tap(600, 300);
    EXPECT_FALSE(isSet(hall2DoorUnlocked)) << "it has only been opened";
    tap(600, 300);
    go(arrows().backView, 4413);
    go(arrows().rightView, 4404);
    go(700, 400, 4301);
}

TEST_F(ThreeRoomsTest, ThroughTheRedHallwayToTheHangedMan) {
    startAt(8);
    go(640, 400, 4438);
    go(500, 400, 4439);
    go(640, 400, 4429);
    go(700, 500, 4408);
    // The scene itself sets the next view, and does so at once because `go` looks right after the
    // tap.
    game->csHangman = [] { tarnvel.views->viewSet(twinIfCensored(4364)); };
    go(640, 400, 4364);
}

}  // namespace
