// Moves properties of a display object to target values, on the game clock.
//
//     Transition::to(panel, {.x = 640, .opacity = 1, .time = 250, .easing = easing::outQuad});
//
// If two transitions move the same property of an object, the one that begins later, after its
// delay, takes it over. The other one still moves its other properties, and ends on time.
//
// A Transition is a handle: copies refer to the same one, and calls on an ended one do nothing. It
// ends without its callback if its object is removed. Transitions of a scene, puzzle or panel are
// started through its Scope.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "platform/stage/Object.h"
#include "platform/time/Easing.h"

// What is left out stays as it is.
struct TransitionTargets {
    std::optional<double> x = {}, y = {};
    std::optional<double> width = {}, height = {};
    std::optional<double> xScale = {}, yScale = {};
    std::optional<double> rotation = {};
    std::optional<double> opacity = {};
    std::optional<double> maskX = {}, maskY = {};
    std::optional<double> maskXScale = {}, maskYScale = {};
    std::map<std::string, double> filter = {};  // fields of the object's filter

    double time = 500;
    double delay = 0;  // the start values are read after it
    Easing easing = easing::linear;
    std::function<void()> onComplete = {};
};

class Transition {
  public:
    static Transition to(const stage::Object& object, TransitionTargets targets);

    Transition() = default;

    void cancel();  // leaves the values where they are and calls nothing
    void pause();
    void resume();
    bool isActive() const;

  private:
    explicit Transition(uint64_t id) : id_(id) {}
    uint64_t id_ = 0;
};
