// Plays the sounds, captions and simple music that the whole game uses.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/sound/Sound.h"
#include "platform/stage/Object.h"

enum class ItemId : uint8_t;  // ItemList.h

class SoundOperations {
  public:
    bool soundIsMuted() const;
    void soundToggleMuteState();

    sound::Sound soundLoad(const std::string& path);
    sound::Sound soundStream(const std::string& path);
    // The callback also runs when the sound is stopped, but never if the game is muted.
    sound::Channel playLoadedFile(const sound::Sound& sound, bool loop = false,
                                  std::function<void()> whenEnded = {});

    void soundFile(const std::string& path, double volume = 1);  // once
    void soundFileCaptioned(const std::string& path, int messageID);
    void showCaption(int messageID, double milliseconds);

    void soundClick();
    void soundMiss();
    void soundAudioOn();
    void soundNote();
    void soundCameraClick();
    void soundObjectiveCompleted();
    void soundOfItem(ItemId item);
    void soundOfItemInHand();

    void soundPlayViewChange();     // a footstep or a turn
    void soundPlayEnvironmental();  // starts the view's ambience

    // Background music for an edition without the music manager: the first row that lists the view
    // plays there. No view has such music yet.
    struct EnvSound {
        std::vector<int> viewList;
        std::string soundFile;
        double volume;
    };
    std::vector<EnvSound> envSoundsConfigs;
    void soundBackgroundMusic(const std::string& path, double volume);
    void soundBackgroundMusicFadeOut(double milliseconds);
    void soundCutSceneMusic(const std::string& path, double volume);
    void soundCutSceneMusicFadeOut(double milliseconds);

    stage::Object caption;  // the line on screen, or nothing

  private:
    struct Music {
        std::string path;  // of what is playing; empty if nothing is
        sound::Sound stream;
    };
    void playCached(sound::Sound& cached, const char* path, const char* failure);
    void playMusic(Music& music, sound::Channel channel, const std::string& path, double volume);

    sound::Sound click_, miss_, unmuted_, notes_, cameraClick_, objectiveCompleted_;
    Music backgroundSound_, cutSceneSound_;
    int drawnView_ = 0;  // the view that the last redraw showed
};
