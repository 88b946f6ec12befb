// Effect files: particle effects that carry their emitters and pictures with them.
//
// A file "NAME.rad" is a JSON list: something unread, the number of emitters, and then for each its
// x, its y, two things unread, a table of its properties and its picture as Base64. The properties
// are those of ParticleKind.h by name, besides `textureFileName`, `particleLifespan` and
// `particleLifespanVariance` (seconds), `direction`, `perSecond` and `duration` (milliseconds).
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/particles/Emitter.h"

// The running emitters of one effect; a handle like those of the stage.
class EffectGroup {
  public:
    stage::Object group;

    void start();
    void stop();
    void pause();
    void remove();
    void finish();  // takes the group off the stage when the last particle has gone out
    bool isActive() const;

  private:
    friend class Radiance;
    std::vector<particles::Emitter> emitters_;
    double longestLife_ = 0;  // milliseconds
};

class Radiance {
  public:
    // On top of everything and running. A broken or missing file is reported once and gives an
    // empty group.
    EffectGroup create(const std::string& file, const std::string& folder);

  private:
    struct Part {
        double x, y, direction;
        particles::Source source;
    };
    struct File {
        std::vector<Part> parts;
        double longestLife = 0;
    };
    static File read(const std::string& path);

    std::map<std::string, File> files_;
};
