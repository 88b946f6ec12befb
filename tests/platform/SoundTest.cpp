/*
 * Plays generated tones and constant levels through the sound functions and judges them by the
 * samples that come out. A test writes a file into the packaged folder, loads or streams it by
 * name, lets time pass with wait and then reads volumes, lengths and pitch from the recording.
 * Taking from the recording also empties it, so a measurement begins by throwing away what came
 * before. The last two tests start the application again with audible output, one without a sound
 * card and one with a pipe in its place, and expect the same timing there.
 */
#include <fcntl.h>
#include <sndfile.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <memory>
#include <numbers>
#include <set>
#include <thread>

#include "PlatformTest.h"
#include "ToneFile.h"
#include "platform/sound/Recording.h"
#include "platform/sound/Sound.h"
#include "platform/sound/SoundCache.h"
#include "platform/time/Scope.h"

namespace {

// OpenAL reads these settings only once. Its "wave" driver writes into a file, here a pipe that
// exists only while a SoundCard below does. So no real sound card is ever found.
constexpr int cardsPipe = 200;
// Runs before main, so both variables are set before a test can open a device. The result is true
// only if the text was written and both setenv calls returned 0; startAudibly insists on it.
const bool hasDriver = [] {
    const std::string text =
        "sample-type = float32\n[wave]\nfile = /dev/fd/" + std::to_string(cardsPipe) + "\n";
    // The settings live in memory and are reached only through this descriptor. It stays open for
    // the whole run, as closing it would leave ALSOFT_CONF pointing at nothing.
    const int file = memfd_create("alsoft.conf", 0);
    const std::string path = "/dev/fd/" + std::to_string(file);
    return write(file, text.data(), text.size()) > 0 && !setenv("ALSOFT_CONF", path.c_str(), 1) &&
           !setenv("ALSOFT_DRIVERS", "wave", 1);
}();

// A sound card that is plugged in for as long as this object lives. It plays in real time.
class SoundCard {
  public:
    SoundCard() {
        // A write into a pipe without a reader raises SIGPIPE, which would end the whole test run
        // once the card is unplugged. Ignored, it becomes a failed write.
        signal(SIGPIPE, SIG_IGN);
        int ends[2] = {};
        EXPECT_EQ(pipe2(ends, O_NONBLOCK), 0);
        heard_ = ends[0];
        EXPECT_EQ(dup2(ends[1], cardsPipe), cardsPipe);
        close(ends[1]);
    }
    // Unplugs the card: the path in the settings vanishes, so no new device can be opened through
    // it, and writes by one that is still open fail for want of a reader.
    ~SoundCard() {
        close(cardsPipe);
        close(heard_);
    }
    SoundCard(const SoundCard&) = delete;
    SoundCard& operator=(const SoundCard&) = delete;

    // Returns the latest sample.
    float listen() {
        std::array<float, 1 << 14> samples;
        const ssize_t bytes = read(heard_, samples.data(), sizeof samples);
        // An empty pipe gives -1 and leaves the previous sample in place. With 4096 bytes read,
        // the latest sample is at index 1023.
        if (bytes > 0) last_ = samples[bytes / sizeof(float) - 1];
        return last_;
    }

  private:
    int heard_ = 0;
    float last_ = 0;
};

constexpr int wav = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
constexpr int floatWav = SF_FORMAT_WAV | SF_FORMAT_FLOAT;
constexpr int ogg = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
constexpr int mp3 = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III;

class SoundTest : public PlatformTest {
  protected:
    std::string writeTone(const std::string& name, const Tone& tone = {}) {
        EXPECT_TRUE(::writeTone(home.path / "packaged" / name, tone)) << name;
        return name;
    }

    // A constant level makes every volume readable from a single sample.
    std::string writeLevel(const std::string& name, double milliseconds, float level = 0.5F) {
        SF_INFO info{.samplerate = 44100, .channels = 1, .format = floatWav};
        SNDFILE* file = sf_open((home.path / "packaged" / name).c_str(), SFM_WRITE, &info);
        const std::vector<float> samples(std::lround(milliseconds * 44.1), level);
        sf_writef_float(file, samples.data(), static_cast<sf_count_t>(samples.size()));
        sf_close(file);
        return name;
    }

