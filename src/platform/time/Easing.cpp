/*
 * Computes easings from basic curves that are chosen at compile time. ease() turns the elapsed
 * time into a share of the duration, sends it through the curve and scales the result to `change`.
 * out(), halves() and inOut() build further curves and rely on a basic curve giving 0 at 0 and 1
 * at 1.
 */
#include "platform/time/Easing.h"

#include <cmath>
#include <numbers>

namespace {

// A curve maps the share of the time that has passed to the share of the way, both from 0 to 1.
// Only the accelerating curve of each kind is written out; the others are made by turning it around
// and joining the pieces.
double quad(double t) { return t * t; }
double quart(double t) { return t * t * t * t; }
double sine(double t) { return 1 - std::cos(t * std::numbers::pi / 2); }
// The power alone would give 1/1024 at 0, a small jump at the start.
double expo(double t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }

template <int thousandths>
double back(double t) {
    constexpr double overshoot = thousandths / 1000.0;
    // Negative until t passes overshoot / (overshoot + 1), so it backs away first: for 1.702, t =
    // 0.5 gives 0.25 * (1.351 - 1.702), about -0.09.
    return t * t * ((overshoot + 1) * t - overshoot);
}

template <int thousandths>
double elastic(double t) {
    if (t <= 0 || t >= 1) return t;
    constexpr double period = thousandths / 1000.0;
    // The shift by a quarter of a period puts the sine at -1 when t is 1, so the curve ends on 1.
    return -std::exp2(10 * (t - 1)) *
           std::sin((t - 1 - period / 4) * 2 * std::numbers::pi / period);
}

double bounce(double t) {
    // The arcs describe the decelerating bounce, so time is turned around here and the height in
    // arc(). At the start, t becomes 1 and the last arc gives 1 - (0.015625 + 0.984375) = 0.
    t = 1 - t;
    auto arc = [t](double middle, double height) {
        return 1 - (7.5625 * (t - middle) * (t - middle) + height);
    };
    if (t < 1 / 2.75) return arc(0, 0);
    if (t < 2 / 2.75) return arc(1.5 / 2.75, 0.75);
    if (t < 2.5 / 2.75) return arc(2.25 / 2.75, 0.9375);
    return arc(2.625 / 2.75, 0.984375);
}

using Curve = double (*)(double);

template <Curve curve>
double out(double t) {
    return 1 - curve(1 - t);
}

template <Curve first, Curve second>
double halves(double t) {
    // With quad and its out() form, t = 0.75 takes the second half: 0.5 + 0.75 / 2 = 0.875.
    return t < 0.5 ? first(2 * t) / 2 : 0.5 + second(2 * t - 1) / 2;
}

template <Curve curve>
double inOut(double t) {
    return halves<curve, out<curve>>(t);
}

template <Curve curve>
double ease(double elapsed, double duration, double start, double change) {
    // Comes before the division, so that a duration of 0 leads straight to the end value.
    if (elapsed >= duration) return start + change;
    return start + change * curve(elapsed / duration);
}

}  // namespace

namespace easing {

double linear(double e, double d, double s, double c) { return e >= d ? s + c : s + c * e / d; }

double inQuad(double e, double d, double s, double c) { return ease<quad>(e, d, s, c); }
double outQuad(double e, double d, double s, double c) { return ease<out<quad>>(e, d, s, c); }
double inOutQuad(double e, double d, double s, double c) { return ease<inOut<quad>>(e, d, s, c); }
double inSine(double e, double d, double s, double c) { return ease<sine>(e, d, s, c); }
double outSine(double e, double d, double s, double c) { return ease<out<sine>>(e, d, s, c); }
double inOutSine(double e, double d, double s, double c) { return ease<inOut<sine>>(e, d, s, c); }
double inExpo(double e, double d, double s, double c) { return ease<expo>(e, d, s, c); }
double outExpo(double e, double d, double s, double c) { return ease<out<expo>>(e, d, s, c); }
double inOutExpo(double e, double d, double s, double c) { return ease<inOut<expo>>(e, d, s, c); }
// Fast at both ends and slow in the middle: a quarter of the time already covers about 48% of the
// way.
double outInExpo(double e, double d, double s, double c) {
    return ease<halves<out<expo>, expo>>(e, d, s, c);
}
double inQuart(double e, double d, double s, double c) { return ease<quart>(e, d, s, c); }
double outQuart(double e, double d, double s, double c) { return ease<out<quart>>(e, d, s, c); }
double inOutQuart(double e, double d, double s, double c) { return ease<inOut<quart>>(e, d, s, c); }
double inBack(double e, double d, double s, double c) { return ease<back<1702>>(e, d, s, c); }
double outBack(double e, double d, double s, double c) { return ease<out<back<1702>>>(e, d, s, c); }
// The larger overshoot makes up for the halving in halves(): 20% at full size becomes about 10%,
// as in inBack().
double inOutBack(double e, double d, double s, double c) {
    return ease<inOut<back<2595>>>(e, d, s, c);
}
double inElastic(double e, double d, double s, double c) { return ease<elastic<300>>(e, d, s, c); }
double outElastic(double e, double d, double s, double c) {
    return ease<out<elastic<300>>>(e, d, s, c);
}
double inOutElastic(double e, double d, double s, double c) {
    return ease<inOut<elastic<450>>>(e, d, s, c);
}
double inBounce(double e, double d, double s, double c) { return ease<bounce>(e, d, s, c); }
double outBounce(double e, double d, double s, double c) { return ease<out<bounce>>(e, d, s, c); }
double inOutBounce(double e, double d, double s, double c) {
    return ease<inOut<bounce>>(e, d, s, c);
}

}  // namespace easing
