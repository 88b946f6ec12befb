#include "platform/input/Dispatch.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

#include "platform/Application.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Tree.h"
#include "platform/time/Clock.h"

using stage::Node;
using stage::Object;
using stage::Sense;

namespace {

constexpr double visibleMovement = 0.5;
constexpr double doubleTapTime = 300;
constexpr double lostFingerTimeout = 3000;  // a silent finger is lost: even a resting one trembles

struct Finger {
    double xStart, yStart;
    double x, y;
    double lastHeard;
    bool hasDragged = false;
    bool isLost = false;
    Object focus = {};                    // gets all of the finger's events, whatever lies under it
    std::vector<Object> underStart = {};  // what could be tapped where it started
};

struct Fingers {
    std::map<FingerId, Finger> down;
    bool areMany = false;
    TapEvent lastTap;
    double lastTapTime = -doubleTapTime;
};

Fingers& fingers() {
    static auto& fingers = *new Fingers;
    return fingers;
}

// Calls the object's listeners until one consumes the event. They may remove the object, themselves
// and each other meanwhile.
template <class Event>
bool deliver(const Object& object, Event event, std::vector<Listener<Event>> Node::*listeners) {
    const Node* node = Node::of(object);
    if (!node) return false;
    event.target = &object;
    for (const auto& listener : std::vector(node->*listeners)) {
        node = Node::of(object);
        if (!node) return false;
        if (std::ranges::find(node->*listeners, listener) == (node->*listeners).end()) continue;
        // If a listener throws, the event counts as consumed, so that nothing beneath acts on it as
        // well.
        bool isConsumed = true;
        application::dispatch([&] { isConsumed = listener(event); });
        if (isConsumed) return true;
    }
    return false;
}

bool isWithin(Object object, const Object& group) {
    while (object && object != group) object = object.parent();
    return object.exists();
}

// Call this before "ended" is delivered: whatever its listeners bring up wasn't tapped. Neither was
// anything that has appeared under the finger since it came down; that also shields what lies
// beneath it.
std::vector<Object> tapped(const Finger& finger) {
    std::vector<Object> objects = stage::listenersAt({finger.x, finger.y}, Sense::tap);
    auto isNew = [&](const Object& object) {
        return std::ranges::find(finger.underStart, object) == finger.underStart.end();
    };
    objects.erase(std::ranges::find_if(objects, isNew), objects.end());
    if (finger.focus) {
        std::erase_if(objects, [&](const Object& o) { return !isWithin(o, finger.focus); });
    }
    return objects;
}

void lose(FingerId id, double x, double y) {
    const auto found = fingers().down.find(id);
    if (found == fingers().down.end()) return;
    found->second.isLost = true;
    input::finger(TouchPhase::cancelled, id, x, y);
}

// Cancels fingers that would keep all others away: one whose end got lost, and the thumb that holds
// a wide phone by the black beside the picture.
void cancelIdleFingers() {
    const std::map<FingerId, Finger> down = fingers().down;
    for (const auto& [id, last] : down) {
        const bool isLost = Clock::monotonic() - last.lastHeard >= lostFingerTimeout;
        const bool isHolding = !screen::content.contains({last.xStart, last.yStart});
        if (isLost || isHolding) lose(id, last.x, last.y);
    }
}

void sendTap(const std::vector<Object>& objects, double x, double y) {
    auto& [down, areMany, last, lastTime] = fingers();
    bool follows = Clock::monotonic() - lastTime <= doubleTapTime &&
                   std::hypot(x - last.x, y - last.y) <= 2 * input::tapDistance;
    last = {x, y, follows ? last.count + 1 : 1};
    lastTime = Clock::monotonic();
    const TapEvent event = last;
    for (const Object& object : objects) {
        if (deliver(object, event, &Node::tapListeners)) return;
    }
}

}  // namespace

namespace input {

void setMultitouch(bool on) { fingers().areMany = on; }

void finger(TouchPhase phase, FingerId id, double x, double y) {
    auto& down = fingers().down;
    if (phase == TouchPhase::began) {
        lose(id, x, y);  // in case it's down already
        if (!fingers().areMany) cancelIdleFingers();
        if (!down.empty() && !fingers().areMany) return;
        down[id] = {x, y, x, y, Clock::monotonic()};
        down[id].underStart = stage::listenersAt({x, y}, Sense::tap);
    }
    auto found = down.find(id);
    if (found == down.end()) return;
    Finger& finger = found->second;
    finger.lastHeard = Clock::monotonic();
    if (phase == TouchPhase::moved && std::abs(x - finger.x) < visibleMovement &&
        std::abs(y - finger.y) < visibleMovement) {
        return;
    }
    finger.x = x;
    finger.y = y;
    if (std::hypot(x - finger.xStart, y - finger.yStart) > tapDistance) finger.hasDragged = true;

    TouchEvent event{phase, x, y, finger.xStart, finger.yStart, id, Clock::monotonic()};
    event.isLost = finger.isLost;
    std::vector<Object> targets =
        finger.focus ? std::vector{finger.focus} : stage::listenersAt({x, y}, Sense::touch);
    bool isTap = phase == TouchPhase::ended && !finger.hasDragged;
    std::vector<Object> tapTargets = isTap ? tapped(finger) : std::vector<Object>();
    // Listeners may add, capture or remove fingers, so don't use `finger` after this.
    for (const Object& target : targets) {
        if (deliver(target, event, &Node::touchListeners)) break;
    }
    if (phase == TouchPhase::ended || phase == TouchPhase::cancelled) down.erase(id);
    if (isTap) sendTap(tapTargets, x, y);
}

void cancelFingers() {
    const std::map<FingerId, Finger> cancelled = fingers().down;
    for (const auto& [id, last] : cancelled) finger(TouchPhase::cancelled, id, last.x, last.y);
}

void reset() {
    fingers() = {};
    setTextReceiver(nullptr);
    forgetKeyListeners();
}

}  // namespace input

namespace stage {

bool Object::sendTouch(const TouchEvent& event) const {
    return deliver(Object(*this), event, &Node::touchListeners);
}

void Object::captureTouch(FingerId finger) const {
    auto found = fingers().down.find(finger);
    if (found != fingers().down.end()) found->second.focus = *this;
}

void Object::releaseTouch(FingerId finger) { Object().captureTouch(finger); }

}  // namespace stage
