#include "main/interface/Inventory.h"

#include <algorithm>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/interface/Camera.h"
#include "main/interface/Checklist.h"
#include "main/interface/HelpTutorial.h"
#include "main/interface/Notes.h"
#include "platform/stage/Screen.h"
#include "platform/time/Transition.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
constexpr double itemFadeIn = 400, itemFadeOut = itemFadeIn / 1.75;
constexpr double listFadeIn = 650, listFadeOut = listFadeIn / 1.75;
constexpr double offScreenX = 1.5 * width, offScreenY = 1.5 * height;

void fade(const stage::Object& object, double opacity, double time) {
    Transition::to(object, {.opacity = opacity, .time = time});
}

stage::Object itemPicture(ItemId item, double pictureWidth, double pictureHeight) {
    const std::string key = (*tarnvel.items)[item].key;
    const bool isHand = item == item::hand && tarnvel.switches->useCustomInventoryHand;
    const stage::Object picture = stage::image(
        isHand ? "tarnvelflexibles/tarnvel.inventory.hand.png" : "tarnvel/items/" + key + ".png",
        pictureWidth, pictureHeight);
    if (!picture) {
        tarnvel.reports->displayEpicErrorToNoneClients("ERROR: Failed to inventory image: " + key);
    }
    return picture;
}

}  // namespace

void Inventory::ItemView::toFront() {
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
    if (!pickUp_) catcher_.toFront();
    if (isListShowing) {
        listBackground_.toFront();
        list_.object().toFront();
        for (stage::Object& button : listButtons_) button.toFront();
    }
    for (ItemView& view : covered_) view.toFront();
    item_.toFront();
    if (pickUp_) catcher_.toFront();  // a tap anywhere leads on
}

void Inventory::layCatcher(std::function<void()> onTap) {
    place_.hold([this] { raise(); }, [this] { closeForOverlay(); });
    if (catcher_) return;
    catcher_ = stage::rectangle(width / 2, height / 2, width, height, stage::black);
    catcher_.setOpacity(0.01);
    catcher_.addTouchListener([onTap = std::move(onTap)](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) onTap();
        return true;
    });
    catcher_.addTapListener([](const TapEvent&) { return true; });
}

void Inventory::finishOpening() {
    tarnvel.checklist->bringPopupToFront();
    tarnvel.flags->set(flag::seenInventory, true);
    tarnvel.notes->displayNotes();
}

// ---- One item, shown large.

void Inventory::inventoryShowWhatsInHand(bool noSound) {
    if (isItemTransitioningHappening || isListTransitioningHappening) return;
    layCatcher([this] { handleBackTap(); });
    tarnvel.frame->disableNextDisplayImages = true;
    transitionItemIn(noSound);
    finishOpening();
}

void Inventory::transitionItemIn(bool noSound) {
    const ItemId held = tarnvel.items->itemEquipedGet();
    isItemTransitioningHappening = isItemShowing = true;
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
                toCombine_ = {held};
                inventoryHide(true);
                inventoryShow(true);
                return true;
            },
            30);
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
    // Its own clock, not the background's fade: a missing picture must not lock the view.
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
    if (isItemTransitioningHappening || isListTransitioningHappening) return false;
    if (isItemShowing) inventoryHide();
    return true;
}

// ---- What was picked up.

void Inventory::inventoryShowItems(const std::vector<ItemId>& items, bool noSound) {
    tarnvel.frame->disableNextDisplayImages = true;
    const bool isBusy = isItemTransitioningHappening || isListTransitioningHappening;
    std::vector<ItemId> shown;
    std::copy_if(items.begin(), items.end(), std::back_inserter(shown),
                 [](ItemId item) { return item != item::hand; });
    if (shown.empty() || (isBusy && !tarnvel.switches->useSwipeInventory)) {
        // Nothing shows, so the caller's redraw must come through.
        tarnvel.frame->disableNextDisplayImages = false;
        return;
    }
    // A pick-up during another's display: the item held before the first one counts.
    const ItemId heldBefore = pickUp_ ? pickUp_->heldBefore : tarnvel.items->itemEquipedGet();
    pickUp_ = std::make_unique<PickUp>(PickUp{shown, 0, heldBefore, noSound});
    catcher_.remove();
    showNextPickUp();
    layCatcher([this] { handlePickUpTap(); });
    finishOpening();
}

void Inventory::showNextPickUp() {
    if (!canItemBeShown()) return;
    tarnvel.items->itemEquipedSet(pickUp_->items[pickUp_->next++]);
    transitionItemIn(pickUp_->noSound);
    catcher_.toFront();
}

