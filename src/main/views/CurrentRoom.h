// The room the player is in. Draws it, answers taps on it, and keeps the actions that its rules
// have put off.
#pragma once

#include <functional>

#include "platform/stage/Stage.h"
#include "platform/time/Scope.h"

struct RoomData;

class CurrentRoom {
  public:
    // Draws the current view. If there is no such room, goes back to the last view, or else to the
    // first one of the game, unless `noFallback` is set.
    void displayViewAndOverviews(bool noFallback = false);
    // Loads the pictures of a room that is about to be shown, whatever state it will be in.
    static void prepare(int view);
    // Acts when a finger goes down on the view's picture; the rest of the touch is ignored.
    bool handleViewTouchEvent(const TouchEvent& event);
    void handleNormalTapEvent(double x, double y);
    stage::Point lastTap() const { return tapped_; }

    // For rules that act after a delay. A restart of the game cancels whatever is pending.
    void runLater(double milliseconds, std::function<void()> callback);
    void forgetPendingActions() { pending_.close(); }

  private:
    void draw(const RoomData& room);
    bool drawPictures(const RoomData& room);
    void showDarkness();
    void awaitPicture();

    Scope pending_;
    stage::Point tapped_ = {};
    // Shown while the room's picture is missing. Covers the last room's arrows.
    stage::Object darkness_;
};
