// Clothes on their hooks, nearly always with nobody in them, and folded ones.
#pragma once

#include "Model.h"

namespace scenery {

// They hang down from the model's foot, against a wall. The model is as wide as their shoulders and
// as high as they are long.
void hangCoat(const Model& m, const Material& wool, int which);  // no two hang alike
void hangRobe(const Model& m, const Material& wool);             // with a belt
void hangGown(const Model& m, const Material& linen);            // with a wide neck
void hangApron(const Model& m, const Material& linen);
// With somebody in it. The model is as deep as the sleeves are long.
void hangWornCoat(const Model& m, const Material& wool);

// Fills the model with a pile of folded cloth in these colors, the lowest first. The folds face
// out.
void pileUp(const Model& m, const std::vector<Vec>& colors);

}  // namespace scenery
