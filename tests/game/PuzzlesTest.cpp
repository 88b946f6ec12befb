// The puzzles, opened as rooms open them and solved by fingers alone.
#include "game/PuzzlesTest.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <set>

#include "config/Switches.h"
#include "game/GearWall.h"
#include "game/Solutions.h"
#include "kvoCustomCode/Puzzles/Gears.h"
#include "kvoCustomCode/Puzzles/Puzzle.h"
#include "kvoCustomCode/Puzzles/SwitchBoard.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Restart.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/interface/Checklist.h"
#include "main/views/Twins.h"
#include "platform/widgets/Dialogs.h"

namespace {

using namespace flag;

// Opens the stove, switch and gear puzzles through the game's entry points, works them with
// touches, and reads flags, messages and the layers on top to see what came of it. Waits let
// fades, falls and turning run on, so their length and order belong to each check. The gear tests
// watch live positions and rotations, with fixture helpers that tell hanging, seated and meshing
// gears apart. The count of switch solutions and the two geometry tests work on plain data,
// without an open board.
struct StoveTest : PuzzlesTest, StoveDials {};

TEST_F(StoveTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleStove(); }, {1100, 585});
}

TEST_F(StoveTest, RemembersItsDialsUntilAllAreRight) {
    // Dials 0 to 2 are set before leaving and are not touched again, so the solution at the end
    // shows that they were kept.
    openBy([] { game->puzzleStove(); }, 600, 500);
    turn(0, 6 + 8);
    turn(1, 1);
    turn(2, 6);
    tap(1100, 585);
    // Neither this turn nor the next one may count. Dial 3 gets its 5 steps only after the board
    // is open again; had the lost ones counted, it would stand at 10 or 15 steps.
    turn(3, 5);  // while the board fades
    wait(500);
    turn(3, 5);  // the board is closed
    openBy([] { game->puzzleStove(); }, 600, 500);
    turn(3, 5);
    turn(4, 3);
    EXPECT_FALSE(tarnvel.flags->isTrue(stovePuzzleSolved));
    // The last dial needs 3 + 1 steps. The flag must follow the turn that makes all five right,
    // with no further tap.
    turn(4, 1);
    EXPECT_TRUE(tarnvel.flags->isTrue(stovePuzzleSolved));
    EXPECT_TRUE(tarnvel.flags->isTrue(kitchenPuzzleComplete));
    // The board is already solved here, so another turn must neither keep it open nor change the
    // outcome.
    turn(4, 4);
    wait(500);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(tarnvel.texts->messageID, 10084);

    tarnvel.restart->gameRestart();
    EXPECT_EQ(game->stoveDials, (std::array<int, 5>{}));
}

struct SwitchBoardTest : PuzzlesTest, SwitchRows {};

TEST_F(SwitchBoardTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleSwitches(); }, {1050, 585});
}

TEST_F(SwitchBoardTest, HasTwoSolutions) {
    // The order doesn't matter, and a second touch undoes the first.
    std::set<std::set<int>> solutions;
    // Each number below 256 is one choice of the eight switches, with bit i for switch i + 1. For
    // example, 193 = 1 + 64 + 128 flips switches 1, 7 and 8, which is one of the two solutions.
    for (int touched = 0; touched < 256; ++touched) {
        SwitchesDown switches{};
        std::set<int> numbers;
        for (int i = 0; i < 8; ++i) {
            if (!(touched >> i & 1)) continue;
            ::flip(switches, i);
            numbers.insert(i + 1);
        }
        if (areAllDown(switches)) solutions.insert(numbers);
    }
    EXPECT_EQ(solutions, (std::set<std::set<int>>{{1, 7, 8}, {1, 2, 4, 5, 6, 8}}));
}

