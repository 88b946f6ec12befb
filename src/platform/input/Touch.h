// Fingers on the screen. The mouse is one finger.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <utility>

namespace stage {
class Object;
}

using FingerId = int64_t;

enum class TouchPhase { began, moved, ended, cancelled };

struct TouchEvent {
    TouchPhase phase = TouchPhase::began;
    double x = 0, y = 0;            // in content units
    double xStart = 0, yStart = 0;  // where this finger went down
    FingerId finger = 0;
    double time = 0;                        // milliseconds of the monotonic clock
    const stage::Object* target = nullptr;  // whose listener is called; valid only during the call
    bool isForwarded = false;  // made up by a layer that first kept the touch to itself
    bool isLost = false;       // canceled to make way for a new finger, since its end hasn't come
};

// Sent after "ended" when the finger stayed near its start.
struct TapEvent {
    double x = 0, y = 0;
    int count = 1;  // 2 for the second tap of a double tap
    const stage::Object* target = nullptr;
};

// A function with an identity: copies of a Listener compare equal.
template <class Event>
class Listener {
  public:
    template <class Callable>
    requires(!std::is_same_v<std::remove_cvref_t<Callable>, Listener>) Listener(Callable callable)
        : function_(
              std::make_shared<const std::function<bool(const Event&)>>(std::move(callable))) {}
    bool operator()(const Event& event) const { return (*function_)(event); }
    bool operator==(const Listener&) const = default;

  private:
    std::shared_ptr<const std::function<bool(const Event&)>> function_;
};
using TouchListener = Listener<TouchEvent>;
using TapListener = Listener<TapEvent>;

namespace input {

// Once a finger has been further than this from its start, it's dragging and won't tap.
constexpr double tapDistance = 20;

void setMultitouch(bool on);  // off: only the first finger counts

}  // namespace input
