/*
 * Puts up to two walls before the game and starts play once they are passed. ask() opens the wall
 * for the first open question, and accepting the privacy wall calls it again, so the age wall
 * follows where it is needed. Both paths end in startGameAfterPrivacyAndAgeCheck(), which runs the
 * steps that had to wait and then startPlay_. When ask() returns false it has started nothing, and
 * the caller has to go on by itself.
 */
#include "main/shell/Consent.h"

#include <charconv>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/Startup.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/online/AssetBundles.h"
#include "main/online/Online.h"
#include "main/shell/Privacy.h"
#include "main/shell/Shell.h"
#include "platform/data/Utf8.h"
#include "platform/stage/Screen.h"

namespace {

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }

// The whole text as a number, or 0 if it isn't one.
double numberIn(const std::string& text) {
    double number = 0;
    // Reading must reach the end of the text, so "12a" gives 0, as do an empty text and one that
    // begins with a space. "12.5" is accepted.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : 0;
}

// Each limit belongs to the older group: 12.9 is still "children", 13 is "teens" and 18 is
// "adults".
std::string maturityOf(double age) { return age < 13 ? "children" : age < 18 ? "teens" : "adults"; }

bool isBlocked(const std::string& maturity) {
    const Switches& switches = *tarnvel.switches;
    return (maturity == "children" && switches.blockChildren) ||
           (maturity == "teens" && switches.blockTeens) ||
           (maturity == "adults" && switches.blockAdults);
}

void refuse(const std::string& why) {
    tarnvel.reports->showAlert(messageText(17775), why, {messageText(10)});
}

}  // namespace

bool Consent::ask() {
    if (tarnvel.shell->isOptInRequired()) {
        displayOptInPrivacyWall();
    } else if (tarnvel.shell->isAgeCheckRequired()) {
        displayAgeCheckWall();
    } else {
        return false;
    }
    return true;
}

void Consent::displayOptInPrivacyWall() {
    privacyWall_.open();
    privacyWall_.addTitle(messageText(9083));
    privacyWall_.addNotice(messageText(218), -15);
    // Reading the notice answers nothing, so the wall stays open behind it.
    privacyWall_.addAnswer(messageText(9083), Wall::left,
                           [] { tarnvel.privacy->show(Privacy::Notice::privacy); });
    privacyWall_.addAnswer(messageText(11088), Wall::right, [this] { handleAcceptAndOptIn(); });
}

void Consent::handleAcceptAndOptIn() {
    tarnvel.flags->set(flag::_hasUserAlreadyOpttedIn, true);
    tarnvel.db->gameSave();
    privacyWall_.close();
    // The flag is set by now. If ask() opens the age wall, the game starts from there instead.
    if (!ask()) startGameAfterPrivacyAndAgeCheck();
}

// ---- The age.

void Consent::displayAgeCheckWall() {
    // Measured from the panel's middle, so this is 260 below its top edge.
    constexpr double wheelY = 260 - Wall::panelHeight / 2, belowWheel = 40;
    ageWall_.open([](bool) { dialogs::dropKeyboardFocus(); });
    ageWall_.addTitle(messageText(17771));
    buildAgeInput();
    ageWall_.addNotice(messageText(17772), wheelY + 150 + belowWheel);
    ageWall_.addAnswer(messageText(17773), Wall::left, [this] { handleAgeCheckWhy(); });
    // While the wheel turns its age isn't settled, so a tap on the button does nothing.
    stage::Object confirm = ageWall_.addAnswer(messageText(17770), Wall::right, [this] {
        if (isWheelStill_) handleConfirmAndSaveAge();
    });
    // With a typed age no wheel ever reports that it is still, and the button would stay dead if
    // this were false.
    isWheelStill_ = true;
    if (!tarnvel.switches->useScrollingAgeSelector) return;
    wheel_.build(ageWall_.group, wheelY, [this, confirm](bool isStill) mutable {
        isWheelStill_ = isStill;
        confirm.setOpacity(isStill ? 1 : 0.3);
    });
}

// The field lies above the stage, so it is removed while a notice is being read. The wheel is
// hidden, because it would show through the notice.
void Consent::buildAgeInput() {
    if (tarnvel.switches->useScrollingAgeSelector) return;
    constexpr double y = 265 - Wall::panelHeight / 2;
    // The field is not part of the panel's group, so the panel's scale is applied by hand. At a
    // scale of 0.5 the field is 300 by 50 and its distance from the middle is halved.
    const double scale = ageWall_.group.xScale();
    fieldsPlace_.hold({}, [this] { removeAgeInput(); });
    field_ = dialogs::TextField(
        screen::contentWidth / 2, screen::contentHeight / 2 + y * scale, 600 * scale, 100 * scale,
        [](const std::string&) { dialogs::dropKeyboardFocus(); }, stage::Align::centre);
}

void Consent::removeAgeInput() {
    field_.remove();
    fieldsPlace_.release();
}

void Consent::handleAgeCheckWhy() {
    dialogs::dropKeyboardFocus();
    // Read before the field is removed, and put back into the new one after the notice.
    const std::string typed = field_.text();
    const bool hadField = field_.exists();
    removeAgeInput();
    wheel_.setVisible(false);
    tarnvel.privacy->show(Privacy::Notice::agecheck, [this, typed, hadField] {
        wheel_.setVisible(true);
        // The wall may be gone by the time the notice ends, and a field built then would have
        // nothing around it.
        if (!hadField || !ageWall_.isOpen()) return;
        buildAgeInput();
        field_.setText(typed);
    });
}

void Consent::handleConfirmAndSaveAge() {
    dialogs::dropKeyboardFocus();
    const std::string asRead = field_.exists() ? field_.text() : std::to_string(wheel_.age());
    const double age = numberIn(asRead);
    printToConsole("AGECONFIRM: found age=" + asRead);
    // Text that isn't a number arrives as 0 and fails the lower limit. The test is negated as a
    // whole so that "nan", which does parse, is refused as well.
    if (!(age >= 1 && age <= AgeWheel::oldest)) return refuse(messageText(17776));
    const std::string maturity = maturityOf(age);
    // Set before the check for blocked groups, so a refused group is noted too. The flag for a
    // finished age check follows only when the group is let in.
    tarnvel.flags->set(flag::_maturityLevel, maturity);
    if (isBlocked(maturity)) {
        return refuse(utf8::replaceAll(messageText(17777), "XXXX", asRead));
    }
    tarnvel.online->maturityLevel = maturity;
    tarnvel.flags->set(flag::_hasUserAlreadyAgeChecked, true);
    tarnvel.db->gameSave();
    // Closing the wall would not take the field along, as it lies outside the panel's group.
    removeAgeInput();
    ageWall_.close();
    startGameAfterPrivacyAndAgeCheck();
}

void Consent::startGameAfterPrivacyAndAgeCheck() {
    tarnvel.startup->startPrivacySensativePlugins();
    tarnvel.online->processServerConfigInDatabase();  // its packages may be fetched now
    if (tarnvel.switches->useRadBundles) {
        tarnvel.rad->displayOptInWall(startPlay_);
    } else {
        startPlay_();
    }
}
