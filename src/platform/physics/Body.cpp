/*
 * Forwards calls on body and joint handles to the Box2D objects behind them. Simulation::find()
 * turns a handle into its record, and for a body it also takes over any move of its display
 * object, so even a getter can move the body. If it finds nothing, getters return zero and setters
 * do nothing. Lengths are converted by the record's simulation, angles between degrees and radians
 * here.
 */
#include "platform/physics/Body.h"

#include "platform/physics/Simulation.h"

namespace physics {

namespace {

// For forces and impulses, which are in SI units already and mustn't be scaled like lengths.
b2Vec2 plain(Point point) { return {static_cast<float>(point.x), static_cast<float>(point.y)}; }

}  // namespace

Polygon box(double width, double height, Point centre) {
    const double left = centre.x - width / 2, right = centre.x + width / 2;
    const double top = centre.y - height / 2, bottom = centre.y + height / 2;
    return {{left, top}, {right, top}, {right, bottom}, {left, bottom}};
}

// Compares ownership, not pointers, so it also works once the records are gone; two empty handles
// are equal.
bool Body::operator==(const Body& other) const {
    return !record_.owner_before(other.record_) && !other.record_.owner_before(record_);
}

void Body::remove() {
    if (const auto record = Simulation::find(*this)) record->simulation.remove(*record);
}

Point Body::position() const {
    const auto record = Simulation::find(*this);
    return record ? record->simulation.toUnits(record->body->GetPosition()) : Point();
}

void Body::setPosition(Point position) {
    const auto record = Simulation::find(*this);
    if (!record) return;
    // Notes the position as last seen; the object then gets the same one. If only the body moved,
    // the next followObject() would take it back to its object.
    record->place(position, rotation());
    record->object.setPosition(position.x, position.y);
}

double Body::rotation() const {
    const auto record = Simulation::find(*this);
    return record ? record->body->GetAngle() / degree : 0;
}

double Body::mass() const {
    const auto record = Simulation::find(*this);
    return record ? record->body->GetMass() : 0;
}

Point Body::velocity() const {
    const auto record = Simulation::find(*this);
    return record ? record->simulation.toUnits(record->body->GetLinearVelocity()) : Point();
}

void Body::setVelocity(Point velocity) {
    if (const auto record = Simulation::find(*this))
        record->body->SetLinearVelocity(record->simulation.toMetres(velocity));
}

double Body::angularVelocity() const {
    const auto record = Simulation::find(*this);
    return record ? record->body->GetAngularVelocity() / degree : 0;
}

void Body::setAngularVelocity(double velocity) {
    if (const auto record = Simulation::find(*this))
        record->body->SetAngularVelocity(static_cast<float>(velocity * degree));
}

void Body::setDamping(double linear, double angular) {
    const auto record = Simulation::find(*this);
    if (!record) return;
    record->body->SetLinearDamping(static_cast<float>(linear));
    record->body->SetAngularDamping(static_cast<float>(angular));
}

void Body::setFilter(const Filter& filter) {
    const auto record = Simulation::find(*this);
    if (!record) return;
    for (b2Fixture* each = record->body->GetFixtureList(); each; each = each->GetNext()) {
        each->SetFilterData(engineFilter(filter));
    }
    record->body->SetAwake(true);
}

// The impulse isn't scaled, but the point is in content units. 10 newton seconds at the centre of
// mass of a 2 kg body add 5 metres per second.
void Body::applyImpulse(Point newtonSeconds, Point at) {
    if (const auto record = Simulation::find(*this))
        record->body->ApplyLinearImpulse(plain(newtonSeconds), record->simulation.toMetres(at),
                                         true);
}

void Body::applyForce(Point newtons, double newtonMetres) {
    const auto record = Simulation::find(*this);
    if (!record) return;
    // The engine clears forces after each step, so if a frame takes several, this acts only in the
    // first.
    record->body->ApplyForceToCenter(plain(newtons), true);
    record->body->ApplyTorque(static_cast<float>(newtonMetres), true);
}

void Body::onContact(std::function<void(const Contact&)> listener) {
    if (const auto record = Simulation::find(*this)) record->onContact = std::move(listener);
}

void Body::onImpact(std::function<void(const Body&, double)> listener) {
    if (const auto record = Simulation::find(*this)) record->onImpact = std::move(listener);
}

void Joint::remove() {
    if (const auto record = Simulation::find(*this)) record->simulation.remove(*record);
}

void Joint::setTarget(Point target) {
    const auto record = Simulation::find(*this);
    // The cast below is valid only for a mouse joint.
    if (!record || record->joint->GetType() != e_mouseJoint) return;
    static_cast<b2MouseJoint*>(record->joint)->SetTarget(record->simulation.toMetres(target));
}

double Joint::speed() const {
    const auto record = Simulation::find(*this);
    if (!record) return 0;
    b2Joint& joint = *record->joint;
    // Includes spin: half a metre from the centre of a body turning on the spot at 2 radians per
    // second, it's 1 metre per second.
    const b2Vec2 velocity = joint.GetBodyB()->GetLinearVelocityFromWorldPoint(joint.GetAnchorB());
    return record->simulation.toUnits(velocity.Length());
}

}  // namespace physics
