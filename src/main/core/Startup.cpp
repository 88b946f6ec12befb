/*
 * Brings the game from program start to its first screen and handles keys and system events from
 * then on. initiateGame() first sets up error handling and keys, then loads the saved game, builds
 * the frame around the picture and opens the splash page or, for developers, the last view. Its
 * order matters, because later steps read flags and switches that earlier ones fill in. Plugins
 * that depend on the player's age and consent have a start and a stop function of their own, and
 * are started here only if neither question is still open.
 */
#include "main/core/Startup.h"

#include <set>

#include "config/Switches.h"
#include "config/Version.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/ItemList.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/game/Game.h"
#include "main/interface/Camera.h"
#include "main/interface/Checklist.h"
#include "main/interface/Objectives.h"
#include "main/online/Online.h"
#include "main/shell/Shell.h"
#include "platform/Application.h"
#include "platform/data/Utf8.h"
#include "platform/input/Keys.h"
#include "platform/services/Device.h"
#include "platform/services/Services.h"
#include "platform/sound/Sound.h"
#include "platform/stage/Screen.h"
#include "platform/time/Events.h"
#include "platform/time/Timer.h"
#include "tarnvel/musicmanager/MusicManager.h"
#include "tarnvel/swipeInventory/SwipeInventory.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace {

std::string maturityLevel() { return tarnvel.flags->text(flag::_maturityLevel); }

void logBuild() {
    const Build& build = tarnvel.switches->build;
    // The last flag that is set wins: a build marked both production and developer logs DEVMODE.
    // The text with the question marks stays only if all three are false.
    const char* mode = "???? Something is wrong all main flags are false!";
    if (build.production) mode = "PRODUCTION";
    if (build.beta) mode = "BETAMODE";
    if (build.developer) mode = "DEVMODE";
    printToConsole(".. shortcode  -> " + utf8::upper(gameGetShortcode()));
    printToConsole(".. version   -> " + tostringsafe(gameGetVersion()));
    printToConsole(".. market   -> " + utf8::upper(build.market));
    printToConsole(std::string(".. mode    -> ") + mode);
    printToConsole(".. scale    -> " + utf8::upper(tarnvel.switches->scale));
    printToConsole(std::string(".. orientation -> ") +
                   (tarnvel.switches->customizeSupportedOrientations ? "LANDSCAPERIGHT"
                                                                     : "DEFAULT (NON-CUSTOMIZED)"));
    printToConsole("================\n");
}

void logSwitch(const char* label, bool isOn) {
    printToConsole(std::string(label) + (isOn ? ": ON" : ": OFF  <- :("));
}

// The opposite sense of logSwitch(): here it is the set flag that deserves attention, since it
// shuts out a group of players.
void logBlock(const char* label, bool isBlocked) {
    printToConsole(std::string(label) + (isBlocked ? ": YES <- WARNING!" : ": NO"));
}

