// Writes a tone into a sound file, for tests and demos.
#pragma once

#include <sndfile.h>

#include <cmath>
#include <numbers>
#include <string>
#include <vector>

struct Tone {
    int format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    double milliseconds = 1000;
    int channels = 1;
    int rate = 44100;
    double volume = 0.5;
    double frequency = 440;  // whole waves in 100 ms, so that loops can close without a step
};

inline bool writeTone(const std::string& path, const Tone& tone = {}) {
    SF_INFO info{.samplerate = tone.rate, .channels = tone.channels, .format = tone.format};
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file) return false;
    std::vector<float> samples;
    const auto length = std::lround(tone.milliseconds * tone.rate / 1000);
    for (long n = 0; n < length; ++n) {
        const double angle = 2 * std::numbers::pi * tone.frequency * n / tone.rate;
        const auto value = static_cast<float>(tone.volume * std::sin(angle));
        samples.insert(samples.end(), tone.channels, value);
    }
    const bool isWritten = sf_writef_float(file, samples.data(), length) == length;
    return sf_close(file) == 0 && isWritten;
}
