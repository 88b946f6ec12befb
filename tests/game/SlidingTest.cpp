// The electric boxes, solved by finger in the fewest moves.
#include "game/PuzzlesTest.h"
#include "game/Solutions.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/flags/BombRooms.h"
#include "main/game/Game.h"

namespace {

using namespace flag;

TEST(SlidingLayoutTest, AreSolvedInSoManyMoves) {
    EXPECT_EQ(fewestMoves(slidingLayout(1)).size(), 15u);
    EXPECT_EQ(fewestMoves(slidingLayout(2)).size(), 21u);
    EXPECT_EQ(fewestMoves(slidingLayout(3)).size(), 32u);
}

TEST(SlidingLayoutTest, AFuseRestsWhereItIsFreeAndALittleFurtherOn) {
    // In a row of six cells: one fuse of two cells at the left end, one of three at the right end.
    const Fuses fuses{{false, 2, 2, 0}, {false, 3, 2, 3}};
    // The place is counted in cells and may lie between two of them. The direction is 1 to the
    // right, -1 to the left and 0 for none.
    struct Case {
        const char* what;
        size_t fuse;
        double place;
        int direction, expected;
    };
    // Only the third cell is free, so the short fuse can rest at 0 or 1 and the long one at 2 or
    // 3. With a direction, 0.01 of a cell is enough to go on to the next place; without one, 0.4
    // falls back to 0. Past the limit, 1.01 ends at 1.
    for (const Case& each :
         {Case{"not moved", 0, 0, 0, 0}, Case{"nudged to the right", 0, 0.01, 1, 1},
          Case{"against the other", 0, 1.01, 1, 1}, Case{"hardly back", 0, 0.98, -1, 0},
          Case{"only touched", 0, 0.4, 0, 0},
          Case{"the long one, nudged to the left", 1, 2.99, -1, 2},
          Case{"at the wall", 1, 3, 1, 3}}) {
        EXPECT_EQ(restingPlace(fuses, each.fuse, each.place, each.direction), each.expected)
            << each.what;
    }
    // Here 0.007 of a cell doesn't carry the fuse on, while 0.01 did above.
    EXPECT_EQ(restingPlace({{false, 2, 2, 2}}, 0, 1.993, -1), 2) << "a short one, nudged back";
}

struct SlidingTest : PuzzlesTest, FuseBox {};

TEST_F(SlidingTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleSliding(1, sterileElectric1Off); }, {1100, 585});
}

TEST_F(SlidingTest, ALongFuseThatAFingerPushesByOneCellGoesTwoAsSoonAsItLetsGo) {
    game->puzzleSliding(1, sterileElectric1Off);
    wait(600);
    Fuse fuse{.isUpright = true, .length = 3, .row = 0, .column = 1};
    const stage::Object pushed = piece(fuse);
    ASSERT_TRUE(pushed);
    // The rest of 0 lets go at once. Pushed from row 0 to row 1, the fuse must run on to row 2,
    // and the check is that the very same object lies there.
    push(fuse, 1, 450, 0);
    fuse.row = 2;
    EXPECT_EQ(piece(fuse), pushed);
}

TEST_F(SlidingTest, TheThreeBoxesPutTheLightsOut) {
    Cover scene;
    int scenes = 0;
    game->csSterile = [&] {
        ++scenes;
        scene.open(300);
    };
    tarnvel.views->viewSet(4343);
    for (ItemId each : {item::zodiacAquarius, item::combatKnife, item::gogOn}) {
        (*tarnvel.items)[each].found = true;
    }
    tarnvel.items->itemEquipedSet(item::gogOn);
    tarnvel.frame->displayImages();
    // The flag of the box depends on which box it is, but the flag of the finished puzzle and the
    // layout depend on how many were solved before. So the middle box, solved first, gives layout
    // 1 and sets sterileElectricPuzzle1Done.
    const struct {
        double y;
        BoolFlag box, done;
    } boxes[] = {{340, sterileElectric2Off, sterileElectricPuzzle1Done},  // in any order
                 {100, sterileElectric1Off, sterileElectricPuzzle2Done},
                 {560, sterileElectric3Off, sterileElectricPuzzle3Done}};
    int layout = 0;
    for (const auto& box : boxes) {
        tap(450, box.y);
        wait(600);
        ASSERT_TRUE(isOpen());
        solve(++layout);
        wait(50);
        if (layout == 1) tap(1100, 585);  // leaves the solved box before it closes
        wait(layout == 1 ? 450 : 1200);
        EXPECT_TRUE(tarnvel.flags->isTrue(box.box)) << layout;
        EXPECT_TRUE(tarnvel.flags->isTrue(box.done)) << layout;
        EXPECT_EQ(tarnvel.flags->isTrue(lightsTurnedOff), layout == 3);
        EXPECT_EQ(isOpen(), layout == 3) << "only the scene";
        EXPECT_EQ(scenes, layout == 3);
    }
    EXPECT_FALSE((*tarnvel.items)[item::combatKnife].isCarried());
    // The scene's cover alone is left; a solved box that stayed open beneath it would make this 2.
    EXPECT_EQ(tarnvel.frame->onTop.size(), 1u);
}

}  // namespace
