// The lights of the sterile rooms flare up and fail.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class LightsOut {
  public:
    LightsOut();  // fills in Game::csSterile

  private:
    void play();

    Scene scene_{"STERILE LIGHTS OUT CUTSCENE"};
    int story_, afterwards_;  // lists of rules
};
