// The story's scenes, each started by a tap in its room: watched to the end, skipped, and cut off
// by a new game or by the end of the program, with censorship on and off.
#include <algorithm>
#include <ostream>
#include <vector>

#include "game/Reading.h"
#include "game/Shown.h"
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Interface.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

using namespace flag;
using namespace item;

struct Start {
    const char* name;
    int view;
    double x, y;
    int endsAt, remark;  // what she says there; 0: the scene doesn't decide that
    double length;
    double untilSkip = 0;  // 0: it can't be skipped
    std::vector<BoolFlag> needs = {}, sets = {};
    std::vector<ItemId> carries = {};
};
void PrintTo(const Start& start, std::ostream* out) { *out << start.name; }

// clang-format off
const Start all[] = {
    {"Operating", 3948, 400, 360, 3977, 9525, 4900, 600, {allButtonsPushed, operatingRoom1Open}},
    {"Hallway1", 5621, 640, 360, 5622, 0, 7900, 0, {}, {darkCreepyVoice3}},
    {"Baby", 4204, 780, 420, 4260, 0, 9100, 1600, {trapSafeUnlock}, {babyBoardTallDone}},
    {"BabyHall", 4250, 800, 200, 4256, 15854, 7400, 0, {musicboxStopped},
     {babySecondCutscenePlayed}},
    {"Bomb", 4294, 720, 580, 4294, 10103, 20000, 600, {bombPlaced}, {bombDetonated, doFireRain}},
    {"Hangman", 4408, 660, 360, 4364, 0, 5100, 600, {}, {hallway3DoorOpened}},
    {"SterileGirl", 4329, 740, 290, 4328, 10125, 10600, 0, {}, {sterileGirlCutscenePlayed}},
    {"FakeDoor", 4465, 640, 360, 4465, 15845, 900, 0, {fakeDoorOpen}, {fakeDoorCutsceneOver}},
    {"Atrium", 4446, 430, 500, 4547, 10294, 6200, 600, {bookPuzzleComplete}, {darkAtriumComplete},
     {shard2, shard3, shard4, picBottLeft, picBottRight, picTopLeft}},
    {"Carousel", 4378, 640, 360, 4382, 0, 7100, 0, {}, {carouselHallDone}},
    {"RoofSwitch", 4634, 640, 360, 4616, 10784, 12000, 0, {gemPlaced, doAtriumBeamCutscene},
     {isRoofOpen, greenBeamOn, redBeamOn, whiteBeamOn, purpleBeamOn, standingOnAtriumSwitch}},
};
// clang-format on

// Whether the board shows this message. A redraw without one hides the board beneath the view.
bool isSaid(int message) {
    bool isAboveView = false;
    for (int i = 0; i < stage::root().childCount(); ++i) {
        const stage::Object each = stage::root().child(i);
        isAboveView |= each == tarnvel.display->viewBackImage;
        std::vector<stage::Object> texts;
        addTexts(each, texts);
        for (const stage::Object& text : texts) {
            if (isAboveView && text.text() == tarnvel.texts->messageGet(message)) return true;
        }
    }
    return false;
}

class StoryScenesTest : public Walk, public testing::WithParamInterface<std::tuple<Start, bool>> {
  protected:
    const Start& scene() const { return std::get<0>(GetParam()); }

    void begin() {
        restartProgram(Build{});
        tarnvel.restart->gameRestart();
        resume();
        tarnvel.flags->set(tutorial2done, true);
        tarnvel.switches->doNpcTextAnimation = false;
        tarnvel.switches->censorVelmarch = std::get<1>(GetParam());
        for (BoolFlag flag : scene().needs) tarnvel.flags->set(flag, true);
        for (ItemId item : scene().carries) find(item);
        standAt(twinIfCensored(scene().view));
        wait(17);  // so that the way here is saved
        tapOn();
        EXPECT_TRUE(isPlaying());
    }
    void tapOn() { tap(scene().x, scene().y); }
    static bool isPlaying() { return !tarnvel.frame->onTop.empty(); }
    static bool isSet(BoolFlag flag) { return tarnvel.flags->isSet(flag); }
    void expectEnd() {
        EXPECT_FALSE(isPlaying());
        expectView(twinIfCensored(scene().endsAt));
        for (BoolFlag flag : scene().sets) {
            EXPECT_TRUE(isSet(flag)) << Flags::info(flag).name;
        }
    }
};

TEST_P(StoryScenesTest, EndsWhereTheStoryGoesOn) {
    begin();
    wait(scene().length / 2);
    tarnvel.frame->displayImages();  // a late redraw
    tapOn();
    EXPECT_TRUE(isPlaying());
    wait(scene().length / 2);
    expectEnd();
    EXPECT_TRUE(scene().remark == 0 || isSaid(scene().remark));
    restartProgram(Build{});
    tarnvel.switches->censorVelmarch = std::get<1>(GetParam());
    resume();
    expectEnd();
}

TEST_P(StoryScenesTest, EndsTheSameWhenItIsSkipped) {
    constexpr double fades = 10500;  // with the overview that may follow
    if (scene().untilSkip == 0) GTEST_SKIP() << "nobody can skip it";
    for (double moment : {scene().untilSkip, 4000.0}) {
        begin();
        wait(moment);
        tap(1250, 695);
        wait(fades);
        expectEnd();
    }
}

