/*
 * Lays out a grid of touch keys and reports touches on them to one listener. The constructor
 * corrects the parameters but draws nothing; drawKeyBoard builds a fresh group from them, and
 * createButton gives each key a listener that leads to handleTouch. The hidden flag outlives the
 * group, so it holds across a redraw.
 */
#include "onScreenKeyboard/OnScreenKeyboard.h"

#include <algorithm>

#include "main/core/Reports.h"
#include "platform/stage/Screen.h"
#include "platform/time/Transition.h"

OnScreenKeyboard::OnScreenKeyboard(const Parameters& parameters) : parameters_(parameters) {
    const Parameters usual;
    auto check = [](const char* name, bool isRight, double& value, double usualValue) {
        // A NaN fails the comparisons and so gets the usual value too. The correction goes
        // straight into parameters_, through the reference.
        if (isRight) return;
        printToConsole(std::string("param ") + name + " is wrong");
        value = usualValue;
    };
    double &alpha = parameters_.btnBgAlpha, &space = parameters_.keySpace;
    check("ALPHA", alpha >= 0 && alpha <= 1, alpha, usual.btnBgAlpha);
    check("KEY_SPACE", space >= 0, space, usual.keySpace);
}

void OnScreenKeyboard::drawKeyBoard() {
    constexpr int columns = 3, rows = 5;  // the last row stays free
    const auto& [background, label, alpha, startX, startY, space, parent] = parameters_;
    const double width = (screen::contentWidth - startX - (columns - 1) * space) / columns;
    // The keys end at two thirds of the height: for a content height of 720 and the usual
    // parameters, (480 - 240 - 25) / 5 = 43.
    const double height = (screen::contentHeight / 1.5 - startY - rows * space) / rows;
    // Without this, a second call would leave the old keys on the stage as well.
    destroy();
    displayGroup_ = stage::group();
    displayGroup_.setVisible(!isHidden_);
    for (int i = 0; i < 9; ++i) {
        const int row = i / columns, column = i % columns;
        // The top row is 7 8 9. For i = 5, row 1 and column 2 give 7 - 3 + 2 = 6.
        const std::string digit = std::to_string(7 - 3 * row + column);
        createButton(digit, digit, startX + column * (width + space),
                     startY + row * (height + space), width, height);
    }
    // With the usual space of 5, this starts at column 1 of row 3 and spans two columns and the
    // gap between them.
    createButton("ENTER", "*", startX + width + 2 * space - 5, startY + 3 * height + 4 * space - 5,
                 2 * width + 5, height);
    stage::Object(parent).insert(displayGroup_);
}

void OnScreenKeyboard::createButton(const std::string& label, const std::string& character,
                                    double x, double y, double width, double height) {
    stage::Object key = stage::group();
    stage::Object face =
        stage::rectangle(x + width / 2, y + height / 2, width, height, parameters_.btnBgColor);
    face.setStroke(1.5, {1, 1, 1, 0.5});
    stage::Object text = stage::text({.text = label,
                                      .x = x + width / 2,
                                      .y = y + height / 2,
                                      .font = "FSEX300.ttf",
                                      .size = height / (label.size() == 1 ? 2 : 3),
                                      .color = parameters_.btnFgColor});
    stage::shrinkToFit(text, std::min(width, height));
    key.insert(face);
    key.insert(text);
    key.setOpacity(parameters_.btnBgAlpha);
    // The listener keeps this, so the keypad must stay where it is in memory while its keys exist.
    key.addTouchListener(
        [this, character](const TouchEvent& event) { return handleTouch(event, character); });
    displayGroup_.insert(key);
}

bool OnScreenKeyboard::handleTouch(const TouchEvent& event, const std::string& character) {
    constexpr double lit = 0.2, fadeTime = 250;
    stage::Object key = *event.target;
    if (event.phase == TouchPhase::began) {
        // Later phases then reach this key even if the finger slides off it.
        key.captureTouch(event.finger);
        key.setOpacity(lit);
        text_ = character;
    } else if (event.phase != TouchPhase::moved) {
        // The finger is gone: the fade starts from the lit state.
        key.setOpacity(lit);
        Transition::to(key, {.opacity = parameters_.btnBgAlpha, .time = fadeTime});
        stage::Object::releaseTouch(event.finger);
    }
    // Another finger may have hidden the keypad while this one still holds a key.
    return isHidden_ || (listener_ && listener_(event, character));
}

void OnScreenKeyboard::hide() {
    isHidden_ = true;
    displayGroup_.setVisible(false);
}

void OnScreenKeyboard::show() {
    isHidden_ = false;
    displayGroup_.setVisible(true);
}

void OnScreenKeyboard::destroy() { displayGroup_.remove(); }
