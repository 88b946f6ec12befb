// Faces: a living child's, that of one who has been dead for long, and a grown-up's.
#pragma once

#include "Model.h"

namespace scenery {

// A child's, around the model's foot and about as high as the size, with neck and collarbones. Its
// mouth is open by a part of what is possible.
enum class Child {
    alive,       // its eyes look at whoever looks at it
    wasted,      // sunken and cracked; its eyes look a little past one
    hollowEyed,  // to be seen from afar
};
void buildHead(const Model& m, float size, float mouth, Child child = Child::alive);
void buildGrownHead(const Model& m, float size);  // it has no eyes

}  // namespace scenery
