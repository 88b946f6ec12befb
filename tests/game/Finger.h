// A finger on the screen, and the time that passes while it moves.
#pragma once

#include <algorithm>
#include <cmath>
#include <optional>
#include <random>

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
    // Moves too far for a tap.
    static void slip(double x, double y, double toX, double toY) {
        touch(TouchPhase::began, x, y);
        touch(TouchPhase::moved, toX, toY);
        touch(TouchPhase::ended, toX, toY);
    }
    // As a hand moves: slow at both ends.
    static void glide(stage::Point from, stage::Point to, double time, double rest) {
        constexpr double frame = 1000.0 / 60;
        const int frames = std::max(1, static_cast<int>(time / frame));
        touch(TouchPhase::began, from.x, from.y);
        for (int i = 1; i <= frames; ++i) {
            wait(frame);
            const double passed = static_cast<double>(i) / frames;
            const double way = passed * passed * (3 - 2 * passed);
            touch(TouchPhase::moved, std::lerp(from.x, to.x, way), std::lerp(from.y, to.y, way));
        }
        wait(rest);
        touch(TouchPhase::ended, to.x, to.y);
    }
    // Lifts as soon as it arrives.
    static void hurry(stage::Point from, stage::Point to, double time = 450) {
        glide(from, to, time, 0);
    }

    // While a test has set `haste`, the puzzles' solutions carry everything fast, and miss a
    // little.
    struct Haste {
        double time;   // of each move, in milliseconds
        double pause;  // until the finger does the next thing
        std::minstd_rand dice;

        stage::Point near(stage::Point place) {
            constexpr double miss = 15;
            std::uniform_real_distribution<double> off(-miss, miss);
            const double x = off(dice);
            return {place.x + x, place.y + off(dice)};
        }
    };
    static inline std::optional<Haste> haste;
    static void bring(stage::Point from, stage::Point to, double time, double rest) {
        if (!haste) return glide(from, to, time, rest);
        const stage::Point start = haste->near(from);
        hurry(start, haste->near(to), haste->time);
        wait(haste->pause);
    }
    static void tap(const stage::Object& object) {
        const stage::Bounds place = object.bounds();
        tap((place.xMin + place.xMax) / 2, (place.yMin + place.yMax) / 2);
    }
};
