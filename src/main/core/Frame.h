// Rebuilds the screen after every change: draws the view, then raises each layer of the interface
// in a fixed order. Whatever isn't raised stays hidden beneath the new view.
#pragma once

#include <functional>
#include <vector>

#include "main/core/SharedSwitch.h"
#include "platform/stage/Stage.h"

class OnTop;

class Frame {
  public:
    // ---- Who redraws? Whoever runs rules: a tap, or a later action that a tap has set off. If the
    // rules open something over the view (OnTop), that redraw waits until it closes.

    // Runs the rules and then redraws, even if the next redraw had been disabled before.
    void redrawAfter(const std::function<void()>& rules);
    void displayImages();
    // Redraws without a footstep or turn sound, even if the next redraw is disabled.
    void redrawSilently();
    // For panels that close without having changed anything. It redraws only if a redraw was
    // skipped: a needless one would take away the remark that the player is reading.
    void redrawIfOwed();

    // One-shot: if it is on, the next displayImages() only turns it off.
    SharedSwitch disableNextDisplayImages;
    bool owesRedraw = false;  // a redraw was skipped, so the covered view is out of date
    SharedSwitch isDrawing;   // on during a redraw; a panel that opens then mustn't skip the next

    // A picture of the view, without the interface and without what lies over the view.
    stage::Object captureView();
    void displayAdjustArrowButtons(bool messageShowing, bool placeSideArrows = false);
    void displayPushUpOverspillMasks();

    SharedSwitch hideInterfaces;     // no arrows, icons, message board or displays
    SharedSwitch suppressNavSounds;  // no footstep or turn sound
    SharedSwitch holdsMusicBack;     // a redraw doesn't start the view's music
    SharedSwitch keepsAwake;         // the screen stays on even if nobody touches it

    // In the order of opening (Cover.h).
    std::vector<OnTop*> onTop;
    bool isViewCovered() const;
    void raiseWhatIsOnTop();  // and what lies even higher: masks, caption, console
    void endWhatIsOnTop();    // when the game restarts

    struct Masks {
        stage::Object top, bottom, right, left;
    } masks;

    Frame();

  private:
    void drawView();
    void showViewID();  // in developer builds

    stage::Object testModeViewIDDisplay;
};
