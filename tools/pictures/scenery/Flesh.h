// Skin as a mesh of four-cornered patches that bends at its joints: that of real arms, heads and
// feet (Anatomy.h).
#pragma once

#include <array>
#include <functional>
#include <vector>

#include "../interface/Canvas.h"
#include "Model.h"

namespace scenery {

// `way` after the rotation that takes the direction `from` to the direction `to`.
Vec turned(const Vec& way, const Vec& from, const Vec& to);

struct Flesh {
    std::vector<Vec> places;
    std::vector<std::array<int, 4>> patches;

    // Bends the skin around a joint. `share` says how far each place turns with it, 0 to 1. It is
    // asked about places as they were at rest, so that earlier bends don't tear the skin.
    void turn(const Vec& joint, const Vec& from, const Vec& to,
              const std::function<float(const Vec&)>& share);
    Flesh rounded() const;             // subdivided: each patch becomes four
    std::vector<Vec> outward() const;  // the normal at each place
    // An image for its material, projected onto the skin from the front while it is at rest.
    // `inkAt` takes meters; the image has `pixels` per meter.
    std::shared_ptr<const Picture> painted(float pixels,
                                           const std::function<Ink(float x, float y)>& inkAt) const;

    std::vector<Vec> atRest = places;

  private:
    Flesh rounded(const std::vector<Vec>& coarse) const;
};

}  // namespace scenery
