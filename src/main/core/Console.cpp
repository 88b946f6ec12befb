#include "main/core/Console.h"

#include <algorithm>
#include <charconv>
#include <sstream>
#include <stdexcept>

#include "config/Settings.h"
#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Views.h"
#include "main/online/Online.h"
#include "main/shell/Shell.h"
#include "platform/data/Utf8.h"
#include "platform/services/Services.h"
#include "platform/stage/Screen.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

constexpr const char* backdropPicture = "tarnvelflexibles/tarnvel.menu.modal.jpg";

void printHelp() {
    for (const char* line :
         {"",
          " ads showdebug - Show real-time ad data",
          " ads hidedebug - Hide real-time ad data",
          " ads getversion - Show version of loaded ad plugin",
          "",
          " ads tryauto   - Try the normal auto ad methods",
          " ads tryambush  - Try the normal ambush ad methods",
          " ads tryreward  - Try the normal reward ad methods",
          "",
          " ads forceauto  - Force an auto ad",
          "",
          " crash unhandled  - Cause an unhandled runtime error! Fun!",
          " crash crashlytics - Force Crashlytics to log a test crash!",
          "",
          " gtv param1 - Go to view with ID# param1.",
          " hello [param1] - Prints \"helllo\" to console includig param1 if provided",
          " help - Prints this menu of option.",
          " ? - Prints this menu of option.",
          " hide - Hides keyboard",
          "",
          " q - close console",
          " x - close console",
          " sendhome - Send log file by email",
          "\n"}) {
        printToConsole(line);
    }
}

std::string adsReport() {
    return "[config]\nuseAds: " + tostringsafe(tarnvel.switches->useAds) +
           "\nmoduleLoaded: false\n";
}

void goToView(const std::string& parameter) {
    printToConsole("\nCMD gtv: Going to view... #" + parameter);
    if (parameter.empty()) {
        printToConsole("I need view ID please... ");
        return;
    }
    int view = 0;  // not a number: there is no view 0, so the player stays in the present one
    std::from_chars(parameter.data(), parameter.data() + parameter.size(), view);
    tarnvel.views->viewSet(view);
    tarnvel.shell->closeClassicMenu();
    if (!tarnvel.pauseMenu->isOpen()) return tarnvel.frame->displayImages();
    tarnvel.frame->owesRedraw = true;
    tarnvel.pauseMenu->GoResume(false);
}

void crash(const std::string& kind) {
    if (kind == "unhandled") {
        printToConsole("\nCONSOLE: Unhandled crash requested, you asked for it!");
        throw std::runtime_error("Someone used CONSOLE to request this test error");
    }
    if (kind == "crashlytics") {
        printToConsole("\nCONSOLE: Crashlytics test requested!");
        if (!tarnvel.switches->useFirebaseCrashlytics || !tarnvel.online->fabric) {
            return printToConsole(
                "\nCONSOLE: \tSorry, Crashlytics not enabled or not initialized :(");
        }
        printToConsole("\nCONSOLE: \tTest crash request sending....");
        services::crashReporter().report(
            "Someone used CONSOLE to request this test error... it's working!");
        return printToConsole(
            "\nCONSOLE: \tTest crash request sent! Check the Crashlytics console now.");
    }
    printToConsole(
        "\nCONSOLE: Crash requested, but type is unknown! Try 'unhandled' or 'crashlytics'...");
}

bool isAdsCommand(std::string_view word) {
    constexpr std::string_view all[] = {"showdebug", "hidedebug",   "getversion",
                                        "tryauto",   "tryambush",   "tryreward",
                                        "forceauto", "forceambush", "forcereward"};
    return std::ranges::find(all, word) != std::end(all);
}

}  // namespace

Console::Console() {
    consoleGroup = stage::group();
    backdrop_ = stage::image(backdropPicture, screen::contentWidth / 4, screen::contentHeight);
    backdrop_.setAnchor(0, 0);
    backdrop_.setOpacity(0.25);
    text_ = stage::text({.text = "DEBUGGING STARTED!",
                         .width = screen::contentWidth / 3,
                         .size = 12,
                         .align = stage::Align::left});
    text_.setAnchor(0, 0);
    consoleGroup.insert(backdrop_);
    consoleGroup.insert(text_);
    consoleGroup.setVisible(false);
    consoleGroup.addTouchListener([this](const TouchEvent& event) { return drag(event); });

    adsBackdrop_ = stage::image(backdropPicture, 150, screen::contentHeight);
    adsBackdrop_.setAnchor(1, 0);
    adsBackdrop_.setPosition(screen::contentWidth, 0);
    adsBackdrop_.setOpacity(0.15);
    adsText_ = stage::text({.text = "DEBUG MODE TEXT",
                            .width = screen::contentWidth / 4,
                            .size = 12,
                            .align = stage::Align::right});
    adsText_.setAnchor(1, 0);
    adsText_.setPosition(screen::contentWidth, 50);
    showAdsText(false);
    tarnvel.reports->onNewLine = [this] {
        if (consoleGroup.isVisible()) fitToLog();
    };
}

