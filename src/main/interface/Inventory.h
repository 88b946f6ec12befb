// Items shown large, one after another when they are picked up, and the list of all carried items.
#pragma once

#include <vector>

#include "main/core/ItemList.h"

class Inventory {
 public:
    Inventory();
    ~Inventory();

    void inventoryShowItems(const std::vector<ItemId>& items, bool noSound = false);
    void inventoryShowWhatsInHand(bool noSound);
    void inventoryShow(bool combineMode = false);
    void inventoryHide(bool immediately = false);

    // Closes an open pick-up display at once and without a redraw, for what opens over the view.
    void closeForOverlay();

    // Shared with the drawer, which is another way to see the same list.
    bool isListShowing = false;
    bool isListTransitioningHappening = false;
    bool isItemShowing = false;
    bool isItemTransitioningHappening = false;

 private:
    struct State;
    State* state_;
};
