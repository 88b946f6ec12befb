/*
 * Reads the system time once, in startClocks(); after that the three times move only by
 * advanceClocks() and setWall(), so that all code between two such calls sees the same moment.
 */
#include "platform/time/Clock.h"

#include <chrono>

#include "platform/time/Ticks.h"

namespace {

double game = 0;
double monotonic = 0;
double wall = 0;
uint64_t frameNumber = 0;

}  // namespace

double Clock::game() { return ::game; }
double Clock::monotonic() { return ::monotonic; }
double Clock::wall() { return ::wall; }

namespace ticks {

void startClocks() {
    ::game = 0;
    ::monotonic = 0;
    using namespace std::chrono;
    ::wall = duration<double>(system_clock::now().time_since_epoch()).count();
}

// The wall clock counts in seconds: 16 milliseconds add 0.016.
void advanceClocks(double milliseconds, bool isPlaying) {
    ++frameNumber;
    if (isPlaying) ::game += milliseconds;
    ::monotonic += milliseconds;
    ::wall += milliseconds / 1000;
}

void setWall(double seconds) { ::wall = seconds; }

uint64_t frame() { return frameNumber; }

}  // namespace ticks
