/*
 * Passes events, errors and advert commands to outside services, as far as the switches allow. All
 * analytics events go through sendEventAlways, which checks the analytics switches; sendEvent
 * additionally asks for useBackbone. Errors go to the crash reporter, or to analytics where that
 * is switched off. Advert settings gather in adsConfigs_ over several calls, and the advert
 * service starts once they include an entry for consent.
 */
#include "main/online/Online.h"

#include "config/Settings.h"
#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/shell/Shell.h"
#include "platform/services/Device.h"
#include "platform/services/Services.h"

namespace {

// The service counts every unnamed way of sharing as "other".
std::string shareKind(const std::string& kind) { return kind == "share" ? "other" : kind; }

// Without ad mediation, news may fill in when there is no other ad.
services::Adverts::Hooks advertHooks() {
    auto sendAdEvent = [](const std::string& event, const std::string& details) {
        tarnvel.online->sendEventAlways("kestwold_ad_event",
                                        {{"event", event}, {"details", details}});
    };
    // These events have no separate details, so the text fills both fields.
    auto tell = [=](const std::string& text) { sendAdEvent(text, text); };
    services::Adverts::Hooks hooks;
    hooks.FUNC_CALLHOME_ERROR = [](const std::string& text) {
        tarnvel.online->callHomeEpicError(text, text);
    };
    hooks.FUNC_CALLHOME_WARNING = [](const std::string& text) {
        tarnvel.online->callHomeWarning(text, text);
    };
    // Failed and tapped adverts are only reported, each by its own copy of the same function.
    hooks.FUNC_CALLHOME_FAILED_AD = hooks.FUNC_CALLHOME_TAPPED_AD = tell;
    hooks.FUNC_CALLHOME_COMPLETED_AD = [tell](const std::string& text) {
        tell(text);
        // Applied again after each completed advert, besides the report.
        tarnvel.reports->applyAndroidImmesiveSticky();
    };
    // With mediation the function ends here, so the three hooks for news and for running out of
    // adverts stay unset.
    if (tarnvel.switches->useAdMediation) return hooks;
    hooks.isNewsReadyAndAvailble = [] {
        if (tarnvel.switches->useNews) return tarnvel.shell->doWeHaveNewsToShow();
        printToConsole("NEWS: News is disabled, so no news can show!");
        return false;
    };
    hooks.displayNews = [] { tarnvel.shell->newsShowNow(); };
    hooks.reportNetworkWarpAround = [=](const std::string& text) {
        sendAdEvent("Ran out of ads, cycling!", text);
    };
    return hooks;
}

}  // namespace

// Switching this off does not simply turn adverts on: it goes through adsEnableAfterIntro, so none
// are enabled before the intro is complete.
Online::Online()
    : withoutAdverts([](bool isOn) { isOn ? adsDisableAll() : adsEnableAfterIntro(); }) {}

// "Always" refers to useBackbone alone; both conditions here still have to hold.
void Online::sendEventAlways(const std::string& event, const Parameters& parameters) {
    if (!tarnvel.switches->useFirebaseAnalytics || !firebaseAnalytics) return;
    services::analytics().log(event, parameters);
}

void Online::sendEvent(const std::string& event, const Parameters& parameters) {
    if (tarnvel.switches->useBackbone) sendEventAlways(event, parameters);
}

void Online::callHomeMilestone(const std::string& text) {
    sendEvent("kestwold_milestone_achieved",
              {{"milestone_id", text.empty() ? "Unknown/Not provided" : text}});
}

void Online::callHomeEpicError(const std::string& text, const std::string& stack) {
    sendEvent("kestwold_epic_error_happened",
              {{"kestwold_error", text}, {"kestwold_stacktrace", stack}});
    // The same error goes out a second time as select_content, one of the predefined events of
    // Firebase, with the text as type and the stack as item.
    sendEvent("select_content", {{"content_type", text}, {"item_id", stack}});
}

void Online::callHomeWarning(const std::string& text, const std::string& stack) {
    sendEvent("kestwold_warning_happened",
              {{"kestwold_error", text}, {"kestwold_stacktrace", stack}});
    sendEvent("select_content", {{"content_type", text}, {"item_id", stack}});
}

