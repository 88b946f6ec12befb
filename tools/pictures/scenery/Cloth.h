// Cloth that has really fallen, over things or from what it hangs on.
//
//     letFall(m, overChair, linen());
#pragma once

#include <functional>
#include <vector>

#include "Model.h"

namespace scenery {

// In the thing's own metres, as those of a model.
struct Falling {
    int columns, rows;
    // Where it is before it falls, for u and v from 0 to 1. So long and so wide it stays.
    std::function<Vec(float u, float v)> spread;
    // How far what it falls on is, below 0 within: Sculpture.h.
    std::function<float(const Vec&)> distance;
    std::function<bool(float u, float v)> isHeld = [](float, float) { return false; };
    bool isTube = false;  // its last column is its first one
    float stiff = 0.25f;  // 0 silk to 1 felt
    float worn = 0.04f;   // how much longer it has become, here more, there less
};

// For `spread`: laid with care over what it covers, so that there is enough of it to fall around
// that. Where there is nothing it lies as it is when it is flat.
std::function<Vec(float u, float v)> laidOver(const std::function<Vec(float u, float v)>& flat,
                                              const std::function<float(const Vec&)>& distance);

class Cloth {
  public:
    explicit Cloth(const Falling& falling, bool isSeen = true);  // else it falls only roughly
    Vec operator()(float u, float v) const;

    int columns, rows;

  private:
    bool isTube_;
    std::vector<Vec> points_;
};

// Cloth falls once a run for each size of a thing, so that all pictures show the same folds.
const Cloth& fallen(const Model& m, Falling (*falling)(const Vec& size));
void letFall(const Model& m, Falling (*falling)(const Vec& size), const Material& material);

// Fills the model, with a seam around it: a pillow, or a `firm` mattress.
void stuffed(const Model& m, const Material& material, bool isFirm = false);

}  // namespace scenery
