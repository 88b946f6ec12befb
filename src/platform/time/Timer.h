// Calls something later, once or repeatedly, on the game clock.
//
// A Timer is a handle: copies refer to the same timer, and calls on a finished, canceled or empty
// one do nothing. Timers of a scene, puzzle or panel are started through its Scope.
#pragma once

#include <cstdint>
#include <functional>

class Timer {
  public:
    static constexpr int forEver = 0;

    // Fires after the delay, at the earliest in the next frame.
    static Timer after(double milliseconds, std::function<void()> callback);

    // Fires `count` times, one period apart; at most once a frame.
    static Timer every(double milliseconds, std::function<void()> callback, int count = forEver);

    Timer() = default;

    void cancel();
    void pause();
    void resume();                        // with the time that was left
    void setPeriod(double milliseconds);  // counts from the next run on, or at once in its callback
    bool isActive() const;                // still has something to fire, paused or not

  private:
    explicit Timer(uint64_t id) : id_(id) {}
    uint64_t id_ = 0;
};
