// Screen effects that the rules set off: shakes, a power surge, poured liquid.
//
// A rule goes on in the callback, which sets what has changed and redraws; taps are blocked until
// then. The shakes jolt a capture of the screen over the live view. Their blur, the surge's light
// and the liquid itself are still to come.
#pragma once

#include <functional>
#include <string>

#include "main/core/Cover.h"

class Effects {
  public:
    void DoZoomBlurShake(double milliseconds, std::function<void()> callback = {});
    void DoBlurShake(double amount, double milliseconds);  // doesn't block taps
    // Of the image, or of the view as it is now.
    void DoSurge(stage::Object image = {}, std::function<void()> callback = {});
    // At a point of a view, 2500 ms long.
    void DoPourLiquid(int view, const std::string& sound, double x, double y, double scale,
                      double opacity, std::function<void()> callback = {});

  private:
    // Lays the image over everything; after the time it vanishes, and the callback runs.
    void blockTaps(double milliseconds, const stage::Object& image, std::function<void()> callback);

    Cover cover_;  // one effect that blocks taps at a time
};
