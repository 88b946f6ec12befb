/*
 * Keeps the last three places of a finger with their game times and divides the way from the
 * oldest to the newest by the time between them.
 */
#include "platform/input/FlickTracker.h"

#include "platform/time/Clock.h"

namespace input {

void FlickTracker::follow(stage::Point finger) {
    constexpr size_t places = 3;  // they span two frames, since one alone may be any length
    const double now = Clock::game();
    // A second place at the same moment replaces the first, so speed() has no zero time to divide
    // by.
    if (!last_.empty() && last_.back().moment == now) last_.pop_back();
    last_.push_back({finger, now});
    if (last_.size() > places) last_.pop_front();
}

stage::Point FlickTracker::speed() const {
    constexpr double longestPause = 60;
    if (last_.size() < 2 || Clock::game() - last_.back().moment > longestPause) return {};
    const Place &from = last_.front(), &to = last_.back();
    const double time = to.moment - from.moment;
    return {(to.finger.x - from.finger.x) / time, (to.finger.y - from.finger.y) / time};
}

}  // namespace input