TEST_F(SwitchBoardTest, UnlocksTheNightStandFromAFreshStart) {
    openBy([] { game->puzzleSwitches(); }, 600, 330);
    // Switch 1 belongs to the solution {1, 7, 8}. It is flipped before leaving, so that 7 and 8
    // alone would solve a board that remembered it.
    flip(1);
    tap(1050, 585);
    wait(500);
    openBy([] { game->puzzleSwitches(); }, 600, 330);
    flip(7);
    flip(8);
    EXPECT_FALSE(tarnvel.flags->isTrue(switchPuzzleComplete)) << "the first one is up again";
    flip(1);
    EXPECT_TRUE(tarnvel.flags->isTrue(switchPuzzleComplete));
    EXPECT_TRUE(tarnvel.flags->isTrue(nightStandUnlocked));
    wait(500);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(tarnvel.texts->messageID, 10097);
}

TEST_F(SwitchBoardTest, AFlippedSwitchDoesntCoverTheArrow) {
    openBy([] { game->puzzleSwitches(); }, 600, 330);
    flip(8);
    // The point lies 10 left of and 30 above the arrow's middle.
    tap(1040, 555);  // the arrow's upper part
    wait(500);
    EXPECT_FALSE(isOpen());
}

TEST_F(SwitchBoardTest, AFingerMaySlipOnTheArrowButNotOffItAndAThumbThatRestsOnItMeansNothing) {
    constexpr stage::Point arrow{1050, 585};
    openBy([] { game->puzzleSwitches(); }, 600, 330);
    // This second finger goes down on the arrow and is never lifted in the test, so the later
    // touches happen while it rests there.
    touch(TouchPhase::began, arrow.x, arrow.y, 2);
    wait(3100);
    tap(640, 20);
    wait(500);
    EXPECT_TRUE(isOpen());
    // Both slips are 70 long. This one starts on the arrow's middle and ends outside, so it must
    // not close the board; the next one starts 35 to the left and ends 35 to the right, and does.
    slip(arrow.x, arrow.y, arrow.x - 70, arrow.y);
    wait(500);
    EXPECT_TRUE(isOpen());
    slip(arrow.x - 35, arrow.y, arrow.x + 35, arrow.y);
    wait(500);
    EXPECT_FALSE(isOpen());
}

TEST_F(SwitchBoardTest, AThumbMayRollOverTheRimOfTheArrow) {
    openBy([] { game->puzzleSwitches(); }, 600, 330);
    // The finger moves just 13 down, from 40 to 53 below the middle, and that must still count as
    // a tap.
    slip(1050, 585 + 40, 1050, 585 + 53);
    wait(500);
    EXPECT_FALSE(isOpen());
}

// ---- Gears.

struct GearsTest : PuzzlesTest {
    static void openWall() { game->puzzleGears(false); }
    void open() {
        openBy(openWall, 600, 300);
        wait(1500);  // until all gears lie on the floor
    }
    // The gears that don't lie on the floor.
    static std::vector<gearwall::Wheel> hanging() {
        std::vector<gearwall::Wheel> all = gearwall::wheels();
        // What remains includes gears that are held or still falling, not just those on axles.
        // Tests that want seated gears must wait first or use onAxles().
        std::erase_if(all, [](const auto& wheel) { return wheel.liesOnTheFloor(); });
        return all;
    }
    // Counts the gears on axles. One that was blown off may lie on another one, not on the floor.
    static auto onAxles() {
        return std::ranges::count_if(gearwall::wheels(), [](const auto& wheel) {
            return std::ranges::any_of(gearBoard::axles, [&](const auto& axle) {
                // Seated means within 3 of an axle's centre, in a straight line. With any_of, a
                // gear counts once at most.
                return std::hypot(wheel.place.x - axle.x, wheel.place.y - axle.y) < 3;
            });
        });
    }
    // By how many degrees a gear's picture turns in a tenth of a second.
    double turning(const gearwall::Wheel& wheel) {
        // The result is signed, as meshing gears turn opposite ways, so callers compare its
        // absolute value. The picture is a live handle: a wheel fetched earlier still shows the
        // present rotation. Each call also moves the game on by 100 ms.
        const double before = wheel.picture.rotation();
        wait(100);
        return wheel.picture.rotation() - before;
    }
    // Expects that wherever two gears touch, a tooth of one lies in a gap of the other. Returns the
    // number of these pairs.
    static int expectTeethInGaps(const std::vector<gearwall::Wheel>& gears) {
        // Tells how many teeth lie between the gear's own zero mark and the given direction. With
        // 12 teeth, 30 degrees are exactly one tooth; the fraction says whether a tooth or a gap
        // is there. Kinds count from 1, the table from 0.
        const auto teethAt = [](const gearwall::Wheel& wheel, double angle) {
            const int teeth = gearBoard::kinds[static_cast<size_t>(wheel.kind - 1)].teeth;
            return (angle - wheel.picture.rotation()) * teeth / 360;
        };
        int pairs = 0;
        for (const auto& a : gears) {
            for (const auto& b : gears) {
                // Comparing addresses takes each pair once and skips a gear with itself. That
                // works because both references point into the same vector.
                if (&a >= &b || overlap(a.place, a.radius, b.place, b.radius) < 0) continue;
                const stage::Point way{b.place.x - a.place.x, b.place.y - a.place.y};
                // Seen from b, gear a lies in the opposite direction, hence the 180 degrees added
                // for b below.
                const double angle = std::atan2(way.y, way.x) * 180 / std::numbers::pi;
                const double sum = teethAt(a, angle) + teethAt(b, angle + 180);
                // As meshing gears turn opposite ways, one phase grows while the other shrinks,
                // and their sum keeps its fraction. Half a tooth means tooth against gap. Taking
                // floor away works below zero too: -0.5 gives -0.5 + 1 = 0.5.
                EXPECT_NEAR(sum - std::floor(sum), 0.5, 0.1);
                ++pairs;
            }
        }
        return pairs;
    }
};

