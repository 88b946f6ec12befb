// A sound in the making, and what can be done to it. Operations change the wave and return it, so
// that they can be chained:
//
//     noise(0.4, 1).bandPass(900, 3).fade(0.01, 0.3).room(0.8, 0.2)
#pragma once

#include <functional>
#include <string>
#include <vector>

constexpr int sampleRate = 44100;

// A value that may change during the sound: a number, or a function of the time in seconds.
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

// Goes from one value to the other in a straight line, and stays there.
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
    Wave& volume(const Course& gain);
    Wave& fade(double in, double out);
    Wave& decay(double halfLife);
    Wave& cut(double seconds);     // or extends it with silence
    Wave& peaksAt(double height);  // scales it until its highest point is there
    Wave& limit(double height);    // turns it down where it would be higher

    Wave& lowPass(const Course& hertz, double q = 0.7);
    Wave& highPass(const Course& hertz, double q = 0.7);
    Wave& bandPass(const Course& hertz, double q = 1);

    Wave& drive(double amount);                      // soft distortion
    Wave& room(double seconds, double share = 0.3);  // reverb; the wave grows by its tail
    Wave& faster(const Course& factor);              // and higher in pitch
    Wave& trimStart();                               // removes the inaudible part at its start
    Wave& wrapInto(double seconds);  // a loop of this length; what rings on continues at its start
    Wave& seamless(double overlap);  // a loop whose end fades into its start

    double loudest() const;  // loudness of its loudest 0.4 s, weighted as in loudness meters
    double peak() const;

  private:
    enum class Pass { low, high, band };
    Wave& filter(Pass pass, const Course& hertz, double q);

    std::vector<float> samples_;
};

inline Wave operator+(Wave a, const Wave& b) { return a.add(b); }

// Whether a sound comes from one point, or from all around the player.
enum class Space { point, around, aroundLoop };

// Writes ".mp3" or ".wav", brought to the loudness that the game's sounds share; `level` is
// relative to that. Throws on failure.
void save(Wave wave, double level, Space space, const std::string& file);
