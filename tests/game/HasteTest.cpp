// The puzzles in which something is carried, solved as people do it: the finger is quick, misses by
// a little, and lifts before the piece has arrived.
#include "game/GearWall.h"
#include "game/PuzzlesTest.h"
#include "game/Solutions.h"
#include "main/core/Flags.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Puzzles.h"

namespace {

using namespace flag;

// Carries one piece in each puzzle, leaves while it is still under way, then opens the puzzle
// again and solves it. Each row of the table brings the functions that open a puzzle, move a
// single piece and tell whether it is solved, and the test runs each row at two finger speeds.
// Both visits share one haste, which is set before the puzzle opens and gets the row's own pause
// for the second visit.
struct Carrying {
    const char* puzzle;
    std::function<void()> open;
    std::function<void()> carry;  // any piece
    stage::Point arrow;
    double pause;  // between pieces; if the solution checks each, it has arrived by then
    std::function<bool()> isSolved;
};
void PrintTo(const Carrying& each, std::ostream* out) { *out << each.puzzle; }

Carrying fuseBox(const char* puzzle, int layout, BoolFlag done) {
    // The lambdas copy layout and done, since they run long after this function has returned.
    return {puzzle,
            [=] { game->puzzleSliding(layout, sterileElectric1Off); },
            [=] {
                const Fuses fuses = slidingLayout(layout);
                const FuseMove first = fewestMoves(fuses).front();
                // The push is the signed distance: a move from 2 to 5 pushes by 3, one from 5 to 2
                // by -3.
                FuseBox::push(fuses[first.fuse], first.to - first.from);
            },
            {1100, 585},
            100,
            [=] { return tarnvel.flags->isTrue(done); }};
}

const Carrying all[] = {{"puzzleGears",
                         [] { game->puzzleGears(false); },
                         [] {
                             // The smallest gear lies on top, so others don't cover it. If it is
                             // still falling, hang waits up to 20 times 250.
                             gearwall::hang(4, {640, 200});
                         },
                         {90, 90},
                         100,
                         [] { return tarnvel.flags->isTrue(hangmanGearPuzzleComplete); }},
                        {"puzzleLightbox",
                         [] { game->puzzleLightbox(); },
                         [] {
                             LightDiscs discs;
                             discs.findDiscs();
                             discs.carry(1, {640, 200});
                         },
                         {90, 90},
                         800,
                         [] { return tarnvel.flags->isTrue(hall2DoorUnlocked); }},
                        {"puzzleBomb",
                         [] { game->puzzleBomb(); },
                         [] {
                             BombWires wires;
                             wires.findPlugs();
                             wires.drag(BombWires::white2, {640, 200});
                         },
                         {165, 605},
                         1000,
                         [] { return game->allWiresCorrect; }},
                        fuseBox("puzzleSliding1", 1, sterileElectricPuzzle1Done),
                        fuseBox("puzzleSliding2", 2, sterileElectricPuzzle2Done),
                        fuseBox("puzzleSliding3", 3, sterileElectricPuzzle3Done)};

class HasteTest : public PuzzlesTest,
                  public testing::WithParamInterface<std::tuple<Carrying, double>> {
  protected:
    HasteTest() {
        // Both scenes become empty functions, so that a solved puzzle doesn't play them.
        game->csHangmanLowering = game->csSterile = [] {};
    }
};

TEST_P(HasteTest, SolvesThePuzzleAlsoAfterOneLeftItWithAPieceOnItsWay) {
    const auto& [each, time] = GetParam();
    haste = Haste{.time = time, .pause = 100};
    General::dice().seed(1);  // decides how the pieces scatter
    each.open();
    wait(3000);
    each.carry();
    tap(each.arrow.x, each.arrow.y);
    wait(1500);
    EXPECT_FALSE(isOpen());

    // The finger keeps its speed. With the 100 of the first visit, the bomb's wires would get a
    // tenth of their 1000.
    haste->pause = each.pause;
    each.open();
    solvePuzzle(each.puzzle);
    wait(4000);
    EXPECT_TRUE(each.isSolved());
}

INSTANTIATE_TEST_SUITE_P(Of, HasteTest,
                         testing::Combine(testing::ValuesIn(all), testing::Values(450, 300)),
                         [](const auto& test) {
                             // Gives names such as puzzleBomb_in_450. Rounding comes first because
                             // to_string would write a double as 450.000000, and GoogleTest allows
                             // no dot in a name.
                             return std::get<0>(test.param).puzzle + std::string("_in") +
                                    std::to_string(std::lround(std::get<1>(test.param)));
                         });

}  // namespace
