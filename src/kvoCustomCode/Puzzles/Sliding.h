// Fuses in an electric box, which slide only along their own length. The red one has to get out to
// the contacts on the right. There are three boxes, each harder than the one before.
#pragma once

#include <array>
#include <vector>

#include "kvoCustomCode/Puzzles/Puzzle.h"
#include "main/core/Flag.h"

// Cells count from 0, at the upper left.
struct Fuse {
    bool isUpright;
    int length;
    int row, column;  // of its first cell

    int place() const { return isUpright ? row : column; }  // along its own length
    void setPlace(int place) { (isUpright ? row : column) = place; }
};
using Fuses = std::vector<Fuse>;  // the red one first

constexpr int slidingSize = 6;   // rows and columns
Fuses slidingLayout(int which);  // 1 to 3
bool fits(const Fuses& fuses, size_t which, int place);
// Where a fuse comes to rest when it is let go between two places: a little further in the
// direction in which it was last pushed (-1, 0 or 1).
int restingPlace(const Fuses& fuses, size_t which, double place, int direction);

struct FuseMove {  // over any distance
    size_t fuse;
    int from, to;
};
// The fewest moves that bring the red fuse up to the contacts.
std::vector<FuseMove> fewestMoves(Fuses fuses);

class Sliding {
  public:
    Sliding();  // fills in Game::puzzleSliding

  private:
    struct Piece {
        stage::Object picture;
        physics::Body body;
        double finger = 0;  // where the finger was last, along the fuse
        int direction = 0;
    };

    void play(int layout, BoolFlag box);
    void addWalls();
    void addFuse(size_t which);
    void rest(size_t which);
    physics::Joint lift(size_t which, stage::Point finger);
    stage::Point aim(size_t which, stage::Point finger);
    void drop(size_t which);
    void win();
    void complete();

    Puzzle puzzle_{"SLIDING PUZZLE", "Sliding"};
    Fuses fuses_;
    std::vector<Piece> pieces_;
    int layout_ = 0;
    BoolFlag box_{};  // to set when the opened box is solved
    bool hasWon_ = false;
    std::array<int, 3> solved_;  // lists of rules
};
