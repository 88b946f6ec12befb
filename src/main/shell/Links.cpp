// The shell's ways out of the game: rating it, the pages of its makers, and their other games.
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

// In milliseconds. Gives the prompt time to leave the screen before the store's own is asked for.
constexpr double untilAlertIsGone = 200;

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }

bool isSimulator() { return device().environment == "simulator"; }

void thankForOpinion() {
    tarnvel.reports->showAlert(messageText(3298), messageText(15122), {messageText(10)});
}

void reportRating(const std::string& answer) {
    tarnvel.online->sendEvent("kestwold_rated_game", {{"rate_game_result", answer}});
}

// One site with both its addresses. The name goes into the log and the event, and is the same for
// either address.
struct Page {
    const char* name;
    std::string studio, publisher;
};

const Page website{"Website", settings::studioWebsite, settings::publisherWebsite};
const Page facebook{"Facebook", settings::studioFacebook, settings::publisherFacebook};
const Page twitter{"Twitter", settings::studioTwitter, settings::publisherTwitter};

void open(const Page& page, bool isPublishers) {
    printToConsole("\n" + utf8::upper(page.name) + (isPublishers ? ".PALVANTI" : "") + ".OPEN!");
    dialogs::system().openUrl(isPublishers ? page.publisher : page.studio);
    tarnvel.online->sendEvent("kestwold_visit_social", {{"site_to_visit", page.name}});
}

// Buttons count from 1. Only the first, message 12, runs the action; the second button, or an
// alert that ends without a click, does nothing.
void askWhetherToOpen(int titleID, int textID, std::function<void()> action) {
    tarnvel.reports->showAlert(messageText(titleID), messageText(textID),
                               {messageText(12), messageText(13)},
                               [action = std::move(action)](const dialogs::AlertAnswer& answer) {
                                   if (answer.clicked && answer.button == 1) action();
                               });
}

void openAfterPrompting(int titleID, int textID, const Page& page) {
    // The page is held by reference until the player answers, long after this function has
    // returned. It must therefore be one of the constants above, never a temporary. The edition is
    // looked up only when the answer comes.
    askWhetherToOpen(titleID, textID, [&page] { open(page, tarnvel.switches->isPalvantiGame); });
}

}  // namespace

void Shell::openRateAppPrompting() {
    printToConsole("\nRATEAPP_PROMPT.OPEN!");
    tarnvel.reports->showAlert(
        messageText(25), messageText(3294),
        {messageText(29), messageText(3295), messageText(3296), messageText(3297)},
        [this](const dialogs::AlertAnswer& answer) {
            // An alert that ends without a click reports no rating, unlike the first button, which
            // reports "CANCELLED".
            if (!answer.clicked) return;
            if (answer.button == 1) reportRating("CANCELLED");
            // The reason is the ID of the button's own label, and its text ends up in the mail.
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
        printToConsole(".. rating " + settings::appBundleID);
        // rate() is only called where canRate() agrees. The player is thanked whatever comes of
        // it.
        const bool isOpened = dialogs::system().canRate() && dialogs::system().rate();
        printToConsole(isOpened ? ".. the store asks the player" : ".. the store can't ask");
        thankForOpinion();
    }
    // Reached from every branch, so the answer is reported even when no store could be opened.
    reportRating("LIKEDIT");
}

void Shell::openRateAppFeedbackEmail(int reasonID) {
    printToConsole("\nSEND.EMAIL!");
    if (isSimulator()) {
        tarnvel.reports->showAlert("DEBUG", "Feedback over email only works on device if set-up.",
                                   {"Close note."});
    } else {
        // Without a way to write mail this step is passed over, and the player still gets the
        // thanks and the event is still sent.
        if (dialogs::system().canComposeMail()) {
            // The body is message 3299 with its "XXXX" replaced by the text of the chosen reason.
            const bool isOpened = dialogs::system().composeMail(
                {.to = settings::clientServicesMail,
                 .subject = messageText(3298) + " - " + tarnvel.texts->gameGetName() + " - " +
                            tarnvel.switches->build.market,
                 .body = utf8::replaceAll(messageText(3299), "XXXX", messageText(reasonID))});
            printToConsole(isOpened ? ".. the mail is open" : ".. no mail could be opened");
        }
        thankForOpinion();
    }
    reportRating("DIDNOTLIKEIT");
}

// These three open the publisher's address or the studio's, as the edition's switch says.
void Shell::openKestwoldWebsiteAfterPrompting() { openAfterPrompting(1678, 1679, website); }
void Shell::openKestwoldFacebookAfterPrompting() { openAfterPrompting(32, 42, facebook); }
void Shell::openKestwoldTwitterAfterPrompting() { openAfterPrompting(131, 133, twitter); }

// The studio's own pages, in every edition.
void Shell::contactKestwoldAfterPrompt() {
    // The numbers below follow the order of these labels: website, Twitter, Facebook. The fourth,
    // message 29, has no branch and just ends the alert.
    tarnvel.reports->showAlert(
        messageText(202), messageText(205),
        {messageText(1678), messageText(131), messageText(32), messageText(29)},
        [](const dialogs::AlertAnswer& answer) {
            if (!answer.clicked) return;
            if (answer.button == 1) open(website, false);
            if (answer.button == 2) open(twitter, false);
            if (answer.button == 3) open(facebook, false);
        });
}

// ---- Other games.

void Shell::openKestwoldGamesMarketListAfterPrompting() {
    askWhetherToOpen(27, 1680, [] {
        const auto list = settings::gameLists.find(tarnvel.switches->build.market);
        // A market without a list opens nothing, but the event is sent all the same.
        if (list != settings::gameLists.end()) dialogs::system().openUrl(list->second);
        tarnvel.reports->noteInSimulator("The stores' lists only open on a device.");
        tarnvel.online->sendEvent("kestwold_send_to_game",
                                  {{"game_to_visit", "Native market listings (all)"}});
    });
}

void Shell::openOtherGameAfterPrompting(const std::string& shortcode) {
    // The shortcode is copied into the action, because the caller's string may be gone when the
    // player answers.
    askWhetherToOpen(1659, 1660, [this, shortcode] { openOtherGame(shortcode); });
}

void Shell::openOtherGame(const std::string& shortcode) {
    printToConsole("MARKET.GOTO_GAME -> " + shortcode);
    const std::string& market = tarnvel.switches->build.market;
    std::string id;
    // The search runs through to the end, so if a shortcode were listed twice the later entry
    // would count.
    for (const settings::OtherGame& game : settings::listOfOtherKestwoldGame) {
        if (game.shortcode != shortcode) continue;
        // Any market other than these two gets the Android name.
        id = market == "apple"     ? game.fullApple
             : market == "windows" ? game.fullWindows
                                   : game.fullAndroid;
    }
    // Empty in two cases: the shortcode isn't listed, or the game has no name in this market's
    // store.
    if (id.empty()) {
        printToConsole(".. FAILURE: We don't have entry for this game!");
        tarnvel.reports->showAlert(messageText(11), messageText(526), {messageText(10)});
    } else if (market == "windows") {
        dialogs::system().openUrl(settings::windowsStore + id);
    } else {
        dialogs::system().showStore(id);
    }
    // Counts the touch, not the visit, so it is sent even when the game could not be found.
    tarnvel.online->sendEvent("kestwold_car_touched", {{"game_of_car", shortcode}});
    // Without a name the player has already seen an alert, and a second note would only add to it.
    if (!id.empty()) {
        tarnvel.reports->noteInSimulator(
            "Other games only open on a device, from the store that sells this one.");
    }
}