TEST_F(GearsTest, LeavesAndComesBack) { leavesAndComesBack(openWall, {90, 90}); }

TEST_F(GearsTest, TheChainToTheLastGearSolvesIt) {
    open();
    gearwall::solve();
    wait(2500);
    EXPECT_FALSE(tarnvel.flags->isTrue(hangmanGearPuzzleComplete));
    // The chain is a row in which each gear meets only its neighbours, so 10 pairs stand for 11
    // gears.
    EXPECT_EQ(expectTeethInGaps(hanging()), 10);
    // The win isn't counted at once: the flag is still unset after the first 2500 ms and must be
    // set 1000 ms later.
    wait(1000);
    EXPECT_TRUE(tarnvel.flags->isTrue(hangmanGearPuzzleComplete));
    EXPECT_TRUE(tarnvel.flags->isTrue(dadLowered));
    wait(500);
    EXPECT_TRUE(isOpen()) << "the scene that follows";
    expectView(twinIfCensored(4365));  // a player who quits now comes back here
    wait(6000);
    EXPECT_FALSE(isOpen());
    expectView(twinIfCensored(4365));
}

TEST_F(GearsTest, TheSceneThatFollowsLiesOverItAndDrawsTheView) {
    Cover scene;
    // The scene is replaced by a plain cover, so that the test can tell what the puzzle itself
    // does when it ends.
    game->csHangmanLowering = [&] { scene.open(300); };
    open();
    gearwall::solve();
    // The handle is kept to see that the puzzle, on its way out, doesn't draw the view again
    // beneath the scene.
    const stage::Object view = tarnvel.display->viewBackImage;
    wait(5000);
    EXPECT_TRUE(scene.isOpen());
    EXPECT_EQ(tarnvel.frame->onTop.size(), 1u) << "the puzzle has gone beneath it";
    EXPECT_EQ(tarnvel.display->viewBackImage, view);
    scene.close(300);
    wait(500);
    openBy(openWall, 600, 300);
}

