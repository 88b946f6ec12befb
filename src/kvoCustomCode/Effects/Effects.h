// Screen effects that the rules set off: shakes, a power surge, poured liquid.
//
// A rule continues in the callback, which sets what has changed and redraws; taps are blocked until
// then. All effects but the liquid play on a captured picture of the screen that lies over the live
// view.
#pragma once

#include <functional>
#include <string>

#include "main/core/Cover.h"
#include "platform/sound/Sound.h"

class Effects {
  public:
    // For something heavy that is moved: the old picture jolts and rushes at the player, then the
    // callback shows the new one. Without a callback it calms down again, which takes as long.
    void DoZoomBlurShake(double milliseconds, std::function<void()> callback = {});
    // For a door that bursts open: the new picture trembles. Doesn't block taps.
    void DoBlurShake(double amount, double milliseconds);
    // The lights flare, die and come back, in `image` if there is one, else in the view as it is
    // now. The callback runs in the dark, 800 ms before the end.
    void DoSurge(stage::Object image = {}, std::function<void()> callback = {});
    // Pours something at a point of the view for 2500 ms.
    void DoPourLiquid(int view, const std::string& sound, double x, double y, double scale,
                      double opacity, std::function<void()> callback = {});

  private:
    // Blocks taps and lays the image over everything until end() is called.
    void begin(const char* type, const stage::Object& image = {});
    void end(const std::function<void()>& callback);
    void returnPower(const stage::Object& image, const std::function<void()>& callback);

    const char* type_ = nullptr;
    Cover cover_;  // so only one effect that blocks taps plays at a time
    SharedSwitch powerCut_{[](bool isOut) { sound::dim(isOut ? 0 : 1, isOut ? 100 : 800); }};
};