void Inventory::handlePickUpTap() {
    if (pickUp_ && pickUp_->next < pickUp_->items.size()) return showNextPickUp();
    endPickUp();
    handleBackTap();
}

void Inventory::endPickUp() {
    if (!pickUp_) return;
    const std::unique_ptr<PickUp> ended = std::move(pickUp_);
    if (tarnvel.switches->disableAutoEquipOnPickup)
        tarnvel.items->itemEquipedSet(ended->heldBefore);
    tarnvel.db->gameSave();
}

void Inventory::closeForOverlay() {
    if (!isItemShowing && !pickUp_) return;
    endPickUp();
    opening_.close();
    closing_.close();
    item_.remove();
    removeCovered();
    catcher_.remove();
    place_.release();
    isItemShowing = isItemTransitioningHappening = false;
}

// ---- The list of all carried items.

void Inventory::inventoryShow(bool combineMode) {
    if (isItemTransitioningHappening || isListTransitioningHappening) return;
    layCatcher([this] { handleBackTap(); });
    isCombining_ = combineMode;
    tarnvel.frame->disableNextDisplayImages = true;
    transitionListIn();
    finishOpening();
}

void Inventory::buildList() {
    const Display& display = *tarnvel.display;
    const double rowHeight = display.convertPercentHeightToPixelLength(25);
    nameSize_ = tarnvel.texts->fontGetSizeScale(22);
    pictureHeight_ = rowHeight - 1.25 * nameSize_;
    pictureWidth_ = pictureHeight_ * 16 / 9;
    perRow_ = static_cast<int>(width / pictureWidth_);
    if (list_.object()) return;
    list_ = widgets::TableView(
        {.x = offScreenX,
         .y = offScreenY,
         .width = width,
         .height = height,
         .bottomMargin = height / 2,
         .render =
             [this](const stage::Object& group, int, const widgets::TableRow& row) {
                 if (!row.id.empty()) renderRow(group, std::stoi(row.id));
             },
         .onTouch =
             [this](const TouchEvent& event) {
                 if (event.phase == TouchPhase::began) handleBackTap();
             }});
}

void Inventory::updateItemList() {
    buildList();
    const double rowHeight = tarnvel.display->convertPercentHeightToPixelLength(25);
    const double spacer = rowHeight / 5;
    const int rows = (static_cast<int>(tarnvel.items->carried().size()) + perRow_ - 1) / perRow_;
    list_.deleteAllRows();
    for (int row = 0; row < rows; ++row) {
        list_.insertRow({.id = "", .height = spacer});
        list_.insertRow({.id = std::to_string(row), .height = rowHeight});
        list_.insertRow({.id = "", .height = spacer});
    }
    list_.object().toFront();
    list_.scrollToRow(1);
}

void Inventory::renderRow(const stage::Object& group, int row) {
    const std::vector<ItemId> carried = tarnvel.items->carried();
    const double rowHeight = tarnvel.display->convertPercentHeightToPixelLength(25);
    stage::Object rowGroup = group;
    for (int column = 0; column < perRow_; ++column) {
        const size_t place = static_cast<size_t>(row * perRow_ + column);
        if (place >= carried.size()) return;
        const ItemId item = carried[place];
        const double x = (width - perRow_ * pictureWidth_) / 2 + (column + 0.5) * pictureWidth_;

        if (isCombining_ && item != item::hand && item != item::cameraItem) {
            const bool isListed =
                std::find(toCombine_.begin(), toCombine_.end(), item) != toCombine_.end();
            stage::Object frame =
                stage::roundedRectangle(x, 0.5 * pictureHeight_, 0.95 * pictureWidth_,
                                        0.9 * pictureHeight_, pictureWidth_ / 10, {0, 0.3, 0});
            frame.setStroke(1, {0.2, 1, 0.2});
            frame.setOpacity(isListed ? 0.45 : 0.1);
            rowGroup.insert(frame);
        }
        stage::Object picture = itemPicture(item, pictureWidth_, pictureHeight_);
        if (!picture) continue;
        picture.setPosition(x, pictureHeight_ / 2);
        picture.addTapListener([this, item](const TapEvent&) {
            chooseInList(item);
            return true;
        });
        rowGroup.insert(picture);
        stage::Object name = stage::text(
            {.text = tarnvel.texts->messageGet((*tarnvel.items)[item].shortNameLanguageID),
             .width = pictureWidth_,
             .font = tarnvel.display->font,
             .size = nameSize_,
             .color = {0.81, 0.81, 0.81}});
        stage::shrinkToFit(name, pictureWidth_, 1.5 * nameSize_);
        name.setAnchor(0.5, 1);
        name.setPosition(x, rowHeight);
        rowGroup.insert(name);
    }
}

