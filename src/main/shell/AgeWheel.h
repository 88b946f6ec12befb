// A row of numbers that players drag past a window until it shows their age.
#pragma once

#include <functional>
#include <vector>

#include "platform/time/Scope.h"
#include "platform/widgets/ScrollView.h"

class AgeWheel {
  public:
    static constexpr int oldest = 150;

    // Adds the wheel to the group, centered on this height. `onChange` is called when the wheel
    // starts to move and when it has settled.
    void build(stage::Object group, double y, std::function<void(bool isStill)> onChange);
    void setVisible(bool isVisible) { numbers_.object().setVisible(isVisible); }
    int age() const { return age_; }
    double height() const { return height_; }

  private:
    void follow(widgets::ScrollPhase phase, const TouchEvent* event);
    void settle();

    widgets::ScrollView numbers_;
    std::vector<double> stops_;  // scroll offsets by age, from 1
    std::function<void(bool isStill)> onChange_;
    Scope time_;
    int age_ = 1;
    bool isMoving_ = false;
    double lastX_ = 0, lastStep_ = 0, height_ = 0;
};
