// The scenes that are runs of pictures.
#pragma once

#include "kvoCustomCode/Cutscenes/SlideShow.h"

class SlideShows {
  public:
    SlideShows();  // fills their entries of Game

  private:
    SlideShowPlayer pantry_;
};
