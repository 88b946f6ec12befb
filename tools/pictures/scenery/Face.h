// The face of somebody who has been dead for long.
#pragma once

#include "Model.h"

namespace scenery {

// A child's, around the model's foot and about as high as the size, with neck and collarbones. Its
// mouth is open by a part of what is possible, its eyes look at whoever looks at it, or are holes.
void buildHead(const Model& m, float size, float mouth, bool isHollowEyed = false);
void buildGrownHead(const Model& m, float size);  // it has no eyes

}  // namespace scenery
