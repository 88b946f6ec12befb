// The scenes that are just a series of pictures.
#pragma once

#include "kvoCustomCode/Cutscenes/SlideShow.h"

class SlideShows {
  public:
    SlideShows();  // fills in their entries of Game

  private:
    SlideShowPlayer operating_, pantry_, hangman_, hangmanLowering_, atrium_;
};
