// Screen effects that the rules set off: shakes, blurs, a power surge, poured liquid.
//
// Taps are blocked while an effect runs; then its callback runs, and does any redraw itself.
#pragma once

#include <functional>

class Effects {
 public:
    void DoZoomBlurShake(double milliseconds, std::function<void()> callback = {});
    void DoBlurShake(double intensity, double milliseconds);
    void DoSurge(std::function<void()> callback = {});
    void DoPourLiquid(std::function<void()> callback = {});
};
