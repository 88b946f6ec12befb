/*
 * Starts timers, transitions and listeners for one owner and keeps their handles in three lists,
 * so that pausing or closing reaches those that still run. keep() also pauses what starts while
 * the scope is paused. close() empties the lists and replaces `alive_`, after which the scope
 * starts afresh.
 */
#include "platform/time/Scope.h"

#include <algorithm>

template <class Handle>
Handle Scope::keep(std::vector<Handle>& handles, Handle handle) {
    // Clears out dead handles whenever the list would have to grow, so that they don't pile up
    // during a long scene.
    if (handles.size() == handles.capacity()) {
        std::erase_if(handles, [](const Handle& old) { return !old.isActive(); });
    }
    handles.push_back(handle);
    // Subscriptions have no pause(): frame listeners check `isPaused_` themselves, and other
    // events get through even during a pause.
    if constexpr (!std::is_same_v<Handle, Subscription>) {
        if (isPaused_) handle.pause();
    }
    return handle;
}

Scope::Scope() : alive_(std::make_shared<const bool>(true)) {}

Scope::~Scope() { close(); }

Timer Scope::after(double milliseconds, std::function<void()> callback) {
    return keep(timers_, Timer::after(milliseconds, std::move(callback)));
}

Timer Scope::every(double milliseconds, std::function<void()> callback, int count) {
    return keep(timers_, Timer::every(milliseconds, std::move(callback), count));
}

Transition Scope::to(const stage::Object& object, TransitionTargets targets) {
    return keep(transitions_, Transition::to(object, std::move(targets)));
}

void Scope::onFrame(std::function<void()> listener) {
    // Once wrapped below, an empty function would look like a real one and throw when called.
    if (!listener) return;
    onEvent(Events::frame, [this, listener = std::move(listener)](const Event&) {
        if (!isPaused_) listener();
    });
}

void Scope::onEvent(const std::string& name, std::function<void(const Event&)> listener) {
    keep(subscriptions_, Events::listen(name, std::move(listener)));
}

void Scope::pause() {
    isPaused_ = true;
    for (Timer& timer : timers_) timer.pause();
    for (Transition& transition : transitions_) transition.pause();
}

void Scope::resume() {
    isPaused_ = false;
    for (Timer& timer : timers_) timer.resume();
    for (Transition& transition : transitions_) transition.resume();
}

void Scope::close() {
    // Moved out first: destroying a callback may take the last reference to this scope's owner with
    // it.
    auto timers = std::exchange(timers_, {});
    auto transitions = std::exchange(transitions_, {});
    auto subscriptions = std::exchange(subscriptions_, {});
    // Lets go of the old token, so that what bind() has wrapped goes quiet, while later wraps get
    // the new one.
    alive_ = std::make_shared<const bool>(true);
    isPaused_ = false;
    // From here on only local variables are used, since a cancel may destroy this scope.
    for (Timer& timer : timers) timer.cancel();
    for (Transition& transition : transitions) transition.cancel();
    for (Subscription& subscription : subscriptions) subscription.cancel();
}
