// The last thing that is seen of the game: the picture melts, and the tube goes out.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class CarouselEnding {
  public:
    CarouselEnding();  // fills csCarouselEnding of Game

  private:
    void play();
    void melt();
    void snow(double time);
    void collapse();

    Scene scene_{"CAROUSEL END CUTSCENE"};
};
