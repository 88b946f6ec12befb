// Shows items large, one after another when they are picked up, and the list of all carried items.
//
// The list is used when the drawer (SwipeInventory) is switched off. In its combine mode, which is
// off as shipped, the player selects several items and tries to make a new one from them.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "main/core/Cover.h"
#include "platform/stage/Stage.h"
#include "platform/time/Scope.h"
#include "platform/widgets/TableView.h"

enum class ItemId : uint8_t;  // ItemList.h

class Inventory {
  public:
    // Shows what was picked up, one item per tap. Then the player holds the same item as before.
    void inventoryShowItems(const std::vector<ItemId>& items, bool noSound = false);
    void inventoryShowWhatsInHand(bool noSound);
    void inventoryShow(bool combineMode = false);
    void inventoryHide(bool immediately = false);

    static std::string pictureFile(ItemId item);
    // At its own size, or at the given one.
    static stage::Object itemPicture(ItemId item, double width = 0, double height = 0);

    // Call this before covering an open item. Its display ends at once, without a redraw. If it was
    // being picked up, the player holds the same item as before.
    void closeForOverlay();

    // The drawer uses these two for itself, since it shows the same list in another way.
    bool isListShowing = false;
    bool isListTransitioningHappening = false;
    bool isItemShowing = false;
    bool isItemTransitioningHappening = false;

    bool isCombineItemsOffered = false;
    // What the selected items make, in the order of selection. The game defines no combinations.
    std::function<std::optional<ItemId>(const std::vector<ItemId>&)> applyCombination =
        [](const std::vector<ItemId>&) { return std::nullopt; };

  private:
    struct ItemView {
        stage::Object background, itemImage, bar, description, combineButton;
        void toFront();
        void remove();
    };
    struct PickUp {  // the items that are being shown one after another
        std::vector<ItemId> items;
        size_t next = 0;
        ItemId heldBefore{};
        bool noSound = false;
    };

    bool canItemBeShown() const;
    bool canItemBeHidden() const { return isItemShowing && !isItemTransitioningHappening; }
    bool canListBeHidden() const { return isListShowing && !isListTransitioningHappening; }
    void raise();  // above a redraw
    void raiseCatcher();
    void layCatcher(std::function<void()> onTap);
    void finishOpening();

    void transitionItemIn(bool noSound);
    void transitionItemOut();
    void removeCovered();
    void showNextPickUp();
    void handlePickUpTap();
    void endPickUp();
    bool handleBackTap();

    // The list: InventoryList.cpp.
    static constexpr double listFadeIn = 650, listFadeOut = listFadeIn / 1.75;
    void buildList();
    void updateItemList();
    void transitionListIn();
    void transitionListOut(bool immediately);
    void renderRow(const stage::Object& group, int row);
    void chooseInList(ItemId item, const stage::Object& frame);
    void toggleCombining(ItemId item, stage::Object frame);
    void tryToCombine();

    void returnToGame();

    ItemView item_;
    std::vector<ItemView> covered_;  // earlier pick-ups, until the next one has faded in
    stage::Object catcher_;
    OnTop place_;
    std::unique_ptr<PickUp> pickUp_;
    Scope opening_, closing_;  // run what follows the fades

    stage::Object listBackground_;
    std::vector<stage::Object> listButtons_;
    widgets::TableView list_;
    bool isCombining_ = false;
    std::vector<ItemId> toCombine_;
    double listWidth_ = 0, nameSize_ = 0, pictureWidth_ = 0, pictureHeight_ = 0;
    int perRow_ = 0;
};