    void startAudibly() {
        application::stop();
        ASSERT_TRUE(hasDriver);
        ASSERT_TRUE(application::start({.output = application::Output::none,
                                        .audible = true,
                                        .resources = home.path / "packaged",
                                        .home = home.path / "player"}));
    }

    // Returns the loudest sample heard while this time passes.
    double loudness(double milliseconds) {
        recording.take();
        wait(milliseconds);
        double loudest = 0;
        for (const float sample : recording.take()) {
            loudest = std::max(loudest, std::abs(static_cast<double>(sample)));
        }
        return loudest;
    }
    // Returns the present volume, from 0 to 1, while a constant level of one half plays.
    double volumeNow() {
        // Takes one frame of time, in which fades go on. A sample of 0.15 means a volume of 0.3.
        // With quieter files the factor stays 2, so three levels of 0.1 at full volume read as
        // 0.6.
        recording.take();
        wait(1000.0 / 60);
        return recording.take().back() * 2;
    }

    sound::Recording recording;
};

constexpr double frame = 1000.0 / 60;

TEST_F(SoundTest, PlaysEveryKindOfFileInItsTime) {
    const Tone tones[] = {
        {.format = wav, .channels = 2, .rate = 48000},
        {.format = wav, .channels = 1, .rate = 22050},
        {.format = floatWav, .channels = 2},
        {.format = ogg, .channels = 1},
        {.format = ogg, .milliseconds = 9000, .channels = 2, .rate = 32000},
        {.format = mp3, .channels = 1},
        {.format = mp3, .milliseconds = 700, .channels = 2, .rate = 48000},
        {.format = mp3, .milliseconds = 9000, .channels = 2},
    };
    int number = 0;
    for (const Tone& tone : tones) {
        // The files are named 1 to 8 without an extension, so the kind has to be recognised from
        // the content.
        const std::string name = writeTone(std::to_string(++number), tone);
        for (const sound::Sound& sound : {sound::load(name), sound::stream(name)}) {
            SCOPED_TRACE(name);
            EXPECT_NEAR(sound.duration(), tone.milliseconds, 0.1);
            recording.take();
            const sound::Channel channel = sound::play(sound);
            wait(tone.milliseconds - frame);
            EXPECT_TRUE(sound::isPlaying(channel));
            wait(2 * frame);
            EXPECT_FALSE(sound::isPlaying(channel));

            const std::vector<float> heard = recording.take();
            int waves = 0;
            // Samples lie in pairs, one for each side, and both sides must agree. A wave counts
            // when the first side rises through zero, so 440 Hz gives 0.44 waves per millisecond,
            // or 3960 in 9000.
            for (size_t n = 2; n < heard.size(); n += 2) {
                ASSERT_NEAR(heard[n], heard[n + 1], 0.001);
                waves += heard[n - 2] < 0 && heard[n] >= 0;
            }
            EXPECT_NEAR(waves, 0.44 * tone.milliseconds, 3);
            EXPECT_NEAR(*std::max_element(heard.begin(), heard.end()), 0.5, 0.03);
        }
    }
}

TEST_F(SoundTest, RunsOnWithoutGapOrSeam) {
    // Some are far longer than what is decoded ahead, others shorter than one decoded piece.
    const Tone tones[] = {
        {.format = wav, .milliseconds = 100},  {.format = wav, .milliseconds = 7000},
        {.format = ogg, .milliseconds = 1300}, {.format = mp3, .milliseconds = 1300},
        {.format = mp3, .milliseconds = 7000},
    };
    for (const Tone& tone : tones) {
        const std::string name = writeTone("tone", tone);
        for (const sound::Sound& sound : {sound::load(name), sound::stream(name)}) {
            SCOPED_TRACE(std::to_string(tone.format) + " " + std::to_string(tone.milliseconds));
            recording.take();
            // The lengths hold whole numbers of waves at 440 Hz: 44 in 100 ms, 572 in 1300 ms and
            // 3080 in 7000 ms. So the loop joins without a step, and one unbroken sine can be
            // expected for 15 seconds.
            const sound::Channel channel = sound::play(sound, {.loops = sound::forEver});
            wait(15000);
            const std::vector<float> heard = recording.take();
            double largestError = 0;
            for (size_t n = 0; n < heard.size(); n += 2) {
                // Two samples make one moment, so n / 2 / 44100 is the time in seconds. The
                // product is already floating-point, so the division cuts nothing off. A slip by
                // two moments would miss the sine by up to 0.06 and exceed the limit of 0.05.
                const double expected = 0.5 * std::sin(2 * std::numbers::pi * 440 * n / 2 / 44100);
                largestError = std::max(largestError, std::abs(heard[n] - expected));
            }
            EXPECT_LT(largestError, 0.05);
            EXPECT_TRUE(sound::isPlaying(channel));
            sound::stop(channel);
            wait(100);
        }
    }
}

TEST_F(SoundTest, LoopsAsOftenAsAsked) {
    int ends = 0;
    sound::play(sound::load(writeTone("tone", {.milliseconds = 300})),
                {.loops = 2, .onEnd = [&] { ++ends; }});
    // Two loops come on top of the first time, so 300 ms become 900. The end is told once, after
    // the last of them.
    EXPECT_GT(loudness(900 - frame), 0.4);
    EXPECT_EQ(ends, 0);
    wait(2 * frame);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(loudness(1000), 0);
    EXPECT_EQ(ends, 1);
}

TEST_F(SoundTest, ReservedChannelsAreOnlyPlayedOnWhenNamed) {
    const sound::Sound sound = sound::load(writeTone("tone"));
    // Reserving 6 of the 32 channels leaves 7 to 32 for sounds that name none, which makes the 26
    // in the loop below. Asking for a free channel doesn't take it, so the second call gives 7
    // again.
    sound::reserve(6);
    EXPECT_EQ(sound::reserved(), 6);
    EXPECT_EQ(sound::freeChannel(), 7);
    EXPECT_EQ(sound::freeChannel(), 7);
    EXPECT_EQ(sound::play(sound, {.channel = 3}), 3);
    std::set<sound::Channel> channels;
    for (int n = 0; n < 26; ++n) channels.insert(sound::play(sound));
    EXPECT_EQ(channels.size(), 26u);
    EXPECT_EQ(*channels.begin(), 7);
    EXPECT_EQ(sound::freeChannel(), 0);
    EXPECT_EQ(sound::play(sound), 0);
    EXPECT_EQ(sound::play(sound, {.channel = 33}), 0);
    sound::stop(9);
    EXPECT_EQ(sound::play(sound), 9);
}

TEST_F(SoundTest, SoundsOfOneMomentAllSound) {
    const sound::Sound sound = sound::load(writeLevel("level", 1000, 0.1F));
    for (int n = 0; n < 5; ++n) sound::play(sound);
    EXPECT_NEAR(loudness(500), 0.5, 0.001);
}

TEST_F(SoundTest, MaximumVolumeIsACapAndNotAFactor) {
    const sound::Channel channel = sound::play(sound::load(writeLevel("level", 5000)));
    const struct {
        // What is heard is the smaller of volume and maximum, and no more than 1: a volume of 7
        // under a maximum of 2 gives 1.
        double volume, maximum, heard;
    } cases[] = {{1, 0.3, 0.3}, {0.2, 0.3, 0.2}, {0.5, 0.3, 0.3}, {0.5, 1, 0.5}, {7, 2, 1}};
    for (const auto& [volume, maximum, heard] : cases) {
        sound::setVolume(channel, volume);
        sound::setMaxVolume(channel, maximum);
        wait(50);
        EXPECT_NEAR(volumeNow(), heard, 0.001) << volume << " of " << maximum;
    }
    sound::setMaxVolume(channel, 0.3);
    // The fade starts at the 0.3 that is heard, so half the time leaves 0.15. If it started at the
    // volume that was set, it would still be at the cap by then.
    sound::fade(channel, 0, 1000);
    wait(500);
    EXPECT_NEAR(volumeNow(), 0.15, 0.01) << "a capped channel falls from what is heard";
    sound::fade(channel, 1, 100);
    EXPECT_LT(loudness(1000), 0.151);
    EXPECT_EQ(sound::volume(channel), 1);

    sound::setMasterVolume(0.5);
    wait(50);
    EXPECT_NEAR(volumeNow(), 0.15, 0.001);

    sound::dim(0, 100);
    wait(50);
    EXPECT_NEAR(volumeNow(), 0.075, 0.03);
    wait(100);
    EXPECT_NEAR(volumeNow(), 0, 0.001);
    sound::setMasterVolume(1);
    sound::dim(1, 0);
    wait(50);
    EXPECT_NEAR(volumeNow(), 0.3, 0.001) << "all volumes are as they were";

    sound::dim(0, 0);
    // After 50 ms of a rise over 60 seconds the old channel is still almost silent. So the 0.5
    // comes from the new sound, at its own volume.
    sound::dim(1, 60000);
    sound::setVolume(sound::play(sound::load(writeLevel("next", 5000))), 0.5);
    wait(50);
    EXPECT_NEAR(volumeNow(), 0.5, 0.01) << "what begins while it rises again is heard in full";
}

TEST_F(SoundTest, TheLaterFadeTakesOverAtThePresentVolume) {
    const sound::Channel channel = sound::play(sound::load(writeLevel("level", 9000)));
    const auto expect = [&](double volume) {
        EXPECT_NEAR(volumeNow(), volume, 0.04);
        EXPECT_NEAR(sound::volume(channel), volume, 0.04);
    };
    sound::fade(channel, 0, 1000);
    wait(500);
    expect(0.5);
    sound::fade(channel, 1, 1000);
    expect(0.5);
    wait(500);
    expect(0.75);
    wait(1000);
    expect(1);  // the first one doesn't come back

    sound::fadeOut(channel, 1000);
    wait(500);
    expect(0.5);
    sound::fade(channel, 0.2, 300);
    expect(0.5);
    wait(1000);
    expect(0.2);
    EXPECT_TRUE(sound::isPlaying(channel)) << "the fade has taken over from the fade-out";

    sound::fade(channel, 1, 1000);
    sound::setVolume(channel, 0.6);
    wait(1000);
    expect(0.6);
}

TEST_F(SoundTest, FadingInAndOutLeavesTheChannelItsVolume) {
    const sound::Sound sound = sound::load(writeLevel("level", 9000));
    // A volume set on an idle channel is kept for the next sound there. The fade-in rises to that
    // 0.8 and not to 1, so half the time gives 0.4.
    sound::setVolume(4, 0.8);
    sound::play(sound, {.channel = 4, .fadeIn = 1000});
    wait(500);
    EXPECT_NEAR(volumeNow(), 0.4, 0.03);
    wait(1000);
    EXPECT_NEAR(volumeNow(), 0.8, 0.001);

    sound::fadeOut(4, 500);
    wait(250);
    // A redraw of the view resets volumes, but a sound that is fading out still ends.
    sound::setVolume(4, 1);
    EXPECT_NEAR(volumeNow(), 0.5, 0.06);
    wait(250);
    EXPECT_FALSE(sound::isPlaying(4));
    EXPECT_EQ(loudness(1000), 0);
    EXPECT_EQ(sound::volume(4), 1);
    sound::play(sound, {.channel = 4});
    EXPECT_NEAR(volumeNow(), 1, 0.001);
}

TEST_F(SoundTest, EverythingFadesToSilenceAndBack) {
    const sound::Sound sound = sound::load(writeLevel("level", 9000, 0.1F));
    for (int n = 0; n < 4; ++n) sound::play(sound);
    // After 200 ms the first sound has 0.8 of its level of 0.1, which volumeNow doubles to 0.16,
    // and the other three are silent. Later those three come back as 0.3 in sum, read as 0.6,
    // while the first has ended.
    sound::fadeOut(1, 1000);
    sound::fadeAll(0, 100);
    wait(200);
    EXPECT_NEAR(volumeNow(), 0.16, 0.03) << "only what fades out by itself is heard";
    wait(1000);
    sound::fadeAll(1, 100);
    wait(200);
    EXPECT_NEAR(volumeNow(), 0.6, 0.001);
    sound::fadeOutAll(100);
    wait(200);
    EXPECT_EQ(loudness(1000), 0);
    EXPECT_EQ(sound::freeChannel(), 1);
}

TEST_F(SoundTest, EndIsToldInAFrameAndWhenStoppedOnlyOnRequest) {
    const sound::Sound sound = sound::load(writeTone("tone", {.milliseconds = 200}));
    // Four ways to cut off what plays on channel 5. The last one puts a sound without a callback
    // there, so a count can only come from the old one.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"stop", [] { sound::stop(5); }},
        {"fade out", [] { sound::fadeOut(5, 50); }},
        {"all", [] { sound::stopAll(); }},
        {"replaced", [&] { sound::play(sound, {.channel = 5}); }},
    };
    for (const auto& [name, stop] : ways) {
        for (const bool endsWhenStopped : {false, true}) {
            SCOPED_TRACE(name);
            int ends = 0;
            sound::play(
                sound,
                {.channel = 5, .onEnd = [&] { ++ends; }, .endsWhenStopped = endsWhenStopped});
            wait(50);
            stop();
            EXPECT_EQ(ends, 0) << "not inside the call";
            wait(1000);
            EXPECT_EQ(ends, endsWhenStopped);
        }
    }
    int ends = 0;
    sound::play(sound, {.onEnd = [&] { ++ends; }, .endsWhenStopped = true});
    wait(1000);
    EXPECT_EQ(ends, 1);
}

