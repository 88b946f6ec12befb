/*
 * Asks a tester for feedback in two steps: an alert explains what is coming, and its answer opens
 * a mail form that is already addressed and headed. Which stage the mail names is worked out only
 * then, from the given flag or else from the player's flags. Both ways read one ordered table of
 * stages.
 */
#include "kvoCustomCode/BetaFeedback.h"

#include <algorithm>
#include <vector>

#include "config/Settings.h"
#include "config/Version.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "platform/widgets/Dialogs.h"

namespace {

struct Level {
    std::string flag, title;
};
// Must stay in the order in which the stages are finished, because titleOf() takes the entry
// before the first unfinished one as the latest.
const std::vector<Level> levels = {
    {"morgueComplete", "Intro & Morgue"},
    {"dormComplete", "Dorms"},
    {"operatingRoomComplete", "Operating Rooms"},
    {"manorDiningComplete", "Dining Room"},
    {"babyRoomComplete", "Baby Room"},
    {"sterileRoomComplete", "Bomb/Hangman"},
    {"manorPianoComplete", "Piano"},
    {"manorAtriumComplete", "Atriums"},
    {"*ENDING", "End of Game"},
};

// A name that Flags doesn't know counts as unfinished instead of failing.
bool isComplete(const Level& level) {
    const auto flag = Flags::find(level.flag);
    return flag && tarnvel.flags->isSet(*flag);
}

// "" before the first stage is finished.
std::string titleOf(const std::string& levelOverride) {
    const auto wanted = std::ranges::find(levels, levelOverride, &Level::flag);
    if (wanted != levels.end()) return wanted->title;
    // With the flags for the morgue and dorms set but not the operating rooms', this gives
    // "Dorms", even if a later flag is set. If all were set, std::prev(end) would still be a valid
    // entry.
    const auto unfinished = std::ranges::find_if_not(levels, isComplete);
    return unfinished == levels.begin() ? "" : std::prev(unfinished)->title;
}

void showMail(const std::string& levelOverride) {
    const std::string title = titleOf(levelOverride), version = version::text;
    if (title.empty()) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "BETA FEEDBACK ERROR: Can't find what level we are on! (levelOverride = " +
            levelOverride + ")");
        return;
    }
    printToConsole("BETA FEEDBACK - Showing Email Form for \"" + title + "\" (v" + version + ")");
    const bool isShown = dialogs::system().composeMail(
        {.to = settings::feedbackMail,
         .subject = "BETA FEEDBACK (v" + version + ") - Post " + title,
         .body = "Version: v" + version +
                 "\n\nThings to comment on: Visual Quality, Fun, Difficulty, Creepiness, Story "
                 "(should be confusing at start), etc. \n\n\n"});
    printToConsole("BETA FEEDBACK - Did Popup actually show?  " + tostringsafe(isShown));
}

}  // namespace

void betaFeedback::ShowFeedback(const std::string& levelOverride) {
    printToConsole("BETA FEEDBACK - STARTING");
    // The flag is captured by value, since the answer may come after the caller's string is gone.
    tarnvel.reports->showAlert(
        "Hi Testers!!",
        "After pressing OK, your phone will open up an email template for the level you just "
        "played.\n\nI appreciate any and ALL feedback! \n\nBe brutally honest!",
        {"OK!"}, [levelOverride](const dialogs::AlertAnswer&) { showMail(levelOverride); });
}
