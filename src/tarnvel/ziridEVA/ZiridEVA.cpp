/*
 * Builds the buttons and the objective indicator as two stage groups and answers the touches on
 * them. Init has to come first, as the other methods work on the objects it creates. What has to
 * outlast a rebuild lies in the game's flags: whether the hint and exclamation buttons are shown,
 * and which objectives are complete. Completing an objective sets its flag, then slides the
 * indicator in, lights its lamps from the flags and slides it out again after a pause. An open
 * pause menu holds the indicator in place, and the end of a slide checks for the menu once more.
 */
#include "tarnvel/ziridEVA/ZiridEVA.h"

#include <cmath>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/flags/Interface.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/game/Game.h"
#include "main/interface/Checklist.h"
#include "main/interface/Notes.h"
#include "platform/stage/Screen.h"
#include "platform/time/Timer.h"
#include "platform/time/Transition.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
constexpr double buttonAlpha = 0.9;
// Both the gap between the buttons of the bottom row and the distance of the muted sign from the
// right edge.
constexpr double buttonPadding = 25;
constexpr double belowBoard = 155;  // low enough that no message runs beneath the muted sign
constexpr double slideTime = 300;
// Counted from the end of the slide in, so it adds to slideTime.
constexpr double showTime = 1000;

// Holds only for a button anchored at its left edge, where x() is that edge.
double rightEdge(const stage::Object& button) { return button.x() + button.width(); }

}  // namespace

ZiridEVA::~ZiridEVA() {
    // The touch listeners hold a pointer to this object, so what they are attached to goes with
    // it. Unlike Destroy, this leaves the pause menu alone.
    group_.remove();
    indicator_.remove();
}

void ZiridEVA::Init(bool useIndicator) {
    printToConsole("ziridEVA: INITIALIZING");
    // On a repeated call the old groups must go before new ones take over their members. This also
    // closes the pause menu, without a fade.
    if (group_) Destroy();
    useObjectiveIndicator = useIndicator;
    isIndicatorShowing_ = false;
    buildButtons();
    if (useObjectiveIndicator) buildIndicator();
    group_.toFront();
    // Comes after the group was raised, so that the masks end up above it again.
    tarnvel.frame->displayPushUpOverspillMasks();
}

void ZiridEVA::Destroy() {
    printToConsole("ziridEVA: KILLING EVERYTHING");
    group_.remove();
    printToConsole("ziridEVA: DESTROYING OBJECTIVE INDICATOR");
    indicator_.remove();
    tarnvel.pauseMenu->DestroyPauseMenu(false);
}

void ZiridEVA::PushToFront() {
    group_.toFront();
    indicator_.toFront();
}

// ---- The buttons.

void ZiridEVA::buildButtons() {
    group_ = stage::group();
    auto add = [this](const char* file, bool isVisible,
                      bool (ZiridEVA::*action)(const TouchEvent&)) {
        stage::Object button = stage::image(file);
        button.setOpacity(buttonAlpha);
        button.setVisible(isVisible);
        // The listener's result is the handler's own: true keeps the touch, false lets it pass on.
        button.addTouchListener(
            [this, action](const TouchEvent& event) { return (this->*action)(event); });
        group_.insert(button);
        return button;
    };
    const Flags& flags = *tarnvel.flags;
    printToConsole("ziridEVA: ADDING HANDLERS FOR HUD");
    buttonPause = add("tarnvelflexibles/ziridEVA.buttonPause.png", true, &ZiridEVA::GoPause);
    buttonHint_ = add("tarnvelflexibles/ziridEVA.buttonHint.png", flags.isSet(flag::useHintButton),
                      &ZiridEVA::GoHint);
    buttonExclaim_ = add("tarnvelflexibles/ziridEVA.buttonExclaim.png",
                         flags.isSet(flag::useElevatorHelper), &ZiridEVA::GoElevatorHelper);
    buttonShowMuted_ = add("tarnvelflexibles/tarnvel.menu.sound.muted.png",
                           tarnvel.sound->soundIsMuted(), &ZiridEVA::GoToggleSound);
    // A hidden button keeps its place, so that the others don't jump.
    double x = 0;
    // The anchor is set before the position, since rightEdge needs x to be the left edge. If the
    // first button is 100 wide, the second starts at 100 + 25 = 125, whether or not it is visible.
    for (stage::Object* button : {&buttonPause, &buttonHint_, &buttonExclaim_}) {
        button->setAnchor(0, 1);
        button->setPosition(x, height);
        x = rightEdge(*button) + buttonPadding;
    }
    buttonShowMuted_.setAnchor(1, 0);
    buttonShowMuted_.setPosition(width - buttonPadding, belowBoard);
}

void ZiridEVA::ShowExclamationMark() {
    // The flag is what buildButtons reads, so the button is still there after the next Init.
    // Setting only the visibility would lose it.
    tarnvel.flags->set(flag::useElevatorHelper, true);
    buttonExclaim_.setVisible(true);
}

