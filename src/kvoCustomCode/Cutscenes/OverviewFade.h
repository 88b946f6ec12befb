// Shows what the player has changed elsewhere: a view as it was, then change by change as it is
// now, and back to where the player stands.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "kvoCustomCode/Cutscenes/Scene.h"
#include "main/core/Flag.h"
#include "platform/sound/Sound.h"

class OverviewFade {
  public:
    OverviewFade();  // fills in Game::csOverviewFade

    // Milliseconds. What a caller sets stays until the program ends.
    double fadeInSpeed = 1000;          // to black and out of it
    double overviewFadeInSpeed = 1700;  // from one picture to the next

  private:
    void play(int overview, int returnView, const std::vector<BoolFlag>& changed,
              const std::string& sound);
    std::vector<stage::Object> photograph(int overview);
    void showChanges(int overview);
    void leave(bool isThereAlready);

    Scene scene_{"OVERVIEW FADE CUTSCENE"};
    std::map<int, std::vector<BoolFlag>> changed_;  // by overview; used when a caller names none
    std::string path_;
    sound::Sound sound_;  // plays with each change
    int afterwards_;      // a list of rules
};
