// Emits particles: small pictures that fly, grow, turn and fade by themselves.
//
//     particles::Emitter smoke({{.kind = greySmoke, .perSecond = 5}});
//     smoke.object().setPosition(600, 400);
//     smoke.start();
//
// An Emitter is a handle, cheap to copy; its particles live and die with its display object. They
// move on the game clock, and the screen is drawn again only when their movement can be seen.
#pragma once

#include <memory>
#include <vector>

#include "platform/particles/ParticleKind.h"
#include "platform/stage/Object.h"

namespace particles {

struct Source {
    Kind kind;
    double perSecond = 1;
    double duration = 1e12, delay = 0;  // milliseconds
    bool once = false;  // if no source has this, all start over when the last one is done
};

// Blows particles in one direction, within its radius.
struct Wind {
    double x = 0, y = 0, radius = 0;  // on the screen, in content units
    double strength = 0;              // in hundredths of gravity
    double rotation = 0;
    int fxID = 0;
};

class Emission;

class Emitter {
  public:
    Emitter() = default;
    explicit Emitter(std::vector<Source> sources, double direction = 0);  // idle until started

    stage::Object object() const { return object_; }
    void setDirection(double degrees);
    void setWind(const Wind& wind);  // blows on the particles of all emitters while this one runs

    void start();  // also continues after a pause
    void stop();   // particles that are already flying fly on
    void pause();  // nothing moves
    void clear();  // removes all flying particles
    bool isActive() const;
    int particleCount() const;

  private:
    stage::Object object_;
    std::weak_ptr<Emission> emission_;
};

}  // namespace particles
