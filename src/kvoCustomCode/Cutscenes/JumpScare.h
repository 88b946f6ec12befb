// Plays scenes in which the girl comes for the player. What sets them apart is data
// (JumpScares.cpp).
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "kvoCustomCode/Cutscenes/Scene.h"
#include "platform/sound/Sound.h"

struct JumpScare {
    const char* subject;  // of its lines in the log
    const char* sound;    // from the start; sounds are paths
    // She comes, she screams, she is there. The first is half as large again as the screen.
    std::array<const char*, 3> pictures;
    double fadeIn;  // of the scene, and of the first picture
    double pictureFadeIn;
    std::optional<stage::Point> rushesTo;  // a place of the screen; without it she sways
    struct Scream {
        std::vector<const char*> sounds;  // besides her wail
        double fadeIn, bloomStep;
        bool grows;
    } scream;
    bool isFiltered;  // like the view
    double fadeOut;
    int beginning, story, afterwards;  // lists of rules; the last two as in Scene.h
};

class JumpScarePlayer {
  public:
    explicit JumpScarePlayer(JumpScare scare) : scare_(std::move(scare)), scene_(scare_.subject) {}

    void play();

  private:
    void rush(stage::Object picture);
    void sway(stage::Object picture);
    void swing(stage::Object picture, stage::Point to, stage::Point back, bool isFirst);
    void scream();
    void flash();

    const JumpScare scare_;
    Scene scene_;
    sound::Sound wail_;
};
