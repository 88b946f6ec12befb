// The room in which the player is: draws it, answers taps on it, and holds what its rules let
// happen later.
#pragma once

#include <functional>

#include "platform/stage/Stage.h"
#include "platform/time/Scope.h"

struct RoomData;

class CurrentRoom {
  public:
    // Draws the current view. Without a room for it the first view is shown instead, once.
    void displayViewAndOverviews(bool noFallback = false);
    // Reads the pictures of a room that will be shown, in whatever state.
    static void prepare(int view);
    // Of touches on the view's picture only their beginning counts.
    bool handleViewTouchEvent(const TouchEvent& event);
    void handleNormalTapEvent(double x, double y);
    stage::Point lastTap() const { return tapped_; }

    // For rules that let something happen later. A restart of the game forgets what is pending.
    void runLater(double milliseconds, std::function<void()> callback);
    void forgetPendingActions() { pending_.close(); }

  private:
    void draw(const RoomData& room);
    bool drawPictures(const RoomData& room);
    void showDarkness();
    void awaitPicture();

    Scope pending_;
    stage::Point tapped_ = {};
    stage::Object darkness_;  // covers the last room's arrows until the picture does
};
