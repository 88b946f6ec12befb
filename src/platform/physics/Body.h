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

// Two bodies collide when each one's category is in the other's mask. Bodies of the same group
// always collide, or never if its number is negative; 0 is no group.
struct Filter {
    uint16_t category = 1;
    uint16_t mask = 0xffff;
    int16_t group = 0;
};

// Shapes lie relative to the body's position, which is where its object's anchor is.
struct Circle {
    double radius;
    Point centre = {};
};
using Polygon = std::vector<Point>;  // convex, with 3 to 8 corners
using Shape = std::variant<Circle, Polygon>;
Polygon box(double width, double height, Point centre = {});

struct BodySpec {
    std::vector<Shape> shapes = {};  // none: a box of the object's size
    bool isFixed = false;            // moves only with its object or by setPosition()
    double density = 1;              // kilograms per square meter
    double friction = 0.3;
    double bounce = 0;      // 1 keeps all its speed
    bool isSensor = false;  // reports contacts and stops nothing
    Filter filter = {};
    double linearDamping = 0, angularDamping = 0;
    bool canRotate = true;
    bool canSleep = true;  // when it has come to rest
};

struct Contact;
struct BodyRecord;
struct JointRecord;

class Body {
  public:
    Body() = default;
    bool exists() const { return !record_.expired(); }
    bool operator==(const Body& other) const;
    void remove();  // removes its joints, too; its object stays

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
    void applyForce(Point newtons, double newtonMetres);  // and a torque, for the next step only

    // The listener is called after the step, so it may change the world: once for each pair of
    // shapes that begin to touch, and once when they part, even if that's because the other body is
    // removed.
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
    Point velocity;  // of `self`, just before they met
};

class Joint {
  public:
    Joint() = default;
    bool exists() const { return !record_.expired(); }
    void remove();
    void setTarget(Point target);  // for touch joints only
    double speed() const;          // of the body it pulls, at the point where it holds it

  private:
    friend class Simulation;
    explicit Joint(std::weak_ptr<JointRecord> record) : record_(std::move(record)) {}
    std::weak_ptr<JointRecord> record_;
};

}  // namespace physics
