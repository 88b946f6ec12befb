// The sound card, or the memory that stands in for it.
#pragma once

#include <AL/alc.h>

namespace sound {

class Output {
  public:
    explicit Output(bool audible);
    ~Output();
    Output(const Output&) = delete;
    Output& operator=(const Output&) = delete;

    void setVolume(double volume);
    void pause();
    void resume();

    // A sound card plays on by itself; memory has to be told how much time has passed.
    bool isMemory() const { return isMemory_; }
    void render(double milliseconds);

  private:
    ALCdevice* device_ = nullptr;
    ALCcontext* context_ = nullptr;
    bool isMemory_ = false;
    double owed_ = 0;  // a part of a frame that is still to be rendered
};

}  // namespace sound
