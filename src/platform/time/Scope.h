// The owner of everything that runs for a scene, a puzzle, a device or a panel.
//
// Timers, transitions and callbacks that are started through a scope end with it: after close()
// none of them fires anymore. A closing fade that must outlive the scope is started without it.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/time/Events.h"
#include "platform/time/Timer.h"
#include "platform/time/Transition.h"

class Scope {
  public:
    Scope();
    ~Scope();
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;

    Timer after(double milliseconds, std::function<void()> callback);
    Timer every(double milliseconds, std::function<void()> callback, int count = Timer::forEver);
    Transition to(const stage::Object& object, TransitionTargets targets);
    void onFrame(std::function<void()> listener);
    void onEvent(const std::string& name, std::function<void(const Event&)> listener);

    // Wraps a callable so that it does nothing once the scope is closed, and then returns a default
    // value. For the ends of sounds, dialogs, network answers and listeners.
    template <class Callable>
    auto bind(Callable callable) const {
        return [alive = std::weak_ptr<const bool>(alive_),
                callable = std::move(callable)](auto&&... arguments) {
            using Result = decltype(callable(std::forward<decltype(arguments)>(arguments)...));
            if (alive.expired() || !isCallable(callable)) return Result();
            return callable(std::forward<decltype(arguments)>(arguments)...);
        };
    }

    // Pauses all its timers, transitions and frame listeners, even those that start meanwhile.
    void pause();
    void resume();
    void close();  // ends everything; the scope can be used again afterwards

  private:
    template <class Callable>
    static bool isCallable(const Callable& callable) {
        if constexpr (std::is_constructible_v<bool, Callable>) return static_cast<bool>(callable);
        return true;
    }
    template <class Handle>
    Handle keep(std::vector<Handle>& handles, Handle handle);

    std::shared_ptr<const bool> alive_;
    bool isPaused_ = false;
    std::vector<Timer> timers_;
    std::vector<Transition> transitions_;
    std::vector<Subscription> subscriptions_;
};
