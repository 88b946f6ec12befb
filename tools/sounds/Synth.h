// Where sounds come from: noise, tones, struck and rubbed things, voices.
//
// Everything random takes a seed, so that the same recipe always gives the same file.
#pragma once

#include <random>

#include "Wave.h"

class Chance {
  public:
    explicit Chance(unsigned seed) : engine_(seed * 2654435761u + 1) {}
    double operator()(double low = 0, double high = 1) {
        return low + (high - low) * (engine_() - 1.0) / 2147483646.0;
    }

  private:
    std::minstd_rand engine_;
};

Wave noise(double seconds, unsigned seed);
Wave rumble(double seconds, unsigned seed);  // noise that wanders: wind, distance, pressure

enum class Shape { sine, triangle, saw, square };
Wave tone(double seconds, const Course& hertz, Shape shape = Shape::sine);

enum class Stuff { wood, metal, sheet, glass, china, stone, plastic, bell };
// Struck: `hertz` is its lowest tone (a door 90, a cup 1500), `hardness` 0 to 1 that of what hits
// it.
Wave hit(Stuff stuff, double hertz, double hardness, unsigned seed);
Wave latch(unsigned seed);
// Lets the body of a thing answer to a sound: rubbed, scratched, shaken.
Wave body(const Wave& driver, Stuff stuff, double hertz, unsigned seed);
// Sticks and slips: hinges, floorboards, rusty wheels.
Wave creak(double seconds, const Course& slipsPerSecond, Stuff stuff, double hertz, unsigned seed);
Wave scrape(double seconds, Stuff stuff, double hertz, unsigned seed);

// Many small sounds at random moments.
Wave scatter(double seconds, const Course& perSecond, unsigned seed,
             const std::function<Wave(unsigned seed)>& grain);

// A throat: `open` 0 (hum) to 1 (scream).
Wave throat(double seconds, const Course& hertz, double open, double roughness, unsigned seed);
Wave breath(double seconds, double hertz, unsigned seed);
// Speech; 0 to 99 for the pitch, words a minute for the speed.
Wave say(const std::string& text, int pitch, int speed);
