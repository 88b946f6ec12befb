#include "tarnvel/swipeInventory/SwipeInventory.h"

#include <algorithm>

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/interface/Camera.h"
#include "main/interface/Inventory.h"
#include "platform/stage/Screen.h"
#include "platform/time/Transition.h"
#include "platform/widgets/ScrollView.h"
#include "tarnvel/ziridEVA/PauseMenu.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
constexpr double swipeStartMax = 40;
constexpr double swipeLength = 50;
constexpr double speedIn = 300, speedOut = 500;
constexpr double visibleStrip = 25;  // of the parked drawer

stage::Object drawerPart(const char* name) {
    return stage::image(std::string("tarnvelflexibles/swinventory.") + name + ".png");
}

// The drawer shares these states with the inventory, since it shows the same list.
bool& isOpen() { return tarnvel.inventory->isListShowing; }
bool& isMoving() { return tarnvel.inventory->isListTransitioningHappening; }

// Identifies a touch, even if its end never arrives here and the same finger comes back.
std::tuple<FingerId, double, double> startOf(const TouchEvent& event) {
    return {event.finger, event.xStart, event.yStart};
}

}  // namespace

SwipeInventory::~SwipeInventory() {
    group_.remove();
    touches_.remove();
}

void SwipeInventory::clearPublicListeners() {
    inventoryShownPublicListener = {};
    inventoryHiddenPublicListener = {};
    itemEquippedPublicListener = {};
}

void SwipeInventory::Init(ItemId itemThatTriggersCamera) {
    camera_ = itemThatTriggersCamera;
    group_ = stage::group();
    glass_ = drawerPart("inventoryframeglass");
    frame_ = drawerPart("inventoryframe");
    for (stage::Object* part : {&glass_, &frame_}) {
        part->setXScale(sideOfScreen);
        group_.insert(*part);
    }
    group_.setPosition(parkedX(), height / 2);
}

double SwipeInventory::parkedX() const {
    const double beyond = frame_.width() / 2 - visibleStrip;
    return sideOfScreen < 0 ? -beyond : width + beyond;
}

void SwipeInventory::raise() { group_.toFront(); }

// ---- Touches at the edge.

void SwipeInventory::AddTouchHandler() {
    HideInventory();
    touches_.remove();
    touches_ = stage::group();
    catcher_ = stage::fullScreen();
    catcher_.setOpacity(stage::Object::touchOnlyOpacity);
    catcher_.addTouchListener([this](const TouchEvent& event) { return handleTouch(event); });
    touches_.insert(catcher_);

    stage::Object pullTab = stage::rectangle(20, height / 2 - 36, 50, 160);
    pullTab.setOpacity(stage::Object::touchOnlyOpacity);
    pullTab.addTouchListener([this](const TouchEvent& event) {
        // A pull counts even if it ends beside the tab.
        if (event.phase == TouchPhase::began) {
            event.target->captureTouch(event.finger);
            held_.insert(startOf(event));
        } else if (!held_.contains(startOf(event))) {
            return false;  // it began elsewhere, so the catcher deals with it
        } else if (event.phase != TouchPhase::moved) {
            held_.erase(startOf(event));
            printToConsole("swinventory: OPENING BY TAP");
            ShowInventory();
        }
        return true;
    });
    touches_.insert(pullTab);
    touches_.toFront();
}

bool SwipeInventory::handleTouch(const TouchEvent& event) {
    if (!isOpen() || isClosing_) return HandleInventorySwipe(event);
    if (isMoving()) {
        if (event.phase == TouchPhase::began) {
            printToConsole("swinventory: BLOCKING TOUCHES UNTIL INVENTORY IS FULLY SHOWN!");
        }
        return true;
    }
    if (event.phase == TouchPhase::began) HideInventory();
    return true;
}

bool SwipeInventory::HandleInventorySwipe(const TouchEvent& event) {
    const bool startsLeft = event.xStart <= swipeStartMax;
    const bool startsRight = !forceLeftSideOnly && event.xStart >= width - swipeStartMax;
    if (event.phase == TouchPhase::began) {
        if (startsLeft || startsRight) held_.insert(startOf(event));
        return startsLeft || startsRight;
    }
    if (event.phase == TouchPhase::moved) return false;

    // A touch that began on something else, which has closed since, means nothing here.
    const bool isHeld = held_.erase(startOf(event)) > 0;
    // On a wide screen a swipe from the edge begins on the black bar, so only its end arrives here.
    const bool isSwipe = isHeld || (event.phase == TouchPhase::ended &&
                                    !screen::content.contains({event.xStart, event.yStart}));
    const double travel = event.x - event.xStart;
    if (travel < -swipeLength && !forceLeftSideOnly) {
        if (isSwipe && startsRight) {
            printToConsole("swinventory: Show Inventory from RIGHT SIDE");
            sideOfScreen = 1;
            ShowInventory();
        }
        return true;
    }
    if (travel > swipeLength) {
        if (isSwipe && startsLeft) {
            printToConsole("swinventory: Show Inventory from LEFT SIDE");
            sideOfScreen = -1;
            ShowInventory();
        }
        return true;
    }
    if (isHeld && (!isMoving() || isClosing_)) forwardTap(event);
    return false;
}

