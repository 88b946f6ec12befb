// Finds out where the things of a view stand in space, and puts them there.
//
// The picture says where each is to be seen. How far away the walls are, how high the eye is and
// how it looks follow from the things' natural sizes.
#pragma once

#include "View.h"

namespace scenery {

Scene arranged(const View& view);

// Where the picture shows what was added since the scene had this size.
Frame covered(const Scene& scene, size_t since);

}  // namespace scenery
