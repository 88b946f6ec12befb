#include "main/shell/Splash.h"

#include <chrono>
#include <random>

#include "config/Switches.h"
#include "config/Version.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/game/Game.h"
#include "main/online/AssetBundles.h"
#include "main/online/Online.h"
#include "main/shell/Privacy.h"
#include "main/shell/Shell.h"
#include "platform/data/Utf8.h"
#include "platform/services/Services.h"
#include "platform/stage/Screen.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

constexpr double length = 4000;
constexpr double fadeIn = 0.66 * length, untilFadeOut = 0.8 * length;
constexpr double fadeOut = length - untilFadeOut;
constexpr const char* folder = "tarnvelflexibles";

// Each start shows the next one.
struct ExtraMessage {
    int messageID;
    const char* icon;
};
constexpr ExtraMessage extraSplashMessages[] = {
    {15544, "tarnvelflexibles/extraSplashMessage.logo.png"}, {17786, ""}, {17824, ""}};

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }

stage::Object text(const std::string& words, double size, double width, stage::Align align,
                   const stage::Color& color) {
    return stage::text({.text = words,
                        .width = width,
                        .font = tarnvel.display->font,
                        .size = tarnvel.texts->fontGetSizeScale(size),
                        .align = align,
                        .color = color});
}

std::string thisYear() {
    const std::chrono::year_month_day today{
        std::chrono::floor<std::chrono::days>(std::chrono::system_clock::now())};
    return std::to_string(static_cast<int>(today.year()));
}

std::string versionLine() {
    const Build& build = tarnvel.switches->build;
    std::string line =
        std::string("v") + version::text + ' ' + utf8::upper(build.market).substr(0, 1);
    if (build.production) return line;
    line += build.developer ? " DEV" : build.beta ? " BETA" : " ??";
    return line + (tarnvel.switches->scale == "letterbox" ? " BX" : " ZE");
}

}  // namespace

Splash::Splash() {
    tarnvel.shell->doSplashPage = [this] { doSplashPage(); };
}

void Splash::doSplashPage() {
    printToConsole("\nSPLASH.OPEN!");
    time_.close();
    killLandingPage();
    if (!tarnvel.switches->bypassLandingPage) prepareLandingPage();
    if (tarnvel.switches->forceToMenuOnLoad) tarnvel.pauseMenu->handleMenuIconTouchEvent();

    Display& display = *tarnvel.display;
    page_.remove();
    page_ = stage::group();
    const stage::Object picture =
        display.displayImageAtGameResolution(folder, "splash.background.jpg");
    page_.insert(picture);
    Display::swallowTouches(picture);
    const bool isRed = std::uniform_int_distribution(1, 1000)(General::nonStoryDice()) > 500;
    const char* color = isRed ? "red" : "blue";
    logo_ = stage::image(std::string(folder) + "/kestwold.logo." + color + ".png");
    display.displayFloatObject(logo_, Vertical::bottom, Horizontal::left, -50, 50);
    logo_.setOpacity(0);
    if (tarnvel.switches->useExtraSplashMessage) addExtraMessage();
    addLines();
    place_.hold([this] { raise(); },
                [this] {
                    time_.close();
                    killSplashPage();
                    killLandingPage();
                });
    raise();
    tarnvel.frame->displayPushUpOverspillMasks();
    // Warms up one shader after another while players can do nothing but watch. Each may hold up a
    // frame, so the page is drawn first.
    time_.every(50, stage::warmUpNextShader);
    time_.to(logo_, {.opacity = 1, .time = fadeIn});
    time_.after(untilFadeOut, [this] { doSplashFadeOut(); });
}

void Splash::raise() {
    for (stage::Object* part : {&landing_, &page_, &extraMessage_, &logo_, &lines_}) {
        part->toFront();
    }
}

void Splash::addExtraMessage() {
    const auto count = static_cast<double>(std::size(extraSplashMessages));
    const double last = tarnvel.flags->number(flag::_extraSplashMessageMostRecentDisplayedIndex);
    const double now = last >= 1 && last < count ? last + 1 : 1;
    tarnvel.flags->set(flag::_extraSplashMessageMostRecentDisplayedIndex, now);
    tarnvel.db->gameSave();
    const ExtraMessage& message = extraSplashMessages[static_cast<int>(now) - 1];
    extraMessage_ = stage::group();
    extraMessage_.insert(text(messageText(message.messageID), 30, screen::contentWidth,
                              stage::Align::centre, stage::white));
    if (*message.icon) {
        stage::Object icon = stage::image(message.icon);
        icon.setY(-icon.height() / 2);
        extraMessage_.insert(icon);
    }
    tarnvel.display->displayFloatObject(extraMessage_, Vertical::top, Horizontal::center, 100);
    extraMessage_.setOpacity(0);
    time_.to(extraMessage_, {.opacity = 0.8, .time = fadeIn / 1.5});
}

void Splash::addLines() {
    Display& display = *tarnvel.display;
    const double width = display.convertPercentWidthToPixelLength(80);
    lines_ = stage::group();
    const stage::Object years =
        text("© " + std::to_string(version::firstYear) + '-' + thisYear() + ' ' + messageText(156),
             24, width, stage::Align::centre, {0.8, 0.8, 0.8});
    display.displayFloatObject(years, Vertical::bottom, Horizontal::center, -5);
    const stage::Object version =
        text(versionLine(), 18, width, stage::Align::right, {0.5, 0.5, 0.5});
    display.displayFloatObject(version, Vertical::bottom, Horizontal::right, -5, -5);
    lines_.insert(years);
    lines_.insert(version);
}