void ZiridEVA::HideExclamationMark() {
    tarnvel.flags->set(flag::useElevatorHelper, false);
    buttonExclaim_.setVisible(false);
}

void ZiridEVA::ShowHintButton() {
    tarnvel.flags->set(flag::useHintButton, true);
    buttonHint_.setVisible(true);
}

void ZiridEVA::HideHintButton() {
    tarnvel.flags->set(flag::useHintButton, false);
    buttonHint_.setVisible(false);
}

bool ZiridEVA::GoPause(const TouchEvent& event) {
    // No finger is perfectly still.
    const double moved = std::hypot(event.x - event.xStart, event.y - event.yStart);
    if (event.phase == TouchPhase::moved && moved <= input::tapDistance) return true;
    const bool isReleased =
        event.phase == TouchPhase::ended || event.phase == TouchPhase::cancelled;
    // Becomes true only when a finger goes down; whatever else gets this far clears it. A drag
    // beyond the tap distance therefore ends the press for good, even if the finger returns to the
    // button before it lifts.
    const bool wasPressed = std::exchange(isPausePressed_, event.phase == TouchPhase::began);
    if (isReleased && wasPressed && !tarnvel.pauseMenu->isOpen()) {
        printToConsole("ziridEVA: GOING TO PAUSE GAME");
        tarnvel.pauseMenu->handleMenuIconTouchEvent();
    }
    return true;
}

bool ZiridEVA::GoHint(const TouchEvent& event) {
    // Acts as the finger goes down and swallows the rest of the touch, so one tap runs this once.
    if (event.phase != TouchPhase::began) return true;
    printToConsole("ziridEVA: SHOWING HINTS");
    tarnvel.checklist->bringListToFront();
    tarnvel.checklist->checklistShow();
    if (tarnvel.flags->isFalse(flag::tutorial10done)) {
        constexpr double tip = 36;  // the arrow leans, so its tip is right of the middle
        const stage::Object lamp = tarnvel.checklist->firstLamp;
        const stage::Bounds place = lamp.bounds();
        // Turns the lamp's middle into an offset from the middle of the screen. Were the content
        // 640 wide and the lamp between 100 and 140, this gives (240 - 640) / 2 - 36 = -236.
        // Without a lamp a fixed place is used.
        const double x = lamp ? (place.xMin + place.xMax - screen::contentWidth) / 2 - tip : -230;
        tarnvel.notes->notesAddToChecklist(x, 190, 10976, NoteArrow::up);
        tarnvel.flags->set(flag::tutorial10done, true);
        printToConsole("ziridEVA: SHOWING TUTORIAL");
    } else {
        printToConsole("ziridEVA: NOT SHOWING TUTORIAL");
    }
    return true;
}

bool ZiridEVA::GoElevatorHelper(const TouchEvent& event) {
    if (event.phase != TouchPhase::began) return true;
    printToConsole("ziridEVA: SHOWING ELEVATOR HELPER");
    game->elevatorHelperNotepad();
    return true;
}

bool ZiridEVA::GoToggleSound(const TouchEvent& event) {
    if (event.phase != TouchPhase::began) return true;
    tarnvel.notes->deleteNotes();
    tarnvel.sound->soundToggleMuteState();
    // The sign and the menu's text both follow the mute state, so they are updated after the
    // toggle.
    buttonShowMuted_.setVisible(tarnvel.sound->soundIsMuted());
    tarnvel.pauseMenu->UpdateSoundOnOffText();
    return true;
}

// ---- The objective indicator.

void ZiridEVA::Lamp::light(bool isLit) {
    on.setVisible(isLit);
    off.setVisible(!isLit);
}

void ZiridEVA::buildIndicator() {
    indicator_ = stage::group();
    auto add = [this](const char* file, double x, double y) {
        stage::Object part = stage::image(file);
        part.setPosition(x, y);
        indicator_.insert(part);
        return part;
    };
    constexpr const char* lampOff = "tarnvelflexibles/ziridEVA.LED_Off.png";
    constexpr const char* lampOn = "tarnvelflexibles/ziridEVA.LED_On.png";
    frame_ = add("tarnvelflexibles/ziridEVA.objectiveFrame.png", 0, -3);
    mandatory_.off = add(lampOff, -25, -5);
    optional_.off = add(lampOff, 61, -5);
    mandatory_.on = add(lampOn, -24, -5);
    optional_.on = add(lampOn, 62, -5);

    // Measured before the touch areas are inserted, as these would count towards the group's size.
    const double halfWidth = indicator_.width() / 2, fullHeight = indicator_.height();
    for (const bool mandatory : {true, false}) {
        // The two areas lie halfWidth apart and so meet without a gap or overlap. For a group 200
        // wide, halfWidth is 100 and x is -53 for the mandatory side and 47 for the optional one.
        stage::Object half = stage::rectangle(-3 + (mandatory ? -0.5 : 0.5) * halfWidth,
                                              mandatory ? -10 : -13, halfWidth, fullHeight);
        half.setOpacity(stage::Object::touchOnlyOpacity);
        half.addTouchListener([this, mandatory](const TouchEvent& event) {
            return ShowObjectiveTutorial(event, mandatory);
        });
        indicator_.insert(half);
    }
    indicator_.setPosition(width / 2, -frame_.height() / 2);
    indicator_.toFront();
}

