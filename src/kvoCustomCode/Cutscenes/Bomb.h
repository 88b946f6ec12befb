// The bomb goes off beneath the hospital.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class Bomb {
  public:
    Bomb();  // fills in Game::csBomb

  private:
    void play();
    stage::Object show(const std::string& file);
    stage::Object flash(const std::string& file, double milliseconds);
    stage::Object waitForBlast();  // returns the picture of the quiet bay
    void smallBlast(stage::Object quiet);
    void bigBlast();
    void end();

    Scene scene_{"BOMB CUTSCENE"};
    int story_, afterwards_;  // lists of rules
};
