// What the game tells the outside: milestones, events, errors, achievements. Sent only after the
// player's consent, and only where a service exists; callers needn't check.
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

    // An analytics event. Most also need the call-home switch, which forget-me turns off.
    void sendEvent(const std::string& event, const Parameters& parameters = {});
    void sendEventAlways(const std::string& event, const Parameters& parameters = {});

    void callHomeMilestone(const std::string& text);
    void callHomeEpicError(const std::string& text, const std::string& stack);
    // Of adverts and game services.
    void callHomeWarning(const std::string& text, const std::string& stack);
    void callHomeSawHint();
    void callHomeRequestedHint();
    void callHomeEndOfGameReached();
    void callHomeSharedCamera(const std::string& kind);      // how the player wants to share
    void callHomeGameSharedOver(const std::string& target);  // what the picture was handed to
    void startTutorial();
    void endTutorial();

    // One that nobody caught: to the crash reporter where there is one, else an event.
    void submitError(const std::string& text, const std::string& stack);

    void gmCenterUnlockAchievement(int number);  // 1 to 20

    // What adverts must know, where they are on; `consentGiven` starts the service with all of it.
    void adsConfigure(const Parameters& settings);
    static void adsEnableAll();
    static void adsEnableAfterIntro();  // a new game has none before
    static void adsDisableAll();
    static void adsSuspend();
    static void adsResume();
    static void adsUnload();

    ContentPackages packages;

    // Held by scenes and whatever else no advert may break into.
    SharedSwitch withoutAdverts;

    bool firebaseAnalytics = false;  // the analytics service has been started
    bool fabric = false;             // the crash reporter, too
    // What the server may know of the player: nothing, until he tells his age in this run.
    std::string maturityLevel = "children";

    // What the server is told of the language, whichever the player chooses later.
    std::string languageAtStart = "en";

    // The call-home client, the game services and the asset bundles fill these.
    Entry<> callHomeInitial{"callHomeInitial"};
    Entry<std::string> callHomeForgetMe{"callHomeForgetMe"};  // and the level he had until now
    Entry<> repeatForgetMe{"repeatForgetMe"};  // at a start: the server may not have heard it
    Entry<> processServerConfigInDatabase{"processServerConfigInDatabase"};
    Entry<> initGameCenter{"initGameCenter"};
    Entry<> requestLogout{"requestLogout"};
    Entry<int> unlockAchievement{"unlockAchievement"};
    Entry<> handleGameCenterButtonPress{"handleGameCenterButtonPress"};
    Entry<> requestLoginUserInitiated{"requestLoginUserInitiated"};  // without a question
    // Before the program ends: what is on its way to the server may arrive.
    Entry<std::function<void()>> whenSent{"whenSent"};

  private:
    Parameters adsConfigs_;
};
