/*
 * Plays background music, ambience, distant one-shots and footsteps for the current level or
 * scene. Tracks are streamed on reserved channels, and update adapts each to its flag and to how
 * near the player's view is to its source. Every change of music goes through stopThen: it fades
 * out what plays, finishStop clears the state, and then the next music is loaded. Delayed work is
 * scheduled through running_, which is closed at each stop so that nothing old reaches into the
 * new music. Tracks and one-shots are referred to by pointers into configs_, which must therefore
 * stay unchanged.
 */
#include "tarnvel/musicmanager/MusicManager.h"

#include <algorithm>
#include <random>
#include <utility>

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Views.h"
#include "main/flags/Engine.h"
#include "main/views/Twins.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

// Must cover the highest channel listed below. One-shots and other sounds use the channels from 7
// on.
constexpr int totalReservedChannels = 6;
constexpr sound::Channel bgChannels[] = {1, 2}, stepsChannel = 3, ambienceChannels[] = {4, 5, 6};

void report(const std::string& text) { tarnvel.reports->displayEpicErrorToNoneClients(text); }

int between(int from, int to) {
    return std::uniform_int_distribution(from, to)(General::nonStoryDice());
}

// A track without a playFlag is never off.
bool isOff(const MusicTrack& track) {
    return track.playFlag && !tarnvel.flags->isSet(*track.playFlag);
}

// Idle channels keep the volume of the last sound they played, which scripts don't expect.
void ResetAllUnreservedVolumes() {
    for (sound::Channel channel = totalReservedChannels + 1; channel <= sound::channelCount;
         ++channel) {
        if (!sound::isPlaying(channel)) sound::setVolume(channel, 1);
    }
}

// Scenes call the manager even where it is switched off.
bool isSilent() {
    return tarnvel.sound->soundIsMuted() || !tarnvel.switches->useAdvancedMusicManager;
}

void playStep(const sound::Sound& step) {
    sound::setVolume(stepsChannel, 1);
    sound::play(step, {.channel = stepsChannel});
}

}  // namespace

// The background channels come first, then those for ambience, and StreamAll relies on this order.
// The channel for steps gets no entry, which is why stopThen stops it separately.
MusicManager::MusicManager(const MusicConfigs& configs) : configs_(configs) {
    for (sound::Channel channel : bgChannels) reservedChannels_.push_back({channel});
    for (sound::Channel channel : ambienceChannels) reservedChannels_.push_back({channel});
}

void MusicManager::Init() {
    sound::reserve(totalReservedChannels);
    printToConsole("MUSIC MANAGER - INITIALIZING - RESERVING " + std::to_string(sound::reserved()) +
                   " channels!");
}

// ---- Levels and scenes.

const MusicLevel* MusicManager::GetCurrentLevel() const {
    // Takes the first level not yet completed. One without a flag always matches, so levels listed
    // after it are never reached.
    const auto level = std::ranges::find_if(configs_.levels, [](const MusicLevel& each) {
        return !each.completedFlag || !tarnvel.flags->isTrue(*each.completedFlag);
    });
    return level == configs_.levels.end() ? nullptr : &*level;
}

void MusicManager::LoadCurrentLevel() {
    currentLevel_ = GetCurrentLevel();
    if (currentLevel_ == nullptr) {
        report("ERROR: MUSIC MANAGER - I can't determine current level!");
        return;
    }
    printToConsole("MUSIC MANAGER - LOADING LEVEL=" + currentLevel_->name);
    StreamAll(currentLevel_->bg, currentLevel_->ambience);
    for (const MusicOneShot& config : currentLevel_->random) queueOneShot(config);
}

void MusicManager::LoadScene(const std::string& scene) {
    printToConsole("MUSIC MANAGER - LOADING SCENE=" + scene);
    const auto found = configs_.scenes.find(scene);
    if (found == configs_.scenes.end()) {
        report("ERROR: MUSIC MANAGER - I can't find the scene (" + scene + ")!");
        return;
    }
    currentScene_ = scene;
    StreamAll(found->second.bg, found->second.ambience);
}

void MusicManager::StartNextLevel() {
    // While a scene plays, currentLevel_ is null, so the completion of a level doesn't interrupt
    // the scene.
    if (currentLevel_ == nullptr || currentLevel_ == GetCurrentLevel() || isStopping_) return;
    printToConsole("MUSIC MANAGER - STARTING NEXT LEVEL");
    stopThen([this] { StartMusicDefaultToLevel(); }, false);
}

