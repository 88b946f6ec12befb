// Inside an electric box that works with light: discs of glass are hung on axles and turned until a
// way leads from the lamp to the eye that unlocks a door.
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
// How light takes each of lightbox::ways: on as it is written (1), back (-1) or not at all (0).
using LitWays = std::array<int, lightbox::ways.size()>;
LitWays litWays(const SeatedDiscs& discs);
bool reachesEye(const LitWays& lit);

class Lightbox {
  public:
    Lightbox();  // fills puzzleLightbox of Game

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
    double begin_ = 0;                          // of its pulse
    bool hasWon_ = false;
    int solved_;  // rules
};
