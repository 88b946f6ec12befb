// Gowns, robes, sleeves and shoes.
#pragma once

#include <array>
#include <vector>

#include "Model.h"

namespace scenery {

// Cloth that hangs from the shoulders, around the model's foot; all in heights of the model.
struct Ring {
    float y, wide, deep;
};
struct Sleeve {
    std::array<Vec, 3> joints;  // the shoulder, the elbow, and where it ends
    float thick = 0.037f;
    float wide = 1.25f;  // its end, beside the rest
};
struct Gown {
    std::vector<Ring> rings;  // from the hem up to the neck
    std::array<Sleeve, 2> sleeves;
    float folds = 0.030f;
};
void buildGown(const Model& m, const Gown& gown, const Material& cloth);
// To the floor, heavy, with a hood.
void buildRobe(const Model& m, const std::array<Sleeve, 2>& sleeves, const Material& cloth);

// A laced one around the ankle, which is at the model's foot, as long as the model is deep, its
// toes to the eye. `side` is the one on which the other foot isn't.
void buildShoe(const Model& m, float side, const Material& leather);

}  // namespace scenery