TEST_F(SoundTest, EndCallbackMayPlayOnAndDoesNotReachAClosedScope) {
    sound::Sound sound = sound::load(writeTone("tone", {.milliseconds = 200}));
    Scope open, closed;
    int plays = 1, wrong = 0;
    // The function refers to itself, so it must outlive the sounds that call it. At the first end
    // plays becomes 2 and the sound starts again; at the second it becomes 3 and the sound is
    // disposed of from within its own callback.
    const std::function<void()> again = open.bind([&] {
        if (++plays < 3) {
            sound::play(sound, {.channel = 2, .onEnd = again});
        } else {
            sound.dispose();
        }
    });
    sound::play(sound, {.channel = 2, .onEnd = again});
    sound::play(sound, {.onEnd = closed.bind([&] { ++wrong; })});
    wait(100);
    closed.close();
    wait(1000);
    EXPECT_EQ(plays, 3);
    EXPECT_EQ(wrong, 0);
    EXPECT_FALSE(sound);
}

TEST_F(SoundTest, PauseAndSuspensionHoldSoundFadesAndEnd) {
    const std::pair<std::function<void()>, std::function<void()>> waysToHold[] = {
        {[] { sound::pause(2); }, [] { sound::resume(2); }},
        {application::suspend, application::resume}};
    const sound::Sound sound = sound::load(writeLevel("level", 1000));
    for (const auto& [hold, goOn] : waysToHold) {
        int ends = 0;
        sound::setVolume(2, 0);
        sound::play(sound, {.channel = 2, .onEnd = [&] { ++ends; }});
        sound::fade(2, 1, 800);
        // The sound has played 400 ms here and gets a frame, 100 and 400 ms more after the hold,
        // about 917 of its 1000. The last 100 ms take it over the end. The 5100 ms of the hold
        // must not count for the sound, the fade or the callback.
        wait(400);
        hold();
        EXPECT_TRUE(sound::isPlaying(2));
        wait(100);
        EXPECT_EQ(loudness(5000), 0);
        EXPECT_EQ(ends, 0);
        goOn();
        wait(frame);
        EXPECT_NEAR(sound::volume(2), 0.5, 0.05);
        EXPECT_GT(loudness(100), 0.2);
        wait(400);
        EXPECT_EQ(ends, 0);
        wait(100);
        EXPECT_EQ(ends, 1);
    }
    sound::play(sound, {.channel = 2});
    sound::pause(2);
    EXPECT_TRUE(sound::isPaused(2));
    sound::fadeOut(2, 100);
    wait(200);
    EXPECT_FALSE(sound::isPlaying(2)) << "a paused sound can't stay for ever";
}

