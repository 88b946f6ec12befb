/*
 * Runs a Box2D world on the game clock and keeps bodies and display objects in step. Each tick,
 * passTime() takes over objects that were moved from outside, runs fixed steps, moves the objects
 * to their bodies and then tells the listeners what the engine reported meanwhile. The lists here
 * own the records; the engine holds raw pointers to them and handles hold weak ones, so a record
 * has to stay listed as long as its body or joint can be reached. begin() needs the simulation to
 * be owned by a shared_ptr already.
 */
#include "platform/physics/Simulation.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "platform/Application.h"
#include "platform/time/Clock.h"

namespace physics {

namespace {

constexpr double stepTime = 1000.0 / 60;
constexpr int mostStepsAtOnce = 4;  // after a stall the world doesn't catch up
// Long chains of gears or wires hold together only beyond the engine's usual 8 and 3 rounds.
constexpr int velocityRounds = 16, positionRounds = 6;

// Works only for bodies made by add(), which sets the pointer. The ground has none, so it mustn't
// get fixtures.
BodyRecord& recordOf(b2Fixture* fixture) {
    return *reinterpret_cast<BodyRecord*>(fixture->GetBody()->GetUserData().pointer);
}

// All corners must turn the same way, whichever it is. On the square (0,0), (1,0), (1,1), (0,1)
// each turn is 1, so only `right` is set and it passes.
bool isConvex(const Polygon& corners) {
    bool left = false, right = false;
    const size_t count = corners.size();
    for (size_t i = 0; i < count; ++i) {
        const Point a = corners[i], b = corners[(i + 1) % count], c = corners[(i + 2) % count];
        const double turn = (b.x - a.x) * (c.y - b.y) - (b.y - a.y) * (c.x - b.x);
        (turn > 0 ? right : left) = true;
    }
    return left != right;
}

}  // namespace

b2Filter engineFilter(const Filter& filter) {
    b2Filter result;
    result.categoryBits = filter.category;
    result.maskBits = filter.mask;
    result.groupIndex = filter.group;
    return result;
}

Simulation::Simulation(const WorldSpec& spec)
    : world({static_cast<float>(spec.gravity.x), static_cast<float>(spec.gravity.y)}),
      unitsPerMetre_(spec.unitsPerMetre),
      lastTime_(Clock::game()) {
    const b2BodyDef fixed;
    ground = world.CreateBody(&fixed);
    world.SetContactListener(this);
    world.SetContinuousPhysics(spec.continuous);
}

void Simulation::begin() {
    // The weak pointer lets the simulation die while it's subscribed; the lock keeps it alive
    // through passTime(), even if a listener drops the last other reference.
    steps_ = Events::listen(Events::step, [weak = weak_from_this()](const ::Event&) {
        if (const auto self = weak.lock()) self->passTime();
    });
}

void Simulation::end() {
    // Set first, so that find() refuses bodies and tellEvents() stops, whatever the listeners'
    // destruction sets off below.
    hasEnded_ = true;
    steps_.cancel();
    // Moved out first: a listener may hold the last reference to something that calls back in here.
    const auto bodies = std::exchange(bodies_, {});
    joints_.clear();
}

Body Simulation::add(const std::shared_ptr<BodyRecord>& record, const BodySpec& spec) {
    b2BodyDef body;
    body.type = spec.isFixed ? b2_staticBody : b2_dynamicBody;
    body.position = toMetres(record->position);
    body.angle = static_cast<float>(record->rotation * degree);
    body.linearDamping = static_cast<float>(spec.linearDamping);
    body.angularDamping = static_cast<float>(spec.angularDamping);
    body.fixedRotation = !spec.canRotate;
    body.allowSleep = spec.canSleep;
    body.userData.pointer = reinterpret_cast<uintptr_t>(record.get());

    b2FixtureDef fixture;
    fixture.density = static_cast<float>(spec.density);
    fixture.friction = static_cast<float>(spec.friction);
    fixture.restitution = static_cast<float>(spec.bounce);
    fixture.isSensor = spec.isSensor;
    fixture.filter = engineFilter(spec.filter);

    // All shapes are checked before anything is created, so a throw leaves the world unchanged.
    for (const Shape& shape : spec.shapes) {
        const auto* polygon = std::get_if<Polygon>(&shape);
        if (polygon && (polygon->size() < 3 || polygon->size() > b2_maxPolygonVertices ||
                        !isConvex(*polygon))) {
            throw std::invalid_argument("A body's polygon must be convex, with 3 to 8 corners.");
        }
    }
    record->body = world.CreateBody(&body);
    bodies_.push_back(record);
    for (const Shape& shape : spec.shapes) {
        b2CircleShape round;
        b2PolygonShape angular;
        if (const auto* circle = std::get_if<Circle>(&shape)) {
            round.m_radius = toMetres(circle->radius);
            round.m_p = toMetres(circle->centre);
            fixture.shape = &round;
        } else {
            std::vector<b2Vec2> corners;
            for (const Point& corner : std::get<Polygon>(shape))
                corners.push_back(toMetres(corner));
            angular.Set(corners.data(), static_cast<int>(corners.size()));
            fixture.shape = &angular;
        }
        // The engine copies the shape, so the local ones may go out of scope.
        record->body->CreateFixture(&fixture);
    }
    return Body(record);
}

Joint Simulation::add(b2JointDef& joint) {
    const auto record = std::make_shared<JointRecord>(JointRecord{*this});
    joint.userData.pointer = reinterpret_cast<uintptr_t>(record.get());
    record->joint = world.CreateJoint(&joint);
    // Sleeping bodies aren't simulated, so the joint wouldn't pull on them until something else
    // woke them.
    joint.bodyA->SetAwake(true);
    joint.bodyB->SetAwake(true);
    joints_.push_back(record);
    return Joint(record);
}

void Simulation::remove(BodyRecord& record) {
    // Keeps the record alive to the end, since the list may hold the only other reference.
    const auto kept = record.shared_from_this();
    // Each removal changes the body's joint list, so its head is read anew. DestroyBody() would
    // destroy the joints too, but leave their records in joints_.
    while (const b2JointEdge* edge = record.body->GetJointList()) {
        remove(*reinterpret_cast<JointRecord*>(edge->joint->GetUserData().pointer));
    }
    world.DestroyBody(record.body);  // reports the contacts that this ends
    std::erase(bodies_, kept);
}

void Simulation::remove(JointRecord& record) {
    // A gear joint uses its pivots until it's destroyed, so it has to go first.
    auto usesIt = [&](const std::shared_ptr<JointRecord>& other) {
        if (other->joint->GetType() != e_gearJoint) return false;
        auto* gear = static_cast<b2GearJoint*>(other->joint);
        return gear->GetJoint1() == record.joint || gear->GetJoint2() == record.joint;
    };
    // Goes through a copy, because the recursive call erases from joints_.
    for (const auto& other : std::vector(joints_)) {
        if (usesIt(other)) remove(*other);
    }
    world.DestroyJoint(record.joint);
    // This may free the record, so nothing may use it afterwards.
    std::erase_if(joints_, [&](const auto& each) { return each.get() == &record; });
}

void Simulation::forgetListeners() {
    for (const auto& record : std::vector(bodies_)) {
        // Moved out first, since destroying what they hold may call back in here.
        const auto contact = std::exchange(record->onContact, nullptr);
        const auto impact = std::exchange(record->onImpact, nullptr);
    }
}

// Not for use during a step: followObject() may call SetTransform(), which the engine forbids
// then. The contact callbacks use recordOf() instead.
std::shared_ptr<BodyRecord> Simulation::find(const Body& body) {
    const auto record = body.record_.lock();
    if (!record || record->simulation.hasEnded_) return nullptr;
    record->followObject();
    return record;
}

void BodyRecord::place(Point newPosition, double newRotation) {
    position = newPosition;
    rotation = newRotation;
    body->SetTransform(simulation.toMetres(position), static_cast<float>(rotation * degree));
    body->SetAwake(true);
    // Otherwise whatever rested on it would sleep on in mid-air.
    for (b2ContactEdge* each = body->GetContactList(); each; each = each->next) {
        each->other->SetAwake(true);
    }
}

void BodyRecord::followObject() {
    if (!object) return;
    const Point there{object.x(), object.y()};
    // Compares with the remembered doubles, not with the engine's floats, whose rounding would
    // look like a move.
    if (there != position || object.rotation() != rotation) place(there, object.rotation());
}

void BodyRecord::moveObject() {
    // Sleeping bodies stay where they are, and a fixed one follows its object, never the other way
    // round.
    if (!object || !body->IsAwake() || body->GetType() == b2_staticBody) return;
    position = simulation.toUnits(body->GetPosition());
    rotation = body->GetAngle() / degree;
    object.setPosition(position.x, position.y);
    object.setRotation(rotation);
}

void Simulation::passTime() {
    const double passed = Clock::game() - std::exchange(lastTime_, Clock::game());
    // A frame that comes a little early or late still gets its one step.
    owed_ = std::min(owed_ + passed, mostStepsAtOnce * stepTime);
    // Half a step is the threshold, so the debt may go below zero. A frame of 15 ms gets one step
    // and leaves -1.67; the next, of 18.33, brings it back to 16.67 and gets one, too. After a
    // stall of a second, 66.67 ms remain, which is four steps.
    if (owed_ <= stepTime / 2) return;
    // A copy, since remove() erases from bodies_. Bodies that never had an object stay.
    for (const auto& record : std::vector(bodies_)) {
        if (record->hasObject && !record->object) {
            remove(*record);
        } else {
            record->followObject();
        }
    }
    for (; owed_ > stepTime / 2; owed_ -= stepTime) {
        world.Step(static_cast<float>(stepTime / 1000), velocityRounds, positionRounds);
    }
    for (const auto& record : bodies_) record->moveObject();
    // Comes last, so listeners see the objects in their new places and may change the world, which
    // is locked during a step.
    tellEvents();
}

void Simulation::BeginContact(b2Contact* contact) { note(contact, Event::begins); }
// Also called by DestroyBody() outside a step; the event then waits until the next tellEvents().
void Simulation::EndContact(b2Contact* contact) { note(contact, Event::ends); }

void Simulation::PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) {
    if (!recordOf(contact->GetFixtureA()).onImpact && !recordOf(contact->GetFixtureB()).onImpact)
        return;
    double sum = 0;
    // Adds up the contact points: 3 and 4 newton seconds make an impact of 7. Resting counts as
    // well: under a gravity of 10, a body of 1 kg presses with about 0.17 in each step.
    for (int i = 0; i < impulse->count; ++i) sum += impulse->normalImpulses[i];
    if (sum > 0) note(contact, Event::impact, sum);
}

