/*
 * Edits one channel of sound samples in place and writes the finished sound to disk through
 * libsndfile. Operations that return the wave work on what earlier ones left, so their order in a
 * chain matters: a fade, for instance, ends at the length of that moment. Gain curves go through
 * volume, and the three pass filters share one loop. Saving comes last: it measures loudness,
 * scales the wave, adds wall echoes unless the sound is a point, limits each side and interleaves
 * the sides for the file.
 */
#include "Wave.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <numbers>
#include <stdexcept>

Wave& Wave::add(const Wave& other, double at, double gain) {
    // A negative start counts as 0. The buffer grows but never shrinks here, so mixing in a short
    // sound keeps the length.
    const auto start = static_cast<size_t>(std::max(0.0, at) * sampleRate);
    if (samples_.size() < start + other.size()) samples_.resize(start + other.size());
    for (size_t i = 0; i < other.size(); ++i) {
        samples_[start + i] += static_cast<float>(gain) * other.samples_[i];
    }
    return *this;
}

Wave& Wave::volume(const Course& gain) {
    for (size_t i = 0; i < size(); ++i) {
        samples_[i] *= static_cast<float>(gain(static_cast<double>(i) / sampleRate));
    }
    return *this;
}

// The gain at the end is squared, so that the sound dies away softly: with `out` at 0.1, it is
// 0.25 at 0.05 s before the end. A time of 0 leaves that side unchanged and avoids a division by
// 0.
Wave& Wave::fade(double in, double out) {
    const double length = seconds();
    return volume([=](double t) {
        const double start = in > 0 ? std::min(1.0, t / in) : 1;
        const double end = out > 0 ? std::min(1.0, (length - t) / out) : 1;
        return start * end * end;
    });
}

Wave& Wave::decay(double halfLife) {
    return volume([=](double t) { return std::exp2(-t / halfLife); });
}

Wave& Wave::cut(double seconds) {
    samples_.resize(static_cast<size_t>(seconds * sampleRate));
    return *this;
}

// A state-variable filter, which stays stable while its frequency changes.
Wave& Wave::filter(Pass pass, const Course& hertz, double q) {
    // The first two carry the filter's state from sample to sample, so a change of g bends the
    // sound without a jump.
    double first = 0, second = 0, g = 0;
    const double damping = 1 / q;
    for (size_t i = 0; i < size(); ++i) {
        // The tangent is costly, so the course is read only every 32 samples, or about 0.7 ms. The
        // clamp keeps the frequency below 22050, half the sample rate, where the tangent has its
        // pole.
        if (i % 32 == 0) {
            const double at = hertz(static_cast<double>(i) / sampleRate);
            g = std::tan(std::numbers::pi * std::clamp(at, 0.05, 19000.0) / sampleRate);
        }
        const double in = samples_[i];
        const double high = (in - (damping + g) * first - second) / (1 + g * (g + damping));
        const double band = g * high + first;
        first = g * high + band;
        const double low = g * band + second;
        second = g * band + low;
        // At its center the band is q times as strong as the input; the damping, 1 / q, brings
        // that back to 1.
        samples_[i] = static_cast<float>(pass == Pass::low    ? low
                                         : pass == Pass::high ? high
                                                              : band * damping);
    }
    return *this;
}
Wave& Wave::lowPass(const Course& hertz, double q) { return filter(Pass::low, hertz, q); }
Wave& Wave::highPass(const Course& hertz, double q) { return filter(Pass::high, hertz, q); }
Wave& Wave::bandPass(const Course& hertz, double q) { return filter(Pass::band, hertz, q); }

Wave& Wave::drive(double amount) {
    for (float& sample : samples_) {
        // The divisor keeps full scale in place: a sample of 1 stays 1, while quieter ones are
        // raised in proportion to it.
        sample = static_cast<float>(std::tanh(sample * amount) / std::tanh(amount));
    }
    return *this;
}

Wave& Wave::peaksAt(double height) { return volume(height / std::max(1e-6, peak())); }