void Splash::doSplashFadeOut() {
    if (extraMessage_) {
        time_.to(extraMessage_, {.y = -extraMessage_.height(),
                                 .opacity = 0,
                                 .time = fadeOut / 2,
                                 .easing = easing::inExpo});
    }
    time_.to(logo_, {.x = -logo_.x(),
                     .opacity = 0,
                     .time = fadeOut / 2,
                     .easing = easing::inExpo,
                     .onComplete = [this] {
                         tarnvel.switches->bypassLandingPage ? handOver()
                                                             : doLandingPageTransition();
                     }});
    time_.to(page_, {.opacity = 0, .time = fadeOut, .onComplete = [this] { killSplashPage(); }});
}

void Splash::killSplashPage() {
    if (!page_) return;
    printToConsole("\nSPLASH.KILL!");
    for (stage::Object* part : {&page_, &logo_, &extraMessage_}) part->remove();
    if (!lines_) place_.release();
    if (tarnvel.flags->isSet(flag::_firstLoadOfGameSoNoNews)) {
        tarnvel.flags->set(flag::_firstLoadOfGameSoNoNews, false);
        printToConsole(".. first time, so no news");
    } else if (!tarnvel.switches->blockStartupNewsAd && tarnvel.switches->useNews) {
        tarnvel.shell->newsShowIfEnoughTimeHasPassed();
    }
}

// ---- On to play.

void Splash::handOver() {
    if (consent_.ask()) return;
    if (tarnvel.rad->isOptInRequired()) {
        tarnvel.rad->displayOptInWall([this] { performPostLandingPageCode(); });
    } else {
        performPostLandingPageCode();
    }
}

// If the pause menu is open, displayImages() only turns off the one-shot switch that the menu has
// set. The view is drawn when the player resumes.
void Splash::performPostLandingPageCode() {
    CutScenes& stories = tarnvel.shell->cutScenes;
    if (stories.isPlayIntro()) {
        stories.cutScenesShowIntro();
        time_.after(CutScenes::fadeTimePerScene + 10, [this] { killLandingPage(); });
        return;
    }
    tarnvel.frame->displayImages();
    killLandingPage();
}

// ---- The landing page.

bool Splash::prepareLandingPage() {
    Display& display = *tarnvel.display;
    stage::Object picture = display.displayImageAtGameResolution(folder, "landing.background.jpg");
    if (!picture) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "prepareLandingPage: tarnvel.landingImage failed to open and was nil!");
        return false;
    }
    landing_ = stage::group();
    landing_.insert(picture);
    picture.addTouchListener([this](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) handOver();
        return true;
    });
    auto add = [&](const stage::Object& object, Vertical vertical, Horizontal horizontal,
                   double down, double right) {
        display.displayFloatObject(object, vertical, horizontal, down, right);
        landing_.insert(object);
        return object;
    };
    stage::Object bar =
        add(display.createStockHorizontalBar(90), Vertical::center, Horizontal::center, -140, 0);
    bar.setOpacity(0.8);
    add(text(tarnvel.texts->gameGetName(), 34, 0, stage::Align::right, stage::white),
        Vertical::center, Horizontal::right, -140, -20);
    const double width = display.convertPercentWidthToPixelLength(70);
    stage::Object back = stage::roundedRectangle(0, 0, width, 250, 12, {0, 0, 0, 0.8});
    back.setStroke(3, {0.4, 0.4, 0.4, 0.8});
    add(back, Vertical::center, Horizontal::left, 50, 75);
    const stage::Object description =
        text(messageText(2369), 32, width - 80, stage::Align::left, {0.9, 0.9, 0.9});
    stage::shrinkToFit(description, width - 80, 230);
    add(description, Vertical::center, Horizontal::left, 50, 115);
    watermark_ = stage::image("tarnvelflexibles/watermark.icon.png");
    watermark_.setScale(250 / watermark_.height());
    watermark_.setOpacity(0);
    add(watermark_, Vertical::bottom, Horizontal::right, -30, -30);
    add(display.createStockButton(
            messageText(57), 400, 120,
            [this] {
                handOver();
                return false;
            },
            40),
        Vertical::bottom, Horizontal::left, -50, 75);
    add(display.createStockButton(
            messageText(9083), 230, 60,
            [] {
                tarnvel.privacy->show(Privacy::Notice::privacy);
                return true;
            },
            20),
        Vertical::top, Horizontal::left, 10, 10);
    return true;
}

void Splash::doLandingPageTransition() {
    printToConsole("\nLANDING.OPEN!");
    // Without its picture there is nothing to touch.
    if (!landing_) return handOver();
    time_.to(watermark_, {.opacity = 1, .time = length});
    if (tarnvel.shell->isOptInRequired() || tarnvel.shell->isAgeCheckRequired()) return;
    stage::Object offer = PauseMenu::signInOffer(35);
    if (!offer) return;
    // It reaches beyond the screen's edge, so that its question ends there.
    tarnvel.display->displayFloatObject(offer, Vertical::top, Horizontal::right, 50, 50);
    offer.addTouchListener([](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) tarnvel.online->requestLoginUserInitiated();
        return true;
    });
    landing_.insert(offer);
}

void Splash::killLandingPage() {
    landing_.remove();
    lines_.remove();
    if (!page_) place_.release();
}
