// A finger on the screen, and the time that passes meanwhile.
#pragma once

#include <cmath>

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
    // As a hand does it: slow at both ends, and gone as soon as it arrives.
    static void hurry(stage::Point from, stage::Point to) {
        constexpr int frames = 27;
        touch(TouchPhase::began, from.x, from.y);
        for (int i = 1; i <= frames; ++i) {
            wait(1000.0 / 60);
            const double time = static_cast<double>(i) / frames;
            const double way = time * time * (3 - 2 * time);
            touch(TouchPhase::moved, std::lerp(from.x, to.x, way), std::lerp(from.y, to.y, way));
        }
        touch(TouchPhase::ended, to.x, to.y);
    }
    static void tap(const stage::Object& object) {
        const stage::Bounds place = object.bounds();
        tap((place.xMin + place.xMax) / 2, (place.yMin + place.yMax) / 2);
    }
};
