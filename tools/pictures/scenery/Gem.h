// A cut stone.
#pragma once

#include "Model.h"

namespace scenery {

// With its flat table up and its tip down. Its states are "lit" and "in hand", which tips it so
// that one looks into it.
void buildGem(const Model& m);

}  // namespace scenery