Console::~Console() {
    tarnvel.reports->onNewLine = {};
    keepsOnTop_.cancel();
    updatesAds_.cancel();
}

void Console::fitToLog() {
    text_.setText(tarnvel.reports->debugMessages);
    backdrop_.setWidth(text_.width());
    backdrop_.setHeight(text_.height());
    text_.toFront();
}

void Console::showConsole() {
    printToConsole("\nCONSOLE: Type \"help\" or \"?\" for a list of commands!");
    consoleGroup.setVisible(true);
    consoleGroup.toFront();
    fitToLog();
    if (commandTextBox_.exists()) return;  // already open
    commandTextBox_ = dialogs::TextField(screen::contentWidth - 105, 22.5, 200, 35,
                                         [this](const std::string& typed) { run(typed); });
    keepsOnTop_ = Events::listen(Events::frame, [this](const Event&) {
        consoleGroup.toFront();
        text_.toFront();
    });
}

void Console::hideConsole() {
    printToConsole("\nCONSOLE.HIDE!");
    consoleGroup.setVisible(false);
    consoleGroup.toBack();
    commandTextBox_.remove();
    keepsOnTop_.cancel();
}

bool Console::drag(const TouchEvent& event) {
    switch (event.phase) {
        case TouchPhase::began:
            consoleGroup.captureTouch(event.finger);
            mark_ = {consoleGroup.x(), consoleGroup.y()};
            break;
        case TouchPhase::moved:
            consoleGroup.setPosition(mark_.x + event.x - event.xStart,
                                     mark_.y + event.y - event.yStart);
            break;
        default:
            stage::Object::releaseTouch(event.finger);
    }
    return true;
}

void Console::run(const std::string& input) {
    if (input.empty()) return;
    const std::string line = utf8::lower(input);
    std::istringstream words(line);
    std::string command, parameter;
    words >> command >> parameter;

    if (command == "help" || command == "?") {
        printHelp();
    } else if (command == "gtv") {
        goToView(parameter);
    } else if (command == "hello") {
        printToConsole(parameter.empty() ? "hello" : "hello " + parameter);
    } else if (command == "hide" || command == "q" || command == "x") {
        printToConsole("\nCMD hide or q: Hiding (aka quittng) the keyboard. ");
        if (command != "hide") hideConsole();
    } else if (command == "ads" && isAdsCommand(parameter)) {
        handleAds(parameter);
    } else if (command == "sendhome") {
        mailLog();
    } else if (command == "crash") {
        dialogs::dropKeyboardFocus();
        crash(parameter);
    } else {
        printToConsole("CMD: I don't understand " + line);
    }
    printToConsole("\nCMD: Hidding keyboard");
    dialogs::dropKeyboardFocus();
}

// Where there are no ads, commands that ask for one are only logged.
void Console::handleAds(const std::string& word) {
    if (word == "showdebug" || word == "hidedebug" || word == "getversion") {
        printToConsole("\nCMD " + std::string(word == "getversion" ? "ads " : "") + word + "! ");
    } else {
        printToConsole("\nCMD ads " + word + ": ");
    }
    // Without ad mediation, only the ad that earns a hint can be requested.
    const Switches& switches = *tarnvel.switches;
    const bool asksForAdvert = word == "tryreward" || (switches.useAdMediation &&
                                                       (word == "tryauto" || word == "tryambush"));
    if (switches.useAds && asksForAdvert) services::adverts().show(word.substr(3));
    if (word == "showdebug") {
        printToConsole("tarnvel.startDebugAdsText!");
        printToConsole(
            ".. ads is disabled, plugin is not init, or getPluginVersion function not available, "
            "so can't ask plugin version!");
        showAdsText(true);
    } else if (word == "hidedebug") {
        printToConsole("tarnvel.stopDebugAdsText!");
        showAdsText(false);
    }
}

void Console::showAdsText(bool show) {
    adsBackdrop_.setVisible(show);
    adsText_.setVisible(show);
    updatesAds_.cancel();
    if (!show) return;
    updatesAds_ = Events::listen(Events::frame, [this](const Event&) {
        adsText_.setText(adsReport());
        adsBackdrop_.setWidth(adsText_.width());
        adsBackdrop_.toFront();
        adsText_.toFront();
    });
}

void Console::mailLog() {
    printToConsole("CONSOLE: Sending long log home!");
    dialogs::system().composeMail({.to = settings::clientServicesMail,
                                   .subject = "Log file",
                                   .body = "Contents of log file:\n\n" +
                                           tarnvel.reports->debugMessagesLong +
                                           "\n\nContents of ad debug:\n\n" + adsText_.text()});
}
