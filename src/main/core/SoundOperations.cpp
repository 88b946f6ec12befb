/*
 * Plays effects, captions and looping music for the rest of the game. A path goes through
 * soundLoad() or soundStream(), which pick the file type for the market, and then to a channel.
 * The saved mute flag is checked before anything is played here, so a muted game makes no sound
 * but can still show captions. Effects take whatever channel they are given, while background and
 * cut-scene music each have a fixed one and remember their path, so that asking again for the same
 * music doesn't restart it. With the advanced music manager, ambience and footsteps are handed to
 * it instead.
 */
#include "main/core/SoundOperations.h"

#include <algorithm>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/flags/Engine.h"
#include "main/shell/Shell.h"
#include "main/views/Twins.h"
#include "platform/data/Utf8.h"
#include "platform/stage/Screen.h"
#include "platform/storage/Files.h"
#include "platform/time/Timer.h"
#include "platform/time/Transition.h"
#include "tarnvel/musicmanager/MusicManager.h"

namespace {

// Music is addressed by these numbers, so effects must stay off them. Without the music manager,
// Startup::initiateGame() reserves two channels for this; a third fixed channel would need a
// higher count there.
constexpr sound::Channel backgroundChannel = 1;
constexpr sound::Channel cutSceneChannel = 2;

void report(const std::string& text) { tarnvel.reports->displayEpicErrorToNoneClients(text); }

// Callers write ".mp3". The Windows edition plays the Ogg file instead, if there is one.
std::string inMarketsFileType(const std::string& path) {
    if (tarnvel.switches->build.market != "windows") return utf8::replaceAll(path, ".ogg", ".mp3");
    const std::string ogg = utf8::replaceAll(path, ".mp3", ".ogg");
    // Without an Ogg file the path goes on as the caller wrote it, so a sound that exists only as
    // MP3 is still tried.
    return storage::exists(ogg, storage::resources) ? ogg : path;
}

// In milliseconds, counted in letters rather than bytes: a message of 20 letters gets 1500 + 60 *
// 20 = 2700.
double readingTime(int messageID) {
    constexpr double toFindIt = 1500, letter = 60;
    return toFindIt +
           letter * static_cast<double>(utf8::length(tarnvel.texts->messageGet(messageID)));
}

}  // namespace

bool SoundOperations::soundIsMuted() const { return tarnvel.flags->isTrue(flag::_gameMuted); }

void SoundOperations::soundToggleMuteState() {
    const bool isMuted = !soundIsMuted();
    // The flag must change before soundAudioOn() below, since playCached() stays silent while the
    // game is muted and the confirming sound would be lost.
    tarnvel.flags->set(flag::_gameMuted, isMuted);
    printToConsole(isMuted ? "\nAUDIO.MUTE!" : "\nAUDIO.UNMUTE!");
    sound::setMasterVolume(isMuted ? 0 : 1);
    if (!isMuted) soundAudioOn();
    if (tarnvel.switches->useAdvancedMusicManager) {
        tarnvel.musicManager->ToggleMute();
    } else if (isMuted) {
        sound::fadeOutAll(500);
        // Without this, playMusic() would find the same path after unmuting, take the music for
        // still playing and set only its volume, so nothing would be heard.
        backgroundSound_.path.clear();
    } else {
        soundPlayEnvironmental();
    }
    tarnvel.db->gameSave();  // the player may quit from the menu without another redraw
}

sound::Sound SoundOperations::soundLoad(const std::string& path) {
    const sound::Sound loaded = sound::load(inMarketsFileType(path));
    // Names the path as the caller wrote it, which may differ in type from the file that was
    // tried. The caller gets an empty sound and has to check for it.
    if (!loaded) report("Error: I cannot tarnvel.soundLoad on (OGG or MP3 missing?) " + path);
    return loaded;
}

sound::Sound SoundOperations::soundStream(const std::string& path) {
    const sound::Sound opened = sound::stream(inMarketsFileType(path));
    if (!opened) {
        report("Error: tarnvel.soundStream(fileLocation) could not load file at: " + path);
    }
    return opened;
}

sound::Channel SoundOperations::playLoadedFile(const sound::Sound& sound, bool loop,
                                               std::function<void()> whenEnded) {
    // Channel 0 means that nothing is playing.
    if (soundIsMuted()) return 0;
    const sound::Channel channel = sound::play(sound, {.loops = loop ? sound::forEver : 0,
                                                       .onEnd = std::move(whenEnded),
                                                       .endsWhenStopped = true});
    // An earlier soundFile() call may have set another volume on this channel, so each sound
    // starts at full volume. soundFile() sets its own volume after this.
    if (channel != 0) sound::setVolume(channel, 1);
    return channel;
}

