// A new game begins in the dark: somebody is led along a corridor.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"
#include "platform/sound/Sound.h"

class Opening {
  public:
    Opening();  // fills in Game::csOpening

  private:
    void play();
    void walk();
    void end();

    Scene scene_{"OPENENING CUTSCENE"};
    sound::Channel soundtrack_ = 0;
    int story_, afterwards_;  // lists of rules
};