Wave& Wave::limit(double height) {
    // This is 110 samples, or about 2.5 ms, on either side of a peak.
    constexpr int ahead = sampleRate / 400;
    const auto count = static_cast<int>(size());
    std::vector<float> gains(size(), 1);
    // Each peak turns down its surroundings, too; afterward the volume recovers slowly.
    for (int i = 0; i < count; ++i) {
        const float needed = static_cast<float>(height) / std::max(1e-6f, std::abs(samples_[i]));
        if (needed >= 1) continue;
        for (int near = std::max(0, i - ahead); near <= std::min(count - 1, i + ahead); ++near) {
            gains[near] = std::min(gains[near], needed);
        }
    }
    float gain = 1;
    // The gain drops at once but regains only 0.04 % of the missing part per sample, which takes
    // about 57 ms to close most of the gap.
    for (float& needed : gains) needed = gain = std::min(needed, gain + (1 - gain) * 0.0004f);
    double sum = 0;
    // A running mean over up to 220 gains turns the sudden drops into slopes. Every gain in that
    // window around a peak is at most what the peak needs, so their mean is, too, and the peak
    // stays within the height. Starting at -ahead fills the sum before the first sample.
    for (int i = -ahead; i < count; ++i) {
        if (i + ahead < count) sum += gains[i + ahead];
        if (i - ahead >= 0) sum -= gains[i - ahead];
        // Near both ends fewer gains are in the sum: 111 at sample 0, but 220 from sample 110 on.
        const int within = std::min(i + ahead, count - 1) - std::max(i - ahead, -1);
        if (i >= 0) samples_[i] *= static_cast<float>(sum / within);
    }
    return *this;
}

// Eight delays that feed each other, after four others have blurred the sound. High tones die
// first, as on walls.
Wave& Wave::room(double tail, double share) {
    // The lengths have no common factor, so that their echoes seldom coincide.
    constexpr int delays[] = {1423, 1693, 1979, 2311, 2687, 3109, 3581, 4133};
    constexpr int blurs[] = {113, 241, 379, 557};
    constexpr size_t count = std::size(delays);
    struct Line {
        std::vector<float> samples;
        size_t place = 0;
        explicit Line(int length) : samples(static_cast<size_t>(length)) {}
        float& operator*() { return samples[place]; }
        void step() { place = (place + 1) % samples.size(); }
    };
    std::vector<Line> lines(std::begin(delays), std::end(delays));
    std::vector<Line> blurring(std::begin(blurs), std::end(blurs));
    double heard[count] = {}, feedback[count];
    for (size_t line = 0; line < count; ++line) {
        // Each pass through a delay loses as much as its length requires for a drop to a
        // thousandth after `tail` seconds. With a tail of 1 s, the longest delay keeps about 0.52
        // per pass and the shortest 0.80, so all fade equally fast.
        feedback[line] = std::pow(0.001, delays[line] / (tail * sampleRate));
    }
    samples_.resize(size() + static_cast<size_t>(tail * 0.8 * sampleRate));
    for (float& sample : samples_) {
        float blurred = sample;
        for (Line& line : blurring) {
            // An all-pass step: it smears the sound in time but leaves the strength of each
            // frequency as it was. The old value must be read before it is overwritten.
            const float late = *line;
            *line = blurred + 0.6f * late;
            blurred = late - 0.6f * *line;
            line.step();
        }
        double sum = 0, out = 0;
        for (size_t line = 0; line < count; ++line) {
            heard[line] += 0.6 * (*lines[line] - heard[line]);
            sum += heard[line];
            out += line % 2 == 0 ? heard[line] : -heard[line];
        }
        for (size_t line = 0; line < count; ++line) {
            // Subtracting a quarter of the sum mixes all delays without changing their total
            // energy, so only the feedback and the damping of high tones let the sound die. It
            // needs the complete sum, hence the second loop.
            const double back = heard[line] - 2 * sum / count;
            *lines[line] = static_cast<float>(blurred + back * feedback[line]);
            lines[line].step();
        }
        sample = static_cast<float>(sample * (1 - 0.5 * share) + out * share * 0.6);
    }
    return fade(0, 0.1);
}

Wave& Wave::faster(const Course& factor) {
    std::vector<float> result;
    double place = 0, step = 0;
    for (size_t index = 0; index < size(); index = static_cast<size_t>(place)) {
        if (result.size() % 16 == 0) {
            // The factor follows the time in the result, not in the source. It must stay above 0,
            // or the place would not advance and the loop would not end.
            step = factor(static_cast<double>(result.size()) / sampleRate);
        }
        // The place falls between two samples, which are blended: at 10.25, three quarters come
        // from sample 10 and one from sample 11.
        const double part = place - static_cast<double>(index);
        const float next = index + 1 < size() ? samples_[index + 1] : 0;
        result.push_back(static_cast<float>(samples_[index] * (1 - part) + next * part));
        place += step;
    }
    samples_.swap(result);
    return *this;
}

Wave& Wave::trimStart() {
    constexpr std::ptrdiff_t rise = sampleRate / 500;
    const double audible = peak() / 10;
    const auto first = std::find_if(samples_.begin(), samples_.end(),
                                    [=](float sample) { return std::abs(sample) > audible; });
    // Keeps 88 samples, or 2 ms, before the first one above a tenth of the peak, as room for the
    // fade-in. If less precedes it, nothing is removed.
    if (first - samples_.begin() > rise) samples_.erase(samples_.begin(), first - rise);
    return fade(static_cast<double>(rise) / sampleRate, 0);
}

