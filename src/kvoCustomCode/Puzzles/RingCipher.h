// A lock of four brass rings around one center, with stops every 30 degrees. Each has a mark. The
// arrow that leaves the puzzle checks whether all marks are in the right place; if not, the rings
// turn back.
#pragma once

#include <array>
#include <optional>

#include "kvoCustomCode/Puzzles/Puzzle.h"

// Degrees clockwise from the top, of the outer ring first.
using RingRotations = std::array<double, 4>;
bool areRingsRight(const RingRotations& rotations);
double nearestRingStop(double rotation);
// Where a ring comes to rest that was let go at this speed, in degrees per second.
double stopAfterFlick(double rotation, double speed);

class RingCipher {
  public:
    RingCipher();  // fills in Game::puzzleRingCipher

  private:
    struct Ring {
        stage::Object picture;
        bool isUnlocked = false;
        Transition turning;
    };
    struct Drag {
        size_t ring;
        FingerId finger;
        double angle;     // of the finger, around the center
        double step = 0;  // by which the ring was last turned
        double movedAt = 0;
    };

    void play();
    bool follow(const TouchEvent& event);
    void grip(size_t which, const TouchEvent& event);
    void letGo();
    void turnTo(Ring& ring, double rotation, double milliseconds, const Easing& easing);
    void jiggle(Ring& ring);
    void updateHum();
    void assess();

    Puzzle puzzle_{"RING CIPHER", "RingCipher"};
    std::array<Ring, 4> rings_;
    std::optional<Drag> drag_;
    bool isJiggling_ = false;
    int solved_;  // a list of rules
};