TEST_P(StoryScenesTest, LeavesNothingBehindInANewGame) {
    for (double part : {0.1, 0.5, 0.9}) {
        begin();
        wait(part * scene().length);
        tarnvel.restart->gameRestart();
        resume();
        wait(scene().length);
        EXPECT_FALSE(isPlaying());
        expectView(5614);
        for (BoolFlag flag : scene().sets) {
            EXPECT_FALSE(isSet(flag)) << Flags::info(flag).name;
        }
    }
}

TEST_P(StoryScenesTest, LosesNothingWhenTheProgramEndsMeanwhile) {
    for (double part : {0.1, 0.5, 0.9}) {
        SCOPED_TRACE(part);
        begin();
        wait(part * scene().length);
        restartProgram(Build{});
        tarnvel.switches->censorVelmarch = std::get<1>(GetParam());
        resume();
        if (tarnvel.views->viewGet() != twinIfCensored(scene().endsAt) ||
            !std::all_of(scene().sets.begin(), scene().sets.end(), isSet)) {
            tapOn();  // starts the scene again, or leads on
            wait(scene().length);
        }
        expectEnd();
    }
}

INSTANTIATE_TEST_SUITE_P(Of, StoryScenesTest,
                         testing::Combine(testing::ValuesIn(all), testing::Bool()),
                         [](const auto& test) {
                             return std::string(std::get<0>(test.param).name) +
                                    (std::get<1>(test.param) ? "Censored" : "");
                         });

// ---- What has no tap of its own, or more to it.

class SceneTest : public Walk {
  protected:
    SceneTest() {
        restartProgram(Build{});
        resume();
    }
    static bool isPlaying() { return !tarnvel.frame->onTop.empty(); }
};

TEST_F(SceneTest, TheHangmansRoomSpeaksForItself) {
    tarnvel.switches->censorVelmarch = tarnvel.switches->doNpcTextAnimation = false;
    standAt(4408);
    tap(660, 360);
    wait(5100);
    EXPECT_FALSE(isPlaying());
    EXPECT_TRUE(isSaid(10141));
}

TEST_F(SceneTest, TheGirlOfTheHallwayWaitsWhileTheGameIsPaused) {
    standAt(4183);
    tap(640, 300);
    wait(200);
    tarnvel.pauseMenu->handleMenuIconTouchEvent();
    wait(1000);
    EXPECT_EQ(tarnvel.frame->onTop.size(), 1u) << "more than the menu";
    tarnvel.pauseMenu->GoResume();
    wait(600);
    tap(640, 300);
    EXPECT_TRUE(isPlaying());
}

TEST_F(SceneTest, TheLightsGoOutForGoodFromTheStart) {
    standAt(twinIfCensored(4343));
    game->csSterile();
    EXPECT_TRUE(isScreenUpToDate()) << "the scene fades in over the dark room";
    wait(1000);
    restartProgram(Build{});
    resume();
    expectView(twinIfCensored(4360));
    standAt(twinIfCensored(4343));
    game->csSterile();
    wait(2500);
    tap(1250, 695);
    EXPECT_TRUE(isPlaying());
    wait(400);
    EXPECT_FALSE(isPlaying());
    expectView(twinIfCensored(4360));
}

TEST_F(SceneTest, AnOverviewNeverSavesHowItWasAndHidesWhatTheScenesBeforeLeftBehind) {
    standAt(4283);
    tarnvel.flags->set(bombCompleted, true);
    game->csOverviewFade(4300, 4283, {bombCompleted}, "");
    for (int moment = 0; moment < 7800; moment += 300) {
        EXPECT_TRUE(isSet(bombCompleted)) << moment;
        expectView(4283);
        tarnvel.frame->displayImages();  // a late redraw
        wait(300);
    }
    wait(500);
    EXPECT_FALSE(isPlaying());
    EXPECT_TRUE(isSet(doAmbulance));
}

TEST_F(SceneTest, AnOverviewWithoutChangesEnds) {
    standAt(4283);
    game->csOverviewFade(4283, 4294, {}, "");
    wait(8000);
    EXPECT_FALSE(isPlaying());
    expectView(4294);
}

TEST_F(SceneTest, DisksAreLeftAtTheDoorOnceAndSpeedUpWhatIsShownLater) {
    tarnvel.flags->set(dormComplete, true);
    tarnvel.flags->set(manorDiningComplete, true);
    standAt(4024);
    EXPECT_TRUE(isPlaying());
    wait(9600);
    EXPECT_TRUE(isPlaying());
    wait(6000);
    EXPECT_FALSE(isPlaying());
    expectView(4024);
    EXPECT_EQ(tarnvel.flags->number(numDisksDroppedOff), 2);
    tarnvel.frame->displayImages();
    EXPECT_FALSE(isPlaying());
    game->csOverviewFade(4300, 4283, {bombCompleted}, "");
    wait(5700);
    EXPECT_FALSE(isPlaying());
}

TEST_F(SceneTest, TheLastOneLeadsToTheCredits) {
    tarnvel.flags->set(terminalFound9, true);
    standAt(4382);
    tap(600, 360);
    wait(17300);
    EXPECT_FALSE(written("Thanks for playing!"));
    wait(700);
    EXPECT_TRUE(written("Thanks for playing!"));
    tap(600, 360);
    EXPECT_EQ(tarnvel.frame->onTop.size(), 1u) << "only the credits";
}

}  // namespace
