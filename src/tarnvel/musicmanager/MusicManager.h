// Music, ambience and footsteps. The levels and their sounds come with the music configuration; until
// then the manager is quiet, and callbacks that it is given run all the same.
#pragma once

#include <functional>
#include <string>

class MusicManager {
 public:
    void Init();

    // Must mark the due level also while muted or without loaded music; else the music stays a level
    // behind for good.
    void StartNextLevel();
    void StartMusicDefaultToLevel();
    void SwitchToScene(const std::string& scene);  // "Menu", "Credits", ...
    void StopAll(std::function<void()> whenStopped = {}, bool immediately = false);
    void PauseAll();
    void ResumeAll();
    void ToggleMute();
    bool doFading = true;

    struct Steps {
        void Load(const std::string& terrain);  // "Default", "BootsOnWood", "Blood"
        void PlayStep();
        void PlayTurn();
    } steps;
};
