// Plays music, ambience and footsteps.
//
// The level that is due is the first in the configuration whose `completedFlag` isn't set. It plays
// until a scene ("Menu", "Credits") takes its place or something stops it. Every redraw adapts the
// tracks to the view and the flags, or starts the level that is due if nothing plays. When the
// story completes a level, its music goes on until StartNextLevel().
#pragma once

#include <array>
#include <functional>
#include <list>
#include <string>
#include <vector>

#include "platform/sound/Sound.h"
#include "platform/time/Scope.h"
#include "tarnvel/musicmanager/MusicConfigs.h"

class MusicManager {
  public:
    explicit MusicManager(const MusicConfigs& configs);
    void Init();  // reserves channels 1 to 6: two for music, one for steps, three for ambience

    void StartMusicDefaultToLevel();  // called by each redraw; does nothing during a fade-out
    // Moves on to the level that is due, once the story has completed the one that plays. Does
    // nothing while no level plays or one fades out: the next redraw then starts the right one.
    void StartNextLevel();
    void StartScene(const std::string& scene);
    void ReturnToGame();  // from a scene to the level's music
    void StopAll(std::function<void()> whenStopped = {}, bool immediately = false);
    // The next redraw resumes the music, unless its level has been completed by then.
    void PauseAll();
    void ToggleMute();  // call it after the flag has changed
    void UpdateProximity(const std::string& proximityFlag, double closeness);

    // Callers may change these for the length of a call.
    bool doFading = true;
    double pauseResumeFadeTime = 900;  // milliseconds

    class Steps {
      public:
        void Load(const std::string& terrain);  // "Default", "BootsOnWood" or "Blood"
        void PlayStep();
        void PlayTurn();

      private:
        void loadSaved();

        std::string loaded_;
        sound::Sound forward_, turn_;
    } steps;

    struct ReservedChannel {
        sound::Channel channel;
        const MusicTrack* track = nullptr;
        sound::Sound snd = {};
        double volume = 1;  // current or target volume; the track's own caps it
        bool isFadingOut = false;
        sound::Sound sndTransition = {};
        sound::Channel chnlTransition = 0;
    };
    const std::vector<ReservedChannel>& reservedChannels() const { return reservedChannels_; }
    const MusicLevel* currentLevel() const { return currentLevel_; }  // the playing one, or nullptr

  private:
    struct OneShot {
        const MusicOneShot* config;
        sound::Sound snd = {};
        sound::Channel chnl = 0;
    };

    const MusicLevel* GetCurrentLevel() const;
    void LoadCurrentLevel();
    void LoadScene(const std::string& scene);
    void StreamAll(const std::vector<MusicTrack>& bg, const std::vector<MusicTrack>& ambience);
    void stream(ReservedChannel& entry, const MusicTrack& track);
    void update(ReservedChannel& entry);
    void fadeTo(ReservedChannel& entry, double volume, double milliseconds);
    void StartTransitionTimers(ReservedChannel& entry);
    void queueOneShot(const MusicOneShot& config);
    void playOneShot(const MusicOneShot& config);
    void stopThen(std::function<void()> next, bool immediately);
    void finishStop();

    const MusicConfigs configs_;
    std::vector<ReservedChannel> reservedChannels_;
    std::list<OneShot> oneShots_;                    // those that are playing
    std::map<const MusicOneShot*, int> playCounts_;  // since the start of the program

    bool isMusicLoaded_ = false;
    bool isStopping_ = false, isPausing_ = false;  // while it fades
    bool isPaused_ = false;                        // by PauseAll
    const MusicLevel* currentLevel_ = nullptr;
    std::string currentScene_;

    std::function<void()> next_;  // starts what plays after a stop; the last request wins
    std::vector<std::function<void()>> whenStopped_;  // all of them are called
    Scope running_;                                   // timers of what plays, and its fades
};
