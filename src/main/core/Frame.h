// Composes the screen anew after every change: the view, then each layer of the interface raised in
// a fixed order. What isn't raised lies hidden beneath the new view.
#pragma once

#include <functional>
#include <vector>

#include "main/core/SharedSwitch.h"
#include "platform/stage/Stage.h"

class OnTop;

class Frame {
  public:
    // ---- Who redraws? Whoever lets rules run: a tap, and what a tap has let happen later. What
    // the rules open over the view (OnTop) takes that redraw's place, and redraws when it closes.

    // Runs the rules first. What lay over the view before doesn't keep their redraw back.
    void redrawAfter(const std::function<void()>& rules);
    void displayImages();
    // No footstep or turn, and whatever the one-shot switch says.
    void redrawSilently();
    // For what closes without having changed anything: else nothing is drawn, or a remark that is
    // being read would go.
    void redrawIfOwed();

    // One-shot: the next displayImages only turns it off.
    SharedSwitch disableNextDisplayImages;
    bool owesRedraw = false;  // beneath what covers it the view isn't as it should be
    SharedSwitch isDrawing;   // what a view's own rules open now isn't followed by a redraw

    // The view as it stands, without interface and without what lies over it.
    stage::Object captureView();
    void displayAdjustArrowButtons(bool messageShowing, bool placeSideArrows = false);
    void displayPushUpOverspillMasks();

    SharedSwitch hideInterfaces;     // no arrows, icons, message board and displays
    SharedSwitch suppressNavSounds;  // no footstep or turn sound
    SharedSwitch holdsMusicBack;     // a view that is drawn now doesn't begin its music
    SharedSwitch keepsAwake;         // the screen doesn't go dark though nobody touches it

    // In the order of opening (Cover.h).
    std::vector<OnTop*> onTop;
    bool isViewCovered() const;
    void raiseWhatIsOnTop();  // and what lies even higher: masks, caption, console
    void endWhatIsOnTop();    // for a restart

    struct Masks {
        stage::Object top, bottom, right, left;
    } masks;

    Frame();

  private:
    void drawView();
    void showViewID();  // in developer builds

    stage::Object testModeViewIDDisplay;
};
