// The scenes in which the girl comes for the player.
#pragma once

#include "kvoCustomCode/Cutscenes/JumpScare.h"

class JumpScares {
  public:
    JumpScares();  // fills in their entries of Game

  private:
    JumpScarePlayer hallway1_, babyHall_, sterileRoom_;
};
