// Solves the puzzles with a finger, for their own tests and for the walk through the whole story.
// Open a puzzle before calling its solution. The gears have a header of their own (GearWall.h).
#pragma once

#include <array>
#include <random>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/Finger.h"
#include "kvoCustomCode/Puzzles/Blocks.h"
#include "kvoCustomCode/Puzzles/LightboxBoard.h"
#include "kvoCustomCode/Puzzles/Sliding.h"
#include "kvoCustomCode/Puzzles/WordSearch.h"

// Returns the objects of this size that have no children, in the order in which they were made.
std::vector<stage::Object> piecesOfSize(double width, double height);

struct StoveDials : Finger {
    static void turn(int dial, int times);
    static void solve();
};

struct SwitchRows : Finger {
    static void flip(int number);  // from 1
    static void solve();
};

// The electric boxes.
struct FuseBox : Finger {
    static stage::Object piece(const Fuse& fuse);  // the piece at rest in that place, if any
    static void push(const Fuse& fuse, double cells, double time = 500, double rest = 400);
    static void solve(int layout);
};

struct LetterStrikes : Finger {
    struct Place {
        const char* text;
        Letter first, last;
    };
    static const std::vector<Place> places;
    static stage::Point place(Letter letter);
    static void move(Letter letter);
    static void strike(Letter first, Letter last);
    static void solve();
};

struct PianoFinger : Finger {
    static stage::Point place(char note);
    static void strike(std::string_view notes);
};

struct CipherRings : Finger {
    // A point on the middle of a ring. Ring 0 is the outermost; degrees run clockwise from the top.
    static stage::Point place(int ring, double degrees);
    static void turn(int ring, double from, double to);
    static void solve();  // from the starting position, with all rings unlocked
    static void tryIt();
};

struct BombWires : Finger {
    // Both ends of each wire.
    enum End { blue1, blue2, white1, white2, green1, green2, red1, red2 };
    static constexpr stage::Point pegs[] = {{475, 110},  {470, 600}, {635, 110}, {635, 600},
                                            {800, 110},  {800, 600}, {965, 110}, {960, 600},
                                            {1145, 110}, {1150, 600}};

    void findPlugs();
    stage::Point eye(End end) const { return plugs[end].toContent(23, 32); }
    void drag(End end, stage::Point to);
    bool hangs(End end, int peg) const;
    void hang(End end, int peg);
    void solve();

    std::vector<stage::Object> plugs;
};

struct LightDiscs : Finger {
    using Seat = lightbox::Seat;

    void findDiscs();
    stage::Object& disc(int number) { return discs_[static_cast<size_t>(number - 1)]; }
    void carry(int number, stage::Point to);
    void hang(const Seat& seat);
    void solve();

  private:
    stage::Point grip(int number);  // where a finger meets this disc and no other
    std::vector<stage::Object> discs_;
};

// The toy blocks, stacked as a child does it: what is in the way is put aside first.
struct BlockBuilder : Finger {
    void findBlocks(int number);  // of board 1 to 3; call it before the blocks fall
    stage::Point at(size_t block) const { return {pictures[block].x(), pictures[block].y()}; }
    void holdUpright();  // the device: the rocket can't be built otherwise
    void build();

    std::vector<stage::Object> pictures;

    // Where a block belongs.
    struct Place {
        size_t block;
        stage::Point at;
    };
    struct Plan {
        std::vector<size_t> order;  // in which to build
        // The ground beside the drawing, for what lies in the way.
        std::vector<std::pair<double, double>> aside;
    };

  private:
    // How much of the ground a block takes, and how high it reaches.
    struct Span {
        double from, to, top;
        bool meets(const Span& other) const { return from < other.to && other.from < to; }
    };

    double halfWidth(size_t block) const;
    double across(stage::Point point) const { return isUpright_ ? point.y : point.x; }
    stage::Point onScreen(size_t block, stage::Point fromMiddle) const;
    stage::Point top(size_t block) const;
    void carry(size_t block, stage::Point to);
    bool isThere(const Place& place) const;
    Span span(size_t block) const;
    Span span(const Place& place) const;
    void putAside(size_t block);

    blocks::Board board_;
    const Plan* plan_ = nullptr;
    std::vector<Place> places_;  // in the plan's order
    bool isUpright_ = false;     // then up is to the left on the screen
    std::minstd_rand random_{1};
};

// Solves a puzzle that has just been started, given the name of its entry in Game and the number of
// its board: "puzzleSliding2". The intro's gears are "csIntro". Can't do the piano and the rings,
// for which a player must listen and read first.
void solvePuzzle(const std::string& started);
