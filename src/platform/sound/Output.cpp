#include "platform/sound/Output.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>
#include <alsa/asoundlib.h>

#include <cstdlib>
#include <utility>
#include <vector>

#include "platform/sound/Recording.h"

namespace sound {
namespace {

bool isRecording = false;
std::vector<float> recorded;

void ignoreError(const char*, int, const char*, int, const char*, ...) {}

// Must run before the first call into OpenAL, which reads these variables.
void configureLibrary() {
    // Leaves out JACK, which waits forever for a lock that a dead program may hold. Players who do
    // use JACK set this variable themselves.
    setenv("ALSOFT_DRIVERS", "-jack,", 0);
    // While there is no card, every search for one would print a dozen lines.
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    snd_lib_error_set_handler(ignoreError);
}

}  // namespace

Recording::Recording() { isRecording = true; }

Recording::~Recording() {
    isRecording = false;
    recorded.clear();
}

std::vector<float> Recording::take() { return std::exchange(recorded, {}); }

std::unique_ptr<Output> Output::onCard() {
    configureLibrary();
    ALCdevice* device = alcOpenDevice(nullptr);
    if (!device) return nullptr;
    std::unique_ptr<Output> output(new Output(device, false));
    return output->context_ ? std::move(output) : nullptr;  // nullptr: the card is gone again
}

std::unique_ptr<Output> Output::inMemory() {
    configureLibrary();
    return std::unique_ptr<Output>(new Output(alcLoopbackOpenDeviceSOFT(nullptr), true));
}

Output::Output(ALCdevice* device, bool isMemory) : device_(device), isMemory_(isMemory) {
    const ALCint memory[] = {ALC_FREQUENCY,
                             Recording::rate,
                             ALC_FORMAT_CHANNELS_SOFT,
                             ALC_STEREO_SOFT,
                             ALC_FORMAT_TYPE_SOFT,
                             ALC_FLOAT_SOFT,
                             ALC_HRTF_SOFT,
                             ALC_FALSE,
                             ALC_OUTPUT_LIMITER_SOFT,
                             ALC_FALSE,
                             0};
    context_ = alcCreateContext(device_, isMemory_ ? memory : nullptr);
}

Output::~Output() {
    if (alcGetCurrentContext() == context_) alcMakeContextCurrent(nullptr);
    alcDestroyContext(context_);
    alcCloseDevice(device_);
}

void Output::use() { alcMakeContextCurrent(context_); }

bool Output::isLost() const {
    ALCint isConnected = ALC_TRUE;
    alcGetIntegerv(device_, ALC_CONNECTED, 1, &isConnected);
    return !isConnected;
}

void Output::setVolume(double volume) { alListenerf(AL_GAIN, static_cast<float>(volume)); }

void Output::pause() {
    if (!isMemory_) alcDevicePauseSOFT(device_);
}

void Output::resume() {
    if (!isMemory_) alcDeviceResumeSOFT(device_);
}

void Output::render(double milliseconds) {
    owed_ += milliseconds * Recording::rate / 1000;
    const int frames = static_cast<int>(owed_ + 0.001);
    owed_ -= frames;
    std::vector<float> samples(2 * frames);
    alcRenderSamplesSOFT(device_, samples.data(), frames);
    if (isRecording) recorded.insert(recorded.end(), samples.begin(), samples.end());
}

}  // namespace sound
