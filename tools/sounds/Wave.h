// A sound in the making, and what can be done to it. Operations change the wave and return it, so
// that they can be written in a row:
//
//     noise(0.4, 1).band(900, 3).fade(0.01, 0.3).room(0.8, 0.2)
#pragma once

#include <functional>
#include <string>
#include <vector>

constexpr int sampleRate = 44100;

// A value that may change over the sound: of the time in seconds.
class Course {
  public:
    Course(double value)
        : course_([value](double) { return value; }) {}  // NOLINT: meant to convert
    template <class Function, class = std::invoke_result_t<Function, double>>
    Course(Function course) : course_(std::move(course)) {}  // NOLINT
    double operator()(double time) const { return course_(time); }

  private:
    std::function<double(double)> course_;
};

// A straight way between two values.
inline Course from(double start, double end, double seconds) {
    return [=](double t) { return start + (end - start) * std::min(1.0, t / seconds); };
}

class Wave {
  public:
    explicit Wave(double seconds = 0) : samples_(static_cast<size_t>(seconds * sampleRate)) {}

    size_t size() const { return samples_.size(); }
    double seconds() const { return static_cast<double>(size()) / sampleRate; }
    float& operator[](size_t index) { return samples_[index]; }
    float operator[](size_t index) const { return samples_[index]; }
    const float* data() const { return samples_.data(); }

    Wave& add(const Wave& other, double at = 0, double gain = 1);  // grows as needed
    Wave& loud(const Course& gain);
    Wave& fade(double in, double out);
    Wave& decay(double halfLife);
    Wave& cut(double seconds);     // or prolong by silence
    Wave& peaksAt(double height);  // its highest point
    Wave& limit(double height);    // turns it down where it would be higher

    Wave& low(const Course& hertz, double q = 0.7);
    Wave& high(const Course& hertz, double q = 0.7);
    Wave& band(const Course& hertz, double q = 1);

    Wave& drive(double amount);                      // soft distortion
    Wave& room(double seconds, double share = 0.3);  // reverberation; grows by its tail
    Wave& faster(const Course& factor);              // and higher
    Wave& atOnce();                                  // without what can't be heard yet at its start
    Wave& around(double seconds);    // a loop of that length: what rings on is heard at its start
    Wave& seamless(double overlap);  // the end goes over into the start

    double loudest() const;  // its loudest 0.4 s, weighed as loudness meters do
    double peak() const;

  private:
    enum class Pass { low, high, band };
    Wave& filter(Pass pass, const Course& hertz, double q);

    std::vector<float> samples_;
};

inline Wave operator+(Wave a, const Wave& b) { return a.add(b); }

// Where a sound is heard: in one point, or all around the player.
enum class Space { point, around, aroundLoop };

// Writes ".mp3" or ".wav", brought to the loudness that the game's sounds share; `level` is
// relative to that. Throws on failure.
void save(Wave wave, double level, Space space, const std::string& file);
