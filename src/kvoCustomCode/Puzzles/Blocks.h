// Toy blocks in front of a chalk drawing on the wall: a house, a train or a rocket. The puzzle is
// solved when all of them lie still within the drawing. For the rocket the player holds the device
// upright: the blocks fall whichever way it is turned.
#pragma once

#include <array>
#include <vector>

#include "kvoCustomCode/Puzzles/BlockBoards.h"
#include "kvoCustomCode/Puzzles/Puzzle.h"

namespace blocks {

// Whether all of one outline lies in the other.
bool isWithin(const Corners& piece, const Corners& drawing);

}  // namespace blocks

class Blocks {
  public:
    Blocks();  // fills in Game::puzzleBlocks

  private:
    struct Piece {
        const blocks::Block* block;
        stage::Object picture;
        physics::Body body;
        HitSound hit;

        blocks::Corner toShape(stage::Point point) const;
        stage::Point toScreen(blocks::Corner corner) const;
        bool covers(stage::Point point) const;
        bool isIn(const blocks::Corners& drawing) const;
        stage::Point grip(stage::Point finger) const;
    };

    void play(int board);
    void addWalls();
    void addPiece(Piece& piece);
    int outside() const;  // how many blocks lie outside the drawing
    void check();
    void solve(bool isSkipped = false);
    void close(int story);

    void fallAsTurned(const MotionEvent& event);
    void addSkip();
    void askSkip();

    Puzzle puzzle_{"BLOCKS PUZZLE", "Blocks"};
    const std::array<blocks::Board, 3> boards_{blocks::building(), blocks::train(),
                                               blocks::rocket()};
    int board_ = 0;  // 1 to 3
    const blocks::Board& board() const { return boards_[static_cast<size_t>(board_) - 1]; }
    std::vector<Piece> pieces_;
    double begun_ = 0;

    // Whether blocks fall the way the device is turned. An interruption ends this until the player
    // takes a block again.
    bool fallsAsTurned_ = true;
    stage::Object skip_;
    std::array<int, 3> solved_;  // lists of rules
};
