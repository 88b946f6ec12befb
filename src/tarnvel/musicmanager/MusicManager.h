// Music, ambience and footsteps. The levels and their tracks come with the music configuration;
// until then only the footsteps sound, and callbacks that the manager is given run all the same.
#pragma once

#include <functional>
#include <string>

#include "platform/sound/Sound.h"

class MusicManager {
  public:
    void Init();  // reserves channels 1 to 6: two for music, one for steps, three for ambience

    // Marks the due level as completed, also while muted or without loaded music: otherwise the
    // music would stay a level behind for good.
    void StartNextLevel();
    void StartMusicDefaultToLevel();
    void StartScene(const std::string& scene);  // "Menu", "Credits"
    void ReturnToGame();                        // from a scene to the level's music
    void StopAll(std::function<void()> whenStopped = {}, bool immediately = false);
    void PauseAll();
    void ToggleMute();
    bool doFading = true;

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
};
