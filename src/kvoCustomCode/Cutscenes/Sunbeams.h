// Two bursts of light: the third kick opens the cubbie, and the carousel flares into a glare.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class Sunbeams {
  public:
    Sunbeams();  // fills csCubbie and csCarousel of Game

  private:
    void playCubbie();
    void playCarousel();
    void endCarousel(stage::Object light);

    Scene cubbie_{"CUBBIE KICK CUTSCENE"}, carousel_{"CAROUSEL CUTSCENE"};
    int afterCubbie_, storyOfCarousel_, afterCarousel_;  // rules
};
