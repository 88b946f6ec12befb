// The catalog of the particles that the effects are made of.
#pragma once

#include <string>

#include "platform/particles/ParticleKind.h"

// Opens the particle's pictures, too. Throws if there is none of that name.
particles::Kind particleType(const std::string& name);
