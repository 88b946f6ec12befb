/*
 * Shows a modal list of languages and switches the game to the chosen one. Show builds the dialog
 * and scrolls to the current language; after that, a tap on a row or the end of a drag leads to
 * settle, which scrolls a row to the middle and records it as the selection. Accepting is blocked
 * from the start of a movement until the row has come to rest, so the selection matches what the
 * player sees. accept stores the language, has the texts rebuilt and closes the dialog.
 */
#include "tarnvel/languageSelection/LanguageSelection.h"

#include <cmath>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/interface/Camera.h"
#include "main/shell/Shell.h"
#include "platform/stage/Screen.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

constexpr double middleX = screen::contentWidth / 2, middleY = screen::contentHeight / 2;

}  // namespace

void LanguageSelection::Show() {
    printToConsole("LANG SELECT: Showing Dialog");
    // Calling Show while the dialog is open replaces it, so two never lie on top of each other.
    dialog_.remove();
    dialog_ = stage::group();
    place_.hold([this] { dialog_.toFront(); }, [this] { close(); });
    const stage::Object backdrop = stage::rectangle(middleX, middleY, screen::contentWidth,
                                                    screen::contentHeight, {0, 0, 0, 0.7});
    Display::swallowTouches(backdrop);
    stage::Object panel = stage::image("tarnvelflexibles/languageSelection.dialog.png");
    panel.setPosition(middleX, middleY);
    dialog_.insert(backdrop);
    dialog_.insert(panel);

    constexpr double inset = 35, titleInset = 27;
    const stage::Bounds area = panel.bounds();
    auto addText = [&](int messageID, double x, double y, double anchorX, double anchorY,
                       double share) {
        stage::Object text = stage::text({.text = tarnvel.texts->messageGet(messageID),
                                          .x = x,
                                          .y = y,
                                          .font = tarnvel.display->fontmenu,
                                          .size = tarnvel.texts->fontGetSizeScale(35)});
        // The share is a part of the width between the insets. For a panel 400 wide that is 330,
        // so the two lower texts get at most 148.5 each and can't meet in the middle.
        stage::shrinkToFit(text, share * (area.width() - 2 * inset));
        text.setAnchor(anchorX, anchorY);
        dialog_.insert(text);
        return text;
    };
    addText(17828, middleX, area.yMin + titleInset, 0.5, 0, 1);
    acceptText_ = addText(17770, area.xMax - inset, area.yMax - inset, 1, 1, 0.45);
    Display::whenTouched(acceptText_, [this] { accept(); });
    Display::whenTouched(addText(29, area.xMin + inset, area.yMax - inset, 0, 1, 0.45),
                         [this] { close(); });
    // Must follow the creation of acceptText_, whose opacity it changes.
    setAcceptable(false);

    constexpr double aboveMiddle = 6;
    list_ = widgets::ScrollView({.x = middleX,
                                 .y = middleY - aboveMiddle,
                                 .width = area.width() - 40,
                                 .height = area.height() - 188,
                                 .friction = 0,
                                 .listener = [this](widgets::ScrollPhase phase, const TouchEvent*) {
                                     if (phase == widgets::ScrollPhase::began) setAcceptable(false);
                                     if (phase != widgets::ScrollPhase::ended &&
                                         phase != widgets::ScrollPhase::cancelled)
                                         return;
                                     // With stops at 0, -80 and -160 and an offset of -50, the
                                     // distances are 50, 30 and 110, so the second row wins. At
                                     // equal distance the upper row stays, because the comparison
                                     // is strict.
                                     size_t nearest = 0;
                                     for (size_t row = 1; row < rows_.size(); ++row) {
                                         const auto distance = [this](size_t each) {
                                             return std::abs(rows_[each].stop - list_.offset());
                                         };
                                         if (distance(row) < distance(nearest)) nearest = row;
                                     }
                                     settle(nearest);
                                 }});
    dialog_.insert(list_.object());
    // Needs the finished list_, whose size determines the positions, and must come before the loop
    // below, which searches the rows. If the current language isn't among them, nothing is
    // selected and accepting stays blocked until the player picks a row.
    buildList();
    for (size_t row = 0; row < rows_.size(); ++row) {
        if (rows_[row].langCode == tarnvel.texts->language) settle(row);
    }
    tarnvel.frame->displayPushUpOverspillMasks();
}

// Lists only languages that have texts.
void LanguageSelection::buildList() {
    constexpr double gap = 30;
    const double width = list_.object().width(), height = list_.object().height();
    const double firstTop = height / 2 - gap;
    double top = firstTop;
    rows_.clear();
    for (const Language& language : Texts::supportedLanguagues()) {
        if (!tarnvel.texts->isTranslated(language.code)) continue;
        stage::Object name = stage::text(
            {.text = language.nameLocalized, .font = tarnvel.display->font, .size = 45});
        name.setAnchor(0.5, 0);
        name.setPosition(width / 2, top);
        // The row's index is taken before the push_back below, so it equals the position that the
        // new entry will get.
        name.addTapListener([this, row = rows_.size()](const TapEvent&) {
            settle(row);
            return true;
        });
        list_.content().insert(name);
        // Offsets become negative as the list moves up. With names 50 high, each row lies 80 below
        // the one before, which gives 0, -80 and -160.
        rows_.push_back({language.code, std::floor(firstTop - top)});
        top += name.height() + gap;
    }
    list_.setContentLength(height - rows_.back().stop);  // lets the last one reach the middle, too
}

void LanguageSelection::settle(size_t row) {
    constexpr double scrollAdjustmentSpeed = 200;
    setAcceptable(false);
    // The selection changes only on arrival, so until then selectedIndex_ still names the previous
    // row; the lock set above keeps accept from using it.
    list_.scrollTo(rows_[row].stop, scrollAdjustmentSpeed, [this, row] {
        selectedIndex_ = row;
        tarnvel.sound->soundFile("tarnvelflexibles/languageSelection.click.mp3");
        setAcceptable(true);
    });
}

void LanguageSelection::setAcceptable(bool acceptable) {
    isAcceptable_ = acceptable;
    acceptText_.setOpacity(acceptable ? 1 : 0.3);
}

void LanguageSelection::accept() {
    if (!isAcceptable_) return;
    const std::string code = rows_[selectedIndex_].langCode;
    printToConsole("LANG SELECT: Setting language to " + code);
    // The flag and the language must be set before the save and the rebuilding below, or the save
    // would lack the choice and the menus would come back with the old texts.
    tarnvel.flags->set(flag::_selectedLanguage, code);
    tarnvel.texts->language = code;
    tarnvel.texts->message.clear();  // it is still in the old language
    tarnvel.db->gameSave();
    // Rebuild everything that contains texts.
    if (tarnvel.switches->useZiridEVA) {
        tarnvel.pauseMenu->DestroyPauseMenu(false);
        tarnvel.pauseMenu->PauseGame();
    } else {
        tarnvel.shell->closeClassicMenu();
    }
    if (tarnvel.switches->useCamera) {
        printToConsole("LANG SELECT: Reinitializing tarnvel camera.");
        tarnvel.camera->performInitialSetup();
    }
    close();
    // The view needs a redraw, too. If the menu is open, it gets one when play goes on.
    tarnvel.frame->owesRedraw = true;
    tarnvel.frame->redrawIfOwed();
}

// Serves the cancel text, accept and the holder of the top place alike, so it changes no setting.
void LanguageSelection::close() {
    printToConsole("LANG SELECT: Destroying");
    dialog_.remove();
    place_.release();
}