TEST_F(SoundTest, DisposingSilencesThatSoundOnly) {
    const std::string name = writeTone("tone", {.milliseconds = 5000});
    sound::Sound first = sound::load(name), second = sound::load(name);
    // A copied handle means the same sound, while loading the file twice gives two sounds.
    // Disposing of the first therefore stops the channels started from it and from its copy, and
    // leaves the third playing.
    const sound::Sound copy = first;
    EXPECT_EQ(copy, first);
    EXPECT_NE(second, first);
    const sound::Channel one = sound::play(first), two = sound::play(copy),
                         other = sound::play(second);
    wait(100);
    first.dispose();
    first.dispose();
    EXPECT_FALSE(sound::isPlaying(one) || sound::isPlaying(two));
    EXPECT_TRUE(sound::isPlaying(other));
    EXPECT_FALSE(copy);
    EXPECT_EQ(copy.duration(), 0);
    EXPECT_EQ(sound::play(copy), 0);
    wait(100);
    EXPECT_NEAR(loudness(100), 0.5, 0.01);

    // Without a handle it plays to its end.
    second = {};
    EXPECT_NEAR(loudness(1000), 0.5, 0.01);
}

TEST_F(SoundTest, AStreamPlaysOnOneChannelAtATime) {
    const sound::Sound stream = sound::stream(writeTone("tone", {.format = ogg}));
    EXPECT_EQ(sound::play(stream, {.channel = 1}), 1);
    EXPECT_EQ(sound::play(stream), 0);
    wait(500);
    EXPECT_EQ(sound::play(stream, {.channel = 1}), 1);  // from its beginning
    wait(900);
    EXPECT_TRUE(sound::isPlaying(1));
    sound::stop(1);
    EXPECT_EQ(sound::play(stream, {.channel = 2}), 2);
}

