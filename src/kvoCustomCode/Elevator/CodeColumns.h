// The notepad's six columns of symbols, each of which a finger turns until one symbol stands in its
// window.
#pragma once

#include <array>
#include <functional>

#include "platform/widgets/ScrollView.h"

class CodeColumns {
  public:
    static constexpr int count = 6;

    // Locked, and showing the saved selections. `above` gets the arrows. `whenTurned` is called
    // when one comes to rest.
    void build(stage::Object parent, const stage::Object& above, double screenWidth,
               double windowHeight, std::function<void()> whenTurned);
    void setLocked(bool locked);

    bool showsOneOfEachInOrder() const;  // what the tutorial asks for
    void saveSelections() const;
    static void Reset();  // all on one symbol, after each ride; a new game begins with the lesson's

  private:
    void handleScroll(size_t column, widgets::ScrollPhase phase, const TouchEvent* touch);

    struct Column {
        widgets::ScrollView view;
        int selection = 1;
        bool isTapped = false;  // by the finger on it, which hasn't dragged
    };
    std::array<Column, count> columns_;
    std::vector<double> offsets_;  // at which each symbol stands in the window
    std::function<void()> whenTurned_;
};
