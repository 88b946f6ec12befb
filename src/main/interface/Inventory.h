// Items shown large, one after another when they are picked up, and the list of all carried items.
//
// The list serves when the drawer (SwipeInventory) is switched off; in its combine mode, off as
// shipped, the player chooses several items and tries to make a new one of them.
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
    // The pick-up display: a tap an item. Then the item held before is held again.
    void inventoryShowItems(const std::vector<ItemId>& items, bool noSound = false);
    void inventoryShowWhatsInHand(bool noSound);
    void inventoryShow(bool combineMode = false);
    void inventoryHide(bool immediately = false);

    static std::string pictureFile(ItemId item);
    // At its own size or at the given one.
    static stage::Object itemPicture(ItemId item, double width = 0, double height = 0);

    // What is about to cover an open item calls this first: the display ends at once, without a
    // redraw, and the item held before a pick-up is held again.
    void closeForOverlay();

    // The drawer sets these two for itself: it is another way to see the same list.
    bool isListShowing = false;
    bool isListTransitioningHappening = false;
    bool isItemShowing = false;
    bool isItemTransitioningHappening = false;

    bool isCombineItemsOffered = false;
    // What the chosen items make, in the order chosen; the game defines no combinations.
    std::function<std::optional<ItemId>(const std::vector<ItemId>&)> applyCombination =
        [](const std::vector<ItemId>&) { return std::nullopt; };

  private:
    struct ItemView {
        stage::Object background, itemImage, bar, description, combineButton;
        void toFront();
        void remove();
    };
    struct PickUp {  // the display sequence that is under way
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
    Scope opening_, closing_;  // what follows the fades

    stage::Object listBackground_;
    std::vector<stage::Object> listButtons_;
    widgets::TableView list_;
    bool isCombining_ = false;
    std::vector<ItemId> toCombine_;
    double listWidth_ = 0, nameSize_ = 0, pictureWidth_ = 0, pictureHeight_ = 0;
    int perRow_ = 0;
};
