/*
 * Builds the pause page over the game's view, runs the tutorial about objectives on it and takes
 * it away again. PauseGame() fills menu_ with links, rows, logos and the sign-in offer. Rows and
 * logos are also collected in buttons_ and respond once attachHandlers() has run, which a page
 * with the tutorial skips. GoResume() brings back the view or starts a new game, clears
 * isPauseMenuShowing_ and has DestroyPauseMenu() fade the page. That flag, and not whether the
 * page can still be seen, decides if its buttons act.
 */
#include "tarnvel/ziridEVA/PauseMenu.h"

#include <algorithm>
#include <tuple>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Restart.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/game/Game.h"
#include "main/interface/Inventory.h"
#include "main/interface/Notes.h"
#include "main/interface/Objectives.h"
#include "main/online/Online.h"
#include "main/shell/Privacy.h"
#include "main/shell/Shell.h"
#include "platform/data/Utf8.h"
#include "platform/services/Services.h"
#include "platform/stage/Screen.h"
#include "platform/time/Transition.h"
#include "tarnvel/languageSelection/LanguageSelection.h"
#include "tarnvel/musicmanager/MusicManager.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
constexpr double margin = 10;
constexpr double besidePaper = 310;  // the table that shows on each side of the page
constexpr double rowSize = 80;
constexpr double rowWidthMax = 340;  // leaves room for the sign-in banner beside the first row
constexpr double soundWidthMax = 560;
constexpr double rowDistanceMax = 115;  // keeps the fifth row clear of the logos
constexpr const char* paperMask = "tarnvelflexibles/ziridEVA.noteMask.jpg";
constexpr stage::Color ink{11 / 255.0, 7 / 255.0, 78 / 255.0, 0.5};

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }
double scaled(double size) { return tarnvel.texts->fontGetSizeScale(size); }

bool languageIsOneOf(std::initializer_list<const char*> codes) {
    for (const char* code : codes) {
        if (tarnvel.texts->language == code) return true;
    }
    return false;
}

// The sound state, credits and restart are long words in Spanish.
double shortRowSize() { return languageIsOneOf({"es"}) ? 55 : scaled(rowSize); }

// With the carousel, rows stand closer (48 instead of 75), because its entry needs room between
// them and the logos. Four languages get 10 more, so Spanish has 58 or 85.
double rowGap() {
    return (tarnvel.switches->useCarousel ? 48 : 75) +
           (languageIsOneOf({"es", "pt", "fr", "ru"}) ? 10 : 0);
}

// The player holds the plunger, and a note has pointed to the menu.
bool isTutorialDue() {
    return tarnvel.flags->isFalse(flag::tutorial12done) &&
           tarnvel.flags->isTrue(flag::tutorial9done);
}

// Both menus end the tutorial here: the classic one as soon as it is opened, this one after the
// last note. Once the flag is set, isTutorialDue() is false and the tutorial doesn't start again.
void goOnFromTheTutorial() {
    tarnvel.flags->set(flag::tutorial12done, true);
    tarnvel.views->viewSet(3953);
    tarnvel.frame->redrawSilently();
}

}  // namespace

// The listener captures this, so it must not outlive the menu.
PauseMenu::~PauseMenu() { gameCenter_.cancel(); }

void PauseMenu::handleMenuIconTouchEvent() {
    if (!tarnvel.switches->useZiridEVA) {
        if (isTutorialDue()) {
            tarnvel.notes->deleteNotes();
            goOnFromTheTutorial();  // this menu has no lamps to explain
        }
        tarnvel.shell->showClassicMenu();
        return tarnvel.db->gameSave();
    }
    tarnvel.notes->deleteNotes();
    // If the page is already open, it is replaced by a new one. This has to come before
    // PauseGame(), which overwrites menu_ and would leave the old page on the screen. A page that
    // is fading after GoResume() needs nothing here: menu_ has already let go of it.
    if (isPauseMenuShowing_) DestroyPauseMenu(false);
    PauseGame();
    tarnvel.db->gameSave();
}

