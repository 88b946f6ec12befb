// The way in for what fingers, keys and sensors do: the window calls it, and so do tests.
#pragma once

#include <string>

#include "platform/input/Keys.h"
#include "platform/input/Touch.h"

namespace input {

// Hit-tests the stage and calls the listeners, in this very call. Starts, tap events and "no moved
// without a movement" are worked out here.
void finger(TouchPhase phase, FingerId finger, double x, double y);
void cancelFingers();  // their ends will never be heard of

// False when nobody consumed the key.
bool key(const KeyEvent& event);
void motion(const MotionEvent& event);

// Text and editing keys for the text field that has the keyboard focus.
enum class Edit { backspace, submit };
void typed(const std::string& utf8);
void edit(Edit what);
struct TextReceiver {
    std::function<void(const std::string& utf8)> typed;
    std::function<void(Edit)> edit;
};
void setTextReceiver(const TextReceiver* receiver);  // nullptr: nobody has the focus

void reset();  // no fingers, no listeners, one finger at a time
void forgetKeyListeners();

}  // namespace input
