// Effect files: particle effects that bring their own emitters and pictures.
//
// A file "NAME.rad" is a JSON list. It begins with an unused entry and the number of emitters. Each
// emitter then has six entries: x, y, two unused ones, a table of its properties, and its picture
// as Base64. The properties have the names of ParticleKind.h; besides, there are `textureFileName`,
// `particleLifespan` and `particleLifespanVariance` (seconds), `direction`, `perSecond` and
// `duration` (milliseconds).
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
    void finish();  // removes the group when the last particle has died out
    bool isActive() const;

  private:
    friend class Radiance;
    std::vector<particles::Emitter> emitters_;
    double longestLife_ = 0;  // milliseconds
};

class Radiance {
  public:
    // Creates a running effect on top of everything. A broken or missing file is reported once and
    // gives an empty group.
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
