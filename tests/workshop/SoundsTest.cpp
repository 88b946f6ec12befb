// The generated sounds as a player hears them: without delay or clicks, and in time with the
// pictures.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <regex>

#include "ProjectFolder.h"
#include "platform/sound/SoundFile.h"
#include "sounds/Sounds.h"

namespace {

// Reads the built sound files and measures their samples. One helper turns a file into the samples
// of one channel, the other turns samples into loudness over time. The first test takes its paths
// from the jobs that make the sounds, the other two from tables of moments and lengths. A file
// that can't be opened yields no samples, which the length checks in all three tests turn into a
// failure.
std::vector<float> samplesOf(const std::string& path) {
    const auto file =
        sound::SoundFile::open(projectFolder + std::string("/build/resources/") + path);
    if (!file) return {};
    // Two values per frame and a duration in thousandths of a second make the divisor 500: a
    // duration of 1000 gives room for 2 * sampleRate values, and 8 to spare.
    std::vector<float> stereo(static_cast<size_t>(file->duration() * sampleRate / 500 + 8)), mono;
    // read() is given a number of frames and returns how many it got. Cutting to that drops the
    // spare room, which would otherwise count as silence at the end.
    stereo.resize(2 * file->read(0, stereo.data(), stereo.size() / 2));
    // Keeps the first of each pair, so only one of the two channels is judged.
    for (size_t i = 0; i < stereo.size(); i += 2) mono.push_back(stereo[i]);
    return mono;
}

// Returns how loud it is over time, in steps of 10 ms.
std::vector<double> courseOf(const std::vector<float>& samples) {
    constexpr size_t step = sampleRate / 100;
    std::vector<double> course;
    // A rest shorter than a step is dropped.
    for (size_t start = 0; start + step <= samples.size(); start += step) {
        double sum = 0;
        for (size_t i = start; i < start + step; ++i) sum += samples[i] * samples[i];
        // The root of the mean square, so a steady 0.5 gives 0.5, whatever the sign of the
        // samples.
        course.push_back(std::sqrt(sum / step));
    }
    return course;
}

TEST(SoundsTest, EverySoundIsHeardAtOnceAndWithoutClicks) {
    const std::regex loops("\\.wav$|_Loop|/music/|/ambience/|/rain/|/snow/");
    const std::regex announced("Sparks|Incoming|Whooshes|voices/");
    Jobs jobs;
    addSounds(jobs);
    // Without this, an empty list of jobs would pass, as the loop would have nothing to check.
    EXPECT_GT(jobs.size(), 250u);
    for (const Job& job : jobs) {
        const std::vector<float> samples = samplesOf(job.path);
        // At least 20 ms are needed. It has to stop the test, as front() and back() below must not
        // be called on an empty list.
        ASSERT_GT(samples.size(), sampleRate / 50u) << job.path << " is missing";
        float peak = 0, widest = 0;
        for (size_t i = 1; i < samples.size(); ++i) {
            peak = std::max(peak, std::abs(samples[i]));
            // The widest jump between neighbors is the measure for loops: with 0.2 here, an end at
            // 0.1 and a start at -0.05 are 0.15 apart and don't stand out.
            widest = std::max(widest, std::abs(samples[i] - samples[i - 1]));
        }
        EXPECT_GT(peak, 0.04) << job.path << " can hardly be heard";
        EXPECT_LT(peak, 0.95) << job.path << " is cut off";
        if (std::regex_search(job.path, loops)) {
            EXPECT_LE(std::abs(samples.front() - samples.back()), widest)
                << job.path << " clicks where it starts again";
            continue;
        }
        // What isn't repeated must have faded out by its last sample.
        EXPECT_LT(std::abs(samples.back()), 0.01) << job.path << " breaks off";
        // Long sounds and those that announce something may begin softly, so their start isn't
        // timed.
        if (samples.size() > 3 * sampleRate || std::regex_search(job.path, announced)) continue;
        // Measured against the sound's own peak, so soft sounds are judged like loud ones: with a
        // peak of 0.8, it is heard from 0.04 on.
        const auto isHeard = [&](float sample) { return std::abs(sample) > peak / 20; };
        const auto start = std::find_if(samples.begin(), samples.end(), isHeard) - samples.begin();
        EXPECT_LT(start, sampleRate * 0.015) << job.path << " comes late";
    }
}

TEST(SoundsTest, BlowsFallOnTheirPictures) {
    const struct {
        const char* path;
        double seconds;
    } blows[] = {
        {"gameaudio/dadGunshot.mp3", 2.877},
        {"gameaudio/Hall1girl_cutscene.mp3", 2.3},
        {"gameaudio/SancDoorKnockSequence.mp3", 5.054},
        {"gameaudio/SancDoorKnockSequence.mp3", 6.463},
        {"gameaudio/SancDoorKnockSequence.mp3", 7.837},
        {"gameaudio/HangmanDropCabinetSlide.mp3", 3.07},
        {"gameaudio/ElectricalSparksShort.mp3", 0.1},
        {"gameaudio/HospitalExplosion_explosion.mp3", 0.465},
        {"gameaudio/HospitalExplosion_explosion.mp3", 2.2},
        {"gameaudio/openingSequence_walkingToRoom.mp3", 13.6},
    };
    for (const auto& [path, seconds] : blows) {
        const std::vector<double> course = courseOf(samplesOf(path));
        // A step of the course is 10 ms, so 2.877 s falls into step 287. A blow must not come
        // before step 8, as the range below reaches that far back.
        const auto at = static_cast<size_t>(seconds * 100);
        ASSERT_LT(at + 10, course.size()) << path;
        // The end of a range isn't part of it: for step 287, steps 279 to 284 are compared with
        // 286 to 294. The gap and the early start of the second range let the blow fall slightly
        // before its time.
        const double before = *std::max_element(&course[at - 8], &course[at - 2]);
        const double after = *std::max_element(&course[at - 1], &course[at + 8]);
        EXPECT_GT(after, 1.5 * before) << path << " at " << seconds;
    }
}

TEST(SoundsTest, SoundsLastAsLongAsWhatTheyGoWith) {
    const struct {
        const char* path;
        double shortest, longest;
    } lengths[] = {
        {"gameaudio/Elevator_Moving.mp3", 7, 10},
        {"gameaudio/PowerSurge.mp3", 2.5, 4},
        {"gameaudio/SancPcBoot.mp3", 8.4, 11.4},
        {"gameaudio/Wails_deeper_15s.mp3", 14, 16},
        {"gameaudio/CarouselCutscene.mp3", 5.5, 7},
        {"gameaudio/Carousel_Scare_Ending.mp3", 14.5, 19},
        {"gameaudio/girl_sterileCutscene.mp3", 10.3, 10.5},
        {"gameaudio/Hall1girl_cutscene.mp3", 7.2, 7.4},
        {"gameaudio/Horror_Impact_Nightmare.mp3", 0.75, 0.9},
        {"gameaudio/elevator_cutscene_girl_attack.mp3", 0.85, 1},
        {"gameaudio/operatingCutscene.mp3", 3.8, 6},
        {"gameaudio/pantryCutscene.mp3", 4.9, 7},
        {"gameaudio/openingSequence_walkingToRoom.mp3", 14.2, 18},
        {"gameaudio/Intro_BattleSequence.mp3", 90, 150},
        {"gameaudio/music/menu.mp3", 60, 300},
        {"gameaudio/music/credits.mp3", 60, 300},
    };
    for (const auto& [path, shortest, longest] : lengths) {
        // One channel is left, so samples by sampleRate are seconds. A missing file lasts 0 s and
        // fails at the shortest length.
        const double seconds = static_cast<double>(samplesOf(path).size()) / sampleRate;
        EXPECT_GE(seconds, shortest) << path;
        EXPECT_LE(seconds, longest) << path;
    }
}

}  // namespace
