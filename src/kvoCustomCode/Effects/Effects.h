// Screen effects that the rules set off: shakes, a power surge, poured liquid.
//
// A rule goes on in the callback, which sets what has changed and redraws; taps are blocked until
// then. The shakes jolt a capture of the screen over the live view. Their blur, the surge's light
// and the liquid itself are still to come.
#pragma once

#include <functional>
#include <string>

class Effects {
  public:
    void DoZoomBlurShake(double milliseconds, std::function<void()> callback = {});
    void DoBlurShake(double amount, double milliseconds);  // doesn't block taps
    void DoSurge(std::function<void()> callback = {});
    void DoPourLiquid(const std::string& sound, std::function<void()> callback = {});

  private:
    void blockTaps(double milliseconds, std::function<void()> callback);

    bool isBlocking_ = false;  // one such effect at a time
};
