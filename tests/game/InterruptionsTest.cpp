// Whatever a tap in a room opens over it: a late redraw doesn't bury it, a new start of the program
// finds the room as it was, and a new game ends it for good. A step whose second half comes later
// happens as a whole or not at all.
#include <ostream>
#include <vector>

#include "StorySteps.h"
#include "game/Scenes.h"
#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/core/Restart.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"

namespace {

using namespace flag;

// Opens whatever a tap in a room can bring up and interrupts it with a redraw, a restart of the
// program or a new game. Each row names a view, the place to tap, and the flags and items that
// must be there first. InterruptionsTest checks what is open and where the player stands.
// HalvesTest builds on it and compares the saved story before a step, after it, and after a
// restart in its midst.
struct Opened {
    std::string name;
    int view;
    double x, y;
    std::vector<BoolFlag> needs = {};
    std::vector<ItemId> holds = {};
};
void PrintTo(const Opened& one, std::ostream* out) { *out << one.name; }

std::vector<Opened> all() {
    std::vector<Opened> found = {{"Newspaper", 4058, 640, 400}, {"Questions", 4037, 640, 360}};
    for (const auto& played : {PlayedScene::scenes(), PlayedScene::puzzles()}) {
        for (const auto& [name, view, play, tap] : played) {
            // Scenes and puzzles whose tap has no x above 0 are left out, since the test opens
            // everything by touch.
            if (tap.x > 0) found.push_back({name, view, tap.x, tap.y, tap.needs, tap.holds});
        }
    }
    return found;
}

class InterruptionsTest : public Walk, public testing::WithParamInterface<Opened> {
  protected:
    static bool isOpen() { return !tarnvel.frame->onTop.empty(); }
    void openIt() {
        tap(GetParam().x, GetParam().y);
        EXPECT_TRUE(isOpen());
        expectView(GetParam().view);
    }
};

TEST_P(InterruptionsTest, LeaveTheRoomAsItWas) {
    restartProgram(Build{});
    resume();
    tarnvel.flags->set(tutorial2done, true);
    for (BoolFlag flag : GetParam().needs) tarnvel.flags->set(flag, true);
    for (ItemId item : GetParam().holds) hold(item);
    standAt(GetParam().view);
    wait(17);  // so that the way here is saved
    openIt();
    wait(700);
    tarnvel.frame->displayImages();  // a late redraw
    EXPECT_TRUE(isOpen());

    restartProgram(Build{});
    resume();
    EXPECT_FALSE(isOpen());
    // The flags and items aren't set again, so the same tap works only if they were saved.
    openIt();
    wait(400);

    tarnvel.restart->gameRestart();
    resume();
    // Long enough for anything left over from the old game to show up, which would change the view
    // or lie on top.
    wait(10000);
    EXPECT_FALSE(isOpen());
    expectView(5614);
}

INSTANTIATE_TEST_SUITE_P(By, InterruptionsTest, testing::ValuesIn(all()),
                         [](const auto& test) { return test.param.name; });

const Opened inTwoHalves[] = {
    {"AnEffect", 4252, 600, 400, {musicboxFixed}},
    {"ATimedSound", 4548, 640, 500, {woodPlaced, gasPlaced}, {item::zippo}},
    {"AScene", 4294, 700, 550, {bombPlaced}},
    {"ASceneThatMovesTheMusicOn", 4204, 780, 420, {trapSafeUnlock}},
    {"ASceneBehindADoor", 4408, 640, 360},
    {"ARide", 4055, 640, 360, {isMandatoryCompleted}},
};

class HalvesTest : public InterruptionsTest {
  protected:
    // The state of the story, without the engine's own flags: they tell where one came from.
    static story::Json state() {
        story::Json own = story::state();
        for (auto each = own.begin(); each != own.end();) {
            // The engine's flags begin with an underscore. The filter effect is kept, though its
            // name does too.
            const bool isEngines = each.key()[0] == '_' && each.key() != "_currentFilterEffect";
            // Erasing already yields the next entry, so the loop itself must not step on.
            each = isEngines ? own.erase(each) : std::next(each);
        }
        own["view"] = tarnvel.views->viewGet();
        return own;
    }
    void tapIt() { tap(GetParam().x, GetParam().y); }
    story::Json tapItAndWait() {
        tapIt();
        // Waits at least five rounds, since a second half may come with nothing open, and at most
        // 100 while something is.
        for (int i = 0; i < 100 && (isOpen() || i < 5); ++i) wait(1000);
        EXPECT_FALSE(isOpen());
        return state();
    }
};

TEST_P(HalvesTest, ComeTogetherOrNotAtAll) {
    restartProgram(Build{});
    resume();
    for (BoolFlag flag : GetParam().needs) tarnvel.flags->set(flag, true);
    for (ItemId item : GetParam().holds) hold(item);
    standAt(GetParam().view);
    // The filtered state serves for comparing. Restoring needs the full one, with the engine's
    // flags.
    const story::Json before = state(), saved = story::state();
    const story::Json whole = tapItAndWait();
    // A tap that changes nothing would make the comparisons below meaningless.
    EXPECT_NE(whole, before);

    story::restore(saved);
    standAt(GetParam().view);
    wait(100);
    tapIt();
    // Stops the step 1200 after the tap, then suspends and restarts, so that only what was saved
    // survives.
    wait(1200);
    application::suspend();
    restartProgram(Build{});
    resume();
    // An empty diff means equal: nothing of the step has remained, and the next line shows that
    // tapping again yields the whole of it.
    EXPECT_EQ(story::Json::diff(before, state()), story::Json::array());
    EXPECT_EQ(story::Json::diff(whole, tapItAndWait()), story::Json::array());
}

INSTANTIATE_TEST_SUITE_P(Of, HalvesTest, testing::ValuesIn(inTwoHalves),
                         [](const auto& test) { return test.param.name; });

}  // namespace
