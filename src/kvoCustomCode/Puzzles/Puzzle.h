// What all puzzles share: a board over the game, its pictures, the arrow out of it and the button
// for hints, pieces that follow the finger, and an end in words of rules.
//
//     if (!puzzle_.open("bg.jpg")) return;  // it is open already
//     stage::Object dial = puzzle_.show("knob.png", 125, 327);
//     puzzle_.onTouch(dial, [=, this] { turn(dial); });
//     puzzle_.addButtons({.x = 1100, .y = 585, .leave = [this] { puzzle_.close(); }});
//     ...
//     puzzle_.close(solved_);
//
// From the moment it closes, nothing of the above is called any more.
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

    // False when it is open or still fades. The redraw of the tap that opened it shows nothing. The
    // step is what the log says of it.
    bool open(const std::string& background, const std::string& step = "INITIALIZING PUZZLE",
              double fadeIn = 400);
    bool isOpen() const { return cover_.isOpen(); }

    stage::Object layer() const { return cover_.layer; }  // in which everything lies
    Scope& time() { return cover_.time; }                 // what runs no longer than the puzzle
    physics::World world;  // started by those who want it; ends with the puzzle
    void hold(SharedSwitch& which) { cover_.hold(which); }  // on until it is gone
    Workbench workbench{*this};                             // for whoever lays it out

    // A picture of the puzzle's folder, with its anchor at (x, y).
    stage::Object show(const std::string& file, double x, double y);

    // A dark sheet over the whole board, clear at first, that keeps all touches from it.
    stage::Object addShade();
    // Around the screen, the right one at this x. Loose pieces come to lie on the lower edge.
    void addWalls(double right, const physics::Filter& filter = {});

    // Acts as soon as a finger touches it.
    void onTouch(stage::Object piece, std::function<void()> action);

    void onMotion(std::function<void(const MotionEvent&)> listener);  // of the device

    struct Drag {
        // Frees the piece from where it hangs, and gives what pulls it.
        std::function<physics::Joint(stage::Point finger)> lift = {};
        std::function<void(stage::Point finger)> drop = {};
        // Whether a piece finds a free place there. If so, it goes on to where a quick finger went
        // up before it drops; else it drops at once.
        std::function<bool(stage::Point finger)> hangsAt = {};
        // Where a piece is pulled that can't go everywhere; else to the finger.
        std::function<stage::Point(stage::Point finger)> aim = {};
        // A finger that stays nearer to its start than this doesn't pull the piece. One that can be
        // tapped isn't lifted either, but tapped.
        double distance = 0;
        std::function<void()> tap = {};
        // Whether a piece that doesn't fill its picture lies there.
        std::function<bool(stage::Point finger)> covers = {};
    };
    // Several fingers may hold a piece, which drops when the last one lets go.
    void letDrag(stage::Object piece, const Drag& drag);
    bool isHeld(const stage::Object& piece) const;

    struct Buttons {
        double x, y;  // of the arrow
        std::function<void()> leave;
        double hintOpacity = 1;
        double hintDistance = 100;  // to the right of the arrow; 0: there is none
        double delay = 0;           // until they come
    };
    static constexpr double buttonSize = 90;
    void addButtons(const Buttons& buttons);

    // A sound that goes on and on, no longer than the puzzle; a volume of 0 ends it.
    void hum(const std::string& path, double volume);

    // Runs the rules, draws the view silently beneath, and fades.
    void close(int story = -1, double fadeOut = 400);
    // Fades beneath a scene that the rules have begun over it, or in one that holds it: that draws
    // the view.
    void fadeAway(int story = -1, double fadeOut = 400);

    void log(const std::string& step) const;

    // The first target that lies this near on both axes, or -1.
    static int targetNear(stage::Point piece, double tolerance,
                          const std::vector<stage::Point>& targets);

  private:
    struct Held {
        stage::Object piece;
        std::optional<FingerId> finger;  // none once it has let go of it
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
    // Goes off with the cover, however that ends.
    SharedSwitch isThere_{[this](bool isThere) {
        if (!isThere) endWhatGoesOn();
    }};
    Cover cover_;
};

// The sound of a piece that bumps into things: once in each second of the clock, however often it
// is called.
class HitSound {
  public:
    void play(const std::string& path);

  private:
    double lastSecond_ = -1;
};
