// A head that has sunk into broth, and its hair.
#pragma once

#include "Model.h"

namespace scenery {

// Builds the broth, too. It faces the eye and fills a pot of this radius around the model's foot.
void buildDrownedHead(const Model& pot, float radius);

}  // namespace scenery
