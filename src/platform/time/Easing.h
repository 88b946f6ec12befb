// Easing curves: the value of a property at `elapsed` of `duration` milliseconds, on its way from
// `start` to `start + change`.
#pragma once

#include <functional>

using Easing = std::function<double(double elapsed, double duration, double start, double change)>;

namespace easing {

// From `elapsed` = `duration` on, the value is `start + change`, which also covers a duration of
// 0. A negative `elapsed` isn't held at `start`.
double linear(double elapsed, double duration, double start, double change);

double inQuad(double, double, double, double);
double outQuad(double, double, double, double);
double inOutQuad(double, double, double, double);
double inSine(double, double, double, double);
double outSine(double, double, double, double);
double inOutSine(double, double, double, double);
double inExpo(double, double, double, double);
double outExpo(double, double, double, double);
double inOutExpo(double, double, double, double);
double outInExpo(double, double, double, double);
double inQuart(double, double, double, double);
double outQuart(double, double, double, double);
double inOutQuart(double, double, double, double);
// These pass the ends by about a tenth of `change`: on the way from 0 to 100, inBack() first dips
// to about -10 and outBack() rises to about 110. The property must bear such values.
double inBack(double, double, double, double);
double outBack(double, double, double, double);
double inOutBack(double, double, double, double);
double inElastic(double, double, double, double);
double outElastic(double, double, double, double);
double inOutElastic(double, double, double, double);
// Unlike the two kinds above, these stay between `start` and `start + change`.
double inBounce(double, double, double, double);
double outBounce(double, double, double, double);
double inOutBounce(double, double, double, double);

}  // namespace easing
