// What the game tells the outside: milestones, events, errors, achievements. Sent only after the
// player's consent, and only where a service exists; callers needn't check.
#pragma once

#include <map>
#include <string>

#include "main/core/Entry.h"

class Online {
  public:
    using Parameters = std::map<std::string, std::string>;

    // An analytics event. Most also need the call-home switch, which forget-me turns off.
    void sendEvent(const std::string& event, const Parameters& parameters = {});
    void sendEventAlways(const std::string& event, const Parameters& parameters = {});

    void callHomeMilestone(const std::string& text);
    void callHomeEpicError(const std::string& text, const std::string& stack);
    void callHomeWarning(const std::string& text, const std::string& stack);
    void callHomeSawHint();
    void callHomeRequestedHint();
    void callHomeEndOfGameReached();
    void callHomeSharedCamera(const std::string& kind);      // how the player wants to share
    void callHomeGameSharedOver(const std::string& target);  // what the picture was handed to
    void startTutorial();
    void endTutorial();

    void gmCenterUnlockAchievement(int number);  // 1 to 20

    bool firebaseAnalytics = false;  // the analytics service has been started

    // The call-home client, the game services and the asset bundles fill these.
    Entry<> callHomeInitial{"callHomeInitial"};
    Entry<> callHomeForgetMe{"callHomeForgetMe"};
    Entry<> processServerConfigInDatabase{"processServerConfigInDatabase"};
    Entry<> initGameCenter{"initGameCenter"};
    Entry<> signOutOfGameCenter{"signOutOfGameCenter"};
    Entry<> handleGameCenterButtonPress{"handleGameCenterButtonPress"};
    Entry<bool> CheckForUpdates{"CheckForUpdates"};  // for a newer asset bundle; true: silently

    // Asks whether pictures may be downloaded, and then begins play.
    Entry<> displayOptInWall{"displayOptInWall"};
    bool isDownloadOptInRequired() const;

    // Where the installed asset bundle lies in the application-support directory.
    static constexpr const char* verifiedFolder = "radVerified/";
    // Whether a picture of the asset bundle can be shown. Always, while bundles are off.
    bool VerifyRadFileExists(const std::string& file);
};
