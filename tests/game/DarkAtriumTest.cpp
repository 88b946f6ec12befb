// The dark atrium, from the elevator to the scene that takes the player out of it.
#include <array>

#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Dormitories.h"
#include "main/flags/PianoWing.h"
#include "main/game/ChapterMap.h"
#include "main/game/Game.h"

using namespace flag;

namespace {

class DarkAtriumTest : public Walk {
  protected:
    // Jumps straight to the chapter and replaces the closing scene with a counter, so that a test
    // can tell how often it was started without playing it.
    void arrive() {
        cheat::JumpTo(11);
        tarnvel.frame->displayImages();
        expectView(4478);
        // It leads into the bright atrium.
        game->csAtrium = [this] { ++scenes; };
    }
    // Sets the three results directly. Tests about the shards need the places unlocked, not the
    // long walk that solves the puzzles.
    void solvePuzzles() {
        for (const BoolFlag puzzle :
             {buttonPuzzleComplete, bookPuzzleComplete, clockPuzzleComplete})
            tarnvel.flags->set(puzzle, true);
    }

    // A view, the spot to tap in it and the item that lies there. The same spot serves for opening
    // and for taking.
    struct Place {
        int view;
        double x, y;
        ItemId shard;
    };
    // ShardsTest picks from this list by index, 0 to 5, so entries can't be added, removed or
    // reordered without looking at its parameters.
    static constexpr Place places[] = {
        {4516, 550, 300, item::shard2}, {4500, 700, 430, item::picBottLeft},
        {4467, 640, 480, item::shard3}, {4446, 430, 500, item::picBottRight},
        {4458, 900, 450, item::shard4}, {4461, 700, 600, item::picTopLeft},
    };
    // The first tap opens, the second takes.
    void takeFrom(const Place& place) {
        standAt(place.view);
        tap(place.x, place.y);
        take(place.x, place.y, place.shard);
    }
    // The state that the end of the dark atrium has to leave. The button puzzle is expected
    // unsolved and its counter at 0 although solvePuzzles had set it, because finishing here
    // resets it.
    void expectComplete() {
        EXPECT_TRUE(isSet(darkAtriumComplete));
        EXPECT_FALSE(isSet(buttonPuzzleComplete)) << "the bright atrium's buttons are yet to press";
        EXPECT_EQ(tarnvel.flags->number(atriumButtons), 0);
        EXPECT_EQ(tarnvel.flags->number(elevatorCompletionCount), 9);
    }

