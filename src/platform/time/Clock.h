// The game's three clocks. The loop drives them; a test drives them by hand, all together.
#pragma once

class Clock {
  public:
    // Milliseconds of play: stands still while the application is suspended. Timers, transitions,
    // physics, particles and fades run on it.
    static double game();

    // Milliseconds since the start; never goes back, and runs on while suspended.
    static double monotonic();

    // Seconds since the epoch by the machine's clock, which the player may set back.
    static double wall();
};
