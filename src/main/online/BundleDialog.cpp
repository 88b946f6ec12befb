/*
 * Draws the dialog as one group, so that its dark cover, picture, lines and buttons are shown,
 * hidden and removed together. show() has to come first, because it builds the group, and without
 * one the setters draw nothing. A text isn't changed in place: its old object is removed and a new
 * one inserted.
 */
#include "main/online/BundleDialog.h"

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "platform/stage/Screen.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;

}  // namespace

// The group is built even for a background check, only invisible. The texts set meanwhile are then
// in place if a forced update brings the dialog to the front.
void BundleDialog::show(bool isInFront) {
    if (!group_) {
        printToConsole("RADS -> BUILDING DIALOG");
        group_ = stage::group();
        group_.setVisible(false);
        group_.setPosition(width / 2, height / 2);
        stage::Object dark = stage::rectangle(0, 0, width, height, {0, 0, 0, 0.7});
        dark.addTouchListener([](const TouchEvent& event) {
            if (event.phase == TouchPhase::began) printToConsole("RADS -> BLOCKING touch");
            return false;
        });
        Display::swallowTouches(dark);
        group_.insert(dark);
        group_.insert(stage::image("tarnvelflexibles/rad.dialog.png"));
    }
    if (isInFront && !group_.isVisible()) {
        printToConsole("RADS -> BLOCKING ALL TAP/TOUCH EVENTS");
    }
    group_.setVisible(isInFront);
    if (!isInFront) return place_.release();
    place_.hold([this] { group_.toFront(); }, [this] { group_.toFront(); });  // survives a new game
    tarnvel.frame->raiseWhatIsOnTop();
}

void BundleDialog::close() {
    if (group_.isVisible()) printToConsole("RADS -> ALLOWING ALL TAP/TOUCH EVENTS");
    group_.remove();
    place_.release();
}

void BundleDialog::setLine(stage::Object& line, const std::string& text, double y,
                           const stage::Color& color) {
    line.remove();
    if (!group_ || text.empty()) return;
    constexpr double lineWidth = 740;
    line = stage::text({.text = text,
                        .y = y,
                        .width = lineWidth,
                        .font = tarnvel.display->font,
                        .size = 30,
                        .color = color});
    // The lines stand 100 apart, at -200, -100 and 0, so a limit of 95 keeps a long text off its
    // neighbours.
    stage::shrinkToFit(line, lineWidth, 95);
    group_.insert(line);
}

void BundleDialog::setWarning(const std::string& text) {
    setLine(warning_, text, -200, {1, 1, 0.2});
}
void BundleDialog::setTitle(const std::string& text) {
    setLine(title_, text, -100, stage::white);
    // A new title means a new step, so the buttons of an earlier error go. Set buttons after the
    // title, or they are lost.
    setButtons({});
}
void BundleDialog::setProgress(const std::string& text) {
    setLine(progress_, text, 0, stage::white);
}

void BundleDialog::setButtons(const std::vector<Button>& buttons) {
    constexpr double buttonWidth = 300, buttonHeight = 100, bottom = 200;
    buttons_.remove();
    if (!group_) return;
    buttons_ = stage::group();
    group_.insert(buttons_);
    // Centres the row: one button stands at 0, two at -150 and 150. With no buttons the loop
    // doesn't run, and x isn't used.
    double x = -buttonWidth / 2 * static_cast<double>(buttons.size() - 1);
    for (const Button& button : buttons) {
        stage::Object made = tarnvel.display->createStockButton(
            button.label, buttonWidth, buttonHeight,
            [action = button.action] {
                action();
                return true;
            },
            30);
        made.setPosition(x, bottom - buttonHeight / 2);
        buttons_.insert(made);
        x += buttonWidth;
    }
}
