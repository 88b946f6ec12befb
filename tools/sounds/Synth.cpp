#include "Synth.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <iterator>
#include <numbers>
#include <stdexcept>

namespace {

constexpr double turn = 2 * std::numbers::pi;

struct Body {
    std::vector<double> partials;  // multiples of the lowest tone
    double ringing;                // seconds until a tone of 500 hertz has died away
    double highsDie;  // 0: all tones ring equally long; 1: half as long for each octave higher
    double chatter;   // how much it bounces after the blow
    double blow;      // how much of the blow itself is heard
};

const Body& bodyOf(Stuff stuff) {
    static const Body bodies[] = {
        // wood
        {{1, 1.42, 1.93, 2.4, 2.9, 3.6, 4.3, 5.2, 6.4, 7.9, 9.7, 12, 15}, 0.12, 0.75, 0.5, 0.5},
        // metal
        {{1, 1.52, 2.76, 3.9, 5.40, 6.7, 8.93, 13.3, 18.6}, 0.9, 0.5, 0.5, 0.1},
        // iron
        {{1, 1.31, 1.7, 2.23, 2.6, 3.1, 3.9, 4.7, 5.8, 7.1, 8.9, 11}, 0.17, 0.6, 0.6, 0.3},
        // sheet
        {{1, 1.34, 1.79, 2.31, 2.72, 3.3, 3.92, 4.6, 5.5, 6.6, 7.9, 9.3, 11, 13.2, 15.7, 19},
         0.45,
         0.45,
         0.5,
         0.3},
        // glass
        {{1, 1.5, 2.32, 3.1, 4.25, 5.3, 6.63, 9.38}, 1.3, 0.6, 0.2, 0.2},
        // china
        {{1, 1.35, 1.91, 2.6, 3.3, 4.7, 6.1, 7.8}, 0.5, 0.7, 0.4, 0.3},
        // stone
        {{1, 1.41, 1.93, 2.6, 3.3, 4.2, 5.4, 6.9, 8.8, 11.3}, 0.07, 0.6, 0.6, 0.7},
        // plastic
        {{1, 1.37, 1.7, 2.5, 3.1, 3.6, 4.4, 5.7, 7.3}, 0.05, 0.6, 0.5, 0.6},
        // bell
        {{0.5, 1, 1.19, 1.56, 2, 2.51, 2.66, 3.01, 4.1}, 5, 0.8, 0, 0.05},
    };
    return bodies[static_cast<size_t>(stuff)];
}

Wave ofSamples(const int16_t* samples, size_t count, double rate) {
    Wave wave;
    wave.cut(static_cast<double>(count) / sampleRate);
    for (size_t i = 0; i < wave.size(); ++i) wave[i] = static_cast<float>(samples[i] / 32768.0);
    return wave.faster(rate / sampleRate).lowPass(rate * 0.42).peaksAt(1);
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
    return wave.highPass(30);
}

Wave wander(double seconds, double hertz, unsigned seed) {
    return noise(seconds, seed).lowPass(hertz).lowPass(hertz).peaksAt(1);
}

Wave tone(double seconds, const Course& hertz, Shape shape) {
    Wave wave(seconds);
    double phase = 0, step = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        if (i % 16 == 0) step = hertz(static_cast<double>(i) / sampleRate) / sampleRate;
        phase += step;
        phase -= std::floor(phase);
        double value = std::sin(turn * phase);
        // Rounds off corners that fall between two samples; otherwise they would whistle.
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
    // A softer blow touches longer, and wakes fewer high tones.
    const double touch = 0.005 * std::pow(0.02, hardness), chatter = bodyOf(stuff).chatter;
    Wave blow(0.03);
    Chance chance(seed);
    double at = 0, strength = 1;
    while (at + touch < 0.03 && strength > 0.03) {
        const auto first = static_cast<size_t>(at * sampleRate);
        const auto count = static_cast<size_t>(touch * sampleRate) + 2;
        for (size_t i = 0; i < count && first + i < blow.size(); ++i) {
            const double part = std::sin(turn / 2 * (static_cast<double>(i) + 0.5) / count);
            blow[first + i] += static_cast<float>(strength * part * part);
        }
        at += touch + chance(0.001, 0.008);
        strength *= chatter * chance(0.4, 1.2);
    }
    return body(blow, stuff, hertz, seed);
}

Wave thud(double hertz, unsigned seed) {
    return hit(Stuff::wood, hertz, 0.35, seed)
        .add(noise(0.12, seed).lowPass(1100).decay(0.018).fade(0.001, 0.02), 0, 0.35)
        .add(tone(0.25, from(hertz * 0.9, hertz * 0.5, 0.2)).decay(0.05).fade(0.003, 0.1), 0, 0.5);
}

Wave latch(unsigned seed) {
    return hit(Stuff::iron, 1300, 0.8, seed)
        .volume(0.6)
        .add(hit(Stuff::iron, 760, 0.6, seed + 1), 0.055)
        .add(hit(Stuff::wood, 240, 0.5, seed + 2), 0.058, 0.5);
}

Wave body(const Wave& driver, Stuff stuff, double hertz, unsigned seed) {
    const Body& made = bodyOf(stuff);
    Chance chance(seed);
    auto ringing = [&](double at) {
        return std::min(6.0, made.ringing * std::pow(500 / at, made.highsDie));
    };
    Wave sum = driver;
    sum.highPass(300).peaksAt(made.blow).cut(driver.seconds() + ringing(hertz * made.partials[0]));
    Wave tones(sum.seconds());
    for (double partial : made.partials) {
        // No two things sound alike, but a thing's own note and its octaves are in tune.
        const bool isNote = partial == 0.5 || partial == 1 || partial == 2;
        const double off = chance(0.97, 1.03), strength = chance(0.4, 1);
        const double at = hertz * partial * (isNote ? 1 : off);
        if (at > 16000) continue;
        // A resonance that every sample of the driver strikes.
        const double shrink = std::exp(-6.91 / (ringing(at) * sampleRate));
        const double angle = turn * at / sampleRate, gain = strength * std::sin(angle);
        const double first = 2 * shrink * std::cos(angle), second = -shrink * shrink;
        const size_t end = std::min(
            tones.size(), driver.size() + static_cast<size_t>(ringing(at) * 1.3 * sampleRate));
        double last = 0, before = 0;
        for (size_t i = 0; i < end; ++i) {
            const double in = i < driver.size() ? driver[i] : 0;
            const double now = gain * in + first * last + second * before;
            before = last;
            last = now;
            tones[i] += static_cast<float>(now);
        }
    }
    return sum.add(tones.peaksAt(1)).peaksAt(1).fade(0, 0.03);
}

Wave creak(double seconds, const Course& slipsPerSecond, Stuff stuff, double hertz, unsigned seed) {
    Wave slips(seconds);
    Chance chance(seed);
    // The hand is never steady: the pitch wanders, and now and then the creak stops.
    const Wave pace = wander(seconds, 4, seed), force = wander(seconds, 7, seed + 1);
    double next = 0.002;
    while (next < seconds) {
        const auto at = static_cast<size_t>(next * sampleRate);
        if (at >= slips.size()) break;
        slips[at] += static_cast<float>(chance(0.7, 1) * std::max(0.0, 0.45 + force[at]));
        next += chance(0.94, 1.06) / std::max(4.0, slipsPerSecond(next) * (1 + 0.5 * pace[at]));
    }
    return body(slips.lowPass(6000), stuff, hertz, seed).fade(0.02, 0.08);
}

Wave scrape(double seconds, Stuff stuff, double hertz, unsigned seed) {
    Wave rub = noise(seconds, seed);
    const Wave force = wander(seconds, 12, seed + 1);
    for (size_t i = 0; i < rub.size(); ++i) rub[i] *= 0.3f + std::abs(force[i]);
    return body(rub.lowPass(5000), stuff, hertz, seed).cut(seconds).fade(0.004, 0.12);
}

Wave piano(double hertz) {
    Wave all(3);
    Chance chance(static_cast<unsigned>(hertz));
    for (double off : {0.9985, 1.002}) {  // two strings, slightly out of tune
        for (int partial = 1; partial <= 9 && hertz * partial < 9000; ++partial) {
            const double at = hertz * off * partial * std::sqrt(1 + 0.0006 * partial * partial);
            const double life = 0.9 / std::sqrt(partial) * std::sqrt(262 / hertz);
            all.add(tone(3, at).decay(life), 0, chance(0.7, 1.2) / std::pow(partial, 1.3));
        }
    }
    return all.fade(0.003, 0.8).add(hit(Stuff::wood, 140, 0.3, 5), 0, 0.4);
}

Wave scatter(double seconds, const Course& perSecond, unsigned seed,
             const std::function<Wave(unsigned seed)>& grain) {
    Wave wave(seconds);
    Chance chance(seed);
    double next = 0;
    for (unsigned number = 0; next < seconds; ++number) {
        wave.add(grain(seed * 1000 + number), next, std::pow(chance(0.1, 1), 1.5));
        next += -std::log(chance(0.01, 1)) / std::max(0.01, perSecond(next));
    }
    return wave;
}

Wave faraway(const Wave& wave) {
    // Begins with silence, because the game takes nearly a second to fade such sounds in.
    return Wave(0.9).add(wave, 0.9).lowPass(1800).room(3, 0.8).fade(0, 0.5);
}

Wave throat(double seconds, const Course& hertz, double open, double roughness, unsigned seed) {
    Chance chance(seed);
    const Wave shiver = wander(seconds, 25, seed), flutter = wander(seconds, 90, seed + 2);
    auto at = [&](const Wave& wave, double t) {
        return wave[std::min(wave.size() - 1, static_cast<size_t>(t * sampleRate))];
    };
    Wave cords = tone(
        seconds,
        [&](double t) {
            return hertz(t) * (1 + 0.012 * std::sin(turn * 5.5 * t) +
                               (0.01 + 0.06 * roughness) * at(shiver, t));
        },
        Shape::saw);
    // Breath comes with the voice, and strain makes both rough.
    cords.add(noise(seconds, seed + 1).highPass(1200), 0, 0.08 + 0.5 * roughness);
    for (size_t i = 0; i < cords.size(); ++i) {
        cords[i] *= static_cast<float>(1 + 1.6 * roughness * flutter[i]);
    }
    Wave result(seconds);
    const double formants[][3] = {{420 + 480 * open, 7, 1},
                                  {950 + 550 * open, 10, 0.35 + 0.65 * open},
                                  {2600 + 250 * open, 14, 0.12 + 2 * open},
                                  {3500, 14, 0.05 + 2 * open},
                                  {4500, 14, open}};
    for (const auto& [center, q, gain] : formants) {
        Wave part = cords;
        // The wider the throat opens, the less a single tone may stand out; otherwise it would
        // whistle.
        result.add(part.bandPass(center * chance(0.95, 1.05), q * (1 - 0.75 * open)), 0, gain);
    }
    return result.peaksAt(1).fade(0.04, 0.15);
}

Wave breath(double seconds, double hertz, unsigned seed) {
    const Wave air = noise(seconds, seed);
    Wave result(seconds);
    for (double partial : {1.0, 2.3, 4.1}) {
        Wave part = air;
        result.add(part.bandPass(hertz * partial, 2.5), 0, 1 / partial);
    }
    return result.peaksAt(1).volume(
        [=](double t) { return std::pow(std::sin(std::numbers::pi * t / seconds), 1.5); });
}

namespace {

// Runs a speech synthesizer, which writes a WAV file of this sample rate to its standard output.
Wave listen(const std::string& command, double rate) {
    FILE* speech = popen(command.c_str(), "r");
    if (!speech) throw std::runtime_error("no speech synthesiser");
    constexpr size_t header = 22;  // of a WAV file, in samples
    std::vector<int16_t> spoken(static_cast<size_t>(60 * rate));
    spoken.resize(fread(spoken.data(), sizeof spoken[0], spoken.size(), speech));
    if (pclose(speech) != 0 || spoken.size() <= header) {
        throw std::runtime_error("nothing is said by " + command);
    }
    while (spoken.size() > header + 1 && std::abs(spoken.back()) < 200) spoken.pop_back();
    return ofSamples(&spoken[header], spoken.size() - header, rate);
}

}  // namespace

Wave say(const std::string& text, const std::string& who, int pitch, int speed) {
    // Uses a process of its own, because the synthesizer sounds a little different after other
    // words, and no sound server, because its sample rate would change the voice.
    return listen("PULSE_SERVER=none espeak-ng --stdout -v en+" + who + " -p " +
                      std::to_string(pitch) + " -s " + std::to_string(speed) + " \"" + text + "\"",
                  22050);
}

Wave tell(const std::string& text, const std::string& who, double hertz, double throat) {
    // Spoken faster and higher, then slowed down: length and pitch stay the same, but the throat
    // sounds larger.
    return listen("flite -voice " + who +
                      " --setf duration_stretch=" + std::to_string(1.1 / throat) +
                      " --setf int_f0_target_mean=" + std::to_string(hertz * throat) + " -t \"" +
                      text + "\" -o /dev/stdout",
                  16000)
        .faster(1 / throat);
}

Wave recording(const std::string& name) {
    static const std::vector<char> font = [] {
        std::ifstream file("/usr/share/sounds/sf2/FluidR3_GS.sf2", std::ios::binary);
        return std::vector<char>(std::istreambuf_iterator<char>(file), {});
    }();
    const auto after = [&](const std::string& word) {
        const auto found = std::search(font.begin(), font.end(), word.begin(), word.end());
        if (found == font.end()) throw std::runtime_error("no recording of " + word);
        return found + static_cast<std::ptrdiff_t>(word.size());
    };
    // Both lists begin after their 4-byte lengths. A recording's entry has 20 characters for its
    // name, then its start, end, loop start, loop end and sample rate.
    const auto samples = after("smpl") + 4, entries = after("shdr") + 4;
    const std::string wanted = name + '\0';
    const auto entry = std::search(entries, font.end(), wanted.begin(), wanted.end());
    if (font.end() - entry < 40) throw std::runtime_error("no recording of " + name);
    uint32_t numbers[5];
    std::memcpy(numbers, &entry[20], sizeof numbers);
    const auto [start, end, loopStart, loopEnd, rate] = numbers;
    std::vector<int16_t> recorded(end - start);
    std::memcpy(recorded.data(), &samples[2 * static_cast<std::ptrdiff_t>(start)],
                2 * recorded.size());
    return ofSamples(recorded.data(), recorded.size(), rate);
}
