// Tools for laying out a board: marks over it, and pieces that stay where they are put. All are off
// as shipped; their switches are the last ones in Switches.h.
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
    void open();  // called by the puzzle; can show the outlines of its bodies

    // If `isOn`, calls `draw` in every frame, to put marks above all pieces.
    void mark(bool isOn, std::function<void(Workbench& on)> draw);
    static constexpr stage::Color red{1, 0.2, 0.1};
    // For `draw`: writes a text at this place. With a size, tints the field around it, too.
    void label(const std::string& text, stage::Point place,
               const stage::Color& color = stage::white, stage::Point size = {});

    // In layout mode, numbers a piece and lets it stay where it is dropped. Otherwise does nothing
    // and returns false.
    bool layOut(const stage::Object& grip, const physics::Body& body);
    bool logPlaces() const;  // false: no piece is laid out

    // For a board that is only being tried out, and stays open.
    void sayThatItIsWon(const std::string& text = "");

    // Lets things fall the way the device is tilted, if the switch for that is on.
    void letTilt(double gravity);

  private:
    struct Piece {
        physics::Body body;
        physics::Body pin = {};  // holds it in place
    };
    void drawMarks();

    Puzzle& puzzle_;
    std::vector<std::function<void(Workbench&)>> draw_;
    stage::Object marks_;
    std::vector<Piece> pieces_;
    bool hasWon_ = false;
};
