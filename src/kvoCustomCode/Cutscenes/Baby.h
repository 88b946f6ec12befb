// The trap safe's floor gives way: the player falls into the nursery.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class Baby {
  public:
    Baby();  // fills csBaby of Game

  private:
    void play();
    void show(int number, const char* file);
    void end();

    Scene scene_{"BABY CUTSCENE"};
    int story_, afterwards_;  // rules
};
