// The screen of the old computer. Types texts line by line, and page by page if they are long, and
// asks for a number below.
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

    // Puts a text on the screen at once, instead of typing it.
    stage::Object write(const std::string& text, double x, double y, double width = 0);
    void insert(const stage::Object& object) { screenGroup_.insert(object); }

    // Called once, when the next finger goes down on the glass. Touches there are swallowed in any
    // case.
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
