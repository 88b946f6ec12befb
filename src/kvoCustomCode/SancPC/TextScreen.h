// The tube of the old computer: types texts line by line, page by page where they are long, and
// asks for a number beneath.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "main/core/Cover.h"

class TextScreen {
  public:
    struct Layout {
        double lineGap;
        bool isPaged;  // wraps, and waits for a touch at the end of each page
    };

    explicit TextScreen(Cover& cover) : cover_(cover) {}

    void open();
    void ClearScreen();
    void DrawScreen(const std::string& text, const Layout& layout, std::function<void()> whenDone);
    void DrawOptionEnter(const std::string& typed);
    void DrawInvalidInput(int message);

    // For what isn't typed.
    stage::Object write(const std::string& text, double x, double y, double width = 0);
    void insert(const stage::Object& object) { screenGroup_.insert(object); }

    // The next finger that goes down on the glass; it is taken in any case.
    void whenTouched(std::function<void()> action) { whenTouched_ = std::move(action); }

    static constexpr const char *glassPicture = "kvoCustomCode/images/Screen.png",
                                *glassMask = "kvoCustomCode/images/Screen_Mask.png";

    double nextLinePosY = 0;
    stage::Object keyboardGroup;  // above the glass

  private:
    void drawLine();
    void askToContinue();
    void goOn();

    Cover& cover_;
    stage::Object screenGroup_, optionGroup_, invalidGroup_;
    std::function<void()> whenTouched_;

    std::vector<std::string> lines_;
    size_t lineCount_ = 0;
    Layout layout_{};
    std::function<void()> whenDone_;
};
