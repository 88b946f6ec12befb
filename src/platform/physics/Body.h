// What takes part in a World: bodies with shape and mass, and the joints between them.
//
// Both are handles, cheap to copy, that may outlive what they stand for: calls on a dead one do
// nothing. Lengths are content units, angles degrees clockwise, speeds per second; masses are
// kilograms, forces newtons.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <variant>
#include <vector>

#include "platform/stage/Object.h"

namespace physics {

using stage::Point;

// Two bodies meet when each one's category is in the other's mask. Those of one group always meet,
// or never when its number is negative.
struct Filter {
    uint16_t category = 1;
    uint16_t mask = 0xffff;
    int16_t group = 0;
};

// Relative to the body's position, which is the place of its object's anchor.
struct Circle {
    double radius;
    Point centre = {};
};
using Polygon = std::vector<Point>;  // convex, with 3 to 8 corners
using Shape = std::variant<Circle, Polygon>;
Polygon box(double width, double height, Point centre = {});

struct BodySpec {
    std::vector<Shape> shapes = {};  // none: a box of the object's size
    bool isFixed = false;            // nothing but its object moves it
    double density = 1;              // kilograms a square metre
    double friction = 0.3;
    double bounce = 0;      // 1 keeps all its speed
    bool isSensor = false;  // reports contacts and stops nothing
    Filter filter = {};
    double linearDamping = 0, angularDamping = 0;
    bool turns = true;
    bool sleeps = true;  // when it has come to rest
};

struct Contact;
struct BodyRecord;
struct JointRecord;

class Body {
  public:
    Body() = default;
    bool exists() const { return !record_.expired(); }
    bool operator==(const Body& other) const;
    void remove();  // with its joints; its object stays

    Point position() const;
    void setPosition(Point position);
    double rotation() const;
    double mass() const;
    Point velocity() const;
    void setVelocity(Point velocity);
    double angularVelocity() const;
    void setAngularVelocity(double velocity);
    void setDamping(double linear, double angular);
    void setFilter(const Filter& filter);

    void applyImpulse(Point newtonSeconds, Point at);
    void applyForce(Point newtons, double newtonMetres);  // and a torque, in the next step only

    // Called after the step, so they may change the world. One for each pair of shapes that begin
    // to touch, and one when they part, also because the other body goes.
    void onContact(std::function<void(const Contact&)> listener);
    // Called after each step in which another body pressed against this one.
    void onImpact(std::function<void(const Body& other, double newtonSeconds)> listener);

  private:
    friend class Simulation;
    explicit Body(std::weak_ptr<BodyRecord> record) : record_(std::move(record)) {}
    std::weak_ptr<BodyRecord> record_;
};

struct Contact {
    Body self, other;
    bool begins;     // false: they part
    Point velocity;  // of `self`, before they bumped
};

class Joint {
  public:
    Joint() = default;
    bool exists() const { return !record_.expired(); }
    void remove();
    void setTarget(Point target);  // of a touch joint
    double speed() const;          // of what it pulls, where it holds it

  private:
    friend class Simulation;
    explicit Joint(std::weak_ptr<JointRecord> record) : record_(std::move(record)) {}
    std::weak_ptr<JointRecord> record_;
};

}  // namespace physics
