/*
 * Shows the held item or newly picked-up ones large over the game, and takes these layers down
 * again. transitionItemIn fades a view in over the previous one, which waits in covered_ until the
 * fade is over. While pickUp_ is set, a tap leads to the next item, and after the last one back to
 * the game. inventoryHide fades the layers out before returnToGame removes them and redraws, while
 * closeForOverlay removes an item view at once and without a redraw. Timers in opening_ and
 * closing_ clear the transition flags, so code that removes the views early has to close both
 * scopes and reset the flags itself.
 */
#include "main/interface/Inventory.h"

#include <algorithm>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Interface.h"
#include "main/interface/Camera.h"
#include "main/interface/Checklist.h"
#include "main/interface/HelpTutorial.h"
#include "main/interface/Notes.h"
#include "platform/stage/Screen.h"
#include "platform/time/Transition.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
constexpr double itemFadeIn = 400, itemFadeOut = itemFadeIn / 1.75;

void fade(const stage::Object& object, double opacity, double time) {
    Transition::to(object, {.opacity = opacity, .time = time});
}

}  // namespace

std::string Inventory::pictureFile(ItemId item) {
    const bool isHand = item == item::hand && tarnvel.switches->useCustomInventoryHand;
    return isHand ? "tarnvelflexibles/tarnvel.inventory.hand.png"
                  : std::string("tarnvel/items/") + Items::key(item) + ".png";
}

stage::Object Inventory::itemPicture(ItemId item, double pictureWidth, double pictureHeight) {
    const stage::Object picture = stage::image(pictureFile(item), pictureWidth, pictureHeight);
    // A missing picture is reported, but the empty object is still returned and the view opens
    // without it.
    if (!picture) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            std::string("ERROR: Failed to inventory image: ") + Items::key(item));
    }
    return picture;
}

void Inventory::ItemView::toFront() {
    // Listed from bottom to top, since each part is lifted above the one before.
    for (stage::Object* part : {&background, &itemImage, &bar, &description, &combineButton}) {
        part->toFront();
    }
}

void Inventory::ItemView::remove() {
    for (stage::Object* part : {&background, &itemImage, &bar, &description, &combineButton}) {
        part->remove();
        *part = {};
    }
}

bool Inventory::canItemBeShown() const {
    return !(isListTransitioningHappening && isItemTransitioningHappening && isItemShowing);
}

void Inventory::raise() {
    // Outside a pick-up the catcher lies below the list and the item, so that their own controls
    // get the touches first. During a pick-up it goes on top at the end.
    if (!pickUp_) catcher_.toFront();
    if (isListShowing) {
        listBackground_.toFront();
        list_.object().toFront();
        for (stage::Object& button : listButtons_) button.toFront();
    }
    for (ItemView& view : covered_) view.toFront();
    item_.toFront();
    if (pickUp_) raiseCatcher();
}

// A tap anywhere moves on, except on the button.
void Inventory::raiseCatcher() {
    catcher_.toFront();
    item_.combineButton.toFront();
}

void Inventory::layCatcher(std::function<void()> onTap) {
    place_.hold([this] { raise(); }, [this] { closeForOverlay(); });
    place_.skipRedraw();
    // A catcher that is already there keeps its first handler. To change what a tap does, remove
    // it before calling this, as inventoryShowItems does.
    if (catcher_) return;
    catcher_ = stage::rectangle(width / 2, height / 2, width, height, stage::black);
    catcher_.setOpacity(stage::Object::touchOnlyOpacity);
    catcher_.addTouchListener([onTap = std::move(onTap)](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) onTap();
        return true;
    });
    catcher_.addTapListener([](const TapEvent&) { return true; });
}

void Inventory::finishOpening() {
    tarnvel.checklist->card.bringPopupToFront();
    tarnvel.flags->set(flag::seenInventory, true);
    tarnvel.notes->displayNotes();
}

// ---- One item, shown large.