TEST_F(GearsTest, AGearHangsOnlyWhereItIsFreeNearAndNotInTheWay) {
    constexpr stage::Point axle{409.06, 461.74};
    struct Case {
        const char* what;
        stage::Point drop;
        bool hangs;
    };
    // The near drop is about 69 away in a straight line, yet it hangs, while 51 straight to the
    // side is too far. So the reach is measured along x and y separately, with its limit between
    // 49 and 51.
    for (const Case& each : {Case{"near", {49, -49}, true}, Case{"too far", {51, 0}, false}}) {
        open();
        gearwall::hang(4, {axle.x + each.drop.x, axle.y + each.drop.y});
        wait(1500);
        EXPECT_EQ(hanging().size(), each.hangs ? 1u : 0u) << each.what;
        if (each.hangs) {
            gearwall::hang(3, axle);
            wait(1500);
            EXPECT_EQ(hanging().size(), 1u) << "the axle is taken";
            gearwall::hang(1, {479, 573});  // far too large to fit beside it
            // Counted right after the drop, the gear is still falling and so not on the floor.
            // Once it has landed, only the first one is left.
            EXPECT_EQ(hanging().size(), 2u);
            wait(1500);
            EXPECT_EQ(hanging().size(), 1u);
        }
        // Closing the board lets the next case start with a newly opened one.
        tap(90, 90);
        wait(500);
    }
}

TEST_F(GearsTest, AGearGetsToItsAxleAfterAQuickFingerUnlessItIsCaughtOnTheWay) {
    constexpr stage::Point left{258.93, 338.67}, right{1044.57, 318.54}, free{640, 180};
    open();
    gearwall::hang(4, left);
    hurry(left, right);
    // The gear lags behind a quick finger: at the moment of release it is on no axle yet, and it
    // gets there by itself.
    EXPECT_EQ(onAxles(), 0);
    wait(500);
    EXPECT_EQ(onAxles(), 1);

    hurry(right, left);
    // The gear held last is drawn on top and comes last in the list. Its position is read in
    // flight, so that the next finger meets it where it is.
    const stage::Object gear = gearwall::wheels().back().picture.parent();
    hurry({gear.x(), gear.y()}, free);
    wait(500);
    EXPECT_EQ(onAxles(), 0);
}

TEST_F(GearsTest, AGearFallsAtOnceWhereAQuickFingerLeavesItBesideAllAxles) {
    constexpr stage::Point left{258.93, 338.67}, beside{640, 338.67};
    open();
    gearwall::hang(4, left);
    const stage::Object gear = hanging().at(0).picture.parent();
    hurry(left, beside);
    // Heights grow downwards, so a falling gear has a growing y. The handle is live, and the same
    // gear is read again after the wait.
    const double before = gear.y();
    wait(150);
    EXPECT_GT(gear.y(), before + 5);
}

TEST_F(GearsTest, AFingerStopsAGearThatFalls) {
    open();
    gearwall::drag(gearwall::grip(4), {640, 180});
    wait(200);
    const stage::Object gear = hanging().at(0).picture.parent();
    const double touched = gear.y();
    // The gear was let go at 180, so this proves that it was really falling before the finger
    // stops it.
    EXPECT_GT(touched, 190);
    touch(TouchPhase::began, gear.x(), touched);
    wait(500);
    EXPECT_NEAR(gear.y(), touched, 10);
}

TEST_F(GearsTest, ATapOnItsRimLeavesTheLargestGearOnItsAxle) {
    open();
    const auto link = std::ranges::find(gearBoard::chain, 1, &gearBoard::Link::kind);
    // The first link of kind 1 in the chain gives an axle where the largest gear is known to fit.
    gearwall::hang(1, {link->axle.x, link->axle.y});
    ASSERT_EQ(onAxles(), 1);
    // The finger lands 10 inside the rim, nearly a whole radius from the axle, and moves by 5.
    // What decides must be where the gear is, not where the finger is.
    const double rim = link->axle.x + gearBoard::kinds[0].radius - 10;
    touch(TouchPhase::began, rim, link->axle.y);
    touch(TouchPhase::moved, rim + 5, link->axle.y);
    wait(100);
    touch(TouchPhase::ended, rim + 5, link->axle.y);
    wait(1000);
    EXPECT_EQ(onAxles(), 1);
}

