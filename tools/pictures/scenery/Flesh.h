// A skin of patches that is bent at its joints: that of real arms, heads and feet (Anatomy.h).
#pragma once

#include <array>
#include <functional>
#include <vector>

#include "../interface/Canvas.h"
#include "Model.h"

namespace scenery {

// As all is turned when what looked along `from` looks along `to`.
Vec turned(const Vec& way, const Vec& from, const Vec& to);

struct Flesh {
    std::vector<Vec> places;
    std::vector<std::array<int, 4>> patches;

    // Around a joint, each place as far as `share` says, 0 to 1. That is asked for places as they
    // were at rest, so that what has been bent already stays in one piece.
    void turn(const Vec& joint, const Vec& from, const Vec& to,
              const std::function<float(const Vec&)>& share);
    Flesh rounded() const;             // each patch becomes four
    std::vector<Vec> outward() const;  // where the skin looks at each place
    // An image for its material, which lies there as the skin is seen from the front at rest:
    // `inkAt` is asked by metres, `pixels` times in each.
    std::shared_ptr<const Picture> painted(float pixels,
                                           const std::function<Ink(float x, float y)>& inkAt) const;

    std::vector<Vec> atRest = places;

  private:
    Flesh rounded(const std::vector<Vec>& coarse) const;
};

}  // namespace scenery
