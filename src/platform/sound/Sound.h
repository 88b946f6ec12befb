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

// A loaded sound or an open stream; copies mean the same one, and an empty or disposed one is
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
    int loops = 0;        // how often it starts again; forEver
    double fadeIn = 0;    // milliseconds
    std::function<void()> onEnd = {};
    bool endsWhenStopped = false;  // calls onEnd also when the sound is stopped
};

// Takes the place of what plays on a chosen channel. Gives none when there is nothing to play, no
// channel is free, or the stream already plays elsewhere.
Channel play(const Sound& sound, const PlayOptions& options = {});
Channel freeChannel();       // one that is idle and not reserved, without playing
void reserve(int channels);  // the first ones; play() and freeChannel() leave them out
int reserved();

void stop(Channel channel);
void stopAll();
void pause(Channel channel);
void resume(Channel channel);
bool isPlaying(Channel channel);  // also while paused
bool isPaused(Channel channel);

// A channel keeps its volume when its sound ends. The maximum caps it.
double volume(Channel channel);  // as it is now, in the midst of a fade too
void setVolume(Channel channel, double volume);
double maxVolume(Channel channel);
void setMaxVolume(Channel channel, double volume);

// A later fade takes over from an earlier one at the volume that it has reached. Fading in and out
// belongs to the sound: the channel's volume can be set meanwhile, and is what the next sound gets.
void fade(Channel channel, double volume, double milliseconds);
void fadeOut(Channel channel, double milliseconds);  // stops at the end
void fadeAll(double volume, double milliseconds);    // but for what is fading out
void fadeOutAll(double milliseconds);

double masterVolume();
void setMasterVolume(double volume);
// A moment in which all is quieter or silent, also what begins in it: a factor beside the volumes,
// which keep their values. What begins while it passes is heard in full.
void dim(double factor, double milliseconds);

}  // namespace sound
