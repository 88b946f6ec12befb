// Composes the screen anew after every change: the view, then each layer of the interface raised in
// a fixed order. What isn't raised lies hidden beneath the new view.
#pragma once

#include "platform/stage/Stage.h"

class Frame {
  public:
    void displayImages();
    void displayAdjustArrowButtons(bool messageShowing, bool placeSideArrows = false);
    void displayPushUpOverspillMasks();

    // One-shot: the next displayImages only clears it. Whoever lays something over the view sets
    // it, so that the redraw of the caller is skipped.
    bool disableNextDisplayImages = false;
    bool hideInterfaces = false;     // no arrows, icons, message board and displays
    bool suppressNavSounds = false;  // no footstep or turn sound

    struct Masks {
        stage::Object top, bottom, right, left;
    } masks;

  private:
    void showViewID();  // in developer builds

    stage::Object testModeViewIDDisplay;
};
