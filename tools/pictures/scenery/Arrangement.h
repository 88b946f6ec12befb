// Finds out where the things of a view stand in space, and puts them there.
//
// The picture says where each is to be seen. How far away the walls are, how high the eye is and
// how it looks follow from the things' natural sizes.
#pragma once

#include "Places.h"
#include "View.h"

namespace scenery {

Scene arranged(const View& view);
// From anywhere in a place that is built as a whole.
Scene arranged(const View& view, const Stance& stance);

// Where the picture shows what was added since the scene had this size.
Frame covered(const Scene& scene, size_t since);

}  // namespace scenery
