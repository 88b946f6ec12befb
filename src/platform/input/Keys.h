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

// A listener consumes the key by returning true. The last one added is asked first.
Subscription onKey(std::function<bool(const KeyEvent&)> listener);

// On a machine without the sensor the listener is never called.
Subscription onMotion(std::function<void(const MotionEvent&)> listener);
void setMotionRate(double perSecond);

}  // namespace input