Wave& Wave::wrapInto(double seconds) {
    const auto length = static_cast<size_t>(seconds * sampleRate);
    // Targets lie below `length` and sources at or above it, so nothing is added twice. The length
    // must be at least one sample if the wave has any.
    for (size_t i = length; i < size(); ++i) samples_[i % length] += samples_[i];
    samples_.resize(length);
    return *this;
}

Wave& Wave::seamless(double overlap) {
    const auto count = std::min(static_cast<size_t>(overlap * sampleRate), size() / 2);
    const size_t length = size() - count;
    for (size_t i = 0; i < count; ++i) {
        // The squares of the two weights add up to 1, which keeps the power even where the sounds
        // differ. The new end runs on into the old tail, now blended into the start; 10 s with an
        // overlap of 1 s become 9 s.
        const double part = (static_cast<double>(i) + 0.5) / static_cast<double>(count);
        samples_[i] = static_cast<float>(samples_[i] * std::sqrt(part) +
                                         samples_[length + i] * std::sqrt(1 - part));
    }
    samples_.resize(length);
    return *this;
}

double Wave::peak() const {
    double highest = 0;
    for (float sample : samples_)
        highest = std::max(highest, static_cast<double>(std::abs(sample)));
    return highest;
}

double Wave::loudest() const {
    Wave heard = *this;
    heard.highPass(38, 0.5);
    // Adding the high tones once more raises them by up to 1.58 times, or about 4 dB.
    heard.add(Wave(heard).highPass(1500), 0, 0.58);
    constexpr size_t window = sampleRate * 2 / 5;
    double sum = 0, highest = 0;
    for (size_t i = 0; i < heard.size(); ++i) {
        sum += heard[i] * heard[i];
        if (i >= window) sum -= heard[i - window] * heard[i - window];
        highest = std::max(highest, sum);
    }
    // Divides by the whole window even if the sound is shorter, so a steady 0.1 s sound counts as
    // half as loud as one of 0.4 s.
    return std::sqrt(highest / window);
}

namespace {

// What the walls echo. It is added on the left and subtracted on the right, so that it cancels out
// on a phone's single loudspeaker.
Wave walls(const Wave& wave, bool isLoop) {
    constexpr double echoes[][2] = {{0.0071, 0.24}, {0.0113, -0.22}, {0.0169, 0.2},
                                    {0.0207, 0.18}, {0.0263, -0.16}, {0.0329, -0.14},
                                    {0.0397, 0.12}, {0.0451, -0.1}};
    Wave all;
    for (const auto& [late, strength] : echoes) all.add(wave, late, strength);
    // Both ways return to the length of the wave. In a loop, echoes beyond the end ring on at its
    // start; otherwise they are cut off and faded.
    return isLoop ? all.wrapInto(wave.seconds()) : all.cut(wave.seconds()).fade(0, 0.05);
}

}  // namespace

void save(Wave wave, double level, Space space, const std::string& file) {
    constexpr double shared = 0.15, highest = 0.85;
    const double gain = shared * level / std::max(1e-6, wave.loudest());
    // Short, sharp sounds lose some of their peaks, so that they can be heard next to long ones.
    wave.volume(std::min(gain, 2.5 * highest / std::max(1e-6, wave.peak())));
    std::vector<Wave> sides = {wave};
    if (space != Space::point) {
        const Wave echo = walls(wave, space == Space::aroundLoop);
        // The left side is copied first, because the right side changes `wave` itself. The echo is
        // no longer than the wave, so the sizes still match below.
        sides = {Wave(wave).add(echo), wave.add(echo, 0, -1)};
    }
    for (Wave& side : sides) side.limit(highest);
    const bool isMp3 = file.ends_with(".mp3");
    SF_INFO info{};
    info.samplerate = sampleRate;
    info.channels = static_cast<int>(sides.size());
    info.format =
        isMp3 ? SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III : SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    const std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> out(sf_open(file.c_str(), SFM_WRITE, &info),
                                                          sf_close);
    if (!out) throw std::runtime_error(sf_strerror(nullptr));
    if (isMp3) {
        int mode = SF_BITRATE_MODE_VARIABLE;
        double compression = 0.4;  // of 0 to 1
        // Both settings have to reach the encoder before the first samples do.
        sf_command(out.get(), SFC_SET_BITRATE_MODE, &mode, sizeof mode);
        sf_command(out.get(), SFC_SET_COMPRESSION_LEVEL, &compression, sizeof compression);
    }
    std::vector<float> samples;
    for (size_t i = 0; i < wave.size(); ++i) {
        for (const Wave& side : sides) samples.push_back(side[i]);
    }
    // Counts single samples, not frames, so a stereo sound has two for each moment.
    const auto count = static_cast<sf_count_t>(samples.size());
    if (sf_write_float(out.get(), samples.data(), count) != count) {
        throw std::runtime_error(sf_strerror(out.get()));
    }
}