void ZiridEVA::AssessObjectives() {
    printToConsole("ziridEVA: ASSESSING OBJECTIVES");
    mandatory_.light(tarnvel.flags->isTrue(flag::isMandatoryCompleted));
    optional_.light(tarnvel.flags->isTrue(flag::isOptionalCompleted));
}

void ZiridEVA::slideIndicator(bool in, std::function<void()> whenDone) {
    // For a frame 80 high, y runs between -40 when hidden and 40 when shown. The hidden value is
    // the one buildIndicator starts from.
    Transition::to(indicator_, {.y = (in ? 0.5 : -0.5) * frame_.height(),
                                .time = slideTime,
                                .easing = easing::inOutElastic,
                                .onComplete = std::move(whenDone)});
}

void ZiridEVA::ShowObjectiveIndicator(bool autoHide) {
    if (!useObjectiveIndicator) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: Trying to show Objective Indicator but flag to use is set to FALSE!! (See "
            "ziridEVA.Init() fn)");
        return;
    }
    // Comes before the early return, so that an indicator already on show still lights a lamp for
    // a newly completed objective.
    AssessObjectives();
    // Stays true until a slide out has finished. A call before then only refreshes the lamps: it
    // starts no slide, and its autoHide has no effect.
    if (std::exchange(isIndicatorShowing_, true)) return;
    printToConsole("ziridEVA: SHOWING OBJECTIVE INDICATOR");
    indicator_.toFront();
    tarnvel.frame->displayPushUpOverspillMasks();
    slideIndicator(true, [this, autoHide] {
        if (autoHide) Timer::after(showTime, [this] { HideObjectiveIndicator(); });
    });
}

void ZiridEVA::HideObjectiveIndicator() {
    tarnvel.frame->displayPushUpOverspillMasks();
    // If the menu is open when the timer fires, the indicator stays out until this is called again
    // with the menu closed.
    if (!useObjectiveIndicator || tarnvel.pauseMenu->isOpen()) return;
    printToConsole("ziridEVA: HIDING OBJECTIVE INDICATOR");
    slideIndicator(false, [this] {
        isIndicatorShowing_ = false;
        // The menu may have opened during the slide out. The flag is cleared first, or the call
        // would return without sliding the indicator back in.
        if (tarnvel.pauseMenu->isOpen()) ShowObjectiveIndicator(false);
    });
}

// Elevators depend on these flags, so they are set even if the indicator isn't in use.
void ZiridEVA::SetMandatoryComplete(bool silent) {
    // A repeated call ends here, so neither the sound nor the slide is repeated until the flag is
    // reset.
    if (tarnvel.flags->isTrue(flag::isMandatoryCompleted)) return;
    printToConsole("ziridEVA: SETTING MANDATORY OBJECTIVES AS COMPLETE");
    tarnvel.flags->set(flag::isMandatoryCompleted, true);
    if (!silent) tarnvel.sound->soundFile("gameaudio/ElevatorOpen.mp3");
    if (useObjectiveIndicator) ShowObjectiveIndicator(true);
}

void ZiridEVA::SetOptionalComplete() {
    if (tarnvel.flags->isTrue(flag::isOptionalCompleted)) return;
    printToConsole("ziridEVA: SETTING OPTIONAL OBJECTIVES AS COMPLETE");
    // Set before the indicator is shown, because the lamps are lit from the flags.
    tarnvel.flags->set(flag::isOptionalCompleted, true);
    if (useObjectiveIndicator) ShowObjectiveIndicator(true);
}

void ZiridEVA::ResetObjectiveIndicator() {
    printToConsole("ziridEVA: RESETTING OBJECTIVE INDICATOR");
    // Changes the flags alone; the lamps follow the next time ShowObjectiveIndicator runs.
    tarnvel.flags->set(flag::isMandatoryCompleted, false);
    tarnvel.flags->set(flag::isOptionalCompleted, false);
}

bool ZiridEVA::ShowObjectiveTutorial(const TouchEvent& event, bool mandatory) {
    // Until the menu's own tutorial is done, it gets the touch.
    if (!tarnvel.flags->isTrue(flag::tutorial12done)) return false;
    // With the menu closed, the touch is kept but does nothing.
    if (event.phase != TouchPhase::began || !tarnvel.pauseMenu->isOpen()) return true;
    printToConsole(mandatory ? "ZIRIDEVA.TUTORIAL: MANDATORY OBJECTIVES"
                             : "ZIRIDEVA.TUTORIAL: OPTIONAL OBJECTIVES");
    tarnvel.notes->deleteNotes();
    PauseMenu::explainObjective(mandatory);
    tarnvel.notes->displayNotes();
    return true;
}
