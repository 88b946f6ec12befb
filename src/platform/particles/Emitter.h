// Throws out particles: small pictures that fly, grow, turn and fade by themselves.
//
//     particles::Emitter smoke({{.kind = greySmoke, .perSecond = 5}});
//     smoke.object().setPosition(600, 400);
//     smoke.start();
//
// An Emitter is a handle, cheap to copy; the particles live and die with its display object. They
// move on the game clock, and only what is seen to move has the screen drawn again.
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
    bool once = false;  // else it starts anew when all the emitter's sources are done
};

// Drives particles in one direction, as far as its radius reaches.
struct Wind {
    double x = 0, y = 0, radius = 0;  // on the screen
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

    void start();  // or goes on after a pause
    void stop();   // what already flies flies on
    void pause();  // nothing moves
    void clear();  // takes away what flies
    bool isActive() const;
    int particleCount() const;

  private:
    stage::Object object_;
    std::weak_ptr<Emission> emission_;
};

}  // namespace particles
