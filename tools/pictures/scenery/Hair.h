// Hair, as fine as it is.
#pragma once

#include "Model.h"

namespace scenery {

// On a head of this size, past the shoulders from a parting, in locks. The veil is the share of it
// that falls over the face. Wet, it clings to the head.
void buildHair(const Model& m, float size, float veil, bool isWet = false);

}  // namespace scenery