void PauseMenu::PauseGame() {
    printToConsole("ziridEVA: SHOWING PAUSE MENU");
    tarnvel.inventory->closeForOverlay();
    // Set before the rows are built: UpdateSoundOnOffText() returns at once while this is false,
    // and the sound row would lack its state.
    isPauseMenuShowing_ = true;
    // GoResume() ends this scene with ReturnToGame(), under the same switch.
    if (tarnvel.switches->useAdvancedMusicManager) tarnvel.musicManager->StartScene("Menu");
    Online::adsEnableAfterIntro();

    // The entries of the previous page are still in here, since closing a page doesn't clear them.
    // attachHandlers() would otherwise go through them again.
    buttons_.clear();
    menu_ = stage::group();
    place_.hold([this] { raise(); });
    place_.skipRedraw();
    background_ =
        tarnvel.display->displayImageAtGameResolution("tarnvelflexibles", "ziridEVA.menuBg.jpg");
    menu_.insert(background_);
    content_ = stage::group();
    content_.setMask(paperMask);
    content_.setMaskPosition(width / 2, height / 2);
    content_.setMaskLimitsTouches(false);  // so that a row takes touches over its whole size
    menu_.insert(content_);
    banner_ = stage::group();
    menu_.insert(banner_);

    // Above the place where the splash page has its version number.
    stage::Object forgetMe = addLink(messageText(216), width - 2 * margin, 655, scaled(50), [] {
        tarnvel.sound->soundClick();
        tarnvel.restart->gameForgetMeIfConfirmed();
    });
    // The anchor makes x the right end of the text, which stays 20 from the edge whatever the
    // length of the translation.
    forgetMe.setAnchor(1, 0.5);
    // Below the hidden square, which would take its touches.
    stage::Object privacy = addLink(messageText(9083), margin, 80, scaled(50),
                                    [] { tarnvel.privacy->show(Privacy::Notice::privacy); });
    // Anchored at its top left corner, the link starts at y = 80, just below the square, which
    // reaches down to 75. A centered anchor would move its upper half into the square.
    privacy.setAnchor(0, 0);
    if (tarnvel.switches->useLanguageSelection) {
        for (const Language& language : Texts::supportedLanguagues()) {
            if (language.code != tarnvel.texts->language) continue;
            constexpr double middle = 200;
            const stage::Object name = addLink(language.nameLocalized, middle, 200, scaled(50),
                                               [] { tarnvel.languageSelection->Show(); });
            // The name is centered at 200, so it may be 2 * (310 - 10 - 200) = 200 wide and then
            // spans 100 to 300, a margin short of the paper. The limit in addLink(), 280, would
            // let it reach 340.
            stage::shrinkToFit(name, 2 * (besidePaper - margin - middle));
        }
    }
    addRows();
    addLogos(height - 8);
    if (tarnvel.switches->useCarousel) addMoreGames();
    CheckShowGameCenterLogin();
    // The service may become ready only now.
    gameCenter_ = Events::listen("gcStatusChanged", [this](const Event&) {
        printToConsole("ziridEVA: Updating visibility of Game Center banner because of GC event!");
        CheckShowGameCenterLogin();
    });

    if (tarnvel.ziridEVA->useObjectiveIndicator) tarnvel.ziridEVA->ShowObjectiveIndicator(false);
    tarnvel.ziridEVA->raiseIndicator();
    // Takes the taps that hit none of the page's buttons, so that they don't go on to what lies
    // beneath the page.
    background_.addTapListener([](const TapEvent&) { return true; });
    // During the tutorial the rows and logos get no handlers at all. The tutorial ends by closing
    // the page, and the next one that opens gets them.
    if (tarnvel.ziridEVA->useObjectiveIndicator && isTutorialDue()) {
        startTutorial();
    } else {
        Display::whenTouched(background_, [] { tarnvel.notes->deleteNotes(); });
        attachHandlers();
    }
    // Inserted last, so that they lie above the rest of the page. They belong to menu_ and not to
    // content_, whose mask would apply to them.
    addHiddenSquares();
    tarnvel.frame->displayPushUpOverspillMasks();
    if (CALLBACK_ON_PAUSE) CALLBACK_ON_PAUSE();
}

// ---- The page's contents.

