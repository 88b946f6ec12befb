/*
 * Runs the elevator's panel from opening to closing, both in a car and as a notepad elsewhere. The
 * two ways of opening set isInElevator_ and then share build(), which makes new stage objects and
 * clears what the last opening left behind. In a car slideIn() follows, and startUse() then
 * enables the parts that the tutorial flags allow. Floor buttons collect labels until CheckCode()
 * compares six of them with the code and starts the ride, while the notepad's buttons end in
 * leave(). Each way of closing goes through putAway(), after which isOpen() is false and the panel
 * can be built again.
 */
#include "kvoCustomCode/Elevator/ElevatorPanel.h"

#include <utility>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/flags/Morgue.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Codes.h"
#include "main/game/Game.h"
#include "main/interface/Notes.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

using namespace flag;

namespace {

constexpr double scaleNormal = 0.9, scaleInElevator = 0.95;
constexpr int afterTheTutorial = 3934;
constexpr stage::Color red{1, 0, 0};

// Touch areas over the picture of the car. In the red car they lie a little further to the right.
struct FloorButton {
    const char* label;
    double x, y, height;
    BoolFlag redLamp, blueLamp;
};
// The index of a row is also the index in pressedBy_, and CheckCode() compares the labels with the
// code table, so they must be spelled as they are there.
constexpr FloorButton floorButtons[] = {
    {"3", 855, 102, 80, red3lit, blue3lit},    {"2", 850, 212, 80, red2lit, blue2lit},
    {"1", 850, 320, 80, red1lit, blue1lit},    {"0", 845, 423, 80, red0lit, blue0lit},
    {"B1", 842, 531, 75, redB1lit, blueB1lit}, {"B2", 838, 630, 80, redB2lit, blueB2lit},
};
constexpr double redShift = 5, buttonWidth = 80;

stage::Object part(const std::string& name) {
    return stage::image("kvoCustomCode/images/" + name + ".png");
}

void logOpening(const std::string& colour, const std::vector<std::string>& code) {
    std::string table;
    for (size_t i = 0; i < code.size(); ++i) {
        table += "[" + std::to_string(i + 1) + "] = " + code[i] + ",";
    }
    printToConsole("E Helper: SHOWING ELEVATOR HELPER (" + colour +
                   "), **AREA = " + elevatorArea() + "**!");
    printToConsole("E Helper: CORRECT CODE: " + (code.empty() ? "nil" : "{ " + table + "} "));
}

bool isSet(BoolFlag flag) { return tarnvel.flags->isTrue(flag); }
void set(BoolFlag flag) { tarnvel.flags->set(flag, true); }
void play(const char* name) { tarnvel.sound->soundFile(std::string("gameaudio/") + name + ".mp3"); }

}  // namespace

// Other code reaches the panel through these entries of Game; the ride closes it that way, for
// example. They hold `this`, so the panel must live as long as they can be called.
ElevatorPanel::ElevatorPanel() {
    game->showElevatorPanel = [this](int codeRow, const ElevatorTrip& trip) {
        showInCar(codeRow, trip);
    };
    game->elevatorHelperNotepad = [this] { showNotepad(); };
    game->AddElevatorHandlers = [this] { AddElevatorHandlers(); };
    game->RemoveElevatorHandlers = [this] { RemoveElevatorHandlers(); };
    game->UnLockScrollers = [this] { columns_.setLocked(false); };
    game->AddHelperHandlers = [this](bool commitOnly) { AddHelperHandlers(commitOnly); };
    game->closeElevatorPanel = [this] { putAway(); };
}

// ---- Opening.

// Called at every redraw of a car, which has just drawn the view over the panel.
void ElevatorPanel::showInCar(int codeRow, const ElevatorTrip& trip) {
    if (isOpen()) {
        writeTitle();  // the player may have chosen another language
        groupElevator_.toFront();
        return;
    }
    isInElevator_ = true;
    trip_ = trip;
    code_.clear();
    // Rows count from 1. A row past the end of the table leaves the code empty, and then six
    // presses can't match it, so the elevator has no right code.
    if (codeRow <= static_cast<int>(codes::elevators.size())) {
        const codes::ElevatorCode& row = codes::elevators[static_cast<size_t>(codeRow) - 1];
        code_.assign(row.begin(), row.end());
    }
    logOpening(trip.colour, code_);
    build();
    place_.hold({}, [this] { putAway(); });
    slideIn();
}

