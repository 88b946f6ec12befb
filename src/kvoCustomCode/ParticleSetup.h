// Which particle effect plays where.
#pragma once

#include <vector>

#include "main/ambience/ParticleRow.h"

const std::vector<ParticleRow>& particleFXConfigs();