void MusicManager::StartScene(const std::string& scene) {
    if (isSilent() || scene == currentScene_) return;
    printToConsole("MUSIC MANAGER - STARTING SCENE MUSIC (" + scene + ")");
    stopThen([this, scene] { LoadScene(scene); }, false);
    // Must come after stopThen, which clears the name. Set already during the fade, it makes a
    // repeated request for the same scene return early.
    currentScene_ = scene;
}

void MusicManager::ReturnToGame() {
    printToConsole("MUSIC MANAGER - RETURNING TO GAME");
    stopThen([this] { StartMusicDefaultToLevel(); }, false);
}

void MusicManager::ToggleMute() {
    if (tarnvel.sound->soundIsMuted()) return StopAll({}, true);
    if (!tarnvel.pauseMenu->isOpen()) return StartMusicDefaultToLevel();
    // If several scenes are marked, the last by name remains, because each start replaces the one
    // before.
    for (const auto& [name, scene] : configs_.scenes) {
        if (scene.playOnUnmute) StartScene(name);
    }
}

// ---- Tracks.

void MusicManager::StreamAll(const std::vector<MusicTrack>& bg,
                             const std::vector<MusicTrack>& ambience) {
    // Must be set before the updates below. UpdateProximity would otherwise take the music for
    // unloaded and start loading it again from within.
    isMusicLoaded_ = true;
    auto entry = reservedChannels_.begin();
    // The entry advances even where there is no track, so ambience begins on channel 4 even with a
    // single background track.
    for (size_t slot = 0; slot < std::size(bgChannels); ++slot, ++entry) {
        if (slot < bg.size()) stream(*entry, bg[slot]);
    }
    for (size_t slot = 0; slot < std::size(ambienceChannels); ++slot, ++entry) {
        if (slot < ambience.size()) stream(*entry, ambience[slot]);
    }
    for (ReservedChannel& each : reservedChannels_) update(each);
}

void MusicManager::stream(ReservedChannel& entry, const MusicTrack& track) {
    entry.snd = tarnvel.sound->soundStream(track.file);
    if (!entry.snd) return;
    if (entry.snd.duration() == 0) {  // the file is still being made
        // Tries again every second until the length is known. Meanwhile entry.track stays null,
        // and update skips the entry. The update afterwards gives the late track its proper
        // volume.
        running_.after(1000, [this, &entry, &track] {
            stream(entry, track);
            update(entry);
        });
        return;
    }
    entry.track = &track;
    entry.volume = 1;
    sound::setMaxVolume(entry.channel, track.volume);
    // Silent before it starts, or the first moment would be heard at the channel's previous
    // volume.
    sound::setVolume(entry.channel, 0);
    const sound::Channel channel =
        sound::play(entry.snd, {.channel = entry.channel, .loops = sound::forEver});
    if (channel != entry.channel) {
        report(
            "ERROR: MUSIC MANAGER - Channel conflict (Channel Reservation issue!).. Tried to play "
            "on channel " +
            std::to_string(entry.channel) + ", actually playing on channel " +
            std::to_string(channel));
    }
    fadeTo(entry, 1, pauseResumeFadeTime);
    // Paused at once, so update later sees a track that is already paused and doesn't fade it out
    // a second time.
    if (isOff(track)) sound::pause(entry.channel);
    if (track.transitionTrack) StartTransitionTimers(entry);
}

void MusicManager::fadeTo(ReservedChannel& entry, double volume, double milliseconds) {
    sound::fade(entry.channel, volume, doFading ? milliseconds : 0);
}

void MusicManager::StartMusicDefaultToLevel() {
    if (isSilent() || isStopping_ || isPausing_) return;
    ResetAllUnreservedVolumes();
    if (!isMusicLoaded_) return LoadCurrentLevel();
    // Music that a rule has paused at the end of its level doesn't come back.
    if (isPaused_ && currentLevel_ && currentLevel_->completedFlag &&
        tarnvel.flags->isTrue(*currentLevel_->completedFlag)) {
        return;
    }
    isPaused_ = false;
    for (ReservedChannel& each : reservedChannels_) update(each);
}

