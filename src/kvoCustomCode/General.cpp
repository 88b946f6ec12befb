/*
 * Gives the scripts a full-screen tap blocker and a set of helpers for chance, geometry, shaking
 * and fading. The blocker is one shared cover: timed callers are counted in pending_, and the last
 * to finish takes it away. A shake is a pair of transitions that aim at the object's present place
 * and get their movement from the easing function alone.
 */
#include "kvoCustomCode/General.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <numbers>

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/flags/ThreeRooms.h"
#include "platform/input/Keys.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "platform/time/Timer.h"
#include "platform/time/Transition.h"

namespace {

// How far a shaking object is from its place, up to half the range. It trembles by only a few
// pixels, and swings slowly beyond that: hard edges that jumped further would flash at every frame,
// which can trigger seizures.
double swayAt(double elapsed, double range, double period) {
    constexpr double most = 8;
    // With range 21 the tremor is 8 and the swing 13: the random part gives -3 to 4 and the sine
    // up to 6.5 either way, so -9.5 to 10.5 together. Up to a range of 8 there is no swing.
    const double tremor = std::min(range, most), swing = range - tremor;
    return General::randomBetween(1, static_cast<int>(tremor)) - tremor / 2 +
           swing / 2 * std::sin(2 * std::numbers::pi * elapsed / period);
}

// `strength` returns the share of the full range at a given moment.
void shake(const stage::Object& object, double intensity, double milliseconds,
           double (*strength)(double elapsed, double duration)) {
    constexpr double periodX = 800, periodY = 1100;  // chosen so that they don't fall into step
    auto sway = [=](double period) {
        return [=](double elapsed, double duration, double start, double) {
            // The added 1 keeps the range from falling below 1 when the strength reaches 0, since
            // swayAt draws a number from 1 up to the tremor.
            const double range = strength(elapsed, duration) * intensity + 1;
            return start + swayAt(elapsed, range, period);
        };
    };
    Transition::to(object, {.x = object.x(), .time = milliseconds, .easing = sway(periodX)});
    Transition::to(object, {.y = object.y(), .time = milliseconds, .easing = sway(periodY)});
}

}  // namespace

void General::BlockAllTapEvents() {
    printToConsole("GENERAL FUNCTIONS:  BLOCKING ALL TAP/TOUCH EVENTS");
    // When open() returns false no second sheet is laid, which blockTapsFor relies on when its
    // calls overlap.
    if (!transRect_.open()) return;
    transRect_.hold(tarnvel.db->isMidStep);
    stage::Object sheet = stage::fullScreen();
    sheet.setOpacity(stage::Object::touchOnlyOpacity);
    // Returning true marks the event as handled, so it doesn't go on to what lies below. Taps are
    // separate events and need their own listener.
    sheet.addTouchListener([](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) printToConsole("GENERAL FUNCTIONS: BLOCKING touch");
        return true;
    });
    sheet.addTapListener([](const TapEvent&) {
        printToConsole("GENERAL FUNCTIONS: BLOCKING tap");
        return true;
    });
    transRect_.layer.insert(sheet);
}

void General::AllowAllTapEvents() {
    printToConsole("GENERAL FUNCTIONS:  ALLOWING ALL TAP/TOUCH EVENTS");
    transRect_.drop();
}

// The caller gives the duration; the length of the sound isn't looked at.
void General::PlayTimedEvent(const std::string& path, double milliseconds,
                             std::function<void()> callback) {
    printToConsole("GENERAL FUNCTIONS:  PLAYING TIMED AUDIO EVENT");
    tarnvel.sound->soundFile(path);
    blockTapsFor(milliseconds, std::move(callback));
}

void General::blockTapsFor(double milliseconds, std::function<void()> callback) {
    // If the blocker was removed early, the old count no longer holds and starts afresh.
    if (!transRect_.isThere()) pending_ = 0;
    BlockAllTapEvents();
    ++pending_;
    transRect_.time.after(milliseconds, [this, callback = std::move(callback)] {
        // Of two calls for 1000 and 3000 ms, the first leaves the count at 1 and the blocker in
        // place; the second removes it. This comes before the callback, which can then start a
        // block of its own.
        if (--pending_ == 0) AllowAllTapEvents();
        if (callback) callback();
    });
}

// The lowest must not exceed the highest, or the distribution is undefined.
int General::randomBetween(int lowest, int highest) {
    return std::uniform_int_distribution<int>(lowest, highest)(dice());
}

std::minstd_rand& General::dice() {
    // Default-constructed, so it starts from the library's fixed seed unless a caller seeds it
    // through the reference.
    static std::minstd_rand dice;
    return dice;
}

std::minstd_rand& General::nonStoryDice() {
    static std::minstd_rand dice;
    return dice;
}

std::optional<double> General::NearestValue(const std::vector<double>& list, double number) {
    std::optional<double> nearest;
    for (double each : list) {
        // A tie goes to the earlier entry: for 4 in {2, 6} the result is 2. An empty list gives no
        // value.
        if (!nearest || std::abs(each - number) < std::abs(*nearest - number)) nearest = each;
    }
    return nearest;
}

double General::GetDistance(stage::Point a, stage::Point b) {
    return std::hypot(b.x - a.x, b.y - a.y);
}

bool General::IsEventWithinBounds(const stage::Object& object, double x, double y,
                                  stage::Point margin) {
    const stage::Bounds bounds = object.bounds();
    // The edges count as inside, and the margin widens both sides.
    return bounds.xMin - margin.x <= x && x <= bounds.xMax + margin.x &&
           bounds.yMin - margin.y <= y && y <= bounds.yMax + margin.y;
}

void General::ShakeGroup(stage::Object object, double intensity, double milliseconds) {
    shake(object, intensity, milliseconds,
          [](double elapsed, double duration) { return (duration - elapsed) / duration; });
}

void General::ShakeGroupIncreasing(stage::Object object, double intensity, double milliseconds) {
    shake(object, intensity, milliseconds,
          [](double elapsed, double duration) { return elapsed / duration; });
}

void General::pulse(Scope& time, stage::Object object, double opacity, double otherOpacity,
                    double fadeTime) {
    time.to(object, {.opacity = opacity, .time = fadeTime, .onComplete = [=, &time] {
                         // Each finished fade starts the next with the opacities swapped. The
                         // scope is captured by reference and must outlive the fade.
                         pulse(time, object, otherOpacity, opacity, fadeTime);
                     }});
}

void General::DoAccelerometerCheck() {
    constexpr double interval = 250;
    constexpr int attempts = 5;
    struct Probe {
        Subscription listener;
        Timer timer;
        bool detected = false;
        int attempt = 0;
    };
    printToConsole("ACCELEROMETER TEST: STARTED");
    // Shared by both callbacks, so that it outlives this function.
    auto probe = std::make_shared<Probe>();
    probe->listener = input::onMotion([probe](const MotionEvent& event) {
        if (event.deltaTime != 0) probe->detected = true;
    });
    probe->timer = Timer::every(
        interval,
        [probe] {
            // Set at each attempt, so the flag can be false at first and turn true up to 1250 ms
            // after the start.
            tarnvel.flags->set(flag::deviceHasAccelerometer, probe->detected);
            const bool isLast = ++probe->attempt == attempts;
            if (!probe->detected && !isLast) return;
            printToConsole(probe->detected ? "ACCELEROMETER TEST: DETECTED"
                                           : "ACCELEROMETER TEST: NOT DETECTED");
            probe->timer.cancel();
            probe->listener.cancel();
        },
        attempts);
}
