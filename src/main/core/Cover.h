// Everything that lies over the view: scenes, puzzles, devices, menus, lists.
//
//     if (!cover_.open(400)) return;            // already open
//     cover_.layer.insert(board);               // what is seen
//     cover_.time.after(1000, [this] { ... });  // what runs, no longer than the cover
//     ...
//     run(ending_);                             // what it does to the story, before it fades
//     cover_.close(400, [this] { run(afterwards_); });
//
// Frame keeps all of them above every redraw, in the order in which they were opened. They are
// dropped when the game restarts and when the house is destroyed.
#pragma once

#include <functional>
#include <vector>

#include "main/core/SharedSwitch.h"
#include "platform/stage/Object.h"
#include "platform/time/Scope.h"

// A place above the view for a panel that manages its own objects. `raise` brings them to the
// front, the lowest first; `end` puts them away when the game restarts. A panel without `raise`
// doesn't count as covering the view, and must be brought to the front in some other way.
class OnTop {
  public:
    OnTop() = default;
    ~OnTop() { release(); }
    OnTop(const OnTop&) = delete;

    void hold(std::function<void()> raise, std::function<void()> end = {});
    void release();

    // Skips the next redraw, that of the tap that opened the panel. release() takes this back.
    void skipRedraw();

    // Called only by Frame.
    bool coversView() const { return static_cast<bool>(raise_); }
    void raise() const {
        if (raise_) raise_();
    }
    void end() const {
        if (const auto end = end_) end();  // copied, because it releases this place
    }

  private:
    std::function<void()> raise_, end_;
    SharedSwitch::Hold skipsRedraw_;
};

// A layer over the whole game, for whatever takes over the screen. From open() until it is gone, no
// touch reaches what lies beneath. While it closes, its own buttons get none either.
class Cover {
  public:
    Cover() = default;
    ~Cover() { drop(); }
    Cover(const Cover&) = delete;

    // Skips the redraw of the tap that opened it. Returns false if it is open already, or closing.
    bool open(double fadeIn = 0);
    // Silently redraws the view beneath, fades out, and calls `whenGone` once it is gone.
    void close(double fadeOut, std::function<void()> whenGone = {},
               const Easing& easing = easing::linear);
    // Removes it at once, without a redraw or a callback.
    void drop();

    bool isOpen() const { return isThere() && !isClosing_; }
    bool isThere() const { return layer.exists(); }  // even while it fades out

    // Keeps the switch on until the cover is gone.
    void hold(SharedSwitch& which) { held_.push_back(which.hold()); }
    void letGo(const SharedSwitch& which);  // ends that hold earlier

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
