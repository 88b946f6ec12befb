// A head that has sunk into broth, and its hair.
#pragma once

#include "Model.h"

namespace scenery {

// With the broth, which faces the eye and fills a pot of this radius around the model's foot.
void buildDrownedHead(const Model& pot, float radius);

}  // namespace scenery
