// The scenes that are runs of pictures.
#pragma once

#include "kvoCustomCode/Cutscenes/SlideShow.h"

class SlideShows {
  public:
    SlideShows();  // fills their entries of Game

  private:
    SlideShowPlayer operating_, pantry_, hangman_, hangmanLowering_, atrium_;
};
