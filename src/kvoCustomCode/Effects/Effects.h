// Screen effects that the rules set off: shakes, a power surge, poured liquid.
//
// A rule goes on in the callback, which sets what has changed and redraws; taps are blocked until
// then. All but the liquid work on a capture of the screen over the live view.
#pragma once

#include <functional>
#include <string>

#include "main/core/Cover.h"
#include "platform/sound/Sound.h"

class Effects {
  public:
    // Something heavy is moved: the old picture jolts and rushes at one, then the callback shows
    // the new one. Without a callback it calms down in the same time again.
    void DoZoomBlurShake(double milliseconds, std::function<void()> callback = {});
    // A door bursts open: the new picture trembles. Doesn't block taps.
    void DoBlurShake(double amount, double milliseconds);
    // The lights flare, die and come back, in the image or in the view as it is now. The callback
    // runs in the dark, 800 ms before the end.
    void DoSurge(stage::Object image = {}, std::function<void()> callback = {});
    // At a point of a view, 2500 ms long.
    void DoPourLiquid(int view, const std::string& sound, double x, double y, double scale,
                      double opacity, std::function<void()> callback = {});

  private:
    // Taps are blocked and the image lies over everything until the effect ends.
    void begin(const char* type, const stage::Object& image = {});
    void end(const std::function<void()>& callback);
    void returnPower(const stage::Object& image, const std::function<void()>& callback);

    const char* type_ = nullptr;
    Cover cover_;  // one effect that blocks taps at a time
    SharedSwitch powerCut_{[](bool isOut) { sound::dim(isOut ? 0 : 1, isOut ? 100 : 800); }};
};
