// A cut stone.
#pragma once

#include "Model.h"

namespace scenery {

// With its table up, its tip down; "lit", and "in hand" so that one looks into it.
void buildGem(const Model& m);

}  // namespace scenery
