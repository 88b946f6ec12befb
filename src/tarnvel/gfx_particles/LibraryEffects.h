// The effects that the placement list can name: fire, smoke, sparks, and the weathers.
#pragma once

#include <string>
#include <vector>

#include "platform/particles/Emitter.h"

struct LibraryEffect {
    struct Attached {
        const char* particleType;
        double perSecond;
        double duration = 99999, delay = 0;  // milliseconds
    };
    const char* name;
    double x, y, direction;
    std::vector<Attached> attached;
    const char* sound = "";  // plays in a loop with the effect
    particles::Wind wind = {};
};

const LibraryEffect* findLibraryEffect(const std::string& name);  // nullptr if there is none

// Creates the emitter on top of everything. It doesn't run yet.
particles::Emitter makeEmitter(const LibraryEffect& effect);