void ElevatorPanel::showNotepad() {
    if (isOpen()) return;
    logOpening("nil", {});
    // Must be set before build(), which shows the key screen in a car and hides it here.
    isInElevator_ = false;
    cover_.hold(tarnvel.frame->hideInterfaces);
    tarnvel.frame->redrawSilently();
    cover_.open();
    tarnvel.flags->set(numElevatorDoorTaps, 0);
    build();
    cover_.layer.insert(groupElevator_);
    groupHelper_.setScale(scaleNormal);
    groupHelper_.setPosition(screen::contentWidth / 2, screen::contentHeight / 2);
    // This has to come after build(), which leaves the columns locked.
    if (isSet(morgueComplete)) columns_.setLocked(false);
    AddHelperHandlers(false);
}

void ElevatorPanel::build() {
    // The same ElevatorPanel serves each opening, so fingers, presses and handler flags of the
    // last one must go. If canCommit_ stayed true, the new check mark would get no listener.
    buttonsPressed_.clear();
    pressedBy_ = {};
    draggedBy_.reset();
    canCancel_ = canCommit_ = canDrag_ = false;
    // A lamp is still lit if its button was held down when the panel or the game was closed.
    bool wasLit = false;
    for (const FloorButton& button : floorButtons) {
        for (BoolFlag lamp : {button.redLamp, button.blueLamp}) {
            wasLit |= isSet(lamp);
            tarnvel.flags->set(lamp, false);
        }
    }
    // In a car build() runs as part of a redraw, so the redraw that shows the lamps unlit is put
    // off until that is over.
    if (wasLit) time_.after(0, [] { tarnvel.frame->redrawSilently(); });
    groupElevator_ = stage::group();
    groupHelper_ = stage::group();
    groupButtons_ = stage::group();
    groupElevator_.insert(groupHelper_);
    groupElevator_.insert(groupButtons_);

    keyScreen_ = part("elevatorKeyScreen");
    keyScreen_.setVisible(isInElevator_);
    groupStars_ = stage::group();
    for (size_t i = 1; i <= numButtons; ++i) {
        stage::Object star = part("elevatorKeyScreenStar");
        const double width = keyScreen_.width();
        // On a key screen 600 wide the first star stands at 100 - 300 - 50 + 5 = -245, the second
        // at -150 and the last at 250.
        star.setPosition(
            static_cast<double>(i) * width / numButtons - width / 2 - 50 + (i == 1 ? 5 : 0), 135);
        star.setVisible(false);
        groupStars_.insert(star);
    }
    stage::Object display = part("helperScreen"), shading = part("helperShading");
    display.setPosition(0, -27);
    shading.setPosition(0, -36);
    const stage::Object scrollers = stage::group(), arrows = stage::group();
    frame_ = part("helperFrame");
    frame_.setMask("kvoCustomCode/images/helperFrame_Mask.png");  // its opening takes no touches
    frame_.addTouchListener([this](const TouchEvent& event) { return HandleDrag(event); });
    buttonCancel_ = part("helperX");
    buttonCancel_.setPosition(-365, 86);
    buttonCommit_ = part("helperCheckmark");
    buttonCommit_.setPosition(359, 88);
    // The order is the stacking order: the columns lie over the display but under the shading, the
    // arrows and the frame.
    for (const stage::Object& each : {keyScreen_, groupStars_, display, scrollers, shading, arrows,
                                      frame_, buttonCancel_, buttonCommit_}) {
        groupHelper_.insert(each);
    }
    writeTitle();
    columns_.build(scrollers, arrows, display.width(), shading.height(),
                   [this] { CheckHelperTutorial(); });
}

