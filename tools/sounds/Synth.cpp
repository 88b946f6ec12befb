#include "Synth.h"

#include <espeak-ng/speak_lib.h>

#include <cmath>
#include <mutex>
#include <numbers>
#include <stdexcept>

namespace {

constexpr double turn = 2 * std::numbers::pi;

struct Body {
    std::vector<double> partials;  // times the lowest tone
    double ringing;                // half-life of the lowest, in seconds, at 200 hertz
    double highsDie;               // how much sooner the upper ones go
    double chatter;                // noise of the blow itself
};

const Body& bodyOf(Stuff stuff) {
    static const Body bodies[] = {
        {{1, 1.58, 2.24, 2.92, 3.46, 4.07, 5.2, 6.3}, 0.035, 1.1, 0.5},                // wood
        {{1, 2.76, 5.40, 8.93, 1.52, 3.9, 6.7}, 0.16, 0.6, 0.3},                       // metal
        {{1, 1.34, 1.79, 2.31, 2.72, 3.3, 3.92, 4.6, 5.5, 6.6, 7.9}, 0.09, 0.5, 0.4},  // sheet
        {{1, 2.32, 4.25, 6.63, 9.38}, 0.30, 0.5, 0.25},                                // glass
        {{1, 1.91, 3.3, 4.7, 6.1}, 0.12, 0.9, 0.35},                                   // china
        {{1, 1.41, 1.93, 2.6, 3.3}, 0.018, 1.2, 1.0},                                  // stone
        {{1, 1.7, 2.5, 3.6}, 0.014, 1.3, 0.7},                                         // plastic
        {{0.5, 1, 1.19, 1.56, 2, 2.51, 2.66, 3.01, 4.1}, 1.1, 0.7, 0.05},              // bell
    };
    return bodies[static_cast<size_t>(stuff)];
}

double ringingOf(const Body& body, double partial, double hertz) {
    return body.ringing * std::pow(200 / hertz, 0.5) * std::pow(partial, -body.highsDie);
}

}  // namespace

Wave noise(double seconds, unsigned seed) {
    Wave wave(seconds);
    Chance chance(seed);
    for (size_t i = 0; i < wave.size(); ++i) wave[i] = static_cast<float>(chance(-1, 1));
    return wave;
}

Wave rumble(double seconds, unsigned seed) {
    Wave wave(seconds);
    Chance chance(seed);
    double value = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        value = value * 0.997 + chance(-1, 1) * 0.06;
        wave[i] = static_cast<float>(value);
    }
    return wave;
}

Wave tone(double seconds, const Course& hertz, Shape shape) {
    Wave wave(seconds);
    double phase = 0, step = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        if (i % 16 == 0) step = hertz(static_cast<double>(i) / sampleRate) / sampleRate;
        phase += step;
        phase -= std::floor(phase);
        double value = std::sin(turn * phase);
        // Corners are rounded where the next sample lies beyond them, or they would whistle.
        auto corner = [&](double at) {
            double from = at / step;
            if (from < 1) return from + from - from * from - 1;
            from = (at - 1) / step;
            return from > -1 ? from * from + from + from + 1 : 0.0;
        };
        if (shape == Shape::triangle) value = 1 - 4 * std::abs(phase - 0.5);
        if (shape == Shape::saw) value = 2 * phase - 1 - corner(phase);
        if (shape == Shape::square) {
            value = (phase < 0.5 ? 1 : -1) + corner(phase) - corner(std::fmod(phase + 0.5, 1));
        }
        wave[i] = static_cast<float>(value);
    }
    return wave;
}

Wave hit(Stuff stuff, double hertz, double hardness, unsigned seed) {
    const Body& made = bodyOf(stuff);
    Chance chance(seed);
    const double longest = ringingOf(made, made.partials[0], hertz);
    Wave wave(std::min(6.0, longest * 9 + 0.08));
    for (double partial : made.partials) {
        const double at = hertz * partial * chance(0.985, 1.015);
        if (at > 17000) continue;
        // A soft thing doesn't wake the high tones.
        const double strength = chance(0.5, 1) * std::pow(partial, -1.6 + 1.3 * hardness);
        const double life = ringingOf(made, partial, hertz), start = chance(0, 0.3);
        for (size_t i = 0; i < wave.size(); ++i) {
            const double t = static_cast<double>(i) / sampleRate;
            const double attack = std::min(1.0, t * (400 + 4000 * hardness));
            wave[i] += static_cast<float>(strength * attack * std::exp2(-t / life) *
                                          std::sin(turn * (at * t + start)));
        }
    }
    Wave blow = noise(0.03, seed + 1);
    blow.low(300 + 7000 * hardness * hardness)
        .decay(0.004 + 0.004 * (1 - hardness))
        .fade(0.0005, 0.01);
    return wave.add(blow, 0, made.chatter * (1.5 - hardness)).fade(0, 0.03);
}

Wave latch(unsigned seed) {
    return hit(Stuff::metal, 1300, 0.7, seed).add(hit(Stuff::metal, 900, 0.5, seed + 1), 0.06, 0.7);
}

