/*
 * Translates requests in the game's units and degrees into Box2D bodies and joints, which work in
 * metres and radians. Between start() and stop() a single Simulation holds the Box2D world, and
 * new bodies and joints go through its add(), which returns their handles. Handles that come back
 * in are looked up with Simulation::find(). A request that names a body or joint that is gone, or
 * adds a body while no world runs, yields an empty handle.
 */
#include "platform/physics/World.h"

#include <algorithm>

#include "platform/physics/Simulation.h"

namespace physics {

namespace {

// Both bodies, or none if either is gone or they are the same.
struct Pair {
    b2Body *a = nullptr, *b = nullptr;
    Pair(const Body& first, const Body& second) {
        const auto one = Simulation::find(first), other = Simulation::find(second);
        if (!one || !other || one == other) return;
        a = one->body;
        b = other->body;
    }
    // a and b are set together or not at all, so testing one of them is enough.
    explicit operator bool() const { return a; }
};

// Gives the points in the body's own coordinates. Whatever isn't a circle is read as a polygon, so
// a further kind of Box2D shape would need its own case here. A polygon's first corner is repeated
// to close the line.
std::vector<b2Vec2> outlineOf(const b2Fixture& fixture) {
    if (fixture.GetType() != b2Shape::e_circle) {
        const auto& polygon = static_cast<const b2PolygonShape&>(*fixture.GetShape());
        std::vector<b2Vec2> corners(polygon.m_vertices, polygon.m_vertices + polygon.m_count);
        corners.push_back(corners.front());
        return corners;
    }
    const auto& circle = static_cast<const b2CircleShape&>(*fixture.GetShape());
    std::vector<b2Vec2> points{circle.m_p};
    // Includes 360, so 25 points follow the centre and the last lies on the first.
    for (int turn = 0; turn <= 360; turn += 15) {
        const b2Rot way(static_cast<float>(turn * degree));
        points.push_back(circle.m_p + circle.m_radius * way.GetXAxis());
    }
    return points;
}

}  // namespace

void World::start(const WorldSpec& spec) {
    stop();
    simulation_ = std::make_shared<Simulation>(spec);
    simulation_->begin();
}

void World::stop() {
    // simulation_ is already empty while end() runs, so isRunning() is false by then. The local
    // pointer keeps the simulation alive until end() returns.
    if (const auto ending = std::exchange(simulation_, nullptr)) ending->end();
}

// Without a running world the value is dropped, not kept for the next start().
void World::setGravity(Point gravity) {
    if (!simulation_) return;
    simulation_->world.SetGravity({static_cast<float>(gravity.x), static_cast<float>(gravity.y)});
    for (b2Body* each = simulation_->world.GetBodyList(); each; each = each->GetNext()) {
        each->SetAwake(true);  // bodies at rest wouldn't notice
    }
}

void World::forgetListeners() {
    if (simulation_) simulation_->forgetListeners();
}

std::vector<std::vector<Point>> World::outlines() const {
    std::vector<std::vector<Point>> outlines;
    const b2Body* body = simulation_ ? simulation_->world.GetBodyList() : nullptr;
    for (; body; body = body->GetNext()) {
        // Each fixture gives an outline of its own, so a body with several shapes appears several
        // times.
        for (const b2Fixture* each = body->GetFixtureList(); each; each = each->GetNext()) {
            std::vector<Point>& outline = outlines.emplace_back();
            for (const b2Vec2& corner : outlineOf(*each))
                outline.push_back(simulation_->toUnits(body->GetWorldPoint(corner)));
        }
    }
    return outlines;
}

Body World::add(const stage::Object& object, const BodySpec& spec) {
    if (!simulation_ || !object) return {};
    const auto record = std::make_shared<BodyRecord>(*simulation_);
    record->object = object;
    record->hasObject = true;
    record->position = {object.x(), object.y()};
    record->rotation = object.rotation();
    if (!spec.shapes.empty()) return simulation_->add(record, spec);
    BodySpec whole = spec;
    const double width = object.width() * std::abs(object.xScale());
    const double height = object.height() * std::abs(object.yScale());
    // The box is placed relative to the anchor, where the body's position is. A picture 100 wide
    // at scale 2 with anchorX 0 gets a box 200 wide whose centre lies 100 to the right.
    const Point centre{(0.5 - object.anchorX()) * width, (0.5 - object.anchorY()) * height};
    whole.shapes = {box(width, height, centre)};
    return simulation_->add(record, whole);
}

// No default box is made here, since there is no picture to measure: the shapes come from the spec
// alone.
Body World::addUnseen(Point position, const BodySpec& spec) {
    if (!simulation_) return {};
    const auto record = std::make_shared<BodyRecord>(*simulation_);
    record->position = position;
    return simulation_->add(record, spec);
}

Joint World::touch(const Body& body, Point grip, const Touch& touch) {
    const auto record = Simulation::find(body);
    if (!record) return {};
    b2MouseJointDef joint;
    joint.bodyA = simulation_->ground;
    joint.bodyB = record->body;
    joint.target = simulation_->toMetres(grip);
    joint.maxForce = static_cast<float>(touch.maxForce);
    // Derives the spring from the masses of both bodies, so bodyA and bodyB must be set before
    // this.
    b2LinearStiffness(joint.stiffness, joint.damping, static_cast<float>(touch.frequency),
                      static_cast<float>(touch.damping), joint.bodyA, joint.bodyB);
    return simulation_->add(joint);
}

Joint World::pivot(const Body& first, const Body& second, Point at, const Pivot& pivot) {
    const Pair pair(first, second);
    if (!pair) return {};
    b2RevoluteJointDef joint;
    // Takes the present angle between the bodies as zero, so the limits below count from how they
    // lie when joined.
    joint.Initialize(pair.a, pair.b, simulation_->toMetres(at));
    if (pivot.motor) {
        joint.enableMotor = true;
        joint.motorSpeed = static_cast<float>(pivot.motor->speed * degree);
        joint.maxMotorTorque = static_cast<float>(pivot.motor->maxTorque);
    }
    if (pivot.limits) {
        joint.enableLimit = true;
        joint.lowerAngle = static_cast<float>(pivot.limits->from * degree);
        joint.upperAngle = static_cast<float>(pivot.limits->to * degree);
    }
    return simulation_->add(joint);
}

Joint World::weld(const Body& first, const Body& second, Point at, const Weld& weld) {
    const Pair pair(first, second);
    if (!pair) return {};
    b2WeldJointDef joint;
    joint.Initialize(pair.a, pair.b, simulation_->toMetres(at));
    // A stiffness left at 0 is what Box2D takes as a rigid weld.
    if (weld.frequency > 0) {
        b2AngularStiffness(joint.stiffness, joint.damping, static_cast<float>(weld.frequency),
                           static_cast<float>(weld.damping), pair.a, pair.b);
    }
    return simulation_->add(joint);
}

Joint World::rope(const Body& first, const Body& second, double maxLength) {
    const Pair pair(first, second);
    if (!pair) return {};
    b2DistanceJointDef joint;
    // The anchors stay at the bodies' origins and the stiffness at 0, so nothing pulls until the
    // distance reaches maxLength.
    joint.bodyA = pair.a;
    joint.bodyB = pair.b;
    joint.minLength = 0;
    joint.maxLength = simulation_->toMetres(maxLength);
    return simulation_->add(joint);
}

Joint World::gear(const Joint& firstPivot, const Joint& secondPivot, double ratio) {
    const auto a = Simulation::find(firstPivot), b = Simulation::find(secondPivot);
    // Also refuses the same pivot given twice, as a body can't be geared to itself.
    if (!a || !b || a->joint->GetBodyB() == b->joint->GetBodyB()) return {};
    b2GearJointDef joint;
    joint.joint1 = a->joint;
    joint.joint2 = b->joint;
    joint.bodyA = a->joint->GetBodyB();
    joint.bodyB = b->joint->GetBodyB();
    // Box2D keeps the first angle plus ratio times the second constant: with a ratio of 2, 10
    // degrees of the second turn the first by -20.
    joint.ratio = static_cast<float>(ratio);
    return simulation_->add(joint);
}

}  // namespace physics
