/*
 * Holds the listeners for keys and motion and the receiver of text, and hands events to them
 * through application::dispatch(). Keys go out at once, while motion is held back until a period
 * has passed. Text goes to a single receiver behind a plain pointer, so its owner has to take it
 * back with setTextReceiver(nullptr) before it goes away.
 */
#include "platform/input/Keys.h"

#include "platform/Application.h"
#include "platform/input/Dispatch.h"
#include "platform/time/ListenerList.h"

namespace {

struct Listeners {
    ListenerList<KeyEvent, bool> keys;
    ListenerList<MotionEvent, void> motion;
    double motionPeriod = 1.0 / 60;  // seconds
    double sinceMotion = 0;
    const input::TextReceiver* text = nullptr;
};

Listeners& listeners() {
    // Never deleted, so it outlasts the destructors of other statics at exit.
    static auto& listeners = *new Listeners;
    return listeners;
}

template <class Function, class Argument>
void callReceiver(Function input::TextReceiver::*function, const Argument& argument) {
    if (!listeners().text) return;
    // A copy, since the field may go away while it handles the key.
    const Function call = listeners().text->*function;
    if (call) application::dispatch([&] { call(argument); });
}

}  // namespace

namespace input {

Subscription onKey(std::function<bool(const KeyEvent&)> listener) {
    return listeners().keys.add(std::move(listener));
}

bool key(const KeyEvent& event) {
    bool isLastFirst = true;
    return listeners().keys.each(
        [&event](const auto& listener) {
            // Counts as consumed if dispatch() comes back without an answer from the listener.
            bool isConsumed = true;
            application::dispatch([&] { isConsumed = listener(event); });
            return isConsumed;
        },
        isLastFirst);
}

Subscription onMotion(std::function<void(const MotionEvent&)> listener) {
    return listeners().motion.add(std::move(listener));
}

void setMotionRate(double perSecond) {
    if (perSecond > 0) listeners().motionPeriod = 1 / perSecond;
}

void motion(const MotionEvent& event) {
    // A sensor may report more often than it was asked to.
    double& since = listeners().sinceMotion;
    since += event.deltaTime;
    // The 0.999 forgives rounding: at 60 a second, two events of 1/120 s are enough even if their
    // sum falls just short of 1/60.
    if (since < 0.999 * listeners().motionPeriod) return;
    MotionEvent sent = event;
    // Includes the time of the events held back, so a listener that adds up deltaTime loses
    // nothing.
    sent.deltaTime = std::exchange(since, 0);
    listeners().motion.each([&sent](const auto& listener) {
        application::dispatch([&] { listener(sent); });
        return false;
    });
}

void setTextReceiver(const TextReceiver* receiver) { listeners().text = receiver; }
void typed(const std::string& utf8) { callReceiver(&TextReceiver::typed, utf8); }
void edit(Edit what) { callReceiver(&TextReceiver::edit, what); }

void forgetKeyListeners() {
    listeners().keys.clear();
    listeners().motion.clear();
    listeners().motionPeriod = 1.0 / 60;
    listeners().sinceMotion = 0;
}

}  // namespace input