void Inventory::inventoryShowWhatsInHand(bool noSound) {
    if (isItemTransitioningHappening || isListTransitioningHappening) return;
    // Laid before the item, so that the view's parts come to lie above it and the combine button
    // can be touched.
    layCatcher([this] { handleBackTap(); });
    transitionItemIn(noSound);
    finishOpening();
}

void Inventory::transitionItemIn(bool noSound) {
    const ItemId held = tarnvel.items->itemEquipedGet();
    isItemTransitioningHappening = isItemShowing = true;
    // The old view, possibly an empty one, stays visible under the new one while that fades in, so
    // the game doesn't show through between two items.
    covered_.push_back(std::exchange(item_, {}));

    Display& display = *tarnvel.display;
    item_.background =
        display.displayImageAtGameResolution("tarnvelflexibles", "inventory.background.jpg");
    item_.itemImage = itemPicture(held, 1024, 576);
    item_.itemImage.setPosition(width / 2, height / 2);
    item_.bar = display.createStockHorizontalBar(120);
    item_.bar.setY(0.8 * height);
    item_.description =
        stage::text({.text = tarnvel.texts->messageGet((*tarnvel.items)[held].longNameLanguageID),
                     .x = width / 2,
                     .y = 0.8 * height,
                     .width = 0.95 * width,
                     .font = display.font,
                     .size = tarnvel.texts->fontGetSizeScale(36)});
    stage::shrinkToFit(item_.description, width, 110);
    if (isCombineItemsOffered) {
        item_.combineButton = display.createStockButton(
            tarnvel.texts->messageGet(4082), 300, 120,
            [this, held] {
                // Ends the pick-up first, because hiding leaves pickUp_ set. This may give the
                // player back an earlier item, so the captured held is used below and not what is
                // equipped by then.
                endPickUp();
                toCombine_ = {held};
                inventoryHide(true);
                inventoryShow(true);
                return true;
            },
            30);
        // For the hand and the camera the button is still created but placed far outside the
        // content, so the fade below treats it like the other parts.
        const bool canCombine = held != item::hand && held != item::cameraItem;
        item_.combineButton.setPosition(canCombine ? 0.8 * width : 4000,
                                        canCombine ? 0.2 * height : -4000);
    }
    for (stage::Object* part : {&item_.background, &item_.itemImage, &item_.bar, &item_.description,
                                &item_.combineButton}) {
        part->setOpacity(0);
        fade(*part, part == &item_.bar ? 0.7 : 1, itemFadeIn);
    }
    tarnvel.frame->displayPushUpOverspillMasks();
    // A timer, not the end of the background's fade: a missing picture must not lock the view.
    opening_.close();
    opening_.after(itemFadeIn, [this] {
        removeCovered();
        isItemTransitioningHappening = false;
    });
    if (!noSound) tarnvel.sound->soundOfItemInHand();
}

void Inventory::removeCovered() {
    for (ItemView& view : covered_) view.remove();
    covered_.clear();
}

void Inventory::transitionItemOut() {
    isItemTransitioningHappening = true;
    for (const stage::Object& part :
         {item_.background, item_.itemImage, item_.bar, item_.description}) {
        fade(part, 0, itemFadeOut);
    }
    closing_.after(itemFadeOut, [this] { isItemTransitioningHappening = isItemShowing = false; });
}

bool Inventory::handleBackTap() {
    // False means that the tap was ignored because something is still moving; true doesn't mean
    // that an item was open.
    if (isItemTransitioningHappening || isListTransitioningHappening) return false;
    if (isItemShowing) inventoryHide();
    return true;
}

// ---- What was picked up.