// Beside the paper, so that the white letters stand out.
stage::Object PauseMenu::addLink(const std::string& text, double x, double y, double size,
                                 Action action) {
    const stage::Object link = stage::text({.text = utf8::upper(text),
                                            .x = x,
                                            .y = y,
                                            .font = tarnvel.display->fontHandwriting,
                                            .size = size});
    // At most 310 - 30 = 280 wide. A link that starts at 10 then ends at 290, and one that ends 20
    // from the right edge begins 300 from it, so both stay clear of the paper.
    stage::shrinkToFit(link, besidePaper - 3 * margin);
    content_.insert(link);
    // Attached at once, whereas rows and logos wait in buttons_ for attachHandlers().
    Display::whenTouched(link, std::move(action));
    return link;
}

stage::Object PauseMenu::addRow(const std::string& text, double size) {
    // rowY_ is the center of the row, and 0 means that there is none yet. The distance depends on
    // the height of the row above: with a gap of 75, a height of 60 gives 30 + 75 = 105, while 90
    // gives 120 and is cut to 115. The fifth row is thus at 110 + 4 * 115 = 570 or higher.
    rowY_ += rowY_ == 0 ? 110 : std::min(rowHeight_ / 2 + rowGap(), rowDistanceMax);
    const stage::Object row = stage::text({.text = text,
                                           .x = width / 2,
                                           .y = rowY_,
                                           .font = tarnvel.display->fontHandwriting,
                                           .size = size,
                                           .color = ink});
    // Measured before the text is shrunk, so the distance to the next row follows the full font
    // size, even if a long translation is made narrower.
    rowHeight_ = row.height();
    stage::shrinkToFit(row, rowWidthMax);
    content_.insert(row);
    return row;
}

void PauseMenu::addRows() {
    // addRow() recognizes the first row by this 0. Without the reset, a page opened later would
    // continue below the last row of the one before.
    rowY_ = 0;
    const bool isNewGame = tarnvel.flags->isSet(flag::isNewGame);
    buttons_.push_back(
        {addRow(messageText(isNewGame ? 11112 : 200), scaled(rowSize)), [this] { GoResume(); }});
    buttons_.push_back(
        {addRow(messageText(17829), scaled(rowSize) * (languageIsOneOf({"es", "fr"}) ? 0.9 : 1)),
         [] {
             printToConsole("ziridEVA: GOING TO RATE GAME");
             tarnvel.notes->deleteNotes();
             tarnvel.shell->openRateAppPrompting();
         }});

    soundLabel_ = addRow(messageText(10589) + "-", scaled(rowSize));
    // addRow() has reserved the place of the row; now the label moves into a group that stands
    // there. The group is the button, so a touch on the label or on the state counts, and the
    // handler stays when UpdateSoundOnOffText() replaces the state's text.
    sound_ = stage::group();
    content_.insert(sound_);
    sound_.setPosition(width / 2, rowY_);
    sound_.insert(soundLabel_);
    buttons_.push_back({sound_, [] { tarnvel.ziridEVA->GoToggleSound({}); }});
    UpdateSoundOnOffText();

    buttons_.push_back({addRow(messageText(10590), shortRowSize()), [] {
                            printToConsole("ziridEVA: SHOWING CREDITS");
                            game->credits(false);
                        }});
    buttons_.push_back({addRow(messageText(10587), shortRowSize()), [] {
                            printToConsole("ziridEVA: RESETTING GAME");
                            tarnvel.notes->deleteNotes();
                            tarnvel.restart->gameRestartIfConfirmed();
                        }});
}

// Centers "Sound-" and its state as one line.
void PauseMenu::UpdateSoundOnOffText() {
    // Without an open page there is no row to update; the next page reads the state afresh when it
    // is built.
    if (!isPauseMenuShowing_) return;
    soundState_.remove();
    soundState_ = stage::text({.text = messageText(tarnvel.sound->soundIsMuted() ? 10595 : 10594),
                               .font = tarnvel.display->fontHandwriting,
                               .size = shortRowSize(),
                               .color = ink});
    sound_.insert(soundState_);
    // Positions are relative to the group's center. With a label of 200 and a state of 100, the
    // total is 300: the label's center goes to -50 (it spans -150 to 50) and the state's to 100
    // (50 to 150), so they touch and the pair is centered.
    const double total = soundLabel_.width() + soundState_.width();
    soundLabel_.setPosition((soundLabel_.width() - total) / 2, 0);
    soundState_.setPosition((total - soundState_.width()) / 2, 0);
    // Scales the whole group, so both parts shrink alike: a total of 700 gives 0.8, and up to 560
    // the size stays.
    sound_.setScale(std::min(1.0, soundWidthMax / total));
}