// Adapts the track to the view and the flags.
void MusicManager::update(ReservedChannel& entry) {
    if (entry.track == nullptr) return;
    const MusicTrack& track = *entry.track;
    if (isOff(track)) {
        // A fade under way or a finished pause is left alone, so repeated updates don't restart
        // the fade.
        if (entry.isFadingOut || sound::isPaused(entry.channel)) return;
        entry.isFadingOut = true;
        fadeTo(entry, 0, pauseResumeFadeTime);
        running_.after(pauseResumeFadeTime, [&entry, &track] {
            // If the flag was set again during the fade, update has cleared isFadingOut and the
            // track plays on.
            if (std::exchange(entry.isFadingOut, false) && isOff(track)) {
                sound::pause(entry.channel);
            }
        });
        return;
    }
    if (std::exchange(entry.isFadingOut, false) || sound::isPaused(entry.channel)) {
        sound::resume(entry.channel);
        // Returns to the last proximity volume, not to full volume, so a distant source doesn't
        // swell up on resuming.
        fadeTo(entry, entry.volume, pauseResumeFadeTime);
    }
    if (track.proximityFlag.empty()) return;
    const auto bands = configs_.proximityConfigs.find(track.proximityFlag);
    if (bands == configs_.proximityConfigs.end()) {
        report("MUSIC MANAGER: mgr.proximityConfigs for \"" + track.proximityFlag +
               "\" not found!");
        return;
    }
    // The view lists name original views, so a twin is translated before the search. A view in no
    // band counts as out of earshot.
    const int view = originalOf(tarnvel.views->viewGet());
    const auto band = std::ranges::find_if(bands->second, [view](const ProximityBand& each) {
        return std::ranges::find(each.viewList, view) != each.viewList.end();
    });
    UpdateProximity(track.proximityFlag, band == bands->second.end() ? 0 : band->closeness);
}

void MusicManager::UpdateProximity(const std::string& proximityFlag, double closeness) {
    constexpr double proximityChangeFadeTime = 200;
    if (!isMusicLoaded_) return StartMusicDefaultToLevel();  // which goes by the view
    const auto entry = std::ranges::find_if(reservedChannels_, [&](const ReservedChannel& each) {
        return each.track && each.track->proximityFlag == proximityFlag;
    });
    if (entry == reservedChannels_.end()) {
        report("MUSIC MANAGER - Unable to find proximityFlag (" + proximityFlag + ")");
        return;
    }
    // A closeness of 7 gives 0.7, and negative values give silence.
    const double volume = std::max(0.0, closeness / 10);
    // Equal closeness yields exactly the same quotient, so the comparison is reliable here and
    // spares a new fade at each update.
    if (std::exchange(entry->volume, volume) == volume) return;
    printToConsole("MUSIC MANAGER - " + proximityFlag + " is heard at " + std::to_string(volume));
    fadeTo(*entry, volume, proximityChangeFadeTime);
}

// The transition sound begins a second before the track starts over.
void MusicManager::StartTransitionTimers(ReservedChannel& entry) {
    constexpr double ahead = 1000;
    const double length = entry.snd.duration();
    if (length <= ahead) return;
    const MusicTrack::Transition& transition = *entry.track->transitionTrack;
    entry.sndTransition = tarnvel.sound->soundLoad(transition.file);
    if (!entry.sndTransition) return;
    auto play = [&entry, &transition] {
        if (sound::isPaused(entry.channel)) return;
        printToConsole("MUSIC MANAGER - Playing transition track (" + transition.file + ")");
        entry.chnlTransition = tarnvel.sound->playLoadedFile(entry.sndTransition);
        sound::setVolume(entry.chnlTransition, transition.volume);
    };
    // For a track of 60 seconds, the sound plays at 59 seconds and then every 60, at 119, 179 and
    // so on.
    running_.after(length - ahead, [this, play, length] {
        play();
        running_.every(length, play);
    });
}

// ---- One-shots.

void MusicManager::queueOneShot(const MusicOneShot& config) {
    const int wait = between(config.waitMin, config.waitMax);
    printToConsole("MUSIC MANAGER - " + config.file + " follows in " +
                   std::to_string(wait / 60000.0) + " minutes");
    running_.after(wait, [this, &config] { playOneShot(config); });
}

void MusicManager::playOneShot(const MusicOneShot& config) {
    const auto tenths = [](double volume) { return static_cast<int>(volume * 10 + 0.5); };
    // Drawn in whole tenths: limits of 0.3 and 0.6 become 3 and 6, and the result is 0.3, 0.4, 0.5
    // or 0.6.
    const double volume = between(tenths(config.volumeMin), tenths(config.volumeMax)) / 10.0;
    // The iterator is kept until the sound ends, so oneShots_ must be a container whose iterators
    // survive other insertions and removals, as those of a std::list do.
    const auto shot =
        oneShots_.insert(oneShots_.end(), {&config, tarnvel.sound->soundLoad(config.file)});
    const auto end = [this, shot, &config] {
        oneShots_.erase(shot);
        // With maxPlays at 2, the second end brings the count to 2 and nothing more is queued.
        // Stopping the music doesn't reset the counts, so the limit also holds after a restart. An
        // attempt without a channel isn't counted.
        const int plays = ++playCounts_[&config];
        if (config.maxPlays < 0 || plays < config.maxPlays) queueOneShot(config);
    };
    shot->chnl = sound::play(
        shot->snd, {.fadeIn = doFading ? pauseResumeFadeTime : 0, .onEnd = running_.bind(end)});
    if (shot->chnl == 0) {
        // If no channel is free, or the sound is still being made, try later. If the file is
        // missing, give up.
        if (shot->snd) queueOneShot(config);
        oneShots_.erase(shot);
        return;
    }
    sound::setVolume(shot->chnl, volume);
}