// Takes the velocities at once. When a contact begins, the engine hasn't resolved the collision
// yet, so these are the speeds before the bounce.
void Simulation::note(b2Contact* contact, decltype(Event::kind) kind, double impulse) {
    BodyRecord& first = recordOf(contact->GetFixtureA());
    BodyRecord& second = recordOf(contact->GetFixtureB());
    events_.push_back({Body(first.weak_from_this()), Body(second.weak_from_this()),
                       toUnits(first.body->GetLinearVelocity()),
                       toUnits(second.body->GetLinearVelocity()), kind, impulse});
}

void Simulation::tellEvents() {
    // Listeners may remove bodies, which adds events, or even end the whole world.
    for (size_t i = 0; i < events_.size() && !hasEnded_; ++i) {
        // A copy, because a listener that removes a body can make events_ grow and move its
        // elements.
        const Event event = events_[i];
        tell(event, event.first, event.second, event.firstVelocity);
        tell(event, event.second, event.first, event.secondVelocity);
    }
    events_.clear();
}

void Simulation::tell(const Event& event, const Body& self, const Body& other, Point velocity) {
    // Fails for a body removed meanwhile, perhaps by the listener just before; the other one is
    // still told. The lock also keeps the record while its listener runs.
    const auto record = self.record_.lock();
    if (!record) return;
    application::dispatch([&] {
        if (event.kind == Event::impact) {
            // Calls a copy, so a listener may replace or clear itself while it runs.
            if (const auto listener = record->onImpact) listener(other, event.impulse);
        } else if (const auto listener = record->onContact) {
            listener({self, other, event.kind == Event::begins, velocity});
        }
    });
}

}  // namespace physics
