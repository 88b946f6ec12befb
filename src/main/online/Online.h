// What the game tells the outside: milestones, events, achievements. Sent only with the player's
// consent, and only where a service exists.
#pragma once

#include <map>
#include <string>

#include "main/core/Entry.h"

class Online {
 public:
    void callHomeMilestone(const std::string& text);
    void callHomeEvent(const std::string& event,
                       const std::map<std::string, std::string>& parameters = {});
    void callHomeEpicError(const std::string& text, const std::string& stack);
    void callHomeWarning(const std::string& text, const std::string& stack);
    void gmCenterUnlockAchievement(int number);  // 1 to 20
    void startTutorial();
    void endTutorial();

    // The call-home client and the asset bundles fill these.
    Entry<> callHomeInitial{"callHomeInitial"};
    Entry<> callHomeForgetMe{"callHomeForgetMe"};
    Entry<> processServerConfigInDatabase{"processServerConfigInDatabase"};
    Entry<> initGameCenter{"initGameCenter"};
    Entry<> signOutOfGameCenter{"signOutOfGameCenter"};
    Entry<bool> CheckForUpdates{"CheckForUpdates"};

    // Whether a picture of the asset bundle can be shown. Always, while bundles are off.
    bool VerifyRadFileExists(const std::string& file);
};
