// Two bursts of light: the third kick opens the cubbie, and the carousel flares into a glare.
#pragma once

#include "kvoCustomCode/Cutscenes/Scene.h"

class Sunbeams {
  public:
    Sunbeams();  // fills in Game::csCubbie and csCarousel

  private:
    void playCubbie();
    void playCarousel();
    void endCarousel(stage::Object light);

    Scene cubbie_{"CUBBIE KICK CUTSCENE"}, carousel_{"CAROUSEL CUTSCENE"};
    int afterCubbie_, storyOfCarousel_, afterCarousel_;  // lists of rules
};
