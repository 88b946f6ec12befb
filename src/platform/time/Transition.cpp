/*
 * Runs transitions by writing eased values into display objects once a frame. A transition waits
 * for its moment, then begins: it takes its properties away from the other transitions of the same
 * object and reads its start values. Each frame first moves everything that is due, then removes
 * the finished ones and calls their callbacks in the order of their ends. Handles hold only an id
 * into the shared list.
 */
#include "platform/time/Transition.h"

#include <algorithm>
#include <cmath>

#include "platform/Application.h"
#include "platform/stage/Node.h"
#include "platform/time/Running.h"

using stage::Object;

namespace {

// Ties an optional target to the getter and setter of the same property, so that one loop can
// handle them all.
struct Property {
    std::optional<double> TransitionTargets::*target;
    double (*get)(const Object&);
    void (*set)(Object&, double);
};

// A group has no size of its own to set. It's scaled instead, starting from the size that is seen.
double shownSize(const Object& object, double size, double scale) {
    // A group 200 wide at a scale of 0.5 starts from 100. The absolute value keeps the size of a
    // mirrored group positive.
    const stage::Node* node = stage::Node::of(object);
    return node && node->kind == stage::Kind::group ? size * std::abs(scale) : size;
}

using Targets = TransitionTargets;
// Running transitions point into this table. The mask setters take both axes, so each passes the
// other axis's current value on; that way x and y can move in separate transitions.
const Property properties[] = {
    {&Targets::x, [](const Object& o) { return o.x(); }, [](Object& o, double v) { o.setX(v); }},
    {&Targets::y, [](const Object& o) { return o.y(); }, [](Object& o, double v) { o.setY(v); }},
    {&Targets::width, [](const Object& o) { return shownSize(o, o.width(), o.xScale()); },
     [](Object& o, double v) { o.setWidth(v); }},
    {&Targets::height, [](const Object& o) { return shownSize(o, o.height(), o.yScale()); },
     [](Object& o, double v) { o.setHeight(v); }},
    {&Targets::xScale, [](const Object& o) { return o.xScale(); },
     [](Object& o, double v) { o.setXScale(v); }},
    {&Targets::yScale, [](const Object& o) { return o.yScale(); },
     [](Object& o, double v) { o.setYScale(v); }},
    {&Targets::rotation, [](const Object& o) { return o.rotation(); },
     [](Object& o, double v) { o.setRotation(v); }},
    {&Targets::opacity, [](const Object& o) { return o.opacity(); },
     [](Object& o, double v) { o.setOpacity(v); }},
    {&Targets::maskX, [](const Object& o) { return o.maskX(); },
     [](Object& o, double v) { o.setMaskPosition(v, o.maskY()); }},
    {&Targets::maskY, [](const Object& o) { return o.maskY(); },
     [](Object& o, double v) { o.setMaskPosition(o.maskX(), v); }},
    {&Targets::maskXScale, [](const Object& o) { return o.maskXScale(); },
     [](Object& o, double v) { o.setMaskScale(v, o.maskYScale()); }},
    {&Targets::maskYScale, [](const Object& o) { return o.maskYScale(); },
     [](Object& o, double v) { o.setMaskScale(o.maskXScale(), v); }},
};

struct RunningTransition : Running {
    Object object;
    TransitionTargets targets;
    bool hasBegun = false;
    // Start values, only for properties that have a target and that no later transition has taken.
    // move() relies on this when it reads the targets without a check.
    std::vector<std::pair<const Property*, double>> from;
    std::map<std::string, double> filterFrom;

    double end() const { return moment + std::max(targets.time, 0.0); }
    bool isOver() const { return isDue() && end() <= Clock::game() + ticks::sameMoment; }

    void readStart() {
        for (const Property& property : properties) {
            if (targets.*property.target) from.emplace_back(&property, property.get(object));
        }
        for (const auto& [field, target] : targets.filter) {
            filterFrom[field] = object.filterField(field);
        }
    }

    // What the later one moves is no longer this one's business.
    void giveUp(const RunningTransition& later) {
        // Only the start values go, and with them the movement. The targets, the time and
        // onComplete stay.
        std::erase_if(from, [&](const auto& each) { return later.targets.*each.first->target; });
        std::erase_if(filterFrom,
                      [&](const auto& each) { return later.targets.filter.contains(each.first); });
    }

    void move() {
        auto at = [&](double first, double last) {
            // The end value is set exactly, whatever the easing would give. This also covers a
            // time of 0.
            if (isOver()) return last;
            double elapsed = std::max(Clock::game() - moment, 0.0);
            // From 100 to 300 over 500 ms, the easing gets (125, 500, 100, 200) after 125 ms; a
            // linear one returns 150.
            return targets.easing(elapsed, targets.time, first, last - first);
        };
        for (const auto& [property, first] : from) {
            property->set(object, at(first, *(targets.*property->target)));
        }
        for (const auto& [field, first] : filterFrom) {
            object.setFilterField(field, at(first, targets.filter.at(field)));
        }
    }
};

RunningList<RunningTransition>& transitions() {
    static auto& transitions = *new RunningList<RunningTransition>;
    return transitions;
}

void begin(RunningTransition& transition) {
    // Must come before readStart(). A delayed transition is itself in this list by now and gives
    // up to itself, which is harmless only while its start values are still empty. Others that
    // haven't begun lose nothing either; they take over when their turn comes.
    for (const auto& [id, other] : transitions().all()) {
        if (other->object == transition.object) other->giveUp(transition);
    }
    transition.hasBegun = true;
    transition.readStart();
}

}  // namespace

Transition Transition::to(const Object& object, TransitionTargets targets) {
    if (!object.exists()) return {};
    auto transition = std::make_shared<RunningTransition>();
    transition->object = object;
    transition->moment = Clock::game() + targets.delay;
    transition->targets = std::move(targets);
    if (!transition->targets.easing) transition->targets.easing = easing::linear;
    // Without a delay the start values are read now, not in the next frame, and other transitions
    // lose the shared properties at once.
    if (transition->targets.delay <= 0) begin(*transition);
    return Transition(transitions().add(std::move(transition)));
}

void Transition::cancel() { transitions().take(id_); }

void Transition::pause() {
    if (auto transition = transitions().find(id_)) transition->pause();
}

void Transition::resume() {
    if (auto transition = transitions().find(id_)) transition->resume();
}

bool Transition::isActive() const {
    auto transition = transitions().find(id_);
    // The object may be gone while the entry is still listed, until the next frame drops it.
    return transition && transition->object.exists();
}

void ticks::moveTransitions() {
    auto all = transitions().all();
    for (const auto& [id, transition] : all) {
        if (!transition->object.exists()) transitions().take(id);
        // The lookup skips what the line above has just dropped, and what was canceled earlier in
        // this loop.
        if (transitions().find(id) && transition->isDue()) {
            if (!transition->hasBegun) begin(*transition);
            application::dispatch([&] { transition->move(); });
        }
    }
    // All objects are in place before the first onComplete looks at them.
    std::erase_if(all, [](const auto& entry) { return !entry.second->isOver(); });
    std::ranges::stable_sort(
        all, {}, [](const auto& entry) { return std::llround(entry.second->end() / sameMoment); });
    for (const auto& [id, transition] : all) {
        // An earlier callback may have paused or canceled this one. Taking it out before its own
        // callback makes it inactive there, and it can't complete twice.
        if (!transition->isOver() || !transitions().take(id)) continue;
        if (transition->object.exists() && transition->targets.onComplete)
            application::dispatch(transition->targets.onComplete);
    }
}

void ticks::forgetTransitions() { transitions().clear(); }
