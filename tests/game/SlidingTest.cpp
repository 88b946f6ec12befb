// The electric boxes, solved by fingers along the shortest way.
#include <deque>
#include <map>

#include "game/PuzzlesTest.h"
#include "kvoCustomCode/Puzzles/Sliding.h"
#include "main/core/Flags.h"
#include "main/core/Items.h"

namespace {

using namespace flag;

struct Move {
    size_t fuse;
    int from, to;
};

std::vector<int> placesOf(const Fuses& fuses) {
    std::vector<int> places;
    for (const Fuse& fuse : fuses) places.push_back(fuse.place());
    return places;
}

// The fewest moves, each of one fuse over any way, that bring the red one to the right edge.
std::vector<Move> solution(Fuses fuses) {
    struct Step {
        std::vector<int> before;
        Move move;
    };
    std::map<std::vector<int>, Step> reached{{placesOf(fuses), {}}};
    for (std::deque<std::vector<int>> next{placesOf(fuses)}; !next.empty(); next.pop_front()) {
        std::vector<int> places = next.front();
        if (places[0] + 2 == slidingSize) {
            std::vector<Move> moves;
            for (; !reached[places].before.empty(); places = reached[places].before) {
                moves.insert(moves.begin(), reached[places].move);
            }
            return moves;
        }
        for (size_t i = 0; i < fuses.size(); ++i) fuses[i].setPlace(places[i]);
        for (size_t i = 0; i < fuses.size(); ++i) {
            for (int step : {-1, 1}) {
                for (int to = places[i] + step; fits(fuses, i, to); to += step) {
                    std::vector<int> after = places;
                    after[i] = to;
                    if (reached.try_emplace(after, Step{places, {i, places[i], to}}).second) {
                        next.push_back(after);
                    }
                }
            }
        }
    }
    return {};
}

TEST(SlidingLayoutTest, AreSolvedInSoManyMoves) {
    EXPECT_EQ(solution(slidingLayout(1)).size(), 15u);
    EXPECT_EQ(solution(slidingLayout(2)).size(), 21u);
    EXPECT_EQ(solution(slidingLayout(3)).size(), 32u);
}

TEST(SlidingLayoutTest, AFuseRestsWhereItIsFreeAndALittleFurtherOn) {
    // Two lie in a row of six: one of two cells at its left, one of three behind it.
    const Fuses fuses{{false, 2, 2, 0}, {false, 3, 2, 3}};
    struct Case {
        const char* what;
        size_t fuse;
        double place;
        int direction, expected;
    };
    for (const Case& each :
         {Case{"not moved", 0, 0, 0, 0}, Case{"nudged to the right", 0, 0.01, 1, 1},
          Case{"against the other", 0, 1.01, 1, 1}, Case{"hardly back", 0, 0.98, -1, 0},
          Case{"only touched", 0, 0.4, 0, 0},
          Case{"the long one, nudged to the left", 1, 2.99, -1, 2},
          Case{"at the wall", 1, 3, 1, 3}}) {
        EXPECT_EQ(restingPlace(fuses, each.fuse, each.place, each.direction), each.expected)
            << each.what;
    }
    EXPECT_EQ(restingPlace({{false, 2, 2, 2}}, 0, 1.993, -1), 2) << "a short one, nudged back";
}

struct SlidingTest : PuzzlesTest {
    static stage::Point cell(double row, double column) {
        return {232 + 136 * (column + 0.5), 15 + 115 * (row + 0.5)};
    }
    // By its first cell, over so many cells.
    void push(const Fuse& fuse, double cells) {
        const stage::Point from = cell(fuse.row, fuse.column);
        touch(TouchPhase::began, from.x, from.y);
        for (int step = 1; step <= 10; ++step) {
            const double way = cells * step / 10;
            const stage::Point to = cell(fuse.row + (fuse.isUpright ? way : 0),
                                         fuse.column + (fuse.isUpright ? 0 : way));
            touch(TouchPhase::moved, to.x, to.y);
            wait(50);
        }
        wait(400);
        touch(TouchPhase::ended, 0, 0);
    }
    void solve(int layout) {
        Fuses fuses = slidingLayout(layout);
        for (const Move& move : solution(fuses)) {
            // Half a cell less: it goes on to the next one by itself.
            push(fuses[move.fuse], move.to - move.from + (move.to > move.from ? -0.5 : 0.5));
            fuses[move.fuse].setPlace(move.to);
        }
        push(fuses[0], 0.5);
    }
};

TEST_F(SlidingTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleSliding(1, sterileElectric1Off); }, {1100, 585});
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
        if (layout == 1) tap(1100, 585);  // has won, and leaves before the end
        wait(layout == 1 ? 450 : 1200);
        EXPECT_TRUE(tarnvel.flags->isTrue(box.box)) << layout;
        EXPECT_TRUE(tarnvel.flags->isTrue(box.done)) << layout;
        EXPECT_EQ(tarnvel.flags->isTrue(lightsTurnedOff), layout == 3);
        EXPECT_EQ(isOpen(), layout == 3) << "only the scene";
        EXPECT_EQ(scenes, layout == 3);
    }
    EXPECT_FALSE((*tarnvel.items)[item::combatKnife].isCarried());
    EXPECT_EQ(tarnvel.frame->onTop.size(), 1u);
}

}  // namespace
