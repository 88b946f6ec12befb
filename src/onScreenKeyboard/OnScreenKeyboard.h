// An on-screen keypad: nine digits and a wide ENTER, which stands for "*". It keeps only the last
// key touched, and doesn't know what the keys mean.
#pragma once

#include <functional>
#include <string>

#include "platform/stage/Stage.h"

class OnScreenKeyboard {
  public:
    struct Parameters {
        stage::Color btnBgColor{0.49, 0.49, 0.49}, btnFgColor = stage::white;
        double btnBgAlpha = 1;
        double startX = 0, startY = 240;  // the top left corner; the keys reach to the right edge
        double keySpace = 5;
        stage::Object parent = {};
    };
    // Called for every touch on a key, in every phase. Returning true consumes the event.
    using KeyListener = std::function<bool(const TouchEvent&, const std::string& key)>;

    OnScreenKeyboard() = default;
    explicit OnScreenKeyboard(const Parameters& parameters);

    void setListener(KeyListener listener) { listener_ = std::move(listener); }
    std::string getText() const { return text_; }

    void drawKeyBoard();
    void hide();  // a hidden keypad takes no touches
    void show();
    void destroy();

  private:
    void createButton(const std::string& label, const std::string& character, double x, double y,
                      double width, double height);
    bool handleTouch(const TouchEvent& event, const std::string& character);

    Parameters parameters_;
    KeyListener listener_;
    stage::Object displayGroup_;
    std::string text_;
    bool isHidden_ = false;
};
