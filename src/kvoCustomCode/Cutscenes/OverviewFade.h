// Shows what a deed has changed elsewhere: a view as it was, then change by change as it is now,
// and back to where the player stands.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "kvoCustomCode/Cutscenes/Scene.h"
#include "main/core/Flag.h"
#include "platform/sound/Sound.h"

class OverviewFade {
  public:
    OverviewFade();  // fills csOverviewFade of Game

    // Milliseconds. What a caller sets holds for the rest of this run of the program.
    double fadeInSpeed = 1000;          // to black and out of it
    double overviewFadeInSpeed = 1700;  // from one picture to the next

  private:
    void play(int overview, int returnView, const std::vector<BoolFlag>& changed,
              const std::string& sound);
    std::vector<stage::Object> photograph(int overview);
    void showChanges(int overview);
    void leave(bool isThereAlready);

    Scene scene_{"OVERVIEW FADE CUTSCENE"};
    std::map<int, std::vector<BoolFlag>> changed_;  // by overview; for callers that name none
    std::string path_;
    sound::Sound sound_;  // with each change
    int afterwards_;      // rules
};
