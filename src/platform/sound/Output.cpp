#include "platform/sound/Output.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>

#include <cstdlib>
#include <utility>
#include <vector>

#include "platform/Application.h"
#include "platform/sound/Recording.h"

namespace sound {
namespace {

bool isRecording = false;
std::vector<float> recorded;

}  // namespace

Recording::Recording() { isRecording = true; }

Recording::~Recording() {
    isRecording = false;
    recorded.clear();
}

std::vector<float> Recording::take() { return std::exchange(recorded, {}); }

Output::Output(bool audible) {
    // It waits without end for a lock that a dead program may hold. Who uses it names it there.
    setenv("ALSOFT_DRIVERS", "-jack,", 0);
    if (audible && !(device_ = alcOpenDevice(nullptr))) {
        application::log("No sound device: the game runs silently");
    }
    isMemory_ = !device_;
    if (isMemory_) device_ = alcLoopbackOpenDeviceSOFT(nullptr);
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
    alcMakeContextCurrent(context_);
}

Output::~Output() {
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context_);
    alcCloseDevice(device_);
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
