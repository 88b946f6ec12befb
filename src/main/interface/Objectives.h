// What the player is to achieve, and the hints for it.
#pragma once

#include <functional>
#include <string>
#include <vector>

enum class ObjectiveState { unavailable, available, completed };

struct Objective {
    int id;
    int displayOrder;
    int descriptionLanguageID;
    std::vector<int> hints;
    std::function<bool()> isCompleted;
    std::function<bool()> isAvailable;
    bool EndsFullGame = false;
    ObjectiveState state = ObjectiveState::unavailable;
};

struct Hint {
    int id;
    int HintDescriptionLanguageID;
    const char* HintImage;  // in "tarnvel/hints/"
};

class Objectives {
 public:
    Objectives();

    void objectivesEvaluate();
    void objectiveShowCompleted(int id, bool quiet = false);
    int objectivesCompletedCount() const;
    int objectivesTotalCount() const;

    std::vector<Objective>& all() { return objectives_; }  // by display order
    Objective* find(int id);
    static const Hint* hint(int id);

 private:
    std::vector<Objective> objectives_;
};
