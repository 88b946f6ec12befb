/*
 * Redraws the screen by stacking: each raise puts a layer above those before it, so the order of
 * calls is the order of layers. A full redraw saves the game, draws the view with its interface,
 * then raises open panels, masks, caption and console. A redraw may be skipped once through
 * disableNextDisplayImages; if something is open over the view, owesRedraw records the debt for
 * redrawIfOwed(). Shared switches held during a step tell the code called within it what to leave
 * out.
 */
#include "main/core/Frame.h"

#include <algorithm>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Console.h"
#include "main/core/Cover.h"
#include "main/core/Display.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/interface/Camera.h"
#include "main/interface/Checklist.h"
#include "main/interface/MessageBoard.h"
#include "main/interface/Notes.h"
#include "main/shell/MapView.h"
#include "main/shell/Privacy.h"
#include "main/shell/Shell.h"
#include "main/views/CurrentRoom.h"
#include "platform/services/Device.h"
#include "platform/stage/Screen.h"
#include "tarnvel/swipeInventory/SwipeInventory.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace {

void showMessage() {
    const bool isPending = !tarnvel.texts->message.empty();
    if (isPending) {
        tarnvel.messageBoard->displayNPCMessageBox();
    } else {
        tarnvel.messageBoard->putAway();
    }
    // Comes after the board has been updated, because the up arrow is placed by the height of its
    // bubble.
    tarnvel.frame->displayAdjustArrowButtons(isPending);
}

// From the lowest layer up.
void raiseInterfaces() {
    const Switches& switches = *tarnvel.switches;
    Display::Buttons& buttons = tarnvel.display->buttons;
    // May replace the icon with a new one at the back of the stage, so it has to run before
    // toFront() below.
    tarnvel.display->displayAdjustInventoryIcon();
    buttons.inventoryIcon.toFront();
    if (!switches.useZiridEVA) tarnvel.shell->raiseMenuIcon();
    showMessage();
    if (switches.useSwipeInventory) tarnvel.swinventory->raise();
    tarnvel.notes->displayNotes();
    if (!switches.useZiridEVA) tarnvel.checklist->bringListToFront();
    tarnvel.checklist->card.bringPopupToFront();
    if (switches.useZiridEVA) tarnvel.ziridEVA->PushToFront();
    if (switches.useSwipeInventory) tarnvel.swinventory->AddTouchHandler();
}

}  // namespace

Frame::Frame() : keepsAwake([](bool keeps) { device().keepsAwake = keeps; }) {}

void Frame::redrawAfter(const std::function<void()>& rules) {
    // Clears a skip left over from earlier. It must happen before the rules and not after them,
    // since a panel that they open may turn the switch on for the redraw below.
    disableNextDisplayImages.turnOff();
    rules();
    displayImages();
}

void Frame::displayImages() {
    tarnvel.db->gameSave();  // written at the end of the frame, even if the redraw is skipped
    if (disableNextDisplayImages) {
        disableNextDisplayImages.turnOff();
        if (!onTop.empty()) owesRedraw = true;  // else Effects::DoBlurShake has redrawn already
        return;
    }
    owesRedraw = false;
    drawView();
    raiseWhatIsOnTop();
    tarnvel.sound->soundPlayViewChange();
}

void Frame::drawView() {
    // Kept in a named variable so that the hold lasts until the function returns; a temporary
    // would end at once.
    const auto drawing = isDrawing.hold();
    tarnvel.room->displayViewAndOverviews();
    if (tarnvel.switches->useMap) tarnvel.map->injectMapUI();
    if (!hideInterfaces) raiseInterfaces();
    if (tarnvel.camera->cameraArePicturesInProgress()) tarnvel.camera->raiseFrame();
}

void Frame::redrawSilently() {
    const auto silent = suppressNavSounds.hold();
    // The skip is meant for ordinary redraws. Left on, it would swallow this one.
    disableNextDisplayImages.turnOff();
    displayImages();
}

void Frame::redrawIfOwed() {
    // While another panel still covers the view, the debt stays, to be paid when that one closes.
    if (owesRedraw && !isViewCovered()) redrawSilently();
}

// Something in onTop may leave the view visible, so a list that isn't empty doesn't suffice as a
// test.
bool Frame::isViewCovered() const { return std::ranges::any_of(onTop, &OnTop::coversView); }

