// Somebody knocks at the sanctuary's door and leaves disks there.
#pragma once

#include <vector>

#include "kvoCustomCode/Cutscenes/OverviewFade.h"
#include "kvoCustomCode/Cutscenes/Scene.h"

class DiskDrop {
  public:
    explicit DiskDrop(OverviewFade& overviewFade);  // fills in Game::sancDiskDrop

  private:
    void play(int returnView, const std::vector<BoolFlag>& disks);
    void knock(stage::Object door);
    void showDisks(int returnView, const std::vector<BoolFlag>& disks);

    Scene scene_{"SANCTUARY DISK DROP CUTSCENE"};
    OverviewFade& overviewFade_;
    int afterwards_;  // a list of rules
};