TEST_F(GearsTest, AGearOnItsWayFallsWhenTheBoardCloses) {
    constexpr stage::Point left{258.93, 338.67}, right{1044.57, 318.54};
    open();
    gearwall::hang(4, left);
    hurry(left, right);
    // The arrow is tapped while the gear is still between the axles. It must fall during the fade
    // instead of finishing its way.
    tap(90, 90);
    const stage::Object gear = gearwall::wheels().back().picture.parent();
    const double before = gear.y();
    wait(350);
    EXPECT_GT(gear.y(), before + 30);
}

// One that hung on an axle would keep spinning, and roll to the wall.
TEST_F(GearsTest, AGearFromTheFloorThatIsThrownSoonComesToRest) {
    constexpr stage::Point from{100, 690}, to{160, 690};
    open();
    const stage::Point small = gearwall::grip(4);
    touch(TouchPhase::began, small.x, small.y);
    touch(TouchPhase::moved, from.x, from.y);
    // Held still this long, the gear loses the speed of the first jump, so the throw comes from
    // the last 60 to the right alone.
    wait(1500);
    touch(TouchPhase::moved, to.x, to.y);
    wait(150);
    const stage::Object thrown = gearwall::wheels().back().picture.parent();  // it lies on top
    touch(TouchPhase::ended, to.x, to.y);
    wait(10000);
    // It must roll on by more than 100 after the release, but stop well before the right edge at
    // 1280.
    EXPECT_GT(thrown.x(), to.x + 100);
    EXPECT_LT(thrown.x(), 900);
}

TEST_F(GearsTest, WhatIsTakenOutLeavesTheRestWithoutDrive) {
    open();
    gearwall::hang(3, {120, 229});
    gearwall::hang(2, {259, 339});
    wait(1000);
    // These wheels are fetched once and used to the end. Their pictures stay live, so the same two
    // gears can be watched after one has been taken away.
    const std::vector<gearwall::Wheel> driven = hanging();
    ASSERT_EQ(driven.size(), 2u);
    for (const auto& wheel : driven) EXPECT_GT(std::abs(turning(wheel)), 10);
    // With the first gear in hand, that one spins on, and the other comes to rest.
    touch(TouchPhase::began, 120, 229);
    wait(300);
    const auto inHand = std::ranges::find(driven, 3, &gearwall::Wheel::kind);
    EXPECT_GT(std::abs(turning(*inHand)), 10);
    wait(3000);
    for (const auto& wheel : driven) EXPECT_LT(std::abs(turning(wheel)), 3);
}

TEST_F(GearsTest, AGearStaysOnItsAxleWhereItReachesPastTheEdgeOfTheWall) {
    open();
    // The axle is about 57 from both the top and the right edge, less than the gear's radius.
    constexpr stage::Point corner{1223.35, 56.46};
    gearwall::hang(2, corner);
    wait(1000);
    const std::vector<gearwall::Wheel> gears = hanging();
    ASSERT_EQ(gears.size(), 1u);
    EXPECT_NEAR(gears[0].place.x, corner.x, 1);
    EXPECT_NEAR(gears[0].place.y, corner.y, 1);
}

TEST_F(GearsTest, ThreeThatMeshWithEachOtherJamUntilOneIsTakenOut) {
    open();
    gearwall::hang(std::span(gearBoard::chain).first(4));
    constexpr stage::Point third{301, 166};
    // The first four gears of the chain make 3 pairs. This one touches two neighbours among them
    // and closes a ring of three, which gives 5. Neighbours must turn opposite ways, which three
    // in a ring cannot do.
    gearwall::hang(3, third);
    wait(500);
    const std::vector<gearwall::Wheel> jammed = hanging();
    for (const auto& wheel : jammed) EXPECT_LT(std::abs(turning(wheel)), 0.1);
    EXPECT_EQ(expectTeethInGaps(jammed), 5);
    gearwall::drag(third, {900, 600});
    wait(1500);
    for (const auto& wheel : hanging()) EXPECT_GT(std::abs(turning(wheel)), 10);
}