TEST_F(SoundTest, UnreadableFilesGiveNoSoundAndIdleChannelsTakeEveryCall) {
    std::ofstream(home.path / "packaged/empty.mp3");
    std::ofstream(home.path / "packaged/text.ogg") << "This is no sound.";
    writeTone("nothing.wav", {.milliseconds = 0});
    writeTone("surround.wav", {.channels = 6});
    writeTone("fast.wav", {.milliseconds = 0.001, .rate = 2000000000});
    for (const char* name : {"missing.mp3", "empty.mp3", "text.ogg", "nothing.wav", "surround.wav",
                             "fast.wav", "", "../player/documents"}) {
        SCOPED_TRACE(name);
        EXPECT_FALSE(sound::load(name));
        EXPECT_FALSE(sound::stream(name));
    }
    EXPECT_EQ(sound::play({}), 0);
    EXPECT_EQ(sound::play({}, {.channel = 3}), 0);
    // Channels run from 1 to 32, so -1, 0 and 33 don't exist, and 3 is merely idle. The fades
    // asked of it must leave no trace in its volume.
    for (const sound::Channel idle : {-1, 0, 3, 33}) {
        sound::stop(idle);
        sound::pause(idle);
        sound::resume(idle);
        sound::fade(idle, 0.5, 100);
        sound::fadeOut(idle, 100);
        EXPECT_FALSE(sound::isPlaying(idle) || sound::isPaused(idle));
    }
    wait(200);
    EXPECT_EQ(sound::volume(3), 1);
}

