// What the player has to achieve, with hints. The checklist shows what is available now.
//
// The objectives themselves are in ObjectiveTable.cpp.
#pragma once

#include <string>
#include <vector>

#include "main/core/Flag.h"

enum class ObjectiveState { unavailable, available, completed };

// Holds when all its flags are set; a single one must be exactly true.
using ObjectiveCondition = std::vector<FlagId>;

struct Objective {
    int displayOrder;  // 1, 2, 3 ... without gaps
    int id;
    int descriptionLanguageID;
    std::vector<int> hints;  // the pages of the hint viewer
    ObjectiveCondition isCompleted, isAvailable;
    bool EndsFullGame = false;
    ObjectiveState state = ObjectiveState::unavailable;
};

class Objectives {
  public:
    Objectives();

    void objectivesEvaluate();
    // Only announces it. Callers set the flags that the objective depends on.
    void objectiveShowCompleted(int id, bool quiet = false);
    // How far the player has come. Nothing shows it yet.
    int objectivesCompletedCount() const;
    int objectivesTotalCount() const { return static_cast<int>(objectives_.size()); }

    const std::vector<Objective>& all() const { return objectives_; }  // by display order
    const Objective* find(int id) const;

  private:
    std::vector<Objective> objectives_;
};

std::vector<Objective> objectiveTable();
