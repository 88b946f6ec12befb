// Hair, as fine as it is.
#pragma once

#include "Model.h"

namespace scenery {

// On a head of this size, past the shoulders from a parting, in locks. The veil is the share of it
// that falls over the face.
void buildHair(const Model& m, float size, float veil);

}  // namespace scenery
