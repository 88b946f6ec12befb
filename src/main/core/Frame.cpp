#include "main/core/Frame.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Console.h"
#include "main/core/Display.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/interface/Camera.h"
#include "main/interface/Checklist.h"
#include "main/interface/Inventory.h"
#include "main/interface/MessageBoard.h"
#include "main/interface/Notes.h"
#include "main/shell/Privacy.h"
#include "main/shell/Shell.h"
#include "main/views/Rooms.h"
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
    tarnvel.frame->displayAdjustArrowButtons(isPending);
}

// From the lowest layer up.
void raiseInterfaces() {
    const Switches& switches = *tarnvel.switches;
    Display::Buttons& buttons = tarnvel.display->buttons;
    tarnvel.display->displayAdjustInventoryIcon();
    buttons.inventoryIcon.toFront();
    if (!switches.useZiridEVA) tarnvel.shell->raiseMenuIcon();
    showMessage();
    if (switches.useSwipeInventory) tarnvel.swinventory->raise();
    tarnvel.notes->displayNotes();
    if (!switches.useZiridEVA) tarnvel.checklist->bringListToFront();
    tarnvel.checklist->bringPopupToFront();
    if (switches.useZiridEVA) tarnvel.ziridEVA->PushToFront();
    if (switches.useSwipeInventory) tarnvel.swinventory->AddTouchHandler();
}

}  // namespace

void Frame::displayImages() {
    if (disableNextDisplayImages) {
        disableNextDisplayImages = false;
        return;
    }
    tarnvel.inventory->closeForOverlay();  // the view would cover it
    displayViewAndOverviews();
    if (!hideInterfaces) raiseInterfaces();
    if (tarnvel.camera->cameraArePicturesInProgress()) tarnvel.camera->raiseFrame();
    tarnvel.checklist->bringHintsToFront();
    tarnvel.privacy->pushForward();
    displayPushUpOverspillMasks();
    tarnvel.sound->soundPlayViewChange();
    tarnvel.sound->caption.toFront();
    tarnvel.db->gameSave();
    showViewID();
    tarnvel.console->consoleGroup.toFront();
}

void Frame::showViewID() {
    if (!tarnvel.switches->build.developer) return;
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
    if (placeSideArrows) {
        auto place = [&](const stage::Object& arrow, const stage::Object& shiftArrow,
                         Horizontal edge, double inward) {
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
    display.displayFloatObject(buttons.upView, Vertical::top, Horizontal::center,
                               messageShowing ? 0.8 * tarnvel.messageBoard->bubbleHeight() : margin,
                               centreOffset);
}

void Frame::displayPushUpOverspillMasks() {
    for (stage::Object* mask : {&masks.top, &masks.bottom, &masks.right, &masks.left}) {
        mask->toFront();
    }
}