void Inventory::transitionListIn() {
    isListTransitioningHappening = isListShowing = true;
    listBackground_ = tarnvel.display->displayImageAtGameResolution("tarnvelflexibles",
                                                                    "inventory.background.jpg");
    listBackground_.setOpacity(0.95);
    updateItemList();
    Transition::to(list_.object(), {.x = width / 2, .y = height / 2, .time = listFadeIn});

    auto addButton = [this](int messageID, double x, double y, std::function<bool()> action) {
        stage::Object button = tarnvel.display->createStockButton(
            tarnvel.texts->messageGet(messageID), 300, 120, std::move(action), 30);
        button.setPosition(offScreenX, offScreenY);
        Transition::to(button, {.x = x, .y = y, .time = listFadeIn});
        listButtons_.push_back(button);
    };
    if (isCombining_) {
        addButton(4083, width / 2 - 200, height / 2 + 200, [this] {
            tryToCombine();
            return true;
        });
        addButton(29, width / 2 + 200, height / 2 + 200, [this] {
            isCombining_ = false;
            toCombine_.clear();
            inventoryHide();
            return true;
        });
    } else {
        addButton(58, width / 2, height - 70, [this] {
            if (isItemShowing) {
                handleBackTap();
                return false;
            }
            inventoryHide();
            return true;
        });
    }
    tarnvel.frame->displayPushUpOverspillMasks();
    opening_.after(listFadeIn, [this] {
        isListTransitioningHappening = false;
        tarnvel.notes->displayNotes("inventory");
    });
}

void Inventory::transitionListOut(bool immediately) {
    tarnvel.notes->deleteNotes("inventory");
    if (immediately) {
        list_.object().setPosition(offScreenX, offScreenY);
        isListShowing = isListTransitioningHappening = false;
        return;
    }
    isListTransitioningHappening = true;
    fade(listBackground_, 0, listFadeOut);
    Transition::to(list_.object(), {.x = offScreenX, .y = offScreenY, .time = listFadeOut});
    for (const stage::Object& button : listButtons_) {
        Transition::to(button, {.x = offScreenX, .y = offScreenY, .time = listFadeOut});
    }
    closing_.after(listFadeOut, [this] { isListTransitioningHappening = isListShowing = false; });
}

void Inventory::chooseInList(ItemId item) {
    if (isItemShowing) {
        handleBackTap();
        return;
    }
    tarnvel.items->itemEquipedSet(item);
    const bool isCamera = item == item::cameraItem && tarnvel.switches->useCamera;
    if (isCombining_) {
        if (item != item::hand && !isCamera) toggleCombining(item);
    } else if (item == item::hand) {
        inventoryHide();
    } else if (isCamera) {
        inventoryHide();
        tarnvel.camera->cameraTakePictures();
    } else {
        inventoryShowWhatsInHand(true);
    }
}

void Inventory::toggleCombining(ItemId item) {
    const auto listed = std::find(toCombine_.begin(), toCombine_.end(), item);
    if (listed == toCombine_.end()) {
        toCombine_.push_back(item);
    } else {
        toCombine_.erase(listed);
    }
    updateItemList();
    raise();  // the new list covers the buttons
}

// The game defines no combinations, so every attempt ends here.
void Inventory::tryToCombine() {
    printToConsole("\nINVENTORY.TRY_COMBO!");
    isCombining_ = false;
    toCombine_.clear();
    inventoryHide();
    Texts& texts = *tarnvel.texts;
    tarnvel.reports->showAlert(texts.messageGet(11), texts.messageGet(4084),
                               {texts.messageGet(10)});
}

// ---- Back to the game.

void Inventory::inventoryHide(bool immediately) {
    constexpr double grace = 10;
    double wait = 0;
    if (canItemBeHidden()) {
        tarnvel.frame->disableNextDisplayImages = false;
        transitionItemOut();
        wait = itemFadeOut;
    }
    if (canListBeHidden()) {
        tarnvel.frame->disableNextDisplayImages = false;
        transitionListOut(immediately);
        wait = std::max(wait, listFadeOut);
    }
    if (immediately) {
        returnToGame();
    } else if (wait > 0) {
        closing_.after(wait + grace, [this] { returnToGame(); });
    }
}

void Inventory::returnToGame() {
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
    tarnvel.tutorial->raise();
}
