// Where sounds come from: noise, tones, struck and rubbed things, voices.
//
// Struck and rubbed things peak at 1, so that recipes can mix them by numbers. Everything random
// takes a seed: the same recipe always gives the same file.
#pragma once

#include <cmath>
#include <random>

#include "Wave.h"

class Chance {
  public:
    explicit Chance(unsigned seed) : engine_(seed * 2654435761u + 1) {}
    double operator()(double low = 0, double high = 1) {
        return low + (high - low) * (engine_() - 1.0) / 2147483646.0;
    }
    // Picks from a logarithmic scale, as suits frequencies.
    double between(double low, double high) { return low * std::pow(high / low, (*this)()); }

  private:
    std::minstd_rand engine_;
};

Wave noise(double seconds, unsigned seed);
Wave rumble(double seconds, unsigned seed);                // deep noise: distance, pressure
Wave wander(double seconds, double hertz, unsigned seed);  // drifts between -1 and 1

enum class Shape { sine, triangle, saw, square };
Wave tone(double seconds, const Course& hertz, Shape shape = Shape::sine);

// Iron is metal that is held fast, as in locks, latches and gears. Metal rings freely.
enum class Stuff { wood, metal, iron, sheet, glass, china, stone, plastic, bell };
// A thing that is struck. `hertz` is its lowest tone (a door 90, a cup 1500); `hardness`, 0 to 1,
// is that of what hits it.
Wave hit(Stuff stuff, double hertz, double hardness, unsigned seed);
Wave latch(unsigned seed);
Wave thud(double hertz, unsigned seed);  // something heavy hits what gives way a little
// Lets a thing resonate with a sound, as when it is rubbed, scratched, bowed or shaken.
Wave body(const Wave& driver, Stuff stuff, double hertz, unsigned seed);
// Sticks and slips: a hinge slips 60 to 200 times a second, a floorboard 30.
Wave creak(double seconds, const Course& slipsPerSecond, Stuff stuff, double hertz, unsigned seed);
Wave scrape(double seconds, Stuff stuff, double hertz, unsigned seed);
Wave piano(double hertz);  // a key struck on an old one

// Many small sounds at random moments.
Wave scatter(double seconds, const Course& perSecond, unsigned seed,
             const std::function<Wave(unsigned seed)>& grain);

Wave faraway(const Wave& wave);  // heard from other rooms, behind walls

// A voice without words. `open` goes from 0 (hum) to 1 (scream).
Wave throat(double seconds, const Course& hertz, double open, double roughness, unsigned seed);
Wave breath(double seconds, double hertz, unsigned seed);
// Synthetic speech. `pitch` is 0 to 99, `speed` is in words per minute, and `who` is one of the
// synthesizer's voices: "f2", "whisper", "grandma".
Wave say(const std::string& text, const std::string& who, int pitch, int speed);
// Speech made from a recorded speaker, which is easier to understand: "rms" or "awb" (men), "slt"
// (a woman). `hertz` is the voice's pitch. `throat` is the throat's size: 0.8 for a child, 1.3 for
// a giant.
Wave tell(const std::string& text, const std::string& who, double hertz, double throat = 1);
// One of the recordings in Debian's fluid-soundfont-gs: "Scream", "Laugh", "Siren".
Wave recording(const std::string& name);
