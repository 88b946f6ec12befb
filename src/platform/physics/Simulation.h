// What World and its handles are made of. Only this folder's own files include it.
#pragma once

#include <box2d/box2d.h>

#include <memory>
#include <vector>

#include "platform/physics/World.h"
#include "platform/time/Events.h"

namespace physics {

struct BodyRecord : std::enable_shared_from_this<BodyRecord> {
    Simulation& simulation;
    b2Body* body = nullptr;
    stage::Object object = {};
    bool hasObject = false;
    // Where the object was last seen. If it's somewhere else now, somebody has moved it.
    Point position = {};
    double rotation = 0;
    std::function<void(const Contact&)> onContact = {};
    std::function<void(const Body&, double)> onImpact = {};

    explicit BodyRecord(Simulation& owner) : simulation(owner) {}
    void place(Point position, double rotation);
    void followObject();
    void moveObject();
};

struct JointRecord {
    Simulation& simulation;
    b2Joint* joint = nullptr;
};

class Simulation : public std::enable_shared_from_this<Simulation>, b2ContactListener {
  public:
    explicit Simulation(const WorldSpec& spec);
    void begin();  // from now on the clock steps it
    void end();

    Body add(const std::shared_ptr<BodyRecord>& record, const BodySpec& spec);
    Joint add(b2JointDef& joint);
    void remove(BodyRecord& record);
    void remove(JointRecord& record);
    void forgetListeners();

    static std::shared_ptr<BodyRecord> find(const Body& body);  // syncs it with its object first
    static std::shared_ptr<JointRecord> find(const Joint& joint) { return joint.record_.lock(); }

    float toMetres(double units) const { return static_cast<float>(units / unitsPerMetre_); }
    double toUnits(float metres) const { return metres * unitsPerMetre_; }
    b2Vec2 toMetres(Point point) const { return {toMetres(point.x), toMetres(point.y)}; }
    Point toUnits(const b2Vec2& vector) const { return {toUnits(vector.x), toUnits(vector.y)}; }

    b2World world;
    b2Body* ground;  // the fixed end of touch joints

  private:
    struct Event {
        Body first, second;
        Point firstVelocity, secondVelocity;
        enum { begins, ends, impact } kind;
        double impulse = 0;
    };

    void BeginContact(b2Contact* contact) override;
    void EndContact(b2Contact* contact) override;
    void PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) override;
    void note(b2Contact* contact, decltype(Event::kind) kind, double impulse = 0);

    void passTime();
    void tellEvents();
    void tell(const Event& event, const Body& self, const Body& other, Point velocity);

    const double unitsPerMetre_;
    double owed_ = 0;  // milliseconds still to be simulated
    double lastTime_;
    bool hasEnded_ = false;
    std::vector<std::shared_ptr<BodyRecord>> bodies_;
    std::vector<std::shared_ptr<JointRecord>> joints_;
    std::vector<Event> events_;
    Subscription steps_;
};

constexpr double degree = b2_pi / 180.0;
b2Filter engineFilter(const Filter& filter);

}  // namespace physics
