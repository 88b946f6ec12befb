// The loop's side of the clocks, timers and transitions: what the application calls once a frame.
#pragma once

#include <cstdint>

namespace ticks {

void startClocks();
// Advances all three clocks; the game's stands still while nobody plays.
void advanceClocks(double milliseconds, bool isPlaying);
void setWall(double seconds);

// The number of the current frame. What starts in one frame runs from the next one on.
uint64_t frame();

void fireTimers();
void moveTransitions();

void forgetTimers();
void forgetTransitions();
void forgetEvents();

// Two moments that lie closer than this are the same; it covers the rounding of summed frames.
constexpr double sameMoment = 0.001;

}  // namespace ticks
