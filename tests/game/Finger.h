// A finger on the screen, and the time that passes meanwhile.
#pragma once

#include "platform/Application.h"
#include "platform/input/Dispatch.h"
#include "platform/stage/Stage.h"

struct Finger {
    static void wait(double milliseconds) { application::advance(milliseconds); }

    static void touch(TouchPhase phase, double x, double y, FingerId finger = 1) {
        input::finger(phase, finger, x, y);
    }
    static void tap(double x, double y) {
        touch(TouchPhase::began, x, y);
        touch(TouchPhase::ended, x, y);
    }
    // Too far for a tap.
    static void slip(double x, double y, double toX, double toY) {
        touch(TouchPhase::began, x, y);
        touch(TouchPhase::moved, toX, toY);
        touch(TouchPhase::ended, toX, toY);
    }
    static void tap(const stage::Object& object) {
        const stage::Bounds place = object.bounds();
        tap((place.xMin + place.xMax) / 2, (place.yMin + place.yMax) / 2);
    }
};
