// What waits behind the dark atrium's locked door.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class FakeDoor {
  public:
    FakeDoor();  // fills in Game::csAtriumDarkDoor

  private:
    void play();

    Scene scene_{"ATRIUM DARK DOOR CUTSCENE"};
    int story_, afterwards_;  // lists of rules
};
