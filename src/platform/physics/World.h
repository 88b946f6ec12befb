// The physics of a puzzle: bodies that fall, collide and get pulled about.
//
//     world.start({.gravity = {0, 9.8}, .unitsPerMetre = 90});
//     Body gear = world.add(picture, {.shapes = {Circle{130}}, .density = 10});
//     Joint pull = world.touch(gear, {x, y}, {.maxForce = 150 * gear.mass()});
//     pull.setTarget({event.x, event.y});
//
// An object follows its body, in the coordinates of the group that holds it. Moving the object,
// even by a transition, takes the body along, and removing the object removes the body.
#pragma once

#include <memory>
#include <optional>

#include "platform/physics/Body.h"

namespace physics {

struct WorldSpec {
    Point gravity = {0, 9.8};  // meters per second squared
    double unitsPerMetre = 30;
    bool continuous = true;  // fast bodies don't jump through thin ones; costs time
};

struct Touch {
    double maxForce;
    double frequency = 5;  // how stiffly it pulls
    double damping = 0.7;  // 1: it doesn't overshoot
};
struct Motor {
    double speed, maxTorque;
};
struct Limits {
    double from, to;  // how far the second body may turn against the first
};
struct Pivot {
    std::optional<Motor> motor = {};
    std::optional<Limits> limits = {};
};
struct Weld {
    double frequency = 0;  // 0: rigid
    double damping = 0;
};

class World {
  public:
    World() = default;
    ~World() { stop(); }
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    void start(const WorldSpec& spec);  // begins empty; a running world is stopped first
    void stop();                        // removes bodies and joints; the objects stay
    bool isRunning() const { return simulation_ != nullptr; }
    void setGravity(Point gravity);
    void forgetListeners();  // nobody hears of contacts and impacts anymore
    // The outlines of all bodies' shapes, as they lie now. A circle's begins at its center, so that
    // one can see it turn.
    std::vector<std::vector<Point>> outlines() const;

    Body add(const stage::Object& object, const BodySpec& spec);
    Body addUnseen(Point position, const BodySpec& spec);  // without an object: a wall, a pin

    Joint touch(const Body& body, Point grip, const Touch& touch);  // pulls `grip` to its target
    // Bodies that are joined to each other don't collide.
    Joint pivot(const Body& first, const Body& second, Point at, const Pivot& pivot = {});
    Joint weld(const Body& first, const Body& second, Point at, const Weld& weld = {});
    Joint rope(const Body& first, const Body& second, double maxLength);  // between their positions
    // Makes the second bodies of two pivots turn in opposite directions; with a ratio of 2, the
    // first one twice as fast. Ends with either pivot.
    Joint gear(const Joint& firstPivot, const Joint& secondPivot, double ratio = 1);

  private:
    std::shared_ptr<class Simulation> simulation_;
};

}  // namespace physics
