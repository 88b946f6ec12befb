// Hardware keys and the motion sensor.
#pragma once

#include <functional>
#include <string>

#include "platform/time/Events.h"

struct KeyEvent {
    std::string name;  // "back", "volumeUp", "volumeDown"
    bool isDown = false;
};

struct MotionEvent {
    double xGravity = 0, yGravity = 0, zGravity = 0;
    double deltaTime = 0;  // seconds since the last one
};

namespace input {

// The listener's true consumes the key; the last one added is asked first.
Subscription onKey(std::function<bool(const KeyEvent&)> listener);

// A machine without the sensor never calls it.
Subscription onMotion(std::function<void(const MotionEvent&)> listener);
void setMotionRate(double perSecond);

}  // namespace input
