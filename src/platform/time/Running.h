// What timers and transitions have in common: they run on the game clock, behind handles that may
// outlive them.
#pragma once

#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "platform/time/Clock.h"
#include "platform/time/Ticks.h"

struct Running {
    double moment = 0;  // when its turn comes; while paused: how long until then
    bool isPaused = false;
    uint64_t startedIn = ticks::frame();

    bool isDue() const {
        return !isPaused && startedIn != ticks::frame() &&
               moment <= Clock::game() + ticks::sameMoment;
    }
    void pause() {
        if (!std::exchange(isPaused, true)) moment -= Clock::game();
    }
    void resume() {
        if (std::exchange(isPaused, false)) moment += Clock::game();
    }
};

// In the order of their start.
template <class Kind>
class RunningList {
  public:
    using Pointer = std::shared_ptr<Kind>;

    uint64_t add(Pointer started) {
        all_[++lastId_] = std::move(started);
        return lastId_;
    }
    Pointer find(uint64_t id) const {
        auto found = all_.find(id);
        return found == all_.end() ? nullptr : found->second;
    }
    // Takes it out before it's destroyed, since destroying what its callbacks hold may call back in
    // here.
    Pointer take(uint64_t id) {
        auto taken = all_.extract(id);
        return taken ? std::move(taken.mapped()) : nullptr;
    }
    void clear() { auto forgotten = std::exchange(all_, {}); }
    // A copy: callbacks start and end others.
    std::vector<std::pair<uint64_t, Pointer>> all() const { return {all_.begin(), all_.end()}; }

  private:
    std::map<uint64_t, Pointer> all_;
    uint64_t lastId_ = 0;
};
