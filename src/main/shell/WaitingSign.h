// Says that a picture is coming, while the game stands still for one that is still being drawn.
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
    int said_ = 0;  // by the sign that is there
};
