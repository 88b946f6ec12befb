// Inside an electric box that works with light. The player hangs discs of glass on axles and turns
// them until light gets from the lamp to the eye, which unlocks a door.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "kvoCustomCode/Puzzles/LightboxBoard.h"
#include "kvoCustomCode/Puzzles/Puzzle.h"

// What hangs on the axles, which count from 1.
struct SeatedDisc {
    int disc = -1;     // of lightbox::discs; -1: none
    int rotation = 0;  // a multiple of 45
};
using SeatedDiscs = std::array<SeatedDisc, 9>;
// How light takes each of lightbox::ways: as written (1), backward (-1) or not at all (0).
using LitWays = std::array<int, lightbox::ways.size()>;
LitWays litWays(const SeatedDiscs& discs);
bool reachesEye(const LitWays& lit);

class Lightbox {
  public:
    Lightbox();  // fills in Game::puzzleLightbox

  private:
    struct Disc {
        stage::Object picture;
        physics::Body body;  // while it is loose
        int axle = 0;
        HitSound hit;
    };

    void play();
    void addDisc(size_t which);
    void loosen(Disc& disc);
    physics::Joint lift(Disc& disc);
    int freeAxleNear(stage::Point place) const;  // or 0
    void drop(Disc& disc);
    void turn(Disc& disc);
    SeatedDiscs seated() const;
    void label(Workbench& on) const;
    void shine();
    void pulse();
    void win();

    Puzzle puzzle_{"LIGHTBOX PUZZLE", "Lightbox"};
    std::array<Disc, 6> discs_;
    stage::Object light_;
    std::map<std::string, stage::Object> lit_;  // by picture
    double begin_ = 0;                          // when the light began to pulse
    bool hasWon_ = false;
    int solved_;  // a list of rules
};