Wave body(const Wave& driver, Stuff stuff, double hertz, unsigned seed) {
    const Body& made = bodyOf(stuff);
    Chance chance(seed);
    Wave answer = driver;
    answer.loud(0.15 * made.chatter);
    for (double partial : made.partials) {
        const double at = hertz * partial * chance(0.97, 1.03);
        if (at > 15000) continue;
        Wave part = driver;
        part.band(at, 12 + 500 * ringingOf(made, partial, hertz));
        answer.add(part, 0, chance(0.6, 1.4) * std::pow(partial, -0.4) * 2);
    }
    return answer;
}

Wave creak(double seconds, const Course& slipsPerSecond, Stuff stuff, double hertz, unsigned seed) {
    Wave slips(seconds);
    Chance chance(seed);
    double next = 0.005;
    while (next < seconds) {
        const auto at = static_cast<size_t>(next * sampleRate);
        const double strength = chance(0.4, 1);
        for (size_t i = 0; i < 24 && at + i < slips.size(); ++i) {
            slips[at + i] += static_cast<float>(strength * (1 - static_cast<double>(i) / 24));
        }
        next += chance(0.75, 1.25) / std::max(2.0, slipsPerSecond(next));
    }
    return body(slips, stuff, hertz, seed).fade(0.02, 0.08);
}

Wave scrape(double seconds, Stuff stuff, double hertz, unsigned seed) {
    Wave rub = noise(seconds, seed);
    Wave jerks = noise(seconds, seed + 1);
    jerks.low(14);
    const double strongest = std::max(1e-6, jerks.peak());
    for (size_t i = 0; i < rub.size(); ++i) {
        rub[i] *= static_cast<float>(0.35 + std::abs(jerks[i]) / strongest);
    }
    return body(rub.low(5000), stuff, hertz, seed).fade(0.04, 0.12);
}

Wave scatter(double seconds, const Course& perSecond, unsigned seed,
             const std::function<Wave(unsigned seed)>& grain) {
    Wave wave(seconds);
    Chance chance(seed);
    double next = -std::log(chance(0.01, 1)) / std::max(0.01, perSecond(0));
    for (unsigned number = 0; next < seconds; ++number) {
        wave.add(grain(seed * 1000 + number), next, std::pow(chance(0.1, 1), 1.5));
        next += -std::log(chance(0.01, 1)) / std::max(0.01, perSecond(next));
    }
    return wave;
}

Wave throat(double seconds, const Course& hertz, double open, double roughness, unsigned seed) {
    Chance chance(seed);
    Wave shiver = noise(seconds, seed);
    shiver.low(30).loud(12 * (0.02 + 0.25 * roughness));
    Wave cords = tone(
        seconds,
        [&](double t) {
            const auto index = std::min(shiver.size() - 1, static_cast<size_t>(t * sampleRate));
            return hertz(t) * (1 + 0.012 * std::sin(turn * 5.5 * t) + shiver[index]);
        },
        Shape::saw);
    cords.add(noise(seconds, seed + 1).high(1500), 0, 0.1 + 0.5 * roughness);
    Wave result(seconds);
    const double formants[][3] = {{500 + 450 * open, 7, 1},
                                  {1100 + 500 * open, 9, 0.7},
                                  {2700 + 300 * open, 10, 0.5 * open + 0.1},
                                  {3700, 10, 0.25 * open}};
    for (const auto& [at, q, gain] : formants) {
        Wave part = cords;
        result.add(part.band(at * chance(0.95, 1.05), q), 0, gain * 3);
    }
    return result.fade(0.04, 0.15);
}

Wave breath(double seconds, double hertz, unsigned seed) {
    Wave air = noise(seconds, seed);
    Wave result(seconds);
    for (double partial : {1.0, 2.3, 4.1}) {
        Wave part = air;
        result.add(part.band(hertz * partial, 2.5), 0, 1 / partial);
    }
    return result.loud(
        [=](double t) { return std::pow(std::sin(std::numbers::pi * t / seconds), 1.5); });
}

Wave say(const std::string& text, int pitch, int speed) {
    static std::mutex mutex;  // the synthesiser has one voice
    const std::lock_guard lock(mutex);
    static const int rate = espeak_Initialize(AUDIO_OUTPUT_SYNCHRONOUS, 0, nullptr, 0);
    if (rate <= 0) throw std::runtime_error("no speech synthesiser");
    static std::vector<short> spoken;
    spoken.clear();
    espeak_SetSynthCallback([](short* samples, int count, espeak_EVENT*) {
        if (samples) spoken.insert(spoken.end(), samples, samples + count);
        return 0;
    });
    espeak_SetVoiceByName("en");
    espeak_SetParameter(espeakPITCH, pitch, 0);
    espeak_SetParameter(espeakRANGE, 30, 0);
    espeak_SetParameter(espeakRATE, speed, 0);
    espeak_Synth(text.c_str(), text.size() + 1, 0, POS_CHARACTER, 0, espeakCHARS_UTF8, nullptr,
                 nullptr);
    espeak_Synchronize();
    Wave wave(static_cast<double>(spoken.size()) / sampleRate);
    for (size_t i = 0; i < wave.size() && i < spoken.size(); ++i) {
        wave[i] = static_cast<float>(spoken[i] / 32768.0);
    }
    return wave.faster(static_cast<double>(rate) / sampleRate).low(rate * 0.42);
}
