// What the scripts of the game share: a tap blocker, timed events, shakes, small helpers.
#pragma once

#include <functional>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "main/core/Cover.h"

class General {
  public:
    // Covers everything with a layer that swallows touches and taps, and skips the next redraw.
    // Removing the layer doesn't redraw.
    void BlockAllTapEvents();
    void AllowAllTapEvents();
    bool areTapsBlocked() const { return transRect_.isThere(); }

    // Blocks taps for this long, then runs the callback, which must redraw by itself if needed. A
    // restart of the game cancels it.
    void blockTapsFor(double milliseconds, std::function<void()> callback = {});
    // The same with a sound.
    void PlayTimedEvent(const std::string& path, double milliseconds,
                        std::function<void()> callback = {});

    static int randomBetween(int lowest, int highest);  // a random number, both ends included
    static std::minstd_rand& dice();  // its generator; gives the same numbers in every test
    // For whatever isn't part of the story: music, news, splash page, what is sent to servers. So
    // tests can tell by dice() whether a scene depends on chance.
    static std::minstd_rand& nonStoryDice();
    static std::optional<double> NearestValue(const std::vector<double>& list, double number);
    static double GetDistance(stage::Point a, stage::Point b);
    static bool IsEventWithinBounds(const stage::Object& object, double x, double y,
                                    stage::Point margin = {});

    // Shakes the object around its place, less and less or more and more.
    static void ShakeGroup(stage::Object object, double intensity, double milliseconds);
    static void ShakeGroupIncreasing(stage::Object object, double intensity, double milliseconds);

    // Fades back and forth between the two opacities until the scope or the object ends.
    static void pulse(Scope& time, stage::Object object, double opacity, double otherOpacity,
                      double fadeTime);

    void DoAccelerometerCheck();  // sets the flag deviceHasAccelerometer

  private:
    Cover transRect_;  // the blocker
    int pending_ = 0;  // how many callers still need it
};
