// Events without a place on the screen: one every frame, system events, and named ones of the game.
//
// Listeners are called at once, in the order in which they were added, also when one of them
// removes itself or another meanwhile.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

struct Event {
    std::string name;
    std::string phase;  // what happened, where an event has several kinds: "suspend", "resume", ...
};

// A handle to one listener; cancelling it twice is harmless.
class Subscription {
  public:
    Subscription() = default;
    void cancel();
    bool isActive() const;

  private:
    template <class Event, class Result>
    friend class ListenerList;
    explicit Subscription(std::weak_ptr<bool> isActive) : isActive_(std::move(isActive)) {}
    std::weak_ptr<bool> isActive_;
};

class Events {
  public:
    // Names that the platform itself sends.
    static constexpr const char* step = "step";      // once a frame: physics and particles
    static constexpr const char* frame = "frame";    // once a frame, after them, before drawing
    static constexpr const char* drawn = "drawn";    // once a frame, after drawing
    static constexpr const char* system = "system";  // phase "suspend", "resume" or "exit"
    static constexpr const char* resize = "resize";
    // In the midst of a frame, again and again: it stands still for a file that is being made.
    static constexpr const char* wait = "wait";

    static Subscription listen(const std::string& name, std::function<void(const Event&)> listener);
    static void send(const Event& event);
};
