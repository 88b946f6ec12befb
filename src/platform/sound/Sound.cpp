/*
 * Plays sounds on numbered channels and times them by the game clock, not by what the sound card
 * reports. play() puts a Playing into a channel's Slot and gives it a Voice; mixer::update() then
 * advances its time, moves fades, feeds the voices and ends what is over. Callbacks of ended
 * sounds are queued and called at the end of update(). All of this shares one State, whose output
 * may be swapped between card and memory while sounds go on. Without an output, before
 * mixer::start() or after mixer::stop(), play() does nothing.
 */
#include "platform/sound/Sound.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <future>
#include <limits>
#include <optional>
#include <utility>
#include <vector>

#include "platform/Application.h"
#include "platform/sound/Mixer.h"
#include "platform/sound/Output.h"
#include "platform/sound/SoundCache.h"
#include "platform/sound/Voice.h"
#include "platform/storage/Pending.h"
#include "platform/time/Ticks.h"

namespace sound {

// What the handles of a sound share.
struct Content {
    std::string path;
    std::shared_ptr<SoundFile> file;  // set if the decoded sound is kept; else each play opens one
    double duration;
    // A stream can play on only one channel at a time; play() sees to that.
    bool isStream;
    // Shared by all handles, so disposing of one makes the others false too.
    bool isDisposed = false;
};

namespace {

// A straight line between two values. From 1 to 0 with start 500 and duration 1000, time 750 gives
// 0.75.
struct Fade {
    enum Kind { volume, in, out } kind;
    double from, to;
    double start, duration;  // in its sound's time

    bool isOver(double time) const { return time + ticks::sameMoment >= start + duration; }
    double at(double time) const {
        // Asking isOver() first also keeps a duration of 0 from being divided by.
        return isOver(time) ? to : from + (to - from) * (time - start) / duration;
    }
};

// A sound that occupies a channel. Its time is what decides when it ends and where a new voice
// picks it up, so it must advance even when nothing can be heard.
struct Playing {
    std::shared_ptr<Content> content;
    std::shared_ptr<SoundFile> file;
    // How often it repeats after the first time; negative means endlessly.
    int loops;
    std::unique_ptr<Voice> voice = {};
    double length;  // with its loops
    std::function<void()> onEnd;
    bool endsWhenStopped;
    bool isPaused = false;
    double time = 0;      // stands still while it is paused
    double presence = 1;  // the share of the volume that fading in or out leaves
    bool isDimmed = false;
    std::optional<Fade> fade = {};
};

// A channel. Its volumes outlast the sound, so the next one played here starts with them.
struct Slot {
    double volume = 1;
    double maxVolume = 1;
    std::optional<Playing> playing = {};

    // The cap comes before the fading share: volume 0.8, maxVolume 0.5 and presence 0.5 give 0.25.
    double level() const { return std::min(volume, maxVolume) * (playing ? playing->presence : 1); }
    double heard() const;  // with dim() included
    void applyVolume() {
        if (playing) playing->voice->setVolume(heard());
    }
    // Needs a sound in the slot and an output in use. The voice starts at the sound's time, not at
    // its beginning, and is paused again if the sound was.
    void giveVoice() {
        playing->voice =
            std::make_unique<Voice>(playing->file, playing->loops, heard(), playing->time);
        if (playing->isPaused) playing->voice->pause();
    }
};

struct State {
    std::unique_ptr<Output> output;             // declared first, to outlive the voices
    bool isAudible = false;                     // or will be, once there is a sound card
    std::future<std::unique_ptr<Output>> look;  // for a sound card
    double sinceLook = 0;
    std::array<Slot, channelCount> slots;
    std::vector<std::unique_ptr<Voice>> leaving;  // ended, but not silent yet
    std::vector<std::function<void()>> ends;      // callbacks that update() has yet to call
    SoundCache cache;
    // How many channels, counted from 1, freeChannel() passes over.
    int reserved = 0;
    double masterVolume = 1;
    double factor = 1, factorWanted = 1, factorTime = 0;  // of dim(), and the time left

