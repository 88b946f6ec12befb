// The list of all carried items, used when the drawer is switched off.
#include <algorithm>
#include <utility>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "main/interface/Camera.h"
#include "main/interface/Inventory.h"
#include "main/interface/Notes.h"
#include "platform/stage/Screen.h"
#include "platform/time/Transition.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
// An object no wider than the content area that is centred here lies wholly to its right: its left
// edge is at 1.5 * width - 0.5 * width = width.
constexpr double offScreenX = 1.5 * width, offScreenY = 1.5 * height;
constexpr double chosen = 0.45, notChosen = 0.1;  // how visible an item's frame is

}  // namespace

void Inventory::inventoryShow(bool combineMode) {
    if (isItemTransitioningHappening || isListTransitioningHappening) return;
    layCatcher([this] { handleBackTap(); });
    // Set before transitionListIn, which chooses the buttons by it, and whose rows are drawn with
    // or without frames by it.
    isCombining_ = combineMode;
    transitionListIn();
    finishOpening();
}

// Takes the measures anew on each call but creates the table once. The table's callbacks read the
// measures through this object when they run, so rows drawn later use the current ones.
void Inventory::buildList() {
    const Display& display = *tarnvel.display;
    const double rowHeight = display.convertPercentHeightToPixelLength(25);
    listWidth_ = display.convertPercentWidthToPixelLength(100);
    nameSize_ = tarnvel.texts->fontGetSizeScale(22);
    // With rowHeight 200 and nameSize_ 20, the picture is 175 high and about 311 wide. The 25 left
    // below it is for the name, which renderRow stands on the bottom edge of the row.
    pictureHeight_ = rowHeight - 1.25 * nameSize_;
    pictureWidth_ = pictureHeight_ * 16 / 9;
    // Rounds down so that whole pictures fit: 1000 / 300 gives 3, and renderRow splits the 100
    // left over between the two sides.
    perRow_ = static_cast<int>(listWidth_ / pictureWidth_);
    if (list_.object()) return;
    list_ = widgets::TableView(
        {.x = offScreenX,
         .y = offScreenY,
         .width = listWidth_,
         .height = display.convertPercentHeightToPixelLength(100),
         .bottomMargin = height / 2,
         .scrollBar = false,
         .render =
             [this](const stage::Object& group, int, const widgets::TableRow& row) {
                 // Spacer rows have an empty id, and std::stoi throws on an empty string.
                 if (!row.id.empty()) renderRow(group, std::stoi(row.id));
             },
         .onTouch =
             [this](const TouchEvent& event) {
                 // One touch sends further events as the finger moves and lifts. Reacting to the
                 // first phase alone makes it count once.
                 if (event.phase == TouchPhase::began) handleBackTap();
             }});
}

void Inventory::updateItemList() {
    buildList();
    const double rowHeight = tarnvel.display->convertPercentHeightToPixelLength(25);
    const double spacer = rowHeight / 5;
    // Rounds up, so a part-filled last row is counted: 7 items at 3 per row give (7 + 2) / 3 = 3
    // rows. No items give 2 / 3 = 0 rows.
    const int rows = (static_cast<int>(tarnvel.items->carried().size()) + perRow_ - 1) / perRow_;
    list_.deleteAllRows();
    for (int row = 0; row < rows; ++row) {
        list_.insertRow({.id = "", .height = spacer});
        // The id holds the row's place among the item rows. The table's own numbering would count
        // the spacers too.
        list_.insertRow({.id = std::to_string(row), .height = rowHeight});
        list_.insertRow({.id = "", .height = spacer});
    }
    list_.object().toFront();
    list_.scrollToRow(1);
}

