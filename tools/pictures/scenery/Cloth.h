// Cloth that falls over things, or from what it hangs on. Its folds are simulated.
//
//     letFall(m, overChair, linen());
#pragma once

#include <functional>
#include <vector>

#include "Model.h"

namespace scenery {

// In meters, with the axes of the thing's model.
struct Falling {
    int columns, rows;
    // Where each point starts, for u and v from 0 to 1. This also sets how long and wide it stays.
    std::function<Vec(float u, float v)> spread;
    // Distance to what it falls on, negative inside (see Sculpture.h).
    std::function<float(const Vec&)> distance;
    std::function<bool(float u, float v)> isHeld = [](float, float) { return false; };
    bool isTube = false;  // its last column joins the first
    float stiff = 0.25f;  // 0 silk to 1 felt
    float worn = 0.04f;   // how far wear has stretched it, here more, there less
};

// A start for `spread`: carefully laid over what it covers, so that there is enough cloth to fall
// around that. Elsewhere it lies as in `flat`.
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

// Simulated once per run of the program for each size of a thing, so that all pictures show the
// same folds.
const Cloth& simulatedCloth(const Model& m, Falling (*falling)(const Vec& size));
void letFall(const Model& m, Falling (*falling)(const Vec& size), const Material& material);

// A pillow, or a firm mattress, that fills the model, with a seam around it.
void cushion(const Model& m, const Material& material, bool isFirm = false);

}  // namespace scenery