// The title stands to the right of where the tutorial's arrow crosses the paper.
void ElevatorPanel::writeTitle() {
    // A redraw in a car writes the title again, so the old one must go first or the two would
    // overlap.
    title_.remove();
    title_ = stage::text({.text = tarnvel.texts->messageGet(26204),
                          .x = 15,
                          .y = 80,
                          .font = tarnvel.display->fontHandwriting,
                          .size = 30,
                          .color = {0.16, 0.16, 0.19}});
    title_.setAnchor(0, 0.5);
    groupHelper_.insert(title_);
}

void ElevatorPanel::slideIn() {
    constexpr double slideTime = 900, keyScreenTime = 500;
    constexpr double clearOfTheDrawer = 35;  // its tab must not cover the cancel button
    const double width = frame_.width(), height = frame_.height();
    // Holds back the floor buttons until startUse(), 1400 ms later, when the notepad has taken 900
    // ms and the key screen 500.
    isAnimationPlaying_ = true;
    keyScreen_.setPosition(0, -keyScreen_.height() / 2 + 50);
    groupStars_.setPosition(keyScreen_.x(), keyScreen_.y());
    groupHelper_.setScale(scaleInElevator);
    groupHelper_.setPosition(-width / 2, height / 2 + (isSet(tutorial18done) ? 100 : 50));
    // The notepad comes from beyond the left edge. If the frame is 600 wide, its middle goes from
    // -300 to 600 * 0.95 / 2 + 35 = 320.
    time_.to(groupHelper_, {.x = width * scaleInElevator / 2 + clearOfTheDrawer,
                            .time = slideTime,
                            .easing = easing::inOutElastic});
    time_.to(keyScreen_, {.y = height * scaleInElevator / 2,
                          .time = keyScreenTime,
                          .delay = slideTime,
                          .easing = easing::inOutElastic});
    time_.after(slideTime + keyScreenTime, [this] { startUse(); });
}

// The tutorial enables one part of the panel after another.
void ElevatorPanel::startUse() {
    isAnimationPlaying_ = false;
    if (isSet(tutorial17done)) AddElevatorHandlers();
    if (!isSet(tutorial15done)) return;
    // With 15 done but not 16 the columns can be turned and nothing can be confirmed. With 16 done
    // but not 18 just the check mark works, so the player has to save. From 18 on both buttons
    // work, and the columns turn until 19 is done and again once the morgue is complete.
    if (!isSet(tutorial16done)) {
        columns_.setLocked(false);
    } else if (!isSet(tutorial18done)) {
        AddHelperHandlers(true);
    } else {
        AddHelperHandlers(false);
        if (!isSet(tutorial19done) || isSet(morgueComplete)) columns_.setLocked(false);
    }
}

// May be called repeatedly while the panel is open: each flag lets its listener be added once. A
// call with commitOnly followed by one without adds just the cancel button, and the check mark
// doesn't answer twice.
void ElevatorPanel::AddHelperHandlers(bool commitOnly) {
    printToConsole("E Helper: ADDING HELPER HANDLERS!");
    if (!std::exchange(canCommit_, true))
        Display::whenLifted(buttonCommit_, [this](const TouchEvent&) { leave(true); });
    if (!commitOnly && !std::exchange(canCancel_, true))
        Display::whenLifted(buttonCancel_, [this](const TouchEvent&) { leave(false); });
    canDrag_ = !isInElevator_;
}

// ---- The floor buttons.

void ElevatorPanel::AddElevatorHandlers() {
    if (!isOpen() || groupButtons_.childCount() > 0) return;
    printToConsole("E-Helper: ADDING BUTTON HANDLERS");
    const double shift = std::string(trip_.colour) == "red" ? redShift : 0;
    for (size_t i = 0; i < numButtons; ++i) {
        const FloorButton& button = floorButtons[i];
        stage::Object area =
            stage::rectangle(button.x + shift, button.y, buttonWidth, button.height);
        area.setOpacity(stage::Object::touchOnlyOpacity);
        area.addTouchListener(
            [this, i](const TouchEvent& event) { return RegisterButtonPress(event, i); });
        groupButtons_.insert(area);
    }
}