void Inventory::inventoryShowItems(const std::vector<ItemId>& items, bool noSound) {
    const bool isBusy = isItemTransitioningHappening || isListTransitioningHappening;
    std::vector<ItemId> shown;
    std::copy_if(items.begin(), items.end(), std::back_inserter(shown),
                 [](ItemId item) { return item != item::hand; });
    // The hand doesn't count as a find, so a list with nothing else shows nothing. During a
    // transition, a pick-up is dropped unless swiping is switched on.
    if (shown.empty() || (isBusy && !tarnvel.switches->useSwipeInventory)) return;
    // If one pick-up interrupts another, the player gets back what was held before the first.
    const ItemId heldBefore = pickUp_ ? pickUp_->heldBefore : tarnvel.items->itemEquipedGet();
    pickUp_ = std::make_unique<PickUp>(PickUp{shown, 0, heldBefore, noSound});
    // The old catcher may carry the handler of inventoryShowWhatsInHand, and layCatcher would keep
    // it. The new one is laid after the first item and therefore needs raising again below the
    // button.
    catcher_.remove();
    showNextPickUp();
    layCatcher([this] { handlePickUpTap(); });
    raiseCatcher();
    finishOpening();
}

void Inventory::showNextPickUp() {
    if (!canItemBeShown()) return;
    // transitionItemIn shows whatever is equipped, so the item has to be equipped first. next then
    // already points to the following one.
    tarnvel.items->itemEquipedSet(pickUp_->items[pickUp_->next++]);
    transitionItemIn(pickUp_->noSound);
    raiseCatcher();
}

void Inventory::handlePickUpTap() {
    // With two items, next is 1 after opening. The first tap shows the second item and makes it 2;
    // the second tap ends the pick-up and hides the view. If that tap falls into a fade, the
    // pick-up still ends, but it takes another tap to hide the view.
    if (pickUp_ && pickUp_->next < pickUp_->items.size()) return showNextPickUp();
    endPickUp();
    handleBackTap();
}

void Inventory::endPickUp() {
    if (!pickUp_) return;
    // Emptying pickUp_ first makes further calls do nothing, so the several ways out can all call
    // this and the game is saved once per pick-up.
    const std::unique_ptr<PickUp> ended = std::move(pickUp_);
    if (tarnvel.switches->disableAutoEquipOnPickup)
        tarnvel.items->itemEquipedSet(ended->heldBefore);
    tarnvel.db->gameSave();
}

void Inventory::closeForOverlay() {
    if (!isItemShowing && !pickUp_) return;
    // Comes before the views are removed, so that an interrupted pick-up is still saved and the
    // earlier item is handed back where the switch asks for it.
    endPickUp();
    opening_.close();
    closing_.close();
    item_.remove();
    removeCovered();
    catcher_.remove();
    place_.release();
    isItemShowing = isItemTransitioningHappening = false;
}

// ---- Back to the game.

void Inventory::inventoryHide(bool immediately) {
    constexpr double grace = 10;
    double wait = 0;
    if (canItemBeHidden()) {
        transitionItemOut();
        wait = itemFadeOut;
    }
    if (canListBeHidden()) {
        transitionListOut(immediately);
        wait = std::max(wait, listFadeOut);
    }
    if (immediately) {
        returnToGame();
    } else if (wait > 0) {
        // Waits for the longer of the two fades, and 10 more so that the timer in
        // transitionItemOut runs first. An item alone takes 400 / 1.75, about 229, so the return
        // comes after about 239.
        closing_.after(wait + grace, [this] { returnToGame(); });
    }
}

void Inventory::returnToGame() {
    // With an immediate hide the fades have only just begun. Closing the scopes drops their
    // timers, which would otherwise change the flags of a view opened right afterwards.
    opening_.close();
    closing_.close();
    isItemShowing = isItemTransitioningHappening = false;
    isListShowing = isListTransitioningHappening = false;
    catcher_.remove();
    place_.release();
    listBackground_.remove();
    for (stage::Object& button : listButtons_) button.remove();
    listButtons_.clear();
    item_.remove();
    removeCovered();
    tarnvel.frame->redrawSilently();
    // The redraw may have covered the help pages, so they are lifted after it.
    tarnvel.tutorial->raise();
}
