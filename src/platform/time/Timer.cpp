#include "platform/time/Timer.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "platform/Application.h"
#include "platform/time/Clock.h"
#include "platform/time/Ticks.h"

namespace {

struct Running {
    std::function<void()> callback;
    double period;
    double due;
    int left;  // runs; Timer::forEver
    uint64_t startedIn = ticks::frame();
    double lastRun = Clock::game();
    bool isFiring = false;
    bool isPaused = false;  // `due` is then the time that is left

    bool isDue() const {
        return !isPaused && startedIn != ticks::frame() && due <= Clock::game() + ticks::sameMoment;
    }

    // The next beat that isn't over yet: what a stall made it miss is not made up for.
    void setNextRun() {
        double passed = Clock::game() + ticks::sameMoment - lastRun;
        double beats = period > 0 ? std::max(std::floor(passed / period) + 1, 1.0) : 1;
        due = lastRun + beats * period - (isPaused ? Clock::game() : 0);
    }
};

uint64_t lastId = 0;

// By id, which is the order of their start.
std::map<uint64_t, std::shared_ptr<Running>>& timers() {
    static auto& timers = *new std::map<uint64_t, std::shared_ptr<Running>>;
    return timers;
}

std::shared_ptr<Running> find(uint64_t id) {
    auto found = timers().find(id);
    return found == timers().end() ? nullptr : found->second;
}

void fire(uint64_t id, Running& timer) {
    timer.lastRun = timer.due;
    timer.setNextRun();
    if (timer.left == 1) {
        timers().erase(id);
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
    timers()[++lastId] = std::make_shared<Running>(
        Running{std::move(callback), milliseconds, Clock::game() + milliseconds, count});
    return Timer(lastId);
}

void Timer::cancel() {
    // Extracted first, since what the callback holds may cancel further timers when it goes.
    auto cancelled = timers().extract(id_);
}

void Timer::pause() {
    auto timer = find(id_);
    if (!timer || timer->isPaused) return;
    timer->isPaused = true;
    timer->due -= Clock::game();
}

void Timer::resume() {
    auto timer = find(id_);
    if (!timer || !timer->isPaused) return;
    timer->isPaused = false;
    timer->due += Clock::game();
}

void Timer::setPeriod(double milliseconds) {
    auto timer = find(id_);
    if (!timer) return;
    timer->period = milliseconds;
    if (timer->isFiring) timer->setNextRun();
}

bool Timer::isActive() const { return timers().contains(id_); }

void ticks::fireTimers() {
    struct Due {
        long long microseconds;
        uint64_t id;
        std::shared_ptr<Running> timer;
    };
    std::vector<Due> due;
    for (const auto& [id, timer] : timers()) {
        if (timer->isDue()) due.push_back({std::llround(timer->due * 1000), id, timer});
    }
    std::stable_sort(due.begin(), due.end(),
                     [](const Due& a, const Due& b) { return a.microseconds < b.microseconds; });
    for (const auto& [moment, id, timer] : due) {
        // One that fired before it may have cancelled or paused it.
        if (timers().contains(id) && timer->isDue()) fire(id, *timer);
    }
}

void ticks::forgetTimers() { auto forgotten = std::exchange(timers(), {}); }