void PauseMenu::addLogos(double bottom) {
    // The handler may be empty, so it is tested here, before a logo that calls it is added.
    const bool hasGameServices =
        tarnvel.switches->useGameCenter && tarnvel.online->handleGameCenterButtonPress;
    // Three logos are spread wider than four.
    const double spacing = hasGameServices ? 100 : 165;
    double x = 420;
    auto add = [&](const std::string& name, Action action) {
        stage::Object logo = stage::image("tarnvelflexibles/ziridEVA." + name + ".png");
        logo.setAnchor(0, 1);
        logo.setPosition(x, bottom);
        // x is the left edge of a logo. One that is 60 wide at 420 puts the next at 420 + 30 + 165
        // = 615, or at 550 with the smaller spacing.
        x += logo.width() / 2 + spacing;
        content_.insert(logo);
        buttons_.push_back({logo, std::move(action)});
    };
    add("fbLogo", [] {
        printToConsole("ziridEVA: GOING TO FACEBOOK");
        tarnvel.shell->openKestwoldFacebookAfterPrompting();
    });
    add("wwwLogo", [] {
        printToConsole("ziridEVA: GOING TO WEBSITE");
        tarnvel.notes->deleteNotes();
        tarnvel.shell->openKestwoldWebsiteAfterPrompting();
    });
    add("twitterLogo", [] {
        printToConsole("ziridEVA: GOING TO TWITTER");
        tarnvel.notes->deleteNotes();
        tarnvel.shell->openKestwoldTwitterAfterPrompting();
    });
    if (!hasGameServices) return;
    const bool isApple = tarnvel.switches->build.market == "apple";
    add(isApple ? "gameCentreLogo" : "googleGameServices",
        [] { tarnvel.online->handleGameCenterButtonPress(); });
}

// Two short words in a box, between the rows and the logos.
void PauseMenu::addMoreGames() {
    // The group stays at its origin, so the box and the words use the coordinates of the page. It
    // is a single button: a touch on the box or on a word counts.
    stage::Object entry = stage::group();
    stage::Object box = stage::image("tarnvelflexibles/ziridEVA.moreGamesBox.png");
    box.setPosition(620, 586);
    entry.insert(box);
    constexpr std::tuple<int, double, double> words[] = {{10592, 585, 563}, {10593, 655, 601}};
    for (const auto& [word, x, y] : words) {
        const stage::Object text = stage::text({.text = messageText(word),
                                                .x = x,
                                                .y = y,
                                                .font = tarnvel.display->fontHandwriting,
                                                .size = scaled(44),
                                                .color = ink});
        stage::shrinkToFit(text, 200);
        entry.insert(text);
    }
    content_.insert(entry);
    buttons_.push_back({entry, [] {
                            printToConsole("ziridEVA: GOING TO GAME CAROUSEL");
                            tarnvel.notes->deleteNotes();
                            tarnvel.shell->carouselShowNormal();
                        }});
}

// Two hidden corners, for the sequence that opens the developer console.
void PauseMenu::addHiddenSquares() {
    constexpr double side = 75;
    // The member pointer is captured by value, because the listener outlives this call. The
    // centers lie half a side from the edges, so the squares fill the two upper corners exactly.
    auto add = [this](double x, void (Shell::*press)(bool)) {
        stage::Object square = stage::rectangle(x, side / 2, side, side);
        square.setOpacity(stage::Object::touchOnlyOpacity);
        Display::whenTouched(square, [press] { (tarnvel.shell->*press)(false); });
        menu_.insert(square);
    };
    add(side / 2, &Shell::LeftOrUp);
    add(width - side / 2, &Shell::RightOrDown);
}

stage::Object PauseMenu::signInOffer(double questionX) {
    // If one of these conditions fails, the result is an empty object, which the caller has to
    // test before use.
    const bool isOffered =
        tarnvel.switches->useGameCenter && tarnvel.online->handleGameCenterButtonPress &&
        tarnvel.switches->build.market != "apple" && !services::googleGameServices().isConnected();
    if (!isOffered) return {};
    stage::Object offer = stage::group();
    offer.insert(stage::image("tarnvel/gamecenter.banner.google.png"));
    const stage::Object question = stage::text({.text = messageText(6794),
                                                .x = questionX,
                                                .width = 350,
                                                .font = tarnvel.display->font,
                                                .size = scaled(32)});
    stage::shrinkToFit(question, 350, 90);
    offer.insert(question);
    return offer;
}

