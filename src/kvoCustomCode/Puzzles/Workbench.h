// What whoever lays out a board sees over it, and does with its pieces. Nothing of it is on as
// shipped: the switches are the last ones of Switches.h.
//
//     puzzle_.workbench.mark(tarnvel.switches->debugMode, [](Workbench& on) {
//         for (Point axle : axles) on.label("an axle", axle);
//     });
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/physics/World.h"
#include "platform/stage/Object.h"

class Puzzle;

class Workbench {
  public:
    explicit Workbench(Puzzle& puzzle) : puzzle_(puzzle) {}
    void open();  // with the puzzle; shows the outlines of its bodies

    // With that switch on, draws anew with each frame, above all pieces.
    void mark(bool isOn, std::function<void(Workbench& on)> draw);
    static constexpr stage::Color red{1, 0.2, 0.1};
    // With a size, the field around it is tinted, too.
    void label(const std::string& text, stage::Point place,
               const stage::Color& color = stage::white, stage::Point size = {});

    // In layout mode a piece has a number and stays where it is dropped. Otherwise this does
    // nothing, and says so.
    bool layOut(const stage::Object& grip, const physics::Body& body);
    bool logPlaces() const;  // false: no piece is laid out

    // Of a board that is only tried, and stays open.
    void sayThatItIsWon(const std::string& text = "");

    // Things fall the way the device is tilted, if the boards are to have it so.
    void letTilt(double gravity);

  private:
    struct Piece {
        physics::Body body;
        physics::Body pin = {};  // that holds it
    };
    void drawMarks();

    Puzzle& puzzle_;
    std::vector<std::function<void(Workbench&)>> draw_;
    stage::Object marks_;
    std::vector<Piece> pieces_;
    bool hasWon_ = false;
};
