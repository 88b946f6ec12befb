// Tells the player that a picture is coming, while the game stands still until it is drawn.
#pragma once

#include "platform/stage/Object.h"
#include "platform/time/Scope.h"

class WaitingSign {
  public:
    WaitingSign();

  private:
    void say(int messageID);

    Scope time_;
    stage::Object sign_;
    int said_ = 0;  // the message on the present sign; 0: none
};
