/*
 * Derives the state of each objective from the game's flags and announces the ones that are
 * completed. The states are stored, so the completed count is as fresh as the last
 * objectivesEvaluate. Announcing looks an objective up by id and neither reads nor changes its
 * state.
 */
#include "main/interface/Objectives.h"

#include <algorithm>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Views.h"
#include "main/interface/Checklist.h"
#include "main/online/Online.h"
#include "platform/Application.h"

namespace {

// A single flag must have the value true itself; any other value fails. Several flags must each be
// set. An empty condition holds, since all_of is true for an empty range.
bool holds(const ObjectiveCondition& condition) {
    const Flags& flags = *tarnvel.flags;
    if (condition.size() == 1) return flags.value(condition[0]) == FlagValue(true);
    return std::all_of(condition.begin(), condition.end(),
                       [&](FlagId flag) { return flags.isSet(flag); });
}

}  // namespace

Objectives::Objectives() : objectives_(objectiveTable()) {}

const Objective* Objectives::find(int id) const {
    const auto found = std::find_if(objectives_.begin(), objectives_.end(),
                                    [id](const Objective& each) { return each.id == id; });
    return found == objectives_.end() ? nullptr : &*found;
}

void Objectives::objectivesEvaluate() {
    for (Objective& objective : objectives_) {
        // Completion is tested first, so it wins when both conditions hold. Nothing is kept from
        // before: if a flag is taken back, the state goes back too.
        objective.state = holds(objective.isCompleted)   ? ObjectiveState::completed
                          : holds(objective.isAvailable) ? ObjectiveState::available
                                                         : ObjectiveState::unavailable;
    }
}

void Objectives::objectiveShowCompleted(int id, bool quiet) {
    const Objective* objective = find(id);
    if (objective == nullptr) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: Game is trying to reference objective ID#" + std::to_string(id) + " on View#" +
            std::to_string(tarnvel.views->viewGet()) + " but that objective doesn't exist!");
        return;
    }
    printToConsole("\nOBJECTIVES.COMPLETE -> ID#" + std::to_string(id));
    // Comes before the check for quiet, so the end of the game is passed on even then, without
    // card or sound.
    if (objective->EndsFullGame) {
        application::log("GAME: End of FULL");
        tarnvel.online->callHomeEndOfGameReached();
        return;
    }
    if (quiet || tarnvel.switches->globalDisableObjectivePopup) return;
    tarnvel.checklist->card.showCompletionCard(objective->descriptionLanguageID);
    tarnvel.sound->soundObjectiveCompleted();
}

int Objectives::objectivesCompletedCount() const {
    return static_cast<int>(std::count_if(
        objectives_.begin(), objectives_.end(),
        [](const Objective& each) { return each.state == ObjectiveState::completed; }));
}