// ---- Pausing and stopping.

void MusicManager::PauseAll() {
    if (!isMusicLoaded_ || isStopping_) return;
    printToConsole("MUSIC MANAGER - PAUSING MUSIC");
    isPaused_ = true;
    const auto pause = [this] {
        isPausing_ = false;
        for (const ReservedChannel& each : reservedChannels_) sound::pause(each.channel);
    };
    if (!doFading) return pause();
    // Keeps StartMusicDefaultToLevel from resuming tracks that the timer below is about to pause.
    isPausing_ = true;
    for (ReservedChannel& each : reservedChannels_) fadeTo(each, 0, pauseResumeFadeTime);
    running_.after(pauseResumeFadeTime, pause);
}

// Callbacks add up, while the empty next step cancels any music that was waiting to start.
void MusicManager::StopAll(std::function<void()> whenStopped, bool immediately) {
    if (whenStopped) whenStopped_.push_back(std::move(whenStopped));
    stopThen({}, immediately);
}

void MusicManager::stopThen(std::function<void()> next, bool immediately) {
    // Stored before the early return, so the latest request wins even if a fade is already under
    // way.
    next_ = std::move(next);
    currentScene_.clear();
    const double fade = doFading && !immediately ? pauseResumeFadeTime : 0;
    // An immediate stop passes this point and cuts the running fade short.
    if (isStopping_ && fade > 0) return;  // already stopping
    if (!isMusicLoaded_) return finishStop();
    printToConsole("MUSIC MANAGER - STOPPING MUSIC");
    // Comes before the sounds are stopped, because the end handlers of one-shots are bound to
    // running_ and would queue further ones.
    running_.close();
    sound::stop(stepsChannel);
    for (const ReservedChannel& each : reservedChannels_) {
        sound::fadeOut(each.channel, fade);
        sound::fadeOut(each.chnlTransition, fade);
    }
    for (const OneShot& each : oneShots_) sound::fadeOut(each.chnl, fade);
    isStopping_ = true;
    if (fade > 0) {
        running_.after(fade, [this] { finishStop(); });
    } else {
        finishStop();
    }
}

void MusicManager::finishStop() {
    running_.close();
    for (ReservedChannel& each : reservedChannels_) {
        each.snd.dispose();
        each.sndTransition.dispose();
        each = {each.channel};
    }
    for (OneShot& each : oneShots_) each.snd.dispose();
    oneShots_.clear();
    isMusicLoaded_ = isStopping_ = isPausing_ = isPaused_ = false;
    currentLevel_ = nullptr;
    // Both are taken out before anything is called, since the calls may start or stop music and
    // fill these members anew. The next music starts first, so the callbacks already find the new
    // state.
    const auto next = std::exchange(next_, {});
    const auto whenStopped = std::exchange(whenStopped_, {});
    if (next) next();
    for (const auto& callback : whenStopped) callback();
}

// ---- Footsteps.

void MusicManager::Steps::Load(const std::string& terrain) {
    tarnvel.flags->set(flag::_footstepTerrain, terrain);
    loadSaved();
}

void MusicManager::Steps::loadSaved() {
    const std::string& terrain = tarnvel.flags->text(flag::_footstepTerrain);
    // Compares with the saved flag at each step, so a terrain restored from a save is picked up
    // without a call of Load. The sounds are loaded anew only when the terrain differs.
    if (loaded_ == terrain) return;
    loaded_ = terrain;
    forward_ = tarnvel.sound->soundLoad("gameaudio/Footstep_Forward_" + terrain + ".mp3");
    if (!forward_) report("ERROR: Music Manager can't load the STEP sound file!");
    turn_ = tarnvel.sound->soundLoad("gameaudio/Footstep_Turn_" + terrain + ".mp3");
    if (!turn_) report("ERROR: Music Manager can't load the TURN sound file!");
}

void MusicManager::Steps::PlayStep() {
    if (tarnvel.sound->soundIsMuted() || !tarnvel.switches->playFootsteps) return;
    loadSaved();
    playStep(forward_);
}

void MusicManager::Steps::PlayTurn() {
    if (tarnvel.sound->soundIsMuted()) return;
    loadSaved();
    playStep(turn_);
}
