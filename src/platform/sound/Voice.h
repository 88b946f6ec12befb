// One sound on its way to the output, decoded a little ahead of what is heard.
#pragma once

#include <AL/al.h>

#include <memory>
#include <vector>

#include "platform/sound/SoundFile.h"

namespace sound {

class Voice {
  public:
    // Starts at once, as if it had played for some milliseconds. Loops: how often it starts again,
    // negative for ever.
    Voice(std::shared_ptr<SoundFile> file, int loops, double volume, double played);
    ~Voice();
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    void setVolume(double volume);
    void pause();
    void resume();
    void stop();

    // Once a frame. False when nothing more is to be heard.
    bool update();

  private:
    enum class Aim { play, pause, stop };

    void become(Aim aim);
    bool decodeAhead();

    std::shared_ptr<SoundFile> file_;
    int loops_;
    int64_t position_;
    double volume_;
    Aim aim_ = Aim::play;
    int quietFrames_ = 0;  // before it rests
    ALuint source_ = 0;
    std::vector<ALuint> buffers_;
    std::vector<ALuint> spare_;  // those that aren't in the queue
};

}  // namespace sound