    void applyVolume() const {
        if (output) output->setVolume(masterVolume);
    }
};

State& state() {
    // Never destroyed, so it stays usable while other static objects are torn down at exit.
    static auto& state = *new State;
    return state;
}

// May be called only while the slot has a sound.
double Slot::heard() const { return level() * (playing->isDimmed ? state().factor : 1); }

// Channels count from 1, so 0 and anything past channelCount give nullptr.
Slot* slotOf(Channel channel) {
    return channel < 1 || channel > channelCount ? nullptr : &state().slots[channel - 1];
}

// Returns nullptr when the channel is idle.
Playing* playingOn(Channel channel) {
    Slot* slot = slotOf(channel);
    return slot && slot->playing ? &*slot->playing : nullptr;
}

double inRange(double volume) { return std::clamp(volume, 0.0, 1.0); }

std::shared_ptr<Content> open(const std::string& name, storage::Directory directory,
                              bool isStream) {
    const std::string path = storage::pathOf(name, directory);
    if (path.empty()) return nullptr;
    // The game doesn't wait for a sound that is still being made. Playing it does nothing until its
    // file is there.
    if (directory == storage::resources && storage::pending::isPending(name))
        return std::make_shared<Content>(Content{path, nullptr, 0, isStream});
    std::shared_ptr<SoundFile> file = isStream ? SoundFile::open(path) : state().cache.load(path);
    if (!file) return nullptr;
    const double duration = file->duration();
    // The file was opened just to learn its duration. As it isn't kept, each play() opens its own
    // and so has its own place in the sound.
    if (!file->isKept()) file = nullptr;
    return std::make_shared<Content>(Content{path, file, duration, isStream});
}

// Frees the channel. isStopped tells a sound cut short from one that has run out: only the former
// needs its voice stopped, and its callback is queued only if endsWhenStopped asks for it.
void end(Slot& slot, bool isStopped) {
    Playing ended = std::move(*slot.playing);
    slot.playing.reset();
    if (isStopped) ended.voice->stop();
    // The voice lives on here until its update() returns false, while the channel can already take
    // another sound.
    state().leaving.push_back(std::move(ended.voice));
    if (ended.onEnd && (!isStopped || ended.endsWhenStopped)) {
        state().ends.push_back(std::move(ended.onEnd));
    }
}

void passTime(Slot& slot, double milliseconds) {
    Playing& playing = *slot.playing;
    if (playing.isPaused) return;
    playing.time += milliseconds;
    if (!playing.fade) return;
    // A volume fade changes the channel's own volume, which remains afterwards. Fading in or out
    // changes only this sound's share and is gone with it.
    double& fading = playing.fade->kind == Fade::volume ? slot.volume : playing.presence;
    fading = playing.fade->at(playing.time);
    slot.applyVolume();
}

void endWhatIsOver(Slot& slot) {
    Playing& playing = *slot.playing;
    // Returns at once, since end() has emptied the slot that playing refers to.
    if (playing.time + ticks::sameMoment >= playing.length) return end(slot, false);
    if (!playing.fade || !playing.fade->isOver(playing.time)) return;
    // A finished fade-out counts as a stop, so onEnd is called only with endsWhenStopped.
    if (playing.fade->kind == Fade::out) return end(slot, true);
    playing.fade.reset();
}

void moveFactor(double milliseconds) {
    State& s = state();
    if (s.factorTime <= 0) return;
    // Covers this frame's share of the time that is left, which makes a straight line. From 1 to
    // 0.5 in 300 ms, frames of 100 ms take 1/3, 1/2 and all of the rest: 0.83, 0.67, 0.5. A frame
    // longer than the rest is capped at 1.
    const double share = std::min(milliseconds / s.factorTime, 1.0);
    s.factor += (s.factorWanted - s.factor) * share;
    s.factorTime -= milliseconds;
    for (Slot& slot : s.slots) slot.applyVolume();
}

// Switches to another output. Whatever is playing continues there, from where it should be by the
// game clock.
void moveTo(std::unique_ptr<Output> output) {
    State& s = state();
    // Voices belong to the old output and must go before it does. Those that were just falling
    // silent are cut off.
    s.leaving.clear();
    for (Slot& slot : s.slots) {
        if (slot.playing) slot.playing->voice.reset();
    }
    s.output = std::move(output);
    // Has to come before giveVoice(), because new voices play on the output in use.
    s.output->use();
    s.applyVolume();
    for (Slot& slot : s.slots) {
        if (slot.playing) slot.giveVoice();
    }
}

// Without a sound card, or once it has gone, the game runs silently until one turns up.
void lookForCard(double milliseconds) {
    constexpr double pause = 2000;
    State& s = state();
    s.sinceLook += milliseconds;
    // Only one search runs at a time. A frame merely peeks at the result, and get() empties the
    // future so that another search may follow.
    if (s.look.valid()) {
        if (s.look.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
        // Counts the pause from the end of a search, however long it took.
        s.sinceLook = 0;
        std::unique_ptr<Output> found = s.look.get();
        if (!found) return;
        application::log(found->isMemory() ? "The sound device is gone: the game runs silently"
                                           : "A sound device has come");
        moveTo(std::move(found));
    }
    // A game started as inaudible never searches.
    if (!s.isAudible || s.sinceLook < pause) return;
    const bool isLost = s.output->isLost();
    if (!isLost && !s.output->isMemory()) return;
    // A sound server may take its time, so this gets a thread of its own. Neither a frame nor the
    // threads that decode pictures have to wait for it.
    s.look = std::async(std::launch::async, [isLost] {
        std::unique_ptr<Output> card = Output::onCard();
        // With a lost card and no new one, silence in memory takes over. If the game already runs
        // in memory, nullptr leaves it there until the next search.
        return card || !isLost ? std::move(card) : Output::inMemory();
    });
}

void updateVoices() {
    for (Slot& slot : state().slots) {
        if (slot.playing) slot.playing->voice->update();
    }
    std::erase_if(state().leaving, [](const auto& voice) { return !voice->update(); });
}

}  // namespace

Sound::operator bool() const { return content_ && !content_->isDisposed; }

double Sound::duration() const { return *this ? content_->duration : 0; }

void Sound::dispose() {
    if (!*this) return;
    content_->isDisposed = true;
    // Sounds still playing hold the file themselves, so the loop below can end them properly.
    content_->file.reset();
    for (Slot& slot : state().slots) {
        if (slot.playing && slot.playing->content == content_) end(slot, true);
    }
}

Sound load(const std::string& path, storage::Directory directory) {
    return Sound(open(path, directory, false));
}

Sound stream(const std::string& path, storage::Directory directory) {
    return Sound(open(path, directory, true));
}

// Returns the channel, or 0 if nothing plays: no free or valid channel, a disposed sound, no
// output, a file that can't be opened, or a stream busy elsewhere.
Channel play(const Sound& sound, const PlayOptions& options) {
    const Channel channel = options.channel ? options.channel : freeChannel();
    Slot* slot = slotOf(channel);
    if (!slot || !sound || !state().output) return 0;
    const std::shared_ptr<Content> content = sound.content_;
    for (const Slot& other : state().slots) {
        const bool isBusy = other.playing && other.playing->content == content;
        // A stream may be restarted on the channel where it already plays, but not be heard on
        // two.
        if (content->isStream && isBusy && &other != slot) return 0;
    }
    // Opened before stop(), so that a failure leaves the channel's present sound alone. A sound
    // that was still being made when loaded gets its file here, which is why the length below
    // comes from the file and not from the content.
    std::shared_ptr<SoundFile> file =
        content->file ? content->file : SoundFile::open(content->path);
    if (!file) return 0;

    stop(channel);
    const bool isEndless = options.loops < 0;
    Playing playing{.content = content,
                    .file = file,
                    .loops = options.loops,
                    .length = isEndless ? std::numeric_limits<double>::infinity()
                                        : file->duration() * (options.loops + 1.0),
                    .onEnd = options.onEnd,
                    .endsWhenStopped = options.endsWhenStopped};
    if (options.fadeIn > 0) {
        // Set before the voice exists, so that the sound doesn't start with a moment at full
        // volume.
        playing.presence = 0;
        playing.fade = {Fade::in, 0, 1, 0, options.fadeIn};
    }
    // A sound that starts while others are dimmed joins them. One that starts while the factor is
    // on its way back to 1 is at full volume from the beginning.
    playing.isDimmed = state().factorWanted < 1;
    slot->playing = std::move(playing);
    slot->giveVoice();
    return channel;
}

Channel freeChannel() {
    for (Channel channel = reserved() + 1; channel <= channelCount; ++channel) {
        if (!isPlaying(channel)) return channel;
    }
    return 0;
}

// Reserved channels are still open to a play() that names them.
void reserve(int channels) { state().reserved = std::clamp(channels, 0, channelCount); }

int reserved() { return state().reserved; }

void stop(Channel channel) {
    if (isPlaying(channel)) end(*slotOf(channel), true);
}

void stopAll() {
    for (Channel channel = 1; channel <= channelCount; ++channel) stop(channel);
}

void pause(Channel channel) {
    Playing* playing = playingOn(channel);
    // Pausing twice has no further effect. The sound keeps its channel, and its time and fades
    // stand still.
    if (!playing || std::exchange(playing->isPaused, true)) return;
    playing->voice->pause();
}

void resume(Channel channel) {
    Playing* playing = playingOn(channel);
    if (!playing || !std::exchange(playing->isPaused, false)) return;
    playing->voice->resume();
}

bool isPlaying(Channel channel) { return playingOn(channel); }

bool isPaused(Channel channel) {
    const Playing* playing = playingOn(channel);
    return playing && playing->isPaused;
}

// Includes fading in or out, but neither the cap nor dim().
double volume(Channel channel) {
    const Slot* slot = slotOf(channel);
    return slot ? slot->volume * (slot->playing ? slot->playing->presence : 1) : 0;
}

void setVolume(Channel channel, double volume) {
    Slot* slot = slotOf(channel);
    if (!slot) return;
    slot->volume = inRange(volume);
    // A running volume fade would overwrite the new value in the next frame, so it is dropped.
    // Fading in or out goes on, since it is multiplied in separately.
    if (slot->playing && slot->playing->fade && slot->playing->fade->kind == Fade::volume) {
        slot->playing->fade.reset();
    }
    slot->applyVolume();
}

double maxVolume(Channel channel) {
    const Slot* slot = slotOf(channel);
    return slot ? slot->maxVolume : 0;
}

void setMaxVolume(Channel channel, double volume) {
    Slot* slot = slotOf(channel);
    if (!slot) return;
    slot->maxVolume = inRange(volume);
    slot->applyVolume();
}

void fade(Channel channel, double volume, double milliseconds) {
    Playing* playing = playingOn(channel);
    if (!playing) return;
    // Starts from the volume that is heard, so that a capped channel begins to fall at once.
    const double from = slotOf(channel)->level();
    // The share is folded into the volume, so that taking over from a fade-in makes no jump:
    // volume 1 at presence 0.3 continues as volume 0.3 at presence 1.
    playing->presence = 1;
    playing->fade.reset();
    setVolume(channel, milliseconds > 0 ? from : volume);
    if (milliseconds > 0) {
        playing->fade = {Fade::volume, from, inRange(volume), playing->time, milliseconds};
    }
}

void fadeOut(Channel channel, double milliseconds) {
    Playing* playing = playingOn(channel);
    if (!playing) return;
    // The time of a paused sound stands still, so its fade would never finish. It is stopped at
    // once instead.
    if (playing->isPaused || milliseconds <= 0) return stop(channel);
    // Starts from the present share, so a sound still fading in turns around without a jump.
    playing->fade = {Fade::out, playing->presence, 0, playing->time, milliseconds};
}

void fadeAll(double volume, double milliseconds) {
    for (Channel channel = 1; channel <= channelCount; ++channel) {
        const Playing* playing = playingOn(channel);
        const bool isFadingOut = playing && playing->fade && playing->fade->kind == Fade::out;
        // fade() would replace a fade-out, and a sound about to end would then go on playing.
        if (!isFadingOut) fade(channel, volume, milliseconds);
    }
}

void fadeOutAll(double milliseconds) {
    for (Channel channel = 1; channel <= channelCount; ++channel) fadeOut(channel, milliseconds);
}

double masterVolume() { return state().masterVolume; }

void setMasterVolume(double volume) {
    state().masterVolume = inRange(volume);
    state().applyVolume();
}

// Works on top of the channels' own volumes, which stay as they are. Sounds marked as dimmed keep
// the mark when the factor goes back to 1 and rise along with it.
void dim(double factor, double milliseconds) {
    State& s = state();
    s.factorWanted = inRange(factor);
    s.factorTime = std::max(milliseconds, 0.0);
    if (milliseconds <= 0) s.factor = s.factorWanted;
    for (Slot& slot : s.slots) {
        if (slot.playing && factor < 1) slot.playing->isDimmed = true;
        slot.applyVolume();
    }
}

void mixer::start(bool audible) {
    stop();
    std::unique_ptr<Output> output = audible ? Output::onCard() : nullptr;
    if (audible && !output) application::log("No sound device: the game runs silently");
    // Set after stop(), which resets the whole state.
    state().isAudible = audible;
    moveTo(output ? std::move(output) : Output::inMemory());
}

void mixer::update(double milliseconds) {
    if (!state().output) return;
    lookForCard(milliseconds);
    moveFactor(milliseconds);
    for (Slot& slot : state().slots) {
        if (slot.playing) passTime(slot, milliseconds);
    }
    updateVoices();
    if (state().output->isMemory()) {
        // In steps shorter than what a single update decodes ahead.
        constexpr double step = 100;
        // A frame of 250 ms is rendered as 100, 100 and 50, with the voices refilled in between so
        // that they don't run dry.
        for (double left = milliseconds; left > 0; left -= step) {
            state().output->render(std::min(left, step));
            if (left > step) updateVoices();
        }
    }
    // Comes after rendering, so that the last stretch of a sound is mixed before it ends.
    for (Slot& slot : state().slots) {
        if (slot.playing) endWhatIsOver(slot);
    }
    // The list is taken out first: sounds that the callbacks end go into a fresh one and have
    // their turn in the next update().
    for (const auto& onEnd : std::exchange(state().ends, {})) application::dispatch(onEnd);
}

void mixer::keepPlaying() {
    // Only refills the voices. The game clock, fades and ends wait for the next update().
    if (state().output) updateVoices();
}

void mixer::suspend() {
    // Pauses the device, not the sounds: isPaused() doesn't change, and channels paused by the
    // game remain so after resume().
    if (state().output) state().output->pause();
}

void mixer::resume() {
    if (state().output) state().output->resume();
}

// Queued and pending callbacks are destroyed uncalled. If a search for a card is under way,
// destroying its future waits until that thread is done.
void mixer::stop() {
    // Moved out first, since destroying what the callbacks hold may call back in here.
    const State forgotten = std::exchange(state(), State());
}

}  // namespace sound