void logStatus() {
    const Switches& on = *tarnvel.switches;
    printToConsole("");
    printToConsole("=====STATUS CHECK=====");
    logSwitch("BACKBONE", on.useBackbone);
    if (!on.useBackbone) {
        printToConsole("WARNING: Backbone should NEVER be off! Something is probably wrong!");
    }
    logSwitch("FIREBASE ANALYTICS", on.useFirebaseAnalytics);
    printToConsole(on.forceAgeCheckToPlay ? "AGECHECK: ON"
                                          : "AGECHECK: OFF  <- So forcing maturity to ADULTS!");
    // Not just a log line: without an age check nobody asks the player, so this supplies one of
    // the three levels that startPrivacySensativePlugins() accepts. Without it, those plugins
    // could be refused for want of a level.
    if (!on.forceAgeCheckToPlay) tarnvel.flags->set(flag::_maturityLevel, "adults");
    printToConsole("TARGET AUDIENCE: " + on.targetAudience);
    printToConsole(".. PLAYER.MATURITY: " + maturityLevel());
    logBlock(".. BLOCK.CHILDREN", on.blockChildren);
    logBlock(".. BLOCK.TEENS", on.blockTeens);
    logBlock(".. BLOCK.ADULTS", on.blockAdults);
    logSwitch("NEWS", on.useNews);
    logSwitch("CAROUSEL", on.useCarousel);
    logSwitch("ADS", on.useAds);
    logSwitch("AD MEDIATION", on.useAdMediation);
    logSwitch("NOTES", on.useNotes);
    logSwitch("CAMERA", on.useCamera);
    logSwitch("PARTICLES", on.useParticleMtn);
    logSwitch("GAME CENTER", on.useGameCenter);
    logSwitch("SWIPEABLE INVENTORY", on.useSwipeInventory);
    logSwitch("HEADS-UP DISPLAY", on.useZiridEVA);
    logSwitch("EXTRA SPLASH MESSAGE", on.useExtraSplashMessage);
    logSwitch("NPC TEXT ANIMATION", on.doNpcTextAnimation);
    logSwitch("UTF-8 PLUGIN", on.includedUTF8Plugins);
    logSwitch("PERSISTENT PARTICLES", on.usePersistentParticles);
    logSwitch("VIEW FILTER EFFECTS", on.useViewFilterEffects);
    logSwitch("HIDE ANDROID BUTTONS", on.hideAndroidSoftButtons);
    logSwitch("PREFER iOS GESTURES TO GAME", on.preferGesturesToGame);
    logSwitch("TRACK IF HINTS USED", on.trackIfAnyHintsWereUsed);
    logSwitch("CENTRED OBJECTIVES FORMAT", on.useCentredObjectivesFormat);
    logSwitch("REMOTE ASSET DOWNLOADS", on.useRadBundles);
    printToConsole("=======END=======");
}

void quit() {
    if (tarnvel.switches->useAdvancedMusicManager) {
        // With the music manager, the program ends through the callback handed to StopAll();
        // calling application::quit() here as well would not leave the manager its turn.
        tarnvel.musicManager->StopAll(application::quit, true);
    } else {
        application::quit();
    }
}

void askWhetherToQuit() {
    // Pressing the back key again while an alert is open must not stack a second question on the
    // first.
    if (dialogs::isAlertOpen()) return;
    Texts& texts = *tarnvel.texts;
    std::string question = texts.messageGet(559);
    Store& store = *tarnvel.db;
    // Saved before asking, so that isSaved() tells how things stand now. If saving fails, the
    // question gains a warning with the time since which progress is unsaved, and the player can
    // still decide to stay.
    store.saveNow();
    if (!store.isSaved())
        question +=
            "\n\n" + utf8::replaceAll(texts.messageGet(23913), "XXXX", store.unsavedSince());
    tarnvel.reports->showAlert(texts.messageGet(558), question,
                               {texts.messageGet(13), texts.messageGet(12)},
                               [](const dialogs::AlertAnswer& answer) {
                                   // Buttons count from 1, so 2 is the one labelled with message
                                   // 12. An alert that closes without a click leaves the game
                                   // running.
                                   if (answer.clicked && answer.button == 2) quit();
                               });
}

// A press sends "down" and then "up". The back key acts on "up".
bool handleKey(const KeyEvent& event) {
    const std::string phase = event.isDown ? "down" : "up";
    if (event.name == "back") {
        printToConsole("keyPress: BACK! - " + phase);
        // Left to the system in this market, so neither phase is handled here.
        if (tarnvel.switches->build.market == "apple") return false;
        // Both phases return true although only "up" acts: otherwise the system would also carry
        // out its own back action for the half that was passed on.
        if (!event.isDown) askWhetherToQuit();
        return true;
    }
    // Returning false lets the volume change as usual.
    if (event.name == "volumeUp") {
        printToConsole("keyPress: V.UP! - " + phase);
        // Acts on "down" only, or each press would move twice.
        if (event.isDown) tarnvel.shell->LeftOrUp(true);
    }
    if (event.name == "volumeDown") {
        printToConsole("keyPress: V.DOWN! - " + phase);
        if (event.isDown) tarnvel.shell->RightOrDown(true);
    }
    return false;
}

