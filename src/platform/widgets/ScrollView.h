// A window onto a longer content that one finger moves along one axis.
#pragma once

#include <functional>
#include <memory>

#include "platform/stage/Stage.h"

namespace widgets {

enum class ScrollPhase { began, moved, ended, cancelled, stopped };

struct ScrollSpec {
    double x = 0, y = 0, width = 0, height = 0;  // the centre, and the size of the window
    bool horizontal = false;
    double paddingBefore = 0, paddingAfter = 0;  // may be negative
    double friction = 0.9;  // the share of speed kept from frame to frame; 0 stops at release
    bool bounces = true;
    bool scrollBar = true;
    stage::Color background = {1, 1, 1, 0};
    // "stopped": at rest after momentum or after the bounce back from a limit.
    std::function<void(ScrollPhase, const TouchEvent*)> listener = {};
};

class ScrollView {
 public:
    ScrollView() = default;
    explicit ScrollView(const ScrollSpec& spec);

    stage::Object object() const;   // to move, raise or remove it
    stage::Object content() const;  // insert here; its origin is the window's top left at offset 0
    double offset() const;          // 0 at the start, negative further on
    void scrollTo(double offset, double milliseconds, std::function<void()> onComplete = {});
    void setContentLength(double length);  // when it isn't that of the children
    void setLocked(bool locked);
    void takeTouch(const TouchEvent& event);  // from a child that gives its touch up to scrolling
    void remove();

 private:
    struct State;
    std::shared_ptr<State> state_;
};

}  // namespace widgets