// Passes a short touch on to the pause button or the view, at the place where the finger went down.
void SwipeInventory::forwardTap(const TouchEvent& event) {
    TouchEvent tap = event;
    tap.phase = TouchPhase::began;
    tap.x = event.xStart;
    tap.y = event.yStart;
    tap.isForwarded = true;
    const stage::Object pauseButton = tarnvel.switches->useZiridEVA
                                          ? tarnvel.ziridEVA->buttonPause
                                          : tarnvel.display->buttons.menuIcon;
    if (pauseButton && General::IsEventWithinBounds(pauseButton, tap.x, tap.y)) {
        tarnvel.pauseMenu->handleMenuIconTouchEvent();
    } else {
        tarnvel.display->viewBackImage.sendTouch(tap);
    }
}

// ---- In and out.

void SwipeInventory::slide(double x, double time, std::function<void()> whenDone) {
    isMoving() = true;
    Transition::to(
        group_,
        {.x = x, .time = time, .easing = easing::outExpo, .onComplete = std::move(whenDone)});
    group_.toFront();
    tarnvel.frame->displayPushUpOverspillMasks();
}

void SwipeInventory::ShowInventory() {
    // A finger may have been resting on the tab while something covered the view.
    if (isOpen() || isMoving() || tarnvel.frame->isViewCovered()) return;
    isOpen() = true;
    isClosing_ = false;
    BuildScroller();
    for (stage::Object* part : {&glass_, &frame_}) part->setXScale(sideOfScreen);
    const double half = frame_.width() / 2;
    const bool isLeft = sideOfScreen < 0;
    group_.setPosition(isLeft ? -half : width + half, height / 2);
    slide(isLeft ? half - 1 : width - half + 1, speedIn, [this] {
        isMoving() = false;
        raise();  // a redraw may have laid the catcher over it meanwhile
        tarnvel.frame->displayPushUpOverspillMasks();
        if (inventoryShownPublicListener) inventoryShownPublicListener();
    });
}

void SwipeInventory::HideInventory() {
    if (isMoving() || !isOpen() || !column_) return;
    printToConsole("swinventory: HIDING INVENTORY");
    isClosing_ = true;
    slide(parkedX(), speedOut, [this] {
        column_.remove();
        isMoving() = isOpen() = isClosing_ = false;
        // Copied, because a hook may replace itself.
        if (const auto hidden = inventoryHiddenPublicListener) hidden();
    });
    touches_.toFront();  // frees the edge, so that another swipe can follow at once
}

// ---- The column of items.

void SwipeInventory::BuildScroller() {
    constexpr double firstY = 75, gap = 5;
    column_.remove();
    const double columnWidth = frame_.width() - 28;
    widgets::ScrollView scroller({.x = 16.0 * sideOfScreen,
                                  .width = columnWidth,
                                  .height = frame_.height(),
                                  .paddingBefore = 30,
                                  .paddingAfter = 25,
                                  .scrollBar = false});
    double y = firstY;
    // The camera comes last, so that players who are told to take a new item don't tap the camera.
    std::vector<ItemId> carried = tarnvel.items->carried();
    std::stable_partition(carried.begin(), carried.end(),
                          [this](ItemId item) { return item != camera_; });
    for (ItemId item : carried) {
        if (item == item::hand) continue;
        if (const stage::Object box = itemBox(item)) {
            stage::Object(box).setPosition(columnWidth / 2, y);
            scroller.content().insert(box);
            y += box.height() + gap;
        }
    }
    column_ = scroller.object();
    group_.insert(1, column_);  // between the glass and the frame
}

stage::Object SwipeInventory::itemBox(ItemId item) {
    stage::Object picture = Inventory::itemPicture(item);
    if (!picture) return {};
    picture.setScale(0.18);
    picture.addTapListener([this, item](const TapEvent&) {
        choose(item);
        return true;
    });
    stage::Object box = stage::group();
    box.insert(drawerPart("itemboxbackground"));
    box.insert(picture);
    box.insert(drawerPart("itemboxframe"));
    return box;
}

void SwipeInventory::choose(ItemId item) {
    if (isMoving()) return;
    if (item == camera_ && tarnvel.switches->useCamera) {
        HideInventory();
        tarnvel.camera->cameraTakePictures();
        return;
    }
    tarnvel.items->itemEquipedSet(item);
    tarnvel.display->displayAdjustInventoryIcon();
    tarnvel.display->buttons.inventoryIcon.toFront();
    group_.toFront();
    if (const auto equipped = itemEquippedPublicListener) equipped();
    HideInventory();
}