// Black bars around the content, for other screen proportions. They block touches.
void buildMasks() {
    // Rectangles are placed by their centre, so each bar is moved out by half its girth and ends
    // exactly at the edge of the content. With a girth of 1000, the top bar has its centre at y =
    // -500 and reaches from -1000 to 0. Lengths are doubled so that the bars overlap in the
    // corners and leave no gap there.
    constexpr double girth = screen::contentWidth;  // enough for the widest window
    constexpr double width = screen::contentWidth, height = screen::contentHeight;
    auto mask = [](double x, double y, double maskWidth, double maskHeight) {
        const stage::Object bar = stage::rectangle(x, y, maskWidth, maskHeight, stage::black);
        // The bars take touches only with this switch; without it they just cover the picture.
        if (tarnvel.switches->blockInteractionsWithOverspillMasks) Display::swallowTouches(bar);
        return bar;
    };
    tarnvel.frame->masks = {.top = mask(width / 2, -girth / 2, width * 2, girth),
                            .bottom = mask(width / 2, height + girth / 2, width * 2, girth),
                            .right = mask(width + girth / 2, height / 2, girth, height * 2),
                            .left = mask(-girth / 2, height / 2, girth, height * 2)};
}

void buildArrows() {
    Display::Buttons& buttons = tarnvel.display->buttons;
    buttons.leftView = stage::image("tarnvelflexibles/button.left.png");
    buttons.leftShiftView = stage::image("tarnvelflexibles/button.left.shift.png");
    buttons.rightView = stage::image("tarnvelflexibles/button.right.png");
    buttons.rightShiftView = stage::image("tarnvelflexibles/button.right.shift.png");
    buttons.upView = stage::image("tarnvelflexibles/button.up.png");
    buttons.backView = stage::image("tarnvelflexibles/button.back.png");
    tarnvel.frame->displayAdjustArrowButtons(false, true);
}

// Nine pieces of the normal look, then nine of the pressed one.
stage::Sheet stockButtonSheet() {
    // Each look is 240 wide and 120 high: 21 + 198 + 21 across and 21 + 78 + 21 down. The 21 by 21
    // corners can keep their size while the parts between them stretch.
    constexpr double columns[] = {0, 21, 219}, widths[] = {21, 198, 21};
    constexpr double rows[] = {0, 21, 99}, heights[] = {21, 78, 21};
    constexpr double pressedLook = 240;
    stage::Sheet sheet{.path = "tarnvelflexibles/button.stocksheet.png", .frames = {}};
    for (double look : {0.0, pressedLook}) {
        for (int row = 0; row < 3; ++row) {
            for (int column = 0; column < 3; ++column) {
                // Pieces go row by row, from left to right, and whoever uses the sheet relies on
                // that order. Counted from 1, piece 5 is the middle of the normal look and piece
                // 14 that of the pressed one, at x = 240 + 21 = 261 and y = 21.
                sheet.frames.push_back(
                    {look + columns[column], rows[row], widths[column], heights[row]});
            }
        }
    }
    return sheet;
}

// In production, a fault in one callback is reported and the game goes on.
void catchErrors() {
    if (!tarnvel.switches->catchUnhandledErrors) {
        printToConsole("ERRORHANDLING: DISABLED!");
        return;
    }
    printToConsole("ERRORHANDLING: ACTIVATED!");
    // An error that repeats with every frame is reported once.
    std::set<std::string> told;
    // The handler keeps its own copy of `told` for as long as it is installed, hence `mutable`.
    // Errors count as the same only if their whole text matches, so a message with a changing
    // number in it is reported each time.
    application::onUnhandledError([told](const std::string& text) mutable {
        // Read at each error and not once at the start, so a later change of the switch takes
        // effect. A repeated error returns the same answer as a new one and differs only in not
        // being reported.
        const bool isSuppressed = tarnvel.switches->suppressUnhandledErrors;
        if (!told.insert(text).second) return isSuppressed;
        printToConsole("ERROR: UNHANDLED EXCEPTION!");
        printToConsole(".. WARNING: 'event.errorMessage' or 'event.stackTrace' was nil!");
        printToConsole(text);
        tarnvel.online->submitError("[ERRORSTART]\n" + text + "\n[ERROREND]",
                                    "[STACKTRACE]\nnil\n[STACKTRACEEND]");
        printToConsole(".. Value of tarnvel.suppressUnhandledErrors=" + tostringsafe(isSuppressed));
        printToConsole(".. suppressing error (or not) as configured!");
        return isSuppressed;
    });
}

