// The bomb goes off beneath the hospital.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class Bomb {
  public:
    Bomb();  // fills csBomb of Game

  private:
    void play();
    void waitForBlast();
    void smallBlast();
    void bigBlast();
    void end();

    Scene scene_{"BOMB CUTSCENE"};
    int beginning_, story_, afterwards_;  // rules
};
