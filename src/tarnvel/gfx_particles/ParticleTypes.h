// The catalogue of the particles that the effects are made of.
#pragma once

#include <string>

#include "platform/particles/ParticleKind.h"

// With its pictures opened. Throws when there is none of that name.
particles::Kind particleType(const std::string& name);