void listenToSystem() {
    Events::listen(Events::system, [](const Event& event) {
        // Makes the first letter a capital: "suspend" is logged as "applicationSuspend".
        printToConsole("\nPHONE.EVENT -> application" + utf8::upper(event.phase.substr(0, 1)) +
                       event.phase.substr(1));
        // The system may end a program that it has suspended.
        if (event.phase == "suspend") tarnvel.db->saveNow();
        if (event.phase == "suspend") Online::adsSuspend();
        if (event.phase == "resume") Online::adsResume();
        if (event.phase == "resume" && tarnvel.switches->hideAndroidSoftButtons) {
            // Android may bring its buttons back when the game returns or its window changes size,
            // so they are hidden again in both cases. Here that waits for a moment after the event
            // instead of happening inside it.
            Timer::after(1, [] { tarnvel.reports->applyAndroidImmesiveSticky(); });
        }
    });
    if (tarnvel.switches->hideAndroidSoftButtons) {
        Events::listen(Events::resize,
                       [](const Event&) { tarnvel.reports->applyAndroidImmesiveSticky(); });
    }
}

}  // namespace

void Startup::initiateGame() {
    Switches& switches = *tarnvel.switches;
    // Comes first, so that errors in the steps below can already reach the handler.
    catchErrors();
    printToConsole("\n================");
    printToConsole("GAME.START!");
    device().systemBars = "hidden";
    tarnvel.reports->applyAndroidImmesiveSticky();
    device().defersEdgeGestures = switches.preferGesturesToGame;
    logBuild();
    input::onKey(handleKey);

    // The saved game holds the player's choice of language, so load it first.
    if (switches.useLanguageSelection) tarnvel.db->gameLoad();
    tarnvel.texts->setBestMatchLanguage();
    // Copied after the match, so it holds the language that this start settled on.
    tarnvel.online->languageAtStart = tarnvel.texts->language;
    tarnvel.display->font = "Prime Regular.ttf";
    dialogs::setAlertFont(tarnvel.display->font);
    if (switches.useAdvancedMusicManager) {
        tarnvel.musicManager->Init();
    } else {
        // Keeps channels 1 and 2 for the background and cut-scene music of SoundOperations.
        // Otherwise an effect could be given one of them and be cut off when music starts there.
        sound::reserve(2);
    }

    if (switches.scale != "letterbox") tarnvel.display->fillScreen();
    buildMasks();
    buildArrows();
    tarnvel.display->displayAdjustInventoryIcon();
    tarnvel.checklist->createChecklistIconAndBack();
    tarnvel.display->buttons.buttonSheet = stockButtonSheet();
    logStatus();
    // The counterpart of the load above: the same switch decides both, so exactly one of them
    // runs. It must stay ahead of afterLoad() and the mute check, which need the saved flags.
    if (!switches.useLanguageSelection) tarnvel.db->gameLoad();
    game->afterLoad();
    // The mute flag is part of the saved game, but the master volume isn't. soundToggleMuteState()
    // sets the volume only when the player switches, so a game that was left muted needs it set
    // here.
    sound::setMasterVolume(tarnvel.sound->soundIsMuted() ? 0 : 1);
    printToConsole(".. maturity level now: " + maturityLevel());

    if (switches.useCarousel) tarnvel.shell->setupCarouselInitial();
    if (switches.useBackbone) {
        tarnvel.online->repeatForgetMe();
        tarnvel.online->processServerConfigInDatabase();
    }
    tarnvel.objectives->objectivesEvaluate();
    tarnvel.camera->performInitialSetup();
    if (switches.useSwipeInventory) tarnvel.swinventory->Init(item::cameraItem);
    if (switches.useZiridEVA) tarnvel.ziridEVA->Init(true);

    // Both answers must be there: a player who has agreed to data collection but not passed a
    // required age check still starts without the plugins.
    if (!tarnvel.shell->isOptInRequired() && !tarnvel.shell->isAgeCheckRequired()) {
        printToConsole(
            "\nINIT (cont): Already opt-in for data collection and age, so starting sensitive "
            "plugins!");
        // The result isn't needed: with an unexpected maturity level the function reports the
        // error, starts nothing, and the game opens without these plugins.
        startPrivacySensativePlugins();
    } else {
        printToConsole(
            "\nINIT (cont): We're missing data collection or age screen consent, so not starting "
            "sensitive plugins yet!");
    }
    printToConsole("\nINIT (cont): Tarnvel is 100% ready :)");
    printToConsole(".. maturity level now: " + maturityLevel());
    if (switches.build.developer) {
        printToConsole(".. DEV jump to last known view\n\n");
        tarnvel.frame->displayImages();
    } else {
        printToConsole("\nINIT (cont): opening splash page!");
        tarnvel.shell->doSplashPage();
    }
    // Comes last, so a suspend event during the steps above neither saves a game that is still
    // being set up nor reaches the ads.
    listenToSystem();
}

