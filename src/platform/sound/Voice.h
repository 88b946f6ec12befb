// One sound on its way to the output, decoded a little ahead of what is heard.
#pragma once

#include <AL/al.h>

#include <memory>
#include <vector>

#include "platform/sound/SoundFile.h"

namespace sound {

class Voice {
  public:
    // Starts at once, as if it had already played for `played` milliseconds. `loops` is how often
    // it starts again; negative: forever.
    Voice(std::shared_ptr<SoundFile> file, int loops, double volume, double played);
    ~Voice();
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    void setVolume(double volume);
    void pause();
    void resume();
    void stop();

    // Called once a frame. Returns false when there is nothing more to hear.
    bool update();

  private:
    enum class Aim { play, pause, stop };

    void silenceFor(Aim aim);
    bool decodeAhead();

    std::shared_ptr<SoundFile> file_;
    int loops_;
    int64_t position_;
    double volume_;
    Aim aim_ = Aim::play;
    int quietFrames_ = 0;  // since it was silenced
    ALuint source_ = 0;
    std::vector<ALuint> buffers_;
    std::vector<ALuint> spare_;  // buffers that aren't in the queue
};

}  // namespace sound
