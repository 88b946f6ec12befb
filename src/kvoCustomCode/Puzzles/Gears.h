// A wall of axles between a gear that drives and a gear that has to turn. The player hangs loose
// gears on the axles, where neighbors mesh. In the intro there is nothing to solve: as soon as
// three of them spin, they are blown off the wall.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "kvoCustomCode/Puzzles/GearBoard.h"
#include "kvoCustomCode/Puzzles/Puzzle.h"

// How far two gears reach into each other. They mesh from 0 on; beyond the height of their teeth,
// they are in each other's way.
double overlap(stage::Point a, double radiusA, stage::Point b, double radiusB);

class Gears {
  public:
    Gears();  // fills in the entries of Game that open and close it

  private:
    struct Gear {
        const gearBoard::Kind* kind = nullptr;
        physics::Body body;
        // `pin` and `pivot` are set while the gear hangs on an axle, and always for the two gears
        // at the edges of the wall.
        physics::Body pin;
        physics::Joint pivot;
        int axle = -1;
        std::vector<Gear*> partners;  // the gears it meshes with

        stage::Object group, wheel, shadow;
        double turn = 0;  // degrees, of the picture against the body, so that the teeth fit
        HitSound hit;
    };

    void play(bool inIntro);
    void close(int story = -1);
    void addAxles();
    bool isTaken(int axle) const;
    int freeAxleNear(stage::Point place) const;  // or -1
    Gear& addGear(const gearBoard::Kind& kind, stage::Point place, const physics::Filter& filter);
    void pin(Gear& gear, const physics::Pivot& pivot);
    void addSideGear(Gear& gear, const physics::Pivot& pivot);
    void addLooseGear(const gearBoard::Kind& kind);
    void layShadow(Gear& gear);
    void showTurning();
    void stack();

    physics::Joint lift(Gear& gear);
    void drop(Gear& gear);
    void hang(Gear& gear, int axle);
    void release(Gear& gear);
    void releaseSparking(Gear& gear, const Gear& other);
    void mesh(Gear& gear);
    void fitTeeth(Gear& gear, Gear& other);

    // Sets the sound by how many gears turn. In the intro, three of them set off the explosion.
    void updateHum();
    void explode();
    void checkGoal();

    Puzzle puzzle_{"GEARS PUZZLE", "Gears"};
    std::vector<Gear> gears_;  // the two at the edges first
    std::span<Gear> loose() { return std::span(gears_).subspan(2); }
    stage::Object shadows_, looseGears_, sparks_;
    Scope turning_;  // goes on while the board fades
    bool inIntro_ = false, hasSignalled_ = false, hasExploded_ = false;
    std::optional<double> fastSince_;  // when the last gear became fast enough
    int solved_;                       // a list of rules
};
