#include "platform/time/Transition.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>
#include <vector>

#include "platform/Application.h"
#include "platform/stage/Node.h"
#include "platform/time/Clock.h"
#include "platform/time/Ticks.h"

using stage::Object;

namespace {

struct Property {
    std::optional<double> TransitionTargets::*target;
    double (*get)(const Object&);
    void (*set)(Object&, double);
};

// A group has no size to set, so it is scaled to the wanted one and starts from what is seen.
double shownSize(const Object& object, double size, double scale) {
    const stage::Node* node = stage::Node::of(object);
    return node && node->kind == stage::Kind::group ? size * std::abs(scale) : size;
}

using Targets = TransitionTargets;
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

struct Moving {
    Object object;
    TransitionTargets targets;
    double start = Clock::game() + targets.delay;  // while paused: from now
    uint64_t startedIn = ticks::frame();
    bool isPaused = false;
    bool hasBegun = false;
    std::vector<std::pair<const Property*, double>> from = {};
    std::map<std::string, double> filterFrom = {};

    double end() const { return start + std::max(targets.time, 0.0); }
    bool isMoving() const {
        return !isPaused && startedIn != ticks::frame() &&
               Clock::game() + ticks::sameMoment >= start;
    }
    bool isOver() const { return isMoving() && Clock::game() + ticks::sameMoment >= end(); }

    void begin() {
        hasBegun = true;
        for (const Property& property : properties) {
            if (targets.*property.target) from.emplace_back(&property, property.get(object));
        }
        for (const auto& [field, target] : targets.filter) {
            filterFrom[field] = object.filterField(field);
        }
    }

    void move() {
        if (!isMoving()) return;
        if (!hasBegun) begin();
        auto at = [&](double first, double last) {
            if (isOver()) return last;
            double elapsed = std::max(Clock::game() - start, 0.0);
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

uint64_t lastId = 0;

std::map<uint64_t, std::shared_ptr<Moving>>& transitions() {
    static auto& transitions = *new std::map<uint64_t, std::shared_ptr<Moving>>;
    return transitions;
}

std::shared_ptr<Moving> find(uint64_t id) {
    auto found = transitions().find(id);
    return found == transitions().end() || !found->second->object.exists() ? nullptr
                                                                           : found->second;
}

}  // namespace

Transition Transition::to(const Object& object, TransitionTargets targets) {
    if (!object.exists()) return {};
    auto moving = std::make_shared<Moving>(Moving{object, std::move(targets)});
    if (!moving->targets.easing) moving->targets.easing = easing::linear;
    if (moving->targets.delay <= 0) moving->begin();
    transitions()[++lastId] = std::move(moving);
    return Transition(lastId);
}

void Transition::cancel() { auto cancelled = transitions().extract(id_); }

void Transition::pause() {
    auto moving = find(id_);
    if (!moving || moving->isPaused) return;
    moving->isPaused = true;
    moving->start -= Clock::game();
}

void Transition::resume() {
    auto moving = find(id_);
    if (!moving || !moving->isPaused) return;
    moving->isPaused = false;
    moving->start += Clock::game();
}

bool Transition::isActive() const { return find(id_) != nullptr; }

void ticks::moveTransitions() {
    std::vector<std::pair<uint64_t, std::shared_ptr<Moving>>> over;
    const std::vector<std::pair<uint64_t, std::shared_ptr<Moving>>> all(transitions().begin(),
                                                                        transitions().end());
    for (const auto& [id, moving] : all) {
        if (!find(id)) {
            auto orphaned = transitions().extract(id);
            continue;
        }
        application::dispatch([&moving] { moving->move(); });
        if (moving->isOver()) over.emplace_back(id, moving);
    }
    // All stand where they belong before the first completion looks at them.
    std::stable_sort(over.begin(), over.end(), [](const auto& a, const auto& b) {
        return std::llround(a.second->end() * 1000) < std::llround(b.second->end() * 1000);
    });
    for (const auto& [id, moving] : over) {
        if (!find(id) || !moving->isOver()) continue;
        auto finished = transitions().extract(id);
        if (moving->targets.onComplete) application::dispatch(moving->targets.onComplete);
    }
}

void ticks::forgetTransitions() { auto forgotten = std::exchange(transitions(), {}); }
