// The board behind the bomb's panel: four wires with a plug at each end, and ten pegs to hang them
// on. Which wire belongs where is printed on the board. It never says whether it is right: the
// switches of the panel do.
#pragma once

#include <array>
#include <vector>

#include "kvoCustomCode/Puzzles/BombBoard.h"
#include "kvoCustomCode/Puzzles/Puzzle.h"

constexpr size_t bombPegs = bombBoard::pegs.size();
struct Wiring {
    bool allPegsCorrect = false;   // each that wants a wire has one
    bool allWiresCorrect = false;  // of its colour
};
Wiring assess(const std::array<WireColour, bombPegs>& onPegs);

class BombWiring {
  public:
    BombWiring();  // fills puzzleBomb of Game

  private:
    struct Plug {
        WireColour wire{};
        stage::Object picture;
        physics::Body body;
        stage::Point grip;  // of the finger, on the picture
        int peg = -1;
        physics::Joint pull;   // on its way to the peg
        physics::Joint pivot;  // on the peg

        stage::Point eye() const;  // that fits over a peg
    };
    // Where the pieces of the wires lie, in the order in which they are made, and the plugs' pegs.
    struct Left {
        struct Place {
            double x, y, rotation;
        };
        std::vector<Place> places;
        std::vector<int> pegs;
    };

    void play();
    void addWire(WireColour colour, stage::Point start, stage::Point push);
    void restore();
    int freePegNear(stage::Point eye) const;  // or -1
    void drop(Plug& plug, stage::Point finger);
    void bring(Plug& plug);
    void approach(Plug& plug, int checksLeft);
    void hang(Plug& plug);
    void release(Plug& plug);
    void updateResults();
    void leave();

    Puzzle puzzle_{"BOMB PUZZLE", "Bomb"};
    std::vector<Plug> plugs_;
    std::vector<stage::Object> pieces_;
    std::vector<physics::Body> pins_;  // one in each peg
    Left left_;                        // until a new game
    int closed_;                       // rules
};
