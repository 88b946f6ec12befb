// Reports milestones, events, errors and achievements to the outside. Nothing is sent without the
// player's consent, or where there is no service, so callers needn't check.
#pragma once

#include <map>
#include <string>

#include "main/core/Entry.h"
#include "main/core/SharedSwitch.h"
#include "main/online/ContentPackages.h"

class Online {
  public:
    Online();

    using Parameters = std::map<std::string, std::string>;

    // Sends an analytics event. sendEvent() also needs the call-home switch (useBackbone), which a
    // request to be forgotten turns off.
    void sendEvent(const std::string& event, const Parameters& parameters = {});
    void sendEventAlways(const std::string& event, const Parameters& parameters = {});

    void callHomeMilestone(const std::string& text);
    void callHomeEpicError(const std::string& text, const std::string& stack);
    // For problems with ads and game services.
    void callHomeWarning(const std::string& text, const std::string& stack);
    void callHomeSawHint();
    void callHomeRequestedHint();
    void callHomeEndOfGameReached();
    void callHomeSharedCamera(const std::string& kind);      // how the player wants to share
    void callHomeGameSharedOver(const std::string& target);  // the service that got the picture
    void startTutorial();
    void endTutorial();

    // Reports an uncaught error: to the crash reporter if there is one, otherwise as an event.
    void submitError(const std::string& text, const std::string& stack);

    void gmCenterUnlockAchievement(int number);  // 1 to 20

    // Collects settings for ads, if these are on. Once `consentGiven` is among them, each call
    // starts the ad service with all of them.
    void adsConfigure(const Parameters& settings);
    static void adsEnableAll();
    static void adsEnableAfterIntro();  // a new game has no ads before its intro is over
    static void adsDisableAll();
    static void adsSuspend();
    static void adsResume();
    static void adsUnload();

    ContentPackages packages;

    // Held by scenes, and by everything else that no ad may interrupt.
    SharedSwitch withoutAdverts;

    bool firebaseAnalytics = false;  // the analytics service has been started
    bool fabric = false;             // the crash reporter has been started
    // Decides what the server may learn about the player. That is nothing, until the player has
    // given an age in this run of the program.
    std::string maturityLevel = "children";

    // The language reported to the server, even if the player chooses another one later.
    std::string languageAtStart = "en";

    // Filled in by the call-home client, the server's configuration and the game services.
    Entry<> callHomeInitial{"callHomeInitial"};
    Entry<std::string> callHomeForgetMe{"callHomeForgetMe"};  // with the age group until now
    Entry<> repeatForgetMe{"repeatForgetMe"};  // at the start, if the server hasn't heard it yet
    Entry<> processServerConfigInDatabase{"processServerConfigInDatabase"};
    Entry<> initGameCenter{"initGameCenter"};
    Entry<> requestLogout{"requestLogout"};
    Entry<int> unlockAchievement{"unlockAchievement"};
    Entry<> handleGameCenterButtonPress{"handleGameCenterButtonPress"};
    Entry<> requestLoginUserInitiated{"requestLoginUserInitiated"};  // without asking first
    // Before the program ends: lets what is on its way reach the server.
    Entry<std::function<void()>> whenSent{"whenSent"};

  private:
    Parameters adsConfigs_;
};
