// Plays scenes in which the girl comes for the player. What differs between them is data
// (JumpScares.cpp).
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "kvoCustomCode/Cutscenes/Scene.h"
#include "platform/sound/Sound.h"

struct JumpScare {
    const char* subject;  // begins its lines in the log
    const char* sound;    // plays from the start; all sounds are given as paths
    // She comes, she screams, she is there. The first picture is 1.5 times as large as the screen.
    std::array<const char*, 3> pictures;
    double fadeIn;                         // of the scene
    double pictureFadeIn;                  // of the first picture
    std::optional<stage::Point> rushesTo;  // a point on the screen; without one she sways instead
    struct Scream {
        std::vector<const char*> sounds;  // in addition to her wail
        double fadeIn, bloomStep;
        bool grows;
    } scream;
    bool isFiltered;  // the pictures get the view's filter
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