// Runs when the page is built and again when the service reports a change. The old offer goes
// first, so there are never two, and once the player is connected signInOffer() returns nothing
// and the banner stays empty.
void PauseMenu::CheckShowGameCenterLogin() {
    while (banner_.childCount() > 0) banner_.child(0).remove();
    stage::Object offer = signInOffer(50);
    if (!offer) return;
    tarnvel.display->displayFloatObject(offer, Vertical::top, Horizontal::right, 60, 25);
    offer.setScale(0.9);  // scaled after placing it, so that it ends at the screen's edge
    // As a part of banner_, and so of menu_, the offer fades and goes with the page.
    banner_.insert(offer);
    offer.addTouchListener([this](const TouchEvent& event) {
        // Lets the touch through to the background, whose listener moves the tutorial on.
        if (tutorialStep_ != 0) return false;
        // Acts on the first phase alone, so one touch makes one call. While the page fades, the
        // touch is still taken but does nothing.
        if (event.phase == TouchPhase::began && isPauseMenuShowing_)
            tarnvel.online->handleGameCenterButtonPress();
        return true;
    });
}

void PauseMenu::attachHandlers() {
    printToConsole("ziridEVA: ADDING HANDLERS FOR PAUSE MENU");
    for (const Button& button : buttons_) {
        // The action is copied into the listener. A reference to the entry would dangle as soon as
        // the next PauseGame() clears buttons_.
        Display::whenTouched(button.object, [this, action = button.action] {
            if (isPauseMenuShowing_) action();  // not while the page fades
        });
    }
}

// ---- The tutorial of the objective indicator. The page's buttons don't work until it is done.

void PauseMenu::explainObjective(bool mandatory) {
    if (mandatory) {
        tarnvel.notes->notesAdd(-420, -80, 10978, NoteArrow::up, NoteArrow::right);
    } else {
        tarnvel.notes->notesAdd(420, -60, 10979, NoteArrow::up, NoteArrow::left);
    }
}

// tutorialStep_ is 0 without a tutorial, 1 during the introduction, 2 for the mandatory objectives
// and 3 for the optional ones.
void PauseMenu::startTutorial() {
    tutorialStep_ = 1;
    tarnvel.notes->notesAdd(-10, 0, 10977, NoteArrow::up);
    tarnvel.notes->displayNotes();
    printToConsole("TUTORIAL: INTRODUCTING OPTIONAL OBJECTIVES");
    Display::whenTouched(background_, [this] { goOnWithTutorial(); });
}

void PauseMenu::goOnWithTutorial() {
    // The background keeps its listener while the page fades; by then the step is 0, so further
    // touches change nothing.
    if (tutorialStep_ == 0) return;
    tarnvel.notes->deleteNotes();
    ++tutorialStep_;
    // The first touch leads from step 1 to 2, the second to 3, and the third to 4, which has no
    // note and ends the tutorial. The new view is set before GoResume(), so that the game goes on
    // there.
    if (tutorialStep_ == 4) {
        tutorialStep_ = 0;
        goOnFromTheTutorial();
        GoResume();
        return;
    }
    if (tutorialStep_ == 2) printToConsole("TUTORIAL: INTRODUCTING MANDATORY OBJECTIVES");
    explainObjective(tutorialStep_ == 2);
    tarnvel.notes->displayNotes();
}

// ---- Leaving.

void PauseMenu::raise() {
    // The order matters: what is raised later lies higher. The indicator has to end up above the
    // page, and the tutorial's notes above both.
    menu_.toFront();
    tarnvel.ziridEVA->raiseIndicator();
    if (tutorialStep_ != 0) tarnvel.notes->raise();
}