// Empties the group, which is also what lets AddElevatorHandlers() put the areas back later.
void ElevatorPanel::RemoveElevatorHandlers() {
    printToConsole("E-Helper: REMOVING BUTTON HANDLERS");
    while (groupButtons_.childCount() > 0) groupButtons_.child(0).remove();
}

// Any colour but red lights the blue lamp.
void ElevatorPanel::lightLamp(size_t button, bool isLit) {
    const FloorButton& pressed = floorButtons[button];
    const bool isRed = std::string(trip_.colour) == "red";
    tarnvel.flags->set(isRed ? pressed.redLamp : pressed.blueLamp, isLit);
}

// A press counts for the button on which the finger went down.
bool ElevatorPanel::RegisterButtonPress(const TouchEvent& event, size_t button) {
    if (event.phase == TouchPhase::began) {
        // A second finger on a button that is already held is ignored. Returning true still uses
        // up the touch, so it doesn't reach the view beneath.
        if (isAnimationPlaying_ || pressedBy_[button]) return true;
        event.target->captureTouch(event.finger);
        pressedBy_[button] = event.finger;
        lightLamp(button, true);
        tarnvel.flags->set(numElevatorDoorTaps, 0);
        play("ElevatorButtonDown");
        tarnvel.frame->redrawSilently();
        return true;
    }
    // A cancelled touch counts as a release too, so the lamp goes out and the button is free
    // again.
    const bool isReleased =
        event.phase == TouchPhase::ended || event.phase == TouchPhase::cancelled;
    if (!isReleased || pressedBy_[button] != event.finger) return true;
    pressedBy_[button].reset();
    stage::Object::releaseTouch(event.finger);
    lightLamp(button, false);
    if (isAnimationPlaying_) return true;  // another finger has completed a wrong code meanwhile
    const std::string label = floorButtons[button].label;
    printToConsole("E-Helper: BUTTON REGISTERED (" + label + ")");
    set(tutorial14done);
    play("ElevatorButtonUp");
    // Labels are entered in the order in which fingers are lifted: with 3 pressed before 2, but 2
    // let go first, the entry reads 2, 3.
    buttonsPressed_.push_back(label);
    groupStars_.child(static_cast<int>(buttonsPressed_.size()) - 1).setVisible(true);
    tarnvel.frame->displayImages();
    if (buttonsPressed_.size() == numButtons) CheckCode();
    return true;
}

// Called with six labels entered, which must equal the code in order. A right code starts the
// ride, or clears the entry with a message if the elevator may not leave yet. A wrong one is shown
// in red for half a second before it is cleared.
void ElevatorPanel::CheckCode() {
    constexpr double redTime = 500;
    printToConsole("E-Helper: CHECKING IF ENTERED CODE IS CORRECT");
    if (buttonsPressed_ == code_) {
        if (!mayElevatorLeave()) {
            ResetElevator();
            tarnvel.texts->messageSet(10140);
            return tarnvel.frame->redrawSilently();
        }
        printToConsole("E-Helper: CODE SUCCESS!!");
        set(tutorial18done);
        // The ride closes this panel itself through game->closeElevatorPanel, so nothing is put
        // away here.
        game->ExecuteMoveSequence(trip_.completionView, true, trip_.colour);
        return;
    }
    printToConsole("E-Helper: CODE FAILED!!");
    // Keeps further presses out while the wrong entry is shown, as there is no seventh star for
    // them. ResetElevator() lets them in again.
    isAnimationPlaying_ = true;
    play("ErrorGeneral");
    keyScreen_.setTint(red);
    for (int i = 0; i < groupStars_.childCount(); ++i) groupStars_.child(i).setTint(red);
    time_.after(redTime, [this] { ResetElevator(); });
}