// This and the next two go out even with useBackbone off, unlike milestones, errors and warnings.
void Online::callHomeSawHint() { sendEventAlways("kestwold_saw_hint"); }
void Online::callHomeRequestedHint() { sendEventAlways("kestwold_requested_hint"); }
void Online::callHomeEndOfGameReached() { sendEventAlways("kestwold_game_done"); }

void Online::callHomeSharedCamera(const std::string& kind) {
    sendEvent("kestwold_shared_camera", {{"share_type", shareKind(kind)}});
}

void Online::callHomeGameSharedOver(const std::string& target) {
    sendEvent("share", {{"content_type", "Game"}, {"item_id", shareKind(target)}});
}

void Online::startTutorial() {
    // The flag is set whether or not the event can be sent.
    tarnvel.flags->set(flag::tutorialBegan, true);
    sendEventAlways("tutorial_begin");
}

void Online::endTutorial() {
    tarnvel.flags->set(flag::tutorialEnded, true);
    sendEventAlways("tutorial_completed");
}

void Online::gmCenterUnlockAchievement(int number) {
    if (!tarnvel.switches->useGameCenter) return;
    // The event carries Apple's id in every market, so one achievement has the same id in all
    // analytics. It is sent before the unlocking, and so also counts achievements reached while
    // nobody is signed in.
    sendEventAlways("unlock_achievement", {{"achievement_id", settings::appleAchievement(number)}});
    unlockAchievement(number);
}

void Online::submitError(const std::string& text, const std::string& stack) {
    printToConsole("\nREPORTERROR: Request received to log error!");
    const Switches& switches = *tarnvel.switches;
    if (!switches.useFirebaseCrashlytics) {
        // Analytics is the substitute for a crash reporter that is switched off, not for one that
        // failed to initialise: that case only leaves a message in the console.
        if (!switches.useFirebaseAnalytics || !firebaseAnalytics) {
            return printToConsole(
                ".. Not sending to Crashlytics because tarnvel.useFirebaseCrashlytics==FALSE!");
        }
        printToConsole(".. Sending error to Firebase Analytics as kestwold_epic_error");
        // This goes through sendEvent, so it also needs useBackbone. The prefix sets these apart
        // from errors reported directly.
        return callHomeEpicError("CRASH-" + text, stack);
    }
    if (!fabric) {
        return printToConsole(
            ".. WARNING. Crashlytics is enabled but not initialized! Could not send!");
    }
    if (device().environment == "simulator") {
        return printToConsole(
            ".. Not sending to Crashlytics because it doesn't work on Simulator!");
    }
    printToConsole(".. Queuing message for transmission, restart game to send!");
    // The debug messages go as a report of their own, ahead of the error they lead up to.
    services::crashReporter().report("LOG: " + tarnvel.reports->debugMessages);
    services::crashReporter().report(text + stack);
}

void Online::adsConfigure(const Parameters& settings) {
    if (!tarnvel.switches->useAds) return;
    // Merges with earlier calls, and a later value replaces an earlier one of the same name.
    for (const auto& [name, value] : settings) adsConfigs_[name] = value;
    // Only the presence of the entry counts here, and its value is passed on with the rest. A
    // first call without it just stores its settings; a second one that brings it starts the
    // service with both sets.
    if (!adsConfigs_.contains("consentGiven")) return;
    // Set before the start, so that whatever happens during it can already be reported.
    services::adverts().hooks = advertHooks();
    services::adverts().start(adsConfigs_);
}

void Online::adsEnableAll() {
    if (tarnvel.switches->useAds) services::adverts().setEnabled(true);
}

void Online::adsEnableAfterIntro() {
    // Before the end of the intro this actively disables adverts, even if they were enabled
    // before.
    tarnvel.flags->isTrue(flag::introComplete) ? adsEnableAll() : adsDisableAll();
}

void Online::adsDisableAll() {
    if (tarnvel.switches->useAds) services::adverts().setEnabled(false);
}

// With useAds off, the advert service is not touched at all, here or in the two functions below.
void Online::adsSuspend() {
    if (tarnvel.switches->useAds) services::adverts().suspend();
}

void Online::adsResume() {
    if (tarnvel.switches->useAds) services::adverts().resume();
}

void Online::adsUnload() {
    if (tarnvel.switches->useAds) services::adverts().unload();
}