void SoundOperations::soundFile(const std::string& path, double volume) {
    if (soundIsMuted()) return;
    if (const sound::Sound loaded = soundLoad(path)) {
        sound::setVolume(playLoadedFile(loaded), volume);
    } else {
        report("Error: tarnvel.sound=function NO SUCH FILE" + path);
    }
}

void SoundOperations::soundFileCaptioned(const std::string& path, int messageID) {
    const sound::Sound loaded = soundLoad(path);
    if (!loaded) {
        report("Error: tarnvel.sound=function NO SUCH FILE" + path);
        return;
    }
    // In a muted game this plays nothing, but the caption below still appears, so the player
    // doesn't miss the words. A missing file gives neither.
    playLoadedFile(loaded);
    // A sound that is still being made has no length yet and stays silent, so allow time to read.
    const double time = loaded.duration();
    // A sound of 5000 ms gives 4000: the caption starts to fade then and is gone at 4500, before
    // the sound ends.
    showCaption(messageID, time > 0 ? 0.8 * time : readingTime(messageID));
}

// The time runs from the start of the fade-in to the start of the fade-out, so a caption with 4000
// ms is on screen for about 4500. A request that comes meanwhile, even during the fade-out, is
// dropped and not queued.
void SoundOperations::showCaption(int messageID, double milliseconds) {
    constexpr double fadeIn = 250, fadeOut = 500, fontSize = 25, aboveBottom = 130;
    if (caption) return;  // one at a time
    const std::string text = tarnvel.texts->messageGet(messageID);
    caption = stage::group();
    auto add = [&](double offset, const stage::Color& color) {
        caption.insert(stage::text({.text = text,
                                    .x = screen::contentWidth / 2 + offset,
                                    .y = screen::contentHeight - aboveBottom + offset,
                                    .width = tarnvel.display->convertPercentWidthToPixelLength(80),
                                    .font = tarnvel.display->fontCaptions,
                                    .size = tarnvel.texts->fontGetSizeScale(fontSize),
                                    .color = color}));
    };
    // The black copy goes in first and one unit to the lower right, so it lies behind the white
    // one as a shadow and keeps the text readable on bright pictures.
    add(1, stage::black);
    add(0, stage::white);
    caption.setOpacity(0);
    Transition::to(caption, {.opacity = 1, .time = fadeIn});
    // The timer and the fade both hold `this`, so this object must outlive them.
    Timer::after(milliseconds, [this] {
        Transition::to(caption, {.opacity = 0, .time = fadeOut, .onComplete = [this] {
                                     caption.remove();
                                     // showCaption() tests this member, so no other caption can
                                     // appear until it is emptied.
                                     caption = {};
                                 }});
    });
}

// Loads the sound when it is first needed and keeps it in `cached`, a member of this class, for
// later calls. If loading fails, the member stays empty, and the next call tries and reports
// again.
void SoundOperations::playCached(sound::Sound& cached, const char* path, const char* failure) {
    if (soundIsMuted()) return;
    if (!cached) cached = soundLoad(path);
    if (cached) {
        playLoadedFile(cached);
    } else {
        report(failure);
    }
}

void SoundOperations::soundClick() {
    playCached(click_, "tarnvel/sound.click.mp3", "Error: tarnvel.soundClick can't load file!");
}

void SoundOperations::soundMiss() {
    playCached(miss_, "tarnvel/sound.miss.mp3", "Error: tarnvel.soundMiss can't load file!");
}

void SoundOperations::soundAudioOn() {
    playCached(unmuted_, "tarnvel/sound.unmuted.mp3",
               "Error: tarnvel.soundAudioOn can't load file!");
}

void SoundOperations::soundNote() {
    if (!tarnvel.switches->useNotes) return;
    playCached(notes_, "tarnvelflexibles/notes.sound.mp3",
               "Error: tarnvel.soundNote can't load file!");
}

void SoundOperations::soundCameraClick() {
    if (!tarnvel.switches->useCamera) return;
    playCached(cameraClick_, "tarnvelflexibles/camera.click.mp3",
               "Error: tarnvel.soundCameraClick can't load file!");
}

void SoundOperations::soundObjectiveCompleted() {
    playCached(objectiveCompleted_, "tarnvelflexibles/objective.completed.mp3",
               "Error: tarnvel.soundObjectiveCompleted can't load file!");
}