void ElevatorPanel::ResetElevator() {
    printToConsole("E-Helper: RESETTING ELEVATOR");
    keyScreen_.setTint(stage::white);
    for (int i = 0; i < groupStars_.childCount(); ++i) {
        groupStars_.child(i).setTint(stage::white);
        groupStars_.child(i).setVisible(false);
    }
    buttonsPressed_.clear();
    isAnimationPlaying_ = false;
}

// ---- The notepad.

void ElevatorPanel::CheckHelperTutorial() {
    // Runs after each turn of a column but acts once, when the columns show 1 to 6 from left to
    // right.
    if (isSet(tutorial16done) || !columns_.showsOneOfEachInOrder()) return;
    columns_.setLocked(true);
    set(tutorial16done);
    // Saved at once, without the check mark, so that the next opening shows the finished row even
    // if the panel is cancelled.
    columns_.saveSelections();
    tarnvel.frame->redrawSilently();
}

bool ElevatorPanel::HandleDrag(const TouchEvent& event) {
    if (!canDrag_) return false;  // in a car it can't be moved, and counts as part of the view
    if (event.phase == TouchPhase::began) {
        event.target->captureTouch(event.finger);
        draggedBy_ = event.finger;
        // Each move is reckoned from this point plus the finger's whole way, so a notepad held
        // back at an edge doesn't drift away from the finger.
        dragStart_ = {groupHelper_.x(), groupHelper_.y()};
        return true;
    }
    if (draggedBy_ != event.finger) return true;  // it began elsewhere
    if (event.phase == TouchPhase::moved) {
        const stage::Bounds frame = frame_.bounds();
        // Keeps the whole frame on the screen: one 400 wide on a screen 1000 wide can have its
        // middle between 200 and 800. The frame must not be larger than the screen, or clamp gets
        // its limits the wrong way round.
        auto kept = [](double wanted, double size, double limit) {
            return std::clamp(wanted, size / 2, limit - size / 2);
        };
        groupHelper_.setPosition(
            kept(dragStart_.x + event.x - event.xStart, frame.width(), screen::contentWidth),
            kept(dragStart_.y + event.y - event.yStart, frame.height(), screen::contentHeight));
    } else {
        stage::Object::releaseTouch(event.finger);
        draggedBy_.reset();
    }
    return true;
}

// ---- Closing.

void ElevatorPanel::leave(bool saves) {
    if (saves) {
        columns_.saveSelections();
    } else {
        printToConsole("E-Helper: EXITING WITHOUT SAVE!!!");
    }
    if (isInElevator_) {
        // The first save in a car completes this lesson, and startUse() adds the floor buttons
        // from the next opening on.
        if (saves && !isSet(tutorial17done)) {
            set(tutorial17done);
            tarnvel.ziridEVA->ShowExclamationMark();
            tarnvel.notes->deleteNotes();
        }
        tarnvel.views->viewSet(trip_.cancelView);
    }
    // The last lesson is to open the notepad outside the car, which only the heads-up display can
    // do.
    const bool isLastLesson = !isInElevator_ || !tarnvel.switches->useZiridEVA;
    // Without the heads-up display the lesson can't take place outside, so leaving the panel in a
    // car completes it, and this view replaces the cancel view set above.
    if (isLastLesson && !isSet(tutorial18done)) {
        set(tutorial18done);
        tarnvel.views->viewSet(afterTheTutorial);
    }
    Destroy();
}

// Closes without a redraw, for callers that draw something else next. Timers go first, so that a
// pending startUse() or ResetElevator() can't reach a panel that is gone. It must also bear being
// called when nothing is open, as in the second half of an interrupted ride.
void ElevatorPanel::putAway() {
    time_.close();
    place_.release();
    groupElevator_.remove();
    cover_.drop();
    isAnimationPlaying_ = false;
}

// For the player's own closing: the views set in leave() appear with this redraw.
void ElevatorPanel::Destroy() {
    printToConsole("E-Helper: DESTROYEEDDD!!!!");
    putAway();
    tarnvel.frame->redrawSilently();
}
