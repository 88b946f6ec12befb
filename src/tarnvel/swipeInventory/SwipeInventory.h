// The drawer in which players choose the item to hold. A swipe from the left edge pulls it in.
//
// It owns the left edge: an almost invisible catcher on top of every frame keeps the touches that
// start there, tells swipes from short touches, and passes the short ones on when the finger lifts.
#pragma once

#include <functional>
#include <set>
#include <tuple>

#include "platform/stage/Stage.h"

enum class ItemId : uint8_t;  // ItemList.h

class SwipeInventory {
  public:
    ~SwipeInventory();

    void Init(ItemId itemThatTriggersCamera);
    void AddTouchHandler();  // renews the catcher and the pull tab; closes an open drawer
    void raise();
    void ShowInventory();
    void HideInventory();

    int sideOfScreen = -1;          // -1: at the left edge, 1: at the right one
    bool forceLeftSideOnly = true;  // only the left edge opens the drawer

    // Hooks for the tutorial: the drawer has slid in, it has slid out, an item was chosen.
    std::function<void()> inventoryShownPublicListener;
    std::function<void()> inventoryHiddenPublicListener;
    std::function<void()> itemEquippedPublicListener;
    void clearPublicListeners();

  private:
    bool handleTouch(const TouchEvent& event);
    bool HandleInventorySwipe(const TouchEvent& event);
    void forwardTap(const TouchEvent& event);
    void slide(double x, double time, std::function<void()> whenDone);
    double parkedX() const;
    void BuildScroller();
    stage::Object itemBox(ItemId item);
    void choose(ItemId item);

    ItemId camera_{};
    stage::Object group_, glass_, frame_, column_;  // the drawer
    stage::Object touches_, catcher_;
    // Touches that began at the edge or on the tab: the finger, and where it went down.
    std::set<std::tuple<FingerId, double, double>> held_;
    bool isClosing_ = false;  // while it closes, only touches at the edge are kept
};