stage::Object Frame::captureView() {
    {
        // The inner block ends this hold before the covers are raised. The view is drawn above the
        // open panels and the old interface, which keeps both out of the capture.
        const auto hidden = hideInterfaces.hold();
        drawView();
        // The masks must be in front before the capture, so that parts of pictures beyond the
        // content's edges don't show in it.
        displayPushUpOverspillMasks();
    }
    stage::Object capture = stage::captureScreen();
    capture.setPosition(screen::contentWidth / 2, screen::contentHeight / 2);
    // Puts the open panels back above the fresh view and the capture. The interface isn't raised
    // here and waits for the next full redraw.
    raiseWhatIsOnTop();
    return capture;
}

void Frame::raiseWhatIsOnTop() {
    // By index, since raising one may add another.
    for (size_t i = 0; i < onTop.size(); ++i) onTop[i]->raise();
    // From here up, each call covers the one before: the privacy layer, masks, caption, view
    // number and finally the console.
    tarnvel.privacy->pushForward();
    displayPushUpOverspillMasks();
    tarnvel.sound->caption.toFront();
    showViewID();
    tarnvel.console->consoleGroup.toFront();
}

void Frame::endWhatIsOnTop() {
    // A copy, because end() can change onTop during the loop. The newest is ended first, and each
    // pointer is looked up in the live list before it is used.
    const std::vector<OnTop*> all = onTop;
    for (auto each = all.rbegin(); each != all.rend(); ++each) {
        // Ending an earlier one may have ended this one, too.
        if (std::find(onTop.begin(), onTop.end(), *each) == onTop.end()) continue;
        (*each)->end();
    }
}

void Frame::showViewID() {
    if (!tarnvel.switches->build.developer) return;
    // Created once and reused; later redraws only change its text and raise it.
    if (!testModeViewIDDisplay) {
        testModeViewIDDisplay = stage::text({.text = "ViewID: ",
                                             .font = tarnvel.display->font,
                                             .size = 30,
                                             .align = stage::Align::left,
                                             .color = {1, 0.1, 0.1}});
        testModeViewIDDisplay.setAnchor(0, 0);
        testModeViewIDDisplay.setPosition(0, 0);
    }
    testModeViewIDDisplay.setText("View: " + std::to_string(tarnvel.views->viewGet()));
    testModeViewIDDisplay.toFront();
}

void Frame::displayAdjustArrowButtons(bool messageShowing, bool placeSideArrows) {
    constexpr double margin = 10, sideOffset = 200, shiftSpacing = 40, centreOffset = 275;
    Display& display = *tarnvel.display;
    const Display::Buttons& buttons = display.buttons;
    // Redraws pass false here, so the side arrows keep their places and only the back and up
    // arrows are set again.
    if (placeSideArrows) {
        auto place = [&](const stage::Object& arrow, const stage::Object& shiftArrow,
                         Horizontal edge, double inward) {
            // Puts the shift arrow above its partner: for an arrow 100 high, above is 50 + 40 =
            // 90, so the offsets from the middle are 200 and 110. The inward margin is negative on
            // the right, where moving inward means moving left.
            const double above = arrow.height() / 2 + shiftSpacing;
            display.displayFloatObject(arrow, Vertical::center, edge, sideOffset, inward);
            display.displayFloatObject(shiftArrow, Vertical::center, edge, sideOffset - above,
                                       inward);
        };
        place(buttons.leftView, buttons.leftShiftView, Horizontal::left, margin);
        place(buttons.rightView, buttons.rightShiftView, Horizontal::right, -margin);
    }
    display.displayFloatObject(buttons.backView, Vertical::bottom, Horizontal::center, -margin,
                               centreOffset);
    // While a message shows, the up arrow moves down by the height of the bubble; otherwise it
    // stays 10 below the top edge.
    display.displayFloatObject(buttons.upView, Vertical::top, Horizontal::center,
                               messageShowing ? tarnvel.messageBoard->bubbleHeight() : margin,
                               centreOffset);
}

void Frame::displayPushUpOverspillMasks() {
    for (stage::Object* mask : {&masks.top, &masks.bottom, &masks.right, &masks.left}) {
        mask->toFront();
    }
}
