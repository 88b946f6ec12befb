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
    // Lays a layer over everything that swallows touches and taps, and skips the next redraw.
    // Removing it doesn't redraw.
    void BlockAllTapEvents();
    void AllowAllTapEvents();
    bool areTapsBlocked() const { return transRect_.isThere(); }

    // Blocks taps for the time; then the callback runs and does any redraw itself. A restart of the
    // game forgets it.
    void blockTapsFor(double milliseconds, std::function<void()> callback = {});
    // The same with a sound.
    void PlayTimedEvent(const std::string& path, double milliseconds,
                        std::function<void()> callback = {});

    static int between(int lowest, int highest);  // at random
    static std::minstd_rand& dice();              // behind it, the same in each test
    // For what is no part of the story: music, news, splash page, what is sent. By the dice above
    // tests see whether a scene depends on chance.
    static std::minstd_rand& otherDice();
    static std::optional<double> NearestValue(const std::vector<double>& list, double number);
    static double GetDistance(stage::Point a, stage::Point b);
    static bool IsEventWithinBounds(const stage::Object& object, double x, double y,
                                    stage::Point margin = {});

    // The object shakes about its place, less and less or more and more.
    static void ShakeGroup(stage::Object object, double intensity, double milliseconds);
    static void ShakeGroupIncreasing(stage::Object object, double intensity, double milliseconds);

    // Fades to one opacity and to the other, again and again, until the scope or the object ends.
    static void pulse(Scope& time, stage::Object object, double opacity, double otherOpacity,
                      double fadeTime);

    void DoAccelerometerCheck();  // into the flag deviceHasAccelerometer

  private:
    Cover transRect_;  // the blocker
    int pending_ = 0;  // how many still need it
};
