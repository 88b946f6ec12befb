// Composes the screen anew after every change: the view, then each layer of the interface raised in
// a fixed order. What isn't raised lies hidden beneath the new view.
#pragma once

#include <vector>

#include "main/core/SharedSwitch.h"
#include "platform/stage/Stage.h"

class OnTop;

class Frame {
  public:
    void displayImages();
    // No footstep or turn, and whatever the one-shot switch says.
    void redrawSilently();
    // The view as it stands, without interface and without what lies over it.
    stage::Object captureView();
    void displayAdjustArrowButtons(bool messageShowing, bool placeSideArrows = false);
    void displayPushUpOverspillMasks();

    // One-shot: the next displayImages only turns it off. What opens over the view holds it, so
    // that the redraw of the caller is skipped (OnTop::skipRedraw).
    SharedSwitch disableNextDisplayImages;
    bool owesRedraw = false;  // one was skipped, and none has come since

    SharedSwitch hideInterfaces;     // no arrows, icons, message board and displays
    SharedSwitch suppressNavSounds;  // no footstep or turn sound
    SharedSwitch holdsMusicBack;     // a view that is drawn now doesn't begin its music
    SharedSwitch keepsAwake;         // the screen doesn't go dark though nobody touches it

    // In the order of opening (Cover.h).
    std::vector<OnTop*> onTop;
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
