// The sound card, or the memory that stands in for it.
#pragma once

#include <AL/alc.h>

#include <memory>

namespace sound {

class Output {
  public:
    // May be called on any thread, since a sound server can take half a minute to answer. Returns
    // nothing when there is no sound card.
    static std::unique_ptr<Output> onCard();
    static std::unique_ptr<Output> inMemory();
    ~Output();
    Output(const Output&) = delete;
    Output& operator=(const Output&) = delete;

    // Sounds that start from now on play here.
    void use();
    // Whether the card is gone, and with it whatever played there. It doesn't come back by itself.
    bool isLost() const;

    void setVolume(double volume);
    void pause();
    void resume();

    // A sound card plays on by itself; memory has to be told how much time has passed.
    bool isMemory() const { return isMemory_; }
    void render(double milliseconds);

  private:
    Output(ALCdevice* device, bool isMemory);

    ALCdevice* device_;
    ALCcontext* context_;
    bool isMemory_;
    double owed_ = 0;  // the part of a sample frame that is still to be rendered
};

}  // namespace sound
