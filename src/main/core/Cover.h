// What lies over the view: scenes, puzzles, devices, menus, lists.
//
//     if (!cover_.open(400)) return;            // it is open already
//     cover_.layer.insert(board);               // what is seen
//     cover_.time.after(1000, [this] { ... });  // what runs, no longer than the cover
//     ...
//     run(ending_);                             // what it does to the story, before it fades
//     cover_.close(400, [this] { run(afterwards_); });
//
// Frame keeps all of them above every redraw, in the order of opening. A restart of the game and
// the end of the house drop them.
#pragma once

#include <functional>
#include <vector>

#include "main/core/SharedSwitch.h"
#include "platform/stage/Object.h"
#include "platform/time/Scope.h"

// A place above the view, for panels that have a life of their own. `raise` brings their objects to
// the front, the lowest first; `end` puts them away when the game restarts. What has nothing to
// raise belongs to the view: each redraw brings it along.
class OnTop {
  public:
    OnTop() = default;
    ~OnTop() { release(); }
    OnTop(const OnTop&) = delete;

    void hold(std::function<void()> raise, std::function<void()> end = {});
    void release();

    // The next redraw, if it comes before the release: that of the tap which opened it.
    void skipRedraw();

    // For Frame.
    bool coversView() const { return static_cast<bool>(raise_); }
    void raise() const {
        if (raise_) raise_();
    }
    void end() const {
        if (const auto end = end_) end();  // it releases this place
    }

  private:
    std::function<void()> raise_, end_;
    SharedSwitch::Hold skipsRedraw_;
};

// A layer over the whole game for whatever has the screen to itself. It swallows touches from the
// first moment until it is gone; while it closes, its own buttons get none either.
class Cover {
  public:
    Cover() = default;
    ~Cover() { drop(); }
    Cover(const Cover&) = delete;

    // The redraw of the tap that opened it is skipped. False when it is open already, or still
    // closing.
    bool open(double fadeIn = 0);
    // Draws the view silently beneath, fades, and is gone before it calls.
    void close(double fadeOut, std::function<void()> whenGone = {},
               const Easing& easing = easing::linear);
    // At once, without a redraw or a callback.
    void drop();

    bool isOpen() const { return isThere() && !isClosing_; }
    bool isThere() const { return layer.exists(); }  // also while it fades

    // The switch stays on until the cover is gone.
    void hold(SharedSwitch& which) { held_.push_back(which.hold()); }
    void letGo(const SharedSwitch& which);  // sooner

    stage::Object layer;
    Scope time;

  private:
    void raise();

    stage::Object catcher_;
    OnTop place_;
    Scope fading_;
    std::vector<SharedSwitch::Hold> held_;
    bool isClosing_ = false;
};
