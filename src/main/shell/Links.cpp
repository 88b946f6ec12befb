// The ways out of the game that the shell offers: rating, and the pages of those who made it.
#include "config/Settings.h"
#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "main/online/Online.h"
#include "main/shell/Shell.h"
#include "platform/data/Utf8.h"
#include "platform/services/Device.h"
#include "platform/time/Timer.h"

namespace {

constexpr double untilAlertIsGone = 200;

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }

bool isSimulator() { return device().environment == "simulator"; }

void thankForOpinion() {
    tarnvel.reports->showAlert(messageText(3298), messageText(15122), {messageText(10)});
}

void reportRating(const std::string& answer) {
    tarnvel.online->sendEvent("kestwold_rated_game", {{"rate_game_result", answer}});
}

struct Page {
    const char* name;
    std::string studio, publisher;
};

void openAfterPrompting(int titleID, int textID, const Page& page) {
    tarnvel.reports->showAlert(
        messageText(titleID), messageText(textID), {messageText(12), messageText(13)},
        [page](const dialogs::AlertAnswer& answer) {
            if (!answer.clicked || answer.button != 1) return;
            const bool isPublisher = tarnvel.switches->isPalvantiGame;
            printToConsole("\n" + utf8::upper(page.name) + (isPublisher ? ".PALVANTI" : "") +
                           ".OPEN!");
            dialogs::system().openUrl(isPublisher ? page.publisher : page.studio);
            tarnvel.online->sendEvent("kestwold_visit_social", {{"site_to_visit", page.name}});
        });
}

}  // namespace

void Shell::openRateAppPrompting() {
    printToConsole("\nRATEAPP_PROMPT.OPEN!");
    tarnvel.reports->showAlert(
        messageText(25), messageText(3294),
        {messageText(29), messageText(3295), messageText(3296), messageText(3297)},
        [this](const dialogs::AlertAnswer& answer) {
            if (!answer.clicked) return;
            if (answer.button == 1) reportRating("CANCELLED");
            if (answer.button == 2) openRateAppFeedbackEmail(3295);
            if (answer.button == 3) openRateAppFeedbackEmail(3296);
            if (answer.button == 4) Timer::after(untilAlertIsGone, [this] { openRateApp(); });
        });
}

void Shell::openRateApp() {
    printToConsole("\nRATEAPP.OPEN!");
    if (tarnvel.switches->build.market == "windows") {
        dialogs::system().openUrl(settings::windowsReview);
    } else if (isSimulator()) {
        tarnvel.reports->showAlert("DEBUG", "Rating doesn't work in simulator, sorry :)", {"OK"});
    } else {
        if (dialogs::system().canRate()) dialogs::system().rate();
        thankForOpinion();
    }
    reportRating("LIKEDIT");
}

void Shell::openRateAppFeedbackEmail(int reasonID) {
    printToConsole("\nSEND.EMAIL!");
    if (isSimulator()) {
        tarnvel.reports->showAlert("DEBUG", "Feedback over email only works on device if set-up.",
                                   {"Close note."});
    } else {
        if (dialogs::system().canComposeMail()) {
            dialogs::system().composeMail(
                {.to = settings::clientServicesMail,
                 .subject = messageText(3298) + " - " + tarnvel.texts->gameGetName() + " - " +
                            tarnvel.switches->build.market,
                 .body = utf8::replaceAll(messageText(3299), "XXXX", messageText(reasonID))});
        }
        thankForOpinion();
    }
    reportRating("DIDNOTLIKEIT");
}

void Shell::openKestwoldWebsiteAfterPrompting() {
    openAfterPrompting(1678, 1679,
                       {"Website", settings::studioWebsite, settings::publisherWebsite});
}

void Shell::openKestwoldFacebookAfterPrompting() {
    openAfterPrompting(32, 42, {"Facebook", settings::studioFacebook, settings::publisherFacebook});
}

void Shell::openKestwoldTwitterAfterPrompting() {
    openAfterPrompting(131, 133, {"Twitter", settings::studioTwitter, settings::publisherTwitter});
}
