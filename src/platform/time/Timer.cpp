/*
 * Keeps the running timers in one list and fires the due ones on the game clock. A handle carries
 * only an id, which is looked up in that list. Once a frame the due timers are copied, sorted by
 * moment and fired. A repeating timer gets its next moment before its callback runs, so the
 * callback can still cancel, pause or retime it.
 */
#include "platform/time/Timer.h"

#include <algorithm>
#include <cmath>

#include "platform/Application.h"
#include "platform/time/Running.h"

namespace {

struct RunningTimer : Running {
    std::function<void()> callback;
    double period = 0;
    int left = Timer::forEver;  // runs
    double lastRun = 0;
    bool isFiring = false;

    // Picks the next beat that still lies ahead: runs missed in a stall aren't made up for.
    void setNextRun() {
        // With a period of 100, a last run at 1000 and the clock at 1250, three beats are counted
        // and the next run is at 1300. A paused timer holds the time left in moment, not a point
        // on the clock, hence the subtraction.
        double passed = Clock::game() + ticks::sameMoment - lastRun;
        double beats = period > 0 ? std::max(std::floor(passed / period) + 1, 1.0) : 1;
        moment = lastRun + beats * period - (isPaused ? Clock::game() : 0);
    }
};

RunningList<RunningTimer>& timers() {
    static auto& timers = *new RunningList<RunningTimer>;
    return timers;
}

void fire(uint64_t id, RunningTimer& timer) {
    timer.lastRun = timer.moment;
    timer.setNextRun();
    if (timer.left == 1) {
        // The last run leaves the list first, so in its own callback the timer is already
        // inactive.
        timers().take(id);
    } else if (timer.left != Timer::forEver) {
        --timer.left;
    }
    timer.isFiring = true;
    application::dispatch(timer.callback);
    timer.isFiring = false;
}

}  // namespace

Timer Timer::after(double milliseconds, std::function<void()> callback) {
    return every(milliseconds, std::move(callback), 1);
}

Timer Timer::every(double milliseconds, std::function<void()> callback, int count) {
    auto timer = std::make_shared<RunningTimer>();
    timer->callback = std::move(callback);
    timer->period = milliseconds;
    timer->moment = Clock::game() + milliseconds;
    timer->left = count;
    return Timer(timers().add(std::move(timer)));
}

void Timer::cancel() { timers().take(id_); }

void Timer::pause() {
    if (auto timer = timers().find(id_)) timer->pause();
}

void Timer::resume() {
    if (auto timer = timers().find(id_)) timer->resume();
}

void Timer::setPeriod(double milliseconds) {
    auto timer = timers().find(id_);
    if (!timer) return;
    timer->period = milliseconds;
    // Outside the callback the moment already set stays. Before the first run lastRun is still 0
    // and would be no base to count from.
    if (timer->isFiring) timer->setNextRun();
}

bool Timer::isActive() const { return timers().find(id_) != nullptr; }

void ticks::fireTimers() {
    auto due = timers().all();
    std::erase_if(due, [](const auto& entry) { return !entry.second->isDue(); });
    // Moments are compared in whole thousandths, so that equal ones keep the order of the list.
    std::ranges::stable_sort(
        due, {}, [](const auto& entry) { return std::llround(entry.second->moment / sameMoment); });
    for (const auto& [id, timer] : due) {
        // An earlier one may have canceled or paused it.
        if (timers().find(id) && timer->isDue()) fire(id, *timer);
    }
}

void ticks::forgetTimers() { timers().clear(); }