// Newer libraries read such a file up to the cut, older ones not at all.
TEST_F(SoundTest, AFileThatWasCutShortEndsThere) {
    writeTone("cut.ogg", {.format = ogg, .milliseconds = 9000});
    const std::filesystem::path cut = home.path / "packaged/cut.ogg";
    std::filesystem::resize_file(cut, std::filesystem::file_size(cut) * 2 / 3);
    for (const sound::Sound& sound : {sound::load("cut.ogg"), sound::stream("cut.ogg")}) {
        EXPECT_TRUE(!sound || sound.duration() < 9000);
        if (!sound) continue;
        const sound::Channel channel = sound::play(sound);
        wait(9000);
        EXPECT_FALSE(sound::isPlaying(channel));
    }
}

// The game doesn't wait for a sound, but goes on without it.
TEST_F(SoundTest, ASoundThatIsStillBeingMadePlaysFromThenOn) {
    const int folder = open((home.path / "packaged").c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // The lock lasts until the descriptor is closed. While it is held, load gives a handle even
    // for a missing file, and play returns 0 until the file is there. LOCK_NB makes the test fail
    // at once instead of hanging if the lock is already taken.
    ASSERT_EQ(flock(folder, LOCK_EX | LOCK_NB), 0);  // as if the workshop were running
    const sound::Sound sound = sound::load("tone");
    EXPECT_TRUE(sound);
    EXPECT_EQ(sound::play(sound), 0);
    writeTone("tone", {.milliseconds = 300});
    EXPECT_NE(sound::play(sound), 0);
    EXPECT_GT(loudness(300 - frame), 0.4);
    close(folder);
}

TEST_F(SoundTest, DecodedSoundsAreKeptWithinBounds) {
    sound::SoundCache cache;
    const std::string folder = home.path / "packaged/";
    const auto load = [&](int number) { return cache.load(folder + std::to_string(number)); };
    for (int number = 0; number < 40; ++number) {
        writeTone(std::to_string(number), {.milliseconds = 11000});
    }
    // Weak pointers watch the two files without keeping them. File 0 is asked for again in each
    // round and must stay the same object; file 1 is not asked for again and has to make room.
    const std::weak_ptr<sound::SoundFile> first = load(0), second = load(1);
    for (int number = 2; number < 40; ++number) {
        load(number);
        EXPECT_EQ(load(0), first.lock()) << "what is in use isn't decoded again";
    }
    EXPECT_TRUE(second.expired());
}

TEST_F(SoundTest, WithoutASoundCardTheGameRunsOn) {
    // No SoundCard exists here, so the path in the settings leads nowhere. The sound must still
    // take its 300 ms and end in the right frame.
    startAudibly();
    int ends = 0;
    const sound::Sound sound = sound::load(writeTone("tone", {.milliseconds = 300}));
    sound::play(sound, {.onEnd = [&] { ++ends; }});
    wait(300 - frame);
    EXPECT_EQ(ends, 0);
    wait(frame);
    EXPECT_EQ(ends, 1);
}

TEST_F(SoundTest, PlaysOnWhenTheSoundCardGoesAndAnotherOneComes) {
    auto card = std::make_unique<SoundCard>();
    startAudibly();
    double time = 0;
    int ends = 0;
    const auto passFrame = [&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        application::frame();
        time += frame;
        // The silent sound lasts 8990 ms, so its callback must have come exactly when the time is
        // past that, however the card changes in between. The comparison takes false as 0 and true
        // as 1.
        EXPECT_EQ(ends, time > 8990) << time;
    };
    const auto passUntil = [&](const std::function<bool()>& isTrue) {
        bool isDone = false;
        for (int n = 0; n < 5000 && !isDone; ++n) {
            passFrame();
            isDone = isTrue();
        }
        EXPECT_TRUE(isDone);
    };

    // The level rises during each loop, so that a sample tells how far the sound has got.
    SF_INFO info{.samplerate = 44100, .channels = 1, .format = floatWav};
    SNDFILE* file = sf_open((home.path / "packaged/music").c_str(), SFM_WRITE, &info);
    for (int n = 0; n < 44100; ++n) {
        // Rises from 0.4 to 0.5 in one second. At a volume of 0.5 this is heard as 0.2 to 0.25, so
        // 0.225 means half way.
        const float sample = 0.4F + 0.1F * n / 44100;
        sf_writef_float(file, &sample, 1);
    }
    sf_close(file);
    sound::setVolume(1, 0.5);
    sound::play(sound::load("music"), {.channel = 1, .loops = sound::forEver});
    // If a change of card let this paused sound go on, its level of 0.5 would be added to the
    // music and upset the readings below.
    sound::play(sound::load(writeLevel("paused", 9000)), {.channel = 2});
    sound::pause(2);
    sound::play(sound::load(writeLevel("silence", 8990, 0)), {.onEnd = [&] { ++ends; }});

    for (int times = 0; times < 2; ++times) {
        // Accepts 0.199 to 0.251, the whole range of the music, so this waits until the card
        // really plays it. Once the card is unplugged, the samples turn up in the recording
        // instead.
        passUntil([&] { return std::abs(card->listen() - 0.225) < 0.026; });
        card.reset();
        recording.take();
        passUntil([&] { return !recording.take().empty(); });
        for (int n = 0; n < 90; ++n) {
            passFrame();
            // The music must be where the clock says: at 1250 ms the round is 0.25 and 0.2125 is
            // expected. At the seam the level drops back from 0.25 to 0.2, so the first 20 ms of a
            // round are left out.
            const double round = std::fmod(time, 1000) / 1000;
            const double heard = recording.take().back();
            if (n > 0 && round > 0.02) {
                EXPECT_NEAR(heard, 0.2 + 0.05 * round, 0.002) << time;
            }
        }
        card = std::make_unique<SoundCard>();
    }
    passUntil([&] { return time > 10000; });
    card.reset();
}

}  // namespace
