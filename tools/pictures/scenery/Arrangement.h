// Finds out where the things of a view stand in space, and puts them there.
//
// The picture says where each is to be seen. How far away the walls are, how high the eye is and
// how it looks follow from the things' natural sizes.
#pragma once

#include <memory>
#include <optional>

#include "Places.h"
#include "View.h"

namespace scenery {

Scene arranged(const View& view);
// From anywhere in a place that is built as a whole.
Scene arranged(const View& view, const Stance& stance);

// What one view lays where its picture is to show it, as it lies in the place.
struct Laid {
    std::vector<Triangle> triangles;
    std::vector<Material> materials;
    // How large it is in another view's picture, at most; nothing where it is a speck or outside.
    std::optional<Frame> seenFrom(const Stance& stance) const;
};
std::shared_ptr<const Laid> laidIn(const View& view, const Placed& placed);

// Where the picture shows what was added since the scene had this size.
Frame covered(const Scene& scene, size_t since);

}  // namespace scenery
