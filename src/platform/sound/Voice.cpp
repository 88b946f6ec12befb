#include "platform/sound/Voice.h"

#include <AL/alext.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace sound {
namespace {

// Two seconds' worth, since loading pictures may hold up the frames.
constexpr size_t pieces = 8;
constexpr int piecesASecond = 4;

// A sound that is cut off clicks, so it's turned down first. The output does that within one of its
// own steps, which is shorter than this.
constexpr int framesToSilence = 3;

}  // namespace

Voice::Voice(std::shared_ptr<SoundFile> file, int loops, double volume, double played)
    : file_(std::move(file)) {
    const double duration = file_->duration();
    const double rounds = duration > 0 ? std::floor(played / duration) : 0;  // a broken file: 0
    loops_ = loops < 0 ? loops : static_cast<int>(std::max(loops - rounds, 0.0));
    position_ = std::llround((played - rounds * duration) * file_->rate() / 1000);
    alGenSources(1, &source_);
    alSourcei(source_, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
    setVolume(volume);
    // Decoding all pieces now would itself hold up the frame.
    const size_t first = file_->isDecoded() ? pieces : 2;
    for (size_t n = 0; n < first && decodeAhead(); ++n) {
    }
    alSourcePlay(source_);
}

Voice::~Voice() {
    alDeleteSources(1, &source_);
    alDeleteBuffers(static_cast<ALsizei>(buffers_.size()), buffers_.data());
}

void Voice::setVolume(double volume) {
    volume_ = volume;
    if (aim_ == Aim::play) alSourcef(source_, AL_GAIN, static_cast<float>(volume));
}

void Voice::pause() { silenceFor(Aim::pause); }

void Voice::stop() { silenceFor(Aim::stop); }

void Voice::silenceFor(Aim aim) {
    aim_ = aim;
    quietFrames_ = 0;
    alSourcef(source_, AL_GAIN, 0);
}

void Voice::resume() {
    aim_ = Aim::play;
    setVolume(volume_);
}

bool Voice::update() {
    if (aim_ != Aim::play && quietFrames_++ >= framesToSilence) {
        if (aim_ == Aim::pause) alSourcePause(source_);
        return aim_ == Aim::pause;
    }
    ALint played = 0;
    alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played);
    spare_.resize(spare_.size() + played);
    alSourceUnqueueBuffers(source_, played, spare_.data() + spare_.size() - played);
    decodeAhead();
    if (spare_.size() == buffers_.size()) return false;
    ALint state = 0;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    if (state != AL_PLAYING) alSourcePlay(source_);  // resumed, or a stall has emptied the queue
    return true;
}

// Decodes one piece. When the sound starts again, the piece runs on past the end of the file.
bool Voice::decodeAhead() {
    if (buffers_.size() == pieces && spare_.empty()) return false;
    std::vector<float> samples(2 * (file_->rate() / piecesASecond + 1));
    size_t filled = 0;
    while (filled < samples.size()) {
        const size_t frames =
            file_->read(position_, &samples[filled], (samples.size() - filled) / 2);
        filled += 2 * frames;
        position_ += frames;
        if (frames > 0) continue;
        if (position_ == 0 || loops_ == 0) break;
        position_ = 0;
        if (loops_ > 0) --loops_;
    }
    if (filled == 0) return false;
    if (spare_.empty()) {
        alGenBuffers(1, &spare_.emplace_back());
        buffers_.push_back(spare_.back());
    }
    alBufferData(spare_.back(), AL_FORMAT_STEREO_FLOAT32, samples.data(),
                 static_cast<ALsizei>(filled * sizeof(float)), file_->rate());
    alSourceQueueBuffers(source_, 1, &spare_.back());
    spare_.pop_back();
    return true;
}

}  // namespace sound
