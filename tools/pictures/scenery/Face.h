// Faces: a living child's, a long-dead child's and an adult's.
#pragma once

#include "Model.h"

namespace scenery {

enum class Child {
    alive,       // its eyes meet the viewer's
    wasted,      // sunken and cracked; its eyes look slightly past the viewer
    hollowEyed,  // its dark sockets show from afar
};
// A child's head with neck and collarbones, centered on the model's foot and about `size` high.
// `mouth` goes from 0, closed, to 1, wide open.
void buildHead(const Model& m, float size, float mouth, Child child = Child::alive);
void buildAdultHead(const Model& m, float size);  // it has no eyes

}  // namespace scenery
