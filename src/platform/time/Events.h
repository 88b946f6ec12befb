// Events without a place on the screen: one every frame, system events, and named ones of the game.
//
// Listeners are called at once, in the order in which they were added, also when one of them removes
// itself or another meanwhile.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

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
    friend class Events;
    explicit Subscription(uint64_t id) : id_(id) {}
    uint64_t id_ = 0;
};

class Events {
 public:
    // Names that the platform itself sends.
    static constexpr const char* frame = "frame";    // once a frame, after physics, before drawing
    static constexpr const char* system = "system";  // phase "suspend", "resume" or "exit"
    static constexpr const char* resize = "resize";

    static Subscription listen(const std::string& name, std::function<void(const Event&)> listener);
    static void send(const Event& event);
};