    int scenes = 0;
};

TEST_F(DarkAtriumTest, ButtonsBooksAndClockAreReachedAndSolvedByTaps) {
    arrive();
    walk({{1000, 500, 4470}, {640, 400, 4497}, {640, 400, 4491}, {700, 400, 4454}});

    // The buttons, around what stands in the middle.
    go(arrows().rightView, 4462);
    // Each button is pressed in a close view, and the back arrow then has to return to the view
    // from which the close one was entered.
    go(688, 500, 4476);
    tap(673, 410);
    go(arrows().backView, 4462);
    go(arrows().leftView, 4454);
    go(800, 600, 4464);
    go(arrows().rightView, 4453);
    go(617, 347, 4475);
    tap(627, 404);
    go(arrows().backView, 4453);
    go(1150, 400, 4448);
    go(200, 500, 4526);
    go(arrows().rightView, 4505);
    go(arrows().rightView, 4483);
    go(682, 502, 4501);
    tap(670, 407);
    // Three of the four buttons are pressed by now. The fourth, in 4484, is what completes the
    // puzzle.
    EXPECT_EQ(tarnvel.flags->number(atriumButtons), 3);
    go(arrows().backView, 4483);
    go(1150, 400, 4498);
    go(arrows().leftView, 4508);
    go(583, 500, 4484);
    tap(650, 384);
    EXPECT_TRUE(isSet(buttonPuzzleComplete));
    go(arrows().backView, 4508);

    // The books: below by the stairs and at the far ends, then upstairs.
    go(100, 400, 4505);
    go(900, 300, 4530);
    go(1000, 600, 4447);
    go(996, 459, 4455);
    tap(1000, 600);
    go(arrows().backView, 4447);
    go(arrows().rightView, 4454);
    go(558, 300, 4460);
    tap(234, 168);
    go(arrows().backView, 4454);
    go(800, 600, 4464);
    go(199, 306, 4444);
    tap(430, 370);
    go(arrows().backView, 4498);
    go(arrows().rightView, 4534);
    go(300, 300, 4503);
    tap(960, 400);
    go(arrows().backView, 4534);
    walk(
        {{700, 300, 4525}, {640, 360, 4510}, {640, 360, 4527}, {640, 360, 4504}, {100, 400, 4513}});
    walk({{640, 360, 4529}, {640, 360, 4520}, {200, 400, 4517}});
    tap(380, 580);
    go(arrows().rightView, 4496);
    walk({{640, 400, 4522}, {640, 400, 4521}});
    // Five books have been tapped up to here, and that must not be enough. The sixth tap, right
    // below, completes the puzzle.
    EXPECT_FALSE(isSet(bookPuzzleComplete));
    tap(985, 160);
    EXPECT_TRUE(isSet(bookPuzzleComplete));

    // The clock upstairs shows the code.
    go(arrows().leftView, 4511);
    go(700, 400, 4502);
    go(arrows().leftView, 4482);
    // Turns a digit into a key of a pad with three columns, 73 apart both ways. For 5, (5 - 1) % 3
    // and (5 - 1) / 3 are both 1, which gives the middle key at 646, 323. It holds for 1 to 9; a 0
    // would land left of the pad.
    for (const int digit : Safes::numbered(4).code)
        tap(573 + 73 * ((digit - 1) % 3), 250 + 73 * ((digit - 1) / 3));
    EXPECT_TRUE(isSet(clockPuzzleComplete));

    // And down again.
    go(arrows().rightView, 4502);
    walk({{1150, 400, 4538}, {640, 360, 4488}, {100, 400, 4514}, {640, 360, 4531}});
    walk({{640, 360, 4540}, {640, 360, 4462}});
}

// The parameter is the order in which the six places are emptied, as indices into places.
class ShardsTest : public DarkAtriumTest, public testing::WithParamInterface<std::array<int, 6>> {};

TEST_P(ShardsTest, TheSixthLeadsOnWhicheverItIs) {
    arrive();
    // With the puzzles unsolved, even the two taps that would otherwise open and take must yield
    // nothing.
    for (const Place& place : places) {
        standAt(place.view);
        tap(place.x, place.y);
        tap(place.x, place.y);
        EXPECT_FALSE(found(place.shard)) << place.view << " is locked";
    }
    solvePuzzles();
    for (const int i : GetParam()) {
        // Checked before each item is taken, so a scene that starts after the fifth or earlier is
        // noticed. Only the sixth may start it.
        EXPECT_EQ(scenes, 0);
        takeFrom(places[i]);
    }
    EXPECT_EQ(scenes, 1);
    expectComplete();
}

// The two orders end at different places, 5 and 0, so the last item is once a part of the picture
// and once a shard.
INSTANTIATE_TEST_SUITE_P(In, ShardsTest,
                         testing::Values(std::array{0, 1, 2, 3, 4, 5},
                                         std::array{5, 2, 4, 1, 3, 0}));

// Some games were saved as the scene started, before any flag said that the atrium was done.
TEST_F(DarkAtriumTest, AProgramThatEndedInTheSceneFindsItAgainAtAnyShardsPlace) {
    arrive();
    solvePuzzles();
    // Marks all six as found without taking them by taps, which leaves the state of such a saved
    // game: everything collected, darkAtriumComplete not set.
    for (const Place& place : places) find(place.shard);
    standAt(4458);
    restartProgram();
    game->csAtrium = [this] { ++scenes; };
    EXPECT_FALSE(isSet(darkAtriumComplete));
    for (const Place& place : places) {
        // The count has to rise by exactly one at each place. From the second place on,
        // darkAtriumComplete is already set, and that must not keep the scene from starting again.
        const int before = scenes;
        standAt(place.view);
        tap(place.x, place.y);
        EXPECT_EQ(scenes, before + 1) << place.view;
        expectComplete();
    }
}

TEST_F(DarkAtriumTest, TheKeyOpensADoorThatLeadsNowhere) {
    arrive();
    int frights = 0;
    // Does what the scene does at its end.
    game->csAtriumDarkDoor = [&] {
        ++frights;
        tarnvel.flags->set(fakeDoorOpen, false);
        tarnvel.flags->set(fakeDoorCutsceneOver, true);
    };
    standAt(4465);
    // Without the key the tap must not unlock the door.
    tap(640, 360);
    EXPECT_FALSE(isSet(fakeDoorUnlock));
    standAt(4449);
    take(560, 370, item::atriumDarkKey);
    standAt(4446);
    use(item::atriumDarkKey);
    tap(430, 500);
    EXPECT_EQ(tarnvel.texts->messageID, 9447) << "it doesn't fit there";
    standAt(4465);
    // However the taps divide into unlocking and opening, the scene may come only once in four of
    // them. The door ends up closed because the scene clears fakeDoorOpen.
    for (int i = 0; i < 4; ++i) tap(640, 360);
    EXPECT_EQ(frights, 1);
    EXPECT_FALSE(isSet(fakeDoorOpen));
    // The fright must not trap the player: the way back still works.
    go(arrows().backView, 4477);
}

}  // namespace