// Draws the items whose places belong to this row: at 3 per row, row 2 covers places 6 to 8. The
// carried items are read again here, so a row shows what is carried when it is drawn, not when it
// was inserted.
void Inventory::renderRow(const stage::Object& group, int row) {
    const std::vector<ItemId> carried = tarnvel.items->carried();
    const double rowHeight = tarnvel.display->convertPercentHeightToPixelLength(25);
    stage::Object rowGroup = group;
    for (int column = 0; column < perRow_; ++column) {
        const size_t place = static_cast<size_t>(row * perRow_ + column);
        if (place >= carried.size()) return;
        const ItemId item = carried[place];
        // The centre of the column. With a list 1000 wide and 3 pictures of 300, the side margin
        // is 50 and the centres are at 200, 500 and 800.
        const double x =
            (listWidth_ - perRow_ * pictureWidth_) / 2 + (column + 0.5) * pictureWidth_;

        stage::Object frame;
        if (isCombining_ && item != item::hand && item != item::cameraItem) {
            const bool isListed =
                std::find(toCombine_.begin(), toCombine_.end(), item) != toCombine_.end();
            frame = stage::roundedRectangle(x, 0.5 * pictureHeight_, 0.95 * pictureWidth_,
                                            0.9 * pictureHeight_, pictureWidth_ / 10, {0, 0.3, 0});
            frame.setStroke(1, {0.2, 1, 0.2});
            // Taken from toCombine_, so a row that is drawn again still shows what was selected.
            frame.setOpacity(isListed ? chosen : notChosen);
            rowGroup.insert(frame);
        }
        stage::Object picture = itemPicture(item, pictureWidth_, pictureHeight_);
        // An item without a picture gets no name and can't be tapped, but its cell stays empty,
        // because each position comes from the column number.
        if (!picture) continue;
        picture.setPosition(x, pictureHeight_ / 2);
        // The listener keeps its own copies of item and frame, since these locals are gone by the
        // time of the tap.
        picture.addTapListener([this, item, frame](const TapEvent&) {
            chooseInList(item, frame);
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
    // Both flags are set before anything is drawn. Until the fade ends, inventoryShow returns at
    // once and canListBeHidden is false.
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
            // The button stays in use while an item is open over the list. The tap then goes to
            // handleBackTap, and inventoryHide is not called.
            if (isItemShowing) {
                handleBackTap();
                return false;
            }
            inventoryHide();
            return true;
        });
    }
    tarnvel.frame->displayPushUpOverspillMasks();
    // Waits exactly as long as the transitions above, so the note appears when the list has come
    // to rest.
    opening_.after(listFadeIn, [this] {
        isListTransitioningHappening = false;
        tarnvel.notes->displayNotes("inventory");
    });
}

// Moves the table off screen and doesn't destroy it, because buildList uses it again. The slow way
// takes 650 / 1.75, about 371, and keeps isListShowing true until the end. The immediate way
// starts no timer, so both flags drop at once.
void Inventory::transitionListOut(bool immediately) {
    tarnvel.notes->deleteNotes("inventory");
    if (immediately) {
        list_.object().setPosition(offScreenX, offScreenY);
        isListShowing = isListTransitioningHappening = false;
        return;
    }
    isListTransitioningHappening = true;
    Transition::to(listBackground_, {.opacity = 0, .time = listFadeOut});
    Transition::to(list_.object(), {.x = offScreenX, .y = offScreenY, .time = listFadeOut});
    for (const stage::Object& button : listButtons_) {
        Transition::to(button, {.x = offScreenX, .y = offScreenY, .time = listFadeOut});
    }
    closing_.after(listFadeOut, [this] { isListTransitioningHappening = isListShowing = false; });
}

void Inventory::chooseInList(ItemId item, const stage::Object& frame) {
    if (isItemShowing) {
        handleBackTap();
        return;
    }
    // Has to come before inventoryShowWhatsInHand, which is not told the item.
    tarnvel.items->itemEquipedSet(item);
    // With useCamera off, the camera is no special case here and is shown large like other items.
    const bool isCamera = item == item::cameraItem && tarnvel.switches->useCamera;
    if (isCombining_) {
        if (item != item::hand && !isCamera) toggleCombining(item, frame);
    } else if (item == item::hand) {
        inventoryHide();
    } else if (isCamera) {
        inventoryHide();
        tarnvel.camera->cameraTakePictures();
    } else {
        inventoryShowWhatsInHand(true);
    }
}

// Keeps toCombine_ in the order of selection, which applyCombination receives. After A, B and C, a
// tap on A leaves B, C, and another tap makes it B, C, A.
void Inventory::toggleCombining(ItemId item, stage::Object frame) {
    const auto listed = std::find(toCombine_.begin(), toCombine_.end(), item);
    const bool isChosen = listed == toCombine_.end();
    if (isChosen) {
        toCombine_.push_back(item);
    } else {
        toCombine_.erase(listed);
    }
    frame.setOpacity(isChosen ? chosen : notChosen);
}

void Inventory::tryToCombine() {
    printToConsole("\nINVENTORY.TRY_COMBO!");
    isCombining_ = false;
    // Empties the selection whatever the outcome, so the next attempt starts with nothing chosen,
    // while parts still holds the items for the steps below.
    const std::vector<ItemId> parts = std::exchange(toCombine_, {});
    if (const std::optional<ItemId> made = applyCombination(parts)) {
        // The parts are cleared before the new item is picked up. In the other order, a result
        // that is also one of the parts would lose its mark again.
        for (ItemId part : parts) (*tarnvel.items)[part].presentInInventory = false;
        return tarnvel.items->itemPickUp(*made);
    }
    inventoryHide();
    Texts& texts = *tarnvel.texts;
    tarnvel.reports->showAlert(texts.messageGet(11), texts.messageGet(4084),
                               {texts.messageGet(10)});
}
