// Works out where the things of a view stand in space, and puts them there.
//
// The view only says where the picture shows each of them. How far away the walls are, how high the
// eye is and where its horizon lies follow from the things' natural sizes.
#pragma once

#include "Places.h"
#include "View.h"

namespace scenery {

Scene arranged(const View& view);
// Seen from any point in a place that is built as a whole.
Scene arranged(const View& view, const Stance& stance);

// The part of the picture that is covered by what was added since the scene had this size.
Frame covered(const Scene& scene, size_t since);

}  // namespace scenery