// Otherwise players would build on a gear that stands still, and couldn't see why.
TEST(GearBoardTest, OneSeesWhetherTwoMesh) {
    std::vector<std::pair<stage::Point, double>> gears{{{0, 360}, gearBoard::driving.radius},
                                                       {{1280, 360}, gearBoard::goal.radius}};
    for (const auto& [x, y] : gearBoard::axles)
        for (const auto& kind : gearBoard::kinds) gears.push_back({{x, y}, kind.radius});
    for (const auto& [a, radiusA] : gears) {
        for (const auto& [b, radiusB] : gears) {
            const double reach = overlap(a, radiusA, b, radiusB);
            // A negative reach is a gap. Gears must either stay at least 5 apart or overlap by at
            // least 0.5; a gap of 3, for instance, would look like contact without passing on any
            // drive.
            EXPECT_FALSE(-5 < reach && reach < 0.5) << a.x << ' ' << b.x;
        }
    }
}

// A row of gears, in which each meshes with the next one and with no other.
using GearRow = std::vector<gearBoard::Link>;
bool continues(const GearRow& row, const gearBoard::Link& next) {
    const auto radius = [](const auto& link) {
        return gearBoard::kinds[static_cast<size_t>(link.kind - 1)].radius;
    };
    return std::ranges::all_of(row, [&](const gearBoard::Link& each) {
        const double reach = overlap({each.axle.x, each.axle.y}, radius(each),
                                     {next.axle.x, next.axle.y}, radius(next));
        // Only the last gear may touch the new one, and no deeper than a tooth. Contact with an
        // earlier gear would close a ring or a short cut.
        return &each == &row.back() ? reach >= 0 && reach <= gearBoard::toothHeight : reach < 0;
    });
}
// Searches depth first: adds each gear that fits, goes on from there, and takes it off again, so
// the row is unchanged on return. The row must start with the driving gear, which counts for the
// parity: with 12 in the row, the goal is the 13th and turns like the first.
void findSolutions(GearRow& row, std::vector<GearRow>& found) {
    constexpr gearBoard::Link goal{3, {1280, 360}};
    // Every second gear turns the same way as the driving one.
    if (row.size() % 2 == 0 && continues(row, goal)) found.push_back(row);
    for (const gearBoard::Axle& axle : gearBoard::axles) {
        for (int kind = 1; kind <= 4; ++kind) {
            // The driving gear at the front isn't one of the three loose gears of its kind. The
            // span is made anew each time, because push_back may move the row's storage and leave
            // an older span dangling.
            const auto loose = std::span(row).subspan(1);
            // With three of each of four kinds, a row never grows beyond 1 + 12 gears, so the
            // search ends.
            if (std::ranges::count(loose, kind, &gearBoard::Link::kind) == 3) continue;
            if (!continues(row, {kind, axle})) continue;
            row.push_back({kind, axle});
            findSolutions(row, found);
            row.pop_back();
        }
    }
}

TEST(GearBoardTest, OnlyTheChainLeadsToTheLastGear) {
    GearRow row{{2, {0, 360}}};
    std::vector<GearRow> solutions;
    findSolutions(row, solutions);
    ASSERT_EQ(solutions.size(), 1u);
    EXPECT_TRUE(std::ranges::equal(
        std::span(solutions[0]).subspan(1), gearBoard::chain,
        [](const auto& a, const auto& b) { return a.kind == b.kind && a.axle.x == b.axle.x; }));
}

TEST_F(GearsTest, InTheIntroAGearTurnsThatOnlyTheTipsOfTeethReach) {
    game->puzzleGears(true);
    wait(3000);
    gearwall::hang(2, {144, 509});
    wait(500);
    const std::vector<gearwall::Wheel> golden = hanging();
    ASSERT_EQ(golden.size(), 1u);
    EXPECT_GT(std::abs(turning(golden[0])), 10);
}

