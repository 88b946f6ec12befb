// Plays sounds on 32 channels, numbered from 1.
//
// Fades run on the game clock, and sound pauses with it. Every call on an idle channel is harmless.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/storage/Files.h"

namespace sound {

constexpr int channelCount = 32;
constexpr int forEver = -1;

using Channel = int;  // 0: none
struct PlayOptions;
struct Content;

// A loaded sound or an open stream. Copies refer to the same one; an empty or disposed one is
// silent.
class Sound {
  public:
    Sound() = default;
    explicit operator bool() const;
    bool operator==(const Sound&) const = default;
    double duration() const;  // milliseconds
    void dispose();           // stops the channels that still play it

  private:
    friend Sound load(const std::string&, storage::Directory);
    friend Sound stream(const std::string&, storage::Directory);
    friend Channel play(const Sound&, const PlayOptions&);
    explicit Sound(std::shared_ptr<Content> content) : content_(std::move(content)) {}
    std::shared_ptr<Content> content_;
};

// A missing or broken file gives an empty handle. A stream plays on one channel at a time.
Sound load(const std::string& path, storage::Directory = storage::resources);
Sound stream(const std::string& path, storage::Directory = storage::resources);

struct PlayOptions {
    Channel channel = 0;  // 0: any that is free and not reserved
    int loops = 0;        // how often it starts again, or forEver
    double fadeIn = 0;    // milliseconds
    std::function<void()> onEnd = {};
    bool endsWhenStopped = false;  // calls onEnd even if the sound is stopped
};

// Replaces whatever is playing on a chosen channel. Returns 0 when there is nothing to play, no
// channel is free, or the stream is already playing elsewhere.
Channel play(const Sound& sound, const PlayOptions& options = {});
Channel freeChannel();       // one that is idle and not reserved; 0: none
void reserve(int channels);  // the first ones; play() and freeChannel() won't pick them
int reserved();

void stop(Channel channel);
void stopAll();
void pause(Channel channel);
void resume(Channel channel);
bool isPlaying(Channel channel);  // true even while paused
bool isPaused(Channel channel);

// A channel keeps its volume when its sound ends. The maximum caps it.
double volume(Channel channel);  // as it is now, even during a fade
void setVolume(Channel channel, double volume);
double maxVolume(Channel channel);
void setMaxVolume(Channel channel, double volume);

// A new fade takes over from an old one at the volume reached so far. Fading in and out belongs to
// the sound, not to the channel: the channel's volume can be set meanwhile, and the next sound gets
// it.
void fade(Channel channel, double volume, double milliseconds);
void fadeOut(Channel channel, double milliseconds);  // then stops it
void fadeAll(double volume, double milliseconds);    // except what is fading out
void fadeOutAll(double milliseconds);

double masterVolume();
void setMasterVolume(double volume);
// Makes everything quieter or silent, including sounds that begin meanwhile, until dim(1, ...)
// lifts it. Sounds that begin while it lifts are heard in full. The volumes keep their values; this
// is a factor on top.
void dim(double factor, double milliseconds);

}  // namespace sound
