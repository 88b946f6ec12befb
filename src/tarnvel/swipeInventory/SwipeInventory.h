// The drawer that a swipe from the left edge pulls in, to choose the item to hold.
#pragma once

#include <functional>

#include "main/core/ItemList.h"
#include "platform/stage/Stage.h"

class SwipeInventory {
 public:
    SwipeInventory();
    ~SwipeInventory();

    void Init(ItemId camera);
    void Destroy();
    void AddTouchHandler();  // the catcher and the pull tab, anew over each frame
    void raise();
    void ShowInventory();
    void HideInventory();
    int side() const;  // -1: it comes in from the left edge, 1: from the right

    // Hooks of the tutorial; a restart clears them.
    std::function<void()> inventoryHiddenPublicListener;
    std::function<void()> inventoryShownPublicListener;
    std::function<void()> itemEquippedPublicListener;
    void clearPublicListeners();

 private:
    struct State;
    State* state_;
};
