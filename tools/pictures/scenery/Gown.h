// Gowns, robes, sleeves and shoes.
#pragma once

#include <array>
#include <vector>

#include "Model.h"

namespace scenery {

// Cloth that hangs from the shoulders, centered on the model's foot. All lengths are fractions of
// the model's height.
struct Ring {
    float y, wide, deep;
};
struct Sleeve {
    std::array<Vec, 3> joints;  // the shoulder, the elbow, and where the sleeve ends
    float thick = 0.037f;
    float wide = 1.25f;  // of its end, relative to the rest
};
struct Gown {
    std::vector<Ring> rings;  // from the hem up to the neck
    std::array<Sleeve, 2> sleeves;
    float folds = 0.030f;
};
void buildGown(const Model& m, const Gown& gown, const Material& cloth);
// A heavy one with a hood, down to the floor.
void buildRobe(const Model& m, const std::array<Sleeve, 2>& sleeves, const Material& cloth);

// A laced shoe, as long as the model is deep, its toes to the eye. The ankle is at the model's
// foot. `side` is the outer side, away from the other foot.
void buildShoe(const Model& m, float side, const Material& leather);

}  // namespace scenery
