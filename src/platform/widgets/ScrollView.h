// A window onto longer content, which one finger moves along one axis. Touches inside never reach
// what lies beneath; taps reach the content's objects unless the finger scrolled.
#pragma once

#include <functional>
#include <memory>

#include "platform/stage/Stage.h"

namespace widgets {

enum class ScrollPhase { began, moved, ended, cancelled, stopped };

struct ScrollSpec {
    double x = 0, y = 0, width = 0, height = 0;  // the center, and the size of the window
    bool horizontal = false;
    double paddingBefore = 0, paddingAfter = 0;  // how much further the ends go; may be negative
    double friction = 0.935;  // the share of speed kept in a 30th of a second; 0 stops at release
    bool bounces = true;
    bool scrollBar = true;
    stage::Color background = {1, 1, 1, 0};
    // "stopped" means that the content has come to rest after a finger let go: at once, after
    // gliding on, or after bouncing back from an end. It isn't sent when scrollTo or the next
    // finger takes over, and it has no touch event.
    std::function<void(ScrollPhase, const TouchEvent*)> listener = {};
};

// A handle: copies refer to the same view, and calls on a removed one do nothing.
class ScrollView {
  public:
    ScrollView() = default;
    explicit ScrollView(const ScrollSpec& spec);

    stage::Object object() const;   // to move, raise or remove it
    stage::Object content() const;  // insert here; its origin is the window's top left at offset 0
    double offset() const;          // 0 at the start, negative further on
    // Goes exactly there, even beyond the ends.
    void scrollTo(double offset, double milliseconds, std::function<void()> onComplete = {});
    void setContentLength(double length);     // when it isn't that of the children
    void setLocked(bool locked);              // fingers neither move it nor reach the listener
    void takeTouch(const TouchEvent& event);  // from a child that gives up its touch for scrolling
    void remove();

  private:
    struct State;
    std::weak_ptr<State> state_;  // its display object owns it
};

}  // namespace widgets
