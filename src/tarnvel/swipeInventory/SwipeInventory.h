// The drawer that a swipe from the left edge pulls in, to choose the item to hold.
//
// It owns the left edge: an almost invisible catcher over every frame keeps the touches that start
// there, tells swipes from short touches, and hands the short ones on when the finger lifts.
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
    void AddTouchHandler();  // lays the catcher and the pull tab anew; an open drawer closes
    void raise();
    void ShowInventory();
    void HideInventory();

    int sideOfScreen = -1;          // -1: at the left edge, 1: at the right one
    bool forceLeftSideOnly = true;  // only the left edge opens the drawer

    // Hooks of the tutorial: when the drawer has slid in or out, and when an item was chosen.
    std::function<void()> inventoryShownPublicListener;
    std::function<void()> inventoryHiddenPublicListener;
    std::function<void()> itemEquippedPublicListener;
    void clearPublicListeners();

  private:
    bool handleTouch(const TouchEvent& event);
    bool HandleInventorySwipe(const TouchEvent& event);
    void handOn(const TouchEvent& event);
    void slide(double x, double time, std::function<void()> whenDone);
    double parkedX() const;
    void BuildScroller();
    stage::Object itemBox(ItemId item);
    void choose(ItemId item);

    ItemId camera_{};
    stage::Object group_, glass_, frame_, column_;  // the drawer
    stage::Object touches_, catcher_;
    // Touches that went down at the edge, or on the tab: the finger, and where.
    std::set<std::tuple<FingerId, double, double>> held_;
    bool isClosing_ = false;  // touches pass beneath meanwhile, but for those at the edge
};
