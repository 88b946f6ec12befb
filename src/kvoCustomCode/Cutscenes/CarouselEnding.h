// The last scene of the game: the picture melts, and goes out like that of an old television.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class CarouselEnding {
  public:
    CarouselEnding();  // fills in Game::csCarouselEnding

  private:
    void play();
    void melt();
    void snow(double time);
    void collapse();

    Scene scene_{"CAROUSEL END CUTSCENE"};
};
