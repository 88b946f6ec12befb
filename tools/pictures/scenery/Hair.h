// Hair whose strands are as fine as real ones.
#pragma once

#include "Model.h"

namespace scenery {

// Locks that fall from a parting past the shoulders, for a head of this size. `veil` is the share
// of the front ones that fall over the face. Wet hair clings to the head.
void buildHair(const Model& m, float size, float veil, bool isWet = false);

}  // namespace scenery