// Loads the file anew each time, unlike the cached effects. An item without a sound name is
// silent, which isn't an error.
void SoundOperations::soundOfItem(ItemId item) {
    const Item& row = (*tarnvel.items)[item];
    if (soundIsMuted() || row.makesSound.empty()) return;
    if (const sound::Sound loaded = soundLoad("tarnvel/items/" + row.makesSound)) {
        playLoadedFile(loaded);
    } else {
        report("Error: soundOfItem function missing file tarnvel/items/" + row.makesSound +
               " for item " + row.key);
    }
}

void SoundOperations::soundOfItemInHand() { soundOfItem(tarnvel.items->itemEquipedGet()); }

void SoundOperations::soundPlayViewChange() {
    const int view = tarnvel.views->viewGet();
    // Stored before any return below, so a move whose sound is suppressed isn't made up for later.
    // If view 7 is first drawn while sounds are suppressed, the next redraw of 7 is no arrival and
    // stays silent.
    const bool hasArrived = std::exchange(drawnView_, view) != view;
    if (tarnvel.frame->suppressNavSounds) return;
    if (!hasArrived || tarnvel.views->viewGetLast() == view) return;
    const bool byArrow = tarnvel.flags->isSet(flag::_wasNavUsingArrows);
    // Used up here, so that a later move made without the arrows doesn't count as a turn.
    tarnvel.flags->set(flag::_wasNavUsingArrows, false);
    if (!tarnvel.switches->useAdvancedMusicManager) {
        // Without the music manager there are no footsteps: a move without the arrows is silent.
        if (byArrow) soundClick();
    } else if (byArrow) {
        tarnvel.musicManager->steps.PlayTurn();
    } else if (tarnvel.switches->playFootsteps) {
        tarnvel.musicManager->steps.PlayStep();
    }
}

void SoundOperations::soundPlayEnvironmental() {
    // Leaves whatever is playing as it is, rather than fading it out.
    if (tarnvel.frame->holdsMusicBack) return;
    if (tarnvel.switches->useAdvancedMusicManager) {
        return tarnvel.musicManager->StartMusicDefaultToLevel();
    }
    // An empty list must return here and not reach the fade-out below, which would end music
    // started directly with soundBackgroundMusic().
    if (envSoundsConfigs.empty() || tarnvel.shell->cutScenes.cutScenesIsPlaying()) return;
    // The rows are compared with the number that originalOf() gives, so a view list must hold
    // those numbers.
    const int view = originalOf(tarnvel.views->viewGet());
    for (const EnvSound& each : envSoundsConfigs) {
        if (std::ranges::find(each.viewList, view) == each.viewList.end()) continue;
        return soundBackgroundMusic(each.soundFile, each.volume);
    }
    soundBackgroundMusicFadeOut(200);
}

void SoundOperations::playMusic(Music& music, sound::Channel channel, const std::string& path,
                                double volume) {
    if (soundIsMuted()) return;
    // Written as a negation so that NaN, which fails every comparison, also becomes 1, just as
    // -0.2 or 1.5 does.
    if (!(volume >= 0 && volume <= 1)) volume = 1;
    if (music.path != path) {
        // Remembered even if the stream then fails to open, so a missing file is reported once and
        // not at each call with the same path.
        music.path = path;
        // The old stream must stop before it is disposed of, as the channel may still be reading
        // from it.
        sound::stop(channel);
        music.stream.dispose();
        music.stream = soundStream(path);
        sound::play(music.stream, {.channel = channel, .loops = sound::forEver});
    }
    sound::setVolume(channel, volume);
}

void SoundOperations::soundBackgroundMusic(const std::string& path, double volume) {
    playMusic(backgroundSound_, backgroundChannel, path, volume);
}

void SoundOperations::soundCutSceneMusic(const std::string& path, double volume) {
    playMusic(cutSceneSound_, cutSceneChannel, path, volume);
}

void SoundOperations::soundBackgroundMusicFadeOut(double milliseconds) {
    if (tarnvel.switches->useAdvancedMusicManager) {
        // The music manager gets no fade time: `milliseconds` counts only without it.
        tarnvel.musicManager->StopAll();
        return;
    }
    // Forgotten at once, though the fade still runs: if the same music is wanted before the fade
    // ends, playMusic() stops the channel and starts it anew instead of letting it die away.
    backgroundSound_.path.clear();
    sound::fadeOut(backgroundChannel, milliseconds);
}

// Works on its own channel even with the music manager, which soundBackgroundMusicFadeOut() would
// call instead.
void SoundOperations::soundCutSceneMusicFadeOut(double milliseconds) {
    cutSceneSound_.path.clear();
    sound::fadeOut(cutSceneChannel, milliseconds);
}