// Returns false only for an unknown maturity level, before anything has been started. True means
// that the level was accepted, not that a plugin runs: each one still depends on its own switch
// and, in part, on the level.
bool Startup::startPrivacySensativePlugins() {
    Switches& switches = *tarnvel.switches;
    const std::string level = maturityLevel();
    printToConsole("\nOPT-IN.START: Initializing post opt-in code, with this audience in mind: " +
                   level);
    if (level != "children" && level != "teens" && level != "adults") {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: tarnvel.startPrivacySensativePlugins(): unexpected maturity level found, "
            "got: " +
            level);
        return false;
    }
    // Set whatever the switch was before, because stopPrivacySensativePlugins() may have turned it
    // off. It applies to children too, unlike analytics and crash reports below.
    switches.useBackbone = true;
    tarnvel.online->callHomeInitial();
    if (switches.useFirebaseAnalytics) {
        if (level == "children") {
            printToConsole(".. could not start Firebase Analytics, child player detected!");
        } else {
            printToConsole(".. starting Firebase!");
            services::analytics().start();
            // Noted before the first event is sent, so that the rest of the online code knows by
            // then that analytics is running.
            tarnvel.online->firebaseAnalytics = true;
            tarnvel.online->sendEventAlways("app_open");
        }
    }
    if (switches.useFirebaseCrashlytics) {
        if (level == "children") {
            printToConsole(".. could not start Firebase Crashlytics, child player detected!");
        } else {
            printToConsole(".. starting Crashlytics!");
            services::crashReporter().start();
            tarnvel.online->fabric = true;
        }
    }
    if (switches.useAds) {
        printToConsole(".. starting ads for this audience: " + level);
        printToConsole(".. sending in config to ad plugin!");
        // The settings must arrive before the ads are enabled, or the first ones could be chosen
        // without regard to the player's age. Ads run at all three levels, but only "adults"
        // counts as consent: a teenager gives consentGiven "false" with maturityLevel "teens".
        tarnvel.online->adsConfigure({{"consentGiven", tostringsafe(level == "adults")},
                                      {"maturityLevel", level},
                                      {"market", switches.build.market}});
        Online::adsEnableAll();
    }
    if (switches.useGameCenter) {
        printToConsole(".. starting GC!");
        tarnvel.online->initGameCenter();
    }
    return true;
}

void Startup::stopPrivacySensativePlugins() {
    printToConsole("\nOPT-IN.STOP_PLUGINS!");
    printToConsole(".. disabling backbone");
    tarnvel.switches->useBackbone = false;
    // Without ads in this edition, nothing more is left to do here, and the ad plugin isn't called
    // at all.
    if (!tarnvel.switches->useAds) return;
    printToConsole(".. asking ads to disable");
    // The strictest settings go in before the ads are disabled, so that whatever the plugin still
    // does in between already treats the player as a child without consent.
    tarnvel.online->adsConfigure({{"consentGiven", "false"}, {"maturityLevel", "children"}});
    Online::adsDisableAll();
}
