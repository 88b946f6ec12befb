// The board behind the bomb's panel: four wires with a plug at each end, and ten pegs to hang them
// on. Which wire belongs where is printed on the board. Only the switches on the panel tell whether
// the wiring is right.
#pragma once

#include <array>
#include <vector>

#include "kvoCustomCode/Puzzles/BombBoard.h"
#include "kvoCustomCode/Puzzles/Puzzle.h"

constexpr size_t bombPegs = bombBoard::pegs.size();
struct Wiring {
    bool allPegsCorrect = false;   // every peg that needs a wire has one
    bool allWiresCorrect = false;  // and all wires have the right color
};
Wiring assess(const std::array<WireColour, bombPegs>& onPegs);

class BombWiring {
  public:
    BombWiring();  // fills in Game::puzzleBomb

  private:
    struct Plug {
        WireColour wire{};
        stage::Object picture;
        physics::Body body;
        stage::Point grip;  // where the finger holds the picture
        int peg = -1;
        physics::Joint pull;   // on its way to the peg
        physics::Joint pivot;  // on the peg

        stage::Point eye() const;  // the hole that fits over a peg
    };
    // How the player left the board: where the pieces of the wires lie, in the order in which they
    // are made, and on which pegs the plugs hang.
    struct Layout {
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
    Layout lastLayout_;                // kept until a new game
    int closed_;                       // a list of rules
};