void PauseMenu::GoResume(bool startsNewGame) {
    printToConsole("ziridEVA: RESUMING GAME");
    tarnvel.notes->deleteNotes();  // before a redraw, which may add the view's own
    tarnvel.frame->disableNextDisplayImages.turnOff();
    // A new game needs all three: the request, the flag and a hook that starts it. If one is
    // missing, the game resumes as usual.
    if (startsNewGame && tarnvel.flags->isSet(flag::isNewGame) && CALLBACK_NEWGAME) {
        tarnvel.display->viewBackImage.remove();  // the news may have shown the first room
        CALLBACK_NEWGAME();
        tarnvel.sound->soundBackgroundMusicFadeOut(0);
    } else {
        // Usually the view still lies beneath the page and fading the page reveals it. It is drawn
        // here if there is none, or if a redraw is still owed.
        if (!tarnvel.display->viewBackImage || tarnvel.frame->owesRedraw) {
            tarnvel.frame->displayImages();
        }
        if (tarnvel.switches->useAdvancedMusicManager) tarnvel.musicManager->ReturnToGame();
    }
    printToConsole("ziridEVA: REMOVING HANDLERS FOR PAUSE MENU");
    // Cleared before the fade, because DestroyPauseMenu(true) leaves the flag alone. From here on
    // the buttons ignore touches, and a press of the menu icon opens a new page without destroying
    // this one first.
    isPauseMenuShowing_ = false;
    DestroyPauseMenu(true);
}

void PauseMenu::DestroyPauseMenu(bool fade) {
    constexpr double fadeTime = 500;
    if (tarnvel.ziridEVA->useObjectiveIndicator) tarnvel.ziridEVA->HideObjectiveIndicator();
    gameCenter_.cancel();
    // Without a page, for instance when it is already fading, the rest is skipped.
    if (!menu_) return;
    // The old page fades on its own, so a menu that opens meanwhile is a new one.
    stage::Object closing = std::exchange(menu_, {});
    place_.release();
    // raise() and the sign-in offer consult the step, so it must not survive the page.
    tutorialStep_ = 0;
    if (fade) {
        printToConsole("ziridEVA: FADING OUT MENU");
        // Before a new game's first view there is nothing beneath to fade to. So the page stays,
        // and the opening darkens it.
        const double opacity = tarnvel.display->viewBackImage ? 0 : 1;
        // The callback holds its own handle to the old page, since menu_ may refer to a new one by
        // the time the fade ends.
        Transition::to(closing,
                       {.opacity = opacity, .time = fadeTime, .onComplete = [closing]() mutable {
                            printToConsole("ziridEVA: DESTROYING PAUSE MENU");
                            closing.remove();
                        }});
        return;
    }
    printToConsole("ziridEVA: DESTROYING PAUSE MENU");
    closing.remove();
    isPauseMenuShowing_ = false;
}

// ---- The checklist's rows.

stage::Object PauseMenu::renderObjectiveTableRow(const stage::Object& group, int objectiveID,
                                                 double rowHeight) {
    // Fills the given group and returns the hint's image, so that the caller can use it. The
    // result is empty if the ID is unknown, in which case the group stays untouched, or if the
    // objective isn't available.
    constexpr double left = 30;
    const Objective* objective = tarnvel.objectives->find(objectiveID);
    if (objective == nullptr) return {};
    // A copy of the handle refers to the same group, and unlike the const parameter it can be
    // changed.
    stage::Object row = group;
    row.setMask(paperMask);
    row.setMaskPosition(width / 2, height / 2);
    stage::Object text = stage::text({.text = messageText(objective->descriptionLanguageID),
                                      .font = "pt-serif.bold-italic.ttf",
                                      .size = scaled(30),
                                      .align = stage::Align::left});
    stage::shrinkToFit(text, 700);
    text.setAnchor(0, 0.5);
    text.setPosition(left, rowHeight / 2);
    row.insert(text);
    stage::Object hint;
    if (objective->state == ObjectiveState::available) {
        hint = stage::image("tarnvel/checklist.hint.png", 75, 50);
        // The text starts at 30. If it is 400 wide, it ends at 430 and the hint's center is at
        // 480; the image is 75 wide, so a gap of 12.5 remains.
        hint.setPosition(left + text.width() + 50, rowHeight / 2);
        row.insert(hint);
    }
    // The rectangle is placed by its center, so half the text's width is added: with 400 it is
    // centered at 230 and spans 30 to 430, exactly below the text.
    stage::Object line = stage::rectangle(left + text.width() / 2, rowHeight - 15, text.width(), 2);
    line.setOpacity(0.8);
    row.insert(line);
    return hint;
}
