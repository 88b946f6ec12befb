/*
 * Links the game to the game service of its store, for signing in and for achievements. The
 * constructor fills three entries of tarnvel.online, and initGameCenter starts the service, which
 * reports back to handle. Only a successful "init" event sets isInitialised_ and fills the two
 * entries for signing in. The market of the build chooses the service at each call; signing out,
 * and signing in at the start, are left out for Apple.
 */
#include "main/online/GameCenter.h"

#include "config/Settings.h"
#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/online/Online.h"
#include "platform/data/Utf8.h"
#include "platform/time/Events.h"

namespace {

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }

// The text goes out twice because there is no stack to send with it.
void warn(const std::string& text) {
    printToConsole(text);
    tarnvel.online->callHomeWarning(text, text);
}

}  // namespace

GameCenter::GameCenter() {
    tarnvel.online->initGameCenter = [this] { initGameCenter(); };
    tarnvel.online->unlockAchievement = [this](int number) { unlockAchievement(number); };
    tarnvel.online->requestLogout = [this] {
        // The order matters: isInitialised_ comes first, so a service that has not started is not
        // asked for its connection.
        if (!isInitialised_ || !service().isConnected()) {
            return warn("WARNING: GC.LOGOUT: Service is bad or not logged in!");
        }
        // For Apple, the request ends here without a warning.
        if (!isApple()) service().signOut();
    };
}

// An achievement that is reached while nobody is signed in is lost.
void GameCenter::unlockAchievement(int number) {
    if (!isInitialised_ || !service().isConnected()) {
        return warn("WARNING (v2): GC.UNLOCKACHIEVEMENT: Service bad or player not logged in!");
    }
    service().unlockAchievement(isApple() ? settings::appleAchievement(number)
                                          : settings::googleAchievement(number));
}

bool GameCenter::isApple() const { return tarnvel.switches->build.market == "apple"; }

// Every market but "apple" leads to Google's service. That fits only because initGameCenter turns
// other markets away, so isInitialised_ stays false for them.
services::GameServices& GameCenter::service() const {
    return isApple() ? services::appleGameServices() : services::googleGameServices();
}

void GameCenter::initGameCenter() {
    const std::string& market = tarnvel.switches->build.market;
    printToConsole("GC (v2): INIT! market=" + market);
    if (market != "apple" && market != "google") {
        tarnvel.online->callHomeEpicError(
            "ERROR (v2): Unsupported market, aborting! Given: " + market, "(no stacktrace)");
        return;
    }
    // The flag is set by the "init" event, not by the call below, so after a failed start another
    // attempt gets through.
    if (isInitialised_) {
        return warn("WARNING (v2): GC.INIT: gc.service already flagged as init! Aborting!");
    }
    service().initialise([this](const services::GameServicesEvent& event) { handle(event); });
}

void GameCenter::handle(const services::GameServicesEvent& event) {
    const std::string summary = event.name + (event.isError ? ": " + event.text : "");
    printToConsole("=====GC EVENT====\n" + summary + "\n====EVENT END====");
    // Errors of other events appear in the console only.
    if (event.isError &&
        (event.name == "init" || event.name == "login" || event.name == "logout")) {
        const std::string error = "GC.EVENT -> " + utf8::upper(event.name) + ": ERROR: " + summary;
        tarnvel.online->callHomeEpicError(error, error);
    }
    if (event.name == "init" && !event.isError) {
        isInitialised_ = true;
        // Only now is there something to sign in to, so only now do the menus offer it.
        tarnvel.online->handleGameCenterButtonPress = [this] { handleGameCenterButtonPress(); };
        tarnvel.online->requestLoginUserInitiated = [this] { requestLoginUserInitiated(); };
        if (!isApple() && tarnvel.flags->isSet(flag::_gameCenterAutoLoginAllowed)) {
            // False here, where the game signs in by itself; true where the player asked for it.
            service().signIn(false);
        }
    }
    // Sent after every event, errors included, and without details, so listeners have to look up
    // the state themselves.
    Events::send({"gcStatusChanged"});
}

void GameCenter::handleGameCenterButtonPress() {
    tarnvel.sound->soundClick();
    const bool isSignedIn = service().isConnected();
    if (isApple()) {
        // Apple's branch ends without a dialog: the button shows the achievements or logs a
        // warning.
        if (isSignedIn) return service().showAchievements();
        return warn("WARNING (v2): GC.SHOWACHIEVEMENTS: Service bad or player not logged in!");
    }
    printToConsole("GC (v2): CHECK LOGIN! Here's current status:\n.. signed in: " +
                   tostringsafe(isSignedIn));
    if (isSignedIn) {
        tarnvel.reports->showAlert(messageText(130), messageText(6795),
                                   {messageText(29), messageText(6793), messageText(6796)},
                                   [this](const dialogs::AlertAnswer& answer) {
                                       if (!answer.clicked) return;
                                       // Buttons count from 1 in the order of the list above: 2 is
                                       // text 6793 and 3 is text 6796. The first one, text 29,
                                       // just closes the alert.
                                       if (answer.button == 2) service().showAchievements();
                                       if (answer.button != 3) return;
                                       service().signOut();
                                       // Without this, the next start would sign the player in
                                       // again.
                                       tarnvel.flags->set(flag::_gameCenterAutoLoginAllowed, false);
                                   });
        return;
    }
    tarnvel.reports->showAlert(messageText(130), messageText(6794),
                               {messageText(13), messageText(12)},
                               [this](const dialogs::AlertAnswer& answer) {
                                   // Button 2 is text 12, the second in the list.
                                   if (answer.clicked && answer.button == 2)
                                       requestLoginUserInitiated();
                               });
}

// Signs in now, and automatically at each later start.
void GameCenter::requestLoginUserInitiated() {
    // Set before the result is known, so it stays set even if this attempt fails.
    tarnvel.flags->set(flag::_gameCenterAutoLoginAllowed, true);
    service().signIn(true);
}