TEST_F(GearsTest, InTheIntroThreeTurningGearsEndIt) {
    // Declared before the scope, the counter outlives it, as the listener holds a reference to it.
    int signals = 0;
    Scope scope;
    scope.onEvent("Intro_ThreeGearsAttached", [&](const Event&) { ++signals; });
    Cover intro;
    intro.open();
    game->puzzleGears(true);
    wait(3000);
    for (const auto& [kind, axle] : std::span(gearBoard::chain).first(3)) {
        // Checked before each of the three gears, so the signal can't have come after the first or
        // second.
        EXPECT_EQ(signals, 0);
        gearwall::hang(kind, {axle.x, axle.y});
        wait(500);
    }
    EXPECT_EQ(signals, 1);
    EXPECT_EQ(onAxles(), 3);
    wait(7000);
    EXPECT_EQ(onAxles(), 0) << "blown off the wall";
    gearwall::hang(4, {409, 462});
    wait(1500);
    EXPECT_EQ(onAxles(), 0) << "and none stays there any more";
    EXPECT_EQ(signals, 1);

    const stage::Object view = tarnvel.display->viewBackImage;
    // Closing here must remove the gears but leave the intro's own cover open and the view as it
    // was.
    game->closeGearsInIntro();
    wait(20);
    EXPECT_FALSE(game->gearsInIntro.exists());
    EXPECT_EQ(tarnvel.display->viewBackImage, view) << "the intro draws it when it ends";
    EXPECT_TRUE(intro.isOpen());
}

// ---- What helps to lay out a board.

TEST_F(GearsTest, ATrialIsWonWithTheNeededGearAndOnlySaysSo) {
    tarnvel.switches->testFlag = true;
    tarnvel.switches->gearNeededToEndGame = 13;
    open();
    gearwall::solve();
    wait(5000);
    EXPECT_FALSE(dialogs::isAlertOpen());
    // The needed gear is numbered from 1, so 13 means index 12. The usual chain alone must not win
    // here, which the check before this has shown.
    const gearBoard::Axle& needed = gearBoard::axles[12];
    gearwall::hang(4, {needed.x, needed.y});
    wait(4000);
    EXPECT_EQ(dialogs::alertTitle(), "YOU WON!");
    tap(dialogs::alertButton(1));
    wait(1000);
    EXPECT_FALSE(dialogs::isAlertOpen()) << "it still turns";
    EXPECT_TRUE(isOpen());
    EXPECT_FALSE(tarnvel.flags->isTrue(hangmanGearPuzzleComplete));
}

TEST_F(GearsTest, InLayoutModeAGearStaysWhereItIsDropped) {
    tarnvel.switches->puzzleBuildingMode = true;
    openBy(openWall, 600, 300);
    wait(5000);  // they sink slowly
    // The highest gear has nothing above it.
    const stage::Object gear = std::ranges::min(gearwall::wheels(), {}, [](const auto& each) {
                                   return each.place.y;
                               }).picture.parent();
    // There is no axle to snap to: the gear must simply stay at the height where the finger leaves
    // it.
    gearwall::drag({gear.x(), gear.y()}, {gear.x(), 140});
    wait(3000);
    EXPECT_NEAR(gear.y(), 140, 5);
    gearwall::drag({gear.x(), gear.y()}, {gear.x(), 240});
    EXPECT_GT(gear.y(), 150) << "it can be taken again";
    // In this mode the arrow doesn't close the board but writes the layout to the log, where the
    // entry for axle 12 is looked for.
    tap(90, 90);
    wait(500);
    EXPECT_TRUE(isOpen());
    EXPECT_NE(tarnvel.reports->debugMessages.find("[12] = {x="), std::string::npos);
}

TEST_F(GearsTest, BodiesTracedFromPicturesSolveItAsWell) {
    tarnvel.switches->computeAllOutlines = true;
    open();
    gearwall::solve();
    wait(5000);
    EXPECT_TRUE(tarnvel.flags->isTrue(hangmanGearPuzzleComplete));
}

TEST_F(GearsTest, OnATiltedBoardTheyRollToItsLowerEnd) {
    tarnvel.switches->requiresAccelerometer = true;
    open();
    input::motion({.yGravity = -1, .deltaTime = 1});
    wait(5000);
    const auto gears = gearwall::wheels();
    // If even the leftmost gear is beyond 1000, all of them are.
    EXPECT_GT(std::ranges::min(gears, {}, [](const auto& each) { return each.place.x; }).place.x,
              1000);
}

}  // namespace
