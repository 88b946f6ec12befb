// What all puzzles share: a board over the game, its pictures, the arrow that leaves it, the hint
// button, pieces that follow the finger, and an ending written as rules.
//
//     if (!puzzle_.open("bg.jpg")) return;  // already open
//     stage::Object dial = puzzle_.show("knob.png", 125, 327);
//     puzzle_.onTouch(dial, [=, this] { turn(dial); });
//     puzzle_.addButtons({.x = 1100, .y = 585, .leave = [this] { puzzle_.close(); }});
//     ...
//     puzzle_.close(solved_);
//
// From the moment it closes, none of these callbacks is called any more.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "kvoCustomCode/Puzzles/Workbench.h"
#include "main/core/Cover.h"
#include "platform/input/Keys.h"
#include "platform/physics/World.h"
#include "platform/sound/Sound.h"

class Puzzle {
  public:
    // The subject begins its lines in the log: "STOVE PUZZLE". The folder, in Puzzles/images, holds
    // its pictures.
    Puzzle(const char* subject, const char* folder) : subject_(subject), folder_(folder) {}

    // False when it is open or still fading out. The redraw of the tap that opened it is skipped.
    // `step` is what the log says about it.
    bool open(const std::string& background, const std::string& step = "INITIALIZING PUZZLE",
              double fadeIn = 400);
    bool isOpen() const { return cover_.isOpen(); }

    stage::Object layer() const { return cover_.layer; }  // holds everything that is shown
    Scope& time() { return cover_.time; }                 // whatever it runs ends with the puzzle
    physics::World world;  // started only by puzzles that need it; ends with the puzzle
    void hold(SharedSwitch& which) { cover_.hold(which); }  // on until the puzzle is gone
    Workbench workbench{*this};                             // for whoever lays out the board

    // Shows a picture from the puzzle's folder, with its anchor at (x, y).
    stage::Object show(const std::string& file, double x, double y);

    // Lays a black sheet over the whole board. It is invisible at first, and keeps all touches from
    // the board.
    stage::Object addShade();
    // Puts walls around the screen, the right one at this x. Loose pieces come to lie on the lower
    // edge.
    void addWalls(double right, const physics::Filter& filter = {});

    // Acts as soon as a finger touches the piece.
    void onTouch(stage::Object piece, std::function<void()> action);

    void onMotion(std::function<void(const MotionEvent&)> listener);  // of the device

    struct Drag {
        // Frees the piece from where it hangs, and returns the joint that pulls it.
        std::function<physics::Joint(stage::Point finger)> lift = {};
        std::function<void(stage::Point finger)> drop = {};
        // Whether there is a free place for the piece there. If so, a piece that lags behind a
        // quick finger still moves to where that was lifted before it drops; otherwise it drops at
        // once.
        std::function<bool(stage::Point finger)> hasFreePlaceAt = {};
        // Where to pull a piece that can't go everywhere. Without this, it is pulled to the finger.
        std::function<stage::Point(stage::Point finger)> aim = {};
        // A finger that hasn't moved this far doesn't pull the piece. With `tap` set, it doesn't
        // lift it either, but taps it.
        double distance = 0;
        std::function<void()> tap = {};
        // For a piece that doesn't fill its picture: whether it lies there.
        std::function<bool(stage::Point finger)> covers = {};
    };
    // Several fingers may hold a piece, which drops when the last one lets go.
    void letDrag(stage::Object piece, const Drag& drag);
    bool isHeld(const stage::Object& piece) const;

    struct Buttons {
        double x, y;  // of the arrow
        std::function<void()> leave;
        double hintOpacity = 1;
        double hintDistance = 100;  // of the hint button, right of the arrow; 0: none
        double delay = 0;           // until the buttons appear
    };
    static constexpr double buttonSize = 90;
    void addButtons(const Buttons& buttons);

    // Loops a sound until the puzzle ends. Call it again to change the volume; 0 ends the sound.
    void hum(const std::string& path, double volume);

    // Runs the rules, redraws the view beneath without a sound, and fades out.
    void close(int story = -1, double fadeOut = 400);
    // Fades out without redrawing the view. For a puzzle that lies beneath a scene begun by its
    // rules, or within a scene: that redraws the view.
    void fadeAway(int story = -1, double fadeOut = 400);

    void log(const std::string& step) const;

    // The index of the first target that lies this near on both axes, or -1.
    static int targetNear(stage::Point piece, double tolerance,
                          const std::vector<stage::Point>& targets);

  private:
    struct Held {
        stage::Object piece;
        std::optional<FingerId> finger;  // none once it has let go
        physics::Joint pull = {};
        bool isLifted = false;
        bool isDragged = false;
    };

    void addButton(const char* picture, double x, double y, double opacity,
                   std::function<void()> action);
    void follow(const stage::Object& piece, const Drag& drag, const TouchEvent& event);
    void putDown(physics::Joint pull, const Drag& drag, stage::Point finger);
    void letGo(double fadeOut);
    void endWhatGoesOn();

    const char* subject_;
    const char* folder_;
    std::vector<Held> held_;
    Subscription motion_;
    sound::Sound hum_;
    sound::Channel humChannel_ = 0;
    // Turned off with the cover, however that ends.
    SharedSwitch isThere_{[this](bool isThere) {
        if (!isThere) endWhatGoesOn();
    }};
    Cover cover_;
};

// The sound of a piece that bumps into things. However often it is called, it plays only once in
// each second of the clock.
class HitSound {
  public:
    void play(const std::string& path);

  private:
    double lastSecond_ = -1;
};
