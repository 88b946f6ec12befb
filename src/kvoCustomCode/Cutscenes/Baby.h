// The floor at the trap safe gives way, and the player falls into the nursery.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class Baby {
  public:
    Baby();  // fills in Game::csBaby

  private:
    void play();
    void show(int number, const char* file);
    void end();

    Scene scene_{"BABY CUTSCENE"};
    int story_, afterwards_;  // lists of rules
};
