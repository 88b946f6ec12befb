// The six columns of symbols on the notepad. The player turns each one until the wanted symbol
// stands in its window.
#pragma once

#include <array>
#include <functional>

#include "platform/widgets/ScrollView.h"

class CodeColumns {
  public:
    static constexpr int count = 6;

    // Builds the columns, locked and showing the saved selections. `above` gets the arrows.
    // `whenTurned` is called when a column comes to rest.
    void build(stage::Object parent, const stage::Object& above, double screenWidth,
               double windowHeight, std::function<void()> whenTurned);
    void setLocked(bool locked);

    bool showsOneOfEachInOrder() const;  // what the tutorial asks for
    void saveSelections() const;
    // Puts all columns on the same symbol, after each ride. (A new game begins with the symbols
    // from which the tutorial starts.)
    static void Reset();

  private:
    void handleScroll(size_t column, widgets::ScrollPhase phase, const TouchEvent* touch);

    struct Column {
        widgets::ScrollView view;
        int selection = 1;
        bool isTapped = false;  // the finger on it hasn't dragged it so far
    };
    std::array<Column, count> columns_;
    std::vector<double> offsets_;  // scroll offset at which each symbol stands in the window
    std::function<void()> whenTurned_;
};
