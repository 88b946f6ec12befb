// Where input from fingers, keys and sensors enters the game. The window calls it, and so do tests.
#pragma once

#include <string>

#include "platform/input/Keys.h"
#include "platform/input/Touch.h"

namespace input {

// Hit-tests the stage and calls the listeners before it returns. Works out where a finger started
// and what is a tap, and leaves out "moved" events without a visible movement.
void finger(TouchPhase phase, FingerId finger, double x, double y);
void cancelFingers();  // for when their ends will never arrive

// Returns false when nobody consumed the key.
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

void reset();  // back to no fingers, no listeners for keys or motion, and one finger at a time
void forgetKeyListeners();

}  // namespace input
