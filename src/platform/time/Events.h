// Events that have no place on the screen: those of every frame, those of the system, and the
// game's own, by name.
//
// send() calls the listeners right away, in the order in which they were added, even if one of them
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

// A handle to one listener; canceling it twice is harmless.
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
    // Sent again and again during a frame that stands still for a file that is being made.
    static constexpr const char* wait = "wait";

    static Subscription listen(const std::string& name, std::function<void(const Event&)> listener);
    static void send(const Event& event);
};
